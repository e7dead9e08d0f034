"""Icons of the battle skills that are more than a deed in an element (skills.py): each shows what its card does."""
import icons
import shapes
from kit import (INK, RAMP, at, ellipse, eyes, faded, fit, flat, flipped, halo, line, many, pair, rod, rounded, soft,
                 spark, star, surface)
from skills import GROUNDS, arrow, element_ball, foe, orb, tile, trail, up

mark = icons.with_mark


def burst(x, y, r, ramp="gold"):
    return at(x, y, surface(star(8, r, r * .55, r=2), ramp, 5) + flat(star(8, r * .5, r * .28, r=1), "#FFF8E6"))


def ray(path, ramp, width=9):
    return trail(path, ramp, width) + line(path, width / 3, "#fff")


def rock(x=0, y=0, k=1.0):
    body = soft([(-34, -14), (-12, -36), (22, -32), (38, -2), (24, 32), (-20, 34), (-38, 14)], 8)
    return at(x, y, surface(body, "stone", 6 / k**.5) + line("M-8 -14L6 0L0 16", 4, RAMP["stone"][0]), k)


def dart(x, y, turn, ramp="gold", k=1.0):
    return at(x, y, rod("M0 44V-20", "cream", 6, 4.5) + surface(soft([(0, -50), (15, -18), (-15, -18)], 3), ramp, 5)
              + surface(soft([(0, 24), (13, 36), (13, 50), (0, 42), (-13, 50), (-13, 36)], 2), ramp, 4.5), k, turn)


def shard(x, y, turn=0, k=1.0):
    return at(x, y, surface(soft([(0, -50), (16, 14), (0, 44), (-16, 14)], 4), "ice", 5.5)
              + line("M0 -30V30", 3, "#fff"), k, turn)


def missile(x=0, y=0, turn=40, k=1.0):
    fins = surface(soft([(-26, 34), (0, -2), (26, 34)], 4), "red", 5)
    body = surface("M0 -48Q22 -24 14 28H-14Q-22 -24 0 -48Z", "white", 5.5)
    body += flat(ellipse(0, -12, 7), RAMP["sky"][1], width=4)
    return at(x, y, at(0, 40, shapes.flame(), .3, 180) + fins + body, k, turn)


def fireball(x, y, turn, k=1.0):
    """Its tail points up before it is turned."""
    return at(x, y, at(0, -16, shapes.flame(), .95) + orb(0, 4, 19, "gold"), k, turn)


def card(x, y, turn, ramp):
    return at(x, y, surface(rounded(-20, -30, 40, 60, 8), ramp, 5) + flat(star(4, 14, 5, r=1), "#fff"), turn=turn)


def digits(path):
    return line(path, 17) + line(path, 8, "#FFF8E6")


def twice():
    return digits("M-34 -2L-14 18M-14 -2L-34 18") + digits("M4 -12Q8 -26 20 -25Q36 -22 30 -6Q26 2 4 22H34")


def again(ramp="leaf"):
    path = "M32 -4A32 32 0 1 1 6 -32"
    return line(path, 22) + line(path, 11, RAMP[ramp][1]) + surface(soft([(2, -50), (30, -32), (2, -14)], 4), ramp, 5.5)


def asked(x, y, r, ramp):
    return orb(x, y, r, ramp) + at(x, y, fit(icons.question("#fff"), r * 1.3))


def change(result):
    return orb(-30, 28, 16, "teal") + at(20, -20, fit(result, 58)) + arrow(-8, 8, 45, "white", .7)


def ground(ramp="clay"):
    return surface(rounded(-48, 26, 96, 20, 6), ramp, 5.5)


def row_of_foes(y, k=.42):
    return many(foe(x, y, k) for x in (-32, 0, 32))


def spokes(turns, ramp, width=8):
    return many(at(0, 0, line("M0 -46V46", width + 9), turn=turn) for turn in turns) + many(
        at(0, 0, line("M0 -46V46", width, RAMP[ramp][2]), turn=turn) for turn in turns)


