"""The battle of cards: cards and their frames, its field, boxes, flags on the way, and how it ends."""
import cardfield
import icons as i
from cardfield import CARDS, HERO, SPELL
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD
from interface import bar_fill, blank
from iso import Scene
from kit import Picture, dark, light, outline
from people import portrait
from pictures import WIDE, add, icons

QUALITIES = {1: '#6fb554', 2: '#5aa7e0', 3: '#b46ae0'}
NAMES = {11: 'maren', 21: 'orrin', 31: 'pell', 41: 'umbrel', 51: 'tobin', 61: 'ysolde', 71: 'grumb'}
SPELLS = {1: i.swarm, 2: i.kindle, 3: i.lullaby, 6: i.wind, 8: i.falling}

WIDE['map/cards/%d_%d.jpg'] = cardfield.landscape, *cardfield.PIECES


# ---- cards
def frame(color):
    s = blank(150, 195)
    s.rect(3, 3, 144, 189, 16, s.gradient(light(color, 0.35), color, dark(color, 0.35)), stroke=outline(color), stroke_width=5)
    s.rect(12, 12, 126, 171, 11, '#3a2c22', stroke=light(color, 0.6), stroke_width=2.5)
    return s


def empty():
    s = blank(150, 195)
    s.rect(3, 3, 144, 189, 16, '#8a7358', opacity=0.45)
    s.rect(10, 10, 130, 175, 12, stroke='#d8c29a', stroke_width=3, stroke_dasharray='10 8')
    return s


def picture(number, size=130):
    kind, stands_for = CARDS[number][:2]
    if kind == SPELL:
        s = blank(size, size)
        s.circle(size / 2, size / 2, size / 2, s.glow('#c9b6e6', '#c9b6e6', opacities=[0.7, 0]))
        with s.group(transform='translate(%.1f %.1f) scale(%.3f)' % (size * 0.08, size * 0.08, size * 0.84 / 96)):
            SPELLS[stands_for](s)
        return s
    name = NAMES[stands_for] if kind == HERO else 'soldier%d' % stands_for
    return portrait(name, size)


def mask():
    s = blank(150, 195)
    s.rect(3, 3, 144, 189, 16, '#241a30', opacity=0.62)
    return s


def ribbon(color):
    s = blank(110, 34)
    s.path('M2 4 H108 L98 17 L108 30 H2 L12 17 Z', s.gradient(light(color, 0.3), color, dark(color, 0.2)), stroke=outline(color), stroke_width=2.5, stroke_linejoin='round')
    return s


def energy(s):
    i.shape(s, '#f2b93b', 'M56 4 L20 54 H44 L36 92 L76 38 H52 Z', 4)


add('ui/res/Unearthly', {'c_b': empty} | {'c_b%d' % n: lambda c=color: frame(c) for n, color in QUALITIES.items()})
add('ui/res/Unearthly', {'c_bt%d' % n: lambda c=color: ribbon(c) for n, color in QUALITIES.items()})
add('ui/res/Unearthly', {'c_p%d' % n: lambda c=color: bar_fill(c, 120, 18) for n, color in enumerate((BLUE, GREEN, GOLD), 1)})
add('ui/res/Unearthly', {'mask': mask, 'c_hp': lambda: bar_fill(RED, 220, 22)})
add('icon/Unearthly', {'%d' % number: lambda n=number: picture(n) for number in CARDS})
add('icon/Unearthly', {'a%d' % number: lambda n=number: picture(n, 150) for number, what in CARDS.items() if what[0] == SPELL})
icons('ui/res/Unearthly', 64, {'c_e': (i.on_disc_with, '#4a6fb0', energy), 'bs_s': (i.on_disc_with, '#4a6fb0', energy), 'up': (i.arrow, 0, GREEN)})
icons('ui/res/Unearthly', 40, {'i_a1': i.burst, 'i_a2': i.heart, 'i_a3': i.hourglass, 'i_a4': i.people})


def ground(color):
    s = blank(360, 460)
    s.rect(0, 0, 360, 460, 20, s.glow(light(color, 0.65), color, dark(color, 0.45), y=0.45, radius=0.75))
    for n in range(12):
        s.path('M180 200 L%d -60 L%d -60 Z' % (n * 100 - 420, n * 100 - 380), light(color, 0.7), opacity=0.18)
    return s


def flag(color):
    s = blank(220, 44)
    s.rect(2, 2, 216, 40, 12, s.gradient(light(color, 0.3), color, dark(color, 0.25)), stroke=outline(color), stroke_width=3)
    return s


