"""The picture blocks: each shows in a few pixels what its word does."""
import math

import numpy as np

from common.kit import WHITE, art, clear, field, over, paste, swapped
from heroine_icons import sign
from palette import FIRE, HEROINE_WHITE, HEROINE_RED, HEROINE_SKIN, NIGHT, PEARL, ROCK, STONE, VIOLET, WATER
from pixels import rimmed
from sheet import Clip

INK, PAPER, DEEP = NIGHT[0], "#1a2244", "#10152c"
WOOD = STONE[1:6]
LAMPS = {"off": ("#2f3a63", "#3c4a78"), "on": (NIGHT[7], WHITE), "green": (WATER[3], WATER[4]), "red": (FIRE[3], FIRE[5])}
SAND = STONE[5]
SIZE = 20  # of a block, with its frame


def block(picture=None, wood=WOOD, paper=(DEEP, PAPER)):
    """A wooden frame round night-blue paper, 16 by 16."""
    out = clear(SIZE, SIZE)
    out[:] = wood[3]
    out[0], out[:, 0], out[-1], out[:, -1] = wood[4], wood[4], wood[1], wood[1]
    out[-2, 1:-1] = out[1:-1, -2] = wood[2]
    out[2:18, 2:18], out[2, 2:18] = paper[1], paper[0]
    for y, x in ((0, 0), (0, -1), (-1, 0), (-1, -1)):
        out[y, x] = None
    return out if picture is None else paste(out, picture, 2, 2)


