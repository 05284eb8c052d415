"""Draws what lies behind this place: mist, aqueducts, and below the water the moon with the sleeper before it.

Mist, arches and sea join seamlessly left and right.
"""
import math
import random

import numpy as np

import palette
from backgrounds import dithered
from common.limbs import stepped
from pixels import clear, paste
from sheet import Clip

from .sleeper import SHADOW, sleeper

WIDTH = 512
MIST = ["#0a1220", "#0c1829", "#0d1f32", palette.WELL[0], "#122d43", palette.WELL[1], "#19435a", palette.WELL[2], "#256276", palette.WELL[3]]
SEA = ["#0e2740", "#10334e", "#13425f", "#175470", "#1c6a82"]
MOON = ["#62c4bd", "#8bdcd0", "#b4efe0", palette.WATER[4], "#e6fff3", "#f4fff8"]
CRATERS = (-19, -14, 7), (19, -18, 5), (24, 5, 8), (-27, 8, 5), (-9, 27, 6), (13, 29, 4), (-29, -5, 2.5), (8, -31, 3)


def mist(height=480, water=330):
    """Dark above, and lighter towards the water."""
    y, x = np.mgrid[0:height, 0:WIDTH]
    return dithered(np.clip(y / water + 0.02 * np.sin(x * 2 * np.pi * 3 / WIDTH), 0, 0.999) ** 1.5, MIST)


def aqueduct(height, span, wall, edge, pier=5, seed=0, missing=0.0):
    """One storey of arches. Their insides are lit from below; some are broken."""
    y, x = np.mgrid[0.5:height, 0.5:WIDTH]
    rise, rng = (span - pier) / 2, random.Random(seed)
    middle = x % span - span / 2
    hole = (abs(middle) < rise) & (y > 7 + rise) | (np.hypot(middle, y - 7 - rise) < rise)
    for n in range(WIDTH // span):
        if rng.random() < missing:  # its arch has fallen
            hole |= (x // span == n) & (abs(middle) < rise + 1) & (y + 3 * np.sin(x * 1.3) > 0) & (y < 9 + rise)
    out = clear(WIDTH, height)
    out[~hole] = wall
    out[~hole & np.roll(hole, -1, 0)] = edge
    out[~hole & np.roll(hole, 1, 1) & (y > 7 + rise)] = edge
    out[0][out[0] != None] = edge  # noqa: E711 (elementwise)
    return out


def thread(frame, height=150, frames=8):
    """Water that falls from an arch, far away."""
    out = clear(4, height)
    for i, color in ((1, "#3c8b98"), (2, "#5cb3b5")):
        for y in range(height):
            step = (y - 3 * frame + i * 9) % 24
            out[y, i] = color + ("c0" if step < 15 else "70" if step < 20 else "30")
    out[0:2, 1:3] = palette.WATER[3]
    return out


def beams(width=220, height=250):
    """They fan up from the moon, whose middle is below the picture's lower edge."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    turn, away = np.arctan2(x - width / 2, height + 50 - y), np.hypot(x - width / 2, height + 50 - y)
    power = np.zeros((height, width))
    for angle, wide, bright in ((-0.3, 0.035, 0.62), (-0.16, 0.018, 0.5), (0.0, 0.075, 0.8), (0.19, 0.025, 0.55), (0.33, 0.03, 0.45)):
        power = np.maximum(power, (abs(turn - angle) < wide) * np.clip(1.08 - away / 285, 0, 1) * bright)
    steps, out = stepped(power, 8, 0.6), clear(width, height)
    for n in range(1, 9):
        out[abs(steps - n / 8) < 0.01] = f"#46c8c4{n * 13:02x}"
    return out


def sunken_moon(frame, radius=43, frames=8, top=-49, size=112):
    """In strips that waver, the more the nearer they are to the surface, which lies `top` from its middle."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    rng, sway, row = random.Random(5), np.zeros(size), 0
    while row < size:
        high, phase, reach = rng.choice((2, 2, 3, 4)), rng.random(), rng.uniform(0.5, 1)
        power = 0.9 + 3.4 * math.exp(-(row - size / 2 - top - 4) / 12)
        sway[row:row + high] = round(math.sin(math.tau * (frame / frames + phase)) * reach * min(power, 4.5))
        row += high
    x = x - sway[:, None]
    out, below = clear(size, size), y > top
    out[(np.hypot(x, y) < radius + 9) & below] = "#258394"
    out[(np.hypot(x, y) < radius + 4) & below] = "#3aa3ac"
    disc = (np.hypot(x, y) < radius) & below
    out[disc] = dithered(np.clip(1 - np.hypot(x + 7, y + 9) / (radius * 1.5), 0, 1), MOON)[disc]
    for cx, cy, r in CRATERS:
        cx, cy, r = (v * radius / 43 for v in (cx, cy, r))
        crater = disc & (np.hypot(x - cx, (y - cy) * 1.1) < r)
        out[crater] = palette.WELL[4]
        out[crater & (np.hypot(x - cx - 1.2, (y - cy - 1.2) * 1.1) > r - 0.6)] = "#7fd6ca"
    return out


def drowned(frame, frames=8):
    """The moon, and the sleeper before it: she holds up her bell, and her hair drifts."""
    out = sunken_moon(frame, frames=frames)
    return paste(out, sleeper(SHADOW, "#3f9fa6", 1.6 * math.sin(math.tau * frame / frames)), 18, 10)


def sea(height=130):
    """Water before the mist, its surface above."""
    y, x = np.mgrid[0:height, 0:WIDTH]
    out = dithered(np.clip(1 - y / height, 0, 0.999) ** 1.4, SEA)
    for n in range(WIDTH):
        crest = 0 if (n + 3) % 16 < 5 else 1 if (n + 3) % 16 < 12 else 2
        out[:crest, n] = None
        out[crest, n], out[crest + 1, n] = palette.WATER[4] if (n + 3) % 16 in (2, 3, 4) else palette.WATER[3], palette.WATER[2]
    return out


def pictures():
    return {
        "moon": Clip([drowned(n) for n in range(8)], 5, True), "thread": Clip([thread(n) for n in range(8)], 14, True),
        "mist": mist(), "sea": sea(), "beams": beams(),
        "archesFar": aqueduct(96, 32, "#15374e", palette.WELL[2], 7, 3, 0.2), "archesNear": aqueduct(120, 64, "#102b41", "#1e5167", 12, 8, 0.15)}


SHEETS = {"backgroundsWater": pictures}
