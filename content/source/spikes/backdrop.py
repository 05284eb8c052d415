"""Draws what lies behind this place: the dark moon on its thorn, dawn all round the horizon, needles of rock.

Sky, needles and ridge join seamlessly left and right.
"""
import math
import random

import numpy as np

import palette
from backgrounds import dithered, wrapped
from common.limbs import grain
from pixels import clear

WIDTH = 512
SKY = [palette.NIGHT[0], "#0f1024", "#13132c", palette.ROCK[0], "#1a1938", "#1f1d41"]
DAWN = ["#312758", "#3f2b68", "#654573", "#825e6d", "#93707a"]
FAR, MIDDLE, NEAR = (["#4d3a66", "#6d516f"], ["#3b2d5c", "#4d3c69"], ["#272149", "#352c5a"])  # stone, and its side to the moon
GLOW = palette.FIRE[4]


def sky(height=480, horizon=252):
    """The darkest night above, and at the horizon the colours of a morning that does not come."""
    y, x = np.mgrid[0:height, 0:WIDTH]
    picture = dithered(np.clip(y / (horizon - 70), 0, 0.999) ** 1.3, SKY)
    rise = np.clip((y - horizon + 62 + 4 * np.cos(x * 2 * np.pi * 3 / WIDTH)) / 84, 0, 0.999)
    dawn = dithered(rise, [None] + DAWN)
    picture[rise > 0] = np.where(dawn == None, picture, dawn)[rise > 0]  # noqa: E711 (elementwise)
    rng = random.Random(7)
    for _ in range(130):
        i, j = rng.randrange(WIDTH), rng.randrange(horizon - 90)
        picture[j, i] = palette.PALE[rng.choice((0, 0, 0, 1, 2))]
    return picture


CRATERS = (-7, -6, 4.5), (6, 3, 5.5), (-3, 9, 3), (9, -9, 2.6), (-13, 4, 2.2)


def moon(size=192, radius=20):
    """Dark, in a thin white ring with thorns of light. Its glow is laid over the sky in steps."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, turn, picture = np.hypot(x, y), np.arctan2(y, x), clear(size, size)
    steps = np.exp(-np.clip(away - radius, 0, None) / 24) * 5.4
    steps = np.floor(steps) + (np.clip((steps % 1 - 0.6) / 0.4, 0, 1) > grain(size, size))
    for step in range(1, 6):
        picture[steps >= step] = f"#4d4086{(0, 24, 60, 100, 140, 176)[step]:02x}"
    lengths = [4, 9, 5, 9, 6, 16, 8, 13, 4, 10, 5, 17, 7, 12, 4, 8, 5, 16, 9, 24, 7, 12, 5, 15, 4, 9, 6, 12]
    ray = np.zeros((size, size))
    for n, length in enumerate(lengths):
        off = np.abs((turn - 2 * math.pi * n / len(lengths) + 0.2 + math.pi) % (2 * math.pi) - math.pi)
        way = np.clip((away - radius) / (length * 1.15), 0, 1)
        ray = np.maximum(ray, (off * away < (1.2 + length * 0.085) * (1 - way) ** 1.1) * (1 - way) * (away > radius))
    for least, color in ((0.12, "#574c78"), (0.34, palette.PALE[1]), (0.55, "#948aa6"), (0.75, palette.PALE[2])):
        picture[ray > least] = color
    for reach, color in ((3, palette.PALE[2]), (2, palette.PALE[3]), (1.1, palette.NIGHT[7]), (0, "#0e0c1d")):
        picture[away < radius + reach] = color
    picture[(away < radius) & (np.hypot(x + 3, y + 3) > radius - 1)] = palette.ROCK[0]
    for cx, cy, r in CRATERS:
        picture[(np.hypot(x - cx, y - cy) < r) & (away < radius - 1)] = palette.ROCK[0]
    return picture


def free_moon(size=256, radius=23):
    """White and round, with the small hole that the thorn has left. It lights up half of the sky."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, picture = np.hypot(x, y), clear(size, size)
    steps = np.exp(-np.clip(away - radius, 0, None) / 34) * 6.4 - 0.25
    steps = np.floor(steps) + (np.clip((steps % 1 - 0.6) / 0.4, 0, 1) > grain(size, size))
    for step in range(1, 7):
        picture[steps >= step] = f"#a9a0d0{(0, 22, 46, 72, 100, 132, 168)[step]:02x}"
    picture[away < radius + 1.2], picture[away < radius] = palette.PALE[3], palette.NIGHT[7]
    picture[(away < radius) & (np.hypot(x + 5, y + 6) > radius + 1)] = palette.PALE[3]
    for cx, cy, r in CRATERS:
        picture[(np.hypot(x - cx, y - cy) < r) & (away < radius - 2)] = palette.PALE[3]
        picture[(np.hypot(x - cx - 1, y - cy - 1) < r - 1) & (away < radius - 2)] = "#d2c8d6"
    picture[np.hypot(x - 6, y + 2) < 1.8] = palette.PALE[0]
    return picture


