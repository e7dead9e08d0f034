"""Signs: attributes, elements, functions of the main screen, settings, adverts."""
import gear
import shapes
from kit import (GLOW, INK, RAMP, TEXT, at, ellipse, fit, flat, flipped, inside, line, many, rod, rounded, smooth,
                 soft, star, surface)


def sword(ramp="steel"):
    blade = surface(soft([(-9, 16), (-9, -34), (0, -50), (9, -34),
                          (9, 16)], 3), ramp, 6) + line("M0 -34V10", 3, RAMP[ramp][0])
    return at(0, 0, blade + rod("M-19 18H19", "gold", 9, 5) + rod("M0 24V40", "wood", 9, 5), turn=38)


def cross(ramp="leaf", k=1.0):
    a, b = 13 * k, 36 * k
    return surface(
        soft([(-a, -b), (a, -b), (a, -a), (b, -a), (b, a), (a, a), (a, b), (-a, b), (-a, a), (-b, a), (-b, -a),
              (-a, -a)], 5 * k), ramp, 6)


def with_mark(art, mark):
    """A sign with a smaller one at its lower right."""
    return fit(art, 92) + at(26, 26, fit(mark, 48))


def gear_wheel(ramp="steel"):
    return surface(star(8, 46, 34, r=5), ramp, 6) + flat(ellipse(0, 0, 15), INK) + line(
        ellipse(0, 0, 24), 4, RAMP[ramp][0], .6)


def envelope(ramp="cream"):
    return surface(rounded(-44, -31, 88, 62, 10), ramp, 6) + line("M-41 -26L0 8L41 -26", 6)


def calendar(ramp="cream"):
    return surface(rounded(-38, -34, 76, 74, 11), ramp, 6) + inside(rounded(
        -38, -34, 76, 74, 11), flat("M-40 -36H40V-14H-40Z", RAMP["rose"][1])) + line(
            rounded(-38, -34, 76, 74, 11) + "M-38 -13H38M-18 -44V-28M18 -44V-28", 6) + line(
                "M-16 13L-4 25L18 1", 8, RAMP["leaf"][0])


def house(roof="violet"):
    return surface(rounded(-30, -10, 60, 50, 6), "cream", 6) + surface("M-10 40V18Q0 6 10 18V40Z", "wood", 5) + surface(
        soft([(-46, -4), (0, -46), (46, -4)], 7), roof, 6)


def shop(ramp="rose"):
    stripes = many(flat(f"M{x} -34H{x + 11}V-4H{x}Z", "#fff", .85) for x in (-33, -11, 11))
    awning = "M-36 -36H36L46 -6Q36 8 27 -4Q18 8 9 -4Q0 8 -9 -4Q-18 8 -27 -4Q-36 8 -46 -6Z"
    return surface(rounded(-36, -14, 72, 54, 6), "cream", 6) + surface(rounded(-24, 8, 20, 32, 3), "wood", 5) + surface(
        rounded(6, 8, 20, 16, 3), "sky", 5) + surface(awning, ramp, 6) + inside(awning, stripes) + line(awning, 6)


def paw(ramp="clay"):
    return surface(smooth([(0, -4), (22, 12), (24, 32), (0, 34), (-24, 32), (-22, 12)]), ramp, 6) + many(
        surface(ellipse(x, y, 10, 13), ramp, 5) for x, y in ((-34, -2), (-14, -25), (14, -25), (34, -2)))


def podium():
    return surface(rounded(-44, 2, 30, 38, 5), "steel", 5) + surface(rounded(14, 10, 30, 30, 5), "clay", 5) + surface(
        rounded(-16, -16, 32, 56, 5), "gold", 5) + surface(star(5, 16, 8, 0, -32, 3), "gold", 5) + line(
            "M-3 4L2 0V16", 5)


def friends():
    def one(x, y, hair, cloth, k):
        return at(
            x, y,
            surface("M-28 40Q-28 8 0 8Q28 8 28 40Z", cloth, 6) + surface(ellipse(0, -10, 20, 21), "skin", 6)
            + surface("M-21 -10Q-24 -36 0 -35Q24 -36 21 -10Q8 -22 -21 -10Z", hair, 5), k)

    return one(19, -4, "wood", "rose", .8) + one(-15, 0, "gold", "sky", 1)


