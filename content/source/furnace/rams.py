"""The ram on its rod, the plate with cold lamps, and ground that gives way."""
from common.kit import *
from common.limbs import grain
from sheet import Clip

from .iron import COLD, FIRE, HONEY, ROCK, cast, plates, shape

MINT, NIGHT = palette.WATER, palette.NIGHT


def ram():
    """It strikes to the right. The embers between its stripes glow."""
    out = cast(shape(32, 32, ("box", 0, 1, 23, 30), ("box", 24, 0, 31, 31)), ROCK[4])
    out[1:31, 24:32], out[0, 24:32], out[31, 24:32] = ROCK[3], ROCK[5], ROCK[1]
    for x, color in ((24, ROCK[0]), (25, ROCK[4]), (30, ROCK[4]), (31, ROCK[5])):
        out[1:31, x] = color
    for y in (6, 15, 24):
        out[y:y + 2, 27:29] = ROCK[1]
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


def plate(level, count, active=False):
    """So many of its lamps are lit; all of them are white when it is done."""
    out = cast(shape(36, 12, ("box", 1, 0, 34, 6), ("box", 0, 1, 35, 5), ("box", 6, 7, 29, 9), ("box", 12, 10, 23, 10)))
    out[0, 1:35], out[1] = ROCK[5], ROCK[4]
    for n in range(count):
        x = 5 + n * (8 if count == 4 else 11)
        out[3:6, x - 1:x + 4] = ROCK[0]
        if active or n < level:
            out[3:5, x:x + 3], out[3, x + 1] = (NIGHT[7], NIGHT[7]) if active else (MINT[3], MINT[4])
        else:
            out[4, x:x + 3] = MINT[1]
    if active:
        out[0, 1:35], out[1], out[2, 1:35] = NIGHT[7], MINT[4], MINT[3]
    return out


def going(picture, share):
    x, _ = field(*picture.shape[::-1])
    return np.where(abs(x) / picture.shape[1] * 2 < grain(*picture.shape) + 1.1 - share * 2.2, picture, None)


def active_platform():
    out, box = {}, (-18, -6, 18, 4)
    for count in (3, 4):
        whole = plate(0, count)
        out[f"appear{count}"] = Clip([going(whole, share) for share in (0.9, 0.7, 0.45, 0.2, 0)], 12, box=box)
        out[f"disappear{count}"] = Clip([going(plate(0, count, True), share) for share in (0.1, 0.35, 0.6, 0.8, 1)], 12)
        for level in range(count):
            dark, lit = plate(level, count), plate(level + 1, count)
            out[f"inactive{count}{level + 1}"] = Clip([dark], 10, True)
            out[f"activate{count}{level + 1}"] = Clip([lit, dark, lit, dark, lit, lit], 14)
            out[f"active{count}{level + 1}"] = Clip([plate(0, count, True), lit], 6, True)
    return out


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


SHEETS = {"smashBlock": rams, "activePlatform": active_platform, "collapsingLand": collapsing}
