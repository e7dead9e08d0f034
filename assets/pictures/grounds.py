"""The battle grounds: one for each chapter, and three for the side modes. A row of MapConfig names each."""
from collections import namedtuple
from functools import partial as of

import dressings as d
import landmarks as marks
from book import UNITS
from kit import (GLOW, NIGHT, RAMP, Art, at, flat, halo, land, line, many, number, pair, rounded, shaded, silhouette,
                 spark)
from scenery import HEIGHT, PLACES, moon, sky, stars

# Colours of the sky from top to horizon and of the ground from far to near; what is at the top, at each side and on the
# floor; the two landmarks; and for a chapter the ramps of its isle's ground and shore.
Ground = namedtuple("Ground", "what sky hills top side floor left right isle", defaults=(None, ))


def colours(text):
    """Three of the sky, then three of the ground."""
    found = ["#" + word for word in text.split()]
    return found[:3], found[3:]


def like(place):
    return PLACES[place].sky, PLACES[place].hills[:3]


GROUNDS = {
    "meadow": Ground(
        "lantern meadow", *colours("221C44 5A4499 C2648C 4F6A8E 3A5A74 2B4A5E"),
        lambda: d.garland(marks.lampion(), marks.lampion("rose"), marks.lampion("teal")),
        lambda: d.stack(marks.lampion(), marks.lampion("rose"), k=1.4, stem="wood"),
        lambda hills: d.grass(hills, GLOW, "#FF9AB0", "#B5DCFF"), marks.lamp_post, marks.flowers, ("leaf", "cream")),
    "forest": Ground(
        "whispering wood", *like("forest"), of(d.canopy, "moss"), of(d.trunk, "wood", "moss"), d.grass, marks.fir,
        lambda: at(0, 0, marks.toadstool(), 1.6), ("moss", "clay")),
    "hollow": Ground(
        "spider hollow", *colours("22283A 46526A 7C8496 5C6478 464C62 33374C"), d.webs,
        lambda: d.cliff("night") + d.stack(marks.web(56), marks.spider(), k=1.2), d.pebbles, marks.cobweb,
        marks.cocoons,
        ("ash", "night")),
    "ice": Ground(
        "frostbell pass", *like("ice"), lambda: d.northern_lights() + d.garland(marks.bell(), marks.bell("ice"), k=1.1),
        of(d.cliff, "sky", "white"), d.drifts, marks.peak, marks.bell_gate, ("white", "ice")),
    "harbour": Ground(
        "sunken harbour", *colours("101E3A 27507A 7FB0B8 35668A 2A5274 20405E"), d.net, of(d.pillar, "wood", "cream"),
        lambda hills: d.water(hills, "#1F4E80") + d.planks(hills, "wood"), marks.wreck, marks.anchor,
        ("steel", "wood")),
    "canyon": Ground(
        "ember canyon", *colours("2B1430 8A3A48 F0925A 9C4E48 763A42 542A3A"), of(d.arch, "clay"), of(d.cliff, "clay"),
        of(d.cracks, colour=RAMP["gold"][0]), marks.mesa, marks.embers, ("clay", "fire")),
    "swamp": Ground(
        "murmuring marsh", *like("swamp"), of(d.creepers, "moss"), lambda: d.stack(marks.reeds(), k=1.5),
        lambda hills: d.water(hills, "#2C4A44", d.lily_pad()) + d.bank(("#3E4A2C", "#56663A", "#7C8C50")),
        marks.stilt_hut, marks.reeds, (("#5C6B34", "#8A9A4C", "#C2CE80"), "wood")),
    "clockwork": Ground(
        "clockwork ruins", *colours("1E1A2E 54445A C09A6A 75604F 574842 3D3338"), d.clockwork,
        lambda: d.stack(marks.cog("clay"), marks.cog("gold"), marks.cog("steel"), k=1.35), d.tiles, marks.clock_tower,
        marks.cogs, ("cream", "stone")),
    "pumpkins": Ground(
        "pumpkin night", *colours("170F2E 46215E D0683C 5E3258 452648 311C38"), d.boughs,
        lambda: d.stack(marks.pumpkin(), k=.85, stem="moss"), d.furrows, marks.scarecrow, marks.pumpkin,
        ("plum", "wood")),
    "shadow": Ground(
        "the great shadow", *colours("2A1A52 2C1856 6A36A0 35225E 261848 190F32"), d.watcher,
        lambda: d.tendrils(d.lurker()), d.drifts, marks.obelisk, marks.dead_tree, ("slate", "night")),
    "honey": Ground(
        "honey hills", *colours("3A2440 96583E F2C060 8E7A38 6C6232 4C4A2C"),
        lambda: d.drips("gold") + at(-130, -612, marks.bee(), 1.6) + at(40, -606, marks.bee(), 1.3, flip=True), d.combs,
        lambda hills: d.grass(hills, GLOW), marks.hive, marks.flower, ("leaf", "gold")),
    "lake": Ground(
        "crystal lake", *colours("14183E 34408E 8FC8E8 4A5CB0 3A4892 2C3674"), of(d.spikes, "violet"),
        lambda: d.stack(marks.crystals("teal"), marks.crystals("rose"), marks.crystals(), k=1.25),
        lambda hills: d.water(hills, "#2C62A4", spark(0, 0, 13, "#E4F8FF")) + d.bank("slate"),
        of(marks.crystals, "teal"), marks.swan, ("sky", "stone")),
    "mill": Ground(
        "stormy mill", *colours("161C2C 38485E 90A0A0 5E6A54 485444 343F36"), of(d.clouds, "slate", True), d.rain,
        d.furrows, marks.windmill, marks.haystack, ("moss", "stone")),
    "library": Ground(
        "sleeping library", *colours("1C1226 3E2638 7A4E48 6A4440 4E3236 3A2430"), d.vaults, d.shelves, d.tiles,
        marks.books, marks.lectern, ("red", "wood")),
    "coral": Ground(
        "coral garden", *colours("1C7A9A 14527E 2E9CA4 3E8C94 32707E 285868"), d.shoal, of(d.weeds, "teal"),
        of(d.pebbles, glint="#FFB8C4"), marks.coral, marks.clam, ("cream", "rose")),
    "village": Ground(
        "ash village", *colours("1C181E 4A3A40 B8664A 5A4E54 443C44 302A32"), of(d.clouds, "ash"),
        lambda: d.bricks("ash") + many(at(-372, y, marks.embers(), .7) for y in d.STOREYS[2::3]),
        of(d.pebbles, glint=RAMP["fire"][1]), marks.burnt_house, marks.well, ("ash", "clay")),
    "orchard": Ground(
        "poison orchard", *colours("1C1430 3E3458 8CBE58 4A6440 3A4E3C 2C3836"),
        lambda: d.canopy("plum", marks.bad_apple()), of(d.trunk, "slate", "plum"),
        of(d.cracks, colour=RAMP["leaf"][1]), marks.fruit_tree, marks.cauldron, ("leaf", "plum")),
    "bones": Ground(
        "bone bridge", *colours("141420 343448 7A8C88 44505A 303844 1C202C"), d.ribcage,
        lambda: d.stack(d.vertebra(), k=1.25), lambda hills: d.drifts(hills) + d.planks(hills, "cream"),
        marks.horned_skull, marks.ribs, ("stone", "cream")),
    "market": Ground(
        "moon market", *colours("141644 32348A B070B8 5A4A9C 443880 322A62"), d.awning,
        lambda: d.stack(marks.lampion("red"), moon(0, 20, 17), marks.lampion("teal"), k=1.6, stem="red"), d.tiles,
        marks.stall, marks.tent, ("violet", "gold")),
    "peak": Ground(
        "thunder peak", *colours("141230 3A3278 B8A8E0 6A62A8 504A8A 3A366C"), of(d.clouds, "violet", True),
        of(d.cliff, "slate"), d.drifts, marks.struck_peak, marks.lightning_rod, ("stone", "slate")),
    "palace": Ground(
        "ice palace", *colours("16305E 2E64A4 B0E4F8 6AAAD8 4884BC 34649C"), of(d.spikes, "ice"),
        of(d.pillar, "ice", "white"), d.tiles, of(marks.castle, "ice", "indigo"), marks.throne, ("ice", "white")),
    "volcano": Ground(
        "heart of the volcano", *like("volcano"), lambda: d.drips("fire") + at(0, -90, d.spikes("dark")), d.lava_fall,
        of(d.cracks, colour=RAMP["fire"][1]), marks.volcano, of(marks.crystals, "fire"), ("ash", "fire")),
    "zoo": Ground(
        "forgotten zoo", *colours("14262A 35584C B0B070 56704A 425A40 304436"), of(d.creepers, "leaf"), d.bars,
        lambda hills: d.tiles(hills) + d.grass((RAMP["moss"][1], )), marks.cage, marks.giraffe, ("moss", "cream")),
    "belfry": Ground(
        "tower of echoes", *colours("141C34 2C4468 6AB0B4 4A6484 384C6A 283852"),
        lambda: d.arch("stone") + many(at(x, -676, marks.bell(), 1.8, x / 14) for x in (-240, -80, 80, 240)),
        of(d.bricks, "stone"), d.tiles, marks.belfry, marks.gong, ("teal", "stone")),
    "lantern": Ground(
        "the last lantern", *colours("08061A 1E1440 D89A50 4E3858 342648 201834"), d.eclipse,
        lambda: d.tendrils(at(0, 0, marks.lampion(), 1.3)), of(d.pebbles, glint=GLOW), marks.great_lantern,
        of(marks.dead_tree, "ash"), ("gold", "night")),
    "desert": Ground("desert", *like("desert"), d.sun, of(d.pillar, "cream", "gold"), d.pebbles, marks.pyramid,
                     marks.cactus),
    "cave": Ground(
        "gold cavern", *like("mine"), of(d.spikes, "wood"),
        lambda: d.cliff("wood") + d.stack(marks.nugget(), at(-14, 6, marks.nugget(), .7, 40), k=2), of(d.pebbles, glint=GLOW), marks.mine_cart, marks.hoard),
    "sky": Ground("castle in the clouds", *like("sky"), of(d.clouds, "white"), of(d.pillar, "white", "violet"),
                  d.drifts,
                  marks.castle, marks.belfry),
}


