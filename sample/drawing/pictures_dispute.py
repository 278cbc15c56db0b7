"""The territorial dispute: an island of 144 cells, what marks its lands, and the clearing where they are fought for."""
import math
import random

import icons as i
from belongings import horn
from catalogue import FILES, MAPS, SCALE, frames, ground, node, xml
from court import CELLS, MARKS, PLACE, field
from icons import BLUE, GOLD, PURPLE, STEEL
from iso import Scene
from kit import Picture, dark, light
from land import plant, rock, tree, tuft
from pictures import SHEETS, WIDE, add, icons

COLORS = {'red': '#e2574a', 'yellow': '#f0c23e', 'green': '#63b457', 'blue': '#4d8fdc', 'purple': '#a066d0'}
FENCES = dict(zip(('Red', 'Yellow', 'Green', 'Blue', 'Violet'), COLORS.values()))

# ---- the map

LAND_MAP, GRID, CELL_W, CELL_H = 63, 12, 80, 40
LAND_W, LAND_H, LAND_PIECES = 1792, 800, (4, 2)  # as wide as the longest screens, which would cut off the island
MIDDLE = LAND_W // 2, LAND_H // 2
LAND, TOUCHED = 9430, 9431


def grid(number):
    return xml('Area', Id=number, MapBaseType=1, MapBaseScale=1, CellX=GRID, CellY=GRID, CellWidth=CELL_W, CellHeight=CELL_H,
               PositionX=MIDDLE[0], PositionY=LAND_H - MIDDLE[1])


edge = lambda n, x, y: {'BLM%d_X' % n: x, 'BLM%d_Y' % n: y, 'BLM%d_R' % n: 0}
config = xml('config', LandSC=round(1 / SCALE, 4), LandX=0, LandY=0, BLMSC=round(1 / SCALE, 4), **edge(1, -17, 9), **edge(2, 17, 9),
             **edge(3, -17, -9), **edge(4, 17, -9))
FILES['xml/map/%d.xml' % LAND_MAP] = xml(
    'Map',
    ground(LAND_W, LAND_H, LAND_PIECES, 'map/63/land%d_%d.jpg'),
    xml('Areas', grid(0), grid(1)), config)


def diamond(k=1.0):
    w, h = GRID * CELL_W / 2 * k, GRID * CELL_H / 2 * k
    x, y = MIDDLE
    return [(x - w, y), (x, y - h), (x + w, y), (x, y + h)]


def island():
    s = Scene(LAND_W, LAND_H, (0, 0), 1)
    s.rect(0, 0, LAND_W, LAND_H, 0, s.gradient('#3f8fae', '#56aec2', '#3f8fae'))
    random.seed(63)
    for _ in range(210):
        x, y = random.uniform(0, LAND_W), random.uniform(0, LAND_H)
        s.path('M%.0f %.0f q9 -6 18 0 q9 6 18 0' % (x, y), stroke='#9fdbe4', stroke_width=2.4, opacity=0.55)
    for k, color in ((1.2, '#7cc8d2'), (1.15, '#e9d7a4'), (1.1, '#cdb678'), (1.08, '#7fae56')):
        s.polygon(diamond(k), color, stroke=color, stroke_width=26, stroke_linejoin='round')
    for row in range(GRID):
        for column in range(GRID):
            x, y = MIDDLE[0] + (column - row) * CELL_W / 2, MIDDLE[1] + (column + row + 1 - GRID) * CELL_H / 2
            tone = random.choice(('#8cbb5f', '#84b459', '#93c266', '#8ab85c'))
            corners = [(x - CELL_W / 2, y), (x, y - CELL_H / 2), (x + CELL_W / 2, y), (x, y + CELL_H / 2)]
            s.polygon(corners, tone, stroke=dark(tone, 0.16), stroke_width=1.4)
            if random.random() < 0.55:
                tuft(s, x + random.uniform(-14, 14), y + random.uniform(-4, 6), random.choice(('#6d9c48', '#aed379')), 0.8)
    around = [(random.uniform(0, LAND_W), random.uniform(10, LAND_H)) for _ in range(1260)]
    on_shore = lambda p: 1.04 < abs(p[0] - MIDDLE[0]) / 480 + abs(p[1] - MIDDLE[1]) / 240 < 1.12
    low, high = ((plant, 0), (plant, 1), (rock, 1)), ((tree, 1), (tree, 3))
    for x, y in sorted(filter(on_shore, around), key=lambda p: p[1]):
        s.stamp(*random.choice(low if y > MIDDLE[1] else high + low), x=x, y=y, scale=0.5)  # the near lands lie over what is high
    return s


