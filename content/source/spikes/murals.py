"""What the endless floors are dressed in: a buried city with its arcades, roots of the great thorn, the moon in stone."""
import math
import random

import numpy as np

import palette
from pixels import LETTERS, art, clear, paste

from . import stone
from .stone import DARK

HOLLOW = ["#0d0b1b", "#120f25", "#171430"]  # what lies in the dark, from far to near
DIM_DAWN = ["#1f1a3c", "#2c2149", "#3f2b5a", "#573b68", "#6d4f70"]
MODULE = 32, 64  # pixels of an arcade's piece: a frieze, a niche, a plinth


def masonry(width, height, seed=0):
    """Courses of large blocks, worn here and there."""
    out, rng = np.full((height, width), DARK[1], object), random.Random(seed)
    for y in range(0, height, 8):
        out[y], out[y + 7] = DARK[2], DARK[0]
        for x in range(0 if y % 16 else 8, width, 16):
            out[y:y + 8, x] = DARK[0]
            if rng.random() < 0.25:
                out[y + 1:y + 7, x + 2:x + 13] = DARK[0] if rng.random() < 0.4 else DARK[2]
    return out


def arcade(inside="hollow"):
    """A storey of the city: pieces stand side by side."""
    width, height = MODULE
    out = masonry(width, height, len(inside))
    for x in range(width):  # the frieze of thorns
        out[0:8, x] = DARK[0]
        out[7 - abs(x % 8 - 4) - 1:7, x] = DARK[2]
        out[0, x], out[1, x], out[7, x] = DARK[4], DARK[2], DARK[3]
    fill = {"hollow": hollow, "dawn": dawn, "figure": figure, "urn": urn}[inside](width, height)
    for y in range(11, 56):
        half = 10.4 * min(1, (y - 10) / 24) ** 0.75
        for x in range(width):
            away = x + 0.5 - width / 2
            if abs(away) < half:
                out[y, x] = fill[y, x]
                if away < 2 - half:
                    out[y, x] = HOLLOW[0]  # the shadow of its edge
            elif abs(away) < half + 2:
                out[y, x] = DARK[5] if away > 0 else DARK[3]
    out[56], out[57], out[58:62], out[62], out[63] = DARK[4], DARK[3], DARK[2], DARK[1], DARK[0]
    out[58:62, ::16] = DARK[1]
    return out


def hollow(width, height):
    out = np.full((height, width), HOLLOW[0], object)
    out[44:], out[50:] = HOLLOW[1], HOLLOW[2]
    return out


def dawn(width, height):
    """Far away there is a window."""
    out = hollow(width, height)
    y, x = np.mgrid[0:height, 0:width]
    light = (y - 16) / 8.5
    for n, color in enumerate(DIM_DAWN):
        out[light + ((x + y) % 2) * 0.3 > n] = color
    for foot, top in ((13, 30), (20, 24), (17, 42)):
        out[(abs(x - foot) < (y - top) * 0.09) & (y > top)] = DIM_DAWN[1]
    out[:, 15], out[34], out[46] = HOLLOW[1], HOLLOW[1], HOLLOW[1]  # bars
    return out


def figure(width, height):
    """Somebody in a hood holds the moon."""
    out = hollow(width, height)
    shape = art("""
        .......5.......
        ......554......
        ......5443.....
        .....55443.....
        .....5oo43.....
        .....5oo43.....
        ....555443.....
        ...55544433....
        ..5555444433...
        ..555.77.433...
        ..55.7667.33...
        ..55.6666.33...
        ..555.66.433...
        ..5554444433...
        ...55444433....
        ...55444433....
        ...55444433....
        ...55443433....
        ...54443433....
        ..554443433....
        ..554443433....
        ..5544434433...
        ..5444434433...
        .55444434433...
        .554444344333..
        .544444344333..
        .544444344333..
        5544443344333..
        54444433443333.
        54444433443333.""", o=HOLLOW[0], **{"3": DARK[1], "4": DARK[3], "5": DARK[5], "6": palette.PALE[0], "7": palette.PALE[1]})
    return paste(out, shape, 9, 26)


def urn(width, height):
    out = hollow(width, height)
    shape = art("""
        ...5555443...
        ....54443....
        ....54443....
        ...5544433...
        ..554444433..
        .55444444333.
        .54444444333.
        .57676767673.
        .54444444333.
        .55444444333.
        ..544444333..
        ...5444333...
        ....54433....
        ...5544333...
        ..555444333..""", **{"3": DARK[1], "4": DARK[3], "5": DARK[5], "6": DARK[1], "7": palette.PALE[0]})
    return paste(out, shape, 10, 41)


def crumbled(side):
    """Where an arcade ends, and the rock begins."""
    width, height = MODULE
    out, rock = masonry(width, height, 9), np.full((height, width), DARK[0], object)
    rng = random.Random(3)
    for y in range(0, height, 8):
        reach = rng.choice((8, 16, 16, 24)) - (8 if y in (0, 56) else 0)
        rock[y:y + 8, :reach] = out[y:y + 8, :reach]
        rock[y:y + 8, reach - 1] = DARK[0]
        if rng.random() < 0.5:
            rock[y + 2:y + 7, reach + 3:reach + 9], rock[y + 2, reach + 3:reach + 9] = DARK[1], DARK[2]
    return rock if side == "right" else rock[:, ::-1]


