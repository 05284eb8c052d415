"""What rises through a challenge: picture blocks that have grown thorns."""
from common.breaking import shatter
from common.kit import WHITE, art, centered, clear, outlined, paste
from palette import FIRE, NIGHT, VIOLET
from sheet import Clip

from .toys import INK, WOOD, block

CANVAS = 34
BOX = (-13, -13, 13, 13)  # within its thorns


def spike_block(length=7, lit=False, golden=False):
    """length: of its thorns. They are white on one side, violet on the other, or golden above. It never turns."""
    out, c = clear(CANVAS, CANVAS), CANVAS // 2
    for side in range(4):
        light, middle, shade = (FIRE[5], FIRE[4], FIRE[3]) if golden and side == 0 else (NIGHT[7], VIOLET[3], VIOLET[2])
        for k in (-6, 0, 6):
            tall = length if k == 0 else length - 1
            for t in range(tall):
                for d in range(-2, 3):
                    if abs(d) <= 2.4 * (1 - t / tall):
                        i, j = c + k + d, c - 10 - t
                        i, j = ((i, j), (2 * c - j, i), (i, 2 * c - j), (j, i))[side]
                        out[j, i] = light if d < 0 or t > tall - 3 else middle if d == 0 else shade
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


def thorny_blocks():
    """With the right boots she bounces off their golden thorns, which then grow again."""
    still = centered(spike_block(golden=True))
    grown = [centered(spike_block(n, golden=True)) for n in (2, 3, 4, 5, 6, 7)]
    return {"idle": Clip([still] * 9 + [centered(spike_block(lit=True, golden=True))], 8, loop=True, box=BOX),
            "bounced": Clip(grown, 10, box=BOX)}


SHEETS = {"spikeBlock": spike_blocks, "thornyBlock": thorny_blocks}
