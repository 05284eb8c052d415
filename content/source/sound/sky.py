"""Sounds that only the sky has, each in the family whose loudness it shares."""
from .family import *

SOUNDS = {
    "fans": {
        "_fanAmbient/Cloud_fanAmb": lambda r: wind(r, 8.0, 1.6, 0.05) * (1 + 0.25 * tone(6, 8.0)),
    },
    "platforms": {
        "_collapsingLand/collapsingLand_disappear": lambda r: crumble(r, 1.3, 330, 80),
        "_propellerPlatform/propellerPlatform_disappear": lambda r: layers(
            (whoosh(r, 0.5, 1500, 400, 0.2), 0, 1), (step_wood(r), 0.1, 0.7)),
        "_bouncyBlock/Cloud_BouncingMovePlatform_Move": lambda r: layers(  # a soft drum, and the rotor gives way
            (struck(0.5, [(175, 1, 0.07), (278, 0.8, 0.05), (520, 0.6, 0.035), (860, 0.35, 0.02)]), 0, 1),
            (tap(r, 800, 0.008, 2), 0, 0.5), (whoosh(r, 0.3, 400, 1300, 0.3), 0.02, 0.4)),
        "_medusaHead/Cloud_DogBlockMouthOpen": lambda r: switch(r, 300),
        "_medusaHead/Cloud_DogBlockMouthClose": lambda r: switch(r, 260, back=True),
    },
    # Glass; the last one rings an octave higher, and sighs.
    "creatures": variants("_medusaHead/Cloud_DogBlockLand", 3, lambda r, k: layers(
        (knock(r, 330, 0.025), 0, 0.6), (chime(scale([5, 7, 12][k]), 0.22, 0.6), 0, 1),
        (chime(scale([0, 2, 7][k]), 0.12, 0.3), 0, 0.5),
        *([(breath(r, 0.7, 420, 330, 210), 0.12, 0.7)] if k == 2 else []))),
    "gates": {
        "_skyTempleEntrances/Sky_TempleRiseSequence": lambda r: temple_rise(r, 4.0),
        "_skyTempleEntrances/Sky_Temple2RiseSequence": lambda r: temple_rise(r, 3.0),
    },
    "bursts of fire": {
        "_rainyCloud/charge": lambda r: layers(  # it fizzles up, and ends where the bolt begins
            (whoosh(r, 0.6, 500, 3200, 0.95), 0, 1), (scatter(r, 0.55, 30, lambda: tap(r, 3600, 0.004), tail=0.05), 0, 0.5)),
        "_rainyCloud/bolt": lambda r: layers(
            (tap(r, 2600, 0.015, 3), 0, 1), (crumble(r, 0.25, 2400, 160), 0.01, 0.6), (boom(r, 1.4, 55, 0.1, 1500), 0.03, 1)),
    },
    "the rolling ball": {
        **variants("_rotoball/_rolling/roll", 4, lambda r, k: scrape(r, 0.35, 330 + 30 * k, 0.8)),
        "_rotoball/sfx_platform upwards loop": lambda r: edges(layers(  # it groans
            (scrape(r, 2.0, 420, 0.6), 0, 1), (breath(r, 1.9, 105, 122, 98, 116, 90, body=0.5), 0, 0.6)), 0.02, 0.2),
        "_rotoball/sfx_platform land_01": lambda r: layers((knock(r, 230, 0.04), 0, 1), (thump(70, 0.04), 0, 0.6)),
        "_rotoball/Fire_EyerollerLand": lambda r: layers(
            (knock(r, 200, 0.04), 0, 1), (thump(60, 0.05), 0, 0.7), (switch(r, 500), 0.1, 0.5)),
        "_rotoball/rotoball_sleep": lambda r: layers(
            (switch(r, 320, back=True), 0, 0.8), (breath(r, 1.0, 110, 80), 0.1, 0.4)),
    },
    "machines": {
        "_propellerPlatform/Cloud_PropellerplatformAmb": lambda r: wind(r, 4.0, 1.8, 0.05) * (1 + 0.6 * tone(8, 4.0)),
        "Sky_Amb_RisingplatformArea": lambda r: scrape(r, 6.0, 240, 0.4, loop=True),
    },
}
