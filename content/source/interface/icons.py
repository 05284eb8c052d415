"""Signs on buttons, tabs and rows. Those that stand in texts, too, are in text_icons.py."""
import numpy as np

import text_icons
from palette import NIGHT
from pixels import art, rimmed

ICONS = {
    "gear": text_icons.ICONS["gear_m"],
    "close": """
        77......77
        677....776
        .667..766.
        ..667766..
        ...6666...
        ...6666...
        ..667766..
        .667..766.
        677....776
        66......66""",
    "back": """
        ....77...
        ...776...
        ..776....
        .77777777
        776666666
        677666666
        .677.....
        ..677....
        ...66....""",
    "skip": """
        7...7...77
        77..77..77
        677.677.76
        .667.66776
        .666.66666
        666.666.66
        66..66..66
        6...6...66""",
    "replay": """
        ...7777.7.
        ..7766777.
        .776...77.
        .76...777.
        .7........
        .7......6.
        .66....66.
        ..66..66..
        ...6666...""",
    "home": """
        ...7777...
        ..777777..
        .77666677.
        .76111167.
        .76111167.
        .76111167.
        .76111167.
        .76111167.
        6666666666""",
    "mirror": """
        ..7....7..
        .77....77.
        7777777777
        .67....76.
        ..6....6..""",
    "sound": """
        ...77....7
        ..777..7.7
        777776..77
        777766.7.7
        777666.7.7
        667666..77
        ..666..7.7
        ...66....7""",
    "music": """
        ...777777
        ...766667
        ...7....7
        ...7....7
        ...7....7
        .777..777
        7777.7777
        6666.6666
        .66...66.""",
    "buzz": """
        7..6666..7
        .7.6116.7.
        7..6116..7
        .7.6116.7.
        7..6116..7
        .7.6666.7.
        7..6776..7
        ...6666...""",
    "board": """
        .....7.....
        ....777....
        .....7.....
        ...........
        ....777....
        ....666....
        777.666....
        666.666.777
        666.666.666
        555.555.555""",
    "trinket": """
        777777777
        676777676
        676777676
        .7677767.
        ..67776..
        ...676...
        ....6....
        ...666...
        ..77777..""",
    "play": """
        ...77....
        ...77....
        ...77....
        ...7777..
        .7.777777
        .77777777
        ..7777776
        ..6777766
        ...66666.""",
    "sliders": """
        ...77.....
        555775555.
        ...77.....
        ......77..
        5555557755
        ......77..
        ..77......
        5577555555
        ..77......""",
    "flag": """
        .77777777.
        7777777777
        7717717717
        7717717717
        7777777777
        .77777777.
        ..777.....
        ..77......
        ..7.......""",
    "lock": """
        ..5555..
        .55..55.
        .5....5.
        66666666
        66611666
        66611666
        66666666
        55555555""",
    "tick": """
        .......z
        ......zz
        z....zzy
        zz..zzy.
        yzzzzy..
        .yzzy...
        ..yy....""",
    "slate": """
        .rrrrrr.
        rqqqqqqp
        rqqkkqqp
        rqkqqkqp
        rqkqqkqp
        rqqkkqqp
        rqqqqqqp
        rqkkkkqp
        rqqqqqqp
        pooooooo""",
    "kept": """
        7777777777.
        7ooooooo777
        7oooo77o777
        7oooo77o777
        7oooooooo77
        77777777777
        77ooooooo77
        77o77777o77
        77ooooooo77
        77o77777o77
        77777777777""",
    "chest": """
        ..EEEEEEEEEE..
        .EDDDDDDDDDDE.
        EDCCCCkkCCCCDE
        EDCCCCkkCCCCDE
        kkkkkkllkkkkkk
        DCCCCCkkCCCCCD
        DCBBBBBBBBBBCD
        DCBBBBBBBBBBCD
        CBBBBBBBBBBBBC
        .BBBBBBBBBBBB.""",
    "down": """
        777777777
        .6777776.
        ..67776..
        ...676...
        ....6....""",
}


def quieter(waves):
    """A loudspeaker with fewer waves, or none."""
    picture = art(ICONS["sound"])
    picture[:, 6 + 2 * waves:] = None
    return picture


def icons():
    more = {"sound0": quieter(0), "sound1": quieter(1), "music0": art(ICONS["music"], **{"7": NIGHT[4], "6": NIGHT[3]})}
    on_moonlight = np.where(art(ICONS["replay"]) == None, None, "#1c2b4a")  # noqa: E711
    return {name: rimmed(picture, corners=False) for name, picture in ({name: art(text) for name, text in ICONS.items()} | more).items()} | {"replayDark": on_moonlight}


SHEETS = {"_ui/icons": icons}
