"""Small pictures of things, drawn in a square of 96 points."""
import math

from iso import Scene
from kit import INK, dark, light, outline
from people import small_lantern

GOLD, STEEL, WOOD, PAPER, RED, GREEN, BLUE, PURPLE, TEAL = ('#f2b93b', '#a9b4c8', '#a8703c', '#f7ecd0', '#d8503c',
                                                            '#6fae4a', '#4f8fd0', '#8f62c0', '#3f9fa8')


def shadow(s, y=86, width=30):
    s.ellipse(50, y, width, width * 0.2, INK, opacity=0.25, filter=s.blur(1.6))


def shape(s, color, d, width=2.6, **values):
    s.solid('path', color, d, width=width, **values)


def shine(s, d, width=4, opacity=0.75):
    s.path(d, stroke='#ffffff', stroke_width=width, stroke_linecap='round', stroke_linejoin='round', opacity=opacity)


def polygon_around(x, y, radius, count, turn=-90, inner=None):
    result = []
    for i in range(count * (2 if inner else 1)):
        step = 360 / count / (2 if inner else 1)
        r = radius if not inner or i % 2 == 0 else inner
        angle = math.radians(turn + i * step)
        result.append((x + r * math.cos(angle), y + r * math.sin(angle)))
    return result


def star_shape(s, x, y, radius, color=GOLD, width=2.6, count=5):
    corners = polygon_around(x, y, radius, count, inner=radius * 0.5)
    s.polygon(corners, s.gradient(light(color, 0.5), color, dark(color, 0.2), angle=65), stroke=outline(color),
              stroke_width=width, stroke_linejoin='round')
    s.polygon([corners[0], corners[9 % len(corners)], (x, y), corners[1]][:4], '#ffffff', opacity=0.35)


# ---- resources
def coin(s, x=48, y=48, radius=38):
    s.circle(x, y + radius * 0.1, radius, outline(GOLD))
    s.circle(x, y, radius, s.gradient('#fff0a8', GOLD, '#d8862a', angle=60), stroke=outline(GOLD),
             stroke_width=radius * 0.075)
    s.circle(x, y, radius * 0.74, s.gradient('#e89f32', '#f7cb55', angle=60), stroke='#b8741f',
             stroke_width=radius * 0.06)
    k = radius / 38
    s.path(
        'M%.1f %.1f l%.1f %.1f h%.1f l%.1f %.1f z' % (x - 9 * k, y - 10 * k, -4 * k, 23 * k, 26 * k, -4 * k, -23 * k),
        s.gradient('#fff8d0', '#ffdf73'), stroke='#a8651f', stroke_width=2.4 * k, stroke_linejoin='round')
    s.line([(x - 12 * k, y - 10 * k), (x, y - 20 * k), (x + 12 * k, y - 10 * k), (x - 12 * k, y - 10 * k)], '#a8651f',
           3 * k)
    shine(s, 'M%.1f %.1f A%.1f %.1f 0 0 1 %.1f %.1f' % (x - 31 * k, y - 8 * k, 32 * k, 32 * k, x - 8 * k, y - 31 * k),
          4 * k)


def drop(s, color='#6fd0e4'):
    shadow(s, 88, 24)
    shape(s, color, 'M48 8 C64 34 76 46 76 62 C76 78 64 88 48 88 C32 88 20 78 20 62 C20 46 32 34 48 8 Z')
    s.polygon([(48, 30), (62, 52), (48, 80), (34, 52)], s.gradient('#ffffff', light(color, 0.3), color),
              stroke=dark(color, 0.3), stroke_width=1.6)
    s.polygon([(48, 30), (62, 52), (48, 58)], dark(color, 0.12), opacity=0.6)
    s.polygon([(34, 52), (48, 58), (48, 80)], '#ffffff', opacity=0.4)
    shine(s, 'M28 62 Q28 48 38 36')


def gem(s, color, facets=6):
    shadow(s, 86, 26)
    top, middle = 24, 42
    rim = [(24, top), (72, top), (88, middle), (48, 86), (8, middle)]
    s.polygon(rim, s.gradient(light(color, 0.45), color, dark(color, 0.3), angle=60))
    s.polygon([(24, top), (36, middle), (8, middle)], light(color, 0.55), opacity=0.8)
    s.polygon([(24, top), (72, top), (60, middle), (36, middle)], '#ffffff', opacity=0.45)
    s.polygon([(36, middle), (60, middle), (48, 86)], light(color, 0.35), opacity=0.6)
    s.polygon([(60, middle), (88, middle), (48, 86)], dark(color, 0.25), opacity=0.45)
    for a, b in (((8, middle), (88, middle)), ((24, top), (36, middle)), ((72, top), (60, middle)),
                 ((36, middle), (48, 86)), ((60, middle), (48, 86))):
        s.line([a, b], dark(color, 0.35), 1.6)
    s.polygon(rim, stroke=outline(color), stroke_width=2.8, stroke_linejoin='round')
    shine(s, 'M16 38 L26 28', 3.4)


