"""Draws what she falls past and climbs towards: the arms that hold her while she sleeps, stars that draw what she took, and the day above the stairs.

    /usr/bin/python3 content/source/tale/stars.py    # also writes the template of the fall, star by star
"""
import json
import random
import sys
from pathlib import Path

import numpy as np

SOURCE = Path(__file__).resolve().parent.parent
sys.path.insert(0, str(SOURCE))
from common.limbs import spline  # noqa: E402
from hub.fox import FUR, POSES  # noqa: E402
from palette import HEROINE_SKIN  # noqa: E402
from pixels import art, clear, drawn, paste  # noqa: E402
from tale.kit import frame, write  # noqa: E402
from tale.paint import Canvas, ramp  # noqa: E402

FIGURES = {  # corners, and what joins them
    "needle": ([(0, 26), (26, 0), (31, 5), (20, 12), (8, 18), (16, 30), (34, 26)], [(0, 1), (1, 2), (2, 3), (3, 4), (4, 5), (5, 6)]),
    "bell": ([(16, 0), (8, 8), (6, 22), (0, 30), (32, 30), (26, 22), (24, 8), (16, 36)], [(0, 1), (1, 2), (2, 3), (3, 4), (4, 5), (5, 6), (6, 0), (4, 7), (3, 7)]),
    "jar": ([(6, 0), (24, 0), (24, 6), (30, 12), (30, 34), (0, 34), (0, 12), (6, 6), (15, 22)], [(0, 1), (1, 2), (2, 3), (3, 4), (4, 5), (5, 6), (6, 7), (7, 0)]),
    "stove": ([(0, 4), (30, 4), (30, 32), (0, 32), (10, 12), (20, 12), (20, 22), (10, 22), (24, 4), (24, -8)], [(0, 1), (1, 2), (2, 3), (3, 0), (4, 5), (5, 6), (6, 7), (7, 4), (8, 9)]),
    "pinwheel": ([(16, 14), (16, 0), (26, 4), (30, 18), (22, 24), (12, 28), (4, 22), (2, 8), (16, 42)], [(0, 1), (1, 2), (2, 0), (0, 3), (3, 4), (4, 0), (0, 5), (5, 6), (6, 0), (0, 7), (0, 8)])}
SCALE = 1.5  # pixels
PLACES = [(-3.2, 11.6), (0.3, 7.4), (-3.4, 3.4), (0.4, -0.6), (-3, -4.8)]  # of their upper left corners, from the middle of the fall


def lines(name):
    points, joins = FIGURES[name]
    out = clear(64, 84)
    for a, b in joins:
        (x0, y0), (x1, y1) = (np.array(points[n]) * SCALE + (4, 14) for n in (a, b))
        for t in np.linspace(0, 1, int(np.hypot(x1 - x0, y1 - y0)) + 1):
            out[round(y0 + (y1 - y0) * t), round(x0 + (x1 - x0) * t)] = "#8fb0ec"
    return out


STARS = {
    "small": "7", "middle": """
        .5.
        575
        .5.""", "large": """
        ...4...
        ...6...
        ...7...
        4677764
        ...7...
        ...6...
        ...4..."""}


