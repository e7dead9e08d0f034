"""What the mage wears, in ten themes: staff, ring, bracers, hat, robe and boots. Hats, robes and staffs are drawn on
the mage himself (he stands at 0, 76, his face is at 0, -14), so one recipe is the icon and the worn part."""
from functools import lru_cache

from kit import (INK, RAMP, at, ellipse, fit, flat, halo, inside, jewel, line, many, pair, rod, rounded, smooth, soft,
                 spark, star, surface)

PARTS = ("staff", "ring", "bracers", "hat", "robe", "boots")


class Theme:
    def __init__(self, cloth, trim, stone, motif, cut, what):
        self.cloth, self.trim, self.stone, self.motif, self.cut, self.what = cloth, trim, stone, motif, cut, what


# cloth, trim and stone are ramps; the motif crowns hat and staff; the cut (0 to 3) chooses the silhouette.
THEMES = {
    "apprentice": Theme("sky", "cream", "teal", "orb", 0, "apprentice's"),
    "forest": Theme("leaf", "wood", "gold", "leaf", 1, "forest"),
    "ember": Theme("fire", "gold", "red", "flame", 2, "ember"),
    "frost": Theme("ice", "white", "sky", "snow", 3, "frost"),
    "storm": Theme("violet", "gold", "gold", "bolt", 0, "storm"),
    "star": Theme("night", "gold", "teal", "star", 1, "star"),
    "moon": Theme("plum", "steel", "violet", "moon", 2, "moon"),
    "royal": Theme("red", "gold", "sky", "crown", 3, "royal"),
    "shadow": Theme("dark", "violet", "rose", "eye", 1, "shadow"),
    "dawn": Theme("white", "gold", "fire", "sun", 3, "dawn (deity)"),
}


@lru_cache(None)
def motif(name, ramp, k=1.0):
    """A small emblem, about 40 high."""
    import items
    if name == "orb":
        art = surface(ellipse(0, 0, 17), ramp, 5)
    elif name == "leaf":
        art = at(0, 0, items.leaf("leaf"), .5)
    elif name == "star":
        art = surface(star(5, 23, 11.5, r=4), ramp, 5)
    elif name == "eye":
        art = surface("M-24 0Q0 -26 24 0Q0 26 -24 0Z", ramp, 5) + flat(ellipse(0, 0, 6, 10), INK)
    elif name == "crown":
        art = at(0, 0, items.crown(), .5)
    else:
        art = at(0, 0,
                 {"flame": items.flame, "snow": items.snow, "bolt": items.bolt, "moon": items.moon,
                  "sun": items.sun}[name](), .48)
    return at(0, 0, art, k)


def holder(t):
    """What clasps the emblem at the end of a staff."""
    return [
        surface(smooth([(-9, 12), (-23, -8), (-14, -18), (0, -4), (14, -18), (23, -8), (9, 12)]), t.trim, 5),
        surface(soft([(-18, -14), (-7, -4), (7, -4), (18, -14), (12, 10), (-12, 10)], 4), t.trim, 5),
        surface(smooth([(-8, 8), (-24, -10), (-14, -2), (0, 2), (14, -2), (24, -10), (8, 8)]), t.trim, 5),
        surface(rounded(-13, -6, 26, 14, 6), t.trim, 5)
    ][t.cut]


def staff(t):
    """A stick with its emblem in a holder; leans on the right of the mage."""
    wood = "wood" if t.trim != "wood" else "clay"
    return (rod("M58 70L69 -44", wood, 9, 4.5) + halo(71, -72, 46, RAMP[t.stone][1], .55)
            + at(69, -44, holder(t), .95, 5) + at(71, -72, motif(t.motif, t.stone, 1.2)) + spark(62, -82, 5))


def staff_icon(t):
    """The same, short and thick, so that it fills an item cell."""
    wood = "wood" if t.trim != "wood" else "clay"
    art = rod("M0 66V-6", wood, 14, 6) + surface(rounded(-12, 46, 24, 12, 5), t.trim, 5) + at(0, -8, holder(t), 1.35)
    return at(0, 0, art + at(0, -46, motif(t.motif, t.stone, 1.75)) + spark(-14, -62, 8), 1, 30)


def hat(t):
    """Brim, cone, band and emblem."""
    brims = [
        "M-58 -24Q-20 -44 0 -42Q20 -44 58 -24Q30 -14 0 -16Q-30 -14 -58 -24Z",
        "M-64 -14Q-40 -46 0 -44Q40 -46 64 -14Q34 -20 0 -17Q-34 -20 -64 -14Z",
        "M-54 -30Q-20 -42 0 -41Q20 -42 54 -30Q48 -14 0 -14Q-48 -14 -54 -30Z",
        "M-60 -34Q-24 -40 0 -38Q24 -40 60 -34Q38 -14 0 -15Q-38 -14 -60 -34Z"
    ]
    cones = [
        "M-31 -34Q-20 -86 24 -106Q16 -76 33 -34Q0 -26 -31 -34Z",
        "M-33 -34Q-30 -80 4 -98Q36 -112 58 -86Q40 -88 32 -74Q30 -56 34 -34Q0 -26 -33 -34Z",
        "M-32 -34Q-36 -64 -22 -82Q-6 -96 12 -112Q20 -90 26 -78Q36 -60 33 -34Q0 -26 -32 -34Z",
        "M-32 -34Q-28 -70 -8 -88Q0 -98 6 -116Q14 -98 18 -88Q30 -66 33 -34Q0 -26 -32 -34Z"
    ]
    cone = cones[t.cut]
    band = inside(cone, surface("M-40 -48Q0 -38 40 -48V-24H-40Z", t.trim, 4))
    return (surface(brims[t.cut], t.cloth, 6) + surface(cone, t.cloth, 6) + band + line(cone, 6)
            + at(1, -46,
                 motif(t.motif, t.stone, .62) if t.motif not in ("orb", ) else jewel(0, 0, "gold", 13, 4.5)))


