"""The land around the home city: a lawn on a low terrace between woods, a brook, a lake and the mountains."""
import math
import random

from iso import Scene
from kit import INK, dark, light, outline
from land import FIRST_OF_AUTUMN, patches, plant, rock, stone, tree, tuft

WIDTH, HEIGHT = 2816, 1792
CENTER = 1408, 976  # of the lawn
CELLS = 72
SIDE = CELLS // 2  # squares of two by two cells, on which things stand
PIECES = 8, 4  # the picture is cut into so many columns and rows

GRASS, ROAD, WATER, EARTH = '#86b556', '#d9bf8f', '#4fa3c2', '#a98257'
BROOK = [(560, 250), (440, 400), (330, 540), (230, 680), (140, 820), (96, 976), (130, 1120), (270, 1250), (470, 1340),
         (660, 1440), (760, 1580), (740, 1810)]
ROADS = [[(1408, 430), (1386, 350), (1450, 290), (1430, 200)], [(264, 976), (180, 966), (96, 976), (20, 992),
                                                                (-20, 984)],
         [(2552, 976), (2640, 986), (2740, 956), (2840, 964)], [(1408, 1544), (1430, 1620), (1376, 1700), (1410, 1812)]]
BRIDGE, PASS, FALL = BROOK[5], ROADS[0][-1][0], BROOK[0][0]
LAKE = 2330, 1500, 262, 108
MILL, STONES, FIELD = (2640, 800), (2270, 560), (230, 1500)
ARENA, CAMP, BOARD, DIAL = (760, 470), (1800, 1560), (1640, 410), (1010, 1530)
FESTIVAL = 1810, 505


def smooth(points):
    """A curve through the points."""
    d = 'M%.0f %.0f' % points[0]
    for i in range(len(points) - 1):
        before, a, b, after = points[max(i - 1, 0)], points[i], points[i + 1], points[min(i + 2, len(points) - 1)]
        d += ' C%.0f %.0f %.0f %.0f %.0f %.0f' % (a[0] + (b[0] - before[0]) / 6, a[1] + (b[1] - before[1]) / 6, b[0] -
                                                  (after[0] - a[0]) / 6, b[1] - (after[1] - a[1]) / 6, *b)
    return d


def along(points, step=40):
    for a, b in zip(points, points[1:]):
        count = max(1, round(math.dist(a, b) / step))
        for i in range(count):
            yield a[0] + (b[0] - a[0]) * i / count, a[1] + (b[1] - a[1]) * i / count


def away(x, y):
    """How far out from the lawn's middle: 1 on its edge."""
    return abs(x - CENTER[0]) / (CELLS * 16) + abs(y - CENTER[1]) / (CELLS * 8)


def near(x, y, places, reach):
    return any((x - a)**2 + (1.6 * (y - b))**2 < reach**2 for a, b in places)


def in_lake(x, y, more=0):
    a, b, rx, ry = LAKE
    return ((x - a) / (rx + more))**2 + ((y - b) / (ry + more))**2 < 1


def meadow(s):
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#8ab65c', GRASS, '#76a850'))
    random.seed(3)
    patches(s, 150, (90, 300), ('#a3cf68', '#6c9d4b', '#b0d271', '#7fae52', '#6a9a52'), 0.45)


def ribbon(s, points, bands):
    for color, width, opacity in bands:
        s.path(smooth(points), stroke=color, stroke_width=width, stroke_linecap='round', stroke_linejoin='round',
               opacity=opacity)


def roads(s):
    for road in ROADS:
        ribbon(s, road, [(dark(GRASS, 0.18), 74, 0.5), (dark(ROAD, 0.28), 62, 1), (ROAD, 56, 1),
                         (light(ROAD, 0.35), 30, 0.55)])
    random.seed(8)
    for road in ROADS:
        for x, y in along(road, 22):
            x, y, r = x + random.uniform(-24, 24), y + random.uniform(-16, 16), random.uniform(2, 4.5)
            s.ellipse(x, y, r * 1.3, r * 0.8, dark(ROAD, 0.16))
            s.ellipse(x - 0.6, y - 0.8, r, r * 0.55, light(ROAD, 0.3))


