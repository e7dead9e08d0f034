"""Around the war souls: the seer who reads the stars, her sky, the shrine, and what the souls' skills throw."""
import shapes
from book import UNITS, Unit
from kit import (GLOW, RAMP, at, dots, ellipse, flat, halo, jewel, line, many, pair, ring, rod, rounded, shaded,
                 soft, spark, star, surface, trace)


def seer():
    """She stands behind her table; the origin is the middle of its top."""
    robe = surface("M-150 0Q-140 -170 -60 -216H60Q140 -170 150 0Z", "violet", 7) + many(
        spark(x, y, 12, GLOW) for x, y in ((-98, -140), (100, -132), (-120, -40), (122, -46)))
    hood = surface("M-104 -206Q-126 -372 0 -412Q126 -372 104 -206Q0 -160 -104 -206Z", "violet", 7)
    hair = surface("M-76 -210Q-96 -350 0 -356Q96 -350 76 -210Q0 -236 -76 -210Z", "white", 6)
    face = surface(ellipse(0, -268, 58, 60), "skin", 6) + dots(((-36, -248, 10), (36, -248, 10)), RAMP["rose"][1], .5)
    look = line("M-38 -272Q-25 -260 -12 -272M12 -272Q25 -260 38 -272M-11 -238Q0 -229 11 -238", 6)
    band = rod("M-60 -298Q0 -332 60 -298", "gold", 10, 5) + jewel(0, -314, "teal", 17, 5)
    sleeve = surface("M-170 -50Q-176 -120 -128 -126L-112 -70Q-136 -36 -170 -50Z", "plum", 6)
    hand = sleeve + surface(ellipse(-110, -102, 21, 27), "skin", 6)
    cloth = surface("M-296 6H296L306 112Q255 142 204 112Q153 142 102 112Q51 142 0 112Q-51 142 -102 112"
                    "Q-153 142 -204 112Q-255 142 -306 112Z", "night", 7)
    stars = many(flat(star(5, 17, 8, x, 76, 2), RAMP["gold"][1]) for x in range(-255, 256, 102))
    table = cloth + stars + surface(rounded(-312, -14, 624, 48, 22), "plum", 7)
    candle = lambda x, height: (line(trace("M", x, -height, "V", -height - 12), 4) + surface(
        rounded(x - 15, -height, 30, height, 7), "cream", 5) + surface(rounded(x - 25, -10, 50, 18, 8), "gold", 5))
    ball = surface(ellipse(0, -92, 78), "teal", 7) + surface("M-62 6L-44 -30Q0 -12 44 -30L62 6Z", "gold", 6)
    light = halo(0, -92, 130, RAMP["teal"][2], .6) + at(0, -94, shapes.flame("violet", "cream"), .9)
    return [("robe", "body", robe), ("head", "head", hood + hair + face + look + band),
            ("table", "root", table + pair(candle(268, 110) + candle(208, 66)) + ball), ("light", "light", light),
            ("left", "left", hand), ("right", "right", at(0, 0, hand, flip=True))]


def zodiac():
    """Rings of the sky with constellations between them."""
    pale = RAMP["violet"][2]
    paths = (((-22, 8), (-4, -14), (20, 4)), ((-20, -12), (-8, 12), (10, -8), (24, 10)),
             ((-18, 12), (-14, -12), (16, -14), (18, 10)))
    signs = many(
        at(x, y, line(soft(paths[i % 3], 0, False), 2.5, pale, .7) + many(spark(*p, 8, GLOW) for p in paths[i % 3]),
           1, i * 30) for i, (x, y) in enumerate(ring(12, 280)))
    rings = many(line(ellipse(0, 0, radius), width, pale, .45) for radius, width in ((322, 5), (238, 3), (226, 2)))
    return halo(0, 0, 330, RAMP["violet"][1], .7) + rings + signs


def constellation():
    """Between the five stars that light up before a drawn thing appears."""
    way = "M-150 -120L-20 -205L135 -150L190 20L40 150"
    return line(way, 12, RAMP["violet"][1], .35) + line(way, 4, RAMP["violet"][2], .9)


def shrine():
    steps = many(surface(rounded(-half, y, half * 2, 36, 11), "stone", 7) for half, y in ((250, 0), (216, -30)))
    hall = shaded(rounded(-160, -270, 320, 246, 4), (0, RAMP["dark"][0]), (1, RAMP["night"][2]))
    pillar = lambda x: (surface(rounded(x - 21, -256, 42, 220, 6), "white", 6) + many(
        surface(rounded(x - 30, y, 60, 22, 7), "gold", 6) for y in (-268, -50)))
    bowl = surface("M-62 -92H62Q54 -52 18 -48L30 -28H-30L-18 -48Q-54 -52 -62 -92Z", "gold", 6)
    fire = halo(0, -150, 140, RAMP["violet"][1], .9) + at(0, -158, shapes.flame("violet", "teal"), 1.45)
    roof = surface(soft([(-244, -290), (0, -420), (244, -290)], 14), "slate", 7) + surface(
        rounded(-226, -302, 452, 38, 11), "stone", 7) + jewel(0, -352, "teal", 30, 6)
    return steps + hall + fire + bowl + pair(pillar(176) + pillar(112)) + roof


def thorn():
    return surface("M-20 44Q-16 -4 6 -48Q8 -18 12 -6L28 -14L16 14L20 44Q0 52 -20 44Z", "leaf", 6)


def dawn_spear():
    """Its point is below."""
    return rod("M0 -104V50", "cream", 9, 4) + surface(soft([(0, 108), (22, 52), (0, 34), (-22, 52)], 3), "gold", 5)


def fallen_star():
    return halo(0, 0, 74, RAMP["violet"][2], .8) + surface(star(5, 54, 27, 0, 0, 6), "gold", 6) + spark(-12, -10, 15, GLOW)


def pictures(book):
    bones = [("body", "root", 0, 0), ("head", "body", 0, -210), ("left", "root", -130, -90), ("right", "root", 130, -90),
             ("light", "root", 0, -92)]
    book.unit(Unit("Seer", "reads the stars for war souls", bones, seer, (), clips=["seer"]))
    book.add("WarSoul", "zodiac", zodiac(), "the sky behind the seer", (664, 664))
    book.add("WarSoul", "constellation", constellation(), "lines between stars", (600, 600))
    book.add("WarSoul", "shrine", shrine(), "the shrine of war souls")
    book.add(UNITS, "fx-thorn", thorn(), "a thorn")
    book.add(UNITS, "fx-dawn-spear", dawn_spear(), "a spear of light")
    book.add(UNITS, "fx-fallen-star", fallen_star(), "a star that fell from the sky")
