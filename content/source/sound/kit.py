"""The synthesizer: small functions that make and shape arrays of samples.

A sound is a float array, one value a sample. Every function that needs chance takes a random
generator `r` first, so that the same recipe always gives the same sound. Functions with `loop`
treat the sound as a ring: what runs over its end continues at its start, so loops have no seam.
"""

import numpy as np

RATE = 32000
TAU = 2 * np.pi


def samples(seconds):
    return int(round(seconds * RATE))


def silence(seconds):
    return np.zeros(samples(seconds))


def clock(seconds):
    return np.arange(samples(seconds)) / RATE


def note(name):
    """Frequency of a note such as "A4", "F#3" or "Bb5"."""
    step = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[name[0]]
    step += name.count("#") - name[1:].count("b")
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


# Putting sounds together


def put(target, sound, at, gain=1.0, loop=False):
    """Adds a sound into a longer one, `at` seconds from its start."""
    start = samples(at)
    if loop:
        start %= len(target)
        while len(sound):
            part = sound[:len(target) - start]
            target[start:start + len(part)] += gain * part
            sound, start = sound[len(part):], 0
    elif start < len(target):
        part = sound[:len(target) - start]
        target[start:start + len(part)] += gain * part


def layers(*parts):
    """Mixes (sound, at, gain) triples into one sound as long as they need."""
    total = np.zeros(max(samples(at) + len(sound) for sound, at, _ in parts))
    for sound, at, gain in parts:
        put(total, sound, at, gain)
    return total


def scatter(r, seconds, per_second, make, loop=False, tail=0.5):
    """Strews small sounds: `make()` gives each, `per_second` is a number or a function of time."""
    target = silence(seconds if loop else seconds + tail)
    density = per_second if callable(per_second) else lambda t: per_second + 0 * t
    highest = float(np.max(density(np.linspace(0, seconds, 200))))
    for at in r.uniform(0, seconds, r.poisson(highest * seconds)):
        if r.uniform(0, highest) < density(at):
            put(target, make(), at, r.uniform(0.2, 1) ** 2, loop)
    return target


def both_sides(make, between=0.5):
    """Two takes side by side, as two rows. Each is heard on the other side too, `between` times as loud."""
    left, right = make(), make()
    return np.array([left + between * right, between * left + right])


# Shapes over time


def decay(seconds, half):
    """Falls by half every `half` seconds, from 1 at the start."""
    return 0.5 ** (clock(seconds) / half)


def curve(seconds, *points):
    """A smooth line through (second, value) points."""
    at, value = zip(*points)
    t = clock(seconds)
    i = np.clip(np.searchsorted(at, t, "right") - 1, 0, len(at) - 2)
    at, value = np.array(at, float), np.array(value, float)
    s = np.clip((t - at[i]) / (at[i + 1] - at[i]), 0, 1)
    return value[i] + (value[i + 1] - value[i]) * s * s * (3 - 2 * s)


def along(line, t):
    """The value of a line of samples at the times `t`, for use in `painted`."""
    return line[(t * RATE).astype(int) % len(line)]


def edges(sound, rise=0.002, fall=0.01):
    """Lets a sound begin and end in silence."""
    sound = sound.copy()
    a, b = min(samples(rise), len(sound)), min(samples(fall), len(sound))
    sound[:a] *= np.sin(np.linspace(0, np.pi / 2, a, endpoint=False)) ** 2
    sound[len(sound) - b:] *= np.cos(np.linspace(0, np.pi / 2, b)) ** 2
    return sound


def drift(r, seconds, speed, loop=False):
    """A slow random line around 0, about one unit high, that turns `speed` times a second."""
    n = samples(seconds)
    padded = n if loop else n + samples(2 / speed)
    lines = np.fft.rfftfreq(padded, 1 / RATE)
    spectrum = (r.normal(size=len(lines)) + 1j * r.normal(size=len(lines))) * np.exp(-(lines / speed) ** 2)
    spectrum[0] = 0
    line = np.fft.irfft(spectrum, padded)[:n]
    return line / (np.std(line) + 1e-12)


def begin_quietly(ring):
    """Turns a loop until its seam lies in its quietest spot, where the file format errs least."""
    width = samples(0.04)
    power = np.sum(np.atleast_2d(ring) ** 2, axis=0)
    power = np.convolve(np.concatenate([power[-width:], power, power[:width]]), np.ones(width), "same")
    return np.roll(ring, -int(np.argmin(power[width:-width])), axis=-1)


# Tones


def tone(frequency, seconds=None, phase=0.0):
    """A sine; the frequency may be an array that changes from sample to sample."""
    if np.ndim(frequency) == 0:
        return np.sin(TAU * frequency * clock(seconds) + phase)
    return np.sin(TAU * np.cumsum(frequency) / RATE + phase)


def struck(seconds, modes):
    """A struck body: (frequency, loudness, half-life) for each of its ways to ring."""
    total = silence(seconds)
    for frequency, loudness, half in modes:
        if frequency < RATE / 2.2:
            total += loudness * tone(frequency, seconds) * decay(seconds, half)
    return total


