"""Pictures that belong to single windows: offers of the shop, ranks, events, savings and the jigsaw."""
import bosses
import frames
import hero
import icons
import monsters
import pets
import scenery
import shapes
import things
from kit import (GLOW, RAMP, at, flat, halo, inside, line, many, pair, rounded, shaded, soft, spark, star, surface,
                 trace)

# Shop


def pile(thing, rows, k=.62):
    """Things heaped up: how many lie in each row, from the bottom."""
    return many(
        at((i - (count - 1) / 2) * 62 * k, -row * 44 * k, thing, k) for row, count in reversed(list(enumerate(rows)))
        for i in range(count))


def offers():
    coins, gems = shapes.heap_of_coins(), shapes.gem("sky")
    chest = {
        name: at(0, 0, shapes.chest(*ramps))
        for name, ramps in (("silver", ("steel", "sky")), ("golden", ("gold", "violet")))
    }
    ten = at(-26, -10, chest["golden"], .7) + at(28, -14, chest["golden"], .7) + at(0, 12, chest["golden"], .86)
    welcome = halo(0, 0, 66, GLOW, .8) + at(-36, 18, coins, .7) + at(40, 20, gems, .55) + at(
        0, 0, shapes.gift("rose"), 1) + at(-34, -34, shapes.potion("leaf"), .4)
    chapter = halo(0, 0, 62, RAMP["teal"][1], .7) + at(-30, -14, shapes.treasure_map(), .8, -12) + at(
        26, 12, shapes.chest("wood", "gold"), .8) + at(-32, 34, gems, .4)
    art = {
        "gift-welcome": (welcome, "welcome gift"), "gift-chapter": (chapter, "gift for a chapter"),
        "chest-silver": (chest["silver"], "silver chest"), "chest-golden": (chest["golden"], "golden chest"),
        "chest-golden-ten": (ten, "ten golden chests"), "chest-royal": (shapes.royal_chest(), "royal chest"),
        "egg-speckled": (shapes.egg("leaf", "wood"), "speckled egg"),
        "egg-star": (halo(0, 0, 52, GLOW, .8) + shapes.egg("violet", "gold") + spark(26, -34, 11), "star egg")
    }
    for step, rows in enumerate(((1, ), (2, ), (2, 1), (3, 2), (4, 3, 1)), 1):
        art[f"gems-{step}"] = (pile(gems, rows), f"gems, size {step}")
    art["gems-6"] = (at(0, 10, shapes.chest_of_gems(), 1.1) + spark(-36, -34, 10), "gems, size 6")
    for kind in ("fire", "ice", "thunder", "light"):
        shell = shapes.egg(shapes.ELEMENTS[kind], "gold" if kind == "light" else "cream")
        art[f"egg-{kind}"] = (shell + at(0, 6, shapes.element(kind), .36), f"egg, {kind}")
    art["gold-1"], art["gold-2"] = (shapes.coin(), "gold, size 1"), (coins, "gold, size 2")
    art["gold-3"], art["gold-4"] = (at(-18, 8, coins, .9) + at(26, 10, shapes.pouch(), .8),
                                    "gold, size 3"), (shapes.chest("wood", "gold", True), "gold, size 4")
    return art


# Ranks

RANKS = {
    "bronze": ("clay", "wood", 0), "silver": ("steel", "stone", 0), "gold": ("gold", "clay", 1),
    "platinum": ("teal", "steel", 1), "diamond": ("sky", "ice", 2), "master": ("violet", "gold", 2),
    "legend": ("red", "gold", 3)
}


