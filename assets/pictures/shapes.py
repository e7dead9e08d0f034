"""Shapes that several pictures share: coins and gems, the signs of the elements, books, chests, hearts, skulls."""
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eyes, flat, flipped, halo, inside, jewel, line, many, number, pair,
                 rod, rounded, smooth, soft, spark, star, surface, trace)

ELEMENTS = {"fire": "fire", "ice": "ice", "thunder": "gold", "light": "cream", "poison": "leaf", "dark": "violet"}
PET_ELEMENTS = ("fire", "ice", "thunder", "light")


def coin(ramp="gold", sign=None, r=44):
    """A coin with a raised rim; the sign lies in its middle."""
    shadow = RAMP[ramp][0]
    return (surface(ellipse(0, 0, r), ramp, 6) + line(ellipse(0, 0, r * .72), 4, shadow, .8) +
            (sign or flat(soft([(0, -20), (14, 0), (0, 20), (-14, 0)], 3), shadow)) + spark(-r * .42, -r * .46, r * .2))


def gem(ramp="sky", r=42):
    """A cut stone seen from the side."""
    shadow, base, light = RAMP[ramp]
    top, girdle = -r * .78, -r * .2
    body = soft([(-r * .55, top), (r * .55, top), (r, girdle), (0, r * .95), (-r, girdle)], 6)
    n = number
    facets = (flat(f"M{n(-r * .34)} {n(girdle)}L{n(r * .34)} {n(girdle)}L0 {n(r * .9)}Z", light, .55)
              + flat(f"M{n(-r * .55)} {n(top)}L{n(-r * .34)} {n(girdle)}H{n(-r)}Z", light, .7)
              + flat(f"M{n(r * .34)} {n(girdle)}H{n(r)}L0 {n(r * .9)}Z", shadow, .45))
    return surface(body, ramp, 6) + inside(body, facets) + line(body, 6) + spark(r * .35, -r * .5, r * .22)


def bolt(ramp="gold", k=1.0):
    points = [(12, -46), (-30, 8), (-4, 8), (-12, 46), (30, -10), (5, -10)]
    return surface(soft([(x * k, y * k) for x, y in points], 5), ramp, 6)


def flame(ramp="fire", inner="gold", k=1.0):
    outer = smooth([(x * k, y * k) for x, y in ((4, -48), (16, -22), (30, -14), (34, 14), (18, 40), (-14, 42),
                                                (-34, 18), (-26, -10), (-12, -18))])
    heart = smooth([(x * k, y * k) for x, y in ((2, -8), (14, 12), (8, 32), (-10, 33), (-15, 15))])
    return surface(outer, ramp, 6) + flat(heart, RAMP[inner][2])


def snow(ramp="ice", k=1.0):
    arm = trace("M", 0, 0, "V", -42 * k, "M", -13 * k, -36 * k, "L", 0, -24 * k, "L", 13 * k, -36 * k)
    arms = [at(0, 0, line(arm, 18 * k), turn=i * 60) for i in range(6)]
    lights = [at(0, 0, line(arm, 8 * k, RAMP[ramp][1 + i % 2]), turn=i * 60) for i in range(6)]
    return many(arms, lights) + flat(ellipse(0, 0, 7 * k), "#fff")


def drop(ramp="leaf", k=1.0):
    return surface(
        smooth([(x * k, y * k)
                for x, y in ((0, -46), (16, -16), (32, 14), (16, 40), (-16, 40), (-32, 14), (-16, -16))]), ramp, 6)


def sun(ramp="gold", k=1.0):
    return surface(star(8, 46 * k, 30 * k, r=5), ramp, 6) + surface(ellipse(0, 0, 22 * k), "cream", 5)


def moon(ramp="violet", k=1.0):
    return surface(
        smooth([(x * k, y * k) for x, y in ((14, -42), (-20, -34), (-40, 0), (-20, 36), (16, 42), (36, 26), (8, 20),
                                            (-8, -6), (2, -30))]), ramp, 6)


def element(name, k=1.0):
    """The sign of an element: one shape each, so that it can be told without its colour."""
    return {"fire": flame, "ice": snow, "thunder": bolt, "light": sun, "poison": drop, "dark": moon}[name](k=k)


def book(ramp="violet", sign=None):
    return (surface(rounded(-36, -40, 76, 84, 10), (INK, RAMP[ramp][0], RAMP[ramp][0]), 6)
            + flat(rounded(-26, 28, 62, 11, 3), "#FFF8E6", width=4) + surface(rounded(-38, -44, 72, 74, 10), ramp, 6)
            + line("M-24 -42V28", 4, RAMP[ramp][0]) + at(6, -7, sign or jewel(0, 0, "gold", 16), 1))


