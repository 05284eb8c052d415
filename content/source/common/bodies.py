"""Draws creatures from shaded round bodies, limbs and single pixels. Light comes from the upper left."""
from common.kit import *

GOLD = palette.HONEY + palette.FIRE[4:]  # from outline to gleam: she bounces here


class Body:
    def __init__(self, width, height, scale=1):
        """scale: how many pixels are as long as 1 in what is drawn."""
        self.scale, self.picture = scale, clear(round(width * scale), round(height * scale))
        self.y, self.x = np.mgrid[0.5:self.picture.shape[0], 0.5:self.picture.shape[1]] / scale

    def ball(self, x, y, rx, ry=None, ramp=GOLD[1:], turn=0, bright=0.0, where=True):
        """An ellipse, turned by degrees. Gives its pixels."""
        ry = ry or rx
        c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        dx, dy = self.x - x, self.y - y
        u, v = (dx * c + dy * s) / rx, (-dx * s + dy * c) / ry
        inside = (u * u + v * v <= 1) & where
        light = 0.5 + 0.5 * (-0.51 * (u * c - v * s) - 0.86 * (u * s + v * c)) + bright
        shade = np.clip((light * len(ramp)).astype(int), 0, len(ramp) - 1)
        self.picture[inside] = np.array(ramp, object)[shade][inside]
        return inside

    def limb(self, x0, y0, x1, y1, r0=0.6, r1=None, color=None):
        """A line with round ends, from one radius to another. Gives its pixels."""
        r1 = r0 if r1 is None else r1
        dx, dy = x1 - x0, y1 - y0
        way = np.clip(((self.x - x0) * dx + (self.y - y0) * dy) / max(dx * dx + dy * dy, 1e-9), 0, 1)
        inside = np.hypot(self.x - x0 - way * dx, self.y - y0 - way * dy) <= r0 + (r1 - r0) * way
        if color:
            self.picture[inside] = color
        return inside

    def dot(self, x, y, color):
        x, y = x * self.scale, y * self.scale
        if 0 <= y < self.picture.shape[0] and 0 <= x < self.picture.shape[1]:
            self.picture[int(y), int(x)] = color

    def outline(self, color):
        self.picture = outlined(self.picture, color)
