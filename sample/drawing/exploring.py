"""The infinity realm: its layers, what is found there, and what its screens light up with."""
import icons as i
from icons import GOLD, GREEN, PURPLE, RED, STEEL, TEAL
from interface import blank
from kit import INK, Picture, dark, light, outline
from scenes import hills

ONCE, LOOPING = 9, 8
SHOWN = [(744, LOOPING, 'rays', 3.2, 0, 0, -1), (746, LOOPING, 'rays', 3.2, 0, 0, -1), (752, LOOPING, 'rays', 3.2, 0, 0, -1)]  # the present layer
SHOWN += [(743, ONCE, 'built', 3), (745, ONCE, 'built', 3), (755, ONCE, 'vanish', 2.4), (747, LOOPING, 'gleam_orange', 1.9)]
SHOWN += [(748, ONCE, 'dust', 2.4), (749, ONCE, 'vanish', 3.4), (750, LOOPING, 'drift', 2), (751, ONCE, 'heal', 3)]
SHOWN += [(754, LOOPING, 'selected', 1.6), (758, ONCE, 'vanish', 2.4), (759, LOOPING, 'selected', 2.2)]

LANDS = {
    1: (('#7fc0c8', '#c8e6c0', '#f4e6a8'), ('#6f9f7a', '#4f8460', '#35644a'), GREEN),
    2: (('#2a2350', '#4a3a80', '#8a5ab0'), ('#584a86', '#43386e', '#2f2852'), PURPLE),
    3: (('#2b1422', '#6a2430', '#e0703a'), ('#6a3038', '#4a2430', '#321a28'), RED),
}


def crystal(s, x, y, size, color):
    with s.group(transform='translate(%d %d) scale(%.2f)' % (x, y, size)):
        for turn, high in ((-24, 60), (20, 74), (0, 104)):
            with s.group(transform='rotate(%d)' % turn):
                s.solid('path', color, 'M-12 0 L-15 %d L0 %d L15 %d L12 0 Z' % (-high * 0.7, -high, -high * 0.7), width=3)
                s.path('M-4 -6 L-6 %d' % (-high * 0.66), stroke='#ffffff', stroke_width=4, stroke_linecap='round', opacity=0.5)


def land(layer):
    sky, ridges, color = LANDS[layer]
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(*sky))
    s.circle(640, 330, 330, s.glow(light(color, 0.7), light(color, 0.4), opacities=[0.65, 0]))
    for n, ridge in enumerate(ridges):
        hills(s, 400 + 90 * n, 150 - 30 * n, ridge, 7 * layer + n)
    s.ellipse(640, 690, 470, 96, s.gradient(light(ridges[0], 0.35), ridges[0]), stroke=dark(ridges[1], 0.4), stroke_width=6)
    s.ellipse(640, 684, 380, 66, stroke=light(ridges[0], 0.6), stroke_width=3, opacity=0.5)
    for x, y, size in ((110, 640, 1.5), (230, 720, 1.0), (1170, 640, 1.6), (1050, 726, 0.9), (330, 560, 0.6), (950, 560, 0.6)):
        crystal(s, x, y, size, color)
    return s


def island(layer):
    """A layer seen from outside: a floating piece of it."""
    _, ridges, color = LANDS[layer]
    s = Picture(260, 260)
    s.solid('path', dark(ridges[2], 0.2), 'M22 138 Q130 108 238 138 Q214 190 168 206 L130 250 L96 208 Q44 190 22 138 Z', width=4)
    s.solid('ellipse', light(ridges[0], 0.2), 130, 136, 110, 34, width=4)
    if layer == 3:
        s.ellipse(130, 138, 58, 15, s.glow('#ffe08a', '#e0503a'))
    for x, y, size in ((88, 140, 0.7), (170, 140, 0.8), (130, 132, 1.05)):
        crystal(s, x, y, size, color)
    return s


def hub():
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#1d1c40', '#3c3a7a', '#7a5a9a', '#e0a08a'))
    for n in range(90):
        s.circle((n * 197) % 1280, (n * 83) % 560, 1.2 + n % 3 * 0.8, '#fff3cf', opacity=0.75)
    s.circle(640, 380, 420, s.glow('#a890e0', '#6a5ac0', opacities=[0.5, 0]))
    for ring in (420, 320, 220):
        s.ellipse(640, 400, ring, ring * 0.42, stroke='#d8c8ff', stroke_width=3, opacity=0.35, stroke_dasharray='26 14')
    hills(s, 640, 120, '#3a2f5a', 5)
    hills(s, 730, 80, '#28213f', 9)
    return s


