"""What the pictures of the tale borrow from the game's own sheets."""
import functools
import json
from pathlib import Path

import numpy as np
from PIL import Image

from pixels import clear

SPRITES = Path(__file__).resolve().parent.parent.parent / "resources/_sprites"


@functools.cache
def _sheet(name):
    path = SPRITES / name
    return json.loads(path.with_suffix(".json").read_text()), np.array(Image.open(path.with_suffix(".png")).convert("RGBA"))


def frame(name, clip, n=0):
    """A frame of a sheet on its whole canvas."""
    info, image = _sheet(name)
    first = next((tag["from"] for tag in info["meta"]["frameTags"] if tag["name"] == clip), None)
    found = info["frames"][first + n] if first is not None else next(f for f in info["frames"] if f["filename"] == clip)
    cell, place, size = found["frame"], found["spriteSourceSize"], found["sourceSize"]
    out = clear(size["w"], size["h"])
    for y in range(cell["h"]):
        for x in range(cell["w"]):
            r, g, b, a = image[cell["y"] + y, cell["x"] + x]
            if a:
                out[place["y"] + y, place["x"] + x] = "#%02x%02x%02x%02x" % (r, g, b, a)
    return out
