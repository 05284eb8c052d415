"""Dust, smoke, sparks and portals around the heroine. They stand at her origin; the floor is 12 below it."""
import math
import random

import numpy as np

import palette
from heroine_body import FLOOR, grown

SIZE = 64
HALF = SIZE // 2
PX, PY = np.meshgrid(np.arange(SIZE) + 0.5 - HALF, HALF - np.arange(SIZE) - 0.5)

DUST = [palette.NIGHT[4], palette.NIGHT[5], palette.NIGHT[6], palette.NIGHT[7]]


def clear():
    return np.full((SIZE, SIZE), None, object)


class Puff:
    """A ball of smoke: it grows, drifts, and is eaten away from one side."""

    def __init__(self, x, y, vx, vy, radius, start=0, life=8, drag=0.8, ramp=DUST):
        self.x, self.y, self.vx, self.vy, self.radius = x, y, vx, vy, radius
        self.start, self.life, self.drag, self.ramp = start, life, drag, ramp

    def draw(self, color, frame):
        age = (frame - self.start) / self.life
        if not 0 <= age < 1:
            return
        way = (1 - self.drag ** (frame - self.start)) / (1 - self.drag)
        x, y = self.x + self.vx * way, self.y + self.vy * way
        r = self.radius * min(1, 0.55 + age * 1.6)
        distance = np.hypot(PX - x, PY - y)
        shape = distance <= r
        if age > 0.35:  # the hole grows from below and behind
            hole = (age - 0.35) / 0.65
            lean = math.copysign(0.5, self.vx or 1)
            shape &= np.hypot(PX - x + r * lean * (1 - hole), PY - y + r * 0.8 * (1 - hole)) > r * (0.35 + hole)
            beside = sum(np.roll(shape, way, axis).astype(int) for way in (1, -1) for axis in (0, 1))
            shape &= beside > 1  # no crumbs
        light = (PY - y) / max(r, 1) + 0.3 * (PX - x) / max(r, 1)
        step = 1 if age > 0.6 else 0
        color[shape] = self.ramp[2 - step]
        color[shape & (light > 0.35)] = self.ramp[3 - step]
        color[shape & (light < -0.45)] = self.ramp[1 - step]


class Dust:
    """A flat cloud that rolls over the floor, swells, and thins out."""

    def __init__(self, x, vx, radius, start=0, life=8, rise=0.0):
        self.x, self.vx, self.radius, self.start, self.life, self.rise = x, vx, radius, start, life, rise

    def draw(self, color, frame):
        t = frame - self.start
        age = t / self.life
        if not 0 <= age < 1:
            return
        r = self.radius * (0.6 + 1.4 * age if age < 0.4 else 1.16 - 0.9 * (age - 0.4))
        x = self.x + self.vx * (1 - 0.78 ** t) / 0.22
        y = FLOOR + r * 0.5 + self.rise * t
        shape = (np.hypot((PX - x) / 1.35, PY - y) <= r) & (PY > FLOOR)
        light = (PY - y) / max(r, 1)
        alpha = f"{round(0xb0 * (1 - age)):02x}"
        color[shape] = DUST[2] + alpha
        color[shape & (light > 0.2)] = DUST[3] + alpha


class Spark:
    """A short line that flies and shortens."""

    def __init__(self, x, y, angle, speed, length, ramp, start=0, life=7, fall=0.0):
        self.place, self.speed, self.length = (x, y), speed, length
        self.way = math.cos(math.radians(angle)), math.sin(math.radians(angle))
        self.ramp, self.start, self.life, self.fall = ramp, start, life, fall

    def draw(self, color, frame):
        t = frame - self.start
        if not 0 <= t < self.life:
            return
        age = t / self.life
        far = self.speed * (1 - 0.75 ** t) / 0.25
        for i in range(max(1, round(self.length * (1 - age)))):
            x = self.place[0] + self.way[0] * (far - i)
            y = self.place[1] + self.way[1] * (far - i) - self.fall * t * t
            column, row = math.floor(x) + HALF, HALF - 1 - math.floor(y)
            if 0 <= column < SIZE and 0 <= row < SIZE:
                color[row, column] = self.ramp[min(len(self.ramp) - 1, int(age * len(self.ramp)))]


def film(frames, parts):
    pictures = []
    for frame in range(frames):
        color = clear()
        for part in parts:
            part.draw(color, frame)
        pictures.append(color)
    return pictures


