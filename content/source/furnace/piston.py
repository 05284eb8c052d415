"""Pistons that stand in the melt, with a panel that shows where they go, and the foam around them. Their place is their top.

Only the head is solid: the neck goes on far below the melt.
"""
import random

from common.kit import *
from common.limbs import grain
from sheet import Clip

from .iron import FIRE, ROCK, cast, shape, shifted

REACH = 212  # pixels, as long as the highest one stands


def piston(width, height=REACH):
    """Its head is wider than its neck."""
    out = cast(shape(width + 4, height, ("box", 0, 0, width + 3, 7), ("box", 2, 8, width + 1, height)), warm=False)
    for row, color in enumerate((ROCK[5], ROCK[5], ROCK[4], ROCK[3])):
        out[row, :] = color
    out[0, 0] = out[0, -1] = None
    out[7, :], out[8, 2:-2], out[9, 2:-2] = ROCK[1], ROCK[0], ROCK[1]
    for x in (2, width + 1):
        out[5, x] = ROCK[4]
    light = (np.arange(width) + 0.5) / width
    light = np.where(light > 0.24, 1 - abs(light - 0.24) / 0.76 * 1.25, 0.75 + light) * 3.4
    tone = light[None, :] + grain(height, width) * 0.8 - 0.4
    neck = np.array(ROCK, object)[np.digitize(tone, (0.35, 1.3, 2.7, 3.55))]
    out[10:, 2:-2] = neck[10:]
    for y in range(30, height - 4, 13):
        for row, color in enumerate((ROCK[0], ROCK[3], ROCK[2], ROCK[0])):
            out[y + row, 1:-1] = color
        out[y + 1, 5:12], out[y + 1:y + 3, width - 4:-1] = ROCK[4], ROCK[1]
    whole = clear(width + 8, 2 * height)  # its top in the middle
    return paste(whole, out, 2, height)


CHEVRON = """
    a........a
    aa......aa
    .aa....aa.
    ..aa..aa..
    ...aaaa...
    ....aa...."""


def panel(way, lit=0):
    """lit: 0 dark, 1 and 2 lights run along it."""
    out = np.full((14, 14), ROCK[0], object)
    out[0], out[13] = ROCK[1], ROCK[4]
    colors = [(ROCK[3], ROCK[2]), (FIRE[5], FIRE[3]), (FIRE[3], FIRE[5])][lit]
    if way == "none":
        out[5:9, 3:11] = ROCK[2] if not lit else FIRE[3]
        return out
    if way == "updown":
        down = art(CHEVRON, a=colors[0])[1:]
        paste(out, down[::-1], 2, 1)
        return paste(out, down, 2, 8)
    near, far = (art(CHEVRON, a=color) for color in colors)
    if way == "up":
        paste(out, far[::-1], 2, 7)
        return paste(out, near[::-1], 2, 2)
    paste(out, far, 2, 1)
    return paste(out, near, 2, 6)


def arrows():
    out = {}
    for way in ("down", "up", "updown", "none"):
        for size in (0, 1):
            name = f"arrow{way}{size}"
            dark, one, two = (panel(way, lit) for lit in range(3))
            out |= {f"{name}_activate": Clip([one, two], 7, True), f"{name}_deactivate": Clip([one, dark, one, dark], 10), f"{name}_inactive": Clip([dark], 10, True)}
    return out


def foam(width, seed, size=1.0):
    """The melt boils up where a piston goes through its surface, which lies at the picture's middle."""
    out, solid, rng = clear(width, 20), np.zeros((20, width), bool), random.Random(seed)
    y, x = np.mgrid[0.5:20, 0.5:width]
    at = 4.0
    while at < width - 3:
        r = rng.uniform(2.4, 5.2) * size * (0.75 if at < 8 or at > width - 8 else 1)
        solid |= (np.hypot(x - at, (y - 11) * 1.15) < r) & (y < 12)
        at += rng.uniform(2.4, 5.2) * 1.3 + 0.8
    out[solid] = FIRE[3]
    top = solid & ~shifted(solid, 0, 1)
    out[shifted(top, 0, 1) & solid], out[top] = FIRE[4], FIRE[5]
    return out


def foams():
    out = {}
    for size, width in ((0, 48), (1, 80)):
        for side, seed in (("Front", 3), ("Back", 50)):
            low = 1.0 if side == "Front" else 1.3
            def at(*sizes):
                return [foam(width, seed + n, low * s) for n, s in enumerate(sizes)]
            out |= {f"foam{size}_appear{side}": Clip(at(0.2, 0.6, 1.1, 1.3, 1.1), 12), f"foam{size}_disappear{side}": Clip(at(0.9, 0.7, 0.4, 0.2) + [clear(8, 8)], 12),
                    f"foam{size}_idle{side}": Clip(at(0.4, 0.5, 0.45, 0.5), 3, True), f"foam{size}_move{side}": Clip(at(0.9, 1.1, 1.0, 1.2), 9, True),
                    f"foam{size}_stop{side}": Clip(at(1.0, 0.8, 0.6, 0.5, 0.4), 10)}
    return out


def clips():
    small, big = piston(32), piston(64)
    return arrows() | foams() | {"small": Clip([small], 10, True, box=(-18, 0, 18, 12)), "big": Clip([big], 10, True, box=(-34, 0, 34, 12))}


SHEETS = {"lavaSinkingPlatform": clips}
