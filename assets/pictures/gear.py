"""What the mage wears, in ten sets: staff, ring, bracers, hat, robe and boots. Each set has a cut of its own, and the
finer the set, the more there is to it. The sets stand in gear_sets.py, hats and robes in gear_clothes.py."""
from functools import lru_cache

from gear_clothes import hat_icon, robe_icon
from gear_sets import (THEMES, aura, band, bat_wing, blade, cloth, crescent, emblem, ermine, fur, horn, shard, starlet,
                       sunburst, tongue, wing, zigzag)
from kit import RAMP, at, ellipse, fit, halo, jewel, line, many, pair, rod, rounded, soft, surface

PARTS = ("staff", "ring", "bracers", "hat", "robe", "boots")

# What stands behind a set's emblem on staff and ring, around 0, 0
CRESTS = {
    "apprentice": lambda: None,
    "forest": lambda: pair(at(4, 22, blade("moss"), .7, 66)),
    "ember": lambda: pair(at(10, 22, tongue(), .8, 42)),
    "frost": lambda: pair(at(6, 18, shard(), .8, 78) + at(6, 8, shard("sky"), .9, 36)),
    "storm": lambda: pair(at(12, 22, zigzag("teal"), 1.05, 26)),
    "star": lambda: rod(ellipse(0, 0, 31), "indigo", 6, 3.5) + starlet(-29, -20, 11) + starlet(31, 14, 10, "teal"),
    "moon": lambda: at(0, -4, crescent(), 1.2),
    "royal": lambda: pair(rod("M4 28Q38 26 34 0Q30 -12 38 -16", "gold", 7, 3.5) + jewel(38, -20, "red", 10))
    + surface(ellipse(0, 0, 26), "red", 5) + jewel(0, -34, "sky", 12),
    "shadow": lambda: pair(at(8, 12, bat_wing(), .72) + at(8, -8, horn("white"), .7)),
    "dawn": lambda: pair(at(10, 20, wing(), .76, 14)) + at(0, -4, sunburst(37)),
}


def head(t):
    return many(CRESTS[t.name](), emblem(t, 0, 0, .8 if t.name == "moon" else 1))


def shaft(t, end):
    """From below the head down to `end`."""
    mid = (24 + end) // 2
    straight = f"M0 20V{end}"
    ramp, path, foot = {
        "apprentice": ("wood", straight, None),
        "forest": ("wood", f"M0 18Q-12 {mid - 14} 0 {mid}Q10 {mid + 14} -2 {end}", at(2, mid, blade(), .55, 60)),
        "ember": ("clay", straight, at(0, end - 10, tongue(), .55, 180)),
        "frost": ("ice", straight, at(0, end - 22, shard(), .8, 180)),
        "storm": ("gold", f"M0 20L-5 {mid}L6 {mid - 4}L0 {end}", None),
        "star": ("indigo", straight, starlet(0, end, 12)),
        "moon": ("steel", straight, at(0, end, crescent("plum", 8), .42, 180)),
        "royal": ("gold", straight, surface(rounded(-8, mid - 10, 16, 24, 5), "red", 4) + jewel(0, end, "sky", 12)),
        "shadow": ("ash", straight, pair(at(2, mid, horn("rose"), .42, 50)) + at(0, end - 20, shard("rose"), .75, 180)),
        "dawn": ("white", straight, pair(at(2, end - 6, wing("gold", 9), .32)) + jewel(0, end, "gold", 13)),
    }[t.name]
    return many(rod(path, ramp, 9, 4.5), foot, surface(rounded(-11, 17, 22, 11, 5), t.trim, 4))


def staff(t):
    """Leans on the right of the mage."""
    return halo(71, -72, 46, RAMP[t.stone][1], .55) + at(71, -72, shaft(t, 140) + at(0, 0, head(t), .9), 1, 5)


def staff_icon(t):
    """The same but short, so that it fills an item cell."""
    return many(aura(t, 0, 0, 50), at(0, 0, shaft(t, 84) + head(t), 1, 38))


def ring(t):
    metals = {"apprentice": "clay", "forest": "wood", "frost": "ice", "moon": "steel", "shadow": "ash"}
    metal = metals.get(t.name, "gold")
    corners = [(-13, -6), (13, -6), (27, 18), (13, 43), (-13, 43), (-27, 18)]
    hoop = soft(corners, 3) if t.name in ("frost", "storm", "shadow") else ellipse(0, 18, 25)
    stone = jewel(0, -12, t.stone, 15, 5) if t.name == "apprentice" else at(0, -24, head(t), .88)
    return many(aura(t, 0, -16, 48), rod(hoop, metal, 8 if t.name == "apprentice" else 12, 5), stone)


# What grows from the side of a bracer or a boot, to the right of 0, 0
FINS = {
    "apprentice": lambda: None,
    "forest": lambda: at(-4, 6, blade("moss"), .75, 40) + at(-4, 12, blade(), .6, 84),
    "ember": lambda: at(-4, 18, tongue("red"), .7, 66) + at(-4, 4, tongue(), .95, 34),
    "frost": lambda: at(-4, 22, shard("sky"), .65, 84) + at(-4, 12, shard(), .9, 52),
    "storm": lambda: at(-6, 14, zigzag(), 1.15, 38),
    "star": lambda: rod("M-4 20Q18 16 20 -10", "gold", 4, 3) + starlet(20, -16, 17) + starlet(24, 20, 9, "teal"),
    "moon": lambda: at(10, 0, crescent("cream", 5.5), .85, 62),
    "royal": lambda: many(at(-4, 8, blade(ramp), k, turn)
                          for ramp, k, turn in (("gold", .8, 92), ("sky", 1, 56), ("gold", 1.1, 24))),
    "shadow": lambda: at(-6, 8, bat_wing(), .85, -10),
    "dawn": lambda: at(-6, 24, wing("gold"), .62, 24) + at(-6, 4, wing(), .9, -10),
}


