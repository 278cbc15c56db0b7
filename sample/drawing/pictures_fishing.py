"""The fishing game: two seas, who fishes in them, what swims there, and the gear."""

import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape, shine
from interface import blank, plain
from kit import dark, light, outline
from pictures import WIDE, add, icons
from pictures_offers import scene

# Sky, its end, water, its depth, ground
SEAS = {1: ('#8fd0ec', '#fdeec0', '#4fb6cf', '#1f5f8f', '#d9c08a'), 2: ('#5a4a86', '#ffb07a', '#4a7fb0', '#2a2f6a', '#a890b0')}


def shore(sea):
    """Where the hook is thrown from."""
    high, low, water, deep, ground = SEAS[sea]
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 380, 0, s.gradient(high, low))
    s.circle(930, 250, 70, light(low, 0.5))
    for x, y, r in ((250, 120, 38), (300, 130, 50), (360, 125, 36), (720, 90, 30), (765, 96, 40)):
        s.circle(x, y, r, '#ffffff', opacity=0.7)
    s.path('M600 372 Q760 300 900 372 Z', fill=dark(high, 0.15))
    s.rect(0, 370, 1280, 430, 0, s.gradient(water, deep))
    for row in range(7):
        for n in range(9):
            x, y = 40 + 150 * n + 70 * (row % 2), 400 + 52 * row
            s.path('M%d %d q22 -12 44 0 q22 12 44 0' % (x, y), stroke=light(water, 0.5), stroke_width=3, opacity=0.7 - 0.07 * row)
    for x in (40, 190, 340, 530):
        s.rect(x, 470, 26, 330, 6, dark(WOOD, 0.3))
    s.rect(0, 440, 590, 44, 8, WOOD, stroke=outline(WOOD), stroke_width=4)
    for x in range(60, 590, 62):
        s.line([(x, 444), (x, 480)], dark(WOOD, 0.3), 3)
    return s


def water(sea):
    """One piece of the way; its ends meet."""
    _, _, near, deep, ground = SEAS[sea]
    s = blank(1024, 768)
    s.rect(0, 0, 1024, 768, 0, s.gradient(near, dark(near, 0.15), deep))
    for x, wide in ((150, 70), (420, 110), (760, 80)):
        s.polygon([(x, 0), (x + wide, 0), (x + wide * 2.2, 700), (x + wide * 0.4, 700)], '#ffffff', opacity=0.07)
    for x, y, r in ((90, 300, 9), (110, 260, 6), (610, 420, 10), (640, 370, 7), (930, 210, 8), (330, 550, 7)):
        s.circle(x, y, r, stroke='#ffffff', stroke_width=2, opacity=0.4)
    waves = ' '.join('Q%d %d %d 700' % (x + 64, 668 if n % 2 else 722, x + 128) for n, x in enumerate(range(0, 1024, 128)))
    s.path('M0 700 %s V768 H0 Z' % waves, fill=ground)
    s.path('M0 700 %s' % waves, stroke=light(ground, 0.4), stroke_width=5)
    return s


def wall(sea):
    """The end of the sea."""
    _, _, _, deep, ground = SEAS[sea]
    s = blank(1024, 768)
    rock = dark(ground, 0.45)
    s.polygon([(520, 0), (470, 120), (560, 210), (440, 340), (520, 450), (380, 560), (430, 680), (300, 768), (1024, 768), (1024, 0)], rock,
              stroke=dark(rock, 0.3), stroke_width=6)
    for x, y, r in ((660, 160, 46), (800, 330, 70), (620, 480, 54), (880, 600, 60), (560, 690, 40)):
        s.circle(x, y, r, dark(rock, 0.2))
        s.circle(x - 6, y - 6, r * 0.8, light(rock, 0.12))
    return s


def cat(s, fur='#e8a24a'):
    """Sits on the planks with his rod."""
    shape(s, fur, 'M20 92 Q4 84 8 66 Q10 58 16 62 Q14 78 28 82 Z')
    s.line([(52, 62), (92, 14)], dark(WOOD, 0.2), 4)
    shape(s, fur, 'M24 94 Q18 58 40 54 Q62 56 58 94 Z')
    shape(s, light(fur, 0.6), 'M34 92 Q32 68 42 66 Q52 68 50 92 Z', 1.5)
    shape(s, fur, 'M22 44 L20 18 L34 28 H48 L62 18 L60 44 Q56 60 41 60 Q26 60 22 44 Z')
    for x in (33, 50):
        s.ellipse(x, 40, 3.4, 4.6, '#2c2140')
    s.path('M38 48 Q41 51 44 48', stroke='#2c2140', stroke_width=2.4, stroke_linecap='round')
    shape(s, RED, 'M26 56 H56 L52 63 H30 Z', 1.8)
    shape(s, fur, 'M46 66 Q58 58 62 64 Q60 72 48 74 Z', 2)