def wheel():
    parts = many(
        at(0, 0, surface("M0 0L-16.5 -40A43 43 0 0 1 16.5 -40Z", r, 3), turn=i * 45)
        for i, r in enumerate(("rose", "gold", "teal", "violet") * 2))
    return surface(ellipse(0, 0, 47), "gold", 6) + at(0, 0, parts, .88) + surface(ellipse(
        0, 0, 10), "cream", 5) + surface(soft([(-9, -52), (9, -52), (0, -32)], 2), "red", 4)


def slots():
    return rod("M42 10V-22", "steel", 6, 4) + surface(ellipse(42, -28, 9), "red", 5) + surface(
        rounded(-44, -40, 80, 80, 14), "rose", 6) + surface(rounded(-34, -18, 60, 32, 6), "cream", 5) + line(
            "M-14 -18V14M6 -18V14", 4) + many(
                at(x, -2, fit(a, 15)) for x, a in ((-24, shapes.clover()), (-4, shapes.gem()), (16, shapes.bolt()))
            ) + surface(rounded(-26, 22, 44, 9, 4), "gold", 4)


def piggy(ramp="rose"):
    return (many(surface(rounded(x, 20, 13, 18, 4), ramp, 5)
                 for x in (-24, 10)) + surface(ellipse(-2, 2, 38, 29), ramp, 6)
            + surface("M-30 -18L-34 -38L-14 -28Z", ramp, 5) + surface(ellipse(-36, 6, 10, 9), ramp, 5)
            + flat(ellipse(-39, 6, 2.5), INK) + flat(ellipse(-33, 6, 2.5), INK) + flat(ellipse(-20, -6, 4.5), INK)
            + line("M-4 -26H14", 6) + at(6, -36, shapes.coin(), .33))


def telescope():
    return rod("M0 10L-20 42M0 10L20 42", "wood", 6, 4) + at(
        0,
        -4,
        surface(rounded(-40, -11, 42, 22, 5), "violet", 6) + surface(rounded(0, -15, 38, 30, 6), "violet", 6)
        + surface(rounded(32, -18, 12, 36, 5), "gold", 5),
        turn=-28)


def megaphone():
    return surface(rounded(-30, 8, 15, 30, 5), "steel", 5) + surface(
        soft([(-38, -12), (-8, -14), (32, -38), (32, 34), (-8, 12),
              (-38, 10)], 6), "fire", 6) + surface(ellipse(32, -2, 8, 36), "gold", 6)


def puzzle(ramp="teal"):
    return surface(
        soft([(-34, -20, 6), (-10, -20, 2), (-14, -40, 9), (10, -40, 9), (6, -20, 2), (30, -20, 6), (30, 0, 2),
              (46, -4, 8), (46, 18, 8), (30, 14, 2), (30, 38, 6), (-34, 38, 6)]), ramp, 6)


def flag(ramp="rose"):
    return rod("M-24 44V-40", "wood", 7, 4.5) + surface(
        "M-20 -42Q0 -52 14 -42Q28 -34 42 -42V-2Q28 6 14 -2Q0 -10 -20 -2Z", ramp, 6)


def sprout():
    return surface("M-40 26Q0 6 40 26Q34 44 0 44Q-34 44 -40 26Z", "wood", 6) + rod("M0 22V-10", "leaf", 6, 4) + surface(
        "M0 -8Q-6 -40 -40 -36Q-36 -8 0 -8Z", "leaf", 5) + surface("M0 -10Q4 -36 34 -38Q34 -10 0 -10Z", "leaf", 5)


def question(colour=GLOW):
    return line("M-16 -14Q-14 -32 2 -32Q20 -30 19 -13Q17 0 2 7V14M2 32V32.1", 24) + line(
        "M-16 -14Q-14 -32 2 -32Q20 -30 19 -13Q17 0 2 7V14M2 32V32.1", 12, colour)


def note(ramp="violet"):
    return rod("M-16 26V-32L28 -40V16", ramp, 9, 5) + surface(ellipse(-26, 28, 15, 12), ramp, 6) + surface(
        ellipse(18, 18, 15, 12), ramp, 6)


def globe():
    return surface(ellipse(0, 0, 42), "sky", 6) + line(
        "M-42 0H42M0 -42V42M0 -42Q-32 0 0 42M0 -42Q32 0 0 42M-34 -22Q0 -12 34 -22M-34 22Q0 12 34 22", 4,
        RAMP["sky"][2]) + line(ellipse(0, 0, 42), 6)


