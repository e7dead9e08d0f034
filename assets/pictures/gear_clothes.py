"""Hats and robes: a cut for each set. They are drawn on the mage himself (he stands at 0, 76, his face is at
0, -14), so one recipe is the icon and the worn part."""
from gear_sets import (aura, band, bat_wing, blade, cloth, crescent, emblem, ermine, fur, horn, shard, starlet,
                       sunburst, tongue, wing)
from kit import (INK, RAMP, at, dots, ellipse, flat, jewel, line, many, mirrored, pair, rod, rounded, soft, spark,
                 surface)


def brim(t, reach, tips):
    return surface(f"M-{reach} {tips}Q0 -56 {reach} {tips}Q30 -14 0 -16Q-30 -14 -{reach} {tips}Z", t.cloth)


def hood(t, crown):
    """`crown` leads from the left shoulder over the head to the right one; the face stays free."""
    opening = "Q32 0 28 -14Q20 -26 0 -28Q-20 -26 -28 -14Q-32 0 -24 20"
    return surface(f"{crown}L24 20{opening}Z", t.cloth) + rod("M24 20" + opening, t.trim, 5, 3)


def patch(x, y):
    return at(x, y, flat(rounded(-7, -7, 14, 14, 2), RAMP["cream"][1], width=3), 1, 14)


HATS = {
    "apprentice": lambda t: (
        brim(t, 48, -24) + cloth("M-28 -34Q-18 -72 16 -90Q14 -62 29 -34Q0 -26 -28 -34Z", t.cloth,
                                 band(-50, 20, t.trim), patch(2, -60))),
    "forest": lambda t: (
        at(16, -48, blade("gold"), 1.3, 32) + at(20, -44, blade(), 1, 68)
        + surface("M-36 -28Q-30 -66 -8 -76Q24 -70 36 -30Z", t.cloth)
        + surface("M-58 -20Q-10 -34 40 -50Q46 -34 38 -20Q0 -18 -58 -20Z", "moss") + jewel(24, -34, "gold", 9)),
    "ember": lambda t: (
        brim(t, 54, -40)
        + cloth("M-32 -32Q-50 -58 -34 -86Q-28 -72 -18 -72Q-20 -98 8 -112Q2 -90 18 -78Q28 -82 30 -94Q52 -60 32 -32"
                "Q0 -24 -32 -32Z", t.cloth, at(0, -38, tongue(), 1.05), band(-47, 20, "red"))),
    "frost": lambda t: (
        pair(at(22, -52, shard("sky"), .95, 34)) + at(0, -60, shard(), 1.2) + pair(fur(34, -6, 10, 22, 6))
        + surface("M-35 -30Q-36 -72 0 -72Q36 -72 35 -30Z", t.cloth) + fur(0, -31, 43, 12, 12) + emblem(t, 0, -54, .55)),
    "storm": lambda t: (
        brim(t, 68, -20)
        + cloth(soft([(-32, -32), (-12, -70), (-26, -74), (26, -120, 2), (14, -88), (32, -86), (20, -60), (33, -32),
                      (0, -27, 30)], 3), t.cloth, band(-52, 24, t.trim)) + emblem(t, 1, -46, .7)),
    "star": lambda t: (
        brim(t, 72, -8) + line("M-58 -92V-70", 3.5, RAMP["gold"][1]) + starlet(-58, -62, 17)
        + cloth("M33 -34Q30 -90 -2 -112Q-38 -128 -60 -90Q-38 -100 -28 -84Q-24 -60 -34 -34Q0 -26 33 -34Z", t.cloth,
                band(-50, 22, t.trim), spark(6, -66, 10), spark(-10, -94, 8), spark(-16, -58, 6))
        + starlet(0, -38, 14, "teal")),
    "moon": lambda t: (
        at(0, -84, crescent(width=4), 1.15) + hood(t, "M-52 26Q-40 4 -43 -20Q-42 -60 0 -62Q42 -60 43 -20Q40 4 52 26")
        + surface(ellipse(0, -90, 11), "cream", 4) + jewel(0, -38, "ice", 12) + pair(jewel(47, 26, "ice", 9))),
    "royal": lambda t: (
        surface("M-38 -40Q-52 -92 0 -94Q52 -92 38 -40Z", t.cloth) + rod("M0 -60V-94", "gold", 8, 3.5)
        + jewel(0, -106, t.stone, 14)
        + surface(soft(mirrored([(0, -80), (14, -54), (28, -74), (34, -50), (56, -70), (38, -28)]), 2), "gold", 5)
        + pair(surface(ellipse(56, -72, 7), "white", 4) + dots([(26, -47, 4)], RAMP["red"][1]))
        + jewel(0, -52, t.stone, 11) + ermine(0, -29, 43, 10)),
    "shadow": lambda t: (
        aura(t, 0, -50, 66) + pair(at(30, -48, horn("rose"), 1.25, -6))
        + hood(t, "M-40 30L-42 16L-56 18Q-42 -4 -43 -26Q-36 -62 0 -88Q36 -62 43 -26Q42 -4 56 18L42 16L40 30")
        + emblem(t, 0, -48, .8)),
    "dawn": lambda t: (
        aura(t, 0, -62, 72) + at(0, -72, sunburst(43)) + flat(ellipse(0, -72, 27), RAMP["gold"][2])
        + pair(at(26, -32, wing(), .66, 4))
        + cloth("M-32 -28Q-34 -62 0 -88Q34 -62 32 -28Z", t.cloth)
        + surface(soft(mirrored([(0, -62), (14, -42), (37, -44), (35, -20), (0, -26)]), 3), "gold", 5)
        + jewel(0, -41, t.stone, 12)),
}