def medal(s, color, ribbon, motif='star'):
    for side in (-1, 1):
        shape(s, ribbon, 'M%d 6 L%d 6 L%d 50 L%d 50 Z' % (48 + side * 8, 48 + side * 28, 48 + side * 12, 48 - side * 6))
    s.polygon(polygon_around(48, 62, 30, 12, inner=26), s.gradient(light(color, 0.5), color, dark(color, 0.25),
                                                                   angle=60), stroke=outline(color), stroke_width=2.6,
              stroke_linejoin='round')
    s.circle(48, 62, 20, s.gradient(dark(color, 0.12), light(color, 0.25), angle=60), stroke=dark(color, 0.35),
             stroke_width=1.8)
    if motif == 'star':
        star_shape(s, 48, 62, 14, light(color, 0.3), 1.6)
    elif motif == 'sword':
        s.line([(40, 72), (57, 50)], outline(STEEL), 6)
        s.line([(40, 72), (57, 50)], '#ffffff', 3)
        s.line([(39, 62), (49, 71)], outline(WOOD), 4)
    else:
        shape(s, RED, 'M48 74 C34 64 34 52 42 52 C46 52 48 56 48 57 C48 56 50 52 54 52 C62 52 62 64 48 74 Z', 1.8)
    shine(s, 'M26 52 Q30 42 40 38', 3)


def page(s, torn=True, color=PAPER):
    shadow(s, 88, 26)
    shape(s, color,
          'M22 10 L64 10 L78 24 L78 %s L22 86 Z' % ('70 L70 78 L62 72 L54 82 L46 74 L38 84 L30 76' if torn else '86'))
    shape(s, dark(color, 0.12), 'M64 10 L64 24 L78 24 Z', 2)
    s.path('M32 32 q8 -8 14 0 t14 0 M32 46 h34 M32 57 h28', stroke='#7a5a3c', stroke_width=3.4, stroke_linecap='round')


def essence(s, color):
    shadow(s, 88, 24)
    shape(s, '#dfe9ee', 'M38 12 h20 v20 C76 40 82 54 80 66 C78 80 66 88 48 88 C30 88 18 80 16 66 C14 54 20 40 38 32 Z')
    s.path('M20 58 q14 -8 28 0 t28 0 C78 76 66 84 48 84 C30 84 18 76 20 58 Z',
           s.gradient(light(color, 0.4), color, dark(color, 0.25)))
    for x, y, r in ((36, 68, 4), (56, 72, 5), (50, 62, 2.6)):
        s.circle(x, y, r, '#ffffff', opacity=0.55)
    shape(s, WOOD, 'M36 6 h24 v10 h-24 z', 2.2)
    shine(s, 'M24 62 Q24 48 36 40')


def scale(s, color='#c2573f'):
    shadow(s, 88, 26)
    for x, y, k in ((28, 40, 0.72), (68, 40, 0.72), (48, 48, 1)):
        shape(
            s, color, 'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Z' %
            (x, y + 40 * k, x - 40 * k, y + 16 * k, x - 34 * k, y - 40 * k, x, y - 38 * k, x + 34 * k, y - 40 * k,
             x + 40 * k, y + 16 * k, x, y + 40 * k))
        s.path('M%.1f %.1f V%.1f' % (x, y - 20 * k, y + 28 * k), stroke=dark(color, 0.35), stroke_width=3 * k,
               stroke_linecap='round')
    shine(s, 'M26 40 Q28 22 40 18')


def rune(s, color=TEAL, mark=0):
    shadow(s, 88, 28)
    shape(s, '#9a97a8', 'M20 30 L36 10 L66 12 L82 34 L78 70 L56 88 L28 84 L14 60 Z')
    s.circle(48, 48, 24, s.glow(light(color, 0.6), color, opacities=[0.6, 0]))
    d = ('M48 26 V72 M48 36 L64 28 M48 50 L32 42', 'M34 70 V30 L48 46 L62 30 V70',
         'M48 26 L64 48 L48 72 L32 48 Z')[mark % 3]
    s.path(d, stroke=dark(color, 0.4), stroke_width=8, stroke_linecap='round', stroke_linejoin='round')
    s.path(d, stroke=light(color, 0.6), stroke_width=4, stroke_linecap='round', stroke_linejoin='round')


def banner(s, color=BLUE):
    s.line([(24, 90), (24, 8)], outline(WOOD), 8)
    s.line([(24, 90), (24, 8)], light(WOOD, 0.2), 4)
    shape(s, color, 'M26 12 C42 4 52 22 84 12 L74 32 L84 54 C56 62 44 42 26 52 Z')
    star_shape(s, 50, 32, 12, GOLD, 1.8)
    s.solid('circle', GOLD, 24, 8, 6)


