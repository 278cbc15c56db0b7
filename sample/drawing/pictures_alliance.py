"""Alliances: their banners, the titles of members, and the signs of what they do together."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD
from kit import dark, light, outline
from pictures import add, icons
from pictures_cells import flag


def stamp(s):
    i.page(s, False)
    i.check(s)


def lit_panel():
    s = f.panel()
    s.rect(2, 2, 60, 60, 10, '#ffd84d', opacity=0.35)
    return s


def whistle(s, color=GOLD):
    i.shadow(s, 84, 30)
    i.shape(s, color, 'M10 40 H60 C90 40 90 80 62 80 C44 80 40 68 40 56 H10 Z')
    i.shape(s, dark(color, 0.5), 'M32 40 H46 L39 51 H32 Z', 2)
    s.circle(63, 60, 10, light(color, 0.6), stroke=outline(color), stroke_width=2)
    i.shine(s, 'M15 45 H27')


def ring(color, d):
    def draw(s):
        s.path(d, stroke=outline(color), stroke_width=11, stroke_linecap='round')
        s.path(d, stroke=color, stroke_width=7, stroke_linecap='round')
    return draw


def podium(s):
    s.rect(6, 30, 84, 62, 8, s.gradient(light(WOOD, 0.35), WOOD, dark(WOOD, 0.25)), stroke=outline(WOOD), stroke_width=3)
    s.rect(2, 22, 92, 16, 6, s.gradient(light(GOLD, 0.4), GOLD, dark(GOLD, 0.2)), stroke=outline(GOLD), stroke_width=3)


def log_row():
    s = f.blank(466, 28)
    s.rect(0, 0, 466, 28, 5, '#ffffff', opacity=0.45)
    return s


COLORS = (TEAL, GOLD, STEEL, '#e08a4a', GREEN, BLUE, RED, PURPLE)
add('icon/Corps', {'%d' % n: lambda c=color, n=n: flag(c, n % 4 + 1) for n, color in enumerate(COLORS, 5)})
icons('icon/Corps', 56, {'job%d' % n: (i.medal, color, BLUE) for n, color in enumerate(('#c98a5a', STEEL, GREEN, TEAL, GOLD), 1)})
icons('icon/Corps', 56, {'president': (i.trophy, GOLD), 'vicePresident': (i.medal, GOLD, RED)})

icons('ui/res/ConsortiaNew', 96, {
    'add_y': i.plus, 'add_w': i.envelope, 'hammer': i.hammer, 'stamp': stamp, 'tech': i.gear,
    'point': (i.book, '#74b04c'), 'point_own': (i.book, '#6fa8dc'), 'star': (i.star_shape, 48, 50, 42), 'arrow': (i.arrow, 90), 'podium': podium, 'member': i.people
})
icons('ui/res/ConsortiaNew', 180, {'box%d_open' % (n + 1): (i.chest, color, True) for n, color in enumerate((GREEN, BLUE, GOLD))})
icons('ui/res/Consortia', 64, {'consortia_wealth': (i.chest, WOOD, True), 'consortia_wealth_self': i.banner})
icons('ui/res/NGB', 64, {'Rank%d' % n: (i.medal, color, PURPLE) for n, color in enumerate(('#c98a5a', STEEL, GOLD, TEAL, RED), 1)})
add('ui/res/BattlePass', {'paper_me': lit_panel})
add('ui/res/common', {'paper2': f.panel, 'log_row': log_row})

# What the technology teaches: all members together, and each for himself
icons('icon/GuildTech', 96, {'merit': (i.medal, GOLD, GREEN), 'wealth': (i.purse, True), 'pack': i.bag, 'heart': i.heart, 'sword': i.sword, 'basket': i.basket, 'boots': i.boot})
icons('icon/GuildTech', 112, {'back': (i.on_disc, '#e2c99a')})

# Rewards for all members: a ring that fills by the hour, and the boss
HALF, WHOLE = 'M48 6 A42 42 0 0 1 48 90', 'M48 6 A42 42 0 0 1 48 90 A42 42 0 0 1 48 6'
icons('ui/res/ConsortiaNew', 260, {'ring': ring(GOLD, WHOLE), 'ring_back': ring('#e3d2ad', WHOLE), 'ring_half': ring('#e3d2ad', HALF)})
icons('ui/res/ConsortiaNew', 36, {'light': (i.star_shape, 48, 50, 42)})
icons('icon/bag', 88, {'rally': whistle, 'item0221': (i.gift, PURPLE), 'item0222': (i.gift, RED)})
icons('icon/skillnew', 88, {'boss': (i.on_disc_with, RED, i.shield)})
