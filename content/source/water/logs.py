"""Logs that ride down a fall. One cracks under her foot, and breaks where it lands."""
import random

import effects
from common.breaking import shatter
from common.kit import *
from sheet import Clip

LONG = 34
WOOD = [palette.STONE[n] for n in (5, 4, 3, 3, 2, 2, 1, 0)]


def log(crack=0):
    """34 x 10, moss on its back. crack: 0 whole, 1 to 3."""
    out, rng = clear(LONG + 2, 12), random.Random(5)
    for y, color in enumerate(WOOD):
        out[3 + y, 1 + (y in (0, 7)):1 + LONG - (y in (0, 7))] = color
    for _ in range(16):  # its grain
        x, y, long = rng.randrange(2, LONG - 9), rng.randrange(1, 6), rng.randrange(3, 8)
        out[3 + y, x:x + long] = WOOD[min(7, y + rng.choice((1, 2)))]
    paste(out, art("""
        .EFE.
        EDCDE
        FCDCE
        ECFCE
        ECDCE
        EDCDD
        .DED."""), LONG - 4, 3)
    for x, long in ((4, 6), (15, 4), (22, 3)):
        out[3, x:x + long], out[4, x:x + long - 1], out[5, x + 1] = palette.MOSS[4], palette.MOSS[3], palette.MOSS[2]
    paste(out, art("""
        .CE
        CDE
        DC."""), 11, 1)
    for x, y in ((17, 3), (17, 4), (18, 5), (17, 6), (18, 7), (19, 8), (18, 9), (16, 5), (20, 7), (19, 4))[:(0, 4, 7, 10)[crack]]:
        out[y, x] = palette.NIGHT[0]
    return out


def wake(frame):
    """The fall heaps up behind it, and runs off its ends."""
    out = clear(44, 20)
    for i in range(3, 41):
        if i < 8 or i > 35 or (i * 5 + frame * 3) % 7 < 3:
            out[6 - (i in (3, 4, 39, 40)), i] = palette.WATER[4] if (i + frame) % 4 else palette.NIGHT[7]
    for x in (3, 40):
        out[7 + frame % 3:13 + frame % 4, x] = palette.WATER[3]
        out[9 + frame % 3:11 + frame % 3, x] = palette.WATER[4]
    return out


def riding(frame, crack=0, dy=0):
    return over(centered(wake(frame), dy=dy), centered(log(crack), dy=dy))


def logs():
    box = (-17, -3, 17, 5)
    coming = [np.where((np.indices((SIZE, SIZE)).sum(0) * 3 % 8) / 8 < share, riding(n), None) for n, share in enumerate((0.2, 0.45, 0.7, 0.9))]
    whole = centered(log(3))
    pieces = shatter(whole, 5, 11, 9, 1.6, 2.2, 0.55, 4)
    chips = effects.splash(6, 17, 3, effects.FOAM, 15, 12)
    crash = [over(riding(0, 1, 1), chips[0]), over(riding(1, 3, 2), chips[1])] + [over(b, a) for a, b in zip(pieces, chips[2:])]
    return {"appear": Clip(coming + [riding(0)], 12, box=box), "idle": Clip([riding(n) for n in range(4)], 8, True, box=box),
            "crash": Clip(crash, 14, box=box)}


SHEETS = {"waterfallLog": logs}
