"""War souls: the spirits of old heroes, each with its own build, weapon and pose. In place of legs they trail away."""
import icons
import shapes
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eye, eyes, flat, halo, jewel, line, many, pair, rod, rounded, soft,
                 spark, star, stare, surface)

FACE = ellipse(0, -8, 24, 25)


def head(x, y, behind=None, front=None, skin="skin", mouth="M-6 7Q0 11 6 7", look=None, turn=0):
    """The face, and what lies behind and before it."""
    face = surface(FACE, skin, 5) + line(mouth, 4) + dots(((-15, 3, 5), (15, 3, 5)), RAMP["rose"][1], .5)
    return at(x, y, many(behind, face, look or eyes(9, -6, 5), front), .86, turn)


def trail(x, y, turn=0, k=1.0):
    """The ghostly flame below the waist."""
    return at(x, y, surface("M-19 -6Q-22 22 -2 28Q10 32 4 44Q30 32 19 14Q16 6 19 -6Z", "teal", 4.5), k, turn)


def arm(path, cloth, x, y, skin="skin"):
    return rod(path, cloth, 10, 4.5) + surface(ellipse(x, y, 7), skin, 4)


def knight():
    """Sir Bramble stands broad behind a shield of thorns."""
    helmet = surface("M-29 -4Q-32 -44 0 -45Q32 -44 29 -4L20 -8V-16H-20V-8Z", "steel", 5)
    thorns = rod("M-28 -26Q-10 -36 6 -26Q18 -18 28 -28", "leaf", 4, 2.5) + many(
        flat(soft([(x - 5, y), (x + 5, y), (x, y - 11)], 1), RAMP["leaf"][2], width=3)
        for x, y in ((-16, -33), (2, -30), (20, -25)))
    shield = surface(star(9, 36, 24, -30, 26, 1), "leaf", 4) + at(-30, 26,
                                                                  shapes.shield("moss", jewel(0, 0, "rose", 18)), .6)
    return (trail(4, 32, k=.85) + surface(soft([(-34, -4), (36, -4), (24, 38), (-20, 38)], 10), "steel", 5)
            + at(50, -14, icons.sword(), .85, -32) + arm("M30 6L46 16", "steel", 47, 12, "steel")
            + surface(ellipse(30, 0, 14, 11), "moss", 4.5) + head(0, -18, front=helmet + thorns) + shield)


def queen():
    """Queen Aurora, in a gown as wide as a bell, lifts a sceptre of snow."""
    hair = surface("M-28 -12Q-46 20 -34 44Q-20 40 -18 10H18Q20 40 34 44Q46 20 28 -12Q26 -40 0 -40Q-26 -40 -28 -12Z",
                   "white", 5)
    fringe = surface("M-25 -10Q-24 -34 0 -34Q24 -34 25 -10Q12 -20 0 -20Q-12 -20 -25 -10Z", "white", 4.5)
    crown = surface(soft([(-26, -30), (-26, -50), (-12, -38), (0, -58), (12, -38), (26, -50), (26, -30)], 3), "ice", 5)
    gown = surface("M-12 -4L-12 14Q-48 24 -54 62L-36 54L-20 66L0 56L20 66L36 54L54 62Q48 24 12 14L12 -4Z", "sky", 5)
    return (gown + surface("M0 18L18 56H-18Z", "ice", 3.5)
            + head(0, -18, hair, fringe + crown + jewel(0, -37, "rose", 7, 3))
            + rod("M-46 24V-26", "white", 4, 3.5) + at(-46, -36, shapes.snow(), .42)
            + arm("M-14 8L-38 10", "sky", -45, 6))


def archer():
    """Old Archer Finn leans back and draws his bow."""
    hood = surface("M-32 22Q-42 -44 0 -50Q42 -44 32 22Q28 -24 0 -28Q-28 -24 -32 22Z", "leaf", 5)
    beard = surface("M-22 2Q-20 30 0 36Q20 30 22 2Q10 8 0 4Q-10 8 -22 2Z", "white", 4.5) + line("M-6 14Q0 18 6 14", 4)
    bow = line("M30 -38L-6 16L34 60", 2.5, "#fff") + rod("M30 -38Q72 10 34 60", "wood", 7, 4)
    arrow = rod("M-8 16L62 11", "cream", 3, 3) + surface(soft([(60, 2), (76, 10), (61, 20)], 1), "steel", 3.5)
    return (trail(-18, 34, 34, .85) + surface("M-36 -4Q-56 14 -62 40L-34 34L-28 42H2L4 -4Z", "moss", 5)
            + arm("M0 12L42 14", "leaf", 50, 13)
            + head(-18, -18, at(-30, -36, shapes.feather("red"), .42, -70), hood + beard, mouth="M0 8V8.1", turn=-8)
            + bow + arrow + arm("M-34 14L-30 26L-14 19", "leaf", -8, 17))


