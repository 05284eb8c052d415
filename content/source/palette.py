"""The one palette of all pictures in content/: a calm night, lit by warm and cold lights.

Every drawing script imports its colours from here. Ramps run from dark to light.
"""

NIGHT = ["#0b0d1a", "#141a33", "#1e2a4a", "#2f4066", "#4a6285", "#7590ac", "#a9c1cf", "#eef4ee"]
MOSS = ["#14322f", "#1f4d3f", "#357350", "#5d9e5b", "#a3cf74"]
STONE = ["#2a1f2d", "#46323f", "#6b4b50", "#96706a", "#c49c86", "#e8cfae"]
FIRE = ["#4a1226", "#8c1f2f", "#d1432f", "#f2853a", "#fbc55a", "#fff2b0"]
ROCK = ["#15152a", "#242540", "#393b5c", "#565a7a", "#7d839b", "#b1b8be"]  # nearly grey, so that it takes on any light
WATER = ["#123a5c", "#1a6a8c", "#2fa3b5", "#76dbd0", "#d2fff0"]
VIOLET = ["#2b1b4a", "#4d2f78", "#7f52ad", "#b98ad6", "#ecc7f0"]
HONEY = ["#4f2624", "#a8591f", "#d6963a"]  # what she bounces on: outline and shade; FIRE 4 and 5 are its light
PEARL = ["#4f8fc4", "#8fd0ec"]  # what pays, below NIGHT 7
PALE = ["#4a3f63", "#766a8e", "#b0a3b9", "#e3d9de"]  # bright stone beside violet, where grey would look dirty
DUSK = "#2a2650"  # dark stone among the spikes

# For backdrops alone, so that nothing in the way is taken for air.
WELL = ["#0f2539", "#15374e", "#1e5167", "#2f7888", "#a6e8da"]  # mist over lit water; the last is the shade on a sunken moon
FOREST = ["#17343a", "#2a5650", "#4c8068", "#8db080"]  # its air, from near to far
ROSE = ["#33264d", "#573a66", "#865278", "#b97788", "#e0a59b", "#f8dcc2"]  # the low sun; it comes near the heroine's reds

# Kept for the heroine alone, so that she reads at a glance against any background.
HEROINE_RED = ["#7d1b3f", "#c92f52", "#ff6b6b"]
HEROINE_SKIN = ["#c9826b", "#f4c9a4"]
HEROINE_WHITE = ["#7886b4", "#bccbe6", "#f6f8fb"]


def rgba(colour: str, alpha: int = 255) -> tuple[int, int, int, int]:
    return int(colour[1:3], 16), int(colour[3:5], 16), int(colour[5:7], 16), alpha
