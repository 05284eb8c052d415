"""What pages are built of: slabs that can be pressed, fields, and the doorway around them.

Most are nine fields of an `Image`: its border is said beside each. What repeats between the ends is cut, never stretched.
"""
import numpy as np

import palette
from common.limbs import stepped
from palette import NIGHT, ROCK, WATER
from pixels import clear, paste

INK = NIGHT[0]
DARK, LOW, FACE, EDGE, LIGHT, BRIGHT = ROCK
WALL, FIELD, FIELD_ODD = "#10152c", "#1a2244", "#141a36"


def box(width, height, color):
    return np.full((height, width), color, object)


def cut(picture, steps=(2, 1)):
    """Takes the corners off."""
    for j, k in enumerate(steps):
        for y in (j, picture.shape[0] - 1 - j):
            picture[y, :k] = picture[y, picture.shape[1] - k:] = None
    return picture


# A slab: face, upper edge, left edge, the side by which it stands out, and its lower end.
SLABS = {
    "button": (FACE, BRIGHT, EDGE, LOW, DARK),
    "buttonPressed": ("#2c3f63", WATER[3], WATER[1], LOW, DARK),
    "buttonOn": ("#1d5a74", WATER[3], WATER[2], WATER[0], "#0f2b47"),
    "main": (NIGHT[6], NIGHT[7], "#c6d6dc", NIGHT[4], NIGHT[3]),
    "mainPressed": (NIGHT[7], "#ffffff", "#ffffff", NIGHT[5], NIGHT[3]),
}


def slab(name):
    """Border: 7 left and right, 8 above, 9 below."""
    face, edge, left, side, low = SLABS[name]
    width, height = 15, 18
    out = box(width, height, INK)  # a pressed one leaves a dark gap above it
    top = 2 if name.endswith("Pressed") else 0  # its face has sunk
    bottom = height - 4  # of the face
    body = box(width, height - top, INK)
    body[1:-1, 1:-1] = side
    body[-2, 1:-1] = low
    body[1:bottom - top, 1:-1] = face
    body[1, 2:-2] = edge
    body[2:bottom - top, 1] = left
    if name != "button":
        body[2, 2:-2] = left
    else:
        body[bottom - top - 1, 2:-1] = body[2:bottom - top, -2] = side
        body[5, 3:6] = side  # chips, which time has knocked out
        body[bottom - top - 4, -6:-3] = side
    body[1, 1] = body[1, -2] = body[-2, 1] = body[-2, -2] = INK
    return cut(paste(out, body, 0, top))


def dashes():
    """Where a stone has vanished, or is still to come. Border: 6 on all sides."""
    out = clear(18, 18)
    y, x = np.mgrid[0:18, 0:18]
    edge = (y == 0) | (y == 17) | (x == 0) | (x == 17)
    out[edge & ((x + y) % 6 < 3)] = FACE
    return cut(out, (1,))


def field(color, edge, low=INK):
    """A quiet ground for letters. Border: 2 on all sides."""
    out = box(5, 5, color)
    out[0], out[-1] = edge, low
    return cut(out, (1,))


