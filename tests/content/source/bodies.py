"""Draws the balls of the scene "collision"."""
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parents[3] / "content/source"))
import sheet  # noqa: E402
from pixels import art  # noqa: E402

BALL = """
    ..kkkk..
    .klllkj.
    kllkkkji
    kllkkjji
    kkkkjjji
    kkjjjjii
    .jjjiii.
    ..iiii..
"""
WARM, COLD = art(BALL), art(BALL, l="#d2fff0", k="#76dbd0", j="#2fa3b5", i="#1a6a8c")
box = (-4, -4, 4, 4)
sheet.write(Path(__file__).parents[1] / "resources/_sprites/bodies",
            {"warm": sheet.Clip([WARM], box=box), "cold": sheet.Clip([COLD], box=box)}, width=64)
