"""How plans become ground in the furnace: # is cold iron, R black iron with a rim of embers, B firebrick in the steam."""
import layered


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

    def bury(self):
        self.place_blocks("ground cog", 0.02, self.is_heart, 14)
        self.place_blocks("wall near wheel", 0.02, self.is_bare, 26)


class Bare(layered.Bare, Map):
    pass


class Column(layered.Column, Map):
    pass