def course(width, height, joint, top, face, under, dark):
    """A row of dressed stones, as long as one of them. It repeats as a whole."""
    out = box(width, height, face)
    out[0], out[-2], out[-1] = top, under, dark
    out[1:, joint] = dark
    out[1:-1, joint + 1] = out[0, joint] = under
    out[height // 2, [joint - 9, joint - 8, joint + 12, joint + 13]] = under
    return out


def on_ink(picture):
    """With a dark line above and below, which parts it from what is behind."""
    line = box(picture.shape[1], 1, INK)
    return np.vstack([line, picture, line])


def post(light, dark, shine):
    out = box(5, 24, FACE)
    out[:, 0], out[:, 1], out[:, -1] = light, shine, dark
    out[14], out[15, :-1] = LOW, EDGE
    return out


def lintel():
    """Border: 1 left and right, 2 above, 3 below."""
    out = box(3, 6, FACE)
    out[0], out[-2], out[-1] = LOW, LOW, DARK
    out[:, 0], out[:, -1] = EDGE, LOW
    return out


def wall():
    """The dark behind a page, with a few bricks that catch light. Border: 1 left and right, 5 above."""
    width, height = 104, 96
    y, x = np.mgrid[0:height, 0:width]
    joints = (y % 12 == 0) | ((x + y // 12 % 2 * 13) % 26 == 0)
    lit = np.kron(np.random.default_rng(1).random((height // 12, width // 26)) < 0.3, np.ones((12, 26))) > 0
    inner = box(width, height, WALL)
    inner[joints & lit] = "#161c38"
    out = box(width + 2, height + 5, "#0a0d1c")
    out[3:5, 1:-1] = "#0c1021"
    return paste(out, inner, 1, 5)


def bar(inner, top, low):
    out = box(3, 5, inner)
    out[0], out[-1] = top, low
    return out


def tag():
    """A word on a small bright sign. Border: 3 on all sides."""
    out = box(7, 11, INK)
    out[1:-1, 1:-1] = "#35dbcf"
    out[1, 1:-1], out[-2, 1:-1] = "#a8fff2", "#1a8c92"
    return cut(out, (1,))


def borders():
    """The outline of a doorway at night; the game tints it. Border: 10 left and right, 33 above, 30 below.

    What lies between is repeated, so it is large.
    """
    wide, high, width, height = 5, 26, 84, 127
    y, x = np.mgrid[0:height, 0:width]
    beside, below = np.minimum(x, width - 1 - x), height - 1 - y
    there = (beside < wide) | (y < high) | (below < high) | ((y < high + 4) & (beside < wide + 4))
    there |= ((y < high + 7) & (beside < wide + 2)) | ((below < high + 4) & (beside < wide + 3))
    tones = np.array([NIGHT[0], "#0f1426", NIGHT[1], "#192241", NIGHT[2]], object)
    depth = np.minimum(y, below) * 4 // high
    return np.where(there, tones[np.clip(depth, 0, 4)], None)


def glow():
    """Around a stone that wants to be seen. Border: 6 on all sides."""
    out = np.full((15, 15), None, object)
    for k, strength in enumerate(("50", "a0", "ff")):
        out[2 * k:15 - 2 * k, 2 * k:15 - 2 * k] = WATER[3] + strength
        out[2 * k + 1:14 - 2 * k, 2 * k + 1:14 - 2 * k] = None
    return out


def shade(width=64, height=40):
    """Darkens what lies behind figures, without an edge."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    depth = np.clip(1 - np.hypot((x / width - 0.5) * 2, (y / height - 0.5) * 2), 0, 1)
    levels = np.rint(stepped(depth, 6, 0.8) * 0x98).astype(int)
    return np.array([[f"{INK}{level:02x}" if level else None for level in row] for row in levels], object)


def parts():
    return {name: slab(name) for name in SLABS} | {
        "buttonOff": dashes(),
        "field": field(FIELD, "#2b3760", "#0c1021"),
        "rowEven": field(FIELD_ODD, "#1a2142", FIELD_ODD),
        "rowOdd": field(FIELD, "#232d55", FIELD),
        "rowPressed": field("#26355a", "#4a6285", "#26355a"),
        "rowYou": field("#24506e", WATER[3], WATER[0]),
        "rowYouPressed": field("#2f6a8a", WATER[4], WATER[1]),
        "glass": field("#0b0d1ac8", "#4a6285", "#2f4066"),
        "moulding": on_ink(course(37, 4, 23, BRIGHT, LIGHT, EDGE, LOW))[:-1],
        "lintel": lintel(),
        "postLeft": post(EDGE, LOW, EDGE), "postRight": post(FACE, DARK, FACE),
        "sill": on_ink(course(31, 6, 17, LIGHT, EDGE, FACE, LOW))[1:],
        "wall": wall(),
        "bar": bar("#1b2342", INK, INK), "barFill": bar(WATER[2], WATER[3], WATER[1]),
        "tag": tag(), "borders": borders(), "glow": glow(), "shade": shade(),
    }


SHEETS = {"_ui/parts": parts}