def book_of_monsters():
    return book("rose", eyes(9, 0, 6, True))


def scroll(ramp="cream", sign=None, band="rose"):
    roll = surface(rounded(-44, -10, 88, 20, 10), ramp, 5)
    return (surface(rounded(-34, -32, 68, 64, 4), ramp, 6) +
            (sign or many(line(f"M-18 {y}H{x}", 5, RAMP["cream"][0])
                          for y, x in ((-10, 18), (2, 18), (14, 4)))) + at(0, -36, roll) + at(0, 36, roll)
            + flat(ellipse(-39, -36, 3.5), RAMP[band][0]) + flat(ellipse(39, 36, 3.5), RAMP[band][0]))


def potion(ramp="rose", neck=12):
    body = smooth([(neck, -16), (34, 10), (30, 36), (0, 44), (-30, 36), (-34, 10), (-neck, -16)], 1)
    liquid = inside(body, surface(rounded(-50, 4, 100, 60, 0), ramp, 0, 1) + flat(ellipse(0, 5, 40, 5), RAMP[ramp][2]))
    return (surface(body, ("#9DB4D8", "#DDE9FA", "#FFFFFF"), 6) + liquid + line(body, 6)
            + flat(ellipse(-9, 22, 4.5), "#fff", .7) + flat(ellipse(8, 30, 3), "#fff", .7)
            + surface(rounded(-neck - 3, -32, neck * 2 + 6, 20, 6), "steel", 5)
            + surface(rounded(-neck + 2, -46, neck * 2 - 4, 18, 6), "wood", 5)
            + line("M-24 14Q-26 24 -20 31", 5, "#fff", .8))


def chest(ramp="wood", trim="gold", opened=False, shine=False):
    """A treasure chest: the lid rises when it is open."""
    box = surface(rounded(-44, -4, 88, 46, 9), ramp, 6) + many(
        surface(rounded(x, -4, 15, 46, 3), trim, 4) for x in (-34, 19))
    lid_shape = soft([(-46, 0, 8), (-46, -20, 22), (-28, -38, 20), (28, -38, 20), (46, -20, 22), (46, 0, 8)], 14)
    lid = surface(lid_shape, ramp, 6) + inside(
        lid_shape, many(surface(rounded(x, -44, 15, 44, 3), trim, 4) for x in (-34, 19))) + line(lid_shape, 6)
    lock = surface(soft([(-11, -12), (11, -12), (11, 6), (0, 15),
                         (-11, 6)], 5), "cream" if trim == "gold" else "gold", 5) + line("M0 -4V3", 5)
    if not opened:
        return box + at(0, 0, lid) + at(0, 2, lock)
    heap = many(surface(ellipse(x, y, 10), "gold", 4) for x, y in ((-22, -6), (22, -6), (-8, -12), (10, -13), (0, -4)))
    raised = soft([(-42, -4, 2), (-52, -44, 8), (-30, -60, 16), (30, -60, 16), (52, -44, 8), (42, -4, 2)])
    lining = flat(soft([(-34, -4), (-41, -40), (-26, -50), (26, -50), (41, -40), (34, -4)], 8), RAMP[ramp][0], width=4)
    return (surface(raised, trim, 6) + lining + halo(0, -12, 44, GLOW, .9) + heap + box + at(0, 14, lock)
            + spark(-20, -32, 9) + spark(24, -28, 7))


def egg(ramp="leaf", spot="cream", k=1.0):
    """An egg in its element's colour with spots."""
    body = smooth([(0, -46), (24, -24), (33, 10), (20, 38), (0, 45), (-20, 38), (-33, 10), (-24, -24)])
    spots = dots(((-16, -8, 9), (12, -22, 7), (18, 14, 10), (-8, 26, 8), (-32, 20, 8), (2, 4, 4)), RAMP[spot][1], .9)
    return surface(body, ramp, 6) + inside(body, spots) + line(body, 6) + flat(ellipse(-15, -25, 5, 8), "#fff", .8)


def ticket(ramp="gold", sign=None):
    """A strip with notched ends."""
    shape = ("M-40 -26H40Q46 -26 46 -20V-10Q36 -8 36 0Q36 8 46 10V20Q46 26 40 26H-40Q-46 26 -46 20V10Q-36 8 -36 0"
             "Q-36 -8 -46 -10V-20Q-46 -26 -40 -26Z")
    return at(0,
              0,
              surface(shape, ramp, 6) + line("M-20 -20V20", 4, RAMP[ramp][0])
              + at(8, 0, sign or surface(star(5, 17, 8.5, r=3), "cream", 4)),
              turn=-14)


