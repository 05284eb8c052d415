"""Paints the two pictures that she takes on her way: the bell that rises in the well, and the gate that lets the morning in.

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


def gate():
    p = Hall(["#211a3d", "#33264d", "#4a3360", "#6d4a74"], lambda x, y: 1.1 - np.hypot(x - 66, y - 40) / 90, WIDE, HIGH)
    away = np.hypot(p.x - 66, p.y - 42)
    for r in (30, 40, 47):
        p.fill(abs(away - r) < 1, ROSE[2], 0.8)
    p.fill((abs(away - 44) < 2.4) & (p.y < 70), "#2d2349")
    p.fill((p.x > 55) & (p.x < 77) & (p.y < 70) & (away < 46), "#fff6e2")
    p.fill(((abs(p.x - 55) < 1) | (abs(p.x - 77) < 1)) & (away < 46), "#ffffff")
    p.lamp(66, 40, 62, ROSE[5], 0.55, 5)
    floor = p.y >= 70
    warm = np.clip(1.1 - np.hypot((p.x - 66) * 0.6, (p.y - 70) * 1.6) / 60, 0, 1)
    p.fill(floor, "#33264d")
    for least, color in ((0.25, ROSE[2]), (0.5, ROSE[4]), (0.75, ROSE[5])):
        p.fill(floor & (warm > least), color)
    p.fill(floor & (p.y < 72), "#fff6e2")
    way = (p.y - 72) / 30
    p.fill((way > 0) & (abs(p.x - 50 + way * 44) < 4 + 4 * way), "#211a3d")  # her first shadow
    p.paste(frame("mainCharacter", "standing"), 50 - 32, 71 - FEET)
    return p


if __name__ == "__main__":
    for name, picture in {"photoWater": bell(), "photoSky": gate()}.items():
        pixels = np.clip(np.rint(picture.image), 0, 255).astype(np.uint8)
        Image.fromarray(pixels).convert("P", palette=Image.ADAPTIVE, colors=128).convert("RGB").save(
            SOURCE.parent / f"resources/_Textures/{name}.png", optimize=True)
