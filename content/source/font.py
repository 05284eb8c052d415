"""Makes fonts of the letters in letters.py: `_fonts/*.bdf` for texts, and the sheet smallText, which has a dark rim.

    /usr/bin/python3 content/source/font.py           # writes all of them
    /usr/bin/python3 content/source/font.py look.png  # only a picture to look at
"""
import sys
import unicodedata
from pathlib import Path

import numpy as np

import letters
import palette
import sheet
from pixels import clear, paste, rimmed

RESOURCES = Path(__file__).parent.parent / "resources"
LETTERS = letters.SMALL
ON_TOP_RIGHT = "ďťľĽ"  # their caron is written like an apostrophe
WITH_COMMA = "ĢģĶķĻļŅņŖŗ"  # Unicode calls it a cedilla


def drawn(source):
    """Each letter as rows of yes and no."""
    out = {}
    for names, text in source.items():
        rows = [line.split() for line in text.strip().splitlines()]
        for name, *column in zip(names, *rows, strict=True):
            out[name] = np.array([[c == "#" for c in row] for row in column])
    return out


class Font:
    """Letters by name, each with its pixels and the height of its upper edge over the line they stand on."""

    def __init__(self, source, capitals, marks=None, digits=0):
        self.capitals, self.digits = capitals, digits
        self.letters = {name: (ink, capitals) for name, ink in drawn(source).items()}
        if marks is not None:
            for code in (*range(0xC0, 0x180), *range(0x218, 0x21C), 0x1E9E):
                self.compose(chr(code), marks)

    def compose(self, letter, marks):
        parts = unicodedata.decomposition(letter).split()
        if letter in self.letters or len(parts) != 2 or parts[0][0] == "<":
            return
        base, mark = (chr(int(part, 16)) for part in parts)
        name = unicodedata.name(mark).removeprefix("COMBINING ").removesuffix(" ACCENT")
        dotless = {"i": "ı", "j": "ȷ"}.get(base, base) if name != "OGONEK" else base
        if dotless not in self.letters or name not in marks:
            return
        if letter in WITH_COMMA:
            name = "COMMA BELOW"
        ink, top = self.letters[dotless]
        if letter in ON_TOP_RIGHT:
            tick, gap = self.letters["'"][0], letter != "Ľ"
            out = np.zeros((len(ink), ink.shape[1] + tick.shape[1] + gap), bool)
            out[:, :ink.shape[1]] = ink
            out[:, -tick.shape[1]:] |= tick[:len(ink)]
            self.letters[letter] = out, top
            return
        mark = np.array([[c == "#" for c in row] for row in marks[name][self.capitals > 7].split()])
        rows = np.nonzero(ink.any(1))[0]
        if name in ("CEDILLA", "COMMA BELOW", "OGONEK") and letter != "ģ":
            row = top + (name == "COMMA BELOW")
        else:
            row = rows[0] - len(mark) - (name != "RING ABOVE")
        above = max(0, -row)
        wide = max(ink.shape[1], mark.shape[1])
        out = np.zeros((max(above + len(ink), above + row + len(mark)), wide), bool)
        left = (wide - ink.shape[1]) // 2
        out[above:above + len(ink), left:left + ink.shape[1]] |= ink
        left = wide - mark.shape[1] if name == "OGONEK" else (wide - mark.shape[1] + (name == "ACUTE")) // 2
        out[above + row:above + row + len(mark), left:left + mark.shape[1]] |= mark
        self.letters[letter] = out, top + above

    def twice(self):
        """The same at twice the size, with smoothed corners."""
        out = Font({}, 2 * self.capitals, digits=2 * self.digits)
        for name, (ink, top) in self.letters.items():
            p = np.pad(ink, 1)
            c, up, down, left, right = p[1:-1, 1:-1], p[:-2, 1:-1], p[2:, 1:-1], p[1:-1, :-2], p[1:-1, 2:]
            big = np.zeros((ink.shape[0] * 2, ink.shape[1] * 2), bool)
            big[0::2, 0::2] = np.where((left == up) & (left != down) & (up != right), up, c)
            big[0::2, 1::2] = np.where((up == right) & (up != left) & (right != down), right, c)
            big[1::2, 0::2] = np.where((down == left) & (down != right) & (left != up), left, c)
            big[1::2, 1::2] = np.where((right == down) & (right != up) & (down != left), down, c)
            out.letters[name] = big, 2 * top
        return out

    def write(self, name):
        """Glyph Bitmap Distribution Format: every font library reads it."""
        gap = max(1, self.capitals // 9)
        blanks = {" ": 3, "\u00a0": 3, "\u202f": 2, "\u200b": 0}
        scale = self.capitals / 7
        lines = [f"STARTFONT 2.1\nFONT -own-{name}-medium-r-normal--{self.capitals}-0-75-75-p-0-iso10646-1\n"
                 f"SIZE {self.capitals} 75 75\nFONTBOUNDINGBOX {2 * self.capitals} {2 * self.capitals} 0 -4\n"
                 f"STARTPROPERTIES 5\nPIXEL_SIZE {self.capitals}\nFONT_ASCENT {self.capitals + 1}\nFONT_DESCENT 2\n"
                 f'CHARSET_REGISTRY "ISO10646"\nCHARSET_ENCODING "1"\nENDPROPERTIES\n'
                 f"CHARS {len(self.letters) + len(blanks)}"]
        glyphs = {letter: (np.zeros((0, 0), bool), 0, round(width * scale)) for letter, width in blanks.items()}
        for letter, (ink, top) in self.letters.items():
            rows = np.nonzero(ink.any(1))[0]
            glyphs[letter] = ink[rows[0]:rows[-1] + 1], top - rows[-1] - 1, ink.shape[1] + gap
        for letter, (ink, bottom, advance) in sorted(glyphs.items()):
            high, wide = ink.shape
            lines.append(f"STARTCHAR U+{ord(letter):04X}\nENCODING {ord(letter)}\nSWIDTH 500 0\nDWIDTH {advance} 0\n"
                         f"BBX {wide} {high} 0 {bottom}\nBITMAP")
            lines += [np.packbits(row).tobytes().hex() for row in ink]
            lines.append("ENDCHAR")
        path = RESOURCES / f"_fonts/{name}.bdf"
        path.parent.mkdir(exist_ok=True)
        path.write_text("\n".join(lines) + "\nENDFONT\n")


def coloured(ink, color="#ffffff"):
    out = clear(*ink.shape[::-1])
    out[ink] = color
    return out


def text(words, font):
    """A line of words to look at."""
    parts = [font.letters.get(letter, (np.zeros((1, 2), bool), 0)) for letter in words]
    above = font.capitals // 2
    out, x = clear(sum(ink.shape[1] + 1 for ink, _ in parts), 2 * font.capitals + 2), 0
    for ink, top in parts:
        paste(out, coloured(ink), x, font.capitals + above - top)
        x += ink.shape[1] + 1
    return out


if __name__ == "__main__":
    small, large = Font(letters.SMALL, 7, letters.MARKS), Font(letters.LARGE, 10, letters.MARKS)
    figures = Font(letters.FIGURES, 9)
    if len(sys.argv) > 1:
        several = ["The quick brown fox jumps over", "the lazy dog. Moonlit Ruins 1:27", "Größe, Übung, Çà et là, Œuvre, ÿ",
                   "¿Señor? ¡Sí! Zażółć gęślą jaźń", "ĞğİışŞ Árvíztűrő tükörfúrógép", "Příliš žluťoučký kůň, ďábel ÅØÆ"]
        rows = [text(line, font) for font in (small, large) for line in several]
        every = "".join(sorted(small.letters))
        rows += [text(every[n:n + 45], small) for n in range(0, len(every), 45)]
        rows += [text("0123456789 +12:34, 5/7 -3 ???", font) for font in (figures, figures.twice())]
        wide = max(row.shape[1] for row in rows)
        out, y = clear(wide + 4, sum(len(row) for row in rows) + 4), 2
        for row in rows:
            paste(out, row, 2, y)
            y += len(row)
        from PIL import Image
        image = Image.new("RGB", out.shape[::-1], palette.NIGHT[1])
        image.paste((picture := Image.fromarray(sheet.pixels(out))), (0, 0), picture)
        image.resize((image.width * 3, image.height * 3), Image.NEAREST).save(sys.argv[1])
    else:
        small.write("letters8")
        large.write("letters12")
        figures.write("figures8")
        figures.twice().write("figures16")
        sheet.write(RESOURCES / "_sprites/smallText", {}, 256,
                    {name: rimmed(coloured(ink)) for names in letters.SMALL for name, ink in
                     ((name, small.letters[name][0]) for name in names) if ord(name) < 128 or name == "…"})
