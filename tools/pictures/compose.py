#!/usr/bin/env python3
"""Puts the pictures of lessons and tales together, out of the drawings in content/art.

    tools/pictures/compose.py content tools/pictures/lessons.json
    tools/pictures/compose.py content tools/pictures/tales.json

The table names each picture, its ground and the parts on it, from back to front. It writes
    media/SpellLearning/WORD/spelllearning_WORD/art/SuccessScreen_WORD.svg      the answers' pictures, a group for each
    media/SpellLearning/WORD/spelllearning_WORD/templates/Page_WORD_*.json      the pages, whose parts move a little
    art/tales/TALE.svg                                                          a tale's pictures, a group for each
"""
import json
import re
import sys
import xml.etree.ElementTree as xml
from pathlib import Path

SVG = "{http://www.w3.org/2000/svg}"
xml.register_namespace("", SVG[1:-1])
WIDTH, HEIGHT = 480, 360
COLUMNS = 4
GAP = 20
FIGURES = "characters/"

# Of the knight, who is the player: these pieces are drawn as he wears them.
WORN = "cape body skin cheeks hair-0 iris bare-hand bare-hand-back".split()

# How a drawn thing lives on its page: what it does, over and over.
MOVES = {
    "breathe": lambda x, y, s: {"scale": [round(s * 1.02, 2), round(s * 0.97, 2)], "seconds": 0.9, "ease": "InOutSine"},
    "hop": lambda x, y, s: {"at": [x, y + 16], "seconds": 0.32, "ease": "OutQuad"},
    "float": lambda x, y, s: {"at": [x, y + 10], "seconds": 1.5, "ease": "InOutSine"},
    "rock": lambda x, y, s: {"turn": 5, "seconds": 0.8, "ease": "InOutSine"},
    "shiver": lambda x, y, s: {"at": [x + 3, y], "seconds": 0.06, "ease": "Linear"},
}
MOVE_OF = {
    "breathe": "cat dog snail sleep read together sad proud",
    "hop": "frog rabbit mouse run jump happy surprised ball",
    "float": "fish bee bird kite cloud rain snow wind",
    "rock": "duck boat hat eat give hide cross sun moon nest drum",
    "shiver": "afraid",
}
MOVE = {name: move for move, names in MOVE_OF.items() for name in names.split()}


class Drawing:
    """An art file: its groups, what they refer to, and where it stands."""

    def __init__(self, path, prefix):
        self.root = xml.parse(path).getroot()
        self.prefix = prefix
        self.groups = {part.get("id"): part for part in self.root if part.tag == SVG + "g" and part.get("id")} or {"all": self.whole()}
        self.defs = {part.get("id"): part for defs in self.root.iter(SVG + "defs") for part in defs}

    def whole(self):
        """A file without groups is one picture."""
        group = xml.Element(SVG + "g", {"data-pivot": self.root.get("data-pivot")})
        group.extend(part for part in self.root if part.tag != SVG + "defs")
        return group

    def at_rest(self):
        """The groups that are seen when nobody has changed anything."""
        return [name for name, group in self.groups.items() if self.is_worn(name) or group.get("display") != "none" and not name.startswith("portrait")]

    def is_worn(self, name):
        return "bare-hand" in self.groups and name in WORN

    def pivot(self, name):
        group = self.groups[name]
        if group.get("data-pivot"):
            return numbers(group.get("data-pivot"))
        x, y, width, height = numbers(group.get("data-box"))
        return [x + width / 2, y + height / 2]

    def foot(self):
        return self.pivot("shadow" if "shadow" in self.groups else self.at_rest()[0])

    def text(self, part):
        """With ids of its own, so that several drawings fit into one file."""
        text = xml.tostring(part, encoding="unicode").replace(' xmlns="http://www.w3.org/2000/svg"', "")
        return re.sub(r'( id="|url\(#|href="#)', rf"\g<1>{self.prefix}", text)

    def drawn(self, name):
        if self.is_worn(name):
            usual = "" if self.groups[name].get("display") == "none" else self.plain(name)
            return f'<g data-worn="{name}">{usual}</g>'
        return self.plain(name)

    def plain(self, name):
        return re.sub(r"^<g [^>]*>", lambda tag: re.sub(r' (?:id|display|data-[a-z]+)="[^"]*"', "", tag[0]), self.text(self.groups[name]))


class Art:
    def __init__(self, folder):
        self.folder, self.known = folder, {}

    def find(self, name):
        """The drawing, and the group that is meant; none for the whole file."""
        file, _, group = name.partition("#")
        if file not in self.known:
            self.known[file] = Drawing(self.folder / f"{file}.svg", f"d{len(self.known)}-")
        return self.known[file], group


def numbers(text):
    return [float(number) for number in re.split("[ ,]+", text.strip())]


