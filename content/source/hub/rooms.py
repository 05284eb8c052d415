"""What stands in the rooms of the hall: niches for all that can be won, and her stool, when all of it is gold."""
import math
import random

import numpy as np

from backgrounds import dithered
from common.kit import WHITE, art, clear, field, paste, swapped
from common.treasure import FLAGS, flag
from interface.moons import METAL, SHARE, disc
from palette import NIGHT, PEARL, ROCK
from pixels import rimmed

from .views import INK, Paint


def niche(tier):
    """20 x 24. Bronze, silver and gold also differ by the moon on top."""
    out = clear(20, 24)
    ramp = METAL[tier] if tier != "none" else (ROCK[0], ROCK[2], ROCK[3], ROCK[3])
    x, y = field(20, 24, 10, 13)
    def arch(r, foot):
        return (abs(x) < r) & (np.hypot(x, np.minimum(y + 1, 0)) < r + 0.2) & (y < foot)
    out[arch(10, 11)] = INK
    body = arch(9, 10)
    out[body] = ramp[2]
    out[body & (x + y > 4)] = ramp[1]
    out[body & (x + y < -9)] = ramp[3]
    out[arch(8, 9)] = "#1a2244" if tier != "none" else "#12172c"
    out[arch(8, 9) & (y < -4)] = "#141a36" if tier != "none" else "#0e1224"
    out[21:23, 1:19], out[21, 1:19], out[23, 2:18] = ramp[2], ramp[3], INK
    if tier != "none":
        paste(out, rimmed(disc(5, ramp, SHARE[tier], night=(INK, INK, ramp[0]))), 7, 0)
    return out


def trophy():
    """Her stool in silver, and the moon within reach. 40 x 54."""
    p = Paint(40, 54)
    for x0, x1 in (10, 5), (20, 20), (30, 35):
        for j in range(26, 48):
            x = x0 + (x1 - x0) * (j - 26) / 22
            p.box(round(x) - 1, j, 3, 1, NIGHT[5])
            p.box(round(x) - 1, j, 1, 1, NIGHT[7])
    p.box(9, 37, 22, 2, NIGHT[4])
    p.box(5, 22, 30, 5, NIGHT[6])
    p.box(5, 22, 30, 1, WHITE)
    p.box(6, 25, 28, 2, NIGHT[5])
    p.c[22:27, (5, 34)] = None
    p.put(disc(19, METAL["gold"], craters=True), 11, 2)
    p.c = rimmed(p.c)[1:-1, 1:-1]
    p.box(0, 48, 40, 6, ROCK[2])
    p.box(0, 48, 40, 1, ROCK[5])
    p.box(0, 53, 40, 1, ROCK[0])
    return p.c


def window(size=72):
    """A round window of her house, high in the wall. The moon that she pinned up stands in it."""
    x, y = field(size, size)
    away, turn, r = np.hypot(x, y), np.arctan2(y, x), size / 2
    out = clear(size, size)
    out[away < r] = INK
    body = away < r - 1
    side = -x * 0.35 - y  # light from above
    out[body] = ROCK[2]
    out[body & (away > r - 2.4)] = ROCK[1]
    out[body & (away > r - 2.4) & (side > 4)] = ROCK[4]
    out[body & (np.abs((turn / math.tau * 20) % 1) < 0.07)] = ROCK[0]
    out[away < r - 7] = ROCK[0]
    pane = away < r - 8
    sky = dithered(np.clip((y + r) / size, 0, 0.999), ["#1c2c54", "#243a68", "#2f4a7c", "#4a6a94"])
    out[pane] = sky[pane]
    rng = random.Random(3)
    for _ in range(14):
        i, j = rng.randrange(12, size - 12), rng.randrange(12, size - 12)
        if pane[j, i]:
            out[j, i] = NIGHT[6]
    paste(out, disc(31, NIGHT[4:8], craters=True), size // 2 - 13, size // 2 - 19)
    bars = pane & ((abs(x) < 1) | (abs(y - 6) < 1))
    out[bars] = ROCK[1]
    out[bars & (x > -1) & (x < 0)] = ROCK[3]
    return out


# The treasure ----------------------------------------------------------------------------------------------------------

def pearls(half):
    """A heap, half of whose width is given for each row: rows of pearls from behind and above."""
    rng = random.Random(112)
    high = len(half)
    out = clear(84, high)
    for y in range(high):
        out[y, int(44 - half[y]):int(40 + half[y])] = "#3a6a9c"
    for y in range(0, high, 3):
        for x in np.arange(42 - half[y], 42 + half[y] - 3, 4.2):
            p = PEARLS[rng.random() < 0.1]
            if rng.random() < 0.35 or x > 42 + half[y] * 0.45:
                p = swapped(p, {WHITE: NIGHT[7], NIGHT[7]: PEARL[1], PEARL[1]: PEARL[0], PEARL[0]: "#3a6a9c"})
            paste(out, p, int(x + rng.uniform(-1, 1)), int(y + rng.uniform(-1, 1)) - (3 if p.shape[0] > 5 else 0))
    return out


PEARLS = [art("""
    .77.
    7*7t
    77ts
    .ts."""), art("""
    ..777..
    .7**77.
    7**777t
    7*7777t
    7777tts
    .77tts.
    ..tss..""")]


def bowl():
    w, h = 84, 22
    out, (x, y) = clear(w, h), field(w, h, 42, 0)
    body = np.hypot(x / 39, y / 18) < 1
    out[body] = ROCK[2]
    out[body & (x < -4 + y)] = ROCK[3]
    out[body & (x < -24 + y * 1.4)] = ROCK[4]
    out[body & (np.hypot(x / 37.5, y / 16) > 1)] = ROCK[1]
    out[0:2, 2:82], out[0, 2:82], out[2, 4:80] = ROCK[4], NIGHT[7], ROCK[1]
    for n in range(-2, 3):  # moons along it, from new to full and back
        disc_ = np.hypot(x - n * 12, y - 8 + abs(n) * 0.8) < 3
        out[disc_] = ROCK[5]
        if n:
            out[disc_ & (np.hypot(x - n * 12 - n * 1.1, y - 8 + abs(n) * 0.8) < 3)] = ROCK[1]
    return paste(clear(w, h * 2), out, 0, h)


def chain():
    return art("""
        .qq.
        q..p
        q..p
        .pp.
        ..p.
        ..p.""")


def treasure():
    tip = [32 * math.sqrt(min(1, (y + 2) / 68)) ** 1.15 for y in range(66)]
    return {"bowl": bowl(), "chain": chain(), "tip": pearls(tip), "heap": pearls([32] * 60)} | {f"thresholdFlag_{name}": flag(*colors) for name, colors in FLAGS.items()}


def niches():
    frames = {"bronze": "trinkets_frameBronze", "silver": "trinkets_frameSilver", "gold": "trinkets_frameGold", "none": "trinkets_frameLocked"}
    return {name: niche(tier) for tier, name in frames.items()} | {"trophy": trophy(), "window": window()}


SHEETS = {"niches": niches, "pearlPile": treasure}
