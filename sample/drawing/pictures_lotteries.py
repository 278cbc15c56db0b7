"""The games of the lantern days, and what lies on them."""
import icons as i
import lotteries as l
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL
from pictures import add, icons
from pictures_offers import festival_coin, place, scene


def penny(s):
    i.coin(s)
    i.star_shape(s, 48, 46, 17, '#fff6c4', 1.6)


def festival_purse(s):
    i.purse(s, True)
    place(s, festival_coin, 66, 66, 0.5)


icons('icon/bag', 88, {'wishpenny': penny, 'festivalpurse': festival_purse})
icons('ui/res/ActivityCalendar', 64, {'a20': i.dice, 'a40': (i.egg, GOLD), 'a60': l.spade, 'a123': (i.gem, PURPLE), 'a124': i.drop, 'a127': (i.heart, GREEN)})
add('ui/res/ActivityNew', {
    'p20': lambda: scene(i.dice, '#a8603f'), 'p40': lambda: scene(i.egg, '#c9954a', '#f2b93b'), 'p60': lambda: scene(l.spade, '#7a8f4a'),
    'p123': lambda: scene(i.gem, '#6a4f9a', PURPLE), 'p124': lambda: scene(i.drop, '#3f7a9a'), 'p127': lambda: scene(i.heart, '#4f8a5a', GREEN)
})

add('ui/res/SlotMachine', {'stage': lambda: l.evening(928, 560, l.NIGHT, '#6a5a8a'), 'slate': l.slate, 'machine': lambda: l.machine('#b5483f'), 'theme_1': lambda: l.machine('#3f7a8f')})
icons('ui/res/SlotMachine', 96, {'gem_%d' % n: gem for n, gem in enumerate(l.GEMS)})
icons('ui/res/SlotMachine', 64, {'coin': l.slot_coin, 'brings': (i.arrow, 90)})
add('ui/res/SmashEgg', {'stage': lambda: l.evening(928, 560, l.DUSK, '#8fae5a'), 'nest': l.nest})
for number, golden in ((1, True), (2, False)):
    add('ui/res/SmashEgg', {'egg_%d_1' % number: lambda g=golden: l.egg(g), 'egg_%d_2' % number: lambda g=golden: l.broken_egg(g)})
add('ui/res/Treasure', {'stage': lambda: l.evening(928, 560, l.DUSK, '#a8834a'), 'one': lambda: l.dug(1), 'ten': lambda: l.dug(10)})
add('ui/res/Truntable', {'stage': lambda: l.evening(928, 500, l.NIGHT, '#5a7a6a'), 'lit': lambda: l.lit(GOLD), 'frame': lambda: l.lit(TEAL), 'Red01': lambda: l.dot(RED), 'dot01': lambda: l.dot('#e8dcc0'), 'wheel': l.wheel})
add('ui/res/wishing', {'stage': lambda: l.evening(928, 560, l.NIGHT, '#4f7a6a'), 'well': l.well, 'two': lambda: l.times('x2', GOLD), 'three': lambda: l.times('x3', '#ff8a4d')})
add('ui/res/wishtree', {'stage': lambda: l.evening(928, 560, l.DUSK, '#7aa05a'), 'tree': l.tree})
for number, color in ((1, BLUE), (2, PURPLE), (3, GOLD)):
    add('ui/res/wishtree', {'a_%d' % number: lambda c=color: l.wish_ground(c), 'b_%d' % number: lambda c=color: l.wish(c)})
