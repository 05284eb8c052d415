"""Slag that has cooled to a jelly, in all its sizes. It dreams; when it glides its eyes glow."""
import random

from common.kit import *
from common.limbs import grain
from sheet import Clip

from .iron import HONEY, NIGHT, ROCK, cast, shape, shifted

SIZES = [(2, 2), (2, 4), (2, 8), (4, 2), (4, 4), (4, 6), (4, 8), (8, 2), (8, 4), (8, 8), (6, 4), (6, 6)]
SLAG = [ROCK[3], "#647690", "#7b8fa6", NIGHT[6], NIGHT[7]]
WET = ["#0f2f4c", *palette.WATER[:2], *palette.WATER[3:]]
FACES = {
    "asleep": ("""
        a...a...a...a
        .aaa.....aaa.
        .............
        .....a.a.....
        ......a......""", """
        aa..aa
        ......
        ..aa.."""),
    "awake": ("""
        .aa.......aa.
        abba.....abba
        abba.....abba
        .aa..aaa..aa.
        .....aaa.....""", """
        ba..ba
        aa..aa
        ..aa.."""),
    "blinking": ("""
        .............
        aaaa.....aaaa
        .............
        .....aaa.....
        .....aaa.....""", """
        ......
        aa..aa
        ..aa..""")}


def jelly(wide, high, face="awake", colors=SLAG):
    """Its size is in tiles."""
    w, h = wide * 8, high * 8
    y, x = np.mgrid[0.5:h, 0.5:w]
    corner = 3 if min(w, h) <= 16 else 4
    solid = np.hypot(np.maximum(np.maximum(corner - x, x - w + corner), 0), np.maximum(np.maximum(corner - y, y - h + corner), 0)) <= corner
    out, deep = clear(w, h), y / h * 0.75 + abs(x / w - 0.42) * 0.45 + 0.05 * np.sin(x * 0.5 + y * 0.3) + grain(h, w) * 0.12
    out[solid], out[solid & (deep < 0.36)], out[solid & (deep > 0.74)] = colors[1], colors[2], colors[0]
    top, bottom = solid & ~shifted(solid, 0, 1), solid & ~shifted(solid, 0, -1)
    out[solid & ~shifted(solid, 1, 0)] = colors[2]
    out[shifted(bottom, 0, -1) & solid], out[bottom] = colors[1], colors[0]
    out[shifted(top, 0, 1) & solid], out[top] = colors[3], colors[4]
    if min(w, h) > 16:
        paste(out, art("""
            .eee.
            ed...
            e....""", e=colors[4], d=colors[3]), 4, 5)
    rng = random.Random(w * 7 + h)
    for _ in range(w * h // 260):  # bubbles that have frozen in it
        i, j = rng.randrange(5, w - 6), rng.randrange(8, h - 5)
        if min(w, h) > 16 and (abs(i - w / 2) > 10 or abs(j - h / 2 - 1) > 6):
            out[j, i], out[j, i + 1], out[j + 1, i] = colors[3], colors[2], colors[2]
    if colors is WET:
        for i in range(7, w - 4, 12):
            out[2:5 + i % 4, i], out[2:4, i + 1] = colors[4], colors[3]
    large, small = FACES[face]
    picture = art(large if min(w, h) > 16 else small, a=ROCK[0], b=palette.FIRE[3])
    return paste(out, picture, w // 2 - picture.shape[1] // 2, h // 2 - picture.shape[0] // 2 + (2 if h > 16 else 1))


def forming(picture, share):
    """From its middle outwards."""
    h, w = picture.shape
    x, y = field(w, h)
    return np.where((abs(x) / w + abs(y) / h) * 1.1 < share + (grain(h, w) - 0.5) * 0.35, picture, None)


def clips_of(name, wide, high, colors=SLAG):
    w, h = wide * 4, high * 4
    awake, blinking = jelly(wide, high, colors=colors), jelly(wide, high, "blinking", colors)
    coming = [forming(awake, share) for share in (0.15, 0.35, 0.55, 0.8)] + [awake]
    return {f"{name}_idle": Clip([awake] * 9 + [blinking], 5, True, box=(-w, -h, w, h)), f"{name}_appear": Clip(coming, 12),
            f"{name}_disappear": Clip([*coming[::-1][1:], clear(wide * 8, high * 8)], 12)}


def jellies():
    out = {}
    for wide, high in SIZES:
        out |= clips_of(f"{wide}x{high}", wide, high)
    out |= clips_of("6x6Slippery", 6, 6, WET)
    out |= {f"{wide}x{high}_asleep": jelly(wide, high, "asleep") for wide, high in ((4, 4), (6, 4), (8, 4), (4, 2))}
    return out | {"gate": gate(), "teeth": teeth()}


def teeth(width=8, height=8):
    """For the lower edge of those that come down on her."""
    out = clear(width, height)
    out[:2] = ROCK[0]
    for x in range(width):
        out[1:3 + min(x, width - 1 - x) * 2, x] = palette.VIOLET[2] if x >= width / 2 else "#ffffff"
    return out


def gate():
    """Where a stream of them comes out of a wall, or goes in."""
    out = cast(shape(52, 12, ("box", 0, 0, 51, 4), ("box", 2, 5, 49, 8), ("box", 5, 9, 46, 11)))
    out[4:9, 6:46] = ROCK[0]
    for x in range(8, 45, 6):
        out[5:8, x:x + 3], out[5, x:x + 3] = palette.WATER[1], palette.WATER[2]
    return out


SHEETS = {"squashBlock": jellies}
