"""Sounds that only the forest of lamps has, each in the family whose loudness it shares."""
from .family import *

SOUNDS = {
    "falls and flights": {
        **variants("_mainCharacterDragonfly/Dragonfly_Wingflutter", 5, lambda r, k: flutter(r, 0.26, 24 + 2 * k, 700)),
    },
    "thorns": {
        "_spikeRowAutoscroll/Sky_HorizontalSpikesAppear": lambda r: spikes(r),
        "_spikeRowAutoscroll/Sky_HorizontalSpikesDisappear": lambda r: spikes(r, out=False),
    },
    "creatures": {
        "_bouncyFlower/low": lambda r: layers((chirp(r, [260, 420], 0.14, 0.3), 0, 0.7), (step_grass(r), 0, 0.8)),
        "_bouncyFlower/high": lambda r: layers(
            (whoosh(r, 0.7, 400, 2600, 0.25), 0, 0.9), (chirp(r, [300, 820], 0.22, 0.3), 0, 0.7), (step_grass(r), 0, 0.8)),
        "_beetle/Bug_DungbeetleGetRock": lambda r: shell(r, 600, 4),
        "_beetle/Bug_DungbeetleThrowRock": lambda r: layers(
            (shell(r, 500, 2), 0, 0.7), (whoosh(r, 0.3, 500, 1500, 0.4), 0, 0.8)),
        "_beetle/Bug_DungbeetleRockBounce": lambda r: layers((knock(r, 260, 0.025), 0, 1), (thump(80, 0.03), 0, 0.8)),
        "_beetle/Bug_DungbeetleRockBreak": lambda r: layers((crumble(r, 0.35, 900, 60), 0, 0.9), (thump(80, 0.03), 0, 0.8)),
        "_beetle/Bug_JumpBeetlePreJump": lambda r: shell(r, 750, 5, 36),
        "_beetle/Bug_JumpBeetleJump": lambda r: layers(
            (flutter(r, 0.3, 40, 1100), 0, 1), (chirp(r, [300, 560], 0.12, 0.3), 0, 0.25)),
        "_beetle/Bug_JumpBeetleLand": lambda r: layers((shell(r, 450, 3), 0, 0.7), (thump(85, 0.03), 0, 0.6)),
        "_bee/Bug_PurplePortalOn": lambda r: layers(
            (swell(r, 0.5, [5, 6], 0.5), 0, 0.6), (shell(r, 700, 6, 20), 0.02, 0.6)),
        "_butterflySpawner/Dragonfly_Flash": lambda r: layers(
            (whoosh(r, 0.5, 800, 3500, 0.3), 0, 0.6), (shimmer(r, 0.7, 10, 18, 20), 0, 0.7)),
        "_spikyTurny/Bug_CocoonOpen": lambda r: layers(
            (crumble(r, 0.4, 900, 60), 0, 0.6), (shell(r, 550, 5, 20), 0.05, 0.7)),
        "_spikyTurny/Bug_LarvaballLand": lambda r: layers((shell(r, 400, 2), 0, 0.7), (thump(78, 0.035), 0, 0.6)),
        "_spikyTurny/Bug_LarvaballStartSpin": lambda r: layers(
            (whoosh(r, 0.5, 350, 1500, 0.8), 0, 0.8), (shell(r, 600, 8, 20), 0, 0.5)),
        "_spikyTurny/Bug_LarvaballClose": lambda r: shell(r, 520, 4, 26),
        "_spikyTurny/Bug_LarvaballOpen": lambda r: shell(r, 680, 4, 26),
    },
    "gates": {
        "_bee/NurseryWakes": lambda r: layers(  # cell by cell
            (swell(r, 2.2, [0, 4, 7, 9], 1), 0, 0.7), (tune(r, [0, 2, 4, 5, 7, [9, 11]], 0.22, chime, 0.4), 0.05, 0.8)),
    },
    "small wings": {
        "_bee/sfx_beeloo": buzz,
        "_butterflySpawner/Dragonfly_Amb": lambda r: flutter(r, 4.0, 22, 1200, loop=True),
        "_spikyTurny/Bug_LarvaballSpinLoop": lambda r: wind(r, 2.0, 2.0, 0.1) * (1 + 0.5 * tone(9, 2.0)),
    },
    "mechanisms": {
        "_buriedPickupSensor/Cloud_FanSpinnable_Tick": lambda r: knock(r, 800, 0.01, False),
        "_buriedPickupSensor/Cloud_FanSpinnable_liftoff": lambda r: layers(
            (bubble(r, 330, 0.03, 1.6), 0, 1), (step_grass(r), 0, 0.6)),
    },
}
