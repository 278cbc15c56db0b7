"""Trees, rocks and the ground."""
import math
import random

from iso import Scene
from kit import INK, Picture, dark, light, mix, outline


def leaves(s, x, y, radius, color):
    s.circle(x, y, radius, s.glow(light(color, 0.5), light(color, 0.1), dark(color, 0.28), x=0.32, y=0.25, radius=0.78), stroke=outline(color),
             stroke_width=1.6)
    for dx, dy in ((-0.35, -0.3), (0.1, -0.5), (-0.5, 0.1), (0.2, 0.05)):
        px, py, r = x + dx * radius, y + dy * radius, radius * 0.22
        s.path('M%.1f %.1f q%.1f %.1f %.1f 0' % (px - r, py, r, -r * 1.3, 2 * r), stroke=light(color, 0.55), stroke_width=1.3, stroke_linecap='round',
               opacity=0.8)


def trunk(s, x, y, height, width, color='#8a5f3c'):
    s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f h%.1f q%.1f %.1f %.1f %.1f z' % (x - width, y, width * 0.6, -height * 0.4, width * 0.4, -height, width * 1.2, 0,
           height * 0.6, width * 0.4, height), s.gradient(light(color, 0.3), color, dark(color, 0.3), angle=0), stroke=outline(color), stroke_width=1.6,
           stroke_linejoin='round')


def tree(s, kind):
    x, y = s.at(0, 0)
    s.ellipse(x + 10, y + 1, 27, 10, INK, opacity=0.24, filter=s.blur(1.5))
    if kind < 3:
        color = ('#6fa84a', '#8fb548', '#e0913f')[kind]
        trunk(s, x, y + 2, 34, 6)
        for dx, dy, r in ((-17, -38, 15), (17, -40, 15), (0, -34, 16), (-9, -56, 15), (11, -58, 14), (0, -48, 17)):
            leaves(s, x + dx, y + dy, r, color)
        if kind == 1:
            for dx, dy in ((-16, -36), (4, -54), (16, -44), (-4, -30), (-8, -60)):
                s.solid('circle', '#d8503c', x + dx, y + dy, 3.2, width=1)
    elif kind < 5:
        color = ('#4f8f5a', '#3f7f72')[kind - 3]
        trunk(s, x, y + 2, 14, 4.5)
        for i in range(4):
            w, h, base = 25 - i * 5, 25 - i * 2, y - 9 - i * 15
            d = 'M%.1f %.1f L%.1f %.1f Q%.1f %.1f %.1f %.1f T%.1f %.1f T%.1f %.1f Z' % (x, base - h, x - w, base, x - w * 0.7, base + 6, x - w * 0.33, base + 2,
                 x + w * 0.33, base + 2, x + w, base)
            s.path(d, s.gradient(light(color, 0.45), color, dark(color, 0.3), angle=25), stroke=outline(color), stroke_width=1.6, stroke_linejoin='round')
    else:  # a willow with little lights
        trunk(s, x, y + 2, 40, 6)
        color = '#8fb56a'
        for dx, dy, r in ((-14, -50, 16), (14, -50, 16), (0, -58, 17)):
            leaves(s, x + dx, y + dy, r, color)
        for i in range(9):
            px = x - 26 + i * 6.5
            length = 26 + (i * 7 % 12)
            top = y - 52 + abs(i - 4) * 3
            s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f' % (px, top, -3 if i < 4 else 3, length * 0.5, 0, length), stroke=outline(color), stroke_width=4.4, stroke_linecap='round')
            s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f' % (px, top, -3 if i < 4 else 3, length * 0.5, 0, length), stroke=light(color, 0.2), stroke_width=2.6, stroke_linecap='round')
            if i % 3 == 1:
                s.lantern(px, top + length + 3, 0.62)


def stone(s, x, y, width, height, color='#a7a5b0'):
    w, h = width / 2, height
    outer = [(x - w, y), (x - w * 0.85, y - h * 0.55), (x - w * 0.3, y - h), (x + w * 0.4, y - h * 0.9), (x + w, y - h * 0.35), (x + w * 0.85, y + 2), (x, y + 4)]
    s.polygon(outer, s.gradient(light(color, 0.35), color, dark(color, 0.3), angle=35))
    s.polygon([outer[1], outer[2], outer[3], (x + w * 0.15, y - h * 0.5), (x - w * 0.45, y - h * 0.42)], light(color, 0.5), opacity=0.75)
    s.polygon([(x + w * 0.15, y - h * 0.5), outer[3], outer[4], outer[5], (x + w * 0.3, y + 3)], dark(color, 0.22), opacity=0.6)
    s.polygon(outer, stroke=outline(color), stroke_width=1.7, stroke_linejoin='round')


