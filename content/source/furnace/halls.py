"""What gives each hall of the furnace its light: pictures as large as a hall, to be set behind the play. All of them join left and
right, so shapes are placed by their distance `off` from a column, which goes round."""
import random

from common.kit import *
from common.limbs import stepped
from lit import Hall
from sheet import Clip

from .jelly import jelly
from .scenery import cog as turning, laid

FIRE, HONEY, WIDTH, HEIGHT = palette.FIRE, palette.HONEY, 320, 336
EMBERS = ["#120c16", "#1d1320", "#2e1a22", HONEY[0], "#6e3620", "#94501f", "#bd6d22", HONEY[2]]


def off(hall, x):
    wide = hall.image.shape[1]
    return (hall.x - x + wide / 2) % wide - wide / 2


def disc(hall, x, y, teeth=0, turn=0.0):
    """Distance and angle from a point."""
    dx, dy = off(hall, x), hall.y - y
    return np.hypot(dx, dy), np.arctan2(dy, dx) + turn


def cog(hall, x, y, r, color, edge=None, teeth=12, spokes=4, turn=0.0):
    away, angle = disc(hall, x, y, turn=turn)
    whole = (away < r) & (away > r * 0.74) | (away < r * 1.14) & (away >= r) & (np.cos(angle * teeth) > 0.1) | (away < r * 0.26)
    whole |= (away < r) & (np.abs(np.sin(angle * spokes / 2)) * away < r * 0.09)
    hall.fill(whole, color)
    if edge:
        hall.fill(whole & ~np.roll(whole, 1, 0), edge)


def pillar(hall, x, wide, top, color, edge, band=0):
    """With a brim of iron, and rings below it."""
    away = abs(off(hall, x))
    shaft, brim = (away < wide / 2) & (hall.y > top), (away < wide / 2 + 2) & (hall.y > top) & (hall.y < top + 5)
    if band:
        brim |= (away < wide / 2 + 1) & (hall.y > top) & ((hall.y - top) % band < 3)
    hall.fill(shaft | brim, color)
    hall.fill(shaft & (off(hall, x) < 1 - wide / 2) | brim & ~np.roll(brim, 1, 0), edge)


def sparks(hall, count, colors, seed=5, low=1.0):
    rng = random.Random(seed)
    for _ in range(count):
        x, y = rng.randrange(hall.image.shape[1]), int(hall.image.shape[0] * low * (1 - rng.random() ** 1.7))
        hall.image[min(y, hall.image.shape[0] - 1), x] = palette.rgba(rng.choice(colors))[:3]


def chain(hall, x, bottom, color, edge):
    dx, link = off(hall, x), hall.y % 8
    ring = (np.hypot(dx / 2.4, (link - 3) / 3.6) < 1) & (np.hypot(dx / 1, (link - 3) / 2) > 1) | (abs(dx) < 0.8) & (link > 5)
    hall.fill(ring & (hall.y < bottom), color)
    hall.fill(ring & (hall.y < bottom) & (dx < -1), edge)


def cold(height=HEIGHT):
    """Iron by night: its light comes down from above."""
    hall = Hall(["#11152c", "#151b3a", "#1a2348", "#202d58", "#2a3b6c", "#36497e"], lambda x, y: np.clip(1.02 - y / 330, 0, 1) ** 1.2, WIDTH, height)
    for x, wide, top in ((22, 12, 96), (74, 7, 150), (118, 15, 60), (170, 8, 130), (206, 12, 84), (262, 16, 116), (296, 7, 70)):
        pillar(hall, x, wide, top, "#18224a" if wide < 10 else "#141c3c", "#2f4066", 44 if wide > 10 else 0)
    for x, bottom in ((52, 170), (150, 110), (236, 200)):
        chain(hall, x, bottom, "#10162f", "#2f4066")
    for x in (96, 236):
        cog(hall, x, 270, 30, "#121936", "#222f58", 12, 4, x)
    return hall.picture()


