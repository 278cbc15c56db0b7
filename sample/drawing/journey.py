"""The endless journey on the towers' field: its waves and monsters, runes, talents, spells and tasks; and the towers' pass."""
import random

from catalogue import FILES, frames, node, xml
from iso import Scene
from towers import CHALK, DRAUGHT, JOURNEY_CALLS, MAP, MORE_CALLS, NERINE, PRIMER

ONCE, LOOPING = 9, 8
SHOWN = [(692, LOOPING, 'chosen_card', 1.95), (693, ONCE, 'built', 1), (694, ONCE, 'built', 1.4), (695, ONCE, 'heal', 1), (698, LOOPING, 'gleam_orange', 0.9)]
SHOWN += [(number, ONCE, 'built', 0.8) for number in (696, 700, 701)] + [(699, ONCE, 'built', 1.3)]
TEXT = 972200
DUST, SILVER, CREDIT, DIAMONDS, MONEY, HERO, ITEM = 43, 44, 10, 27, 1, 40, 5  # kinds of rewards
STONE = 30008  # what the higher levels of talents cost
rewards = lambda *all_: ';'.join('%d,%d,%d' % one for one in all_)

# ---- monsters. Groups hold those who may come in each other's place.

THIEVES, RUNNERS, BRUTES, COLLECTORS, CARVERS, KING = range(1, 7)
GROUPS = {
    THIEVES: ((441, 130, 75), (141, 140, 72)), RUNNERS: ((141, 210, 66), (161, 220, 66)), BRUTES: ((131, 90, 110), (111, 95, 105)),
    COLLECTORS: ((101, 110, 95), ), CARVERS: ((151, 120, 100), ), KING: ((101, 70, 160), )
}
LIFE = {THIEVES: 560, RUNNERS: 400, BRUTES: 2000, COLLECTORS: 3200, CARVERS: 3600, KING: 6000}
LEARNED = {THIEVES: 5, RUNNERS: 4, BRUTES: 14, COLLECTORS: 8, CARVERS: 8, KING: 60}
SCORE = {THIEVES: 2, RUNNERS: 2, BRUTES: 8, COLLECTORS: 40, CARVERS: 6, KING: 120}
NUMBER = {BRUTES: 2, KING: 4}  # monsters for which one of these counts on the road
FLIES = 13  # the race of monsters whose score flies to the counter


def monster(kind, look, speed, size):
    drops = dict(AwardBox=1) if kind in (BRUTES, KING) else dict(AwardRune=1) if kind == CARVERS else {}
    return xml('Monster', Mark=kind, Type=kind, DeadType=0, Race=FLIES if kind == COLLECTORS else 11, Scale=size, ModelID=look, Number=NUMBER.get(kind, 1), Move_Speed=speed, **drops)


FILES['kq_data/Endless_Monster.xml'] = xml('Groups', *(xml('Group', *(monster(kind, *look) for look in looks), Group=kind) for kind, looks in GROUPS.items()))

# From wave to wave they are stronger; some have learned something.
WAVES, GROWTH, LEARN_FROM, HASTE, BARK = 150, 1.065, 10, 46901, 46902
STRENGTH = {1: (1, 1), 2: (2.4, 2), 3: (5.5, 4)}  # of each difficulty: life and score


def attributes(kind, difficulty, wave):
    life, score = STRENGTH[difficulty]
    return xml('Wave', WaveNum=wave, HP=min(int(LIFE[kind] * life * GROWTH**(wave - 1)), 2 * 10**9), LordExp=LEARNED[kind] + wave // 4, Integral=SCORE[kind] * score * (10 + wave) // 10,
               RandNum=int(wave >= LEARN_FROM), Natural=0, RandPool=1)


FILES['kq_data/Endless_RandPool.xml'] = xml('Pools', xml('Pool', ID=1, RandPool='%d,%d' % (HASTE, BARK)))
FILES['kq_data/Endless_Attribute.xml'] = xml(
    'Attributes', *(xml('Difficulty', *(xml('Type', *(attributes(kind, difficulty, wave) for wave in range(1, WAVES + 1)), Type=kind) for kind in GROUPS), Difficulty=difficulty)
                    for difficulty in STRENGTH))

# ---- what comes on a stage: five waves of one of these; each fifth stage has its own, and brings the king once

STAGE, PAUSE, SECONDS = 5, 16, 150
SETS = [((THIEVES, 6), (RUNNERS, 7), (THIEVES, 8), (BRUTES, 2), (RUNNERS, 9)), ((RUNNERS, 6), (THIEVES, 7), (BRUTES, 2), (THIEVES, 9), (BRUTES, 3)),
        ((THIEVES, 7), (THIEVES, 8), (RUNNERS, 9), (RUNNERS, 9), (BRUTES, 3))]