# ---- what swims. Each has a colour, the colour of its fins, how long and how high it is, and what it wears.
FISH = ((TEAL, GOLD, 0.9, 0.5, ''), ('#f08a4a', RED, 0.9, 0.6, 'stripes'), (GREEN, TEAL, 0.9, 0.6, 'stripes'), (STEEL, BLUE, 1, 0.42, ''),
        ('#f2c94c', '#e0823c', 0.8, 0.8, 'dots'), (PURPLE, '#e08ab0', 0.95, 0.62, 'stripes'), ('#e08ab0', PURPLE, 0.95, 0.62, 'dots'),
        ('#5a7a9a', RED, 1, 0.5, 'teeth'), (RED, GOLD, 0.85, 0.85, 'stripes'), ('#4a5a7a', '#8fd0ec', 1, 0.55, 'teeth'),
        ('#3f6a5a', '#b8f09a', 1, 0.6, 'lamp'), ('#ffd35c', '#ffffff', 0.95, 0.75, 'stripes'), ('#7a5ac0', '#ffd35c', 1, 0.66, 'lamp'),
        ('#ff8a6a', '#ffe6a8', 0.95, 0.8, 'crown'), ('#6ad0c0', '#ffffff', 0.95, 0.8, 'crown'), ('#2f3a6a', '#ffd35c', 1, 0.8, 'lamp crown'))


def fish(s, color, fins, length, height, wears=''):
    left, right, up = 48 - 40 * length, 48 + 22 * length, 32 * height
    shape(s, fins, 'M%.1f 48 L%.1f %.1f Q%.1f 48 %.1f %.1f Z' % (right - 6, right + 20, 48 - up * 0.9, right + 10, right + 20, 48 + up * 0.9))
    shape(s, fins, 'M40 %.1f Q52 %.1f 64 %.1f L58 48 H40 Z' % (48 - up * 0.7, 48 - up * 1.5, 48 - up * 0.6))
    shape(s, color, 'M%.1f 50 Q%.1f %.1f 48 %.1f Q%.1f %.1f %.1f 48 Q%.1f %.1f 48 %.1f Q%.1f %.1f %.1f 50 Z' %
          (left, left + 6, 48 - up, 48 - up, right - 8, 48 - up * 0.9, right, right - 8, 48 + up * 0.9, 48 + up, left + 6, 48 + up, left))
    if 'stripes' in wears:
        for x in (44, 56, 66):
            s.path('M%d %.1f Q%d 48 %d %.1f' % (x, 48 - up * 0.6, x + 6, x, 48 + up * 0.6), stroke=light(fins, 0.3), stroke_width=5, stroke_linecap='round')
    if 'dots' in wears:
        for x, y in ((46, -0.4), (58, -0.1), (48, 0.4), (64, 0.4)):
            s.circle(x, 48 + up * y, 4, light(fins, 0.3))
    if 'teeth' in wears:
        s.polygon([(left + 3, 54), (left + 8, 62), (left + 12, 55), (left + 17, 63), (left + 21, 55)], '#ffffff', stroke=outline(color), stroke_width=1.4)
    if 'lamp' in wears:
        s.path('M34 %.1f Q20 %.1f 12 %.1f' % (48 - up * 0.8, 30 - up, 40 - up), stroke=outline(color), stroke_width=2.4)
        s.circle(12, 42 - up, 9, s.glow('#ffffff', '#fff0a8', '#ffd35c', opacities=[1, 1, 0]))
    if 'crown' in wears:
        shape(s, GOLD, 'M34 %.1f l2 -14 l7 7 l5 -10 l5 10 l7 -7 l2 14 Z' % (52 - up), 2)
    s.circle(left + 16, 44, 6.4, '#ffffff', stroke=outline(color), stroke_width=2)
    s.circle(left + 14.5, 44, 3, '#2c2140')
    shine(s, 'M%.1f %.1f Q40 %.1f 50 %.1f' % (left + 22, 50 - up * 0.75, 48 - up * 0.85, 48 - up * 0.8), 3)


def tin(s):
    shape(s, STEEL, 'M26 30 V76 Q48 88 70 76 V30 Z')
    s.ellipse(48, 30, 22, 8, light(STEEL, 0.4), stroke=outline(STEEL), stroke_width=2.6)
    shape(s, RED, 'M26 44 Q48 54 70 44 V64 Q48 74 26 64 Z', 2)


