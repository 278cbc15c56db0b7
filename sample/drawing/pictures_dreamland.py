"""The dream land: its board and what lies under it, and the two pictures that its pieces make."""
import random

import icons as i
from icons import BLUE, GOLD, PURPLE, RED, STEEL, TEAL, WOOD, shape, shine
from interface import blank
from kit import Picture, dark, light, outline
from pictures import WIDE, add, icons
from pictures_fishing import shell
from pictures_offers import scene

NIGHT, MIST = '#3a3f7a', '#a99ad8'


def cell(color):
    s = blank(96, 96)
    s.rect(0, 0, 96, 96, 0, dark(color, 0.3))  # hides what lies under the corners
    s.rect(2, 2, 92, 92, 14, s.gradient(light(color, 0.35), color), stroke=dark(color, 0.3), stroke_width=4)
    for x, y, r in ((24, 28, 7), (62, 20, 5), (74, 58, 8), (34, 70, 6)):
        s.circle(x, y, r, light(color, 0.45), opacity=0.5)
    return s


def garden():
    """Where the sleeper walks: an island of clouds under a large moon."""
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#2c2f66', '#6a5fa8', '#e0a8c0'))
    stars = random.Random(4)
    for _ in range(90):
        s.circle(stars.uniform(0, 1280), stars.uniform(0, 420), stars.uniform(1, 2.6), '#fff6c4', opacity=0.8)
    s.circle(1010, 170, 170, s.glow('#fff6c4', MIST, opacities=[0.5, 0]))
    s.circle(1010, 170, 84, '#fdf0c8')
    for row, color in enumerate(('#b8a8e0', '#d0c0ee', '#e8dcf8')):
        for n in range(12):
            s.circle(120 * n + 50 * row, 640 + 60 * row + 26 * (n % 3), 100, color)
    return s


def bomb(s):
    s.circle(45, 56, 32, '#3c4260', stroke=outline('#3c4260'), stroke_width=3)
    s.rect(38, 16, 16, 14, 4, STEEL, stroke=outline(STEEL), stroke_width=2.6)
    s.path('M46 16 Q50 4 64 10 T82 12', stroke=WOOD, stroke_width=5, stroke_linecap='round')
    s.circle(84, 14, 10, s.glow('#ffffff', '#ffd35c', RED, opacities=[1, 1, 0]))
    shine(s, 'M24 52 Q26 36 40 32')


def way_out(s):
    """A door that stands in the air."""
    s.circle(48, 50, 46, s.glow('#ffffff', MIST, opacities=[0.7, 0]))
    shape(s, WOOD, 'M22 88 V42 Q48 0 74 42 V88 Z', 3)
    shape(s, '#fff6c4', 'M32 88 V46 Q48 18 64 46 V88 Z', 2)
    s.path('M34 84 Q60 76 46 62 Q40 54 52 46', stroke=PURPLE, stroke_width=5, stroke_linecap='round')


def teapot(s, color=TEAL):
    shape(s, color, 'M24 44 Q48 30 72 44 Q84 72 62 86 H34 Q12 72 24 44 Z', 3)
    s.path('M22 76 Q2 66 8 42', stroke=outline(color), stroke_width=13, stroke_linecap='round')
    s.path('M22 76 Q2 66 8 42', stroke=color, stroke_width=8, stroke_linecap='round')
    s.path('M74 48 Q96 46 90 66 Q86 76 74 76', stroke=outline(color), stroke_width=7)
    shape(s, GOLD, 'M34 38 Q48 22 62 38 Z', 2.6)
    s.circle(48, 24, 6, GOLD, stroke=outline(GOLD), stroke_width=2.4)
    shine(s, 'M30 66 Q30 54 38 48')


def box(s):
    """Twice as wide as it is high is drawn as a square: the board stretches it."""
    i.chest(s, PURPLE)


def spade(s):
    s.line([(72, 16), (40, 56)], outline(WOOD), 13)
    s.line([(72, 16), (40, 56)], WOOD, 8)
    s.line([(60, 10), (84, 28)], dark(WOOD, 0.2), 10)
    shape(s, STEEL, 'M28 46 L52 64 Q44 88 14 88 Q10 60 28 46 Z', 3)


def sleeper(s):
    """Sells what he dreams of, without waking up."""
    for x, y, r in ((22, 78, 16), (44, 82, 18), (68, 80, 17), (82, 74, 12)):
        s.circle(x, y, r, '#e8dcf8', stroke='#b8a8e0', stroke_width=2)
    shape(s, BLUE, 'M20 76 Q18 50 46 48 Q78 48 78 76 Q50 84 20 76 Z', 2.6)
    s.circle(40, 42, 19, '#f2c9a0', stroke=outline('#f2c9a0'), stroke_width=2.6)
    for x in (32, 46):
        s.path('M%d 42 q4 4 8 0' % (x - 4), stroke='#5a3a2a', stroke_width=2.4, stroke_linecap='round')
    s.circle(39, 51, 2.6, '#8a4a3a')
    shape(s, PURPLE, 'M20 36 Q26 10 58 14 Q78 18 76 40 Q66 26 56 30 Q40 24 20 36 Z', 2.6)
    s.circle(76, 42, 6, '#ffffff', stroke='#b8a8e0', stroke_width=2)
    for x, y, size in ((62, 12, 5), (72, 4, 4)):
        s.path('M%d %d h%d l-%d %d h%d' % (x, y, size, size, size, size), stroke='#fff6c4', stroke_width=2.2, stroke_linecap='round')


