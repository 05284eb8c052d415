"""Pieces that do what a score cannot say."""

from .stem import *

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
BEATS = {  # frame drum, shaker and rim over the same time
    "soft": ("x.........,.....", "..,...,...,...,.", "................"),
    "step": ("x.....,...x.....", ".,x,.,x,.,x,.,x,", "....,.......x..."),
    "turn": ("x.....,...x..,,.", "..x...x...x...x.", "....,.......x.,."),
    "none": ("................", "................", "................"),
}


HERS = 32, 256  # the beats at which the harp plays her three notes, for the flute is heard late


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
        for line, kind, share, side in zip(BEATS[drums], ("frame", "shaker", "rim"), (0.8, 0.16, 0.6), (0, 0.4, -0.3)):
            stem.drums(line, at, 0.5, kind, share * loud, side)
    return stem.finished(1.4, 0.14)


def thorns_main(_):
    stem = Stem(22, THORNS_BEAT)
    _, chords, _, _, louds, _ = zip(*thorns_chords())
    stem.chords(strings(chords), 8, louds)
    for at, chord, way, _, loud, _ in thorns_chords():
        line = HARP[way][at // 8 % 4]
        if way == "still":
            stem.pattern(line, climb(chord), at, 0.5, lambda name, _: chime(note(higher(name)), 0.4, 0.25), 0.2)
        elif at in HERS:
            stem.melody("A4:3 C5 D5:4", at, VOICES["harp"].sound, 0.85 * touch(loud))
        else:
            stem.pattern(line, climb(chord), at, 0.5, VOICES["harp"].sound, 0.75 * touch(loud))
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
     "-:6 | A4:2 C5 G4:3 | -:6 | -:6",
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
        stem.pattern(left, climb(chord, 2 if loud else 3), 6 * k, 1, VOICES["piano"].sound, 0.42 * touch(loud) if loud else 0.45, 0.2)
        if k // 8 in (2, 3):
            stem.pattern("..0..." if k % 2 else "....0.", ["C6"], 6 * k, 1, VOICES["moon"].sound, 0.1)
        stem.melody(line, 6 * k, VOICES["piano"].sound, 0.8 * touch(max(loud, 0.12)), 0.1)
    return stem.finished(2.8, 0.34)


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


def farewell(r):
    """The end of the walk along the beach."""
    notes = [(0, "F3"), (0, "A4"), (0.8, "C4"), (1.6, "G4"), (2.4, "Bb2"), (2.4, "F4"), (3.3, "D4"),
             (4.4, "F2"), (4.4, "C4"), (4.5, "A4"), (4.6, "C5")]
    return room(r, layers(*((piano(name), when, 0.8) for when, name in notes)), 2.8, 0.35)