def padlock(s):
    s.path('M30 46 V32 Q30 12 48 12 Q66 12 66 32 V46', stroke=INK, stroke_width=15)
    s.path('M30 46 V32 Q30 12 48 12 Q66 12 66 32 V46', stroke=STEEL, stroke_width=9)
    s.solid('rect', GOLD, 18, 42, 60, 46, 9, width=3)
    s.circle(48, 60, 7, INK)
    s.path('M48 62 V76', stroke=INK, stroke_width=7, stroke_linecap='round')


def key(s):
    i.shadow(s)
    for tone, width in ((INK, 15), (PURPLE, 9)):
        s.circle(34, 34, 18, stroke=tone, stroke_width=width)
        s.line([(47, 47), (78, 78)], tone, width)
        s.line([(66, 66), (78, 54)], tone, width)


def ration(s):
    i.shadow(s)
    i.shape(s, '#d89a52', 'M12 58 Q12 26 48 24 Q84 26 84 58 Q84 78 48 78 Q12 78 12 58 Z', 3)
    for x in (30, 48, 66):
        s.path('M%d 34 q8 8 2 20' % x, stroke='#8a5426', stroke_width=5, stroke_linecap='round')


def statue():
    s = Picture(300, 320)
    s.solid('path', '#8f97a8', 'M60 300 H240 L222 262 H78 Z', width=4)
    s.solid('path', '#aab2c2', 'M96 264 C84 190 110 150 150 146 C190 150 216 190 204 264 Z', width=4)
    s.solid('circle', '#b8c0ce', 150, 106, 46, width=4)
    s.solid('path', '#8f97a8', 'M104 92 Q150 30 196 92 Q150 74 104 92 Z', width=4)
    for x in (134, 166):
        s.ellipse(x, 108, 7, 5, '#8ff0d8', stroke=INK, stroke_width=2)
    s.circle(150, 206, 22, s.glow('#ffffff', '#6fe0d0'), stroke=outline(TEAL), stroke_width=3)
    return s


def big(draw, *more):
    """A find, as large as it stands on a layer."""
    s = Picture(288, 288)
    with s.group(transform='scale(3)'):
        draw(s, *more)
    return s


def flag(s):
    i.banner(s, RED)


def label(color):
    s = blank(300, 40)
    s.rect(2, 2, 296, 36, 10, s.gradient(light(color, 0.3), color, dark(color, 0.2)), stroke=outline(color), stroke_width=2.5)
    return s


def cards(s):
    for turn, color in ((-16, '#5a4aa0'), (8, '#fff8e6')):
        with s.group(transform='rotate(%d 48 92)' % turn):
            s.rect(26, 14, 44, 62, 7, s.gradient(light(color, 0.2), color), stroke=INK, stroke_width=3)
            s.rect(32, 20, 32, 50, 4, stroke=GOLD, stroke_width=2.4)
    with s.group(transform='rotate(8 48 92)'):
        i.star_shape(s, 48, 45, 12, PURPLE)


def card_back():
    s = blank(130, 160)
    s.rect(3, 3, 124, 154, 14, s.gradient('#5a4aa0', '#33285f'), stroke=INK, stroke_width=4)
    s.rect(12, 12, 106, 136, 9, stroke=GOLD, stroke_width=3)
    crystal(s, 65, 116, 0.85, TEAL)
    return s


def card_face():
    s = blank(130, 160)
    s.rect(3, 3, 124, 154, 14, s.gradient('#fff8e6', '#f0dfb4'), stroke=INK, stroke_width=4)
    s.rect(12, 12, 106, 136, 9, stroke=GOLD, stroke_width=3)
    return s


def compass():
    s = Picture(200, 200)
    s.circle(100, 100, 94, s.gradient(light(GOLD, 0.3), GOLD, dark(GOLD, 0.3)), stroke=outline(GOLD), stroke_width=5)
    s.circle(100, 100, 76, s.gradient('#fff8e6', '#e8d4a8'), stroke=dark(GOLD, 0.3), stroke_width=3)
    for turn in range(0, 360, 30):
        with s.group(transform='rotate(%d 100 100)' % turn):
            s.line([(100, 30), (100, 42 if turn % 90 else 50)], '#8a6a3a', 4)
    return s


def pointer():
    s = Picture(40, 130)
    s.solid('path', RED, 'M20 4 L33 65 H7 Z', width=3)
    s.solid('path', STEEL, 'M20 126 L33 65 H7 Z', width=3)
    s.circle(20, 65, 7, GOLD, stroke=INK, stroke_width=2.5)
    return s
