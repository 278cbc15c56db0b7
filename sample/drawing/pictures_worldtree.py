"""The world tree: its trunk, which has no end, the meadow under it, and what it is watered with."""
import random

import icons as i
from icons import GOLD, GREEN, RED, WOOD, shadow, shape, shine
from interface import blank
from kit import dark, outline
from pictures import WIDE, add, icons
from pictures_offers import scene


def sky():
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#6fb8dc', '#c8ecf0', '#f4f0c8'))
    dots = random.Random(3)
    for _ in range(14):
        x, y, size = dots.uniform(0, 1280), dots.uniform(40, 560), dots.uniform(30, 70)
        for n in range(4):
            s.ellipse(x + n * size * 0.7, y + (n % 2) * 8, size * 0.7, size * 0.4, '#ffffff', opacity=0.5)
    return s


def trunk():
    """A length of the tree: its upper end goes on where the lower one begins."""
    s = blank(640, 900)
    dots = random.Random(8)
    for n in range(5):
        y, side = 90 + 180 * n, 1 if n % 2 else -1
        s.path('M320 %d Q%d %d %d %d' % (y + 40, 320 + side * 150, y + 30, 320 + side * 290, y - 10), stroke='#5a3a22', stroke_width=27, stroke_linecap='round')
        s.path('M320 %d Q%d %d %d %d' % (y + 40, 320 + side * 150, y + 30, 320 + side * 290, y - 10), stroke='#9a6c42', stroke_width=19, stroke_linecap='round')
        for _ in range(12):
            x, dy, r = 320 + side * dots.uniform(110, 290), dots.uniform(-44, 40), dots.uniform(16, 30)
            s.circle(x, y + dy, r, s.glow('#b8e48a', '#5f9a4a', x=0.4, y=0.3, radius=0.8), stroke='#4a7f3c', stroke_width=2)
    s.path('M230 -10 Q262 225 230 450 T230 910 H410 Q378 675 410 450 T410 -10 Z', s.gradient('#7a5232', '#b0804e', '#8a5c3a', angle=0), stroke='#5a3a22', stroke_width=5)
    for x in (270, 306, 344, 376):
        s.path('M%d -10 Q%d 225 %d 450 T%d 910' % (x, x + 20, x, x), stroke='#6b4526', stroke_width=4, opacity=0.5)
    return s


def meadow():
    s = blank(1280, 260)
    s.path('M0 60 Q320 0 640 34 T1280 50 V260 H0 Z', s.gradient('#9fd470', '#5f9a4a'), stroke='#4a7f3c', stroke_width=4)
    dots = random.Random(5)
    for _ in range(120):
        s.circle(dots.uniform(0, 1280), dots.uniform(70, 250), dots.uniform(2, 5), dots.choice(('#fff6c4', '#f3a6b0', '#ffffff')), opacity=0.8)
    return s


def can(s, color):
    shadow(s, 88, 32)
    s.path('M30 34 Q46 4 66 34', stroke=outline(color), stroke_width=9)
    s.path('M30 34 Q46 4 66 34', stroke=color, stroke_width=4)
    shape(s, color, 'M66 66 L84 34 L94 38 L74 82 Z')
    shape(s, color, 'M22 34 H70 L76 86 H16 Z')
    shine(s, 'M30 44 L27 72')
    for x, y in ((82, 22), (92, 26), (88, 12)):
        s.circle(x, y, 3.4, '#6fc8ee')


def leaf(s, color='#b8d0dc'):
    shape(s, color, 'M14 82 C4 34 40 8 88 8 C90 58 62 92 14 82 Z')
    s.path('M14 82 Q44 48 76 20 M34 64 L34 40 M48 50 L70 52', stroke=dark(color, 0.35), stroke_width=3.4, stroke_linecap='round')


def apple(s, color):
    shadow(s, 90, 26)
    shape(s, color, 'M48 30 C26 12 6 30 12 56 C18 82 34 94 48 86 C62 94 78 82 84 56 C90 30 70 12 48 30 Z')
    s.path('M48 30 Q48 16 56 8', stroke=outline(WOOD), stroke_width=5, stroke_linecap='round')
    shape(s, GREEN, 'M56 16 Q72 2 84 12 Q74 26 56 16 Z', 2)
    shine(s, 'M24 46 Q26 36 34 34')


def cloud():
    s = blank(230, 76)
    for x, r in ((36, 30), (80, 35), (130, 36), (180, 32)):
        s.circle(x, 39, r, '#7fa8bc')
    for x, r in ((36, 27), (80, 32), (130, 33), (180, 29)):
        s.circle(x, 39, r, '#fdfcf4')
    s.rect(36, 20, 150, 46, 16, '#fdfcf4')
    return s


def plate():
    s = blank(114, 28)
    s.rect(0, 0, 114, 28, 12, '#d3e8f2')
    return s


def small_tree(s):
    shape(s, WOOD, 'M40 92 Q46 70 42 50 H56 Q52 70 58 92 Z')
    for x, y, r in ((28, 40, 20), (70, 40, 20), (48, 24, 22), (48, 46, 20)):
        s.circle(x, y, r, s.glow('#b8e48a', '#5f9a4a', x=0.4, y=0.3, radius=0.8), stroke='#4a7f3c', stroke_width=2.4)
    for x, y in ((32, 36), (62, 46), (52, 22)):
        s.circle(x, y, 5, RED, stroke=outline(RED), stroke_width=1.6)


WIDE['ui/res/WorldTree/sky.jpg'] = sky, 1, 1
add('ui/res/WorldTree', {'trunk': trunk, 'meadow': meadow, 'cloud': cloud, 'name': plate})
icons('ui/res/WorldTree', 96, {'apple01': (apple, RED), 'apple02': (apple, GOLD), 'icon_chest01': (i.chest, WOOD), 'icon_chest02': (i.chest, GREEN), 'icon_chest03': (i.chest, GOLD, True)})
icons('ui/res/WorldTree', 64, {'leaf': leaf})
icons('icon/bag', 88, {'wateringcan': (can, '#6fa8c8'), 'goldencan': (can, GOLD)})
add('ui/res/ActivityNew', {'p149': lambda: scene(small_tree, '#6fb0a0')})
icons('ui/res/ActivityCalendar', 64, {'a149': small_tree})
