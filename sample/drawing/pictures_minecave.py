"""The mine cave: rock without an end, ore, the miner, and what many digs bring."""
import random

import icons as i
import mining as m
from icons import BLUE, GOLD, PURPLE, RED, STEEL, TEAL, WOOD, shape, shine
from interface import blank
from kit import Picture, dark, light, outline
from pictures import WIDE, add, icons
from pictures_offers import place, scene

PIECE, FLOOR = 700, 800  # how often the rock repeats itself; where the miner stands


def cave():
    s = Picture(560, 960, (0, 0, PIECE, 1200))
    s.rect(0, 0, PIECE, 1200, 0, s.gradient('#2a2438', '#3f3550', '#5a4a5c', '#4a3a44', '#2c2230'))
    dots = random.Random(12)
    again = [shift * PIECE for shift in (-1, 0, 1)]

    def rock(x, y, width, height, color):
        for shift in again:
            left = x + shift
            s.polygon([(left, y + height * 0.5), (left + width * 0.2, y), (left + width * 0.7, y + height * 0.08), (left + width, y + height * 0.6), (left + width * 0.6, y + height)],
                      s.gradient(light(color, 0.16), color, dark(color, 0.25)), stroke=dark(color, 0.35), stroke_width=3, stroke_linejoin='round', opacity=0.8)

    for _ in range(26):
        rock(dots.uniform(0, PIECE), dots.uniform(250, FLOOR - 90), dots.uniform(60, 150), dots.uniform(40, 90), dots.choice(('#54485f', '#4a4058', '#5f5062')))
    for n in range(9):  # what hangs from the roof
        x, length = n * PIECE / 9 + dots.uniform(-14, 14), dots.uniform(50, 130)
        for shift in again:
            s.polygon([(x + shift - 60, -10), (x + shift - 46, 270), (x + shift, 270 + length), (x + shift + 40, 268), (x + shift + 60, -10)], s.gradient('#1d1828', '#332a40'), stroke='#15111e', stroke_width=3)
    for _ in range(9):  # a glimmer in the wall
        x, y, color = dots.uniform(20, PIECE - 20), dots.uniform(430, 700), dots.choice((TEAL, PURPLE, BLUE, GOLD))
        for shift in again:
            s.circle(x + shift, y, 30, s.glow(light(color, 0.5), color, opacities=[0.5, 0]))
            s.polygon([(x + shift - 7, y + 4), (x + shift - 2, y - 13), (x + shift + 7, y - 2), (x + shift + 3, y + 9)], light(color, 0.35), stroke=outline(color), stroke_width=1.6)
    floor = ' '.join('Q%d %d %d %d' % (x + 35, FLOOR - 14 + 16 * (x // 70 % 2), x + 70, FLOOR) for x in range(0, PIECE, 70))
    s.path('M-30 %d H0 %s H730 V1210 H-30 Z' % (FLOOR, floor), s.gradient('#7a6450', '#57463c', '#2c2226'), stroke='#2c2226', stroke_width=4)
    for y, color in ((FLOOR + 58, '#5a5f6e'), (FLOOR + 98, '#6d7484')):  # rails, and what they lie on
        for x in range(20, PIECE, 70):
            s.rect(x, y - 3, 34, 16, 4, '#6b4a2e', stroke='#3a281a', stroke_width=2.4)
        s.rect(-5, y - 9, PIECE + 10, 9, 0, s.gradient(light(color, 0.4), dark(color, 0.3)), stroke='#2a2a34', stroke_width=2)
    for x in (120, 470):  # props with a lamp
        s.rect(x - 13, 286, 26, FLOOR - 280, 4, s.gradient('#a8784a', '#7a5232', '#5a3a22', angle=0), stroke='#3a2418', stroke_width=3.4)
        s.rect(x - 92, 276, 184, 26, 5, s.gradient('#a8784a', '#6b4526'), stroke='#3a2418', stroke_width=3.4)
        s.path('M%d 300 L%d 356 M%d 300 L%d 356' % (x - 66, x - 8, x + 66, x + 8), stroke='#3a2418', stroke_width=15)
        s.path('M%d 300 L%d 356 M%d 300 L%d 356' % (x - 66, x - 8, x + 66, x + 8), stroke='#8a5c3a', stroke_width=9)
        lamp = x + 52
        s.circle(lamp, 400, 190, s.glow('#ffe6a0', '#ffb04a', '#ffb04a', opacities=[0.6, 0.22, 0]))
        s.line([(lamp, 302), (lamp, 376)], '#3a2418', 3)
        s.solid('rect', '#7a4e2d', lamp - 12, 374, 24, 8, 3)
        s.rect(lamp - 10, 382, 20, 28, 6, s.glow('#ffffff', '#ffe08a', '#f2a03a'), stroke='#5a3a22', stroke_width=2.6)
        s.solid('rect', '#7a4e2d', lamp - 12, 408, 24, 7, 3)
    return s


def ore():
    """Heaps of it stand before each other."""
    s = blank(400, 300)
    s.ellipse(200, 282, 150, 16, '#1d120a', opacity=0.4)
    dots = random.Random(5)
    stones = [(108, 220, 62), (288, 226, 58), (160, 164, 66), (242, 170, 62), (200, 226, 74), (202, 108, 46)]
    for x, y, size in stones:
        corners = [(x + size * dx, y + size * dy) for dx, dy in ((-1, 0.35), (-0.72, -0.5), (-0.1, -0.9), (0.62, -0.62), (1, 0.2), (0.66, 0.85), (-0.5, 0.88))]
        s.polygon(corners, s.gradient('#a29aac', '#756d84', '#4d455a', angle=65), stroke='#2f2838', stroke_width=4, stroke_linejoin='round')
        s.polygon([corners[1], corners[2], corners[3], (x, y - size * 0.2)], '#c6bfd0', opacity=0.35)
    for color, count in ((GOLD, 9), (TEAL, 6), (RED, 4)):
        for _ in range(count):
            x, y, _ = dots.choice(stones)
            place(s, i.gem, x + dots.uniform(-30, 30), y + dots.uniform(-26, 30), dots.uniform(0.2, 0.34), color)
    return s


def pickaxe(s):
    i.shadow(s, 90, 28)
    with s.group(transform='rotate(38 48 48)'):
        s.solid('rect', WOOD, 43, 14, 10, 82, 4)
        shape(s, STEEL, 'M2 38 Q20 8 48 8 Q76 8 94 38 Q72 22 48 22 Q24 22 2 38 Z')
        shape(s, '#7a8494', 'M39 6 H57 V28 H39 Z')
        shine(s, 'M20 24 Q32 14 44 13')


def ring(color, filled):
    s = blank(m.RING, m.RING)
    middle = m.RING / 2
    if not filled:
        s.circle(middle, middle, middle - 3, '#2a2230', opacity=0.82)
    s.circle(middle, middle, m.RING * 0.43, stroke=outline(color), stroke_width=13)
    s.circle(middle, middle, m.RING * 0.43, stroke=color, stroke_width=8.5)
    return s


def entrance(s):
    shape(s, '#8a8094', 'M2 88 Q4 36 30 20 Q50 4 70 22 Q94 38 94 88 Z')
    shape(s, '#2a2230', 'M22 88 V54 Q48 22 74 54 V88 Z')
    for d in ('M17 42 H79 V52 H17 Z', 'M18 52 H27 V88 H18 Z', 'M69 52 H78 V88 H69 Z'):
        shape(s, WOOD, d, 2.4)
    place(s, pickaxe, 48, 68, 0.42)


WIDE['ui/res/MineCave/cave.jpg'] = cave, 1, 1
add('animation2/KuangGong', {'%d.png.pvr.ccz' % n: lambda n=n: m.miner(n) for n in range(26)})
add('ui/res/MineCave', {'ore': ore, 'ring': lambda: ring('#5d5268', False), 'ring_full': lambda: ring('#ffc84d', True)})
icons('ui/res/MineCave', 64, {'pick': pickaxe})
icons('icon/bag', 88, {'item0227': (i.gift, BLUE), 'item0228': (i.gift, PURPLE), 'item0229': (i.gift, GOLD, RED)})
add('ui/res/ActivityNew', {'p172': lambda: scene(entrance, '#6a5a80')})
icons('ui/res/ActivityCalendar', 64, {'a172': entrance})