def pouch(ramp="clay", sign=None):
    return (surface(smooth([(14, -18), (38, 14), (32, 40), (0, 45), (-32, 40), (-38, 14), (-14, -18)]), ramp, 6)
            + surface(soft([(-22, -42), (-8, -36), (0, -44), (8, -36), (22, -42), (15, -18), (-15, -18)], 5), ramp, 6)
            + rod("M-15 -18H15", "gold", 6, 4) + at(0, 14, sign or jewel(0, 0, "gold", 14)))


def medal(ramp="gold", band="sky", sign=None):
    strip = soft([(-26, -46), (-6, -46), (8, -6), (-8, 0)], 3)
    return (surface(strip, band, 5) + flipped(surface(strip, band, 5)) + surface(ellipse(0, 14, 31), ramp, 6)
            + line(ellipse(0, 14, 21), 4, RAMP[ramp][0], .8)
            + at(0, 14, sign or surface(star(5, 17, 8.5, r=3), "cream", 4)))


def shard(ramp="violet", sign=None):
    """A broken piece of something greater."""
    return (surface(soft([(-34, -30), (4, -46), (40, -18), (20, 2), (34, 30), (-6, 44), (-18, 16),
                          (-42, 10)], 5), ramp, 6) +
            (sign or line("M-18 -14L4 -26L18 -14", 5, RAMP[ramp][2])) + spark(12, 20, 8))


def lantern(ramp="rose", sign=None):
    return (line("M0 -46V-34", 5)
            + surface(smooth([(0, -32), (30, -22), (38, 2), (28, 24), (0, 32), (-28, 24), (-38, 2),
                              (-30, -22)]), ramp, 6) + line("M-13 -27Q-22 2 -13 26M13 -27Q22 2 13 26", 4, RAMP[ramp][0])
            + surface(rounded(-17, -38, 34, 11, 4), "gold", 5) + surface(rounded(-17, 26, 34, 10, 4), "gold", 5)
            + rod("M0 38V46", "gold", 4, 3) + (at(0, 0, sign) if sign else flat(ellipse(0, 0, 9, 12), GLOW, .9)))


def crown(ramp="gold"):
    return (surface(soft([(-44, -26), (-20, -4), (0, -38), (20, -4), (44, -26), (34, 32), (-34, 32)], 6), ramp, 6)
            + many(surface(ellipse(x, y, 7), "rose", 4)
                   for x, y in ((-43, -28), (0, -39),
                                (43, -28))) + line("M-32 20H32", 4, RAMP[ramp][0]) + jewel(0, 8, "sky", 12))


def royal_chest():
    return chest("violet", "gold") + at(0, -52, crown(), .62)


def gift(ramp="rose", band="gold"):
    bow = surface("M0 -26Q-30 -52 -32 -32Q-32 -20 0 -22Q32 -20 32 -32Q30 -52 0 -26Z", band, 5)
    return (surface(rounded(-36, -8, 72, 50, 7), ramp, 6) + surface(rounded(-9, -8, 18, 50, 1), band, 4)
            + surface(rounded(-42, -24, 84, 22, 7), ramp, 6) + surface(rounded(-10, -24, 20, 22, 1), band, 4) + bow)


def leaf(ramp="leaf"):
    return surface("M-36 36Q-50 -32 40 -42Q44 30 -20 30Z", ramp, 6) + line("M-38 40Q-8 8 20 -20", 5, RAMP[ramp][0])


def heart(ramp="rose", k=1.0):
    return surface(
        smooth([(x * k, y * k)
                for x, y in ((0, -22), (20, -40), (42, -24), (36, 6), (0, 42), (-36, 6), (-42, -24),
                             (-20, -40))], .8), ramp, 6) + flat(ellipse(-22 * k, -20 * k, 7 * k, 5 * k), "#fff", .8)


def shield(ramp="sky", sign=None):
    rim = "M0 -44Q22 -32 38 -34Q42 22 0 46Q-42 22 -38 -34Q-22 -32 0 -44Z"
    field = "M0 -30Q16 -22 26 -23Q27 16 0 33Q-27 16 -26 -23Q-16 -22 0 -30Z"
    return many(surface(rim, "steel", 6), surface(field, ramp, 5), sign)


def feather(ramp="sky"):
    return rod("M-34 42L-4 4", "cream", 5, 4) + surface("M-24 28Q-34 -20 38 -46Q44 4 10 16L4 8L2 20Q-8 28 -24 28Z",
                                                        ramp, 6) + line("M-18 22Q6 -4 28 -34", 4, RAMP[ramp][2])


