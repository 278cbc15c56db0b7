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


def podium(s):
    s.rect(6, 30, 84, 62, 8, s.gradient(light(WOOD, 0.35), WOOD, dark(WOOD, 0.25)), stroke=outline(WOOD), stroke_width=3)
    s.rect(2, 22, 92, 16, 6, s.gradient(light(GOLD, 0.4), GOLD, dark(GOLD, 0.2)), stroke=outline(GOLD), stroke_width=3)


COLORS = (TEAL, GOLD, STEEL, '#e08a4a', BLUE, GREEN, RED, PURPLE)
add('icon/Corps', {'%d' % n: lambda c=color, n=n: flag(c, n % 4 + 1) for n, color in enumerate(COLORS, 5)})
icons('icon/Corps', 56, {'job%d' % n: (i.medal, color, BLUE) for n, color in enumerate(('#c98a5a', STEEL, GREEN, TEAL, GOLD), 1)})
icons('icon/Corps', 56, {'president': (i.trophy, GOLD), 'vicePresident': (i.medal, GOLD, RED)})

icons('ui/res/ConsortiaNew', 96, {
    'add_y': i.plus, 'add_w': i.envelope, 'hammer': i.hammer, 'stamp': stamp, 'tech': i.gear,
    'point': (i.gem, '#74b04c'), 'point_own': (i.gem, '#6fa8dc'), 'star': (i.star_shape, 48, 50, 42), 'arrow': (i.arrow, 90), 'podium': podium
})
icons('ui/res/ConsortiaNew', 180, {'box%d_open' % (n + 1): (i.chest, color, True) for n, color in enumerate((GREEN, BLUE, GOLD))})
icons('ui/res/NGB', 64, {'Rank%d' % n: (i.medal, color, PURPLE) for n, color in enumerate(('#c98a5a', STEEL, GOLD, TEAL, RED), 1)})
add('ui/res/BattlePass', {'paper_me': f.dark_panel})
add('ui/res/common', {'paper2': f.panel})

# What the technology teaches: all members together, and each for himself
icons('icon/GuildTech', 96, {'merit': (i.medal, GOLD, GREEN), 'wealth': (i.purse, True), 'fame': (i.gem, '#f2c14e'), 'heart': i.heart, 'sword': i.sword})
icons('icon/GuildTech', 112, {'back': (i.on_disc, '#e2c99a')})
