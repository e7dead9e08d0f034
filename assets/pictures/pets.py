"""Pets: friends that fly or hop beside the mage. Each has a build and a pose of its own."""
import shapes
from creatures import creature, smile
from kit import (INK, RAMP, at, dots, ellipse, eye, eyes, flat, flipped, halo, inside, line, many, pair, rod, rounded,
                 smooth, soft, star, surface)

SKULL = smooth([(0, -34), (32, -22), (39, 6), (22, 29), (-22, 29), (-39, 6), (-32, -22)])


def cheeks(gap, y):
    return pair(flat(ellipse(gap, y, 6, 4), RAMP["rose"][1], .65))


def nose(b, width=17):
    return surface(ellipse(0, 15, width, 11), b, 0, .6) + flat(ellipse(0, 9, 4.5, 3.5), INK) + line(
        "M-7 16Q-3 20 0 15Q3 20 7 16", 3.5)


def headed(x, y, head, k=1.0, turn=0, gap=16):
    """A head that is drawn around its eyes, and these."""
    return [("head", "top", at(x, y, head, k, turn)), ("eyes", "eyes", at(x, y, eyes(gap, 0, 7.5), k, turn))]


def cat(a, b):
    """Sits and waves; the tip of its tail burns."""
    ear = surface("M-36 -12L-35 -46L-10 -30Z", a, 6) + flat(soft([(-30, -20), (-30, -37), (-17, -29)], 2), RAMP[b][1])
    marks = pair(line("M34 8L48 4M34 15L47 17", 3.5)) + line("M-8 -30V-20M0 -32V-18M8 -30V-20", 5, RAMP[a][0])
    body = surface(smooth([(0, -42), (22, -32), (26, -8), (14, -1), (-14, -1), (-26, -8), (-22, -32)]), a, 6)
    return [("tail", "right", rod("M20 -8Q52 -6 50 -34", a, 10, 5) + at(52, -46, shapes.flame("gold", "cream"), .36)),
            ("body", "body", body + flat(ellipse(0, -17, 13), RAMP[b][1])
             + pair(surface(ellipse(15, -5, 11, 7), a, 5))),
            ("left", "left", rod("M-20 -26Q-38 -26 -44 -38", a, 11, 5)),
            *headed(0, -62, pair(ear) + surface(SKULL, a, 6) + nose(b) + cheeks(25, 12) + marks)]


def fox(a, b):
    """Crouches to pounce, its great tail in the air."""
    tail = "M24 -36Q66 -40 62 -78Q58 -104 30 -116Q38 -96 22 -82Q6 -60 24 -36Z"
    ear = surface("M-36 -8L-42 -56L-8 -28Z", a, 6) + flat(soft([(-32, -22), (-36, -44), (-19, -29)], 2), INK)
    face = soft([(0, -32, 20), (32, -22, 14), (48, 10, 2), (0, 36, 8), (-48, 10, 2), (-32, -22, 14)])
    mask = inside(face, flat("M-50 8Q-18 2 0 24Q18 2 50 8V40H-50Z",
                             RAMP[b][1])) + line(face, 6) + flat(ellipse(0, 27, 6, 5), INK)
    return [("tail", "right", surface(tail, a, 6) + inside(tail, flat("M10 -92L36 -84L42 -94L50 -78L70 -84V-120H10Z",
                                                                      RAMP["gold"][2])) + line(tail, 6)),
            ("body", "body", rod("M34 -28L42 -14L38 -4M18 -24L22 -4", "wood", 8, 4.5)
             + surface(smooth([(-30, -30), (20, -50), (42, -34), (24, -16), (-20, -6)]), a, 6)),
            ("left", "left", rod("M-18 -8L-50 -4M-4 -10L-22 -2", "wood", 8, 4.5)),
            *headed(-22, -44, pair(ear) + surface(face, a, 6) + mask, .82, -8)]


