"""The buildings of the city, each in three looks: as it begins, as it has grown, and in its glory."""
import math

from iso import Scene
from kit import INK, dark, light, mix, outline
from moving import fire, smoke, wheel

MARGIN = 18
FULL = 3  # how much a store holds, from 0 to 3
STORES = 5, 6, 7
PLASTER, STONE, SAND, WOOD, GOLD = '#f0dfb8', '#b9b2a6', '#d6c6a2', '#a8703c', '#f2c14e'


def hall(s, look):
    """Lantern Hall: the first lantern burns on its roof."""
    roof = ('#b5573f', '#3f7f86', '#2f6f9a')[look]
    s.patch(0.1, 0.1, 3.9, 3.9, '#cdbb94')
    s.shadow(0.7, 0.8, 3.4, 3.3, 80)
    if look == 0:
        left, right = s.box(0.7, 0.7, 3.3, 3.3, 0, 34, PLASTER, 'timber')
        s.window(left, 0.45, 10)
        s.window(left, 2.15, 10)
        s.window(right, 0.6, 10)
        s.window(right, 2, 10)
        s.door(left, 1.3, 0.5, 26)
        s.hip(0.7, 0.7, 3.3, 3.3, 34, 46, roof, over=0.2)
        s.drum(2, 2, 0.3, 66, 84, PLASTER, None)
        tower = 84
    else:
        s.box(0.5, 0.5, 3.5, 3.5, 0, 8, STONE, 'stone', top=SAND)
        left, right = s.box(0.7, 0.7, 3.3, 3.3, 8, 42, PLASTER if look == 1 else '#f4ead2',
                            'timber' if look == 1 else 'stone')
        for u in (0.45, 2.15):
            s.window(left, u, 19, height=15)
            s.window(right, u, 19, height=15)
        s.steps(s.left(0.7, 3.3, 3.5), 1.3, 0.8)
        s.door(s.left(0.7, 3.3, 3.34), 1.3, 0.56, 36)
        s.hip(0.7, 0.7, 3.3, 3.3, 42, 40, roof, over=0.2)
        upper_left, upper_right = s.box(1.35, 1.35, 2.65, 2.65, 62, 84, PLASTER, 'timber' if look == 1 else 'plaster')
        s.window(upper_left, 0.65, 66, height=13)
        s.window(upper_right, 0.65, 66, height=13)
        s.hip(1.35, 1.35, 2.65, 2.65, 84, 26, roof, over=0.16)
        tower = 104
        if look == 2:
            for x, y in ((0.75, 3.25), (3.25, 3.25), (3.25, 0.75)):
                s.drum(x, y, 0.34, 0, 62, '#e4d9c3')
                s.cone(x, y, 0.44, 62, 34, roof)
                s.finial(*s.at(x, y, 95), 0.8)
    x, y = s.at(2, 2, tower)
    if not s.unlit:
        s.circle(x, y - 12, 34, s.glow('#ffe9a0', '#ffd35c', '#ffd35c', opacities=[0.8, 0.3, 0]))
    s.lantern(x, y - 12, 2.2 + look * 0.25)
    s.finial(x, y - 24 - look * 2, 0.8)
    if look:
        s.flag(*s.at(0.75, 3.3, 42 if look == 1 else 96), mix(roof, '#d2503c', 0.6))
        s.flag(*s.at(3.25, 0.8, 42 if look == 1 else 96), mix(roof, '#d2503c', 0.6))
    s.post(0.5, 3.75)
    s.post(2.3, 3.8)
    s.bush(3.72, 1.2)
    s.bush(3.75, 2.2, 0.8)


def names(s, look):
    """Hall of Names: long beams, a book over the door."""
    roof = ('#8d6a9f', '#7d4f8f', '#6a3f87')[look]
    s.patch(0.1, 0.1, 2.9, 2.9, '#cbb78f')
    s.shadow(0.5, 0.5, 2.6, 2.5, 60)
    left, right = s.box(0.4, 0.6, 2.6, 2.4, 0, 30 + look * 4, PLASTER if look < 2 else '#f4ead2',
                        ('plank', 'timber', 'stone')[look])
    s.window(left, 0.4, 10)
    s.window(left, 1.85, 10)
    s.door(right, 0.9, 0.5, 25, '#7a3f5a')
    if look:
        s.window(left, 1.1, 10)
    end = s.gable(0.4, 0.6, 2.6, 2.4, 30 + look * 4, 44 + look * 4, roof, wall=PLASTER, kind='timber')
    x, y = end.at(0.9, 44 + look * 4)
    s.polygon([(x - 9, y - 1), (x, y - 6), (x + 9, y - 10), (x + 9, y + 1), (x, y + 5), (x - 9, y + 10)],
              s.gradient('#fff8e2', '#e6d3a2'), stroke=outline('#7a4e2d'), stroke_width=1.6, stroke_linejoin='round')
    s.line([(x, y - 6), (x, y + 5)], '#a8703c', 1.4)
    for i in range(2):
        s.line([(x - 6, y + 2 + i * 3.4 - 1), (x - 2, y + i * 3.4 - 2)], '#8a6a4a', 1)
        s.line([(x + 3, y - 3 + i * 3.4 - 1), (x + 7, y - 5 + i * 3.4 - 1)], '#8a6a4a', 1)
    if look == 2:
        s.drum(0.55, 2.35, 0.4, 0, 68, '#e4d9c3')
        x, y = s.at(0.55, 2.35, 44)
        s.cone(0.55, 2.35, 0.52, 68, 42, roof)
        s.finial(*s.at(0.55, 2.35, 109), 0.9)
        s.lantern(x - 4, y + 4, 0.9)
    if look:
        s.flag(*s.at(0.5 if look == 1 else 1.4, 1.5, 78 + look * 6), '#e0a63c')
    s.post(1.6, 2.8)
    s.bush(0.35, 2.75, 0.8)
    s.bush(2.8, 0.7, 0.7)


def dummy(s, x, y, size=1.0):
    px, py = s.at(x, y)
    s.ellipse(px + 4, py, 9 * size, 3 * size, INK, opacity=0.25)
    s.line([(px, py), (px, py - 30 * size)], outline(WOOD), 4)
    s.line([(px - 11 * size, py - 20 * size), (px + 11 * size, py - 22 * size)], outline(WOOD), 4.4)
    s.line([(px - 11 * size, py - 20 * size), (px + 11 * size, py - 22 * size)], '#c99a5b', 2.2)
    s.solid('ellipse', '#dcb65c', px, py - 17 * size, 6.5 * size, 8.5 * size, width=1.5)
    s.solid('circle', '#e6c878', px, py - 30 * size, 5.4 * size, width=1.5)
    s.line([(px - 5, py - 17 * size), (px + 5, py - 16 * size)], '#a85a3c', 1.6)


def fence(s, x0, y0, x1, y1, count):
    at = lambda t, z: s.at(x0 + (x1 - x0) * t, y0 + (y1 - y0) * t, z)
    for z in (5, 11):
        s.line([at(0, z), at(1, z)], outline(WOOD), 3.6)
        s.line([at(0, z), at(1, z)], light(WOOD, 0.2), 1.8)
    for i in range(count + 1):
        s.line([at(i / count, 0), at(i / count, 14)], outline(WOOD), 4.2)
        s.line([at(i / count, 0), at(i / count, 14)], light(WOOD, 0.3), 2)


