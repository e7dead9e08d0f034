"""Pictures of spells and of what monsters throw. Whatever flies points up; what is white is coloured by its effect."""
import shapes
from kit import (INK, RAMP, at, dots, ellipse, fit, flat, gleam, halo, inside, line, many, ring, rod, rounded, shaded,
                 smooth, soft, spark, surface)

PACKAGE = "Units"


def beam():
    """Brightest in its middle, and gone at its ends."""
    return many(
        shaded(rounded(-256, -half, 512, half * 2, 0), (0, "#fff", 0), (.2, "#fff", strength), (.8, "#fff", strength),
               (1, "#fff", 0), across=True) for half, strength in ((11, .1), (8, .2), (5, .3), (3, .9)))


def lightning():
    way = [(4, -250), (-12, -196), (14, -170), (-16, -104), (10, -84), (-10, -16), (18, 8), (-14, 80), (10, 104),
           (-12, 170), (12, 192), (0, 250)]
    path = soft(way, 1, False) + "M14 -170L30 -128M-10 -16L-30 24M10 104L29 146"
    return many(line(path, width, "#fff", strength) for width, strength in ((14, .15), (9, .3), (4.5, 1)))


def comet(ramp, inner):
    def tongue(k):
        return soft([(0, -46, 30), (28, -30, 20), (27, 10, 8), (18, 34, 1), (12, 20, 3), (0, 62, 1), (-12, 20, 3),
                     (-18, 34, 1), (-27, 10, 8), (-28, -30, 20)], k)
    return (surface(tongue(8), ramp, 4) + at(0, -8, flat(tongue(8), RAMP[inner][1]), .62)
            + flat(ellipse(0, -20, 9), RAMP[inner][2]))


def spike(ramp, half):
    body = soft([(0, -60, 2), (half, 22), (0, 58), (-half, 22)], 4)
    return surface(body, ramp, 4) + line("M0 -44V44", 2.5, RAMP[ramp][2])


def ice_wall():
    crest = [(-55, 24), (-55, -10), (-40, -24), (-24, -12), (-2, -28), (20, -12), (38, -24), (55, -10), (55, 24)]
    return (surface(soft(crest, 3), "ice", 4) + line("M-24 -10L-30 20M20 -10L26 20M-2 -22L-6 4", 3, "#fff", .7)
            + spark(38, -8, 8))


def arrow():
    return many(rod("M0 -30V52", "cream", 6, 3),
                surface(soft([(0, 34), (14, 46), (14, 60), (0, 52), (-14, 60), (-14, 46)], 2), "rose", 3),
                surface(soft([(0, -60), (17, -24), (0, -31), (-17, -24)], 3), "gold", 3.5))


def ice_block():
    edge = soft([(-50, -44), (-22, -56), (34, -54), (54, -34), (54, 46), (40, 56), (-44, 56), (-55, 40)], 5)
    return many(flat(edge, RAMP["ice"][1], .42), flat("M-48 -42L-22 -53L8 -52L-52 26Z", "#fff", .3),
                flat("M52 6V45L39 54H12Z", RAMP["ice"][0], .5), line(edge, 4, RAMP["ice"][2]), spark(36, -36, 11))


def dome(edge):
    return many(flat(edge, "#fff", .12), line(edge, 16, "#fff", .16), line(edge, 5, "#fff", .9),
                line("M-78 -34Q-66 -68 -32 -80", 9, "#fff", .7))


def fog():
    """Hides a cell of the board."""
    puffs = ((-46, -44), (2, -50), (46, -42), (50, 4), (44, 46), (-2, 50), (-46, 44), (-50, -2), (-12, 12), (16, -12))
    tones = ("#8F82C4", "#A499D6", "#8477BC")
    return flat(rounded(-56, -56, 112, 112, 20), tones[0]) + many(
        flat(ellipse(x, y, 30), tones[i % 3]) + flat(ellipse(x - 5, y - 7, 18), "#B3A9E2", .5)
        for i, (x, y) in enumerate(puffs))


