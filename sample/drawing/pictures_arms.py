"""Soul arms with their gems and souls, runes, and the talents of heroes."""
import belongings as b
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PAPER, PURPLE, RED, STEEL, TEAL, WOOD, shape, shine
from interface import HONEY
from kit import INK, dark, light, outline
from pictures import add, icons

STAGE = {'frame1': STEEL, 'frame5': GREEN, 'frame10': BLUE, 'frame15': PURPLE, 'frame20': GOLD, 'frameplus': RED}


def arms_frame(s, color):
    s.rect(3, 3, 90, 90, 18, s.gradient(dark(color, 0.65), dark(color, 0.82)), stroke=outline(color), stroke_width=3)
    s.rect(7, 7, 82, 82, 14, stroke=s.gradient(light(color, 0.6), color, dark(color, 0.3), angle=60), stroke_width=5)
    s.circle(48, 48, 36, s.glow(light(color, 0.5), color, opacities=[0.55, 0]))
    for x, y in ((12, 12), (84, 12), (12, 84), (84, 84)):
        s.solid('circle', color, x, y, 5.5, width=1.8)


# ---- the arms, each leaning to the right

def leaning(s, draw, *arguments):
    s.circle(48, 48, 44, s.glow('#fff2b0', '#ffd35c', opacities=[0.4, 0]))
    with s.group(transform='translate(4 6) rotate(36 48 48) scale(0.92)'):
        draw(s, *arguments)


def shaft(s, color=WOOD, top=8):
    s.line([(48, 94), (48, top)], outline(color), 9)
    s.line([(48, 93), (48, top)], light(color, 0.15), 5)
    for y in (66, 72, 78):
        s.line([(44, y), (52, y + 2)], GOLD, 2.4)


def blade(s, color, length=74, curved=False):
    top = 84 - length
    shape(s, color, 'M42 66 Q%d %d 58 %d Q60 %d 55 66 Z' % (36 if curved else 41, top + 20, top, top + 30))
    s.path('M49 62 Q%d %d 56 %d' % (46 if curved else 49, top + 26, top + 8), stroke='#ffffff', stroke_width=2.2, opacity=0.7)
    shape(s, GOLD, 'M30 64 Q48 72 66 64 V71 Q48 79 30 71 Z', 2.2)
    shape(s, WOOD, 'M44 72 H52 V88 H44 Z', 2.2)
    s.solid('circle', GOLD, 48, 90, 5)


def head(s, color, spikes=False):
    shaft(s, top=22)
    if spikes:
        s.polygon(i.polygon_around(48, 24, 24, 8, inner=16), color, stroke=outline(color), stroke_width=2.6)
    else:
        shape(s, color, 'M20 8 H76 Q84 22 76 38 H20 Q12 22 20 8 Z')
        shine(s, 'M28 14 H66', 3.4)
    s.solid('circle', GOLD, 48, 23, 6)


def lantern_staff(s):
    shaft(s, top=40)
    s.circle(48, 24, 30, s.glow('#fff6c8', '#ffb84d', opacities=[0.9, 0]))
    shape(s, GOLD, 'M34 12 L48 2 L62 12 Z', 2.2)
    shape(s, '#ffe58a', 'M36 12 H60 L57 38 H39 Z', 2.2)
    shape(s, GOLD, 'M34 37 H62 V43 H34 Z', 2.2)


def bell(s):
    shaft(s, top=30)
    shape(s, GOLD, 'M48 2 C62 4 62 24 70 36 H26 C34 24 34 4 48 2 Z')
    s.solid('circle', WOOD, 48, 40, 5.5)
    shine(s, 'M38 14 Q36 22 34 30')


def spear(s):
    shaft(s, top=30)
    shape(s, STEEL, 'M48 -2 L60 24 L48 38 L36 24 Z')
    s.line([(48, 4), (48, 34)], dark(STEEL, 0.3), 2.2)
    shape(s, TEAL, 'M40 38 Q28 46 34 58 Q42 52 46 40 Z', 2)


