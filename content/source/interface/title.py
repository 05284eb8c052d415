"""The title: the moon of the story over a castle on its rock, the ridge on which she runs, and the groove that begins the game."""
import random
import tempfile
from pathlib import Path

import numpy as np

import autotile
from backgrounds import BAYER, SKY, dithered
from common.limbs import stepped
from interface.moons import MOONLIGHT, disc
from interface.stone import INK, box
from palette import FIRE, NIGHT, VIOLET, WATER
from pixels import art, clear, paste

WIDTH = 288  # after which sky and ground begin anew


def sky(height=300):
    y, _ = np.mgrid[0.5:height, 0.5:WIDTH]
    return strewn(dithered(np.clip(y / 250, 0, 1) ** 1.2, SKY), 122, 12)


def strewn(out, stars, seed):
    rng = random.Random(seed)
    for _ in range(stars):
        x, y = rng.randrange(1, WIDTH - 1), 1 + int(rng.random() ** 1.3 * 190)
        size = rng.random()
        if size > 0.95:
            out[y - 1:y + 2, x] = out[y, x - 1:x + 2] = NIGHT[4]
        out[y, x] = NIGHT[4 if size < 0.6 else 5 if size < 0.88 else 7]
    return out


def halo(radius=76):
    y, x = np.mgrid[0.5:radius * 2, 0.5:radius * 2] - radius
    out = clear(radius * 2, radius * 2)
    for r, strength in ((radius, 0x12), (radius - 9, 0x22), (radius - 18, 0x34)):
        out[np.hypot(x, y) < r] = f"{NIGHT[5]}{strength:02x}"
    return out


CRATERS = ((-0.42, -0.3, 0.2), (-0.05, -0.58, 0.13), (0.16, -0.12, 0.17), (-0.55, 0.22, 0.12), (-0.18, 0.2, 0.11), (0.62, 0.12, 0.13),
           (0.3, 0.62, 0.15), (0.72, -0.22, 0.07), (0.02, 0.82, 0.07), (0.52, 0.44, 0.06), (-0.3, 0.62, 0.16))


