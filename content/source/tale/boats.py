"""Paints what stands on the shore by itself: the boat in its three states, the round door below the house, and her sand.

    /usr/bin/python3 content/source/tale/boats.py
"""
import math
import random
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).resolve().parent.parent))
from palette import FIRE, HEROINE_RED, MOSS, NIGHT, ROCK, WATER  # noqa: E402
from pixels import art  # noqa: E402
from tale.kit import write  # noqa: E402
from tale.paint import cut_out, ramp  # noqa: E402
from tale.shore import SAND, Shore  # noqa: E402

N = NIGHT
HOOD = [(10, 7), (11.5, -1), (9.6, -8.5), (4, -13), (0.5, -17.5), (-5, -22.5), (-15, -24, 1), (-10, -18.5), (-8.6, -13.5), (-11.4, -7), (-12.5, 0), (-10, 9), (1, 12)]
GREY = ["#141833", "#262b4e", "#3c4570", "#5f6d96", "#a6b9cc"]
WOOD = ["#1c1430", "#33233f", "#553849", "#80574f", "#d9a87c"]
CLOTH = ["#3c1030", "#5c1638", HEROINE_RED[0], "#9a2446", "#b52b4d", "#d84a5c"]
HOLE, PATCH = "#16304a", "#c0686c"  # the evening seen through it; the cloth of a hood


def figure(c, x, y, k=0.92, dark="#2a1a38", light="#e3b58a"):
    """At the bow, carved from wood: arms over her head, in them the bell."""
    q = lambda *p: [(x + a * k, y + b * k) for a, b in p]  # noqa: E731
    body = (c.line(q((-5, 7), (1, 3), (5, -3), (5.4, -8)), 1.8 * k, 6.4 * k) | c.line(q((5.4, -8), (5, -12.5)), 5 * k, 2.6 * k)
            | c.line(q((5, -12.5), (5.4, -17)), 2.8 * k, 5.4 * k)
            | c.line(q((3.4, -18), (-1.4, -21.5), (-0.4, -27), (3.4, -29.5)), 1.7 * k) | c.line(q((7.4, -18), (12.2, -21.5), (11.2, -27), (7.4, -29.5)), 1.7 * k))
    hair = c.line(q((3.4, -22.5), (1.8, -17), (2.2, -12), (0.6, -8)), 2.6 * k, 1.4 * k)
    head = np.hypot(c.x - x - 5.6 * k, c.y - y + 22 * k) < 2.7 * k
    bell = c.fill(q((3.6, -37), (7.4, -37), (8.6, -33), (10.8, -29), (0.2, -29), (2.4, -33)))
    whole = body | head | bell | hair
    c.paint(~whole & (np.roll(whole, 1, 0) | np.roll(whole, -1, 0) | np.roll(whole, 1, 1) | np.roll(whole, -1, 1)), dark)
    c.paint(body | head, "#a97a62")
    c.paint((body | head) & ~np.roll(body | head, -1, 1), light)
    c.paint(hair, "#6b4550")
    c.paint(head, light)
    c.paint(bell, WATER[3])
    c.paint(bell & (c.x > x + 5.2 * k), WATER[4])
    c.paint(bell & ~np.roll(bell, -1, 0), "#2fa3b5")
    c.dot(round(x + 5 * k), round(y - 28.4 * k), FIRE[4])


def bare_mast(c, x, y, turn, wood):
    """A yard and loose ropes; the iron at the bow is empty."""
    yard = c.bar([(-20, -60), (19, -82)], x, y, turn, 1.7)
    c.paint(yard, wood[1])
    c.paint(yard & ~np.roll(yard, 1, 0), wood[4])
    for way in ([(-1, -88), (33, -22)], [(-1, -88), (-31, -17)]):
        c.paint(c.bar(way, x, y, turn, 0.9), wood[3], 0.6)
    for a, long in ((-16, 17), (-8, 11), (12, 22)):
        for t in range(long):
            c.dot(x + a + round(1.3 * math.sin(t / 4 + a)), y - 63 - a * 0.55 + t, wood[3], 0.55)


