"""Bosses: two cells wide. Each stands on 0, 0 and is about 200 wide and 180 high; bones as the monsters have them."""
from creatures import SKINS, creature, teeth
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eye, eyes, flat, flipped, halo, inside, jewel, line, many, pair,
                 rod, rounded, smooth, soft, spark, star, stare, surface)
from monsters import rider


def ogre(a, b):
    horn = surface("M-66 -140Q-118 -162 -106 -212Q-82 -184 -40 -178Z", b, 7)
    arm = surface(smooth([(-86, -78), (-116, -66), (-124, -28), (-104, -10), (-84, -22)]), a, 7)
    return [("horns", "top", pair(horn)), ("left", "left", arm), ("right", "right", flipped(arm)),
            ("body", "body",
             surface("M-100 -62Q-108 -186 0 -190Q108 -186 100 -62Q98 0 50 -2H-50Q-98 0 -100 -62Z", a, 7) + dots(
                 ((-70, -120, 8), (72, -96, 7), (-78, -36, 6)), RAMP[a][2], .8)),
            ("muzzle", "body", surface(ellipse(0, -56, 58, 42), b) + line("M-34 -62Q0 -36 34 -62", 7)
             + flat(soft([(-24, -54), (-10, -49), (-17, -36)], 2), "#fff", width=4)
             + flat(soft([(24, -54), (10, -49), (17, -36)], 2), "#fff", width=4)),
            ("eyes", "eyes", eyes(38, -120, 15, True)), ("jewel", "top", jewel(0, -164, "gold", 22, 5))]


def slime_king(a, b):
    body = smooth([(0, -150), (50, -132), (92, -78), (100, -26), (70, 0), (-70, 0), (-100, -26), (-92, -78),
                   (-50, -132)])
    crown = surface(soft([(-52, -190), (-24, -160), (0, -202), (24, -160), (52, -190), (42, -128),
                          (-42, -128)], 7), "gold", 7) + many(
                              surface(ellipse(x, y, 9), "rose", 5)
                              for x, y in ((-52, -192), (0, -204), (52, -192))) + jewel(0, -146, "sky", 15, 5)
    bubbles = dots(((-62, -34, 10), (66, -52, 8), (48, -22, 6), (-74, -62, 5)), RAMP[a][2], .75)
    return [("body", "body", surface(body, a, 7) + bubbles + flat(ellipse(-52, -104, 9, 14), "#fff", .8)),
            ("mouth", "body", flat("M-30 -44Q0 -34 30 -44Q26 -12 0 -12Q-26 -12 -30 -44Z", INK)
             + flat(ellipse(0, -19, 15, 7), RAMP["rose"][1])), ("eyes", "eyes", eyes(34, -72, 15, True)),
            ("crown", "top", crown)]


def colossus(a, b):
    fist = surface(rounded(-122, -74, 46, 66, 16), a, 7) + line("M-108 -40L-96 -32L-100 -20", 5, RAMP[a][0])
    brow = surface(soft([(-58, -150), (58, -150), (50, -118), (0, -126), (-50, -118)], 6), b, 6)
    moss = surface(
        smooth([(-74, -176), (-30, -192), (20, -184), (64, -192), (82, -170), (40, -166), (0, -172), (-40, -164)]),
        "moss", 6)
    return [("left", "left", fist), ("right", "right", flipped(fist)),
            ("body", "body", surface(rounded(-80, -180, 160, 180, 34), a, 7)
             + line("M46 -176L32 -150L54 -134M-78 -50L-56 -60L-50 -34", 6, RAMP[a][0])
             + surface(star(6, 26, 15, 0, -34, 5), b, 5) + flat(ellipse(0, -34, 8), GLOW)), ("moss", "top", moss),
            ("eyes", "eyes", stare(32, -102, 17, RAMP["teal"][2]) + brow),
            ("mouth", "body", line("M-34 -68H34M-16 -68V-56M0 -68V-56M16 -68V-56", 7))]


