"""Where treasure lies buried, and the flags on its heap."""
import effects
from common.bodies import *
from sheet import Clip

ROCK = palette.ROCK
FLAGS = {"Green": palette.MOSS[2:4], "Pink": palette.VIOLET[3:], "Blue": palette.PEARL, "Red": [palette.HONEY[1], palette.STONE[3]],
         "Purple": palette.VIOLET[1:3]}


def flag(dark, light):
    """Wide enough for a number. Its pole stands in the heap, however little has grown above the last one; the origin says how high that is."""
    cloth = art("""
        oooooooooooooooooooooooooooooooooooooo..
        oooooooooooooooooooooooooooooooooooooo..
        ooooooooooooooooooooooooooooooooooooo...
        oooooooooooooooooooooooooooooooooooo....
        ooooooooooooooooooooooooooooooooooo.....
        oooooooooooooooooooooooooooooooooo......
        ooooooooooooooooooooooooooooooooooo.....
        oooooooooooooooooooooooooooooooooooo....
        ooooooooooooooooooooooooooooooooooooo...
        oooooooooooooooooooooooooooooooooooooo..
        dddddddddddddddddddddddddddddddddddddd..""", o=light, d=dark)
    cloth[1:, 0] = dark
    out = clear(84, SIZE)
    out[6:, 42], out[6:, 43], out[5, 42:44] = ROCK[5], ROCK[3], WHITE
    return paste(out, cloth, 44, 7)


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


SHEETS = {"buriedPickupSensor": sensor, "pickup": dots}
