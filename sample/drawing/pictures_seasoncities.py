"""The alliances' season: the towers of their cities, the field between them, and the land around a city."""
import math
import random

import icons as i
from kit import Picture, dark, light
from pictures import WIDE, add, icons

OWN, OTHER, NOBODYS = '#4f74b8', '#c2503f', '#b99a5c'
STONE = '#e3d6ba'


def tower(color, size):
    """1: a lookout, 2: a gate between two towers, 3: a keep."""
    s = Picture(150, 150)
    s.ellipse(75, 134, 34 + 10 * size, 11, '#26331f', opacity=0.35)
    towers = {1: ((57, 36),), 2: ((26, 30), (94, 30)), 3: ((18, 28), (104, 28), (52, 46))}[size]
    if size > 1:
        s.solid('path', STONE, 'M32 74 h86 v56 q-43 12 -86 0 z')
        s.path('M62 134 V108 q13 -18 26 0 V134 z', '#6d4a2c', stroke=dark(STONE, 0.6), stroke_width=2.5)
    for x, width in towers:
        top = 44 if width < 40 else 36
        s.solid('path', light(STONE, 0.15), 'M%d %d h%d v%d q-%f 8 -%d 0 z' % (x, top, width, 132 - top, width / 2, width))
        s.solid('path', color, 'M%d %d l%f -34 l%f 34 z' % (x - 6, top + 2, width / 2 + 6, width / 2 + 6))
        s.rect(x + width / 2 - 3, top + 20, 6, 15, 3, dark(STONE, 0.6))
    return s


def ruin():
    s = Picture(150, 150)
    s.ellipse(75, 132, 56, 12, '#26331f', opacity=0.35)
    s.solid('path', dark(STONE, 0.2), 'M28 132 V92 l10 8 l8 -22 l12 16 l8 -30 l14 26 l12 -8 l6 22 l14 -10 V132 q-42 10 -84 0 z')
    for x, y, r in ((30, 128, 9), (58, 134, 11), (98, 133, 10), (122, 127, 7)):
        s.circle(x, y, r, s.glow(light(STONE, 0.2), dark(STONE, 0.3), x=0.35, y=0.3, radius=0.8), stroke=dark(STONE, 0.6), stroke_width=2)
    return s


def meadow(s, width, height, seed):
    s.rect(0, 0, width, height, 0, s.gradient('#9dbb66', '#86aa55', '#6f9650'))
    random.seed(seed)
    for _ in range(width // 6):
        s.ellipse(random.uniform(0, width), random.uniform(0, height), random.uniform(8, 26), 4, '#55783a', opacity=0.28)


def bushes(s, width, height, count, free):
    for _ in range(count):
        x, y, r = random.uniform(0, width), random.uniform(0, height), random.uniform(10, 22)
        if free(x, y):
            s.ellipse(x, y + r * 0.6, r * 1.1, r * 0.4, '#2f4a2a', opacity=0.3)
            s.circle(x, y, r, s.glow('#b4cf74', '#7fa552', '#5d8442', x=0.35, y=0.3, radius=0.8))


def field():
    s = Picture(1280, 720)
    meadow(s, 1280, 720, 5)
    for x, color in ((180, OWN), (1100, OTHER)):
        s.ellipse(x, 360, 520, 460, s.glow(color, color, opacities=[0.4, 0]))
    river = 'M640 -20 C560 160 740 260 640 380 S560 600 660 740'
    for width, color in ((110, '#d8c48c'), (84, '#4f93ac'), (62, '#74bccb')):
        s.path(river, stroke=color, stroke_width=width)
    bushes(s, 1280, 720, 60, lambda x, y: abs(x - 640) > 100 and (abs(x - 640) < 160 or y < 90 or y > 640))
    return s


def land(row, column):
    """A tile of the map that scrolls below the buildings: 4 by 2 of them."""
    s = Picture(480, 360, (480 * (column - 1), 360 * (row - 1), 480, 360))
    meadow(s, 1920, 720, 8)
    road = 'M-20 430 C260 300 420 520 700 380 S1180 300 1400 400 S1760 430 1940 330'
    for width, color in ((86, '#b5955f'), (68, '#d3b77e')):
        s.path(road, stroke=color, stroke_width=width)

    def free(x, y):
        return abs(y - 400 - 60 * math.sin(x / 230)) > 110

    bushes(s, 1920, 720, 120, free)
    return s


def pennant(color, leftward):
    s = Picture(640, 260)
    shape = 'M0 20 H560 L640 130 L560 240 H0 z' if not leftward else 'M640 20 H80 L0 130 L80 240 H640 z'
    s.path(shape, s.gradient(light(color, 0.2), color, dark(color, 0.35)), stroke=dark(color, 0.5), stroke_width=5)
    return s


for r in (1, 2):
    for c in range(1, 5):
        WIDE['ui/res/NGB/%dX%d.jpg' % (r, c)] = lambda r=r, c=c: land(r, c), 1, 1
WIDE['ui/res/NGB/field.jpg'] = field, 1, 1
add('ui/res/NGB', {
    'tower0': ruin, 'tower1': lambda: tower(NOBODYS, 1), 'tower2_2': lambda: tower(OWN, 2), 'tower2_3': lambda: tower(OWN, 3),
    'tower3_1': lambda: tower(OTHER, 3), 'tower3_2': lambda: tower(OTHER, 2), 'tower3_3': lambda: tower(OTHER, 3),
    'own': lambda: pennant(OWN, False), 'other': lambda: pennant(OTHER, True)
})
icons('ui/res/btn', 48, {'checkbox_02': i.check})
icons('ui/res/friend', 48, {'Refused': i.cross})
