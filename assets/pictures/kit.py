"""The picture kit: one outline, a ramp of three tones lit from the upper left, chunky rounded shapes.

A picture is an `Art`: SVG text that knows how far it reaches, so art can be added together, moved, turned and fitted
without measuring by hand. Paths are plain SVG path texts in absolute commands (M L H V Q C A Z; A only for ellipses).
"""
import math
import random
import re
import zlib
from functools import lru_cache

INK = "#1A1433"
NIGHT = ("#15122B", "#221C44", "#372B6B", "#5A4499")
TEXT, SOFT = "#F7F1FF", "#B9AEE0"
GLOW = "#FFE58A"
# A ramp is shadow, base, light: every surface is drawn with these three and the one outline.
RAMP = {
    "gold": ("#E0862B", "#FFC044", "#FFE58A"),
    "teal": ("#1D9C98", "#3DD6C4", "#B6F7EA"),
    "violet": ("#6A3FC4", "#9B6BFF", "#D3BBFF"),
    "rose": ("#C93560", "#FF6685", "#FFB8C4"),
    "leaf": ("#3A9148", "#67CC62", "#BDF0A0"),
    "sky": ("#2C6FD1", "#55A8FF", "#B5DCFF"),
    "stone": ("#59608A", "#8B93BE", "#C9CFEC"),
    "clay": ("#9C4B35", "#D9774F", "#F7B58C"),
    "cream": ("#D9B98C", "#F7E3BE", "#FFF8E6"),
    "night": ("#241D4A", "#3A2F73", "#5B4CA3"),
    "fire": ("#D2432A", "#FF7A3D", "#FFC27A"),
    "ice": ("#4A9BD6", "#8FDCFF", "#E4F8FF"),
    "dark": ("#15122B", "#2C2454", "#4A3E86"),
    "red": ("#A8203F", "#EE3F57", "#FF9AA2"),
    "wood": ("#6B3B2E", "#A0603F", "#D39A6A"),
    "white": ("#B9B6DD", "#EDEBFF", "#FFFFFF"),
    "skin": ("#E0A07C", "#FFD2AE", "#FFEBD8"),
    "moss": ("#2E6B5C", "#4FA07C", "#9AD6A8"),
    "slate": ("#343B70", "#56609E", "#98A2D8"),
    "plum": ("#6E2A66", "#B0488F", "#E79AC8"),
    "steel": ("#5E7896", "#A3BDD6", "#E6F2FB"),
    "indigo": ("#3342B8", "#5672F2", "#AEC2FF"),
    "ash": ("#5E5A7A", "#918DAC", "#D2CEE6"),
}


class Art:
    """SVG text and its outermost dots (x, y, radius), which tell the box it covers however it is turned."""
    __slots__ = ("svg", "dots")

    def __init__(self, svg="", dots=()):
        self.svg, self.dots = svg, dots

    @property
    def box(self):
        """Left, top, right, bottom."""
        return (min(x - r for x, _, r in self.dots), min(y - r for _, y, r in self.dots),
                max(x + r for x, _, r in self.dots), max(y + r for _, y, r in self.dots))

    def __add__(self, other):
        return Art(self.svg + other.svg, outermost(self.dots + other.dots)) if other else self

    def __radd__(self, other):
        return self if not other else other + self


WAYS = [(math.cos(i * math.pi / 8), math.sin(i * math.pi / 8)) for i in range(16)]


def outermost(dots):
    """Of many dots those that reach farthest, each into another of 16 directions."""
    if len(dots) <= 16:
        return dots
    return tuple(dict.fromkeys(max(dots, key=lambda d: d[0] * c + d[1] * s + d[2]) for c, s in WAYS))


def number(value):
    return f"{value:.1f}".rstrip("0").rstrip(".") if isinstance(value, float) else str(value)


_TOKEN = re.compile(r"[MLHVQCAZ]|-?\d+\.?\d*(?:e-?\d+)?|-?\.\d+")


def arc_points(x, y, rx, ry, is_large, sweep, x2, y2):
    """Points on an arc between its ends."""
    ax, ay, bx, by = x / rx, y / ry, x2 / rx, y2 / ry
    dx, dy = (bx - ax) / 2, (by - ay) / 2
    half = math.hypot(dx, dy) or 1e-6
    rise = math.sqrt(max(0.0, 1 - half * half)) / half * (1 if is_large == sweep else -1)
    cx, cy = (ax + bx) / 2 + dy * rise, (ay + by) / 2 - dx * rise
    start, end = math.atan2(ay - cy, ax - cx), math.atan2(by - cy, bx - cx)
    turn = (end - start) % math.tau if sweep else -((start - end) % math.tau)
    return [(rx * (cx + math.cos(start + turn * i / 8)), ry * (cy + math.sin(start + turn * i / 8)))
            for i in range(1, 8)]