def staff(s):
    shaft(s)
    for x, y, turn in ((38, 20, -40), (60, 14, 30), (62, 40, 60), (34, 46, -60), (48, 4, 0)):
        with s.group(transform='translate(%d %d) rotate(%d)' % (x, y, turn)):
            shape(s, GREEN, 'M0 10 C-10 2 -6 -10 0 -14 C6 -10 10 2 0 10 Z', 2)


def scythe(s):
    shaft(s, '#4a4468')
    shape(s, '#cfd6f2', 'M48 11 C24 3 8 16 4 35 C17 22 33 22 50 24 Z')
    s.circle(48, 17, 6, '#fff6c8', stroke=outline(GOLD), stroke_width=2)


def wand(s):
    shaft(s, top=30)
    s.circle(48, 20, 28, s.glow('#ffe9a8', '#f0662f', opacities=[0.9, 0]))
    s.path('M48 38 c-22 -10 -8 -24 2 -40 c8 16 20 28 -2 40 z', s.gradient('#fff9d8', '#ffc14d', '#f0662f'),
           stroke=outline('#e0702f'), stroke_width=2.4)


def orb(s):
    s.polygon(i.polygon_around(48, 48, 46, 12, inner=32), s.gradient('#fff2b0', GOLD, '#f0902f', angle=60),
              stroke=outline(GOLD), stroke_width=2.6)
    s.circle(48, 48, 26, s.glow('#ffffff', '#ffe58a', '#ffb84d'), stroke=outline(GOLD), stroke_width=2.6)


ARMS = {
    'lantern': (leaning, lantern_staff), 'bell': (leaning, bell), 'hammer': (leaning, head, STEEL),
    'dagger': (leaning, blade, '#d8dfe8', 52), 'wand': (leaning, wand), 'bow': i.bow, 'mace': (leaning, head, '#9a8fb0', True),
    'sword': (leaning, blade, '#6a6488', 82), 'bow2': (leaning, i.bow), 'spear': (leaning, spear),
    'sabre': (leaning, blade, TEAL, 80, True), 'hammer2': (leaning, head, GOLD), 'staff': (leaning, staff),
    'scythe': (leaning, scythe), 'sword2': (leaning, blade, '#ffdf8a', 84), 'orb': orb
}


# ---- gems, which lie in them, and their souls

GEMS = {'attack': RED, 'hp': GREEN, 'tenacity': WOOD, 'hitdamage': '#d86aa0', 'dodge': TEAL, 'accuracy': BLUE, 'crit': GOLD}


def tier(s, color):
    s.polygon(i.polygon_around(48, 48, 44, 6), dark(color, 0.5), stroke=outline(color), stroke_width=3)
    with s.group(transform='translate(11 11) scale(0.77)'):
        i.gem(s, color)


def tree(s, grown):
    s.ellipse(48, 90, 34, 5, INK, opacity=0.3, filter=s.blur(1.6))
    leaf = '#f2c14e' if grown else '#7ad0c0'
    s.circle(48, 40, 39, s.glow(light(leaf, 0.6), leaf, opacities=[0.75, 0]))
    shape(s, '#8a6a8f', 'M42 90 Q46 70 42 54 L26 40 L30 37 L44 46 L46 28 L50 28 L52 46 L68 34 L71 38 L54 56 Q52 72 58 90 Z', 2)
    spots = ((24, 34, 11), (48, 18, 14), (72, 30, 11), (36, 26, 10), (61, 22, 10), (30, 48, 7), (68, 46, 7))
    for x, y, r in spots if grown else spots[:5]:
        s.solid('circle', leaf, x, y, r * (1 if grown else 0.72), width=1.8)
        s.circle(x - r * 0.3, y - r * 0.3, r * 0.25, '#ffffff', opacity=0.8)


def everything(s):
    for x, y, color in ((28, 28, GREEN), (68, 28, BLUE), (28, 68, PURPLE), (68, 68, GOLD)):
        s.solid('circle', color, x, y, 16, width=2.6)