def spire(picture, foot, tip, width, colors, bend=0.0, sharp=1.0):
    """A needle of stone from its foot to its tip, both (x, y), lit on its right. It goes on at the other side."""
    body, light = colors
    (x0, y0), (x1, y1) = foot, tip
    for y in range(int(y1), min(picture.shape[0], int(y0))):
        up = (y0 - y) / (y0 - y1)
        middle, half = x0 + (x1 - x0) * up + bend * math.sin(math.pi * up), width * max(1 - up, 0) ** sharp
        for x in range(round(middle - half), max(round(middle + half), round(middle - half) + 1)):
            picture[y, x % picture.shape[1]] = light if (x + 0.5 - middle) > 0.3 * half else body


def needles(height, colors, seed, tall, thread=None):
    """Some stand alone, some lean on each other; mist lies at their feet."""
    picture, rng, x, eyes = clear(WIDTH, height), random.Random(seed), 6, []
    while x < WIDTH - 20:
        high, lean = rng.uniform(*tall), rng.randrange(-7, 8)
        width = 4 + high * 0.055
        spire(picture, (x, height), (x + lean, height - high), width, colors, lean * 0.5)
        if rng.random() < 0.6:
            spire(picture, (x + width * 1.5, height), (x + width * 1.5 - lean, height - high * rng.uniform(0.3, 0.6)), width * 0.7, colors)
        eyes.append((round(x + lean * 0.6), round(height - high * 0.62)))
        x += rng.randrange(30, 74)
    if thread:
        sew(picture, eyes[1:4] + [None] + eyes[-3:], thread)
    for y in range(height - 30, height):
        solid = picture[y] != None  # noqa: E711 (elementwise)
        picture[y, solid] = picture[y, solid] + f"{(200, 144, 92)[(y - height + 30) // 10]:02x}"
    return picture


def sew(picture, eyes, color):
    """Somebody has sewn the rocks together: a thread, thick as rope, sags from needle to needle."""
    for start, end in zip(eyes, eyes[1:]):
        if not start or not end:
            continue
        (x0, y0), (x1, y1) = start, end
        for x in range(x0 - 3, x1 + 4):
            way = min(max((x - x0) / (x1 - x0), 0), 1)
            y = round(y0 + (y1 - y0) * way + (x1 - x0) * 0.7 * way * (1 - way))
            picture[y:y + 2, x % WIDTH] = color
        picture[y0 - 1:y0 + 3, x0 - 1:x0 + 2], picture[y0:y0 + 2, x0] = color, None


