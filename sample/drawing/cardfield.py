"""The field on which cards are played, the cards, and who holds the ways of its two chapters."""
import random

import battle
from buildings import BASES, BUILDINGS, hall, muster
from catalogue import FILES, MAPS, NODES, xml
from domain import league, lookout
from iso import Scene
from kit import dark
from land import plant, rock, scattered, tree, tuft

# ---- the cards: what each stands for, its quality, cost and how many come, and whether a newcomer has it
HERO, SOLDIER, SPELL = 1, 2, 3
ABOUT_HEROES = 951900  # texts, by the hero's number
SPELLS = 1, 2, 3, 6, 8  # in the order of their texts
CARDS = {
    101: (SOLDIER, 1, 1, 2, 5, True), 102: (SOLDIER, 2, 1, 3, 3, True), 103: (SOLDIER, 3, 1, 3, 3, True), 104: (SOLDIER, 4, 2, 4, 2, True),
    105: (SOLDIER, 5, 2, 4, 3, True), 106: (SOLDIER, 6, 2, 5, 2, False), 111: (HERO, 11, 2, 4, 1, True), 112: (HERO, 21, 1, 4, 1, False),
    113: (HERO, 31, 1, 4, 1, True), 114: (HERO, 41, 2, 5, 1, False), 115: (HERO, 51, 1, 3, 1, True), 116: (HERO, 61, 3, 6, 1, False),
    117: (HERO, 71, 2, 5, 1, False), 121: (SPELL, 1, 3, 3, 1, True), 122: (SPELL, 2, 3, 2, 1, True), 123: (SPELL, 3, 3, 2, 1, False),
    124: (SPELL, 6, 3, 2, 1, False), 125: (SPELL, 8, 3, 4, 1, False)
}
CHANCES = {1: 10, 2: 5, 3: 2}  # in a box, by quality
COPIES = {1: (2, 4, 8, 16), 2: (2, 3, 6, 12), 3: (2, 4)}  # copies for each next level; spells have three levels


