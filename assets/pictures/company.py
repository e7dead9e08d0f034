"""Where players meet: the leaderboards' podium and the evening at the inn."""
import buildings
import hero
import pets
import scenery
import windows
from kit import RAMP, at, fit, flat, halo, inside, line, many, rounded, soft, spark, star, surface

# Middle, top and ramp of the second, first and third step; Panel_Ranking.xml puts the players on them.
STEPS = ((121, 240, "stone"), (569, 264, "clay"), (345, 200, "gold"))


def podium(w=690, h=440):
    frame = rounded(3, 3, w - 6, h - 6, 26)
    night = scenery.sky(w, h, ("#1B1640", "#4A3790", "#C2648C"), .9) + scenery.stars(40, w, 240)
    lights = many(halo(x, top - 60, 130, RAMP[ramp][2], .55) for x, top, ramp in STEPS)
    sparks = many(spark(x, y, size, "#FFE58A") for x, y, size in ((250, 70, 12), (446, 96, 9), (40, 120, 8), (650, 130, 11)))
    steps = many(
        surface(rounded(x - 110, top, 220, 300, 18), RAMP[ramp], 6) + flat(rounded(x - 100, top + 12, 200, 300, 12), "#1A1433", .35)
        for x, top, ramp in STEPS)
    crown = surface(soft([(-34, 22), (-42, -18), (-18, 0), (0, -28), (18, 0), (42, -18), (34, 22)], 4), RAMP["gold"], 5)
    stars = many(surface(star(5, 20, 10, x, top - 140, 3), RAMP[ramp], 4) for x, top, ramp in STEPS[:2])
    return inside(frame, night + lights + sparks + steps + stars + at(345, 56, crown)) + line(frame, 6)


def inn_evening():
    mage = hero.unit().picture()
    cast = [(at(0, -74, fit(buildings.unit("house-friends").picture(), 170)), 560, 1),
            (at(0, -50, fit(mage, 112)), 400, 1),
            (at(0, -30, fit(pets.unit("fox").picture(), 72)), 300, 1),
            (at(0, -30, fit(pets.unit("penguin").picture(), 68)), 215, 1)]
    return windows.banner("meadow", cast, 684, 194)


def pictures(book):
    book.add("Main", "ranking-podium", at(-345, -220, podium()), "podium of the leaderboards", (690, 440))
    book.add("Friends", "inn-evening", at(-342, -97, inn_evening()), "evening at the inn", (690, 200))
