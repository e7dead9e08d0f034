"""The farm behind, between and before its plots, a plot's bed, and the fragment of the book of monsters."""
import buildings
import landmarks
import scenery
from kit import INK, RAMP, at, dots, flat, land, line, many, rod, rounded, soft, surface, trace

MEADOW = "#2F7F6B"  # goes on below the picture in Farm.xml


def fence(width):
    rails = many(rod(trace("M", -10, y, "H", width + 10), "wood", 9, 4) for y in (-34, -12))
    posts = many(surface(soft([(x - 10, 6), (x - 10, -46), (x, -60), (x + 10, -46), (x + 10, 6)], 3), "cream", 4)
                 for x in range(25, width, 70))
    return rails + posts


def farmyard(w=750, h=480):
    hills = many(flat(land(points, h), colour) for colour, points in (
        ("#4B3A8C", [(0, 310), (180, 270), (420, 330), (750, 280)]),
        ("#3D6B74", [(0, 350), (260, 370), (540, 325), (750, 360)]),
        (MEADOW, [(0, 400), (200, 385), (480, 405), (750, 390)])))
    trees = many(at(x, y, scenery.pine("#245A50", "#4FA07C", "leaf"), k)
                 for x, y, k in ((560, 400, .7), (630, 410, 1), (705, 404, .8), (30, 404, .8)))
    barn = at(180, 425, many(art for _, _, art in buildings.farm_house()), 1.1)
    night = scenery.sky(w, 400, ("#15122B", "#372B6B", "#B05C96"), .85) + scenery.stars(48, w, 280)
    lane = flat(rounded(354, 456, 46, 26, 0), "#C9B084") + flat(rounded(361, 456, 32, 26, 0), "#E8CFA0")
    return at(-w / 2, -h / 2, night + scenery.moon(450, 275, 34) + hills + trees + barn + lane + at(0, 468, fence(w)))


def meadow(w=750, h=286):
    """Lies under one row of plots; its lane goes on in the next one."""
    lane = trace("M", 375, -20, "V", 0, "Q", 393, h / 4, 375, h / 2, "Q", 357, h * 3 / 4, 375, h, "V", h + 20)
    spots = [(x + 14, y + 22) for x, y in scenery.scatter(34, w - 28, h - 32)]
    tufts = many(at(x, y, line("M-9 -10L-4 0M0 -15V0M9 -10L4 0", 3.5, "#4FA07C")) for x, y in spots[:16])
    blooms = many(dots(((x, y, 4.5), ), ("#FFC044", "#FF6685", "#B5DCFF", "#FFF6E0")[i % 4])
                  for i, (x, y) in enumerate(spots[16:]))
    return at(-w / 2, -h / 2, tufts + blooms + line(lane, 46, "#C9B084") + line(lane, 32, "#E8CFA0"))


def farm_foot(w=750, h=400):
    """What stands before the plots; its dark ridge bears the note and the buttons."""
    bushes = many(at(x, y, scenery.bush("#1F574E", "#67CC62", "leaf"), k)
                  for x, y, k in ((10, 170, 1), (308, 190, .7), (745, 170, 1)))
    ridge = flat(land([(0, 170), (200, 186), (480, 192), (750, 168)], h), "#276A5C")
    things = many(at(x, y, art, k) for x, y, art, k in (
        (60, 196, landmarks.scarecrow(), 1), (176, 206, landmarks.pumpkin(), .6), (240, 206, landmarks.flowers(), .7),
        (440, 202, scenery.lantern("#1A1433", "#5A4499", "gold"), .9), (536, 208, landmarks.flowers(), .6),
        (604, 204, landmarks.haystack(), .8), (688, 198, landmarks.well(), 1.1)))
    near = flat(land([(0, 300), (220, 330), (520, 330), (750, 296)], h), "#1F574E")
    corners = many(at(x, 392, scenery.bush("#17453F", "#4FA07C", "leaf"), 1.2) for x in (20, 730))
    return at(-w / 2, -h / 2, bushes + ridge + things + near + corners)


def bed():
    furrows = many(line(trace("M", -112, y, "Q", 0, y - 12, 112, y), 8, RAMP["wood"][0]) for y in (-40, -8, 24, 54))
    crumbs = dots(((-96, -56, 4), (84, -24, 5), (-70, 38, 4), (100, 40, 3), (30, -60, 3)), RAMP["wood"][2], .7)
    return flat(rounded(-146, -70, 292, 164, 44), INK, .3) + surface(rounded(-144, -82, 288, 164, 42), "wood", 6) + furrows + crumbs


def fragment():
    page = surface(soft([(-32, -40), (30, -40), (34, 4), (16, 12), (14, 30), (-8, 26), (-16, 42), (-34, 36)], 4), "cream", 6)
    return page + dots(((0, -2, 12), (-15, -18, 6), (0, -25, 6), (15, -18, 6)), RAMP["violet"][0])


def pictures(book):
    book.add("Main", "farmyard", farmyard(), "the farm behind its plots", (750, 480))
    book.add("Main", "farm-meadow", meadow(), "grass and lane under a row of plots", (750, 286))
    book.add("Main", "farm-foot", farm_foot(), "the farm before its plots", (750, 400))
    book.add("Main", "farm-bed", bed(), "a plot of the farm")
    book.icon("MonsterChart", "fragment", fragment(), "a fragment of a monster's page", 96)
