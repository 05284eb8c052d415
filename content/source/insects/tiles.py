"""Draws the tiles of this place; `tiles.py insects` writes them.

They begin as those of the ruins, whose numbers, names and plants they keep: what is not drawn anew here is only coloured anew.
"""
import numpy as np

import palette
import rock
import tiles
from edges import deeper
from pixels import LETTERS, art, paste, swapped
from tiles import SOLID, strips

from . import scenery
from .soil import BRICK, CAVE, EARTH, GLOWING_TURF, TURF, bricks, slope, soil

NEAR = dict(b="#14272f", h="#1d3a42", d="#0e1b23", e="#35635c")
FAR = dict(b="#0a1017", h="#101922", d="#070b11", e="#1c3038")
HONEY_LIGHT = ["#a8591f", "#bf7429", palette.HONEY[2], "#e6ab45", palette.FIRE[4], "#fcd882"]
SOFT = dict(zip(palette.ROCK, EARTH))

WORMS = strips("""
    ..C...B. .B...... ..B...C. ...C....
    ..B...B. .B..C... ..v...B. ...B..B.
    ..v...v. .v..B... ..w...v. ...v..B.
    ..w...w. .w..v... ..v...w. ...w..v.
    ..v...z. .z..w... ..w...v. ...v..w.
    ..w...y. .y..v... ..z...z. ...w..z.
    ..z..... ....z... ..y...y. ...z..y.
    ..y..... ....y... ........ ...y....
""")
PLANTS = {
    "mushrooms": """
        ................
        ................
        ................
        .....66666......
        ....6776776.....
        ...677677776....
        ...555555555....
        ......56........
        ......65........
        ..666.56........
        .67676.6........
        .55555.56..66...
        ...56..65.6776..
        ...65..56.5555..
        ...56..65..56...
        ..c65c.56.c65c..""",
    "clover": """
        ................
        ................
        ................
        ................
        ................
        ................
        ....ee..........
        ...edde...ee....
        ..ede.de.edde...
        ..dd...dede.de..
        .....c..dd...d..
        ..ee.c.....c....
        .edde.c...c.ee..
        .dc.d.c..c.edde.
        ...c..c..c.d.cd.
        ...cc.bccb..c...""",
}


def comb():
    """Half a cell of old wax, 16 pixels wide; each row is set off by half of one."""
    y, x = np.mgrid[0.5:8, 0.5:16]
    slant = 5 + 3 * np.minimum(x, 16 - x) / 8
    wax = (abs(y - slant) < 0.6) | (x < 1) & (y < slant)
    return wax, (y - slant >= 0.6) & (y - slant < 1.7) | (x > 1) & (x < 2) & (y < slant - 0.6)


