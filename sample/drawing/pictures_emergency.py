"""The night alarm: three grades of bosses, the bookmarks that they are listed on, and the box that they leave."""
import icons as i
from icons import BLUE, GOLD, PURPLE, RED, on_disc, shape
from interface import blank
from kit import INK, dark, light, outline
from people import Portrait
from pictures import WIDE, add, icons
from pictures_chat import bubble

ONCE, LOOPING = 9, 8
SHOWN = [(629, LOOPING, 'rays', 2.4, 0, 0, -1), (630, LOOPING, 'selected', 1)]
GRADES = ('#4f9a5a', BLUE, RED)


def alarm(s, color):
    on_disc(s, color)
    s.text(48, 68, '!', 56, fill='#ffffff', stroke=outline(color), stroke_width=3, paint_order='stroke')


def skulls(s, grade):
    """So many horns, so strong is he."""
    color = GRADES[grade - 1]
    for n in range(grade):
        x = 48 + 26 * (n - (grade - 1) / 2)
        shape(s, color, 'M%d 78 Q%d 50 %d 18 Q%d 44 %d 78 Z' % (x - 12, x - 12, x + 6, x + 16, x + 12), 3)


def thief(size):
    """Hooded and masked, so that it may be any of the bosses."""
    s, skin, hood, scarf = Portrait(size, top=-78, width=140), '#d9b08c', '#4a4468', RED
    s.shoulders(dark(hood, 0.2), 52)
    s.shape(hood, 'M0 -70 C-40 -62 -58 -24 -54 14 C-52 42 -34 60 0 64 C34 60 52 42 54 14 C58 -24 40 -62 0 -70 Z', 2.6)
    s.shine(hood, 'M-38 -26 Q-28 -50 -8 -58')
    s.path('M0 -42 C-30 -38 -42 -14 -38 12 C-36 36 -20 48 0 50 C20 48 36 36 38 12 C42 -14 30 -38 0 -42 Z', INK)
    s.path('M-34 -4 Q0 -24 34 -4 L34 20 Q0 28 -34 20 Z', skin)
    s.eyes('#e0a63c', '#3a3038', mood=6)
    s.shape(scarf, 'M-40 16 Q0 28 40 16 C40 40 24 58 0 66 C-24 58 -40 40 -40 16 Z', 2.4)
    s.strands(scarf, 'M-28 30 Q0 42 28 30', 'M-18 44 Q0 54 18 44')
    return s


def bookmark(color):
    s = blank(146, 128)
    s.path('M4 4 H132 L142 64 L132 124 H4 Z', s.gradient(light(color, 0.4), color), stroke=outline(color), stroke_width=4, stroke_linejoin='round')
    return s


def card(color):
    s = blank(300, 500)
    s.rect(4, 4, 292, 492, 22, s.gradient(light(color, 0.25), dark(color, 0.2), dark(color, 0.6)), stroke=outline(color), stroke_width=5)
    s.circle(150, 190, 140, s.glow('#fff3c4', color, opacities=[0.6, 0]))
    s.rect(16, 296, 268, 188, 16, '#1d1626', opacity=0.35)
    return s


def night():
    """The gate, and torches that come closer."""
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#161a3a', '#3a2f5a', '#8a4a4a'))
    s.circle(1040, 150, 60, '#fbeecb')
    for n in range(70):
        s.circle((n * 151) % 1280, (n * 67) % 420, 1.2 + n % 3 * 0.7, '#fff3cf', opacity=0.7)
    s.path('M0 560 Q320 470 640 540 T1280 500 V800 H0 Z', fill='#2a2340')
    for x in (60, 1060):
        s.rect(x, 330, 160, 470, 6, '#4a4058', stroke='#241c30', stroke_width=5)
        for n in range(4):
            s.rect(x - 6 + 44 * n, 300, 30, 36, 3, '#4a4058', stroke='#241c30', stroke_width=4)
    for n in range(9):
        x, y = 300 + 84 * n, 560 + 26 * (n % 3)
        s.circle(x, y, 46, s.glow('#ffd98a', '#ff9a3c', opacities=[0.7, 0]))
        s.ellipse(x, y, 5, 10, '#ffe9a8')
    return s


for grade, color in enumerate(GRADES, 1):
    icons('ui/res/Emergency', 96, {'h_%db' % grade: (on_disc, color), 'h_%d' % grade: (alarm, color), 'b_%d' % grade: (skulls, grade)})
    add('ui/res/Emergency', {'b_0%d' % grade: lambda c=color: card(c), 'c_%d' % grade: lambda c=color: bubble(c, dark(c, 0.4), True),
                             'c_%d_1' % grade: lambda c=color: bubble(c, dark(c, 0.4))})
add('ui/res/Emergency', {'bookmark01': lambda: bookmark('#6a5f86'), 'bookmark02': lambda: bookmark(GOLD),
                         'bookmark01_1': lambda: blank(146, 10), 'bookmark02_1': lambda: blank(146, 10)})
add('icon/heronew', {'503_s': lambda: thief(96)})
icons('ui/res/Emergency', 48, {'own': (i.medal, GOLD, PURPLE)})
icons('ui/res/Emergency', 280, {'box': (i.chest, GOLD, True)})
WIDE['ui/res/Emergency/night.jpg'] = night, 1, 1