def limb(out, points, ramp, side=-0.4, edge=None):
    """A smooth limb through (x, y, radius) points, lit from above and from its side. edge: the colour of its outline."""
    y, x = np.mgrid[0.5:out.shape[0], 0.5:out.shape[1]]
    depth, light = np.full(out.shape, -99.0), np.zeros(out.shape)  # pixels inside
    way = spline(points)
    for (ax, ay, ar), (bx, by, br) in zip(way, way[1:]):
        t = np.clip(((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / max((bx - ax) ** 2 + (by - ay) ** 2, 1e-6), 0, 1)
        r, dx, dy = ar + (br - ar) * t, x - ax - (bx - ax) * t, y - ay - (by - ay) * t
        inner = r - np.hypot(dx, dy)
        near = inner > depth
        depth[near], light[near] = inner[near], ((dx * side - dy * 0.7) / r)[near]
    if edge:
        out[depth > -1.1] = edge
    inside = depth > 0
    out[inside] = np.array(ramp, object)[(np.clip(0.56 + light * 0.55, 0, 0.999) * len(ramp)).astype(int)][inside]


def arms(width=150, height=124):
    """She sleeps in two open hands, and the fox with her. Their sleeves end in the dark."""
    out = clear(width, height)
    skin = ["#5e4560", "#8f6672", "#b07a78", HEROINE_SKIN[0], "#dfae92", HEROINE_SKIN[1]]
    sleeve, gap = ["#0c1a30", "#10233c", "#1b3a5a", "#27567a", "#3b7a98"], "#4a3450"
    for side in (-0.4, 0.4):
        hand, palm = clear(width, height), [(50, 106, 10), (51, 92, 14), (53, 76, 17.5), (56, 70, 16)]
        limb(hand, palm, skin, side, gap)
        limb(hand, [(39, 82, 7), (27, 73, 6), (21, 62, 5), (23, 53, 3.8)], skin, side, gap)  # the thumb
        for finger in ([(40, 62, 5.6), (35, 48, 5.2), (35, 36, 4.7), (40, 28, 3.6)], [(49, 59, 5.6), (46, 42, 5.3), (47, 29, 4.8), (51, 21, 3.7)],
                       [(58, 60, 5.4), (57, 44, 5), (58, 32, 4.5), (61, 25, 3.5)], [(67, 63, 5), (67, 51, 4.5), (68, 42, 4), (70, 36, 3.1)]):
            limb(hand, finger, skin, side, gap)
        limb(hand, palm, skin, side)
        limb(hand, [(38, 78, 6), (42, 88, 7.5), (48, 97, 6)], skin[2:], side)  # the balls of the thumb and of the little finger
        limb(hand, [(68, 72, 4), (66, 83, 6.5), (59, 95, 6)], skin[2:], side)
        limb(hand, [(38, 140, 17), (44, 122, 15), (48, 113, 12.5)], sleeve, side, "#070d1c")
        limb(hand, [(36, 104, 2.2), (48, 101, 2.8), (61, 105, 2.2)], ["#27567a", "#3b7a98", "#79b4c0"], side)  # its hem
        limb(hand, [(46, 82, 1.4), (57, 82.6, 2.2), (68, 82, 1.4)], skin[1:2])  # below who sleeps there
        hand = np.roll(hand, 3, 1)
        paste(out, hand[:, ::-1] if side > 0 else hand)
    paste(out, drawn(POSES["sleep"], **FUR), 49, 70)
    paste(out, frame("mainCharacter", "sleeping"), 88 - 32, 81 - 45)
    y = np.arange(height)[:, None] + np.zeros((1, width))
    for j, i in zip(*np.nonzero((out != None) & (y > 98 + np.indices(out.shape).sum(0) % 4))):  # noqa: E711 (elementwise)
        out[j, i] = out[j, i][:7] + "%02x" % max(0, int(255 * (1 - (j - 98) / 25)) // 17 * 17)
    return out


def fall(height=720):
    """The deeper, the bluer."""
    c = Canvas(0, 16 - 154, 0, height - 334)
    return ramp(np.clip(c.y / height, 0, 0.97) ** 1.3 * 0.9, ["#000000", "#05070f", "#080c1a", "#0c1330", "#131c48", "#1a2658", "#24346c"])


def day():
    """Above the stairs, which rise to the left."""
    c = Canvas(8, 8, 4, 4)
    value = np.clip(((154 - c.x) * 0.55 + (334 - c.y)) / 410, 0, 1)
    c.a = ramp(value, ["#16244c", "#25407a", "#4470a8", "#7fa8cc", "#b9d4dc", "#e6ecdc", "#fff6dc", "#ffffff"])
    rng = random.Random(6)
    for _ in range(1600):
        x, y = rng.randrange(-8, 162), rng.randrange(-4, 338)
        if rng.random() < value[y + 4, x + 8] ** 1.6:
            c.dot(x, y, "#ffffff")
    return c.a


def template():
    """Every star is an object: each lights up when it comes into view, and may ring."""
    rng, children = random.Random(12), []

    def add(name, sprite, x, y, **fields):
        children.append({"name": name, "position": [round(x, 2), round(y, 2)], "components": [
            {"type": "Sprite", "sheet": "_sprites/_tale/stars", "sprite": sprite, "order": -8}, {"type": "FallSequenceBackgroundElement"} | fields]})

    curve = [[0, 0], [0.15, 1.6], [1, 1]]
    for (name, (points, _)), (left, top) in zip(FIGURES.items(), PLACES):
        add(name, name, left + 1.4, top - 1.4, appearLengthTimeScale=1.4, alphaScaleNoPlayAudio=0.8, mayBeMirrored=False)
        for n, (x, y) in enumerate(points):
            add(f"{name} {n}", "large" if n % 3 == 0 else "middle", left + x * SCALE / 20, top - y * SCALE / 20, playAudio=n % 3 == 0,
                alphaScalePlayAudio=1.5, alphaScaleNoPlayAudio=1.3, appearWithAudioAlphaAnimationCurve=curve)
    for _ in range(110):
        far = rng.random()
        add("star", "middle" if far > 0.85 else "small", rng.uniform(-11, 11), rng.uniform(-17, 17),
            parallaxFactor=round(0.5 - 0.6 * far, 2))
    return {"name": "fallSequenceBackground", "note": "Written by content/source/tale/stars.py. It takes the hall's place while she falls.", "children": [
        {"name": "background", "components": [
            {"type": "TiledSprite", "sheet": "_sprites/_tale/fall", "size": [456, 720], "order": -20}]},
        {"name": "lightSquare32", "children": [{"name": "light", "layer": 9, "scale": [60, 60, 1], "components": [
            {"type": "Sprite", "sheet": "_sprites/lights", "sprite": "lightSquare32", "material": "_materials/light"}]}]},
        *children]}


SHEETS = {"_tale/stars": lambda: {name: art(text) for name, text in STARS.items()} | {name: lines(name) for name in FIGURES},
          "_tale/arms": lambda: {"arms": arms()}}

if __name__ == "__main__":
    write("_tale/fall", {"fall": fall()}, 64)
    write("_tale/day", {"day": day()}, 128)
    text = json.dumps(template(), ensure_ascii=False)
    text = text.replace('{"name": ', '\n {"name": ').strip()
    (SOURCE.parent / "resources/_prefabs/_hub/fallSequenceBackground.json").write_text(text + "\n")
