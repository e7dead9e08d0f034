"""Package `Style`: the surfaces that widgets are made of, as STYLE_NAMES.md lists them. Borders keep corners crisp, so
everything between them is plain and may stretch."""
from kit import (GLOW, INK, NIGHT, RAMP, TEXT, at, ellipse, flat, flipped, halo, inside, land, line, many, number,
                 rounded, scatter, shaded, soft, star, surface)

RAMPS = ("gold", "teal", "violet", "night", "rose", "stone", "leaf", "sky", "cream")
VIOLET_LINE = "#7D6BCB"
HOLLOW = "#120E28"


def gleam(r, inset, strength=.65):
    """The small light in the upper left corner that makes a surface look polished."""
    a, b, n = r * .34 + inset, r * .72 + inset, number
    return line(f"M{n(a)} {n(b)}Q{n(a * 1.06)} {n(a * 1.06)} {n(b)} {n(a)}", max(3.0, r * .12), "#fff", strength)


def button(w, h, r, ramp, under=0, edge=6.0):
    """A lit surface; with an underside it stands up and can be pressed down."""
    half = edge / 2
    foot = flat(rounded(0, under, w, h - under, r + half), INK) if under else None
    light = gleam(r, edge + 1, .2 if ramp == "night" else .65)  # on the dark it would read as a part of the title
    return many(foot, surface(rounded(half, half, w - edge, h - edge - under, r), ramp, edge), light)


def plain(w, h, r, colour, opacity=1.0):
    return flat(rounded(0, 0, w, h, r), colour, opacity)


def hollow(w, h, r, edge=VIOLET_LINE):
    """A sunken place: dark, with a shadow under its upper edge."""
    body = rounded(2, 2, w - 4, h - 4, r)
    return flat(body, "#191333") + inside(body, flat(rounded(0, 0, w, 9, 0), INK, .7)) + line(body, 4, edge)


def window(w=140):
    """What dialogs stand on: night blue in a violet frame, with gold at the corners."""
    corner = surface("M3.5 50V44Q3.5 3.5 44 3.5H50Q50 17 41 17Q17 17 17 41Q17 50 3.5 50Z", "gold", 5)
    ground = rounded(17, 17, w - 34, w - 34, 30)
    return (surface(rounded(3.5, 3.5, w - 7, w - 7, 44),
                    ("#43298C", "#6547C2", "#9F80F0"), 7) + shaded(ground, (0, "#33286A"), (.35, "#2A2158"),
                                                                   (1, "#2A2158")) + line(ground, 5)
            + many(at(x, y, corner, turn=turn) for x, y, turn in ((0, 0, 0), (w, 0, 90), (w, w, 180), (0, w, 270))))


def ribbon(ramp):
    """A title's band with folded ends."""
    w = 220
    shadow = RAMP[ramp][0]
    end = soft([(2.5, 26), (56, 26), (56, 89), (2.5, 89), (19, 57, 3)], 6)
    fold = flat(soft([(36, 74, 1), (56, 74, 1), (56, 89, 1)]), INK)
    ends = surface(end, (INK, shadow, RAMP[ramp][1]), 5) + fold
    return (ends + at(w, 0, ends, flip=True) + surface(rounded(36, 3, w - 72, 72, 18), ramp, 6)
            + line(f"M64 14.5H{w - 64}", 3, "#fff", .25))


def filling(ramp):
    shadow, base, light = RAMP[ramp]
    body = rounded(0, 0, 36, 20, 10)
    return flat(body, shadow) + inside(body, flat(rounded(0, 0, 36, 15, 0), base)) + line("M9 6H27", 3.5, light)


def sign(path, width=6.0, colour=TEXT):
    """A light line drawing with the outline round it."""
    return line(path, width + 7) + line(path, width, colour)


