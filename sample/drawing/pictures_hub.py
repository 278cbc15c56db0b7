"""The event hub: what its events are known by in the calendar, and the things on their pages."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, RED, TEAL, shape
from interface import blank
from kit import dark, light, outline
from pictures import add, icons
from pictures_offers import dot, scene

TIERS = ('#b5673f', '#e88aa0', '#c9a0dc', '#8fc4b0', '#f0c978', '#e8946a', '#d96a7a')


def cake(s):
    for y, width, color in ((62, 76, '#c9793f'), (42, 56, '#f0d9a8'), (24, 34, '#e88aa0')):
        shape(s, color, 'M%d %d H%d V%d H%d Z' % (48 - width / 2, y, 48 + width / 2, y + 22, 48 - width / 2))
        s.rect(48 - width / 2, y, width, 6, 3, '#fff6e6')
    s.rect(46, 8, 4, 16, 2, RED)
    s.circle(48, 7, 4, GOLD)


def can(s, color, closed=True):
    """A glass full of sweets."""
    shape(s, '#cfe8ee', 'M20 26 H76 L82 44 V84 Q48 96 14 84 V44 Z')
    for n, (x, y) in enumerate(((30, 74), (48, 78), (66, 74), (38, 60), (58, 60), (28, 50), (48, 46), (68, 52))):
        s.circle(x, y, 9, (color, light(color, 0.35), GOLD)[n % 3], stroke=outline(color), stroke_width=2)
    if closed:
        s.rect(18, 10, 60, 16, 6, color, stroke=outline(color), stroke_width=2.6)


def lid(color):
    """Of a glass that is drawn 190 wide."""
    s = blank(126, 38)
    s.rect(3, 3, 120, 32, 12, color, stroke=outline(color), stroke_width=5)
    return s


def tier(width, color):
    """A level of the cake, as wide as the ones below it leave room for."""
    s = blank(width, 78)
    s.rect(4, 10, width - 8, 62, 12, s.gradient(light(color, 0.25), color, dark(color, 0.2)), stroke=outline(color), stroke_width=3)
    for x in range(10, width - 26, 26):
        s.ellipse(x + 13, 20, 14, 13, '#fff6e6')
    s.rect(6, 8, width - 12, 12, 6, '#fff6e6')
    for x in range(28, width - 16, 44):
        s.circle(x, 52, 6, RED, stroke=outline(RED), stroke_width=2)
    return s


def unbaked():
    """The cake as it will be, on its plate: it shows before the first level is reached."""
    s = blank(400, 390)
    s.ellipse(200, 374, 198, 14, '#e2cfa4', stroke='#c2a878', stroke_width=3)
    for n in range(len(TIERS)):
        s.rect(24 * n + 4, 310 - 50 * n, 392 - 48 * n, 52, 12, '#ecdcb6', stroke='#d3bd8c', stroke_width=3)
    return s


def rays():
    s = blank(160, 160)
    for turn in range(0, 360, 30):
        with s.group(transform='rotate(%d 80 80)' % turn):
            s.polygon([(80, 80), (68, 4), (92, 4)], GOLD, opacity=0.75)
    s.circle(80, 80, 44, '#fff3c4', opacity=0.8)
    return s


icons(
    'ui/res/ActivityCalendar', 64, {
        'a30': i.people, 'a50': (i.chest, GOLD), 'a70': i.dice, 'a110': i.basket, 'a118': i.lamp, 'a119': i.scroll,
        'a122': (i.gem, TEAL), 'a130': cake, 'a148': i.clock, 'a160': i.gift, 'a170': i.bag, 'a171': i.purse,
        'a173': (can, RED), 'a180': (i.gift, BLUE)
    })
add(
    'ui/res/ActivityCalendar', {
        name + part: lambda color=color: f.button(color)
        for name, color in (('calendaropen', '#74b04c'), ('calendarwill', f.TEAL)) for part in ('', '1')
    })
icons('ui/res/ActivityEx', 190, {'candy1': (can, BLUE, False), 'candy2': (can, RED, False)})
add('ui/res/ActivityEx', {'lid1': lambda: lid(BLUE), 'lid2': lambda: lid(RED)})
icons('ui/res/ActivityEx', 84, {'saving_%d_1' % number: i.coin for number in range(1, 6)})
icons('ui/res/ActivityEx', 84, {'saving_%d_2' % number: (i.purse, True) for number in range(1, 6)})
icons('ui/res/ActivityNew', 24, {'hd_round01': (dot, GREEN), 'hd_round02': (dot, '#9a8468')})
add('ui/res/ActivityNew', {'rays': rays, 'p130': lambda: scene(cake, '#a8607a'), 'p160': lambda: scene(i.gift, '#4f7a8a')})
add('ui/res/CastleCake', {'c%d' % (n + 1): lambda n=n, color=color: tier(400 - 48 * n, color) for n, color in enumerate(TIERS)})
add('ui/res/CastleCake', {'unbaked': unbaked})
