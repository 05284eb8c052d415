"""Draws the things of the first stages: streams, platforms, torch, hanging plants, drips, rain, lights, overlay.

    things.py                        # writes all sheets
    things.py look.png torch         # a picture of some sheets, a row for each clip
"""
import math
import random
import sys
from pathlib import Path

import numpy as np
from PIL import Image

import effects
import palette
import sheet
from interface.hands import FINGER
from pixels import LETTERS, art, clear, paste
from sheet import Clip

RESOURCES = Path(__file__).parent.parent / "resources"


def canvas(size, *parts):
    """A clear square with pictures on it, each with its upper left corner counted from the middle."""
    out = clear(size, size)
    for picture, x, y in parts:
        paste(out, picture, size // 2 + x, size // 2 + y)
    return out


def lines(text, **swap):
    return [art("\n".join(row.split()[n] for row in text.strip().splitlines()), **swap) for n in range(len(text.strip().splitlines()[0].split()))]


# Streams of liquid ----------------------------------------------------------------------------------------------------

LIQUIDS = {"Water": palette.WATER, "Lava": ["#c85f22", palette.FIRE[3], "#f7a548", *palette.FIRE[4:]],
           "Corrupt": palette.VIOLET}


def stream_body(width, ramp, down, seed=1, height=16, frames=8):
    """A column without end: streaks run through it, and after all frames they are back in place."""
    rng = random.Random(seed)
    edge, body, light, bright, foam = ramp
    opacity = "ff" if ramp == LIQUIDS["Lava"] else "d8"
    still = np.full((height, width), body + opacity, object)
    for x in range(width):
        for _ in range(2):
            top, length = rng.randrange(height), rng.randrange(3, 10)
            color = rng.choice((edge, light, light, bright if rng.random() < 0.5 else light))
            still[np.arange(top, top + length) % height, x] = color + opacity
    for x, color in ((0, bright), (width - 1, light)):
        still[:, x] = color + opacity
        still[np.arange(5, 5 + height // 3) % height, x] = foam
    return [np.roll(still, (1 if down else -1) * 2 * n, 0) for n in range(frames)]


def foam(width, height, ramp, frame, frames=8, share=1.0, dome=True):
    """Boiling foam, its middle at the picture's. share tells how much of it is there."""
    size = max(width, height) + 12
    size += size % 2
    out = clear(size, size)
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    count = max(3, width // 4)
    for shade, shrink, up in ((ramp[2], 1, 0), (ramp[3], 0.82, 0.8), (ramp[4], 0.5, 1.4)):
        for n in range(count):
            turn = 2 * math.pi * (frame / frames + n * 0.37)
            place = (n + 0.5) / count * 2 - 1
            r = (height * 0.34 + 0.7 * math.sin(turn)) * (1 - 0.35 * place * place if dome else 1) * shrink * share
            cx, cy = place * (width / 2 - 1) + 0.5 * math.cos(turn), (place * place * 2 if dome else 0) + 0.8 * math.sin(turn + 1)
            out[np.hypot(x - cx, y - cy + up) < r] = shade
    return out


def rising_stream(liquid):
    ramp, clips = LIQUIDS[liquid], effects.clips({"Corrupt": "risingCorruptStream"}.get(liquid, f"rising{liquid}Stream"))
    for width, wide in ((16, ""), (32, "Wide")) if liquid == "Water" else ((16, ""),):
        top = [foam(width + 4, 9, ramp, n) for n in range(8)]
        splash = [paste(foam(width, 5, ramp, n, 8, min(1, (n + 1) / 3), False), foam(width - 4, 3 + n % 3, ramp, n + 2, 8, 0.9, False)) for n in range(8)]
        clips |= {
            "streamBody" + wide: Clip(stream_body(width, ramp, False), 16, True),
            "streamFoamEnd" + wide: Clip(top, 12, True),
            "streamFoamEndAppear" + wide: Clip([foam(width + 4, 9, ramp, n, 8, share) for n, share in enumerate((0.4, 0.8, 1.25, 1.15, 1))], 16),
            "streamFoamEndDisappear" + wide: Clip([foam(width + 4, 9, ramp, n, 8, share) for n, share in enumerate((1, 0.85, 0.65, 0.4, 0.2))], 14),
            "streamFoamBottom" + wide: Clip([foam(width + 8, 6, ramp, n, 8, 1, False) for n in range(8)], 12, True),
            "streamFoamBottomSplash" + wide: Clip(splash, 12)}
    return clips


def falling_stream(liquid):
    ramp, clips = LIQUIDS[liquid], effects.clips({"Corrupt": "fallingCorruptWaterStream"}.get(liquid, f"falling{liquid}Stream"))
    return clips | {
        "streamBody": Clip(stream_body(14, ramp, True, 2), 18, True),
        "streamFoamEnd": Clip([foam(14, 7, ramp, n) for n in range(8)], 14, True),
        "streamFoamSplash": Clip([foam(22, 8, ramp, n) for n in range(8)], 14, True)}


# Platforms ------------------------------------------------------------------------------------------------------------

def switch_platform():
    """A slab, 32 pixels wide, with a moon eye. It dims, closes and leaves only its frame."""
    lit = art("""
        .rqqqqqqqqqqqqqqqqqqqqqqqqqqqqr.
        rqpppppppppppppppppppppppppppppn
        qpooooooooooonnnnnnooooooooooopn
        qpoowoowoowonnzzyynnowoowoowoopn
        qpoowoowoowonnzyyxnnowoowoowoopn
        qpooooooooooonnnnnnooooooooooopn
        pnnnnnnnnnnnnnnnnnnnnnnnnnnnnnnm
        .nmmmmmmmmmmmmmmmmmmmmmmmmmmmmm.""")

    def with_eye(colors, lamps):
        return np.array([[colors.get(c, lamps if c == LETTERS["w"] else c) for c in row] for row in lit], object)
    bright, mid, low = LETTERS["z"], LETTERS["y"], LETTERS["x"]
    on = with_eye({}, LETTERS["x"])
    warm = with_eye({bright: LETTERS["l"], mid: LETTERS["j"], low: LETTERS["j"]}, LETTERS["j"])  # never gold, which bounces
    dim = with_eye({bright: LETTERS["w"], mid: LETTERS["w"], low: LETTERS["v"]}, LETTERS["v"])
    outline = np.where((np.indices((8, 32)).sum(0) % 4 < 2) & (on != None), LETTERS["r"], None)  # noqa: E711
    ghost = outline.copy()
    ghost[1:7, 1:31] = None

    def closing(share):
        """The slab breaks up from its ends towards the eye."""
        out, left = on.copy(), round(16 * share)
        for x in range(left):
            for column in (x, 31 - x):
                out[:, column] = ghost[:, column]
        return out
    box = (-16, -4, 16, 4)
    on_canvas = lambda pictures: [canvas(32, (p, -16, -4)) for p in pictures]  # noqa: E731
    close = [closing(s) for s in (0.12, 0.3, 0.5, 0.7, 0.88, 1)]
    return effects.clips("switchPlatform") | {
        "on": Clip(on_canvas([on]), 10, True, box=box),
        "warning": Clip(on_canvas([warm, dim] * 5), 12, box=box),
        "blinkOff": Clip(on_canvas(close), 20, box=box),
        "off": Clip(on_canvas([ghost]), 10, True, box=box),
        "blinkOn": Clip(on_canvas(close[::-1] + [with_eye({LETTERS["p"]: LETTERS["q"]}, LETTERS["y"]), on]), 20, box=box)}


# Light and growth -----------------------------------------------------------------------------------------------------

def flame(height, ramp, frame, frames=8):
    """A tongue of fire on its foot, 24 pixels square."""
    out = clear(24, 24)
    y, x = np.mgrid[0.5:24, 0.5:24]
    turn = 2 * math.pi * frame / frames
    for shade, size in zip(ramp, (1, 0.78, 0.52, 0.28)):
        tall = height * size * (1 + 0.1 * math.sin(turn * 2))
        up = (22 - y) / tall
        lean = 1.4 * np.clip(up, 0, 1) ** 1.5 * math.sin(turn) + 0.7 * np.sin(turn * 2 + up * 5) * up
        width = height * 0.3 * size ** 0.7 * np.sqrt(np.clip(up + 0.12, 0, 1)) * (1 - np.clip(up, 0, 1)) ** 0.7 * 1.9
        out[(up >= 0) & (up < 1) & (abs(x - 12 - lean) < width)] = shade
    spark = frame * 3 % 8
    if spark < 5:
        out[max(0, 18 - height + 1 - spark), 12 + (frame % 3) - 1] = ramp[1]
    return out


def torch():
    handle = art("""
        q.qqqq.n
        qpppppon
        .pCBBBn.
        ..CBAB..
        ..qpon..
        ..CBAB..
        ..CBAB..
        ..CBAB..
        ...BA...
        ...BA...
        ..qpon..
        ...nn...""")
    warm, green = palette.FIRE[3:] + ["#ffffff"], palette.MOSS[2:] + palette.NIGHT[7:]
    def burning(height, ramp):
        return Clip([canvas(48, (flame(height, ramp, n), -12, -21), (handle, -4, 0)) for n in range(8)], 12, True)
    return {"flame": burning(13, warm), "flameBig": burning(18, warm), "flameGreen": burning(13, green)}


def vine(length, seed, frames=12, flowers=0.0):
    """It hangs from the origin and sways, the more the farther down."""
    rng = random.Random(seed)
    leaves = [(y, rng.choice((-1, 1)), rng.random()) for y in range(3, length, 3)]
    pictures = []
    for frame in range(frames):
        out = clear(128, 128)
        place = lambda y: 64 + round(1.8 * (y / 40) * math.sin(2 * math.pi * frame / frames - y / 18) + 0.8 * math.sin(y / 5 + seed))  # noqa: E731
        for y in range(length):
            out[64 + y, place(y)] = LETTERS["c" if y % 5 else "b"]
        for y, side, chance in leaves:
            x = place(y)
            out[64 + y, x + side], out[64 + y, x + side * 2] = LETTERS["d"], LETTERS["e" if chance > 0.6 else "d"]
            out[65 + y, x + side * 2], out[65 + y, x + side] = LETTERS["c"], LETTERS["c"]
            if chance > 0.35:
                out[65 + y, x + side * 3] = LETTERS["c"]
            if chance > 1 - flowers:
                out[65 + y:67 + y, x + side * 2:x + side * 2 + 2] = LETTERS["7"]
                out[66 + y, x + side * 2] = LETTERS["6"]
        pictures.append(out)
    return Clip(pictures, 8, True)


def vines():
    return {"short": vine(18, 1), "middle": vine(32, 2), "long": vine(52, 3), "flowers": vine(40, 4, flowers=0.35)}


def moss():
    """A beard of moss under a ceiling, 16 pixels wide, its upper edge at the origin."""
    pictures = []
    for frame in range(10):
        out = clear(40, 40)
        for x in range(16):
            long = 4 + (x * 7 % 5) + (4 if x % 5 == 2 else 0)
            for y in range(long):
                sway = round(0.12 * y * math.sin(2 * math.pi * frame / 10 - x / 5))
                out[20 + y, 12 + x + sway] = LETTERS["d" if y < 2 else "c" if y < long - 2 else "b"]
            out[20, 12 + x] = LETTERS["e" if x % 3 else "d"]
        pictures.append(out)
    return {"sway": Clip(pictures, 7, True)}


def lily_pad():
    leaf = art("""
        ....eedddde.....
        .eddddcddddddc..
        ddcddddddddcddcb
        .ccccccbccccccb.
        ...bbbbbbbbbb...""")
    flower = art("""
        ..7..
        7t7t7
        .7l7.""", l="#ffffff")
    # It stands on the water, whose surface is at the origin, and rocks.
    heights, tilts = (0, 0, 1, 1, 1, 0, 0, 0), (0, 1, 1, 0, 0, -1, -1, 0)
    def rocking(*more):
        pictures = []
        for up, tilt in zip(heights, tilts):
            picture = canvas(32, (leaf, -8, up - 2), *((p, x, y + up) for p, x, y in more))
            if tilt:
                half = picture[:, 16:] if tilt > 0 else picture[:, :16]
                half[:] = np.roll(half, 1, 0)
            pictures.append(picture)
        return Clip(pictures, 6, True)
    return {"idle": rocking(), "idleFlower": rocking((flower, -3, -4))}


# Water that drips and rains -------------------------------------------------------------------------------------------

def water_drip():
    """A drop gathers below a ceiling, 2 pixels above the origin, and hangs ever longer; it falls after 1.63 s."""
    bright, light, mid = LETTERS["z"], LETTERS["y"], LETTERS["x"]
    gathering = []
    for n in range(26):
        out, t = clear(32, 32), n / 23
        long = round(1 + 6.5 * t * t) if n < 23 else 2 - (n - 23) // 2
        wide = 1 if t < 0.3 or n >= 23 else 2
        out[14:14 + long, 16:16 + wide] = light
        if wide == 2:
            out[14:14 + max(1, long - 3), 17] = None
            out[13 + long, 17], out[12 + long, 16] = mid, bright
        gathering.append(out)
    falling = []
    for n in range(2):
        out = clear(32, 32)
        out[13:18, 16], out[15:18, 17], out[16, 16] = light, mid, bright
        out[12 - n, 16] = mid
        falling.append(out)
    # The floor is 7 pixels below the drop.
    splash = [np.roll(p, 7 - 1, 0)[16:48, 16:48] for p in effects.splash(5, 3, 1.5, drops=5, frames=8)]
    return {"accumulating": Clip(gathering, 14), "falling": Clip(falling, 10, True), "splash": Clip(splash, 16)}


def bubbles():
    ring = lines("""
        ...... ...... ..yy.. .y..y.
        ...... ..yy.. .y..y. ......
        ..yy.. .yz.y. y.z..y y....y
        ..yy.. .y..y. y....y ......
        ...... ..yy.. .y..y. y....y
        ...... ...... ..yy.. ..y...""")
    rising = [canvas(48, (ring[min(2, n // 3)], -3 + round(1.5 * math.sin(n)), 8 - n * 2)) for n in range(12)]
    return {"bubble": Clip(rising + [canvas(48, (ring[3], -3, -16))], 12)}


def rain(seed, drops, length, color):
    """A sheet that joins on all sides. A speck in each corner, too faint to see, keeps its size when it is packed."""
    rng, out = random.Random(seed), clear(128, 128)
    for _ in range(drops):
        x, y = rng.randrange(128), rng.randrange(128)
        for n in range(length + rng.randrange(4)):
            out[(y + n) % 128, (x - n // 4) % 128] = color + ("ff" if n > length * 0.5 else "90")
    for corner in ((0, 0), (0, -1), (-1, 0), (-1, -1)):
        out[corner] = out[corner] or "#00000001"
    return out


def wind(frames=24):
    """A gust: a line that runs to the right, and curls on its way."""
    def at(way):
        turn = 2 * math.pi * min(max((way - 0.45) / 0.3, 0), 1)
        return 48 + round(-40 + 70 * way + 7 * math.sin(turn)), 48 + round(2 * math.sin(way * 9) - 6 * (1 - math.cos(turn)))
    pictures = []
    for frame in range(frames):
        out, head = clear(96, 96), 1.4 * frame / (frames - 1)
        for n in range(150):
            way = head - 0.4 * n / 150
            if 0 <= way <= 1:
                x, y = at(way)
                out[y, x] = palette.NIGHT[7 if n < 40 else 6 if n < 100 else 5]
        pictures.append(out)
    return {"gust": Clip(pictures, 20)}


# Single sprites -------------------------------------------------------------------------------------------------------

def light(size, steps, power, color="#ffffff"):
    """A round pool of light that falls off in steps."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    strength = np.clip(1 - np.hypot(x, y) / (size / 2), 0, 1) ** power
    out = clear(size, size)
    for step in range(1, steps + 1):
        out[strength >= (step - 0.6) / steps] = f"{color}{round(255 * step / steps):02x}"
    return out


def shaft(width=64, steps=5, height=80):
    """An upright beam with crisp seams, fainter at its ends. It may be stretched to any length."""
    out = clear(width, height)
    for y in range(height):
        for step in range(steps):
            out[y, 6 * step:width - 6 * step] = f"#ffffff{round(255 * (step + 1) / steps * min(1, (y + 1) / height / 0.3, (height - y) / height / 0.3)):02x}"
    return out


def bubble(**swap):
    """For particles."""
    return lines("""
        .yy.
        yz.y
        y..y
        .yy.""", **swap)[0]


def star():
    """For particles: something pays here, or is hidden."""
    return art("""
        ...t...
        ...7...
        ...7...
        t77777t
        ...7...
        ...7...
        ...t...""")


def paper_moon():
    """For confetti; it is tinted there."""
    return art("""
        .77..
        ..77.
        ...77
        ..77.
        .77..""")


def paper_strip():
    return art("""
        77...
        .77..
        ..77.
        ...77""")


def noise(size=32):
    """By it the edges of light waver."""
    rng = random.Random(1)
    out = clear(size, size)
    for y in range(size):
        for x in range(size):
            out[y, x] = "#%02x%02x%02x" % tuple(rng.randrange(256) for _ in range(3))
    return out


def wave():
    """A crest on the surface of water, to be repeated."""
    return art("""
        ..yyyy..........
        yzyyyyxx....xxyy
        xxwwxxxxxxyyxxxx
        ..ww..xxxxww....""")


def vignette(width=160, height=336):
    y, x = np.mgrid[0:height, 0:width]
    away = (abs(x - width / 2 + 0.5) / width * 2) ** 3 * 0.75 + (abs(y - height / 2 + 0.5) / height * 2) ** 4
    grain = np.tile(np.array([[0, 8, 2, 10], [12, 4, 14, 6], [3, 11, 1, 9], [15, 7, 13, 5]]) / 16, (height // 4, width // 4))
    out = clear(width, height)
    steps = np.floor(np.clip(away - 0.25, 0, 1) * 5 + grain).astype(int)
    for step in range(1, 6):
        out[steps >= step] = f"{palette.NIGHT[0]}{step * 34:02x}"
    return out


def border(height=32, width=256):
    """A bar of the frame around scenes, with a worn lower edge. White, for it is tinted."""
    out = np.full((height, width), "#ffffff", object)
    x = np.arange(width)
    out[-1, x % 2 == 0] = None
    out[-2, x % 8 == 3] = None
    return out


def drag_hint():
    """A finger that draws its way: it lands, slides, lifts, and begins again."""
    finger = art(FINGER, z=palette.HEROINE_WHITE[2])

    def drawn(frame, upwards):
        slide = min(max((frame - 5) / 20, 0), 1)
        along = round(-22 + 44 * slide * slide * (3 - 2 * slide))
        x, y = (0, -4 - along) if upwards else (along, 0)
        out = clear(64, 64)
        for dot in range(-22, along, 4):  # its way, fading behind it
            dot_x, dot_y = (32, 26 - dot) if upwards else (32 + dot, 30)
            out[dot_y:dot_y + 2, dot_x:dot_x + 2] = palette.HEROINE_WHITE[2] + f"{max(40, 200 - 5 * (along - dot)):02x}"
        if frame < 30:
            paste(out, finger, 32 + x - 3, 31 + y - (3 if frame < 3 or frame > 27 else 0))
        return out if frame < 33 else clear(64, 64)

    aside, up = ([drawn(frame, upwards) for frame in range(36)] for upwards in (False, True))
    sounds = {5: "drag", 26: "release"}
    return {"drag": Clip(aside, 16, True, events=sounds),
            "dragBothWays": Clip(aside + up, 16, True, events=sounds | {36 + frame: sound for frame, sound in sounds.items()})}


# One for each world: ruins, thorns, water, insects, fire, sky.
STAGE_ICONS = lines("""
    ...6666.... ........... .....z..... ...b...b... .....j..... ...........
    ..677666... ...r....... .....z..... ....b.b.... ....jj..... ...........
    .6776...... ...r...r... ....zyy.... ....bbb.... ....jjj.... ....566....
    .677....... ..rqr..r... ....zyy.... .b.edbdc.b. ..j.jkjj... ...56776...
    6776....... ..rqr.rqr.. ...zyyxx... ..eddbdcc.. ..jjkkkj.j. ..5677776..
    6776....... ..qqp.rqr.. ...zyyxx... ..dddbdcc.. .jjkkkkjjj. .556777766.
    6776....... .rqpp.qqpr. ..zyyyxxw.. bbdddbcccbb .jkklklkkj. 56677777776
    .6776....6. .qqppnqqpp. ..zyyxxxw.. ..dddbccc.. .jkllllkkj. 55666777666
    .67766..66. .qpppqqpppn ..yyyxxww.. .bddcbccbb. .ijkllllkj. .555555555.
    ..6777666.. ppppnppppnn ...yxxww... b..dcbcc..b ..ijkllkj.. ...........
    ...6666.... mmmmmmmmmmm ....www.... ....bbb.... ...iijji... ...........""")


def cable(edge, light, core):
    """Across a cable. Lines stretch it along their way."""
    return np.array([[c] for c in (None, edge, light, core, light, edge, None)], object)


SHEETS = {
    "risingWaterStream": lambda: rising_stream("Water"), "risingLavaStream": lambda: rising_stream("Lava"),
    "risingCorruptStream": lambda: rising_stream("Corrupt"), "fallingWaterStream": lambda: falling_stream("Water"),
    "fallingLavaStream": lambda: falling_stream("Lava"), "fallingCorruptWaterStream": lambda: falling_stream("Corrupt"),
    "switchPlatform": switch_platform, "dragHint": drag_hint, "torch": torch, "vine": vines, "moss": moss, "lilyPad": lily_pad,
    "waterDrip": water_drip, "waterBubbles": bubbles, "wind": wind,
}
SPRITES = {
    "rain": lambda: {"rainFar": rain(1, 60, 5, palette.NIGHT[4]), "rainNear": rain(2, 28, 11, palette.NIGHT[5])},
    "lights": lambda: {"lightSquare32": light(32, 10, 1.2), "sharpFalloffLight32": light(32, 6, 0.6), "glow": light(48, 5, 1.6),
                       "shaft": shaft()},
    "stageIcons": lambda: dict(zip(("ruins", "thorns", "water", "insects", "fire", "sky"), STAGE_ICONS)),
    "waves": lambda: {"wave": wave()},
    "overlay": lambda: {"white": np.full((20, 20), "#ffffff", object), "floorShadow": np.full((20, 20), palette.NIGHT[0] + "90", object),
                        "borderTop": border(), "borderBottom": border()[::-1], "vignette": vignette()},
}

TEXTURES = {"bubble": bubble, "lavaBubble": lambda: bubble(y="#d86a28", z=palette.FIRE[5]),
            "star": star, "random": noise, "paperMoon": paper_moon, "paperStrip": paper_strip,
            "cable": lambda: cable(palette.NIGHT[0], "#16284a", "#26406a"),
            "cableLit": lambda: cable(None, palette.WATER[1], palette.WATER[3]),
            "groove": lambda: cable(palette.ROCK[0], palette.ROCK[0], "#2b3760"),
            "grooveLit": lambda: cable(None, palette.WATER[1], palette.WATER[4])}

if __name__ == "__main__":
    if len(sys.argv) > 1:
        sheet.show(sys.argv[1], [clip for name in sys.argv[2:] for clip in SHEETS[name]().values()], 4)
    else:
        for name, clips in SHEETS.items():
            sheet.write(RESOURCES / "_sprites" / name, clips(), 512)
        for name, sprites in SPRITES.items():
            sheet.write(RESOURCES / "_sprites" / name, {}, 256, sprites())
        for name, picture in TEXTURES.items():
            Image.fromarray(sheet.pixels(picture())).save(RESOURCES / "_Textures" / f"{name}.png")
