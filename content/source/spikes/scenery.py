"""What tells the kinds of endless floors apart at a glance: it stands before the wall and behind the play, and rock may
hide any part of it. Halls lie, towers stand, works turn, wilds lean."""
import math

import numpy as np

import palette
from pixels import clear
from sheet import Clip

from . import murals

HALL = dict(b="#2b2650", d="#221d42", h="#3a3365", e="#7f75a8")
BONE = dict(b="#c6bdcd", d="#a59ab4", h="#e2dbe6", e="#f4f0f6")
IRON = ["#0e0c1d", "#1d1932", "#352d52", "#54487a", "#8476a6"]
MORNING = ["#fbe6b4", "#f9dca4", "#f4cd95", "#ecbb8a", "#e2a983", "#d59a80"]  # from the light down


def long_window(width=128, height=56):
    """Dawn, and needles of rock before it; four panes wide."""
    out = np.full((height, width), HALL["d"], object)
    inside = murals.dawn(width - 12, height - 16)
    y, x = np.mgrid[0:height - 16, 0:width - 12]
    for foot, top, wide in ((10, 9, 7), (30, 20, 5), (47, 14, 8), (66, 24, 5), (82, 6, 9), (103, 17, 6)):
        needle = (y > top) & (abs(x - foot - (y - top) * 0.05) < wide * (y - top) / (height - 16 - top))
        inside[needle], inside[needle & (x < foot)] = "#3a2c5c", "#4d3a6a"
    out[6:-10, 6:-6] = inside
    for post in range(6 + (width - 12) // 4, width - 12, (width - 12) // 4):
        out[6:-10, post - 1:post + 2], out[6:-10, post - 1] = HALL["d"], HALL["h"]
    out[3:6, 3:-3], out[3, 3:-3], out[6:-10, 3:6], out[6:-10, -6:-3] = HALL["h"], HALL["e"], HALL["h"], HALL["b"]
    out[-10:-5], out[-10], out[-5:-2, 3:-3] = palette.PALE[0], palette.PALE[2], HALL["d"]
    out[:3], out[-2:] = None, None
    return out


def vault(width=112, height=56):
    """A low arch that leads on into the dark."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    away = np.hypot((x - width / 2) / (width / 2), (y - height) / height)
    out = clear(width, height)
    out[away < 1], out[away < 0.93], out[away < 0.9] = HALL["e"], HALL["h"], HALL["d"]
    out[away < 0.86], out[away < 0.6] = "#1b1736", "#151230"
    turn = np.arctan2(height - y, (x - width / 2) * height / (width / 2))
    joint = (away >= 0.9) & (away < 1) & ((turn * 15 / math.pi) % 1 < 0.09)
    out[joint] = HALL["d"]
    out[-6:], out[-6], out[-1], out[-5:-1, ::16] = HALL["h"], HALL["e"], HALL["d"], HALL["d"]  # the sill
    return out


def slit(width=20, height=52):
    """A narrow window in a thick white wall."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    half = (width / 2 - 4) * np.clip((y - 3) / 14, 0, 1) ** 0.7
    side = abs(x - width / 2)
    out = clear(width, height)
    frame = (side < half + 3) & (y > 2) & (y < height - 5)
    out[frame], out[frame & (x > width / 2)] = BONE["d"], BONE["e"]
    hole = (side < half) & (y > 4) & (y < height - 6)
    out[hole], out[hole & (x < width / 2 - 1)], out[hole & (y > height * 0.62)] = "#2b2148", "#1f1838", "#4d3560"
    out[height - 6:height - 3, 1:-1], out[height - 6, 1:-1], out[height - 3, 2:-2] = BONE["b"], "#f0ebf0", BONE["d"]
    return out


def ring(width=176, height=20):
    """A course of the round tower, seen from within: it sinks in the middle."""
    out = clear(width, height)
    for x in range(width):
        y = round(2 + 8 * math.sin(math.pi * (x + 0.5) / width))
        for n, tone in enumerate(("e", "h", "h", "h", "b", "d")):
            out[y + n, x] = BONE["d"] if x % 22 == 0 and n else BONE[tone]
    return out


def wheel(size=152, spokes=12, frames=10):
    """Thread ran over it once. It still turns, and an ember lives in its hub."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    reach, lit = size / 2 - 5, (x + y) / np.maximum(away, 1)
    pictures = []
    for frame in range(frames):
        out = clear(size, size)
        part = ((turn + frame / frames * 2 * math.pi / spokes) * spokes / (2 * math.pi)) % 1
        off = np.minimum(part, 1 - part) * 2 * math.pi / spokes * away
        spoke = (away < reach) & (off < 1.9 - away / size)
        out[spoke], out[spoke & (part < 0.5)] = IRON[2], IRON[3]
        for edge, thick in ((reach, 7), (reach * 0.42, 3)):
            rim = (away < edge) & (away > edge - thick)
            out[rim] = np.where(lit < -0.5, IRON[4], np.where(lit < 0.7, IRON[3], IRON[2]))[rim]
        groove = abs(away - reach + 3.5) < 0.8
        out[groove] = IRON[1]
        beads = (away < reach + 4) & (away >= reach) & ((part * 4) % 1 < 0.5)
        out[beads] = np.where(lit < 0, IRON[4], IRON[2])[beads]
        for radius, color in ((13, IRON[2]), (11, IRON[1]), (7, palette.HONEY[1]), (5, palette.FIRE[3]), (2.6, palette.FIRE[5])):
            out[away < radius] = color
        pictures.append(out)
    return {"turning": Clip(pictures, 9, True)}


def briar(way, tones, thick=11, width=180, height=260):
    """A stem as thick as a tree, bent by its own weight, with thorns. Its way is four points, in shares of the picture. It
    runs out into a point at both ends."""
    t = np.linspace(0, 1, 260)[:, None]
    a, b, c, d = (np.array(point) * (width, height) for point in way)
    points = a * (1 - t) ** 3 + 3 * b * t * (1 - t) ** 2 + 3 * c * t ** 2 * (1 - t) + d * t ** 3
    radii = thick * (1 - 0.7 * t[:, 0]) * np.minimum(1, np.minimum(t, 1 - t)[:, 0] / 0.22) ** 0.7
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = clear(width, height)
    for n in range(12, 250, 19):
        along = points[n + 4] - points[n - 4]
        along = along / np.hypot(*along)
        side = np.array((-along[1], along[0])) * (1 if n // 19 % 2 else -1)
        for step in np.linspace(0, 1, 24):  # a thorn, bent towards the root
            i, j = points[n] + side * radii[n] * (0.6 + 1.9 * step) - along * radii[n] * 1.1 * step ** 2
            out[np.hypot(x - i, y - j) < max(0.6, radii[n] * 0.6 * (1 - step))] = tones[1]
    for tone, shift, share in ((0, 0, 1), (1, -0.2, 0.74), (2, -0.45, 0.28)):
        for (i, j), r in zip(points, radii):
            out[np.hypot(x - i - shift * r, y - j - shift * r) < r * share] = tones[tone]
    return out


BRIARS = (((0.1, 1), (0.1, 0.3), (1.1, 0.75), (0.8, 0)), ((0.95, 1), (0.9, 0.2), (-0.5, 0.5), (0.5, 0.02)),
          ((0, 0.75), (0.5, -0.3), (1.2, 0.2), (0.75, 0.98)))
NEAR_BRIAR, FAR_BRIAR = ["#4a3350", "#5f4058", "#7c5560"], ["#b9807a", "#c48c7c", "#d29c84"]


def pictures():
    return {"longWindow": long_window(), "vault": vault(), "slit": slit(), "ring": ring(),
            **{f"briar{n}": briar(way, NEAR_BRIAR) for n, way in enumerate(BRIARS)},
            **{f"farBriar{n}": briar(way, FAR_BRIAR, 6, 130, 200) for n, way in enumerate(BRIARS[:2])}}


SHEETS = {"scenerySpikes": pictures, "greatWheel": wheel}
