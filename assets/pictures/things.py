"""Things on the board that are no monsters, and the chests and eggs that open in the shop."""
import shapes
from book import Unit
from kit import (GLOW, INK, RAMP, at, dots, ellipse, flat, halo, inside, jewel, line, many, rounded, shade, shaded,
                 smooth, soft, spark, star, surface)

BONES = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", 0, -50), ("glow", "body", 0, -60)]


def extra_ball():
    plus = surface(
        soft([(-6, -19), (6, -19), (6, -6), (19, -6), (19, 6), (6, 6), (6, 19), (-6, 19), (-6, 6), (-19, 6), (-19, -6),
              (-6, -6)], 3), "white", 5)
    return [("glow", "body", halo(0, -46, 58, RAMP["teal"][1], .8)),
            ("body", "body",
             surface(ellipse(0, -46, 32), "teal", 6) + at(0, -46, plus) + flat(ellipse(-15, -62, 6, 4), "#fff", .9))]


def skill_box():
    lid = surface(rounded(-40, -76, 80, 24, 8), "violet", 6) + surface(rounded(-9, -76, 18, 24, 2), "gold", 4)
    box = surface(rounded(-35, -54, 70, 54, 9), "violet", 6) + surface(rounded(-9, -54, 18, 54, 2), "gold", 4)
    return [("glow", "body", halo(0, -44, 66, GLOW, .5)),
            ("body", "body", box + surface(star(5, 21, 10.5, 0, -27, 4), "gold", 5)),
            ("top", "top", lid + spark(-22, -68, 6))]


def ice_spike():
    spike = soft([(2, -98), (20, -40), (30, 0), (-30, 0), (-20, -44)], 4)
    small = surface(soft([(-34, -44), (-20, 0),
                          (-46, 0)], 3), "ice", 5) + surface(soft([(35, -54), (48, 0), (18, 0)], 3), "ice", 5)
    return [("body", "body", small + surface(spike, "ice", 6)
             + inside(spike, flat("M2 -100L22 -40L34 4H6Z", RAMP["ice"][0], .45)) + line(spike, 6) + spark(-6, -50, 8))]


def poison_jar():
    jar = smooth([(16, -64), (36, -40), (36, -12), (20, 0), (-20, 0), (-36, -12), (-36, -40), (-16, -64)])
    return [("body", "body", surface(jar, "slate", 6) + at(0, -28, shapes.skull(), .42)),
            ("top", "top", surface(ellipse(0, -68, 23, 9), "leaf", 5)
             + many(surface(ellipse(x, y, r), "leaf", 4) for x, y, r in ((-9, -82, 6), (8, -92, 8), (16, -76, 4))))]


def boulder():
    rock = soft([(-30, -68), (12, -78), (40, -50), (46, -12), (34, 0), (-36, 0), (-46, -18), (-44, -46)], 13)
    return [
        ("body", "body", surface(rock, "stone", 6) + line("M-14 -70L-6 -50L-18 -38M20 -22L34 -30", 5, RAMP["stone"][0])
         + surface(smooth([(-40, -54), (-26, -72), (8, -80), (16, -68), (-8, -64), (-26, -54)]), "moss", 5))
    ]


def hedge():
    leaves = many(
        surface(ellipse(x, y, r), "moss", 5)
        for x, y, r in ((-28, -22, 22), (28, -22, 22), (-16, -50, 22), (18, -50, 22), (0, -26, 24)))
    return [
        ("body", "body",
         leaves + many(surface(ellipse(x, y, 6), "rose", 4) for x, y in ((-26, -30), (10, -54), (26, -18), (-4, -18))))
    ]


def ice_block():
    body = rounded(-42, -80, 84, 80, 14)
    return [("body", "body", surface(body, "ice", 6)
             + inside(body, line("M-50 -30L-10 -84M-30 4L34 -84M14 4L50 -44", 7, "#fff", .6)) + line(body, 6))]


def lava_rock():
    rock = soft([(-34, -60), (0, -76), (38, -54), (46, -14), (32, 0), (-34, 0), (-46, -20)], 11)
    return [("glow", "body", halo(0, -34, 60, RAMP["fire"][1], .5)),
            ("body", "body", surface(rock, "slate", 6)
             + line("M-30 -50L-10 -38L-16 -18L8 -6M4 -70L14 -44L34 -36M14 -44L6 -30", 7, RAMP["fire"][1])
             + line("M-30 -50L-10 -38L-16 -18L8 -6M4 -70L14 -44L34 -36", 2.5, GLOW))]