def rock(s, kind):
    x, y = s.at(0, 0)
    s.ellipse(x + 6, y + 2, 25, 8, INK, opacity=0.24, filter=s.blur(1.5))
    stone(s, x - 3, y, 36, 24)
    if kind:
        stone(s, x + 14, y + 4, 20, 13, '#b3aeb4')
    if kind == 1:
        for dx, dy in ((-12, -4), (-4, -2), (2, -17)):
            s.ellipse(x + dx, y + dy, 5, 2.6, '#8fb35a', opacity=0.9)
    if kind == 2:
        for dx, dy in ((-18, 3), (-13, 5), (20, 6)):
            s.line([(x + dx, y + dy), (x + dx, y + dy - 8)], '#5f8f4a', 1.5), s.circle(x + dx, y + dy - 9, 2.6, '#f4d8ee', stroke=outline('#c98ab0'), stroke_width=0.8)


def plant(s, kind):
    x, y = s.at(0, 0)
    if kind == 0:
        s.bush(0, 0, 1.1)
    elif kind == 1:
        s.bush(0, 0, 1.1)
        for dx, dy in ((-6, -8), (5, -10), (0, -4), (8, -3)):
            s.circle(x + dx, y + dy, 2.4, '#f6d34f', stroke=outline('#c98a3c'), stroke_width=0.8)
    elif kind == 2:  # mushrooms
        for dx, size, color in ((-6, 1.0, '#d8503c'), (6, 0.75, '#d8503c'), (0, 0.55, '#e0913f')):
            s.solid('path', '#f3e6cb', 'M%.1f %.1f q1 %.1f -1 %.1f h%.1f q-2 %.1f -1 %.1f z' % (x + dx - 2.5, y, -6 * size, -11 * size, 7 * size, 6 * size, 11 * size), width=1.2)
            s.solid('path', color, 'M%.1f %.1f q%.1f %.1f %.1f 0 z' % (x + dx - 9 * size, y - 10 * size, 10 * size, -15 * size, 19 * size), width=1.4)
            s.circle(x + dx - 2, y - 14 * size, 1.5 * size, '#fff6df'), s.circle(x + dx + 4, y - 12.5 * size, 1.2 * size, '#fff6df')
    else:  # a stump with an axe of old
        s.ellipse(x + 4, y + 1, 16, 6, INK, opacity=0.24)
        s.solid('path', '#9a6a3f', 'M%.1f %.1f v-12 h22 v12 q-11 8 -22 0 z' % (x - 11, y), width=1.6)
        s.solid('ellipse', '#e0bd86', x, y - 12, 11, 5, width=1.6), s.ellipse(x, y - 12, 6, 2.6, stroke='#b58a56', stroke_width=1.2)


THINGS = {'tree': (tree, 6, (84, 92)), 'rock': (rock, 3, (64, 40)), 'plant': (plant, 4, (44, 36))}


def thing(name, kind, scale):
    draw, _, (width, height) = THINGS[name]
    scene = Scene(width, height, (width / 2, height - 12), scale)
    draw(scene, kind)
    return scene


GRASS = ['#94c25f', '#8fbf5c', '#98c464', '#8cbc5a']


def tuft(s, x, y, color, size=1.0):
    s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f M%.1f %.1f q%.1f %.1f %.1f %.1f M%.1f %.1f q%.1f %.1f %.1f %.1f' % (
        x, y, -1 * size, -3 * size, -4 * size, -5 * size, x, y, 0, -4 * size, 0.5 * size, -7 * size, x, y, 1 * size, -3 * size, 4 * size, -5 * size),
        stroke=color, stroke_width=1.2 * size, stroke_linecap='round')


def ground_tile(s, x, y, width, height, variant):
    """A diamond with its top corner at the middle of the upper edge."""
    random.seed(variant)
    color = GRASS[variant % len(GRASS)]
    diamond = [(x + width / 2, y), (x + width, y + height / 2), (x + width / 2, y + height), (x, y + height / 2)]
    s.polygon(diamond, color, stroke=color, stroke_width=1.2)
    for _ in range(5):
        u, v = random.uniform(0.15, 0.85), random.uniform(0.15, 0.85)
        px, py = x + width / 2 + (u - v) * width / 2, y + (u + v) * height / 2
        tuft(s, px, py, dark(color, 0.16) if random.random() < 0.6 else light(color, 0.3), 0.8)
    if variant == 3:
        for u, v, c in ((0.3, 0.6, '#ffffff'), (0.6, 0.4, '#ffe27a'), (0.65, 0.7, '#f4c4de')):
            s.circle(x + width / 2 + (u - v) * width / 2, y + (u + v) * height / 2, 1.6, c)


