"""A quilted drum that hovers on a rotor, or rolls on a rail, and the socket where it belongs."""
from sheet import Clip

from .gold import *

WIDE, HIGH = 32, 28


def drum(squash=0, lit=False):
    w, h = WIDE + squash, HIGH - squash
    out, (x, y) = clear(44, 40), field(44, 40, 22, 20 + squash / 2)
    shape = lambda k=0.0: abs(x / (w / 2 - k)) ** 5 + abs(y / (h / 2 - k)) ** 5 < 1  # noqa: E731
    body, inner, u, v = shape(), shape(2), (x + y) % 10, (x - y) % 10
    out[body], out[shape(1)] = GOLD[1], GOLD[2]
    out[inner & (u > 1.2) & (v > 1.2) & (u < 6) & (v < 6.5)] = GOLD[4 if lit else 3]
    out[inner & ((u < 1.2) | (v < 1.2))] = GOLD[1]
    skin = body & (y < 6 - h / 2)
    out[skin], out[skin & (y < 3.2 - h / 2)] = GOLD[3], GOLD[4]
    out[body & (y > 5 - h / 2) & (y < 6.2 - h / 2)] = GOLD[0]
    for n in range(10, 36, 6):  # its cords
        out[20 + squash - HIGH // 2 + 6:20 + squash - HIGH // 2 + 8, n] = ROCK[5]
    return centered(gold_edge(out))


def gear(phase=0.0):
    out, (x, y) = clear(16, 16), field(16, 16)
    away, turn = np.hypot(x, y), (np.arctan2(y, x) / math.tau * 8 + phase) % 1
    out[(away < 7.2) & (turn < 0.55) | (away < 5.8)] = ROCK[3]
    out[((away < 6.8) & (turn < 0.45) | (away < 5.2)) & (x + y < 2)] = ROCK[4]
    out[away < 4.6], out[away < 2.6] = ROCK[2], ROCK[5]
    out[(away < 2.6) & (x + y > 0.5)] = ROCK[3]
    return centered(out, dy=3)


def rotor(phase):
    out = clear(40, 10)
    out[0:6, 19:21], out[0:6, 19] = ROCK[3], ROCK[4]
    paste(out, blades(34, phase), 2, 5)
    out[5:8, 18:22], out[7, 18:22] = ROCK[4], ROCK[2]
    return centered(out, dy=18)


def socket(full=False):
    out, (x, y) = clear(40, 40), field(40, 40)
    away = np.maximum(abs(x), abs(y))
    out[away < 20], out[(away < 20) & (np.minimum(x, y) < -18.9)], out[(away < 20) & (np.maximum(x, y) > 18.9)] = ROCK[3], ROCK[5], ROCK[1]
    out[away < 16.5], out[(away < 16.5) & (np.maximum(x, y) > 15.4)], out[away < 15.5] = ROCK[0], ROCK[4], NIGHT[0]
    ghost = (abs(x / 13) ** 5 + abs(y / 12) ** 5 < 1) & (abs(x / 12) ** 5 + abs(y / 11) ** 5 >= 1)  # the shape that is wanted
    out[ghost & (np.floor((x + y) / 2) % 2 == 0)] = GOLD[2]
    out[(np.hypot(x, y) < 5) & (np.hypot(x, y) > 3.6)] = GOLD[1]
    for i, j in ((2, 2), (2, 36), (36, 2), (36, 36)):
        out[i:i + 2, j:j + 2] = ROCK[2]
    return centered(out)


def clips():
    box, still, resting = (-WIDE // 2, -HIGH // 2, WIDE // 2, HIGH // 2), over(drum(), gear()), drum()
    coming, out = [fading(still, n / 7) for n in range(1, 7)] + [still], {}
    going_in = [over(drum(squash, lit), gear(squash / 8)) for squash, lit in ((2, False), (4, True), (1, True), (-1, True), (0, True), (0, False), (0, True), (0, False))]
    for kind in "flying", "rolling":
        out |= {f"{kind}_appearing": Clip(coming, 12, box=box), f"{kind}_disappearing": Clip(coming[::-1], 12), f"{kind}_body_idling": Clip([resting], 10, True),
                f"{kind}_body_bouncing": Clip([drum(n) for n in (6, 5, 2, -2, -1, 1, 0)], 18), f"{kind}_gear_idling": Clip([gear()], 10, True),
                f"{kind}_gear_bouncing": Clip([gear(n / 4) for n in range(12)], 20), f"{kind}_slotting": Clip(going_in, 12),
                f"{kind}_slotted": Clip([still], 10, True), f"{kind}_unslotting": Clip(going_in[::-1], 12)}
    return out | {"flying_propeller_idling": Clip([rotor(None), rotor(0), rotor(None), rotor(1)], 20, True), "socket": Clip([socket()], 10, True)}


SHEETS = {"bouncyBlock": clips}
