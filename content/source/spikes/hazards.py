"""What strikes in this place: falling spikes, small spikes, pillars, blocks on rails, the spike row. Each shows an ember before."""
import effects
from common.breaking import shatter
from common.kit import *
from sheet import Clip
from things import canvas

from .thorn import blade, pointing

PALE, DUSK, NIGHT, WHITE_STONE = palette.PALE, palette.DUSK, palette.NIGHT[0], palette.NIGHT[7]
SHADE = palette.ROCK[0]
EMBER, CORE = palette.FIRE[3], palette.FIRE[5]


# Falling spikes: their origin is where they hang ----------------------------------------------------------------------

SIZES = (5, 9), (7, 13), (7, 18), (9, 25), (11, 33)


def socket(width, lamp=0):
    """The plate that a spike hangs from. It hides the teeth of the ceiling, four pixels high. lamp: 0 dark, 1, 2."""
    out = np.full((4, width), DUSK, object)
    out[0], out[2], out[:, 0], out[:, -1] = PALE[0], SHADE, PALE[0], SHADE
    out[3], out[3, 0], out[3, -1] = (PALE[0], EMBER, CORE)[lamp], None, None
    if lamp == 2:
        out[3, 1], out[3, -2] = EMBER, EMBER
    return out


def falling_spike(width, length):
    """It belongs behind the ground, order -2: so the teeth of the ceiling hold it, and a long one sinks its tip into the floor."""
    thorn, wide, half = blade(width, length), width + 6, width // 2 + 1
    box = (-half + 1, 0, half, length - 1)
    hang = lambda dx=0, lamp=0, long=length: canvas(80, (thorn[length - long:], -half + dx + 1, 0), (socket(wide, lamp), -wide // 2 + 1, -3))  # noqa: E731
    shaking = [hang(dx, lamp) for dx, lamp in zip((0, 1, 0, 0, 1, -1, 0, 1, -1, 1), (1, 2, 2, 1, 1, 2, 2, 1, 2, 2))]
    for n, picture in enumerate(shaking):  # dust trickles from the ceiling
        for x, start in ((-half - 1, 1), (half + 2, 4)):
            if 0 <= n - start < 5:
                picture[42 + (n - start) ** 2 // 2 + n:44 + (n - start) ** 2 // 2 + n, 40 + x] = PALE[2 if n % 2 else 1]
    falling = []
    for n in range(2):
        wind = clear(3, 12)
        wind[n:8 - 2 * n, 0], wind[4 - 2 * n:, 2] = PALE[1] + "b0", PALE[1] + "70"
        falling.append(canvas(80, (thorn, -half + 1, 0), (wind, -1, -14)))
    stuck = canvas(80, (thorn[:8], -half + 1, 0))  # it hits the floor 8 pixels below its origin, whatever its length
    broken = shatter(canvas(80, (thorn[:min(length, 14)], -half + 1, 8 - min(length, 14))), 8, 10, 5 + length // 12, 1.6, 2.4, seed=length, start=1)
    broken[0] = white(stuck, WHITE_STONE)
    dust = effects.floor_puffs(length, 1.4 + length / 24, 1.6 + length / 30, effects.STONE_DUST, 9, 2)
    for n, puff in enumerate(dust):
        broken[n] = over(canvas(80, (puff, -32, -32 + 8)), broken[n])
    growing = [hang(long=max(1, round(length * share))) for share in (0.1, 0.22, 0.4, 0.62, 0.85, 1.0)]
    growing.insert(0, hang(long=0))
    return {"idle": Clip([hang()], 10, True, box=box), "shake": Clip(shaking, 16), "fall": Clip(falling, 14, True),
            "disappear": Clip(broken, 15), "appear": Clip(growing, 14)}


# Small spikes: their origin is the middle of the surface they come out of ----------------------------------------------

HEIGHTS = 9, 7, 10, 8, 9, 7


def small_spikes(tiles):
    """They lie in a dark slab, which one sees in a bright floor even while they are hidden: it has notches, and no teeth yet.
    Its rim shows that it carries: without it, it looks like a pit."""
    width = 8 * tiles

    def row(*rise, lamp=None):
        """rise: how high the spikes stand, in turn."""
        slab = np.full((8, width), DUSK, object)
        slab[0], slab[1], slab[7], slab[1:, 0], slab[1:, -1] = PALE[1], PALE[0], SHADE, PALE[0], PALE[0]
        hole = art("QNNQ\nQNNQ\nPNNP\nPUUP\nUUUU\nUUUU", N=lamp or NIGHT, **{"Q": EMBER} if lamp else {})
        slab[:6] = np.tile(hole, 2 * tiles)
        out = canvas(48, (slab, -width // 2, 0))
        if lamp:
            for high, alpha in enumerate(("a0", "70", "48", "28")):
                out[23 - high, 24 - width // 2 + high:24 + width // 2 - high] = EMBER + alpha
        for n in range(2 * tiles):
            x, high = -width // 2 + 4 * n, min(HEIGHTS[n % 6], rise[n % len(rise)])
            if high:
                paste(out, pointing("up", 4, high) if high > 2 else art("7\n" * high), 24 + x + (high < 3), 24 - high)
        return out
    tremble = [row(*rise, lamp=lamp) for rise, lamp in (((0, 1), EMBER), ((1, 2), CORE), ((2, 1), EMBER), ((1, 2), EMBER))]
    boxes = lambda *heights: [(-width // 2 + 1, -high, width // 2 - 1, 0) for high in heights]  # noqa: E731
    return {"hidden": Clip([row(0)], 10, True, box=boxes(0)), "warn": Clip(tremble * 7, 14),
            "appear": Clip([row(3, 5), row(9, 7), row(10), row(10, 9)], 18, box=boxes(4, 8, 8, 8)),
            "showing": Clip([row(10)], 10, True, box=boxes(8)),
            "disappear": Clip([row(8), row(6, 5), row(3), row(2, 0)], 18, box=boxes(7, 5, 2, 0))}


# The pillar. At rest and unturned it points down from a ceiling ---------------------------------------------------------

def drum(width=20, height=10):
    """A piece of its body, to be repeated. Both its long sides are pale, for either may be on top to walk on."""
    out = np.full((height, width), PALE[1], object)
    out[:, 3:6], out[:, -7:-3] = PALE[2], PALE[0]
    out[:, :3] = out[:, -3:] = [WHITE_STONE, PALE[3], PALE[2]]
    out[:, -3:] = [PALE[2], PALE[3], WHITE_STONE]
    out[-2:, 3:-3], out[-1, 3:-3] = PALE[0], DUSK
    out[-2:, 1:3], out[-2:, -3:-1] = PALE[1], PALE[1]
    return out


def cap(width=20):
    """Its back is as broad as the body, so that she can step off. The teeth reach 8 pixels beyond its origin."""
    out = clear(width, 14)
    for n in range(width // 5):
        paste(out, blade(5, 9), 5 * n, 5)
    out[:6] = PALE[0]
    out[0], out[5], out[:6, 0], out[:6, -1] = PALE[2], SHADE, WHITE_STONE, WHITE_STONE
    out[1:5, 2:-2:4] = PALE[1]
    return out


def mount(tall, lamp):
    """In the wall behind it, with a lamp that glows before it strikes."""
    width, height = (10, 28) if tall else (28, 10)
    out = np.full((height, width), DUSK, object)
    out[0], out[1, 1:-1], out[-1], out[:, -1] = PALE[1], PALE[0], SHADE, SHADE
    out[:, 0] = PALE[0]
    x, y = field(width, height)
    for spot in (-10, 10):  # rivets
        at = (height // 2 + spot, width // 2) if tall else (height // 2, width // 2 + spot)
        out[at] = PALE[1]
    r = np.hypot(x, y)
    out[r < 4.1], out[r < 3.1] = SHADE, (PALE[0], EMBER, EMBER)[lamp]
    if lamp:
        out[r < (0, 1.5, 2.3)[lamp]] = CORE
    return out


def spiky_pillar():
    """Mount, body and cap are objects of their own. The body grows down from the surface it stands on, as a tiled sprite; the
    cap's origin is the body's end; the mount's middle lies 5 pixels inside the wall, and it never turns."""
    walls = {}
    for name, tall in (("Horizontal", False), ("Vertical", True)):
        walls[f"wall{name}_idle"] = Clip([centered(mount(tall, 0))], 10, True)
        walls[f"wall{name}_flash"] = Clip([centered(mount(tall, lamp)) for lamp in (1, 2, 2, 1, 0)], 14, True)
    dust = effects.clips("spikyPillar")
    for clip in dust.values():  # it is thrown up 5 pixels above the point where the teeth end, which lies inside the floor
        clip.pictures = [np.roll(picture, -5, 0) for picture in clip.pictures]
    return walls | dust | {
        "body_idle": Clip([drum()], 10, True, box=(-10, -5, 10, 5)),
        "cap_idle": Clip([canvas(64, (cap(), -10, -6))], 10, True, box=(-10, -6, 10, 6))}


# A block that rides on rails --------------------------------------------------------------------------------------------

def moon_block(look, awake=False):
    """A moon for an eye, thorns all round. look: where the eye turns, -1 to 1. Awake it glows: it moves, or is about to."""
    out = clear(32, 32)
    for n in range(3):
        for way, x, y in (("up", 7 + 6 * n, 2), ("down", 7 + 6 * n, 24), ("left", 2, 7 + 6 * n), ("right", 24, 7 + 6 * n)):
            paste(out, pointing(way, 6, 6), x, y)
    core = np.full((18, 18), PALE[0], object)
    core[0], core[:, 0], core[-1], core[:, -1] = PALE[2], PALE[1], SHADE, SHADE
    x, y = field(18, 18)
    r = np.hypot(x, y)
    core[r < 6], core[r < 5] = SHADE, palette.VIOLET[0]
    core[(r < 4.7) & (np.hypot(x - 2.4 * look - 1.2, y - 0.8) > 3.4)] = EMBER if awake else palette.VIOLET[3]
    core[(r < 4.7) & (np.hypot(x - 2.4 * look - 1.2, y - 0.8) > 4.3)] = CORE if awake else WHITE_STONE
    for j, i in ((2, 2), (2, 15), (15, 2), (15, 15)):
        core[j, i] = PALE[2]
    return paste(out, core, 7, 7)


def spiky_block():
    looks = (0, 0, 0, 0.5, 1, 1, 1, 0.5, 0, 0, -0.5, -1, -1, -0.5)
    return {"idle": Clip([moon_block(look) for look in looks], 8, True, box=(-12, -12, 12, 12)),
            "awake": Clip([moon_block(look, True) for look in looks], 8, True)}


# The spike row ------------------------------------------------------------------------------------------------------------

def beam(width=32):
    """A piece of it, 34 high, to be repeated in steps of 16."""
    out = clear(width, 34)
    for n in range(width // 8):
        paste(out, pointing("up", 6, 6), 8 * n + 1, 1)
        paste(out, blade(8, (13, 16, 14, 11)[n % 4]), 8 * n, 18)
    out[7:19], out[7], out[8], out[17], out[18] = PALE[0], PALE[2], PALE[1], DUSK, SHADE
    for x in range(0, width, 16):  # a frieze of thorns
        for n in range(6):
            out[10 + n, x + 2 + n:x + 14 - n] = DUSK
        out[9:17, x + 15], out[9:17, x] = SHADE, PALE[1]
    return out


def spike_row():
    """The row is one piece, for a tiled sprite."""
    return effects.clips("spikeRow") | {"row": Clip([beam()], 10, True, box=(-16, -16, 16, 14))}


SHEETS = {"fallingSpike" + (f"x{n + 1}" if n else ""): (lambda size=size: falling_spike(*size)) for n, size in enumerate(SIZES)} | {
    "smallSpikes" + ("" if tiles == 3 else str(tiles)): (lambda tiles=tiles: small_spikes(tiles)) for tiles in (3, 2, 1)} | {
    "spikyPillar": spiky_pillar, "spikyBlock": spiky_block, "spikeRow": spike_row}
