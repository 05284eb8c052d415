"""The row of thorns that follows the view: a creeper as wide as the screen. It goes on after 128 pixels."""
import random

from common.bodies import Body
from common.kit import *
from sheet import Clip

from .caterpillar import INK

MOSS, VIOLET, NIGHT = palette.MOSS, palette.VIOLET, palette.NIGHT
PERIOD, HIGH = 128, 22


def creeper(frame, frames=12):
    """Two runners wind round each other. Every thorn is white on one side and violet on the other; a gleam runs along them."""
    wide = 3 * PERIOD  # drawn three times, so that it joins
    b, rng = Body(wide, HIGH), random.Random(8)
    x, thorns = 0.0, []
    while x < PERIOD - 5:
        thorns.append((x + 3, rng.choice((10, 12, 13, 9)), rng.uniform(-1.6, 1.6)))
        x += rng.choice((7, 8, 9))
    for turn in range(3):
        for n, (x, high, lean) in enumerate(thorns):
            foot = 16 + 1.5 * math.sin(math.tau * x / 32)
            b.limb(turn * PERIOD + x, foot, turn * PERIOD + x + lean, foot - high, 2.3, 0.4, VIOLET[2])
            b.limb(turn * PERIOD + x - 0.9, foot, turn * PERIOD + x + lean - 0.3, foot - high, 1.0, 0.4, NIGHT[7])
            lit = (n / len(thorns) - frame / frames) % 1 < 0.12
            b.dot(turn * PERIOD + x + lean, foot - high - 1, WHITE if lit else NIGHT[7])
    for shift, body, light in ((math.pi, "#2a3a2e", "#43584a"), (0, "#33463a", "#5d7d62")):
        way = 17 + 2 * np.sin(math.tau * b.x / 32 + shift)
        runner = abs(b.y - way) < 2.2
        b.picture[runner], b.picture[runner & (b.y < way - 1)] = body, light
        b.picture[runner & (b.y > way + 1.2)] = "#1d2a24"
    b.outline(INK)
    return b.picture[:, PERIOD:2 * PERIOD]


def row():
    return {"row": Clip([creeper(n) for n in range(12)], 10, True, box=(-64, -9, 64, 11))}


SHEETS = {"spikeRowAutoscroll": row}
