"""A sleeping face under a soft golden bell; its hair drifts like a jellyfish's. Each bounce leaves it more battered."""
from common.breaking import shatter
from sheet import Clip

from .gold import *

BOX = (-14, -18, 14, 3)
GREY = [ROSE[0], ROSE[1], *ROCK[3:]]
BELLS = GOLD, [GOLD[0], *GOLD[:4]], GREY
STRANDS = ((-11, 15), (-8, 19), (-4, 17), (4, 18), (8, 20), (11, 14)), ((-11, 15), (-8, 19), (4, 18), (8, 20)), ((-8, 19), (8, 20))
CRACKS = ((4, -9), (3, -8), (4, -7), (5, -6), (4, -5), (3, -4), (4, -3)), ((-5, -8), (-6, -7), (-5, -6), (-6, -5), (-7, -4), (-8, -3), (-4, -5), (-3, -4))


def hair(out, state, top, phase):
    colors = [NIGHT[1], *NIGHT[3:7]] if state < 2 else GREY
    for n, (side, long) in enumerate(STRANDS[state]):
        for t in range(long):
            sway = math.sin(t / 3.2 - phase * math.tau + n * 1.3) * (0.5 + t / 9)
            x, y = round(17.5 + side * (1 + t / 60) + sway), top + 12 + t
            if 0 < x < 34 and y < 44:
                out[y, x] = colors[3 if t < long * 0.45 or t == long - 1 else 2]
                if t < long * 0.7:
                    out[y, x + 1] = colors[1]
                if t == long - 1:  # a curl at its end
                    out[y - 1, x + (1 if n % 2 else -1)] = colors[3]


def face(out, top, mood):
    x, y = field(36, 44, 18, top + 14)
    whole = (abs(x / 8.2) ** 2.6 + abs(y / 7.6) ** 2.6 < 1) & (y > -4)
    out[whole] = ROCK[5]
    out[(abs((x + 0.8) / 7.4) ** 2.6 + abs((y + 0.6) / 6.9) ** 2.6 < 1) & (y > -4)] = NIGHT[7]
    out[whole & (x > 4) & (y > 2)] = ROCK[5]
    for side in (-1, 1):
        eye = {"sleep": "a..a\n.aa.\n....\n.b..", "hurt": "..a.\n.a..\n..a.", "awake": "aaa.\n7w7.\n7w7."}[mood]
        picture = art(eye, a=NIGHT[1], b=ROSE[4], w=WATER[1])
        paste(out, picture if side < 0 else picture[:, ::-1], 12 if side < 0 else 20, top + 14 - (mood == "awake"))
    out[top + 18, 17:19] = ROSE[2] if mood == "sleep" else NIGHT[1]


def bell(out, state, top, squash):
    ramp, (x, y) = BELLS[state], field(36, 44, 18, top + 10)
    wide, high = 13.2 + squash * 0.5, 10 - squash * 0.6
    scallops = 1.4 * np.abs(np.sin((x + 13) / 26 * math.pi * 5))
    away, light = np.hypot(x / wide, y / high), np.hypot((x + 5) / wide, (y + 6) / high)
    whole = (away < 1) & (y < 0.2) | (abs(x) < wide - 0.2) & (y >= 0) & (y < 1.2 + scallops)
    out[whole], out[whole & (light < 0.95)], out[whole & (light < 0.33)] = ramp[2], ramp[3], ramp[4]
    out[whole & (away > 0.9) & (x > 3) & (y < 0)] = ramp[1]
    out[whole & (y >= 0.6)], out[whole & (y >= 0) & (y < 0.9)] = ramp[1], ramp[3]
    for mx, my, r in ((3, -4.5, 2), (8.2, -2, 1.3), (-1.5, -8, 1.1)) if state < 2 else ():  # moons
        out[whole & (np.hypot(x - mx, y - my) < r)] = ramp[4]
    for crack in CRACKS[:state]:
        for i, j in crack:
            out[top + 10 + j, 18 + i] = ramp[0]
    if state == 2:  # a bit is missing
        out[top:top + 3, 22:26], out[top + 3, 23:25] = None, None


def head(state, phase=0.0, squash=0, mood="sleep"):
    """squash: pixels by which somebody has pressed it down."""
    out, top = clear(36, 44), 3 + squash
    hair(out, state, top, phase)
    face(out, top, mood)
    bell(out, state, top, squash)
    return centered(gold_edge(out))


def clips():
    out = {}
    for state, mood in enumerate(("sleep", "awake", "awake")):
        flying = [head(state, n / 10, (0, 0, 0, 1, 1, 1, 1, 0, 0, 0)[n], mood) for n in range(10)]
        out[f"flying{state}"] = Clip(flying, 10, True, box=BOX)
        out[f"appearing{state}"] = Clip([fading(flying[0], n / 6) for n in range(1, 6)] + [flying[0]], 12)
        out[f"disappearing{state}"] = Clip([fading(flying[0], n / 6) for n in range(5, -1, -1)], 12)
        if state < 2:
            out[f"hurting{state}"] = Clip([head(state, 0.1 * n, squash, "hurt") for n, squash in enumerate((5, 4, 2, -1, 1, 0))], 14)
    return out | {"dying": Clip(shatter(head(2, 0, 4, "hurt"), 60, 12, 9, 1.6, 1.2), 16)}


SHEETS = {"medusaHead": clips}
