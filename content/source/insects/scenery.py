"""What tells the kinds of endless floors apart at a glance. Halls have mushrooms as wide as rooms, towers are hollow stalks,
works are a comb in which a few cells glow, and the wilds are a meadow at night. Walls are large pictures of tiles that go on for
ever; the rest stands before them."""
import random

from common.bodies import Body
from common.kit import *
from lit import Hall
from sheet import Clip

NIGHT = palette.NIGHT
MEADOW = ["#2f4c86", "#3a5a92", "#4a6ca0", "#5c80ae"]


def moss(size=96):
    """Soft layers of green, like the inside of a hill."""
    hall = Hall(["#24544c"], None, size, size)
    for n in range(6):
        way = hall.y - n * 16 - 3 * np.sin(math.tau * hall.x / size + n * 2)
        hall.fill((way % size) < 7, "#2a6052" if n % 2 else "#2d6656")
        hall.fill((way % size) < 1, "#1d4640")
    return hall.picture()


def stalk(width=96, height=104):
    """The sun comes through the wall of a hollow stalk. Every thirteen tiles it has a knot."""
    hall = Hall(["#c6de8e"], None, width, height)
    for x in range(0, width, 8):
        fibre = (abs(hall.x - x - 3) < 0.6) & (np.sin(math.tau * hall.y / height * 3 + x) > -0.2)
        hall.fill(fibre, "#b2cd7a")
    for x, wide in ((20, 9), (68, 13)):
        hall.fill(abs(hall.x - x) < wide, "#dcefae", 0.7)
    knot = hall.y - 88 - 3 * np.cos(math.tau * hall.x / width)
    for low, high, color in ((-6, 6, "#94b862"), (-6, -4, "#b0d078"), (4, 6, "#6c9a50")):
        hall.fill((knot > low) & (knot < high), color)
    return hall.picture()


def cells(x, y, size):
    """For each pixel the middle of its six-cornered cell, and how far it is from there, 0 to 1 at the wax."""
    row = np.floor(y / (size * 1.5))
    best = np.full(x.shape, 9.0)
    mx, my = np.zeros(x.shape), np.zeros(x.shape)
    wide = size * 2
    for dy in (-1, 0, 1):
        cy = (row + dy) * size * 1.5 + size * 0.75
        offset = ((row + dy) % 2) * size
        for dx in (-1, 0, 1):
            cx = (np.floor((x - offset) / wide) + dx + 0.5) * wide + offset
            a, b = abs(x - cx) / size, abs(y - cy) / size
            away = np.maximum(a, a * 0.5 + b * 0.9)
            near = away < best
            best[near], mx[near], my[near] = away[near], cx[near], cy[near]
    return mx, my, best


def comb(width=64, height=48):
    """Black wax."""
    hall = Hall(["#1c1113"], None, width, height)
    _, middle, away = cells(hall.x, hall.y, 16)
    hall.fill(away < 0.86, "#120b0e")
    hall.fill((away >= 0.8) & (away < 0.88) & (hall.y > middle), "#54301f")
    return hall.picture()


def meadow(width=96, height=192):
    """Grass leans before a blue night; seeds drift."""
    hall = Hall([MEADOW[0]], None, width, height)
    rng = random.Random(4)
    for _ in range(26):
        hall.fill((abs(hall.x - rng.randrange(width)) < 0.6) & (abs(hall.y - rng.randrange(height)) < 0.6), NIGHT[rng.choice((5, 5, 6))])

    def blade(at, side, wide, color, edge):
        middle = at + side * width * hall.y / height + 5 * np.sin(math.tau * hall.y / height + at)
        off = (hall.x - middle + width / 2) % width - width / 2
        hall.fill(abs(off) < wide, color)
        hall.fill((off > wide - 1.2) & (off < wide), edge)
    for at, side, wide, color, edge in ((12, -1, 2.5, MEADOW[1], MEADOW[2]), (70, 1, 3, MEADOW[1], MEADOW[2]), (48, -1, 1.6, MEADOW[1], MEADOW[2]),
                                        (30, 1, 3, "#1c3362", "#2a4676"), (84, -1, 3.6, "#1c3362", "#2a4676")):
        blade(at, side, wide, color, edge)
    return hall.picture()


