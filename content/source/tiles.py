"""Draws the tile sheet and its Tiled tileset.

Every tile has a fixed number, for maps keep numbers: add tiles in free places, never move one. The sheet is 16 tiles
wide and 63 high. Curved track tiles stand in the middle row, where a place counts the same from above and from below.
"""
import random
import sys
from pathlib import Path
from xml.sax.saxutils import quoteattr

import numpy as np
from PIL import Image

import palette
import sheet
from pixels import LETTERS, art, clear, paste, swapped

COLUMNS, ROWS = 16, 63
RESOURCES = Path(__file__).parent.parent / "resources"

SOLID = "solidTop:1 solidSides:1 solidBottom:1 canSquashMainCharacter:1"
GRASS = SOLID + " stepSound:grass"
SPIKE = "solidTop:1 solidSides:1 solidBottom:1 enemyWalkable:0 floorShadowType:invisible"
LIQUID = "enemyWalkable:0 showLandingDust:0 floorShadowType:invisible"
HOT = " hurtsTouchTop:1 hurtsTouchLeft:1 hurtsTouchRight:1 hurtsTouchBottom:1"

tiles = {}  # number: (picture, name, info)


def add(number, name, picture, info=""):
    assert number not in tiles, f"{number} is {tiles[number][1]} and {name}"
    assert picture.shape == (8, 8), f"{name}: {picture.shape}"
    tiles[number] = (picture, name, info)


def add_row(first, name, pictures, info=""):
    for n, picture in enumerate(pictures):
        add(first + n, f"{name}{n}", picture, info)


def strips(text):
    """Pictures that stand side by side, with a space between them."""
    rows = [line.split() for line in text.strip().splitlines()]
    return [art("\n".join(row[n] for row in rows)) for n in range(len(rows[0]))]


def cut(picture):
    """A larger picture as rows of tiles."""
    return [[picture[y:y + 8, x:x + 8] for x in range(0, picture.shape[1], 8)] for y in range(0, picture.shape[0], 8)]


# Earth and stone ------------------------------------------------------------------------------------------------------

TOPS = strips("""
    ddeddded ededdedd ddddedde dedddeed
    cddcdddc dcddcddd cdddcddc ddcddccd
    ccbcccbc cbccbccc ccbccbcb bccbccbc
    b.b.bc.b b.cb.b.b bb.b.b.b .cb.b.bb
    .......b .....b.. b....... ...b....
    ..55.... ....555. .55..... .....55.
    .5444... ...5444. 5444.... ....5444
    ..44.... ........ .44..... ........
""")
LEFTS = strips("""
    54...... 54...... 554..... 54......
    54...... 554..... 5544.... 544.....
    554..... 5544.... 544..... 4.......
    5544.... 544..... 4....... 54......
    544..... 4....... 54...... 54......
    4....... 54...... 54...... 554.....
    54...... 54...... 54...... 544.....
    54...... 54...... 54...... 4.......
""")
BOTTOMS = strips("""
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ..2..... .....2.. ........ ...2....
    .222..2. 2...222. 22...2.. ..222..2
    22222222 22222222 22222222 22222222
    11211112 21111211 11121111 11211121
""")
FLECKS = strips("""
    ........ ........ ........ ........ ........
    ........ ..44.... ........ ........ .....2..
    ........ .4432... ........ .....44. ........
    ........ ..32.... ....2... .....432 ........
    ........ ........ ...22... ......2. ..44....
    ........ ........ ........ ........ ..432...
    ........ ........ ........ ........ ...2....
    ........ ........ ........ ........ ........
""")
INNER = strips("""
    cbb..... .....bbc 54...... ......43
    b....... .......b 4....... .......4
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
    ........ ........ ........ ........
""")
BODY, DEEP = LETTERS["3"], LETTERS["2"]


def ground(north, east, south, west, northeast=True, southeast=True, southwest=True, northwest=True, variant=0):
    """One tile of earth. The eight words say which neighbours are solid."""
    tile = np.full((8, 8), BODY, object)
    paste(tile, FLECKS[variant % len(FLECKS)])
    if not south:
        paste(tile, BOTTOMS[variant % 4])
    if not west:
        paste(tile, LEFTS[variant % 4])
    if not east:
        paste(tile, swapped(LEFTS[(variant + 2) % 4][:, ::-1], {LETTERS["5"]: LETTERS["4"], LETTERS["4"]: LETTERS["2"]}))
    if not north:
        paste(tile, TOPS[variant % 4])
        if not west:
            tile[0, 0], tile[1, 0], tile[0, 1] = None, LETTERS["d"], LETTERS["e"]
            tile[2:5, 0] = [LETTERS["c"], LETTERS["c"], LETTERS["b"]]
        if not east:
            tile[0, 7], tile[1, 7] = None, LETTERS["d"]
            tile[2:5, 7] = [LETTERS["c"], LETTERS["b"], LETTERS["b"]]
    if not south:
        if not west:
            tile[7, 0] = None
        if not east:
            tile[7, 7] = None
    if north and west and not northwest:
        paste(tile, INNER[0])
    if north and east and not northeast:
        paste(tile, INNER[1])
    if south and west and not southwest:
        tile[7, 0] = LETTERS["1"]
    if south and east and not southeast:
        tile[7, 7] = LETTERS["1"]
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


