#!/usr/bin/env python3
"""Draws the heroine's sprite sheet, resources/_sprites/mainCharacter.png and .json, and the window's icon.

    heroine.py                      writes them
    heroine.py FILE CLIP...         shows clips side by side, enlarged, in a picture
"""
import math
import sys
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.insert(0, str(Path(__file__).parent))
import palette  # noqa: E402
import sheet  # noqa: E402
from common.limbs import grain  # noqa: E402
from dragonfly import DOWN, LEVEL, REST, SPREAD, UP, Dragonfly, alone  # noqa: E402
from heroine_effects import EFFECTS  # noqa: E402
from heroine_icons import ICONS  # noqa: E402
from heroine_body import FLOOR, PX, PY, Heroine, between, grown, pose  # noqa: E402

CLIPS = {}  # name: a function that draws it; names with _ are parts of others


def clip(name, frames, rate, at, loop=False, before=None, events=None, mount=None, light=palette.FIRE, over=None,
         only=None):
    """A clip whose pose at a frame is at(frame), or goes smoothly through at's (frame, pose) keys.

    before is the pose she comes from, so that hair and cloth arrive in motion; a loop finds its own motion.
    """
    if not callable(at):
        keys = at
        at = lambda t: between(keys, t, frames if loop else None)  # noqa: E731

    def draw():
        heroine, steps = Heroine(), max(4, round(240 / rate))
        if only:  # a part of her, by its function's name
            return sheet.Clip([getattr(heroine, only)(at(frame)) for frame in range(frames)], rate, loop)
        for _ in range(240):
            heroine.step(at(0) if before is None else before, 1 / 240)
        for cycle in range(4 if loop else 1):
            pictures = []
            for frame in range(frames):
                for i in range(steps):
                    heroine.step(at(frame - 1 + (i + 1) / steps if frame or cycle else 0), 1 / rate / steps)
                if not loop or cycle == 3:
                    pictures.append(heroine.draw(at(frame), mount and mount(frame), light))
                    if over:
                        over(frame, pictures[-1])
        return sheet.Clip(pictures, rate, loop, events or {})

    CLIPS[name] = draw


def joined(name, *parts, rate=None, loop=False):
    """A clip of others' frames: (clip, first, last) or (clip, first, last, times)."""
    def draw():
        pictures = []
        for part, first, last, *times in parts:
            pictures += CLIPS[part]().pictures[first:last + 1] * (times[0] if times else 1)
        return sheet.Clip(pictures, rate or CLIPS[parts[0][0]]().rate, loop)

    CLIPS[name] = draw


def wave(t, period, shift=0.0):
    return math.sin((t / period + shift) * 2 * math.pi)


def blinks(t, *starts):
    """Eyes: closing, closed, opening."""
    for start in starts:
        if start <= t < start + 3:
            return (0.5, 0, 0.5)[int(t - start)]
    return 1


# ---------------------------------------------------------------- on the floor

def standing(t):
    """She comes to it from a step or a fall: at first her knees give a little."""
    breath, give = wave(t, 32), max(0, 1 - t / 3)
    glance = min(1, max(0, (t - 52) / 3)) * min(1, max(0, (76 - t) / 3))
    return pose(pelvis=(0, 5 + 0.1 * breath - 1.4 * give), wide=1 + 0.06 * give, lean=4 * give, head=(0, 0.5 * breath),
                near_hand=(-0.5, -4.2 + 0.5 * breath),
                wind=(-10 + 14 * wave(t, 48), 0), look=-0.9 * glance, eyes=blinks(t, 20, 51, 84, 89))


def stride(phase, reach, stance, lift, kick=50):
    """A foot on the ground from +reach to -reach, then back through the air."""
    phase %= 1
    if phase < stance:
        f = phase / stance
        return reach * (1 - 2 * f), 0, max(0, f - 0.7) / 0.3 * 25 - max(0, 0.15 - f) / 0.15 * 10
    f = (phase - stance) / (1 - stance)
    return (reach * (2 * f * f * (3 - 2 * f) - 1), lift * math.sin(math.pi * f ** 0.8),
            25 + kick * math.sin(math.pi * min(1, f * 1.2)) * (1 - f) - 35 * f)