# name: what it is, how it is drawn; the obstacles are those of the maps
KINDS = {
    "BallAddOne": ("one more ball", extra_ball), "SkillBox": ("box with a skill", skill_box),
    "IcePiton": ("spike of ice", ice_spike), "PoisonJar": ("jar of poison", poison_jar),
    "obstacle": ("boulder", boulder), "obstacle-forest": ("hedge", hedge), "obstacle-ice": ("block of ice", ice_block),
    "obstacle-fire": ("glowing rock", lava_rock)
}


def chest(ramp, trim):
    """Opens at its lid, which turns round its back edge."""
    box = surface(rounded(-88, -84, 176, 84, 14), ramp, 7) + many(
        surface(rounded(x, -84, 26, 84, 3), trim, 5) for x in (-66, 40))
    lid_shape = soft([(-92, -76, 8), (-92, -112, 40), (-56, -148, 36), (56, -148, 36), (92, -112, 40), (92, -76, 8)],
                     24)
    lid = surface(lid_shape, ramp, 7) + inside(
        lid_shape, many(surface(rounded(x, -152, 26, 80, 3), trim, 5) for x in (-66, 40))) + line(lid_shape, 7)
    light = shaded("M-80 -84L-130 -290H130L80 -84Z", (0, GLOW, 0), (1, GLOW, .85)) + halo(0, -92, 110, GLOW, .9)
    lock = surface(soft([(-22, -100), (22, -100), (22, -62), (0, -42),
                         (-22, -62)], 9), "gold" if trim != "gold" else "cream", 6) + line("M0 -84V-70", 7)
    return [("shade", "shade", shade(96, 2)), ("inner", "body", flat(rounded(-80, -100, 160, 40, 10), INK)),
            ("light", "glow", light), ("body", "body", box), ("lid", "top", lid + lock)]


def egg(ramp, spot, sign):
    """The upper half of the shell lifts when it hatches."""
    shell = smooth([(0, -132), (34, -104), (48, -58), (34, -12), (0, 0), (-34, -12), (-48, -58), (-34, -104)])
    crack = "L-30 -64L-16 -78L0 -62L16 -78L30 -64L60 -74"
    spots = dots(((-26, -30, 10), (24, -34, 12), (2, -14, 7), (-22, -98, 8), (18, -108, 7)), RAMP[spot][1], .9)
    whole = surface(shell, ramp, 6) + inside(shell, spots) + line(shell, 6)
    upper = inside(f"M-60 -74{crack}V-140H-60Z", whole) + inside(shell, line(f"M-60 -74{crack}", 5)) + flat(
        ellipse(-20, -92, 6, 10), "#fff", .8)
    lower = inside(f"M-60 -74{crack}V10H-60Z", whole)
    light = shaded("M-36 -66L-90 -220H90L36 -66Z", (0, GLOW, 0), (1, GLOW, .85)) + halo(0, -70, 70, GLOW, .9)
    return [("shade", "shade", shade(48, 2)), ("light", "glow", light),
            ("body", "body", many(lower,
                                  at(0, -34, sign) if sign else None)), ("lid", "top", upper)]


def pictures(book):
    for name, (what, draw) in KINDS.items():
        thing = Unit(name,
                     what,
                     BONES,
                     lambda draw=draw: [("shade", "shade", shade(38, 2))] + draw(), (), {},
                     ["blob", "common", "tricks"],
                     .0085)
        book.unit(thing)
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", -84, -80), ("glow", "body", 0, -84)]
    book.unit(
        Unit("ShopBox", "chest that opens in the shop", bones, chest, ("red", "gold"),
             {"hong": ("red", "gold"), "lan": ("sky", "gold")}, ["chest"], .04))
    signs = {kind: at(0, 0, shapes.element(kind), .44) for kind in ("light", "ice", "fire", "thunder")}
    looks = {
        "普通": ("stone", "white", None), "光": ("cream", "gold", signs["light"]), "冰": ("ice", "white", signs["ice"]),
        "火": ("fire", "gold", signs["fire"]), "雷": ("violet", "gold", signs["thunder"]),
        "限定": ("rose", "gold", jewel(0, 0, "gold", 17))
    }
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", -34, -70), ("glow", "body", 0, -70)]
    book.unit(Unit("ShopBoxPet", "egg that hatches in the shop", bones, egg, looks["普通"], looks, ["chest"], .018))
