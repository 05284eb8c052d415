"""A white slab on a rotor, with mint lamps below its edge."""
import effects
from sheet import Clip

from .gold import *

BOX = (-16, -3, 16, 3)


def platform(phase=None, lamps=WATER[2]):
    out = clear(40, 22)
    paste(out, art("""
        .777777777777777777777777777777.
        777777777777777777777777777777r6
        q666666666666666666666666666666o
        .onnwwnnnwwnnnnqqqqnnnnwwnnnwwn.
        ..nnnnnnnnnnnnqprrpqnnnnnnnnnn..
        .......mmmmmnnqprrpqnnmmmmm.....""", w=lamps), 4, 2)
    out[8:14, 18:22], out[8:14, 18], out[8:14, 21] = ROCK[3], ROCK[4], ROCK[1]
    paste(out, blades(34, phase), 2, 13)
    out[12:17, 17:23], out[12, 17:23], out[16, 17:23], out[17, 19:21] = ROCK[4], ROCK[5], ROCK[1], ROCK[2]
    return centered(out, dy=6)


def clips():
    flying = [platform(None), platform(0), platform(None), platform(2)]
    coming = [fading(platform(n), share) for n, share in enumerate((0.2, 0.5, 0.8, 1))]
    failing = [np.roll(platform(n // 2, WATER[2] if n % 4 < 2 else palette.FIRE[3]), n % 2, 1) for n in range(12)]  # it stutters, and its lamps warn
    return effects.clips("propellerPlatform") | {
        "appear": Clip(coming, 14, box=BOX), "idle": Clip(flying, 20, True), "disappear": Clip(failing + coming[::-1][1:] + [clear(SIZE, SIZE)], 16)}


SHEETS = {"propellerPlatform": clips}
