"""The walls of the two rooms beside the well that are made for play."""
from common.kit import *
from backgrounds import dithered
from sheet import Clip

WIDE = 152  # a hall as wide as the screen
TEAL = ["#0f3a40", "#17545a", "#227274", "#35928a", "#56b09c", "#86d0b8"]
GOLD = ["#5a3a1c", "#8a5f24", "#c98a2b", "#e0a83c", "#ffe6a0"]
INK = "#08181c"


def pool(height=352, tile=11):
    """The inside of a dark pool, on which pearls are to be seen. Its light comes from the water at its foot."""
    x, y = field(WIDE, height, 0, 0)
    out = dithered(np.clip(y / height, 0, 0.999) ** 1.5, ["#04060e", "#060a18", "#091026", "#0c1836", "#102248"])
    glow = np.clip(1 - np.hypot((x - WIDE / 2) / 76, (y - height + 50) / 240), 0, 0.999)
    lit = dithered(glow, [None, "#0a1730", "#0c1e3e", "#0f274c", "#12315a", "#153c68"])
    out = np.where(lit == None, out, lit)  # noqa: E711 (elementwise)
    column, row = x.astype(int) % tile, y.astype(int) % tile
    seam = (column == 0) | (row == 0)
    for color in set(out.flat):
        out[seam & (out == color)] = shade(color, 0.7)
    out[(column == 1) & (row == 1)] = "#1a2c56"
    out[(x < 1) | (x > WIDE - 1) | (y < 1)] = "#2f4470"
    return out


def shade(color, share):
    return "#%02x%02x%02x" % tuple(round(v * share) for v in palette.rgba(color)[:3])


def bell(width, height):
    """It hangs still."""
    x, y = field(width, height, width / 2, 0)
    out = clear(width, height)
    flare = 0.46 + 0.1 * (y / height) + 0.44 * np.clip(y / height * 1.15 - 0.55, 0, 1) ** 2
    crown = np.sqrt(np.clip(1 - np.clip(1 - y / (height * 0.3), 0, 1) ** 2, 0, 1))
    share = x / (width / 2 * flare * np.maximum(crown, 0.01))
    body = (abs(share) < 1) & (y > 2) & (y < height - 3)
    for edge, color in ((1, GOLD[1]), (0.7, GOLD[2]), (0.1, GOLD[3]), (-0.35, GOLD[4]), (-0.5, GOLD[3]), (-0.8, GOLD[2])):
        out[body & (share < edge)] = color
    for line in (0.32, 0.74):
        out[body & (abs(y - height * line) < 0.6)] = GOLD[1]
    out[body & (y > height - 5)] = GOLD[4]
    out[(abs(x) < 2) & (y >= height - 4)] = GOLD[0]
    out[(abs(x) < 1.1) & (y < 4)] = GOLD[1]
    return out


def carillon(height=336, rows=5, first=30, step=30, apart=20.4):
    """A drum of niches round her, seven in a row, `first` pixels above the floor and then every `step`. Above them is a
    single one, then the loft with the great bells."""
    x, y = field(WIDE, height, 0, 0)
    middle = WIDE / 2
    across = (x - middle) / (middle + 1)
    out = dithered(np.clip(1.02 - abs(across) * 0.8, 0, 0.999), TEAL[:5])
    sag = np.sqrt(np.clip(1 - across ** 2, 0, 1)) * 4 - 4

    def niche(at, floor, half, tall):
        aside, down = abs(x - at), y - (floor - tall)
        for grow, color in ((1.2, GOLD[3]), (0, INK)):
            arch = (aside < half + grow) & (y < floor) & ((down > half) | (np.hypot(aside, down - half) < half + grow))
            out[arch] = color
        out[(aside < half) & (y < floor) & (y > floor - 2)] = GOLD[1]

    def ledge(floor, thick=4):
        k = np.floor(y - floor - sag)
        for since, until, color in ((-1, 0, TEAL[0]), (0, 1, GOLD[4]), (1, thick, GOLD[2]), (thick, thick + 1, GOLD[0])):
            out[(k >= since) & (k < until)] = color

    for floor in range(height - first, height - first - rows * step, -step):
        for n in range(-3, 4):
            niche(middle + n * apart, floor, 5 + 3.2 * math.sqrt(1 - (n * apart / (middle + 1)) ** 2), 24)
        ledge(floor)
    niche(middle, height - 180, 10, 27)  # for the highest head
    ledge(height - 180, 2)

    loft = height - 212
    light = dithered(np.clip(1 - y / loft, 0, 0.999), [TEAL[4], TEAL[5], "#b4e6d0", "#dcf6e6"])
    for at, half in ((24, 17), (middle, 27), (WIDE - 24, 17)):
        aside, top = abs(x - at), 16 if at == middle else 30
        for grow, fill in ((2.5, GOLD[2]), (1.3, GOLD[4]), (0, None)):
            arch = (aside < half + grow) & (y < loft) & ((y > top + half) | (np.hypot(aside, y - top - half) < half + grow))
            out[arch] = light[arch] if fill is None else fill
    ledge(loft)
    for at in (24, WIDE - 24):
        out[32:52, int(at)] = GOLD[0]
        paste(out, bell(28, 34), int(at) - 14, 50)
    return out


def lid():
    """The floor that comes to her."""
    out = np.full((8, WIDE), GOLD[2], object)
    out[2:6, ::12] = GOLD[1]
    out[0], out[1], out[6], out[7] = GOLD[4], GOLD[3], GOLD[1], GOLD[0]
    return out


def ring(frames=11, size=112):
    """What one sees of a note."""
    away = np.hypot(*field(size, size))

    def draw(n):
        out = clear(size, size)
        for late, strong in ((0, 230), (0.22, 130)):
            way = n / frames - late
            if way >= 0:
                out[abs(away - 9 - 44 * way) < 1.9 - way] = f"#fff6d0{round(strong * (1 - n / frames)):02x}"
        return out
    return Clip([draw(n) for n in range(frames)], 20)


def pictures():
    return {"pool": pool(), "carillon": carillon(), "lid": lid(), "ring": ring()}


SHEETS = {"wellRooms": pictures}
