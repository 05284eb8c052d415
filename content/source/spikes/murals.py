"""What the endless floors are dressed in. Rock is dark and plain, so what lies in it hardly shows; the walls behind the
play are lighter, and may have windows."""
import math
import random

import numpy as np

import palette
from pixels import LETTERS, art, clear, paste

from . import stone
from .stone import DARK

DAWN = ["#312758", "#3f2b68", "#654573", "#825e6d", "#a07b81"]
CARVED = [DARK[0], *DARK[2:7]]
DIM_DAWN = ["#1f1a3c", "#2c2149", "#3f2b5a", "#573b68", "#6d4f70"]


def root(part):
    """A root of the great thorn, 32 pixels wide and 80 high."""
    width, height, thick, reach = 32, 80, 5.5, 7
    y, x = np.mgrid[0.5:height, 0.5:width]
    bend = -1 if part == "left" else 1
    middle = width / 2 + bend * reach * (0.5 - np.cos(2 * np.pi * y / height) / 2) - bend * reach / 2
    radius = thick * np.sqrt(np.sin(np.pi * y / height))
    side = (x - middle) / np.maximum(radius, 0.3)
    out, inside = np.full((height, width), CARVED[0], object), abs(side) < 1
    ring = (y + 3 * side ** 2) % 10 < 1
    out[inside] = np.where(ring, CARVED[1], np.where(side < -0.3, CARVED[4], np.where(side < 0.4, CARVED[3], CARVED[2])))[inside]
    return out


def moon(size=64):
    """Carved into the rock, with its ring of thorns."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    out, lit = np.full((size, size), CARVED[0], object), (x + y) / np.maximum(away, 0.1)
    ray = np.abs((turn * 16 / (2 * math.pi)) % 1 - 0.5) * 2
    long = np.where(np.floor(turn * 16 / (2 * math.pi)) % 2 == 0, 9, 5)
    thorn = (away > 19) & (away < 21 + long * ray ** 1.0) & (ray > 0.35 + (away - 19) / 22)
    out[thorn] = np.where(lit < 0, CARVED[3], CARVED[2])[thorn]
    ring = (away >= 15) & (away < 19)
    out[ring] = np.where(lit < -0.4, CARVED[5], np.where(lit < 0.6, CARVED[3], CARVED[2]))[ring]
    out[(away >= 14) & (away < 15)] = CARVED[1]
    disc = away < 14
    out[disc] = np.where((np.hypot(x + 4, y + 4) < 12), CARVED[2], CARVED[1])[disc]
    for cx, cy, r in ((-5, -3, 3.4), (4, 5, 4), (5, -6, 2.2)):
        out[(np.hypot(x - cx, y - cy) < r)] = CARVED[0]
    return out


def obelisk(width=16, height=64):
    """It was as tall as a house once."""
    out = np.full((height, width), CARVED[0], object)
    for y in range(2, height - 4):
        half = min(6, 0.5 + (y - 2) * 0.42) if y < 16 else 5 + (y - 16) / 50
        for x in range(width):
            side = (x + 0.5 - width / 2) / half
            if abs(side) < 1:
                out[y, x] = CARVED[4] if side < -0.65 else CARVED[3] if side < 0 else CARVED[2] if side < 0.7 else CARVED[1]
        if y > 16 and y % 10 in (0, 1):
            out[y, 4:12] = CARVED[1] if y % 10 else CARVED[5]
    out[24:29, 7:9], out[34:39, 7:9], out[44:49, 7:9] = CARVED[0], CARVED[0], CARVED[0]
    out[height - 4:height - 1, 1:15], out[height - 4, 1:15] = CARVED[2], CARVED[4]
    return out


def rubble(stones, width=32, height=24):
    """What is left of an old wall, in three courses."""
    out = np.full((height, width), CARVED[0], object)
    for x, y, wide in stones:
        out[y:y + 5, x:x + wide], out[y, x:x + wide] = CARVED[1], CARVED[3]
    return out


def face(kind, air):
    """The two outer tiles of a side wall, 16 pixels wide and 128 high, with the air on its left or right.

    Old corner stones still stick in the dark rock; bright walls are fluted.
    """
    shape = [True, True, True, False, True, True, False, False]  # the air is on its left
    out = np.full((128, 16), DARK[2], object)
    for n in range(16):
        rows = slice(8 * n, 8 * n + 8)
        out[rows, :8] = stone.dark(shape, n) if kind == "dark" else stone.bright(shape, n)
        out[rows, 8:] = stone.dark([True] * 8, n) if kind == "dark" else stone.bright([True] * 8, n + 1)
    if kind == "bright":
        out[:, 9], out[:, 10], out[:, 13], out[:, 14] = stone.BRIGHT[1], stone.BRIGHT[4], stone.BRIGHT[1], stone.BRIGHT[4]
    else:
        for top, long in ((8, 11), (16, 7), (24, 10), (72, 8), (80, 12), (104, 6)):
            block = out[top:top + 8, :long]
            block[:], block[0], block[7], block[:, -1] = stone.BRIGHT[1], stone.BRIGHT[3], stone.BRIGHT[0], stone.BRIGHT[0]
            block[1:7, 0], block[3:5, 3:6] = stone.BRIGHT[4], stone.BRIGHT[0]
    return out if air == "left" else out[:, ::-1]


# The wall behind the play is calmer: she runs before it -----------------------------------------------------------------

def pilaster(colors):
    """A strip of the wall, a tile wide, so that rock hides it or doesn't."""
    out = np.full((8, 8), colors["h"], object)
    out[:, (0, 7)], out[:, 1], out[:, 4] = colors["d"], colors["e"], colors["b"]
    return out


