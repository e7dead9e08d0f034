"""What a place is known by, on its battle ground, its isle and its chapter's window. Each is drawn from its foot, about
100 high and at most 100 wide."""
import shapes
from kit import (GLOW, INK, RAMP, at, dots, ellipse, flat, halo, inside, line, many, pair, ring, rod, rounded, smooth,
                 soft, spark, star, stare, surface)

WINDOW = ("#F0A83C", GLOW, "#FFF6CF")


def roof(x, y, half, height, ramp):
    return surface(soft([(x - half, y), (x, y - height), (x + half, y)], 4), ramp, 4)


def windmill():
    sails = many(at(0, -60, surface(soft([(0, 0), (-3, -38), (13, -38), (9, -10)], 2), "white", 3.5), 1, 30 + 90 * i)
                 for i in range(4))
    return (surface(soft([(-22, 0), (-14, -56), (14, -56), (22, 0)], 4), "cream", 4) + roof(0, -52, 21, 26, "red")
            + flat(rounded(-6, -18, 12, 18, 5), RAMP["wood"][0]) + sails + flat(ellipse(0, -60, 5), INK))


def fir(ramp="moss"):
    return rod("M0 0V-20", "wood", 9, 3.5) + many(
        roof(0, y, half, 44, ramp) for y, half in ((-14, 32), (-38, 26), (-60, 19)))


def pyramid():
    return roof(0, 0, 50, 84, "gold") + line("M-30 -24H20M-16 -48H16", 3, RAMP["gold"][0]) + flat(
        rounded(-7, -17, 14, 17, 3), INK)


def cactus():
    return rod("M0 0V-52M0 -16H-17V-34M0 -26H16V-42", "leaf", 11, 4)


def peak(near="ice", far="sky"):
    return roof(18, 0, 30, 60, far) + roof(-6, 0, 38, 100, near) + surface(
        soft([(-6, -100), (9, -60), (0, -66), (-7, -56), (-13, -66), (-21, -60)], 3), "white", 3.5)


def stilt_hut():
    return (rod("M-16 0V-30M16 0V-30", "wood", 6, 3.5) + surface(rounded(-24, -60, 48, 36, 4), "wood", 4)
            + roof(0, -54, 38, 42, "plum") + surface(ellipse(0, -40, 8), WINDOW, 3))


def toadstool():
    return rod("M0 0V-18", "cream", 10, 3.5) + surface("M-22 -16Q-20 -44 0 -44Q20 -44 22 -16Z", "rose", 4) + dots(
        ((-8, -30, 4), (9, -25, 3)), "#fff")


def crystals(ramp="violet"):
    return halo(0, -40, 52, RAMP[ramp][2], .5) + many(
        at(x, 0, surface(soft([(0, -h), (13, 18 - h), (9, 0), (-9, 0), (-13, 18 - h)], 2), ramp, 4), 1, turn)
        for x, h, turn in ((-10, 58, -24), (10, 64, 22), (0, 96, 0)))


def hoard():
    """A chest that drowns in its gold."""
    coins = many(surface(ellipse(x, y, 9, 5.5), "gold", 3) for x, y in (
        (-34, -6), (32, -6), (-20, -10), (18, -11), (0, -9), (-28, -2), (26, -2), (-12, -2), (12, -2), (0, 0)))
    lid = surface(soft([(-24, -44), (-22, -66), (22, -66), (24, -44)], 8), "wood", 4) + line("M-21 -54H21", 4, RAMP["gold"][1])
    box = surface(rounded(-26, -34, 52, 32, 4), "wood", 4) + surface(rounded(-6, -34, 12, 14, 3), "gold", 3)
    heap = many(surface(ellipse(x, y, 8, 5), "gold", 3) for x, y in ((-15, -38), (15, -38), (-6, -42), (7, -42), (0, -37)))
    return at(0, 0, halo(0, -34, 50, GLOW, .5) + lid + heap + box + coins, 1.35)


def nugget():
    return surface(soft([(-11, 8), (-7, -8), (6, -10), (12, 7)], 3), "gold", 3.5)


def mine_cart():
    """On its rails, full of gold."""
    ore = many(at(x, y, nugget()) for x, y in ((-18, -54), (18, -54), (0, -60), (-8, -50), (10, -50)))
    tub = surface(soft([(-36, -50), (36, -50), (28, -14), (-28, -14)], 4), "steel", 4.5)
    rim = surface(rounded(-39, -54, 78, 9, 4), "steel", 4)
    wheels = many(surface(ellipse(x, -9, 9), "wood", 4) + flat(ellipse(x, -9, 2.5), INK) for x in (-17, 17))
    return halo(0, -54, 46, GLOW, .45) + rod("M-50 1H50", "steel", 5, 3) + ore + tub + rim + wheels


