"""Dresses a map that was painted by hand with plain tiles. Plans need none of this: autotile.py does it by itself.

    dress.py walls map.tmj      # frays the walls behind the play, where they end and where they meet
    dress.py cracks map.tmj     # breaks edges of earth here and there, and lets ceilings throw shadows
    dress.py plain map.tmj      # takes all of that away again

Each run draws anew.
"""
import random
import sys
from pathlib import Path

import autotile
import tiled

FLIPS = 0x80000000, 0x40000000, 0x20000000  # as Tiled marks them: mirrored, upside down, turned
NEAR, FAR, OPEN = "nf."

# A cell, its neighbour to one side, the one above or below, and the one between them: near wall, far wall, or open.
# Then which side is meant, and what the cell becomes. The last row that fits decides.
BETWEEN_WALLS = """
    fnfn -+ wall far beside near left            fnfn ++ wall far beside near right
    ffnn +- wall far beside near down            ffnn ++ wall far beside near up
    fnff ++ wall far beside near right           fnff -+ wall far beside near left
    ffnf +- wall far beside near down            ffnf ++ wall far beside near up
    fffn ++ wall far beside near upper right     fffn -+ wall far beside near upper left
    fffn +- wall far beside near lower right     fffn -- wall far beside near lower left
    fnnn +- wall far beside near right down      fnnn -- wall far beside near left down
    fnnn -+ wall far beside near left up         fnnn ++ wall far beside near right up"""
AROUND_A_WALL = """
    .n.n -+ wall near edge left                  .n.n ++ wall near edge right
    .n.. -+ wall near edge left                  .n.. ++ wall near edge right
    ..nn +- wall near edge down                  ..n. +- wall near edge down
    ..nn -+ wall near edge up                    ..n. -+ wall near edge up
    ...n -- wall near edge lower left            ...n ++ wall near edge upper right
    ...n -+ wall near edge upper left            ...n +- wall near edge lower right
    .nnn +- wall near edge right down            .nnn -- wall near edge left down
    .nnn ++ wall near edge right up              .nnn -+ wall near edge left up"""
WHERE_ALL_MEET = """
    .fnn +- wall near and far edge 563           .fnn -- wall near and far edge 564
    f.nn +- wall far beside near down            .fnn ++ wall near and far edge 579
    .fnn -+ wall near and far edge 580           f.nn ++ wall far beside near up
    .nfn +- wall near and far edge 561           fn.n ++ wall far beside near right
    .nfn -- wall near and far edge 562           fn.n -+ wall far beside near left
    .nfn ++ wall near and far edge 577           .nfn -+ wall near and far edge 578"""


def rules():
    around_far = AROUND_A_WALL.replace("near", "far")
    for text in BETWEEN_WALLS, AROUND_A_WALL, around_far, WHERE_ALL_MEET:
        for line in text.strip().splitlines():
            for rule in (part for part in line.split("  ") if part.strip()):
                cells, side, name = rule.split(None, 2)
                if text is around_far:
                    cells = cells.replace(NEAR, FAR)
                dx, dy = (1 if sign == "+" else -1 for sign in side)
                yield list(zip(cells, ((0, 0), (dx, 0), (0, dy), (dx, dy)))), name.strip()


class Painted:
    """A map of Tiled. Rows count from below."""
    def __init__(self, content, tiles):
        self.content, self.width, self.height = content, content["width"], content["height"]
        self.layers = {layer["name"]: layer["data"] for layer in content["layers"] if layer["type"] == "tilelayer"}
        self.ids, self.names = tiles, {number + 1: name for name, number in tiles.items()}

    def place(self, x, y):
        return (self.height - 1 - y) * self.width + x if 0 <= x < self.width and 0 <= y < self.height else None

    def at(self, layer, x, y):
        """The name of the tile, empty without one; None outside."""
        place = self.place(x, y)
        return None if place is None else self.names.get(self.layers[layer][place] & ~sum(FLIPS), "")

    def put(self, layer, x, y, name, flips=0):
        """Any tile that is called so; no name empties the cell."""
        fitting = [name] if name in self.ids else [tile for tile in self.ids if tile.rsplit(" ", 1)[0] == name]
        self.layers[layer][self.place(x, y)] = self.ids[random.choice(fitting)] + 1 + flips if name else 0

    def cells(self):
        return ((x, y) for y in range(self.height) for x in range(self.width))


# Walls

