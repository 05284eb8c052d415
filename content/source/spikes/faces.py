"""The stone face, the discs that it spits, and the thorns that these leave behind."""
from common.breaking import shatter
from common.kit import *
from sheet import Clip
from things import canvas

PALE, DUSK, VIOLET = palette.PALE, palette.DUSK, palette.VIOLET
EMBER, CORE, TIP, SHADE = palette.FIRE[3], palette.FIRE[5], palette.NIGHT[7], palette.ROCK[0]

# It looks to the right, out of a wall on its left. e, f: its eye; everything above the mouth, then the jaw.
BROW = """
    ..R.....R.....R.........
    ..QR....QR....QR........
    ..PQR...PQR...PQR.......
    RRRRRRRRRRRRRRRRSS......
    PmPPmPPmPPmPPmPPmR......
    UPPPPPPPPPPPPPPPP.......
    UPQQQQQQQQQQQQQRR.......
    UPQQQQQQQQQQQQQQRS......
    UPQPPPPPPPPPPQQQQRS.....
    UPPmmmmmmmmmmmPQQQS.....
    UPPmmeeeeeemmmPQQR......
    UPQPmmffffmmPPQQQR......
    UPQQPPPPPPPPQQQQQRS.....
    UPQQQQQPQQQQPQQQQQRS....
    UPQQQQPPQQQQPPQQQQQRS...
    UPQQQPPQQQQQPPPQQQQQS...
    UPQQQPQQQQQPPPPPPmmmm...
    UPQQPPQQQQQQQQRRS......."""
JAW = """
    UPQPPPQQQQQQQQRRS.......
    UPQPPQQQQQQQQQQRR.......
    UPPPPQQQQQQQQQQQP.......
    .UPPPPQQPPQQPPQQ........
    ..UPPPQP.PQP.PQ.........
    ......P...P...P........."""
LIDS = [PALE[0], PALE[0]], [SHADE, "#6b3a34"], [EMBER, "#a8591f"], [EMBER, EMBER], [CORE, EMBER]


def face(gap, eye, throat=0, lift=0, back=0):
    """gap: how far its mouth is open, 1 to 10. eye: 0 shut to 4 glaring. throat: how bright the violet in it is, 0 to 3."""
    lid, white_of = LIDS[eye]
    top, jaw = art(BROW, e=lid, f=white_of), art(JAW)
    if eye > 2:
        top[10, 7:9] = CORE
    mouth = np.full((gap, 17), SHADE, object)
    mouth[:, 0], mouth[:, 1:3], mouth[:, 3] = DUSK, PALE[0], DUSK
    if gap > 2:
        mouth[1:-1, 7:] = VIOLET[min(3, 1 + throat)]
        mouth[2:-2, 10:] = VIOLET[min(4, 2 + throat)]
    if gap > 3:  # teeth
        mouth[0, 6::3], mouth[0, 7::3] = TIP, PALE[3]
        mouth[-1, 7::3], mouth[-1, 8::3] = TIP, PALE[3]
    if gap > 6:
        mouth[1, 6::3], mouth[-2, 7::3] = TIP, TIP
    head = clear(24, 36)
    for part, y in ((mouth, 18 - lift), (top, 0 - lift), (jaw, 18 - lift + gap)):
        paste(head, part, -back, 1 + y)
    niche = np.full((40, 5), SHADE, object)  # the socket that it sits in
    niche[:, 0], niche[0], niche[-1], niche[1:-1, 4] = PALE[0], PALE[0], "#433b6c", "#433b6c"
    return canvas(64, (niche, -5, -24), (head, 0, -23))


def stone_face():
    """Its origin is where the middle of its mouth meets the wall."""
    opening = [face(1, 1), face(1, 2), face(2, 3), face(2, 3, lift=1), face(4, 3), face(7, 3), face(10, 3), face(9, 3)]
    sleeping = [face(1, 0)] * 6 + [face(2, 0)] * 3 + [face(2, 0, lift=1)] * 5 + [face(2, 0)] * 2  # it snores
    return {"closed": Clip(sleeping, 8, True, box=(0, -18, 18, 8), points={"mouth": (14, 0)}),
            "opening": Clip(opening, 16),
            "opened": Clip([face(9, 3), face(9, 3), face(9, 3, 1), face(9, 3, 1)], 8, True, box=(0, -18, 18, 15)),
            "shooting": Clip([face(8, 4, 1, back=1), face(7, 4, 3, back=2), face(10, 4, 3), face(10, 4, 2), face(10, 3, 1), face(9, 3)], 16),
            "closing": Clip([face(9, 3), face(7, 3), face(4, 2), face(2, 2), face(2, 1), face(1, 1), face(1, 0)], 14, box=(0, -18, 18, 8))}


# Discs ------------------------------------------------------------------------------------------------------------------

def disc(turn=0.0, size=1.0):
    """A ring of stone with seven teeth that lean into its turn, white where the moon stands. turn: in teeth."""
    out = clear(48, 48)
    x, y = field(48, 48)
    x, y = x + 0.5, y + 0.5
    away = np.hypot(x, y) / size
    tooth = 7.7 - 2.7 * ((np.arctan2(y, x) / (2 * np.pi) * 7 + turn + (away - 5) * 0.1) % 1)
    lit = x + y < 1.5
    for reach, light, dark in ((tooth, TIP, VIOLET[3]), (4.7, VIOLET[2], VIOLET[1]), (3.4, VIOLET[4], VIOLET[3]), (2.3, VIOLET[0], VIOLET[0])):
        out[away < reach], out[(away < reach) & lit] = dark, light
    return out


def splinters(seed, frames=9, fall=0.5):
    burst = shatter(disc(), 99, frames, 7, 1.9, 1.0, fall, seed=seed, start=1)
    burst[0] = white(disc(), TIP)
    return burst


def disc_shot():
    box = (-5, -5, 5, 5)
    growing = [disc(n * 0.5, size) for n, size in enumerate((0.3, 0.5, 0.75, 1.1, 1.0))]
    return {"idle": Clip([disc(n / 4) for n in range(4)], 20, True, box=box), "appear": Clip(growing, 20),
            "bump": Clip(splinters(4), 18),
            "disappear": Clip([disc(n * 0.4, size) for n, size in enumerate((0.95, 0.8, 0.62, 0.42, 0.25))] + [clear(48, 48)], 18)}


THORNS = [art(text) for text in ("""
    ..7..
    .7Y..
    7YXY.
    .YX..
    ..X..""", """
    ..7..
    .77..
    77YX.
    .YX..
    ..X..""", """
    .....
    ..7..
    .7YX.
    ..X..
    .....""", """
    .....
    .....
    ..Y..
    .....
    .....""")]


def trail():
    at = lambda picture: canvas(16, (picture, -3, -3))  # noqa: E731
    whole, bright, half, last = map(at, THORNS)
    return {"idle": Clip([whole] * 5 + [bright] * 2, 10, True, box=(-2, -2, 2, 2)), "disappear": Clip([bright, whole, half, half, last, clear(16, 16)], 16)}


SHEETS = {"stoneFace": stone_face, "discShot": disc_shot, "discShotTrail": trail}
