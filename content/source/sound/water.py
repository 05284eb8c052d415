"""Sounds that only the well has, each in the family whose loudness it shares."""
from .family import *

SOUNDS = {
    "splashes": {
        **variants("_waterfallFish/Fish_BounceOn", 3, lambda r, k: layers(
            (splash(r, 0.5), 0, 0.7), (bubble(r, 240 + 30 * k, 0.04, 1.3), 0, 1))),
        **variants("_waterfallFish/sfx_fishdisappear Splash", 2, lambda r, k: splash(r, 0.7 + 0.2 * k)),
        "_waterfallFish/sfx_fishsappear Splash": lambda r: splash(r, 0.6),
        **variants("_bouncyBubbleBurst/sfx_bubbles", ["01.3_2", "01.4_1", "03.2_1"], lambda r, k: layers(
            (bubble(r, 520 + 110 * k, 0.018, 1.6), 0, 1), (tap(r, 3000, 0.004), 0, 0.35),
            (scatter(r, 0.12, 45, lambda: bubble(r, r.uniform(900, 2200), 0.006)), 0.01, 0.5))),
    },
    "platforms": {
        "sfx_waterrockSpawn": lambda r: layers(
            (knock(r, 430, 0.018), 0, 0.8), (clay(scale(5), 0.05), 0, 0.5), (crumble(r, 0.35, 900, 60), 0.03, 0.4)),
        **variants("_waterfallLog/sfx_logland Land", 3, lambda r, k: layers(
            (step_wood(r, 2, 0.6 + 0.05 * k), 0, 1), (splash(r, 0.5), 0.02, 0.4))),
        "_waterfallLog/sfx_logland Crack": lambda r: layers(
            (step_wood(r, 1, 0.7), 0, 1),
            (scatter(r, 0.3, 40, lambda: knock(r, r.uniform(400, 1200), 0.007, False)), 0, 0.8)),
    },
    "gates": {
        "_mermaid/Sfx_MermaidPillarsRise": lambda r: layers((gate(r, 1.2, 300), 0, 0.8), (splash(r, 1.2), 0, 0.5)),
        "_mermaid/Sfx_mermaid pillar submerge": lambda r: layers(
            (gate(r, 1.2, 240, False), 0, 0.8), (splash(r, 1.4), 0.7, 0.6)),
        "_mermaid/level03_StatueRise": lambda r: layers((temple_rise(r, 2.6), 0, 0.8), (splash(r, 1.8), 0, 0.6)),
        "_mermaid/sfx_PillarHold": lambda r: scrape(r, 0.6, 420),
    },
    "mechanisms": {
        "_mermaid/Sfx_cameraPicture": lambda r: layers(
            (knock(r, 1500, 0.005, False), 0, 0.8), (knock(r, 900, 0.008, False), 0.07, 1)),
    },
    "old magic": {
        "_mermaid/Sfx_Mermaid_leftpillar_ping": lambda r: tune(r, [6], half=0.45),
        "_mermaid/Sfx_Mermaid_centerpillar_ping": lambda r: tune(r, [8], half=0.45),
        "_mermaid/Sfx_Mermaid_rightpillar_ping": lambda r: tune(r, [9], half=0.45),
    },
}
