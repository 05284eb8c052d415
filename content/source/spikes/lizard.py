"""The lizard: a golden cap to land on, a ruff of thorns on both sides of its face, a tongue that ends in a blade."""
import effects
from common.kit import *
from sheet import Clip
from things import canvas

from .thorn import pointing

MOSS, TIP = palette.MOSS, palette.NIGHT[7]
HEAD = """
    .....HHHHHH.........
    ...HHlllkkkHH.......
    ..HlllkkkkkkJH......
    ..HkkkkkkkJ777ee....
    ..eJJJJJddd7107dee..
    .cddddddddd7007ddde.
    .cdddddddddd77dddddd
    Z.cdddddddddddddd1dd
    .7ccdddddddccccccccb
    7YZ.cdddccbbbbbbbbb."""
BODY = """
    .XYZbcccFFFFFFFFF...
    ..X.bccFFFFFFFF.....
    ...bcddcFFFFFc......
    ..bcddccFFFFEcdc....
    ..bcdcbcEFFEEbcdc...
    .bcddcb.EEEEE.bcddc.
    .bcccb..........bccb"""
LOOKING_UP = """
    .........eee..
    ........ed1dc.
    .......eddddc.
    ......777dddc.
    .....77107ddc.
    ....H77007ddc.
    ...Hlk777dddc.
    ..HllkkddddcF.
    ..HlkkkddddcFF
    ..HlkkkdddcFFF
    ..HkkkJdddcFFF
    ..HkkJddddcFF.
    Z..HJdddddcFF.
    .7ccddddccFFE.
    7YZ.cdddccFFE."""
SNAPPING = """
    ......ee....ee
    .....ed1c..edc
    .....eddH.Hddc
    ......777HHddc
    .....77107ddc.
    ....H77007ddc.
    ...Hlk777dddc."""
EARTH = """
    ...........CCDC...CCDCC....
    .......BCDCCCCCCDCCCCDCCB..
    ....BCCCCCDCCCCCCCCDCCCCCB.
    ..BCCDCCCCCCCBCCDCCCCCBCCCB
    .BCCCCBCCDCCCCCCCCCBCCCCCCB"""
EYES = """
    .ddd...ddd.
    d777d.d777d
    d701d.d701d
    d700dcd700d
    cdddccdddcc"""
TAIL = """
    ....7...
    7..7YX..
    7YXddYX.
    .7Yddc..
    ..7Yddc.
    .7YXddc.
    ...cddc."""


def head(eye="open", jaw=0):
    """eye: open, shut, narrow, wide, dazed. jaw: whether its mouth is open."""
    out = art(HEAD)
    look = {"shut": ("ddd", "dddd", "cccc", "ddd"), "narrow": ("eee", "cccc", "7007", ".77"), "wide": ("777", "7777", "7107", "777"),
            "dazed": ("7d7", "d77d", "d77d", "7d7")}.get(eye)
    if look:
        for row, (text, left) in enumerate(zip(look, (11, 11, 11, 12))):
            paste(out, art(text), left, 3 + row)
    if jaw:
        out[8, 9:20] = MOSS[1]
        out[9, 9:19] = palette.HONEY[0]
    return out


def ruff(out, x, y, wide=18):
    """Only the cap is for her: whoever runs into its face meets thorns. wide: what lies between them."""
    for way, left, top, long in (("right", wide, 2, 7), ("right", wide - 1, 8, 6), ("left", -6, 2, 7), ("left", -5, 8, 6)):
        paste(out, pointing(way, 6, long), x + left, y + top)


def lizard(eye="open", jaw=0, lean=0, crouch=0, sunk=0, swell=0):
    """It stands on the floor at its origin and looks to the right. sunk: how deep it still is in its hole."""
    out = canvas(64, (art(BODY), -10, -7))
    if swell:  # its throat is full
        y, x = np.mgrid[0.5:64, 0.5:64] - 32
        throat = np.hypot((x - 3 - lean) / 1.4, y + 5.5 - crouch) < 1.8 + 0.8 * swell
        out[throat] = palette.STONE[4]
        out[throat & np.roll(throat, -1, 0) & np.roll(throat, -1, 1)] = palette.STONE[5]
    paste(out, head(eye, jaw), 22 + lean, 15 + crouch)
    thorns = canvas(64)
    ruff(thorns, 22 + lean, 15 + crouch + min(sunk, 6))  # they come out first and go in last
    out = over(thorns, np.roll(out, sunk, 0))
    if sunk:
        out[32:] = None
    return out


def looking_up(jaw=0, eye="open", stretch=0):
    """The tongue comes out of the same point of its head, this time upwards."""
    top = art(LOOKING_UP)
    if jaw:
        top[:7] = art(SNAPPING)
    if eye == "shut":
        top[3:7, 4:9] = swapped(top[3:7, 4:9], {TIP: MOSS[3], palette.NIGHT[0]: MOSS[1], palette.NIGHT[1]: MOSS[1]})
    out = canvas(64, (art(BODY), -10, -7))
    ruff(out, 28, 14, 10)
    paste(out, top, 26, 12 - stretch)
    return out


