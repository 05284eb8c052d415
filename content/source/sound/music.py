"""The music: instruments, and the pieces they play.

A piece is made of stems that start together and loop in step, so that the game can fade each in and
out. All stems of a stage have the same number of samples. What rings over the end of a stem goes on
at its start.
"""

from functools import lru_cache

from .recipes import *

LENGTH = 200.0  # seconds of every finished stem


# Instruments. Each gives one note.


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
        pitch = note(name) * 2 ** ((cents + 3 * drift(r, length, 0.7) + vibrato) / 1200)
        turns, row = TAU * np.cumsum(pitch) / RATE, silence(length)
        for k in range(1, 1 + min(18, int(5000 / note(name)))):
            body = low(k * note(name), 1500, 1) * (1 + 0.7 * band(k * note(name), 480, 0.8) + 0.5 * band(k * note(name), 1150, 0.8))
            row += body / k * loud ** (1 + 0.12 * k) * np.sin(k * turns + r.uniform(0, 6))  # louder is brighter
        return row * (1 + 0.1 * drift(r, length, 1.5))

    leader = player(0)
    bow = lambda: 0.02 * loud * noise(r, length, lambda f: band(f, 2600, 2) + 0.5 * band(f, 900, 1.5), loop=False)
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
    pitch = note(name) * (1 + shake * tone(4.7, length) - 0.012 * np.exp(-t / 0.035) + 0.0012 * drift(r, length, 2))
    loud = np.minimum(1, t / 0.09) ** 1.3 * np.clip((length - t) / 0.2, 0, 1) * (0.85 + 0.15 * np.sin(np.pi * t / length))
    air = noise(r, length, lambda f: band(f, 2.2 * note(name), 1.2))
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


class Stem:
    """One looping stem in stereo. Times are in beats."""

    def __init__(self, seed, beat, seconds=LENGTH):
        self.r = np.random.default_rng(seed)
        self.beat = beat
        self.rows = np.zeros((2, samples(seconds)))

    def play(self, sound, at, loud=1.0, side=0.0, loose=0.007):
        """Adds a note; `side` is -1 for left and 1 for right, `loose` how far it may miss its time."""
        when = at * self.beat + 0.004  # a stroke on the seam would click, one right after it covers it
        if at > 0:
            when += abs(self.r.normal()) * loose
        left_and_right = np.broadcast_to(sound, (2, np.shape(sound)[-1]))
        for row, part, share in zip(self.rows, left_and_right, (np.sqrt(1 - side), np.sqrt(1 + side))):
            put(row, part, when, loud * share, loop=True)

    def chords(self, chords, beats, loud, longest=2):
        """Bows chords one after the other, each `beats` long and as loud as `loud` says of it, 0 to leave it out.

        What neighbours share is held on over `longest` of them. What changes makes room first, so that no two notes
        a semitone apart are heard together."""
        notes = [chord.split() if loud[k] else [] for k, chord in enumerate(chords)]
        held = {}
        for k, names in enumerate(notes):
            for name in names:
                if held.get(name, 0) > k:
                    continue
                count = 1
                while count < longest and k + count < len(notes) and name in notes[k + count]:
                    count += 1
                held[name] = k + count
                stays = name in notes[(k + count) % len(notes)]
                length = count * beats * self.beat
                self.play(pad(name, length, 2.0) if stays else pad(name, length - 0.5, 0.8), k * beats, loud[k], loose=0)

    def melody(self, text, at, voice, loud=1.0, side=0.0):
        """Plays "A4:3 G4 -:2": notes and rests with their beats, 1 when none is given."""
        words = [word.partition(":") for word in text.replace("|", "").split()]
        for k, (name, _, beats) in enumerate(words):
            beats = float(beats or 1)
            if name != "-":
                arc = 0.78 + 0.27 * np.sin(np.pi * (k + 0.7) / (len(words) + 0.4))  # a phrase rises and sinks
                self.play(voice(name, beats * self.beat), at, loud * arc * self.r.uniform(0.93, 1.05), side)
            at += beats

    def pattern(self, text, tones, at, step, voice, loud=1.0, spread=0.35):
        """Plays digits as tones of a chord and dots as rests, one every `step` beats."""
        for k, sign in enumerate(text):
            if sign != ".":
                accent = (1 if k == 0 else 0.8 if k % 4 == 0 else 0.62) * self.r.uniform(0.85, 1.1)
                self.play(voice(tones[int(sign)]), at + k * step, loud * accent, spread * self.r.uniform(-1, 1))

    def drums(self, text, at, step, kind, loud=1.0, side=0.0):
        """A cross is a stroke, a comma a soft one."""
        for k, sign in enumerate(text):
            if sign in "x,":
                stroke = drum(kind, int(self.r.integers(4)))
                self.play(stroke, at + k * step, loud * (1 if sign == "x" else 0.45) * self.r.uniform(0.85, 1.1), side)

    def finished(self, seconds=2.4, wet=0.3, dark=2600):
        """The stem in its room."""
        rows = [room(self.r, row, seconds, wet, dark, loop=True, before=0.02) for row in self.rows]
        return np.array([filtered(row, lambda f: high(f, 38, 2), loop=True) for row in rows])