def walking(t):  # the feet come down at frames 0 and 4, and are together at 2 and 6
    p = t / 8
    swing = math.cos(p * 2 * math.pi)
    return pose(pelvis=(0, 5.8 - 0.5 * math.cos((p - 0.06) * 4 * math.pi)), lean=4,
                near_foot=stride(p, 5.2, 0.38, 2.6), far_foot=stride(p + 0.5, 5.2, 0.38, 2.6),
                near_hand=(-2.6 * swing, -3.8), far_hand=(3 * swing, -3.6), wind=(-40, 0))


def running(t):  # the feet come down at frames 2 and 6
    p = t / 8
    swing = math.cos((p - 0.2) * 2 * math.pi)
    return pose(pelvis=(0, 5.9 + 0.9 * math.cos((p - 0.08) * 4 * math.pi)), lean=14, head=(1, 0), tilt=-4,
                near_foot=stride(p - 0.25, 6, 0.24, 3.8, 80), far_foot=stride(p + 0.25, 6, 0.24, 3.8, 80),
                near_hand=(-4.4 * swing, -2.2), far_hand=(4.4 * swing, -2.2), wind=(-140, 0))


TURN = [(0, dict(face=0.7, look=-0.4)), (2, dict(face=0.1, look=-0.6)), (3.5, dict(face=-0.6, look=-0.4)), (5, dict(face=-1))]


def turning(name, frames, rate, base, **middle):
    """From right to left; the game then mirrors her."""
    keys = [(k * (frames - 1) / 5, pose(base, q, middle if 0 < k < 5 else {})) for k, q in TURN]
    clip(name, frames, rate, keys, before=pose(base))


CROUCH = dict(pelvis=(0, 2.3), wide=1.2, lean=12, head=(0, -0.7), near_foot=(3.4, 0, 0), far_foot=(-3.2, 0, 0))
AIR = dict(pelvis=(0, 6.5), ground=0, wind=(0, 190), near_foot=(1.6, 1.4, 30), far_foot=(-2.2, 2.6, 50),
           near_hand=(-4.8, 0.8), far_hand=(5.8, -2), nod=-0.5)
LIE = dict(roll=-90, up=-5, look=-0.6, eyes=0, near_foot=(1.6, 0.6, 0), far_foot=(-0.6, 0, 0), near_hand=(-3, -3),
           far_hand=(2.6, -2.6), ember=0.4)

clip("standing", 96, 12, standing, loop=True)
clip("walking", 8, 12, walking, loop=True)
clip("running", 8, 18, running, loop=True)
turning("turningFloor", 6, 24, {}, pelvis=(0, 5.6), wind=(0, 150), near_foot=(1.2, 1.2, 20), far_foot=(-1, 0, 0), near_hand=(-3.6, -2.6),
        far_hand=(3.6, -2.6))
clip("landing", 10, 18, before=pose(AIR), at=[
    (0, pose(pelvis=(0, 3.4), wide=1.1, lean=6, near_foot=(3, 0, 0), far_foot=(-3, 0, 0), near_hand=(-4.6, 0), far_hand=(5.4, -1.6),
             wind=(-200, -900))),
    (1, pose(CROUCH, near_hand=(-3.6, -1), far_hand=(3.6, -1), eyes=0, wind=(-500, -1500))),
    (2.5, pose(CROUCH, near_hand=(-2, -2.6), far_hand=(3, -2.6), eyes=0, lean=14, wind=(-200, -300))),
    (5, pose(pelvis=(0, 5.6), wide=0.93, lean=-2, near_foot=(2.4, 0, 0), far_foot=(-2.2, 0, 0))),
    (7, pose(pelvis=(0, 4.6), wide=1.04)), (9, pose())])
clip("appear", 12, 20, [
    (0, pose(glow=1, size=(0.2, 1.3), eyes=0)), (2, pose(glow=1, size=(0.5, 1.15), eyes=0)), (3, pose(glow=1, eyes=0, wide=1.1)),
    (5, pose(glow=0.7, wide=0.92, pelvis=(0, 5), eyes=0)), (7, pose(glow=0.3, eyes=0)), (8, pose(eyes=0)), (11, pose())])
clip("standing_yawn", 30, 12, [
    (0, pose()), (5, pose(tilt=-6, head=(-0.6, 0.6), eyes=0.5, near_hand=(2, -2))),
    (9, pose(tilt=-6, head=(-0.6, 1), nod=0.8, eyes=0, mouth=1, near_hand=(4, 0.8), far_hand=(-3.4, 2.6), pelvis=(0, 4.9), wide=0.95)),
    (17, pose(tilt=-6, head=(-0.6, 1), nod=0.8, eyes=0, mouth=1, near_hand=(4, 1), far_hand=(-3.6, 3.4), pelvis=(0, 5), wide=0.94)),
    (21, pose(tilt=4, head=(0.3, -0.6), nod=-0.5, eyes=0, near_hand=(1.6, -2.4), pelvis=(0, 4.2), wide=1.04)),
    (25, pose(eyes=0.5)), (29, pose())])
