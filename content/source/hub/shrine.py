"""The shrine: three small slates above a button, and the sign of the fox over them.

    shrine.py     # writes the template that puts each piece in its place; the sheet comes from draw.py
"""
import json
import sys
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).parent.parent))

from common.kit import WHITE, art, clear, field, grown, paste  # noqa: E402
from hub.portals import plate  # noqa: E402
from hub.slates import IDS, slates  # noqa: E402
from palette import FIRE, HEROINE_WHITE, HEROINE_RED, HEROINE_SKIN, NIGHT, ROCK, STONE, WATER  # noqa: E402
from sheet import Clip  # noqa: E402

SIZE, FLOOR = 128, 100  # of its canvas, whose middle it has 36 pixels above its floor
TABLET = 21, 26
TEMPLATE = Path(__file__).parents[2] / "resources/_prefabs/_hub/shrineSlates.json"

EVENING, NIGHT_, MORNING = """
    .............
    ......r...mm.
    .....rr...mm.
    .....rrr.....
    ....rrrrr....
    ....rr.rr....
    ...rrr..rr...
    ...rr...rrr..
    ..rrrr.rrrr..
    ..rrrrrrrrr..
    .............
    bbbbbbbbbbbbb
    .bbbbbbbbbbb.
    ..mmm.mmm.m..
    ....mm..m....""", """
    ..mmmm.......
    .mmmmmm......
    .mmmkmm......
    .mmmmkm......
    ..mmmmk......
    ......rk.....
    ......rr.....
    .....rrrr....
    .....rffr....
    .....rffr....
    ....wwwwww...
    ....wwwwww...
    ...sssssssss.
    ....s..s..s..
    ...s...s...s.""", """
    ......g......
    .g....g....g.
    ..g.ggggg.g..
    ...ggggggg...
    ...ggggggg...
    gg.ggggggg.gg
    ...ggggggg...
    bbbbbbbbbbbbb
    ...ggggg..r..
    ....ggg..rr..
    ...ggggg.rrr.
    ....ggg.bbbbb
    .....g...bbb.
    ....ggg......
    .....g......."""
INKS = dict(r=HEROINE_RED[1], b="#5b7bb0", m=NIGHT[7], k="#26356a", f=HEROINE_SKIN[1], w=HEROINE_WHITE[2], s=STONE[3], g=FIRE[4])
FOX = """
    .a.......a.
    .aa.....aa.
    .aba...aba.
    .abbaaabba.
    .abbbbbbba.
    .abkbbbkba.
    .aabbbbbaa.
    ..acbbbca..
    ...ccbcc...
    ....cka....
    .....a....."""
FUR = {"incomplete": ("#3d4668", "#565a7a", "#7d86b8", ROCK[0]), "selected": (STONE[1], STONE[3], "#f8dcc2", ROCK[0]),
       "complete": (FIRE[2], FIRE[3], "#fff2b0", ROCK[0]), "flash": (WHITE, WHITE, WHITE, NIGHT[5])}


def tablet(n):
    """A slate: whole, the dark bed of its pieces, and these by number, with the shapes that they have on the large one."""
    w, h = TABLET
    x, y = field(w, h)
    out = clear(w, h)
    shape = (np.hypot(x, np.minimum(y + 3, 0)) < 10.4) & (abs(x) < 10)
    inner = (np.hypot(x, np.minimum(y + 3, 0)) < 8.6) & (abs(x) < 8) & (y < 11)
    out[shape] = "#66709a"
    out[shape & ((y < -10) | (x < -9))] = "#b1b8d8"
    out[shape & ((y > 12) | (x > 9))] = "#3d4668"
    out[inner], out[inner & ~np.roll(inner, 1, 0)] = "#26356a", "#18224a"
    paste(out, art((EVENING, NIGHT_, MORNING)[n], **INKS), 4, 7)

    _, bed, cut = list(slates())[n]
    rows, columns = (np.flatnonzero((bed[..., 3] > 0).any(axis)) for axis in (1, 0))
    left, top, wide, high = columns[0], rows[0], np.ptp(columns) + 1, np.ptp(rows) + 1
    middles = np.array([((cx - left) / wide * w, (cy - top) / high * h) for _, (cx, cy) in cut.values()])
    ys, xs = np.mgrid[0.5:h, 0.5:w]
    far = np.hypot(xs[..., None] - middles[:, 0], ys[..., None] - middles[:, 1])
    nearest, two = far.argmin(2), np.sort(far, 2)
    cracks = two[..., 1] - two[..., 0] < 0.8
    broken, dark = np.where(cracks, "#10152c", out), np.where(shape, np.where(cracks, "#10152c", "#141a36"), None)
    return out, dark, {number: np.where(shape & (nearest == k), broken, None) for k, number in enumerate(cut)}