def chat(ramp="leaf"):
    def bubble(r):
        return surface("M-34 -24Q-34 -34 -22 -34H22Q34 -34 34 -24V6Q34 18 22 18H-6L-22 34V18Q-34 18 -34 6Z", r, 6)

    return at(-8, -8, bubble(ramp), .92) + at(16, 16, flipped(bubble("white")), .66) + many(
        flat(ellipse(x, 11, 3.4), INK) for x in (6, 16, 26))


def film(ramp="teal"):
    return surface(rounded(-44, -32, 88, 64, 12), ramp, 6) + many(
        flat(rounded(x, y, 9, 8, 2), INK) for x in (-36, -16, 6, 27)
        for y in (-27, 19)) + surface(soft([(-10, -14), (16, 0), (-10, 14)], 4), "white", 5)


def target(ramp="rose"):
    return surface(ellipse(0, 0, 42), ramp, 6) + flat(ellipse(0, 0, 29), "#FFF8E6") + flat(
        ellipse(0, 0, 17), RAMP[ramp][1]) + flat(ellipse(0, 0, 6), "#FFF8E6")


def wing(ramp="sky"):
    return surface("M-40 30Q-30 -34 40 -42Q42 -26 30 -20Q40 -14 26 -4Q34 4 18 12Q20 24 0 24Q-16 26 -40 30Z", ramp,
                   6) + line("M-28 20Q-8 -14 20 -26M-12 22Q4 4 20 -4", 4, RAMP[ramp][0])


def fang():
    return surface("M-34 -34H34Q34 -6 24 26L12 -10H-12L-24 26Q-34 -6 -34 -34Z", "white", 6) + at(
        0, 24, shapes.drop("red"), .46)


def bandage():
    return at(0,
              0,
              surface(rounded(-46, -17, 92, 34, 17), "skin", 6) + surface(rounded(-16, -17, 32, 34, 3), "cream", 4)
              + many(flat(ellipse(x, y, 2.6), RAMP["clay"][1]) for x in (-6, 6) for y in (-6, 6)),
              turn=-35)


ATTRIBUTES = {
    "hp": (lambda: shapes.heart(), "life"),
    "attack": (sword, "attack"),
    "defence": (lambda: shapes.shield("sky"), "defence"),
    "dodge": (wing, "dodge"),
    "cure": (lambda: with_mark(shapes.heart("leaf"), cross("white", .8)), "cure bonus"),
    "shield": (lambda: shapes.shield("gold", surface(star(5, 15, 7.5, r=3), "cream", 4)), "shield"),
    "skill-cure": (lambda: with_mark(shapes.book("teal"), shapes.heart()), "cure on a new skill"),
    "crit": (target, "critical hit"),
    "crit-damage": (lambda: with_mark(target("violet"), shapes.bolt()), "critical damage"),
    "gear-bonus": (lambda: with_mark(gear.simple("robe"), cross("gold", .8)), "gear bonus"),
}

def crossed():
    """Sword and staff."""
    staff = rod("M0 46V-22", "wood", 9, 5) + surface(ellipse(0, -32, 17), "teal", 6)
    return at(0, 0, sword(), flip=True) + at(0, 0, staff, turn=38)


def tower():
    return surface(soft([(-22, 42), (-18, -14), (18, -14), (22, 42)], 4), "stone", 6) + surface(
        soft([(-28, -14), (0, -48), (28, -14)], 6), "violet", 6) + surface(
            "M-8 42V24Q0 14 8 24V42Z", "wood", 4) + flat(ellipse(0, 4, 6), GLOW, width=4)


def chapter_book():
    return shapes.book("teal", surface(star(5, 17, 8.5, r=3), "gold", 4))


def ahead():
    """What is done in no time."""
    return many(surface(soft([(x, -24), (x + 28, 0), (x, 24)], 4), "leaf", 6) for x in (2, -24))


def cavern():
    mouth = "M-26 40V6Q-24 -20 0 -20Q24 -20 26 6V40Z"
    return surface(soft([(-46, 40), (-42, -2), (-26, -16), (-16, -40), (8, -44), (24, -24), (40, -10), (46, 40)], 7),
                   "slate", 6) + flat(mouth, INK) + at(0, 26, fit(shapes.heap_of_coins(), 56))


