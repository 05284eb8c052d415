"""Machines that stand in every place: floor buttons, the elevator, the wall that falls."""
import effects
from common.kit import *
from sheet import Clip

ROCK, MINT, DARK = palette.ROCK, palette.WATER, [palette.NIGHT[0], palette.NIGHT[1], palette.NIGHT[1], palette.NIGHT[2], palette.NIGHT[2]]


# Buttons --------------------------------------------------------------------------------------------------------------

def button(up, arrow="", lamp=MINT):
    """Its foot stands on the floor. up: 0 flush to 3. Over an elevator's button hangs an arrow that tells where it leads."""
    plate = art("""
        .rrrrrrrrrrrrrrrrrr.
        qpppppppppppppppppoo""")
    cap = art("""
        .777777777777.
        rqpwxyyyyxwppo
        qppwxxxxxxwpoo""", **dict(zip("wxy", lamp[1:4])))
    out = clear(20, 12)
    if up:
        paste(out, cap[:up], 3, 10 - up)
    if up == 3 and arrow:
        sign = art("""
            ..zz..
            .yyyy.
            yyyyyy""")
        paste(out, sign if arrow == "up" else sign[::-1], 7, 1)
    return paste(out, plate, 0, 10)


def pressing(dust, arrow="", name="button"):
    box = (-10, -5, 10, 0)
    def at(*ups, lamps=()):
        return [standing(button(up, arrow, DARK if up < 2 else MINT)) for up in ups]
    return {f"{name}_unpressed": Clip(at(1, 2, 3), 24, box=box), f"{name}_pressed": Clip(at(2, 1, 0), 24, box=box),
            f"{name}_pressedUnpressed": Clip(at(2, 1, 0, 0, 0, 0, 1, 2, 3), 18, box=box)} | dust


def floor_button():
    rising = [clear(SIZE, SIZE)] + [standing(button(up)) for up in (0, 0, 0, 1, 2, 3)]
    dust = effects.floor_puffs(7, 1.5, 1.7, effects.STONE_DUST, 8)
    return pressing({}) | {"button_appearing": Clip([over(a, b) for a, b in zip(dust, rising)] + rising[-1:], 14)}


def elevator_button():
    made = pressing({}, "up", "buttonUp") | pressing({}, "down", "buttonDown")
    del made["buttonDown_pressedUnpressed"]
    return effects.clips("elevatorButton") | made


# Elevator -------------------------------------------------------------------------------------------------------------

def platform():
    """A slab on a capital, 80 wide and 31 high, with a hollow for its moon."""
    w, h = 80, 31
    out = clear(w, h)
    x, y = field(w, h, y=0)
    half = np.where(y < 9, 40, np.maximum(15, 15 + 17 * np.clip(1 - (y - 9) / 15, 0, 1) ** 2.2))
    shape = abs(x) < half
    lit = x / half
    out[shape] = np.array([ROCK[4], ROCK[3], ROCK[3], ROCK[2], ROCK[1]], object)[np.clip(((lit + 1) * 2.5).astype(int), 0, 4)][shape]
    out[24:27, 24:56], out[24, 24:56], out[27, 25:55] = ROCK[2], ROCK[4], ROCK[0]
    out[:9] = np.array([palette.NIGHT[7], ROCK[5], ROCK[3], ROCK[3], ROCK[3], ROCK[3], ROCK[3], ROCK[2], ROCK[1]], object)[:, None]
    for left, right in ((5, 15), (18, 28), (52, 62), (65, 75)):  # sunk panels
        out[3:6, left:right], out[3, left:right], out[5, left + 1:right] = ROCK[0], ROCK[1], ROCK[2]
    out[1:7, 0], out[1:7, -1], out[1:7, -2] = ROCK[4], ROCK[1], ROCK[2]
    for row, cut in ((0, 1), (7, 1), (8, 2)):
        out[row, :cut] = out[row, -cut:] = None
    return out


def lamps(slab):
    """At both its ends, so that one sees it while it rests in the ground."""
    out = np.vstack([clear(slab.shape[1], 6), slab])
    for x in (2, slab.shape[1] - 8):
        paste(out, art("""
            .zzzz.
            zyyyyx
            zyyyxx
            ryyxxo
            rqqqpo
            .rqpo."""), x, 0)
    return out


