"""Package `Public`: what an item cell is made of: quality grounds, their ornaments, badges, heads of players."""
from kit import (INK, RAMP, Art, at, ellipse, eyes, flat, halo, inside, jewel, line, many, pair, ring, rounded, shaded,
                 smooth, spark, star, surface)

# name: shadow, ground, light and inner glow of the cell
QUALITIES = {
    "hui": ("#4A5075", "#747CA6", "#B4BBDD", "#8F97C0", "grey"),
    "lv": ("#2A6E3C", "#46A051", "#A4E88C", "#63C068", "green"),
    "lan": ("#2457AE", "#3C86E4", "#9DCBFF", "#62A9FA", "blue"),
    "zi": ("#5630A8", "#8050E2", "#C9ABFF", "#A177F8", "violet"),
    "jin": ("#B5661C", "#EFA22F", "#FFE28A", "#FFC658", "gold"),
    "hong": ("#94203F", "#DB3B57", "#FFA0A9", "#F8677C", "red"),
}
RAINBOW = ((0, "#FF6685"), (.25, "#FFC044"), (.5, "#67CC62"), (.75, "#55A8FF"), (1, "#9B6BFF"))
SIZE = 140


def cell(tones, glow):
    """The ground of an item cell: lit like every surface, with a soft light behind the thing that lies on it."""
    body = rounded(-67, -67, 134, 134, 28)
    return surface(body, tones, 6) + inside(body, halo(0, 0, 66, glow, 1)) + line(body, 6)


def ornament(tones):
    """Corners that only fine qualities carry, drawn over the ground."""
    corner = surface("M-70 -30V-44Q-70 -70 -44 -70H-30Q-34 -56 -46 -54Q-54 -52 -54 -46Q-56 -34 -70 -30Z", tones, 4.5)
    return many(at(0, 0, corner, turn=t) for t in (0, 90, 180, 270)) + at(0, -64, jewel(0, 0, tones, 10, 4))


def badge(tones, r=21):
    return surface(ellipse(0, 0, r), tones, 5)


def rainbow():
    ring = rounded(-65, -65, 130, 130, 28)
    edge = line(ring, 13)
    colours = shaded("M-70 -70H70V70H-70Z", *RAINBOW).svg
    mask = f'<mask id="ring"><path d="{ring}" fill="none" stroke="#fff" stroke-width="6"/></mask>'
    return Art(f'{edge.svg}{mask}<g mask="url(#ring)">{colours}</g>', edge.dots) + spark(-58, -58, 14) + spark(
        58, 58, 10)


def winged_star():
    """A small mark on the right edge of the cell: badges and the level take the corners."""
    wing = surface("M8 0Q22 -20 34 -14Q34 -4 27 1Q28 8 20 9Q16 14 8 12Z", "white", 6)
    return at(52, 8, pair(wing) + surface(star(5, 24, 12, r=3), "gold", 7) + spark(-5, -7, 6), .5)


def head(hair, skin, cloth, style, ground="violet"):
    """The portrait of a player, in a round corner square."""
    frame = rounded(-60, -60, 120, 120, 26)
    back = surface(smooth([(0, -40), (34, -24), (38, 12), (30, 34), (-30, 34), (-38, 12), (-34, -24)]), hair, 5)
    face = surface(ellipse(0, 2, 27, 29), skin, 5) + eyes(10, 4, 5) + line("M-6 17Q0 22 6 17", 4) + many(
        flat(ellipse(s * 17, 13, 5, 3), RAMP["rose"][1], .5) for s in (-1, 1))
    fringes = [
        "M-30 0Q-34 -36 0 -36Q34 -36 30 0Q20 -16 6 -18Q-14 -16 -30 0Z",
        "M-30 4Q-38 -36 2 -38Q36 -34 30 4Q22 -8 18 -20Q-6 -2 -30 4Z",
        "M-32 -4Q-28 -46 -8 -34Q0 -50 10 -35Q30 -44 32 -4Q22 -16 12 -14L4 -20L-6 -13L-14 -18Q-24 -16 -32 -4Z"
    ]
    body = surface("M-50 70Q-44 32 0 32Q44 32 50 70Z", cloth, 5)
    return surface(frame, ground, 6) + inside(frame, many(back, body, face, surface(fringes[style], hair, 5))) + line(
        frame, 6)


def pictures(book):
    def add(name, art, what, size=SIZE):
        book.add("Public", name, art, what, (size, size))

    add("tongyongkuang", cell(("#241D4A", "#3A2F73", "#6A5AB0"), "#5544A0"), "item cell, common")
    for name, (shadow, base, light, glow, what) in QUALITIES.items():
        tones = (shadow, base, light)
        add(name, cell(tones, glow), f"item cell, {what}")
        add(name + "quan", badge(tones), f"badge in the cell's corner, {what}", 48)
        add(name + "dengji", surface(rounded(-30, -15, 60, 30, 13), tones, 5), f"badge of the level +N, {what}", 66)
        if name in ("zi", "jin", "hong"):
            add(name + "xq", ornament((shadow, light, "#FFFFFF")), f"ornament over the cell, {what}")
    add("xuancai", rainbow(), "frame of a deity's piece, over the cell")
    add("xuancaiquan",
        flat(ellipse(0, 0, 22), INK) + shaded(ellipse(0, 0, 18), *RAINBOW) + flat(ellipse(-6, -8, 5, 3), "#fff", .7),
        "badge of a deity's piece", 48)
    add("grade-divine", winged_star(), "mark of a deity's piece, over the cell")
    piece = surface("M-16 -16H-5Q-8 -26 0 -26Q8 -26 5 -16H16V-5Q26 -8 26 0Q26 8 16 5V16H-16Z", "gold", 5)
    add("suipianbiaozhi", at(-3, 3, piece, .82), "mark of a fragment", 48)
    heads = (("wood", "skin", "sky", 0, "violet"), ("gold", "skin", "rose", 1, "teal"),
             ("dark", "clay", "leaf", 2, "gold"), ("rose", "skin", "violet", 1, "sky"),
             ("white", "wood", "gold", 0, "rose"), ("teal", "skin", "night", 2, "cream"),
             ("fire", "skin", "moss", 0, "leaf"), ("violet", "clay", "cream", 2, "stone"))
    for i, look in enumerate(heads, 1):
        add(f"touxiang{i}", head(*look), f"head of a player {i}" + (" (the usual one)" if i == 1 else ""), 128)
