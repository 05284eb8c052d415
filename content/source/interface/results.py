"""Behind the medals of a run the night she came through, and the light that falls on a piece just found."""
import random

import numpy as np

import backgrounds
from backgrounds import SKY
from interface.stone import box
from interface.title import ground
from lit import Hall
from palette import NIGHT, PEARL, ROCK, WATER
from pixels import clear

WIDE, HIGH = 204, 270  # as the widest and the highest page


def night():
    """Its lower end is the ground on which she stands; above, it is as calm as medals need it."""
    view = Hall(SKY[:6], lambda x, y: np.clip((y - 60) / 230, 0, 1) ** 1.1, WIDE, HIGH)
    rng = random.Random(3)
    for _ in range(90):
        view.paste(box(1, 1, NIGHT[rng.choice((4, 4, 4, 5, 7))]), rng.randrange(WIDE), rng.randrange(HIGH - 60))
    ruins = backgrounds.ruins()
    top = int(np.argmax((ruins != None).any(1)))  # noqa: E711
    view.paste(ruins[top:, 300:300 + WIDE], 0, HIGH - 118, 0.55)
    view.paste(ground(40)[:, :WIDE], 0, HIGH - 36)
    return view.picture()


def light(width=138, height=200):
    """From above, and wider below."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    strength = np.clip(1.2 - abs(x - width / 2) / (20 + y * 0.3), 0, 1) * np.clip((height - y) / height * 1.3, 0, 1)
    out = clear(width, height)
    for step in range(1, 6):
        out[strength > step / 6] = f"{NIGHT[5]}{step * 14:02x}"
    return out


def chamber(width=WIDE, height=230, floor=30):
    """Where the power block stands: all cables of the hall end in it."""
    view = Hall(["#0d1122", "#10152c", "#141a36", "#18203e"], lambda x, y: y / height * 0.8, width, height)
    joints = (view.y.astype(int) % 12 == 0) | ((view.x.astype(int) + view.y.astype(int) // 12 % 2 * 13) % 26 == 0)
    lit = np.kron(np.random.default_rng(4).random((height // 12 + 1, width // 26 + 1)) < 0.4, np.ones((12, 26)))[:height, :width] > 0
    view.fill(joints & lit, "#1a2142")
    middle, ground = width // 2, height - floor
    view.lamp(middle, ground - 20, 74, PEARL[1], 0.34, 6)
    turn = ground - 84
    for left, right, top, bottom in ((middle - 46, middle - 42, 0, turn), (middle + 42, middle + 46, 0, turn), (middle - 46, middle + 46, turn, turn + 4),
                                     (middle - 2, middle + 2, turn + 4, ground - 33)):
        inside = (view.x > left - 1) & (view.x < right + 1) & (view.y > top - 1) & (view.y < bottom + 1)
        view.fill(inside, NIGHT[0])
        core = (view.x > left) & (view.x < right) & (view.y > top) & (view.y < bottom)
        view.fill(core, WATER[1])
        view.fill(core & (abs(view.x - (left + right) / 2) < 1 if bottom - top > 4 else abs(view.y - (top + bottom) / 2) < 1), WATER[3])
    view.fill(view.y > ground, ROCK[1])
    view.fill((view.y > ground) & (view.y < ground + 3), NIGHT[6])
    view.fill((view.y > ground + 3) & (view.y < ground + 6), ROCK[3])
    return view.picture()


SHEETS = {"_ui/results": lambda: {"night": night(), "light": light(), "chamber": chamber()}}
