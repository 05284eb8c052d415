"""What makes one hall unlike the next: walls of their own, and a single large thing in each.

A wall is laid over the tiles of a whole hall, from corner to corner, as content/README.md tells; the rock hides its edges.
"""
import math
import random

import numpy as np
from PIL import Image, ImageDraw

import palette
from backgrounds import dithered
from common.kit import field
from pixels import clear

from . import backdrop

MORNING = [None, "#2c2350", "#45336a", "#6a4672", "#8d6070", "#b08073", "#cf9f80", "#e4bd98"]
MOONLIT = [None, "#2a3358", "#354a70", palette.NIGHT[4], "#5f7a9a", palette.NIGHT[5], "#8fabbf", palette.NIGHT[6]]


def polygon(shape, *points):
    image = Image.new("1", shape[::-1])
    ImageDraw.Draw(image).polygon(points, fill=1, outline=1)
    return np.array(image)


def moved(mask, right, down):
    return np.roll(mask, (down, right), (0, 1))


# The sky behind halls without a wall ---------------------------------------------------------------------------------------

def morning(height=480, horizon=252):
    """Comes up all round the horizon, and leaves the night above."""
    x, y = field(backdrop.WIDTH, height, 0, 0)
    away = np.where(y < horizon, (horizon - y) / 190, (y - horizon) / 400) + 0.02 * np.cos(x * 2 * np.pi * 3 / backdrop.WIDTH)
    return dithered(np.clip(1 - away, 0, 0.999) ** 1.15, MORNING)


def moonlit(height=480, horizon=252):
    """Half of the sky is as bright as the moon."""
    x, y = field(backdrop.WIDTH, height, 0, 0)
    return dithered(np.clip(0.3 + y / horizon * 0.72 + 0.015 * np.cos(x * 2 * np.pi * 3 / backdrop.WIDTH), 0, 0.999), MOONLIT)


# Walls, each a pattern that joins on all sides ------------------------------------------------------------------------------

