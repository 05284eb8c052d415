"""What she collects: pearls, gems, skulls, the lucky cat, chests and red coins.

All have the same ten clips, so a new kind is a picture and a row in LOOKS.
"""
import math
import random

import effects
from common.kit import *
from effects import GLITTER, Twinkle, film
from heroine_effects import Spark
from sheet import Clip

BLUE = (palette.WATER[0], palette.PEARL[0], palette.PEARL[1])
RED = palette.HEROINE_RED


# Pictures -----------------------------------------------------------------------------------------------------------

def pearl():
    return art("""
        .777t.
        7**77t
        7*777t
        7777ts
        t77tts
        .ttss.""")


def rimmed_pearl():
    """Its shade sets it off from pale walls; on dark ones nobody sees it."""
    made = clips(pearl())
    made["idle"].pictures = [outlined(picture, "#141a34a0") for picture in made["idle"].pictures]
    return made


def great_pearl(heart):
    """Its heart shines through."""
    dark, middle, light = heart
    return art("""
        ...7777...
        .77**777t.
        .7**ll77t.
        7**llooott
        7*lloooots
        77loooo@ts
        777ooo@tts
        .777@@tts.
        .t777ttss.
        ...ttss...""", **{"l": light, "o": middle, "@": dark})


def gem(size):
    """Cut stones, 6 to 13 pixels wide."""
    return art(("""
        .**7t.
        **77ts
        .*7ts.
        ..ts..""", """
        .*777t.
        **77tts
        .*7tts.
        ..7ts..
        ...s...""", """
        .vvvvvvv.
        v**777ttv
        *77**7tss
        v*77ttssv
        .v*7tssv.
        ..v*tsv..
        ...vsv...""", """
        ..vvvvvvv..
        .v***777tv.
        v**77777tsv
        *777**ttsss
        v*777tttssv
        .v*77ttssv.
        ..v*7tssv..
        ...v*tsv...
        ....vsv....""", """
        ..vvvvvvvvv..
        .v***777tttv.
        v***77777ttsv
        v*777777tttsv
        *77777**ttsss
        v**7777tttssv
        .v*777tttssv.
        ..v*77ttssv..
        ...v*7tssv...
        ....v*tsv....
        .....vsv.....""")[size])


def crystal():
    """Three shards on one foot."""
    return art("""
        ......vv......
        .....v*7v.....
        ....v*77tv....
        ....v*77tv....
        .vv.v*77tv.vv.
        v*tvv*77tvv*tv
        v*7tv*77tv*7tv
        v*7tv*77tv*7sv
        v*7tv*77tv*7sv
        vv*7t*77t*7tsv
        .v*7t*77t*7sv.
        .vv*7t77s*tsv.
        ..vssttsstssv.
        ...vvvvvvvvv..""")


def diamond():
    """The largest of cut stones."""
    return art("""
        ...vvvvvvvvvvv...
        ..v***77777tttv..
        .v**7v77777vttsv.
        v**7tv*777tvttssv
        vvvvvvvvvvvvvvvvv
        v**7tt*7777tssssv
        .v*7tt**777tsssv.
        ..v*7t**77ttssv..
        ...v7tt*77tssv...
        ....vtt*77tsv....
        .....vt*7tsv.....
        ......v77sv......
        .......vtv.......
        ........v........""")


def skull():
    """The jester: a white skull that laughs under a cap with bells."""
    return art("""
        .7..........7.
        7*7........7*7
        .tst......tst.
        .vsstt..ttssv.
        ..sssttttsssv.
        ..vssttttssv..
        .t7777777777t.
        .7**77777777t.
        7**7117711777t
        7*711117111177
        77711117111177
        .777117711777.
        ..7777117777..
        ..7177777717..
        ...71717171...
        ....7777tt....""")


def lucky_cat(paw):
    """A porcelain cat that waves: 0 down, 1, 2 up."""
    body = art("""
        ..v.....v.....
        .v*v...v7v....
        .v*7vvv77v....
        .v**77777tv...
        v**1777177tv..
        v*17717717tv..
        v*77711777tv..
        .v777777ttv...
        .vssstssssv...
        v*77t*tttttv..
        v*7ttttt7ttv..
        v*77ttt777tsv.
        v*777777777sv.
        v*777777777sv.
        v7777vv777tsv.
        .vtttvvttssv..
        ..vvvv.vvvv...""")
    arm = art(("""
        .vvv...
        7**7vv.
        777**7v
        .vtt77v
        ...vvv.""", """
        ...vvv.
        .vv**7v
        7**777v
        777ttv.
        .vvvv..""", """
        .vvv.
        v**7v
        v*77v
        vstsv
        v*77v
        v*7tv
        *77tv
        777v.
        7tv..""")[paw])
    x, y = ((9, 9), (9, 7), (11, 2))[paw]
    return paste(paste(clear(18, 18), body, 0, 1), arm, x, y)


