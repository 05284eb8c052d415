"""Cast iron: plates with seams and rivets over basalt, and the pieces that machines are made of."""
import numpy as np

import palette
from edges import Edges
from pixels import clear

NIGHT, ROCK, FIRE, HONEY, STONE = palette.NIGHT, palette.ROCK, palette.FIRE, palette.HONEY, palette.STONE

# Heart, basalt, plate, light beside a seam, side, lower edge; then the lines of the upper edge, from above.
COLD = ["#15162c", "#1c1d38", "#33365a", "#454869", ROCK[3], HONEY[0]], [ROCK[5], ROCK[4], ROCK[3], ROCK[1]]
BLACK = ["#0d0a12", "#130f19", "#1f1623", "#37222a", HONEY[1], HONEY[2]], [FIRE[5], FIRE[4], HONEY[1], "#130f19"]
BRICK = ["#2a2029", "#352831", "#4d3a42", "#5f4850", "#8a6a5e", "#b08a74"], [NIGHT[7], "#e8d5be", "#b79a86", "#46343d"]


def plates(shape, seam=0, metal=COLD, worn=False):
    """They are 16 pixels long and lie along the nearest edge; seam 0 has the joint on its left, or above."""
    ramp, lines = metal
    edge, at = Edges(shape), np.arange(8)
    tile = np.full((8, 8), ramp[2], object)
    lies = np.minimum(edge.up, edge.down) <= np.minimum(edge.left, edge.right)
    along = np.where(lies, at[None, :], at[:, None])
    if seam == 0:
        tile[along == 0], tile[along == 1] = ramp[1], ramp[3]
    depth = np.minimum(np.minimum(edge.up, edge.down), np.minimum(edge.left, edge.right))
    tile[edge.near == 7], tile[edge.near > 7] = ramp[3], ramp[1]
    rivet = (depth == 5) & (along == (4 if seam == 0 else 5))
    tile[rivet], tile[np.roll(rivet, 1, 0) & (depth > 4)] = ramp[4], ramp[1]
    if worn:  # rust runs down from a rivet
        tile[np.roll(rivet, 2, 0) & (depth > 3)] = HONEY[0]
    tile[np.minimum(edge.left, edge.right) == 1] = ramp[4]
    tile[edge.down == 2], tile[edge.down == 1] = ramp[1], ramp[5]
    return topped(tile, edge, shape, lines)


def topped(tile, edge, shape, lines):
    for depth, color in zip((4, 3, 2, 1), lines[::-1]):
        tile[edge.up == depth] = color
    if not shape[0]:
        for is_open, column in ((not shape[3], 0), (not shape[1], 7)):
            if is_open:
                tile[0, column] = lines[1]
    return tile


def firebrick(shape, variant=0):
    """Two courses to a tile. Variant 0 has the joint on its left."""
    ramp, lines = BRICK
    edge, tile = Edges(shape), np.full((8, 8), ramp[2], object)
    for top, joint in ((0, 0 if variant % 2 == 0 else None), (4, 4 if variant % 2 == 0 else None)):
        tile[top], tile[top + 3] = ramp[3], ramp[1]
        if joint is not None:
            tile[top:top + 4, joint] = ramp[1]
    tile[np.minimum(edge.left, edge.right) == 1] = ramp[4]
    tile[edge.down == 2], tile[edge.down == 1] = ramp[1], ramp[4]
    return topped(tile, edge, shape, lines)


def slope(low, high, metal):
    """A plate on its side that rises to the right, from low to high pixels above the tile's lower edge."""
    ramp, lines = metal
    tile = clear(8, 8)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        colors = [*lines, *[ramp[2]] * 3, *[ramp[1]] * 2]
        for y in range(max(0, top), 8):
            tile[y, x] = colors[y - top]
    return tile


# Pieces of machines ---------------------------------------------------------------------------------------------------

def shifted(solid, dx, dy):
    """What falls out on one side does not come in on the other."""
    out, (h, w) = np.zeros_like(solid), solid.shape
    out[max(0, dy):min(h, h + dy), max(0, dx):min(w, w + dx)] = solid[max(0, -dy):min(h, h - dy), max(0, -dx):min(w, w - dx)]
    return out


def shape(width, height, *parts):
    """Boxes and polygons, ("box", left, top, right, bottom) or ("poly", x, y, ...), with their last row and column."""
    from PIL import Image, ImageDraw
    image = Image.new("1", (width, height))
    pen = ImageDraw.Draw(image)
    draw = {"box": pen.rectangle, "poly": pen.polygon, "oval": pen.ellipse}
    for kind, *points in parts:
        draw[kind](points, fill=1, **({"outline": 1} if kind == "poly" else {}))
    return np.array(image)


def cast(solid, left=ROCK[3], warm=True):
    """A cast piece: cold light from above, warm light from below."""
    out = clear(solid.shape[1], solid.shape[0])
    out[solid] = ROCK[2]
    top, bottom = solid & ~shifted(solid, 0, 1), solid & ~shifted(solid, 0, -1)
    out[solid & ~shifted(solid, -1, 0)], out[solid & ~shifted(solid, 1, 0)] = ROCK[1], left
    out[bottom] = ROCK[1]
    if warm:
        out[shifted(bottom, 0, -1) & solid & ~top], out[bottom] = ROCK[1], HONEY[0]
    out[shifted(top, 0, 1) & solid], out[top] = ROCK[4], ROCK[5]
    return out