def shell(s):
    shape(s, '#f0b8c0', 'M48 84 Q10 70 12 40 Q20 14 48 14 Q76 14 84 40 Q86 70 48 84 Z')
    for x in (24, 36, 48, 60, 72):
        s.line([(48, 82), (x, 22 + abs(x - 48) * 0.4)], dark('#f0b8c0', 0.2), 2.6)


def compass(s):
    s.circle(48, 13, 8, stroke=outline(GOLD), stroke_width=7)
    s.circle(48, 13, 8, stroke=GOLD, stroke_width=3)
    shape(s, GOLD, 'M42 20 H54 V30 H42 Z')
    s.circle(48, 58, 33, GOLD, stroke=outline(GOLD), stroke_width=3)
    s.circle(48, 58, 25, '#f7ecd0', stroke=dark(GOLD, 0.3), stroke_width=2)
    s.polygon([(48, 38), (54, 58), (42, 58)], RED)
    s.polygon([(48, 78), (54, 58), (42, 58)], BLUE)


def barbed(s, color=STEEL):
    s.path('M56 8 V54 Q56 78 38 78 Q20 76 20 56 L14 64', stroke=outline(color), stroke_width=15, stroke_linecap='round', stroke_linejoin='round')
    s.path('M56 8 V54 Q56 78 38 78 Q20 76 20 56 L14 64', stroke=color, stroke_width=9, stroke_linecap='round', stroke_linejoin='round')
    s.circle(56, 10, 8, '#ffffff', stroke=outline(color), stroke_width=3)


def reel(s, color):
    s.circle(48, 48, 38, color, stroke=outline(color), stroke_width=3)
    for r in (30, 24, 18):
        s.circle(48, 48, r, stroke=light(color, 0.5), stroke_width=3)
    s.circle(48, 48, 9, GOLD, stroke=outline(GOLD), stroke_width=2.4)
    s.line([(48, 48), (84, 26)], dark(WOOD, 0.2), 7)


def weight(s, color):
    shape(s, color, 'M38 24 H58 L78 74 Q78 88 48 88 Q18 88 18 74 Z', 3)
    s.circle(48, 18, 9, stroke=outline(color), stroke_width=6)
    shine(s, 'M32 68 Q34 50 42 38')


def horn(s):
    shape(s, GOLD, 'M8 56 Q40 52 62 22 L88 48 Q60 74 14 70 Z')
    s.ellipse(75, 35, 9, 19, dark(GOLD, 0.25), transform='rotate(-45 75 35)', stroke=outline(GOLD), stroke_width=2.4)


def ticket(s, color='#e08ab0'):
    shape(s, color, 'M10 30 H86 V42 Q78 48 86 54 V68 H10 V54 Q18 48 10 42 Z')
    i.star_shape(s, 48, 50, 14)


def spyglass(s):
    with s.group(transform='rotate(-35 48 48)'):
        shape(s, GOLD, 'M8 41 H32 V55 H8 Z')
        shape(s, WOOD, 'M28 37 H60 V59 H28 Z')
        shape(s, GOLD, 'M56 31 H84 V65 H56 Z')
        s.ellipse(84, 48, 6, 17, '#bfe8ff', stroke=outline(GOLD), stroke_width=2.6)
        shine(s, 'M33 42 H52')


def guard(s):
    s.circle(48, 48, 40, s.glow('#ffffff', '#bfe8ff', '#5aa7e0', opacities=[0.2, 0.5, 0.95]), stroke='#5aa7e0', stroke_width=3)
    shine(s, 'M22 40 Q28 24 44 19')


def pearl(s):
    s.circle(48, 50, 34, s.glow('#ffffff', '#f4e8ff', '#b8a0d8', x=0.35, y=0.3, radius=0.8), stroke='#8f7ab0', stroke_width=3)


def weed(s, color=GREEN):
    for x, bend in ((28, -14), (48, 12), (68, -10)):
        s.path('M%d 96 Q%d 70 %d 52 T%d 12' % (x, x + bend, x, x - bend), stroke=dark(color, 0.15), stroke_width=9, stroke_linecap='round')


def coral(s, color=RED):
    s.path('M48 96 V50 M48 70 Q20 66 22 34 M48 62 Q76 58 74 26 M48 50 Q38 34 44 14', stroke=color, stroke_width=11, stroke_linecap='round')


def stone(s):
    shape(s, '#8a93a8', 'M4 94 Q10 50 40 48 Q84 40 92 94 Z')


def amphora(s):
    shape(s, '#b5573f', 'M36 14 H60 L56 30 Q84 48 66 84 Q58 96 38 94 Q18 88 22 58 Q26 40 40 30 Z')