GREAT = (THIEVES, 8), (BRUTES, 2), (RUNNERS, 9), (BRUTES, 3), (THIEVES, 9)
KINGS_WAVE, KINGS_SECONDS = 5 * STAGE, 75
BOSS_CALLS = 60


def combination(number, waves, **more):
    return xml('Group', *(xml('Wave', WaveNum=i + 1, StartTime=1000 * (3 + PAUSE * i), Group=group, MonsterCopy=copies, WaveTime=1000, Wave=0) for i, (group, copies) in enumerate(waves)),
               Type=1, Combination=number, Time=SECONDS, **more)


def called(kind, group, count, copies, seconds, **more):
    return xml('Group', *(xml('Wave', WaveNum=i + 1, StartTime=0, Group=group, MonsterCopy=copies, WaveTime=700, Wave=0) for i in range(count)), Type=kind, Combination=0, CD=seconds, **more)


strategies = [combination(number, waves) for number, waves in enumerate(SETS, 1)] + [combination(len(SETS) + 1, GREAT, RefreshLevel=','.join(str(5 * n) for n in range(1, 20)))]
strategies += [
    called(2, THIEVES, JOURNEY_CALLS + MORE_CALLS, 6, 15, Challenge=JOURNEY_CALLS, Time=0),
    called(3, COLLECTORS, BOSS_CALLS + MORE_CALLS, 1, 60, Challenge=BOSS_CALLS, Time=0),
    called(4, CARVERS, BOSS_CALLS + MORE_CALLS, 1, 60, Challenge=BOSS_CALLS, Time=0),
    called(5, KING, 1, 1, 0, Time=KINGS_SECONDS, SuperBossWave=KINGS_WAVE)
]
FILES['kq_data/Endless_Strategy.xml'] = xml('Difficulties', *(xml('Difficulty', *strategies, Difficulty=difficulty, Region=MAP, FailNum=26, Site=0, RoadID=0) for difficulty in STRENGTH))

# ---- runes: six kinds in five sizes, each with three levels. What they do stands in Skill.journey.xml.

KINDS, SIZES, RUNE_LEVELS, OF_RUNES = ('iron', 'wind', 'hawk', 'ember', 'thorn', 'sun'), 5, 3, 46000
SHARES = 1, 0.6, 5, 1.6, 5, 0.8  # each kind's strength, as a share of iron's


def strength(kind, size, level):
    return round(SHARES[kind] * (2 + 2 * size + (2 + size) * level))


runes = []
for kind, name in enumerate(KINDS):
    for size in range(1, SIZES + 1):
        number = SIZES * kind + size
        levels = (xml('Level', LvNum=level, TxtID=TEXT + 31 + kind, TxtNum=strength(kind, size, level), SkillId=OF_RUNES + 10 * number + level) for level in range(1, RUNE_LEVELS + 1))
        runes.append(xml('Rune', *levels, ID=number, NameID=TEXT + number, Type=kind + 1, Icon='%s%d.png' % (name, size)))
FILES['kq_data/Endless_Rune.xml'] = xml('Runes', *runes)
STEPS = (0, 0, 10), (35, 10, 14), (45, 22, 20), (60, 38, 28), (75, 58, 40), (90, 85, 40)  # all levels together, more attack, what the next one costs
FILES['kq_data/Endless_RuneUp.xml'] = xml('Steps', *(xml('Step', LvNum=levels, Attack=attack, NameID=TEXT + 37, ItemNum=cost) for levels, attack, cost in STEPS), TypeNum=len(runes),
                                          LevelMax=RUNE_LEVELS)

# ---- spells: the first one lets everybody be called again

SPELLS = ('recall', 0, 90, 30), ('storm', 46801, 60, 25), ('frost', 46802, 45, 20), ('blessing', 46803, 60, 20)  # icon, skill, seconds, diamonds
FILES['kq_data/Endless_Magic.xml'] = xml(
    'Spells', *(xml('Spell', ID=i, Tpye=i, NameID=TEXT + 39 + i, SkillId=skill, TextID=TEXT + 43 + i, Price=price, Icon=icon + '.png', RecoveryCD=seconds)
                for i, (icon, skill, seconds, price) in enumerate(SPELLS, 1)))

# ---- talents: three times seven, each after the one before. The screens know that 7, 16 and 20 are of these types.

