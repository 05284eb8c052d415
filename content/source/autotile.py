"""Turns a plan of solid and empty cells into a map of good-looking tiles.

    autotile.py plan.txt map.tmj     # from a drawing in text
    autotile.py map.tmj              # again, after its layer "plan" was changed in Tiled

A plan says what is where, never which picture. In Tiled each cell of "plan" holds the tile named in PLAN:

    #  earth                       /  ground that rises to the right: / steep, // and //// gentle
    .  open air                    \\  the same to the left
    :  a wall behind the play      ^ v < >  spikes that point up, down, left, right
    ,  a darker, farther wall      =  ledge, solid from above only
    R  bare rock, B  temple stone  X  invisible block
    ~  water   |  waterfall        o  rail, i  hidden rail
    %  lava    !  lavafall
    P  pillar, two cells wide      U  urn, I  idol, N  reeds: their lower left corner
    W  a window among the spikes, likewise

A plan that begins with a line like "place spikes" takes the tiles of that place; the ruins need none.
The same plan always gives the same map. What the designer puts into the layers "behind" and "front" stays.
"""
import importlib
import json
import math
import os
import random
import sys
from pathlib import Path

import tiled

TILEMAPS = Path(__file__).parent.parent / "resources/_tilemaps"
LAYERS = {"wall": 3, "plants": 4, "behind": 5, "rails": 1, "hidden rails": 2, "solid": 0, "front": 6}  # back to front: number in the game
BY_HAND = "behind", "front"
PLAN = {"#": "ground fill 0", "/": "slope right 1 0", "\\": "slope left 1 0", "=": "ledge middle", "X": "invisible block",
        ":": "wall near plain", ",": "wall far plain", "~": "water surface 0", "%": "lava surface 0", "|": "waterfall 0",
        "!": "lavafall 0", "^": "spikes up 0", "v": "spikes down 0", "<": "spikes left 0", ">": "spikes right 0",
        "o": "rail level", "i": "hidden rail level",
        "R": "rock NESWnesesw 0", "B": "temple fill 0", "P": "pillar shaft 0,0", "U": "urn 0,1", "I": "idol 0,1", "N": "reeds 0,1",
        "W": "wall near window 0,4"}


def tileset(place):
    """tiles.tsj for the ruins and for places that have drawn no tiles yet, tilesSpikes.tsj for the spikes."""
    own = TILEMAPS / f"tiles{place.title()}.tsj"
    return own if own.exists() else TILEMAPS / "tiles.tsj"


def names(place):
    return {tile["type"]: tile["id"] for tile in json.loads(tileset(place).read_text())["tiles"]}


class Plan:
    def __init__(self, text, place=""):
        rows = [row for row in text.splitlines() if row]
        if rows[0].startswith("place "):
            place = rows.pop(0).split()[1]
        self.place = place
        self.width, self.height = max(map(len, rows)), len(rows)
        self.rows = [row.ljust(self.width, ".").replace(" ", ".") for row in rows]

    def at(self, x, y):
        """The cell, or the nearest one when that place is outside."""
        return self.rows[min(max(y, 0), self.height - 1)][min(max(x, 0), self.width - 1)]

    def solid(self, x, y):
        return self.at(x, y) in "#RB/\\"

    def air_distance(self, reach=3):
        """For each corner between cells: how far away the next open cell is, in cells."""
        far = [[reach] * (self.width + 1) for _ in range(self.height + 1)]
        for y in range(-1, self.height + 1):
            for x in range(-1, self.width + 1):
                if not self.solid(x, y):
                    for j in range(max(0, y - reach), min(self.height, y + reach + 1) + 1):
                        for i in range(max(0, x - reach), min(self.width, x + reach + 1) + 1):
                            away = max(x - i, i - x - 1, y - j, j - y - 1, 0)
                            far[j][i] = min(far[j][i], away)
        return far


    def depths(self):
        """For each cell of water or lava: how many rows below the top of its pool it lies."""
        depths = {}
        for y in range(self.height):
            for x in range(self.width):
                if self.at(x, y) in "~%" and (x, y) not in depths:
                    pool = [(x, y)]  # the first cell found is one of the highest
                    for i, j in pool:
                        depths[i, j] = j - y
                        pool += {(i + a, j + b) for a, b in ((1, 0), (-1, 0), (0, 1), (0, -1))
                                 if 0 <= i + a < self.width and 0 <= j + b < self.height
                                 and self.at(i + a, j + b) == self.at(x, y)} - set(pool)
        return depths