@lru_cache(None)
def path_dots(path, grow):
    """The outermost points of a path; curves are sampled."""
    found, tokens, i, x, y, command = [], _TOKEN.findall(path), 0, 0.0, 0.0, "M"
    size = {"M": 2, "L": 2, "H": 1, "V": 1, "Q": 4, "C": 6, "A": 7, "Z": 0}
    while i < len(tokens):
        if tokens[i] in size:
            command, i = tokens[i], i + 1
        if command == "Z":
            continue
        v, i = [float(t) for t in tokens[i:i + size[command]]], i + size[command]
        if command == "H":
            v = [v[0], y]
        elif command == "V":
            v = [x, v[0]]
        elif command == "Q":
            for t in (.25, .5, .75):
                s = 1 - t
                found.append((s * s * x + 2 * s * t * v[0] + t * t * v[2], s * s * y + 2 * s * t * v[1] + t * t * v[3]))
        elif command == "C":
            for t in (.2, .4, .6, .8):
                s = 1 - t
                found.append((s ** 3 * x + 3 * s * s * t * v[0] + 3 * s * t * t * v[2] + t ** 3 * v[4],
                              s ** 3 * y + 3 * s * s * t * v[1] + 3 * s * t * t * v[3] + t ** 3 * v[5]))
        elif command == "A":
            found += arc_points(x, y, v[0], v[1], bool(v[3]), bool(v[4]), v[5], v[6])
        x, y = v[-2], v[-1]
        found.append((x, y))
    return outermost(tuple((px, py, grow) for px, py in found))


def boxed(svg, path, grow=0.0):
    return Art(svg, path_dots(path, grow))


# Paths


def trace(*steps):
    """A path from commands and numbers: trace("M", x, y, "L", x2, y2, "Z")."""
    return " ".join(step if isinstance(step, str) else number(float(step)) for step in steps)


def rounded(x, y, w, h, r):
    r = min(r, w / 2, h / 2)
    right, bottom = x + w, y + h
    return trace("M", x + r, y, "H", right - r, "Q", right, y, right, y + r, "V", bottom - r, "Q", right, bottom,
                 right - r, bottom, "H", x + r, "Q", x, bottom, x, bottom - r, "V", y + r, "Q", x, y, x + r, y, "Z")


def ellipse(x, y, rx, ry=None):
    ry = rx if ry is None else ry
    return trace("M", x - rx, y, "A", rx, ry, 0, 1, 1, x + rx, y, "A", rx, ry, 0, 1, 1, x - rx, y, "Z")


def soft(points, r=8.0, closed=True):
    """A polygon with rounded corners; a point may carry its own radius as third value."""
    n, text, count = number, "", len(points)
    for i, p in enumerate(points):
        if not closed and i in (0, count - 1):
            text += f"{'L' if i else 'M'}{n(float(p[0]))} {n(float(p[1]))}"
            continue
        radius = p[2] if len(p) > 2 else r
        ends = []
        for q in (points[i - 1], points[(i + 1) % count]):
            dx, dy = q[0] - p[0], q[1] - p[1]
            length = math.hypot(dx, dy) or 1.0
            part = min(radius, length / 2) / length
            ends.append((p[0] + dx * part, p[1] + dy * part))
        text += (f"{'L' if text else 'M'}{n(ends[0][0])} {n(ends[0][1])}"
                 f"Q{n(float(p[0]))} {n(float(p[1]))} {n(ends[1][0])} {n(ends[1][1])}")
    return text + ("Z" if closed else "")


def smooth(points, tension=1.0, closed=True):
    """A flowing curve through the points."""
    n, count = number, len(points)
    text = f"M{n(float(points[0][0]))} {n(float(points[0][1]))}"
    for i in range(count if closed else count - 1):
        pick = (lambda k: points[k % count]) if closed else (lambda k: points[max(0, min(count - 1, k))])
        a, b, c, d = pick(i - 1), pick(i), pick(i + 1), pick(i + 2)
        k = tension / 6
        text += (f"C{n(b[0] + (c[0] - a[0]) * k)} {n(b[1] + (c[1] - a[1]) * k)} {n(c[0] - (d[0] - b[0]) * k)} "
                 f"{n(c[1] - (d[1] - b[1]) * k)} {n(float(c[0]))} {n(float(c[1]))}")
    return text + ("Z" if closed else "")


def land(points, bottom):
    """Rolling ground below a line of points, down to the bottom."""
    return smooth(points, closed=False) + f"V{number(bottom)}H{number(points[0][0])}Z"


