"""The ten sets of gear, from the plainest to the finest, and the ornaments that their pieces share."""
from functools import lru_cache

import shapes
from kit import INK, RAMP, at, ellipse, flat, halo, inside, line, many, ring, smooth, soft, star, surface


class Theme:
    def __init__(self, name, cloth, trim, stone, motif, what=None):
        self.name, self.cloth, self.trim, self.stone, self.motif = name, cloth, trim, stone, motif
        self.what = what or name


# Cloth, trim and stone are ramps. No cloth is as dark as the windows' ground.
THEMES = {t.name: t for t in (
    Theme("apprentice", "sky", "cream", "teal", "orb", "apprentice's"),
    Theme("forest", "leaf", "wood", "gold", "leaf"),
    Theme("ember", "fire", "gold", "red", "flame"),
    Theme("frost", "ice", "white", "sky", "snow"),
    Theme("storm", "teal", "gold", "gold", "bolt"),
    Theme("star", "indigo", "gold", "gold", "star"),
    Theme("moon", "plum", "steel", "violet", "moon"),
    Theme("royal", "red", "gold", "sky", "crown"),
    Theme("shadow", "ash", "rose", "rose", "eye"),
    Theme("dawn", "white", "gold", "fire", "sun", "dawn (deity)"),
)}


@lru_cache(None)
def motif(name, ramp, k=1.0):
    """A small emblem, about 40 high."""
    if name == "orb":
        art = surface(ellipse(0, 0, 17), ramp, 5)
    elif name == "leaf":
        art = at(0, 0, shapes.leaf("leaf"), .5)
    elif name == "star":
        art = surface(star(5, 23, 11.5, r=4), ramp, 5)
    elif name == "eye":
        art = surface("M-24 0Q0 -26 24 0Q0 26 -24 0Z", ramp, 5) + flat(ellipse(0, 0, 6, 10), INK)
    elif name == "crown":
        art = at(0, 0, shapes.crown(), .5)
    else:
        art = at(0, 0,
                 {"flame": shapes.flame, "snow": shapes.snow, "bolt": shapes.bolt, "moon": shapes.moon,
                  "sun": shapes.sun}[name](), .48)
    return at(0, 0, art, k)


def emblem(t, x, y, k):
    return at(x, y, motif(t.motif, t.stone, k))


def cloth(path, ramp, *patterns, width=5.5):
    """A surface with patterns that end at its edge."""
    return surface(path, ramp, width) + inside(path, many(patterns)) + line(path, width)


def band(y, height, ramp, sag=8):
    """A stripe across a cloth."""
    return surface(f"M-90 {y}Q0 {y + sag * 2} 90 {y}V{y + height}Q0 {y + height + sag * 2} -90 {y + height}Z", ramp, 4)


def fur(x, y, rx, ry, tufts=9):
    return surface(smooth([(x + a * rx, y + b * ry) for a, b in ring(tufts, 1.08, .88)]), "white", 4.5)


def ermine(x, y, rx, ry):
    return fur(x, y, rx, ry) + many(flat(ellipse(x + k * rx, y, 1.8, 3.2), INK) for k in (-.55, 0, .55))


def aura(t, x, y, r):
    """The light round the pieces of the two last sets."""
    colour = {"shadow": RAMP["rose"][1], "dawn": RAMP["gold"][2]}.get(t.name)
    return halo(x, y, r, colour, .7) if colour else None


# Ornaments grow upwards from 0, 0 and are about 40 long; wings spread to the right.


def blade(ramp="leaf"):
    return surface("M0 0Q-20 -20 0 -44Q20 -20 0 0Z", ramp, 4.5) + line("M0 -4V-26", 2.5, RAMP[ramp][0])


def tongue(ramp="gold"):
    return surface("M-9 0Q-20 -14 -8 -28Q-6 -20 -2 -20Q-4 -36 8 -46Q6 -32 14 -22Q19 -8 9 0Z", ramp, 4.5)


def shard(ramp="white"):
    return surface(soft([(-6, 0), (-10, -26), (0, -44), (10, -26), (6, 0)], 2), ramp, 4.5)


def zigzag(ramp="gold"):
    return surface(soft([(-8, 0), (-2, -16), (-14, -18), (8, -48), (4, -28), (16, -26), (6, 0)], 1.5), ramp, 4.5)


def horn(ramp):
    return surface("M-10 0Q14 -14 6 -46Q34 -16 10 6Z", ramp, 4.5)


def crescent(ramp="steel", width=4.5):
    """Open at the top, around 0, 0."""
    return surface("M-22 -22A31 31 0 1 0 22 -22A22.6 22.6 0 1 1 -22 -22Z", ramp, width)


def starlet(x, y, r, ramp="gold"):
    return surface(star(5, r, r * .52, x, y, 2), ramp, 4)


def sunburst(r, rays=12):
    return surface(star(rays, r, r * .68, r=2), "gold", 4.5)


def bat_wing(ramp="rose", width=4.5):
    return cloth("M0 0Q6 -30 30 -42Q52 -32 58 -4Q46 -14 40 6Q30 -6 22 14Q12 2 0 12Z", ramp,
                 line("M30 -40L40 6M30 -40L22 14", 2.5), width=width)


def wing(ramp="white", width=4.5):
    return cloth("M0 0Q6 -32 56 -46Q60 -30 46 -22Q56 -20 52 -13Q48 -5 37 -4Q44 2 36 8Q30 12 22 9Q14 20 0 12Z", ramp,
                 line("M46 -22L28 -15M37 -4L22 -2", 2.5), width=width)
