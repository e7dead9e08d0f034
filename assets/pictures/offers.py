"""Where gifts and pets are on offer: stalls with awnings, the cards of the packs, a treasure."""
import shapes
from kit import (GLOW, RAMP, at, ellipse, flat, halo, inside, line, many, ring, rounded, scatter, shaded, soft, spark,
                 surface, trace)


def awning(width, ramp, stripes=8, height=78):
    step = width / stripes

    def stripe(i):
        left, right = i * step, (i + 1) * step
        path = trace("M", left, 0, "H", right, "V", height - step / 3, "Q", right, height, left + step / 2, height,
                     "Q", left, height, left, height - step / 3, "Z")
        return surface(path, "cream" if i % 2 else ramp, 5)

    return many(stripe(i) for i in range(stripes))


def beams(x, y, reach, colour, opacity):
    tips = ring(24, reach, None, x, y)
    return many(flat(soft([(x, y), tips[i], tips[i + 1]], 0), colour, opacity) for i in range(0, 24, 2))


def glitter(count, width, height):
    return many(spark(x, y, 7 + i % 3 * 4, GLOW, .9) for i, (x, y) in enumerate(scatter(count, width, height)))


def framed(width, height, ramp, scene, light):
    """A scene in a rounded frame, before light that shines from one point."""
    frame = rounded(0, 0, width, height, 28)
    ground = shaded(frame, (0, RAMP["night"][0]), (1, RAMP[ramp][0]))
    shine = beams(*light, width, RAMP[ramp][2], .1) + halo(*light, height * .6, RAMP[ramp][2], .55)
    return inside(frame, ground + shine + glitter(14, width, height * .8) + scene) + line(frame, 6)


def gift_stall():
    gifts = many(
        at(x, 296 - 44 * size, shapes.gift(ramp, band), size, turn)
        for x, size, turn, ramp, band in ((180, 1.35, -6, "sky", "cream"), (516, 1.4, 6, "violet", "gold"),
                                          (346, 2, 0, "rose", "gold"), (78, .85, 0, "leaf", "gold"),
                                          (618, .85, 0, "teal", "rose")))
    counter = surface(rounded(-10, 290, 716, 70, 8), "wood", 6)
    return framed(696, 344, "violet", counter + gifts + awning(696, "rose", 9, 84), (348, 220))


def pack(ramp):
    card = rounded(0, 0, 694, 180, 26)
    tones = (RAMP["night"][0], RAMP[ramp][0], RAMP[ramp][1])
    return surface(card, tones, 6) + inside(rounded(6, 6, 682, 166, 22), beams(590, 90, 700, "#fff", .08))


def gift_burst():
    things = many(
        at(x, y, art, size, turn)
        for x, y, size, turn, art in ((-190, 70, 1.3, -14, shapes.gift("sky", "cream")),
                                      (190, 70, 1.3, 14, shapes.gift("violet", "gold")),
                                      (-140, -50, .6, -20, shapes.gem()), (150, -54, .6, 16, shapes.coin()),
                                      (0, 30, 2.3, 0, shapes.gift())))
    return halo(0, 30, 250, GLOW, .7) + at(-260, -130, glitter(12, 520, 200)) + things


def treasure():
    hoard = at(120, 170, shapes.heap_of_coins(), 1.35) + at(470, 168, shapes.heap_of_gems(), 1.35) + at(
        294, 118, shapes.chest_of_gems(), 1.9)
    return framed(586, 262, "gold", flat(ellipse(293, 270, 380, 80), RAMP["night"][0]) + hoard, (293, 120))


def booth(ramp, left, right):
    floor = surface(ellipse(293, 450, 420, 130), "wood", 6)
    goods = at(84, 330, left, .95, -6) + at(502, 330, right, .95, 6)
    return framed(586, 444, ramp, floor + goods + awning(586, ramp, 7), (293, 250))


def pictures(book):
    book.add("Gift", "gift-stall", gift_stall(), "the stall of the gift packs")
    for ramp in ("teal", "sky", "violet", "rose"):
        book.add("Gift", f"pack-{ramp}", pack(ramp), "card of a pack")
    book.add("PopGift", "gift-burst", gift_burst(), "over the offers that pop up")
    book.add("Recharge", "treasure", treasure(), "thanks for paying")
    book.add("Main", "booth-sale", booth("rose", shapes.gift("sky"), shapes.heap_of_gems()), "booth of the flash sale",
             scale=.8)
    book.add("Main", "booth-trade", booth("teal", shapes.egg("sky"), shapes.egg("gold")), "booth of the trade-in",
             scale=.8)
