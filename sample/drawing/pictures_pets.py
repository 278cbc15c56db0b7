"""Pets and what belongs to them: their cards, the nest, the drum that the eggs fall from, and the circle of the great ones."""
import math

import belongings as b
import icons as i
import interface as f
from creatures import CREATURES, picture
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape, shine, star_shape
from interface import HONEY
from kit import Picture, dark, light, mix, outline
from pictures import add, icons

SMALL = list(CREATURES)[:8]
SKY, LILAC = '#7fb7d8', '#b08fd8'


def card(color, rim=None):
    s = Picture(200, 262)
    f.frame(s, 2, 2, 196, 258, 18, color, 3)
    s.rect(10, 10, 180, 242, 12, s.glow(light(color, 0.85), mix(color, '#fff8e8', 0.4), dark(color, 0.22), x=0.5, y=0.4, radius=0.75), stroke=dark(color, 0.4), stroke_width=1.8)
    s.ellipse(100, 190, 62, 15, dark(color, 0.5), opacity=0.25)
    if rim:
        s.rect(7, 7, 186, 248, 15, stroke=s.gradient(light(rim, 0.6), rim, dark(rim, 0.25), angle=60), stroke_width=6)
    return s


def round_place(color):
    s = f.blank(96, 96)
    s.circle(48, 48, 44, s.glow(dark(color, 0.1), dark(color, 0.45)), stroke=outline(color), stroke_width=3)
    s.circle(48, 48, 41, stroke=light(color, 0.6), stroke_width=2.4, opacity=0.8)
    return s


def corner(color):
    s = Picture(24, 24)
    for paint, width in ((dark(color, 0.5), 7), (color, 3.6)):
        s.path('M5 20 V12 Q5 5 12 5 H20', stroke=paint, stroke_width=width, stroke_linecap='round')
    return s


def banner(color):
    s = Picture(244, 356)
    f.frame(s, 2, 2, 240, 352, 18, color, 3)
    s.rect(11, 11, 222, 334, 12, s.gradient(dark(color, 0.45), color, light(color, 0.5)))
    s.circle(122, 128, 108, s.glow('#fff3c4', light(color, 0.3), opacities=[0.75, 0]))
    for n in range(9):
        s.circle(30 + n * 47 % 190, 30 + n * 71 % 190, 1.6 + n % 3, '#fff6d8', opacity=0.8)
    return s


def nest(warm):
    s = Picture(230, 110)
    if warm:
        s.ellipse(115, 44, 112, 42, s.glow('#ffd98a', '#ff9a3c', opacities=[0.75, 0]))
    s.ellipse(115, 52, 84, 30, dark(WOOD, 0.45), stroke=outline(WOOD), stroke_width=3)
    s.ellipse(115, 50, 66, 20, s.glow('#fbeecb', '#d8b878'))
    for n in range(26):
        a = math.pi * n / 25
        x, y = 115 - 90 * math.cos(a), 58 + 30 * math.sin(a)
        color = ('#b98548', '#8a5a33', '#d8b06a')[n % 3]
        s.line([(x - 20, y + 6 - n % 4), (x + 20, y - 5 + n % 5)], outline(color), 7)
        s.line([(x - 20, y + 6 - n % 4), (x + 20, y - 5 + n % 5)], color, 4.4)
    return s


def glow():
    s = Picture(200, 200)
    s.circle(100, 100, 100, s.glow('#fff6c4', ('#ffc84d', 0.45), '#ff9a3c', opacities=[0.95, 0.5, 0]))
    return s


def egg_shade():
    s = Picture(126, 126)
    s.path('M63 10 C92 18 105 60 102 82 C100 105 82 116 63 116 C44 116 26 105 24 82 C21 60 34 18 63 10 Z', '#3a3550')
    return s


