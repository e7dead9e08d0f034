"""Icons of battle skills and talents: a tile in the element's colour with what the skill does.

Some skills are a deed in an element ("rain" in "fire"); a deed is drawn once and bears its element's sign."""
import icons
import shapes
from kit import (INK, RAMP, Art, at, ellipse, eyes, fit, flat, line, many, rod, rounded, soft, spark, star,
                 surface)

# element: ground of the tile, ramp of the deed's main thing. Skills of one element strengthen each other in a battle,
# and players count them by their grounds: poison is of the dark; light, life and plain are no elements
GROUNDS = {
    "fire": (("#7A2332", "#B53A3C", "#E8705A"), "fire"), "ice": (("#234E94", "#3A78C4", "#7DB9EE"), "ice"),
    "thunder": (("#5A3796", "#7D53C4", "#B290EA"), "gold"), "dark": (("#221A48", "#3B2E74", "#6A58B4"), "violet"),
    "poison": (("#221A48", "#3B2E74", "#6A58B4"), "leaf"),
    "light": (("#A86424", "#D48E3A", "#F4C877"), "cream"), "life": (("#1F5A48", "#2F8060", "#6FBE8E"), "leaf"),
    "plain": (("#1D5A78", "#2C829C", "#6CC0CC"), "teal")
}


def orb(x, y, r, ramp):
    return surface(ellipse(x, y, r), ramp, 5.5) + flat(ellipse(x - r * .35, y - r * .4, r * .25), "#fff", .9)


def trail(path, ramp, width=10):
    return line(path, width + 9) + line(path, width, RAMP[ramp][2])


def arrow(x, y, turn, ramp, k=1.0):
    return at(x, y, surface(soft([(0, -20), (19, 4), (8, 4), (8, 20), (-8, 20), (-8, 4), (-19, 4)], 4), ramp, 5.5), k,
              turn)


def foe(x=0, y=0, k=1.0, ramp="violet"):
    """A monster, as simple as it gets."""
    return at(x, y, surface(rounded(-34, -34, 68, 68, 18), ramp, 6 / k**.5) + eyes(13, -4, 8, True), k)


def element_ball(kind):
    return orb(0, 0, 34, GROUNDS[kind][1]) + (at(0, 0, shapes.element(kind), .45) if kind != "plain" else None)


def extra_ball(kind, ramp):
    return trail("M-40 40L-14 14", ramp) + trail("M-14 42L2 24", ramp, 6) + trail("M-42 14L-24 -2", ramp, 6) + orb(
        8, -8, 30, ramp) + at(8, -8,
                              shapes.element(kind) if kind != "plain" else flat(star(4, 30, 9, r=2), "#fff"), .36)


def volley(kind, ramp):
    return many(trail(f"M{x} 44V{y + 16}", ramp, 7) + orb(x, y, 16, ramp) for x, y in ((-32, 6), (32, 6))) + trail(
        "M0 44V-10", ramp, 7) + at(0, -24, element_ball(kind), .72)


def blast(kind, ramp):
    return surface(star(9, 50, 32, r=4), ramp, 6) + flat(star(9, 34, 24, r=3), "#FFF8E6") + at(
        0, 0, shapes.element(kind), .45) + many(
        flat(ellipse(x, y, 5), RAMP[ramp][2], width=4) for x, y in ((-42, -36), (44, -30), (36, 42)))


def chain(kind, ramp):
    return trail("M0 -26L-22 -8L-10 0L-30 20M0 -26L22 -8L10 0L30 20", ramp, 7) + at(0, -28, element_ball(kind),
                                                                                    .62) + many(
        foe(x, 30, .5, "rose") for x in (-30, 30))


def bounce(kind, ramp):
    return surface(rounded(-50, 30, 100, 16, 6), "stone", 5.5) + line("M-40 -30L-6 18L18 -16", 15) + line(
        "M-40 -30L-6 18L18 -16", 6, RAMP[ramp][2]) + orb(26, -26, 19, ramp)


