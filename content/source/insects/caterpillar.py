"""The caterpillar: soft golden cushions on its back, thorns at both ends. Curled up it rolls. And the cocoon that it hatches from.

It goes as inchworms do. Its origin lies on the ground below its middle; "foot" tells how far its front has come in each frame.
"""
import effects
from common.bodies import GOLD, Body
from common.kit import *
from sheet import Clip

MOSS, VIOLET, NIGHT, FIRE = palette.MOSS, palette.VIOLET, palette.NIGHT, palette.FIRE
INK, STRIDE, STEPS, COUNT = "#1a1226", 7, 10, 5
LONG = 22  # from its last foot to its first, stretched
BODY = [MOSS[1], MOSS[2], MOSS[2], MOSS[3]]


def thorn(body, x, y, angle, long=5.0, wide=1.5):
    dx, dy = math.cos(angle), math.sin(angle)
    body.limb(x, y, x + dx * long, y + dy * long, wide, 0.4, VIOLET[2])
    body.limb(x + dx * long * 0.4, y + dy * long * 0.4, x + dx * long, y + dy * long, 0.7, 0.4, VIOLET[3])
    body.dot(x + dx * long, y + dy * long, NIGHT[7])


def caterpillar(joints, blink=False):
    """joints: its segments from the last to the first, then its head: x and y of each from the origin, and which way it looks there."""
    b = Body(SIZE, SIZE)
    at = [(32 + x, 32 + y, turn) for x, y, turn in joints]
    (tx, ty, tail), (hx, hy, head) = at[0], at[-1]
    for turn in (2.7, -2.9):
        thorn(b, tx + 3 * math.cos(tail + math.pi), ty + 3 * math.sin(tail + math.pi), tail + turn, 4.2, 1.4)
    for x, y, turn in at[:-1]:  # legs
        for side in (-1.2, 1.4):
            px, py = x + side * math.cos(turn) - 2 * math.sin(turn), y + side * math.sin(turn) + 2 * math.cos(turn)
            b.limb(px, py, px - 2 * math.sin(turn), py + 2 * math.cos(turn), 0.5, 0.5, VIOLET[1])
    for x, y, _ in at[:-1]:
        b.ball(x, y, 4.0, 3.9, [MOSS[0]])
        b.ball(x, y, 3.3, 3.4, BODY)
    for x, y, turn in at[:-1]:  # cushions
        x, y = x + 4 * math.sin(turn), y - 4 * math.cos(turn)
        b.ball(x, y + 0.3, 3.0, 2.7, [GOLD[0]])
        b.ball(x, y, 2.4, 2.3, GOLD[1:], bright=0.12)
    b.ball(hx, hy, 4.4, 4.3, [MOSS[0]])
    b.ball(hx, hy, 3.8, 3.8, [MOSS[1], MOSS[2], MOSS[3], MOSS[4]], bright=0.1)
    for turn, off in ((-0.28, -0.2), (0.24, 2.2)):
        thorn(b, hx + 3.4 * math.cos(head) - off * math.sin(head), hy + 3.4 * math.sin(head) + off * math.cos(head), head + turn, 4.8, 1.6)
    for side in (-0.6, 1.4):
        for up in (-1, 0) if not blink else (0,):
            b.dot(hx + side * math.cos(head) - up * math.sin(head), hy + side * math.sin(head) + up * math.cos(head), INK)
    b.outline(INK)
    return b.picture


def stretched(back, front, floor=0.0):
    """Its joints on level ground, from its last foot to its first. The nearer they are, the higher it arches."""
    wide = front - back
    arch = max(0, LONG - wide) * 0.75
    xs = np.linspace(back, front, COUNT)
    ys = [floor - 4.2 - arch * math.sin(math.pi * i / (COUNT - 1)) ** 1.2 for i in range(COUNT)]
    turns = [math.atan2(ys[min(i + 1, COUNT - 1)] - ys[max(i - 1, 0)], xs[min(i + 1, COUNT - 1)] - xs[max(i - 1, 0)]) * 0.7 for i in range(COUNT)]
    return list(zip(xs, ys, turns)) + [(front + 4, floor - 5 - 0.2 * arch, 0)]


def gait(n):
    """First its front goes on, then its back follows. Frame 0 and the last one are the same, a stride apart."""
    t = n / (STEPS - 1)
    ahead, after = (0.5 - 0.5 * math.cos(math.pi * min(1, max(0, way))) for way in (t * 1.8, t * 1.8 - 0.8))
    return -10 + STRIDE * after, 5 + STRIDE * ahead, STRIDE * ahead


