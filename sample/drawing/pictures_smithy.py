"""The smithy: what heroes wear, the materials of its forge, its chests and the errands on its board."""
import icons as i
from icons import GOLD, GREEN, PAPER, RED, STEEL, TEAL, WOOD, shape, shadow, shine, star_shape
from interface import QUALITY, cell
from kit import Picture, dark, light, outline
from people import portrait, small_lantern
from pictures import WIDE, add, icons
from scenes import put, sky_lantern

LOOKS = ('#a9927a', '#6fa356', '#4f86c8', '#8f5fc4', '#ec8f3a')  # a piece's colour grows richer with its quality


# ---- what heroes wear
def adorned(s, x, y, rank):
    """From purple on a star, below that a stitch or a stud."""
    if rank > 2:
        star_shape(s, x, y, 7 + rank, GOLD, 2)
    elif rank:
        s.circle(x, y, 3.4 + rank, light(GOLD, 0.3), stroke=outline(GOLD), stroke_width=1.8)


def lantern(s, rank):
    color = LOOKS[rank]
    shadow(s, 90, 26)
    s.path('M48 14 V4 M36 18 C36 2 60 2 60 18', stroke=outline(color), stroke_width=5, stroke_linecap='round')
    s.circle(48, 52, 36, s.glow('#fff2b0', '#ffc84d', opacities=[0.5 + rank * 0.1, 0]))
    shape(s, color, 'M28 32 L38 16 H58 L68 32 Z')
    shape(s, '#ffe08a', 'M30 32 H66 L62 76 H34 Z')
    s.path('M48 34 V74 M31 52 H65', stroke=dark(color, 0.3), stroke_width=3.4)
    s.circle(48, 54, 11, s.glow('#ffffff', '#ffd25f'))
    shape(s, color, 'M26 76 H70 L74 88 H22 Z')
    adorned(s, 48, 24, rank)


def cloak(s, rank):
    color = LOOKS[rank]
    shadow(s, 90, 34)
    shape(s, dark(color, 0.25), 'M34 18 C20 40 14 66 10 86 Q48 96 86 86 C82 66 76 40 62 18 Z')
    shape(s, color, 'M34 18 C26 44 26 70 30 89 Q20 90 10 86 C14 62 22 36 34 18 Z')
    shape(s, color, 'M62 18 C70 44 70 70 66 89 Q76 90 86 86 C82 62 74 36 62 18 Z')
    shape(s, light(color, 0.35), 'M26 26 C22 4 74 4 70 26 Q48 40 26 26 Z')
    if rank == 1:
        shape(s, '#e0c08a', 'M20 62 l12 -3 l2 12 l-12 3 z', 1.8)
    if rank > 2:
        s.path('M12 82 Q48 92 84 82', stroke=GOLD, stroke_width=3)
    adorned(s, 48, 28, max(rank, 1))


def boots(s, rank):
    color = LOOKS[rank]
    shadow(s, 90, 38)
    for x, k in ((26, 0.92), (0, 1)):
        with s.group(transform='translate(%d %d) scale(%g)' % (x + 2, 6 - x * 0.2, k * 0.86)):
            shape(s, color, 'M22 12 H52 L50 54 C62 60 80 62 80 78 V86 H20 Z')
            shape(s, light(color, 0.45), 'M18 10 H56 V26 H18 Z', 2.2)
            shape(s, dark(color, 0.45), 'M18 84 H82 V93 H18 Z', 2)
            adorned(s, 37, 44, rank)


def hat(s, rank):
    color = LOOKS[rank]
    shadow(s, 84, 38)
    shape(s, color, 'M22 66 C22 34 40 28 %s 66 Z' % ('50 6 C62 14 72 40 74' if rank > 2 else '48 24 C60 26 74 36 74'))
    shape(s, dark(color, 0.1), 'M6 68 Q48 44 90 68 Q94 80 48 84 Q2 80 6 68 Z')
    s.path('M22 62 Q48 48 74 62', stroke=dark(color, 0.5), stroke_width=8)
    s.path('M22 62 Q48 48 74 62', stroke=light(GOLD, 0.2) if rank > 1 else PAPER, stroke_width=4.4)
    adorned(s, 48, 54, rank)