def hat(t):
    return HATS[t.name](t)


def hat_icon(t):
    """A hood without its wearer is dark inside."""
    is_hood = t.name in ("moon", "shadow")
    return many(is_hood and flat(rounded(-32, -34, 64, 54, 10), RAMP[t.cloth][0], width=5)
                + flat(ellipse(0, -6, 24, 22), INK), hat(t))


def skirt(t, hem, *patterns):
    """`hem` is the right half of the outline below the waist."""
    return cloth(soft(mirrored([(0, -2), (25, -2), (27, 30, 14)] + hem), 4), t.cloth, *patterns)


def belt(t, ramp=None):
    return rod("M-26 32Q0 38 26 32", ramp or t.trim, 6, 3.5) + jewel(0, 35, t.stone, 9)


def collar(ramp):
    return surface("M-27 -2Q0 18 27 -2Q26 14 0 24Q-26 14 -27 -2Z", ramp, 4.5)


def stole(ramp):
    return surface("M-7 0H7L15 90H-15Z", ramp, 3.5)


ROBES = {
    "apprentice": lambda t: (
        skirt(t, [(37, 64), (0, 68, 30)], patch(17, 51)) + rod("M-26 33Q0 39 26 33M-8 37L-12 52", "cream", 4, 3)
        + collar(t.trim)),
    "forest": lambda t: (
        skirt(t, [(46, 64, 1), (28, 58), (24, 74, 1), (11, 62), (0, 77, 1)], line("M-14 42L-20 58M14 42L20 58", 3))
        + belt(t) + pair(at(8, 4, blade("moss"), .85, 108)) + at(0, 2, blade("moss"), .62, 180)),
    "ember": lambda t: (
        pair(at(38, 68, tongue(), .9, 42))
        + skirt(t, [(44, 70), (0, 76, 30)], many(at(x, 80, tongue(), .8) for x in (-26, 0, 26))) + belt(t, "red")
        + pair(at(26, 14, tongue(), .72, 48)) + collar("red")),
    "frost": lambda t: (
        pair(at(28, 12, shard("sky"), .9, 52)) + skirt(t, [(47, 68), (0, 72)], stole("white")) + fur(0, 67, 52, 10, 13)
        + belt(t, "sky") + fur(0, 12, 39, 13, 11)),
    "storm": lambda t: (
        surface(rounded(-22, 30, 44, 38, 4), "slate", 5)
        + skirt(t, [(44, 50, 1), (36, 53, 1), (54, 78, 1), (16, 70), (0, 42)],
                pair(line("M6 44L20 66L46 73", 6, RAMP["gold"][1]))) + belt(t)
        + pair(surface(soft([(12, 2), (58, -6, 1), (38, 24), (16, 20)], 4), t.trim, 4.5)) + emblem(t, 0, 20, .5)),
    "star": lambda t: (
        skirt(t, [(44, 73), (0, 78, 30)], band(58, 24, t.trim), spark(-17, 50, 8), spark(19, 52, 6)) + belt(t)
        + collar(t.trim) + pair(starlet(33, 11, 18))),
    "moon": lambda t: (
        skirt(t, [(34, 56, 20), (58, 72, 1), (0, 82, 40)], stole("steel"), band(64, 24, t.trim, 4)) + belt(t)
        + collar(t.trim) + pair(at(36, 8, crescent(width=7), .55, 35)) + emblem(t, 0, 56, .5)),
    "royal": lambda t: (
        skirt(t, [(48, 73), (0, 78, 30)], stole("cream"), band(58, 24, t.trim), rod("M-24 8L26 44", "sky", 9, 3))
        + belt(t) + ermine(0, 12, 33, 10)
        + pair(rod("M32 14V27M41 14V27M50 14V25", "gold", 4, 3)
               + surface("M24 16Q26 -4 44 0Q56 4 56 16Z", "gold", 4.5))),
    "shadow": lambda t: (
        skirt(t, [(58, 74, 1), (36, 62), (34, 81, 1), (18, 66), (10, 82, 1), (0, 68)], stole("dark")) + belt(t)
        + pair(at(38, 8, horn("white"), .68, 30) + surface("M14 4Q40 -8 54 22Q30 26 14 18Z", "ash", 4.5))
        + emblem(t, 0, 20, .55)),
    "dawn": lambda t: (
        pair(surface("M20 30Q50 44 62 72Q40 76 24 66Z", "gold", 5))
        + skirt(t, [(43, 73), (0, 80, 30)], stole("gold"), band(60, 24, t.trim)) + collar(t.trim)
        + pair(at(22, 14, wing("gold", 6.5), .62, 14)) + at(0, 34, sunburst(19, 8)) + jewel(0, 34, t.stone, 9, 3)),
}