def squeezed(art, x, y, k):
    """Seen lying on the ground."""
    return Art(f'<g transform="translate({number(x)} {number(y)}) scale(1 {k})">{art.svg}</g>',
               tuple((x + dx, y + dy * k, r) for dx, dy, r in art.dots))


# The board within the walls of objects/map.xml, at 100 a world unit from the middle of the view, y down
BATTLE_WIDTH = 920  # fills a screen of 9 : 16
CELL, WALL, TOP, FLOOR = 110, 330, -562, 510
COLUMNS, ROWS = 6, 8


def board(place):
    """Part of the ground's picture, so that a battle's frame draws its pixels once."""
    rim, bottom, light = 16, TOP + ROWS * CELL, place.sky[2]
    plate = rounded(-WALL - rim, TOP - rim, 2 * (WALL + rim), ROWS * CELL + 2 * rim, 32)
    art = flat(plate, NIGHT[0], .66) + line(plate, 3, light, .3)
    for row in range(ROWS):
        for column in range(COLUMNS):
            cell = rounded(-WALL + column * CELL + 3, TOP + row * CELL + 3, CELL - 6, CELL - 6, 16)
            art += flat(cell, place.hills[0], .36 if (row + column) % 2 else .24)
            if row == ROWS - 1:  # from here monsters strike
                art += shaded(cell, (0, RAMP["rose"][1], 0), (1, RAMP["rose"][1], .2))
    # Balls land on a streak of light.
    floor = rounded(-WALL - 50, FLOOR + 13, 2 * (WALL + 50), 4, 2)
    return art + squeezed(halo(0, 0, WALL + 90, light, .3), 0, FLOOR + 15, .07) + shaded(
        floor, (0, light, 0), (.15, light, .4), (.85, light, .4), (1, light, 0), across=True)