def water(s):
    x, y, rx, ry = LAKE
    for more, color in ((30, dark(GRASS, 0.16)), (24, '#e3d09d'), (10, dark(WATER, 0.2)), (4, WATER)):
        s.ellipse(x, y, rx + more, ry + more * 0.7, color)
    s.ellipse(x, y - 4, rx - 16, ry - 12, s.gradient('#6cbcd0', '#92d4de', '#7cc6d6', angle=60))
    ribbon(s, BROOK, [(dark(GRASS, 0.16), 112, 1), ('#e3d09d', 98, 1), (dark(WATER, 0.2), 80, 1), (WATER, 72, 1),
                      ('#72bfd4', 50, 1), ('#9adbe6', 16, 0.55)])
    random.seed(6)
    for px, py in list(along(BROOK, 46))[4:]:
        px, py, length = px + random.uniform(-20, 20), py + random.uniform(-8, 8), random.uniform(14, 30)
        s.path('M%.0f %.0f q%.0f -4 %.0f 0' % (px - length / 2, py, length / 2, length), stroke='#eefcff',
               stroke_width=2.2, stroke_linecap='round', opacity=0.7)
    for _ in range(26):
        a, k = random.uniform(0, 6.28), random.uniform(0.1, 0.82)
        px, py, length = x + rx * k * math.cos(a), y + ry * k * math.sin(a), random.uniform(18, 42)
        s.path('M%.0f %.0f q%.0f -5 %.0f 0' % (px - length / 2, py, length / 2, length), stroke='#f2feff',
               stroke_width=2.4, stroke_linecap='round', opacity=0.55)


def shore(s):
    """Stones, reeds and lilies along the water."""
    random.seed(15)
    banks = [(x + side * random.uniform(48, 58), y + random.uniform(-6, 6))
             for x, y in list(along(BROOK, 74))[5:]
             for side in (-1, 1)]
    x, y, rx, ry = LAKE
    banks += [(x + (rx + 14) * math.cos(a / 7), y + (ry + 10) * math.sin(a / 7)) for a in range(44)]
    for px, py in sorted(banks, key=lambda bank: bank[1]):
        if near(px, py, ROADS[1], 74) or random.random() < 0.32:
            continue
        if random.random() < 0.5:
            stone(s, px, py, random.uniform(16, 30), random.uniform(9, 17),
                  random.choice(('#a7a5b0', '#b3aeb4', '#9aa0ac')))
        else:
            reeds(s, px, py)
    for _ in range(13):
        a = random.uniform(0.3, 2.8)
        px, py = x + rx * 0.8 * math.cos(a), y + ry * 0.78 * math.sin(a)
        s.path('M%.0f %.0f l-11 3 a11 5.5 0 1 0 6 -8 z' % (px, py), '#7fb35a', stroke=outline('#7fb35a'),
               stroke_width=1.2)
        if random.random() < 0.5:
            s.solid('path', '#f4c4de', 'M%.0f %.0f c-5 -3 -5 -8 0 -10 c5 2 5 7 0 10 z' % (px - 4, py - 1), width=1)


def reeds(s, x, y):
    for i in range(random.randint(4, 7)):
        dx, height, lean = random.uniform(-9, 9), random.uniform(16, 30), random.uniform(-5, 5)
        s.path('M%.0f %.0f q%.1f %.1f %.1f %.1f' % (x + dx, y, lean * 0.2, -height * 0.6, lean, -height),
               stroke=random.choice(('#6f9a45', '#8db356', '#5d8a45')), stroke_width=2.4, stroke_linecap='round')
        if i % 3 == 0:
            s.ellipse(x + dx + lean, y - height, 2.2, 5.5, '#8a5a33', stroke=outline('#8a5a33'), stroke_width=0.8)


