"""The home map: its ground in pieces, the grid that the city stands on, and what lives around it."""
import math

import arena
import home
import isle
from catalogue import FILES, MAPS, SCALE, frames, ground, node, xml
from iso import Scene
from kit import outline
from moving import PLAYS, sails
from places import PLACES

SAILS, BIRDS, GLINT = 42101, 42102, 42103
BIRD_FRAMES, GROUND_LAYER, SKY_LAYER = 6, 1, 2
FADES_FOREVER, WANDERS_FOREVER = 1, 70

node(SAILS, 0, xml('Node', xml('Statuses', frames(0, 'animation/life/sails%d.png', *PLAYS[sails][:2]))))

# A flock crosses the land, and comes again after a while.
FILES['xml/node/flock.xml'] = xml('Node', xml('Statuses', frames(0, 'animation/life/birds%d.png', BIRD_FRAMES, 90)))
flight = xml('Step', code=WANDERS_FOREVER, moves=3, d1=0.01, x1=0, y1=0, d2=46, x2=home.WIDTH + 700, y2=420, d3=9,
             x3=home.WIDTH + 900, y3=420)
node(BIRDS, 19, xml('Node', xml('Statuses', xml('Status', flight, Id=0, FileName='', NodeFile='flock.xml'))))

shine = lambda seconds: xml('Step', code=FADES_FOREVER, seconds=seconds, low=0, high=230)
node(
    GLINT, 14,
    xml(
        'Node',
        xml('Statuses',
            *(xml('Status', shine(1.1 + 0.5 * i), Id=i, FileName='animation/life/glint.png') for i in range(3)))))


def at(number, x, y, layer=GROUND_LAYER, status=0, **more):
    return xml('Node', NodeId=number, LevelId=1, x=round(x), y=round(home.HEIGHT - y), LayerId=layer, Status=status, **more)


def on_water():
    lake_x, lake_y, rx, ry = home.LAKE
    places = [(lake_x + rx * k * math.cos(a), lake_y + ry * k * math.sin(a))
              for k, a in ((0.3, 0.4), (0.6, 2.2), (0.5, 3.9), (0.75, 5.2), (0.15, 1.9), (0.7, 0.1))]
    return places + list(home.along(home.BROOK, 130))[3::2]


# Places that can be touched: by name the area, the map's number for the node, and where its ground has its middle
AREAS = {
    'arena': (1, 2, home.ARENA), 'board': (2, 12, home.BOARD), 'camp': (3, 13, home.CAMP), 'gate': (4, 4, home.STONES),
    'dial': (5, 14, home.DIAL), 'festival': (6, 150, home.FESTIVAL)
}


def place(name):
    _, number, (x, y) = AREAS[name]
    height = PLACES[name][2]
    middle = height / 2 - 8 - 8 * area_cells(name)  # of the ground, below the picture's
    more = dict(EntranceX=200, EntranceY=50) if name == 'gate' else {}
    return at(PLACES[name][0], x, y - middle, Id=number, TipsX=0, TipsY=round(height * 0.75) - 80, **more)


def area_cells(name):
    return 8 if PLACES[name][1] > 200 else 4


def touched(name):
    """The ground of a large place; a small one is touched where it rises from it, too."""
    _, _, (x, y) = AREAS[name]
    return (x, y, 8) if area_cells(name) == 8 else (x, y - 16, 6)


def area(number, x, y, cells):
    return xml('Area', Id=number, MapBaseType=1, MapBaseScale=1, CellX=cells, CellY=cells, CellWidth=32, CellHeight=16,
               PositionX=x, PositionY=home.HEIGHT - y)


life = [place(name) for name in AREAS]
life += [
    at(SAILS, home.MILL[0] - 24, home.MILL[1] - 62, Id=0),
    at(BIRDS, -300, 900, SKY_LAYER, Id=1000),
    at(BIRDS, -900, 1500, SKY_LAYER)
]
life += [at(GLINT, x, y, GROUND_LAYER, i % 3) for i, (x, y) in enumerate(on_water())]

def land(folder, areas, nodes, *more, city=area(0, *home.CENTER, home.CELLS)):
    return xml(
        'Map',
        ground(home.WIDTH, home.HEIGHT, home.PIECES, 'map/%s/%%d_%%d.jpg' % folder,
               ContinueTouchLive=0.35, ContinueTouchInterval=0.1, DoubleTouchInterval=1),  # a held finger sends one soldier after the other
        xml('Areas', city, *areas), xml('Nodes', *nodes), *more)


