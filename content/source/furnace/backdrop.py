"""Draws what lies behind this place: a hall so wide that its far end is haze, with chimneys, kilns and drifting smoke.

All layers but the smoke join seamlessly left and right.
"""
import random

from backgrounds import cloud, dithered
from common.kit import *

from .scenery import cog

WIDTH = 512
HAZE = ["#0d0f1f", "#10132a", "#151733", "#191a38", "#1e1c3a", "#251d39", "#2b1f36", "#352530", "#45302e", "#5a3a2c"]


def haze(height=480):
    """From night blue down to the warm brown of the melt."""
    y, x = np.mgrid[0:height, 0:WIDTH]
    return dithered(np.clip(y / height + 0.015 * np.sin(x * math.tau * 3 / WIDTH), 0, 0.999) ** 1.2, HAZE)


def pillars(height=420):
    """Ribs of the hall and chimneys, ringed with iron."""
    out, rng, x = clear(WIDTH, height), random.Random(12), 6
    while x < WIDTH - 20:
        wide, top = rng.choice((6, 7, 9, 10, 12)), rng.randrange(0, 150)
        columns = np.arange(x, x + wide) % WIDTH
        out[top:, columns], out[top:, columns[0]] = "#171a36", "#23244a"
        for band in range(top, height, 34):
            brim = np.arange(x - 2, x + wide + 2) % WIDTH
            out[band:band + (5 if band == top else 3), brim], out[band, brim] = "#171a36", "#23244a"
        x += wide + rng.randrange(9, 34)
    return out


def kilns(height=260):
    """Towers, one before the other. In a few of them somebody left a fire."""
    out, rng, x = clear(WIDTH, height), random.Random(5), 0
    while x < WIDTH:  # the last one goes on behind the first
        wide, top = rng.randrange(16, 28), rng.randrange(8, 90)
        columns, color = np.arange(x, x + wide) % WIDTH, ("#1c1b3a", "#1e1d3d", "#211f40")[rng.randrange(3)]
        out[top:, columns], out[top:, columns[0]], out[top, columns] = color, "#28264b", "#2f2c54"
        chimney = columns[wide // 3:wide // 3 + 4]
        out[top - 8:top, chimney], out[top - 8, chimney] = color, "#2f2c54"
        for wy in range(top + 8, height - 8, 11):
            for wx in range(4, wide - 4, 6):
                if rng.random() < 0.22:
                    window = columns[wx:wx + 2]
                    out[wy:wy + 3, window] = "#4a2c38" if rng.random() < 0.6 else "#7a4638"
        x += wide - rng.randrange(0, 5)
    return out


def smoke(width, height, seed, colors):
    shades = palette.NIGHT[3], palette.NIGHT[4], palette.NIGHT[5], "#26355a"
    return swapped(cloud(width, height, seed), dict(zip(shades, (*colors, colors[0]))))


def pictures():
    return {"haze": haze(), "pillars": pillars(), "kilns": kilns(), "wheel": cog(colors=("#1b1d3c", "#2a2c52")), "smoke": smoke(96, 28, 1, ("#232142", "#2a274a", "#332e55")),
            "smokeSmall": smoke(56, 18, 8, ("#211f3f", "#282546", "#322c50")), "smokeWarm": smoke(110, 30, 5, ("#3d2d42", "#624649", "#a2734f"))}


SHEETS = {"backgroundsFurnace": pictures}