def button(s, rank):
    color = LOOKS[rank]
    shadow(s, 88, 28)
    s.circle(48, 50, 37, outline(color))
    s.circle(48, 47, 37, s.gradient(light(color, 0.6), color, dark(color, 0.25), angle=60), stroke=outline(color), stroke_width=2.6)
    s.circle(48, 47, 26, s.gradient(dark(color, 0.2), light(color, 0.2), angle=60), stroke=dark(color, 0.4), stroke_width=2)
    for x, y in ((39, 38), (57, 38), (39, 56), (57, 56)):
        s.circle(x, y, 4.6, dark(color, 0.75))
    s.path('M39 38 L57 56 M57 38 L39 56', stroke=GOLD if rank > 1 else PAPER, stroke_width=3.4, stroke_linecap='round')
    shine(s, 'M17 38 A33 33 0 0 1 36 17')


def whistle(s, rank):
    color = LOOKS[rank]
    shadow(s, 86, 34)
    s.path('M70 40 C96 20 92 4 66 8 C46 12 40 18 30 10', stroke=RED if rank > 1 else WOOD, stroke_width=4, stroke_linecap='round')
    shape(s, color, 'M6 40 H64 C92 40 92 84 62 84 C42 84 38 70 38 58 H6 Z')
    shape(s, dark(color, 0.6), 'M30 40 H46 L38 51 H30 Z', 2)
    s.circle(62, 62, 11, s.glow('#fff6d0', dark(color, 0.3)), stroke=outline(color), stroke_width=2)
    shine(s, 'M12 45 H26')
    adorned(s, 62, 62, rank)


WORN = (lantern, cloak, boots, hat, button, whistle)
for slot, draw in enumerate(WORN, 1):
    icons('icon/equip', 88, {'%d_%d' % (slot, rank + 1): (draw, rank) for rank in range(len(LOOKS))})


def faint(draw):
    s = Picture(72, 72, (0, 0, 96, 96))
    with s.group(opacity=0.34):
        draw(s, 0)
    return s


add('ui/res/common', {'a': lambda: cell('#b79d70', True)})
add('ui/res/common', {'d%d' % slot: lambda draw=draw: faint(draw) for slot, draw in enumerate(WORN, 1)})


# ---- materials
def stone(s, rank):
    color = ('#9aa6a8', '#8a9ab0', '#7a8ac0', '#b48ad8')[rank]
    shadow(s, 84, 36)
    shape(s, color, 'M8 62 L26 34 H80 L90 52 L72 82 H16 Z')
    shape(s, light(color, 0.5), 'M26 34 H80 L66 60 H10 Z', 2.2)
    s.path('M30 44 L60 40 M24 52 L52 49', stroke=dark(color, 0.25), stroke_width=2.6, stroke_linecap='round')
    if rank:
        i.sword(s, 50, 36, 66, STEEL if rank < 3 else GOLD)


def wax(s, color):
    shadow(s, 88, 30)
    shape(s, WOOD, 'M20 46 H76 L72 82 Q48 92 24 82 Z')
    s.ellipse(48, 46, 28, 11, s.glow(light(color, 0.7), color), stroke=outline(color), stroke_width=2.4)
    shape(s, color, 'M34 44 C36 26 48 30 46 14 C64 24 62 36 62 45 Q48 54 34 44 Z', 2.2)
    shine(s, 'M45 26 Q42 34 42 40', 3)


def bars(s):
    for x, y in ((6, 62), (44, 62), (25, 40)):
        shape(s, '#c98a4a', 'M%d %d h28 l8 18 h-44 z' % (x + 6, y), 2.4)
        shape(s, '#eec07a', 'M%d %d h28 l3 6 h-34 z' % (x + 6, y), 1.6)