WIDE['map/63/land%d_%d.jpg'] = island, *LAND_PIECES


def cell(fill, mark=None):
    s = Scene(CELL_W + 4, CELL_H + 4, (0, 0), SCALE)
    w, h, x, y = CELL_W / 2, CELL_H / 2, CELL_W / 2 + 2, CELL_H / 2 + 2
    s.polygon([(x - w, y), (x, y - h), (x + w, y), (x, y + h)], s.gradient(light(fill, 0.25), fill), opacity=0.78)
    s.polygon([(x - w + 5, y), (x, y - h + 2.5), (x + w - 5, y), (x, y + h - 2.5)], 'none', stroke=light(fill, 0.5), stroke_width=1.3,
              opacity=0.8)
    if mark:
        s.path('M%.1f %.1f v-15 l14 4 -14 5' % (x - 3, y + 6), mark, stroke=dark(mark, 0.4), stroke_width=2, stroke_linejoin='round')
    return s


ZONES = {1: 'blue', 2: 'yellow', 3: 'red', 4: 'green', 5: 'purple'}
SHEETS['map/63/TDMColor'] = {'TDMColor%d.png' % (101 + n): lambda c=color: cell(c) for n, color in enumerate(COLORS.values())} | {
    'TDMColor%d.png' % n: lambda c=COLORS[name]: cell(dark(c, 0.12), light(c, 0.35)) for n, name in ZONES.items()}


def fence(color, step, falls):
    """One side of a cell; a light runs along it."""
    w, h = CELL_W / 2 + 8, CELL_H / 2 + 12
    s = Scene(w, h, (0, 0), SCALE)
    a, b = ((4, 8), (w - 4, h - 4)) if falls else ((4, h - 4), (w - 4, 8))
    at = lambda t: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t)
    s.path('M%.1f %.1f L%.1f %.1f' % (*a, *b), stroke=dark(color, 0.45), stroke_width=5, stroke_linecap='round')
    s.path('M%.1f %.1f L%.1f %.1f' % (*a, *b), stroke=light(color, 0.25), stroke_width=2.6, stroke_linecap='round')
    for t in (0, 0.33, 0.67, 1):
        x, y = at(t)
        s.path('M%.1f %.1f v-6' % (x, y), stroke=dark(color, 0.5), stroke_width=2.6, stroke_linecap='round')
    x, y = at((step + 0.5) / 12)
    s.circle(x, y - 1, 4, s.glow('#ffffff', '#ffffff', opacities=[0.95, 0]))
    return s


for name, color in FENCES.items():
    SHEETS['map/63/TDM_' + name] = {'TDM_%s%d.png' % (name, step + 100 * falls): lambda c=color, n=step, f=falls: fence(c, n, f)
                                    for step in range(12) for falls in (0, 1)}


def frame_of_land():
    s = Scene(GRID * CELL_W + 20, GRID * CELL_H + 20, (0, 0), SCALE)
    w, h, x, y = GRID * CELL_W / 2, GRID * CELL_H / 2, GRID * CELL_W / 2 + 10, GRID * CELL_H / 2 + 10
    s.polygon([(x - w, y), (x, y - h), (x + w, y), (x, y + h)], 'none', stroke='#f7ecc4', stroke_width=4, opacity=0.85)
    return s


