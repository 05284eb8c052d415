"""What the pictures of the tale borrow from the game's own sheets."""
import functools
import json
from pathlib import Path

import numpy as np
from PIL import Image

from pixels import clear

SPRITES = Path(__file__).resolve().parent.parent.parent / "resources/_sprites"


@functools.cache
def _sheet(name):
    path = SPRITES / name
    return json.loads(path.with_suffix(".json").read_text()), np.array(Image.open(path.with_suffix(".png")).convert("RGBA"))


def frame(name, clip, n=0):
    """A frame of a sheet on its whole canvas."""
    info, image = _sheet(name)
    first = next((tag["from"] for tag in info["meta"]["frameTags"] if tag["name"] == clip), None)
    found = info["frames"][first + n] if first is not None else next(f for f in info["frames"] if f["filename"] == clip)
    cell, place, size = found["frame"], found["spriteSourceSize"], found["sourceSize"]
    out = clear(size["w"], size["h"])
    for y in range(cell["h"]):
        for x in range(cell["w"]):
            r, g, b, a = image[cell["y"] + y, cell["x"] + x]
            if a:
                out[place["y"] + y, place["x"] + x] = "#%02x%02x%02x%02x" % (r, g, b, a)
    return out


def write(name, pictures, colors=200):
    """Large painted pictures, RGB or RGBA, as a sheet: one below the other, each in whole, with few colours."""
    width, y, frames = max(p.shape[1] for p in pictures.values()), 0, []
    wide, tall = width, max(p.shape[0] for p in pictures.values())
    sheet = np.zeros((sum(p.shape[0] for p in pictures.values()), width, 4), np.uint8)
    for sprite, picture in pictures.items():
        h, w = picture.shape[:2]
        rgb = np.clip(np.rint(picture[..., :3]), 0, 255).astype(np.uint8)
        few = Image.fromarray(rgb).quantize(colors, Image.MEDIANCUT, dither=Image.NONE).convert("RGB")
        sheet[y:y + h, :w, :3] = np.array(few)
        sheet[y:y + h, :w, 3] = np.rint(picture[..., 3] / 17) * 17 if picture.shape[2] == 4 else 255
        frames.append({"filename": sprite, "frame": {"x": 0, "y": y, "w": w, "h": h}, "rotated": False, "trimmed": False,
                       "spriteSourceSize": {"x": (wide - w) // 2, "y": (tall - h) // 2, "w": w, "h": h},
                       "sourceSize": {"w": wide, "h": tall}, "duration": 100})
        y += h
    sheet[sheet[..., 3] == 0] = 0
    path = SPRITES / name
    path.parent.mkdir(exist_ok=True)
    Image.fromarray(sheet).save(path.with_suffix(".png"), optimize=True)
    bounds = {"x": 0, "y": 0, "w": wide, "h": tall}
    meta = {"image": f"{path.name}.png", "format": "RGBA8888", "size": {"w": width, "h": y}, "scale": "1", "frameTags": [],
            "layers": [{"name": path.name, "opacity": 255, "blendMode": "normal", "cels": []}],
            "slices": [{"name": "origin", "color": "#0000ffff", "keys": [
                {"frame": 0, "bounds": bounds, "pivot": {"x": wide // 2, "y": tall // 2}}]}]}
    path.with_suffix(".json").write_text(json.dumps({"frames": frames, "meta": meta}, indent=1) + "\n")
