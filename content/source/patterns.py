"""Turns the drawn patterns of a place into maps: the floors of its endless runs are dressed in them.

    patterns.py spikes                  # all of patterns/spikes/
    patterns.py spikes rockCity look.png # the same, and a picture of one, as it goes on and on

A pattern is a drawing, and below it what its letters stand for:

    ::::::::::::
    ::....W:::::
    ::::::::::::

    W wall near window
    W _lighting/dawn {"position": [0.2, 1]}

- rock... and wall... repeat on all sides: over the rock around the ways, and over the wall behind them. They are plans
  like those of stages (autotile.py).
- middleground... are edges. The player's floors, ceilings and side walls are dressed in slices of them: a column of
  seven cells for a floor, three below its surface and three above it, and for a ceiling, five below it and one above;
  a row of two cells for a side wall. A ceiling of the sky has only two cells, itself and the one below. What is drawn
  here one beside the other comes one beside the other.
- A letter is one of the tiles that are called so, or the lower left corner of a picture that takes several tiles; or a
  template that stands there; or - for nothing. No picture is ever cut: it is set where all of it fits. Pictures that
  touch are one. All other letters of an edge leave things as they are.
- `: * wall near cistern` lays one large picture over all cells of this letter, again and again. Rock may cut it anywhere.
  Where it is the only one of its pattern, it lies below all other letters, too.
- `like NAME` in place of a drawing takes that of another pattern, `like ../water/NAME` that of another place; letters
  given here mean something else than there.
- sets.txt says which tiles the generator takes for what: families of them, without those behind a !; - is no tile.
"""
import json
import random
import re
import sys

import autotile
from pieces import RESOURCES, SOURCE, STAGES, TILE, builder, save

LAYERS = {"wall": "wall", "ground": "solid", "rock": "solid", "temple": "solid", "strand": "behind"}  # by a tile's first word; else plants


class Endless(autotile.Plan):
    """It goes on on all sides."""
    def at(self, x, y):
        return self.rows[y % self.height][x % self.width]


class Pattern:
    def __init__(self, path, place):
        self.name, self.place = path.stem, place
        drawing, *letters = re.split(r"\n\s*\n", path.read_text().strip())
        if drawing.startswith("like "):
            drawing, *other = re.split(r"\n\s*\n", (path.parent / f"{drawing.split()[1]}.txt").read_text().strip())
            letters = other + letters
        self.rows = drawing.splitlines()
        if len({len(row) for row in self.rows}) > 1:
            raise SystemExit(f"patterns/{place}/{self.name}.txt: its rows are not equally long")
        self.tiles, self.things = {}, {}
        for line in filter(None, "\n".join(letters).splitlines()):
            letter, meaning = line.split(None, 1)
            if meaning.startswith("_"):
                template, *more = meaning.split(None, 1)
                self.things.setdefault(letter, []).append((template, json.loads(more[0]) if more else {}))
            else:
                self.tiles[letter] = meaning

    def maps(self):
        """One that is cut wherever rock or air ends, and one of the pictures, which never are."""
        ground = {"rock": "#", "wall": ":"}.get(self.name[:4], ".")
        kind = builder(self.place, "Bare" if ground == "#" else "Map")
        built = kind(Endless("\n".join(ground * len(row) for row in self.rows), self.place))
        pictures = kind(Endless("\n".join("." * len(row) for row in self.rows), self.place))
        chance = random.Random(self.name)
        endless = [name for name in self.tiles.values() if name.startswith("* ")]
        for y, row in enumerate(self.rows):
            for x, letter in enumerate(row):
                if len(endless) == 1:  # it goes on below pictures, which may find no room
                    self.put(built, pictures, x, y, endless[0], chance)
                if self.tiles.get(letter, "-") != "-":
                    self.put(built, pictures, x, y, self.tiles[letter], chance)
        return built, pictures

    def put(self, built, pictures, x, y, name, chance):
        is_endless, name = name.startswith("* "), name.removeprefix("* ")
        layer = LAYERS.get(name.split()[0], "plants")
        parts = [part for part in built.families.get(name, []) if "," in part]
        if not parts:
            return built.put(layer, x, y, name if name in built.ids else chance.choice(built.families[name]))
        places = [tuple(map(int, part.rsplit(" ", 1)[1].split(","))) for part in parts]
        if is_endless:
            wide, high = (max(sizes) + 1 for sizes in zip(*places))
            if len(self.rows[0]) % wide or len(self.rows) % high:
                raise SystemExit(f"patterns/{self.place}/{self.name}.txt: {name} has {wide} x {high} cells and would be cut where the drawing ends")
            return built.put(layer, x, y, f"{name} {x % wide},{y % high}")
        lowest, is_edge = max(j for _, j in places), self.name.startswith("middleground")
        if is_edge and "Sidewall" not in self.name and any(i for i, _ in places):
            raise SystemExit(f"patterns/{self.place}/{self.name}.txt: {name} is wider than one tile")
        for part, (i, j) in zip(parts, places):
            (built if "Sidewall" in self.name else pictures).put(
                layer, (x + i) % len(self.rows[0]), (y + j - lowest) % len(self.rows), part)

    def place_things(self):
        for y, row in enumerate(reversed(self.rows)):
            for x, letter in enumerate(row):
                for template, more in self.things.get(letter, []):
                    dx, dy = more.get("position", (0, 0))
                    yield {"template": f"_prefabs/{template}", **more, "position": [round(TILE * x + dx, 3), round(TILE * y + dy, 3)]}


