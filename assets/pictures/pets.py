"""Pets: friends that fly or hop beside the mage. Big heads, small bodies; ears, tail and face make the kind."""
from creatures import creature, smile
from kit import (INK, RAMP, at, ellipse, eyes, flat, flipped, halo, line, many, pair, rod, rounded, smooth, soft, star,
                 surface)

CHEEKS = many(flat(ellipse(x, -50, 6, 4), RAMP["rose"][1], .65) for x in (-25, 25))


def cub(a, b, ears, tail, muzzle, extra=None):
    """The common build of the furry ones."""
    paw = surface(ellipse(-15, -5, 11, 7), a, 5)
    head = surface(smooth([(0, -96), (32, -84), (39, -56), (22, -33), (-22, -33), (-39, -56), (-32, -84)]), a, 6)
    return [("tail", "right", tail),
            ("body", "body",
             surface(smooth([(0, -42), (22, -32), (26, -8), (14, -1), (-14, -1), (-26, -8),
                             (-22, -32)]), a, 6) + flat(ellipse(0, -17, 13, 13), RAMP[b][1])), ("left", "left", paw),
            ("paw", "body", flipped(paw)), ("ears", "top", pair(ears)),
            ("head", "top", many(head, muzzle, CHEEKS, extra)), ("eyes", "eyes", eyes(16, -62, 7.5))]


def nose(b, width=17):
    return surface(ellipse(0, -47, width, 11), b, 0, .6) + flat(ellipse(0, -53, 4.5, 3.5), INK) + line(
        "M-7 -46Q-3 -42 0 -47Q3 -42 7 -46", 3.5)


def cat(a, b):
    whiskers = line("M-34 -54L-48 -58M-34 -47L-47 -45M34 -54L48 -58M34 -47L47 -45", 3.5)
    ear = surface("M-36 -74L-35 -108L-10 -92Z", a, 6) + flat(soft([(-30, -82), (-30, -99), (-17, -91)], 2), RAMP[b][1])
    return cub(a, b, ear, rod("M20 -8Q50 -8 44 -34Q40 -48 52 -52", a, 10, 5), nose(b),
               whiskers + line("M-8 -92V-82M0 -94V-80M8 -92V-82", 5, RAMP[a][0]))


def fox(a, b):
    ear = surface("M-37 -72L-42 -116L-10 -92Z", a, 6) + flat(soft([(-33, -84), (-36, -104), (-19, -91)], 2), INK)
    tail = surface(smooth([(18, -6), (46, -2), (62, -30), (54, -62), (38, -44),
                           (30, -22)]), a, 6) + surface(smooth([(54, -64), (63, -40), (56, -30), (46, -38),
                                                                (42, -50)]), b, 5)
    return cub(
        a, b, ear, tail,
        surface("M-39 -56Q-20 -54 0 -66Q20 -54 39 -56Q30 -34 0 -33Q-30 -34 -39 -56Z", b, 0, .7)
        + flat(ellipse(0, -47, 5.5, 4), INK) + line("M-6 -40Q0 -36 6 -40", 3.5))


def bear(a, b):
    ear = surface(ellipse(-28, -88, 13), a, 6) + flat(ellipse(-28, -87, 6), RAMP[b][1])
    return cub(a, b, ear, surface(ellipse(24, -14, 8), a, 5), nose(b, 19), rod("M-26 -34Q0 -24 26 -34", "sky", 8, 4.5))


def bunny(a, b):
    ear = surface(smooth([(-14, -86), (-28, -92), (-36, -122), (-26, -140),
                          (-13, -124)]), a, 6) + flat(ellipse(-24, -114, 5, 15), RAMP[b][2])
    return cub(
        a, b, ear, surface(ellipse(25, -12, 10), a, 5),
        flat(soft([(-5, -54), (5, -54), (0, -48)], 2), RAMP["rose"][0]) + line("M-6 -43Q-3 -40 0 -45Q3 -40 6 -43", 3.5)
        + flat(rounded(-4, -42, 8, 7, 2), "#fff", width=3))


