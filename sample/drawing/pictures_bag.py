"""The bag: what lies in it, the signs of its kinds, and what the currency shops count in."""
import belongings as b
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED
from interface import QUALITY
from people import HEROES, PORTRAITS
from pictures import add, icons

icons(
    'icon/bag', 88, {
        'kindword': b.kind_word, 'stamps': b.stamps, 'ink_blue': (b.ink, BLUE), 'ink_red': (b.ink, RED), 'pins': b.pins,
        'letter': b.letter, 'pennies': b.pennies, 'starjar': b.star_jar, 'tag': b.name_tag, 'lunch': b.lunch,
        'filings': b.filings, 'wire': (b.spool, b.COPPER), 'thread': (b.spool, b.SILVER, True), 'ingot': b.ingot,
        'silk': b.silk, 'fittingticket': b.fitting_ticket, 'harvestticket': (b.fitting_ticket, RED, '#f2cf7a'), 'gratefulword': b.grateful_word,
        'surprise': b.surprise, 'parcels': b.parcels, 'trunk': b.trunk, 'crate': b.crate
    })
icons(
    'icon/bag', 88, {
        'candle%d' % n: (i.candle, *look)  # by how long they burn
        for n, look in enumerate(((14, ), (26, ), (38, ), (50, '#f3c9a0'), (50, '#c9d4f2', True), (50, '#d9b8ea', True), (50, '#b9dcae', True)), 1)
    })
icons('icon/bag', 88, {'giltchair': (i.chair, GOLD)})
icons('icon/bag', 88, {'card_' + hero: (b.invitation, hero) for hero in HEROES | PORTRAITS})
icons('icon/Posy', 72, {'13': (i.rune, GREEN, 1)})

# The kinds within a tab
icons(
    'ui/res/bag', 40, {
        '1': i.coin, '2': i.candle, '3': i.book_plain, '4': i.folded_map, '5': b.ingot, '6': i.gift, '7': b.surprise,
        '8': b.parcels, '9': b.trunk
    })
icons('ui/res/bag', 40, {'%d' % n: (i.on_disc_with, QUALITY[name], i.helmet) for n, name in enumerate(('green', 'blue', 'purple', 'red'), 16)})
icons('ui/res/BagNew', 96, {'ques012': b.place, 'bag_lock': b.locked_place})
icons('ui/res/BagNew', 40, {
    'search': b.magnifier, 'endless': b.endless, 'alliance_menu_icon_consume': i.candle, 'alliance_menu_icon_material': b.ingot,
    'alliance_menu_icon_privilege': (i.medal, GOLD, PURPLE)
})
icons('ui/res/common', 96, {'cell_select': b.chosen})

icons('ui/res', 64, {'redCrystal': (i.essence, RED), 'blueCrystal': (i.essence, BLUE), 'attack': i.sword, 'hp': i.heart})
icons('icon/Assemble', 64, {'BlueCrystal': (i.essence, BLUE)})
icons('ui/res/main', 64, {'main_honor': (i.medal, GOLD, BLUE)})

# The grounds of the smaller cells
LOOKS = {'green': 'green', 'blue': 'blue', 'purple': 'purple', 'org': 'orange', 'default': 'white'}
for name, color in LOOKS.items():
    add('ui/res/bag', {
        name + '_quality': lambda c=QUALITY[color]: f.head_frame(c),
        name + '_labelbk': lambda c=QUALITY[color]: f.bar_fill(c, 96, 26)
    })
add('ui/res/giftbag', {'item': lambda: f.cell(QUALITY['white'])})
