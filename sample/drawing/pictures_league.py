"""The league: a road that winds up a hill past ten towers, and the mist around those that wait."""
import math

import belongings as b
import icons as i
from icons import BLUE, GOLD, RED, STEEL
from iso import Scene
from kit import INK, Picture, dark, light, outline
from pictures import WIDE, add, icons


def tower(won, current):
    """A town's own keep: shut and grey, with lights in its windows, or with the winner's flag."""
    s = Scene(150, 196, (75, 122))
    stone, roof = (('#b9b2a6', '#3f7f86') if won else ('#cfc2a8', '#b5573f') if current else ('#8f93a6', '#5d6480'))
    s.shadow(0.2, 0.2, 1.6, 1.6, 40)
    s.drum(1, 1, 1.1, 0, 10, dark(stone, 0.1), top=light(stone, 0.2))
    s.drum(1, 1, 0.78, 10, 66, stone, taper=0.92)
    s.drum(1, 1, 0.86, 66, 78, light(stone, 0.1), top=stone)
    s.cone(1, 1, 0.74, 76, 40, roof)
    x, y = s.at(1, 1)
    for dx, dy in ((-14, -46), (12, -42)):
        s.ellipse(x + dx, y + dy, 4, 7, '#ffe08a' if won or current else INK, stroke=outline(stone), stroke_width=1.6)
    s.path('M%.0f %.0f v-15 a8 9 0 0 1 16 0 v17 z' % (x - 8, y + 6), '#8a5a33' if won or current else '#4a4f66',
           stroke=outline(stone), stroke_width=2)
    if won:
        s.flag(x, y - 112, GOLD, 30, 24)
    else:
        s.finial(x, y - 114, 1.2, RED if current else STEEL)
    return s


def cloud():
    s = Picture(130, 60)
    for x, y, r in ((32, 36, 20), (58, 28, 24), (88, 34, 22), (66, 42, 22)):
        s.circle(x, y, r, s.glow('#ffffff', '#eef0fa', opacities=[0.92, 0.55]))
    return s


def road():
    """As the towers stand on it: to the right along the meadow, and back to the left along the ridge."""
    return 'M-20 560 C220 600 430 520 640 545 S1010 590 1120 500 S1060 340 900 330 S520 372 360 330 S180 250 330 214'


def hill():
    s = Picture(1280, 700)
    s.rect(0, 0, 1280, 700, 0, s.gradient('#9fd0e6', '#d9ecdc', '#f6e7bd'))
    s.circle(1010, 110, 190, s.glow('#fff6cf', '#ffe9a8', opacities=[0.95, 0]))
    for base, height, color in ((260, 120, '#a9c6c8'), (320, 90, '#8fb79a')):
        peaks = ' '.join('L%d %.0f' % (x, base - height * abs(math.sin(x / 170 + height))) for x in range(0, 1281, 40))
        s.path('M0 700 L0 %d %s L1280 700 Z' % (base, peaks), s.gradient(light(color, 0.3), color))
    s.path('M0 330 C260 250 520 230 760 260 S1180 280 1280 240 V700 H0 Z', s.gradient('#b7cf7e', '#8fb765'))
    s.path('M0 500 C300 430 760 460 1280 420 V700 H0 Z', s.gradient('#a5c66f', '#7da957', '#6a9a50'))
    for width, color in ((46, '#9c8455'), (38, '#e3cd96')):
        s.path(road(), stroke=color, stroke_width=width, stroke_linecap='round')
    s.path(road(), stroke='#f3e3b5', stroke_width=8, stroke_dasharray='4 26', stroke_linecap='round', opacity=0.8)
    for k, (x, y) in enumerate(((60, 470), (1190, 330), (1230, 620), (40, 660), (560, 440), (820, 446), (1180, 200), (90, 290))):
        with s.group(transform='translate(%d %d) scale(%.1f)' % (x, y, 0.8 + 0.2 * (k % 3))):
            s.ellipse(0, 2, 22, 7, INK, opacity=0.2)
            s.path('M0 -64 L24 -14 H10 L26 8 H-26 L-10 -14 H-24 Z', s.gradient('#6fa05a', '#47794a'), stroke=outline('#47794a'),
                   stroke_width=2, stroke_linejoin='round')
    return s


add('ui/res/LeagueNew', {
    'tower_1': lambda: tower(False, False), 'tower_2': lambda: tower(False, True), 'tower_3': lambda: tower(True, False),
    'cloud': cloud
})
WIDE['ui/res/LeagueNew/hill.jpg'] = hill, 1, 1
icons('icon/bag', 88, {'leaguehorn': (b.horn, RED), 'best3pass': (i.medal, GOLD, BLUE)})
