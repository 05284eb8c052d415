"""The rooms of the sky: the torn wall of a nursery whose pictures lack a piece each, a round window as high as a tower,
and a hall with a bolted one, where a stool stands as tall as a house."""
import math

from common.kit import *

STONE, ROSE, ROCK, NIGHT, FIRE = palette.STONE, palette.ROSE, palette.ROCK, palette.NIGHT, palette.FIRE
SEED = 16


# The shape sorter -----------------------------------------------------------------------------------------------------

PAPER = ["#b08a8c", "#c49c94", "#d3b0a2", "#e0c2ae"]  # of its wall, in the evening


def torn(length, middle, reach):
    """An edge as paper tears: steps of a few pixels around a line."""
    rng, at, out = np.random.default_rng(SEED), 0.0, []
    while len(out) < length:
        at = np.clip(at + rng.integers(-4, 5), -reach, reach)
        out += [middle + int(at)] * int(rng.integers(2, 6))
    return np.array(out[:length])


def nursery_wall(width=152, height=824):
    out, (x, y) = clear(width, height), np.meshgrid(np.arange(width), np.arange(height))
    out[:], out[x % 24 < 12] = PAPER[2], PAPER[3]
    out[(x % 24 == 0) | (x % 24 == 11)] = PAPER[1]
    for n in range(0, height, 28):  # a star in every other stripe
        for m in range(5, width, 24):
            paste(out, art(".p.\nppp\n.p.", p=PAPER[1]), m, n + (m // 24) % 2 * 14)
    edge = torn(height, 128, 7)[:, None]
    out[(x > edge - 7) & (x <= edge)] = STONE[2]  # the stones behind it
    out[(x > edge - 7) & (x <= edge) & ((y % 9 == 0) | ((x + y // 9 * 5) % 13 == 0))] = STONE[1]
    out[x == edge - 7], out[x == edge], out[x > edge] = NIGHT[7], ROSE[5], None
    return out


def framed(ground, width=80, height=96):
    out = clear(width, height)
    out[:], out[2:-2, 2:-2], out[3:-3, 3:-3] = STONE[1], STONE[3], STONE[1]
    out[2, 2:-2], out[4:-4, 4:-4] = STONE[4], ground
    return out


def flower():
    out = framed("#8fb09c")
    out[58:90, 38:42] = palette.MOSS[2]
    x, y = field(80, 96, 40, 40)
    for n in range(8):
        u, v = x - 23 * math.cos(n * math.tau / 8), y - 23 * math.sin(n * math.tau / 8)
        out[np.hypot(u, v) < 11.5] = STONE[3]
        out[np.hypot(u, v) < 10.5] = "#f1dfe0" if n % 2 else NIGHT[7]
    leaf = np.hypot((x - 14) / 1.7, y - 42) < 6
    out[leaf], out[leaf & (y > 42)] = palette.MOSS[3], palette.MOSS[2]
    return out


def ships_wheel():
    out = framed("#7fa3b8")
    x, y = field(80, 96)
    away, turn = np.hypot(x, y), np.arctan2(y, x) / math.tau * 8 % 1
    spoke = (np.minimum(turn, 1 - turn) * math.tau / 8 * away < 2.4) & (away < 35)
    rim = (away > 24) & (away < 30)
    out[spoke | rim] = STONE[1]
    out[(np.minimum(turn, 1 - turn) * math.tau / 8 * away < 1.4) & (away < 34) | (away > 25) & (away < 29)] = STONE[3]
    out[(away > 25) & (away < 26.2) & (x + y > 0) | (away > 27.8) & (away < 29) & (x + y < 0)] = STONE[4]
    return out


def face():
    out = framed("#d8a79a", 116, 100)
    x, y = field(116, 100)
    head = np.hypot(x / 1.12, y) < 45
    out[np.hypot(x / 1.12, y) < 46], out[head] = STONE[3], "#f6e6cf"
    for side in -1, 1:
        out[np.hypot(x - side * 34, y - 18) < 6] = "#e9a99a"
    smile = (abs(np.hypot(x, y - 14) - 16) < 1.6) & (y > 20)
    out[smile] = STONE[1]
    return out


def sun():
    out = framed("#8490c2", 80, 80)
    x, y = field(80, 80)
    away, turn = np.hypot(x, y), np.arctan2(y, x) / math.tau * 12 % 1
    ray = (abs(turn - 0.5) * 2 < 1 - (away - 26) / 10) & (away < 35)
    out[ray | (away < 28)] = palette.HONEY[2]
    out[(abs(turn - 0.5) * 2 < 0.8 - (away - 26) / 10) & (away < 34) | (away < 27)] = FIRE[4]
    out[(away < 26) & (x + y < 0)] = FIRE[5]
    return out


# The four latches -----------------------------------------------------------------------------------------------------

WIDE, HIGH, RADIUS = 152, 1008, 600  # the hall, and a window of which one sees the left side
CENTRE = 632, HIGH - 540


def glass(colors, low=-HIGH, high=HIGH):
    """Its panes, or those whose middle lies between two heights, counted from its own middle."""
    x, y = field(WIDE, HIGH, *CENTRE)
    away, turn, cut = np.hypot(x, y), np.arctan2(-y, -x), 0.066
    ring = np.floor((RADIUS - 16 - away) / 46)
    across = turn / cut + ring % 2 / 2
    step = np.floor(across)
    level = np.sin((step + 0.5 - ring % 2 / 2) * cut) * RADIUS
    out, shade = clear(WIDE, HIGH), (ring * 3 + step * 2 + (ring * step) % 3) % len(colors)
    for n, color in enumerate(colors):
        out[shade == n] = color
    out[((RADIUS - 16 - away) % 46 < 3) | (across % 1 * cut * away < 3)] = NIGHT[0]
    out[(away > RADIUS - 16) | (level < low) | (level >= high)] = None
    return out


def window():
    x, y = field(WIDE, HIGH, *CENTRE)
    out, away, turn = clear(WIDE, HIGH), np.hypot(x, y), np.arctan2(-y, -x) * RADIUS
    rows, columns = np.mgrid[0:HIGH, 0:WIDE]
    out[:] = "#12142a"
    joint = (rows % 16 == 0) | ((columns + rows // 16 % 2 * 16) % 32 == 0)
    worn = (rows // 16 * 7 + (columns + rows // 16 % 2 * 16) // 32 * 5) % 11
    out[joint & (worn < 4)] = "#1a1d38"
    paste(out, glass(["#1c2a55", "#23336a", "#1a2448", "#2a3d74", "#1f2f5c"]))
    frame = (away < RADIUS + 4) & (away > RADIUS - 16)
    out[frame], out[frame & (away > RADIUS + 1)], out[frame & (away < RADIUS - 13)] = ROCK[2], ROCK[4], ROCK[1]
    out[frame & (turn % 34 < 1.5)] = ROCK[1]
    return out


def panes():
    dawn = [["#f8dcc2", "#e0a59b", "#fff2d8", "#f0c2a6", "#eab39c"], ["#fbe6c8", "#eebd9a", "#fff6e2", "#f5d0a8", "#e6ab90"],
            ["#fff2d8", "#f6d6b0", "#fff8e8", "#fbe2bc", "#f0c8a0"], ["#eef4ee", "#cfe0e6", "#f4f6ee", "#f6ecd8", "#dfe8e2"]]
    bounds = -HIGH, -200, 0, 200, HIGH
    return {f"pane{n + 1}": glass(colors, bounds[n], bounds[n + 1]) for n, colors in enumerate(dawn)}


# The bolted window ----------------------------------------------------------------------------------------------------

DAYLIGHT = "#f8dcc2"


def shutters(radius=64):
    """Shut, but for a gap; a bolt lies across it."""
    size = 2 * radius + 14
    out, (x, y) = clear(size, size), field(size, size)
    away, turn = np.hypot(x, y), np.arctan2(y, x) * radius
    frame, inside = (away < radius + 6) & (away >= radius - 4), away < radius - 4
    out[frame], out[frame & (away > radius + 4.5)], out[frame & (turn % 21 < 1.5)] = ROCK[3], ROCK[4], ROCK[1]
    out[frame & (away < radius - 2.5)] = ROCK[1]
    out[inside] = "#2b3565"
    out[inside & (x % 13 < 1)] = "#1b2145"
    out[inside & (abs(abs(y) - 34) < 5)] = "#3a4678"
    out[inside & (abs(abs(y) - 34) < 5) & (abs(x) % 26 < 2)] = ROCK[4]
    for reach, color in (9, "#4b4a74"), (5, "#86687c"), (2.6, DAYLIGHT):
        out[inside & (abs(x) < reach)] = color
    bolt = (abs(y) < 5) & (abs(x + 4) < 22)
    out[bolt], out[bolt & (y < -3)], out[bolt & (y > 3)] = ROCK[3], ROCK[5], ROCK[1]
    knob = np.hypot(x - 22, y) < 6
    out[knob], out[np.hypot(x - 21, y + 1) < 3] = ROCK[4], ROCK[5]
    return out


def stool(width=104, height=168):
    out, dark, edge = clear(width, height), "#0f1128", "#2f3a6b"
    out[0:9, 4:width - 4], out[0, 4:width - 4] = dark, edge
    for y in range(9, height):
        spread = y * 14 // height
        for left in 16 - spread, width - 26 + spread:
            out[y, left:left + 10], out[y, left] = dark, edge
    for top, inset in (58, 14), (112, 9):
        out[top:top + 7, inset:width - inset], out[top, inset:width - inset] = dark, edge
    return out


def beam(width=120, height=150):
    """What falls through the gap, down to the floor."""
    out, (x, y) = clear(width, height), np.meshgrid(np.arange(width), np.arange(height))
    left, right = (height - y) * 0.52, (height - y) * 0.52 + 8 + y * 0.2
    out[(x > left) & (x < right)] = DAYLIGHT + "28"
    out[(x > left + 3) & (x < right - 3 - y * 0.06)] = DAYLIGHT + "40"
    return out


SHEETS = {"sorterRoom": lambda: {"wall": nursery_wall(), "flower": flower(), "wheel": ships_wheel(), "face": face(), "sun": sun()},
          "latchWindow": lambda: {"night": window()} | panes(),
          "boltedWindow": lambda: {"shutters": shutters(), "stool": stool(), "beam": beam()}}
