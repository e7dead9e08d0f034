"""The monsters of the board. Each stands on 0, 0, is about 100 wide and 90 high, and is drawn in a main and a second
ramp; skins of the elements follow from other ramps and `elements.py`.
Bones: root, body (squashes), eyes (blink), left, right, top."""
from book import UNITS
from creatures import creature, icons, smile, teeth
from elements import marked
from kit import (GLOW, INK, RAMP, at, dots, ellipse, eye, eyes, flat, flipped, halo, inside, line, many, pair, ring,
                 rod, rounded, smooth, soft, spark, star, stare, surface)


def slime(a, b):
    body = smooth([(4, -80), (24, -62), (46, -38), (49, -12), (34, 0), (-34, 0), (-49, -12), (-46, -38), (-24, -62)])
    return [("body", "body",
             surface(body, a) + flat(ellipse(-24, -50, 6, 9), "#fff", .75) + flat(ellipse(30, -14, 5), RAMP[a][2], .8)),
            ("eyes", "eyes", eyes(16, -34, 9)), ("mouth", "body", smile(-18))]


def mushroom(a, b):
    cap = "M-53 -40Q-52 -92 0 -94Q52 -92 53 -40Q26 -29 0 -33Q-26 -29 -53 -40Z"
    spots = inside(cap, dots(((-27, -62, 10), (8, -76, 8), (32, -54, 9), (-6, -50, 5)), RAMP[a][2]))
    return [("body", "body", surface("M-22 -42Q-33 0 -16 0H16Q33 0 22 -42Z", "cream")),
            ("eyes", "eyes", eyes(11, -22, 6.5)), ("mouth", "body", smile(-10, 5, 4)),
            ("cap", "top", surface(cap, a) + spots + line(cap, 6))]


def bat(a, b):
    wing = surface("M-20 -44Q-44 -88 -62 -60Q-54 -56 -55 -36Q-44 -42 -38 -24Q-29 -32 -20 -22Z", a) + line(
        "M-26 -46L-50 -56M-26 -40L-40 -34", 4, RAMP[a][0])
    head = "M-31 -38L-25 -86L-9 -66H9L25 -86L31 -38Q28 -6 0 -5Q-28 -6 -31 -38Z"
    return [("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body", surface(head, a) + flat(soft([(-22, -74), (-12, -62), (-22, -56)], 2), RAMP["rose"][1])
             + flat(soft([(22, -74), (12, -62), (22, -56)], 2), RAMP["rose"][1])), ("eyes", "eyes", eyes(12, -41, 8)),
            ("mouth", "body", teeth(-22, 9))]


def golem(a, b):
    fist = surface(rounded(-62, -38, 24, 34, 10), a, 5.5)
    crack = line("M22 -86L13 -70L25 -62", 4.5, RAMP[a][0]) + line("M-40 -20L-30 -26L-28 -14", 4, RAMP[a][0])
    return [("left", "left", fist), ("right", "right", flipped(fist)),
            ("body", "body", surface(rounded(-43, -90, 86, 90, 20), a) + crack),
            ("eyes", "eyes", eyes(18, -48, 8, True)), ("mouth", "body", line("M-18 -22H18M-7 -22V-13M7 -22V-13", 5))]


def ghost(a, b):
    body = smooth([(0, -92), (32, -76), (40, -40), (44, -4), (28, -14), (14, 0), (0, -12), (-14, 0), (-28, -14),
                   (-44, -4), (-40, -40), (-32, -76)])
    hand = surface(ellipse(-44, -34, 11, 9), a, 5)
    return [("left", "left", hand), ("right", "right", flipped(hand)), ("body", "body", surface(body, a)),
            ("eyes", "eyes", eyes(14, -56, 9)), ("mouth", "body", flat(ellipse(0, -34, 7, 9), INK))]


def spider(a, b):
    legs = rod("M-22 -34L-46 -52L-58 -26", b, 6, 4) + rod("M-22 -28L-44 -34L-52 -4", b, 6, 4) + rod(
        "M-18 -20L-34 -20L-36 0", b, 6, 4)
    stripe = inside(ellipse(0, -42, 36, 34), line("M-36 -62Q0 -46 36 -62M-40 -48Q0 -32 40 -48", 6, RAMP[a][0]))
    return [("left", "left", legs), ("right", "right", flipped(legs)),
            ("body", "body", surface(ellipse(0, -42, 36, 34), a) + stripe + line(ellipse(0, -42, 36, 34), 6)),
            ("eyes", "eyes", eyes(11, -34, 8) + eye(-24, -44, 4.5) + eye(24, -44, 4.5)),
            ("mouth", "body", teeth(-18, 8))]


def cactus(a, b):
    arm = surface("M-24 -26H-40Q-56 -26 -56 -42V-52Q-56 -62 -47 -62Q-38 -62 -38 -52V-44H-24Z", a, 5.5)
    needles = line("M-14 -76V-68M14 -66V-58M-18 -14V-6M16 -20V-12", 4, RAMP[a][2])
    flower = many(surface(ellipse(*p, 9), b, 4)
                  for p in ring(5, 11, y=-92)) + flat(ellipse(0, -92, 6), RAMP["gold"][1], width=3)
    return [("left", "left", arm), ("right", "right", flipped(arm)),
            ("body", "body", surface(rounded(-28, -90, 56, 90, 28), a) + needles), ("eyes", "eyes", eyes(12, -46, 7.5)),
            ("mouth", "body", smile(-30, 6, 4.5)), ("flower", "top", at(20, 16, flower))]


