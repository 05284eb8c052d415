"""The heroine's body: joints that a pose places, hair and cloth that follow, and how they become pixels.

Lengths are pixels, y points up, x to where she looks. Her origin is the middle of the picture, the floor 12 below it.
"""
import math

import numpy as np

import palette

SIZE = 48
HALF = SIZE // 2
FLOOR = -12.0

PX, PY = np.meshgrid(np.arange(SIZE) + 0.5 - HALF, HALF - np.arange(SIZE) - 0.5)

HAIR, CREAM, SKIN = palette.HEROINE_RED, palette.HEROINE_WHITE, palette.HEROINE_SKIN
EMBER = palette.FIRE[3]
INK, LID = palette.STONE[0], palette.STONE[1]
RIM = palette.FIRE[0]
SINGLE = {INK, LID}  # colours that may stand as one pixel


def vec(x, y):
    return np.array([x, y], float)


def turned(v, degrees):
    """Counter-clockwise."""
    a = math.radians(degrees)
    c, s = math.cos(a), math.sin(a)
    return vec(v[0] * c - v[1] * s, v[0] * s + v[1] * c)


# ---------------------------------------------------------------- poses

# What a pose can set. Feet and hands are (x, y) and a foot has its angle, heel up; feet stand on the floor,
# hands hang from the shoulder. Angles lean forwards. "near" is the side towards the viewer.
STAND = dict(
    pelvis=(0, 5), lean=0, wide=1,         # wide: above 1 squashed, below 1 stretched
    face=1, look=0,                          # 1 to the right, 0 to the viewer, -1 to the left; look is the head's own turn
    head=(0, 0), tilt=0, nod=0,
    near_foot=(1.5, 0, 0), far_foot=(-1.5, 0, 0),
    near_hand=(-0.5, -4.2), far_hand=(1, -4),
    roll=0, up=0, shift=0,                   # the whole body
    eyes=1, mouth=0, ember=1, loose=0,       # loose: the hair is not tied
    wind=(0, 0), ground=1,                   # ground: nothing is drawn below the floor
    glow=0, size=(1, 1),
)
PLACES, _end = {}, 0
for _name, _value in STAND.items():
    _count = len(_value) if isinstance(_value, tuple) else 1
    PLACES[_name] = slice(_end, _end + _count) if _count > 1 else _end
    _end += _count


def pose(*bases, **changes):
    """A pose from others (dictionaries or rows) and changes, as one row of numbers."""
    row = np.zeros(_end)
    for base in (STAND, *bases, changes):
        if isinstance(base, dict):
            for name, value in base.items():
                row[PLACES[name]] = value
        else:
            row[:] = base
    return row


def between(keys, t, length=None):
    """The row at t from (time, row) keys, smoothly and never overshooting; a length makes them a cycle."""
    if length:
        keys = [(k - length, q) for k, q in keys] + list(keys) + [(k + length, q) for k, q in keys]
    times = [k for k, _ in keys]
    if t <= times[0] or t >= times[-1]:
        return keys[0 if t <= times[0] else -1][1]
    i = int(np.searchsorted(times, t, side="right")) - 1

    def slope(n):
        if n == 0 or n == len(keys) - 1:
            return 0
        (t0, a), (t1, b), (t2, c) = keys[n - 1:n + 2]
        before, after = (b - a) / (t1 - t0), (c - b) / (t2 - t1)
        return np.where(before * after > 0, 2 * before * after / np.where(before + after == 0, 1, before + after), 0)

    (t0, a), (t1, b) = keys[i:i + 2]
    span = t1 - t0
    f = (t - t0) / span
    return ((2 * f ** 3 - 3 * f ** 2 + 1) * a + (f ** 3 - 2 * f ** 2 + f) * span * slope(i)
            + (3 * f ** 2 - 2 * f ** 3) * b + (f ** 3 - f ** 2) * span * slope(i + 1))


class Pose:
    def __init__(self, row):
        for name, place in PLACES.items():
            setattr(self, name, row[place])
        self.side = -1 if self.face < 0 else 1
        self.across = max(-1.0, min(1.0, self.face))  # how much of a sideways length is seen
        self.front = 1 - abs(self.across)


# ---------------------------------------------------------------- pixels

def capsule(a, b, ra, rb):
    d = b - a
    t = np.clip(((PX - a[0]) * d[0] + (PY - a[1]) * d[1]) / max(d @ d, 1e-9), 0, 1)
    return np.hypot(PX - a[0] - t * d[0], PY - a[1] - t * d[1]) <= ra + (rb - ra) * t


