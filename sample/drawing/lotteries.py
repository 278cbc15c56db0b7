"""The games of the lantern days: a slot machine, eggs, a field to dig in, a turntable, a well and a tree of wishes."""
import math
import random

import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape, star_shape
from interface import blank
from kit import dark, light, outline
from pictures_offers import place

LOOPING, ONCE = 8, 9  # as acts.py numbers them

# The slot machine's row, button, bag and reels; the eggs; the turntable's chests and hits; the well
SHOWN = [(147, ONCE, 'built', 1.6), (148, ONCE, 'built', 1.2), (149, ONCE, 'built', 1.6), (151, LOOPING, 'selected', 1.6)]
SHOWN += [(152, LOOPING, 'gleam_orange', 1.6), (153, LOOPING, 'gleam_blue', 1.6), (155, LOOPING, 'gleam_orange', 1.2), (156, LOOPING, 'selected', 0.8)]
SHOWN += [(157, ONCE, 'built', 2.2), (158, ONCE, 'heal', 2), (159, ONCE, 'heal', 1.3), (162, ONCE, 'built', 3)]
SHOWN += [(184, ONCE, 'vanish', 2), (185, ONCE, 'built', 2.2), (437, LOOPING, 'gleam_orange', 1), (438, LOOPING, 'selected', 0.9)]
SHOWN += [(130, ONCE, 'built', 1.2), (131, ONCE, 'built', 1.4), (132, ONCE, 'vanish', 2.6), (133, ONCE, 'built', 3)]

NIGHT, DUSK = ('#2c3566', '#5a4f8f', '#c9826a'), ('#39597a', '#7aa0a8', '#e8c98a')