def split(kind, ramp):
    """Into two; light into three."""
    ends = ((-34, -14), (34, -14), (0, -34)) if kind == "light" else ((-28, -26), (28, -26))
    return many(trail(f"M0 26L{x} {y}", ramp, 6) + orb(x, y, 15, ramp) for x, y in ends) + at(0, 26, element_ball(kind),
                                                                                              .66)


def pierce(kind, ramp):
    block = surface(rounded(-26, -26, 52, 52, 10), "stone", 5.5)
    return block + line("M-8 -26L2 -8L-8 4L4 26", 5) + at(
        0, 0, rod("M0 48V-20", ramp, 9, 5) + surface(soft([(0, -50), (20, -18), (-20, -18)], 4), ramp, 5.5), turn=45)


def rain(kind, ramp):
    thing = shapes.element(kind) if kind != "plain" else orb(0, 0, 40, ramp)
    cloud = surface("M-32 -8Q-54 -10 -46 -28Q-40 -38 -28 -34Q-20 -56 4 -48Q18 -48 22 -36Q48 -40 48 -20Q48 -8 32 -8Z",
                    "stone", 5.5)
    return many(at(x, y, thing, .5) for x, y in ((-32, 14), (32, 14), (0, 26))) + cloud


def nova(kind, ramp):
    return many(
        line(ellipse(0, 0, r), w + 6) + line(ellipse(0, 0, r), w, RAMP[ramp][tone])
        for r, w, tone in ((44, 7, 2), )) + many(
            at(0, 0, arrow(0, -42, 0, ramp, .6), turn=turn)
            for turn in range(45, 360, 90)) + at(0, 0, shapes.element(kind), .58)


def mastery(kind, ramp):
    return surface(star(8, 50, 41, r=5), "gold", 6) + flat(ellipse(0, 0, 32), INK) + at(
        0, 0,
        shapes.element(kind) if kind != "plain" else orb(0, 0, 34, ramp), .58)


# name: how it is drawn, what it is, the elements in which rows use it
DEEDS = {
    "ball": (extra_ball, "one more ball", "plain fire ice thunder poison dark"),
    "volley": (volley, "more balls", "plain fire thunder"), "blast": (blast, "blast", "fire ice"),
    "chain": (chain, "chain", "fire thunder"), "split": (split, "splits", "plain dark light"),
    "pierce": (pierce, "pierces", "ice light"), "rain": (rain, "rain", "fire thunder light"),
    "nova": (nova, "ring of force", "fire ice poison light"), "mastery": (mastery, "mastery", "fire ice thunder dark"),
    "bounce": (bounce, "bounces more", "plain")
}

# A pale edge around all that is drawn, as on a sticker: it parts the deed from its tile whatever their colours
EDGE = ('<filter id="edge" filterUnits="userSpaceOnUse" x="-64" y="-64" width="128" height="128">'
        '<feComponentTransfer in="SourceAlpha"><feFuncA type="discrete" tableValues="0 0 0 1"/></feComponentTransfer>'
        '<feGaussianBlur stdDeviation="2"/><feColorMatrix values="0 0 0 0 1 0 0 0 0 .95 0 0 0 0 .84 0 0 0 9 -.7"/>'
        '<feComposite in="SourceGraphic"/></filter>')


def tile(ground, art, size=88):
    body, deed = rounded(-61, -61, 122, 122, 30), fit(art, size)
    return (surface(body, ground, 6) + flat(rounded(-52, -52, 104, 104, 22), INK, .5)
            + Art(f'{EDGE}<g filter="url(#edge)">{deed.svg}</g>', deed.dots))


def up(art):
    return fit(art, 80) + at(28, 24, arrow(0, 0, 0, "leaf", 1.15))