clip("receivePowerup", 28, 14, [
    (0, pose()), (4, pose(CROUCH, nod=-0.5)), (8, pose(pelvis=(0, 5), up=2, near_hand=(-5.8, 4), far_hand=(7.4, 4), nod=1, tilt=-8, glow=0.3, ground=0)),
    (12, pose(pelvis=(0, 5), up=4, near_hand=(-5.8, 5), far_hand=(7.4, 5), nod=1, tilt=-10, glow=0.6, eyes=0, ground=0, near_foot=(1, 0, 30), far_foot=(-1, 0, 40))),
    (18, pose(pelvis=(0, 5), up=4, near_hand=(-5.8, 4.6), far_hand=(7.4, 4.6), nod=1, tilt=-10, glow=0.3, eyes=0, ground=0, near_foot=(1, 0, 30), far_foot=(-1, 0, 40))),
    (22, pose(CROUCH, eyes=0)), (25, pose(pelvis=(0, 4.9), wide=0.96)), (27, pose())])

# ---------------------------------------------------------------- in the air


def falling(t):
    """She treads the air and balances with her arms."""
    return pose(AIR, near_hand=(-5, 0.6 + 2 * wave(t, 8)), far_hand=(5.8, -2.2 + 1.4 * wave(t, 8, 0.5)), lean=3 * wave(t, 8, 0.25),
                near_foot=(1.4 + 2 * wave(t, 8, 0.2), 1.2, 20), far_foot=(-1 + 2 * wave(t, 8, 0.7), 2, 40),
                wind=(90 * wave(t, 8, 0.1), 190 + 60 * wave(t, 4)))


RISE = dict(pelvis=(0, 6), ground=0, wide=0.92, wind=(0, -170), near_foot=(1, 0, 45), far_foot=(-1.6, 1.6, 60),
            near_hand=(-2.6, -3.6), far_hand=(2.4, -3.8), nod=0.5)


def rising(t):
    """Arms swept down, her feet still beating."""
    return pose(RISE, lean=6, wind=(50 * wave(t, 8), -170), near_hand=(-4.6, -2 + 0.8 * wave(t, 8)),
                far_hand=(4.8, -3 + 0.6 * wave(t, 8, 0.3)), near_foot=(0.8 + 1.8 * wave(t, 8), 0.2, 45),
                far_foot=(-1.4 - 1.8 * wave(t, 8), 1.2, 60))


GLIDE = dict(pelvis=(0, 6.5), ground=0, wind=(0, 260), near_foot=(1.2, 1, 30), far_foot=(-1, 1.6, 40),
             near_hand=(-5.4, -1.4), far_hand=(5.8, -1.4))

clip("falling", 8, 14, falling, loop=True)
turning("turningFalling", 6, 24, AIR)
clip("bounceHighOffBouncyFlower", 8, 14, rising, loop=True)
turning("turningBounceHighOffBouncyFlower", 6, 24, RISE)
clip("glidingFromBouncyFlower", 12, 12, lambda t: pose(
    GLIDE, lean=5 * wave(t, 12), near_hand=(-5.4, -1.4 + 0.9 * wave(t, 12, 0.1)), far_hand=(5.8, -1.4 + 0.9 * wave(t, 12, 0.6)),
    wind=(40 * wave(t, 12, 0.2), 260)), loop=True)
turning("glidingFromBouncyFlowerTurning", 6, 18, GLIDE)


TUCK = dict(pelvis=(0, 6), wide=1.12, ground=0, near_foot=(2.4, 3.4, 0), far_foot=(1.2, 3.6, 0), near_hand=(2.6, -2.4),
            far_hand=(3, -2.4), nod=-0.5, head=(1, -0.8))


# Hops off enemies and in the boots: her legs whirl, which the game shows ever more slowly and never begins anew.
def whirl(t):
    def foot(phase):
        x, y = wave(t, 12, phase + 0.25), wave(t, 12, phase)
        return 3.6 * x, 1.7 + 1.7 * y, 30 - 40 * x

    return pose(pelvis=(0, 6.5), ground=0, nod=0.5, lean=4 * wave(t, 12), near_foot=foot(0), far_foot=foot(0.5),
                near_hand=(-5, 0.8 + 1.6 * wave(t, 12)), far_hand=(5.8, -2 - 1.4 * wave(t, 12)), wind=(0, 120))


