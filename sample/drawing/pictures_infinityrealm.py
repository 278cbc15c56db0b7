"""The infinity realm: its layers, who lives there, and what is found."""
import exploring as e
import icons as i
from creatures import picture as creature
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD
from pictures import WIDE, add, icons
from pictures_battles import card

CRYSTALS = (GREEN, BLUE, '#f0a0b8', PURPLE, '#ff8a4d', GOLD)
FOLDER = 'ui/res/InfinityRealm'
for layer in e.LANDS:
    WIDE[FOLDER + '/Demon_bg%d.jpg' % layer] = lambda n=layer: e.land(n), 1, 1
WIDE[FOLDER + '/hub.jpg'] = e.hub, 1, 1
add(FOLDER, {'layer%d' % n: lambda n=n: e.island(n) for n in e.LANDS})
add(FOLDER, {'monster_' + name: lambda n=name: creature(n, 320) for name in ('otter', 'badger', 'fox', 'lynx', 'stag', 'gryph', 'drake')})
add(FOLDER, {'bg%d' % (n + 1): lambda c=color: e.label(c) for n, color in enumerate((GREEN, BLUE, RED))})
add(FOLDER, {
    'statue': e.statue, 'find': lambda: e.big(i.chest, PURPLE), 'trader': lambda: e.big(i.purse, True), 'cards': lambda: e.big(e.cards), 'flag': lambda: e.big(e.flag),
    'card_back': e.card_back, 'card_face': e.card_face, 'compass': e.compass, 'pointer': e.pointer
})
icons(FOLDER, 96, {'crystal%d' % (n + 1): (i.gem, color) for n, color in enumerate(CRYSTALS)})
icons(FOLDER, 96, {
    'r56': e.ration, 'r57': (i.burst, '#ffb04a'), 'r58': e.key, 'points': (i.medal, PURPLE, BLUE), 'team_points': (i.medal, TEAL, GOLD), 'lock': e.padlock,
    'buff1': (i.on_disc_with, GREEN, i.boot), 'buff2': (i.on_disc_with, STEEL, i.shield), 'buff3': (i.on_disc_with, GOLD, i.eye),
    'box1': (i.chest, WOOD), 'box2': (i.chest, BLUE), 'box': (i.chest, GOLD), 'tap_monster': i.paw, 'tap_elite': i.helmet, 'tap_boss': (i.burst, RED),
    'tap_find': (i.chest, PURPLE), 'tap_shop': (i.purse, True), 'tap_statue': (i.candle, ), 'tap_player': i.swords, 'tap_cards': e.cards, 'help': i.heart
})
icons('icon/heronew', 88, {'11171_s_1': (i.burst, RED)})
icons('icon/hero', 88, {'579_s_1': (i.burst, PURPLE)})
add('ui/res/BattleEntrace', {'realm': lambda: card('night', i.gem, TEAL, houses=((12, 1, 0.16, 0.5, 0.6), (12, 2, 0.84, 0.5, 0.6)), seed=52)})