def lawn(s):
    """The city's ground, a step above the land; squares can just be told apart."""
    left, upper, right, lower = s.at(0, SIDE), s.at(0, 0), s.at(SIDE, 0), s.at(SIDE, SIDE)
    s.polygon([(left[0] - 10, left[1] + 8), lower, (right[0] + 34, right[1] + 4), (lower[0] + 20, lower[1] + 58)], INK,
              opacity=0.22, filter=s.blur(9))
    bank = 24
    for a, b, lit in ((left, lower, True), (lower, right, False)):
        color = light(EARTH, 0.16) if lit else dark(EARTH, 0.22)
        s.polygon([a, b, (b[0], b[1] + bank), (a[0], a[1] + bank)], s.gradient(color, dark(color, 0.22)),
                  stroke=outline(EARTH), stroke_width=2.4, stroke_linejoin='round')
        random.seed(lit)
        for i in range(96):
            t, z = (i + random.random()) / 96, random.uniform(8, bank - 5)
            x, y = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + z
            w = random.uniform(5, 11)
            s.ellipse(x, y, w, w * 0.55, light(color, random.uniform(0.1, 0.35)), stroke=dark(color, 0.35),
                      stroke_width=1.2)
    s.polygon([left, upper, right, lower], s.gradient('#a9d66f', '#9bcb64', '#8fc05c', angle=60))
    clip = s.define('<clipPath id="ID"><polygon points="%s"/></clipPath>' %
                    ' '.join('%.0f,%.0f' % p for p in (left, upper, right, lower)))
    random.seed(21)
    with s.group(clip_path=clip):
        for _ in range(60):
            x, y, r = s.at(random.uniform(0, SIDE), random.uniform(0, SIDE)) + (random.uniform(80, 230), )
            color = random.choice(('#b9e07c', '#86b858', '#c2e385', '#8cbd5a'))
            s.ellipse(x, y, r, r * 0.5, s.glow(color, color, opacities=[0.5, 0]))
        for x in range(SIDE):
            for y in range(x % 2, SIDE, 2):
                s.polygon([s.at(x, y), s.at(x + 1, y), s.at(x + 1, y + 1), s.at(x, y + 1)], '#d0ee96', opacity=0.1)
    for _ in range(620):
        tuft(s, *s.at(random.uniform(0.4, SIDE - 0.4), random.uniform(0.4, SIDE - 0.4)),
             random.choice(('#8cbf58', '#bfe585', '#82b552')), random.uniform(0.7, 1.1))
    for _ in range(46):
        flower_bed(s, *s.at(random.uniform(1, SIDE - 1), random.uniform(1, SIDE - 1)), random.randint(2, 5))
    rim(s, [left, lower, right], 3.2, 11, '#7fb04f')
    rim(s, [left, upper, right], -2.0, -7, '#8dbb58')


def rim(s, corners, low, high, color):
    """Grass that hangs over an edge, or stands behind it."""
    random.seed(len(color) + int(high))
    edge, tips = [], []
    for a, b in zip(corners, corners[1:]):
        for i in range(150):
            x, y = a[0] + (b[0] - a[0]) * i / 150, a[1] + (b[1] - a[1]) * i / 150
            edge.append((x, y))
            tips += [(x, y + low), (x + (b[0] - a[0]) / 300, y + (b[1] - a[1]) / 300 + random.uniform(low, high))]
    s.polygon(edge + tips[::-1], color, stroke=dark(color, 0.2), stroke_width=1.5, stroke_linejoin='round')


def flowers(s):
    random.seed(31)
    for _ in range(1700):
        x, y = random.uniform(0, WIDTH), random.uniform(0, HEIGHT)
        if not in_lake(x, y, 30) and not near(x, y, along(BROOK, 60), 62):
            tuft(s, x, y, random.choice(('#6f9f4a', '#a9d070', '#7aa94f', '#bfe088')), random.uniform(0.8, 1.4))
    for _ in range(170):
        x, y = random.uniform(0, WIDTH), random.uniform(0, HEIGHT)
        if not in_lake(x, y, 30) and not near(x, y, along(BROOK, 60), 62):
            flower_bed(s, x, y, random.randint(3, 8))


def flower_bed(s, x, y, count):
    color = random.choice(('#ffffff', '#ffe27a', '#f4c4de', '#c9d8ff', '#ffb38a'))
    for _ in range(count):
        px, py = x + random.gauss(0, 13), y + random.gauss(0, 7)
        s.circle(px, py, 2.5, color, stroke=dark(color, 0.25), stroke_width=0.6)
        s.circle(px, py, 0.9, '#e0a63c')


