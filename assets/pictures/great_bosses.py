"""The bosses of the arenas and the one that ends the story; drawn as those of bosses.py."""
import shapes
from creatures import teeth
from kit import (GLOW, INK, RAMP, at, dots, ellipse, flat, flipped, halo, inside, jewel, line, many, pair, ring, rod,
                 rounded, smooth, soft, spark, star, stare, surface)


def ember(a, b):
    """A coiled dragon of cooling lava, with a sore wing on the left and a maw on the right. It is mirrored when it
    turns."""
    wing = "M-50 -96Q-80 -184 -126 -172Q-134 -110 -124 -44Q-104 -58 -92 -34Q-76 -54 -50 -44Z"
    heart = flat("M-96 -82Q-126 -106 -112 -124Q-102 -130 -96 -117Q-90 -130 -80 -124Q-66 -106 -96 -82Z",
                 RAMP["red"][1], width=5)
    whirl = line("M94 -104Q104 -110 106 -100Q106 -84 90 -86Q74 -92 79 -110Q88 -130 112 -122", 7, RAMP["violet"][1])
    maw = flipped(surface(wing, "dark", 7) + line(wing, 3, RAMP["violet"][1]))
    coils = "M0 -130Q-34 -90 4 -74Q62 -58 34 -26Q0 -10 -56 -24"
    glow = line("M-14 -104L0 -96M14 -78L10 -62M46 -56L32 -48M20 -28L18 -12M-14 -28L-18 -10M-44 -32L-48 -16", 5,
                RAMP[b][1])
    head = soft([(0, -196), (22, -178), (50, -176), (44, -140), (28, -122), (22, -90), (-22, -90), (-28, -122),
                 (-44, -140), (-50, -176), (-22, -178)], 8)
    horn = surface("M-34 -172Q-70 -176 -72 -222Q-54 -198 -20 -190Z", b, 6)
    jaws = (flat("M-20 -116H20Q18 -92 0 -92Q-18 -92 -20 -116Z", RAMP[b][1], width=4) + teeth(-116, 15)
            + dots(((-8, -128, 3), (8, -128, 3)), INK))
    return [("left", "left", surface(wing, "cream", 7) + heart), ("right", "right", maw + whirl),
            ("body", "body", at(-74, -42, shapes.flame(), .7, -30) + rod(coils, "wood", 38, 7) + glow),
            ("head", "top", at(0, -196, shapes.flame(a, b), .85) + pair(horn) + surface(head, a, 7) + jaws
             + line("M0 -184L-6 -170L4 -160", 4, RAMP[b][2])), ("eyes", "eyes", stare(22, -148, 11, "#fff"))]


def glacier(a, b):
    """A walking iceberg with a club of ice; a fish is frozen into its chest."""
    def berg(points, ramp=a):
        shape, (x, y) = soft(points, 4), points[0]
        return surface(shape, ramp, 7) + inside(shape, line(f"M{x} {y}L{x + 8} {y + 46}L{x - 18} {y + 110}", 4,
                                                            RAMP[ramp][2]))

    peaks = berg([(-66, -206), (-34, -150), (-88, -126)], b) + berg([(-94, -176), (-64, -130), (-100, -112)]) + berg(
        [(58, -190), (80, -130), (30, -146)], b)
    chest = berg([(-30, -160), (44, -158), (78, -128), (52, -66), (30, -40), (-32, -40), (-56, -70), (-84, -130)])
    fish = flat(ellipse(0, -76, 33, 24), RAMP["sky"][0], width=4) + flat(
        "M-22 -76Q-4 -96 12 -79L23 -87V-65L12 -73Q-4 -56 -22 -76Z", RAMP["fire"][1],
        width=3) + dots(((-11, -78, 2.5), ), INK)
    legs = pair(berg([(-44, -54), (-10, -48), (-12, 0), (-62, 0)], "sky"))
    fist = berg([(-90, -128), (-66, -110), (-72, -70), (-104, -76)], "sky") + berg(
        [(-104, -84), (-66, -76), (-62, -34), (-94, -20), (-118, -44)])
    club = (berg([(104, -214), (124, -176), (106, -70), (90, -70), (82, -178)], b)
            + berg([(72, -128), (96, -100), (84, -72), (60, -92)], "sky")
            + berg([(88, -96), (118, -88), (114, -56), (80, -58)]))
    head = berg([(0, -204), (14, -180), (34, -190), (38, -140), (22, -114), (-22, -114), (-38, -140), (-34, -190),
                 (-14, -180)], "indigo")
    beard = many(surface(soft([(x - 9, -126), (x + 9, -126), (x, tip)], 1), b, 4)
                 for x, tip in ((-17, -106), (17, -106),
                                                                                                 (0, -98)))
    return [("body", "body", peaks + legs + chest + fish), ("left", "left", fist), ("right", "right", club),
            ("head", "top", head + beard), ("eyes", "eyes", stare(17, -150, 10, RAMP["ice"][2]))]


