"""The newer tower defence: its field with the closed road, its heroes and monsters, and all levels and challenges."""
import random

from catalogue import FILES, MAPS, battlefield, frames, ground, node, xml
from iso import Scene
from kit import dark, light
from land import plant, rock, scattered, tree, tuft

MAP, WIDTH, HEIGHT, CELLS = 53, 1920, 1120, 30
CELL = 48, 24
PIECES = 5, 4
CENTER = WIDTH // 2, HEIGHT // 2
ARROW, GATE, GLOW, MARK = 9002, 21982, 8974, 8972
ROAD = [(6, 6), (24, 6), (24, 24), (6, 24), (6, 6)]  # columns and rows, from 1; floors cover three by three
SITES = [(9, 9), (15, 9), (21, 9), (21, 15), (21, 21), (15, 21), (9, 21), (9, 15)]
cells = lambda all_: ';'.join('%d,%d' % cell for cell in all_)

ONCE, LOOPING = 9, 8
SHOWN = [(476, LOOPING, 'selected', 1), (540, LOOPING, 'rays', 1.5, 0, 0, -1), (539, ONCE, 'built', 2), (535, ONCE, 'built', 1.6), (497, ONCE, 'built', 1.4)]
SHOWN += [(491 + n, ONCE, 'built', 1.4) for n in range(1, 6)] + [(527 + n, ONCE, 'built', 1.6) for n in range(1, 6)]

# ---- heroes: their looks, by the first level of their skill; then race, quality, attack, range, and ms between two blows

ORRIN, PELL, UMBREL, TOBIN, YSOLDE, BROOK, NERINE, PIP = HEROES = 21, 31, 41, 51, 61, 81, 91, 121
LOOKS = {
    ORRIN: (201, 1, 2, 92, 7, 1100), PELL: (301, 3, 1, 70, 9, 800), UMBREL: (401, 4, 2, 84, 8, 1200), TOBIN: (501, 5, 1, 74, 9, 1000),
    YSOLDE: (601, 3, 3, 110, 11, 1500), BROOK: (801, 1, 1, 72, 9, 900), NERINE: (901, 4, 3, 104, 9, 1200), PIP: (1201, 2, 2, 78, 8, 700)
}
UNLOCKED_AFTER = {NERINE: 3, PIP: 6}  # levels; the others are there from the start
STARS, LEVELS, TEXT = 6, 60, 966000
# Effects that cards bring, by their marks, and who awakens by them. What they do stands in Skill.towers.xml, from the
# numbers below on; the last one teaches the lord.
EFFECTS = {1: (ORRIN, YSOLDE), 2: (PELL, PIP), 3: (TOBIN, ), 4: (UMBREL, NERINE), 5: (BROOK, ), 6: ()}
OF_EFFECTS, OF_STARS, OF_TALENTS, OF_MORE = 20000, 20100, 20200, 20911
LESSONS = 15, 30, 50  # percent
CARD, GIFT, MORE = 1, 2, 3
PRIMER, CHALK, DRAUGHT = 30001, 30002, 30003  # items of the mode
effects = []
for mark, heroes in EFFECTS.items():
    for level in range(1, 4):
        own = dict(SkillMarkID=OF_EFFECTS + 10 * mark + level) if heroes else dict(AddLordExp='2,%d' % LESSONS[level - 1])
        effects.append(xml('Effect', ID=10 * mark + level, EffectMarkID=mark, level=level, Type=CARD, Object=1, Name=TEXT + 20 + mark,
                           Describe=TEXT + 20 + 10 * mark + level, AwakeHero=','.join(map(str, heroes)), Icon='ui/res/TowerDefenNew/effect%d.png' % mark, **own))
effects += [
    xml('Effect', ID=901, EffectMarkID=90, level=1, Type=GIFT, Object=1, Name=TEXT + 91, Describe=TEXT + 92, Icon='ui/res/TowerDefenNew/exp.png', Award='5,%d,1' % PRIMER),
    xml('Effect', ID=911, EffectMarkID=91, level=1, Type=MORE, Object=1, Name=TEXT + 93, Describe=TEXT + 94, Icon='ui/res/TowerDefenNew/effect1.png',
        SkillMarkID=OF_MORE)
]

