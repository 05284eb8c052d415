"""How plans become ground in the well: # is blue rock, dark at heart, R is black before bright water, B is an aqueduct's stone."""
import layered


class Map(layered.Map):
    growth = {"kelp": 0.05, "stars": 0.05, "shells": 0.04}
    grass = 0.45

    def build(self, x, y, c):
        if c == "|":
            self.put("solid", x, y, f"waterfall broad {x % 4},{-4 * y % 16}")
        elif c == "~" and self.plan.at(x, y - 1) == "|":
            self.put("solid", x, y, f"water foam {3 * x % 8}")
        else:
            super().build(x, y, c)

    def bury(self):
        self.place_blocks("ground shell", 0.03, self.is_heart, 12)
        self.place_blocks("wall near months", 0.05, self.is_bare, 22)


class Bare(layered.Bare, Map):
    pass


class Column(layered.Column, Map):
    pass
