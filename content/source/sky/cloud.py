"""A black cloud. Its belly glows like embers before it strikes, and violet while it does."""
import random

import effects
from backgrounds import BAYER
from sheet import Clip

from .gold import *

FIRE, VIOLET = palette.FIRE, palette.VIOLET
HEAPS = (20, 11, 8.5), (32, 9, 9), (42, 14, 7.5), (11, 16, 6.5), (48, 18, 5), (7, 19, 4.5), (26, 16, 8.5), (37, 18, 7), (17, 18, 6.5)
TEETH = 1, 3, 6, 8, 5, 2, 0, 1, 2, 4, 2
MOODS = {"idle": ("#b8aadc", ()), "warn": (FIRE[3], (ROSE[1], ROSE[2], *FIRE[3:])), "flash": (VIOLET[4], (*VIOLET[1:], "#ffffff"))}


def cloud(mood="idle", heat=1.0):
    w, h = 56, 34
    out, (x, y) = clear(w, h), field(w, h, 0, 0)
    for cx, cy, r in HEAPS:
        ball = (np.hypot(x - cx, y - cy) < r) & (y < 23)
        out[ball] = "#15132e"
        out[ball & (np.hypot(x - cx + r * 0.1, y - cy + r * 0.28) < r * 0.9)] = "#332857"
        out[ball & (np.hypot(x - cx + r * 0.28, y - cy + r * 0.5) < r * 0.58)] = "#564377"
    for i in range(5, 52):  # its ragged belly
        if out[20, i]:
            out[20:21 + TEETH[i % 11], i] = "#15132e"
    rim, glow = MOODS[mood]
    whole = out != None  # noqa: E711 (elementwise)
    edge = whole & ~np.roll(whole, 1, 0) & (y < 20)
    if glow:
        wide, high = (17, 7) if mood == "warn" else (23, 12)
        near = heat * (1 - np.hypot((x - 28) / wide, (y - 23) / high))
        steps = np.clip(np.floor(np.clip(near, 0, 1) * 5 + np.tile(BAYER, (9, 14))[:h, :w] * 0.8), 0, 5).astype(int)
        for n, color in enumerate(glow, 1):
            out[whole & (steps == n)] = color
    out[edge] = rim
    return centered(out)


def bolt(seed):
    """Repeats every 16 pixels, in a faint light."""
    out, shift = np.full((16, 18), VIOLET[3] + "18", object), random.Random(seed).choice((0, 8))
    for y in range(16):
        t = (y + shift) % 16
        x, wide = 5 + round(t * 0.8 if t < 9 else 7.2 - (t - 9) * 1.03), 5 if t in (8, 9, 10) else 3
        out[y, max(0, x - 3):x + wide + 2] = VIOLET[3] + "70"
        out[y, x - 1:x + wide], out[y, x:x + wide - 1] = VIOLET[3], "#ffffff"
    return out if seed % 2 else out[:, ::-1]


def clips():
    still, struck = cloud(), cloud("flash")
    coming = [fading(still, n / 7) for n in range(1, 7)] + [still]
    return effects.clips("rainyCloud") | {
        "cloudBodyInvisible": Clip([clear(SIZE, SIZE)], 10), "cloudBodyAppear": Clip(coming, 12, box=(-24, -12, 24, 6)), "cloudBodyDisappear": Clip(coming[::-1] + [clear(SIZE, SIZE)], 12),
        "cloudBody": Clip([still], 10, True), "cloudBodyThunder": Clip([cloud("warn", heat) for heat in (0.4, 0.7, 1, 0.8, 1.1, 0.9, 1.2, 1.2)], 13),
        "cloudBodyThunderFadeOut": Clip([struck, struck, cloud("flash", 0.8), cloud("flash", 0.6), cloud("flash", 0.4), still], 14),
        "bolt": Clip([bolt(n) for n in (1, 2, 3, 4)], 24, True)}


SHEETS = {"rainyCloud": clips}
