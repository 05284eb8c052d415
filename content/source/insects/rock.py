"""The rock of the kinds of floors: black loam full of threads, green fibres, wax, and a meadow's ground at night."""
import palette
from rock import Rock
from rock_hearts import buried, cells, layers, rubble, strands

MOSS, HONEY, FIRE, WATER = palette.MOSS, palette.HONEY, palette.FIRE, palette.WATER
GOLDEN = dict(zip([*MOSS, *WATER[1:]], [
    HONEY[0], "#7a401f", HONEY[1], HONEY[2], FIRE[4], HONEY[1], HONEY[2], FIRE[4], FIRE[5]]))

KINDS = {
    "mushrooms": Rock(
        ["#0b1413", "#17241f", "#34493b", "#2b392f", "#455c45", "#5f7350"],
        [MOSS[4], MOSS[3], MOSS[2], MOSS[1]], "#1a2620",
        buried(strands(10, 1.8, 4, 12, rubble(50, 2)),
               (34, 40, 15, "cap"), (98, 96, 11, "cap"), (30, 150, 10, "cap"), (86, 206, 17, "cap")), "turf"),
    "stalks": Rock(
        ["#0c2824", "#12362d", "#205442", "#225341", "#2f6a4c", "#4d8c58"],
        ["#d3ec9a", MOSS[4], MOSS[3], MOSS[2]], "#143a30",
        buried(strands(16, 3.0, 7, 2), (64, 60, 16, "leaf"), (24, 190, 16, "leaf")), "line", "fibres"),
    "comb": Rock(
        ["#1b0f0d", "#2c1913", "#452718", "#55301c", "#71401f", HONEY[1], "#8a4a1c"],
        [FIRE[5], FIRE[4], HONEY[2], HONEY[1]], HONEY[1],
        buried(cells(), (84, 60, 15, "bee"), (36, 190, 13, "bee")), "drips", "earth", GOLDEN),
    "meadow": Rock(
        ["#070f22", "#0e1c38", "#1f3865", "#182e56", "#24416e", "#3f6690"],
        ["#b8dc8c", MOSS[3], MOSS[2], MOSS[1]], "#0f1e3c",
        buried(strands(14, 1.4, 9, 6, layers(10, 3)),
               (36, 40, 13, "sun"), (98, 120, 15, "sun"), (30, 206, 11, "sun")), "turf"),
}
