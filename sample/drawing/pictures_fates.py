"""Fates, camps, artifacts and divinity: maps with a story, the protectors of the camps, relics and heavens."""
import math
from dataclasses import replace

import icons as i
import interface as f
from creatures import creature
from figures import Figure
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL
from interface import HONEY, WALNUT
from kit import Picture, dark, light, mix, outline
from pictures import WIDE, add, icons
from protectors import PROTECTORS
from scenes import far_firs, hills, sky_lantern

# ---- fate maps: a night each, in its own light

NIGHTS = {1: ('#3b3a68', '#f0a25a', '#4f6a4a'), 2: ('#1f4a68', '#7fd0d8', '#2f5f66'), 3: ('#2f5240', '#d8e08a', '#3f6a3a'), 4: ('#1d1838', '#8a6ad0', '#2f2a52')}
SIGNS = {1: i.lamp, 2: i.hourglass, 3: i.bow, 4: i.eye}


def night(number, width, height, sun=1000):
    sky, glow, ground = NIGHTS[number]
    s = Picture(width, height, (0, 0, 1280, 1280 * height / width))
    bottom = 1280 * height / width
    s.rect(0, 0, 1280, bottom, 0, s.gradient(dark(sky, 0.35), (sky, 0.45), mix(sky, glow, 0.75)))
    s.circle(sun, bottom * 0.3, 150, s.glow('#fff6d8', glow, glow, opacities=[0.95, 0.35, 0]))
    for n in range(60):
        x, y = n * 397 % 1280, n * 211 % int(bottom * 0.55)
        s.circle(x, y, 1 + n % 3 * 0.7, '#fff6d8', opacity=0.35 + n % 4 * 0.15)
    for n, part in enumerate((0.62, 0.74, 0.86)):
        hills(s, bottom * part, 60, mix(dark(ground, 0.35 - 0.1 * n), sky, 0.5 - 0.2 * n), 7 * number + n, 1280, bottom)
    return s, bottom


def fate_map(number):
    s, bottom = night(number, 1280, 800)
    glow = NIGHTS[number][1]
    far_firs(s, bottom * 0.8, dark(NIGHTS[number][2], 0.5), number, 30, 1.1)
    for x, y, size in ((120, 130, 1.2), (330, 90, 0.8), (560, 150, 1.4), (780, 80, 0.9), (1140, 210, 1.1), (220, 300, 0.8)):
        sky_lantern(s, x, y, size)
    s.rect(0, bottom * 0.55, 1280, bottom * 0.45, 0, s.gradient(glow, dark(glow, 0.7), opacities=[0, 0.35]))
    return s


def fate_row(number):
    s, bottom = night(number, 640, 150, 820)
    with s.group(transform='translate(640 30) scale(2.4)'):
        SIGNS[number](s)
    s.rect(0, 0, 1280, bottom, 28, stroke=outline(WALNUT), stroke_width=14)
    s.rect(8, 8, 1264, bottom - 16, 22, stroke=HONEY, stroke_width=5, opacity=0.9)
    return s


for number in NIGHTS:
    WIDE['ui/res/HeroNew/map%d.jpg' % number] = (lambda n=number: fate_map(n)), 1, 1
    add('ui/res/HeroNew', {'fate_list_%d' % number: lambda n=number: fate_row(n)})
icons('ui/res/Unearthly', 110, {'m_b1': i.chest})
icons('ui/res/HeroNew', 110, {'m_b01': (i.chest, '#8a6a4a', True)})

# ---- the camps' protectors: beasts of light on a banner

CAMPS = {1: (BLUE, i.shield), 2: (RED, i.swords), 3: (GREEN, i.bow), 4: (PURPLE, i.eye), 5: (GOLD, i.lamp)}


def beast(s, number, color):
    """In a picture of 300 x 320."""
    s = s.as_(Figure).pose(24, 'stand', 0, (0, 0), 1)
    creature(replace(PROTECTORS[number][1], coat=color, trim=light(color, 0.65)))(s)
    left, top, right, bottom = s.extent
    s.size = 280 / max(right - left, bottom - top)
    s.origin = 150 - (left + right) / 2 * s.size, 160 - (top + bottom) / 2 * s.size
    s.finish()