# Each star strengthens his blows and his skill.
stars = [
    xml('Group', xml('Type', *(xml('Star', Star=star, SkillMarkID=LOOKS[hero][0] + star - 1, Natural=OF_STARS + star if star > 1 else 0, Describe=TEXT + 95, Parm=25 * (star - 1))
                               for star in range(1, STARS + 1)), StarType=0), StarGroup=hero) for hero in HEROES
]

# Talents: eight places of three levels. Even ones are skills, the others plain attack.
talents = []
for order in range(1, 9):
    for level in range(1, 4):
        does = dict(Attack=8 * order * level) if order % 2 else dict(SkillMarkID=OF_TALENTS + 10 * order + level)
        talents.append(xml('Talent', TalentID=10 * order + level, Order=order, Level=level, Name=TEXT + 100 + order, Describe=TEXT + 100 + 10 * order + level,
                           Icon='ui/res/TowerDefenNew/talent%d.png' % order, CostTalentPoint=level, CostItem='5,%d,%d' % (CHALK, 2 * level + order),
                           PreTalent=10 * (order - 1) + 1 if order > 1 else 0, **does))


def hero(number):
    skill, race, quality, attack, reach, pause = LOOKS[number]
    awakens = next(mark for mark, effect in EFFECTS.items() if number in effect)
    opens = dict(UnlockType=2, Parma1=UNLOCKED_AFTER[number]) if number in UNLOCKED_AFTER else dict(UnlockType=1)
    return xml('Hero', HeroID=number, Mark=number // 10, Name=902000 + number // 10, Quality=quality, Race=race, ModelID=number, AwakeModelID=number + 4, LevelGroup=1,
               StarGroup=number, TalentGroup=1, AwakeEffect=awakens, SkillDes=903500 + number // 10, AwakeDes=TEXT + 96, Scale=100, Attack=attack, Range=reach,
               Attack_Speed=pause, Crit=12, Hit_DMG=20, Roquet=15, MP=100, MP_gain=1, Attack_Favorite=0, Attack_Target=3, Attack_Type=0, Defense_Type=1, Move_Type=1, Convert='42,0,300',
               **opens)


FILES['kq_data/TD_Hero.xml'] = xml('Heroes', *map(hero, HEROES), TalentPoint=3)
FILES['kq_data/TD_HeroLevel.xml'] = xml(
    'Levels', xml('Group', *(xml('Level', Level=level, Exp=40 * level * (level - 1), AddAttack=7 * (level - 1)) for level in range(1, LEVELS + 1)), LevelGroup=1))
FILES['kq_data/TD_HeroStar.xml'] = xml('Stars', *stars)
FILES['kq_data/TD_HeroTalent.xml'] = xml('Talents', xml('Group', *talents, TalentGroup=1))
FILES['kq_data/TD_Effect.xml'] = xml('Effects', *effects)
FILES['kq_data/TD_LordLevel.xml'] = xml('Levels', *(xml('Level', Level=level, Exp=30 + 14 * level) for level in range(1, 60)))

# ---- monsters: looks, hit points, speed, size, what the lord learns, how many they count, hits that they take on patrol

THIEF, RUNNER, BRUTE, CAPTAIN = range(1, 5)
MONSTERS = {THIEF: (441, 620, 130, 75, 5, 1, 4), RUNNER: (141, 440, 210, 70, 4, 1, 3), BRUTE: (131, 2300, 90, 110, 14, 2, 9), CAPTAIN: (101, 8000, 80, 140, 40, 3, 20)}
GROWTH = 42  # percent a level
LAST, CHALLENGES, SECONDS = 12, 6, 240
CALLS, JOURNEY_CALLS, MORE_CALLS = 3, 10, 5  # so often monsters can be called; the last ones by a talent
monsters, towers, instances = [], [], []


def monster(kind, strength):
    """Of each kind there is one for each level."""
    look, life, speed, size, exp, number, hits = MONSTERS[kind]
    more = dict(AwardBox=1) if kind == CAPTAIN else {}
    return xml('Monster', MonsterID=100 * kind + strength, Name=902000 + look // 10, Type=kind, ModelID=look, HP=life * (100 + GROWTH * (strength - 1)) // 100,
               Move_Speed=speed, Move_Type=1, Scale=size, LordExp=exp, Number=number, Race=11 + kind // 4, SetDeadNum=hits, Mark=kind,
               Award='5,%d,1,%d' % (PRIMER, 60 * number), **more)


