"""The duelling ground: a ring of sand in a clearing. With each round two more lanterns are lit."""
import math
import random

from catalogue import FILES, MAPS, SCALE, battlefield, ground, node, xml
from iso import Scene
from kit import dark, light
from land import patches, plant, rock, stone, tree, tuft

WIDTH, HEIGHT = 1280, 800
PIECES = 4, 2
CENTER = WIDTH / 2, 430
CELLS = 72  # as in the home city, so that a hero walks as far
GRASS, SAND = '#7fae52', '#dfc58f'
LANTERN = 42691
BEST_OF_THREE, SEASON = 15, 48


def around(k, count, shift=0):
    """Places on an ellipse, k times as large as the ring."""
    for n in range(count):
        a = math.tau * (n + shift) / count
        yield CENTER[0] + 520 * k * math.cos(a), CENTER[1] + 250 * k * math.sin(a)


def landscape():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#5d8f4c', GRASS, '#5f914a'))
    random.seed(15)
    patches(s, 60, (70, 200), ('#9cc866', '#68984a', '#aacd6e', '#73a34e'))
    x, y = CENTER
    for more, color in ((34, dark(GRASS, 0.2)), (20, dark(SAND, 0.25)), (8, light(SAND, 0.2)), (0, SAND)):
        s.ellipse(x, y, 520 + more, 250 + more * 0.7, color)
    s.ellipse(x, y, 430, 190, s.glow(light(SAND, 0.45), SAND, opacities=[0.8, 0]))
    for rx in (150, 300):
        s.path('M%d %d a%d %d 0 1 0 %d 0 a%d %d 0 1 0 -%d 0' % (x - rx, y, rx, rx * 0.46, 2 * rx, rx, rx * 0.46, 2 * rx),
               stroke=dark(SAND, 0.16), stroke_width=5, stroke_dasharray='26 14', opacity=0.7)
    for _ in range(240):
        a, k = random.uniform(0, math.tau), math.sqrt(random.uniform(0, 0.95))
        s.ellipse(x + 510 * k * math.cos(a), y + 242 * k * math.sin(a), random.uniform(1, 4), 1.5, dark(SAND, 0.18))
    for px, py in sorted(around(1.03, 52), key=lambda place: place[1]):
        stone(s, px, py + 6, random.uniform(34, 46), random.uniform(18, 26), random.choice(('#a7a5b0', '#b3aeb4', '#9aa0ac')))
    outside = [(random.uniform(0, WIDTH), random.uniform(20, HEIGHT)) for _ in range(420)]
    outside = [(px, py) for px, py in outside if ((px - x) / 590)**2 + ((py - y) / 315)**2 > 1]
    for px, py in sorted(outside, key=lambda place: place[1]):
        kind = random.random()
        if kind < 0.3:
            s.stamp(tree, random.randrange(3), x=px, y=py)
        elif kind < 0.45:
            s.stamp(plant, random.randrange(2), x=px, y=py)
        elif kind < 0.5:
            s.stamp(rock, 1, x=px, y=py)
        else:
            tuft(s, px, py, random.choice(('#5f8f42', '#a9d070')), 1.4)
    return s


def lantern():
    s = Scene(64, 110, (32, 100), SCALE)
    s.ellipse(32, 40, 30, 30, s.glow('#ffd978', '#ffb347', opacities=[0.75, 0]))
    s.path('M32 100 V44', stroke='#6b4a30', stroke_width=6, stroke_linecap='round')
    s.lantern(32, 50, 1.6)
    return s


node(LANTERN, 0, xml('Node', xml('Statuses', xml('Status', Id=0, FrameCount=1, Delay=100, FileName='animation/places/ringlantern.png'))))


def file():
    # Two behind the ring from the start, two at its sides with the second round, two before it with the third
    places = [(n // 2, x, y) for n, (x, y) in enumerate([(330, 205), (950, 205), (90, 400), (1190, 400), (330, 660), (950, 660)])]
    lights = [xml('Node', NodeId=LANTERN, LevelId=1, x=x, y=HEIGHT - y, LayerId=1, Status=0, Group=group) for group, x, y in places]
    starts = [xml('Place', Type=camp, Id=0, x=36 + side, y=36 - side) for camp, side in ((0, -8), (1, 8))]
    return xml(
        'Map',
        ground(WIDTH, HEIGHT, PIECES, 'map/ring/%d_%d.jpg'),
        battlefield(HEIGHT, CENTER, CELLS),
        xml('base2', *starts), xml('Nodes', *lights))


FILES['xml/map/ring.xml'] = file()
MAPS.extend(xml('Map', Id=number, Type=1, Name='ring', FileName='xml/map/ring.xml') for number in (BEST_OF_THREE, SEASON))
