"""Landscapes at dusk: behind windows, the town, login and loading; and the logo.

A place is a row of layers from the sky to the near ground. Far things are plain shapes without an outline, so that
whatever stands before them keeps the eye."""
import math

import gear
import hero
import monsters
import pets
from book import UNITS
from kit import (GLOW, NIGHT, RAMP, Art, at, dots, ellipse, fit, flat, halo, land, line, many, rounded, scatter,
                 shaded, soft, spark, surface, trace)

WIDTH, HEIGHT = 900, 1700


class Place:
    def __init__(self, what, sky, hills, things, ramp="teal"):
        self.what, self.sky, self.hills, self.things, self.ramp = what, sky, hills, things, ramp


# sky from top to horizon, then the hills from far to near, what grows there, the colour of what glows
PLACES = {
    "meadow": Place("meadow", ("#221C44", "#5A4499", "#C2648C"), ("#5A4499", "#43377F", "#33296A", "#2A2156"),
                    ("pine", "bush", "lantern"), "teal"),
    "forest": Place("forest", ("#12263A", "#27595F", "#7FA86E"), ("#2C6660", "#235554", "#1C4447", "#17383D"),
                    ("pine", "pine", "bush"), "leaf"),
    "desert": Place("desert", ("#2B1A4A", "#9C4B6B", "#F0A15E"), ("#B5655F", "#8C4862", "#6B3859", "#4E2A50"),
                    ("cactus", "rock", "ruin"), "gold"),
    "ice": Place("fields of ice", ("#14204A", "#3D6BB0", "#A9DBF2"), ("#6FA5D8", "#4678B8", "#33589B", "#284881"),
                 ("pine", "crystal", "rock"), "ice"),
    "swamp": Place("marsh", ("#16202E", "#3B4F5C", "#8FA06A"), ("#4A6158", "#3A514E", "#2D4246", "#25373C"),
                   ("dead", "mushroom", "lantern"), "leaf"),
    "cave": Place("crystal cave", ("#150F2C", "#33235F", "#7A4BB5"), ("#543A94", "#3C2974", "#30225F", "#281C50"),
                  ("crystal", "rock", "mushroom"), "violet"),
    "mine": Place("gold cavern", ("#1A1028", "#4E2E40", "#C88A48"), ("#7A4E42", "#5E3E3C", "#4A3036", "#38262E"),
                  ("crystal", "rock", "lantern"), "gold"),
    "volcano": Place("volcano", ("#1D1024", "#5C2138", "#E2673E"), ("#6E2B3C", "#54233A", "#401C34", "#33182C"),
                     ("rock", "dead", "crystal"), "fire"),
    "sky": Place("castle in the clouds", ("#26246A", "#6C62C8", "#F2B4C8"),
                 ("#9A8BDA", "#7468C0", "#574EA4", "#453E8C"), ("ruin", "bush", "lantern"), "violet"),
    "sea": Place("bottom of the sea", ("#0C2444", "#14527E", "#2E9CA4"), ("#2A7F8E", "#21677C", "#1A5268", "#143E54"),
                 ("weed", "coral", "rock"), "teal"),
    "library": Place("sleeping library", ("#1C1226", "#4A2C40", "#9A6450"),
                     ("#6A4440", "#543639", "#432C34", "#33222C"), ("shelf", "shelf", "lantern"), "gold"),
}


def sky(w, h, colours, horizon=.75):
    top, middle, low = colours
    return shaded(rounded(0, 0, w, h, 0), (0, top), (horizon * .55, middle), (horizon, low), (1, low))


