"""The arena: three roads across a sandy field, from the attackers' hall on the left to the defenders' on the right."""
import math
import random

from catalogue import FILES, battlefield, frames, ground, node, xml
from home import smooth
from iso import Scene
from kit import dark, light
from land import plant, ring_on_ground, rock, tree

MAP, WIDTH, HEIGHT, CELLS = 6, 2304, 1280, 64
PIECES = 6, 4
CENTER = WIDTH // 2, HEIGHT // 2 + 40
HALL, HALL_CELLS, HALL_LEVEL = 1, 4, 3
VIEW = 332, 320  # the view's upper left corner; long screens show no more than its width, with the roads between their bars
HALLS = (8, 52), (52, 8)  # their first cells
PLACE_CELLS, MARKS = 4, (42971, 42972)
# In cells, each from one hall to the other. Either side starts from its third point.
ROADS = [[(9, 51), (7, 41), (7, 37), (14, 30), (30, 14), (37, 7), (41, 7), (51, 9)],
         [(12, 51), (15, 49), (17, 47), (26, 38), (38, 26), (47, 17), (49, 15), (51, 12)],
         [(12, 54), (22, 57), (27, 57), (34, 50), (50, 34), (57, 27), (57, 22), (54, 12)]]


def at(x, y):
    """The middle of a cell, in the picture."""
    return CENTER[0] + (x - y) * 16, CENTER[1] + (x + y + 1 - CELLS) * 8


def on_map(x, y):
    px, py = at(x, y)
    return px, HEIGHT - py


# ---- the map, and the data that go with it

for number, color in zip(MARKS, ('blue', 'red')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/start_%s.png' % color))))


def places(side):
    for number, road in enumerate(ROADS):
        x, y = road[-3 if side else 2]
        yield xml('Base', Type=side, Id=number, x=x - PLACE_CELLS // 2, y=y - PLACE_CELLS // 2, w=PLACE_CELLS, NodeId=MARKS[side])


FILES['xml/map/%d.xml' % MAP] = xml(
    'Map',
    ground(WIDTH, HEIGHT, PIECES, 'map/arena/%d_%d.jpg'),
    battlefield(HEIGHT, CENTER, CELLS),
    xml('building', *(xml('Building', Type=side, NodeId=HALL, level=HALL_LEVEL, x=x, y=y, ShowBase=0) for side, (x, y) in enumerate(HALLS))),
    xml('base', *places(0), *places(1)), xml('view', x=VIEW[0], y=HEIGHT - VIEW[1], w=WIDTH - 2 * VIEW[0], h=1230))
FILES['kq_data/ArenaRoad.xml'] = xml(
    'Arena',
    *(xml('Road', *(xml('Point', PosX=x, PosY=y) for x, y in (on_map(*cell) for cell in road)), Type=number) for number, road in enumerate(ROADS)),
    Winhonor=3,
    Losehonor=1)

# ---- its ground


def landscape():
    s = Scene(WIDTH, HEIGHT, (CENTER[0], CENTER[1] - CELLS * 8))
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#8fbf63', '#7fb15a', '#6ea04f'))
    random.seed(31)
    for _ in range(70):
        color = random.choice(('#9ccb6c', '#6c9c4c', '#a9d47a'))
        s.ellipse(random.uniform(0, WIDTH), random.uniform(0, HEIGHT), random.uniform(70, 210), random.uniform(24, 70),
                  s.glow(color, color, opacities=[0.5, 0]))
    x, y = CENTER
    for more, color in ((58, dark('#a98f58', 0.3)), (50, '#a98f58'), (30, '#efe0b4')):
        s.ellipse(x, y + (6 if more == 58 else 0), 960 + more, 440 + more * 0.6, color)
    s.ellipse(x, y, 960, 440, s.glow('#f3e2b2', '#e8d09a', '#d9bb80'))
    for _ in range(900):
        a, r = random.uniform(0, math.tau), math.sqrt(random.random())
        s.ellipse(x + 940 * r * math.cos(a), y + 425 * r * math.sin(a), random.uniform(2, 7), random.uniform(1, 2.6),
                  random.choice(('#cfae72', '#f7ebc8', '#c6a468')), opacity=0.55)
    for road in ROADS:
        line = smooth([at(*cell) for cell in road])
        for color, width in ((dark('#c9b48a', 0.25), 76), ('#c9b48a', 70), ('#dccba4', 58)):
            s.path(line, stroke=color, stroke_width=width, stroke_linecap='round', stroke_linejoin='round', opacity=0.9)
    for road in ROADS:
        for (ax, ay), (bx, by) in zip(road, road[1:]):
            (ax, ay), (bx, by) = at(ax, ay), at(bx, by)
            for _ in range(int(math.dist((ax, ay), (bx, by)) / 15)):
                t, w = random.random(), random.uniform(6, 13)
                s.ellipse(ax + (bx - ax) * t + random.uniform(-20, 20), ay + (by - ay) * t + random.uniform(-16, 16), w, w * 0.5,
                          light('#cfc3ac', random.uniform(0, 0.5)), stroke=dark('#cfc3ac', 0.2), stroke_width=1.1)
    around(s)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.glow(('#22305a', 0), ('#22305a', 0.72), '#22305a', radius=0.72, opacities=[0, 0, 0.3]))
    return s


def around(s):
    """Trees, bushes and a few lamps outside the sand, the farthest first."""
    things = []
    for _ in range(900):
        x, y = random.uniform(0, WIDTH), random.uniform(20, HEIGHT)
        out = math.hypot((x - CENTER[0]) / 1040, (y - CENTER[1]) / 500)
        if out > 1.03 and all(math.dist((x, 2 * y), (a, 2 * b)) > 74 for a, b, _ in things):
            things.append((x, y, out))
    for x, y, out in sorted(things, key=lambda thing: thing[1]):
        if out > 1.1 and random.random() < 0.75:
            s.stamp(tree, random.choice((0, 0, 3, 4)), x=x, y=y, scale=random.uniform(0.85, 1.25))
        else:
            s.stamp(random.choice((plant, rock)), random.randint(0, 2), x=x, y=y, scale=random.uniform(0.7, 1))
    for n in range(18):
        a = math.tau * (n + 0.5) / 18
        s.as_(Scene, origin=(CENTER[0] + 1008 * math.cos(a), CENTER[1] + 470 * math.sin(a))).post(0, 0, 40, 1.2)


def start(color):
    return ring_on_ground(color, 2 * PLACE_CELLS)
