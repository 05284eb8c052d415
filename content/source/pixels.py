"""Pictures written as text: a letter is a colour of the palette, a dot is clear.

A picture is an array of colours ("#rrggbb"), None where it is clear, as in sheet.py.
"""
import numpy as np

import palette

LETTERS = {".": None, " ": None}
for letters, ramp in {"01234567": palette.NIGHT, "abcde": palette.MOSS, "ABCDEF": palette.STONE,
                      "ghijkl": palette.FIRE, "mnopqr": palette.ROCK, "vwxyz": palette.WATER, "VWXYZ": palette.VIOLET,
                      "HIJ": palette.HONEY, "st": palette.PEARL, "PQRS": palette.PALE, "U": [palette.DUSK]}.items():
    LETTERS.update(zip(letters, ramp))


def art(text, **swap):
    """The picture that the lines of text draw. swap gives letters another colour: art(text, d="#ffffff")."""
    lines = [line.strip() for line in text.strip().splitlines()]
    colors = LETTERS | swap
    return np.array([[colors[c] for c in line] for line in lines], object)


def drawn(text, **colors):
    """`art` whose lines may end where their picture does."""
    lines = [line.strip() for line in text.strip().splitlines()]
    return art("\n".join(line.ljust(max(map(len, lines)), ".") for line in lines), **colors)


def clear(width, height):
    return np.full((height, width), None, object)


def paste(ground, picture, x=0, y=0):
    """Draws picture over ground, in place. x and y are its upper left corner; what sticks out is cut."""
    h, w = picture.shape
    top, left = max(0, -y), max(0, -x)
    part = picture[top:max(top, min(h, ground.shape[0] - y)), left:max(left, min(w, ground.shape[1] - x))]
    view = ground[y + top:y + top + part.shape[0], x + left:x + left + part.shape[1]]
    view[part != None] = part[part != None]  # noqa: E711 (elementwise)
    return ground


def swapped(picture, colors):
    """A copy with some colours changed: {old: new}."""
    out = picture.copy()
    for old, new in colors.items():
        out[picture == old] = new
    return out


def rimmed(picture, corners=True):
    """With a dark edge around it, so that it reads on any ground."""
    h, w = picture.shape
    out, rim = clear(w + 2, h + 2), np.where(picture == None, None, palette.NIGHT[0])  # noqa: E711 (elementwise)
    for x in range(3):
        for y in range(3):
            if corners or x == 1 or y == 1:
                paste(out, rim, x, y)
    return paste(out, picture, 1, 1)
