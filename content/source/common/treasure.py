"""The treasure: a heap of pearls in a bowl on two chains, with a flag for every so many; and where more is buried."""
import random

import effects
from common.bodies import *
from common.pickups import BLUE, gem, great_pearl, pearl
from sheet import Clip

ROCK = palette.ROCK
DIM = [{}, {WHITE: LETTERS["7"], LETTERS["7"]: LETTERS["t"], LETTERS["t"]: LETTERS["s"], LETTERS["s"]: "#3a6a9c"},
       {WHITE: LETTERS["t"], LETTERS["7"]: LETTERS["s"], LETTERS["t"]: "#3a6a9c", LETTERS["s"]: "#2c4f7c"}]


def heap(seed, width=74, height=96):
    """A piece of the heap, hanging from its top. Pieces stand behind one another, the lower ones in front, some mirrored."""
    rng, out = random.Random(seed), clear(width, height)
    top = width / 2 + rng.uniform(-5, 5)
    for row, y in enumerate(np.arange(0, height - 7, 3.4)):
        half = 33.5 * min(1, (y + 4) / 44) ** 0.6
        middle = top + (width / 2 - top) * min(1, y / 30)
        for x in np.arange(middle - half + row % 2 * 2.6, middle + half + 0.1, 5.2):
            out_of_light = abs(x - middle) / 36 + y / 46 + rng.uniform(-0.4, 0.4)
            one = great_pearl(BLUE) if rng.random() < 0.012 else gem(1) if rng.random() < 0.02 else pearl()
            shade = 0 if out_of_light < 0.5 or one.shape[1] > 6 else 1 if out_of_light < 1.25 else 2
            paste(out, swapped(one, DIM[shade]), round(x - one.shape[1] / 2 + rng.uniform(-0.7, 0.7)), round(y + rng.uniform(-0.8, 0.8)))
    return out


def bowl(width=92, height=26):
    """Its rim is the upper edge. The moon waxes and wanes along it."""
    out = clear(width, height)
    x, y = field(width, height, y=2)
    inside = (y >= 0) & (np.hypot(x / 43, y / 22) < 1)
    shade = np.clip(((x + y * 0.8) / 43 + 1) * 2.4, 0, 4).astype(int)
    out[inside] = np.array([ROCK[4], ROCK[3], ROCK[3], ROCK[2], ROCK[1]], object)[shade][inside]
    out[inside & (np.hypot(x / 41.5, y / 20.4) > 1)] = ROCK[1]
    for n in range(-2, 3):
        dx, dy = x - n * 14, y - 10 + abs(n) * 1.4
        out[np.hypot(dx, dy) < 4.8] = ROCK[1]
        out[moonlit(dx, dy, 3.9, (0.25, 0.5, 1, -0.5, -0.25)[n + 2])] = LETTERS["7"]
    out[:3], out[0], out[3, 4:-4] = ROCK[3], LETTERS["7"], ROCK[0]
    out[2] = ROCK[2]
    out[0, 0] = out[0, -1] = out[2, 0] = out[2, -1] = None
    return out


FLAGS = {"Green": palette.MOSS[2:4], "Pink": palette.VIOLET[3:], "Blue": palette.PEARL, "Red": [palette.HONEY[1], palette.STONE[3]],
         "Purple": palette.VIOLET[1:3]}


def flag(dark, light):
    """Wide enough for a number. Its pole stands in the heap, its foot at the origin."""
    cloth = art("""
        oooooooooooooooooooooooooooooo..
        oooooooooooooooooooooooooooooo..
        ooooooooooooooooooooooooooooo...
        oooooooooooooooooooooooooooo....
        ooooooooooooooooooooooooooo.....
        oooooooooooooooooooooooooo......
        ooooooooooooooooooooooooooo.....
        oooooooooooooooooooooooooooo....
        ooooooooooooooooooooooooooooo...
        oooooooooooooooooooooooooooooo..
        dddddddddddddddddddddddddddddd..""", o=light, d=dark)
    cloth[1:, 0] = dark
    out = clear(SIZE, SIZE)
    out[6:32, 32], out[6:32, 33], out[5, 32:34] = ROCK[5], ROCK[3], WHITE
    return paste(out, cloth, 34, 7)


CHAIN = """
    .qrq.
    q...p
    q...p
    .qpo.
    ..r..
    ..p..
    ..p..
    ..o.."""


def pile():
    return {"pearls": heap(1), "pearlsClipped": heap(2), "bowl": bowl(), "chain": art(CHAIN)} | {
        f"thresholdFlag_{name}": flag(*colors) for name, colors in FLAGS.items()}


# Buried treasure ------------------------------------------------------------------------------------------------------

SHELL = [palette.PEARL[0], palette.PEARL[1], palette.NIGHT[7], WHITE]


def snail(turn, size=1.0):
    """A shell of mother-of-pearl with a handle of wood, to be turned from 0 to 1 by dragging the earth below it."""
    b = Body(SIZE, SIZE)
    c, a = SIZE / 2, math.tau * turn
    b.limb(c + 5 * size * math.cos(a), c + 5 * size * math.sin(a), c + 8.4 * size * math.cos(a), c + 8.4 * size * math.sin(a), 1.2, 0.9, palette.STONE[3])
    b.ball(c + 8.6 * size * math.cos(a), c + 8.6 * size * math.sin(a), 1.9 * size, ramp=palette.STONE[2:])
    shell = b.ball(c, c, 6.4 * size, ramp=SHELL, bright=0.08)
    away = np.hypot(b.x - c, b.y - c)
    coil = (away / (3.2 * size) - (np.arctan2(b.y - c, b.x - c) - a) / math.tau) % 1
    b.picture[shell & (coil < 0.25) & (away > 0.9)] = palette.WATER[0]
    b.outline(palette.NIGHT[1])
    return b.picture


def sensor():
    box = (-7, -7, 7, 7)
    smoke = effects.magic(11, 0.8, frames=11)
    return effects.clips("buriedPickupSensor") | {
        "appear": Clip([snail(0, size) for size in (0.3, 0.6, 0.9, 1.15, 1)], 14, box=box),
        "rotate": Clip([snail(n / 24) for n in range(24)], 24, True, box=box),
        "disappear": Clip([white(snail(0)), over(smoke[1], snail(0, 0.7))] + smoke[2:] + [clear(SIZE, SIZE)], 16, box=box)}


def trail_dot():
    """Where the pickups of a snake will stand: a light that breathes."""
    return art("""
        ..t..
        .t7t.
        t7*7t
        .t7t.
        ..t.."""), art("""
        .....
        ..t..
        .t*t.
        ..t..
        .....""")


def dots():
    large, small = map(centered, trail_dot())
    return effects.clips("pickup") | {"snakeTrailDot": Clip([large, large, small, small], 8, True)}


SHEETS = {"pearlPile": pile, "buriedPickupSensor": sensor, "pickup": dots}
