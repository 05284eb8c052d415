"""Writes and reads Ogg Vorbis files with the commands of vorbis-tools."""

import re
import subprocess

import numpy as np

from .kit import RATE


def write(path, sound, quality):
    """`sound` holds one row of samples, or two for stereo. The same samples give the same file."""
    rows = np.atleast_2d(sound)
    if np.max(np.abs(rows)) > 0.89:
        raise ValueError(f"{path.name} is louder than -1 dB")
    path.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "-s", "1", "-r", "-B", "16", "-C", str(len(rows)),
                    "-R", str(RATE), "-o", str(path), "-"],
                   input=np.round(rows.T * 32767).astype("<i2").tobytes(), check=True)


def read(path):
    """The decoded rows of samples, which the game hears too."""
    about = subprocess.run(["ogginfo", str(path)], capture_output=True, text=True).stdout
    channels = int(re.search(r"Channels: (\d+)", about)[1])
    raw = subprocess.run(["oggdec", "-Q", "-R", "-b", "16", "-e", "0", "-s", "1", "-o", "-", str(path)],
                         capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<i2").reshape(-1, channels).T / 32768