def wisp(a, b):
    body = smooth([(6, -98), (14, -74), (34, -62), (42, -28), (24, -4), (-24, -4), (-42, -28), (-34, -54), (-20, -60),
                   (-14, -80)])
    heart = smooth([(2, -58), (20, -40), (22, -18), (0, -10), (-22, -18), (-20, -38)])
    return [("glow", "body", halo(0, -42, 62, RAMP[a][1], .45)),
            ("body", "body", surface(body, a) + flat(heart, RAMP[b][2], .95)), ("eyes", "eyes", eyes(10, -32, 7)),
            ("mouth", "body", smile(-20, 5, 4))]


def snail(a, b):
    whirl = line("M-4 -46Q-4 -56 6 -56Q20 -54 18 -38Q14 -24 -2 -26Q-22 -30 -20 -52Q-16 -72 6 -74", 6, RAMP[a][0])
    horns = rod("M-36 -38L-44 -60", b, 6, 4) + rod("M-26 -40L-26 -62", b, 6, 4)
    return [("top", "top", horns + surface(ellipse(-45, -62, 7), b, 4) + surface(ellipse(-26, -65, 7), b, 4)),
            ("body", "body",
             surface(smooth([(-48, -26), (-38, -42), (-20, -38), (-10, -18), (30, -16), (54, -4), (44, 0), (-38, 0)]),
                     b)), ("shell", "body", surface(ellipse(10, -46, 38, 37), a) + whirl),
            ("eyes", "eyes", eyes(7, -25, 5, x=-34)), ("mouth", "body", line("M-38 -12Q-33 -8 -28 -12", 4))]


def crab(a, b):
    claw = rod("M-34 -26L-46 -40", a, 8, 4.5) + surface("M-50 -36Q-70 -50 -56 -74L-50 -58L-40 -72Q-32 -50 -50 -36Z", a,
                                                        5.5)
    legs = many(rod(f"M{s * 22} -10L{s * 40} {y}", a, 6, 4) for s in (-1, 1) for y in (-8, 0))
    return [("legs", "body", legs), ("left", "left", claw), ("right", "right", flipped(claw)),
            ("body", "body",
             surface(smooth([(0, -62), (30, -54), (42, -30), (26, -6), (-26, -6), (-42, -30),
                             (-30, -54)]), a) + many(flat(ellipse(x, -48, 4), RAMP[a][2]) for x in (-10, 4, 15))),
            ("eyes", "eyes", surface(ellipse(-14, -62, 10), "white", 4.5) + surface(ellipse(14, -62, 10), "white", 4.5)
             + eyes(13, -61, 4.5)), ("mouth", "body", smile(-26, 9))]


def owl(a, b):
    wing = surface("M-28 -58Q-58 -50 -50 -12Q-34 -16 -26 -24Z", a, 5.5)
    body = "M-34 -50L-36 -92L-16 -80H16L36 -92L34 -50Q40 -2 0 -1Q-40 -2 -34 -50Z"
    rims = surface(ellipse(-14, -56, 16), "cream", 5) + surface(ellipse(14, -56, 16), "cream", 5)
    return [("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body", surface(body, a) + surface(ellipse(0, -22, 19, 17), b, 0, 1)
             + line("M-10 -26L-5 -20L0 -26L5 -20L10 -26M-5 -14L0 -9L5 -14", 3.5, RAMP[b][0]) + rims),
            ("eyes", "eyes", eyes(13, -56, 8.5)),
            ("beak", "body", surface(soft([(-7, -48), (7, -48), (0, -34)], 2), "gold", 4))]


def goblin(a, b):
    ear = surface("M-26 -62Q-52 -84 -64 -68Q-50 -46 -26 -46Z", a, 5.5)
    club = rod("M-40 -20L-54 -56", "wood", 12, 5) + surface(ellipse(-40, -20, 9), a, 5)
    return [
        ("body", "body", surface("M-22 -36L-28 0H28L22 -36Z", b) + rod("M-22 -15H22", "wood", 5, 3.5)),
        ("left", "left", club), ("right", "right", surface(ellipse(36, -20, 9), a, 5)),
        ("head", "top",
         pair(ear) + surface(smooth([(0, -92), (27, -80), (34, -56), (20, -32), (-20, -32), (-34, -56),
                                     (-27, -80)]), a) + teeth(-44, 10) + surface(ellipse(0, -52, 6, 5), a, 3.5)),
        ("eyes", "eyes", eyes(14, -62, 7, True))
    ]


def skeleton(a, b):
    bone = rod("M-24 -30L-44 -16", a, 7, 4)
    ribs = rod("M0 -36V-4", a, 7, 4) + rod("M-18 -28H18", a, 6, 4) + rod("M-14 -15H14", a, 6, 4)
    return [("left", "left", bone), ("right", "right", flipped(bone)), ("legs", "body", rod("M-9 -4V0M9 -4V0", a, 8,
                                                                                            4)), ("body", "body", ribs),
            ("head", "top",
             surface("M-34 -64Q-34 -94 0 -94Q34 -94 34 -64Q34 -50 20 -46V-38Q0 -32 -20 -38V-46Q-34 -50 -34 -64Z", a)
             + line("M-7 -44V-37M7 -44V-37", 4) + flat(soft([(0, -56), (5, -49), (-5, -49)], 1), INK)),
            ("eyes", "eyes", flat(ellipse(-14, -64, 10, 11), INK) + flat(ellipse(14, -64, 10, 11), INK)
             + flat(ellipse(-13, -64, 4), RAMP[b][1]) + flat(ellipse(15, -64, 4), RAMP[b][1]))]


