"""Things that break: their pieces fly apart, fall, come to rest, and are gone."""
import random

from common.kit import *


def shatter(picture, floor, frames=9, pieces=6, speed=1.5, up=2.2, fall=0.8, seed=1, start=0):
    """floor: how far below the middle the pieces come to rest. The last picture is empty. start: pictures before it bursts."""
    rng, size = random.Random(seed), picture.shape[0]
    solid = np.argwhere(picture != None)  # noqa: E711 (elementwise)
    seeds = solid[rng.sample(range(len(solid)), pieces)]
    owner = np.argmin([np.hypot(*(solid - point).T) for point in seeds], axis=0)
    middle, films = solid.mean(0), [clear(size, size) for _ in range(frames)]
    for n in range(pieces):
        cells = solid[owner == n]
        if not len(cells):
            continue
        top, left = cells.min(0)
        piece = clear(*(np.ptp(cells, 0) + 1)[::-1])
        piece[tuple((cells - (top, left)).T)] = picture[tuple(cells.T)]
        away = cells.mean(0) - middle
        vx, vy = speed * away[1] / 4 + rng.uniform(-0.5, 0.5), -up * rng.uniform(0.5, 1.2) + away[0] * 0.12
        last, turns = frames - 1 - rng.choice((0, 0, 1, 2)), rng.choice((-1, 1))
        for t in range(start, frames):
            age = t - start + 1
            if t >= last:
                break
            part = np.rot90(piece, turns * (age // 2))
            if t >= last - 2 and part.size > 4:  # what is left of it
                part = part[:max(1, part.shape[0] // 2), :max(1, part.shape[1] // 2)]
            y = min(top + vy * age + fall * age * age / 2, size // 2 + floor - part.shape[0])
            paste(films[t], part, round(left + vx * age * (0.9 ** age)), round(y))
    for t in range(start):
        films[t] = picture.copy()
    return films
