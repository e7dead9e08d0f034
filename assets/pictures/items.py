"""Things one owns, wins or spends: currencies, materials, keys, chests, eggs, scrolls, potions and festival things."""
from gear import PARTS, simple
from kit import (INK, RAMP, at, dots, ellipse, flat, inside, line, many, pair, rod, rounded, smooth, soft, spark,
                 star, surface)
from shapes import (ELEMENTS, PET_ELEMENTS, bomb, book, book_of_monsters, chest, chest_of_gems, clover, coin, crown,
                    egg, element, feather, flame, fruit, gem, gift, heap_of_coins, heart, hourglass, lantern, leaf,
                    medal, moon, potion, pouch, royal_chest, scroll, shard, skull, star_dust, ticket, treasure_map,
                    trophy)


def energy():
    """A glass of green vigour; the bare bolt is the sign of thunder."""
    return at(0, 0, surface(rounded(-12, -52, 24, 16, 5), "gold", 5) + surface(rounded(-30, -38, 60, 80, 14), "leaf", 6)
              + many(surface(rounded(-33, y, 66, 16, 7), "gold", 5) for y in (-42, 32))
              + flat(soft([(7, -21), (-16, 7), (-2, 7), (-7, 27), (16, -2), (2, -2)], 2), "#fff"), turn=16)


def key(ramp="gold", jewel_ramp="rose"):
    head = (surface(ellipse(0, -24, 21), ramp, 6) + surface(ellipse(0, -24, 9), jewel_ramp, 5))
    return at(0,
              0,
              surface(
                  soft([(-6, -10), (6, -10), (6, 20), (20, 20), (20, 30), (6, 30), (6, 36), (16, 36), (16, 46),
                        (-6, 46)], 3), ramp, 6) + head,
              turn=32)


def crystal(ramp="violet"):
    """Three crystals that grow from one foot."""
    def spike(x, y, w, h, turn):
        shape = soft([(0, -h), (w, -h + w * 1.3), (w, 0), (-w, 0), (-w, -h + w * 1.3)], 3)
        return at(
            x,
            y,
            surface(shape, ramp, 6) + inside(
                shape, flat(f"M0 {-h}L{w} {-h + w * 1.3:.1f}V0H{w * .3:.1f}V{-h + w * 1.6:.1f}Z", RAMP[ramp][0], .5))
            + line(shape, 6),
            turn=turn)

    return spike(-13, 38, 13, 56, -30) + spike(14, 38, 12, 50, 30) + spike(0, 42, 16, 86, 0) + spark(-6, -20, 8)


def rune(ramp="stone", sign=None):
    """A flat stone with a glowing sign cut into it."""
    return (surface(soft([(-22, -42), (20, -44), (40, -14), (36, 26), (12, 44), (-26, 40), (-42, 10),
                          (-38, -22)], 12), ramp, 6) +
            (sign or line("M0 -20V20M-13 -8L0 -20L13 -8M-13 8H13", 7, RAMP["teal"][2])))


def mushroom(ramp="rose"):
    return (surface("M-15 0Q-20 40 -8 42H8Q20 40 15 0Z", "cream", 6)
            + surface("M-44 4Q-42 -42 0 -43Q42 -42 44 4Q22 14 0 11Q-22 14 -44 4Z", ramp, 6) + dots(
                ((-20, -14, 8), (6, -26, 6), (25, -8, 7)), RAMP[ramp][2]))


def torch():
    return rod("M-14 44L0 6", "wood", 13, 5) + at(4, -14, flame(), .72) + surface(
        soft([(-16, 0), (16, 6), (10, 18), (-14, 14)], 4), "steel", 5)


def watering_can():
    return (surface(rounded(-26, -14, 46, 50, 9), "sky", 6) + rod("M20 10L44 -16", "sky", 9, 5)
            + line("M-26 -4Q-46 0 -40 18Q-36 28 -26 26M-18 -14Q-4 -40 14 -14", 6))