def higher(name, octaves=1):
    return name[:-1] + str(int(name[-1]) + octaves)


# Root and strings of each chord. What two neighbours share keeps its place.
CHORDS = {
    "C": ("C2", "E3 G3 C4 G4"), "Dm": ("D2", "D3 A3 D4 F4"), "Dm7": ("D2", "D3 A3 C4 F4"), "Em7": ("E2", "E3 G3 B3 D4"),
    "F": ("F2", "F3 A3 C4 G4"), "G": ("G2", "G3 B3 D4 G4"), "Gm7": ("G2", "G3 Bb3 D4 F4"), "Am7": ("A1", "E3 A3 C4 G4"),
    "Bb": ("Bb1", "F3 Bb3 D4 F4"), "Csus": ("C2", "G3 C4 F4"), "Dsus": ("D2", "D3 A3 D4 G4"), "Asus": ("A1", "E3 A3 D4 A4"),
    "F/A": ("A1", "F3 A3 C4 F4"), "C/D": ("D2", "D3 G3 C4 E4"), "G/D": ("D2", "D3 G3 B3 D4"),
}


def strings(chords):
    return [CHORDS[name][1] for name in chords]


def touch(strings_):
    """How hard the others play: they swell and fade with the strings."""
    return 0.35 + 2.4 * strings_


def climb(chord, octave=3):
    """Eight notes for patterns: first the root, which tells by itself what chord it is, then all above it, and back."""
    root, names = CHORDS[chord]
    root = root[:-1] + str(octave)
    above = {name[:-1] + str(octave + k) for name in names.split() for k in range(3)}
    above = sorted((name for name in above if 1.15 * note(root) < note(name) <= note(f"C{octave + 2}")), key=note)
    return [root, *np.resize(above + above[-2:0:-1], 7)]


# Stage 1-2: the place of spikes, where she learns to wait. D dorian, 96 beats a minute, in phrases of 10 seconds
# with two chords each, because the game brings the bass in every 10 seconds. It grows out of single notes, and holds its
# breath twice. The flute, heard by those who do well, keeps above the harp.