def jelly(a, b):
    arms = many(rod(f"M{x} -40Q{x - 7} -28 {x} -18Q{x + 6} -10 {x - 2} -2", b, 7, 4) for x in (-26, -9, 9, 26))
    return [
        ("legs", "top", arms),
        ("body", "body",
         surface("M-46 -40Q-48 -92 0 -93Q48 -92 46 -40Q34 -30 23 -40Q12 -30 0 -40Q-12 -30 -23 -40Q-34 -30 -46 -40Z", a)
         + dots(((-26, -70, 6), (22, -78, 5), (34, -62, 4)), RAMP[a][2], .9)), ("eyes", "eyes", eyes(14, -58, 8)),
        ("mouth", "body", smile(-46, 5, 4))
    ]


def snapper(a, b):
    leaf = surface("M0 -4Q-26 -26 -52 -12Q-40 6 0 0Z", "leaf", 5)
    jaw = "M-44 -54Q-46 -94 2 -94Q50 -92 46 -54L34 -62L23 -50L11 -62L0 -50L-11 -62L-23 -50L-34 -62Z"
    return [("stem", "body", rod("M0 0Q-10 -14 0 -34", "leaf", 10, 4.5)), ("left", "left", leaf),
            ("right", "right", flipped(leaf)),
            ("jaw", "body",
             surface("M-40 -48L-28 -42L-16 -50L-5 -42L6 -50L17 -42L28 -50L40 -46Q34 -18 0 -18Q-34 -18 -40 -48Z", a)),
            ("body", "top", surface(jaw, a) + dots(((-28, -66, 5), (0, -86, 5), (31, -68, 6)), RAMP[b][2], .9)),
            ("eyes", "eyes", eyes(13, -74, 7, True))]


def beetle(a, b):
    horn = surface("M-7 -60Q-16 -88 -34 -92Q-10 -100 -1 -80L1 -80Q10 -100 34 -92Q16 -88 7 -60Z", b, 5.5)
    legs = many(rod(f"M{s * 26} {y}L{s * 50} {y + 8}", b, 6, 4) for s in (-1, 1) for y in (-32, -18, -6))
    return [("legs", "body", legs), ("horn", "top", horn),
            ("body", "body", surface(ellipse(0, -34, 38, 33), a) + line("M0 -48V-3", 5)
             + many(flat(ellipse(s * 18, y, 6), RAMP[b][0]) for s in (-1, 1)
                    for y in (-30, -14)) + surface("M-34 -46Q-28 -70 0 -70Q28 -70 34 -46Q0 -34 -34 -46Z", b)),
            ("eyes", "eyes", eyes(14, -54, 6.5))]


def frog(a, b):
    foot = surface(ellipse(-34, -8, 18, 9), a, 5)
    bulge = surface(ellipse(-20, -66, 15), a, 5.5)
    return [("left", "left", foot), ("right", "right", flipped(foot)), ("bumps", "body", pair(bulge)),
            ("body", "body",
             surface(smooth([(0, -66), (34, -56), (46, -30), (30, -4), (-30, -4), (-46, -30),
                             (-34, -56)]), a) + flat(ellipse(0, -16, 24, 11), RAMP[b][2], .9)),
            ("eyes", "eyes", eyes(20, -67, 7.5)),
            ("mouth", "body", line("M-26 -38Q0 -24 26 -38", 5) + flat(ellipse(-32, -34, 6, 4), RAMP["rose"][1], .7)
             + flat(ellipse(32, -34, 6, 4), RAMP["rose"][1], .7))]


def urchin(a, b):
    return [("spikes", "top", surface(star(13, 52, 33, 0, -44, 3), b)),
            ("body", "body", surface(ellipse(0, -42, 34, 33), a)), ("eyes", "eyes", eyes(13, -46, 8, True)),
            ("mouth", "body", smile(-28, 8))]


def gazer(a, b):
    wing = surface("M-32 -54Q-50 -82 -66 -62Q-54 -54 -58 -40Q-44 -42 -32 -36Z", b, 5.5)
    iris = surface(ellipse(0, -46, 26, 26), "white", 5) + surface(ellipse(2, -44, 15), b, 0, .8) + flat(
        ellipse(2, -44, 7, 10), INK) + flat(ellipse(-4, -51, 5), "#fff")
    return [
        ("left", "left", wing), ("right", "right", flipped(wing)),
        ("body", "body",
         surface(ellipse(0, -46, 40, 40), a) + line("M-30 -20Q-26 -28 -24 -22M28 -22Q24 -30 22 -24", 4, RAMP[a][0])),
        ("eyes", "eyes", iris)
    ]


def pumpkin(a, b):
    ribs = many(surface(ellipse(x, -36, w, h), a, 5) for x, w, h in ((-28, 24, 32), (28, 24, 32), (0, 27, 36)))
    hole = flat(soft([(-24, -38), (-6, -38), (-14, -54)], 2), INK) + flat(ellipse(-14, -42, 3), GLOW)
    stem = rod("M0 -68Q4 -84 16 -88", "moss", 9, 5) + surface("M4 -72Q-18 -92 -34 -76Q-18 -62 4 -72Z", "leaf", 4.5)
    return [("stem", "top", stem), ("body", "body", ribs), ("eyes", "eyes", pair(hole)),
            ("mouth", "body",
             flat(soft([(-24, -26), (-10, -20), (0, -26), (10, -20), (24, -26), (14, -10), (0, -15), (-14, -10)], 2),
                  INK))]


def totem(a, b):
    wing = surface(soft([(-32, -80), (-62, -88), (-54, -64), (-32, -58)], 5), b, 5)
    return [("lower", "body",
             surface(rounded(-34, -42, 68, 42, 9), "wood") + line("M-16 -24H16M-10 -14H10", 6, RAMP["wood"][0])),
            ("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body", surface(rounded(-36, -92, 72, 54, 12), a) + line("M-14 -48H14", 6)
             + surface(soft([(0, -70), (8, -56), (-8, -56)], 2), b, 4)), ("eyes", "eyes", eyes(18, -74, 7.5, True))]


