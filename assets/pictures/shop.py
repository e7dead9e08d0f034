"""The shop's stall: its awning and sign, the wide cards of gifts, chests and eggs, and the back of a flying card."""
from kit import GLOW, RAMP, at, inside, jewel, line, many, pair, rounded, shaded, spark, surface, trace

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


def pictures(book):
    book.add("Store", "awning", awning(), "over the shop", (750, 190))
    book.plate("Store", "sign", sign(), "title of a page", (44, 30, 44, 30))
    for ramp, deep in CARDS.items():
        book.plate("Store", f"card-{ramp}", card(ramp, deep), f"wide card, {ramp}", 36)
    book.icon("Store", "card-back", card_back(), "on the back of a card")
