"""The field of the classic tower defence: its roads, the heroes' sites beside them, and the waves of its three stages."""
import random

from catalogue import FILES, MAPS, battlefield, frames, ground, node, xml
from iso import Scene
from kit import dark, light
from land import plant, rock, scattered, tree, tuft

MAP, WIDTH, HEIGHT, CELLS = 42, 1920, 1120, 32
CELL = 48, 24
PIECES = 5, 4
CENTER = WIDTH // 2, HEIGHT // 2 + 20
BEGIN, END = 21133, 21132  # the marks on a road
WALKERS, RUNNERS, BRUTES = 1501, 1502, 1503  # kinds of monsters

# Roads by their corners, in columns and rows from 1. Waves: when (seconds), road, kind, hero, level, how many, seconds between them, what each costs
STAGES = {
    1: dict(
        roads={1: [(3, 9), (17, 9), (17, 22), (30, 22)]},
        sites=[(8, 11), (13, 5), (19, 12), (13, 16), (20, 18), (24, 24)],
        heroes=5, points=14, seconds=150,
        waves=[(6, 1, RUNNERS, 51, 1, 3, 4, 1), (26, 1, RUNNERS, 51, 1, 4, 3, 1), (48, 1, WALKERS, 31, 1, 4, 4, 1), (75, 1, BRUTES, 11, 1, 1, 1, 4)],
        gift='113,3', souls='81,2'),
    2: dict(
        roads={1: [(3, 8), (22, 8), (22, 24), (30, 24)], 2: [(3, 24), (22, 24), (30, 24)]},
        sites=[(8, 10), (15, 4), (24, 12), (16, 14), (9, 20), (16, 26), (25, 19)],
        heroes=6, points=10, seconds=180,
        waves=[(6, 1, WALKERS, 21, 5, 4, 3, 1), (20, 2, RUNNERS, 51, 6, 5, 2, 1), (45, 1, WALKERS, 31, 9, 5, 2, 1), (60, 2, WALKERS, 31, 9, 5, 2, 1), (95, 1, BRUTES, 12, 15, 2, 4, 4)],
        gift='113,6', souls='91,3'),
    3: dict(
        roads={1: [(3, 6), (24, 6), (24, 16), (30, 16)], 2: [(3, 16), (24, 16), (30, 16)], 3: [(3, 26), (24, 26), (24, 16), (30, 16)]},
        sites=[(9, 8), (17, 8), (26, 9), (10, 18), (17, 18), (26, 19), (10, 22), (17, 28)],
        heroes=8, points=8, seconds=210,
        waves=[(6, 2, WALKERS, 22, 14, 5, 3, 1), (20, 1, RUNNERS, 52, 16, 6, 2, 1), (35, 3, RUNNERS, 52, 16, 6, 2, 1), (60, 2, WALKERS, 32, 20, 7, 2, 1), (85, 1, BRUTES, 42, 24, 3, 4, 3), (110, 3, BRUTES, 62, 28, 2, 5, 4)],
        gift='113,12', souls='101,4'),
}


def cells(road):
    """Each cell that a road crosses."""
    for (x, y), (to_x, to_y) in zip(road, road[1:]):
        while (x, y) != (to_x, to_y):
            yield x, y
            x, y = x + (to_x > x) - (to_x < x), y + (to_y > y) - (to_y < y)
    yield road[-1]


def stage(number, info):
    at = lambda corner: CELLS * (corner[1] - 1) + corner[0]
    roads = [xml('Node', Id2=road, Road=','.join(str(at(corner)) for corner in corners)) for road, corners in info['roads'].items()]
    sites = [xml('Node', Id2=n, PosX=x, PosY=y, Level=1) for n, (x, y) in enumerate(info['sites'], 1)]
    waves = [
        xml('Node', Id2=n, StartTime=start * 1000, RoadId=road, Monster='%d,%d' % (hero, level), MonsterCopy=copies, WaveTime=every * 1000, AttackHp=cost,
            TipIcon=kind, BossTip=int(kind == BRUTES)) for n, (start, road, kind, hero, level, copies, every, cost) in enumerate(info['waves'], 1)
    ]
    return xml('Stage', xml('Group', *roads, Type=1), xml('Group', *sites, Type=2), xml('Group', *waves, Type=3), Id=number, MapId=MAP, Difficult=number,
               Time=info['seconds'] * 1000, DefendPoint=info['points'], HeroNum=info['heroes'], GiftId=info['gift'], herostone=info['souls'],
               MonsterTypeTip=','.join(str(kind) for kind in sorted({wave[2] for wave in info['waves']})))


