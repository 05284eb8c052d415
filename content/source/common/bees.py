"""The bee, the drops that it lets fall, and its nest."""
import effects
from common.bodies import *
from effects import Drop, film
from sheet import Clip

INK = "#1a1226"
WING = palette.NIGHT[5:]
VIOLET, HONEY, FIRE, MOSS = palette.VIOLET, palette.HONEY, palette.FIRE, palette.MOSS


def wing(body, x0, y0, x1, y1, r0, r1, near=True):
    """Narrow at its root, widest at two thirds, with a round end."""
    x, y = x0 + (x1 - x0) * 0.66, y0 + (y1 - y0) * 0.66
    whole = body.limb(x0, y0, x, y, r0, r1) | body.limb(x, y, x1, y1, r1, r1 * 0.55)
    body.picture[whole] = WING[1] if near else WING[0]
    body.picture[whole & ~np.roll(whole, 1, 0)] = WING[2] if near else WING[1]
    if near:
        body.picture[whole & ~np.roll(whole, -1, 0)] = WING[0]


def bee(beat=0.0, facing=1.0, squash=1.0, ramp=GOLD, wings=True):
    """Its golden back carries her, its violet sting hurts. beat: its wings, -1 up to 1 down. facing: 1 right, 0 to us, -1 left."""
    b = Body(40, 40)
    cx, cy = 20, 20
    turned, side = facing < 0, abs(facing)
    if wings:
        wing(b, cx - 1, cy - 4, cx - 9, cy - 6 + beat * 3, 0.8, 1.9, False)
    sting = ((cx - 6 * side, cy + 3), (cx - 5 * side, cy + 7.5), (cx - 1 * side, cy + 9))  # curled below it, where its drops form
    b.limb(*sting[0], *sting[1], 2.4, 1.5, VIOLET[2])
    b.limb(*sting[1], *sting[2], 1.5, 0.5, VIOLET[3])
    b.dot(*sting[2], palette.NIGHT[7])
    for x in (2, 5) if side > 0.3 else (-3, 3):
        b.limb(cx + x, cy + 4, cx + x - 0.6, cy + 6.6, 0.5, 0.5, VIOLET[1])
    drop = (squash - 1) * 4
    lamp = b.ball(cx - 2 * side, cy + 0.5 + drop, 5.4 + 2.2 * side if squash == 1 else 7.6 * squash, 6.0 / squash, ramp[1:], bright=0.06)
    for x in (-5.6, -1.6):
        band = lamp & (abs(b.x - (cx + x * side) - 0.018 * (b.y - cy) ** 2) < 0.95) & (b.y > cy - 4.8)
        b.picture[band] = ramp[0]
    hx, hy = cx + 5.2 * side, cy + drop * 2
    b.ball(hx, hy, 4.2, 3.9 / squash ** 0.5, ramp[1:], bright=0.14)
    for eye in (hx + 1 + side * 1.4 - 1.6, hx + 1 + side * 1.4 + 0.6) if side > 0.3 else (hx - 2, hx + 1):
        for y in (-1, 0):
            b.dot(eye, hy + y, INK)
    b.outline(ramp[0])
    for foot, tip in ((0.8, 2.6), (-1.6, -1.4)) if side > 0.3 else ((1.6, 2.8), (-1.6, -2.8)):
        b.limb(hx + foot, hy - 4.2, hx + tip, hy - 7, 0.45, 0.45, ramp[0])
        b.dot(hx + tip, hy - 8, ramp[3])
    if wings:
        wing(b, cx - 1, cy - 4.2, cx - 6.5, cy - 9 + beat * 4, 0.9, 2.3)
        if side < 0.3:
            wing(b, cx + 1, cy - 4.2, cx + 6.5, cy - 9 + beat * 4, 0.9, 2.3)
    return b.picture[:, ::-1] if turned else b.picture


OUT = [HONEY[0], "#6e3822", HONEY[1], "#c07a2c", HONEY[2]]  # its lamp is out