def stardust(s):
    shadow(s, 88, 26)
    shape(s, '#4a4f8a', 'M26 40 C6 92 90 92 70 40 Q48 52 26 40 Z')
    shape(s, '#6a70b4', 'M22 30 Q48 22 74 30 L70 42 Q48 52 26 42 Z', 2.2)
    for x, y, r in ((48, 18, 13), (28, 14, 7), (70, 16, 8), (48, 68, 9)):
        star_shape(s, x, y, r)


def melted(s, kind, strength):
    i.essence(s, ('#e0975a', '#7f98c4')[kind])
    for n in range(strength):
        star_shape(s, 48 + (n - (strength - 1) / 2) * 17, 84, 9, GOLD, 1.8)


def bundle(s, color):
    shadow(s, 88, 36)
    shape(s, color, 'M14 44 C10 92 86 92 82 44 Q48 30 14 44 Z')
    shape(s, light(color, 0.3), 'M48 42 C24 40 22 14 34 12 Q44 18 48 32 Q52 18 62 12 C74 14 72 40 48 42 Z')
    s.path('M18 52 Q48 66 78 52', stroke=dark(color, 0.4), stroke_width=3)
    shape(s, GOLD, 'M40 36 h16 v10 h-16 z', 2)


def key(s, color):
    shadow(s, 88, 30)
    with s.group(transform='rotate(40 48 48)'):
        shape(s, color, 'M43 44 H53 V94 H43 Z')
        shape(s, color, 'M53 70 h14 v8 h-6 v6 h6 v8 h-14 z', 2.2)
        s.circle(48, 26, 22, s.gradient(light(color, 0.6), color, dark(color, 0.2), angle=60), stroke=outline(color), stroke_width=2.6)
        s.circle(48, 26, 10, '#fff6d8', stroke=outline(color), stroke_width=2.4)
        shine(s, 'M33 22 A17 17 0 0 1 44 10')


icons(
    'icon/bag', 88, {
        **{'whet%d' % (n + 1): (stone, n) for n in range(4)},
        **{'bundle%d' % n: (bundle, LOOKS[n]) for n in (1, 2, 3)},
        **{'essence%d_%d' % (kind + 1, n): (melted, kind, n) for kind in (0, 1) for n in range(1, 6)},
        'polish': (wax, '#e8d6a0'), 'honeywax': (wax, '#f0a830'), 'moonwax': (wax, '#8fb4e8'), 'emberwax': (wax, '#e8603a'),
        'bronze': bars, 'stardust': stardust, 'reel_silver': (key, STEEL), 'reel_gold': (key, GOLD)
    })


# ---- marks
def wax_mark(s, color):
    i.shape(s, color, 'M48 4 L88 26 V68 L48 92 L8 68 V26 Z', 4)
    s.path('M48 16 L76 32 V62 L48 78 L20 62 V32 Z', stroke=light(color, 0.6), stroke_width=3)


def rise(s, what, turn, color):
    what(s)
    with s.group(transform='translate(48 46) scale(0.5)'):
        i.arrow(s, turn, color)


def badge(s, color):
    i.shield(s, color)
    star_shape(s, 48, 46, 17)


icons('ui/res/EquipBase', 44, {'g_%d' % n: (wax_mark, color) for n, color in ((1, '#c9a25a'), (101, '#f0a830'), (102, '#6f9ae0'), (103, '#e8603a'))})
icons('ui/res/EquipBase', 72, {'same': (badge, TEAL)})
icons('ui/res/EquipBase', 330, {'chest_silver': (i.chest, STEEL), 'chest_gold': (i.chest, '#d8963a')})
icons('ui/res/HeroNew', 56, {'equip_all': i.shield})
icons(
    'ui/res/HeroNew', 40, {
        'Stars_fall': (rise, lambda s: star_shape(s, 36, 48, 36), 180, RED), 'Stars_rose': (rise, lambda s: star_shape(s, 36, 48, 36), 0, GREEN),
        'lv_fall': (rise, i.book_plain, 180, RED), 'lv_rose': (rise, i.book_plain, 0, GREEN)
    })
icons('ui/res/HeroNew', 48, {'herotag_5': (badge, QUALITY['white'])})
for number, key_ in enumerate(('white', 'red', 'purple', 'blue', 'green')):
    icons('ui/res/herotag', 48, {'herotag_%d' % number: (badge, QUALITY[key_])})
