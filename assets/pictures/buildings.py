"""The town of the home screen: buildings with a bone "texiao" for effects, ground and small things between them."""
import icons
import landmarks
import shapes
from book import Unit
from kit import (GLOW, INK, RAMP, at, ellipse, eyes, fit, flat, halo, inside, jewel, line, many, pair, rod, rounded,
                 shade, smooth, soft, spark, star, surface, trace)


def window(x, y, r=13):
    return halo(x, y, r * 2.6, GLOW, .55) + surface(ellipse(x, y, r), ("#F0A83C", "#FFE58A", "#FFF6CF"), 5) + line(
        f"M{x} {y - r}V{y + r}M{x - r} {y}H{x + r}", 3.5)


def door(x, w=34, h=54, ramp="clay"):
    return surface(f"M{x - w / 2:g} 0V{-h * .6:g}Q{x:g} {-h * 1.35:g} {x + w / 2:g} {-h * .6:g}V0Z", ramp, 5) + flat(
        ellipse(x + w * .22, -h * .38, 3), RAMP["gold"][1], width=2.5)


def wall(w, h, ramp="cream", x=0):
    """A plastered wall in which a few stones show."""
    body = rounded(x - w / 2, -h, w, h, 12)
    stones = many(
        line(f"M{x + side * w / 2:g} {-h * at_height:g}H{x + side * (w / 2 - 16):g}", 5, RAMP[ramp][0])
        for side, at_height in ((-1, .3), (1, .5), (-1, .62), (1, .2)))
    return surface(body, ramp, 6) + inside(body, stones) + line(body, 6)


def roof(w, y, h, ramp, x=0):
    """A pointed roof with rows of tiles."""
    left, right, waist, neck = x - w / 2, x + w / 2, w * .14, y - h * .55
    shape = trace("M", left, y, "Q", x - waist, neck, x, y - h, "Q", x + waist, neck, right, y, "Q", x, y + 15, left, y,
                  "Z")
    rows = inside(
        shape,
        many(
            line(f"M{x - w / 2:g} {y - h * k:g}Q{x:g} {y - h * k + 16:g} {x + w / 2:g} {y - h * k:g}", 4, RAMP[ramp][0],
                 .7) for k in (.22, .48)))
    return surface(shape, ramp, 6) + rows + line(shape, 6)


def board(x, y, art, ramp="wood"):
    """A hanging sign that says what the house is for."""
    return line(f"M{x - 14} {y - 30}V{y - 16}M{x + 14} {y - 30}V{y - 16}", 4) + surface(
        rounded(x - 24, y - 20, 48, 42, 9), ramp, 5) + at(x, y + 1, fit(art, 32))


def pet_house():
    ears = surface("M-74 -96L-84 -160L-34 -138Z", "clay", 6)
    return [("house", "body", wall(148, 92) + door(-8, 48, 62) + window(48, -46)),
            ("roof", "top", pair(ears) + roof(186, -84, 84, "clay") + at(0, -116, icons.paw("cream"), .4))]


def talent_tower():
    return [("house", "body", wall(92, 150, "white") + door(0, 38, 56, "violet") + window(0, -104, 14)),
            ("roof", "top", roof(140, -140, 96, "violet") + at(0, -240, surface(star(5, 24, 12, r=4), "gold", 5))),
            ("sign", "sign", board(-62, -66, surface(star(5, 24, 12, r=4), "teal", 5)))]


def soul_shrine():
    pillars = many(surface(rounded(x, -100, 22, 96, 6), "white", 5) for x in (-70, 48))
    fire = halo(0, -60, 62, RAMP["violet"][1], .8) + at(0, -58, shapes.flame("violet", "teal"), .86)
    return [("steps", "body",
             surface(rounded(-96, -12, 192, 20, 7), "stone", 6) + surface(rounded(-80, -26, 160, 18, 6), "stone", 6)),
            ("flame", "flame", fire), ("house", "body", pillars),
            ("roof", "top", surface(soft([(-100, -94), (0, -152), (100, -94)], 8), "slate", 6)
             + surface(rounded(-92, -104, 184, 18, 6), "stone", 6) + jewel(0, -118, "violet", 13, 5))]