def heat():
    """All light comes from the melt, which lies at its lower edge."""
    hall = Hall(EMBERS, lambda x, y: np.clip((y - 40) / 300 + 0.012 * np.sin(x * math.tau * 4 / WIDTH), 0, 0.999) ** 1.5, WIDTH, HEIGHT)
    for x, wide, top, share in ((20, 16, 110, 0.8), (64, 11, 60, 0.84), (112, 20, 140, 0.78), (160, 12, 90, 0.84), (214, 18, 40, 0.8), (256, 10, 150, 0.86), (294, 14, 100, 0.82)):
        away = abs(off(hall, x))
        body = (away < wide / 2) & (hall.y > top) | (away < wide / 2 + 2) & (hall.y > top) & (hall.y < top + 6)
        hall.image[body] *= share
        hall.glow((body & (off(hall, x) > wide / 2 - 1.2)) * np.clip(hall.y / 330, 0, 1) * 0.3, FIRE[4])
    sparks(hall, 130, (FIRE[3], FIRE[4], HONEY[1]))
    return hall.picture()


def falls(frames=8, height=256):
    """Melt runs down in pipes, seen through their slits: nobody need fear it. Joins above and below, too."""
    still, every = Hall(["#130c14"], None, WIDTH, height), 64
    laid(still, 20, 10, "#0b070e", 5)
    pipes = (34, 18, 1), (138, 30, 2), (246, 12, 3)
    y, slits = still.y % every, {}
    for x, wide, _ in pipes:
        away = abs(off(still, x))
        still.glow(stepped(np.clip(1 - (away - wide / 2) / 34, 0, 1) * (away > wide / 2), 5) * 0.26, FIRE[3])
        for least, color in ((-wide, "#1a1524"), (-wide * 0.36, "#2b2233"), (-wide * 0.1, "#221b2b"), (wide * 0.3, "#17121f")):
            still.fill((away < wide / 2) & (off(still, x) > least), color)
        flange = (away < wide / 2 + 2) & (y < 6)
        still.fill(flange, "#2b2233")
        still.fill(flange & (y < 1), "#4a3440")
        still.fill(flange & (y > 5), "#130c14")
        for middle in (0,) if wide < 24 else (-7, 7):
            slit = (abs(off(still, x + middle)) < 3) & (y > 13) & (y < 57)
            still.fill((abs(off(still, x + middle)) < 4) & (y > 12) & (y < 58), HONEY[0])
            slits[x + middle] = slit
    wall = still.picture()

    def draw(n):
        out = wall.copy()
        for x, slit in slits.items():
            rng = random.Random(x)
            for column in range(x - 3, x + 3):
                strand = []
                while len(strand) < 64:
                    strand += [rng.choice((HONEY[1], FIRE[3], FIRE[3], FIRE[4]))] * rng.randrange(8, 26)
                for row in np.flatnonzero(slit[:, column]):
                    out[row, column] = strand[(row - n * 8) % 64]
        return out
    return Clip([draw(n) for n in range(frames)], 14, True)