def wall_kind(name):
    return NEAR if name.startswith("wall near") and "edge" not in name else FAR if name.startswith("wall far") and "edge" not in name else OPEN


def fray_walls(painted):
    table = list(rules())
    kinds = {(x, y): wall_kind(painted.at("wall", x, y)) for x, y in painted.cells()}
    for x, y in painted.cells():
        for cells, name in table:
            if all(kinds.get((x + i, y + j)) == kind for kind, (i, j) in cells):
                painted.put("wall", x, y, name)


# Earth

def is_shadow(name):
    return name.startswith(("ceiling shadow", "ceiling crumbs"))


def crack(painted):
    crack_walls(painted)
    shade_ceilings(painted)
    crack_floors(painted)


def crack_walls(painted):
    """Earth beside the open: nine in ten stay whole, the lowest one may break off."""
    for x, y in painted.cells():
        if not 1 <= x <= painted.width - 2 or y < 2 or not painted.at("solid", x, y).startswith(("ground fill 0", "wall cracked", "wall end")):
            continue
        is_open = {side: painted.at("solid", x + dx, y) == "" or painted.at("solid", x + dx, y).startswith("ceiling shadow")
                   for side, dx in (("right", 1), ("left", -1))}
        side = next((side for side in is_open if is_open[side]), None)
        if not side:
            continue
        below = painted.at("solid", x, y - 1)
        if random.random() <= 0.9:
            painted.put("solid", x, y, "ground fill 0")
        elif below == "" or below.startswith("ceiling shadow"):
            painted.put("solid", x, y, f"wall end cracked {side}")
            painted.put("solid", x, y - 1, "")
        else:
            painted.put("solid", x, y, f"wall cracked {side}")


def shade_ceilings(painted):
    whole = "ground fill", "ground deep", "ground dark", "ground fossil", "earth", "temple step", "floor cracked"
    for x, y in painted.cells():
        here, above, behind = painted.at("solid", x, y), painted.at("solid", x, y + 1), painted.at("wall", x, y)
        if (here and not is_shadow(here)) or not above or not above.startswith(whole) or above.endswith("top"):
            continue
        kind = wall_kind(behind)
        if kind != OPEN:
            word = "near" if kind == NEAR else "far"
            painted.put("solid", x, y, f"ceiling shadow {word}", random.choice((0, FLIPS[0])))
            if random.random() > 0.3:
                painted.put("wall", x, y, f"wall {word} scratched", sum(flip for flip in FLIPS if random.random() > 0.5))
        elif not behind:
            painted.put("solid", x, y, "ceiling crumbs")


def crack_floors(painted):
    for x, y in painted.cells():
        open_side = next((side for side, dx in (("right", 1), ("left", -1)) if painted.at("solid", x + dx, y) == ""), None)
        if not 1 <= x <= painted.width - 2 or y > painted.height - 2 or not open_side:
            continue
        if painted.at("solid", x, y) in ("floor plain", "floor cracked left", "floor cracked right"):
            if random.random() <= 0.5:
                mend_floor(painted, x, y)
            else:
                painted.put("solid", x, y, f"floor cracked {open_side}")
                if random.random() > 0.5:
                    painted.put("solid", x, y + 1, f"floor cracked {open_side} top")


def mend_floor(painted, x, y):
    painted.put("solid", x, y, "floor plain")
    painted.put("solid", x, y + 1, "tuft 0")


def make_plain(painted):
    for x, y in painted.cells():
        wall, solid = painted.at("wall", x, y), painted.at("solid", x, y)
        if "edge" in wall:
            painted.put("wall", x, y, "")
        elif "beside near" in wall:
            painted.put("wall", x, y, "wall far plain")
        if is_shadow(solid):
            painted.put("solid", x, y, "")
            if "scratched" in wall:
                painted.put("wall", x, y, f"{' '.join(wall.split()[:2])} plain")
        elif solid in ("floor cracked left", "floor cracked right"):
            mend_floor(painted, x, y)
        elif solid.startswith(("wall cracked", "wall end")):
            painted.put("solid", x, y, "ground fill 0")


def main(what, file):
    path = Path(file)
    content = tiled.load(path)
    place = Path(content["tilesets"][0]["source"]).stem.removeprefix("tiles").lower()
    painted = Painted(content, autotile.names(place))
    {"walls": fray_walls, "cracks": crack, "plain": make_plain}[what](painted)
    tiled.save(path, content)


if __name__ == "__main__":
    main(*sys.argv[1:])
