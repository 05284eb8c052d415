"""Paints the shore of the tale: one place at many hours, so that whoever has seen it once knows it again.

    /usr/bin/python3 content/source/tale/shore.py

It is painted with the house on the left, and written as its mirror image: she walks to the right.
"""
import math
import random
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).resolve().parent.parent))
from palette import FIRE, NIGHT, ROSE  # noqa: E402
from pixels import swapped  # noqa: E402
from tale.kit import frame, write  # noqa: E402
from tale.paint import Canvas, curve, ramp, rgb  # noqa: E402

N = NIGHT
SEA, SAND = 182, 280  # the horizon, and what she walks on
EARTH = ["#0d1022", "#181b34", "#272b49", "#3c4364", "#5b6a88", "#8ea2b4", "#cfdadb"]

HOURS = {
    "night": dict(
        sky=[N[0], "#0e1226", "#10152c", N[1], "#18203e", N[2], "#26355a", "#30446c"], sea=["#0c1124", "#101831", "#16203f", "#1d2b4f", "#284067"],
        sand=EARTH, rock=["#0c1124", "#111a35", "#1f2d52", "#3d5682"], light=N[6]),
    "before": dict(  # the sun has not come yet
        sky=["#1a2148", "#222b58", "#2f3a6a", "#434a7c", "#5c5c8c", "#7a7098", "#9c88a4", "#c3a4ac", "#e6c8b8"], sea=["#1d2a52", "#2a3b66", "#3d4f7a", "#5c6890", "#9090a6"],
        sand=["#191a36", "#292a4a", "#3e3d60", "#5b5878", "#857f96", "#b3a9b2", "#e3d5d0"], rock=["#1a2148", "#242c56", "#3b4272", "#7a7098"], light="#e6d8d8"),
    "sunrise": dict(
        sky=["#27325f", "#37406f", "#4f4c7c", "#6f5a86", "#94698a", ROSE[3], "#d08e90", ROSE[4], "#efc0a6", ROSE[5], "#fdeacb"],
        sea=["#2b3a68", "#414a78", "#635c86", "#936f8c", "#c88f92"],
        sand=["#241f3c", "#3d2f50", "#5f4563", "#8c6674", "#bd8f86", "#e6bd9c", "#fbe3bd"], rock=["#2a2b54", "#383563", "#5a4875", "#b97788"], light=ROSE[5]),
    "lastHour": dict(
        sky=["#0c1830", "#10203c", "#162c4c", "#1f3d5e", "#2d5570", "#447484", "#6c9a9a", "#a4c0a8", "#e0dcae"], sea=["#0e2238", "#15314a", "#20465e", "#326678", "#5f9296"],
        sand=["#101a2c", "#1b2a3c", "#2c4050", "#476070", "#71888e", "#a6b4ac", "#e6e2c6"], rock=["#0c1830", "#12243e", "#24445e", "#5f8a94"], light="#f0ecc8"),
    "morning": dict(
        sky=["#6a7cb0", "#8e94bc", "#b8a8bc", "#dcb8b0", "#f2cfae", "#fde6c0"], sea=["#4a6292", "#6c7ca4", "#9a94ac", "#c8a8a8", "#f0cca8"],
        sand=["#5a4a62", "#7a6070", "#a07c7c", "#c8a088", "#e4c09c", "#f4d8b0", "#fff0cc"], rock=["#5a5a86", "#6c6890", "#9088a0", "#dcb8b0"], light="#fff0c8"),
    "noon": dict(
        sky=["#3f86c0", "#5c9ecc", "#80b8d8", "#a8d0e0", "#cce6e8", "#e6f4ec"], sea=["#2a78a8", "#3a90b4", "#5cacc0", "#8cc8cc", "#c4e6dc"],
        sand=["#7a6a5c", "#98846c", "#b8a080", "#d4bc94", "#e8d4a8", "#f6e6c0", "#fffae0"], rock=["#4a7890", "#5c8ca0", "#84acb4", "#e0f0e8"], light="#ffffff"),
    "dusk": dict(
        sky=["#43305e", "#6a4272", "#98567c", "#c87080", "#ec9478", "#fcc488"], sea=["#3a2c5c", "#5c3c6c", "#8c5078", "#c46c78", "#f49c78"],
        sand=["#2c2040", "#46304e", "#6c465c", "#986264", "#c48c70", "#e8b888", "#ffe4b0"], rock=["#33264d", "#452f58", "#6d4a74", "#ec9478"], light="#ffd8a0"),
    "evening": dict(
        sky=["#0e1230", "#131a3e", "#1b224c", "#262b5c", "#35346c", "#493f7a", "#634c86", "#7f5c90"], sea=["#10183a", "#18234c", "#243361", "#384578", "#575a8c"],
        sand=["#12122c", "#201e3e", "#342f55", "#514a70", "#7a7290", "#aba3b2", "#e2dad6"], rock=["#10142f", "#171d40", "#2a3160", "#5a6ca0"], light="#f4f0e0"),
}
CRATERS = ((-0.42, -0.3, 0.2), (-0.05, -0.58, 0.13), (0.16, -0.12, 0.17), (-0.55, 0.22, 0.12), (-0.18, 0.2, 0.11), (0.62, 0.12, 0.13),
           (0.3, 0.62, 0.15), (0.72, -0.22, 0.07), (0.02, 0.82, 0.07), (0.52, 0.44, 0.06), (-0.3, 0.62, 0.16))