def mushroom(colors=(("#4a3329", "#64463a", "#7d5a46", "#9a7452"), "#5a3c30", "#3a262c", "#4c3535", "#6d4c46"), width=168, height=52):
    """It grows out of the wall, and lights up what is below it. Colours: its gills, what parts them, cap, its edge, spots."""
    folds, gap, dark, edge, dots = colors
    b, cx = Body(width, height), width / 2
    dome = np.sqrt(np.clip(1 - ((b.x - cx) / (cx - 4)) ** 2, 0, 1))
    cap = (b.y > 26 - 22 * dome) & (b.y < 29) & (dome > 0)
    gills = (b.y >= 29) & (b.y < 30 + 15 * dome) & (abs(b.x - cx) < cx - 10)
    steps = np.clip((44 - b.y) / 4 + np.where((b.x + b.y).astype(int) % 2, 0.2, -0.2), 0, 3).astype(int)
    b.picture[gills] = np.array(folds, object)[steps][gills]
    b.picture[gills & (((b.x - cx) / (1 + (b.y - 29) * 0.02)).astype(int) % 5 == 0)] = gap
    b.picture[cap] = dark
    b.picture[cap & (b.y < 29 - 20 * dome)] = edge
    for n in range(6):
        spot = np.hypot((b.x - cx - (n - 2.5) * 24) / 1.7, b.y - 17 - abs(n - 2.5) * 2.4) < 3
        b.picture[cap & spot] = dots
    return b.picture


def far_mushroom():
    """What carries nobody is a shadow in the green air, with neither the brown nor the edge of those that do."""
    return mushroom((("#1b4448", "#1f4e4e", "#245a56", "#29655d"), "#1b4448", "#14363f", "#2a6660", "#1c474c"))


def lit_cells(frames=8, size=112):
    """A few cells of the comb hold light; it breathes."""
    x, y = np.meshgrid(np.arange(0.5, size), np.arange(0.5, size))
    mx, my, away = cells(x, y, 16)
    cold = ["#0e1a22", "#10242d", "#132f39", "#173b45", "#1c4851"]  # of glow-worms: what is golden carries her
    bright = {(32, 36): 1.0, (64, 36): 0.85, (48, 60): 0.6, (80, 12): 0.5, (80, 60): 0.95, (64, 84): 0.4}

    def draw(n):
        out = clear(size, size)
        for (cx, cy), power in bright.items():
            power *= 0.9 + 0.12 * math.sin(math.tau * n / frames + cx)
            cell = (np.hypot(mx - cx, my - cy) < 4) & (away < 0.84)
            level = np.clip((power * (1.15 - away * 0.75) - (y - cy) * -0.006) * 5 + np.where((x + y).astype(int) % 2, 0.15, -0.15), 0, 4).astype(int)
            out[cell] = np.array(cold, object)[level][cell]
        return out
    return Clip([draw(n) for n in range(frames)], 5, True)


def clock(size=48, height=88):
    """A clock of down, far away in the blue: its seeds are dimmer than any pearl, and its stem is lost in the dusk."""
    r, out = size / 2 - 4, clear(size, height)
    middle, down, up, bright = size / 2, "#4468a8", "#5a80be", "#7094cc"

    def dot(x, y, color):
        out[int(y), int(x)] = color

    for y in range(int(middle), height):  # it grows thin before it ends
        gone = (y - middle) / (height - middle)
        if gone < 0.5 or y % (2 if gone < 0.75 else 4):
            dot(middle + 5 * gone ** 2, y, down)
    for share, count, color in ((0.55, 9, down), (1, round(size / 2.6), up)):  # those behind, then those at the rim
        for n in range(count):
            turn = math.tau * (n + share / 2) / count
            for away in np.arange(3, r * share, 0.7):
                if share == 1 and away > r * 0.45 or share < 1:
                    dot(middle + away * math.cos(turn), middle + away * math.sin(turn), down)
            for spread, farther in ((-0.9, 1.6), (0, 2.2), (0.9, 1.6), (0, 0.6)):
                away, aside = r * share + farther - 0.6, turn + spread * 1.7 / (r * share)
                dot(middle + away * math.cos(aside), middle + away * math.sin(aside), bright if share == 1 and not spread else color)
    x, y = field(size, height, y=middle)
    out[np.hypot(x, y) < 2.6] = down
    return out


def pictures():
    return {"cells": lit_cells(), "mushroom": mushroom(), "farMushroom": far_mushroom()}


SHEETS = {"sceneryInsects": pictures}
