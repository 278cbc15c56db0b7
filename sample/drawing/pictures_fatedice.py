"""The well of fates: its dice, what they are worth, and the night in which prayers are answered."""
import math
import random

import icons as i
from dicing import ASHEN, COLORS, die, face
from effects import star
from icons import GOLD, PURPLE, shadow, shape
from kit import Picture, dark, light, outline
from pictures import add, icons

LEVELS = range(1, 21)


def color(level):
    return COLORS[(level - 1) // 5]


icons('icon/pand', 88, {str(level): (die, color(level), False, level) for level in LEVELS})
icons('icon/pand', 88, {'0%d' % level: (die, color(level), True, level) for level in LEVELS})


def ash(s):
    shadow(s, 84, 36)
    shape(s, ASHEN, 'M8 80 Q20 46 34 52 Q44 26 56 46 Q72 40 88 80 Q48 90 8 80 Z')
    for x, y, size in ((34, 64, 8), (56, 58, 10), (70, 72, 6)):
        s.circle(x, y, size * 1.6, s.glow('#ffb84d', '#ff7a2f', opacities=[0.9, 0]))
    s.path('M44 36 Q36 26 46 17 Q53 10 48 4', stroke='#cfc9d8', stroke_width=4, opacity=0.7)


def chips(s):
    shadow(s, 86, 34)
    for n, tone in enumerate((PURPLE, GOLD, PURPLE)):
        y = 66 - 15 * n
        s.path('M12 %d v12 a36 14 0 0 0 72 0 v-12 z' % y, dark(tone, 0.3), stroke=outline(tone), stroke_width=2.6)
        s.ellipse(48, y, 36, 14, s.gradient(light(tone, 0.4), tone), stroke=outline(tone), stroke_width=2.6)
    i.star_shape(s, 48, 36, 11, GOLD, 1.6)


icons('ui/res/Pand', 64, {'ash': ash, 'chips': chips})


def suit(s, tone, count):
    shadow(s, 88, 38)
    places = ((-20, 18), (20, 18), (0, -18)) if count == 3 else ((-26, -20), (26, -20), (0, 0), (-26, 22), (26, 22))
    for x, y in places:
        with s.group(transform='translate(%d %d) scale(%g)' % (48 + x, 47 + y, 0.5 if count == 3 else 0.4)):
            face(s, tone)


icons('ui/res/Pand', 88, {'suit%d_%d' % (number, count): (suit, COLORS[number - 1], count) for number in (1, 2, 3) for count in (3, 5)})


def place():
    s = Picture(108, 108)
    s.circle(54, 54, 50, s.glow('#3a2f5a', '#241c3c', '#1a142c'), stroke=s.gradient(light(GOLD, 0.3), dark(GOLD, 0.35), angle=60), stroke_width=5)
    s.circle(54, 54, 43, stroke='#8a6ac0', stroke_width=2, opacity=0.8)
    return s


def depth():
    """The view into the well; lines join its five places."""
    s = Picture(600, 440)
    s.rect(0, 0, 600, 440, 18, s.gradient('#2c2347', '#1c1632'))
    for radius, tone, width in ((200, '#6f6488', 26), (186, '#3b3055', 8)):
        s.ellipse(300, 226, radius * 1.3, radius, stroke=tone, stroke_width=width)
    s.ellipse(300, 226, 240, 184, s.glow('#b98af0', '#5b3f9f', '#2a2050', opacities=[0.85, 0.6, 0.2]))
    points = [(300, 92), (452, 198), (394, 364), (206, 364), (148, 198)]
    for first in range(5):
        s.line([points[first], points[(first + 1) % 5]], '#e6c8ff', 2.4, opacity=0.45)
    random.seed(12)
    for _ in range(40):
        a, far = random.uniform(0, math.tau), random.uniform(0, 1)**0.5
        star(s, 300 + 250 * far * math.cos(a), 226 + 190 * far * math.sin(a), random.uniform(2, 5), '#f0dcff', 0.7)
    return s


def night():
    s = Picture(760, 380)
    s.ellipse(380, 190, 378, 188, s.glow('#7a55c8', '#3a2a70', '#1c1438', opacities=[0.9, 0.75, 0]))
    random.seed(3)
    for _ in range(46):
        s.circle(random.uniform(80, 680), random.uniform(40, 340), random.uniform(0.8, 2.6), '#f4e8ff', opacity=random.uniform(0.3, 0.9))
    return s


add('ui/res/Pand', {'frame01': place, 'well': depth, 'night': night})
