"""The house in which three blocks roll, and the moon that plays along."""
import random

import numpy as np

import effects
from common.kit import WHITE, clear, field, paste, swapped
from interface.moons import disc
from palette import NIGHT, ROCK
from pixels import rimmed
from sheet import Clip

from .toys import INK, LAMPS, PAPER, PICTURES, SIZE, WOOD, bed, block, leave, take

WIDE, HIGH, LEGS, GABLE = 86, 40, 10, 28
LEFT = (7, 33, 59)  # of the windows
TOP = GABLE + 10


# What rolls, and the lids over it ---------------------------------------------------------------------------------------

def rolling():
    """One picture after the other runs past, so that one may hope for each: four frames for each icon, in the order of
    ChallengeFloorSlotsIcons. They come in from above, and so the strip shows them from the last one up."""
    names = "pearl", "bootsFloaty", "bootsBouncy", "bouncyBubble", "spikeBlock", "magnet", "hourglass", "skull"
    strip = np.vstack([PICTURES[name]().pictures[0] for name in names])
    strip[:, 2:18][strip[:, 2:18] == None] = PAPER  # noqa: E711 (elementwise)
    return Clip([np.roll(strip, step, axis=0)[:SIZE] for step in range(0, len(strip), 5)], 24, loop=True)


def lid(shut=1.0):
    """An eyelid of wood. shut: 0 to 1."""
    whole = clear(SIZE, SIZE)
    whole[:] = ROCK[3]
    for j in range(0, SIZE, 5):
        whole[j], whole[j + 4] = ROCK[4], ROCK[2]
    paste(whole, rimmed(disc(9, NIGHT[4:8], 0.3, night=(ROCK[1],) * 3)), 4, 4)
    whole[-1] = ROCK[1]
    high = round(SIZE * shut)
    return paste(clear(SIZE, SIZE), whole[SIZE - high:]) if high else clear(SIZE, SIZE)


def slots():
    falling = [lid(shut) for shut in (0.1, 0.25, 0.5, 0.85, 1, 0.9, 0.95, 1)]
    grab = [take(0)] * 6 + [take(1)] * 6
    return {f"slot_{name}": draw() for name, draw in PICTURES.items()} | effects.clips("challengeFloorSlots") | {
        "slot_rolling": rolling(), "slot_bed": Clip([block(bed(n)) for n in (0, 1, 2, 2)], 1.5, loop=True),
        "slot_grab": Clip(grab, 8, loop=True),
        "slot_dontGrab": Clip([clear(SIZE, SIZE)] * 3 + [leave(1)] * 3 + [leave()], 16),
        "slotDoor_closed": Clip([lid()]), "slotDoor_opening": Clip([lid(shut) for shut in (1, 0.8, 0.5, 0.25, 0.1, 0)], 16),
        "slotDoor_closing": Clip(falling, 18)}


# The house --------------------------------------------------------------------------------------------------------------

def lamp(state="on"):
    out = clear(4, 4)
    out[:] = INK
    out[1:3, 1:3], out[1, 1] = LAMPS[state]
    return out


def lamps():
    """Where they hang: upper left corners, along the beam and up the gable."""
    beam = [(2 + round(k * 77 / 10), GABLE + 2) for k in range(11)]
    arch = [(round(WIDE / 2 + np.cos(a) * 31.6) - 2, round(GABLE + 1 + np.sin(a) * 24.8) - 2) for a in np.linspace(np.pi * 1.06, np.pi * 1.94, 11)]
    return beam + arch


def body():
    out = clear(WIDE, GABLE + HIGH + LEGS)
    x, y = field(WIDE, GABLE + HIGH + LEGS, WIDE / 2, GABLE + 1)
    for scale, color in ((1.04, INK), (1, WOOD[3]), (0.95, WOOD[2]), (0.89, WOOD[1]), (0.84, "#1d2750")):
        out[(np.hypot(x / 34 / scale, y / 27 / scale) < 1) & (y < 0)] = color
    rng = random.Random(3)
    for _ in range(16):
        i, j = WIDE // 2 + rng.randrange(-28, 29), GABLE - rng.randrange(2, 22)
        if np.hypot((i - WIDE / 2) / 34, (j - GABLE) / 27) < 0.8:
            out[j, i] = rng.choice((NIGHT[4], NIGHT[5], NIGHT[7]))
    walls = clear(WIDE - 2, HIGH - 2)
    walls[:] = "#26355a"
    walls[0], walls[1], walls[-1], walls[-2] = WOOD[4], WOOD[3], WOOD[0], WOOD[1]
    walls[2:-2, 0], walls[2:-2, 1], walls[2:-2, -2:], walls[2, 2:-2] = WOOD[4], WOOD[3], WOOD[1], PAPER
    walls[7:33, 5:-5] = NIGHT[1]
    paste(out, rimmed(walls), 0, GABLE)
    for left in LEFT:
        out[TOP - 2:TOP + SIZE + 2, left - 2:left + SIZE + 2] = INK
        out[TOP - 1:TOP + SIZE + 1, left - 1:left + SIZE + 1] = ROCK[1]
        out[TOP + 24:TOP + 27, left + 8:left + 12] = ROCK[3]  # where its cable begins
    for left in (6, WIDE - 13):
        out[GABLE + HIGH:, left:left + 7] = [INK, WOOD[3], WOOD[2], WOOD[2], WOOD[1], WOOD[0], INK]
        out[-1, left:left + 7] = INK
    for i, j in lamps():
        paste(out, lamp("off"), i, j)
    return out


def moon(mood="asleep"):
    """It looks out of the gable."""
    m, ink = swapped(disc(25, ["#8fa4bd", NIGHT[6], NIGHT[7], WHITE], craters=True), {"#8fa4bd": NIGHT[6]}), "#2b3a60"
    for i in (6, 15):
        if mood == "asleep":
            m[12, i:i + 4], m[11, i - 1], m[11, i + 4] = ink, ink, ink
        else:
            m[10, i:i + 4], m[11, i - 1], m[11, i + 4] = ink, ink, ink
    if mood == "asleep":
        m[17, 11:14] = ink
    else:
        m[15:17, 8:17], m[17, 9:16], m[18, 11:14], m[17, 11:14] = ink, ink, ink, "#8fa4bd"
    for i in (4, 18):
        m[15, i:i + 3] = "#b7c3dd"
    return rimmed(m, corners=False)[:22]  # the beam hides the rest


def eyes():
    """Open, over the sleeping ones."""
    out = clear(27, 27)
    for i in (7, 16):
        out[9:14, i - 1:i + 5] = NIGHT[7]
        out[10:14, i:i + 4], out[9, i + 1:i + 3], out[14, i + 1:i + 3], out[11, i + 1] = "#2b3a60", "#2b3a60", "#2b3a60", WHITE
    return out


def house():
    return {"house": body(), "lamp": lamp(), "moon": moon(), "moonEyes": eyes(), "moonLaughs": moon("laughs")}


SHEETS = {"challengeFloorSlots": slots, "challengeFloorHouse": house}
