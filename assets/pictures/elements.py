"""What an element adds to a creature, so that it is known without its colour: flames, icicles, sparks, drips, smoke.

Each function gives what lies behind and what lies before a creature of one cell. It stands on 0, 0; the top of its head
is at `x`, `y`, and the head reaches `w` to each side."""
from kit import RAMP, at, dots, ellipse, flat, line, many, smooth, soft, spark, surface, trace

SMOKE = "#5B4A9E"
GOO = ("#3F1A7E", "#5524A8", "#9B6BFF")  # darker than the body, as snow is paler: both show without colour


def flame(x, y, size, turn=0.0, flip=False):
    tongues = ("M0 8Q-20 6 -19 -12Q-18 -20 -21 -29Q-12 -26 -9 -19Q-11 -38 6 -50Q2 -36 11 -26Q14 -30 18 -32"
               "Q17 -22 19 -12Q20 6 0 8Z")
    core = "M0 4Q-11 2 -10 -9Q-3 -12 0 -28Q4 -16 10 -10Q11 2 0 4Z"
    return at(x, y, flat(tongues, "#FF5A2E", width=4.5) + flat(core, "#FFF3B0"), size, turn, flip)


def flames(x, y, w):
    behind = flame(x - w * .85, y + 22, .95, -20, True) + flame(x + w * .85, y + 22, .95, 20) + flame(x, y + 12, .85)
    return behind, flame(-43, -5, .55, -8, True) + flame(43, -5, .55, 8)


def snow_cap(x, y, w):
    def icicle(dx, top, length):
        return at(x + dx, top, flat(soft([(-6.5, 0), (6.5, 0), (0, length)], 1), RAMP["ice"][2], width=3.5))

    reach = w + 6
    hanging = many(icicle(side * (reach - inset), y + drop, length)
                   for side in (-1, 1) for inset, drop, length in ((14, 8, 19), (1, 14, 34)))
    snow = smooth([(x, y - 9), (x + reach * .65, y - 3), (x + reach + 7, y + 15), (x + reach * .6, y + 13), (x, y + 8),
                   (x - reach * .6, y + 13), (x - reach - 7, y + 15), (x - reach * .65, y - 3)])
    return hanging + flat(snow, "#fff", width=4)


def icicles(x, y, w):
    shards = many(at(side * foot, 0, surface(soft([(-7, 0), (-7, -high + 9), (0, -high), (7, -high + 9), (7, 0)], 1),
                                             "ice", 3.5), turn=side * turn)
                  for side in (-1, 1) for foot, high, turn in ((43, 28, 16), (33, 17, -10)))
    return None, snow_cap(x, y, w) + shards


def sparks(x, y, w):
    bolt = flat(soft([(-2, -27), (16, -27), (6, -8), (17, -8), (-9, 27), (-2, 2), (-14, 2)], 1), "#FFFBD6", width=4)
    reach = min(w + 8, 43)
    bolts = at(x + reach, y + 3, bolt, .95, 14) + at(x - reach, y + 3, bolt, .95, -14, True)
    return None, (bolts + at(-47, -15, bolt, .55, -30) + at(47, -15, bolt, .55, 30, True)
                  + spark(x - 10, y - 12, 8, "#FFFBD6") + spark(x + 12, y - 16, 6, "#FFFBD6"))


def drips(x, y, w):
    def bubble(dx, dy, r):
        return flat(ellipse(x + dx, y + dy, r), RAMP["leaf"][2], width=3.5) + dots(
            ((x + dx - r * .3, y + dy - r * .3, r * .3), ), "#fff")

    goo = trace("M", -w, 14, "Q", -w * .7, -6, 0, -6, "Q", w * .7, -6, w, 14, "V", 24, "Q", w + 4, 36, w - 5, 36,
                "Q", w - 14, 36, w - 10, 24, "Q", w - 11, 8, 5, 9, "Q", 6, 20, -1, 20, "Q", -8, 20, -7, 10,
                "Q", 10 - w, 8, 10 - w, 30, "Q", 14 - w, 44, 5 - w, 44, "Q", -4 - w, 44, -w, 30, "Z")
    drop = surface("M0 -12Q9 0 7 5Q0 13 -7 5Q-9 0 0 -12Z", "violet", 3.5)
    puddle = smooth([(-55, -2), (-40, -12), (0, -12), (42, -12), (56, -1), (40, 7), (16, 6), (-6, 10), (-38, 7)])
    bubbles = bubble(w + 6, -3, 10) + bubble(w - 11, -16, 6) + bubble(-w - 2, -6, 7)
    return surface(puddle, "violet", 4), at(x, y, surface(goo, GOO, 4)) + at(-49, -24, drop) + bubbles


def smoke(x, y, w):
    def cloud(puffs):
        return (many(flat(ellipse(px, py, r + 3), RAMP["violet"][2]) for px, py, r in puffs)
                + many(flat(ellipse(px, py, r), SMOKE) for px, py, r in puffs))

    def curl(px, py, flip):
        return at(px, py, line("M-7 4Q-9 -7 1 -7Q8 -6 7 1Q5 6 0 3", 3, RAMP["violet"][2]), flip=flip)

    reach = min(w + 6, 40)
    billow = [(x + side * dx, y + dy, r) for side in (-1, 1)
              for dx, dy, r in ((reach + 3, 26, 12), (reach, 5, 16), (reach * .45, -3, 13), (reach + 8, -15, 6))]
    low = many(cloud([(side * 46, -10, 10), (side * 33, -3, 8), (side * 22, 1, 5)]) for side in (-1, 1))
    return cloud(billow) + curl(x - reach, y + 3, False) + curl(x + reach, y + 3, True), low


SIGNS = {"fire": flames, "ice": icicles, "thunder": sparks, "poison": drips, "dark": smoke}


def marked(parts, element, head, size):
    """The parts with the element's signs painted on the rearmost and the foremost that move with the trunk."""
    behind, before = SIGNS[element](*(measure / size for measure in head))
    trunk = [i for i, (_, bone, _) in enumerate(parts) if bone in ("body", "top")]
    arts = [art for _, _, art in parts]
    if behind:
        arts[trunk[0]] = at(0, 0, behind, size) + arts[trunk[0]]
    arts[trunk[-1]] += at(0, 0, before, size)
    return [(name, bone, art) for (name, bone, _), art in zip(parts, arts)]
