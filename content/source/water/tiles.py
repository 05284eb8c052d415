"""Draws the tiles of this place; `tiles.py water` writes them.

They begin as those of the ruins, whose numbers and names they keep: what is not drawn anew here is only coloured anew.
"""

import math
import random

import numpy as np

import palette
import rock
import tiles
from common.kit import moonlit
from edges import deeper
from pixels import LETTERS, art, paste, swapped
from tiles import SOLID, strips

from . import scenery
from .stone import BLACK, BLUE, EDGE, TEAL, dressed, slope, wet

WET_ROCK = dict(zip(palette.ROCK, [BLUE[0], BLUE[2], BLUE[3], BLUE[4], "#5d7f9a", palette.NIGHT[6]]))
WEED = dict(zip(palette.MOSS, ["#123a42", "#1c5a5a", "#2b7f6e", "#57a883", "#a6e8c4"]))
NEAR = dict(b="#15263c", h="#1d3650", d="#0e1a2c", e="#2f6478")
MIST = [palette.WELL[1], "#19435a", palette.WELL[2], "#256276", palette.WELL[3], "#3f8f99"]

GRASS = strips("""
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ...e.... ........ ........ ........ ........ ..7.....
    ........ .e...... ...d...e ........ ......e. ........ ........ .676....
    ......e. .d....e. ..d...d. ........ ..e..d.. ........ ....e... ..7...e.
    .e...d.. ..d..d.. ..d.e.d. e....... ..d..d.. ........ .e..d... ..d..d..
    .d..cd.e ..d.cd.. e.c.d.c. d..e..e. .d..cc.e ..e..... .d..d.e. .cd..d.e
    .dc.c.dc .cc.c.c. d.cdc.cd dc.d..d. .dc.c.cd .d..e.d. ..dcc.d. .dc.cc.d
""")
VEILS = strips("""
    dcddcddc cddccdcd .dcddcc. ccddcdcd
    c.cd.ccc d.cdc.dc .cc.ccc. .cdcc.cd
    c..c.cc. c.cc..c. .c..cc.. ..cc..c.
    b..c.c.. ..cb..c. .c..c... ..cc..c.
    b....b.. ..cb..b. .b..c... ..b...b.
    .....b.. ...b..b. .b..b... ..b...b.
    .....b.. ...b.... ....b... ......b.
    ........ ...b.... ....b... ........
""")
PLANTS = {
    "kelp": """
        ......e.........
        .....ed....e....
        .....d.....de...
        ....ed.....d....
        ...edd.e..dd....
        .....dde..d.....
        .....cd...de....
        ...edcd..edd....
        ....ddc...dc....
        .....cc..ecc....
        ..e.edc...cd.e..
        ..d..dcd..cc.d..
        ..dd.ccc.dcb.d..
        ...d..cbccb.dc..
        ...cc.bbcb..c...
        ....c..bcb.cc...""",
    "stars": """
        ................
        ................
        ....7...........
        ...676......7...
        ....7......676..
        ....d.......7...
        ....d...7...d...
        .e..d..676.dd...
        .d..cd..7..d..e.
        .dd.cd..d..d..d.
        ..d..c..d.cd.dd.
        ..cd.cd.d.c..d..
        ...c..c.cdc.cd..
        ...cc.ccc.b.c...
        ....c..bcbbcc...
        .....b.bbbb.....""",
    "shells": """
        ................
        ................
        ................
        ................
        ................
        ................
        ................
        ................
        ................
        .........66.....
        ........6556....
        .......655456...
        .66....54.545...
        6556.e.545.45.e.
        54545d..5454..d.
        .545.dc..55..dc.""",
}


def draw_walls():
    tiles.cover_walls(NEAR, scenery.FAR, *scenery.scales())
    tiles.add_block(464, "wall near window", niche(16, 40))