def volcano():
    return (halo(0, -66, 44, RAMP["fire"][1], .8) + dots(((4, -80, 10), (14, -92, 12)), RAMP["ash"][1])
            + surface("M-46 0Q-20 -30 -15 -68H15Q20 -30 46 0Z", "wood", 4)
            + surface("M-15 -68H15L18 -46L8 -52L2 -26L-6 -52L-18 -44Z", "fire", 3.5))


def castle(walls="white", roofs="violet"):
    return many(
        surface(rounded(x - 12, -h, 24, h, 3), walls, 4) + roof(x, 3 - h, 17, 34, roofs)
        + flat(rounded(x - 3, 12 - h, 6, 12, 3), INK) for x, h in ((0, 70), (-22, 42), (22, 48)))


def boulder(ramp="stone"):
    return surface(soft([(-26, 0), (-18, -26), (4, -38), (20, -22), (28, 0)], 6), ramp, 4)


def boat():
    return (surface("M2 -20V-78Q34 -50 36 -20Z", "cream", 4) + surface("M-4 -20V-62L-30 -20Z", "rose", 4)
            + surface("M-40 -16H42L28 2H-28Z", "wood", 4))


def whale():
    return (line("M-16 -42V-58M-16 -52Q-22 -68 -32 -60M-16 -52Q-10 -68 0 -60", 4, RAMP["ice"][2])
            + surface("M-50 0Q-48 -40 -12 -38Q16 -36 28 -12Q40 -14 38 -30L28 -42L44 -38L58 -46L52 -28Q54 -6 42 0Z",
                      "sky", 4)
            + dots(((-30, -14, 3.5), ), INK))


def serpent():
    return (rod("M6 0Q20 -40 36 0M-24 0Q-14 -40 -34 -48", "leaf", 13, 4) + surface(ellipse(-42, -48, 17, 11), "leaf", 4)
            + dots(((-42, -51, 3), ), INK))


def lighthouse():
    tower = soft([(-16, -14), (-10, -80), (10, -80), (16, -14)], 2)
    return (halo(0, -88, 60, GLOW, .7) + surface(tower, "white", 4)
            + inside(tower, line("M-20 -36L20 -44M-20 -62L20 -70", 11, RAMP["red"][1])) + line(tower, 4)
            + surface(rounded(-9, -96, 18, 16, 3), WINDOW, 3.5) + roof(0, -95, 15, 18, "red")
            + at(0, 0, boulder(), .85))


def lampion(ramp=WINDOW):
    """Hangs from 0, 0."""
    return (halo(0, 20, 34, RAMP["gold"][1], .8) + line("M0 0V8", 3) + surface(ellipse(0, 20, 13, 14), ramp, 3.5)
            + line("M0 8V32", 2, RAMP["clay"][1], .6) + line("M-6 6H6M-6 34H6", 4))


def lamp_post():
    grass = pair(surface("M6 0Q10 -14 24 -18Q24 -6 17 0Z", "leaf", 3))
    return (rod("M0 -6V-92M-30 -82Q0 -100 30 -82", "wood", 6, 3.5) + at(-28, -82, lampion())
            + at(28, -82, lampion("rose")) + grass + surface(rounded(-11, -11, 22, 12, 4), "stone", 3.5))


def flower(ramp="gold", heart="wood"):
    return (rod("M0 0Q6 -30 0 -60", "leaf", 5, 3) + pair(surface("M2 -16Q8 -40 28 -34Q22 -14 2 -16Z", "leaf", 3))
            + surface(star(10, 32, 20, 0, -70, 5), ramp, 3.5) + surface(ellipse(0, -70, 13), heart, 3.5))


def flowers():
    return at(-24, 0, flower("rose", "gold"), .6, -12) + at(26, 0, flower("sky", "gold"), .55, 14) + at(
        0, 0, flower("white", "gold"), .85)


def web(r, width=2.0):
    """Around 0, 0."""
    threads = "".join(f"M0 0L{x:.1f} {y:.1f}" for x, y in ring(8, r))
    return line(threads + "".join(soft(ring(8, r * k), 1) for k in (.3, .56, .82)), width, RAMP["white"][1], .8)


