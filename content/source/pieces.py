"""Turns the drawn pieces of a place's endless floors into templates and maps, and composes its floors (floors.py).

    pieces.py spikes                 # all pieces of pieces/spikes/, and the rooms that every place has: those of pieces/common/,
                                     # and of pieces/challenge/, between which a challenge lies
    pieces.py spikes bait look.png   # the same, and a picture of one in all its variants, plain and mirrored

A piece is a text: how she comes and goes, the drawing, what stands where.

    right, left
    ###...S...######   ###...S...######
    ###............#   ###............#
    ##########.1.###   ######.....1.###
    #########...E...   #########...E...

    1 switchPlatform {"children": [...]}

- The letters are those of stages (autotile.py). Open cells have a wall behind them; `,` is a darker one.
- She falls in at S, moving right or left, and out at E. Both openings are 7 cells wide, with the letter in their middle:
  so every piece fits below every other. All around it the rock goes on by itself.
- Further drawings beside the first are the same piece for better players: the second from the second rank on, the third
  for the third.
- `*` is a pearl, `+` a gem worth 5, `$` one worth 10, more in the last places, in the middle of their cells. Three and more
  `*` in a row or a column are a trail: its pearls are spread evenly, and every fourth is a gem.
- `'` is a pearl that no challenge asks for. It lies where she can't take all: beside another way down.
- `&&&` is a trail, too, in a row or a column, for a greedy way: whoever takes all of it gets a prize. Challenges need such trails:
  one or two in most pieces. They begin where she lands and end where she leaves the ground, so that she must see to leave one.
- A trail of `"` is the same where no challenge asks for it: she can't take all, or it only lies in her way, to be left alone
  when it ends with a skull.
- Any other mark is named below the drawing: it is the lower edge of its cell, and what stands there a template with what a
  scene would write beside it. With `"iTileTrack": "here"` the thing rides the rail that its cell is part of.
  STAGE is that of the place, as in 1_2.
- A shaft of light falls through the way out.
- `between LShape` and the like in place of the directions: a piece of the column between two floors.
"""
import importlib
import json
import re
import sys
from pathlib import Path

import autotile
from floors import Floors
from trails import PICKUPS, pickups, trails

SOURCE = Path(__file__).parent
RESOURCES = SOURCE.parent / "resources"
STAGES = {"spikes": "1-2", "water": "1-3", "insects": "1-4", "furnace": "1-5", "sky": "1-6"}
ROCK, PASSAGE, OPENING = 14, 3, 7  # cells of rock beside a piece; least depth and width of its openings
BESIDE_COLUMN = 60  # there the generator adds none, and she sees it from the far end of the last piece
RANKS = {1: [None], 2: [["Rank0"], ["Rank1", "Rank2"]], 3: [["Rank0"], ["Rank1"], ["Rank2"]]}
TILE = 0.4
SHAFTS = {"water": "coolShaft"}


