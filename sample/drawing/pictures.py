"""Which picture stands under which name in the content folder; pictures_FEATURE.py does the same for one feature."""
import importlib
from pathlib import Path

import folk  # more heroes
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, icon
from interface import HONEY, QUALITY
from lettering import title
from people import HEROES, SOLDIERS, portrait
from scenes import loading, login

PICTURES = {}


def add(folder, pictures):
    for name, draw in pictures.items():
        path = '%s/%s%s' % (folder, name, '' if name.endswith('.ccz') else '.png')
        assert path not in PICTURES, path + ' is drawn already'
        PICTURES[path] = draw


def icons(folder, size, pictures):
    """An icon is a drawing, or a drawing and what it is told."""
    add(
        folder, {
            name: lambda what=what: icon(*((what[0], size) + what[1:] if isinstance(what, tuple) else (what, size)))
            for name, what in pictures.items()
        })


add(
    'ui/res/common', {
        'window': f.window, 'panel': f.panel, 'panel_dark': f.dark_panel, 'title': f.title, 'edit': f.edit,
        'selected': f.selected, 'thumb': f.thumb, 'check_back': f.check_back, 'bar_back': f.bar_back,
        'bar_back_long': lambda: f.bar_back(200, 20), 'bar_fill': lambda: f.bar_fill('#6fb554', 200),
        'bar_back_wide': lambda: f.bar_back(540, 20), 'bar_gold_wide': lambda: f.bar_fill(HONEY, 540),
        'price_back': lambda: f.bar_back(colors=('#181014', '#181014')),  # both white and red can be read on it
        'bar_gold': lambda: f.bar_fill(HONEY, 200), 'box_empty': lambda: f.cell('#b79d70', True),
        'box_empty_d': lambda: f.cell('#b79d70', True),  # where a hero stands
        'head_bk2_soldier': lambda: f.head_back('#b58a5a'), 'number_back': f.number_back,
        'star01': lambda: f.star(GOLD), 'star02': lambda: f.star('#b9b2a6'), 'star03': lambda: f.star('#c47ae0'),
        'star04': lambda: f.star('#ff8a4d')
    })
add('ui/res/common', {'box_' + name: lambda color=color: f.cell(color) for name, color in QUALITY.items()})
for number, name in enumerate(('green', 'blue', 'purple', 'red', 'orange', 'white', 'white')):  # as heroes count them
    color = QUALITY[name]
    add('ui/res/common', {
        'head_bk2_%d' % number: lambda c=color: f.head_back(c),
        'head_bk2_%da' % number: lambda c=color: f.head_frame(c)
    })
for number, color in enumerate(QUALITY.values()):
    add('ui/res', {'head_bk_%d' % number: lambda c=color: f.head_back(c)})
    add('ui/res/EquipBase', {'a_%d' % (number + 1): lambda c=color: f.cell(c)})
icons('ui/res/common', 36, {'check': i.check})

add(
    'ui/res/btn', {
        'btn_nor': lambda: f.button(HONEY), 'btn_blue': lambda: f.button(f.TEAL),
        'btn_green': lambda: f.button('#74b04c'), 'btn_red': lambda: f.button('#d9543f'),
        'btn_gray': lambda: f.button('#a89f94')
    })
add(
    'ui/res/button', {
        'btn_141_60': lambda: f.tab(HONEY), 'btn_141_60_1': lambda: f.tab('#dcc08f'),
        'side': lambda: f.side_tab(HONEY), 'side_1': lambda: f.side_tab('#b08a5c'),
        'close': lambda: f.with_sign(i.cross, '#ecdcb8', 56),
        'back': lambda: f.with_sign(lambda s: i.arrow(s, -90, HONEY), f.TEAL, 56)
    })
add('ui/res/control',
    {'listbox_right': lambda: f.edge_shade(50, 16, 180), 'listbox_up': lambda: f.edge_shade(16, 50, 90)})
add(
    'ui/res', {
        'shade': lambda: f.plain('#1d120a', 0.6), 'shade.png.pvr.ccz': lambda: f.plain('#1d120a', 0.6),
        'head_bk': lambda: f.head_back('#a79c8c')
    })