def turnip():
    body = smooth([(0, -14), (26, -10), (34, 12), (14, 36), (2, 50), (-14, 34), (-34, 12), (-26, -10)])
    leaves = surface("M0 -10Q-30 -20 -26 -46Q-8 -40 0 -14Z", "leaf", 5)
    return pair(leaves) + surface("M0 -10Q-12 -30 0 -50Q12 -30 0 -10Z", "leaf", 5) + surface(body, "ice", 6) + at(
        0, 8, moon("gold"), .3)


def pepper():
    body = smooth([(-4, -22), (14, -28), (34, -14), (32, 16), (16, 40), (2, 34), (-14, 42), (-32, 16), (-34, -12),
                   (-18, -28)])
    return surface(body, "red", 6) + line("M-6 -18Q-12 6 -4 30", 5, RAMP["red"][0]) + rod(
        "M0 -24Q2 -40 14 -44", "leaf", 9, 5) + dots(((-20, -6, 6), ), "#fff", .8)


def melon():
    stripes = inside(ellipse(0, 6, 40, 36), line("M-20 -34Q-34 6 -20 46M0 -34V46M20 -34Q34 6 20 46", 7,
                                                 RAMP["moss"][0]))
    return surface(ellipse(0, 6, 40, 36), "moss", 6) + stripes + line(ellipse(0, 6, 40, 36), 6) + surface(
        star(5, 17, 8.5, 0, 6, 3), "gold", 4) + rod("M0 -28Q2 -42 14 -46", "leaf", 6, 4)


def corn():
    cob = smooth([(0, -48), (16, -28), (18, 10), (0, 38), (-18, 10), (-16, -28)])
    grains = inside(cob, line("M-8 -50V40M4 -50V40M-24 -28H24M-24 -14H24M-24 0H24M-24 14H24", 3.5, RAMP["gold"][0]))
    husk = surface("M0 46Q-40 30 -32 -12Q-10 4 0 46Z", "leaf", 5)
    return surface(cob, "gold", 6) + grains + line(cob, 6) + pair(husk) + spark(10, -36, 9)


# what the farm grows, by item
CROPS = {
    2076: ("moon-turnip", turnip), 2077: ("bell-pepper", pepper), 2078: ("star-melon", melon),
    2079: ("golden-corn", corn)
}


def upward(colour):
    return line("M0 -20V20M-13 -8L0 -20L13 -8M-13 8H13", 7, colour)


