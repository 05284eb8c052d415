"""Sounds of the rooms and floors that have a game of their own, each in the family whose loudness it shares."""
from .family import *

BELL, BELL_NAMES = [6, 8, 9], ["F5", "A5", "C6"]  # the ship's bell: the same notes as steps of the scale, and by name


def stitch(r, k):
    """The needle goes through, the thread is drawn tight. The last notes climb: so one hears how much is left."""
    return layers((tap(r, 1300, 0.004, 1.6), 0, 0.5), (whoosh(r, 0.26, 600, 2000, 0.8, 1.2), 0.01, 0.7),
                  (kalimba(scale([0, 2, 4, 5][k]), 0.13, 0.7), 0.2, 1), (knock(r, 330, 0.012, False), 0.2, 0.4))


def gong(step, half=0.9):
    """Bronze: the blow is dull, then it blooms."""
    pitch = scale(step)
    blow = struck(6 * half, [(pitch, 1, half), (1.003 * pitch, 0.5, half), (2.01 * pitch, 0.5, 0.6 * half)])
    bloom = struck(6 * half, [(2.74 * pitch, 0.3, 0.45 * half), (3.48 * pitch, 0.25, 0.35 * half),
                              (5.1 * pitch, 0.14, 0.25 * half)])
    return edges(blow, 0.002, 0.1) + edges(bloom, 0.09, 0.1)


def strike(r, k):
    """Whichever she steps on is struck; those that already shine answer."""
    steps = [-4, -2, -1]
    answers = [(gong(steps[i], 0.7), 0.28 + 0.12 * i, 0.4) for i in range(k)]
    return room(r, layers((knock(r, 210, 0.03), 0, 0.5), (gong(steps[k]), 0, 1), *answers), 1.6, 0.2)


def latch(r, k):
    """A bolt slides back, and glass begins to shine: with each latch there is more of it."""
    shine = tune(r, [*BELL, 11, 13][:k + 2], 0.11, half=0.32)
    parts = [(switch(r, 560), 0, 0.7), (swell(r, 0.35, [1, 3, 4][:k + 1], 0.9), 0.1, 0.4), (shine, 0.15, 0.8)]
    return layers(*parts, *([(shimmer(r, 1.2, 8, 18), 0.5, 0.5)] if k == 3 else []))


SOUNDS = {
    "mechanisms": {
        **variants("_challengeRoom/_seam/stitch", 4, stitch),
    },
    "old magic": {
        # Quieter than other warnings: a pillar's own sounds with it.
        "_challengeRoom/_seam/eyelet": lambda r: layers(
            (warning(r, 720), 0, 1), (whoosh(r, 0.3, 500, 1500, 0.8), 0, 0.3)),
        **variants("_challengeRoom/_gongs/gong", 3, strike),
        **variants("_challengeRoom/_carillon/bell", 3, lambda r, k: bell(BELL_NAMES[k])),
        "_challengeRoom/_carillon/floor": lambda r: layers(
            (gate(r, 0.35, 300), 0, 0.7), *((bell(name), 0.3 + 0.16 * k, 0.6) for k, name in enumerate(BELL_NAMES))),
        # A figure of heads or of pearls is whole.
        "_challengeRoom/figure": lambda r: layers((tune(r, [*BELL, 11], 0.075, half=0.16), 0.12, 1)),
        **variants("_challengeRoom/_sorter/picture", 4, lambda r, k: tune(
            r, [[0, 4, 5], [2, 5, 7], [4, 7, 9], [5, 7, 9, [10, 12]]][k], 0.11, toy, 0.3, 0.8)),
        **variants("_challengeRoom/_latches/latch", 4, latch),
    },
}
