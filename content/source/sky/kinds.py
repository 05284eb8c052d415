"""What tells the kinds of endless floors apart at a glance: an arcade hangs in the dusk, clouds stand like towers, the wind works
are black, and in the wilds a green light waves over islands that nobody built on. Walls are large pictures of tiles that go on for
ever; the rest stands before them."""
import random

from common.kit import *
from common.limbs import stepped
from lit import Hall
from sheet import Clip

ROCK, ROSE, NIGHT, WATER = palette.ROCK, palette.ROSE, palette.NIGHT, palette.WATER


def around(hall, x, y=None):
    """How far each pixel is from a column, and from a row; the picture joins on all sides."""
    high, wide = hall.image.shape[:2]
    dx = (hall.x - x + wide / 2) % wide - wide / 2
    return dx if y is None else (dx, (hall.y - y + high / 2) % high - high / 2)


def arcade(width=96, height=104, wide=48):
    """Through its arches one sees the evening, and cloud far below."""
    hall = Hall(["#4a3562", "#63446f", "#87567f", "#ad7083", "#d0938d", "#eebca0"], lambda x, y: np.clip((y - 8) / 84, 0, 0.999), width, height)
    rng = random.Random(3)
    for low, color, edge in ((80, "#8a5c84", "#b97788"), (90, "#6d4a74", ROSE[3])):
        banks = [(x, low + rng.randrange(-4, 5), rng.randrange(7, 14)) for x in range(0, width, 11)]
        for shade, rise in ((edge, 0), (color, 1.2)):
            for x, y, r in banks:
                dx, dy = around(hall, x), hall.y - y - rise
                hall.fill(np.hypot(dx, dy * 1.4) < r, shade)
            hall.fill(hall.y > low + 7 + rise, shade)
    rise, half = 15, 15
    off = (hall.x % wide) - wide / 2
    hole = (abs(off) < half) & (hall.y > 14 + rise) | (np.hypot(off, hall.y - 14 - rise) < half)
    hole &= hall.y < height - 3
    stone = ~hole
    hall.fill(stone, "#2e2350")
    hall.fill(stone & np.roll(hole, 1, 1), "#865278")
    hall.fill(stone & np.roll(hole, -1, 1), ROSE[3])
    hall.fill(stone & np.roll(hole, 1, 0), ROSE[2])
    hall.fill(stone & np.roll(hole, -1, 0), ROSE[2])
    hall.fill(stone & (abs(hall.y - 7) < 1) , "#43305f")
    hall.fill(stone & (abs(abs(off) - wide / 2) < 1) & (hall.y > 26), "#3a2b5a")
    return hall.picture()


def clouds(width=112, height=192):
    """By day. A slender mast stands among them."""
    hall = Hall(["#5c96c4"], None, width, height)
    hall.glow(0.22 + 0.18 * np.cos(hall.y * math.tau / height), "#ffffff")
    rng = random.Random(9)
    for x, tones in ((86, ("#72a4cc", "#84b2d4", "#98c0dc")), (26, ("#88b4d4", "#9cc4dc", "#b4d4e6"))):
        for y in range(height, 0, -12):
            at, r = x + rng.uniform(-9, 9), rng.uniform(15, 25)
            dx, dy = around(hall, at, y)
            light = np.clip(0.62 - (dx * 0.6 + dy * 0.8) / r * 0.55, 0, 0.999)
            for n, color in enumerate(tones):
                hall.fill((np.hypot(dx, dy) < r) & (light >= n / len(tones)), color)
    mast = around(hall, 58)
    hall.fill(abs(mast) < 2.5, "#4a6c94")
    hall.fill((mast < -1.4) & (mast > -2.6), "#e8f2f6")
    hall.fill((abs(mast) < 4.5) & (hall.y % 32 < 2), "#344f78")
    wave = hall.y - 36 - 1.2 * np.sin(mast * 0.35)  # a cloth without a point, or it looks like a thorn
    flag = (mast > 2) & (mast < 21) & (abs(wave) < 6)
    for part, color in ((flag, "#4f86ae"), (flag & (abs(wave) < 2), "#c2deea"), (flag & (wave > 5), "#3f7099")):
        hall.fill(part, color)
    return hall.picture()


