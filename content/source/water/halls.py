"""What gives each hall of the well its light: pictures as large as a hall, to be set behind the play.

What is tiled joins left and right; the curtain also above and below.
"""
import random

from PIL import Image

from backgrounds import dithered
from common.kit import *
from common.limbs import stepped
from sheet import Clip

from .backdrop import MIST, sunken_moon
from .seahorse import seahorse
from .sleeper import SHADOW, sleeper
from .stone import TEAL

WATER, NIGHT = palette.WATER, palette.NIGHT
FALLING = ["#1b748f", "#21829a", "#288fa5", "#2f9caf", "#38a8b7", "#45b4bf", "#54bfc5"]
PALE = ["#5f93a0", "#7fb0b5", "#9cc8c6", "#b6dad4", "#cbe8df", "#dcf4ea"]
GLOWING = ["#1d7f93", WATER[2], "#43b5bb", "#62cbc8", WATER[3], "#9be9da", "#bdf6e6", WATER[4]]
INK = "#0a0f1d"


def strands(width, height, colors, long=(14, 60), seed=4):
    """Falling water, still. It joins above and below."""
    rng, out = random.Random(seed), np.full((height, width), colors[2], object)
    for x in range(width):
        y, end = rng.randrange(height), 0
        while end < height:
            length = rng.randrange(*long)
            out[np.arange(y + end, y + end + length) % height, x] = rng.choice(colors)
            end += length
    return out


def folds(width, height, colors, glints, seed=4):
    """Falling water before which small things are seen: wide folds, and threads that hardly differ from their fold."""
    rng, out = random.Random(seed), np.empty((height, width), object)
    for x in range(width):
        turn = 2 * math.pi * x / width
        fold = 0.5 + 0.24 * math.sin(3 * turn) + 0.16 * math.sin(5 * turn + 2) + 0.1 * math.sin(11 * turn + 1)
        y, end = rng.randrange(height), 0
        while end < height:
            length = rng.randrange(16, 60)
            tone = round(fold * (len(colors) - 1) + rng.choice((-1.2, 0, 0, 1.2)))
            out[np.arange(y + end, y + end + length) % height, x] = colors[min(max(tone, 0), len(colors) - 1)]
            end += length
    for color, length in glints:
        y = rng.randrange(height)
        out[np.arange(y, y + length) % height, rng.randrange(width)] = color
    return out


def curtain(frames=24):
    """A fall as wide as the world."""
    still = folds(64, 96, FALLING, [("#66cbcb", 18)] * 6 + [(WATER[3], 12)] * 3)
    return Clip([np.roll(still, 4 * n, 0) for n in range(frames)], 16, True)


