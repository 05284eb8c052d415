"""The crumbling platform: three stones that hold together as long as nobody stands on them for long."""
import effects
from common.kit import *
from sheet import Clip

STONES = [art(text) for text in ("""
    .6666666.
    6rrrrrrro
    qqqqqqqpo
    ppoppppon
    .oooppon.
    ...ooo...""", """
    6666666666.
    rrrrrrrrrro
    qqqqqqqqqpo
    pppqpppppon
    .noppppopon
    ...ooppoon.
    .....ooo...""", """
    666666..
    rrrrrrq.
    qqqqqppo
    pppopppo
    noooooo.
    ..ooon..""")]
PLACES = -14, -5, 6


def stones(*moves, glow=False):
    """moves: how far each stone is off its place, (right, down), and quarter turns."""
    out = clear(64, 64)
    for picture, x, (dx, dy, turn) in zip(STONES, PLACES, moves):
        picture = np.rot90(picture, turn)
        paste(out, white(picture, palette.PALE[3]) if glow else picture, 32 + x + dx, 32 - 3 + dy)
    return out


def platform():
    """Its upper edge is 3 pixels above its origin."""
    whole, still = stones(*[(0, 0, 0)] * 3), (0, 0, 0)
    coming = [stones((-d, 2 * d, 0), (0, 3 * d, 0), (d, 2 * d, 0), glow=n < 2) for n, d in enumerate((4, 2, 1))]
    coming += [stones(still, still, still, glow=True), stones((0, -1, 0), (0, -1, 0), (0, -1, 0)), whole]
    cracking = [stones((0, 1, 0), still, (0, 1, 0)), stones((-1, 0, 0), (0, 1, 0), (1, 1, 0)), stones((-1, 2, 0), still, (1, 1, 0))]
    falling = []
    for n in range(9):
        down = lambda start, n=n: round(0.55 * max(0, n - start) ** 2)  # noqa: E731
        falling.append(stones((-1 - n // 2, 2 + down(0), n // 3), (0, 1 + down(1), -(n // 4)), (1 + n // 2, 1 + down(2), -(n // 3))))
    dust = effects.crumbs(5, 9, effects.STONE_DUST, 1.0, 1.2, 12, (200, 340), 9, 2)
    falling = [over(a, b) for a, b in zip(falling, dust)]
    return effects.clips("crumblingPlatform") | {
        "idle": Clip([whole], 10, True, box=(-14, -3, 14, 3)), "appear": Clip(coming, 14),
        "disappear": Clip(coming[2::-1] + [clear(64, 64)], 12), "break": Clip(cracking + falling + [clear(64, 64)], 15)}


SHEETS = {"crumblingPlatform": platform}