# ---- what the map lays on the ground; a cell is 32 x 16 points, and most things stand on two by two of them
CELL, ROW = 64, 32


def diamond(x, y, width=CELL, height=ROW):
    """Right, lower, left and upper corner; the upper one stands at the point."""
    return [(x + width / 2, y + height / 2), (x, y + height), (x - width / 2, y + height / 2), (x, y)]


def ground():
    """Four kinds of grass side by side."""
    s = Picture(4 * (CELL + 2), ROW + 2)
    for variant in range(4):
        ground_tile(s, variant * (CELL + 2) + 1, 1, CELL, ROW, variant)
    return s


def move_base():
    """Under a building that is being moved: green where it may stand, red where it may not."""
    s = Picture(CELL + 2, 2 * ROW + 11)
    for y, color in ((1, '#6fd04a'), (ROW + 10, '#e8503c')):
        s.polygon(diamond(CELL / 2 + 1, y), color, opacity=0.42)
        s.polygon(diamond(CELL / 2 + 1, y + 1.5, CELL - 6, ROW - 3), stroke=light(color, 0.45), stroke_width=1.8, stroke_linejoin='round')
    return s


def area(color):
    """Nine tiles in a column: inside, four edges, four corners."""
    s = Picture(CELL + 4, 9 * (ROW + 10))
    upper_left, upper_right, lower_right, lower_left = range(4)
    edges = [(), (upper_left,), (upper_right,), (lower_right,), (lower_left,), (upper_left, upper_right), (lower_right, lower_left),
             (upper_left, lower_left), (upper_right, lower_right)]
    for i, sides in enumerate(edges):
        right, lower, left, upper = diamond(CELL / 2 + 2, i * (ROW + 10))
        s.polygon([right, lower, left, upper], color, opacity=0.3)
        for side in sides:
            s.line([(left, upper), (upper, right), (right, lower), (lower, left)][side], color, 2.6, opacity=0.95)
    return s


def move_arrow(turn):
    s = Picture(44, 34)
    x, y = ((1, 1), (-1, 1), (1, -1), (-1, -1))[turn]
    with s.group(transform='translate(22 17) scale(%d %d)' % (x, y)):
        d = 'M18 9 L-1 0 L4 -4 L-17 -8.5 L-8 7 L-6 3 L12 13 Z'
        s.path(d, s.gradient('#fff6b8', '#ffc83d'), stroke=outline('#e0902f'), stroke_width=2.4, stroke_linejoin='round')
    return s


def ring_on_ground(color, cells):
    """A circle of so many cells across, lying on the ground."""
    rx = cells * 16 * 2 ** 0.5
    s = Picture(round(2 * rx), round(rx))
    s.ellipse(rx, rx / 2, rx - 3, rx / 2 - 3, s.glow(color, color, opacities=[0.05, 0.22])), s.ellipse(rx, rx / 2, rx - 3, rx / 2 - 3, stroke=color, stroke_width=2.6, opacity=0.9)
    return s


def soft_shadow():
    s = Picture(96, 48)
    s.ellipse(48, 24, 40, 18, s.glow(INK, INK, opacities=[0.5, 0]))
    return s


def plot(cells):
    """Trodden ground for a building on so many double cells."""
    s = Scene(cells * CELL + 4, cells * ROW + 4, (cells * CELL / 2 + 2, 2))
    s.patch(0, 0, cells, cells, '#c8b184', 0.2)
    return s


PLOTS = {'left%d' % n: n for n in range(1, 7)} | {'right%d' % n: n + 1 for n in (1, 2)}