def put(out, picture, x, up):
    """x from its middle, up from the floor: of the upper left corner."""
    return paste(out, picture, SIZE // 2 + x, FLOOR - up)


def body(line, glow=0.0):
    """line: the colour of the light that runs from the button round the slates; glow: how far it has come."""
    out = clear(SIZE, SIZE)
    xs, ys = np.meshgrid(np.arange(78) + 0.5, np.arange(40) + 0.5)
    top = 9 - 9 * np.sqrt(np.clip(1 - ((xs - 39) / 39) ** 2, 0, 1))
    shape = ys > top + 0.5
    back = clear(78, 40)
    back[shape] = ROCK[1]
    back[shape & (ys < top + 2.5)], back[shape & (ys < top + 1.5)] = ROCK[3], ROCK[4]
    back[shape & ((xs < 2) | (xs > 76))] = ROCK[2]
    back[shape & (ys > top + 5) & (xs > 4) & (xs < 74)] = "#171a30"
    put(out, back, -39, 49)
    for wide, up in ((84, 5), (78, 10)):
        step = np.array([[c] * wide for c in (ROCK[5], ROCK[3], ROCK[3], ROCK[2], ROCK[0])], object)
        step[1:, 11::21] = ROCK[1]
        put(out, step, -wide // 2, up)
    dark = "#1a2140"
    put(out, np.full((5, 1), line if glow > 0 else dark, object), 0, 8)
    half = np.where(abs(np.arange(67) - 33) <= 33 * glow, line, dark)[None].astype(object)
    put(out, half, -33, 8)
    for k in (-24, 0, 24):
        put(out, np.full((3, 1), line if glow * 33 >= abs(k) and glow > 0 else dark, object), k, 10)
    if glow >= 1:
        w, h = TABLET
        x, y = field(w + 2, h + 2)
        shape = (np.hypot(x, np.minimum(y + 3, 0)) < 10.4) & (abs(x) < 10)
        for k in (-24, 0, 24):
            put(out, np.where(grown(shape) & ~shape, line, None), k - 11, 38)
    return out


def shrine():
    off, idle, full = body("#1a2140"), body(WATER[1], 1), body(WHITE, 1)
    charging = [body(WATER[3], n / 9) for n in range(10)] + [full, body(WATER[3], 1)]
    out = {"slatesShrine_poweredOff": Clip([off], 10),
           "slatesShrine_powering": Clip([off, idle, off, off, idle, off, idle, idle, full, full, idle], 10),
           "slatesShrine_poweredIdle": Clip([idle], 10),
           "slatesShrine_charging": Clip(charging, 12),
           "slatesShrine_discharging": Clip(charging[::-2] + [idle], 12)}
    for look, fur in FUR.items():
        sign = plate(look, "story")
        sign[3:14, 3:14] = "#141a33" if look != "flash" else NIGHT[7]
        paste(sign, art(FOX, **dict(zip("abck", fur))), 3, 3)
        out[f"slateShrine_icon_{look}"] = Clip([sign], 10)
    for n in range(3):
        whole, bed, pieces = tablet(n)
        out |= {f"slate{n}Whole": Clip([whole]), f"slate{n}Bed": Clip([bed])}
        out |= {f"piece{number}": Clip([picture]) for number, picture in pieces.items()}
    return out


SHEETS = {"shrine": shrine}


def template():
    """The three small slates with a sprite for each piece."""
    def sprite(picture, **fields):
        return {"type": "Sprite", "sheet": "_sprites/shrine", "sprite": f"{picture} 0"} | fields

    rows = []
    for n in range(3):
        numbers = list(tablet(n)[2])
        children = [{"name": "whole", "components": [sprite(f"slate{n}Whole", order=-1, color="#ffffff00")]}]
        children += [{"name": f"piece{k}", "components": [sprite(f"piece{k}", order=-2, color="#ffffff00")]} for k in numbers]
        rows.append(json.dumps({"name": f"slate{n}", "position": [round(1.2 * (n - 1) + 0.05, 2), 1.2], "children": children, "components": [
            sprite(f"slate{n}Bed", order=-3),
            {"type": "ShrineSlate", "completeSprite": "whole", "pieces": [{"id": IDS[k], "sprite": f"piece{k}"} for k in numbers]}]}))
    TEMPLATE.write_text('{"name": "slates", "note": "Written by content/source/hub/shrine.py", "children": [\n  '
                        + ",\n  ".join(rows) + "]}\n")


if __name__ == "__main__":
    template()
