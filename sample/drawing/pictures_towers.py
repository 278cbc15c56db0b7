"""The camps' boss, the red challenge, and what comes for the city."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL
from interface import HONEY
from kit import Picture, dark, light, mix, outline
from pictures import add, icons
from pictures_fates import BEASTS, CAMPS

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
    BEASTS[number](s, '#5a4a58')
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
icons('ui/res/defensivebattle', 128, {'close_box': i.chest})
