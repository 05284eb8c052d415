"""What one sees from the heights: a sea of clouds, and far out in it a stool as tall as a house."""
import random

from backgrounds import disc
from common.kit import *

NIGHT = palette.NIGHT
WIDTH = 512


def sea(seed, height, size, body, light, rim, deep):
    """A bank of clouds, lit from above, that joins left and right and ends in one colour below."""
    rng, out = random.Random(seed), clear(WIDTH, height)
    balls = []
    x = 0
    while x < WIDTH:
        r = size * rng.uniform(0.45, 1)
        swell = size * 0.5 * (1 + math.sin(x / WIDTH * math.tau * 3 + seed))
        balls.append((int(x), int(size * 1.1 + swell + rng.uniform(-2, 2)), r))
        x += r * rng.uniform(0.7, 1.1)
    for layer, drop in ((0, 0), (1, size * 0.8)):  # the lower row stands before the upper one
        for x, y, r in balls:
            x, y = (x + layer * 37) % WIDTH, int(y + drop)
            disc(out, x, y, r, rim if layer == 0 else light, 0.72)
            disc(out, x, y + 1, r, light if layer == 0 else body, 0.72)
            disc(out, x + 1, y + 2 + int(r * 0.18), r * 0.9, body, 0.7)
            disc(out, x + 2, y + 3 + int(r * 0.42), r * 0.8, deep if layer else body, 0.62)
    top = (out != None).argmax(0)  # noqa: E711
    for x in range(WIDTH):
        below = out[top[x]:, x]
        below[below == None] = deep  # noqa: E711
    return out


def stool(width=64, height=124):
    """Somebody small has been here."""
    out = clear(width, height)
    body, light, shade = "#1c2746", "#26355a", "#18213d"
    x, y = field(width, height, y=8)

    def leg(top, foot, wide, color):
        middle = top + (foot - top) * np.clip((y - 6) / (height - 14), 0, 1)
        inside = (y > 6) & (abs(x - middle) < wide)
        out[inside] = color
        out[inside & (x - middle < 1 - wide)] = light

    leg(1, 5, 2.5, shade)
    out[66:70, 14:50] = shade
    leg(-17, -27, 3.5, body)
    leg(17, 27, 3.5, body)
    seat = np.hypot(x / 31, y / 7) < 1
    out[np.roll(seat, 5, 0)] = body
    out[seat] = light
    out[seat & ~np.roll(seat, 1, 0)] = NIGHT[3]
    return out


def window(size=64):
    """The round window of the gate. From before the gate, the moon is seen in it."""
    x, y = field(size, size)
    r, angle = np.hypot(x, y), np.arctan2(y, x)
    out = clear(size, size)
    out[(r < 31) & (r > 18)] = palette.ROCK[1]
    stones = ((r < 30) & (r > 25) & (np.sin(angle * 12) > -0.95)) | ((r < 24) & (r > 19) & (np.sin(angle * 8 + 1) > -0.95))
    out[stones] = palette.ROCK[3]
    out[stones & (x + y < -18)], out[stones & (x + y > 18)] = palette.ROCK[4], palette.ROCK[2]
    out[(r < 20) & (r > 18) & (x + y > 4)] = palette.PEARL[0]
    return out


def notches(width=8, height=44):
    """A child was measured at this doorpost. The last line is as high as she is."""
    out = clear(width, height)
    for high, wide in ((11, 4), (15, 4), (18, 5), (21, 5), (24, 7)):
        out[height - high, :wide], out[height - high + 1, :wide] = palette.ROCK[0], palette.ROCK[5]
    return out


SHEETS = {"moonGate": lambda: {"window": window(), "notches": notches()}, "backgroundsHeights": lambda: {
    "seaFar": sea(1, 60, 15, "#26355a", NIGHT[3], NIGHT[4], "#202d50"),
    "seaNear": sea(4, 90, 26, NIGHT[3], "#3b5074", NIGHT[4], "#26355a"), "stool": stool()}}