def spider():
    return (pair(line("M0 0L-14 -10L-20 0M0 2L-16 2L-20 12M0 4L-11 10L-12 18", 3))
            + surface(ellipse(0, 0, 10), "plum", 3)
            + dots(((-3.5, 2, 2), (3.5, 2, 2)), GLOW))


def cobweb():
    return at(0, -52, web(42)) + pair(rod("M-36 0Q-48 -50 -32 -96", "wood", 7, 3.5)) + at(4, -50, spider())


def cocoons():
    def cocoon(x, k, turn):
        return at(x, 0, surface(ellipse(0, -38, 22, 38), "white", 4)
                  + line("M-18 -56L20 -46M-21 -36L21 -28M-17 -16L20 -40", 2.5, RAMP["ash"][1]), k, turn)

    return cocoon(-24, .7, -14) + cocoon(26, .6, 16) + cocoon(0, 1.1, 0)


def bell(ramp="gold"):
    """Hangs from 0, 0."""
    return surface(ellipse(0, 42, 6), "wood", 3) + surface(
        "M-24 38Q-16 30 -16 18Q-15 2 0 2Q15 2 16 18Q16 30 24 38Q0 44 -24 38Z", ramp, 3.5)


def bell_gate():
    return (rod("M-34 0V-78M34 0V-78", "wood", 8, 3.5) + at(0, -76, bell()) + roof(0, -74, 50, 26, "red")
            + surface("M-34 -84L0 -103L34 -84L18 -80L8 -86L-4 -79L-16 -86Z", "white", 3))


def wreck():
    hull = surface("M-46 -34H40Q38 -4 20 6H-30Z", "wood", 4) + line("M-38 -20H34", 2.5, RAMP["wood"][0]) + dots(
        ((-14, -12, 4), (6, -12, 4)), INK)
    sail = surface("M2 -90H34L28 -72L34 -54L22 -60L14 -48L2 -54Z", "cream", 3.5)
    return at(0, -4, rod("M0 -34V-96", "wood", 6, 3.5) + sail + hull, 1, -16) + surface(
        "M-50 2Q-40 -14 -26 -6Q-12 -16 0 -6Q14 -16 26 -6Q40 -14 50 2Z", "sky", 3.5)


def anchor():
    return at(0, 0, rod("M0 -8V-70M-18 -58H18M-32 -32Q-26 -6 0 -6Q26 -6 32 -32" + ellipse(0, -82, 10), "steel", 7, 3.5)
              + pair(roof(-32, -28, 10, 18, "steel")), 1, 12)


def mesa():
    shape = soft([(-46, 0), (-32, -30), (-32, -84), (-6, -92), (4, -58), (14, -58), (16, -74), (34, -70), (34, -28),
                  (48, 0)], 4)
    return surface(shape, "clay", 4) + inside(shape, line("M-50 -66H50M-50 -46H50M-50 -24H50", 4, RAMP["red"][0], .6))


def embers():
    return halo(0, -34, 50, RAMP["fire"][1], .7) + at(0, -42, shapes.flame(), .72) + many(
        at(x, 0, boulder("ash"), .55) for x in (-24, 24, 0))


def reeds():
    return many(rod(f"M{x * .4} 0Q{x * .5} -40 {x} {-h}", "moss", 4, 3)
                + at(x, -h, surface(rounded(-5, -14, 10, 28, 5), "wood", 3), 1, x * .6)
                for x, h in ((-28, 58), (26, 66), (-4, 84)))


def cog(ramp="gold"):
    """Around 0, 0."""
    teeth = [p for a, b, c, d in zip(*(ring(9, r, turn=t) for r, t in ((32, 0), (42, 6), (42, 20), (32, 26))))
             for p in (a, b, c, d)]
    return surface(soft(teeth, 2), ramp, 3.5) + line(ellipse(0, 0, 21), 3, RAMP[ramp][0]) + flat(ellipse(0, 0, 9), INK)


def clock_tower():
    return (at(24, -26, cog(), .6) + surface(soft([(-26, 0), (-24, -96), (-8, -102), (0, -90), (10, -96), (24, -84),
                                                   (26, 0)], 2), "stone", 4)
            + surface(ellipse(0, -62, 18), "cream", 3.5) + line("M0 -74V-62L9 -57", 3.5)
            + flat(rounded(-8, -24, 16, 24, 7), INK))


