"""The board of the tiers: a moon that waxes, in an arch of thirteen lamps, one for each challenge."""
import numpy as np

from common.kit import clear, field, paste, white
from interface.moons import METAL, SHARE, disc
from palette import NIGHT, ROCK
from pixels import rimmed
from sheet import Clip

from .toys import INK, LAMPS

TIERS = "none", "bronze", "silver", "gold", "gold"


def icon(tier, share=None, rays=1.0):
    """An empty ring; a crescent of bronze; silver and more than half; golden and full; with its rays. 27 by 27."""
    out = clear(27, 27)
    x, y = field(27, 27)
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    if not tier:
        out[(abs(away - 8) < 0.8) & (np.cos(turn * 8) > -0.1)] = "#3c4a78"
        return out
    ramp, share = METAL[TIERS[tier]], SHARE[TIERS[tier]] if share is None else share
    if tier == 4:
        long = np.cos(turn * 8) > 0.45
        out[long & (away < 9 + 4 * rays)], out[long & (away < 9 + 4 * rays) & (away > 11)] = ramp[2], ramp[3]
    return paste(out, rimmed(disc(17, ramp, share, craters=True, night=(INK, INK, ramp[0]))), 4, 4)


def unlocking(tier):
    """It waxes from the one before, and flashes."""
    if tier == 4:
        return [icon(3), white(icon(3)), icon(3), icon(4, rays=0.3), icon(4, rays=0.7), white(icon(4)), icon(4), white(icon(4)), icon(4)]
    before = SHARE[TIERS[tier - 1]]
    return [icon(tier, before + (SHARE[TIERS[tier]] - before) * n / 6) for n in range(7)] + [white(icon(tier)), icon(tier), white(icon(tier)), icon(tier)]


def frame(golden=False):
    out = clear(54, 46)
    out[:] = INK
    plate = clear(52, 44)
    plate[:] = ROCK[2]
    plate[0], plate[-1], plate[:, 0], plate[:, -1] = ROCK[4], ROCK[0], ROCK[3], ROCK[1]
    paste(out, plate, 1, 1)
    out[12:43, 12:42], out[12, 12:42] = NIGHT[1], INK
    if golden:
        stone, (dark, low, ramp, top) = clear(8, 8), METAL["gold"]
        stone[:] = ramp
        stone[0], stone[:, 0], stone[-1], stone[:, -1], stone[3:5, 3:5] = top, top, low, low, dark
        for x in (1, 45):
            for y in (1, 37):
                paste(out, stone, x, y)
    return out


def light(state, corner=False):
    """8 by 8, with a little of its glow."""
    out = clear(8, 8)
    color, gleam = LAMPS[state]
    out[1:7, 1:7], out[2:6, 2:6], out[2, 2:4] = ROCK[1], color, gleam
    if corner:
        out[4:6, 4:6] = ROCK[1]
    if state != "off":
        out[0, 1:7] = out[7, 1:7] = out[1:7, 0] = out[1:7, 7] = gleam + "40"
    return out


def lights(name, corner):
    off, on, now = (light(state, corner) for state in ("off", "green", "on"))
    return {f"{name}_off": Clip([off]), f"{name}_on": Clip([on]), f"{name}_onStayActive": Clip([now] * 4 + [off] * 2, 6, loop=True),
            f"{name}_turnOnStayActive": Clip([off, white(now), off, white(now), now, white(now), now], 12)}


def board():
    made = {"frame_idle": Clip([frame()]), "frame_goldCornerStones": Clip([frame(True)]), "tier0_unlocked": Clip([icon(0)])}
    for tier in range(1, 5):
        made |= {f"tier{tier}_unlocking": Clip(unlocking(tier), 10), f"tier{tier}_unlocked": Clip([icon(tier)])}
    return made | lights("light", False) | lights("cornerLight", True)


SHEETS = {"challengeFloorTiers": board}