class Map:
    """Layers of tile numbers, 0 for none, as Tiled counts them (one more than in the tileset).

    A place that builds some letters otherwise has a class Map of its own, derived from this one, in PLACE/ground.py.
    """
    growth = {"fern": 0.05, "bush": 0.05, "bells": 0.04}  # plants of several tiles, and how often they stand on earth
    grass = 0.6

    def __init__(self, plan, seed=1):
        self.plan, self.ids, self.random = plan, names(plan.place), random.Random(seed)
        self.layers = {name: [0] * (plan.width * plan.height) for name in LAYERS}
        self.far, self.depths = plan.air_distance(), plan.depths()
        self.called = {number: name for name, number in self.ids.items()}
        self.families = {}
        for name in self.ids:
            self.families.setdefault(name.rsplit(" ", 1)[0], []).append(name)
        for y in range(plan.height):
            for x in range(plan.width):
                self.build_wall(x, y)
                self.build(x, y, plan.at(x, y))
        self.decorate()
        for name, share in self.growth.items():
            self.place_blocks(name, share, self.free, 10, stands=True)
        self.plant()

    def decorate(self):
        self.place_blocks("ground fossil", 0.02, lambda x, y: self.name("solid", x, y) == "ground deep 15")
        self.place_blocks("wall near medallion", 0.02, lambda x, y: self.name("wall", x, y) == "wall near plain", 12)

    def put(self, layer, x, y, name):
        if 0 <= x < self.plan.width and 0 <= y < self.plan.height:
            self.layers[layer][y * self.plan.width + x] = self.ids[name] + 1

    def name(self, layer, x, y):
        inside = 0 <= x < self.plan.width and 0 <= y < self.plan.height
        return self.called.get(self.layers[layer][y * self.plan.width + x] - 1) if inside else None

    def place_blocks(self, name, share, fits, apart=8, stands=False):
        """Puts pictures of several tiles into places that fit, far enough apart. What stands needs earth below it."""
        parts = [tuple(map(int, part.rsplit(" ", 1)[1].split(","))) for part in self.families[name]]
        layer, placed = {"wall": "wall", "ground": "solid"}.get(name.split()[0], "plants"), []
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                if (self.chance(share) and all(fits(x + i, y + j) for i, j in parts)
                        and (not stands or all(self.plan.at(x + i, y + j + 1) in "#" for i, j in parts if (i, j + 1) not in parts))
                        and all(abs(x - i) + abs(y - j) >= apart for i, j in placed)):
                    placed.append((x, y))
                    for i, j in parts:
                        self.put(layer, x + i, y + j, f"{name} {i},{j}")

    def free(self, x, y):
        return self.plan.at(x, y) in ".:,oi" and not self.name("plants", x, y)

    def any_of(self, family):
        return self.random.choice(self.families[family])

    def chance(self, share):
        return self.random.random() < share

    def build(self, x, y, c):
        if c in "#RB":
            self.earth(x, y, c)
        elif c in "/\\":
            self.slope(x, y, c)
        elif c == "=":
            left, right = ("=" if c == "=" else "#" if c in "#RB" else "." for c in (self.plan.at(x + d, y) for d in (-1, 1)))
            end = {"#=": "at left wall", "=#": "at right wall", ".=": "left", "=.": "right", ".#": "left", "#.": "right", "..": "alone"}.get(left + right, "middle")
            self.put("solid", x, y, f"ledge {end}")
        elif c in "^v<>":
            self.put("solid", x, y, self.any_of("spikes " + {"^": "up", "v": "down", "<": "left", ">": "right"}[c]))
        elif c in "~%":
            kind, surface = "water" if c == "~" else "lava", self.plan.at(x, y - 1) not in "~%|!#RB"
            depth, bright = self.depths[x, y], 3 if c == "~" else 1
            layer = "dim 0" if depth == bright + 1 else f"{'body' if depth <= bright else 'deep'} {int(self.chance(0.2))}"
            self.put("solid", x, y, f"{kind} surface 0" if surface else f"{kind} {layer}")
        elif c in "|!":
            self.put("solid", x, y, ("water" if c == "|" else "lava") + "fall 0")
        elif c == "X":
            self.put("solid", x, y, "invisible block")
        elif c in "oi":
            self.rail(x, y, c)
        elif c == "P":
            self.pillar(x, y)
        elif c in "UIN":
            for i, j in ((0, 0), (1, 0), (0, 1), (1, 1)):
                self.put("plants", x + i, y + j - 1, f"{PLAN[c].split()[0]} {i},{j}")

    def pillar(self, x, y):
        left = x
        while left > 0 and self.plan.at(left - 1, y) == "P":
            left -= 1
        above, below = self.plan.at(x, y - 1), self.plan.at(x, y + 1)
        part = ("foot" if below != "P" else "shaft" if above == "P" and (y + left) % 5 else "joint" if above == "P" else
                "capital" if self.plan.solid(x, y - 1) else "broken")
        self.put("plants", x, y, f"pillar {part} {(x - left) % 2},0")

    def shape(self, x, y):
        """Which neighbours are solid, in the words of the tiles' names."""
        solid = self.plan.solid
        n, e, s, w = solid(x, y - 1), solid(x + 1, y), solid(x, y + 1), solid(x - 1, y)
        corners = (n and e and solid(x + 1, y - 1), s and e and solid(x + 1, y + 1),
                   s and w and solid(x - 1, y + 1), n and w and solid(x - 1, y - 1))
        words = "".join(word for word, here in zip(("N", "E", "S", "W", "ne", "se", "sw", "nw"), (n, e, s, w, *corners)) if here)
        return "fill" if words == "NESWneseswnw" else words or "alone"

    def earth(self, x, y, c):
        shape = self.shape(x, y)
        if c == "B":
            return self.put("solid", x, y, f"temple {shape} {(x + y) % 2}")
        if shape != "fill":
            wet = any(self.plan.at(x + i, y + j) in "~%|!" for i, j in ((0, -1), (-1, 0), (1, 0), (-1, -1), (1, -1)))
            return self.put("solid", x, y, self.any_of(f"{'rock' if wet or c == 'R' else 'ground'} {shape}"))
        dark = sum(bit for bit, (i, j) in zip((1, 2, 4, 8), ((0, 0), (1, 0), (0, 1), (1, 1))) if self.far[y + j][x + i] >= 2)
        if dark == 15 and self.chance(0.08):
            self.put("solid", x, y, self.any_of("ground dark stone"))
        else:
            self.put("solid", x, y, f"ground deep {dark}" if dark else self.any_of("ground fill"))

    def slope(self, x, y, c):
        left = right = x
        while left > 0 and self.plan.at(left - 1, y) == c:
            left -= 1
        while right + 1 < self.plan.width and self.plan.at(right + 1, y) == c:
            right += 1
        length, step = right - left + 1, x - left if c == "/" else right - x
        if length not in (1, 2, 4):
            raise SystemExit(f"row {y}, column {left}: a slope is 1, 2 or 4 cells long, not {length}")
        ground = {"R": "rock ", "B": "temple "}.get(self.plan.at(x, y + 1), "")
        self.put("solid", x, y, f"{ground}slope {'right' if c == '/' else 'left'} {length} {step}")
        beside = left - 1 if c == "/" else right + 1
        if self.plan.at(beside, y) in "~%":  # the liquid goes on behind the slope
            self.build(beside, y, self.plan.at(beside, y))
            self.put("wall", x, y, self.name("solid", beside, y))

    def rail(self, x, y, c):
        ways = "".join(word for word, (i, j) in {"u": (0, -1), "d": (0, 1), "l": (-1, 0), "r": (1, 0)}.items()
                       if 0 <= x + i < self.plan.width and 0 <= y + j < self.plan.height and self.plan.at(x + i, y + j) == c)
        piece = {"ur": "bend right up", "ul": "bend left up", "dl": "bend left down", "dr": "bend right down",
                 "u": "upright", "d": "upright", "ud": "upright"}.get(ways, "level")
        self.put("rails" if c == "o" else "hidden rails", x, y, ("rail " if c == "o" else "hidden rail ") + piece)

    def wall_kind(self, x, y):
        """The wall behind a cell. Behind things it is that of their neighbours."""
        here = self.plan.at(x, y)
        if here in ".:,":
            return here
        beside = (self.plan.at(x + i, y + j) for i, j in ((0, -1), (-1, 0), (1, 0), (0, 1), (-1, -1), (1, -1), (-1, 1), (1, 1)))
        return next((c for c in beside if c in ":,"), ".")

    def build_wall(self, x, y):
        kind = self.wall_kind(x, y)
        ways = {(1, 0): "right", (-1, 0): "left", (0, 1): "down", (0, -1): "up"}
        corners = {(1, 1): "lower right", (-1, 1): "lower left", (1, -1): "upper right", (-1, -1): "upper left"}

        def edge(other):
            sides = [word for (i, j), word in ways.items() if self.wall_kind(x + i, y + j) == other]
            straight = " ".join(sides[:1] + [word for word in sides[1:] if {sides[0], word} & {"up", "down"} and
                                             {sides[0], word} & {"left", "right"}][:1])
            return straight or next((word for (i, j), word in corners.items() if self.wall_kind(x + i, y + j) == other), None)

        name = None
        if kind == ".":
            name = next((f"wall {word} edge {edge(c)}" for c, word in ((":", "near"), (",", "far")) if edge(c)), None)
        elif kind == "," and edge(":"):
            name = f"wall far beside near {edge(':')}"
        if name:
            return self.put("wall", x, y, self.any_of(name))
        if kind != ".":
            self.plaster(x, y, "wall near" if kind == ":" else "wall far")

    def plaster(self, x, y, wall):
        """Bricks show in patches, where it has gone."""
        patch = math.sin(x * 0.55 + y * 0.21) + math.sin(y * 0.63 - x * 0.17) + self.random.uniform(-0.35, 0.35)
        word = "bricks" if patch > 1.2 else "worn" if patch > 0.75 else "scratched" if self.chance(0.06) else None
        self.put("wall", x, y, self.any_of(f"{wall} {word}") if word else f"{wall} plain")

    def plant(self):
        """Grass, pebbles and shadows along the edges of the open."""
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                here, above, below = (self.plan.at(x, y + j) for j in (0, -1, 1))
                if not self.free(x, y):
                    continue
                if above in "#R" and self.wall_kind(x, y) != ".":
                    self.put("plants", x, y, self.any_of("ceiling shadow " + ("near" if self.wall_kind(x, y) == ":" else "far")))
                if below == "#" and self.chance(self.grass):
                    self.put("plants", x, y, self.any_of("tuft"))
                elif below in "#RB" and self.chance(0.12):
                    self.put("plants", x, y, self.any_of("pebbles"))
                elif below == "R" and here == "." and self.chance(0.45):
                    self.put("plants", x, y, self.any_of("silver grass"))
                elif above == "#" and self.chance(0.2):
                    self.put("plants", x, y, self.any_of("moss"))