def storm(width=96, height=96):
    """Black stone, and rain beyond it."""
    hall = Hall(["#0b0e17"], None, width, height)
    course = (hall.y // 12).astype(int)
    joint = (hall.y.astype(int) % 12 == 11) | ((hall.x + course % 2 * 12).astype(int) % 24 == 23)
    hall.fill(joint & ((course * 7 + (hall.x // 24).astype(int) * 5) % 10 < 6), "#070910")
    hall.fill((hall.y.astype(int) % 12 == 0) & ((hall.x // 24 * 3 + hall.y // 12 * 7).astype(int) % 5 == 0), "#181f2c")
    return hall.picture()


def curtain(width=128, height=192):
    """It hangs in the night, and waves."""
    hall = Hall(["#14305a"], None, width, height)
    rng = random.Random(4)
    for _ in range(70):
        x, y = rng.randrange(width), rng.randrange(height)
        hall.image[y, x] = palette.rgba(rng.choice((NIGHT[4], NIGHT[5], NIGHT[6])))[:3]
    for n, (x, wide, color, power) in enumerate(((8, 34, "#3ee0a0", 0.42), (52, 48, "#7affb0", 0.6), (96, 36, "#48e0d0", 0.42))):
        middle = x - hall.y * width / height + 8 * np.sin(hall.y * math.tau / height + n * 1.3)
        off = (hall.x - middle) % width
        fold = 0.5 + 0.5 * np.sin(hall.y * math.tau / height + n * 2.1)
        hall.glow(stepped(np.clip(1 - off / wide, 0, 1) * fold, 6) * power, color)
    return hall.picture()


def wheel(frames=10, radius=64, sails=6):
    """Of the wind works: as wide as a hall, and its hub is the only lamp."""
    size = 2 * radius + 8
    x, y = field(size, size)
    away, angle = np.hypot(x, y), np.arctan2(y, x)

    def draw(n):
        out = clear(size, size)
        inside = away < radius
        shade = np.clip(0.85 - away / 100 - y / 260, 0, 0.999)
        for k, color in enumerate(("#0d131e", "#121a29", "#182236", "#1f2c42")):
            out[inside & (shade >= k / 4)] = color
        part = ((angle + away * 0.012) * sails / math.tau - n / frames) % 1
        sail = (away < radius - 4) & (away > 9) & (part < 0.42)
        for least, color in ((0, "#5d7289"), (0.06, "#41536b"), (0.16, "#2c3a50"), (0.3, "#1d283a")):
            out[sail & (part >= least)] = color
        rim = abs(away - radius) < 3
        out[rim], out[rim & (away > radius + 1.4)] = "#36475e", "#7590ac"
        for k in range(12):
            bolt = np.hypot(x - radius * math.cos(k * math.tau / 12), y - radius * math.sin(k * math.tau / 12)) < 1.7
            out[bolt] = WATER[3] if k % 3 == 0 else "#0c1018"
        out[away < 9], out[away < 5.4], out[away < 2.6] = "#4a5a72", WATER[3], WHITE
        return out
    return Clip([draw(n) for n in range(frames)], 12, True)


def isle(half, seed, body="#132a50", edge="#235270"):
    """Far away: dark before the light, round on top, and small, or one would want to stand on it. All trees lean the same way."""
    wide, top = 4 * half, 2 * half
    out = clear(wide, top + 2 * half)
    x, y = field(wide, top + 2 * half, wide / 2, top)
    rng = random.Random(seed)
    rough = np.interp(np.arange(wide), np.arange(0, wide + 3, 3), [rng.uniform(-2, 2) for _ in range(0, wide + 3, 3)])
    swell = np.clip(1 - (x / half) ** 2, 0, 1)
    shape = (y > -0.35 * half * swell) & (y < (half - abs(x)) * 1.1 + rough * swell) & (abs(x) < half)
    way = np.clip(-y / half, 0, 1.4)
    shape |= (abs(x + half * (0.4 - 0.5 * way ** 2)) < 1.6 - way * 0.5) & (y < 0) & (y > -1.3 * half)
    for a, b, r in ((-0.3, 1.15, 0.24), (0.0, 1.4, 0.34), (0.4, 1.55, 0.32), (0.8, 1.5, 0.24), (1.1, 1.35, 0.14)):
        shape |= np.hypot((x / half - a) / 1.5, y / half + b) < r
    out[shape], out[shape & ~np.roll(shape, 1, 0)] = body, edge
    return out


def pictures():
    return {"windWheel": wheel(), "isle": isle(20, 1), "isleSmall": isle(13, 2),
            "isleAtDusk": isle(30, 1, "#3f2f58", "#85587c")}


SHEETS = {"kindsSky": pictures}
