"""Every sound of the game: its file below _audio/, its recipe and its family. What only one place has is in PLACE.py,
what belongs to games within the game in rooms.py.

A family has one loudness, in decibels as an ear hears them, and so the families make the mix: the
game plays most files at full volume.
"""

import importlib

from . import score
from .family import *


def totem(r):
    """It grinds into the ground, comes to rest after 1.53 s and lights up."""
    return layers((scrape(r, 1.55, 340), 0, 0.7), (knock(r, 150, 0.05), 1.52, 0.9), (thump(55, 0.07), 1.52, 0.7),
                  (swell(r, 0.3, [0, 2, 4], 0.9, 0.05), 1.55, 0.4), (tune(r, [5, 9], 0.13, chime, 0.16, echo=0.1), 1.6, 0.9))


def death(r):
    """She lets go: breath that sinks, three notes down and a low, soft bell."""
    return room(r, layers((whoosh(r, 0.9, 1900, 260, 0.12), 0, 0.5), (tune(r, [7, 5, 2], 0.15, kalimba, 0.25), 0.03, 0.8),
                          (struck(2.2, [(scale(-5), 1, 0.45), (scale(0), 0.5, 0.4), (scale(9), 0.1, 0.1)]), 0.33, 0.5)), 1.8, 0.25)


def respawn(r):
    """A breath in, then the notes of the death climb back up."""
    return layers((whoosh(r, 0.55, 300, 2400, 0.9), 0, 0.3), (swell(r, 0.5, [0, 2, 5], 0.7, 0.03), 0, 0.5),
                  (tune(r, [2, 5, 7, 10], 0.1, kalimba, 0.26), 0.42, 0.9))


def pearl_spill(r, k):
    """A lost pearl hops away over stone."""
    pitch, when, gap, parts = scale(11 + k) * r.uniform(0.99, 1.01), 0, r.uniform(0.15, 0.2), []
    for hop in range(5):
        parts.append((chime(pitch * 1.01 ** hop, 0.05, 0.9), when, 0.72 ** hop))
        when, gap = when + gap, 0.66 * gap
    return room(r, layers(*parts), 0.9, 0.15)


def falling_out(r, seconds=7.0, pitch=1.0, shine=True):
    """The fall out of a stage into white."""
    air = whoosh(r, seconds, 260 * pitch, 1500 * pitch, 0.45, 2.4)
    parts = [(air, 0, 1), (swell(r, 0.5 * seconds, [0, 2, 4, 7], 0.5 * seconds, 0.02), 0, 0.5)]
    if shine:
        parts.append((shimmer(r, 0.6 * seconds, 8, 20, 9), 0.15 * seconds, 0.35))
    return layers(*parts)


def medal(r, notes):
    return layers((knock(r, 520, 0.012, False), 0, 0.4), (tune(r, notes, 0.085, kalimba, 0.24, 0.8), 0.02, 1),
                  (shimmer(r, 0.5, 10, 16, 12), 0.1 * len(notes), 0.25))


