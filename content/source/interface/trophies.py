"""What is won: a trophy's arch, whose metal says how far she is, and the places of the slates that a stage holds."""
import random

import numpy as np

from interface.moons import METAL, SHARE, disc
from interface.stone import INK, slab
from palette import ROCK
from pixels import clear, paste, rimmed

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


def tablet(number):
    """A piece of a slate in its place; each bears a fuller moon."""
    width, height = 46, 54
    y, x = np.mgrid[0.5:height, 0.5:width] - np.array([24, width / 2]).reshape(2, 1, 1)

    def arch(half, foot):
        return (np.hypot(x, np.minimum(y + 3, 0)) < half) & (abs(x) < half) & (y < foot)

    out = clear(width, height)
    if number is None:  # still to come
        out[arch(20, 28)] = "#0d1125"
        edge = arch(20, 28) & ~arch(19, 27)
        out[edge & ((x + y).astype(int) % 6 < 3)] = "#4a6285"
        return out
    face, inner = arch(19, 27), arch(15.5, 23)
    out[arch(20, 28)] = INK
    out[face] = "#66709a"
    out[face & (x + y < -8)] = "#8d95bd"
    out[face & ((y < -20) | (x < -18))] = "#b1b8d8"
    out[face & ((y > 25) | (x > 18))] = "#3d4668"
    out[inner] = "#26356a"
    out[inner & ~np.roll(inner, 1, 0)] = "#18224a"
    paste(out, disc(19, ["#b5803c", "#d9a24a", "#ffd675", "#fff2b0"], (number + 1) / 4, True, ["#1d2a58", "#1d2a58", "#3a4a86"]), 14, 9)
    for line, wide in enumerate((17, 11)):  # of writing
        out[34 + line * 5:36 + line * 5, 23 - wide // 2 - 1:23 + wide // 2] = "#ffd675"
        out[36 + line * 5, 23 - wide // 2 - 1:23 + wide // 2] = "#18224a"
    rng, crack = random.Random(number), 8 + number * 3
    for row in range(2, 20 + number * 4):
        if out[row, crack] is not None:
            out[row, crack] = "#1a2140"
        crack += rng.choice((-1, 0, 0, 1, 1))
    return out


def trophies():
    numbers = {tier: number for number, tier in enumerate(METAL)}
    return {f"niche{number}": niche(tier) for tier, number in numbers.items()} | {
        f"card{number}": card(tier) for tier, number in numbers.items()} | {
        f"tablet{number}": tablet(number) for number in range(4)} | {"tabletEmpty": tablet(None)}


SHEETS = {"_ui/trophies": trophies}