def arch(frames=16, width=44, height=132):
    """The same fall, seen through a round arch from a still room."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    r, still = width / 2, strands(width, 64, ["#4cbcc0", "#5cc6c6", "#5cc6c6", "#6cd1cb", WATER[3]], (12, 40), 9)
    away = np.where(y > r, abs(x - r), np.hypot(x - r, y - r))

    def draw(n):
        out = clear(width, height)
        out[away < r] = "#23364f"
        out[(away < r) & (away > r - 2)] = "#3d7383"
        hole = away < r - 4
        out[hole] = np.tile(np.roll(still, 4 * n, 0), (3, 1))[:height][hole]
        for i in range(6, width - 6):
            high = round(3 + 1.5 * math.sin(i * 1.1 + n * math.pi / 4))
            out[height - high:, i], out[height - high, i] = WATER[3], WATER[4]
        return out
    return Clip([draw(n) for n in range(frames)], 14, True)


def mirror(frames=8, width=128, height=104):
    """A pool so still that the light of the fall stands in it once more. It is drawn from its surface down."""
    y, x = np.mgrid[0:height, 0:width]
    light = strands(width, height, ["#1d5a6e", "#2f7888", "#3f8f99", "#5cb3b5"], (10, 30), 3)
    rng = random.Random(8)
    shifts = [rng.choice((0, 0, 1)) * rng.choice((-1, 1)) for _ in range(height)]

    def draw(n):
        out = dithered(np.clip(y / height, 0, 0.999), ["#16324c", "#132b44", "#10243b", "#0e1e33"])
        for row in range(height):
            sway = round(shifts[row] * math.sin(math.tau * (n / frames + row / 17)) * 1.6)
            reach = 15 - row * 0.04
            columns = np.nonzero(abs(np.arange(width) - width / 2 - sway) < reach)[0]
            if row % 9 != 7:
                out[row, columns] = light[row, columns]
        out[0] = NIGHT[6]
        return out
    return Clip([draw(n) for n in range(frames)], 6, True)


def mist(width=124, height=336):
    """Arches in a light that has no place, with the oars of somebody very small leaning among them."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = dithered(np.clip(y / height * 0.9 + 0.1, 0, 0.999), PALE)

    def arches(top, span, pier, wall, edge):
        rise, down, middle = (span - pier) / 2, y - top, x % span - span / 2
        hole = (abs(middle) < rise) & (down > 6 + rise) | (np.hypot(middle, down - 6 - rise) < rise)
        solid = (down >= 0) & ~hole
        out[solid] = wall
        out[solid & ~np.roll(solid, 1, 0)] = edge
        out[solid & np.roll(hole, -1, 0) & (down < rise + 8)] = edge
    arches(56, 31, 6, "#8dbdbf", "#b6dad4")
    arches(146, 62, 12, "#6aa0aa", "#9cc8c6")
    for at, lean, top in ((30, 0.07, 176), (94, -0.06, 160)):
        middle = at + (y - 250) * lean
        out[(abs(x - middle) < 1.5) & (y > top)] = "#5a8f9c"
        out[np.hypot((x - middle) / 6, (y - top) / 22) < 1] = "#5a8f9c"
        out[(np.hypot((x - middle) / 6, (y - top) / 22) < 1) & (x - middle < -2)] = "#76a9b2"
    haze = stepped(np.clip((y - 190) / 220, 0, 1), 6, 0.6)
    for step in range(1, 7):
        for color in set(out[abs(haze - step / 6) < 0.01]):
            out[(abs(haze - step / 6) < 0.01) & (out == color)] = between(color, "#e4f8ef", step / 6)
    return out


def between(a, b, share):
    return "#%02x%02x%02x" % tuple(round(v + (w - v) * share) for v, w in zip(palette.rgba(a)[:3], palette.rgba(b)[:3]))


def depths(width=64, height=336):
    """Water that is lit from below: whoever crosses it is a shadow, and so is what sleeps in it."""
    y, x = np.mgrid[0:height, 0:width]
    return dithered(np.clip(y / 210 * 0.9 + 0.06, 0, 0.999), GLOWING)


def giant(frames=8):
    """A sea horse as long as the hall. Only its eye is awake."""
    def draw(n):
        whole = seahorse(n / frames, skin=["x"] * 5, lamp=False)
        mask = Image.fromarray(np.where(whole == None, 0, 255).astype(np.uint8))  # noqa: E711 (elementwise)
        body = np.array(mask.resize((whole.shape[1] * 3, whole.shape[0] * 3), Image.BICUBIC)) > 120
        out, inner = clear(*body.shape[::-1]), body
        for _ in range(3):
            inner = ~grown(~inner)
        out[body], out[inner] = "#16506a", "#123f58"
        out[body & ~np.roll(body, -1, 0)] = "#2c7f90"
        x, y = field(*body.shape[::-1], 24.2 * 3, 12 * 3)
        if n != 5:
            out[np.hypot(x, y) < 3] = palette.FIRE[5]
        return out
    return Clip([draw(n) for n in range(frames)], 4, True)


def great_moon(frames=8):
    """The landmark, and the sleeper before it."""
    def draw(n):
        out = sunken_moon(n, 64, frames, -76, 168)
        return paste(out, sleeper(SHADOW, "#3f9fa6", 1.6 * math.sin(math.tau * n / frames)), 48, 34)
    return Clip([draw(n) for n in range(frames)], 5, True)