def look(path, numbers=None, scale=4):
    """The sheet, enlarged."""
    image = Image.fromarray(sheet.pixels(whole())).resize((COLUMNS * 8 * scale, ROWS * 8 * scale), Image.NEAREST)
    back = Image.new("RGBA", image.size, palette.rgba("#553355"))
    back.alpha_composite(image)
    back.save(path)


def whole():
    out = clear(COLUMNS * 8, ROWS * 8)
    for number, (picture, _, _) in tiles.items():
        paste(out, picture, number % COLUMNS * 8, number // COLUMNS * 8)
    return out


def draw_ground():
    number = 256
    for shape in shapes():
        if all(shape):
            continue
        for variant in range(4):
            while number in (288, 293, 335, 336, 343):
                number += 1
            add(number, f"ground {shape_name(shape)} {variant}", ground(*shape, variant=variant),
                SOLID if shape[0] else GRASS)
            number += 1
    whole_body = [ground(*[True] * 8, variant=n) for n in range(5)]
    add_row(176, "ground fill ", [whole_body[n] for n in (0, 1, 2, 3, 4)], SOLID)
    for n, corners in enumerate(range(1, 16)):  # the dark heart of thick walls: bits are dark corners, from the upper left
        add((181, 182, 183, 184, 185, 186, 187, 192, 193, 194, 195, 196, 240, 241, 242)[n], f"ground deep {corners}",
            heart(corners), SOLID)


def heart(corners):
    """Earth that grows dark towards the corners whose bits are set: 1 upper left, 2 upper right, 4 lower left, 8 lower right."""
    y, x = np.mgrid[0.5:8, 0.5:8] / 8
    weights = [(1 - x) * (1 - y), x * (1 - y), (1 - x) * y, x * y]
    dark = sum(w for bit, w in enumerate(weights) if corners >> bit & 1)
    wobble = 0.09 * np.sin(np.arange(8) * 2.4 + corners)[:, None] * np.cos(np.arange(8) * 1.9)[None, :]
    tile = np.full((8, 8), BODY, object)
    tile[dark + wobble > 0.5] = DEEP
    return tile


SLOPE_TURF = "edcbb4"


def slope(low, high):
    """Ground that rises to the right, from low to high pixels above the tile's lower edge."""
    tile = np.full((8, 8), None, object)
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        for y in range(max(0, top), 8):
            depth = y - top
            tile[y, x] = LETTERS[SLOPE_TURF[depth]] if depth < (4 if (x * 5) % 3 else 5) else BODY
    return tile


def draw_slopes():
    number = 448
    for length in (1, 2, 4):
        for step in range(length):
            low, high = 8 * step // length, 8 * (step + 1) // length
            picture = slope(low, high)
            add(number, f"slope right {length} {step}", picture, f"{GRASS} slope0:{high} slope1:{low}")
            add(number + 1, f"slope left {length} {step}", picture[:, ::-1], f"{GRASS} slope0:{low} slope1:{high}")
            number += 2


def draw_ledges():
    for n, (name, picture) in enumerate(zip(("left", "middle", "right", "alone"), strips("""
            .5555555 55555555 5555555. .555555.
            54444344 44344444 44434443 54434443
            43333233 33233333 33323332 43323332
            .2222222 22222222 2222222. .222222.
            ..1..... ........ .....1.. ..1..1..
            .1...... ........ ......1. .1....1.
            ........ ........ ........ ........
            ........ ........ ........ ........
            """))):
        add(204 + n, "ledge " + name, picture, "solidTop:1")


def draw_spikes():
    up = strips("""
        ........ ........
        ..6..... ......6.
        ..6...6. ..6...6.
        ..54..5. ..5..54.
        .654..54 .65..54.
        .554.654 .554.654
        65446544 65546544
        43324332 43324332
        """)
    for n, (name, turn, sides) in enumerate((("up", 0, "Top"), ("left", 1, "Left"), ("down", 2, "Bottom"), ("right", 3, "Right"))):
        for variant, picture in enumerate(up):
            add(224 + 2 * n + variant, f"spikes {name} {variant}", np.rot90(picture, turn), f"{SPIKE} hurtsTouch{sides}:1")


def draw_liquids():
    shades = {"water": "vwxyz", "lava": "ghijk"}
    for first, kind, ramp in ((469, "water", "vwxyz"), (485, "lava", "ghijk")):
        dark, body, mid, light, foam = (LETTERS[c] for c in ramp)
        hot = HOT if kind == "lava" else ""
        for frame in range(4):
            top = np.full((8, 8), body, object)
            for x in range(8):
                crest = (x + 2 * frame) % 8
                high = 1 if crest in (0, 1, 2, 3) else 2
                top[:high, x] = None
                top[high, x] = foam if crest in (1, 2) else light
                top[high + 1, x] = mid
            add(first + frame, f"{kind} surface {frame}", top, f"{LIQUID} fxName:{kind}{hot}")
            fall = np.full((8, 8), body, object)
            for x, color in enumerate((mid, light, mid, body, mid, foam, light, body)):
                for y in range(8):
                    if (y - 2 * frame + 3 * x) % 8 < 5:
                        fall[y, x] = color
            add(first + 6 + frame, f"{kind}fall {frame}", fall, f"{LIQUID} fxName:{kind}fall{hot}")
        for variant in range(2):
            deep = np.full((8, 8), body, object)
            if variant:
                deep[3, 2:5], deep[5, 5:7] = mid, dark
            add(first + 4 + variant, f"{kind} body {variant}", deep, f"{LIQUID} fxName:{kind}{hot}")


def draw_tracks():
    """Rails of level objects. A hidden copy of each stands beside it, for tracks that only the designer sees."""
    line = clear(8, 8)
    line[3], line[4] = LETTERS["5"], LETTERS["3"]
    line[3, 3:5] = LETTERS["7"]
    y, x = np.mgrid[0.5:8, 0.5:8]
    places = {}
    for n, (name, cx, cy) in enumerate((("right up", 8, 8), ("left up", 0, 8), ("left down", 0, 0), ("right down", 8, 0))):
        away = np.hypot(x - cx, (8 - y) - cy)
        bend = clear(8, 8)
        bend[(away >= 3) & (away < 4)], bend[(away >= 4) & (away < 5)] = LETTERS["5"], LETTERS["3"]
        places["bend " + name] = (501 + n, 505 + n, bend, (cx, cy))
    places["level"] = (509, 517, line, "straightTrackStartX:0 straightTrackStartY:4 straightTrackEndX:8 straightTrackEndY:4")
    places["upright"] = (510, 518, line.T, "straightTrackStartX:4 straightTrackStartY:0 straightTrackEndX:4 straightTrackEndY:8")
    for name, (number, hidden, picture, way) in places.items():
        for place, look in ((number, picture), (hidden, clear(8, 8))):
            if isinstance(way, tuple):  # the centre, in pixels of the sheet from its lower left corner
                column, row = place % COLUMNS, ROWS - 1 - place // COLUMNS
                info = (f"trackType:curved curvedTrackRadius:4 curvedTrackCenterX:{column * 8 + way[0]} "
                        f"curvedTrackCenterY:{row * 8 + way[1]}")
            else:
                info = "trackType:straight " + way
            add(place, ("hidden " if place == hidden else "") + "track " + name, look, info)


# Walls behind the play ------------------------------------------------------------------------------------------------

NEAR, FAR = "#1a2342", "#11162b"
SIDES = {  # of a ring around a wall: where the wall lies as seen from the tile
    "upper left": (1, -1), "upper right": (-1, -1), "lower left": (1, 1), "lower right": (-1, 1),
    "top": (0, -1), "bottom": (0, 1), "left": (1, 0), "right": (-1, 0)}


def spill(ground_color, color, *ways, seed=0):
    """A tile into which a wall of another colour reaches from the given sides: (1, 0) right, (0, -1) down."""
    tile = np.full((8, 8), ground_color, object)
    rng = random.Random(f"{ways}{seed}")
    depth = {way: [rng.choice((1, 1, 2, 2, 3)) for _ in range(4)] for way in ways}
    for y in range(8):
        for x in range(8):
            for way in ways:
                across = {1: 7 - x, -1: x, 0: 0}[way[0]]
                down = {-1: 7 - y, 1: y, 0: 0}[way[1]]
                along = y if way[1] == 0 else x
                if across + down < (depth[way][along // 2] if 0 in way else 3):
                    tile[y, x] = color
    return tile


def bricks(color, light, dark, seed):
    """A plain wall tile with a few brick edges left to see."""
    rng = random.Random(seed)
    tile = np.full((8, 8), color, object)
    left, top = rng.choice(((1, 1), (2, 2), (0, 3), (3, 1), (1, 4), (2, 0)))
    width, height = rng.choice(((4, 3), (5, 3), (3, 2), (4, 2)))
    tile[top, left:left + width] = light
    tile[top + 1:top + height, left + width - 1] = dark
    tile[top + height - 1, left + 1:left + width] = dark
    if rng.random() < 0.5:
        tile[top + 1, left] = light
    return tile


def draw_walls():
    right, left, up, down = (1, 0), (-1, 0), (0, 1), (0, -1)
    near_marks, far_marks = ("#26315a", "#131a33"), ("#1a213d", "#0c1020")
    add(15, "wall near plain", np.full((8, 8), NEAR, object))
    add(86, "wall far plain", np.full((8, 8), FAR, object))
    for number in (*range(11), *range(16, 27), *range(32, 43)):
        add(number, f"wall near {number}", bricks(NEAR, *near_marks, number))
    for number in (*range(48, 59), *range(64, 76), 91, 107):
        add(number, f"wall far {number}", bricks(FAR, *far_marks, number))
    outlines = {  # the tiles that the edge of a wall spills into
        (right,): 0, (left,): 1, (down,): 2, (up,): 3, ((1, -1),): 4, ((-1, -1),): 5, ((1, 1),): 6, ((-1, 1),): 7,
        (right, down): 8, (left, down): 9, (right, up): 10, (left, up): 11}
    for name, ground_color, color, numbers in (
            ("wall near edge", None, NEAR, ((27, 43), (30, 46), (12, 13), (60, 61), (11,), (14,), (59,), (62,), (76,), (77,), (92,), (93,))),
            ("wall far edge", None, FAR, ((103, 119), (106, 122), (88, 89), (136, 137), (87,), (90,), (135,), (138,), (78,), (79,), (94,), (95,))),
            ("wall far beside near", FAR, NEAR, ((96, 112), (99, 115), (81, 82), (129, 130), (80,), (83,), (128,), (131,), (84,), (85,), (100,), (101,)))):
        for ways, kind in outlines.items():
            for seed, number in enumerate(numbers[kind]):
                add(number, f"{name} {kind} {seed}", spill(ground_color, color, *ways, seed=seed))
    for number, far_way, near_way in ((563, right, down), (564, left, down), (579, right, up), (580, left, up),
                                      (561, down, right), (562, down, left), (577, up, right), (578, up, left)):
        add(number, f"wall far and near edge {number}", paste(spill(None, FAR, far_way), spill(None, NEAR, near_way)))


def write():
    image = Image.fromarray(sheet.pixels(whole()))
    (RESOURCES / "_sprites").mkdir(parents=True, exist_ok=True)
    (RESOURCES / "_tilemaps").mkdir(parents=True, exist_ok=True)
    image.save(RESOURCES / "_sprites/tiles.png", optimize=True)
    lines = ['<?xml version="1.0" encoding="UTF-8"?>',
             f'<tileset version="1.10" tiledversion="1.10.2" name="tiles" tilewidth="8" tileheight="8"'
             f' tilecount="{COLUMNS * ROWS}" columns="{COLUMNS}">',
             f' <image source="../_sprites/tiles.png" width="{COLUMNS * 8}" height="{ROWS * 8}"/>']
    for number, (_, name, info) in sorted(tiles.items()):
        lines.append(f' <tile id="{number}" type={quoteattr(name)}>')
        if info:
            lines.append(f'  <properties>\n   <property name="info" value={quoteattr(info)}/>\n  </properties>')
        if name.endswith(" 0") and name.split()[0] in MOVING:
            frames = "".join(f'   <frame tileid="{number + n}" duration="160"/>\n' for n in range(4))
            lines.append(f"  <animation>\n{frames}  </animation>")
        lines.append(" </tile>")
    (RESOURCES / "_tilemaps/tiles.tsx").write_text("\n".join(lines) + "\n</tileset>\n")


MOVING = ()

for draw in (draw_ground, draw_slopes, draw_ledges, draw_spikes, draw_liquids, draw_tracks, draw_walls):
    draw()
add(232, "invisible block", clear(8, 8), SOLID)

if __name__ == "__main__":
    if len(sys.argv) > 1:
        look(sys.argv[1])
    else:
        write()
