"""The sign that counts the endless floors: a tablet on two chains, and the figures on it."""
from common.kit import *
from sheet import Clip

ROCK = palette.ROCK
DIGITS = [["".join(row.split()[n]) for row in """
    .**. ..*. .**. ***. *..* **** .**. **** .**. .**.
    *..* .**. *..* ...* *..* *... *... ...* *..* *..*
    *..* ..*. ...* .**. *..* ***. ***. ..*. .**. *..*
    *..* ..*. ..*. ...* **** ...* *..* ..*. *..* .***
    *..* ..*. .*.. ...* ...* ...* *..* .*.. *..* ...*
    .**. .*** **** ***. ...* ***. .**. .*.. .**. .**.""".strip().splitlines()] for n in range(10)]


def figure(n, width=2):
    """12 pixels high; its lower half lies in the shade."""
    out = np.repeat(np.repeat(art("\n".join(DIGITS[n])), 2, 0), width, 1)
    out[8:][out[8:] != None] = palette.PEARL[1]  # noqa: E711 (elementwise)
    return out


def board(lit=False):
    out = clear(SIZE, SIZE)
    for x in (22, 42):
        for y in range(20):
            out[y, x + y // 2 % 2] = ROCK[4] if y % 2 else ROCK[2]
    top = art("""
        ...rrrrrrrrrrrrrrrrrrrrrr...
        .rrqqqqqqqqqqqqqqqqqqqqqqpp.
        rqqppppppppppppppppppppppppo""")
    middle = art("rqp" + 22 * "g" + "ppo", g=palette.WATER[0] if lit else palette.NIGHT[1])
    bottom = art("""
        rqppppppppppppppppppppppppoo
        .qppooooooooooooooooooooooo.
        ...nnnnnnnnnnnnnnnnnnnnnn...""")
    return paste(out, np.concatenate([top, *[middle] * 14, bottom]), 18, 20)


def glass(out, picture, dx=0):
    """In the middle of the tablet."""
    return paste(out, picture, SIZE // 2 + dx - picture.shape[1] // 2, 30 - picture.shape[0] // 2)


def rolling(step):
    """Figures run past, one above the other."""
    out = board()
    strip = np.concatenate([np.pad(swapped(figure(n), {WHITE: palette.PEARL[0], palette.PEARL[1]: palette.PEARL[0]}), ((1, 1), (0, 0)), constant_values=None)
                            for n in (3, 8, 6)])
    for n, x in enumerate((-6, 6)):
        top = (step * 5 + n * 7) % 28
        glass(out, strip[top:top + 14], x)
    return out


def chest():
    out = board(True)
    return glass(out, art("""
        .zzzzzzzzzzzz.
        zyyyyyyyyyyyyx
        zyyyyyyyyyyyyx
        xxxxx****xxxxx
        zyyyy*ww*yyyyx
        zyyyy****yyyyx
        zyyyyyyyyyyyyx
        .xxxxxxxxxxxx.""", z=palette.HONEY[2], y=palette.HONEY[1], x=palette.HONEY[0], w=palette.PEARL[0]))


def frame():
    return {"frameIdle": Clip([board()], 1), "frameRolling": Clip([rolling(n) for n in range(6)], 14, loop=True),
            "frameChest": Clip([chest()], 1)}


SHEETS = {
    "floorNumber": frame,
    "floorNumberNarrow": lambda: {str(n): figure(n) for n in range(10)},
    "floorNumberWide": lambda: {str(n): figure(n, 3) for n in range(10)},
}
