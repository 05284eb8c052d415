"""What this place is made of: gold that she bounces on, steel that flies, and rotors seen from the side."""
from common.kit import *

ROCK, NIGHT, ROSE, WATER = palette.ROCK, palette.NIGHT, palette.ROSE, palette.WATER
GOLD = palette.HONEY + palette.FIRE[4:]  # from outline to gleam


def gold_edge(picture):
    """A dark outline around all that is golden, so that nobody takes it for fire."""
    near = grown(np.isin(np.where(picture == None, "", picture).astype(str), GOLD[2:]))  # noqa: E711 (elementwise)
    picture[near & (picture == None)] = GOLD[0]  # noqa: E711
    return picture


def blades(width, phase):
    """Its reach changes as it turns. phase: 0 to 3, or None at full speed."""
    out, middle = clear(width + 2, 4), width // 2 + 1
    for i in range(-middle, middle + 1):
        far = abs(i) / middle
        if phase is None and abs(i) < middle:
            out[1, middle + i] = (ROCK[5] if far > 0.8 else ROCK[4]) + ("e0" if far > 0.5 else "90")
            if far < 0.86:
                out[0, middle + i], out[2, middle + i] = ROCK[4] + "50", ROCK[3] + "60"
        elif phase is not None and abs(i) < (1, 0.72, 0.3, 0.72)[phase % 4] * middle:
            light, dark = (ROCK[4], ROCK[2]) if i < 0 else (ROCK[2], ROCK[4])
            out[1, middle + i] = light
            if far > 0.35:
                out[2 if i < 0 else 0, middle + i] = dark
    out[0:4, middle - 1:middle + 1] = ROCK[5]
    out[2:4, middle - 1:middle + 1] = ROCK[3]
    return out
