"""One recipe for each kind of sound. A recipe returns samples at any loudness: the catalogue
says how loud the finished sound is."""

import numpy as np

from .kit import *

# Everything that sounds a note keeps to this scale, which all of the music shares.
SCALE = ["D", "F", "G", "A", "C"]


def scale(step):
    """Frequency of a step of the scale; 0 is D4, 5 is D5."""
    octave = 4 + (step + 4) // 5 if step % 5 == 4 else 4 + step // 5
    return note(SCALE[step % 5] + str(octave))


def tap(r, centre, half, octaves=2.0):
    """The click of two things that meet."""
    seconds = half * 9 + 0.003
    return edges(noise(r, seconds, lambda f: band(f, centre, octaves)) * decay(seconds, half), 0.0007, 0.003)


# The heroine


def thump(pitch=75, half=0.03, drop=0.5):
    """Weight that meets the ground. Small speakers leave out the blow: there one hears how the ground answers."""
    seconds = half * 8
    sweep = pitch * (1 + drop * decay(seconds, half / 2))
    blow = (tone(sweep) + 0.35 * tone(2.6 * sweep)) * decay(seconds, half)
    ground = struck(seconds, [(5.3 * pitch, 0.6, 0.55 * half), (7.9 * pitch, 0.45, 0.4 * half), (11.7 * pitch, 0.22, 0.28 * half)])
    return edges(blow + ground, 0.003, 0.01)


def step_stone(r, weight=1.0):
    """The heel knocks, the toe rolls off over grit; slabs answer higher or lower, some lie loose."""
    slab, toe = r.uniform(250, 430), r.uniform(0.06, 0.1)
    grit = lambda: tap(r, 2 ** r.uniform(10.6, 12.4), r.uniform(0.0008, 0.0025), 1.2)
    sole = lambda pitch, half: struck(0.16, [(pitch, 1, half), (1.62 * pitch, 0.6, 0.7 * half), (2.9 * pitch, 0.35, 0.45 * half),
                                             (4.7 * pitch, 0.16, 0.3 * half)])
    return layers(
        (thump(r.uniform(78, 100), 0.013), 0, 0.28 * weight), (sole(slab, r.uniform(0.011, 0.019)), 0.001, 0.62),
        (tap(r, r.uniform(1200, 2100), 0.004, 2), 0, r.uniform(0.3, 0.5)),
        (sole(slab * r.uniform(1.15, 1.45), 0.008), toe, r.uniform(0.12, 0.3)),
        (tap(r, r.uniform(1800, 3000), 0.004, 1.8), toe, r.uniform(0.1, 0.25)),
        (scatter(r, 0.1, r.uniform(50, 170), grit, tail=0.04), toe - 0.03, 0.2))


def step_grass(r, weight=1.0):
    """The heel presses a tuft down, the toe rolls off and lets it spring back: no two steps share them out alike."""
    toe, dry = r.uniform(0.07, 0.115), r.uniform(0.75, 1.3)
    blade = lambda: tap(r, dry * 2 ** r.uniform(9.4, 11.6), r.uniform(0.004, 0.014), 1.5)
    press = lambda t: 260 * np.exp(-((t - 0.02) / 0.022) ** 2)
    spring = lambda t: 170 * np.exp(-((t - 0.045) / 0.04) ** 2)
    crush = painted(r, 0.12, lambda t, f: np.interp(t, [0, 0.02, 0.12], [0.2, 1, 0]) ** 1.5 * band(f, dry * 750, 1.8), window=256)
    return layers(
        (thump(r.uniform(62, 84), r.uniform(0.013, 0.02)), 0.004, 0.42 * weight), (crush, 0, 0.32),
        (scatter(r, 0.07, press, blade, tail=0.06), 0, r.uniform(0.3, 0.42)),
        (tap(r, r.uniform(380, 620), 0.009, 1.6), toe, r.uniform(0.1, 0.22)),
        (scatter(r, 0.13, spring, blade, tail=0.08), toe - 0.03, r.uniform(0.2, 0.36)))


def step_sand(r, weight=1.0):
    """The heel sinks in, the toe pushes grains away."""
    toe, wet = r.uniform(0.08, 0.13), r.uniform(0.7, 1.2)
    grain = lambda: tap(r, wet * 2 ** r.uniform(9.6, 11.8), r.uniform(0.001, 0.0035), 1.3)
    sink = lambda t: 1100 * np.exp(-((t - 0.035) / 0.03) ** 2)
    push = lambda t: 800 * np.exp(-((t - 0.05) / 0.045) ** 2)
    return layers(
        (thump(r.uniform(58, 74), r.uniform(0.015, 0.023)), 0.005, 0.45 * weight),
        (tap(r, r.uniform(350, 560), 0.014, 1.6), 0.005, 0.35),
        (scatter(r, 0.09, sink, grain, tail=0.03), 0, r.uniform(0.2, 0.3)),
        (scatter(r, 0.15, push, grain, tail=0.04), toe - 0.03, r.uniform(0.1, 0.26)))


