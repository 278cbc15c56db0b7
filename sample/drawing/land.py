"""Trees, rocks and the ground."""
import random

from iso import Scene
from kit import INK, Picture, dark, light, outline


def leaves(s, x, y, radius, color):
    s.circle(x, y, radius, s.glow(light(color, 0.5), light(color, 0.1), dark(color, 0.28), x=0.32, y=0.25, radius=0.78),
             stroke=outline(color), stroke_width=1.6)
    for dx, dy in ((-0.35, -0.3), (0.1, -0.5), (-0.5, 0.1), (0.2, 0.05)):
        px, py, r = x + dx * radius, y + dy * radius, radius * 0.22
        s.path('M%.1f %.1f q%.1f %.1f %.1f 0' % (px - r, py, r, -r * 1.3, 2 * r), stroke=light(color, 0.55),
               stroke_width=1.3, stroke_linecap='round', opacity=0.8)


def trunk(s, x, y, height, width, color='#8a5f3c'):
    s.path(
        'M%.1f %.1f q%.1f %.1f %.1f %.1f h%.1f q%.1f %.1f %.1f %.1f z' %
        (x - width, y, width * 0.6, -height * 0.4, width * 0.4, -height, width * 1.2, 0, height * 0.6, width * 0.4,
         height), s.gradient(light(color, 0.3), color, dark(color, 0.3),
                             angle=0), stroke=outline(color), stroke_width=1.6, stroke_linejoin='round')


LEAVES = '#6fa84a', '#8fb548', '#e0913f', '#d8663c', '#e8b23f', '#c98a3a'  # the last three in autumn
FIRST_OF_AUTUMN = 6  # among the kinds of trees


def tree(s, kind):
    x, y = s.at(0, 0)
    s.ellipse(x + 10, y + 1, 30, 12, s.glow(INK, (INK, 0.6), INK, opacities=[0.34, 0.26, 0]))
    if kind < 3 or kind >= FIRST_OF_AUTUMN:
        color = LEAVES[kind if kind < 3 else kind - 3]
        trunk(s, x, y + 2, 34, 6)
        for dx, dy, r in ((-17, -38, 15), (17, -40, 15), (0, -34, 16), (-9, -56, 15), (11, -58, 14), (0, -48, 17)):
            leaves(s, x + dx, y + dy, r, color)
        if kind == 1:
            for dx, dy in ((-16, -36), (4, -54), (16, -44), (-4, -30), (-8, -60)):
                s.solid('circle', '#d8503c', x + dx, y + dy, 3.2, width=1)
    elif kind < 5:
        color = ('#4f8f5a', '#3f7f72')[kind - 3]
        trunk(s, x, y + 2, 14, 4.5)
        for i in range(4):
            w, h, base = 25 - i * 5, 25 - i * 2, y - 9 - i * 15
            d = 'M%.1f %.1f L%.1f %.1f Q%.1f %.1f %.1f %.1f T%.1f %.1f T%.1f %.1f Z' % (
                x, base - h, x - w, base, x - w * 0.7, base + 6, x - w * 0.33, base + 2, x + w * 0.33, base + 2, x + w,
                base)
            s.path(d, s.gradient(light(color, 0.45), color, dark(color, 0.3), angle=25), stroke=outline(color),
                   stroke_width=1.6, stroke_linejoin='round')
    else:  # a willow with little lights
        trunk(s, x, y + 2, 40, 6)
        color = '#8fb56a'
        for dx, dy, r in ((-14, -50, 16), (14, -50, 16), (0, -58, 17)):
            leaves(s, x + dx, y + dy, r, color)
        for i in range(9):
            px = x - 26 + i * 6.5
            length = 26 + (i * 7 % 12)
            top = y - 52 + abs(i - 4) * 3
            s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f' % (px, top, -3 if i < 4 else 3, length * 0.5, 0, length),
                   stroke=outline(color), stroke_width=4.4, stroke_linecap='round')
            s.path('M%.1f %.1f q%.1f %.1f %.1f %.1f' % (px, top, -3 if i < 4 else 3, length * 0.5, 0, length),
                   stroke=light(color, 0.2), stroke_width=2.6, stroke_linecap='round')
            if i % 3 == 1:
                s.lantern(px, top + length + 3, 0.62)


