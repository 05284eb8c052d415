"""The walls of the two rooms beside the well that are made for play."""
from common.kit import *
from backgrounds import dithered

WATER, NIGHT, FIRE, PEARL = palette.WATER, palette.NIGHT, palette.FIRE, palette.PEARL
WIDE = 152  # a hall as wide as the screen


def pool(height=352, tile=11):
    """The inside of a dark pool, on which pearls are to be seen. It is lit from the water at its foot."""
    x, y = field(WIDE, height, 0, 0)
    out = dithered(np.clip(y / height, 0, 0.999) ** 1.5, ["#04060e", "#060a18", "#091026", "#0c1836", "#102248"])
    glow = np.clip(1 - np.hypot((x - WIDE / 2) / 70, (y - height + 60) / 190), 0, 1)
    lit = dithered(np.clip(glow, 0, 0.999), [None, "#0d1f3f", "#10294d", "#12335a", "#154066"])
    out = np.where(lit == None, out, lit)  # noqa: E711 (elementwise)
    column, row = x.astype(int) % tile, y.astype(int) % tile
    seams = {"#04060e": "#020309", "#060a18": "#04060f", "#091026": "#060b1b", "#0c1836": "#091129", "#102248": "#0c1a39",
             "#0d1f3f": "#0a1832", "#10294d": "#0c203e", "#12335a": "#0e2849", "#154066": "#113354"}
    seam = (column == 0) | (row == 0)
    for color, dark in seams.items():
        out[seam & (out == color)] = dark
    out[(column == 1) & (row == 1) & ((x // tile + y // tile) % 2 == 0)] = "#1a2c56"
    frame = (x < 1) | (x > WIDE - 1) | (y < 1)
    out[frame] = "#2f4470"
    return out


TEAL = ["#0f3a40", "#17545a", "#227274", "#35928a", "#56b09c"]
GOLD = ["#5a3a1c", "#8a5f24", "#c98a2b", "#e0a83c", "#ffe6a0"]


def carillon(height=336, rows=5, first=30, step=30, niches=7, apart=20.4, middle=76):
    """A drum of niches round her. `first` is how far above the floor the lowest ones begin."""
    x, y = field(WIDE, height, 0, 0)
    round_ = (x - middle) / (WIDE / 2 + 1)
    out = dithered(np.clip(1.02 - abs(round_) * 0.8, 0, 0.999), TEAL)
    sag = np.sqrt(np.clip(1 - round_ ** 2, 0, 1)) * 4
    for row in range(rows):
        floor = height - first - row * step
        k = y - floor - sag + 4
        ledge = (k >= 0) & (k < 4)
        out[ledge] = GOLD[2]
        out[ledge & (k < 1)] = GOLD[4]
        out[(k >= 4) & (k < 5)] = GOLD[0]
        for n in range(niches):
            at = middle + (n - (niches - 1) / 2) * apart
            lean = np.sqrt(max(0, 1 - ((at - middle) / (WIDE / 2 + 1)) ** 2))
            half = 5 + 3.2 * lean
            aside = abs(x - at)
            top = floor - 4 + sag - 24
            inside = lambda grow: (aside < half + grow) & (k < 0) & ((y > top + half) | (np.hypot(aside, y - top - half) < half + grow))  # noqa: B023,E731
            out[inside(1)] = GOLD[3]
            out[inside(0)] = "#08181c"
            out[inside(0) & (k > -2)] = GOLD[1]
    return out


def lid():
    """The floor that comes to her."""
    out = clear(WIDE, 8)
    out[:] = GOLD[2]
    out[0], out[1], out[6], out[7] = GOLD[4], GOLD[3], GOLD[1], GOLD[0]
    out[2:6, ::12] = GOLD[1]
    return out


SHEETS = {"wellRooms": lambda: {"pool": pool(), "carillon": carillon(), "lid": lid()}}
