"""How plans become the hall: a shell of cut stone around dark rock, and patches of bricks on its walls. Nothing grows."""
import random

import autotile


class Map(autotile.Map):
    growth = {}
    grass = 0

    def earth(self, x, y, c):
        near = any(not self.plan.solid(x + i, y + j) for j in range(-2, 3) for i in range(-2, 3))
        super().earth(x, y, "B" if near else c)

    def plaster(self, x, y, wall):
        brick, half = divmod(x + y % 2, 2)
        shown = random.Random(f"{brick // 3} {y // 3}").random() < 0.42
        self.put("wall", x, y, f"{wall} bricks {half}" if shown else f"{wall} plain")

    def plant(self):
        """Shadows below the ceilings alone."""
        for y in range(self.plan.height):
            for x in range(self.plan.width):
                if self.plan.at(x, y) == ":" and self.plan.solid(x, y - 1):
                    self.put("plants", x, y, self.any_of("ceiling shadow near"))
        self.repeat_stairs(26, 13)

    def repeat_stairs(self, columns, rows):
        """They never end, for she is led back by one turn of them. So each turn looks the same."""
        width = self.plan.width
        for layer in self.layers.values():
            for place in reversed(range(60 * width)):
                if place % width < 38:
                    layer[place] = layer[place + rows * width + columns]
