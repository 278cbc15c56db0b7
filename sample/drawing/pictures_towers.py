"""The newer tower defence: its field, the signs of its effects and talents, boxes and cards."""
import icons as i
import towers
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD
from kit import Picture, dark, light, outline
from pictures import SHEETS, WIDE, add, icons

WIDE['map/towers/%d_%d.jpg'] = towers.landscape, *towers.PIECES
SHEETS['map/53/Map'] = {
    'Map%d_%s%d.png' % (layout, kind, look): lambda c=color, t=thick, n=look: towers.floor(c, t, n)
    for layout in (1, 2, 3) for kind, color, thick in (('w', '#c8b89a', 0), ('g', '#9aa4b4', 12)) for look in (1, 2)
}
add(
    'animation/places', {
        'tower_arrow.png.pvr.ccz': towers.arrow, 'tower_gate.png.pvr.ccz': towers.gate,
        'tower_glow.png.pvr.ccz': lambda: towers.light_below('#8fd8e8', 60), 'tower_mark.png.pvr.ccz': lambda: towers.light_below('#ffd45a', 72)
    })


def sign(s, color, draw, *more):
    i.on_disc(s, color)
    with s.group(transform='translate(19 17) scale(0.6)'):
        draw(s, *more)


SIGNS = {1: (RED, i.swords), 2: (GREEN, i.boot), 3: (GOLD, i.burst), 4: (BLUE, i.vial), 5: (PURPLE, i.eye), 6: (TEAL, i.book_plain)}
icons('ui/res/TowerDefenNew', 88, {'effect%d' % mark: (sign, *look) for mark, look in SIGNS.items()})
TALENTS = {1: (STEEL, i.sword), 2: (GREEN, i.wind), 3: (RED, i.sword), 4: (GOLD, i.burst), 5: (STEEL, i.swords), 6: (BLUE, i.vial), 7: (RED, i.swords), 8: (PURPLE, i.trophy)}
icons('ui/res/TowerDefenNew', 88, {'talent%d' % order: (sign, *look) for order, look in TALENTS.items()})
icons('ui/res/TowerDefenNew', 72, {'box': (i.chest, GOLD), 'strength': i.heart, 'gift': (i.gift, GREEN), 'patrol': i.boot, 'bag': i.bag, 'monster': i.paw, 'warning': i.burst})
icons('ui/res/TowerDefenNew', 120, {'box_closed': (i.chest, WOOD), 'box_open': (i.chest, WOOD, True), 'gift_closed': (i.chest, GOLD), 'gift_open': (i.chest, GOLD, True)})
icons('ui/res/TowerDefenNew', 96, {'ach%d' % grade: (i.medal, color, RED) for grade, color in enumerate((WOOD, STEEL, GOLD), 1)})
icons('ui/res/TowerDefenNew', 180, {'won': (i.star_shape, 48, 50, 46)})  # behind a sign
icons('icon/Boss', 96, {'1008': (i.paw, RED)})
icons('icon/bag', 88, {'towerprimer': (i.book, WOOD), 'towerchalk': (i.chalk, ('#d8945a', '#a6cf7a', '#c9a6e8')), 'towerdraught': (i.vial, RED, True)})


def back():
    """Of a card."""
    s = Picture(190, 270)
    s.rect(3, 3, 184, 264, 16, s.gradient('#4f6f8f', '#33486a'), stroke=outline('#33486a'), stroke_width=4)
    s.rect(14, 14, 162, 242, 10, stroke='#e6c25a', stroke_width=3)
    s.polygon(i.polygon_around(95, 135, 52, 8, inner=24), '#e6c25a', stroke=dark('#e6c25a', 0.4), stroke_width=3)
    return s


def front():
    s = Picture(190, 270)
    s.rect(3, 3, 184, 264, 16, s.gradient('#fbf3df', '#ecdcb8'), stroke=outline('#b48a4c'), stroke_width=4)
    s.rect(11, 11, 168, 248, 10, stroke=light('#b48a4c', 0.25), stroke_width=2)
    return s


add('ui/res/TowerDefenNew', {'card_back': back, 'card_front': front})