def play_house():
    stripes = many(
        flat(f"M{x} -130L{x * 1.5:g} -50H{x * 1.5 + 26:g}L{x + 14} -130Z", "#fff", .9) for x in (-52, -20, 12, 40))
    tent = "M-96 -56Q-40 -96 0 -158Q40 -96 96 -56Q72 -40 48 -54Q24 -40 0 -54Q-24 -40 -48 -54Q-72 -40 -96 -56Z"
    return [("house", "body", wall(150, 62, "gold") + surface("M-28 0Q-24 -44 0 -52Q24 -44 28 0Z", "dark", 5)),
            ("roof", "top",
             surface(tent, "rose", 6) + inside(tent, stripes) + line(tent, 6) + rod("M0 -156V-186", "wood", 5, 4)),
            ("flag", "flag", surface("M3 -190Q18 -196 34 -186L24 -176L34 -166Q18 -174 3 -168Z", "teal", 5))]


def wishing_well():
    water = surface(ellipse(0, -52, 50, 15), "teal", 5) + flat(ellipse(-10, -54, 18, 4), "#fff", .6)
    stones = inside(
        "M-62 -52Q0 -24 62 -52V-4Q0 16 -62 -4Z",
        line("M-62 -28Q0 -2 62 -28M-34 -42V-18M8 -34V-10M40 -42V-20M-14 -14V10M30 -18V4", 4.5, RAMP["stone"][0]))
    return [("posts", "body", rod("M-54 -50V-120M54 -50V-120", "wood", 11, 5)),
            ("house", "body", halo(0, -70, 60, RAMP["teal"][1], .6)
             + surface("M-62 -52Q0 -84 62 -52V-4Q0 16 -62 -4Z", "stone", 6) + stones + water),
            ("roof", "top", roof(160, -112, 58, "sky") + spark(0, -186, 14, GLOW))]


def post_house():
    flag = rod("M58 -98V-128", "steel", 6, 4) + surface(rounded(58, -132, 24, 16, 4), "gold", 5)
    return [("house", "body", wall(128, 88) + door(-28, 36, 54) + window(28, -46)),
            ("roof", "top", roof(170, -80, 74, "red")), ("flag", "flag", flag),
            ("sign", "sign", board(-74, -60, icons.envelope()))]


def friends_inn():
    chimney = surface(rounded(34, -172, 24, 48, 5), "stone", 5)
    return [("house", "body", wall(160, 100) + door(0, 44, 60) + window(-50, -56) + window(50, -56)),
            ("roof", "top", chimney + roof(204, -92, 86, "gold")),
            ("smoke", "smoke", flat(ellipse(46, -186, 9), "#EDEBFF", .7) + flat(ellipse(54, -204, 12), "#EDEBFF", .45)
             + flat(ellipse(48, -226, 15), "#EDEBFF", .25)), ("sign", "sign", board(-96, -60, shapes.heart()))]


def farm_house():
    field = surface(ellipse(78, -4, 54, 18), "wood", 5) + many(
        at(x, y, icons.sprout(), .34) for x, y in ((50, -12), (80, -8), (108, -14)))
    barn = surface(
        soft([(-84, 0, 4), (-84, -78, 8), (-62, -114, 8), (-22, -136, 8), (18, -114, 8), (40, -78, 8), (40, 0, 4)]),
        "red", 6)
    return [("field", "body", field),
            ("house", "body", barn + surface(rounded(-46, -52, 48, 52, 4), "cream", 5)
             + line("M-44 -50L0 -2M0 -50L-44 -2", 5, RAMP["clay"][1]) + window(-22, -92, 12)),
            ("roof", "top", line("M-94 -72L-66 -120L-22 -146L22 -120L50 -72", 20)
             + line("M-94 -72L-66 -120L-22 -146L22 -120L50 -72", 9, RAMP["leaf"][1]))]