def protector(number, size=420):
    color = CAMPS[number][0]
    s = Picture(size, size, (0, 0, 300, 320))
    s.circle(150, 150, 148, s.glow(light(color, 0.7), color, color, opacities=[0.85, 0.4, 0]))
    beast(s, number, color)
    s.path('M40 300 Q150 262 260 300 L246 318 H54 Z', s.gradient(light(STEEL, 0.3), dark(STEEL, 0.3)), stroke=outline(STEEL), stroke_width=3)
    return s


def banner(number):
    """A camp's card: its beast on its cloth."""
    color = CAMPS[number][0]
    s = Picture(190, 260)
    s.path('M12 16 H178 V222 L95 252 L12 222 Z', s.gradient(light(color, 0.25), color, dark(color, 0.45)), stroke=outline(color), stroke_width=4, stroke_linejoin='round')
    s.path('M22 26 H168 V214 L95 241 L22 214 Z', stroke=HONEY, stroke_width=3, opacity=0.9)
    s.rect(4, 6, 182, 16, 7, s.gradient(light(WALNUT, 0.3), dark(WALNUT, 0.2)), stroke=outline(WALNUT), stroke_width=2.4)
    s.circle(95, 118, 68, s.glow(light(color, 0.8), color, opacities=[0.7, 0]))
    with s.group(transform='translate(20 36) scale(0.5)'):
        beast(s, number, mix(color, '#fff3cf', 0.25))
    return s


def camp_skill(s, number):
    i.on_disc(s, CAMPS[number][0])
    with s.group(transform='translate(14 14) scale(0.71)'):
        (i.heart, i.hammer, i.burst, i.eye, i.lamp)[number - 1](s)


for number in CAMPS:
    add('ui/res/Protector', {'camp_%d' % number: lambda n=number: banner(n), 'protector_%d' % number: lambda n=number: protector(n)})
    for folder in ('icon/skill', 'icon/skillnew'):
        icons(folder, 88, {'camp%d' % number: (camp_skill, number)})


def star_place(s):
    i.star_shape(s, 48, 50, 44, GOLD, 3)


def camp_sign(s, number, is_lit):
    color = CAMPS[number][0]
    i.on_disc(s, color if is_lit else mix(color, '#4a4038', 0.45))
    with s.group(transform='translate(17 17) scale(0.65)'):
        CAMPS[number][1](s)


icons('ui/res/soldier', 36, {'HSL': (i.book, PURPLE, True)})
icons('ui/res/Protector', 76, {'star': star_place, 'heroes': i.people, 'lamp': (i.small_lantern, 48, 50, 2.9)})
for number in CAMPS:
    icons('ui/res/Protector', 44, {'icon_camp_%d' % number: (camp_sign, number, False), 'icon_camp_light_%d' % number: (camp_sign, number, True)})

# ---- artifacts: a lantern's heart in red or purple glass


def relic(color, size=260):
    s = Picture(size, size, (0, 0, 260, 260))
    s.circle(130, 130, 128, s.glow(light(color, 0.7), color, color, opacities=[0.8, 0.3, 0]))
    s.solid('path', HONEY, 'M96 44 H164 L174 62 H86 Z', width=3)
    s.path('M130 44 C112 20 148 20 130 44', stroke=outline(HONEY), stroke_width=9)
    s.path('M130 44 C112 20 148 20 130 44', stroke=HONEY, stroke_width=5)
    s.path('M90 62 H170 L188 130 L170 198 H90 L72 130 Z', s.glow('#fff6d8', light(color, 0.35), color, dark(color, 0.4), radius=0.7), stroke=outline(color), stroke_width=4, stroke_linejoin='round')
    for x in (110, 150):
        s.line([(x, 64), (x + (x - 130) * 0.9, 130), (x, 196)], light(color, 0.7), 2.4, opacity=0.7)
    s.path('M130 168 C104 146 122 124 130 96 C138 124 156 146 130 168 Z', s.gradient('#fffbe0', '#ffd35c', '#f08a3a'), stroke='#b5573f', stroke_width=2.4)
    s.solid('path', HONEY, 'M84 198 H176 L166 222 H94 Z', width=3)
    return s


