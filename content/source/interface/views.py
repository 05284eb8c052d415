"""What is seen through the openings of pages: the night in which she shows how she is steered, and the two ways on from the title."""
import random

import numpy as np

import backgrounds
from backgrounds import SKY, dithered
from interface.moons import MOONLIGHT, disc
from interface.stone import box
from interface.title import ground
from lit import Hall
from palette import NIGHT, VIOLET

WIDE, LOW = 204, 170  # as the widest page


def night():
    """Its stars are few: the settings below are read, too."""
    y, _ = np.mgrid[0.5:LOW, 0.5:WIDE]
    out = dithered(y / LOW, ["#0f1328", NIGHT[1], "#18203e", NIGHT[2]])
    rng = random.Random(7)
    for _ in range(38):
        out[rng.randrange(LOW - 16), rng.randrange(WIDE)] = NIGHT[5]
    return out


def moon(size=19):
    return disc(size, MOONLIGHT, 1, True)


def strip():
    """The ground of these nights. Its ends meet."""
    return ground(52)


def story(width=WIDE, height=68):
    view = Hall(SKY[1:6], lambda x, y: (y / height) ** 0.9, width, height)
    rng = random.Random(5)
    for _ in range(50):
        view.paste(box(1, 1, NIGHT[rng.choice((4, 4, 5, 7))]), rng.randrange(width), rng.randrange(height - 22))
    view.lamp(width // 2 + 35, 26, 46, NIGHT[5], 0.3)
    view.paste(disc(37, MOONLIGHT, 1, True), width // 2 + 17, 8)
    ruins = backgrounds.ruins()
    top = int(np.argmax((ruins != None).any(1)))  # noqa: E711
    view.paste(ruins[top:, 20:20 + width], 0, height - 56, 0.9)
    view.paste(ground(40)[:, :width], 0, height - 26)
    return view.picture()


def endless(width=WIDE, height=68):
    """A shaft that goes down and down, square within square."""
    view = Hall(["#120e26"], None, width, height)
    floors = ["#1b1438", "#2c2450", "#231a46", "#3c2461", "#2f1d55", "#4d2f78", "#5c3a8c", "#7f52ad", "#b98ad6"]
    edges = ["#2c2450", "#3c2f66", "#3c2461", "#543680", "#4d2f78", "#6b459a", "#7f52ad", "#b98ad6", "#f4ecff"]
    for k, (floor, edge) in enumerate(zip(floors, edges)):
        half, tall = (width / 2 + 6) * 0.78 ** k, (height / 2 + 6) * 0.8 ** k
        x, y = view.x - width / 2 - 18 * (1 - 0.8 ** k), view.y - height / 2 - 7 * (1 - 0.8 ** k)
        inside = (abs(x) < half) & (abs(y) < tall)
        view.fill(inside, floor)
        view.fill(inside & ((y < 1 - tall) | (x < 1 - half)), edge)
    view.lamp(width // 2 + 16, height // 2 + 6, 44, VIOLET[3], 0.25)
    for x, y, wide in ((0, 20, width // 2 - 29), (width // 2 + 33, 40, width), (0, 56, width // 2 - 17)):
        ledge = box(wide, 5, "#201a3c")
        ledge[0], ledge[1] = VIOLET[2], "#4d2f78"
        view.paste(ledge, x, y)
    return view.picture()


SHEETS = {"_ui/views": lambda: {"night": night(), "moon": moon(), "ground": strip(), "story": story(), "endless": endless()}}