def muster(s, look):
    """Muster Yard: tents, then barracks, and the washing lines."""
    cloth = ('#d8604a', '#c94f3d', '#b53f3a')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#cfb382')
    fence(s, 0.1, 0.1, 2.9, 0.1, 6)
    fence(s, 0.1, 0.1, 0.1, 2.9, 6)
    if look == 0:
        for x, y in ((0.95, 0.9), (2.1, 0.8)):
            s.shadow(x - 0.4, y - 0.4, x + 0.5, y + 0.5, 30)
            tent(s, x, y, 0.62, 36, cloth)
    else:
        s.shadow(0.3, 0.3, 2.7, 1.5, 50)
        left, right = s.box(0.3, 0.3, 2.7, 1.5, 0, 28 + look * 4, (None, PLASTER, STONE)[look],
                            (None, 'timber', 'stone')[look])
        s.door(left, 0.7, 0.46, 24)
        s.window(left, 1.45, 9)
        s.window(left, 2.05, 9)
        s.window(right, 0.6, 9)
        s.gable(0.3, 0.3, 2.7, 1.5, 28 + look * 4, 32, cloth, wall=PLASTER, kind='timber')
        if look == 2:
            s.box(2.2, 0.35, 2.9, 1.05, 0, 70, STONE, 'stone', top=SAND)
            for x, y in ((2.25, 1.0), (2.85, 1.0), (2.85, 0.4), (2.55, 1.0), (2.85, 0.7)):
                s.box(x - 0.1, y - 0.1, x + 0.1, y + 0.1, 70, 77, STONE)
            s.flag(*s.at(2.55, 0.7, 72), cloth, 34, 22)
    dummy(s, 0.75, 2.35)
    dummy(s, 1.5, 2.5)
    a, b = s.at(2.1, 1.9, 30), s.at(2.75, 2.55, 30)
    for x, y in ((2.1, 1.9), (2.75, 2.55)):
        s.line([s.at(x, y), s.at(x, y, 31)], outline(WOOD), 3.4)
        s.line([s.at(x, y), s.at(x, y, 31)], '#c99a5b', 1.6)
    s.path('M%.1f %.1f Q%.1f %.1f %.1f %.1f' % (*a, (a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 8, *b), stroke='#f3e6c4',
           stroke_width=1.4)
    for i, color in enumerate(('#f7f1e3', '#7fb2c9', '#f0c75e')):
        t = 0.25 + i * 0.25
        x, y = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + 16 * t * (1 - t)
        s.solid('path', color, 'M%.1f %.1f l6 3 l-0.5 11 l-5.5 -2.5 z' % (x - 3, y), width=1.1)
    if look < 2:
        s.flag(*s.at(2.8, 0.2), cloth, 50, 22)
    s.barrel(0.4, 1.9, 0.9)


def tent(s, x, y, radius, height, color):
    px, py = s.at(x, y)
    rx, ry = radius * 45, radius * 22
    top = (px, py - height)
    count = 7
    rim = [(px - rx * math.cos(math.pi * i / count), py + ry * math.sin(math.pi * i / count)) for i in range(count + 1)]
    for i in range(count):
        stripe = color if i % 2 else '#f7ecd2'
        tone = light(stripe, 0.2 - i * 0.02) if i < 3 else dark(stripe, (i - 2) * 0.09)
        s.polygon([top, rim[i], rim[i + 1]], tone, stroke=tone, stroke_width=0.5)
    s.path('M%.1f %.1f L%.1f %.1f A%.1f %.1f 0 0 0 %.1f %.1f Z' % (*top, *rim[0], rx, ry, *rim[-1]),
           stroke=outline(color), stroke_width=1.9, stroke_linejoin='round')
    s.polygon([(px - 5, py - height * 0.45), (px - 11, py + ry * 0.93), (px + 1, py + ry)], '#4a3340')
    s.finial(px, py - height + 1, 0.7)


def coins(s, x, y, size=1.0, count=9):
    px, py = s.at(x, y)
    s.ellipse(px + 3 * size, py + 1, 14 * size, 5 * size, INK, opacity=0.25)
    for i in range(count):
        row = 0 if i < 4 else 1 if i < 7 else 2
        column = i - (0, 4, 7)[row]
        cx, cy = px + (column - (1.5, 1, 0.5)[row]) * 6.5 * size, py - row * 4.6 * size + (column % 2) * 1.2
        s.ellipse(cx, cy + 1.6 * size, 4.6 * size, 2.7 * size, '#b8791f')
        s.ellipse(cx, cy, 4.6 * size, 2.7 * size, s.glow('#fff3b0', '#ffd257', '#e8a52f', x=0.35, y=0.3, radius=0.8),
                  stroke='#8a5518', stroke_width=1)


def brook(s, look):
    """Coin Brook: a water wheel lifts old coins out of the stream."""
    roof = ('#d9a94e', '#cf7a3c', '#c25f35')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#a9c06e', 0.25)
    water = ['#8fd3e0', '#4fa6c4']
    stream = [s.at(0.1, 2.0), s.at(2.9, 2.0), s.at(2.9, 2.75), s.at(0.1, 2.75)]
    s.polygon(stream, s.gradient(*water, angle=20), stroke='#7a6a4a', stroke_width=2.4, stroke_linejoin='round')
    for i in range(6):
        x = 0.3 + i * 0.45
        s.line([s.at(x, 2.2 + i % 2 * 0.25), s.at(x + 0.22, 2.2 + i % 2 * 0.25)], '#eafcff', 1.4, opacity=0.8)
    s.shadow(0.3, 0.3, 2.0, 1.7, 45)
    left, right = s.box(0.3, 0.35, 2.0, 1.7, 0, 30 + look * 5, PLASTER, ('plank', 'timber', 'stone')[look])
    s.window(left, 0.45, 11)
    s.door(right, 0.7, 0.44, 23)
    s.gable(0.3, 0.35, 2.0, 1.7, 30 + look * 5, 34 + look * 3, roof, wall=PLASTER, kind='timber', thatched=look == 0)
    cx, cy = s.at(1.15, 2.05, 16)
    radius = 21 + look * 2
    s.moving(wheel, cx, cy, radius)
    if look:
        s.box(2.2, 0.4, 2.75, 1.2, 0, 12, STONE, 'stone', top='#d8a53a')
        coins(s, 2.48, 0.85, 0.7)
    coins(s, 2.5, 1.75, 0.9 + look * 0.15)
    s.bush(0.25, 1.85, 0.7)
    s.bush(2.85, 0.35, 0.7)
    if look == 2:
        s.finial(*s.at(0.2, 1.02, 75), 0.8)
        s.post(2.2, 1.85, 30)


def crystal(s, x, y, height, color='#7fd6e8', lean=0.0):
    """Standing at a screen point."""
    w = height * 0.2
    top = (x + lean * height, y - height)
    left, middle, right = (x - w, y - height * 0.72), (x - w * 0.1, y - height * 0.6), (x + w, y - height * 0.7)
    left, middle, right = ((p[0] + lean * height * 0.7, p[1]) for p in (left, middle, right))
    s.polygon([top, left, (x - w * 0.8, y), (x, y + w * 0.4), middle], s.gradient('#ffffff', light(color, 0.25), color))
    s.polygon([top, middle, (x, y + w * 0.4), (x + w * 0.8, y), right], s.gradient(color, dark(color, 0.3)))
    s.polygon([top, left, (x - w * 0.8, y), (x, y + w * 0.4), (x + w * 0.8, y), right], stroke=outline(color),
              stroke_width=1.5, stroke_linejoin='round')


def dew(s, look):
    """Dew Terraces: bowls on steps where dew turns to crystal."""
    s.patch(0.05, 0.05, 2.95, 2.95, '#a9c06e', 0.25)
    s.shadow(0.3, 0.3, 2.7, 2.7, 40)
    stone = ('#c9b58c', '#c2b9a6', '#d9d3c6')[look]
    for i, (a, b, z) in enumerate(((0.2, 2.8, 0), (0.2, 2.1, 12), (0.2, 1.4, 24))):
        left, right = s.box(0.2, 0.2, b, b, z, z + 12, stone, 'stone', top=('#9fca6a', '#8fc7a0', '#a9dbe0')[look])
        for k in range(3 - i):
            for x, y in ((0.55 + k * 0.7, b - 0.35), (b - 0.35, 0.55 + k * 0.7)):
                if x == y and k:
                    continue
                px, py = s.at(x, y, z + 12)
                s.ellipse(px, py, 10, 5, s.gradient('#e9fbff', '#6fc3dd'), stroke=outline(stone), stroke_width=1.8)
                s.ellipse(px - 2.5, py - 1.2, 3.4, 1.2, '#ffffff', opacity=0.9)
                if (k + 2 * i + (x < y)) % FULL < s.stored:
                    crystal(s, px + 2, py + 1, 13 + look * 3)
    x, y = s.at(0.8, 0.8, 36)
    s.circle(x, y - 16, 30, s.glow('#d8fbff', '#8fe0f2', '#8fe0f2', opacities=[0.75, 0.3, 0]))
    size = 30 + look * 10
    crystal(s, x - 9, y + 2, size * 0.62, lean=-0.16)
    crystal(s, x + 10, y + 3, size * 0.58, lean=0.17)
    crystal(s, x, y + 4, size)
    s.bush(2.85, 0.3, 0.6)
    s.post(0.4, 2.9, 30)


def cellar(s, look):
    """Coin Cellar: a mound with a strong door."""
    grass = '#86b353'
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9b48a')
    s.shadow(0.5, 0.5, 2.6, 2.5, 45)
    if look == 0:
        x, y = s.at(1.35, 1.35)
        s.path(
            'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f S%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Z' %
            (x - 70, y + 6, x - 66, y - 34, x - 34, y - 54, x, y - 54, x + 68, y - 30, x + 70, y + 6, x, y + 52, x - 70,
             y + 6), s.glow(light(grass, 0.4), grass, dark(grass, 0.25), x=0.35, y=0.2,
                            radius=0.85), stroke=outline(grass), stroke_width=2)
        for i in range(9):
            gx, gy = x - 50 + i * 12, y - 28 + (i * 7 % 5) * 8
            s.path('M%.1f %.1f q1 -5 3 -7 M%.1f %.1f q0 -4 -2 -6' % (gx, gy, gx, gy), stroke=dark(grass, 0.35),
                   stroke_width=1.2)
    else:
        s.box(0.3, 0.3, 2.5, 2.4, 0, 30 + look * 6, STONE, 'stone')
        s.hip(0.3, 0.3, 2.5, 2.4, 30 + look * 6, 24 + look * 4, ('', '#7a9a4e', '#4f7f72')[look], over=0.16)
    left, right = s.box(1.1, 1.5, 2.1, 2.65, 0, 30 + look * 3, '#a9a094', 'stone')
    s.gable(1.1, 1.5, 2.1, 2.65, 30 + look * 3, 20, ('#a8703c', '#8a5a33', '#b5573f')[look], wall='#a9a094', along='y')
    s.door(left, 0.5, 0.6, 27, '#6b4a33')
    x, y = left.at(0.5, 13)
    s.solid('circle', GOLD, x, y, 6, width=1.6)
    s.solid('circle', '#a8703c', x, y, 2, width=1)
    for x, y, size, least in ((0.7, 2.75, 1.0, 0), (2.7, 2.2, 0.8, 1), (1.75, 2.86, 0.85, 2)):
        if s.stored >= least:
            coins(s, x, y, size + look * 0.1, (4, 7, 9, 9)[s.stored - least])
    s.barrel(2.75, 1.4, 0.9)
    if look == 2:
        s.lantern(*left.at(-0.08, 24), 0.9)
        s.finial(*s.at(1.4, 1.35, 69), 1.1)
        s.crate(0.25, 2.45)
        s.flag(*s.at(2.4, 0.4, 44), '#e0a63c')


def cistern(s, look):
    """Dew Cistern: a round basin under a dome of glass."""
    stone = ('#c9b58c', STONE, '#d9d3c6')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#c2c49a')
    s.shadow(0.5, 0.5, 2.6, 2.5, 40)
    s.drum(1.5, 1.5, 1.22, 0, 18 + look * 3, stone, 'plank' if look == 0 else 'stone', top=stone)
    x, y = s.at(1.5, 1.5, 18 + look * 3)
    s.ellipse(x, y, 47, 23, s.gradient('#5fb7d4', '#bdf0f8'), stroke=outline(stone), stroke_width=2)
    for dx, dy, w in ((-20, -5, 14), (12, 7, 18), (-4, 12, 10)):
        s.line([(x + dx, y + dy), (x + dx + w, y + dy)], '#ffffff', 1.6, opacity=0.8)
    for least, dx, dy, size, lean in ((2, -16, 4, 26, -0.08), (3, 14, 2, 22, 0.1), (1, 0, 9, 32, 0.0)):
        if s.stored >= least:
            crystal(s, x + dx, y + dy, size + look * 5, lean=lean)
    if look:
        for angle in (205, 335, 90 + 45, 45):
            px, py = x + 47 * math.cos(math.radians(angle)), y + 23 * math.sin(math.radians(angle))
            s.line([(px, py), (px, py - 46)], outline(stone), 6.4)
            s.line([(px, py), (px, py - 46)], light(stone, 0.3), 3.6)
        s.cone(1.5, 1.5, 1.2, 18 + look * 3 + 46, 34 + look * 6, ('', '#4f93a8', '#3f7fb5')[look])
        s.finial(*s.at(1.5, 1.5, 97 + look * 9), 1.1)
    if look == 2:
        for angle in (205, 335):
            px, py = x + 52 * math.cos(math.radians(angle)), y + 26 * math.sin(math.radians(angle)) - 34
            s.lantern(px, py, 0.9)
    s.barrel(2.75, 1.9, 0.9)
    s.barrel(2.6, 2.35, 0.9)
    s.bush(0.3, 2.0, 0.7)


def hearth(s, look):
    """Hearth Post: a hut with the best chair and a fire."""
    roof = ('#d9a94e', '#b5573f', '#8f4638')[look]
    s.patch(0.05, 0.05, 1.95, 1.95, '#c9b48a')
    s.shadow(0.35, 0.35, 1.6, 1.5, 45)
    left, right = s.box(0.3, 0.3, 1.5, 1.4, 0, 26 + look * 5, (PLASTER, PLASTER, STONE)[look],
                        ('plank', 'timber', 'stone')[look])
    s.window(right, 0.55, 9, 0.34, 14)
    s.door(left, 0.6, 0.44, 22, '#8f4638')
    s.gable(0.3, 0.3, 1.5, 1.4, 26 + look * 5, 30, roof, wall=PLASTER, kind='timber', thatched=look == 0)
    x, y = s.at(0.6, 0.55, 58 + look * 5)
    s.solid('path', STONE, 'M%.1f %.1f v-16 l7 3.5 v16 z' % (x - 4, y + 8), width=1.6)
    s.solid('path', dark(STONE, 0.25), 'M%.1f %.1f v-16 l6 -3 v16 z' % (x + 3, y + 11.5), width=1.6)
    s.moving(smoke, x, y - 14, '#ffffff')
    fx, fy = s.at(1.6, 1.72)
    for i in range(6):
        a = math.radians(i * 60)
        s.solid('circle', STONE, fx + 9 * math.cos(a), fy + 4.5 * math.sin(a), 3.2, width=1.2)
    s.moving(fire, fx, fy, 19 + look * 3)
    if look:
        s.flag(*s.at(0.4, 1.45), '#3f7f86', 52, 18)
    if look == 2:
        s.lantern(*left.at(0.18, 23), 0.8)
        s.lantern(*left.at(1.03, 23), 0.8)
        s.finial(*s.at(1.64, 0.85, 66), 0.8)


def green(s, look):
    """Training Green: dummies, a ring, and a stand."""
    s.patch(0.05, 0.05, 2.95, 2.95, '#8fbf5c', 0.25)
    x, y = s.at(1.7, 1.7)
    s.ellipse(x, y, 58, 29, s.gradient('#dcc391', '#c9ab74'), stroke=outline('#c9ab74'), stroke_width=1.8)
    fence(s, 0.1, 0.1, 2.9, 0.1, 6)
    fence(s, 0.1, 0.1, 0.1, 2.9, 6)
    s.shadow(0.3, 0.3, 1.4, 1.2, 40)
    if look == 0:
        tent(s, 0.85, 0.8, 0.55, 36, '#5f9a4e')
    else:
        left, right = s.box(0.25, 0.3, 1.5, 1.2, 0, 26 + look * 4, PLASTER, ('', 'timber', 'stone')[look])
        s.door(left, 0.35, 0.4, 21)
        s.window(left, 0.9, 9)
        s.window(right, 0.45, 9)
        s.gable(0.25, 0.3, 1.5, 1.2, 26 + look * 4, 26, ('', '#5f8f4e', '#3f7f6a')[look], wall=PLASTER, kind='timber')
    dummy(s, 1.2, 2.1, 1.05)
    dummy(s, 2.2, 1.35, 1.05)
    if look:
        dummy(s, 2.2, 2.2, 1.05)
    tx, ty = s.at(2.65, 0.7, 18)
    s.line([(tx, ty), (tx, ty + 18)], outline(WOOD), 4)
    for radius, color in ((12, '#f7ecd2'), (8.6, '#d8604a'), (5.2, '#f7ecd2'), (2.2, '#d8604a')):
        s.ellipse(tx, ty, radius * 0.8, radius, color, stroke=outline(color), stroke_width=1)
    s.line([(tx - 13, ty + 2), (tx - 1, ty)], outline(WOOD), 2)
    if look == 2:
        s.post(2.1, 2.85)
        s.flag(*s.at(0.2, 1.3), '#d2503c', 56, 20)
        s.post(0.25, 2.8)
    s.barrel(0.4, 1.75, 0.85)


def forge(s, look):
    """Ember Forge: a great chimney and a glowing mouth."""
    roof = ('#7a6a63', '#5b5566', '#4a4560')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#b3a08a')
    s.shadow(0.4, 0.4, 2.5, 2.2, 60)
    left, right = s.box(0.35, 0.4, 2.4, 2.1, 0, 30 + look * 4, ('#c9a982', STONE, '#a59eac')[look],
                        ('plank', 'stone', 'stone')[look])
    a, b = 0.35, 1.2
    mouth = [left.at(a, 0), left.at(b, 0), left.at(b, 17), left.at((a + b) / 2, 25), left.at(a, 17)]
    x, y = left.at((a + b) / 2, 9)
    s.polygon(mouth, s.glow('#fff3a8', '#ffab3d', '#d8502a', y=0.7), stroke=outline(STONE), stroke_width=3.5,
              stroke_linejoin='round')
    s.circle(x, y, 34, s.glow('#ffcf7a', '#ff9e4a', opacities=[0.55, 0]))
    s.window(left, 1.65, 11)
    s.door(right, 0.85, 0.46, 23, '#5b4a4a')
    s.gable(0.35, 0.4, 2.4, 2.1, 30 + look * 4, 34, roof, wall=('#c9a982', PLASTER, PLASTER)[look], kind='timber')
    s.drum(0.75, 0.95, 0.26, 30, 84 + look * 10, ('#a4694f', '#9a5f4f', '#8f5a55')[look], taper=0.8, top='#5a3a3a')
    x, y = s.at(0.75, 0.95, 84 + look * 10)
    s.ellipse(x, y, 7, 3.2, s.glow('#ffe28a', '#ff8a3d'))
    s.moving(smoke, x, y - 4, '#8d8798')
    for i in range(5):
        s.circle(x - 6 + i * 4, y - 8 - (i * 13 % 17), 1.2, '#ffb84d')
    ax, ay = s.at(1.3, 2.65)
    s.ellipse(ax + 3, ay, 13, 5, INK, opacity=0.28)
    s.solid('path', '#8a5a33', 'M%.1f %.1f l-1.5 -9 h15 l-1.5 9 z' % (ax - 6, ay), width=1.5)
    s.solid('path', '#8d93a6', 'M%.1f %.1f h24 q-1 5 -8 5 l1 4 h-12 l1 -4 q-9 0 -11 -3 z' % (ax - 11, ay - 17),
            width=1.6)
    if look:
        s.barrel(2.7, 2.3)
        s.lantern(*left.at(1.37, 24), 0.8)
    if look == 2:
        s.drum(2.35, 0.7, 0.22, 30, 80, '#8f5a55', taper=0.8, top='#5a3a3a')
        s.flag(*s.at(2.5, 2.3), '#f0762f', 54, 18)
    s.crate(2.5, 1.1)
    s.sack(0.35, 2.6, 0.9)


def candle(s, x, y, height, width=5.0, color='#fbeecb'):
    """At a screen point."""
    s.circle(x, y - height - 4, 12, s.glow('#ffe28a', '#ffc84d', opacities=[0.7, 0]))
    s.path(
        'M%.1f %.1f v%.1f q%.1f 2 %.1f 0 v%.1f q%.1f %.1f %.1f 0 z' %
        (x - width / 2, y, -height, width / 2, width, height, -width / 2, width * 0.4, -width),
        s.gradient('#ffffff', color, dark(color, 0.25),
                   angle=0), stroke=outline(color), stroke_width=1.3, stroke_linejoin='round')
    s.moving(fire, x, y - height - 1, max(7.0, width * 1.4))


def wick(s, look):
    """Wickmaker's Shop: a roof like a melting candle."""
    roof = ('#c98ab0', '#a35f9a', '#84479a')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#cbb78f')
    s.shadow(0.5, 0.5, 2.4, 2.3, 60)
    left, right = s.box(0.5, 0.5, 2.3, 2.2, 0, 42 + look * 6, PLASTER, ('plank', 'timber', 'timber')[look])
    s.door(left, 0.4, 0.44, 24, '#5f8f96')
    s.window(left, 1.2, 9, 0.6, 16)
    s.window(right, 0.85, 10, 0.5, 15)
    awning = [left.at(0.8, 31), left.at(1.65, 31)], [s.at(1.3, 2.6, 21), s.at(2.15, 2.6, 21)]
    (a, b), (c, d) = awning
    for i in range(6):
        t, u = i / 6, (i + 1) / 6
        f = lambda p, q, k: (p[0] + (q[0] - p[0]) * k, p[1] + (q[1] - p[1]) * k)
        s.polygon([f(a, b, t), f(a, b, u), f(c, d, u), f(c, d, t)], '#f7ecd2' if i % 2 else light(roof, 0.1),
                  stroke=outline(roof), stroke_width=1)
    s.hip(0.5, 0.5, 2.3, 2.2, 42 + look * 6, 44 + look * 8, roof, over=0.1)
    x, y = s.at(1.4, 1.35, 84 + look * 14)
    candle(s, x, y + 3, 16 + look * 4, 9 + look)
    for i, (px, py) in enumerate(((2.6, 0.9), (2.7, 1.35), (2.6, 1.8))[:look + 1]):
        cx, cy = s.at(px, py)
        s.ellipse(cx + 3, cy, 8, 3, INK, opacity=0.25)
        candle(s, cx, cy, 14 + (i * 7 % 12), 8, ('#fbeecb', '#e8a6a0', '#a9cfe0')[i])
    if look == 2:
        s.lantern(*left.at(0.08, 26), 0.8)
        s.lantern(*left.at(0.72, 26), 0.8)
        s.drum(0.6, 2.25, 0.3, 0, 58, '#e4d9c3')
        s.cone(0.6, 2.25, 0.4, 58, 36, roof)
        s.finial(*s.at(0.6, 2.25, 93), 0.8)
    s.crate(0.55, 2.5, 0.34)
    s.bush(2.8, 2.5, 0.7)


def banners(s, look):
    """Hall of Banners: each of the five camps has one on the roof's edge."""
    roof = ('#7a6a8f', '#5f5a94', '#4a4a9a')[look]
    wall = 40 + look * 8
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9bd9c')
    s.shadow(0.5, 0.5, 2.6, 2.5, 70)
    s.box(0.3, 0.3, 2.7, 2.7, 0, 6, STONE, 'stone', top=SAND)
    left, right = s.box(0.5, 0.5, 2.5, 2.5, 6, wall, ('#e8d7b0', '#efe0bf', '#f4ead2')[look], ('timber', 'stone', 'stone')[look])
    s.door(left, 0.75, 0.5, 28)
    s.window(right, 0.4, 16, height=14)
    s.window(right, 1.25, 16, height=14)
    for n, cloth in enumerate(('#4f8ad0', '#d2503c', '#5fa04a', '#8a5fc8', '#f2b83a')[:3 + look]):
        face, u = (left, 0.12 + n * 1.4) if n < 2 else (right, 0.02 + (n - 2) * 0.86)
        s.polygon([face.at(u, wall - 2), face.at(u + 0.28, wall - 2), face.at(u + 0.28, wall - 24), face.at(u + 0.14, wall - 29), face.at(u, wall - 24)],
                  cloth, stroke=outline(cloth), stroke_width=1.4)
    s.hip(0.5, 0.5, 2.5, 2.5, wall, 34 + look * 6, roof, over=0.16)
    x, y = s.at(1.5, 1.5, wall + 32 + look * 6)
    s.lantern(x, y - 4, 1 + look * 0.25)
    if look:
        s.flag(*s.at(0.6, 2.4, wall + 6), '#d2503c')
        s.flag(*s.at(2.4, 0.6, wall + 6), '#4f8ad0')
    s.post(0.35, 2.75)
    s.bush(2.8, 2.6, 0.7)


def armoury(s, look):
    """Armoury: blades on the wall, a warm chimney, and a lamp that never goes out."""
    roof = ('#8a5a4a', '#7a4a5f', '#6a3f7a')[look]
    wall = 38 + look * 8
    s.patch(0.05, 0.05, 2.95, 2.95, '#c4b594')
    s.shadow(0.5, 0.5, 2.6, 2.5, 70)
    s.box(0.3, 0.3, 2.7, 2.7, 0, 6, STONE, 'stone', top=SAND)
    left, right = s.box(0.5, 0.5, 2.5, 2.5, 6, wall, ('#cfc4b0', '#d8cdb8', '#e6dcc8')[look], 'stone')
    s.door(left, 0.72, 0.56, 28)
    for face, u in ((left, 0.3), (left, 1.7), (right, 0.35), (right, 1.65))[:2 + look]:
        foot, top = face.at(u, 12), face.at(u, wall - 4)
        s.line([foot, top], outline('#a9b4c8'), 4.4)
        s.line([foot, top], '#dfe6f0', 2.2)
        s.line([face.at(u - 0.13, 18), face.at(u + 0.13, 18)], GOLD, 3)
    s.window(right, 0.85, 15, height=16)
    s.gable(0.5, 0.5, 2.5, 2.5, wall, 32 + look * 6, roof, wall='#cfc4b0', over=0.16)
    s.drum(0.95, 0.95, 0.2, wall + 8, wall + 44 + look * 6, STONE)
    if look:
        s.flag(*s.at(2.4, 0.6, wall + 6), '#8f4a7a')
    s.post(0.35, 2.75)
    s.bush(2.8, 2.6, 0.7)


def nest(s, look):
    """Arrow Nest: a high basket for archers."""
    s.patch(0.15, 0.15, 1.85, 1.85, '#c9b48a')
    s.shadow(0.5, 0.5, 1.5, 1.5, 75)
    top = 62 + look * 10
    if look == 0:
        for x, y in ((0.55, 0.55), (1.45, 0.55), (0.55, 1.45), (1.45, 1.45)):
            a, b = s.at(x, y), s.at(1 + (x - 1) * 0.6, 1 + (y - 1) * 0.6, top)
            s.line([a, b], outline(WOOD), 7)
            s.line([a, b], light(WOOD, 0.25), 4)
        for z in (18, 40):
            k = 1 - 0.4 * z / top
            corners = [s.at(1 + dx * 0.45 * k, 1 + dy * 0.45 * k, z) for dx, dy in ((-1, 1), (1, 1), (1, -1))]
            s.line(corners, outline(WOOD), 4.6)
            s.line(corners, light(WOOD, 0.15), 2.4)
    else:
        s.drum(1, 1, 0.52, 0, top, (0, '#c2b9a6', '#d3cab9')[look], taper=0.86)
        s.window(s.left(0.6, 1.4, 1.5), 0.4, 26, 0.2, 12)
    s.drum(1, 1, 0.62, top - 3, top + 15, WOOD if look < 2 else '#b98548', 'plank', top='#8a5a33')
    x, y = s.at(1, 1, top + 15)
    for angle in (200, 340, 140, 40):
        px, py = x + 27 * math.cos(math.radians(angle)), y + 13 * math.sin(math.radians(angle))
        if angle in (200, 340):
            s.line([(px, py), (px, py - 24)], outline(WOOD), 4.4)
            s.line([(px, py), (px, py - 24)], light(WOOD, 0.2), 2.2)
    for dx in (-10, -3, 5, 12):
        s.line([(x + dx, y + 4), (x + dx + 3, y - 15)], '#e8d9b0', 1.8)
        s.path('M%.1f %.1f l-3 3 l6 -1 z' % (x + dx + 3, y - 17), '#d8604a')
    for angle in (140, 40):
        px, py = x + 27 * math.cos(math.radians(angle)), y + 13 * math.sin(math.radians(angle))
        s.line([(px, py), (px, py - 24)], outline(WOOD), 4.4)
        s.line([(px, py), (px, py - 24)], light(WOOD, 0.2), 2.2)
    s.cone(1, 1, 0.78, top + 39, 34, ('#d9a94e', '#b5573f', '#2f6f9a')[look])
    s.finial(*s.at(1, 1, top + 72), 0.8)
    if look:
        s.flag(*s.at(1, 1, top + 80), '#e0a63c', 18, 14)
    if look == 2:
        s.lantern(x - 27, y - 12, 0.8)
        s.lantern(x + 27, y - 12, 0.8)


def mortar(s, look):
    """Kettle Mortar: a huge kettle on a turning bed."""
    iron = ('#8a7468', '#6f7488', '#5f6690')[look]
    s.patch(0.15, 0.15, 1.85, 1.85, '#b9a68c')
    s.shadow(0.4, 0.4, 1.6, 1.6, 40)
    s.drum(1, 1, 0.78, 0, 14 + look * 4, (WOOD, STONE, '#cdc5b6')[look], ('plank', 'stone', 'stone')[look],
           top=(WOOD, SAND, SAND)[look])
    x, y = s.at(1, 1, 14 + look * 4)
    size = 1 + look * 0.1
    s.line([(x - 26 * size, y + 2), (x - 18 * size, y - 20)], outline(WOOD), 7)
    s.line([(x - 26 * size, y + 2), (x - 18 * size, y - 20)], light(WOOD, 0.2), 4)
    s.path(
        'M%.1f %.1f c%.1f %.1f %.1f %.1f %.1f %.1f s%.1f %.1f %.1f %.1f z' %
        (x - 20 * size, y - 32 * size, -12 * size, 18 * size, -2 * size, 36 * size, 20 * size, 36 * size, 32 * size,
         -18 * size, 20 * size, -36 * size), s.glow(light(iron, 0.65), iron, dark(iron, 0.5), x=0.3, y=0.25,
                                                    radius=0.85), stroke=outline(iron), stroke_width=2.2)
    s.ellipse(x, y - 33 * size, 22 * size, 9 * size, light(iron, 0.2), stroke=outline(iron), stroke_width=2.2)
    s.ellipse(x, y - 33 * size, 16 * size, 6 * size, s.glow('#fff3b0', '#ff9e3d', '#c24a2a'))
    s.circle(x, y - 38 * size, 22, s.glow('#ffd98a', '#ff9e4a', opacities=[0.6, 0]))
    s.moving(smoke, x - 4, y - 34 * size, '#ffffff')
    s.line([(x + 26 * size, y + 2), (x + 18 * size, y - 20)], outline(WOOD), 7)
    s.line([(x + 26 * size, y + 2), (x + 18 * size, y - 20)], light(WOOD, 0.05), 4)
    if look:
        s.path('M%.1f %.1f q%.1f %.1f %.1f 0' % (x - 19 * size, y - 16 * size, 19 * size, 14 * size, 38 * size),
               stroke=GOLD, stroke_width=3)
    if look == 2:
        for dx in (-12, 0, 12):
            s.solid('circle', GOLD, x + dx, y - 11 * size + (0 if dx else 3), 2.4, width=1)
    for px, py in ((1.7, 0.55), (1.62, 1.68), (0.45, 1.75)):
        cx, cy = s.at(px, py)
        s.circle(cx, cy - 5, 5.5, s.glow('#c9ccd8', '#6f7488', '#44485c', x=0.3, y=0.25, radius=0.8), stroke=INK,
                 stroke_width=1.3)


def bell(s, x, y, size, color=GOLD):
    """Hanging from a screen point."""
    s.path(
        'M%.1f %.1f c%.1f 0 %.1f %.1f %.1f %.1f q%.1f %.1f %.1f 0 c%.1f %.1f %.1f %.1f %.1f %.1f z' %
        (x, y, -6 * size, -4 * size, 9 * size, -9 * size, 15 * size, 9 * size, 4 * size, 18 * size, -5 * size,
         -6 * size, -3 * size, -15 * size, -9 * size, -15 * size),
        s.gradient('#fff0b0', color, dark(color, 0.35),
                   angle=10), stroke=outline(color), stroke_width=1.5, stroke_linejoin='round')
    s.solid('circle', '#a8703c', x, y + 17.5 * size, 2.3 * size, width=1.1)


def chime(s, look):
    """Chime Tower: open arches full of bells."""
    roof = ('#8fa35a', '#4f8f86', '#4a62a8')[look]
    s.patch(0.15, 0.15, 1.85, 1.85, '#c9b48a')
    s.shadow(0.45, 0.45, 1.5, 1.5, 80)
    base = 34 + look * 10
    left, right = s.box(0.5, 0.5, 1.5, 1.5, 0, base, (PLASTER, STONE, '#e4d9c3')[look],
                        ('timber', 'stone', 'stone')[look], top='#8a5a33')
    s.door(left, 0.5, 0.42, 23)
    s.window(right, 0.5, 18)
    top = base + 50
    for corner in ((0.55, 0.55), ):
        s.line([s.at(*corner, base), s.at(*corner, top)], outline(WOOD), 6)
    x, y = s.at(1, 1, top - 16)
    s.circle(x, y + 12, 30, s.glow('#fff0b8', '#ffd76a', opacities=[0.6, 0]))
    bell(s, x, y + 1, 1.15 + look * 0.1)
    if look:
        bell(s, x - 18, y + 5, 0.62)
        bell(s, x + 18, y + 5, 0.62)
    for corner in ((0.55, 1.45), (1.45, 0.55), (1.45, 1.45)):
        a, b = s.at(*corner, base), s.at(*corner, top)
        s.line([a, b], outline(WOOD), 7)
        s.line([a, b], light(WOOD, 0.25), 4)
    s.hip(0.5, 0.5, 1.5, 1.5, top, 34 + look * 5, roof, over=0.12)
    s.finial(*s.at(1, 1, top + 33 + look * 5), 1)
    if look == 2:
        s.lantern(*s.at(0.4, 1.6, top - 12), 0.8)
        s.lantern(*s.at(1.6, 0.4, top - 12), 0.8)
        s.flag(*s.at(1, 1, top + 48), '#e0a63c', 18, 14)


def goblins(s, look):
    """A tent of the goblins, with a pot that is never empty."""
    s.shadow(0.3, 0.3, 1.7, 1.7, 40)
    tent(s, 0.9, 0.9, 0.85, 60, ('#7a9a4a', '#b5673f', '#6a5a9a')[look])
    s.lantern(*s.at(1.7, 1.0, 12), 0.8)


def carved(s, x, y, color, beaked):
    """A face on a pole, around a screen point."""
    for side in (-1, 1):
        s.ellipse(x + side * 5.6, y - 4, 4.4, 4.8, '#fff3cf', stroke=outline(color), stroke_width=1.3)
        s.circle(x + side * 5, y - 3.4, 2, INK)
        s.line([(x + side * 12, y - 12), (x + side * 2, y - 9)], outline(color), 2.4)
    if beaked:
        s.solid('path', '#f2c14e', 'M%.1f %.1f l5 3 l-5 9 l-5 -9 z' % (x, y - 2), width=1.4)
    else:
        s.path('M%.1f %.1f q8 5 16 0 v5 q-8 6 -16 0 z' % (x - 8, y + 4), '#fff3cf', stroke=outline(color), stroke_width=1.3)
        s.line([(x, y + 6.5), (x, y + 12)], outline(color), 1.2)


def deeds(s, look):
    """Pole of Deeds: a hero's face for each story that is told of him, and wings once they have spread."""
    s.patch(0.2, 0.2, 1.8, 1.8, '#c9b48a')
    s.shadow(0.7, 0.7, 1.3, 1.3, 80)
    s.drum(1, 1, 0.55, 0, 9 + look * 2, STONE, top=SAND)
    z = 9 + look * 2
    for n, color in enumerate(('#c8604a', '#4f8f86', '#e0a63c')[:look + 1]):
        s.drum(1, 1, 0.34, z, z + 33, color, None, top=light(color, 0.2))
        carved(s, *s.at(1, 1, z + 10), color, n == look)
        z += 33
    x, y = s.at(1, 1, z - 14)
    for side in (-1, 1):
        for n in range(2 + look):
            s.solid('path', ('#e0a63c', '#d2503c', '#4a62a8')[n % 3], 'M%.1f %.1f q%.1f %.1f %.1f %.1f q%.1f 9 %.1f 9 z' % (
                x + side * 14, y + n * 4, side * 10, -12, side * (26 - n * 4), -10 + n * 3, -side * 6, -side * (26 - n * 4)), width=1.4)
    s.finial(*s.at(1, 1, z + 6), 0.9)
    for corner in ((0.35, 1.65), (1.65, 0.35))[:look]:
        s.post(*corner, 26, 0.8)


def firecracker(s, look):
    """A Buried Firecracker: only its hat and the fuse look out of the ground."""
    s.patch(0.12, 0.12, 0.88, 0.88, '#a98a5c')
    x, y = s.at(0.5, 0.5)
    s.ellipse(x, y, 13, 6.5, dark('#a98a5c', 0.35))
    s.drum(0.5, 0.5, 0.26, 0, 7, '#d2503c', None, top=light('#d2503c', 0.2))
    s.cone(0.5, 0.5, 0.3, 7, 13, '#e0a63c')
    x, y = s.at(0.5, 0.5, 20)
    s.path('M%.1f %.1f q6 -9 12 -3' % (x, y), stroke='#6b4a2c', stroke_width=2)
    s.circle(x + 12, y - 4, 5, s.glow('#fff2b0', '#ffb347', opacities=[1, 0]))


def spyglass(s, look):
    """Spyglass Nest: whoever sits there sees them coming."""
    nest(s, look)
    x, y = s.at(1, 1, 62 + look * 10 + 30)
    for color, width in ((outline('#e0a63c'), 11), ('#e0a63c', 7.5)):
        s.line([(x - 16, y + 2), (x + 30, y - 9)], color, width)
    s.line([(x + 12, y - 5), (x + 15, y - 5.6)], '#8a5a33', 9)
    s.circle(x + 31, y - 9, 5.4, '#bfe6f2', stroke=outline('#e0a63c'), stroke_width=2)


def swarm(s, look):
    """Swarm Nest: baskets of arrows all around, for those who can't wait."""
    nest(s, look)
    x, y = s.at(1, 1, 62 + look * 10 + 2)
    for dx, dy in ((-31, -6), (-16, 6), (16, 6), (31, -6)):
        for lean in (-4, 0, 4):
            s.line([(x + dx, y + dy), (x + dx + lean, y + dy - 15)], '#e8d9b0', 1.8)
            s.circle(x + dx + lean, y + dy - 16, 1.9, '#d8604a')
        s.solid('path', '#b98548', 'M%.1f %.1f l14 0 l-2 13 l-10 0 z' % (x + dx - 7, y + dy - 5), width=1.8)


def kennel(s, look):
    """Pet House: a round hut with a large door, a warm nest before it, and somebody's footprints."""
    straw = ('#d8b06a', '#c98f4a', '#b5673f')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#b9cf8a')
    s.shadow(0.4, 0.4, 2.5, 2.4, 60)
    wall = 34 + look * 7
    s.drum(1.25, 1.25, 0.98, 0, 6, STONE, top=SAND)
    s.drum(1.25, 1.25, 0.88, 6, wall, ('#e8d7b0', '#efe0bf', '#f4ead2')[look], taper=0.96)
    x, y = s.at(1.25, 1.25, 6)
    s.solid('path', WOOD, 'M%.1f %.1f v-16 a14 14 0 0 1 28 0 v16 z' % (x - 14, y + 30), width=1.8)
    s.path('M%.1f %.1f v-14 a10 10 0 0 1 20 0 v14 z' % (x - 10, y + 30), '#2b1e2a')
    for dx, dy in ((-3.4, 0), (3.4, 0)):
        s.circle(x + dx, y + 18 + dy, 1.6, '#ffe08a')
    s.cone(1.25, 1.25, 1.16, wall, 46 + look * 8, straw)
    top_x, top_y = s.at(1.25, 1.25, wall + 44 + look * 8)
    for side in (-1, 1):  # ears on the roof
        s.solid('path', straw, 'M%.1f %.1f l%.1f -20 l%.1f 15 z' % (top_x + side * 6, top_y + 12, side * 7, side * 8), width=1.5)
    x, y = s.at(2.35, 2.2, 0)
    s.ellipse(x, y, 22, 10, dark(WOOD, 0.3), stroke=outline(WOOD), stroke_width=2)
    for n, color in enumerate(('#e8d2a6', '#a6cfe8', '#c9a6e8')[:1 + look]):
        s.solid('ellipse', color, x + (n - look / 2) * 12, y - 7, 6, 8, width=1.4)
    s.path('M%.1f %.1f Q%.1f %.1f %.1f %.1f' % (x - 22, y, x, y + 13, x + 22, y), stroke=light(WOOD, 0.2), stroke_width=5)
    if look:
        s.lantern(*s.at(0.35, 2.6, 34), 0.9)
        s.post(0.35, 2.6)
    if look == 2:
        s.flag(*s.at(1.25, 1.25, wall + 66), '#e0a63c', 18, 14)
    s.bush(2.75, 0.6, 0.8)


def loft(s, look):
    """Spell Loft: a round tower with a light under its roof that is never the same colour twice."""
    wall, roof = (62, 76, 90)[look], ('#6f86c8', '#5f6cbc', '#4f55a8')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#b9b5cf')
    s.shadow(0.5, 0.5, 2.3, 2.2, wall)
    s.drum(1.25, 1.25, 0.82, 0, wall, PLASTER, taper=0.92)
    x, y = s.at(1.25, 1.25, 0)
    s.solid('path', '#5f4a8a', 'M%.1f %.1f v-18 a10 10 0 0 1 20 0 v18 z' % (x - 10, y + 26), width=1.8)
    s.circle(x, y + 24 - wall * 0.68, 17, s.glow('#fff6c8', '#c9a6ff', opacities=[0.9, 0]))
    s.circle(x, y + 24 - wall * 0.68, 7.5, s.gradient('#fff6c8', '#ffd98a', '#c98af0'), stroke=outline('#8a5fc0'), stroke_width=2)
    s.cone(1.25, 1.25, 1.08, wall, 52 + look * 8, roof)
    for i, (a, b, height) in enumerate(((2.5, 0.7, 20), (2.65, 1.2, 14), (0.5, 2.6, 17))[:1 + look]):
        candle(s, *s.at(a, b), height, 7)
    if look == 2:
        s.flag(*s.at(1.25, 1.25, wall + 66), '#ffd35c', 18, 14)
    s.crate(2.7, 1.9)


def ring(s, look):
    """Duelling Ring: sand between two benches, under the colours of both sides."""
    height, wood = (22, 28, 34)[look], (WOOD, WOOD, STONE)[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9b27e')
    s.shadow(0.2, 0.2, 2.8, 0.8, height)
    s.box(0.15, 0.15, 2.85, 0.5, 0, height + 12, wood, 'plank', top=light(wood, 0.3))
    s.box(0.15, 0.5, 2.85, 0.8, 0, height - 4, wood, 'plank', top=light(wood, 0.2))
    s.box(0.15, 0.8, 0.5, 2.85, 0, height - 4, wood, 'plank', top=light(wood, 0.2))
    x, y = s.at(1.75, 1.85)
    s.ellipse(x, y, 62, 31, '#8f7443')
    s.ellipse(x, y - 2, 58, 28, s.glow('#fbedc4', '#ecd6a0', '#d8bd80'), stroke=outline('#b79a5c'), stroke_width=2)
    s.line([(x - 9, y - 12), (x + 9, y + 6)], outline('#8d93a6'), 5)
    s.line([(x - 9, y - 12), (x + 9, y + 6)], '#e6ecf2', 2.6)
    s.line([(x + 9, y - 12), (x - 9, y + 6)], outline('#8d93a6'), 5)
    s.line([(x + 9, y - 12), (x - 9, y + 6)], '#e6ecf2', 2.6)
    for (a, b, up), color in zip(((0.35, 0.35, 10), (2.65, 0.35, 10), (0.35, 2.65, -5))[:2 + (look > 0)], ('#ffd35c', '#d8503c', '#4f8fd0')):
        s.flag(*s.at(a, b, height + up), color, 20, 15)


BUILDINGS = {
    11: (3, (84, 90, 96), ring),
    1: (4, (67, 89, 90), hall), 2: (3, (51, 84, 79), names), 3: (3, (19, 52, 61), muster), 4: (3, (50, 58, 71), brook),
    5: (3, (56, 56, 61), dew), 6: (3, (16, 33, 44), cellar), 7: (3, (3, 77, 86), cistern), 15: (2, (99, 104, 109), hearth),
    12: (3, (98, 118, 142), loft), 16: (3, (23, 48, 52), green), 22: (3, (106, 116, 126), forge), 25: (3, (75, 95, 115), wick),
    8: (2, (117, 144, 154), nest), 61: (2, (70, 70, 70), goblins), 32: (2, (61, 68, 76), mortar), 33: (2, (103, 118, 144), chime),
    41: (1, (34, 34, 34), firecracker), 76: (2, (70, 105, 140), deeds), 9: (2, (117, 144, 154), spyglass), 18: (2, (117, 144, 154), swarm), 77: (3, (58, 74, 100), kennel), 78: (3, (100, 116, 130), armoury), 80: (3, (100, 116, 130), banners)
}


BASES = {}  # cells under buildings that aren't drawn at twice the usual size, as on maps seen from far away


def building(number, look, scale, movers=None, stored=FULL):
    """What moves is listed in movers and not drawn, if there are any."""
    size, heights, draw = BUILDINGS[number]
    height = heights[look]
    scene = Scene(size * 64 + 2 * MARGIN, size * 32 + height + MARGIN, (size * 32 + MARGIN, height), scale)
    scene.movers = movers
    scene.stored = stored
    draw(scene, look)
    return scene


def wall(s, look, links):
    """One square of the Bramble Wall; links tells whether it goes on towards 'above' (upper right) and 'left'."""
    wood = (WOOD, STONE, '#d3cab9')[look]
    leaf = ('#7aa34e', '#6a9a4e', '#5f9a5a')[look]
    s.shadow(0.2, 0.25, 0.85, 0.8, 16, 0.25)
    height = 17 + look * 2

    def hedge(x0, y0, x1, y1):
        s.box(x0, y0, x1, y1, 0, height - 4, wood, 'plank' if look == 0 else 'stone', top=wood)
        length = max(x1 - x0, y1 - y0)
        count = max(2, round(length * 9))
        for i in range(count):
            t = (i + 0.5) / count
            x, y = s.at(x0 + (x1 - x0) * t, y0 + (y1 - y0) * t, height - 4 + (i * 5 % 4))
            s.circle(x, y, 5.6, s.glow(light(leaf, 0.45), leaf, dark(leaf, 0.3), x=0.3, y=0.25, radius=0.8),
                     stroke=outline(leaf), stroke_width=1.1)
            if (i + look) % 3 == 1:
                s.circle(x + 1, y - 2, 1.9, ('#e86a7a', '#f2a6c0', '#ffe08a')[look], stroke=outline('#c2504a'),
                         stroke_width=0.7)

    if 'above' in links:
        hedge(0.36, -0.5, 0.64, 0.3)
    if 'left' in links:
        hedge(-0.5, 0.36, 0.3, 0.64)
    s.box(0.25, 0.25, 0.75, 0.75, 0, height + 4, wood, 'plank' if look == 0 else 'stone', top=wood)
    x, y = s.at(0.5, 0.5, height + 4)
    for dx, dy, r in ((-7, 0, 5.5), (7, 0, 5.5), (0, 3, 6), (0, -5, 6)):
        s.circle(x + dx, y + dy - 1, r, s.glow(light(leaf, 0.45), leaf, dark(leaf, 0.3), x=0.3, y=0.25, radius=0.8),
                 stroke=outline(leaf), stroke_width=1.1)
    if look:
        s.lantern(x, y - 12, 0.8 + look * 0.15)
    else:
        s.circle(x + 2, y - 2, 2.2, '#e86a7a', stroke=outline('#c2504a'), stroke_width=0.8)


LINKS = [(), ('above', 'left'), ('above', ), ('left', )]

WALL, WALL_HEIGHT = 34, 46


def wall_piece(status, look, scale):
    scene = Scene(64 + 2 * MARGIN, 32 + WALL_HEIGHT + MARGIN, (32 + MARGIN, WALL_HEIGHT), scale)
    wall(scene, look, LINKS[status % 4])
    return scene