def squirrel(a, b):
    ear = surface("M-32 -78Q-44 -104 -28 -108Q-16 -104 -14 -92Z", a, 6)
    mark = flat(soft([(4, -14), (-9, 3), (-1, 3), (-4, 14), (9, -3), (1, -3)], 1.5), RAMP["gold"][1], width=3)
    tail = surface(smooth([(16, -4), (44, -6), (62, -36), (58, -74), (36, -86), (28, -68), (42, -54),
                           (34, -34)]), a, 6) + at(50, -46, mark, 1.1)
    return cub(a, b, ear, tail, nose(b, 15), at(0, -82, mark))


def pony(a, b):
    ear = surface("M-30 -80L-34 -106L-14 -94Z", a, 6)
    mane = surface("M-12 -98Q-44 -96 -46 -60Q-48 -40 -34 -32Q-36 -60 -16 -82Q0 -74 12 -84Q6 -98 -12 -98Z", b, 5)
    horn = surface(soft([(-8, -90), (0, -128),
                         (8, -90)], 3), "gold", 5) + line("M-5 -100L5 -96M-3 -110L4 -107", 3.5, RAMP["gold"][0])
    return cub(
        a, "cream", ear, surface(smooth([(18, -22), (44, -34), (52, -10), (40, 0), (34, -12)]), b, 5),
        surface(ellipse(0, -45, 19, 11), "cream", 0, .6) + flat(ellipse(-6, -46, 2.5, 3.5), INK)
        + flat(ellipse(6, -46, 2.5, 3.5), INK), mane + horn)


def dragonling(a, b):
    wing = surface("M16 -34Q38 -72 62 -62Q54 -50 58 -36Q44 -36 40 -22Q28 -26 18 -18Z", b, 5)
    horn = surface("M-28 -84Q-44 -96 -38 -112Q-26 -106 -12 -94Z", "cream", 5)
    return cub(a, b, horn, wing,
               flat(ellipse(-5, -52, 2.5, 3.5), INK) + flat(ellipse(5, -52, 2.5, 3.5), INK) + smile(-45, 9, 4),
               surface(soft([(0, -112), (8, -92), (-8, -92)], 3), b, 4.5))


def shooter(a, b):
    ear = surface(ellipse(-31, -82, 9), a, 5.5)
    bolt = flat(soft([(3, -24), (-6, -11), (0, -11), (-3, -1), (6, -14), (0, -14)], 1), RAMP["gold"][1])
    barrel = surface(rounded(-12, -40, 24, 52, 9), "stone", 5) + surface(rounded(-16, -46, 32, 13, 5), "gold", 5) + bolt
    scarf = surface("M-35 -78Q-24 -102 0 -101Q24 -102 35 -78Q0 -88 -35 -78Z", "teal", 5)
    return cub(a, b, ear, at(42, -24, barrel, 1, 22), nose(b, 21), scarf + line("M-24 -47L-42 -50M24 -47L42 -50", 3))


def penguin(a, b):
    wing = surface("M-30 -54Q-56 -36 -44 -14Q-32 -18 -28 -30Z", a, 5.5)
    foot = surface(ellipse(-13, -4, 13, 7), "gold", 5)
    belly = smooth([(0, -66), (16, -76), (26, -58), (24, -22), (0, -10), (-24, -22), (-26, -58), (-16, -76)])
    return [("feet", "body", pair(foot)), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -96), (32, -78), (38, -40), (24, -6), (-24, -6), (-38, -40), (-32, -78)]), a, 6)
             + surface(belly, "white", 0, .8) + surface(soft([(-8, -58), (8, -58), (0, -45)], 3), "gold", 4.5)),
            ("eyes", "eyes", eyes(13, -66, 6.5)),
            ("scarf", "body", rod("M-30 -38Q0 -28 30 -38M18 -34L24 -18", b, 8, 4.5))]


