"""Pictures as large as a hall, painted in light: flat steps with narrow dithered seams, laid one over the other."""
import numpy as np

import palette
from backgrounds import dithered
from common.limbs import stepped
from pixels import clear
from sheet import pixels


def rgb(color):
    return np.array(palette.rgba(color[:7])[:3], float)


class Hall:
    """Its air is a row of colours from dark to light, chosen by values from 0 to 1."""

    def __init__(self, air, value=None, width=160, height=336):
        self.y, self.x = np.mgrid[0.5:height, 0.5:width]
        value = self.y / height if value is None else value(self.x, self.y)
        self.image = pixels(dithered(np.clip(value, 0, 0.999), air))[..., :3].astype(float)

    def fill(self, where, color, share=1.0):
        self.image[where] = self.image[where] * (1 - share) + rgb(color) * share

    def glow(self, value, color):
        """Adds light; value is its strength for each pixel."""
        self.image += (255 - self.image) * value[..., None] * rgb(color) / 255

    def lamp(self, x, y, radius, color, power, steps=5):
        self.glow(stepped(np.clip(1 - np.hypot(self.x - x, self.y - y) / radius, 0, 1), steps) * power, color)

    def beam(self, x, top, bottom, half, spread, color, power, lean=0.0, fade=0.9):
        way = np.clip((self.y - top) / (bottom - top), 0, 1)
        wide = half + spread * way
        value = np.clip((wide - abs(self.x - x - lean * (self.y - top))) / max(3, half * 0.7), 0, 1) * (self.y > top) * (self.y < bottom) * (1 - fade * way)
        self.glow(stepped(value, 5) * power, color)

    def paste(self, picture, x, y, share=1.0):
        """x and y are its upper left corner."""
        h, w = picture.shape
        top, left = max(0, -y), max(0, -x)
        part = pixels(picture)[top:max(top, min(h, self.image.shape[0] - y)), left:max(left, min(w, self.image.shape[1] - x))]
        alpha = part[..., 3:] / 255 * share
        view = self.image[y + top:y + top + part.shape[0], x + left:x + left + part.shape[1]]
        view[:] = view * (1 - alpha) + part[..., :3] * alpha

    def picture(self):
        levels = np.clip(np.rint(self.image / 3) * 3, 0, 255).astype(int)
        out = clear(levels.shape[1], levels.shape[0])
        for y, x in np.ndindex(out.shape):
            out[y, x] = "#%02x%02x%02x" % tuple(levels[y, x])
        return out