def broodmother(a, b):
    legs = many(
        rod(f"M-40 {y1}L-92 {y2}L-{x3} {y3}", b, 10, 5)
        for y1, y2, x3, y3 in ((-86, -128, 118, -60), (-70, -90, 112, -8), (-52, -54, 84, 0)))
    back = surface(ellipse(0, -104, 78, 72), a, 7) + inside(
        ellipse(0, -104, 78, 72),
        line("M-70 -150Q0 -120 70 -150M-80 -122Q0 -90 80 -122", 10, RAMP[a][0])
        + surface(soft([(0, -166), (20, -140), (0, -114), (-20, -140)], 4), b, 5))
    small = eye(-50, -74, 8) + eye(50, -74, 8) + eye(-12, -86, 6) + eye(12, -86, 6)
    return [("left", "left", legs), ("right", "right", flipped(legs)), ("back", "top", back),
            ("body", "body", surface(ellipse(0, -54, 62, 48), a, 7)), ("eyes", "eyes", eyes(26, -62, 14, True) + small),
            ("mouth", "body", surface("M-24 -30Q-30 -8 -12 -2Q-6 -14 -10 -30Z", "cream", 5)
             + flipped(surface("M-24 -30Q-30 -8 -12 -2Q-6 -14 -10 -30Z", "cream", 5)))]


def dragon(a, b):
    wing = surface(
        "M-50 -90Q-84 -176 -132 -160Q-116 -142 -122 -112Q-104 -116 -100 -86Q-84 -92 -78 -66Q-62 -74 -50 -60Z", a,
        7) + line("M-58 -92L-112 -144M-58 -84L-98 -100", 6, RAMP[a][0])
    horn = surface("M-34 -150Q-66 -164 -58 -204Q-40 -182 -12 -172Z", b, 6)
    belly = inside("M-66 -44Q-60 -100 0 -100Q60 -100 66 -44Q62 0 34 0H-34Q-62 0 -66 -44Z",
                   surface(ellipse(0, -18, 40, 54), b, 5) + line("M-40 -50H40M-44 -30H44M-40 -10H40", 5, RAMP[b][0]))
    return [
        ("left", "left", wing), ("right", "right", flipped(wing)),
        ("tail", "body", surface("M40 -6Q100 10 112 -40L128 -46L118 -68L96 -52L104 -42Q92 -16 50 -26Z", a, 6)),
        ("body", "body", surface("M-66 -44Q-60 -100 0 -100Q60 -100 66 -44Q62 0 34 0H-34Q-62 0 -66 -44Z", a, 7) + belly
         + many(surface(ellipse(x, -5, 24, 13), a, 6) for x in (-40, 40))),
        ("head", "top", pair(horn) + surface(
            smooth([(0, -184), (42, -166), (56, -130), (40, -92), (0, -80), (-40, -92), (-56, -130),
                    (-42, -166)]), a, 7) + surface(ellipse(0, -102, 34, 22), b, 6)
         + flat(ellipse(-12, -110, 4, 5), INK) + flat(ellipse(12, -110, 4, 5), INK) + line("M-22 -96Q0 -84 22 -96", 5)),
        ("eyes", "eyes", eyes(28, -140, 13, True))
    ]


def treant(a, b):
    crown = many(
        surface(ellipse(x, y, r, r * .85), b, 7)
        for x, y, r in ((-62, -136, 42), (62, -136, 42), (0, -164, 50))) + many(
            surface(ellipse(x, y, 9), "red", 4.5) for x, y in ((-66, -126), (34, -156), (-14, -182), (74, -146)))
    arm = rod("M-46 -72L-88 -84L-104 -56M-88 -84L-104 -104", a, 15, 6)
    trunk = "M-44 -130Q-40 -60 -56 -26L-86 -2L-48 -10L-26 0L0 -10L26 0L48 -10L86 -2L56 -26Q40 -60 44 -130Z"
    return [("left", "left", arm), ("right", "right", flipped(arm)),
            ("body", "body", surface(trunk, a, 7) + line("M-32 -28V-44M34 -34V-54M14 -16V-28", 6, RAMP[a][0])),
            ("crown", "top", crown), ("eyes", "eyes", stare(20, -88, 13)),
            ("mouth", "body", flat("M-22 -58Q0 -68 22 -58Q18 -36 0 -38Q-18 -36 -22 -58Z", INK) + teeth(-60, 15))]


