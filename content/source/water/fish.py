"""The waterfall fish: round as a loaf, golden where she bounces. In the fall it is a shadow with two lights for eyes."""
import random

from common.bodies import GOLD
from common.kit import *
from sheet import Clip

FISH = """
    .......ll
    .....klll
    ....kllll
    ...kklllk
    ...k0llkk
    ...k0lkkk
    ..jkkkkkk
    ..jkkkkkj
    ..jkkkkkj
    ..kkjkkll
    ..kkjkkkl
    ..jjkkklj
    ...jkkkkj
    ....jkkkj
    ....jkkkk
    ....jkllk
    ....kjkll
    .....jkkk
    .....jkkj
    ......jkk
    ......jkk
    ......jkl
    .....jkkl
    ....jkkkl
    ...jkkklk
    ..jkkklkj
    ..kkklkj.
    ..kll.j.."""
FIN = [art(text, j=GOLD[2]) for text in ("""
    ...l
    .llk
    llkk
    lkkj
    kkj.
    j...""", """
    ....
    ..ll
    .lkk
    lkkk
    lkkj
    .kj.""", """
    ....
    ...l
    ..lk
    .lkk
    .kkj
    .kkj""")]
DIM = {GOLD[0]: "#0c3350", GOLD[2]: "#0e3f60", palette.FIRE[4]: "#125274", palette.FIRE[5]: "#1b6a88", palette.NIGHT[0]: palette.FIRE[4]}
WAVE = 8  # frames of a stroke of its tail


def fish(stroke=0.0, state="out", squeeze=1.0):
    """Seen from above, climbing. stroke: 0 to 1, of its tail. State: out, in the fall, upset there."""
    half = art(FISH, j=GOLD[2])
    whole = np.concatenate([half, half[:, ::-1]], 1)
    fin = FIN[(0, 1, 2, 1)[int(stroke * 4) % 4]]
    if state == "upset":  # its eyes are shut, its mouth stands open
        whole[4:6, 4] = whole[4:6, 13] = GOLD[2]
        whole[5, 3:6], whole[5, 12:15] = palette.NIGHT[0], palette.NIGHT[0]
        whole[0:2, 7:11] = GOLD[0]
    out = clear(32, 44)
    for x, picture in ((5, fin), (23, fin[:, ::-1])):
        paste(out, picture, x, 15)
    for y, row in enumerate(whole):
        sway = (y / 28) ** 1.6 * 3.4 * math.sin(math.tau * (stroke - y / 34))
        paste(out, row[None], 7 + round(sway), 8 + y)
    out = outlined(out, GOLD[0])
    if squeeze != 1:
        out = resized(out, 32, round(44 * squeeze))
    return centered(swapped(out, DIM) if state != "out" else out)


def veil(picture, share, frame=0):
    """Of the fish only what has come through the water yet, from its head on."""
    out, rows = picture.copy(), np.argwhere(picture != None)[:, 0]  # noqa: E711 (elementwise)
    edge = rows.min() + share * np.ptp(rows)
    ragged = edge + 1.5 * np.sin(np.arange(SIZE) * 1.9 + frame)
    out[np.arange(SIZE)[:, None] > ragged[None, :]] = None
    return out


def drops(frame, life, wide=13, high=18, seed=1, count=26):
    """Silver water that a body throws off all around it."""
    rng, out = random.Random(seed), clear(SIZE, SIZE)
    for _ in range(count):
        angle, fast, start = rng.uniform(0, math.tau), rng.uniform(0.6, 1.3), rng.randrange(2)
        t = (frame - start) / life
        if not 0 <= t < 1:
            continue
        reach = 0.8 + fast * (1 - (1 - t) ** 2) * 0.55
        x, y = SIZE / 2 + math.cos(angle) * wide * reach, SIZE / 2 + math.sin(angle) * high * reach + 9 * t * t
        color = palette.NIGHT[7] if t < 0.4 else palette.WATER[4] if t < 0.7 else palette.WATER[3]
        for j in range(2 if t < 0.6 else 1):
            if 0 <= int(y) + j < SIZE and 0 <= int(x) < SIZE:
                out[int(y) + j, int(x)] = color
    return out


def ripple(frame, seed=3):
    """The fall closes over it: bright lines where it went in."""
    rng, out = random.Random(seed), clear(SIZE, SIZE)
    for _ in range(9):
        x, y, long = rng.randrange(20, 44), rng.randrange(14, 40) + 3 * frame, rng.randrange(3, 8) - frame // 2
        out[y:y + max(0, long), x] = palette.WATER[rng.choice((3, 4))]
    return out


def waterfall_fish():
    box = (-8, -14, 8, 9)
    swim = [fish(n / WAVE) for n in range(WAVE)]
    inside = [fish(n / WAVE, "in") for n in range(WAVE)]
    upset = [fish(n / 4, "upset") for n in range(4)]
    out = [over(inside[n], veil(swim[n], share, n), drops(n, 8)) for n, share in enumerate((0.25, 0.6, 0.95))] + [over(swim[n], drops(n, 8)) for n in range(3, 8)]
    into = [over(inside[(3 + n) % 8], veil(swim[(3 + n) % 8], share, n), drops(n, 6, 12, 16, 5, 18)) for n, share in enumerate((0.9, 0.6, 0.35, 0.1))]
    into += [over(inside[(7 + n) % 8], ripple(n)) for n in range(4)]

    def faint(picture, share):
        return np.where((np.indices(picture.shape).sum(0) * 5 % 8) / 8 < share, picture, None)
    return {"swimming": Clip(swim, 12, True, box=box), "swimmingInsideWaterfall": Clip(inside, 9, True, box=box),
            "enteringWaterfall": Clip(into, 16, box=box), "exitingWaterfall": Clip(out, 16, box=box),
            "appearing": Clip([faint(inside[n], (n + 1) / 4) for n in range(3)] + out, 16, box=box),
            "disappearing": Clip(into + [faint(inside[n], 1 - (n + 1) / 4) for n in range(3)] + [clear(SIZE, SIZE)], 16, box=box),
            "upset": Clip(upset, 8, True, box=box)}


SHEETS = {"waterfallFish": waterfall_fish}
