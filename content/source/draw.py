"""Draws the sheets of the folders beside this file: what all places share, each place, and the interface.

    draw.py                         # writes them all
    draw.py redcoin bee             # writes some
    draw.py look.png redcoin bee    # only a picture to look at, a row for each clip

Each module there has SHEETS: functions that give a sheet's clips and single pictures, by the sheet's path.
"""
import importlib
import sys
from pathlib import Path

import sheet
from sheet import Clip

HERE = Path(__file__).parent
FOLDERS = "common", "ruins", "spikes", "water", "insects", "furnace", "sky", "hub", "tale", "challenges", "interface"


def sheets():
    modules = (importlib.import_module(f"{folder}.{file.stem}") for folder in FOLDERS for file in sorted((HERE / folder).glob("*.py")))
    return {path: draw for module in modules for path, draw in getattr(module, "SHEETS", {}).items()}


if __name__ == "__main__":
    known = {path.rsplit("/")[-1]: (path, draw) for path, draw in sheets().items()}
    look = sys.argv[1] if sys.argv[1:] and sys.argv[1].endswith(".png") else None
    chosen = sys.argv[2 if look else 1:] or known
    if unknown := set(chosen) - set(known):
        sys.exit(f"no sheet {', '.join(sorted(unknown))}; there are {', '.join(known)}")
    if look:
        clips = [thing if isinstance(thing, Clip) else Clip([thing]) for name in chosen for thing in known[name][1]().values()]
        sheet.show(look, clips, 4)
    else:
        for name in chosen:
            path, things = known[name][0], known[name][1]()
            clips = {key: thing for key, thing in things.items() if isinstance(thing, Clip)}
            sheet.write(HERE.parent / "resources/_sprites" / path, clips, 512,
                        {key: thing for key, thing in things.items() if key not in clips},
                        trim=not path.startswith("_ui/"))  # those fill rectangles as they are
