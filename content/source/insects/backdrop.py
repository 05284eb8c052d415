"""Draws what lies behind this place: green air, trunks, small nests on threads, and the great one, which cannot be reached.

All layers but the great nest join seamlessly left and right.
"""
import random

from backgrounds import disc, dithered, wrapped
from common.bees import nest
from common.kit import *
from common.limbs import stepped
from sheet import Clip

WIDTH = 512
FOREST, HONEY, FIRE, MOSS = palette.FOREST, palette.HONEY, palette.FIRE, palette.MOSS
AIR = ["#0d1c24", "#122a33", "#163039", FOREST[0], "#21464a", FOREST[1], "#3a6a5b", FOREST[2], "#5d8c6b"]


def air(height=480):
    """Lightest at the height of the lamps."""
    y, x = np.mgrid[0:height, 0:WIDTH]
    return dithered(np.clip(0.95 - abs(y - height * 0.44 + 8 * np.sin(x * math.tau * 2 / WIDTH)) / (height * 0.52), 0, 0.999) ** 1.1, AIR)


def trunks(seed, height, wide, apart, body, light, bark):
    """They lean a little, and flare at their feet. Their lit side is the one towards the nest, on their right."""
    out, rng, x = clear(WIDTH, height), random.Random(seed), 8
    while x < WIDTH - wide[1] - 4:
        thick, lean, phase = rng.uniform(*wide), rng.uniform(-7, 7), rng.random() * 6
        for y in range(height):
            down = y / height
            half = thick * (0.82 + 0.18 * down) / 2 + thick * max(0, down - 0.86) ** 2 * 16
            middle = x + lean * down + 1.6 * math.sin(y / 29 + phase)
            columns = np.arange(round(middle - half), round(middle + half) + 1)
            out[y, columns % WIDTH] = body
            out[y, columns[-1 - (thick > 10):] % WIDTH] = light
            for column in columns[1:-2:4]:
                if math.sin(y / 7 + column * 1.7 + phase) > 0.55:
                    out[y, column % WIDTH] = bark
        x += rng.randrange(*apart)
    return out


def bushes(seed, height, size, colors):
    """Crowns on crowns, filled up below. Colours: their shadow, body and light."""
    out, rng = clear(WIDTH, height), random.Random(seed)
    top = wrapped([(x, rng.uniform(size * 0.9, size * 2)) for x in range(0, WIDTH, 40)])
    balls = [(x, int(top[x % WIDTH]) + rng.randrange(-3, 4), size * rng.uniform(0.6, 1)) for x in range(0, WIDTH, int(size * 0.8))]
    for dx, dy, share, color in ((0, 2, 1, colors[0]), (0, 0, 0.9, colors[1]), (2, -1, 0.5, colors[2])):
        for n, (x, y, r) in enumerate(balls):
            if color != colors[2] or n % 2:
                disc(out, int(x + dx), int(y + dy - (r * 0.3 if color == colors[2] else 0)), r * share, color, 0.8)
    for x in range(WIDTH):
        column = np.nonzero(out[:, x] != None)[0]  # noqa: E711 (elementwise)
        out[column[-1] if len(column) else height - 1:, x] = colors[0]
    return out


def crown(height=64):
    """Leaves above the view, lit from below."""
    out, rng = clear(WIDTH, height), random.Random(12)
    out[:10] = "#0b1820"
    for n in range(420):
        x, r = rng.randrange(WIDTH), rng.uniform(3, 6.5)
        y = rng.uniform(0, height * 0.62 + 12 * math.sin(x / WIDTH * math.tau * 3)) * (n / 420) ** 0.35
        disc(out, x, int(y) + 1, r, ("#17343a", "#1f4444", "#2a5650")[n % 3], 0.72)
        disc(out, x, int(y), r, ("#0b1820", "#0f222b", "#132b33")[n % 3], 0.72)
    return out


def glowing(picture, radius, color, power, size):
    """In a pool of light, laid over what is behind it in steps."""
    x, y = field(size, size)
    steps, out = stepped(np.clip(1 - np.hypot(x, y) / radius, 0, 1) ** 1.3, 6, 0.4), clear(size, size)
    for n in range(1, 7):
        out[abs(steps - n / 6) < 0.01] = f"{color}{round(power * n / 6):02x}"
    return centered(picture, ground=out, size=size)


LANTERNS = [art(text) for text in ("""
    ...b...
    ..bbb..
    .HIIIH.
    HIJkJIH
    HJkkkJH
    HIJkJIH
    .HIIIH.
    ..HIH..
    ...H...""", """
    ..b..
    .bIb.
    HIJIH
    IJkJI
    HIJIH
    .HIH.
    ..H..""")]


def lantern(kind, frames=8):
    """A small nest, far away; it breathes."""
    return Clip([glowing(LANTERNS[kind], (19, 14)[kind] + 1.6 * math.sin(math.tau * n / frames), FIRE[3], 120, 48) for n in range(frames)], 5, True)


def great_nest(frames=8):
    """Its door shines, and its halo breathes. Bees that are no larger than a spark fly around it."""
    whole = over(nest(3, False), nest(3, True))

    def draw(n):
        out = glowing(whole, 94 + 3 * math.sin(math.tau * n / frames), FIRE[4], 150, 200)
        for k, (wide, high, speed) in enumerate(((44, 12, 1), (38, 20, -1), (50, 8, 1), (34, 26, -1))):
            a = math.tau * (speed * n / frames + k * 0.29)
            x, y = round(100 + wide * math.cos(a)), round(100 + k * 11 - 16 + high * math.sin(a))
            out[y, x:x + 3], out[y, x + 1], out[y - 1, x + 1] = FIRE[4], HONEY[0], palette.NIGHT[6]
        return out
    return Clip([draw(n) for n in range(frames)], 6, True)


def pictures():
    return {
        "nest": great_nest(), "lantern": lantern(0), "lanternSmall": lantern(1), "air": air(), "crown": crown(),
        "trunksFar": trunks(2, 300, (3, 7), (17, 34), "#2c5a54", FOREST[2], "#285049"),
        "trunks": trunks(5, 360, (8, 16), (62, 116), "#1b3d42", "#3a6a5b", "#17343a"),
        "trunksNear": trunks(9, 300, (20, 32), (190, 260), "#0f222b", "#234a48", "#132b33"),
        "bushesFar": bushes(3, 130, 15, (FOREST[0], "#21464a", FOREST[1])), "bushes": bushes(6, 130, 20, ("#0f222b", "#132b33", "#1b3d42"))}


SHEETS = {"backgroundsInsects": pictures}
