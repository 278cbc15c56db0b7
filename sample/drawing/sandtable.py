"""The sand table's map: pieces of ground that float over the desert, and what stands on them."""
import math
import random

import icons as i
from buildings import crystal, tent
from catalogue import FILES, MAPS, SCALE, battlefield, frames, ground, node, xml
from dunes import SAND, cactus
from icons import BLUE, GOLD, RED, STEEL
from iso import Scene
from kit import INK, Picture, dark, light, outline
from land import stone, tuft
from pictures import WIDE, add

WIDTH, HEIGHT, PIECES = 3240, 1800, (6, 4)
PLOT = 9  # cells of the map, of which two make a square of the drawings
SQUARES = PLOT / 2
SHEET = 'map/sand/plots.png'
COMES_UP = 8161  # the effect of what is new on the map

# ---- the ground: a sheet with a piece for each kind of plot

GROUNDS = {101: '#e8d3a0', 102: '#a9c58a', 103: '#dcb277', 104: '#b98a6a', 105: '#e3c083', 106: '#cfc2a8'}
PIECE_WIDTH, PIECE_HEIGHT, MIDDLE = 296, 200, 78  # MIDDLE: of the piece's surface, from above


def piece(number):
    s = Scene(PIECE_WIDTH, PIECE_HEIGHT, (PIECE_WIDTH / 2, MIDDLE - 16 * SQUARES))
    color = GROUNDS[number]
    random.seed(number)
    corner = lambda x, y, z=0: s.at(0.04 + x * (SQUARES - 0.08), 0.04 + y * (SQUARES - 0.08), z)
    for face, tone in (((0, 1), 0.28), ((1, 0), 0.42)):
        s.polygon([corner(*face), corner(1, 1), corner(1, 1, -26), corner(*face, -26)], s.gradient(dark(color, tone), dark('#8a5f3c', tone)),
                  stroke=outline(color), stroke_width=1.8, stroke_linejoin='round')
    s.polygon([corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)], s.gradient(light(color, 0.35), color, angle=60), stroke=outline(color),
              stroke_width=2, stroke_linejoin='round')
    for _ in range(24):
        x, y = corner(random.uniform(0.08, 0.92), random.uniform(0.08, 0.92))
        if number in (102, 105):
            tuft(s, x, y, random.choice(('#8dae5a', '#a5c26a')), 0.8)
        else:
            s.ellipse(x, y, random.uniform(4, 11), random.uniform(1, 2.4), dark(color, 0.12), opacity=0.6)
    for _ in range(3):
        stone(s, *corner(random.choice((0.08, 0.9)), random.uniform(0.1, 0.9)), 12, 8, dark(color, 0.1))
    return s


