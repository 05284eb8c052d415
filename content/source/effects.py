"""Draws the short effects of things and creatures: dust, smoke, splashes, sparks, crumbs.

    effects.py                          # writes the sheets that hold nothing but effects
    effects.py look.png pickup rotoball # a picture of some sheets' effects, a row each

EFFECTS lists them by sheet. Things with pictures of their own take theirs from here, with clips("switchPlatform").
An effect stands with its middle where it happens; what sprays to a side sprays to the right.
"""
import math
import random
import sys
from pathlib import Path

import palette
import sheet
from heroine_effects import DUST, HALF, SIZE, Puff, Spark, film

RESOURCES = Path(__file__).parent.parent / "resources"

STONE_DUST = palette.ROCK[2:6]
FOAM = [palette.WATER[1], palette.WATER[2], palette.WATER[3], palette.WATER[4]]
GLOW = [palette.HONEY[1], *palette.FIRE[3:]]
SICK = [palette.VIOLET[1], palette.VIOLET[2], palette.VIOLET[3], palette.VIOLET[4]]
LEAF = [palette.MOSS[1], palette.MOSS[2], palette.MOSS[3], palette.MOSS[4]]
GOLD = palette.FIRE[5:1:-1]
SILVER = [palette.NIGHT[7], palette.NIGHT[6], palette.NIGHT[5], palette.NIGHT[4]]
GLITTER = ["#ffffff", palette.NIGHT[7], palette.PEARL[1], palette.PEARL[0]]


class Drop:
    """A blob of liquid, a crumb or a leaf: it flies in a bow, stretched along its way, and shrinks."""

    def __init__(self, x, y, angle, speed, size=1.5, ramp=FOAM, start=0, life=9, fall=0.28):
        self.x, self.y, self.size, self.ramp, self.start, self.life, self.fall = x, y, size, ramp, start, life, fall
        self.vx, self.vy = speed * math.cos(math.radians(angle)), speed * math.sin(math.radians(angle))

    def draw(self, color, frame):
        t = frame - self.start
        if not 0 <= t < self.life:
            return
        size = self.size * (1 - (t / self.life) ** 2 * 0.75)
        x, y = self.x + self.vx * t, self.y + self.vy * t - self.fall * t * t / 2
        vx, vy = self.vx, self.vy - self.fall * t
        stretch = min(1.0, math.hypot(vx, vy) / 3)
        for part in range(3):  # the tail is thinner and darker
            r = size * (1 - part * 0.3)
            shade = self.ramp[3 - part if t < self.life * 0.7 else 2 - min(part, 1)]
            self.dot(color, x - vx * part * 0.5 * stretch, y - vy * part * 0.5 * stretch, r, shade)

    @staticmethod
    def dot(color, x, y, r, shade):
        for j in range(math.floor(y - r), math.ceil(y + r) + 1):
            for i in range(math.floor(x - r), math.ceil(x + r) + 1):
                row, column = HALF - 1 - j, HALF + i
                near = math.hypot(i + 0.5 - x, j + 0.5 - y) <= r or (r < 0.75 and (i, j) == (math.floor(x), math.floor(y)))
                if near and 0 <= row < SIZE and 0 <= column < SIZE and color[row, column] is None:
                    color[row, column] = shade


class Crown:
    """The sheet of liquid that a body throws up around itself: high at its rim, gone after a moment."""

    def __init__(self, width, height, ramp, life=8):
        self.width, self.height, self.ramp, self.life = width, height, ramp, life

    def draw(self, color, frame):
        t = (frame + 0.7) / self.life
        if t >= 1:
            return
        rim = self.width * (0.55 + 0.6 * t)
        high = self.height * math.sin(math.pi * min(1, t * 1.15)) ** 0.8
        for i in range(-round(rim), round(rim) + 1):
            out = abs(i) / rim
            top = round(high * math.exp(-((out - 0.82) / 0.24) ** 2) * (0.8 + 0.2 * math.sin(abs(i) * 2.3)))
            low = round(high * max(0, t - 0.45) * 0.9 * (1 - out))
            for j in range(low, top + 1):
                color[HALF - 1 - j, HALF + i] = self.ramp[3 if j == top else 2 if j > top * 0.6 else 1]


