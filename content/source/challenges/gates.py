"""Lamps in the walls of entrance and exit, and the flags of the start line."""
import numpy as np

from common.kit import art, clear, paste
from common.limbs import stepped
from interface.moons import disc
from palette import NIGHT, PEARL, ROCK, VIOLET, WATER
from pixels import rimmed

from .house import lamp
from .toys import INK, LAMPS


def lamp_block(state, corner=False):
    """8 by 8, set into a wall. Lost, half of its light is shut, so that it also reads without its colour."""
    out = art("""
        rqqqqqqp
        qpppppoo
        qpppppoo
        qpppppoo
        qpppppoo
        qpppppoo
        qoooooon
        ponnnnnn""")
    light, gleam = LAMPS[state]
    if corner:
        out[2:6, 2:4], out[2:4, 2:6], out[2, 2:4] = light, light, gleam
    else:
        out[3:5, 2:6], out[3, 2:4] = light, gleam
    if state == "red":
        out[4:6, 2:4][out[4:6, 2:4] == light] = "#4f2624"
        out[4, 4:6][out[4, 4:6] == light] = "#4f2624"
    return out


def lamp_blocks():
    return {f"challengeRoom{'Corner' * corner}BlockLight_{name}/0": lamp_block(state, corner)
            for corner in (False, True) for name, state in (("off", "off"), ("on", "on"), ("greenOn", "green"), ("redOn", "red"))}


def garland(wide, sag=8, lit=False, every=8):
    """Lamps on a string, and paper flags between them."""
    out = clear(wide + 4, sag + 8)
    for k in range(wide + 1):
        x, y = k + 1, round(sag * 4 * k / wide * (1 - k / wide))
        out[y, x] = ROCK[3]
        if k % every == every // 2:
            paste(out, lamp("green" if lit else "on"), x - 1, y)
        elif k % every == 0 and 0 < k < wide:
            for n, flag in enumerate((5, 3, 3, 1)):
                out[y + 1 + n, x - flag // 2:x + flag // 2 + 1] = (PEARL[1], VIOLET[3], WATER[3])[k // every % 3]
    return out


def post(lit):
    out = clear(9, 42)
    out[8:, 2:7] = INK
    for y in range(9, 42):
        out[y, 3:6] = (NIGHT[7], NIGHT[6], NIGHT[5]) if y // 4 % 2 else ("#5b7bb0", NIGHT[4], NIGHT[3])
    return paste(out, rimmed(disc(7, WATER[1:5] if lit else NIGHT[4:8]), corners=False), 0, 0)


def start_line(lit=False):
    """52 by 42: two posts, and what hangs between them. She runs through."""
    out = clear(52, 42)
    paste(out, garland(43, 4, lit), 3, 10)
    return paste(paste(out, post(lit), 0, 0), post(lit), 43, 0)


def well():
    """40 by 48: the darkness in a hole, and over its floor."""
    y = np.mgrid[0:48, 0:40][0]
    depth = stepped(np.clip(np.minimum(y / 30, (48 - y) / 6), 0, 1), 5)
    return np.where(depth > 0, np.vectorize(lambda d: f"{INK}{round(255 * d):02x}", otypes=[object])(depth), None)


SHEETS = {"challengeFloorGates": lambda: lamp_blocks() | {
    "startLine": start_line(), "startLineCrossed": start_line(True),
    "garland": garland(54), "garlandLong": garland(110, 12), "well": well()}}
