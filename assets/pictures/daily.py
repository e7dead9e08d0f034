"""What the player comes back for: sign-in, mail, earnings, the slot machine and the wishing well."""
import shapes
from kit import (GLOW, INK, NIGHT, RAMP, at, dots, ellipse, eyes, flat, halo, inside, land, line, many, pair,
                 rod, rounded, scatter, shaded, smooth, soft, spark, star, surface, trace)


def banner(height, art, horizon="plum"):
    """A strip of night sky as wide as a dialog's body, with its middle as the origin."""
    frame = rounded(-294, -height / 2, 588, height, 26)
    sky = shaded(frame, (0, NIGHT[0]), (.55, NIGHT[2]), (1, RAMP[horizon][1]))
    stars = many(spark(x - 294, y - height / 2, 4 + i % 4, GLOW, .8)
                 for i, (x, y) in enumerate(scatter(16, 588, height * .6, 3)))
    return inside(frame, sky + stars + art) + line(frame, 6)


def holiday():
    sag = lambda x: -42 - x * x / 2200
    string = line(smooth([(x, sag(x)) for x in range(-320, 321, 80)], closed=False), 5)
    lanterns = many(halo(x, sag(x) + 42, 70, GLOW, .5) + at(x, sag(x) + 42, shapes.lantern(ramp), .72)
                    for x, ramp in zip(range(-230, 231, 115), ("rose", "gold", "red", "gold", "rose")))
    hills = flat(land([(-300, 60), (-150, 76), (0, 62), (160, 78), (300, 56)], 100), NIGHT[1])
    gifts = many(at(x, 58, shapes.gift(ramp), .6, turn) for x, ramp, turn in (
        (-250, "teal", -8), (-196, "violet", 6), (200, "sky", -6), (252, "rose", 8)))
    return banner(180, hills + string + lanterns + gifts, "rose")


def gatherer():
    """The village's dog beside what it has gathered."""
    moon = halo(-215, -48, 80, GLOW, .4) + flat(ellipse(-215, -48, 28), RAMP["cream"][2])
    hills = (flat(land([(-300, 20), (-120, 0), (60, 24), (300, -6)], 120), NIGHT[3])
             + flat(land([(-300, 60), (-60, 44), (300, 58)], 120), RAMP["moss"][0]))
    tail = rod("M-40 -16Q-74 -26 -66 -62", "cream", 13, 5)
    body = surface(smooth([(0, -84), (34, -60), (42, -12), (26, 0), (-26, 0), (-44, -14), (-32, -60)]), "cream", 6)
    paws = pair(surface(ellipse(19, -5, 16, 10), "cream", 5))
    ears = pair(surface("M30 -122Q58 -124 58 -82Q44 -70 32 -90Z", "clay", 6))
    face = (surface(ellipse(0, -98, 42, 36), "cream", 6) + eyes(16, -105, 6.5) + flat(ellipse(0, -92, 8, 6), INK)
            + line("M-12 -81Q0 -71 12 -81", 4.5))
    dog = tail + body + paws + rod("M-24 -64Q0 -52 24 -64", "teal", 8, 4) + face + ears
    goods = (halo(90, 30, 130, GLOW, .5) + at(150, 26, shapes.chest_of_gems(), 1.4)
             + at(40, 50, shapes.heap_of_coins(), 1.05) + at(236, 66, shapes.coin(), .42))
    return banner(200, moon + hills + goods + at(-100, 86, dog, 1.05))


def envelope(is_open):
    back = surface(rounded(-46, -28, 92, 64, 9), "cream", 5)
    if not is_open:
        return back + line("M-42 -23L0 10L42 -23", 4.5) + surface(ellipse(0, 9, 12), "rose", 4)
    flap = surface(soft([(-46, -22), (0, -50), (46, -22)], 4), "cream", 5)
    letter = surface(rounded(-32, -38, 64, 56, 5), "white", 4) + line("M-18 -24H18M-18 -12H8", 4, RAMP["stone"][1])
    return flap + back + letter + surface(soft([(-46, -20), (0, 10), (46, -20), (46, 36), (-46, 36)], 5), "cream", 5)


def cabinet():
    """The slot machine around its ring; the origin is the ring's middle."""
    roof = surface("M-300 -310Q-290 -426 -150 -434H150Q290 -426 300 -310Z", "violet", 7)
    body = surface(rounded(-338, -338, 676, 676, 56), "rose", 8)
    board = flat(rounded(-298, -298, 596, 596, 30), NIGHT[0], 1, 6)
    edge = [(x, y) for x in range(-270, 271, 60) for y in (-318, 318)]
    bulbs = many(halo(x, y, 24, GLOW, .7) + flat(ellipse(x, y, 9), GLOW, 1, 3)
                 for x, y in edge + [(y, x) for x, y in edge])
    crest = pair(surface(star(5, 30, 15, 236, -372, 3), "gold", 5))
    return roof + crest + body + board + bulbs


