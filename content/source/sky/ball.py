"""A ball of steel plates with an eye, the cup in which it sleeps, and the buffer that turns it back."""
import effects
from sheet import Clip

from .gold import *

BOX = (-13, -15, 13, 13)


def shade(x, y):
    return (x * -0.55 + y * -0.8) / 15


def shell(turn=0.0, lamps=2):
    """turn: in plates, of which it has six. Its lamps go out when it sleeps: 0 to 2."""
    out, (x, y) = clear(32, 32), field(32, 32)
    away, lit = np.hypot(x, y), shade(x, y)
    body = away < 15.4
    out[body] = np.array(ROCK[1:], object)[(np.clip(0.5 + lit * 0.55, 0, 0.999) * 5).astype(int)][body]
    plate = (np.arctan2(y, x) / math.tau * 6 - turn) % 1
    line = 0.85 / np.maximum(away, 1) * 6 / math.tau
    out[body & (away > 10) & (np.minimum(plate, 1 - plate) < line) | (away > 9.3) & (away < 10.4)] = ROCK[0]
    studs = (abs(plate - 0.5) < line * 1.3) & (away > 11.6) & (away < 13.6)
    out[studs], out[studs & (lit < 0)] = [(ROCK[1], ROCK[0]), (WATER[1], WATER[0]), (WATER[2], WATER[1])][lamps]
    out[body & (away > 14.5) & (lit > 0.35)] = NIGHT[7]
    out[away < 9.3], out[(away < 9.3) & (lit > 0.1)] = ROCK[3], ROCK[4]
    return centered(out)


def eye(lid="open", look=(1.6, 0.6)):
    out, (x, y) = clear(20, 20), field(20, 20)
    away, lit = np.hypot(x, y), shade(x, y)
    ball = away < 7.6
    out[ball], out[ball & (np.hypot(x + 1, y + 1) < 7.2)] = ROCK[4], ROCK[5]
    iris = np.hypot(x - look[0], y - look[1])
    for r, color in ((4.9, WATER[1]), (3.9, "#227f97"), (2.9, NIGHT[0])):
        out[ball & (iris < r)] = color
    out[ball & (np.hypot(x - look[0] + 1.6, y - look[1] + 1.6) < 1.1)] = ROCK[5]
    upper = ball & (y < {"open": -5.2, "half": -1.5, "closed": 9, "push": -2.4}[lid] + (x * 0.3 if lid == "push" else abs(x) * 0.18))
    out[upper], out[upper & (lit > 0.12)] = ROCK[3], ROCK[4]
    out[ball & ~upper & np.roll(upper, 1, 0)] = ROCK[0]
    if lid == "closed":  # heavy, its seam from rim to rim
        seam = 3.6 - x * x / 16
        out[ball & (y > seam)], out[ball & (abs(y - seam) < 0.75)] = ROCK[2], ROCK[0]
    if lid == "push":
        out[ball & (y > 4.2)], out[ball & (y > 3.6) & (y < 4.4)] = ROCK[3], ROCK[0]
    return centered(out)


def cup():
    out, (x, y) = clear(44, 44), field(44, 44)
    away = np.hypot(x, y)
    ring = (away > 16.6) & (away < 20) & (y > 1)
    out[ring], out[ring & (away < 18.2)], out[ring & (away > 19)] = ROCK[3], ROCK[5], ROCK[1]
    return centered(out)


def buffer():
    """It stands at the right end of a rail."""
    return centered(art("""
        ..rr6.
        .rqqp6
        .qwwpn
        .qwwpn
        rqppnn
        rqppnn
        rqppnn
        rqppnn
        .qwwpn
        .qwwpn
        .qppnn
        ..nnm."""), 17)


def clips():
    rolling, closing = [shell(n / 6) for n in range(6)], [eye("open"), eye("half"), eye("closed")]
    looks = [(1.6, 0.6), (3, 0.6), (3, 0.6), (1.6, 0.6), (-1.6, 0.8), (-1.6, 0.8), (0, -1.4), (1.6, 0.6)]
    asleep = [shell(0, lamps) for lamps in (2, 1, 1, 0)]
    return effects.clips("rotoball") | {
        "bodyRotate": Clip(rolling, 12, True, box=BOX), "bodySlot": Clip(asleep, 10), "bodyUnslot": Clip(asleep[::-1], 10),
        "eyeClosed": Clip([eye("closed")], 10, True), "eyeOpened": Clip([eye()] * 6, 10), "eyeOpen": Clip(closing[::-1], 10), "eyeClose": Clip(closing, 10),
        "eyeIdle0": Clip([eye("open", look) for look in looks], 5), "eyeIdle1": Clip([eye(), eye("half"), eye("closed"), eye("half"), eye()], 10),
        "eyePush": Clip([eye("push", (1.5, 0)), eye("push", (1.8, 0.4))], 6, True), "cup": cup(), "buffer": buffer()}


SHEETS = {"rotoball": clips}
