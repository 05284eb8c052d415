"""What stands in the rooms of the hall: niches for all that can be won, and her stool, when all of it is gold."""
import numpy as np

from common.kit import WHITE, clear, field, paste
from interface.moons import METAL, SHARE, disc
from palette import NIGHT, ROCK
from pixels import rimmed

from .views import INK, Paint


def niche(tier):
    """20 x 24. Bronze, silver and gold also differ by the moon on top."""
    out = clear(20, 24)
    ramp = METAL[tier] if tier != "none" else (ROCK[0], ROCK[2], ROCK[3], ROCK[3])
    x, y = field(20, 24, 10, 13)
    def arch(r, foot):
        return (abs(x) < r) & (np.hypot(x, np.minimum(y + 1, 0)) < r + 0.2) & (y < foot)
    out[arch(10, 11)] = INK
    body = arch(9, 10)
    out[body] = ramp[2]
    out[body & (x + y > 4)] = ramp[1]
    out[body & (x + y < -9)] = ramp[3]
    out[arch(8, 9)] = "#1a2244" if tier != "none" else "#12172c"
    out[arch(8, 9) & (y < -4)] = "#141a36" if tier != "none" else "#0e1224"
    out[21:23, 1:19], out[21, 1:19], out[23, 2:18] = ramp[2], ramp[3], INK
    if tier != "none":
        paste(out, rimmed(disc(5, ramp, SHARE[tier], night=(INK, INK, ramp[0]))), 7, 0)
    return out


def trophy():
    """Her stool in silver, and the moon within reach. 40 x 54."""
    p = Paint(40, 54)
    for x0, x1 in (10, 5), (20, 20), (30, 35):
        for j in range(26, 48):
            x = x0 + (x1 - x0) * (j - 26) / 22
            p.box(round(x) - 1, j, 3, 1, NIGHT[5])
            p.box(round(x) - 1, j, 1, 1, NIGHT[7])
    p.box(9, 37, 22, 2, NIGHT[4])
    p.box(5, 22, 30, 5, NIGHT[6])
    p.box(5, 22, 30, 1, WHITE)
    p.box(6, 25, 28, 2, NIGHT[5])
    p.c[22:27, (5, 34)] = None
    p.put(disc(19, METAL["gold"], craters=True), 11, 2)
    p.c = rimmed(p.c)[1:-1, 1:-1]
    p.box(0, 48, 40, 6, ROCK[2])
    p.box(0, 48, 40, 1, ROCK[5])
    p.box(0, 53, 40, 1, ROCK[0])
    return p.c


def niches():
    frames = {"bronze": "trinkets_frameBronze", "silver": "trinkets_frameSilver", "gold": "trinkets_frameGold", "none": "trinkets_frameLocked"}
    return {name: niche(tier) for tier, name in frames.items()} | {"trophy": trophy()}


SHEETS = {"niches": niches}
