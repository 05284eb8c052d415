"""Draws the tiles of this place; `tiles.py spikes` writes them.

They begin as those of the ruins, whose numbers and names they keep: what is not drawn anew here is only coloured anew.
"""
import numpy as np

import palette
import rock
import tiles
from pixels import LETTERS, art, clear, paste, swapped
from tiles import SOLID, strips

from . import murals, scenery
from .rock import HALLS
from .stone import DARK, blend, bright, dark, slope
from .thorn import pointing

PALE_ROCK = dict(zip(palette.ROCK, [DARK[0], DARK[1], DARK[3], palette.PALE[0], palette.PALE[1], palette.PALE[2]]))
NEAR = dict(b="#423b6d", h="#4c447b", d="#352e5a", e="#675e93")
FAR = dict(b="#110f24", h="#19162f", d="#0c0a1a", e="#262049")

CHIPS = strips("""
    ........ ........ ........ ........ ........
    ........ ...+.... ........ ........ ........
    ........ ..+++... ........ .....++. ........
    ........ .+++++.. ........ ....+++. ........
    ........ ..---... ..+..... .....--. ....+...
    ........ ........ .+++.... ........ .....-..
    ........ ........ ..--.... .+...... ........
    ........ ........ ........ ..-..... ........
""".replace("+", "4").replace("-", "0"))
GRASS = strips("""
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ........ ........ ........ ........ ........ ........ ........
    ........ ....e... ........ ........ ......e. ........ ........ .....e..
    ..e..... ....d... ........ e....... ......d. ........ ...e.... ..e..d..
    ..d...e. e...d..e .....e.. .d..e... ..e..d.. ........ ...d..e. ..d..d.e
    e.d.e.d. .d.dc.d. ..e..d.e .d.dc.e. e.d..c.e .e.....e .e.c.dc. d.cd.c.d
""")
THREADS = strips("""
    ...4.... ...4.... ....4... ...4....
    ...3.... ...4.... ....3... ...3....
    ....3... ...3.... ....3... ..3.....
    ....3... ....3... ...3.... ..3.....
    ........ ....3... ...3.... ...3....
    ........ ....3... ........ ...3....
    ........ ...3.... ........ ...3....
    ........ ........ ........ ....3...
""")
THISTLE = """
    ................
    ................
    ................
    ................
    ................
    ......7.7.7.....
    ......SSSSS.....
    .......SRS......
    ........d.......
    .....d..c.d.....
    .....cd.cdc.....
    ......ccdc......
    ....d..cc..d....
    ....cdc.ccdc....
    ......cccc......
    .......cc......."""


def stone_letters(pictures):
    """Texts in which figures are shades of the dark stone."""
    return [swapped(p, {LETTERS[str(n)]: color for n, color in enumerate(DARK)}) for p in pictures]


def draw_stone():
    tiles.remove("ground", "rock", "temple")
    names = {tiles.shape_name(shape): shape for shape in tiles.shapes()}
    paved = {f"temple {'fill' if all(shape) else name} {n}": (bright(shape, n), SOLID) for name, shape in names.items() for n in range(3)}
    tiles.add_all(256, paved)
    tiles.add_all(768, {f"rock {name} {n}": (dark(shape, n), SOLID) for name, shape in names.items() for n in range(4) if not all(shape)})
    for n, chip in enumerate(CHIPS):
        for first, name, shade in ((176, "fill", 2), (416, "chipped deep", 1), (424, "chipped core", 0)):
            colors = {LETTERS["4"]: DARK[shade + 1], LETTERS["0"]: DARK[max(0, shade - 1)]}
            tiles.add(first + n, f"ground {name} {n}", paste(np.full((8, 8), DARK[shade], object), swapped(chip, colors)), SOLID)
    for corners, number in enumerate((*range(181, 188), *range(192, 197), *range(240, 243)), 1):
        tiles.add(number, f"ground deep {corners}", blend(DARK[2], DARK[1], corners), SOLID)
        tiles.add(160 + corners, f"ground core {corners}", blend(DARK[1], DARK[0], corners), SOLID)
        if corners < 15:
            tiles.add(428 + corners, f"crust {corners}", blend(DARK[1], None, corners))
    tiles.add(443, "ground heart", np.full((8, 8), DARK[0], object), SOLID)
    for number, part, way in ((656, "tip", (20, 12, 16)), (660, "left", (16, 8, 16)), (704, "right", (16, 24, 16)), (708, "end", (16, 21, 9))):
        tiles.add_block(number, f"ground root {part}", root(part, way), SOLID)