def soul(s):
    s.circle(48, 48, 46, s.glow('#e8fff8', '#7ad0c0', opacities=[0.8, 0]))
    shape(s, '#9fe8d8', 'M48 10 C70 14 78 40 72 60 C68 78 60 74 54 86 C50 78 42 80 38 88 C32 76 26 76 24 58 C20 34 30 12 48 10 Z')
    for x in (39, 58):
        s.ellipse(x, 44, 4, 6, INK)


icons('ui/res/SoulArms', 110, {name: (arms_frame, color) for name, color in STAGE.items()})
icons('ui/res/SoulArms', 160, {'arm_' + name: what for name, what in ARMS.items()})
icons('ui/res/SoulArms', 80, {'gem_' + name: (i.gem, color) for name, color in GEMS.items()})
icons('ui/res/soldier', 36, {'hq_Soul': soul})
icons('ui/res', 64, {'soul': soul})
icons('ui/res/SoulArms', 80, {'gem_0': (i.gem, '#8a8298'), 'horcrux_01': (tier, GOLD), 'horcrux_02': (tier, STEEL), 'points': soul})
icons('ui/res/HeroNew', 300, {'tree_01': (tree, False), 'tree_02': (tree, True)})
icons('ui/res/HeroNew', 64, {'gem01': (tier, GOLD), 'gem02': (tier, '#7f7a8a'), 'icon_all': everything})


def card(color):
    s = f.blank(240, 320)
    f.frame(s, 1, 1, 238, 318, 18, dark(color, 0.35))
    s.rect(9, 9, 222, 302, 12, s.gradient(dark(color, 0.2), dark(color, 0.62)), stroke=HONEY, stroke_width=2)
    return s


def cloth(color):
    s = f.blank(216, 150)
    s.path('M4 4 H212 V128 L108 148 L4 128 Z', s.gradient(light(color, 0.25), color, dark(color, 0.35)), stroke=outline(color), stroke_width=3)
    s.path('M14 8 V122 L108 140 L202 122 V8', stroke=HONEY, stroke_width=3, opacity=0.8)
    return s


add('ui/res/HeroNew', {'hq_banner01': lambda: cloth(PURPLE), 'hq_banner02': lambda: card(PURPLE), 'hq_banner03': lambda: cloth(RED), 'hq_banner04': lambda: card(RED)})


# ---- runes

def hearth(s, color):
    """What inscriptions burn in."""
    s.circle(48, 44, 46, s.glow(light(color, 0.4), color, opacities=[0.7, 0]))
    s.path('M48 74 c-36 -14 -14 -38 2 -66 c14 26 34 50 -2 66 z', s.gradient('#fffbe8', light(color, 0.45), color), stroke=outline(color), stroke_width=2.4)
    shape(s, '#8a8298', 'M16 70 H80 L72 90 H24 Z')
    s.path('M30 80 h8 m8 0 h8 m6 0 h6', stroke=light(color, 0.5), stroke_width=3)


def halo(s, color):
    s.circle(48, 48, 46, s.glow(light(color, 0.5), color, opacities=[0.8, 0]))
    s.circle(48, 48, 40, stroke=light(color, 0.4), stroke_width=2, stroke_dasharray='9 5')


def dust(s):
    i.shadow(s, 84, 34)
    shape(s, '#9fb0d8', 'M8 82 Q30 74 38 46 Q48 24 58 46 Q66 74 88 82 Z')
    for x, y, color in ((40, 60, GOLD), (56, 66, TEAL), (48, 46, RED), (30, 76, PURPLE), (68, 77, GREEN)):
        s.circle(x, y, 4, light(color, 0.4), stroke=outline(color), stroke_width=1.4)


KINDS = {'11': ('#e0823c', 1), '12': (PURPLE, 2), '13': (TEAL, 0), '14': (RED, 1), '15': (GREEN, 2), '16': (BLUE, 0)}
for folder, drawn in (('icon/Runes', ('11', '12')), ('icon/Posy', ('13', ))):
    icons(folder, 72, {name: (i.rune,) + look for name, look in KINDS.items() if name not in drawn})
