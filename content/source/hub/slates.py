"""Cuts the three slates out of their painting: whole, in pieces, and both small.

    slates.py     # writes the template that puts each piece in its place; the sheets come from draw.py

`painted/slatePieces.png` has the same size as the painting. A point's red value divided by 8 is the piece's number.
"""
import json
import sys
from pathlib import Path

import numpy as np
from PIL import Image

sys.path.insert(0, str(Path(__file__).parent.parent))
from interface.stone import slab  # noqa: E402
from pixels import art, paste  # noqa: E402
from sheet import Clip, pixels  # noqa: E402

PAINTED = Path(__file__).parent / "painted"
TEMPLATE = Path(__file__).parents[2] / "resources/_prefabs/_storySlates/slates.json"
WIDTH, PIXEL = 272, 0.05  # of a slate, in pixels; units
# Their names in the game, by number
IDS = """Stage1_1 Stage1_2 Stage1_3_A Stage1_3_B Stage1_3_C Stage1_3_D Stage1_4_A Stage1_4_B Stage1_5_A Stage1_6_A Stage1_6_B
""".split() + [f"Stage1_{stage}Challenge{tier}" for stage in range(2, 7) for tier in ("Bronze", "Silver", "Gold", "End")]


def painted(name):
    return np.array(Image.open(PAINTED / f"{name}.png").convert("RGBA"))


def cut(picture, mask):
    """What the mask shows of it, and where the middle of that lies, in pixels."""
    ys, xs = np.nonzero(mask)
    left, right, top, bottom = xs.min(), xs.max() + 1, ys.min(), ys.max() + 1
    out = picture[top:bottom, left:right].copy()
    out[~mask[top:bottom, left:right]] = 0
    return out, ((left + right) / 2, (top + bottom) / 2)


