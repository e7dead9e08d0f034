"""The banners of the tasks, of the first seven days and of the carnival."""
import hero
import scenery
import shapes
from kit import GLOW, at, halo, inside, line, many, rounded
from scenery import PLACES, Place

WIDTH = 592
FOREST, MEADOW = PLACES["forest"], PLACES["meadow"]
MEADOW_WITHOUT_LAMPS = Place("meadow", MEADOW.sky, MEADOW.hills, ("pine", "bush", "bush"))


def strip(height, sky, place, art, sunk=0, seed=3):
    """A dusk with low hills in a frame, and what stands in it."""
    frame = rounded(3, 3, WIDTH - 6, height - 6, 24)
    hills = at(-30, height + sunk - 1150, scenery.hills(place, 900, (1180, 1215, 1250, 1300), seed), .9)
    scene = inside(frame, scenery.sky(WIDTH, height, sky, .95) + scenery.stars(26, WIDTH, height * .6) + hills + art)
    return at(-WIDTH / 2, -height / 2, scene + line(frame, 6))


def errands():
    return strip(170, ("#1B2450", "#2F5E8E", "#7FC7B8"), FOREST,
                 halo(450, 100, 150, GLOW, .45) + at(380, 112, shapes.scroll(), .8, -12)
                 + at(540, 122, shapes.chest("wood", "gold", True, True), .7)
                 + at(458, 160, hero.unit().picture(), .72))


def glory():
    """With this seed the only lamp that can be seen stands between two chests."""
    return strip(330, ("#221C44", "#4A3A92", "#C2648C"), MEADOW, halo(535, 185, 130, GLOW, .55), sunk=70, seed=14)


def carnival():
    """Its lights hang above; lamps on the hills would shine through the text."""
    lanterns = many(
        halo(x, y + 22, 60, GLOW, .6) + at(x, y + 22, shapes.lantern(ramp), .46)
        for x, y, ramp in ((60, 22, "rose"), (170, 28, "gold"), (290, 20, "violet"), (410, 16, "rose"), (540, 30, "gold")))
    return strip(230, ("#2A1247", "#5B2C86", "#C2578A"), MEADOW_WITHOUT_LAMPS,
                 line("M0 10Q150 44 300 18Q450 4 600 44", 3) + lanterns + halo(500, 160, 120, GLOW, .4)
                 + at(552, 190, shapes.gift(), .6) + at(478, 220, hero.unit().picture(), .74))


def pictures(book):
    book.add("Main", "banner-tasks", errands(), "above the tasks", (WIDTH, 170))
    book.add("SpecialActivity", "banner-glory", glory(), "behind the track of glory", (WIDTH, 330))
    book.add("Season", "banner-carnival", carnival(), "above the carnival's lists", (WIDTH, 230))
