"""The chapter map: five seas above each other with the way across them, and an island for each place."""
import math

from grounds import GROUNDS
from kit import (GLOW, INK, at, dots, ellipse, flat, line, many, rounded, scatter, shaded, smooth, soft, spark,
                 surface)
from landmarks import boat, boulder, crystals, lighthouse, peak, serpent, volcano, whale
from scenery import cloud

WIDTH, STEPS, STEP = 750, 5, 200  # chapters on one sea, and how far they lie apart
HEIGHT = STEPS * STEP
OPEN_SEA = "#2E2560"  # the window's ground, in which the first sea begins and the last one ends


# How far a coast reaches in twelve directions, in ninths
COASTS = ("998989998898", "979979897997", "987889976679", "979797979797", "969969969868", "998699879969",
          "989798978989")
ROCKS = ("stone", "slate", "ice", "fire", "night")  # shores that have corners


def isle(place, reach):
    """The middle stays clear for the chapter's boss."""
    ground, shore = place.isle

    def coast(rx, ry, y):
        points = [(rx * int(r) / 9 * math.cos(i * math.tau / 12),
                   y + ry * (int(r) + 9) / 18 * math.sin(i * math.tau / 12))
                  for i, r in enumerate(reach)]
        return soft(points, 4) if shore in ROCKS else smooth(points)

    surf = flat(coast(150, 70, 26), "#fff", .14) + line(coast(150, 70, 26), 3, "#fff", .4)
    return (surf + surface(coast(139, 62, 23), shore, 5) + surface(coast(127, 52, 10), ground, 4)
            + at(-98, 10, place.left()) + at(100, 10, place.right(), .9))


# From the foot of the map: the name, the water, and the two things that are passed on the way
SEAS = (
    ("map-sea", "#24589A", boat, lighthouse),
    ("map-sea-green", "#17686C", whale, boat),
    ("map-sea-misty", "#4C5C8C", lambda: at(0, 0, peak(), .8), serpent),
    ("map-sea-red", "#72304F", volcano, lambda: boulder("clay") + at(34, 6, boulder("clay"), .6)),
    ("map-sea-starry", "#1A1D52", lambda: crystals("teal"), lighthouse),
)


def mixed(a, b):
    return "#" + "".join(f"{(int(a[i:i + 2], 16) + int(b[i:i + 2], 16)) // 2:02X}" for i in (1, 3, 5))


def sea(index):
    """Its water runs into its neighbours' without a seam. The way leads from the first isle to the last."""
    name, water, right, left = SEAS[index]
    is_first, is_last = index == 0, index == len(SEAS) - 1
    above = OPEN_SEA if is_last else mixed(water, SEAS[index + 1][1])
    below = OPEN_SEA if is_first else mixed(water, SEAS[index - 1][1])
    art = shaded(rounded(-9, -2, WIDTH + 18, HEIGHT + 4, 0), (0, above), (.25, water), (.75, water), (1, below))
    for x, y in scatter(26, WIDTH - 40, HEIGHT - 60, index):
        wave = line("M0 0Q9 -8 18 0Q27 -8 36 0", 3, "#fff", .2)
        art += at(x, y + 30, spark(18, 0, 9, GLOW, .6) if is_last else wave)
    if name == "map-sea-misty":
        art += many(cloud(x, y, k, "#fff", .16) for x, y, k in ((640, 110, 1.1), (90, 470, 1), (660, 900, .9)))
    for thing, x, y in ((right, 620, 250), (left, 130, 720)):
        art += at(x, y, flat(ellipse(0, 0, 66, 14), "#fff", .16) + thing(), 1.1)
    marks = [(375 + 190 * math.sin(math.tau * (y + 100) / -HEIGHT), y) for y in range(12, HEIGHT, 25)
             if not (is_first and y > HEIGHT - STEP / 2 or is_last and y < STEP / 2)]
    return art + dots([(x, y + 3, 7) for x, y in marks], INK, .5) + dots([(x, y, 6) for x, y in marks], "#E8CFA0", .85)


def pictures(book):
    for index, (name, *_) in enumerate(SEAS):
        book.add("Main", name, at(-WIDTH / 2, -HEIGHT / 2, sea(index)),
                 "a sea of the chapter map, with five chapters' way", (WIDTH, HEIGHT), scale=.66)
    for index, (name, place) in enumerate((name, place) for name, place in GROUNDS.items() if place.isle):
        book.add("Main", f"isle-{name}", isle(place, COASTS[index % len(COASTS)]), f"chapter's island: {place.what}",
                 (310, 200))
        for side, landmark in (("left", place.left), ("right", place.right)):
            book.add("Main", f"{side}-{name}", at(0, 76, landmark(), 1.35), f"landmark on the chapter's window, {side}",
                     (150, 160), scale=.9)
