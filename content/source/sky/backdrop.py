"""Draws what lies behind this place: the sky at all its hours, and banks of cloud that darken downwards.

All of it joins seamlessly left and right.
"""
import random

from backgrounds import cloud, dithered
from common.kit import *

WIDTH, NIGHT = 512, palette.NIGHT
HOURS = {
    "dusk": ["#171a38", "#1e2145", "#2a2a52", "#382f5c", "#4a3866", "#5f416c", "#7a4d74", "#98607c", "#b97788", "#d09088"],
    "night": ["#080b18", NIGHT[0], "#0f1328", "#10152b", NIGHT[1], "#18203e", "#1b2444", NIGHT[2]],
    "moon": ["#0c1128", "#101838", "#152048", "#1b2b5a", "#23386c", "#2d4880", "#3a5b94", "#4c72a8", "#6088b8", "#7a9fc8"],
    "rain": ["#232b38", "#29323f", "#2f3947", "#354050", "#3b4859", "#424f61", "#495769", "#506072", "#58697b", "#617384"],
    "lightning": ["#2a1c4c", "#3d2a66", "#573f86", "#7358a4", "#8f75bd", "#a98fd0", "#bfa8de", "#d0bdea", "#ddcff2", "#e8def8"],
    "morning": ["#a86a7c", "#bc7c84", "#cd8f8e", "#d99f97", "#e2ad9f", "#e9b9a7", "#eec4b0", "#f2ceba", "#f5d7c4", "#f8e0cf"],
    "dawn": ["#312f5c", "#423763", "#573f6c", "#6d4a74", "#865278", "#a0667f", "#b97788", "#cf9090", "#e0a59b", "#f0c6b0"]}
# Foot, body, light, rim. The pale ones take the colour of the hour.
BANKS = {"rose": ("#7a4d74", "#8a5578", "#a56a82", "#d99a94"), "violet": ("#4a3866", "#573f6c", "#6a4a76", "#9a6a86"),
         "blue": ("#26294f", "#2f305c", "#3a3967", "#55507f"), "deep": ("#141936", "#1a2044", "#232850", "#353866"),
         "pale": ("#c6cbd1", "#d5d9dd", "#e6e8ea", "#ffffff"), "paler": ("#dcdfe2", "#e5e7e9", "#f0f1f2", "#ffffff")}


def air(hour, height=480, stars=0):
    y, x = np.mgrid[0:height, 0:WIDTH]
    value = np.clip(y / (height * 0.8) + 0.012 * np.sin(x * math.tau * 3 / WIDTH), 0, 0.999)
    out, rng = dithered(value ** 1.2, HOURS[hour]), random.Random(4)
    for _ in range(stars):
        i, j, bright = rng.randrange(WIDTH), int(rng.random() ** 1.5 * height * 0.62) + 2, rng.random()
        out[j, i] = NIGHT[4 if bright < 0.6 else 5 if bright < 0.9 else 7]
        if bright > 0.96:
            for a, b in ((0, 1), (0, -1), (1, 0), (-1, 0)):
                out[j + a, (i + b) % WIDTH] = NIGHT[4]
    return out


def bank(colors, seed, highest, height=90):
    """Heaps side by side on a foot of mist."""
    foot, body, light, rim = colors
    out, rng, x = clear(WIDTH, height), random.Random(seed), 0
    while x < WIDTH:
        w, h = rng.randrange(44, 92), rng.randrange(highest // 3, highest)
        heap = swapped(cloud(w, h, rng.randrange(999)), {NIGHT[3]: body, NIGHT[4]: light, NIGHT[5]: light, "#26355a": body})
        for i in range(w):
            column, part = (x + i) % WIDTH, heap[:, i]
            there = part != None  # noqa: E711 (elementwise)
            out[highest - h:highest, column][there] = part[there]
        x += int(w * rng.uniform(0.55, 0.95))
    out[highest - 3:] = np.where(out[highest - 3:] == None, body, out[highest - 3:])  # noqa: E711
    whole = out != None  # noqa: E711
    top = whole & ~np.roll(whole, 1, 0)
    top[0] = False
    out[top] = rim
    fog, y = dithered(np.clip((np.mgrid[0:height, 0:WIDTH][0] - highest + 8) / 16, 0, 0.999), [body, foot]), np.mgrid[0:height, 0:WIDTH][0]
    return np.where(y > highest - 8, fog, out)


def pictures():
    stars = {"dusk": 70, "night": 240, "moon": 120, "dawn": 16}
    banks = zip(BANKS.items(), (3, 9, 21, 42, 27, 48), (26, 34, 40, 44, 38, 42))
    return {hour: air(hour, stars=stars.get(hour, 0)) for hour in HOURS} | {
        name: bank(colors, seed, highest) for (name, colors), seed, highest in banks}


SHEETS = {"backgroundsSky": pictures}
