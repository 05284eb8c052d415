"""Three pillars that chime, the water they come out of, and the sleeper who rises when all are silent.

The origin of a pillar lies in its middle, 50 pixels above its foot.
"""
from common.kit import *
from sheet import Clip

from .sleeper import STONE, sleeper

WATER, ROCK = palette.WATER, palette.ROCK
BELL = """
    .......ry
    ......rqq
    .....rqqq
    ....rqqqq
    ....rqqqq
    ....rqqqq
    ...rqqqqq
    ...rqqqqq
    ..rqqqqqq
    .rqqqqqqq
    .pppppppp
    ...nnnnnn"""
MOON = """
    .xxx.
    xxxxx
    xxxxx
    xxxxx
    .xxx."""


def pillar(glow=0.0, height=100):
    """Slender, with a bell for a head, a moon on its brow, and ripples carved round its shaft. glow: 0 to 1, as it chimes."""
    out = clear(18, height)
    half = art(BELL, y=ROCK[5])
    right = swapped(half[:, ::-1], {ROCK[5]: ROCK[4], ROCK[4]: ROCK[3]})
    row = np.array([ROCK[5], ROCK[4], ROCK[4], ROCK[3], ROCK[3], ROCK[3], ROCK[2], ROCK[2], ROCK[1], ROCK[1], ROCK[1], ROCK[1]], object)
    for y in range(11, height):
        out[y, 4:14] = row[1:11]
        if (y - 12) % 18 in (0, 1):
            out[y, 3:15] = ROCK[4] if (y - 12) % 18 == 0 else ROCK[2]
    paste(out, np.concatenate([half, right], 1))
    lines = [ROCK[1], WATER[1], WATER[2], WATER[3], WATER[4]]
    bright, dim = lines[round(glow * 4)], lines[max(0, round(glow * 4) - 1)]
    if glow > 0.3:
        out[2:9, 5:12] = np.where(out[2:9, 5:12] == None, None, "#2f6f80")  # noqa: E711 (elementwise)
    paste(out, art(MOON, x=bright), 6, 3)
    for band in range(17, height - 8, 18):
        for i in range(4, 14):
            out[band + 3 + (i % 4 in (1, 2)), i] = bright if 5 < i < 12 else dim
            out[band + 7 + (i % 4 in (1, 2)), i] = dim
    return out


def chime(n, frames=27):
    """It swells with each stroke of its bell, and a ring leaves its head: first after 1.67 seconds, then every 2.25."""
    t = n / frames
    glow = 0.35 + 0.65 * math.exp(-4 * t) if t > 0.04 else 0.6
    out = clear(96, 208)
    x, y = field(96, 208, 48, 60)
    for start in (0, 0.12):
        way = (t - start) * 2.4
        if 0 < way < 1:
            ring = (abs(np.hypot(x, y) - 9 - 26 * way) < 0.6 + 0.4 * (way < 0.4)) & (abs(y) < (9 + 26 * way) * 0.66)
            out[ring] = WATER[4] + f"{round(190 * (1 - way)):02x}"
    return paste(out, pillar(glow), 39, 54)


def foam(frame, rise=0.0):
    """Where it stands in the water. rise: how high the water heaps up around it."""
    out = clear(64, 64)
    for i in range(-13, 13):
        swell = 1 - (i / 13) ** 2
        high = round(1 + swell * (1 + 5 * rise) + math.sin(i * 1.4 + frame * math.pi / 4))
        out[32 - high:34, 32 + i] = WATER[3]
        out[32 - high, 32 + i] = palette.NIGHT[7] if (i + frame) % 5 == 0 else WATER[4]
        if rise > 0.4 and (i * 7 + frame * 5) % 9 < 2:
            up = round(high + 3 + 5 * rise * ((i * 5 + frame * 3) % 4) / 4)
            out[32 - up:34 - up, 32 + i] = WATER[4]
    return out


def pool(frame, share):
    """It closes over a pillar that went down: rings that widen."""
    out = clear(64, 64)
    for n in range(3):
        way = share * 1.5 - n * 0.22
        if 0 < way < 1:
            reach = 5 + 20 * way
            for side in (-1, 1):
                x = round(32 + side * reach)
                out[32, x - 2:x + 3] = WATER[4] if way < 0.6 else WATER[3]
    return out


def statue(step):
    """The five steps in which she comes out of the water; each is cut off where it stands, 48 pixels below the origin."""
    out, whole = clear(112, 96), sleeper(STONE, WATER[4])
    up = (16, 34, 54, 74, 96)[step]
    paste(out, whole[:up], 20, 96 - up)
    if step < 4:
        wet = np.nonzero(whole[up - 1] != None)[0]  # noqa: E711 (elementwise)
        for x in range(wet.min() - 5, wet.max() + 6):
            high = 1 + (x * 7 + step) % 3
            out[96 - high:96, 20 + x] = WATER[4] if x % 4 else WATER[3]
    return out


def set_piece():
    return {
        "pillarGlowing": Clip([chime((n - 20) % 27) for n in range(27)], 12, True, box=(-9, -50, 9, 50)),
        "pillarWaterIdle": Clip([foam(n) for n in range(8)], 10, True),
        "pillarWaterRise": Clip([foam(n, math.sin(math.pi * min(1, (n + 1) / 14)) ** 0.7) for n in range(14)], 12),
        "pillarWaterDescent": Clip([foam(n, 0.8 * (1 - n / 9)) for n in range(9)] + [pool(n, n / 9) for n in range(10)], 12),
    } | {f"statueRising{n}": statue(n) for n in range(5)}


SHEETS = {"fotoshare": set_piece}