def drum():
    """A glass ball full of eggs over a box with a crank and a little door."""
    s = Picture(460, 600)
    s.ellipse(230, 572, 190, 24, '#2b2338', opacity=0.35)
    s.solid('path', '#b5473f', 'M70 300 H390 L412 560 Q412 576 396 576 H64 Q48 576 48 560 Z', width=5)
    s.solid('rect', '#e0a63c', 58, 292, 344, 26, 12, width=4)
    s.circle(230, 172, 152, s.glow('#ffffff', '#bfe3ee', '#6f9ab0', x=0.36, y=0.3, radius=0.8, opacities=[0.9, 0.6, 0.75]), stroke=outline('#6f9ab0'), stroke_width=5)
    colors = ('#e8d2a6', '#a6cfe8', '#c9a6e8')
    for n, (x, y) in enumerate(((150, 250), (200, 268), (256, 268), (308, 250), (124, 204), (176, 212), (232, 218), (286, 210), (336, 200), (158, 162), (214, 168), (270, 164), (316, 158))):
        color = colors[n * 7 % 5 % 3]
        with s.group(transform='translate(%d %d) rotate(%d) scale(1.15)' % (x, y, n * 53 % 90 - 45)):
            s.solid('path', color, 'M0 -24 C14 -20 20 0 18 8 C16 18 8 22 0 22 C-8 22 -16 18 -18 8 C-20 0 -14 -20 0 -24 Z', width=2)
            s.path('M-17 2 l7 -5 l7 6 l7 -6 l7 6 l6 -4', stroke=TEAL, stroke_width=3.4)
    s.path('M124 120 Q150 52 222 40', stroke='#ffffff', stroke_width=15, stroke_linecap='round', opacity=0.7)
    s.solid('path', '#e0a63c', 'M170 34 H290 L272 8 H188 Z', width=4)
    star_shape(s, 230, 16, 20, GOLD, 3)
    s.solid('rect', '#7a3a33', 160, 440, 140, 116, 20, width=4)
    s.rect(174, 456, 112, 92, 14, '#2b1e2a')
    s.solid('circle', '#e0a63c', 356, 400, 34, width=4)
    s.line([(356, 400), (392, 436)], outline(GOLD), 17)
    s.line([(356, 400), (392, 436)], GOLD, 11)
    s.solid('circle', RED, 394, 438, 14, width=3)
    for x in (92, 368):
        star_shape(s, x, 520, 17, '#ffe08a', 2.4)
    return s


def circle():
    s = Picture(420, 420)
    s.circle(210, 210, 205, s.glow('#fff0c4', LILAC, '#4a3a7a', opacities=[0.55, 0.35, 0]))
    for radius, width in ((192, 5), (176, 2.4), (120, 3)):
        s.circle(210, 210, radius, stroke='#ffe9b0', stroke_width=width, opacity=0.85)
    corners = [(210 + 176 * math.sin(n * math.tau / 3), 210 - 176 * math.cos(n * math.tau / 3)) for n in range(3)]
    s.polygon(corners, stroke='#ffe9b0', stroke_width=3, opacity=0.7)
    s.polygon([(420 - x, 420 - y) for x, y in corners], stroke='#ffe9b0', stroke_width=3, opacity=0.7)
    for n in range(12):
        a = n * math.tau / 12
        star_shape(s, 210 + 184 * math.sin(a), 210 - 184 * math.cos(a), 9, GOLD, 1.6)
    return s


def contract():
    s = Picture(320, 320)
    s.circle(160, 160, 156, s.glow('#fff3c4', HONEY, opacities=[0.6, 0]))
    s.solid('path', '#f7ecd0', 'M70 50 H250 Q268 50 262 70 L250 250 Q248 270 230 270 H90 Q72 270 70 250 L58 70 Q54 50 70 50 Z', width=4)
    for y in (96, 122, 148):
        s.path('M92 %d h136' % y, stroke='#b99a6a', stroke_width=5, stroke_linecap='round', opacity=0.7)
    s.solid('circle', RED, 160, 212, 40, width=4)
    for x, y, r in ((160, 222, 14), (140, 204, 7), (152, 192, 7), (168, 192, 7), (180, 204, 7)):
        s.circle(x, y, r, light(RED, 0.6))
    return s


def lifted(s, color):
    """An album's page with a star, bright or not."""
    shape(s, color, 'M12 14 H74 Q84 14 84 24 V84 H22 Q12 84 12 74 Z')
    star_shape(s, 48, 48, 25, GOLD if color != STEEL else '#d8d4cc', 2.4)