def steps(r, count, gap, weight=1.0):
    """Steps in sand as a loop."""
    total = silence(count * gap)
    for k in range(count):
        put(total, step_sand(r, weight), k * gap, r.uniform(0.6, 1), loop=True)
    return total


def step_wood(r, weight=1.0, pitch=1.0):
    hollow = pitch * r.uniform(155, 175)
    return layers(
        (struck(0.3, [(hollow, 1, 0.028), (2.1 * hollow, 0.7, 0.02), (3.9 * hollow, 0.35, 0.011),
                      (6.2 * hollow, 0.15, 0.007)]), 0, 0.9),
        (thump(80, 0.016), 0, 0.7 * weight),
        (tap(r, 1400, 0.005, 2), 0, 0.3))


def cloth(r, seconds=0.16, pitch=1.0):
    """A sleeve or a coat that brushes past."""
    turn = r.uniform(0.35, 0.5) * seconds

    def paint(t, f):
        swish = np.exp(-((t - turn) / (0.2 * seconds)) ** 2) + 0.4 * np.exp(-((t - 1.8 * turn) / (0.12 * seconds)) ** 2)
        return swish * band(f, pitch * (650 + 800 * t / seconds), 2.2)

    return 0.35 * edges(painted(r, seconds, paint, window=256), 0.01, 0.02)


def land(r, hard):
    """Both feet at once, the ground that gives way, then her coat. It fits every ground: no stone clicks in it."""
    size = 1.5 if hard else 1.0
    ground = painted(r, 0.16 * size, lambda t, f: np.interp(t, [0, 0.012, 0.16 * size], [0.3, 1, 0]) ** 2 * (
        band(f, 700 / size, 2) + 0.35 * band(f, 1900, 1.8)), window=256)
    crumbs = lambda: tap(r, 2 ** r.uniform(9.8, 11.8), r.uniform(0.001, 0.004), 1.4)
    parts = [(thump(84 / size ** 0.6, 0.02 * size, 0.6), 0, 0.5), (ground, 0, 0.5), (tap(r, 520 / size, 0.014 * size, 2), 0.014, 0.5),
             (scatter(r, 0.12 * size, 90, crumbs, tail=0.05), 0.02, 0.25), (cloth(r, 0.2 * size), 0.02, 0.5)]
    if hard:
        parts += [(thump(92, 0.022), 0.07, 0.35), (tap(r, 420, 0.016, 2), 0.075, 0.35)]
    return layers(*parts)


def bump(r, pitch=390):
    return layers((struck(0.2, [(pitch, 1, 0.016), (1.75 * pitch, 0.6, 0.011), (2.9 * pitch, 0.25, 0.007)]), 0, 1),
                  (thump(95, 0.02), 0, 0.3), (tap(r, 1100, 0.005, 2), 0, 0.4))


def flapping(r, seconds=6.0, speed=10.5, pitch=1.0):
    """A coat in the wind of a fall, as a loop: uneven beats over rushing air."""
    gust = drift(r, seconds, 0.7, loop=True)
    total = 0.35 * painted(r, seconds, lambda t, f: band(f, pitch * 700, 3) * (1 + 0.3 * along(gust, t)), loop=True)
    beats = int(seconds * speed)
    for k in range(beats):
        when = (k + r.uniform(-0.3, 0.3)) / speed
        strength = 0.55 + 0.3 * gust[samples(when) % len(gust)] + r.uniform(-0.2, 0.3)
        length = 0.11
        hit = edges(noise(r, length, lambda f: band(f, pitch * r.uniform(420, 800), 2.2)), 0.012, 0.01)
        put(total, hit * decay(length, 0.017), when, max(strength, 0.1), loop=True)
    return total


def breath(r, seconds, *pitches, body=0.3):
    """A voice without words: air shaped by a mouth, with a little tone in it."""
    t = np.linspace(0, seconds, len(pitches))
    pitch = curve(seconds, *zip(t, pitches)) * (1 + 0.006 * drift(r, seconds, 6))
    swell = np.sin(np.pi * (clock(seconds) / seconds) ** 0.7) ** 1.3
    voice = sum(tone(k * pitch) / k ** 1.6 for k in range(1, 9))
    mouth = lambda f: band(f, 600, 0.9) + 0.5 * band(f, 1150, 0.7) + 0.12 * band(f, 2600, 0.8)
    air = noise(r, seconds, lambda f: band(f, 900, 1.6) + 0.4 * band(f, 2400, 1.2))
    return edges(swell * (body * 2 * filtered(voice, mouth) + 0.12 * air), 0.02, 0.05)