def page(picture, x=None, y=0):
    """In the middle of the paper, or moved down by y."""
    h, w = picture.shape
    return paste(clear(16, 16), picture, 8 - w // 2 if x is None else x, 8 - h // 2 + y)


# What it is about -----------------------------------------------------------------------------------------------------

def pearl(size=11):
    x, y = field(size, size)
    r, out = size / 2, clear(size, size)
    body = np.hypot(x, y) < r
    out[body], out[body & (x + y > r * 0.6)], out[body & (x + y < -r * 0.05)] = PEARL[1], PEARL[0], NIGHT[7]
    out[body & (np.hypot(x + r * 0.35, y + r * 0.35) < r * 0.4)] = WHITE
    return out


SKULL = art("""
    t..........t
    sts.tttt.sts
    .ss777777ss.
    .7**777777t.
    7*711771177t
    771117711177
    77111771117t
    .7777117777.
    ..77777777..
    ..71717171..""")


def hourglass(sand):
    """sand: 0 to 1, how much of it has run."""
    out = art("""
        .rrrrrrrrrr.
        .qqqqqqqqqq.
        ..7......6..
        ..7......6..
        ..7......6..
        ...7....6...
        ....7..6....
        .....76.....
        ....7..6....
        ...7....6...
        ..7......6..
        ..7......6..
        ..7......6..
        .rrrrrrrrrr.
        .qqqqqqqqqq.""")
    for k, (y, a, b) in enumerate(((2, 3, 9), (3, 3, 9), (4, 3, 9), (5, 4, 8), (6, 5, 7))):
        if k >= sand * 5:
            out[y, a:b] = SAND
    for k, (y, a, b) in enumerate(((12, 3, 9), (11, 3, 9), (10, 4, 8), (9, 5, 7))):
        if k < sand * 4:
            out[y, a:b] = SAND
    if sand < 1:
        out[7:13, 5] = np.where(out[7:13, 5] == None, SAND, out[7:13, 5])  # noqa: E711 (elementwise)
    return out


def bed(step):
    """She sleeps in it. step: 0 to 3, of the dream that rises."""
    out = art("""
        ................
        ................
        ................
        ................
        ................
        ................
        ................
        r...............
        r..QR...........
        r.QQQQ7666......
        r7QQBB77777666..
        r77BB7tttttttt7r
        rtttttssttssttsr
        rqqqqqqqqqqqqqqr
        rooooooooooooooo
        r..............r""", Q=HEROINE_RED[1], R=HEROINE_RED[2], B=HEROINE_SKIN[1])
    for n, z in enumerate(("***\n.*.\n***", "****\n..*.\n.*..\n****")):
        if step > n:
            paste(out, art(z), 7 + 4 * n, 5 - 5 * n)
    return out


# What she gets, or has to mind ----------------------------------------------------------------------------------------

def magnet(step):
    """Pearls fly up to it. step: 0 to 5."""
    out = paste(clear(16, 16), sign("magnet"), 2, 0)
    small = art("""
        *7
        7t""")
    for x, way in ((4, 0), (9, 3)):
        paste(out, small, x, 15 - (step + way) % 6)
    return out


def spiky():
    """Wood that has grown thorns."""
    out = clear(16, 16)
    for _ in range(4):
        for x in (4, 8):
            for n, (a, b) in enumerate(((0, 4), (0, 3), (1, 3), (1, 2))):
                out[3 - n, x + a:x + b], out[3 - n, x + a:x + (a + b + 1) // 2] = VIOLET[3], WHITE
        out = np.rot90(out).copy()
    out[4:12, 4:12], out[5:11, 5:11], out[7:9, 7:9] = WOOD[2], VIOLET[0], VIOLET[4]
    return out


def rising(picture, step, steps=8, gap=4):
    """It leaves through the top, and comes again from below."""
    height = picture.shape[0] + gap
    up = height * step // steps
    return over(page(picture, y=-up), page(picture, y=height - up))


def her(squash=False):
    """As small as she can be."""
    return art("""
        ...RR..
        ..RQQ..
        .QQQQQ.
        .QB0B0.
        .QCCCQ.
        ..C.C..""" if not squash else """
        .......
        .......
        ..RRQ..
        .QQQQQ.
        .QB0B0.
        QQCCCCQ""", Q=HEROINE_RED[1], R=HEROINE_RED[2], B=HEROINE_SKIN[1], C=HEROINE_WHITE[2])


def bounce(step):
    """She hops on a bubble, through which one sees. step: 0 to 7."""
    down, out = step in (0, 7), clear(16, 16)
    x, y = field(16, 16, 8, 12)
    away = np.hypot(x * (0.85 if down else 1), y)
    inside, rim = away < 4.3, (away < 4.3) & (away > 3.2)
    out[inside], out[rim], out[rim & (y < -1)] = "#1d3a5c", WATER[3], FIRE[4]
    out[10, 6], out[13, 9] = WHITE, WATER[3]
    return paste(out, her(down), 5, 3 if down else 1 - round(2 * math.sin(math.pi * step / 7)))


def bouncy_boot(step):
    """It bounces off the golden thorns of a block that hurts elsewhere. step: 0 to 7."""
    thorns = art("""
        ...F....F....F..
        ..FFG..FFG..FFG.
        ..FFG..FFG..FFG.
        .VVVVVVVVVVVVVV.
        *VDDDDDDDDDDDDV*""", F=FIRE[5], G=FIRE[3], V=VIOLET[3], D=VIOLET[0])
    boot = sign("bootsBouncy")[1:10]  # with half its spring
    return paste(paste(clear(16, 16), thorns, 0, 11), boot, 2, 2 - round(3 * math.sin(math.pi * step / 7)))


def floaty_boot(step):
    """It rises and sinks on its wing. step: 0 to 3."""
    out = paste(clear(16, 16), sign("bootsFloaty"), 1, 2 + (0, 1, 2, 1)[step])
    out[14 + step % 2, 5:15:3] = WATER[3]
    return out


# What to do with it stands below: her hand takes it, crossed thorns say leave it ---------------------------------------

HANDS = [art(text) for text in ("""
    ......00.00.......
    .....077077000....
    ..00.0770770770...
    .0770077077077000.
    .0770077077077077.
    .0777777777777077.
    ..077777777777777.
    ...07777777777760.
    ....077777777660..
    .....0666666660...""", """
    ..................
    ..................
    ..00..00.00.00....
    .07700770770770000
    .07770770770770770
    ..0777777777777770
    ..0777777777777760
    ...077777777777660
    ....0777777777660.
    .....06666666660..""")]


def take(closed):
    """Hers: open, or closed around it."""
    hand = swapped(HANDS[closed], {NIGHT[7]: HEROINE_SKIN[1], NIGHT[6]: HEROINE_SKIN[0]})
    return paste(clear(SIZE, SIZE), hand, 1, 12)


THORNS = [art(text) for text in ("""
    77........
    Y77.......
    .Y77......
    ..Y77.....
    ...Y77....
    ....Y77...
    .....Y77..
    ......Y77.
    .......Y77""", """
    77......7Y
    Y77....7YY
    .Y77..7YY.
    ..Y777YY..
    ...Y77Y...
    ..77Y77...
    .7YY.Y77..
    7YY...Y77.
    YY.....Y77""")]


def leave(strokes=2):
    out = clear(SIZE, SIZE)
    out[2:18, 2:18] = ROCK[0] + "38"
    return paste(out, rimmed(THORNS[strokes - 1]), 4, 10)


# All of them ----------------------------------------------------------------------------------------------------------

def frames(draw, steps, rate=8):
    return Clip([block(draw(step)) for step in range(steps)], rate, loop=True)


PICTURES = {
    "pearl": lambda: Clip([block(page(pearl(), y=-3))]), "skull": lambda: Clip([block(page(SKULL, y=-3))]),
    "hourglass": lambda: frames(lambda n: page(hourglass(min(1, n / 8))), 11, 5), "magnet": lambda: frames(magnet, 6),
    "spikeBlock": lambda: frames(lambda n: rising(spiky(), (n + 4) % 8), 8, 5), "bouncyBubble": lambda: frames(lambda n: bounce((n + 4) % 8), 8, 11),
    "bootsBouncy": lambda: frames(bouncy_boot, 8, 11), "bootsFloaty": lambda: frames(floaty_boot, 4)}
