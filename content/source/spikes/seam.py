"""A room inside a hem, which somebody sews up from outside: cloth, its pale edges, and thread as thick as a rope."""
import math

import numpy as np

from backgrounds import dithered
from common.kit import field
from palette import NIGHT
from pixels import clear

from .halls import mix

WIDE, HIGH = 120, 248  # of the room
EDGE = 24              # of the hem around it
LANE = 24              # an eyelet in the floor, as wide as its spikes
WEAVE = "#54324c", "#452a42", "#38233a"
HEM = "#d9cdd4", "#c0b3c0", "#a598ac", "#8a7d98"


def cloth():
    """Threads over and under. Light comes through in the upper half; folds hang across."""
    x, y = field(WIDE, HIGH, 0, 0)
    i, j = x.astype(int), y.astype(int)
    over = (i // 3 + j // 3) % 2 == 0
    thread = np.where(over, 0, 1)
    thread[(j % 3 == 2) & over | (i % 3 == 2) & ~over] = 2
    light = 1.1 - np.hypot((x - WIDE / 2) * 0.9, (y - 60) * 0.7) / 170
    for n, fold in enumerate(range(34, HIGH, 40)):
        from_fold = y - fold - 7 * np.sin(x / 26 + n)
        light -= 0.14 * (abs(from_fold) < 7)
        light += 0.3 * (abs(from_fold + 7) < 0.8)
    level = dithered(np.clip(light, 0, 0.999), list(range(7)))
    out = clear(WIDE, HIGH)
    for n in range(7):
        for kind, color in enumerate(WEAVE):
            share = (n - 3) * (0.06 if n > 3 else 0.13)
            out[(level == n) & (thread == kind)] = mix(color, "#ffc8bc" if share > 0 else "#140a1c", abs(share))
    return out


def hem(width, height):
    """Folded linen, with a grain that runs both ways."""
    x, y = (part.astype(int) for part in field(width, height, 0, 0))
    out = np.full((height, width), HEM[1], object)
    out[(x + y) % 4 == 0], out[(x - y) % 4 == 0] = mix(HEM[1], HEM[2], 0.5), mix(HEM[1], HEM[0], 0.4)
    return out


def side():
    """The left one; its inner edge is the right."""
    out = hem(EDGE, 36)
    out[:, -1], out[:, -4:-1], out[:, :5] = HEM[3], HEM[0], HEM[2]
    return out


def top():
    out = hem(30, EDGE)
    out[-1], out[-4:-1], out[:5] = HEM[3], HEM[0], HEM[2]
    return out


def floor():
    """Bright enough to stand on, with an eyelet for each lane."""
    out = hem(LANE, EDGE + 16)
    out[0:2], out[2:5], out[-12:] = "#ffffff", HEM[0], HEM[2]
    out[1:6, 4:-4], out[2:5, 5:-5] = HEM[3], "#2a1a2c"
    return out


def bar(out, a, b, thick, colors):
    x, y = field(out.shape[1], out.shape[0], 0, 0)
    (x0, y0), (x1, y1) = a, b
    along = np.clip(((x - x0) * (x1 - x0) + (y - y0) * (y1 - y0)) / ((x1 - x0) ** 2 + (y1 - y0) ** 2), 0, 1)
    away, above = np.hypot(x - x0 - along * (x1 - x0), y - y0 - along * (y1 - y0)), y - y0 - along * (y1 - y0)
    dark, body, light = colors
    out[away < thick + 1], out[away < thick] = dark, body
    out[(away < thick) & (above < -thick * 0.3)] = light


def cross(width, height, reach, rise, x=None):
    """Two stitches, one over the other, in the middle of the hem."""
    out, x, y = hem(width, height), width / 2 if x is None else x, height / 2
    bar(out, (x - reach, y + rise), (x + reach, y - rise), 2.4, ("#54324c", "#8a7d98", "#a598ac"))
    bar(out, (x - reach, y - rise), (x + reach, y + rise), 2.4, ("#54324c", "#6e6884", "#b8b0c4"))
    return out


def needle(width=44, height=84):
    """Its point is below."""
    x, y = field(width, height, 0, 0)
    (x0, y0), (x1, y1) = (7, 6), (39, 80)
    long = math.hypot(x1 - x0, y1 - y0)
    along = ((x - x0) * (x1 - x0) + (y - y0) * (y1 - y0)) / long
    aside = ((x - x0) * (y1 - y0) - (y - y0) * (x1 - x0)) / long
    half = 5 * np.clip(1 - along / long, 0, 1) ** 0.8 * np.clip(1 + along / 4, 0, 1)
    steel, out = (abs(aside) < half) & (along > -4), clear(width, height)
    out[abs(aside) < half + 1] = "#2f4066"
    out[(along < -5) | (along > long)] = None
    out[steel] = NIGHT[5]
    out[steel & (aside > half * 0.1)], out[steel & (aside > half * 0.55)] = "#dbe6e4", "#ffffff"
    out[np.hypot((along - 7) / 2.4, aside) < 1.7] = "#2f2038"
    return out


def pictures():
    return {"cloth": cloth(), "side": side(), "top": top(), "floor": floor(), "crossTall": cross(EDGE, 36, 5, 10, EDGE - 11),
            "crossWide": cross(30, EDGE - 9, 9, 5), "needle": needle()}


SHEETS = {"seam": pictures}
