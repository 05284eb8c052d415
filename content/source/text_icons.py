"""Draws the little pictures that stand in texts: ui_text_icons, and emoji, with which players are shown.

    /usr/bin/python3 content/source/text_icons.py           # writes both sheets
    /usr/bin/python3 content/source/text_icons.py look.png  # only a picture to look at

Emoji are named by their code points. Players keep these names for ever: add new ones, but rename and remove none.
"""
import sys
from pathlib import Path

import sheet
from pixels import art, rimmed

SPRITES = Path(__file__).parent.parent / "resources/_sprites"

ICONS = {
    "medals_s": """
        ..66777..
        .2336777.
        223367777
        222337777
        222337767
        222336677
        223367777
        .2336776.
        ..66666..""",
    "pearls_s": """
        ..7777..
        .777777t
        777777tt
        77777ttt
        7777ttts
        777tttss
        .ttttss.
        ..ttss..""",
    "time_s": """
        ..6777...
        .6211126.
        621171126
        711171127
        711171127
        711177717
        621111126
        .6211126.
        ..67776..""",
    "deaths_s": """
        ..67776..
        .6777776.
        677777776
        671176117
        671176117
        567767765
        .5677765.
        ..57575..
        ..57575..""",
    "floors_s": """
        777.......
        566.......
        566777....
        566566....
        566566777.
        566566566.
        5665665667
        4444444444""",
    "velocity_s": """
        .......77..
        66.666.677.
        ........677
        .666.666677
        ........776
        66.666.776.
        .......66..""",
    "gear_m": """
        ....77....
        .66.77.66.
        .66666666.
        ..664466..
        7764..4677
        7764..4677
        ..664466..
        .66666666.
        .55.66.55.
        ....66....""",
}

EMOJI = {
    "1f989": """
        B........B
        BBB....BBB
        BCCCCCCCCB
        C77CCCC77C
        C71C77C17C
        C77CkkC77C
        CCCCkjCCCC
        BEDEDDEDEB
        .BDEDDEDB.
        ..BBBBBB..""",
    "1f438": """
        .ddd..ddd.
        d771dd177d
        d711dd117d
        cddddddddc
        cddddddddc
        dbddddddbd
        dddbbbbddd
        eddddddddd
        .eeeeeeee.
        ..cccccc..""",
    "1f47b": """
        ...7777...
        ..777777..
        .77777777.
        .71177117.
        .71177117.
        7777777777
        .77711777.
        .77711776.
        .76677666.
        .6.66.66.6""",
    "1f431": """
        p........p
        pp......pp
        ppoppppopp
        pppppppppp
        ppeeppeepp
        ppe1ppe1pp
        ppppZZpppp
        opppZZpppo
        .opppppo..
        ..oooooo..""",
    "1f344": """
        ...XXXX...
        ..XX77XXX.
        .X777XXXXX
        XX77XXXX7X
        XXXXXXX777
        WWWWWWWWWW
        ..F1FF1F..
        ..FFFFFF..
        ..EFFFFE..
        ...EEEE...""",
    "1f41d": """
        .77....77.
        7777..7777
        .77777777.
        .kkkkkkkk.
        kk1kkkk1kk
        1111111111
        kkkkkkkkkk
        .11111111.
        ..kkkkkk..
        ...1111...""",
    "2b50": """
        ....kk....
        ....kk....
        ...kllk...
        kkkllllkkk
        .kl1ll1lk.
        ..kllllk..
        ..kl11lk..
        .kllkkllk.
        .kkk..kkk.
        .k......k.""",
    "1f41f": """
        ....yy....
        ..yyyyy..y
        .yyyyyyyyy
        y71yyyxxyy
        y77yyxxyyy
        yyyyyyxxyy
        zzzyyyyyyy
        .zzzyyyy.y
        ..zzzz....""",
    "1f643": """
        ...llll...
        .lllllll..
        .ll1111ll.
        ll1llll1ll
        llllllllll
        llllllllll
        kl1llll1lk
        .k1llll1k.
        .kkllllkk.
        ...kkkk...""",
}


if __name__ == "__main__":
    icons = {name: rimmed(art(text), corners=False) for name, text in ICONS.items()}
    emoji = {name: rimmed(art(text), corners=False) for name, text in EMOJI.items()}
    if len(sys.argv) > 1:
        sheet.show(sys.argv[1], [sheet.Clip(list(icons.values())), sheet.Clip(list(emoji.values()))], 8, (-8, -8, 8, 8))
    else:
        sheet.write(SPRITES / "ui_text_icons", {}, 64, icons)
        sheet.write(SPRITES / "emoji", {}, 64, emoji)