WINDOWS = ((24, 88, 4), (39, 58, 3), (19, 55, 3), (28, 55, 3), (6, 64, 3), (30, 73, 3), (6, 55, 3), (33, 55, 3), (24, 78, 3), (24, 68, 3),
           (16, 55, 3), (39, 51, 3), (24, 55, 3), (6, 70, 2))  # on the house; the first is hers


class Shore(Canvas):
    def __init__(self, hour, *reach, color="#000000"):
        super().__init__(*reach, color=color)
        self.c, self.rng, self.spots = HOURS[hour], random.Random(21), []

    def sky(self, x, y, reach, share=0.6):
        away = np.hypot((self.x - x) * 0.75, self.y - y)
        value = np.clip(self.y / SEA, 0, 1) ** 1.7 * (1 - share) + np.clip(1 - away / reach, 0, 1) ** 1.4 * share
        self.a[:] = ramp(value, self.c["sky"])

    def stars(self, count, low=120, strength=1.0):
        count = int(count * self.width / 154 * (low + self.up) / low * 0.8)
        for _ in range(count):
            x, y = self.rng.randrange(-self.left, self.width - self.left), low - int((1 - self.rng.random() ** 1.4) * (low + self.up))
            size = self.rng.random()
            self.dot(x, y, N[4 if size < 0.6 else 5 if size < 0.88 else 7], strength)
            self.spots.append((x, y, size))
            if size > 0.94:
                for a, b in ((1, 0), (-1, 0), (0, 1), (0, -1)):
                    self.dot(x + a, y + b, N[4], strength)

    def moon(self, cx, cy, r, lit=1.0, halo=((30, 0.05), (20, 0.07), (10, 0.09)), tint=None):
        """lit 1 is full; less leaves its dark side to be seen."""
        x, y = self.x - cx, self.y - cy
        away, above = np.hypot(x, y), self.y < SEA
        for more, s in halo:
            self.a[(away < r + more) & above] += rgb(N[5]) * s
        ash, light = np.empty(self.a.shape), np.empty(self.a.shape)
        ash[:] = rgb("#223256")
        ash[away > r - 1.3] = rgb("#344a74")
        light[:] = ramp(1 - np.hypot(x + r * 0.25, y + r * 0.3) / (r * 1.45), [N[5], N[6], "#cfdde0", N[7], N[7]])
        for a, b, c in CRATERS:
            hole = np.hypot(x - a * r, y - b * r) < c * r
            ash[hole], light[hole] = rgb("#1c2948"), rgb(N[6])
            light[hole & (np.hypot(x - a * r + 1.1, y - b * r + 1.1) > c * r - 0.2)] = rgb(N[5])
            light[hole & (np.hypot(x - a * r - 1.1, y - b * r - 1.1) > c * r - 0.2)] = rgb("#ffffff")
        if lit < 1:
            seam = np.hypot(x + r * (0.2 + lit), y + r * (0.1 + lit * 0.8)) - r * 1.07
            light = np.where(((seam < 0) | (seam < 4) & (self.g > seam / 4))[..., None], ash, light)
        if tint:
            light = light * (1 - tint[1]) + rgb(tint[0]) * tint[1]
        body = (away < r) & above
        self.a[body] = light[body]

    def sun(self, x, y, r, color="#fff3cf", air="#fbd9b4"):
        away, sky = np.hypot(self.x - x, self.y - y), self.y < SEA
        for more, k in ((46, 0.16), (30, 0.2), (14, 0.26)):
            self.paint(((away < r + more) | (away < r + more + 2) & (self.g > 0.5)) & sky, air, k)
        self.paint((away < r) & sky, color)

    def sea(self, path, still=False, shore=SAND - 12):
        """Water that gives back the sky. path: where a light stands over it."""
        water = (self.y > SEA) & (self.y < SAND + 4)
        deep = np.clip((self.y - SEA) / (shore - SEA), 0, 1)
        near = np.clip(1 - abs(self.x - path) / 80, 0, 1)
        self.a[water] = ramp(np.clip(0.86 - deep * 0.75 + near * 0.16, 0, 1), self.c["sea"])[water]
        edge = (self.y > SEA) & (self.y < SEA + 1)
        self.a[edge] = self.a[edge] * 0.4 + rgb(self.c["light"]) * 0.6 * np.clip(1.1 - abs(self.x[edge] - path) / 75, 0.08, 1)[:, None]
        for x, y, size in self.spots if still else ():  # the stars stand in it as well
            if (j := SEA + (SEA - y) * 0.47) < shore:
                self.dot(x, j, N[3 if size < 0.7 else 5], 0.7)

    def cliff(self):
        """On it stands the house."""
        r = self.c["rock"]
        for y in range(SEA - 48, SEA + 16):
            k = y - SEA + 48
            first = max(-self.left, round(-34 - 1.6 * k - 30 * (k / 48) ** 4 - 4 * math.sin(k / 5))) if y <= SEA else -110  # it falls to the sea again
            right = int(44 + k * 0.34 + 2.2 * math.sin(k / 4.1) + (k // 9) * 1.5 if y <= SEA else 69 - (y - SEA) * 0.9 + 2 * math.sin(y))
            if y > SEA + 3 and y % 3 == 0:
                continue
            self.dot(first, y, r[0] if y <= SEA else self.c["sea"][0], 1 if y <= SEA else 0.75, right - first)
            if y <= SEA:
                self.dot(right - 1, y, r[3] if k % 9 < 6 else r[2])
                self.dot(right - 3, y, r[2], 0.8, 2)
                if k % 9 in (7, 8):
                    self.dot(right - 12, y, r[1], 1, 9)
        self.dot(-34, SEA - 48, r[2], 1, 78)

    def house(self, lit=0, x0=2, base=SEA - 2):
        """lit: how many of its windows."""
        roof, body, edge, light = self.c["rock"]

        def tower(x, top, w, foot, cone=0, crown=True):
            self.dot(x, top, body, 1, w, foot - top)
            self.dot(x, top, roof, 1, 1, foot - top)
            self.dot(x + w - 2, top, edge, 1, 1, foot - top)
            self.dot(x + w - 1, top, light, 1, 1, foot - top)
            if crown:
                self.dot(x - 1, top - 2, edge, 1, w + 2, 3)
                self.dot(x - 1 + w // 2, top - 2, light, 1, w + 2 - w // 2, 1)
                for i in range(0, w + 2, 3):
                    self.dot(x - 1 + i, top - 4, edge if i < w - 2 else light, 1, 2, 2)
            for j in range(cone):
                half = (j + 1) * (w / 2 + 1.5) / cone
                a, b = round(x + w / 2 - half), round(x + w / 2 + half)
                self.dot(a, top - cone + j, roof, 1, max(1, b - a))
                self.dot(b - 1, top - cone + j, light)
                if b - a > 4:
                    self.dot(b - 2, top - cone + j, edge)

        tower(x0 + 2, base - 74, 10, base - 45, 14, False)
        tower(x0 + 14, base - 62, 22, base - 45)
        tower(x0 + 19, base - 98, 11, base - 60, 17, False)
        tower(x0 + 27, base - 80, 7, base - 60, 9, False)
        tower(x0 + 36, base - 66, 8, base - 45, 11, False)
        for i, (x, y, h) in enumerate(WINDOWS):
            if i < lit:
                self.glow(x0 + x + 1, base - y + 1, 9 if i else 15, FIRE[3], 0.2 if i else 0.28, 3)
                self.dot(x0 + x, base - y, FIRE[4], 1, 2, h)
                self.dot(x0 + x, base - y + 1, FIRE[5])
            elif i < 6:
                self.dot(x0 + x, base - y, edge, 1, 2, h)

    def sand(self, rise=True):
        """Cut open as all ground in the game: a light edge, then earth that grows dark. rise: what lies behind her way."""
        s, first, last = self.c["sand"], -self.left, self.width - self.left
        line = SAND + 1.6 * np.sin(self.x / 19 + 1) + 0.8 * np.sin(self.x / 6.3)
        if rise:
            back = (self.y > SAND - 14 + 4 * np.sin(self.x / 33 + 2) + (154 - self.x) * 0.02) & (self.y < line)
            self.a[back] = ramp(np.clip(0.28 + (self.y - SAND + 14) / 40, 0, 1), s)[back]
            self.paint(back & ~np.roll(back, 1, 0), self.c["light"], 0.55)  # where the sea ends
        d = self.y - line
        self.a[d >= 0] = ramp(np.clip(0.62 - d / 84, 0.02, 1), s[:5])[d >= 0]
        self.top_line = line[0]
        for k, c in ((0, 6), (1, 5), (2, 5), (3, 4)):
            self.a[(d >= k) & (d < k + 1)] = rgb(s[c])
        self.a[(d > 3) & (d < 6) & (self.g > 0.5)] = rgb(s[4])
        rng = random.Random(3)
        for _ in range(70 * self.width // 154):  # stones and shells in it
            x, y = rng.randrange(first, last), SAND + 8 + int(rng.random() ** 1.4 * 66)
            w = rng.choice((1, 1, 2, 3))
            self.dot(x, y, s[3 if y < SAND + 30 else 2], 0.9, w)
            if w > 1:
                self.dot(x, y + 1, s[1], 0.7, w)
        for x, y, r in ((128, 312, 8), (78, 322, 5), (-60, 318, 7), (230, 320, 6)):  # spirals, as in all ground
            for t in np.linspace(0.6, 1, 60):
                self.dot(round(x + r * t ** 3 * math.cos(t * 15)), round(y + r * t ** 3 * math.sin(t * 15)), s[3 if y < 300 else 2], 0.8)
        for y in (SAND + 12, SAND + 24, SAND + 38):
            for x in range(first, last):
                if (x // 5 + y) % 4:
                    self.dot(x, y + round(1.7 * math.sin(x / 17 + y)), s[1], 0.4)

    def top(self, x):
        return int(self.top_line[int(x) + self.left])

    def dusk(self, strength=0.75, start=SAND + 14):
        deep = np.clip((self.y - start) / (334 - start), 0, 1)[..., None] * strength
        self.a = self.a * (1 - np.floor(deep * 5) / 5) + rgb(self.c["sand"][0]) * np.floor(deep * 5) / 5 * 0.6

    def clouds(self, *places):
        tones = dict(zip(("#1e2a4a", "#26355a", "#2f4066", "#4a6285", "#7590ac", "#a9c1cf"), self.c["sky"][-6:]))
        for x, y, n, strength in places:
            cloud = frame("backgrounds", f"cloud{n}")
            self.over(swapped(cloud, {old + "ff": new for old, new in tones.items()}), x, y, strength)

    # Things on it

    def shape(self, points, x, y, turn=0.0):
        c, s = math.cos(turn), math.sin(turn)
        return self.fill(curve([(x + a * c - b * s, y + a * s + b * c, *r) for a, b, *r in points]))

    def bar(self, points, x, y, turn, width, end=None):
        c, s = math.cos(turn), math.sin(turn)
        return self.line([(x + a * c - b * s, y + a * s + b * c) for a, b in points], width, end, smooth=False)

    def anchor(self, x, y, color, strength=0.8, light=None):
        m = (self.bar([(0, -13), (0, 13)], x, y, 0.25, 2.4) | self.bar([(-5, -7), (5, -7)], x, y, 0.25, 2)
             | self.line([(x - 14, y + 4), (x - 11, y + 10), (x - 3.5, y + 13), (x + 5, y + 13), (x + 11, y + 9)], 2.6)
             | self.fill([(x - 17, y + 6), (x - 14, y), (x - 10, y + 6)]) | self.fill([(x + 7, y + 9), (x + 13, y + 5), (x + 14, y + 12)])
             | (abs(np.hypot(self.x - x - 3.6, self.y - y + 15.5) - 2.8) < 0.9))
        self.paint(m, color, strength)
        if light:
            self.paint(m & ~np.roll(m, 1, 0), light, strength)

    def grass(self, spots, colors, seed=2):
        rng = random.Random(seed)
        for x in spots:
            for _ in range(5):
                a, long, lean = x + rng.randrange(-3, 4), rng.randrange(4, 10), rng.uniform(-0.25, 0.6)
                for t in range(long):
                    self.dot(a + round(lean * t * t / 6), self.top(a) - t, colors[min(len(colors) - 1, t * len(colors) // long)])


REACH = 150, 150, 40, 40  # beyond a phone's screen, for tablets and wide windows


def hollow(c):
    """Where the boat lay: a post, the end of a rope, the shape of its anchor."""
    s = c.c["sand"]
    low = (abs(c.x - 40) < 32) & (c.y < c.top_line[None] + 4.4 * np.clip(1 - ((c.x - 40) / 32) ** 2, 0, 1)) & (c.y >= c.top_line[None])
    c.paint(low, s[3])
    c.paint(low & ~np.roll(low, -1, 0), s[6], 0.8)
    c.anchor(24, 307, s[0], 0.8, s[1])
    c.dot(9, SAND - 7, c.c["rock"][0], 1, 3, 9)
    c.dot(11, SAND - 7, c.c["rock"][3], 1, 1, 9)
    for t in np.linspace(0, 1, 60):
        c.dot(round(12 + 26 * t), round(SAND - 4 + 6.5 * min(1, t * 2.4) + 1.1 * math.sin(t * 11)), s[2])


def before():
    c = Shore("before", *REACH)
    c.sky(108, SEA, 150, 0.55)
    c.stars(46, 110, 0.8)
    c.moon(34, 66, 15, 1, ((9, 0.04), (4, 0.05)), ("#5a5a8c", 0.2))
    c.clouds((-18, 104, 1, 0.4), (100, 104, 4, 0.45), (200, 120, 2, 0.4), (-140, 90, 4, 0.4))
    c.cliff()
    c.sea(108)
    c.sand()
    hollow(c)
    c.grass((3, 92, 150, 196, -70), ["#2a2d50", "#434a70", "#6c7090", "#b3a9b2"])
    c.dusk(0.5)
    return c


def sunrise():
    c = Shore("sunrise", *REACH)
    c.sky(108, SEA, 165, 0.78)
    c.stars(30, 60, 0.45)
    c.moon(34, 66, 15, 1, ((9, 0.03), (4, 0.04)), ("#5a5a8c", 0.35))
    c.sun(108, 176, 25)
    c.clouds((-18, 104, 1, 0.5), (100, 104, 4, 0.55), (50, 150, 4, 0.45), (200, 120, 2, 0.5), (-140, 90, 4, 0.5))
    c.cliff()
    c.sea(108)
    c.sand()
    hollow(c)
    c.grass((3, 92, 150, 196, -70), ["#3d3158", "#54506e", "#7d7a86", "#c9a58e"])
    return c


def hour(name, light, reach=150, share=0.6, stars=0, moon=None, sun=None, dusk=0.3, grass=("#14302e", "#24504a", "#4a8070", "#c6d0a0")):
    """With the house, whose windows are lit one by one in the game."""
    c = Shore(name, *REACH)
    c.sky(light, SEA, reach, share)
    if stars:
        c.stars(stars, 120)
    if moon:
        c.moon(*moon)
    if sun:
        c.sun(*sun)
    c.clouds((112, 132, 4, 0.5), (-120, 100, 1, 0.45), (210, 110, 2, 0.45))
    c.cliff()
    c.house()
    c.sea(light)
    c.sand()
    c.anchor(24, 307, c.c["sand"][2], 0.85, c.c["sand"][3])
    c.grass((4, 149, 200, -60), grass)
    c.dusk(dusk)
    return c


def sprites():
    """All pictures of the endings."""
    full = (104, 112, 37, 1, ((34, 0.05), (22, 0.08), (10, 0.11)), ("#ffe9c8", 0.16))
    return {
        "before": before(), "sunrise": sunrise(),
        "lastHour": hour("lastHour", 118, 120, stars=44, moon=(64, 62, 12, 1, ((9, 0.04), (4, 0.06))), dusk=0.5),
        "firstLight": hour("lastHour", 122, 170, 0.72, stars=20, moon=(64, 62, 12, 1, ((9, 0.03),), ("#5f8a94", 0.4)), sun=(126, 184, 15, "#fffbe2", "#f3e6b4"), dusk=0.4),
        "morning": hour("morning", 30, sun=(118, 160, 17, "#fffbe2")), "noon": hour("noon", 96, sun=(96, 34, 11, "#ffffff", "#ffffff")),
        "dusk": hour("dusk", 104, sun=(104, 174, 17, "#fff0b8")),
        "night": hour("night", 104, stars=80, moon=(112, 70, 14, 0.6, ((12, 0.06), (6, 0.06)))),
        "evening": hour("evening", 104, 150, 0.66, 64, full, dusk=0.6),
    }


def beach():
    """What lies behind her when the story opens. The moon would like to set, and cannot."""
    c = Shore("night", 640, 640, 310, -30)  # as wide as the widest windows
    c.sky(112, SEA, 240, 0.62)
    c.stars(84, 150)
    c.moon(112, SEA - 50, 54, 0.34, ((56, 0.05), (34, 0.07), (16, 0.09)))
    c.clouds((140, 150, 4, 0.8), (-120, 40, 1, 0.4), (220, 90, 2, 0.5), (20, -60, 4, 0.3), (360, 120, 1, 0.5), (-330, 70, 4, 0.45), (480, 20, 4, 0.35))
    c.cliff()
    c.house(1)
    c.sea(124, True)
    return c


if __name__ == "__main__":
    chosen = sys.argv[1:]
    if not chosen or "endings" in chosen:
        write("_tale/shore", {name: c.a[:, ::-1] for name, c in sprites().items()}, 128)
    if not chosen or "beach" in chosen:
        write("_tale/beach", {"far": beach().a[:, ::-1]}, 160)
