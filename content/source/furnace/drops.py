"""What leaps out of the melt, and what drips from the roof. A drop hangs from its place."""
import effects
from common.kit import *
from pixels import rimmed
from sheet import Clip

from .iron import FIRE, HONEY

GROWING = [art(text) for text in ("""
    .HIjkkjIH.
    ..HjkkjH..""", """
    HIjkkkkjIH
    .HjkllkjH.
    ..jkllkj..
    ..jkllkj..
    ...jkkj...""", """
    HIjkkkkjIH
    .HjkllkjH.
    ..jkllkj..
    .jkllllkj.
    .jkllllkj.
    .jkllllkj.
    .jkllllkj.
    ..jkllkj..
    ...jkkj...""")]
BELLY = """
    .jkllkj.
    .jkllkj.
    jkllllkj
    jkllllkj
    jkllllkj
    jkllllkj
    .jkllkj.
    ..jkkj.."""
FALLING = [art(tail + BELLY) for tail in ("""
    ...j....
    ...j....
    ...jk...
    ..jkk...
    ..jkkj..""", """
    ....j...
    ....j...
    ...kj...
    ...kkj..
    ..jkkj..""")]
SPLASH = """
    ....k......j....
    .j....k..k....I.
    ...j.kj..jk.j...
    I..jjkk..kkjj..I
    .IjjkkkllkkkjjI."""


def hanging(picture, dy=0):
    out = clear(32, 48)
    return paste(out, picture, 16 - picture.shape[1] // 2, 24 + dy)


def rimmed_drop(picture, dy=0):
    """It falls before glowing walls, and only its pale heart and dark edge tell it from them."""
    rim = rimmed(picture)
    return hanging(rim, dy - 1) if dy else hanging(rim[1:])  # the roof has no edge


def splashing(n):
    rows = art(SPLASH)[(0, 0, 2, 3, 4)[n]:]
    return hanging(rows, 11 - rows.shape[0])


def drop():
    growing = [rimmed_drop(GROWING[n]) for n in (0, 0, 0, 1, 1, 1, 2, 2, 2, 2)]
    growing[-1], growing[-3] = rimmed_drop(GROWING[2], 1), rimmed_drop(GROWING[2], 1)
    return {"accumulating": Clip(growing, 12), "falling": Clip([rimmed_drop(picture, -1) for picture in FALLING], 10, True, box=(-3, 3, 3, 11)),
            "splash": Clip([splashing(n) for n in range(5)] + [clear(8, 8)], 14), "disappearing": Clip([rimmed_drop(GROWING[n]) for n in (1, 0, 0)] + [clear(8, 8)], 10)}


def fireball(n, radius=7.2):
    """A head with a crown of rays; its tail shows where it comes from. Like a drop, it has a pale heart and a dark edge."""
    out = clear(22, 34)
    x, y = field(22, 34, 11, 11)
    turn, away = np.arctan2(y, x), np.hypot(x, y)
    saw = abs((turn / math.tau * 10 + n * 0.5) % 1 * 2 - 1)
    crown, tail = np.clip(-y / radius, 0, 1) > 0.05, np.clip(y / 22, 0, 1)
    sway = 1.6 * np.sin(y * 0.42 + n * 2.4) * tail
    for color, size, long in ((HONEY[0], 1.12, 1.0), (FIRE[3], 0.98, 0.9), (FIRE[4], 0.8, 0.66), (FIRE[5], 0.66, 0.5)):
        head = away < radius * size * (0.84 + 0.36 * saw * crown)
        wide = radius * size * (1 - np.clip(y / (23 * long), 0, 1)) ** 0.8
        out[head | (y > 0) & (y < 23 * long) & (abs(x - sway) < wide * 0.9)] = color
    moon = (np.hypot(x + 0.2, y - 0.3) < radius * 0.5) & (np.hypot(x - 1.6, y + 1.5) > radius * 0.5)
    out[moon] = HONEY[1]
    return paste(clear(48, 64), rimmed(out), 12, 20)  # its head in the middle


def bulge(n):
    """The surface lies at the picture's middle. It swells within a pit that is three cells wide."""
    x, y = field(48, 64)
    out, high = clear(48, 64), (1.5, 2.5, 3.5, 5, 4, 6)[n]
    hill = high * np.cos(np.clip(x / 10, -1, 1) * math.pi / 2) ** 2
    inside = (y < 2) & (-y < hill) & (abs(x) < 10)
    out[inside], out[inside & (-y > hill - 1.2)] = FIRE[3], FIRE[5]
    out[inside & (-y <= hill - 1.2) & (-y > hill - 2.4)] = FIRE[4]
    return out


def ball():
    return effects.clips("bouncyFireball") | {"appearing": Clip([bulge(n) for n in range(6)], 12), "jumping": Clip([fireball(n) for n in range(6)], 12, True, box=(-6, -6, 6, 7))}


SHEETS = {"lavaDrop": drop, "bouncyFireball": ball}