def firework(ramp="rose"):
    return rod("M0 16V46", "wood", 5, 4) + surface(rounded(-13, -20, 26, 44, 5), ramp, 6) + line(
        "M-12 -2L12 -12M-12 12L12 2", 5, RAMP["gold"][1]) + surface(soft([(0, -46), (20, -18),
                                                                          (-20, -18)], 4), "gold", 6)


def clover():
    petal = surface("M0 0Q-34 -12 -26 -34Q-12 -44 0 -28Q12 -44 26 -34Q34 -12 0 0Z", "leaf", 5)
    return rod("M0 4Q6 30 18 44", "moss", 5, 4) + many(at(0, 0, petal, turn=t) for t in (0, 90, 180, 270))


def star_dust():
    return many(halo(0, 0, 48, RAMP["teal"][1], .7), surface(star(5, 40, 21, r=8), "teal", 6),
                surface(star(5, 14, 7, -34, 30, 2), "gold", 4), surface(star(5, 11, 6, 36, -32, 2), "gold", 4),
                spark(-8, -12, 9))


def heap_of_coins():
    spots = ((-24, 34), (24, 34), (0, 38), (-24, 24), (24, 24), (0, 27), (-13, 12), (13, 13), (-13, 2), (13, 3),
             (0, -8), (0, -18))
    return many(surface(ellipse(x, y, 15, 9), "gold", 5) for x, y in spots) + spark(26, -14, 11)


def heap_of_gems():
    return at(-22, 18, gem("sky"), .55) + at(22, 18, gem("sky"), .55) + at(0, -10, gem("sky"), .72)


def chest_of_gems():
    stones = at(0, -22, gem("sky"), .5) + at(-22, -14, gem("violet"), .4) + at(22, -14, gem("rose"), .4)
    return stones + surface(rounded(-44, 0, 88, 46, 9), "wood", 6) + surface(rounded(-9, 6, 18, 24, 5), "gold", 5)


def treasure_map():
    sheet = soft([(-44, -30), (-15, -38), (15, -30), (44, -38), (44, 30), (15, 38), (-15, 30), (-44, 38)], 4)
    folds = line("M-15 -36V30M15 -30V37", 3, RAMP["cream"][0])
    road = line("M-32 18L-18 2L0 10L14 -8", 5, RAMP["clay"][1]) + line("M22 -20L34 -8M34 -20L22 -8", 7, RAMP["red"][1])
    return surface(sheet, "cream", 6) + folds + road


def trophy():
    ear = surface("M-40 -34H-24V-22H-30Q-28 -8 -18 -6L-16 4Q-42 -2 -40 -34Z", "gold", 5)
    cup = surface("M-27 -42H27Q28 4 8 12V24H-8V12Q-28 4 -27 -42Z", "gold", 6)
    return pair(ear) + cup + surface(rounded(-23, 24, 46, 18, 6), "wood", 6) + surface(
        star(5, 14, 7, 0, -18, 3), "cream", 4)


def hourglass():
    glass = surface("M-24 -36H24Q24 -12 5 0Q24 12 24 36H-24Q-24 12 -5 0Q-24 -12 -24 -36Z", "steel", 6)
    sand = flat("M-15 -20H15Q10 -8 0 -2Q-10 -8 -15 -20ZM-17 32Q-14 16 0 14Q14 16 17 32Z", RAMP["gold"][1])
    return glass + sand + surface(rounded(-31, -46, 62, 13, 6), "wood", 5) + surface(
        rounded(-31, 33, 62, 13, 6), "wood", 5)


def bomb():
    fuse = rod("M14 -26Q22 -44 34 -38", "cream", 5, 4) + spark(36, -38, 14, RAMP["fire"][1]) + spark(36, -38, 8)
    return surface(ellipse(-2, 8, 34), "dark", 6) + surface(rounded(2, -32, 20, 14, 4), "stone", 5) + fuse + flat(
        ellipse(-14, -6, 7, 5), "#fff", .7)


def skull():
    head = surface("M-36 -6Q-36 -42 0 -42Q36 -42 36 -6Q36 12 22 16V36Q0 44 -22 36V16Q-36 12 -36 -6Z", "cream", 6)
    holes = many(flat(ellipse(x, -4, 10, 11), INK) for x in (-14, 14)) + flat(soft([(0, 6), (6, 16), (-6, 16)], 2), INK)
    return head + holes + line("M-8 26V36M8 26V36", 4)


def fruit(ramp):
    body = smooth([(0, -18), (20, -34), (38, -12), (32, 24), (0, 40), (-32, 24), (-38, -12), (-20, -34)])
    return surface(body, ramp, 6) + rod("M0 -20Q0 -34 8 -44", "wood", 5, 4) + surface(
        "M8 -34Q20 -52 38 -42Q30 -26 8 -34Z", "leaf", 4)