def card(number, kind, stands_for, quality, cost, count, first):
    place = SPELLS.index(stands_for) if kind == SPELL else 0
    name, text = {
        HERO: (902000 + stands_for // 10, ABOUT_HEROES + stands_for // 10), SOLDIER: (905000 + stands_for, 905100 + stands_for),
        SPELL: (904001 + place, 904101 + place)
    }[kind]
    return xml('Card', ID=number, NameID=name, TextID=text, Type=kind, Quality=quality, Cost=cost, Num=count, Dispose=stands_for, X=0,
               Y={HERO: 100, SOLDIER: -36}.get(kind, 0), First=int(first), Chance=CHANCES[quality])


FILES['kq_data/Unearthly_Card.xml'] = xml(
    'Unearthly', xml('Cards', *(card(number, *what) for number, what in CARDS.items()), MoldType=1),
    xml('Camps', *(xml('Camp', Camp=camp, Repress='%d,10' % (camp % 5 + 1)) for camp in range(1, 6)), MoldType=2))
FILES['kq_data/Unearthly_CardLevel.xml'] = xml(
    'Levels', *(xml('Quality', xml('Level', Level=1, Num=0), *(xml('Level', Level=level, Num=copies) for level, copies in enumerate(steps, 2)), Quality=quality)
                for quality, steps in COPIES.items()))

# ---- the field: a band across the middle of a square of cells that stands on its corner
MAP, CELLS, WIDTH, HEIGHT, DRAWN = 45, 180, 5400, 3040, 2  # drawn at half its size
PIECES = 5, 4
LONG, HIGH = 144 * 32, 72 * 16  # of the band, HIGH in half cells
LEFT, RIGHT, TOP, BOTTOM = WIDTH // 2 - LONG // 2, WIDTH // 2 + LONG // 2, HEIGHT // 2 + HIGH // 4, HEIGHT // 2 - HIGH // 4
FIGURES = 2.7  # times their usual size, for the map is seen from far away
FLOORS = 1000  # the area that says where the frame lies, from the middle

OWN, KEEP, TOWER, CAMP = 91, 92, 93, 94  # kinds of buildings
BUILDINGS |= {OWN: (4, (67, 89, 90), hall), KEEP: (4, (94, 112, 134), league), TOWER: (2, (117, 144, 154), lookout), CAMP: (3, (19, 52, 61), muster)}
BASES |= {OWN: 16, KEEP: 16, TOWER: 8, CAMP: 12}
battle.ATTACKS[TOWER] = battle.ATTACKS[8]
battle.HURT |= dict.fromkeys((OWN, KEEP, TOWER, CAMP), 121)

FILES['xml/map/%d.xml' % MAP] = xml(
    'Map',
    xml('Images', MapWidth=WIDTH, MapHeigth=HEIGHT, SceneWidth=1024, MaxZoom=1.4, MaxScale=1.7, FileName='map/cards/%d_%d.jpg', width=PIECES[0],
        height=PIECES[1], BlockWidth=WIDTH // DRAWN // PIECES[0], BlockHeight=HEIGHT // DRAWN // PIECES[1], ScaleX=DRAWN, ScaleY=DRAWN),
    xml('Areas', xml('Area', Id=0, MapBaseType=1, MapBaseScale=1, CellX=CELLS, CellY=CELLS, CellWidth=32, CellHeight=16, PositionX=WIDTH // 2, PositionY=HEIGHT // 2),
        xml('Area', Id=FLOORS, MapBaseType=1, MapBaseScale=2, CellX=1, CellY=1, CellWidth=32, CellHeight=16, PositionX=0, PositionY=-HIGH // 4)),
    xml('cell', RoleScale=FIGURES))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='cards', FileName='xml/map/%d.xml' % MAP))
NODES.append(xml('Node', xml('Level', Id=1, Type=0, FileName='landing.xml', scale=1.6), Id=21639))


def place(kind, along, across):
    """The first cell of a building whose middle lies so far along the field and across it, in cells from the middle."""
    x, y = (CELLS - 1 + across + along) // 2, (CELLS - 1 + across - along) // 2
    return dict(PosX=x - BASES[kind] // 2, PosY=y - BASES[kind] // 2)


# ---- the stages: levels of the enemy's keep and towers, where these stand, his camps, and what he sends when (seconds)
STAGES = {
    101: dict(level=1, towers=[(44, 0)], camps=0, sends=[(8, 101), (40, 101), (75, 102), (110, 101)], reward='112,1;1,2'),
    102: dict(level=2, towers=[(44, 0)], camps=0, sends=[(6, 101), (32, 103), (60, 102), (90, 101), (120, 103)], reward='112,1;1,2'),
    103: dict(level=3, towers=[(36, 18), (60, -18)], camps=0, sends=[(6, 102), (30, 101), (55, 103), (85, 115), (120, 102)], reward='112,2;2,1'),
    104: dict(level=4, towers=[(36, -18), (60, 18)], camps=1, sends=[(6, 101), (28, 103), (55, 113), (85, 102), (115, 104)], reward='112,2;2,1'),
    105: dict(level=5, towers=[(36, 18), (36, -18)], camps=1, sends=[(6, 103), (25, 102), (50, 111), (80, 104), (110, 105)], reward='113,1;2,2'),
    201: dict(level=6, towers=[(36, 18), (60, -18)], camps=1, sends=[(5, 101), (20, 103), (45, 113), (70, 104), (100, 105), (130, 102)], reward='113,1;2,2'),
    202: dict(level=7, towers=[(36, 18), (36, -18)], camps=1, sends=[(5, 102), (20, 105), (45, 112), (70, 104), (100, 106), (130, 103)], reward='113,1;3,1'),
    203: dict(level=8, towers=[(30, 0), (52, 20), (52, -20)], camps=1, sends=[(5, 103), (20, 104), (40, 114), (65, 105), (95, 106), (125, 104)], reward='113,2;3,1'),
    204: dict(level=9, towers=[(30, 0), (52, 20), (52, -20)], camps=1, sends=[(5, 102), (22, 105), (45, 117), (70, 104), (95, 112), (125, 104)], reward='113,2;3,1'),
    205: dict(level=9, towers=[(30, 18), (30, -18), (56, 0)], camps=1, sends=[(5, 102), (22, 105), (45, 116), (70, 104), (95, 117), (125, 105)], reward='113,3;3,2'),
}
OF_THE_CAMP = 1000  # added to the numbers of the enemy camp's troops


def levels_of(stage):
    return (stage['level'] + 2) // 3


def troops(number, stage):
    yield xml('Troop', *(xml('Soldier', SoldierID=sent, Level=levels_of(stage), StartTime=when, WaveTime=0, Repeat=1) for when, sent in stage['sends']),
              ID=number, IntervalTime=30, TroopsType=0)
    if stage['camps']:
        yield xml('Troop', xml('Soldier', SoldierID=101, Level=levels_of(stage)), ID=number + OF_THE_CAMP, IntervalTime=32, TroopsType=1)


def stage_row(number, stage, before):
    rows = [(OWN, OWN, 0, number // 200, (-110, 0)), (KEEP, KEEP, number, stage['level'] - 1, (110, 0))]
    rows += [(TOWER, 20 + n, 0, stage['level'] - 1, at) for n, at in enumerate(stage['towers'])]
    rows += [(CAMP, 30 + n, number + OF_THE_CAMP, stage['level'] - 1, (88, 20 if n else -20)) for n in range(stage['camps'])]
    buildings = [xml('Building', MoldType=own, BuildTroops=sends, BuildingID=kind, Level=level, **place(kind, *at)) for kind, own, sends, level, at in rows]
    limits = ['1,%d' % (2 if number < 200 else 4)] * (number % 100 == 1 and number > 200) + ['2,%d' % before] * bool(before)
    return xml('Kind', *buildings, KindId=number, KindType=int(number % 100 == 5), LeftId=OWN, RightId=KEEP, NormalReward=stage['reward'],
               **({'LimitID': ';'.join(limits)} if limits else {}))


befores = dict(zip(list(STAGES)[1:], STAGES))
FILES['kq_data/Unearthly.xml'] = xml(
    'Unearthly', *(xml('Chapter', *(stage_row(number, stage, befores.get(number, 0)) for number, stage in STAGES.items() if number // 100 == chapter),
                       ChapterID=chapter, MapID=MAP) for chapter in (1, 2)),
    RestoreSpeed=2, MaxPoint=10, time=180, CardLimit=5, HeightCell=72, L=LEFT, R=RIGHT, T=TOP, B=BOTTOM)
FILES['kq_data/Unearthly_Troops.xml'] = xml('Troops', *(row for number, stage in STAGES.items() for row in troops(number, stage)))

# ---- the chapters' maps: where the flags stand, and the dots between them
FLAGS = {1: [(130, 150), (330, 260), (520, 150), (700, 270), (880, 180)], 2: [(120, 270), (310, 160), (500, 270), (700, 170), (890, 270)]}


def dots(start, end):
    count = 6
    return [xml('Dot', XX=round(start[0] + (end[0] - start[0]) * n / count), YY=round(start[1] + (end[1] - start[1]) * n / count)) for n in range(1, count)]


for chapter, flags in FLAGS.items():
    ways = [xml('Line', *dots(start, end), Id0=100 * chapter + n + 1, Id1=100 * chapter + n) for n, (start, end) in enumerate(zip(flags, flags[1:]), 1)]
    FILES['ui/ui_1024_768/Unearthly_%d.xml' % chapter] = xml(
        'Map', xml('Nodes', *(xml('Node', ID=100 * chapter + n, X=x, Y=y) for n, (x, y) in enumerate(flags, 1))), xml('Lines', *ways))

# ---- what lights up on its screens
ONCE, LOOPING = 9, 8
SHOWN = [(354, LOOPING, 'chosen', 1.3), (355, ONCE, 'built', 1.8), (356, LOOPING, 'selected', 1.4), (357, LOOPING, 'selected', 1.2),
         (358, LOOPING, 'gleam_orange', 1.6), (360, LOOPING, 'gleam_orange', 2)]


def landscape():
    """A lane between woods, as wide as the field."""
    w, h = WIDTH // DRAWN, HEIGHT // DRAWN
    middle, half = h / 2, HIGH / 4 / DRAWN
    s = Scene(w, h, (0, 0), 1)
    s.rect(0, 0, w, h, 0, s.gradient('#5f8f4e', '#7aab58', '#5f8f4e'))
    random.seed(45)
    for _ in range(120):
        color = random.choice(('#8fbf62', '#568a45', '#9ccb6c'))
        s.ellipse(random.uniform(0, w), random.uniform(0, h), random.uniform(90, 240), random.uniform(30, 80), s.glow(color, color, opacities=[0.4, 0]))
    s.rect(-20, middle - half - 14, w + 40, 2 * half + 28, 40, dark('#a9b46a', 0.15))
    s.rect(-20, middle - half - 8, w + 40, 2 * half + 16, 36, s.gradient('#b9c47a', '#c9cf8c', '#b3bd72'))
    for _ in range(90):
        color = random.choice(('#d8d6a0', '#a3b262', '#cbb98a'))
        s.ellipse(random.uniform(0, w), random.uniform(middle - half, middle + half), random.uniform(40, 130), random.uniform(10, 24),
                  s.glow(color, color, opacities=[0.6, 0]))
    for _ in range(380):
        tuft(s, random.uniform(0, w), random.uniform(0, h), random.choice(('#578542', '#a3cb6c', '#6f9f4f')), 1)
    for x, y in scattered(s, 2600, 64, lambda _, y: y < middle - half - 22 or y > middle + half + 66):
        if random.random() < 0.78:
            s.stamp(tree, random.choice((0, 0, 1, 3, 4)), x=x, y=y, scale=random.uniform(0.85, 1.2))
        else:
            s.stamp(random.choice((plant, rock)), random.randint(0, 1), x=x, y=y)
    return s