def trophy(s, color=GOLD):
    shadow(s)
    for side in (-1, 1):
        s.path('M%d 24 q%d -4 %d 14 t%d 18' % (48 + side * 24, side * 18, side * 15, -side * 20), stroke=outline(color),
               stroke_width=8)
        s.path('M%d 24 q%d -4 %d 14 t%d 18' % (48 + side * 24, side * 18, side * 15, -side * 20), stroke=color,
               stroke_width=4)
    shape(s, color, 'M20 12 H76 C78 44 66 58 54 60 L56 72 H40 L42 60 C30 58 18 44 20 12 Z')
    shape(s, WOOD, 'M28 72 H68 L72 86 H24 Z')
    star_shape(s, 48, 34, 13, light(color, 0.5), 1.8)
    shine(s, 'M28 20 Q28 36 34 44')


# ---- things in the bag
def purse(s, full=False):
    shadow(s, 88, 32)
    color = '#b5723f' if not full else '#8f4f8a'
    shape(s, color, 'M30 34 C10 48 6 88 48 88 C90 88 86 48 66 34 C60 40 36 40 30 34 Z')
    shape(s, light(color, 0.15), 'M30 34 C20 22 22 14 32 18 C40 10 56 10 64 18 C74 14 76 22 66 34 Q48 42 30 34 Z')
    s.path('M28 35 Q48 46 68 35', stroke=outline(GOLD), stroke_width=6, stroke_linecap='round')
    s.path('M28 35 Q48 46 68 35', stroke=GOLD, stroke_width=3, stroke_linecap='round')
    coin(s, 48, 65, 14)


def chest(s, color=WOOD, open_=False):
    shadow(s, 88, 36)
    shape(s, color, 'M10 44 H86 V84 Q48 92 10 84 Z')
    if open_:
        shape(s, dark(color, 0.35), 'M12 44 C12 10 84 10 84 44 Z')
        s.ellipse(48, 42, 34, 12, s.glow('#fff6b8', '#ffcf4d'))
        for x, y in ((30, 38), (46, 33), (62, 38), (38, 44), (56, 44)):
            coin(s, x, y, 9)
    else:
        shape(s, light(color, 0.08), 'M10 46 C8 8 88 8 86 46 Z')
    for x in (20, 70):
        shape(s, GOLD, 'M%d %d h7 v%d h-7 z' % (x, 44 if open_ else 24, 41 if open_ else 62), 1.8)
    shape(s, GOLD, 'M8 43 H88 V51 H8 Z', 1.8)
    shape(s, light(GOLD, 0.2), 'M40 42 h16 v16 q-8 6 -16 0 z', 2)
    s.circle(48, 50, 3, INK)


def vial(s, color='#6fd0e4', large=False):
    shadow(s, 88, 20)
    if large:
        shape(s, '#e6ddca', 'M30 16 H62 L60 30 C82 42 82 86 46 88 C12 86 12 42 32 30 Z')
        s.path('M66 34 C86 30 90 56 74 62', stroke=outline('#e6ddca'), stroke_width=8)
        s.path('M66 34 C86 30 90 56 74 62', stroke='#e6ddca', stroke_width=4)
        s.ellipse(46, 16, 15, 5, s.gradient('#ffffff', color), stroke=outline(color), stroke_width=2)
        shape(s, color, 'M46 42 C54 54 58 58 58 65 A12 12 0 0 1 34 65 C34 58 38 54 46 42 Z', 1.8)
    else:
        shape(s, '#dfeef2', 'M38 20 h20 v14 L66 48 V76 Q66 88 48 88 Q30 88 30 76 V48 L38 34 Z')
        s.path('M33 54 Q48 48 63 54 V76 Q62 85 48 85 Q34 85 33 76 Z', s.gradient('#ffffff', light(color, 0.2), color))
        shape(s, WOOD, 'M36 10 h24 v12 h-24 z', 2)
        shine(s, 'M37 58 V74', 3.4)


def ribbon(s, color=BLUE):
    for side in (-1, 1):
        shape(s, dark(color, 0.15), 'M48 54 L%d 90 L%d 78 L%d 88 L48 60 Z' % (48 + side * 10, 48 + side * 19, 48 + side * 32))
    s.polygon(polygon_around(48, 38, 32, 10, inner=26), s.gradient(light(color, 0.5), color, dark(color, 0.3), angle=60),
              stroke=outline(color), stroke_width=2.6, stroke_linejoin='round')
    s.circle(48, 38, 18, PAPER, stroke=outline(color), stroke_width=2.4)
    s.path('M42 32 q6 -8 11 -1 q2 6 -11 15 h13', stroke=dark(color, 0.3), stroke_width=4.6, stroke_linecap='round',
           stroke_linejoin='round')