def rank(ramp, trim, grade):
    """A crest that grows with the rank: wings, a second pair, a crown."""
    wing = surface("M-26 -6Q-50 -44 -84 -42Q-80 -26 -68 -22Q-74 -10 -58 -6Q-62 8 -28 18Z", trim, 5)
    low = surface("M-24 10Q-56 6 -70 20Q-56 30 -50 28Q-40 44 -18 34Z", trim, 5)
    crest = surface("M0 -50L38 -34V6Q34 36 0 54Q-34 36 -38 6V-34Z", trim, 6) + surface(
        "M0 -36L26 -25V4Q24 24 0 38Q-24 24 -26 4V-25Z", ramp, 5)
    sign = at(0, 0, shapes.flame("gold", "cream"), .42) if grade == 3 else surface(
        star(5, 19, 9.5, 0, -1, 3), "cream", 4)
    return many(
        pair(low) if grade > 1 else None,
        pair(wing) if grade else None, crest, sign,
        at(0, -58, shapes.crown(), .5) if grade > 1 else None)


# Wide pictures with somebody in a landscape


def banner(place, cast, w=640, h=240):
    """A strip of a place with its cast: (art, x, scale) standing near the lower edge, and dusk behind the texts."""
    place = scenery.PLACES[place]
    frame = rounded(0, 0, w, h, 26)
    ground = at(-30, -935, scenery.hills(place, 900, (1130, 1180, 1222, 1300), len(cast)), .88)
    people = many(at(x, h - 22, art, k) for art, x, k in cast)
    return inside(
        frame,
        scenery.sky(w, h, place.sky, .9) + scenery.stars(22, w, 130) + halo(w * .7, h * .6, 190, place.sky[2], .7)
        + at(0, 10, ground) + halo(160, h * .45, 270, "#120B22", .75) + people) + line(frame, 6)


def events():
    mage = hero.unit().picture()

    def monster(name):
        return monsters.unit(name).picture()

    def boss(name):
        return bosses.unit(name).picture()

    return {
        "event-1": ("library", "scroll hunt", [(monster("owl"), 380, 1), (at(0, -44, shapes.scroll()), 480, .9),
                                              (monster("mimic"), 570, 1)]), "event-2": ("mine", "gold cavern", [
                                                  (at(0, -44, shapes.heap_of_coins()), 380, 1.1),
                                                  (monster("golem"), 480, 1.05),
                                                  (at(0, -44, shapes.chest("wood", "gold", True)), 580, .9)
                                              ]), "event-3": ("volcano", "daily challenge", [
                                                  (boss("dragon"), 520, .95), (monster("imp"), 370, .9)
                                              ]), "event-4": ("meadow", "ranked season", [(boss("ogre"), 520, .9),
                                                                                          (mage, 350, .8)]),
        "event-5": ("sky", "trial tower", [(boss("colossus"), 520, .9), (monster("raven"), 370, .9)]),
        "event-7": ("desert", "level workshop", [(monster("slime"), 370, 1), (monster("cactus"), 470, 1),
                                                 (at(0, -44, icons.FUNCTIONS["workshop"][0]()), 570, .9)])
    }


def festival():
    """Lanterns over a dusky hill: the ground of the festival's windows."""
    place = scenery.PLACES["meadow"]
    back = scenery.sky(750, 1100, ("#2A1247", "#5B2C86", "#C2578A"), .95) + scenery.stars(60, 750, 700)
    strings = line("M-20 90Q200 220 380 120Q560 30 770 170", 4, "#1A1433") + line(
        "M-20 300Q160 380 330 330Q560 260 770 380", 4, "#1A1433")
    lights = many(
        halo(x, y + 36, 100, GLOW, .6) + at(x, y + 40, shapes.lantern(ramp), k)
        for x, y, k, ramp in ((90, 140, .9, "rose"), (250, 158, 1.1, "gold"), (430, 96, .9, "rose"),
                              (620, 82, 1.1, "violet"), (150, 352, .8, "gold"), (400, 310, .9, "rose"), (650, 322, .8,
                                                                                                         "gold")))
    return inside(rounded(0, 0, 750, 1100, 0),
                  back + strings + lights + at(-60, -320, scenery.hills(place, 900, (1130, 1200, 1270, 1350), 3)))