def general():
    """Skills without an element: name, ground, art, what it does."""
    face = surface(rounded(-34, -34, 68, 68, 18), "violet", 6)
    return (
        ("attack-up", "plain", up(icons.sword()), "more attack"),
        ("life-up", "life", up(shapes.heart()), "more life"),
        ("heal", "life", icons.with_mark(shapes.heart(), icons.cross("white", .8)), "heals"),
        ("crit", "life", icons.target(), "critical hits"),
        ("leech", "dark", icons.fang(), "drains life"),
        ("shield", "life", shapes.shield("sky"), "shield"),
        ("thorns", "life", shapes.shield("leaf", surface(star(9, 24, 11, r=1), "white", 4)), "hits back"),
        ("dodge", "plain", icons.wing(), "dodges"),
        ("revive", "light", surface(ellipse(0, 4, 24, 32), "white", 6)
         + icons.with_mark(shapes.feather("white"), shapes.heart()), "revives"),
        ("slow", "plain", shapes.hourglass(), "slows monsters"),
        ("execute", "light", shapes.skull(), "finishes weak monsters"),
        ("boss-slayer", "plain", icons.with_mark(face + eyes(13, -4, 7, True), icons.sword()),
         "stronger against bosses"),
        ("first-strike", "plain", surface(star(4, 50, 17, r=3), "gold", 6) + line("M-3 -12L4 -17V16", 8),
         "stronger first hit"),
        ("last-stand", "life", icons.with_mark(shapes.heart("red"), shapes.bolt()), "stronger when weak"),
        ("bomb", "light", shapes.bomb(), "bombs"),
        ("luck", "life", shapes.clover(), "luck"),
        ("pet", "light", icons.paw("clay"), "stronger pets"),
        ("laser", "light", rod("M-44 40L30 -30", "red", 13, 5) + spark(34, -34, 28, "#fff")
         + surface(ellipse(-34, 32, 15), "steel", 5), "beam"),
        ("drill", "light", at(0, 0, surface(soft([(-22, 8), (22, 8), (0, 52)], 3), "steel", 6)
                              + line("M-13 18L11 14M-8 30L6 26", 4)
                              + surface(rounded(-27, -38, 54, 44, 10), "gold", 6), turn=-35), "drill"),
        ("sniper", "light", line(ellipse(0, 0, 34), 16) + line(ellipse(0, 0, 34), 7, RAMP["teal"][1])
         + line("M0 -48V-20M0 48V20M-48 0H-20M48 0H20", 15)
         + line("M0 -48V-20M0 48V20M-48 0H-20M48 0H20", 6, RAMP["teal"][1])
         + flat(ellipse(0, 0, 6), RAMP["red"][1], width=4), "hits the farthest"),
    )


# what talents raise, by the names of icons.ATTRIBUTES
TALENTS = "hp attack defence cure crit dodge gear-bonus"
ADVANCED_TALENTS = "hp attack skill-cure crit-damage gear-bonus"


def talent(art, ramp):
    """Talents stand in a round frame with a gold rim when they are advanced."""
    return surface(ellipse(0, 0, 60), ramp, 6) + surface(ellipse(0, 0, 48),
                                                         ("#1B1538", "#2C2258", "#2C2258"), 5) + fit(art, 62)


def pictures(book):
    for deed, (draw, what, kinds) in DEEDS.items():
        for kind in kinds.split():
            ground, ramp = GROUNDS[kind]
            book.add("Public", f"skill-{kind}-{deed}", tile(ground, draw(kind, ramp)), f"skill: {kind}, {what}",
                     (128, 128))
    for name, kind, art, what in general():
        book.add("Public", f"skill-{name}", tile(GROUNDS[kind][0], art), f"skill: {what}", (128, 128))
    for name in TALENTS.split():
        draw, what = icons.ATTRIBUTES[name]
        book.add("Main", f"talent-{name}", talent(draw(), "night"), f"talent: {what}", (128, 128))
    for name in ADVANCED_TALENTS.split():
        draw, what = icons.ATTRIBUTES[name]
        book.add("Main", f"talent-{name}-gold", talent(draw(), "gold"), f"advanced talent: {what}", (128, 128))