# ---- mountains
def mountain(s, x, y, width, height, color, seed):
    random.seed(seed)
    top = x + random.uniform(-0.08, 0.08) * width, y - height

    def edge(end, steps, rough):
        line = [top]
        for i in range(1, steps):
            t = i / steps
            line.append((top[0] + (end - top[0]) * t**0.92 + random.uniform(-rough, rough),
                         y - height * (1 - t) + random.uniform(-rough, rough) * 0.8))
        return line + [(end, y)]

    left, ridge, right = edge(x - width / 2, 7,
                              width * 0.022), edge(x + width * 0.1, 7,
                                                   width * 0.035), edge(x + width / 2, 7, width * 0.022)
    s.polygon(left + ridge[::-1], s.gradient(light(color, 0.42), light(color, 0.14), angle=70))
    s.polygon(ridge + right[::-1], s.gradient(dark(color, 0.08), dark(color, 0.3), angle=70))
    for line, tone, side in ((left, dark(color, 0.12), 1), (right, light(color, 0.06), -1)):
        for i in (2, 3, 4, 5):
            a, b = line[i], ridge[min(i + 1, 7)]
            t = random.uniform(0.25, 0.6)
            middle = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + height * 0.04
            s.polygon([(a[0] + side * 4, a[1]), middle, (middle[0] - side * width * 0.05, middle[1] + height * 0.16)],
                      tone, opacity=0.6)
    cap = 3
    drip = [left[cap]]
    for i, (a, b) in enumerate(((left[cap], ridge[cap]), (ridge[cap], right[cap]))):
        for k in range(1, 5):
            t = k / 4
            drip.append(
                (a[0] + (b[0] - a[0]) * t,
                 a[1] + (b[1] - a[1]) * t + (height * random.uniform(0.05, 0.11) if k % 2 else -height * 0.015)))
    s.polygon(left[:cap + 1] + drip[1:5] + ridge[:cap][::-1], s.gradient('#ffffff', '#eef4fb'))
    s.polygon(ridge[:cap + 1] + drip[5:] + right[:cap][::-1], s.gradient('#cfdcf0', '#b7c8e2'))
    s.line(ridge[:6], outline(color), 1.6, opacity=0.45)
    s.line(left[::-1] + right[1:], outline(color), 3)


def mountains(s):
    random.seed(40)
    row = []
    for x in range(-60, WIDTH + 200, 230):
        height = random.uniform(130, 170) if abs(x - PASS) < 170 else random.uniform(190, 250)
        row.append((x + random.uniform(-40, 40), 204 + random.uniform(-14, 14), random.uniform(420,
                                                                                               560), height, '#93a3c2'))
    for x in range(30, WIDTH + 100, 300):
        if abs(x - PASS) > 230 and abs(x - FALL) > 170:
            row.append((x + random.uniform(-50, 50), 292 + random.uniform(-16, 16), random.uniform(320, 460),
                        random.uniform(150, 230), '#8a93a6'))
    s.rect(0, 0, WIDTH, 260, 0, s.gradient('#b4d0e2', '#a9c9c4', '#8ab65c', opacities=[1, 1, 0]))
    for i, peak in enumerate(row):
        mountain(s, *peak, i)
        x, y, width = peak[:3]
        s.ellipse(x, y + 10, width * 0.64, 46, s.glow('#84b059', ('#84b059', 0.5), '#84b059', opacities=[1, 0.85, 0]))
    s.rect(0, 0, WIDTH, 230, 0, s.gradient('#dcecff', '#dcecff', opacities=[0.45, 0]))


def waterfall(s):
    """The brook comes down a cliff."""
    x, y = BROOK[0]
    top, rock = y - 184, '#8a93a6'
    steps = [(-150, 14), (-118, -70), (-96, -84), (-74, -150), (-44, -178), (-34, -190), (40, -192), (58, -176),
             (84, -160), (98, -96), (124, -76), (158, 12)]
    s.polygon([(x + a, y + b) for a, b in steps],
              s.gradient(light(rock, 0.4), light(rock, 0.05), dark(rock, 0.2), angle=25), stroke=outline(rock),
              stroke_width=3, stroke_linejoin='round')
    for corners, tone in ((((-118, -70), (-74, -150), (-40, -130), (-60, -20), (-150, 14)),
                           light(rock, 0.45)), (((58, -176), (84, -160), (98, -96), (70, -60)), dark(rock, 0.12)),
                          (((98, -96), (124, -76), (158, 12), (80, 10), (66, -50)),
                           dark(rock, 0.24)), (((-60, -20), (-44, -90), (-30, 8), (-96, 14)), dark(rock, 0.05))):
        s.polygon([(x + a, y + b) for a, b in corners], tone, opacity=0.75)
    s.polygon([(x - 44, y - 178), (x - 34, y - 192), (x + 40, y - 194), (x + 60, y - 176), (x + 30, top + 14),
               (x - 26, top + 14)], '#8fbf5c', stroke=dark('#8fbf5c', 0.3), stroke_width=1.6)
    shape = 'M%.0f %.0f C%.0f %.0f %.0f %.0f %.0f %.0f L%.0f %.0f C%.0f %.0f %.0f %.0f %.0f %.0f Z'
    for half, color in ((25, dark(WATER, 0.22)), (21, WATER), (14, '#8fd3e3')):
        s.path(
            shape % (x - half * 0.8, top, x - half, top + 60, x - half * 1.1, y - 60, x - half * 1.5, y + 6,
                     x + half * 1.5, y + 6, x + half * 1.1, y - 60, x + half, top + 60, x + half * 0.8, top), color)
    for dx, dash in ((-13, '34 18'), (0, '22 12'), (12, '40 16')):
        s.path('M%.0f %.0f Q%.0f %.0f %.0f %.0f' % (x + dx * 0.7, top + 6, x + dx, y - 90, x + dx * 1.5, y),
               stroke='#ecfbff', stroke_width=4, stroke_linecap='round', opacity=0.8, stroke_dasharray=dash)
    for dx, dy, r in ((-42, 2, 14), (-24, 9, 18), (0, 12, 20), (24, 9, 18), (42, 1, 13)):
        s.circle(x + dx, y + dy, r, s.glow('#ffffff', '#dff4fa', x=0.4, y=0.35), opacity=0.92)
    for dx, dy, size in ((-76, 16, 44), (72, 18, 48), (-112, 20, 30), (112, 22, 32)):
        stone(s, x + dx, y + dy, size, size * 0.7, '#98a0b0')


