"""The view finder with which she takes pictures. Its shutter is a moon."""
import numpy as np

from common.kit import field
from interface.moons import disc
from palette import NIGHT
from pixels import clear, paste, rimmed


def corners(size=44, long=13):
    """Border: 14 on all sides."""
    out = clear(size, size)
    for turn in range(4):
        out[0:2, 0:long] = NIGHT[7]
        out[0:long, 0:2] = NIGHT[7]
        out = np.rot90(out)
    return rimmed(out.copy())


def cross():
    out = clear(9, 9)
    out[4, :], out[:, 4] = NIGHT[7], NIGHT[7]
    out[4, 4] = None
    return rimmed(out)


def shutter(size=37):
    x, y = field(size, size)
    out = clear(size, size)
    out[abs(np.hypot(x, y) - 17) < 0.9] = NIGHT[7]
    moon = rimmed(disc(27, [NIGHT[4], NIGHT[5], NIGHT[6], NIGHT[7]], craters=True))
    return paste(out, moon, (size - moon.shape[1]) // 2, (size - moon.shape[0]) // 2)


SHEETS = {"_ui/photo": lambda: {"finder": corners(), "cross": cross(), "shutter": shutter()}}
