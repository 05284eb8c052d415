"""What the rooms made by hand show on their walls: how far she has got, and over the door whether their star is in."""
import numpy as np

from common.kit import WHITE, art, clear, fading, field, gleam, grown, outlined, paste, swapped
from interface.moons import disc
from palette import NIGHT, ROCK, WATER
from pixels import rimmed
from sheet import Clip

INK, DEEP = NIGHT[0], "#141a36"


# The tracker: a groove leads from corner to corner round a sleeping block ---------------------------------------------

def plate(size, lit=False):
    out = clear(size, size)
    out[:] = ROCK[2]
    edges = (WATER[4], WATER[3], WATER[2], WATER[2]) if lit else (ROCK[4], ROCK[3], ROCK[0], ROCK[1])
    out[0], out[:, 0], out[-1], out[:, -1] = edges
    return out


def shining(picture, reach):
    """With a halo in steps."""
    size = picture.shape[0] + 2 * reach
    out = clear(size, size)
    away = np.hypot(*field(size, size)) - size / 2
    for step, strength in ((0, "18"), (reach / 3, "2c"), (reach * 2 / 3, "48")):
        out[away < -step] = WATER[3] + strength
    return paste(out, picture, reach, reach)


def corner(lit=False):
    lamp = disc(5, WATER[1:5] if lit else [ROCK[1]] * 4)
    return rimmed(paste(plate(9), lamp, 2, 2), corners=False)


def block(awake=False):
    """Its face sleeps until all is done."""
    out = plate(22, awake)
    if awake:
        return rimmed(paste(out, art("""
            .z.......z..
            z.z.....z.z.
            ............
            ............
            ............
            .z........z.
            ..zzzzzzzz.."""), 5, 8), corners=False)
    return rimmed(paste(out, art("""
        n.n......n.n
        .n........n.
        ............
        ............
        ............
        ....nnnn...."""), 5, 9), corners=False)


def tracker():
    return {"corner": corner(), "cornerLit": shining(corner(True), 9), "block": block(), "blockLit": shining(block(True), 10)}


# The sign over the door -----------------------------------------------------------------------------------------------

STAR = art("""
    .....7.....
    ....777....
    ....777....
    77777777777
    .777777777.
    ..7777777..
    ..7777777..
    .777777777.
    .777...777.
    77.......77""")
STAR_LIT = swapped(STAR, {NIGHT[7]: WATER[4]})
STAR_LIT[5:][STAR_LIT[5:] != None] = WATER[3]  # noqa: E711 (elementwise)


def frame(done):
    out = clear(27, 26)
    x, y = field(27, 26, 13.5, 13)
    body = (abs(x) + abs(y) * 0.2 < 12) & (abs(y) < 11)
    out[body] = ROCK[2]
    out[body & (y < -9)] = WATER[3] if done else ROCK[4]
    out[body & ((y > 9) | (x > 9.6))] = ROCK[1]
    out[body & (x < -9.6)] = WATER[2] if done else ROCK[3]
    out[5:21, 5:22] = DEEP
    return outlined(out, INK)


def icon(star, rise=0, sparks=()):
    out = paste(clear(27, 36), star, 8, 13 - rise)
    for x, y in sparks:
        out[y, x] = WHITE
    return out


def hollow(star):
    """Only its edge."""
    around = np.pad(star == None, 1, constant_values=True)  # noqa: E711 (elementwise)
    return np.where(grown(around)[1:-1, 1:-1] & ~around[1:-1, 1:-1], "#4a5a8c", None)


def entrance():
    near, far = ((4, 10), (22, 12), (13, 7), (5, 22), (21, 23)), ((2, 8), (24, 9), (13, 4), (3, 25), (24, 26))
    jump = [icon(hollow(STAR)), icon(fading(STAR, 0.5), 11), icon(STAR, 12), icon(STAR, 12), icon(STAR, 10), icon(STAR, 6), icon(STAR, -1, near),
            icon(STAR, 1, near + far), icon(STAR_LIT, 2, far), icon(STAR_LIT, 1, far[:3]), icon(STAR_LIT)]
    shining = [icon(STAR_LIT)] * 24 + [icon(gleam(STAR_LIT, n / 5, ramp={WATER[3]: WATER[4], WATER[4]: WHITE})) for n in range(6)]
    return {"frame_incomplete": Clip([frame(False)]), "frame_complete": Clip([frame(True)]), "icon_incomplete": Clip([icon(hollow(STAR))]),
            "icon_completing": Clip(jump, 14, events={6: "HapticMedium"}), "icon_complete": Clip(shining, 12, loop=True)}


SHEETS = {"challengeRoomProgressTracker": tracker, "challengeRoomEntrance": entrance}