def captain():
    """Captain Mira, a fist on her hip, swings her cutlass."""
    hair = surface("M-26 -8Q-38 22 -26 32L-14 20V-8ZM26 -8Q38 22 26 32L14 20V-8Z", "fire", 5)
    hat = surface("M-42 -20Q-34 -52 0 -46Q34 -52 42 -20Q20 -30 0 -26Q-20 -30 -42 -20Z", "slate", 5) + at(
        0, -37, shapes.skull(), .2)
    patch = eye(-9, -6, 5) + flat(ellipse(9, -6, 8, 7), INK) + line("M-22 -18L24 0", 3.5)
    coat = surface("M-8 -4L-10 26L-26 54L4 42L12 26L22 42L52 50L28 24L28 -4Z", "red", 5) + rod("M-8 24H28", "gold", 5,
                                                                                               3)
    cutlass = surface("M-46 -14Q-66 -40 -46 -66Q-46 -40 -36 -18Z", "steel", 4.5) + rod("M-52 -10L-32 -18", "gold", 5,
                                                                                       3.5)
    return (trail(10, 32, k=.8) + coat + arm("M28 4L48 12L36 22", "red", 33, 23)
            + head(10, -18, hair, hat, look=patch, turn=8)
            + cutlass + arm("M-8 6L-30 6L-38 -4", "red", -40, -7))


def twin():
    """Twin Shadow: two who dart apart, each with a dagger."""
    def one(cloth):
        mask = surface("M-26 -14Q0 -24 26 -14V2Q0 12 -26 2Z", cloth, 4.5)
        hood = surface("M-30 14Q-36 -42 0 -46Q36 -42 30 14Q26 -20 0 -24Q-26 -20 -30 14Z", cloth, 5)
        return (surface("M8 -4Q-2 30 -22 62Q30 48 44 4Z", cloth, 5)
                + head(28, -14, front=mask + stare(10, -6, 6) + hood, turn=14)
                + surface(soft([(52, 26), (64, 26), (60, 58)], 1), "white", 4) + arm("M30 16L52 20", cloth, 57, 21))

    return at(0, -10, one("violet"), flip=True) + at(0, 4, one("slate"))


def alchemist():
    """Alchemist Oro, round as his flask, holds it up to the light."""
    glasses = many(line(ellipse(x, -6, 9), 8) + line(ellipse(x, -6, 9), 3.5, RAMP["gold"][1]) for x in (-10, 10))
    whiskers = surface("M-18 8Q-8 2 0 6Q8 2 18 8Q10 16 0 11Q-10 16 -18 8Z", "wood", 4)
    tufts = surface("M-24 -14Q-36 -16 -32 2Q-26 4 -23 -2Z", "wood", 4.5)
    vials = rod("M-42 28Q-10 42 22 28", "wood", 6, 3) + many(
        surface(rounded(x, 26, 9, 17, 4), ramp, 3) for x, ramp in ((-28, "rose"), (-14, "sky"), (0, "leaf")))
    return (trail(-10, 44, k=.6) + surface(ellipse(-10, 22, 36, 31), "gold", 5) + vials
            + arm("M-40 8L-54 22", "gold", -55, 27)
            + head(-12, -14, pair(tufts), glasses + whiskers, mouth="M0 12V12.1")
            + arm("M18 8L38 0L40 -10", "gold", 40, -12) + at(42, -36, shapes.potion("leaf"), .52, 10)
            + dots(((24, -56, 4), (60, -58, 3)), RAMP["leaf"][2], width=2.5))


def spear():
    """Spear of Dawn dives on white wings."""
    shaft = rod("M50 -14L-40 44", "wood", 5, 4) + at(-40, 44, surface(soft([(0, -30), (11, -4), (0, 6), (-11, -4)], 2),
                                                                      "gold",
                                                                      4.5), turn=-123)
    wing = surface("M-10 4Q-56 4 -66 -48L-48 -36L-46 -52Q-30 -26 -10 -18Z", "white", 4.5)
    helmet = surface("M-27 -4Q-32 -44 0 -45Q32 -44 27 -4Q20 -22 0 -22Q-20 -22 -27 -4Z", "gold", 5)
    plume = surface("M-6 -42Q0 -66 28 -56Q14 -52 10 -40Z", "fire", 4.5)
    return (pair(wing) + trail(20, 28, -42, .85) + surface(soft([(-18, 0), (16, -6), (32, 20), (4, 38)], 8), "gold", 5)
            + head(-4, -14, plume, helmet + jewel(0, -33, "fire", 8, 3), turn=-12) + shaft
            + surface(ellipse(-10, 25, 7), "skin", 4) + surface(ellipse(26, 2, 7), "skin", 4))


