"""What battles play: the nodes of shots, blows and buffs, and which unit, skill and spell shows which of them."""
import blows as b
import creatures
import domain
import folk
import guardians
import protectors
import wandering
from blows import FIRE, LEAF, NIGHT, SOUP
from buildings import BUILDINGS
from catalogue import FILES, NODES, SCALE, frames, node, xml
from effects import EFFECTS, GOLD
from figures import FIGURES

UNIT = {name: figure[0] for name, figure in FIGURES.items()}

# name: node, drawing, pictures, milliseconds for each, how far it reaches to each side, up and down, sizes by level
EFFECTS |= {
    'slash': (42010, b.slash(), 7, 45, 40, 52, 20, (1, )), 'claw': (42011, b.slash('#ffd98a', 1.15), 7, 45, 44, 56, 22, (1, )),
    'pound': (42012, b.pound, 9, 50, 52, 60, 30, (1, )), 'soup': (42013, b.splash(SOUP, False), 7, 50, 36, 42, 26, (1, )),
    'spark': (42014, b.splash(GOLD), 7, 50, 38, 44, 28, (1, )), 'leaf': (42015, b.splash(LEAF), 7, 50, 38, 44, 28, (1, )),
    'night': (42016, b.splash(NIGHT), 7, 50, 38, 44, 28, (1, )), 'burst': (42017, b.splash(FIRE), 7, 50, 38, 44, 28, (1, )),
    'blast': (42018, b.blast, 11, 55, 70, 76, 36, (1, 1.6)), 'great_blast': (42019, b.blast, 11, 55, 70, 76, 36, (2.4, )),
    'call': (42020, b.call('#ffe28a'), 10, 55, 42, 40, 24, (1, )),
    'revive': (42021, b.revive, 12, 60, 34, 92, 20, (1, )), 'spores': (42022, b.spores, 12, 90, 68, 46, 36, (1, )),
    'fireflies': (42023, b.fireflies, 16, 70, 66, 62, 34, (1.3, )), 'warmth': (42024, b.warmth, 14, 80, 78, 66, 42, (1.5, )),
    'sleep': (42025, b.sleep, 14, 90, 70, 62, 36, (1.3, )), 'wind': (42026, b.wind, 12, 60, 72, 52, 14, (1.6, )),
    'dizzy': (42030, b.dizzy, 10, 90, 18, 26, 12, (1, )), 'slowed': (42031, b.slowed, 8, 80, 22, 14, 14, (1, )),
    'hastened': (42032, b.hastened, 8, 70, 34, 22, 10, (1, )), 'shielded': (42033, b.shielded, 10, 100, 28, 34, 34, (1, )),
    'poisoned': (42034, b.poisoned, 10, 90, 22, 26, 12, (1, )), 'burning': (42035, b.burning, 10, 90, 40, 54, 14, (1, )),
    'smoulder': (42036, b.smoulder, 18, 150, 48, 104, 18, (1, ))
}  # yapf: disable

# ---- shots: node, drawing, pictures, reach, points a second, height of the arc
SHOTS = {
    'arrow': (42050, b.arrow, 1, 18, 520, 0), 'warning': (1064, b.arrow, 1, 18, 520, 0), 'soupball': (42051, b.ball(SOUP), 1, 10, 330, 46),
    'glow': (42052, b.bolt(GOLD), 4, 24, 420, 0), 'green': (42053, b.bolt(LEAF), 4, 24, 420, 0),
    'dark': (42054, b.bolt(NIGHT), 4, 24, 400, 0), 'flame': (42055, b.bolt(FIRE), 4, 24, 430, 0),
    'parcel': (42056, b.parcel, 1, 12, 380, 40), 'stone': (42057, b.ball('#8a93a8'), 1, 10, 300, 96),
    'lantern': (42058, b.lantern, 1, 38, 620, 0), 'prize': (42059, b.bolt(GOLD), 4, 24, 900, 0),
    'haul': (42060, b.bolt(GOLD), 4, 24, 300, 0)
}  # yapf: disable
FLYER = 4
for name, (number, _, count, _, speed, arc) in SHOTS.items():
    status = frames(0, 'animation/shot/%s_%%d.png' % name, count, 60, Speed=speed, JumpHeight=arc)
    node(number, FLYER, xml('Node', xml('Statuses', status)))

