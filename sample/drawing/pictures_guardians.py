"""The relics' guardians, and the faces of all great beasts: a glade, what strikes take and bring, and the event's page."""
import guardians as g
import icons as i
from creatures import picture
from folk import FOLK, portrait
from icons import BLUE, GOLD, GREEN, PURPLE, STEEL, TEAL, shape, shadow, shine, star_shape
from interface import blank
from kit import INK, dark, light, outline
from people import Portrait
from pictures import WIDE, add, icons
from pictures_dreamland import goods
from pictures_offers import scene
from protectors import PROTECTORS


def glaive(s):
    """What a strike takes."""
    shadow(s, 88, 24)
    s.line([(18, 84), (66, 30)], outline('#a8703c'), 13)
    s.line([(18, 84), (66, 30)], '#c99a5b', 7)
    shape(s, STEEL, 'M56 24 Q64 2 88 8 Q92 34 72 42 Z')
    shine(s, 'M66 22 Q72 12 82 14')
    star_shape(s, 60, 37, 9, TEAL)


def shard(s):
    """What it brings."""
    shape(s, TEAL, 'M48 4 L76 34 L62 90 H34 L20 34 Z')
    s.path('M48 4 L42 38 L34 90 M20 34 L42 38 L76 34', stroke=dark(TEAL, 0.35), stroke_width=3.4)
    shine(s, 'M32 36 L46 16')


def mask(s):
    """A guardian's face."""
    for side in (-1, 1):
        shape(s, '#f3e0b4', 'M%d 34 Q%d 22 %d 4 Q%d 24 %d 44 Z' % tuple(48 + side * v for v in (18, 34, 36, 46, 32)))
    shape(s, '#3f8f7a', 'M16 40 Q48 14 80 40 Q78 76 48 92 Q18 76 16 40 Z')
    for side in (-1, 1):
        s.ellipse(48 + side * 16, 50, 9, 7, '#ffe28a', stroke=INK, stroke_width=3)
        s.ellipse(48 + side * 15, 50, 2.6, 5, INK)
    shape(s, GOLD, 'M48 24 L56 36 L48 48 L40 36 Z', 3)
    s.path('M34 72 Q48 80 62 72', stroke=INK, stroke_width=4, stroke_linecap='round')


def ring(color, width):
    s = blank(280, 280)
    s.circle(140, 140, 118, stroke=color, stroke_width=width)
    return s


def disc():
    s = blank(280, 280)
    s.circle(140, 140, 136, s.glow('#4a5a78', '#232c46', radius=0.8), stroke=outline(GOLD), stroke_width=5)
    s.circle(140, 140, 118, stroke='#121a30', stroke_width=28)
    return s


def glade():
    """Old pillars under a dusky sky."""
    s = blank(800, 560)
    s.rect(0, 0, 800, 560, 0, s.gradient('#33594a', '#6f9f82', '#4f7f5a'))
    for x, height, broken in ((90, 330, False), (250, 240, True), (560, 260, False), (710, 350, True)):
        g.pillar(s, x, 470, height, broken)
    return s


def keeper(name):
    s = Portrait(240, top=-78, width=140)
    portrait(FOLK[name])(s)
    return s


WIDE['map/glade/%d_%d.jpg'] = g.landscape, *g.PIECES
for name, one in (*((name, one) for name, (_, one) in g.GUARDIANS.items()), *PROTECTORS.values()):
    add('icon/heronew', {name + end: lambda one=one, size=size: picture(one, size, head=True) for end, size in (('', 420), ('_m', 160), ('_s', 96))})
add('animation/places', {'gaugelight.png.pvr.ccz': g.gauge_light})
add('ui/res/ThemeActivity', {'gauge': lambda: ring(light(TEAL, 0.25), 22), 'gauge_back': disc})
add('ui/res/ThemeActivity', {'Clown_01': goods})
add('ui/res/EventShop', {'glade': glade, 'hunter': lambda: keeper('fenn'), 'gardener': lambda: keeper('clover')})
icons('ui/res/ThemeActivity', 96, {'chest%02d' % (n + 1): (i.chest, color, True) for n, color in enumerate((GREEN, BLUE, PURPLE))})
icons('ui/res/ThemeActivity', 64, {'shard': shard})
icons('icon/bag', 88, {'glaive': glaive})
add('ui/res/ActivityNew', {'p149_2': lambda: scene(mask, '#4a7a8a')})
icons('ui/res/ActivityCalendar', 64, {'a149_2': mask})
