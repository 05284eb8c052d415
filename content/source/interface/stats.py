"""Medals and the moon counter that stand in the world, not on a page."""
import numpy as np

from common.kit import WHITE, centered, white
from interface.moons import METAL, MOONLIGHT, disc, medal
from pixels import rimmed
from sheet import Clip

INK = "#0b0d1a"


def medals():
    out = {}
    for tier in ("bronze", "silver", "gold"):
        whole, growing = centered(medal(tier)), [centered(medal(tier, size=size)) for size in (8, 16, 24, 36, 34)]
        out |= {f"{tier}_appear": Clip([*growing, white(whole), whole], 14), f"{tier}_idle": Clip([whole], 1),
                f"{tier}_previous": Clip([whole, white(whole), whole, *growing[2::-1]], 14)}
        if tier != "gold":
            out[f"{tier}_next"] = Clip([white(whole), whole, white(whole), *[white(picture) for picture in growing[3:]], white(whole)], 14)
    return out


def counter():
    moon = rimmed(disc(17, MOONLIGHT, craters=True), INK)
    bright = rimmed(disc(17, (METAL["gold"][2], METAL["gold"][3], WHITE, WHITE)), INK)
    return {"idle": Clip([centered(moon)], 1),
            "increment": Clip([centered(np.roll(picture, -up, 0)) for picture, up in
                               ((bright, 0), (bright, 1), (bright, 2), (moon, 2), (bright, 1), (moon, 0), (moon, 0))], 12)}


SHEETS = {"statMedal": medals, "moonCounter": counter}