def storm_tree(a, b):
    """Split by lightning and bent by the wind, with a thundercloud for leaves."""
    trunk = (
        "M-52 -150Q-26 -100 -44 -52Q-52 -24 -96 -4L-52 -8L-38 2L-14 -14L10 2L34 -12L84 0Q40 -30 48 -72Q56 -112 60 -156"
             "L22 -150L6 -124L-10 -150Z")
    scar = line("M6 -122L-4 -108M26 -46L12 -34L24 -28L12 -14M-30 -40L-38 -24", 5, RAMP["gold"][1])
    mouth = flat(soft([(-22, -66), (-10, -60), (2, -68), (14, -60), (28, -68), (20, -46), (8, -52), (-2, -42),
                       (-14, -50)],
                      1), GLOW, width=4)
    cloud = many(surface(ellipse(x, y, r, r * .72), b, 6) for x, y, r in (
        (-30, -192, 40), (30, -196, 44), (-72, -166, 36), (78, -172, 34), (-22, -160, 36), (34, -160, 34)))
    rain = line("M-92 -134L-98 -118M-74 -132L-80 -114M-58 -128L-62 -116", 4, RAMP["sky"][2])
    nest = surface("M-120 -74H-80Q-84 -54 -100 -54Q-116 -54 -120 -74Z", "gold", 5)
    bird = surface(ellipse(-100, -82, 12), "white", 4) + dots(((-104, -85, 2), (-96, -85, 2)), INK)
    return [("left", "left", rod("M-38 -76L-70 -50L-98 -56M-70 -50L-80 -32", a, 14, 6) + bird + nest),
            ("right", "right", rod("M46 -84L82 -70L98 -98M82 -70L104 -62", a, 14, 6) + halo(100, -116, 40, GLOW, .7)
             + at(100, -114, shapes.bolt(), .95, 8)),
            ("body", "body", surface(trunk, a, 7) + scar + mouth),
            ("crown", "top", rain + cloud + at(-4, -178, shapes.bolt(), .45) + spark(52, -196, 9, GLOW)),
            ("eyes", "eyes", at(4, 0, stare(21, -94, 13)))]


