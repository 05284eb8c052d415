"""Plays the scores in source/music, a text for each piece.

    seconds  195.5
    beats    12

    stems
      _1-3/mx_water_main  -15.5  amid  strings, harp, moon C5
      _1-3/mx_water_lead  -15    far   tune on glass

    harp
      drops  0.......4...  ....3.....5.

    phrases
      F Dm7    drops  .08
      Dm7 G/F  drops  .15  harp: A4:4 C5:2 B4:4 A4:2
      Dsus     still  .23  -:3 D5:3 C5:6

Two blanks or more stand between the cells of a line.

- **stems**: the file, how loud it is (as in the catalogue), how far away it plays (ROOMS), and its parts: a figure,
  "strings" for the chords, or "tune". Who plays it has the same name, or stands behind "on" (VOICES).
- **phrases**, each as many `beats` long: one chord or two, the name of the patterns, how loud the strings are, which all
  others follow, and the tune. With a name before it, that figure pauses, and its instrument sings instead.
- **A figure** has patterns, which take turns. Each lasts as long as a chord: a sign every half beat, digits for the tones of
  the chord, for the bass 0 its root and 1 the octave, for drums a cross and a comma. A dot lets the last one ring, a dash
  ends it. "bell F3" and "moon C5" have one tone only.
- Rows of notes are other strings for a chord, or for any.
- **like** another score: whatever is not here stands there; `takes` says which of its phrases.

A piece that follows a picture has **moments** instead: the second, who plays, how loud, and notes or chords. A line may
have a beat of its own. What "plays once" is no loop.
"""

import re
from pathlib import Path

from .family import *

FOLDER = Path(__file__).parent.parent / "music"
ROOMS = {"near": (1.5, 0.15), "amid": (3.0, 0.38), "far": (3.0, 0.45)}  # seconds of echo, and how loud it is


def read(name):
    """What stands behind or below each headline, in cells."""
    sections = {}
    for line in (FOLDER / f"{name}.txt").read_text().splitlines():
        cells = re.split(r"\s{2,}", line.partition("# ")[0].strip())
        if line.startswith(" "):
            rows.append(cells)
        elif cells[0]:
            rows = sections[cells[0]] = cells[1:]
    if "like" in sections:
        sections = read(sections["like"][0]) | sections
        sections["phrases"] = [sections["phrases"][int(number) - 1] for number in sections["takes"]]
    return sections


@dataclass
class Chord:
    name: str
    at: float  # in beats
    figure: str
    loud: float
    tune: str  # begins here; none in the second chord of a phrase
    singer: str


class Score:
    def __init__(self, name):
        self.sections = read(name)
        self.seconds = float(self.sections["seconds"][0])
        self.loops = "plays" not in self.sections
        self.chords = []
        if "moments" in self.sections:
            self.beat = float(self.sections["beat"][0])
            return
        phrases, beats = self.sections["phrases"], float(self.sections["beats"][0])
        self.beat, self.length = self.seconds / beats / len(phrases), beats / 2
        known = {row[0] for rows in self.sections.values() for row in rows if isinstance(row, list)}
        for k, (pair, figure, loud, *tune_) in enumerate(phrases):
            if figure not in known:
                raise ValueError(f"{name}.txt: nobody plays {figure}")
            first, second = (2 * pair.split())[:2]
            singer, _, notes = "".join(tune_).rpartition(": ")
            self.chords.append(Chord(first, k * beats, figure, float(loud), notes, singer or "tune"))
            self.chords.append(Chord(second, k * beats + self.length, figure, float(loud), "", singer or "tune"))

    def stem(self, r, distance, parts):
        stem = Stem(r, self.beat, self.seconds if self.loops else self.seconds + 6)  # it rings out
        for part in parts.split(", "):
            part, _, first = part.partition(" from ")
            what, _, who = part.partition(" on ")
            who = who or what.split()[0]
            if what == "moments":
                self.play_moments(stem)
            elif what == "tune":
                self.sing(stem, VOICES[who], int(first or 1))
            elif who == "strings":
                self.bow(stem, dict(self.sections.get(what, [])))
            elif who in DRUMS:
                self.beat_drum(stem, who)
            else:
                self.play_figures(stem, what, VOICES[who])
        return stem.finished(*ROOMS[distance])

    def bow(self, stem, others):
        """The chords, or what `others` have in their place."""
        notes = [others.get(chord.name) or others.get("any") or CHORDS[chord.name][1] for chord in self.chords]
        stem.chords(notes, self.length, [chord.loud for chord in self.chords])

    def sing(self, stem, voice, first_phrase):
        for chord in self.chords[2 * first_phrase - 2:]:
            if chord.singer == "tune":
                stem.melody(chord.tune, chord.at, voice.sound, voice.sings, voice.side)

    def patterns(self, what):
        """Each chord with its pattern, and the beats between two signs."""
        figures = {name: lines for name, *lines in self.sections[what]}
        for k, chord in enumerate(self.chords):
            if chord.figure in figures and chord.singer != what:
                line = figures[chord.figure][k % len(figures[chord.figure])]
                yield chord, line, self.length / len(line)

    def beat_drum(self, stem, kind):
        loud, side = DRUMS[kind]
        for chord, line, step in self.patterns(kind):
            stem.drums(line, chord.at, step, kind, loud * touch(chord.loud), side)

    def play_figures(self, stem, what, voice):
        only = what.partition(" ")[2]
        for chord, line, step in self.patterns(what):
            if voice.is_steady:
                stem.pattern(line, [only], chord.at, step, voice.sound, voice.loud, accents=(1, 1, 1))
            else:
                stem.pattern(line, tones(chord.name, what), chord.at, step, voice.sound, voice.loud * touch(chord.loud))
        for chord in self.chords:
            if chord.singer == what:
                stem.melody(chord.tune, chord.at, voice.sound, 1.15 * voice.loud * touch(chord.loud), voice.side)

    def play_moments(self, stem):
        for second, players, loud, notes, *beat in self.sections["moments"]:
            stem.beat = float(beat[0].split()[1]) if beat else self.beat
            at = float(second) / stem.beat
            for player in players.split("+"):
                if player == "strings":
                    names, beats = zip(*(chord.split(":") for chord in notes.split()))
                    stem.chords(strings(names), [float(count) for count in beats], [float(loud)] * len(names), at=at)
                else:
                    stem.melody(notes, at, VOICES[player].sound, float(loud), VOICES[player].side)


def tones(chord, what):
    if what != "bass":
        return climb(chord)
    root = CHORDS[chord][0]
    return [root, higher(root), climb(chord, int(root[-1]))[2]]


def families():
    """A family for each stem, for each has a loudness of its own."""
    for path in sorted(FOLDER.glob("*.txt")):
        score = Score(path.stem)
        for file, loudness, distance, parts in score.sections["stems"]:
            quality = 0 if distance == "amid" else -1  # the others are heard over these
            recipe = lambda r, score=score, distance=distance, parts=parts: score.stem(r, distance, parts)
            yield Family(path.stem, float(loudness), {file: recipe}, score.loops, score.seconds * score.loops, quality)
