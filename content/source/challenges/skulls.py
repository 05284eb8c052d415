"""What stands beside a trail that ends with a skull."""
import numpy as np

from common.kit import grown
from common.pickups import skull
from palette import NIGHT
from sheet import Clip


def mark(step):
    """An empty place for one: its shadow, in dashes that wander round it. step: 0 to 3."""
    ghost = np.pad(skull(), 1, constant_values=None)
    body = ghost != None  # noqa: E711 (elementwise)
    rim = grown(body) & ~body
    y, x = np.indices(body.shape)
    out = np.where(body, np.vectorize(lambda color: f"{color}50", otypes=[object])(ghost), None)
    out[rim] = NIGHT[0] + "70"
    out[rim & ((x + y + step) % 4 < 2)] = NIGHT[7]
    return out


SHEETS = {"skullMark": lambda: {"idle": Clip([mark(step) for step in range(4)], 4, loop=True)}}
