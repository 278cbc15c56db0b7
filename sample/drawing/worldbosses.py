"""The bosses of the wilderness, what their screens light up with, and the ground they stand on."""
import math

from catalogue import frames, node, xml
from kit import INK, Picture, light, outline
from recruiting import LOOPING, ONCE

SHOWN = [(number, LOOPING, 'rays', 1.7, 0, 0, -1) for number in (108, 109, 110, 111, 626)]
SHOWN += [(107, LOOPING, 'drift', 2)]
SHOWN += [(number, *what, 0, 0, 5, False, 0, 1, 2.2)  # the trickster's game begins when these are over
          for number, *what in ((100, LOOPING, 'selected', 1.6), *((number, ONCE, 'built', 3) for number in (101, 102, 103)))]
SHOWN += [(606, LOOPING, 'drift', 3), (612, LOOPING, 'rays', 4, 0, 0, -1), (628, LOOPING, 'selected', 0.8)]  # the undead boss is called
SHOWN += [(number, ONCE, 'built', 1.4) for number in (611, 625)]
for come, gather, x, y in (608, 607, -255, 105), (614, 613, 255, 105), (610, 609, -255, -85), (616, 615, 255, -85):  # his parts
    SHOWN += [(come, ONCE, 'heal', 1.4, x, y), (gather, ONCE, 'built', 1.4, x, y)]
SHOWN += [(617, LOOPING, 'gleam_green', 0.5), (623, LOOPING, 22261, 1), (620, LOOPING, 22260, 1)]  # lights in the battle with the Bone King
SHOWN += [(number, ONCE, 'vanish', 1) for number in (618, 619, 621, 622)]