def candle(s, height=40, color='#fbeecb', stars=False):
    shadow(s, 90, 26)
    top = 84 - height
    s.circle(48, top - 10, 26, s.glow('#ffe28a', '#ffc84d', opacities=[0.8, 0]))
    shape(s, GOLD, 'M20 80 Q48 96 76 80 L70 90 Q48 98 26 90 Z', 2.2)
    shape(s, color, 'M34 %d Q48 %d 62 %d V84 Q48 90 34 84 Z' % (top, top - 5, top))
    shape(s, light(color, 0.4),
          'M34 %d q2 14 5 14 q4 0 4 -8 q3 -2 5 2 q2 12 6 10 q5 -2 8 -18 Q48 %d 34 %d Z' % (top, top - 6, top), 1.8)
    s.path('M47 %d c-14 -8 -4 -18 1 -30 c8 12 14 22 2 30 z' % (top - 1), s.gradient('#fff6c4', '#ffb03d', '#f0662f'),
           stroke=outline('#e0702f'), stroke_width=2)
    if stars:
        s.path('M41 68 A8 8 0 1 0 52 58 A6.6 6.6 0 0 1 41 68 Z', '#4a62a8')


def folded_map(s):
    shadow(s)
    shape(s, PAPER, 'M10 22 L34 12 L62 22 L86 12 V76 L62 86 L34 76 L10 86 Z')
    s.polygon([(34, 12), (62, 22), (62, 86), (34, 76)], dark(PAPER, 0.12))
    s.line([(34, 12), (34, 76)], dark(PAPER, 0.3), 1.8)
    s.line([(62, 22), (62, 86)], dark(PAPER, 0.3), 1.8)
    s.path('M18 68 C28 50 38 66 46 50 S60 44 66 36', stroke=RED, stroke_width=3.6, stroke_dasharray='7 6',
           stroke_linecap='round')
    s.path('M66 26 l12 12 M78 26 l-12 12', stroke=RED, stroke_width=5, stroke_linecap='round')
    s.path('M18 34 q5 -9 10 0 q4 -7 8 0 z', GREEN, stroke=outline(GREEN), stroke_width=1.6)


def chair(s, wood=WOOD):
    shadow(s, 88, 28)
    for d in ('M26 10 V88', 'M66 10 V84', 'M40 60 V90', 'M76 56 V88'):
        s.path(d, stroke=outline(wood), stroke_width=9, stroke_linecap='round')
        s.path(d, stroke=light(wood, 0.2), stroke_width=4.6, stroke_linecap='round')
    for y in (16, 30):
        shape(s, light(wood, 0.1), 'M26 %d Q46 %d 66 %d V%d Q46 %d 26 %d Z' % (y, y + 6, y, y + 8, y + 14, y + 8), 2.2)
    shape(s, RED, 'M24 54 L66 48 L80 58 L38 66 Z')
    shape(s, dark(RED, 0.15), 'M24 54 L38 66 V72 L24 60 Z M38 66 L80 58 V64 L38 72 Z', 2)


def book(s, color, glow=False):
    shadow(s, 88, 32)
    if glow:
        s.circle(48, 48, 46, s.glow('#fff2b0', '#ffd35c', opacities=[0.75, 0]))
    shape(s, color, 'M18 14 L70 8 Q78 8 78 16 L80 76 Q80 82 74 83 L24 90 Q16 90 16 82 Z')
    s.polygon([(22, 80), (76, 73), (77, 79), (23, 87)], PAPER, stroke=outline(WOOD), stroke_width=1.6)
    s.line([(27, 14), (27, 82)], dark(color, 0.35), 3)
    star_shape(s, 52, 42, 15, GOLD, 2)
    shine(s, 'M34 20 L64 16', 3)


def book_plain(s):
    book(s, BLUE)


def wick(s):
    s.circle(48, 28, 30, s.glow('#fff2b0', '#ffb84d', opacities=[0.9, 0]))
    d = 'M50 40 C38 50 62 56 48 66 S36 76 54 88'
    s.path(d, stroke=outline(WOOD), stroke_width=11, stroke_linecap='round')
    s.path(d, stroke='#f0dcae', stroke_width=6.4, stroke_linecap='round')
    s.path(d, stroke='#c9a566', stroke_width=2, stroke_dasharray='3 5')
    s.path('M48 42 c-25 -10 -8 -25 2 -38 c8 15 21 27 -2 38 z', s.gradient('#fff9d8', '#ffc14d', '#f0662f'),
           stroke=outline('#e0702f'), stroke_width=2.6)
    s.path('M49 38 c-9 -5 -3 -12 1 -18 c4 7 8 14 -1 18 z', '#fffbe8')


def chalk(s, colors=('#f2a6c0', '#9fd0e8', '#fbf7ec')):
    shadow(s, 84, 34)
    for color, y, angle in zip(colors, (60, 46, 34), (8, -6, -22)):
        with s.group(transform='rotate(%d 48 %d)' % (angle, y)):
            shape(s, color, 'M14 %d h62 q6 7 0 14 h-62 q-6 -7 0 -14 z' % y, 2.3)
            s.ellipse(77, y + 7, 4, 7, light(color, 0.4), stroke=outline(color), stroke_width=1.8)