def corner(t, way):
    """It bends round a corner that lies at the origin: way 1 over an edge and down, -1 up a wall. Gives its joints and its foot."""
    front, back = (math.pi / 2 * way * (0.5 - 0.5 * math.cos(math.pi * min(1, max(0, part)))) for part in (t * 1.7, t * 1.7 - 0.7))
    if way > 0:
        x, y, end = 4.2 * t ** 0.8, -4.2 + (4.2 + 7) * t, (0, 7)
    else:
        x, y, end = -4.2 * t - 3 * math.sin(math.pi * t), -4.2 - 6 * t, (0, -10)
    joints = []
    for u in np.linspace(-8, 7, COUNT):
        turn = front if u > 0 else back
        joints.append((x + u * math.cos(turn), y + u * math.sin(turn), turn if abs(u) > 1 else (front + back) / 2))
    joints.append((x + 11 * math.cos(front), y + 11 * math.sin(front), front))
    return joints, (round(end[0] * t), round(end[1] * t)), (round(x), round(y))


def curled(turn=0.0, y=-7.0, size=1.0):
    """All thorns but for a golden belt. Its middle stands y below the origin."""
    b = Body(SIZE, SIZE)
    cx, cy = 32, 32 + y
    for n in range(8):
        thorn(b, cx + 4 * size * math.cos(turn + n * math.tau / 8), cy + 4 * size * math.sin(turn + n * math.tau / 8), turn + n * math.tau / 8, 4.4 * size, 1.5)
    b.ball(cx, cy, 6.2 * size, ramp=[GOLD[0]])
    b.ball(cx, cy, 5.6 * size, ramp=GOLD[1:], bright=0.05)
    for n in range(5):
        a = turn + 0.3 + n * math.tau / 5
        b.limb(cx + 2.4 * math.cos(a), cy + 2.4 * math.sin(a), cx + 5.4 * size * math.cos(a + 0.3), cy + 5.4 * size * math.sin(a + 0.3), 0.6, 0.5, GOLD[0])
    b.ball(cx, cy, 2.8 * size, ramp=[MOSS[0], MOSS[1], MOSS[2]])
    b.outline(INK)
    return b.picture


def curling(share, floor=0.0):
    """On its way from lying to a ball: 0 to 1."""
    half = 7.5 - 4.5 * share
    joints = stretched(-half - 2, half - 2, floor)
    head = joints[-1]
    joints[-1] = head[0] - 3 * share, head[1] + 1.5 * share, 0.9 * share
    return caterpillar(joints, share > 0.4)


