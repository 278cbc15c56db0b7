"""The camps' boss, the red challenge, and what comes for the city."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL
from interface import HONEY
from kit import Picture, dark, light, mix, outline
from pictures import add, icons
from pictures_battles import learnt
from pictures_fates import CAMPS, beast

# ---- the camps' boss


def blessing(s, level):
    color = (GREEN, BLUE, PURPLE)[level - 1]
    s.circle(48, 48, 46, s.glow('#fff3cf', color, opacities=[0.9, 0]))
    i.on_disc(s, color)
    with s.group(transform='translate(19 14) scale(0.6)'):
        i.sword(s)
    for n in range(level):
        i.star_shape(s, 48 + 17 * (n - (level - 1) / 2), 80, 9, GOLD, 1.8)


def fallen_boss(number):
    s = Picture(96, 96, (0, 0, 300, 320))
    s.circle(150, 160, 140, s.glow(light(CAMPS[number][0], 0.5), CAMPS[number][0], opacities=[0.6, 0]))
    beast(s, number, '#5a4a58')
    return s


icons('ui/res/Protector', 96, {'btn2_lv%d' % level: (blessing, level) for level in (1, 2, 3)})
add('ui/res/Protector', {'s%d' % number: lambda n=number: fallen_boss(n) for number in CAMPS})
icons('ui/res/Protector', 72, {'rewardbox': i.chest, 'entrance': i.swords, 'ranks': i.trophy})

# ---- stones that stand for levels


def stone(color, lit=False, size=76):
    s = Picture(size, size)
    middle = size / 2
    if lit:
        s.circle(middle, middle, middle, s.glow('#fff3cf', color, opacities=[0.9, 0]))
    s.circle(middle, middle, middle - 7, s.gradient(light(color, 0.35), color, dark(color, 0.35)), stroke=outline(color), stroke_width=3)
    s.circle(middle, middle, middle - 13, stroke=light(color, 0.6), stroke_width=1.8, opacity=0.7)
    return s


add('ui/res/Red', {'Bottom_level_01': lambda: stone('#b98a5a'), 'Bottom_level_02': lambda: stone('#e0533f', True)})
add(
    'ui/res/DefensiveBattleNew', {
        'Bottom_level_01': lambda: stone('#7ab85a'), 'Bottom_level_05': lambda: stone(HONEY, True),
        'Bottom_level_02': lambda: stone('#9a938c')
    })
add('ui/res/HeroBattle', {'btn_trial_02': lambda: stone(HONEY), 'btn_trial_03': lambda: stone('#9a938c'), 'btn_trial_04': lambda: stone('#e0533f', True)})


def gate(color):
    """Whoever is on trial stands in it."""
    s = Picture(264, 380)
    f.frame(s, 1.5, 1.5, 261, 377, 16, color, 2.6)
    s.path('M26 366 V130 C26 62 80 26 132 26 C184 26 238 62 238 130 V366 Z', s.glow(light(color, 0.7), mix(color, '#3a2f4a', 0.3), dark(color, 0.55), x=0.5, y=0.35, radius=0.8), stroke=outline(color), stroke_width=3)
    return s


add('ui/res/HeroBattle', {'trial_bg_1': lambda: gate('#b4553f'), 'trial_bg_3': lambda: gate('#6f8fb0')})
icons('ui/res/defensivebattle', 128, {'close_box': (i.chest, PURPLE), 'open_box': (i.chest, PURPLE, True)})


# ---- the city's defence


def card(color, front):
    s = Picture(220, 280)
    f.frame(s, 2, 2, 216, 276, 18, color, 3)
    s.rect(16, 16, 188, 248, 12, fill='#f7ecd2' if front else dark(color, 0.25), stroke=outline(color), stroke_width=2.4)
    if front:
        s.circle(110, 78, 52, s.glow('#fff3cf', HONEY, opacities=[0.9, 0]))
        with s.group(transform='translate(66 34) scale(0.9)'):
            i.gift(s)
    else:
        with s.group(transform='translate(50 78) scale(1.25)'):
            i.shield(s)
    return s


def sign(color, lit=False):
    """A board with a level's name, on its post."""
    s = Picture(106, 96)
    if lit:
        s.circle(53, 48, 52, s.glow('#fff3cf', color, opacities=[0.95, 0]))
    f.frame(s, 6, 12, 94, 70, 12, color, 2.6)
    return s


def road(color):
    s = Picture(70, 20)
    s.rect(1, 5, 68, 10, 5, fill=color, stroke=outline(color), stroke_width=2)
    return s


def spread(draw):
    """What a fallen hero leaves: more than twice as wide as high."""
    s = Picture(249, 118)
    for x, y, size in ((24, 34, 0.78), (150, 34, 0.78), (72, 6, 1.1)):
        with s.group(transform='translate(%d %d) scale(%g)' % (x, y, size)):
            draw(s)
    return s


add('ui/res/defensivebattle', {'card_back': lambda: card('#4f7fb0', False), 'card_front': lambda: card(HONEY, True)})
add('ui/res/defensivebattle', {'won_%d' % n: lambda d=draw: spread(d) for n, draw in enumerate((i.coin, i.drop, learnt, i.page))})
add(
    'ui/res/DefensiveBattleNew', {
        'sign': lambda: sign('#b98a5a'), 'sign_on': lambda: sign('#5f9fc4', True), 'road': lambda: road('#b8ac98'),
        'road_on': lambda: road(HONEY)
    })


def bell(s):
    i.shadow(s, 88, 30)
    i.shape(s, GOLD, 'M48 12 C64 12 70 26 71 44 C72 58 78 64 84 72 H12 C18 64 24 58 25 44 C26 26 32 12 48 12 Z')
    s.solid('circle', STEEL, 48, 78, 9, width=2.4)
    s.path('M20 72 H76', stroke=dark(GOLD, 0.35), stroke_width=3.4, stroke_linecap='round')


def glove(s):
    i.shadow(s, 88, 30)
    i.shape(s, '#b4763f', 'M26 82 L24 54 C14 46 12 38 18 34 C24 31 28 38 32 42 L30 18 C30 11 40 11 41 18 L43 36 L45 14 C46 7 56 8 56 15 L55 36 L61 19 C63 12 72 15 70 22 L66 42 C71 38 78 40 75 46 L66 60 L65 82 Z')
    i.shape(s, RED, 'M22 74 H69 V88 H22 Z', 2.2)


icons('icon/bag', 88, {'watchbell': bell, 'glove': glove})