def window(width, height, rim=2):
    """An arch full of honey: somewhere behind it a great lamp burns."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    r = width / 2
    away = np.where(y > r, abs(x - r), np.hypot(x - r, y - r))
    out = np.full((height, width), NEAR["b"], object)
    out[away < r] = BRICK[4]
    out[(away < r) & (away > r - 1) & (y < height / 2)] = BRICK[5]
    steps = np.clip((1 - np.hypot((x - r) / width, (y - height * 0.62) / height)) * 8 - 1.6 + np.where((x + y).astype(int) % 2, 0.3, -0.3), 0, 5).astype(int)
    light = away < r - rim
    out[light] = np.array(HONEY_LIGHT, object)[steps][light]
    for trunk in (width * 0.3, width * 0.72):
        out[light & (abs(x - trunk - y / 30) < width / 28)] = HONEY_LIGHT[1]
    out[height - 2], out[height - 1] = palette.STONE[4], BRICK[1]
    return out


def carved_bee(size=24):
    """Where the ruins have a moon."""
    picture = art("""
        ........hhhh............
        ......hhbbbhh...........
        .....hbbbbbbhh..........
        ....hbbbbbbbbh....h..h..
        ....hbbbbbbbbh...h..h...
        .....hbbbbbbhh..hhhh....
        ......hhbbhhhhhhhhhhh...
        ....hhhhhhhddhhhddhhhh..
        ...hhddhhhhddhhhhhhdhh..
        ..hhhddhhhhddhhhhhhdhh..
        ..hhhddhhhhddhhhhhhhhh..
        ..hhhddhhhhddhhhhhhhh...
        ...hhddhhhhddhhh.hhh....
        ....hhdhhhhddhh.........
        ...h..hhhhhhh...........
        ..h......h..h...........""", **NEAR)
    out = np.full((size, size), NEAR["b"], object)
    shadow = np.where(picture == None, None, NEAR["d"])  # noqa: E711 (elementwise)
    return paste(paste(out, shadow, 0, 5), picture, 0, 4)


def draw_ground():
    tiles.redraw_rock(soil, lambda shape, n: soil(shape, n, CAVE, GLOWING_TURF), bricks)
    for n, stone in enumerate(tiles.DARK_STONES):
        tiles.redraw(f"ground dark stone {n}", paste(np.full((8, 8), EARTH[0], object), swapped(stone, {LETTERS["o"]: EARTH[2], LETTERS["m"]: "#0a0d14"})))
    for corners in range(1, 16):
        tiles.redraw(f"ground deep {corners}", deeper(EARTH[3], EARTH[2], corners))
        tiles.add(1008 + corners, f"ground core {corners}", deeper(EARTH[2], EARTH[0], corners, 3), SOLID)
        tiles.add(1024 + corners, f"rock deep {corners}", deeper(CAVE[3], CAVE[0], corners), SOLID)
    tiles.add(1008, "rock fill 0", np.full((8, 8), CAVE[3], object), SOLID)
    for length in (1, 2, 4):
        for step in range(length):
            low, high = 8 * step // length, 8 * (step + 1) // length
            for kind, colors in ("slope", (EARTH, TURF)), ("rock slope", (CAVE, GLOWING_TURF)):
                tiles.redraw(f"{kind} right {length} {step}", slope(low, high, *colors))
                tiles.redraw(f"{kind} left {length} {step}", slope(low, high, *colors)[:, ::-1])


def draw_ledges():
    """One long leaf: it carries from above only."""
    for name, picture in zip(("left", "middle", "right", "alone", "at left wall", "at right wall"), strips("""
            ...eeeee eeeeeeee eeeee... ..eeee.. eeeeeeee eeeeeeee
            .eedddde dddedddd edddeee. eeddddee dddedddd dddedddd
            eddccccd ccccdccc cccdcdde ddcccddd ccccdccc ccccdccc
            dcb.bccc bccccbcc ccbb.bcd .cbbcbc. bccccbcc bccccbcc
            c....b.. .b...b.. .b.....c ..b..... .b...b.. .b...b..
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........""")):
        tiles.redraw(f"ledge {name}", picture)


def draw_walls():
    tiles.cover_walls(NEAR, FAR, *comb())
    tiles.add_block(464, "wall near window", window(16, 40))
    tiles.add_block(1040, "wall near gate", window(32, 48, 3))
    tiles.add_block(1044, "wall near bee", carved_bee())


def draw_kinds():
    """The walls of the kinds of endless floors."""
    for first, name, picture in ((1152, "moss", scenery.moss()), (1344, "stalk", scenery.stalk()), (1552, "comb", scenery.comb()), (1648, "meadow", scenery.meadow())):
        tiles.add_block(first, f"wall near {name}", picture)


def draw_growth():
    for n, picture in enumerate(WORMS):  # glow-worms hang from the roots
        tiles.redraw(f"moss {n}", swapped(picture, {LETTERS["v"]: palette.WATER[1], LETTERS["w"]: palette.WATER[2], LETTERS["B"]: "#3a4a48", LETTERS["C"]: "#52645c"}))
    for place, (name, text) in zip((1048, 1050), PLANTS.items()):
        tiles.add_block(place, name, art(text))


def draw_clocks():
    """At the end of the sheet. They are pictures of tiles, so that rock never cuts them."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + 11)
    tiles.add_block(first, "clock great", scenery.clock())
    tiles.add_block(first + 6, "clock small", scenery.clock(32, 56))


def draw():
    tiles.grow(130)
    draw_ground()
    draw_ledges()
    draw_walls()
    draw_kinds()
    draw_growth()
    rock.add_heart(["#0b0f1c", EARTH[0], EARTH[2]])
    rock.add_crust(EARTH[3])
    draw_clocks()
    for family in ("floor", "earth", "wall cracked", "wall end", "temple step", "pebbles", "crack", "pillar", "urn", "idol", "ceiling crumbs", "rail"):
        tiles.recolor(family, SOFT)