def witch(a, b):
    sleeve = surface("M-36 -92Q-82 -92 -102 -58L-76 -36Q-62 -58 -38 -54Z", a, 7) + surface(
        ellipse(-92, -44, 13), "leaf", 5)
    hat = surface("M-92 -128Q-40 -148 0 -146Q40 -148 92 -128Q52 -108 0 -112Q-52 -108 -92 -128Z", a, 7) + surface(
        "M-46 -134Q-40 -196 14 -222Q60 -226 66 -200Q44 -204 40 -184Q44 -156 48 -134Q0 -122 -46 -134Z", a, 7) + surface(
            "M-45 -146Q0 -134 47 -146L48 -130Q0 -116 -46 -130Z", b, 5) + surface(rounded(-14, -148, 28, 24, 5), "gold",
                                                                                 5)
    hair = surface("M-48 -122Q-68 -84 -54 -54L-34 -66V-118ZM48 -122Q68 -84 54 -54L34 -66V-118Z", b, 6)
    orb = halo(92, -96, 50, RAMP["teal"][1], .7) + surface(ellipse(92, -92, 20), "teal", 6) + spark(86, -100, 8)
    return [
        ("body", "body", surface("M-36 -84Q-56 -30 -76 -4Q0 14 76 -4Q56 -30 36 -84Z", a, 7)
         + inside("M-36 -84Q-56 -30 -76 -4Q0 14 76 -4Q56 -30 36 -84Z", surface("M-90 -22Q0 -2 90 -22V20H-90Z", b, 5))),
        ("left", "left", sleeve), ("right", "right", flipped(sleeve)), ("orb", "right", orb),
        ("head", "top", hair + surface(ellipse(0, -94, 42, 36), "leaf", 7)
         + surface(soft([(-7, -96), (7, -96), (4, -74)], 4), "leaf", 4) + line("M-16 -70Q4 -60 20 -74", 5)),
        ("eyes", "eyes", eyes(20, -102, 9, True)), ("hat", "top", hat)
    ]


def kraken(a, b):
    arms = many(
        rod(path, a, 18, 6)
        for path in ("M-44 -40Q-74 -4 -98 -26Q-116 -48 -98 -66", "M-28 -30Q-40 4 -66 -4", "M-12 -26Q-14 0 -26 -2"))
    suckers = many(flat(ellipse(x, y, 4.5), RAMP[b][2]) for x, y in ((-72, -18), (-92, -24), (-104, -46)))
    head = smooth([(0, -194), (56, -172), (74, -112), (54, -40), (0, -22), (-54, -40), (-74, -112), (-56, -172)])
    return [("left", "left", arms + suckers), ("right", "right", flipped(arms + suckers)),
            ("body", "body", surface(head, a, 7) + dots(
                ((-34, -158, 11), (0, -172, 7), (42, -148, 9), (54, -116, 6)), RAMP[b][2], .85)),
            ("eyes", "eyes", stare(30, -88, 18)),
            ("mouth", "body", surface(soft([(-16, -58), (16, -58), (0, -34)], 4), "gold", 5))]


def bear(a, b):
    """The war bear; its rider sits behind its ears."""
    ear = surface(ellipse(-58, -176, 24), a, 7) + flat(ellipse(-58, -174, 12), RAMP[b][1])
    paw = surface(smooth([(-66, -70), (-104, -56), (-112, -18), (-92, 0), (-62, -6)]), a, 7)
    paw += line("M-102 -12V-2M-90 -8V2M-78 -10V0", 5)
    body = smooth([(0, -110), (70, -96), (94, -44), (74, 0), (-74, 0), (-94, -44), (-70, -96)])
    head = smooth([(0, -196), (54, -182), (78, -132), (58, -86), (0, -70), (-58, -86), (-78, -132), (-54, -182)])
    muzzle = surface(ellipse(0, -104, 36, 27), b, 6) + flat(ellipse(0, -116, 12, 9), INK) + line(
        "M0 -108V-98M-16 -96Q-8 -88 0 -97Q8 -88 16 -96", 6)
    armour = surface("M-40 -190Q0 -214 40 -190L28 -150L0 -138L-28 -150Z", "steel", 6) + jewel(0, -172, "red", 16, 5)
    saddled = at(0, -176, many(art for _, _, art in rider("red", "gold")), .7)
    return [("rider", "rider", saddled),
            ("back", "body", surface(body, a, 7) + flat(ellipse(0, -34, 46, 30), RAMP[b][1])), ("left", "left", paw),
            ("right", "right", flipped(paw)), ("ears", "top", pair(ear)), ("head", "top", surface(head, a, 7) + muzzle),
            ("eyes", "eyes", eyes(32, -140, 12, True)), ("armour", "top", armour)]


