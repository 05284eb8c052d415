"""The rock of the kinds of endless floors. Each kind has its own, under the same numbers as all tiles of its place:
`tiles.py PLACE` draws a sheet for each of the KINDS in PLACE/rock.py.

Rock has an edge that one can stand on, a rim, and a heart: a picture that goes on for ever, with what lies buried there.
It stays dark and low in contrast, so that nobody takes it for a way, a danger or a prize.
"""
import math
import random
from dataclasses import dataclass, field
from typing import Callable

import numpy as np

import tiles
from edges import Edges, deeper
from pixels import clear

WIDE, HIGH = 128, 256  # of a heart, in pixels
Y, X = np.mgrid[0.5:HIGH, 0.5:WIDE]


@dataclass
class Rock:
    shades: list  # crack, heart, its light, rim, its light, side; from the fourth further on whatever the heart needs
    edge: list  # the upper edge, its four lines from above
    under: str  # the lower edge
    heart: Callable  # gives the number of a shade for each pixel
    top: str = "line"  # or turf, drips
    grain: str = "earth"  # or blocks, fibres, plates
    colors: dict = field(default_factory=dict)  # of what grows on it, and of ledges

    def draw(self):
        s = self.shades
        tiles.redraw_rock(lambda shape, n: ground(shape, n, self), lambda shape, n: ground(shape, n, self), lambda shape, n: ground(shape, n, self, True))
        redraw_heart(s, self.heart)
        for corners in range(1, 16):
            tiles.redraw(f"ground deep {corners}", deeper(s[3], s[1], corners))
            if corners < 15:
                tiles.redraw(f"crust {corners}", crust(corners, s, self.grain in ("blocks", "plates")))
        for length in (1, 2, 4):
            for step in range(length):
                picture = slope(8 * step // length, 8 * (step + 1) // length, self)
                for kind in "slope", "rock slope":
                    tiles.redraw(f"{kind} right {length} {step}", picture)
                    tiles.redraw(f"{kind} left {length} {step}", picture[:, ::-1])
        for family in ("tuft", "moss", "vine", "roots", "ledge", "pebbles", "silver grass"):
            tiles.recolor(family, self.colors)


# Hearts ---------------------------------------------------------------------------------------------------------------

def apart(a, b, size):
    """How far b lies from a on a picture that goes on for ever."""
    return (b - a + size / 2) % size - size / 2


def stones(count, seed=1, tall=1.0):
    """For each pixel how far it is from the joint between two stones, and the number of its stone."""
    rng = random.Random(seed)
    points = [(rng.uniform(0, WIDE), rng.uniform(0, HIGH)) for _ in range(count)]
    away = np.stack([np.hypot(apart(x, X, WIDE), apart(y, Y, HIGH) / tall) for x, y in points])
    nearest = np.sort(away, 0)
    return nearest[1] - nearest[0], np.argmin(away, 0)


def rubble(count=60, seed=1, tall=1.0, shown=0.5):
    """Round stones in earth."""
    def heart():
        joint, stone = stones(count, seed, tall)
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        seen = np.array([rng.random() < shown for _ in range(count)])[stone]
        body = seen & (joint > 3)
        out[body & ~np.roll(body, 1, 0)] = 2
        out[~body & np.roll(body, 1, 0)] = 0
        return out
    return heart


def courses(high=16, least=16, most=40, seed=1, shown=0.6, glow=0.0):
    """A wall that somebody built, long ago: some of its stones still show. Behind a few joints there is light."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        for top in range(0, HIGH, high):
            left, end = rng.randrange(WIDE), 0
            while end < WIDE:
                wide = min(rng.randrange(least, most), WIDE - end)
                if WIDE - end - wide < least:
                    wide = WIDE - end
                columns = (left + end + np.arange(wide)) % WIDE
                if rng.random() < shown:
                    out[top, columns], out[top + high - 1, columns] = 2, 0
                    out[top:top + high, columns[-1]], out[top + 1:top + high - 1, columns[0]] = 0, 2
                if rng.random() < glow:
                    out[top + high - 1, columns[wide // 4:]] = 6
                end += wide
        return out
    return heart


def cells(size=16, open_share=0.12, seed=3):
    """Old comb. Most cells have a lid; in a few the honey has gone dark."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        for row in range(HIGH // size):
            for column in range(WIDE // size):
                cx, cy = (column + row % 2 / 2) * size, row * size
                a, b = abs(apart(cx, X, WIDE)) * 2 / size, apart(cy, Y, HIGH) * 1.5 / size
                away = np.maximum(a, a * 0.5 + abs(b))
                here, lid = away < 1.0, rng.random()
                out[here & (away > 0.86)] = 0
                out[here & (away > 0.7) & (away <= 0.86) & (b < 0)] = 2
                if lid < open_share:
                    out[here & (away <= 0.7)] = 0
                    out[here & (away <= 0.6) & (b > -0.1)] = 6
                elif lid < 0.4:
                    out[here & (away < 0.4) & (b < 0)] = 2
        return out
    return heart


def columns(wide=16, lean=0.5, glow=0.2, seed=2):
    """Pillars of basalt that lean; in some joints it still glows."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        across = (X + lean * Y) % WIDE
        number, inside = (across // wide).astype(int), across % wide
        for n in range(WIDE // wide):
            mine, start = number == n, rng.randrange(HIGH)
            out[mine & (inside < 2)] = 2
            out[mine & (inside > wide - 1.5)] = 0
            for joint in range(0, HIGH, 64):
                break_at = apart((start + joint + rng.randrange(20)) % HIGH, Y, HIGH) + (inside - wide / 2) * 0.3
                out[mine & (abs(break_at) < 0.8)] = 0
                out[mine & (break_at > 0.8) & (break_at < 2)] = 2
            if rng.random() < glow:
                out[mine & (inside > wide - 1.5) & (apart(start, Y, HIGH) % HIGH < 70)] = 6
        return out
    return heart


def planks(high=16, seed=4):
    """Timber, board upon board."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        for top in range(0, HIGH, high):
            out[top], out[top + high - 1] = 2, 0
            for _ in range(5):
                y, left, long = top + rng.randrange(3, high - 3), rng.randrange(WIDE), rng.randrange(12, 50)
                out[y, (left + np.arange(long)) % WIDE] = rng.choice((0, 2))
            end = rng.randrange(WIDE)
            out[top:top + high, end] = 0
            for nail in (end - 4, end + 4):
                out[top + 4, nail % WIDE] = out[top + high - 5, nail % WIDE] = 3
        return out
    return heart


def strands(count=7, thick=2.0, seed=1, wave=9, ground=None, shade=2):
    """Roots or threads that wind down through it."""
    def heart():
        rng, out = random.Random(seed), ground() if ground else np.full((HIGH, WIDE), 1)
        for n in range(count):
            at, turns, swing, phase = WIDE * (n + rng.random() * 0.6) / count, rng.choice((1, 2, 3)), wave * rng.uniform(0.6, 1.3), rng.uniform(0, math.tau)
            from_, long = rng.randrange(HIGH), rng.uniform(0.4, 0.9) * HIGH
            down = (Y - from_) % HIGH
            off = apart(0, X - at - swing * np.sin(math.tau * turns * Y / HIGH + phase) - 3 * np.sin(math.tau * 5 * Y / HIGH + phase), WIDE)
            size = thick * np.sqrt(np.clip(1 - down / long, 0, 1))
            here = (abs(off) < size) & (down < long)
            out[here], out[here & (off > size * 0.3)] = shade, 0
        return out
    return heart


def layers(count=12, seed=1, wave=3):
    """What has settled, layer upon layer."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        for n in range(count):
            y, phase = HIGH * (n + rng.random() * 0.5) / count, rng.uniform(0, math.tau)
            way = apart(y, Y, HIGH) - wave * np.sin(math.tau * X / WIDE + phase) - 1.5 * np.sin(math.tau * 3 * X / WIDE + phase)
            shown = np.sin(math.tau * X / WIDE * rng.choice((1, 2)) + phase * 3) > -0.4
            out[shown & (way > 0) & (way < 1)], out[shown & (way >= 1) & (way < 2.2)] = 2, 0
        return out
    return heart


def plates(wide=32, high=32, seed=1):
    """Cast plates with rivets, some of them gone."""
    def heart():
        rng, out = random.Random(seed), np.full((HIGH, WIDE), 1)
        for top in range(0, HIGH, high):
            for left in range(0, WIDE, wide):
                x, y = (X - left - top // high % 2 * wide / 2) % WIDE, Y - top
                here = (x < wide) & (y > 0) & (y < high)
                if rng.random() < 0.25:
                    continue
                out[here & ((y < 1) | (x < 1))], out[here & ((y > high - 1) | (x > wide - 1))] = 2, 0
                for i in (4.5, wide - 4.5):
                    for j in (4.5, high - 4.5):
                        out[here & (abs(x - i) < 1) & (abs(y - j) < 1)] = 2
        return out
    return heart


def buried(ground, *things):
    """What lies in it: (x, y, size, kind), in pixels from its upper left corner."""
    def heart():
        out = ground()
        for x, y, size, kind in things:
            i, j = apart(x, X, WIDE), apart(y, Y, HIGH)
            away, turn = np.hypot(i, j) / size, np.arctan2(j, i)
            body = SHAPES[kind](i / size, j / size, away, turn)
            out[(away < 1.15) & ~body] = np.where(out == 6, 6, 1)[(away < 1.15) & ~body]
            out[body], out[body & ~np.roll(body, 1, 0)] = 2, 3
            out[~body & np.roll(body, 1, 0)] = 0
        return out
    return heart


SHAPES = {  # from the middle, in sizes: right, down, away, turn
    "shell": lambda i, j, away, turn: (away < 1) & ((away * 3 - turn / math.tau) % 1 < 0.62),
    "cog": lambda i, j, away, turn: (away < 0.8) & (away > 0.5) | (away >= 0.8) & (away < 1) & (np.cos(turn * 9) > 0) | (away < 0.2),
    "moon": lambda i, j, away, turn: (away < 1) & (np.hypot(i - 0.45, j + 0.15) > 0.8),
    "sun": lambda i, j, away, turn: (away < 0.5) | (away < 1) & (away > 0.6) & (np.cos(turn * 12) > 0.4),
    "wheel": lambda i, j, away, turn: (away < 1) & ((away > 0.84) | (away < 0.2) | (abs(np.sin(turn * 4)) * away < 0.06)),
    "fan": lambda i, j, away, turn: (away < 1) & (away > 0.25) & ((turn * 7 / math.tau + away) % 1 < 0.5) | (away < 0.16),
    "leaf": lambda i, j, away, turn: (abs(j) < 0.45 * (1 - i ** 2)) & (abs(j) > 0.05) & ((i * 5 + abs(j) * 4) % 1 > 0.2),
    "bulb": lambda i, j, away, turn: (np.hypot(i * 1.5, j - 0.2) < 0.75) | (abs(i) < 0.1) & (j < 0) & (away < 1),
    "feather": lambda i, j, away, turn: (abs(i + j * 0.4) < 0.3 * np.sqrt(np.clip(1 - j ** 2, 0, 1))) & (((j * 5 - abs(i + j * 0.4) * 6) % 1 > 0.25) | (abs(i + j * 0.4) < 0.05)),
    "cap": lambda i, j, away, turn: (np.hypot(i, j * 1.3 + 0.3) < 0.9) & (j < 0) | (abs(i) < 0.22 - 0.1 * np.sin(j * 4)) & (j >= 0.08) & (j < 0.95),
    "fish": lambda i, j, away, turn: (abs(j) < 0.42 * np.sqrt(np.clip(1 - (i * 1.25 + 0.2) ** 2, 0, 1))) & ((i < -0.35) | (i * 5 % 1 > 0.35)) | (i > 0.5) & (i < 0.95) & (abs(j) < i - 0.4),
    "arch": lambda i, j, away, turn: (j < 0.9) & (np.where(j < 0, np.hypot(i, j), abs(i)) < 0.85) & (np.where(j < 0, np.hypot(i, j), abs(i)) > 0.55) & (np.where(j < 0, turn * 3.5, j * 4) % 1 > 0.15),
    "bee": lambda i, j, away, turn: (np.hypot(i, j * 1.8) < 0.62) & ((i * 4) % 1 > 0.3) | (np.hypot(i - 0.1, (j + 0.55) * 1.3) < 0.33) | (np.hypot(i + 0.4, (j + 0.5) * 1.4) < 0.25),
}


# Its edges ------------------------------------------------------------------------------------------------------------

def ground(shape, n, rock, built=False):
    """One tile. n is one of four ways to draw it."""
    s, edge, x = rock.shades, Edges(shape), np.arange(8)
    y8, x8 = np.mgrid[0:8, 0:8]
    tile = np.full((8, 8), s[3], object)
    kind = "blocks" if built else rock.grain
    if kind == "blocks":
        tile[7] = s[2]
        if n % 2 == 0:
            tile[:, 7] = s[2]
        tile[0, :7] = np.where(x[:7] % 3 == n % 3, s[3], s[4] if built else s[3])
    elif kind == "fibres":
        tile[:, (n + 1) % 4], tile[2:7, (n + 5) % 8] = s[2], s[4] if n % 2 else s[2]
    elif kind == "plates":
        tile[:, 0 if n % 2 else 7] = s[2]
        tile[3, 3 + n % 2] = s[4]
    else:
        wave = np.round(1.3 * np.sin(y8 * np.pi / 2 + n) * np.cos(x8 * np.pi / 4 + n)).astype(int)
        tile[edge.near + wave > 6] = s[2]
        tile[(edge.near + wave == 3)] = s[4]
    side = np.minimum(edge.left, edge.right)
    tile[side == 2], tile[side == 1] = s[4], s[5]
    tile[edge.down == 2], tile[edge.down == 1] = s[2], rock.under
    north, east, south, west, *_ = shape
    for depth in (4, 3, 2, 1):
        reach = {"line": (8, 8, 8, 4), "turf": (8, 8, 5, 2), "drips": (8, 8, 5, 3)}[rock.top][depth - 1]
        tile[(edge.up == depth) & (((x * 5 + n * 3) % 8 < reach) if rock.top != "drips" else ((x + n * 3) % 8 < reach))[None, :]] = rock.edge[depth - 1]
    if not north:
        if rock.top == "turf":
            tile[0, (n * 3 + 1) % 8] = rock.edge[1]
        for open_side, column in ((not west, 0), (not east, 7)):
            if open_side:
                tile[0, column] = rock.edge[1]
                if rock.top != "line":
                    tile[1:4, column] = rock.edge[1], rock.edge[2], rock.edge[2]
    return tile


def crust(corners, shades, is_built):
    """It ends over the heart in clods, or where built stone ends, in a straight joint."""
    if not is_built:
        return deeper(shades[3], None, corners)
    quarters = np.array([[corners & 1, corners & 2], [corners & 4, corners & 8]]) == 0
    body = quarters.repeat(4, 0).repeat(4, 1)
    tile = np.where(body, shades[3], None).astype(object)
    tile[~body & np.roll(body, 1, 0) & (np.arange(8) == 4)[:, None]] = shades[0]
    return tile


def slope(low, high, rock):
    """It rises to the right, from low to high pixels above the tile's lower edge."""
    tile, s = clear(8, 8), rock.shades
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        colors = [*rock.edge[:3], rock.edge[3] if x % 4 < 2 else s[3], *[s[3]] * 4]
        for y in range(max(0, top), 8):
            tile[y, x] = colors[y - top]
    return tile


# The sheet ------------------------------------------------------------------------------------------------------------

def add_heart(shades, heart=courses()):
    """At the end of a place's sheet. It is that of the shafts between floors, too, whose courses go on from piece to piece."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + HIGH // 8)
    tiles.add_block(first, "ground heart", np.array(shades, object)[heart()], tiles.SOLID)


def add_crust(color):
    """Rims that lie over hearts."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + 1)
    for corners in range(1, 15):
        tiles.add(first + corners, f"crust {corners}", deeper(color, None, corners))


def redraw_heart(shades, heart):
    picture = np.array(shades, object)[heart()]
    for j in range(HIGH // 8):
        for i in range(WIDE // 8):
            tiles.redraw(f"ground heart {i},{j}", picture[8 * j:8 * j + 8, 8 * i:8 * i + 8])