def floors(info):
    paved = sorted({cell for road in info['roads'].values() for cell in cells(road)}, key=lambda cell: (sum(cell), cell))
    return xml(
        'Map', xml('HeorFloorList', *(xml('Floor', id=n, type=2, pos_x=x, pos_y=y, image='site') for n, (x, y) in enumerate(info['sites'], 1))),
        xml('MapList', *(xml('Floor', id=n, type=1, pos_x=x, pos_y=y, image='O%d' % ((x * 7 + y * 3) % 3)) for n, (x, y) in enumerate(paved, 1))))


FILES['kq_data/TowerDefence.xml'] = xml('TowerDefence', *(stage(number, info) for number, info in STAGES.items()))
FILES |= {'kq_data/TDMap%d.xml' % number: floors(info) for number, info in STAGES.items()}
FILES['xml/map/%d.xml' % MAP] = xml(
    'Map',
    ground(WIDTH, HEIGHT, PIECES, 'map/rampart/%d_%d.jpg'),
    battlefield(HEIGHT, CENTER, CELLS, CELL),
    xml('cell', Scale=1, NumX=CELLS // 2, NumY=CELLS // 2, RoleScale=1, PedestalScale=1),
    # Monsters walk a column beside the cells of their road, so the floors lie there.
    xml('Other', Other1X=CELL[0] // 2, Other1Y=-CELL[1] // 2, Other2X=7, Other2Y=4, delay=0.05, speed=0.9))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='rampart', FileName='xml/map/%d.xml' % MAP))
for number, name in ((BEGIN, 'wave_gate'), (END, 'wave_goal')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/%s.png' % name))))


def landscape():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#86b562', '#7aab58', '#689a4c'))
    random.seed(42)
    for _ in range(90):
        color = random.choice(('#9ccb6c', '#6c9c4c', '#a9d47a', '#8fbf62'))
        s.ellipse(random.uniform(0, WIDTH), random.uniform(0, HEIGHT), random.uniform(80, 230), random.uniform(30, 90), s.glow(color, color, opacities=[0.45, 0]))
    for _ in range(420):
        tuft(s, random.uniform(0, WIDTH), random.uniform(0, HEIGHT), random.choice(('#578542', '#a3cb6c', '#6f9f4f')), 1.2)
    half = CELLS / 2 * CELL[0], CELLS / 2 * CELL[1]
    for x, y in scattered(s, 900, 62, lambda x, y: abs(x - CENTER[0]) / half[0] + abs(y - CENTER[1]) / half[1] > 1.08):
        kind = random.random()
        if kind < 0.72:
            s.stamp(tree, random.choice((0, 0, 1, 3, 4)), x=x, y=y, scale=random.uniform(0.85, 1.25))
        else:
            s.stamp(random.choice((plant, rock)), random.randint(0, 1), x=x, y=y)
    return s


def paving(number):
    """A patch of a road, somewhat larger than its cell."""
    s = Scene(76, 42, (0, 0), 1)
    random.seed(number)
    s.ellipse(38, 22, 36, 18, dark('#c9b48a', 0.18), opacity=0.55)
    s.ellipse(38, 20, 34, 17, '#d8c69c')
    for _ in range(7):
        w = random.uniform(4, 8)
        s.ellipse(38 + random.uniform(-22, 22), 20 + random.uniform(-9, 9), w, w * 0.5, light('#cbb88e', random.uniform(0, 0.4)), stroke=dark('#cbb88e', 0.16), stroke_width=0.8)
    return s


def site():
    """Where a hero stands: it lies half a cell to the lower left of the picture's middle, as he does."""
    s = Scene(152, 112, (0, 0), 1)
    for rise, color in ((9, '#6f6a78'), (0, '#b8b2ac')):
        s.ellipse(52, 64 + rise, 50, 25, color, stroke=dark(color, 0.45), stroke_width=2.4)
    s.ellipse(52, 64, 39, 19, '#d9d3c8', stroke='#8fbfe0', stroke_width=3)
    s.ellipse(52, 64, 24, 11.5, s.glow('#e9f6ff', '#8fc7ea', opacities=[0.95, 0.25]))
    return s


def arrow():
    s = Scene(26, 26, (0, 0), 1)
    s.path('M13 2 L24 14 H17 V24 H9 V14 H2 Z', '#ffd45a', stroke='#a8622a', stroke_width=1.8, stroke_linejoin='round')
    return s


def mark(color, sign):
    """A flag where a road begins or ends."""
    s = Scene(72, 96, (0, 0), 1.5)
    s.ellipse(30, 88, 24, 7, '#2a2433', opacity=0.3)
    s.path('M27 10 H33 V88 H27 Z', '#8a5f3c', stroke='#4a3020', stroke_width=1.8)
    s.path('M33 12 H66 L58 26 L66 40 H33 Z', color, stroke=dark(color, 0.5), stroke_width=2, stroke_linejoin='round')
    s.path(sign, '#fff6dc')
    return s
