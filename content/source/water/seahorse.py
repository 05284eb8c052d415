"""The hunter in the pool, and the small ones that swim around it. It wears a soft golden ball on its head.

The water that it waits in lies 22 pixels below its origin.
"""
from common.bodies import GOLD
from common.kit import *
from common.limbs import tube
from effects import FOAM, splash
from sheet import Clip


VIOLET, WATER = palette.VIOLET, palette.WATER
SKIN = [VIOLET[0], VIOLET[1], VIOLET[2], VIOLET[2], VIOLET[3]]
DIM = ["#1b1c46", "#28264f", "#28264f", "#332d5c", "#3c3466"]  # seen through water
SURFACE, WIDTH, HEIGHT = 22, 48, 48


def seahorse(phase=0.0, mood="calm", skin=SKIN, lamp=True):
    """Facing right. phase: 0 to 1, of its sway and its fin. Moods: calm, hurt."""
    out, sway = clear(WIDTH, HEIGHT), math.sin(math.tau * phase)
    b = lambda y: 6 + 0.9 * sway * (y - 14) / 20  # noqa: E731 (its tail swings, its head hardly does)
    dark = skin is not SKIN
    for n, (x, y, dx, dy) in enumerate(((9, 9, -5, -2), (7.5, 14, -6, 0), (7, 19.5, -6, 1), (8, 25, -5, 2.5), (10, 30, -4, 2.5))):
        for t in np.linspace(0, 1, 13):
            px, py, r = x + b(y) + 3 + dx * t, y + 2 + dy * t, 1.8 * (1 - t)
            out[int(py - r):int(py + r) + 1, int(px)] = skin[1] if dark else VIOLET[4] if t > 0.45 else VIOLET[1]
    curl = 0.8 * math.sin(math.tau * (phase + 0.2))
    tail = [(13, 32, 2.6), (13, 37, 2.1), (17, 40 + curl, 1.8), (21, 37.5 + curl, 1.5), (19.5, 34.5 + curl, 1.1), (18, 36.5 + curl, 0.8)]
    if mood == "hurt":
        tail = [(14, 33, 2.4), (17, 37, 1.9), (15, 41, 1.4), (18, 44, 0.8)]
    limbs = [(14.5, 9, 3.4), (12, 14, 3.4), (13.5, 20, 5.6), (13.5, 26, 4.4)] + tail
    tube(out, [(x + b(y), y + 2, r) for x, y, r in limbs], skin, (-0.3, -0.8))
    tube(out, [(x + 6, y + 2, r) for x, y, r in ((16, 8.5, 4.2), (20, 10, 2.6), (24, 12, 1.5), (28, 13, 1.9))], skin, (-0.3, -0.9))
    if not dark:
        for y in range(17, 34, 3):  # the plates of its belly
            row = np.nonzero(np.isin(out[y].astype(str), skin[1:]))[0]
            row = row[(row > 17) & (row < 27)]
            out[y, row], out[y, row[:3]] = VIOLET[3], VIOLET[1]
        beat = (0, 1, 2, 1)[int(phase * 8) % 4]  # the fin that drives it
        for n in range(6):
            x = round(11 + b(20) - 6)
            out[19 + n, x - (1 if n in (beat + 1, beat + 2) else 0):x + 3] = VIOLET[3] if n % 2 else VIOLET[4]
    if lamp:
        tube(out, [(21.6, 6.4, 4), (21.7, 6.4, 4)], [GOLD[2], *GOLD[3:], GOLD[4]] if not dark else skin[1:], (-0.5, -0.75))
    if not dark:
        if lamp:
            out[4, 19:21] = palette.NIGHT[7]
            for x, lean in ((16, 1), (27, -1)):  # two fins hold it
                out[8:11, x], out[7, x + lean] = VIOLET[3], VIOLET[3]
        out[9, 22:25] = VIOLET[0]
        out[10:12, 23:25] = palette.FIRE[5] if mood == "calm" else VIOLET[0]
        out[10:12, 24] = palette.NIGHT[0]
        out = outlined(out, "#1a1230")
        if lamp:  # gold has a dark edge of its own, so that it is no fire
            gold = np.isin(out.astype(str), GOLD[2:])
            edge = grown(gold) & (out == "#1a1230")
            out[edge] = GOLD[0]
    else:
        out[11, 23:25] = palette.FIRE[5]
    return out