def ring(count, outer, inner=None, x=0.0, y=0.0, turn=-90.0):
    """Points around a centre; with an inner radius those of a star or a gear."""
    steps = count * (2 if inner else 1)
    result = []
    for i in range(steps):
        radius, angle = (inner if inner and i % 2 else outer), math.radians(turn + 360 * i / steps)
        result.append((x + radius * math.cos(angle), y + radius * math.sin(angle)))
    return result


def star(points=5, outer=40.0, inner=20.0, x=0.0, y=0.0, r=6.0, turn=-90.0):
    return soft(ring(points, outer, inner, x, y, turn), r)


def scatter(count, width, height, seed=0):
    """Points strewn by chance, the same in every build. Each is the loneliest of three tries, so they do not clump."""
    chance, points = random.Random(seed), []
    for _ in range(count):
        tries = [(chance.random() * width, chance.random() * height) for _ in range(3)]
        points.append(max(tries, key=lambda p: min((math.dist(p, q) for q in points), default=0)))
    return points


def mirrored(points):
    """Closes the right half of a figure, given from top to bottom, with its mirror image."""
    return list(points) + [(-p[0], *p[1:]) for p in reversed(points) if abs(p[0]) > .01]


# Drawing


def outline(width=6.0, colour=INK):
    return f'stroke="{colour}" stroke-width="{number(width)}" stroke-linejoin="round" stroke-linecap="round"'


def surface(path, ramp, width=6.0, depth=None):
    """A filled shape: base tone, light from the upper left, shadow at the lower right, one outline."""
    shadow, base, light = RAMP[ramp] if isinstance(ramp, str) else ramp
    k = (width / 6 if width else 1.0) if depth is None else depth
    name, n = f"c{zlib.crc32(path.encode()):x}", number
    svg = (
        f'<clipPath id="{name}"><path d="{path}"/></clipPath><path d="{path}" fill="{shadow}"/>'
        f'<g clip-path="url(#{name})"><path d="{path}" fill="{base}" transform="translate({n(-5 * k)} {n(-7 * k)})"/>'
        f'<path d="{path}" fill="none" stroke="{light}" stroke-width="{n(9 * k)}" '
        f'transform="translate({n(4 * k)} {n(5 * k)})" opacity=".85"/></g>')
    if width:
        svg += f'<path d="{path}" fill="none" {outline(width)}/>'
    return boxed(svg, path, width / 2)


def flat(path, colour, opacity=1.0, width=0.0):
    """One plain colour: patches, marks, glows."""
    dim = f' opacity="{number(opacity)}"' if opacity < .999 else ""
    edge = " " + outline(width) if width else ""
    return boxed(f'<path d="{path}" fill="{colour}"{edge}{dim}/>', path, width / 2)


def line(path, width=5.0, colour=INK, opacity=1.0):
    dim = f' opacity="{number(opacity)}"' if opacity < .999 else ""
    return boxed(f'<path d="{path}" fill="none" {outline(width, colour)}{dim}/>', path, width / 2)


def rod(path, ramp, width=10.0, edge=5.0):
    """A stick, a rope, a limb: a stroke with outline, base and a lit upper edge."""
    shadow, base, light = RAMP[ramp]

    def stroke(colour, thickness, shift=0.0):
        move = f' transform="translate({number(-shift)} {number(-shift)})"' if shift else ""
        return f'<path d="{path}" stroke="{colour}" stroke-width="{number(thickness)}"{move}/>'

    svg = ('<g fill="none" stroke-linecap="round" stroke-linejoin="round">' + stroke(INK, width + edge * 2)
           + stroke(shadow, width) + stroke(base, width * .72, width * .12) + stroke(light, width * .22, width * .22)
           + "</g>")
    return boxed(svg, path, width / 2 + edge)


def halo(x, y, r, colour, strength=.6):
    """A soft round light."""
    name = f"h{zlib.crc32(f'{colour}{strength}'.encode()):x}"
    steps = "".join(f'<stop offset="{at_radius}" stop-color="{colour}" stop-opacity="{number(strength * share)}"/>'
                    for at_radius, share in ((0, 1), (.45, .45), (1, 0)))
    svg = (f'<radialGradient id="{name}">{steps}</radialGradient>'
           f'<circle cx="{number(x)}" cy="{number(y)}" r="{number(r)}" fill="url(#{name})"/>')
    return Art(svg, ((x, y, r), ))


def shaded(path, *stops, across=False):
    """A shape filled from top to bottom (or left to right) with colours: (offset, colour[, opacity])."""
    name = f"g{zlib.crc32(repr((stops, across)).encode()):x}"
    marks = "".join(f'<stop offset="{s[0]}" stop-color="{s[1]}"' + (f' stop-opacity="{s[2]}"' if len(s) > 2 else "")
                    + "/>" for s in stops)
    way = 'x2="1" y2="0"' if across else 'x2="0" y2="1"'
    return boxed(f'<linearGradient id="{name}" {way}>{marks}</linearGradient><path d="{path}" fill="url(#{name})"/>',
                 path)


