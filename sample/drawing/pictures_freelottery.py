"""The free lottery's cards."""
import icons as i
from icons import BLUE, GOLD, PURPLE, star_shape
from interface import blank
from kit import light, outline
from pictures import add, icons
from pictures_offers import place, scene


def sheet(*colors):
    s = blank(220, 310)
    s.rect(3, 3, 214, 304, 20, s.gradient(*colors), stroke=outline(colors[-1]), stroke_width=5)
    s.rect(15, 15, 190, 280, 13, stroke=GOLD, stroke_width=3.4)
    return s


def back():
    s = sheet('#8a70c8', '#4a3f8a')
    s.circle(110, 155, 74, s.glow('#fff6c4', PURPLE, opacities=[0.7, 0]))
    place(s, i.lamp, 110, 155, 1.25)
    for x, y in ((38, 38), (182, 38), (38, 272), (182, 272)):
        star_shape(s, x, y, 12)
    return s


def face():
    s = sheet('#fffaf0', '#f2dfb4')
    s.circle(110, 155, 96, s.glow('#fff0a8', light(GOLD, 0.4), opacities=[0.9, 0]))
    for x, y in ((110, 52), (110, 260)):
        star_shape(s, x, y, 15)
    return s


def cards(s):
    for turn, color in ((-18, BLUE), (0, PURPLE), (18, '#c2573f')):
        with s.group(transform='rotate(%d 48 96)' % turn):
            s.rect(30, 16, 38, 56, 6, color, stroke=outline(color), stroke_width=3)
            star_shape(s, 49, 44, 11)


add('ui/res/FreeLottery', {'back': back, 'face': face})
add('ui/res/ActivityNew', {'p80': lambda: scene(cards, '#4a4a8a')})
icons('ui/res/ActivityCalendar', 64, {'a80': cards})
