"""War souls: the spirits of old heroes. A face over shoulders that end in a ghostly flame; what they wear tells them
apart."""
import items
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eye, eyes, faded, flat, halo, jewel, line, many, pair, rod, smooth,
                 soft, stare, surface)

FACE = ellipse(0, -8, 24, 25)


def spirit(cloth, skin="skin", behind=None, front=None, mouth="M-6 7Q0 11 6 7", look=None):
    """Shoulders in the colour of the cloth that trail away, the face, and what lies behind and before it."""
    body = smooth([(0, 14), (26, 18), (42, 34), (30, 46), (20, 42), (10, 56), (-2, 46), (-14, 58), (-20, 44), (-34, 48),
                   (-42, 32), (-26, 18)])
    light = halo(0, 4, 52, RAMP["violet"][2], .55)
    face = surface(FACE, skin, 5) + line(mouth, 4) + dots(((-15, 3, 5), (15, 3, 5)), RAMP["rose"][1], .5)
    return many(light, behind, surface(body, cloth, 6), face, look or eyes(9, -6, 5), front)


def knight():
    """Sir Bramble: a helmet wound with thorns."""
    helmet = surface("M-29 -4Q-32 -44 0 -45Q32 -44 29 -4L20 -8V-16H-20V-8Z", "steel", 5)
    thorns = line("M-28 -26Q-10 -36 6 -26Q18 -18 28 -28", 9) + line("M-28 -26Q-10 -36 6 -26Q18 -18 28 -28", 4,
                                                                    RAMP["leaf"][1])
    spikes = many(
        flat(soft([(x - 5, y), (x + 5, y), (x, y - 11)], 1), RAMP["leaf"][2], width=3)
        for x, y in ((-16, -33), (2, -30), (20, -25)))
    return spirit("moss", front=helmet + thorns + spikes)


def queen():
    """Queen Aurora: long pale hair under a crown of ice."""
    hair = surface("M-28 -12Q-46 20 -34 44Q-20 40 -18 10H18Q20 40 34 44Q46 20 28 -12Q26 -40 0 -40Q-26 -40 -28 -12Z",
                   "white", 5)
    fringe = surface("M-25 -10Q-24 -34 0 -34Q24 -34 25 -10Q12 -20 0 -20Q-12 -20 -25 -10Z", "white", 4.5)
    crown = surface(soft([(-26, -30), (-26, -50), (-12, -38), (0, -58), (12, -38), (26, -50), (26, -30)], 3), "ice", 5)
    return spirit("sky", behind=hair, front=fringe + crown + jewel(0, -37, "rose", 7, 3))


def archer():
    """Old Archer Finn: hood, grey beard, a feather."""
    hood = surface("M-32 22Q-42 -44 0 -50Q42 -44 32 22Q28 -24 0 -28Q-28 -24 -32 22Z", "leaf", 5)
    beard = surface("M-22 2Q-20 30 0 36Q20 30 22 2Q10 8 0 4Q-10 8 -22 2Z", "white", 4.5) + line("M-6 14Q0 18 6 14", 4)
    return spirit("leaf", behind=at(30, -34, items.feather("red"), .42, 20), front=hood + beard, mouth="M0 8V8.1")


def captain():
    """Captain Mira: a sailor's hat and an eye patch."""
    hair = surface("M-26 -8Q-38 22 -26 32L-14 20V-8ZM26 -8Q38 22 26 32L14 20V-8Z", "fire", 5)
    hat = surface("M-42 -20Q-34 -52 0 -46Q34 -52 42 -20Q20 -30 0 -26Q-20 -30 -42 -20Z", "slate", 5) + at(
        0, -37, items.skull(), .2)
    patch = eye(-9, -6, 5) + flat(ellipse(9, -6, 8, 7), INK) + line("M-22 -18L24 0", 3.5)
    return spirit("red", behind=hair, front=hat, look=patch)