def short(number):
    return f"{number:.3f}".rstrip("0").rstrip(".")


def write_sheet(path, pictures, art):
    """One SVG with a group for each picture."""
    defs, groups = {}, []

    def take(drawing, names):
        text = "".join(drawing.drawn(name) for name in names)
        wanted = re.findall(r'(?:url\(#|href="#)([^")]+)', text)
        while wanted:
            one = wanted.pop()
            if one not in defs:
                defs[one] = drawing.text(drawing.defs[one.removeprefix(drawing.prefix)])
                wanted += re.findall(r'(?:url\(#|href="#)([^")]+)', defs[one])
        return text

    for i, (name, picture) in enumerate(pictures):
        left, top = i % COLUMNS * (WIDTH + GAP), i // COLUMNS * (HEIGHT + GAP)
        ground, group = art.find(picture["ground"])
        x, y, *_ = numbers(ground.groups[group].get("data-box"))
        inside = f'<g transform="translate({short(left - x)} {short(top - y)})">{take(ground, [group])}</g>'
        for part in picture["parts"]:
            drawing, group = art.find(part["art"])
            x, y = drawing.pivot(group) if group else drawing.foot()
            at = f'translate({short(left + part["at"][0])} {short(top + part["at"][1])})'
            turn = f' rotate({short(part["turn"])})' if part.get("turn") else ""
            inside += f'<g transform="{at}{turn} scale({short(part.get("scale", 1))}) translate({short(-x)} {short(-y)})">{take(drawing, [group] if group else drawing.at_rest())}</g>'
        groups.append(f'<g id="{name}" data-box="{left} {top} {WIDTH} {HEIGHT}">{inside}</g>')

    height = -(-len(pictures) // COLUMNS) * (HEIGHT + GAP)
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {COLUMNS * (WIDTH + GAP)} {height}">\n'
                    f'<defs>{"".join(defs.values())}</defs>\n' + "\n".join(groups) + "\n</svg>\n")


def write_page(path, name, picture, art):
    """A template: the ground, and the parts on it, each alive in its way."""
    parts = []
    for part in picture["parts"]:
        drawing, group = art.find(part["art"])
        scale = round(part.get("scale", 1) * 100, 1)
        x, y = round(part["at"][0] - WIDTH / 2, 1), round(HEIGHT / 2 - part["at"][1], 1)
        place = {"at": [x, y], "scale": [scale, scale]} | ({"turn": -part["turn"]} if part.get("turn") else {})
        if part["art"].startswith(FIGURES):
            parts.append({"template": part.get("template", part["art"].removeprefix(FIGURES))} | place)
        elif group:
            move = MOVES[MOVE[group]](x, y, scale) | {"legs": -1, "isYoyo": True} if group in MOVE else None
            if move and "turn" in move:
                place["turn"] = place.get("turn", 0) - move["turn"] / 2
                move["turn"] += place["turn"]
            parts.append({"name": group.capitalize()} | place | {"Picture": {"art": part["art"]}} | ({"TweenAnimation": move} if move else {}))
        else:
            foot = drawing.foot()
            pieces = [{"name": piece, "at": [round((drawing.pivot(piece)[0] - foot[0]) / 100, 3), round((foot[1] - drawing.pivot(piece)[1]) / 100, 3)],
                       "Picture": {"art": f'{part["art"]}#{piece}'}} for piece in drawing.at_rest()]
            parts.append({"name": Path(part["art"]).name.capitalize()} | place | {"children": pieces})

    page = {"name": name, "Frame": {"size": [WIDTH, HEIGHT]}, "Image": {"art": picture["ground"]}, "Mask": {}}
    lines = ",\n".join(f"  {json.dumps(part)}" for part in parts)
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f'{json.dumps(page)[:-1]}, "children": [\n{lines}\n] }}\n')


def main(content, table):
    art = Art(content / "art")
    words, tales = {}, {}
    for name, picture in json.loads(table.read_text())["pictures"].items():
        if "_" not in name:  # the pages of a tale are only numbered
            tales.setdefault(name.rsplit("-", 1)[0], []).append((name, picture))
            continue
        words.setdefault(name.split("_")[1], []).append((name, picture))
    for word, pictures in words.items():
        bundle = content / f"media/SpellLearning/{word}/spelllearning_{word.lower()}"
        write_sheet(bundle / f"art/SuccessScreen_{word}.svg", [one for one in pictures if not one[0].startswith("Page_")], art)
        for name, picture in pictures:
            if name.startswith("Page_"):
                write_page(bundle / f"templates/{name}.json", name, picture, art)
    for tale, pictures in tales.items():
        write_sheet(content / f"art/tales/{tale}.svg", pictures, art)
    print(f"{len(words)} words, {len(tales)} tales")


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    main(Path(sys.argv[1]), Path(sys.argv[2]))
