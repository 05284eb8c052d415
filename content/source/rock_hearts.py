"""What fills the rock of endless floors (rock.py): pictures that go on for ever on all sides.

They hold shades instead of colours, which each kind of floor has for itself.
"""
import math
import random

import numpy as np

CRACK, HEART, SHINE, RIM, RIM_SHINE, SIDE, GLOW = range(7)  # the shades of rock
WIDE, HIGH = 128, 256  # pixels
Y, X = np.mgrid[0.5:HIGH, 0.5:WIDE]


def plain():
    return np.full((HIGH, WIDE), HEART)


def apart(a, b, size):
    """How far b lies from a on a picture that goes on for ever."""
    return (b - a + size / 2) % size - size / 2


def rubble(count, seed):
    """Round stones in earth, half of them hidden."""
    rng = random.Random(seed)
    points = [(rng.uniform(0, WIDE), rng.uniform(0, HIGH)) for _ in range(count)]
    away = np.stack([np.hypot(apart(x, X, WIDE), apart(y, Y, HIGH)) for x, y in points])
    first, second = np.sort(away, 0)[:2]
    shown = np.array([rng.random() < 0.5 for _ in range(count)])[np.argmin(away, 0)]
    body, out = shown & (second - first > 3), plain()
    out[body & ~np.roll(body, 1, 0)] = SHINE
    out[~body & np.roll(body, 1, 0)] = CRACK
    return out


