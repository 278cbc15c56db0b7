"""The race for the top: its flag, its points and its laurels."""
import math

import icons as i
from icons import GOLD, GREEN, RED, STEEL
from kit import light
from pictures import icons


def flag(s):
    s.solid('path', '#8a5f3c', 'M22 92 L28 92 L28 8 L22 8 Z', width=2)
    for row in range(4):
        for column in range(5):
            color = '#2f3550' if (row + column) % 2 else '#f7f1e3'
            x, y = 29 + 12 * column, 12 + 11 * row
            s.solid('path', color, 'M%d %d q6 -4 12 0 l0 11 q-6 -4 -12 0 z' % (x, y + 2 * math.sin(column)), width=1)
    s.circle(25, 7, 5, GOLD)


def laurel(s):
    for side in (-1, 1):
        for k in range(6):
            a = 2.5 - 0.42 * k
            x, y = 48 + side * 33 * math.sin(a), 50 - 33 * math.cos(a)
            s.solid('path', light(GREEN, 0.1), 'M%.1f %.1f q%d -15 %d -20 q%d 11 %d 20 z' % (x, y + 8, side, side * 8, side * 4, -side * 8), width=1.8)
    i.star_shape(s, 48, 46, 14, GOLD, 1.8)


icons('ui/res/toprace', 260, {'flag': flag})
icons('ui/res/toprace', 96, {'laurel': laurel, 'point': (i.medal, GOLD, RED), 'clock': i.clock, 'dot': lambda s: s.circle(48, 48, 44, RED)})
icons('ui/res/HeroChampionship', 52, {name: (i.on_disc, color) for name, color in (('numglodbk', GOLD), ('numsilverbk', STEEL), ('numcopperbk', '#c98a5a'))})