def dawn_witch(a, b):
    """She rides her broom before the rising sun."""
    sun = halo(0, -128, 104, GLOW, .6) + surface(soft(ring(14, 96, 72, 0, -128), 3), b, 5) + flat(
        ellipse(0, -128, 64), RAMP[b][2])
    broom = (rod("M-112 -58L60 -30", "wood", 10, 5)
             + surface("M52 -42Q92 -60 122 -48L108 -32L122 -18L104 -12L110 2Q70 0 50 -20Z",
                                                              b, 6) + rod("M56 -42L52 -20", a, 7, 4))
    gown = "M-22 -98Q-46 -60 -52 -26Q-30 -12 -16 -22Q4 -4 20 -18Q40 -12 54 -30Q30 -60 22 -98Z"
    shoes = many(at(x, y, surface("M0 -10H14V10H-18Q-22 0 0 -2Z", "plum", 5)) for x, y in ((-26, -12), (2, -8)))
    hair = surface("M-36 -138Q-54 -104 -36 -88L30 -90Q60 -74 84 -96Q62 -98 64 -112Q46 -112 36 -138Z", "fire", 6)
    face = (surface(ellipse(0, -116, 32, 28), "skin", 6) + line("M-8 -100Q2 -94 10 -103", 4)
            + dots(((-21, -106, 5), (21, -106, 5)), RAMP["rose"][1], .6))
    hat = (surface("M-32 -146Q-24 -196 -44 -220Q16 -210 34 -148Z", "white", 6)
           + surface("M-70 -134Q0 -168 70 -146Q10 -122 -70 -134Z", "white", 6) + at(-2, -168, shapes.sun(), .36))
    wand = (rod("M-66 -96L-88 -138", "white", 5, 4) + surface(star(5, 20, 9, -92, -148, 2), b, 5)
            + rod("M-22 -84Q-48 -72 -62 -92", a, 15, 5) + surface(ellipse(-66, -98, 9), "skin", 4.5))
    return [("sun", "body", sun),
            ("body", "body", broom + shoes + surface(gown, a, 7)
             + inside(gown, line("M-56 -38Q0 -16 56 -42", 9, "#fff")) + line(gown, 7) + jewel(0, -72, b, 11, 4)),
            ("left", "left", wand),
            ("right", "right", rod("M22 -82Q44 -70 36 -50", a, 15, 5) + surface(ellipse(34, -42, 9), "skin", 4.5)),
            ("head", "top", hair + face + hat), ("eyes", "eyes", stare(14, -118, 8, "#fff"))]


def lantern_eater(a, b):
    """A fish of the night sky. It lures with the last lantern; those it has eaten still burn in its throat."""
    rim = RAMP[b][2]

    def gloom(path, ramp=a):
        return line(path, 12, rim) + surface(path, ramp, 6)

    def fang(x, y, length):
        return surface(soft([(x - 9, y), (x + 9, y), (x * .94, y + length)], 2), "white", 4)

    body = smooth([(0, -172), (58, -156), (90, -100), (84, -36), (44, -4), (-44, -4), (-84, -36), (-90, -100),
                   (-58, -156)])
    crest = gloom(soft([(-62, -146), (-74, -186), (-40, -168), (-34, -204), (-8, -172), (20, -170), (46, -196),
                        (52, -164),
                        (82, -178), (68, -140)], 2), b)
    fin = gloom("M-80 -100Q-110 -132 -120 -118L-110 -96L-122 -78L-108 -66L-114 -42Q-92 -44 -78 -60Z", b)
    throat = "M-72 -92Q0 -112 72 -92Q72 -20 0 -18Q-72 -20 -72 -92Z"
    eaten = halo(0, -52, 60, RAMP["fire"][1], .9) + many(
        at(x, y, flat(rounded(-9, -11, 18, 22, 7), GLOW, width=3) + line("M-5 -12H5M-5 12H5", 4), k, x)
        for x, y, k in ((-26, -58, .8), (28, -60, .7), (0, -56, 1.2)))
    fangs = [fang(x, -102 + abs(x) * .12, length) for x, length in ((-58, 26), (-36, 30), (-13, 20), (13, 20), (36, 30),
                                                                    (58, 26))]
    fangs += [fang(x, -18 - x * x * .007, length) for x, length in ((-48, -28), (-20, -20), (20, -20), (48, -28))]
    lure = (line("M0 -166Q4 -232 -52 -222Q-84 -214 -90 -196", 17, rim)
            + rod("M0 -166Q4 -232 -52 -222Q-84 -214 -90 -196", a, 6, 3)
            + halo(-92, -168, 44, GLOW, .9) + flat(rounded(-108, -186, 32, 38, 9), GLOW, width=5)
            + at(-92, -166, shapes.flame(), .26) + surface("M-113 -184L-92 -200L-71 -184Z", "red", 4.5))
    freckles = many(spark(x, y, r, rim) for x, y, r in ((-72, -112, 6), (74, -114, 7), (66, -24, 5), (-64, -22, 5)))
    return [("left", "left", fin), ("right", "right", flipped(fin)),
            ("body", "body", crest + gloom(body) + flat(throat, "#3A0F2C", width=6) + inside(throat, eaten)
             + many(fangs)
             + freckles), ("lure", "top", lure),
            ("eyes", "eyes", stare(38, -128, 16, RAMP["rose"][1]) + stare(10, -148, 6, RAMP["rose"][1]))]
