"""The rock of the kinds of floors: an arcade's rosy stone, slabs with frost on them, black steel, and blue earth."""
import palette
from rock import Rock
from rock_hearts import buried, courses, layers, plates, rubble, strands

NIGHT, ROCK, ROSE, WATER = palette.NIGHT, palette.ROCK, palette.ROSE, palette.WATER

KINDS = {
    "arcade": Rock(
        ["#271a38", "#35244a", "#4a3360", "#543a68", "#6b4a78", "#b97788"],
        [ROSE[5], ROSE[4], ROSE[3], ROSE[2]], "#86527a",
        buried(courses(16, 20, 44, 4, 0.7), (40, 56, 14, "sun"), (100, 184, 14, "sun")), "line", "blocks"),
    "masts": Rock(
        ["#1c2c48", "#26395a", "#3c5a88", "#3d5a84", "#50729c", "#a9c1cf"],
        [NIGHT[7], NIGHT[7], NIGHT[6], NIGHT[5]], "#5b7ea4",
        buried(layers(22, 6, 2),
               (44, 50, 18, "feather"), (96, 128, 15, "feather"), (36, 208, 20, "feather")), "line", "earth"),
    "windworks": Rock(
        ["#0a0e16", "#161d28", "#29333f", "#242d3a", "#34404e", "#5c6c7a"],
        [NIGHT[7], NIGHT[6], "#5c6c7a", "#34404e"], "#1a222c",
        buried(plates(64, 32, 2), (64, 64, 26, "fan"), (20, 190, 16, "fan")), "line", "plates"),
    "islands": Rock(
        ["#0a2430", "#10323e", "#1a4854", "#1f5460", "#2c6e74", "#58a89c"],
        ["#d2fff0", "#9fe0c8", "#58a89c", "#2c6e74"], "#164450",
        strands(9, 2.6, 5, 12, rubble(44, 3)), "turf"),
}
