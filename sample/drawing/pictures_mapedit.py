"""What the developers' map editor shows: the ground under a map, its lines, the nations' areas and starting places."""
import random

import icons as i
from kit import Picture, outline
from land import diamond, tuft
from pictures import add
from warworlds import H, W


def ground(seed):
    """Tiles lie over each other's edges, so nothing grows there."""
    s = Picture(512, 384)
    s.rect(0, 0, 512, 384, 0, '#7fa552')
    random.seed(seed)
    for _ in range(24):
        tuft(s, random.uniform(50, 462), random.uniform(50, 334), '#6f9447', 1.4)
    return s


def line():
    s = Picture(12, 12)
    s.rect(0, 0, 12, 12, 0, '#ffffff')
    return s


def area():
    s = Picture(W, H)
    s.polygon(diamond(W / 2, 1, W - 4, H - 2), '#ffffff', opacity=0.24)
    s.polygon(diamond(W / 2, 3, W - 10, H - 6), stroke='#ffffff', stroke_width=3, opacity=0.7, stroke_linejoin='round')
    return s


def arrow():
    s = Picture(56, 64)
    s.path('M20 4 H36 V30 H52 L28 60 L4 30 H20 Z', '#ffd23d', stroke=outline('#ffd23d'), stroke_width=4, stroke_linejoin='round')
    return s


add('map', {'area': area})
add('map/40', {'map0': lambda: ground(3), 'map1': lambda: ground(8)})
add('ui/res', {'arrow_down': arrow, 'star_72_74': lambda: i.icon(i.star_shape, 74, 48, 50, 46, '#ffffff')})
add('ui/res/ConsortiaNew', {'line_w': line})