def niche(width, height, rim=2):
    """An arch in the scales. Mist stands behind it, lighter below."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    r = width / 2
    out = np.full((height, width), NEAR["b"], object)
    away = np.where(y > r, abs(x - r), np.hypot(x - r, y - r))
    inside = (away < r) & (y < height - 1)
    out[inside] = NEAR["e"]
    steps = np.clip((y + np.where((x + y).astype(int) % 2 == 0, 1.5, -1.5)) / height * len(MIST), 0, len(MIST) - 1).astype(int)
    out[inside & (away < r - rim)] = np.array(MIST, object)[steps][inside & (away < r - rim)]
    out[height - 2:, :], out[height - 1, :] = "#5cb3b5", NEAR["d"]
    return out


def months(width=56, height=24):
    """The moon's month, carved in a bow: from new to full and back."""
    out = np.full((height, width), NEAR["b"], object)
    for n, share in enumerate((0.2, 0.5, 0.8, 1, -0.8, -0.5, -0.2)):
        cx, cy = width / 2 + (n - 3) * 7.8, 6 + abs(n - 3) ** 1.8 * 1.6
        y, x = np.mgrid[0.5:height, 0.5:width]
        out[np.hypot(x - cx, y - cy) < 4.6] = NEAR["d"]
        out[np.hypot(x - cx, y - cy) < 3.6] = NEAR["h"]
        out[moonlit(x - cx, y - cy, 3.6, share) | (share == 1) & (np.hypot(x - cx, y - cy) < 3.6)] = "#3f8f99" if share == 1 else NEAR["e"]
    return out