clip("bounceOffEnemy", 12, 30, whirl, loop=True)
clip("boots_bounceOffEnemy", 12, 30, whirl, loop=True, only="boots")

joined("flying", ("bounceHighOffBouncyFlower", 0, 7), loop=True)
joined("turningJumping", ("turningBounceHighOffBouncyFlower", 0, 5))

# ---------------------------------------------------------------- harm

DEAD = dict(LIE, shift=5)  # away from what she fell off, or her head lies inside it
HIT = [(0, pose(pelvis=(0, 5), lean=-10, eyes=0, mouth=1, near_hand=(3, 1), far_hand=(4.5, 1.5), glow=0.9)),
       (1, pose(pelvis=(0, 5.4), lean=-16, eyes=0, mouth=1, near_hand=(3.6, 2), far_hand=(5, 2), near_foot=(3, 1, -20),
                far_foot=(0, 1, 0), up=1, glow=0.6)),
       (3, pose(pelvis=(0, 5.6), lean=-10, eyes=0, mouth=1, near_hand=(3, 3), far_hand=(4.4, 3), near_foot=(3.4, 2, -20),
                far_foot=(1, 2, -10), roll=-30, up=3, shift=2)),
       (6, pose(DEAD, roll=-70, up=0, far_hand=(2, 3), near_hand=(1, 3), ember=0.8, ground=0))]
LIMP = dict(LIE, up=0, ground=0, wind=(0, 150), near_hand=(2, 4), far_hand=(4, 3.6), near_foot=(3, 1.4, 0), far_foot=(1.6, 0.4, 0), ember=0.6)


def limp(t, period, **more):
    """Asleep or worse, through the air on her back."""
    return pose(LIMP, more, roll=-80 + 9 * wave(t, period), near_hand=(2 + wave(t, period, 0.2), 4), far_hand=(4 + wave(t, period, 0.5), 3.6),
                near_foot=(3 + 0.8 * wave(t, period, 0.3), 1.4, 0), far_foot=(1.6 + 0.8 * wave(t, period, 0.6), 0.4, 0))


# dying and dyingFalling are the same for 6 frames at 14 a second: the game changes over while they run
clip("dying", 22, 14, HIT + [(8, pose(DEAD)), (9.5, pose(DEAD, roll=-84, up=-3.6)), (11, pose(DEAD)),
                             (16, pose(DEAD, ember=0.1)), (21, pose(DEAD, ember=0))], before=pose())
clip("_limp", 12, 14, lambda t: limp(t, 12, shift=5), loop=True)
clip("_hit", 7, 14, HIT, before=pose())
joined("dyingFalling", ("_hit", 0, 6), ("_limp", 0, 11, 4))
clip("fallingIntoBottomlessPit", 8, 16, lambda t: pose(
    AIR, eyes=1, mouth=1, nod=0.5, near_hand=(-5.4, 2.6 + 2 * wave(t, 4)), far_hand=(7, 2.6 + 2 * wave(t, 4, 0.5)),
    near_foot=(2 + 1.6 * wave(t, 4, 0.2), 1.4, 20), far_foot=(-2 + 1.6 * wave(t, 4, 0.7), 2, 40)), loop=True)
def sunk(frame, color):
    """Lava hides what is below its surface."""
    color[PY < FLOOR - 1] = None


def drowned(frame, color):
    """The depth takes her; some air rises."""
    color[grain(*color.shape) < (frame - 14) / 11] = None
    for start, x in ((2, -3), (6, 4), (9, 0), (13, -5), (16, 2)):
        if 0 <= frame - start < 10:
            color[np.hypot(PX - x - math.sin(frame), PY - 6 - 2 * (frame - start)) < 1.3] = palette.WATER[3]


REACH = dict(AIR, near_hand=(-5.8, 5), far_hand=(7.4, 5), mouth=1)
clip("fallingIntoWater", 26, 14, [
    (0, pose(REACH, wind=(0, 60))), (4, pose(REACH, up=-4)), (8, pose(REACH, up=-2, near_hand=(-5.8, 2), eyes=0)),
    (12, pose(REACH, up=-5, far_hand=(7.4, 2), tilt=8)), (16, pose(REACH, up=-5, near_hand=(-5.8, 6), eyes=0, glow=0.5)),
    (25, pose(REACH, up=-12, eyes=0, glow=0.7))], light=palette.WATER[:3], over=drowned)
