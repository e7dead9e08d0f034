"""What monsters, bosses and pets share: bones, the elements' colours, mouths."""
from book import Unit
from kit import eyes, flat, line, many, shade, soft

# the two ramps of a skin
SKINS = {
    "fire": ("fire", "gold"), "ice": ("ice", "white"), "thunder": ("gold", "violet"), "poison": ("leaf", "plum"),
    "dark": ("plum", "steel")
}


def smile(y, w=8, width=5):
    return line(f"M{-w} {y}Q0 {y + w * .9:.1f} {w} {y}", width)


def teeth(y, w=16, count=2):
    step = w * 2 / (count * 2)
    return many(
        flat(soft([(x, y), (x + step, y), (x + step / 2, y + step * 1.1)], 1), "#fff", width=2.5)
        for x in (-w + step * (2 * i + .5) for i in range(count)))


def creature(name, what, draw, colours, clips, eyes, joint, top, skins=SKINS, shadow=40, width=1.04, scale=.0088):
    """Puts what `draw` gives on the bones that all share. `eyes` is their height, `joint` where the right limb turns,
    `top` the height at which a head, cap or lid turns. It is at most `width` board cells wide."""
    def parts(a, b):
        return [("shade", "shade", shade(shadow, 2))] + draw(a, b)

    # eyes move with the part they are painted on
    has_head = any(bone == "top" and part in ("head", "lid", "body") for part, bone, _ in draw(*colours))
    x, y = joint
    bones = [("shade", "root", 0, 2), ("body", "root", 0, 0), ("top", "body", 0, top), ("left", "body", -x, y),
             ("right", "body", x, y), ("eyes", "top" if has_head else "body", 0, eyes)]
    unit = Unit(name, what, bones, parts, colours, skins, clips)
    left, _, right, _ = unit.picture().box
    unit.scale = round(min(scale, width / (right - left)), 5)
    return unit