for quality, color in zip(('green', 'blue', 'purple'), QUALITIES.values()):
    add('ui/res/hero', {'hero_bk_' + quality: lambda c=color: ground(c), 'hero_flag_' + quality: lambda c=color: flag(c)})
add('ui/res/hero', {'hero_bk_org': lambda: ground('#f09a3a')})
add('ui/res/soldier', {'soldier_img_bk': lambda: ground(RED)})

# ---- tabs, buttons and boxes
def hand(s):
    for angle, color in ((-15, RED), (15, BLUE)):
        with s.group(transform='rotate(%d 48 86)' % angle):
            s.rect(23, 10, 50, 70, 8, s.gradient(light(color, 0.4), color, dark(color, 0.2)), stroke=outline(color), stroke_width=4)
            s.rect(30, 17, 36, 56, 4, stroke=light(color, 0.7), stroke_width=2.5)
            i.star_shape(s, 48, 45, 15, GOLD, 2)


TABS = {1: i.banner, 2: i.helmet, 3: i.sword, 4: i.kindle}
icons('ui/res/Unearthly', 48, {'bs_a%d' % n: draw for n, draw in TABS.items()} | {'bs_vm1': i.eye, 'bs_vm2': i.check})
icons('ui/res/Unearthly', 56, {'bs_a%ds' % n: draw for n, draw in TABS.items()})
icons('ui/res/Unearthly', 110, {'m_b2': (i.chest, STEEL), 'm_b3': (i.chest, GOLD), 'vs': i.swords, 'sword': i.swords, 'icon': hand})


# ---- the way
def pennant(color, is_strong):
    s = blank(96, 110)
    s.ellipse(48, 98, 30, 9, '#2a2433', opacity=0.35)
    s.rect(42, 8, 8, 90, 3, WOOD, stroke=outline(WOOD), stroke_width=2)
    s.path('M50 12 H92 L80 30 L92 48 H50 Z', color, stroke=outline(color), stroke_width=3, stroke_linejoin='round')
    if is_strong:
        i.star_shape(s, 67, 30, 12, GOLD, 2)
    return s


def chapter(number):
    """A piece of the field, with what awaits there."""
    color = ('#8fbf62', '#8a6fb0')[number - 1]
    s = Picture(1010, 420)
    s.rect(0, 0, 1010, 420, 18, s.gradient(light(color, 0.35), color, dark(color, 0.25)))
    for n in range(14):
        s.ellipse((n * 173) % 1010, 60 + (n * 97) % 330, 120, 34, s.glow(light(color, 0.5), color, opacities=[0.55, 0]))
    t = s.as_(Scene, origin=(0, 0), scale=1)
    for n in range(16):
        x, y = (n * 211 + 60) % 1000, (34, 390)[n % 2] + (n * 13) % 24
        t.stamp(cardfield.tree, (0, 1, 3, 4)[n % 4], x=x, y=y, scale=0.9)
    return s


def poster(number):
    s = blank(300, 200)
    color = (GREEN, PURPLE, '#8a8a94')[number - 1]
    s.rect(3, 3, 294, 194, 18, s.gradient(light(color, 0.5), color, dark(color, 0.3)), stroke=outline(color), stroke_width=5)
    draw, more = ((i.lamp, ()), (i.trophy, ()), (i.question, ()))[number - 1]
    with s.group(transform='translate(92 40) scale(1.2)'):
        draw(s, *more)
    return s


add('ui/res/Unearthly', {'s_b1': lambda: pennant(TEAL, False), 's_b2': lambda: pennant(RED, True), 's_1': lambda: poster(1), 's_2': lambda: poster(2), 's_x': lambda: poster(3)})
add('ui/res/Unearthly', {'map%d' % n: lambda n=n: chapter(n) for n in (1, 2)})


# ---- the field and its end
def range_frame():
    s = blank(112, 84)
    s.rect(4, 4, 104, 76, 16, '#fff6c4', opacity=0.1)
    s.rect(5, 5, 102, 74, 15, stroke='#ffe28a', stroke_width=7, opacity=0.85)
    s.rect(5, 5, 102, 74, 15, stroke='#ffffff', stroke_width=2.4)
    return s


def floor():
    s = blank(96, 48)
    s.rect(1, 1, 94, 46, 3, '#fff6c4', opacity=0.18, stroke='#fff6c4', stroke_width=1.5)
    return s


def border():
    s = blank(508, 300)
    s.rect(4, 4, 500, 292, 20, '#2b2338', opacity=0.75)
    s.rect(6, 6, 496, 288, 18, stroke=GOLD, stroke_width=4)
    return s


add('map/45', {'dakuang': range_frame, 'gezi': floor})
add('ui/res/frame', {'bkg_300_508': border})
