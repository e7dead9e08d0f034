"""What the windows of a battle show: the wheel of fortune, the signs of their buttons, the lesson's arrow."""
import icons
from kit import (INK, RAMP, TEXT, at, ellipse, flat, gleam, inside, jewel, line, many, ring, rounded, shaded, soft,
                 surface, trace)


def wheel(radius=290):
    """Six slots; their borders lie at the top and every 60 degrees from there."""
    inner = radius - 30
    corners = ring(6, inner * 2)
    slots = many(
        flat(trace("M", 0, 0, "L", *corners[i], "L", *corners[(i + 1) % 6], "Z"), RAMP["night" if i % 2 else "violet"][
            2 if i % 2 else 0]) for i in range(6))
    spokes = many(line(trace("M", 0, 0, "L", x, y), 6) for x, y in ring(6, inner))
    lamps = many(flat(ellipse(x, y, 8), RAMP["cream"][2], width=3) for x, y in ring(18, radius - 15))
    return (flat(ellipse(0, 0, radius), RAMP["gold"][1], width=8) + line(ellipse(0, 0, inner + 6), 9, RAMP["gold"][0])
            + inside(ellipse(0, 0, inner), slots + line(ellipse(0, 0, inner), 34, INK, .25)) + spokes
            + line(ellipse(0, 0, inner), 6) + lamps)


def hub():
    return surface(ellipse(0, 0, 50), "gold", 7) + jewel(0, 0, "teal", 28, 5)


def pointer():
    return surface(soft([(-36, -44, 16), (36, -44, 16), (0, 48, 10)]), "rose", 7) + gleam(-10, -26, 7)


def pause():
    return many(flat(rounded(x, -24, 14, 48, 7), TEXT) for x in (-20, 6))


def arrow(ramp):
    tip = soft([(0, -150, 8), (44, -84, 8), (17, -88, 2), (11, 10, 10), (-11, 10, 10), (-17, -88, 2), (-44, -84, 8)])
    return surface(tip, ramp, 6)


def band():
    """Fades out at both ends; tinted by the layout."""
    return shaded(rounded(0, 0, 256, 16, 0), (0, "#fff", 0), (.2, "#fff", 1), (.8, "#fff", 1), (1, "#fff", 0),
                  across=True)


def pictures(book):
    book.add("Battle", "wheel", wheel(), "wheel of fortune", (600, 600))
    book.add("Battle", "wheel-hub", hub(), "its middle", (112, 112))
    book.add("Battle", "wheel-pointer", pointer(), "its pointer", (84, 104))
    book.add("Battle", "pause", pause(), "sign: pause", (56, 56))
    book.add("Battle", "lesson-arrow", at(0, 70, arrow("gold")), "arrow of the lesson in aiming", (100, 172))
    book.add("Battle", "lesson-goal", at(0, 70, arrow("white")), "where it shall point", (100, 172))
    book.plate("Battle", "band", band(), "white band with fading ends, to be tinted")
    book.icon("Battle", "saving-pot", icons.piggy(), "saving pot", 320)
