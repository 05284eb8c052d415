"""An anvil that is also a face, and the lock that it must ram. Both look to the right."""
import effects
from common.breaking import shatter
from common.kit import *
from sheet import Clip

from .halls import hand
from .iron import FIRE, HONEY, ROCK, cast, shape

EYES = {
    "asleep": """
        .........
        .........
        nnnnnnnnn
        mnnnnnnnm
        .mmmmmmm.""",
    "idle": """
        .........
        nnnnnnnnn
        qqqqqqqqq
        mjjjjmmjm
        .mjjjmmm.""",
    "charge": """
        nnn......
        qqqnnn...
        mjqqqqnnn
        mjjjjqqqq
        .mjjjmmjm
        ..mmmmmm.""",
    "shoot": """
        nnnnnnnnn
        qqqqqqqqq
        mkkkkmmkm
        mkkkkmmkm
        .mjjjjjm.""",
    "rise": """
        nn......n
        qqnn..nnq
        mjqqnnqqm
        mjjqqqjjm
        .mjjjjjm."""}
MOUTHS = {
    "asleep": """
        ..........
        .nmmmmmmmm
        ..nnnnnnnn""",
    "idle": """
        nmmmmmmmmm
        onnnnnnnnn""",
    "charge": """
        nmmmmmmmmm
        mIjjkkkkkj
        mHIjjjjjjI
        nmmmmmmmmm""",
    "shoot": """
        nmmmmmmmmm
        mIjkkkllll
        mjkkllllll
        mIjkkkllll
        nmmmmmmmmm""",
    "rise": """
        nmmmmmmmmm
        mqrmqrmqrm
        mpqmpqmpqm
        nmmmmmmmmm"""}
HALF = 19
BOX = (-HALF, -13, HALF, 12)


def anvil(eyes="idle", mouth=None):
    solid = shape(38, 26, ("box", 1, 0, 26, 5), ("poly", 26, 0, 37, 2, 32, 5, 26, 7), ("box", 3, 5, 25, 17), ("poly", 4, 17, 24, 17, 21, 20, 7, 20),
                  ("box", 2, 20, 26, 24))
    out = cast(solid)
    out[0, 1:28], out[1, 1:30], out[2, 1:34] = ROCK[5], ROCK[5], ROCK[4]
    out[6, 3:26], out[20, 2:27], out[21, 2:27] = ROCK[1], ROCK[4], ROCK[3]
    for x in (4, 24):
        out[22, x] = ROCK[4]
    paste(out, art(EYES[eyes]), 14, 6)
    return paste(out, art(MOUTHS[mouth or eyes]), 16, 12)


def turned(wide):
    """Halfway round: it gets narrow, and wide again on the other side. wide: 1 to -1."""
    picture = resized(anvil(), max(8, round(38 * abs(wide))), 26)
    return centered(picture if wide > 0 else picture[:, ::-1])


def face():
    whole = {look: centered(anvil(look)) for look in EYES}
    jolt = [np.roll(whole["asleep" if n == 0 else "rise"], (0, 1, -1, 1, 0)[n], 1) for n in range(5)]
    rise = [np.roll(whole["rise"], (0, 0, 1, 0)[n % 4], 0) for n in range(6)]
    return effects.clips("facePlatformShoot") | {
        "appear": Clip([fading(whole["asleep"], share) for share in (0.15, 0.4, 0.7, 1)] + [whole["asleep"]] * 3, 14, box=BOX),
        "idle": Clip([whole["idle"]] * 11 + [whole["asleep"]], 5, True),
        "charge": Clip([centered(anvil("charge", "idle"))] * 3 + [np.roll(whole["charge"], n % 2, 1) for n in range(7)], 12),
        "shoot": Clip([whole["shoot"]] * 4 + [whole["charge"]] * 2, 12), "close": Clip([whole["charge"], centered(anvil("idle", "charge")), whole["idle"]], 14),
        "rotate": Clip([turned(wide) for wide in (0.8, 0.45, 0.2, -0.2, -0.45, -0.8, -1)], 16),
        "shake": Clip(jolt, 30), "rise": Clip(rise, 12), "drop": Clip(rise[::-1], 12),
        "dust1": Clip([clear(SIZE, SIZE)] + effects.puffs(21, 4, 1.4, 2.6, (190, 350), effects.STONE_DUST) + [clear(SIZE, SIZE)], 16)}


# The lock -------------------------------------------------------------------------------------------------------------

CRACKS = ((20, 0, "m"), (19, 1, "m"), (19, 2, "m"), (18, 3, "m"), (19, 4, "m"), (20, 5, "m"), (20, 6, "m"), (22, 7, "m")), \
         ((6, 23, "m"), (7, 22, "m"), (7, 21, "m"), (9, 20, "m"), (10, 19, "m"), (9, 18, "m"), (8, 17, "m"), (27, 12, "m"), (26, 12, "m"), (25, 13, "m"), (24, 13, "m"))


def lock(cracks=0):
    """She has left the print of her hand on it."""
    out = cast(shape(32, 24, ("box", 1, 0, 30, 23), ("box", 0, 1, 31, 22)), ROCK[4])
    out[10:14, 1:31], out[10, 1:31], out[13, 1:31] = HONEY[1], HONEY[2], HONEY[0]
    hole = np.hypot(*field(32, 24, 8, 10)) < 3
    out[hole], out[12:17, 7:9] = palette.NIGHT[0], palette.NIGHT[0]
    paste(out, hand(), 17, 8)
    for x, y in ((3, 3), (28, 3), (3, 20), (28, 20)):
        out[y, x], out[y + 1, x] = ROCK[5], ROCK[1]
    for crack in CRACKS[:cracks]:
        for x, y, color in crack:
            out[y, x] = LETTERS[color]
            if x + 1 < 32:
                out[y, x + 1] = ROCK[4]
    return centered(out)


def breaking(before, after):
    return Clip([np.roll(before, way, 1) for way in (1, -1)] + [after], 16)


def lock_clips():
    whole, cracked, worn = (lock(n) for n in range(3))
    box = (-16, -12, 16, 12)
    return {"appear": Clip([fading(whole, share) for share in (0.3, 0.7, 1)], 12, box=box), "breakLevel0": breaking(whole, cracked),
            "breakLevel1": breaking(cracked, worn), "breakLevel2": Clip(shatter(worn, 30, 12, 8, 1.8, 1.6), 16)}


SHEETS = {"facePlatformShoot": face, "breakableBlock": lock_clips}