SKILL, BOXES, RUNES, TIME, LESSONS, CALLS, SECOND_RUNE, ROOM = range(1, 9)
TALENT_LEVELS, OF_TALENTS = 5, 46500
ATTACK, HASTY, SHARP, FIERY, FAR = range(5)  # skills
TALENTS = [(SKILL, ATTACK), (LESSONS, 6), (SKILL, HASTY), (BOXES, 1), (SKILL, SHARP), (SKILL, FIERY), (TIME, 6)]
TALENTS += [(RUNES, 1), (SKILL, ATTACK), (SECOND_RUNE, 8), (LESSONS, 6), (TIME, 5), (SKILL, HASTY), (RUNES, 26)]
TALENTS += [(SKILL, ATTACK), (CALLS, 1), (SKILL, SHARP), (SECOND_RUNE, 6), (RUNES, 16), (ROOM, 1), (SKILL, FAR)]
SHARE = {ATTACK: 6, HASTY: 4, SHARP: 30, FIERY: 8, FAR: 1}
assert [TALENTS[number - 1][0] for number in (7, 16, 20)] == [TIME, CALLS, ROOM] and len(TALENTS) == 21


def talent(number, kind, worth):
    """Level 0 tells what the first one brings, and costs."""
    rows = []
    for level in range(TALENT_LEVELS + 1):
        size = max(level, 1)
        value, does = worth * size, worth * size
        if kind == SKILL:
            value, does = SHARE[worth] * size, OF_TALENTS + 10 * number + size
        elif kind == BOXES:  # so many, as that wave begins; after a stage's last wave they would come once more
            value = size + size // STAGE
            does = '%d,1' % value
        elif kind == RUNES:
            value, does = size, '1,%d,%d' % (worth, size)
        elif kind == CALLS:
            does = ','.join([str(value)] * 4)
        elif kind == ROOM:
            value = does = 2 * size
        cost = [(SILVER, 0, 4 + 3 * level)] + ([(ITEM, STONE, level - 1)] if level > 1 else [])
        more = dict(PreTalent='%d,%d' % (number - 1, 1 + (number % 7 == 0))) if number % 7 != 1 else {}
        rows.append(xml('Level', Level=level, Value=value, Para=1 if kind == SKILL else 0, Parameter=does, CostItem=rewards(*cost), **more))
    looks = TEXT + 71 + (worth if kind == SKILL else kind + 3)
    return xml('Talent', *rows, TalentGroup=number, Type=kind, Name=TEXT + 49 + number, Describe=looks, Icon='talent%d.png' % (worth if kind == SKILL else kind + 3))


FILES['kq_data/TD_GodLegacy.xml'] = xml('Legacies', xml('Talents', *(talent(number, *of) for number, of in enumerate(TALENTS, 1))))

# ---- tasks: what the server counts, and how often

TASKS = [('journey.stage', 1, 0, rewards((DUST, 0, 20), (SILVER, 0, 8))), ('journey.stage', 5, 0, rewards((DUST, 0, 40), (SILVER, 0, 15))), ('journey.stage', 15, 0, rewards((DUST, 0, 80), (ITEM, STONE, 2))),
         ('journey.fifth', 1, 0, rewards((SILVER, 0, 20), (ITEM, STONE, 1))), ('journey.tenth', 1, 0, rewards((SILVER, 0, 40), (ITEM, STONE, 3), (CREDIT, 0, 40))),
         ('journey.spell', 3, 1, rewards((DUST, 0, 20), (ITEM, 30012, 1))), ('journey.rune', 3, 0, rewards((DUST, 0, 30), )), ('journey.talent', 3, 0, rewards((SILVER, 0, 20), )),
         ('journey.hard', 1, 0, rewards((DUST, 0, 60), (ITEM, STONE, 2))), ('journey.nightmare', 1, 0, rewards((DUST, 0, 100), (ITEM, STONE, 4)))]
FILES['kq_data/EndlessChallenge.xml'] = xml(
    'Tasks', *(xml('Task', Id=i, TextID=TEXT + 89 + i, Condition_Num=goal, AdComplete=video, Reward=reward, Count=count) for i, (count, goal, video, reward) in enumerate(TASKS, 1)))

# ---- the pass: points for tasks, of the day and of the season

BOXES_OF_DAY, MAIN_PAGE, DAILY, SEASONAL = 2, 5, 1, 2
PASS_TASKS = [(DAILY, 'towers.held', 2, 400, MAIN_PAGE), (DAILY, 'towers.raised', 3, 250, MAIN_PAGE), (DAILY, 'towers.box', 1, 250, BOXES_OF_DAY), (DAILY, 'towers.patrol', 1, 250, MAIN_PAGE), (DAILY, 'journey.stage', 2, 500, MAIN_PAGE)]
PASS_TASKS += [(SEASONAL, 'towers.held', 10, 1900, MAIN_PAGE), (SEASONAL, 'towers.raised', 20, 1250, MAIN_PAGE), (SEASONAL, 'towers.talent', 3, 1250, MAIN_PAGE), (SEASONAL, 'journey.stage', 12, 2500, MAIN_PAGE), (SEASONAL, 'journey.fifth', 2, 2500, MAIN_PAGE)]
FILES['kq_data/EndlessTask.xml'] = xml(
    'Tasks', *(xml('Task', Id=i, TextID=TEXT + 104 + i, Condition_Num=goal, Reward=points, Difficulty=1, Type=kind, GO=leads, Count=count)
               for i, (kind, count, goal, points, leads) in enumerate(PASS_TASKS, 1)))