def disc(center, radius):
    return np.hypot(PX - center[0], PY - center[1]) <= radius


def block(center):
    """Two by two pixels."""
    x, y = np.floor(center + 0.5)
    return (np.abs(PX - x) < 1) & (np.abs(PY - y) < 1)


def polygon(points):
    inside = np.zeros(PX.shape, bool)
    for (x0, y0), (x1, y1) in zip(points, np.roll(points, -1, 0)):
        if y0 != y1:
            inside ^= ((y0 > PY) != (y1 > PY)) & (PX < (x1 - x0) * (PY - y0) / (y1 - y0) + x0)
    return inside


def moved(mask, dx, dy):
    """The mask moved by whole pixels."""
    out = np.zeros_like(mask)
    h, w = mask.shape
    out[max(0, -dy):h - max(0, dy), max(0, dx):w - max(0, -dx)] = \
        mask[max(0, dy):h - max(0, -dy), max(0, -dx):w - max(0, dx)]
    return out


def grown(mask):
    return mask | moved(mask, 1, 0) | moved(mask, -1, 0) | moved(mask, 0, 1) | moved(mask, 0, -1)


class Canvas:
    """Colours by pixel; None is clear."""

    def __init__(self):
        self.color = np.full((SIZE, SIZE), None, object)

    def paint(self, mask, color):
        self.color[mask] = color

    def shade(self, mask, ramp):
        """One step darker where the mask touches that ramp."""
        for dark, light in zip(ramp, ramp[1:]):
            self.color[mask & (self.color == light)] = dark

    def dot(self, place, color, only=None):
        i, j = math.floor(place[0]) + HALF, HALF - 1 - math.floor(place[1])
        if 0 <= i < SIZE and 0 <= j < SIZE and (only is None or self.color[j, i] in only):
            self.color[j, i] = color

    @property
    def filled(self):
        return self.color != None  # noqa: E711 (elementwise)

    def tidy(self):
        """No pixel stands alone: it takes the colour most common beside it."""
        old = self.color.copy()
        for y, x in zip(*np.nonzero(self.filled[1:-1, 1:-1])):
            y, x = y + 1, x + 1
            own = old[y, x]
            beside = [old[y - 1, x], old[y + 1, x], old[y, x - 1], old[y, x + 1]]
            if own in SINGLE or own in beside:
                continue
            if [old[y - 1, x - 1], old[y + 1, x + 1], old[y + 1, x - 1], old[y - 1, x + 1]].count(own) < 2:
                self.color[y, x] = max(beside, key=lambda v: (beside.count(v), str(v)))

    def outline(self, color=RIM, ground=True):
        edge = grown(self.filled) & ~self.filled
        self.paint(edge & (PY > FLOOR) if ground else edge, color)


def resized(color, size, middle=FLOOR + 10):
    """The picture stretched about a point, in whole pixels."""
    y = middle + (PY - middle) / max(size[1], 0.01)
    i = np.floor(PX / max(size[0], 0.01)).astype(int) + HALF
    j = HALF - 1 - np.floor(y).astype(int)
    inside = (i >= 0) & (i < SIZE) & (j >= 0) & (j < SIZE)
    out = np.full((SIZE, SIZE), None, object)
    out[inside] = color[j[inside], i[inside]]
    return out


def glowing(color, glow, ramp):
    """From her own colours to pure light: first the outline, then all of her in the ramp, then one light."""
    if glow < 0.2:
        return color
    out = color.copy()
    filled = color != None  # noqa: E711
    rim = filled & ~(moved(filled, 1, 0) & moved(filled, -1, 0) & moved(filled, 0, 1) & moved(filled, 0, -1))
    if glow >= 0.5:
        for value in set(color[filled]):
            r, g, b, _ = palette.rgba(value)
            bright = (r * 3 + g * 6 + b) / 2550
            out[color == value] = ramp[-1] if glow >= 0.8 or bright > 0.62 else ramp[-2] if bright > 0.3 else ramp[-3]
    out[rim] = ramp[-2] if glow >= 0.5 else ramp[-3]
    return out


# ---------------------------------------------------------------- what follows late

