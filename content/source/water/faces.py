"""Stone faces that pour. Before they do, a moon lights up on their brow, their eyes open, and their lips drip.

Each is two pictures: the stream runs before its back, the dark of the mouth, and behind its front. It leaves the mouth 2
pixels below the face's origin.
"""
from common.kit import *
from sheet import Clip
from things import LIQUIDS

HEAD = """
    ......qqrrrr
    ....qrrrrrrr
    ...qrqqqqqqq
    ..qrqqqqqppq
    .qrqqqqqqqqq
    .qqqpppppqqq
    qrqpmmmmmpqq
    qrqqpqqqqmpq
    qrqqqqqqqqpq
    qqqqqqqqqqpq
    qqrrrrqqqqpq
    qrrrrrrqqqqp
    qrrrrrrrqppp
    qrrrrrrqqqqq
    pqrrrrqqqqqq
    pqqqqqqqqqqq
    .pqqqqqqqqqq
    .ppqqqqqqppp
    ..ppqqqqqqqq
    ...pppqqqqqq
    .....ppppppp
    ........nnnn"""
CRESCENT = """
    r....r
    rr..rr
    .rrrr."""
WIDE, HIGH = 24, 26


def head():
    half = art(HEAD)
    right = swapped(half[:, ::-1], {LETTERS["r"]: LETTERS["q"], LETTERS["q"]: LETTERS["p"], LETTERS["p"]: LETTERS["o"]})
    out = clear(WIDE, HIGH)
    paste(out, np.concatenate([half, right], 1), 0, 3)
    return paste(out, art(CRESCENT), 9, 0)


def face(liquid, opened=0, awake=0.0, drip=None, puffed=0):
    """Its front. opened: 0 to 4, its mouth; awake: 0 to 1, how bright its eyes and its moon are; drip: a frame of what runs from its lips."""
    edge, body, light, bright, foam = liquid
    out = head()
    if awake:
        shine = bright if awake >= 1 else light if awake > 0.4 else body
        out[0:3, 9:15][out[0:3, 9:15] != None] = foam if awake >= 1 else shine  # noqa: E711 (elementwise)
        for x, inner in ((4, 8), (15, 15)):
            out[9, x:x + 5], out[10, x + 1:x + 4] = shine, foam if awake >= 1 else shine
            out[8, x:x + 5] = LETTERS["m"]
            out[10, inner] = LETTERS["m"]
    if puffed:
        for x in (2, 19):
            out[13:17, x:x + 3] = LETTERS["r"] if x == 2 else LETTERS["q"]
        out[14:16, 0], out[14:16, 23] = LETTERS["r"], LETTERS["p"]
    if not opened:
        out[17, 8:16] = LETTERS["m"]
        out[18, 9:15] = LETTERS["p"]
        if awake > 0.4:
            out[17, 9:15] = bright
    else:
        top, low, half = ((16, 18, 4), (15, 20, 5), (14, 22, 5), (13, 26, 6))[opened - 1]
        out[top - 1:low + 1, 12 - half - 1:12 + half + 1] = np.where(out[top - 1:low + 1, 12 - half - 1:12 + half + 1] == None, None, LETTERS["n"])  # noqa: E711
        out[top - 1, 12 - half:12 + half] = LETTERS["p"]
        out[top:low, 12 - half:12 + half] = None
        out[top, 12 - half], out[top, 11 + half] = LETTERS["n"], LETTERS["n"]
        for x in (12 - half + 2, 12 + half - 3):
            out[top, x] = LETTERS["q"]  # two teeth
    if drip is not None:
        for n, x in enumerate((9, 12, 14)):
            run = (drip * 2 + n * 3) % 8
            for j in range(run // 2 + 1):
                if 18 + j + (run > 4) < HIGH:
                    out[18 + j + (run > 4), x] = bright if j else foam
    return out


def throat(liquid, opened=0, glow=0):
    """What one sees in its mouth."""
    out = clear(WIDE, HIGH)
    if opened:
        out[13:25, 6:18] = LETTERS["m"]
        out[13:15, 7:17] = palette.NIGHT[0]
        if glow:
            out[16:25, 7:17], out[18:25, 8:16] = liquid[0], liquid[1]
            if glow > 1:
                out[19:25, 9:15] = liquid[2]
    return out


def faces():
    clips = {}
    for name, key in ("water", "Water"), ("lava", "Lava"), ("corruptWater", "Corrupt"):
        liquid = LIQUIDS[key]

        def pair(clip, rate, loop, looks):
            """looks: for each frame how far it is open, how awake, its drip, whether its cheeks are full."""
            front = [centered(face(liquid, *look)) for look in looks]  # noqa: B023
            back = [centered(throat(liquid, look[0], (look[0] > 1) + (look[0] > 2))) for look in looks]  # noqa: B023
            clips.update({f"{name}Face{clip}Front": Clip(front, rate, loop, box=(-11, -9, 11, 12), points={"mouth": (0, 2)}),  # noqa: B023
                          f"{name}Face{clip}Back": Clip(back, rate, loop)})  # noqa: B023
        pair("Closed", 4, True, [(0,)] * 2)
        pair("Opening", 14, False, [(0, 0.3), (0, 0.5), (0, 1, 0), (0, 1, 1, 1), (0, 1, 2, 1), (0, 1, 3, 1), (0, 1, 4, 1), (0, 1, 5, 1),
                                    (0, 1, 6, 1), (1, 1, None, 1), (2, 1), (3, 1), (4, 1)])
        pair("Opened", 8, True, [(4, 1), (4, 1), (4, 0.9), (4, 0.9)])
        pair("Closing", 14, False, [(4, 1), (4, 0.9), (3, 0.9), (2, 0.6), (1, 0.5, 1), (0, 0.5, 2), (0, 0.3, 4), (0, 0.2, 6), (0,)])
    return clips


SHEETS = {"fallingLiquidFace": faces}
