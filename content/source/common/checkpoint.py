"""The checkpoint: a post that sinks under her, while its moon rises, and stays as long as she would come back here."""
import effects
from common.kit import *
from sheet import Clip

POST = """
    ....rqqqqqqqr...
    ..rqqqqqqqqqqqr.
    ..qpppppppppppn.
    ..nnnnnnnnnnnnn.
    ...qppppppppon..
    ...qpn1111npon..
    ...qp111111pon..
    ...qp111111pon..
    ...qp111111pon..
    ...qp111111pon..
    ...qpn1111npon..
    ...qppppppppon..
    ...qpnppppnpon..
    ...qppnnnnppon..
    ...qppppppppon..
    ...qpnnnnnnpon..
    ...qppppppppon..
    ...qppppppppon..
    ...qppnppnppon..
    ..qqqqqqqqqqqpn.
    ..qpppppppppppn.
    ..nnnnnnnnnnnnn."""
CANVAS, FLOOR = 80, 10  # the floor is 10 below the origin
HOLLOW, HANGS = 14, 37  # how high above the floor the moon is before and after
DEEP = 19               # only the post's top looks out


def disc(radius, high, x=0.0):
    dx, dy = field(CANVAS, CANVAS, CANVAS / 2 + x, CANVAS / 2 + FLOOR - high)
    return np.hypot(dx, dy) < radius


def post(depth, shift=0):
    return standing(art(POST)[:len(POST.split()) - depth], shift, FLOOR, CANVAS)


def full_moon(out, radius, high, halo=0):
    """Onto a picture. halo: 0 to 2 rings of light around it."""
    for ring in range(halo, 0, -1):
        out[disc(radius + 2.6 * ring, high) & (out == None)] = palette.PEARL[0 if ring == 2 else 1] + ("38", "58")[2 - ring]  # noqa: E711
    out[disc(radius, high)] = LETTERS["7"]
    out[disc(radius, high) & ~disc(radius, high + 1.2, -1.2)] = palette.PEARL[1]
    if radius > 5:
        y = CANVAS // 2 + FLOOR - high
        for dx, dy in ((-2, -2), (2, 1), (-1, 2)):
            out[y + dy, CANVAS // 2 + dx:CANVAS // 2 + dx + 2] = LETTERS["6"]
    return out


def sunk(mote=None, halo=2):
    """A faint beam leads from the post to the moon. mote: how far up it a spark is, 0 to 1."""
    out = post(DEEP)
    x, y = field(CANVAS, CANVAS, y=CANVAS / 2 + FLOOR)
    beam = (abs(x) < 4) & (y < -3) & (y > -HANGS) & (out == None)  # noqa: E711
    out[beam & (np.indices(out.shape).sum(0) % 2 == 0)] = palette.PEARL[1] + "50"
    out[beam & (abs(x) < 2)] = palette.PEARL[1] + "60"
    if mote is not None:
        out[CANVAS // 2 + FLOOR - 4 - round(mote * (HANGS - 12)), CANVAS // 2 + (-2 if mote * 8 % 2 < 1 else 1)] = LETTERS["7"]
    return full_moon(out, 5.6, HANGS, halo)


def sinking(frame):
    depth = min(frame, DEEP) - (frame == 20)  # it meets the floor at 1.53 s, and rebounds once
    out = post(depth, frame % 2 if 0 < frame < DEEP else 0)
    way = np.clip((frame - 5) / 15, 0, 1)
    way = way * way * (3 - 2 * way)
    high = (HOLLOW - min(frame, 5)) * (1 - way) + HANGS * way
    if frame < 5:  # it wakes in its hollow
        x, y = field(CANVAS, CANVAS, CANVAS / 2, CANVAS / 2 + FLOOR - high)
        out[moonlit(x, y, 3, (frame + 1) / 5)] = palette.PEARL[1] if frame < 2 else LETTERS["7"]
        return out
    return full_moon(out, 3 + 2.6 * way, round(high), int(frame > 12) + int(frame > 18))


def save_totem():
    carved = post(0)
    x, y = field(CANVAS, CANVAS, y=CANVAS / 2 + FLOOR - HOLLOW)
    carved[(np.hypot(x, y) < 3)] = LETTERS["o"]
    glint = carved.copy()
    glint[moonlit(x, y, 3, 0.25)] = palette.PEARL[0]
    bright = carved.copy()
    bright[moonlit(x, y, 3, 0.25)] = palette.PEARL[1]
    falling = [sinking(n) for n in range(24)]
    for picture, puff in zip(falling[18:], effects.floor_puffs(3, 2.3, 3.2, frames=8)):
        paste(picture, puff, CANVAS // 2 - 32, CANVAS // 2 - 32 + FLOOR)
    box = lambda depth: (-7, depth - 12, 7, 10)  # noqa: E731
    return {"idle": Clip([carved] * 5 + [glint, bright, glint], 4, True, box=box(0)),
            "sink": Clip(falling, 12.4, box=[box(min(n, DEEP) - (n == 20)) for n in range(24)]),
            "sunk": Clip([sunk(n / 12 if n < 12 else None) for n in range(18)], 6, True, box=box(DEEP))}


SHEETS = {"saveTotem": save_totem}
