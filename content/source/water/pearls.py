"""The pictures of pearls in the bonus room of the third stage, as points in units from the lower left corner of its hall.

    /usr/bin/python3 content/source/water/pearls.py             # writes _prefabs/_challenges/pearlPictures.json
    /usr/bin/python3 content/source/water/pearls.py look.png    # a picture to look at

She is thrown 5 units above a stream: 10.3 high off the middle one, 9.7 off those at the sides. What lies close to a
straight fall she gathers in one go; below 3 she falls too fast to aim, and from the floor she reaches 1.2 high.
"""
import json
import math
import sys
from pathlib import Path

TARGET = Path(__file__).parents[2] / "resources/_prefabs/_challenges/pearlPictures.json"
MIDDLE, WIDE = 3.8, 7.6
PIXELS = 20  # a unit


def along(points, count):
    """So many pearls at equal distances on a smooth line through the points."""
    fine = []
    for i in range(len(points) - 1):
        near = [points[min(max(j, 0), len(points) - 1)] for j in range(i - 1, i + 3)]
        for t in (k / 40 for k in range(40)):
            fine.append(tuple(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3)
                              for a, b, c, d in zip(*near)))
    fine.append(points[-1])
    way = [0]
    for a, b in zip(fine, fine[1:]):
        way.append(way[-1] + math.dist(a, b))
    return [fine[min(range(len(fine)), key=lambda j: abs(way[j] - way[-1] * i / (count - 1)))] for i in range(count)]


def strings(points, kind="PearlStatic"):
    """A string for each stretch that is straight to within two pixels."""
    dots, out = [(round(x * PIXELS), round(y * PIXELS)) for x, y in points], []
    while dots:
        (x, y), length, step = dots[0], 1, (0, 0)
        for n in range(2, len(dots) + 1):
            dx, dy = (round((end - start) / (n - 1)) for start, end in zip(dots[0], dots[n - 1]))
            if all(math.dist((x + dx * k, y + dy * k), dots[k]) < 1.7 for k in range(n)):
                length, step = n, (dx, dy)
        out.append({"template": "_prefabs/_challenges/stringOfPearls", "position": [x / PIXELS, y / PIXELS], "components": [
            {"type": "Spawner", "spawnPrefab": kind, "spawnCount": length, "spawnPositionStep": step}]})
        del dots[:length]
    return out


def both(points, count):
    """A line, and its mirror image."""
    line = along(points, count)
    return strings(line) + strings([(WIDE - x, y) for x, y in line if x != MIDDLE])


def row(left, right, count, height=0.5, bend=0.0, kind="PearlStatic"):
    """From side to side. A bend of 0.5 lifts the ends by as much."""
    half = (right - left) / 2
    points = [(left + 2 * half * i / (count - 1), 0) for i in range(count)]
    return strings([(x, height + bend * ((x - left - half) / half) ** 2) for x, _ in points], kind)


def column(x, low, high, count):
    return strings([(x, low + (high - low) * i / (count - 1)) for i in range(count)])


BIG = "PearlBlueStatic"
PICTURES = {
    "statestart": row(2.9, 4.7, 5),
    "state0": both([(3.8, 10.2), (3.15, 9.3), (2.95, 8), (3.3, 6.5), (3.45, 5.9), (3.2, 5.1), (2.95, 4.4)], 13),  # a fish
    "state1": row(2.8, 4.8, 5, 9.2) + column(MIDDLE, 8.6, 2.2, 12) + row(1.2, 6.4, 11, bend=0.5),  # an anchor
    "state2": column(MIDDLE, 1.2, 7.6, 14) + strings([(3.8, 8.2), (3.2, 8.7), (3.0, 9.3), (3.1, 9.9), (3.8, 10.4), (4.5, 9.9),
                                                      (4.6, 9.3), (4.4, 8.7)], BIG),  # an oar
    "state3": row(2.3, 5.3, 7, 9.5, -0.7, BIG),  # the rim of a shell
    "state4": both([(3.8, 10.2), (3.1, 9.7), (2.75, 8.6), (2.65, 6), (2.4, 4.2), (1.95, 3.3)], 16) + row(3.2, 4.4, 3),  # a bell
    "state5": column(2.2, 4, 8.8, 5) + column(MIDDLE, 4.6, 8.2, 4) + column(5.4, 4, 8.8, 5),  # a net
    "state6": both([(3.8, 10.3), (3.0, 8.9), (2.4, 7), (2.0, 4.6), (1.9, 3.6)], 14) + row(0.9, 6.7, 13, bend=0.5, kind=BIG),  # a boat
}


def write():
    pictures = ",\n".join(f' {{"name": "{name}", "children": [\n  ' + ",\n  ".join(json.dumps(one) for one in parts) + "]}"
                          for name, parts in PICTURES.items())
    TARGET.write_text(f'{{"name": "pearlPictures", "note": "Written by source/water/pearls.py.", "children": [\n{pictures}]}}\n')


def look(path):
    from PIL import Image, ImageDraw
    image = Image.new("RGB", (len(PICTURES) * 160, 230), "#0c1836")
    draw = ImageDraw.Draw(image)
    for n, parts in enumerate(PICTURES.values()):
        for part in parts:
            string, size = part["components"][0], 4 if part["components"][0]["spawnPrefab"] == BIG else 3
            for k in range(string["spawnCount"]):
                x, y = (place * PIXELS + step * k for place, step in zip(part["position"], string["spawnPositionStep"]))
                draw.ellipse([n * 160 + x - size, 225 - y - size, n * 160 + x + size, 225 - y + size], "#e8f4ff")
    image.save(path)


if __name__ == "__main__":
    look(sys.argv[1]) if len(sys.argv) > 1 else write()