def goods():
    """What lies on a shelf of the events' shop."""
    s = blank(246, 222)
    s.rect(2, 2, 242, 218, 14, s.gradient('#fff8e8', '#f0dfbc'), stroke='#c39d66', stroke_width=3)
    return s


# ---- the atlas. Each page is cut into nine.


def tower(s):
    s.rect(0, 0, 300, 300, 0, s.gradient('#4a4a9a', '#d890b0', '#ffd9a0'))
    s.circle(220, 90, 34, '#fff0c0')
    s.rect(0, 210, 300, 90, 0, s.gradient('#5f7fc0', '#2f4a80'))
    for n in range(9):
        s.path('M%d %d q14 -7 28 0' % (20 + 97 * n % 260, 226 + 8 * n), stroke='#cfe0ff', stroke_width=2.4)
    shape(s, '#c9a070', 'M20 300 Q60 232 140 240 Q190 246 210 300 Z', 3)
    shape(s, '#e8d4b0', 'M84 246 L96 70 H144 L156 246 Z', 3)
    for n in range(7):
        s.path('M%d %d L%d %d' % (88 + n * 1.4, 226 - 23 * n, 152 - n * 1.4, 214 - 23 * n), stroke='#a8845a', stroke_width=4)
    shape(s, RED, 'M88 72 L120 24 L152 72 Z', 3)
    s.circle(120, 58, 26, s.glow('#ffffff', '#ffe08a', opacities=[0.9, 0]))


def moonlit(s):
    s.rect(0, 0, 300, 300, 0, s.gradient('#20245a', '#5a5aa8', '#8fb0c0'))
    s.circle(90, 80, 70, s.glow('#fff6c4', '#fff6c4', opacities=[0.5, 0]))
    s.circle(90, 80, 38, '#fdf0c8')
    shape(s, '#4f7a6a', 'M0 300 V220 Q80 180 170 214 T300 200 V300 Z', 3)
    s.path('M150 300 Q120 260 170 240 T180 212', stroke='#e0cfa0', stroke_width=14, stroke_linecap='round')
    s.line([(226, 214), (220, 110)], '#4a3a30', 12)
    for x, y, r in ((190, 110, 34), (226, 84, 42), (258, 118, 34)):
        s.circle(x, y, r, '#5f9a80', stroke='#33584c', stroke_width=3)
    for x, y in ((184, 156), (210, 146), (244, 150), (266, 162)):
        s.line([(x, y - 24), (x, y)], '#33584c', 2)
        shape(s, GOLD, 'M%d %d q9 -16 18 0 l3 8 h-24 Z' % (x - 9, y), 2)
    for x, color in ((30, RED), (60, '#ffffff'), (96, PURPLE), (250, RED), (280, '#ffffff')):
        s.line([(x, 270), (x, 246)], '#33584c', 3)
        s.circle(x, 242, 8, color, stroke=dark(color, 0.3), stroke_width=2)


def page(draw, size=300, x=0, y=0, cut=300):
    s = Picture(size, size, (x, y, cut, cut))
    draw(s)
    return s


def piece(draw, number):
    return page(draw, 120, 100 * (number % 3), 100 * (number // 3), 100)


for n, draw in enumerate((tower, moonlit), 1):
    add('ui/res/DreamLand', {'p0%d' % n: lambda draw=draw: page(draw, 120)})
    add('ui/res/DreamLand', {'fragments%d' % (100 * n + k + 1): lambda draw=draw, k=k: piece(draw, k) for k in range(9)})
add('ui/res/DreamLand', {'Square1': lambda: cell('#8f80c8'), 'Square2': lambda: cell('#a596d8')})
icons('ui/res/DreamLand', 96, {'bomb': bomb, 'exit': way_out, 'shell': shell, 'spade': spade})
icons('ui/res/DreamLand', 240, {'sleeper': sleeper})
icons('ui/res/DreamLand', 180, {'bottle': (i.vial, BLUE, True), 'teapot': teapot, 'box': box})
icons('ui/res/WorldBoss', 104, {'wrong': i.cross})
WIDE['ui/res/DreamLand/garden.jpg'] = garden, 1, 1
add('ui/res/WorldTree', {'ItemBg_01': goods})
add('ui/res/ActivityNew', {'p181': lambda: scene(way_out, '#6a5fa8')})
