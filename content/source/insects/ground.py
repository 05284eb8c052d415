"""How plans become ground among the insects: # is earth under turf, R the wet earth of caves, B an old wall."""
import layered


class Map(layered.Map):
    growth = {"fern": 0.05, "bush": 0.03, "mushrooms": 0.05, "clover": 0.06}
    grass = 0.65

    def bury(self):
        self.place_blocks("wall near bee", 0.05, self.is_bare, 24)


class Bare(layered.Bare, Map):
    pass


class Column(layered.Column, Map):
    pass