clip("fallingIntoLava", 20, 14, [
    (0, pose(REACH, wind=(0, 60))), (3, pose(REACH, up=-5, eyes=0, glow=0.3)), (6, pose(REACH, up=-4, eyes=0, glow=0.3)),
    (10, pose(REACH, up=-12, eyes=0, glow=0.6)), (14, pose(REACH, up=-17, eyes=0, glow=0.7)), (19, pose(REACH, up=-34, eyes=0, glow=1))],
     over=sunk)
SIT = dict(pelvis=(-1, 2.4), near_foot=(4.6, 0, -20), far_foot=(3.6, 0, -20), near_hand=(-1.6, -3.4), far_hand=(3, -3.4))
RISING = [(0, pose(LIE, ember=0)), (3, pose(LIE, ember=0.5)), (6, pose(LIE, ember=0.8, roll=-84, up=-4)),
          (11, pose(SIT, roll=-16, eyes=0, up=-0.5)), (14, pose(SIT, eyes=0.5, lean=6)), (18, pose(SIT, lean=14)),
          (21, pose(CROUCH)), (24, pose(pelvis=(0, 4.9), wide=0.96)), (27, pose())]
clip("resucitate", 28, 14, RISING)
joined("hitForward", ("_hit", 0, 4))
joined("hitBack", ("_hit", 0, 4))
joined("stunnedFloor", ("fainting", 5, 16), rate=24)
joined("stunnedFalling", ("_limp", 0, 11), loop=True)

# ---------------------------------------------------------------- in water, light and bubbles


def swimming(t):
    """Carried upwards: she kicks below, and her hands push the water down one after the other."""
    kick, stroke = wave(t, 6), t / 12 * 2 * math.pi
    return pose(pelvis=(0, 6 + 0.4 * kick), ground=0, lean=6, roll=8 + 4 * wave(t, 12), wind=(-20, -60), nod=0.5, tilt=-10,
                near_foot=(-0.4 + 2.4 * kick, 0.4, 40), far_foot=(-0.4 - 2.4 * kick, 1, 50),
                near_hand=(-4.4 + 0.8 * math.cos(stroke), -1.4 - 2 * math.sin(stroke)),
                far_hand=(5.6 - 0.6 * math.cos(stroke), -2.4 + 1.4 * math.sin(stroke)))


def floating(t, **more):
    return pose(dict(pelvis=(0, 5.5), ground=0, wind=(16 * wave(t, 16), 40), near_hand=(-4.4, -0.6 + wave(t, 16)),
                     far_hand=(5.2, -0.6 + wave(t, 16, 0.15)), near_foot=(1.4 + 0.5 * wave(t, 16, 0.3), 0.6, 35),
                     far_foot=(-1.6 + 0.5 * wave(t, 16, 0.5), 1.6, 45), nod=0.5, tilt=-4), **more)


clip("swimming", 12, 12, swimming, loop=True)
clip("floating", 16, 12, floating, loop=True)


def bubble(t, color):
    """The bubble wobbles around her."""
    wide = 0.7 * wave(t, 16)
    r, angle = np.hypot(PX / (15.5 + wide), PY / (15.5 - wide)), np.degrees(np.arctan2(PY, PX))
    ring = (r <= 1) & grown(r > 1)
    color[ring] = palette.WATER[2]
    color[ring & (angle > 20) & (angle < 160)] = palette.WATER[3]
    inner = (r <= 0.87) & (r > 0.79)
    color[inner & (angle > 112) & (angle < 150)] = palette.WATER[4]
    color[inner & (angle > -50) & (angle < -25)] = palette.WATER[3]


clip("insideBubbleIdle", 16, 10, lambda t: pose(
    TUCK, roll=10 * wave(t, 16), up=-0.6 + 0.8 * wave(t, 16, 0.2), wind=(10 * wave(t, 16), 20), eyes=blinks(t, 9)), loop=True, over=bubble)

# ---------------------------------------------------------------- portals: green-blue when the stage is done, pink before

