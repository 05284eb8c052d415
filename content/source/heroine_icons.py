"""The signs of her power-ups, and the moon clasp she ties her hair with."""
import math

import numpy as np

import palette
from heroine_body import CREAM, SIZE, HALF, PX, PY, grown

INK = palette.STONE[0]

DRAWINGS = {  # a ramp from dark to light, what is special, and # for the edge
    "magnet": (palette.NIGHT[5:8] + [palette.PEARL[1]], """
        ...######...
        ..#122221#..
        .#12222211#.
        #122####211#
        #122#..#211#
        #122#..#211#
        #122#..#211#
        #333#..#333#
        #333#..#333#
        #####..#####"""),
    "bootsFloaty": ([palette.WATER[1], palette.WATER[2], palette.WATER[3], palette.NIGHT[7]], """
        ......#####..
        .###..#121#..
        #333###121#..
        .#33333121#..
        #333333121##.
        .#333#122211#
        ..###01222211
        .....#1111111
        .....#3333333
        ......#######"""),
    "bootsBouncy": (palette.PEARL + [palette.NIGHT[7], palette.FIRE[4], palette.HONEY[1]], """
        .######.....
        .#2211#.....
        .#2211#.....
        .#2211###...
        .#22111100#.
        .#222111110#
        .###########
        ..#333333#..
        ...#4444#...
        ..#333333#..
        ...#4444#...
        ..#333333#..
        ..########..""")
}


def sign(name):
    ramp, text = DRAWINGS[name]
    colors = dict(zip("01234", ramp)) | {"#": INK}
    return np.array([[colors.get(letter) for letter in line.strip()] for line in text.split()], object)


def drawn(name):
    small, picture = sign(name), np.full((SIZE, SIZE), None, object)
    height, width = small.shape
    top, left = HALF - height // 2, HALF - width // 2
    picture[top:top + height, left:left + width] = small
    return picture


def shining(name):
    """A gleam runs over it now and then."""
    picture, frames = drawn(name), []
    for t in range(16):
        frame = picture.copy()
        gleam = (np.abs(PX - PY - (t - 4) * 4 + 12) < 2) & (picture != None) & (picture != INK)  # noqa: E711
        frame[gleam] = palette.NIGHT[7]
        frames.append(frame)
    return frames, 14, True


def breaking(name):
    """It trembles, then falls to pieces."""
    picture, frames = drawn(name), []
    for t in range(10):
        frames.append(np.roll(picture, (0, 1, 0, -1)[t % 4] if t > 2 else 0, 1))
    pieces = [(PX < -1) & (PY > 0), (PX >= -1) & (PY > 1), (PX < 1) & (PY <= 0), (PX >= 1) & (PY <= 1)]
    for t in range(1, 10):
        frame = np.full((SIZE, SIZE), None, object)
        for piece, (vx, vy) in zip(pieces, ((-1.2, 1.6), (1.1, 1.9), (-0.8, 0.8), (0.9, 0.6))):
            part = np.where(piece, picture, None)
            part = np.roll(part, (round(-vy * t + 0.22 * t * t), round(vx * t)), (0, 1))
            if t < 7 or t % 2:
                frame[part != None] = part[part != None]  # noqa: E711
        frames.append(frame)
    frames.append(np.full((SIZE, SIZE), None, object))
    return frames, 14


def clasp(turn, lift=5.0, flat=1.0, gleam=None):
    """A crescent, turned about its upright axis; its origin lies on the floor."""
    wide = math.cos(turn)
    x = PX / (wide if abs(wide) > 0.25 else 0.25)
    y = (PY - lift * flat) / flat
    moon = (np.hypot(x, y) <= 4.8) & (np.hypot(x - 2.6, y - 0.8) > 3.6)
    picture = np.full((SIZE, SIZE), None, object)
    picture[moon] = CREAM[2] if wide > 0 else CREAM[1]
    picture[moon & (y < -1.5)] = CREAM[1] if wide > 0 else CREAM[0]
    if gleam is not None:
        picture[moon & (np.abs(PX + PY - gleam) < 1)] = palette.FIRE[5]
    picture[grown(moon) & ~moon & (PY > 0)] = palette.FIRE[0]
    return picture


ICONS = {f"icon_{name}": lambda name=name: shining(name) for name in DRAWINGS}
ICONS |= {f"icon_{name}Destroy": lambda name=name: breaking(name) for name in DRAWINGS}
ICONS["mask_rotate"] = lambda: ([clasp(t / 12 * 2 * math.pi) for t in range(12)], 12, True)
ICONS["mask_onthefloor"] = lambda: ([clasp(0, 4, 0.8, gleam=t * 2 - 8 if t < 12 else None) for t in range(36)], 12, True)
