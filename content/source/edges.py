"""How a tile of ground lies among its neighbours: where its edges are, and where its heart begins."""
import numpy as np


def surroundings(shape):
    """Which pixels of a tile and its eight neighbours are stone. The tile begins at 8, 8."""
    north, east, south, west, northeast, southeast, southwest, northwest = shape
    cells = np.array([[northwest, north, northeast], [west, True, east], [southwest, south, southeast]])
    return np.repeat(np.repeat(cells, 8, 0), 8, 1)


class Edges:
    """How many pixels of stone lie between each pixel of a tile and the air, by direction; 9 where there is none."""

    def __init__(self, shape):
        stone = surroundings(shape)
        look = lambda dy, dx: np.array([[next((n for n in range(1, 9) if not stone[y + dy * n, x + dx * n]), 9)  # noqa: E731
                                         for x in range(8, 16)] for y in range(8, 16)])
        self.up, self.down, self.left, self.right = look(-1, 0), look(1, 0), look(0, -1), look(0, 1)
        air = np.argwhere(~stone)
        y, x = np.mgrid[8:16, 8:16]
        self.near = np.full((8, 8), 9) if not len(air) else np.min(
            [np.hypot(y - j, x - i) for j, i in air], axis=0).round().astype(int)


def deeper(outer, inner, corners, seed=0):
    """Rock that grows darker towards some of its corners: 1 upper left, 2 upper right, 4 lower left, 8 lower right."""
    y, x = np.mgrid[0.5:8, 0.5:8] / 8
    dark = sum(w for bit, w in enumerate([(1 - x) * (1 - y), x * (1 - y), (1 - x) * y, x * y]) if corners >> bit & 1)
    bow = np.abs(np.sin(np.arange(0.5, 8) * np.pi / 8)) * 0.3 - 0.15
    uneven = np.roll(bow, seed)[None, :] * (corners in (3, 12)) + np.roll(bow, seed)[:, None] * (corners in (5, 10))
    return np.where(dark + uneven > 0.5, inner, outer).astype(object)