class Piece:
    def __init__(self, path, place, light_color=None):
        self.name, self.place, self.light_color = path.stem, place, light_color
        first, *things = re.split(r"\n\s*\n", path.read_text().strip())
        way, drawing = first.split("\n", 1)
        self.way = way.split()
        rows = [re.split(r" {2,}", row.strip()) for row in drawing.splitlines()]
        if len({len(row) for row in rows}) > 1 or len(rows[0]) > 3:
            self.refuse("its rows show different numbers of variants")
        self.things = {}
        for line in filter(None, "\n".join(things).splitlines()):
            mark, template, *more = line.replace("STAGE", STAGES[place].replace("-", "_")).split(None, 2)
            self.things.setdefault(mark, []).append((template, json.loads(more[0]) if more else {}))
        width = max(len(part) for row in rows for part in row)
        variants = [[row[n].ljust(width, "#") for row in rows] for n in range(len(rows[0]))]
        above = 0 if "MainCharacterSpawn" in self.way else self.missing(variants, 1)  # there she stands right below the way in
        below = self.missing(variants, -1)
        self.variants = [self.surround(rows, above, below) for rows in variants]
        self.width, self.height = len(self.variants[0][0]), len(self.variants[0])
        if any(self.find(n, mark) != self.find(0, mark) for n in range(len(self.variants)) for mark in "SE"):
            self.refuse("its variants have their openings in different places")

    def refuse(self, why):
        raise SystemExit(f"pieces/{self.place}/{self.name}.txt: {why}")

    def missing(self, variants, step):
        """Rows that an opening needs to be deep enough, so that the rock between two pieces looks whole."""
        def depth(rows):
            first, *others = (re.sub("[^#]", ".", row) for row in rows[::step])
            return next((n for n, row in enumerate(others, 1) if row != first), len(rows))
        return max(0, PASSAGE - min(map(depth, variants)))

    def surround(self, rows, above, below):
        """The openings go on through the rock above and below, and so does the rock on both sides."""
        for row, mark in (rows[0], "S"), (rows[-1], "E"):
            middle, half = row.find(mark), OPENING // 2
            if middle < half or row != "#" * (middle - half) + "." * half + mark + "." * half + "#" * (len(row) - middle - half - 1):
                self.refuse(f"its {'first' if mark == 'S' else 'last'} row must be rock with an opening of {OPENING} cells around {mark}")
        rows = [rows[0]] + [rows[0].replace("S", ".")] * above + rows[1:-1] + [rows[-1].replace("E", ".")] * below + [rows[-1]]
        beside = "#" * (BESIDE_COLUMN if self.way[0] == "between" else ROCK)
        return [beside + row + beside for row in rows]

    def rides(self, mark):
        return '"here"' in json.dumps(self.things.get(mark, []))

    def plan(self, variant):
        """Behind what stands there, the wall and the rails go on."""
        rows = self.variants[variant]

        def drawn(x, y):
            mark = rows[y][x]
            if not (mark in self.things or mark in '.SE&"' or mark in PICKUPS):
                return mark
            beside = "".join(rows[j][i] for i, j in ((x - 1, y), (x + 1, y), (x, y - 1), (x, min(y + 1, len(rows) - 1))))
            return next(c for c in beside if c in "oi") if self.rides(mark) else "," if "," in beside else ":"
        return autotile.Plan("\n".join("".join(drawn(x, y) for x in range(len(rows[0]))) for y in range(len(rows))), self.place)

    def find(self, variant, mark):
        return [(x, self.height - 1 - y) for y, row in enumerate(self.variants[variant]) for x, c in enumerate(row) if c == mark]

    def map(self, variant, kind=None):
        kind = kind or ("Column" if self.way[0] == "between" else "Bare")
        built = builder(self.place, kind)(self.plan(variant), seed=sum(map(ord, self.name)) + variant)
        for mark, tile in ("S", "way in"), ("E", "way out"):
            x, y = self.find(variant, mark)[0]
            built.put("solid", x, self.height - 1 - y, tile)
        return built

    def place_things(self, variant):
        placed = []
        for mark, things in self.things.items():
            for template, more in things:
                for x, y in self.find(variant, mark):
                    dx, dy = more.get("position", (0, 0))
                    thing = {"template": f"_prefabs/{template}", **more}
                    thing["position"] = at(x + dx / TILE, y - 0.5 + dy / TILE)
                    if self.rides(mark):
                        folder = f"/rank{variant}" if len(self.variants) > 1 else ""
                        track = f'"iTileTrack": [{x}, {y}], "tileTrackTileMap": "{folder}/tilemap"'
                        thing = json.loads(json.dumps(thing).replace('"iTileTrack": "here"', track))
                    placed.append(thing)

        def cells(mark):
            return self.find(variant, mark)

        if any(len(trail) == 1 for mark in '&"' for trail in trails(cells(mark))):
            self.refuse("a trail of & or \" has at least three cells, in a row or a column")
        placed += [{"template": f"_prefabs/{template}", "position": at(*cell), **more} for template, cell, more in pickups(cells, self.place)]
        return placed + self.light(variant)

    def light(self, variant):
        """Marks the way out from afar."""
        if self.way[0] == "between":
            return []
        above, below = 7, 9
        (x, y), = self.find(variant, "E")
        colored = [{"name": part, "components": [{"type": "Sprite", "color": self.light_color}]} for part in ("light", "haze")]
        return [{"template": f"_prefabs/_lighting/{SHAFTS.get(self.place, 'shaft')}", "position": at(x, y + above), "scale": [2.4, (above + below) * TILE, 1],
                 **({"children": colored} if self.light_color else {})}]

    def walls(self):
        """Boxes for what is solid: the column's pieces are pictures only. Her shadow falls wherever she can stand."""
        rows, boxes = self.variants[0][::-1], []
        for y, row in enumerate(rows):
            for run in re.finditer("#+|=+", row):
                above = next((box for box in boxes if box[0] == run.span() and box[2] == y), None)
                if above:
                    above[2] = y + 1
                else:
                    boxes.append([run.span(), y, y + 1])

        def sprite(left, right, top):
            return "EmptySpriteShadow" if top < len(rows) and set(rows[top][left:right]) - set("#=") else "EmptySprite"

        return [{"name": "wall", "position": [round(TILE * ((left + right) / 2 - 0.5), 3), round(TILE * ((low + high) / 2 - 0.5), 3)],
                 "components": [{"type": "BoxCollider", "size": [round(TILE * (right - left), 3), round(TILE * (high - low), 3)]}, sprite(left, right, high)]}
                for (left, right), low, high in boxes]

    def data(self):
        """Many pieces share one file."""
        if self.way[0] == "between":
            return "between" + self.way[1], {"isUsedBetweenGeneratedFloors": True, "betweenGeneratedFloorChunkType": self.way[1]}
        start, end = (word.strip(",") for word in self.way)
        return f"{start}To{end.title()}", {"startMovingRight": start == "right", "endMovingRight": end == "right"}

    def path_of_map(self, variant):
        suffix = f"-{variant}" if len(self.variants) > 1 else ""
        return RESOURCES / f"_tilemaps/_chunks/{STAGES[self.place]}/{self.name}{suffix}.tmj"

    def write(self, folder):
        name, data = self.data()
        save(RESOURCES / f"_chunkData/{name}.json", data)
        children = []
        for variant, ranks in enumerate(RANKS[len(self.variants)]):
            path = self.path_of_map(variant)
            autotile.save(path, self.map(variant))
            here = [{"name": "tilemap", "layer": 8, "components": [
                {"type": "TileMap", "map": str(path.relative_to(RESOURCES).with_suffix("")), "material": f"_materials/level{STAGES[self.place]}"}]}]
            here += self.place_things(variant) + (self.walls() if self.way[0] == "between" else [])
            children += [{"name": f"rank{variant}", "components": [{"type": "LevelGenerationDifficultyRanked", "difficultyRank": ranks}],
                          "children": here}] if ranks else here
        save(folder / f"{self.name}.json", {
            "name": self.name, "components": [{"type": "LevelGenerationChunk", "levelGenerationChunkData": f"_chunkData/{name}"}],
            "children": children})