def root(part, way, width=32, height=24):
    """A piece of a root of the great thorn, deep in the rock. Pieces join above and below."""
    out = np.full((height, width), DARK[0], object)
    y, x = np.mgrid[0.5:height, 0.5:width]
    down = y / height
    middle = way[0] + (way[2] - way[0]) * down + (way[1] - (way[0] + way[2]) / 2) * np.sin(np.pi * down)
    thick = 3.4 * np.sqrt({"tip": down, "end": 1 - down}.get(part, 1)) * np.ones_like(x)
    out[abs(x - middle) < thick], out[(abs(x - middle) < thick) & (x - middle < -0.3 * thick)] = DARK[1], DARK[2]
    return out


def draw_slopes():
    for length in (1, 2, 4):
        for step in range(length):
            picture = slope(8 * step // length, 8 * (step + 1) // length)
            tiles.redraw(f"slope right {length} {step}", picture)
            tiles.redraw(f"slope left {length} {step}", picture[:, ::-1])


def draw_spikes():
    """They stand in a dark slab, which one sees in a bright floor before one sees the spikes."""
    for variant, heights in enumerate(((7, 5), (5, 6))):
        up = clear(8, 8)
        up[7], up[6] = DARK[1], palette.PALE[0]
        for n, height in enumerate(heights):
            paste(up, pointing("up", 4, height), 4 * n, 7 - height)
        for way, picture in {"up": up, "down": up[::-1], "left": up.T, "right": up.T[:, ::-1]}.items():  # always lit from the upper left
            tiles.redraw(f"spikes {way} {variant}", picture)


def draw_walls():
    """The back wall in its two depths, with a frieze of thorns, a broken upper edge and narrow windows."""
    for name, colors, old in (("near", NEAR, tiles.NEAR), ("far", FAR, tiles.FAR)):
        tiles.recolor(f"wall {name}", {old[c]: colors[c] for c in "bhde"})
    tiles.recolor("wall far beside near", {tiles.NEAR[c]: NEAR[c] for c in "bhde"})
    tiles.recolor("wall near and far edge", {tiles.FAR[c]: FAR[c] for c in "bhde"})
    for n in range(2):  # the farther wall stands in a recess with a cornice and a sill
        for way, rows in ("up", (NEAR["e"], NEAR["h"], NEAR["d"], FAR["d"])), ("down", (NEAR["d"], NEAR["h"], NEAR["e"])):
            edge = np.full((8, 8), FAR["b"], object)
            for y, color in enumerate(rows):
                edge[y if way == "up" else 8 - len(rows) + y] = color
            tiles.redraw(f"wall far beside near {way} {n}", edge)
    for name, colors, old in (("near", NEAR, tiles.NEAR), ("far", FAR, tiles.FAR)):
        tiles.recolor(f"ceiling shadow {name}", {old["d"]: colors["d"]})
    frieze = art("""
        hhhhhhhh
        dddddddd
        hhhhhhhh
        bhhhhhhb
        bbhhhhbb
        bbbhhbbb
        bbbbbbbb
        dddddddd""", **NEAR)
    for n in range(6):
        tiles.redraw(f"wall near waves {n}", frieze)
    for name, colors in (("near", NEAR), ("far", FAR)):
        brick = np.full((8, 16), colors["h"], object)
        brick[0], brick[7], brick[:, 15] = colors["h"], colors["d"], colors["d"]
        brick[1:7, 1:14] = murals.mixed(colors["b"], colors["h"], 0.4)
        for half in range(2):
            tiles.redraw(f"wall {name} bricks {half}", brick[:, 8 * half:8 * half + 8])
    for n, high in enumerate(((2, 2), (6, 2))):  # what is left of the uppermost course
        top = clear(8, 8)
        for x in range(8):
            top[8 - high[x // 4]:, x], top[8 - high[x // 4], x] = NEAR["b"], NEAR["e"]
        tiles.redraw(f"wall near edge down {n}", top)
    tiles.remove("wall near medallion")
    tiles.add_block(464, "wall near window", murals.arch(murals.dawn(16, 40), NEAR))


def draw_murals():
    """Large pictures for the rock and the walls of endless floors, from row 63 on."""
    tiles.add_block(1008, "wall near outlook", murals.arch(murals.eclipse(40, 64), NEAR))
    tiles.add_block(1014, "wall near niche", murals.arch(murals.figure(24, 56, NEAR), NEAR))
    tiles.add_block(1144, "ground moon", murals.moon(), SOLID)
    tiles.add_block(1628, "ground obelisk", murals.obelisk(), SOLID)
    tiles.add_block(1756, "ground rubble", murals.rubble(((12, 1, 13), (2, 9, 9), (13, 9, 13), (6, 17, 11), (19, 17, 8))), SOLID)
    tiles.add_block(1018, "ground courses", murals.rubble(((3, 1, 10), (15, 1, 14), (9, 9, 12), (17, 17, 12))), SOLID)
    for number, part in (1264, "left"), (1270, "right"):
        tiles.add_block(number, f"ground thorn {part}", murals.root(part), SOLID)
    tiles.add(1276, "wall near pilaster", murals.pilaster(NEAR))
    tiles.add_block(1278, "wall near banner", murals.banner(NEAR))
    for number, kind in (1584, "dark"), (1588, "bright"):  # what their patterns show, and what asks for these
        name = "rock" if kind == "dark" else "temple"
        for n, air in enumerate(("left", "right")):
            tiles.add_block(number + 2 * n, f"{name} face {air}", murals.face(kind, air), SOLID)
        tiles.add(1372 + (kind == "bright"), f"{name} face plain", (dark if kind == "dark" else bright)([True] * 8), SOLID)
    for n, plant in enumerate(strips(murals.SLIM)):
        tiles.add_block(1592 + n, f"slim thistle {n}", plant)
    for n, length in enumerate((2, 3, 4, 5)):
        tiles.add_block(1624 + n, f"strand {length}", murals.strand(length, n))


def draw_kinds():
    """The plain walls of the kinds of endless floors that have their own: pictures stand before them (scenery.py)."""
    for n, crack in enumerate(((), ((2, 3),), ((5, 1), (6, 1)))):
        bone = np.full((8, 8), scenery.BONE["b"], object)
        for x, y in crack:
            bone[y, x] = scenery.BONE["d"]
        tiles.add(1420 + n, f"wall near bone {n}", bone)
    light = scenery.MORNING
    for n, (color, other) in enumerate(pair for a, b in zip(light, light[1:]) for pair in ((a, a), (a, b), (b, a))):
        sky = np.full((8, 8), color, object)
        sky[::2, ::4], sky[1::2, 2::4] = other, other  # from one tone to the next in three steps
        tiles.add(1424 + n, f"wall near morning {n}", sky)


def draw_growth():
    tiles.remove("fern", "bush", "bells")
    tiles.add_block(648, "thistle", art(THISTLE))
    for name, pictures in (("tuft", GRASS), ("moss", stone_letters(THREADS))):
        for n, picture in enumerate(pictures):
            tiles.redraw(f"{name} {n}", picture)


def draw_ledges():
    """Pale slabs that carry from above only."""
    for name, picture in zip(("left", "middle", "right", "alone", "at left wall", "at right wall"), strips("""
            .7777777 77777777 7777777. .777777. 77777777 77777777
            SSSSSSSS SSSSSSSS SSSSSSSS SSSSSSSS SSSSSSSS SSSSSSSS
            RRRRQRRR RRRRRQRR RRRRRQRR RRRRRQRR RRRRQRRR RRRRRQRR
            PQQQPQQQ QQQQQPQQ QQQQQPQP PQQQQPQP QQQQPQQQ QQQQQPQQ
            .PPPPPPP PPPPPPPP PPPPPPP. .PPPPPP. PPPPPPPP PPPPPPPP
            ..P..... ........ .....P.. ..P..P.. .....P.. ..P.....
            ........ ........ ........ ........ ........ ........
            ........ ........ ........ ........ ........ ........""")):
        tiles.redraw(f"ledge {name}", picture)


def draw():
    tiles.grow(115)
    draw_stone()
    draw_murals()
    draw_slopes()
    draw_ledges()
    draw_spikes()
    draw_walls()
    draw_kinds()
    draw_growth()
    rock.add_heart(["#100d26", DARK[0], DARK[2], DARK[4]], HALLS)
    # The rest keeps its shape: rails, rubble, pillars, cracked ground.
    greens = dict(zip(palette.MOSS[::-1], (palette.NIGHT[7], palette.PALE[3], palette.PALE[2], palette.PALE[1])))
    for family in ("floor", "earth", "wall cracked", "wall end", "temple"):
        tiles.recolor(family, PALE_ROCK | greens)
    for family in ("pebbles", "crack", "pillar", "urn", "idol", "ceiling crumbs", "rail"):
        tiles.recolor(family, PALE_ROCK)
    for number, (picture, name, info, opacity) in tiles.tiles.items():  # and nothing sounds like turf
        tiles.tiles[number] = picture, name, info.replace(" stepSound:grass", ""), opacity
