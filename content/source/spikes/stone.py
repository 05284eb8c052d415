"""The two kinds of stone, painted tile by tile from what lies around each: bright slabs and dark rock with teeth."""
import numpy as np

import palette
from edges import Edges
from pixels import clear

BRIGHT = ["#3f355c", palette.PALE[0], "#5d5380", palette.PALE[1], "#8d80a2", palette.PALE[2], palette.PALE[3], palette.NIGHT[7]]
DARK = ["#161330", "#1e1a3d", "#231e46", "#29234f", "#322b5c", "#4b4277", "#7a6ea3", palette.PALE[1]]  # darker than any wall behind the play
SLAB = 3  # tiles


def bright(shape, variant=0):
    """Slabs, 24 pixels long: variant counts the tiles of one. The upper edge is white, so that one sees where to stand."""
    edge, tile = Edges(shape), np.full((8, 8), BRIGHT[2], object)
    north, east, south, west, *_ = shape
    x = np.arange(8) + 8 * (variant % SLAB)
    if north:  # below the first course the plaster has worn off in steps
        wear = 3 + np.abs(x % 12 - 6) // 2
        for y in range(8):
            tile[y] = np.where(y < wear, BRIGHT[2], BRIGHT[1])
        tile[7] = BRIGHT[0]
        if variant % SLAB == 1:
            tile[:7, 3], tile[:6, 4] = BRIGHT[0], BRIGHT[3]
    else:
        tile[4:7] = BRIGHT[3]
        tile[6] = np.where(x % 24 < 14, BRIGHT[2], BRIGHT[3])
        tile[7] = BRIGHT[1]
        if variant % SLAB == 0:
            tile[4:7, 0], tile[4:6, 1] = BRIGHT[1], BRIGHT[4]
    side = np.minimum(edge.left, edge.right)
    tile[side == 2] = BRIGHT[3]
    tile[side == 1] = BRIGHT[5]
    tile[edge.down == 1] = BRIGHT[0]
    for depth, color in ((4, BRIGHT[4]), (3, BRIGHT[5]), (2, BRIGHT[6]), (1, BRIGHT[7])):
        tile[edge.up == depth] = color
    if not north:  # worn corners
        if not west:
            tile[0, 0] = BRIGHT[6]
        if not east:
            tile[0, 7] = BRIGHT[6]
    return tile


SAW = ((3, 4, 5, 4, 3, 3, 2, 2), (2, 2, 3, 4, 4, 3, 3, 3), (3, 3, 2, 3, 4, 5, 4, 3), (2, 3, 3, 2, 2, 3, 3, 2))


def dark(shape, variant=0):
    """Rock with a light rim. Its underside is cut into teeth: look up, something may hang there."""
    edge = Edges(shape)
    north, east, south, west, *_ = shape
    tile = np.full((8, 8), DARK[2], object)
    y, x = np.mgrid[0:8, 0:8]
    wave = np.round(1.2 * np.sin(2 * np.pi * (x + y) / 8 + variant)).astype(int)
    tile[edge.near + wave <= 5] = DARK[3]
    rim = np.array(SAW[variant % 4])
    tile[edge.left <= rim[:, None]] = DARK[4]
    tile[edge.right <= rim[::-1, None]] = DARK[4]
    tile[np.minimum(edge.left, edge.right) == 1] = DARK[6]
    if not south:
        bite = 3 - np.minimum(np.arange(8), 7 - np.arange(8))
        left = edge.down - bite[None, :]
        tile[(left <= 3) & (x < 4)], tile[(left <= 3) & (x >= 4)] = DARK[4], DARK[3]
        tile[(left == 1)] = np.where(x < 4, DARK[5], DARK[4])[left == 1]
        tile[np.minimum(edge.left, edge.right) == 1] = DARK[6]
        tile[left < 1] = "bite"
    tile[edge.up == 3] = np.where(x % 4 == variant % 4, DARK[4], DARK[3])[edge.up == 3]
    tile[edge.up == 2] = DARK[4]
    tile[edge.up == 1] = DARK[7]
    return tile


def blend(outer, inner, corners):
    """Rock that grows darker towards some of its corners: 1 upper left, 2 upper right, 4 lower left, 8 lower right."""
    y, x = np.mgrid[0.5:8, 0.5:8] / 8
    weights = [(1 - x) * (1 - y), x * (1 - y), (1 - x) * y, x * y]
    dark = sum(w for bit, w in enumerate(weights) if corners >> bit & 1)
    saw = np.abs(np.arange(8) % 8 - 3.5) / 8 - 0.25  # three-cornered, and the same at both ends
    uneven = saw[None, :] * (1 if corners in (3, 12) else 0) + saw[:, None] * (1 if corners in (5, 10) else 0)
    return np.where(dark + uneven > 0.5, inner, outer).astype(object)


def slope(low, high):
    """Bright stone that rises to the right, from low to high pixels above the tile's lower edge."""
    tile = clear(8, 8)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        for y in range(max(0, top), 8):
            tile[y, x] = BRIGHT[(7, 6, 5, 4, 3, 3, 2, 2)[y - top]]
    return tile