def inside(path, art):
    """Art that shows only within the path."""
    name = f"c{zlib.crc32(path.encode()):x}"
    return boxed(f'<clipPath id="{name}"><path d="{path}"/></clipPath><g clip-path="url(#{name})">{art.svg}</g>', path)


def at(x, y, art, scale=1.0, turn=0.0, flip=False):
    """Moved, scaled, turned (degrees) and mirrored, in this order from the outside."""
    sx, n = (-scale if flip else scale), number
    svg = f'<g transform="translate({n(x)} {n(y)})'
    svg += f" rotate({n(turn)})" if turn else ""
    svg += (f" scale({sx:.3f} {scale:.3f})" if flip else f" scale({scale:.3f})") if sx != 1 else ""
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    dots = tuple(
        (x + px * sx * c - py * scale * s, y + px * sx * s + py * scale * c, r * scale) for px, py, r in art.dots)
    return Art(f'{svg}">{art.svg}</g>', dots)


def faded(art, opacity):
    return Art(f'<g opacity="{number(opacity)}">{art.svg}</g>', art.dots)


def silhouette(art, colour):
    """Only its shape, without its lights: as what stands far away."""
    unlit = re.sub(r"<radialGradient.*?</radialGradient><circle[^>]*/>", "", art.svg)
    return Art(re.sub(r'"#[0-9A-Fa-f]{3,6}"', f'"{colour}"', unlit), art.dots)


def fit(art, width, height=None, limit=9.0):
    """Centred and scaled to fill the size."""
    a, b, c, d = art.box
    k = min(width / (c - a), (height or width) / (d - b), limit)
    return at(-(a + c) / 2 * k, -(b + d) / 2 * k, art, k)


def many(*arts):
    """Adds any number of arts; also takes lists of them."""
    return sum((a if isinstance(a, Art) else many(*a) for a in arts if a), Art())


def flipped(art):
    return at(0, 0, art, flip=True)


def pair(art):
    """The art and its mirror image."""
    return art + flipped(art)


# Small things that many pictures share


def dots(spots, colour, opacity=1.0, width=0.0):
    """Round patches at (x, y, radius), a little flat."""
    return many(flat(ellipse(x, y, r, r * .9), colour, opacity, width) for x, y, r in spots)


def gleam(x, y, size=6.0, colour="#fff", opacity=.9):
    """The little light that makes a thing look polished."""
    return flat(ellipse(x, y, size, size * .7), colour, opacity)


def spark(x, y, size=10.0, colour="#fff", opacity=1.0):
    n = number
    k = size * .16
    return flat(
        f"M{n(x)} {n(y - size)}Q{n(x + k)} {n(y - k)} {n(x + size)} {n(y)}Q{n(x + k)} {n(y + k)} {n(x)} {n(y + size)}"
        f"Q{n(x - k)} {n(y + k)} {n(x - size)} {n(y)}Q{n(x - k)} {n(y - k)} {n(x)} {n(y - size)}Z", colour, opacity)


def jewel(x, y, ramp="gold", size=11.0, width=4.0):
    return surface(soft([(x, y - size), (x + size * .8, y), (x, y + size), (x - size * .8, y)], 2), ramp, width)


def eye(x, y, size=9.0, angry=0, colour=INK):
    """A dark bead with a light in it; angry -1 or 1 puts a brow over it that falls to that side."""
    art = flat(ellipse(x, y, size, size * 1.25), colour)
    art += flat(ellipse(x - size * .33, y - size * .45, size * .36), "#fff")
    if angry:
        brow = trace("M", x + angry * size * 1.2, y - size * .9, "L", x - angry * size * 1.3, y - size * 2.1)
        art += line(brow, size * .65)
    return art


def eyes(gap=17.0, y=0.0, size=9.0, angry=False, x=0.0):
    return eye(x - gap, y, size, 1 if angry else 0) + eye(x + gap, y, size, -1 if angry else 0)


def stare(gap=15.0, y=0.0, size=9.0, colour=GLOW):
    """Shining eyes under angry brows, for dark faces."""
    art = Art()
    for side in (-1, 1):
        x, r = side * gap, side * size
        lid = trace("M", x - r, y - size * .2, "L", x + r, y - size, "Q", x + r * 1.1, y + size, x, y + size, "Q",
                    x - r, y + size * .8, x - r, y - size * .2, "Z")
        art += flat(lid, colour, width=4) + flat(ellipse(x, y + size * .1, size * .3, size * .5), INK)
    return art


def shade(width=44.0, y=0.0):
    return flat(ellipse(0, y, width, width * .2), INK, .45)
