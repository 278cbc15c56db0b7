"""Towers, soldiers and the training camp: the stones that heroes charge, kinds of weapons and armour, and its three doors."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, STEEL
from kit import Picture, dark, light, mix, outline
from pictures import add, icons

DOORS = ('#7ab85a', '#5a9fd8', '#a070d0')


def charged(s, color, sign):
    s.circle(48, 48, 44, s.gradient('#6a5a78', '#342a44'), stroke=outline(STEEL), stroke_width=4)
    s.circle(48, 48, 33, s.glow('#ffffff', light(color, 0.3), dark(color, 0.25), x=0.38, y=0.3, radius=0.85), stroke=outline(color), stroke_width=2.4)
    with s.group(transform='translate(28 28) scale(0.42)'):
        sign(s)


def alcove(lit):
    """A door of the camp, dark or with light behind it."""
    s = Picture(244, 500)
    color = '#c98f4a' if lit else '#6a5f80'
    f.frame(s, 1.5, 1.5, 241, 497, 16, '#8f6f4f', 2.6)
    s.path('M22 478 V150 C22 70 74 26 122 26 C170 26 222 70 222 150 V478 Z', s.glow(light(color, 0.6 if lit else 0.2), color, dark(color, 0.5), x=0.5, y=0.3, radius=0.8), stroke=outline('#8f6f4f'), stroke_width=3)
    for y in (330, 404):
        s.path('M22 %d H222' % y, stroke=dark(color, 0.4), stroke_width=3, opacity=0.5)
    return s


def crest(s, color, lit):
    s.circle(48, 48, 45, s.glow('#fff3cf', color, opacities=[0.8 if lit else 0.2, 0]))
    i.shape(s, color if lit else mix(color, '#6a6478', 0.65), 'M48 6 L82 18 V50 C82 72 66 86 48 92 C30 86 14 72 14 50 V18 Z', 3)
    i.star_shape(s, 48, 46, 24, GOLD if lit else '#a8a0b8', 2.2)


for group, sign in enumerate((i.bow, i.hammer, i.burst)):
    icons('ui/res/heroTower', 72, {'ball_%d_%d' % (group, n): (charged, color, sign) for n, color in enumerate((GREEN, BLUE, PURPLE))})
icons('ui/res/soldier', 64, {'attack_type_%d' % n: sign for n, sign in enumerate((i.paw, i.sword, i.bow, i.burst, i.hammer, i.swords))})
icons('ui/res/soldier', 64, {
    'denfense_type_0': i.heart, 'denfense_type_1': (i.shield, GREEN), 'denfense_type_2': (i.shield, STEEL), 'denfense_type_3': (i.shield, PURPLE),
    'denfense_type_4': i.house, 'denfense_type_5': i.scale})
icons('icon/Assemble', 48, {'money': i.coin})
add('ui/res/HeroNew', {'hero_bg01': lambda: alcove(False), 'hero_bg02': lambda: alcove(True)})
for number, color in enumerate(DOORS, 1):
    icons('ui/res/HeroNew', 170, {'hero_0%d' % number: (crest, color, False), 'hero_0%d_h' % number: (crest, color, True)})
