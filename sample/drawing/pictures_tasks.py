"""Chests that were opened, the badges of the pass, and the pictures of bounties and achievements."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL
from pictures import add, icons

icons('ui/res/dunge', 180, {'box%d%s' % (n + 1, '_open' * is_open): (i.chest, color, is_open) for is_open in (False, True) for n, color in enumerate((GREEN, BLUE, GOLD))})
icons(
    'ui/res/pass', 96, {
        'star': (i.star_shape, 48, 50, 42), 'bluestar': (i.star_shape, 48, 50, 42, TEAL), 'question': i.question,
        'free': (i.medal, STEEL, BLUE), 'gold': (i.medal, GOLD, RED), 'diamond': (i.medal, TEAL, PURPLE)
    })
icons('ui/res/BattlePass', 96, {'badge': (i.medal, STEEL, BLUE), 'goldBadge': (i.medal, GOLD, RED), 'goldBadge02': (i.medal, TEAL, PURPLE)})
icons(
    'icon/task', 128, {
        'fight': i.swords, 'campaign': i.folded_map, 'hero': i.helmet, 'city': i.house, 'army': i.shield, 'gather': i.purse,
        'speed': i.hourglass, 'spell': (i.book, PURPLE), 'item': i.bag, 'star': (i.medal, GOLD, BLUE), 'power': (i.trophy, GOLD),
        'gift': i.gift, 'wait': i.clock
    })
icons('icon/CashReward', 72, {'1.pvr.ccz': i.lamp})
icons('icon/bag', 88, {'hasteseal': i.hourglass, 'freshnotice': i.scroll, 'passcandle': (i.candle, 50, '#f2c64e', True)})
add('ui/res/SevenDay', {'dayselectbk': lambda: f.side_tab('#a8663f'), 'daybk': lambda: f.side_tab('#1f3d50')})