RELICS = {'artifact01': '#d9483c', 'artifact02': '#8f5fc8'}
add('ui/res/HeroNew', {name: lambda c=color: relic(c) for name, color in RELICS.items()})
add('ui/res/hero', {'artifact': lambda: relic('#d9483c', 200), 'artifactpurple': lambda: relic('#8f5fc8', 200)})
icons('ui/res/hero', 48, {'ArtifactStar_%d' % n: (i.star_shape, 48, 50, 44, color, 3) for n, color in enumerate(('#b98ae8', GOLD, '#ff7a4a'), 1)})


def dial(color):
    s = Picture(96, 96)
    s.circle(48, 48, 42, stroke=color, stroke_width=9)
    return s


add('ui/res/hero', {'dial_back': lambda: dial('#4a3a35'), 'dial': lambda: dial(HONEY)})

# ---- divinity: five heavens, and blessings cast in metal

HEAVENS = (HONEY, '#d88a5a', '#5a8ad0', '#b9c2d8', '#ffdf7a')


def heaven(number, size=200):
    color = HEAVENS[number - 1]
    s = Picture(size, size, (0, 0, 200, 200))
    s.circle(100, 100, 98, s.glow('#fffbe8', light(color, 0.4), color, opacities=[0.95, 0.45, 0]))
    s.circle(100, 100, 66, s.gradient(light('#3f3a68', 0.1), '#2a2448'), stroke=outline(color), stroke_width=9)
    s.circle(100, 100, 66, stroke=color, stroke_width=5)
    for n in range(number):
        a = math.radians(-90 + 360 * n / number)
        far = 0 if number == 1 else 34
        i.star_shape(s, 100 + far * math.cos(a), 101 + far * math.sin(a), 30 if number == 1 else 19, color, 2.4)
    return s


METALS = ('#6a6478', '#a8b0b8', '#5fb08a', '#8a6ad0', '#f0a83a')


def metal(rarity):
    color = METALS[rarity]
    s = Picture(120, 120)
    s.polygon(i.polygon_around(60, 60, 55, 8, 22.5), s.gradient(light(color, 0.5), color, dark(color, 0.4)), stroke=outline(color), stroke_width=4, stroke_linejoin='round')
    s.circle(60, 60, 38, s.glow(light(color, 0.5), dark(color, 0.25), dark(color, 0.5)), stroke=outline(color), stroke_width=3)
    return s


def hand(color, wings):
    s = Picture(260, 260)
    s.circle(130, 130, 126, s.glow(light(color, 0.8), color, opacities=[0.9, 0]))
    for side in (-1, 1):
        for n in range(4):
            if wings:
                s.solid('path', '#fff6e4', 'M%d 130 q%d %d %d %d q%d 20 %d 34 Z' % (130 + side * 26, side * 50, -60 + n * 16, side * 88, -34 + n * 26, side * -30, side * -84))
            else:
                s.solid('path', dark(color, 0.35), 'M%d %d L%d %d L%d %d Z' % (130 + side * 24, 96 + n * 20, 130 + side * (112 - n * 14), 60 + n * 40, 130 + side * 30, 122 + n * 20))
    s.solid('path', color, 'M92 214 C84 170 86 130 92 90 q8 -10 14 0 V80 q9 -12 18 0 V76 q10 -12 19 0 V82 q9 -12 17 0 V122 C176 112 184 120 178 134 C172 160 166 190 160 214 Z', width=3)
    s.path('M106 92 V126 M124 88 V124 M143 92 V126', stroke=outline(color), stroke_width=2.4, stroke_linecap='round')
    i.star_shape(s, 128, 158, 24, GOLD if wings else '#ff7a4a', 2.6)
    return s


add('ui/res/Divinity', {'star0%d' % n: lambda n=n: heaven(n) for n in range(1, 6)})
add('ui/res/Divinity', {'metal_%d' % n: lambda n=n: metal(n) for n in range(5)} | {'metal': lambda: metal(0)})
add('ui/res/Divinity', {'hand_god': lambda: hand('#ffe0a0', True), 'hand_demon': lambda: hand('#a04a5a', False), 'list_gary': lambda: f.plain('#000000', 0.16)})
WIDE['ui/res/Divinity/bg_Attributes.jpg'] = (lambda: fate_map(4)), 1, 1

