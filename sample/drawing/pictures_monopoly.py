"""The board game: the land around its ring, the ring's places, and what they bring."""
import random

import icons as i
from icons import BLUE, GOLD, GREEN, PAPER, PURPLE, RED, TEAL, WOOD, shape
from interface import blank
from kit import dark, light, outline
from pictures import WIDE, add, icons
from pictures_offers import place, scene
from rolling import die


def land():
    """Hills at noon, with a river in the middle."""
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#8fd0e8', '#cfeec8', '#a8d48a'))
    dots = random.Random(11)
    for row, color in enumerate(('#b6dc98', '#9fce84', '#88bf72')):
        y = 190 + 130 * row
        s.path('M-20 800 V%d Q160 %d 340 %d T700 %d T1060 %d T1300 %d V800 Z' % (y, y - 90, y, y + 10, y - 10, y - 30), color)
    s.path('M560 800 Q520 620 640 540 Q760 470 700 330', stroke='#7fc0dc', stroke_width=90, stroke_linecap='round', opacity=0.7)
    for _ in range(120):
        x, y = dots.uniform(0, 1280), dots.uniform(260, 800)
        s.circle(x, y, dots.uniform(2, 5), dots.choice(('#fff6c4', '#f3a6b0', '#ffffff')), opacity=0.8)
    for _ in range(26):
        x, y, size = dots.uniform(0, 1280), dots.uniform(240, 780), dots.uniform(16, 30)
        s.rect(x - 4, y, 8, size, 3, WOOD)
        s.circle(x, y - size / 2, size, s.gradient('#8fca78', '#4f9a5a'), stroke='#3f7a4a', stroke_width=2)
    return s


def stone(color):
    """A place of the ring, seen a little from above."""
    s = blank(138, 120)
    s.rect(3, 9, 132, 108, 20, dark(color, 0.4))
    s.rect(3, 3, 132, 104, 20, s.gradient(light(color, 0.6), color), stroke=outline(color), stroke_width=3)
    s.rect(12, 11, 114, 86, 14, stroke='#ffffff', stroke_width=2.4, opacity=0.6)
    return s


def stall(s):
    """Sells dumplings."""
    shape(s, WOOD, 'M14 50 H82 V88 H14 Z')
    for n in range(5):
        shape(s, RED if n % 2 else '#fff8e8', 'M%d 20 h16 v24 q-8 10 -16 0 Z' % (8 + 16 * n), 2)
    for x in (30, 48, 66):
        s.ellipse(x, 62, 9, 7, '#fff4dc', stroke=outline('#e0c89a'), stroke_width=2)


def companion(s):
    """Somebody who may come along."""
    shape(s, BLUE, 'M14 90 Q16 58 48 58 Q80 58 82 90 Z')
    s.circle(48, 38, 22, '#f2cba2', stroke=outline('#f2cba2'), stroke_width=2.6)
    shape(s, '#5a3a2a', 'M26 36 Q26 8 50 10 Q74 12 70 38 Q58 24 44 28 Q32 28 26 36 Z', 2.4)
    for x in (40, 56):
        s.circle(x, 42, 3, '#3a2a20')
    i.star_shape(s, 74, 76, 14)


def challenge(s):
    """A paper that calls somebody out."""
    shape(s, PAPER, 'M16 14 H80 V82 H16 Z')
    place(s, i.swords, 48, 46, 0.62)
    s.circle(72, 78, 11, RED, stroke=outline(RED), stroke_width=2.4)


def cards(s):
    for turn, color in ((-18, TEAL), (0, PURPLE), (18, RED)):
        with s.group(transform='rotate(%d 48 96)' % turn):
            s.rect(30, 16, 36, 54, 6, s.gradient(light(color, 0.3), color), stroke=outline(color), stroke_width=2.6)
            i.star_shape(s, 48, 43, 11, '#fff6c4', 1.6)


def card(draw=None, *more):
    s = blank(210, 290)
    color = '#fff3d6' if draw else PURPLE
    s.rect(4, 4, 202, 282, 20, s.gradient(light(color, 0.4), color), stroke=outline(GOLD), stroke_width=6)
    s.rect(16, 16, 178, 258, 14, stroke=GOLD, stroke_width=4)
    if draw:
        place(s, draw, 105, 145, 1.6, *more)
    else:
        place(s, i.question, 105, 145, 1.5)
    return s


def dice(s, color='#fffaf0', pips=RED):
    die(s, 36, 56, 5, 1, -12, color, pips)
    die(s, 66, 40, 3, 0.74, 14, color, pips)


def lucky(s):
    dice(s, GOLD, '#8a4a1a')


def points(s):
    i.medal(s, GOLD, BLUE)


def laps(s):
    """Once around."""
    s.path('M74 30 A32 32 0 1 0 80 56', stroke=outline(GREEN), stroke_width=17, stroke_linecap='round')
    s.path('M74 30 A32 32 0 1 0 80 56', stroke=GREEN, stroke_width=10, stroke_linecap='round')
    shape(s, GREEN, 'M58 34 L86 38 L84 8 Z')


def strength(s):
    place(s, i.arrow, 48, 48, 0.86)


def dumplings(s):
    for x, y in ((30, 62), (66, 62), (48, 40)):
        shape(s, '#fff0d0', 'M%d %d q22 -34 44 0 q-22 14 -44 0 Z' % (x - 22, y + 8), 2.4)
        s.path('M%d %d q10 -14 20 0' % (x - 10, y - 2), stroke='#c9a878', stroke_width=2.4)


def host():
    """Keeps the stall on the way."""
    s = blank(240, 360)
    with s.group(transform='translate(0 40) scale(2.5)'):
        companion(s)
    place(s, dumplings, 120, 300, 1.3)
    return s


def mask():
    s = blank(64, 64)
    s.rect(0, 0, 64, 64, 0, '#ffffff')
    return s


WIDE['ui/res/Monopoly/land.jpg'] = land, 1, 1
add('ui/res/Monopoly', {'place1': lambda: stone('#f0d8a0'), 'place2': lambda: stone('#e6c084'), 'question': card, 'host': host})
add('ui/res/Monopoly', {'card1': lambda: card(strength), 'card2': lambda: card(dice), 'card3': lambda: card(lucky), 'card5': lambda: card(dumplings)})
add('ui/res/bg', {'mask05': mask})
icons('ui/res/Monopoly', 72, {'dumpling': dumplings, 'stall': stall, 'companion': companion, 'challenge': challenge, 'cards': cards, 'dice': dice, 'lucky': lucky,
                              'points': points, '1': laps})
icons('ui/res/Monopoly', 120, {'face%d' % n: lambda s, n=n: die(s, 48, 46, n, 1.5) for n in range(1, 7)})
icons('ui/res/Monopoly', 120, {'double': lambda s: s.text(48, 64, '×2', 50, fill='#fff6c4', stroke='#8a4a1a', stroke_width=3)})
add('ui/res/ActivityNew', {'p175': lambda: scene(dice, '#7fb35a')})