icons('ui/res/HeroNew', 220, {'spar_04': (hearth, '#f0902f'), 'spar_05': (hearth, '#5a9ae8'), 'spar_17': (halo, '#f0b04f'), 'spar_18': (halo, '#8ab8f0')})
icons('ui/res', 48, {'runemoney': dust})

# ---- talents and what brings them

SIGNS = {'talent4': (TEAL, i.bow), 'talent5': (GOLD, i.dice), 'talent6': ('#8a6a4a', i.shield), 'talent7': ('#b5503c', i.hammer),
         'arms1': (RED, i.heart), 'arms2': ('#4a5a8f', i.sword), 'arms3': ('#8f4a3c', i.burst), 'arms4': ('#4a8f7a', i.hourglass), 'arms5': ('#6a5a8f', i.book_plain)}
icons('icon/skillnew', 72, {name: (i.on_disc_with, color, sign) for name, (color, sign) in SIGNS.items()})
icons('icon/skill', 72, {'talent4': (i.on_disc_with, *SIGNS['talent4'])})


def cookie(s, color):
    i.shadow(s)
    shape(s, color, 'M8 52 C12 18 84 18 88 52 C70 44 60 48 48 64 C36 48 26 44 8 52 Z')
    shape(s, dark(color, 0.12), 'M8 52 C26 44 36 48 48 64 L44 80 C26 80 10 70 8 52 Z', 2.2)
    shape(s, dark(color, 0.2), 'M88 52 C70 44 60 48 48 64 L44 80 C70 82 86 70 88 52 Z', 2.2)
    shape(s, PAPER, 'M46 70 L82 78 L80 90 L44 82 Z', 2)


def whetstone(s, color):
    i.shadow(s)
    shape(s, color, 'M12 54 L66 24 L86 40 L86 54 L34 84 L12 68 Z')
    shape(s, light(color, 0.3), 'M12 54 L66 24 L86 40 L32 71 Z', 2.2)
    s.path('M30 56 L62 38 M38 62 L70 44', stroke=dark(color, 0.3), stroke_width=2.4)
    s.path('M30 20 v18 m0 -18 q10 2 10 10', stroke=INK, stroke_width=3.4)
    s.solid('ellipse', INK, 26, 39, 6, 4.4, width=1)


def iron(s):
    i.shadow(s)
    shape(s, '#5f6a88', 'M14 70 L26 40 H72 L84 70 V80 H14 Z')
    shape(s, '#8a96b8', 'M14 70 L26 40 H72 L84 70 Z', 2.2)
    for x in (38, 58):
        s.path('M%d 57 q5 5 10 0' % (x - 5), stroke=INK, stroke_width=3, stroke_linecap='round')
    for x, y, k in ((70, 30, 1), (80, 16, 0.7)):
        s.path('M%.1f %.1f h%.1f l%.1f %.1f h%.1f' % (x, y, 10 * k, -10 * k, 11 * k, 10 * k), stroke='#fff6d8', stroke_width=3.2)


icons('icon/bag', 88, {
    'cookie': (cookie, '#e0a85a'), 'cookie2': (cookie, GOLD), 'whetstone': (whetstone, '#8f9ab0'),
    'whetstone2': (whetstone, '#c98a5a'), 'lens': b.magnifier, 'iron': iron, 'soulember': soul
})


def lesson(s, color, sign):
    i.book(s, color, True)
    with s.group(transform='translate(26 16) scale(0.52)'):
        sign(s)


LESSONS = {'talentbook1': (HONEY, i.clock), 'talentbook2': (TEAL, i.boot), 'talentbook3': ('#c98a5a', i.eye)}
LESSONS |= {name[:-1] + 'book' + name[-1]: look for name, look in SIGNS.items()}
icons('icon/bag', 88, {name: (lesson,) + look for name, look in LESSONS.items()})