def landscape(width=2560, height=1600, seed=3):
    """The ground of the home map: a clear diamond in the middle, a brook, roads, and woods all around."""
    s = Scene(width, height, (width / 2, height / 2 - 480))
    random.seed(seed)
    s.rect(0, 0, width, height, 0, s.gradient('#86b355', '#7fae54', '#76a552'))
    for _ in range(70):
        x, y, r = random.uniform(0, width), random.uniform(0, height), random.uniform(90, 260)
        s.ellipse(x, y, r, r * 0.5, s.glow(*random.choice((('#9ccb63', '#9ccb63'), ('#6f9f4e', '#6f9f4e'), ('#a5c968', '#a5c968'))), opacities=[0.5, 0]))
    lawn = [s.at(0, 0), s.at(30, 0), s.at(30, 30), s.at(0, 30)]
    road = '#d3b785'
    for d in ('M%d %d C%d 1380 %d 1480 %d 1640' % (width / 2, 1270, width / 2 + 30, width / 2 - 80, width / 2 - 40), 'M330 800 C200 800 120 860 -40 850',
              'M2230 800 C2360 790 2440 730 2600 740'):
        s.path(d, stroke=dark(road, 0.3), stroke_width=58, opacity=0.5), s.path(d, stroke=road, stroke_width=52), s.path(d, stroke=light(road, 0.35), stroke_width=26, opacity=0.5)
    brook = 'M-40 300 C240 330 330 470 250 600 S60 1040 330 1150 S760 1330 800 1660'
    s.path(brook, stroke='#6a8a4a', stroke_width=92), s.path(brook, stroke='#4f97b5', stroke_width=76), s.path(brook, stroke='#72bcd2', stroke_width=58), s.path(brook, stroke='#a3dbe6', stroke_width=18, opacity=0.55)
    s.ellipse(2110, 1290, 210, 104, '#6a8a4a'), s.ellipse(2110, 1290, 200, 96, '#4f97b5'), s.ellipse(2110, 1286, 180, 82, s.gradient('#72bcd2', '#a3dbe6')), s.ellipse(2060, 1270, 60, 12, '#ffffff', opacity=0.35)
    for x, y, length in ((262, 560, 34), (218, 700, 26), (232, 960, 30), (420, 1180, 34), (610, 1290, 30), (760, 1450, 30), (120, 330, 30)):
        s.line([(x - 14, y), (x + length - 14, y + 3)], '#f2ffff', 2.4, opacity=0.7)
    bridge(s, 180, 843)
    s.polygon(lawn, s.gradient('#a3d06a', '#96c661', '#8bbd5b'), stroke='#76a14c', stroke_width=5, stroke_linejoin='round')
    for x in range(0, 30, 2):
        for y in range(0, 30, 2):
            if (x + y) // 2 % 2:
                s.polygon([s.at(x, y), s.at(x + 2, y), s.at(x + 2, y + 2), s.at(x, y + 2)], '#b3db78', opacity=0.17)
    for _ in range(900):
        x, y = random.uniform(0, width), random.uniform(0, height)
        tuft(s, x, y, random.choice(('#6f9f4a', '#a9d070', '#7aa94f')), random.uniform(0.8, 1.3))
    for _ in range(130):
        x, y, color = random.uniform(0, width), random.uniform(0, height), random.choice(('#ffffff', '#ffe27a', '#f4c4de', '#c9d8ff'))
        for dx, dy in ((0, 0), (5, 3), (-4, 4)):
            s.circle(x + dx, y + dy, 2.1, color), s.circle(x + dx, y + dy, 0.8, '#e0a63c')
    woods(s, width, height)
    return s


def bridge(s, x, y):
    shape = [(x, y - 26), (x + 124, y - 36), (x + 124, y + 18), (x, y + 28)]
    s.polygon(shape, s.gradient('#c99a5b', '#a8703c'), stroke=outline('#a8703c'), stroke_width=3, stroke_linejoin='round')
    for i in range(1, 12):
        t = i / 12
        s.line([(x + 124 * t, y - 26 - 10 * t), (x + 124 * t, y + 28 - 10 * t)], dark('#a8703c', 0.3), 1.8)
    for dy in (-26, 28):
        s.line([(x - 4, y + dy - 13), (x + 128, y + dy - 23)], outline('#a8703c'), 8), s.line([(x - 4, y + dy - 13), (x + 128, y + dy - 23)], '#d9b07a', 4)
        for t in (0, 0.5, 1):
            s.line([(x + 124 * t, y + dy - 10 * t), (x + 124 * t, y + dy - 10 * t - 17)], outline('#a8703c'), 7)


def woods(s, width, height):
    """Trees wherever the diamond, the water and the roads leave room."""
    random.seed(11)
    trees = []
    for _ in range(2600):
        x, y = random.uniform(-20, width + 20), random.uniform(0, height + 50)
        away = abs(x - width / 2) / 960 + abs(y - height / 2) / 480
        edge = min(x, width - x) / 300, min(y, height - y) / 220
        on_road = abs(x - width / 2) < 110 and y > height / 2 or abs(y - 820) < 80
        in_water = (x < 900 and abs(x - (250 + max(0, y - 1000) * 0.95)) < 110) or (abs(x - 2110) < 240 and abs(y - 1290) < 130)
        if away < 1.17 or on_road or in_water or random.random() > 1.25 - min(edge):
            continue
        if all((x - a) ** 2 + (2 * (y - b)) ** 2 > 58 ** 2 for a, b in trees):
            trees.append((x, y))
    for x, y in sorted(trees, key=lambda place: place[1]):
        kind = random.choice((0, 0, 3, 3, 4, 4, 2, 1))
        with s.group(transform='translate(%.1f %.1f) scale(%.2f)' % (x, y, random.uniform(0.9, 1.3))):
            tree(s.as_(Scene, origin=(0, 0)), kind)
