"""The ram on its rod, and ground that gives way."""
from common.kit import *
from sheet import Clip

from .iron import COLD, FIRE, ROCK, cast, plates, shape



def ram():
    """It strikes to the right, with teeth. The embers between its stripes glow."""
    out = cast(shape(32, 32, ("box", 0, 1, 23, 30), ("box", 24, 0, 31, 31)), ROCK[4])
    out[1:31, 24:32], out[0, 24:32], out[31, 24:32] = ROCK[3], ROCK[5], ROCK[1]
    for x, color in ((24, ROCK[0]), (25, ROCK[4]), (30, ROCK[4]), (31, ROCK[5])):
        out[1:31, x] = color
    out[1:31, 26:32] = ROCK[0]
    for y in range(1, 31, 6):
        for n in range(6):
            out[y + n, 26:27 + 2 * min(n, 5 - n) + 1] = palette.VIOLET[2] if n > 2 else "#ffffff"
    for x in range(3, 21):
        for y in range(12, 20):
            out[y, x] = ROCK[0] if (x + y) // 3 % 2 else FIRE[3]
    out[11, 3:21], out[20, 3:21] = ROCK[1], ROCK[4]
    for y in (4, 25):
        out[y, 4:12] = out[y + 2, 4:12] = ROCK[0]
    return out


def rod():
    """A piece of it, to be repeated."""
    out = np.full((10, 10), ROCK[2], object)
    out[0], out[1], out[8:], out[:, 4] = ROCK[4], ROCK[3], ROCK[1], ROCK[1]
    return out


def rams():
    return {"body": Clip([ram()], 10, True, box=(-16, -16, 16, 16)), "rod": rod()}


def land(pieces=4):
    """A slab of three tiles by two that is only wedged in."""
    shapes = {}
    for x in range(6):
        for y in range(2):
            north, south, west, east = y > 0, y < 1, x > 0, x < 5
            shapes[x, y] = (north, east, south, west, north and east, south and east, south and west, north and west)
    out = clear(48, 16)
    for (x, y), around in shapes.items():
        paste(out, np.where(plates(around, (x + y) % 2, COLD) == "bite", None, plates(around, (x + y) % 2, COLD)), x * 8, y * 8)
    for x in (12, 24, 36):
        out[1:, x] = ROCK[0]
    return out


def falling(picture, n):
    """Four pieces, each at its own pace."""
    out = clear(64, 128)
    for k in range(4):
        drop = round(max(0, n - k % 2 - k // 3) ** 2 * (1.2 + 0.25 * (k * 7 % 3)))
        part = picture[:, 12 * k:12 * k + 12]
        paste(out, part, 8 + 12 * k, 56 + drop)
    return out


def collapsing():
    whole = land()
    return {"idling": Clip([falling(whole, 0)], 10, True, box=(-24, -8, 24, 8)), "collapsing": Clip([falling(whole, n) for n in range(8)] + [clear(8, 8)], 14)}


SHEETS = {"smashBlock": rams, "collapsingLand": collapsing}
