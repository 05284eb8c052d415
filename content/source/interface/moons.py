"""Whatever fills waxes like the moon: medals, switches, sliders, the page that is shown."""
import numpy as np

from interface.stone import INK, box
from palette import NIGHT, WATER
from pixels import clear, paste, rimmed

METAL = {"none": ("#1b2342", "#232d52", "#2f3a63", "#3c4a78"),
         "bronze": ("#5a2f3c", "#a3573f", "#fea265", "#ffd7ae"),
         "silver": ("#2b4a73", "#4b86a8", "#76cbe2", "#e2fbff"),
         "gold": ("#7a4a26", "#c98a2b", "#f5b83d", "#fff2b0")}
SHARE = {"none": 0.0, "bronze": 0.27, "silver": 0.64, "gold": 1.0}
MOONLIGHT = NIGHT[4:8]
CRATERS = ((-0.3, -0.3, 0.2), (0.3, 0.12, 0.23), (-0.12, 0.48, 0.15), (0.38, -0.48, 0.11), (-0.62, 0.12, 0.1))


def disc(size, ramp, share=1.0, craters=False, night=METAL["none"]):
    """A moon that is lit by share, from its right. ramp: dark to light."""
    y, x = np.mgrid[0.5:size, 0.5:size] - size / 2
    r = size / 2
    shade = np.hypot(x - r * 0.3, y + r * 0.35) / (r * 1.45)
    out = np.full((size, size), ramp[2], object)
    out[shade < 0.42] = ramp[3]
    out[shade > 0.78] = ramp[1]
    out[(shade >= 0.36) & (shade < 0.42) & ((x + y).astype(int) % 2 == 0)] = ramp[2]
    dark = x < r * (1 - 2 * share) * np.sqrt(np.clip(1 - (y / r) ** 2, 0, 1)) if share < 1 else x > r
    for cx, cy, cr in CRATERS if craters else ():
        hole = np.hypot(x - cx * r, y - cy * r) < cr * r
        out[hole] = ramp[1]
        out[hole & (np.hypot(x - cx * r - 1, y - cy * r - 1) < cr * r - 0.3)] = ramp[2]
    out[dark] = night[0]
    if craters:
        for cx, cy, cr in CRATERS[0], CRATERS[2]:
            out[dark & (np.hypot(x - cx * r, y - cy * r) < cr * r)] = night[1]
    out[dark & (np.hypot(x, y) > r - 1.2)] = night[2]
    out[np.hypot(x, y) >= r] = None
    return out


def medal(tier, share=None, rays=1.0, size=32):
    """A moon in a ring: bronze a crescent, silver more than half, gold full and with rays. So the shape tells them apart, too."""
    whole = size + 12
    y, x = np.mgrid[0.5:whole, 0.5:whole] - whole / 2
    away, angle, r, ramp = np.hypot(x, y), np.arctan2(y, x), size / 2, METAL[tier]
    out = clear(whole, whole)
    if tier == "none":
        out[away < r - 1] = "#141a36"
        out[(away < r + 0.7) & (away > r - 1.1) & (np.cos(angle * 9) > -0.2)] = ramp[3]
        return out
    if tier == "gold" and rays > 0:
        long = np.cos(angle * 8) > 0.55
        out[long & (away < r + 5.2 * rays)] = ramp[1]
        out[long & (away < r + 3.4 * rays)] = ramp[2]
    out[away < r + 1.6] = INK
    ring = away < r + 0.7
    out[ring] = ramp[2]
    out[ring & (y + x * 0.4 > r * 0.35)] = ramp[1]
    out[ring & (y + x * 0.4 < -r * 0.75)] = ramp[3]
    out[away < r - 1.2] = INK
    return paste(out, disc(size - 5, ramp, SHARE[tier] if share is None else share, craters=True), (whole - size + 5) // 2, (whole - size + 5) // 2)


def waxing(steps=12):
    """A medal on its way from none to gold, so many pictures a colour. The rays spring out last."""
    tiers, pictures = list(METAL), [medal("none")]
    for before, tier in zip(tiers, tiers[1:]):
        for step in range(1, steps + 1):
            way = step / steps
            pictures.append(medal(tier, SHARE[before] + (SHARE[tier] - SHARE[before]) * min(1, way * 1.3), max(0, way * 4 - 3)))
    return {f"{number:02}": picture for number, picture in enumerate(pictures)}


def groove(width, height, inner, top, low):
    """A groove in the stone with round ends. Border: half its height left and right."""
    y, x = np.mgrid[0.5:height, 0.5:width]
    away = np.hypot(np.maximum(abs(x - width / 2) - (width - height) / 2, 0), y - height / 2)
    out = clear(width, height)
    out[away < height / 2] = INK
    out[away < height / 2 - 1] = inner
    out[(away < height / 2 - 1) & (away >= height / 2 - 2.1) & (y < height / 2 - 1)] = top
    out[(away < height / 2) & (away >= height / 2 - 1.1) & (y > height / 2 + 1)] = low
    return out


def level():
    """What fills a slider's groove. Border: 2 left."""
    out = box(3, 4, WATER[1])
    out[0] = WATER[2]
    out[[0, -1], 0] = None
    return out


def ring(share):
    """Around what lasts for a while; it burns down."""
    y, x = np.mgrid[0.5:22, 0.5:22] - 11
    away, turn = np.hypot(x, y), (np.arctan2(x, -y) / (2 * np.pi)) % 1
    out = clear(22, 22)
    out[away < 11] = INK
    out[away < 10] = "#26355a"
    out[(away < 10) & (turn < share)] = WATER[3]
    out[away < 8.4] = INK
    out[away < 7.6] = "#18203e"
    return out


def moons():
    return {f"medal{tier.capitalize()}": medal(tier) for tier in METAL} | {
        f"rank{tier.capitalize()}": rimmed(disc(13, METAL[tier], SHARE[tier]), corners=False) for tier in ("gold", "silver", "bronze")} | {
        "switchOff": groove(31, 17, "#0d1125", "#070915", "#3c4a78"), "switchOn": groove(31, 17, WATER[1], WATER[0], WATER[3]),
        "knob": rimmed(disc(13, MOONLIGHT), corners=False),
        "knobOff": rimmed(disc(13, NIGHT[3:7], 0, night=("#26355a", "#2f4066", "#5b7396")), corners=False),
        "groove": groove(9, 8, "#0d1125", "#070915", "#3c4a78"), "level": level(),
        "dot": paste(clear(14, 8), disc(5, [NIGHT[3]] * 4), 2, 1), "dotLit": disc(8, MOONLIGHT),  # dots repeat every 14
        "ring": ring(1)}


SHEETS = {"_ui/moons": moons, "_ui/medals": waxing}