def battleground(place):
    """All but the board lies under a veil of the sky's colour, so that whatever plays keeps the eye."""
    w = BATTLE_WIDTH
    whole = rounded(-w / 2, -HEIGHT / 2, w, HEIGHT, 0)
    heaven = at(-w / 2, -HEIGHT / 2, sky(w, HEIGHT, place.sky, .72) + stars(36, w, 300))
    ridges = many(flat(land([(x, y + rise * (1 if i % 2 else -1)) for i, x in enumerate(range(-480, 481, 240))],
                            d.FOOT),
                       colour) for colour, y, rise in zip(place.hills, (400, 450, 520), (20, -14, 10)))
    far = silhouette(at(-130, 424, place.right(), .62) + at(140, 420, place.left(), .62), place.hills[1])
    near = at(-282, 566, place.left(), 1.95) + at(284, 566, place.right(), 1.85)
    scene = heaven + pair(place.side()) + place.top() + ridges + far + place.floor(place.hills)
    behind_board = shaded(rounded(-WALL - 10, TOP - 10, 2 * WALL + 20, ROWS * CELL + 20, 28), (0, place.sky[0]),
                          (1, place.sky[1]))
    return (scene + flat(whole, place.sky[0], .26) + near + flat(whole, place.sky[0], .18) + behind_board
            + board(place))


def pictures(book):
    for name, place in GROUNDS.items():
        book.add(UNITS, f"map-{name}", battleground(place), f"battle ground with its board: {place.what}",
                 (BATTLE_WIDTH, HEIGHT))