class Chain:
    """Hair or cloth: points that are drawn after a root, each at its length from the one before."""

    def __init__(self, rest, stiff, drag, weight, fixed=1, limit=70):
        self.rest = [vec(*p) for p in rest]  # in the root's frame
        self.stiff, self.drag, self.weight = stiff, drag, weight
        self.fixed, self.limit = fixed, math.radians(limit)
        self.points = None

    def step(self, root, angle, dt, wind, flip=1.0, floor=None):
        target = [root + turned(p * vec(flip, 1), -angle) for p in self.rest]
        if self.points is None:
            self.points = [t.copy() for t in target]
            self.speed = [vec(0, 0) for _ in target]
        self.points[:self.fixed] = target[:self.fixed]
        for i in range(self.fixed, len(target)):
            p, v = self.points[i], self.speed[i]
            pull = target[i] - target[i - 1] + self.points[i - 1] - p
            v = v + dt * (self.stiff * pull + self.drag * (wind - v) - vec(0, self.weight))
            rest, d = target[i] - target[i - 1], p + v * dt - self.points[i - 1]
            bend = math.atan2(rest[0] * d[1] - rest[1] * d[0], rest @ d)
            new = self.points[i - 1] + turned(rest, math.degrees(max(-self.limit, min(self.limit, bend))))
            if floor is not None:
                new[1] = max(new[1], floor)
            self.speed[i] = (v + (new - p) / dt) / 2
            self.points[i] = new


# ---------------------------------------------------------------- the heroine