def rat(a, b):
    ear = surface(ellipse(-25, -76, 17), a, 5.5) + flat(ellipse(-25, -75, 9), RAMP["rose"][2])
    return [
        ("tail", "right", rod("M26 -8Q58 -2 54 -34Q52 -44 60 -48", "rose", 6, 4)),
        ("body", "body", surface(smooth([(0, -46), (28, -34), (32, -6), (20, 0), (-20, 0), (-32, -6),
                                         (-28, -34)]), a) + flat(ellipse(0, -13, 16, 12), RAMP[b][2], .9)),
        ("head", "top", pair(ear) + surface(smooth([(0, -82), (28, -68), (30, -48), (0, -30), (-30, -48),
                                                    (-28, -68)]), a) + surface(ellipse(0, -41, 6, 5), "rose", 4)
         + flat(rounded(-5, -34, 10, 9, 2), "#fff", width=3)), ("eyes", "eyes", eyes(13, -56, 7))
    ]


def mimic(a, b):
    lid = soft([(-46, -42, 6), (-46, -62, 20), (-28, -84, 18), (28, -84, 18), (46, -62, 20), (46, -42, 6)], 12)
    bands = inside(lid, many(surface(rounded(x, -90, 14, 50, 2), b, 4) for x in (-34, 20)))
    return [
        ("tongue", "body", surface("M-10 -38Q-4 -6 18 -2Q34 -6 24 -16Q14 -18 14 -38Z", "rose", 5)),
        ("jaw", "body",
         surface(rounded(-44, -30, 88, 30, 8), a) + many(surface(rounded(x, -30, 14, 30, 2), b, 4) for x in (-34, 20))
         + many(flat(soft([(x, -30), (x + 11, -30), (x + 5.5, -42)], 1), "#fff", width=3) for x in (-36, -18, 8, 26))),
        ("lid", "top", surface(lid, a) + bands + line(lid, 6)
         + many(flat(soft([(x, -43), (x + 11, -43), (x + 5.5, -32)], 1), "#fff", width=3) for x in (-28, -6, 16))),
        ("eyes", "eyes", stare(16, -60, 10))
    ]


def snowling(a, b):
    arm = rod("M-28 -28L-50 -44M-42 -38L-54 -34", "wood", 5, 3.5)
    hat = surface(rounded(-18, -104, 36, 26, 5), b, 5) + surface(rounded(-29, -83, 58, 10, 5), b, 5)
    return [("left", "left", arm), ("right", "right", flipped(arm)),
            ("body", "body",
             surface(ellipse(0, -24, 34, 25), a) + many(flat(ellipse(0, y, 3.5), INK) for y in (-26, -14))),
            ("head", "top", surface(ellipse(0, -62, 26, 24), a) + rod("M-20 -42Q0 -34 20 -42", b, 8, 4) + hat),
            ("nose", "top", surface(soft([(-2, -62), (24, -56), (-2, -52)], 3), "fire", 4)),
            ("eyes", "eyes", eyes(10, -67, 5.5))]


def wolf(a, b):
    head = "M-32 -50L-34 -94L-14 -76H14L34 -94L32 -50Q30 -30 14 -24H-14Q-30 -30 -32 -50Z"
    muzzle = surface(ellipse(0, -38, 17, 14), b, 4.5) + flat(ellipse(0, -45, 6, 4.5), INK) + line(
        "M-8 -32Q-4 -28 0 -33Q4 -28 8 -32", 4)
    return [
        ("tail", "right", surface("M22 -14Q40 -54 60 -40Q62 -14 26 -2Z", a, 5.5)),
        ("body", "body",
         surface("M-26 -34Q-36 0 -24 0H24Q36 0 26 -34Z", a) + surface("M-13 -28L-8 -8L0 -14L8 -8L13 -28Z", b, 0, .6)),
        ("head", "top", surface(head, a) + muzzle), ("eyes", "eyes", eyes(16, -60, 7, True))
    ]


def bombling(a, b):
    fuse = rod("M10 -76Q16 -94 30 -90", "cream", 5, 3.5) + spark(32, -90, 14, RAMP["fire"][1]) + spark(32, -90, 8)
    foot = surface(ellipse(-16, -4, 13, 7), b, 5)
    return [("left", "left", foot), ("right", "right", flipped(foot)), ("fuse", "top", fuse),
            ("body", "body", surface(ellipse(0, -40, 37, 36), a) + surface(rounded(-11, -84, 22, 14, 4), b, 5)
             + flat(ellipse(-19, -56, 6, 4), "#fff", .7)), ("eyes", "eyes", stare(14, -42, 10)),
            ("mouth", "body", smile(-22, 7))]


def turtle(a, b):
    foot = surface(ellipse(-30, -7, 13, 9), b, 5)
    shell = "M-44 -18Q-44 -78 4 -78Q50 -78 50 -18Q4 -8 -44 -18Z"
    plates = inside(shell, line("M-10 -78L-18 -46L-4 -14M24 -78L28 -46L18 -14M-44 -46H-18M28 -46H52", 5, RAMP[a][0]))
    return [("left", "left", foot), ("right", "right", flipped(foot)),
            ("shell", "body", surface(shell, a) + plates + line(shell, 6)),
            ("head", "top", surface(ellipse(-40, -36, 20, 19), b)), ("eyes", "eyes", eyes(7, -39, 5.5, x=-42)),
            ("mouth", "top", line("M-48 -28Q-43 -24 -37 -28", 4))]