def bear(a, b):
    """Round as a snowball, with its soles to the front and a real one in its arms."""
    sole = surface(ellipse(-32, -13, 15, 14), a, 5) + dots(((-32, -10, 6), (-39, -19, 2.5), (-31, -21, 2.5)),
                                                           RAMP[b][1])
    ear = surface(ellipse(-29, -26, 13), a, 6) + flat(ellipse(-29, -25, 6), RAMP[b][1])
    arm = rod("M-38 -54Q-40 -36 -20 -34", a, 13, 5)
    return [("body", "body", surface(ellipse(0, -38, 47, 37), a, 6) + surface(ellipse(0, -30, 19), "ice", 5)
             + pair(sole)
             + rod("M-28 -62Q0 -48 28 -62", b, 8, 4.5)), ("left", "left", arm), ("right", "right", flipped(arm)),
            *headed(0, -84, pair(ear) + surface(SKULL, a, 6) + nose(b, 19) + cheeks(26, 12), .78)]


def bunny(a, b):
    """In mid-leap, with its ears streaming behind."""
    ears = many(at(x, -24, surface(ellipse(0, -30, 12, 32), a, 6) + flat(ellipse(0, -30, 5, 20), RAMP[b][2]), 1, turn)
                for x, turn in ((14, 58), (-8, 22)))
    muzzle = (flat(soft([(-5, 8), (5, 8), (0, 14)], 2), RAMP["rose"][0]) + line("M-6 19Q-3 22 0 17Q3 22 6 19", 3.5)
              + flat(rounded(-4, 20, 8, 7, 2), "#fff", width=3))
    return [("tail", "right", at(46, -46, shapes.sun(), .36) + at(42, -12, surface(ellipse(0, 0, 19, 8), a, 5), 1, 35)),
            ("body", "body", at(10, -36, surface(ellipse(0, 0, 35, 21), a, 6), 1, 22)
             + line("M14 -24Q14 -42 32 -38", 3.5, RAMP[a][0])),
            ("left", "left", rod("M-14 -36L-36 -26M-4 -30L-20 -16", a, 8, 4.5)),
            *headed(-20, -68, ears + surface(SKULL, a, 6) + muzzle + cheeks(25, 12), .8, -10)]


def squirrel(a, b):
    """Holds an acorn; its curled tail crackles."""
    tail = surface("M6 -4Q52 -2 50 -46Q48 -66 62 -70Q72 -104 40 -108Q8 -106 14 -66Q18 -44 6 -34Z", "clay", 6) + at(
        34, -68, shapes.bolt(), .46)
    ear = surface("M-32 -14Q-44 -36 -34 -56Q-16 -44 -12 -30Z", a, 6)
    pouches = pair(surface(ellipse(22, 16, 19, 14), b, 4.5)) + flat(rounded(-5, 16, 10, 12, 2), "#fff", width=3)
    acorn = surface(ellipse(-40, -24, 11, 13), "clay", 4.5) + surface("M-54 -28Q-40 -46 -26 -28Z", "moss", 4.5)
    return [("tail", "right", tail),
            ("body", "body", surface(smooth([(-16, -54), (6, -40), (16, -12), (-6, -2), (-30, -10), (-32, -36)]), a, 6)
             + flat(ellipse(-16, -22, 9, 14), RAMP[b][1]) + surface(ellipse(-12, -4, 19, 6), a, 4.5)),
            ("left", "left", acorn + rod("M-10 -34L-30 -22", a, 8, 4)),
            *headed(-18, -70, pair(ear) + surface(SKULL, a, 6) + pouches + flat(ellipse(0, 11, 5, 4), INK), .76)]


def pony(a, b):
    """Prances on four legs."""
    def leg(path, x, y):
        return rod(path, a, 9, 4.5) + surface(rounded(x - 7, y - 5, 14, 9, 3), "gold", 3.5)

    mane = surface("M-6 -36Q44 -42 48 0Q58 30 40 52Q30 20 20 -6Z", b, 6)
    horn = surface(soft([(-10, -28), (-4, -70), (8, -28)], 3), "gold", 5) + line("M-7 -40L4 -36M-6 -51L1 -48", 3.5,
                                                                                 RAMP["gold"][0])
    muzzle = surface(ellipse(-8, 24, 26, 17), "skin", 5) + dots(((-18, 22, 3), (-2, 23, 3)), INK)
    return [("tail", "right", surface("M34 -46Q62 -66 62 -34Q56 -22 64 -10Q40 -12 42 -36Z", b, 5)),
            ("left", "left", leg("M-16 -36L-38 -34L-40 -22", -40, -20)),
            ("body", "body", leg("M32 -30V-6", 32, -4) + leg("M17 -30V-6", 17, -4) + leg("M-10 -30V-6", -10, -4)
             + surface(ellipse(9, -40, 33, 19), a, 6) + flat(star(5, 8, 4, 24, -41, 1), RAMP[b][1])),
            *headed(-20, -80, mane + pair(surface("M-30 -16L-34 -44L-14 -30Z", a, 6))
                    + surface(ellipse(0, 0, 33, 32), a, 6) + muzzle + horn, .74, gap=15)]


