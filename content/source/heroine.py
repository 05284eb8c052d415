#!/usr/bin/env python3
"""Draws the heroine: a body model is posed, moved and rasterised into a sprite sheet.

Run it after a change; it writes resources/_sprites/mainCharacter.png and .json.
Lengths are pixels, y points up, x to where she looks; the floor is 12 below her origin.
"""
import json
import math
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).parent))
import palette  # noqa: E402

SIZE = 48
FLOOR = -12.0
HALF = SIZE // 2

PX, PY = np.meshgrid(np.arange(SIZE) + 0.5 - HALF, HALF - np.arange(SIZE) - 0.5)

# Colours by material, from dark to light.
HAIR = palette.HEROINE_RED
CREAM = palette.HEROINE_CREAM
SKIN = palette.HEROINE_SKIN
INK = palette.STONE[0]
RIM = palette.FIRE[0]


def vec(x, y):
    return np.array([x, y], float)


def turned(v, degrees):
    """Counter-clockwise."""
    a = math.radians(degrees)
    return vec(v[0] * math.cos(a) - v[1] * math.sin(a), v[0] * math.sin(a) + v[1] * math.cos(a))


class Canvas:
    def __init__(self):
        self.color = np.full((SIZE, SIZE), None, object)

    def paint(self, mask, color):
        self.color[mask] = color

    def shade(self, mask, ramp):
        """One step darker where the mask touches that ramp."""
        for dark, light in zip(ramp, ramp[1:]):
            self.color[mask & (self.color == light)] = dark

    def dot(self, x, y, color):
        i, j = math.floor(x) + HALF, HALF - 1 - math.floor(y)
        if 0 <= i < SIZE and 0 <= j < SIZE:
            self.color[j, i] = color

    @property
    def filled(self):
        return self.color != None  # noqa: E711 (elementwise)


def capsule(a, b, ra, rb):
    d = b - a
    t = np.clip(((PX - a[0]) * d[0] + (PY - a[1]) * d[1]) / max(d @ d, 1e-9), 0, 1)
    return np.hypot(PX - a[0] - t * d[0], PY - a[1] - t * d[1]) <= ra + (rb - ra) * t


def polygon(points):
    inside = np.zeros(PX.shape, bool)
    for (x0, y0), (x1, y1) in zip(points, np.roll(points, -1, 0)):
        if y0 != y1:
            inside ^= ((y0 > PY) != (y1 > PY)) & (PX < (x1 - x0) * (PY - y0) / (y1 - y0) + x0)
    return inside


def shifted(mask, dx, dy):
    """The mask moved by whole pixels, y up."""
    out = np.zeros_like(mask)
    h, w = mask.shape
    out[max(0, -dy):h - max(0, dy), max(0, dx):w - max(0, -dx)] = \
        mask[max(0, dy):h - max(0, -dy), max(0, -dx):w - max(0, dx)]
    return out


# A pose is a dictionary; what a key frame leaves out keeps these values.
STAND = dict(
    x=0.0, y=5.0,            # pelvis, above the floor
    lean=0.0,                # torso, forwards
    face=1.0,                # 1 right, 0 to the viewer, -1 left
    look=0.0,                # the head's own turn, added to face
    hx=0.0, hy=0.0,          # head off its place
    tilt=0.0,                # head, forwards
    nod=0.0,                 # features down (-) or up (+)
    wide=1.0,                # squash: above 1 wider and lower
    lx=-1.5, ly=0.0, la=0.0,   # far foot: place and heel lift in degrees
    rx=1.5, ry=0.0, ra=0.0,    # near foot
    lhx=1.0, lhy=-4.0,       # far hand from its shoulder
    rhx=-0.5, rhy=-4.2,      # near hand
    roll=0.0,                # the whole body about its middle, forwards
    eyes=1.0, mouth=0.0,
    windx=0.0, windy=0.0,
)


