"""What lies over a running challenge: the blocks that told its rule, the way to the chest, the light at the screen's edges."""
import math

import numpy as np
from PIL import Image

from common.breaking import shatter
from common.kit import centered, clear, paste
from common.limbs import stepped
from interface.icons import ICONS
from interface.moons import METAL
from palette import FIRE, NIGHT, STONE, WATER
from pixels import art, rimmed, swapped
from sheet import Clip, pixels

from .toys import INK, PICTURES, SAND, SIZE, block, hourglass, leave, page, take


def layered(*pictures):
    """Those that let light through stay so."""
    out = Image.fromarray(pixels(pictures[0]))
    for picture in pictures[1:]:
        out.alpha_composite(Image.fromarray(pixels(picture)))
    return np.array(out)


def way(inner, left, right, top=None):
    """A tube of light. Border: 2 on all sides."""
    out = clear(7, 9)
    out[:] = INK
    out[1:-1, 1:-1], out[1:-1, 1], out[1:-1, -2] = inner, left, right
    if top:
        out[1, 1:-1] = top
    return out


def edges(size=36, wide=16):
    """Light that comes in at the screen's edges; the game tints it. Border: 16 on all sides."""
    y, x = np.mgrid[0.5:size, 0.5:size]
    near = np.minimum(np.minimum(x, size - x), np.minimum(y, size - y))
    levels = np.rint(stepped(np.clip(1 - near / wide, 0, 1), 4, 0.5) * 0xd0).astype(int)
    return np.array([[f"#ffffff{level:02x}" if level else None for level in row] for row in levels], object)


def banner(wide=26, high=22):
    """Its ends are half moons. Border: 11 left and right, 2 above and below."""
    out = clear(wide, high)
    out[:], out[0], out[-1], out[1], out[-2] = NIGHT[1], NIGHT[6], NIGHT[4], "#26355a", "#0c1021"
    for j in range(high):
        k = int(high / 2 - math.sqrt(max(0, (high / 2) ** 2 - (j + 0.5 - high / 2) ** 2)))
        edge = NIGHT[6] if j < high / 2 else NIGHT[4]
        out[j, :k], out[j, wide - k:] = None, None
        out[j, k], out[j, wide - k - 1] = edge, edge
    return rimmed(out, corners=False)


def clock(left):
    """left: 4 to 0, of its sand, which glows at last."""
    glass = hourglass(1 - left / 4)
    return block(page(glass if left > 1 else swapped(glass, {SAND: FIRE[4]})))


def counters():
    shown = {name: (pictures := draw().pictures)[len(pictures) // 2] for name, draw in PICTURES.items()}
    chest = rimmed(art(ICONS["chest"]), corners=False)
    golden = swapped(chest, dict(zip(STONE[1:5], METAL["gold"])))
    tick = swapped(art(ICONS["tick"]), dict(zip(art("yz")[0], WATER[2::2])))
    marks = {"Take": take(0), "Leave": leave(), "Done": paste(clear(SIZE, SIZE), rimmed(tick), 5, 10)}
    return {**{thing + mark: layered(shown[thing], marks[mark]) for thing in ("pearl", "skull") for mark in marks},
            **{name: shown[name] for name in ("magnet", "spikeBlock", "bouncyBubble", "bootsBouncy", "bootsFloaty")},
            **{f"hourglass{left}": clock(left) for left in range(5)},
            "way": way("#18203e", "#18203e", "#18203e"), "wayFill": way(WATER[2], WATER[3], WATER[1], WATER[4]),
            "chest": chest, "chestGold": golden, "edges": edges(), "banner": banner(),
            "shatter": Clip(shatter(centered(block(), size=48), 40, 12, 7), 18)}


SHEETS = {"_ui/challenge": counters}