def ember(a, b):
    """A dragon with a sore wing on the left and a maw on the right. It is mirrored when it turns."""
    wing = "M-50 -96Q-80 -184 -126 -172Q-134 -110 -124 -44Q-104 -58 -92 -34Q-76 -54 -50 -44Z"
    heart = flat("M-96 -82Q-126 -106 -112 -124Q-102 -130 -96 -117Q-90 -130 -80 -124Q-66 -106 -96 -82Z",
                 RAMP["red"][1], width=5)
    whirl = line("M94 -104Q104 -110 106 -100Q106 -84 90 -86Q74 -92 79 -110Q88 -130 112 -122", 7, RAMP["violet"][1])
    maw = flipped(surface(wing, "dark", 7) + line(wing, 3, RAMP["violet"][1]))
    return [("left", "left", surface(wing, "cream", 7) + heart), ("right", "right", maw + whirl), *dragon(a, b)[3:]]


def wolf(a, b):
    tail = surface("M50 -10Q122 -4 120 -70Q118 -100 100 -124Q102 -96 84 -84Q86 -60 54 -50Z", "fire", 7) + flat(
        "M76 -24Q110 -34 106 -78Q94 -52 74 -44Z", RAMP["gold"][2])
    mane = surface(star(11, 108, 78, 0, -108, 7), "fire", 7) + flat(star(11, 90, 66, 0, -108, 5), RAMP["gold"][1])
    paw = surface(smooth([(-30, -56), (-62, -50), (-72, -14), (-62, 0), (-26, 0), (-20, -24)]), a, 7) + line(
        "M-56 -12V-2M-42 -12V-2", 5)
    head = soft([(-58, -208, 6), (-24, -166), (24, -166), (58, -208, 6), (62, -140), (78, -110, 4), (54, -96),
                 (26, -56), (-26, -56), (-54, -96), (-78, -110, 4), (-62, -140)], 12)
    ear = flat(soft([(-52, -188), (-34, -164), (-53, -152)], 3), RAMP["fire"][1])
    muzzle = surface(smooth([(0, -116), (26, -98), (32, -72), (0, -50), (-32, -72), (-26, -98)]), b, 6) + flat(
        soft([(-14, -104), (14, -104), (0, -88)], 5), INK) + flat("M-22 -78Q0 -84 22 -78Q14 -58 0 -58Q-14 -58 -22 -78Z",
                                                                   INK) + teeth(-79, 18)
    moon = flat("M6 -164Q-16 -162 -14 -146Q-10 -132 10 -138Q-4 -142 -3 -151Q-2 -159 6 -164Z", RAMP["gold"][2])
    return [("tail", "body", tail), ("body", "body", surface(ellipse(0, -46, 66, 44), a, 7)), ("mane", "top", mane),
            ("left", "left", paw), ("right", "right", flipped(paw)),
            ("head", "top", surface(head, a, 7) + pair(ear) + moon + muzzle), ("eyes", "eyes", stare(32, -122, 13))]


def hydra(a, b):
    fins = pair(surface(soft([(-24, -14), (-52, -34), (-42, -6), (-50, 10), (-26, 12)], 3), b, 6))
    face = fins + surface(smooth([(0, -34), (30, -22), (34, 6), (20, 34), (-20, 34), (-34, 6), (-30, -22)]), a, 7)
    face += flat("M-18 12Q0 6 18 12Q12 28 0 28Q-12 28 -18 12Z", INK) + teeth(11, 15)
    side = rod("M-34 -40Q-86 -50 -82 -110", a, 30, 7) + at(-80, -122, face + stare(15, -8, 8), .8, -14)
    neck = rod("M0 -50V-150", a, 40, 7) + line("M-10 -112H10M-10 -96H10", 5, RAMP["cream"][1])
    body = smooth([(0, -84), (56, -68), (84, -26), (66, 0), (-66, 0), (-84, -26), (-56, -68)])
    belly = inside(body, surface(ellipse(0, -16, 42, 56), "cream", 5)
                   + line("M-40 -48H40M-44 -30H44M-44 -12H44", 5, RAMP["cream"][0]))
    return [("left", "left", side), ("right", "right", flipped(side)),
            ("head", "top", neck + surface(soft([(-14, -192), (0, -222), (14, -192)], 3), b, 6)
             + at(0, -162, face, 1.12)),
            ("trunk", "body", surface(body, a, 7) + belly + dots(((-60, -30, 7), (62, -36, 8)), RAMP[a][2], .8)),
            ("eyes", "eyes", stare(17, -170, 9))]