def scythe():
    return rod("M-20 48L14 -38", "wood", 8, 5) + surface("M20 -44Q-26 -52 -48 -6Q-20 -26 12 -22Z", "steel", 5.5)


def plain():
    cracked = (surface(soft([(-48, 0), (-4, -6), (-14, 14), (-2, 24), (-12, 44), (-48, 44)], 4), "clay", 5.5)
               + surface(soft([(48, 0), (10, -6), (0, 12), (12, 24), (2, 44), (48, 44)], 4), "clay", 5.5))
    drum = (surface(rounded(-38, -6, 76, 48, 16), "red", 6) + line("M-28 10L-14 34L0 12L14 34L28 10", 4, "#FFF8E6")
            + surface(ellipse(0, -6, 38, 13), "cream", 5.5))
    iron = surface(ellipse(0, 0, 24), "slate", 5.5) + flat(ellipse(-8, -9, 6, 5), "#fff", .8)
    cannon = at(-16, 20, surface("M-20 34V-14H-25V-28H25V-14H20V34Q0 50 -20 34Z", "gold", 6)
                + line("M-20 12H20", 4, RAMP["gold"][0]), .8, 45) + surface(ellipse(-24, 34, 14), "wood", 5.5)
    cheek = surface(ellipse(26, 20, 16), "rose", 5)
    breath = (surface(ellipse(0, 12, 34, 32), "cream", 6) + pair(cheek + line("M9 2Q15 8 21 2", 5))
              + flat(ellipse(0, 26, 5, 6), INK)
              + surface("M-44 -6Q0 -26 44 -6Q34 -18 22 -20L6 -52L-22 -20Q-34 -18 -44 -6Z", "violet", 5.5))
    wisp = shapes.flame("teal", "cream") + flat(ellipse(-6, 18, 4, 6), INK) + flat(ellipse(8, 18, 4, 6), INK)
    return {
        "last-ball": (orb(36, -36, 9, "teal") + orb(17, -17, 9, "teal") + burst(-16, 16, 38) + orb(-16, 16, 18, "teal"),
                      "a stronger last ball"),
        "momentum": (trail("M-40 36L-14 -6L4 30L22 -14", "teal", 5) + orb(-40, 36, 7, "teal") + orb(-14, -6, 11, "teal")
                     + orb(4, 30, 14, "gold") + orb(24, -20, 24, "fire"), "a ball grows with its hits"),
        "scatter": (many(at(0, 44, trail("M0 -12V-56", "teal", 4) + orb(0, -72, 12, "teal"), turn=turn)
                         for turn in (-42, 42, -21, 21, 0)), "a fan of balls"),
        "crowd": (mark(row_of_foes(-18) + row_of_foes(14), icons.sword()), "stronger against many"),
        "streak": (up(shapes.skull()), "stronger with each kill"),
        "patience": (mark(shapes.hourglass(), icons.sword()), "stronger after a while"),
        "arrow": (dart(0, 0, 45, "teal"), "an arrow each round"),
        "quake": (cracked + rock(-26, -26, .34) + rock(4, -38, .26) + rock(30, -24, .3), "an earthquake"),
        "boulder": (many(trail(f"M{x} {y}V-20", "white", 4) for x, y in ((-20, -44), (0, -54), (20, -44)))
                    + rock(0, 12), "a falling rock"),
        "drumbeat": (drum + rod("M-40 -40L-10 -14", "wood", 6, 4) + rod("M40 -40L10 -14", "wood", 6, 4),
                     "every fourth ball"),
        "lucky-dip": (asked(-18, 16, 28, "rose") + asked(20, -16, 28, "gold"), "balls by chance"),
        "any-change": (change(asked(0, 0, 34, "gold")), "balls change by chance"),
        "missile": (missile(), "a missile"),
        "missile-more": (mark(missile(), icons.cross()), "one more missile"),
        "salvo": (missile(-30, 14, -18, .62) + missile(30, 14, 18, .62) + missile(0, -12, 0, .7), "missiles for hits"),
        "close-range": (foe(0, -16, .85) + burst(0, 18, 30) + orb(0, 32, 15, "sky"), "stronger at close range"),
        "flank": (foe(16, 0, .9) + burst(-14, 0, 20) + arrow(-38, 0, 90, "gold"), "hits from the side"),
        "double-order": (mark(element_ball("fire"), twice()), "special balls twice"),
        "double-volley": (mark(many(trail(f"M{x} 40V{y}", "teal", 5) + orb(x, y, 15, "teal")
                                    for x, y in ((-30, -6), (30, -6), (0, -28))), twice()), "two volleys"),
        "finder": (mark(orb(-16, -14, 26, "teal") + orb(18, 8, 26, "teal"), icons.cross()), "a second ball"),
        "all-cards": (card(-26, 6, -22, "rose") + card(26, 6, 22, "gold") + card(0, -4, 0, "violet"), "every skill"),
        "ghost": (surface("M-34 42V-6Q-34 -44 0 -44Q34 -44 34 -6V42L17 30L0 42L-17 30Z", "white", 6) + eyes(13, -8, 8),
                  "dodges everything"),
        "riposte": (mark(icons.wing("white"), dart(0, 0, 45)), "arrows for a dodge"),
        "cannonball": (burst(14, -14, 36, "fire") + cannon + at(24, -24, iron), "a ball that hits hard once"),
        "deep-breath": (breath, "a turn's rest before a great effort"),
        "interrupt": (mark(foe() + at(38, -30, digits("M0 -16V4M0 21V22")), icons.sword()),
                      "hits who is about to attack"),
        "finish": (foe(0, -12, .9) + flat(rounded(-44, 26, 88, 18, 9), INK, width=5)
                   + flat(rounded(-40, 30, 22, 10, 5), RAMP["red"][1]) + at(30, -10, icons.sword(), .6),
                   "hits the weak"),
        "roar": (mark(icons.megaphone(), shapes.crown()), "a cry in the last level"),
        "quick-count": (mark(burst(-16, -12, 32) + burst(18, 14, 32), arrow(0, 0, 180, "leaf", 2)), "needs fewer hits"),
        "encore": (again("gold") + spark(0, 0, 18), "spells twice"),
        "coin-toss": (at(0, -14, shapes.coin(), .72) + at(-28, 28, icons.sword(), .52)
                      + at(28, 28, shapes.heart(), .45), "attack or healing"),
        "night-harvest": (at(8, 0, scythe()) + at(-28, 26, wisp, .5) + at(34, -4, wisp, .42),
                          "stronger with each soul")}


