"""What one sees in the portals of the hall: small worlds, 44 x 36. The opening shows 34 of them; the rest is for looking in aslant."""
import math

import numpy as np

from backgrounds import SKY, dithered
from common.kit import art, clear, field, paste
from common.pickups import oyster
from palette import FIRE, HONEY, MOSS, NIGHT, ROCK, STONE, VIOLET, WATER


class Paint:
    """A picture that is filled by shapes. Angles of the world: x to the right, y down."""

    def __init__(self, w, h, colors=None):
        self.c = clear(w, h)
        self.y, self.x = np.mgrid[0.5:h, 0.5:w]
        if colors:
            self.c[:] = dithered(self.y / h, colors)

    def fill(self, mask, color):
        self.c[mask] = color
        return mask

    def disc(self, x, y, r, color, ry=None):
        return self.fill(np.hypot((self.x - x) / r, (self.y - y) / (ry or r)) < 1, color)

    def box(self, x, y, w, h, color):
        return self.fill((self.x >= x) & (self.x < x + w) & (self.y >= y) & (self.y < y + h), color)

    def spire(self, x, tip, foot, half, color, lean=0.0):
        t = np.clip((self.y - tip) / (foot - tip), 0, 1)
        return self.fill((abs(self.x - x - lean * (1 - t)) < np.maximum(half * t, 0.5)) & (self.y >= tip) & (self.y < foot), color)

    def put(self, picture, x, y):
        paste(self.c, picture, x, y)
        return self


def moon(size):
    x, y = field(size, size)
    R, out = size / 2, clear(size, size)
    shade = np.hypot(x - R * 0.3, y + R * 0.35) / (R * 1.45)
    light = np.full((size, size), NIGHT[6], object)
    light[shade < 0.4], light[shade > 0.8] = NIGHT[7], NIGHT[5]
    for cx, cy, r in ((-0.3, -0.3, 0.2), (0.3, 0.12, 0.23), (-0.12, 0.48, 0.15), (0.38, -0.48, 0.11)):
        light[np.hypot(x - cx * R, y - cy * R) < r * R] = NIGHT[5]
    body = np.hypot(x, y) < R
    out[body] = light[body]
    return out


WIDE, HIGH, INK = 44, 36, NIGHT[0]


def ruins():
    p = Paint(WIDE, HIGH, SKY[1:])
    for x, y in ((5, 5), (12, 11), (18, 3), (36, 16), (9, 17), (40, 6)):
        p.c[y, x] = NIGHT[5]
    p.put(moon(15), 22, 4)
    for x, top, w in ((6, 20, 5), (13, 23, 4), (32, 21, 5)):  # what is left of a colonnade
        p.box(x, top, w, 16, "#2b3760")
        p.box(x, top, 1, 16, "#4a6285")
    p.box(4, 18, 15, 3, "#2b3760")
    p.box(4, 18, 15, 1, "#4a6285")
    p.fill(p.y > 29 + np.round(np.sin(p.x / 5)), MOSS[1])
    p.fill((p.y > 29 + np.round(np.sin(p.x / 5))) & (p.y < 31 + np.round(np.sin(p.x / 5))), MOSS[3])
    return p.c


def spikes():
    p = Paint(WIDE, HIGH, ["#15122e", "#1f1d41", "#2a2650", "#4a3a63", "#7a5a74", "#96706a"])
    p.disc(25, 13, 10.5, "#4a3f63")
    p.disc(25, 13, 9.2, NIGHT[7])
    p.disc(25, 13, 8, "#0e0c1d")
    p.spire(31, 10, 36, 9, "#a794a8", -8)
    p.spire(32, 12, 36, 8, "#4a3f63", -7)
    for x, tip, half in ((6, 20, 3), (13, 25, 3), (37, 22, 3), (42, 17, 3)):
        p.spire(x, tip, 36, half, "#2a2650")
    p.box(0, 32, WIDE, 4, "#1b1737")
    return p.c


