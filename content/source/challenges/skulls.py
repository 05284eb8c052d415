"""What stands beside a trail that ends with a skull."""
import numpy as np

from common.kit import WHITE, grown, swapped
from common.pickups import skull
from palette import NIGHT, PEARL
from sheet import Clip


def mark(step):
    """An empty place for one: a dull skull, and dashes that wander round it. step: 0 to 3."""
    light = np.pad(skull(), 1, constant_values=None)
    body = light != None  # noqa: E711 (elementwise)
    rim = grown(body) & ~body
    y, x = np.indices(body.shape)
    out = swapped(light, {WHITE: NIGHT[6], NIGHT[7]: NIGHT[6], PEARL[1]: NIGHT[5], PEARL[0]: NIGHT[4]})
    out[rim] = NIGHT[0]
    out[rim & ((x + y + step) % 4 < 2)] = NIGHT[7]
    return out


SHEETS = {"skullMark": lambda: {"idle": Clip([mark(step) for step in range(4)], 4, loop=True)}}
