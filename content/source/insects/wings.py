"""What flies here: the dragonfly, a lance with a saddle to land on, and the butterfly, who gives pearls."""
from common.bodies import GOLD, Body
from common.kit import *
from sheet import Clip

from .caterpillar import INK, thorn

MOSS, VIOLET, NIGHT, PEARL, WATER = palette.MOSS, palette.VIOLET, palette.NIGHT, palette.PEARL, palette.WATER
V0, V1, V2, V3, V4 = VIOLET


def wing(b, x0, y0, x1, y1, r0, r1, near=True):
    """Narrow at its root, widest at two thirds, with a round end."""
    x, y = x0 + (x1 - x0) * 0.66, y0 + (y1 - y0) * 0.66
    whole = b.limb(x0, y0, x, y, r0, r1) | b.limb(x, y, x1, y1, r1, r1 * 0.55)
    b.picture[whole] = NIGHT[6] if near else NIGHT[5]
    b.picture[whole & ~np.roll(whole, 1, 0)] = NIGHT[7] if near else NIGHT[6]
    b.picture[whole & ~np.roll(whole, -1, 0)] = NIGHT[5]


def dragonfly(kind, beat=0.0, dive=0.0, curl=0.0, side=1.0, awake=0.0, ramp=GOLD):
    """Facing right. beat: its wings, -1 up to 1 down. dive: 0 level, 1 head first. curl: how far its tail rises before it dives.
    side: below 1 it turns away. awake: its eye, ember before it strikes."""
    b = Body(SIZE, SIZE)
    body = {"green": MOSS[1:], "purple": [V0, V1, V2, V3]}[kind]
    angle = dive * 1.15

    def at(u, v):
        u *= side
        return 36 + u * math.cos(angle) - v * math.sin(angle), 32 + u * math.sin(angle) + v * math.cos(angle)
    for u, long, lift in ((2, 15, -9), (-2, 14, -5)):
        wing(b, *at(u, -2), *at(u - long, lift + 5 * beat), 0.8, 2.1, False)
    joints = [at(-4 - 3.2 * n, 0.3 + 0.06 * n * n * (1 - 4 * curl)) for n in range(7)]
    for n in range(6):
        b.limb(*joints[n], *joints[n + 1], 1.8 - n * 0.12, 1.6 - n * 0.12, body[2 if n % 2 else 1])
    tip = at(-27, 1.8 - 8 * curl)
    b.limb(*joints[6], *tip, 1.2, 0.3, V2)
    b.dot(*tip, V4)
    for u in (0, 3):
        b.limb(*at(u, 2), *at(u + 1, 5.6), 0.5, 0.5, V1)
    b.ball(*at(0, 0), 5.2 * (0.6 + 0.4 * side), 3.6, body, turn=math.degrees(angle))
    b.ball(*at(0.6, -2.9), 5.4 * (0.6 + 0.4 * side), 3.0, [ramp[0]], turn=math.degrees(angle))
    b.ball(*at(0.6, -2.8), 4.8 * (0.6 + 0.4 * side), 2.5, ramp[1:], turn=math.degrees(angle), bright=0.15)
    for v, long in ((2.2, 5.5), (0.6, 4.0)):
        thorn(b, *at(9, v), angle + 0.15, long * side, 1.3)
    b.ball(*at(7.4, 0.4), 3.6, 3.4, body)
    eye = at(8.6, -0.8)
    b.ball(*eye, 1.9, 1.9, [palette.FIRE[3], palette.FIRE[5]] if awake else [V1, V2])
    b.dot(eye[0] - 0.6, eye[1] - 0.8, NIGHT[7])
    b.outline(MOSS[0] if kind == "green" else V0)
    for u, long, lift in ((1, 17, -12), (-3, 15, -7)):
        wing(b, *at(u - 2.5, -3.6), *at(u - long, lift + 7 * beat), 0.7, 2.3)
    return b.picture


def faint(picture, share):
    return np.where((np.indices(picture.shape).sum(0) * 5 % 8) / 8 < share, picture, None)