def crate(s):
    shape(s, dark(WOOD, 0.1), 'M12 22 L78 4 L82 16 L16 34 Z')  # its lid is ajar
    s.rect(14, 32, 68, 54, 6, WOOD, stroke=outline(WOOD), stroke_width=3)
    for rope in ('M14 48 Q0 60 14 72', 'M82 48 Q96 60 82 72'):
        s.path(rope, stroke=outline(WOOD), stroke_width=5, stroke_linecap='round')
    for y in (45, 59, 73):
        s.line([(16, y), (80, y)], dark(WOOD, 0.25), 3)


def night():
    """Everything but a spot around the hook."""
    s = blank(512, 384)
    s.rect(0, 0, 512, 384, 0, s.glow('#0a1030', ('#0a1030', 0.1), '#0a1030', opacities=[0, 0.1, 0.93]))
    return s


def glow():
    s = blank(150, 150)
    s.circle(75, 75, 74, s.glow('#ffffff', '#fff6c4', '#ffe08a', opacities=[0.55, 0.25, 0]))
    return s


def card(color):
    s = blank(150, 170)
    s.rect(3, 3, 144, 164, 14, s.gradient(light(color, 0.5), color), stroke=dark(color, 0.3), stroke_width=4)
    return s


def bubble(color):
    s = blank(120, 120)
    s.circle(60, 60, 55, s.glow(light(color, 0.8), light(color, 0.4), color), stroke=dark(color, 0.2), stroke_width=4)
    return s


def beam():
    s = blank(200, 768)
    s.polygon([(60, 0), (140, 0), (200, 768), (0, 768)], '#fff6c4', opacity=0.14)
    return s


METALS = (STEEL, TEAL, GOLD)
icons('ui/res/fishing', 120, {'fish_%d' % (n + 1): (fish, ) + look for n, look in enumerate(FISH)})
icons('ui/res/fishing', 120, {'boot': i.boot, 'tin': tin, 'bottle': i.vial, 'crate': crate, 'shell': shell, 'compass': compass, 'fish': (fish, ) + FISH[0]})
icons('ui/res/fishing', 96, {'A_1_%d' % (n + 1): (barbed, metal) for n, metal in enumerate(METALS)})
icons('ui/res/fishing', 96, {'A_2_%d' % (n + 1): (reel, metal) for n, metal in enumerate(METALS)})
icons('ui/res/fishing', 96, {'A_3_%d' % (n + 1): (weight, metal) for n, metal in enumerate(METALS)})
icons('ui/res/fishing', 96, {
    'r68': barbed, 'r69': (barbed, GOLD), 'r70': guard, 'r71': spyglass, 'r72': i.lamp, 'r73': pearl, 'r74': horn, 'r75': ticket, 'r76': (fish, ) + FISH[4]})
icons('ui/res/fishing', 64, {'fish01': (fish, ) + FISH[1], 'fish02': (fish, STEEL, STEEL, 0.9, 0.6), 'garbage01': i.boot, 'garbage02': (tin, )})
icons('ui/res/fishing', 32, {'stars': (i.star_shape, 48, 50, 44), 'stars01': (i.star_shape, 48, 50, 44, '#a8a09a')})
icons('ui/res/fishing', 240, {'fishmap_1_role': cat, 'fishmap_2_role': (cat, '#8a93a8')})
for sea, plants in ((1, GREEN), (2, PURPLE)):
    icons('ui/res/fishing', 110, {'fishmap_%d_%d' % (sea, n + 1): what for n, what in enumerate(((weed, plants), (coral, RED), stone, amphora, (coral, GOLD)))})
    add('ui/res/fishing', {'fishmap_%d_final' % sea: lambda sea=sea: wall(sea)})
    WIDE['ui/res/fishing/fishmap_%d_star.jpg' % sea] = (lambda sea=sea: shore(sea)), 1, 1
    WIDE['ui/res/fishing/fishmap_%d_loop.jpg' % sea] = (lambda sea=sea: water(sea)), 1, 1
icons('ui/res/fishing', 48, {'up': (i.arrow, )})
add('ui/res/fishing', {'flash': lambda: plain('#ffffff', 1), 'glow': glow, 'dark': night, 'beam': beam, 'card': lambda: card('#9fb6d8'), 'card01': lambda: card('#f2d28a')})
add('ui/res/fishing', {'box%d' % stars: lambda color=color: bubble(color) for stars, color in ((4, PURPLE), (5, GOLD))})
add('ui/res/fishing', {'bubble0%d' % (n + 1): lambda color=color: bubble(color) for n, color in enumerate((BLUE, GREEN, PURPLE, GOLD))})

add('ui/res/ActivityNew', {'p184': lambda: scene(cat, '#3f8fb0')})