def fire():
    flame = shapes.flame
    return {
        "fire-change": (change(element_ball("fire")), "balls turn to fire"),
        "fire-longer": (mark(flame(), shapes.hourglass()), "burns longer"),
        "fire-floor": (at(-28, 8, flame(), .5) + at(28, 8, flame(), .5) + at(0, -6, flame(), .8) + ground("dark"),
                       "fire on the floor"),
        "frostfire": (up(at(-20, 8, flame(), .8) + at(24, -16, shapes.snow(), .7)), "stronger against fire and ice"),
        "flare": (burst(0, 0, 52) + at(0, 0, flame(), .6), "fire flares up"),
        "fire-pillar": (many(at(0, y, flame(), .62) for y in (-30, -4, 22)) + arrow(-38, 0, 0, "gold", .7)
                        + arrow(38, 0, 0, "gold", .7), "fire climbs a column"),
        "fire-guard": (foe(22, -22, .68) + fireball(-12, 12, 225, .85), "a flame at a near monster"),
        "meteor": (at(14, -14, flame(), 1.15, 45) + rock(-6, 8, .72), "a meteor"),
        "comet": (trail("M40 40L-6 -6", "gold", 12) + trail("M42 14L6 -22M14 42L-22 6", "fire", 6)
                  + at(-18, -18, surface(star(5, 32, 17, r=4), "gold", 5.5)), "a comet"),
        "fire-gift": (mark(fireball(0, 0, -135), orb(0, 0, 40, "teal") + icons.cross("white", .7)),
                      "a flame for a ball picked up"),
        "flashover": (row_of_foes(28) + many(at(x, -12 - abs(x) / -8, flame(), .52) for x in (-32, 32))
                      + at(0, -18, flame(), .72), "hurts all that burn")}