VORTEX = 22259
for number, color in ((22260, 'red'), (22261, 'blue')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/light_%s.png' % color))))
node(VORTEX, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/vortex%d.png', 6, 90))))


def eyes(s, y=104, apart=26, color='#fff6cf', size=11, angry=True):
    for side in (-1, 1):
        x = 110 + side * apart
        s.ellipse(x, y, size, size * 0.8, color, stroke=INK, stroke_width=3)
        s.circle(x + side * -2, y + 1, size * 0.4, INK)
        if angry:
            s.line([(x - side * size * 1.3, y - size * 1.1), (x + side * size * 1.2, y - size * 1.8)][::-1], INK, 6)


def body(s, color, width=78, top=120):
    s.ellipse(110, 208, 92, 12, INK, opacity=0.25)
    s.solid('path', color, 'M%d 206 C%d 150 %d %d 110 %d C%d %d %d 150 %d 206 Z' % (
        110 - width, 110 - width, 74, top, top - 10, 146, top, 110 + width, 110 + width), width=4)


def trickster(s):
    body(s, '#6a4a9a', 62)
    for side in (-1, 1):
        s.solid('path', '#e8843a', 'M%d 74 L%d 26 L%d 92 Z' % (110 + side * 30, 110 + side * 62, 110 + side * 58), width=4)
    s.solid('path', '#f09a4a', 'M52 88 Q110 40 168 88 Q150 128 110 152 Q70 128 52 88 Z', width=4)
    s.path('M76 112 Q110 130 144 112 Q130 140 110 152 Q90 140 76 112 Z', '#fff2d8')
    eyes(s, 96, 26, '#d8f09a', 10)
    s.circle(110, 142, 7, INK)
    s.solid('path', '#3f8f6a', 'M64 62 Q110 34 156 62 L138 18 Q110 -4 84 18 Z', width=4)
    s.circle(140, 14, 9, '#f2c14e', stroke=outline('#f2c14e'), stroke_width=3)


def beggar(s):
    body(s, '#8a7a5a', 88, 110)
    s.solid('ellipse', '#a8b86a', 110, 92, 62, 52, width=4)
    for side in (-1, 1):
        s.solid('ellipse', '#a8b86a', 110 + side * 64, 92, 14, 20, width=4)
    eyes(s, 80, 22, size=12, angry=False)
    s.path('M82 112 Q110 98 138 112', stroke=INK, stroke_width=5, stroke_linecap='round')
    s.solid('path', '#b5763f', 'M62 168 H158 Q152 206 110 206 Q68 206 62 168 Z', width=4)
    for x, y in ((90, 164), (110, 158), (130, 165)):
        s.circle(x, y, 11, '#f2c14e', stroke=outline('#f2c14e'), stroke_width=3)


def besieger(s):
    body(s, '#7a3a3a', 84)
    for side in (-1, 1):
        s.solid('path', '#e6dcc4', 'M%d 70 Q%d 40 %d 8 Q%d 58 %d 88 Z' % (
            110 + side * 40, 110 + side * 76, 110 + side * 70, 110 + side * 92, 110 + side * 54), width=4)
    s.solid('path', '#c2573f', 'M50 92 Q56 44 110 44 Q164 44 170 92 Q168 140 110 150 Q52 140 50 92 Z', width=4)
    eyes(s, 90, 28, '#ffe08a', 13)
    s.path('M70 122 H150 L142 136 L130 124 L120 138 L110 124 L100 138 L90 124 L78 136 Z', '#fff6e2', stroke=INK, stroke_width=3)


def leader(s):
    body(s, '#4a5f86', 90)
    s.solid('path', '#9aa6b8', 'M54 120 V84 Q56 34 110 30 Q164 34 166 84 V120 Q140 146 110 146 Q80 146 54 120 Z', width=4)
    s.path('M66 88 H154 V102 H116 V134 H104 V102 H66 Z', INK)
    for side in (-1, 1):
        s.circle(110 + side * 24, 95, 5, '#ff8a4a')
    s.solid('path', '#d2503c', 'M104 32 Q86 -4 128 4 Q168 12 150 52 Q136 26 116 32 Z', width=4)
    for side in (-1, 1):
        s.solid('ellipse', '#6a7fa6', 110 + side * 74, 166, 26, 20, width=4)


def undead(s):
    body(s, '#3a3350', 76)
    s.solid('path', '#ece6d2', 'M56 84 Q56 34 110 34 Q164 34 164 84 Q164 112 144 118 V138 H76 V118 Q56 112 56 84 Z', width=4)
    for side in (-1, 1):
        s.ellipse(110 + side * 26, 86, 15, 17, INK)
        s.circle(110 + side * 26, 87, 6, '#8ff0d8')
    s.path('M110 100 L102 114 H118 Z', INK)
    for x in (90, 104, 118, 132):
        s.line([(x, 122), (x, 138)], INK, 3)
    s.solid('path', '#f2c14e', 'M62 48 L56 8 L84 28 L110 2 L136 28 L164 8 L158 48 Q110 26 62 48 Z', width=4)


BOSSES = {'trick': trickster, 'donate': beggar, 'one': besieger, 'legion': leader, 'undead': undead}


def boss(name):
    s = Picture(220, 224)
    BOSSES[name](s)
    return s


def wild():
    """The wilderness at dusk. Its clearings are pictures of their own: they stay below the bosses on any display."""
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#4a3f7a', '#a8567a', '#f0a070', '#f6cf94'))
    s.circle(880, 300, 130, s.glow('#fff2c0', '#ffc98a', opacities=[1, 0]))
    for base, height, color in ((360, 150, '#6a5a8a'), (430, 110, '#57507a'), (500, 70, '#4a5a5f')):
        peaks = ' '.join('L%d %.0f' % (x, base - height * abs(math.sin(x / 130 + height) * math.cos(x / 310))) for x in range(0, 1281, 20))
        s.path('M0 800 L0 %d %s L1280 800 Z' % (base, peaks), s.gradient(light(color, 0.2), color))
    s.path('M0 520 C300 470 620 500 900 480 S1200 500 1280 470 V800 H0 Z', s.gradient('#6f8f5a', '#4f6f48', '#3a5540'))
    for k, (x, y) in enumerate(((60, 560), (1220, 560), (440, 560), (840, 560), (120, 784), (1190, 784), (30, 700))):
        with s.group(transform='translate(%d %d) scale(%.1f)' % (x, y, 1.3 + 0.3 * (k % 3))):
            s.path('M0 -64 L24 -14 H10 L26 8 H-26 L-10 -14 H-24 Z', s.gradient('#4f6a58', '#2f4540'), stroke=INK, stroke_width=2)
    return s


def clearing(is_far=False):
    s = Picture(208, 66) if is_far else Picture(272, 104)
    colors, edge = (('#c2b0a0', '#8f8078'), '#5f5550') if is_far else (('#d8c48a', '#b09a62'), '#7a6a44')
    s.ellipse(s.width / 2, s.height / 2, s.width / 2 - 3, s.height / 2 - 3, s.gradient(*colors), stroke=edge, stroke_width=4)
    return s


def road(side):
    """From a boss's place up to that of their leader: from the left (-1), the middle or the right."""
    s = Picture(170, 140)
    way = 'M85 2 V132' if not side else 'M18 118 C80 132 150 100 155 3'
    with s.group(transform='translate(170 0) scale(-1 1)' if side > 0 else 'translate(0 0)'):
        s.path(way, stroke='#8f7a4a', stroke_width=22)
        s.path(way, stroke='#cdb67c', stroke_width=16)
    return s


def card(back):
    s = Picture(130, 180)
    s.rect(3, 3, 124, 174, 14, s.gradient('#8a6ab8', '#5a3f8a') if back else s.gradient('#fff8e6', '#f0dfb4'), stroke=INK, stroke_width=4)
    s.rect(12, 12, 106, 156, 9, stroke='#f2c14e', stroke_width=3)
    if back:
        with s.group(transform='translate(65 90) scale(0.42) translate(-110 -96)'):
            trickster(s)
    return s


def vortex(turn=0.0, width=420, height=300):
    """It turns by a sixth of an arm from frame to frame."""
    s = Picture(width, height)
    x, y = width / 2, height / 2
    s.ellipse(x, y, x, y, s.glow('#8ff0d8', '#3a3360', opacities=[0.9, 0]))
    for arm in range(3):
        points = []
        for step in range(40):
            a, far = 2 * math.pi * (arm + turn) / 3 + step / 9, 1 - step / 40
            points.append((x + x * 0.92 * far * math.cos(a), y + y * 0.92 * far * math.sin(a)))
        for color, thick in ((INK, 0.05), ('#6fd8d0', 0.035), ('#e8fff6', 0.012)):
            s.path('M' + ' L'.join('%.1f %.1f' % point for point in points), stroke=color, stroke_width=thick * width, stroke_linecap='round')
    return s


def ball(color='#a8c8d8'):
    s = Picture(72, 72)
    s.circle(36, 36, 34, s.glow('#ffffff', color, opacities=[0.9, 0.1]))
    s.circle(36, 36, 17, s.glow('#ffffff', color), stroke=INK, stroke_width=2.5)
    return s
