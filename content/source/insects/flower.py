"""The flower that throws her: an amber cushion in pale petals. It stands, it walks on its roots, and it flies with two leaves.

The ground is 14 pixels below its origin.
"""
from common.bodies import GOLD, Body
from common.kit import *
from effects import Twinkle, film
from sheet import Clip

MOSS, NIGHT, STONE = palette.MOSS, palette.NIGHT, palette.STONE
FLOOR = 14
SIDE = """
    .222.....
    27772....
    277772...
    2777772..
    26777772.
    .26677772
    .25667777
    ..2566677
    ...225566
    .....2222"""
FRONT = """
    .2222222.
    277777772
    277777762
    267777662
    266776652
    .2666552.
    ..25552..
    ...222..."""
HEART = """
    ....HHHHHHHHHH....
    ..HHllllllllllHH..
    .HlllkllllkllllkH.
    HllllllllllllkllkH
    HklllkllkllllllkkH
    HkkllllllkllkkkkJH
    .HkkkkkkkkkkkkJJH.
    ..HHJJJJJJJJJJHH..
    ....HHHHHHHHHH...."""
DUSK = {NIGHT[7]: NIGHT[6], NIGHT[6]: NIGHT[5], NIGHT[5]: NIGHT[4]}


def flower(tall=17.0, spread=0, bend=0.0, step=None, beat=None, glow=0):
    """tall: its stem. spread: 1 pressed flat, -1 its petals hang. step: 0 to 1 of its walk; beat: of its flight, -1 to 1. glow: its heart is charged."""
    b = Body(SIZE, SIZE)
    cx, floor = 32, 32 + FLOOR
    root = floor if beat is None else floor - 5
    if step is None and beat is None:
        for side in (-1, 1):
            leaf = b.limb(cx + side, floor - 2, cx + 9 * side, floor - 6 + 3 * (spread > 0), 1.2, 1.6, MOSS[2])
            b.picture[leaf & ~np.roll(leaf, 1, 0)] = MOSS[4]
    elif step is not None:  # three roots that take turns
        for n, x in enumerate((-5, 0, 5)):
            phase = math.tau * (step + n / 3)
            b.limb(cx, floor - 6, cx + x * 0.7, floor - 4, 1.2, 1, MOSS[2])
            b.limb(cx + x * 0.7, floor - 4, cx + x + 2 * math.sin(phase), floor - 0.9 - 2 * max(0, math.cos(phase)), 1, 0.7, MOSS[1])
        root = floor - 5
    else:
        for side in (-1, 1):
            leaf = b.limb(cx, root - 5, cx + 8 * side, root - 7 + 4 * beat, 0.9, 2.4) | b.limb(cx + 8 * side, root - 7 + 4 * beat, cx + 14 * side, root - 6 + 7 * beat, 2.4, 0.6)
            b.picture[leaf], b.picture[leaf & ~np.roll(leaf, 1, 0)] = MOSS[2], MOSS[4]
    top = floor - tall
    b.limb(cx, root, cx + bend, (root + top) / 2, 1.3, 1.2, MOSS[2])
    b.limb(cx + bend, (root + top) / 2, cx, top, 1.2, 1.2, MOSS[2])
    b.limb(cx - 0.6, root, cx - 0.6 + bend, (root + top) / 2, 0.5, 0.5, MOSS[3])
    b.outline(MOSS[0])
    side, front, heart = art(SIDE), art(FRONT), art(HEART)
    y, (out, up) = round(top), {0: (14, 8), 1: (17, 9), -1: (12, 3)}[spread]
    if spread < 0:
        side, heart = side[::-1], heart[:, 1:-1]
    if spread > 0:
        heart = np.delete(heart, 4, 0)
    if glow:
        heart = swapped(heart, {GOLD[3]: GOLD[4], GOLD[2]: GOLD[3]} | ({GOLD[4]: WHITE} if glow > 1 else {}))
    for way in (-1, 1):
        paste(b.picture, swapped(front, DUSK), cx - 4 + way * 7, y - 3)
    paste(b.picture, side, cx - out, y - up)
    paste(b.picture, side[:, ::-1], cx + out - 9, y - up)
    paste(b.picture, heart, cx - heart.shape[1] // 2, y - 9 + 2 * (spread > 0) - 2 * (spread < 0))
    for way in (-1, 1):
        paste(b.picture, swapped(front[2:], {NIGHT[7]: NIGHT[6]} if way > 0 else {}), cx - 4 + way * 5, y - 2 + (spread > 0))
    return paste(b.picture, front[1:], cx - 4, y - 2 + (spread > 0))


def bud(size=1.0, open_=0):
    """Before it opens, and after it has closed."""
    b, floor = Body(SIZE, SIZE), 32 + FLOOR
    for side in (-1, 1):
        leaf = b.limb(32 + side, floor - 2, 32 + 8 * side * size, floor - 2 - 3 * size, 1.2, 1.5, MOSS[2])
        b.picture[leaf & ~np.roll(leaf, 1, 0)] = MOSS[4]
    y = floor - 9 * size
    b.ball(32, y - 3.6 * size, 5.6 * size + open_, 6.6 * size, [NIGHT[2]])
    b.ball(32, y - 4 * size, 4.6 * size + open_, 5.8 * size, NIGHT[5:])
    if size > 0.6:
        b.ball(32, y - 8.4 * size, 3.2 * size + open_, 2.8 * size, [GOLD[0]])
        b.ball(32, y - 8.4 * size, 2.5 * size + open_, 2.2 * size, GOLD[2:])
    b.ball(32, y, 5.2 * size, 3.6 * size, MOSS[1:4])
    return b.picture


def flowers():
    box, low = (-9, -12, 9, FLOOR), (-9, -4, 9, FLOOR)
    clips = {}
    for fly in ("", "Fly"):
        def at(tall=17.0, n=0, **look):
            return flower(tall, beat=(-0.6, 0.2, 0.8, 0.2)[n % 4], **look) if fly else flower(tall, **look)  # noqa: B023
        down = [at(tall, n, spread=int(tall < 13), bend=bend) for n, (tall, bend) in enumerate(((14, 0), (11, 1), (9, 2), (9.6, 2), (9, 2)))]
        gather = [at(9 + n % 2 * 0.6, n, spread=1, bend=2, glow=1 + n % 2) for n in range(5)]
        sparks = film(8, [Twinkle(x, 8 - y, 3, GOLD[:0:-1], start=s, life=5) for x, y, s in ((-14, 0, 0), (13, 2, 1), (-9, -10, 2), (10, -9, 2), (0, -16, 1))])
        high = [over(at(tall, n, spread=-1 if tall > 20 else 0, glow=tall > 24), sparks[n]) for n, tall in enumerate((20, 27, 29, 27, 23, 19, 15, 17))]
        soft = [at(tall, n) for n, tall in enumerate((16, 21, 22, 19, 16, 17))]
        grow = [bud(s) for s in (0.3, 0.6, 0.9, 1.05, 1)] + [bud(1, 1), bud(1.05, 2)] + [at(tall, n, spread=1 if tall < 12 else 0) for n, tall in enumerate((9, 15, 19, 17))]
        wilt = [white(at()), at(9, spread=1, bend=2)] + [np.roll(at(tall, spread=-1, bend=bend), 0, 0) for tall, bend in ((15, 2), (13, 4), (10, 6))] + [bud(0.8), bud(0.5), bud(0.25)]
        clips |= {f"bounceCharge{fly}": Clip(down + gather, 20, box=low), f"bounceHigh{fly}": Clip(high, 18, box=box), f"bounceLow{fly}": Clip(soft, 16, box=box),
                  f"die{fly}": Clip(wilt, 12, box=box), f"appear{fly}": Clip(grow, 14, box=box), f"disappear{fly}": Clip(grow[::-1] + [clear(SIZE, SIZE)], 16, box=box)}
    return clips | {
        "idle": Clip([flower(17 + 0.8 * math.sin(math.tau * n / 10), bend=math.sin(math.tau * n / 10)) for n in range(10)], 8, True, box=box),
        "walk": Clip([flower(18 + (n % 4 < 2), step=n / 8, bend=math.sin(math.tau * n / 8)) for n in range(8)], 12, True, box=box),
        "fly": Clip([np.roll(flower(17, beat=math.sin(math.tau * n / 8)), round(math.cos(math.tau * n / 8)), 0) for n in range(8)], 16, True, box=box)}


SHEETS = {"bouncyFlower": flowers}