def stone(s, x, y, width, height, color='#a7a5b0'):
    w, h = width / 2, height
    outer = [(x - w, y), (x - w * 0.85, y - h * 0.55), (x - w * 0.3, y - h), (x + w * 0.4, y - h * 0.9),
             (x + w, y - h * 0.35), (x + w * 0.85, y + 2), (x, y + 4)]
    s.polygon(outer, s.gradient(light(color, 0.35), color, dark(color, 0.3), angle=35))
    s.polygon([outer[1], outer[2], outer[3], (x + w * 0.15, y - h * 0.5), (x - w * 0.45, y - h * 0.42)],
              light(color, 0.5), opacity=0.75)
    s.polygon([(x + w * 0.15, y - h * 0.5), outer[3], outer[4], outer[5], (x + w * 0.3, y + 3)], dark(color, 0.22),
              opacity=0.6)
    s.polygon(outer, stroke=outline(color), stroke_width=1.7, stroke_linejoin='round')


def rock(s, kind):
    x, y = s.at(0, 0)
    s.ellipse(x + 6, y + 2, 28, 10, s.glow(INK, (INK, 0.6), INK, opacities=[0.34, 0.26, 0]))
    stone(s, x - 3, y, 36, 24)
    if kind:
        stone(s, x + 14, y + 4, 20, 13, '#b3aeb4')
    if kind == 1:
        for dx, dy in ((-12, -4), (-4, -2), (2, -17)):
            s.ellipse(x + dx, y + dy, 5, 2.6, '#8fb35a', opacity=0.9)
    if kind == 2:
        for dx, dy in ((-18, 3), (-13, 5), (20, 6)):
            s.line([(x + dx, y + dy), (x + dx, y + dy - 8)], '#5f8f4a', 1.5)
            s.circle(x + dx, y + dy - 9, 2.6, '#f4d8ee', stroke=outline('#c98ab0'), stroke_width=0.8)


def plant(s, kind):
    x, y = s.at(0, 0)
    if kind == 0:
        s.bush(0, 0, 1.1)
    elif kind == 1:
        s.bush(0, 0, 1.1)
        for dx, dy in ((-6, -8), (5, -10), (0, -4), (8, -3)):
            s.circle(x + dx, y + dy, 2.4, '#f6d34f', stroke=outline('#c98a3c'), stroke_width=0.8)
    elif kind == 2:  # mushrooms
        for dx, size, color in ((-6, 1.0, '#d8503c'), (6, 0.75, '#d8503c'), (0, 0.55, '#e0913f')):
            s.solid(
                'path', '#f3e6cb', 'M%.1f %.1f q1 %.1f -1 %.1f h%.1f q-2 %.1f -1 %.1f z' %
                (x + dx - 2.5, y, -6 * size, -11 * size, 7 * size, 6 * size, 11 * size), width=1.2)
            s.solid(
                'path', color,
                'M%.1f %.1f q%.1f %.1f %.1f 0 z' % (x + dx - 9 * size, y - 10 * size, 10 * size, -15 * size, 19 * size),
                width=1.4)
            s.circle(x + dx - 2, y - 14 * size, 1.5 * size, '#fff6df')
            s.circle(x + dx + 4, y - 12.5 * size, 1.2 * size, '#fff6df')
    else:  # a stump with an axe of old
        s.ellipse(x + 4, y + 1, 16, 6, INK, opacity=0.24)
        s.solid('path', '#9a6a3f', 'M%.1f %.1f v-12 h22 v12 q-11 8 -22 0 z' % (x - 11, y), width=1.6)
        s.solid('ellipse', '#e0bd86', x, y - 12, 11, 5, width=1.6)
        s.ellipse(x, y - 12, 6, 2.6, stroke='#b58a56', stroke_width=1.2)


def patches(s, count, sizes, colors, opacity=0.4):
    """Lighter and darker places of a meadow."""
    _, _, width, height = s.view
    for _ in range(count):
        x, y, r = random.uniform(0, width), random.uniform(0, height), random.uniform(*sizes)
        color = random.choice(colors)
        s.ellipse(x, y, r, r * 0.5, s.glow(color, color, opacities=[opacity, 0]))


def scattered(s, tries, gap, is_free):
    """Where things stand that keep their distance, those behind first."""
    _, _, width, height = s.view
    places = []
    for _ in range(tries):
        x, y = random.uniform(0, width), random.uniform(20, height)
        if is_free(x, y) and all(abs(x - a) + 2 * abs(y - b) > gap for a, b in places):
            places.append((x, y))
    return sorted(places, key=lambda place: place[1])


FOOT = 12  # from the lower edge of a picture to where the thing stands
THINGS = {'tree': (tree, 6, (84, 92)), 'rock': (rock, 3, (64, 40)), 'plant': (plant, 4, (44, 36))}


def thing(name, kind, scale):
    draw, _, (width, height) = THINGS[name]
    scene = Scene(width, height, (width / 2, height - FOOT), scale)
    draw(scene, kind)
    return scene


