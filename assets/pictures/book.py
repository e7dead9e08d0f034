"""Collects pictures and units and writes them: SVG files, pictures.json, units/<name>.json and the list of names."""
import json
import math
import os

from kit import at, fit, many

UNITS = "Units"  # the package of all parts of units


class Book:
    def __init__(self):
        self.pictures = {}
        self.units = {}

    def add(self, package, name, art, what="", size=None, border=None, scale=1, centre=None):
        """A picture as large as its art, or of a given size around the art's origin. With a centre its box grows until
        it lies evenly around that point. Returns the centre of the box."""
        if (package, name) in self.pictures:
            raise ValueError(f"picture {package}/{name} is drawn twice")
        if size:
            left, top, width, height = -size[0] / 2, -size[1] / 2, size[0], size[1]
        else:
            left, top = math.floor(art.box[0]) - 1, math.floor(art.box[1]) - 1
            width, height = math.ceil(art.box[2]) + 1 - left, math.ceil(art.box[3]) + 1 - top
            if centre:
                x, y = centre
                half = max(x - left, left + width - x), max(y - top, top + height - y)
                left, top, width, height = x - half[0], y - half[1], half[0] * 2, half[1] * 2
        self.pictures[package, name] = (art.svg, (left, top, width, height), what, border, scale)
        return left + width / 2, top + height / 2

    def icon(self, package, name, art, what="", size=128, fill=.94, scale=1):
        """A square picture that its art fills."""
        self.add(package, name, fit(art, size * fill), what, (size, size), scale=scale)

    def plate(self, package, name, art, what="", border=None, scale=1):
        """A surface that stretches; its art stands at 0, 0."""
        _, _, right, bottom = art.box
        width, height = math.ceil(right - .05), math.ceil(bottom - .05)
        sides = [border] * 4 if isinstance(border, int) else border
        self.add(package, name, at(-width / 2, -height / 2, art), what, (width, height), sides, scale)

    def unit(self, unit):
        self.units[unit.name] = (unit.what, unit.write(self))

    def save(self, folder):
        os.makedirs(os.path.join(folder, "units"), exist_ok=True)
        listed = []
        for (package, name), (svg, (left, top, width, height), _, border, scale) in self.pictures.items():
            file = f"{package}-{name}.svg"
            with open(os.path.join(folder, file), "w", encoding="utf-8") as out:
                out.write(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{left:g} {top:g} {width:g} {height:g}" '
                          f'width="{width * scale:g}" height="{height * scale:g}">{svg}</svg>')
            listed.append({
                "package": package, "name": name, "file": file, "width": width, "height": height, "border": border,
                "scale": scale
            })
        with open(os.path.join(folder, "pictures.json"), "w", encoding="utf-8") as out:
            out.write("[\n" + ",\n".join(json.dumps(p, ensure_ascii=False) for p in listed) + "\n]\n")
        for name, (_, unit) in self.units.items():
            with open(os.path.join(folder, "units", name + ".json"), "w", encoding="utf-8") as out:
                json.dump(unit, out, indent=1)

    def names(self):
        """The list of names for those who fill tables and layouts; parts of units are left out."""
        lines = [
            "# Names of the pictures", "",
            "Written by `python3 assets/pictures/draw.py --names`: do not edit. Address: `ui://Package/name`.", ""
        ]
        for package in dict.fromkeys(p for p, _ in self.pictures):
            rows = [(n, v) for (p, n), v in self.pictures.items() if p == package and v[2]]
            if rows:
                lines += [f"## {package}", "", "| Name | What it is | Size |", "| --- | --- | --- |"]
                lines += [f"| {n} | {v[2]} | {v[1][2]:g} x {v[1][3]:g} |" for n, v in rows] + [""]
        if self.units:
            lines += ["## Units", "", "| Name | What it is | Skins |", "| --- | --- | --- |"]
            lines += [f"| {n} | {what} | {', '.join(u['skins'])} |" for n, (what, u) in self.units.items()] + [""]
        return "\n".join(lines)


class Unit:
    """A living thing on bones. `draw(ramps)` gives its parts as (name, bone, art), drawn around the place where it
    stands; it is called once for the unit's own colours and once for each skin. Bones are (name, parent, x, y) in the
    same space. Parts that look the same in a skin share one picture. `detail` is for what is seen large: the pixels of
    one unit of the drawing."""
    def __init__(self, name, what, bones, draw, colours, skins=None, clips=(), scale=.01, detail=1):
        self.name, self.what, self.draw, self.colours = name, what, draw, colours
        self.bones = [("root", "", 0, 0)] + [b for b in bones if b[0] != "root"]
        self.skins, self.clips, self.scale, self.detail = skins or {}, list(clips), scale, detail

    def write(self, book):
        place = {b[0]: (b[2], b[3]) for b in self.bones}
        place[""] = (0, 0)
        parts, known, skins = [], {}, {}
        for name, bone, art in self.draw(*self.colours):
            picture = f"{self.name}-{name}"
            x, y = book.add(UNITS, picture, art, scale=self.detail)
            known[name] = (art.svg, (x, y))
            parts.append({
                "name": name, "bone": bone, "picture": picture,
                "at": [round(x - place[bone][0], 1), round(y - place[bone][1], 1)]
            })
        for skin, colours in self.skins.items():
            changed = {}
            for name, _, art in self.draw(*colours):
                if art.svg != known[name][0]:
                    changed[name] = f"{self.name}-{name}-{skin}"
                    book.add(UNITS, changed[name], art, centre=known[name][1], scale=self.detail)
            skins[skin] = changed
        bones = [[n, p, round(x - place[p][0], 1), round(y - place[p][1], 1)] for n, p, x, y in self.bones]
        return {"scale": self.scale, "bones": bones, "parts": parts, "skins": skins, "clips": self.clips}

    def picture(self, colours=None):
        """The whole thing at rest, for icons and handbooks."""
        return many(art for _, _, art in self.draw(*(colours or self.colours)))