def monkey(a, b):
    """Sits and reaches up; its long tail curls over its head and burns at the tip."""
    ear = surface(ellipse(-38, 2, 13), a, 5.5) + flat(ellipse(-38, 3, 6.5), RAMP[b][0])
    tuft = surface("M-14 -28Q-20 -46 -6 -54Q-4 -44 2 -42Q6 -54 18 -56Q14 -46 20 -40Q18 -30 12 -26Z", "fire", 4.5)
    mask = flat(smooth([(0, -8), (15, -17), (29, -6), (27, 14), (14, 26), (-14, 26), (-27, 14), (-29, -6), (-15, -17)]),
                RAMP[b][1])
    muzzle = dots(((-4, 11, 2.2), (4, 11, 2.2)), INK) + smile(16, 9, 3.5)
    tail = rod("M18 -12Q62 4 64 -38Q64 -74 44 -80", a, 10, 5) + at(38, -100, shapes.flame("fire", "cream"), .44, -12)
    belly = flat(ellipse(0, -17, 12, 13), RAMP[b][1])
    body = surface(smooth([(0, -42), (20, -32), (24, -10), (13, -1), (-13, -1), (-24, -10), (-20, -32)]), a, 6)
    return [("tail", "right", tail), ("body", "body", body + belly + pair(surface(ellipse(17, -5, 12, 7), b, 4.5))),
            ("left", "left", rod("M-18 -28Q-42 -24 -46 -46", a, 10, 5) + surface(ellipse(-47, -49, 8), b, 4.5)),
            *headed(0, -62, pair(ear) + tuft + surface(SKULL, a, 6) + mask + muzzle + cheeks(21, 12), .96, gap=13)]


def dragonling(a, b):
    """Flies, with the shell of its egg still on."""
    wing = surface("M-14 -52Q-36 -96 -66 -84Q-56 -72 -60 -56Q-46 -58 -42 -42Q-28 -48 -18 -36Z", b, 5)
    horn = surface("M-26 -22Q-42 -34 -36 -52Q-24 -44 -10 -32Z", "cream", 5)
    shell = surface("M-28 -34L-17 -24L-8 -34L2 -24L12 -34L20 -25L28 -34Q30 -4 0 -4Q-30 -4 -28 -34Z", "cream", 5) + dots(
        ((-12, -15, 4), (11, -13, 3)), RAMP[a][1])
    snout = surface(ellipse(0, 19, 24, 14), a, 4.5) + dots(((-7, 14, 2.5), (7, 14, 2.5)), INK) + smile(21, 10, 3.5)
    return [("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body", rod("M20 -16Q44 -8 46 -24", a, 7, 4) + at(48, -29, surface(star(3, 12, 7, r=1), b, 4))
             + surface(ellipse(0, -40, 22, 22), a, 6) + shell),
            *headed(0, -80, pair(horn) + surface(soft([(0, -50), (9, -30), (-9, -30)], 3), b, 4.5)
                    + surface(ellipse(0, -2, 35, 30), a, 6) + snout, .8)]


def shooter(a, b):
    """A long otter behind its cannon."""
    barrel = surface(rounded(-13, -36, 26, 52, 11), "stone", 5) + surface(rounded(-17, -42, 34, 12, 5), "gold", 5) + at(
        0, -12, shapes.bolt(), .26)
    wheel = surface(ellipse(28, -14, 14), "clay", 5) + line("M28 -26V-2M16 -14H40", 3)
    cap = surface("M-35 -16Q-24 -40 0 -39Q24 -40 35 -16Q0 -26 -35 -16Z", "teal", 5)
    return [("left", "left", surface("M-30 -24Q-50 -12 -64 -24Q-60 2 -26 -2Z", a, 5)),
            ("body", "body", surface(rounded(-40, -78, 40, 76, 19), a, 6) + flat(ellipse(-19, -32, 10, 22), RAMP[b][1])
             + pair(surface(ellipse(0, -4, 9, 5), a, 4)) + surface(ellipse(-28, -4, 10, 5), a, 4)),
            ("cannon", "right", at(30, -32, barrel, 1, 24) + wheel + rod("M-8 -50L12 -40", a, 8, 4)),
            *headed(-20, -88, pair(surface(ellipse(-35, -12, 9), a, 5.5)) + surface(SKULL, a, 6) + nose(b, 21) + cap
                    + pair(line("M24 15L46 11M24 20L44 23", 3)), .74)]