def cogs():
    return at(-12, -36, cog("clay"), .85) + at(22, -74, cog("steel"), .55) + at(26, 0, boulder(), .7)


def pumpkin():
    face = flat("M-20 -30L-12 -44L-5 -30ZM20 -30L12 -44L5 -30ZM-22 -22L-8 -18L0 -23L8 -18L22 -22Q0 4 -22 -22Z", GLOW,
                width=2)
    return (halo(0, -28, 50, RAMP["fire"][1], .5) + rod("M0 -52Q0 -66 10 -68", "leaf", 7, 3.5)
            + pair(surface(ellipse(-18, -28, 24, 27), "fire", 4)) + surface(ellipse(0, -28, 24, 29), "fire", 0, .6)
            + face)


def scarecrow():
    return (rod("M0 0V-60M-42 -54H42", "wood", 6, 3.5)
            + surface("M-30 -62H30V-46H16L20 -18L8 -24L0 -16L-8 -24L-20 -18L-16 -46H-30Z", "plum", 3.5)
            + at(0, -58, pumpkin(), .45) + roof(0, -82, 26, 24, "slate"))


def obelisk():
    return (halo(0, -56, 48, RAMP["violet"][1], .7)
            + surface(soft([(-24, 0), (-16, -80), (0, -102), (16, -80), (24, 0)], 2), "night", 4)
            + flat("M-13 -58Q0 -72 13 -58Q0 -44 -13 -58Z", GLOW) + flat(ellipse(0, -58, 2.5, 7), INK)
            + line("M4 -40L-5 -30L5 -22L-4 -12", 3, RAMP["violet"][2]))


def dead_tree(ramp="slate"):
    """Its trunk runs out into the branches; an owl could live in it."""
    left = [(-22, 0), (-11, -12), (-12, -42), (-24, -58), (-45, -62), (-45, -71), (-27, -69), (-30, -93), (-21, -95),
            (-15, -68), (-1, -54)]
    right = [(12, -74), (7, -96), (16, -98), (21, -80), (41, -92), (46, -84), (23, -66), (13, -46), (13, -38), (32, -54),
             (38, -46), (13, -22), (12, -12), (22, 0)]
    return surface(soft(left + right, 5), ramp, 4) + flat(ellipse(1, -30, 5, 8), INK)


def bee():
    return (pair(surface(ellipse(-5, -11, 6, 8), "white", 2.5)) + surface(ellipse(0, 0, 13, 9), "gold", 3)
            + line("M0 -8V8M6 -6V6", 3) + dots(((-7, -1, 1.8), ), INK))


def hive():
    return (many(surface(rounded(-w, y, 2 * w, 20, 10), "gold", 3.5) for y, w in ((-80, 16), (-66, 28), (-51, 36),
                                                                                  (-36, 40), (-20, 40)))
            + flat("M-10 -2Q-10 -24 0 -24Q10 -24 10 -2Z", INK) + at(32, -86, bee(), .9))


def swan():
    return (rod("M-22 -20Q-40 -40 -24 -56Q-12 -74 -28 -76", "white", 11, 3.5) + at(-36, -74, roof(0, 0, 6, 15, "fire"),
                                                                                   1, -100)
            + surface("M-34 -22Q-10 -30 6 -50Q18 -36 44 -46Q46 -2 0 0Q-30 0 -34 -22Z", "white", 4)
            + line("M-8 -18Q14 -10 28 -28", 3, RAMP["ice"][0]) + dots(((-27, -77, 2), ), INK))


def haystack():
    return (rod("M26 0L40 -80M31 -96L33 -80L47 -78L50 -94M40 -80L42 -97", "wood", 3.5, 3)
            + surface("M-42 0Q-40 -66 -4 -72Q32 -66 36 0Z", "gold", 4)
            + line("M-22 -40L-26 -24M-4 -54V-38M14 -34L18 -18M-6 -22V-8", 3, RAMP["gold"][0]))


def candle():
    return (halo(0, -36, 26, GLOW, .7) + surface(rounded(-6, -26, 12, 26, 3), "cream", 3)
            + flat("M0 -46Q10 -30 0 -28Q-10 -30 0 -46Z", GLOW, width=2))


def books():
    return many(surface(rounded(x - 34, y, 68, 17, 4), ramp, 3.5) + flat(rounded(x - 20, y + 5, 50, 7, 1), "#FFF8E6")
                for x, y, ramp in ((0, -17, "red"), (7, -33, "teal"), (-5, -49, "violet"), (3, -65, "gold"))) + at(
                    4, -65, candle(), .85)


