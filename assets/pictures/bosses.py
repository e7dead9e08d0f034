"""Bosses: two cells wide. Each stands on 0, 0 and is about 200 wide and 180 high; bones as the monsters have them."""
import shapes
from creatures import creature, icons, teeth
from elements import marked, smoke, snow_cap
from great_bosses import dawn_witch, ember, glacier, lantern_eater, storm_tree
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eyes, flat, flipped, halo, inside, jewel, line, many, pair,
                 rod, rounded, smooth, soft, spark, star, stare, surface)
from landmarks import anchor, cauldron, cog, lampion, spider, toadstool, web
from monsters import owl, rider


def ogre(a, b):
    horn = surface("M-66 -140Q-118 -162 -106 -212Q-82 -184 -40 -178Z", b, 7)
    arm = surface(smooth([(-86, -78), (-116, -66), (-124, -28), (-104, -10), (-84, -22)]), a, 7)
    club = at(104, -30, many(surface(soft([(x, y - 9), (x * 2.1, y), (x, y + 9)], 1), "steel", 4)
                             for x, y in ((-15, -104), (15, -96), (-13, -76), (13, -68)))
              + surface("M-7 14L-20 -104Q0 -136 20 -104L7 14Z", "wood", 6), 1, 3)
    hide = inside("M-100 -62Q-108 -186 0 -190Q108 -186 100 -62Q98 0 50 -2H-50Q-98 0 -100 -62Z",
                  surface("M-110 -44Q0 0 110 -44V10H-110Z", "clay", 6) + dots(((-62, -16, 6), (60, -15, 6)), INK, .6)
                  + line("M-74 -150L-56 -128M-72 -136L-60 -144", 5, RAMP[a][0]))
    return [("horns", "top", pair(horn) + rod("M-98 -172L-78 -184", "gold", 8, 4)), ("left", "left", arm),
            ("body", "body",
             surface("M-100 -62Q-108 -186 0 -190Q108 -186 100 -62Q98 0 50 -2H-50Q-98 0 -100 -62Z", a, 7) + dots(
                 ((-70, -120, 8), (72, -96, 7), (-78, -56, 6)), RAMP[a][2], .8) + hide),
            ("right", "right", club + surface(ellipse(104, -40, 23, 21), a, 7)),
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
    cape = surface("M-70 -112Q-116 -60 -116 -2H116Q116 -60 70 -112Z", "red", 7) + pair(
        rod("M-68 -114Q-104 -70 -106 -8", "white", 14, 5) + dots(((-90, -78, 3), (-103, -40, 3)), INK))
    sceptre = rod("M86 -26L106 -118", "gold", 8, 5) + jewel(108, -130, "rose", 20, 5) + surface(ellipse(90, -46, 15), a,
                                                                                                6)
    return [("body", "body", cape + surface(body, a, 7) + bubbles + flat(ellipse(-52, -104, 9, 14), "#fff", .8)),
            ("mouth", "body", flat("M-30 -44Q0 -34 30 -44Q26 -12 0 -12Q-26 -12 -30 -44Z", INK)
             + flat(ellipse(0, -19, 15, 7), RAMP["rose"][1])), ("eyes", "eyes", eyes(34, -72, 15, True)),
            ("crown", "top", crown), ("right", "right", sceptre)]


def colossus(a, b):
    """A piece of the ruins that got up: its clockwork still runs, and a column is its club."""
    fist = (surface(rounded(-112, -128, 40, 62, 12), a, 7) + surface(rounded(-124, -76, 56, 60, 16), a, 7)
            + line("M-108 -32V-18M-92 -32V-18", 5) + at(-88, -132, cog(b), .66))
    column = (surface(soft([(84, -60), (82, -186), (96, -198), (104, -184), (120, -194), (118, -60)], 3), "cream", 6)
              + line("M95 -176V-90M107 -170V-90", 4, RAMP["cream"][0]) + surface(rounded(62, -130, 30, 56, 12), a, 7)
              + surface(rounded(72, -92, 54, 48, 16), a, 7) + line("M106 -76H124M106 -61H124", 5))
    chest = soft([(-78, -146), (78, -146), (66, -66), (44, -34), (-44, -34), (-66, -66)], 14)
    clock = (surface(ellipse(0, -76, 33), b, 6) + flat(ellipse(0, -76, 23), "#FFF8E6", width=4)
             + line("M0 -92V-76L12 -68", 5))
    head = surface(soft([(-46, -198), (-26, -198), (-26, -186), (-10, -186), (-10, -200), (12, -200), (12, -186),
                         (46, -190), (44, -116), (-44, -116)], 5), a, 7)
    moss = surface(smooth([(14, -188), (44, -196), (54, -176), (44, -164), (34, -178)]), "moss", 5)
    return [("body", "body", pair(surface(rounded(-62, -44, 48, 44, 10), a, 7)) + surface(chest, a, 7)
             + line("M-68 -104H-40V-82M66 -98H44M46 -66L56 -80", 5, RAMP[a][0]) + clock),
            ("left", "left", fist), ("right", "right", column),
            ("head", "top", head + moss + line("M-22 -132H22M-11 -132V-122M0 -132V-122M11 -132V-122", 5)),
            ("eyes", "eyes", stare(21, -158, 12, RAMP["teal"][2]))]


def broodmother(a, b):
    """She carries her eggs on her back and knits her web; one of the brood hangs from it."""
    legs = many(
        rod(f"M-40 {y1}L-88 {y2}L-{x3} {y3}", b, 11, 5) + surface(ellipse(-88, y2, 8), "gold", 4)
        for y1, y2, x3, y3 in ((-86, -140, 118, -76), (-70, -98, 114, -14), (-52, -56, 88, 0)))
    belly = ellipse(14, -122, 74, 62)
    back = surface(belly, a, 7) + inside(belly, at(14, -150, web(96, 3))) + many(
        surface(ellipse(x, y, r, r * 1.2), "cream", 5) + dots(((x - 4, y, 2.5), (x + 4, y, 2.5)), INK)
        for x, y, r in ((62, -168, 15), (4, -186, 15), (34, -186, 18)))
    ruff = surface(star(12, 70, 54, 0, -66, 4), "white", 6)
    crown = surface(soft([(-26, -100), (-32, -130), (-13, -116), (0, -138), (13, -116), (32, -130), (26, -100)], 2),
                    "gold", 5)
    small = dots(((-40, -82, 6), (40, -82, 6), (-11, -90, 5), (11, -90, 5)), RAMP["red"][1], width=3)
    fang = surface("M-26 -44Q-34 -16 -12 -8Q-8 -24 -8 -42Z", "cream", 5)
    child = line("M-100 -116V-180", 3, "#fff") + at(-76, -172, spider(), 1.5) + line("M-100 -180L-50 -160", 3, "#fff")
    return [("left", "left", legs + child), ("right", "right", flipped(legs)), ("back", "top", back),
            ("body", "body", ruff + surface(ellipse(0, -66, 52, 42), a, 7) + crown),
            ("eyes", "eyes", stare(22, -66, 12) + small), ("mouth", "body", pair(fang))]


def dragon(a, b):
    wing = surface(
        "M-50 -90Q-84 -176 -132 -160Q-116 -142 -122 -112Q-104 -116 -100 -86Q-84 -92 -78 -66Q-62 -74 -50 -60Z", a,
        7) + line("M-58 -92L-112 -144M-58 -84L-98 -100", 6, RAMP[a][0])
    horn = surface("M-34 -150Q-66 -164 -58 -204Q-40 -182 -12 -172Z", b, 6)
    hoard = at(-80, -24, shapes.chest("wood", opened=True), .56, -8) + many(
        surface(ellipse(x, y, 10, 7), "gold", 4) for x, y in ((-8, -2), (10, -2), (1, -11), (72, -2)))
    belly = inside("M-66 -44Q-60 -100 0 -100Q60 -100 66 -44Q62 0 34 0H-34Q-62 0 -66 -44Z",
                   surface(ellipse(0, -18, 40, 54), b, 5) + line("M-40 -50H40M-44 -30H44M-40 -10H40", 5, RAMP[b][0]))
    return [
        ("left", "left", wing), ("right", "right", flipped(wing)),
        ("tail", "body", surface("M40 -6Q100 10 112 -40L128 -46L118 -68L96 -52L104 -42Q92 -16 50 -26Z", a, 6)),
        ("body", "body", surface("M-66 -44Q-60 -100 0 -100Q60 -100 66 -44Q62 0 34 0H-34Q-62 0 -66 -44Z", a, 7) + belly
         + many(surface(ellipse(x, -5, 24, 13), a, 6) for x in (-40, 40)) + hoard),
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
    toadstools = at(-64, -4, toadstool(), .9, -14) + at(54, -6, toadstool(), .65, 16)
    lodger = at(68, -156, many(art for _, _, art in owl("clay", "cream")), .56)
    return [("left", "left", arm + at(-104, -56, lampion(), 1.25)), ("right", "right", flipped(arm)),
            ("body", "body", surface(trunk, a, 7) + line("M-32 -28V-44M34 -34V-54M14 -16V-28", 6, RAMP[a][0])
             + toadstools), ("crown", "top", crown + lodger), ("eyes", "eyes", stare(20, -88, 13)),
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
        ("eyes", "eyes", eyes(20, -102, 9, True)), ("hat", "top", hat + at(-72, -128, toadstool(), .6, -16)),
        ("cauldron", "body", at(-58, 4, cauldron(), 1.05))
    ]


def kraken(a, b):
    arms = many(
        rod(path, a, 18, 6)
        for path in ("M-44 -40Q-74 -4 -98 -26Q-116 -48 -98 -66", "M-28 -30Q-40 4 -66 -4", "M-12 -26Q-14 0 -26 -2"))
    suckers = many(flat(ellipse(x, y, 4.5), RAMP[b][2]) for x, y in ((-72, -18), (-92, -24), (-104, -46)))
    head = smooth([(0, -194), (56, -172), (74, -112), (54, -40), (0, -22), (-54, -40), (-74, -112), (-56, -172)])
    hat = at(-16, -184, surface("M-62 12Q-52 -34 0 -30Q52 -34 62 12Q30 -2 0 4Q-30 -2 -62 12Z", "slate", 6)
             + at(0, -13, shapes.skull(), .28), 1, -12)
    return [("left", "left", arms + suckers),
            ("right", "right", at(92, -44, anchor(), 1.05, -8) + flipped(arms + suckers)),
            ("body", "body", surface(head, a, 7) + dots(
                ((-34, -158, 11), (0, -172, 7), (42, -148, 9), (54, -116, 6)), RAMP[b][2], .85) + hat),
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


def mammoth(a, b):
    """It swings the bell of the pass in its trunk."""
    ear = surface(smooth([(-48, -166), (-88, -178), (-112, -146), (-100, -106), (-58, -104)]), a, 7) + flat(
        smooth([(-62, -154), (-86, -162), (-99, -142), (-90, -120), (-62, -120)]), RAMP["clay"][2])
    ear += at(-82, -176, snow_cap(0, 0, 17), 1.15)
    leg = surface(rounded(-74, -50, 52, 50, 12), a, 7) + dots(((-62, -8, 6), (-48, -7, 6), (-34, -8, 6)),
                                                              RAMP["cream"][1], width=3)
    fringe = [(92 - i * 15.3, -40 if i % 2 else -20, 2) for i in range(13)]
    coat = soft([(-94, -96, 30), (-56, -150, 30), (56, -150, 30), (94, -96, 30), *fringe], 8)
    strands = pair(line("M-78 -84L-80 -64M-62 -56L-63 -42M-34 -52V-38", 4.5, RAMP[a][0]))
    skull = smooth([(0, -196), (42, -184), (60, -140), (50, -92), (0, -74), (-50, -92), (-60, -140), (-42, -184)])
    cloth = surface("M-50 -178Q0 -208 50 -178L44 -162L0 -146L-44 -162Z", "indigo", 6) + line(
        "M-40 -169L0 -155L40 -169", 4, RAMP["gold"][1]) + jewel(0, -174, b, 12, 4)
    peaks = many(at(x, -184, surface(soft([(-11, 4), (-11, 14 - high), (0, -high), (11, 14 - high), (11, 4)], 2), b, 5),
                    turn=x * .8) for x, high in ((-28, 26), (28, 26), (0, 40)))
    tusk = surface("M-26 -100Q-44 -68 -72 -72Q-92 -78 -96 -112Q-118 -70 -84 -50Q-40 -34 -14 -84Z", "white", 6) + line(
        "M-52 -70L-50 -52", 7, RAMP["gold"][1])
    trunk = (rod("M0 -112V-76Q2 -50 26 -56Q40 -62 46 -72", a, 26, 6) + flat(ellipse(-1, -118, 22, 17), RAMP[a][1])
             + line("M-8 -98H8M-8 -86H8M-7 -74H9", 4, RAMP[a][0]))
    bell = (surface(ellipse(0, 52, 8), "steel", 5)
            + surface("M-32 48Q-22 38 -21 20Q-20 0 0 0Q20 0 21 20Q22 38 32 48Q0 56 -32 48Z", "gold", 6)
            + flat("M-21 18Q-20 -2 0 -2Q20 -2 21 18L14 12L8 24L1 13L-7 28L-13 12Z", "#fff", width=4)
            + line("M-22 41Q0 47 22 41", 4, RAMP["gold"][0]))
    return [("body", "body", pair(leg) + surface(coat, a, 7) + strands), ("left", "left", ear),
            ("right", "right", flipped(ear)),
            ("head", "top", peaks + surface(skull, a, 7) + cloth + pair(tusk) + trunk + at(46, -64, bell, turn=-14)),
            ("eyes", "eyes", stare(29, -128, 12, RAMP[b][2]))]


def great_shadow(a, b):
    """It holds the last lantern; the lights that it has swallowed glimmer in its cloak."""
    rim = RAMP[b][2]

    def gloom(path, ramp=a):
        return line(path, 12, rim) + surface(path, ramp, 6)

    cloak = ("M-44 -128Q-78 -134 -104 -162Q-104 -122 -80 -92Q-72 -56 -108 -26Q-80 -20 -62 -36Q-66 -14 -78 -2"
             "Q-42 -2 -30 -24Q-22 -4 4 2Q-2 -14 12 -26Q34 2 84 -4Q60 -16 58 -36Q82 -30 96 -44Q68 -62 80 -92"
             "Q104 -122 104 -162Q78 -134 44 -128Z")
    lights = halo(0, -58, 48, RAMP[b][1], .8) + many(
        halo(x, y, r * 2, GLOW, .6) + spark(x, y, r, GLOW)
        for x, y, r in ((0, -58, 14), (-30, -46, 7), (28, -40, 8), (-46, -28, 5), (24, -70, 5), (-22, -72, 5)))
    horn = gloom("M-30 -168Q-66 -170 -74 -214Q-62 -200 -52 -198L-48 -218Q-40 -192 -16 -186Z", "dark")
    hood = "M10 -216Q12 -198 36 -184Q60 -160 54 -124Q42 -90 0 -80Q-42 -90 -54 -124Q-60 -164 -28 -188Q-8 -200 10 -216Z"
    face = flat("M0 -180Q40 -168 42 -130Q34 -100 0 -92Q-34 -100 -42 -130Q-40 -168 0 -180Z", "#090716")
    grin = flat(soft([(-28, -124), (-17, -115), (-9, -121), (0, -113), (9, -121), (17, -115), (28, -124), (18, -103),
                      (9, -108), (0, -99), (-9, -108), (-18, -103)], 1), rim)
    glare = pair(halo(-20, -144, 26, GLOW, .5) + flat("M-35 -156L-7 -140Q-14 -130 -25 -134Q-34 -140 -35 -156Z", GLOW))
    claw = gloom("M-58 -104Q-84 -116 -102 -98Q-116 -80 -110 -54L-99 -76Q-100 -58 -90 -42L-85 -70Q-80 -56 -68 -50"
                 "L-71 -76Q-58 -84 -58 -104Z", b)
    lantern = (halo(0, 26, 36, GLOW, .9) + line("M0 -14V4", 5, RAMP["gold"][1])
               + flat(rounded(-17, 6, 34, 40, 9), GLOW, width=5)
               + flat("M0 14Q14 32 0 38Q-12 32 0 14Z", RAMP["fire"][1])
               + surface("M-21 9L0 -5L21 9Z", "red", 4.5) + surface(rounded(-17, 43, 34, 9, 3), "red", 4.5))
    fist = gloom("M58 -104Q80 -120 100 -104Q110 -90 102 -76L94 -86L87 -74L80 -86L70 -76Q58 -86 58 -104Z", b)
    _, fumes = smoke(0, 0, 0)
    return [("body", "body", at(0, -2, fumes, SIGN_SIZE) + gloom(cloak) + inside(cloak, lights)),
            ("left", "left", claw),
            ("head", "top", pair(horn) + gloom(hood) + face + grin + jewel(0, -176, "rose", 11, 4)),
            ("right", "right", at(86, -66, lantern) + fist), ("eyes", "eyes", glare)]


# name: what it is, own ramps, how it is drawn, height of the eyes, joint of the limbs, where the top turns
KINDS = {
    "ogre": ("horned ogre", ("violet", "cream"), ogre, -120, (92, -76), -150),
    "slime-king": ("king of slimes", ("teal", "white"), slime_king, -72, (80, -40), -132),
    "colossus": ("stone colossus", ("stone", "gold"), colossus, -158, (76, -120), -120),
    "broodmother": ("mother of spiders", ("plum", "slate"), broodmother, -66, (44, -70), -60),
    "dragon": ("dragon", ("red", "gold"), dragon, -140, (54, -80), -92),
    "treant": ("old treant", ("wood", "moss"), treant, -88, (46, -76), -126),
    "witch": ("witch of the marsh", ("slate", "plum"), witch, -102, (40, -76), -70),
    "bear": ("war bear", ("wood", "cream"), bear, -140, (80, -50), -90),
    "kraken": ("kraken", ("rose", "cream"), kraken, -88, (30, -36), -120),
    "ember": ("dragon of embers", ("fire", "gold"), ember, -148, (54, -80), -92),
    "wolf": ("moonfire wolf", ("night", "white"), wolf, -122, (40, -50), -70),
    "hydra": ("hydra", ("teal", "violet"), hydra, -170, (34, -40), -60),
    "yeti": ("lord of icicles", ("white", "ice"), yeti, -122, (78, -100), -150),
    "mammoth": ("frostbell mammoth", ("wood", "ice"), mammoth, -128, (56, -140), -100),
    "shadow": ("great shadow", ("night", "violet"), great_shadow, -142, (56, -104), -104),
    "glacier": ("colossus of ice", ("ice", "white"), glacier, -150, (72, -116), -120),
    "storm-tree": ("treant of storms", ("ash", "slate"), storm_tree, -94, (42, -80), -146),
    "dawn-witch": ("witch of dawn", ("rose", "gold"), dawn_witch, -118, (22, -84), -92),
    "lantern-eater": ("lantern eater", ("night", "violet"), lantern_eater, -130, (80, -80), -166),
}
OWN_CLIPS = {"ember": ["ember", "twoface"], "bear": ["bear"]}
# the kinds with skins: x and y of the top of the head, half its width
HEADS = {
    "ogre": (0, -186, 72), "slime-king": (0, -140, 66), "colossus": (0, -194, 50), "broodmother": (0, -172, 60),
    "dragon": (0, -184, 52), "treant": (0, -190, 72), "witch": (4, -186, 50), "kraken": (0, -188, 62),
}
# kinds of one look that belong to an element, and the head at which its signs sit
OWN_ELEMENT = {"hydra": ("poison", (0, -204, 40)), "bear": ("thunder", (0, -176, 72))}
SIGN_SIZE = 1.8
# the skins that rows of MonsterConfig use: only these are drawn, for each row's bundle holds all skins of its unit
USED_SKINS = {
    "dark": ("colossus", "witch"),
    "fire": ("colossus", "dragon"),
    "ice": ("colossus", "kraken", "slime-king"),
    "poison": ("broodmother", "treant", "witch"),
    "thunder": ("dragon", "kraken", "ogre", "treant"),
}


def unit(name):
    what, colours, bare, eyes_at, joint, top = KINDS[name]

    def draw(a, b):
        return marked(bare(a, b), *OWN_ELEMENT[name], SIGN_SIZE) if name in OWN_ELEMENT else bare(a, b)

    clips = [*OWN_CLIPS.get(name, ()), "boss", "common", "tricks"]
    boss = creature("boss-" + name, what, draw, colours, clips, eyes_at, joint, top,
                    HEADS.get(name), SIGN_SIZE, shadow=88, width=2.1, scale=.0092,
                    elements=[skin for skin, kinds in USED_SKINS.items() if name in kinds])
    if name == "bear":
        boss.bones.append(("rider", "top", 0, -180))
        boss.scale = .0084  # the two together are no higher than the others
    return boss


def pictures(book):
    for name in KINDS:
        boss = unit(name)
        book.unit(boss)
        icons(book, boss.name, boss, f"boss: {boss.what}", 192)
