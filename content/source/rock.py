"""The rock of the kinds of endless floors. Each kind has its own, under the same numbers as all tiles of its place:
`tiles.py PLACE` draws a sheet for each of the KINDS in PLACE/rock.py.

Rock has an edge that one can stand on, a rim, and a heart: a picture that goes on for ever (rock_hearts.py). It stays
dark and low in contrast, so that nobody takes it for a way, a danger or a prize.
"""
from dataclasses import dataclass, field

import numpy as np

import tiles
from edges import Edges, deeper
from pixels import clear
from rock_hearts import CRACK, HEART, HIGH, RIM, RIM_SHINE, SHINE, SIDE, WIDE, courses

# Upper edges: how many of 8 pixels each of its lines has, from above
REACH = {"line": (8, 8, 8, 4), "turf": (8, 8, 5, 2), "drips": (8, 8, 5, 3)}


@dataclass
class Rock:
    shades: list  # from CRACK to GLOW; the last only where something glows in the heart
    edge: list  # the upper edge, its four lines from above
    under: str  # the lower edge
    heart: np.ndarray  # a shade for each pixel (rock_hearts.py)
    top: str = "line"  # of REACH
    grain: str = "earth"  # or blocks, fibres, plates
    colors: dict = field(default_factory=dict)  # of what grows on it, and of ledges

    def draw(self):
        def natural(shape, n):
            return ground(shape, n, self)
        def built(shape, n):
            return ground(shape, n, self, is_built=True)
        s = self.shades
        tiles.redraw_rock(natural, natural, built)
        redraw_heart(s, self.heart)
        for corners in range(1, 16):
            tiles.redraw(f"ground deep {corners}", deeper(s[RIM], s[HEART], corners))
            if corners < 15:
                tiles.redraw(f"crust {corners}", crust(corners, s, self.grain in ("blocks", "plates")))
        for length in (1, 2, 4):
            for step in range(length):
                picture = slope(8 * step // length, 8 * (step + 1) // length, self)
                for kind in "slope", "rock slope":
                    tiles.redraw(f"{kind} right {length} {step}", picture)
                    tiles.redraw(f"{kind} left {length} {step}", picture[:, ::-1])
        for family in ("tuft", "moss", "vine", "roots", "ledge", "pebbles", "silver grass"):
            tiles.recolor(family, self.colors)


# Its edges ------------------------------------------------------------------------------------------------------------

def ground(shape, n, rock, is_built=False):
    """One tile. n is one of four ways to draw it."""
    s, edge, x = rock.shades, Edges(shape), np.arange(8)
    y8, x8 = np.mgrid[0:8, 0:8]
    tile = np.full((8, 8), s[RIM], object)
    kind = "blocks" if is_built else rock.grain
    if kind == "blocks":
        tile[7] = s[SHINE]
        if n % 2 == 0:
            tile[:, 7] = s[SHINE]
        tile[0, :7] = np.where(x[:7] % 3 == n % 3, s[RIM], s[RIM_SHINE] if is_built else s[RIM])
    elif kind == "fibres":
        tile[:, (n + 1) % 4], tile[2:7, (n + 5) % 8] = s[SHINE], s[RIM_SHINE] if n % 2 else s[SHINE]
    elif kind == "plates":
        tile[:, 0 if n % 2 else 7] = s[SHINE]
        tile[3, 3 + n % 2] = s[RIM_SHINE]
    else:
        wave = np.round(1.3 * np.sin(y8 * np.pi / 2 + n) * np.cos(x8 * np.pi / 4 + n)).astype(int)
        tile[edge.near + wave > 6] = s[SHINE]
        tile[(edge.near + wave == 3)] = s[RIM_SHINE]
    side = np.minimum(edge.left, edge.right)
    tile[side == 2], tile[side == 1] = s[RIM_SHINE], s[SIDE]
    tile[edge.down == 2], tile[edge.down == 1] = s[SHINE], rock.under
    north, east, south, west, *_ = shape
    for depth in (4, 3, 2, 1):
        order = x if rock.top == "drips" else x * 5
        tile[(edge.up == depth) & ((order + n * 3) % 8 < REACH[rock.top][depth - 1])] = rock.edge[depth - 1]
    if not north:
        if rock.top == "turf":
            tile[0, (n * 3 + 1) % 8] = rock.edge[1]
        for open_side, column in ((not west, 0), (not east, 7)):
            if open_side:
                tile[0, column] = rock.edge[1]
                if rock.top != "line":
                    tile[1:4, column] = rock.edge[1], rock.edge[2], rock.edge[2]
    return tile


def crust(corners, shades, is_built):
    """It ends over the heart in clods, or where built stone ends, in a straight joint."""
    if not is_built:
        return deeper(shades[RIM], None, corners)
    quarters = np.array([[corners & 1, corners & 2], [corners & 4, corners & 8]]) == 0
    body = quarters.repeat(4, 0).repeat(4, 1)
    tile = np.where(body, shades[RIM], None).astype(object)
    tile[~body & np.roll(body, 1, 0) & (np.arange(8) == 4)[:, None]] = shades[CRACK]
    return tile


def slope(low, high, rock):
    """It rises to the right, from low to high pixels above the tile's lower edge."""
    tile, s = clear(8, 8), rock.shades
    for x in range(8):
        top = 8 - round(low + (high - low) * (x + 0.5) / 8 + 0.01)
        colors = [*rock.edge[:3], rock.edge[3] if x % 4 < 2 else s[RIM], *[s[RIM]] * 4]
        for y in range(max(0, top), 8):
            tile[y, x] = colors[y - top]
    return tile


# The sheet ------------------------------------------------------------------------------------------------------------

def add_heart(shades, heart=courses()):
    """At the end of a place's sheet. The shafts between floors have it, too: its courses go on from piece to piece."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + HIGH // 8)
    tiles.add_block(first, "ground heart", np.array(shades, object)[heart], tiles.SOLID)


def add_crust(color):
    """Rims that lie over hearts."""
    first = tiles.ROWS * tiles.COLUMNS
    tiles.grow(tiles.ROWS + 1)
    for corners in range(1, 15):
        tiles.add(first + corners, f"crust {corners}", deeper(color, None, corners))


def redraw_heart(shades, heart):
    picture = np.array(shades, object)[heart]
    for j in range(HIGH // 8):
        for i in range(WIDE // 8):
            tiles.redraw(f"ground heart {i},{j}", picture[8 * j:8 * j + 8, 8 * i:8 * i + 8])