# ---- splinters of what is hit: as many as the blow takes of its hit points, in percent
CHIPS = {'straw': (42070, '#e0b54a'), 'splinters': (42071, '#a8703c'), 'essence': (42072, '#7fc4f2'), 'finds': (42073, '#ff8fe6')}
FOUNTAIN = 9
for name, (number, _) in CHIPS.items():
    emitter = xml(
        'Emitter', *(xml('Picture', x=i * 16 / SCALE, y=0, w=16 / SCALE, h=16 / SCALE) for i in range(4)), Random_r=6,
        Life=0.5, LifeVar=0.3, XSpeed=-70, XSpeedVar=140, YSpeed=60, YSpeedVar=110, Gravity=320, Scale=0.8, ScaleVar=0.6,
        RotationSpeed=200, RotationSpeedVar=500, StartAlpha=255, EndAlpha=120, OneTimeNodeNum=30, IntervalTime=0,
        FrameInterval=9, FileName='animation/shot/%s.png' % name)
    node(number, FOUNTAIN, xml('Node', xml('Statuses', xml('Status', emitter, Id=0, MinValue=3, MaxValue=14))))

# ---- action lists: nodes, RESULT where the blow counts, pauses in milliseconds below 0
RESULT = 0


def effect(name):
    return EFFECTS[name][0]


def shot(name):
    return SHOTS[name][0]


LISTS = {  # of units
    101: [RESULT, effect('slash')], 102: [RESULT, effect('claw')], 103: [RESULT, effect('pound')],
    104: [shot('soupball'), RESULT, effect('soup')], 105: [shot('green'), RESULT, effect('leaf')],
    106: [shot('glow'), RESULT, effect('spark')], 107: [shot('dark'), RESULT, effect('night')],
    108: [shot('flame'), RESULT, effect('burst')], 109: [shot('arrow'), RESULT],
    110: [shot('parcel'), RESULT, effect('spark')], 111: [shot('stone'), RESULT, effect('blast')],
    120: [CHIPS['straw'][0]], 121: [CHIPS['splinters'][0]], 122: [effect('burning')], 123: [CHIPS['essence'][0]], 124: [CHIPS['finds'][0]],
    # of skills
    201: [effect('revive'), RESULT], 202: [RESULT, effect('pound')], 203: [shot('parcel'), RESULT, effect('blast')],
    204: [effect('spores'), RESULT], 205: [shot('flame'), RESULT, effect('blast')], 206: [shot('arrow'), RESULT, effect('claw')],
    207: [effect('call'), RESULT], 210: [effect('heal')], 211: [effect('revive')], 212: [RESULT, effect('heal')],
    # at a place, without anybody
    2072: [effect('great_blast')], 2004: [effect('call')], 2065: [effect('landing')], 2070: [effect('blast')], 2071: [effect('call'), RESULT]
}  # yapf: disable

ATTACKS = {
    UNIT['soldier1']: 101, UNIT['soldier2']: 101, UNIT['soldier3']: 104, UNIT['soldier4']: 103, UNIT['soldier5']: 106,
    UNIT['soldier6']: 105, UNIT['maren']: 106, UNIT['orrin']: 103, UNIT['pell']: 110, UNIT['umbrel']: 107,
    UNIT['tobin']: 108, UNIT['ysolde']: 109, UNIT['grumb']: 103, UNIT['strangr']: 102, 8: 109, 32: 111, 33: 106, 9: 109, 18: 109, 227: 109
}  # yapf: disable
for list_, names in {
        101: ('corvin', 'pip', 'rusk', 'bodkin', 'mordan', 'auric', 'saffi', 'saffis', 'rowan', 'brute', 'otter', 'hare'),
        102: ('raider', 'wanderer', 'badger', 'fox', 'gryph', 'lynx', *(name for name, _ in protectors.PROTECTORS.values())),
        103: ('hilda', 'hildas', 'burr', 'bruna', 'ram', 'tort', 'stag', 'antlers', 'shelled'), 104: ('dabble', 'clover'),
        105: ('hazel', 'hazels', 'tansy'), 106: ('nerine', 'wicket', 'lumen', 'glim', 'isaura', 'marenn', 'marens', 'moth'),
        107: ('wisp', 'noctel', 'noctels', 'owl'), 108: ('cinda', 'vesper', 'drake', 'embered'), 109: ('brook', 'fenn', 'tamlin'), 110: ('pells', )
}.items():
    ATTACKS |= {UNIT[name]: list_ for name in names}