def raven(a, b):
    wing = surface("M-24 -56Q-54 -66 -62 -34L-50 -36L-54 -20L-42 -24L-42 -10Q-28 -14 -22 -26Z", a, 5.5)
    return [("left", "left", wing), ("right", "right", flipped(wing)),
            ("body", "body",
             surface(smooth([(4, -96), (24, -78), (30, -40), (18, -6), (-18, -6), (-30, -40), (-24, -78)]), a)
             + surface("M-10 -90L-4 -104L4 -94L14 -102L14 -86Z", a, 5) + flat(ellipse(0, -22, 15, 14), RAMP[a][2], .5)),
            ("beak", "body", surface(soft([(-12, -56), (12, -56), (0, -32)], 4), b, 5)),
            ("eyes", "eyes", stare(12, -66, 8))]


def imp(a, b):
    horn = surface("M-24 -74Q-42 -82 -36 -100Q-24 -94 -10 -84Z", b, 5)
    wing = surface("M-20 -32Q-46 -60 -60 -42Q-48 -34 -50 -20Q-36 -24 -20 -18Z", a, 5)
    fork = rod("M34 0V-50", "wood", 6, 4) + line("M24 -66V-54Q34 -46 44 -54V-66M34 -70V-50", 13) + line(
        "M24 -66V-54Q34 -46 44 -54V-66M34 -70V-50", 5, RAMP[b][1])
    return [("left", "left", wing), ("body", "body", surface("M-18 -38Q-28 0 -14 0H14Q28 0 18 -38Z", a)),
            ("right", "right", fork + surface(ellipse(33, -24, 8), a, 4.5)),
            ("head", "top", pair(horn) + surface(ellipse(0, -60, 31, 28), a) + teeth(-46, 9)),
            ("eyes", "eyes", eyes(13, -62, 7.5, True))]


def crystal(a, b):
    shape = soft([(0, -98), (28, -70), (32, -26), (14, -2), (-14, -2), (-32, -26), (-28, -70)], 5)
    facets = inside(
        shape,
        flat("M0 -100L28 -70L10 -60L14 0L40 -20V-90Z", RAMP[a][0], .5)
        + flat("M0 -100L-28 -70L-10 -60Z", RAMP[a][2], .8))
    shard = surface(soft([(-48, -62), (-38, -46), (-46, -24), (-58, -42)], 3), a, 5)
    return [("left", "left", shard), ("right", "right", flipped(shard)),
            ("body", "body", surface(shape, a) + facets + line(shape, 6)), ("eyes", "eyes", eyes(12, -42, 7.5)),
            ("mouth", "body", line("M-6 -24H6", 5))]


def rider(a, b):
    """Sits on the war bear until it falls."""
    spear = rod("M38 0V-78", "wood", 6, 4) + surface(soft([(38, -102), (48, -80), (28, -80)], 2), "steel", 4.5)
    helmet = surface("M-32 -58Q-34 -96 0 -97Q34 -96 32 -58L22 -64H-22Z", "steel", 5.5)
    plume = surface("M-4 -94Q4 -116 26 -108Q20 -96 8 -92Z", b, 4.5)
    return [("body", "body", surface("M-20 -38L-28 0H28L20 -38Z", a) + rod("M-22 -14H22", "wood", 5, 3.5)),
            ("left", "left", surface(ellipse(-32, -22, 9), "skin", 4.5)),
            ("right", "right", spear + surface(ellipse(38, -24, 9), "skin", 4.5)),
            ("head", "top", surface(ellipse(0, -58, 28, 26), "skin") + plume + helmet + smile(-44, 6, 4)),
            ("eyes", "eyes", eyes(11, -56, 6.5, True))]


def twin(a, b):
    """Two slimes that still hang together."""
    body = smooth([(-22, -84), (-6, -66), (0, -56), (8, -62), (26, -76), (46, -52), (56, -16), (40, 0), (-40, 0),
                   (-56, -16), (-46, -58)])
    return [("body", "body", surface(body, a) + line("M0 -54Q-4 -34 0 -16", 4, RAMP[a][0])
             + flat(ellipse(-34, -60, 4, 7), "#fff", .75)),
            ("eyes", "eyes", eyes(9, -38, 6.5, x=-26) + eyes(9, -34, 6.5, x=27)),
            ("mouth", "body", at(-26, 0, smile(-25, 5, 4)) + at(27, 0, smile(-21, 5, 4)))]


def slimelet(a, b):
    """A drop that has just come off: round, with a curl, stubby arms and one tooth."""
    curl = rod("M0 -66Q-4 -92 14 -92Q26 -90 21 -80", a, 9, 5)
    arm = surface(ellipse(-42, -30, 11, 9), a, 5.5)
    mouth = flat("M-10 -22H10Q9 -9 0 -9Q-9 -9 -10 -22Z", INK) + flat(rounded(-4, -21, 8, 6, 1), "#fff")
    return [("body", "body", curl + pair(arm + surface(ellipse(-18, -5, 13, 7), a, 5.5))
             + surface(ellipse(0, -38, 38, 34), a, 7) + pair(flat(ellipse(-26, -23, 6, 4), RAMP["rose"][1], .8))),
            ("eyes", "eyes", eyes(16, -40, 11)), ("mouth", "body", mouth)]


def pup(a, b):
    ear = surface("M-20 -86Q-50 -94 -52 -52Q-38 -48 -28 -66Z", "steel", 6)
    muzzle = (surface(rounded(-6, -38, 12, 18, 6), "rose", 4) + surface(ellipse(0, -43, 15, 10), b, 4.5)
              + flat(ellipse(0, -48, 6, 4.5), INK))
    return [("tail", "right", rod("M22 -12Q48 -12 46 -36", "steel", 10, 5)),
            ("body", "body", surface(ellipse(0, -20, 26, 20), a) + pair(surface(ellipse(-15, -6, 12, 8), b, 5))),
            ("head", "top", surface(ellipse(0, -60, 36, 30), a) + pair(ear) + muzzle),
            ("eyes", "eyes", eyes(16, -64, 8))]