def stage():
    """The curtains to both sides of the machine."""
    folds = many(line(trace("M", x, 0, "Q", x + 6, 260, x * .5, 470), 4, RAMP["plum"][0]) for x in (40, 80, 120))
    cloth = surface("M-10 -10H170Q170 300 70 480Q110 640 90 800H-10Z", "plum", 6)
    return cloth + folds + rod("M-6 488L74 476", "gold", 14)


def well():
    """The origin is the middle of its water."""
    posts = pair(surface(rounded(118, -190, 24, 200, 6), "wood", 6))
    roof = surface(soft([(-184, -168), (-112, -262), (112, -262), (184, -168)], 12), "violet", 7) + line(
        "M-142 -214H142", 4, RAMP["violet"][0]) + surface(star(5, 26, 13, 0, -216, 3), "gold", 5)
    winch = rod("M-126 -126H126", "wood", 14, 5) + line("M0 -122V-96", 5) + surface(
        soft([(-22, -98), (22, -98), (17, -62), (-17, -62)], 4), "clay", 5)
    wall = "M-156 0V96Q0 176 156 96V0Z"
    joints = line("M-156 52Q0 132 156 52M-96 42V76M-10 58V92M84 46V80M-120 68V112M-52 88V132M40 90V134M118 70V112",
                  4, RAMP["stone"][0])
    rim = surface(ellipse(0, 0, 168, 62), "stone", 7) + flat(ellipse(0, -2, 128, 40), RAMP["teal"][0], 1, 6)
    water = flat(ellipse(0, 4, 104, 27), RAMP["teal"][1]) + line(ellipse(0, 4, 56, 13), 4, RAMP["teal"][2])
    grass = pair(surface("M120 136Q124 96 142 110Q152 76 168 106Q196 92 190 136Z", "leaf", 5))
    sparks = many(spark(x, y, size, RAMP["teal"][2]) for x, y, size in ((-70, -46, 11), (58, -60, 14), (88, -22, 8)))
    return (flat(ellipse(0, 132, 230, 40), INK, .35) + posts + roof + winch + surface(wall, "stone", 7) + joints + rim
            + water + grass + halo(0, -16, 130, RAMP["teal"][2], .55) + sparks)


def bubble():
    """Holds one of the well's rewards."""
    return (halo(0, 0, 72, RAMP["teal"][1], .5) + flat(ellipse(0, 0, 56), NIGHT[1], .9)
            + line(ellipse(0, 0, 56), 5, RAMP["teal"][2]) + line("M-40 -22Q-32 -38 -16 -43", 5, "#fff", .7))


def well_stars():
    return many(spark(x - 240, y - 240, 3 + i % 5, GLOW, .35 + i % 3 * .2)
                for i, (x, y) in enumerate(scatter(36, 480, 480, 8)))


def glade():
    """The well's hill; the origin is the middle of its top."""
    fir = lambda x, y, size: at(x, y, flat("M0 -150L44 -70H24L62 0H-62L-24 -70H-44Z", NIGHT[1]), size)
    firs = many(fir(*spot) for spot in ((-350, 52, 1.3), (-270, 36, .9), (280, 38, 1), (356, 52, 1.4)))
    hill = shaded("M-390 50Q0 -50 390 50V220H-390Z", (0, RAMP["moss"][1]), (1, "#2F6B5A"))
    flowers = dots([(x - 370, y + 70, 5) for x, y in scatter(16, 740, 130, 5)], RAMP["teal"][2], .7)
    return inside(rounded(-385, -200, 770, 420, 0), firs + hill + flowers)


def pictures(book):
    book.add("SpecialActivity", "holiday-banner", holiday(), "lanterns over the holiday's sign-in", (596, 188))
    book.add("Main", "earnings-banner", gatherer(), "the dog beside what it has gathered", (596, 208))
    book.add("Main", "mail-closed", envelope(False), "a mail that is not read", (104, 108))
    book.add("Main", "mail-open", envelope(True), "a mail that is read", (104, 108))
    book.add("SlotMachine", "cabinet", cabinet(), "the slot machine", (700, 880))
    book.add("SlotMachine", "curtain", stage(), "beside the slot machine")
    book.add("Main", "well", well(), "the wishing well", (470, 540))
    book.add("Main", "well-bubble", bubble(), "holds a reward of the well", (144, 144))
    book.add("Main", "well-stars", well_stars(), "the sky over the well", (500, 500))
    book.add("Main", "well-glade", glade(), "the hill of the well", (770, 440))
