"""A stem: one of the pieces of music that start together and loop in step, so that the game can fade each in and out.

All stems of a stage have the same number of samples. What rings over the end of a stem goes on at its start.
"""

from itertools import accumulate

from .instruments import *

LENGTH = 200.0  # seconds of most stems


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

    def chords(self, chords, beats, loud, longest=2, at=0):
        """Bows chords one after the other, as long as `beats` and as loud as `loud` say of each, 0 to leave it out.

        What neighbours share is held on over `longest` of them. What changes makes room first, so that no two notes
        a semitone apart are heard together."""
        notes = [chord.split() if loud[k] else [] for k, chord in enumerate(chords)]
        starts = list(accumulate(np.broadcast_to(beats, len(chords)), initial=at))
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
                length = (starts[k + count] - starts[k]) * self.beat
                self.play(pad(name, length, 2.0) if stays else pad(name, length - 0.5, 0.8), starts[k], loud[k], loose=0)

    def melody(self, text, at, voice, loud=1.0, side=0.0):
        """Plays "A4:3 G4 -:2": notes and rests with their beats, 1 when none is given."""
        words = [word.partition(":") for word in text.replace("|", "").split()]
        for k, (name, _, beats) in enumerate(words):
            beats = float(beats or 1)
            if name != "-":
                arc = 0.78 + 0.27 * np.sin(np.pi * (k + 0.7) / (len(words) + 0.4))  # a phrase rises and sinks
                self.play(voice(name, beats * self.beat), at, loud * arc * self.r.uniform(0.93, 1.05), side)
            at += beats

    def pattern(self, text, tones, at, step, voice, loud=1.0, spread=0.35, accents=(1, 0.8, 0.62)):
        """Plays digits as tones of a chord, one every `step` beats. A dot lets the last one ring, a dash ends it.

        The first is the loudest, then every fourth."""
        for k, sign in enumerate(text):
            if sign.isdigit():
                rest = text[k + 1:]
                seconds = (1 + len(rest) - len(rest.lstrip("."))) * step * self.beat
                accent = accents[0 if k == 0 else 1 if k % 4 == 0 else 2] * self.r.uniform(0.85, 1.1)
                self.play(voice(tones[int(sign)], seconds), at + k * step, loud * accent, spread * self.r.uniform(-1, 1))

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


# Root and strings of each chord. What two neighbours share keeps its place.
CHORDS = {
    "C": ("C2", "E3 G3 C4 G4"), "Dm": ("D2", "D3 A3 D4 F4"), "Dm7": ("D2", "D3 A3 C4 F4"), "Em7": ("E2", "E3 G3 B3 D4"),
    "F": ("F2", "F3 A3 C4 G4"), "G": ("G2", "G3 B3 D4 G4"), "Gm7": ("G2", "G3 Bb3 D4 F4"), "Am7": ("A1", "E3 A3 C4 G4"),
    "Bb": ("Bb1", "F3 Bb3 D4 F4"), "Csus": ("C2", "G3 C4 F4"), "Dsus": ("D2", "D3 A3 D4 G4"), "Asus": ("A1", "E3 A3 D4 A4"),
    "F/A": ("A1", "F3 A3 C4 F4"), "C/D": ("D2", "D3 G3 C4 E4"), "G/D": ("D2", "D3 G3 B3 D4"),
    "F/G": ("G2", "G3 C4 F4 A4"), "G/F": ("F2", "G3 B3 D4 G4"),
    # With open fifths, for iron and for waiting
    "Ao": ("A1", "A2 E3 A3"), "Bbo": ("Bb1", "Bb2 F3 Bb3"), "Co": ("C2", "C3 G3 C4"), "Do": ("D2", "D3 A3 D4"),
    "Fo": ("F2", "F2 C3 F3"), "Go": ("G2", "G2 D3 G3"), "Wait": ("G2", "D3 G3 D4 G4"), "Hope": ("D2", "G3 D4 G4 D5"),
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