def moon(lean, r=50):
    """Its night side is a second circle that has moved aside by lean; none for the full moon."""
    y, x = np.mgrid[0.5:r * 2, 0.5:r * 2] - r
    away = np.hypot(x, y)
    shade = stepped(np.clip(np.hypot(x - r * 0.5, y - r * 0.35) / r, 0, 1) if lean else np.clip(np.hypot(x - r * 0.25, y + r * 0.3) / r / 1.5, 0, 1), 4, 0.5)
    light = np.array([NIGHT[7], NIGHT[7], "#cfdde0", NIGHT[6], NIGHT[5]], object)[np.rint(shade * 4).astype(int)]
    ash = np.where(away > r - 1.3, "#344a74", "#243458").astype(object)
    for px, py, pr in CRATERS:
        hole = np.hypot(x - px * r, y - py * r) < pr * r
        upper = hole & (np.hypot(x - px * r + 1.2, y - py * r + 1.2) > pr * r - 0.3)
        lower = hole & (np.hypot(x - px * r - 1.2, y - py * r - 1.2) > pr * r - 0.3)
        ash[hole], light[hole] = "#1e2c4c", NIGHT[6]
        ash[upper], light[upper], light[lower] = "#2c3f68", "#ffffff", NIGHT[5]
    out = light
    if lean:
        seam = np.hypot(x + r * lean, y + r * lean * 0.8) - r * 1.07
        grain = np.tile(BAYER, (r // 2 + 1, r // 2 + 1))[:r * 2, :r * 2]
        out = np.where((seam < 0) | ((seam < 5) & (grain > seam / 5)), ash, light)
    out[away >= r] = None
    return out


def castle(all_awake):
    """Towers on a rock. The moon lights them from the right; somebody is awake, in the end everybody."""
    body, light, dim, shade, roof, edge = "#111a35", "#3d5682", "#1f2d52", "#0c1226", "#16203f", "#48639a"
    out, base, x0 = clear(150, 138), 122, 78

    def tower(x, top, width, foot, cone=0, crown=True):
        pic = box(width, foot - top, body)
        pic[:, -1], pic[:, -2], pic[:, 0] = light, dim, shade
        paste(out, pic, x, top)
        if crown:
            lip = box(width + 2, 3, body)
            lip[0], lip[0, :width // 2], lip[:, -1] = light, dim, light
            paste(out, lip, x - 1, top - 2)
            for i in range(0, width + 2, 3):
                paste(out, box(2 if i + 2 <= width + 2 else 1, 2, dim if i < width - 2 else light), x - 1 + i, top - 4)
        for j in range(cone):
            half = (j + 1) * (width / 2 + 1.5) / cone
            left, right = round(x + width / 2 - half), round(x + width / 2 + half)
            line = box(max(1, right - left), 1, roof)
            line[0, -2:] = dim
            line[0, -1] = edge
            paste(out, line, left, top - cone + j)

    for y in range(base - 46, base + 16):  # the rock
        k = y - (base - 46)
        right = x0 + 47 + round(k * 0.36 + 2.2 * np.sin(k / 4.1) + (k // 9) * 1.5)
        left = x0 - 10 - round(k * 1.1 + 3 * np.sin(k / 7))
        line = box(min(right, 150) - max(left, 0), 1, "#101830")
        line[0, -3:-1], line[0, -1] = "#1a2644", "#33486f" if k % 9 < 6 else "#1d2a4a"
        paste(out, line, max(left, 0), y)
    tower(x0 + 2, base - 74, 10, base - 40, 14, False)
    tower(x0 + 14, base - 62, 22, base - 40)
    tower(x0 + 19, base - 98, 11, base - 60, 17, False)
    tower(x0 + 27, base - 80, 7, base - 60, 9, False)
    tower(x0 + 36, base - 66, 8, base - 38, 11, False)
    tower(x0 - 8, base - 56, 14, base - 36)
    for n, (x, y, h) in enumerate(((24, 88, 4), (30, 73, 2), (6, 64, 3), (19, 54, 3), (28, 54, 3), (39, 58, 3))):
        awake = n == 0 or all_awake
        paste(out, box(2, h, FIRE[4] if awake else "#c9762f" if n % 2 else "#2a3b66"), x0 + x, base - y)
        if awake:
            paste(out, box(2, 1, FIRE[5]), x0 + x, base - y + 1)
    return paste(out, art("5...\n5ww.\n5www\n5ww.\n5...", w="#35dbcf"), x0 + 24, base - 120)


def ground(height=130, first=8):
    """Its upper edge lies 16 below that of the picture, and its ends meet."""
    with tempfile.TemporaryDirectory() as folder:
        path = Path(folder) / "ground.tmj"
        autotile.write(path, autotile.Plan("\n".join(["." * 60] * 4 + ["#" * 60] * 18)))
        pixels = np.array(autotile.picture(path))[16:16 + height, first * 8:first * 8 + WIDTH]
    out = clear(WIDTH, height)
    for y, x in zip(*np.nonzero(pixels[..., 3] > 127)):
        out[y, x] = "#%02x%02x%02x" % tuple(pixels[y, x, :3])
    return out


def dusk(width=480, height=114):
    """Lies over the ground. The moon reaches it only where she runs; below it is calm for the groove. Beside it the
    ground is as dark as at its ends."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    near = np.clip(1 - np.hypot(x - width / 2 - 24, y * 1.5) / 100, 0, 1) ** 0.8
    dark = np.clip(0.66 - 0.62 * near + np.clip((y - 8) / 26, 0, 1) * 0.5, 0, 1)
    levels = np.rint(stepped(dark, 8, 0.5) * 0xf0).astype(int)
    return np.array([[f"#0b0e1f{level:02x}" for level in row] for row in levels], object)


def logo():
    """ONE NIGHT. The O is a moon."""
    h = 17

    def stems(width, *places):
        letter = np.zeros((h, width), bool)
        for x in places:
            letter[:, x:x + 3] = True
        return letter

    n, e, g, hh, t = stems(13, 0, 10), stems(10, 0), None, stems(13, 0, 10), stems(13, 5)
    for j in range(h):
        n[j, 1 + round(j * 8 / (h - 1)):][:3] = True
    y, x = np.mgrid[0.5:h, 0.5:h] - h / 2
    o = (np.hypot(x, y) < 8.6) & (np.hypot(x + 1.9, y + 1.2) > 5.6)
    e[:3] = e[-3:] = e[7:9, :8] = True
    g = (np.hypot(x, y) < 8.6) & (np.hypot(x, y) > 5.4)
    g[5:9, 11:] = False
    g[9:11, 10:17] = g[9:15, 13:16] = True
    hh[7:9] = t[:3] = True
    t[3, 0] = t[3, 12] = True
    gap, space = np.zeros((h, 2), bool), np.zeros((h, 6), bool)
    letters = [o, gap, n, gap, e, gap, space, n, gap, stems(3, 0), gap, g[:, :16], gap, hh, gap, t]
    mask = np.hstack(letters)
    out = clear(mask.shape[1] + 4, h + 5)
    for j in range(5):
        for i in range(5):
            if abs(i - 2) + abs(j - 2) < 4:
                out[j:j + h, i:i + mask.shape[1]][mask] = INK
    out[4:4 + h, 2:-2][mask] = "#26355a"
    ramp = np.array([NIGHT[7]] * 6 + ["#d5e2e3"] * 3 + [NIGHT[6]] * 4 + ["#8fa9bf"] * 3 + [NIGHT[5]], object)
    face = np.broadcast_to(ramp[:, None], mask.shape).copy()
    face[mask & ~np.vstack([np.zeros((1, mask.shape[1]), bool), mask[:-1]])] = "#ffffff"
    out[2:2 + h, 2:-2][mask] = face[mask]
    return out


def groove(width=130, height=26):
    y, x = np.mgrid[0.5:height, 0.5:width]
    away = np.hypot(np.maximum(abs(x - width / 2) - (width - height) / 2, 0), y - height / 2)
    out = box(width, height, "#0f152c")
    out[:3], out[-2] = "#0a0e1e", "#3a4c78"
    rim = away > height / 2 - 1.4
    out[rim] = np.where(y[rim] < height / 2, "#26355a", "#4a6285")
    out[away > height / 2] = None
    light = box(width, height, WATER[1])
    light[:5] = WATER[2]
    light[away > height / 2 - 2.4] = None
    return {"groove": out, "grooveLight": light}


def hollow(r=27):
    """The moon as a ring that she can stand in."""
    y, x = np.mgrid[0.5:r * 2 + 4, 0.5:r * 2 + 4] - r - 2
    away = np.hypot(x, y)
    out = clear(r * 2 + 4, r * 2 + 4)
    out[away < r + 1] = "#26355a"
    ramp = np.array(["#ffffff", NIGHT[7], "#d5e2e3", NIGHT[6], "#8fa9bf"], object)
    light = (away < r) & (np.hypot(x + 6, y + 4) > r * 0.66)
    out[light] = ramp[np.clip((y + r) / (2 * r) * 5, 0, 4).astype(int)][light]
    out[(away < r) & ~light] = "#0d1122"
    return out


def service(r=23):
    """The emblem of the games service: a D, bent like a moon around a star."""
    y, x = np.mgrid[0.5:r * 2, 0.5:r * 2] - r
    away, out = np.hypot(x, y), clear(r * 2, r * 2)
    ramp = np.array([VIOLET[4]] * 2 + [VIOLET[3]] * 2 + [VIOLET[2]] * 2, object)
    lit = ramp[np.clip((y + r) / (2 * r) * 6, 0, 5).astype(int)]
    plate, bow = away < r, (np.hypot(x + 4, y) < 15.5) & (np.hypot(x + 7.5, y + 2) > 11) & (x > -7)
    stem = (abs(x + 9.5) < 2.6) & (abs(y) < 14)
    light = plate & ((away > r - 2) | bow | stem)
    out[plate], out[light] = VIOLET[0], lit[light]
    paste(out, art("..7..\n..7..\n77777\n..7..\n..7.."), r - 4, r - 4)
    return out


def keystone(size=17):
    """The ring in the groove's rim, in which the moon waxes."""
    y, x = np.mgrid[0.5:size + 6, 0.5:size + 6] - (size + 6) / 2
    away, out = np.hypot(x, y), clear(size + 6, size + 6)
    out[away < size / 2 + 3] = INK
    out[away < size / 2 + 2] = NIGHT[3]
    out[(away < size / 2 + 2) & (y - x * 0.4 < -size * 0.3)] = NIGHT[5]
    out[away < size / 2 + 0.7] = INK
    return out


def pictures():
    phases = {f"phase{k}": disc(17, MOONLIGHT, k / 8, True, ("#1a2547", "#26355a", "#344a74")) for k in range(9)}
    phases |= {f"small{k}": disc(7, MOONLIGHT, k / 4, False, ("#1a2547", "#26355a", "#344a74")) for k in range(5)}
    chevrons = {f"chevron{k}": art("6.\n.6\n6.", **{"6": NIGHT[4 + k]}) for k in range(3)}
    return {"sky": sky(), "stars": strewn(clear(WIDTH, 200), 90, 13), "halo": halo(), "moon01": moon(0.55), "moon02": moon(1.0), "moon03": moon(0),
            "castle01": castle(False), "castle02": castle(True), "ground": ground(), "dusk": dusk(), "duskBeside": dusk()[:, :16], "logo": logo(),
            "keystone": keystone(), "hollow": hollow(), "service": service()} | groove() | phases | chevrons


SHEETS = {"_ui/title": pictures}