def stars(count, w, h):
    small = many(
        flat(ellipse(x, y, 1.2 + i % 3 * .9), "#fff", .25 + i % 4 * .13)
        for i, (x, y) in enumerate(scatter(count, w, h)))
    return small + many(spark(x, y, 9, "#fff", .7) for x, y in scatter(count // 12 - 1, w, h, 1))


def moon(x, y, r=88, colour="#FFF1C9"):
    a, b, inner = r * .38, r * .93, r * 1.05
    shape = trace("M", x - a, y - b, "A", r, r, 0, 1, 0, x + b, y + a, "A", inner, inner, 0, 0, 1, x - a, y - b, "Z")
    return halo(x, y, r * 2.1, colour, .32) + flat(ellipse(x, y, r * 1.36), colour, .08) + flat(shape, colour)


def cloud(x, y, k, colour, opacity=.35):
    puffs = "M-110 30Q-130 0 -90 -6Q-84 -44 -44 -36Q-22 -72 22 -52Q48 -66 66 -34Q110 -38 112 0Q132 26 100 30Z"
    return at(x, y, flat(puffs, colour, opacity), k)


# Things that grow on a hill: drawn from their foot, in the hill's colour with a lighter edge


def pine(dark, light, ramp):
    tiers = many(
        flat(soft([(0, y), (w, y + 54), (-w, y + 54)], 7), dark)
        + flat(soft([(0, y), (-w, y + 54), (-w * .35, y + 54)], 4), light, .5)
        for y, w in ((-70, 42), (-106, 34), (-140, 24)))
    return flat(rounded(-6, -20, 12, 26, 2), dark) + tiers


def bush(dark, light, ramp):
    return dots(
        ((-34, -10, 30), (32, -12, 32),
         (0, -28, 34)), dark) + flat(ellipse(-10, -38, 17, 11), light, .45) + flat(ellipse(-42, -17, 12, 7), light, .35)


def dead(dark, light, ramp):
    return line("M0 6V-64L-30 -104M0 -64L26 -112M0 -40L30 -66L54 -70M-14 -82L-40 -84M12 -88L4 -118", 12, dark) + line(
        "M-5 0V-60", 3, light, .5)


def cactus(dark, light, ramp):
    return line("M0 6V-96M0 -30H-34V-62M0 -46H32V-82", 26, dark) + line("M-6 0V-94", 4, light, .5)


def rock(dark, light, ramp):
    return flat(soft([(-50, 8), (-40, -30), (-8, -52), (30, -36),
                      (54, 8)], 12), dark) + flat(soft([(-40, -26), (-8, -50), (10, -44), (-20, -12)], 6), light, .45)


def ruin(dark, light, ramp):
    return flat(soft([(-34, 8), (-34, -94), (-10, -104), (-8, -70), (14, -78), (16, 8)], 5), dark) + flat(
        rounded(-44, -6, 76, 16, 4), dark) + flat(rounded(-32, -90, 8, 84, 3), light, .4)


def crystal(dark, light, ramp):
    shadow, base, bright = RAMP[ramp]
    return halo(0, -36, 80, base, .5) + many(
        at(
            x, 4,
            flat(soft([(0, -h), (13, -h + 20), (13, 0), (-13, 0), (-13, -h + 20)], 3), base)
            + flat(soft([(0, -h), (-13, -h + 20), (-13, 0), (-2, 0)], 2), bright, .8), 1, t)
        for x, h, t in ((-18, 56, -24), (18, 62, 22), (0, 92, 0)))


def mushroom(dark, light, ramp):
    shadow, base, bright = RAMP[ramp if ramp != "leaf" else "rose"]
    return halo(0, -40, 64, base, .4) + flat(rounded(-8, -34, 16, 42, 6), "#D9CBB0") + flat(
        "M-40 -30Q-36 -74 0 -76Q36 -74 40 -30Q0 -18 -40 -30Z", base) + flat(
            "M-36 -34Q-32 -70 -2 -72Q-26 -58 -26 -30Z", bright, .7) + flat(ellipse(14, -52, 6, 5), bright)


def lantern(dark, light, ramp):
    return line("M0 8V-96H26V-84", 8, dark) + halo(26, -62, 96, GLOW, .75) + flat(rounded(
        13, -84, 26, 38, 8), GLOW) + flat(rounded(10, -90, 32, 9, 3), dark) + flat(rounded(12, -48, 28, 8, 3), dark)


def weed(dark, light, ramp):
    strands = "M-16 8Q-34 -30 -18 -60Q-4 -88 -20 -118M8 8Q28 -24 12 -54Q0 -76 16 -98M26 8Q40 -14 30 -46"
    return line(strands, 12, dark) + line("M-20 -4Q-33 -32 -19 -60", 4, light, .5)


def coral(dark, light, ramp):
    return line("M0 6V-64M0 -26Q-32 -30 -32 -66M0 -40Q30 -42 30 -84M-32 -46L-50 -54", 15, RAMP[ramp][0]) + line(
        "M-4 0V-60", 4, RAMP[ramp][2], .6)


def shelf(dark, light, ramp):
    books = many(flat(rounded(-36 + 12 * n, y - 26 + (n * 7 + y) % 8, 10, 26 - (n * 7 + y) % 8, 2),
                      RAMP[("red", "teal", "gold", "violet", "clay")[(n * 3 + y) % 5]][0], .4)
                 for y in (-94, -58, -22) for n in range(6))
    boards = many(flat(rounded(-42, y, 84, 7, 2), light) for y in (-94, -58, -22))
    back = flat(rounded(-46, -130, 92, 138, 5), dark) + flat(rounded(-39, -123, 78, 108, 2), "#1C1226", .8)
    return back + books + boards


GROWS = {
    "pine": pine, "bush": bush, "dead": dead, "cactus": cactus, "rock": rock, "ruin": ruin, "crystal": crystal,
    "mushroom": mushroom, "lantern": lantern, "weed": weed, "coral": coral, "shelf": shelf
}


def hills(place, w, heights, seed=0):
    """Ridges one before the other; things grow along each, smaller when far."""
    art = Art()
    for i, (colour, y) in enumerate(zip(place.hills, heights)):
        points = [(w * step / 5, y + 34 * math.sin(step * 1.7 + i * 2.1 + seed)) for step in range(6)]
        dark, light = colour, place.hills[max(0, i - 1)] if i else place.sky[1]
        size = .42 + i * .2
        for n in range(5 - i // 2):
            share = (n + .2 + (n * 37 + i * 53 + seed * 17) % 60 / 100) / (5 - i // 2)
            if i == len(place.hills) - 1 and .28 < share < .72:
                continue  # the mage stands here
            step = min(4, int(share * 5))
            foot = points[step][1] + (points[step + 1][1] - points[step][1]) * (share * 5 - step)
            art += at(share * w, foot + 8, GROWS[place.things[(n * 2 + i) % 3]](dark, light, place.ramp), size)
        art += flat(land(points, HEIGHT + 200), colour)
    return art


def town_ground(w=1500):
    """The town's hills with the road between the houses; as wide as the town scrolls."""
    green = many(
        flat(land(points, 1700), colour)
        for colour, points in (("#4B3A8C", [(0, 560), (250, 480), (560, 590), (900, 500), (1200, 590), (1500, 520)]),
                               ("#3D6B74", [(0, 720), (330, 640), (700, 730), (1060, 640), (1500, 730)]),
                               ("#2F7F6B", [(0, 930), (380, 860), (800, 940), (1150, 870), (1500, 930)]),
                               ("#276A5C", [(0, 1270), (400, 1220), (800, 1280), (1200, 1220), (1500, 1270)])))
    road = "M-20 1120Q220 1010 420 1110Q640 1220 860 1090Q1080 960 1260 1060Q1400 1130 1520 1040"
    lane = "M760 1150Q700 1300 760 1420Q800 1560 740 1710M520 1150Q430 960 540 800M1090 1020Q1130 850 930 800"
    path = line(lane, 62, "#C9B084") + line(road, 70, "#C9B084") + line(lane, 46, "#E8CFA0") + line(road, 54, "#E8CFA0")
    tones = ("#2F7F6B", "#3D6B74")
    trees = many(
        at(x, y, pine("#245A50", "#4FA07C", "leaf"), k)
        for x, y, k in ((60, 700, .8), (130, 716, .6), (640, 720, .7), (1440, 720, .9), (1370, 708, .6), (980, 930, .9),
                        (20, 1010, 1), (1480, 1010, 1.1), (60, 1380, 1.2), (1440, 1400, 1.2)))
    bushes = many(
        at(x, y, bush("#24695A", "#67CC62", "leaf"), k)
        for x, y, k in ((330, 900, .6), (830, 900, .7), (1290, 910, .6), (210, 1300, .8), (1010, 1320, .9),
                        (600, 1360, .8), (1290, 1370, .8)))
    flowers = many(
        flat(ellipse(x, 960 + y, 5), c) for i, (x, y) in enumerate(scatter(46, w, 560))
        for c in (("#FFC044", "#FF6685", "#B5DCFF", "#FFF6E0")[i % 4], ))
    lamps = many(
        at(x, y, lantern("#1A1433", "#5A4499", "gold"), .8) for x, y in ((380, 1085), (930, 1050), (1330, 1060)))
    return green + flowers + path + trees + bushes + lamps


def dusk_sky(w):
    return sky(w, 900, ("#15122B", "#372B6B", "#B05C96"), .9) + stars(90, w, 700)


def town_cloud():
    puffs = "M-92 30Q-132 26 -118 0Q-108 -12 -90 -8Q-84 -44 -44 -36Q-22 -72 22 -52Q48 -66 66 -34Q108 -40 114 0Q122 28 92 30Z"
    return flat(puffs, "#8E7AD0",
                .75) + flat("M-84 -10Q-78 -42 -44 -34Q-22 -70 20 -52Q-10 -46 -18 -24Q-54 -32 -84 -10Z",
                                              "#D3BBFF", .5)


# Letters of the logo as strokes on a grid 60 wide and 100 high; small letters begin at 36
LETTERS = {
    "B": "M8 6V94M8 6H30Q52 6 52 27Q52 48 30 48H8M30 48Q58 48 58 71Q58 94 30 94H8",
    "M": "M8 94V6L38 56L68 6V94",
    "o": "M30 40A24 27 0 1 0 30 94A24 27 0 1 0 30 40Z",
    "u": "M8 40V70Q8 94 28 94Q48 94 48 70M48 40V94",
    "n": "M8 94V40M8 64Q8 40 28 40Q48 40 48 64V94",
    "c": "M48 50Q40 40 28 40Q6 42 6 67Q6 92 28 94Q40 94 48 84",
    "e": "M7 66H51Q50 40 29 40Q6 41 6 67Q6 93 31 94Q43 94 50 85",
    "a": "M50 40V94M50 67Q48 40 28 40Q6 42 6 67Q6 92 28 94Q48 92 50 67",
    "g": "M50 40V100Q48 124 26 124Q14 124 8 116M50 67Q48 40 28 40Q6 42 6 67Q6 92 28 94Q48 92 50 67",
}


# Round letters move closer to their neighbours than straight ones
KERNING = {"Bo": -3, "ou": -1, "un": 2, "nc": -1, "ce": -3, "Ma": -1, "ag": -1, "ge": -1}


def word(text, ramp, weight=20):
    """Chunky letters that hop and lean a little; the outline of all lies under the colours of all."""
    shadow, base, light = RAMP[ramp]
    edge, back, face, x = Art(), Art(), Art(), 0
    for i, letter in enumerate(text):
        path = LETTERS[letter]
        left, _, right, _ = line(path, 0).box
        half, hop, lean = (right - left) / 2, (-4, 2, -2, 3, -3, 2)[i % 6], (-4, 2, -2, 2, -3, 2)[i % 6]

        def placed(art):  # a letter leans round its own middle, which keeps the gaps even
            return at(x + half, 67 + hop, at(-left - half, -67, art), 1, lean)

        edge += placed(line(path, weight + 22) + at(0, 12, line(path, weight + 20)))
        back += placed(line(path, weight, shadow))
        face += placed(at(-1.5, -2.5, line(path, weight - 4, base)) + at(-4, -5.5, line(path, 4, light)))
        x += 2 * half + weight + 10 + KERNING.get(text[i:i + 2], 0)
    art = edge + back + face
    a, b, c, d = art.box
    return at(-(a + c) / 2, 0, art)


def logo():
    ball = surface(ellipse(0, 0, 27), "teal", 7) + flat(ellipse(-10, -11, 7, 5), "#fff", .9)
    trail = dots(((-312, 60, 6), (-300, 22, 8), (-280, -14, 10)), RAMP["teal"][2], .9, 5)
    hat = at(186, -46, gear.icon_of("hat", "storm"), 1.15, 14)
    return (trail + at(0, -98, word("Bounce", "gold")) + at(14, 46, word("Mage", "teal")) + at(-262, -62, ball) + hat
            + spark(-200, 120, 17) + spark(226, 130, 22) + spark(-110, -120, 14))


def window_icon():
    return (surface(rounded(-60, -60, 120, 120, 28), "night", 6) + at(-4, -6, fit(gear.icon_of("hat", "storm"), 98))
            + surface(ellipse(32, 32, 20), "gold", 6) + spark(26, 26, 8))


def login_back():
    place = PLACES["meadow"]
    tower = (surface(soft([
        (-70, 20), (-54, -300), (54, -300), (70, 20)
    ], 6), "slate", 7) + surface(soft([(-92, -290), (0, -480), (92, -290)], 10), "violet", 7) + many(
        halo(x, y, 50, GLOW, .7) + surface(rounded(x - 13, y - 20, 26, 40, 13), ("#F0A83C", "#FFE58A", "#FFF6CF"), 5)
        for x, y in ((0, -220), (-18, -120))) + surface("M-26 20V-30Q0 -70 26 -30V20Z", "wood", 6))
    scene = sky(WIDTH, HEIGHT, place.sky) + stars(110, WIDTH, 1000) + cloud(
        160, 860, 1, "#8E6AB8", .4) + cloud(500, 900, .7, "#8E6AB8", .35)
    back = flat(land([(0, 980), (200, 900), (450, 1000), (700, 880), (900, 960)], 1900), "#4B3A8C") + at(
        740, 1090, tower, .58) + flat(land([(0, 1120), (240, 1050), (520, 1130), (900, 1040)], 1900), "#3D4F86")
    trees = many(
        at(x, y, pine("#2B3A6B", "#5A7FB0", "sky"), k)
        for x, y, k in ((70, 1110, 1.1), (150, 1090, .8), (830, 1090, .9), (640, 1130, .7)))
    front = flat(land([(0, 1300), (300, 1240), (620, 1310), (900, 1250)], 1900), "#2C2F68") + flat(
        land([(0, 1480), (300, 1420), (640, 1490), (900, 1430)], 1900), NIGHT[1])
    mage = at(300, 1330, hero.unit().picture(), 1.75)
    friends = many(at(x, y, friend, k) for x, y, friend, k in _friends())
    return scene + back + trees + front + mage + friends + at(70, 1440, lantern("#120E28", "#5A4499", "gold"), 1.4)


def _friends():
    return ((500, 1345, pets.unit("cat").picture(), 1.25), (720, 1330, monsters.unit("slime").picture(), 1.2),
            (618, 1382, monsters.unit("mushroom").picture(), 1.1), (560, 1130, monsters.unit("bat").picture(), .9))


def loading_back():
    place = Place("", ("#1B1640", "#3F3180", "#8E5AA8"), ("#3F3484", "#2F276A", "#221C4C", "#151030"),
                  ("pine", "mushroom", "lantern"), "rose")
    night = stars(70, WIDTH, 700) + moon(684, 190, 74) + cloud(180, 330, .8, place.hills[0], .5) + cloud(
        828, 420, .7, place.hills[0], .45)
    return sky(WIDTH, HEIGHT, place.sky) + night + hills(place, WIDTH, (1020, 1130, 1250, 1400), 3)


def pictures(book):
    book.add("Main", "town-sky", at(-375, -450, dusk_sky(750)), "sky over the town", (750, 900), scale=.6)
    book.add("Main", "town-ground", at(-750, -850, town_ground()), "the town's hills, transparent above", (1500, 1700))
    book.add("Main", "town-moon", moon(0, 0, 56), "moon over the town", scale=.8)
    book.add("Main", "town-cloud", town_cloud(), "cloud over the town", scale=.8)
    book.add("Login",
             "login-back",
             at(-WIDTH / 2, -HEIGHT / 2, login_back()),
             "picture behind the login", (WIDTH, HEIGHT),
             scale=.8)
    book.add("Login", "login-moon", moon(0, 0, 70), "moon beside the logo", scale=.8)
    book.add(UNITS, "window-icon", window_icon(), "the icon of the game's window", (128, 128))
    book.add("Login", "logo", logo(), "the game's logo")
    book.add("Login",
             "loading-back",
             at(-WIDTH / 2, -HEIGHT / 2, loading_back()),
             "picture behind loading bars", (WIDTH, HEIGHT),
             scale=.6)
