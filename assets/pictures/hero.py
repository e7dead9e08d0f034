"""The mage. Hat, robe, sleeve and staff are the worn pieces of gear.py: each theme is a skin, and a single piece is
exchanged by showing the skin's picture on that part. The hindmost part, `boots`, goes with the robe and also holds its
cape or wings; the sleeves bring the bracers and the ring of the robe's set."""
import gear
import gear_clothes as clothes
from book import Unit
from kit import RAMP, at, ellipse, eyes, flat, line, many, shade, surface

GROUND = 76  # where the mage stands in the space of gear.py


def lifted(art):
    return at(0, -GROUND, art)


def parts(theme):
    t = gear.THEMES[theme]
    hair = surface("M-31 -26Q-40 4 -26 20Q-16 10 -14 -6H14Q16 10 26 20Q40 4 31 -26Z", "wood", 5)
    face = surface(ellipse(0, -12, 28, 26), "skin", 6) + line("M-6 3Q0 8 6 3", 4) + many(
        flat(ellipse(x, -2, 5, 3.5), RAMP["rose"][1], .6) for x in (-18, 18))
    fringe = surface("M-28 -18Q-26 -38 0 -38Q26 -38 28 -18Q16 -26 6 -26Q-10 -20 -28 -18Z", "wood", 4.5)
    arm = surface("M-18 10Q-44 20 -50 46L-32 52Q-26 36 -14 32Z", t.cloth, 5.5) + surface(
        ellipse(-42, 54, 8), "skin", 5) + at(-40, 48, gear.worn_bracer(t), 1, 204)
    sleeve = clothes.sleeve(t) + at(51, 35, gear.worn_bracer(t), 1, 104) + at(64, 37, gear.worn_ring(t))
    return [("shade", "shade", shade(46, 4)), ("boots", "body", lifted(many(clothes.back(t), gear.worn_boots(t)))),
            ("hair", "head", lifted(hair)),
            ("arm", "arm", lifted(arm)), ("staff", "staff", lifted(gear.staff(t))),
            ("robe", "body", lifted(clothes.robe(t))), ("sleeve", "hand", lifted(sleeve)),
            ("head", "head", lifted(face + fringe)), ("eyes", "eyes", lifted(eyes(10, -7, 5.5))),
            ("hat", "hat", at(0, -GROUND - 4, clothes.hat(t)))]


BONES = [("shade", "root", 0, 4), ("body", "root", 0, 0), ("head", "body", 0, -76), ("eyes", "head", 0, -85),
         ("hat", "head", 0, -104), ("arm", "body", -18, -62), ("hand", "body", 20, -56), ("staff", "hand", 60, -38),
         ("tip", "staff", 71, -148), ("pet", "root", -90, 0)]


def unit():
    skins = {theme: (theme, ) for theme in gear.THEMES if theme != "apprentice"}
    return Unit("Hero_1000",
                "the mage; hat, robe, sleeve and staff can be exchanged",
                BONES,
                parts, ("apprentice", ),
                skins, ["mage"],
                scale=.0105)


def pictures(book):
    mage = unit()
    book.unit(mage)
    for theme in gear.THEMES:
        book.icon("Public", f"mage-{theme}", mage.picture((theme, )), f"the mage in {gear.THEMES[theme].what} clothes",
                  192)