monsters = [monster(kind, strength) for kind in MONSTERS for strength in range(1, LAST + CHALLENGES + 1)]


def wave(number, start, kind, strength, copies, every, **more):
    return xml('Wave', WaveNum=number, StartTime=1000 * start, MonsterID=100 * kind + strength, MonsterCopy=copies, WaveTime=every, RoadID=0, **more)


def waves(strength, count):
    """Every third one brings brutes, and the last one their captain."""
    for number in range(1, count + 1):
        start = 3 + 18 * (number - 1)
        yield wave(number, start, RUNNER if number % 2 == 0 else THIEF, strength, 5 + strength // 3 + number // 2, 1100)
        if number % 3 == 0:
            yield wave(number, start + 3, BRUTE, strength, 1 + number // 4, 2500)
        if number == count:
            yield wave(number, start + 6, CAPTAIN, strength, 1, 1000, BossTip=1)


def called(strength, count):
    return xml('Group', *(wave(number, 1, THIEF, strength, 6, 700) for number in range(1, count + 1)), Type=2)


def tower(group, strength, count, fails, *more):
    towers.append(xml('Tower', xml('Group', *waves(strength, count), Type=1), called(strength, CALLS + MORE_CALLS), *more, MonGroup=group, Region=MAP, Site=0, RoadID=0, Time=SECONDS,
                      FailNum=fails))


def instance(number, kind, name, count, fails, calls=CALLS, **more):
    instances.append(xml('Instance', ID=number, Type=kind, Name=name, MapID=1, Time=1000 * SECONDS, TotalWave=count, FailNum=fails, MonGroup=number, DareNum=calls, **more))


for level in range(1, LAST + 1):
    count = min(4 + level // 2, 8)
    tower(level, level, count, 22)
    instance(level, 1, level, count, 22)
for number in range(1, CHALLENGES + 1):
    strength = 3 + 2 * number
    boss = xml('Group', wave(1, 1, CAPTAIN, strength + 2, 1, 1000), wave(2, 4, BRUTE, strength, 2, 2000), Type=3, SuperTime=60)
    tower(10000 + number, strength, 6, 20, boss)
    instance(10000 + number, 2, number, 6, 20, SuperTime=60000, MonsterTip='941,942,943', FirstAward='5,%d,%d;5,%d,%d;3,0,%d' % (PRIMER, 4 * number, CHALK, 6 * number, 10 * number),
             DailyReward='%d,0,%d,%d' % (number, PRIMER, CHALK))
instances.append(xml('Instance', ID=10000, Type=0, Pre_Instance='1,3'))
for entrance, (tips, times) in enumerate((('941,942,943,944', 1), ('941,942,943,944,945', 2), ('941,942,943,944,945,946', 4))):
    instance(30000 + entrance, 3, entrance + 1, 5, 26, JOURNEY_CALLS, MonsterTip=tips, AttributesText=972330 + entrance, IntegralText=100 * times, Pre_Instance='1,0')

FILES['kq_data/TD_Monster.xml'] = xml('Monsters', *monsters)
FILES['kq_data/TD_InstanceMon.xml'] = xml('Towers', *towers, Road=cells(ROAD), Site=cells(SITES), Card='60,30,10')
FILES['kq_data/TD_Instance.xml'] = xml(
    'Instances', *instances, Strength=20, Cost=2, ReplyCd=600, CostDiamond=30, BuyStrength=10, BuyMax=5, HungUpCost=4, HungUpMax=3, HungUpTimeMax=28800, DareCd=15,
    IntegralBossCd=60, RuneBossCd=60, RuneBoss=2, Price='30,15', FreeDailyGift='5,%d,2;5,%d,3' % (PRIMER, CHALK), PayDailyGift='5,%d,6;5,%d,8;5,%d,1' % (PRIMER, CHALK, DRAUGHT), Privilege1=1,
    Privilege2=3, Privilege3=10, Privilege4=1, Privilege5=1, Privilege6=1, Privilege7=1)

# ---- the field

FILES['xml/map/%d.xml' % MAP] = xml(
    'Map', ground(WIDTH, HEIGHT, PIECES, 'map/towers/%d_%d.jpg'),
    battlefield(HEIGHT, CENTER, CELLS, CELL),
    xml('Cell', Scale=1, FloorScale=1, RoleScale=1, NumX=CELLS // 2, NumY=CELLS // 2), xml('Move', RoleX=0, RoleY=0, mX1=0, mY1=0, mX2=0, mY2=0))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='towers', FileName='xml/map/%d.xml' % MAP))
for number, name in ((ARROW, 'tower_arrow'), (GATE, 'tower_gate'), (GLOW, 'tower_glow'), (MARK, 'tower_mark')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/%s.png' % name))))


def landscape():
    """A clearing high up, with rocks and firs around it."""
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#7d9fa0', '#6d9488', '#5d8672'))
    random.seed(53)
    for _ in range(90):
        color = random.choice(('#8fb8a4', '#628a78', '#9cc4ae', '#7fa894'))
        s.ellipse(random.uniform(0, WIDTH), random.uniform(0, HEIGHT), random.uniform(80, 230), random.uniform(30, 90), s.glow(color, color, opacities=[0.45, 0]))
    for _ in range(380):
        tuft(s, random.uniform(0, WIDTH), random.uniform(0, HEIGHT), random.choice(('#4f7a66', '#9cc8ac', '#5f8f78')), 1.2)
    half = CELLS / 2 * CELL[0], CELLS / 2 * CELL[1]
    for x, y in scattered(s, 800, 66, lambda x, y: abs(x - CENTER[0]) / half[0] + abs(y - CENTER[1]) / half[1] > 0.95):
        if random.random() < 0.62:
            s.stamp(tree, random.choice((1, 3, 4)), x=x, y=y, scale=random.uniform(0.85, 1.25))
        else:
            s.stamp(random.choice((plant, rock, rock)), random.randint(0, 1), x=x, y=y)
    return s


def floor(color, thick, look):
    """Three by three cells; the upper corner is in the middle of the picture's upper edge."""
    w, h = 3 * CELL[0], 3 * CELL[1]
    s = Scene(w, h + thick, (0, 0), 1)
    random.seed(look)
    top = [(w / 2, 0), (w, h / 2), (w / 2, h), (0, h / 2)]
    if thick:
        s.polygon([(0, h / 2), (w / 2, h), (w, h / 2), (w, h / 2 + thick), (w / 2, h + thick), (0, h / 2 + thick)], dark(color, 0.42))
    s.polygon(top, s.gradient(light(color, 0.18), color), stroke=dark(color, 0.25), stroke_width=1.6)
    for _ in range(9):
        a, b = random.uniform(-0.8, 0.8), random.uniform(-0.8, 0.8)
        x, y, size = w / 2 + (a - b) * w / 4, h / 2 + (a + b) * h / 4, random.uniform(7, 15)
        s.ellipse(x, y, size, size / 2, light(color, random.uniform(0, 0.22)), stroke=dark(color, 0.16), stroke_width=0.9)
    if thick:
        s.ellipse(w / 2, h / 2, w * 0.3, h * 0.3, stroke='#8fd8e8', stroke_width=3)
    return s


def arrow():
    s = Scene(64, 40, (0, 0), 1)
    s.path('M16 4 L48 20 L16 36 L25 20 Z', '#ffd45a', stroke='#a8622a', stroke_width=2.4, stroke_linejoin='round', opacity=0.9)
    return s


def gate():
    """Two posts with a lintel: here they come."""
    s = Scene(110, 120, (0, 0), 1.2)
    s.ellipse(55, 108, 46, 10, '#20242e', opacity=0.35)
    for x in (14, 82):
        s.rect(x, 26, 14, 82, 3, s.gradient('#a39aa8', '#6f6a78', angle=0), stroke='#3a3644', stroke_width=2)
    s.path('M4 28 L55 4 L106 28 V40 H4 Z', '#8a5a7a', stroke='#3f2a3c', stroke_width=2.4, stroke_linejoin='round')
    s.circle(55, 25, 8, '#ffb45a', stroke='#a8542a', stroke_width=2)
    return s


def light_below(color, wide):
    s = Scene(150, 78, (0, 0), 1)
    s.ellipse(75, 39, wide, wide / 2, s.glow(color, (color, 0.6), color, opacities=[0, 0.5, 0]))
    s.ellipse(75, 39, wide * 0.72, wide * 0.36, stroke=light(color, 0.4), stroke_width=2.6, opacity=0.9)
    return s