THINGS = {
    "gold": (coin, "1000 gold"),
    "gem": (gem, "1001 gem"),
    "energy": (energy, "1002 energy"),
    "talent-dust": (star_dust, "1003 talent material"),
    "key-silver": (lambda: key("steel", "sky"), "1004 key of the plain chest"),
    "key-gold": (lambda: key("gold", "rose"), "1005 key of the fine chest"),
    "exp": (lambda: surface(ellipse(0, 0, 42), "teal", 6) + surface(star(5, 27, 14, r=5), "cream", 5),
            "1006 experience"),
    "glory": (lambda: medal("gold", "rose", at(0, 0, crown(), .36)), "1007 glory"),
    "trial-medal": (lambda: medal("steel", "violet"), "1008 trial medal"),
    "medal-bronze": (lambda: medal("clay", "sky"), "a monster's second star"),
    "medal-silver": (lambda: medal("steel", "sky"), "a monster's third star"),
    "medal-gold": (lambda: medal("gold", "sky"), "a monster's fourth star"),
    "pass-exp": (lambda: medal("gold", "violet"), "1023 pass experience"),
    "torch": (torch, "1009 torch"),
    "festival-lantern": (lantern, "1010 carnival"),
    "advert-ticket": (lambda: ticket("teal", surface(soft([(-9, -13), (14, 0),
                                                           (-9, 13)], 4), "white", 4)), "1022 advert ticket"),
    "astrology-key": (lambda: key("violet", "teal"), "1030 astrology key"),
    "red-gem": (lambda: gem("red"), "1031 red gem"),
    "lucky-coin": (lambda: coin("rose", at(0, 0, clover(), .48)), "2172 lucky coin"),
    "soul-stone": (lambda: crystal("teal"), "2202 soul stone"),
    "spirit-stone": (lambda: crystal("violet"), "2203 spirit stone"),
    "advance-stone": (lambda: rune("stone", upward(RAMP["teal"][2])), "stone that raises a piece's grade"),
    "advance-stone-gold": (lambda: rune("gold", upward(INK)), "better grade stone"),
    "advance-stone-divine": (lambda: rune("white", upward(RAMP["red"][1])), "2012 divine stone"),
    "shard-star": (lambda: shard("violet", surface(star(5, 19, 10, 0, -2, 3), "gold", 4)), "2040 star friend stone"),
    "heap-gold": (heap_of_coins, "heap of gold"),
    "chest-gem": (chest_of_gems, "chest full of gems"),
    "chest-royal": (royal_chest, "2103 royal chest"),
    "potion-red": (lambda: potion("rose"), "healing potion"),
    "potion-blue": (lambda: potion("sky"), "magic potion"),
    "potion-green": (lambda: potion("leaf"), "growth potion"),
    "gift": (gift, "gift"),
    "gift-blue": (lambda: gift("sky", "cream"), "gift"),
    "gift-violet": (lambda: gift("violet"), "gift"),
    "crown": (crown, "crown"),
    "heart": (heart, "heart"),
    "feather": (feather, "feather"),
    "mushroom": (mushroom, "mushroom"),
    "book-talent": (lambda: book("violet"), "book of talents"),
    "book-skill": (lambda: book("teal", surface(star(5, 17, 8.5, r=3), "gold", 4)), "book of skills"),
    "book-monsters": (book_of_monsters, "book of monsters"),
    "scroll": (scroll, "scroll"),
    "map": (treasure_map, "map"),
    "ticket": (ticket, "entry ticket"),
    "ticket-rose": (lambda: ticket("rose"), "raffle ticket"),
    "ticket-violet": (lambda: ticket("violet", at(0, 0, gem("teal"), .36)), "wishing ticket"),
    "trophy": (trophy, "trophy"),
    "hourglass": (hourglass, "hourglass"),
    "bomb": (bomb, "bomb"),
    "skull": (skull, "skull"),
    "seed": (lambda: pouch("leaf", at(0, 0, leaf(), .36)), "seeds"),
    "water": (watering_can, "watering can"),
}
# name of a colour as a player would say it, and its ramp
COLOURS = {"wood": "wood", "blue": "sky", "violet": "violet", "gold": "gold", "red": "red"}


def pictures(book_):
    for name, (draw, what) in THINGS.items():
        book_.icon("Public", name, draw(), what)
    for index, part in enumerate(PARTS):
        book_.icon("Public", f"plan-{part}", scroll("cream", at(0, 0, simple(part), .52), "cream"),
                   f"{2000 + index} material of the {part}")
    for name in ("wood", "blue", "violet", "gold"):
        trim = {"wood": "steel", "gold": "violet"}.get(name, "gold")
        book_.icon("Public", f"chest-{name}", chest(COLOURS[name], trim), f"{name} chest")
    book_.icon("Public", "chest-gold-open", chest("gold", "violet", True), "gold chest, open")
    for name in PET_ELEMENTS:
        ramp = ELEMENTS[name]
        book_.icon("Public", f"egg-{name}", egg(ramp, "gold" if name == "light" else "cream"), f"egg of a pet, {name}")
        book_.icon("Public", f"shard-{name}", shard(ramp, at(0, -2, element(name), .4)), f"fragment, {name}")
    for name in ("blue", "violet", "gold", "red"):
        book_.icon("Public", f"fruit-{name}", fruit(COLOURS[name]), f"fruit for pets, {name}")
    for item, (name, draw) in CROPS.items():
        book_.icon("Public", name, draw(), f"{item} crop")
        soil = surface("M-46 30Q0 8 46 30Q42 48 0 48Q-42 48 -46 30Z", "wood", 6)
        book_.icon("Main", f"crop_{item}",
                   soil + at(-24, 14, draw(), .5) + at(24, 14, draw(), .5) + at(0, 4, draw(), .66), "ripe: " + name)
