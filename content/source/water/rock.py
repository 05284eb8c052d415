"""The rock of the kinds of floors: the blocks of cisterns, a lighthouse's foot, a mill of timber and slate, and
what weeds hold on to."""
import palette
from rock import Rock
from rock_hearts import buried, courses, planks, rubble, strands

NIGHT, WATER, ROCK = palette.NIGHT, palette.WATER, palette.ROCK
SILVER = [NIGHT[7], NIGHT[6], ROCK[4], ROCK[3]]

KINDS = {
    "cisterns": Rock(
        ["#0a1326", "#101c38", "#1e325c", "#1f325a", "#2a4270", "#4f8f9c"], SILVER, "#2f7888",
        buried(courses(16, 24, 48, 2),
               (36, 40, 13, "shell"), (94, 112, 19, "fish"), (36, 200, 13, "shell")), "line", "blocks"),
    "lighthouse": Rock(
        ["#0b2734", "#123846", "#215260", "#225563", "#2f6c78", "#9cc8c6"],
        [NIGHT[7], NIGHT[7], "#9cc8c6", "#4c8391"], "#3d7383",
        buried(courses(8, 16, 33, 5, 0.8),
               (64, 44, 17, "sun"), (24, 124, 13, "moon"), (92, 204, 20, "fish")), "line", "blocks"),
    "mill": Rock(
        ["#10131f", "#1a1f2e", "#2a3040", "#333a4c", "#454c5e", "#6f7686"], SILVER, "#232838",
        buried(planks(), (70, 80, 26, "wheel"), (22, 196, 13, "cog")), "line", "blocks"),
    "weeds": Rock(
        ["#08251f", "#0e332b", "#17473a", "#1c5242", "#2b6e52", "#57a883"],
        ["#d2fff0", "#a6e8c4", "#57a883", "#2b7f6e"], "#123f34",
        buried(strands(8, 3.2, 12, 14, rubble(40, 8)),
               (90, 60, 20, "fish"), (30, 150, 12, "shell"), (92, 222, 13, "shell")), "turf"),
}
