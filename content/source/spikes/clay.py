"""Clay that she bounces off: vases that stand or fly, and heads that hum. Their glaze is golden."""
import effects
from common.bodies import GOLD
from common.breaking import shatter
from common.kit import *
from sheet import Clip
from things import canvas

GLAZE = dict(zip(GOLD[2:], GOLD[3:] + [WHITE]))
CLAY_DUST = palette.STONE[1:5]

VASE = """
    ...lllkkkJ...
    ...HJJJJJH...
    ....lkkJI....
    ...llkkkJI...
    ..llkkkkkJI..
    .EkFkkEkJkDC.
    .FBFFBFFBFEB.
    .BFBBFBBFBBC.
    .EFFEEEEEEDC.
    .EFEEEEEEEDC.
    ..EEEEEEEDC..
    ..DEEEEEEDC..
    ...DEEEEDC...
    ...DDEEDDC...
    ...CCCCCCB..."""
WINGS = [art(text) for text in ("""
    .SS...
    SRRS..
    SRRRS.
    .SRRRS
    ..SRRR
    ...QQR""", """
    ......
    ......
    SSSSS.
    RRRRRS
    .QRRRR
    ...QQR""", """
    ......
    ......
    ...SSS
    .SSRRR
    SRRRRR
    RRQQ..""")]


def gilded(picture):
    """Golden parts get a dark outline, so that nobody takes them for fire."""
    gold = np.where(np.isin(np.where(picture == None, "", picture).astype(str), GOLD[2:]), "x", None)  # noqa: E711 (elementwise)
    near = (outlined(gold, "o") == "o") & (picture == None)  # noqa: E711 (elementwise)
    out = picture.copy()
    out[near] = GOLD[0]
    return out


def shining(pictures, wait=16):
    """Now and then a gleam runs over the glaze."""
    still = pictures[0]
    return pictures * (wait // len(pictures)) + [gleam(still, place, 2.5, GLAZE) for place in (0.2, 0.35, 0.5, 0.65)]


def bursting(picture, floor, seed, pieces):
    """First she presses it flat."""
    rows = np.argwhere(picture != None)[:, 0]  # noqa: E711 (elementwise)
    pot = picture[rows.min():rows.max() + 1]
    flat = paste(clear(64, 64), resized(pot, 72, len(pot) * 3 // 4), -4, 32 + floor - len(pot) * 3 // 4)
    flying = [flat] + shatter(picture, floor, 9, pieces, 1.5, 2.4, 0.75, seed)
    dust = effects.crumbs(seed, 9, CLAY_DUST, 2.0, 1.3, 4, (20, 160), 10, 2)
    return [over(a, b) for a, b in zip(dust, flying)]


def vase():
    """Its foot is 7 pixels below its origin."""
    pot = gilded(canvas(64, (art(VASE), -6, -8)))

    def flying(wing, lift):
        left = WINGS[wing]
        return canvas(64, (left, -12, -8 - lift + wing), (left[:, ::-1], 7, -8 - lift + wing), (np.roll(pot, -lift, 0), -32, -32))
    flaps = [flying(*pose) for pose in ((0, 0), (0, 1), (1, 1), (2, 1), (2, 0), (1, -1))]
    box = (-6, -9, 7, 7)
    return {"idle": Clip(shining([pot]), 9, True, box=box), "fly": Clip(flaps, 12, True), "break": Clip(bursting(pot, 7, 3, 8), 16)}


CAP = """
    ....lllkkk....
    ..lllllkkkkJ..
    .llllkkkkkkJJ.
    .lkkkkkkkkJJI.
    .HIIIIIIIIIIH."""
FACE = """
    .EFEEEEEEEEDC.
    .EEBBEEEBBEDC.
    .EBEEBEBEEBDC.
    .EEEEEEEEEEDC.
    .EEFEEDEEFEDC.
    .EEEEEDDEEEDC.
    ..EEBEEEEBDC..
    ..DEEBBBBEDC..
    ...DEEEEEDC...
    ....DDDDCC....
    ...EEEEEEDDC..
    ..EFEEEEEEDDC.
    ..CCCCCCCCCCB."""
HUM = """
    .EEEEEDDEEEDC.
    ..EEEBBBEEDC..
    ..DEEBABEEDC..
    ...DEEBEEDC..."""


def clayhead():
    """Its foot is 9 pixels below its origin."""
    def bust(hum=False, lift=0, share=18):
        """lift: its cap bobs to the tune. share: how much of it has come out of the ground."""
        face = art(FACE)
        if hum:
            paste(face, art(HUM), 0, 5)
        whole = canvas(64, (face, -7, -4), (art(CAP), -7, -9 - lift))
        whole = gilded(np.roll(whole, 18 - share, 0))
        whole[41:] = None
        return whole
    smile = bust()
    humming = [smile] * 10 + [bust(True), bust(True, 1), bust(True, 1), bust(True)] * 2 + [smile] * 4 + [bust(True, 1)] * 2
    rising = []
    sparks = effects.glints(41, count=6, frames=14, spread=12)
    for n, share in enumerate((0, 2, 4, 5, 5, 8, 11, 13, 13, 15, 17, 19, 18, 18)):
        picture = bust(share=share, hum=share > 16)
        if share < 18:  # it shoves up some earth
            for x in range(-9, 9):
                high = (x * 7 + n) % 3 // 2 + (abs(x) > 6)
                picture[41 - high:41, 32 + x] = palette.STONE[3 if (x + n) % 3 else 4]
        rising.append(over(picture, sparks[n]))
    rising += [gleam(smile, place, 2.5, GLAZE) for place in (0.2, 0.35, 0.5, 0.65, 0.8)] + [smile]
    return effects.clips("clayhead") | {
        "idle": Clip(humming, 8, True, box=(-6, -9, 7, 9)), "break": Clip(bursting(smile, 9, 6, 9), 16), "spawnSecret": Clip(rising, 14)}


SHEETS = {"vase": vase, "clayhead": clayhead}
