"""The holy fire: the mountain that alliances climb, with its levels, and the road to the cities that they rob."""
import math
import random

import icons as i
import interface as f
from catalogue import FILES, paths, xml
from icons import GOLD, RED, TEAL
from kit import Picture, dark, light
from pictures import WIDE, add, icons

LEVELS, DIFFICULTIES, STEP = 8, 3, 36
FLAMES = (TEAL, GOLD, RED)


def place(level, difficulty):
    return 130 + 225 * level, round(155 + 85 * math.sin(1.3 * level + 2 * difficulty))


for difficulty in range(1, DIFFICULTIES + 1):
    places = [place(n, difficulty) for n in range(LEVELS)]
    FILES['ui/ui_1024_768/FlameDungen_%d.xml' % difficulty] = xml(
        'Map', xml('Levels', *(xml('Level', ID=n + 1, X=x, Y=y) for n, (x, y) in enumerate(places))),
        xml('Paths', *paths(places, 1, STEP, 8)))


def flame(s, x, y, size, color):
    s.circle(x, y, size * 1.5, s.glow(light(color, 0.7), color, opacities=[0.6, 0]))
    s.path('M%f %f c%f %f %f %f 0 %f c%f %f %f %f 0 %f z' % (x, y + size, -1.3 * size, -0.5 * size, -0.5 * size, -1.3 * size,
                                                         -2.3 * size, 0.7 * size, 0.8 * size, 1.6 * size, 1.7 * size, 2.3 * size),
           s.gradient('#fff6c4', light(color, 0.2), color), stroke=dark(color, 0.45), stroke_width=size / 12)


def brazier(color, large=False):
    s = Picture(110, 130)
    s.ellipse(55, 118, 40, 9, '#1d2233', opacity=0.35)
    s.solid('path', '#8a7f76', 'M35 80 h40 l-8 36 h-24 z')
    s.solid('path', '#a89c90', 'M22 66 h66 l-10 18 h-46 z')
    flame(s, 55, 46 if large else 50, 26 if large else 20, color)
    return s


def banner(color):
    s = Picture(294, 400)
    s.rect(26, 10, 242, 10, 5, '#8a5a33', stroke='#4b2f1a', stroke_width=2)
    s.solid('path', dark(color, 0.25), 'M40 18 h214 v330 l-107 -44 l-107 44 z')
    s.path('M52 26 h190 v300 l-95 -38 l-95 38 z', stroke=light(color, 0.45), stroke_width=3)
    flame(s, 147, 190, 52, color)
    return s


def mountain():
    s = Picture(1900, 400)
    s.rect(0, 0, 1900, 400, 0, s.gradient('#3b3f6b', '#7c5d7a', '#d98b5f'))
    random.seed(23)
    for layer, (color, y, height) in enumerate((('#57507a', 210, 90), ('#4a4468', 260, 80), ('#5d5348', 320, 60))):
        corners = [(0, 400)]
        for x in range(0, 1941, 60 - 10 * layer):
            corners.append((x, y - random.uniform(0, height)))
        s.polygon(corners + [(1900, 400)], s.gradient(light(color, 0.15), color))
    for _ in range(90):
        s.circle(random.uniform(0, 1900), random.uniform(0, 200), random.uniform(0.8, 2), '#ffe9b0', opacity=random.uniform(0.3, 0.9))
    return s


def road():
    s = Picture(1280, 720)
    s.rect(0, 0, 1280, 720, 0, s.gradient('#93b35f', '#7fa152', '#6a8d48'))
    for width, color, opacity in ((190, '#b5955f', 1), (160, '#d3b77e', 1), (90, '#e2ca94', 0.6)):
        s.path('M-20 372 H1300', stroke=color, stroke_width=width, opacity=opacity)
    random.seed(44)
    for _ in range(160):
        x, y = random.uniform(0, 1280), random.choice((random.uniform(0, 250), random.uniform(490, 720)))
        s.ellipse(x, y, random.uniform(6, 16), 3, '#5c7f3e', opacity=0.4)
    return s


def tree(kind):
    s = Picture(90, 110)
    s.ellipse(45, 100, 30, 7, '#22331c', opacity=0.35)
    if kind == 4:
        for x, y, r in ((32, 86, 18), (56, 84, 22), (46, 72, 15)):
            s.circle(x, y, r, s.glow('#cfc7b8', '#9a9184', x=0.35, y=0.3, radius=0.8), stroke='#5e574e', stroke_width=2)
        return s
    s.solid('path', '#7d5433', 'M40 66 h10 v34 h-10 z')
    color = ('#5d8f45', '#7a9c3f', '#3f7d55')[kind - 1]
    if kind == 3:
        for y in (30, 46, 62):
            s.solid('path', color, 'M45 %d l24 26 h-48 z' % (y - 20))
        return s
    for x, y, r in ((30, 48, 19), (60, 48, 19), (45, 30, 22)):
        s.circle(x, y, r, s.glow(light(color, 0.4), color, x=0.35, y=0.3, radius=0.8), stroke=dark(color, 0.4), stroke_width=2)
    return s


def dot():
    s = Picture(18, 18)
    s.circle(9, 9, 7, '#ffd98a', stroke='#8a5a33', stroke_width=2)
    return s


def price(color):
    s = Picture(150, 46)
    s.rect(2, 2, 146, 42, 21, s.gradient(light(color, 0.15), dark(color, 0.25)), stroke=dark(color, 0.5), stroke_width=2.5)
    return s


WIDE['ui/res/HolyFire/mountain.jpg'] = mountain, 1, 1
WIDE['ui/res/HolyFire/road.jpg'] = road, 1, 1
add('ui/res/HolyFire', {
    'line': dot, 'fireSecond_0': lambda: price('#c98a2e'), 'fireSecond_1': lambda: price('#6d665f'), 'f_1': lambda: brazier(GOLD), 'f_2': lambda: brazier(RED, True)
} | {'flag_%d' % (n + 1): lambda color=color: banner(color) for n, color in enumerate(FLAMES)}
    | {'tree_%d' % n: lambda n=n: tree(n) for n in range(1, 5)})
add('ui/res/HolyFire', {'buf_%s%d' % (part, n + 1): draw for part in 'ab' for n, draw in enumerate((f.panel, f.dark_panel))})
icons('ui/res/HolyFire', 64, {'fire': i.kindle, 'ally': i.people})
