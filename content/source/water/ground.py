"""How plans become ground in the well: # is blue rock, dark at heart, R is black before bright water, B is an aqueduct's stone.

W is the lower left corner of a narrow arch in the wall, WW that of a gate, four tiles wide.
"""
import math
import random

import autotile


class Map(autotile.Map):
    growth = {"kelp": 0.05, "stars": 0.05, "shells": 0.04}
    grass = 0.45

    def build(self, x, y, c):
        if c == "|":
            self.put("solid", x, y, f"waterfall broad {x % 4},{-4 * y % 16}")
        elif c == "~" and self.plan.at(x, y - 1) == "|":
            self.put("solid", x, y, f"water foam {3 * x % 8}")
        else:
            super().build(x, y, c)

    def earth(self, x, y, c):
        shape = self.shape(x, y)
        if c == "B":
            return self.put("solid", x, y, f"temple {shape} {(x + y) % 2}")
        kind = "rock" if c == "R" else "ground"
        if shape != "fill":
            return self.put("solid", x, y, self.any_of(f"{kind} {shape}"))
        corners = [self.far[y + j][x + i] for j in (0, 1) for i in (0, 1)]
        for depth, name in ((2, "rock deep"),) if c == "R" else ((3, "ground core"), (2, "ground deep")):
            bits = sum(1 << n for n, far in enumerate(corners) if far >= depth)
            if bits:
                chipped = name == "ground core" and bits == 15 and self.chance(0.06)
                return self.put("solid", x, y, self.any_of("ground dark stone") if chipped else f"{name} {bits}")
        self.put("solid", x, y, self.any_of(f"{kind} fill"))

    def plaster(self, x, y, wall):
        """Scales, two tiles wide, each row set off by half of one; they thin out here and there."""
        scale, half = divmod(x + y % 2, 2)
        shown = random.Random(f"{scale} {y}").random() < 0.55 + 0.35 * math.sin(scale * 0.5 + y * 0.3)
        self.put("wall", x, y, f"{wall} bricks {half}" if shown else f"{wall} plain")

    def decorate(self):
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                if self.plan.at(x, y) == "W" and self.plan.at(x - 1, y) != "W":
                    name, wide, high = ("gate", 4, 6) if self.plan.at(x + 1, y) == "W" else ("window", 2, 5)
                    for i, j in ((i, j) for i in range(wide) for j in range(high)):
                        self.put("wall", x + i, y + j - high + 1, f"wall near {name} {i},{j}")
        self.place_blocks("ground shell", 0.03, lambda x, y: self.name("solid", x, y) in ("ground core 15", *self.families["ground dark stone"]), 12)
        bare = {"wall near plain", "wall near bricks 0", "wall near bricks 1"}
        self.place_blocks("wall near months", 0.05, lambda x, y: self.free(x, y) and self.name("wall", x, y) in bare, 22)
