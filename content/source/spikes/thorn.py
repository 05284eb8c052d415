"""The split blade: one half white, the other violet, whitest at its tip. Nothing harmless has the two side by side."""
from pixels import LETTERS, clear

ROOT, LIGHT, TIP = (LETTERS[c] for c in "RS7")
VIOLET = [LETTERS[c] for c in "WXY"]


def blade(width, length):
    """It points down; long ones are darker at their root and have rings of growth."""
    out, long = clear(width, length), length > 8
    for y in range(length):
        way = y / max(1, length - 1)
        half = width / 2 * (1 - way) ** 0.8
        light = ROOT if way < 0.16 and long else LIGHT if way < 0.5 else TIP
        dark, mid = VIOLET[:2] if way < 0.3 and long else VIOLET[1:]
        for x in range(width):
            away = x + 0.5 - width / 2
            if abs(away) <= max(half, 0.5):
                side = away / max(half, 0.5)
                out[y, x] = light if side < -0.05 else mid if side < 0.45 else dark
        if length > 12 and y % 7 == 5 and half > 2:
            out[y, out[y] == light] = ROOT
    out[-2:, width // 2] = TIP
    return out


def pointing(way, width, length):
    """A blade that points "up", "down", "left" or "right", always white where the moon stands, to the upper left."""
    down = blade(width, length)
    up = down[::-1]
    return {"down": down, "up": up, "left": up.T, "right": down.T}[way]
