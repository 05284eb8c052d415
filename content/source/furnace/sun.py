"""The sun, asleep in an iron cage. It wakes when the last of four chains has given way."""
import math

from backgrounds import dithered
from common.kit import *
from common.limbs import stepped
from sheet import Clip

FIRE, HONEY = palette.FIRE, palette.HONEY
INK, RIM = "#12132a", "#8a5a3c"
ASLEEP = ["#7d4829", "#a96a32", HONEY[2], "#dd9f4b", "#e6b05a", "#efc87e"]
AWAKE = [FIRE[4], "#fdd37a", "#fee59a", FIRE[5], "#fffbe2", WHITE]


def sun(radius, size, open_=0.0, breath=0.0, turn=0.0):
    """open_: how far its eyes are open, 0 to 1."""
    x, y = field(size, size)
    awake = open_ > 0.5
    out, k = clear(size, size), radius / 25
    away, angle = np.hypot(x, y), np.arctan2(y, x) + turn
    saw = abs(angle / math.tau * 16 % 1 * 2 - 1)
    rays, line = ((FIRE[4], "#fdd37a"), HONEY[1]) if awake else (("#7d4829", "#a96a32"), "#8a4f28")
    for reach, high, color in ((1.2, 5.5 + breath, rays[0]), (0.5, 3.4 + breath, rays[1])):
        out[away < radius + (reach + high * saw) * k] = color
    disc = away < radius
    out[disc] = dithered(np.clip(1.05 - np.hypot(x + radius * 0.24, y + radius * 0.28) / (radius * 1.5), 0.2, 0.999), AWAKE if awake else ASLEEP)[disc]
    for side in (-1, 1):
        ex, ey, q = side * radius * 0.38, -radius * 0.06, radius * 0.15
        if open_ > 0:
            out[np.hypot(x - ex, (y - ey) / (1.5 * open_)) < q * 0.62] = line
            out[np.hypot(x - ex + q * 0.2, y - ey + q * 0.4 * open_) < q * 0.24 * open_] = WHITE
            out[(abs(np.hypot((x - ex) / 1.3, y - ey + q * 0.2) - q * 1.5) < q * 0.16) & (y < ey - q * 0.9)] = line
        else:
            lid = abs(np.hypot((x - ex) / 1.35, y - ey) - q) < max(0.9, q * 0.2)
            out[lid & (y > ey + q * 0.1)] = line
        cheek = np.hypot((x - side * radius * 0.56) / 1.4, y - radius * 0.26) < radius * 0.12
        out[cheek & ((x + y).astype(int) % 2 == 0)] = "#f9b66a" if awake else "#b9783a"
    smile = abs(np.hypot(x, y - radius * 0.1) - radius * (0.34 if awake else 0.26)) < max(0.8, radius * 0.028)
    out[smile & (y > radius * (0.3 if awake else 0.27))] = line
    return out


def cage(radius, size, bars, wide=2.0):
    """A ring with bars before it, and the clamps of its chains."""
    x, y = field(size, size)
    out, away = clear(size, size), np.hypot(x, y)
    for bar in bars:
        out[(abs(x - bar) < wide * 0.62) & (away < radius - wide)] = INK
        out[(x - bar > -wide * 0.62 - 0.5) & (x - bar < 0.5 - wide * 0.62) & (away < radius - wide)] = RIM
    out[(away < radius) & (away > radius - wide * 2)] = INK
    out[(away < radius - wide * 2 + 1) & (away > radius - wide * 2)] = RIM
    for turn in (45, 135, 225, 315):
        cx, cy = ((radius - wide) * f(math.radians(turn)) for f in (math.cos, math.sin))
        out[abs(x - cx) + abs(y - cy) < wide * 3] = INK
    return out


def link(scale=1.0):
    """Two links of a chain that hangs: one from the front, one from the side."""
    height, width = round(10 * scale), round(6 * scale) // 2 * 2
    y, x = np.mgrid[0.5:height, 0.5:width]
    s, t = y / scale, (x - width / 2) / scale
    front = (np.hypot((s - 3.2) / 3.6, t / 2.5) < 1) & (np.hypot((s - 3.2) / 1.8, t / 1.0) > 1)
    out = clear(width, height)
    out[front | (s > 5.6) & (abs(t) < 0.9)] = INK
    out[front & (t < -1.2)] = "#4a3a4c"
    return out


def deck():
    """A piece of the cage's roof, on which she stands."""
    return art("""
        rrrrrrrrrrrrrrrr
        qqqqqqqqqqqqqqqq
        pppppppppppppppo
        nmpppppppppppmno
        npppppppppppppno
        ppppppppppppppoo
        nnnnnnnnnnnnnnnn
        HHHHHHHHHHHHHHHH""")


def halo(radius, size, color, power, steps=7, frames=4):
    """It breathes, slowly."""
    x, y = field(size, size)

    def draw(n):
        value = np.clip(1 - np.hypot(x, y) / (radius * (0.97 + 0.03 * math.sin(math.tau * n / frames))), 0, 1) ** 1.5
        level, out = stepped(value, steps, 0.3), clear(size, size)
        for step in range(1, steps + 1):
            out[abs(level - step / steps) < 0.01] = f"{color}{round(power * step / steps):02x}"
        return out
    return Clip([draw(n) for n in range(frames)], 2, True)


def pictures():
    small = [over(sun(12, 48, breath=0.6 * math.sin(math.tau * n / 6)), cage(18, 48, (-7, 7), 1)) for n in range(6)]
    return {
        "far": Clip(small, 3, True), "farHalo": halo(56, 128, HONEY[2], 90, 5),
        "asleep": Clip([sun(56, 160, breath=0.7 * math.sin(math.tau * n / 6)) for n in range(6)], 4, True),
        "waking": Clip([sun(56, 160, open_) for open_ in (0, 0.15, 0.3, 0.1, 0, 0.3, 0.5, 0.8, 1)], 6),
        "awake": Clip([sun(56, 160, 1, turn=math.tau / 16 * n / 8) for n in range(8)], 8, True),
        "cage": cage(78, 160, (-44, -16, 16, 44), 3), "deck": deck(), "link": link(1.6), "linkSmall": link(0.7), "halo": halo(124, 256, HONEY[2], 110)}


SHEETS = {"sunFurnace": pictures}