def water():
    p = Paint(WIDE, HIGH, ["#0f2b47", WATER[0], "#155576", WATER[1]])
    p.disc(22, 24, 13, "#2fa3b5")
    p.disc(22, 24, 10.5, WATER[3])
    p.disc(22, 24, 8, WATER[4])
    bell = art("""
        .....0.....
        ....000....
        ...00000...
        ...00000...
        ..0000000..
        ..0000000..
        ..0000000..
        .000000000.
        00000000000
        .....0.....""", **{"0": "#123a5c"})
    p.put(bell, 17, 16)
    for x in (3, 37):
        p.box(x, 0, 5, 30, WATER[1])
        p.box(x + 1, 0, 1, 30, WATER[3])
        p.box(x + 3, 3, 1, 27, WATER[2])
        p.disc(x + 2.5, 31, 5, WATER[4], 2)
    p.box(0, 32, WIDE, 4, "#0d2038")
    return p.c


def insects():
    p = Paint(WIDE, HIGH, ["#14322f", "#17343a", "#2a5650", "#4c8068"])
    for x in (3, 9, 34, 40):
        p.box(x, 0, 2, 36, "#17343a")
    p.disc(22, 15, 14, "#4c8068")
    p.box(22, 0, 1, 6, MOSS[0])
    for n, half in enumerate((4, 6, 7, 7, 6, 4, 2)):  # the lamp nest
        p.box(22 - half, 5 + n * 3, half * 2, 3, HONEY[2])
        p.box(22 - half, 5 + n * 3, half * 2 - 2, 1, FIRE[4])
        p.box(22 - half + 1, 7 + n * 3, half * 2 - 2, 1, HONEY[1])
    p.disc(22, 15, 2.8, FIRE[5])
    for x, y in ((8, 12), (36, 9), (33, 24), (11, 25)):
        p.box(x, y, 1, 1, FIRE[5])
    p.fill(p.y > 31 - np.round(2 * np.cos(p.x / 7)), MOSS[1])
    return p.c


def furnace():
    p = Paint(WIDE, HIGH, ["#15122a", "#2a1f2d", "#46323f", "#6b4b50"])
    p.disc(22, 15, 12, "#6b4b50")
    for n in range(12):
        a = n / 12 * math.tau
        p.disc(22 + math.cos(a) * 9, 15 + math.sin(a) * 9, 1.9, HONEY[2])
    p.disc(22, 15, 8.4, FIRE[4])
    p.disc(20.5, 13.5, 5, FIRE[5])
    for x in (18, 24):
        p.c[14, x:x + 3] = HONEY[1]
        p.c[13, (x, x + 2)] = FIRE[4]
    p.c[18, 21:24] = HONEY[1]
    ring = np.hypot(p.x - 22, p.y - 15)
    p.fill((ring < 13.4) & (ring > 12), ROCK[0])
    for x in (15, 28):
        p.fill((abs(p.x - x - 0.5) < 0.8) & (ring < 12.5), ROCK[0])
    p.box(0, 30, WIDE, 6, FIRE[3])
    p.fill((p.y > 30 + np.round(np.sin(p.x / 2.5))) & (p.y < 32), FIRE[4])
    return p.c


def sky():
    p = Paint(WIDE, HIGH, ["#1e2a4a", "#3c3a66", "#6a4a74", "#9a6480", "#c98a8a"])
    p.disc(23, 22, 12, "#e8cfae")
    for x, y, r in ((4, 31, 6), (13, 34, 6), (34, 34, 6), (42, 30, 6)):
        p.disc(x, y, r, "#7a5578")
    tower, far = "#2b2145", "#4a3560"
    p.box(4, 12, 2, 12, far)
    p.fill((abs(p.x - 5) < 5 - (p.y - 23)) & (p.y >= 22), far)
    p.box(20, 16, 7, 11, tower)
    p.box(13, 25, 21, 2, tower)
    p.fill((abs(p.x - 23.5) < 10.5 - (p.y - 26) ** 2 * 0.22) & (p.y >= 27), tower)
    p.fill((abs(p.x - 23.5) < 4) & (p.y >= 27) & (p.y < 35), tower)
    p.disc(23.5, 21.5, 2.2, "#fff2b0")
    p.put(PINWHEEL, 17, 2)
    return p.c


PINWHEEL = art("""
    ....aa.......
    ....aab......
    ....aabb.....
    ......bb.aaaa
    ......b.aaaab
    bbb...o.aabb.
    bbbbbooobbbbb
    .bbaa.o...bbb
    baaaa.b......
    aaaa.bb......
    .....bbaa....
    ......baa....
    .......aa....""", a="#ecd6d0", b="#7a5578", o="#2b2145")