# Stone, wood and other solid things


def knock(r, pitch=400, half=0.02, stone=True):
    """One solid thing hits another: stone is short and dull, wood rings in even steps."""
    ratios, fall = ([1, 1.58, 2.41, 3.27, 4.6, 6.3], 0.76) if stone else ([1, 2.1, 3.9, 6.2], 0.72)
    # A heavy thing is heard by what rings in it between 500 and 1500 Hz, where every speaker plays.
    body = lambda f: 1 + 1.8 * band(f, 850, 1.4) * (pitch < 280)
    modes = [(pitch * ratio * r.uniform(0.97, 1.03), 0.8 ** k * body(pitch * ratio), half * fall ** k)
             for k, ratio in enumerate(ratios)]
    return layers((edges(struck(half * 9, modes), 0.0005), 0, 1), (tap(r, 4 * pitch, 0.003, 2.2), 0, 0.5))


def scrape(r, seconds, pitch=500, rough=1.0, loop=False):
    """Stone that slides on stone."""
    speed = 1 + 0.25 * drift(r, seconds, 5, loop)
    if not loop:
        speed *= np.sin(np.pi * np.linspace(0, 1, len(speed)) ** 0.8) ** 0.5
    grain = lambda: knock(r, pitch * 2 ** r.uniform(-0.8, 1), r.uniform(0.004, 0.01))
    rumble = painted(r, seconds, lambda t, f: along(speed, t) * (
        band(f, 0.35 * pitch, 1.6) + 0.5 * band(f, pitch, 1.8) + 0.1 * band(f, 6 * pitch, 1.5)), loop)
    grains = scatter(r, seconds, 110 * rough, grain, loop, tail=0)
    return 0.35 * rumble + 0.35 * rough * grains * np.maximum(speed, 0)


def crumble(r, seconds=0.9, pitch=420, density=110):
    """Stones that break loose: many at first, then the last few."""
    fall = lambda t: density * np.exp(-3.2 * t / seconds)
    stone = lambda: knock(r, pitch * 2 ** r.uniform(-0.7, 1.5), r.uniform(0.006, 0.02))
    dust = painted(r, seconds, lambda t, f: np.exp(-4 * t / seconds) * band(f, 1500, 3))
    return layers((knock(r, 0.6 * pitch, 0.03), 0, 1.2), (scatter(r, seconds, fall, stone, tail=0.2), 0, 0.8),
                  (dust, 0, 0.13), (thump(75, 0.03), 0, 0.5))


def shatter(r, pitch=1900, seconds=0.55):
    """A clay pot breaks into shards."""
    shard = lambda: struck(0.12, [(pitch * 2 ** r.uniform(-0.6, 0.8), 1, r.uniform(0.006, 0.02)),
                                  (pitch * 2 ** r.uniform(0.4, 1.1), 0.5, 0.006)])
    fall = lambda t: 260 * np.exp(-5 * t / seconds)
    return layers((knock(r, 330, 0.018), 0, 0.7), (tap(r, 2300, 0.016, 2.6), 0, 0.6),
                  (scatter(r, seconds, fall, shard, tail=0.15), 0.01, 1))


def clay(pitch, half=0.09):
    """A pot that sings."""
    return edges(struck(10 * half, [(pitch, 1, half), (1.52 * pitch, 0.3, 0.5 * half), (2.63 * pitch, 0.35, 0.3 * half),
                                    (4.3 * pitch, 0.12, 0.15 * half)]), 0.001, 0.03)


def give_way(r, seconds=1.5):
    """Stone that cracks under a weight, faster and faster, and breaks in the end."""
    crack = lambda: knock(r, 2 ** r.uniform(8.6, 10.6), r.uniform(0.004, 0.014))
    return layers((knock(r, 300, 0.02), 0, 0.7), (tap(r, 900, 0.006, 2), 0, 0.4),
                  (scatter(r, seconds, lambda t: 7 + 45 * (t / seconds) ** 2, crack, tail=0.1), 0.01, 1.3),
                  (crumble(r, 0.8, 380, 130), seconds, 1))


def warning(r, pitch=650):
    """Two dry clicks of wood: something is about to strike. Large things click lower."""
    click = lambda: layers((knock(r, pitch, 0.022, stone=False), 0, 1), (tap(r, 1.9 * pitch, 0.008, 1.8), 0, 0.6))
    return layers((click(), 0, 0.9), (click(), 0.13, 1))


