"""The instruments of the music. Each gives one note; the table at the end lists those that a score may name."""

from dataclasses import dataclass
from functools import lru_cache
from typing import Callable

from .recipes import *


def sway(r, seconds, speed):
    """A slow random line around 0, that turns about `speed` times a second. Sooner made than `drift`."""
    t = 1.5 * speed * clock(seconds)
    k = t.astype(int)
    points, s = r.normal(size=k[-1] + 2), t - k
    return points[k] + (points[k + 1] - points[k]) * s * s * (3 - 2 * s)


@lru_cache(None)
def pad(name, seconds, release=2.6):
    """A few strings that bow one note, a leader in the middle and two more on each side; two rows, for left and right.

    Each finds its own pitch and its own vibrato, so that they never beat in time, nor silence each other."""
    r = np.random.default_rng(len(name) + int(note(name)))
    length = seconds + release
    loud = curve(length, (0, 0), (min(1.7, 0.5 * seconds), 1), (seconds, 0.85), (length, 0))
    late = np.clip(clock(length) / 1.5, 0, 1)

    def player(cents):
        vibrato = late * tone(r.uniform(4.6, 5.6), length, r.uniform(0, 6)) * r.uniform(3, 6)
        pitch = note(name) * 2 ** ((cents + 3 * sway(r, length, 0.7) + vibrato) / 1200)
        turn, brighter = np.exp(1j * TAU * np.cumsum(pitch) / RATE), loud ** 0.12  # louder is brighter
        wave, row = loud * turn * brighter, silence(length)
        for k in range(1, 1 + min(18, int(5000 / note(name)))):
            body = low(k * note(name), 1500, 1) * (1 + 0.7 * band(k * note(name), 480, 0.8) + 0.5 * band(k * note(name), 1150, 0.8))
            row += (body / k * np.exp(1j * r.uniform(0, 6)) * wave).imag
            wave *= turn * brighter
        return row * (1 + 0.1 * sway(r, length, 1.5))

    leader = player(0)
    bow = lambda: 0.02 * loud * np.resize(noise(r, 8.192, lambda f: band(f, 2600, 2) + 0.5 * band(f, 900, 1.5)), len(loud))
    return 0.27 * np.array([leader + 0.4 * player(side * 6) + 0.28 * player(side * -9) + bow() for side in (-1, 1)])


@lru_cache(None)
def harp(name, seconds=2.6, soft=0.13):
    """A plucked gut string."""
    pitch = note(name)
    half = 0.42 * (220 / pitch) ** 0.4
    modes = [(k * pitch * (1 + 0.00012 * k * k), np.sin(np.pi * k * 0.21) / k * np.exp(-soft * k), half / (1 + 0.22 * k))
             for k in range(1, 16)]
    finger = tap(np.random.default_rng(int(pitch)), 900, 0.006, 2)
    return layers((edges(struck(seconds, modes), 0.002, 0.3), 0, 1), (finger, 0, 0.05))


@lru_cache(None)
def piano(name, seconds=3.6):
    """An old piano with felt on its strings."""
    pitch = note(name)
    half = 0.75 * (220 / pitch) ** 0.5
    modes = []
    for k in range(1, 11):
        high_ = k * pitch * (1 + 0.0004 * k * k)
        loud = 1 / k ** 1.7 * low(high_, 1500, 1)
        modes += [(high_, 0.65 * loud, 0.2 * half / k ** 0.5), (high_ * 1.0006, 0.35 * loud, half / k ** 0.6)]
    felt = tap(np.random.default_rng(int(pitch)), 260, 0.016, 2)
    return layers((edges(struck(seconds, modes), 0.005, 0.4), 0, 1), (felt, 0, 0.07))


@lru_cache(None)
def ocarina(name, seconds):
    """A small clay flute; it finds its vibrato only on long notes."""
    r = np.random.default_rng(int(note(name) * seconds))
    length = seconds + 0.12
    t = clock(length)
    shake = 0.0045 * np.clip((t - 0.45) / 0.8, 0, 1)
    pitch = note(name) * (1 + shake * tone(4.7, length) - 0.012 * np.exp(-t / 0.035) + 0.0012 * sway(r, length, 2))
    loud = np.minimum(1, t / 0.09) ** 1.3 * np.clip((length - t) / 0.2, 0, 1) * (0.85 + 0.15 * np.sin(np.pi * t / length))
    air = np.resize(noise(r, 4.096, lambda f: band(f, 2.2 * note(name), 1.2)), len(t))
    return loud * (tone(pitch) + 0.16 * tone(2 * pitch) + 0.1 * tone(3 * pitch) + 0.02 * tone(4 * pitch) + 0.035 * air)


