"""The turret game: the view from the mage's turret, the faces of its cubes, and its picture in the list of games."""
import scenery
from kit import (GLOW, INK, NIGHT, RAMP, at, ellipse, eyes, flat, halo, inside, jewel, line, many, pair, rod, rounded,
                 shaded, soft, spark, surface, trace)

SKY = ("#1E1848", "#5A4499", "#D0749A")
FACES = {
    "glad": eyes(20, -8, 8.5) + line("M-11 15Q0 27 11 15", 5),
    "cross": eyes(20, -2, 8.5, angry=True) + line("M-12 25Q0 15 12 25", 5),
    "amazed": eyes(20, -9, 9.5) + flat(ellipse(0, 21, 7, 9), INK),
    "asleep": pair(line("M10 -6Q20 4 30 -6", 5)) + line("M-6 20H6", 5),
}


def battlement():
    """The top of a round turret, seen from behind the mage, who stands at 0, 0."""
    wall = "M-250 0V260H250V0Z"
    joints = many(line(trace("M", -250, y, "Q", 0, y + 170, 250, y), 4, NIGHT[1], .6) for y in (50, 100, 150))
    floor = ellipse(0, 0, 262, 100)
    merlons = many(
        pair(at(x, y, surface(rounded(-30, -56, 60, 66, 10), "stone", 6), k))
        for x, y, k in ((118, -72, .8), (205, -40, .92), (244, 22, 1.05)))
    rune = line(ellipse(0, 4, 128, 46), 5, RAMP["teal"][1], .8) + line(ellipse(0, 4, 106, 36), 2.5, RAMP["teal"][2], .5)
    return (shaded(wall, (0, RAMP["night"][2]), (1, RAMP["night"][0]), across=True) + joints + line(wall, 6) +
            surface(floor, "stone", 6) + flat(ellipse(0, 0, 222, 78), RAMP["night"][2], width=4) +
            halo(0, 0, 110, RAMP["teal"][1], .3) + rune + merlons)


def cloud_bank(y, colour, k, shift):
    puffs = many(scenery.cloud(190 * i - 60 + shift, y + 26 * (i % 2), k, colour, 1) for i in range(7))
    return puffs + flat(rounded(0, y + 20, 940, 700, 0), colour)


def view():
    w, h = 940, 1640
    sky = scenery.sky(w, h, SKY, .68) + scenery.stars(70, w, 820) + scenery.moon(720, 300, 62)
    drifting = scenery.cloud(170, 470, 1, "#B9AEE0", .2) + scenery.cloud(790, 690, 1.2, "#F2B4C8", .2)
    banks = cloud_bank(1130, "#A8629E", 1.1, 0) + cloud_bank(1240, "#74499A", 1.3, 80)
    banks += cloud_bank(1390, "#43377F", 1.5, 20)
    return at(-w / 2, -h / 2, sky + halo(w / 2, 720, 430, GLOW, .16) + drifting + banks + at(w / 2, 1436, battlement()))


def cube(x, y, ramp, face, turn=0):
    return at(x, y, surface(rounded(-50, -50, 100, 100, 14), ramp, 7) + FACES[face], .72, turn)


def poster():
    frame = rounded(0, 0, 640, 520, 26)
    sky = scenery.sky(640, 520, SKY, .9) + scenery.stars(36, 640, 300) + scenery.moon(90, 150, 40)
    clouds = many(scenery.cloud(x, 500 + x % 3 * 8, 1.1, "#74499A", 1) for x in range(20, 700, 151))
    deck = surface(soft([(230, 410), (570, 410), (490, 480), (400, 500), (300, 474)], 12), "night") + \
        surface(rounded(200, 388, 400, 40, 12), "stone") + jewel(400, 408, "teal", 14)
    cubes = (cube(320, 352, "leaf", "asleep") + cube(398, 352, "sky", "glad") + cube(476, 352, "rose", "cross") +
             cube(446, 272, "gold", "amazed", 12) + cube(528, 176, "violet", "amazed", 38) +
             cube(396, 160, "teal", "amazed", -24))
    shot = line("M40 470Q140 340 300 278", 30, RAMP["teal"][1], .3)
    shot += line("M110 392Q190 322 300 278", 14, RAMP["teal"][2], .7)
    ball = halo(322, 268, 84, RAMP["teal"][1], .8) + surface(ellipse(322, 268, 32), "teal")
    sparks = many(spark(x, y, size, GLOW) for x, y, size in ((380, 250, 26), (330, 196, 14), (540, 270, 14)))
    return at(-320, -260, inside(frame, sky + clouds + deck + cubes + shot + ball + sparks) + line(frame, 6))


def pictures(book):
    book.add("Units", "turret-view", view(), "the turret game's sky, with the mage's turret", (940, 1640))
    for name, face in FACES.items():
        book.add("Units", f"cube-{name}", face, "the face of a cube", (100, 100), scale=1.25)
    book.add("Units", "deck-jewel", jewel(0, 0, "teal", 30, 8) + pair(rod("M52 0H96", "gold", 10)),
             "on a carrier's edge", (240, 100))
    book.add("Units", "ward-sign", line(ellipse(0, 0, 27), 6, GLOW) + spark(0, 0, 22, GLOW), "on an obstacle",
             (100, 100), scale=1.5)
    bullet = halo(0, 0, 80, RAMP["teal"][1], .9) + surface(ellipse(0, 0, 48), "teal") + spark(0, 0, 26)
    book.add("Units", "ball-turret", bullet, "the turret game's bullet", (160, 160))
    pellet = surface(ellipse(0, 0, 30), "teal") + spark(0, 0, 15)
    book.icon("Public", "turret-bullets", at(0, -26, pellet) + pair(at(30, 24, pellet)), "the turret game's bullets")
    book.add("MiniGame", "poster-turret", poster(), "the turret game in the list of games", (648, 528))
    book.add("Battle", "cubes-won", cube(-84, 30, "leaf", "amazed", -28) + cube(0, -24, "gold", "amazed", 10) +
             cube(88, 26, "rose", "amazed", 34), "the turret game's level is cleared", (280, 170), scale=2)
    book.add("Battle", "cubes-lost", cube(-39, 38, "leaf", "glad") + cube(39, 38, "rose", "glad") +
             cube(0, -36, "gold", "asleep"), "the turret game's level is lost", (280, 170), scale=2)
