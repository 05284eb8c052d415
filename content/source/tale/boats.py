"""Paints what stands on the shore by itself: the boat in its three states, the gate below the house, and her sand.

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


def gate(width=1000, height=440):
    """Where the name of the game appears: a great arch in the rock, in which the moon stands, and behind it the round door."""
    c = Shore("night", 0, width - 154, 0, height - 334)
    x, up, rng = c.x, height - c.y, random.Random(8)
    half, spring, cx, deep = 96, 148, 140, 12
    ledge = np.clip((x - 256) / 20, 0, 6)  # beside the gate the hill rises
    hill = 12 * (np.floor(ledge) + np.clip((ledge % 1 - 0.75) * 4, 0, 1)) + np.round(2.2 * np.sin(x / 31) + 1.2 * np.sin(x / 8.3))
    top = np.where(x < 256, 266 + 11 * ((x + 5) % 19 < 11), 272 + hill)
    ledges = np.repeat([rng.randint(0, 7) for _ in range(height // 11 + 2)], 11)[:height, None]
    edge = 8 + ledges + np.round(2 * np.sin(c.y / 6)) * (c.y % 11 < 3) - 6 * np.clip(1 - up / 60, 0, 1) ** 2
    away = np.where(up > spring, np.hypot(x - cx, up - spring), abs(x - cx))  # from the middle of the arch
    rock = (x > edge) & (up < top) & (away >= half)
    light = np.clip(1 - (away - half) / 90, 0, 1) * 0.75 + np.clip(1 - (top - up) / 40, 0, 1) * 0.3
    c.a[rock] = ramp(light * np.clip(1.1 - x / 560, 0.4, 1), ["#080b17", "#0a0e1d", "#0d1325", "#121a33", "#19233f", "#202c4e"])[rock]
    course, shift = np.floor(up / 11), np.floor(up / 11) * 17 % 29
    joints = rock & ((up % 11 < 1) | ((x + shift) % 29 < 1)) & ((np.floor((x + shift) / 29) * 5 + course * 3) % 7 < 4)
    c.a[joints] *= 0.72
    c.paint(np.roll(joints, 1, 0) & rock & ~joints & (light > 0.35), N[3], 0.35)
    for thick, color in ((3, N[2]), (2, N[3]), (1, N[5])):  # moonlight on what faces the sky
        c.paint(rock & ~np.roll(rock, thick, 0) & (up > top - 4), color)
        c.paint(rock & ~np.roll(rock, thick, 1) & ((x < 40) | (up > 266) & (thick == 1)), color, 0.8)

    ring = rock & (away < half + deep)
    along = np.where(up > spring, np.arctan2(up - spring, x - cx) * half, np.where(x > cx, up - spring, math.pi * half + spring - up))
    c.a[ring] = ramp(0.95 - (away - half) / deep * 0.6, [ROCK[0], "#20223f", ROCK[1], "#2f3256", ROCK[2]])[ring]
    c.paint(ring & (along % 15.08 < 1.1), "#0d1022")
    c.paint(ring & (away > half + deep - 1.2), "#0a0e1d")
    c.paint(ring & (away < half + 2.2), N[4])
    c.paint(ring & (away < half + 1.1), N[6])
    for n in range(9):  # a moon for each stone that counts the nights: it grows, is full above, and wanes
        angle = math.pi * (n + 1) / 10
        px, py, r = cx - (half + 6.4) * math.cos(angle), spring + (half + 6.4) * math.sin(angle), 3.4 if n == 4 else 3
        disc = np.hypot(x - px, up - py) < r
        c.paint(disc, N[2])
        c.paint(disc & (np.hypot(x - px + (n - 4) * 0.95, up - py) < r), N[6 if n != 4 else 7])

    r, dx, dy = 27, 292, 24  # the door into the hall
    away = np.hypot(x - dx, up - dy)
    c.a[away < r] = ramp(np.clip(1 - np.hypot(x - dx - 3, up - 6) / 40, 0, 1), ["#070a16", "#0a1424", "#0e2236", "#13344a", "#1b4a5c"])[away < r]
    for n in range(4):  # stairs lead down
        c.paint((away < r) & (up < 15 - 3 * n) & (x > dx - 14 + 6 * n), ["#102a3c", "#0d2030", "#0a1826", "#08101c"][n])
        c.paint((away < r) & (abs(up - 14.5 + 3 * n) < 0.6) & (x > dx - 14 + 6 * n) & (x < dx - 6 + 6 * n), WATER[1])
    ring = (away >= r) & (away < r + 8)
    c.paint(ring, ROCK[2])
    c.paint(ring & (abs((np.arctan2(up - dy, x - dx) / math.tau * 18) % 1 - 0.5) < 0.06), ROCK[0])
    c.paint(ring & (away < r + 1.4), WATER[1])
    c.paint(ring & (away > r + 6.6) & (up > dy - 6), N[4])

    whole = rock | (away < r + 8)
    for wx, wy, r in ((428, 150, 10), (470, 232, 6), (566, 96, 13), (640, 262, 8), (742, 176, 11), (836, 74, 7)):  # windows of the hall
        away = np.hypot(x - wx, up - wy)
        c.paint(away < r + 2.5, ROCK[1])
        c.paint((away < r + 2.5) & (away > r + 1.3) & (up > wy), N[3])
        c.a[away < r] = ramp(np.clip((wy + r - up) / 2 / r, 0, 1), ["#0d2030", "#102c40", "#143a50", WATER[0]])[away < r]
        c.paint((away < r) & ((abs(x - wx) < 0.6) | (abs(up - wy) < 0.6)), "#0a1424")
    for _ in range(46):  # ivy: more of it at the left, where the sea wind does not reach
        angle = math.pi * (0.2 + 0.72 * rng.random() ** 0.8)
        px, py, long = cx + (half + 1) * math.cos(angle), spring + (half + 1) * math.sin(angle), rng.choice((5, 8, 12, 17, 26))
        for t in range(long):
            a, b = int(px + 1.3 * math.sin(t / 4 + px)), int(height - py + t)
            c.dot(a, b, "#0b1420")
            whole[b, a] = True
            if t % 3 == 1:
                leaf = a + (1 if t % 6 == 1 else -2)
                c.dot(leaf, b, "#14302f" if t % 2 else "#0f2028", 1, 2, 2)
                whole[b:b + 2, leaf:leaf + 2] = True
    for _ in range(60):  # grass on the rock
        a = rng.randrange(16, width - 4)
        b = int(height - top[0, a])
        for t in range(rng.randrange(2, 7)):
            c.dot(a + t // 3, b - t, [MOSS[0], MOSS[0], "#24504a", "#3a6a6a"][min(3, t // 2)])
            whole[b - t, min(width - 1, a + t // 3)] = True
    return np.dstack([c.a, whole * 255.0])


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
    write("_tale/gate", {"gate": gate()}, 64)
