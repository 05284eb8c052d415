"""The rock of the kinds of floors: firebrick, a chimney's sooty stones, cast plates, and basalt that leans."""
import palette
from rock import Rock
from rock_hearts import buried, columns, courses, plates

NIGHT, ROCK, FIRE, HONEY = palette.NIGHT, palette.ROCK, palette.FIRE, palette.HONEY

KINDS = {
    "ovens": Rock(
        ["#24120f", "#351c17", "#4a2a21", "#553126", "#6b4030", "#96604a", "#8a4420"],
        [FIRE[5], "#e6b98a", "#a8714f", "#6b4030"], "#7a4526",
        buried(courses(16, 20, 40, 3, 0.7, 0.1), (34, 52, 24, "arch"), (98, 182, 24, "arch")), "line", "blocks"),
    "chimneys": Rock(
        ["#211f2a", "#2b2934", "#444150", "#46424f", "#575262", "#a89a98"],
        [NIGHT[7], "#e3d9de", "#a89a98", "#6b6472"], "#5a5360",
        buried(courses(16, 18, 34, 7, 0.6), (92, 70, 24, "arch"), (30, 214, 18, "arch")), "line", "blocks"),
    "foundry": Rock(
        ["#0f0d16", "#1c1a26", "#322e3d", "#302d3c", "#423e50", ROCK[3]],
        [ROCK[5], ROCK[4], ROCK[3], ROCK[1]], HONEY[0],
        buried(plates(), (64, 64, 24, "cog"), (112, 150, 14, "cog"), (24, 214, 18, "cog")), "line", "plates"),
    "firefalls": Rock(
        ["#120a12", "#1d121c", "#33202a", "#2a1a26", "#452a30", HONEY[1], "#7a3a1c"],
        [FIRE[5], FIRE[4], HONEY[1], "#4a2a26"], HONEY[1],
        columns(), "line", "fibres"),
}