def well():
    posts = rod("M-26 4V-22M26 4V-22", "wood", 8, 5)
    roof = surface(soft([(-44, -16), (0, -48), (44, -16)], 6), "sky", 6)
    return posts + surface("M-36 4Q0 -10 36 4L32 34Q0 48 -32 34Z", "stone", 6) + surface(
        ellipse(0, 5, 28, 9), "teal", 5) + roof


def gamepad():
    return surface("M-24 -24H24Q44 -24 47 16Q48 34 34 32Q26 30 18 14H-18Q-26 30 -34 32Q-48 34 -47 16Q-44 -24 -24 -24Z",
                   "violet", 6) + line("M-22 -14V6M-32 -4H-12", 9, RAMP["cream"][1]) + flat(
                       ellipse(16, -2, 6), RAMP["gold"][1]) + flat(ellipse(29, -10, 6), RAMP["rose"][1])


FUNCTIONS = {
    "mail": (envelope, "mail"),
    "sign-in": (calendar, "sign-in"),
    "tasks": (lambda: shapes.scroll(), "tasks"),
    "shop": (shop, "shop"),
    "gear": (lambda: with_mark(shapes.shield("sky"), sword()), "equipment"),
    "home": (house, "home"),
    "pets": (paw, "pets"),
    "events": (flag, "events"),
    "battle": (crossed, "the battle: sword and staff"),
    "chapters": (chapter_book, "chapters"),
    "talents": (shapes.star_dust, "talents"),
    "settings": (gear_wheel, "settings"),
    "ranking": (podium, "rankings"),
    "friends": (friends, "friends"),
    "pass": (lambda: shapes.medal("gold", "violet"), "battle pass"),
    "gift": (shapes.gift, "gifts"),
    "wheel": (wheel, "wheel of fortune"),
    "slots": (slots, "slot machine"),
    "piggy": (piggy, "savings"),
    "tower": (tower, "trial tower"),
    "farm": (sprout, "farm"),
    "wish": (
        lambda: surface(star(5, 34, 17, 12, -10, 6), "gold", 6) + line("M-14 14L-38 38M-24 2L-44 20M-2 22L-20 42", 12) +
        line("M-14 14L-38 38M-24 2L-44 20M-2 22L-20 42", 5, RAMP["gold"][2]), "wishes"),
    "war-soul": (lambda: shapes.flame("violet", "teal"), "war souls"),
    "jigsaw": (puzzle, "jigsaw"),
    "share": (lambda: line("M-24 0L24 -26M-24 0L24 26", 14) + line("M-24 0L24 -26M-24 0L24 26", 6, TEXT) + many(
        surface(ellipse(x, y, 15), r, 6)
        for x, y, r in ((-26, 0, "gold"), (26, -27, "teal"), (26, 27, "rose"))), "share"),
    "arena": (lambda: at(0, 0, sword()) + flipped(sword()), "arena"),
    "monsters": (lambda: shapes.book_of_monsters(), "monster book"),
    "workshop": (lambda: with_mark(
        shapes.book("sky"),
        at(0,
           0,
           surface(rounded(-8, -38, 16, 64, 3), "gold", 6) + surface(soft([(-8, 26), (8, 26), (0, 42)], 2), "cream", 5),
           turn=40)), "level workshop"),
    "earnings": (lambda: with_mark(shapes.chest(), shapes.coin()), "earnings while away"),
    "carnival": (lambda: shapes.lantern("rose"), "carnival"),
    "spring": (lambda: shapes.firework(), "holiday sign-in"),
    "month-card": (lambda: shapes.ticket("violet", at(0, 0, shapes.crown(), .36)), "month card"),
    "growth": (lambda: surface(rounded(-42, 10, 20, 30, 4), "leaf", 5) + surface(rounded(-12, -8, 20, 48, 4), "leaf", 5)
               + surface(rounded(18, -26, 20, 66, 4), "leaf", 5) + rod("M-38 -8L-4 -30L26 -46", "gold", 6, 4),
               "growth fund"),
    "astrology": (telescope, "astrology"),
    "gear-levels": (lambda: with_mark(shapes.shield("sky"), at(0, 0, surface(
        soft([(0, -38), (34, 0), (14, 0), (14, 34), (-14, 34), (-14, 0), (-34, 0)], 4), "leaf", 6))), "gear levels"),
    "first-week": (lambda: with_mark(calendar(), shapes.gift()), "gifts of the first week"),
    "loyalty": (lambda: with_mark(shapes.gift("sky", "cream"), shapes.gem("violet")), "gifts for spending"),
    "thanks": (lambda: with_mark(shapes.gift("violet"), shapes.heart()), "gifts of thanks"),
    "limited-gift": (lambda: with_mark(shapes.gift("teal"), shapes.hourglass()), "gifts for a short time"),
    "festival-gift": (lambda: with_mark(shapes.lantern("rose"), shapes.gift("violet")), "gifts of a festival"),
    "daily-challenge": (lambda: with_mark(calendar(), sword()), "daily challenge"),
    "scrolls": (lambda: with_mark(shapes.scroll(), target()), "scroll hunt"),
    "cavern": (cavern, "gold cavern"),
    "season": (shapes.trophy, "ranked season"),
    "tower-sweep": (lambda: with_mark(tower(), ahead()), "tower sweep"),
    "chapter-sweep": (lambda: with_mark(chapter_book(), ahead()), "chapter sweep"),
    "fast-battle": (lambda: with_mark(crossed(), shapes.bolt()), "fast battles"),
    "games": (gamepad, "mini-games"),
    "well": (well, "wishing well"),
}

