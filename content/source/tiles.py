"""Draws the tile sheet and its Tiled tileset.

    tiles.py            # writes both
    tiles.py spikes     # those of a place with tiles of its own (spikes/tiles.py), and for its floors (spikes/rock.py)
    tiles.py look.png   # only a picture to look at

Maps keep the numbers of tiles: add new ones in free places, never move one. The sheet is 16 tiles wide and 63 high,
unless a place makes it grow.
"""
import importlib.util
import json
import random
import sys
from functools import partial
from pathlib import Path

import numpy as np
from PIL import Image

import sheet
from pixels import LETTERS, art, clear, paste, swapped

COLUMNS, ROWS = 16, 63
RESOURCES = Path(__file__).parent.parent / "resources"

SOLID = "solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"
GRASS = SOLID + " stepSound:grass"
SPIKE = "solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible"
LIQUID = "enemyWalkable:0 showLandingDust:0 floorShadowType:invisible"
DEADLY = " hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"

# Places that the dressing tools of the level generator know by number.
KEPT = {288, 293, 335, 336, 343, *range(608, 616), *range(624, 632), *range(640, 648),
        *(638 + 16 * n for n in range(10)), *(639 + 16 * n for n in range(10)), *range(704, 709), *range(720, 724),
        *range(736, 739), *(first + n for first in (854, 870, 886, 902) for n in range(8)), *range(920, 926), *range(936, 942)}

tiles = {}  # number: (picture, name, info, opacity)
animations = {}  # number: the tiles that follow one another there, and for how many milliseconds each is seen


def add(number, name, picture, info="", opacity=1.0):
    assert number not in tiles, f"{number} is {tiles[number][1]} and {name}"
    assert picture.shape == (8, 8), f"{name}: {picture.shape}"
    tiles[number] = (np.where(picture == "bite", None, picture), name, info, opacity)


def grow(rows):
    """Makes the sheet higher, for a place with more tiles. Bends of rails know how far they are from its lower edge."""
    global ROWS
    ROWS = rows
    remove("rail", "hidden rail")
    draw_rails()


def remove(*families):
    """Frees the places of tiles whose names begin with one of these words."""
    for number in [n for n, tile in tiles.items() if tile[1].startswith(families)]:
        del tiles[number]


def redraw(name, picture):
    """Another picture for a tile that is there."""
    number = next(n for n, tile in tiles.items() if tile[1] == name)
    _, _, info, opacity = tiles.pop(number)
    add(number, name, picture, info, opacity)


def recolor(family, colors):
    """Other colours, {old: new}, for all tiles whose names begin so."""
    for picture, name, _, _ in list(tiles.values()):
        if name.startswith(family):
            redraw(name, swapped(picture, colors))


def add_all(first, pictures):
    """Pictures by name, {name: (picture, info)}, in the places from first on that nobody else needs."""
    for name, (picture, info) in pictures.items():
        while first in KEPT:
            first += 1
        add(first, name, picture, info)
        first += 1


