"""The rock of the kinds of floors: violet masonry in the halls, ash around the towers, black in the works,
and warm among the briars."""
from dataclasses import dataclass

import numpy as np

import palette
import tiles
from rock import redraw_heart
from rock_hearts import buried, courses, strands

from .murals import mixed
from .stone import BRIGHT, DARK

HALLS = buried(courses(16, 20, 44, 5, 0.5), (30, 60, 24, "arch"), (96, 190, 24, "arch"))


@dataclass
class Recolored:
    """The same tiles in other colours, around another heart."""
    dark: list
    bright: list
    shadow: str  # of a ceiling on the wall
    heart: np.ndarray

    def draw(self):
        colors = dict(zip(DARK + BRIGHT, self.dark + self.bright))
        for family in ("ground", "rock", "temple", "crust", "slope", "ledge", "tuft", "pebbles", "moss", "slim thistle",
                       "strand"):
            tiles.recolor(family, colors)
        tiles.recolor("ceiling shadow near", {next(c for c in tiles.tiles[200][0].flat if c): self.shadow})
        redraw_heart([mixed(self.dark[0], palette.NIGHT[0], 0.4), self.dark[0], self.dark[2], self.dark[4]], self.heart)


KINDS = {
    "towers": Recolored(
        ["#252433", "#2d2c3e", "#343348", "#3c3a52", "#4a4762", "#635f7c", "#9089a0", "#a39cae"],
        ["#47435a", "#5c566e", "#6b6580", "#7f7890", "#989098", "#bdb4bc", palette.PALE[3], palette.NIGHT[7]],
        "#8d8796",
        buried(courses(8, 16, 33, 6, 0.45), (40, 70, 15, "moon"), (100, 180, 12, "moon"))),
    "works": Recolored(
        ["#0f0b16", "#16101e", "#1f1829", "#21192d", "#2e223c", "#4a344c", "#7d5560", "#a87a72"],
        ["#1f1828", "#2c2234", "#352a3e", "#46364a", "#66505e", "#96706a", "#d8c0a8", palette.FIRE[5]], "#0b0911",
        buried(strands(9, 1.5, 3, 20), (36, 60, 24, "wheel"), (100, 150, 18, "cog"), (30, 220, 15, "wheel"))),
    "wilds": Recolored(
        ["#20101f", "#2b1628", "#361c30", "#3e2236", "#523044", "#744a58", "#ab7a72", "#d6a98c"],
        ["#42263a", "#573444", "#6b4450", "#855a5c", "#a67a6c", "#cfa588", "#f0d8a8", palette.FIRE[5]], "#a07054",
        strands(8, 4.0, 11, 16)),
}
