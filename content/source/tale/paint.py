"""Painting by numbers: smooth shapes set on the game's grid, and light in flat steps with narrow dithered seams."""
import math

import numpy as np
from PIL import Image, ImageDraw

import palette
from backgrounds import dithered
from common.limbs import grain, stepped
from sheet import pixels


def rgb(color):
    return np.array(palette.rgba(color[:7])[:3], float)


def ramp(value, colors):
    """The colours for values from 0 to 1, as numbers."""
    return pixels(dithered(np.clip(value, 0, 1), colors))[..., :3].astype(float)


def curve(points, closed=True, steps=10):
    """A smooth line through the points. A third number 1 makes a point a corner."""
    out, n = [], len(points)
    p = [np.array(q[:2], float) for q in points]
    corner = [len(q) > 2 and q[2] for q in points]
    for i in range(n if closed else n - 1):
        a, b = p[i], p[(i + 1) % n]
        before = a if corner[i] or (not closed and i == 0) else p[i - 1]
        after = b if corner[(i + 1) % n] or (not closed and i + 2 >= n) else p[(i + 2) % n]
        for k in range(steps):
            t = k / steps
            out.append(tuple(0.5 * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t
                                    + (3 * a - before - 3 * b + after) * t ** 3)))
    return out if closed else out + [tuple(p[-1])]


class Canvas:
    """Its middle part is a phone's screen, 154 x 334, and it reaches beyond that on each side."""

    def __init__(self, left=0, right=0, up=0, down=0, color="#000000"):
        self.left, self.up = left, up
        self.width, self.height = 154 + left + right, 334 + up + down
        self.a = np.zeros((self.height, self.width, 3)) + rgb(color)
        self.y, self.x = np.mgrid[0.5:self.height, 0.5:self.width]
        self.x, self.y = self.x - left, self.y - up
        self.g = grain(self.height, self.width)

    def over(self, picture, x, y, strength=1.0):
        """x and y are its upper left corner."""
        x, y = int(round(x)) + self.left, int(round(y)) + self.up
        t, l = max(0, -y), max(0, -x)
        part = pixels(picture).astype(float)[t:max(t, min(picture.shape[0], self.height - y)), l:max(l, min(picture.shape[1], self.width - x))]
        if part.size:
            alpha = part[..., 3:] / 255 * strength
            view = self.a[y + t:y + t + part.shape[0], x + l:x + l + part.shape[1]]
            view[:] = view * (1 - alpha) + part[..., :3] * alpha

    def paint(self, mask, color, strength=1.0):
        self.a[mask] = self.a[mask] * (1 - strength) + rgb(color) * strength

    def dot(self, x, y, color, strength=1.0, w=1, h=1):
        x, y = int(x) + self.left, int(y) + self.up
        view = self.a[max(0, y):max(0, y + h), max(0, x):max(0, x + w)]
        view[:] = view * (1 - strength) + rgb(color) * strength

    def glow(self, x, y, radius, color, strength=0.3, steps=4, flat=1.0):
        value = stepped(np.clip(1 - np.hypot(self.x - x, (self.y - y) / flat) / radius, 0, 1), steps)
        self.a += value[..., None] * rgb(color) * strength

    def fill(self, points, fine=4):
        image = Image.new("L", (self.width * fine, self.height * fine))
        ImageDraw.Draw(image).polygon([((x + self.left) * fine, (y + self.up) * fine) for x, y in points], fill=255)
        return np.array(image.resize((self.width, self.height), Image.BOX)) > 127

    def line(self, points, width, end=None, smooth=True, fine=4):
        """A line whose width may change on its way."""
        image = Image.new("L", (self.width * fine, self.height * fine))
        draw = ImageDraw.Draw(image)
        way = curve(points, False, 14) if smooth else points
        end = width if end is None else end
        for i in range(len(way) - 1):
            (x0, y0), (x1, y1) = way[i], way[i + 1]
            n = max(1, int(math.hypot(x1 - x0, y1 - y0) * 2))
            for k in range(n):
                r = (width + (end - width) * (i + k / n) / len(way)) / 2 * fine
                x, y = (x0 + (x1 - x0) * k / n + self.left) * fine, (y0 + (y1 - y0) * k / n + self.up) * fine
                draw.ellipse((x - r, y - r, x + r, y + r), fill=255)
        return np.array(image.resize((self.width, self.height), Image.BOX)) > 110


def cut_out(draw, box):
    """What is drawn by itself, as RGBA: once on black and once on white tell how much shines through."""
    dark, light = (draw(color) for color in ("#000000", "#ffffff"))
    x, y, w, h = box
    dark, light = (np.clip(c.a, 0, 255)[y + c.up:y + c.up + h, x + c.left:x + c.left + w] for c in (dark, light))
    alpha = 1 - np.clip((light - dark).mean(2), 0, 255) / 255
    return np.dstack([dark / np.maximum(alpha, 0.02)[..., None], alpha * 255])