def penguin(a, b):
    wing = surface("M-30 -54Q-56 -36 -44 -14Q-32 -18 -28 -30Z", a, 5.5)
    foot = surface(ellipse(-13, -4, 13, 7), "gold", 5)
    belly = smooth([(0, -66), (16, -76), (26, -58), (24, -22), (0, -10), (-24, -22), (-26, -58), (-16, -76)])
    return [("feet", "body", pair(foot)), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -96), (32, -78), (38, -40), (24, -6), (-24, -6), (-38, -40), (-32, -78)]), a, 6)
             + surface(belly, "white", 0, .8) + surface(soft([(-8, -58), (8, -58), (0, -45)], 3), "gold", 4.5)),
            ("eyes", "eyes", eyes(13, -66, 6.5)),
            ("scarf", "body", rod("M-30 -38Q0 -28 30 -38M18 -34L24 -18", b, 8, 4.5))]


def chick(a, b):
    wing = surface("M-32 -44Q-58 -44 -52 -18Q-38 -16 -30 -24Z", a, 5.5)
    crest = surface("M-8 -84Q-20 -104 -4 -106Q-2 -98 2 -96Q4 -112 18 -106Q16 -92 10 -84Z", b, 5)
    legs = rod("M-11 -8V-1M11 -8V-1", "fire", 5, 3.5)
    return [("feet", "body", legs), ("crest", "top", crest), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -90), (32, -76), (40, -42), (24, -8), (-24, -8), (-40, -42),
                             (-32, -76)]), a, 6) + surface(soft([(-9, -54), (9, -54), (0, -41)], 3), "fire", 4.5)
             + many(flat(ellipse(x, -46, 6, 4), RAMP["rose"][1], .65) for x in (-25, 25))),
            ("eyes", "eyes", eyes(15, -60, 7))]


def owl(a, b):
    """A ball of snow that is nearly all eyes."""
    wing = surface("M-36 -58Q-62 -38 -52 -10Q-44 -16 -40 -12Q-36 -20 -32 -18Z", a, 5.5) + line(
        "M-46 -34L-43 -24M-50 -26L-48 -17", 4, RAMP[b][0])
    specks = many(line(f"M{x - 5} {y}L{x} {y + 4}L{x + 5} {y}", 3.5, RAMP[b][1])
                  for x, y in ((-12, -28), (12, -28), (0, -20), (-18, -16), (18, -16)))
    disc = surface(ellipse(17, -66, 21), "ice", 4.5) + flat(ellipse(17, -66, 13), RAMP["gold"][1], width=3.5)
    brows = pair(surface("M2 -80Q16 -100 42 -94Q34 -82 14 -80Z", a, 4.5))
    beak = surface(soft([(-7, -60), (7, -60), (0, -45)], 3), "slate", 4)
    feet = pair(surface(ellipse(13, -4, 11, 6), "gold", 4.5))
    return [("feet", "body", feet), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -100), (34, -88), (47, -50), (34, -10), (0, -4), (-34, -10), (-47, -50),
                             (-34, -88)]), a, 6) + specks + pair(disc) + brows + beak), ("eyes", "eyes", eyes(17, -66, 8))]