def rising_light(width=128, height=224):
    """It stands over an open well, wider towards the top, where it ends."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    power = np.zeros((height, width))
    for spread, bright in ((0.2, 0.34), (0.1, 0.3), (0.02, 0.36)):
        half = 26 + (height - y) * spread
        power += np.clip((half - abs(x - width / 2)) / 12, 0, 1) * np.clip(y / height, 0, 1) ** 1.5 * bright
    steps, out = stepped(power, 9, 0.5), clear(width, height)
    for n in range(1, 10):
        out[abs(steps - n / 9) < 0.01] = f"#76dbd0{n * 17:02x}"
    return out


def hook():
    """Two posts and a beam over the well. What hung there is gone."""
    out = clear(104, 96)
    for x in (10, 88):
        out[8:, x:x + 6] = INK
        out[8:, x + (5 if x < 50 else 0)] = WATER[1]
    out[2:9, 2:102], out[8, 2:102], out[2, 2:102] = INK, palette.WELL[3], "#16233c"
    out[9:50, 51:53] = INK
    x, y = field(104, 96, 52, 54)
    ring = (np.hypot(x, y) < 5.5) & (np.hypot(x, y) > 3) & ~((x < 0) & (y < 1))
    out[ring] = INK
    return out


def bell(frames=12):
    """It is up, and swings. 52 x 64."""
    def draw(n):
        out, lean = clear(64, 72), math.sin(math.tau * n / frames)
        y, x = np.mgrid[0.5:72, 0.5:64]
        x = x - 32 - lean * (y - 4) * 0.09
        half = np.interp(y[:, 0], [10, 13, 19, 38, 49, 54], [3, 8, 11.5, 14.5, 22, 23])[:, None]
        whole = (abs(x) < half) & (y > 10) & (y < 54)
        out[(np.hypot(x, y - 7) < 5) & (np.hypot(x, y - 7) > 2.6)] = "#27606f"
        out[np.hypot(x + lean * 7, y - 56) < 4.5] = "#27606f"
        out[whole] = dithered(np.clip(0.98 - abs(x / half + 0.3) * 0.95, 0, 0.999), ["#27606f", "#3f8f99", WATER[3], "#b9f0e2", WHITE])[whole]
        out[whole & (~np.roll(whole, 1, 1) | ~np.roll(whole, -1, 1) | (y > 52) | (abs(y - 39) < 1) | (abs(y - 20) < 1))] = "#27606f"
        return out
    return Clip([draw(n) for n in range(frames)], 9, True)


def rings(frames=9, size=208):
    """Sound that one sees: rings of light, one after the other."""
    x, y = field(size, size)
    away = np.hypot(x, y)

    def draw(n):
        out = clear(size, size)
        for ring in range(3):  # each goes on where the one before it began
            way = (n / frames + ring) / 3
            wide = 1.5 + 2 * way
            out[abs(away - 24 - 78 * way) < wide] = f"#ffffff{round(190 * (1 - way) ** 0.8):02x}"
        return out
    return Clip([draw(n) for n in range(frames)], 9, True)


def night(width=128, height=224):
    """No moon above the well: its light comes out of the ground."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    out = dithered(np.clip(y / height, 0, 0.999), ["#0a0e1c", "#0c1222", "#0e172b", "#101d34", "#12243f"])
    rng = random.Random(5)
    for _ in range(46):
        out[int(rng.random() ** 1.3 * height * 0.8), rng.randrange(width)] = NIGHT[rng.choice((4, 4, 5, 6))]
    for at, up, wide in ((12, 40, 30), (52, 26, 26), (98, 52, 34)):  # far hills
        away = np.minimum(abs(x - at), width - abs(x - at))
        out[np.hypot(away / wide, (y - height - 6) / up) < 1] = "#101c33"
    for at, tall in ((30, 44), (78, 60), (86, 36)):  # what is left of an aqueduct
        out[height - tall:, at:at + 5], out[height - tall:, at + 4] = "#0d172b", "#16294a"
    return out


