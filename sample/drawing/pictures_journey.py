"""The endless journey: its roads, runes, spells and talents, and the pass of the towers."""
import icons as i
import interface as f
import journey
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD
from kit import Picture, dark, light, mix, outline
from pictures import add, icons
from pictures_towers import sign

add('animation/places', {'spell_%s.png.pvr.ccz' % name: getattr(journey, name) for name in ('storm', 'frost', 'blessing')})

COLORS = dict(iron=STEEL, wind=GREEN, hawk=TEAL, ember=RED, thorn=PURPLE, sun=GOLD)


def carved(s, color, size):
    """The larger a rune, the brighter its ground."""
    if size > 2:
        s.circle(48, 48, 46, s.glow(light(color, 0.5), color, opacities=[0.3 * (size - 2), 0]))
    i.rune(s, color, size)
    for n in range(size):
        i.star_shape(s, 48 + 13 * (n - (size - 1) / 2), 86, 7, GOLD, 1.5)


icons('icon/EndlessRune', 88, {'%s%d' % (kind, size): (carved, color, size) for kind, color in COLORS.items() for size in range(1, 6)})


def flake(s):
    for turn in (0, 60, 120):
        s.rect(10, 43, 76, 10, 5, '#f4fdff', stroke=outline(BLUE), stroke_width=3, transform='rotate(%d 48 48)' % turn)


SPELLS = dict(recall=(GREEN, i.hourglass), storm=(PURPLE, i.burst), frost=(BLUE, flake), blessing=(GOLD, i.heart))
icons('icon/EndlessMagic', 88, {name: (sign, *look) for name, look in SPELLS.items()})
TALENTS = [(RED, i.sword), (GREEN, i.boot), (TEAL, i.eye), (GOLD, i.candle), (BLUE, i.bow), (WOOD, i.chest), (STEEL, i.rune), (TEAL, i.clock), (GREEN, i.book_plain), (RED, i.paw),
           (PURPLE, i.rune), (WOOD, i.plus)]
icons('icon/EndlessTalent', 88, {'talent%d' % number: (sign, *look) for number, look in enumerate(TALENTS)})


def stone(s):
    i.shape(s, '#b8c4e0', 'M24 70 L14 44 L32 18 L62 14 L82 38 L76 72 L50 86 Z')
    i.star_shape(s, 48, 50, 18, GOLD, 2)


def scroll(s, spell):
    i.scroll(s)
    with s.group(transform='translate(28 30) scale(0.42)'):
        SPELLS[spell][1](s)


icons('icon/bag', 88, {'talentstone': stone} | {'scroll%d' % number: (scroll, spell) for number, spell in enumerate(SPELLS, 1)})


def dust(s):
    s.circle(48, 50, 42, s.glow('#ffffff', TEAL, opacities=[0.7, 0]))
    for x, y, size in ((30, 60, 15), (62, 64, 17), (46, 42, 20), (70, 34, 9), (24, 32, 8)):
        i.star_shape(s, x, y, size, TEAL, 2.2, 4)


def silver(s):
    i.coin(s)
    s.circle(48, 48, 27, '#dfe6f4', stroke=outline('#9aa6c8'), stroke_width=3)
    s.path('M54 28 A22 22 0 1 0 66 62 A26 26 0 0 1 54 28 Z', '#9fb0d8', stroke=outline('#7f90b8'), stroke_width=2)


def mark(s):
    i.shape(s, RED, 'M28 90 V12 L76 28 L28 46')
    s.line([(28, 90), (28, 8)], outline(WOOD), 8)


MONSTERS = (WOOD, GREEN, RED, GOLD, TEAL, PURPLE)  # in the order of their kinds
icons('ui/res/journey', 72, {'mark': mark, 'dust': dust, 'silver': silver, 'bag': (i.rune, PURPLE, 1), 'clock': i.clock})
icons('ui/res/journey', 72, {'monster%d' % kind: (sign, color, i.paw) for kind, color in enumerate(MONSTERS, 1)})
icons('icon/Boss', 96, {'1009': (i.paw, GOLD), '1010': (i.paw, TEAL)})


def road(sky, ground, towers):
    """Where a journey begins: the road leads up into the mountains."""
    s = Picture(240, 300)
    f.frame(s, 2, 2, 236, 296, 18, mix(ground, '#3a2f4a', 0.4), 3)
    s.rect(14, 14, 212, 272, 12, s.gradient(light(sky, 0.35), sky, angle=90))
    s.path('M14 150 L60 80 L96 130 L140 60 L186 128 L226 96 V200 H14 Z', mix(sky, ground, 0.5), stroke=outline(ground), stroke_width=2.4, stroke_linejoin='round')
    s.path('M14 178 Q120 130 226 178 V274 Q226 286 214 286 H26 Q14 286 14 274 Z', s.gradient(light(ground, 0.2), dark(ground, 0.25), angle=90), stroke=outline(ground), stroke_width=2.4)
    s.path('M80 286 Q150 236 108 208 Q78 186 132 160 L140 160 Q104 188 136 206 Q196 240 156 286 Z', '#e6d3a8', stroke=outline('#b89a6a'), stroke_width=2.4)
    for x in range(towers):
        at = 42 + 62 * x
        s.path('M%d 176 V140 L%d 122 L%d 140 V176 Z' % (at, at + 13, at + 26), '#8a7a94', stroke=outline('#6a5a78'), stroke_width=2.4, stroke_linejoin='round')
    return s


ROADS = ('#9fd4e8', '#7ab85a'), ('#e8a85a', '#a8764a'), ('#6a4a8a', '#5a3f5f')
add('ui/res/journey', {'road%d' % (number + 1): lambda n=number, look=look: road(*look, n + 1) for number, look in enumerate(ROADS)})
