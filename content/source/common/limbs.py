"""Round bodies: tubes along bows, shaded towards the light."""
import numpy as np

from backgrounds import BAYER


def grain(height, width):
    return np.tile(BAYER, (height // 4 + 1, width // 4 + 1))[:height, :width]


def stepped(value, steps, seam=0.35):
    """Values from 0 to 1 in flat steps with narrow dithered seams."""
    v = np.clip(value, 0, 1) * steps
    return np.clip(np.floor(v) + (np.clip((v % 1 - (1 - seam)) / seam, 0, 1) > grain(*value.shape)), 0, steps) / steps


def spline(points, smooth=8):
    """Many points on a bow through a few."""
    v = np.array(points, float)
    t = np.linspace(0, len(v) - 1, (len(v) - 1) * smooth + 1)
    v = np.concatenate([[2 * v[0] - v[1]], v, [2 * v[-1] - v[-2]]])
    i = np.minimum(t.astype(int), len(v) - 4)
    a, b, c, d, u = v[i], v[i + 1], v[i + 2], v[i + 3], (t - i)[:, None]
    return 0.5 * (2 * b + (c - a) * u + (2 * a - 5 * b + 4 * c - d) * u ** 2 + (3 * b - a - 3 * c + d) * u ** 3)


def tube(out, points, ramp, light=(-0.5, -0.8)):
    """A limb through (x, y, radius) points, drawn onto out. ramp runs from dark to light."""
    y, x = np.mgrid[0.5:out.shape[0], 0.5:out.shape[1]]
    best, shade = np.full(out.shape, 9.0), np.zeros(out.shape)
    for cx, cy, r in spline(points):
        r = max(r, 0.3)
        away = np.hypot(x - cx, y - cy) / r
        near = away < best
        best[near], shade[near] = away[near], (((x - cx) * light[0] + (y - cy) * light[1]) / r)[near]
    inside = best <= 1
    out[inside] = np.array(ramp, object)[(np.clip((shade + 1) / 2, 0, 0.999) * len(ramp)).astype(int)][inside]
    return out