def robe(t):
    """A bell-shaped robe with a hem, a belt and a collar."""
    body = [
        "M-24 -2L-47 68Q0 84 47 68L24 -2Z", "M-24 -2Q-30 40 -50 66L-30 76L-10 70L10 78L30 70L50 66Q30 40 24 -2Z",
        "M-24 -2Q-46 30 -44 70Q0 82 44 70Q46 30 24 -2Z", "M-24 -2Q-28 44 -52 70Q0 84 52 70Q28 44 24 -2Z"
    ][t.cut]
    hem = inside(
        body,
        surface([
            "M-60 56Q0 74 60 56V90H-60Z", "M-60 54Q0 62 60 54V90H-60Z", "M-60 52Q0 66 60 52V90H-60Z",
            "M-60 58Q0 72 60 58V90H-60Z"
        ][t.cut], t.trim, 4))
    front = inside(body, flat("M-7 0H7L12 84H-12Z", RAMP[t.trim][1], .55)) if t.cut in (1, 3) else None
    return (surface(body, t.cloth, 6) + many(front, hem) + line(body, 6) + rod("M-30 27Q0 34 30 27", "wood", 5, 3.5)
            + jewel(0, 31, "gold", 10) + surface("M-27 -2Q0 22 27 -2Q26 10 0 19Q-26 10 -27 -2Z", t.trim, 4.5))


def robe_icon(t):
    arm = surface("M-20 0Q-52 8 -66 40L-44 54Q-32 34 -20 30Z", t.cloth, 6) + line("M-62 36L-43 48", 7, RAMP[t.trim][1])
    return pair(arm) + robe(t)


def sleeve(t):
    """The arm that holds the staff."""
    return (surface(ellipse(60, 38, 9), "skin", 5) + surface("M16 12Q46 12 60 26L54 48Q32 42 12 36Z", t.cloth, 5.5)
            + line("M57 27L52 46", 6, RAMP[t.trim][1]))


def ring(t):
    setting = surface(soft([(-18, -20), (18, -20), (10, 2), (-10, 2)], 4), t.trim if t.trim != "wood" else "gold", 5)
    hoop = "gold" if t.trim in ("cream", "gold", "wood") else t.trim
    return (line(ellipse(0, 16, 25), 22) + line(ellipse(0, 16, 25), 11, RAMP[hoop][0])
            + line(ellipse(-1, 15, 25), 7, RAMP[hoop][1]) + line("M-24 10Q-20 -4 -8 -8", 3.5, RAMP[hoop][2]) + setting
            + at(0, -34, motif(t.motif, t.stone, .95)))


def bracers(t):
    def one(x, y, turn):
        shape = soft([(-19, -32), (19, -32), (15, 30), (-15, 30)], 7)
        return at(
            x, y,
            surface(shape, t.cloth if t.cloth not in ("dark", "night") else "violet", 6)
            + inside(shape, many(surface(rounded(-30, v, 60, 12, 0), t.trim, 4)
                                 for v in (-33, 20))) + line(shape, 6) + at(0, -4, motif(t.motif, t.stone, .62)), 1,
            turn)

    return one(20, -8, 16) + one(-18, 8, -14)


def boots(t):
    toe = [18, 26, 20, 24][t.cut]
    shape = soft([(-16, -36), (12, -36), (11, 4, 10), (toe + 14, 14, 12), (toe + 16, 32, 6), (-18, 32, 6)], 8)

    def one(x, y):
        cuff = surface(rounded(-21, -44, 38, 18, 7), t.trim, 5)
        sole = surface(rounded(-21, 26, toe + 40, 11, 5), "wood", 5)
        return at(x, y, surface(shape, t.cloth, 6) + sole + cuff + at(-2, -8, jewel(0, 0, t.stone, 9, 4)))

    return one(14, -10) + one(-18, 8)


MAKERS = {"staff": staff, "ring": ring, "bracers": bracers, "hat": hat, "robe": robe, "boots": boots}


@lru_cache(None)
def piece(part, theme):
    return MAKERS[part](THEMES[theme])


def icon_of(part, theme):
    special = {"staff": staff_icon, "robe": robe_icon}
    return special[part](THEMES[theme]) if part in special else piece(part, theme)


def simple(part):
    """The plainest piece of a part, centred and 90 high, as a sign for the part itself."""
    from kit import fit
    return fit(icon_of(part, "apprentice"), 92)


def pictures(book):
    for theme, t in THEMES.items():
        for part in PARTS:
            book.icon("Public", f"{part}-{theme}", icon_of(part, theme), f"{t.what} {part}")
    for name, part in (("fazhang", "staff"), ("jiezhi", "ring"), ("huwan", "bracers"), ("maozi", "hat"),
                       ("yifu", "robe"), ("xiezi", "boots")):
        book.icon("Public", name, simple(part), f"sign of the part: {part}", 64)
