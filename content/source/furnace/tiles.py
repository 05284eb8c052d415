"""Draws the tiles of this place; `tiles.py furnace` writes them.

They begin as those of the ruins, whose numbers and names they keep: what is not drawn anew here is only coloured anew.
"""
import numpy as np

import palette
import rock
import tiles
from edges import deeper
from pixels import LETTERS, art, clear, paste, swapped
from tiles import SOLID, strips

from . import scenery
from .iron import BLACK, BRICK, COLD, FIRE, HONEY, NIGHT, ROCK, firebrick, plates, slope

NEAR = dict(b="#1f1d38", h="#2b2745", d="#16152b", e="#3d3a5e")
FAR = dict(b="#110f1f", h="#19162a", d="#0b0a15", e="#2b2745")
CASTINGS = dict(zip(palette.ROCK, ["#15162c", "#1c1d38", "#33365a", *ROCK[3:]]))
FROST = dict(zip(palette.MOSS, [NIGHT[2], NIGHT[3], NIGHT[4], NIGHT[5], NIGHT[6]]))

ICICLES = strips("""
    HHnHHnHH HnHHHHnH HHHnHHHH HHHHnHHH
    .H.nH.H. .H.HnH.. H..HH..H ..H.HH.H
    .H..H... ...HH... H...H... ..H..H..
    .n..H... ....H... ....H... .....H..
    ....n... ....n... ....n... .....n..
    ........ ....n... ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
""")
CINDERS = strips("""
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ....o... ........ ...o....
    ..o...o. ..nonn.. .o...... ..nnHo..
    .nonHnnn nnHnnnon nnnH.on. nnnnnnnn
""")
PLANTS = {
    "pipe": """
        ................
        ................
        ................
        .....rqqqp......
        ....rqpppop.....
        ....qpnnnoo.....
        ....qpn..npo....
        ....qpn..npo....
        ....qpn..rqqpo..
        ....qpn..npo....
        ..rqqqppo.......
        ....qpn.........
        ....qpn.........
        ....qpn.........
        ...rqqpo........
        ..qqppppoo......""",
    "scrap": """
        ................
        ................
        ................
        ................
        ................
        ................
        ................
        ......r.q.......
        .....qrqpq......
        ....rqpppqo.....
        ....qpn.npo..r..
        ...rqp...poo.q..
        ....qpn.npo.qpo.
        ..r.oqpppoo.qpn.
        .qpo.qoqo.nqppno
        qppnopoponnpponn""",
}


def bricks():
    """Half a brick of the back wall, 16 pixels wide; each row is set off by half of one."""
    y, x = np.mgrid[0:8, 0:16]
    return (y == 0) & (x < 15), (y == 7) | (x == 15)


def grate(width, height, rim=2):
    """An arch in the wall. Behind its bars lies what still glows."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    r = width / 2
    out = np.full((height, width), NEAR["b"], object)
    away = np.where(y > r, abs(x - r), np.hypot(x - r, y - r))
    out[away < r], out[(away < r) & (away > r - 1)] = NEAR["d"], NEAR["e"]
    inside = (away < r - rim) & (y < height - 3)
    glow = [scenery.SOOT, "#33181c", "#5a2a20", HONEY[1], "#d0661f", FIRE[3]]
    steps = np.clip((1.1 - np.hypot(x - r, (y - height + 3) * 0.8) / (height * 0.62)) * len(glow) + np.where((x + y).astype(int) % 2, 0.3, -0.3), 0, len(glow) - 1).astype(int)
    out[inside] = np.array(glow, object)[steps][inside]
    out[inside & ((x - r + 50).astype(int) % 5 == 0)] = scenery.SOOT
    out[height - 3], out[height - 2:] = ROCK[3], NEAR["d"]
    return out


def toothed(size=24, ground="#15162c", colors=("#232442", "#34365a"), teeth=9):
    """A cog that nobody needs any more."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, turn, r = np.hypot(x, y), np.arctan2(y, x), size / 2 - 3
    out = np.full((size, size), ground, object)
    solid = (away < r) & (away > r * 0.6) | (away < r + 2.6) & (away >= r) & (np.cos(turn * teeth) > 0.1) | (away < r * 0.25)
    out[solid], out[solid & ~np.roll(solid, 1, 0)] = colors[0], colors[1]
    return out


