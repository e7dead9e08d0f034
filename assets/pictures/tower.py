"""The trial tower: a storey of its wall, in three colours. Storeys stand on each other without a gap."""
import shapes
from kit import RAMP, at, flat, halo, inside, line, many, pair, rod, rounded, shaded, surface, trace

WALLS = (("slate", "violet"), ("moss", "teal"), ("plum", "rose"))


def bricks(colour):
    rows = range(-200, 200, 50)
    beds = many(line(trace("M", -340, y, "H", 340), 4, colour) for y in rows)
    joints = many(line(trace("M", x + i % 2 * 50, y, "V", y + 50), 4, colour)
                  for i, y in enumerate(rows) for x in range(-350, 350, 100))
    return beds + joints


def storey(stone, light):
    outer = rounded(-335, -200, 670, 400, 1)
    wall = inside(outer, shaded(outer, (0, RAMP[stone][1]), (1, RAMP[stone][0]), across=True) + bricks(RAMP[stone][0]))
    arch = "M-228 120V-40Q-228 -140 -110 -140H110Q228 -140 228 -40V120Z"
    hall = inside(arch, flat(arch, RAMP["dark"][0]) + halo(0, 110, 270, RAMP[light][1], .75))
    torch = halo(284, -70, 62, RAMP["gold"][1], .7) + rod("M284 -50V4", "wood", 12) + at(284, -72, shapes.flame("fire", "gold"), .55)
    ledge = surface(rounded(-362, 106, 724, 90, 14), "stone", 6)
    return wall + pair(line("M335 -196V196", 7)) + hall + rod(arch, "stone", 16) + pair(torch) + ledge


def pictures(book):
    for index, (stone, light) in enumerate(WALLS):
        book.add("Pagoda", f"storey-{index}", storey(stone, light), "a floor of the tower", (750, 402))