icons(
    'ui/res', 64, {
        'coin': i.coin, 'money.png.pvr.ccz': i.coin, 'crystal': i.drop, 'crystal.png.pvr.ccz': i.drop,
        'diamond': (i.gem, '#6fd0f2'), 'gem': (i.gem, '#f06a8a'), 'honor': (i.medal, GOLD, BLUE),
        'merit': (i.medal, GOLD, GREEN, 'heart'), 'badge': (i.medal, STEEL, RED,
                                                            'sword'), 'clip': i.page, 'hero_clip.png.pvr.ccz': i.page,
        'blue': (i.essence, BLUE), 'red': (i.essence, RED), 'scale': i.scale, 'rune': i.rune, 'union': i.banner,
        'treasury': (i.chest, WOOD, True), 'union_point': (i.on_disc_with, GOLD, i.banner), 'score': i.trophy, 'fame': (i.gem, '#f2c14e'),
        'cash_cangray': (i.gem, '#f06a8a'), 'chat_de': i.bubble, 'chalk': i.chalk
    })
icons('ui/res/gvg', 48, {'i_water': i.drop, 'i_stone': (i.rune, STEEL), 'i_food': i.basket, 'i_area': i.banner})

icons(
    'icon/bag', 88, {
        'purse1': i.purse, 'purse2': (i.chest, WOOD, True), 'dew1': i.vial, 'dew2': (i.vial, '#6fd0e4', True),
        'ribbon': i.ribbon, 'page': i.page, 'map': i.folded_map, 'chair': i.chair, 'notes1': (i.book, GREEN),
        'notes2': (i.book, BLUE), 'notes3': (i.book, PURPLE, True), 'wick': i.wick, 'chalk': i.chalk,
        'basket': i.basket, 'item0000': i.question, 'item0018': i.hammer, 'item0106': i.gift
    })
icons('icon/item', 80, {'potion': (i.essence, PURPLE)})
icons('icon/equip', 88, {'1': i.thimble, '2': i.shield, '3': i.sword, '4': i.helmet})
icons('icon/Runes', 72, {'11': (i.rune, '#e0823c', 1), '12': (i.rune, PURPLE, 2)})
icons('icon/Posy', 72, {'000': i.question})
SKILLS = {
    'magic1': i.swarm, 'magic2': i.kindle, 'magic3': i.lullaby, 'magic4': i.wind, 'magic5': i.falling,
    'talent1': (i.on_disc_with, HONEY, i.clock), 'talent2': (i.on_disc_with, TEAL, i.boot),
    'talent3': (i.on_disc_with, '#c98a5a', i.eye), '0': i.question
}
icons('icon/skillnew', 72, SKILLS)
icons('icon/Assemble', 64, {'Fragment': i.page})
icons('icon/EndlessRune', 72, {'1': (i.rune, TEAL, 1), '2': (i.rune, RED, 2)})
for number, color in enumerate((STEEL, WOOD, GOLD, BLUE, PURPLE), 1):
    icons('ui/res/ActivityEx', 84, {
        'saving_%d' % number: (i.chest, color, number > 3),
        'saving_%d_3' % number: (i.medal, color, RED)
    })

for name in HEROES:
    add(
        'icon/hero', {
            name: lambda n=name: portrait(n, 420), name + '_s': lambda n=name: portrait(n, 96),
            name + '_sa': lambda n=name: portrait(n, 96)
        })
    add('icon/heronew', {name + '_s': lambda n=name: portrait(n, 96)})
for name in SOLDIERS:
    add('ui/res/soldier', {name: lambda n=name: portrait(n, 160), name + '_s': lambda n=name: portrait(n, 80)})
add('icon/Avatar', {'1': lambda: f.ring(HONEY), '2': lambda: f.ring(TEAL), '3': lambda: f.ring(PURPLE)})

icons(
    'ui/res/soldier', 36, {
        'ACC': i.target, 'Alert': i.burst, 'Attack': i.sword, 'CRIT': (i.burst, '#f09a3a'), 'Defen': i.shield,
        'Dodge': i.wind, 'Exist_G': i.chest, 'Exist_W': i.vial, 'HP': i.heart, 'Hit_DMG': i.swords, 'Range': i.bow,
        'RecruitTime': i.hourglass, 'SkillLimit': i.book_plain, 'Spasce': i.people, 'Task': i.scroll,
        'Tenacity': (i.shield, RED), 'Trigger': i.clock, 'UpTime': i.hourglass, 'Yield_G': i.coin, 'Yield_W': i.drop
    })