GROWN = {UNIT[name]: UNIT[name] + 20 for name in creatures.CREATURES}  # pets when they have grown up
ATTACKS |= {grown: ATTACKS[young] for young, grown in GROWN.items()}
HURT = dict.fromkeys((*UNIT.values(), *GROWN.values()), 120) | dict.fromkeys(BUILDINGS, 121)

HEAL, REVIVE = 10000, 10001
SKILLS = {1: 201, 2: 202, 3: 203, 4: 204, 5: 205, 6: 206, 7: 207, 44: 202, 1002: 212, HEAL: 210, REVIVE: 211}

# The skills of the other heroes look like those of the first seven.
LIKE = {1: (11, 18, 20, 29), 2: (10, 13, 25, 28), 3: (12, 16, 22), 4: (15, 21, 24, 26), 5: (9, 23, 30), 6: (8, 17), 7: (14, 19, 27)}
for name, one in folk.FOLK.items():
    assert UNIT[name] in ATTACKS and one.mark in sum(LIKE.values(), ()), name + ' needs a place in ATTACKS, and his skill one in LIKE'
TOTEMS = 200  # added to the skills' numbers of heroes at totems
LIKE = {first: (*others, *(TOTEMS + skill for skill in (first, *others))) for first, others in LIKE.items()}
SKILLS |= {skill: SKILLS[first] for first, others in LIKE.items() for skill in others}
SKILLS |= dict(enumerate((202, 106, 111, 107, 202, 205, 202, 102, 202, 106, 205, 102), 401))  # of pets
SKILLS |= {701: 201, 702: 202, 703: 204, 704: 107, 705: 201}  # of the camps' protectors
SKILLS |= dict.fromkeys((48010, 48020, 48030, 48040), 207)  # of the city hall's looks
SKILLS |= {-skill: 106 for skill in range(1, 45)}  # from a hero to another who shares his harm
# What somebody has from the beginning, by his talents, his companions or an event, has no sign of its own.
QUIET = (780, 781, 783, 3501, 3601, 3701, 3801, 20911, 46901, 46902, *range(421, 425), *range(2001, 2008), *range(6001, 6006), 6101, 6102, *range(20010, 20290, 10),
         *range(46010, 46720, 10))
SKILLS |= dict.fromkeys(QUIET, 0)


def numbered(**files):
    for name, rows in files.items():
        FILES['xml/act/%s.xml' % name] = xml(name, *rows)


numbered(
    SkillList=[xml('Skill', Id=skill, act=list_) for skill, list_ in SKILLS.items()],
    Aoe=[xml('Node', Id=32)], MultiSkill=[xml('Skill', Id=skill) for skill in (3, 6, *LIKE[3], *LIKE[6])],
    TimeSkill=[xml('Skill', Id=skill) for skill in (4, *LIKE[4])],
    SkillHurtAction=[], AbsorbSkillList=[], MassDestruction=[])

# ---- buffs, by the skill that brings them; those of attacks that last are TIMED higher
ABOVE, ON_GROUND, IN_ROW, AROUND = 1, 2, 3, 4
PLAIN, AS_HIGH = 0, 4
TIMED = 10000
BUFFS = {
    2: ('slowed', PLAIN, ON_GROUND), 4: ('poisoned', PLAIN, ABOVE), 7: ('shielded', AS_HIGH, AROUND),
    44: ('slowed', PLAIN, ON_GROUND), 1003: ('dizzy', PLAIN, ABOVE), 1004: ('hastened', PLAIN, ON_GROUND),
    TIMED + 4: ('spores', PLAIN, ON_GROUND), 5301: ('hastened', PLAIN, ON_GROUND), 46801: ('slowed', PLAIN, ON_GROUND), 46802: ('dizzy', PLAIN, ABOVE),
    46803: ('hastened', PLAIN, ON_GROUND), 48010: ('slowed', PLAIN, ON_GROUND), 48020: ('slowed', PLAIN, ON_GROUND),
    48030: ('hastened', PLAIN, ON_GROUND), 48040: ('shielded', AS_HIGH, AROUND)
}  # yapf: disable
for first, others in LIKE.items():
    for mark in (first, TIMED + first):
        BUFFS |= {mark - first + skill: BUFFS[mark] for skill in others if mark in BUFFS}