def courses(high=16, least=16, most=40, seed=1, shown=0.6, glow=0.0):
    """A wall that somebody built, long ago: some of its stones still show. Behind a few joints there is light."""
    rng, out = random.Random(seed), plain()
    for top in range(0, HIGH, high):
        left, end = rng.randrange(WIDE), 0
        while end < WIDE:
            wide = min(rng.randrange(least, most), WIDE - end)
            if WIDE - end - wide < least:
                wide = WIDE - end
            columns = (left + end + np.arange(wide)) % WIDE
            if rng.random() < shown:
                out[top, columns], out[top + high - 1, columns] = SHINE, CRACK
                out[top:top + high, columns[-1]], out[top + 1:top + high - 1, columns[0]] = CRACK, SHINE
            if rng.random() < glow:
                out[top + high - 1, columns[wide // 4:]] = GLOW
            end += wide
    return out


def cells(size=16, open_share=0.12, seed=3):
    """Old comb. Most cells have a lid; in a few the honey has gone dark."""
    rng, out = random.Random(seed), plain()
    for row in range(HIGH // size):
        for column in range(WIDE // size):
            cx, cy = (column + row % 2 / 2) * size, row * size
            a, b = abs(apart(cx, X, WIDE)) * 2 / size, apart(cy, Y, HIGH) * 1.5 / size
            away = np.maximum(a, a * 0.5 + abs(b))
            here, lid = away < 1.0, rng.random()
            out[here & (away > 0.86)] = CRACK
            out[here & (away > 0.7) & (away <= 0.86) & (b < 0)] = SHINE
            if lid < open_share:
                out[here & (away <= 0.7)] = CRACK
                out[here & (away <= 0.6) & (b > -0.1)] = GLOW
            elif lid < 0.4:
                out[here & (away < 0.4) & (b < 0)] = SHINE
    return out


def columns(wide=16, lean=0.5, glow=0.2, seed=2):
    """Pillars of basalt that lean; in some joints it still glows."""
    rng, out = random.Random(seed), plain()
    across = (X + lean * Y) % WIDE
    number, inside = (across // wide).astype(int), across % wide
    for n in range(WIDE // wide):
        mine, start = number == n, rng.randrange(HIGH)
        out[mine & (inside < 2)] = SHINE
        out[mine & (inside > wide - 1.5)] = CRACK
        for joint in range(0, HIGH, 64):
            break_at = apart((start + joint + rng.randrange(20)) % HIGH, Y, HIGH) + (inside - wide / 2) * 0.3
            out[mine & (abs(break_at) < 0.8)] = CRACK
            out[mine & (break_at > 0.8) & (break_at < 2)] = SHINE
        if rng.random() < glow:
            out[mine & (inside > wide - 1.5) & (apart(start, Y, HIGH) % HIGH < 70)] = GLOW
    return out


def planks(high=16, seed=4):
    """Timber, board upon board."""
    rng, out = random.Random(seed), plain()
    for top in range(0, HIGH, high):
        out[top], out[top + high - 1] = SHINE, CRACK
        for _ in range(5):
            y, left, long = top + rng.randrange(3, high - 3), rng.randrange(WIDE), rng.randrange(12, 50)
            out[y, (left + np.arange(long)) % WIDE] = rng.choice((CRACK, SHINE))
        end = rng.randrange(WIDE)
        out[top:top + high, end] = CRACK
        for nail in (end - 4, end + 4):
            out[top + 4, nail % WIDE] = out[top + high - 5, nail % WIDE] = RIM
    return out


def strands(count, thick, seed, wave, ground=None):
    """Roots or threads that wind down through it."""
    rng, out = random.Random(seed), plain() if ground is None else ground.copy()
    for n in range(count):
        at, turns = WIDE * (n + rng.random() * 0.6) / count, rng.choice((1, 2, 3))
        swing, phase = wave * rng.uniform(0.6, 1.3), rng.uniform(0, math.tau)
        from_, long = rng.randrange(HIGH), rng.uniform(0.4, 0.9) * HIGH
        down = (Y - from_) % HIGH
        way = at + swing * np.sin(math.tau * turns * Y / HIGH + phase) + 3 * np.sin(math.tau * 5 * Y / HIGH + phase)
        off = apart(way, X, WIDE)
        size = thick * np.sqrt(np.clip(1 - down / long, 0, 1))
        here = (abs(off) < size) & (down < long)
        out[here], out[here & (off > size * 0.3)] = SHINE, CRACK
    return out


def layers(count, seed, wave=3):
    """What has settled, layer upon layer."""
    rng, out = random.Random(seed), plain()
    for n in range(count):
        y, phase = HIGH * (n + rng.random() * 0.5) / count, rng.uniform(0, math.tau)
        way = apart(y, Y, HIGH) - wave * np.sin(math.tau * X / WIDE + phase)
        way -= 1.5 * np.sin(math.tau * 3 * X / WIDE + phase)
        shown = np.sin(math.tau * X / WIDE * rng.choice((1, 2)) + phase * 3) > -0.4
        out[shown & (way > 0) & (way < 1)], out[shown & (way >= 1) & (way < 2.2)] = SHINE, CRACK
    return out


def plates(wide=32, high=32, seed=1):
    """Cast plates with rivets, some of them gone."""
    rng, out = random.Random(seed), plain()
    for top in range(0, HIGH, high):
        for left in range(0, WIDE, wide):
            x, y = (X - left - top // high % 2 * wide / 2) % WIDE, Y - top
            here = (x < wide) & (y > 0) & (y < high)
            if rng.random() < 0.25:
                continue
            out[here & ((y < 1) | (x < 1))], out[here & ((y > high - 1) | (x > wide - 1))] = SHINE, CRACK
            for i in (4.5, wide - 4.5):
                for j in (4.5, high - 4.5):
                    out[here & (abs(x - i) < 1) & (abs(y - j) < 1)] = SHINE
    return out


def buried(ground, *things):
    """What lies in it: (x, y, size, kind), in pixels from its upper left corner."""
    out = ground.copy()
    for x, y, size, kind in things:
        i, j = apart(x, X, WIDE), apart(y, Y, HIGH)
        away, turn = np.hypot(i, j) / size, np.arctan2(j, i)
        body = SHAPES[kind](i / size, j / size, away, turn)
        out[(away < 1.15) & ~body] = np.where(out == GLOW, GLOW, HEART)[(away < 1.15) & ~body]
        out[body], out[body & ~np.roll(body, 1, 0)] = SHINE, RIM
        out[~body & np.roll(body, 1, 0)] = CRACK
    return out


SHAPES = {  # from the middle, in sizes: right, down, away, turn
    "shell": lambda i, j, away, turn: (away < 1) & ((away * 3 - turn / math.tau) % 1 < 0.62),
    "cog": lambda i, j, away, turn: (
        (away < 0.8) & (away > 0.5) | (away >= 0.8) & (away < 1) & (np.cos(turn * 9) > 0) | (away < 0.2)),
    "moon": lambda i, j, away, turn: (away < 1) & (np.hypot(i - 0.45, j + 0.15) > 0.8),
    "sun": lambda i, j, away, turn: (away < 0.5) | (away < 1) & (away > 0.6) & (np.cos(turn * 12) > 0.4),
    "wheel": lambda i, j, away, turn: (
        (away < 1) & ((away > 0.84) | (away < 0.2) | (abs(np.sin(turn * 4)) * away < 0.06))),
    "fan": lambda i, j, away, turn: (
        (away < 1) & (away > 0.25) & ((turn * 7 / math.tau + away) % 1 < 0.5) | (away < 0.16)),
    "leaf": lambda i, j, away, turn: (
        (abs(j) < 0.45 * (1 - i ** 2)) & (abs(j) > 0.05) & ((i * 5 + abs(j) * 4) % 1 > 0.2)),
    "feather": lambda i, j, away, turn: (
        (abs(i + j * 0.4) < 0.3 * np.sqrt(np.clip(1 - j ** 2, 0, 1)))
        & (((j * 5 - abs(i + j * 0.4) * 6) % 1 > 0.25) | (abs(i + j * 0.4) < 0.05))),
    "cap": lambda i, j, away, turn: (
        (np.hypot(i, j * 1.3 + 0.3) < 0.9) & (j < 0)
        | (abs(i) < 0.22 - 0.1 * np.sin(j * 4)) & (j >= 0.08) & (j < 0.95)),
    "fish": lambda i, j, away, turn: (
        (abs(j) < 0.42 * np.sqrt(np.clip(1 - (i * 1.25 + 0.2) ** 2, 0, 1))) & ((i < -0.35) | (i * 5 % 1 > 0.35))
        | (i > 0.5) & (i < 0.95) & (abs(j) < i - 0.4)),
    "arch": lambda i, j, away, turn: (
        (j < 0.9) & (abs(np.where(j < 0, away, abs(i)) - 0.7) < 0.15)
        & (np.where(j < 0, turn * 3.5, j * 4) % 1 > 0.15)),
    "bee": lambda i, j, away, turn: (
        (np.hypot(i, j * 1.8) < 0.62) & ((i * 4) % 1 > 0.3)
        | (np.hypot(i - 0.1, (j + 0.55) * 1.3) < 0.33) | (np.hypot(i + 0.4, (j + 0.5) * 1.4) < 0.25)),
}