def root(part):
    """A root of the great thorn, 48 pixels wide and 80 high. Pieces join above and below."""
    width, height, thick, reach = 48, 80, 6.5, 10
    y, x = np.mgrid[0.5:height, 0.5:width]
    bend = {"left": -1, "right": 1, "tip": 0.6, "end": -0.6}[part]
    middle = width / 2 + bend * reach * (1 - np.cos(2 * np.pi * y / height)) / 2
    slope = bend * reach * np.pi / height * np.sin(2 * np.pi * y / height)
    radius = thick * np.sqrt({"tip": y / height, "end": 1 - y / height}.get(part, np.ones_like(y)))
    side = (x - middle) / np.hypot(1, slope) / np.maximum(radius, 0.3)
    out, inside = np.full((height, width), DARK[0], object), abs(side) < 1
    shade = np.select([side < -0.7, side < -0.1, side < 0.55], [DARK[5], DARK[4], DARK[3]], DARK[1])
    ring = (y + 3 * side ** 2) % 10 < 1
    out[inside] = np.where(ring & (side > -0.7), DARK[1], shade)[inside]
    for n, at in enumerate((14, 34, 52, 70)):  # it is a thorn after all
        if radius[at, 0] > 3:
            way = -1 if n % 2 else 1
            foot = round(middle[at, 0] + way * (radius[at, 0] - 1))
            for step in range(7):
                for high in range(max(1, 5 - step)):
                    out[at - step // 2 - high, foot + way * step] = DARK[6] if high == max(0, 4 - step) else DARK[4]
    return out


def moon(size=64):
    """Carved into the rock, with its ring of thorns."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    out, lit = np.full((size, size), DARK[0], object), (x + y) / np.maximum(away, 0.1)
    ray = np.abs((turn * 16 / (2 * math.pi)) % 1 - 0.5) * 2
    long = np.where(np.floor(turn * 16 / (2 * math.pi)) % 2 == 0, 9, 5)
    thorn = (away > 19) & (away < 21 + long * ray ** 1.0) & (ray > 0.35 + (away - 19) / 22)
    out[thorn] = np.where(lit < 0, DARK[3], DARK[2])[thorn]
    ring = (away >= 15) & (away < 19)
    out[ring] = np.where(lit < -0.4, DARK[5], np.where(lit < 0.6, DARK[3], DARK[2]))[ring]
    out[(away >= 14) & (away < 15)] = HOLLOW[1]
    disc = away < 14
    out[disc] = np.where((np.hypot(x + 4, y + 4) < 12), HOLLOW[2], DARK[1])[disc]
    for cx, cy, r in ((-5, -3, 3.4), (4, 5, 4), (5, -6, 2.2)):
        out[(np.hypot(x - cx, y - cy) < r)] = DARK[0]
    return out


def obelisk(width=16, height=64):
    """It was as tall as a house once."""
    out = np.full((height, width), DARK[0], object)
    for y in range(2, height - 4):
        half = min(6, 0.5 + (y - 2) * 0.42) if y < 16 else 5 + (y - 16) / 50
        for x in range(width):
            side = (x + 0.5 - width / 2) / half
            if abs(side) < 1:
                out[y, x] = DARK[4] if side < -0.65 else DARK[3] if side < 0 else DARK[2] if side < 0.7 else DARK[1]
        if y > 16 and y % 10 in (0, 1):
            out[y, 4:12] = DARK[1] if y % 10 else DARK[5]
    out[24:29, 7:9], out[34:39, 7:9], out[44:49, 7:9] = DARK[0], DARK[0], DARK[0]
    out[height - 4:height - 1, 1:15], out[height - 4, 1:15] = DARK[2], DARK[4]
    return out


def rubble(width=32, height=24):
    """Stones of a wall that is no more."""
    out, stones = np.full((height, width), DARK[0], object), masonry(width, height, 4)
    for x, y, wide in ((2, 9, 9), (12, 1, 13), (13, 9, 13), (6, 17, 11), (19, 17, 8), (27, 9, 4)):
        out[y:y + 6, x:x + wide] = stones[1, 9]
        out[y, x:x + wide], out[y + 5, x:x + wide] = DARK[2], HOLLOW[2]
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
    """Its head, a piece of its shaft, its foot: 16 pixels wide."""
    lit, body, shade, edge = colors["e"], colors["h"], colors["b"], colors["d"]
    shaft = np.full((8, 16), body, object)
    shaft[:, (0, 15)], shaft[:, 1], shaft[:, 2], shaft[:, 14] = edge, lit, body, shade
    shaft[:, (5, 9)], shaft[:, (6, 10)] = shade, mixed(body, lit, 0.3)
    head, foot = np.full((8, 16), body, object), np.full((8, 16), body, object)
    head[0], head[1], head[2], head[3], head[4:] = lit, body, body, edge, shaft[4:]
    foot[:4], foot[4], foot[5:7], foot[7] = shaft[:4], lit, body, edge
    return {"head": head, "shaft": shaft, "foot": foot}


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
        out[y, int(x)] = DARK[4] if y < 4 * length else DARK[3]
        if thick:
            out[y, int(x) + 1] = DARK[2]
        if y % 9 == 5:
            out[y:y + 3, int(x) + rng.choice((-1, 2))] = DARK[3]
    return out
