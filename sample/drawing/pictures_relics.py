"""Holy relics: what they are, the chips and amber that they cost, and the hall where they are drawn."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, TEAL, shadow, shape, shine, star_shape
from interface import cell, tab
from kit import dark, light, outline
from pictures import WIDE, add, icons
from pictures_fates import night


def thimble_star(s):
    i.thimble(s)
    star_shape(s, 48, 24, 20, GOLD)


def hill_eye(s):
    i.on_disc(s, PURPLE)
    i.eye(s)


icons('icon/holy', 88, {'4': (i.book, TEAL), '5': (i.candle, 44), '6': (i.shield, BLUE), '7': (i.vial, '#8fd8e8', True), '8': hill_eye, '9': thimble_star})


def amber(s, color, pieces):
    shadow(s, 84, 30)
    for x, y, size in ((48, 52, 1), (26, 66, 0.55), (70, 68, 0.6))[:pieces]:
        with s.group(transform='translate(%g %g) scale(%g)' % (x, y, size)):
            shape(s, color, 'M-26 10 L-18 -18 L4 -28 L26 -10 L22 16 L0 28 Z')
            s.path('M-18 -18 L2 0 L26 -10 M2 0 L0 28', stroke=light(color, 0.5), stroke_width=2.4, opacity=0.8)
            shine(s, 'M-16 4 L-12 -12', 4)


def relic_scroll(s):
    i.scroll(s)
    star_shape(s, 48, 50, 15, GOLD, 2)


icons('icon/bag', 88, {'amber1': (amber, '#b8803a', 1), 'amber2': (amber, '#e8a030', 2), 'amber3': (amber, '#ffc84a', 3), 'relicscroll': relic_scroll})


def shards(s, color):
    """Chips of any relic of a quality."""
    shadow(s, 86, 32)
    for points in ('M12 60 L28 18 L42 44 L32 76 Z', 'M46 40 L58 10 L74 34 L62 58 Z', 'M50 82 L56 64 L82 52 L84 76 Z'):
        shape(s, color, points)


icons('ui/res/Holy', 96, {'holy_%d' % n: (shards, color) for n, color in enumerate((GREEN, BLUE, PURPLE, '#f0a030'), 1)})
icons('ui/res/Holy', 28, {'star_dark': (star_shape, 48, 50, 46, '#a59a8a')})


def closed():
    s = cell('#b79d70', True)
    star_shape(s, 48, 50, 26, '#a58a5c')
    return s


add('ui/res/Holy', {'box_empty02': closed, 'btn_flags01': lambda: tab('#a8663f'), 'btn_flags02': lambda: tab('#161a26')})


def card(s, color, sign):
    shadow(s, 90, 30)
    s.rect(18, 8, 60, 80, 8, s.gradient(light(color, 0.3), dark(color, 0.25)), stroke=outline(color), stroke_width=3)
    s.rect(25, 15, 46, 66, 5, stroke=GOLD, stroke_width=2.4)
    with s.group(transform='translate(27 27) scale(0.44)'):
        sign(s)


icons('ui/res/Holy', 96, {'w': (card, BLUE, i.lamp), 'sd': (card, PURPLE, thimble_star)})


def hall():
    """Relics on a shelf of stone under the night."""
    s, bottom = night(3, 1280, 800, 640)
    s.path('M160 %g H1120 L1180 %g H100 Z' % (bottom * 0.62, bottom * 0.7), s.gradient('#8a8078', '#5a5248'), stroke='#3a342e', stroke_width=4)
    s.rect(100, bottom * 0.7, 1080, bottom * 0.3, 0, s.gradient('#5a5248', '#2e2a26'))
    relics = (i.lamp, i.trophy, i.hourglass, hill_eye, thimble_star)
    for n, draw in enumerate(relics):
        x, y = 250 + n * 160, bottom * 0.42 - (2 - abs(n - 2)) * 14
        s.circle(x + 70, y + 70, 110, s.glow('#fff6d8', '#ffd77a', opacities=[0.6, 0]))
        with s.group(transform='translate(%g %g) scale(1.5)' % (x, y)):
            draw(s)
    return s


WIDE['ui/res/Holy/lottery.jpg'] = hall, 1, 1