FAMILIES = [
    # The heroine
    Family("steps on stone", -23, variants("_stepStone/stone", 6, lambda r, k: step_stone(r))),
    Family("soft steps", -25.5, {
        **variants("_stepGrass/grass", 6, lambda r, k: step_grass(r)),
        **variants("_stepSand/sand", 6, lambda r, k: step_sand(r)),
    }),
    Family("steps on the shore", -34, {  # in the endings, at the pace of the pictures
        "_tale/walking": lambda r: steps(r, 12, 1 / 3),
        "_tale/running": lambda r: steps(r, 12, 2 / 9),
        "_tale/motherWalks": lambda r: steps(r, 8, 0.4, weight=1.5),
        "_tale/foxRuns": lambda r: steps(r, 24, 1 / 6, weight=0.3),
    }, loops=True),
    Family("things on the shore", -31, {
        "_tale/claspFalls": lambda r: layers((step_sand(r), 0, 0.8), (tune(r, [9], half=0.12), 0.01, 0.4)),
        "_tale/boatLeaves": lambda r: layers(
            (edges(scrape(r, 2.2, 240), 0.5, 0.9), 0, 0.5), (splash(r, 0.5), 1.5, 0.5), (splash(r, 0.4), 2.7, 0.35),
            (edges(water(r, 5.0, 0.7, 60, 0.4), 1.2, 3.0), 1.2, 0.5)),
    }),
    Family("cloth", -33.5, variants("_stepCloth/cloth", 6, lambda r, k: cloth(r, r.uniform(0.14, 0.2), r.uniform(0.85, 1.15)))),
    Family("landings", -19.5, {
        "sfx_land_soft": lambda r: land(r, False),
        "sfx_land_hard": lambda r: land(r, True),
        "sfx_bump_head": lambda r: bump(r),
        "_mainCharacter/liedown": lambda r: layers(
            (land(r, False), 0, 1), (land(r, True), 0.28, 0.8), (cloth(r, 0.5), 0.3, 0.8)),
        "_mainCharacter/hub_cutcene landing by shore": lambda r: layers(
            (splash(r, 0.7), 0, 0.7), (step_sand(r, 2), 0, 1.2), (land(r, True), 0, 0.6)),
        "pickup_squash": lambda r: layers(
            (thump(90, 0.03), 0, 0.6), (bubble(r, 420, 0.02, -0.5), 0, 0.8), (cloth(r, 0.15), 0, 0.5)),
    }),
    Family("falling cloth", -26, {"amb_clothflap": flapping}, loops=True),
    Family("life and death", -23, {
        "sfx_death": death,
        "sfx_respawn": respawn,
        "sfx_wake up player": lambda r: layers(
            (breath(r, 1.4, 190, 230, 170), 0, 0.5), (cloth(r, 0.6), 0.5, 0.5),
            (tune(r, [0, 4, 7], 0.35, kalimba), 0.2, 0.6)),
        "_mainCharacter/Drown_animation": lambda r: layers(
            (under_water(r, 1.6) * curve(1.6, (0, 0), (0.2, 1), (1.6, 0)), 0, 0.7),
            (scatter(r, 1.2, 22, lambda: bubble(r, r.uniform(220, 700), 0.02)), 0.1, 0.8),
            (tune(r, [5, 3, 0], 0.2, kalimba), 0.3, 0.5)),
        "_mainCharacter/mainCharacter_fallLavaPool": lambda r: layers(
            (flare(r, 1.1, 380), 0, 1), (bubble(r, 110, 0.07), 0.05, 1.2), (tune(r, [5, 2, 0], 0.16, kalimba), 0.2, 0.5)),
    }),
    Family("voice", -28, {
        "_mainCharacter/Yawn": lambda r: breath(r, 1.9, 210, 300, 250, 160),
        "_mainCharacter/CameraZoomSound": lambda r: layers(
            (swell(r, 1.6, [-5, -4], 1.0, 0.1), 0, 1), (breath(r, 1.0, 170, 150), 0.8, 0.8)),
        "_mainCharacter/hub_cutcene maskbackon": lambda r: layers(
            (cloth(r, 0.35), 0, 0.8), (knock(r, 620, 0.014, False), 0.3, 0.6), (cloth(r, 0.2), 0.4, 0.5)),
    }),

    # Pearls and other finds
    Family("pearls", -24.5, variants("_pickupPearlWhite/pearl", 5, lambda r, k: pearl(r, [7, 9, 10, 11, 12][k]))),
    Family("finds that hop about", -29, {  # by the dozen
        **variants("_deathSpawnPearl/spill", 4, pearl_spill),
        **variants("_pickupBounce/Sfx_Jewel", 5, lambda r, k: chime(scale(10 + k), 0.055, 1)),
        "_slatePiece/Sfx_coinBounce": lambda r: layers(
            (knock(r, 900, 0.02), 0, 1), (chime(scale(8), 0.06, 0.4), 0, 0.4)),
        **variants("_spawnPickup/spawn", 4, lambda r, k: layers(
            (bubble(r, 380 + 40 * k, 0.03, 1.2), 0, 0.8), (tune(r, [5 + k, 8 + k], 0.06, chime, 0.09), 0.03, 0.6))),
        "sfx_pickup_prizeSpawn": lambda r: layers(
            (bubble(r, 360, 0.04, 1.4), 0, 0.8), (tune(r, [5, 7, 9, 12], 0.065, chime, 0.14), 0.03, 0.7)),
        "_pickupDisappear/Fire_OrbtimeoutPop": lambda r: layers(
            (bubble(r, 700, 0.02, 1.5), 0, 1), (tap(r, 2500, 0.006), 0, 0.3)),
    }),
    # By worth: 6 to 25, 26 to 100, 101 to 300, above 300, and last the worthless ones.
    Family("special finds", -24, {
        **variants("_pickupSpecial/special", 5, lambda r, k: [
            lambda: tune(r, [7, 10], 0.07, chime, 0.22),
            lambda: tune(r, [5, 9, 12], 0.07, chime, 0.24),
            lambda: tune(r, [5, 7, 9, 12], 0.07, chime, 0.26),
            lambda: layers((tune(r, [5, 7, 9, 12, [10, 15]], 0.075, chime, 0.3), 0, 1), (shimmer(r, 1.0, 10, 19), 0.3, 0.5)),
            lambda: worthless(r, 600)][k]()),
        **variants("_pickupSpecial15Points/0_sfx_pickups3_9", ["_v1", "_v02", "_v03"], lambda r, k: tune(
            r, [6 + k, 9 + k, 11 + k], 0.06, chime, 0.22)),
        **variants("_pickupCollectedBad/pickup_collectedBad", 6, lambda r, k: worthless(r, 460 + 45 * k)),
        "_jesterPickupCollect/pickup_jesterCollectedGood": lambda r: tune(r, [5, 8, 7, 12], 0.07, kalimba, 0.18, 0.9),
        "_jesterPickupCollect/pickup_jesterCollectedNeutral": lambda r: tune(r, [5, 8, 5], 0.08, kalimba, 0.12, 0.9),
        "_jesterPickupCollect/pickup_jesterCollectedBad": lambda r: tune(r, [5, 4, 1], 0.09, kalimba, 0.12, 0.4),
        "_slatePiece/Sfx_CoinPickup": lambda r: layers(
            (knock(r, 500, 0.03), 0, 0.5), (tune(r, [0, 5, 7, [10, 12]], 0.13, chime, 0.4), 0.05, 1),
            (shimmer(r, 1.5, 8, 18), 0.4, 0.4)),
        "_slatePiece/UI_stonediscSpin": lambda r: layers(
            (scrape(r, 0.7, 800, 0.5), 0, 0.5), (whoosh(r, 0.7, 500, 2200, 0.7), 0, 0.5),
            (tune(r, [10, 7], 0.1), 0.55, 0.4)),
        "sfx_chestpop": lambda r: layers(
            (step_wood(r, 1, 0.9), 0, 0.9), (bubble(r, 300, 0.03, 1.5), 0.06, 0.8),
            (tune(r, [5, 7, 10], 0.07, chime, 0.2), 0.09, 0.7)),
        "Confetti": lambda r: layers(
            (bubble(r, 420, 0.03, 1.5), 0, 1), (whoosh(r, 0.5, 700, 2200, 0.15, 2.6), 0, 0.5),
            (shimmer(r, 1.0, 4, 12, 20, False), 0.05, 0.7)),
    }),
    Family("light around secrets", -32, {
        "amb_secret": lambda r: ring(r, 12.0, lambda: chime(scale(int(r.integers(8, 18))), 0.3, 0.3), 2.6, [5, 7, 9]),
    }, loops=True),
    Family("fluttering finds", -32, {
        "pickup_flutter_perLoop": lambda r: flutter(r, 2.0, 17, 1000, loop=True),
    }, loops=True),

    # Water, fire, air
    Family("splashes", -23, {
        "sfx_fall into water": lambda r: splash(r, 0.8),
        "_risingWaterStream/Splash_05": lambda r: splash(r, 1.5),
        "_mainCharacterLevelPortalEnterExit/EnterWater": lambda r: layers(
            (splash(r, 1), 0, 1), (swell(r, 0.4, [0, 2, 4], 0.8), 0.1, 0.3)),
        "_mainCharacterLevelPortalEnterExit/ExitWater": lambda r: layers(
            (whoosh(r, 0.3, 300, 1500, 0.9), 0, 0.5), (splash(r, 0.6), 0.2, 1)),
        "_mainCharacter/Bubble_enter": lambda r: layers(
            (bubble(r, 240, 0.06, 1.3), 0, 1), (bubble(r, 480, 0.03, 1), 0.07, 0.5), (splash(r, 0.3), 0, 0.3)),
    }),
    Family("drips", -33, {"sfx_waterdrop": drip}),
    Family("running water", -32, {
        "amb_waterfall": lambda r: both_sides(lambda: water(r)),
        "amb_insidewater": under_water,
        "amb_waves": lambda r: both_sides(lambda: waves(r)),
        "_levelPortal/Hub_waterfall_loop": lambda r: water(r, 8.0, 0.8, 120),
    }, loops=True),
    Family("rain", -29, {"Sky_Amb_Rain": lambda r: both_sides(lambda: rain(r))}, loops=True),
    Family("steady fire", -31, {
        "amb_torch_base": lambda r: both_sides(lambda: fire(r, 10.0)),
        "Fire_lavaAmb": lambda r: both_sides(lambda: lava(r)),
        "_levelPortal/Fire_lavaAmb": lava,
    }, loops=True),
    Family("bursts of fire", -24, {}),
    Family("wind", -33, {
        "amb_wind": lambda r: both_sides(lambda: wind(r)),
    }, loops=True),
    Family("fans", -19, {}, loops=True),  # the game plays them at a third at most
    Family("falls and flights", -24, {
        "_endOfLevel/amb_whiteout": lambda r: falling_out(r, 2.6),  # she falls for little more than a second
        "_endOfLevel/amb_whiteoutFast_fish": lambda r: falling_out(r, 4.0, 1.2),
        "_endOfLevel/amb_whiteoutDragonfly": lambda r: falling_out(r, 5.0, 1.4),
        "_mainCharacter/FallingintoPortal_v1_noleadup": lambda r: falling_out(r, 3.0, 1.1, False),
        "_mainCharacter/mainCharacter_floatyBootsJump": lambda r: layers(
            (whoosh(r, 0.3, 500, 2400, 0.3), 0, 0.7), (chirp(r, [330, 660], 0.2), 0, 0.25)),
        "_mainCharacter/mainCharacter_floatyBootsLastJump": lambda r: layers(
            (whoosh(r, 0.35, 450, 1800, 0.3), 0, 0.8), (chirp(r, [330, 520, 300], 0.3), 0, 0.25)),
        "_mainCharacter/mainCharacter_floatyBootsRecharge": lambda r: tune(r, [5, 9], 0.06, kalimba, 0.12),
        "_mainCharacter/mainCharacterClimbDragonfly": lambda r: layers(
            (cloth(r, 0.3), 0, 1), (flutter(r, 0.5, 26, 700), 0.15, 0.8)),
    }),

    # Platforms, gates and hazards
    Family("platforms", -25, {
        "_switchPlatform/Cloud_LedgePopOut": lambda r: switch(r, 420),
        "_switchPlatform/Cloud_LedgePullIn": lambda r: switch(r, 360, back=True),
        "_switchPlatform/Cloud_LedgeShake": lambda r: rattle(r, 0.45, 520, 22),
        "_floorButton/PortalStepSwitchDown": lambda r: switch(r, 340),
        "_floorButton/PortalStepSwitchUp": lambda r: switch(r, 420, back=True),
        "_crumblingPlatform/Cloud_CrumblePlatformStartCrumble": give_way,
    }),
    Family("gates", -22, {
        "sfx_checkpoint": totem,
        "_fallingWall/fallingWall_close": lambda r: gate(r, 0.25, 280),
        "_fallingWall/sfx_World01_Challenge_reopen Door": lambda r: gate(r, 1.1, 330),
        "_challengeRoom/Challengeroom_entranceCompleteState": lambda r: layers(
            (gate(r, 0.6, 350), 0, 0.6), (tune(r, [0, 5, 9], 0.12, toy, 0.3), 0.5, 0.8)),
        "_levelPortal/Doorappear": lambda r: layers(
            (gate(r, 1.4, 260), 0, 0.8), (swell(r, 1.2, [0, 2, 4], 1), 0.2, 0.5)),
        "_endOfLevel/EndofLevelExplosion": lambda r: layers(
            (boom(r, 1.8, 46, 0.25), 0, 1), (shimmer(r, 1.6, 6, 18), 0.1, 0.6),
            (tune(r, [5, 7, 9, [10, 12]], 0.13, chime, 0.3), 0.15, 0.6)),
        "_endOfLevel/MoonComesFree": lambda r: layers(  # two cracks, the thorn breaks, the moon begins to shine
            (knock(r, 700, 0.03), 0.1, 0.6), (crumble(r, 0.5, 900, 60), 0.1, 0.3),
            (knock(r, 520, 0.04), 0.8, 0.8), (crumble(r, 0.7, 700, 80), 0.8, 0.4),
            (boom(r, 1.8, 50, 0.4), 1.5, 1), (crumble(r, 1.6, 420, 110), 1.55, 0.5),
            (swell(r, 3.6, [0, 4, 7, 9], 1.6), 2, 0.8), (tune(r, [9, 8], 0.4, chime, 0.4), 3.4, 0.5)),
    }),
    Family("thorns", -25, {
        "sfx_spike_appear": lambda r: spikes(r),
        "sfx_spike_disappear": lambda r: spikes(r, out=False),
        "_challengeFloor/challengeFloor_spikeBlocks_allDisappear": lambda r: layers(
            *((spikes(r, out=False), 0.07 * k, 1 - 0.15 * k) for k in range(4))),
        "_fallingSpike/world02_greySpikesFall": lambda r: layers(
            (knock(r, 500, 0.015), 0, 0.8), (whoosh(r, 0.45, 1600, 600, 0.6), 0.02, 0.5)),
        "_fallingSpike/world02_greySpikesLand": lambda r: layers(
            (knock(r, 420, 0.02), 0, 0.8), (crumble(r, 0.5, 600, 90), 0, 0.8), (shatter(r, 1300, 0.3), 0, 0.4)),
        "_spikyPillar/world02_bigSpike_Trigger": lambda r: layers(
            (knock(r, 260, 0.03), 0, 1), (scrape(r, 0.3, 420), 0, 0.8), (whoosh(r, 0.32, 350, 1100, 0.7), 0, 0.9)),
        "_spikyPillar/world02_bigSpike_Impact": lambda r: layers(
            (knock(r, 170, 0.05), 0, 1), (thump(55, 0.06), 0, 0.8), (crumble(r, 0.5, 600, 50), 0.02, 0.4)),
        **variants("_spikeRow/_impact/impact", 4, lambda r, k: layers(
            (knock(r, 180 + 30 * k, r.uniform(0.03, 0.06)), 0, 1), (thump(58, 0.06), 0, 0.5), (spikes(r), 0, 0.4),
            (crumble(r, 0.5, 500 + 150 * k, 60), 0.02, 0.6))),
    }),
    # What tells her in time stands out from all else.
    Family("warnings", -20.5, {
        "_fallingSpike/world02_greySpikesShake": lambda r: layers(
            (warning(r, 800), 0, 1), (crumble(r, 0.4, 900, 50), 0.02, 0.25)),
        "_spikyPillar/world02_bigSpike_redlight": lambda r: warning(r, 560),
        "_spikyBlock/spikyBlock_wakeUp": lambda r: layers((warning(r, 470), 0, 1), (knock(r, 310, 0.03), 0.13, 0.4)),
        "_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Spawn": lambda r: layers(
            (warning(r, 600), 0, 1), (whoosh(r, 0.4, 900, 380, 0.08), 0, 0.5), (clay(420, 0.04), 0, 0.4)),
    }),
    # A face spits a disc of stone; it hums while it flies, and bursts.
    Family("faces", -24, {
        "_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Shoot": lambda r: (
            whoosh(r, 0.8, 700, 1300, 0.4, 1.2) * (1 + 0.7 * tone(19, 0.8))),
        **variants("_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Bounce", 4, lambda r, k: layers(
            (knock(r, 400 + 60 * k, 0.02), 0, 1), (clay(900 + 110 * k, 0.035), 0, 0.5), (thump(85, 0.018), 0, 0.4))),
        "_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Disappear": lambda r: layers(
            (shatter(r, 1000, 0.3), 0, 0.8), (whoosh(r, 0.4, 1300, 450, 0.1), 0, 0.6)),
    }),
    Family("things that roll", -29, {
        "_spikeRow/amb_WhiteSpikeWheelFallLouder": lambda r: scrape(r, 6.0, 340, loop=True),
    }, loops=True),
    Family("the rolling ball", -27, {}),
    # Each sings another note before it breaks, so a row of them plays a tune in any order.
    Family("pots", -23, variants("_vaseSmash/smash", 6, lambda r, k: layers(
        (clay(scale(5 + k)), 0, 0.9), (shatter(r, 1100 + 90 * k), 0.012, 0.7)))),

    # Creatures
    Family("creatures", -25, {
        "sfx_landonenemy": lambda r: layers((bounce(r), 0, 1), (shell(r, 500), 0, 0.3), (kalimba(scale(7), 0.1), 0.004, 0.6)),
        "sfx_enemy_died": lambda r: layers(
            (bounce(r, 470), 0, 1), (shell(r, 420, 5, 24), 0.02, 0.5), (tune(r, [7, 5], 0.1, kalimba, 0.1), 0.07, 0.5)),
        "sfx_enemy_die_02": lambda r: layers(
            (shell(r, 380, 6, 22), 0, 0.7), (chirp(r, [520, 640, 210], 0.28, 0.3), 0.02, 0.3),
            (whoosh(r, 0.35, 1200, 400, 0.2), 0.05, 0.5)),
        "_fox/fox_wakeup": lambda r: breath(r, 0.7, 380, 520, 360),
        "_fox/fox_run": lambda r: layers(*((step_grass(r, 0.6), 0.11 * k, 1) for k in range(4))),
        "_fox/fox_jump": lambda r: layers((step_grass(r), 0, 0.8), (whoosh(r, 0.3, 500, 1400, 0.4), 0, 0.5)),
        "_fox/fox_land": lambda r: layers((step_grass(r), 0, 1), (thump(75, 0.03), 0, 0.8)),
        "_fox/fox_portaljump": lambda r: layers(
            (whoosh(r, 0.6, 400, 2200, 0.6), 0, 0.7), (shimmer(r, 0.8, 8, 17), 0.2, 0.6)),
        "_fox/fox_revealsecretarea": lambda r: layers(
            (chirp(r, [620, 880, 700], 0.2), 0, 0.25), (tune(r, [4, 3, 6], 0.1), 0.15, 0.7)),
        "_fox/fox_disappear": lambda r: layers(
            (whoosh(r, 0.6, 1600, 500, 0.3), 0, 0.6), (tune(r, [4, 3], 0.1), 0.1, 0.6),
            (shimmer(r, 0.8, 8, 17, 16, False), 0, 0.4)),
    }),
    Family("small wings", -32, {}, loops=True),
    Family("crickets", -38, {"_hub/Cricket_loop": lambda r: both_sides(lambda: crickets(r))}, loops=True),

    # Machines and old magic
    Family("machines", -32, {
        "_elevator/elevator_move": lambda r: hum(r, 6.0, 73.4, 0.5, 2),
        "_machinery/turning": lambda r: hum(r, 8.0, 55, 0.3, 1.5),
    }, loops=True),
    # A ratchet, and her toy piano as fast as it can. The game plays it half as loud.
    Family("toys that roll", -22.5, {"_slotMachine/Slotmachine_loop": lambda r: layers(
        (ticking(r, 2.0, 14, 620), 0, 0.5), *((toy(scale(n), 0.1, seconds=0.14), k / 7, 0.8) for k, n in enumerate(
            [5, 7, 9, 10, 9, 7, 6, 5, 6, 8, 9, 11, 9, 8])))}, loops=True),
    Family("spiky blocks on their rails", -36, {"_spikyBlock/spikyBlock_moving": lambda r: hum(r, 4.0, 98, 0.5, 4)}, loops=True),
    Family("clocks", -26, {
        "sfx_clockTick_slow": lambda r: dripping(r, 4.0, 1.5, 760),
        "sfx_clockTick_fast": lambda r: dripping(r, 2.0, 4, 960),
    }, loops=True),
    Family("a lift that waits", -34, {
        "_elevator/sfx_hub_platform_blink": lambda r: tune(r, [7], voice=chime, half=0.12),
    }),
    Family("mechanisms", -24, {
        "_elevator/elevator_arrive": lambda r: layers(
            (knock(r, 190, 0.05), 0, 1), (thump(62, 0.05), 0, 0.6), (crumble(r, 0.5, 700, 25), 0.03, 0.25),
            (tune(r, [7, 5], 0.18, kalimba, 0.14), 0.12, 0.5)),
        "_elevator/hub_elevatorButtonPress": lambda r: switch(r, 380),
        "_elevator/hub_firstElevattorSFX": lambda r: layers(
            (gate(r, 1.2, 340), 0, 0.8), (swell(r, 1.2, [0, 4, 5], 1), 0.1, 0.5)),
        "_slotMachine/Slotmachine_start": lambda r: layers(
            (switch(r, 450, wood=True), 0, 1), (whoosh(r, 0.5, 500, 1700, 0.8), 0.05, 0.4)),
        "_slotMachine/Slotmachine_Result": lambda r: layers(
            (switch(r, 520, wood=True), 0, 0.8), (tune(r, [5, 7], 0.08, toy), 0.05, 0.7)),
        "_slotMachine/Slotmachine_EndResult": lambda r: tune(r, [5, 7, 9, [7, 10, 12]], 0.1, toy, 0.28, 0.8),
    }),
    Family("arriving", -27, {  # a stage begins quietly
        "_mainCharacter/_levelBeginningEndPortal/LevelPortalBeginningSpawn": lambda r: layers(
            (whoosh(r, 0.9, 300, 2200, 0.6), 0, 0.5), (shimmer(r, 1.0, 6, 15), 0.2, 0.7)),
    }),
    Family("old magic", -23, {
        "_hub/_centralDoor/sfx_hub_door_light_all": lambda r: layers(
            (swell(r, 0.8, [0, 2, 4, 5], 1.5), 0, 0.8), (shimmer(r, 1.5, 7, 17), 0.4, 0.6)),
        "_hub/_centralDoor/_moonIcons/sfx_hub_door_light_pulse": lambda r: swell(r, 0.35, [0, 5], 0.7),
        "_hub/_centralDoor/_moonIcons/sfx_hub_door_moon_icon_charge": lambda r: layers(
            (swell(r, 1.0, [0, 3, 5], 0.4), 0, 0.8), (tune(r, [10], half=0.3), 0.95, 0.6)),
        "_hub/_portal/sfx_hub_portal_activate": lambda r: layers(
            (gate(r, 1.2, 260), 0, 0.5), (swell(r, 1.4, [0, 2, 4], 1.2), 0, 0.8)),
        "_hub/_energyCables2/Hub_powerline": lambda r: layers(
            (whoosh(r, 1.6, 300, 2600, 0.7), 0, 0.4), (swell(r, 1.3, [0, 4, 7], 0.5), 0, 0.7)),
        **variants("_hub/_energyCables/cable", 3, lambda r, k: layers(
            (whoosh(r, 1.4, 300, 2400, 0.7), 0, 0.4), (swell(r, 1.1, [k, 4 + k], 0.6), 0, 0.7))),
        "_hub/Deposit machine_initiate": lambda r: layers(
            (gate(r, 0.7, 300), 0, 0.7), (swell(r, 0.9, [0, 4], 0.8), 0.3, 0.7)),
        "_levelPortal/Hub_146 Portal Opens": lambda r: layers(
            (gate(r, 1.0, 280), 0, 0.6), (swell(r, 1.2, [0, 4, 6], 1.2), 0.2, 0.8)),
        "_levelPortal/PortalUnlock_RiseBegin": lambda r: layers(
            (scrape(r, 1.6, 280), 0, 0.6), (swell(r, 1.5, [-5, 0], 0.5), 0, 0.7)),
        "_levelPortal/PortalUnlock_RiseFinish": lambda r: layers(
            (gate(r, 0.3, 260), 0, 0.8), (tune(r, [0, 5, 7], 0.1, kalimba, 0.3), 0.25, 0.7)),
        "_levelPortal/PortalUnlock_Activate": lambda r: layers(
            (swell(r, 0.6, [0, 2, 4], 1.2), 0, 0.8), (shimmer(r, 1.2), 0.3, 0.6)),
        "_mainCharacter/_teleportLight/Waterworld_LightfromAbove": lambda r: layers(
            (swell(r, 1.2, [5, 7, 9], 1), 0, 0.7), (shimmer(r, 1.6, 10, 18, 12, False), 0, 0.6)),
        "_mainCharacter/_teleportLight/Waterworld_LightfromAbove_teleport": lambda r: layers(
            (whoosh(r, 0.6, 500, 3000, 0.6), 0, 0.6), (tune(r, [7, 10, 12], 0.07), 0.2, 0.7)),
        "_mainCharacter/mainCharacter_enterSecretArea": lambda r: layers(
            (swell(r, 0.6, [0, 4, 6], 1.4), 0, 0.5), (tune(r, [4, 7, 9, 12], 0.16, kalimba, 0.4), 0.1, 0.8)),
        **variants("_hoop/_collect/Cloud_PurpleRing", 3, lambda r, k: hoop(r, 500 + 60 * k)),
        "_hoop/Cloud_PurpleRingAppear": lambda r: layers(
            (whoosh(r, 0.35, 500, 2000, 0.3), 0, 0.8), (chirp(r, [420, 640], 0.2), 0, 0.3)),
        **variants("_hubFallSequence/_stars/star", 6, lambda r, k: tune(  # each a note of the ship's bell
            r, [(11, 13, 14)[k % 3]], half=0.3, bright=0.3, echo=0.5)),
        "_progressTracker/sfx_World01_Challenge_Enter": lambda r: tune(r, [0, 4, 5], 0.12, toy, 0.25),
        "_progressTracker/sfx_World01_Challenge_Complete square": lambda r: tune(
            r, [5, 7, 9, [10, 12]], 0.1, toy, 0.3, 0.8),
        "_challengeFloor/Challengefloor_powerup": lambda r: layers(
            (swell(r, 0.4, [0, 5], 0.5), 0, 0.5), (tune(r, [5, 7, 10], 0.07), 0.25, 0.8)),
        "_challengeFloor/Challengefloor_powerupDestroy": lambda r: layers(
            (shatter(r, 1500, 0.4), 0, 0.5), (tune(r, [7, 4, 1], 0.08, kalimba, 0.14), 0, 0.8)),
        "_floorNumberRoom/Floor Number": lambda r: layers(
            (knock(r, 260, 0.03), 0, 0.6), (tune(r, [[0, 4]], voice=kalimba, half=0.4), 0.03, 0.9)),
    }),

    # Interface
    Family("taps", -27, {
        "_ui/sfx_ui_button_press": lambda r: key(r, 5),
        "_ui/sfx_ui_button_unpress": lambda r: key(r, 7, 0.7),
        "_ui/sfx_ui_button_switch": lambda r: layers((key(r, 5), 0, 0.8), (key(r, 8), 0.07, 1)),
        "_ui/sfx_ui_button_gear_press": lambda r: layers((key(r, 4), 0, 1), (key(r, 7), 0.055, 0.8)),
        "_ui/sfx_ui_button_close_press": lambda r: layers((key(r, 7), 0, 1), (key(r, 4), 0.055, 0.8)),
        "_ui/UI_ButtonSkip": lambda r: layers(
            (key(r, 5), 0, 0.8), (key(r, 9), 0.05, 0.8), (whoosh(r, 0.25, 700, 2400, 0.4), 0, 0.2)),
        "_ui/sfx_ui_slider_increment": lambda r: key(r, 9, 0.5),
        "_ui/sfx_ui_tab_change": lambda r: key(r, 6),
        "_ui/UI_SwipeTab": lambda r: layers((whoosh(r, 0.22, 600, 1900, 0.4), 0, 0.6), (key(r, 5), 0.08, 0.5)),
        "_ui/sfx_ui_handGesture_tap": lambda r: key(r, 7),
        "_ui/sfx_ui_handGesture_release": lambda r: key(r, 10, 0.7),
        "_ui/EoR_Medal_HighlightMedalTap": lambda r: layers((key(r, 8), 0, 1), (chime(scale(13), 0.08), 0, 0.3)),
        "_ui/EoR_NumberCounterBottomScreen": lambda r: key(r, 10, 0.5),
        "_ui/sfx_ui_scoreCount_increment": lambda r: key(r, 10, 0.5),
        "_ui/textLine_appear": lambda r: layers((key(r, 9, 0.4), 0, 0.8), (cloth(r, 0.14, 1.3), 0, 0.2)),
        "_ui/UI_SaveBlueIcon": lambda r: tune(r, [10, 12], 0.09, chime, 0.09, 0.3),
        "_ui/sfx_ui_slateBrowser_buttonsappear": lambda r: layers(
            (key(r, 5), 0, 0.7), (key(r, 7), 0.06, 0.8), (key(r, 9), 0.12, 0.9)),
        "_ui/sfx_ui_slateBrowser_oldSlatePiece_thud": lambda r: layers(
            (knock(r, 330, 0.02), 0, 1), (thump(85, 0.025), 0, 0.8)),
        "_ui/sfx_ui_slateBrowser_newSlatePiece_drop": lambda r: layers(
            (knock(r, 280, 0.03), 0, 1), (thump(75, 0.04), 0, 0.6)),
        "_ui/sfx_ui_fotoShare_dropFoto": lambda r: layers(
            (cloth(r, 0.2, 1.3), 0, 0.6), (knock(r, 420, 0.014, False), 0.12, 1)),
        "_ui/sfx_ui_eor_packingUp": lambda r: layers(
            (whoosh(r, 0.4, 1700, 500, 0.3), 0, 0.5), (knock(r, 330, 0.02, False), 0.3, 0.9)),
    }),
    Family("menus", -25, {
        "_ui/sfx_ui_menu_open": lambda r: layers(
            (whoosh(r, 0.35, 400, 1500, 0.5), 0, 0.3), (tune(r, [0, 4, 7], 0.07, kalimba, 0.2, 0.3), 0.02, 0.9)),
        "_ui/sfx_ui_menu_close": lambda r: layers(
            (whoosh(r, 0.35, 1500, 400, 0.4), 0, 0.3), (tune(r, [7, 4, 0], 0.07, kalimba, 0.16, 0.3), 0, 0.9)),
        "_ui/sfx_ui_tutorial_open": lambda r: tune(r, [4, 7, 9], 0.09, kalimba, 0.22, 0.4),
        "_ui/mirrorControl_panel": lambda r: tune(r, [2, 5, 9], 0.1, chime, 0.3, 0.3),
        "_ui/SplashScreen_Touch": lambda r: layers(
            (whoosh(r, 0.5, 400, 1500, 0.4), 0, 0.3), (tune(r, [0], voice=kalimba, half=0.3), 0, 0.9)),
        "_ui/SplashScreen_Complete": lambda r: layers(
            (swell(r, 0.3, [0, 4, 7], 1.4, 0.03), 0, 0.5), (tune(r, [5, 9, 12], 0.11, chime, 0.4, 0.3), 0.15, 0.8)),
        "TouchToPlay": lambda r: layers(
            (swell(r, 0.25, [0, 4], 1.0, 0.03), 0, 0.4), (tune(r, [4, 9], 0.12, kalimba, 0.35, 0.4), 0, 0.9)),
        "_ui/sfx_ui_fotoShare_uiPanelAppear": lambda r: tune(r, [2, 7], 0.08, kalimba, 0.2),
        "_ui/sfx_ui_slateBrowser_background_appear": lambda r: swell(r, 0.4, [-5, 0, 4], 0.7),
        "_ui/sfx_ui_slateBrowser_background_disappear": lambda r: swell(r, 0.15, [-5, 0, 2], 0.7),
        "_ui/sfx_ui_slateBrowser_newSlatePiece_appear": lambda r: layers(
            (swell(r, 0.5, [0, 4], 0.5), 0, 0.6), (tune(r, [9, 12], 0.1), 0.4, 0.7)),
        "_ui/UI_BlockShine_init": lambda r: shimmer(r, 0.6, 9, 15),
        "_ui/UI_BlockShine": lambda r: tune(r, [9, 12], 0.06, chime, 0.18),
    }),
    Family("results", -22, {
        "_ui/EoR_Medal_BronzeAnim": lambda r: medal(r, [0, 4, 5]),
        "_ui/EoR_Medal_SilverAnim": lambda r: medal(r, [2, 5, 7, 9]),
        "_ui/EoR_Medal_GoldAnim": lambda r: medal(r, [5, 7, 9, 10, [9, 12, 14]]),
        "_ui/EoR_Medal_Toofewpoints": lambda r: tune(r, [4, 2], 0.16, kalimba, 0.16, 0.2),
        "_ui/sfx_ui_achievementComplete_bronze": lambda r: medal(r, [4, 5, 7]),
        "_ui/sfx_ui_achievementComplete_silver": lambda r: medal(r, [4, 7, 9, 10]),
        "_ui/sfx_ui_achievementComplete_gold": lambda r: medal(r, [4, 7, 9, 12, [10, 14]]),
        "_ui/sfx_ui_achievementComplete_close": lambda r: tune(r, [7, 5], 0.08, kalimba, 0.12),
        "_ui/sfx_ui_bestTag": lambda r: tune(r, [9, [10, 14]], 0.09, chime, 0.3),
        "_ui/sfx_ui_leaderboard_success": lambda r: medal(r, [5, 9, 12]),
        "_ui/EoR_SlateScreen": lambda r: layers(
            (knock(r, 240, 0.04), 0, 0.6), (swell(r, 0.3, [0, 2, 4], 1.6), 0.05, 0.5),
            (tune(r, [5, 9, 10], 0.16, chime, 0.4), 0.2, 0.7)),
        "_ui/sfx_ui_slateBrowser_fullSlateUnlock": lambda r: layers(
            (swell(r, 0.8, [0, 2, 4, 7], 1.8), 0, 0.5), (medal(r, [5, 7, 9, 12, [10, 14, 17]]), 0.5, 0.9)),
        "_ui/ObjectComplete": lambda r: tune(r, [5, 7, [9, 12]], 0.09, toy, 0.28),
        "_ui/ObjectFailed": lambda r: layers(
            (unwinding(r), 0, 0.5), (tune(r, [5, 3, 1], 0.16, toy, 0.2, 0.2), 0, 0.9)),
    }),
    Family("counting and dragging", -32, {
        "_ui/SplashScreen_Drag": lambda r: ring(
            r, 4.0, lambda: chime(scale(int(r.integers(9, 16))), 0.12, 0.3), 6, [0, 4]),
        "_ui/sfx_ui_handGesture_drag": lambda r: noise(r, 1.0, lambda f: band(f, 1300, 1.6)) * (1 + 0.2 * drift(r, 1.0, 5, True)),
        "_ui/sfx_ui_scoreCount_loop": lambda r: ticking(r, 1.0, 16, 1100),
    }, loops=True),

    # Music. What is not here has its score in source/music
    Family("the first steps", -10.5, {"_music/_1-1/mx_tutorial": dawn}, loops=True, in_step=LENGTH, quality=0),
    Family("the place of spikes", -15.5, {"_music/_1-2/mx_spikes_main": thorns_main}, loops=True, in_step=LENGTH, quality=0),
    Family("what joins in", -18.5, {
        "_music/_1-2/mx_spikes_bass": thorns_bass,
        "_music/_1-2/mx_spikes_lead": thorns_lead,
    }, loops=True, in_step=LENGTH, quality=0),
    Family("glow over challenges", -22, {
        "_music/_challenge/mx_challenge_spikes": lambda r: glow(41, "D4 A4 G4 D5 C5"),
        "_music/_challenge/mx_challenge_water": lambda r: glow(42, "D4 G4 A4 C5 D5"),
        "_music/_challenge/mx_challenge_furnace": lambda r: glow(43, "D3 A3 D4 G4 A4"),
        "_music/_challenge/mx_challenge_sky": lambda r: glow(44, "G4 A4 C5 D5 G5"),
    }, loops=True, in_step=LENGTH, quality=0),
    Family("alarms", -18, {"_music/_challenge/mx_challenge_panic-transition": alarm}),
    Family("endings", -22, {"_music/_beach/mx_walking-sequence_end": farewell}),
    *score.families(),
]

for module in "water", "insects", "furnace", "sky", "rooms":
    more = importlib.import_module(f".{module}", __package__).SOUNDS
    for family in FAMILIES:
        family.sounds |= more.get(family.name, {})
