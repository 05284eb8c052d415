"""The stove with its door of blades, what comes out of it, and the flame that statues and anvils spit."""
import random

from common.kit import *
from sheet import Clip

from .iron import FIRE, HONEY, ROCK, cast, shape

BOX = (-14, -14, 14, 14)
FLAMES = ("""
    ....HIIIjj....
    .H.IIjjjkkkj..
    ..HIjjkkkllkk.
    .IIjjkkkllllkk
    H.HIjjkkkllkk.
    ..H.Ijjjkkkj..
    .....HIIjj....""", """
    ...H.IIIjj....
    ..HIIjjjkkkj..
    .I.Ijjkkkllkk.
    ..HIjjkkllllkk
    .HIIjjkkkllkk.
    H...Ijjkkkkj..
    ....HIIIjj....""")
BROWS = ("""
    nnnn......nnnn
    qqqqn....nqqqq""", """
    qqn........nqq
    nqqqn....nqqqn
    ..nqqn..nqqn..""")


def stove(open_=0.0):
    """open_: how far the blades are apart, 0 to 1."""
    out = cast(shape(28, 28, ("box", 2, 0, 25, 27), ("box", 0, 2, 27, 25)), ROCK[4])
    for x, y in ((3, 3), (24, 3), (3, 24), (24, 24)):
        out[y, x], out[y + 1, x] = ROCK[5], ROCK[1]
    x, y = field(28, 28, 14, 15)
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    for radius, color in ((10, ROCK[1]), (9.2, ROCK[4]), (8.4, ROCK[0])):
        out[away < radius] = color
    inside, blade = away < 8, (turn + away * 0.16 + open_ * 0.8) / math.tau * 6 % 1
    out[inside], out[inside & (blade < 0.22)], out[inside & (blade > 0.78)] = ROCK[2], ROCK[3], ROCK[0]
    hole = 8.2 * open_
    for share, color in ((1, FIRE[3]), (0.75, FIRE[4]), (0.5, FIRE[5])):
        out[away < hole * share] = color
    out[(away >= hole) & (away < hole + 1) & inside] = HONEY[1]
    if not open_:
        out[away < 1.6], out[away < 0.8] = HONEY[0], HONEY[1]
    brows = art(BROWS[open_ > 0.4])
    return centered(paste(out, brows, 7, 3 if open_ > 0.4 else 4))


def stove_clips():
    opening = [stove(open_) for open_ in (0, 0.08, 0.16, 0.24, 0.4, 0.6, 0.85)]
    return {"body": stove(), "mouthIdle": Clip([stove()], 10, True, box=BOX), "mouthOpen": Clip(opening, 13),
            "mouthFire": Clip([stove(0.92), stove(1)], 10, True), "mouthClose": Clip(opening[::-1], 14)}


def puff(n):
    """As it leaves the door, grows and dies."""
    radius = (2.4, 3.8, 5.2, 6.4, 6.8, 5.8, 3.8)[n]
    ramp = ("kll", "kkll", "jkkl", "jjkk", "jjkk", "Ijjk", "HIIj")[n]
    out = clear(16, 16)
    x, y = field(16, 16)
    turn = np.arctan2(y, x)
    for i, color in enumerate(ramp):
        out[np.hypot(x - i * 0.5, y + i * 0.3) < radius * (1 - i * 0.25) * (0.88 + 0.14 * np.cos(turn * 5 + n * 1.3))] = LETTERS[color]
    return out


def fire_clips():
    boxes = [(-r, -r, r, r) for r in (1, 2, 3, 4, 4, 3, 1)]
    return {"fire": Clip([puff(n) for n in range(7)], 10, box=boxes)}


# Shots ----------------------------------------------------------------------------------------------------------------

def burst(radius, hole=0.0, seed=1.0):
    size = 2 * radius + 4
    out = clear(size, size)
    x, y = field(size, size)
    turn, away = np.arctan2(y, x), np.hypot(x, y)
    for i, color in enumerate((HONEY[1], FIRE[3], FIRE[4], FIRE[5])):
        out[away < radius * (1 - i * 0.24) * (0.72 + 0.28 * np.cos(turn * 7 + seed))] = color
    out[away < radius * hole] = None
    return out


def cinders(radius, seed):
    size, rng = 2 * radius + 6, random.Random(seed)
    out = clear(size, size)
    for n in range(8):
        a = math.tau * (n + rng.random() * 0.5) / 8
        x, y = (round(size / 2 + radius * f(a)) for f in (math.cos, math.sin))
        out[y - 1:y + 1, x - 1:x + 1] = rng.choice((HONEY[1], HONEY[0], FIRE[3]))
    return out


def bursting(radius):
    return Clip([burst(radius - 2), burst(radius, 0.3), burst(radius + 1, 0.65), cinders(radius + 1, 1), cinders(radius + 3, 2), clear(8, 8)], 16)


def fire_shot():
    return {"idle": Clip([art(text) for text in FLAMES], 10, True, box=(-5, -3, 7, 3)), "bump": bursting(7)}


def small_sun(spin, radius=8):
    """Its rays say that it burns."""
    size = 2 * radius + 6
    out = clear(size, size)
    x, y = field(size, size)
    ray, away = np.maximum(0, np.cos((np.arctan2(y, x) + spin) * 8)) ** 2, np.hypot(x, y)
    for value, color in ((0.70 + 0.42 * ray, HONEY[1]), (0.64 + 0.24 * ray, FIRE[3]), (0.66, FIRE[4])):
        out[away < radius * value] = color
    out[np.hypot(x + 0.7, y + 0.7) < radius * 0.42] = FIRE[5]
    return out


def round_shot():
    return {"idle": Clip([small_sun(math.tau / 8 * n / 4) for n in range(4)], 12, True, box=(-6, -6, 6, 6)), "bump": bursting(10)}


SHEETS = {"fireBlock": stove_clips, "fireBlockFire": fire_clips, "fireShot": fire_shot, "roundShot": round_shot}
