"""How plans become ground in the sky."""
import autotile
import layered


class Map(autotile.Map):
    growth = {"bent grass": 0.07, "moonflowers": 0.04}
    grass = 0.5

    def decorate(self):
        self.place_blocks("ground fossil", 0.02, lambda x, y: self.name("solid", x, y) == "ground deep 15")
        self.place_blocks("wall near moon window", 0.03, lambda x, y: self.name("wall", x, y) in ("wall near plain", "wall near bricks 0", "wall near bricks 1"), 14)


class Bare(layered.Bare, Map):
    def decorate(self):
        pass


class Column(layered.Column, Map):
    pass