def slates():
    """For each slate: the whole one, the same as a dark bed for its pieces, and these by number with their middles."""
    whole, broken, numbers = painted("slates"), painted("slatesBroken"), painted("slatePieces")
    for left in range(0, 3 * WIDTH, WIDTH):
        part = np.s_[:, left:left + WIDTH]
        stone = numbers[part][..., 3] > 0
        number = np.where(stone, numbers[part][..., 0] // 8, -1)
        bed = np.where(stone[..., None], [13, 17, 38, 255], 0).astype(np.uint8)
        edge = stone & ~(np.roll(stone, 1, 0) & np.roll(stone, -1, 0) & np.roll(stone, 1, 1) & np.roll(stone, -1, 1))
        seams = (number != np.roll(number, 1, 0)) | (number != np.roll(number, 1, 1))
        bed[stone & seams] = 30, 38, 72, 255
        bed[edge] = 52, 62, 104, 255
        yield whole[part], bed, {int(n): cut(broken[part], number == n) for n in np.unique(number[stone])}


def smaller(picture, share):
    """By the mean of the points that become one."""
    height, width = picture.shape[:2]
    premultiplied = picture.astype(float)
    premultiplied[..., :3] *= premultiplied[..., 3:] / 255
    size = max(1, round(width * share)), max(1, round(height * share))
    small = np.stack([np.asarray(Image.fromarray(premultiplied[..., n].astype(np.float32)).resize(size, Image.BOX))
                      for n in range(4)], -1)
    small[..., :3] /= np.maximum(small[..., 3:], 1) / 255
    small[..., 3] = np.where(small[..., 3] > 110, 255, 0)
    return np.where(small[..., 3:] > 0, small, 0).clip(0, 255).astype(np.uint8)


def lit(picture, light):
    out = picture.copy()
    out[..., :3] = (picture[..., :3] * light).clip(0, 255)
    return out


def gilded(piece):
    out, stone = lit(piece, 1.5), np.pad(piece[..., 3] > 0, 1)
    inner = stone[:-2, 1:-1] & stone[2:, 1:-1] & stone[1:-1, :-2] & stone[1:-1, 2:]
    out[stone[1:-1, 1:-1] & ~inner] = 255, 214, 117, 255
    return out


def stars():
    """The night behind them, which repeats. Its corners keep it from being trimmed."""
    size = 320
    out, dice = np.zeros((size, size, 4), np.uint8), np.random.default_rng(3)
    for x, y, light in zip(dice.integers(0, size, 42), dice.integers(0, size, 42), dice.random(42) ** 2):
        out[y, x] = [int(50 + 130 * light), int(60 + 140 * light), int(110 + 130 * light), 255]
    out[[0, -1], [0, -1]] = 50, 60, 110, 255
    return out


ARROW = """
    ........77......
    ........777.....
    .........777....
    ..........777...
    7777777777777...
    77777777777777..
    666666666666777.
    666666666666667.
    66666666666666..
    6666666666666...
    ..........666...
    .........666....
    ........666.....
    ........66......"""


def side_arrow(look):
    """A stone that leads to the next slate."""
    stone = slab(look)
    middle = stone.shape[1] // 2, 11  # what is there repeats
    for axis, size in enumerate((46, 44)):
        stone = np.insert(stone, [middle[1 - axis]] * (size - stone.shape[axis]), np.take(stone, [middle[1 - axis]], axis), axis)
    return paste(stone, art(ARROW), 14, 14 if look == "button" else 16)


def large():
    clips = {"stars": Clip([stars()])}
    for s, (whole, bed, pieces) in enumerate(slates()):
        for p, (picture, _) in enumerate(pieces.values()):
            clips[f"storySlate{s}Piece{p}_idle"] = Clip([picture])
        clips |= {f"whole{s}": Clip([whole]), f"bed{s}": Clip([bed])}
    rest, pressed = pixels(side_arrow("button")), pixels(side_arrow("buttonPressed"))
    return clips | {"sideArrow_idle": Clip([rest]), "sideArrow_pressed": Clip([pressed]),
                    "sideArrow_unpressed": Clip([pressed, rest], 20)}


def half():
    """Each piece at its place in the slate, bright and with an edge of gold, and the bed that it comes to lie in."""
    out, broken, numbers = {}, painted("slatesBroken"), painted("slatePieces")
    for s, (_, bed, pieces) in enumerate(slates()):
        part = np.s_[:, s * WIDTH:(s + 1) * WIDTH]
        bed = smaller(bed, 1 / 2)
        for n in pieces:
            piece = (numbers[part][..., 3] > 0) & (numbers[part][..., 0] // 8 == n)
            out |= {f"piece{n}": gilded(smaller(np.where(piece[..., None], broken[part], 0), 1 / 2)), f"bed{n}": lit(bed, 1.7)}
    return out


SHEETS = {"slates": large, "slatesHalf": half}


def template():
    """The three slates with their pieces, for the viewer."""
    def at(middle):
        return [round((middle[0] - WIDTH / 2) * PIXEL, 3), round((192 - middle[1]) * PIXEL, 3)]

    out, places = [], ([0, 0], [24, 30], [48, 0])
    for s, (place, (_, _, pieces)) in enumerate(zip(places, slates())):
        children = [{"name": "bed", "components": [{"type": "Sprite", "sheet": "_sprites/slates", "sprite": f"bed{s} 0", "order": -1}]}]
        children += [{"template": "_prefabs/_storySlates/piece", "name": f"piece{p}", "position": at(middle), "components": [
            {"type": "StorySlatePiece", "slateIndex": s, "pieceIndex": p, "highlightIntensityDelay": round(p / 12, 2)}]}
            for p, (_, middle) in enumerate(pieces.values())]
        children.append({"template": "_prefabs/_storySlates/piece", "name": "complete", "children": [
            {"name": name, "components": [{"type": "Sprite", "sprite": f"whole{s} 0"}]} for name in ("slateSprite", "shadowSprite")]})
        listed = [{"slateId": IDS[n], "piece": f"piece{p}"} for p, n in enumerate(pieces)]
        out.append({"name": f"slate{s}", "position": place, "children": children, "components": [
            {"type": "Bump", "useGuiTime": True}, {"type": "StorySlate", "completeStorySlate": "complete", "pieces": listed}]})
    for n in range(4):  # to the right of the first slate, on both sides of the second, to the left of the last
        (x, y), right = places[(n + 1) // 2], n % 2 == 0
        out.append({"template": "_prefabs/_storySlates/sideArrow", "name": f"storySlateSideArrow{n}",
                    "position": [x + 9.5 if right else x - 9.5, y - 12],
                    "components": [{"type": "StorySlateSideArrow", "looksRight": right}]})
    rows = ",\n".join("  " + json.dumps(slate) for slate in out)
    TEMPLATE.parent.mkdir(exist_ok=True)
    TEMPLATE.write_text('{"name": "slates", "note": "Written by content/source/hub/slates.py", "children": [\n' + rows + "]}\n")


if __name__ == "__main__":
    template()