for name, light in (("portIn", palette.WATER), ("portInPink", palette.VIOLET)):
    clip(name, 14, 16, [
        (0, pose(TUCK, glow=1, size=(0.1, 0.1), roll=-360)), (5, pose(TUCK, glow=1, size=(0.9, 0.9), roll=-100)),
        (7, pose(TUCK, glow=0.7, roll=-30)), (9, pose(AIR, glow=0.3)), (11, pose(AIR, wind=(0, 40))), (13, pose(AIR))], light=light)
clip("portOut", 18, 16, [
    (0, pose(AIR)), (4, pose(TUCK, roll=60, glow=0.3)), (9, pose(TUCK, roll=260, glow=0.7)),
    (12, pose(TUCK, roll=420, glow=1, size=(0.7, 0.7))), (17, pose(TUCK, roll=720, glow=1, size=(0, 0)))], light=palette.WATER)

# She leaves the floor at frame 11.
INTO = [(8, pose(nod=1, tilt=-6)), (11, pose(CROUCH)), (14, pose(RISE, up=3, wind=(0, 0), glow=0.3)), (20, pose(floating(0), up=6, glow=0.3)),
        (25, pose(floating(4), up=7, glow=0.7)), (28, pose(floating(6), up=7, glow=1)), (33, pose(floating(8), up=7, glow=1, size=(0, 1.6)))]
clip("enterPortalIncomplete", 34, 12, [(0, pose()), (4, pose(look=-0.7))] + INTO, light=palette.VIOLET)
clip("enterPortalTurningIncomplete", 34, 12, [(0, pose())] + [(t + 1, pose(q)) for t, q in TURN] + [
    (t, pose(q, face=-1)) for t, q in INTO], light=palette.VIOLET)
# She stands on the floor again after frame 38.
for name, light in (("exitPortalIncomplete", palette.VIOLET), ("exitPortalComplete", palette.WATER)):
    clip(name, 42, 12, [
        (0, pose(floating(0), up=7, glow=1, size=(0, 1.6))), (12, pose(floating(0), up=7, glow=1, size=(0, 1.6))),
        (17, pose(floating(4), up=7, glow=1)), (20, pose(floating(8), up=7, glow=0.7)), (24, pose(floating(12), up=6.6, glow=0.3)),
        (33, pose(floating(20), up=3)), (36, pose(AIR, up=0, pelvis=(0, 5), wind=(0, 60))), (37.5, pose(CROUCH)), (41, pose())], light=light)

# ---------------------------------------------------------------- asleep: her hair is loose until she wakes and ties it

SLEEP = dict(LIE, loose=1, near_foot=(2.4, 1.2, 0), far_foot=(0.4, 0.2, 0))
clip("fainting", 40, 12, [
    (0, pose()), (5, pose(lean=-6, tilt=-8, eyes=0.5, shift=-1, near_foot=(2.5, 0, 0))), (11, pose(lean=10, tilt=10, eyes=0.5, shift=1)),
    (16, pose(lean=-8, tilt=-12, eyes=0, nod=1, near_hand=(3, 2))), (21, pose(CROUCH, eyes=0, lean=-6, tilt=-10, ember=0.7)),
    (25, pose(LIE, roll=-80, up=-4)), (27, pose(LIE, up=-5)), (29, pose(LIE, roll=-86, up=-4.4)), (31, pose(LIE)), (39, pose(LIE, ember=0))])
clip("faintFalling", 24, 10, lambda t: limp(t, 24, wind=(30 * wave(t, 12) - 30, 120), loose=1), loop=True)
clip("faintLandingFloat", 16, 10, lambda t: limp(t, 16, wind=(30 * wave(t, 16), 40), loose=1), loop=True)
clip("_landAsleep", 12, 12, [(0, limp(0, 16, wind=(0, 20), loose=1, ground=1)), (4, pose(SLEEP, up=-5)), (6, pose(SLEEP, roll=-86, up=-4.2)), (9, pose(SLEEP))])
clip("sleeping", 24, 8, lambda t: pose(SLEEP, head=(0.5 - 0.5 * wave(t, 24), 0), wide=1 + 0.09 * wave(t, 24), ember=0.3), loop=True)
clip("_wiggle", 8, 11, [(0, pose(SLEEP, roll=-78, up=-4)), (2, pose(SIT, loose=1, roll=-38, up=-1.5, eyes=0)), (3, pose(SIT, loose=1, roll=-30, up=-1, eyes=0.5)),
                       (4, pose(SIT, loose=1, roll=-34, up=-1.5, eyes=0)), (6, pose(SLEEP, roll=-84, up=-4.6)), (7, pose(SLEEP))])