def spikes(r, out=True):
    """A row of thorns. Its blades ring as they shoot out; they slide home duller, and lock."""
    slide = painted(r, 0.2, lambda t, f: np.exp(-((t - 0.05) / 0.05) ** 2) * band(
        f, 1500 + 4000 * (t if out else 0.2 - t), 1.6), window=256)
    parts = [(slide, 0, 0.2), (knock(r, 520 if out else 300, 0.014), 0 if out else 0.1, 0.8)]
    for k in range(5):
        pitch = (1130 + 140 * k if out else 760 - 45 * k) * r.uniform(0.98, 1.02)
        ring = struck(0.3, [(pitch, 1, 0.032), (2.32 * pitch, 0.3, 0.014), (4.1 * pitch, 0.1, 0.008)])
        parts.append((edges(ring, 0.001), 0.002 + 0.012 * k, (0.5 if out else 0.25) * 0.9 ** k))
    return layers(*parts)


def switch(r, pitch=500, back=False, wood=False):
    """A button or a ledge that moves a little way and locks."""
    one, two = knock(r, pitch, 0.011, not wood), knock(r, pitch * (1.3 if back else 0.7), 0.018, not wood)
    slide = painted(r, 0.09, lambda t, f: np.sin(np.pi * np.clip(t / 0.09, 0, 1)) * band(f, 3 * pitch, 1.6), window=256)
    return layers((one, 0, 1), (slide, 0.005, 0.16), (two, 0.075, 1), (thump(90, 0.018), 0.075, 0.5))


def gate(r, seconds=0.8, pitch=330, thud=True):
    """A heavy stone moves and comes to rest."""
    parts = [(scrape(r, seconds, pitch), 0, 0.8)]
    if thud:
        parts += [(knock(r, 190, 0.05), seconds - 0.05, 1.1), (thump(62, 0.06), seconds - 0.05, 0.8),
                  (crumble(r, 0.5, 600, 25), seconds - 0.04, 0.25)]
    return room(r, layers(*parts), 0.9, 0.2)


def rattle(r, seconds=0.5, pitch=600, speed=24):
    """Something loose that shakes before it falls."""
    total = silence(seconds + 0.1)
    for k in range(int(seconds * speed)):
        put(total, knock(r, pitch * r.uniform(0.85, 1.2), 0.008), (k + r.uniform(0, 0.4)) / speed, r.uniform(0.4, 1))
    return total


def boom(r, seconds=1.4, pitch=48, debris=0.4, bright=900):
    """A far, soft burst."""
    blast = painted(r, seconds, lambda t, f: np.exp(-5 * t / seconds) * low(f, bright * np.exp(-4 * t / seconds) + 70, 2))
    return layers((blast, 0, 0.7), (thump(pitch, 0.12 * seconds, 1.5), 0, 1.5), (tap(r, 700, 0.02, 3), 0, 0.6),
                  (crumble(r, 0.7 * seconds, 500, 60), 0.05, debris))


# Water


def splash(r, size=1.0):
    """Something falls into water: the slap, the hollow it leaves, the spray and the last drops."""
    seconds = 0.45 + 0.5 * size
    spray = painted(r, seconds, lambda t, f: np.interp(t, [0, 0.03, 0.12, seconds], [0.2, 1, 0.5, 0]) * band(
        f, 2600 - 1500 * t / seconds, 2.6))
    drop = lambda: bubble(r, 2 ** r.uniform(9, 11.3), r.uniform(0.005, 0.014))
    rain = lambda t: 90 * np.interp(t, [0, 0.1, seconds], [0.1, 1, 0.03])
    return layers((tap(r, 700 / size ** 0.4, 0.018, 3), 0, 0.9),
                  (bubble(r, 210 / size, 0.04 * size, 0.7), 0.03, 1.1), (bubble(r, 330 / size, 0.03, 0.6), 0.09, 0.6),
                  (spray, 0, 0.3), (scatter(r, seconds, rain, drop, tail=0.1), 0.05, 0.8))


def drip(r, pitch=1250):
    drop = layers((tap(r, 3500, 0.001, 1), 0, 0.1), (bubble(r, pitch, 0.016, 0.35), 0.004, 1),
                  (bubble(r, 1.45 * pitch, 0.009, 0.3), 0.075, 0.35))
    return room(r, drop, 1.4, 0.3, dark=3500)


def dripping(r, seconds, per_second, pitch):
    """A clock of water, as a loop: high and low in turn."""
    total = silence(seconds)
    for k in range(round(seconds * per_second)):
        put(total, drip(r, pitch * (1 if k % 2 else 1.25)), k / per_second, 1, loop=True)
    return total


