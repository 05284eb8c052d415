"""The bubble that she bounces off: its crown is golden. It grows again where it burst."""
from common.bodies import GOLD
from common.kit import *
from effects import Drop, film
from sheet import Clip

WATER = palette.WATER


def bubble(size=24.0, flat=1.0, turn=0.0):
    """flat: below 1 it is pressed down. turn: 0 to 1, how its gleam wanders."""
    x, y = field(SIZE, SIZE)
    r, out = size / 2, clear(SIZE, SIZE)
    x, y = x * flat ** 0.6, y / flat
    away = np.hypot(x, y)
    inside, rim = away < r, (away < r) & (away > r - 1.1)
    out[inside] = WATER[2] + "30"
    out[inside & (away > r - 2.6) & (y > 0.2 * r)] = WATER[3] + "90"
    out[rim] = WATER[3]
    if size > 11:
        crown = inside & (away > r - 2.2) & (y < -0.46 * r)
        out[crown], out[crown & rim & (x < 0.2 * r)], out[crown & ~rim & (x > 0.1 * r)] = GOLD[3], GOLD[4], GOLD[2]
    out[rim & (x + y > r)] = WATER[4]
    angle = np.arctan2(y, x)
    wander = 0.25 * math.sin(math.tau * turn)
    ring = abs(away - r + 3.4) < 0.7
    out[ring & (abs(angle + 2.5 + wander) < 0.42)] = palette.NIGHT[7]
    out[ring & (abs(angle - 0.8 + wander) < 0.3)] = WATER[4]
    return out


def burst():
    rim = film(9, [Drop(11 * math.cos(a), 11 * math.sin(a), math.degrees(a), 0.9, 0.9, [WATER[1], WATER[2], WATER[3], WATER[4]], start=n % 2, life=7 - n % 3, fall=0.12)
                   for n, a in ((n, math.tau * n / 16) for n in range(16))])
    return [bubble(25, 0.72), over(white(bubble(27, 0.9), WATER[4] + "60"), rim[0])] + rim[1:] + [clear(SIZE, SIZE)]


def bubbles():
    box = (-11, -11, 11, 11)
    growing = [bubble(size, flat) for size, flat in ((3, 1), (5, 1), (7, 1), (9, 1.05), (12, 0.95), (15, 1.06), (18, 0.95), (21, 1.07), (25, 0.94), (25, 1.05), (24, 0.97))]
    return {"appear": Clip([clear(SIZE, SIZE)] * 2 + growing, 14, box=box),
            "idle": Clip([bubble(24, 1 + 0.05 * math.sin(math.tau * n / 12), n / 12) for n in range(12)], 9, True, box=box),
            "burst": Clip(burst(), 18, box=box)}


SHEETS = {"bubble": bubbles}
