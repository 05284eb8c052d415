"""Beetles: a dome to land on, a violet horn in front. The purple ones roll balls of burrs, and throw them.

The ground is 9 pixels below the origin.
"""
import random

import effects
from common.bodies import GOLD, Body
from common.breaking import shatter
from common.kit import *
from sheet import Clip

from .caterpillar import INK, thorn

VIOLET, NIGHT, FIRE, STONE = palette.VIOLET, palette.NIGHT, palette.FIRE, palette.STONE
V0, V1, V2, V3, V4 = VIOLET
FLOOR = 9


def beetle(kind, up=0.0, step=0.0, lean=0.0, low=0.0, wings=None, eye=True, side=1.0):
    """Facing right. up: how high it is above the ground, its legs hang; step: 0 to 1, of its walk; low: how far it ducks;
    wings: a beat, -1 to 1, while its shell is open; side: below 1 it turns away."""
    b = Body(SIZE, SIZE)
    cx, floor = 30, 32 + FLOOR
    body = floor - 5 - up + low
    if wings is not None:
        for n, (wide, long) in enumerate(((2.4, 15), (2.0, 12))):
            x, y = cx - 2 - long * 0.75, body - 9 - long * 0.45 * (wings + 0.4 * n)
            wing = b.limb(cx - 1, body - 6, x, y, 0.8, wide)
            b.picture[wing], b.picture[wing & ~np.roll(wing, 1, 0)] = NIGHT[5 + n], NIGHT[7]
    for n, x in enumerate((-6, 0, 6)):
        swing = math.sin(math.tau * (step + n * 0.5)) * 1.8 if not up else (n - 1) * 1.6
        lift = max(0, math.cos(math.tau * (step + n * 0.5))) * 1.2 if step else 0
        b.limb(cx + x * side, body, cx + x * side + swing, min(floor - 0.8 - lift, body + 5.4), 0.9, 0.7, V1)
    hx, hy = cx + 9.5 * side, body - 1 - lean * 0.18
    b.limb(hx + 1, hy - 2, hx + 6 * side, hy - 4, 1.7, 1.3, V2)
    b.limb(hx + 6 * side, hy - 4, hx + 7.4 * side, hy - 8.5, 1.2, 0.4, V3)
    b.dot(hx + 7.2 * side, hy - 9, NIGHT[7])
    b.dot(hx + 7.2 * side, hy - 8, V4)
    b.limb(hx + 2, hy + 1, hx + 6 * side, hy + 1.6, 1.1, 0.4, V2)
    b.ball(hx, hy, 4, 3.8, [V0, V1, V1, V2])
    for n in (0, 1):
        b.dot(hx + 1 + n, hy - 1, FIRE[5] if eye else V0)
    shell = [GOLD[1], GOLD[2], GOLD[2], *GOLD[3:]] if kind == "orange" else [V0, V1, V1, V2]
    high = 9.4 - low * 0.7
    whole = b.ball(cx, body, 10.2 * (0.7 + 0.3 * side), high, shell, turn=-lean, where=b.y < body + 2.4)
    if kind == "purple":  # the soft part of its back
        b.ball(cx - 1.5, body - high + 1.6, 6.8, 2.9, [GOLD[0]], turn=-lean)
        b.ball(cx - 1.5, body - high + 1.8, 6.2, 2.5, GOLD[2:], turn=-lean, bright=0.1)
    seam = whole & (abs(b.x - cx - 3.2 * side - (b.y - body + 4) * 0.25) < 0.55)
    b.picture[seam] = GOLD[0]
    b.picture[whole & (b.y > body + 0.6)] = GOLD[0] if kind == "orange" else V1
    b.outline(INK)
    return b.picture


def dung(turn=0.0, size=1.0):
    """Burrs rolled together with petals: half white, half violet, which shows that it turns. 19 x 18."""
    b = Body(28, 28)
    for n in range(7):
        a = turn + n * math.tau / 7
        thorn(b, 14 + 4.6 * size * math.cos(a), 14 + 4.6 * size * math.sin(a), a, 3.6 * size, 1.1)
    b.ball(14, 14, 6.2 * size, ramp=[V1, V2, V2, V3])
    coil = np.arctan2(b.y - 14, b.x - 14) - turn + np.hypot(b.x - 14, b.y - 14) / size * 0.25
    b.ball(14, 14, 6.2 * size, ramp=[NIGHT[6], NIGHT[7], NIGHT[7]], where=coil % math.tau < math.pi)
    b.outline(INK)
    return b.picture


def dug(picture, depth, frame):
    """It comes out of the ground: what is below it does not show, and earth flies."""
    out = np.roll(picture, depth, 0)
    out[32 + FLOOR:] = None
    rng = random.Random(frame)
    for _ in range(5):
        x, y = rng.randrange(18, 46), 32 + FLOOR - 1 - rng.randrange(1 + frame % 3 * 3)
        out[y:y + 2, x:x + 2] = rng.choice(STONE[1:4])
    return out


