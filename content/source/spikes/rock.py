"""The rock of the kinds of floors: what is violet in the halls is ash around the towers, black in the works, and warm among the briars."""
from dataclasses import dataclass

import palette
import tiles

from .stone import BRIGHT, DARK


@dataclass
class Shades:
    dark: list
    bright: list
    shadow: str  # of a ceiling on the wall

    def draw(self):
        colors = dict(zip(DARK + BRIGHT, self.dark + self.bright))
        for family in "ground", "rock", "temple", "crust", "slope", "ledge", "tuft", "pebbles", "moss", "slim thistle", "strand":
            tiles.recolor(family, colors)
        tiles.recolor("ceiling shadow near", {next(c for c in tiles.tiles[200][0].flat if c): self.shadow})


KINDS = {
    "towers": Shades(["#252433", "#2d2c3e", "#343348", "#3c3a52", "#4a4762", "#635f7c", "#9089a0", "#a39cae"],
                     ["#47435a", "#5c566e", "#6b6580", "#7f7890", "#989098", "#bdb4bc", palette.PALE[3], palette.NIGHT[7]], "#8d8796"),
    "works": Shades(["#0f0b16", "#16101e", "#1b1425", "#21192d", "#2e223c", "#4a344c", "#7d5560", "#a87a72"],
                    ["#1f1828", "#2c2234", "#352a3e", "#46364a", "#66505e", "#96706a", "#d8c0a8", palette.FIRE[5]], "#0b0911"),
    "wilds": Shades(["#20101f", "#2b1628", "#341b2e", "#3e2236", "#523044", "#744a58", "#ab7a72", "#d6a98c"],
                    ["#42263a", "#573444", "#6b4450", "#855a5c", "#a67a6c", "#cfa588", "#f0d8a8", palette.FIRE[5]], "#a07054"),
}
