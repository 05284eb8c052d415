"""The dragonfly that carries the heroine."""
import math

import palette
from heroine_body import FLOOR, INK, Canvas, capsule, disc, grown, moved, turned, vec

BODY = palette.WATER
WING = [palette.NIGHT[5], palette.NIGHT[6], palette.NIGHT[7]]

REST, SPREAD, UP, LEVEL, DOWN = 0, 1, 2, 3, 4
# (near wing, its length, rear wing, its length), angles from where it looks
WINGS = {REST: (168, 12, 176, 10), SPREAD: (140, 12, 160, 11), UP: (105, 13, 128, 12), LEVEL: (155, 13, 178, 12), DOWN: (200, 11, 222, 10)}


class Dragonfly:
    """Draws itself on a canvas. Its back is 8 above the floor when it stands."""

    def __init__(self, wings=REST, y=0.0, x=0.0, pitch=0.0, tail=0.0, steps=None, face=1.0, legs=3.0):
        self.wings, self.place, self.pitch, self.tail = wings, vec(x, FLOOR + 5 + y), pitch, tail
        self.steps, self.face, self.legs = steps, face, legs

    def at(self, x, y):
        return self.place * vec(self.face, 1) + turned(vec(x, y), -self.pitch) * vec(self.face, 1)

    def wing(self, c, root, angle, length, color):
        tip = turned(vec(length, 0), angle)
        middle = tip * 0.62 + turned(vec(0, 0.5), angle)
        shape = capsule(self.at(*root), self.at(*(root + middle)), 0.7, 1.9) | capsule(self.at(*(root + middle)), self.at(*(root + tip)), 1.9, 1.0)
        c.paint(grown(shape) & c.filled & ~shape, palette.WATER[0])
        c.paint(shape, color)
        c.paint(shape & ~moved(shape, 0, -1), WING[2])

    def from_the_front(self, c: Canvas):
        """Its face, and its wings to both sides."""
        up = {UP: 7, DOWN: -5, SPREAD: 3}.get(self.wings, 0)
        for side in (-1, 1):
            for lift, length, color in ((up - 2, 10, WING[0]), (up + 1, 12, WING[1])):
                shape = capsule(self.place + vec(side * 2, 1), self.place + vec(side * length, 1 + lift), 0.7, 1.7)
                c.paint(shape, color)
                c.paint(shape & ~moved(shape, 0, -1), WING[2])
            c.paint(capsule(self.place + vec(side * 1.5, -2), self.place + vec(side * 2.5, -1.5 - self.legs), 0.55, 0.5), BODY[0])
        body = disc(self.place, 3.2)
        c.paint(body, BODY[2])
        c.paint(body & ~moved(body, 0, 1), BODY[1])
        for side in (-1, 1):
            c.paint(disc(self.place + vec(side * 2.2, 0), 1.2), palette.FIRE[4])

    def __call__(self, c: Canvas):
        if abs(self.face) < 0.5:
            return self.from_the_front(c)
        near, near_length, rear, rear_length = WINGS[self.wings]
        self.wing(c, vec(-1.5, 1.5), near - 14, near_length - 1, WING[0])
        self.wing(c, vec(-2.5, 1.2), rear - 14, rear_length - 1, WING[0])
        for i, x in enumerate((-1.6, 1.2, 4)):  # legs
            swing = 0 if self.steps is None else 1.3 * math.sin(self.steps * 2 * math.pi + i * 2.1)
            c.paint(capsule(self.at(x, -1.5), self.at(x + swing + 0.4, -1.5 - self.legs), 0.55, 0.5), BODY[0])
        bones = [self.at(-2, 0)]
        for i in range(5):  # the tail, ring by ring
            bones.append(self.at(-4.4 - 2.4 * i, 0.2 + (0.25 + self.tail) * (i + 1) ** 1.5 * 0.5))
            c.paint(capsule(bones[-2], bones[-1], 1.5 - 0.1 * i, 1.4 - 0.1 * i), BODY[2] if i % 2 else BODY[1])
        c.paint(disc(bones[-1], 1.1), BODY[3])
        thorax = capsule(self.at(-1.2, 0), self.at(4, 0.4), 2.7, 2.2)
        c.paint(thorax, BODY[2])
        c.paint(thorax & ~moved(thorax, 0, -1), BODY[3])
        c.paint(thorax & ~moved(thorax, 0, 1), BODY[1])
        head = self.at(8.2, 1.4)
        c.paint(disc(head, 2.6), BODY[2])
        c.paint(disc(head + vec(0.5 * self.face, 0.6), 1.6), palette.FIRE[4])
        c.dot(head + vec(1.0 * self.face, 0.4), INK)
        self.wing(c, vec(-2, 2.0), near, near_length, WING[1])
        self.wing(c, vec(-3, 1.6), rear, rear_length, WING[1])


def alone(**pose):
    c = Canvas()
    Dragonfly(**pose)(c)
    c.tidy()
    c.outline(palette.WATER[0], False)
    return c.color
