"""The portals of the hall, with what hangs and stands around them.

The middle of a ring stands 17 pixels above the floor, that of its sign 49. A ring holds its halos and its picture at a
hook: in each frame of its rise that lies 68 pixels above the picture and 7 left of it.
"""
import math

import numpy as np

from common.kit import WHITE, art, clear, field, paste, swapped
from interface.moons import METAL, disc
from palette import MOSS, NIGHT, ROCK, VIOLET, WATER
from pixels import rimmed
from sheet import Clip

from .views import INK, VIEWS, endless

OUTER, INNER, FOOT = 22, 17, 17  # of the ring; from its middle down to the floor
BIG = 192                        # canvas of what is as high as a portal with posts
# The light of a portal, from shadow to gleam: still to be done, done, without end
OPEN = ["#3a3f6e", "#7d86b8", "#c3c9e6", WHITE]
DONE = [WATER[0], WATER[1], WATER[3], WATER[4]]
ENDLESS = [VIOLET[0], VIOLET[1], VIOLET[3], VIOLET[4]]
LAMPS = 9


def canvas():
    return clear(BIG, BIG)


def from_floor(picture, up=0, dx=0, ground=None, middle=FOOT):
    """Its lowest row stands above the floor, which lies `middle` pixels below the origin."""
    out = canvas() if ground is None else ground
    return paste(out, picture, BIG // 2 - picture.shape[1] // 2 + dx, BIG // 2 + middle - up - picture.shape[0])


def cut(picture, middle=FOOT):
    """Nothing shows below the floor."""
    picture[BIG // 2 + middle:] = None
    return picture


# Ring -----------------------------------------------------------------------------------------------------------------

def lamp_places():
    for n in range(LAMPS):
        a = math.pi * (1 + (n + 0.5) / LAMPS)
        yield round(23 + math.cos(a) * 19.6) - 1, round(23 + math.sin(a) * 19.6) - 1


def ring(gleam=None):
    """46 x 46: fourteen stones around the opening, and nine dark lamps. gleam: light on its edge."""
    x, y = field(46, 46)
    away = np.hypot(x, y)
    out = clear(46, 46)
    body = (away < OUTER) & (away >= INNER)
    out[away < OUTER + 1] = INK
    out[away < INNER - 1] = None
    out[body] = ROCK[2]
    side = -x * 0.35 - y  # light from above
    out[body & (away > OUTER - 1.3)] = ROCK[1]
    out[body & (away > OUTER - 1.3) & (side > 2)] = ROCK[4]
    out[body & (away > OUTER - 1.3) & (side > 17)] = ROCK[5]
    out[body & (away > OUTER - 2.4) & (away <= OUTER - 1.3) & (side > 4)] = ROCK[3]
    out[body & (away < INNER + 1.1)] = ROCK[0]
    out[body & (away < INNER + 1.1) & (side < -4)] = ROCK[3]
    for n in range(14):
        a = (n + 0.5) / 14 * math.tau
        for r in np.arange(INNER + 1, OUTER, 0.4):
            i, j = int(23 + math.cos(a) * r), int(23 + math.sin(a) * r)
            out[j, i] = ROCK[0]
            if r < OUTER - 1 and out[j, i - 1] == ROCK[2]:
                out[j, i - 1] = ROCK[3]
    for i, j in lamp_places():
        out[j:j + 3, i:i + 3], out[j:j + 2, i:i + 2] = ROCK[0], "#26355a"
    return swapped(out, {ROCK[5]: WHITE, ROCK[4]: gleam}) if gleam else out


def lamps(*colors):
    """46 x 46, only its lamps, from the left; None is dark."""
    out = clear(46, 46)
    for (i, j), ramp in zip(lamp_places(), colors):
        if ramp:
            out[j:j + 2, i:i + 2], out[j, i] = ramp[2], ramp[3]
    return out


def on_canvas(picture, dx=0, dy=0):
    return paste(canvas(), picture, BIG // 2 - picture.shape[1] // 2 + dx, BIG // 2 - picture.shape[0] // 2 + dy)


def rubble(picture, sunk):
    """Earth that the ring pushes up."""
    if sunk > 1:
        heights = (1, 2, 3, 2, 1) if sunk > 30 else (2, 3, 2, 4, 3, 2)
        for k, tall in enumerate(heights):
            for side in (-1, 1):
                at = BIG // 2 + side * (23 if sunk < 22 else 15) + (k - 2) * 2
                picture[BIG // 2 + FOOT - tall:BIG // 2 + FOOT, at:at + 2] = (ROCK[3], ROCK[2])[k % 2]
    return picture


RISE = [34, 29, 23, 23, 23, 17, 11, 11, 11, 4, -1, 0]  # it stops twice, as if somebody heaved


def sunken(sunk):
    return rubble(cut(on_canvas(ring(), dy=sunk)), sunk)


# Endless portals rise between two doorposts with notches, as one measures a child -----------------------------------------

TALL = 102  # how deep they are sunk at first


def posts(sunk=0):
    out = canvas()
    floor = BIG // 2 + FOOT
    for side in (-1, 1):
        left = BIG // 2 + side * 25 - 2
        for j in range(max(0, floor - TALL + 8 + sunk), floor):
            k = j - (floor - TALL + sunk)
            out[j, left - 1:left + 6] = INK, ROCK[4], ROCK[3], ROCK[2], ROCK[2], ROCK[1], INK
            if k % 10 == 8:
                out[j, left:left + 5] = VIOLET[3]
            if k % 10 == 9:
                out[j, left:left + 5] = ROCK[0]
        if sunk < TALL - 2:
            paste(out, rimmed(disc(7, VIOLET[1:5])), left - 2, floor - TALL + sunk)
    return cut(out)


def feet():
    """Out of which the posts slide."""
    out = canvas()
    for side in (-1, 1):
        from_floor(art("""
            .777777777.
            rqqqqqqqqqo
            .qppppppoo.
            .qpppppooo.
            .qppwwpooo.
            .qppwwpooo.
            .qppppppoo.
            .qppppppoo.
            rqqqqqqqqqo
            onnnnnnnnnn"""), dx=side * 25, ground=out, middle=0)
    return out


# Light ----------------------------------------------------------------------------------------------------------------

def halo(ramp):
    """Drawn 17 pixels lower and one left of its place: what is lit lies around the ring's middle. It swims over the edge of the view."""
    x, y = field(BIG, BIG, BIG / 2 - 1, BIG / 2 + 17)
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    out = canvas()
    for n, radius in enumerate((44, 39, 34, 30, 26)):
        out[away < radius] = ramp[2] + ("0c", "16", "22", "30", "40")[n]
    out[away < OUTER + 1] = None
    inside = away < 16.5
    out[inside & (away > 12.4) & (np.sin(turn * 3 + away * 0.5) > 0.5)] = ramp[1]
    out[inside & (away > 13.6)] = ramp[2]
    out[inside & (away > 15)] = ramp[3]
    return out


def spiral(turn, ramp):
    """Light that turns into the middle while she stands before it. 34 x 34."""
    x, y = field(34, 34)
    away, angle = np.hypot(x, y), np.arctan2(y, x) + turn * math.tau / 4
    arm = np.sin(angle * 4 + away * 0.55)
    out = clear(34, 34)
    out[(away < 16) & (arm > -0.1 - (14 - away) * 0.05)] = ramp[2]
    out[(away < 15) & (arm > 0.5 - (13 - away) * 0.09)] = ramp[3]
    out[away < 5.6] = WHITE
    return out


# Signs: six moons, from a sliver to the full one with rays -----------------------------------------------------------------

TONES = {"incomplete": [ROCK[1], ROCK[2], ROCK[3], ROCK[3]], "selected": NIGHT[4:8], "flash": ["#3d4f78", "#3d4f78", NIGHT[4], NIGHT[4]],
         "complete": WATER[1:5]}
CHALLENGE = art("""
    ....7.7....
    ...777776..
    ..77.7.76..
    .777777776.
    777.777.776
    .7777777776
    777.777.766
    .67777776..
    ..67.7.66..
    ...666666..
    ....6.6....""")
ISLAND = art("""
    .....7.....
    ....777....
    ...76.67...
    ...7...7...
    ..676.676..
    77777777777
    .666666666.
    ..5555555..
    ...55555...
    ....444....
    .....4.....""")


def toned(picture, look):
    ramp = TONES[look]
    shades = dict(zip(NIGHT[4:8], ramp))
    return swapped(picture, shades)


def icon(n, look):
    """11 x 11."""
    if n == "challenge":
        return toned(CHALLENGE, look)
    if n == "island":
        return toned(ISLAND, look)
    out = clear(11, 11)
    if n == 5:
        for i, j in ((5, 0), (5, 10), (0, 5), (10, 5), (1, 1), (9, 1), (1, 9), (9, 9)):
            out[j, i] = TONES[look][2]
        return paste(out, disc(7, TONES[look]), 2, 2)
    return paste(out, disc(9, TONES[look], (n + 1) / 6, night=("#141a33", "#141a33", ROCK[1])), 1, 1)


def plate(look, kind):
    """17 x 19: a stone on which the moon hangs. kind: story, endless, challenge, island."""
    out = clear(17, 19)
    face, light, dark, low = {"story": (ROCK[2], ROCK[4], ROCK[1], ROCK[0]), "endless": (ROCK[1], ROCK[3], ROCK[0], INK),
                              "challenge": ("#233a5e", WATER[2], WATER[0], INK), "island": (ROCK[2], NIGHT[6], ROCK[1], ROCK[0])}[kind]
    bright = look != "incomplete"
    if look == "flash":
        face, light, dark = NIGHT[6], WHITE, NIGHT[5]
    if look == "selected":
        light = OPEN[2] if kind != "endless" else VIOLET[3]
    if look == "complete":
        light = WATER[3]
    out[:18], out[18, 1:-1] = INK, INK
    out[1:17, 1:-1] = dark
    out[1:15, 1:-1] = face
    out[1, 2:-2], out[2:15, 1], out[2:15, -2] = light, light if bright else face, dark
    out[15:17, 1:-1], out[16, 1:-1] = dark, low
    out[3:14, 3:14] = None
    if kind == "endless":  # its corners are cut
        for j, i in ((0, 0), (0, 1), (1, 0), (0, -1), (0, -2), (1, -1)):
            out[j, i] = None
        out[1, 1] = out[1, -2] = INK
    else:
        out[0, 0] = out[0, -1] = None
    return out


def signs():
    """Icon, frame and back lie over each other. The middle of the icon is theirs."""
    out = {}
    field_ = {"off": np.full((11, 11), "#141a33", object), "on": np.full((11, 11), NIGHT[7], object)}
    def put(picture):
        return paste(clear(32, 32), picture, 16 - 6, 16 - 6) if picture.shape[0] == 11 else paste(clear(32, 32), picture, 16 - 9, 16 - 9)
    for look in TONES:
        for n in [*range(6), "challenge", "island"]:
            name = {"challenge": "iconChallenge", "island": "iconFloatingIsland"}.get(n, f"icon{n}")
            out[f"{name}_{look}"] = Clip([put(icon(n, look))], 8)
        for name, kind in (("iconFrame", "story"), ("grey_iconFrame", "endless"), ("iconFrameChallenge", "challenge"), ("iconFrameFloatingIsland", "island")):
            pictures = [plate("selected", kind), plate("flash", kind)] if look == "flash" else [plate(look, kind)]
            out[f"{name}_{look}"] = Clip([put(p) for p in pictures], 4, look == "flash")
    ripple = [put(icon("island", look)) for look in ("flash", "selected", "flash", "complete", "flash", "selected")]
    out["iconFloatingIsland_ripple"] = Clip(ripple, 12)
    for name in "iconBack", "iconFloatingIslandBack":
        out[f"{name}_off"] = Clip([put(field_["off"])], 8)
        out[f"{name}_turnOn"] = Clip([put(field_["off"]), put(field_["on"])], 4, True)
    out["grey_iconBack_off"] = Clip([put(field_["off"])], 8)
    return out


# What one sees inside: 32 x 32, so that its corners hide behind the ring. It repeats, and may be shifted. ---------------------

def inside(view):
    return view[1:33, 6:38].copy()


def backgrounds(is_endless):
    return {f"background{n}": Clip([inside(endless(n) if is_endless and 0 < n < 6 else view())], 8) for n, view in enumerate(VIEWS)}


# Sheets ---------------------------------------------------------------------------------------------------------------

def portal(light, is_endless=False):
    hook = [(-7, -68 + sunk) for sunk in RISE]
    rising = [sunken(sunk) for sunk in RISE]
    full = cut(on_canvas(ring()))
    def lit(count, ramp=light, gleam=None):
        return cut(paste(on_canvas(ring(gleam)), on_canvas(lamps(*[ramp] * count))))
    def only(*colors):
        return on_canvas(lamps(*colors))
    measured = [paste(posts(), full)] + [paste(posts(round(TALL * (n / 12) ** 1.6)), full) for n in range(13)] if is_endless else [full]
    clips = {
        "frame_unlocking": Clip(rising, 6, points={"hook": hook}),
        "frame_locked": Clip([canvas() if is_endless else rising[0]], 8),
        "frame_unlocking_unlockingManual": Clip(measured, 14),
        "frame_unlocked": Clip([full], 8),
        "frame_charge": Clip([lit(n, gleam=light[2] if n > 4 else None) for n in range(LAMPS + 1)], 12),
        "frame_discharge": Clip([lit(n) for n in range(LAMPS, -1, -1)], 16)}
    for name, ramp in ("Incomplete", light), ("Complete", DONE):
        low = name.lower()
        clips[f"lights_{low}"] = Clip([only(*[ramp] * LAMPS)], 8)
        clips[f"lights_{low}Flash"] = Clip([only(*[ramp if (k + n) % 3 else None for k in range(LAMPS)]) for n in range(3)], 9, True)
        clips[f"lights_unlocking{name}"] = Clip([only(*[ramp if k < n else None for k in range(LAMPS)]) for n in range(LAMPS + 1)], 20)
    clips["lights_incompleteToComplete"] = Clip([only(*[DONE if k < n else light for k in range(LAMPS)]) for n in range(LAMPS + 1)], 10)
    for suffix in "", "_unlockingManual":
        clips[f"halo_incomplete{suffix}"], clips[f"halo_complete{suffix}"] = Clip([halo(light)], 8), Clip([halo(DONE)], 8)
    clips["charge"] = Clip([on_canvas(spiral(n / 6, light)) for n in range(6)], 14, True)
    return clips | signs() | backgrounds(is_endless) | ({"sidePillars": feet()} if is_endless else {})


# Ornaments at the foot of a portal: broken columns, thorns, a fountain, mushrooms, chimneys, a pinwheel ------------------------

ORNAMENTS = {"Tutorial": """
    .33333........
    .32222........
    ..321.........
    ..321.........
    ..321...3333..
    ..321...3221..
    ..321....21...
    ..321....21...
    ..321...321...
    ..321...321...
    .33333.33333..
    32222232222211""", "Spikes": """
    ......3.......
    ......3.......
    ......32......
    ..3...32......
    ..3..3321.....
    ..32.3221..3..
    .332.32211.3..
    .321.3221..32.
    .3211322113321
    33221322113221
    32221322213221
    32222322223221""", "Water": """
    ..33333333333.
    ...322222221..
    ....3222221...
    ......321.....
    ......321.....
    .3....321...3.
    323...321..323
    .2.33333333.2.
    .2.32222221.2.
    .2..322221..2.
    .2..322221..2.
    .222222222222.""", "Insects": """
    ....3333......
    ..33322233....
    .3223222222...
    .32222223221..
    ....3221......
    ....3221.333..
    ....321.32221.
    ....321322222.
    ....321..31...
    ....321..31...
    ...3221.321...
    ..322222222211""", "Furnace": """
    ...33.........
    ..3..3.33.....
    ...33.3..3....
    .......33.....
    .3333.........
    .3221..3333...
    ..321..3221...
    ..321...321...
    ..321...321...
    ..321...321...
    33333333333333
    32222222222211""", "Sky": """
    ...33...3.....
    ...322.332....
    ....32332.....
    .33..333.33...
    .3222333222...
    ...23323......
    ..233..32.....
    ..23.3.322....
    .....3..2.....
    .....3........
    .....32.......
    ...332222....."""}


def ornaments():
    tones = {"Violet": ["#3a2a5e", VIOLET[1], "#7a68a8", "#b9a9d6"], "Grey": [ROCK[1], ROCK[2], ROCK[3], ROCK[5]]}
    return {place + kind: paste(clear(14, 24), art(text, **dict(zip("0123", ramp)))) for place, text in ORNAMENTS.items()
            for kind, ramp in tones.items()} | {"medal": rimmed(disc(5, METAL["gold"])), "slate": rimmed(art("""
                .777.
                75557
                75k57
                75557
                55555"""))}


# Button ---------------------------------------------------------------------------------------------------------------

def button():
    """24 wide; a thin moon lies on its back."""
    up = art("""
        ..777777777777777777777.
        .rqqqqqqqqqqqqqqqqqqqqqo
        .qppptttttttttttttpppppo
        .noooooooooooooooooooono
        onnnnnnnnnnnnnnnnnnnnnno""")
    low = art("""
        ..yyzzzzzzzzzzzzzzzzyy..
        onnnnnnnnnnnnnnnnnnnnnno""")
    flat = art("""
        ....rrrrrrrrrrrrrrrr....
        oooooooooooooooooooooooo""")
    def stand(p, rows=0):
        return paste(clear(32, 32), p[:len(p) - rows], 4, 16 - len(p) + rows)
    down, out = [stand(up), stand(up, 1), stand(low)], [stand(flat), stand(up, 3), stand(up, 1), stand(up)]
    box = (-12, -5, 12, 0)
    return {"button_unpressed": Clip(down[::-1], 24, box=box), "button_pressed": Clip(down, 24, box=box),
            "button_pressedUnpressed": Clip(down + [stand(low)] * 3 + down[::-1], 18, box=box),
            "button_appearing": Clip(out, 12, box=box)}


# The copy on the page after a run ----------------------------------------------------------------------------------------

def island():
    out, (x, y) = clear(84, 44), field(84, 22, 42, 0)
    edge = 40 - (y / 21) ** 0.8 * 36 + 1.5 * np.sin(y * 2)
    rock = clear(84, 22)
    rock[abs(x) < edge] = ROCK[2]
    rock[(abs(x) < edge) & (x + y > 8)] = ROCK[1]
    rock[0, 2:82], rock[1, 3:81], rock[2, 4:80] = MOSS[4], MOSS[3], MOSS[2]
    return paste(out, rock, 0, 22)


# Rooms: what has been won stays lit, in the colour of its place ------------------------------------------------------------

ROOMS = {"Tutorial": ["#16203c", "#1d2a4a", "#2f4670", "#4a6a94", "#7da0ba", "#bcd3dc"],
         "Spikes": ["#241c3a", "#4a3156", "#7d5166", "#b07c74", "#dba98a", "#f6d7b4"],
         "Water": ["#11304e", "#155576", "#1f7c94", "#37abb4", "#76dbd0", "#c4f7e8"],
         "Insects": ["#152e34", "#1c4a3c", "#38724a", "#6aa65a", "#a8cf78", "#e9ecb0"],
         "Furnace": ["#2e1f2a", "#6e3620", "#a8591f", "#d6963a", "#fbc55a", "#fff0b0"],
         "Sky": ["#2a2142", "#573a66", "#865278", "#b97788", "#e0a59b", "#f8dcc2"]}


SECOND_STOREY = "Insects", "Furnace"  # which is lower


def room(ramp, wide=50, high=79):
    """An arch of bricks that is lit from within. Its foot stands on the floor, which is its origin."""
    from backgrounds import dithered
    x, y = field(wide, high, wide / 2, high - 30)
    to_top = np.hypot(x, np.minimum(y + high - 30 - wide / 2, 0))
    arch = (abs(x) < wide / 2) & (to_top < wide / 2)
    lit = dithered(np.clip(np.hypot(x, y * 0.8) / 62, 0, 0.999), ramp[::-1])
    darker = dithered(np.clip(np.hypot(x, y * 0.8) / 62 + 0.14, 0, 0.999), ramp[::-1])
    rows, columns = np.mgrid[0:high, 0:wide]
    course = rows // 8
    joint = (rows % 8 == 7) | ((columns + course % 2 * 8) % 16 == 15)
    worn = (course * 7 + (columns + course % 2 * 8) // 16 * 5) % 10 < 5
    picture = np.where(joint & worn, darker, lit)
    picture[~arch] = None
    rim = arch & (to_top > wide / 2 - 1.3) & (to_top > abs(x))
    picture[rim] = ramp[4]
    return paste(clear(wide, high * 2), picture)


SHEETS = {"portalStory": lambda: portal(OPEN), "portalEndless": lambda: portal(ENDLESS, True), "levelPortalButton": button,
          "portalOrnaments": ornaments, "portalRooms": lambda: {place: room(ramp, high=63 if place in SECOND_STOREY else 79) for place, ramp in ROOMS.items()},
          "portalIsland": lambda: {"island": island()}}