LEVELS, LOOP = 60, 300
STAMPS = [60 + 4 * number for number in range(1, LEVELS + 1)]
assert sum(task[3] for task in PASS_TASKS) >= sum(STAMPS), 'nobody reaches the last level'


def level(season, number):
    free = ((DUST, 0, 10 + number // 3), (ITEM, CHALK, 2 + number // 10), (SILVER, 0, 4 + number // 6), (ITEM, PRIMER, 1 + number // 15))[(number + season) % 4]
    paid = [((CREDIT, 0, 10 + number // 5), (ITEM, PRIMER, 2 + number // 10), (MONEY, 0, 500 * number))[number % 3]]
    if number % 5 == 0:
        paid.append((ITEM, STONE, 1 + number // 15) if number % 10 else (ITEM, DRAUGHT, 1))
    if number == 20:
        paid[-1] = HERO, NERINE, 1
    return xml('Level', Level=number, Stamp=STAMPS[number - 1], RewardElementary=rewards(free), RewardHigh=rewards(*paid))


FILES['kq_data/EndlessBP.xml'] = xml('Pass', *(xml('Class', *(level(season, number) for number in range(1, LEVELS + 1)), Class=season) for season in (1, 2)), Price='10', BuyLevelMax=20,
                                     LoopReward='%d,%d' % (LEVELS, LOOP), LoopRewardNormal=rewards((DUST, 0, 20)), LoopRewardSenior=rewards((CREDIT, 0, 20)), privilege=400)

# ---- what ranks pay: in a group by his place there, the more the higher that group stands; and in a season

GROUPS_BY_RANK = (1, 3), (4, 10), (11, 30), (31, )
SEASON = [((1, 1), 200), ((2, 3), 140), ((4, 10), 100), ((11, 20), 60), ((21, ), 30)]
groups = [
    xml('Rank', GrpupRank=','.join(map(str, range_)), **{'Reward%d' % place: rewards((DUST, 0, (60 - 8 * place) * (5 - i) // 2), (SILVER, 0, (26 - 4 * place) * (5 - i) // 3)) for place in range(1, 6)})
    for i, range_ in enumerate(GROUPS_BY_RANK)
]
season = [xml('Rank', Rank=','.join(map(str, range_)), Reward1=rewards((CREDIT, 0, worth), (DUST, 0, 2 * worth), (SILVER, 0, worth), (ITEM, STONE, 1 + worth // 30))) for range_, worth in SEASON]
FILES['kq_data/EndlessSeason.xml'] = xml('Seasons', xml('Groups', *groups, Type=1), xml('Season', *season, Type=2))

# ---- what spells look like on the field

for number, name in ((22465, 'spell_storm'), (22466, 'spell_frost'), (9360, 'spell_blessing')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/places/%s.png' % name))))


def storm():
    s = Scene(900, 460, (0, 0), 1)
    s.ellipse(450, 240, 430, 205, s.glow('#f7f0ff', '#8f7ad8', opacities=[0.5, 0]))
    random.seed(7)
    for _ in range(9):
        x, y = random.uniform(120, 780), random.uniform(170, 380)
        bolt = [(x, y)] + [(x + random.uniform(-22, 22), y - 34 * step) for step in range(1, 5)]
        s.line(bolt, '#5f4ab0', 9, opacity=0.75)
        s.line(bolt, '#fffbe0', 4)
        s.ellipse(x, y, 30, 13, s.glow('#fffbe0', '#c9b8ff', opacities=[0.9, 0]))
    return s


def frost():
    s = Scene(900, 460, (0, 0), 1)
    s.ellipse(450, 240, 430, 205, s.glow('#f4fdff', '#7fc8e8', opacities=[0.65, 0]))
    random.seed(3)
    for _ in range(26):
        x, y, size = random.uniform(90, 810), random.uniform(120, 360), random.uniform(10, 20)
        for turn in (0, 60, 120):
            s.rect(x - size, y - 1.5, 2 * size, 3, 1, '#ffffff', transform='rotate(%d %.1f %.1f)' % (turn, x, y), opacity=0.85)
    return s


def blessing():
    s = Scene(140, 190, (0, 0), 1)
    s.ellipse(70, 160, 62, 26, s.glow('#fff6c4', '#ffd35c', opacities=[0.9, 0]))
    s.path('M30 160 L40 20 H100 L110 160 Z', s.gradient('#ffe08a', '#fff6c4', angle=90, opacities=[0, 0.6]))
    return s
