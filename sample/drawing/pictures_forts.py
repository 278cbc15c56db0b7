"""The war for forts: the valley, its strongholds, flags, and who marches there."""
import math
import random

import icons as i
from catalogue import SCALE, frames, node, xml
from icons import BLUE, GOLD, STEEL
from iso import Scene
from kit import Picture, dark, light
from land import patches, plant, rock, tree, tuft
from pictures import WIDE, add, icons

FLAGS = {'gray': '#b9b2a6', 'green': '#63b457', 'purple': '#a066d0', 'blue': '#4d8fdc', 'red': '#e2574a'}
WIDTH, HEIGHT, TILES = 1600, 1200, (4, 3)


# Each river is a curve of three points a bend; the roads run from fort to fort.
RIVERS = (((-20, 560), (260, 500), (340, 660), (620, 600), (900, 540), (980, 520), (1180, 620), (1380, 720), (1440, 560), (1620, 640)),
          ((780, -20), (740, 200), (900, 300), (820, 470), (740, 640), (760, 720), (800, 800), (840, 880), (880, 1060), (830, 1220)))
COLUMNS, ROWS = [200 + 400 * x for x in range(4)], [HEIGHT - 192 - 250 * y for y in range(4)]


def along(river):
    for a, b, c, d in zip(river[::3], river[1::3], river[2::3], river[3::3]):
        for t in (step / 40 for step in range(40)):
            yield tuple((1 - t)**3 * p + 3 * (1 - t)**2 * t * q + 3 * (1 - t) * t * t * r + t**3 * u for p, q, r, u in zip(a, b, c, d))


def bridge(s, x, y, turn):
    with s.group(transform='translate(%.0f %.0f) rotate(%d)' % (x, y, turn)):
        s.rect(-19, -44, 38, 88, 4, '#b98a55', stroke='#6d4a2c', stroke_width=3)
        for n in range(-33, 44, 11):
            s.path('M-19 %d h38' % n, stroke='#8a6238', stroke_width=2)


def valley():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#86b45f', '#94bf68', '#7fae5a'))
    random.seed(36)
    patches(s, 70, (70, 190), ('#a5cd72', '#739f4e', '#b2d67e'), 0.45)
    for river in RIVERS:
        way = 'M%d %d C' % river[0] + ' '.join('%d %d' % point for point in river[1:])
        for width, color in ((64, '#d9c78c'), (46, '#4f9ab4'), (32, '#76c0d0')):
            s.path(way, stroke=color, stroke_width=width)
    water = [list(along(river)) for river in RIVERS]
    for x in COLUMNS:
        bridge(s, *min(water[0], key=lambda point: abs(point[0] - x)), 0)
    for y in ROWS:
        bridge(s, *min(water[1], key=lambda point: abs(point[1] - y)), 90)
    things = [(random.uniform(0, WIDTH), random.uniform(20, HEIGHT)) for _ in range(620)]
    for x, y in sorted(things, key=lambda p: p[1]):
        kind = random.random()
        height = 84 if kind < 0.4 else 34  # what stands lower hides the road behind it
        on_way = any(abs(x - column) < 46 for column in COLUMNS) or any(-18 < y - row < height for row in ROWS)
        if on_way or min(math.dist((x, y), point) for river in water for point in river) < 46:
            continue
        if kind < 0.4:
            s.stamp(tree, random.choice((0, 1, 3, 4)), x=x, y=y, scale=0.8)
        elif kind < 0.6:
            s.stamp(random.choice((plant, rock)), random.randint(0, 1), x=x, y=y, scale=0.8)
        else:
            tuft(s, x, y, random.choice(('#6d9c48', '#b8da84')), 1.2)
    return s


def from_below(picture, rows):
    """The tiles of this map are counted from below."""
    turned, height = Scene(picture.width, picture.height, (0, 0), 1), picture.height // rows
    turned.definitions = [*picture.definitions, '<g id="whole">%s</g>' % ''.join(picture.parts)]
    turned.parts = [
        '<svg y="%d" width="%d" height="%d" viewBox="0 %d %d %d"><use href="#whole"/></svg>' %
        (row * height, picture.width, height, (rows - 1 - row) * height, picture.width, height) for row in range(rows)
    ]
    return turned


