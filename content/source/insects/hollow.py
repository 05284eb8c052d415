"""The inside of a hollow tree, as high as three screens: wood, and the light of a great nest that falls in from above."""
from common.kit import *
from common.limbs import stepped
from lit import Hall

HONEY, FIRE = palette.HONEY, palette.FIRE
WIDE, HIGH = 280, 880
LAMP = 140, 96


def hollow():
    x0, y0 = LAMP
    wood = ["#2a161d", "#331a1f", "#3d1f20", HONEY[0], "#63341f", "#7a3f22", HONEY[1], "#bf7429", HONEY[2]]
    hall = Hall(wood, lambda x, y: 1.02 - np.hypot((x - x0) * 0.9, (y - y0) * 0.42) / 330, WIDE, HIGH)
    fibre = ((hall.x + 4 * np.sin(hall.y / 31 + hall.x / 20)).astype(int) % 7 == 0) & (np.sin(hall.y / 17 + hall.x) > -0.4)
    hall.image[fibre] *= 0.82
    for n, y in enumerate(range(210, HIGH, 150)):  # knots in the wood
        x = (52, 226, 96, 190)[n % 4]
        for ring in range(3):
            away = np.hypot((hall.x - x) / 11, (hall.y - y) / 19) - 0.45 * ring
            hall.fill(abs(away - 0.3) < 0.07, wood[1], 0.7)
    turn, away = np.arctan2(hall.x - x0, hall.y - y0), np.hypot(hall.x - x0, hall.y - y0)
    for angle, wide in ((-0.33, 0.035), (-0.19, 0.025), (-0.06, 0.03), (0.05, 0.022), (0.17, 0.035), (0.31, 0.03)):
        hall.glow(stepped((abs(turn - angle) < wide) * np.clip(1.05 - away / 760, 0, 1) * (hall.y > y0 + 20), 7) * 0.4, FIRE[5])
    hall.lamp(x0, y0, 190, FIRE[4], 0.45, 7)
    hall.lamp(x0, y0, 110, FIRE[5], 0.5, 5)
    return hall.picture()


SHEETS = {"hollowTree": lambda: {"tree": hollow()}}
