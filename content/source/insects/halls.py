"""What gives each hall of the insects its light: pictures as large as a hall, to be set behind the play."""
import random

from common.bees import nest
from common.kit import *
from common.limbs import stepped
from lit import Hall, rgb
from sheet import Clip

from .scenery import cells
from .soil import BRICK
from .wings import butterfly

FOREST, HONEY, FIRE, MOSS, WATER = palette.FOREST, palette.HONEY, palette.FIRE, palette.MOSS, palette.WATER
WARM = [HONEY[1], "#bf7429", HONEY[2], "#e6ab45", FIRE[4], "#fcd882", FIRE[5]]


def aside(x, middle, wide=160):
    """How far x lies from the middle of the nearest of the pictures that stand side by side."""
    return abs((x - middle + wide / 2) % wide - wide / 2)


def trunk(hall, x, wide, body, light, lean=0.0, seed=0, flare=0.0):
    height = hall.image.shape[0]
    down = hall.y / height
    half = wide * (0.82 + 0.18 * down) / 2 + flare * np.clip(down - 0.8, 0, 1) ** 2 * 30
    middle = x + lean * down + 1.5 * np.sin(hall.y / 29 + seed) + 0.6 * np.sin(hall.y / 7 + seed * 3)
    hall.fill(abs(hall.x - middle) < half, body)
    hall.fill((hall.x - middle < half) & (hall.x - middle > half - 1.3 - (wide > 10)), light)


def leaves(hall, spots, colors):
    """Crowns; colours: their shadow, body and light."""
    for dx, dy, share, color in ((0, 2, 1, colors[0]), (0, 0, 0.9, colors[1]), (1.5, 1.5, 0.55, colors[2])):
        for n, (x, y, r) in enumerate(spots):
            if color != colors[2] or n % 2:
                hall.fill(np.hypot(hall.x - x - dx, (hall.y - y - dy) / 0.8) < r * share, color)


def glade():
    """Green air, lit by a lamp that hangs at 112, 108."""
    hall = Hall([FOREST[1], "#3d6e5d", FOREST[2], "#6b9670", FOREST[3], "#b3cb8e", "#d9dfa0", "#f3ecb8"],
                lambda x, y: 1.08 - np.hypot(aside(x, 112), (y - 108) * 0.85) / 190)
    for n, (x, wide) in enumerate(((18, 5), (40, 4), (62, 6), (84, 4), (140, 5))):
        trunk(hall, x, wide, "#7ba17a", "#b3cb8e", (n % 3 - 1) * 5, n)
    for n, (x, wide) in enumerate(((30, 11), (150, 12))):
        trunk(hall, x, wide, FOREST[2], FOREST[3], (n % 3 - 1) * 4, n + 20, 3)
    leaves(hall, [(x, 250 + (x * 5 % 9), 11 + x % 7) for x in range(0, 172, 12)], ("#3d6e5d", FOREST[2], "#5d8c6b"))
    leaves(hall, [(x, 284 + (x * 7 % 11), 14 + x % 7) for x in range(0, 172, 13)], (FOREST[1], "#346358", "#3d6e5d"))
    hall.fill(hall.y > 292 + 4 * np.sin(hall.x / 9), FOREST[1])
    leaves(hall, [(x, 2 + (x * 11 % 13) - x / 14, 15 - x / 20) for x in range(-4, 172, 9)], ("#10262c", FOREST[0], "#1d4042"))
    return hall.picture()


def leaf():
    """One leaf with the light behind it. Something has eaten through it, and through each hole falls a beam."""
    hall = Hall(["#10302f", "#17403a", MOSS[1], "#2a5f45", "#387249", "#4e8a50", "#6aa65a"],
                lambda x, y: 0.95 - np.hypot(aside(x, 60), aside(y, 90, 336)) / 300)

    def vein(x0, y0, x1, y1, wide=1.3):
        long = math.hypot(x1 - x0, y1 - y0)
        ux, uy = (x1 - x0) / long, (y1 - y0) / long
        way = ((hall.x - x0) * ux + (hall.y - y0) * uy) / long
        off = -(hall.x - x0) * uy + (hall.y - y0) * ux - 10 * way ** 2 * (1 if x1 > x0 else -1)
        inside, wide = (way > 0) & (way < 1), wide * (1 - 0.8 * way)
        hall.fill(inside & (abs(off - 1.5) < wide + 0.5), MOSS[0], 0.6)
        hall.fill(inside & (abs(off) < wide), "#8fc069")

    def rib(y):
        return 66 + 9 * np.sin(y * math.tau / 336)

    for y in range(-34, 400, 42):
        for side in (-160, 0, 160):
            vein(rib(y) + side, y, rib(y) + side + 82, y - 46)
            vein(rib(y) + side, y, rib(y) + side - 82, y - 46)
    hall.fill(abs(hall.x - rib(hall.y) - 2) < 3.6, MOSS[0], 0.6)
    hall.fill(abs(hall.x - rib(hall.y)) < 3, MOSS[4])
    holes = (116, 74, 15), (128, 86, 10), (20, 150, 12), (12, 160, 8), (104, 200, 9)
    for grow, color in ((2, MOSS[0]), (0, "#f3ecb8")):
        for x, y, r in holes:
            hall.fill(np.hypot(hall.x - x, hall.y - y) < r + grow, color)
    for x, y, lean in ((120, 78, -0.5), (18, 153, 0.42), (104, 200, -0.3)):
        for side in (-160, 0, 160):
            hall.lamp(x + side, y, 44, "#f3ecb8", 0.3, 4)
        hall.beam(x, y, y + 130, 9, 5, "#f3ecb8", 0.4, lean)
    return hall.picture()