# ---- what people built outside the city
def bridge(s, x, y):
    wood = '#a8703c'
    half, rise = 78, 12
    deck = lambda t, side: (x + half * t, y + side * 27 - rise * (1 - t * t))
    s.ellipse(x + 6, y + 30, half, 16, INK, opacity=0.22)
    steps = [i / 8 for i in range(-8, 9)]
    s.polygon([deck(t, -1) for t in steps] + [deck(t, 1) for t in reversed(steps)], s.gradient('#cfa063', wood),
              stroke=outline(wood), stroke_width=3, stroke_linejoin='round')
    for t in steps[1:-1]:
        s.line([deck(t, -1), deck(t, 1)], dark(wood, 0.32), 1.8)
    for side in (-1, 1):
        for t in (-0.95, -0.32, 0.32, 0.95):
            a, b = deck(t, side)
            s.line([(a, b), (a, b - 20)], outline(wood), 8)
            s.line([(a, b), (a, b - 20)], light(wood, 0.25), 4)
        rail = [(a, b - 17) for a, b in (deck(t, side) for t in steps)]
        s.line(rail, outline(wood), 8)
        s.line(rail, '#d9b07a', 4)


def mill(s, x, y):
    """Without its sails, which turn."""
    m = s.as_(Scene, origin=(x, y))
    m.shadow(-0.7, -0.7, 0.9, 0.8, 95)
    m.drum(0, 0, 0.92, 0, 92, '#efe0bd', 'stone', taper=0.68)
    m.door(m.left(-0.5, 0.5, 0.62), 0.5, 0.44, 25)
    m.window(m.left(-0.5, 0.5, 0.5), 0.5, 52, 0.26, 13)
    m.cone(0, 0, 0.8, 90, 42, '#b5573f')
    m.finial(x, y - 131)
    m.post(-0.9, 1.2)
    m.sack(0.9, 0.9)
    m.barrel(1.15, 0.6)
    m.bush(-1.2, 0.3)


def stones(s, x, y):
    """An old ring; something still glows in it."""
    s.ellipse(x, y, 150, 70, s.glow('#cfe7a0', '#cfe7a0', opacities=[0.9, 0]))
    s.ellipse(x, y, 62, 28, s.glow('#fff3b8', '#ffd76a', '#ffd76a', opacities=[0.8, 0.35, 0]))
    ring = [(x + 104 * math.cos(a), y + 47 * math.sin(a), i) for i, a in enumerate(
        math.radians(k * 45 + 12) for k in range(8))]
    for px, py, i in sorted(ring, key=lambda place: place[1]):
        w, h = 24 + i % 3 * 4, 46 + i * 7 % 18
        s.ellipse(px + 12, py + 2, w, 8, INK, opacity=0.25)
        s.polygon([(px - w / 2, py), (px - w * 0.42, py - h * 0.8),
                   (px - w * 0.1, py - h), (px + w * 0.4, py - h * 0.9), (px + w / 2, py + 2)],
                  s.gradient('#c3c2cc', '#8f8f9f', angle=20), stroke=outline('#9a98a8'), stroke_width=2.2,
                  stroke_linejoin='round')
        s.path('M%.0f %.0f q5 -9 1 -16 q-5 -6 2 -11' % (px - 3, py - h * 0.25), stroke='#ffe39a', stroke_width=2.4,
               stroke_linecap='round', opacity=0.9)
        s.ellipse(px - 2, py, w * 0.5, 4, '#7fa950')