joined("faintLandingLand", ("_landAsleep", 0, 11), ("sleeping", 0, 23), rate=12)
joined("wakingWiggle", ("_wiggle", 0, 7), ("sleeping", 0, 5), rate=11)
clip("waking", 84, 12, [
    (0, pose(SLEEP)), (4, pose(SLEEP, roll=-82, up=-4)), (9, pose(SIT, loose=1, eyes=0, roll=-10, up=-0.4)),
    (13, pose(SIT, loose=1, eyes=0, near_hand=(2, 1), far_hand=(3, 2), head=(0.4, -0.4))),
    (17, pose(SIT, loose=1, eyes=0, near_hand=(-5.8, 5), far_hand=(7.4, 5.4), lean=4)),   # the hands tie the hair
    (19, pose(SIT, loose=1, eyes=0, near_hand=(-5.8, 6), far_hand=(7.4, 6.4))), (19.2, pose(SIT, eyes=0, near_hand=(-5.8, 6), far_hand=(7.4, 6.4), glow=0)),
    (22, pose(SIT, near_hand=(-1.6, -3.4), eyes=0.5)), (28, pose(SIT, look=-1)), (36, pose(SIT, look=-1)), (40, pose(SIT, nod=1, tilt=-10)),
    (48, pose(SIT, nod=1, tilt=-10)), (52, pose(CROUCH)), (55, pose(pelvis=(0, 4.9), wide=0.95)), (58, pose()), (62, pose(look=-0.9)),
    (70, pose(look=-0.9)), (73, pose()), (83, pose())])
joined("wakingAfterElevatorFall", ("resucitate", 0, 27), rate=12)

# ---------------------------------------------------------------- with the dragonfly

RIDE = dict(pelvis=(0, 4.6), up=5.4, shift=-1, ground=0, near_foot=(2.2, 0, 10), far_foot=(3, 0, 10), near_hand=(-0.5, -4.2),
            far_hand=(6, -3.4))


GROUND = dict(ground=1)


def riding(name, frames, rate, at, fly, **more):
    """fly gives the dragonfly by frame."""
    clip(name, frames, rate, at, mount=lambda t: Dragonfly(**fly(t)), **more)


def raised(frame, color):
    """In the air her hair reaches the top of her box, so that she is seen to touch what she touches."""
    color[:] = np.roll(color, -3, axis=0)


BEAT = (UP, LEVEL, DOWN, LEVEL)
riding("standing_dragonfly", 48, 12, lambda t: pose(RIDE, GROUND, head=(0, 0.5 * wave(t, 24)), eyes=blinks(t, 14, 36)),
       lambda t: dict(wings=SPREAD if t % 24 in (10, 12) else REST, tail=0.12 * wave(t, 24)), loop=True)
riding("walking_dragonfly", 9, 14, lambda t: pose(RIDE, GROUND, up=5.4 + 0.8 * math.sin(t / 9 * math.pi), lean=6, wind=(-60, 0)),
       lambda t: dict(wings=(REST, REST, SPREAD, SPREAD, UP, SPREAD, SPREAD, REST, REST)[t], steps=t / 9,
                      y=0.8 * math.sin(t / 9 * math.pi), tail=0.1 * wave(t, 9)), loop=True)
riding("turningFloor_dragonfly", 7, 24, [(0, pose(RIDE, GROUND, look=-0.5)), (3, pose(RIDE, GROUND, face=0.1, look=-0.5)), (6, pose(RIDE, GROUND, face=-1))],
       lambda t: dict(wings=SPREAD, face=(1, 0.8, 0.4, 0.1, -0.4, -0.8, -1)[t]))
riding("turningFalling_dragonfly", 7, 24, [(0, pose(RIDE, look=-0.5)), (3, pose(RIDE, face=0.1, look=-0.5)), (6, pose(RIDE, face=-1))],
       lambda t: dict(wings=BEAT[t % 4], face=(1, 0.8, 0.4, 0.1, -0.4, -0.8, -1)[t], legs=1.6), over=raised)
riding("flyingIdle_dragonfly", 8, 20, lambda t: pose(RIDE, up=5.4 + 0.6 * wave(t, 8), wind=(-30, 30)),
       lambda t: dict(wings=BEAT[t % 4], y=0.6 * wave(t, 8), tail=0.1 * wave(t, 8, 0.3), legs=1.6), loop=True, over=raised)