def at(x, y):
    return [round(TILE * x, 3), round(TILE * y, 3)]


def builder(place, kind="Map"):
    """Some kinds of ground are built otherwise than that of stages, if the place says so."""
    ground = importlib.import_module(f"{place}.ground") if (SOURCE / place / "ground.py").exists() else autotile
    return getattr(ground, kind, ground.Map)


def save(path, content):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(written(content) + "\n")


LONG = "children", "sections", "parts", "levelLayouts", "levelLayoutSlots", "levelLayoutSlotSections"


def written(thing, indent=" "):
    """As a person would write it: a line for each object."""
    if isinstance(thing, list):
        return "[" + ", ".join(written(each, indent) for each in thing) + "]"
    if not isinstance(thing, dict):
        return json.dumps(thing)
    fields = []
    for key, value in thing.items():
        if value and key in LONG and (key != "children" or "name" in thing):
            lines = ",\n".join(f"{indent} {written(each, indent + '  ')}" for each in value)
            fields.append(f'\n{indent}"{key}": [\n{lines}]')
        else:
            fields.append(f' "{key}": {written(value, indent)}')
    return "{" + ",".join(fields).lstrip(" ") + "}"


def write_maps_of(place):
    """An empty map to build floors in, and one that pairs the tiles that are each other's mirror images."""
    stage = STAGES[place]
    autotile.save(RESOURCES / f"_tilemaps/_chunks/{stage}/_floors.tmj", builder(place)(autotile.Plan(".", place)))
    ids = autotile.names(place)
    pairs = [(name, name.replace("left", "right")) for name in ids
             if name.startswith(("slope left", "rock slope left", "temple slope left", "spikes left", "rail bend left", "hidden rail bend left"))]
    mirrored = builder(place)(autotile.Plan("." * len(pairs), place))
    for x, (left, right) in enumerate(pairs):
        mirrored.put("solid", x, 0, left)
        mirrored.put("wall", x, 0, right)
    autotile.save(RESOURCES / f"_tilemaps/_chunks/{stage}/_mirrored.tmj", mirrored)