def perch():
    """Where it will hang after its dive: as flat as a shadow, in dashes."""
    diver = dragonfly("green", -1, dive=0.85)
    whole = diver != None  # noqa: E711 (elementwise)
    y, x = np.indices(whole.shape)
    out = clear(SIZE, SIZE)
    out[whole], out[np.isin(diver, NIGHT[5:])] = MOSS[2], MOSS[4]
    out[grown(whole) & ~whole & ((x // 3 + y // 3) % 2 == 0)] = MOSS[0]
    return out


def dragonflies():
    """It hovers, curls up and glows for a second, and comes down head first."""
    box, clips = (-9, -7, 12, 5), {}
    out = [GOLD[0], GOLD[0], "#6e3822", GOLD[1], GOLD[2]]
    for kind in ("green", "purple"):
        def at(beat=0.0, **look):
            return dragonfly(kind, beat, **look)  # noqa: B023
        beats = (-0.4, 0.4, 1, 0.4)
        hover = [np.roll(at(beats[n % 4]), (0, 0, 1, 1, 1, 1, 0, 0)[n], 0) for n in range(8)]
        coming = [faint(at(beats[n % 4]), (n + 1) / 7) for n in range(6)]
        charge = [at(beats[n % 4], dive=-0.45 * min(1, n / 6), curl=min(1, n / 7), awake=n % 4 < 3) for n in range(18)]

        def turned(**look):
            return ([at(beats[n % 4], side=s, **look) for n, s in enumerate((0.8, 0.55, 0.3))] +
                    [np.roll(at(beats[n % 4], side=s, **look)[:, ::-1], -1, 1) for n, s in enumerate((0.3, 0.55, 0.8))])
        falling = [np.roll(at(0.6, ramp=out)[::-1], dy, 0) for dy in (0, -1, 0, 2, 6, 11, 17)]
        clips |= {f"{kind}_{name}": clip for name, clip in {
            "idle": Clip(hover, 20, True, box=box), "waitingToAppear": Clip([clear(SIZE, SIZE)], 5, True), "appear": Clip(coming + hover[:2], 14, box=box),
            "disappear": Clip(coming[::-1] + [clear(SIZE, SIZE)], 14, box=box), "hurt": Clip([white(hover[0]), at(1), at(-0.4), at(1)], 14, box=box),
            "turn": Clip(turned(), 18, box=box), "dropAttackCharge": Clip(charge, 16, box=box), "dropAttackChargeTurn": Clip(turned(dive=0.6, awake=1), 20, box=box),
            "dropAttack": Clip([at((-1, -0.7)[n % 2], dive=0.85, awake=1) for n in range(4)], 18, True, box=box),
            "die": Clip([white(hover[0]), paste(clear(SIZE, SIZE), resized(at(1)[16:44], SIZE, 18), 0, 25)] + falling, 12, box=box)}.items()}
    return clips | {"perch": perch()}


def butterfly(wide=1.0, flash=0.0, sway=0.0):
    """Wings like windows in the night. wide: 1 open to 0.2 closed; flash: 0 to 1."""
    b, cx, cy = Body(56, 56), 28, 27
    pale = [MOSS[2], MOSS[3], MOSS[4], WATER[4]] if flash < 0.3 else [MOSS[3], MOSS[4], WATER[4], NIGHT[7]] if flash < 0.7 else [MOSS[4], WATER[4], NIGHT[7], WHITE]
    dark = MOSS[1] if flash < 0.5 else MOSS[3]
    for side in (-1, 1):
        s = wide * side
        for grow, ramp in ((0.9, [dark]), (0, pale)):
            b.limb(cx + 8 * s, cy + 11, cx + 9.5 * s, cy + 17, 2.6 + grow, 1.3 + grow, ramp[min(1, len(ramp) - 1)])
            b.limb(cx + 9.5 * s, cy + 17, cx + 13 * s + sway, cy + 20, 1.3 + grow, 0.5 + grow, ramp[min(2, len(ramp) - 1)])
            b.ball(cx + 7.5 * s, cy + 7, 6.6 * wide + grow, 7 + grow, ramp, turn=-20 * side)
        for grow, ramp in ((0.9, [dark]), (0, pale)):
            b.ball(cx + 10.5 * s, cy - 5, 10.5 * wide + grow, 7.6 + grow, ramp, turn=-30 * side)
        edge = b.limb(cx + 2 * s, cy - 8, cx + 17 * s, cy - 13.5, 0.8, 0.9) & (b.picture != None)  # noqa: E711 (elementwise)
        b.picture[edge] = pale[0]
        for x, y, r in ((12, -5.5, 3.0), (8.5, 8, 2.2)):
            b.ball(cx + x * s, cy + y, (r + 0.9) * max(wide, 0.5), r + 0.9, [dark])
            b.ball(cx + x * s, cy + y, r * max(wide, 0.5), r, [*PEARL, WHITE])
    b.limb(cx, cy - 5, cx, cy + 5, 2.6, 1.3, MOSS[0])
    b.limb(cx, cy - 5, cx, cy + 4, 1.9, 0.6, NIGHT[5])
    b.limb(cx - 0.5, cy - 5, cx - 0.5, cy, 1.1, 0.5, NIGHT[6])
    b.ball(cx, cy - 8, 2.5, ramp=NIGHT[5:])
    b.dot(cx - 2, cy - 8, INK)
    b.dot(cx + 1, cy - 8, INK)
    for side in (-1, 1):
        b.limb(cx + 1.4 * side, cy - 10, cx + 4.5 * side + sway, cy - 15, 0.45, 0.4, MOSS[4])
        b.dot(cx + 5 * side - (side < 0) + sway, cy - 16, PEARL[1])
    return b.picture


def butterflies():
    open_ = [0.55 + 0.45 * math.cos(math.tau * n / 12) for n in range(12)]
    flying = [np.roll(centered(butterfly(max(0.22, wide), sway=round(math.sin(math.tau * n / 12)))), round(-2 * math.sin(math.tau * n / 12)), 0) for n, wide in enumerate(open_)]
    glow = (0.2, 0.5, 0.8, 1, 1, 0.8, 0.5, 0.2)
    return {"green_idle": Clip(flying, 14, True), "green_turn": Clip([centered(butterfly(w)) for w in (0.8, 0.5, 0.25, 0.22, 0.5, 0.8)], 16),
            "green_flash": Clip([centered(butterfly(0.92 + 0.08 * math.cos(math.tau * n / 8), flash)) for n, flash in enumerate(glow)], 14, True)}


SHEETS = {"dragonfly": dragonflies, "butterfly": butterflies}
