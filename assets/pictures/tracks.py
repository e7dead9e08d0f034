"""The paid tracks: the banners of their windows, the month cards and the pass."""
import hero
import pets
import shapes
from kit import GLOW, RAMP, at, flat, halo, line, many, rounded, spark, star, surface
from windows import banner


def standing(art):
    """A thing that is drawn around its middle, on the ground."""
    return at(0, -44, art)


def card(ramp, sign):
    stripe = flat(rounded(-97, -42, 194, 22, 0), RAMP[ramp][0])
    lines = line("M-74 14H-8M-74 38H-32", 9, RAMP[ramp][2])
    face = surface(rounded(-100, -66, 200, 132, 18), ramp, 6) + stripe + lines + at(48, 20, sign, .72)
    return halo(0, 0, 118, RAMP[ramp][2], .55) + at(0, 0, face, 1, -9) + spark(88, -72, 15) + spark(-98, 58, 10, GLOW)


def golden_pass():
    ticket = at(0, 10, shapes.ticket("gold", surface(star(5, 20, 10, 0, 0, 3), "rose", 4)), 2.6, -8)
    gems = many(at(x, y, shapes.gem(), k, turn) for x, y, k, turn in ((-168, 56, .8, -16), (170, 50, .7, 14)))
    return ticket + gems + at(-14, -92, shapes.crown(), 1.1, -10) + spark(128, -78, 18) + spark(-140, -46, 13, GLOW)


def pictures(book):
    mage, gems, coins = hero.unit().picture(), standing(shapes.heap_of_gems()), standing(shapes.heap_of_coins())
    chest = standing(shapes.chest_of_gems())
    banners = {
        "chapters": ("desert", [(standing(shapes.treasure_map()), 370, .9), (chest, 490, 1.4)]),
        "levels": ("sky", [(gems, 372, 1), (gems, 540, .8), (mage, 462, .8)]),
        "plan": ("cave", [(coins, 372, .9), (standing(shapes.trophy()), 462, 1.45), (gems, 540, .8)]),
        "optional": ("meadow", [(standing(shapes.gift("sky")), 368, .85), (standing(shapes.gift("violet")), 536, .95),
                                (pets.unit("fox").picture(), 452, 1.1)]),
    }
    for name, (place, cast) in banners.items():
        book.add("SpecialActivity", f"banner-{name}", banner(place, cast, 592, 200), "above a paid track")
    for number, (place, ramp) in enumerate((("forest", "rose"), ("ice", "sky"), ("volcano", "violet")), 1):
        cast = [(coins, 150, 1.1), (gems, 410, 1.1), (standing(shapes.gift(ramp)), 280, 1.9)]
        book.add("SpecialActivity", f"offer-{number}", banner(place, cast, 560, 250), "above an operation gift")
    book.add("SpecialActivity", "card-silver", card("steel", shapes.moon("sky")), "month card", (240, 240))
    book.add("SpecialActivity", "card-golden", card("gold", shapes.sun("fire")), "month card", (240, 240))
    cast = [(standing(shapes.chest("gold", "violet", True)), 490, 1.1), (mage, 600, .9)]
    book.add("Main", "pass-banner", banner("meadow", cast, 690, 230), "above the pass")
    book.add("Main", "pass-golden", golden_pass(), "the bought pass")
