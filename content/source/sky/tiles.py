"""Draws the tiles of this place; `tiles.py sky` writes them.

They are the earth of the ruins, which the night has covered with frost: # in its own shade, R darker, B pale and built.
"""
import numpy as np

import palette
import rock
import tiles
from pixels import art

from . import kinds

NIGHT, ROCK, STONE, MOSS = palette.NIGHT, palette.ROCK, palette.STONE, palette.MOSS
FROST = dict(zip(MOSS, NIGHT[2:7]))
DARK = dict(zip(ROCK[1:], ROCK)) | dict(zip(MOSS, NIGHT[1:6]))
MARBLE = dict(zip(STONE, ["#262a4c", ROCK[2], ROCK[3], ROCK[4], ROCK[5], NIGHT[7]]))
NEAR = dict(b="#262a52", h="#343964", d="#1d2145", e="#4a4d7c")
FAR = dict(b="#121730", h="#1b2140", d="#0d1124", e="#262b54")

PLANTS = {
    "bent grass": """
        ................
        ................
        ................
        ................
        ................
        .............5..
        ..........556...
        .....55..55..6..
        ...556..45..5...
        ..45..6.4.55..6.
        .44.55..445.55..
        .4.45...44.45...
        .4445...3444....
        .344....344.....
        .334....334.....
        ..33....33......""",
    "moonflowers": """
        ................
        ................
        ................
        ................
        .......6........
        ......676....6..
        .......6....676.
        ......5......6..
        ..6...5.....5...
        .676..5..5.55...
        ..6..5..55.5....
        ..5..5.45..5....
        ..5.45.4.45.....
        ...445.4445.....
        ...344.344......
        ...334..33......""",
}


def courses():
    """Half a brick of the wall, 16 pixels wide; each row is set off by half of one."""
    y, x = np.mgrid[0:8, 0:16]
    return (y == 0) & (x < 15), (y == 7) | (x == 15)


def moon_window(size=40, rim=2):
    """Round, as everything here; behind it lies the open sky."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, out = np.hypot(x, y), np.full((size, size), NEAR["b"], object)
    out[away < size / 2 - 1], out[(away < size / 2 - 1) & (y < 0) & (away > size / 2 - 2)] = NEAR["h"], NEAR["e"]
    sky = ["#26305c", "#3a3a6a", "#573f6c", "#865278", "#b97788"]
    inside = away < size / 2 - 1 - rim
    steps = np.clip((y / size + 0.5) * len(sky) + np.where((x + y).astype(int) % 2, 0.25, -0.25), 0, len(sky) - 1).astype(int)
    out[inside] = np.array(sky, object)[steps][inside]
    out[inside & (np.hypot(x + 4, y + 6) < 5) & (np.hypot(x + 1, y + 7.5) > 5)] = NIGHT[7]
    return out


def draw():
    tiles.grow(169)
    tiles.cover_walls(NEAR, FAR, *courses())
    tiles.add_block(1008, "wall near moon window", moon_window())
    for row, name, picture in ((96, "arcade", kinds.arcade()), (109, "clouds", kinds.clouds()), (133, "storm", kinds.storm()), (145, "curtain", kinds.curtain())):
        tiles.add_block(row * tiles.COLUMNS, f"wall near {name}", picture)
    tiles.remove("fern", "bush", "bells")
    rock.add_heart([ROCK[0], ROCK[1], "#363957"])
    rock.add_crust(ROCK[2])
    for place, (name, text) in zip((648, 650), PLANTS.items()):
        tiles.add_block(place, name, art(text))
    for family in ("rock", "silver grass"):
        tiles.recolor(family, DARK)
    for family in ("temple", "pillar", "ledge", "urn", "idol"):
        tiles.recolor(family, MARBLE | FROST)
    for family in ("ground", "slope", "tuft", "moss", "vine", "roots", "reeds", "floor", "earth", "wall cracked", "wall end", "pebbles"):
        tiles.recolor(family, FROST)