def masonry(width, height, long, high, colors, share=0.5, seed=1):
    """Plaster with a few bricks in it: colors are the ground, a brick, its light and its joint."""
    ground, brick, light, joint = colors
    out, rng = np.full((height, width), ground, object), random.Random(seed)
    for row in range(height // high):
        for n in range(width // long):
            if rng.random() < share:
                top, columns = row * high, np.arange(n * long + row % 2 * long // 2, (n + 1) * long + row % 2 * long // 2) % width
                out[top:top + high, columns], out[top, columns] = brick, light
                out[top + high - 1, columns], out[top:top + high, columns[-1]] = joint, joint
    return out


def frieze(width=24, height=16):
    """Teeth, as they hang from every ceiling here, cut into pale stone."""
    x, y = field(width, height, 0, 0)
    out = np.full((height, width), "#c9c0d0", object)
    out[y < abs(x % 12 - 6) * 1.5 + 3] = "#a095b2"
    out[0], out[1], out[-1], out[-2] = "#e6dfea", "#8f84a6", "#8f84a6", "#e6dfea"
    return out


def ribs(width=144, height=28):
    """The thorn from inside: ring upon ring, lit from one side."""
    x, y = field(width, height, 0, 0)
    across = x / width * 2 - 1
    out = dithered(np.clip(0.85 - abs(across + 0.25) * 0.75, 0, 0.999), ["#553c68", "#6f4c74", "#92667c", "#b58482", "#d3a596"])
    ring = (y + 9 * (1 - across ** 2)) % height
    out[ring < 3] = "#4a3360"
    out[(ring >= 3) & (ring < 5)] = np.where(abs(across + 0.25) < 0.7, "#e8c0a4", "#b58482")[(ring >= 3) & (ring < 5)]
    return out


def rim(width=10, height=28):
    """Where the shell of the thorn was cut open."""
    out = np.full((height, width), "#6f4c74", object)
    out[:, 1:3], out[:, 0], out[:, -1], out[:2] = "#b58482", "#4a3360", "#4a3360", "#4a3360"
    return out


def cold(width=96, height=228):
    """Daylight falls from far above and does not reach the ground."""
    x, y = field(width, height, 0, 0)
    out = dithered(np.clip(1.0 - y / height * 0.95 - abs(x / width - 0.5) * 0.5, 0, 0.999),
                   ["#22304f", "#324768", "#4a6285", "#6884a2", "#8fabbf", "#b9d0d8", "#e3eeee"])
    rng = random.Random(3)
    for top in range(0, height, 12):
        for left in range(top // 12 % 2 * 12 - 12, width, 24):
            if rng.random() < 0.4:
                for part in (out[top + 11, max(left, 0):left + 24], out[top:top + 12, max(left, 0)]):
                    part[:] = [mix(color, "#1a2440", 0.22) for color in part]
    return out


def torn(wall, side, stone, depth=24, seed=2):
    """Where a wall ends in the air, stones of it are missing. `stone` is their size along that side and across it."""
    turned, outwards = side in ("left", "right"), side in ("top", "left")
    wall, rng, (along, across) = wall.T if turned else wall, random.Random(seed), stone
    out = wall[-depth:].copy() if outwards else wall[:depth].copy()
    for start in range(0, out.shape[1], along):
        left = across * rng.randrange(depth // across + 1)
        (out[:depth - left] if outwards else out[left:])[:, start:start + along] = None
    return out.T if turned else out


def mix(a, b, share):
    return "#%02x%02x%02x" % tuple(round(v + (w - v) * share) for v, w in zip(palette.rgba(a), palette.rgba(b)[:3]))


# One large thing for a hall ------------------------------------------------------------------------------------------------

def moon_window(size=92):
    """Round, with the dark moon on its thorn in it."""
    x, y = field(size, size, 0, 0)
    middle = size / 2
    away, out = np.hypot(x - middle, y - middle), clear(size, size)
    sky = dithered(np.clip(np.exp(-np.clip(np.hypot(x - middle, y - middle + 4) - 17, 0, None) / 15), 0, 0.999),
                   ["#17152e", "#1f1d41", "#2a2650", "#4a3a70", "#76689a"])
    for reach, color in ((46, "#8f84a6"), (45, "#efe9f0"), (42, "#766a8e"), (39, "#4a3f63")):
        out[away < reach] = color
    out[away < 37] = sky[away < 37]
    moon = np.hypot(x - middle, y - middle + 4)
    turn = np.arctan2(y - middle + 4, x - middle)
    ray = abs((turn * 14 / math.pi) % 2 - 1)
    out[(moon < 17 + 9 * (1 - ray) * (0.6 + 0.4 * np.cos(turn * 5))) & (away < 37)] = "#948aa6"
    for reach, color in ((18.5, palette.PALE[2]), (17.4, palette.NIGHT[7]), (15.5, "#0e0c1d")):
        out[moon < reach] = color
    along = y - middle + 2
    thorn = (abs(x - middle - 4 - along * 0.42) < along * 0.17) & (away < 37)
    out[thorn], out[thorn & (x - middle - 4 - along * 0.42 < -along * 0.05)] = "#766a8e", palette.PALE[2]
    for n in range(16):  # bolts in the ring
        i, j = round(middle + 43.4 * math.cos(n * math.pi / 8) - 0.5), round(middle + 43.4 * math.sin(n * math.pi / 8) - 0.5)
        out[j:j + 2, i:i + 2] = "#766a8e"
    return out


def face(awake, width=148, height=84):
    """As wide as the view. Asleep it is only a wall."""
    x, y = field(width, height, 0, 0)
    shape, middle = (height, width), width / 2
    glow = np.maximum(*(np.clip(1 - np.hypot(x - middle - side, (y - 26) * 1.15) / 62, 0, 1) for side in (-34, 34)))
    stones = ["#1d1118", "#33191c", "#54291f", "#7c3f22", "#a8591f", "#d6963a"]

    def plane(mask, lift):
        light = np.clip(glow * 0.75 + lift, 0, 0.999) if awake else np.clip(0 * glow + lift * 0.9 + 0.06, 0, 0.44)
        out[mask] = dithered(light, stones)[mask]

    out = clear(width, height)
    head = abs(x - middle) < 72 - 0.006 * np.clip(y - 40, 0, None) ** 2
    plane(head, 0.14)
    left, right = (lambda *points: polygon(shape, *points)), (lambda *points: polygon(shape, *((width - 1 - i, j) for i, j in points)))
    for side in left, right:
        plane(side((8, 30), (44, 36), (34, 58), (14, 54)), 0.3)  # cheek
    nose = polygon(shape, (66, 16), (81, 16), (90, 46), (74, 53), (57, 46))
    plane(nose, 0.12)
    plane(nose & (x < middle), 0.36)
    out[nose & ~moved(nose, 0, -1)] = "#120a12"
    brow = left((3, 2), (52, 16), (74, 9), (74, 20), (50, 26), (3, 13)) | right((3, 2), (52, 16), (74, 9), (74, 20), (50, 26), (3, 13))
    plane(brow, 0.36)
    out[brow & ~moved(brow, 0, 1)] = palette.FIRE[4] if awake else "#7c3f22"
    out[moved(brow, 0, 1) & ~brow & head] = "#1d1118"
    for side in left, right:
        eye = side((18, 19), (54, 30), (49, 37), (24, 31)) if awake else side((20, 29), (52, 35), (50, 37), (22, 31))
        out[eye] = palette.FIRE[3] if awake else "#54291f"
        if awake:
            out[side((24, 24), (51, 32), (47, 35), (28, 30))] = palette.FIRE[4]
            out[side((30, 27), (47, 32), (45, 33), (33, 29))] = palette.FIRE[5]
    mouth = polygon(shape, (16, 60), (width - 17, 60), (width - 22, height), (21, height))
    out[mouth] = "#0a0610"
    for left_edge in range(19, width - 28, 14):
        tooth = polygon(shape, (left_edge, 60), (left_edge + 12, 60), (left_edge + 6, 77))
        out[tooth] = "#7c3f22" if awake else "#33191c"
        out[tooth & (x < left_edge + 5.5)] = palette.HONEY[2] if awake else "#54291f"
    return out


def stitch(width=84, height=44):
    """Thread as thick as rope holds the two sides of a crack together."""
    x, y = field(width, height, 0, 0)
    out = clear(width, height)
    (x0, y0), (x1, y1) = (8, 8), (width - 8, height - 9)
    long = math.hypot(x1 - x0, y1 - y0)
    along = ((x - x0) * (x1 - x0) + (y - y0) * (y1 - y0)) / long
    aside = (-(x - x0) * (y1 - y0) + (y - y0) * (x1 - x0)) / long + 5 * np.sin(np.pi * along / long) * -1
    rope = (along > 0) & (along < long) & (abs(aside) < 3.2)
    for i, j in (x0, y0), (x1, y1):
        away = np.hypot(x - i, y - j)
        out[away < 7.5], out[away < 6.3] = "#7590ac", "#0b0d1a"
    out[rope] = "#7590ac"
    out[rope & ((along + aside * 1.2) % 6 < 1.6)] = "#2f4066"
    out[rope & (aside < -1.8) & ((along + aside * 1.2) % 6 > 2)] = "#d8e6e8"
    return out


def thorn_window(width=18, height=38):
    """Warm: it is day on the other side."""
    x, y = field(width, height, 0, 0)
    away, out = abs(x - width / 2), clear(width, height)
    half = 7 * np.clip((y - 1) / 20, 0, 1) ** 0.75
    frame, pane = (away < half + 1.6) & (y < height - 3), (away < half) & (y > 4) & (y < height - 4)
    out[frame] = "#4a3360"
    out[pane] = dithered(np.clip(y / height, 0, 0.999), ["#fff6dd", palette.FIRE[5], "#f6d29a", "#e0a880"])[pane]
    out[pane & (abs(x - width * 0.62 + y * 0.05) < (y - 14) * 0.09)] = "#b98478"
    out[-3:-1, 1:-1], out[-1, 2:-2] = "#f0cdb0", "#6f4c74"
    return out


def pictures():
    pale = masonry(96, 48, 24, 12, ("#b4abbf", "#bdb4c7", "#cfc7d6", "#9e94b0"))
    ember = masonry(96, 32, 16, 8, ("#3b2320", "#442824", "#54332b", "#2c1a1a"), 0.4, 4)
    return {"morning": morning(), "moonlit": moonlit(), "pale": pale, "ember": ember, "frieze": frieze(), "ribs": ribs(), "cold": cold(),
            "paleTop": torn(pale, "top", (12, 12)), "emberBottom": torn(ember, "bottom", (8, 8)), "emberLeft": torn(np.tile(ember, (4, 1)), "left", (8, 8)),
            "ribsBottom": torn(ribs(), "bottom", (12, 6)), "rim": rim(),
            "moonWindow": moon_window(), "faceAsleep": face(False), "faceAwake": face(True), "stitch": stitch(), "thornWindow": thorn_window()}


SHEETS = {"hallsSpikes": pictures}
