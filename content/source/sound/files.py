"""Writes and reads Ogg Vorbis files with the commands of vorbis-tools."""

import re
import subprocess

import numpy as np

from .kit import RATE

SEAM = 0.001  # the largest jump at a loop's seam that nobody hears


def write(path, sound, quality):
    """`sound` holds one row of samples, or two for stereo. The same samples give the same file."""
    rows = np.atleast_2d(sound)
    if np.max(np.abs(rows)) > 0.89:
        raise ValueError(f"{path.name} is louder than -1 dB")
    path.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "-s", "1", "-r", "-B", "16", "-C", str(len(rows)),
                    "-R", str(RATE), "-o", str(path), "-"],
                   input=np.round(rows.T * 32767).astype("<i2").tobytes(), check=True)


def write_loop(path, sound, quality, tries=12):
    """Writes a loop without a click at its seam.

    The format errs a little on either side of it. Each try adds the opposite of the jump that the
    last one left.
    """
    rows = np.atleast_2d(sound).copy()
    attempts = []
    while len(attempts) < tries and (not attempts or attempts[-1][0] > SEAM / 2):
        write(path, rows, quality)
        heard = read(path)
        if heard.shape != rows.shape:
            raise ValueError(f"{path.name} lost its exact length")
        attempts.append((max(map(seam, heard)), rows.copy()))
        jump = _steps(np.concatenate([heard[:, -2:], heard[:, :2]], axis=1))
        ramp = np.sin(np.linspace(0, np.pi / 2, RATE // (100 if len(attempts) % 2 else 10))) ** 2
        rows[:, -len(ramp):] += 0.5 * jump * ramp
        rows[:, :len(ramp)] -= 0.5 * jump * ramp[::-1]
    write(path, min(attempts, key=lambda attempt: attempt[0])[1], quality)


def read(path):
    """The decoded rows of samples, which the game hears too."""
    about = subprocess.run(["ogginfo", str(path)], capture_output=True, text=True).stdout
    channels = int(re.search(r"Channels: (\d+)", about)[1])
    raw = subprocess.run(["oggdec", "-Q", "-R", "-b", "16", "-e", "0", "-s", "1", "-o", "-", str(path)],
                         capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<i2").reshape(-1, channels).T / 32768


def _steps(rows):
    """How far each sample lies from where the slopes around it lead."""
    return 1.5 * (rows[..., 2:-1] - rows[..., 1:-2]) - 0.5 * (rows[..., 3:] - rows[..., :-3])


def seam(row):
    """The jump from the end of a loop to its start, as far as nothing covers it.

    The steps that the loop is made of do, and so does a note that is struck right after the seam.
    """
    jump = _steps(np.concatenate([row[-2:], row[:2]]))[0]
    steps = np.abs(_steps(row))
    return max(0.0, abs(jump) - max(np.quantile(steps, 0.9), np.max(steps[:RATE // 100])))