def grotto():
    """The secret of the water: an oyster that shines in the dark."""
    p = Paint(WIDE, HIGH, ["#0b1326", "#0f2140", "#123a5c"])
    for r, c in ((15, "#123a5c"), (11, "#1a5a7c"), (7, "#2f8ab0")):
        p.disc(22, 22, r, c)
    p.put(oyster("open"), 14, 19)
    for x, tall in ((5, 14), (9, 8), (35, 9), (39, 15)):
        p.fill((abs(p.x - x - 1.5 * np.sin(p.y / 3 + x)) < 1) & (p.y > 34 - tall), WATER[0] if x % 2 else "#1a6a6c")
    for x, y in ((16, 10), (27, 6), (24, 13)):
        p.disc(x, y, 1.6, WATER[3])
        p.c[y, x] = "#123a5c"
    p.box(0, 32, WIDE, 4, "#0d1a33")
    return p.c


def jar():
    """The secret of the insects: the shelf with the jar, lid open."""
    p = Paint(WIDE, HIGH, ["#10202a", "#14322f", "#1f4d3f"])
    p.disc(22, 20, 15, "#2a5650")
    p.box(14, 11, 16, 20, "#4c8068")
    p.box(15, 12, 14, 18, "#24503f")
    p.box(14, 11, 1, 19, WATER[4])
    p.box(27, 14, 1, 12, "#8db080")
    p.fill((abs(p.x - 30 - (8 - p.y) * 0.3) < 8) & (abs(p.y - 8 + (p.x - 30) * 0.35) < 1.6), ROCK[4])
    for x, y in ((18, 26), (22, 22), (25, 27), (20, 17), (24, 14), (20, 7), (14, 4), (26, 2), (9, 9)):
        p.disc(x + 0.5, y + 0.5, 1.5, FIRE[4])
        p.c[y, x] = FIRE[5]
    p.box(0, 31, WIDE, 2, STONE[3])
    p.box(0, 33, WIDE, 3, STONE[1])
    return p.c


def home():
    """The hall itself: the way back."""
    p = Paint(WIDE, HIGH, ["#10142a", "#151b36", "#1a2140"])
    p.fill((abs(p.x - 22) < 5 + p.y * 0.2) & (p.y < 29), "#2a3a68")
    p.fill((abs(p.x - 22) < 3 + p.y * 0.12) & (p.y < 29), "#3f5688")
    p.put(moon(9), 18, 0)
    p.box(16, 14, 12, 15, ROCK[2])
    p.box(15, 12, 14, 3, ROCK[4])
    p.fill((p.x >= 18) & (p.x < 26) & (p.y >= 17) & (p.y < 29), INK)
    for n in range(5):
        p.c[16, 17 + n * 2] = WATER[3] if n < 3 else ROCK[3]
    for x in (6, 38):
        p.disc(x, 24, 5, ROCK[3])
        p.disc(x, 24, 3.4, WATER[3] if x < 20 else VIOLET[3])
    p.box(0, 29, WIDE, 7, "#26355a")
    p.box(0, 29, WIDE, 1, NIGHT[6])
    return p.c


VIEWS = ruins, spikes, water, insects, furnace, sky, grotto, jar, home  # by the number of the portal


def endless(n):
    """Square within square; in the last of them stands the place."""
    inner = VIEWS[n]()
    p = Paint(WIDE, HIGH)
    away = np.maximum(abs(p.x - 22), abs(p.y - 18))
    for size, color, edge in ((30, "#2b1b4a", "#4d2f78"), (15.6, "#3a2464", "#6640a0"), (12, "#23163f", VIOLET[2]), (8.6, INK, VIOLET[3])):
        p.fill(away < size, color)
        p.fill((away < size) & (away >= size - 1), edge)
    core = away < 7.6
    dx, dy = ((30, 11), (25, 14), (22, 22), (22, 15), (22, 15), (23, 16))[n]  # its landmark
    p.c[core] = np.roll(inner, (18 - dy, 22 - dx), (0, 1))[core]
    return p.c
