"""What tells the kinds of endless floors apart at a glance: low ovens lie side by side, the chimney stands, in the foundry light
is cast, and in the wilds basalt leans before falling fire. Walls are large pictures of tiles that go on for ever."""
import math
import random

from common.kit import *
from common.limbs import stepped
from lit import Hall, rgb
from sheet import Clip

FIRE, HONEY, ROCK = palette.FIRE, palette.HONEY, palette.ROCK
SOOT = "#1a0f16"
GLOW = [SOOT, "#3c1c1c", HONEY[1], "#d0661f", FIRE[3], FIRE[4], FIRE[5]]


def laid(hall, wide, high, color, share=7):
    """Joints of bricks, where they show."""
    course = (hall.y // high).astype(int)
    x = (hall.x + course % 2 * (wide // 2)).astype(int)
    joint = (hall.y.astype(int) % high == high - 1) | (x % wide == wide - 1)
    hall.fill(joint & ((course * 7 + x // wide * 5) % 10 < share), color)


def ovens(width=128, height=120, floor=100):
    """One burns, one has gone out."""
    hall = Hall(["#3c2428", "#4a2c2a", "#5c352c", "#6a3c2e"], lambda x, y: np.clip(1 - abs(y - floor) / 110, 0, 1), width, height)
    laid(hall, 16, 8, "#3a2226")
    for x, hot in ((32, 1.0), (96, 0.3)):
        def arch(rise, half):
            return (abs(hall.x - x) < half) & (hall.y < floor) & (hall.y > floor - rise) | (np.hypot(hall.x - x, hall.y - floor + rise) < half) & (hall.y <= floor - rise)
        inside, around = arch(26, 23), arch(29, 30)
        turn = np.arctan2(hall.y - floor + 22, hall.x - x)
        hall.fill(around & ~inside, "#2a1a20")
        hall.fill(around & ~inside & ((turn * 5) % 1 < 0.1), "#5c352c")
        away = np.hypot(hall.x - x, (hall.y - floor) * 1.1)
        value = np.clip(hot * (1.15 - away / 42), 0, 0.999)
        for n, color in enumerate(GLOW):
            hall.fill(inside & (stepped(value, len(GLOW), 0.4) * len(GLOW) >= n), color)
        for bar in range(-2, 3):
            hall.fill(inside & (abs(hall.x - x - bar * 9) < 1.1), SOOT)
    hall.fill((hall.y > floor) & (hall.y < floor + 3), "#2a1a20")
    hall.fill((hall.y > floor) & (hall.y < floor + 1), "#a8694a")
    return hall.picture()


def chimney(width=128, height=88):
    """Pale brick, round like a tower's inside; above is day. One ladder of irons leads up."""
    hall = Hall(["#a8948c", "#b9a59a", "#cab7a9", "#dbcabb", "#ebdfd0", "#f8f2e6"], lambda x, y: 0.5 + 0.49 * np.cos((x - 44) * math.tau / width), width, height)
    for row in range(0, height, 11):
        for x in range(8 * (row // 11 % 2), width + 8, 16):
            brick = (abs(hall.x - x + 8) < 8) & (hall.y > row) & (hall.y < row + 11)
            hall.image[brick] *= 1 + ((x * 7 + row * 5) % 9 - 4) / 160
    laid(hall, 16, 11, "#a39086", 7)
    for y in range(4, height, 22):
        hall.fill((abs(hall.x - 96) < 5) & (abs(hall.y - y) < 1.2), "#5c5058")
        hall.fill((abs(abs(hall.x - 96) - 4.5) < 1) & (hall.y > y) & (hall.y < y + 5), "#6e6066")
    return hall.picture()


def foundry(width=80, height=80):
    """Nearly black: what is cast is the light here."""
    hall = Hall(["#0d0a11"], None, width, height)
    laid(hall, 20, 10, "#08060b", 5)
    hall.fill((hall.y.astype(int) % 10 == 0) & ((hall.x // 20 * 3 + hall.y // 10 * 7).astype(int) % 5 == 0), "#1a141e")
    return hall.picture()


def falling_fire(width=128, height=192):
    """A fall of fire as wide as the world, white-hot in its strands, and basalt columns that lean before it."""
    hall = Hall(["#ff9a30", "#ffab3a", "#ffbf4c", "#ffd468", "#ffe68c"], lambda x, y: 0.45 + 0.5 * np.cos((x - 40) * math.tau / width), width, height)
    rng = random.Random(2)
    for _ in range(220):
        x, y, long = rng.randrange(width), rng.randrange(height), rng.randrange(10, 46)
        strand = np.arange(y, y + long) % height
        hall.image[strand, x] += (rgb(rng.choice(("#fff6c8", "#fff0a8", "#ff8c28"))) - hall.image[strand, x]) * 0.4

    def column(at, wide, top, color, edge, share):
        off = (hall.x - at + (hall.y - top) * 0.3 + width / 2) % width - width / 2
        inside = (abs(off) < wide) & (hall.y > top + off * 0.5)
        sinks = np.clip(np.floor((height - hall.y) / 9) / 6, 0, 1) * share  # into the fire, before the next ones begin
        for part, tone in ((inside, color), (inside & (off < 1.4 - wide), edge)):
            hall.image += (rgb(tone) - hall.image) * (part * sinks)[..., None]
    for at, wide, top in ((20, 8, 44), (36, 7, 30), (90, 7, 42), (106, 8, 68)):
        column(at, wide, top, "#f08a34", "#ffd880", 0.6)
    for at, wide, top in ((10, 7, 104), (26, 8, 84), (60, 8, 96), (84, 7, 118), (100, 8, 108)):
        column(at, wide, top, "#a04a24", "#ffb452", 0.85)
    return hall.picture()


def cog(frames=12, size=112, teeth=12, colors=("#1d1722", "#4a3a44")):
    """It turns by one tooth."""
    x, y = field(size, size)
    away, turn, r = np.hypot(x, y), np.arctan2(y, x), size / 2 - 7

    def draw(n):
        a = turn - math.tau / teeth * n / frames
        solid = (away < r) & (away > r * 0.74) | (away < r * 1.13) & (away >= r) & (np.cos(a * teeth) > 0.1)
        solid |= (away < r * 0.24) | (away < r) & (np.minimum(abs(np.sin(a * 2)), 1) * away < r * 0.09)
        out = np.where(solid, colors[0], None).astype(object)
        out[solid & ~np.roll(solid, 1, 0)] = colors[1]
        return out
    return Clip([draw(n) for n in range(frames)], 8, True)


def ladle(frames=8, width=128, height=180):
    """A pot on its bail tips, and a thread of light runs into the mould below it. It is harmless, so it only smoulders: fire that hurts stands out before it."""
    rng = random.Random(1)
    sparks = [(rng.uniform(-26, 26), rng.random(), rng.uniform(10, 34)) for _ in range(14)]
    yy, xx = np.mgrid[0.5:height, 0.5:width]
    px, py, lip = 52, 56, 92
    dark, dull, light = "#4c2a28", "#6b3d31", "#865442"

    def draw(n):
        out = clear(width, height)
        away = np.hypot(xx - px, yy - py)
        bail = (abs(away - 43) < 2.4) & (yy < py + 2) | (abs(xx - px) < 1.6) & (yy < py - 42)
        out[bail], out[bail & (away > 44)] = "#52444e", "#8a7078"
        tilt = (xx - px) * 0.32
        pot = (away < 38) & (yy > py - 12 + tilt)
        for color, least in (("#17121c", 0), ("#241c28", 0.25), ("#3a2c34", 0.45), ("#4a363a", 0.65), ("#5e443e", 0.85)):
            out[pot & (0.95 - np.hypot(xx - px - 22, yy - py + 6) / 66 > least - 0.2)] = color
        out[pot & (yy < py - 8 + tilt)], out[pot & (yy < py - 10 + tilt)] = dark, dull
        for k in range(-2, 3):
            out[np.hypot(xx - px - k * 12, yy - py - 9 - k * 3.8) < 1.6] = light
        thread = (abs(xx - lip) < 3.2) & (yy > py + 1) & (yy < 162)
        out[thread], out[(abs(xx - lip) < 1.7) & thread] = dark, dull
        out[thread & ((yy - 5 * n).astype(int) % 40 < 5)] = light
        mould = np.hypot(xx - lip, (yy - 164) / 0.42)
        for r, color in ((32, "#2c2430"), (30, "#4a363a"), (27, "#35202a"), (22, "#3e242a"), (16, dark), (9 + n % 2, dull)):
            out[mould < r] = color
        for vx, phase, high in sparks:
            t = (phase + n / frames) % 1
            x, y = round(lip + vx * t), round(160 - high * 4 * t * (1 - t))
            if 0 <= x < width:
                out[y, x] = light if t < 0.5 else dull
        return out
    return Clip([draw(n) for n in range(frames)], 12, True)


def duct(width=36, height=16):
    """Iron that is black with soot, so that one sees melt before it."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    side, out = abs(x - width / 2), np.full((height, width), "#3a1c1c", object)
    out[(x.astype(int) % 6 == 2)], out[side > width / 2 - 3] = "#331819", "#6a3424"
    out[side > width / 2 - 1], out[(side > width / 2 - 3) & (y < 1)] = "#2a1416", "#a05c34"
    return out


def pictures():
    return {"duct": duct(), "cog": cog(), "cogHot": cog(colors=("#1a0f17", HONEY[1])), "ladle": ladle()}


SHEETS = {"sceneryFurnace": pictures}