def shell(size=24, ground=BLUE[0], colors=(BLUE[1], BLUE[2])):
    """Coiled, as large as she is: what lived here before the well."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away = np.hypot(x, y)
    turn = (away / 3.3 - np.arctan2(y, x) / (2 * np.pi)) % 1
    out = np.full((size, size), ground, object)
    whole = away < size / 2 - 1
    out[whole & (turn < 0.66)] = colors[0]
    out[whole & (turn < 0.4)] = colors[1]
    return out


def draw_stone():
    tiles.redraw_rock(wet, lambda shape, n: wet(shape, n, BLACK), dressed)
    for corners in range(1, 16):
        tiles.redraw(f"ground deep {corners}", deeper(BLUE[3], BLUE[2], corners))
    for n, stone in enumerate(tiles.DARK_STONES):
        tiles.redraw(f"ground dark stone {n}", paste(np.full((8, 8), BLUE[0], object), swapped(stone, {LETTERS["o"]: BLUE[2], LETTERS["m"]: "#0a0e1e"})))
    tiles.remove("ground fossil")
    tiles.add_block(705, "ground fossil", shell(16), SOLID)
    first = 1008
    for corners in range(1, 16):
        tiles.add(first + corners, f"ground core {corners}", deeper(BLUE[2], BLUE[0], corners, 2), SOLID)
        tiles.add(first + 16 + corners, f"rock deep {corners}", deeper(BLACK[3], BLACK[0], corners), SOLID)
    tiles.add(first, "rock fill 0", np.full((8, 8), BLACK[3], object), SOLID)
    tiles.add_block(first + 32, "ground shell", shell(), SOLID)
    tiles.add_block(first + 35, "wall near months", months())
    tiles.add_block(first + 80, "wall near gate", niche(32, 48, 3))
    for length in (1, 2, 4):
        for step in range(length):
            low, high = 8 * step // length, 8 * (step + 1) // length
            for kind, ramp in ("slope", BLUE), ("rock slope", BLACK):
                picture = slope(low, high, ramp, EDGE)
                tiles.redraw(f"{kind} right {length} {step}", picture)
                tiles.redraw(f"{kind} left {length} {step}", picture[:, ::-1])


def draw_ledges():
    """Thin slabs that carry from above only."""
    for name, picture in zip(("left", "middle", "right", "alone", "at left wall", "at right wall"), strips("""
            .7777777 77777777 7777777. .777777. 77777777 77777777
            66566666 66665666 66666566 66666566 66656666 66666566
            qppqpppp pppqpppq ppqppppq qppqpppq ppqppppp pppqpppp
            .ooooooo oooooooo ooooooo. .oooooo. oooooooo oooooooo
            ..x..... ....x... .....x.. ...x.... ..x..... .....x..
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........""")):
        tiles.redraw(f"ledge {name}", swapped(picture, WET_ROCK))


def draw_water():
    """Its surface is a white line that runs; below it the water lets the sunken moon through."""
    surface, bright = palette.WATER[2], "#1c6a82"
    for frame in range(4):
        top = np.full((8, 8), bright, object)
        for x in range(8):
            crest = (x - 2 * frame) % 8
            high = 1 if crest < 5 else 2
            top[:high, x] = None
            top[high, x], top[high + 1, x] = palette.NIGHT[7] if crest in (1, 2) else palette.WATER[4], palette.WATER[3]
            top[high + 2, x] = surface
        tiles.redraw(f"water surface {frame}", top)
        fall = np.full((8, 8), palette.WATER[1], object)
        for x, (color, start, length) in enumerate(((2, 0, 5), (0, 3, 6), (3, 5, 6), (2, 1, 5), (0, 2, 7), (2, 6, 4), (4, 4, 4), (2, 2, 6))):
            for y in range(start, start + length):
                fall[(y + 2 * frame) % 8, x] = palette.WATER[color]
        tiles.redraw(f"waterfall {frame}", fall)
    gleam = np.full((8, 8), bright, object)
    gleam[3, 2:6] = palette.WATER[2]
    tiles.redraw("water body 0", np.full((8, 8), bright, object))
    tiles.redraw("water body 1", gleam)
    brink = np.full((8, 8), bright, object)
    brink[7] = palette.WATER[3]
    tiles.redraw("water dim 0", brink)


def draw_fall():
    """A fall as wide as one wants. Its picture is 32 pixels square; each tile of it runs through all others below it."""
    rng, still = random.Random(12), np.full((32, 32), palette.WATER[1], object)
    for x in range(32):
        y = rng.randrange(32)
        while y < 64:
            length = rng.randrange(5, 17)
            still[np.arange(y, y + length) % 32, x] = rng.choice(("#15506f", palette.WATER[1], palette.WATER[1], "#2389a0", palette.WATER[2], palette.WATER[2], "#4cbcc0"))
            y += length + rng.randrange(6)
        if x % 5 == 2:
            still[np.arange(y, y + rng.randrange(4, 9)) % 32, x] = palette.WATER[rng.choice((3, 3, 4))]
    info = next(info for _, name, info, _ in tiles.tiles.values() if name == "waterfall 0")
    for column in range(4):
        first = 1200 + 16 * column
        for phase in range(16):
            tiles.add(first + phase, f"waterfall broad {column},{phase}", np.roll(still, 2 * phase, 0)[:8, 8 * column:8 * column + 8], info, 0.94)
            tiles.animations[first + phase] = [first + (phase + n) % 16 for n in range(16)], 50
    info = next(info for _, name, info, _ in tiles.tiles.values() if name == "water surface 0")
    for frame in range(8):  # where it meets the pool
        x, y = np.meshgrid(np.arange(0.5, 8), np.arange(0.5, 8))
        foam = np.full((8, 8), "#1c6a82", object)
        for color, size, up in ((palette.WATER[2], 7.4, 0), (palette.WATER[3], 5.6, 0), (palette.WATER[4], 3.6, 0.8)):
            for cx in range(-8, 17, 4):
                r = size * (0.8 + 0.2 * math.sin(frame * math.pi / 4 + cx % 8 * 1.1))
                foam[np.hypot((x - cx) * 1.6, y + up) < r] = color
        tiles.add(1264 + frame, f"water foam {frame}", foam, info)
        tiles.animations[1264 + frame] = [1264 + (frame + n) % 8 for n in range(8)], 90


def draw_kinds():
    """The walls of the kinds of endless floors."""
    for first, name, picture in (1280, "cistern", scenery.cistern()), (1600, "lighthouse", scenery.lighthouse()), (1792, "weeds", scenery.weeds()):
        tiles.add_block(first, f"wall near {name}", picture)


def draw_growth():
    tiles.remove("fern", "bush", "bells")
    for place, (name, text) in zip((648, 650, 652), PLANTS.items()):
        tiles.add_block(place, name, swapped(art(text), WEED))
    for name, pictures in (("tuft", GRASS), ("moss", VEILS)):
        for n, picture in enumerate(pictures):
            tiles.redraw(f"{name} {n}", swapped(picture, WEED))
    for family in ("vine", "reeds", "silver grass", "roots"):
        tiles.recolor(family, WEED | dict(zip(palette.STONE, ["#0e2434", "#17384a", "#23546a", "#357787", "#5ea9ac", palette.WATER[4]])))


def draw():
    tiles.grow(136)
    draw_stone()
    draw_ledges()
    draw_walls()
    draw_water()
    draw_fall()
    draw_kinds()
    draw_growth()
    rock.add_heart(["#0a0e1e", BLUE[0], BLUE[2]])
    rock.add_crust(BLUE[3])
    for family in ("floor", "earth", "wall cracked", "wall end"):
        tiles.recolor(family, WET_ROCK | dict(zip(palette.MOSS[::-1], EDGE)))
    for family in ("pebbles", "crack", "pillar", "urn", "idol", "ceiling crumbs", "rail"):
        tiles.recolor(family, WET_ROCK)
    for family in ("temple step",):
        tiles.recolor(family, dict(zip(palette.ROCK, TEAL)))
    for number, (picture, name, info, opacity) in tiles.tiles.items():  # and nothing sounds like turf
        tiles.tiles[number] = picture, name, info.replace(" stepSound:grass", ""), opacity