def water(r, seconds=8.0, pitch=1.0, drops=170, rush=1.0):
    """Running water as a loop: countless bubbles over a soft rush."""
    swell = drift(r, seconds, 0.5, loop=True)
    stream = painted(r, seconds, lambda t, f: np.exp(0.25 * along(swell, t)) * (
        band(f, pitch * 420, 2.2) + 0.55 * band(f, pitch * 1500, 2.4) + 0.16 * band(f, pitch * 4500, 2)), loop=True)
    drop = lambda: bubble(r, pitch * 2 ** r.uniform(8.2, 11.2), r.uniform(0.004, 0.014))
    return 0.3 * rush * stream + 0.6 * scatter(r, seconds, drops, drop, loop=True)


def under_water(r, seconds=8.0):
    """What the heroine hears below the surface."""
    swell = drift(r, seconds, 0.4, loop=True)
    depth = painted(r, seconds, lambda t, f: (1 + 0.25 * along(swell, t)) * (
        band(f, 150, 1.8) + 0.25 * band(f, 420, 1.4) + 0.03 * band(f, 1500, 2.5)), loop=True)
    air = lambda: bubble(r, 2 ** r.uniform(7.3, 9.6), r.uniform(0.02, 0.05), 0.5)
    return 0.35 * depth + 0.8 * scatter(r, seconds, 7, air, loop=True)


def waves(r, seconds=24.0):
    """A calm shore at night: three waves that come, break softly and run back."""
    total = 0.12 * noise(r, seconds, lambda f: band(f, 380, 3))
    for when, size, length in (0.3, 1, 7.4), (8.1, 0.75, 6.8), (15.2, 0.9, 8.2):
        def paint(t, f, length=length):
            s = t / length
            roar = np.interp(s, [0, 0.3, 0.42, 0.75, 1], [0, 0.35, 1, 0.22, 0])
            fizz = np.interp(s, [0, 0.35, 0.5, 0.8, 1], [0, 0.1, 1, 0.45, 0])
            return roar * band(f, 320 + 500 * np.exp(-((s - 0.42) / 0.1) ** 2), 2.6) + 0.22 * fizz * band(f, 3600 + 1500 * s, 2.2)
        put(total, painted(r, length, paint), when, size, loop=True)
    return total


def rain(r, seconds=12.0):
    """Rain at night, as a loop: a soft far curtain that comes and goes, and near drops on leaves and puddles."""
    curtain = drift(r, seconds, 0.3, loop=True)
    far = painted(r, seconds, lambda t, f: np.exp(0.3 * along(curtain, t)) * (
        band(f, 1100, 2.6) + 0.5 * band(f, 3000, 2) + 0.22 * band(f, 7000, 1.6)), loop=True)
    leaf = lambda: tap(r, 2 ** r.uniform(9.3, 11.9), r.uniform(0.001, 0.005), 1.5)
    puddle = lambda: bubble(r, 2 ** r.uniform(9.1, 11.2), r.uniform(0.006, 0.013))
    falls = lambda t: 1 + 0.55 * np.clip(along(curtain, t), -1.5, 1.5)
    return (0.11 * far + 0.5 * scatter(r, seconds, lambda t: 80 * falls(t), leaf, loop=True)
            + 0.4 * scatter(r, seconds, lambda t: 6 * falls(t), puddle, loop=True))


# Fire


def fire(r, seconds=8.0, size=0.3, crackles=7):
    """A flame as a loop: a breathing flutter and dry crackles; `size` 0 is a torch, 1 a furnace."""
    flutter = drift(r, seconds, 7, loop=True) + 0.8 * drift(r, seconds, 1.2, loop=True)
    flame = painted(r, seconds, lambda t, f: np.maximum(0.4, 1 + 0.22 * along(flutter, t)) * (
        band(f, 260 - 110 * size, 2) + (0.3 + 0.4 * size) * band(f, 650, 1.8) + 0.07 * band(f, 3800, 2.2)), loop=True)

    def crackle():
        if r.random() < 0.25:
            return 0.9 * struck(0.06, [(r.uniform(500, 1100), 1, 0.005), (r.uniform(1500, 2600), 0.7, 0.003)])
        return tap(r, r.uniform(1600, 5000), r.uniform(0.0008, 0.003), 1.4)

    groups = np.exp(0.9 * drift(r, seconds, 1.5, loop=True))
    groups *= crackles / np.mean(groups)
    return 0.3 * flame + 1.2 * scatter(r, seconds, lambda t: along(groups, t), crackle, loop=True)