def draw_iron():
    tiles.redraw_rock(lambda shape, n: plates(shape, n % 2, COLD, n > 1), lambda shape, n: plates(shape, n // 2, BLACK), firebrick)
    heart, basalt = COLD[0][:2]
    for n in range(5):
        tiles.redraw(f"ground fill {n}", np.full((8, 8), basalt, object))
    for corners in range(1, 16):
        tiles.redraw(f"ground deep {corners}", deeper(basalt, "#18192f", corners))
        tiles.add(1008 + corners, f"ground core {corners}", deeper("#18192f", heart, corners, 3), SOLID)
        tiles.add(1024 + corners, f"rock deep {corners}", deeper(BLACK[0][1], BLACK[0][0], corners), SOLID)
    tiles.add(1008, "rock fill 0", np.full((8, 8), BLACK[0][1], object), SOLID)
    for n, stone in enumerate(tiles.DARK_STONES):
        tiles.redraw(f"ground dark stone {n}", paste(np.full((8, 8), heart, object), swapped(stone, {LETTERS["o"]: "#20213c", LETTERS["m"]: "#0e0f20"})))
    tiles.remove("ground fossil")
    tiles.add_block(705, "ground fossil", toothed(16), SOLID)
    tiles.add_block(1040, "ground cog", toothed(), SOLID)
    for length in (1, 2, 4):
        for step in range(length):
            low, high = 8 * step // length, 8 * (step + 1) // length
            for kind, metal in ("slope", COLD), ("rock slope", BLACK):
                tiles.redraw(f"{kind} right {length} {step}", slope(low, high, metal))
                tiles.redraw(f"{kind} left {length} {step}", slope(low, high, metal)[:, ::-1])


def mix(a, b, share):
    return "#" + "".join(f"{round(v + (w - v) * share):02x}" for v, w in zip(palette.rgba(a)[:3], palette.rgba(b)))


def add_dusk():
    """Cold iron and firebrick that turn into black iron, in the depth of the rock. At the end of the sheet."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + 3)
    between = "#141222"
    for corners in range(1, 16):
        tiles.add(first + corners, f"ground dusk {corners}", deeper(COLD[0][0], between, corners), SOLID)
        tiles.add(first + 16 + corners, f"rock dusk {corners}", deeper(between, BLACK[0][1], corners), SOLID)
    for n in range(16):
        darker = {color: mix(color, BLACK[0][0], (n // 2 + 1) / 8.5) for color in BRICK[0]}
        tiles.add(first + 32 + n, f"temple dusk {n}", swapped(firebrick([True] * 8, n % 2), darker), SOLID)


def draw_ledges():
    """Gratings: they carry from above only."""
    for name, picture in zip(("left", "middle", "right", "alone", "at left wall", "at right wall"), strips("""
            .rrrrrrr rrrrrrrr rrrrrrr. .rrrrrr. rrrrrrrr rrrrrrrr
            qqqqqqqq qqqqqqqq qqqqqqqq qqqqqqqq qqqqqqqq qqqqqqqq
            pnpnpnpn pnpnpnpn pnpnpnpp pnpnpnpp pnpnpnpn pnpnpnpn
            pnpnpnpn pnpnpnpn pnpnpnpp pnpnpnpp pnpnpnpn pnpnpnpn
            HHHHHHHH HHHHHHHH HHHHHHHH HHHHHHHH HHHHHHHH HHHHHHHH
            ........ ........ ........ ........ .......n n.......
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........""")):
        tiles.redraw(f"ledge {name}", picture)


def draw_walls():
    tiles.cover_walls(NEAR, FAR, *bricks())
    tiles.add_block(464, "wall near window", grate(16, 40))
    tiles.add_block(1044, "wall near gate", grate(32, 48, 3))
    tiles.add_block(1088, "wall near wheel", toothed(32, NEAR["b"], (NEAR["d"], NEAR["h"]), 12))


def draw_kinds():
    """The walls of the kinds of endless floors."""
    for first, name, picture in ((1152, "ovens", scenery.ovens()), (1392, "chimney", scenery.chimney()), (1568, "foundry", scenery.foundry()),
                                 (1728, "falling fire", scenery.falling_fire())):
        tiles.add_block(first, f"wall near {name}", picture)


def draw_lava():
    """White-hot at its surface, brown in the deep, and waves run through all of it."""
    mid, low = "#cc6e2b", "#7d4022"
    ramp = [FIRE[5], FIRE[4], FIRE[4], FIRE[3], FIRE[3]]
    for frame in range(4):
        top = clear(8, 8)
        for x in range(8):
            crest = (x - 2 * frame) % 8
            high = 1 if crest < 4 else 2
            for y, color in enumerate(ramp[:8 - high]):
                top[high + y, x] = color
            top[high + len(ramp):, x] = FIRE[3]
            if crest in (5, 6):
                top[high + 2, x] = FIRE[3]
        tiles.redraw(f"lava surface {frame}", top)
        fall = np.full((8, 8), FIRE[3], object)
        for x, (color, start, length) in enumerate(((FIRE[4], 0, 6), (FIRE[5], 3, 4), (FIRE[4], 5, 7), (mid, 0, 4), (FIRE[4], 2, 5), (FIRE[5], 6, 3), (FIRE[4], 4, 6), (mid, 1, 5))):
            for y in range(start, start + length):
                fall[(y + 2 * frame) % 8, x] = color
        tiles.redraw(f"lavafall {frame}", fall)

    def layer(upper, lower, streak):
        """It changes from one colour to the next along a wave."""
        tile = np.full((8, 8), lower, object)
        for x in range(8):
            tile[:(3, 4, 5, 5, 4, 3, 2, 2)[x], x] = upper
        if streak:
            tile[6, 1:6] = upper
        return tile
    for name, picture in (("body 0", np.full((8, 8), FIRE[3], object)), ("body 1", layer(FIRE[3], FIRE[3], False)), ("dim 0", layer(FIRE[3], mid, True)),
                          ("deep 0", np.full((8, 8), low, object)), ("deep 1", layer(low, low, False))):
        tiles.redraw(f"lava {name}", picture)
    gleam, ember = np.full((8, 8), FIRE[3], object), np.full((8, 8), low, object)
    gleam[3, 1:7], ember[4, 2:7] = FIRE[4], mid
    tiles.redraw("lava body 1", gleam)
    tiles.redraw("lava deep 1", ember)
    info = next(info for _, name, info, _ in tiles.tiles.values() if name == "lava deep 0")
    tiles.add(1052, "lava low 0", layer(mid, low, True), info)


def draw_growth():
    tiles.remove("fern", "bush", "bells")
    for place, (name, text) in zip((648, 650), PLANTS.items()):
        tiles.add_block(place, name, art(text))
    for n, picture in enumerate(ICICLES):
        tiles.redraw(f"moss {n}", picture)
    for n, picture in enumerate(CINDERS):
        tiles.redraw(f"silver grass {n}", picture)
    for family in ("tuft", "vine", "reeds", "roots"):
        tiles.recolor(family, FROST)


def draw():
    tiles.grow(132)
    draw_iron()
    draw_ledges()
    draw_walls()
    draw_kinds()
    draw_lava()
    draw_growth()
    rock.add_heart(["#0e0f20", COLD[0][0], "#292b4c"])
    rock.add_crust(COLD[0][1])
    add_dusk()
    for family in ("floor", "earth", "wall cracked", "wall end", "temple step"):
        tiles.recolor(family, CASTINGS | dict(zip(palette.MOSS[::-1], COLD[1])))
    for number, (picture, name, info, opacity) in tiles.tiles.items():  # and nothing sounds like turf
        tiles.tiles[number] = picture, name, info.replace(" stepSound:grass", ""), opacity