WIDE['ui/res/territory/ground%d_%d.jpg'] = lambda: from_below(valley(), TILES[1]), *TILES


def fort(size, second=False):
    stone = '#d8cdb6' if not second else '#c6b7d6'
    roof = '#b5623c' if not second else '#6a5aa8'
    s = Picture(150, 140)
    s.ellipse(75, 116, 66, 18, '#2b3a22', opacity=0.35)
    wall = {10: 34, 30: 48, 100: 58}[size]
    s.solid('path', stone, 'M%d 66 h%d v48 q-%d 14 -%d 0 Z' % (75 - wall, 2 * wall, wall, 2 * wall))
    for n in range(-3, 4):
        if abs(n) * 15 < wall:
            s.rect(75 + n * 15 - 5, 57, 10, 12, 2, light(stone, 0.15), stroke=dark(stone, 0.4), stroke_width=2)
    for x in {10: (75,), 30: (38, 112), 100: (28, 75, 122)}[size]:
        tall = 16 if x == 75 and size == 100 else 0
        s.solid('path', light(stone, 0.1), 'M%d %d h28 v%d q-14 7 -28 0 Z' % (x - 14, 44 - tall, 70 + tall))
        s.solid('path', roof, 'M%d %d L%d %d L%d %d Z' % (x - 19, 46 - tall, x, 12 - tall * 0.7, x + 19, 46 - tall))
    s.solid('path', '#6d4a2c', 'M63 118 V96 q12 -16 24 0 V118 Z')
    return s


def camp():
    s = Picture(150, 140)
    s.ellipse(75, 112, 68, 20, '#2b3a22', opacity=0.35)
    for x, y, k in ((36, 96, 0.8), (112, 96, 0.8), (75, 108, 1.15)):
        s.solid('path', '#e9dcc0', 'M%.0f %.0f L%.0f %.0f L%.0f %.0f Z' % (x - 36 * k, y, x, y - 62 * k, x + 36 * k, y))
        s.path('M%.0f %.0f L%.0f %.0f L%.0f %.0f Z' % (x - 10 * k, y, x, y - 40 * k, x + 10 * k, y), '#7a5a3c')
    return s


def flag(color):
    s = Picture(48, 56)
    s.path('M12 52 V5', stroke='#6b4a30', stroke_width=5, stroke_linecap='round')
    s.solid('path', color, 'M13 7 q12 -5 28 2 l-6 11 7 12 q-16 -5 -29 0 Z')
    return s


def angle(color):
    s = Picture(28, 20)
    s.path('M3 4 h22 L14 17 Z', color, stroke=dark(color, 0.5), stroke_width=2.5, stroke_linejoin='round')
    return s


def point():
    s = Picture(22, 22)
    s.circle(11, 11, 9, s.glow('#fff3b0', '#ffbe3c'), stroke='#a8642a', stroke_width=2)
    return s


def walker(step):
    lift = 4 * math.sin(math.tau * step / 6)
    s = Picture(72, 72)
    s.ellipse(36, 64, 22, 6, '#2b3a22', opacity=0.35)
    for side in (-1, 1):
        s.path('M36 46 L%.0f %.0f' % (36 + side * (5 + lift), 62), stroke='#5b4230', stroke_width=7, stroke_linecap='round')
    s.solid('path', '#4d7fb8', 'M23 28 h26 l3 22 h-32 Z')
    s.solid('path', '#f0c9a0', 'M25 18 q11 -14 22 0 q0 14 -11 14 t-11 -14 Z')
    s.solid('path', STEEL, 'M22 18 q14 -22 28 0 Z')
    s.path('M54 58 V%.0f' % (12 + lift / 2), stroke='#7a5a3c', stroke_width=4, stroke_linecap='round')
    s.solid('path', '#e2574a', 'M55 12 l14 5 -14 6 Z')
    return s