def flare(r, seconds=0.6, pitch=500):
    """A flame that shoots up and dies."""
    flutter = 1 + 0.25 * drift(r, seconds, 14)
    burst = painted(r, seconds, lambda t, f: along(flutter, t) * np.interp(t, [0, 0.05, seconds], [0.1, 1, 0]) ** 1.5 * (
        band(f, pitch * (1.6 - t / seconds), 2) + 0.2 * band(f, 6 * pitch, 2)))
    return layers((edges(burst, 0.01, 0.05), 0, 1), (thump(70, 0.05), 0, 0.6))


def lava(r, seconds=10.0):
    """Heavy bubbles that open with a lip, over a low glow and a faint sizzle."""
    glow = noise(r, seconds, lambda f: band(f, 110, 1.8) + 0.35 * band(f, 480, 1.8))
    sizzle = noise(r, seconds, lambda f: band(f, 3200, 1.6)) * np.exp(0.5 * drift(r, seconds, 2, loop=True))

    def blop():
        pitch = 2 ** r.uniform(7.3, 8.9)
        return layers((bubble(r, pitch, r.uniform(0.03, 0.06), 0.9), 0, 1), (bubble(r, 2.7 * pitch, 0.016, 0.6), 0, 0.5),
                      (tap(r, 900, 0.006, 2), r.uniform(0.05, 0.1), 0.25))

    return 0.2 * glow + 0.035 * sizzle + 1.3 * scatter(r, seconds, 3.5, blop, loop=True) + 0.4 * fire(r, seconds, 0.6, 5)


# Air


def wind(r, seconds=24.0, pitch=1.0, whistle=0.25):
    """Night wind as a loop: gusts that turn slowly, with a faint whistle in the strongest."""
    gust, turn = drift(r, seconds, 0.22, loop=True), drift(r, seconds, 0.3, loop=True)

    def paint(t, f):
        strength = np.exp(0.42 * along(gust, t))
        centre = pitch * 330 * 2 ** (0.3 * along(gust, t))
        return strength * (band(f, centre, 2) + whistle * strength * band(f, centre * 2.4 * 2 ** (0.12 * along(turn, t)), 0.35))

    return painted(r, seconds, paint, loop=True, window=1024)


def whoosh(r, seconds=0.4, start=500, end=1800, peak=0.5, wide=1.8):
    """Air that something quick pushes aside."""
    def paint(t, f):
        s = t / seconds
        loud = np.where(s < peak, s / peak, (1 - s) / (1 - peak)) ** 1.7
        return loud * band(f, start * (end / start) ** s, wide)
    return 0.5 * edges(painted(r, seconds, paint), 0.01, 0.02)


def flutter(r, seconds=0.2, speed=28, pitch=900, loop=False):
    """Small wings."""
    beats = max(1, round(speed * seconds))
    air = noise(r, seconds, lambda f: band(f, pitch, 2.2))
    beat = np.maximum(0, tone(beats / seconds, seconds)) ** 1.5 * (1 + 0.2 * drift(r, seconds, 3, loop))
    return air * beat if loop else edges(air * beat * np.sin(np.pi * np.linspace(0, 1, len(air))), 0.005, 0.02)


# Notes


def chime(pitch, half=0.22, bright=0.5, seconds=None):
    """A pearl that rings like thin glass."""
    modes = [(pitch, 1, half), (pitch * 1.003, 0.35, half * 0.8), (2.756 * pitch, 0.45 * bright, half * 0.35),
             (5.404 * pitch, 0.3 * bright, half * 0.14), (8.93 * pitch, 0.12 * bright, half * 0.06)]
    return edges(struck(seconds or 7 * half, modes), 0.0015, 0.05)


def pearl(r, step):
    """A short lower note leans into the pearl's own, so that pearls seem to rise in any order."""
    return layers((chime(scale(step - 2), 0.03, 0.7, 0.12), 0, 0.5), (chime(scale(step), 0.11, 0.5, 0.8), 0.045, 1),
                  (chime(2 * scale(step), 0.045, 0.3, 0.4), 0.05, 0.18), (tap(r, 5200, 0.0012, 1), 0, 0.1))


def kalimba(pitch, half=0.16, bright=0.5, seconds=None):
    """A plucked metal tongue on wood: the warm voice of menus and of the music."""
    modes = [(pitch, 1, half), (2 * pitch, 0.16 * bright, half * 0.5), (3.01 * pitch, 0.1 * bright, half * 0.4),
             (6.27 * pitch, 0.22 * bright, half * 0.1), (0.5 * pitch + 60, 0.25 * bright, 0.012)]
    return edges(struck(seconds or 7 * half, modes), 0.0025, 0.05)