def keg():
    """Powder for a pirate's broadside; the fuse ends at the top right."""
    barrel = soft([(-24, -32, 8), (24, -32, 8), (34, 4, 24), (24, 40, 8), (-24, 40, 8), (-34, 4, 24)])
    hoops = many(line(f"M-40 {y}Q0 {y + 10} 40 {y}", 8, RAMP["steel"][1]) for y in (-18, 20))
    return (rod("M4 -32Q8 -48 22 -46", "cream", 5, 3.5) + surface(barrel, "wood", 5)
            + inside(barrel, line("M-12 -40V44M12 -40V44", 3, RAMP["wood"][0]) + hoops) + line(barrel, 5)
            + at(0, 4, shapes.skull(), .36))


def pictures(book):
    claw = "M-4 -56Q16 -4 -8 56Q2 0 -4 -56Z"
    blob = smooth([(0, -28), (20, -12), (28, 12), (14, 25), (-14, 25), (-28, 12), (-20, -12)])
    stone = soft([(-40, -30), (-6, -50), (36, -36), (50, 4), (30, 44), (-20, 48), (-50, 12)], 12)
    for name, art, what, size in (
        ("beam", beam(), "ray", (512, 24)),
        ("lightning", lightning(), "bolt from the sky", (80, 520)),
        ("cloud", many(halo(x, y, r, "#fff", .8) for x, y, r in ((-18, 8, 44), (20, 10, 42), (0, -16, 46))), "mist",
         128),
        ("fog", fog(), "fog over a cell", 164),
        ("wave", shaded("M-124 30Q0 -70 124 30Q0 -10 -124 30Z", (0, "#fff", 1), (1, "#fff", .1)), "wave", (256, 72)),
        ("claws", many(at(x, 0, flat(claw, "#fff"), k, 20) for x, k in ((-28, .85), (0, 1), (28, .85))), "scratch",
         128),
        ("up", flat(soft([(0, -22), (24, 4), (24, 20), (0, 0), (-24, 20), (-24, 4)], 3), "#fff"), "sign of more", 56),
        ("dome", dome(ellipse(0, 0, 112)), "round shield", 256),
        ("dome-ice", dome(soft(ring(6, 118), 6)), "shield of six sides", 256),
        ("dome-soul", dome(soft(ring(10, 118, 102), 8)), "spiked shield", 256),
        ("ice-block", ice_block(), "ice round a frozen monster", 128),
        ("ice-wall", ice_wall(), "block of a wall of ice", (120, 64)),
        ("fireball", comet("fire", "gold"), "ball of fire", (72, 128)),
        ("darkball", comet("violet", "night"), "ball of darkness", (72, 128)),
        ("wispball", comet("teal", "white"), "ghostly light", (72, 128)),
        ("icicle", spike("ice", 17), "spear of ice", (48, 128)),
        ("spine", spike("plum", 10), "thorn", (48, 128)),
        ("arrow", arrow(), "arrow", (48, 128)),
        ("boulder", surface(stone, "stone", 6) + line("M-4 -20L8 -2L0 14M8 -2L24 2", 4, INK, .6), "falling rock", 112),
        ("keg", keg(), "keg of powder", 112),
        ("snowball", surface(ellipse(0, 0, 24), "white", 4) + dots(((8, 6, 4), (-6, 11, 3)), RAMP["ice"][1]),
         "snowball", 60),
        ("slime", surface(blob, "teal", 4) + gleam(-9, -9), "flying slime", 68),
        ("potion", fit(shapes.potion("leaf"), 64), "thrown bottle", 72),
        ("feather", fit(shapes.feather("clay"), 64), "thrown feather", 72),
        ("quill", fit(shapes.feather("slate"), 64), "black feather", 72),
        ("skull", fit(shapes.skull(), 56), "curse", 64),
        ("moon", fit(shapes.moon(), 56), "darkness", 64),
        ("shield", fit(shapes.shield(), 60), "protection", 64),
    ):
        book.add(PACKAGE, f"fx-{name}", art, what, (size, size) if isinstance(size, int) else size)