def signs():
    arrow = "M-3 -11L-14 0L-3 11M-13 0H14"
    lens = ellipse(-4, -4, 9)
    clock = surface(ellipse(0, 0, 16), "white", 5) + line("M0 -9V0L6 4", 4)
    turn = "M12 -6A13 13 0 0 0 -13 0A13 13 0 0 0 8 10"
    sheet = rounded(-13, -15, 18, 22, 4)
    return {
        "close": (sign("M-10 -10L10 10M10 -10L-10 10", 7), "close"),
        "help": (sign("M-8 -8Q-7 -15 0 -15Q8 -15 8 -8Q8 -3 0 1V4M0 14V14.1", 6), "question mark"),
        "back": (sign(arrow), "back"),
        "next": (flipped(sign(arrow)), "next"),
        "down": (sign("M-12 -5L0 7L12 -5", 7), "unfold"),
        "plus": (sign("M-12 0H12M0 -12V12", 7), "plus"),
        "minus": (sign("M-12 0H12", 7), "minus"),
        "check": (sign("M-13 0L-4 9L13 -9", 7, RAMP["leaf"][1]), "check mark"),
        "lock": (sign("M-8 -3V-8Q-8 -16 0 -16Q8 -16 8 -8V-3", 4.5) + surface(rounded(-13, -4, 26, 21, 6), "gold", 4.5)
                 + line("M-8 -8V-3M8 -8V-3", 4.5, TEXT) + line("M0 4V8", 5), "locked"),
        "ad": (surface(rounded(-18, -14, 36, 28, 8), "teal", 4.5)
               + flat(soft([(-5, -7), (8, 0), (-5, 7)], 2), "#fff", width=3), "advert film"),
        "search": (line("M4 4L14 14", 12) + surface(lens, "sky", 5) + line("M5 5L14 14", 5, TEXT), "search"),
        "copy": (surface(rounded(-4, -8, 19, 23, 4), "white", 4) + surface(sheet, "white", 4), "copy"),
        "edit": (at(0,
                    0,
                    surface(soft([(-5, -17), (5, -17), (5, 9), (0, 18),
                                  (-5, 9)], 2.5), "gold", 4.5) + line("M-5 -9H5M-5 9H5", 3),
                    turn=45), "pencil"),
        "clock": (clock, "clock"),
        "refresh": (sign(turn, 5.5) + flat(soft([(6, -1), (18, -1), (16, -14)], 2), TEXT, width=3.5), "refresh"),
        "info": (sign("M0 -14V-13.9M0 -4V14", 7), "information"),
        "star": (surface(star(5, 19, 9.5, 0, 1, 4), "gold", 4.5), "star"),
        "gift": (surface(rounded(-14, -4, 28, 20, 4), "rose", 4.5) + surface(rounded(-17, -9, 34, 10, 4), "rose", 4.5)
                 + flat(rounded(-3, -9, 6, 25, 0), RAMP["gold"][1])
                 + sign("M0 -10Q-11 -20 -12 -12Q-11 -8 0 -10Q11 -8 12 -12Q11 -20 0 -10", 3, RAMP["gold"][1]), "gift"),
    }


def stars(count, width, height):
    return many(
        flat(ellipse(x, y, 1.2 + i % 3 * .8), "#fff", .15 + i % 4 * .1)
        for i, (x, y) in enumerate(scatter(count, width, height)))


def dusk():
    return (shaded(rounded(0, 0, 750, 1624, 0), (0, NIGHT[0]), (.5, "#2A2158"), (1, "#45306F")) + stars(70, 750, 1000)
            + flat(land([(0, 1420), (190, 1370), (460, 1410), (750, 1360)], 1624), NIGHT[1], .7)
            + flat(land([(0, 1510), (240, 1460), (500, 1500), (750, 1470)], 1624), NIGHT[0], .8))


def hand(is_down=False):
    """A glove with one finger out, three bent, a thumb and a cuff. Either way the light comes from above."""
    way = -1 if is_down else 1

    def piece(x, y, w, h, r, ramp="white"):
        return surface(rounded(x, -y - h if is_down else y, w, h, r), ramp, 4, .55)

    glove = [(-17, -44, 9), (0, -44, 9), (0, -8, 1), (38, -2, 2), (37, 20, 12), (26, 33), (-12, 33), (-40, 4, 7),
             (-30, -7, 7), (-17, 7, 2)]
    bent = many(piece(x, y, 14, 26, 7) for x, y in ((25, -11), (12.5, -16), (0, -20)))
    return (surface(soft([(x, y * way, *r) for x, y, *r in glove], 4), "white", 4.5, .6) + bent
            + piece(-17, 29, 48, 15, 6, "gold"))