def ice():
    snow = shapes.snow
    wind = "M-46 -16H14Q32 -16 30 -32Q26 -44 12 -38M-40 4H32Q48 4 46 20Q42 32 30 26M-30 24H4Q16 26 12 38"
    mirror = rod("M0 20V48", "gold", 10, 5) + surface(ellipse(0, -12, 32, 38), "gold", 6) + surface(
        ellipse(0, -12, 22, 28), "ice", 4) + line("M-10 -10L6 -28M-6 4L12 -16", 4, "#fff")
    sleeve = surface(ellipse(45, 4, 10, 6), "white", 5) + rod("M16 14L26 30L42 16", "ice", 12, 5)
    shrug = (pair(sleeve) + surface("M-24 8Q0 -6 24 8L30 46H-30Z", "ice", 6) + surface(ellipse(0, -8, 19), "white", 5.5)
             + line("M-11 -8H-4M4 -8H11M-5 2H5", 4) + surface("M-28 -18Q0 -28 28 -18L4 -54Z", "sky", 5.5))
    return {
        "ice-change": (change(element_ball("ice")), "balls turn to ice"),
        "ice-longer": (mark(snow(), shapes.hourglass()), "frozen longer"),
        "ice-surer": (up(snow()), "freezes more often"),
        "icicle": (foe(20, -20, .72, "ice") + shard(-16, 16, 45, .85), "an icicle at a near monster"),
        "north-wind": (trail(wind, "ice", 7), "blows monsters back"),
        "glacier": (shard(-26, 8, -16, .7) + shard(26, 8, 16, .7) + shard(0, -4) + ground("ice"), "ice up a column"),
        "ice-mirror": (at(0, 0, mirror, turn=20), "pays blows back"),
        "ice-spear": (at(0, 0, rod("M0 54V0", "steel", 8, 5) + shard(0, -22, 0, .8), turn=40) + at(30, 28, snow(), .4),
                      "a spear of ice"),
        "hoarfrost": (many(foe(x, 26, .44, "ice") for x in (-33, 0, 33)) + at(-22, -22, snow(), .48)
                      + at(24, -18, snow(), .4), "frost on the lowest rows"),
        "cold-shoulder": (shrug, "a shield of ice, then frost"),
        "hall-of-mirrors": (at(-24, 0, mirror, .82, -14) + at(24, 0, mirror, .82, 14) + spark(0, -12, 16),
                            "pays blows back many times")}


def thunder():
    bolt = shapes.bolt
    bell = surface(ellipse(0, 36, 10), "clay", 5) + surface(
        "M-40 30Q-26 16 -26 -8Q-24 -40 0 -40Q24 -40 26 -8Q26 16 40 30Z", "steel", 6)
    hand = (surface(ellipse(30, 10, 7, 13), "cream", 5) + surface(rounded(6, -26, 24, 58, 11), "cream", 5.5)
            + line("M14 -18V-4M22 -18V-4", 3.5, RAMP["cream"][0]) + surface(rounded(3, 26, 30, 18, 5), "violet", 5))
    return {
        "thunder-change": (change(element_ball("thunder")), "balls turn to thunder"),
        "thunder-surer": (up(bolt()), "numbs more often"),
        "thunder-column": (many(foe(0, y, .42, "rose") for y in (-32, 0, 32)) + at(-30, -4, bolt(), .7)
                           + at(30, 4, bolt(), .7), "lightning down a column"),
        "sparks": (mark(element_ball("thunder") + spark(-36, -30, 14) + spark(36, -32, 10), twice()),
                   "hits count twice"),
        "daze": (foe(0, 14, .9, "rose") + many(at(x, y, surface(star(5, 15, 8, r=2), "gold", 4))
                                               for x, y in ((-32, -26), (0, -38), (32, -26))), "monsters miss a turn"),
        "doorbell": (mark(bell, bolt()), "bolts at the lowest row"),
        "thunderclap": (at(8, 8, hand, turn=20) + at(-8, 8, flipped(hand), turn=-20) + at(0, -20, bolt(), .7)
                        + trail("M-46 -34L-36 -24M46 -34L36 -24", "gold", 5), "lightning jumps on and numbs")}