HOMES = {7: 'home', 52: 'autumn'}  # by map the folder of its ground
FILES |= {'xml/map/%d.xml' % number: land(
    folder, [area(number, *touched(name)) for name, (number, _, _) in AREAS.items()], life) for number, folder in HOMES.items()}

# The alliance's city, whose gate is the way to its defence
ISLE, GATE = 18, 42161
node(GATE, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/citygate.png'))))
GATE_AT = isle.GATE[0], isle.GATE[1] - isle.GATE_RISE  # it is touched there, too: buttons lie over its foot
FILES['xml/map/%d.xml' % ISLE] = land(
    'isle', [area(1, *GATE_AT, isle.GATE_CELLS)],
    [at(GATE, *GATE_AT, Id=2, TipsX=0, TipsY=120), at(BIRDS, -300, 900, SKY_LAYER, Id=1000)] +
    [at(GLINT, x, y, GROUND_LAYER, i % 3) for i, (x, y) in enumerate(isle.WAVES)])

# What a team defends: a square for each of its players, whose borders overlap, and one alone to build on
PLOT, SQUARE, BORDER = 42343, 22, 2
squares = [area(n, home.CENTER[0] + 16 * SQUARE * (n % 4 - n // 4), home.CENTER[1] + 8 * SQUARE * (n % 4 + n // 4 - 3), SQUARE + 2 * BORDER)
           for n in range(16)]
FILES['xml/map/13.xml'] = land('home', squares[1:], [], xml('AreaBlock', NodeId=PLOT), city=squares[0])
FILES['xml/map/12.xml'] = land('home', [], [at(PLOT, *home.CENTER, -3)], city=area(0, *home.CENTER, SQUARE + 2 * BORDER))
MAPS += [xml('Map', Id=number, Type=1, Name='guard', FileName='xml/map/%d.xml' % number) for number in (12, 13)]
MAPS += [xml('Map', Id=i, Type=1, Name='home', FileName='xml/map/7.xml') for i in (5, 7, 32)]
MAPS += [xml('Map', Id=number, Type=1, Name=name, FileName='xml/map/%d.xml' % number) for number, name in ((52, 'autumn'), (ISLE, 'isle'), (arena.MAP, 'arena'))]


# ---- pictures


def birds(step):
    s = Scene(96, 64, (0, 0), SCALE)
    for x, y, size, late in ((20, 40, 1, 0), (46, 24, 1.1, 0.3), (72, 38, 0.9, 0.6)):
        lift = math.sin(2 * math.pi * (step / BIRD_FRAMES + late))
        d = 'M%.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Z' % (
            x - 12 * size, y - 7 * lift, x - 6 * size, y - 5 * lift - 3, x, y, x + 6 * size, y - 5 * lift - 3,
            x + 12 * size, y - 7 * lift, x + 6 * size, y - 2 * lift + 1, x, y + 4, x - 6 * size, y - 2 * lift + 1,
            x - 12 * size, y - 7 * lift)
        s.path(d, '#f7f4ee', stroke=outline('#8a93a8'), stroke_width=1.3, stroke_linejoin='round')
        s.path('M%.1f %.1f l5 1 l-4 2 z' % (x + 1, y + 1), '#f0a04a')
    return s


def glint():
    s = Scene(34, 22, (0, 0), SCALE)
    s.ellipse(17, 11, 15, 7, s.glow('#ffffff', '#ffffff', opacities=[0.55, 0]))
    s.path('M17 2 Q17 11 29 11 Q17 11 17 20 Q17 11 5 11 Q17 11 17 2 Z', '#ffffff')
    return s


def mill_sails(step):
    left, up, right, down = PLAYS[sails][2]()
    s = Scene(left + right, up + down, (left, up), SCALE)
    sails(s, left, up, step / PLAYS[sails][0])
    return s


LIFE = {'sails%d' % i: lambda i=i: mill_sails(i)
        for i in range(PLAYS[sails][0])} | {'birds%d' % i: lambda i=i: birds(i)
                                            for i in range(BIRD_FRAMES)} | {'glint': glint}
