"""How plans become ground in the furnace: # is cold iron, R black iron with a rim of embers, B firebrick in the steam."""
import math
import random

import layered

SHADES = "ground fill", "ground deep", "ground core", "ground dusk", "rock dusk", "rock deep"  # from cold iron to black
REACH = 5  # cells
AROUND = [(i, j, math.hypot(i + 0.5, j + 0.5)) for i in range(-REACH, REACH) for j in range(-REACH, REACH)]  # a corner


class Map(layered.Map):
    growth = {"pipe": 0.04, "scrap": 0.05}
    grass = 0.12

    def earth(self, x, y, c):
        """Plates are two tiles long, along floors and walls alike."""
        shape, seam = self.shape(x, y), (x + y) % 2
        if c == "B" or shape == "fill":
            super().earth(x, y, c)
        else:
            self.put("solid", x, y, f"rock {shape} {seam}" if c == "R" else f"ground {shape} {seam + 2 * self.chance(0.15)}")

    def build(self, x, y, c):
        depth = self.depths.get((x, y), 0) if c == "%" else 0
        if depth > 1:
            name = {2: "body 1" if self.chance(0.3) else "body 0", 3: "dim 0", 4: "low 0"}.get(depth, f"deep {int(self.chance(0.2))}")
            self.put("solid", x, y, f"lava {name}")
        else:
            super().build(x, y, c)

    def mix(self):
        """Where two kinds of rock meet in the depth, each turns into the other over some cells."""
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                here, around = self.plan.at(x, y), {self.plan.at(x + i, y + j) for i, j, _ in AROUND}
                if here not in "#RB" or "R" not in around or self.shape(x, y) != "fill":
                    continue
                if here == "B":
                    away = min(self.away(x, y, "R"), self.away(x + 1, y + 1, "R"))
                    dark = round(9.5 - 1.7 * away + random.Random(f"{x} {y}").uniform(-1, 1))
                    if dark > 0:
                        self.put("solid", x, y, f"temple dusk {2 * min(dark, 8) - 2 + (x + y) % 2}")
                elif "#" in around:
                    corners = [self.shade(x + i, y + j) for j in (0, 1) for i in (0, 1)]
                    darkest = max(corners)
                    bits = sum(1 << n for n, each in enumerate(corners) if each == darkest)
                    self.put("solid", x, y, f"{SHADES[darkest]} {bits if darkest else 0}")

    def shade(self, x, y):
        """Of the iron at the upper left corner of a cell. The border winds."""
        winding = math.sin(x * 0.9 + y * 0.35) + math.sin(y * 0.8 - x * 0.45 + 2)
        black = min(max((self.away(x, y, "#") - self.away(x, y, "R") + 0.8 * winding) / 5 + 0.5, 0), 1)
        deep = min(max(self.far[y][x], 1), 3) - 1
        return round(deep * (1 - black) + (4 + min(deep, 1)) * black)

    def away(self, x, y, c):
        """How far a corner is from the middle of the nearest such cell."""
        return min((away for i, j, away in AROUND if self.plan.at(x + i, y + j) == c), default=REACH)

    def bury(self):
        self.mix()
        self.place_blocks("ground cog", 0.02, self.is_heart, 14)
        self.place_blocks("wall near wheel", 0.02, self.is_bare, 26)


class Bare(layered.Bare, Map):
    pass


class Column(layered.Column, Map):
    pass