def padlock(s, closed):
    color = HONEY if closed else STEEL
    s.path('M30 48 V32 C30 8 66 8 66 32 V%d' % (48 if closed else 34), stroke=outline(color), stroke_width=13, stroke_linecap='round')
    s.path('M30 48 V32 C30 8 66 8 66 32 V%d' % (48 if closed else 34), stroke=light(STEEL, 0.3), stroke_width=7, stroke_linecap='round')
    shape(s, color, 'M18 44 H78 V82 Q78 88 72 88 H24 Q18 88 18 82 Z')
    s.circle(48, 62, 7, dark(color, 0.6))


def bond(s, pets, color):
    i.on_disc(s, color)
    for n, name in enumerate(pets):
        one = CREATURES[name]
        s.solid('circle', one.coat, 48 + (n - (len(pets) - 1) / 2) * 25, 50, 15, width=2)
        for x, y, r in ((0, 55, 5), (-6, 46, 2.7), (0, 43, 2.7), (6, 46, 2.7)):
            s.circle(48 + (n - (len(pets) - 1) / 2) * 25 + x, y, r, one.trim, stroke=outline(one.coat), stroke_width=0.8)


def crystal(s, name):
    i.gem(s, CREATURES[name].coat)
    star_shape(s, 48, 50, 14, '#fff3c4', 1.8)


def berries(s):
    for x, y, color in ((34, 60, RED), (62, 62, RED), (48, 40, '#e86a5a')):
        s.solid('circle', color, x, y, 18, width=2.6)
        star_shape(s, x, y, 8, '#ffe08a', 1.2)
    shape(s, GREEN, 'M48 24 Q34 6 20 14 Q28 28 48 24 Q66 28 76 14 Q60 6 48 24 Z', 2)


def whistle(s):
    shape(s, STEEL, 'M10 34 H62 A25 25 0 1 1 38 62 V52 H10 Z')
    s.circle(62, 60, 10, dark(STEEL, 0.6))
    s.path('M62 34 Q66 12 84 14', stroke=RED, stroke_width=5, stroke_linecap='round')


def plume(s):
    shape(s, '#cfc6f2', 'M20 88 Q24 36 78 8 Q88 44 62 62 L70 62 Q54 78 34 74 Z')
    s.path('M20 88 Q34 50 70 20', stroke=outline(PURPLE), stroke_width=2.6)


def honey_star(s):
    star_shape(s, 48, 48, 42, '#f5b642', 3)
    s.path('M48 26 Q58 46 48 56 Q38 46 48 26', '#ffe9a0')


def paw_seal(s):
    shape(s, '#8a5fc8', 'M48 6 L60 16 L76 14 L80 30 L92 42 L82 56 L84 72 L68 76 L56 90 L44 80 L28 84 L22 68 L6 58 L16 44 L14 28 L30 26 Z')
    i.paw(s, '#f2e6fa')


def great_paw(s):
    star_shape(s, 48, 50, 47, GOLD, 3)
    with s.group(transform='translate(26 30) scale(0.46)'):
        i.paw(s, '#8a5fc8')


def treat(s):
    """Bits for a crowd of pets, in a bowl."""
    for n, color in enumerate(('#e8d2a6', '#a6cfe8', '#c9a6e8', '#f2b0a0', '#b8e0a0')):
        s.solid('circle', color, 24 + n * 12, 46 - 8 * (n % 2), 11, width=2)
    shape(s, TEAL, 'M8 50 H88 Q84 84 62 86 H34 Q12 84 8 50 Z')
    shine(s, 'M22 60 Q26 74 36 78')


for name in CREATURES:
    for grown in (False, True)[:1 + (name in SMALL)]:
        add('icon/pet', {name + ('2' if grown else ''): lambda n=name, g=grown: picture(n, 320, grown=g),
                         **{name + ('2' if grown else '') + ending: lambda n=name, g=grown: picture(n, 96, True, g) for ending in ('_s', '_sa')}})
