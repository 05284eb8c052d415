"""What rises through a challenge: picture blocks that have grown thorns."""
from common.breaking import shatter
from common.kit import WHITE, art, centered, clear, outlined, paste
from palette import NIGHT, VIOLET
from sheet import Clip

from .toys import INK, WOOD, block

CANVAS = 34
BOX = (-13, -13, 13, 13)  # within its thorns


def spike_block(length=7, lit=False):
    """length: of its thorns. They are white on one side, violet on the other. It never turns."""
    out, c = clear(CANVAS, CANVAS), CANVAS // 2
    for side in range(4):
        for k in (-6, 0, 6):
            tall = length if k == 0 else length - 1
            for t in range(tall):
                for d in range(-2, 3):
                    if abs(d) <= 2.4 * (1 - t / tall):
                        i, j = c + k + d, c - 10 - t
                        i, j = ((i, j), (2 * c - j, i), (i, 2 * c - j), (j, i))[side]
                        out[j, i] = NIGHT[7] if d < 0 or t > tall - 3 else VIOLET[3] if d == 0 else VIOLET[2]
    paste(out, block(wood=[WOOD[0], *WOOD[:4]], paper=("#1d1236", VIOLET[0])), 7, 7)
    paste(out, art("""
        .....Z.....
        .....Z.....
        ..X..Z..X..
        ...X.Y.X...
        ....YYY....
        ZZZYYZYYZZZ
        ....YYY....
        ...X.Y.X...
        ..X..Z..X..
        .....Z.....
        .....Z.....""", Z=WHITE if lit else VIOLET[4]), 12, 12)
    return outlined(out, INK)


def spike_blocks():
    still = centered(spike_block())
    shown = Clip([centered(spike_block(n)) for n in (2, 4, 6, 5, 7)], 14, box=BOX)
    gone = [still, centered(spike_block(lit=True)), centered(spike_block(4)), *shatter(centered(block(wood=[WOOD[0], *WOOD[:4]])), 60, 10, 8)]
    return {"idle": Clip([still] * 9 + [centered(spike_block(lit=True))], 8, loop=True, box=BOX), "appear": shown, "disappear": Clip(gone, 16, box=BOX)}


SHEETS = {"spikeBlock": spike_blocks}