def field(s, x, y):
    """Barley, cabbages and a scarecrow."""
    m = s.as_(Scene, origin=(x, y))
    for k, (u, v, color, crop) in enumerate(
        ((-3, -2, '#b98d58', '#e8c45f'), (0.3, -2, '#a87b4c', '#7fb35a'), (-3, 1.3, '#a87b4c', '#f0a04a'))):
        m.polygon([m.at(u, v), m.at(u + 3, v), m.at(u + 3, v + 3),
                   m.at(u, v + 3)], m.gradient(light(color, 0.2), color), stroke=dark(color, 0.35), stroke_width=3,
                  stroke_linejoin='round')
        for i in range(7):
            m.line([m.at(u + 0.1, v + 0.3 + i * 0.4), m.at(u + 2.9, v + 0.3 + i * 0.4)], dark(color, 0.2), 3)
            for j in range(11):
                px, py = m.at(u + 0.2 + j * 0.26, v + 0.28 + i * 0.4)
                if k == 0:
                    m.line([(px, py), (px + 1, py - 14)], dark(crop, 0.2), 2)
                    m.ellipse(px + 1, py - 15, 2.4, 5, crop, stroke=dark(crop, 0.3), stroke_width=0.7)
                else:
                    m.circle(px, py - 3, 4.6, m.glow(light(crop, 0.5), crop, dark(crop, 0.25), x=0.35, y=0.3,
                                                     radius=0.8), stroke=outline(crop), stroke_width=0.8)
    px, py = m.at(0.1, 1.2)
    m.line([(px, py), (px, py - 52)], outline('#a8703c'), 6)
    m.line([(px - 20, py - 36), (px + 20, py - 38)], outline('#a8703c'), 5)
    m.solid('path', '#c2573f', 'M%.0f %.0f l38 -2 l-3 9 l-9 1 l1 18 h-17 l1 -17 l-9 -1 z' % (px - 19, py - 41))
    m.solid('circle', '#e8cf8f', px, py - 50, 8)
    m.solid('path', '#d9a94e', 'M%.0f %.0f h30 l-8 -5 l-4 -10 h-7 l-4 10 z' % (px - 15, py - 54))


def jetty(s, x, y):
    wood = '#a8703c'
    for i in range(9):
        px, py = x - i * 13, y - i * 6.5
        if i % 3 == 0:
            s.line([(px - 12, py + 14), (px - 12, py + 28)], outline(wood), 7)
        s.polygon([(px, py), (px - 12, py - 6), (px - 38, py + 7), (px - 26, py + 13)],
                  s.gradient(light(wood, 0.3), wood), stroke=outline(wood), stroke_width=1.6)
    bx, by = x - 180, y - 30
    s.ellipse(bx + 4, by + 12, 44, 12, INK, opacity=0.25)
    s.solid('path', '#c9824a', 'M%d %d q44 16 88 0 q-8 26 -28 28 h-32 q-20 -2 -28 -28 z' % (bx - 44, by - 14))
    s.path('M%d %d q44 16 88 0 q-44 -14 -88 0 z' % (bx - 44, by - 14), '#7a4e2d', stroke=outline(wood), stroke_width=2)
    s.line([(bx - 20, by - 11), (bx + 20, by - 11)], '#d9b07a', 6)


def leaves_on_the_ground(s):
    random.seed(52)
    for _ in range(2600):
        x, y = random.uniform(0, WIDTH), random.uniform(300, HEIGHT)
        s.ellipse(x, y, random.uniform(2, 4), random.uniform(1.4, 2.4), random.choice(('#d8663c', '#e8b23f', '#b8722f')),
                  opacity=0.8)


# ---- woods
GROVES = [(0, 0, 0, 3), (0, 3, 4), (3, 3, 4), (4, 4, 3), (0, 0, 1), (0, 2, 0), (0, 0, 3, 0)]