def jar():
    """Pale glass, with holes in its lid for air. Leaves stand outside, out of focus. Nobody is home."""
    hall = Hall(["#8fa79a", "#a6baa8", "#bccbb6", "#cfdac4", "#dfe6d2"], lambda x, y: 1 - abs(x - 80) / 130 - abs(y - 120) / 500)
    for x, y, r in ((20, 190, 40), (144, 140, 36), (130, 240, 46), (30, 90, 26)):
        for share in (1.0, 0.86):
            hall.fill(np.hypot((hall.x - x) / (r * share), (hall.y - y) / (r * 0.55 * share)) < 1, "#7b9a8a", 0.25)
    for x in (34, 64, 96, 126):
        hall.beam(x, 34, 320, 5, 16, "#fffbe6", 0.5, 0.08, 0.5)
    for x, wide, color in ((15, 3, "#f4f8ea"), (20, 1, "#f4f8ea"), (137, 5, "#eef4e2"), (144, 1, WHITE)):
        hall.fill((hall.x > x) & (hall.x < x + wide) & (hall.y > 60) & (hall.y < 300), color, 0.7)
    lid = hall.y < 34
    for n, color in enumerate(("#1a2229", "#6d7b78", "#56646a", "#3f4c55", "#2d3a40")):
        hall.fill(lid & (hall.y > (0, 8, 14, 21, 28)[n]), color)
    hall.fill(lid & (hall.y > 8) & (hall.x.astype(int) % 8 == 0), "#2d3a40")
    hall.fill(lid & (hall.y > 8) & (hall.x.astype(int) % 8 == 1), "#7f8d88")
    for x in (34, 64, 96, 126):
        hall.fill((abs(hall.x - x) < 4) & lid & (hall.y > 27), "#fffbe6")
    hall.fill((hall.y > 33) & (hall.y < 35), "#222d35")
    return hall.picture()


def moth(frames=12):
    """A shadow on dull glass, twice as large as who throws it."""
    def draw(n):
        wide = 0.62 + 0.38 * math.cos(math.tau * n / frames)
        body = np.kron((butterfly(max(0.3, wide)) != None).astype(int), np.ones((2, 2), int)) > 0  # noqa: E711 (elementwise)
        return np.where(body, "#7b9a8aa0", None)
    return Clip([draw(n) for n in range(frames)], 7, True)


def worms(frames=8, width=160, height=200):
    """A sky below the ground: threads with a light at their ends, each with a breath of its own."""
    rng = random.Random(6)
    threads = []
    for x in range(2, width - 2):
        if rng.random() < 0.66:
            near = rng.random() < 0.42
            threads.append((x, int(rng.random() ** 1.6 * (150 if near else 90)) + 8, near, rng.randrange(frames)))

    def draw(n):
        out = clear(width, height)
        for x, long, near, phase in threads:
            for y in range(0, long, 1 if near else 2):
                out[y, x] = (WATER[2] if near else WATER[1]) + f"{round(50 + 100 * y / long):02x}"
            bright = (n + phase) % frames < frames * 0.7
            if near and bright:
                for i, j in ((-1, 0), (1, 0), (0, -1), (0, 2), (-1, 1), (1, 1)):
                    if 0 <= x + i < width:
                        out[long + j, x + i] = WATER[3] + "60"
            out[long, x] = (WATER[4] if near else WATER[2]) if bright else WATER[2]
            if near:
                out[long + 1, x] = WATER[3] if bright else WATER[1]
        return out
    return Clip([draw(n) for n in range(frames)], 4, True)


