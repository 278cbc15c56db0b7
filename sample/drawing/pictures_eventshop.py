"""Who keeps the events' shop, and where."""
import math

import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL
from interface import blank
from kit import light, outline
from people import Portrait
from pictures import add
from pictures_offers import place


def smith():
    s = Portrait(240, top=-78, width=140)
    skin = '#e0a878'
    s.shoulders('#7a4a30', 54, '#d8c8a8')
    s.neck(skin)
    s.head(skin)
    s.shape('#b5542f', 'M-30 12 C-34 62 34 62 30 12 Q16 26 0 20 Q-16 26 -30 12 Z')
    s.eyes('#5a8f6a', '#8a3f22', mood=1)
    s.mouth('smile', skin, 29)
    s.shape('#b5542f', 'M-36 -8 C-44 -62 44 -62 36 -8 Q28 -30 0 -30 Q-28 -30 -36 -8 Z')
    s.shape(STEEL, 'M-34 -30 Q0 -44 34 -30 L34 -20 Q0 -34 -34 -20 Z', 1.8)
    with s.group(transform='translate(26 22) scale(0.5)'):
        i.hammer(s)
    return s


def player():
    """She lends out dice, and wins them back."""
    s = Portrait(240, top=-78, width=140)
    skin, hair = '#d9a07a', '#4a3a5a'
    s.shape(hair, 'M-40 -10 C-54 40 -44 70 -30 78 H30 C44 70 54 40 40 -10 Z')
    s.shoulders('#4f8a7a', 46, GOLD)
    s.neck(skin)
    s.head(skin)
    s.eyes('#6a8f3f', hair)
    s.mouth('grin', skin)
    s.shape('#c2573f', 'M-40 -4 C-48 -66 48 -66 40 -4 Q24 -34 0 -32 Q-24 -34 -40 -4 Z')
    for x, y in ((-22, -34), (0, -42), (22, -34)):
        s.circle(x, y, 4, GOLD)
    with s.group(transform='translate(22 26) scale(0.44)'):
        i.dice(s)
    return s


def board():
    """Stepping stones around a pond."""
    s = blank(800, 560)
    s.rect(0, 0, 800, 560, 0, s.gradient('#9fcf8a', '#5f9a6a'))
    s.ellipse(400, 280, 230, 130, s.glow('#d8f2f6', '#6fb0c8'), stroke='#4f8a7a', stroke_width=6)
    for n in range(22):
        turn = math.tau * n / 22
        s.ellipse(400 + 330 * math.cos(turn), 280 + 215 * math.sin(turn), 40, 27, light((RED, BLUE, GOLD, GREEN, PURPLE)[n % 5], 0.35),
                  stroke=outline('#8a7a5a'), stroke_width=3)
    place(s, i.dice, 400, 280, 1.6)
    return s


add('ui/res/EventShop', {'smith': smith, 'player': player, 'board': board})