def sail(c, x, y, turn, patched):
    """The hole has the shape of her hood. Somebody has sewn it up, and drawn a face."""
    cloth = c.shape([(-27, -17, 1), (-20, -42), (-9, -66), (2, -87, 1), (9, -62), (21, -38), (32, -19, 1), (3, -14)], x, y, turn)
    d = c.x - x + (c.y - y) * 0.1
    c.a[cloth] = ramp(np.clip(0.42 + d / 70 - (c.y - y + 50) / 160, 0, 1), CLOTH)[cloth]
    for off in (-13, 2, 15):
        fold = cloth & (abs(d - off - (c.y - y) * off * 0.008) < 0.7)
        c.a[fold] *= 0.78
    c.paint(cloth & ~np.roll(cloth, -1, 1), CLOTH[-1])
    hood = c.shape([(a * 0.9, b * 0.9, *r) for a, b, *r in HOOD], x + 4, y - 35, turn)
    c.paint(hood, PATCH if patched else HOLE)
    if not patched:
        return
    c.paint(hood & ~np.roll(hood, 1, 0), "#fff6dd", 0.3)
    seam = cloth & ~hood & (np.roll(hood, 1, 0) | np.roll(hood, -1, 0) | np.roll(hood, 1, 1) | np.roll(hood, -1, 1))
    c.paint(seam & (c.g > 0.45), CLOTH[0])
    c.paint(c.shape([(3.4 + 5.4 * math.cos(a), 2.2 + 5.8 * math.sin(a)) for a in np.arange(0, 6.2, 0.7)], x + 4, y - 35, turn), "#f0dcc0")
    for a in (5, 9):
        c.dot(x + a, y - 34, "#4a1226", 1, 1, 2)


def boat(state, x=42, y=SAND + 1):
    """old: on the beach, without a sail. torn, mended: with it."""
    wood, turn = (GREY, -0.05) if state == "old" else (WOOD, 0.02)

    def draw(color):
        c = Shore("night", 30, 0, 0, 0, color=color)
        mast = c.bar([(-1, -10), (-1, -88)], x, y, turn, 2.6, 2)
        c.paint(mast, wood[2])
        c.paint(mast & ~np.roll(mast, -1, 1), wood[4])
        bare_mast(c, x, y, turn, wood) if state == "old" else sail(c, x, y, turn, state == "mended")
        hull = c.shape([(-34, -18, 1), (-18, -12), (8, -11), (24, -15), (37, -26, 1), (33, -12), (20, -1), (-18, 0), (-30, -6)], x, y, turn)
        c.a[hull] = ramp(np.clip(0.5 + (c.x - x) / 90 - (c.y - y + 10) / 34, 0, 1), wood)[hull]
        for off in (-11.5, -7.5, -3.5):
            plank = c.shape([(-40, off - 5), (0, off + 1.4), (40, off - 9), (40, off - 7.8), (0, off + 2.6), (-40, off - 3.8)], x, y, turn) & hull
            c.paint(plank, wood[0], 0.6)
        c.paint(hull & ~np.roll(hull, 1, 0), wood[-1])
        c.paint(hull & ~np.roll(hull, -1, 1), wood[-1], 0.8)
        bow = (x + 37 * math.cos(turn) + 26 * math.sin(turn), y + 37 * math.sin(turn) - 26 * math.cos(turn))
        if state != "old":
            figure(c, bow[0], bow[1] + 1)
            c.over(art("""
                .1.
                1j1
                kll
                kll
                1j1"""), x - 32, y - 25)
        else:
            for a, b in ((0, -1), (1, -2), (2, -2), (3, -1), (3, 0), (2, 1)):
                c.dot(round(bow[0]) + a, round(bow[1]) + b, wood[4])
        return c
    return cut_out(draw, (-4, y - 92, 104, 94))


def sand(width=358):
    """The ground under her feet. It is as long as three of its waves, so its ends join."""
    c = Shore("night", 0, width - 154, 0, 130)
    c.sand(False)
    c.dusk(0.9)
    part = c.a[SAND - 4:]
    return np.dstack([part, (part.sum(2) > 0) * 255.0])


def anchor():
    def draw(color):
        c = Shore("night", color=color)
        c.anchor(24, 307, "#363c5e", 0.85, "#565f86")
        return c
    return cut_out(draw, (4, 284, 40, 42))


def tuft(seed):
    def draw(color):
        c = Shore("night", color=color)
        c.top_line = np.full(c.width, 100.0)
        c.grass((70,), [MOSS[0], MOSS[1], "#3a6a6a", N[5]], seed)
        return c
    return cut_out(draw, (62, 88, 18, 13))