@lru_cache(None)
def bass(name, seconds):
    """A round, plucked bass whose overtones are heard on small speakers too."""
    pitch = note(name)
    sound = struck(seconds + 0.25, [(pitch, 0.7, 1.6), (2 * pitch, 0.6, 1.1), (3 * pitch, 0.45, 0.8), (4 * pitch, 0.36, 0.65),
                                    (5 * pitch, 0.32, 0.55), (6 * pitch, 0.27, 0.45), (7 * pitch, 0.22, 0.38),
                                    (8 * pitch, 0.18, 0.32), (10 * pitch, 0.11, 0.22)])
    finger = tap(np.random.default_rng(int(pitch)), 700, 0.012, 2)
    put(sound, finger, 0.004, 0.12)
    return edges(sound, 0.014, 0.25)


@lru_cache(None)
def drum(kind, take):
    r = np.random.default_rng(take)
    if kind == "frame":
        return layers((thump(84, 0.07, 0.25), 0, 1), (tap(r, 330, 0.02, 1.6), 0, 0.35), (tap(r, 1300, 0.006, 2), 0, 0.08))
    if kind == "rim":
        return layers((tap(r, 520, 0.014, 1.4), 0, 0.7), (tap(r, 1900, 0.004, 1.6), 0, 0.3))
    if kind == "wood":
        return knock(r, 620, 0.011, stone=False)
    grains = noise(r, 0.11, lambda f: band(f, 6200, 1.1))
    return edges(grains * curve(0.11, (0, 0), (0.03, 1), (0.11, 0)), 0.004, 0.02)


@lru_cache(None)
def iron(name):
    """An anvil, far back in a hall of stone."""
    ring = struck(3.5, [(note(name), 1, 0.5), (2.76 * note(name), 0.3, 0.22), (5.4 * note(name), 0.08, 0.07)])
    blow = knock(np.random.default_rng(int(note(name))), note(name), 0.1, stone=False)
    return edges(layers((ring, 0, 0.7), (blow, 0, 0.35)), 0.001, 0.2)


def toy_piano(name):
    """With the box of wood round its rods."""
    box = knock(np.random.default_rng(int(note(name))), 430, 0.012, stone=False)
    return layers((toy(note(name), 0.3 * (440 / note(name)) ** 0.4, seconds=1.8), 0, 1), (box, 0, 0.16))


def bell(name):
    """The ship's bell; the octave below makes it large."""
    return layers((chime(note(name), 0.7, 0.35), 0, 1), (chime(note(name) / 2, 1.1, 0.2), 0, 0.5))


def higher(name, octaves=1):
    return name[:-1] + str(int(name[-1]) + octaves)


@dataclass
class Voice:
    """An instrument in a score."""
    sound: Callable  # of a note and of the seconds until its next one
    loud: float  # in its figures
    sings: float = 1  # in a tune
    is_steady: bool = False  # as loud in quiet phrases as in others
    side: float = 0.1

    def __post_init__(self):
        self.sound = lru_cache(None)(self.sound)


VOICES = {
    "strings": Voice(lambda name, seconds: pad(name, seconds, 2.0), 1),
    "horn": Voice(lambda name, seconds: pad(name, seconds - 0.3, 0.5), 1),
    "harp": Voice(lambda name, _: harp(name), 0.75),
    "gut": Voice(lambda name, _: harp(name, 1.6, 0.05), 0.75),
    "piano": Voice(lambda name, _: piano(name), 0.75, sings=0.7),
    "soft piano": Voice(lambda name, _: piano(name), 0.75, sings=0.35),
    "toy": Voice(lambda name, _: toy_piano(higher(name)), 0.7, sings=0.9),
    "kalimba": Voice(lambda name, _: kalimba(note(name), 0.28, 0.6), 0.6),
    "iron": Voice(lambda name, _: iron(name), 0.55),
    "glass": Voice(lambda name, _: chime(note(name), 0.55, 0.25), 0.3),
    "beads": Voice(lambda name, _: chime(note(higher(name)), 0.55, 0.25), 0.3),
    "ocarina": Voice(ocarina, 1),
    "bass": Voice(bass, 1, side=0),
    "bell": Voice(lambda name, _: bell(name), 0.35, is_steady=True),
    "moon": Voice(lambda name, _: chime(note(name), 0.55, 0.25), 0.15, is_steady=True),
}
DRUMS = {"frame": (0.75, 0), "wood": (0.23, -0.4), "shaker": (0.16, 0.4)}  # how loud and on which side
