"""What heroes grow with: books and wax, the stars above them, and the ground that their cards stand on."""
import icons as i
import interface as f
from icons import GOLD, PURPLE, STEEL, TEAL
from interface import HONEY, QUALITY
from kit import Picture, dark, light, mix, outline
from pictures import add, icons
from scenes import sky_lantern


def card_ground(color):
    """An alcove in the colour of the hero's quality, with lanterns above him."""
    s = Picture(244, 600)
    f.frame(s, 1.5, 1.5, 241, 597, 16, color, 2.8)
    s.rect(10, 10, 224, 580, 11, s.gradient(dark(color, 0.62), (mix(color, '#3a2f4a', 0.45), 0.5), dark(color, 0.5)), stroke=outline(color), stroke_width=2)
    s.path('M22 520 V170 C22 70 74 26 122 26 C170 26 222 70 222 170 V520 Z', s.glow(light(color, 0.55), mix(color, '#4a3a5a', 0.2), dark(color, 0.4), x=0.5, y=0.34, radius=0.75), stroke=light(color, 0.35), stroke_width=3)
    for x, y, k in ((52, 74, 0.8), (122, 58, 1.1), (194, 78, 0.8), (60, 470, 0.9), (186, 456, 1)):
        sky_lantern(s, x, y, k)
    s.path('M14 520 H230 V574 Q230 586 218 586 H26 Q14 586 14 574 Z', dark(color, 0.55), opacity=0.75)
    s.path('M14 520 H230', stroke=light(color, 0.4), stroke_width=2.4)
    return s


def star_place(lit):
    s = Picture(50, 50)
    s.circle(25, 25, 22.5, s.gradient('#5a4668', '#2f2438') if not lit else s.glow('#fff3b0', HONEY, dark(HONEY, 0.3), x=0.4, y=0.35, radius=0.8), stroke=outline(HONEY if lit else STEEL), stroke_width=2.4)
    s.circle(25, 25, 19, stroke='#ffe6a8' if lit else '#8a7a98', stroke_width=1.4, opacity=0.8)
    return s


def numbered_star(s, number, lit):
    i.star_shape(s, 48, 50, 46, GOLD if lit else '#8a8298')
    s.text(48, 64, str(number), 36, fill='#5a3a18' if lit else '#3a3244', stroke='#fff6d0' if lit else '#b8b0c4', stroke_width=5, paint_order='stroke')


def craft_book(s, color, glow=False):
    i.book(s, color, glow)
    with s.group(transform='translate(30 26) scale(0.36)'):
        i.burst(s, GOLD)


def star_wax(s):
    i.shadow(s)
    i.shape(s, '#f5d98a', 'M22 44 H74 V80 Q74 86 68 86 H28 Q22 86 22 80 Z')
    i.shape(s, '#fff0b8', 'M22 44 Q34 52 40 46 Q50 60 58 46 Q66 54 74 44 Q74 34 48 34 Q22 34 22 44 Z', 2)
    i.star_shape(s, 48, 26, 20)


def closed(s):
    s.circle(48, 48, 42, s.gradient('#5f5666', '#3a3244'), stroke='#2b2338', stroke_width=3)
    s.path('M36 46 V36 C36 20 60 20 60 36 V46', stroke='#b9b2c4', stroke_width=7, stroke_linecap='round')
    i.shape(s, STEEL, 'M28 46 H68 V70 Q68 76 62 76 H34 Q28 76 28 70 Z', 2.4)


for number, key in enumerate(('green', 'blue', 'purple', 'red')):
    add('ui/res/HeroNew', {'deco%d' % number: lambda c=QUALITY[key]: card_ground(c)})
add('ui/res/smain', {'b1': lambda: star_place(False), 'b2': lambda: star_place(True)})
for number in range(1, 7):
    icons('ui/res/smain', 40, {str(number): (numbered_star, number, True), '%d_' % number: (numbered_star, number, False)})
add('ui/res/common', {'bar_green': lambda: f.bar_fill('#7fc45a', 200)})
icons('ui/res/HeroNew', 72, {'Talent_lock': closed})
icons('ui/res', 64, {'dungeonstar': (i.star_shape, 48, 50, 44, TEAL)})
icons('icon/bag', 88, {'craft1': (craft_book, TEAL), 'craft2': (craft_book, '#c2763f'), 'craft3': (craft_book, PURPLE, True), 'starwax': star_wax})
