"""Sounds that only the furnace has, each in the family whose loudness it shares."""
from .family import *

SOUNDS = {
    "steady fire": {
        **variants("_fireBlockFlame/flame", 3, lambda r, k: both_sides(lambda: fire(r, 5.0, 0.75, 12))),
    },
    "bursts of fire": {
        "_bouncyFireball/Fire_FireballJump": lambda r: flare(r, 0.55, 520),
        "_bouncyFireball/Fire_FireballLand": lambda r: layers(
            (flare(r, 0.35, 330), 0, 1), (bubble(r, 130, 0.05), 0, 0.8)),
        "_fireBlockRoundShot/Fire_HeadshootCannonballsFire": lambda r: layers(
            (flare(r, 0.5, 420), 0, 0.7), (boom(r, 0.5, 80, 0.1), 0, 1)),
        "_fireBlockRoundShot/Fire_HeadshootCannonballsExplode": lambda r: boom(r, 0.9, 65, 0.35),
        "_facePlatformShoot/Fire_InkaheadShoot": lambda r: layers(
            (flare(r, 0.45, 600), 0, 1), (knock(r, 300, 0.02), 0, 0.6)),
        "sfx_lavadrop_appear": lambda r: layers(
            (bubble(r, 190, 0.05, 1), 0, 1), (bubble(r, 520, 0.025, 0.8), 0.01, 0.6)),
        "sfx_lavadrop_splat": lambda r: layers((bubble(r, 210, 0.03, -0.4), 0, 1), (flare(r, 0.35, 700), 0, 0.5)),
    },
    "platforms": {
        "_activePlatform/activePlatform_stepon": lambda r: layers(
            (knock(r, 300, 0.02), 0, 0.7), (tune(r, [5], voice=kalimba), 0.02, 0.7)),
        "_activePlatform/activePlatform_vanish": lambda r: layers(
            (crumble(r, 0.4, 700, 40), 0, 0.6), (tune(r, [7, 4, 2], 0.07, kalimba, 0.12), 0, 0.7)),
        "_jellyBlock/jellyBlock_stop": lambda r: layers(
            (bubble(r, 150, 0.05, 0.7), 0, 1), (knock(r, 220, 0.02), 0, 0.4)),
        "_fireBlockMoving/fireblock_bumping": lambda r: layers((knock(r, 180, 0.05), 0, 1), (thump(62, 0.05), 0, 0.6)),
        **variants("_fireBlockMouthOpen/open", 3, lambda r, k: switch(r, 270 + 25 * k)),
        "sfx_firemouth_close": lambda r: switch(r, 250, back=True),
        "_facePlatformShoot/fire_InkaheadLand": lambda r: gate(r, 0.25, 300),
        "_facePlatformShoot/fire_InkaheadSmash": lambda r: crumble(r, 0.9, 300, 90),
    },
    "things that roll": {
        "_fireBlockMoving/fireblock_moving": lambda r: scrape(r, 4.0, 300, loop=True),
        "_jellyBlock/jellyBlock_amb_moving": lambda r: water(r, 4.0, 0.6, 30, 0.3),
    },
    "machines": {
        "_lavaSinkingPlatform/DrumElevatorAutomaticMovementAmb": lambda r: hum(r, 4.0, 55, 0.6, 3),
    },
    "mechanisms": {
        "_lavaSinkingPlatform/DrumElevatorDownwardsLand": lambda r: layers(
            (thump(62, 0.08), 0, 0.7), (knock(r, 170, 0.05), 0, 0.7)),
        "_lavaSinkingPlatform/DrumElevatorUpwardsLand": lambda r: layers(
            (thump(74, 0.08), 0, 0.7), (knock(r, 210, 0.05), 0, 0.7)),
        "_lavaSinkingPlatform/DrumElevatorDownwardsDescend": lambda r: scrape(r, 1.2, 260),
        "_lavaSinkingPlatform/DrumElevatorDownwardsStop": lambda r: gate(r, 0.25, 240),
        "_cagedSun/cagedSun_chain": lambda r: layers(
            (rattle(r, 0.6, 900, 30), 0, 1), (rattle(r, 1.9, 420, 22), 0.5, 0.8), (scrape(r, 2.0, 190), 0.5, 0.8), (boom(r, 1.4, 50, 0.3), 2.5, 1)),
        "_cagedSun/cagedSun_wake": lambda r: layers(
            (shatter(r, 900, 0.6), 1.5, 0.5), (swell(r, 5.0, [0, 4, 7, 12]), 0, 1), (shimmer(r, 3.0), 1.6, 0.5)),
    },
}
