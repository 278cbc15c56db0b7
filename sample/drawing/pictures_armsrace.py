"""The arms race: its cards, its things, and the smithy in which it is run."""
import icons as i
from icons import BLUE, GOLD, GREEN, RED, STEEL, WOOD, shape
from interface import blank, button
from kit import dark, light, outline
from pictures import add, icons
from pictures_minigames import chip
from pictures_offers import scene


def tongs(s):
    for x, lean in ((40, 1), (56, -1)):
        s.path('M%d 88 Q%d 56 48 46 Q%d 34 %d 12' % (x - 14 * lean, x - 10 * lean, x + 20 * lean, x + 6 * lean), stroke=outline(STEEL), stroke_width=13, stroke_linecap='round')
        s.path('M%d 88 Q%d 56 48 46 Q%d 34 %d 12' % (x - 14 * lean, x - 10 * lean, x + 20 * lean, x + 6 * lean), stroke=STEEL, stroke_width=8, stroke_linecap='round')
    s.circle(48, 46, 6, GOLD, stroke=outline(GOLD), stroke_width=2.4)


def guard(s):
    i.shield(s, GREEN)
    i.check(s, '#f4efe2')


def ticket(s):
    with s.group(transform='rotate(-14 48 48)'):
        shape(s, RED, 'M8 26 H88 V40 Q78 48 88 56 V70 H8 V56 Q18 48 8 40 Z', 3)
        s.rect(24, 32, 48, 32, 4, light(RED, 0.35), stroke=dark(RED, 0.25), stroke_width=2.4)
        i.star_shape(s, 48, 49, 12, GOLD)


def anvil(s):
    shape(s, STEEL, 'M6 32 H74 Q90 32 92 24 V40 Q74 56 58 58 V66 L70 82 H26 L38 66 V56 Q14 54 6 32 Z', 3)


def card(ground, edge, closed=False):
    s = blank(200, 200)
    s.rect(6, 8, 188, 186, 26, dark(edge, 0.45), opacity=0.6)
    s.rect(6, 4, 188, 186, 26, s.gradient(light(ground, 0.25), ground, dark(ground, 0.15)), stroke=outline(edge), stroke_width=5)
    s.rect(18, 16, 164, 162, 18, stroke=edge, stroke_width=5)
    if closed:
        with s.group(transform='translate(100 97) scale(1.25) translate(-48 -52)', opacity=0.8):
            anvil(s)
    return s


def brick(s, x, y, width, color):
    s.rect(x, y, width - 4, 36, 5, color)


def smithy():
    """Stone, and a fire whose light reaches everything."""
    s = blank(960, 600)
    s.rect(0, 0, 960, 600, 0, '#2b2530')
    for row in range(15):
        for column in range(-1, 11):
            shade = (row * 31 + column * 17) % 7 / 40
            brick(s, column * 100 + row % 2 * 50, row * 40, 100, light('#3d3440', shade))
    s.circle(480, 330, 520, s.glow('#ffb35c', '#c2573f', '#2b2530', opacities=[0.55, 0.3, 0]))
    s.rect(0, 500, 960, 100, 0, s.gradient('#5b4032', '#3a2a24'))
    s.line([(0, 500), (960, 500)], '#241a18', 5)
    for x in (70, 890):
        s.circle(x, 150, 90, s.glow('#ffe08a', '#ff8a3c', opacities=[0.7, 0]))
        s.rect(x - 5, 150, 10, 70, 3, WOOD, stroke=outline(WOOD), stroke_width=2)
        s.path('M%d 152 Q%d 120 %d 96 Q%d 122 %d 152 Z' % (x - 16, x - 14, x, x + 18, x + 16), fill='#ffb03a', stroke='#c2573f', stroke_width=2)
    return s


def glow():
    """The light behind what was won."""
    s = blank(400, 400)
    for turn in range(0, 360, 30):
        with s.group(transform='rotate(%d 200 200)' % turn):
            s.polygon([(200, 200), (176, 8), (224, 8)], s.gradient('#fff0b0', '#ffb35c', opacities=[0, 0.7]))
    s.circle(200, 200, 150, s.glow('#fff6c4', '#ffd35c', opacities=[0.8, 0]))
    return s


icons('ui/res/ArmsRace', 96, {'tongs': tongs, 'guard': guard, 'play': ticket, 'core': anvil, 'up': (i.arrow, )})
icons('icon/bag', 88, {'racepass': ticket})
add('ui/res/ArmsRace', {
    'card': lambda: card('#7a6a78', '#c9a56a', closed=True), 'card2': lambda: card('#f4ead0', '#c9a56a'),
    'card3': lambda: card('#ffd97a', '#e0823c'), 'hall': smithy, 'light': glow, 'ready': lambda: button('#74b04c')
})
add('ui/res/ActivityNew', {'p178': lambda: scene(chip, '#a8503f', BLUE)})