def bubble(r, frequency, half=0.012, rise=0.4):
    """A bubble closing under water: a short tone that climbs as it dies."""
    seconds = half * 9
    climb = frequency * (1 + rise * clock(seconds) / seconds * r.uniform(0.5, 1.5))
    return edges(tone(climb) * decay(seconds, half), 0.0015, 0.005)


# Noise and filters


def low(f, edge, steep=2):
    return 1 / np.sqrt(1 + (f / edge) ** (2 * steep))


def high(f, edge, steep=2):
    return 1 / np.sqrt(1 + (edge / np.maximum(f, 1e-3)) ** (2 * steep))


def band(f, centre, octaves=1.0):
    return np.exp(-0.5 * (np.log2(np.maximum(f, 1) / centre) / (octaves / 2)) ** 2)


def filtered(sound, gain, loop=False):
    """Sends a sound through `gain`, a function of frequency."""
    n = len(sound) if loop else len(sound) + samples(0.05)
    spectrum = np.fft.rfft(sound, n) * gain(np.fft.rfftfreq(n, 1 / RATE))
    return np.fft.irfft(spectrum, n)[:len(sound)]


def noise(r, seconds, gain, loop=True):
    """Even noise of one colour; `gain` is a function of frequency."""
    sound = filtered(r.normal(size=samples(seconds)), gain, loop)
    return sound / (np.std(sound) + 1e-12)


def painted(r, seconds, paint, loop=False, window=512):
    """Noise whose colour changes: `paint(t, f)` says how loud each frequency is at each time.

    Its loudest moment is as loud as `noise`."""
    n, hop = samples(seconds), window // 4
    count = -(-n // hop) if loop else -(-n // hop) + 3
    length = count * hop
    white = r.normal(size=length)
    assert not loop or n % hop == 0, "a painted loop lasts a multiple of %g s" % (hop / RATE)
    shape = np.sin(np.pi * (np.arange(window) + 0.5) / window) / np.sqrt(2)
    index = (np.arange(count)[:, None] * hop + np.arange(window)) % length
    t = (np.arange(count)[:, None] * hop + (0 if loop else -window + hop) + window / 2) / RATE
    f = np.fft.rfftfreq(window, 1 / RATE)[None, :]
    spectrum = np.fft.rfft(white[index] * shape) * paint(np.clip(t, 0, seconds), f)
    pieces = np.fft.irfft(spectrum, window) * shape
    total = np.zeros(length)
    for k in range(4):
        total += np.roll(pieces[:, k * hop:(k + 1) * hop].ravel(), k * hop)
    total = total[:n] if loop else total[window - hop:window - hop + n]
    power = np.convolve(total ** 2, np.full(samples(0.02), 1 / samples(0.02)), "same")
    return total / np.sqrt(np.max(power) + 1e-12)


def room(r, sound, seconds=1.2, wet=0.3, dark=2500, loop=False, before=0.012):
    """Adds the echo of a place: longer for caves, darker for soft walls."""
    t = clock(seconds * 1.3)
    tail = r.normal(size=len(t)) * 0.001 ** (t / seconds) * np.minimum(1, t / 0.01)
    bright = filtered(tail, lambda f: low(f, dark, 1) * high(f, 150, 1))
    dull = filtered(tail, lambda f: low(f, dark / 4, 1) * high(f, 150, 1))
    fade = 0.001 ** (t / seconds)
    answer = bright * fade + dull * (1 - fade)
    answer = np.concatenate([silence(before), answer / np.sqrt(np.sum(answer ** 2))])
    n = len(sound) if loop else len(sound) + len(answer)
    if len(answer) > n:
        ring = np.zeros(n)
        put(ring, answer, 0, loop=True)
        answer = ring
    echo = np.fft.irfft(np.fft.rfft(sound, n) * np.fft.rfft(answer, n), n)
    dry = np.zeros(n)
    dry[:len(sound)] = sound
    return dry + wet * echo


# Loudness


def _hearing(f):
    """How well an ear hears each frequency at a moderate loudness (the B curve), 1 at 1 kHz."""
    f2 = f ** 2
    return 1.0197 * 12194 ** 2 * f ** 3 / ((f2 + 20.6 ** 2) * np.sqrt(f2 + 158.5 ** 2) * (f2 + 12194 ** 2))


def loudness(sound):
    """Decibels of the loudest eighth of a second as an ear hears it; short clicks count a little more.

    The game plays a single row half as loud on each side, and two rows as they are."""
    sound = np.sum(np.atleast_2d(sound), axis=0)
    total = np.concatenate([[0], np.cumsum(filtered(sound, _hearing) ** 2)])
    best = 1e-12
    for window, share in (0.125, 1), (0.025, 0.4):
        width = min(samples(window), len(sound))
        best = max(best, share * np.max(total[width:] - total[:-width]) / samples(window))
    return 10 * np.log10(best)


def decibels(value):
    return 20 * np.log10(max(value, 1e-6))


def gain(db):
    return 10 ** (db / 20)
