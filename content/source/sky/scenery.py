"""What stands far away: the temple, its wheels, small islands that hang on rotors."""
import random

from common.kit import *
from sheet import Clip

ROSE, NIGHT = palette.ROSE, palette.NIGHT
DEEP, DARK, LIGHT = "#211b3d", "#281f45", "#4a3660"


def wheel(radius, turn=0.0, colors=(DARK, ROSE[0], ROSE[1], ROSE[3])):
    """Seen from the front. A whole turn is 1; it looks the same after each fifth."""
    size = int(radius * 2) + 3
    out, (x, y) = clear(size, size), field(size, size)
    away, share = np.hypot(x, y), (np.arctan2(y, x) / math.tau + turn) * 5 % 1
    reach = 0.25 + 0.42 * np.sqrt(np.clip(away / radius, 0, 1))
    petal = (away < radius) & (away > 1) & (share < reach)
    out[petal], out[petal & (share < 0.13)], out[petal & (share > reach - 0.13)] = colors[2], colors[3], colors[1]
    out[(away < radius) & (away > radius - 1) & ~petal] = colors[1] + "90"
    out[away < radius * 0.22 + 1], out[away < radius * 0.22] = colors[3], colors[0]
    return out


def temple():
    """Its roof is a moon that lies on its back; the gate is open to whatever shines behind it."""
    w, h = 110, 166
    out, middle = clear(w, h), w // 2
    x, y = field(w, h, middle, 0)

    def stone(left, top, right, bottom):
        out[top:bottom, left:right] = ROSE[0]
        out[top:bottom, left] = out[top, left:right] = LIGHT
        out[top:bottom, right - 1] = DARK
    stone(middle - 8, 26, middle + 8, 66)
    stone(middle - 10, 44, middle + 10, 48)
    stone(middle - 24, 66, middle + 24, 98)
    for i in (-22, -17, 14, 19):  # pillars
        out[70:98, middle + i:middle + i + 2], out[70:98, middle + i + 2] = DARK, LIGHT
    moon = (np.hypot(x, y - 36) < 37) & (np.hypot(x, y - 26.5) > 36.5) & (y > 30)
    out[moon], out[moon & (np.hypot(x, y - 35) < 37)] = LIGHT, ROSE[0]
    out[moon & (np.hypot(x, y - 26.5) < 37.6)] = ROSE[2]
    out[moon & (np.hypot(x, y - 36) > 35.4) & (abs(x) < 30)] = DARK
    stone(middle - 30, 97, middle + 30, 101)
    stone(middle - 34, 100, middle + 34, 105)
    gate = np.hypot(x, y - 85)
    out[gate < 13], out[(gate < 13) & (np.hypot(x, y - 85.8) > 12.6)], out[gate < 10.6] = ROSE[1], ROSE[3], None
    for n, half in enumerate((6, 8, 10)):  # light on its steps
        out[96 + 3 * n:99 + 3 * n, middle - half:middle + half] = ROSE[2]
        out[96 + 3 * n, middle - half:middle + half] = ROSE[4 if n < 2 else 3]
    return torn(out, middle)


def torn(out, middle, top=105, deep=41, half=33):
    """Below, the rock from which it was torn."""
    rng = random.Random(5)
    rough = [np.interp(np.arange(60), np.arange(0, 60, 4), [rng.uniform(-3, 3) for _ in range(15)]) for _ in range(2)]
    for j in range(deep):
        left, right = half * (1 - j / deep) ** 0.75 + rough[0][j], half * (1 - j / deep) ** 0.9 + rough[1][j]
        for i in range(int(middle - left), int(middle + right)):
            out[top + j, i] = DARK if math.sin(i * 0.42 + (j + top) * 0.25) + math.sin(i * 0.2 - (j + top) * 0.38 + 2) > 0.7 else DEEP
    for n in range(12):  # roots
        i = middle - 27 + n * 5
        foot = max(np.nonzero(out[:, i] != None)[0], default=100)  # noqa: E711 (elementwise)
        for t in range(rng.randrange(3, 10)):
            if foot + t < len(out):
                out[foot + t, i + round(math.sin(t / 2 + n))] = DARK
    return out


def island(half=14, mast=14, top=ROSE[3], body="#43315f"):
    out, middle = clear(2 * half + 3, mast + half + 8), half + 1
    for i in range(-half, half + 1):
        deep = int((half - abs(i)) * 1.1 + 2 + 1.5 * math.sin(i * 1.3))
        out[mast:mast + deep, middle + i], out[mast, middle + i] = body, top
    out[:mast, middle] = body
    out[0, 2:-2], out[0, middle - half // 2:middle + half // 2 + 1] = top, body
    return out


def sun(radius):
    """With its rings of light."""
    size = 2 * radius + 2
    out, (x, y) = clear(size, size), field(size, size)
    away = np.hypot(x, y)
    for share, color in ((1, ROSE[2] + "30"), (0.84, ROSE[3] + "40"), (0.7, ROSE[4] + "60"), (0.54, ROSE[5])):
        out[away < radius * share] = color
    low = (away < radius * 0.54) & (y > radius * 0.14)
    out[low & ((x + y).astype(int) % 2 == 0) | (away < radius * 0.54) & (y > radius * 0.3)] = "#f0caae"
    return out


def crescent(radius=17):
    """Thin, in its own haze."""
    size = 4 * radius + 2
    out, (x, y) = clear(size, size), field(size, size)
    away = np.hypot(x, y)
    for share, veil in ((2, "10"), (1.6, "18"), (1.3, "24")):
        out[away < radius * share] = NIGHT[6] + veil
    out[away < radius], out[(away < radius) & (np.hypot(x + 5, y + 4) > radius - 1)] = "#1c2b5e", NIGHT[7]
    return out


def gate(radius=64):
    """Round, and full of morning."""
    size = 2 * radius + 2
    out, (x, y) = clear(size, size), field(size, size)
    away, turn = np.hypot(x, y), np.arctan2(y, x) / math.tau * 24 % 1
    ring, inside = (away < radius) & (away >= radius - 11), away < radius - 11
    out[ring], out[ring & (turn < 0.5)] = ROSE[1], "#634070"
    out[ring & ((away > radius - 1.5) | (away < radius - 9.5))], out[ring & (abs(away - radius + 5.5) < 1.6) & (abs(turn - 0.25) < 0.12)] = ROSE[3], ROSE[5]
    out[inside], out[inside & (np.hypot(x, y - 12) < radius * 0.62)], out[inside & (np.hypot(x, y - 12) < radius * 0.36)] = "#f3d0ae", ROSE[5], "#fff6e4"
    for n, row in enumerate((20, 26, 33, 41)):  # light on a far sea
        out[inside & (abs(y - row) < 0.9) & (abs(x) < 30 - 5 * n)] = "#fff6e4"
    return out


def pictures():
    wheels = ("greatWheel", 36), ("wheel", 18), ("wheelSmall", 10)
    turning = {name: Clip([wheel(radius, -n / 40) for n in range(8)], 12, True) for name, radius in wheels}
    return turning | {"temple": temple(), "sun": sun(74), "crescent": crescent(), "gate": gate(), "island": island(), "islandSmall": island(8, 9)}


SHEETS = {"scenerySky": pictures}