def clips_of(kind):
    def at(**look):
        return beetle(kind, **look)
    box = (-12, -5, 13, FLOOR)
    still, low = at(), at(low=2.5)
    idle = [at(low=s) for s in (0, 0, 0, 0.6, 1, 1, 0.6)] + [at(eye=False)]
    jumping = [at(up=2, lean=8, wings=w) for w in (-1, 0.2, 1, 0.2)] * 2
    rolling = [over(at(step=n / 6 + 0.01, lean=-4), standing(dung(n * 0.5, 0.35 + 0.065 * n)[4:24, 4:24], 18, FLOOR + 1)) for n in range(11)]
    lift = [over(at(lean=lean, low=low), standing(dung(0.4, 1)[2:26, 2:26], x, floor)) for lean, low, x, floor in
            ((0, 2, 18, 11), (-6, 2.5, 17, 10), (4, 1, 16, 5), (12, 0, 14, 0), (16, 0, 11, -4))]
    grey = dict(zip(GOLD[1:], [GOLD[0], "#6e3822", GOLD[1], GOLD[2]]))
    back = swapped(at(eye=False), grey)[::-1]
    dying = [white(still), at(low=5, eye=False)] + [np.roll(back, dy, 0) for dy in (3, 1, 1, 4, 9, 15)]

    def turned(**look):
        return [at(side=s, **look) for s in (0.8, 0.5, 0.2)] + [np.roll(at(side=s, **look)[:, ::-1], -1, 1) for s in (0.3, 0.6, 0.9)]
    hurt = [white(still), at(eye=False, low=3), at(eye=False, low=1.5), at(eye=False, low=2), at(eye=False)]
    horn = [dug(still, 9 + (n in (2, 3)), 0) for n in range(6)]
    for picture in horn:  # only its horn shows
        picture[:, :44] = None
    out = [dug(still, depth, n) for n, depth in enumerate((16, 14, 14, 11, 8, 5, 2))]
    return {f"{kind}_{name}": clip for name, clip in {
        "idle": Clip(idle, 7, True, box=box), "jumpCharge": Clip([at(low=s) for s in (0.5, 1.5, 2.5, 3, 3.4)] + [low], 16, box=box),
        "jump": Clip(jumping, 18, True, box=box), "waitingToAppear": Clip(horn, 5, True), "appear": Clip(out + [low, still], 14, box=box),
        "disappear": Clip([low] + out[::-1] + [clear(SIZE, SIZE)], 16, box=box),
        "dashCharge": Clip([at(lean=-8, low=1 + n % 2, step=0.01 + n / 3) for n in range(12)], 16, box=box),
        "dash": Clip([at(lean=6, step=0.01 + n / 4) for n in range(4)], 18, True, box=box),
        "walkback": Clip([at(step=1.01 - n / 8) for n in range(8)], 10, True, box=box),
        "hurtingFloor": Clip(hurt, 12, box=box), "hurtingAir": Clip([white(jumping[0])] + [at(up=2, eye=False, wings=w) for w in (1, -1, 1, 0)], 12, box=box),
        "turnFloor": Clip(turned(), 16, box=box), "turnAir": Clip(turned(up=2, wings=0.5), 16, box=box), "turnHurt": Clip(turned(eye=False, low=1.5), 16, box=box),
        "dungRoll": Clip(rolling, 11, box=box),
        "dungShoot": Clip(lift + [at(lean=10), at(lean=4), at(low=1.5), still], 14, box=box, points={"foot": [(11, 0), (11, 0), (9, -4), (8, -8), (6, -12), (6, -14), (0, 0), (0, 0), (0, 0)]}),
        "die": Clip(dying, 12, box=box)}.items()}


def beetles():
    ball = centered(dung())
    return effects.clips("beetle") | clips_of("orange") | clips_of("purple") | {
        "dungBall_idle": Clip([centered(dung(n * math.tau / 21)) for n in range(21)], 20, True, box=(-6, -6, 6, 6)),
        "dungBall_disappear": Clip([white(ball)] + [over(a, b) for a, b in zip(effects.crumbs(5, 8, [*VIOLET[1:4], NIGHT[7]], 1.6, 1.4, 3, (20, 160), 10, 2), shatter(ball, 14, 10, 8, 1.4, 1.6, 0.6, 3))], 16)}


def rock(turn=0.0):
    """A stone full of burrs that hops along by itself."""
    b = Body(28, 28)
    angle = np.arctan2(b.y - 14, b.x - 14) - turn
    away = np.hypot(b.x - 14, b.y - 14)
    whole = away < 8.2 + 0.7 * np.cos(5 * angle)
    light = (14 - b.x) * 0.5 + (14 - b.y) * 0.86
    ramp = np.array([palette.ROCK[1], palette.ROCK[2], palette.ROCK[3], palette.ROCK[4], palette.ROCK[5]], object)
    b.picture[whole] = ramp[np.clip(((light / 8 + 1) / 2 * 5).astype(int), 0, 4)][whole]
    for n in range(3):
        a = turn + n * math.tau / 3
        b.limb(14 + 2.5 * math.cos(a), 14 + 2.5 * math.sin(a), 14 + 6 * math.cos(a + 0.4), 14 + 6 * math.sin(a + 0.4), 0.6, 0.5, palette.ROCK[1])
    for n in range(6):
        a = turn + n * math.tau / 6
        thorn(b, 14 + 7 * math.cos(a), 14 + 7 * math.sin(a), a, 3, 1.2)
    b.outline(INK)
    return b.picture


def bouncy_rock():
    whole = centered(rock())
    return effects.clips("bouncyRock") | {
        "idle": Clip([centered(rock(n * math.tau / 6 / 4)) for n in range(4)] , 12, True, box=(-8, -8, 8, 8)),
        "disappear": Clip([white(whole)] + [over(a, b) for a, b in zip(effects.crumbs(6, 9, palette.ROCK[1:5], 1.8, 1.6, 3, (20, 160), 10, 2), shatter(whole, 14, 10, 8, 1.5, 1.8, 0.6, 7))], 16)}


SHEETS = {"beetle": beetles, "bouncyRock": bouncy_rock}