def woods(s, autumn):
    """Trees wherever nothing else is, closer together farther out, in groves of a few kinds with glades between."""
    random.seed(11)
    brook, ways = list(along(BROOK, 40)), [point for road in ROADS for point in along(road, 40)]
    groves = [(random.uniform(0, WIDTH), random.uniform(200, HEIGHT), random.choice(GROVES)) for _ in range(120)]
    glades = [(random.uniform(0, WIDTH), random.uniform(330, HEIGHT), random.uniform(60, 130)) for _ in range(46)]
    size, grid, trees = 52, {}, []
    for _ in range(14000):
        x, y = random.uniform(-20, WIDTH + 20), random.uniform(300, HEIGHT + 60)
        out = away(x, y) - (0.07 if y > CENTER[1] else 0)  # none may hide the lawn's lower edge
        border = min(x, WIDTH - x, (HEIGHT - y) * 1.3)
        if out < 1.075 or random.random() > max((out - 1.06) * 2.4, 1.2 - border / 240, 0.02) or in_lake(x, y, 56):
            continue
        if near(x, y, brook, 88) or near(x, y, ways, 70) or near(x, y, [MILL], 165) or near(
                x, y, [STONES], 185) or near(x, y, [FIELD], 240) or near(x, y, [ARENA, CAMP], 200) or near(
                    x, y, [BOARD, DIAL], 110) or near(x, y, [FESTIVAL], 140):
            continue
        if border > 120 and any(near(x, y, [(a, b)], r) for a, b, r in glades) and random.random() < 0.93:
            continue
        cell = int(x // size), int(y // (size / 2))
        close = (place for i in (-1, 0, 1) for j in (-1, 0, 1) for place in grid.get((cell[0] + i, cell[1] + j), ()))
        if all((x - a)**2 + (2 * (y - b))**2 > 50**2 for a, b in close):
            grid.setdefault(cell, []).append((x, y))
            trees.append(
                (x, y, random.choice(min(groves, key=lambda grove: math.dist((x, 2 * y),
                                                                             (grove[0], 2 * grove[1])))[2])))
    for x, y, _ in trees:
        s.ellipse(x + 5, y + 2, 56, 26, s.glow('#4a7a42', '#4a7a42', opacities=[0.45, 0]))
    for a, b, _ in glades:
        for _ in range(4):
            x, y = a + random.uniform(-70, 70), b + random.uniform(-32, 32)
            if away(x, y) > 1.1 and not in_lake(x, y, 60) and not near(x, y, brook, 90) and not near(
                    x, y, ways, 60) and not near(x, y, [MILL, STONES, FIELD, ARENA, CAMP, BOARD, DIAL, FESTIVAL], 200):
                trees.append((x, y, random.choice((-1, -2, -3, -4))))
    for x, y, kind in sorted(trees, key=lambda place: place[1]):
        if kind >= 0:
            s.stamp(tree, FIRST_OF_AUTUMN + kind if autumn and kind < 3 else kind, x=x, y=y, scale=random.uniform(0.9, 1.35))
        else:
            s.stamp(plant if kind > -3 else rock, -kind % 3, x=x, y=y, scale=random.uniform(0.9, 1.3))


def landscape(autumn=False):
    s = Scene(WIDTH, HEIGHT, (CENTER[0], CENTER[1] - CELLS * 8))
    meadow(s)
    flowers(s)
    mountains(s)
    roads(s)
    water(s)
    waterfall(s)
    lawn(s)
    shore(s)
    bridge(s, *BRIDGE)
    stones(s, *STONES)
    field(s, *FIELD)
    jetty(s, LAKE[0] + 222, LAKE[1] - 46)
    for road in ROADS:
        for x, y in list(along(road, 130))[1:3]:
            s.as_(Scene, origin=(x + 52, y - 26)).post(0, 0, 40, 1.1)
    if autumn:
        s.rect(0, 0, WIDTH, HEIGHT, 0, '#e89a3a', opacity=0.22)
        leaves_on_the_ground(s)
    mill(s, *MILL)
    woods(s, autumn)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.glow('#fff2c4', '#fff2c4', x=0.3, y=0.25, radius=0.75, opacities=[0.13, 0]))
    s.rect(0, 0, WIDTH, HEIGHT, 0,
           s.glow(('#22305a', 0), ('#22305a', 0.72), '#22305a', radius=0.72, opacities=[0, 0, 0.3]))
    return s