class Twinkle:
    """A star of four rays that opens and closes."""

    def __init__(self, x, y, size=3, ramp=SILVER, start=0, life=6):
        self.x, self.y, self.size, self.ramp, self.start, self.life = x, y, size, ramp, start, life

    def draw(self, color, frame):
        t = frame - self.start
        if not 0 <= t < self.life:
            return
        reach = round(self.size * math.sin(math.pi * (t + 0.5) / self.life))
        for way in range(-reach, reach + 1):
            shade = self.ramp[min(3, abs(way) * 3 // max(1, reach))]
            for i, j in ((way, 0), (0, way)):
                color[HALF - 1 - int(self.y) - j, HALF + int(self.x) + i] = shade


def seeded(make):
    """make(random numbers) with a fixed seed of its own."""
    return lambda seed, *args, **options: make(random.Random(seed), *args, **options)


@seeded
def splash(rng, width=7, height=3.4, ramp=FOAM, drops=13, frames=13):
    """Liquid jumps up on both sides of a body."""
    parts = [Drop(rng.uniform(-width, width) * 0.5, 0, 90 - side * rng.uniform(8, 48), rng.uniform(0.45, 1) * height,
                  rng.uniform(0.8, 1.9), ramp, start=rng.choice((0, 0, 1)), life=rng.randrange(min(8, frames - 2), frames)) for side in (-1, 1) * (drops // 2)]
    return film(frames, [Crown(width, height * 2.7, ramp)] + parts)


@seeded
def spray(rng, ramp=FOAM, speed=1.6, drops=4, size=1.2, spread=40, frames=9, angle=30):
    """Drops that leave a column of liquid to the right."""
    return film(frames, [Drop(0, rng.uniform(-1.5, 1.5), angle + rng.uniform(-spread, spread), rng.uniform(0.5, 1) * speed,
                              rng.uniform(0.6, 1) * size, ramp, start=n // 2, life=frames - n // 2) for n in range(drops)])


@seeded
def puffs(rng, count=4, speed=1.4, radius=2.6, angle=(0, 360), ramp=DUST, frames=10, spread=2.0):
    """Smoke that leaves a point between two angles."""
    parts = []
    for n in range(count):
        way = math.radians(angle[0] + (angle[1] - angle[0]) * (n + rng.random()) / count)
        fast = speed * rng.uniform(0.6, 1.1)
        parts.append(Puff(spread * math.cos(way), spread * math.sin(way), fast * math.cos(way), fast * math.sin(way) + 0.15,
                          radius * rng.uniform(0.7, 1.1), start=rng.choice((0, 0, 1)), life=frames - rng.choice((1, 2, 3)), ramp=ramp))
    return film(frames, parts)


@seeded
def floor_puffs(rng, size=2.4, speed=2.0, ramp=DUST, frames=10, count=2):
    """Dust that rolls away to both sides over a floor that lies at the effect's middle."""
    return film(frames, [Puff(side * (2 + 2 * n), size * 0.8, side * speed * (1 - 0.3 * n), 0.2 + 0.3 * n, size * (1 - 0.15 * n),
                              start=n // 2, life=frames - 1, ramp=ramp) for side in (-1, 1) for n in range(count)])


@seeded
def slam(rng, width=20, ramp=STONE_DUST, frames=12):
    """Dust that is pressed out to the right from below something so wide."""
    return film(frames, [Puff(width / 2 + 2.5 * n, rng.uniform(1.5, 3), rng.uniform(0.9, 2.4), rng.uniform(0.05, 0.45), rng.uniform(2.2, 3.4),
                              start=n // 2, life=frames - 1 - rng.randrange(4), ramp=ramp) for n in range(4)])


@seeded
def crumbs(rng, count=6, ramp=STONE_DUST, speed=0.8, size=1.4, spread=3.0, angle=(200, 340), frames=13, dust=1):
    """Bits of stone that fall, with a little dust."""
    return film(frames, [Drop(rng.uniform(-spread, spread), rng.uniform(-1, 1), rng.uniform(*angle), rng.uniform(0.3, 1) * speed,
                              rng.uniform(0.5, 1) * size, ramp, start=rng.randrange(3), life=frames - 3, fall=0.22) for _ in range(count)]
                + [Puff(rng.uniform(-2, 2), 0, rng.uniform(-0.6, 0.6), -0.1, 2, life=8, ramp=ramp) for _ in range(dust)])


@seeded
def sparks(rng, ramp=GOLD, rays=9, speed=3.0, length=4, angle=(0, 360), frames=8, fall=0.05):
    return film(frames, [Spark(0, 0, angle[0] + (angle[1] - angle[0]) * (n + rng.uniform(0.2, 0.8)) / rays, speed * rng.uniform(0.7, 1.1),
                               length * rng.uniform(0.6, 1.1), ramp, life=frames - rng.randrange(3), fall=fall) for n in range(rays)])


@seeded
def magic(rng, size=1.0, ramp=GLITTER, frames=12, smoke=5):
    """A cloud with stars in it: something comes or goes."""
    parts = [Puff(3.5 * size * math.cos(a), 3.5 * size * math.sin(a), 1.1 * size * math.cos(a), 1.1 * size * math.sin(a) + 0.2,
                  4.2 * size * rng.uniform(0.8, 1.1), start=rng.choice((0, 0, 1)), life=frames - 2)
             for a in (2 * math.pi * (n + rng.random() * 0.6) / smoke for n in range(smoke))]
    stars = [Twinkle(rng.uniform(-9, 9) * size, rng.uniform(-7, 9) * size, rng.choice((2, 3)), ramp, start=rng.randrange(2, frames - 5))
             for _ in range(round(4 * size))]
    return film(frames, parts + stars)


@seeded
def glints(rng, ramp=GLITTER, count=3, frames=10, spread=5):
    return film(frames, [Twinkle(rng.uniform(-spread, spread), rng.uniform(-spread, spread), 2 + n % 2, ramp, start=n * 2, life=5) for n in range(count)])


def smalls(ramp, speed=1.3):
    """The six little splashes along a column of liquid."""
    return {f"smallSideSplash{n}": (spray(n, ramp, speed * (0.8 + 0.12 * (n % 3)), 2 + n % 3, 1 + 0.15 * (n % 2), 35, 8, (25, 50, 5)[n % 3]), 15)
            for n in range(6)}


def rising(ramp):
    return {"topSplash": (splash(1, ramp=ramp), 16), "sideSplash": (spray(2, ramp, 2.6, 9, 1.6, 55, 12), 16)} | smalls(ramp)


def falling(ramp):
    return {"streamFoamSplashOnce": (splash(4, 10, 2.6, ramp, 15, 12), 16)} | smalls(ramp, 1)


def rain(seed):
    return film(5, [Drop(0, 0, 90 + way, 0.9 + 0.1 * seed, 0.6, [palette.NIGHT[4], palette.NIGHT[5], palette.NIGHT[5], palette.NIGHT[6]], life=5)
                    for way in ((-40, 35), (-20, 50, 10), (-55, 15))[seed]])


# sheet: {clip: (pictures, frames a second)}
EFFECTS = {
    "crumblingPlatform": lambda: {"particles": (crumbs(1), 14), "particles1": (crumbs(2, 4, size=1.8), 14)},
    "pickup": lambda: {
        "appearSmall": (magic(1, 0.55, frames=9, smoke=4), 18), "pullupDust": (crumbs(4, 9, palette.STONE[1:5], 2.4, 1.6, 5, (40, 140), 14, 3), 16),
        "disappear": (magic(2, 1.15, frames=13), 18), "disappearSmall": (magic(3, 0.6, frames=10, smoke=4), 18),
        "appear": (magic(4), 18), "appear2": (magic(5, 0.9), 18), "appear3": (magic(6, 1.05), 18)}
        | {f"undergroundSpark{n}": (glints(n, count=1 + n % 3), 12) for n in range(1, 5)},
    "spikyPillar": lambda: {"dust": (slam(3), 18)},
    "risingWaterStream": lambda: rising(FOAM), "risingLavaStream": lambda: rising(GLOW), "risingCorruptStream": lambda: rising(SICK),
    "fallingWaterStream": lambda: falling(FOAM), "fallingLavaStream": lambda: falling(GLOW), "fallingCorruptWaterStream": lambda: falling(SICK),
    "rainyCloud": lambda: {"rainDropSplash": (rain(1), 16)},
    "spikyTurny": lambda: {"stunnedRecoverDust": (floor_puffs(1, 2.2, 1.8), 16)},
    "lizard": lambda: {"smokeDying": (puffs(5, 8, 1.3, 4.2, frames=12, spread=3), 16)},
    "switchPlatform": lambda: {"dust1": (crumbs(7, 4, size=1, dust=2, frames=11), 14)},
    "facePlatformShoot": lambda: {"hitDust": (puffs(6, 4, 2, 2.8, (-20, 70), STONE_DUST), 16)},
    "rotoball": lambda: {
        "smokeTrail0": (puffs(1, 2, 0.4, 2.6, ramp=STONE_DUST), 12), "smokeTrail1": (puffs(2, 3, 0.5, 2.1, ramp=STONE_DUST), 12),
        "sparks0": (sparks(1, angle=(20, 160)), 20), "sparks1": (sparks(2, angle=(40, 180), rays=7), 20), "sparks2": (sparks(3, angle=(0, 140), rays=11), 20)},
    "clayhead": lambda: {"spawnDust0": (puffs(8, 5, 1.2, 3, ramp=palette.STONE[1:5]), 15), "spawnDust1": (crumbs(8, 7, palette.STONE[1:5], 1.8, 1.5, 3, (20, 160)), 15)},
    "mossSplash": lambda: {"right": (spray(3, LEAF, 2.6, 10, 1.2, 40, 13, 10), 15)},
    "mossSplash1-4": lambda: {"right": (spray(4, [palette.MOSS[1], palette.MOSS[2], palette.MOSS[3], palette.NIGHT[7]], 2.4, 10, 1.2, 40, 13, 10), 15)},
    "spikeRow": lambda: {f"puff{n}": (puffs(n, 3, 1, 3.4 - 0.3 * n, ramp=STONE_DUST), 14) for n in range(4)}
        | {f"smallpuff{n}": (puffs(5 + n, 2, 0.7, 1.9, ramp=STONE_DUST, frames=8), 14) for n in range(2)},
    "storySlates": lambda: {f"storySlatePuff{n}": (magic(10 + n, 0.7 + 0.1 * n, frames=11, smoke=4), 15) for n in range(4)},
    "bouncyRock": lambda: {"dustBounce": (floor_puffs(2, 2, 1.9, STONE_DUST), 18)},
    "beetle": lambda: {"dungBall_dustBounce": (floor_puffs(3, 1.9, 1.7, palette.STONE[1:5]), 18)},
    "levelPortal": lambda: {"ceilingDust1": (crumbs(9, 5, size=1, speed=0.3, angle=(260, 280), frames=16, dust=1), 12), "button_dust2": (floor_puffs(4, 1.9, 2.2, STONE_DUST), 16)},
    "elevator": lambda: {"slideDust": (crumbs(10, 3, size=0.9, dust=1, frames=11), 14), "landingDust": (floor_puffs(5, 3.6, 3.4, STONE_DUST, 13, 3), 16)},
    "elevatorButton": lambda: {"dust": (floor_puffs(6, 1.7, 1.8, STONE_DUST, 9), 16)},
    "floorButton1_2": lambda: {"button_dust": (floor_puffs(7, 1.8, 1.9, STONE_DUST, 9), 16)},
    "floorButton1_3": lambda: {"button_dust": (floor_puffs(8, 2.1, 2.1, SILVER, 9), 16)},
    "floorButton1_7": lambda: {"button_dust": (floor_puffs(9, 1.8, 1.9, DUST, 9), 16)},
    "rainSplashSpawner": lambda: {f"rainSplash{n}": (rain(n), 16) for n in range(3)},
    "templeEntrance": lambda: {f"risingDust{n}": (puffs(20 + n, 5, 0.9, 4 - n, (30, 150), STONE_DUST, 15), 12) for n in range(2)},
    "buriedPickupSensor": lambda: {"collisionDust": (floor_puffs(10, 1.5, 1.6, palette.STONE[1:5], 8), 16)},
    "propellerPlatform": lambda: {"smokeTrail": (puffs(11, 2, 0.8, 2.2, (240, 300)), 13)},
    "wallSlamSmoke": lambda: {"wallSlamSmoke0": (floor_puffs(12, 3.2, 3, STONE_DUST, 12, 3), 17), "wallSlamSmoke1": (puffs(13, 5, 1.9, 3, (10, 170), STONE_DUST, 12), 17)},
    "bouncyFireball": lambda: {"appearingSplash": (splash(14, 8, 3.6, GLOW), 17), "disappearingSplash": (splash(15, 7, 2.6, GLOW, 11, 11), 17)},
    "waterfallDecoration": lambda: {"waterParticles_1": (spray(16, FOAM, 0.9, 3, 0.9, 60, 12, 90), 12), "waterParticles_2": (spray(17, FOAM, 0.7, 2, 1, 60, 12, 90), 12)},
    "challengeFloorSlots": lambda: {"slot_stopVFX": (sparks(18, rays=12, length=3, speed=2.4), 18)},
}


def clips(name):
    return {clip: sheet.Clip(pictures, rate) for clip, (pictures, rate) in EFFECTS[name]().items()}


if __name__ == "__main__":
    if len(sys.argv) > 1:
        sheet.show(sys.argv[1], [clip for name in sys.argv[2:] or EFFECTS for clip in clips(name).values()], 3, (-24, -20, 24, 20))
    else:
        import draw  # these draw with the effects, and write the sheets that also show a thing
        import things
        for name in EFFECTS.keys() - things.SHEETS.keys() - draw.sheets().keys():
            sheet.write(RESOURCES / "_sprites" / name, clips(name), 256)