def boar(a, b):
    ear = surface(soft([(-22, -74), (-46, -92), (-44, -58)], 5), a, 5)
    tusk = surface("M-18 -16Q-44 -14 -44 -48Q-34 -32 -18 -30Z", "cream", 4.5)
    hoof = surface(rounded(-36, -14, 20, 14, 5), "wood", 4.5)
    mane = surface(soft([(-18, -74), (-14, -94), (-5, -84), (0, -100), (6, -84), (15, -94), (18, -74)], 2), b, 4.5)
    return [("left", "left", hoof), ("right", "right", flipped(hoof)), ("mane", "top", mane + pair(ear)),
            ("body", "body", surface(ellipse(0, -44, 46, 38), a) + pair(tusk)
             + surface(ellipse(0, -26, 19, 14), "rose", 5) + dots(((-7, -26, 4), (7, -26, 4)), INK)),
            ("eyes", "eyes", eyes(19, -53, 7, True))]


def bell(a, b):
    wing = surface("M-26 -58Q-52 -82 -62 -62Q-54 -58 -56 -48Q-46 -50 -44 -40Q-36 -44 -28 -42Z", b, 5)
    body = "M-44 -14Q-32 -26 -31 -50Q-30 -84 0 -84Q30 -84 31 -50Q32 -26 44 -14Q0 -4 -44 -14Z"
    return [("left", "left", wing), ("right", "right", flipped(wing)),
            ("clapper", "body", surface(ellipse(0, -7, 10), "wood", 5) + surface(ellipse(0, -89, 9), a, 5)),
            ("body", "body", surface(body, a) + line("M-35 -25Q0 -16 35 -25", 4, RAMP[a][0])),
            ("eyes", "eyes", eyes(13, -54, 8)), ("mouth", "body", flat(ellipse(0, -36, 5, 6), INK))]


def doll(a, b):
    arm = surface(rounded(-50, -40, 32, 15, 7), a, 5)
    pin = rod("M18 -78L40 -94", "steel", 3, 3) + surface(ellipse(42, -95, 7), b, 4)
    button = flat(ellipse(-14, -64, 10), RAMP[b][1], width=4) + line("M-17 -67L-11 -61M-11 -67L-17 -61", 3)
    return [("left", "left", arm), ("right", "right", flipped(arm)),
            ("body", "body", surface("M-20 -42L-28 0H-8L0 -10L8 0H28L20 -42Z", a)
             + flat(soft([(0, -16), (-11, -28), (-5, -33), (0, -29), (5, -33), (11, -28)], 2), RAMP[b][1])),
            ("head", "top", pin + surface(ellipse(0, -62, 34, 28), a)
             + line("M-14 -46H14M-8 -50V-42M0 -50V-42M8 -50V-42", 3.5)),
            ("eyes", "eyes", button + line("M8 -70L20 -58M20 -70L8 -58", 5))]


def gorgon(a, b):
    def snake(path, x, y):
        return rod(path, b, 8, 4) + surface(ellipse(x, y, 9, 7), b, 4) + flat(ellipse(x - 2, y - 1, 2), INK)

    return [("left", "left", snake("M-22 -48Q-48 -44 -48 -64", -49, -68)),
            ("right", "right", flipped(snake("M-22 -48Q-48 -44 -48 -64", -49, -68))),
            ("hair", "top", pair(snake("M-12 -66Q-30 -72 -26 -86", -27, -90)) + snake("M0 -68Q8 -82 0 -92", 0, -96)),
            ("body", "body", surface(ellipse(0, -11, 36, 12), b, 5) + surface(ellipse(0, -46, 31, 30), a)),
            ("eyes", "eyes", stare(13, -50, 8)), ("mouth", "body", teeth(-31, 9))]


def mask(a, b):
    """Its left half is soft and sore, its right half a maw. It is mirrored when it turns."""
    left, right = "M0 -94Q-48 -94 -48 -52Q-48 -8 0 -2Z", "M0 -94Q48 -94 48 -52Q48 -8 0 -2Z"
    heart = flat("M-27 -22Q-42 -34 -35 -42Q-30 -45 -27 -39Q-24 -45 -19 -42Q-12 -34 -27 -22Z", RAMP["red"][1], width=3)
    whirl = line("M24 -34Q30 -38 32 -32Q32 -22 22 -23Q12 -26 15 -38Q20 -48 34 -44", 4, RAMP["violet"][1])
    return [("body", "body", surface(left, a) + surface(right, "dark") + line(right, 3, RAMP["violet"][1]) + heart
             + whirl),
            ("eyes", "eyes", eye(-21, -62, 9) + flat(soft([(10, -58), (36, -72), (32, -56)], 2), RAMP[b][1]))]


def priest(a, b):
    """Two cells high."""
    robe = "M-20 -140Q-30 -60 -42 -4Q0 8 42 -4Q30 -60 20 -140Z"
    stole = inside(robe, surface("M-9 -140H9V8H-9Z", b, 4) + surface("M-50 -22Q0 -10 50 -22V12H-50Z", b, 4))
    staff = rod("M42 -4V-160", "wood", 6, 4) + surface(ellipse(42, -170, 12), "leaf", 5) + spark(39, -174, 5)
    hood = surface("M0 -214Q36 -184 34 -146Q30 -120 0 -118Q-30 -120 -34 -146Q-36 -184 0 -214Z", a)
    sleeve = surface("M-18 -120Q-44 -112 -48 -78L-28 -70Z", a, 5)
    return marked([("body", "body", surface(robe, a) + stole), ("left", "left", sleeve),
                   ("right", "right", staff + flipped(sleeve)),
                   ("head", "top", hood + flat(ellipse(0, -150, 23, 22), INK)),
                   ("eyes", "eyes", stare(10, -150, 6))], "poison", (0, -202, 24), 1)


