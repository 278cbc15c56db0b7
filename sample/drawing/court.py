"""The court of the championship: a paved square between lanterns, where two line-ups of heroes meet."""
import math
import random

from arena import MARKS
from catalogue import FILES, MAPS, battlefield, ground, xml
from iso import Scene
from kit import dark, light
from land import patches, plant, rock, stone, tree, tuft

MAP, WIDTH, HEIGHT, CELLS = 16, 1600, 960, 72
PIECES = 4, 3
CENTER = WIDTH / 2, 500
PLACE = 3  # cells: an odd number, so that a hero stands in the middle
HALF = 620, 300  # of the pavement
VIEW = 210, 200  # the view's upper left corner; long screens show the ground to its right end, so that no place is below them
GRASS, STONE = '#6f9f55', '#c9b79c'


def places(side):
    """Three rows, one behind the other: the attackers' on the left."""
    for number in range(9):
        behind, aside = 6 + 4 * (number // 3), 6 * (number % 3 - 1)
        x, y = (-behind + aside, behind + aside) if side else (behind + aside, -behind + aside)
        yield xml('Base', Type=side, Id=number + 1, x=CELLS // 2 + x - 2, y=CELLS // 2 + y - 2, w=PLACE, NodeId=MARKS[1 - side])


def field(*bases):
    return xml('Map', ground(WIDTH, HEIGHT, PIECES, 'map/court/%d_%d.jpg'), battlefield(HEIGHT, CENTER, CELLS), xml('building'), xml('base', *bases),
               xml('view', x=VIEW[0], y=HEIGHT - VIEW[1], w=WIDTH - VIEW[0], h=720))


FILES['xml/map/%d.xml' % MAP] = field(*places(0), *places(1))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='court', FileName='xml/map/%d.xml' % MAP))


def landscape():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    x, y = CENTER
    w, h = HALF
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#4f7f52', GRASS, '#55864a'))
    random.seed(16)
    patches(s, 70, (80, 210), ('#8fbf62', '#5d8d48', '#9dca6c'))
    corners = lambda k: [(x - w * k, y), (x, y - h * k), (x + w * k, y), (x, y + h * k)]
    for k, color in ((1.24, dark(GRASS, 0.22)), (1.2, dark(STONE, 0.32)), (1.16, light(STONE, 0.2)), (1.12, STONE)):
        s.polygon(corners(k), color, stroke=color, stroke_width=18, stroke_linejoin='round')
    count = 14
    for i in range(count):
        for j in range(count):
            cx, cy = x + (i - j) * w * 1.1 / count, y + (i + j + 1 - count) * h * 1.1 / count
            tone = random.choice((STONE, light(STONE, 0.14), dark(STONE, 0.07), '#cfc0a8', '#c4b092'))
            dx, dy = w * 1.07 / count, h * 1.07 / count
            s.polygon([(cx - dx, cy), (cx, cy - dy), (cx + dx, cy), (cx, cy + dy)], tone, stroke=dark(STONE, 0.2), stroke_width=1.6)
    for rx, color in ((190, '#b6654c'), (168, '#e2c98d'), (120, '#b6654c'), (104, light(STONE, 0.25))):
        s.ellipse(x, y, rx, rx * 0.48, color, opacity=0.75)
    for n in range(8):  # the sign in the middle
        a = math.tau * n / 8
        s.polygon([(x, y), (x + 44 * math.cos(a - 0.3), y + 21 * math.sin(a - 0.3)), (x + 96 * math.cos(a), y + 46 * math.sin(a)),
                   (x + 44 * math.cos(a + 0.3), y + 21 * math.sin(a + 0.3))], '#d9a441' if n % 2 else '#f0cf7a')
    for k in range(4):
        (ax, ay), (bx, by) = corners(1.16)[k], corners(1.16)[(k + 1) % 4]
        for n in range(26):
            t = n / 26
            stone(s, ax + (bx - ax) * t, ay + (by - ay) * t + 5, random.uniform(26, 36), random.uniform(13, 19), random.choice(('#a7a5b0', '#b3aeb4', '#9aa0ac')))
        for t in (0.2, 0.5, 0.8):
            s.as_(Scene, origin=(ax + (bx - ax) * t, ay + (by - ay) * t)).post(0, 0, 46, 1.3)
    things = [(random.uniform(0, WIDTH), random.uniform(20, HEIGHT)) for _ in range(620)]
    for px, py in sorted((p for p in things if abs(p[0] - x) / w + abs(p[1] - y) / h > 1.34), key=lambda p: p[1]):
        kind = random.random()
        if kind < 0.34:
            s.stamp(tree, random.choice((0, 1, 3, 4)), x=px, y=py)
        elif kind < 0.5:
            s.stamp(plant, random.randrange(2), x=px, y=py)
        elif kind < 0.55:
            s.stamp(rock, 1, x=px, y=py)
        else:
            tuft(s, px, py, random.choice(('#578542', '#a3cb6c')), 1.4)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.glow(('#22305a', 0), ('#22305a', 0.7), '#22305a', radius=0.74, opacities=[0, 0, 0.34]))
    return s