def chamber(width=160, height=336, top=176):
    """Where the moon sank: rays stand over its water, arches behind them."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    cx, cy = width / 2, top + 82
    out = dithered(np.clip(1.1 - np.hypot(x - cx, (y - cy) * 0.86) / 250, 0, 0.999) ** 1.3, MIST)
    middle, down = (x + 5) % 30 - 15, y - 20
    hole = (abs(middle) < 11.5) & (down > 17.5) | (np.hypot(middle, down - 17.5) < 11.5)
    wall = (down >= 0) & ~hole
    out[wall], out[wall & ~np.roll(wall, 1, 0)], out[wall & np.roll(hole, -1, 0) & (down < 26)] = "#12304a", "#1e5167", "#1e5167"
    turn, away = np.arctan2(x - cx, cy - y), np.hypot(x - cx, y - cy)
    for angle, wide, power in ((-0.36, 0.04, 0.3), (-0.15, 0.025, 0.3), (0.02, 0.09, 0.42), (0.24, 0.03, 0.3), (0.42, 0.04, 0.24)):
        steps = np.round(stepped((abs(turn - angle) < wide) * np.clip(1.1 - away / 260, 0, 1), 6) * 6)
        for step in range(1, 7):
            for color in set(out[steps == step]):
                out[(steps == step) & (out == color)] = between(color, WATER[3], power * step / 6)
    sea = dithered(np.clip(1 - np.hypot(x - cx, y - cy) / 130, 0, 0.999), ["#0e2740", "#13425f", "#175470", "#1c6a82", "#258394", "#349ca5"])
    out[y > top] = sea[y > top]
    return out


def daybreak(width=160, height=336):
    """The bell is up: white around it, and mint as far as one sees. Above, it fades into the dark."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    near = 1.12 - np.hypot(x - width / 2, y - 54) / 240
    return dithered(np.clip(near * np.minimum(1, y / 48), 0, 0.999), ["#14323f", "#1f5c6c", "#2f8c98", "#49a9ad", "#6cc5c1", "#93ddd2", "#b9f0e2", "#dcfcf1", WHITE])


def surface(frames=8, width=32):
    """A line of light that runs along still water. Its lower edge is the water's."""
    def draw(n):
        out = clear(width, 4)
        for x in range(width):
            crest = (x + 4 * n) % 32
            high = 0 if crest < 9 else 1 if crest < 22 else 2
            out[high, x], out[high + 1, x] = NIGHT[7] if crest in (3, 4, 5, 6) else WATER[4], WATER[3]
        return out
    return Clip([draw(n) for n in range(frames)], 7, True)


def span(width=72, height=36):
    """An arch below an aqueduct's deck, from pier to pier."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    hole = np.hypot(x - width / 2, y - height) < width / 2 - 9
    out = np.full((height, width), TEAL[2], object)
    out[np.hypot(x - width / 2, y - height) < width / 2 - 3] = TEAL[3]
    turn = np.arctan2(height - y, x - width / 2) * 9
    out[(np.hypot(x - width / 2, y - height) < width / 2 - 3) & (turn % 1.57 < 0.22)] = TEAL[1]
    out[np.hypot(x - width / 2, y - height) < width / 2 - 8] = TEAL[5]
    out[hole] = None
    return out


def jamb(width=10, height=24):
    """Dressed stone where a bright hall opens in a dark wall. It joins above and below."""
    out = np.full((height, width), "#23364f", object)
    out[:, [0, -1]], out[:, [1, -2]] = "#16263c", "#3d7383"
    out[0, 1:-1], out[1, 1:-1] = "#16263c", "#3d7383"
    return out


def dusk(width=8, height=56):
    """Where a coloured wall goes over into a plain one: nothing above, all of the colour below."""
    steps = 14
    out = np.full((height, width), None, object)
    for y in range(height):
        out[y] = f"{WHITE}{round(255 * (y * steps // height + 1) / (steps + 1)):02x}"
    return out


def pictures():
    return {"curtain": curtain(), "arch": arch(), "mirror": mirror(), "giant": giant(), "moon": great_moon(), "bell": bell(), "surface": surface(),
            "mist": mist(), "depths": depths(), "risingLight": rising_light(), "hook": hook(), "night": night(), "chamber": chamber(),
            "daybreak": daybreak(), "span": span(), "jamb": jamb(), "dusk": dusk()}


SHEETS = {"wellHalls": pictures, "bellRings": lambda: {"rings": rings()}}
