"""Who meets on the shore, in 20 pixels to a unit; feet stand on the lower edge of what is drawn. Also the light on the sea."""
import random

import numpy as np

from hub.fox import FUR, POSES
from palette import FIRE, HEROINE_WHITE, HEROINE_RED, HEROINE_SKIN, NIGHT, ROCK, STONE
from pixels import clear, drawn, paste
from sheet import Clip
from tale.kit import frame

COAT = dict(zip("4567st", ("#1b3a5a", "#27567a", "#3b7a98", "#79b4c0", *HEROINE_SKIN)))


def on_floor(picture, size=64, floor=44):
    """On a canvas whose middle is 12 pixels above the floor, as the heroine's."""
    return paste(clear(size, size), picture, (size - picture.shape[1]) // 2, floor - picture.shape[0])


# Her mother. She works with her back to us, kneels, and goes; her eyes are never seen.

HEAD = """
    ....BCCCCB....
    ..BCDDDDDDCB..
    ..CDDDDDDDDC..
    .BCDDDDDDDDCB.
    .BCDDDDDDDDCB.
    .BCCDDDDDDCCB.
    ..BCCDDDDCCB..
    ...BCCCCCCB..."""
BACK = HEAD + """
    ....BCDDCB....
    ...55CDDC55...
    ..5566DC6655..
    .455666666654.
    .455666666654.
    .455666666654.
    .455666666654.
    .455666666654.
    ..45666666654.
    ..45566666654.
    ..45566666654.
    ..45566666654.
    .455666666654.
    .455566666654.
    .455566666654.
    .455566666654.
    4555566666665.
    45555666666654
    45555566666654
    45555566666654
    44555555555544
    .444444444444.
    ...BB....BB...
    ...BB....BB..."""
ROPE = ["""
    .jj.
    j..j
    j..j
    .jj.""", """
    .jjj
    j..j
    jj.j
    .jj.""", """
    jjj.
    j..j
    j.jj
    .jj.
    .j..""", """
    .jj.
    jj.j
    j..j
    .jj.
    ..j."""]
SIDE = """
    ....BCCCCB....
    ..BCDDDDDDCB..
    .BCDDDDDDDDtt.
    .BCDDDDDDDttt.
    .BCDDDDDDDtst.
    .BCCDDDDDtttt.
    .BCCDDDDCsttt.
    ..BCCDDC55ss..
    ..BCCDC5555...
    ..BCDC55666...
    .BCC5566665...
    .BC45566665...
    .CB45566665...
    .B.45566665...
    ...45566665...
    ...45566665...
    ...45566666...
    ...455666665..
    ..4555666665..
    ..4555666665..
    ..45556666665.
    ..45556666665.
    .455566666665.
    .455556666665.
    .455556666666.
    45555566666665
    45555566666665
    .444444444444."""
STEPS = ("....BB...BB...", ".....BBBB.....")
KNEELING = """
    ......BCCCCB........
    ....BCDDDDDCB.......
    ...BDDDDDDDDCB......
    ...tDDDDDDDDCCB.....
    ..ttttDDDDDDCCB.....
    ..tttttDDDDCCCB.....
    ..t00tttDDCCCCCB....
    ..ttttttDCCCB.CDB...
    ...sttttCCCB..CDCB..
    ....ssst55B...BDDB..
    ....4555567754.CDCB.
    ...4555666677754DDB.
    ..455556666667754CB.
    ..4555566666666754B.
    ..45555666666666754.
    ...4555666666666654.
    ...4555666666666654.
    ...4555566666666654.
    ..45555566666666654.
    ..455555566666666654
    .4555555556666666654
    .4555555555566666654
    4555555555555555554.
    4444444444444444444."""
ARM = """
    ......4556677
    ..45566666666
    tt56666666665
    tts4555555554"""


def mother():
    back, side, kneeling = (drawn(text, **COAT) for text in (BACK, SIDE, KNEELING))

    def coiling(n):
        picture = back.copy()
        paste(picture, drawn(ROPE[n], j=STONE[4]), 10, 14)  # the coil shows beside her
        return on_floor(picture)

    def walking(n):
        feet = drawn(STEPS[n % 2])
        return on_floor(np.vstack([side, feet, feet]), floor=44 if n % 2 else 45)
    return {"coil": Clip([coiling(n) for n in range(4)], 3, True), "stand": Clip([walking(0)], 1, True),
            "walk": Clip([walking(n) for n in range(4)], 5, True), "kneel": Clip([on_floor(kneeling[:, ::-1])], 1, True),
            "arm": Clip([on_floor(drawn(ARM, **COAT)[:, ::-1], floor=38)], 1, True),
            "held": Clip([frame("mainCharacter", "standing", 85)], 1, True)}  # the child in it, with her eyes closed


# The fox: her shadow all the way, and cloth in the end

RUN = [POSES["leap"], """
    ..................a..a....
    .................abaaba...
    .................addadda..
    .aaaa........aaaadddddddaa
    affeeaaaaaaaaddddddaddeeea
    aefddddddddsddddddeeeeeeab
    .aacddddddddsdddsdaeeeaaa.
    ...aaaccddcdddddddaaaa....
    ......aaacddcccdddaa......
    ........abbaaaaabba.......
    ........abba..abba........
    .........aa....aa.........""", """
    ..................a..a....
    .................abaaba...
    .................addadda..
    .............aaaadddddddaa
    ..aaaaaaaaaaaddddddaddeeea
    aaeddddddddsddddddeeeeeeab
    affeddddddddsdddsdaeeeaaa.
    aaaaaaccddcdddddddaaaa....
    .......aacddcccddda.......
    .........abbaaabba........
    ..........abbabba.........
    ...........aaaaa.........."""]
CLOTH = """
    .a.......a.
    aba.....aba
    addaaaaadda
    addddddddda
    eed0ddd0dee
    aeeed0deeea
    .aeefffeea.
    ..aafffaa..
    .aadfffdaa.
    adddfffddda
    aaadfffdaaa
    ..addfdda..
    ..adaaada..
    ..aa...aa.."""


def fox():
    cloth = drawn(CLOTH, **FUR)
    return {"sit": Clip([on_floor(drawn(POSES["sit"], **FUR))], 1, True),
            "run": Clip([on_floor(drawn(RUN[n], **FUR)) for n in (0, 1, 2, 1)], 12, True),
            "cloth": Clip([on_floor(cloth)], 1, True), "ears": Clip([on_floor(cloth[:6])], 1, True)}


def bare():
    """The heroine without the clasp in her hood: she holds the night no longer."""
    def without(clip, n):
        picture = frame("mainCharacter", clip, n)
        top = np.nonzero((picture != None).any(1))[0][0]  # noqa: E711 (elementwise)
        hood = picture[top:top + 9]
        hood[np.isin(hood, [color + "ff" for color in HEROINE_WHITE])] = HEROINE_RED[1]
        return picture
    return {"standing": Clip([without("standing", n) for n in range(0, 48, 2)], 6, True),
            "lift": Clip([without("receivePowerup", n) for n in (1, 2, 3, 4, 5, 6, 7, 8, 9, 10)], 10),
            "wave": Clip([without("receivePowerup", n) for n in (9, 10, 9, 8, 7, 8)], 7, True)}


# On the water

def gleam(width=56, height=88, frames=5):
    """The way of a light on the sea, wider towards the shore."""
    clips = []
    for n in range(frames):
        picture, rng = clear(width, height), random.Random(5)
        y = 0
        while y < height:
            k = y / height
            half = 6 + 18 * k
            for _ in range(3):
                at, long = rng.uniform(-0.8, 0.8) * half, rng.uniform(0.25, 0.7) * half
                at += 1.6 * np.sin(n / frames * 2 * np.pi + y * 1.3)
                a, b = round(width / 2 + at - long), round(width / 2 + at + long)
                picture[y, max(0, a):min(width, b)] = "#ffffff" + ("cc" if abs(at) < half * 0.4 else "77")
            y += 1 + (rng.random() < 0.45 + k * 0.4)
        clips.append(picture)
    return {"gleam": Clip(clips, 4, True)}


def far_sail():
    sail = drawn("""
        ....|...
        ...||...
        ...||)..
        ..|||)..
        ..|||)).
        .||||)).
        .|||||))
        ||||||))
        ...m....
        mmmmmmm.
        .mmmmm..""", **{"|": HEROINE_RED[1], ")": HEROINE_RED[2], "m": NIGHT[1]})
    gull = [drawn(text, g="#5a4875") for text in (".gg.gg.\ng..g..g", ".......\ngggggg.", "g.....g\n.gg.gg.")]
    return {"sail": Clip([sail], 1, True), "gull": Clip([gull[0], gull[1], gull[2], gull[1]], 5, True)}


def streak(frames=9, length=30):
    """A shooting star: it flares up, draws its tail behind it, and is gone."""
    def at(n):
        out, t = clear(48, 26), n / (frames - 1)
        long = round(length * min(1, 2.4 * t) * (1 - max(0, t - 0.55) / 0.45))
        for k in range(long):
            shade = "ff" if k < 3 else "bb" if k < long * 0.4 else "66" if k < long * 0.7 else "33"
            out[20 - k // 2, 6 + k] = (NIGHT[7] if k < long * 0.5 else NIGHT[6]) + shade
        return out
    return {"streak": Clip([at(n) for n in range(frames)], 9)}


def mural(wide=46, high=36, frames=20):
    """On a wall: a hand strokes the ground, and she goes; with the finger, or against it."""
    hand = drawn("""
        ..6...
        .565..
        .565..
        .56665
        556665
        .56665
        ..555.""")
    walker = drawn("""
        .r.....
        .rr....
        ..rrr..
        .rrrrr.
        .rrsss.
        .rrs0s.
        ..777..
        .77777.
        ..7.7..""", r=HEROINE_RED[1], s=HEROINE_SKIN[1])

    def at(n, way):
        picture, t = clear(wide, high), min(1, max(0, (n - 3) / (frames - 8)))
        picture[2:high - 2, 2:wide - 2] = ROCK[1]
        picture[1, 3:wide - 3], picture[high - 2, 3:wide - 3] = ROCK[3], NIGHT[0]
        picture[3:high - 3, 1], picture[3:high - 3, wide - 2] = ROCK[3], NIGHT[0]
        picture[16, 6:wide - 6] = NIGHT[5]
        picture[31, 7:wide - 7:3] = NIGHT[4]
        paste(picture, walker if way > 0 else walker[:, ::-1], round(wide / 2 - 3 + way * (t - 0.5) * 24), 7)
        return paste(picture, hand, round(wide / 2 - 3 + (t - 0.5) * 24), 22)
    return {name: Clip([at(n, way) for n in range(frames)], 10, True, {3: "Sound"}) for name, way in (("Swipe", 1), ("Swipe Inverted", -1))}


def window():
    """A lit one of the house, with its glow."""
    y, x = np.mgrid[0.5:17, 0.5:17] - 8.5
    out = clear(17, 17)
    for reach, alpha in ((8, "22"), (5.5, "33"), (3, "55")):
        out[np.hypot(x, y) < reach] = FIRE[3] + alpha
    out[7:10, 7:9] = FIRE[4]
    out[8, 7:9] = FIRE[5]
    return {"window": out}


SHEETS = {"_tale/mother": mother, "_tale/fox": fox, "_tale/bare": bare, "_tale/gleam": gleam, "_tale/farSail": far_sail, "_tale/window": window,
          "_tale/streak": streak, "_tale/mural": mural}