icons('ui/res/soldier', 36, {'N': i.question})

# ---- errands
def wheel(s, x, y, radius):
    s.circle(x, y, radius, '#e8c890', stroke=outline(WOOD), stroke_width=5)
    for dx, dy in ((1, 0), (0, 1), (0.7, 0.7), (0.7, -0.7)):
        s.line([(x - dx * radius, y - dy * radius), (x + dx * radius, y + dy * radius)], WOOD, 3)


def cart(s):
    shadow(s, 90, 38)
    shape(s, '#f0c95a', 'M16 46 C12 18 34 10 48 14 C66 8 86 22 80 46 Z')
    s.path('M28 40 L36 22 M48 42 L50 20 M66 40 L62 24', stroke=dark('#f0c95a', 0.3), stroke_width=3, stroke_linecap='round')
    shape(s, WOOD, 'M8 44 H94 V56 H84 L78 68 H18 Z')
    wheel(s, 34, 72, 16)
    wheel(s, 70, 76, 12)


def rope(s):
    shadow(s, 86, 36)
    for y in (70, 56, 42):
        s.ellipse(48, y, 36, 14, stroke=outline(WOOD), stroke_width=13)
        s.ellipse(48, y, 36, 14, stroke='#e0b878', stroke_width=8.4)
        s.ellipse(48, y, 36, 14, stroke='#b5854a', stroke_width=8.4, stroke_dasharray='2.4 8')
    s.path('M78 40 C92 28 74 16 62 8', stroke=outline(WOOD), stroke_width=12, stroke_linecap='round')
    s.path('M78 40 C92 28 74 16 62 8', stroke='#e0b878', stroke_width=7.4, stroke_linecap='round')


icons(
    'ui/res/SmithyTask', 96, {
        'lamp': i.lamp, 'rope': rope, 'bell': i.trophy, 'cart': cart, 'well': i.drop, 'bridge': i.paw, 'mill': i.wind,
        'anchor': i.hammer, 'clock': i.clock, 'beacon': i.kindle, 'observatory': i.eye, 'ferry': i.folded_map,
        'crown': (i.trophy, GOLD), 'dragon': i.vial, 'moon': (i.gem, '#f2e6a8')
    })


# ---- the hall with the chests
BOARDS = (236, lambda p: i.shield(p, RED)), (900, i.swords)  # with room for a chest between


def hall(boards=()):
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#2a2140', ('#5a3a58', 0.55), '#a8603f'))
    for x in range(0, 1280, 160):
        s.path('M%d 0 V560' % x, stroke='#2a1c34', stroke_width=5, opacity=0.5)
        s.path('M%d 170 H%d M%d 380 H%d' % (x, x + 160, x, x + 160), stroke='#2a1c34', stroke_width=3, opacity=0.35)
    s.circle(640, 380, 520, s.glow('#ffdc8a', '#ff9a4a', opacities=[0.75, 0]))
    s.path('M0 560 H1280 V800 H0 Z', s.gradient('#7a4a30', '#3a2430'))
    for x in range(-200, 1500, 140):
        s.path('M%d 560 L%d 800' % (640 + (x - 640) * 0.72, x), stroke='#2a1a24', stroke_width=4, opacity=0.6)
    for x, draw in boards:
        s.rect(x - 18, 226, 180, 180, 16, '#4a2f3c', stroke='#2a1c34', stroke_width=5)
        put(s, draw, x, 244, 1.5)
    for x, y, size in ((330, 110, 1.7), (520, 70, 1.2), (760, 70, 1.2), (950, 110, 1.7), (220, 60, 1), (1080, 60, 1)):
        s.path('M%d 0 V%d' % (x, y - 20), stroke='#2a1c34', stroke_width=3)
        sky_lantern(s, x, y, size)
    return s


WIDE['ui/res/EquipBase/chests.jpg'] = lambda: hall(BOARDS), 1, 1
WIDE['ui/res/EquipBase/hall.jpg'] = hall, 1, 1