def bottom_bar():
    return plain(64, 104, 0, NIGHT[0]) + flat(rounded(0, 0, 64, 6, 0), INK) + flat(rounded(0, 6, 64, 4, 0), "#4A3E86")


def pictures(book):
    def plate(name, art, border, what, scale=1):
        book.plate("Style", name, art, what, border or None, scale)

    for ramp in RAMPS:
        plate(f"button-{ramp}", button(128, 108, 42, ramp, 9), [50, 48, 50, 56], "big button")
        plate(f"small-{ramp}", button(84, 70, 28, ramp, 6), [34, 32, 34, 36], "small button")
        plate(f"tile-{ramp}", button(96, 96, 28, ramp), [38, 38, 38, 38], "square button or icon ground")
        plate(f"round-{ramp}", button(72, 72, 33, ramp), None, "round button")
    for ramp in ("gold", "teal", "rose", "leaf", "violet", "sky"):
        plate(f"bar-{ramp}", filling(ramp), [10, 9, 10, 9], "filling of a progress bar")
    plate("bar-flat", plain(36, 18, 9, "#FFFFFF"), [9, 8, 9, 8], "plain filling of a progress bar, to be coloured")

    chosen = ("#5233A6", "#7C58E0", "#B79DFF")
    card = ("#2E2560", "#43377F", "#6A5AB0")
    selected = surface(rounded(2.5, 2.5, 91, 91, 26), chosen, 5) + line(rounded(7, 7, 82, 82, 22), 4, RAMP["gold"][1])
    tip = plain(96, 96, 24, HOLLOW) + line(rounded(3, 3, 90, 90, 22), 3, VIOLET_LINE)
    pointed = "M27 3H117Q141 3 141 27V45Q141 69 117 69H72L57 90L42 69H27Q3 69 3 45V27Q3 3 27 3Z"
    plate("tab-on",
          surface(soft([(3, 3, 28), (117, 3, 28), (117, 93, 6), (3, 93, 6)]), "violet") + gleam(28, 7),
          [36, 36, 36, 24], "open tab")
    plate("tab-off", surface(soft([(3, 15, 26), (117, 15, 26), (117, 93, 6), (3, 93, 6)]), "night"), [36, 48, 36, 24],
          "other tab")
    plate("panel-window", window(), [56] * 4, "ground of a dialog")
    plate("panel-card", surface(rounded(2.5, 2.5, 91, 91, 26), card, 5), [36] * 4, "row or card")
    plate("panel-card-on", selected, [36] * 4, "row or card, chosen")
    plate("panel-cream", surface(rounded(2.5, 2.5, 91, 91, 26), "cream", 5), [36] * 4, "letter, notice")
    plate("panel-inset", plain(80, 80, 24, HOLLOW, .55), [32] * 4, "hollow for lists and texts")
    plate("panel-pill", plain(64, 44, 22, INK, .85), [22, 20, 22, 20], "dark plate behind a name or number")
    plate("panel-purse", surface(rounded(3, 3, 78, 54, 27), "night"), [32, 28, 32, 28], "resource counter")
    plate("panel-tip", tip, [36] * 4, "floating tip")
    plate("panel-tip-point", flat(pointed, HOLLOW) + line(pointed, 3, VIOLET_LINE), [84, 32, 36, 58],
          "floating tip that points down at its left")
    for ramp in ("violet", "gold", "teal", "rose"):
        plate("panel-title" + ("" if ramp == "violet" else "-" + ramp), ribbon(ramp), [70, 40, 70, 44],
              "ribbon for a title")
    plate("panel-bubble", surface("M24 3H72Q93 3 93 24V48Q93 69 72 69H58L48 88L38 69H24Q3 69 3 48V24Q3 3 24 3Z",
                                  "cream"), [32, 28, 32, 36], "speech bubble that points down")
    plate("input", hollow(80, 72, 22), [30] * 4, "typing field")
    plate("bar-track", plain(48, 28, 14, INK), [14, 13, 14, 13], "ground of a progress bar")
    plate(
        "cell",
        flat(rounded(2.5, 2.5, 107, 107, 24), "#191333") + line(rounded(2.5, 2.5, 107, 107, 24), 5)
        + line(rounded(8, 8, 96, 96, 19), 3, "#3A2F73"), [40] * 4, "empty item cell")
    plate("ground-dusk", dusk(), None, "ground of full-screen windows", .5)
    plate("ground-night", plain(64, 64, 0, "#1E1840"), None, "plain deep night")
    plate("bar-bottom", bottom_bar(), [0, 20, 0, 0], "ground of the bar at the foot of the screen")
    plate("hint", surface(ellipse(17, 17, 14), ("#C2243B", "#FF4D5E", "#FF9AA2"), 5), None, "red dot: something new")

    box = ("#0E0B20", "#1F1842", "#3A2F73")
    plate("check-off",
          surface(rounded(3, 3, 46, 46, 14), "stone") + flat(rounded(11, 11, 30, 30, 8), box[1], width=4), None,
          "check box")
    plate("check-on",
          surface(rounded(3, 3, 46, 46, 14), "leaf") + at(26, 27, sign("M-12 0L-4 8L12 -8", 7)), None,
          "check box, checked")
    plate("switch-off",
          surface(rounded(3, 3, 98, 50, 25), box) + surface(ellipse(29, 28, 18), "stone", 5), None, "switch, off")
    plate("switch-on",
          surface(rounded(3, 3, 98, 50, 25), "leaf") + surface(ellipse(75, 28, 18), "white", 5), None, "switch, on")
    plate("grip",
          surface(ellipse(26, 26, 22.5), "gold") + flat(ellipse(26, 26, 7), RAMP["gold"][0]), None, "slider's grip")
    plate("dot-off", flat(ellipse(10, 10, 8), "#5B4CA3", width=4), None, "page dot")
    plate("dot-on", flat(ellipse(10, 10, 8), RAMP["gold"][1], width=4), None, "page dot of the open page")
    plate("glow", halo(128, 128, 128, "#fff", 1), None, "white light, to be tinted", .5)
    ray = shaded("M-34 -256L34 -256L5 0H-5Z", (0, "#fff", 0), (1, "#fff", .75))
    plate("rays", at(256, 256,
                     many(at(0, 0, ray, turn=i * 30) for i in range(12)) + halo(0, 0, 150, "#fff", .8)), None,
          "white rays, to be tinted and turned", .5)
    plate("glow-ring",
          many(line(ellipse(64, 64, 47), w, GLOW, o) for w, o in ((33, .1), (22, .16), (12, .3), (5, .95))), None,
          "ring of light round a thing to press")
    plate(
        "line",
        shaded(rounded(0, 0, 32, 4, 0), (0, VIOLET_LINE, 0), (.25, VIOLET_LINE), (.75, VIOLET_LINE),
               (1, VIOLET_LINE, 0),
               across=True), [8, 0, 8, 0], "divider")
    book.add("Style", "hand", hand(), "pointing hand: tap here", (84, 94))
    book.add("Style", "hand-down", hand(is_down=True), "hand that points down", (84, 94))
    spinner = many(
        at(0, 0, flat(ellipse(0, -34, 5 + i * .6), RAMP["teal"][1], .2 + i * .1), turn=i * 45) for i in range(8))
    book.add("Style", "spinner", spinner, "turns while the game waits", (96, 96))
    for name, (art, what) in signs().items():
        book.add("Style", f"icon-{name}", art, what, (44, 44))
    book.icon("Style", "level-star", surface(star(5, 46, 23, r=7), "gold", 5), "star behind a new level", 220)
