"""Writes clips as a sprite sheet with the description that Aseprite exports, and pictures to look at them.

A picture is an array of colours ("#rrggbb" or "#rrggbbaa"), None where it is clear, or of bytes for red, green, blue and
alpha. Its middle is the sprite's origin.
"""
import json
from dataclasses import dataclass, field
from pathlib import Path

import numpy as np
from PIL import Image

import palette


@dataclass
class Clip:
    pictures: list
    rate: float = 12
    loop: bool = False
    events: dict = field(default_factory=dict)  # frame: text
    box: tuple = ()  # what collides: left, top, right, bottom in pixels from the origin, down is positive; or one for each frame
    points: dict = field(default_factory=dict)  # attach points, name: (x, y), likewise


def for_frames(value):
    """What a clip says once for all of its frames, or for each one."""
    return value if isinstance(value, list) else [value] if value else []


def pixels(picture):
    if picture.dtype == np.uint8:
        return picture
    out = np.zeros((*picture.shape, 4), np.uint8)
    for color in set(picture[picture != None]):  # noqa: E711 (elementwise)
        out[picture == color] = palette.rgba(color[:7], int(color[7:] or "ff", 16))
    return out


def write(path: Path, clips: dict[str, Clip], width=1024, sprites={}, trim=True):
    """path.png and path.json. Pictures are trimmed if wanted, and those that are the same are stored once.

    sprites are single pictures that belong to no clip. A box or a point goes on for the clips that follow, until one has
    its own.
    """
    everything = [p for clip in clips.values() for p in clip.pictures] + list(sprites.values())
    tall, wide = (max(p.shape[axis] for p in everything) for axis in (0, 1))
    cells, known, frames, tags, events = [], {}, [], [], []
    slices = {"origin": [{"frame": 0, "bounds": {"x": 0, "y": 0, "w": wide, "h": tall}, "pivot": {"x": wide // 2, "y": tall // 2}}]}

    def add_frame(name, picture, rate):
        rgba = pixels(picture)
        ys, xs = np.nonzero(rgba[..., 3])
        x, y, w, h = (xs.min(), ys.min(), np.ptp(xs) + 1, np.ptp(ys) + 1) if len(xs) else (0, 0, 1, 1)
        if not trim:
            x, y, (h, w) = 0, 0, picture.shape[:2]
        cut = rgba[y:y + h, x:x + w]
        cell = known.setdefault((w, h, cut.tobytes()), len(cells))
        if cell == len(cells):
            cells.append(cut)
        down, right = ((a - b) // 2 for a, b in zip((tall, wide), picture.shape))
        frames.append((name, cell, int(x) + right, int(y) + down, round(1000 / rate)))

    for name, clip in clips.items():
        data = f"rate={clip.rate:g}" + (" loop" if clip.loop else "")
        tags.append({"name": name, "from": len(frames), "to": len(frames) + len(clip.pictures) - 1,
                     "direction": "forward", "color": "#000000ff", "data": data})
        for n, (left, top, right, bottom) in enumerate(for_frames(clip.box)):
            slices.setdefault("collider", []).append({"frame": len(frames) + n, "bounds": {
                "x": wide // 2 + left, "y": tall // 2 + top, "w": right - left, "h": bottom - top}})
        for point, places in clip.points.items():
            for n, (x, y) in enumerate(for_frames(places)):
                slices.setdefault(point, []).append({"frame": len(frames) + n, "bounds": {"x": 0, "y": 0, "w": wide, "h": tall},
                                                     "pivot": {"x": wide // 2 + x, "y": tall // 2 + y}})
        for n, picture in enumerate(clip.pictures):
            if n in clip.events:
                events.append({"frame": len(frames), "data": clip.events[n]})
            add_frame(f"{name} {n}", picture, clip.rate)
    for name, picture in sprites.items():
        add_frame(name, picture, 10)

    places, x, y, row = {}, 0, 0, 0
    for n in sorted(range(len(cells)), key=lambda n: (-cells[n].shape[0], n)):  # rows, the highest first
        h, w = cells[n].shape[:2]
        if x + w > width:
            x, y, row = 0, y + row, 0
        places[n], x, row = (x, y), x + w, max(row, h)
    sheet = np.zeros((y + row, width, 4), np.uint8)
    for n, (x, y) in places.items():
        sheet[y:y + cells[n].shape[0], x:x + cells[n].shape[1]] = cells[n]

    lines = []
    for name, cell, x, y, duration in frames:
        h, w = cells[cell].shape[:2]
        lines.append(json.dumps({
            "filename": name, "frame": {"x": places[cell][0], "y": places[cell][1], "w": w, "h": h}, "rotated": False,
            "trimmed": (w, h) != (wide, tall), "spriteSourceSize": {"x": x, "y": y, "w": w, "h": h},
            "sourceSize": {"w": wide, "h": tall}, "duration": duration}))
    meta = {
        "image": path.name + ".png", "format": "RGBA8888", "size": {"w": width, "h": sheet.shape[0]}, "scale": "1",
        "frameTags": tags, "layers": [{"name": path.name, "opacity": 255, "blendMode": "normal", "cels": events}],
        "slices": [{"name": name, "color": "#0000ffff", "keys": keys} for name, keys in slices.items()]}
    path.parent.mkdir(parents=True, exist_ok=True)
    Image.fromarray(sheet).save(path.with_suffix(".png"), optimize=True)
    path.with_suffix(".json").write_text(
        '{"frames": [\n' + ",\n".join(lines) + '\n],\n"meta": ' + json.dumps(meta, indent=1) + "}\n")


def extent(pictures):
    """What they take up in all: left, top, right, bottom from the origin."""
    left = top = right = bottom = 0
    for picture in pictures:
        ys, xs = np.nonzero(pixels(picture)[..., 3])
        if len(xs):
            y, x = (size // 2 for size in picture.shape[:2])
            left, right = min(left, xs.min() - x), max(right, xs.max() + 1 - x)
            top, bottom = min(top, ys.min() - y), max(bottom, ys.max() + 1 - y)
    return int(left) - 1, int(top) - 1, int(right) + 1, int(bottom) + 1


def show(path, clips, scale=7, crop=None, grounds=(palette.NIGHT[1], palette.MOSS[0], palette.STONE[1]), floor=None):
    """Frames side by side, a row for each clip or more where it is long, enlarged. crop is (left, top, right, bottom)
    from the origin, else what each clip takes up."""
    widest, rows = 2000 // scale, []
    for j, clip in enumerate(clips):
        box = crop or extent(clip.pictures)
        count = max(widest // (box[2] - box[0]), 1)
        rows += [(clip.pictures[i:i + count], box, grounds[j % len(grounds)]) for i in range(0, len(clip.pictures), count)]
    sheet = Image.new("RGB", (max((right - left) * len(pictures) for pictures, (left, _, right, _), _ in rows),
                              sum(bottom - top for _, (_, top, _, bottom), _ in rows)))
    upper = 0
    for pictures, (left, top, right, bottom), ground in rows:
        w, h = right - left, bottom - top
        sheet.paste(palette.rgba(ground)[:3], (0, upper, sheet.width, upper + h))
        if floor is not None:
            sheet.paste(palette.rgba(palette.NIGHT[3])[:3], (0, upper + floor - top, sheet.width, upper + floor - top + 1))
        for i, picture in enumerate(pictures):
            y, x = (size // 2 for size in picture.shape[:2])
            cut = Image.fromarray(pixels(picture)).crop((x + left, y + top, x + right, y + bottom))
            sheet.paste(cut, (i * w, upper), cut)
        upper += h
    sheet.resize((sheet.width * scale, sheet.height * scale), Image.NEAREST).save(path)