BUFFS[13] = 'dizzy', PLAIN, ABOVE
TINTS = {'slowed': (8159, (200, 220, 255)), 'poisoned': (8160, (215, 250, 185))}  # scripts that colour those who have them
numbered(BufferList=[
    xml('Buffer', Id=mark, act=effect(name), Type=kind, PosType=place, RoleEffectId=TINTS.get(name, (0, ))[0], ScaleX=1.1, ScaleY=1.1,
        PosY=-30 if place == ON_GROUND and mark < TIMED else -10)  # from above a unit's middle to its feet, or to the middle
    for mark, (name, kind, place) in BUFFS.items()
] + [xml('Buffer', Id=mark, act=0) for mark in QUIET])
MARKER, TRAP, GONE, SMOKE = 4147, 20401, 20402, 1700
node(MARKER, 1, xml('Node', xml('Statuses', xml('Status', Id=0, FileName='animation/shot/nothing.png'))))
for number, name in ((TRAP, 'call'), (GONE, 'vanish'), (SMOKE, 'call')):
    NODES.append(xml('Node', xml('Level', Id=1, Type=0, FileName=name + '.xml'), Id=number))

# ---- effects of the whole screen: id, kind and what that takes
SHAKE, EJECT, BORDER = range(3)
SHAKES, FROST = 10101, 10102
FILES['xml/act/effect.xml'] = xml(
    'Effects', xml('Effect', id=SHAKES, kind=SHAKE, by=7, decay=0.72),
    xml('Effect', id=FROST, kind=BORDER, lines=1.4, step=54, jitter=10, scale=1.1, more=0.4, alpha=150, change=70, sheet=21700,
        src=-1, dst=0, middle=0, seconds=0.7))
LISTS[2070] = [-1 * SHAKES, effect('blast')]
LISTS[2073] = [-1 * SHAKES, effect('great_blast')]
LISTS[111] = [shot('stone'), RESULT, effect('blast')]

# ---- effects shown together with others; a building burns after a blow that takes this percentage of its hit points
TOGETHER = {121: [122]}
SHOWS = {'burning': range(3, 101), 'won_star': range(3)} | {'egg_falls%d' % kind: (1, ) for kind in range(3)}

# ---- the player's spells
FLYER_, STEERED, RAIN, STILL = 1, 2, 3, 4
ROOM = 1  # the layer: on the ground, between the units
MAGICS = {
    1: dict(Type=FLYER_, NodeId=effect('fireflies'), p0=260, p1=200),
    2: dict(Type=STEERED, NodeId=UNIT['wandering_light'], p0=170, p1=1, p2=effect('heal'), p3=0.5),
    3: dict(Type=STILL, NodeId=effect('sleep'), FullSceneEffect=FROST), 6: dict(Type=STILL, NodeId=effect('wind')),
    8: dict(Type=RAIN, NodeId=MARKER, p0=1, p1=0, p2=99, p3=420, p4=0, p5=0, p6=0, p7=0, p8=2070, p9=0, p10=0, p11=0,
            p12=shot('lantern'), p13=1, p14=4, p15=1)
}  # yapf: disable
MAGICS |= {blessing: dict(Type=STILL, NodeId=MARKER, Visible=0, EffectId=0) for blessing in (18, 19, 20, 21)}  # against the camps' boss, and in the alliances' season
MAGICS |= {strike: dict(Type=STILL, EffectId=2072) for strike in (0, 56)}  # strikes at an event's boss, for show
MAGICS |= {strike: dict(Type=STILL, EffectId=2073) for strike in (5, 57)}  # those that bring more
FILES['xml/magic/MagicList.xml'] = xml(
    'Magics', *(xml(
        'Magic', *(xml('Level', level=level, NodeLevel=1, Scale=0, LayerId=ROOM, **({'Visible': 1, 'EffectId': 2071} | how))
                   for level in (1, 2, 3)), Id=number) for number, how in MAGICS.items()))

# ---- ruins, by the cells of a building; those who fell leave a lantern
REMAINS = {1: b.rubble(1), 2: b.rubble(2), 3: b.rubble(3), 4: b.rubble(4), 5: b.fallen}