icons('icon/skillnew', 88, {name: (i.on_disc_with, CREATURES[name].coat, i.paw) for name in CREATURES})
icons('icon/skillnew', 88, {'ptal%d' % n: (i.on_disc_with, color, draw) for n, color, draw in ((1, RED, i.sword), (2, GOLD, i.paw), (3, TEAL, i.boot), (4, PURPLE, i.burst))})
icons('icon/petskill', 88, {'%d' % n: (i.on_disc_with, color, draw) for n, color, draw in ((1, RED, i.sword), (2, GOLD, i.paw), (3, TEAL, i.boot), (4, PURPLE, i.burst))})
icons('icon/petbond', 88, {'%d' % n: (bond, pets, color) for n, pets, color in ((1, ('ram', 'badger'), RED), (2, ('otter', 'hare'), GREEN), (3, ('tort', 'fox'), GOLD), (4, ('owl', 'moth'), BLUE),
                                                                                (5, ('gryph', 'drake', 'lynx'), PURPLE))})
icons('icon/bag', 88, {'petbits': treat, 'moonmlk': (i.vial, '#e9e4fa', True), 'berry': berries, 'whistle': whistle, 'plume': plume, 'honeyst': honey_star, 'pagerib': (i.ribbon, RED),
                       'redthrd': (b.spool, RED), 'sealwax': paw_seal, **{'cry_' + name: (crystal, name) for name in list(CREATURES)[8:]},
                       **{'egg%d' % n: (i.egg, color) for n, color in enumerate(('#e8d2a6', '#a6cfe8', '#c9a6e8'), 1)}})

add('ui/res/HeroNew', {'pet_bg_%d' % n: lambda c=color, r=rim: card(c, r) for n, (color, rim) in enumerate(((SKY, None), (LILAC, None), (SKY, GOLD), (LILAC, GOLD)))})
add('ui/res/HeroNew', {'pet_bg_h%d' % n: lambda c=color: round_place(c) for n, color in enumerate((SKY, LILAC, HONEY))})
add('ui/res/HeroNew', {'pet_banner1': lambda: banner('#5f8fb8'), 'pet_banner2': lambda: banner('#7a5ab0'),
                       'pet_contract': contract})
icons('ui/res/HeroNew', 88, {'pet_skill_n': (i.on_disc_with, BLUE, i.paw), 'pet_skill_s': (i.on_disc_with, PURPLE, i.paw)})
icons('ui/res/HeroNew', 48, {'pet_lv': (star_shape, 48, 50, 44, GOLD), 'pet_lv2': (star_shape, 48, 50, 44, '#b9b2a6'), 'pet_lv3': (lifted, TEAL), 'pet_up': i.arrow, 'pet_book': i.book_plain,
                             'pet_crown': (i.medal, GOLD, RED), 'pet_view': i.eye})
for number, color in ((1, GOLD), (3, '#b9b2a6')):
    add('ui/res/HeroNew', {'box0%d' % number: lambda c=color: f.cell(light(c, 0.3), True, 140), 'Angle0%d' % number: lambda c=color: corner(c)})
icons('ui/res/soldier', 36, {'Real_damage': (i.sword, 48, 48, 45, RED), 'DP_resist': (i.shield, GREEN)})
icons('ui/res/HeroNew', 72, {'pet_gifts': (i.gift, TEAL), 'pet_evolve': great_paw})
icons('ui/res/SoulArms', 48, {'Lock': (padlock, True), 'Open': (padlock, False)})
add('ui/res/Pet', {'nest': lambda: nest(False), 'nest_warm': lambda: nest(True), 'glow': glow, 'egg_shade': egg_shade, 'drum': drum, 'circle': circle})
for number, (color, rim) in enumerate(((SKY, None), (LILAC, None), (SKY, GOLD), (LILAC, GOLD)), 1):
    add('ui/res/Pet', {'pet_bg_%d' % number: lambda c=color, r=rim: card(c, r), 'add_item_ico_%d' % number: lambda c=color: round_place(c), 'pet_icon_%d' % number: lambda c=color: round_place(c)})
add('ui/res/Pet', {'hero_bg_%d' % n: lambda c=color: round_place(c) for n, color in enumerate((SKY, LILAC, HONEY), 1)})
icons('ui/res/Pet', 48, {'pet_tag': (star_shape, 48, 50, 44, PURPLE), 'pet_tag2': (star_shape, 48, 50, 44, GOLD)})