def chick(a, b):
    wing = surface("M-32 -44Q-58 -44 -52 -18Q-38 -16 -30 -24Z", a, 5.5)
    crest = surface("M-8 -84Q-20 -104 -4 -106Q-2 -98 2 -96Q4 -112 18 -106Q16 -92 10 -84Z", b, 5)
    legs = rod("M-11 -8V-1M11 -8V-1", "fire", 5, 3.5)
    return [("feet", "body", legs), ("crest", "top", crest), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -90), (32, -76), (40, -42), (24, -8), (-24, -8), (-40, -42),
                             (-32, -76)]), a, 6) + surface(soft([(-9, -54), (9, -54), (0, -41)], 3), "fire", 4.5)
             + many(flat(ellipse(x, -46, 6, 4), RAMP["rose"][1], .65) for x in (-25, 25))),
            ("eyes", "eyes", eyes(15, -60, 7))]


def fairy(a, b):
    wing = surface("M-16 -50Q-52 -98 -62 -62Q-60 -44 -30 -42Q-54 -32 -42 -14Q-26 -12 -16 -36Z", b, 5)
    return [("glow", "body", halo(0, -50, 64, RAMP[a][1], .5)), ("left", "left", wing),
            ("right", "right", flipped(wing)),
            ("body", "body", surface(star(5, 46, 26, 0, -48, 12), a, 6) + smile(-36, 6, 4)
             + many(flat(ellipse(x, -40, 5, 3.5), RAMP["rose"][1], .65) for x in (-19, 19))),
            ("eyes", "eyes", eyes(11, -48, 6))]


# name: what it is, element, ramps, how it is drawn, height of the eyes, joint of the limbs, where the head turns
KINDS = {
    "cat": ("ember cat", "fire", ("fire", "cream"), cat, -62, (16, -8), -38),
    "dragonling": ("dragonling", "fire", ("rose", "gold"), dragonling, -62, (16, -30), -38),
    "fox": ("flame fox", "fire", ("clay", "white"), fox, -62, (16, -8), -38),
    "bear": ("snow bear", "ice", ("white", "sky"), bear, -62, (16, -8), -38),
    "penguin": ("penguin", "ice", ("sky", "rose"), penguin, -66, (30, -48), -60),
    "squirrel": ("thunder squirrel", "thunder", ("wood", "cream"), squirrel, -62, (16, -8), -38),
    "chick": ("storm chick", "thunder", ("gold", "fire"), chick, -60, (34, -40), -80),
    "shooter": ("cannon otter", "thunder", ("wood", "cream"), shooter, -62, (16, -8), -38),
    "bunny": ("dawn bunny", "light", ("cream", "rose"), bunny, -62, (16, -8), -38),
    "pony": ("little unicorn", "light", ("white", "violet"), pony, -62, (16, -14), -38),
    "fairy": ("star fairy", "light", ("gold", "ice"), fairy, -48, (16, -44), -60),
}


def unit(name):
    what, element, colours, draw, eyes_at, joint, top = KINDS[name]
    return creature("pet-" + name,
                    f"{what}, {element}",
                    draw,
                    colours, ["pet"],
                    eyes_at,
                    joint,
                    top,
                    shadow=30,
                    scale=.008)


def stand():
    """What a pet stands on in the windows; windows tint it."""
    return (surface("M-92 0V14Q-92 44 0 44Q92 44 92 14V0Z", "stone", 5) + surface(ellipse(0, 0, 92, 30), "white", 5)
            + line(ellipse(0, 0, 68, 19), 3, RAMP["stone"][1], .6))


def pictures(book):
    book.add("Public", "pet-stand", stand(), "what a pet stands on")
    for name in KINDS:
        pet = unit(name)
        book.unit(pet)
        book.icon("Public", pet.name, pet.picture(), f"pet: {pet.what}")
