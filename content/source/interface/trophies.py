"""What is won: a trophy's arch, whose metal says how far she is, and the places of the slates that a stage holds."""

import numpy as np

from hub.slates import lit, painted, smaller
from interface.moons import METAL, SHARE, disc
from interface.stone import INK, slab
from palette import ROCK, rgba
from pixels import clear, paste, rimmed

MOTIFS = (97, 105), (340, 74), (165, 325), (650, 135)  # sail, moon, fox and sun in the painting of the slates
STONE = ROCK[0], ROCK[1], ROCK[2], ROCK[4]


def niche(tier):
    """A trinket stands in it. The moon on top says the same as the metal, by its shape."""
    width, height = 26, 32
    y, x = np.mgrid[0.5:height, 0.5:width] - np.array([17, width / 2]).reshape(2, 1, 1)
    won = tier != "none"
    ramp = METAL[tier] if won else STONE

    def arch(half, foot):
        return (abs(x) < half) & (np.hypot(x, np.minimum(y + 1, 0)) < half + 0.2) & (y < foot)

    out = clear(width, height)
    out[arch(13, 15)] = INK
    out[arch(12, 14)] = ramp[2]
    out[arch(12, 14) & (x + y > 5)] = ramp[1]
    out[arch(12, 14) & (x + y < -11)] = ramp[3]
    out[arch(10, 12)] = "#10152c"
    out[arch(9, 12)] = "#1d2850" if won else "#141a36"
    if won:
        paste(out, rimmed(disc(7, ramp, SHARE[tier], night=[INK, ramp[0], ramp[0]]), corners=False), width // 2 - 4, 0)
    return out


def card(tier):
    """A stone with an edge of metal. Border: 7 left and right, 8 above, 9 below."""
    out = slab("button")
    if tier != "none":
        out[1, 2:-2], out[2, 2:-2] = METAL[tier][2], METAL[tier][1]
    return out


def tablet(number, found):
    """A picture in stone that lacks a piece, or that piece alone, with an edge of gold."""
    width, height, share = 46, 48, 0.42
    y, x = np.mgrid[0.5:height, 0.5:width] - np.array([23, width / 2]).reshape(2, 1, 1)

    def arch(half, foot):
        return (np.hypot(x, np.minimum(y + 3, 0)) < half) & (abs(x) < half) & (y < foot)

    middle = MOTIFS[number]
    left, top = (round(at - size / 2 / share) for at, size in zip(middle, (width, height)))
    picture = smaller(painted("slates")[top:top + round(height / share), left:left + round(width / share)], share)
    picture = lit(picture, 1.25)[:height, :width]
    inner = arch(18, 22)
    crack = np.array([0, 2, 3, 1, -1, -2, 0, 1])[np.arange(height) // 2 % 8][:, None]
    piece = inner & (x + crack > 0.5 * y - 3)
    rim = piece & ~(np.roll(piece, 1, 0) & np.roll(piece, -1, 0) & np.roll(piece, 1, 1) & np.roll(piece, -1, 1))
    out = np.zeros((height, width, 4), np.uint8)
    if found:
        out[piece] = picture[piece]
        out[rim] = rgba("#ffd675")
        return out
    for part, color in ((arch(21, 25), INK), (arch(20, 24), "#66709a"), (arch(20, 24) & (x + y < -8), "#8d95bd")):
        out[part] = rgba(color)
    out[inner] = picture[inner]
    out[piece] = rgba("#080b18")
    out[rim & ((x + y).astype(int) % 4 < 2)] = rgba("#a8c4e0")
    return out


def trophies():
    numbers = {tier: number for number, tier in enumerate(METAL)}
    return {f"niche{number}": niche(tier) for tier, number in numbers.items()} | {
        f"card{number}": card(tier) for tier, number in numbers.items()} | {
        f"{name}{number}": tablet(number, found) for number in range(len(MOTIFS)) for name, found in (("tablet", True), ("gap", False))}


SHEETS = {"_ui/trophies": trophies}
