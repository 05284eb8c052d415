"""The room round the house of blocks: her nursery, as it looks from below a stool."""
import random

import numpy as np

from common.kit import clear, field, paste
from common.limbs import stepped
from interface.moons import disc
from pixels import art

from .toys import INK

PAPERS = "#141a36", "#18203f", "#33457a", "#243260"  # two stripes, and what is printed on them
SEAT, SHADE, EDGE = "#2a2a4e", "#1a1c38", "#4b4a78"


WIDE, HIGH = 168, 104
HOLE = slice(16, 72)  # in the seat: there she comes in


def room():
    out = clear(WIDE, HIGH)
    y, x = np.mgrid[0:HIGH, 0:WIDE]
    out[:], out[x // 12 % 2 == 0] = PAPERS[0], PAPERS[1]
    star = art("""
        .q.
        qpq
        .q.""", q=PAPERS[3], p=PAPERS[2])
    for j in range(0, HIGH, 12):  # small moons and stars
        for i in range(6 + j // 12 % 2 * 12, WIDE, 24):
            paste(out, star if j // 12 % 3 else disc(5, [PAPERS[2]] * 4, 0.3, night=(PAPERS[1],) * 3), i - 2, j + 3)
    rng = random.Random(2)
    for top, low, breadth in ((20, 3, 13), (WIDE - 20, WIDE - 3, 13)):  # the stool's legs
        for j in range(10, HIGH - 6):
            left = round(top + (low - top) * (j - 10) / HIGH) - breadth // 2
            a, b = max(left, 0), min(left + breadth, WIDE)
            out[j, a:b], out[j, a:min(left + 4, b)], out[j, a:a + 1] = SHADE, SEAT, EDGE
    seat = clear(WIDE, 13)
    seat[:], seat[8:12], seat[8], seat[12] = SEAT, SHADE, EDGE, INK
    for _ in range(8):  # its grain
        i, j = rng.randrange(WIDE - 30), rng.randrange(8)
        seat[j, i:i + rng.randrange(12, 30)] = SHADE
    seat[:, HOLE] = None
    paste(out, seat)
    out[-7:], out[-7] = "#24305a", "#3a4a80"
    return out


def dusk():
    """It darkens away from the house, in steps."""
    x, y = field(WIDE, HIGH, 44, 68)
    depth = stepped(np.clip((np.hypot(x / 120, y / 84) - 0.5) * 2, 0, 1), 4)
    return np.where(depth > 0, np.vectorize(lambda d: f"{INK}{round(150 * d):02x}", otypes=[object])(depth), None)


SHEETS = {"challengeFloorNursery": lambda: {"room": room(), "dusk": dusk()}}
