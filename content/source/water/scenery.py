"""What tells the kinds of endless floors apart at a glance. Halls are cisterns, towers a lighthouse, works a mill, and in the
wilds weed stands as high as a forest. Walls are large pictures of tiles that go on for ever; wheels and windows stand before them."""
import random

from common.kit import *
from common.limbs import stepped
from lit import Hall
from sheet import Clip

WATER, NIGHT = palette.WATER, palette.NIGHT
BONE = ["#5f93a0", "#7fadb0", "#98c2c0", "#a9d0ca"]
WEED = ["#184c4e", "#1c5856", "#1d5e58", "#2a7868", "#2e8a70", "#3c9678"]
FAR = dict(b="#0b1222", h="#101b2f", d="#080d19", e="#1b3148")


def wrapped(hall, draw):
    """Draws something once more beyond each edge, so that the picture joins."""
    height, width = hall.image.shape[:2]
    for dx in (-width, 0, width):
        for dy in (-height, 0, height):
            draw(dx, dy)


def cistern(width=64, height=160, water=122):
    """Rows of arches, with a still pool far behind each. Dim, and cut off by the pillars, for nobody stands in it."""
    hall = Hall(["#15304e", "#1a3c5e", "#20496c", "#28587a"], lambda x, y: np.clip(1 - abs(y % 160 - 118) / 130, 0, 1), width, height)
    middle, rise = hall.x - width / 2, (width - 12) / 2
    hole = (abs(middle) < rise) & (hall.y > 14 + rise) | (np.hypot(middle, hall.y - 14 - rise) < rise)
    hall.fill(~hole, "#0f2239")
    hall.fill(~hole & np.roll(hole, -1, 1) | ~hole & np.roll(hole, -1, 0), "#3a7a94")
    rng = random.Random(3)
    still = hall.image.copy()
    for n in range(height - water):
        mirrored = np.roll(still[water - 1 - n], rng.choice((0, 0, 1, -1)) if n > 2 else 0, 0) * 0.5 + np.array([31, 124, 148]) * 0.16
        hall.image[water + n] = np.where(hole[water + n][:, None], mirrored, still[water + n])
    hall.fill(hole & (abs(hall.y - water - 0.5) < 0.6), "#23516e")
    ledge = height - hall.y  # on which the water stands
    hall.fill(ledge < 9, "#17304c")
    hall.fill((ledge < 9) & (hall.x.astype(int) % 16 == 5), "#0f2239")
    hall.fill(abs(ledge - 8) < 0.6, "#2a5f7c")
    hall.fill(ledge < 2, "#0a1828")
    return hall.picture()


