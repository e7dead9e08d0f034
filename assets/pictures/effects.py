"""Pictures of the battle that are no living things: balls, aim, drops, grains of particle effects."""
import shapes
from kit import (GLOW, INK, RAMP, at, ellipse, fit, flat, halo, line, many, ring, rod, shaded, smooth, soft, spark,
                 star, surface)

PACKAGE = "Units"  # taken along by the scene objects and effects that name them

# ball: ramp and what it carries; a ball is 40 wide with its glow
BALLS = {
    "plain": ("teal", "bright"), "fire": ("fire", "fire"), "ice": ("ice", "ice"), "thunder": ("gold", "thunder"),
    "dark": ("violet", "dark"), "poison": ("leaf", "poison"), "laser": ("red", "ring"),
    "laser-strong": ("red", "cross"), "seeker": ("rose", "fins"), "shadow": ("stone", None), "bomb": ("slate", "fuse"),
    "missile": ("fire", "fins"), "near": ("sky", "ring"), "split": ("rose", "halves"), "sniper": ("steel", "cross"),
    "execute": ("plum", "skull"), "drill": ("clay", "spikes"), "assassin": ("night", "slash"),
    "cannon": ("stone", "band")
}


def ball(ramp, sign):
    if sign == "bright":
        return flat(ellipse(0, 0, 17), RAMP[ramp][1]) + flat(ellipse(0, 0, 14), RAMP[ramp][2]) + flat(
            ellipse(0, 0, 11), "#fff")
    core = surface(ellipse(0, 0, 17), ramp, 3.5)
    light = flat(ellipse(-6, -7, 4.5, 3.5), "#fff", .95)
    if sign == "fuse":
        return rod("M8 -14Q12 -24 20 -22", "cream", 3, 2.5) + core + spark(21, -23, 8, GLOW) + light
    if sign == "fins":
        return surface(soft([(-16, 8), (0, -2), (16, 8), (12, 24), (0, 17), (-12, 24)], 3), "steel", 3) + core + light
    if sign == "spikes":
        return surface(star(9, 23, 15, r=2), "steel", 3) + core + light
    marks = {
        "ring": lambda: line(ellipse(0, 0, 8), 3, "#fff", .9), "halves": lambda: line("M0 -15V15", 4, INK),
        "cross": lambda: line("M0 -12V12M-12 0H12", 3, INK), "skull": lambda: at(0, 1, shapes.skull(), .2),
        "slash": lambda: line("M-8 8L8 -8", 4, RAMP["rose"][1]),
        "band": lambda: line("M-15 5Q0 11 15 5", 9) + line("M-14 5Q0 11 14 5", 4, RAMP["fire"][1])
    }
    mark = marks[sign]() if sign in marks else at(0, 1, shapes.element(sign), .24) if sign else None
    return many(core, mark, light)


def drops():
    soul = surface(smooth([(2, -30), (16, -10), (20, 8), (8, 24), (-8, 24), (-20, 8), (-14, -8)]), "violet", 5) + flat(
        ellipse(-6, 4, 3.5, 5), INK) + flat(ellipse(7, 4, 3.5, 5), INK)
    bag = shapes.pouch("rose", at(0, 0, shapes.heart("white"), .42))
    return {
        "coin": (fit(shapes.coin(), 46), "coin"), "hp": (fit(bag, 54), "bag of life"),
        "soul": (halo(0, 0, 42, RAMP["violet"][1], .7) + fit(soul, 52), "experience"),
        "skill-box": (fit(shapes.gift("violet", "gold"), 60), "box with a skill"),
        "pet-soul": (halo(0, 0, 42, RAMP["teal"][1], .7) + fit(shapes.flame("teal", "cream"), 50), "pet's soul"),
    }