def basket(s):
    shadow(s, 88, 36)
    s.path('M18 50 C18 4 78 4 78 50', stroke=outline(WOOD), stroke_width=9)
    s.path('M18 50 C18 4 78 4 78 50', stroke=light(WOOD, 0.3), stroke_width=4.6)
    for x, y, color in ((34, 42, RED), (50, 38, '#e8c36a'), (64, 43, GREEN)):
        s.solid('circle', color, x, y, 12, width=2.2)
    shape(s, '#c9954f', 'M10 48 H86 L78 86 Q48 92 18 86 Z')
    for i in range(3):
        s.path('M%d %d q6 -6 12 0 t12 0 t12 0 t12 0 t%d 0' % (14 + i * 2, 60 + i * 9, 14 - i * 4),
               stroke=dark('#c9954f', 0.35), stroke_width=2.4)
    shape(s, '#f7f1e3', 'M22 44 Q48 54 74 44 L78 56 L66 52 L58 62 L48 54 L38 62 L30 52 L18 56 Z', 2)


def thimble(s):
    shadow(s, 86, 26)
    shape(s, '#d8864a', 'M30 20 Q48 6 66 20 L74 78 Q48 90 22 78 Z')
    for y in (28, 40, 52, 64):
        for x in range(-2, 3):
            s.circle(48 + x * (7 + (y - 28) * 0.08) + (y // 12 % 2) * 3, y, 2, dark('#d8864a', 0.35))
    shape(s, light('#d8864a', 0.2), 'M20 74 Q48 86 76 74 L76 82 Q48 94 20 82 Z', 2.2)
    shine(s, 'M34 24 L30 62')


def question(s):
    s.path('M30 34 C30 8 68 10 66 34 C64 48 48 48 48 62', stroke=outline(WOOD), stroke_width=18, stroke_linecap='round')
    s.path('M30 34 C30 8 68 10 66 34 C64 48 48 48 48 62', stroke='#f7ecd0', stroke_width=10, stroke_linecap='round')
    s.circle(48, 82, 9, outline(WOOD))
    s.circle(48, 82, 5.4, '#f7ecd0')


# ---- spells and skills
def on_disc(s, color):
    s.circle(48, 48, 44, s.glow(light(color, 0.45), color, dark(color, 0.45), x=0.38, y=0.32, radius=0.72),
             stroke=outline(color), stroke_width=3.4)
    s.circle(48, 48, 39, stroke=light(color, 0.5), stroke_width=1.8, opacity=0.6)


def swarm(s):
    on_disc(s, '#2f5a5a')
    for x, y, r in ((30, 34, 6), (58, 26, 7), (66, 52, 6), (40, 60, 8), (24, 54, 4.5), (52, 44, 4.5), (58, 70, 5)):
        s.circle(x, y, r * 2.2, s.glow('#f8ff9a', '#c9e84d', opacities=[0.9, 0]))
        s.circle(x, y, r * 0.5, '#fffff0')
        s.line([(x - r * 0.7, y - r * 0.5), (x + r * 0.7, y - r * 0.5)], '#dff5f2', 1.6)


def kindle(s):
    on_disc(s, '#c2573f')
    s.circle(48, 50, 34, s.glow('#fff2b0', '#ffb84d', opacities=[0.9, 0]))
    shape(s, '#ffe9b0', 'M48 76 C18 56 22 30 38 30 C44 30 48 36 48 38 C48 36 52 30 58 30 C74 30 78 56 48 76 Z')
    s.path('M48 64 c-12 -6 -4 -14 1 -22 c6 9 10 16 -1 22 z', s.gradient('#fff6c4', '#ffa63c', '#f0662f'))


def lullaby(s):
    on_disc(s, '#4a4a8a')
    s.path('M34 22 A28 28 0 1 0 72 60 A24 24 0 0 1 34 22 Z', s.gradient('#fff6c4', '#f2c14e', angle=40),
           stroke=outline(GOLD), stroke_width=2.6)
    for x, y, k in ((54, 42, 1), (66, 28, 0.7)):
        s.path('M%.1f %.1f h%.1f l%.1f %.1f h%.1f' % (x, y, 12 * k, -12 * k, 13 * k, 12 * k), stroke='#ffffff',
               stroke_width=4 * k, stroke_linecap='round', stroke_linejoin='round')


def wind(s):
    on_disc(s, '#3f8f9a')
    for d in ('M16 38 H58 C72 38 70 20 58 22', 'M14 52 H70 C84 52 80 70 68 66', 'M24 66 H48 C60 66 58 82 48 78'):
        s.path(d, stroke='#1f4f5f', stroke_width=9, stroke_linecap='round', opacity=0.5)
        s.path(d, stroke='#f2ffff', stroke_width=5.4, stroke_linecap='round')


def falling(s):
    on_disc(s, '#7a4a8f')
    for x in (26, 38, 56):
        s.line([(x + 12, 8 + (x % 5) * 2), (x, 34)], '#ffd98a', 3.4, opacity=0.7)
    small_lantern(s, 48, 54, 2.4)


def on_disc_with(s, color, draw):
    on_disc(s, color)
    with s.group(transform='translate(20 20) scale(0.58)'):
        draw(s)


# ---- signs for buttons and bubbles
def sword(s, x=48, y=48, angle=45, color=STEEL):
    with s.group(transform='translate(%d %d) rotate(%d)' % (x, y, angle)):
        shape(s, color, 'M-6 22 L-6 -34 L0 -46 L6 -34 L6 22 Z')
        s.line([(0, 18), (0, -36)], dark(color, 0.25), 2)
        shape(s, GOLD, 'M-18 20 H18 V28 H-18 Z', 2.2)
        shape(s, WOOD, 'M-4 28 H4 V42 H-4 Z', 2.2)
        s.solid('circle', GOLD, 0, 44, 5.5)


def swords(s):
    sword(s, angle=-45)
    sword(s, angle=45)


def shield(s, color=BLUE):
    shadow(s)
    shape(s, STEEL, 'M48 6 Q66 18 84 16 C86 52 72 80 48 92 C24 80 10 52 12 16 Q30 18 48 6 Z')
    shape(s, color, 'M48 16 Q62 25 76 24 C77 50 66 72 48 82 C30 72 19 50 20 24 Q34 25 48 16 Z', 2)
    star_shape(s, 48, 46, 17, GOLD, 2)


def hammer(s):
    with s.group(transform='rotate(38 48 48)'):
        shape(s, WOOD, 'M43 34 H53 V94 H43 Z')
        shape(s, STEEL, 'M18 10 H72 Q80 22 72 36 H18 Q12 22 18 10 Z')
        s.line([(28, 12), (28, 34)], dark(STEEL, 0.3), 2.4)
        shine(s, 'M34 16 H66', 3.4)


def helmet(s):
    shadow(s)
    shape(s, STEEL, 'M14 82 C4 6 92 6 82 82 L64 86 L62 54 L52 50 V70 H44 V50 L34 54 L32 86 Z')
    shape(s, RED, 'M44 20 C36 2 62 -4 78 8 C66 12 58 14 54 21 Z', 2.2)
    s.path('M16 50 Q48 34 80 50', stroke=GOLD, stroke_width=6)
    shine(s, 'M24 44 Q28 26 42 22')


def paw(s, color='#c98a5a'):
    shape(s, color, 'M48 46 C64 46 76 62 72 74 C68 86 56 78 48 80 C40 78 28 86 24 74 C20 62 32 46 48 46 Z')
    for x, y, r in ((18, 44, 9), (34, 25, 10.5), (62, 25, 10.5), (78, 44, 9)):
        s.solid('ellipse', color, x, y, r, r * 1.25, width=2.6)


def hourglass(s):
    shadow(s, 90, 26)
    shape(s, '#e3f0f4', 'M26 16 H70 C70 38 56 42 54 48 C56 54 70 58 70 80 H26 C26 58 40 54 42 48 C40 42 26 38 26 16 Z')
    s.path('M32 28 H64 C62 38 52 42 48 46 C44 42 34 38 32 28 Z M48 52 L60 70 Q64 76 64 79 H32 Q32 76 36 70 Z',
           s.gradient('#ffe9a0', GOLD))
    for y in (8, 78):
        shape(s, WOOD, 'M18 %d H78 V%d H18 Z' % (y, y + 10), 2.4)


def gift(s, color=RED, band=GOLD):
    shadow(s, 90, 34)
    shape(s, color, 'M16 42 H80 V88 H16 Z')
    shape(s, light(color, 0.12), 'M10 28 H86 V46 H10 Z')
    shape(s, band, 'M40 28 H56 V88 H40 Z', 2.2)
    for side in (-1, 1):
        shape(
            s, band, 'M48 28 C%d 4 %d 2 %d 16 C%d 26 %d 28 48 28 Z' %
            (48 + side * 14, 48 + side * 36, 48 + side * 34, 48 + side * 32, 48 + side * 16), 2.4)


def envelope(s):
    shadow(s)
    shape(s, PAPER, 'M8 22 H88 V78 H8 Z')
    s.path('M10 24 L48 54 L86 24 M10 76 L38 47 M86 76 L58 47', stroke=outline(WOOD), stroke_width=2.8,
           stroke_linejoin='round')
    s.solid('circle', RED, 48, 54, 10)
    star_shape(s, 48, 54, 5.5, light(RED, 0.5), 1)


def bubble(s, color='#f7f1e3'):
    shape(s, color, 'M16 12 H80 Q90 12 90 22 V58 Q90 68 80 68 H52 L32 86 L34 68 H16 Q6 68 6 58 V22 Q6 12 16 12 Z')
    for x in (28, 48, 68):
        s.circle(x, 40, 6, outline(WOOD))


def scroll(s):
    shadow(s)
    shape(s, PAPER, 'M20 16 H72 V74 H20 Z')
    s.path('M30 34 H62 M30 46 H62 M30 58 H52', stroke='#8a6a4a', stroke_width=3.8, stroke_linecap='round')
    for y in (10, 72):
        shape(s, light(WOOD, 0.1), 'M12 %d H80 Q86 %d 80 %d H12 Q6 %d 12 %d Z' % (y, y + 7, y + 14, y + 7, y), 2.4)


def bag(s):
    shadow(s, 90, 34)
    s.path('M32 22 C32 0 64 0 64 22', stroke=outline(WOOD), stroke_width=8)
    s.path('M32 22 C32 0 64 0 64 22', stroke='#c98a4a', stroke_width=4)
    shape(s, '#b5723f', 'M18 30 Q48 10 78 30 L86 80 Q48 96 10 80 Z')
    shape(s, '#c98a4a', 'M18 30 Q48 12 78 30 L80 52 Q48 68 16 52 Z')
    shape(s, GOLD, 'M40 50 H56 V68 Q48 74 40 68 Z', 2.2)


def arrow(s, turn=0, color=GREEN):
    with s.group(transform='rotate(%d 48 48)' % turn):
        shape(s, color, 'M48 8 L84 46 H64 V88 H32 V46 H12 Z', 3.2)
        shine(s, 'M26 40 L48 17', 4)


def check(s, color=GREEN):
    s.path('M18 50 L40 72 L78 26', stroke=outline(color), stroke_width=23, stroke_linecap='round',
           stroke_linejoin='round')
    s.path('M18 50 L40 72 L78 26', stroke=s.gradient(light(color, 0.5), color), stroke_width=14, stroke_linecap='round',
           stroke_linejoin='round')


def cross(s, color=RED):
    d = 'M24 24 L72 72 M72 24 L24 72'
    s.path(d, stroke=outline(color), stroke_width=23, stroke_linecap='round')
    s.path(d, stroke=s.gradient(light(color, 0.4), color), stroke_width=14, stroke_linecap='round')


def heart(s, color=RED):
    shadow(s, 88, 26)
    shape(s, color, 'M48 86 C2 54 8 14 32 14 C42 14 48 22 48 28 C48 22 54 14 64 14 C88 14 94 54 48 86 Z')
    shine(s, 'M22 40 Q20 26 32 24', 5)


def bow(s):
    s.path('M26 10 C78 18 78 78 26 86', stroke=outline(WOOD), stroke_width=11, stroke_linecap='round')
    s.path('M26 10 C78 18 78 78 26 86', stroke=light(WOOD, 0.2), stroke_width=6, stroke_linecap='round')
    s.line([(26, 10), (26, 86)], '#f3ead0', 2.4)
    s.line([(8, 48), (80, 48)], outline(WOOD), 6)
    s.line([(8, 48), (80, 48)], '#e8d9b0', 3)
    shape(s, STEEL, 'M92 48 L74 38 V58 Z', 2.2)
    shape(s, RED, 'M4 40 L18 44 V52 L4 56 L10 48 Z', 1.8)


def boot(s):
    shadow(s, 88, 34)
    shape(s, '#a8652f', 'M26 10 H56 L54 48 C66 56 86 58 86 74 V82 H24 Z')
    shape(s, '#e0c08a', 'M22 8 H60 V24 H22 Z', 2.2)
    shape(s, dark('#a8652f', 0.3), 'M22 80 H88 V88 H22 Z', 2)
    for side in (0, 1):
        shape(
            s, '#ffffff',
            'M22 %d C8 %d 4 %d 3 %d C10 %d 16 %d 22 %d Z' % tuple(v + side * 12 for v in (34, 32, 26, 22, 40, 46, 46)),
            1.8)


def burst(s, color=RED):
    s.polygon(polygon_around(48, 48, 44, 9, inner=24), s.gradient(light(color, 0.5), color, angle=60),
              stroke=outline(color), stroke_width=3, stroke_linejoin='round')
    s.polygon(polygon_around(48, 48, 26, 9, inner=14), '#fff0a8')


def eye(s):
    shape(s, PAPER, 'M4 48 Q48 4 92 48 Q48 92 4 48 Z')
    s.circle(48, 48, 19, s.gradient(dark(TEAL, 0.4), TEAL, light(TEAL, 0.4)), stroke=INK, stroke_width=2.4)
    s.circle(48, 48, 9, INK)
    s.circle(42, 41, 4.6, '#ffffff')


def target(s):
    for radius, color in ((42, RED), (30, PAPER), (18, RED)):
        s.circle(48, 48, radius, color, stroke=outline(RED), stroke_width=2.4)
    s.circle(48, 48, 7, GOLD)


def turn(s, color=GREEN):
    """Once around, and back to where it began."""
    way = 'M48 24 A30 30 0 1 0 78 54'
    s.path(way, stroke=outline(color), stroke_width=21, stroke_linecap='round')
    shape(s, color, 'M46 4 L78 24 L46 44 Z', 3.2)
    s.path(way, stroke=color, stroke_width=14, stroke_linecap='round')


def house(s):
    shadow(s, 90, 36)
    shape(s, '#f0dfb8', 'M18 44 H78 V88 H18 Z')
    shape(s, RED, 'M48 8 L92 48 L82 56 L48 26 L14 56 L4 48 Z')
    shape(s, WOOD, 'M40 60 H56 V88 H40 Z', 2.2)


def lamp(s):
    small_lantern(s, 48, 54, 4.0, light=10.5)  # no light is cut off at the icon's edge


def people(s):
    for x, y, k, c in ((30, 40, 0.8, BLUE), (66, 40, 0.8, RED), (48, 52, 1, GREEN)):
        shape(s, c,
              'M%.1f %.1f c0 %.1f %.1f %.1f %.1f 0 z' % (x - 20 * k, y + 38 * k, -30 * k, 40 * k, -30 * k, 40 * k))
        s.solid('circle', '#f2c9a0', x, y - 2 * k, 12 * k)


def clock(s):
    s.solid('circle', GOLD, 48, 48, 42, width=3)
    s.circle(48, 48, 33, PAPER, stroke=outline(GOLD), stroke_width=2.4)
    s.line([(48, 48), (48, 24)], INK, 6)
    s.line([(48, 48), (64, 56)], INK, 6)
    s.circle(48, 48, 5, RED)


def gear(s, color='#9aa6b8'):
    corners = []
    for i in range(8):
        for offset, r in ((-14, 33), (-9, 44), (9, 44), (14, 33)):
            a = math.radians(i * 45 + offset)
            corners.append((48 + r * math.cos(a), 48 + r * math.sin(a)))
    s.polygon(corners, s.gradient(light(color, 0.5), color, dark(color, 0.25), angle=60), stroke=outline(color),
              stroke_width=3, stroke_linejoin='round')
    s.circle(48, 48, 14, PAPER, stroke=outline(color), stroke_width=3)


def play(s, color=GREEN):
    shape(s, color, 'M24 12 L84 48 L24 84 Z', 4)
    shine(s, 'M32 28 V60', 4)


def pause(s, color='#e0a63c'):
    for x in (20, 54):
        shape(s, color, 'M%d 14 h22 v68 h-22 z' % x, 4)


def plus(s, color=GREEN):
    shape(s, color, 'M36 10 H60 V36 H86 V60 H60 V86 H36 V60 H10 V36 H36 Z', 3.6)
    shine(s, 'M42 18 V36', 4)


def egg(s, color='#e8d2a6'):
    shadow(s, 88, 26)
    shape(s, color, 'M48 8 C70 14 80 46 78 62 C76 80 62 88 48 88 C34 88 20 80 18 62 C16 46 26 14 48 8 Z')
    s.path('M19 56 l10 -8 l10 9 l10 -9 l10 9 l10 -9 l8 7', stroke=TEAL, stroke_width=6, stroke_linejoin='round')
    shine(s, 'M30 40 Q34 24 42 20')


def sprout(s):
    shadow(s, 88, 34)
    shape(s, WOOD, 'M16 86 C20 66 76 66 80 86 Z')
    for color, width in ((outline(GREEN), 10), (GREEN, 5)):
        s.path('M48 74 C48 58 47 50 46 40', stroke=color, stroke_width=width, stroke_linecap='round')
    shape(s, GREEN, 'M47 46 C26 50 8 38 6 16 C32 14 46 26 47 46 Z')
    shape(s, light(GREEN, 0.2), 'M47 40 C48 18 64 6 90 8 C90 32 72 44 47 40 Z')
    shine(s, 'M16 22 Q28 24 36 34', 3)
    shine(s, 'M80 14 Q66 16 58 28', 3)


def dice(s):
    shadow(s, 88, 34)
    shape(s, PAPER, 'M48 6 L86 26 V66 L48 90 L10 66 V26 Z')
    s.path('M10 26 L48 46 L86 26 M48 46 V90', stroke=outline(WOOD), stroke_width=2.6)
    for x, y in ((48, 26), (22, 46), (36, 68), (60, 60), (74, 52), (66, 72)):
        s.ellipse(x, y, 5, 4.4, RED)


def icon(draw, size, *arguments, **values):
    s = Scene(96, 96, (48, 48), size / 96)
    draw(s, *arguments, **values)
    return s