riding("flyingFlap_dragonfly", 10, 20, [(0, pose(RIDE, up=5)), (2, pose(RIDE, up=4.4, lean=10, wide=1.1)),
                                        (5, pose(RIDE, up=6.4, lean=-4, wide=0.94, wind=(0, -120))), (9, pose(RIDE))],
       lambda t: dict(wings=(UP, UP, LEVEL, DOWN, DOWN, DOWN, LEVEL, UP, LEVEL, DOWN)[t], y=(0, -0.6, -1, 0, 0.8, 1, 0.8, 0.4, 0.2, 0)[t],
                      pitch=(0, -4, -8, -8, -6, -4, -2, 0, 0, 0)[t], legs=1.4), over=raised)
riding("landing_dragonfly", 10, 16, [(0, pose(RIDE, GROUND, up=5.6)), (2, pose(RIDE, GROUND, up=3.8, wide=1.15, lean=10, eyes=0)),
                                     (5, pose(RIDE, GROUND, up=5.9, wide=0.96)), (9, pose(RIDE, GROUND))],
       lambda t: dict(wings=(UP, UP, SPREAD, SPREAD, LEVEL, SPREAD, SPREAD, REST, REST, REST)[t], y=(0, -1, -1.6, -1.2, -0.4, 0.3, 0, 0, 0, 0)[t],
                      legs=(3, 2, 1.4, 1.8, 2.6, 3.3, 3, 3, 3, 3)[t]))
riding("appear_dragonfly", 12, 20, [
    (0, pose(RIDE, GROUND, glow=1, size=(0.2, 1.3), eyes=0)), (2, pose(RIDE, GROUND, glow=1, size=(0.6, 1.1), eyes=0)), (3, pose(RIDE, GROUND, glow=1, eyes=0)),
    (5, pose(RIDE, GROUND, glow=0.7, eyes=0)), (7, pose(RIDE, GROUND, glow=0.3, eyes=0)), (8, pose(RIDE, GROUND, eyes=0)), (11, pose(RIDE, GROUND))],
       lambda t: dict(wings=SPREAD if t < 8 else REST))
riding("climbing_dragonfly", 18, 14, [
    (0, pose()), (3, pose(CROUCH, shift=-1)), (6, pose(AIR, shift=-2, up=5)), (8, pose(RIDE, GROUND, up=9, wind=(0, 60))),
    (11, pose(RIDE, GROUND, up=4.4, wide=1.15, eyes=0)), (14, pose(RIDE, GROUND, up=5.8)), (17, pose(RIDE, GROUND))],
       lambda t: dict(wings=SPREAD if 10 <= t <= 14 else REST, y=-1.2 if t in (11, 12) else 0, legs=1.8 if t in (11, 12) else 3,
                      x=max(0, 10 - 1.7 * t), steps=t / 4 if t < 7 else None))  # it comes to her
CLIPS["dragonfly"] = lambda: sheet.Clip([alone(wings=SPREAD if t % 24 in (10, 12) else REST, tail=0.12 * wave(t, 24)) for t in range(24)], 12, True)
CLIPS["dragonfly_flying"] = lambda: sheet.Clip([alone(wings=BEAT[t % 4], tail=0.1 * wave(t, 8), legs=1.6) for t in range(8)], 20, True)

# ---------------------------------------------------------------- dust, smoke, sparks; power-ups and the clasp

for name, effect in (EFFECTS | ICONS).items():
    CLIPS[name] = lambda effect=effect: sheet.Clip(*effect())


def icon():
    picture = sheet.pixels(CLIPS["running"]().pictures[2])
    middle = len(picture) // 2
    her = picture[middle - 16:middle + 16, middle - 16:middle + 16]
    y, x = np.ogrid[-15.5:16, -15.5:16]
    moon = np.where((x * x + y * y < 250)[..., None], palette.rgba(palette.NIGHT[6]), 0)
    return Image.fromarray(np.where(her[..., 3:], her, moon).astype(np.uint8)).resize((128, 128), Image.Resampling.NEAREST)


if __name__ == "__main__":
    if len(sys.argv) > 2:
        sheet.show(sys.argv[1], [CLIPS[name]() for name in sys.argv[2:]], 6, (-20, -22, 20, 18), floor=12)
    else:
        resources = Path(__file__).resolve().parent.parent / "resources"
        icon().save(resources / "icon.png", optimize=True)
        sheet.write(resources / "_sprites/mainCharacter",
                    {name: draw() for name, draw in CLIPS.items() if name[0] != "_"})