def dark():
    eye = surface("M-48 0Q0 -48 48 0Q0 48 -48 0Z", "white", 6) + surface(ellipse(0, 0, 20), "plum", 5) + flat(
        ellipse(0, 0, 5, 14), INK)
    hole = (at(0, 0, line(ellipse(0, 0, 50, 19), 17) + line(ellipse(0, 0, 50, 19), 8, RAMP["fire"][1]), turn=-20)
            + flat(ellipse(0, 0, 29), "#0B0818", width=6) + line(ellipse(0, 0, 29), 4, RAMP["gold"][2])
            + at(0, 0, line("M-50 2Q-44 19 0 19Q44 19 50 2", 17) + line("M-50 2Q-44 19 0 19Q44 19 50 2", 8,
                                                                       RAMP["gold"][1]), turn=-20))
    return {
        "rot": (up(at(-18, 6, shapes.drop(), .8) + at(22, -14, shapes.bolt(), .75)),
                "stronger against poison and thunder"),
        "reaper": (scythe() + at(24, 26, shapes.skull(), .46), "reaps the weak"),
        "hex": (eye + spark(-30, -32, 11) + spark(32, 32, 11), "a curse"),
        "banish": (line(ellipse(0, 32, 44, 13), 15) + flat(ellipse(0, 32, 44, 13), INK)
                   + line(ellipse(0, 32, 44, 13), 6, RAMP["plum"][2]) + faded(at(0, -10, foe(ramp="rose"), .8, 25), .85)
                   + spark(-38, -22, 11) + spark(40, -6, 9), "banishes a monster"),
        "dark-cross": (spokes((45, -45), "violet", 11) + at(0, 0, shapes.skull(), .5), "a burst on the diagonals"),
        "pact": (mark(shapes.scroll("cream", at(0, 0, shapes.drop("red"), .4)), icons.sword()), "attack for life"),
        "black-hole": (hole + spark(-36, -34, 11) + spark(36, 34, 9), "draws monsters in"),
        "darts": (dart(-30, -6, 195, "leaf", .7) + dart(30, -12, 195, "leaf", .7) + dart(0, 12, 195, "leaf", .78),
                  "poison darts")}