def boulder(a, b):
    body = soft([(-30, -90), (18, -94), (48, -66), (52, -14), (36, 0), (-40, 0), (-52, -22), (-48, -64)], 9)
    cracks = line("M18 -92L8 -68L20 -56M-50 -34L-30 -40L-24 -26M30 -2L26 -22L40 -32", 4.5, RAMP[a][0])
    return [("body", "body", surface(body, a) + cracks
             + inside(body, flat(ellipse(-28, -90, 28, 15), RAMP[b][1])) + line(body, 6))]


def moonshade(a, b):
    """The moon wolf's helper: a shadow that lies in the arm of a crescent."""
    moon = "M10 -98Q-46 -96 -50 -50Q-48 -4 2 -2Q34 -2 50 -28Q-14 -10 -22 -54Q-22 -84 10 -98Z"
    shadow = smooth([(14, -76), (30, -80), (46, -92), (44, -66), (44, -40), (22, -18), (-14, -22), (-26, -52),
                     (-10, -74)])
    return [("body", "body", surface(shadow, a) + surface(moon, b) + dots(((-36, -44, 4), (-18, -16, 5)), RAMP[b][0])),
            ("eyes", "eyes", at(12, 0, stare(14, -50, 9))),
            ("stars", "top", spark(-48, -90, 9, GLOW) + spark(54, -8, 7, GLOW))]


def hatchling(a, b):
    """The hydra's young: one head on a long neck, still in its shell and dripping with poison."""
    shell = "M-40 -44L-26 -32L-14 -44L0 -30L14 -44L26 -32L40 -44Q44 0 0 0Q-44 0 -40 -44Z"
    crest = many(surface(soft([(x - 9, -84), (x * 1.3, -106), (x + 9, -84)], 2), "violet", 4) for x in (-16, 16, 0))
    drop = surface("M0 -12Q9 0 7 5Q0 13 -7 5Q-9 0 0 -12Z", "leaf", 3.5)
    return [("tail", "right", rod("M34 -16Q54 -20 50 -46", a, 8, 4.5)),
            ("body", "body", rod("M0 -26V-56", a, 20, 5) + surface(shell, b)
             + dots(((-20, -18, 6), (8, -12, 4), (24, -21, 5)), RAMP["violet"][1]) + at(-48, -58, drop)),
            ("head", "top", crest + surface(ellipse(0, -70, 31, 23), a) + teeth(-59, 8)),
            ("eyes", "eyes", eyes(14, -73, 6.5, True))]


def icicle(a, b):
    """What the yeti shakes from the roof: three points under a lump of snow."""
    def point(x, half, tip):
        return surface(soft([(x - half, -78), (x + half, -78), (x + half * .7, tip * .5 - 34), (x, tip),
                             (x - half * .7, tip * .5 - 34)], 2), a, 5.5)

    snow = smooth([(0, -98), (30, -94), (50, -80), (38, -70), (16, -74), (0, -70), (-18, -74), (-38, -70), (-50, -80),
                   (-28, -94)])
    return [("body", "body", point(-35, 11, -26) + point(35, 11, -36) + point(0, 27, 2) + surface(snow, b, 5.5)),
            ("eyes", "eyes", eyes(11, -52, 6.5, True)), ("mouth", "body", line("M-5 -35H5", 4.5))]