def picture(piece):
    """All variants side by side, below them their mirror images."""
    from PIL import Image, ImageOps
    margin, tile = (ROCK - 4) * 8, 8
    parts = []
    for variant in range(len(piece.variants)):
        dressed = piece.path_of_map(variant).with_name("_look.tmj")  # as patterns would do it, more or less
        autotile.save(dressed, piece.map(variant, "Column"))
        part = autotile.picture(dressed)
        dressed.unlink()
        for thing in piece.place_things(variant):
            shown = "_lighting" not in thing["template"] and first_frame(thing["template"])
            if shown:
                x, y = (value / TILE for value in thing["position"])
                part.alpha_composite(shown, (round((x + 0.5) * tile - shown.width / 2), round((piece.height - y - 0.5) * tile - shown.height)))
        parts.append(part.crop((margin, 0, part.width - margin, part.height)))
    width, height = parts[0].size
    out = Image.new("RGBA", ((width + tile) * len(parts), 2 * height + tile))
    for n, part in enumerate(parts):
        out.paste(part, (n * (width + tile), 0))
        out.paste(ImageOps.mirror(part), (n * (width + tile), height + tile))
    return out.resize((out.width * 3, out.height * 3), Image.NEAREST)


def first_frame(template):
    """What a thing looks like, more or less."""
    from PIL import Image
    text = (RESOURCES / f"{template}.json").read_text()
    named, clip = re.search(r'"(?:sheet|library)": "([^"]+)"', text), re.search(r'"clip": "([^"]+)"', text)
    if not named:
        copied = re.search(r'"template": "([^"]+)"', text)
        return copied and first_frame(copied[1])
    sheet = json.loads((RESOURCES / f"{named[1]}.json").read_text())
    first = next((tag["from"] for tag in sheet["meta"].get("frameTags", []) if tag["name"] == (clip[1] if clip else "idle")), 0)
    box = sheet["frames"][first]["frame"]
    image = Image.open(RESOURCES / f"{named[1]}.png").convert("RGBA")
    return image.crop((box["x"], box["y"], box["x"] + box["w"], box["y"] + box["h"]))


def main(place, name=None, look=None):
    stage, floors = STAGES[place], Floors(SOURCE / "floors" / f"{place}.txt", STAGES[place])
    folder = RESOURCES / f"_prefabs/_chunks/{stage}"
    drawn = {path.stem: path for of in ("common", place) for path in (SOURCE / "pieces" / of).glob("*.txt")}
    for guest in floors.pieces():
        path = SOURCE / "pieces" / f"{guest}.txt"
        if path.stem not in drawn and not path.exists():
            floors.refuse(f"there is no piece {guest}")
        drawn.setdefault(path.stem, path)
    lights = floors.lights()
    pieces = [Piece(path, place, lights.get(name)) for name, path in sorted(drawn.items())]
    for piece in pieces:
        piece.write(folder)
    rooms = [Piece(path, place) for path in sorted((SOURCE / "pieces/challenge").glob("*.txt"))]
    for room in rooms:
        room.write(RESOURCES / f"_prefabs/_challengeRooms/{stage}")
    write_maps_of(place)
    save(RESOURCES / f"_prefabs/_levelGenerators/level{stage}.json", floors.generator())
    save(RESOURCES / f"_prefabs/_levelGenerators/mirrored{stage}.json", floors.mirrored())
    written = {folder / f"{piece.name}.json" for piece in pieces} | {piece.path_of_map(n) for piece in pieces + rooms for n in range(len(piece.variants))}
    for path in [*folder.glob("*.json"), *(RESOURCES / f"_tilemaps/_chunks/{stage}").glob("*.tmj")]:
        if path not in written and not path.stem.startswith("_"):
            path.unlink()  # its drawing is gone
    if name:
        picture(next(piece for piece in pieces + rooms if piece.name == name)).save(look or f"{name}.png")


if __name__ == "__main__":
    main(*sys.argv[1:])