def toy(pitch, half=0.25, bright=0.5, seconds=None):
    """A small hammer on a steel rod: her toy piano."""
    rods = low(pitch, 900, 1)  # the small ones only ring once
    modes = [(pitch, 0.7, half), (1.004 * pitch, 0.35, 1.3 * half), (2.02 * pitch, 0.22, 0.45 * half),
             (5.9 * pitch, 0.32 * bright * rods, 0.07), (6.3 * pitch, 0.2 * bright * rods, 0.05)]
    return edges(struck(seconds or 7 * half, modes), 0.001, 0.1)


def unwinding(r, seconds=0.9, pitch=700):
    """A ratchet that runs backwards, slower and slower."""
    ticks = (np.linspace(0, 1, 11) ** 1.7) * seconds
    return layers(*((knock(r, pitch * (1 - 0.04 * k), 0.012, stone=False), when, 1 - 0.05 * k) for k, when in enumerate(ticks)))


def tune(r, steps, gap=0.08, voice=chime, half=0.2, bright=0.5, echo=0.22, last=1.0):
    """Steps of the scale one after the other; a list among them sounds together."""
    parts = []
    for k, group in enumerate(steps):
        for n in np.atleast_1d(group):
            length = half * (1.6 if k == len(steps) - 1 else 1)
            parts.append((voice(scale(int(n)), length, bright), k * gap, last if k == len(steps) - 1 else 0.75))
    return room(r, layers(*parts), 1.3, echo, dark=4000)


def shimmer(r, seconds=1.5, lowest=8, highest=17, density=16, rising=True):
    """Many small lights: quiet chimes that climb or sink through the scale."""
    total = silence(seconds + 1)
    for when in np.sort(r.uniform(0, seconds, int(density * seconds))):
        way = when / seconds if rising else 1 - when / seconds
        n = int(round(lowest + (highest - lowest) * way + r.normal() * 1.2))
        put(total, chime(scale(max(0, n)), 0.13, 0.35), when, r.uniform(0.2, 0.6) * np.sin(np.pi * min(1, when / seconds + 0.15)))
    return room(r, total, 1.8, 0.35, dark=4500)


def swell(r, seconds, steps, fall=0.6, air=0.08):
    """A chord that grows out of silence and lets go."""
    length = seconds + fall
    loud = curve(length, (0, 0), (seconds, 1), (length, 0)) ** 1.5
    total = silence(length)
    for n in steps:
        for detune in 0.9975, 1.0025:
            pitch = scale(n) * detune
            total += tone(pitch, length, r.uniform(0, 6)) + 0.25 * tone(2 * pitch, length) + 0.08 * tone(3 * pitch, length)
    total = total / len(steps) * loud + air * noise(r, length, lambda f: band(f, 2200, 1.8)) * loud ** 2
    return room(r, total, 1.6, 0.3, dark=3000)


# Creatures and machines


def bounce(r, pitch=430):
    """She lands on something alive that throws her up again."""
    spring = curve(0.24, (0, pitch), (0.03, 0.8 * pitch), (0.24, 2.2 * pitch))
    body = sum(tone(k * spring) / k ** 1.4 for k in range(1, 5)) * decay(0.24, 0.045)
    return layers((thump(92, 0.024), 0, 0.5), (edges(body, 0.003), 0.004, 0.7), (tap(r, 900, 0.008, 2), 0, 0.45))


def worthless(r, pitch=520):
    """Two blocks of wood, downwards: that was nothing."""
    return layers((knock(r, pitch, 0.024, stone=False), 0, 0.9), (knock(r, 0.72 * pitch, 0.034, stone=False), 0.11, 1))


def hoop(r, pitch=520):
    """She flies through a ring: it springs up an octave and glitters. The game shifts its pitch, so it holds no note."""
    glide = curve(0.45, (0, pitch), (0.14, 2 * pitch), (0.45, 2.15 * pitch))
    body = (tone(glide) + 0.4 * tone(1.51 * glide) + 0.2 * tone(2.76 * glide)) * decay(0.45, 0.08)
    light = lambda: chime(pitch * 2 ** r.uniform(1.2, 2.4), 0.03, 0.6, 0.2)
    return layers((edges(body, 0.003), 0, 1), (scatter(r, 0.3, 36, light, tail=0.25), 0.06, 0.35),
                  (whoosh(r, 0.4, 900, 2600, 0.3), 0, 0.3))


