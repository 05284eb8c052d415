"""How plans become ground among the spikes: every floor is paved with bright stone, the mass below it is dark.

R is dark stone up to its surface, where spikes, pillars and faces come out of it; B is bright stone all through.
"""
import functools
import math
import random

import autotile


class Map(autotile.Map):
    growth = {"thistle": 0.07}
    grass = 0.35

    def is_bright(self, x, y):
        here = self.plan.at(x, y)
        return here == "B" or here == "#" and not all(self.plan.solid(x, y - n) for n in (1, 2))

    def earth(self, x, y, c):
        shape = self.shape(x, y)
        if self.is_bright(x, y):
            return self.put("solid", x, y, f"temple {shape} {(x + y % 2) % 3}")
        if shape != "fill":
            return self.put("solid", x, y, self.any_of(f"rock {shape}"))
        corners = [self.far[y + j][x + i] for j in (0, 1) for i in (0, 1)]
        for depth, name in ((3, "core"), (2, "deep")):
            bits = sum(1 << n for n, far in enumerate(corners) if far >= depth)
            if bits:
                chipped = bits == 15 and self.chance(0.14)
                return self.put("solid", x, y, self.any_of(f"ground chipped {name}") if chipped else f"ground {name} {bits}")
        self.put("solid", x, y, self.any_of("ground fill"))

    def plaster(self, x, y, wall):
        """Single bricks, two tiles long, each row set off by half of one; they thin out here and there."""
        brick, half = divmod(x + y % 2, 2)
        shown = random.Random(f"{brick} {y}").random() < 0.3 + 0.25 * math.sin(brick * 0.7 + y * 0.4)
        self.put("wall", x, y, f"{wall} bricks {half}" if shown else f"{wall} plain")

    def decorate(self):
        self.roots()
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                if self.plan.at(x, y) == "W":
                    for i, j in ((i, j) for i in range(2) for j in range(5)):
                        self.put("wall", x + i, y + j - 4, f"wall near window {i},{j}")
                elif self.wall_kind(x, y) == ":" and self.wall_kind(x, y - 1) == "." and not self.plan.solid(x, y - 1):
                    self.put("wall", x, y, "wall near waves 0")

    def roots(self):
        """Long ones wind through the heart of the rock, four tiles wide, three to a piece."""
        heart = {"ground core 15", *self.families["ground chipped core"]}
        cells = [(i, j) for j in range(3) for i in range(4)]

        def is_free(x, y):
            return all(self.name("solid", x + i, y + j) in heart for i, j in cells)
        for y in range(0, self.plan.height, 3):
            for x in range(0, self.plan.width, 4):
                pieces = 0
                while self.chance(0.06 if pieces == 0 else 0.9) and is_free(x, y + 3 * pieces):
                    pieces += 1
                for n in range(pieces if pieces > 1 else 0):
                    part = "tip" if n == 0 else "end" if n == pieces - 1 else self.random.choice(("left", "right"))
                    for i, j in cells:
                        self.put("solid", x + i, y + 3 * n + j, f"ground root {part} {i},{j}")


    def face(self, x, y):
        """Where a side wall goes on above and below, and is thick enough: on which side its air is, and how deep the cell lies."""
        rows = range(y - 1, y + 2)
        for air, way in ("left", 1), ("right", -1):
            for depth in 0, 1:
                edge = x - depth * way
                if (0 < y < self.plan.height - 1 and all(self.plan.at(edge - way, j) in ".:,oi" for j in rows) and
                        all(self.plan.solid(edge + i * way, j) for i in range(3) for j in rows) and
                        not any(self.is_bright(edge + i * way, y) and self.plan.at(edge, y) != "B" for i in (0, 1))):
                    return air, depth
        return None


class Bare(Map):
    """For the pieces of endless floors: patterns dress these when a floor is built (patterns.py)."""
    growth = {}

    def earth(self, x, y, c):
        if self.face(x, y):
            return self.put("solid", x, y, f"{'temple' if c == 'B' else 'rock'} face plain")
        super().earth(x, y, c)
        kind = self.name("solid", x, y) or ""
        if (x, y) in self.hearts:  # what is in there looks out from below a crust
            self.put("solid", x, y, "ground core 15")
            if kind.startswith("ground core") and kind != "ground core 15":
                self.put("front", x, y, kind.replace("ground core", "crust"))
        elif kind == "ground core 15" or kind.startswith("ground chipped core"):
            self.put("solid", x, y, "ground heart")

    @functools.cached_property
    def hearts(self):
        """The cells of dark rock that is large enough for a picture."""
        size = range(7)
        dark = {(x, y) for y in range(self.plan.height) for x in range(self.plan.width)
                if self.plan.solid(x, y) and any(self.far[y + j][x + i] >= 3 for i in (0, 1) for j in (0, 1))}

        def is_dark(x, y):  # to the left and right of the drawing it goes on; above and below there are other pieces
            return (min(max(x, 0), self.plan.width - 1), y) in dark
        whole = [(x, y) for y in range(self.plan.height) for x in range(-6, self.plan.width)
                 if all(is_dark(x + i, y + j) for i in size for j in size)]
        return {(x + i, y + j) for x, y in whole for i in size for j in size}

    def plaster(self, x, y, wall):
        self.put("wall", x, y, f"{wall} plain")

    def roots(self):
        pass

    def plant(self):
        pass


class Column(Map):
    """For the pieces that she falls through between two floors. No pattern dresses them."""
    def earth(self, x, y, c):
        super().earth(x, y, c)
        if self.face(x, y):
            air, depth = self.face(x, y)
            self.put("solid", x, y, f"rock face {air} {depth if air == 'left' else 1 - depth},{y % 16}")

    def decorate(self):
        super().decorate()
        bare = {"wall near plain", "wall near bricks 0", "wall near bricks 1"}
        for name, apart in ("wall near window", 12), ("wall near banner", 26):
            self.place_blocks(name, 0.06, lambda x, y: self.free(x, y) and self.name("wall", x, y) in bare, apart)
