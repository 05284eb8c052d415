"""A room of old copper with one great stove below, and the three gongs that hang over it."""
import random

import numpy as np

import palette
from common.kit import clear, field
from common.limbs import grain
from lit import Hall
from sheet import Clip

GOLD = "#6a3a20", "#a8591f", "#c98a2b", "#f2b94c", "#ffe6a0", "#fffbe2"
COPPER = "#0f3a38", "#165048", "#1f6a5c", "#2f8872", "#4aa488"
FIRE, LAMP, WIDE, HIGH = palette.FIRE, palette.WATER, 152, 320


# The gongs ------------------------------------------------------------------------------------------------------------

def gong(level, count, struck=False):
    """It lies, so that one can stand on it. So many of its lamps are lit; when it is struck, all of it gleams."""
    out = clear(60, 12)
    x, y = field(60, 12)
    for row, inset in enumerate((5, 2, 1, 0, 1, 3, 8, 9, 11, 14, 18, 24)):
        out[row, inset:60 - inset] = GOLD[0] if row < 6 else "#3c2024" if row < 11 else "#2a1518"
    face = (out != None) & (y < -1)  # noqa: E711 (elementwise)
    shine = np.clip((1 - abs(x + 8) / 34) * 4, 0, 3).astype(int)
    out[face] = np.array(GOLD[1:5], object)[shine][face]
    out[0, 5:55], out[1, 2:58] = GOLD[5], GOLD[4] if struck else GOLD[3]
    if struck:
        out[face & (y < -3)] = GOLD[5]
    for n in range(count):
        at = 30 + round((n - (count - 1) / 2) * (10 if count == 3 else 8))
        out[7:10, at - 2:at + 2] = "#1a0e12"
        if struck or n < level:
            out[7:9, at - 2:at + 2] = GOLD[5] if struck else LAMP[3]
            out[7, at - 1] = LAMP[4]
    return out


def going(picture, share):
    x, _ = field(*picture.shape[::-1])
    return np.where(abs(x) / picture.shape[1] * 2 < grain(*picture.shape) + 1.1 - share * 2.2, picture, None)


def active_platform():
    out, box = {}, (-29, -6, 29, 4)
    for count in (3, 4):
        out[f"appear{count}"] = Clip([going(gong(0, count), share) for share in (0.9, 0.7, 0.45, 0.2, 0)], 12, box=box)
        out[f"disappear{count}"] = Clip([going(gong(0, count, True), share) for share in (0.1, 0.35, 0.6, 0.8, 1)], 12)
        for level in range(count):
            dark, lit, struck = gong(level, count), gong(level + 1, count), gong(0, count, True)
            out[f"inactive{count}{level + 1}"] = Clip([dark], 10, True)
            out[f"activate{count}{level + 1}"] = Clip([struck, dark, lit, dark, lit, lit], 14)
            out[f"active{count}{level + 1}"] = Clip([struck, lit], 6, True)
    return out


def waves(frames=12):
    """Sound runs outwards, in rings that lie as the gong does."""
    def ring(n):
        x, y = field(WIDE, 96)
        away, out = np.hypot(x, y / 0.5), clear(WIDE, 96)
        for k in range(3):
            r = 30 + n * 8 - k * 17
            if r > 30:
                strength = max(0, 1 - (r - 30) / 90) * (0.9 - k * 0.25)
                out[abs(away - r) < 1.6] = "#fff0b0%02x" % int(strength * 200)
        return out
    return {"waves": Clip([ring(n) for n in range(frames)] + [clear(8, 8)], 16)}


# The room -------------------------------------------------------------------------------------------------------------

def copper():
    """Beaten plates, green with rain; warm below."""
    hall = Hall(COPPER, lambda x, y: np.clip(1 - y / 300, 0, 1) ** 1.2, WIDE, HIGH)
    x, y = hall.x.astype(int), hall.y.astype(int)
    lines = (x % 38 == 0) | ((y + (x // 38) * 27) % 54 == 0)
    hall.image[lines] *= 0.72
    hall.image[np.roll(lines, (1, 1), (0, 1)) & ~lines] *= 1.18
    hall.fill(((x % 38 == 4) | (x % 38 == 34)) & ((y + (x // 38) * 27) % 54 % 9 == 4), "#7fd0b0", 0.7)
    rng = random.Random(5)
    for _ in range(26):
        left, top, long, wide = rng.randrange(WIDE), rng.randrange(0, 190), rng.randrange(14, 50), rng.choice((1, 2))
        hall.fill((x >= left) & (x < left + wide) & (y > top) & (y < top + long), "#7fd0b0", 0.22)
    stove(hall, 112)
    return hall.picture()


def stove(hall, r):
    """As wide as the room; more of it lies below."""
    x, y = hall.x - WIDE / 2, hall.y - HIGH - 18
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    hall.lamp(WIDE / 2, HIGH - 52, 150, FIRE[3], 0.6, 7)
    hall.fill(away < r, "#1a1218")
    hall.fill((away < r) & (away > r - 2.5), "#f2a05a")
    fire = away < r - 14
    heat = np.clip(1.2 - (away - 20) / 92 + 0.05 * np.sin(hall.x * 0.4), 0, 0.999)
    colors = (palette.HONEY[1], "#d0661f", FIRE[3], FIRE[4], FIRE[5], "#ffffff")
    for n, color in enumerate(colors):
        hall.fill(fire & (heat * len(colors) + grain(HIGH, WIDE) * 0.4 >= n), color)
    spokes = abs(np.sin(turn * 8)) * away
    hall.fill(fire & (spokes < 3.2) | (away < 70) & (away > 66), "#1a1218")
    hall.fill((away < r) & (away > r - 14) & (spokes < 1.2), "#52343a")


SHEETS = {"activePlatform": active_platform, "gongWaves": waves, "gongHall": lambda: {"copper": copper()}}