def cuff(t, y, half):
    """The upper edge of a bracer or a boot."""
    if t.name in ("frost", "royal"):
        return (fur if t.name == "frost" else ermine)(0, y, half + 5, 10)
    if t.name in ("apprentice", "star", "moon"):
        return surface(rounded(-half - 2, y - 6, 2 * half + 4, 13, 6), t.trim, 4.5)
    tips = -14 if t.name != "forest" else 18
    edge = y + (7 if tips < 0 else -6)
    return surface(soft([(-half, edge), (-half - 6, y + tips), (-half / 2, y + tips / 6), (0, y + tips),
                         (half / 2, y + tips / 6), (half + 6, y + tips), (half, edge)], 2), t.trim, 4.5)


def bracers(t):
    """Worn on a raised fist, which tells what it is."""
    skin = "skin" if t.name in ("apprentice", "forest", "ember", "frost") else t.trim
    fist = (surface(rounded(-20, -64, 40, 40, 12), skin, 5) + line("M-9 -62V-51M1 -63V-51M10 -62V-50", 3)
            + surface(rounded(-25, -49, 28, 13, 6.5), skin, 4))
    if t.name == "apprentice":
        guard = (surface(rounded(-17, 0, 34, 34, 8), "skin", 5)
                 + cloth(soft([(-17, -28), (17, -28), (22, 20), (-22, 20)], 5), t.cloth,
                         line("M-8 -16L8 -6L-8 2L8 12M8 -16L-8 -6L8 2L-8 12", 3.5, RAMP["cream"][1])))
        return at(0, 0, fist + guard, 1, 28)
    elbow = 34 if t.name in ("forest", "ember", "frost") else 48
    plate = cloth(soft([(-16, -28), (16, -28), (27, 30), (0, elbow + 6), (-27, 30)], 6), t.cloth)
    fin = at(20, 6, FINS[t.name]())
    fins = pair(fin) if t.name in ("storm", "moon", "royal", "shadow", "dawn") else fin
    worn = fins + fist + plate + at(0, -24, cuff(t, 0, 17), .9, 180) + emblem(t, 0, 14, .72)
    return many(aura(t, 0, -4, 60), at(0, 0, worn, 1, 28))


# A boot's height and the way of its toe, from the instep to the sole
ROUND, POINTED = "Q42 6 42 26V32", "Q30 12 52 28L50 32"
CURLED, HOOKED = "Q32 18 44 8Q48 2 46 -6Q62 8 44 32", "Q30 14 54 6Q52 24 40 32"
BOOTS = {"apprentice": (16, ROUND), "forest": (20, HOOKED), "ember": (26, POINTED), "frost": (28, ROUND),
         "storm": (34, POINTED), "star": (36, CURLED), "moon": (40, CURLED), "royal": (44, ROUND),
         "shadow": (44, HOOKED), "dawn": (46, POINTED)}


def boot(t, has_fin=True):
    """Seen from the side, the toe to the right; the sole lies at 32."""
    height, toe = BOOTS[t.name]
    shape = f"M-17 -{height}H15L13 4{toe}H8L4 28L0 32H-18Q-21 16 -15 4Z"
    cap = surface(ellipse(48, 20, 20, 34), t.trim, 4) if height > 30 else None
    return many(has_fin and at(-14, 2 - height // 2, many(FINS[t.name]()), .85, flip=True),
                cloth(shape, t.cloth, cap, band(25, 12, "wood" if height <= 30 else t.trim, 0)),
                at(-1, 0, cuff(t, -height, 17)), height > 16 and jewel(-1, 6, t.stone, 9, 3.5))


def boots(t):
    """One boot, large: two would run into each other in an item cell."""
    return many(aura(t, 4, -6, 56), at(0, 0, boot(t), 1, 8))


def worn_bracer(t):
    """The wrist is at 0, 0, the elbow below it."""
    fin = at(11, 10, many(FINS[t.name]()), .42)
    plate = surface(soft([(-10, 0), (10, 0), (13, 17), (-13, 17)], 3), t.trim, 4)
    return many(fin, plate, t.name != "apprentice" and jewel(0, 9, t.stone, 6, 2.5))


def worn_ring(t):
    return jewel(0, 0, t.stone, 6.5, 2)


def worn_boots(t):
    return pair(at(17, 67, boot(t, False), .46))


ICONS = {"staff": staff_icon, "ring": ring, "bracers": bracers, "hat": hat_icon, "robe": robe_icon, "boots": boots}


@lru_cache(None)
def icon_of(part, theme):
    return ICONS[part](THEMES[theme])


def simple(part):
    """The plainest piece of a part, centred and 90 high, as a sign for the part itself."""
    return fit(icon_of(part, "apprentice"), 92)


def pictures(book):
    for theme, t in THEMES.items():
        for part in PARTS:
            book.icon("Public", f"{part}-{theme}", icon_of(part, theme), f"{t.what} {part}")
    for name, part in (("fazhang", "staff"), ("jiezhi", "ring"), ("huwan", "bracers"), ("maozi", "hat"),
                       ("yifu", "robe"), ("xiezi", "boots")):
        book.icon("Public", name, simple(part), f"sign of the part: {part}", 64)