THORNS_BEAT = 0.625
THORNS = [  # two chords, how the harp plays, how the drums play, the strings, the flute
    ("Dm7 F", "thin", "none", 0.05, ""),
    ("G C", "walk", "soft", 0.14, ""),
    ("Dm7 Am7", "walk", "soft", 0.2, "A4:3 C5 D5:4 | E5:3 D5 C5:2 -:2"),
    ("G C", "walk", "turn", 0.22, "D5:1.5 B4:0.5 D5:2 G5:4 | E5:3 D5 C5:3 -"),
    ("F C", "flow", "step", 0.25, "A5:3 G5 F5:2 C5:2 | E5:3 G5 E5:2 -:2"),
    ("Dsus G/D", "still", "none", 0.08, "-:4 A5:4 | -:8"),
    ("Dm7 Am7", "flow", "step", 0.24, "F5:1.5 E5:0.5 D5:2 A4:4 | C5:3 D5 E5:3 -"),
    ("F G", "flow", "step", 0.31, "A4 C5 D5:2 A5:4 | G5:3 F5 D5:2 B4:2"),
    ("Em7 Asus", "flow", "turn", 0.26, "G5:3 E5 D5:2 B4:2 | E5:2 D5:2 A4:3 -"),
    ("Dm7 F", "walk", "soft", 0.2, "-:4 A4:2 D5:2 | C5:3 A4 C5:3 -"),
    ("G C", "walk", "soft", 0.22, "-:4 D5:2 G5:2 | G5:1.5 E5:0.5 D5:2 C5:3 -"),
    ("Dm7 Am7", "flow", "step", 0.26, "A4:3 C5 D5 F5 A5:2 | G5:3 E5 C5:2 -:2"),
    ("F G", "flow", "turn", 0.28, "F5:1.5 E5:0.5 C5:2 A4:4 | B4:1.5 D5:0.5 G5:2 D5:3 -"),
    ("Dm C/D", "still", "none", 0.1, "-:8 | -:2 G5:2 E5:3 -"),
    ("Dsus G/D", "still", "none", 0.08, "-:2 E5:2 D5:4 | -:8"),
    ("F C", "still", "soft", 0.15, "-:2 A4:2 C5:4 | E5:2 D5:2 C5:3 -"),
    ("Dm7 F", "walk", "soft", 0.2, "A4:3 C5 D5:4 | C5:3 A4 F5:2 -:2"),
    ("G C", "flow", "step", 0.26, "D5:1.5 B4:0.5 D5:2 G5:4 | E5:1.5 D5:0.5 C5:2 G5:3 -"),
    ("F Em7", "flow", "step", 0.28, "A5:3 G5 F5:2 C5:2 | B4:3 D5 E5:3 -"),
    ("G Asus", "walk", "soft", 0.14, "D5:3 B4 G4:4 | A4:4 -:4"),
]
HARP = {  # sixteen half beats for each chord
    "thin": ["0...2...4...2...", "0..2..3.....2..."] * 2,
    "walk": ["0..2..3...4.2...", "0..3..2...5.3.1.", "0.1.3.....4...2.", "0..2..5...3..2.1"],
    "flow": ["0.2.3.4.2.5.3.1.", "0.3.2.5.4.3.2.1.", "0.2.4.3.5...4.2.", "0.134.5.6.4.3..."],
    "still": ["......5.......4.", "....6.......5...", "......7...6.....", "..4.......5....."],
}
DRUMS = {  # frame drum, shaker and rim over the same time
    "soft": ("x.........,.....", "..,...,...,...,.", "................"),
    "step": ("x.....,...x.....", ".,x,.,x,.,x,.,x,", "....,.......x..."),
    "turn": ("x.....,...x..,,.", "..x...x...x...x.", "....,.......x.,."),
    "none": ("................", "................", "................"),
}


def thorns_chords():
    """(beat, chord, harp, drums, strings, flute) of each chord; the flute stands at the first of two."""
    for phrase, (pair, harp_way, drum_way, loud, tune_) in enumerate(THORNS):
        for half, chord in enumerate(pair.split()):
            yield 16 * phrase + 8 * half, chord, harp_way, drum_way, loud, tune_ if half == 0 else ""


def thorns_bass(_):
    stem = Stem(21, THORNS_BEAT)
    for at, chord, way, drums, strings_, _ in thorns_chords():
        root, loud = CHORDS[chord][0], touch(strings_)
        if way in ("thin", "still"):
            stem.play(bass(root, 5), at, 0.45)
        else:
            stem.play(bass(root, 2.2), at, loud)
            stem.play(bass(root, 0.9), at + 4, 0.7 * loud)
            stem.play(bass(higher(root), 0.9), at + 5.5, 0.5 * loud)
            if way == "flow":
                stem.play(bass(climb(chord, int(root[-1]))[2], 0.6), at + 7, 0.45 * loud)
        for line, kind, share, side in zip(DRUMS[drums], ("frame", "shaker", "rim"), (0.8, 0.16, 0.6), (0, 0.4, -0.3)):
            stem.drums(line, at, 0.5, kind, share * loud, side)
    return stem.finished(1.4, 0.14)