icons(
    'ui/res/main', 72, {
        'BarrackAll': i.swords, 'Pandora': (i.gift, PURPLE), 'SalaryBox': (i.chest, WOOD,
                                                                           True), 'TrainedSoldiers': i.helmet,
        'arena.png.pvr.ccz': i.trophy, 'blast.png.pvr.ccz': i.burst, 'build': i.bag, 'hammer': i.hammer, 'buildingAccel': i.hourglass,
        'equip1': i.shield, 'pet': i.paw, 'potion.png.pvr.ccz': (i.essence, PURPLE), 'start': i.play, 'play': (i.play, '#fff8e6'), 'stop': i.pause,
        'sword.png.pvr.ccz': i.swords, 'chat': i.bubble, 'mail': i.envelope, 'bag': i.bag, 'task': i.scroll,
        'hero': i.helmet, 'shop': i.purse, 'settings': i.gear, 'friends': i.people, 'union': i.banner, 'home': i.house,
        'attack': i.swords, 'turn': i.turn, 'lamp': i.lamp, 'gift': i.gift, 'plus': i.plus, 'egg': i.egg, 'dice': i.dice,
        'sprout': i.sprout, 'codex': i.book_plain, 'pack': i.basket, 'power_img.png.pvr.ccz': i.sword
    })
add('ui/res/common', {'reddot': f.badge})
icons('ui/res/mainnew', 64,
      {'badge': (i.medal, STEEL, BLUE), 'goldBadge': (i.medal, GOLD, RED), 'goldBadge02': (i.medal, '#9fe0f4', PURPLE)})
icons('ui/res/mainnew', 40, {'kq_zjm_shang': i.arrow, 'kq_zjm_xia': (i.arrow, 180)})
add(
    'ui/res/pro3', {
        'pro_hero_bkg': lambda: f.bar_back(166, 24), 'pro_building': lambda: f.bar_fill(HONEY, 166, 24),
        'pro_hero': lambda: f.bar_fill('#6fb554', 166, 24), 'pro_hero2': lambda: f.bar_fill('#5aa6d6', 166, 24)
    })


def beside_building(draw, color):
    """A round button in the shape that the game gives those beside a new building."""
    s = f.with_sign(draw, color)
    s.width, s.height, s.view = 174, 158, (-27.44, -21.6, 126.88, 115.2)
    return s


add(
    'ui/res', {
        'building_ok': lambda: beside_building(lambda s: i.check(s, '#fff3d6'), '#74b04c'),
        'building_cancle': lambda: beside_building(i.cross, '#ecdcb8'), 'collect_bkg.png.pvr.ccz': f.bubble,
        'tip_full.png.pvr.ccz': lambda: f.bubble('#4a3226')
    })
icons('ui/res/Pet', 72, {'askhelp': i.paw})
icons('ui/res/Convert', 72,
      {'blue': (i.essence, BLUE), 'purple': (i.essence, PURPLE), 'orange': (i.essence, '#f09a3a')})
icons(
    'ui/res/main', 72, {
        'equip2': i.helmet, 'equip3': i.sword, 'flag': i.banner, 'RefreshTalent': i.scroll,
        'LimitHeroRecruit': i.people, 'pet_openEgg': i.egg, 'ads_reward': (i.gift, GREEN)
    })
icons(
    'ui/res', 72, {
        'goblin/hammer': i.hammer, 'heroRecurit/icon': i.people, 'ads_reward': (i.gift, GREEN), 'ex': i.swords,
        'mainnew/taskreward': (i.gift, GOLD), 'territory/Resurrection': i.heart,
        'ActivityCalendar/adefault': i.scroll, 'setting/icon_guest': i.people
    })

# The shop: its shelves have a picture each, plain and chosen.
add(
    'ui/res/newshop', {
        'bk': f.panel, 'bk1': lambda: f.blank(8, 8), 'bk2': lambda: f.dark_panel(('#241a1c', '#181014'), 1),
        'red': lambda: f.badge(RED), 'g1': lambda: f.shine(GOLD), 'g2': lambda: f.shine('#fff6c4')
    })
icons('ui/res/newshop', 40, {'help': i.question, 'time': i.clock})
for shelf, what in enumerate((i.house, i.swords, i.gem, i.gift, i.shield, i.people, i.purse, i.folded_map), 1):
    colors = {i.gem: ('#6fd0f2', )}.get(what, ())
    icons('ui/res/newshop', 56, {'%d%d' % (shelf, chosen): (what, *colors) for chosen in range(2)})

add('ui/res/bg', {'title': title})

# Several frames in one picture, with the property list that names them.
SHEETS = {}

# Wide pictures without transparent parts, cut into columns and rows; the name takes the row and the column.
WIDE = {'ui/res/bg/login.jpg': (login, 1, 1), 'ui/res/bg/loading.jpg': (loading, 1, 1)}

for feature in sorted(Path(__file__).parent.glob('pictures_*.py')):
    importlib.import_module(feature.stem)
