"""What dresses a battle ground where the board leaves it visible. The middle of the view is 0, 0, y down.

A top hangs between the screen's edge and the board, a side is the left one and is mirrored, a floor lies under the
mage. They use few soft lights, because plain colours pack much smaller."""
import math

import landmarks
import shapes
from kit import (GLOW, INK, RAMP, at, dots, ellipse, flat, line, many, pair, ring, rod, rounded, scatter, smooth, soft,
                 spark, stare, surface, trace)

EDGE, SKY, SIDE = 470, -860, -388  # beyond the picture's side and its top; the middle of the left side
HORIZON, FOOT = 430, 860
STOREYS = range(-640, 420, 106)  # where things repeat along a side


def across(step):
    return enumerate(range(-EDGE + step // 3, EDGE, step))


def strewn(count, top, bottom, seed=0):
    return [(x - EDGE, y + top) for x, y in scatter(count, 2 * EDGE, bottom - top, seed)]


# Tops


def garland(*things, k=1.5):
    """Things on a rope that sags twice."""
    def height(x):
        return -712 + 52 * abs(math.sin(x * math.pi / 400))

    rope = line(smooth([(x, height(x)) for x in range(-480, 481, 40)], closed=False), 4, RAMP["cream"][0])
    return rope + many(at(x, height(x), things[i % len(things)], k) for i, x in enumerate(range(-440, 441, 80)))


def canopy(ramp, fruit=None):
    leaves = many(surface(ellipse(x, y + 26 * math.sin(i * 2.3) + abs(x) * .12, 78, 62), ramp, 5)
                  for y, step in ((-720, 104), (-810, 124)) for i, x in across(step))
    return leaves + many(at(x, -664 + abs(x) * .1 + i % 2 * 8, fruit, 1.7) for i, x in across(96) if fruit)


def spikes(ramp):
    return many(surface(soft([(x - 46, SKY), (x + 46, SKY), (x + 22, -720), (x, -640 + i * 37 % 60), (x - 24, -730)],
                             4),
                        ramp, 5) for i, x in across(74))


def drips(ramp):
    edge = [p for i, x in across(84) for p in ((x - 42, -700), (x - 14, -680), (x - 12, -650 + i * 29 % 56),
                                               (x + 12, -650 + i * 29 % 56), (x + 14, -680))]
    return surface(soft([(-520, SKY), (-520, -700), *edge, (520, -700), (520, SKY)], 16), ramp, 5)


def clouds(ramp, has_bolts=False):
    bolts = many(at(x, -632, shapes.bolt(), 1.05, turn) for x, turn in ((-250, 8), (-20, -6), (280, 12)) if has_bolts)
    return bolts + many(surface(ellipse(x, y + i * 23 % 34, 74, 56), ramp, 0, 2)
                        for y, step in ((-726, 104), (-806, 118)) for i, x in across(step))


def webs():
    return pair(at(-360, -740, landmarks.web(230, 3))) + many(
        line(f"M{x} {SKY}V{y}", 2, "#fff", .6) + at(x, y, landmarks.spider(), 1.6)
        for x, y in ((-90, -630), (50, -656)))


def northern_lights():
    return many(line(smooth([(x, y + 30 * math.sin(x / 110 + y)) for x in range(-500, 501, 50)], closed=False), width,
                     colour, .2) for y, colour in ((-660, "#7DF5D2"), (-770, "#C7A2FF")) for width in (96, 56, 20))


def net():
    mesh = "".join(f"M{x} {SKY}L{x + 170} -680M{x + 170} {SKY}L{x} -680" for x in range(-640, EDGE, 56))
    return line(mesh, 3, RAMP["cream"][0], .6) + garland(at(0, 22, landmarks.fish("teal"), 1, 90),
                                                         surface(ellipse(0, 10, 10), "red", 3))


def arch(ramp):
    return surface("M-500 -880H500V-540Q380 -650 220 -660L150 -690L40 -672L-80 -694L-220 -656Q-380 -650 -500 -540Z",
                   ramp,
                   5) + line("M-470 -700Q0 -780 470 -700M-470 -770Q0 -840 470 -770", 8, RAMP[ramp][0])


def creepers(ramp):
    return rod("M-480 -730Q-200 -790 0 -750Q240 -710 480 -770", "wood", 26, 5) + many(
        rod(f"M{x} -760Q{x + 16} -700 {x} {end}", ramp, 6, 3.5)
        + many(surface(ellipse(x + side * 12 + 4, end - up, 13, 8), ramp, 3.5)
               for side, up in ((-1, 6), (1, 34), (-1, 62)))
        for i, x in across(62) for end in (-660 + i * 41 % 66, ))


def clockwork():
    return many(at(x, -700 + i % 2 * 44, landmarks.cog(("gold", "steel", "clay")[i % 3]), 2 - i % 2 * .7, i * 13)
                for i, x in across(118))


def boughs():
    bat = flat("M0 -6Q-14 -22 -34 -8Q-24 -4 -22 6Q-12 0 0 12Q12 0 22 6Q24 -4 34 -8Q14 -22 0 -6Z", INK)
    return (flat(ellipse(-130, -668, 84), "#FFD98A") + pair(rod(
        "M-470 -640L-330 -690L-220 -670M-330 -690L-250 -760M-390 -668L-300 -616", "night", 13, 4))
        + at(-140, -640, bat, 1.3, -10) + at(10, -650, bat, 1, 12) + at(100, -616, bat, .8))


def watcher():
    glare = flat("M-190 -690L-40 -630Q-80 -590 -140 -606Q-184 -630 -190 -690Z", GLOW, width=5) + flat(
        ellipse(-112, -630, 8, 24), INK)
    return flat("M-480 -860H480V-640Q300 -560 0 -560Q-300 -560 -480 -640Z", "#0B0818") + pair(glare)


def vaults():
    return many(rod(f"M{x - 120} -570Q{x - 116} -690 {x} -730Q{x + 116} -690 {x + 120} -570", "wood", 18, 5)
                + at(x - 40, -600, landmarks.candle(), 1.3) + at(x + 34, -622, landmarks.candle(), 1.1)
                for x in (-360, -120, 120, 360))


def shoal():
    rays = many(flat(soft([(x, SKY), (x + 70, SKY), (x + 10, -560), (x - 110, -560)], 0), "#fff", .08)
                for _, x in across(190))
    return rays + many(at(x, y, landmarks.fish(("gold", "rose", "fire")[i % 3]), 1.5)
                       for i, (x, y) in enumerate(strewn(9, -690, -600)))


def ribcage():
    return many(pair(rod(f"M0 {y}Q-300 {y - 30} -400 {y + 130}", "cream", 20, 5))
                + surface(rounded(-30, y - 22, 60, 44, 14), "cream", 5) for y in (-810, -730, -650))


def awning():
    return many(surface(f"M{x - 40} {SKY}H{x + 40}V-690Q{x} -636 {x - 40} -690Z", "rose" if i % 2 else "cream", 5)
                + (at(x, -662, landmarks.lampion(), 1.5) if i % 2 else None) for i, x in across(80))


def eclipse():
    rays = many(line(trace("M", *near, "L", *far), 5, GLOW, .5)
                for near, far in zip(ring(24, 100, y=-670), ring(12, 230, 150, y=-670)))
    return rays + flat(ellipse(0, -670, 92), GLOW, .35) + flat(ellipse(0, -670, 78), GLOW) + flat(
        ellipse(5, -674, 74), "#0B0818")


def sun():
    return many(flat(ellipse(-190, -650, r), "#FFE9B8", share) for r, share in ((130, .12), (92, .2), (58, 1)))


# Sides


def trunk(ramp, leaves=None):
    shape = smooth([(SIDE + side * (38 + 7 * math.sin(y)), y * side) for side in (1, -1)
                    for y in range(-900, 901, 150)])
    return surface(shape, ramp, 5) + many(
        line(f"M{SIDE + 20 - i % 3 * 18} {y}V{y + 54}", 5, RAMP[ramp][0])
        + (surface(ellipse(SIDE + 12, y, 40, 24), leaves, 4) if leaves and i % 3 == 1 else None)
        for i, y in enumerate(STOREYS))


def cliff(ramp, cap=None):
    return many(surface(soft([(-480, y - 14), (x - 10, y - 8), (x, y + 50), (x - 22, y + 112), (-480, y + 112)], 8),
                        ramp, 5)
                + (surface(rounded(-480, y - 18, x + 478, 22, 10), cap, 4) if cap and i % 2 else None)
                for i, y in enumerate(STOREYS) for x in (SIDE + 44 - i * 17 % 30, ))


def pillar(ramp, band):
    return (surface(rounded(SIDE - 36, SKY, 72, 1340, 0), ramp, 5)
            + line(f"M{SIDE - 12} {SKY}V470M{SIDE + 14} {SKY}V470", 4, RAMP[ramp][0])
            + many(surface(rounded(SIDE - 44, y, 88, 26, 10), band, 4) for y in STOREYS[1::2]))


def stack(*things, k=1.0, stem=None):
    """Things above each other, on a stem or by themselves."""
    return many(rod(f"M{SIDE} -700V470", stem, 12, 4) if stem else None,
                [at(SIDE + (12 if i % 2 else -4), y, things[i % len(things)], k) for i, y in enumerate(STOREYS)])


def weeds(ramp):
    return many(rod(smooth([(x + 15 * math.sin(y / 60 + x), y) for y in range(top, 520, 60)], closed=False), ramp, 15,
                    4)
                for x, top in ((SIDE - 44, -380), (SIDE - 10, -640), (SIDE + 24, -500)))


def tendrils(glint):
    return weeds("night") + many(at(SIDE + 14, y, glint) for y in STOREYS[1::2])


def lurker():
    return stare(11, 0, 7)


def combs():
    return many(surface(soft(ring(6, 36, x=SIDE + x + row % 2 * 31, y=-680 + row * 54), 3),
                        "gold" if (row * 2 + x) % 5 else "clay", 4) for row in range(21) for x in (-62, 0))


def shelves():
    spines = ("red", "teal", "gold", "violet", "moss", "sky", "clay")
    return flat(rounded(-470, -700, 126, 1170, 0), RAMP["wood"][0], width=5) + many(
        [surface(rounded(-462 + n * 23, y + 20 + (i + n) * 7 % 24, 22, 80, 3), spines[(i * 3 + n) % 7], 3.5)
         for n in range(5)] + [surface(rounded(-474, y + 92, 134, 16, 3), "wood", 4)] for i, y in enumerate(STOREYS))


def bricks(ramp):
    return many(surface(rounded(x - row % 2 * 34, -700 + row * 45, 68 + (row % 2 * 30 if x > -420 else 0), 45, 6), ramp,
                        4)
                for row in range(26) for x in (-476, -408))


def bars():
    return (rod("".join(f"M{x} -640V470" for x in (-446, -404, -362)), "steel", 9, 4)
            + many(rod(f"M-470 {y}H-340", "clay", 10, 4) + surface(ellipse(-372, y + 18, 26, 15), "moss", 4)
                   for y in STOREYS[::3]))


def lava_fall():
    return cliff("dark") + rod(smooth([(SIDE + 14 + 10 * math.sin(y), y) for y in range(-700, 520, 90)], closed=False),
                               "fire", 26, 4)


def rain():
    return line("".join(f"M{x - 470:.0f} {y - 640:.0f}L{x - 482:.0f} {y - 596:.0f}" for x, y in scatter(46, 130, 1040)),
                4,
                RAMP["sky"][2], .7)


def vertebra():
    return rod("M-38 6H38", "cream", 14, 4) + surface(rounded(-22, -34, 44, 76, 16), "cream", 4)


# Floors: each takes the ground's colours from far to near


def grass(hills, *blooms):
    return many(line(f"M{x - 10:.0f} {y - 12:.0f}L{x - 3:.0f} {y:.0f}L{x:.0f} {y - 18:.0f}L{x + 4:.0f} {y:.0f}"
                     f"L{x + 12:.0f} {y - 11:.0f}", 4, hills[0])
                + dots([(x, y - 22, 6)] if blooms and i % 2 else [], blooms[i // 2 % len(blooms)] if blooms else "")
                for i, (x, y) in enumerate(strewn(44, 500, FOOT)))


def water(hills, colour, afloat=None):
    waves = many(at(x, y, line("M-26 0Q-13 -9 0 0Q13 -9 26 0", 4, "#fff", .25)) for x, y in strewn(30, 470, FOOT))
    return (flat(rounded(-EDGE, HORIZON + 10, 2 * EDGE, 440, 0), colour) + waves
            + many(at(x, y, afloat) for x, y in strewn(9, 660, FOOT, 3) if afloat))


def planks(hills, ramp, top=540, bottom=660):
    return many(surface(soft([(x - 26, top), (x + 26, top), (x * 1.08 + 28, bottom), (x * 1.08 - 28, bottom)], 5), ramp,
                        4)
                for _, x in across(54))


def bank(ramp):
    """Dry ground in the water."""
    return surface(smooth([(-520, 530), (-260, 512), (0, 536), (280, 510), (520, 540), (520, 650), (240, 668),
                           (-20, 652),
                           (-280, 670), (-520, 644)]), ramp, 5)


def tiles(hills):
    rows = (HORIZON + 20, 490, 545, 620, 720, FOOT)

    def corner(column, y):
        return column * (y - 150) * .22, y

    return flat(rounded(-EDGE, rows[0], 2 * EDGE, 440, 0), hills[2]) + many(
        flat(soft([corner(c, a), corner(c + 1, a), corner(c + 1, b), corner(c, b)], 3), hills[0], .55)
        for r, (a, b) in enumerate(zip(rows, rows[1:])) for c in range(-8, 8) if (r + c) % 2)


def furrows(hills):
    return line("".join(f"M{x * .5} 480Q{x * .7} 620 {x * 1.5} {FOOT}" for x in range(-900, 901, 100)), 12, hills[1],
                .7)


def cracks(hills, colour):
    return many(at(x, y, line(path, 11) + line(path, 5, colour), .6 + (y - 480) / 500, flip=i % 2)
                for i, (x, y) in enumerate(strewn(13, 500, FOOT))
                for path in ("M-56 0L-22 -8L-4 6L26 -4L54 4M-4 6L-14 22", ))


def drifts(hills):
    return many(flat(ellipse(x + y % 70 - 30, y + i * 23 % 30, 92, 62), colour)
                + flat(rounded(x - 80, y + 20, 160, 200, 0), colour)
                for y, colour in zip((540, 670, 790), hills) for i, x in across(124))


def pebbles(hills, glint=None):
    return many(flat(ellipse(x, y, 12 + i % 4 * 6, 6 + i % 3 * 2), hills[0], .8)
                + (spark(x + 30, y - 12, 9, glint) if glint and i % 2 else None)
                for i, (x, y) in enumerate(strewn(30, 490, FOOT)))


def lily_pad():
    return surface("M0 0L26 -8Q0 -20 -28 -6Q-34 12 0 13Q30 12 32 0Z", "moss", 3.5)