def beastmaster():
    """Beastmaster Tala prowls on her claws, a wolf's head for a hood."""
    ear = surface("M-28 -30L-32 -60L-10 -44Z", "stone", 5)
    pelt = surface("M-33 18Q-42 -44 0 -50Q42 -44 33 18L24 6Q26 -18 14 -22L0 -14L-14 -22Q-26 -18 -24 6Z", "stone", 5)
    paint = line("M-18 2H-10M10 2H18M-18 -2H-12M12 -2H18", 3, RAMP["red"][1])
    claws = rod("M-6 4L-12 16M0 6L-2 19M6 4L8 16", "white", 2.5, 2.5)
    return (surface("M30 20Q66 14 56 -36Q50 -14 30 -6Z", "teal", 4.5)
            + surface("M-20 -2Q20 -22 44 8L38 18L42 30L28 28L22 40L10 32L-20 34Z", "stone", 5)
            + at(-52, 36, claws) + arm("M-30 18L-48 24L-52 32", "clay", -52, 36, "clay")
            + at(-2, 44, claws) + arm("M2 20L6 32L0 40", "clay", -2, 44, "clay")
            + head(-20, 2, None, pair(ear) + pelt + eyes(13, -36, 4) + paint, "clay", turn=-6))


def saint():
    """Saint Willow spreads her arms; twigs hang from her sleeves."""
    ring_of_light = line(ellipse(0, -52, 22, 7), 10) + line(ellipse(0, -52, 22, 7), 4.5, GLOW)
    veil = surface("M-32 26Q-40 -40 0 -44Q40 -40 32 26L22 20Q28 -20 0 -26Q-28 -20 -22 20Z", "moss", 5)
    shut = line("M-14 -5Q-9 0 -4 -5M4 -5Q9 0 14 -5", 4)
    twigs = many(line(f"M{x} 6V{end}", 3) + many(surface(ellipse(x, y, 4.5, 7), "leaf", 2.5)
                                                 for y in range(end, 14, -13))
                 for x, end in ((-52, 34), (-38, 48)))
    return (pair(twigs + arm("M-12 6Q-34 14 -52 0", "white", -57, -4) + spark(-57, -22, 9, GLOW))
            + surface("M-15 -4Q-24 34 -8 52Q2 60 -4 70Q26 56 20 30L15 -4Z", "white", 5) + at(0, 22, shapes.leaf(), .24)
            + head(0, -16, front=veil + ring_of_light, look=shut))


def stargazer():
    """Nyx sits in the crescent of the moon and looks up through her telescope."""
    moon = surface("M-46 -22Q-70 28 -28 54Q14 76 54 40Q62 30 62 18Q34 40 2 30Q-34 18 -46 -22Z", "gold", 5)
    hair = surface("M-26 -14Q-52 6 -46 46Q-36 34 -32 46Q-22 30 -14 34L-6 4Z", "plum", 5)
    fringe = surface("M-26 -2Q-32 -42 2 -42Q28 -40 26 -12Q12 -28 -6 -24Q-18 -20 -26 -2Z", "plum", 4.5)
    gown = surface("M-16 -2Q-26 20 -20 36Q10 50 40 34L56 46L52 22Q30 22 14 0Z", "night", 5) + many(
        spark(x, y, 6, GLOW) for x, y in ((-8, 20), (10, 32), (30, 29)))
    tube = at(34, -34, rod("M-22 0H8", "gold", 10, 4.5) + rod("M8 0H34", "gold", 16, 4.5) + surface(
        ellipse(35, 0, 5, 11), "sky", 4), turn=-38)
    return (trail(46, 48, -48, .6) + moon + gown
            + head(-8, -18, hair, fringe + at(-14, -36, flat(star(5, 9, 4.5), GLOW, width=3)), turn=-14)
            + tube + arm("M2 8Q22 8 28 -18", "night", 28, -22))


SOULS = {
    "bramble": (knight, "70001 Sir Bramble"), "aurora": (queen, "70002 Queen Aurora"),
    "finn": (archer, "70003 Old Archer Finn"), "mira": (captain, "70004 Captain Mira"),
    "twin": (twin, "70005 Twin Shadow"), "oro": (alchemist, "70006 Alchemist Oro"),
    "dawn": (spear, "70007 Spear of Dawn"), "tala": (beastmaster, "70008 Beastmaster Tala"),
    "willow": (saint, "70009 Saint Willow"), "nyx": (stargazer, "70010 Nyx, the Stargazer")
}


def pictures(book):
    for name, (draw, what) in SOULS.items():
        art = halo(0, 4, 56, RAMP["violet"][2], .55) + draw()
        book.icon("Public", f"soul-{name}", art, f"war soul {what}")
        book.icon("Public", f"soul-{name}-shard", at(0, 0, shapes.shard("violet", at(0, -2, draw(), .5))),
                  f"fragment of the war soul {what}")
