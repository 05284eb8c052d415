"""Draws what lies behind the stages: night sky, moon, clouds, mountains, forest, ruins, the inside of a temple.

    backgrounds.py            # writes the sheet "backgrounds"
    backgrounds.py look.png   # the layers on top of one another, as wide as four screens

Sky, ridges and temple join seamlessly left and right, the temple also above and below.
"""
import math
import random
import sys
from pathlib import Path

import numpy as np
from PIL import Image

import palette
import sheet
from pixels import clear

RESOURCES = Path(__file__).parent.parent / "resources"
WIDTH = 512
SKY = [palette.NIGHT[0], "#0f1328", palette.NIGHT[1], "#18203e", palette.NIGHT[2], "#26355a", palette.NIGHT[3]]
BAYER = np.array([[0, 8, 2, 10], [12, 4, 14, 6], [3, 11, 1, 9], [15, 7, 13, 5]]) / 16 + 1 / 32


def dithered(value, colors):
    """Colours for values from 0 to 1, with narrow dithered seams between flat bands."""
    h, w = value.shape
    grain = np.tile(BAYER, (h // 4 + 1, w // 4 + 1))[:h, :w]
    steps = np.clip(value, 0, 0.9999) * len(colors)
    seam = np.clip((steps % 1 - 0.65) / 0.35, 0, 1)
    return np.array(colors, object)[np.minimum(steps.astype(int) + (seam > grain), len(colors) - 1)]


def sky(height=480):
    y, x = np.mgrid[0:height, 0:WIDTH / 2]
    picture = dithered((y / height) ** 1.15, SKY)
    rng = random.Random(4)
    for _ in range(150):
        i, j = rng.randrange(WIDTH // 2), int(rng.random() ** 1.6 * height * 0.8)
        size = rng.random()
        picture[j, i] = palette.NIGHT[4 if size < 0.6 else 5 if size < 0.9 else 7]
        if size > 0.96:
            for a, b in ((0, 1), (0, -1), (1, 0), (-1, 0)):
                picture[(j + a) % height, (i + b) % (WIDTH // 2)] = palette.NIGHT[4]
    return picture


def moon(size=72):
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away = np.hypot(x, y)
    picture = clear(size, size)
    for radius, color in ((35, "#4a628530"), (29, "#7590ac38")):  # its glow, in two soft steps
        picture[away < radius] = color
    disc = away < 21
    shade = np.hypot(x + 5, y + 5) / 27
    picture[disc] = dithered(1 - shade, [palette.NIGHT[5], palette.NIGHT[6], palette.NIGHT[7], palette.NIGHT[7]])[disc]
    for cx, cy, r in ((-7, -6, 4.5), (6, 3, 5.5), (-3, 9, 3), (9, -9, 2.6), (-13, 4, 2.2), (2, -14, 1.8)):
        crater = np.hypot(x - cx, y - cy)
        picture[disc & (crater < r)] = palette.NIGHT[6]
        picture[disc & (crater < r) & (np.hypot(x - cx - 1, y - cy - 1) > r - 0.5)] = palette.NIGHT[5]
    return picture


def wrapped(points, width=WIDTH):
    """Heights for every column between (column, height) points, going on from the last to the first."""
    points = sorted(points)
    points = [(points[-1][0] - width, points[-1][1])] + points + [(points[0][0] + width, points[0][1])]
    return np.interp(np.arange(width), *zip(*points))


def mountains(height=200):
    """Broad peaks. The sides that look to the moon, on the left, are lighter."""
    rng = random.Random(11)
    corners, x = [], 0
    while x < WIDTH - 20:
        corners.append((x, rng.uniform(60, 170) if len(corners) % 2 else rng.uniform(20, 80)))
        x += rng.randrange(26, 58)
    rough = wrapped([(x, rng.uniform(-6, 6)) for x in range(0, WIDTH, 7)])
    top = wrapped(corners) + rough
    base, light, dark = "#26355a", palette.NIGHT[3], "#202c4d"
    picture = clear(WIDTH, height)
    slope = np.roll(wrapped(corners), -3) - np.roll(wrapped(corners), 3)
    jag = wrapped([(x, rng.uniform(-9, 9)) for x in range(0, WIDTH, 5)])
    for x in range(WIDTH):
        for y in range(max(0, height - int(top[x])), height):
            depth = y - (height - int(top[x]))
            lit = slope[x] > 0 and depth < 42 + jag[(x + depth) % WIDTH] * 2
            picture[y, x] = light if lit and depth > 0 else base
            if slope[x] <= 0 and depth < 30 + jag[(x - depth) % WIDTH] * 2:
                picture[y, x] = dark
            if height - y > 132 + jag[(x * 2 + y // 9) % WIDTH] * 1.3:  # snow
                picture[y, x] = palette.NIGHT[5] if slope[x] > 0 else palette.NIGHT[4]
    fog = np.clip((np.arange(height) - height + 70) / 70, 0, 1)[:, None] * np.ones(WIDTH)
    misty = np.tile(BAYER, (height // 4 + 1, WIDTH // 4))[:height] < fog * 0.9
    picture[misty & (picture != None)] = "#26355a"  # noqa: E711 (elementwise)
    return picture


def fir(picture, x, ground, height, colors, rng):
    """A fir as a stack of ragged skirts, light on its left."""
    dark, light = colors
    for y in range(height):
        reach = (y % 9 / 9 * 0.55 + 0.45) * (y / height) * height * 0.24 + 0.6
        for i in range(-round(reach + rng.uniform(0, 0.8)), round(reach + rng.uniform(0, 0.8)) + 1):
            row = ground - height + y
            if 0 <= row < picture.shape[0]:
                picture[row, (x + i) % WIDTH] = light if i < -reach * 0.35 and y % 9 > 3 else dark


def forest(height=170):
    picture, rng = clear(WIDTH, height), random.Random(5)
    hills = wrapped([(x, rng.uniform(46, 84)) for x in range(0, WIDTH, 64)])
    for colors, lower, count in ((("#1c2947", "#26355a"), 0, 90), (("#15233b", "#1d3049"), 14, 80)):
        for n in sorted(range(count), key=lambda n: n * 37 % count):
            x = n * WIDTH // count + rng.randrange(-3, 4)
            fir(picture, x, int(height - hills[x % WIDTH] + lower + 12), rng.randrange(26, 62), colors, rng)
        for x in range(WIDTH):
            picture[int(height - hills[x] + lower):, x] = colors[0]
    return picture


def disc(picture, x, y, r, color, flat=1.0):
    """A filled circle that goes on at the other side of the picture."""
    for j in range(math.ceil(-r * flat), math.ceil(r * flat)):
        reach = int(math.sqrt(max(0, 1 - (j / (r * flat)) ** 2)) * r)
        if 0 <= y + j < picture.shape[0]:
            picture[y + j, np.arange(x - reach, x + reach + 1) % picture.shape[1]] = color


def block(picture, x, y, w, h, body, light, shade):
    """An upright stone: light edge on the left and on top, shade on the right."""
    columns = np.arange(x, x + w) % picture.shape[1]
    picture[y:y + h, columns] = body
    picture[y:y + h, columns[0]] = light
    picture[y, columns] = light
    picture[y:y + h, columns[-1]] = shade


def ruins(height=230):
    """Broken pillars, an arch and a stair tower among round trees."""
    picture, rng = clear(WIDTH, height), random.Random(8)
    body, light, shade = "#161b36", "#2b3760", "#10142a"
    ground = wrapped([(x, rng.uniform(28, 52)) for x in range(0, WIDTH, 52)])
    level = lambda x: int(height - ground[int(x) % WIDTH])  # noqa: E731

    for x, tall in ((30, 100), (54, 66), (78, 100), (330, 60), (352, 88)):  # pillars
        top = (level(35) if x < 90 else level(x + 5)) - tall
        block(picture, x, top, 11, tall + 20, body, light, shade)
        for flute in (4, 7):
            picture[top + 8:top + tall + 20, (x + flute) % WIDTH] = shade
        if tall > 90:
            block(picture, x - 3, top - 5, 17, 5, body, light, shade)
        else:  # broken off
            for i in range(11):
                picture[top:top + (i * 5 % 7), (x + i) % WIDTH] = None
    block(picture, 26, level(35) - 106, 66, 8, body, light, shade)  # the beam that the two high ones still bear

    x, floor = 180, level(200)  # a gate
    block(picture, x, floor - 92, 72, 112, body, light, shade)
    yy, xx = np.mgrid[0:height, 0:WIDTH]
    hole = (abs(xx - x - 36) < 19) & (yy > floor - 52) | (np.hypot(xx - x - 36, yy - floor + 52) < 19)
    rim = np.hypot(xx - x - 36, np.minimum(yy - floor + 52, 0)) < 22
    picture[rim & (abs(xx - x - 36) < 22) & (yy > floor - 74) & (yy < floor + 4)] = light
    picture[hole & (yy < floor + 4)] = None
    block(picture, x - 5, floor - 98, 82, 7, body, light, shade)
    for n in range(5):
        block(picture, x + 3 + n * 14, floor - 108 + (n * 7 % 5), 9, 11, body, light, shade)
    for n in range(5):  # an old stepped tower
        block(picture, 398 + n * 9, level(440) - 16 - n * 16, 92 - n * 18, 17, body, light, shade)
    block(picture, 435, level(440) - 95, 18, 15, body, light, shade)
    block(picture, 440, level(440) - 91, 8, 11, shade, shade, light)
    block(picture, 432, level(440) - 98, 24, 4, body, light, shade)

    for x, tall, size in ((118, 74, 21), (146, 52, 15), (282, 86, 24), (306, 58, 16), (380, 60, 15), (500, 80, 22), (8, 56, 14)):
        foot = level(x)
        for y in range(foot - tall, foot + 8):
            lean = round(math.sin(y / 17 + x) * 1.5)
            picture[y, np.arange(x + lean - 2, x + lean + 2) % WIDTH] = shade
        crowns = [(x + rng.randrange(-size, size), foot - tall + rng.randrange(-size // 2, size // 2), size * rng.uniform(0.45, 0.8))
                  for _ in range(7)]
        for i, j, r in crowns:
            disc(picture, i, j + 2, r, "#10202c", 0.8)
        for i, j, r in crowns:
            disc(picture, i, j, r * 0.9, "#162b38", 0.8)
        for i, j, r in crowns[::2]:
            disc(picture, i - 2, int(j - r * 0.25), r * 0.5, "#1f4045", 0.7)
    for x in range(WIDTH):
        top = level(x)
        picture[top:, x] = shade
        picture[top - rng.randrange(3):top + 1, x] = "#1f4045"
        picture[top + 1:top + 2 + rng.randrange(3), x] = "#162b38"
    return picture


def cloud(width, height, seed):
    """A heap of balls on a flat foot, lit from the upper left."""
    rng, picture = random.Random(seed), clear(width, height)
    y, x = np.mgrid[0.5:height, 0.5:width]
    foot = height - 1
    balls = []
    for n in range(max(3, width // 9)):
        place = (n + 0.5) / max(3, width // 9)
        hill = math.sin(math.pi * place) ** 0.8
        r = max(3, hill * height * rng.uniform(0.3, 0.46))
        balls.append((r + place * (width - 2 * r), foot - r * 0.75 - hill * (height - 2 * r) * rng.uniform(0.1, 0.7), r))
    whole = np.zeros((height, width), bool)
    for cx, cy, r in sorted(balls, key=lambda ball: ball[1]):  # the highest are the farthest
        ball = np.hypot(x - cx, y - cy) < r
        whole |= ball
        picture[ball] = palette.NIGHT[3]
        picture[ball & (np.hypot(x - cx + r * 0.12, y - cy + r * 0.3) < r * 0.95)] = palette.NIGHT[4]
        picture[ball & (np.hypot(x - cx + r * 0.3, y - cy + r * 0.55) < r * 0.6)] = palette.NIGHT[5]
    for row in range(height // 2, foot):  # fill up between the balls
        columns = np.nonzero(whole[row])[0]
        if len(columns):
            inside = np.arange(columns[0], columns[-1] + 1)
            picture[row, inside[~whole[row, inside]]] = palette.NIGHT[3]
    picture[foot:] = None
    picture[foot - 2:foot][picture[foot - 2:foot] != None] = "#26355a"  # noqa: E711 (elementwise)
    return picture


def temple(width=128, height=192):
    """One storey of a hall: pillars, an arch with a dark niche, a band of moons."""
    wall, brick, joint = "#1a2040", "#222a4e", "#141832"
    picture = np.full((height, width), wall, object)
    rng = random.Random(3)
    for row in range(0, height, 8):
        for column in range(0, width, 16):
            x = column + (8 if row // 8 % 2 else 0)
            if rng.random() < 0.45:
                picture[row, np.arange(x, x + 15) % width] = brick
                picture[row + 7, np.arange(x, x + 16) % width] = joint
                picture[row:row + 8, (x + 15) % width] = joint
    y, x = np.mgrid[0:height, 0:width]
    middle = width // 2
    for reach, color in ((30, "#2b3560"), (27, joint), (25, "#0e1226")):  # the niche
        picture[(abs(x - middle + 0.5) < reach) & (y > 78) & (y < 168) | (np.hypot(x - middle + 0.5, y - 78) < reach) & (y <= 78)] = color
    picture[168:172, middle - 34:middle + 34] = "#2b3560"
    picture[172:174, middle - 34:middle + 34] = joint
    for j in range(9):  # a moon in the niche
        glow = np.hypot(x - middle + 0.5, y - 92) < 9 - j
        picture[glow & (np.hypot(x - middle - 3, y - 90) > 8)] = "#26355a"
    picture[16:18], picture[36:38] = "#2b3560", "#2b3560"
    picture[18:36], picture[38:40] = "#161b36", joint
    for n in range(8):
        cx, phase = n * 16 + 7.5, n - 4
        face = np.hypot(x - cx, y - 26.5) < 5.5
        picture[face] = "#343f6b"
        if phase:
            picture[face & (np.hypot(x - cx + phase * 2.6, y - 26.5) < 5.5)] = "#1d2444"
    # A pillar stands on the seam.
    for i, color in enumerate(("#2b3560", "#343f6b", "#2b3560", "#222a4e", "#2b3560", "#222a4e", "#1d2444", "#222a4e",
                               "#1a2040", "#1d2444", "#161b36", "#141832")):
        picture[40:184, (i - 6) % width] = color
    for top, wide in ((40, 10), (44, 8), (180, 8), (184, 10)):
        columns = np.arange(-wide, wide) % width
        picture[top:top + 4, columns] = "#2b3560"
        picture[top + 3, columns] = joint
        picture[top, columns] = "#343f6b"
    return picture


def pictures():
    clouds = {f"cloud{n}": cloud(w, h, n) for n, (w, h) in enumerate(((96, 28), (72, 22), (120, 34), (48, 16), (34, 12), (20, 8)))}
    return {"sky": sky(), "moon": moon(), "mountains": mountains(), "forest": forest(), "ruins": ruins(), "temple": temple()} | clouds


def look(path):
    """A scene of all layers, and the temple beside it."""
    layers, height = pictures(), 334
    scene = Image.new("RGBA", (616, height))
    def put(name, x, y, repeat=False):
        cut = Image.fromarray(sheet.pixels(layers[name]))
        for left in range(x, scene.width, cut.width) if repeat else (x,):
            part = Image.new("RGBA", scene.size)
            part.paste(cut, (left, y))
            scene.alpha_composite(part)
    put("sky", 0, height - 400, True)
    put("moon", 60, 40)
    for n, (x, y) in enumerate(((150, 90), (20, 130), (250, 60), (110, 40), (330, 120), (400, 70))):
        put(f"cloud{n}", x, y)
    put("mountains", 0, height - 240, True)
    put("forest", -120, height - 170, True)
    put("ruins", -40, height - 200, True)
    hall = Image.fromarray(sheet.pixels(np.tile(layers["temple"], (2, 2))))
    scene.paste(hall.crop((0, 0, 154, height)), (scene.width - 154, 0))
    scene.resize((scene.width * 3, scene.height * 3), Image.NEAREST).save(path)


if __name__ == "__main__":
    if len(sys.argv) > 1:
        look(sys.argv[1])
    else:
        sheet.write(RESOURCES / "_sprites/backgrounds", {}, sprites=pictures())
