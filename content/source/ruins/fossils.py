"""Shells and bones as large as a house, in the rock below the ways: the finds of a child at the beach."""
from common.kit import *

LIGHT, SHADE = palette.ROCK[2], palette.ROCK[0]


def relief(*lines, body=None):
    """Lines that stand out of the rock, lit from the upper left. body: what lies a little deeper."""
    raised = np.any(lines, axis=0)
    out = np.full(raised.shape, None, object)
    if body is not None:
        out[np.roll(np.roll(body, 1, 0), 1, 1) & ~body] = SHADE
        out[body] = "#1d1e36"
    out[np.roll(np.roll(raised, 1, 0), 1, 1) & ~raised] = SHADE
    out[raised] = LIGHT
    return out


def nautilus(size=80, growth=0.62, whorls=4.1):
    x, y = field(size, size, size * 0.54, size * 0.47)
    away, angle = np.hypot(x, y) + 0.01, np.arctan2(y, x) / math.tau
    turns = np.log(away / 2.2) / growth - angle  # whole numbers along its wall
    whorl, within = np.floor(turns), turns % 1
    inside = (turns < whorls) & (away > 2.2)
    walls = inside & ((within * away * growth < 1.5) | ((whorls - turns) * away * growth < 1.5))
    chamber = abs(((whorl + angle) * 12 + within * 1.5) % 1 - 0.5)
    chambers = inside & (chamber * away < 2.6) & (whorl + angle < whorls - 0.9) & (whorl > 2)
    return relief(walls, chambers, body=inside)


def scallop(width=60, height=54):
    x, y = field(width, height, y=height - 8)
    away, angle = np.hypot(x, y), np.arctan2(-y, x)
    fan = abs(angle - math.pi / 2)
    rim = 42 * (1 - 0.22 * (fan / 1.35) ** 2) + 1.4 * abs(np.cos(angle * 11))
    shell = (fan < 1.3) & (away < rim) & (y < 0)
    ribs = shell & (abs((angle * 11 / math.pi) % 1 - 0.5) * away < 2.2) & (away > 9)
    rings = shell & ((abs(away - rim * 0.97) < 1) | (abs(away - rim * 0.66) < 0.6))
    ears = (abs(x) < 12) & (y > -5) & (y < 4) & (abs(x) + y * 0.8 < 13)
    return relief(ribs, rings, ears & (abs(y + 0.5) < 5) & ~((abs(x) < 10) & (y > -3) & (y < 2.5)), body=shell | ears)


def starfish(size=58):
    x, y = field(size, size, y=size * 0.53)
    angle = np.arctan2(y, x) + math.pi / 2 + 0.2
    arm = abs((angle / math.tau * 5 + 0.5) % 1 - 0.5) * math.tau / 5  # from the middle of the nearest arm
    away = np.hypot(x, y)
    along, across = away * np.cos(arm), away * np.sin(arm)
    body = (across < 7.4 * np.clip(1 - along / 29, 0, 1) ** 0.7) | (away < 8)
    near = grown(~body) & body
    dots = body & (across < 1.2) & (along % 4 < 2) & (along > 4)
    return relief(near, dots, body=body)


def urchin(size=36):
    x, y = field(size, size)
    away, angle = np.hypot(x, y * 1.1), np.arctan2(y, x)
    body = away < 16
    petals = (abs(abs((angle / math.tau * 5) % 1 - 0.5) * 10 - 1.1 * np.sin(np.clip(away - 3, 0, 9) / 9 * math.pi)) < 0.5) & (away > 3) & (away < 12)
    return relief(body & (away > 14.8), petals, away < 1.6, body=body)


def fish(width=124, height=46):
    x, y = field(width, height, 0)
    spine = 2.5 * np.sin(x / 19)
    back = (abs(y - spine) < 1.1) & (x > 22) & (x < 104)
    reach = 17 * np.sin(np.clip((x - 18) / 84, 0, 1) * math.pi) ** 0.7
    lean = x + abs(y - spine) * 0.45  # ribs lie back
    ribs = (lean % 5 < 1.4) & (abs(y - spine) < reach) & (x > 26) & (lean < 100)
    skull = np.hypot((x - 17) / 15, (y - 1 + (17 - x) * 0.05) / 11) < 1
    eye = np.hypot(x - 13, y + 3) < 3.4
    jaw = (abs(y - 4 - (17 - x) * 0.12) < 0.7) & (x < 16)
    face = skull & ~(np.hypot((x - 17) / 13.6, (y - 1) / 9.6) < 1) | (np.hypot(x - 13, y + 3) < 4.6) & ~eye
    tail = (x > 102) & (x < 122) & (abs(y - spine) < (x - 98) * 0.75) & (abs(((y - spine) / (x - 97 + 0.01) * 5) % 1 - 0.5) < 0.17 + 1.2 / (x - 96))
    return relief(back, ribs, face, jaw & skull, tail)


def whale(width=330, height=92):
    """So long that one walks along it for a while."""
    x, y = field(width, height, 0)
    spine = -14 + 7 * np.sin((x - 60) / 62)
    down = y - spine
    bones = (x > 92) & (x < 300)
    thick = 3.6 - (x - 92) / 90
    back = bones & (abs(down) < thick) & (x % 7 < 5)
    spurs = bones & (down < 0) & (down > -thick - 5 + (x - 92) / 60) & (x % 7 < 1.6)
    reach = 44 * np.clip(1 - ((x - 140) / 62) ** 2, 0, 1) ** 0.6
    lean = x - 9 * np.sin(np.clip(down / 44, 0, 1) * math.pi) + down * 0.25  # they bend round what it was
    ribs = (lean % 10 < 1.8) & (down > 3) & (down < reach) & (x > 96)
    top = np.hypot((x - 66) / 30, (y + 10) / 15) < 1
    snout = (x > 8) & (x < 70) & (abs(y + 4 - (x - 40) * 0.12 + 9 * ((x - 8) / 62 - 0.5) ** 2) < 1 + (x - 8) / 11)
    skull = top | snout
    eye = np.hypot(x - 74, y + 6) < 4.5
    inner = ~grown(~skull) & skull
    jaw = (x > 12) & (x < 86) & (abs(y - 4 - (x - 12) * 0.08 - 12 * np.sin((x - 12) / 74 * math.pi)) < 1.6)
    flipper = np.zeros_like(skull)
    for n in range(4):
        along, across = (x - 112) * 0.5 + (y - 22) * 0.87, (y - 22) * 0.5 - (x - 112) * 0.87
        flipper |= (abs(across - (n - 1.5) * (1.5 + along * 0.12)) < 0.9) & (along > 0) & (along < 24 - 3 * abs(n - 1)) & (along % 8 < 6.6)
    fluke = (x > 296) & (x < 326) & (abs(abs(down) - (x - 296) * 0.62) < 1.8)
    return relief(back, spurs, ribs, skull & ~inner, grown(eye) & ~eye, jaw, flipper, fluke)


SHEETS = {"fossils": lambda: {"whale": whale(), "nautilus": nautilus(), "scallop": scallop(), "starfish": starfish(), "urchin": urchin(), "fish": fish()}}
