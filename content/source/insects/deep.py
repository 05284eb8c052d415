"""What one sees in solid ground: amber in the earth, with who once bounced here in it, and a frieze in old walls."""
from common.kit import *

from .beetle import beetle
from .scenery import cells
from .soil import BRICK
from .wings import butterfly, dragonfly

RESIN = ["#2c1c1e", "#41271f", "#5a3522", "#754826"]


def centred(picture, width, height):
    """The pixels of its shadow, and how far to move them into the middle."""
    rows, columns = np.nonzero(picture != None)  # noqa: E711 (elementwise)
    return rows, columns, (height - rows.min() - rows.max()) // 2, (width - columns.min() - columns.max()) // 2


def amber(picture, width=84, height=64, seed=0.0):
    """A drop around somebody, whose shadow is all that one sees."""
    x, y = field(width, height, y=height / 2)
    turn = np.arctan2(y, x)
    dents = 1 + 0.06 * np.sin(turn * 3 + seed) + 0.04 * np.sin(turn * 5 + seed * 2)
    away = np.hypot(x / (width / 2 - 1), y / (height / 2 - 1)) * dents
    light = 1.05 - away + 0.25 * (-y / height - x / width) + np.where((np.indices(x.shape).sum(0)) % 2, 0.04, -0.04)
    out = np.array(RESIN, object)[np.clip((light * 4.2).astype(int), 0, 3)]
    rows, columns, down, right = centred(picture, width, height)
    out[rows + down, columns + right] = "#24161a"
    out[(np.hypot(x + width * 0.24, (y + height * 0.27) * 1.8) < 5)] = "#9a6a34"
    out[away > 0.94], out[away > 1] = RESIN[0], None
    return out


def frieze(width=128, height=48):
    """Butterflies in stone, from comb to comb."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = np.full((height, width), BRICK[2], object)
    _, _, away = cells(x, y - 2, 8)
    comb = (abs(x - width / 2) > width / 2 - 24) & (abs(y - height / 2) < 14)
    out[comb & (away > 0.8)] = BRICK[4]
    out[comb & (away <= 0.7)] = BRICK[1]
    rows, columns, down, right = centred(butterfly(), width, height)
    for dx, dy, color in ((1, 2, BRICK[0]), (0, 0, BRICK[4]), (1, 1, BRICK[3])):
        out[rows + down + dy, columns + right + dx] = color
    for edge, color in ((0, BRICK[4]), (1, BRICK[3]), (2, BRICK[0]), (-3, BRICK[4]), (-2, BRICK[3]), (-1, BRICK[0])):
        out[edge] = color
    return out


SHEETS = {"deepInsects": lambda: {
    "frieze": frieze(), "beetle": amber(beetle("orange"), 72, 52), "butterfly": amber(butterfly(), 84, 72, 2.0),
    "dragonfly": amber(dragonfly("green"), 96, 60, 4.0)}}