def coin(turn, empty=False):
    """Silver, with a heart in her red, for it tells of her. turn: 0 to 1 around. Empty, only its ring is left."""
    size = 18
    across = math.cos(2 * math.pi * turn)
    wide = max(abs(across), 0.16)
    x, y = field(size, size)
    rim = 1.5 * math.sin(2 * math.pi * turn)  # its thickness shows on one side
    out = clear(size, size)
    def disc(radius, shift=0.0):
        return np.hypot((x - shift) / wide, y) < radius
    if empty:
        ring = disc(8) & ~disc(6.4) if wide > 0.3 else disc(8)
        dashes = np.floor(np.arctan2(y, x / wide) / math.tau * 16) % 2 == 0
        out[ring & dashes] = LETTERS["q"]
        return out
    out[grown(disc(7.9, rim) | disc(7.9, -rim * 0.2))] = LETTERS["v"]
    out[disc(7.9, rim)] = palette.PEARL[0]
    out[disc(7.9, -rim * 0.2)] = LETTERS["6"]
    light = x + y
    out[disc(7.9, -rim * 0.2) & (light < -3)] = WHITE
    out[disc(7.9, -rim * 0.2) & (light > 6)] = palette.PEARL[0]
    if wide > 0.3:
        out[disc(5.7)] = RED[0]
        out[disc(5.3) & (light < 5)] = RED[1]
        out[disc(5.3) & (light < -6)] = RED[2]
        facing = 1 if across > 0 else -1
        out[disc(4.3) & (np.hypot((x - 1.9 * facing * wide) / wide, y + 0.9) > 3.5)] = palette.HEROINE_WHITE[2]
    return out


# Chests ---------------------------------------------------------------------------------------------------------------

LID = """
    ....rrrrrrrrrrrrrrrr....
    ..rrDEDDDDrqqrDDDDDErr..
    .rqDDDCDDDrqqrDDDDCDDqr.
    .rqDCCCCCCqppqCCCCCCCqr.
    rqqDCCCCCCqppqCCCCCCCqqp
    rqpCCBBBBBqppqBBBBBBCqpp
    rqpCBBBBBBqppqBBBBBBBqpp"""
RAISED = """
    ..rrrrrrrrrrrrrrrrrrrr..
    .rqpooooooooooooooooopq.
    rqpoBBBBBBBBBBBBBBBBBopq
    rqoBBABBBBBBBBBBBBABBBoq
    rqoAAAAAAAAAAAAAAAAAAAoq"""
BOX = """
    rqqqqqqqqqvttvqqqqqqqqqp
    rqpDDDDDDvt77tvDDDDDDqpo
    rqpCCCCCCvt7ttvCCCCCCqpo
    rqpCCCCCCqvttvqCCCCCCqpo
    rqpBBBBBBBqvvqBBBBBBBqpo
    rqpCCCCCCCCCCCCCCCCCCqpo
    rqpBBBBBBBBBBBBBBBBBBqpo
    qqppppppppppppppppppppoo
    .onnnnnnnnnnnnnnnnnnnnn."""
DULL = {palette.PEARL[0]: LETTERS["o"], palette.PEARL[1]: LETTERS["o"], LETTERS["7"]: LETTERS["p"], LETTERS["v"]: LETTERS["n"]}


def chest(state="closed", light=1, pearls=7):
    """Wood and steel, with light in its seam: closed, ajar, open or empty. light: 0 to 2, how bright the seam is."""
    out = clear(24, 24)
    seam = ("ssssttttttttttttttttssss", "sttt77777777**77777777ts", "t77777**************77tt")[light]
    if state in ("closed", "ajar"):
        up = state == "ajar"
        paste(out, art(LID), 0, 7 - up)
        out[14 - up:15] = art(seam)
        return paste(out, art(BOX), 0, 15)
    paste(out, art(RAISED), 0, 5)
    out[10:15, 2:22] = LETTERS["0"]
    out[10:15, 0:2], out[10:15, 22:24] = LETTERS["q"], LETTERS["p"]
    if state == "open":
        for x, y in ((2, 10), (16, 10), (6, 8), (12, 8), (4, 11), (9, 11), (14, 11))[:pearls]:
            paste(paste(out, white(pearl(), palette.PEARL[0]), x, y - 1), pearl(), x, y)
    return paste(out, art(BOX) if state == "open" else swapped(art(BOX), DULL), 0, 15)