def placed(picture, down=0, dx=0):
    """On the canvas of all clips, its middle `down` pixels below the origin."""
    return paste(clear(64, 144), picture, 32 - WIDTH // 2 + dx, 72 - HEIGHT // 2 + down)


def above(picture):
    picture = picture.copy()
    picture[72 + SURFACE:] = None
    return picture


def below(picture, alpha="e0"):
    out = clear(*picture.shape[::-1])
    wet = (picture != None) & (np.arange(144) > 72 + SURFACE)[:, None]  # noqa: E711 (elementwise)
    out[wet] = picture[wet] + alpha
    return out


def ring(frame, wide=26):
    """Foam where it breaks through."""
    out = clear(64, 144)
    for i in range(-wide // 2, wide // 2):
        high = round(1.2 + 0.9 * math.sin(i * 1.3 + frame * 1.1))
        shade = WATER[4] if (i * 7 + frame * 3) % 5 else WATER[3]
        out[72 + SURFACE - high:72 + SURFACE + 1, 32 + i] = shade
    return out


def bubbles(frame, frames=16):
    out = clear(64, 144)
    for n, (x, wide) in enumerate(((38, 2), (41, 3), (36, 1))):
        t = (frame / frames + n * 0.33) % 1
        y = round(72 + SURFACE + 22 * (1 - t))
        if t < 0.92:
            out[y:y + wide, x:x + wide] = WATER[3]
            if wide == 3:
                out[y + 1, x + 1] = None
    return out


def turned(picture, share):
    """It turns round: 1 to the right, 0 to us, -1 to the left."""
    wide = max(26, round(WIDTH * abs(share)))
    narrow = resized(picture, wide, HEIGHT)
    return paste(clear(WIDTH, HEIGHT), narrow if share > 0 else narrow[:, ::-1], (WIDTH - wide) // 2, 0)


SMALL = [art(text, X=WATER[1], Y=WATER[2], W=WATER[0], Z=WATER[3]) for text in ("""
    ..ZYY...
    .YYXYY..
    .YX0XYYZ
    .WXX....
    WXYX....
    .XYYX...
    .WXYX...
    ..WXX...
    ..WX....
    ..WX.XX.
    ..WXX.X.
    ...WXX..""", """
    ..ZYY...
    .YYXYY..
    .YX0XYYZ
    .WXX....
    .XYX....
    WXYYX...
    .WXYX...
    ..WXX...
    ...WX...
    ..WX....
    ..WX.XX.
    ...WXXX.""", """
    ..ZYY...
    .YYXYY..
    .YX0XYYZ
    WWXX....
    .XYX....
    .XYYX...
    WWXYX...
    ...WX...
    ...WX...
    ...WX.X.
    ..WX..X.
    ...WXX..""")]


def small():
    def at(picture, dy=0, wide=8):
        return centered(resized(outlined(np.pad(picture, 1, constant_values=None), "#0c2a44"), wide + 2, 14), dy=dy)
    poses = [at(SMALL[n]) for n in (0, 1, 2, 1)]
    return {"floating_small": Clip(poses, 8, True),
            "turning_small": Clip([at(SMALL[0], wide=6), at(SMALL[1], wide=4), at(SMALL[1][:, ::-1], wide=4), at(SMALL[2][:, ::-1], wide=6)], 14),
            "dying_small": Clip([at(white(SMALL[0]))] + [at(SMALL[n % 3][::-1], dy=n * n // 2 - 1) for n in range(5)] + [clear(SIZE, SIZE)], 12)}


def seahorses():
    box = (-13, -22, 11, 20)
    floating = [seahorse(n / 8) for n in range(8)]
    rise = [28, 29, 28, 28, 27, 28]
    shadows = [seahorse(n / 8, skin=DIM) for n in range(8)]
    leaving = [26, 30, 24, 15, 6, -2, -5, -3, 0]
    wave = [paste(clear(64, 144), p, 0, 40 + SURFACE) for p in splash(31, 13, 3.6, FOAM, 17, 9)]
    hurt = seahorse(0.3, "hurt")
    dim = swapped(seahorse(0.3, "hurt"), {GOLD[4]: GOLD[2], GOLD[3]: GOLD[1], GOLD[2]: GOLD[1]})
    fall = [placed(white(hurt), 2), placed(resized(hurt, WIDTH, 36), 8)] + [placed(dim[::-1], y, x) for y, x in ((2, 1), (3, 0), (6, -1), (10, 0), (15, 1), (21, 0))]
    return {
        "floating_big": Clip([placed(p, dy) for p, dy in zip(floating, (0, 0, 1, 1, 1, 1, 0, 0))], 9, True, box=box),
        "turning_big": Clip([placed(turned(floating[n], share)) for n, share in enumerate((0.8, 0.5, 0.3, -0.3, -0.6, -0.9))], 14, box=box),
        "dying_big": Clip(fall, 12, box=box),
        "underwater_big": Clip([bubbles(n) for n in range(16)], 8, True, box=box),
        "showHead_big": Clip([over(above(placed(floating[n % 8], y)), ring(n)) for n, y in enumerate((44, 38, 33, 30, *rise, *rise))], 12, box=box),
        "leaveWater_big": Clip([over(above(placed(floating[n % 8], y)), wave[n], ring(n, 26 - 3 * n) if n < 7 else clear(64, 144)) for n, y in enumerate(leaving)], 14, box=box),
        "shadowUnderwater_big": Clip([below(placed(p, 46 + dy)) for p, dy in zip(shadows, (0, 0, 1, 1, 1, 1, 0, 0))], 6, True),
        "shadowLeaveWater_big": Clip([below(placed(shadows[n % 8], y), f"{max(0, 224 - 24 * n):02x}") for n, y in enumerate(leaving)], 14),
    } | small()


SHEETS = {"seahorse": seahorses}