# What hangs or spreads behind the finer robes
BACKS = {
    "storm": lambda t: surface(soft(mirrored([(30, 4), (60, 40), (50, 42), (64, 66)]), 2), "white", 5),
    "star": lambda t: (
        pair(surface("M10 6L26 -20L56 -30Q50 -4 34 12Z", t.trim, 5))
        + cloth("M-30 2Q-62 26 -72 70Q0 82 72 70Q62 26 30 2Z", "sky", spark(-56, 62, 7), spark(56, 62, 7))),
    "moon": lambda t: at(0, 4, crescent("cream", 2.2), 2.35),
    "royal": lambda t: (surface("M-36 0Q-76 20 -82 70H82Q76 20 36 0Z", t.cloth)
                        + pair(ermine(58, 69, 27, 10) + surface("M14 6Q20 -30 50 -28Q58 -8 40 8Z", "white", 5))),
    "shadow": lambda t: aura(t, 0, 14, 80) + pair(at(20, 16, bat_wing(width=4), 1.3, -6)),
    "dawn": lambda t: (aura(t, 0, 10, 86)
                       + pair(at(22, 42, wing("gold"), 1, 34) + at(20, 14, wing(width=3.8), 1.38, -2))),
}


def robe(t):
    return ROBES[t.name](t)


def back(t):
    return BACKS[t.name](t) if t.name in BACKS else None


def robe_icon(t):
    arm = cloth("M20 0Q40 6 52 42L33 50L20 26Z", t.cloth, line("M50 38L30 47", 9, RAMP[t.trim][1]))
    neck = flat(ellipse(0, 0, 20, 8), RAMP[t.cloth][0], width=5)
    return many(back(t) and at(0, 4, back(t), .8), pair(arm), robe(t), neck)


def sleeve(t):
    """The arm that holds the staff."""
    return surface(ellipse(60, 38, 9), "skin", 5) + surface("M24 20Q46 16 60 26L54 48Q36 44 22 36Z", t.cloth, 5.5)