def sheet():
    s = Picture(round(3 * PIECE_WIDTH * SCALE), round(2 * PIECE_HEIGHT * SCALE), (0, 0, 3 * PIECE_WIDTH, 2 * PIECE_HEIGHT))
    for place, number in enumerate(GROUNDS):
        text = piece(number).svg().replace('id="d', 'id="p%dd' % number).replace('url(#d', 'url(#p%dd' % number)
        s.parts.append(text.replace('<svg ', '<svg x="%d" y="%d" ' % (place % 3 * PIECE_WIDTH, place // 3 * PIECE_HEIGHT), 1))
    return s


def shape(place, number):
    w, h = PIECE_WIDTH * SCALE, PIECE_HEIGHT * SCALE
    return xml('puzzle', id=number, x=round(place % 3 * w), y=round(place // 3 * h), w=round(w), h=round(h), ox=0, oy=MIDDLE - PIECE_HEIGHT // 2 - PLOT * 16 // 2)


FILES['xml/map/sandtable.xml'] = xml(
    'Map',
    ground(WIDTH, HEIGHT, PIECES, 'map/sand/%d_%d.jpg', SceneWidth=1280),
    battlefield(HEIGHT, (WIDTH // 2, HEIGHT // 2), 90),
    xml('cell', w=PLOT, cx=WIDTH // 2, cy=HEIGHT // 2, DisableColor=0x8A8178), xml('Action', enabled=1, delay=0.06, **dict.fromkeys(('act1', 'act2', 'buildingAct', 'buildingAct1'), COMES_UP)),
    xml('puzzles', *(shape(place, number) for place, number in enumerate(GROUNDS)), filename=SHEET, Scale='%.4f' % (1 / SCALE)), xml('Nodes'))
MAPS.append(xml('Map', Id=9, Type=1, Name='sandtable', FileName='xml/map/sandtable.xml'))


def desert():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#c98f5a', '#dcae72', '#c08650'))
    random.seed(9)
    for n in range(24):
        y, d = 20 + n * 80, ''
        for x in range(-20, WIDTH + 300, 290):
            d += ' q%d %d 290 %d' % (random.randint(90, 200), -random.randint(24, 62), random.randint(-10, 10))
        s.path('M-20 %d%s V%d H-20 Z' % (y, d, y + 150), s.gradient(light(SAND, 0.15), '#d3a468', dark(SAND, 0.18)), opacity=0.7)
    s.ellipse(WIDTH / 2, HEIGHT / 2 + 24, 1420, 730, s.glow(INK, (INK, 0.7), INK, opacities=[0.3, 0.24, 0]))
    for _ in range(190):
        x, y = random.uniform(0, WIDTH), random.uniform(40, HEIGHT)
        if abs(x - WIDTH / 2) / 1420 + abs(y - HEIGHT / 2) / 740 < 1:
            continue
        if random.random() < 0.4:
            cactus(s, x, y, random.uniform(0.8, 1.3))
        else:
            stone(s, x, y, random.uniform(14, 50), random.uniform(10, 28), random.choice(('#b98a5e', '#a87c56')))
    return s


WIDE['map/sand/%d_%d.jpg'] = desert, *PIECES
add('map/sand', {'plots': sheet})

# ---- things on plots: in colour, and grey on plots that can't be reached yet

ROOM, HIGH, FOOT = 180, 122, 90  # a picture's size, and where the middle of its plot lies, from above


def thing(draw, is_grey, *more):
    s = Scene(ROOM, HIGH, (ROOM / 2, FOOT), SCALE)
    grey = s.define('<filter id="ID"><feColorMatrix type="saturate" values="0.25"/></filter>') if is_grey else None
    with s.group(filter=grey):
        draw(s, ROOM / 2, FOOT, *more)
    return s


def stands(number, *looks):
    """looks: a level, a drawing and what it is told."""
    levels = []
    for level, draw, *more in looks:
        name = '%d_%d_%%s' % (number, level)
        add('animation/sand', {name % tone + '.png.pvr.ccz': lambda g=grey, d=draw, m=more: thing(d, g, *m) for grey, tone in enumerate(('lit', 'grey'))})
        levels.append((level, xml('Node', xml('Statuses', *(
            frames(status, 'animation/sand/%s.png' % (name % tone), MoveY=round((FOOT - HIGH / 2 - 2) * SCALE)) for status, tone in enumerate(('lit', 'grey')))),
                                  xml('base', width=1, height=1, offsetX=0, offsetY=1, Road=0))))  # behind the hero who stands there
    node(number, 0, *levels)


def chosen(s, x, y):
    s.ellipse(x, y, 78, 31, s.glow('#fff6c4', (GOLD, 0.8), GOLD, opacities=[0.2, 0.75, 0]))


def well(s, x, y, look):
    """Essence wells up; the more of it, the higher the tower."""
    s.ellipse(x + 6, y + 6, 50, 22, INK, opacity=0.25)
    s.drum(0, 0, 0.8, 0, 14, '#b9b2a6', top='#5fb0e0')
    for k in range(2 + look * 2):
        a = math.tau * k / (2 + look * 2) + 0.5
        crystal(s, x + 20 * math.cos(a), y - 14 + 8 * math.sin(a), 30 + 11 * look, '#6fb8f0', 0.1 * math.cos(a))
    if look:
        for side in (-1, 1):
            s.post(0.75 * side, -0.75 * side, 46 + 12 * look)
    if look == 2:
        s.flag(x - 48, y, BLUE, 84, 26)


def oasis(s, x, y, is_chosen=False):
    """Whoever holds it has its water."""
    if is_chosen:
        chosen(s, x, y)
    s.ellipse(x, y + 2, 58, 26, '#9dbb62', stroke=outline('#9dbb62'), stroke_width=2)
    s.ellipse(x + 4, y + 4, 38, 15, s.gradient('#bfeaf5', '#4fa6c4'), stroke='#f7ecd0', stroke_width=3)
    for px, py, height in ((-40, -2, 62), (38, -6, 50)):
        s.path('M%.0f %.0f q8 %d 0 %d' % (x + px, y + py, -height / 2, -height), stroke=outline('#a8703c'), stroke_width=8)
        s.path('M%.0f %.0f q8 %d 0 %d' % (x + px, y + py, -height / 2, -height), stroke='#b98a5e', stroke_width=5)
        for a in range(6):
            reach = math.cos(a * 1.05 + 0.3) * 27
            s.path('M%.0f %.0f q%.0f -16 %.0f %d q%.0f -4 %.0f %d z' % (x + px, y + py - height, reach / 2, reach, 6 + a % 2 * 5, -reach / 2, -reach, -6 - a % 2 * 5),
                   '#6fa04a', stroke=outline('#6fa04a'), stroke_width=1.6)
    s.flag(x + 8, y - 8, RED, 70, 30)


def market(s, x, y, is_chosen=False):
    """Tents of those who trade and train here."""
    if is_chosen:
        chosen(s, x, y)
    s.ellipse(x, y + 2, 62, 28, '#c9a878', stroke=outline('#c9a878'), stroke_width=2)
    for at, color, height in (((-0.55, -0.25), '#3f7f86', 66), ((0.5, -0.5), '#d8604a', 56), ((0.3, 0.35), '#8f62c0', 48)):
        tent(s, *at, 0.7, height, color)
    s.crate(-0.2, 0.55)


def strongbox(s, x, y, color, is_open=False, shift=0):
    s.ellipse(x + 4, y + 4, 44, 17, INK, opacity=0.28)
    with s.group(transform='translate(%.1f %.1f) scale(0.95)' % (x - 46 + shift, y - 76)):
        i.chest(s, color, is_open)


def riddle(s, x, y):
    s.ellipse(x, y, 46, 20, s.glow('#ffffff', '#9a7ae0', opacities=[0.8, 0]))
    with s.group(transform='translate(%.1f %.1f) scale(0.9)' % (x - 43, y - 84)):
        i.question(s)


stands(20312, *((level, well, look) for look, level in enumerate((1, 4, 7))))
stands(1555, (1, oasis))
stands(1556, (1, oasis, True))
KEYS = GOLD, STEEL, '#b5703c'
stands(42801, *((1 + place, strongbox, color) for place, color in enumerate(KEYS)), *((10 + place, strongbox, dark(color, 0.35)) for place, color in enumerate(KEYS)))
stands(42803, (1, market))
stands(42804, (1, market, True))
stands(20337, (1, strongbox, '#8f62c0', True))
stands(20338, (1, riddle))

# ---- the hero: his ring, his steps, and the spells that he has found

ONCE, LOOPING = 9, 8
ON_MAP = 0, 20, 5, False, 0, 0
SHOWN = [(335, LOOPING, 'gleam_orange', 1.6, *ON_MAP), (336, LOOPING, 'gleam_green', 1.6, *ON_MAP), (78, LOOPING, 'selected', 1, *ON_MAP), (79, LOOPING, 'gleam_blue', 1, *ON_MAP)]
SHOWN += [(363, ONCE, 'built', 0.5)]  # a level of the boss's skill is chosen


def mark(width, height, *rings, line=3):
    s = Picture(round(width * SCALE), round(height * SCALE), (0, 0, width, height))
    for size, color, stroke in rings:
        s.ellipse(width / 2, height / 2, width * size / 2, height * size / 2, color, stroke=stroke, stroke_width=line)
    return s


add('animation/sand', {
    'ring.png.pvr.ccz': lambda: mark(184, 87, (0.92, 'none', '#fff6c4'), (0.76, 'none', GOLD), line=5),  # shown at 0.6
    'step.png.pvr.ccz': lambda: mark(15, 9, (0.75, '#fff1b0', '#b5763f'), line=2)
})
for number, name in ((20328, 'ring'), (2014, 'step')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/sand/%s.png' % name))))
