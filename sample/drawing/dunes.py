"""The hollow between dunes where two line-ups of heroes meet: the sand table's battles, and those of other modes."""
import math
import random

from catalogue import FILES, MAPS, battlefield, ground, xml
from effects import BRIEF, EFFECTS, fade
from iso import Scene
from kit import dark, light
from land import plant, rock, stone, tuft

WIDTH, HEIGHT = 1280, 800
PIECES = 4, 2
CENTER = WIDTH / 2, 430
CELLS = 72  # as in the home city, so that a hero walks as far
SAND, ROCK = '#e3c083', '#b98a5e'
DUEL, FIELD, BOSS = 8, 11, 14  # the maps of the game that lie here

FILES['xml/map/dunes.xml'] = xml(
    'Map',
    ground(WIDTH, HEIGHT, PIECES, 'map/dunes/%d_%d.jpg'),
    battlefield(HEIGHT, CENTER, CELLS),
    xml('base2', *(xml('Place', Type=camp, Id=0, x=36 + side, y=36 - side) for camp, side in ((0, -8), (1, 8)))), xml('Nodes'))
MAPS.extend(xml('Map', Id=number, Type=1, Name='dunes', FileName='xml/map/dunes.xml') for number in (DUEL, FIELD, BOSS))


def cactus(s, x, y, size):
    color = '#6f9a58'
    for dx, top, low in ((0, 46, 0), (-13, 34, 16), (13, 38, 20)):
        bend = 'M%.1f %.1f V%.1f' % (x + dx * size, y - low * size, y - top * size)
        if dx:
            bend = 'M%.1f %.1f H%.1f V%.1f' % (x, y - low * size, x + dx * size, y - top * size)
        for tone, width in ((dark(color, 0.45), 12), (color, 9), (light(color, 0.35), 2.4)):
            s.path(bend, stroke=tone, stroke_width=width * size, stroke_linecap='round', stroke_linejoin='round')
    s.circle(x, y - 50 * size, 4 * size, '#e8736a')


def landscape():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#d3a468', SAND, '#cf9f62'))
    random.seed(8)
    for n in range(13):  # dunes, the farthest first
        y = 30 + n * 62
        d = 'M-20 %d' % y
        for x in range(0, WIDTH + 200, 200):
            d += ' q%d %d 200 %d' % (random.randint(60, 140), -random.randint(18, 46), random.randint(-8, 8))
        s.path(d + ' V%d H-20 Z' % (y + 120), s.gradient(light(SAND, 0.3), SAND, dark(SAND, 0.06)), opacity=0.75)
    x, y = CENTER
    for more, color in ((26, dark(SAND, 0.22)), (12, light(SAND, 0.25)), (0, '#edd2a0')):
        s.ellipse(x, y, 540 + more, 255 + more * 0.6, color, opacity=0.9)
    s.ellipse(x, y, 430, 190, s.glow('#fbecc8', '#edd2a0', opacities=[0.9, 0]))
    for k in range(9):  # what the wind has drawn
        w = 90 + 44 * k
        s.path('M%d %d q%d -16 %d 0 t%d 0' % (x - w, y - 150 + 34 * k, w / 2, w, w), stroke=dark('#edd2a0', 0.14), stroke_width=3, opacity=0.6)
    for n in range(40):
        a = math.tau * n / 40
        stone(s, x + 556 * math.cos(a), y + 268 * math.sin(a) + 6, random.uniform(24, 44), random.uniform(12, 24), random.choice((ROCK, '#c79a6c', '#a87c56')))
    outside = [(random.uniform(0, WIDTH), random.uniform(30, HEIGHT)) for _ in range(170)]
    for px, py in sorted((p for p in outside if ((p[0] - x) / 620)**2 + ((p[1] - y) / 330)**2 > 1), key=lambda p: p[1]):
        kind = random.random()
        if kind < 0.28:
            cactus(s, px, py, random.uniform(0.8, 1.3))
        elif kind < 0.5:
            s.stamp(rock, random.randrange(3), x=px, y=py)
        elif kind < 0.6:
            s.stamp(plant, random.randrange(2), x=px, y=py)
        else:
            tuft(s, px, py, random.choice(('#b9a258', '#c9b46a')), 1.3)
    return s


def lightning(s, x, y, time):
    """Out of a clear sky, on whoever must leave."""
    random.seed(int(time * 10))
    s.ellipse(x, y, 44, 18, s.glow('#ffffff', '#8fb8ff', opacities=[fade(time, 0.4), 0]))
    bolt = [(x + (random.uniform(-16, 16) if step else 0), y - 23 * step) for step in range(8)]
    for color, width in (('#6f8fe8', 10), ('#cfe0ff', 5), ('#ffffff', 2)):
        s.line(bolt, color, width * (1.1 - time), opacity=fade(time, 0.5))


EFFECTS['lightning'] = 1239, lightning, 8, 50, 48, 170, 24, (1, )
EFFECTS['last_smoke'] = 20195, *EFFECTS['vanish'][1:]  # is left of him
BRIEF.add('last_smoke')