def parrot(a, b):
    """Wears the hat and the patch of a captain."""
    wing = surface("M-30 -52Q-62 -46 -56 -14Q-46 -18 -42 -12Q-36 -20 -28 -22Z", a, 5.5) + line(
        "M-48 -30L-44 -20M-40 -32L-37 -24", 4, RAMP["sky"][1])
    tail = surface("M10 -14Q38 -2 44 -20Q52 -2 34 6Q10 8 0 -6Z", b, 5)
    belly = flat(ellipse(0, -26, 17, 18), RAMP["gold"][1])
    hat = surface("M-46 -84Q-34 -92 -28 -106Q-14 -120 0 -120Q14 -120 28 -106Q34 -92 46 -84Q24 -80 0 -84Q-24 -80 -46 -84Z",
                  "slate", 5.5) + line("M-36 -86Q0 -96 36 -86", 4, RAMP["gold"][1]) + at(0, -103, shapes.skull(), .22)
    patch = line("M-37 -58L30 -86", 4) + flat(ellipse(-15, -67, 11, 10), INK)
    ring = flat(ellipse(15, -65, 13), "#fff")
    beak = surface("M-13 -62Q0 -70 13 -62Q16 -46 2 -34Q0 -42 -8 -46Q-14 -52 -13 -62Z", "gold", 4.5)
    legs = rod("M-11 -8V-1M11 -8V-1", "stone", 5, 3.5)
    return [("tail", "right", tail), ("feet", "body", legs), ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(0, -94), (30, -80), (38, -44), (24, -8), (-24, -8), (-38, -44), (-30, -80)]), a, 6)
             + belly + ring + patch + beak + hat), ("eyes", "eyes", eye(15, -65, 7))]


def fairy(a, b):
    wing = surface("M-16 -50Q-52 -98 -62 -62Q-60 -44 -30 -42Q-54 -32 -42 -14Q-26 -12 -16 -36Z", b, 5)
    return [("glow", "body", halo(0, -50, 64, RAMP[a][1], .5)), ("left", "left", wing),
            ("right", "right", flipped(wing)),
            ("body", "body", surface(star(5, 46, 26, 0, -48, 12), a, 6) + smile(-36, 6, 4)
             + many(flat(ellipse(x, -40, 5, 3.5), RAMP["rose"][1], .65) for x in (-19, 19))),
            ("eyes", "eyes", eyes(11, -48, 6))]


# name: what it is, element, ramps, how it is drawn, height of the eyes, joint of the limbs, where the head turns
KINDS = {
    "cat": ("ember cat", "fire", ("fire", "cream"), cat, -62, (18, -18), -38),
    "dragonling": ("dragonling", "fire", ("rose", "gold"), dragonling, -80, (16, -46), -58),
    "fox": ("flame fox", "fire", ("clay", "white"), fox, -44, (20, -28), -24),
    "monkey": ("cinder monkey", "fire", ("ash", "skin"), monkey, -62, (18, -18), -38),
    "bear": ("snow bear", "ice", ("white", "sky"), bear, -84, (38, -54), -62),
    "penguin": ("penguin", "ice", ("sky", "rose"), penguin, -66, (30, -48), -60),
    "owl": ("snow owl", "ice", ("white", "sky"), owl, -66, (36, -50), -60),
    "squirrel": ("thunder squirrel", "thunder", ("wood", "cream"), squirrel, -70, (10, -20), -50),
    "chick": ("storm chick", "thunder", ("gold", "fire"), chick, -60, (34, -40), -80),
    "parrot": ("pirate parrot", "thunder", ("leaf", "red"), parrot, -65, (32, -44), -80),
    "shooter": ("cannon otter", "thunder", ("wood", "cream"), shooter, -88, (28, -14), -68),
    "bunny": ("dawn bunny", "light", ("cream", "rose"), bunny, -68, (18, -34), -46),
    "pony": ("little unicorn", "light", ("white", "violet"), pony, -80, (24, -40), -56),
    "fairy": ("star fairy", "light", ("gold", "ice"), fairy, -48, (16, -44), -60),
}

OWN_CLIPS = {"parrot": ["parrot"]}  # sets of clips that go before those of all pets


def unit(name):
    what, element, colours, draw, eyes_at, joint, top = KINDS[name]
    return creature("pet-" + name,
                    f"{what}, {element}",
                    draw,
                    colours, [*OWN_CLIPS.get(name, ()), "pet"],
                    eyes_at,
                    joint,
                    top,
                    shadow=30,
                    scale=.008)


def stand():
    """What a pet stands on in the windows; windows tint it."""
    return (surface("M-92 0V14Q-92 44 0 44Q92 44 92 14V0Z", "stone", 5) + surface(ellipse(0, 0, 92, 30), "white", 5)
            + line(ellipse(0, 0, 68, 19), 3, RAMP["stone"][1], .6))


def pictures(book):
    book.add("Public", "pet-stand", stand(), "what a pet stands on")
    for name in KINDS:
        pet = unit(name)
        book.unit(pet)
        book.icon("Public", pet.name, pet.picture(), f"pet: {pet.what}")