# name: what it is, clip set, own ramps, how it is drawn, where the eyes, the limbs' joints and the top turn
KINDS = {
    "slime": ("slime", "blob", ("leaf", "cream"), slime, -34, (30, -10), -60),
    "mushroom": ("mushroom", "blob", ("rose", "cream"), mushroom, -22, (30, -10), -36),
    "bat": ("bat", "flyer", ("violet", "cream"), bat, -41, (22, -38), -60),
    "golem": ("stone golem", "walker", ("stone", "cream"), golem, -48, (46, -38), -60),
    "ghost": ("ghost", "flyer", ("white", "sky"), ghost, -56, (36, -36), -60),
    "spider": ("spider", "walker", ("plum", "slate"), spider, -36, (20, -26), -50),
    "cactus": ("cactus", "blob", ("moss", "rose"), cactus, -46, (26, -34), -84),
    "wisp": ("wisp", "flyer", ("teal", "white"), wisp, -32, (30, -30), -60),
    "snail": ("snail", "blob", ("clay", "cream"), snail, -25, (30, -10), -38),
    "crab": ("crab", "walker", ("red", "cream"), crab, -62, (34, -26), -50),
    "owl": ("owl", "flyer", ("clay", "cream"), owl, -56, (28, -54), -60),
    "goblin": ("goblin", "walker", ("leaf", "wood"), goblin, -62, (38, -22), -34),
    "skeleton": ("skeleton", "walker", ("cream", "teal"), skeleton, -64, (22, -30), -36),
    "jelly": ("jellyfish", "flyer", ("rose", "violet"), jelly, -58, (30, -40), -42),
    "snapper": ("snapping flower", "blob", ("plum", "gold"), snapper, -74, (4, -2), -48),
    "beetle": ("horned beetle", "walker", ("sky", "gold"), beetle, -54, (30, -20), -60),
    "frog": ("frog", "blob", ("leaf", "cream"), frog, -67, (34, -8), -60),
    "urchin": ("urchin", "blob", ("rose", "violet"), urchin, -46, (30, -10), -44),
    "gazer": ("gazer", "flyer", ("red", "violet"), gazer, -46, (32, -46), -60),
    "pumpkin": ("pumpkin", "blob", ("fire", "leaf"), pumpkin, -42, (30, -10), -68),
    "totem": ("totem", "walker", ("clay", "teal"), totem, -74, (32, -68), -60),
    "rat": ("rat", "walker", ("stone", "cream"), rat, -56, (26, -8), -36),
    "mimic": ("mimic", "walker", ("wood", "gold"), mimic, -60, (30, -20), -42),
    "snowling": ("snowman", "blob", ("white", "violet"), snowling, -67, (28, -28), -42),
    "wolf": ("wolf", "walker", ("steel", "white"), wolf, -60, (24, -10), -32),
    "bombling": ("bomb", "walker", ("slate", "gold"), bombling, -42, (16, -4), -72),
    "turtle": ("turtle", "walker", ("moss", "gold"), turtle, -39, (30, -7), -30),
    "raven": ("raven", "flyer", ("slate", "gold"), raven, -66, (24, -50), -60),
    "imp": ("imp", "walker", ("red", "gold"), imp, -62, (22, -24), -36),
    "rider": ("bear rider", "walker", ("red", "gold"), rider, -56, (34, -24), -36),
    "crystal": ("crystal", "flyer", ("ice", "white"), crystal, -42, (40, -42), -60),
    "twin": ("double slime", "blob", ("teal", "cream"), twin, -36, (30, -10), -60),
    "slimelet": ("little slime", "blob", ("teal", "cream"), slimelet, -34, (30, -10), -60),
    "pup": ("wolf pup", "walker", ("cream", "white"), pup, -60, (24, -10), -32),
    "boar": ("boar", "walker", ("clay", "slate"), boar, -53, (26, -8), -70),
    "bell": ("bell", "flyer", ("gold", "white"), bell, -54, (28, -50), -60),
    "doll": ("hex doll", "walker", ("cream", "plum"), doll, -64, (20, -33), -38),
    "gorgon": ("gorgon", "blob", ("slate", "leaf"), gorgon, -50, (22, -48), -66),
    "mask": ("two-faced mask", "flyer", ("skin", "gold"), mask, -62, (30, -40), -60),
    "priest": ("priest of the hydra", "walker", ("violet", "teal"), priest, -150, (20, -116), -124),
    "moonshade": ("moon shade", "flyer", ("violet", "gold"), moonshade, -50, (30, -40), -60),
    "hatchling": ("hatchling of the hydra", "blob", ("teal", "cream"), hatchling, -73, (34, -16), -50),
    "icicle": ("icicle", "flyer", ("ice", "white"), icicle, -52, (30, -40), -60),
    "boulder": ("boulder", "walker", ("stone", "moss"), boulder, -50, (30, -40), -60),
}
OWN_CLIPS = {"mask": ["twoface"], "rider": ["rider"]}
SMALL = ("slimelet", "pup")
# the kinds with skins: x and y of the top of the head, half its width
HEADS = {
    "slime": (2, -76, 29), "mushroom": (0, -90, 36), "bat": (0, -76, 28), "golem": (0, -88, 38), "ghost": (0, -89, 32),
    "spider": (0, -76, 30), "cactus": (0, -86, 26), "wisp": (2, -78, 30), "snail": (10, -80, 29), "crab": (0, -80, 30),
    "owl": (0, -88, 33), "goblin": (0, -92, 30), "skeleton": (0, -93, 32), "jelly": (0, -91, 35),
    "snapper": (0, -103, 35), "beetle": (0, -78, 30), "frog": (0, -92, 36), "urchin": (0, -82, 31),
    "gazer": (0, -86, 33), "pumpkin": (0, -81, 36), "totem": (0, -98, 36), "rat": (0, -84, 31), "mimic": (0, -86, 38),
    "snowling": (0, -97, 26), "wolf": (0, -86, 32), "bombling": (0, -77, 32), "turtle": (8, -76, 30),
    "raven": (0, -93, 28), "imp": (0, -89, 30), "rider": (0, -94, 29), "crystal": (0, -88, 27), "twin": (0, -76, 40),
    "slimelet": (0, -74, 33),
}
# the skins that rows of MonsterConfig use: only these are drawn, for each row's bundle holds all skins of its unit
USED_SKINS = {
    "dark": ("bat", "beetle", "crystal", "gazer", "ghost", "goblin", "golem", "imp", "mimic", "owl", "rat", "raven",
             "skeleton", "totem", "wolf"),
    "fire": ("beetle", "bombling", "crab", "goblin", "golem", "imp", "mushroom", "skeleton", "slime", "wisp", "wolf"),
    "ice": ("crab", "crystal", "frog", "ghost", "golem", "jelly", "slime", "slimelet", "snowling", "twin", "wolf"),
    "poison": ("frog", "mushroom", "pumpkin", "slime", "snail", "snapper", "spider", "turtle", "urchin"),
    "thunder": ("bat", "beetle", "crystal", "gazer", "golem", "jelly", "mimic", "owl", "raven", "slime", "wolf"),
}


def unit(name):
    what, clips, colours, draw, eyes_at, joint, top = KINDS[name]
    sets = [*OWN_CLIPS.get(name, ()), clips, "common", "tricks"]
    return creature(name, what, draw, colours, sets, eyes_at, joint, top, HEADS.get(name),
                    scale=.0064 if name in SMALL else .0088,
                    elements=[skin for skin, kinds in USED_SKINS.items() if name in kinds])


def pictures(book):
    plate = rounded(-52, -52, 104, 104, 16)
    book.add(UNITS, "monster-plate", flat(plate, INK, .3) + line(plate, 3, "#fff", .16), size=(108, 108))
    for name in KINDS:
        monster = unit(name)
        book.unit(monster)
        icons(book, f"monster-{name}", monster, f"monster: {monster.what}")