def thorns_main(_):
    stem = Stem(22, THORNS_BEAT)
    _, chords, _, _, louds, _ = zip(*thorns_chords())
    stem.chords(strings(chords), 8, louds)
    for at, chord, way, _, loud, _ in thorns_chords():
        line = HARP[way][at // 8 % 4]
        if way == "still":
            stem.pattern(line, climb(chord), at, 0.5, lambda name: chime(note(higher(name)), 0.4, 0.25), 0.2)
        else:
            stem.pattern(line, climb(chord), at, 0.5, harp, 0.75 * touch(loud))
    return stem.finished()


def thorns_lead(_):
    stem = Stem(23, THORNS_BEAT)
    for at, _, way, _, _, tune_ in thorns_chords():
        stem.melody(tune_, at, ocarina, 0.85 if way == "still" else 1, 0.12)
    return stem.finished(3.0, 0.42)


# Stage 1-1: the first steps in the dark. A slow waltz in F, 72 beats a minute, in five verses of 40 seconds. The piano
# is alone at first; there, for a moment after the first verse, and in the fourth, hardly anything is played.

DAWN_BEAT = 60 / 72
DAWN_OUT, DAWN_BACK = "F Am7 Dm7 Bb Gm7 Dm Bb Csus", "Gm7 C Am7 Dm Bb F/A Gm7 Csus"
DAWN = [  # eight chords of six beats, the strings, the left hand, the tune
    (DAWN_OUT, "0 0 0 .1 .15 .19 .27 .26", "0..2.. ..3... 0..... ..3... ..2... ..2..3 ..2... ..2...",
     "-:6 | -:6 | -:6 | -:6",
     "G4:2 Bb4 D5:3 | -:3 A4:3 | D5 C5 Bb4 F4:3 | G4:3 -:3"),
    ("F C Dm7 F/A Bb Am7 Gm7 C", "0 .1 .14 .17 .2 .23 .28 .2", "...... ..2..3 ..2... ..2..3 ..2... ..2..3 ..2... ..2...",
     "A4:2 C5 G4:3 | E4:3 G4 A4 C5 | F4:1.5 A4:.5 D5:4 | C5:2 A4 F4:3",
     "D5 C5 Bb4 F4:3 | -:2 E5:2 C5:2 | D5:1.5 C5:.5 Bb4 G4:3 | E4:3 G4 -:2"),
    (DAWN_BACK, ".2 .22 .24 .28 .3 .3 .22 .15", "0.2.3. ..234. 0.2.3. ..234. 0.2.3. ..234. 0.2.3. ..2...",
     "D5:3 Bb4 D5 G5 | E5:4 C5:2 | E5:1.5 D5:.5 C5 A4:3 | F5:3 E5 D5 A4",
     "D5:2 F5 G5:3 | A5:3 F5 C5:2 | Bb4:1.5 C5:.5 D5 G5:3 | F5:2 D5 C5:3"),
    ("Dm Bb F/A C/D Dm Bb Gm7 Csus", ".08 0 0 .06 .08 0 .1 .15", "0..... ....3. ...... ....3. 0..... ....3. 0..... ..2..3",
     "-:6 | -:6 | -:3 C5:3 | -:6",
     "-:6 | -:3 D5:3 | -:6 | -:6"),
    (DAWN_BACK, ".15 .18 .2 .24 .25 .18 .13 .08", "..2..3 ..2... ..2..3 ..2... ..2..3 ..2... ..2... ......",
     "Bb4:3 G4 A4 Bb4 | C5:2 G4 E4:3 | -:3 A4 C5 E5 | D5:4 A4:2",
     "F4:1.5 G4:.5 Bb4 D5:3 | C5:3 A4 F4:2 | -:2 D5 C5 Bb4:2 | G4:4 -:2"),
]


def dawn(_):
    stem = Stem(11, DAWN_BEAT)
    columns = [" ".join(verse[column] for verse in DAWN).split() for column in range(3)]
    chords, louds, lefts = columns[0], [float(loud) for loud in columns[1]], columns[2]
    tune_ = " | ".join(half for verse in DAWN for half in verse[3:]).split("|")
    stem.chords(strings(chords), 6, louds)
    for k, (chord, loud, left, line) in enumerate(zip(chords, louds, lefts, tune_)):
        if loud:
            stem.play(bass(CHORDS[chord][0], 4.2), 6 * k, 0.32 if loud > 0.12 else 0.22)
        stem.pattern(left, climb(chord, 2 if loud else 3), 6 * k, 1, piano, 0.42 * touch(loud) if loud else 0.45, 0.2)
        if k // 8 in (2, 3):
            light = lambda name: chime(note(higher(name)), 0.45, 0.2)
            stem.pattern("..5..." if k % 2 else "....6.", climb(chord), 6 * k, 1, light, 0.1)
        stem.melody(line, 6 * k, lambda name, _: piano(name), 0.8 * touch(max(loud, 0.12)), 0.1)
    return stem.finished(2.8, 0.34)


# The challenges: a pulse instead of a tune. It takes the place of the stage's own music.


def challenge(_):
    stem = Stem(31, THORNS_BEAT)
    chords = ["Dm", "Dm", "F", "C/D", "Dm", "Am7", "F", "Asus"] * 5
    stem.chords(strings(chords), 8, [0.08] * 40)
    for k, chord in enumerate(chords):
        stem.pattern("0010020100100302" if k % 4 < 3 else "0010020103020100", climb(chord, 4), 8 * k, 0.5,
                     lambda name: harp(name, 0.5, 0.3), 0.8, 0.2)
        stem.drums("x.....x.x..,..,.", 8 * k, 0.5, "frame", 0.7)
        if k % 8 > 1:
            stem.drums("..x...x...x...x.", 8 * k, 0.5, "shaker", 0.14, 0.4)
        if k % 8 > 3:
            stem.drums("....x..,....x...", 8 * k, 0.5, "wood", 0.2, -0.4)
    return stem.finished(1.6, 0.2)


def panic(_):
    """Time runs out: the pulse of the challenge at double speed, and a bell that warns."""
    stem = Stem(32, 0.5, 40.0)
    for k in range(10):
        root = ["D4", "D4", "F4", "F4", "E4"][k % 5]
        stem.pattern("0101020101010301", [root, "A4", "D5", "F5"], 8 * k, 0.5, lambda name: harp(name, 0.4, 0.22), 0.8, 0.2)
        stem.drums("x.x,..x.x.x,..x,", 8 * k, 0.5, "frame", 0.7)
        stem.pattern("3...2...", ["D4", "F4", "A4", "D5"], 8 * k, 1, lambda name: chime(note(name), 0.2, 0.3), 0.3)
    return stem.finished(1.4, 0.18)


def glow(seed, notes, seconds=40.0):
    """Colour over a challenge. It has no beat, because the game starts it at any moment."""
    stem = Stem(seed, 1.0, seconds)
    names = notes.split()
    stem.play(chime(note(higher(names[0])), 0.5, 0.5), 0, 0.2, loose=0)  # covers the seam
    for k in range(round(seconds / 5)):
        for name in names[k % 2::2]:
            stem.play(pad(name, 5.0), 5 * k, 0.14, loose=0)
        for _ in range(4):
            name = higher(names[int(stem.r.integers(len(names)))])
            at, loud, side = 5 * k + stem.r.uniform(0, 5), stem.r.uniform(0.05, 0.2), stem.r.uniform(-0.7, 0.7)
            stem.play(chime(note(name), 0.5, 0.3), at, loud, side)
    return stem.finished(3.0, 0.45)


def alarm(r):
    """The step from the challenge into its panic."""
    return layers((whoosh(r, 1.1, 300, 2600, 0.9), 0, 0.5), (drum("frame", 1), 1.0, 1),
                  (tune(r, [5, 5, 5], 0.14, kalimba, 0.2, 1), 0.55, 0.7))


# Sketches for the stages whose music is not written yet: 40 seconds, a fifth of a finished stem, so
# that they keep step with the challenges.


def sketch(seed, chords, part, plucked=harp, way="walk"):
    """`part` is "bass", "main" or "lead"."""
    stem = Stem(seed, THORNS_BEAT, 40.0)
    chords = (chords.split() * 4)[:8]
    if part == "main":
        stem.chords(strings(chords), 8, [0.16] * 8)
    for k, chord in enumerate(chords):
        at, (root, names) = 8 * k, CHORDS[chord]
        if part == "bass":
            stem.play(bass(root, 2.4), at)
            stem.play(bass(higher(root), 1.4), at + 5, 0.5)
            stem.drums("x....,..", at, 1, "frame", 0.6)
        elif part == "main":
            stem.pattern(HARP[way][k % 4], climb(chord), at, 0.5, plucked, 0.7)
        else:
            names = [higher(name) if name[-1] == "3" else name for name in names.split()]
            first, second = stem.r.choice(names, 2, replace=False)
            stem.melody(f"{first}:3 {second}:3 -:2" if k % 2 else f"-:2 {first}:2 {second}:4", at, ocarina)
    return np.mean(stem.finished(), axis=0)


def farewell(r):
    """The end of the walk along the beach."""
    notes = [(0, "F3"), (0, "A4"), (0.8, "C4"), (1.6, "G4"), (2.4, "Bb2"), (2.4, "F4"), (3.3, "D4"),
             (4.4, "F2"), (4.4, "C4"), (4.5, "A4"), (4.6, "C5")]
    return room(r, layers(*((piano(name), when, 0.8) for when, name in notes)), 2.8, 0.35)
