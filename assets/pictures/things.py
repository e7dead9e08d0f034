"""Things on the board that are no monsters, and the chests and eggs that open in the shop."""
import shapes
from book import Unit
from kit import (GLOW, INK, RAMP, Art, at, dots, ellipse, flat, gleam, halo, inside, line, many, mirrored, pair,
                 rod, rounded, shade, shaded, smooth, soft, spark, star, surface)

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


def beam(half, y, reach, height, strength):
    """Light that rises from an opening and has no hard edge."""
    return many(
        shaded(f"M{-half * k:.0f} {y}L{-reach * k:.0f} {y - height}H{reach * k:.0f}L{half * k:.0f} {y}Z", (0, GLOW, 0),
               (1, GLOW, strength / 5)) for k in (1.1, .98, .86, .74, .6))


def chest(ramp, trim, plush, crest=None):
    """Seen a little from above. Its lid turns round the back edge of the box: the front of it ("lid") rises and grows
    flat while its padded inside ("lining") comes up behind the dark mouth."""
    band = lambda x, y, height: surface(rounded(x - 15, y, 30, height, 3), trim, 5)
    front = soft([(-102, -92), (102, -92), (93, 0), (-93, 0)], 13)
    corner = pair(surface(soft([(-104, -34), (-92, -38), (-58, -6), (-56, 6), (-104, 6)], 6), trim, 5))
    box = (surface(front, ramp, 7) + inside(front, pair(band(58, -92, 100)) + corner) + line(front, 7)
           + surface(rounded(-108, -100, 216, 21, 8), trim, 6) + pair(gleam(86, -91, 5) + gleam(30, -91, 4)))
    dome = soft([(-108, -86, 8), (-108, -128, 34), (-76, -178, 38), (76, -178, 38), (108, -128, 34), (108, -86, 8)], 20)
    lock = surface(soft([(-24, -112), (24, -112), (24, -74), (0, -54), (-24, -74)], 9),
                   "cream" if trim == "gold" else "gold", 6) + flat(ellipse(0, -92, 6), INK) + line("M0 -90V-76", 6)
    lid = (surface(dome, ramp, 7) + inside(dome, pair(band(58, -184, 110))) + line(dome, 7)
           + flat(smooth([(-86, -132), (-66, -158), (-40, -164), (-62, -150), (-78, -128)]), "#fff", .55)
           + surface(rounded(-112, -106, 224, 24, 9), trim, 6) + lock)
    mouth = soft([(-103, -90), (-88, -130), (88, -130), (103, -90)], 5)
    raised = soft(mirrored([(74, -234, 38), (105, -186, 26), (91, -122, 3)]), 20)
    padded = soft(mirrored([(66, -220, 30), (90, -184, 22), (78, -122, 3)]), 18)
    seams = pair(line("M-100 -166L-40 -226M-100 -110L16 -226M-44 -110L72 -226M12 -110L100 -198", 3.5, RAMP[plush][0]))
    lining = (surface(raised, trim, 7) + surface(padded, plush, 5) + inside(
        padded, seams + shaded(padded, (0, INK, 0), (.25, INK, .1), (.85, INK, 1))) + line(padded, 5))
    light = beam(74, -100, 150, 240, .6) + inside(
        "M-130 -260H130V-94H-130Z", halo(0, -92, 92, GLOW, 1) + halo(0, -92, 46, "#fff", .9))
    return [("shade", "shade", shade(116, 2)), ("lining", "back", lining),
            ("mouth", "body", flat(mouth, "#0D0A1E", width=7)),
            ("light", "glow", light), ("body", "body", box),
            ("lid", "top", (at(0, -196, crest, .8) if crest else Art()) + lid)]