def add_block(first, name, picture, info=""):
    """A picture of several tiles, as a block of the sheet. Its tiles are called by column and row."""
    for y in range(0, picture.shape[0], 8):
        for x in range(0, picture.shape[1], 8):
            add(first + y // 8 * COLUMNS + x // 8, f"{name} {x // 8},{y // 8}", picture[y:y + 8, x:x + 8], info)


def strips(text):
    """Pictures that stand side by side, with a space between them. A * bites a hole into what is below."""
    rows = [line.split() for line in text.strip().splitlines()]
    return [art("\n".join(row[n] for row in rows), **{"*": "bite"}) for n in range(len(rows[0]))]


# Earth ----------------------------------------------------------------------------------------------------------------

BODY, DEEP = LETTERS["o"], LETTERS["n"]

GRASS_TOPS = strips("""
    ddeddded ededdedd ddddedde dedddeed
    cddcdddc dcddcddd cdddcddc ddcddccd
    ccbcccbc cbccbccc ccbccbcb bccbccbc
    bnbnbcnb bncbnbnb bbnbnbnb ncbnbnbb
    nnnnnbnn nnnnnbnn nnbnnnnn nnnbnnnn
    ..pp.... ........ ........ ........
    .pqppn.. ........ .....pp. ........
    ..ppn... ........ ....pppn ........
""")
ROCK_TOPS = strips("""
    6rrr66rr rr66rrr6 r6rrrr6r rrr6rrrr
    qpppppqp pqqpppqp ppqppppq qpppqppp
    pppnppop poppnppp ppponppo ponppppp
    ppnnnoon noonnnop onnnnoon nnoonnno
    ........ ........ ........ ........
    ........ ..pp.... ........ ........
    ........ .ppon... ........ ........
    ........ ........ ........ ........
""")
LIGHT_SIDES = strips("""
    qpp..... qpp..... qpp..... qpp.....
    qppp.... qp...... qpp..... qppp....
    qppp.... qp...... pp...... qpppp...
    qpp..... qpp..... pn...... qpppp...
    pp...... qppp.... qpp..... qppp....
    pnn..... qppp.... qppp.... qppn....
    qpp..... qppp.... qppp.... qpn.....
    qpp..... qppn.... qpp..... qpp.....
""")
BOTTOMS = strips("""
    ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........
    ..nn.... ........ .....nn. ........ nn....nn
    .nnnn..n n....nnn nn.nnnnn nn...nnn nnn..nnn
    nnnmmnnn nnnnnnmn nnnnmmnn nmnnnnmm mnnnnnnm
    *nmmmn** n*nmnnnm nn*nmnn* mmmn**nn nn**nmnn
""")
STONES = strips("""
    ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ..pp.... ........ ........ ........
    ........ ........ ........ .pppp... ........ ........ .....n..
    ........ ........ ...pp... .pppon.. ....nnn. ........ ..nnnn..
    ........ ........ ..pppn.. .ppoon.. ..nn.... ........ ........
    ........ ........ ...nn... ..onn... ........ .pp..... ........
    ........ ........ ........ ........ ........ .onn.... ........
    ........ ........ ........ ........ ........ ........ ........
""")


def ground(north, east, south, west, northeast=True, southeast=True, southwest=True, northwest=True, variant=0, grass=True):
    """One tile of earth. The words say which neighbours are solid. Light comes from the upper left."""
    tile = np.full((8, 8), BODY, object)
    if north:
        paste(tile, STONES[(variant * 3 + east + 2 * south + 4 * west) % len(STONES)])
    if not south:
        paste(tile, BOTTOMS[variant % len(BOTTOMS)])
    if not west:
        paste(tile, LIGHT_SIDES[variant % 4])
    if not east:
        paste(tile, swapped(LIGHT_SIDES[(variant + 2) % 4][:, ::-1], {LETTERS["q"]: LETTERS["p"], LETTERS["p"]: BODY}))
    if not north:
        paste(tile, (GRASS_TOPS if grass else ROCK_TOPS)[variant % 4])
        drip = "dccb" if grass else "qqpp"
        if not west:
            tile[0, 0], tile[1:5, 0] = "bite", [LETTERS[c] for c in drip]
        if not east:
            tile[0, 7], tile[1:4, 7] = "bite", [LETTERS[c] for c in drip[:3]]
    if not south:
        if not west:
            tile[7, 0] = "bite"
        if not east:
            tile[7, 7] = "bite"
    for open_corner, y, x, colors in ((north and west and not northwest, 0, 0, "cbb" if grass else "qpp"),
                                      (north and east and not northeast, 0, 7, "cbb" if grass else "ppo"),
                                      (south and west and not southwest, 7, 0, "mnn"),
                                      (south and east and not southeast, 7, 7, "mnn")):
        if open_corner:
            inner = 1 if x == 0 else -1
            tile[y, x], tile[y, x + inner], tile[y + (1 if y == 0 else -1), x] = (LETTERS[c] for c in colors)
    return tile


def shapes():
    """All 47 different neighbourhoods: a corner counts only between two solid sides."""
    for bits in range(256):
        n, e, s, w, ne, se, sw, nw = (bool(bits >> i & 1) for i in range(8))
        if (ne and not (n and e)) or (se and not (s and e)) or (sw and not (s and w)) or (nw and not (n and w)):
            continue
        yield n, e, s, w, ne, se, sw, nw


def shape_name(shape):
    return "".join(word for word, solid in zip(("N", "E", "S", "W", "ne", "se", "sw", "nw"), shape) if solid) or "alone"


def heart(corners):
    """Earth that grows dark towards some of its corners: 1 upper left, 2 upper right, 4 lower left, 8 lower right."""
    y, x = np.mgrid[0.5:8, 0.5:8] / 8
    weights = [(1 - x) * (1 - y), x * (1 - y), (1 - x) * y, x * y]
    dark = sum(w for bit, w in enumerate(weights) if corners >> bit & 1)
    wobble = 0.09 * np.sin(np.arange(8) * 2.4 + corners)[:, None] * np.cos(np.arange(8) * 1.9)[None, :]
    tile = np.full((8, 8), BODY, object)
    tile[dark + wobble > 0.5] = DEEP
    return tile


def draw_ground():
    add_all(256, {f"ground {shape_name(shape)} {variant}": (ground(*shape, variant=variant), SOLID if shape[0] else GRASS)
                  for shape in shapes() if not all(shape) for variant in range(4)})
    add_all(768, {f"rock {shape_name(shape)} {variant}": (ground(*shape, variant=variant, grass=False), SOLID)
                  for shape in shapes() if not all(shape) for variant in range(2)})
    for n in range(5):
        add(176 + n, f"ground fill {n}", ground(*[True] * 8, variant=n), SOLID)
    for corners, number in enumerate((*range(181, 188), *range(192, 197), *range(240, 243)), 1):
        add(number, f"ground deep {corners}", heart(corners), SOLID)
    for n, stone in enumerate(DARK_STONES):
        add((704, 720, 736)[n], f"ground dark stone {n}", paste(np.full((8, 8), DEEP, object), stone), SOLID)
    add_block(705, "ground fossil", fossil(), SOLID)


def fossil(size=16):
    """A coiled shell in the dark rock."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    turn = (np.hypot(x, y) / 2.4 - np.arctan2(y, x) / (2 * np.pi)) % 1
    shell = np.hypot(x, y) < size / 2 - 1.2
    out = np.full((size, size), DEEP, object)
    out[shell & (turn < 0.55)], out[shell & (turn >= 0.55)] = BODY, LETTERS["m"]
    out[shell & (turn < 0.3) & (y < x * 0.5)] = LETTERS["o"]
    return out


DARK_STONES = strips("""
    ........ ........ ........
    ........ ..oo.... ........
    ...o.... .oooo... ........
    ..ooom.. .ooomm.. .....oo.
    ...mm... ..omm... ....oomm
    ........ ........ .....mm.
    ........ ........ ........
    ........ ........ ........
""")


# Temple stone ---------------------------------------------------------------------------------------------------------

def masonry(north, east, south, west, northeast=True, southeast=True, southwest=True, northwest=True, variant=0):
    """Cut blocks, 16 pixels wide: variant 0 has the joint on its left. Rows are set half a block apart."""
    tile = np.full((8, 8), BODY, object)
    tile[0], tile[7] = LETTERS["p"], LETTERS["n"]
    if variant == 0:
        tile[:, 0], tile[1:7, 1] = LETTERS["n"], LETTERS["p"]
    if not south:
        tile[5], tile[6], tile[7] = LETTERS["n"], BODY, LETTERS["m"]
    if not west:
        tile[:, 0] = LETTERS["q"]
    if not east:
        tile[:, 7], tile[1:7, 6] = LETTERS["n"], BODY
    if not north:
        tile[0], tile[1], tile[2], tile[3] = LETTERS["r"], LETTERS["q"], LETTERS["q"], LETTERS["n"]
        if variant == 0:
            tile[1:3, 0] = LETTERS["p"]
        if not west:
            tile[0, 0], tile[3, 0] = "bite", "bite"
        if not east:
            tile[0, 7], tile[1:3, 7], tile[3, 7] = "bite", LETTERS["p"], "bite"
    return tile


def draw_temple():
    add_all(878, {f"temple {shape_name(shape)} {variant}": (masonry(*shape, variant=variant), SOLID)
                  for shape in shapes() if not all(shape) for variant in range(2)})
    for number, variant in ((288, 0), (293, 1)):
        add(number, f"temple fill {variant}", masonry(*[True] * 8, variant=variant), SOLID)


# What stands on the ground and is solid or hurts ----------------------------------------------------------------------

def slope(low, high, cover=("edcbn", "dccnn", "ddcbbn", "eccbn")):
    """Ground that rises to the right, from low to high pixels above the tile's lower edge."""
    tile = clear(8, 8)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        turf = cover[x % len(cover)]
        for y in range(max(0, top), 8):
            tile[y, x] = LETTERS[turf[y - top]] if y - top < len(turf) else BODY
    return tile


def draw_slopes():
    for number, name, feel, cover in ((448, "slope", GRASS, {}), (592, "rock slope", SOLID, {"cover": ("6qppo", "rqpn", "rqppo", "6ppn")})):
        for length in (1, 2, 4):
            for step in range(length):
                low, high = 8 * step // length, 8 * (step + 1) // length
                picture = slope(low, high, **cover)
                add(number, f"{name} right {length} {step}", picture, f"{feel} slope0:{high} slope1:{low}")
                add(number + 1, f"{name} left {length} {step}", picture[:, ::-1], f"{feel} slope0:{low} slope1:{high}")
                number += 2


def draw_built_slopes():
    """From the temple stone of the place: its upper edge follows the slope, its courses stay level."""
    named = {name: picture for picture, name, _, _ in tiles.values()}
    floor, fill, number = named["temple ESWsesw 1"], named["temple fill 1"], 752
    for length in (1, 2, 4):
        for step in range(length):
            low, high = 8 * step // length, 8 * (step + 1) // length
            picture = clear(8, 8)
            for x in range(8):
                top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
                picture[top:, x] = fill[top:, x]
                picture[top:top + 4, x] = floor[:min(4, 8 - top), x]
            add(number, f"temple slope right {length} {step}", picture, f"{SOLID} slope0:{high} slope1:{low}")
            add(number + 1, f"temple slope left {length} {step}", picture[:, ::-1], f"{SOLID} slope0:{low} slope1:{high}")
            number += 2


def draw_ledges():
    """Planks. Struts hold them at the walls; an end that points into the open is splintered."""
    for n, (name, picture) in enumerate(zip(("left", "middle", "right", "alone", "at left wall", "at right wall"), strips("""
            ..FEFFFF FFEFFFFE FFFFEFF. ..FEFFF. FFFFEFFF FFFEFFFF
            .DDEDDDD DDEDDDDE DDDDEDDD .DDEDDDD DDDDEDDD DDDEDDDD
            DDCCDCCC CCDCCCCD CCCCDCC. DDCCDCC. CCCCDCCC CCCDCCCC
            .CBBCBBB BBCBBBBC BBBBCB.. .CBBCB.. BBBBCBBB BBBCBBBB
            ..AAAAAA AAAAAAAA AAAAAAA. ..AAAAA. AAAAAAAA AAAAAAAA
            ........ ........ ........ ........ ...DCBA. .ABCD...
            ........ ........ ........ ........ .DCBA... ...ABCD.
            ........ ........ ........ ........ CBA..... .....ABC
            """))):
        add(204 + n, "ledge " + name, picture, "solidTop:1")


def draw_spikes():
    up = strips("""
        ........ ........
        ..7..... ......7.
        ..7...7. ..7...7.
        ..7X..7. ..7..67X
        .67X..7X .67X.67X
        .67X.67X .67X.67X
        W67XW67X W67XW67X
        33333333 33333333
        """)
    for n, (name, turn) in enumerate((("up", 0), ("left", 1), ("down", 2), ("right", 3))):
        side = {"up": "Top", "down": "Bottom"}.get(name, name.title())
        for variant, picture in enumerate(up):
            add(224 + 2 * n + variant, f"spikes {name} {variant}", np.rot90(picture, turn), f"{SPIKE} hurtsTouch{side}:1")
    add(232, "invisible block", clear(8, 8), SOLID)
    add(233, "way in", clear(8, 8))  # where the pieces of endless floors meet
    add(234, "way out", clear(8, 8))


WATER_BODY = strips("""
    wwwwwwww wwwwwwww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wwwwwwww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wxxwwwww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wwwwwwww wwwwwwww vvvvvvvv vvvwwwvv
    wwwwwwww wwwwwwww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wwwwxxww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wwwwwwww wwwwwwww vvvvvvvv vvvvvvvv
    wwwwwwww wwwwwwww yyyyyyyy vvvvvvvv vvvvvvvv
""")
LAVA_BODY = strips("""
    IIIIIIII IIIIIIII IIIIIIII HHHHHHHH HHHHHHHH
    IIIIIIII IIIIIIII IHIIIHII HHHHHHHH HHHHHHHH
    IIIIIIII IJJJIIII HHIHIHHI HHHHHHHH HHAHHHHH
    IIIIIIII IIIIIIII HHHHHHHI HHHHHHHH HAAAHHHH
    IIIIIIII IIIIHHII HHHHIHHH HHHHHHHH HHAAHHHH
    IIIIIIII IIIHHHHI HHHHHHHH HHHHHHHH HHHHHAHH
    IIIIIIII IIIIHHII HHHHHHHH HHHHHHHH HHHHHHHH
    IIIIIIII IIIIIIII HHHHHHHH HHHHHHHH HHHHHHHH
""")


def draw_liquids():
    """Surfaces and falls have four pictures that follow one another. Who sinks into the deep drowns: it is dark, below a line."""
    for first, below, kind, ramp, bodies in ((469, 519, "water", "wxyz", WATER_BODY), (485, 521, "lava", "Ijkl", LAVA_BODY)):
        body, mid, light, foam = (LETTERS[c] for c in ramp)
        info, hurts, opacity = f"{LIQUID} fxName:{kind}", DEADLY if kind == "lava" else "", 1 if kind == "lava" else 0.72
        for frame in range(4):
            top = np.full((8, 8), body, object)
            for x in range(8):
                crest = (x - 2 * frame) % 8
                high = 1 if crest < 4 else 2
                top[:high, x] = None
                top[high, x] = foam if crest in (1, 2) else light
                top[high + 1, x] = mid
                top[high + 2, x] = mid if crest in (5, 6) else body
            add(first + frame, f"{kind} surface {frame}", top, info + hurts, opacity)
            fall = np.full((8, 8), body, object)
            for x, (color, start, length) in enumerate(((mid, 0, 6), (light, 3, 4), (mid, 5, 7), (body, 0, 8),
                                                        (mid, 2, 5), (foam, 6, 3), (light, 4, 6), (mid, 1, 5))):
                for y in range(start, start + length):
                    fall[(y + 2 * frame) % 8, x] = color
            add(first + 6 + frame, f"{kind}fall {frame}", fall, f"{info}fall{hurts}", opacity)
        for number, name, picture in zip((first + 4, first + 5, first + 10, below, below + 1),
                                         ("body 0", "body 1", "dim 0", "deep 0", "deep 1"), bodies):
            deep = "deep" in name
            add(number, f"{kind} {name}", picture, info + (DEADLY if deep else hurts), max(opacity, 0.82) if deep else opacity)


def draw_rails():
    """Ways of level objects. A hidden copy of each is for ways that only the designer sees."""
    level = clear(8, 8)
    level[3], level[4] = LETTERS["q"], LETTERS["n"]
    level[2:6, 1:3], level[3, 1] = LETTERS["p"], LETTERS["r"]
    y, x = np.mgrid[0.5:8, 0.5:8]
    pieces = {}
    for n, (name, cx, cy) in enumerate((("right up", 8, 8), ("left up", 0, 8), ("left down", 0, 0), ("right down", 8, 0))):
        away = np.hypot(x - cx, 8 - y - cy)
        bend = clear(8, 8)
        bend[abs(away - 3.5) <= 0.6], bend[abs(away - 4.5) < 0.5] = LETTERS["q"], LETTERS["n"]
        pieces["bend " + name] = 501 + n, 505 + n, bend, (cx, cy)
    pieces["level"] = 509, 517, level, "straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4"
    pieces["upright"] = 510, 518, level.T, "straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8"
    for name, (shown, hidden, picture, way) in pieces.items():
        for number in (shown, hidden):
            info = f"trackType:straight {way}"
            if isinstance(way, tuple):  # the centre of the bend, in pixels from the sheet's lower left corner
                column, row = number % COLUMNS, ROWS - 1 - number // COLUMNS
                info = (f"trackType:curved curvedTrackRadius:4 curvedTrackCenterX:{column * 8 + way[0]}"
                        f" curvedTrackCenterY:{row * 8 + way[1]}")
            add(number, ("hidden " if number == hidden else "") + "rail " + name, picture if number == shown else clear(8, 8), info)


# Walls behind the play ------------------------------------------------------------------------------------------------

# The earth is violet, the sky blue; e is the edge that the moon lights.
NEAR = dict(b="#27303c", h="#353f4b", d="#1c232f", e="#56656f")
FAR = dict(b="#181e29", h="#212936", d="#11161f", e="#353f4b")
COURSES = """
    hhhhhhhd
    bbbbbbbd
    bbbbbbbd
    dddddddd
    hhhdhhhh
    bbbdbbbb
    bbbdbbbb
    dddddddd
"""
SCRATCHES = """
    bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb
    bbbhbbbb bbbbbbbb bbbbbbbb bbbbbbbb bbdbbbbb
    bbhdbbbb bbbbhbbb bbddbbbb bbbbbbbb bbbdbbbb
    bbbbbbbb bbbhdbbb bbhhdbbb bbbhhbbb bbbdhbbb
    bbbbbbbb bbhdbbbb bbbbbbbb bbbdbbbb bbbbdbbb
    bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb bbbbdhbb
    bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb
    bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb bbbbbbbb
"""
WAVES = """
    dddddddd
    bbhhbbbb
    bhddhbbb
    hdbbbhbb
    hdbhbhbb
    bhbbhdbh
    hhhhhhhh
    dddddddd
"""


def worn(colors, share, seed):
    """Bricks of a wall whose plaster has come off in places: share of them shows."""
    rng, shown = random.Random(seed), art(COURSES, **colors)
    tile = np.full((8, 8), colors["b"], object)
    for top, parts in ((0, [(0, 8)]), (4, [(0, 4), (4, 8)])):
        for left, right in parts:
            if rng.random() < share:
                tile[top:top + 4, left:right] = shown[top:top + 4, left:right]
    return tile


def moon(colors, phase):
    """The moon from new to full and back, phase 0 to 6, as a carving."""
    y, x = np.mgrid[0.5:8, 0.5:8]
    disc = np.hypot(x - 4, y - 4) < 3.2
    shade = np.hypot(x - 4 - (phase - 3) * 1.7, y - 4) < 3.2
    tile = np.full((8, 8), colors["b"], object)
    tile[disc] = colors["h"]
    tile[disc & shade & (phase != 3)] = colors["d"]
    return tile


def medallion(colors, size=40):
    """The moon in a ring of rays, carved into a wall."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    away, angle = np.hypot(x, y), np.arctan2(y, x)
    relief = np.full((size, size), colors["b"], object)
    edge = size / 2
    rays = (away < edge - 1) & (away > edge - 6) & (np.cos(angle * 12) > 0.2)
    for shape in (abs(away - edge + 7.5) < 1, rays, (away < edge - 11) & (np.hypot(x - 4, y + 2) > edge - 13)):
        lower = np.roll(shape, 1, 0) & ~shape
        relief[lower], relief[shape] = colors["d"], colors["h"]
    return relief


def spill(ground_color, color, *ways, seed=0, depths=(1, 1, 2, 2, 3), block=2):
    """A tile into which a wall of another colour reaches from the given sides: (1, 0) right, (0, -1) down."""
    tile = np.full((8, 8), ground_color, object)
    rng = random.Random(f"{ways}{seed}")
    depth = {way: [rng.choice(depths) for _ in range(4)] for way in ways}
    for y in range(8):
        for x in range(8):
            for way in ways:
                across = {1: 7 - x, -1: x, 0: 0}[way[0]]
                down = {-1: 7 - y, 1: y, 0: 0}[way[1]]
                if across + down < (depth[way][(y if way[1] == 0 else x) // block] if 0 in way else 3):
                    tile[y, x] = color
    return tile


def broken(colors, *ways, seed=0):
    """The same against the open: stones that are left of the next course, with light on their upper and left edges."""
    tile = spill(None, colors["b"], *ways, seed=seed, depths=(2, 3, 5, 6), block=4)
    wall = np.pad(tile != None, ((1, 0), (1, 0)), constant_values=True)  # noqa: E711
    tile[wall[1:, 1:] & ~(wall[:-1, 1:] & wall[1:, :-1])] = colors["e"]
    return tile


def draw_walls():
    for name, colors, plain, scratches, bricks, bands, moons in (
            ("near", NEAR, 15, (0, 1, *range(4, 11)), range(16, 27), (2, 3, 32, 33, 34, 35), range(36, 43)),
            ("far", FAR, 86, (58, 74, 75, 91, 107), range(48, 58), (64, 65, 66), range(67, 74))):
        add(plain, f"wall {name} plain", np.full((8, 8), colors["b"], object))
        marks = [art("\n".join(row.split()[n] for row in SCRATCHES.strip().splitlines()), **colors) for n in range(5)]
        for n, number in enumerate(scratches):
            add(number, f"wall {name} scratched {n}", np.rot90(marks[n % 5], n // 5))
        for n, number in enumerate(bricks):
            share = (1, 1, 1, 0.75, 0.75, 0.6, 0.6, 0.5, 0.5, 0.4, 0.4)[n]
            kind = "bricks" if n < 3 else "worn"
            add(number, f"wall {name} {kind} {n if n < 3 else n - 3}", worn(colors, share, n))
        for n, number in enumerate(bands):
            add(number, f"wall {name} waves {n}", art(WAVES, **colors))
        for n, number in enumerate(moons):
            add(number, f"wall {name} moon {n}", moon(colors, n))
    add_block(464, "wall near medallion", medallion(NEAR))
    add_block(854, "wall far frieze", np.concatenate([medallion(FAR, 32)] * 2, axis=1))
    add_block(920, "wall far bricks", np.tile(art(COURSES, **FAR), (2, 6)))

    right, left, up, down = (1, 0), (-1, 0), (0, 1), (0, -1)
    ways = ((right,), (left,), (down,), (up,), ((1, -1),), ((-1, -1),), ((1, 1),), ((-1, 1),),
            (right, down), (left, down), (right, up), (left, up))
    for name, stones, numbers in (
            ("wall near edge", partial(broken, NEAR), ((27, 43), (30, 46), (12, 13), (60, 61), (11,), (14,), (59,), (62,), (76,), (77,), (92,), (93,))),
            ("wall far edge", partial(broken, FAR), ((103, 119), (106, 122), (88, 89), (136, 137), (87,), (90,), (135,), (138,), (78,), (79,), (94,), (95,))),
            ("wall far beside near", partial(spill, FAR["b"], NEAR["b"]), ((96, 112), (99, 115), (81, 82), (129, 130), (80,), (83,), (128,), (131,), (84,), (85,), (100,), (101,)))):
        for where, places in zip(ways, numbers):
            word = " ".join({right: "right", left: "left", up: "up", down: "down", (1, -1): "lower right", (-1, -1): "lower left",
                             (1, 1): "upper right", (-1, 1): "upper left"}[way] for way in where)
            for seed, number in enumerate(places):
                add(number, f"{name} {word} {seed}", stones(*where, seed=seed))
    for number, far_way, near_way in ((563, right, down), (564, left, down), (579, right, up), (580, left, up),
                                      (561, down, right), (562, down, left), (577, up, right), (578, up, left)):
        add(number, f"wall near and far edge {number}", paste(spill(None, FAR["b"], far_way), spill(None, NEAR["b"], near_way)))


# What grows, hangs and lies about -------------------------------------------------------------------------------------

TUFTS = strips("""
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ..e..... ........ ....r... ........ ........ ..7.....
    ........ .....e.. ..d...e. ........ ...r7r.. ........ ........ .7t7.e..
    .e...... .d...d.. .ed..d.. ........ ..d.r... ........ .e...... ..c..d..
    .d..e.e. .dd.dd.. ..dddd.e ...e.... ..dc..e. e....e.. .d.e.... .ec.d.e.
    .dd.d.d. e.dddd.e .edddd.d e..d.e.. .edc.dde d.e.d..e edd.d..e .dd.dd.d
""")
SILVER_GRASS = strips("""
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ .......6 ........
    .....66. ......6. ....66.. ........
    ...55... ....65.. ...5..66 .....66.
    ..5.66.. ..55.66. ..5.55.. ...55...
    .545.... .54.5... .45.4... ..45.66.
    .445.... .44.45.. .44.44.. ..4445..
""")
MOSSES = strips("""
    dcddcddc cddccdcd .dcddcc. ccddcdcd
    c.cc.dcb b.cdb.cc .cb.ccb. .bccb.cb
    c..b.cb. ..cc..b. .b..cb.. ..cb..c.
    b....c.. ..cb.... ....c... ...b..c.
    .....b.. ..cb.... ....b... ......b.
    .....b.. ..db.... ........ ......b.
    ........ ...b.... ........ ......d.
    ........ ...b.... ........ ........
""")
VINES = strips("""
    ..dc.... ..cb.... ..cb....
    ..cb.... ..cbd... .dcb....
    ...cb... ...cbd.. ...cb...
    ..dcb... ..dcb... ....b...
    .dd.c... .dd.c... ...e....
    ....cb.. ....cb.. ........
    ...cbde. ...cbde. ........
    ..cb.d.. ..cb.d.. ........
""")
ROOTS = strips("""
    .BC..BB. ..BC..B. BC...CB. ...CB...
    ..BC.B.. ...BC.B. .BC..B.. ...BC...
    ...B.BC. ...B..BC .B...BC. ..B.BC..
    ...B..B. ..B....B BC....B. ..B..B..
    ..BB..B. ..B....B B.....B. .B...B..
    ..B..... .B...... .B...... .B....B.
    ..B..... ........ .B...... ........
    ........ ........ ........ ........
""")
PEBBLES = strips("""
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ..qqp... ........
    ..qp.... .....qp. .qpppn.. ..q.....
    .qppn.q. .q..qppn .ppppn.q .qpn.qp.
""")
CRACKS = strips("""
    ...m.... ........ .....m.. ........
    ...mp... .m...... ....mp.. ........
    ....m... ..mp.... ....m... ...m....
    ...mp... ...mm... ...mp... ..mpm...
    ..m..... .....mp. ..mp.m.. ..m..mp.
    ..mp.... ......m. ......mp ......m.
    ...m.... ........ ........ ........
    ........ ........ ........ ........
""")
PLANTS = {
    "fern": """
        ................
        ................
        .....ee.........
        ...edddd...ee...
        ..ed..cdd.edde..
        ..d....cdedd.dd.
        .e..eee.cdd...d.
        ...edddd.dc...e.
        ..edd.cddc.ee...
        ..d....cdcdddd..
        .e..ee..dcdc.dd.
        ...ddddc.dc...d.
        ..ed.ccddc......
        .......cdc......
        ........dc......
        .......cddc.....""",
    "bush": """
        ................
        ................
        ................
        .......e........
        .....eede.e.....
        ....eddedded....
        .e.edddcddecde..
        ..eddcdedcddcd..
        .edddedcdddecddd
        eddcddcddcdddcdc
        .ddedcbcddcbdcc.
        ddcddcdcbcdccdcb
        .dcbcbcccbccbcc.
        .ccdcbbcbcbbccbb
        ..cbcb.bcb.bcb..
        ...b....b...b...""",
    "bells": """
        ................
        ....cc..........
        ...c..c.........
        ..6...c..cc.....
        .676..c.c..c....
        .777...cc...6...
        ..t....c...676..
        .......c...777..
        ....c..c....t...
        ...6cc.c..c.....
        ..676c.ccc6.....
        ..777.cc.676....
        ...t..cc.777....
        ....d.cc..t..e..
        ...ed.cc.d.ed...
        ....ddccdd.d....""",
    "urn": """
        ................
        ................
        ................
        .....qqqqq......
        .....nnnnn......
        ......qpp.......
        .....qpppn......
        ....qppppon.....
        ...qppwpwpon....
        ...ppwpwpwon....
        ...pppppppon....
        ...opppppoon....
        ....opppoon.....
        .....ooonn......
        .....pppon......
        .....nnnnn......""",
    "reeds": """
        ........C.......
        ....C...B.......
        ....B...B...C...
        ....B...d...B...
        ....d..ed...B...
        .e..d..dd...d...
        .d..d..dd.e.d...
        .dd.d..dd.d.d...
        ..d.dd.dc.ddd...
        ..dddc.dc.dd....
        ..ddcc.dc.dc.e..
        ...dcc.dcddc.d..
        ...ddc.ddcdcdd..
        ....dcddcccdd...
        ....dccdcccdc...
        ....cccccccc....""",
    "idol": """
        ................
        ....pqqqqp......
        ...qpppppqp.....
        ..qppppppppn....
        ..qpmmppmmpn....
        ..qpmppppmpn....
        ..qpppnnpppn....
        ..pppppppppn....
        ...pnmmmmpn.....
        ....ppppon......
        ..qqpppppqpn....
        .qpppppppppon...
        .qpnppppppnon...
        .ppnpppppponn...
        .pppppppppoon...
        .nnnnnnnnnnnn...""",
}
PILLARS = {  # two tiles wide
    "capital": """
        rrqqqqqqqqqqqqqq
        qpppppppppppppon
        .nqpppppppppoon.
        ..qqqqqqqqqqpn..
        ..nnnnnnnnnnnn..
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...""",
    "shaft": """
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...""",
    "joint": """
        ...qppnppnpon...
        ...qppnppnpon...
        ...nnnnnnnnnn...
        ...qqqqqqqqqn...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...""",
    "broken": """
        ................
        ................
        ....qp..........
        ...qpp.....q....
        ...qppnp..pon...
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...""",
    "foot": """
        ...qppnppnpon...
        ...qppnppnpon...
        ...qppnppnpon...
        ..qqqqqqqqqqpn..
        ..nnnnnnnnnnnn..
        .qqpppppppppppn.
        qqppppppppppppon
        nnnnnnnnnnnnnnnn""",
}


def cover_walls(near, far, lines, shadows):
    """The walls of another place: its colours, and in place of bricks a pattern two tiles wide."""
    for name, colors, old in ("near", near, NEAR), ("far", far, FAR):
        recolor(f"wall {name}", {old[c]: colors[c] for c in "bhde"})
        recolor(f"ceiling shadow {name}", {old["d"]: colors["d"]})
        whole = np.full((8, 16), colors["b"], object)
        whole[shadows], whole[lines] = colors["d"], colors["h"]
        for n in range(3):
            redraw(f"wall {name} bricks {n}", whole[:, 8 * (n % 2):8 * (n % 2) + 8])
        redraw(f"wall {name} plain", np.full((8, 8), colors["b"], object))
    recolor("wall far beside near", {NEAR[c]: near[c] for c in "bhde"})
    recolor("wall near and far edge", {FAR[c]: far[c] for c in "bhde"})
    remove("wall near medallion")


def redraw_rock(ground, rock, built):
    """The three kinds of ground of `layered.py`. Each draws a tile of a shape in one of several ways."""
    for shape in shapes():
        if all(shape):
            continue
        name = shape_name(shape)
        for n in range(4):
            redraw(f"ground {name} {n}", ground(shape, n))
        for n in range(2):
            redraw(f"rock {name} {n}", rock(shape, 2 * n))
            redraw(f"temple {name} {n}", built(shape, n))
    whole = [True] * 8
    for n in range(2):
        redraw(f"temple fill {n}", built(whole, n))
    for n in range(5):
        redraw(f"ground fill {n}", ground(whole, n))


def draw_cracks():
    """What the dressing tools of the level generator choose from: floors, walls and ceilings that have broken at an edge."""
    add(160, "floor plain", ground(False, True, True, True), GRASS)
    for first, open_side in ((624, "left"), (631, "right")):
        east, west = open_side != "right", open_side != "left"
        add(first, f"floor cracked {open_side}", paste(ground(False, east, True, west, variant=1), CRACKS[2]), GRASS)
        add(first - 16, f"floor cracked {open_side} top", TUFTS[7 if east else 5])
        add(first + 16, f"wall end cracked {open_side}", paste(ground(True, east, False, west, variant=2), CRACKS[0]), SOLID)
    for n in range(6):
        add(625 + n, f"earth {n}", ground(*[True] * 8, variant=n), SOLID)
        add(641 + n, f"earth cracked {n}", paste(ground(*[True] * 8, variant=6), CRACKS[n % 4][:, ::-1 if n > 3 else 1]), SOLID)
    for n in range(10):
        for number, east, west, side in ((638, True, False, "left"), (639, False, True, "right")):
            crack = CRACKS[n % 4] if n < 4 else CRACKS[n % 4][::-1] if n < 8 else CRACKS[n % 4][:, ::-1]
            add(number + 16 * n, f"wall cracked {side} {n}", paste(ground(True, east, True, west, variant=n), crack), SOLID)
    for number, variant in ((336, 0), (343, 1)):
        add(number, f"temple step {variant}", masonry(False, True, True, True, variant=variant), SOLID)
    for n in range(3):
        add(197 + n, f"ceiling crumbs {n}", PEBBLES[n + 1][::-1])
    embers = clear(8, 8)
    embers[6, 1], embers[4, 4], embers[7, 5], embers[2, 6] = (LETTERS[c] for c in "jkjI")
    add(335, "lava embers", embers)


def draw_plants():
    for first, name, pictures in ((144, "tuft", TUFTS), (533, "moss", MOSSES), (537, "vine", VINES), (540, "roots", ROOTS),
                                  (544, "crack", CRACKS), (548, "pebbles", PEBBLES), (552, "silver grass", SILVER_GRASS)):
        for n, picture in enumerate(pictures):
            add(first + n, f"{name} {n}", picture)
    for place, (name, text) in zip((648, 650, 652, 680, 682, 684), PLANTS.items()):
        add_block(place, name, art(text))
    for place, (name, text) in zip((565, 567, 569, 571, 573), PILLARS.items()):
        add_block(place, f"pillar {name}", art(text))
    for n in range(4):  # the shadow that a ceiling throws on the wall below it
        for first, colors in ((200, NEAR), (218, FAR)):
            shadow = clear(8, 8)
            for x in range(8):
                shadow[:(3, 2, 2, 3, 4, 3, 2, 2)[(x + 3 * n) % 8], x] = colors["d"]
            add(first + n, f"ceiling shadow {'near' if first == 200 else 'far'} {n}", shadow)


# The sheet ------------------------------------------------------------------------------------------------------------

def whole():
    out = np.zeros((ROWS * 8, COLUMNS * 8, 4), np.uint8)
    for number, (picture, _, _, opacity) in tiles.items():
        y, x = number // COLUMNS * 8, number % COLUMNS * 8
        out[y:y + 8, x:x + 8] = sheet.pixels(picture)
        out[y:y + 8, x:x + 8, 3] = out[y:y + 8, x:x + 8, 3] * opacity
    return Image.fromarray(out)


def write(sheet_name, with_names=True):
    """Without names it is another picture of a sheet, which says itself what its tiles are called and feel like."""
    image = whole()
    image.save(RESOURCES / f"_sprites/{sheet_name}.png", optimize=True)
    listed = []
    for number, (_, name, info, _) in sorted(tiles.items()):
        tile = {"id": number}
        if with_names:
            tile["type"] = name
            if info:
                tile["properties"] = [{"name": "info", "type": "string", "value": info}]
        if name in ("water surface 0", "waterfall 0", "lava surface 0", "lavafall 0"):
            animations[number] = range(number, number + 4), 150
        if number in animations:
            frames, duration = animations[number]
            tile["animation"] = [{"tileid": frame, "duration": duration} for frame in frames]
        if len(tile) > 1:
            listed.append(json.dumps(tile))
    head = {"type": "tileset", "version": "1.10", "tiledversion": "1.10.2", "name": sheet_name, "tilewidth": 8, "tileheight": 8,
            "spacing": 0, "margin": 0, "tilecount": COLUMNS * ROWS, "columns": COLUMNS, "image": f"../_sprites/{sheet_name}.png",
            "imagewidth": image.width, "imageheight": image.height}
    content = json.dumps(head)[:-1] + ', "tiles": [\n' + ",\n".join(listed) + "\n]}\n"
    (RESOURCES / f"_tilemaps/{sheet_name}.tsj").write_text(content)


for draw in (draw_ground, draw_temple, draw_slopes, draw_ledges, draw_spikes, draw_liquids, draw_rails, draw_walls, draw_plants, draw_cracks):
    draw()


def write_kinds(place):
    """For each kind of floor the same tiles in rock of its own (rock.py)."""
    of_place = dict(tiles)
    for kind, rock in importlib.import_module(f"{place}.rock").KINDS.items():
        tiles.clear()
        tiles.update(of_place)
        rock.draw()
        write(f"tiles{place.title()}-{kind}", with_names=False)


def main(place="", look=None):
    if place.endswith(".png"):
        place, look = "", place
    if place:
        importlib.import_module(f"{place}.tiles").draw()
    draw_built_slopes()
    if look:
        image = whole()
        ground_color = Image.new("RGBA", image.size, "#553355")
        ground_color.alpha_composite(image)
        ground_color.resize((image.width * 5, image.height * 5), Image.NEAREST).save(look)
    else:
        write(f"tiles{place.title()}")
        if place and importlib.util.find_spec(f"{place}.rock"):
            write_kinds(place)


if __name__ == "__main__":
    import tiles  # where the places draw, instead of this script
    tiles.main(*sys.argv[1:])