def buzz(r, seconds=4.0, pitch=165, wobble=0.03, soft=2200):
    """Wings too fast to see, as a loop. What a phone plays of them is how the body answers, at 700 and 1600 Hz."""
    line = 1 + wobble * drift(r, seconds, 3, loop=True)
    cycles = np.cumsum(pitch * line) / RATE
    cycles *= round(cycles[-1]) / cycles[-1]
    beat = 1 + 0.5 * np.sin(TAU * cycles + 1)  # air is louder on the way down
    total = sum(np.sin(TAU * k * cycles + 0.9 * k * k) / k ** 0.7 for k in range(1, 22))
    body = lambda f: low(f, soft, 2) * high(f, 260, 1) * (0.5 + band(f, 700, 0.9) + 0.7 * band(f, 1600, 0.8))
    air = noise(r, seconds, lambda f: band(f, 1900, 2)) * beat
    return (filtered(total, body, loop=True) + 0.16 * air) * (1 + 0.25 * drift(r, seconds, 4, loop=True))


def chirp(r, pitches, seconds=0.12, rough=0.0):
    """A small animal's call that glides through the given pitches."""
    line = curve(seconds, *zip(np.linspace(0, seconds, len(pitches)), pitches))
    sound = tone(line) + 0.3 * tone(2 * line) + 0.1 * tone(3 * line)
    return edges(sound * (1 + rough * tone(55, seconds)) * np.sin(np.pi * np.linspace(0, 1, len(line))) ** 0.6, 0.004, 0.02)


def shell(r, pitch=700, count=3, speed=30):
    """Chitin that clicks: legs, wing cases, jaws."""
    parts = [(knock(r, pitch * r.uniform(0.9, 1.15), 0.007, stone=False), k / speed, r.uniform(0.6, 1)) for k in range(count)]
    return layers(*parts, (flutter(r, 0.12, 40, 1500), 0.01, 0.3))


def crickets(r, seconds=12.0):
    """Crickets of a summer night, near and far, as a loop."""
    total = silence(seconds)
    for pitch, every, loud in (3650, 1.0, 1), (4020, 1.2, 0.5), (3320, 1.5, 0.35):
        pulse = edges(tone(pitch, 0.022) * np.hanning(samples(0.022)), 0.002, 0.002)
        for k in range(round(seconds / every)):
            start = k * every + r.uniform(0, 0.25)
            for beat in range(int(r.integers(4, 8))):
                put(total, pulse, start + 0.041 * beat, loud * r.uniform(0.7, 1) * min(1, 0.4 + 0.2 * beat), loop=True)
    return room(r, total, 0.8, 0.25, dark=5000, loop=True)


def hum(r, seconds=4.0, pitch=73.4, grind=0.4, beats=0):
    """A machine at work, as a loop; `beats` a second make it turn audibly: at each one a tooth catches."""
    pitch = round(pitch * seconds) / seconds
    motor = sum(tone(k * pitch, seconds, k) / k for k in range(1, 9))
    case = sum(tone(k * pitch, seconds, 0.7 * k * k) * band(k * pitch, 620, 1.1) for k in range(4, 16))
    gears = noise(r, seconds, lambda f: band(f, 520, 2) + 0.3 * band(f, 1700, 1.6))
    sound = 0.6 * motor + 0.5 * case + grind * gears
    if beats:
        turns = round(beats * seconds)
        sound *= 0.8 + 0.2 * tone(turns / seconds, seconds)
        for k in range(turns):
            put(sound, knock(r, 430 * r.uniform(0.94, 1.06), 0.012, stone=False), k * seconds / turns, 1.1, loop=True)
    return sound


def ticking(r, seconds, per_second, pitch=900, loop=True, wood=True):
    """Even ticks, high and low in turn."""
    total = silence(seconds)
    for k in range(round(seconds * per_second)):
        put(total, knock(r, pitch * (1 if k % 2 else 1.25), 0.012, not wood), k / per_second, 1 if k % 2 else 0.8, loop)
    return total


def ring(r, seconds, light, per_second, steps):
    """A glow as a loop: a still chord with small lights in it."""
    total = silence(seconds)
    for n in steps:
        for turns in -1, 1:
            pitch = (round(scale(n) * seconds) + turns) / seconds
            total += 0.12 * tone(pitch, seconds, r.uniform(0, 6))
    return room(r, total + scatter(r, seconds, per_second, light, loop=True), 2.0, 0.4, loop=True)


def key(r, step, weight=1.0):
    """The touch of a button: a wooden tick with a hint of a note."""
    return layers((knock(r, 620, 0.007, stone=False), 0, 0.45 * weight), (kalimba(scale(step), 0.045, 0.4, 0.3), 0, 0.8))


def temple_rise(r, seconds):
    return room(r, layers((scrape(r, seconds, 210), 0, 1), (swell(r, 0.8 * seconds, [-5, 0, 2], 1.5), 0, 0.4),
                          (knock(r, 130, 0.07), seconds - 0.1, 1.3), (thump(58, 0.08), seconds - 0.1, 0.9),
                          (crumble(r, 1.2, 500, 40), seconds, 0.4)), 1.6, 0.25)