def yeti(a, b):
    crown = many(
        surface(soft([(x - 15, -152), (x * 1.25, tip), (x + 15, -152)], 3), b, 6)
        for x, tip in ((-50, -192), (50, -192), (-26, -208), (26, -208), (0, -224)))
    fur = soft([(0, -180, 40), (58, -166, 30), (76, -120), (94, -100, 3), (80, -88), (94, -56, 3), (78, -48), (82, -10),
                (-82, -10), (-78, -48), (-94, -56, 3), (-80, -88), (-94, -100, 3), (-76, -120), (-58, -166, 30)], 10)
    arm = surface(smooth([(-74, -112), (-108, -92), (-120, -46), (-88, -36), (-72, -70)]), a, 7) + surface(
        ellipse(-102, -34, 22, 20), "sky", 6) + line("M-110 -26V-16M-97 -26V-15", 5)
    face = surface(smooth([(0, -146), (46, -148), (54, -108), (36, -72), (-36, -72), (-54, -108), (-46, -148)]),
                   "sky", 6)
    mouth = flat("M-28 -98Q0 -106 28 -98Q22 -78 0 -78Q-22 -78 -28 -98Z", INK) + teeth(-100, 22)
    beard = many(surface(soft([(x - 11, -72), (x + 11, -72), (x, tip)], 2), b, 5)
                 for x, tip in ((-22, -44), (22, -44), (0, -28)))
    return [("crown", "top", crown),
            ("body", "body", surface(fur, a, 7) + pair(surface(ellipse(-44, -8, 28, 13), "sky", 6))
             + beard + face + mouth),
            ("left", "left", arm), ("right", "right", flipped(arm)), ("eyes", "eyes", stare(24, -122, 11, "#fff"))]


# name: what it is, own ramps, how it is drawn, height of the eyes, joint of the limbs, where the top turns
KINDS = {
    "ogre": ("horned ogre", ("violet", "cream"), ogre, -120, (92, -76), -150),
    "slime-king": ("king of slimes", ("teal", "white"), slime_king, -72, (80, -40), -132),
    "colossus": ("stone colossus", ("stone", "gold"), colossus, -102, (84, -70), -160),
    "broodmother": ("mother of spiders", ("plum", "slate"), broodmother, -62, (44, -70), -60),
    "dragon": ("dragon", ("red", "gold"), dragon, -140, (54, -80), -92),
    "treant": ("old treant", ("wood", "moss"), treant, -88, (46, -76), -126),
    "witch": ("witch of the marsh", ("slate", "plum"), witch, -102, (40, -76), -70),
    "bear": ("war bear", ("wood", "cream"), bear, -140, (80, -50), -90),
    "kraken": ("kraken", ("rose", "cream"), kraken, -88, (30, -36), -120),
    "ember": ("dragon of embers", ("fire", "gold"), ember, -140, (54, -80), -92),
    "wolf": ("moonfire wolf", ("night", "white"), wolf, -122, (40, -50), -70),
    "hydra": ("hydra", ("teal", "violet"), hydra, -170, (34, -40), -60),
    "yeti": ("lord of icicles", ("white", "ice"), yeti, -122, (78, -100), -150),
}
OWN_CLIPS = {"ember": ["ember", "twoface"], "bear": ["bear"]}
ONE_LOOK = ("ember", "wolf", "hydra", "yeti", "bear")  # kinds without skins


def unit(name):
    what, colours, draw, eyes_at, joint, top = KINDS[name]
    clips = [*OWN_CLIPS.get(name, ()), "boss", "common", "tricks"]
    boss = creature("boss-" + name, what, draw, colours, clips, eyes_at, joint, top,
                    skins={} if name in ONE_LOOK else SKINS, shadow=88, width=2.1, scale=.0092)
    if name == "bear":
        boss.bones.append(("rider", "top", 0, -180))
        boss.scale = .0084  # the two together are no higher than the others
    return boss


def pictures(book):
    for name in KINDS:
        boss = unit(name)
        book.unit(boss)
        book.icon("Public", boss.name, boss.picture(), f"boss: {boss.what}", 192)