# ---- what all this grows with


def token(s):
    i.on_disc(s, TEAL)
    i.people(s)


def thread(s):
    i.shadow(s)
    i.shape(s, '#c98f5a', 'M28 20 H68 L62 30 H34 Z')
    i.shape(s, '#c98f5a', 'M28 80 H68 L62 70 H34 Z')
    for n, color in enumerate(('#ffd35c', '#f2a83a', '#ffd35c', '#f2a83a', '#ffd35c')):
        i.shape(s, color, 'M32 %d Q48 %d 64 %d V%d Q48 %d 32 %d Z' % (30 + 8 * n, 34 + 8 * n, 30 + 8 * n, 38 + 8 * n, 42 + 8 * n, 38 + 8 * n), 1.6)
    s.path('M64 62 Q86 62 80 84', stroke='#ffd35c', stroke_width=3.4, stroke_linecap='round')


def ember(s):
    i.shadow(s)
    i.shape(s, '#5a3a3a', 'M20 62 L34 38 L60 32 L78 52 L72 76 L36 82 Z')
    s.path('M34 62 L46 48 L60 50 L64 64 L48 72 Z', s.glow('#fffbe0', '#ffb03a', '#e0503a'), stroke='#e0503a', stroke_width=2)
    s.path('M48 34 C38 22 50 18 48 6 C60 16 60 26 54 34 Z', s.gradient('#fff3b0', '#ff9a3a'), stroke='#b5573f', stroke_width=1.6)


def godspark(s):
    s.circle(48, 48, 46, s.glow('#ffffff', '#ffe08a', '#ffd35c', opacities=[1, 0.7, 0]))
    i.star_shape(s, 48, 48, 40, '#fff0a0', 2.4, count=4)
    i.star_shape(s, 48, 48, 18, '#ffffff', 1.6, count=4)


def basket(s):
    for x, size in ((-9, 0.8), (8, 0.94)):
        with s.group(transform='translate(%g %g) scale(%g)' % (x + 48 * (1 - size), 60 * (1 - size), size)):
            i.basket(s)


# ---- the stairs of the camp: up to the lanterns, or down where nobody lights any


def stairs(forbidden):
    sky, glow, stone = ('#2a1830', '#c25a5a', '#4a3a52') if forbidden else ('#3a5a86', '#ffdf9a', '#8f8a86')
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(dark(sky, 0.3), sky, mix(sky, glow, 0.5)))
    s.circle(640, 130, 330, s.glow('#fff6d8', glow, opacities=[0.9, 0]))
    hills(s, 520, 70, dark(sky, 0.25), 5, 1280, 800)
    for n in range(16):
        width, y = 130 + n * 62, 190 + n * n * 2.4 + n * 4
        color = mix(stone, glow, 0.45 - 0.028 * n)
        s.rect(640 - width / 2, y, width, 12 + n * 4.8, 3, s.gradient(light(color, 0.25), dark(color, 0.3)), stroke=outline(color), stroke_width=2)
        for side in (-1, 1):
            if n % 3 == 1:
                sky_lantern(s, 640 + side * (width / 2 + 26), y - 22, 0.5 + n * 0.07)
    return s


WIDE['ui/res/Protector/bg001.jpg'] = (lambda: stairs(False)), 1, 1
WIDE['ui/res/Protector/bg002.jpg'] = (lambda: stairs(True)), 1, 1
icons('ui/res/Protector', 36, {'floor': (i.on_disc_with, BLUE, i.lamp), 'forbidden_floor': (i.on_disc_with, RED, i.lamp)})

icons('icon/bag', 88, {'doublebasket': basket, 'token': token, 'fatethread': thread, 'ember': ember, 'godspark': godspark})

# ---- the first three of any ranking

icons('ui/res/chatnew', 52, {name: (i.on_disc, color) for name, color in (('numglodbk', GOLD), ('numsilverbk', STEEL), ('numcopperbk', '#c98a5a'))})