def post():
    """The ship was moored to it. The end of a rope hangs down."""
    def draw(color):
        c = Shore("night", color=color)
        c.dot(70, 84, "#1a1d38", 1, 4, 17)
        c.dot(73, 84, "#7f93ad", 1, 1, 17)
        c.dot(69, 83, "#434d72", 1, 6, 2)
        for t in range(14):
            c.dot(69 - t // 3 + round(math.sin(t / 3)), 88 + t - (t > 11) * (t - 11), "#5b6a88", 1, 1)
        return c
    return cut_out(draw, (60, 80, 18, 22))


def door(width=420, height=560, floor=440):
    """The foot of the rock on which the house stands, cut open: behind its round door a passage leads into the dark."""
    c = Shore("night", 0, width - 154, 0, height - 334)
    y, x = c.y, c.x
    rng = random.Random(8)
    ledges = np.repeat([rng.randint(0, 9) for _ in range(height // 11 + 2)], 11)[:height, None]
    edge = 16 + ledges + np.round(3 * np.sin(y / 6)) * (y % 11 < 3) + 34 * np.clip((floor - y) / floor, 0, 1) ** 1.5
    rock = (x > edge) & (y > 96)
    c.a[rock] = ramp(0.95 - np.clip((x - edge) / 64, 0, 1) * 0.95, ["#090c19", "#0c1122", "#101831", "#16203f", "#1f2d52"])[rock]
    c.paint(rock & ~np.roll(rock, 1, 1), N[5])
    c.paint(rock & ~np.roll(rock, 3, 1) & np.roll(rock, 1, 1), N[3])
    c.paint(rock & ~np.roll(rock, 1, 0), N[4])
    cracks = rock & (y % 11 == 10.5) & (x - edge > 4) & (x - edge < 8 + 3 * ledges)
    c.paint(cracks, "#0a0f20", 0.8)
    for left, top, wide in ((74, 30, 26), (112, -10, 44), (176, 20, 30), (226, 44, 40)):  # the feet of the house
        tower = (x > left) & (x < left + wide) & (y > top) & (y < 98)
        c.paint(tower, "#111a35")
        c.paint(tower & (x < left + 2), "#5f7a9a")
        c.paint((x > left - 3) & (x < left + wide + 3) & (abs(y - 96) < 3), "#1d2a4a")
    c.paint((abs(x - 132) < 3) & (abs(y - 44) < 5), FIRE[4])
    r, cx, cy = 62, 100, floor - 46
    away = np.hypot(x - cx, y - cy)
    passage = ((away < r) | (x > cx) & (y > cy - r + 14)) & (y < floor)
    light = np.clip(1 - (x - cx + 40) / 190, 0, 1)  # of the moon, through the door
    c.a[passage] = ramp(light * np.clip(0.55 + (y - cy) / 170, 0, 1), ["#05070f", "#080b17", "#0b1022", "#10172e", "#17223f", "#20304f"])[passage]
    bricks = passage & ((y.astype(int) % 12 == 0) | ((x + (y // 12) % 2 * 12).astype(int) % 24 == 0) & (((x // 24 + y // 12 * 3) % 4) < 2))
    c.a[bricks] *= 0.78
    c.paint(passage & ~np.roll(passage, 1, 0) & (x > cx), "#1d2a4a", 0.7)
    ring = (away < r + 11) & (away >= r) & (y < floor) & ((x < cx + 8) | (y < cy - r + 14))
    c.paint(ring, ROCK[2])
    c.paint(ring & (away > r + 9), N[5])
    c.paint(ring & (away < r + 1.5), "#0b1022")
    c.paint(ring & (abs((np.arctan2(y - cy, x - cx) / math.tau * 26) % 1 - 0.5) < 0.05) & (away < r + 9), ROCK[0])
    solid = (c.a.sum(2) > 0) & (y < floor)
    return np.dstack([c.a, solid * 255.0])[:floor]


def way_out(r=27):
    """The round door below the shrine. Behind it lies the shore, in the last hour of the night."""
    c = Shore("lastHour", 40, 40)
    c.sky(108, 182, 110, 0.7)
    c.stars(60, 150)
    c.moon(74, 166, 9, 1, ((9, 0.05), (4, 0.07)))
    c.sea(80)
    for n in range(6):
        c.dot(70 - n % 2 * 2, 185 + n * 2, N[7], 0.8, 9 + n % 2 * 4)
    cx, cy = 77, 178
    away = np.hypot(c.x - cx, c.y - cy)
    ring = (away >= r) & (away < r + 7)
    c.paint(ring, N[4])
    c.paint(ring & (away > r + 5.5), N[6])
    c.paint(ring & (away < r + 1.3), "#ffffff")
    c.paint(ring & (abs((np.arctan2(c.y - cy, c.x - cx) / math.tau * 20) % 1 - 0.5) < 0.06) & (away > r + 1.3), "#0e142a")
    x, y, size = cx - r - 8 + c.left, cy - r - 8 + c.up, 2 * r + 16
    return np.dstack([c.a, (away < r + 7) * 255.0])[y:y + size - 5, x:x + size]


if __name__ == "__main__":
    write("_tale/boats", {state: boat(state)[:, ::-1] for state in ("old", "torn", "mended")} 
          | {"anchor": anchor(), "tuft0": tuft(2), "tuft1": tuft(5), "post": post()}, 96)
    write("_tale/sand", {"sand": sand()}, 64)
    write("_tale/wayOut", {"wayOut": way_out()}, 64)
    write("_tale/door", {"door": door()}, 64)
