"""The forge event: weapons, what they are made of, and the smith's tools."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shadow, shape, shine, star_shape
from interface import bar_fill, blank
from kit import dark, light, outline
from pictures import add, icons
from pictures_offers import place, scene


# ---- weapons
def dagger(s):
    shadow(s, 88, 26)
    with s.group(transform='rotate(35 48 48)'):
        shape(s, STEEL, 'M40 54 V20 L48 2 L56 20 V54 Z')
        s.line([(48, 8), (48, 52)], dark(STEEL, 0.25), 2.4)
        shape(s, GREEN, 'M30 54 H66 V62 H30 Z')
        shape(s, WOOD, 'M43 62 H53 V82 H43 Z')
        s.circle(48, 87, 6, GREEN, stroke=outline(GREEN), stroke_width=2.4)


def spear(s):
    shadow(s, 90, 26)
    with s.group(transform='translate(48 52) scale(0.84) rotate(32) translate(-48 -48)'):
        s.line([(48, 30), (48, 104)], outline(WOOD), 10)
        s.line([(48, 30), (48, 104)], WOOD, 6)
        shape(s, STEEL, 'M48 -10 L62 18 L52 36 H44 L34 18 Z')
        s.line([(48, 0), (48, 32)], dark(STEEL, 0.25), 2.4)
        shape(s, RED, 'M40 36 H56 L60 56 L50 48 L44 60 Z')


def crossbow(s):
    shadow(s, 88, 32)
    s.path('M12 40 Q48 -6 84 40', stroke=outline(BLUE), stroke_width=12, stroke_linecap='round')
    s.path('M12 40 Q48 -6 84 40', stroke=BLUE, stroke_width=7, stroke_linecap='round')
    s.line([(12, 40), (48, 52), (84, 40)], '#fff6dc', 2.4)
    shape(s, WOOD, 'M42 14 H54 V86 H42 Z')
    shape(s, STEEL, 'M48 2 L55 18 H41 Z', 2)


def axe(s):
    shadow(s, 90, 28)
    with s.group(transform='translate(46 54) scale(0.8) rotate(24) translate(-48 -48)'):
        s.line([(48, 6), (48, 96)], outline(WOOD), 11)
        s.line([(48, 6), (48, 96)], WOOD, 7)
        shape(s, STEEL, 'M52 12 C74 4 88 8 94 26 C88 44 74 48 52 40 Z')
        shape(s, STEEL, 'M44 12 C22 4 8 8 2 26 C8 44 22 48 44 40 Z')
        star_shape(s, 48, 26, 9, PURPLE, 2)


def staff(s):
    shadow(s, 90, 26)
    s.circle(62, 26, 30, s.glow('#fff6c4', TEAL, opacities=[0.8, 0]))
    s.line([(58, 32), (26, 92)], outline(WOOD), 11)
    s.line([(58, 32), (26, 92)], WOOD, 7)
    s.path('M50 40 Q34 20 54 10 M66 44 Q88 34 80 14', stroke=outline(GOLD), stroke_width=9, stroke_linecap='round')
    s.path('M50 40 Q34 20 54 10 M66 44 Q88 34 80 14', stroke=GOLD, stroke_width=5, stroke_linecap='round')
    s.circle(66, 22, 13, s.glow('#ffffff', '#8fe0ee', TEAL), stroke=outline(TEAL), stroke_width=2.6)


def blade(s):
    """The best that the smith knows: it is warm to the touch."""
    s.circle(48, 44, 46, s.glow('#fff0a8', '#ff9a3a', opacities=[0.7, 0]))
    with s.group(transform='rotate(40 48 48)'):
        shape(s, '#ffb84d', 'M38 60 C34 34 40 10 48 -8 C56 10 62 34 58 60 Z')
        s.path('M48 2 Q44 30 48 58', stroke='#fff6dc', stroke_width=4, stroke_linecap='round')
        shape(s, RED, 'M24 58 Q48 72 72 58 L68 70 Q48 78 28 70 Z')
        shape(s, WOOD, 'M43 72 H53 V94 H43 Z')
        s.circle(48, 98, 6, RED, stroke=outline(RED), stroke_width=2.4)


WEAPONS = (dagger, spear, crossbow, axe, staff, blade)


def pattern(s, draw):
    """The smith's drawing of a weapon."""
    shape(s, '#7fa8c8', 'M10 14 Q30 4 50 12 T88 10 V82 Q68 92 48 84 T10 86 Z', 3)
    for n in range(5):
        s.line([(12, 26 + 13 * n), (86, 24 + 13 * n)], '#a8c8de', 1.4)
    with s.group(opacity=0.85):
        place(s, draw, 48, 47, 0.66)


# ---- tools
def anvil(s, color='#7a8494'):
    shadow(s, 90, 34)
    shape(s, color, 'M4 30 H82 Q92 30 92 40 Q70 44 64 56 V66 H78 V82 H22 V66 H36 V56 Q8 52 4 30 Z')
    shine(s, 'M14 36 H74')


def bell(s):
    """Calls other buyers."""
    shadow(s, 88, 26)
    shape(s, GOLD, 'M16 72 Q28 62 28 42 C28 18 68 18 68 42 Q68 62 80 72 Z')
    s.circle(48, 16, 7, GOLD, stroke=outline(GOLD), stroke_width=3)
    s.circle(48, 78, 9, dark(GOLD, 0.2), stroke=outline(GOLD), stroke_width=3)
    shine(s, 'M36 52 Q34 34 44 28')


def mark(s):
    """What the smith pays with."""
    s.circle(48, 48, 38, '#e08a4a', stroke=outline('#e08a4a'), stroke_width=3.4)
    s.circle(48, 48, 29, light('#e08a4a', 0.3), stroke=dark('#e08a4a', 0.2), stroke_width=2.4)
    place(s, anvil, 48, 50, 0.44, '#8a4a2a')


def strip(color, width, height):
    s = blank(width, height)
    s.rect(1, 1, width - 2, height - 2, 12, s.gradient(light(color, 0.55), light(color, 0.2)), stroke=color, stroke_width=2)
    return s


icons('ui/res/Forge', 104, {'a%d' % n: draw for n, draw in enumerate(WEAPONS, 1)})
icons('ui/res/Forge', 104, {'p%d' % n: (pattern, draw) for n, draw in enumerate(WEAPONS, 1)})
icons('ui/res/Forge', 64, {'bell': bell, 'hammer': i.hammer, 'mark': mark})
icons('ui/res/Forge', 36, {'in_progress': i.hourglass, 'icon_complete': i.check})
icons('ui/res/Forge', 150, {'anvil': anvil})
add('ui/res/Forge', {'progress_bar_huang': lambda: bar_fill('#f0b23a'), 'progress_bar_lv': lambda: bar_fill('#6fb554')})
for names, color in ((('bottom_green', 'discount_green'), GREEN), (('Bottom_blue', 'Discount_blue'), BLUE),
                     (('Bottom_purple', 'Discount_purple'), PURPLE), (('Bottom_orange', 'discount_orange'), '#ec8f3a')):
    add('ui/res/Forge', {names[0]: lambda c=color: strip(c, 280, 138), names[1]: lambda c=color: strip(dark(c, 0.2), 140, 58)})
add('ui/res/ActivityNew', {'p174': lambda: scene(anvil, '#a8603f')})
icons('ui/res/ActivityCalendar', 64, {'a174': anvil})
