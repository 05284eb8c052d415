"""A web from wall to wall, 28 tiles wide. It catches her, and tears. Its upper edge is at its origin."""
from common.bodies import Body
from common.kit import *
from sheet import Clip

WIDE, HIGH = 232, 250
DARK, DIM, BRIGHT = palette.FOREST[2], palette.FOREST[3], palette.NIGHT[7]


def web(sag=0.0, torn=0.0, glow=False):
    """sag: how far its middle hangs down. torn: how far the halves have swung back to their walls, 0 to 1."""
    b = Body(WIDE, HIGH)
    for side in (-1, 1):
        wall = WIDE / 2 + side * 113

        def at(x, low, side=side, wall=wall):
            """x: 0 at the wall, 1 in the middle; low: which of the threads."""
            swing = torn * 1.3
            reach, drop = 113 * x * math.cos(swing), 113 * x * math.sin(swing)
            return wall - side * reach, min(HIGH - 2, HIGH / 2 + drop + (sag + low * 5) * math.sin(math.pi / 2 * x) * (1 - torn * 0.6) + low * 2)
        rows = [[at(n / 9, low) for n in range(10)] for low in range(3)]
        for low, row in enumerate(rows):
            for (x0, y0), (x1, y1) in zip(row, row[1:]):
                b.limb(x0, y0, x1, y1, 0.9 if not low else 0.55, color=(BRIGHT if glow or not low else DIM if low == 1 else DARK))
        for n in range(1, 10):
            (x0, y0), (x1, y1) = rows[0][n], rows[2][n]
            b.limb(x0, y0, x1 + side * 3, y1, 0.5, color=DIM if n % 2 else DARK)
        for n in range(2, 10, 3):  # dew
            b.dot(*rows[0][n], palette.WATER[4])
            b.dot(rows[2][n][0], rows[2][n][1], palette.WATER[4])
    return b.picture


def webs():
    still = web(1)
    box = (-112, 0, 112, 5)
    tear = [web(9, glow=True), web(6, 0.06)] + [web(4, t) for t in (0.16, 0.3, 0.48, 0.66, 0.82, 0.94)] + [web(2, 1), clear(WIDE, HIGH)]
    return {"idle": Clip([still], 10, True, box=box), "appear": Clip([web(3), web(0), still], 14, box=box),
            "break": Clip(tear, 14), "disappear": Clip(tear[-4:], 14)}


SHEETS = {"web": webs}
