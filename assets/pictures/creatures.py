"""What monsters, bosses and pets share: bones, the elements' colours, mouths."""
from book import Unit
from elements import marked
from kit import flat, line, many, shade, soft

# the two ramps of a skin
SKINS = {
    "fire": ("fire", "gold"), "ice": ("ice", "white"), "thunder": ("gold", "violet"), "poison": ("leaf", "plum"),
    "dark": ("plum", "steel")
}


def smile(y, w=8, width=5):
    return line(f"M{-w} {y}Q0 {y + w * .9:.1f} {w} {y}", width)


def teeth(y, w=16):
    """Two fangs under a lip; they are never so small that their outline hides the white."""
    half = max(w / 4, 4.8)
    fangs = many(flat(soft([(x - half, y), (x + half, y), (x, y + half * 2.4)], 1), "#fff", width=1.8)
                 for x in (-half * 1.6, half * 1.6))
    return fangs + line(f"M{-half * 2.9:.1f} {y - 1}Q0 {y + 1} {half * 2.9:.1f} {y - 1}", 3)


def creature(name, what, draw, colours, clips, eyes, joint, top, head=None, size=1.0, shadow=40, width=1.04,
             scale=.0088, elements=()):
    """Puts what `draw` gives on the bones that all share. `eyes` is their height, `joint` where the right limb turns,
    `top` the height at which a head, cap or lid turns. It is at most `width` board cells wide. With a `head` (x and y
    of its top, half its width) it can have skins of `elements`, whose signs sit there, `size` times as large as
    drawn."""
    def parts(a, b, element=None):
        own = marked(draw(a, b), element, head, size) if element else draw(a, b)
        return [("shade", "shade", shade(shadow, 2))] + own

    skins = {element: (*SKINS[element], element) for element in elements}

    # eyes move with the part they are painted on
    has_head = any(bone == "top" and part in ("head", "lid", "body") for part, bone, _ in draw(*colours))
    x, y = joint
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", 0, top), ("left", "body", -x, y),
             ("right", "body", x, y), ("eyes", "top" if has_head else "body", 0, eyes)]
    unit = Unit(name, what, bones, parts, colours, skins, clips)
    plain = unit.picture()
    for element, ramps in skins.items():
        if unit.picture(ramps).svg == plain.svg:
            raise ValueError(f"{name} looks the same in the skin {element}")
    left, _, right, _ = plain.box
    unit.scale = round(min(scale, width / (right - left)), 5)
    return unit


def icons(book, name, unit, what, size=128):
    """The plain icon, and `<name>-<skin>` for each skin."""
    book.icon("Public", name, unit.picture(), what, size)
    for skin in unit.skins:
        book.icon("Public", f"{name}-{skin}", unit.picture(unit.skins[skin]), f"{what}, {skin}", size)
