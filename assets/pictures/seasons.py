"""The grounds of the ranked seasons and of the element arena, the arena's podium, and its crests."""
import bosses
import pets
import scenery
import shapes
import windows
from kit import GLOW, RAMP, at, ellipse, halo, inside, many, rounded, shaded, soft, spark, surface

WIDTH, HEIGHT = 750, 620
NIGHT = RAMP["night"][0]

# The place, what it is, and the boss with his middle and size, clear of the window's cross.
RANKED = {
    "moon": ("meadow", "season of the moon", "wolf", 545, 1.3),
    "deep": ("sea", "season of the deep", "hydra", 545, 1.3),
    "bear": ("forest", "season of the bear", "bear", 508, 1.08),
    "winter": ("ice", "season of winter", "yeti", 545, 1.3)
}
ARENAS = {
    "fire": ("volcano", "fire", ("cat", "fox", "dragonling")),
    "ice": ("ice", "sky", ("penguin", "bear")),
    "thunder": ("cave", "violet", ("squirrel", "chick", "shooter")),
    "light": ("desert", "gold", ("bunny", "pony", "fairy"))
}


def ground(place, front):
    """A landscape whose foot fades into the window's colour."""
    place = scenery.PLACES[place]
    back = scenery.sky(WIDTH, HEIGHT, place.sky, .7) + scenery.stars(40, WIDTH, 280)
    hills = at(-75, -830, scenery.hills(place, 900, (1130, 1190, 1250, 1320), 1))
    fade = shaded(rounded(0, HEIGHT - 130, WIDTH, 132, 0), (0, NIGHT, 0), (1, NIGHT, 1))
    return at(-WIDTH / 2, -HEIGHT / 2, inside(rounded(0, 0, WIDTH, HEIGHT, 0), back + hills + front + fade))


def lair(place, boss, x, size):
    return ground(place, halo(540, 270, 230, GLOW, .35) + at(x, 420, bosses.unit(boss).picture(), size))


def arena(place, ramp):
    """Two pillars, low enough to leave the corners to the windows' buttons."""
    pillar = surface(rounded(-26, 0, 52, 120, 6), "stone", 6) + surface(rounded(-40, -16, 80, 28, 9), "slate", 6)
    floor = surface(ellipse(375, 520, 350, 62), "slate", 7)
    return ground(place, halo(375, 330, 300, RAMP[ramp][1], .4) + many(at(x, 420, pillar) for x in (62, 688)) + floor)


def entry(place, fighters):
    """The arena in the hall: the pets that may join this season."""
    cast = [(pets.unit(name).picture(), 568 - 98 * i, 1.05) for i, name in enumerate(reversed(fighters))]
    return at(-320, -120, windows.banner(place, cast))


def crest(element, ramp):
    shield = [(0, -50), (42, -36), (40, 16), (0, 52), (-40, 16), (-42, -36)]
    return (surface(soft(shield, 9), ramp, 6) + surface(soft([(x * .72, y * .72) for x, y in shield], 7), "night", 4)
            + at(0, -2, shapes.element(element), .48) + spark(30, -36, 9))


def pictures(book):
    for name, (place, what, boss, x, size) in RANKED.items():
        book.add("Activity", f"season-{name}", lair(place, boss, x, size), what, (WIDTH, HEIGHT), scale=.8)
        book.icon("Battle", f"season-{name}", bosses.unit(boss).picture(), f"{what}: its boss", 68)
    for element, (place, ramp, fighters) in ARENAS.items():
        book.add("Activity", f"entry-{element}", entry(place, fighters), f"event: arena of {element}", (646, 246))
        book.add("Activity", f"arena-{element}", arena(place, ramp), f"arena of {element}", (WIDTH, HEIGHT),
                 scale=.7)
        book.icon("Public", f"crest-{element}", crest(element, ramp), f"arena crest of {element}")
    for place, ramp in enumerate(("gold", "steel", "clay"), 1):
        book.plate("Activity", f"podium-{place}", surface(rounded(3, 3, 94, 74, 16), ramp, 6), f"step of place {place}",
                   26)
        book.icon("Activity", f"place-{place}", surface(ellipse(0, 0, 40), ramp, 7), f"medal of place {place}", 64)