def touched(step):
    s = Scene(CELL_W + 8, CELL_H + 8, (0, 0), SCALE)
    x, y, k = CELL_W / 2 + 4, CELL_H / 2 + 4, 0.8 + 0.05 * step
    w, h = CELL_W / 2 * k, CELL_H / 2 * k
    s.polygon([(x - w, y), (x, y - h), (x + w, y), (x, y + h)], 'none', stroke='#ffffff', stroke_width=4)
    return s


node(LAND, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/lands.png'))))
node(TOUCHED, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/touched%d.png', 4, 90))))
add('animation/places', {'lands.png.pvr.ccz': frame_of_land} | {'touched%d.png.pvr.ccz' % n: lambda n=n: touched(n) for n in range(4)})

# ---- where the lands are fought for: a row of three places for those who come, and one for those who hold it

FIELD = 62


def places(side):
    for number in range(9):
        behind, aside = 6 + 4 * (number // 3), 6 * (number % 3 - 1)
        x, y = (behind + aside, -behind + aside) if side else (-behind + aside, behind + aside)
        yield xml('Base', Type=side, Id=number, x=CELLS // 2 + x - 2, y=CELLS // 2 + y - 2, w=PLACE, NodeId=MARKS[side])


FILES['xml/map/%d.xml' % FIELD] = field(*places(0), *places(1))
MAPS += [xml('Map', Id=number, Type=1, Name='dispute', FileName='xml/map/%d.xml' % number) for number in (FIELD, LAND_MAP)]

# ---- pictures of the screens


def land(color):
    s = Picture(64, 48)
    s.polygon([(4, 24), (32, 8), (60, 24), (32, 40)], s.gradient(light(color, 0.3), color), stroke=dark(color, 0.4), stroke_width=3,
              stroke_linejoin='round')
    s.path('M30 26 v-20 l16 5 -16 6', light(color, 0.45), stroke=dark(color, 0.5), stroke_width=2.5, stroke_linejoin='round')
    return s


def bar(color):
    s = Picture(120, 18)
    s.rect(0, 0, 120, 18, 8, s.gradient(light(color, 0.35), color))
    return s


def dan(number):
    """Shields that grow richer with each rank."""
    metal = ('#b08054', '#b9c0cc', '#f0c04a', '#66c6d8', '#c07ae0', '#ee6a4a')[number - 1]
    s = Picture(96, 96)
    if number > 2:
        for n in range(8 + number):
            a = math.tau * n / (8 + number)
            s.path('M48 48 L%.1f %.1f' % (48 + 44 * math.cos(a), 48 + 44 * math.sin(a)), stroke=light(metal, 0.5), stroke_width=5, opacity=0.6)
    s.path('M48 8 L82 20 V50 Q80 76 48 90 Q16 76 14 50 V20 Z', s.gradient(light(metal, 0.4), metal, dark(metal, 0.2)), stroke=dark(metal, 0.5),
           stroke_width=4, stroke_linejoin='round')
    for n in range(min(number, 3)):
        s.circle(48 + 18 * (n - (min(number, 3) - 1) / 2), 42, 7, '#fff6dc', stroke=dark(metal, 0.4), stroke_width=2)
    s.path('M30 64 Q48 74 66 64', stroke='#fff6dc', stroke_width=5, stroke_linecap='round')
    return s


add('ui/res/PTerritory', {'land_' + name: lambda c=color: land(c) for name, color in COLORS.items()})
add('ui/res/PTerritory', {'Territory_progress_' + name: lambda c=color: bar(c) for name, color in COLORS.items()})
add('ui/res/PTerritory', {'%d' % n: lambda n=n: dan(n) for n in range(1, 7)})
icons('ui/res/PTerritory', 64, {'country': (i.banner, GOLD), 'log': (i.medal, STEEL, BLUE)})
icons('icon/bag', 88, {'recall': (horn, PURPLE)})