def tent():
    s = Picture(64, 56)
    s.ellipse(32, 48, 27, 7, '#2b3a22', opacity=0.35)
    s.solid('path', '#4d7fb8', 'M6 48 L32 8 L58 48 Z')
    s.path('M25 48 L32 24 L39 48 Z', '#25405f')
    return s


def banner(color, part):
    s = Picture(420, 150)
    if part == 'flag':
        s.solid('path', color, 'M60 10 h300 v100 l-150 34 -150 -34 Z')
    elif part == 'strip':
        s.solid('path', light(color, 0.3), 'M10 58 h400 l-18 20 18 20 h-400 l18 -20 Z')
    else:
        s.solid('path', GOLD, 'M150 96 l-12 -60 40 26 32 -44 32 44 40 -26 -12 60 Z')
    return s


add('ui/res/territory', {'flag_' + name: lambda c=color: flag(c) for name, color in FLAGS.items()})
add('ui/res/territory', {'Angle0%d' % (n + 1): lambda c=color: angle(c) for n, color in enumerate(list(FLAGS.values())[:4])})
add('ui/res/territory', {'fort%d' % n: lambda n=n: fort(n) for n in (10, 30, 100)} | {'fort%d_2' % n: lambda n=n: fort(n, True) for n in (10, 30, 100)})
add('ui/res/territory', {'camp': camp, 'light': point, 'tent': tent} | {'00%d' % (n + 1): lambda n=n: walker(n) for n in range(6)})
add('ui/res/territory', {'%s_%s' % (name, part): lambda c=color, p=part: banner(c, p)
                         for name, color in (('Red', '#cf4a3c'), ('Blue', '#4a6fb0')) for part in ('flag', 'strip', 'crown')})
icons('ui/res/territory', 64, {'rally': (i.banner, GOLD), 'watch': i.eye, 'lineup': i.people, 'garrison': (i.shield, BLUE)})


def clash(step):
    s = Scene(90, 90, (0, 0), SCALE)
    turn = 8 * math.sin(math.tau * step / 4)
    for side in (-1, 1):
        a = math.radians(45 + side * turn)
        x, y = 34 * math.cos(a) * side, 34 * math.sin(a)
        s.path('M%.1f %.1f L%.1f %.1f' % (45 - x, 45 + y, 45 + x, 45 - y), stroke=dark(STEEL, 0.4), stroke_width=10, stroke_linecap='round')
        s.path('M%.1f %.1f L%.1f %.1f' % (45 - x, 45 + y, 45 + x, 45 - y), stroke=light(STEEL, 0.4), stroke_width=5, stroke_linecap='round')
    s.circle(45, 45, 8 + 2 * step, s.glow('#fff6c8', '#ffb030', opacities=[0.9, 0]))
    return s


def call(step):
    s = Scene(70, 90, (0, 0), SCALE)
    lift = 4 * math.sin(math.tau * step / 4)
    s.path('M35 %.0f l-16 -26 h32 Z' % (84 + lift), GOLD, stroke=dark(GOLD, 0.5), stroke_width=3, stroke_linejoin='round')
    s.rect(28, 22 + lift, 14, 38, 4, GOLD, stroke=dark(GOLD, 0.5), stroke_width=3)
    return s


def ring():
    s = Scene(150, 80, (0, 0), SCALE)
    s.ellipse(75, 40, 66, 32, 'none', stroke='#ffd24a', stroke_width=7, opacity=0.85)
    return s


for number, name, count in ((20415, 'clash', 4), (20416, 'call', 4)):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/%s%%d.png' % name, count, 120))))
node(2139, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/callring.png'))))
add('animation/places', {'clash%d.png.pvr.ccz' % n: lambda n=n: clash(n) for n in range(4)})
add('animation/places', {'call%d.png.pvr.ccz' % n: lambda n=n: call(n) for n in range(4)} | {'callring.png.pvr.ccz': ring})
