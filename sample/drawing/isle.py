"""The land of the alliance's city: an island in a lake, with a causeway on which friends and enemies come."""
import math
import random

import domain
from catalogue import SCALE
from home import CELLS, CENTER, HEIGHT, WATER, WIDTH, away, flower_bed, lawn, mountains, reeds, smooth
from iso import Scene
from kit import dark, light
from land import plant, rock, tree, tuft

SANDS, GRASS = '#e3d09d', '#8ab65c'
GATE, GATE_CELLS, GATE_HEIGHT = (2140, 1392), 12, 280
GATE_RISE = GATE_HEIGHT / 2 - 72  # from the middle of its picture to that of the ground
CAUSEWAY = [(1930, 1236), GATE, (2360, 1540), (2520, 1640), (2850, 1760)]
ISLETS = [(210, 470, 150), (2560, 470, 170), (150, 1420, 170), (880, 1660, 120), (2690, 1130, 110), (560, 1560, 70), (1830, 1690, 90)]
WAVES = [(330, 700), (120, 960), (420, 1330), (700, 1500), (1180, 1690), (1560, 1700), (2420, 640), (2700, 800), (2420, 1290), (2620, 1440), (2060, 1640)]


def shore(reach, seed):
    """Around the city's ground, so far out."""
    random.seed(seed)
    points = []
    for n in range(64):
        a = math.tau * n / 64
        x, y = math.cos(a), math.sin(a)
        k = reach / (abs(x) + abs(y)) * (1 + 0.1 * abs(math.sin(2 * a))) + random.uniform(-0.008, 0.008)
        points.append((CENTER[0] + x * k * CELLS * 16, CENTER[1] + y * k * CELLS * 8))
    return smooth(points + points[:1]) + ' Z'


def lake(s):
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#8fd0de', WATER, '#3c86ab'))
    random.seed(5)
    for _ in range(90):
        x, y, r = random.uniform(0, WIDTH), random.uniform(250, HEIGHT), random.uniform(90, 260)
        color = random.choice(('#6cbcd0', '#3f8fb2', '#7cc6d6'))
        s.ellipse(x, y, r, r * 0.3, s.glow(color, color, opacities=[0.5, 0]))
    for _ in range(520):
        x, y, length = random.uniform(0, WIDTH), random.uniform(300, HEIGHT), random.uniform(16, 46)
        s.path('M%.0f %.0f q%.0f -6 %.0f 0' % (x, y, length / 2, length), stroke='#e8fbff', stroke_width=2.2, stroke_linecap='round',
               opacity=0.35)


def far_shore(s):
    for down, color in ((14, '#a8e0e4'), (5, SANDS), (0, '#84b059')):
        edge = [(x, 316 + down + 9 * math.sin(x / 170) + 5 * math.sin(x / 61)) for x in range(-40, WIDTH + 80, 40)]
        s.path(smooth(edge) + ' V250 H-40 Z', s.gradient('#84b059', (color, 0.4), color, opacities=[0, 1, 1]))


def coast(s):
    for reach, color, opacity in ((1.36, '#8fd8e2', 0.45), (1.29, '#b4e6e6', 0.6), (1.24, dark(SANDS, 0.2), 1), (1.23, SANDS, 1), (1.15, GRASS, 1)):
        s.path(shore(reach, 4), color, opacity=opacity)


def islets(s):
    for x, y, r in ISLETS:
        for more, color in ((26, '#a8e0e4'), (10, dark(SANDS, 0.2)), (7, SANDS), (-10, GRASS)):
            s.ellipse(x, y, r + more, (r + more) * 0.46, color)
        random.seed(r)
        for n in range(r // 13):
            a = math.tau * random.random()
            px, py = x + r * 0.62 * math.cos(a), y + r * 0.26 * math.sin(a)
            s.stamp(tree, random.choice((0, 3, 4)), x=px, y=py, scale=random.uniform(0.8, 1.2))
        for n in range(4):
            reeds(s, x + r * math.cos(n * 1.4 + 0.4), y + r * 0.46 * math.sin(n * 1.4 + 0.4))


def causeway(s):
    """Stone blocks across the water."""
    for color, width in ((dark('#a7a5b0', 0.45), 104), ('#a7a5b0', 92), ('#cdc5b6', 78)):
        s.path(smooth(CAUSEWAY), stroke=color, stroke_width=width, stroke_linecap='round', stroke_linejoin='round')
    random.seed(9)
    for a, b in zip(CAUSEWAY, CAUSEWAY[1:]):
        for n in range(int(math.dist(a, b) / 17)):
            t = random.random()
            x, y, w = a[0] + (b[0] - a[0]) * t + random.uniform(-30, 30), a[1] + (b[1] - a[1]) * t + random.uniform(-18, 18), random.uniform(8, 17)
            s.ellipse(x, y, w, w * 0.5, light('#cdc5b6', random.uniform(0, 0.5)), stroke=dark('#cdc5b6', 0.25), stroke_width=1.2)
    x, y = GATE
    for more, color in ((22, dark(SANDS, 0.2)), (18, SANDS), (2, GRASS)):
        s.ellipse(x, y, 168 + more, 92 + more * 0.6, color)


def woods(s):
    """A belt of trees behind the city, and bushes on its other shores."""
    random.seed(17)
    things = []
    for _ in range(2600):
        x, y = random.uniform(0, WIDTH), random.uniform(340, HEIGHT)
        out = away(x, y)
        if not 1.07 < out < 1.2 or math.dist((x, 2 * y), (GATE[0], 2 * GATE[1])) < 330 or any(math.dist((x, 2 * y), (a, 2 * b)) < 58 for a, b, _ in things):
            continue
        behind = y < CENTER[1] - 40
        things.append((x, y, random.choice((0, 0, 3, 4)) if behind and out > 1.08 else -random.randint(1, 4)))
    for x, y, kind in sorted(things, key=lambda place: place[1]):
        if kind >= 0:
            s.stamp(tree, kind, x=x, y=y, scale=random.uniform(0.8, 1.15))
        elif out_of_way(x, y):
            s.stamp(plant if kind > -3 else rock, -kind % 3, x=x, y=y, scale=random.uniform(0.7, 1.0))


def out_of_way(x, y):
    return not 1840 < x < 2060 or y < 1100


def landscape():
    s = Scene(WIDTH, HEIGHT, (CENTER[0], CENTER[1] - CELLS * 8))
    lake(s)
    mountains(s)
    far_shore(s)
    coast(s)
    causeway(s)
    random.seed(23)
    for _ in range(900):
        x, y = random.uniform(0, WIDTH), random.uniform(300, HEIGHT)
        if 1.02 < away(x, y) < 1.13:
            tuft(s, x, y, random.choice(('#6f9f4a', '#a9d070', '#bfe088')), random.uniform(0.8, 1.3))
        elif 1.02 < away(x, y) < 1.18 and random.random() < 0.3:
            flower_bed(s, x, y, 4)
    lawn(s)
    islets(s)
    woods(s)
    for x, y in CAUSEWAY[2:4]:
        for side in (-1, 1):
            s.as_(Scene, origin=(x + side * 26, y - side * 40)).post(0, 0, 40, 1.2)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.glow(('#22305a', 0), ('#22305a', 0.72), '#22305a', radius=0.72, opacities=[0, 0, 0.3]))
    return s


def gate():
    s = Scene(320, GATE_HEIGHT, (160, GATE_HEIGHT - 136), SCALE)
    domain.gate(s)
    return s
