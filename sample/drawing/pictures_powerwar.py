"""The power war: the valley between two camps, and their castles."""
import random

import icons as i
from icons import GOLD
from kit import Picture, dark, light
from pictures import WIDE, add, icons

DAWN, DUSK = '#d9843a', '#4f74b8'


def bush(s, x, y, size):
    s.ellipse(x, y + size * 0.5, size * 1.1, size * 0.4, '#2f4a2a', opacity=0.3)
    s.circle(x, y, size, s.glow('#b4cf74', '#7fa552', '#5d8442', x=0.35, y=0.3, radius=0.8))


def valley():
    s = Picture(1000, 590)
    s.rect(0, 0, 1000, 590, 0, s.gradient(light('#8fb25a', 0.25), '#86aa55', '#6f9650'))
    for x, color in ((140, DAWN), (860, DUSK)):
        s.ellipse(x, 300, 420, 330, s.glow(color, color, opacities=[0.42, 0]))
    river = 'M520 -20 C430 110 600 190 500 300 S430 480 520 620'
    for width, color in ((84, '#d8c48c'), (62, '#4f93ac'), (46, '#74bccb')):
        s.path(river, stroke=color, stroke_width=width)
    s.path(river, stroke='#c4ebee', stroke_width=4, stroke_dasharray='30 46', opacity=0.7)
    for y in (150, 430):
        s.path('M410 %d Q505 %d 600 %d' % (y, y - 34, y), stroke='#6d4a2c', stroke_width=32)
        s.path('M410 %d Q505 %d 600 %d' % (y, y - 34, y), stroke='#b98a57', stroke_width=24, stroke_dasharray='9 3')
    random.seed(34)
    for _ in range(46):
        x, y = random.uniform(10, 990), random.uniform(12, 580)
        if abs(x - 505) > 110:
            bush(s, x, y, random.uniform(6, 13))
    return s


def cloud():
    s = Picture(180, 90)
    for x, y, r in ((44, 54, 26), (82, 38, 34), (124, 46, 30), (146, 60, 20), (94, 62, 24)):
        s.circle(x, y, r, '#ffffff', opacity=0.5)
    return s


def castle(color):
    s = Picture(128, 120)
    stone = '#e6d9bc'
    s.ellipse(64, 104, 58, 14, '#2b3a22', opacity=0.35)
    s.solid('path', stone, 'M22 56 h84 v46 q-42 14 -84 0 Z')
    for x in (8, 92):
        s.solid('path', stone, 'M%d 44 h28 v58 q-14 7 -28 0 Z' % x)
        s.solid('path', color, 'M%d 46 L%d 14 L%d 46 Z' % (x - 5, x + 14, x + 33))
    s.solid('path', light(stone, 0.2), 'M46 34 h36 v40 h-36 Z')
    s.solid('path', color, 'M39 37 L64 6 L89 37 Z')
    s.solid('path', '#6d4a2c', 'M52 106 V84 q12 -16 24 0 V106 Z')
    for x in (20, 104):
        s.rect(x, 62, 5, 13, 2, dark(stone, 0.6))
    s.rect(61, 46, 6, 14, 3, dark(stone, 0.6))
    return s


def dot(color):
    s = Picture(20, 20)
    s.circle(10, 10, 8, color, stroke=dark(color, 0.4), stroke_width=2)
    return s


WIDE['ui/res/powerwar/valley.jpg'] = valley, 1, 1
add('ui/res/powerwar', {
    'dawn': lambda: castle(DAWN), 'dusk': lambda: castle(DUSK), 'cloud': cloud,
    'dot': lambda: dot('#cdbb9a'), 'dot_s': lambda: dot(GOLD)
})
icons('ui/res/powerwar', 64, {'winner': (i.trophy, GOLD), 'next': (i.arrow, 90), 'before': (i.arrow, -90)})