def thorn(height=250, width=136):
    """As tall as a mountain, its tip in the moon. People lived in it: it has rings of galleries, and windows."""
    body, light, dark = "#51426c", "#a090a6", "#362c58"
    picture = clear(width, height)
    place = lambda up: 100 - 84 * up + 4 * math.sin(math.pi * up)  # noqa: E731
    reach = lambda up: 34 * (1 - up) ** 1.12  # noqa: E731
    for y in range(height):
        up = 1 - y / height
        middle, half = place(up), reach(up)
        for x in range(max(0, round(middle - half)), min(width, max(round(middle + half), round(middle - half) + 1))):
            side = (x + 0.5 - middle) / max(half, 0.5)
            picture[y, x] = light if side < -0.3 else body if side < 0.45 else dark
    for y in range(30, height - 8, 9):
        up = 1 - y / height
        middle, half = place(up), reach(up)
        for x in range(max(0, round(middle - half)), min(width, round(middle + half))):
            down = y + round(2.2 * math.cos((x - middle) / max(half, 1) * 1.4))
            if picture[down, x]:
                picture[down, x] = {light: "#776a88", body: "#3d3157", dark: "#2a2349"}.get(picture[down, x], picture[down, x])
        if y % 18 == 12 and half > 4:  # a barb
            for n in range(5):
                picture[y - n // 2, max(0, round(middle - half) - n):round(middle - half) + 1] = light if n < 4 else palette.PALE[3]
    for x, y in ((43, 72), (50, 79), (46, 88), (54, 95), (59, 112), (52, 122), (66, 118), (62, 139), (74, 150), (67, 161), (82, 172)):
        picture[y:y + 2, x] = GLOW
    return picture


def break_line(x):
    """How far below its upper end the thorn breaks."""
    return round(92 + 0.35 * (x - 40) + 3 * math.sin(x * 1.1))


def broken_thorn():
    """Its tip, what stays of it, and the crack between them."""
    whole = thorn()
    tip, stump, crack = whole.copy(), whole.copy(), clear(*whole.shape)
    for x in range(whole.shape[1]):
        y = break_line(x)
        tip[y:, x], stump[:y, x] = None, None
        for row in range(min(y, break_line(x + 1)) - 1, max(y, break_line(x + 1)) + 1):
            if whole[row, x]:
                crack[row, x] = palette.NIGHT[7]
    return {"thornTip": tip, "thornStump": stump, "thornCrack": crack}


def crack(height=150, width=64):
    """In a wall, with light behind it."""
    out, rng = clear(width, height), random.Random(11)

    def run(x, y, way, length, wide):
        for n in range(length):
            half = wide * (1 - n / length)
            out[y, max(0, round(x - half) - 1):round(x + half) + 2] = np.where(
                out[y, max(0, round(x - half) - 1):round(x + half) + 2] == None, palette.PALE[2], palette.NIGHT[7])  # noqa: E711
            out[y, round(x - half):round(x + half) + 1] = palette.NIGHT[7]
            if n % 17 == 9 and wide > 1:
                run(x, y, -way * 1.6, rng.randrange(9, 24), wide * 0.5)
            x, y = min(max(x + way * rng.choice((0, 0, 1, 1, 2, -1)), 3), width - 4), y + 1
            if y >= height:
                return
            way = -way if rng.random() < 0.12 else way
    run(width / 2, 0, 1, height, 2.2)
    return out


def ridge(height=110):
    """Broken rock and the stumps of thorns."""
    body, light = NEAR
    rng, picture = random.Random(5), clear(WIDTH, height)
    top = wrapped([(x, rng.uniform(40, 62)) for x in range(0, WIDTH, 37)]) + wrapped([(x, rng.uniform(-2, 2)) for x in range(0, WIDTH, 5)])
    for x, tall, wide in ((36, 34, 9), (52, 16, 6), (190, 26, 8), (300, 44, 10), (316, 20, 7), (430, 30, 9)):
        spire(picture, (x, height), (x + 4, height - top[x] - tall), wide * 2, NEAR, 2, 1.4)
    for x in range(WIDTH):
        y = round(height - top[x])
        picture[y:, x] = body
        picture[y, x] = light
    return picture


def stool(height=76, width=52):
    """With three legs, and as tall as a house: somebody small has been here."""
    body, light = "#33284f", "#453660"
    out = clear(width, height)
    for top, foot in ((26, 30), (14, 4), (38, 47)):
        for y in range(6, height):
            x = round(top + (foot - top) * (y - 6) / (height - 7))
            out[y, x - 2:x + 3], out[y, x + 2] = body, light
    out[44:47, 9:43], out[44, 9:43] = body, light
    y, x = np.mgrid[0.5:height, 0.5:width]
    out[(np.hypot((x - 26) / 25, (y - 7) / 4.5) < 1)] = body
    out[(np.hypot((x - 26) / 25, (y - 4.5) / 4.2) < 1)] = light
    return out


def pictures():
    return {"sky": sky(), "moon": moon(), "thorn": thorn(), "freeMoon": free_moon(), **broken_thorn(), "crack": crack(), "stool": stool(), "ridge": ridge(),
            "needlesFar": needles(120, FAR, 2, (34, 92)), "needles": needles(140, MIDDLE, 4, (40, 118), "#6c5a80")}


SHEETS = {"backgroundsSpikes": pictures}