def lake():
    """The air below the worms, and the water in which they stand once more, from 226 on."""
    hall = Hall(["#060b16", "#081020", "#0a152a", "#0d1c34", "#11283f", "#15374a"], lambda x, y: np.clip(y / 226, 0, 1) ** 2)
    hall.lamp(80, 120, 120, WATER[1], 0.25)
    rng, water = random.Random(6), hall.y > 226
    hall.fill(water, "#0c2236")
    hall.fill(water & (hall.y > 270), "#0a1b2e")
    for _ in range(120):
        x, down = rng.randrange(2, 158), int(rng.random() ** 0.7 * 100)
        spot = (abs(hall.x - x) < 1) & (abs(hall.y - 232 - down) < 1.5 + rng.random() * 2)
        hall.fill(spot, WATER[rng.choice((1, 1, 2, 3))], 0.7 - down / 200)
    for y, x, wide in ((226, 0, 160), (240, 30, 22), (252, 84, 30), (276, 44, 36), (304, 70, 40)):
        hall.fill((abs(hall.y - y - 0.5) < 0.6) & (hall.x > x) & (hall.x < x + wide), WATER[2], 0.6)
    return hall.picture()


def honey():
    """What stands behind the arches of old walls: whoever walks before it is a shadow."""
    hall = Hall(WARM, lambda x, y: 1.0 - np.hypot(aside(x, 72) * 0.9, y - 130) / 230)
    for n, (x, wide) in enumerate(((26, 6), (60, 5), (96, 7), (134, 5))):
        trunk(hall, x, wide, HONEY[2], "#fcd882", (n % 3 - 1) * 5, n + 4)
    leaves(hall, [(x, 290 + (x * 5 % 9), 13) for x in range(0, 172, 12)], ("#8a4a22", HONEY[1], "#bf7429"))
    hall.fill(hall.y > 300, "#8a4a22")
    return hall.picture()


