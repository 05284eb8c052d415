"""Earth under turf, the wet earth of caves, and old walls, painted tile by tile from what lies around each."""
import numpy as np

import palette
from edges import Edges
from pixels import clear

MOSS, STONE = palette.MOSS, palette.STONE
EARTH = ["#121829", "#1b243a", "#26334c", "#36465c", "#4c6070", "#6b8a8a"]  # from the heart to its sides
CAVE = [EARTH[0], "#0d1520", "#111d2b", "#172838", "#25485a", "#2f6f78"]
BRICK = ["#1a1219", "#231722", "#33212a", "#432c33", "#5d3f3f", "#8a5f50"]  # of old walls; warm, but never red
TURF = [MOSS[4], MOSS[3], MOSS[2], MOSS[1]]
GLOWING_TURF = ["#4fb3a0", "#2f8f86", "#1d5f63", "#17404a"]
SILL = [STONE[5], STONE[4], STONE[2], BRICK[4]]
ROOT = "#4d4438", "#6b5c48"


def soil(shape, variant=0, ramp=EARTH, turf=TURF):
    """Soft clods below a fringe of blades. Roots come out below."""
    edge, x = Edges(shape), np.arange(8)
    north, east, south, west, *_ = shape
    tile = np.full((8, 8), ramp[3], object)
    clod = np.round(1.3 * np.sin(np.mgrid[0:8, 0:8][0] * np.pi / 2 + variant) * np.cos(np.mgrid[0:8, 0:8][1] * np.pi / 4 + variant)).astype(int)
    tile[edge.near + clod > 6] = ramp[2]
    if variant in (1, 3) and all(shape[:4]):  # a stone
        tile[3, 2:5], tile[4, 2:5], tile[4, 5], tile[5, 3:5] = ramp[4], ramp[3], ramp[1], ramp[1]
    side = np.minimum(edge.left, edge.right)
    tile[(side + clod) == 2], tile[side == 1] = ramp[4], ramp[5]
    if not south:
        tile[edge.down == 1] = ramp[1]
        tile[edge.down == 2] = np.where((x * 3 + variant) % 5 < 2, ramp[1], ramp[2])[None, :].repeat(8, 0)[edge.down == 2]
        for n, i in enumerate(((1, 5), (3, 6), (2, 4), (0, 5))[variant % 4]):
            tile[5:8 - n, i] = ROOT[n]
        if not west:
            tile[7, 0] = "bite"
        if not east:
            tile[7, 7] = "bite"
    for depth in (4, 3, 2, 1):
        blade = (x * 5 + variant * 3) % 7
        reach = {1: x >= 0, 2: x >= 0, 3: blade < 5, 4: blade < 2}[depth]
        tile[(edge.up == depth) & reach[None, :]] = turf[depth - 1]
    if not north:
        tile[0, (variant * 3 + 1) % 8] = turf[1]
        for open_side, column in ((not west, 0), (not east, 7)):
            if open_side:  # it hangs over the edge
                tile[0:2, column], tile[2:4, column] = turf[1], turf[2]
    return tile


def bricks(shape, variant=0):
    """Two courses of worn bricks; each third is split by a root. Variant 0 has the joint on its left."""
    edge, tile, x = Edges(shape), np.full((8, 8), BRICK[2], object), np.arange(8)
    for top, joint in ((0, 0 if variant % 2 == 0 else None), (4, 4 if variant % 2 == 0 else None)):
        tile[top], tile[top + 3] = BRICK[3], BRICK[1]
        if joint is not None:
            tile[top:top + 4, joint] = BRICK[1]
    side = np.minimum(edge.left, edge.right)
    tile[side == 1] = BRICK[4]
    tile[edge.down == 2], tile[edge.down == 1] = BRICK[3], BRICK[5]
    for depth in (4, 3, 2, 1):
        reach = x >= 0 if depth < 4 else x % 4 < 3
        tile[(edge.up == depth) & reach[None, :]] = SILL[depth - 1]
    if not shape[0]:
        for open_side, column in ((not shape[3], 0), (not shape[1], 7)):
            if open_side:
                tile[0, column] = SILL[1]
    return tile


def slope(low, high, ramp=EARTH, turf=TURF):
    """It rises to the right, from low to high pixels above the tile's lower edge."""
    tile = clear(8, 8)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        colors = [*turf[:2], turf[2] if x % 4 else ramp[3], turf[3] if x % 3 else ramp[3], *[ramp[3]] * 4]
        for y in range(max(0, top), 8):
            tile[y, x] = colors[y - top]
    return tile
