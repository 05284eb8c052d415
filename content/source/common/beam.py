"""The beam between a floor and the shaft to the next one, as wide as the view: two kinds of rock meet behind it."""
from common.kit import *

ROCK, NIGHT = palette.ROCK, palette.NIGHT
WIDE, HIGH = 56, 24  # as wide as every way out


def month(out, bright, dim):
    """Seven moons, from new to full and back."""
    for n, share in enumerate((0.15, 0.45, 0.75, 1, -0.75, -0.45, -0.15)):
        x, y = field(WIDE, HIGH, 8 * n + 4, HIGH / 2)
        out[np.hypot(x, y) < 2.9] = dim
        out[moonlit(x, y, 2.9, share) | (share == 1) & (np.hypot(x, y) < 2.9)] = bright
    return out


def beam():
    out = np.full((HIGH, WIDE), ROCK[2], object)
    for y, shade in {0: 1, 1: 4, 2: 3, 5: 1, 18: 3, 19: 1, 22: 1, 23: 0}.items():
        out[y] = ROCK[shade]
    out[6:18] = ROCK[1]
    out[2:5, 0], out[20:22, 0] = ROCK[1], ROCK[1]
    return month(out, ROCK[4], ROCK[2])


def end():
    """It may be mirrored, and looks the same on both sides."""
    out = np.full((HIGH, 4), ROCK[4], object)
    out[1:-1, 1:3], out[0], out[-1] = ROCK[2], ROCK[1], ROCK[0]
    return out


SHEETS = {"beam": lambda: {"beam": beam(), "end": end()}}
