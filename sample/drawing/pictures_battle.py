"""Pictures of battles: shots, splinters, ruins, and the bars and badges over units."""
import interface as f
from battle import CHIPS, REMAINS, SHOTS
from blows import chip, frost
from catalogue import SCALE
from icons import GOLD, STEEL
from interface import HONEY
from iso import Scene
from kit import Picture, dark, light, outline
from pictures import SHEETS, add


def shot(name, step):
    _, draw, count, reach, *_ = SHOTS[name]
    s = Scene(2 * reach, 2 * reach, (reach, reach), SCALE)
    draw(s, reach, reach, step / count)
    return s


def remains(number):
    reach = 24 * number + 6 if number < 5 else 20
    s = Scene(2 * reach, reach + 16, (reach, reach // 2 + 8), SCALE)
    REMAINS[number](s, reach, reach / 2 + 8)
    return s


def blank(width, height, draw=None):
    s = Picture(width, height)
    if draw:
        draw(s)
    return s


def shield(color, edge):
    """Holds a hero's level, beside his bars."""
    s = Picture(60, 50)
    s.path('M5 6 Q30 -2 55 6 V26 Q52 42 30 48 Q8 42 5 26 Z', s.gradient(light(color, 0.25), color, dark(color, 0.3)),
           stroke=outline(edge), stroke_width=3.4)
    s.path('M9 9 Q30 3 51 9 V26 Q48 38 30 44 Q12 38 9 26 Z', stroke=edge, stroke_width=2.2)
    return s


for name, (_, _, count, *_) in SHOTS.items():
    add('animation/shot', {'%s_%d.png.pvr.ccz' % (name, i): lambda n=name, i=i: shot(n, i) for i in range(count)})
add('animation/shot', {name + '.png.pvr.ccz': lambda c=color: blank(64, 16, chip(c)) for name, (_, color) in CHIPS.items()})
add('animation/shot', {'nothing.png.pvr.ccz': lambda: blank(4, 4)})
add('animation/21700', {'1.png.pvr.ccz': lambda: blank(64, 64, frost)})
add('animation/21643', {'0': lambda: blank(96, 96, lambda s: s.circle(48, 48, 34, stroke='#ffe9b8', stroke_width=5, opacity=0.6))})
add('map', {'fire': lambda: blank(48, 48, lambda s: s.circle(24, 24, 22, s.glow('#ffffff', '#ffe28a', '#ffb84d', opacities=[1, 0.5, 0])))})

BACK, RED, ENEMY = (166, 24), '#e0523c', '#e0783c'
add(
    'ui/res/pro3', {
        'pro_hero_enemy': lambda: f.bar_fill(RED, *BACK), 'pro_building_enemy': lambda: f.bar_fill(ENEMY, *BACK),
        'pro_hero_power_bkg': lambda: f.bar_back(166, 20), 'pro_hero_power': lambda: f.bar_fill('#5aa6d6', 166, 20),
        'pro_soldier_bkg': lambda: f.bar_back(118, 24), 'pro_soldier': lambda: f.bar_fill('#6fb554', 118, 24),
        'pro_soldier_enemy': lambda: f.bar_fill(RED, 118, 24), 'sa_pro_bkg': lambda: f.bar_back(166, 24),
        'sa_lvl_bkg': lambda: shield('#6a4a9a', GOLD), 'fate0_bkg': lambda: blank(8, 8), 'fate1_bkg': lambda: blank(8, 8)
    })
add(
    'ui/res', {
        'hero_lvl_bkg.png.pvr.ccz': lambda: shield('#7a4e2d', HONEY), 'pet_lvl_bkg': lambda: shield('#4f7f5a', STEEL),
        'pet_lvs_bkg': lambda: shield('#4f7f5a', GOLD)
    })
SHEETS['ui/res/pro3/fatestar'] = {
    'fatestar0.png': lambda: f.star('#6a5a50'), 'fatestar1.png': lambda: f.star(GOLD)
}
SHEETS['animation/remainder/remainder'] = {'remainder%d.png' % number: lambda n=number: remains(n) for number in REMAINS}