def twin():
    """Twin Shadow: a mask, and the other one looking over the shoulder."""
    other = faded(at(22, -14, surface(FACE, "violet", 5) + stare(9, -6, 6), .86), .75)
    mask = surface("M-26 -14Q0 -24 26 -14V2Q0 12 -26 2Z", "slate", 4.5)
    hood = surface("M-30 14Q-36 -42 0 -46Q36 -42 30 14Q26 -20 0 -24Q-26 -20 -30 14Z", "slate", 5)
    return spirit("slate", behind=other, front=mask + stare(10, -6, 6) + hood)


def alchemist():
    """Alchemist Oro: bald, round spectacles, a flask."""
    glasses = many(line(ellipse(x, -6, 9), 8) + line(ellipse(x, -6, 9), 3.5, RAMP["gold"][1]) for x in (-10, 10))
    whiskers = surface("M-18 8Q-8 2 0 6Q8 2 18 8Q10 16 0 11Q-10 16 -18 8Z", "wood", 4)
    tufts = surface("M-24 -14Q-36 -16 -32 2Q-26 4 -23 -2Z", "wood", 4.5)
    return spirit("gold",
                  behind=pair(tufts),
                  front=glasses + whiskers + at(34, 26, items.potion("leaf"), .4),
                  mouth="M0 12V12.1")


def spear():
    """Spear of Dawn: a golden helmet with wings."""
    shaft = at(
        34, 0,
        rod("M0 50V-34", "wood", 6, 4) + surface(soft([(0, -58), (9, -36), (0, -28), (-9, -36)], 2), "gold", 4.5))
    wing = surface("M-26 -24Q-52 -34 -46 -58Q-32 -52 -20 -38Z", "white", 4.5)
    helmet = surface("M-27 -4Q-32 -44 0 -45Q32 -44 27 -4Q20 -22 0 -22Q-20 -22 -27 -4Z", "gold", 5)
    return spirit("cream", behind=shaft + pair(wing), front=helmet + jewel(0, -33, "fire", 8, 3))


def beastmaster():
    """Beastmaster Tala: a wolf's head worn as a hood."""
    ear = surface("M-28 -30L-32 -60L-10 -44Z", "stone", 5)
    pelt = surface("M-33 18Q-42 -44 0 -50Q42 -44 33 18L24 6Q26 -18 14 -22L0 -14L-14 -22Q-26 -18 -24 6Z", "stone", 5)
    paint = line("M-18 2H-10M10 2H18M-18 -2H-12M12 -2H18", 3, RAMP["red"][1])
    return spirit("clay", "clay", front=pair(ear) + pelt + eyes(13, -36, 4) + paint)


def saint():
    """Saint Willow: a green veil and a ring of light."""
    ring_of_light = line(ellipse(0, -50, 22, 7), 10) + line(ellipse(0, -50, 22, 7), 4.5, GLOW)
    veil = surface("M-34 34Q-40 -40 0 -44Q40 -40 34 34L22 26Q28 -20 0 -26Q-28 -20 -22 26Z", "moss", 5)
    shut = line("M-14 -5Q-9 0 -4 -5M4 -5Q9 0 14 -5", 4)
    return spirit("white", front=veil + ring_of_light + at(0, -34, items.leaf(), .2), look=shut)


SOULS = {
    "bramble": (knight, "70001 Sir Bramble"), "aurora": (queen, "70002 Queen Aurora"),
    "finn": (archer, "70003 Old Archer Finn"), "mira": (captain, "70004 Captain Mira"),
    "twin": (twin, "70005 Twin Shadow"), "oro": (alchemist, "70006 Alchemist Oro"),
    "dawn": (spear, "70007 Spear of Dawn"), "tala": (beastmaster, "70008 Beastmaster Tala"),
    "willow": (saint, "70009 Saint Willow")
}


def pictures(book):
    for name, (draw, what) in SOULS.items():
        art = draw()
        book.icon("Public", f"soul-{name}", art, f"war soul {what}")
        book.icon("Public", f"soul-{name}-shard", at(0, 0, items.shard("violet", at(0, 0, draw(), .56))),
                  f"fragment of the war soul {what}")
