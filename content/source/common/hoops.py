"""The hoops that she falls or flies through. Their back half stands behind her, their front half before her."""
import random

from common.kit import *
from effects import GLITTER, Twinkle, film
from sheet import Clip

WIDE, HIGH = 17, 6  # half the size of a ring that lies


def ring(upright, front, phase=0.0, color=None, share=1.0, size=1.0, swing=0):
    """Half a silver ring with little bells. phase: where on it a gleam is, 0 to 1 around. share: how much of it is there."""
    x, y = field(SIZE, SIZE)
    rx, ry = (HIGH, WIDE) if upright else (WIDE, HIGH)
    rx, ry = rx * size, ry * size
    band = (np.hypot(x / rx, y / ry) < 1) & (np.hypot(x / (rx - (2.2 if upright else 2.6)), y / (ry - (2.6 if upright else 2.2))) >= 1)
    near = x > 0 if upright else y > 0
    half = band & (near if front else ~near)
    angle = np.arctan2(y / ry, x / rx) / math.tau % 1
    out = clear(SIZE, SIZE)
    out[half] = LETTERS["6"] if front else LETTERS["4"]
    outer = np.hypot(x / rx, y / ry) > 0.86
    out[half & outer] = LETTERS["5"]
    if front:
        out[half & ~np.roll(band, 1, 0)] = LETTERS["7"]
    away = abs((angle - phase + 0.5) % 1 - 0.5)
    out[half & (away < 0.09)] = WHITE if front else palette.PEARL[1]
    if front and share == 1:
        for n, (bx, by) in enumerate(((rx - 1, -0.4 * ry), (rx, 0.1 * ry), (rx * 0.8, 0.6 * ry)) if upright else
                                     ((-rx * 0.6, ry * 0.75), (0, ry), (rx * 0.6, ry * 0.75))):
            lean = round(math.sin(math.tau * (swing / 12 + n * 0.2)))
            paste(out, art("""
                .5.
                666
                6t6
                .*."""), SIZE // 2 + round(bx) - 1 + lean, SIZE // 2 + round(by) - (1 if upright else 0))
    if color:
        out = white(out, color)
    if share < 1:
        out[(np.indices(out.shape).sum(0) * 7 % 16) / 16 >= share] = None
    return out


def sparkling(upright, frames, seed):
    """Stars along the ring."""
    rng = random.Random(seed)
    stars = []
    for n in range(9):
        a = math.tau * (n + rng.random()) / 9
        x, y = (HIGH + 2) * math.cos(a), (WIDE + 2) * math.sin(a)
        stars.append(Twinkle(*((x, y) if upright else (y, x)), rng.choice((1, 2, 3)), GLITTER, start=1 + n % 4, life=5))
    return film(frames, stars)


def hoop():
    clips = {}
    for upright, way in ((False, "horizontal"), (True, "vertical")):
        box = (-4, -14, 4, 14) if upright else (-14, -4, 14, 4)
        for front, half in ((True, "Fore"), (False, "Back")):
            def draw(*look, **more):
                return ring(upright, front, *look, **more)  # noqa: B023
            glow = [WHITE, WHITE, LETTERS["7"], palette.PEARL[1], palette.PEARL[1], palette.PEARL[0], palette.PEARL[0]]
            taken = [draw(color=color, share=share, size=size) for color, share, size in
                     zip(glow, (1, 1, 1, 0.8, 0.6, 0.4, 0.2), (1, 1.08, 1.15, 1.2, 1.24, 1.27, 1.3))]
            if front:
                taken = [over(a, b) for a, b in zip(taken + [clear(SIZE, SIZE)] * 2, sparkling(upright, 9, 5))]
            clips |= {
                f"{way}{half}_appear": Clip([draw(color=palette.PEARL[1], share=0.2, size=0.7), draw(color=palette.PEARL[1], share=0.5, size=0.85),
                                             draw(color=LETTERS["7"], share=0.8, size=1.05), draw(color=WHITE, size=1.1), draw(color=LETTERS["7"]), draw()], 16, box=box),
                f"{way}{half}_idle": Clip([draw(n / 24 * 2, swing=n) for n in range(24)], 12, True, box=box),
                f"{way}{half}_disappear": Clip([draw(share=0.99)] + [draw(share=s, color=LETTERS["5"]) for s in (0.7, 0.45, 0.25, 0.1)], 14, box=box),
                f"{way}{half}_pickup": Clip(taken, 16, box=box)}
    return clips


SHEETS = {"hoop": hoop}
