"""The guardians of the relics: three great beasts, the glade in which they stand, and the light on their gauge."""
import math
import random

from catalogue import FILES, MAPS, SCALE, battlefield, frames, ground, node, xml
from creatures import Creature, creature
from figures import FIGURES
from iso import Scene
from kit import Picture, dark, light
from land import patches, plant, rock, stone, tree, tuft

GUARDIANS = {  # by their heroes
    'antlers': (586, Creature('#5f8f6a', '#e8f0c8', '#ffe28a', ears='side', tail='short', horns='antlers', long=1.5, marks='candles')),
    'embered': (588, Creature('#a8384a', '#ffb84d', '#ffe08a', ears='', tail='spiked', horns='straight', wings='bat', long=1.1)),
    'shelled': (587, Creature('#3f8fa8', '#d8f0f2', '#fff0a8', ears='', tail='spiked', horns='curled', body='shell', long=0.7)),
}
for name, (hero, one) in GUARDIANS.items():
    FIGURES[name] = 10000 + hero, creature(one), 2.8, 62, 150, 124, 190

LIGHT = 42295
ONCE, LOOPING = 9, 8
SHOWN = [(404, LOOPING, 'drift', 3), (469, LOOPING, 'rays', 1.1, 0, 0, -1), (470, LOOPING, LIGHT, 1)]
node(LIGHT, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/gaugelight.png'))))

MAP, WIDTH, HEIGHT, CELLS = 51, 1280, 800, 72
PIECES = 4, 2
CENTER = WIDTH / 2, 430
FILES['xml/map/%d.xml' % MAP] = xml('Map', ground(WIDTH, HEIGHT, PIECES, 'map/glade/%d_%d.jpg'), battlefield(HEIGHT, CENTER, CELLS))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='glade', FileName='xml/map/%d.xml' % MAP))


def gauge_light(radius=80):
    """A spark on the right edge of a gauge, that is turned to where it ends."""
    s = Picture(200 * SCALE, 200 * SCALE)
    x, y = (100 + radius) * SCALE, 100 * SCALE
    s.circle(x, y, 12 * SCALE, s.glow('#ffffff', '#fff0a8', '#ffb84d', opacities=[1, 0.9, 0]))
    return s


def pillar(s, x, y, height, broken):
    s.ellipse(x, y + 4, 34, 13, '#1c2b2a', opacity=0.4)
    s.solid('path', '#8f9a9c', 'M%d %d V%d L%d %d L%d %d V%d Q%d %d %d %d Z' % (
        x - 22, y, y - height, x - 4, y - height + (16 if broken else -8), x + 22, y - height, y, x, y + 14, x - 22, y), width=3)
    for n in range(2):
        s.path('M%d %d v%d' % (x - 8 + 14 * n, y - height + 30, height - 44), stroke='#6a7578', stroke_width=3, opacity=0.7)
    s.circle(x, y - height * 0.55, 9, s.glow('#e8fff4', '#7fe0c4', opacities=[0.95, 0.2]))


def landscape():
    """At dusk, between old pillars on which the relics still shine."""
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    moss = '#4f7f5a'
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#2f4f4a', moss, '#33594a'))
    random.seed(51)
    patches(s, 70, (70, 190), ('#6f9f62', '#3f6f52', '#7fae70', '#365f4c'))
    x, y = CENTER
    for k, color in ((1.1, dark(moss, 0.35)), (1.05, '#7a8a84'), (1, '#97a59c'), (0.72, '#8a9890'), (0.68, '#a8b5a8')):
        s.ellipse(x, y, 400 * k, 190 * k, color)
    s.ellipse(x, y, 330, 150, s.glow('#e8fff0', '#a8d8c0', opacities=[0.75, 0]))
    for n in range(16):
        a = math.tau * n / 16
        s.line([(x + 276 * math.cos(a), y + 131 * math.sin(a)), (x + 396 * math.cos(a), y + 188 * math.sin(a))], '#76857d', 4, opacity=0.8)
    for _ in range(110):
        a, k = random.uniform(0, math.tau), math.sqrt(random.uniform(0, 0.98))
        s.ellipse(x + 390 * k * math.cos(a), y + 184 * k * math.sin(a), random.uniform(3, 13), random.uniform(2, 5), random.choice(('#6f9a6a', '#83ad76')), opacity=0.6)
    places = [(random.uniform(0, WIDTH), random.uniform(20, HEIGHT)) for _ in range(430)]
    things = [(py, px, random.random()) for px, py in places if ((px - x) / 500)**2 + ((py - y) / 262)**2 > 1]
    things += [(y + 205 * math.sin(a), x + 440 * math.cos(a), 2 + n % 2) for n, a in enumerate(math.tau * (n + 0.5) / 9 for n in range(9))]
    for py, px, kind in sorted(things):
        if kind >= 2:
            pillar(s, px, py, 96 - 30 * (kind - 2), kind > 2)
        elif kind < 0.34:
            s.stamp(tree, random.choice((0, 1, 3, 4)), x=px, y=py)
        elif kind < 0.5:
            s.stamp(plant, random.randrange(2), x=px, y=py)
        elif kind < 0.56:
            s.stamp(rock, 1, x=px, y=py)
        elif kind < 0.6:
            stone(s, px, py, random.uniform(26, 40), random.uniform(14, 22), '#8f9a9c')
        else:
            tuft(s, px, py, random.choice(('#4a7a4a', light('#6f9f62', 0.2))), 1.4)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.glow(('#1c2450', 0), ('#1c2450', 0.55), '#1c2450', radius=0.74, opacities=[0, 0.06, 0.6]))
    return s