def pillar(width=28, height=28):
    """A piece of the telescope below it, to be repeated."""
    x = np.arange(width)
    out = np.tile(np.array([ROCK[3], ROCK[4], ROCK[3], ROCK[3], ROCK[2], ROCK[2], ROCK[1]], object)[x * 7 // width], (height, 1))
    out[3:, :2] = out[3:, -2:] = None
    out[:3], out[0], out[3, 2:-2] = ROCK[2], ROCK[4], ROCK[0]
    out[0, :8], out[:3, -4:] = ROCK[5], ROCK[1]
    return out


def moon_eye(light, glow=0):
    """A moon in a dark hollow. light: 0 to 1, how much of it is lit. glow: rings around it."""
    x, y = field(SIZE, SIZE)
    r, out = np.hypot(x, y), clear(SIZE, SIZE)
    for ring in range(glow):
        out[(r < 9 + 2.5 * (glow - ring))] = MINT[3] + ("30", "48", "60")[min(2, ring)]
    out[r < 7], out[r < 6] = ROCK[1], palette.NIGHT[0]
    out[(r < 7) & (y > 3)] = ROCK[4]
    out[r < 6] = palette.NIGHT[0]
    out[r < 4.6] = ROCK[1]
    if light > 0:
        lit = moonlit(x, y, 4.6, light)
        out[lit] = MINT[4]
        out[lit & (x + y > 3)] = MINT[3]
    return out


def elevator():
    waxing = [moon_eye(light, glow) for light, glow in ((0, 0), (0.25, 0), (0.5, 1), (0.75, 1), (1, 2), (1, 3), (1, 2), (1, 1), (1, 2), (1, 3), (1, 2), (1, 1))]
    return effects.clips("elevator") | {
        "pillar": Clip([pillar()], 10, True), "icon_off": Clip([moon_eye(0)], 10, True), "icon_on": Clip([moon_eye(1)], 10, True),
        "icon_turnOn": Clip(waxing, 14, True), "icon_turnOff": Clip([moon_eye(light) for light in (1, 0.75, 0.5, 0.25, 0)], 12),
        "platform": Clip([standing(lamps(platform()), size=96)], 10, True, box=(-40, -31, 40, -22))}


# The falling wall -----------------------------------------------------------------------------------------------------

def wall(width=20, height=128):
    """A piece of it, to be repeated from its anchor on; a gap of usual size shows one moon."""
    out = clear(width, height)
    for y in range(height):
        course, row = divmod(y, 8)
        for x in range(width):
            joint = row == 7 or (x + course % 2 * 10) % 20 == 5
            out[y, x] = ROCK[1] if joint else ROCK[4] if row == 0 else ROCK[3] if x < 15 else ROCK[2]
        out[y, 0], out[y, -1] = ROCK[4], ROCK[1]
    x, y = field(width, height, y=36)
    r = np.hypot(x, y)
    out[r < 7], out[r < 5.6] = ROCK[1], ROCK[4]
    out[(r < 5.6) & (np.hypot(x - 2.4, y + 1.2) < 4.8)] = ROCK[2]
    return out


FOOT = """
    rrrrrrrrrrrrrrrrrrrrrrrr
    qppppppppppppppppppppooo
    qpnjnjnjnjnjnjnjnjnjnpoo
    qpnjnjnjnjnjnjnjnjnjnpoo
    nnnnnnnnnnnnnnnnnnnnnnnn"""
LINTEL = """
    .rrrrrrrrrrrrrrrrrrrrrrrrrr.
    rqqqqqqqqqqqqqqqqqqqqqqqqqqp
    qpppppppppppppppppppppppppoo
    qpnnppppnnppppnnppppnnpppppo
    qppppppppppppppppppppppppooo
    .nnnnnnnnnnnnnnnnnnnnnnnnnn."""


def falling_wall():
    """Its foot has lamps that glow before it falls, and while it does."""
    dark = art(FOOT, j=LETTERS["n"])
    return {"wall": Clip([wall()], 10, True), "lintel": Clip([art(LINTEL)], 10, True), "foot": Clip([dark], 10, True),
            "footWarning": Clip([art(FOOT, j=palette.FIRE[3]), art(FOOT, j=palette.FIRE[5])], 10, True)}


SHEETS = {"floorButton": floor_button, "elevatorButton": elevator_button, "elevator": elevator, "fallingWall": falling_wall}
