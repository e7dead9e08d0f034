"""The chapter map: five seas above each other with the way across them, and an island for each kind of place."""
import math

from kit import (GLOW, INK, RAMP, at, dots, ellipse, flat, halo, inside, line, many, rod, rounded, scatter, shaded,
                 smooth, soft, spark, surface)
from scenery import PLACES, cloud

WIDTH, STEPS, STEP = 750, 5, 200  # chapters on one sea, and how far they lie apart
HEIGHT = STEPS * STEP
OPEN_SEA = "#2E2560"  # the window's ground, in which the first sea begins and the last one ends
WINDOW = ("#F0A83C", GLOW, "#FFF6CF")

# Landmarks and what swims are drawn from their foot.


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


def peak():
    return roof(18, 0, 30, 60, "sky") + roof(-6, 0, 38, 100, "ice") + surface(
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


def volcano():
    return (halo(0, -66, 44, RAMP["fire"][1], .8) + dots(((4, -80, 10), (14, -92, 12)), RAMP["ash"][1])
            + surface("M-46 0Q-20 -30 -15 -68H15Q20 -30 46 0Z", "wood", 4)
            + surface("M-15 -68H15L18 -46L8 -52L2 -26L-6 -52L-18 -44Z", "fire", 3.5))


def castle():
    return many(
        surface(rounded(x - 12, -h, 24, h, 3), "white", 4) + roof(x, 3 - h, 17, 34, "violet")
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


# Ground, shore, how far the coast reaches in twelve directions (in ninths), whether it has corners, and what stands
# at the left and at the right
ISLES = {
    "meadow": ("leaf", "cream", "998989998898", False, windmill, lambda: at(0, 0, fir("leaf"), .55)),
    "forest": ("moss", "clay", "979979897997", False, fir,
               lambda: at(0, 0, fir("leaf"), .85) + at(-8, 22, toadstool(), .6)),
    "desert": ("cream", "gold", "987889976679", False, cactus, pyramid),
    "ice": ("white", "ice", "979797979797", True, peak, lambda: at(0, 0, crystals("ice"), .55)),
    "swamp": (("#5C6B34", "#8A9A4C", "#C2CE80"), "wood", "969969969868", False, toadstool, stilt_hut),
    "cave": ("stone", "slate", "998699879969", True, crystals, lambda: at(0, 0, crystals("rose"), .65)),
    "volcano": ("ash", "fire", "989798978989", True, lambda: boulder("clay"), volcano),
    "sky": (("#D99AC4", "#F7C8E0", "#FFF0F8"), "white", "989898989898", False, castle,
            lambda: cloud(0, -30, .34, "#fff", 1)),
}


def isle(name):
    """The middle stays clear for the chapter's boss."""
    ground, shore, reach, has_corners, left, right = ISLES[name]

    def coast(rx, ry, y):
        points = [(rx * int(r) / 9 * math.cos(i * math.tau / 12),
                   y + ry * (int(r) + 9) / 18 * math.sin(i * math.tau / 12))
                  for i, r in enumerate(reach)]
        return soft(points, 4) if has_corners else smooth(points)

    surf = flat(coast(150, 70, 26), "#fff", .14) + line(coast(150, 70, 26), 3, "#fff", .4)
    return (surf + surface(coast(139, 62, 23), shore, 5) + surface(coast(127, 52, 10), ground, 4)
            + at(-96, 10, left()) + at(96, 10, right()))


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
    for name, place in PLACES.items():
        book.add("Main", f"isle-{name}", isle(name), f"chapter's island: {place.what}", (310, 200))
