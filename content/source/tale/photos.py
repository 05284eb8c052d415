"""Paints the two pictures that she takes on her way: the bell that rises in the well, and the temple that rises into the sky.

    /usr/bin/python3 content/source/tale/photos.py
"""
import sys
from pathlib import Path

import numpy as np
from PIL import Image

SOURCE = Path(__file__).resolve().parent.parent
sys.path.insert(0, str(SOURCE))
from lit import Hall  # noqa: E402
from palette import NIGHT, ROSE, WATER, WELL  # noqa: E402
from tale.kit import frame  # noqa: E402
from water.sleeper import SHADOW, sleeper  # noqa: E402

WIDE, HIGH = 110, 104
FEET = 45  # in a frame of hers, from above


def bell():
    p = Hall(["#123a50", "#17506a", "#1e6c80", "#2f8c98", WATER[2]], lambda x, y: 1 - y / HIGH * 0.9, WIDE, HIGH)
    for x, half in ((8, 5), (26, 3), (74, 4), (97, 6)):
        p.beam(x, 0, 100, half, 6, WATER[3], 0.3)
    away = np.hypot(p.x - 48, p.y - 56)
    p.lamp(48, 56, 74, WATER[4], 0.5, 5)
    p.fill(away < 44, WATER[4])
    for x, y, r in ((24, 44, 7), (70, 38, 6), (64, 84, 8), (30, 78, 5)):
        p.fill((np.hypot(p.x - x, p.y - y) < r) & (away < 43), WELL[4])
    for r in (51, 60, 70):  # it still rings
        p.fill(abs(away - r) < 0.8, WATER[3], 0.55)
    foam = 7 + np.round(1.5 * np.sin(p.x / 4) + np.sin(p.x / 1.7))
    p.fill(p.y < foam, "#eefff8")
    p.fill((p.y < foam + 2) & (p.y >= foam), WATER[3])
    p.paste(sleeper(SHADOW, "#2fa3b5"), 12, 8)
    p.fill((p.x > 78) & (p.y > 92), "#123a50")
    p.fill((p.x > 78) & (p.y > 92) & (p.y < 94), NIGHT[7])
    p.paste(frame("mainCharacter", "standing")[:, ::-1], 92 - 32, 92 - FEET)
    return p


def temple():
    high = 168  # with the rock below it
    p = Hall(["#3a2f5c", "#5a4076", "#7d5280", "#a86a80", ROSE[4]], lambda x, y: y / high, WIDE, high)
    away = np.hypot(p.x - 64, p.y - 62)
    for r, share in ((66, 0.2), (56, 0.25), (47, 0.3)):
        p.fill(away < r, ROSE[4], share)
    p.fill(away < 39, ROSE[5])
    for top, color, pace in ((132, "#7a4d78", 9), (143, "#4c3f74", 12)):  # land far below
        p.fill(p.y > top + 3 * np.sin(p.x / pace) + np.sin(p.x / 3), color)
    place = 64 - 75, -2
    p.paste(frame("scenerySky", "temple"), *place)
    for clip, right, up in ("wheel", 0, 61), ("wheelSmall", -33, 50), ("wheelSmall", 33, 50):
        p.paste(frame("scenerySky", clip), place[0] + right, place[1] - up)
    p.fill(p.y > 157, "#211a3d")
    p.fill((p.y > 157) & (p.y < 159), "#6f7fae")
    p.paste(frame("mainCharacter", "standing"), 18 - 32, 158 - FEET)
    return p


if __name__ == "__main__":
    for name, picture in {"photoWater": bell(), "photoSky": temple()}.items():
        pixels = np.clip(np.rint(picture.image), 0, 255).astype(np.uint8)
        Image.fromarray(pixels).convert("P", palette=Image.ADAPTIVE, colors=128).convert("RGB").save(
            SOURCE.parent / f"resources/_Textures/{name}.png", optimize=True)