def life():
    pie = (trail("M-18 -26Q-26 -34 -18 -44M4 -30Q-4 -38 4 -48", "white", 3)
           + surface("M-46 10H46L36 34H-36Z", "steel", 5.5)
           + surface("M-48 12Q-44 -20 0 -20Q44 -20 48 12Z", "gold", 5.5)
           + line("M-22 -6L-26 2M0 -10V0M22 -6L26 2", 6, RAMP["red"][0]))
    basket = (rod("M-32 0Q-32 -46 0 -46Q32 -46 32 0", "wood", 7, 4.5) + at(-12, -10, shapes.fruit("red"), .5)
              + at(16, -12, surface(rounded(-9, -22, 18, 44, 9), "cream", 5), turn=20)
              + surface("M-46 0H46L36 42H-36Z", "clay", 5.5)
              + line("M-40 15H40M-38 28H38M-18 2V40M0 2V40M18 2V40", 3, RAMP["clay"][0]))
    slip = at(18, -24, surface(rounded(-30, -9, 60, 20, 3), "white", 4.5) + line("M-14 1H20", 4, RAMP["red"][1]),
              turn=-24)
    cookie = slip + surface("M-46 16Q-46 -28 -4 -28Q42 -26 46 18Q48 38 30 36Q10 30 2 12Q-8 32 -28 36Q-46 36 -46 16Z",
                            "gold", 6) + line("M2 12Q-2 -6 -14 -14", 5, RAMP["gold"][0])
    boot = surface("M-16 -44H14V-4Q40 -2 40 20H-16Z", "clay", 6) + surface(rounded(-20, -48, 38, 14, 6), "gold", 5)
    roots = rod("M-8 20Q-10 36 -26 42M4 20V46M18 20Q20 34 36 40M-16 20Q-26 28 -44 24", "moss", 7, 4)
    cat = (pair(surface("M36 -4L37 -42L8 -26Z", "slate", 6)) + surface(ellipse(0, 4, 40, 32), "slate", 6)
           + pair(flat(ellipse(17, -2, 9, 10), RAMP["gold"][2], width=4) + flat(ellipse(17, -2, 2.5, 8), INK))
           + flat(soft([(-5, 10), (5, 10), (0, 16)], 1), RAMP["rose"][1]) + line("M-8 21Q-4 24 0 17Q4 24 8 21", 3.5))
    return {
        "pie": (mark(pie, shapes.heart()), "heals at once"),
        "full-life": (mark(shapes.heart() + spark(30, -32, 16), icons.sword()), "stronger at full life"),
        "picnic": (up(basket), "more food"),
        "bitter": (mark(shapes.potion("plum"), shapes.skull()), "healing hurts monsters"),
        "cookie": (cookie, "heals and brings a choice"),
        "roots": (at(-2, -2, roots) + boot + at(28, -26, shapes.leaf(), .42), "stands still, hits harder"),
        "revenge": (mark(icons.sword(), shapes.heart()), "strikes back and heals"),
        "shield-bash": (mark(shapes.shield("sky"), icons.sword()), "stronger with a shield"),
        "armour": (surface(soft([(-14, -42), (0, -30), (14, -42), (46, -16), (32, 0), (24, -8), (32, 44), (-32, 44),
                                 (-24, -8), (-32, 0), (-46, -16)], 5), "violet", 6) + at(0, 12, shapes.shield(), .45),
                   "takes less damage"),
        "bubble": (flat(ellipse(0, 0, 46), RAMP["sky"][2], width=5) + at(0, 4, shapes.shield("sky"), .58)
                   + line("M-34 -12Q-28 -30 -12 -35", 6, "#fff") + line("M36 10Q32 28 16 35", 5, RAMP["rose"][2])
                   + orb(42, -40, 10, "ice"), "a shield around the mage"),
        "overflow": (mark(shapes.heart(), shapes.shield("sky")), "a shield from healing"),
        "rockfall": (row_of_foes(30) + rock(-28, -14, .46) + rock(2, -32, .42) + rock(30, -10, .44), "rocks on a row"),
        "close-call": (shapes.heart("red") + digits("M-10 -8L2 -16V18"), "survives with 1 life"),
        "nine-lives": (at(-8, -4, cat) + digits("M42 20A11 11 0 1 1 42 19V28Q42 42 26 42"), "survives a deadly blow")}


def light():
    return {
        "ray-cross": (spokes((0, 90), "red", 11) + orb(0, 0, 17, "white"), "rays along row and column"),
        "starburst": (spokes((0, 45, 90, 135), "cream", 6) + orb(0, 0, 16, "gold"), "rays in eight directions"),
        "sunbeam": (row_of_foes(24) + ray("M-50 24H50", "gold", 7) + at(0, -24, shapes.sun(), .6),
                    "a ray through a row"),
        "dawn": (halo(0, 10, 50, "#fff") + at(0, 2, shapes.sun()) + surface(rounded(-50, 16, 100, 34, 10), "moss", 5.5),
                 "a wave of light"),
        "loot": (up(shapes.chest()), "more gear and things"),
        "boss-gift": (mark(foe(0, 8) + at(0, -36, shapes.crown(), .6), card(0, 0, 12, "teal")),
                      "a skill when a boss comes"),
        "afterglow": (trail("M-46 22L-20 -4M-22 46L4 20", "rose", 6) + trail("M-40 40L-8 8", "gold", 12)
                      + dart(16, -16, 45, "fire", .9), "an arrow, and spells that heal"),
        "backstab": (foe(-4, 20, .8, "rose") + at(12, -22, icons.sword(), .8, 165), "stronger from behind")}


def pictures(book):
    for family in (plain, fire, ice, thunder, dark, light, life):
        for name, (art, what) in family().items():
            book.add("Public", f"skill-{name}", tile(GROUNDS[family.__name__][0], art), f"skill: {what}", (128, 128))