def lighthouse(size=96):
    """White stone, and a stair that winds up along it."""
    hall = Hall([BONE[3]], None, size, size)
    brick = (hall.x + (hall.y // 12) % 2 * 12).astype(int)
    joint = ((hall.y.astype(int) % 12 == 11) | (brick % 24 == 23)) & ((brick // 24 * 7 + (hall.y // 12).astype(int) * 5) % 10 < 6)
    hall.fill(joint, BONE[2])
    for n in range(size // 8):
        x, y = n * 8, size - 8 - n * 8
        step = (hall.x > x) & (hall.x < x + 9)
        hall.fill(step & (hall.y > y) & (hall.y < y + 4), BONE[1])
        hall.fill(step & (hall.y > y + 4) & (hall.y < y + 6), BONE[2])
    return hall.picture()


def weeds(width=128, height=192):
    """All of it leans with the stream."""
    hall = Hall(["#2a7a66"], None, width, height)
    for at, wide, power in ((10, 16, 0.2), (52, 8, 0.14), (86, 22, 0.22)):  # light between them
        off = (hall.x - at + hall.y * width / height) % width
        hall.glow(stepped(np.clip(1 - abs(off - wide) / wide, 0, 1), 3) * power, "#d2f0bc")

    def stem(at, wide, color, edge, leaf, seed):
        def draw(dx, dy):
            way = (hall.y - dy) / height
            middle = at + dx - way * width + 6 * np.sin(math.tau * way + seed)
            inside = (way >= 0) & (way < 1) & (abs(hall.x - middle) < wide)
            hall.fill(inside, color)
            hall.fill(inside & (hall.x - middle > wide - 1.4), edge)
            for n in range(leaf):
                t = (n + 0.5) / leaf
                x, y = at + dx - t * width + 6 * math.sin(math.tau * t + seed), dy + t * height
                side = 1 if n % 2 else -1
                lx, ly = hall.x - x, y - hall.y
                bow = (ly > 0) & (ly < 40) & (abs(lx - side * (3 + ly * 0.16) - ly * 0.62) < 3.6 * np.sin(np.pi * np.clip(ly / 40, 0, 1)) + 0.4)
                hall.fill(bow, color)
                hall.fill(bow & (lx - side * (3 + ly * 0.16) - ly * 0.62 > 1.6), edge)
        wrapped(hall, draw)
    for at, wide, seed in ((20, 3, 1), (74, 4, 2), (110, 2.5, 3)):
        stem(at, wide, "#247060", "#2e8a70", 0, seed)
    stem(44, 5, WEED[1], WEED[4], 5, 0)
    stem(96, 6, WEED[0], WEED[3], 5, 4)
    return hall.picture()


def wheel(frames=12, size=176, buckets=12):
    """The mill's wheel turns; its buckets are full on one side, and they are the only light."""
    x, y = field(size, size)
    away, turn, r = np.hypot(x, y), np.arctan2(y, x), 66

    def draw(n):
        out, shift = clear(size, size), math.tau / buckets * n / frames
        for radius, wide, dark, light in ((r, 3.4, "#2c3446", "#6f90a4"), (r * 0.66, 2.4, "#2c3446", "#4a6478"), (7, 4, "#2c3446", "#6f90a4")):
            rim = abs(away - radius) < wide
            out[rim], out[rim & (away > radius + wide - 1.2)] = dark, light
        spoke = (turn - shift + math.pi / buckets) % (math.tau / buckets) - math.pi / buckets
        arm = (abs(spoke) * away < 1.4) & (away < r) & (away > 7)
        out[arm], out[arm & (spoke > 0)] = "#2c3446", "#3f5468"
        for k in range(buckets):
            a = k * math.tau / buckets + shift
            bx, by = round(size / 2 + (r + 4) * math.cos(a)), round(size / 2 + (r + 4) * math.sin(a))
            out[by - 4:by + 5, bx - 6:bx + 7], out[by - 4, bx - 6:bx + 7] = "#3c4458", "#8aa8b4"
            if -1.25 < (a + math.pi) % math.tau - math.pi < 1.5:
                out[by - 4:by + 1, bx - 5:bx + 6], out[by - 4, bx - 5:bx + 6] = WATER[3], WHITE
                out[by + 5:by + 7 + n % 3, bx + 3] = WATER[3]
        return out
    return Clip([draw(n) for n in range(frames)], 12, True)  # once in 12 seconds, as _prefabs/bucket does


def porthole(width=28, height=48):
    """A window of the lighthouse: the sea stands outside."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    r, out = width / 2 - 2, clear(width, height)
    away = np.where(y > r + 2, abs(x - width / 2), np.hypot(x - width / 2, y - r - 2))
    inside = (away < r) & (y < height - 4)
    out[inside] = "#5f93a0"
    glass = (away < r - 2.5) & (y < height - 5)
    steps = np.clip(y / height * 4 + np.where((x + y).astype(int) % 2, 0.25, -0.25), 0, 3).astype(int)
    out[glass] = np.array(["#1a5a8a", "#2a7aa4", "#4ca4bc", "#7fc8cc"], object)[steps][glass]
    out[height - 4:height - 1], out[height - 4] = BONE[1], WHITE
    return out


def scales():
    """Half of a scale of the wall, 16 pixels wide; each row is set off by half of one."""
    y, x = np.mgrid[0.5:8, 0.5:16]
    rim = 7 * np.sqrt(np.clip(1 - ((x - 8) / 8) ** 2, 0, 1))
    return abs(y - rim) < 0.75, (y - rim >= 0.75) & (y - rim < 1.8)


def mill_wall():
    """A tile of it, for what hides the wheels behind a hall."""
    lines, shadows = (part[:, :8] for part in scales())
    out = np.full((8, 8), FAR["b"], object)
    out[shadows], out[lines] = FAR["d"], FAR["h"]
    return out


def pictures():
    return {"wheel": wheel(), "porthole": porthole(), "wall": mill_wall()}


SHEETS = {"sceneryWater": pictures}