def egg(ramp, spot, sign):
    """It lies in a nest. The upper half of its shell flies off when it hatches, and two splinters with it."""
    shell = smooth([(0, -140), (36, -110), (51, -62), (37, -14), (0, -2), (-37, -14), (-51, -62), (-36, -110)])
    crack = "M-60 -74L-44 -80L-32 -66L-17 -82L0 -64L17 -82L32 -66L44 -80L60 -74"
    spots = dots(((-27, -34, 9), (27, -38, 11), (6, -13, 7), (-8, -118, 6), (17, -104, 8), (34, -88, 5)), RAMP[spot][1])
    whole = surface(shell, ramp, 6) + inside(shell, spots) + line(shell, 6)
    shine = flat(ellipse(-21, -102, 6, 11), "#fff", .8)
    upper = inside(crack + "V-150H-60Z", whole) + inside(shell, line(crack, 5)) + shine
    lower = inside(crack + "V10H-60Z", whole) + inside(shell, line(crack, 5))
    back = "M-60 -74L-38 -92L-20 -84L-4 -98L14 -86L34 -94L60 -74V-40H-60Z"
    hollow = inside(shell, flat(back, RAMP[ramp][0], width=5))
    mark = at(0, -42, sign) if sign else Art()
    chip = surface(soft([(-11, -7), (4, -12), (12, 3), (-3, 11)], 2), ramp, 5)
    straw = lambda x, y, turn, kind, half=26: at(x, y, rod(f"M{-half} 0Q0 6 {half} 0", kind, 8, 4), turn=turn)
    behind = surface(ellipse(0, -24, 84, 15), "wood", 6) + many(
        straw(x, y, turn, "clay") for x, y, turn in ((-74, -34, 40), (-48, -38, 12), (48, -38, -14), (74, -34, -42)))
    bowl = soft([(-90, -28, 12), (-74, 16, 26), (0, 26, 60), (74, 16, 26), (90, -28, 12), (0, -4, 90)], 20)
    nest = surface(bowl, "clay", 6) + many(straw(x, y, turn, kind) for x, y, turn, kind in (
        (-58, 8, 30, "wood"), (58, 8, -30, "wood"), (-24, 14, 10, "gold"), (26, 14, -9, "clay"), (-72, -16, 34, "gold"),
        (72, -15, -36, "gold"), (-44, -6, 22, "clay"), (46, -5, -20, "gold"), (-14, 2, 8, "gold"), (18, 3, -6, "clay")))
    light = beam(38, -72, 96, 160, .7) + halo(0, -78, 76, GLOW, 1)
    return [("shade", "shade", shade(86, 30)), ("straw", "shade", at(0, 12, behind)), ("hollow", "inside", hollow),
            ("light", "glow", light), ("body", "body", lower + mark),
            ("lid", "top", upper), ("chip-left", "left", at(-26, -76, chip)),
            ("chip-right", "right", at(26, -76, chip, 1, 70)), ("whole", "whole", whole + shine + mark),
            ("nest", "shade", at(0, 12, nest))]


def pictures(book):
    for name, (what, draw) in KINDS.items():
        thing = Unit(name,
                     what,
                     BONES,
                     lambda draw=draw: [("shade", "shade", shade(38, 2))] + draw(), (), {},
                     ["blob", "common", "tricks"],
                     .0085)
        book.unit(thing)
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", 0, -84), ("back", "body", 0, -122),
             ("glow", "body", 0, -100)]
    golden = ("gold", "violet", "plum")
    book.unit(
        Unit("ShopBox", "chest that opens in the shop", bones, chest, golden,
             {"hong": golden, "lan": ("steel", "sky", "indigo"), "zi": ("violet", "gold", "red", shapes.crown())},
             ["chest"], .04, 1.6))
    signs = {kind: at(0, 0, shapes.element(kind), .44) for kind in ("light", "ice", "fire", "thunder")}
    looks = {
        "普通": ("leaf", "wood", None), "光": (shapes.ELEMENTS["light"], "gold", signs["light"]),
        "冰": (shapes.ELEMENTS["ice"], "cream", signs["ice"]),
        "火": (shapes.ELEMENTS["fire"], "cream", signs["fire"]),
        "雷": (shapes.ELEMENTS["thunder"], "cream", signs["thunder"]),
        "限定": ("violet", "gold", surface(star(5, 22, 11, 0, 0, 4), "gold", 5))
    }
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("inside", "body", 0, -70), ("top", "body", -38, -74),
             ("left", "body", -26, -76), ("right", "body", 26, -76), ("whole", "body", 0, -70),
             ("glow", "body", 0, -70)]
    book.unit(Unit("ShopBoxPet", "egg that hatches in the shop", bones, egg, looks["普通"], looks, ["egg"], .018, 2))