def grains():
    """White, so that an effect can colour them; the others carry their own colours. The plainest ones are the engine's."""
    crescent = "M-56 30Q-40 -40 44 -44Q-8 -22 -22 44Q-40 44 -56 30Z"
    threads = "M0 -28V28M-28 0H28M-20 -20L20 20M20 -20L-20 20"
    return {
        "glow": (halo(0, 0, 64, "#fff", 1), "soft light", 128),
        "spark": (spark(0, 0, 30), "four-pointed spark", 64),
        "slash": (flat(crescent, "#fff"), "slash", 128),
        "burst": (flat(star(11, 60, 30, r=2), "#fff"), "jagged burst", 128),
        "flame": (fit(shapes.flame(), 56), "little flame", 64),
        "snow": (fit(shapes.snow(), 44), "snow flake", 48),
        "bolt": (fit(shapes.bolt(), 60), "bolt", 64),
        "drop": (fit(shapes.drop(), 44), "drop", 48),
        "bubble": (line(ellipse(0, 0, 18), 4, "#fff", .9) + flat(ellipse(-7, -7, 5, 4), "#fff"), "bubble", 48),
        "leaf": (fit(shapes.leaf(), 40), "leaf", 48),
        "rune": (line(ellipse(0, 0, 56), 5, "#fff") + line(ellipse(0, 0, 42), 3, "#fff", .8)
                 + many(spark(x, y, 11) for x, y in ring(8, 29)), "magic circle", 128),
        "bullet": (halo(0, 0, 30, RAMP["red"][1], .8) + surface(ellipse(0, 0, 13), "red", 4)
                   + flat(ellipse(-4, -5, 3.5), "#fff"), "a monster's missile", 64),
        "rock": (surface(soft([(-14, -12), (4, -18), (17, -4), (12, 14), (-8, 16), (-18, 2)], 6), "stone", 4),
                 "thrown stone", 48),
        "web": (line(threads, 3, "#fff") + line(soft(ring(8, 24), 1) + soft(ring(8, 13), 1), 3, "#fff"), "web", 64),
    }


def pictures(book):
    def add(name, art, what, size):
        book.add(PACKAGE, name, art, what, (size, size) if isinstance(size, int) else size)

    for name, (ramp, sign) in BALLS.items():
        tone = RAMP[ramp][1] if ramp not in ("night", "slate") else RAMP["violet"][1]
        add(f"ball-{name}", halo(0, 0, 36, tone, .9) + ball(ramp, sign), f"ball: {name}", 72)
    aim = RAMP["teal"][2]
    add("aim-dot", halo(0, 0, 16, RAMP["teal"][1], .5) + flat(ellipse(0, 0, 7), aim), "dot of the aiming line", 32)
    ticks = many(at(0, 0, line("M-10 -22A24 24 0 0 1 10 -22", 5, aim), 1, turn) for turn in range(0, 360, 90))
    add("aim-ball", halo(0, 0, 32, RAMP["teal"][1], .5) + ticks + flat(ellipse(0, 0, 11), "#fff"),
        "where the ball will strike", 64)
    add("aim-arrow", shaded("M-15 160L-2 -160H2L15 160Z", (0, aim, 0), (.7, RAMP["teal"][1], .34), (1, aim, .5)),
        "light along the aim, from the mage", (32, 320))
    add("shadow", flat(ellipse(0, 0, 46, 10), INK, .45), "shadow under things", (96, 24))
    add(
        "sign-target",
        line(ellipse(0, 0, 40), 15) + line(ellipse(0, 0, 40), 6, RAMP["red"][1])
        + line("M0 -56V-30M0 56V30M-56 0H-30M56 0H30", 14)
        + line("M0 -56V-30M0 56V30M-56 0H-30M56 0H30", 6, RAMP["red"][1]), "mark on a chosen target", 128)
    book.add("Public", "missile", grains()["bullet"][0], "what monsters throw", (64, 64))
    for name, (art, what) in drops().items():
        add(f"drop-{name}", art, f"drop: {what}", 84)
    for name, (art, what, size) in grains().items():
        add(f"fx-{name}", art, what, size)
