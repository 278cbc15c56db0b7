"""Frames for heads, pedestals for the best, and small things around a player's name."""
import belongings as b
import icons as i
import interface as f
from folk import LOOKS
from icons import GOLD, GREEN, PAPER, STEEL, WOOD
from kit import Picture, dark, light, outline
from people import portrait
from pictures import add, icons


def paste(s):
    i.shape(s, WOOD, 'M18 16 H78 V88 H18 Z', 3)
    s.rect(26, 24, 44, 56, 3, PAPER, stroke=outline(PAPER), stroke_width=2)
    i.shape(s, STEEL, 'M34 10 H62 V26 H34 Z', 2.6)
    for y in (40, 52, 64):
        s.path('M34 %d H62' % y, stroke=dark(PAPER, 0.45), stroke_width=3.4, stroke_linecap='round')


def thanks(s):
    i.purse(s)
    with s.group(transform='translate(30 34) scale(0.42)'):
        i.heart(s)


def glass(s):
    i.vial(s, '#4f9f7a')


def ticket(s):
    i.shape(s, GOLD, 'M10 30 H86 V42 Q78 48 86 54 V66 H10 V54 Q18 48 10 42 Z', 3)
    i.star_shape(s, 48, 48, 14, '#fff1b8', 2)


def pedestal(color, height):
    s = Picture(220, 130)
    top = 118 - height
    s.rect(14, top + 10, 192, 120 - top - 4, 6, s.gradient(light(color, 0.22), color, dark(color, 0.3)), stroke=outline(color),
           stroke_width=3)
    s.rect(4, top, 212, 24, 8, s.gradient(light(color, 0.5), color), stroke=outline(color), stroke_width=3)
    return s


icons('ui/res/profile', 72, {'lock': b.padlock, 'paste': paste})
icons('ui/res/profile', 120, {'welcome': i.lamp})
add(
    'ui/res/profile', {
        'pedestal%d' % (n + 1): lambda c=color, h=height: pedestal(c, h)
        for n, (color, height) in enumerate((('#e0ab3e', 112), ('#aab4c2', 92), ('#c08050', 76)))
    })
for name in LOOKS:
    add('icon/hero', {name: lambda n=name: portrait(n, 256)})
    add('icon/hero', {name + ending: lambda n=name: portrait(n, 96) for ending in ('_s', '_sa')})
add('icon/Avatar', {'4': lambda: f.ring(GREEN), '5': lambda: f.ring(GOLD)})
icons('icon/bag', 88, {'thanks': thanks, 'tide_glass': glass, 'frame_dawn': ticket})
