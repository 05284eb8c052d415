#!/usr/bin/env python3
"""Makes the sounds and the music of the game, and measures them.

    /usr/bin/python3 content/source/sounds.py make [WORD ...]    all, or those with a word in their path
    /usr/bin/python3 content/source/sounds.py check [WORD ...]   a table of what can be measured
    /usr/bin/python3 content/source/sounds.py picture WORD       the spectrum over time, as PNG in /tmp

Needs Debian's python3-numpy, python3-pil (for pictures) and vorbis-tools.
"""

import sys
import zlib
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import numpy as np

from sound import files, kit
from sound.catalogue import FAMILIES

AUDIO = Path(__file__).parent.parent / "resources" / "_audio"
LIMIT = 28e6  # bytes of all sounds together


def chosen(words):
    return [(family, path) for family in FAMILIES for path in family.sounds
            if not words or any(word in path for word in words)]


def target(path):
    return AUDIO / (path + ".ogg")


def make_one(family_index, path):
    family = FAMILIES[family_index]
    sound = family.sounds[path](np.random.default_rng(zlib.crc32(path.encode())))
    if family.loops and not family.in_step:
        sound = kit.begin_quietly(sound)
    elif not family.loops:
        audible = np.nonzero(np.abs(sound) > 0.005 * np.max(np.abs(sound)))[0]
        sound = kit.edges(sound[:audible[-1] + 1], 0.0005, 0.02)
    sound = sound * kit.gain(family.loudness - kit.loudness(sound))
    write = files.write_loop if family.loops else files.write
    write(target(path), sound, family.quality)


def make(words):
    with ProcessPoolExecutor(2) as workers:
        jobs = {path: workers.submit(make_one, FAMILIES.index(family), path) for family, path in chosen(words)}
        for path, job in jobs.items():
            try:
                job.result()
            except Exception as error:
                sys.exit(f"{path}: {error!r}")


def check(words):
    faults, size = 0, 0
    print(f"{'':62}{'peak':>7}{'loud':>7}{'seam':>7}{'length':>10}{'KB':>6}")
    for family, path in chosen(words):
        rows = files.read(target(path))
        length = rows.shape[1]
        peak, loud = kit.decibels(np.max(np.abs(rows))), kit.loudness(rows)
        click = kit.decibels(max(map(files.seam, rows))) if family.loops else -120
        bytes_ = target(path).stat().st_size
        size += bytes_
        out_of_step = family.in_step and kit.samples(family.in_step) % length != 0
        wrong = peak > -1 or abs(loud - family.loudness) > 1.5 or click > kit.decibels(files.SEAM) or out_of_step
        faults += wrong
        print(f"{path:62}{peak:7.1f}{loud:7.1f}{f'{click:.0f}' if family.loops else '':>7}{length / kit.RATE:10.3f}"
              f"{bytes_ / 1000:6.0f}{'  <- ' + family.name if wrong else ''}")
    faults += size > LIMIT
    print(f"{size / 1e6:.2f} MB of {LIMIT / 1e6:.0f}, {faults} faults")
    return int(faults)


def picture(words):
    from PIL import Image
    for _, path in chosen(words):
        sound = files.read(target(path))[0]
        window = 1024
        hop = max(64, len(sound) // 1400)
        frames = np.lib.stride_tricks.sliding_window_view(np.pad(sound, window // 2), window)[::hop]
        level = 20 * np.log10(np.abs(np.fft.rfft(frames * np.hanning(window))) + 1e-4).T[::-1]
        f = np.geomspace(kit.RATE / 2, 40, 360)
        rows = len(level) - 1 - np.clip(f / kit.RATE * window, 0, len(level) - 1).astype(int)
        grey = np.clip((level[rows] + 50) * 3.2, 0, 255).astype(np.uint8)
        name = f"/tmp/{Path(path).name}.png"
        Image.fromarray(grey).resize((max(300, grey.shape[1]), 360)).save(name)
        print(name)


if __name__ == "__main__":
    commands = {"make": make, "check": check, "picture": picture}
    if len(sys.argv) < 2 or sys.argv[1] not in commands:
        sys.exit(__doc__)
    sys.exit(commands[sys.argv[1]](sys.argv[2:]))