def write(place, folder, kind, name, built, pictures=None, things=()):
    """As the generator looks for it."""
    stage = f"level1-7Chunk{STAGES[place]}"
    file = f"_{stage}/{stage}_{kind}_{name}"
    maps = {"tilemap": (file, built)}
    if pictures and any(map(any, pictures.layers.values())):
        maps["pictures"] = f"{file}_pictures", pictures
    for path, drawn in maps.values():
        autotile.save(RESOURCES / f"_tilemaps/{folder}/{path}.tmj", drawn)
    save(RESOURCES / f"_prefabs/{folder}/{file}.json", {"name": name, "children": [
        *({"name": part, "components": [{"type": "TileMap", "map": f"_tilemaps/{folder}/{path}"}]} for part, (path, _) in maps.items()),
        *things]})


def write_sets(place):
    text = (SOURCE / "patterns" / place / "sets.txt").read_text()
    names = autotile.names(place)
    for line in filter(None, text.splitlines()):
        name, families = line.split(None, 1)
        wanted = [family.strip() for family in families.split(",")]
        belongs = lambda tile, mark: any((tile + " ").startswith(mark + family + " ") for family in wanted)  # noqa: E731
        tiles = [tile for tile in names if belongs(tile, "") and not belongs("!" + tile, "")]
        built = builder(place)(autotile.Plan("." * (len(tiles) + ("-" in wanted)), place))
        for x, tile in enumerate(tiles):
            built.put("solid", x, 0, tile)
        write(place, "_chunkFillsets", "fillset", name, built)


def main(place, name=None, look=None):
    write_sets(place)
    for path in sorted((SOURCE / "patterns" / place).glob("*.txt")):
        if path.stem != "sets":
            pattern = Pattern(path, place)
            write(place, "_chunkPatterns", "pattern", pattern.name, *pattern.maps(), pattern.place_things())
    if name:
        stage = f"level1-7Chunk{STAGES[place]}"
        from PIL import Image
        drawn, *pictures = sorted((RESOURCES / f"_tilemaps/_chunkPatterns/_{stage}").glob(f"{stage}_pattern_{name}[._]*"))
        part = autotile.picture(drawn)
        for path in pictures:
            part.alpha_composite(autotile.picture(path))
        out = Image.new("RGBA", (part.width * 2, part.height * 2), "#7a4a6a")
        for x in range(2):
            for y in range(2):
                out.alpha_composite(part, (x * part.width, y * part.height))
        out.resize((out.width * 3, out.height * 3), Image.NEAREST).save(look or f"{name}.png")


if __name__ == "__main__":
    main(*sys.argv[1:])