def turning():
    """It draws itself together, looks round, and from frame 11 on it faces the other way."""
    def pose(wide):
        return caterpillar(stretched(-10 + wide, 5 - wide))

    def narrow(picture, share):
        part = resized(picture[:, 8:56], max(16, round(48 * share)), SIZE)
        return paste(clear(SIZE, SIZE), part, 32 - part.shape[1] // 2)
    there = [pose(w) for w in (0, 1, 2, 3, 3)] + [narrow(pose(3), s) for s in (1, 0.92, 0.82, 0.7, 0.56, 0.44)]
    return there + [np.roll(p[:, ::-1], -1, 1) for p in (narrow(pose(3), 0.5), narrow(pose(3), 0.7), narrow(pose(3), 0.88), pose(2), pose(1), pose(0))]


def dying():
    """Pressed flat, then on its back; its cushions go out."""
    grey = dict(zip(GOLD[1:], [GOLD[0], "#6e3822", GOLD[1], GOLD[2]]))
    whole = np.roll(caterpillar(stretched(-10, 7), True), 6, 0)
    flat = paste(clear(SIZE, SIZE), resized(whole[20:44], SIZE, 15), 0, 27)
    over_ = swapped(whole, grey)[::-1]
    return [white(flat), flat] + [np.roll(np.roll(over_, dy, 0), dx, 1) for dx, dy in ((0, -5), (1, -7), (1, -7), (0, -4), (-1, 0), (0, 5), (0, 11))]


PALE = [palette.FOREST[1], palette.FOREST[2], palette.FOREST[3], NIGHT[6], NIGHT[7]]


def cocoon(state=0.0, sway=0.0):
    """state: 0 closed, to 1 torn open, 2 empty."""
    b = Body(40, 56)
    cx = 20 + sway
    b.limb(20, 0, cx, 10, 0.7, 1.4, NIGHT[6])
    whole = b.ball(cx, 24, 8.4 + 0.8 * min(state, 1), 14, PALE)
    for n in range(5):  # wound in threads
        b.picture[whole & (abs(b.y - 14 - n * 4.4 - (b.x - cx) * 0.35) < 0.55)] = palette.FOREST[2]
    if state >= 2:
        b.picture[b.y > 27 + 2.4 * np.sin(b.x * 1.7)] = None
        b.picture[whole & (np.hypot((b.x - cx) / 5.6, (b.y - 27) / 7) < 1) & (b.picture != None)] = palette.FOREST[0]  # noqa: E711
    elif state > 0:  # it glows from inside, and tears
        tear = abs(b.x - cx - 1.6 * np.sin(b.y * 1.3))
        wide = (0.5 + 3.4 * state) * np.clip((b.y - 12) / 16, 0.1, 1)
        b.picture[whole & (tear < wide)], b.picture[whole & (tear < wide * 0.6)] = FIRE[3], FIRE[5]
    b.outline(palette.FOREST[0])
    return centered(b.picture)


def cocoons():
    """What it held falls out with its event, 15 pixels below its middle."""
    tremble = [cocoon(0.1 * n, (-1, 1, 0)[n % 3]) for n in range(8)]
    opening = tremble + [cocoon(0.8), cocoon(1), cocoon(2), cocoon(2, 1), cocoon(2, -1), cocoon(2)]
    return {"cocoon_closedFull": Clip([cocoon(0, s) for s in (0, 0, 0.5, 1, 1, 0.5, 0, 0, -0.5, -1, -1, -0.5)], 6, True),
            "cocoon_opening": Clip(opening, 14, events={10: "drop"}, points={"foot": (0, 15)}),
            "cocoon_opened": Clip([cocoon(2)], 6, True)}


def spiky_turny():
    box, ball = (-12, -13, 12, 0), (-6, -13, 6, 0)
    steps = [gait(n) for n in range(STEPS)]
    walk = [caterpillar(stretched(back, front)) for back, front, _ in steps]
    bends = {way: [corner(n / 8, way) for n in range(9)] for way in (1, -1)}

    def lowered(picture, floor):
        return np.roll(picture, floor, 0)
    curl = [curling(s) for s in (0, 0.25, 0.5, 0.75, 1)]
    rolling = [curled(n * math.tau / 8 / 6) for n in range(6)]
    tumble = [curled(n * math.tau / 8) for n in range(8)]
    middle = {"death": (0, -6)}
    return effects.clips("spikyTurny") | {
        "walking": Clip(walk, 14, True, box=box, points={"foot": [(round(foot), 0) for *_, foot in steps], "death": (0, -6)}),
        "turnClockwise": Clip([caterpillar(joints) for joints, *_ in bends[1]], 14, box=[(-12 + n, -13 + n, 12, n) for n in range(9)],
                              points={"foot": [foot for _, foot, _ in bends[1]], "death": [point for *_, point in bends[1]]}),
        "turnAntiClockwise": Clip([caterpillar(joints) for joints, *_ in bends[-1]], 14, box=[(-12, -13 - n, 12 - n, 0) for n in range(9)],
                                  points={"foot": [foot for _, foot, _ in bends[-1]], "death": [point for *_, point in bends[-1]]}),
        "turnInPlace": Clip(turning(), 16, box=box, points=middle | {"foot": (0, 0)}),
        "stunnedFalling": Clip([lowered(p, 3) for p in curl[1:] + tumble], 18, box=(-6, -10, 6, 3), points={"death": (0, -4)}),
        "stunnedRecover": Clip([lowered(p, 5) for p in [tumble[n] for n in (0, 0, 1, 0, 7, 0, 1, 0)] + curl[::-1] + [walk[0]]], 14, box=(-9, -8, 9, 5),
                               points={"foot": (0, 5), "death": (0, -2)}),
        "rollingAttackCharge": Clip(curl + [curled(n * n * 0.05) for n in range(9)], 14, box=ball, points=middle),
        "rollingAttack": Clip(rolling, 24, True, box=ball, points=middle),
        "droppingFromCocoon": Clip([lowered(p, 5) for p in (tumble[0], tumble[1])], 10, True, box=(-6, -8, 6, 5), points={"death": (0, -2)}),
        "landingFromCocoon": Clip([lowered(p, 5) for p in (paste(clear(SIZE, SIZE), resized(tumble[0][14:32], SIZE, 13), 0, 19), tumble[0], lowered(tumble[0], -2),
                                                           tumble[0], tumble[1], tumble[0], tumble[7], tumble[0])], 14, box=(-6, -8, 6, 5), points={"death": (0, -2)}),
        "dying": Clip(dying(), 12, box=(-12, -6, 12, 6), points={"death": (0, 0)}),
    } | cocoons()


SHEETS = {"spikyTurny": spiky_turny}