def oyster(state="closed"):
    """Round, of mother-of-pearl: closed, open, empty."""
    if state == "closed":
        return art("""
            ......rrrr......
            ...rqqtqqtqr....
            ..qqtqqtqqtqqr..
            .qsqqsqqsqqsqqr.
            qqsqsqqsqqsqsqqq
            77tt77777tt777tt
            nppqppqppqppqppn
            .nnpnppnppnppnn.
            ...nnnnnnnnnn...""")
    opened = art("""
        .....rrrrrr.....
        ..rrqqtqqtqqrr..
        .rqtqqtqqtqqtqr.
        rqqsqqsqqsqqsqqr
        n77777777777777n
        nt777777777777tn
        .st777t**t777ts.
        ..st77**77t77ts.
        ...sst7ttstss...
        7ttttttttttttt77
        nppqppqppqppqppn
        .nnpnppnppnppnn.
        ...nnnnnnnnnn...""")
    if state == "empty":
        hollow = opened[4:9]
        hollow[np.isin(hollow.astype(str), [LETTERS["7"], WHITE, *palette.PEARL])] = LETTERS["n"]
        opened = swapped(opened, {palette.PEARL[1]: LETTERS["q"], palette.PEARL[0]: LETTERS["p"], LETTERS["7"]: LETTERS["q"]})
    return opened


# Clips ----------------------------------------------------------------------------------------------------------------

WINGS = {size: [art(pose) for pose in poses] for size, poses in {"small": ("""
    .....7.
    ...77t7
    ..7777t
    .7777t.
    s777t..
    .st....""", """
    ..77777.
    s7777777
    s777t7t7
    .stt.t..""", """
    s7......
    .7777...
    s777777.
    .st77777
    ...t7t7.
    .....t.."""), "large": ("""
    ........77.
    ......7777t
    ....777777.
    ...777777t7
    ..7777777t.
    .777777t7..
    s77777t7t..
    s7777t.....
    .s7tt......""", """
    ...77777777.
    .77777777777
    s7777777777t
    s7777777t77.
    .s777t77t7..
    ..stt7t.t...""", """
    .777........
    s777777.....
    s77777777...
    .s777777777.
    ..st77777777
    ....tt77t77t
    ......t7t7..
    ........t...""")}.items()}


def winged(body, pose, gap=0):
    """Two small wings carry it: 0 up, 1 level, 2 down."""
    height, width = body.shape
    wing = WINGS["large" if width > 11 else "small"][pose]
    h, w = wing.shape
    out, up = clear(SIZE, SIZE), (0, -1, 0)[pose]
    x, y = SIZE // 2 + width // 2 - gap, SIZE // 2 - height // 6 + up - (h - 1, h // 2, 1)[pose]
    paste(out, wing, x, y)
    paste(out, wing[:, ::-1], SIZE - x - w - width % 2, y)
    return centered(body, dy=up, ground=out)


