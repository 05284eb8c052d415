"""What the drawings of common things share."""
import math

import numpy as np

import palette
import pixels
from pixels import LETTERS, clear, paste, swapped  # noqa: F401

WHITE = "#ffffff"
SIZE = 64  # of most canvases, as the effects have it

# What pays, from shade to gleam.
LIGHTER = dict(zip([palette.PEARL[0], palette.PEARL[1], palette.NIGHT[7]], [palette.PEARL[1], palette.NIGHT[7], WHITE]))


def art(text, **swap):
    """As in pixels.py; a * is white."""
    return pixels.art(text, **{"*": WHITE} | swap)


def field(width, height, x=None, y=None):
    """How far each pixel's middle is from a point, by default the picture's middle."""
    rows, columns = np.mgrid[0.5:height, 0.5:width]
    return columns - (width / 2 if x is None else x), rows - (height / 2 if y is None else y)


def moonlit(x, y, radius, share):
    """The pixels of a moon that shine: a share of it from the right, below 0 from the left."""
    edge = radius * np.sqrt(np.clip(1 - (y / radius) ** 2, 0, 1))
    return (np.hypot(x, y) < radius) & (x * np.sign(share) > edge * (1 - 2 * abs(share)))


def centered(picture, dx=0, dy=0, size=SIZE, ground=None):
    """On a canvas, its middle at the canvas's. What has an odd size leans to the upper left."""
    out = clear(size, size) if ground is None else ground
    return paste(out, picture, size // 2 - (picture.shape[1] + 1) // 2 + dx, size // 2 - (picture.shape[0] + 1) // 2 + dy)


def standing(picture, dx=0, floor=0, size=SIZE, ground=None):
    """Its lowest row stands above the line floor pixels below the canvas's middle."""
    out = clear(size, size) if ground is None else ground
    return paste(out, picture, size // 2 - (picture.shape[1] + 1) // 2 + dx, size // 2 + floor - picture.shape[0])


def over(*pictures):
    """The later ones lie on the earlier ones."""
    out = pictures[0].copy()
    for picture in pictures[1:]:
        paste(out, picture)
    return out


def white(picture, color=WHITE):
    return np.where(picture != None, color, None)  # noqa: E711 (elementwise)


def grown(solid):
    """One pixel wider on each side."""
    out = solid.copy()
    out[1:] |= solid[:-1]
    out[:-1] |= solid[1:]
    out[:, 1:] |= solid[:, :-1]
    out[:, :-1] |= solid[:, 1:]
    return out


def outlined(picture, color):
    solid = picture != None  # noqa: E711
    out = picture.copy()
    out[grown(solid) & ~solid] = color
    return out


def resized(picture, width, height):
    """By leaving out and repeating rows and columns."""
    rows = ((np.arange(height) + 0.5) * picture.shape[0] / height).astype(int)
    columns = ((np.arange(width) + 0.5) * picture.shape[1] / width).astype(int)
    return picture[rows][:, columns]


def gleam(picture, place, width=1.5, ramp=LIGHTER):
    """A band of light lies across, at a place between 0, before the upper left corner, and 1, past the lower right."""
    h, w = picture.shape
    y, x = np.mgrid[0:h, 0:w]
    band = abs(x + y - (-width + (w + h - 2 + 2 * width) * place)) < width
    out = picture.copy()
    for old, new in ramp.items():
        out[band & (picture == old)] = new
    return out


def fading(picture, share):
    """A share of it is there, grain by grain."""
    return np.where(np.random.default_rng(1).random(picture.shape) < share, picture, None)