class Chain:
    """Hair or cloth: points that follow a root, late."""

    def __init__(self, rest, stiff, drag, gravity):
        self.rest = [vec(*p) for p in rest]  # in the root's frame
        self.stiff, self.drag, self.gravity = stiff, drag, gravity
        self.points = None

    def step(self, root, angle, dt, wind, flip=1.0):
        target = [root + turned(p * vec(flip, 1), -angle) for p in self.rest]
        if self.points is None:
            self.points = [t.copy() for t in target]
            self.speed = [vec(0, 0) for _ in target]
        self.points[0] = target[0]
        for i in range(1, len(target)):
            p, v = self.points[i], self.speed[i]
            pull = (target[i] - target[i - 1]) + self.points[i - 1] - p
            v += dt * (self.stiff * pull + self.drag * (wind - v) + vec(0, -self.gravity))
            p = p + v * dt
            length = np.linalg.norm(self.rest[i] - self.rest[i - 1])
            d = p - self.points[i - 1]
            new = self.points[i - 1] + d * (length / max(np.linalg.norm(d), 1e-6))
            self.speed[i] = v + (new - p) / dt * 0.5
            self.points[i] = new


class Heroine:
    def __init__(self):
        self.tuft = Chain([(-1, 4), (-1.6, 6), (-2.6, 8.4), (-4.4, 10.6)], 700, 5, 0)
        self.scarf = Chain([(-1.5, 0.4), (-3, 0), (-4.2, -1.2), (-5, -2.8), (-5.4, -4.6)], 120, 7, 160)
        self.hem = [Chain([(x * 0.4, 0), (x, -6.5)], 900, 6, 0) for x in (-4.6, 0, 4.6)]

    def place(self, q):
        """Joints of a pose."""
        k = q["wide"]
        middle = vec(0, 10 + FLOOR)
        spin = lambda p: middle + turned(p - middle, -q["roll"])
        pelvis = vec(q["x"], FLOOR + q["y"])
        up = turned(vec(0, 1), -q["lean"])
        neck = pelvis + up * 4.5 / k
        head = neck + turned(vec(0.3 * q["face"] + q["hx"], 4.8 / k + q["hy"]), -q["lean"] * 0.5)
        joints = dict(pelvis=pelvis, neck=neck, head=head)
        for s, lateral in (("l", 1.0), ("r", -1.0)):
            off = lateral * 1.0
            joints[s + "hip"] = pelvis + vec(off, -0.5)
            joints[s + "foot"] = vec(q[s + "x"] * (abs(q["face"]) * 0.6 + 0.4), FLOOR + q[s + "y"])
            joints[s + "shoulder"] = neck + turned(vec(off * 1.4, -1.2), -q["lean"])
            joints[s + "hand"] = joints[s + "shoulder"] + vec(q[s + "hx"], q[s + "hy"])
        if q["roll"]:
            joints = {n: spin(p) for n, p in joints.items()}
        return joints

    def step(self, q, dt):
        j = self.place(q)
        wind = vec(q["windx"], q["windy"])
        side = max(-1.0, min(1.0, q["face"] * 2))
        self.tuft.step(j["head"], q["tilt"] + q["lean"] * 0.5 + q["roll"], dt, wind, side)
        self.scarf.step(j["neck"], q["lean"] + q["roll"], dt, wind, side)
        for h in self.hem:
            h.step(j["neck"], q["lean"] * 0.6 + q["roll"], dt, wind)

    def draw(self, q):
        c, j = Canvas(), self.place(q)
        roll = q["roll"]
        # Hair tuft and scarf behind everything
        self.ribbon(c, self.scarf.points, 1.0, 0.7, HAIR[1], HAIR[0])
        self.arm(c, j, "l", HAIR[0], SKIN[0])
        self.leg(c, q, j, "l", True)
        self.leg(c, q, j, "r", False)
        self.dress(c, q, j)
        self.arm(c, j, "r", HAIR[1], SKIN[1])
        self.head(c, q, j)
        self.rim(c)
        return c.color

    def ribbon(self, c, points, r0, r1, light, dark):
        n = len(points) - 1
        for i in range(n):
            a = r0 + (r1 - r0) * i / n
            b = r0 + (r1 - r0) * (i + 1) / n
            c.paint(capsule(points[i], points[i + 1], a, b), light)

    def arm(self, c, j, s, sleeve, skin):
        shoulder, hand = j[s + "shoulder"], j[s + "hand"]
        c.paint(capsule(shoulder, hand, 0.8, 0.8), sleeve)
        c.paint(capsule(hand, hand, 0.8, 0.8), skin)

    def leg(self, c, q, j, s, far):
        hip, foot = j[s + "hip"], j[s + "foot"]
        side = 1 if q["face"] >= 0 else -1
        angle = q[s + "a"] * side + q["roll"]
        heel = foot + turned(vec(-0.6 * q["face"], 1.1), -angle)
        toe = heel + turned(vec(1.5 * q["face"], -0.1), -angle)
        d = heel - hip
        length = np.linalg.norm(d)
        bend = math.sqrt(max(0, 3.2 ** 2 - (length / 2) ** 2))
        knee = (hip + heel) / 2 + vec(-d[1], d[0]) / max(length, 1e-6) * bend * side
        skin = SKIN[0] if far else SKIN[1]
        c.paint(capsule(hip, knee, 0.9, 0.8), skin)
        c.paint(capsule(knee, heel, 0.8, 0.8), skin)
        c.paint(capsule(heel, toe, 1.05, 1.0), HAIR[0] if far else HAIR[1])

    def dress(self, c, q, j):
        back, mid, front = (h.points[1] for h in self.hem)
        up = turned(vec(0, 1), -q["lean"] - q["roll"])
        out = vec(up[1], -up[0])
        neck = j["neck"]
        shape = polygon(np.array([neck - out * 1.8, neck + out * 1.8, neck + out * 2.6 - up * 2,
                                  front + up * 0.6, front, mid - up * 0.6, back, back + up * 0.6,
                                  neck - out * 2.6 - up * 2]))
        c.paint(shape, CREAM[1])
        across = (PX - mid[0]) * out[0] + (PY - mid[1]) * out[1]
        c.paint(shape & (across * q["face"] > 1.2), CREAM[2])
        c.paint(shape & (across * q["face"] < -2.2), CREAM[0])

    def head(self, c, q, j):
        k = q["wide"]
        angle = q["tilt"] + q["lean"] * 0.5 + q["roll"]
        center = np.round(j["head"])
        rx, ry = 5.7 * math.sqrt(k), 5.2 / math.sqrt(k)
        center = vec(center[0], center[1] + 0.5)
        a = math.radians(angle)
        u = (PX - center[0]) * math.cos(a) - (PY - center[1]) * math.sin(a)
        v = (PX - center[0]) * math.sin(a) + (PY - center[1]) * math.cos(a)
        nx, ny = u / rx, v / ry
        ball = np.abs(nx) ** 2.3 + np.abs(ny) ** 2.3 <= 1
        # shadow of the head on what is below
        c.shade(shifted(ball, 0, -1) & ~ball, CREAM)
        root, band, bulge, tip = self.tuft.points
        c.paint(capsule(band, bulge, 1.2, 2.1), HAIR[1])
        c.paint(capsule(bulge, tip, 2.1, 0.5), HAIR[1])
        c.paint(capsule(bulge + vec(0.7, 0.3), bulge + vec(0.7, 0.3), 0.9, 0.9), HAIR[2])
        nz = np.sqrt(np.clip(1 - nx ** 2 - ny ** 2, 0, 1))
        c.paint(ball, HAIR[1])
        light = (PX - center[0]) / rx * 0.35 + (PY - center[1]) / ry * 0.75 + nz * 0.5
        c.paint(ball & (light > 0.86), HAIR[2])
        c.paint(ball & (light < -0.02), HAIR[0])
        c.paint(capsule(band, band, 1.1, 1.1), CREAM[2])
        phi = math.radians(90 - 32 * (q["face"] + q["look"]))
        forward = nx * math.cos(phi) + nz * math.sin(phi)
        sideways = -nx * math.sin(phi) + nz * math.cos(phi)
        azimuth = np.degrees(np.arctan2(sideways, forward))
        low = -0.95 + q["nod"] * 0.2
        high = 0.22 + q["nod"] * 0.2 + np.where(np.abs(azimuth + 20) < 16, 0.2, 0) - np.where(azimuth > 38, 0.35, 0)
        face = ball & (np.abs(azimuth) < 62) & (ny > low) & (ny < high)
        c.paint(face, SKIN[1])
        if q["eyes"] > 0:
            for az in (-27, 27):
                t = math.radians(az)
                f, s = math.cos(t), math.sin(t)
                x = f * math.cos(phi) - s * math.sin(phi)
                z = f * math.sin(phi) + s * math.cos(phi)
                if z < 0.1:
                    continue
                local = vec(x * rx * 0.95, (-0.28 + q["nod"] * 0.2) * ry)
                p = center + turned(local, -angle)
                if q["eyes"] > 0.5:
                    c.dot(p[0], p[1] + 0.5, INK)
                c.dot(p[0], p[1] - 0.5, INK)

    def rim(self, c):
        filled = c.filled
        near = shifted(filled, 1, 0) | shifted(filled, -1, 0) | shifted(filled, 0, 1) | shifted(filled, 0, -1)
        c.paint(near & ~filled & (PY > FLOOR), RIM)