def arch(inside, colors):
    """A picture that is seen through an opening shaped like a thorn, with a sill below it."""
    height, width = inside.shape
    out = np.full(inside.shape, colors["b"], object)
    for y in range(2, height - 3):
        half = (width / 2 - 2.6) * min(1, (y - 1) / (width + 1)) ** 0.8
        away = np.abs(np.arange(width) - (width - 1) / 2)
        out[y, away < half + 1.6] = colors["d"]
        out[y, (away < half + 1.6) & (np.arange(width) > width / 2)] = palette.PALE[0]
        out[y, away < half] = inside[y, away < half]
    out[-3, 1:-1], out[-2, 1:-1], out[-1, 2:-2] = palette.PALE[2], palette.PALE[0], colors["d"]
    return out


def dawn(width, height):
    """It is dawn outside, all round the horizon, and a needle of rock stands far away."""
    y, x = np.mgrid[0:height, 0:width]
    light = np.clip(1 + y * 3.4 / height, 0, 4)
    out = np.array(DAWN, object)[(light + ((light % 1 > 0.75) & ((x + y) % 2 == 1))).astype(int).clip(0, 4)]
    out[abs(x - width * 0.72 + y * 0.06) < (y - height * 0.45) * 0.1] = "#4a3568"
    return out


def eclipse(width, height):
    """The dark moon in its ring, pierced by the great thorn."""
    out = dawn(width, height)
    y, x = np.mgrid[0:height, 0:width]
    away = np.hypot(x - width / 2 + 0.5, y - height * 0.4)
    out[away < 15], out[away < 12] = "#3a2c62", "#4a3a72"
    out[away < 10], out[away < 8.4] = palette.PALE[1], "#1b1738"
    along = y - height * 0.36
    thorn = abs(x - width * 0.52 - along * 0.22) < along * 0.09
    out[thorn], out[thorn & (x - width * 0.52 - along * 0.22 > 0)] = palette.PALE[1], palette.PALE[0]
    return out


def figure(width, height, colors):
    """Somebody in a hood holds the moon."""
    shape = art("""
        ......5.......
        .....554......
        .....5443.....
        ....55443.....
        ....5oo43.....
        ....5oo43.....
        ...555443.....
        ..55544433....
        .5555444433...
        .555.77.433...
        .55.7667.33...
        .55.6666.33...
        .555.66.433...
        .5554444433...
        ..55444433....
        ..55444433....
        ..55443433....
        ..54443433....
        .554443433....
        .554443433....
        .5544434433...
        .5444434433...
        55444434433...
        554444344333..
        544444344333..
        5444443443333.""", o=colors["d"], **{"3": colors["b"], "4": colors["h"], "5": colors["e"], "6": palette.PALE[1], "7": palette.PALE[3]})
    return paste(np.full((height, width), colors["d"], object), shape, 6, height - 3 - shape.shape[0])


def mixed(a, b, share):
    """A colour between two."""
    return "#%02x%02x%02x" % tuple(round(v + (w - v) * share) for v, w in zip(palette.rgba(a), palette.rgba(b)[:3]))


def banner(colors):
    """Cloth that nobody takes down any more, 16 x 48, with the moon on it."""
    out = np.full((48, 16), colors["b"], object)
    for x in range(2, 14):
        torn = 40 - (3, 6, 2, 7, 4, 1)[x // 2 - 1] - abs(x - 8) // 2
        for y in range(3, torn):
            fold = math.sin(x * 1.1 + y * 0.08)
            out[y, x] = DIM_DAWN[2] if fold > 0.3 else DIM_DAWN[1] if fold > -0.6 else DIM_DAWN[0]
    out[2], out[1, 3:13], out[3, 2:14] = colors["e"], colors["h"], DIM_DAWN[0]
    y, x = np.mgrid[0:48, 0:16]
    away = np.hypot(x - 7.5, y - 16)
    out[(away < 4.6)], out[(away < 3.4)] = DIM_DAWN[4], DIM_DAWN[0]
    return out


# What grows on floors and hangs from ceilings, a tile wide, so that no edge cuts it ----------------------------------------

SLIM = """
    ........ ........ ........ ........
    ........ ...7.7.. ........ ........
    ..7.7.7. ..7SSS7. ........ ........
    ...SSS.. ...RSR.. ........ ........
    ...RSR.. ....d... ........ ....7...
    ....d... ....c... ..7.7... ...7S7..
    ....c... ...dc... ...S.... ....R...
    .d..c... ..d.c.d. ...d.... ....d...
    ..d.c.d. ....cd.. .d.c.7.. .7..c...
    ...cc.c. ....c... ..dc.S.. ..S.c.d.
    ....cc.. .d..c... ...c.d.. ..d.cd..
    ....c... ..d.c..d ...ccd.. ..d.c...
    .d..c..d ...cc.d. .d.cc... ...cc...
    ..d.c.d. ....cd.. ..dcc.d. .d.cc.d.
    ...ccd.. ...dcc.. ...ccd.. ..dccd..
    ...cc... ..dccc.. ..cccc.. ..cccc.."""


def strand(length, seed):
    """A thin root that has found its way through a ceiling."""
    out, rng, x = clear(8, 8 * length), random.Random(seed), 3.5
    for y in range(8 * length - rng.randrange(2, 7)):
        x = min(max(x + rng.choice((-0.5, 0, 0, 0.5)), 1.5), 5.5)
        thick = y < 8 * length * 0.4
        out[y, int(x)] = mixed(DARK[5], DARK[6], 0.5) if thick else DARK[5]
        if thick:
            out[y, int(x) + 1] = DARK[4]
        if y % 9 == 5:
            out[y:y + 3, int(x) + rng.choice((-1, 2))] = DARK[5]
    return out