def lectern():
    page = surface("M0 -52Q-20 -62 -42 -54V-86Q-20 -94 0 -82Z", "cream", 3.5) + line(
        "M-34 -78Q-20 -82 -8 -76M-34 -67Q-20 -71 -8 -65", 2.5, RAMP["wood"][1])
    return rod("M0 -2V-50M-22 -2H22M-40 -50H40", "wood", 8, 3.5) + pair(page)


def coral(ramp="rose"):
    return rod("M0 0V-40Q-4 -60 4 -90M0 -24Q-34 -26 -34 -62M-30 -38L-46 -42M0 -38Q30 -40 30 -76M26 -52L44 -58"
               "M0 -58Q-16 -62 -17 -80", ramp, 10, 3.5)


def clam():
    shell = smooth([(0, -84), (22, -80), (40, -62), (42, -40), (18, -18), (-18, -18), (-42, -40), (-40, -62),
                    (-22, -80)])
    return (surface(shell, "violet", 4) + line("M0 -24V-80M-8 -24L-28 -70M8 -24L28 -70", 3, RAMP["violet"][0])
            + surface(ellipse(0, -32, 15), "white", 3.5)
            + surface("M-44 -24Q0 -14 44 -24Q36 2 0 0Q-36 2 -44 -24Z", "plum", 4))


def fish(ramp="gold"):
    return surface("M-20 0Q-2 -20 14 -3L26 -12V12L14 3Q-2 20 -20 0Z", ramp, 3) + dots(((-9, -2, 2.2), ), INK)


def burnt_house():
    return (dots(((24, -92, 8), (34, -102, 10)), RAMP["ash"][1], .8) + surface(rounded(16, -84, 14, 40, 2), "clay", 3.5)
            + rod("M-42 -44L-4 -84L38 -44M-4 -84V-48M-24 -62H16", "dark", 5, 3)
            + surface(soft([(-36, 0), (-36, -50), (-16, -44), (-6, -52), (8, -38), (34, -48), (34, 0)], 2), "ash", 4)
            + flat(rounded(-26, -32, 16, 16, 2), RAMP["fire"][1], width=3) + flat(rounded(4, -26, 18, 26, 6), INK))


def well():
    return (rod("M-24 -26V-70M24 -26V-70", "dark", 5, 3) + line("M0 -68V-46", 2.5)
            + at(0, -64, roof(0, 0, 40, 28, "ash"),
                                                                                        1, -8)
            + surface(rounded(-7, -50, 14, 13, 2), "wood", 3) + surface(rounded(-32, -30, 64, 30, 5), "stone", 4)
            + line("M-30 -15H30M-10 -28V-15M12 -15V-2", 2.5, RAMP["stone"][0]))


def bad_apple():
    return (surface(ellipse(0, 0, 10), "leaf", 3) + line("M0 -9L3 -15", 3)
            + dots(((-3.5, 0, 2), (3.5, 0, 2)), INK))


def fruit_tree():
    return (rod("M0 0Q-8 -24 2 -50", "wood", 12, 3.5)
            + many(surface(ellipse(x, y, 27, 23), "plum", 4) for x, y in ((0, -80), (-21, -60), (21, -60)))
            + many(at(x, y, bad_apple(), .85) for x, y in ((-26, -54), (2, -82), (24, -56))))


def cauldron():
    return (dots(((-10, -66, 8), (12, -78, 6), (-2, -92, 4)), RAMP["leaf"][1], width=2.5)
            + rod("M-22 -10L-28 0M22 -10L28 0", "slate", 7, 3.5) + surface(ellipse(0, -30, 38, 27), "slate", 4)
            + surface("M-36 -56H36V-44H20V-30Q14 -24 10 -30V-44H-36Z", "leaf", 3.5))


def horned_skull():
    return pair(surface("M-22 -52Q-52 -58 -44 -98Q-36 -72 -14 -68Z", "cream", 3.5)) + at(0, -36, shapes.skull(), .8)


def ribs():
    return many(at(0, y, pair(rod("M-36 0Q-50 -56 -8 -70", "cream", 8, 3.5))
                   + surface(ellipse(0, -72, 9, 7), "cream", 3),
                   k) for y, k in ((-4, .55), (0, 1.15)))


