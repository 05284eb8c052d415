"""An iron kettle with a beast's head on both sides. It stands on its foot."""
import effects
from common.kit import *
from sheet import Clip

from .iron import FIRE, HONEY, ROCK, cast, shape

SKULL = """
    ......q..q..
    .....rq.rq..
    ..rrrqqrqn..
    .rqqqqqqqpn.
    rqqmEqqqqpn.
    qqqqqqqpppn."""
JAWS = {"idle": """
    mmmmnqppn...
    qppppppnn...
    .nnnnnn.....""", "charge": """
    IIIHnqppn...
    qppppppnn...
    .nnnnnn.....""", "shoot": """
    llkkjIppn...
    lkkjjmppn...
    qqpppppnn..."""}
LID = """
    .....rq.....
    .....qp.....
    ...rrrrrq...
    .rqqqqqqqpn.
    rqqqqqqqqqpn
    nnnnnnnnnnnn"""
HEAT = {"idle": (ROCK[0], HONEY[0], HONEY[0]), "charge": (HONEY[1], FIRE[3], FIRE[4]), "shoot": (FIRE[3], FIRE[4], FIRE[5])}


def kettle(left="idle", right="idle", lift=0):
    """Each head has its mood; the belly glows with the hotter one."""
    solid = shape(52, 38, ("oval", 14, 13, 37, 33), ("box", 17, 31, 34, 33), ("box", 13, 34, 38, 37),
                  ("poly", 15, 26, 6, 18, 5, 11, 11, 10, 19, 19), ("poly", 36, 26, 45, 18, 46, 11, 40, 10, 32, 19))
    out = cast(solid)
    out[34, 13:39], out[35, 13:39] = ROCK[5], ROCK[3]
    heat = HEAT[max(left, right, key=list(HEAT).index)]
    for i, (y, half) in enumerate(((21, 5), (23, 7), (25, 7), (27, 5))):
        out[y, 26 - half:26 + half], out[y + 1, 26 - half:26 + half] = heat[1 if i in (0, 3) else 2], ROCK[1]
    for mood, flip in ((left, False), (right, True)):
        head = np.vstack([art(SKULL, E=HONEY[1] if mood == "idle" else FIRE[5]), art(JAWS[mood])])
        paste(out, head[:, ::-1] if flip else head, 40 if flip else 0, 3)
    if lift:
        out[14 - lift:15, 21:31], out[15 - lift:14, 22:30] = FIRE[3], FIRE[4]
    return paste(out, art(LID), 20, 9 - lift)


def pictures():
    def whole(*moods, puff=None):
        return standing(kettle(*moods), size=96, ground=puff)
    out = {"idling": Clip([whole()], 10, True)}
    steam = effects.puffs(31, 3, 0.9, 2, (60, 120), effects.STONE_DUST)
    for name, left, right in (("LeftRight", 1, 1), ("Left", 1, 0), ("Right", 0, 1)):
        def moods(mood):
            return mood if left else "idle", mood if right else "idle"
        charging = [whole(*moods("charge"), (1, 2, 3, 2)[n % 4], puff=paste(clear(96, 96), steam[n], 16, -22)) for n in range(8)]
        out[f"charging{name}"] = Clip(charging, 10, True)
        out[f"shooting{name}"] = Clip([whole(*moods(mood), lift) for mood, lift in (("shoot", 3), ("shoot", 2), ("shoot", 1), ("charge", 0), ("idle", 0))], 12)
    return out


SHEETS = {"fireBreathingStatue": pictures}