def tuft(s, x, y, color, size=1.0):
    s.path(
        'M%.1f %.1f q%.1f %.1f %.1f %.1f M%.1f %.1f q%.1f %.1f %.1f %.1f M%.1f %.1f q%.1f %.1f %.1f %.1f' %
        (x, y, -1 * size, -3 * size, -4 * size, -5 * size, x, y, 0, -4 * size, 0.5 * size, -7 * size, x, y, 1 * size,
         -3 * size, 4 * size, -5 * size), stroke=color, stroke_width=1.2 * size, stroke_linecap='round')


# ---- what the map lays on the ground; a cell is 32 x 16 points, and most things stand on two by two of them
CELL, ROW = 64, 32


def diamond(x, y, width=CELL, height=ROW):
    """Right, lower, left and upper corner; the upper one stands at the point."""
    return [(x + width / 2, y + height / 2), (x, y + height), (x - width / 2, y + height / 2), (x, y)]


def move_base(green='#6fd04a', opacity=0.42):
    """Under a building that is being moved: green where it may stand, red where it may not."""
    s = Picture(CELL + 2, 2 * ROW + 11)
    for y, color in ((1, green), (ROW + 10, '#e8503c')):
        s.polygon(diamond(CELL / 2 + 1, y), color, opacity=opacity)
        s.polygon(diamond(CELL / 2 + 1, y + 1.5, CELL - 6, ROW - 3), stroke=light(color, 0.45), stroke_width=1.8,
                  stroke_linejoin='round')
    return s


def area(color):
    """Nine tiles in a column: inside, four edges, four corners."""
    s = Picture(CELL + 4, 9 * (ROW + 10))
    upper_left, upper_right, lower_right, lower_left = range(4)
    edges = [(), (upper_left, ), (upper_right, ), (lower_right, ), (lower_left, ), (upper_left, upper_right),
             (lower_right, lower_left), (upper_left, lower_left), (upper_right, lower_right)]
    for i, sides in enumerate(edges):
        right, lower, left, upper = diamond(CELL / 2 + 2, i * (ROW + 10))
        s.polygon([right, lower, left, upper], color, opacity=0.3)
        for side in sides:
            s.line([(left, upper), (upper, right), (right, lower), (lower, left)][side], color, 2.6, opacity=0.95)
    return s


def move_arrow(turn):
    s = Picture(44, 34)
    x, y = ((1, 1), (-1, 1), (1, -1), (-1, -1))[turn]
    with s.group(transform='translate(22 17) scale(%d %d)' % (x, y)):
        d = 'M18 9 L-1 0 L4 -4 L-17 -8.5 L-8 7 L-6 3 L12 13 Z'
        s.path(d, s.gradient('#fff6b8', '#ffc83d'), stroke=outline('#e0902f'), stroke_width=2.4,
               stroke_linejoin='round')
    return s


def ring_on_ground(color, cells):
    """A circle of so many cells across, lying on the ground."""
    rx = cells * 8 * 2**0.5
    s = Picture(round(2 * rx), round(rx))
    s.ellipse(rx, rx / 2, rx - 3, rx / 2 - 3, s.glow(color, color, opacities=[0.05, 0.22]))
    s.ellipse(rx, rx / 2, rx - 3, rx / 2 - 3, stroke=color, stroke_width=2.6, opacity=0.9)
    return s


def soft_shadows():
    """Under figures, and under the knights who march over a world's map."""
    s = Picture(448, 380)
    for x, y, width, height in ((48, 24, 40, 18), (372, 324, 72, 34)):
        s.ellipse(x, y, width, height, s.glow(INK, INK, opacities=[0.5, 0]))
    return s


def plot(cells):
    """Trodden grass around a building on so many double cells."""
    s = Scene(cells * CELL + 12, cells * ROW + 8, (cells * CELL / 2 + 6, 2))
    random.seed(cells)
    s.patch(0.06, 0.06, cells - 0.06, cells - 0.06, '#b9c873', 0.12)
    for _ in range(cells * cells * 3):
        x, y = s.at(random.uniform(0.3, cells - 0.3), random.uniform(0.3, cells - 0.3))
        color = random.choice(('#cdb980', '#c9cf80', '#a9bd66'))
        s.ellipse(x, y, random.uniform(9, 20), random.uniform(4, 9), color, opacity=0.5)
    for side in range(4):
        for i in range(cells * 4):
            t = (i + random.random()) / 4
            x, y = s.at(*((t, 0.08), (0.08, t), (t, cells - 0.08), (cells - 0.08, t))[side])
            tuft(s, x, y + 2, random.choice(('#8dbb58', '#a5cf6a', '#7fae4f')), 0.8)
    return s


PLOTS = {'left%d' % n: n for n in range(1, 7)} | {'right%d' % n: n + 1 for n in (1, 2)}
