"""The shop's stall: its awning and sign, the wide cards of gifts, chests and eggs, and the back of a flying card."""
import shapes
from kit import (GLOW, RAMP, at, ellipse, inside, jewel, line, many, pair, rod, rounded, shaded, smooth, soft, spark,
                 surface, trace)

CARDS = {"sky": "#1F3F8F", "gold": "#7A3B2A", "rose": "#6E2050", "teal": "#145468", "violet": "#3B2482"}


def awning():
    """Eleven stripes with round ends; it hangs from the top of the screen."""
    stripe = lambda i: surface(trace("M", i * 70 - 385, -95, "H", i * 70 - 315, "V", 52, "Q", i * 70 - 315, 88,
                                     i * 70 - 350, 88, "Q", i * 70 - 385, 88, i * 70 - 385, 52, "Z"),
                               "cream" if i % 2 else "rose", 5)
    return many(stripe(i) for i in range(11))


def sign():
    board = surface(rounded(3, 3, 214, 66, 20), "wood", 6)
    return board + at(110, 36, pair(jewel(84, 0, "gold", 7, 3)))


def card(ramp, deep):
    shape = rounded(3, 3, 154, 194, 28)
    ground = shaded(shape, (0, RAMP[ramp][0]), (1, deep))
    return inside(shape, ground + line(rounded(9, 9, 142, 182, 23), 4, RAMP[ramp][2], .45)) + line(shape, 6)


def card_back():
    return spark(0, 0, 46, GLOW) + many(spark(x, y, 11, "#fff", .9) for x, y in ((-36, -36), (38, 34)))


def drape():
    """The left one of two curtains, gathered by a golden cord; dark, so that all light is the prize's."""
    velvet = ("#2A1B57", "#45307F", "#6E52B8")
    fall = ("M-40 -900H244Q244 -560 196 -330Q150 -150 92 -40Q70 4 74 40Q82 200 118 350Q150 520 140 740H-40Z")
    folds = many(line(path, width, velvet[0], .8) for path, width in (
        ("M180 -900Q182 -510 128 -290Q86 -140 62 -34", 16), ("M116 -900Q114 -470 74 -250Q50 -120 42 -34", 13),
        ("M48 -900Q44 -430 24 -210Q16 -100 18 -34", 11), ("M48 52Q58 220 84 380Q102 540 98 740", 13),
        ("M18 52Q24 240 38 400Q46 560 42 740", 11)))
    lights = many(line(path, 6, velvet[2], .5) for path in (
        "M204 -690Q204 -500 162 -330", "M138 -690Q138 -470 104 -300", "M74 -690Q72 -440 48 -250",
        "M66 70Q78 230 106 390"))
    cord = rod("M-40 -18Q40 34 86 -2", "gold", 20, 6) + surface(ellipse(62, 16, 17), "gold", 6)
    tassel = surface(soft([(50, 30), (76, 30), (86, 96), (40, 96)], 5), "gold", 6) + line(
        "M54 48L50 90M63 48V90M72 48L76 90", 4, RAMP["gold"][0])
    return surface(fall, velvet, 7) + inside(fall, folds + lights) + line(fall, 7) + cord + tassel


def hoard():
    """Gold and stones heaped up beside the stage; the left heap."""
    heap = smooth([(-230, 60), (-230, -70), (-150, -104), (-66, -66), (6, -18), (70, 22), (84, 60), (-20, 84),
                   (-160, 88)])
    coins = many(surface(ellipse(x, y, 19, 12), "gold", 5) for x, y in (
        (-196, -66), (-150, -86), (-104, -70), (-64, -44), (-168, -40), (-120, -40), (-20, -14), (-80, -14),
        (-196, -12), (-142, -4), (-34, 18), (22, 18), (-96, 20), (-170, 26), (60, 38), (-8, 40), (-60, 44), (-122, 46)))
    return surface(heap, "gold", 6) + coins + many(
        at(-128, -110, shapes.gem("sky"), .62, -12), at(-46, -62, shapes.gem("rose"), .42, 16),
        at(-182, -92, shapes.crown(), .8, -14),
        at(34, 6, shapes.gem("teal"), .34, -10)) + spark(-92, -92, 13) + spark(2, -28, 9)


def bush():
    """Leaves and flowers beside a hatching egg; the left one."""
    balls = ((-190, 20, 62), (-120, 44, 52), (-150, -34, 58), (-66, 34, 46), (-92, -8, 46), (-20, 56, 36),
             (-196, -76, 40))
    petals = lambda ramp: many(at(0, 0, surface(ellipse(0, -12, 8, 10), ramp, 4), turn=i * 72) for i in range(5))
    return many(surface(ellipse(x, y, r), "moss", 6) for x, y, r in balls) + many(
        at(x, y, petals(ramp) + surface(ellipse(0, 0, 8), "gold", 4)) for x, y, ramp in
        ((-150, -52, "rose"), (-84, 6, "cream"), (-184, 6, "cream"), (-124, 50, "rose"), (-36, 46, "sky")))


def dais():
    """The round stone on which a chest or a nest stands; the origin is the middle of its top."""
    step = lambda half, y, height, ramp: surface(
        trace("M", -half, y, "A", half, half * .19, 0, 0, 1, half, y, "V", y + height, "A", half, half * .19, 0, 0, 1,
              -half, y + height, "Z"), ramp, 7)
    top = lambda half, y, ramp: surface(ellipse(0, y, half, half * .19), ramp, 6)
    marks = many(jewel(x, y, "gold", 11, 4) for x, y in ((-196, 50), (-104, 66), (0, 71), (104, 66), (196, 50)))
    rings = line(ellipse(0, 0, 206, 38), 5, RAMP["gold"][1]) + line(ellipse(0, 0, 190, 34), 3, RAMP["gold"][1], .5)
    return (step(300, 52, 30, "night") + top(300, 52, "slate") + step(242, 0, 36, "slate") + top(242, 0, "stone")
            + rings + marks)


def pictures(book):
    book.add("Store", "awning", awning(), "over the shop", (750, 190))
    book.plate("Store", "sign", sign(), "title of a page", (44, 30, 44, 30))
    for ramp, deep in CARDS.items():
        book.plate("Store", f"card-{ramp}", card(ramp, deep), f"wide card, {ramp}", 36)
    book.add("Store", "drape", drape(), "curtain left of an opening chest", scale=.7)
    book.add("Store", "hoard", hoard(), "gold left of an opening chest")
    book.add("Store", "bush", bush(), "bush left of a hatching egg")
    book.add("Store", "dais", dais(), "what an opening chest stands on")
    book.icon("Store", "card-back", card_back(), "on the back of a card")