def arch(width=80, height=44):
    """The upper part of an arch in an old wall, to hang below its stones."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    away = np.hypot(x - width / 2, y - height)
    out = np.full((height, width), BRICK[2], object)
    out[(y.astype(int) % 8 == 7) | ((x.astype(int) + (y // 8).astype(int) % 2 * 8) % 16 == 0)] = BRICK[1]
    ring = away < width / 2 + 2
    out[ring], out[ring & ((np.arctan2(height - y, x - width / 2) * 5) % 1 < 0.13)] = BRICK[3], BRICK[1]
    out[away < width / 2 - 5], out[away < width / 2 - 6] = FIRE[4], None
    return out


def tree():
    """Inside the tree: wood, and the light of the great nest in rays from above. Its middle hangs at 80, 56."""
    hall = Hall(["#2a161d", "#3d1f20", HONEY[0], "#7a3f22", HONEY[1], "#bf7429", HONEY[2], FIRE[4]], lambda x, y: 1.05 - np.hypot(x - 80, y - 60) / 270)
    fibre = ((hall.x + 4 * np.sin(hall.y / 31 + hall.x / 20)).astype(int) % 7 == 0) & (np.sin(hall.y / 17 + hall.x) > -0.4)
    hall.image[fibre] *= 0.8
    turn, away = np.arctan2(hall.x - 80, hall.y - 60), np.hypot(hall.x - 80, hall.y - 60)
    for angle, wide in ((-0.42, 0.06), (-0.2, 0.04), (0.03, 0.07), (0.26, 0.05), (0.46, 0.04)):
        hall.glow(stepped((abs(turn - angle) < wide) * np.clip(1.1 - away / 290, 0, 1) * (hall.y > 70), 6) * 0.45, FIRE[5])
    hall.lamp(80, 62, 110, FIRE[4], 0.5, 6)
    hall.lamp(80, 62, 70, FIRE[5], 0.5, 4)
    return hall.picture()


def shaft(height=432):
    """A black hole in the ground, with roots on its walls that only a lamp can show. It goes on below itself without a seam."""
    hall = Hall(["#06080e", "#080b12", "#0a0e16"], lambda x, y: 0.5 + 0.4 * np.sin(y * math.tau * 2 / height), height=height)
    rng = random.Random(3)
    for x, top, wide, long, drift in (
            (20, 290, 4, 260, 0.1), (54, 60, 4, 170, 0.1), (104, 370, 4, 220, -0.1), (66, 190, 2.5, 150, 0.2), (128, 170, 3, 330, -0.05)):
        for y in range(long):
            drift = drift * 0.95 + rng.uniform(-0.1, 0.1)
            x += drift
            half = wide * min(y / 50, 1 - y / long) ** 0.7 / 2
            hall.image[(top + y) % height, max(0, int(x - half)):int(x + half) + 1] = rgb("#241f24")
    return hall.picture()


def nursery(size=20):
    """A comb full of light. Whatever sleeps in it is a shadow; some cells are closed, and few are empty."""
    hall = Hall(["#6a371f"], None, 8 * size, 12 * size)
    x, y, away = cells(hall.x, hall.y, size)
    kind = (np.rint(x / size) % 8 * 7 + np.rint(y / size / 1.5) % 8 * 5) % 9
    for n, color in enumerate((HONEY[1], "#bf7429", HONEY[2], "#dc9d3e", "#e6ab45")):
        hall.fill((away < 0.88 - n * 0.15) & (kind != 3), color)
    hall.fill((away < 0.88) & (kind == 3), "#7a3f22")
    hall.fill((away < 0.74) & (kind == 5), "#bf7429")
    dx, dy = hall.x - x, hall.y - y
    curled = (abs(np.hypot(dx, dy * 1.1) - size * 0.36) < size * 0.17) & ((dx < 0) | (abs(dy) > size * 0.16))
    hall.fill(curled & ((kind == 0) | (kind == 7)), "#a8622a")
    return hall.picture()


def roots(height=240):
    """Below a tree: far roots, then near ones, that grope for the ground."""
    shades = ["#101c22", "#14252a", "#1a3032", "#223d3a", "#2d4c43"]
    hall = Hall(shades, lambda x, y: 0.95 - y / height * 0.9, height=height)
    rng = random.Random(12)
    for body, light, wide, count in (
            ("#1f3835", "#2b4a42", 7, 9), ("#3f4a3c", "#5f6b4e", 9, 6), ("#5a5140", "#8a7a56", 6, 5)):
        for n in range(count):
            start, long = (n + rng.random() * 0.7) * 160 / count, height * rng.uniform(0.45, 0.95)
            lean = rng.uniform(-0.25, 0.25)
            middle = start + lean * hall.y + 5 * np.sin(hall.y / 19 + n * 2) + 2 * np.sin(hall.y / 7 + n)
            half = wide / 2 * np.clip(1 - hall.y / long, 0, 1) ** 0.6
            off = (hall.x - middle + 80) % 160 - 80
            hall.fill(abs(off) < half, body)
            hall.fill((off < half) & (off > half - 1.4) & (half > 1.2), light)
    return hall.picture()


def post(width=12, height=96):
    """Roots that grew together, where one hall ends and the next begins."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = clear(width, height)
    for n, (body, light) in enumerate((("#2b3a35", "#3d4f42"), ("#3a4a3e", "#5d6d52"), ("#3a4a3e", "#5d6d52"))):
        middle = width / 2 + (width / 2 - 2.6) * np.sin(math.tau * (y / height + n / 3))
        off = x - middle
        out[abs(off) < 2.4], out[(off > 1) & (off < 2.4)] = body, light
    return out


def bough(width=160, height=27):
    """A branch full of ivy, that grew from wall to wall where one hall ends above the next."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = clear(width, height)
    rng = random.Random(9)
    for n, (body, light) in enumerate((("#2b3a35", "#3d4f42"), ("#3a4a3e", "#5d6d52"), ("#3a4a3e", "#5d6d52"))):
        off = y - 9 - 3.4 * np.sin(math.tau * (x / width * 2 + n / 3))
        out[abs(off) < 2.8], out[(off > -2.8) & (off < -1.4)] = body, light
    for shade, light, longest in ((FOREST[0], "#1d4042", 24), ("#234a44", "#346358", 17)):
        for start in range(0, width, 5):
            long = rng.randrange(6, longest)
            out[5:2 + long, start] = shade
            for down in range(0, long, 3):
                i, j = start + rng.randrange(-2, 3), 5 + down + rng.randrange(-4, 2)
                for dx, dy in (-2, 0), (-1, -1), (-1, 0), (-1, 1), (0, -1), (0, 0), (0, 1), (0, 2), (1, -1), (1, 0), (1, 1), (2, 0):
                    out[j + dy, (i + dx) % width] = light if dy < 0 else shade
    return out


def great_nest():
    """Fills two thirds of the view's width."""
    return over(nest(3, False, scale=2.4), nest(3, True, scale=2.4))


def pictures():
    return {"greatNest": great_nest()} | {picture.__name__: picture() for picture in (
        moth, worms, glade, leaf, jar, lake, honey, arch, tree, shaft, nursery, roots, post, bough)}


SHEETS = {"nestHalls": pictures}
