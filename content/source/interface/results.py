"""Behind the medals of a run the night she came through, and the light that falls on a piece just found."""
import random

import numpy as np

import backgrounds
from backgrounds import SKY
from interface.stone import box
from interface.title import ground
from lit import Hall
from palette import NIGHT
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


def light(width=138, height=128):
    """From above, and wider below."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    strength = np.clip(1.2 - abs(x - width / 2) / (20 + y * 0.3), 0, 1) * np.clip((height - y) / height * 1.3, 0, 1)
    out = clear(width, height)
    for step in range(1, 6):
        out[strength > step / 6] = f"{NIGHT[5]}{step * 14:02x}"
    return out


SHEETS = {"_ui/results": lambda: {"night": night(), "light": light()}}
