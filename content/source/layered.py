"""Ground of three kinds: #, R that grows dark at once, B that was built. And walls with arches in them.

Places build theirs with it in PLACE/ground.py. W is the lower left corner of a narrow arch, WW that of a gate, four tiles wide.
"""
import math
import random

import autotile


class Map(autotile.Map):
    chips = 0.06  # how many tiles of a heart have a stone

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
                chipped = name == "ground core" and bits == 15 and self.chance(self.chips)
                return self.put("solid", x, y, self.any_of("ground dark stone") if chipped else f"{name} {bits}")
        self.put("solid", x, y, self.any_of(f"{kind} fill"))

    def plaster(self, x, y, wall):
        """Its pattern is two tiles wide, each row set off by half of it; it thins out here and there."""
        whole, half = divmod(x + y % 2, 2)
        shown = random.Random(f"{whole} {y}").random() < 0.55 + 0.35 * math.sin(whole * 0.5 + y * 0.3)
        self.put("wall", x, y, f"{wall} bricks {half}" if shown else f"{wall} plain")

    def decorate(self):
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                if self.plan.at(x, y) == "W" and self.plan.at(x - 1, y) != "W":
                    name, wide, high = ("gate", 4, 6) if self.plan.at(x + 1, y) == "W" else ("window", 2, 5)
                    for i, j in ((i, j) for i in range(wide) for j in range(high)):
                        self.put("wall", x + i, y + j - high + 1, f"wall near {name} {i},{j}")
        self.bury()

    def bury(self):
        """What lies in the rock, and what is carved into bare walls."""

    def is_heart(self, x, y):
        return self.name("solid", x, y) in ("ground core 15", *self.families["ground dark stone"])

    def is_bare(self, x, y):
        return self.free(x, y) and self.name("wall", x, y) in {"wall near plain", "wall near bricks 0", "wall near bricks 1"}


class Hearts:
    """Goes before a place's Map where rock has a picture in it (rock.py)."""
    def earth(self, x, y, c):
        """A rim, and below it the heart."""
        corners = [self.far[y + j][x + i] for j in (0, 1) for i in (0, 1)]
        rim = sum(1 << n for n, far in enumerate(corners) if far >= 2)
        if c != "#" or not rim or self.shape(x, y) != "fill":
            return super().earth(x, y, c)
        self.put("solid", x, y, "ground deep 15")
        if rim < 15:
            self.put("front", x, y, f"crust {rim}")


class Bare(Hearts):
    """For the pieces of endless floors, which patterns dress when a floor is built (patterns.py)."""
    growth, chips = {}, 0

    def plaster(self, x, y, wall):
        self.put("wall", x, y, f"{wall} plain")

    def bury(self):
        pass

    def plant(self):
        pass


class Column(Hearts):
    """For the pieces that she falls through between two floors. No pattern dresses them."""
    def earth(self, x, y, c):
        super().earth(x, y, c)
        if self.name("solid", x, y) == "ground deep 15":
            self.put("solid", x, y, f"ground heart {x % 16},{y % 32}")
