"""The portals of the hall. The middle of each picture is the portal's place, 49 pixels above the floor: that of its sign."""
import math

import numpy as np

from common.kit import WHITE, clear, field, paste, swapped
from palette import NIGHT, ROCK, VIOLET
from things import STAGE_ICONS

from .views import HIGH, INK, VIEWS, WIDE, endless

OUTER, INNER = 22, 17  # of the ring
FLOOR, RING = 98, 81   # rows of the picture: the floor, and the middle of the ring above it
OPEN = ["#3a3f6e", "#7d86b8", "#c3c9e6", WHITE]  # the light of a portal, from shadow to gleam
ENDLESS = [VIOLET[0], VIOLET[1], VIOLET[3], VIOLET[4]]


def ring(light):
    """46 x 46: fourteen stones around the opening, and nine lamps."""
    x, y = field(46, 46)
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    out = clear(46, 46)
    body = (away < OUTER) & (away >= INNER)
    out[away < OUTER + 1] = INK
    out[away < INNER - 1] = None
    out[body] = ROCK[2]
    side = -x * 0.35 - y  # light from above
    out[body & (away > OUTER - 1.3)] = ROCK[1]
    out[body & (away > OUTER - 1.3) & (side > 2)] = ROCK[4]
    out[body & (away > OUTER - 1.3) & (side > 17)] = ROCK[5]
    out[body & (away > OUTER - 2.4) & (away <= OUTER - 1.3) & (side > 4)] = ROCK[3]
    out[body & (away < INNER + 1.1)] = ROCK[0]
    out[body & (away < INNER + 1.1) & (side < -4)] = ROCK[3]
    for n in range(14):
        a = (n + 0.5) / 14 * math.tau
        for r in np.arange(INNER + 1, OUTER, 0.4):
            i, j = int(23 + math.cos(a) * r), int(23 + math.sin(a) * r)
            out[j, i] = ROCK[0]
            if r < OUTER - 1 and out[j, i - 1] == ROCK[2]:
                out[j, i - 1] = ROCK[3]
    for n in range(9):
        a = math.pi * (1 + (n + 0.5) / 9)
        i, j = round(23 + math.cos(a) * 19.6) - 1, round(23 + math.sin(a) * 19.6) - 1
        out[j:j + 3, i - 0:i + 3] = ROCK[0]
        out[j:j + 2, i:i + 2], out[j, i] = light[2], light[3]
    return out


def sign(icon, face, edge):
    """17 x 19, hangs over the ring."""
    out = clear(17, 19)
    out[:18], out[18, 1:-1] = INK, INK
    out[1:17, 1:-1], out[1:15, 2:-2] = ROCK[1], face
    out[1, 2:-2], out[2:15, 1] = edge, edge
    out[3:14, 3:14] = "#141a33"
    out[0, 0] = out[0, -1] = None
    return paste(out, icon, 8 - icon.shape[1] // 2, 8 - icon.shape[0] // 2)


def portal(place, view, light, face):
    """Its picture swims in light at the edge."""
    x, y = field(WIDE, HIGH, 22, 17)
    away = np.hypot(x, y)
    view[(away > 13.4) & (np.sin(np.arctan2(y, x) * 3 + away * 0.5) > 0.5)] = light[1]
    view[away > 14], view[away > 15] = light[2], light[3]
    view[away > INNER] = None
    out = clear(48, FLOOR)
    paste(out, view, 24 - 22, RING - 17)
    paste(out, ring(light), 24 - 23, RING - 23)
    return paste(out, sign(STAGE_ICONS[place], face, light[2]), 24 - 8, 49 - 8)


def portals():
    return ({f"story {n}": portal(n, view(), OPEN, ROCK[2]) for n, view in enumerate(VIEWS)} |
            {f"endless {n}": portal(n, endless(n), ENDLESS, ROCK[1]) for n in range(1, 6)})


SHEETS = {"hubPortals": portals}