def ground_dust(size, spread, both=True, seed=1):
    """Clouds that roll away to the sides, the farthest lowest."""
    rng, parts = random.Random(seed), []
    for side in (-1, 1) if both else (-1,):
        for i in range(2 + size):
            radius = (1.9 + size * 0.42) * (1 - 0.13 * i) * rng.uniform(0.85, 1.15)
            parts.append(Dust(side * (3 + 0.6 * i), side * spread * (0.4 + 0.28 * i), radius, start=i // 3, life=6 + size + i % 2,
                              rise=0.12 if i == 0 else 0))
    return parts


def smoke(frames, count, seed):
    rng = random.Random(seed)
    pictures = film(frames, [Puff(rng.uniform(-5, 5), rng.uniform(-9, 8), rng.uniform(-1.2, 1.2), rng.uniform(0.1, 1.3), rng.uniform(3, 6),
                              start=rng.choice((0, 0, 1, 2)), life=frames - 3, drag=0.85) for _ in range(count)])
    for color in pictures:
        for _ in range(2):  # no crumbs
            filled = (color != None).astype(int)  # noqa: E711
            color[sum(np.roll(filled, way, axis) for way in (1, -1) for axis in (0, 1)) < 2] = None
    return pictures


def star(ramp, rays, length, y=0.0, flat=0.6, seed=1, extra=()):
    """Rays in all directions after a short flash."""
    rng = random.Random(seed)
    parts = []
    for i in range(rays):
        a = 360 / rays * i + rng.uniform(-8, 8)
        angle = math.degrees(math.atan2(math.sin(math.radians(a)) * flat, math.cos(math.radians(a))))
        parts.append(Spark(0, y, angle, rng.uniform(2.6, 4), length * rng.uniform(0.7, 1.1), ramp, life=rng.choice((6, 7, 8))))
    pictures = film(8, [*parts, *extra])
    r = np.hypot(PX, (PY - y) / flat)
    pictures[0][r <= 3.4] = ramp[0]
    for frame, radius in ((0, 4.6), (1, 7)):  # a ring runs ahead of the rays
        pictures[frame][abs(r - radius) < 0.7] = ramp[frame]
    return pictures


def portal(ramp, frames=28):
    """It opens, turns and closes, behind her."""
    pictures = []
    for frame in range(frames):
        color = clear()
        r, angle = np.hypot(PX, PY) / max(0.01, 15 * opening(frame, frames)), np.arctan2(PY, PX)
        arms = np.sin(3 * angle + 5 * r + frame * 0.75)
        color[r <= 1] = ramp[1]
        color[(r <= 1) & (r > 0.66) & (arms > 0)] = ramp[2]
        color[(r <= 1) & (r > 0.62) & (arms > 0.75)] = ramp[4]
        color[(r <= 1.1) & (r > 1) & (arms > 0.6)] = ramp[3]
        for limit, shade in ((0.56, ramp[2]), (0.38, ramp[3]), (0.2, ramp[4])):
            color[r <= limit + 0.03 * math.sin(frame * 0.9)] = shade
        pictures.append(color)
    return pictures


def opening(frame, frames):
    open_ = min(1, (frame + 1) / 6) * min(1, (frames - frame) / 6)
    return open_ * open_ * (3 - 2 * open_)