def preview(path, images, scale=7, columns=None, grounds=("#141a33", "#14322f", "#46323f", "#7590ac")):
    from PIL import Image
    columns = columns or len(images)
    rows = -(-len(images) // columns)
    sheet = Image.new("RGB", (columns * SIZE, rows * SIZE * len(grounds)))
    for g, ground in enumerate(grounds):
        for n, color in enumerate(images):
            tile = Image.new("RGB", (SIZE, SIZE), ground)
            for y in range(SIZE):
                for x in range(SIZE):
                    if color[y, x]:
                        tile.putpixel((x, y), palette.rgba(color[y, x])[:3])
            sheet.paste(tile, (n % columns * SIZE, (g * rows + n // columns) * SIZE))
    sheet.resize((sheet.width * scale, sheet.height * scale), 0).save(path)


def between(keys, t, length=None):
    """The pose at t from (time, pose) keys, smoothly; a length makes them a cycle."""
    keys = [(k, dict(STAND, **q)) for k, q in keys]
    if length:
        keys = [(k - length, q) for k, q in keys] + keys + [(k + length, q) for k, q in keys]
    times = [k for k, _ in keys]
    i = max(0, min(len(keys) - 2, np.searchsorted(times, t, side="right") - 1))
    f = min(1.0, max(0.0, (t - times[i]) / (times[i + 1] - times[i])))
    before, after = keys[max(0, i - 1)], keys[min(len(keys) - 1, i + 2)]
    (t0, a), (t1, b) = keys[i], keys[i + 1]
    pose = {}
    for n in STAND:
        def slope(ka, kb, kc):  # flat at turning points, so nothing overshoots
            if (kb[1][n] - ka[1][n]) * (kc[1][n] - kb[1][n]) <= 0:
                return 0.0
            return (kc[1][n] - ka[1][n]) / (kc[0] - ka[0])
        m0 = slope(before, keys[i], keys[i + 1]) * (t1 - t0) if before is not keys[i] else 0
        m1 = slope(keys[i], keys[i + 1], after) * (t1 - t0) if after is not keys[i + 1] else 0
        pose[n] = ((2 * f ** 3 - 3 * f ** 2 + 1) * a[n] + (f ** 3 - 2 * f ** 2 + f) * m0
                   + (3 * f ** 2 - 2 * f ** 3) * b[n] + (f ** 3 - f ** 2) * m1)
    return pose


CLIPS = {}


def clip(name, frames, rate, loop=False, keys=None, pose=None, before=None, events={}):
    """Keys are poses by frame; pose is a function of the frame instead."""
    at = pose and (lambda t: dict(STAND, **pose(t))) or (lambda t: between(keys, t, frames if loop else None))
    CLIPS[name] = dict(frames=frames, rate=rate, loop=loop, at=at, before=before, events=events)


def play(frames, rate, loop, at, before, events):
    heroine, steps = Heroine(), max(4, round(240 / rate))
    for _ in range(240):
        heroine.step(dict(STAND, **before) if before else at(0), 1 / 240)
    pictures = []
    for cycle in range(5 if loop else 1):
        pictures = []
        for frame in range(frames):
            for i in range(steps):
                heroine.step(at(frame + (i + 1) / steps - 1 if frame or cycle else 0), 1 / rate / steps)
            pictures.append(heroine.draw(at(frame)))
    return pictures


def wave(t, period, shift=0.0):
    return math.sin((t / period + shift) * 2 * math.pi)


def stride(phase, reach, stance, lift, kick=50):
    """A foot's place: on the ground from +reach to -reach, then back through the air."""
    phase %= 1
    if phase < stance:
        f = phase / stance
        return reach * (1 - 2 * f), 0.0, max(0, f - 0.7) / 0.3 * 25 - max(0, 0.15 - f) / 0.15 * 10
    f = (phase - stance) / (1 - stance)
    ease = f * f * (3 - 2 * f)
    return -reach + 2 * reach * ease, lift * math.sin(math.pi * f ** 0.8), 25 + kick * math.sin(math.pi * min(1, f * 1.2)) * (1 - f) - 35 * f


def walking(t):
    p = t / 8
    (rx, ry, ra), (lx, ly, la) = stride(p, 4.4, 0.5, 2.0), stride(p + 0.5, 4.4, 0.5, 2.0)
    swing = math.cos(p * 2 * math.pi)
    return dict(y=5 - 0.6 * math.cos((p - 0.1) * 4 * math.pi), lean=4, rx=rx, ry=ry, ra=ra, lx=lx, ly=ly, la=la,
                rhx=-3 * swing, rhy=-3.6, lhx=3 * swing, lhy=-3.6, tilt=2 * math.cos(p * 4 * math.pi), windx=-40)


def running(t):
    p = t / 8
    (rx, ry, ra), (lx, ly, la) = stride(p - 0.25, 6, 0.3, 3.6, 80), stride(p + 0.25, 6, 0.3, 3.6, 80)
    swing = math.cos((p - 0.2) * 2 * math.pi)
    return dict(y=5.6 + 1.0 * math.cos((p - 0.08) * 4 * math.pi), lean=14, rx=rx, ry=ry, ra=ra, lx=lx, ly=ly, la=la,
                rhx=-4 * swing, rhy=-2.2, lhx=4 * swing, lhy=-2.2, hx=1, tilt=-4, windx=-140)


def standing(t):
    breath = wave(t, 24)
    return dict(y=5 + 0.15 * breath, hy=0.55 * breath, rhy=-4.2 - 0.4 * breath, windx=-8 + 10 * wave(t, 48),
                eyes=0.0 if t % 48 in (30, 31) or t % 48 in (34,) else 1.0)


AIR = dict(y=7, windy=190, rx=1.6, ry=1.4, ra=30, lx=-2.2, ly=2.6, la=50, rhx=-4.2, rhy=1.6, lhx=4.0, lhy=1.8, nod=-0.5)


def falling(t):
    return dict(AIR, rhy=1.6 + 1.2 * wave(t, 8), lhy=1.8 + 1.2 * wave(t, 8, 0.4), ry=1.4 + 0.6 * wave(t, 8, 0.2),
                ly=2.6 + 0.6 * wave(t, 8, 0.7), windx=40 * wave(t, 8, 0.1), tilt=2 * wave(t, 8, 0.3))


clip("standing", 48, 12, True, pose=standing)
clip("walking", 8, 12, True, pose=walking)
clip("running", 8, 18, True, pose=running)
clip("turningFloor", 6, 24, keys=[(0, dict(face=0.6, look=-0.3)), (2, dict(face=0.1, look=-0.6, y=4.5)), (5, dict(face=-1))])
clip("falling", 8, 14, True, pose=falling)
clip("turningFalling", 6, 24, before=AIR, keys=[(0, dict(AIR, face=0.6, look=-0.3)), (2, dict(AIR, face=0.1, look=-0.6)), (5, dict(AIR, face=-1, rhx=4.2, lhx=-4))])
clip("landing", 9, 16, before=AIR, keys=[
    (0, dict(y=3.2, wide=1.25, lean=10, rx=3, lx=-3, rhx=-4, rhy=0, lhx=4, lhy=0, eyes=0.4)),
    (2, dict(y=2.8, wide=1.2, lean=14, rx=3, lx=-3, rhx=-3, rhy=-2, lhx=3, lhy=-2, eyes=0, hy=-1)),
    (5, dict(y=5.4, wide=0.94, lean=-2, rx=2, lx=-2)), (8, {})])
clip("appear", 10, 14, keys=[(0, dict(y=3, wide=1.2, eyes=0)), (4, dict(y=6, wide=0.85, eyes=0)), (7, dict(y=4.8, wide=1.05)), (9, {})])
clip("dying", 16, 14, keys=[
    (0, dict(lean=-14, eyes=0, y=6, rx=3, ry=1, lx=-1, ly=1, rhx=3, rhy=1, lhx=4, lhy=0)),
    (4, dict(lean=-30, eyes=0, y=6.5, rx=4, ry=2, lx=2, ly=2.4, rhx=2, rhy=3, lhx=4, lhy=2, roll=-20)),
    (8, dict(lean=0, eyes=0, y=3, x=0, roll=-86, rx=1.4, lx=-1, rhx=-3, rhy=-1, lhx=2)),
    (10, dict(lean=0, eyes=0, y=3, x=0, roll=-90, rx=1.4, lx=-1, rhx=-3, rhy=-1, lhx=2))])


def write(folder):
    """The sheet, trimmed, and its description as Aseprite writes it."""
    from PIL import Image
    cells, frames, tags, events, known = [], [], [], [], {}
    for name, c in CLIPS.items():
        start = len(frames)
        for n, color in enumerate(play(**c)):
            pixels = np.zeros((SIZE, SIZE, 4), np.uint8)
            for value in set(color[color != None]):  # noqa: E711
                pixels[color == value] = palette.rgba(value)
            ys, xs = np.nonzero(pixels[..., 3])
            x, y = (xs.min(), ys.min()) if len(xs) else (0, 0)
            w, h = (xs.max() + 1 - x, ys.max() + 1 - y) if len(xs) else (1, 1)
            cut = pixels[y:y + h, x:x + w]
            key = (w, h, cut.tobytes())
            if key not in known:
                known[key] = len(cells)
                cells.append(cut)
            if n in c["events"]:
                events.append({"frame": len(frames), "data": c["events"][n]})
            frames.append((f"{name} {n}", known[key], int(x), int(y), int(w), int(h), round(1000 / c["rate"])))
        tags.append({"name": name, "from": start, "to": len(frames) - 1, "direction": "forward", "color": "#000000ff",
                     "data": f"rate={c['rate']}" + (" loop" if c["loop"] else "")})
    # Rows of cells, highest first
    width, places, x, y, row = 512, {}, 0, 0, 0
    for n in sorted(range(len(cells)), key=lambda n: (-cells[n].shape[0], n)):
        h, w = cells[n].shape[:2]
        if x + w > width:
            x, y, row = 0, y + row, 0
        places[n], x, row = (x, y), x + w, max(row, h)
    sheet = np.zeros((y + row, width, 4), np.uint8)
    for n, (x, y) in places.items():
        sheet[y:y + cells[n].shape[0], x:x + cells[n].shape[1]] = cells[n]
    folder.mkdir(parents=True, exist_ok=True)
    Image.fromarray(sheet).save(folder / "mainCharacter.png", optimize=True)
    whole = {"w": SIZE, "h": SIZE}
    lines = [json.dumps({
        "filename": name, "frame": {"x": places[cell][0], "y": places[cell][1], "w": w, "h": h}, "rotated": False,
        "trimmed": (w, h) != (SIZE, SIZE), "spriteSourceSize": {"x": x, "y": y, "w": w, "h": h}, "sourceSize": whole,
        "duration": duration}) for name, cell, x, y, w, h, duration in frames]
    meta = {
        "app": "heroine.py", "version": "1", "image": "mainCharacter.png", "format": "RGBA8888",
        "size": {"w": width, "h": sheet.shape[0]}, "scale": "1", "frameTags": tags,
        "layers": [{"name": "heroine", "opacity": 255, "blendMode": "normal", "cels": events}],
        "slices": [{"name": "origin", "color": "#0000ffff", "keys": [
            {"frame": 0, "bounds": {"x": 0, "y": 0, **whole}, "pivot": {"x": HALF, "y": HALF}}]}]}
    (folder / "mainCharacter.json").write_text(
        '{"frames": [\n' + ",\n".join(lines) + '\n],\n"meta": ' + json.dumps(meta, indent=1) + "}\n")


if __name__ == "__main__":
    if len(sys.argv) > 2:  # a picture to look at: heroine.py FILE CLIP...
        pictures = [play(**CLIPS[name]) for name in sys.argv[2:]]
        widest = max(map(len, pictures))
        blank = np.full((SIZE, SIZE), None, object)
        preview(sys.argv[1], [p for row in pictures for p in row + [blank] * (widest - len(row))], 4, widest, ["#141a33"])
    else:
        write(Path(__file__).resolve().parent.parent / "resources/_sprites")