def evening(width, height, sky, ground):
    """A fair ground under strings of lanterns."""
    random.seed(width + height)
    s = blank(width, height)
    s.rect(0, 0, width, height, 16, s.gradient(*sky))
    for _ in range(width // 14):
        x, y = random.uniform(8, width - 8), random.uniform(6, height * 0.45)
        s.circle(x, y, random.uniform(0.8, 2.2), '#fff6c4', opacity=round(random.uniform(0.4, 0.95), 2))
    for n, color in enumerate((dark(ground, 0.35), dark(ground, 0.18))):
        top = height * (0.56 + 0.07 * n)
        hills = ' '.join('Q%.0f %.0f %.0f %.0f' % (x + 60, top - 46 + 22 * ((x // 120 + n) % 3), x + 120, top) for x in range(0, width, 120))
        s.path('M0 %.0f %s V%d H0 Z' % (top, hills, height - 16), color)
    s.path('M0 %.0f Q%d %.0f %d %.0f V%d Q%d %d %d %d H16 Q0 %d 0 %d Z' %
           (height * 0.74, width // 2, height * 0.66, width, height * 0.74, height - 16, width, height, width - 16, height, height, height - 16),
           s.gradient(light(ground, 0.2), dark(ground, 0.12)))
    for side, hang in ((0, 46), (1, 62)):
        first, last, left, right = (0, width / 2, 8, 0) if not side else (width / 2, width, 0, 8)
        s.path('M%.0f %d Q%.0f %d %.0f %d' % (first, left, (first + last) / 2, 2 * hang, last, right), stroke='#3a2a22', stroke_width=2.4)
        for n in range(1, 6):
            t = n / 6
            x, y = first + (last - first) * t, left * (1 - t)**2 + 4 * hang * t * (1 - t) + right * t * t
            s.circle(x, y + 13, 32, s.glow('#ffe6a0', '#ffb04a', opacities=[0.55, 0]))
            s.solid('ellipse', (RED, GOLD, GREEN, BLUE, PURPLE)[n % 5], x, y + 13, 10, 12, width=1.8)
            s.rect(x - 5, y - 1, 10, 4, 1.5, '#5b3a24')
    return s


# ---- the slot machine

GEMS = ((i.question, ), (i.coin, ), (i.gem, TEAL), (i.gem, PURPLE), (i.lamp, ), (i.heart, RED), (star_shape, 48, 48, 40))


def machine(color):
    """The cabinet. The reels, the button and the numbers lie on it."""
    s = blank(520, 470)
    s.ellipse(260, 454, 236, 15, '#1d120a', opacity=0.35)
    s.path('M446 190 Q500 190 498 120', stroke=outline(STEEL), stroke_width=13)
    s.path('M446 190 Q500 190 498 120', stroke=STEEL, stroke_width=8)
    s.solid('circle', RED, 498, 106, 19)
    s.solid('path', color, 'M44 450 V130 Q44 30 250 24 Q456 30 456 130 V450 Q456 460 444 460 H56 Q44 460 44 450 Z', width=4)
    s.path('M62 440 V136 Q64 50 250 42 Q436 50 438 136 V440', stroke=GOLD, stroke_width=5)
    for n in range(11):
        a = math.pi * (0.12 + 0.076 * n)
        x, y = 250 - 186 * math.cos(a), 150 - 106 * math.sin(a)
        s.circle(x, y, 15, s.glow('#ffffff', '#ffe08a', opacities=[0.9, 0]))
        s.circle(x, y, 6.5, '#fff3c4', stroke='#b8741f', stroke_width=1.6)
    s.rect(74, 136, 352, 146, 14, s.gradient('#fff0a8', GOLD, '#b8741f'), stroke=outline(GOLD), stroke_width=3)
    for n in range(3):
        s.rect(86 + 112 * n, 148, 104, 122, 8, s.gradient('#d9cbb0', '#fffaf0', '#d9cbb0'), stroke='#5b3a24', stroke_width=2.4)
    s.rect(74, 358, 352, 78, 12, dark(color, 0.35), stroke=outline(color), stroke_width=2.4)
    return s


def slate():
    """Lies over the reels until they stand still."""
    s = blank(352, 146)
    for n in range(3):
        s.rect(12 + 112 * n, 12, 104, 122, 8, s.gradient('#4a3a55', '#8a6aa8', '#4a3a55'), stroke='#2f2530', stroke_width=2.4)
        for k in range(4):
            s.path('M%d %d H%d' % (24 + 112 * n, 34 + 26 * k, 104 + 112 * n), stroke='#e0c8f2', stroke_width=5, opacity=0.35, stroke_linecap='round')
        place(s, i.question, 64 + 112 * n, 73, 0.75)
    return s


def slot_coin(s):
    s.circle(48, 51, 38, outline(PURPLE))
    s.circle(48, 48, 38, s.gradient(light(PURPLE, 0.5), PURPLE), stroke=outline(PURPLE), stroke_width=3)
    s.circle(48, 48, 27, stroke='#e6d0f7', stroke_width=3)
    star_shape(s, 48, 49, 18)


# ---- eggs

SHELL = 'M100 18 C148 18 180 96 180 150 C180 200 146 228 100 228 C54 228 20 200 20 150 C20 96 52 18 100 18 Z'


def band(s, y, color, width):
    edge = ' '.join('L%d %d' % (x, y + (13 if n % 2 else -13)) for n, x in enumerate(range(36, 172, 13)))
    s.path('M30 %d %s' % (y, edge), stroke=color, stroke_width=width, stroke_linejoin='round', opacity=0.95)


def egg(golden):
    s = blank(200, 246)
    color, mark = (GOLD, '#fff3c4') if golden else ('#8fc4b0', '#f7ecd0')
    s.ellipse(100, 230, 66, 11, '#1d120a', opacity=0.3)
    shape(s, color, SHELL, 3.4)
    band(s, 118, mark, 11)
    band(s, 160, RED if golden else PURPLE, 9)
    for x, y in ((70, 76), (104, 60), (132, 84), (72, 200), (104, 206), (134, 196)):
        star_shape(s, x, y, 10, mark, 1.2) if golden else s.circle(x, y, 7, mark)
    i.shine(s, 'M48 96 Q60 50 82 38', 9)
    return s


def broken_egg(golden):
    s = blank(200, 246)
    color = GOLD if golden else '#8fc4b0'
    s.ellipse(100, 230, 66, 11, '#1d120a', opacity=0.3)
    s.circle(100, 130, 96, s.glow('#fffbe0', '#ffe08a', opacities=[0.95, 0]))
    shape(s, dark(color, 0.35), 'M22 140 Q100 110 178 140 Q170 176 100 176 Q30 176 22 140 Z')
    for x, y, size in ((78, 128, 15), (116, 118, 20), (100, 92, 11)):
        star_shape(s, x, y, size)
    shape(s, color, 'M20 146 L44 168 L62 142 L84 170 L104 144 L126 170 L146 144 L160 164 L180 144 C182 198 146 228 100 228 C54 228 18 198 20 146 Z', 3.4)
    with s.group(transform='rotate(38 160 60)'):
        shape(s, color, 'M122 78 L136 60 L150 78 L166 60 L180 78 L192 66 C188 26 170 8 156 8 C140 8 124 40 122 78 Z', 3)
    return s


def nest():
    s = blank(240, 84)
    random.seed(4)
    s.ellipse(120, 50, 112, 30, s.gradient('#c99a55', '#8a6434'), stroke=outline(WOOD), stroke_width=3)
    for _ in range(46):
        x, y = random.uniform(18, 210), random.uniform(30, 68)
        s.path('M%.0f %.0f q14 %.0f 28 %.0f' % (x, y, random.uniform(-12, 6), random.uniform(-8, 8)), stroke=random.choice(('#e8c98a', '#b5854a', '#f2dca0')), stroke_width=3.4)
    return s


# ---- the field

def spade(s):
    with s.group(transform='rotate(32 48 48)'):
        s.solid('rect', WOOD, 43, 4, 10, 48, 3)
        s.solid('rect', WOOD, 32, 0, 32, 9, 4)
        shape(s, STEEL, 'M30 48 H66 V70 Q62 88 48 94 Q34 88 30 70 Z')


def dug(count):
    """What is dug up: one chest, or a heap of them."""
    s = blank(330, 220)
    s.ellipse(165, 182, 150, 32, '#5b3a24', opacity=0.85)
    s.ellipse(165, 176, 134, 25, '#3a2418')
    if count == 1:
        place(s, i.chest, 176, 122, 1.5, WOOD, True)
        place(s, spade, 74, 112, 1.3)
    else:
        for x, y, scale, color in ((100, 118, 1, BLUE), (232, 118, 1, PURPLE), (166, 86, 1.1, RED), (166, 134, 1.25, GOLD)):
            place(s, i.chest, x, y, scale, color, True)
    return s


# ---- the turntable

def lit(color):
    """Behind a prize, when the light is there."""
    s = blank(96, 96)
    s.rect(2, 2, 92, 92, 15, s.glow('#ffffff', color, opacities=[0.9, 0.5]), stroke=color, stroke_width=5)
    return s


def dot(color):
    s = blank(24, 24)
    s.circle(12, 12, 9, s.glow('#ffffff', color, dark(color, 0.2), x=0.35, y=0.3, radius=0.8), stroke=outline(color), stroke_width=2)
    return s


def wheel():
    s = blank(300, 300)
    for n in range(10):
        a, b = math.radians(36 * n), math.radians(36 * n + 36)
        s.path('M150 150 L%.1f %.1f A142 142 0 0 1 %.1f %.1f Z' % (150 + 142 * math.cos(a), 150 + 142 * math.sin(a), 150 + 142 * math.cos(b), 150 + 142 * math.sin(b)),
               (RED, '#f7ecd0', TEAL, GOLD, PURPLE)[n % 5], stroke=outline(WOOD), stroke_width=2.4)
    s.circle(150, 150, 142, stroke=GOLD, stroke_width=9)
    for n in range(20):
        a = math.radians(18 * n)
        s.circle(150 + 142 * math.cos(a), 150 + 142 * math.sin(a), 4, '#fff6c4')
    s.solid('circle', GOLD, 150, 150, 34)
    star_shape(s, 150, 150, 24, RED, 2)
    return s


# ---- the well

def well():
    s = blank(420, 330)
    s.ellipse(210, 304, 180, 20, '#1d120a', opacity=0.3)
    for x in (70, 334):
        s.solid('rect', WOOD, x, 80, 18, 170, 4)
    s.solid('path', '#b5573f', 'M30 98 L210 14 L390 98 L372 110 L210 38 L48 110 Z', width=3.4)
    s.line([(88, 104), (334, 104)], outline(WOOD), 9)
    s.line([(210, 104), (210, 168)], '#d9c08a', 4)
    s.solid('path', WOOD, 'M190 166 H230 L225 196 H195 Z')
    shape(s, '#a9a49a', 'M56 206 Q210 166 364 206 V268 Q350 312 210 314 Q70 312 56 268 Z', 3.4)
    s.ellipse(210, 210, 150, 32, s.glow('#e6fbff', '#6fd0e4', '#2f6f9a'), stroke=outline('#a9a49a'), stroke_width=4)
    for n, (x, y) in enumerate(((80, 250), (128, 264), (182, 272), (238, 272), (292, 264), (340, 250), (104, 288), (160, 298), (222, 300), (284, 294))):
        s.rect(x - 22, y - 10, 44, 19, 6, ('#c2bdb2', '#989388')[n % 2], stroke=outline('#a9a49a'), stroke_width=1.6)
    for x, y, size in ((160, 204, 8), (232, 212, 6), (268, 202, 9)):
        star_shape(s, x, y, size, GOLD, 1)
    return s


def times(text, color):
    s = blank(120, 90)
    s.text(60, 70, text, 68, fill=color, stroke=outline(color), stroke_width=5, paint_order='stroke')
    return s


# ---- the tree

def tree():
    s = blank(760, 508)
    with s.group(transform='translate(0 28)'):
        grown(s)
    return s


def grown(s):
    random.seed(8)
    s.ellipse(380, 462, 190, 17, '#1d120a', opacity=0.35)
    shape(s, '#8a5c3a', 'M330 466 Q364 400 352 300 L262 196 L286 182 L366 258 L372 120 H398 L402 252 L486 172 L510 190 L414 304 Q404 404 442 466 Z', 3.6)
    for x, y, r in ((150, 190, 96), (610, 186, 100), (262, 108, 104), (500, 104, 106), (380, 86, 108), (380, 196, 84), (216, 236, 74), (552, 236, 74)):
        s.solid('circle', '#5f9a5a', x, y, r, width=3)
    for x, y, r in ((150, 186, 84), (610, 180, 88), (262, 104, 92), (500, 100, 94), (380, 84, 98), (380, 192, 74)):
        s.circle(x, y, r, s.glow('#a8d880', '#6fae5a', x=0.4, y=0.3, radius=0.8))
    for _ in range(90):
        x, y = random.uniform(70, 690), random.uniform(10, 270)
        if (x - 380)**2 / 310**2 + (y - 150)**2 / 130**2 < 1:
            s.ellipse(x, y, 8, 4.5, random.choice(('#c8ec9a', '#4f8a4f')), opacity=0.6, transform='rotate(%d %.0f %.0f)' % (random.randrange(180), x, y))


def wish(color):
    """A wish hangs on a ribbon."""
    s = blank(96, 112)
    s.path('M48 2 V18', stroke=RED, stroke_width=5)
    s.rect(3, 16, 90, 93, 15, s.gradient(light(color, 0.45), color, dark(color, 0.2)), stroke=outline(color), stroke_width=3)
    s.rect(9, 22, 78, 81, 10, '#fff8e8', opacity=0.55)
    return s


def wish_ground(color):
    s = blank(96, 96)
    s.rect(2, 2, 92, 92, 14, s.gradient(light(color, 0.5), color), stroke=outline(color), stroke_width=2.6)
    return s
