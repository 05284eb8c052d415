"""The hands that show what a finger does."""
import numpy as np

import palette
from pixels import art, clear, paste
from sheet import Clip

CREAM = palette.HEROINE_WHITE[2]
FINGER = """
    ...00.....
    ..0zz0....
    ..0zz0....
    ..0zz0....
    ..0zz000..
    ..0zz0z00.
    .00zz0z0z0
    0z0zzzzzz0
    0zzzzzzzz0
    .0zzzzzzz0
    .0zzzzzz0.
    ..0zzzzz0.
    ..0000000."""


def hand(height, ring=0):
    """Its tip is the sprite's origin; a ring spreads from where it has touched."""
    out = clear(40, 40)
    y, x = np.mgrid[0.5:40, 0.5:40] - 20
    if ring:
        out[abs(np.hypot(x, y) - ring) < 0.7] = CREAM + f"{max(0x20, 0xd0 - 0x14 * ring):02x}"
    return paste(out, art(FINGER, z=CREAM), 16, 20 - height)


def pulling(way):
    """As far below the sprite's origin."""
    return paste(clear(40, 80), art(FINGER, z=CREAM), 16, 40 + way)


def hands():
    return {"unpress": Clip([hand(0), hand(-1), hand(-3)], 20, events={0: "release"}),
            "press": Clip([hand(-1), hand(0), hand(0, 3), hand(0, 5), hand(0, 7), hand(0, 9), hand(0)], 20, events={1: "tap"}),
            "tap": Clip([hand(-3)] * 8 + [hand(-1), hand(0, 2), hand(0, 4), hand(0, 6), hand(0, 8), hand(0, 10), hand(-1)] + [hand(-3)] * 9, 16, True, events={9: "tap"}),
            "pull": Clip([pulling(3)] * 8 + [pulling(1)] + [pulling(0)] * 4 + [pulling(way) for way in range(2, 22, 2)] + [pulling(20)] * 4 + [pulling(23)] * 4,
                         16, True, events={9: "tap", 13: "drag", 27: "release"}),
            "zoom": Clip([paste(paste(clear(64, 64), art(FINGER, z=CREAM), 30 + way, 24 - way // 2), art(FINGER, z=CREAM), 22 - way, 30 + way // 2)
                          for way in [0] * 5 + list(range(0, 14)) + [14] * 8], 16, True)}


SHEETS = {"_ui/hands": hands}