def dying():
    """Pressed flat under her, its lamp goes out, and it sinks on its back."""
    flat = [centered(white(bee(0, squash=1.35)), dy=3), centered(bee(0.5, squash=1.3), dy=3), centered(bee(-1, squash=1.12), dy=1)]
    sinking = []
    for n in range(7):
        body = bee(ramp=GOLD if n == 0 else OUT, wings=False)[::-1]
        sinking.append(centered(body, dx=(n + 1) // 2 % 2, dy=n * (n + 3) // 6))
    return flat + sinking


# Its shot -------------------------------------------------------------------------------------------------------------

def drop(size=4, bristling=0):
    """A drop with thorns, half white and half violet as all that hurts. size: 0 to 4, as it gathers."""
    return (art("""
        .Y.
        .X."""), art("""
        .Y.
        YXW
        .W."""), art("""
        ..Y..
        .YXW.
        .XXW.
        ..W.."""), art("""
        ...Y...
        ..YXW..
        .YXXXW.
        .XXXWW.
        ..WWW.."""), art("""
        .....7.....
        .....Y.....
        ....77X....
        ...777XW...
        ..7777XXW..
        7.7777XXW.7
        ..7777XXW..
        ...777XW...
        .7..77W..7.
        .....7.....""" if bristling else """
        .....Y.....
        .....Y.....
        ....77X....
        ...777XW...
        ..7777XXW..
        .77777XXWW.
        ..7777XXW..
        ...777XW...
        ...777W7...
        .....7.....""")) [size]


VENOM = VIOLET[:4]


def shots():
    box = (-2, -4, 2, 4)
    splash = effects.splash(21, 6, 2.2, VENOM, 11, 10)
    return {
        "shotCharge": Clip([standing(drop(size), floor=4) for size in (0, 0, 1, 1, 2, 2, 3, 3, 4, 4)], 14, box=box),
        "shotIdle": Clip([centered(drop(4, n), dy=0) for n in (0, 1)], 8, True, box=box),
        "shotSplash": Clip([np.roll(p, 4, 0) for p in splash], 18),
        "shotDisappear": Clip([centered(drop(3))] + film(7, [Drop(0, 0, a, 1.3, 1.2, VENOM, life=6, fall=0.1) for a in range(20, 380, 60)]), 18)}


# Its nest -------------------------------------------------------------------------------------------------------------

def nest(light=0, front=True, width=60, height=80, scale=1):
    """A lantern of paper skirts under a roof of leaves. Bees slip between its front, with the door, and its back. light: 0 to 3."""
    b = Body(width, height, scale)
    cx, door = width / 2, (width / 2 - 1, 39)
    ramp = ([HONEY[0], HONEY[0], HONEY[1], HONEY[1], HONEY[1], HONEY[2]], [HONEY[0], HONEY[1], HONEY[1], HONEY[1], HONEY[2], FIRE[4]],
            [HONEY[0], HONEY[1], HONEY[1], HONEY[2], FIRE[4], FIRE[5]], [HONEY[1], HONEY[1], HONEY[2], FIRE[4], FIRE[5], FIRE[5]])[light]
    edges = (4, 12, 21.5, 32, 43, 53, 61)
    for n in range(len(edges) - 1, -1, -1):  # from below, each skirt hangs over the next and flares at its rim
        top, low = edges[n] - 3, edges[n] + 11.6 - n * 0.4
        run = np.clip((b.y - top) / (low - top), 0, 1.2)
        half = 21 * np.sin(np.pi * np.clip((b.y - 5) / 66 * 0.83 + 0.13, 0, 1)) ** 0.8 + 1.9 * np.clip(run, 0, 1) ** 2
        turn = np.arcsin(np.clip((b.x - cx) / np.maximum(half, 1), -1, 1))
        rim = low - 2.2 * np.cos(turn) + 1.7 * abs(np.cos(turn * (2.5 + n % 2) + n))
        lips = 3.0 * np.clip(1 - (low + 0.6 - b.y) / 4.2, 0, 1) ** 2  # soft, nothing pointed
        skirt = (abs(b.x - cx) < half - lips) & (b.y <= rim) & (b.y > max(top, 7))
        shade = np.clip((rim - b.y) / 10.5, 0, 1) + 0.3 * np.cos(turn + 0.5) - 0.1
        b.picture[skirt] = np.array(ramp, object)[np.clip((shade * 6).astype(int), 0, 5)][skirt]
        b.picture[skirt & (rim - b.y < 1)] = HONEY[0]
    away = np.hypot(b.x - door[0], (b.y - door[1]) * 1.05)
    if not front:  # what one sees through the door
        inside = b.picture != None  # noqa: E711
        b.picture = np.full_like(b.picture, None)
        b.picture[inside & (away < 15)] = (HONEY[0], HONEY[1], HONEY[2], FIRE[4])[light]
        for r, color in ((8, (HONEY[1], HONEY[2], FIRE[4], FIRE[5])[light]), (5.5, (HONEY[2], FIRE[4], FIRE[5], WHITE)[light]), (3, (FIRE[4], FIRE[5], WHITE, WHITE)[light])):
            b.picture[inside & (away < r)] = color
        return b.picture
    b.picture[away < 9.6] = HONEY[0]
    b.picture[(away < 8.7) & (away > 7) & (b.y < door[1] + 4)] = ramp[4]
    b.limb(cx - 2, 69, cx - 2, 71, 1.5, 1, FIRE[4 if light else 3])
    b.dot(cx - 3, 69, FIRE[5])
    b.outline(HONEY[0])
    b.picture[away < 7.2] = None
    b.limb(cx, 0, cx, 10, 1.5, 3, HONEY[0])
    for angle, long in ((-74, 17), (72, 16), (-48, 16), (47, 17), (-18, 14), (20, 13)):  # its roof
        a = math.radians(angle)
        x, y = cx + long * math.sin(a), 7 + long * math.cos(a) * 0.8
        mx, my = cx + (x - cx) * 0.6, 7 + (y - 7) * 0.5
        leaf = b.limb(cx + 3 * math.sin(a), 7, mx, my, 2.6, 3.6) | b.limb(mx, my, x, y, 3.6, 0.5)
        b.picture[leaf | np.roll(leaf, 1, 0) | np.roll(leaf, 1, 1) | np.roll(leaf, -1, 1)] = MOSS[0]
        b.picture[leaf] = MOSS[1]
        b.picture[leaf & ~np.roll(leaf, -1, 0)] = MOSS[2] if light else MOSS[1]
        b.picture[leaf & ~np.roll(leaf, 1, 0)] = MOSS[3]
        b.picture[b.limb(cx, 7, x, y, 0.5, 0.4) & leaf] = MOSS[2]
    return b.picture


def bees():
    box = (-9, -5, 9, 6)
    flying = [centered(bee(beat)) for beat in (-1.2, -0.2, 0.8, -0.2)]
    turning = [centered(bee(beat, facing)) for beat, facing in ((-1.2, 0.8), (0, 0.4), (0.8, 0), (-0.2, -0.4), (-1.2, -0.8), (0, -1))]
    return {"idle": Clip(flying, 18, True, box=box, points={"shootFrom": (0, 9)}), "turnHorizontal": Clip(turning, 12, box=box),
            "dying": Clip(dying(), 13)} | shots()


def nests():
    lights = (1, 2, 3, 3, 2, 3, 2, 2, 1, 2, 1, 1, 0)
    def layer(front, steps):
        return [nest(light, front) for light in steps]
    return {"big_front_off": Clip(layer(True, [0]), 10, True), "big_back_off": Clip(layer(False, [0]), 10, True),
            "big_front_flash": Clip(layer(True, lights), 12), "big_back_flash": Clip(layer(False, lights), 12)}


SHEETS = {"bee": bees, "insectNest": nests}
