"""What the light of the hall runs through: the doors in which all cables meet, and the power block."""
import math

import numpy as np

from common.kit import WHITE, clear, field, paste, swapped
from interface.moons import disc
from palette import NIGHT, PEARL, ROCK, VIOLET, WATER
from pixels import rimmed
from sheet import Clip

INK = NIGHT[0]
SIZE, FLOOR = 96, 37  # of a door's canvas; its floor, from the middle
WIDE, HIGH, TOP = 40, 60, 24  # the door; where its arch begins


# Doors ----------------------------------------------------------------------------------------------------------------

def upon(picture, x, y, ground=None):
    """x from the middle, y above the floor: of its upper left corner."""
    out = clear(SIZE, SIZE) if ground is None else ground
    return paste(out, picture, SIZE // 2 + x, SIZE // 2 + FLOOR - y)


def opening(is_endless, grow=0.0):
    yy, xx = np.mgrid[0.5:HIGH, 0.5:WIDE]
    dx = abs(xx - WIDE / 2)
    return (dx < 10 + grow) & (yy > 15 - grow) if is_endless else np.hypot(dx, np.minimum(yy - TOP, 0)) < 10.5 + grow


def door(is_endless, lit=0.0):
    """lit: how far light has climbed along its edge."""
    f = np.full((HIGH, WIDE), ROCK[2], object)
    f[:, 0], f[:, 1], f[:, -2], f[:, -1] = ROCK[4], ROCK[3], ROCK[1], ROCK[0]
    for j in range(9, HIGH, 12):
        f[j], f[j + 1, 1:-1] = ROCK[1], ROCK[3]
    hole, rim = opening(is_endless), opening(is_endless, 1.1)
    f[rim] = ROCK[0]
    f[rim & (np.mgrid[0:HIGH, 0:WIDE][0] > HIGH * (1 - lit))] = WATER[3]
    f[hole] = "#0b1020"
    if is_endless:  # square within square
        yy, xx = np.mgrid[0.5:HIGH, 0.5:WIDE]
        for size, c in ((7.5, "#17132c"), (5, "#1d1737"), (2.6, VIOLET[0])):
            f[hole & (abs(xx - WIDE / 2) < size) & (yy > HIGH - size * 5.4)] = c
    out = upon(f, -WIDE // 2, HIGH)
    for wide, y, colors in ((50, HIGH + 6, (NIGHT[6] if lit >= 1 else ROCK[5], ROCK[4], ROCK[3], ROCK[3], ROCK[2], ROCK[1], INK)),):
        for n, c in enumerate(colors):
            edge = n in (0, len(colors) - 1)
            upon(np.full((1, wide - 2 * edge), c, object), -wide // 2 + edge, y - n, out)
        for k in (13, 31):
            upon(np.full((5, 1), ROCK[1], object), k - wide // 2, y - 1, out)
    return out


def threshold():
    """Lies before her feet."""
    return upon(np.array([[c] * 46 for c in (ROCK[4], ROCK[3], ROCK[2], ROCK[1])], object), -23, 4)


def above(ramp, halo=0):
    """The moon on top."""
    x, y = field(SIZE, SIZE, SIZE / 2, SIZE / 2 + FLOOR - HIGH - 9)
    out = clear(SIZE, SIZE)
    for ring in range(halo):
        out[np.hypot(x, y) < 8 + 3 * (halo - ring)] = NIGHT[6] + ("18", "28", "3c")[min(2, ring)]
    return upon(rimmed(disc(11, ramp)), -6, HIGH + 15, out)


def moon(n, count, look, step=0):
    """One of the row, and the strip of light in the doorway that comes with it. look: off, flash, charged."""
    is_endless = count == 6
    out = clear(SIZE, SIZE)
    if look != "off":
        strip = np.where(opening(is_endless) & (np.mgrid[0:HIGH, 0:WIDE][0] // 1 >= HIGH - 6 * (n + 1)) & (np.mgrid[0:HIGH, 0:WIDE][0] < HIGH - 6 * n),
                         ["#123a5c", WATER[1], WATER[2], WATER[3]][min(3, n // 2)] if not is_endless else ["#2b1b4a", VIOLET[1], VIOLET[2], WATER[2]][min(3, n // 2)], None)
        if look == "flash":
            strip[strip != None] = "#16284a" if step else "#1b3a5f"  # noqa: E711
        upon(strip, -WIDE // 2, HIGH, out)
    a = math.pi * (1 + (n + 0.5) / count)
    i, y = (math.cos(a) * 15.4, HIGH - TOP - math.sin(a) * 15) if not is_endless else ((n - 2.5) * 6, HIGH - 8)
    i, y = round(i), round(y)
    if look != "off" and not (look == "flash" and step):
        x, yy = field(SIZE, SIZE, SIZE / 2 + i + 0.5, SIZE / 2 + FLOOR - y + 0.5)
        for r, alpha in ((7, "26"), (5, "40")):
            ring = np.hypot(x, yy) < r
            out[ring & (out == None)] = WATER[3] + alpha  # noqa: E711
    ramp, night = {"off": ([ROCK[3]] * 4, (ROCK[0], ROCK[0], ROCK[1])), "flash": ([WHITE if not step else ROCK[4]] * 4, (ROCK[0], ROCK[0], ROCK[1])),
                   "charged": (WATER[1:5], (WATER[0], WATER[0], WATER[1]))}[look]
    return upon(rimmed(disc(5, ramp, (n + 1.5) / (count + 0.5), night=night)), i - 3, y + 3, out)


def connector(count):
    is_endless = count == 6
    dark, half, full = [ROCK[1], ROCK[2], ROCK[3], ROCK[3]], NIGHT[3:7], NIGHT[4:8]
    clips = {"frameBack_initial": Clip([door(is_endless)], 8), "frameBack_off": Clip([door(is_endless, 1)], 8),
             "frameBack_turnOn": Clip([door(is_endless, n / 18) for n in range(19)], 4.5, events={0: "HapticShake", 18: "HapticMedium"}),
             "frameFore": Clip([threshold()], 8),
             "lightsTop_off": Clip([above(dark)], 8), "lightsTop_on": Clip([above(full, 3), above(full, 2)], 2, True),
             "lightsTop_turnOn": Clip([above(dark), above(half, 1), above(dark), above(half, 1), above(half, 2), above(full, 3), above(full, 2)], 3)}
    for n in range(7):
        k, of = min(n, count - 1), count
        clips[f"lights_off{n}"] = Clip([moon(k, of, "off")], 8)
        clips[f"lights_charged{n}"] = Clip([moon(k, of, "charged")], 8)
        clips[f"lights_flash{n}"] = Clip([moon(k, of, "flash", 1), moon(k, of, "flash")], 1.5, True)
        clips[f"lights_charge{n}"] = Clip([moon(k, of, look, step) for look, step in (("off", 0), ("flash", 0), ("off", 0), ("flash", 0), ("charged", 0), ("flash", 0), ("flash", 0), ("flash", 1))], 7,
                                          events={1: "HapticLight", 3: "HapticLight", 5: "HapticMedium"})
    return clips


# Power block ----------------------------------------------------------------------------------------------------------

def power_block(is_on, charge=0.0, flash=False):
    """A moon under glass that fills from below with pearl light. 32 x 34."""
    out = clear(32, 34)
    x, y = field(32, 34, 16, 15)
    out[0:33, 1:31] = INK
    out[1:32, 2:30] = ROCK[2]
    out[1, 2:30], out[1:32, 2], out[1:32, 29], out[31, 2:30] = ROCK[5], ROCK[4], ROCK[1], ROCK[0]
    out[2, 3:29] = ROCK[3]
    for i, j in ((4, 4), (27, 4), (4, 28), (27, 28)):
        out[j, i], out[j + 1, i] = ROCK[5], ROCK[1]
    away = np.hypot(x, y)
    out[away < 12] = ROCK[0]
    out[(away < 12) & (away > 10.8) & (y > 3)] = ROCK[4]
    out[away < 10.4] = "#0f1730"
    if is_on:
        out[away < 9.6] = "#1c2b52"
    for k in range(5):  # lamps below
        out[28:30, 9 + k * 3:11 + k * 3] = WATER[3] if is_on and k < charge * 5 + 0.01 else "#26355a"
    out[(abs(away - 8.2) < 0.6) & (x < -2) & (y < -2)] = WHITE if is_on else ROCK[3]
    out[32:34, 0:32] = ROCK[1]
    out[32, 0:32] = ROCK[3]
    return swapped(out, {ROCK[2]: ROCK[4], ROCK[3]: ROCK[5], ROCK[4]: WHITE}) if flash else out


def filling(charge, phase=0):
    """What is under the glass: it lies over the block."""
    out = clear(32, 34)
    x, y = field(32, 34, 16, 15)
    away, level = np.hypot(x, y), 9.6 - 19.2 * charge
    full = (away < 9.6) & (y > level + np.round(np.sin(x / 2 + phase) * 0.7 * (0 < charge < 1)))
    out[full] = PEARL[1]
    out[full & (x + y > 7)] = PEARL[0]
    out[full & (x + y < -1)] = NIGHT[7]
    if 0 < charge < 1:
        out[(abs(y - level) < 1) & full] = WHITE
    for cx, cy, r in ((-3, -3, 2), (3, 1.5, 2.3), (-1, 5, 1.5)):
        out[full & (np.hypot(x - cx, y - cy) < r)] = "#b7def0"
    return out


def block():
    off, on = power_block(False), power_block(True)
    return {"block_disabled": Clip([off], 8), "block_idleActive": Clip([on], 8),
            "block_activate": Clip([off, power_block(True, flash=True), off, on, power_block(True, flash=True), on], 6),
            "block_finishChargingIncrement": Clip([power_block(True, flash=True), on, power_block(True, flash=True), on, on], 10),
            "block_completelyCharged": Clip([power_block(True, n / 5, n % 2 == 0) for n in range(6)] + [power_block(True, 1, n % 2 == 0) for n in range(6)] + [power_block(True, 1)], 9),
            "light_charging": Clip([filling(n / 39, n) for n in range(40)], 20)}


SHEETS = {"connectorStory": lambda: connector(7), "connectorEndless": lambda: connector(6), "powerBlock": block}