def soot(width=160, height=160):
    """Bricks that little light reaches."""
    hall = Hall(["#1b1625"], None, width, height)
    laid(hall, 20, 10, "#110d19", 5)
    hall.fill((hall.y.astype(int) % 10 == 0) & ((hall.x // 20 * 3 + hall.y // 10 * 7).astype(int) % 5 == 0), "#2c2438")
    return hall.picture()


def ash():
    """It snows where the fire went out."""
    hall = Hall(["#7f8da3", "#8e9bae", "#a1adbc", "#b3bec9", "#c6cfd6", "#d8dee1"], lambda x, y: np.clip(0.2 + y / 380 + 0.1 * np.cos(x * math.tau / WIDTH), 0, 0.999), WIDTH, HEIGHT)
    for x, y, r in ((250, 200, 52), (60, 120, 30), (150, 250, 26)):
        cog(hall, x, y, r, "#97a4b5", "#c6cfd6", 12, 4, x)
    for x, wide, top in ((20, 14, 180), (112, 10, 216), (186, 18, 120), (300, 12, 230)):
        pillar(hall, x, wide, top, "#97a4b5", "#b3bec9")
        hall.fill((abs(off(hall, x)) < wide / 2 + 2) & (abs(hall.y - top) < 2), "#eef1ef")
    for low, high, turns, color in ((292, 10, 2, "#b3bec9"), (308, 8, 3, "#c2ccd4")):
        dune = low - high * np.sin(hall.x * math.tau * turns / WIDTH + turns)
        hall.fill(hall.y > dune, color)
        hall.fill((hall.y > dune) & (hall.y < dune + 2), "#f4f7f5")
    return hall.picture()


def works():
    """A black hall full of wheels, with an edge of fire on each."""
    hall = Hall(["#1a1119", "#261821", "#342029"], lambda x, y: np.clip(y / HEIGHT + 0.1 * np.sin(x * math.tau / WIDTH), 0, 0.999), WIDTH, HEIGHT)
    laid(hall, 20, 10, "#130c14", 5)
    for x, y, r, teeth in ((40, 250, 44, 14), (114, 286, 24, 10), (206, 60, 34, 12), (270, 110, 26, 10), (290, 280, 36, 12), (120, 60, 20, 8)):
        cog(hall, x, y, r, "#0c080e", "#7a3f22", teeth, 4, x)
    sparks(hall, 70, (FIRE[3], FIRE[4], HONEY[1]), 7)
    return hall.picture()


def mouth(size=192):
    """The open mouth of the furnace, as bright as the sun will be."""
    x, y = field(size, size)
    away, out = np.hypot(x, y), clear(size, size)
    colors = ["#d0661f", FIRE[3], "#f7a548", FIRE[4], "#fddc88", FIRE[5], WHITE]
    value = stepped(np.clip(1.05 - away / (size / 2 + 4), 0, 0.999), len(colors), 0.5) * (len(colors) - 0.01)
    for n, color in enumerate(colors):
        out[(away < size / 2 - 5) & (value >= n)] = color
    out[(away < size / 2) & (away >= size / 2 - 6)] = "#3c2024"
    out[(away < size / 2 - 4) & (away >= size / 2 - 6)] = FIRE[4]
    return out


def steam():
    """Shapes stand in a light that comes from everywhere."""
    hall = Hall(["#b0927f", "#bf9f8a", "#cdb19b", "#d9c2aa", "#e8d5be", "#f3e6d2"], lambda x, y: np.clip(0.62 + 0.2 * np.cos((x - 90) * math.tau / WIDTH) - abs(y - 150) / 480, 0, 0.999), WIDTH, HEIGHT)
    for x, y, r in ((250, 90, 56), (60, 250, 34)):
        cog(hall, x, y, r, "#c4a893", None, 12, 4, x)
    for x, wide, y in ((30, 24, 150), (130, 30, 210), (206, 22, 120), (296, 26, 236)):  # rams
        hall.fill((abs(off(hall, x)) < 4) & (hall.y < y) | (abs(off(hall, x)) < wide / 2) & (abs(hall.y - y - 13) < 13), "#bfa28c")
        hall.fill((abs(off(hall, x)) < wide / 2) & (abs(hall.y - y) < 1), "#e8d5be")
    rng = random.Random(8)
    for _ in range(34):
        x, y, r = rng.randrange(WIDTH), rng.randrange(40, HEIGHT), rng.randrange(16, 40)
        hall.glow(stepped(np.clip(1 - np.hypot(off(hall, x), (hall.y - y) / 0.6) / r, 0, 1), 3, 0.6) * 0.35, "#fff8ea")
    return hall.picture()


def shaft(width=160, height=160):
    """Ribs of the sun's own shaft, lit by it. Joins on all sides."""
    hall = Hall(["#1a1426", "#241829", "#30202b", "#3d2428", "#4d2a2a", "#5c3329"], lambda x, y: np.clip(1 - abs(x - width / 2) / 90, 0, 0.999) ** 1.2, width, height)
    for x in (14, 34, 126, 146):
        rail = abs(hall.x - x) < 3
        hall.fill(rail, "#1c1524")
        hall.fill(abs(hall.x - x - (2.5 if x < 80 else -2.5)) < 0.6, "#8a5a3c")
    for y in (20, 100):
        rib = abs(hall.y - y) < 4
        hall.fill(rib, "#1c1524")
        hall.fill(rib & (hall.y < y - 3), "#6b4430")
        hall.fill((abs(hall.y - y) < 1) & (hall.x.astype(int) % 16 < 2), "#8a5a3c")
    return hall.picture()


def morning():
    """The first one. Clouds lie at its lower edge."""
    hall = Hall(["#6f93b8", "#93aec4", "#b9c6c6", "#dcd6bf", "#f3e0b0", "#fdeaa9", "#fff4c8"], lambda x, y: np.clip(y / 300 - 0.05, 0, 0.999), WIDTH, HEIGHT)
    rng = random.Random(4)
    for low, color, edge in ((230, "#eadfc4", "#fbf3da"), (276, "#f3e6c4", "#fffbe2"), (318, "#fbf3da", WHITE)):
        for x in range(0, WIDTH, 22):
            y, r = low + rng.randrange(-6, 10), rng.randrange(12, 22)
            hall.fill(np.hypot(off(hall, x), (hall.y - y) / 0.7) < r, edge)
            hall.fill(np.hypot(off(hall, x + 2), (hall.y - y - 3) / 0.7) < r, color)
        hall.fill(hall.y > low + 8, color)
    return hall.picture()


def well(width=56, height=320):
    """Down into that light."""
    hall = Hall(["#93aec4", "#b9c6c6", "#dcd6bf", "#f3e0b0", "#fff4c8"], lambda x, y: 0.99 - y / height * 0.9, width, height)
    hall.beam(width / 2, -20, height, 10, 8, "#ffffff", 0.7)
    return hall.picture()


def far_sun(size=44):
    """What she will set free, small and a long way off."""
    x, y = field(size, size)
    away, angle, out = np.hypot(x, y), np.arctan2(y, x), clear(size, size)
    saw = abs((angle / math.tau * 16) % 1 * 2 - 1)
    out[away < 12 + 3 * saw] = "#8a5630"
    value = np.clip(1.1 - np.hypot(x + 3, y + 3) / 18, 0, 0.999)
    for n, color in enumerate(("#a96a32", "#c08a44", HONEY[2], "#e6b05a")):
        out[(away < 11) & (value >= n / 4)] = color
    for side in (-1, 1):
        eye = np.hypot(x - side * 4.5, y + 0.5)
        out[(abs(eye - 2) < 0.6) & (y > 0)] = "#6b4430"
    out[(abs(np.hypot(x, y - 2) - 3) < 0.6) & (y > 4)] = "#6b4430"
    bars = (away < 20) & (away > 17.6) | (away < 18) & (abs(abs(x) - 7) < 1)
    out[bars], out[bars & (away < 18.4) & (away > 17)] = "#0f1530", "#6b4430"
    return out


def hatch(width=32, height=28):
    """Somebody left a fire behind these bars."""
    x, y = field(width, height, width / 2, 15)
    away, out = np.where(y > 0, np.maximum(abs(x), y), np.hypot(x, y)), clear(width, height)
    for radius, color in ((13, "#2a1a20"), (11, "#1a0f16"), (10, HONEY[1])):
        out[away < radius] = color
    for radius, color in ((9, "#d0661f"), (7.5, FIRE[3]), (5.5, FIRE[4]), (3, FIRE[5])):
        out[(np.hypot(x, y - 5) < radius) & (away < 10)] = color
    out[(away < 10) & (x.astype(int) % 5 == 0) | (away < 10) & (abs(y - 3) < 0.6)] = "#1a0f16"
    return out


def gallery(width=112, height=152):
    """An iron frame with an arch, for a hall to be seen through."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    rise = (width - 16) / 2

    def arch(grow):
        return np.where(y > rise + 8, abs(x - width / 2), np.hypot(x - width / 2, y - rise - 8)) < rise + grow
    out = np.full((height, width), "#1c1524", object)
    turn = np.arctan2(rise + 8 - y, x - width / 2)
    bolts = np.where(y > rise + 8, y % 16 < 2, turn * 9 % 1.57 < 0.2) & arch(5) & ~arch(3)
    out[arch(8) & ~arch(7)], out[bolts], out[arch(1)] = "#6b4430", "#8a5a3c", HONEY[1]
    out[height - 6:], out[height - 6] = "#1c1524", "#6b4430"
    hole = arch(0) & (y < height - 6)
    out[0], out[:, 0] = "#6b4430", "#6b4430"
    for x, y in ((4, 4), (width - 6, 4), (14, 4), (width - 16, 4), (4, 14), (width - 6, 14)):
        out[y:y + 2, x:x + 2] = "#8a5a3c"
    out[hole] = None
    return out


def post(width=20, height=64):
    """An iron column, for the joint where one hall ends beside another. Joins above and below."""
    out = np.full((height, width), "#1c1524", object)
    out[:, 3:7], out[:, width - 3:] = "#261c2e", "#140e1a"
    out[:, 0], out[:, width - 1] = "#6b4430", "#3c2024"
    out[:8], out[0], out[7] = "#2b2233", "#8a5a3c", "#140e1a"
    for y in (3, 24, 44):
        out[y:y + 2, 4:6] = out[y:y + 2, width - 7:width - 5] = "#8a5a3c"
    return out


def foot(height=48, begins=260):
    """Where a cold hall goes on below its picture. It begins that far from the hall's left edge, in pixels."""
    return np.roll(cold(HEIGHT + height)[HEIGHT:], -begins, 1)


def gloom():
    """The same, fading into the hall below it."""
    out = foot(80)
    height, width = out.shape
    y, _ = np.mgrid[0.5:height, 0.5:width]
    deep = stepped(1.1 - y / height, 6, 0.5)
    for n in range(7):
        fades = np.isclose(deep, n / 6)
        out[fades] = [color + f"{255 * n // 6:02x}" for color in out[fades]] if n else None
    return out


def dial(size=272):
    """What a flame that goes round reaches: soot, a rim that still glows, and twelve hours."""
    x, y = field(size, size)
    away, angle, out = np.hypot(x, y), np.arctan2(y, x) / math.tau * 12, clear(size, size)
    hour = abs(angle - np.round(angle)) / 12 * math.tau * away
    out[away < 134], out[(away < 134) & (away > 129)], out[(away < 130) & (away > 128)] = "#2e1a2250", HONEY[0], "#94501f"
    for least, wide, quarter in ((112, 1.6, 1), (100, 3, 3)):
        mark = (away < 126) & (away > least) & (hour < wide) & (np.round(angle) % quarter == 0)
        out[mark] = "#94501f"
    return out


def vein(seed, width=76, height=44):
    """Melt that shines through a crack in the rock."""
    rng, out = random.Random(seed), clear(width, height)

    def crack(x, y, dx, dy, long):
        for i in range(long):
            if not (0 <= round(x) < width and 0 <= round(y) < height):
                return
            out[round(y), round(x)] = EMBERS[max(2, 6 - 4 * i // long)]
            x, y = x + dx, y + dy + rng.choice((-0.7, 0, 0, 0.7))
            if i % 9 == 8:
                dy = rng.choice((-0.5, 0, 0.5))
            if i % 13 == 6:
                crack(x, y, dx * 0.6, rng.choice((-0.9, 0.9)), (long - i) // 2)
    for way in (-1, 1):
        crack(width / 2, height / 2, way, 0.2 * way, width // 2 - rng.randrange(8))
    return out


def buried(seed, width=76, height=44):
    """What the works have lost, lit by the melt below it: a gear, ingots, a chain."""
    out = clear(width, height)
    y, x = np.mgrid[0:height, 0:width].astype(float)
    dark, dim, warm = "#2a1a26", "#3d2630", HONEY[0]

    def outlined(shape):
        inner = shape.copy()
        inner[1:-1, 1:-1] = shape[1:-1, 1:-1] & shape[:-2, 1:-1] & shape[2:, 1:-1] & shape[1:-1, :-2] & shape[1:-1, 2:]
        edge = shape & ~inner
        out[inner] = dark
        out[edge] = dim
        lit = edge & (y > height / 2)
        out[lit] = warm
        out[lit & (y > height * 0.66)] = EMBERS[5]

    if seed == 0:
        r, turn = np.hypot(x - 38, y - 22), np.arctan2(y - 22, x - 38)
        outlined((r < 17 + 3.5 * (np.cos(turn * 10) > 0)) & (r > 6) & ~((r > 9) & (r < 13) & (np.abs(np.sin(turn * 2)) > 0.35)))
    elif seed == 1:
        for px, py in ((14, 28), (32, 28), (50, 28), (23, 18), (41, 18), (32, 8)):
            outlined((np.abs(x - px - 6) < 8 - (py + 8 - y) * 0.25) & (y >= py) & (y < py + 9))
    else:
        for n in range(6):
            cx, cy = 9 + 11.5 * n, 20 + 6 * math.sin(n * 0.9)
            r = np.hypot((x - cx) / (8 if n % 2 == 0 else 7), (y - cy) / (5 if n % 2 == 0 else 2.4))
            outlined((r < 1) & (r > (0.55 if n % 2 == 0 else 0)))
    return out


def melt(width=64, height=320):
    """Melt that rises, from its surface down."""
    hall = Hall([FIRE[4], FIRE[3], FIRE[3], "#e07a2a", "#e07a2a", "#d0661f", "#d0661f", HONEY[1], HONEY[1], "#6e3620", HONEY[0]], lambda x, y: (y / height) ** 0.6, width, height)
    rng = random.Random(3)
    for _ in range(60):
        x, y, long = rng.randrange(width), 6 + int(rng.random() ** 1.6 * 200), rng.randrange(6, 20)
        hall.fill((np.floor(hall.y) == y) & ((hall.x - x) % width < long), FIRE[4] if y < 40 else FIRE[3] if y < 110 else HONEY[1])
    return hall.picture()


def surface(frames=8, width=32):
    """Its crust of light."""
    def draw(n):
        out = clear(width, 4)
        for x in range(width):
            high = round(1 + math.sin((x + 4 * n) / 32 * math.tau) * 0.9 + 0.4 * math.sin(x / 8 * math.tau))
            out[high:, x], out[high, x] = FIRE[5], WHITE
        return out
    return Clip([draw(n) for n in range(frames)], 7, True)


def thin_chain():
    return art("""
        .aa.
        a..b
        a..b
        a..b
        .ab.
        .ab.""", a="#0f1530", b="#3a3450")


def hand():
    """A child's, in soot."""
    return art("""
        ..a.a....
        .aa.a.a..
        .aa.aaa..
        .aaaaaa..
        a.aaaaa..
        aaaaaaa..
        .aaaaa...
        ..aaa....""", a="#241a22")


def pictures():
    return {"cold": cold(), "heat": heat(), "falls": falls(), "soot": soot(), "ash": ash(), "works": works(), "mouth": mouth(), "steam": steam(), "shaft": shaft(),
            "morning": morning(), "well": well(), "wheel": turning(12, 176, 14, ("#1a0f17", HONEY[1])), "farSun": far_sun(), "hatch": hatch(), "gallery": gallery(), "melt": melt(), "surface": surface(), "sleeper8x4": jelly(8, 4, "asleep"), "sleeper4x4": jelly(4, 4, "asleep"), "sleeper6x6": jelly(6, 6, "asleep"),
            **{f"vein{n}": vein(n) for n in range(4)}, **{f"buried{n}": buried(n) for n in range(3)}, "thinChain": thin_chain(), "hand": hand(),
            "post": post(), "foot": foot(), "gloom": gloom(), "dial": dial()}


SHEETS = {"furnaceHalls": pictures}