def pictures(book):
    def family(package, prefix, things, size, names=None, grow=""):
        for name in names.split() if names else things:
            draw, what = things[name]
            book.icon(package, prefix + name, draw(), what, size, scale=2 if name in grow.split() else 1)

    family("Public", "attribute-", ATTRIBUTES, 96, "hp attack defence shield")
    family("Public", "function-", FUNCTIONS, 96,
           "shop gear pets talents gift tower war-soul jigsaw workshop astrology")
    family("Main", "function-", FUNCTIONS, 96, grow="shop gear events tower pass pets talents farm war-soul") # "New!"
    book.icon("Public", "setting-music", note(), "music", 72)
    signs = (("pet01", "all", None), ("pet02", "fire", "fire"), ("pet03", "ice", "ice"),
             ("pet04", "thunder", "thunder"), ("pet05", "light", "light"))
    for name, what, kind in signs:
        sign = shapes.element(kind) if kind else paw("teal")
        book.icon("Public", name,
                  surface(ellipse(0, 0, 46), "night", 6) + fit(sign, 60), f"element of pets: {what}", 56)
    for kind in shapes.PET_ELEMENTS:
        book.icon("Public", f"element-{kind}", shapes.element(kind), f"element: {kind}", 96)
    book.icon("Public", "shipintubaio", film(), "advert", 64)
    for grade, ramp in (("a", "violet"), ("s", "gold")):
        book.icon("Public", f"zhanhunsuipian_{grade}", shapes.shard(ramp, at(0, 0, shapes.flame("teal", "cream"), .42)),
                  f"fragment of a war soul, grade {grade}")
    main = {
        "shengming": (shapes.heart(), "life"), "gongji": (sword(), "attack"),
        "huifu": (with_mark(shapes.heart("leaf"), cross("white", .8)), "recovery"), "bengdai": (bandage(), "bandage"),
        "guowangshouhu": (shapes.shield("red", at(0, -2, shapes.crown(), .42)), "king's guard"),
        "qishishouhu": (shapes.shield("sky", at(0, 0, sword(), .44)),
                        "knight's guard"), "gongzhushouhu": (shapes.shield("rose", at(0, 0, shapes.heart(),
                                                                                      .4)), "princess's guard"),
        "wenhao": (question(), "not known yet"), "youmiao": (sprout(), "seedling"),
        "tudi01": (surface("M-46 4Q0 -24 46 4Q42 34 0 34Q-42 34 -46 4Z", "wood", 6)
                   + line("M-28 8Q0 -6 28 8M-24 20Q0 8 24 20", 5, RAMP["wood"][0]), "empty plot")
    }
    for name, (art, what) in main.items():
        book.icon("Main", name, art, what, 96)
    book.icon("Login", "weixin", chat(), "link by chat account", 72)
    book.icon("Login", "guge", globe(), "link by web account", 72)