def burst(body, seed, frames=9, rise=0.0):
    """It flashes, and its light flies up. Around what is worth more than a pearl a ring opens."""
    rng = random.Random(seed)
    big = max(body.shape) / 2
    stars = [Twinkle(rng.uniform(-1, 1) * (big + 4), rng.uniform(-0.6, 1.1) * (big + 4), rng.choice((1, 2, 3)), GLITTER, start=2 + n % 4, life=5)
             for n in range(3 + int(big) // 3)]
    motes = [Spark(0, 0, 360 * (n + rng.random() * 0.7) / 7, 1.2 + big * 0.22, 1 + big * 0.25, GLITTER, start=1, life=frames - 2, fall=-rise)
             for n in range(7)]
    pictures = film(frames, motes + stars)
    x, y = field(SIZE, SIZE)
    for n in range(1, 3) if big > 3 else ():
        ring = abs(np.hypot(x, y) - big - (0.6 + big * 0.12) * n) < (0.8, 0.5)[n - 1]
        pictures[n][ring] = palette.PEARL[2 - n]
    centered(white(body), ground=pictures[0])
    small = resized(body, max(2, body.shape[1] * 2 // 3), max(2, body.shape[0] * 2 // 3))
    centered(white(small), ground=pictures[1])
    return pictures


def feathers(pictures, start=0):
    """Two feathers sink away from it."""
    for n in range(start, len(pictures)):
        t = n - start
        for side in (-1, 1):
            x, y = SIZE // 2 + side * (5 + t // 2) - (side < 0), SIZE // 2 - 2 + t + round(math.sin(t * 1.3))
            pictures[n][y, x] = LETTERS["7"]
            if t < 6:
                pictures[n][y, x + side] = palette.PEARL[1]
    return pictures


def clips(body, idle=None, rate=10, taken=None, gap=0):
    """The ten clips of a pickup. Its middle is the origin."""
    h, w = body.shape
    box = (-(w + 1) // 2, -(h + 1) // 2, w // 2, h // 2)
    idle = idle or [body] * 20 + [gleam(body, n / 5) for n in range(6)]
    still = [centered(picture) for picture in idle]
    size = max(w, h) / 2
    flat = resized(body, round(w * 1.35), max(2, h // 3))
    crumbs = effects.crumbs(w, 4 + w // 3, GLITTER[::-1], 1.6, 1.1, w / 3, (20, 160), 10, 0)
    gone = effects.puffs(w + 1, 4 + w // 6, 0.5 + size * 0.06, 1.6 + size * 0.28, frames=9, spread=size * 0.5)
    return {
        "idle": Clip(still, rate, True, box=box),
        "fly": Clip([winged(body, pose, gap) for pose in (0, 0, 1, 2, 2, 1)], 20, True, box=box),
        "disappear": Clip([centered(white(body, palette.PEARL[1]), ground=picture.copy()) if n < 1 else picture for n, picture in enumerate(gone)], 16),
        "disappearFlying": Clip(feathers([p.copy() for p in gone], 1), 16),
        "pickup": Clip(taken, 12) if taken else Clip(burst(body, w), 18),
        "pickupFlying": Clip(feathers(burst(body, w + 1), 1), 18),
        "pickupDeath": Clip(burst(body, w + 2, 14, 0.06), 14),
        "shine": Clip([centered(picture) for picture in [gleam(body, n / 9, 2) for n in range(10)]], 16),
        "squash": Clip([standing(flat, floor=h // 2, ground=picture.copy()) if n < 3 else picture for n, picture in enumerate(crumbs)], 16)}


def treasure_chest():
    """It opens, its pearls fly out, and it stays open until it goes after 2.4 s."""
    opening = [chest("ajar", 1), chest("ajar", 2), chest("open"), chest("open"), chest("open", pearls=5), chest("open", pearls=3), chest("open", pearls=1)]
    taken = [standing(p, floor=9) for p in opening + [chest("empty")] * 22]
    for picture, light in zip(taken[1:8], effects.sparks(3, GLITTER, 9, 2.6, 4, (30, 150), 7)):
        paste(picture, light, 0, -4)
    made = clips(chest()[6:], [chest(light=light)[6:] for light in (1, 1, 1, 1, 0, 0, 1, 1, 2, 1)], 6, taken)
    return made


def oyster_chest():
    opening = [oyster(), oyster("open"), oyster("open"), oyster("open")]
    return clips(oyster(), [oyster()], 6, [standing(p, floor=4) for p in opening + [oyster("empty")] * 25])


def red_coin():
    spin = 12
    def turning(empty):
        return [coin(n / spin, empty) for n in range(spin)]
    made = clips(coin(0), turning(False), 12)
    box = made["idle"].box
    # She stands still until they are over.
    return made | {"shine": Clip(made["shine"].pictures, 32), "pickup": Clip(made["pickup"].pictures, 30),
                   "idle_empty": Clip([centered(p) for p in turning(True)], 12, True, box=box),
                   "shine_empty": Clip([centered(coin(0, True))] * 5, 16)}


def glory():
    """Eight rays, long and short in turn, that turn round a red coin while she stands and looks."""
    x, y = field(116, 116)
    away, angle = np.hypot(x, y), np.arctan2(y, x)
    def rays(turn):
        out = clear(116, 116)
        for reach, first in ((57, 0), (40, math.tau / 8)):
            off = np.abs((angle - turn - first + math.tau / 8) % (math.tau / 4) - math.tau / 8) * away  # from its middle
            for share, alpha in ((1, "14"), (0.84, "28"), (0.66, "40"), (0.46, "66")):
                out[(off < 1.2 + away * 0.11) & (away > 11) & (away < reach * share)] = palette.HEROINE_WHITE[2] + alpha
        return out
    return {"turn": Clip([rays(n * math.tau / 4 / 18) for n in range(18)], 12, True)}


LOOKS = {
    "glory": glory,
    "pearl": rimmed_pearl,
    "pearlBlue": lambda: clips(great_pearl(BLUE)),
    "pearlRed": lambda: clips(great_pearl(RED)),
    # Gem 4 is worth the least.
    **{f"smallGem{n}": lambda n=n: clips(gem((n + 1) % 5)) for n in range(5)},
    "crystal": lambda: clips(crystal(), gap=2),
    "diamond": lambda: clips(diamond()),
    "skull": lambda: clips(skull(), gap=1),
    "manekineko": lambda: clips(lucky_cat(2), [lucky_cat(p) for p in (0, 0, 0, 0, 1, 2, 2, 1, 2, 2, 1, 0)], 6, gap=3),
    "treasureChestBig": treasure_chest,
    "oysterChest": oyster_chest,
    "redcoin": red_coin,
}
SHEETS = {f"_pickups/{name}": draw for name, draw in LOOKS.items()}