def buried(eyes="open", heave=0, dx=0):
    """Under a heap of earth, with nothing golden to be seen: eyes in front, behind them a thorny tail. heave: how far it
    lifts the earth."""
    look = art(EYES)
    if eyes == "shut":
        look = swapped(look, {TIP: MOSS[3], palette.NIGHT[0]: MOSS[1], palette.NIGHT[1]: MOSS[3]})
    if eyes == "glowing":  # it is about to come
        look = swapped(look, {TIP: palette.FIRE[3], palette.NIGHT[0]: palette.FIRE[5], palette.NIGHT[1]: palette.FIRE[5]})
    return canvas(64, (art(TAIL), -13 + dx, -11 - heave), (look, -2 + dx, -9 - heave), (art(EARTH), -13, -5 - heave), (art(EARTH)[-2:], -13, -2))


def breaking_out(picture, n):
    """The earth flies off in clods, the rest stays around its feet."""
    out = over(picture, canvas(64, (art(EARTH)[-max(1, 4 - n):], -13, -max(1, 4 - n))))
    for side, speed in ((-1, 2.2), (-1, 3.4), (1, 2.4), (1, 3.6), (1, 1.4)):
        x, y = round(side * (7 + speed * n)), round(-6 - speed * n + 0.9 * n * n)
        if y < -1:
            paste(out, art("CD\nBC"), 32 + x, 31 + y)
    return out


def squashed(high, wide, eye="dazed"):
    whole = lizard(eye)[15:32, 22:42]
    return canvas(64, (resized(whole, wide, high), -wide // 2, -high))


def tongue(length=16):
    """Its band, to be repeated from the mouth on, and the blade at its end."""
    violet = palette.VIOLET
    return np.array([[c] * length for c in [violet[0], violet[3], violet[2], violet[2], violet[1], violet[0]]], object)


END = """
    .VV.......
    VYZZVV....
    VYZ777ZV..
    VYYZ777777
    VXYYZZ777V
    VXXYYYZV..
    VXXYVV....
    .VV......."""


def clips():
    """The tongue is an object of its own behind the lizard: its root is the point "tongue", its band a tiled sprite."""
    up, blink = lizard(), lizard("shut")
    stirring = [buried("glowing", heave, dx) for heave, dx in ((0, 0), (1, 1), (1, -1), (0, 0), (1, 1), (2, -1), (1, 1), (2, 0), (2, 1), (3, -1))]
    rising = [breaking_out(lizard(eye, crouch=crouch, sunk=sunk), n) for n, (eye, crouch, sunk) in enumerate((
        ("open", 0, 8), ("open", 0, 3), ("wide", -1, 0), ("wide", -1, 0), ("open", 1, 0)))]
    waiting = [up] * 8 + [blink] + [up] * 10 + [blink, up, blink] + [up] * 3
    sinking = [lizard(crouch=1), lizard("shut", sunk=3), lizard("shut", sunk=7), buried("shut", 2), buried("shut", 1), buried()]
    charge = [(0, 0, 0), (-1, 0, 0), (-1, 1, 0), (-2, 1, 1), (-2, 1, 1), (-2, 1, 2), (-2, 2, 2), (-3, 2, 2), (-2, 2, 2), (-3, 2, 2)]
    spit = lizard("narrow", 2, lean=1)
    box, below = (-8, -15, 8, 0), (-8, 2, 8, 4)  # it neither hurts nor bears her before it is out
    tall = lambda *heights: [(-8, -high, 8, 0) for high in heights]  # noqa: E731
    return {
        "invisible": Clip([buried()] * 18 + [buried("shut")] * 2 + [buried()] * 9 + [buried("shut")], 10, True, box=box, points={"tongue": (3, -9)}),
        "appear": Clip(stirring + rising + waiting, 15, box=[below] * len(stirring) + tall(6, 11, 15)),
        "disappear": Clip(sinking, 14, box=tall(14, 12, 8) + [below]),
        "shootCharge": Clip([lizard("narrow", lean=lean, crouch=crouch, swell=swell) for lean, crouch, swell in charge], 16, box=box),
        "shoot": Clip([lizard("wide", 3, lean=2), lizard("shut", 3, lean=2), spit], 16),
        "shootEnded": Clip([lizard("shut", 1), lizard("shut", swell=1), lizard("shut", crouch=1), up, up, blink, up], 12),
        "shootChargeUp": Clip([lizard("narrow"), lizard("narrow", crouch=1), lizard("narrow", crouch=2), lizard("narrow", crouch=2, swell=1)]
                              + [looking_up(stretch=-n) for n in (1, 1, 2, 1, 2, 1)], 16),
        "shootUp": Clip([looking_up(2, "wide", 1), looking_up(2, "shut", 1), looking_up(2)], 16),
        "shootEndedUp": Clip([looking_up(1, "shut"), looking_up(0, "shut"), lizard("shut", swell=1), lizard("shut", crouch=1), up, blink, up], 12),
        "pullTongue": Clip([lizard("wide", 2), lizard("wide", 1)], 20), "pullTongueUp": Clip([looking_up(1, "wide"), lizard("wide")], 20),
        "dying": Clip([squashed(5, 26), squashed(8, 23), squashed(6, 25), squashed(7, 24), squashed(6, 24), squashed(6, 24)], 14),
        "tongue": Clip([tongue()], 10, True, box=(-8, -3, 8, 3)), "tongueEnd": Clip([art(END)], 10, True, box=(-4, -4, 4, 4)),
    } | effects.clips("lizard")


SHEETS = {"lizard": clips}
