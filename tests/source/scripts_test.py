"""The scripts that dress painted maps and grow patterns."""
import random
import sys
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parents[2] / "content/source"))
import autotile  # noqa: E402
import dress  # noqa: E402
import grammar  # noqa: E402

TILES = autotile.names("")
LETTERS = {"n": "wall near plain", "f": "wall far plain", "#": "ground fill 0", "=": "floor plain", "t": "tuft 0"}


def paint(wall, solid=None):
    """Rows of letters, the uppermost first."""
    layers = {"wall": wall, "solid": solid or ["." * len(wall[0])] * len(wall)}
    content = {"width": len(wall[0]), "height": len(wall), "layers": [
        {"type": "tilelayer", "name": name, "data": [TILES[LETTERS[c]] + 1 if c in LETTERS else 0 for row in rows for c in row]}
        for name, rows in layers.items()]}
    return dress.Painted(content, TILES)


class Dressing(unittest.TestCase):
    def setUp(self):
        random.seed(5)

    def test_walls_fray_where_they_meet_and_end(self):
        for rows, cell, expected in (
                (["nnn", "nfn", "nnn"], (1, 1), "wall far beside near right up"),  # the last rule of several
                (["nff", "nff", "nff"], (1, 1), "wall far beside near left"),
                (["nnn", "fff", "fff"], (1, 1), "wall far beside near up"),
                (["...", ".nn", ".nn"], (0, 0), "wall near edge right"),
                (["...", ".ff", ".ff"], (0, 2), "wall far edge lower right"),
                (["nnn", "nnn", "nnn"], (1, 1), "wall near plain")):
            with self.subTest(rows):
                painted = paint(rows)
                dress.fray_walls(painted)
                self.assertEqual(painted.at("wall", *cell).rstrip(" 01"), expected.rstrip(" 01"))

    def test_everything_can_be_made_plain_again(self):
        wall = ["......", "..nnff", ".nnnff", ".nnnff", ".nnnff", "......"]
        solid = ["######", "######", "#....#", "#tt..#", "#==..#", "######"]
        painted = paint(wall, solid)
        before = {name: list(data) for name, data in painted.layers.items()}
        dress.fray_walls(painted)
        dress.crack(painted)
        self.assertNotEqual(painted.layers["wall"], before["wall"])
        self.assertNotEqual(painted.layers["solid"], before["solid"])
        dress.make_plain(painted)
        self.assertEqual(painted.layers, before)

    def test_grammars_grow_until_they_are_long_enough(self):
        rules = [("a", "ab"), ("b", "ba")]
        for axiom, steps, length, expected in (("a", 3, 99, "abbabaab"), ("a", 9, 3, "abba"), ("abc", 9, 3, "abc"), ("a", 0, 9, "a"), ("ac", 1, 9, "ab")):
            self.assertEqual("".join(grammar.generate(axiom, rules, steps, length)), expected)


if __name__ == "__main__":
    unittest.main()
