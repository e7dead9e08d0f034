"""The farm behind its plots, a plot's bed, and the fragment of the book of monsters."""
import buildings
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
    return at(-w / 2, -h / 2, night + scenery.moon(450, 275, 34) + hills + trees + barn + at(0, 468, fence(w)))


def bed():
    furrows = many(line(trace("M", -112, y, "Q", 0, y - 12, 112, y), 8, RAMP["wood"][0]) for y in (-40, -8, 24, 54))
    crumbs = dots(((-96, -56, 4), (84, -24, 5), (-70, 38, 4), (100, 40, 3), (30, -60, 3)), RAMP["wood"][2], .7)
    return flat(rounded(-146, -70, 292, 164, 44), INK, .3) + surface(rounded(-144, -82, 288, 164, 42), "wood", 6) + furrows + crumbs


def fragment():
    page = surface(soft([(-32, -40), (30, -40), (34, 4), (16, 12), (14, 30), (-8, 26), (-16, 42), (-34, 36)], 4), "cream", 6)
    return page + dots(((0, -2, 12), (-15, -18, 6), (0, -25, 6), (15, -18, 6)), RAMP["violet"][0])


def pictures(book):
    book.add("Main", "farmyard", farmyard(), "the farm behind its plots", (750, 480))
    book.add("Main", "farm-bed", bed(), "a plot of the farm")
    book.icon("MonsterChart", "fragment", fragment(), "a fragment of a monster's page", 96)