def library():
    return [("house", "body", wall(150, 84, "stone") + door(0, ramp="violet") + window(-48, -50) + window(48, -50)),
            ("roof", "top", roof(186, -78, 70, "indigo") + at(0, -118, shapes.book_of_monsters(), .62))]


def watch_dog():
    kennel = wall(96, 60, "wood") + surface("M-22 0V-26Q0 -56 22 -26V0Z", "dark", 5)
    dog = surface(smooth([(62, -56), (82, -40), (84, -8), (72, 0), (46, 0), (38, -12), (46, -40)]), "cream", 5)
    head = surface("M40 -58Q28 -62 26 -40Q34 -32 42 -42ZM84 -58Q96 -62 98 -40Q90 -32 82 -42Z", "clay", 5) + surface(
        ellipse(62, -54, 24, 21), "cream", 5.5) + flat(ellipse(62, -50, 5, 4), INK) + line("M55 -43Q62 -37 69 -43", 4)
    return [("house", "body", kennel), ("roof", "top", roof(132, -52, 48, "teal") + at(0, -76, shapes.coin(), .3)),
            ("dog", "dog", dog), ("head", "head", head + eyes(9, -59, 4.5, x=62))]


# name: what it is and opens, parts, how high the effects' bone hangs, further bones
KINDS = {
    "house-pets": ("house of the pets (1001)", pet_house, -150, {}),
    "house-talents": ("tower of talents (1002)", talent_tower, -240, {"sign": (-62, -96)}),
    "house-souls": ("shrine of war souls (1003)", soul_shrine, -60, {"flame": (0, -26)}),
    "house-games": ("tent of games (1004)", play_house, -170, {"flag": (0, -180)}),
    "house-wishes": ("wishing well (1005)", wishing_well, -80, {}),
    "house-mail": ("post house (1006)", post_house, -140, {"flag": (58, -98), "sign": (-74, -90)}),
    "house-friends": ("inn of friends (1007)", friends_inn, -170, {"smoke": (46, -176), "sign": (-96, -90)}),
    "house-farm": ("farm (1013)", farm_house, -110, {}),
    "house-library": ("library with the book of monsters (1014)", library, -130, {}),
    "house-dog": ("watch dog with the earnings (1020)", watch_dog, -80, {"dog": (62, 0), "head": (62, -40)}),
}


def unit(name):
    what, draw, effects, more = KINDS[name]

    def parts():
        return [("shade", "root", shade(100, 2))] + draw()

    roof_height = -80
    bones = [("body", "root", 0, 0), ("top", "body", 0, roof_height), ("texiao", "body", 0, effects)]
    bones += [(bone, "body" if bone != "head" else "dog", x, y) for bone, (x, y) in more.items()]
    return Unit(name, what, bones, parts, (), {}, ["house"])


def garland():
    """Lanterns on a rope between two houses."""
    lamps = ((-62, 22, "rose"), (-20, 34, "gold"), (24, 34, "teal"), (64, 21, "gold"))
    return line("M-96 0Q0 70 96 0", 4) + many(at(x, y, landmarks.lampion(ramp), .62) for x, y, ramp in lamps)


def pictures(book):
    book.add("Units", "town-garland", at(0, -32, garland()), "lanterns between the town's houses", (208, 76))
    book.add("Units", "town-lamp", at(0, 56, landmarks.lamp_post()), "lamp post of the town", (120, 124))
    book.add("Units", "town-flowers", at(0, 38, landmarks.flowers(), .8), "flowers of the town", (112, 84))
    for name in KINDS:
        house = unit(name)
        book.unit(house)
        book.icon("Main", name, house.picture(), house.what, 192)
