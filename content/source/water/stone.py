"""Wet stone, painted tile by tile from what lies around each. It is lit from below, and silver where one can stand."""
import numpy as np

import palette
from edges import Edges
from pixels import clear

BLUE = ["#0f1429", "#151c36", "#1e2947", "#2a3859", "#3d5378", "#4f8f9c"]  # from the heart to the side; last what hangs over lit water
BLACK = [BLUE[0], "#0a1220", "#0d1728", "#12233a", "#2f7888", "#52bdc0"]  # before bright water: nearly a shadow, with a lit rim
TEAL = ["#143547", "#19394d", "#1f4b60", "#27566a", "#3d7383", "#9cc8c6"]  # dressed, for aqueducts in the mist
EDGE = [palette.NIGHT[7], palette.NIGHT[6], palette.ROCK[4], palette.ROCK[3]]
MIST_EDGE = [palette.NIGHT[7], palette.NIGHT[7], "#9cc8c6", "#4c8391"]
RAGGED = ((3, 3, 2, 2, 4, 4, 3, 2), (2, 2, 3, 3, 3, 2, 2, 2), (3, 4, 4, 3, 2, 2, 3, 3), (2, 2, 2, 3, 3, 4, 3, 2))


def wet(shape, variant=0, ramp=BLUE):
    """Rock. Upper edges are silver with a drop of mint here and there."""
    edge, x = Edges(shape), np.arange(8)
    north, east, south, west, *_ = shape
    tile = np.full((8, 8), ramp[3], object)
    ragged = np.array(RAGGED[variant % 4])
    wave = np.round(np.sin((np.mgrid[0:8, 0:8].sum(0)) * np.pi / 4 + variant * 2)).astype(int)
    tile[edge.near + wave > 6] = ramp[2]
    if variant % 2 and all(shape[:4]):
        tile[3, 2:5], tile[4, 3:6] = ramp[4] if ramp is BLUE else ramp[3], ramp[1]
    side = np.minimum(edge.left, edge.right)
    if ramp is BLUE:
        tile[edge.left < ragged[:, None]] = "#32446a"
        tile[edge.right < ragged[::-1, None]] = "#32446a"
    tile[side == 1] = ramp[4]
    tile[edge.down == 2] = ramp[2]
    tile[edge.down == 1] = np.where((x + variant * 3) % 7 == 2, ramp[4], ramp[5])[None, :].repeat(8, 0)[edge.down == 1]
    if not south and variant % 4 == 1:  # a drop that hangs
        tile[6, 4], tile[7, 4] = ramp[5], palette.WATER[3]
    return topped(tile, edge, shape, EDGE, variant)


def topped(tile, edge, shape, lines, variant):
    north, east, south, west, *_ = shape
    x = np.arange(8)
    for depth, color in ((4, lines[3]), (3, lines[2]), (2, lines[1]), (1, lines[0])):
        broken = {4: (x + variant * 3) % 4 < 2, 3: (x + variant) % 8 != 5}.get(depth, x >= 0)
        tile[(edge.up == depth) & broken[None, :]] = color
    if not north:
        if lines is EDGE:
            tile[0, (3 + 5 * variant) % 8] = palette.WATER[3]
            tile[1, (1 + 3 * variant) % 8] = palette.NIGHT[5]
        if not west:
            tile[0, 0] = lines[1]
        if not east:
            tile[0, 7] = lines[1]
    return tile


def dressed(shape, variant=0):
    """Blocks, 16 pixels long: variant 0 has the joint on its left."""
    edge, tile = Edges(shape), np.full((8, 8), TEAL[2], object)
    tile[7] = TEAL[1]
    tile[0] = np.where(np.arange(8) % 3 == 0, TEAL[2], TEAL[3])
    if variant % 2 == 0:
        tile[:, 0], tile[1:7, 1] = TEAL[1], TEAL[3]
    side = np.minimum(edge.left, edge.right)
    tile[side == 2], tile[side == 1] = TEAL[3], TEAL[4]
    tile[edge.down == 2], tile[edge.down == 1] = TEAL[4], TEAL[5]
    return topped(tile, edge, shape, MIST_EDGE, variant)


def slope(low, high, ramp, lines):
    """Stone that rises to the right, from low to high pixels above the tile's lower edge."""
    tile = clear(8, 8)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        colors = [*lines[:3], lines[3] if x % 4 < 2 else ramp[3], *[ramp[3]] * 5]
        for y in range(max(0, top), 8):
            tile[y, x] = colors[y - top]
    return tile