def read(path):
    """The plan of a map, and the layers that were painted by hand."""
    content = tiled.load(path)
    layers = {layer["name"]: layer["data"] for layer in content["layers"] if layer["type"] == "tilelayer"}
    place = Path(content["tilesets"][0]["source"]).stem.removeprefix("tiles").lower()
    letters = {number + 1: letter for name, number in names(place).items() for letter, tile in PLAN.items() if name == tile}
    data, width = layers["plan"], content["width"]
    strange = next((place for place, tile in enumerate(data) if tile and tile not in letters), None)
    if strange is not None:
        raise SystemExit(f'{path}: layer "plan", column {strange % width}, row {strange // width}: not a tile of plans')
    text = "".join(letters.get(tile, ".") for tile in data)
    plan = Plan("\n".join(text[n:n + width] for n in range(0, len(text), width)), place)
    return plan, {name: layers[name] for name in BY_HAND if name in layers}


def write(path, plan, painted={}):
    has_own = plan.place and (Path(__file__).parent / plan.place / "ground.py").exists()
    built = (importlib.import_module(f"{plan.place}.ground").Map if has_own else Map)(plan)
    built.layers |= painted
    save(path, built)


def save(path, built):
    plan = built.plan
    built.layers["plan"] = [built.ids[PLAN[c]] + 1 if c in PLAN else 0 for row in plan.rows for c in row]
    layers = []
    for number, (name, data) in enumerate(built.layers.items(), 1):
        layer = {"type": "tilelayer", "id": number, "name": name, "x": 0, "y": 0, "width": plan.width, "height": plan.height,
                 "visible": name in LAYERS, "opacity": 1, "data": data}
        if name in LAYERS:
            layer["properties"] = [{"name": "index", "type": "int", "value": LAYERS[name]}]
        layers.append(layer)
    content = {
        "type": "map", "version": "1.10", "tiledversion": "1.10.2", "orientation": "orthogonal", "renderorder": "right-down",
        "width": plan.width, "height": plan.height, "tilewidth": 8, "tileheight": 8, "infinite": False,
        "nextlayerid": len(layers) + 1, "nextobjectid": 1,
        "tilesets": [{"firstgid": 1, "source": os.path.relpath(tileset(plan.place), path.parent)}], "layers": layers}
    tiled.save(path, content)


def picture(path):
    """The map as the player sees it."""
    from PIL import Image
    content = tiled.load(path)
    tiles = path.parent / content["tilesets"][0]["source"]
    sheet = Image.open(tiles.parent / json.loads(tiles.read_text())["image"]).convert("RGBA")
    columns = sheet.width // 8
    out = Image.new("RGBA", (content["width"] * 8, content["height"] * 8))
    for layer in content["layers"]:
        for place, tile in enumerate(layer["data"]):
            if tile and layer["visible"]:
                x, y = (tile - 1) % columns * 8, (tile - 1) // columns * 8
                out.alpha_composite(sheet.crop((x, y, x + 8, y + 8)), (place % content["width"] * 8, place // content["width"] * 8))
    return out


if __name__ == "__main__":
    *text, target = map(Path, sys.argv[1:])
    write(target, Plan(text[0].read_text())) if text else write(target, *read(target))
