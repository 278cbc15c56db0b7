"""The hatching: eleven dragons from the egg to the king, the board that they slide on, and what helps there."""
import icons as i
from creatures import Creature, picture
from icons import GOLD, GREEN, PURPLE, RED, STEEL, TEAL, shape
from interface import blank
from kit import dark, light, outline
from pictures import WIDE, add, icons
from pictures_minigames import badge
from pictures_offers import scene

ONCE, LOOPING = 9, 8
MET, POURED, DRUNK, SWAPPED, TRAPPED, CLAIMABLE = 707, 719, 697, 713, 714, 721
SHOWN = [(MET + n, ONCE, 'built', 0.7 + 0.16 * n) for n in range(6)]
SHOWN += [(POURED, ONCE, 'built', 0.8), (DRUNK, ONCE, 'heal', 1), (SWAPPED, ONCE, 'heal', 1.2), (TRAPPED, ONCE, 'vanish', 1.4), (CLAIMABLE, LOOPING, 'gleam_orange', 1)]

# Each is told from its neighbours by its colour, by its ground, and by what has grown on it.
DRAGONS = (None, Creature('#9fd06a', '#f2f7c4', ears='round', tail='short', long=0.5),
           Creature('#58b98a', '#e4f7d0', ears='feelers', tail='long', long=0.6),
           Creature('#4fa6c8', '#d8f2f7', ears='', tail='spiked', horns='straight', long=0.7),
           Creature('#5a7fd0', '#e0e6ff', ears='', tail='spiked', horns='straight', wings='feathers', long=0.7),
           Creature('#8f6ad0', '#f0dcff', ears='', tail='spiked', horns='curled', wings='feathers', long=0.8),
           Creature('#d070b0', '#ffe0f0', ears='tuft', tail='long', horns='curled', wings='moth', long=0.9),
           Creature('#d8503c', '#ffd8a0', ears='', tail='spiked', horns='straight', wings='bat', long=1.0),
           Creature('#e88a30', '#fff0b0', ears='', tail='spiked', horns='antlers', wings='bat', marks='ember', long=1.1),
           Creature('#4a4a5a', '#b8c4e0', '#ffe28a', ears='tuft', tail='spiked', horns='curled', wings='bat', marks='moon', long=1.2),
           Creature('#f2c23c', '#fffbe0', '#c2403c', ears='', tail='spiked', horns='antlers', wings='bat', marks='candles', long=1.3))
GROUNDS = ('#d8c8a0', '#b8dc98', '#8fd0b0', '#90cbe0', '#98acec', '#bba0ec', '#eea8d4', '#f0987c', '#f7bd70', '#8a8fb0', '#fff0a0')


def tile(level):
    s = blank(112, 112)
    ground = GROUNDS[level]
    s.rect(3, 3, 106, 106, 18, s.gradient(light(ground, 0.45), ground, dark(ground, 0.15)), stroke=outline(ground), stroke_width=4)
    with s.group(transform='translate(8 8)'):
        if DRAGONS[level]:
            dragon = picture(DRAGONS[level], 96)
            s.parts.append(dragon.svg().replace('id="d', 'id="t').replace('url(#d', 'url(#t'))
        else:
            i.egg(s)
    return s


def board():
    s = blank(496, 496)
    s.rect(2, 2, 492, 492, 24, s.gradient('#7a5a3c', '#5f4430'), stroke='#3c2a1e', stroke_width=4)
    for n in range(16):
        s.rect(10 + 120 * (n % 4), 10 + 120 * (n // 4), 116, 116, 18, '#4a3526', opacity=0.75)
    return s


def cave():
    """A warm nest under the mountain."""
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#3a2f52', '#8a4f5a', '#f0a060'))
    s.circle(640, 760, 520, s.glow('#ffe0a0', '#f0a060', opacities=[0.7, 0]))
    for x, width, height in ((-40, 260, 520), (150, 160, 300), (980, 180, 330), (1090, 270, 560)):
        shape(s, '#4a3a52', 'M%d 0 H%d L%d %d Z' % (x, x + width, x + width // 2, height), 3)
    for x, width, height in ((0, 240, 260), (210, 150, 130), (930, 170, 150), (1060, 240, 290)):
        shape(s, '#5f4458', 'M%d 800 H%d L%d %d Z' % (x, x + width, x + width // 2, 800 - height), 3)
    for x, y in ((330, 720), (400, 748), (860, 742), (930, 716)):
        with s.group(transform='translate(%d %d) scale(0.8)' % (x - 40, y - 40)):
            i.egg(s)
    return s


def trap(s):
    s.circle(48, 56, 34, STEEL, stroke=outline(STEEL), stroke_width=3)
    s.circle(48, 56, 22, '#5a4a3c', stroke=outline(STEEL), stroke_width=2.6)
    for n in range(5):
        x = 20 + 14 * n
        s.polygon([(x - 7, 30), (x + 7, 30), (x, 50)], '#ffffff', stroke=outline(STEEL), stroke_width=2)
        s.polygon([(x - 7, 82), (x + 7, 82), (x, 62)], '#ffffff', stroke=outline(STEEL), stroke_width=2)


def portal(s):
    s.circle(48, 48, 44, s.glow('#ffffff', '#b48ae8', opacities=[0.8, 0]))
    for radius, color in ((36, PURPLE), (26, light(PURPLE, 0.3)), (16, '#fff0ff')):
        s.ellipse(48, 48, radius * 0.78, radius, color, stroke=outline(PURPLE), stroke_width=2.6)
    s.path('M48 36 q12 6 4 16 t-12 8', stroke=PURPLE, stroke_width=4, stroke_linecap='round')


def grass(s):
    for x, top, color in ((24, 34, GREEN), (38, 16, light(GREEN, 0.2)), (54, 12, GREEN), (68, 30, light(GREEN, 0.3)), (78, 44, GREEN)):
        shape(s, color, 'M%d 86 Q%d 56 %d %d Q%d 60 %d 86 Z' % (x - 8, x - 6, x + (x - 50) // 5, top, x + 8, x + 8), 2.4)


def chosen():
    s = blank(112, 112)
    s.rect(5, 5, 102, 102, 18, 'none', stroke='#ffffff', stroke_width=9)
    s.rect(5, 5, 102, 102, 18, 'none', stroke=GOLD, stroke_width=5)
    return s


add('ui/res/Dragons', {'d%d' % (n + 1): lambda n=n: tile(n) for n in range(len(DRAGONS))})
add('ui/res/Dragons', {'board': board, 'chosen': chosen})
icons('ui/res/Dragons', 72, {'trap': trap, 'portal': portal, 'grass': grass, 'liquid': (i.essence, TEAL), 'strength': (i.burst, GOLD)})
icons('ui/res/Dragons', 40, {'grow': i.arrow, 'catch': i.cross})
WIDE['ui/res/Dragons/cave.jpg'] = cave, 1, 1
icons('ui/res/MiniGame', 160, {'icon_bp_vip_177': (badge, RED, i.egg)})
icons('ui/res/MiniGame', 96, {'points_177': i.scale})
add('ui/res/ActivityNew', {'p177': lambda: scene(i.egg, '#b5673f')})
icons('ui/res/ActivityCalendar', 64, {'a177': i.egg})


def spark():
    s = blank(32, 32)
    s.circle(16, 16, 15, s.glow('#ffffff', '#ffe28a', opacities=[1, 0]))
    return s


add('animation2/4322', {'0': spark})