class Heroine:
    def __init__(self):
        self.knot = Chain([(-1.2, 3.5), (-1.9, 5.4), (-2.8, 7.5), (-4.2, 10)], 700, 7, 0, fixed=2)
        self.locks = Chain([(-2, 3.4), (-4.4, 1), (-5, -2.4), (-5.2, -5.8), (-5.6, -9), (-5.8, -11.6)], 50, 10, 400, limit=170)
        self.scarf = Chain([(-1.5, 0.4), (-3, 0), (-4.2, -1.2), (-5, -2.8), (-5.4, -4.6)], 160, 14, 500, limit=100)
        self.hem = [Chain([(x * 0.4, 0), (x, -5.9)], 900, 14, 0) for x in (-4.6, 0, 4.6)]

    def place(self, q):
        """Joints of a pose. A pose that faces -1 is the mirror of 1."""
        m, lean = q.across, q.lean * q.across
        pelvis = vec(q.pelvis[0] * m, FLOOR + q.pelvis[1])
        neck = pelvis + turned(vec(0, 4.2 / q.wide), -lean)
        head = neck + turned(vec((0.3 + q.head[0]) * m, 4.4 / q.wide + q.head[1]), -lean * 0.5)
        joints = dict(pelvis=pelvis, neck=neck, head=head)
        for name, lateral in (("far", 1.0), ("near", -1.0)):
            foot, hand = getattr(q, name + "_foot"), getattr(q, name + "_hand")
            off = lateral * (m + q.front * 1.5)  # seen from the front, limbs stand side by side
            joints[name + "_hip"] = pelvis + vec(off, -0.5)
            joints[name + "_foot"] = vec(foot[0] * m + off * q.front, FLOOR + foot[1])
            joints[name + "_shoulder"] = neck + turned(vec(off * 1.4, -1.2), -lean)
            joints[name + "_hand"] = joints[name + "_shoulder"] + vec(hand[0] * m + off * q.front, hand[1])
        middle = vec(0, 10 + FLOOR)
        rise = vec(q.shift * q.side, q.up)
        return {n: middle + turned(p - middle, -q.roll * q.side) + rise for n, p in joints.items()}

    def turns(self, q):
        """How far the head and the torso are turned, clockwise."""
        return (q.tilt + q.lean * 0.5) * q.across + q.roll * q.side, q.lean * q.across + q.roll * q.side

    def step(self, row, dt):
        q = Pose(row)
        j, (head, torso) = self.place(q), self.turns(q)
        wind = vec(q.wind[0] * q.across, q.wind[1])
        side = max(-1.0, min(1.0, q.face * 2))
        floor = FLOOR + 1 if q.ground else None
        self.knot.step(j["head"], head, dt, wind, side, floor)
        self.locks.step(j["head"], head, dt, wind, side, floor)
        self.scarf.step(j["neck"], torso, dt, wind, side, floor)
        for hem in self.hem:
            hem.step(j["neck"], torso - 0.4 * q.lean * q.across, dt, wind, 1, floor)

    def draw(self, row, mount=None, light=palette.FIRE):
        """Her picture. A mount draws itself around her legs."""
        q = Pose(row)
        j, c = self.place(q), Canvas()
        if q.loose > 0.5:
            self.ribbon(c, self.locks.points, 2.8, 1.7, HAIR[0])
            self.ribbon(c, [p + vec(0, 0.8) for p in self.locks.points[:-1]], 1.8, 1, HAIR[1])
        self.ribbon(c, self.scarf.points, 1.0, 0.7, HAIR[1])
        self.arm(c, j, "far")
        self.leg(c, q, j, "far")
        if mount:
            mount(c)
        self.leg(c, q, j, "near")
        self.dress(c, q, j)
        self.arm(c, j, "near")
        self.head(c, q, j)
        c.tidy()
        if q.ground:
            c.color[PY < FLOOR] = None
        c.outline(ground=q.ground > 0)
        color = glowing(c.color, q.glow, light)
        if q.size[0] != 1 or q.size[1] != 1:
            color = resized(color, q.size, FLOOR + 10 + q.up)
            if q.ground:
                color[PY < FLOOR] = None
        return color

    def boots(self, row):
        """Only the winged boots of a power-up, to lie over her picture."""
        q, c = Pose(row), Canvas()
        j = self.place(q)
        for name in ("far", "near"):
            heel, toe = self.boot(q, j, name)
            back = (heel - toe) / max(np.linalg.norm(heel - toe), 1e-6)
            up = vec(back[1], -back[0]) * q.side
            c.paint(capsule(heel, heel + back * 2.6 + up * 2, 0.9, 0.6), palette.NIGHT[7])
            c.paint(capsule(heel, toe, 1.3, 1.2), palette.FIRE[4])
            c.paint(block(toe), palette.FIRE[5])
        c.outline(palette.FIRE[3], False)
        return c.color

    def ribbon(self, c, points, first, last, color):
        width = np.linspace(first, last, len(points))
        for i in range(len(points) - 1):
            c.paint(capsule(points[i], points[i + 1], width[i], width[i + 1]), color)

    def arm(self, c, j, name):
        shoulder, hand, far = j[name + "_shoulder"], j[name + "_hand"], name == "far"
        if not far:
            c.shade(capsule(shoulder, hand, 1.6, 1.6), CREAM)
        sleeve = capsule(shoulder, hand, 0.9, 0.8)
        c.paint(sleeve, CREAM[1 if far else 2])
        c.paint(block(hand), SKIN[0 if far else 1])
        if far:
            self.far_arm = sleeve | block(hand)

    def boot(self, q, j, name):
        """Heel and toe."""
        angle = getattr(q, name + "_foot")[2] * q.side + q.roll * q.side
        heel = j[name + "_foot"] + turned(vec(-0.6 * q.across, 1.1), -angle)
        return heel, heel + turned(vec(1.5 * q.across, -0.1), -angle)

    def leg(self, c, q, j, name):
        hip, far = j[name + "_hip"], name == "far"
        heel, toe = self.boot(q, j, name)
        d = heel - hip
        length = max(np.linalg.norm(d), 1e-6)
        ahead = turned(vec(q.side, 0), -q.roll * q.side)
        bend = vec(-d[1], d[0]) / length * q.side
        bend = ahead + (bend if bend @ ahead > 0 else -bend)
        knee = (hip + heel) / 2 + bend / np.linalg.norm(bend) * math.sqrt(max(0, 3.2 ** 2 - (length / 2) ** 2))
        c.paint(capsule(hip, knee, 0.9, 0.8) | capsule(knee, heel, 0.8, 0.8), SKIN[0 if far else 1])
        c.paint(capsule(heel, toe, 1.05, 1.0), HAIR[0 if far else 1])

    def dress(self, c, q, j):
        left, middle, right = (hem.points[1] for hem in self.hem)
        neck, torso = j["neck"], self.turns(q)[1]
        up, out = turned(vec(0, 1), -torso), turned(vec(1, 0), -torso)
        shape = polygon(np.array([
            neck - out * 1.8, neck + out * 1.8, neck + out * 2.6 - up * 2, right + up * 0.6, right,
            middle - up * 0.6, left, left + up * 0.6, neck - out * 2.6 - up * 2]))
        across = ((PX - middle[0]) * out[0] + (PY - middle[1]) * out[1]) * q.across
        self.far_arm &= ~shape
        c.paint(shape, CREAM[1])
        c.paint(shape & (across > 1.2), CREAM[2])
        c.paint(shape & (across < -2.2), CREAM[0])
        c.paint(capsule(neck - out * 1.6 - up * 0.6, neck + out * 1.6 - up * 0.6, 1, 1), HAIR[1])

    def head(self, c, q, j):
        nod, turn = q.nod * 0.2, 15 * round(self.turns(q)[0] / 15)
        center = np.floor(j["head"] + 0.5) + vec(0, 0.5)
        rx, ry = 5.8 * math.sqrt(q.wide), 5.3 / math.sqrt(q.wide)
        facing = max(-1.3, min(1.3, q.face + q.look))
        phi = math.radians(90 - 32 * facing)

        def at(azimuth, height):
            """A point of the head, and how near to the viewer it is."""
            t, r = math.radians(azimuth), math.sqrt(1 - height ** 2)
            return vec(r * math.cos(t + phi) * rx, height * ry), r * math.sin(t + phi)

        a = math.radians(turn)
        nx = ((PX - center[0]) * math.cos(a) - (PY - center[1]) * math.sin(a)) / rx
        ny = ((PX - center[0]) * math.sin(a) + (PY - center[1]) * math.cos(a)) / ry
        nz = np.sqrt(np.clip(1 - nx ** 2 - ny ** 2, 0, 1))
        ball = np.abs(nx) ** 2.1 + np.abs(ny) ** 2.1 <= 1
        c.shade(moved(ball, 0, -1) & ~ball, CREAM)
        c.paint(grown(ball) & self.far_arm, RIM)  # or it looks like a nose

        knot = self.flame(c, q) if q.loose <= 0.5 else np.zeros_like(ball)
        c.paint(disc(center + turned(at(180, -0.5)[0] * vec(0.7, 1), -turn), 3), HAIR[0])
        c.paint(ball, HAIR[1])
        light = (PX - center[0]) / rx * 0.35 * q.across + (PY - center[1]) / ry * 0.75 + nz * 0.5
        c.paint(ball & (light > 0.86), HAIR[2])
        c.paint(ball & (light < -0.02), HAIR[0])
        c.paint(ball & grown(~ball) & grown(knot & ~ball), HAIR[0])
        if q.loose <= 0.5:  # the moon clasp
            c.paint(block(self.knot.points[1]), CREAM[2])

        forward = nx * math.cos(phi) + nz * math.sin(phi)
        sideways = -nx * math.sin(phi) + nz * math.cos(phi)
        azimuth = np.degrees(np.arctan2(sideways, forward))
        fringe = 0.42 + nod - np.abs(azimuth - 10 * q.across) / 90
        c.paint(ball & (np.abs(azimuth) < 58) & (ny > -0.93 + nod) & (ny < fringe), SKIN[1])

        def feature(place):
            return center + turned(place, -turn)

        eyes, apart = [], 18 + 6 * min(1, abs(facing))
        for side in (-1, 1):
            eye, near = at(side * apart, -0.2 + nod)
            if near < 0.1:
                continue
            eye[0] = max(-3.9, min(3.9, eye[0]))
            eyes.append(eye)
            if q.eyes > 0.35:
                c.dot(feature(eye + vec(0, -0.5)), INK)
                if q.eyes > 0.75:
                    c.dot(feature(eye + vec(0, 0.5)), INK)
            else:  # lids, a little wider than the eyes
                for d in (0, -side):
                    c.dot(feature(eye + vec(d, -0.5)), LID, SKIN)
        if q.mouth > 0.3 and len(eyes) == 2:
            mouth = sum(eyes) / 2
            for x, y in ((0, -2.5), (-1, -2.5), (0, -3.5), (-1, -3.5))[:1 if q.mouth < 0.7 else 4]:
                c.dot(feature(mouth + vec(x + 0.5, y)), LID, SKIN)

    def flame(self, c, q):
        """The knot of hair, which glows towards its tip."""
        _, band, bulge, tip = self.knot.points
        knot = np.zeros(PX.shape, bool)
        for t in np.linspace(0, 1, 12):
            p = (1 - t) ** 2 * band + 2 * t * (1 - t) * (bulge * 1.5 - (band + tip) * 0.25) + t ** 2 * tip
            spot = disc(p, 0.6 + 1.5 * math.sin(math.pi * (0.15 + 0.85 * t) ** 0.8))
            warm = t + (q.ember - 1) * 0.6
            c.paint(spot & ~knot, HAIR[1] if warm < 0.14 else HAIR[2] if warm < 0.42 else EMBER)
            knot |= spot
        return knot