def stall():
    cloth = "M-36 -92H36L48 -62Q36 -50 24 -62Q12 -50 0 -62Q-12 -50 -24 -62Q-36 -50 -48 -62Z"
    return (rod("M-36 0V-64M36 0V-64", "wood", 5, 3) + halo(0, -44, 40, GLOW, .7)
            + many(surface(ellipse(x, -33, 9), ramp, 3) for x, ramp in ((-20, "red"), (0, "gold"), (20, "teal")))
            + surface(rounded(-42, -28, 84, 28, 3), "wood", 4) + surface(cloth, "white", 0, .5)
            + inside(cloth, line("M-28 -94L-37 -54M9 -94L12 -54", 20, RAMP["rose"][1])) + line(cloth, 4))


def tent():
    return (line("M0 -70V-82", 3) + at(2, -90, shapes.moon("gold"), .3)
            + surface("M-44 0L-36 -40Q-10 -52 0 -74Q10 -52 36 -40L44 0Z", "indigo", 4)
            + flat("M0 -42Q-4 -14 -18 0H18Q4 -14 0 -42Z", GLOW, width=3) + line("M-36 -40H36", 3, RAMP["gold"][1]))


def struck_peak():
    return at(0, 0, peak("slate", "night"), .8) + at(8, -84, shapes.bolt(), .5)


def lightning_rod():
    return (halo(0, -84, 34, GLOW, .7) + rod("M0 -20V-76M-16 -44H16M-11 -58H11", "steel", 5, 3)
            + surface(ellipse(0, -84, 11), WINDOW, 3.5) + pair(line("M-17 -88L-26 -96L-28 -84L-40 -92", 3, GLOW))
            + boulder("slate"))


def throne():
    return (surface(soft([(-28, -20), (-36, -86), (-16, -68), (0, -104), (16, -68), (36, -86), (28, -20)], 2), "ice", 4)
            + surface(rounded(-16, -62, 32, 40, 12), "indigo", 3) + surface(rounded(-36, -30, 72, 30, 4), "ice", 4)
            + spark(0, -78, 7))


def cage():
    return (flat("M-36 -8V-56Q0 -104 36 -56V-8Z", INK, .7) + stare(8, -36, 5)
            + rod("M-36 -8V-56Q0 -104 36 -56V-8M-36 -56H36M-18 -8Q-30 -34 -18 -72M18 -8Q30 -34 18 -72"
                  + ellipse(0, -88, 7), "gold", 4, 2.5)
            + surface(rounded(-44, -12, 88, 12, 4), "stone", 3.5) + at(34, -6, boulder("moss"), .5))


def giraffe():
    """Clipped from a hedge."""
    return (rod("M-8 0V-30M28 0V-30M-8 -40L-20 -84M-16 -92V-100", "leaf", 9, 3.5)
            + surface(ellipse(10, -38, 27, 16), "leaf", 4) + surface(ellipse(-27, -85, 17, 10), "leaf", 3.5)
            + dots(((4, -40, 4), (20, -35, 4), (-13, -60, 3)), RAMP["gold"][1]) + dots(((-27, -87, 2), ), INK))


def belfry():
    return (pair(line("M-30 -72Q-36 -60 -30 -48M-40 -78Q-50 -60 -40 -42", 3, RAMP["teal"][2]))
            + surface(soft([(-24, 0), (-19, -80), (19, -80), (24, 0)], 2), "stone", 4) + roof(0, -78, 26, 28, "teal")
            + flat(rounded(-13, -73, 26, 32, 11), INK) + at(0, -69, bell(), .5)
            + flat(rounded(-7, -20, 14, 20, 6), INK))


def gong():
    return (rod("M-36 0V-80M36 0V-80M-46 -84Q0 -74 46 -84", "red", 7, 3.5) + line("M-10 -76V-64M10 -76V-64", 3)
            + surface(ellipse(0, -42, 26), "gold", 4)
            + line(ellipse(0, -42, 15) + ellipse(0, -42, 5), 3, RAMP["gold"][0]))


def great_lantern():
    return (halo(0, -54, 56, GLOW, .9) + surface(soft([(-30, 0), (-14, -28), (14, -28), (30, 0)], 3), "stone", 4)
            + surface(soft([(-18, -28), (-26, -74), (26, -74), (18, -28)], 3), WINDOW, 4)
            + at(0, -50, shapes.flame(), .36) + line(ellipse(0, -98, 6), 3.5) + roof(0, -72, 36, 24, "red"))