def portal_light(ramp, frames=28, comes=True):
    """The light in front of her: it fades while she comes out, or gathers while she goes in."""
    pictures = []
    for frame in range(frames):
        color = clear()
        r = np.hypot(PX, PY) / max(0.01, 15 * opening(frame, frames))
        clearness = max(0, (frame - 6) // 2 if comes else 5 - frame // 2)
        for limit, shade, alpha in ((0.66, ramp[3], 0x90), (0.45, ramp[4], 0xd0)):
            if alpha > clearness * 0x30:
                color[r <= limit] = f"{shade}{alpha - clearness * 0x30:02x}"
        pictures.append(color)
    return pictures


def burst_bubble():
    ramp = [palette.WATER[4], palette.WATER[3], palette.WATER[2]]
    pictures = film(9, [Spark(15 * math.cos(a), 15 * math.sin(a), math.degrees(a), 1.2 + i % 3 * 0.4, 3, ramp, life=6 + i % 3, fall=0.06)
                        for i, a in enumerate(np.arange(0, 2 * math.pi, math.pi / 8))])
    ring = np.hypot(PX, PY) <= 16.5
    pictures[0][ring & grown(~ring)] = ramp[0]
    return pictures


def shards():
    rng = random.Random(4)
    return film(10, [Spark(rng.uniform(-2, 2), rng.uniform(-2, 2), a, rng.uniform(1.6, 3), 2.4, palette.STONE[4:1:-1], life=10, fall=0.12)
                     for a in range(0, 360, 30)] + [Puff(0, 0, 0.1, 0.2, 5, life=7)])


def shadow():
    """On the sand, below her while she comes down asleep."""
    color = clear()
    color[np.hypot(PX / 10, (PY - FLOOR + 1) / 1.6) <= 1] = palette.NIGHT[0] + "90"
    return [color]


GOLD = palette.FIRE[5:1:-1]
TEAL = palette.WATER[4:0:-1]
PINK = palette.VIOLET[4:0:-1]

# name: (pictures, frames a second)
EFFECTS = {
    "dustLand": lambda: (film(8, ground_dust(1, 2.2)), 18),
    "dustLandBig": lambda: (film(10, ground_dust(3, 3.2, seed=2)), 18),
    "dustLandBiggest": lambda: (film(12, ground_dust(5, 4.2, seed=3)), 18),
    "dustLandMoving": lambda: (film(8, ground_dust(2, 2.6, both=False)), 18),
    "dustJump": lambda: (film(8, ground_dust(1, 1.6, seed=5) + [Dust(0, 0, 1.6, life=6, rise=0.8)]), 18),
    "dustJumpMoving": lambda: (film(8, ground_dust(1, 1.8, both=False, seed=5) + [Dust(-1, -0.5, 1.6, life=6, rise=0.8)]), 18),
    "dustRun": lambda: (film(9, [Dust(-3, -0.9, 2.3, rise=0.2), Dust(-5.5, -1.3, 1.8, start=1), Dust(-1.5, -0.5, 1.5, start=1, life=6)]), 18),
    "dustHit": lambda: (film(8, [Puff(-2, FLOOR + 3, -2.4, 0.6, 2.6), Puff(-2, FLOOR + 6, -1.8, 1, 2), Puff(0, FLOOR + 2, -1.4, 0.2, 2)]), 18),
    "dustBumpHead": lambda: (film(8, [Puff(s * 3, 10.5, s * 1.8, -0.2, 1.9) for s in (-1, 1)]
                                  + [Spark(0, 10, a, 2.4, 3, GOLD, life=6) for a in (200, 235, 305, 340)]), 18),
    "dustBumpSide": lambda: (film(8, [Puff(4, s * 3, -0.3, s * 1.6, 1.9) for s in (-1, 1)]
                                  + [Spark(4, 0, a, 2.4, 3, GOLD, life=6) for a in (110, 150, 210, 250)]), 18),
    "disappearSmokeFast": lambda: (smoke(11, 12, 7), 20),
    "disappearSmoke": lambda: (smoke(16, 14, 8), 16),
    "dustEnterCloud": lambda: (film(9, [Puff(-1, y, -1.6 + abs(y) * 0.12, y * 0.16, 2.6 - abs(y) * 0.12) for y in (-6, -2, 3, 7)]), 16),
    "dustEnterCloudCorner": lambda: (film(9, [Puff(x, y, x * 0.2 - 0.9, y * 0.2 + 0.9, 2.4) for x, y in ((-4, -3), (-2, 1), (2, 3))]), 16),
    "ballBreak": lambda: (shards(), 18),
    "bounceOffEnemySparks": lambda: (star(GOLD, 10, 5), 20),
    "bounceOffEnemyWithBouncyBootsSparks0": lambda: (star(PINK, 12, 7, seed=2), 20),
    "bounceOffEnemyWithBouncyBootsSparks1": lambda: (star(TEAL, 12, 7, seed=3), 20),
    "beachFloorShadow": lambda: (shadow(), 12),
    "insideBubbleBurst": lambda: (burst_bubble(), 18),
    "port_portIn": lambda: (portal(palette.WATER), 16),
    "portGradient_portIn": lambda: (portal_light(palette.WATER), 16),
    "port_portOut": lambda: (portal(palette.WATER, 22), 16),
    "portGradient_portOut": lambda: (portal_light(palette.WATER, 22, False), 16),
    "port_portInPink": lambda: (portal(palette.VIOLET), 16),
    "portGradient_portInPink": lambda: (portal_light(palette.VIOLET), 16),
}
