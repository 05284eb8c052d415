"""She kneels on her own tail and holds up a bell: as a shadow before the sunken moon, and as the statue that rises."""
import numpy as np

from common.limbs import tube
from pixels import clear


SHADOW = ["#0b2438", "#0f3048", "#143f57", "#1b5267", "#25697a"]
STONE = ["#1d2b46", "#2f4a66", "#4a7186", "#78a5ac", "#b6d8d2"]


def sleeper(ramp, rim, hair=0.0):
    """72 x 96. hair: how far it drifts."""
    out, up = clear(72, 96), (-0.4, 0.75)  # lit from below
    for x, y in ((-9, -9), (-3, -13), (5, -11)):  # the fin of her tail
        tube(out, [(13, 74, 2.6), (13 + x * 0.6, 74 + y * 0.6, 2.6), (13 + x, 74 + y, 0.7)], ramp, up)
    tube(out, [(37, 52, 6.2), (43, 61, 7.4), (44, 71, 7.4), (37, 80, 6.6), (26, 83, 5), (17, 80, 3.6), (13, 73, 2.4)], ramp, up)
    tube(out, [(35, 20, 5.4), (29, 27, 4.6), (25 + hair * 0.4, 36, 4.4), (25 + hair * 0.8, 46, 3.6), (21 + hair, 54, 2.2), (17 + hair * 1.4, 58, 0.8)], ramp[:-1], up)
    tube(out, [(36, 31, 4), (36, 37, 5.4), (36, 44, 4), (37, 52, 6)], ramp, up)
    tube(out, [(36, 20, 4.2), (37, 23, 4), (36.5, 29, 2)], ramp, up)
    tube(out, [(32, 34, 2.3), (24.5, 28, 2), (25, 19, 1.7), (32, 11.5, 1.5)], ramp, up)
    tube(out, [(40.5, 34, 2.3), (48, 28, 2), (47.5, 19, 1.7), (40, 11.5, 1.5)], ramp, up)
    y, x = np.mgrid[0.5:96, 0.5:72]
    half = np.interp(y[:, 0], [1, 2, 4, 9, 12, 13], [1, 2.6, 4, 5, 7.4, 7.4])[:, None]
    bell = (abs(x - 36) < half) & (y > 1) & (y < 13)
    out[bell], out[bell & (x < 36 - half * 0.3)], out[bell & (y > 11)] = ramp[2], ramp[3], ramp[-1]
    solid = out != None  # noqa: E711 (elementwise)
    out[solid & ~np.roll(solid, -1, 0)] = rim
    return out
