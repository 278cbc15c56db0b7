"""What the shared cells show: rewards of every kind, pets, banners, marks and badges."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, star_shape
from interface import HONEY
from kit import Picture, dark, light, outline
from people import SOLDIERS, portrait
from pictures import add, icons

CAMPS = {1: (BLUE, i.shield), 2: (RED, i.swords), 3: (GREEN, i.bow), 4: (PURPLE, i.eye), 5: (GOLD, i.lamp)}


def pet_frame(color, grand=False):
    s = f.blank(96, 96)
    s.circle(48, 48, 43, s.glow(light(color, 0.8), color, dark(color, 0.3), y=0.36, radius=0.75), stroke=outline(color), stroke_width=3)
    s.circle(48, 48, 40, stroke=light(color, 0.6), stroke_width=2.4, opacity=0.7)
    if grand:
        for x, y in ((48, 5), (48, 91), (5, 48), (91, 48)):
            s.circle(x, y, 4.5, HONEY, stroke=outline(HONEY), stroke_width=1.6)
    return s


def small_pet_frame():
    """Also stands for a pet that is still to be chosen. The head of a chosen one covers the paw."""
    s = pet_frame('#7fb7d8')
    with s.group(transform='translate(26 24) scale(0.46)', opacity=0.6):
        i.paw(s, '#eef6fb')
    return s


def flag(color, number):
    s = Picture(96, 96)
    cloth = 'M18 8 H78 V70 L48 90 L18 70 Z'
    s.path(cloth, s.gradient(light(color, 0.35), color, dark(color, 0.25)), stroke=outline(color), stroke_width=3, stroke_linejoin='round')
    s.path('M24 14 H72 V66 L48 82 L24 66 Z', stroke=light(color, 0.7), stroke_width=2, opacity=0.7)
    star_shape(s, 48, 42, 20, GOLD, 2.4, count=4 + number)
    s.rect(10, 3, 76, 9, 4, s.gradient(light(WOOD, 0.3), WOOD, dark(WOOD, 0.2)), stroke=outline(WOOD), stroke_width=2)
    return s


def corner(color):
    """Lies over the frame of a cell."""
    s = f.blank(96, 96)
    s.rect(3, 3, 90, 90, 14, stroke=s.gradient('#fff3b0', color, dark(color, 0.2), angle=50), stroke_width=4)
    for x, y in ((8, 8), (88, 8), (8, 88), (88, 88)):
        s.circle(x, y, 5.5, s.glow('#fffbe8', color, x=0.35, y=0.3, radius=0.8), stroke=outline(color), stroke_width=1.6)
    return s


def ribbon_mark(s, color):
    """The upper corner that marks a part of something."""
    s.path('M4 4 H46 L4 46 Z', s.gradient(light(color, 0.3), color), stroke=outline(color), stroke_width=2.6, stroke_linejoin='round')
    star_shape(s, 17, 17, 8, '#ffffff', 1.4)


def plate(s, color, level):
    i.on_disc(s, color)
    for dot in range(level):
        s.circle(48 + (dot - (level - 1) / 2) * 15, 48, 6, '#fff6e4', stroke=outline(color), stroke_width=1.8)


icons('ui/res/HeroNew', 96, {'spar_06': (i.on_disc, '#8a7f78')})
icons('ui/res/hero', 72, {'runesques': i.question, 'runes_item_ept': (i.rune, '#8a7f78'),
                             'runes_item_ept_new': (i.rune, '#8a7f78')})
icons('ui/res/hero', 40, {'posy_item_lvl': (i.on_disc, '#4a3f52')})
icons('ui/res/hero', 40, {'posy_pos_%d' % n: (plate, color, n) for n, color in enumerate((TEAL, BLUE, GREEN, PURPLE, RED, GOLD, STEEL)) if n})
icons('icon/Posy', 72, {'%d' % n: (i.rune, color, n % 3) for n, color in enumerate((TEAL, BLUE, GREEN, PURPLE, RED)) if n})
icons('ui/res/HeroNew', 40, {'star': (star_shape, 48, 50, 44, TEAL)})
add('ui/res/HeroNew', {
    'pet_icon_01': small_pet_frame, 'pet_icon_02': lambda: pet_frame('#b08fd8'),
    'pet_icon_03': lambda: pet_frame('#7fb7d8', True), 'pet_icon_04': lambda: pet_frame('#b08fd8', True)
})
for name in SOLDIERS:
    add('ui/res/soldiernew', {name + '_s': lambda n=name: portrait(n, 96)})
icons('ui/res/Pet', 88, {'b_egg%d' % n: (i.egg, color) for n, color in enumerate(('#e8d2a6', '#a6cfe8', '#c9a6e8'))})

icons('icon/holy', 88, {'1': i.lamp, '2': i.trophy, '3': i.hourglass})
icons('ui/res/Holy', 28, {'star_bright': (star_shape, 48, 50, 46), 'star01': (star_shape, 48, 50, 46, '#c47ae0')})
icons('ui/res/common', 96, {'head_bk2_quest': i.question, 'cell_chip': (ribbon_mark, TEAL), 'cell_soul': (ribbon_mark, PURPLE)})
icons('ui/res/common', 40, {'cell_plus': i.plus, 'cell_arrow': (i.arrow, 90), 'cell_level': (i.on_disc, '#4a3f52')})
add('ui/res/EquipBase', {'equip_orange_0%d' % n: lambda c=color: corner(c) for n, color in enumerate(('#f0d060', '#f5b040', '#f08a3a', '#e8603a'), 1)})
icons('ui/res/EquipBase', 88, {'unknown_1': i.question, 'unknown_2': i.question})
icons('../packs/icon/pand', 80, {'%s%d' % (series, n): i.dice for series in ('', '0') for n in range(1, 4)})
icons('ui/res/TowerDefenNew', 80, {'talent': i.book_plain, 'consume': (i.essence, RED), 'exp': (i.essence, GOLD)})
icons('ui/res/DreamLand', 80, {'box1': (i.chest, WOOD, True)})
icons('ui/res/WorldTree', 104, {'hook': i.check})
icons('ui/res/Protector', 36, {'icon_%d' % camp: (i.on_disc_with, *look) for camp, look in CAMPS.items()})

add('icon/Corps', {'%d' % n: lambda c=color, n=n: flag(c, n) for n, color in enumerate((RED, BLUE, GREEN, PURPLE), 1)})
add('ui/res/pvp', {'b_c': lambda: f.ring('#a79c8c')})
icons('ui/res/giftbag', 48, {
    'type_1': i.coin, 'type_2': i.drop, 'type_3': (i.medal, GOLD, BLUE), 'type_4': i.page, 'type_6': (i.medal, GOLD, GREEN, 'heart'), 'type_7': (i.essence, RED),
    'type_8': (i.essence, BLUE), 'type_9': i.trophy, 'type_10': (i.gem, '#f06a8a'), 'type_12': i.people, 'type_14': (i.on_disc_with, GOLD, i.banner), 'type_15': (i.medal, STEEL, RED, 'sword'), 'type_17': (i.gem, '#f2c14e'), 'type_19': (i.gift, PURPLE)})
icons('ui/res/soldier', 36, {'Lv1': (i.arrow, 0), 'ATK_SPD': i.clock, 'MOV_SPD': i.boot, 'combat': i.swords, 'talent': i.book_plain})


# ---- what heavens bring against gods, who shine, and demons, who have horns

def god(s):
    s.polygon(i.polygon_around(48, 48, 47, 12, inner=37), s.glow('#fffbe0', '#ffe28a', GOLD), stroke=outline(GOLD), stroke_width=2.6, stroke_linejoin='round')


def demon(s):
    i.shape(s, PURPLE, 'M12 2 Q8 22 22 30 Q4 44 8 64 Q16 92 48 92 Q80 92 88 64 Q92 44 74 30 Q88 22 84 2 Q76 16 62 18 Q48 14 34 18 Q20 16 12 2 Z', 3)


def against(s, foe, draw, broken=False, percent=False):
    foe(s)
    with s.group(transform='translate(%d 15) scale(0.72)' % (5 if percent else 13.5)):
        draw(s)
        if broken:
            s.path('M54 4 L40 34 L58 48 L38 92', stroke='#fffbe8', stroke_width=11, stroke_linejoin='round')
    if percent:
        s.path('M88 54 L66 90 M66 60 h0.1 M88 84 h0.1', stroke=outline(GREEN), stroke_width=17, stroke_linecap='round')
        s.path('M88 54 L66 90 M66 60 h0.1 M88 84 h0.1', stroke='#d8ffcf', stroke_width=8, stroke_linecap='round')


def open_place(s):
    s.circle(48, 48, 38, '#4a3f52', stroke=GOLD, stroke_width=9, opacity=0.9)
    with s.group(transform='translate(20 20) scale(0.58)'):
        i.plus(s)


AGAINST = [(foe, *how) for how in ((i.sword, ), (i.shield, ), (i.shield, True), (i.sword, False, True)) for foe in (god, demon)]
icons('ui/res/Divinity', 36, {'att_%d' % n: (against, *look) for n, look in enumerate(AGAINST, 1)} | {'att_11': i.shield, 'att_12': open_place})
