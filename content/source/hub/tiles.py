"""Draws the tiles of this place; `tiles.py hub` writes them.

A hall of blue stone below the house: those of the ruins, coloured anew, and walls of long bricks.
"""
import numpy as np

import palette
import tiles
from pixels import LETTERS

WALL = dict(b="#151a36", h="#1b2244", d="#0f1329", e="#232c54")
STONE = dict(zip(palette.ROCK, ["#101530", "#18203e", "#2b3a60", "#3c5079", palette.NIGHT[5], palette.NIGHT[6]]))


def draw():
    for family in "temple", "rock", "ground", "slope", "pebbles":
        tiles.recolor(family, STONE)
    tiles.recolor("slope", {LETTERS[grass]: stone for grass, stone in zip("edcb", (palette.NIGHT[6], palette.NIGHT[5], "#3c5079", "#2b3a60"))})
    tiles.recolor("wall near", {tiles.NEAR[c]: WALL[c] for c in "bhde"})
    tiles.recolor("ceiling shadow near", {tiles.NEAR["d"]: WALL["d"]})
    brick = np.full((8, 16), WALL["h"], object)
    brick[0], brick[7], brick[:, 15] = WALL["e"], WALL["d"], WALL["d"]
    for half in range(2):
        tiles.redraw(f"wall near bricks {half}", brick[:, 8 * half:8 * half + 8])
    for number, (picture, name, info, opacity) in tiles.tiles.items():  # and nothing sounds like turf
        tiles.tiles[number] = picture, name, info.replace(" stepSound:grass", ""), opacity