def lighthouse():
    """An old lighthouse by night, 600 wide and high, with the mage's cat looking out to sea."""
    sky = scenery.sky(600, 600,
                      ("#1B1640", "#4A3A92", "#C2648C"), .7) + scenery.stars(46, 600, 330) + scenery.moon(116, 116, 54)
    beam = shaded("M330 150L-40 40V300Z", (0, GLOW, .0),
                  (1, GLOW, .55), across=True) + shaded("M330 150L640 60V260Z", (0, GLOW, .55), (1, GLOW, 0),
                                                        across=True)
    sea = flat(rounded(0, 400, 600, 200, 0), "#2F4E8E") + many(
        line(trace("M", x, y, "Q", x + 14, y - 9, x + 28, y), 4, RAMP["sky"][2], .6)
        for x, y in ((i * 97 % 580, 420 + i * 53 % 150) for i in range(22)))
    rocks = surface(soft([(180, 600), (206, 492), (270, 456), (420, 450), (500, 500), (560, 600)], 26), "slate", 7)
    tower = soft([(280, 466), (300, 210), (370, 210), (396, 466)], 5)
    stripes = inside(tower, many(flat(rounded(260, y, 160, 44, 0), RAMP["red"][1]) for y in (236, 324, 412)))
    lamp = halo(335, 152, 130, GLOW, .9) + surface(rounded(306, 122, 58, 62, 8),
                                                   ("#F0A83C", "#FFE58A", "#FFF6CF"), 6) + line("M335 124V182", 5)
    top = surface(rounded(284, 180, 102, 24, 8), "slate", 6) + surface(soft([(294, 128), (335, 72),
                                                                             (376, 128)], 7), "red", 6)
    house = surface("M318 468V430Q336 402 354 430V468Z", "wood", 6)
    return many(sky, beam, sea, rocks, surface(tower, "white", 7), stripes, line(tower, 7), lamp, top, house,
                at(470, 500,
                   pets.unit("cat").picture(), 1.05), at(110, 470,
                                                         monsters.unit("ghost").picture(), .8))


def jigsaw(index, size=200):
    """One of nine square pieces."""
    row, column = divmod(index, 3)
    piece = rounded(0, 0, size, size, 8)
    return inside(piece, at(-column * size, -row * size, lighthouse())) + line(piece, 5)


def pictures(book):
    for name, (art, what) in offers().items():
        book.icon("Store", name, art, what, 192)
    card = surface(rounded(3, 3, 214, 284, 26), ("#2E2560", "#4A3D90", "#7D6BCB"), 6)
    book.plate(
        "Store", "goods",
        inside(rounded(0, 0, 220, 290, 26), card + halo(110, 120, 110, "#8F7CE0", .8))
        + line(rounded(3, 3, 214, 284, 26), 6), "card of an offer", 40)
    for name, (shadow, base, light, _, what) in frames.QUALITIES.items():
        book.plate("Store", name, surface(rounded(3, 3, 94, 74, 18), (shadow, base, light), 6),
                   f"row of things, {what}", 28)
    for name, look in RANKS.items():
        book.icon("Activity", f"rank-{name}", rank(*look), f"rank: {name}", 160)
    for name, (place, what, cast) in events().items():
        book.add("Activity", name, at(-320, -120, banner(place, cast)), f"event: {what}", (646, 246))
    book.icon("Activity", "obs_senlin", many(art for _, _, art in things.boulder()), "obstacle of the workshop")
    book.add("Season",
             "carnival-lantern",
             at(-375, -550, festival()),
             "ground of the lantern festival", (750, 1100),
             scale=.75)
    for index in range(9):
        book.add("Jigsaw", f"jigsaw-{index + 1}", at(-100, -100, jigsaw(index)), f"piece {index + 1} of 9", (204, 204))
    for step, ramp in enumerate(("rose", "steel", "gold"), 1):
        book.icon("SpecialActivity", f"pig-{step}", icons.piggy(ramp), f"savings, size {step}", 256)
