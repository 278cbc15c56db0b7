"""Best of three: the ring, and what its screens show."""
import icons as i
import ring
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL
from interface import bar_back, bar_fill
from kit import Picture, light
from pictures import WIDE, add, icons

WIDE['map/ring/%d_%d.jpg'] = ring.landscape, *ring.PIECES
add('animation/places', {'ringlantern.png.pvr.ccz': ring.lantern})


def won(s):
    i.star_shape(s, 48, 48, 40, GOLD)
    i.sword(s, 48, 48, 45)


def lost(s):
    i.shield(s, '#8d90a0')
    s.path('M50 22 L42 42 L54 54 L44 76', stroke='#3c3f50', stroke_width=4, stroke_linejoin='round')


def level(s, n):
    color = (TEAL, BLUE, PURPLE, GOLD)[n]
    i.medal(s, light(color, 0.15), color)
    for k in range(n):
        i.star_shape(s, 48 + 20 * (k - (n - 1) / 2), 84, 9, GOLD, 1.6)


def glow():
    s = Picture(160, 160)
    s.circle(80, 80, 78, s.glow('#fff0b8', ('#ffcf6a', 0.5), '#ffcf6a', opacities=[0.95, 0.4, 0]))
    return s


def ground(top, bottom, ring_color):
    """Behind the wheel with the teams."""
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(top, bottom))
    s.ellipse(640, 470, 700, 270, s.glow(ring_color, ring_color, opacities=[0.7, 0]))
    for rx in (560, 380):
        s.ellipse(640, 470, rx, rx * 0.36, stroke=light(ring_color, 0.2), stroke_width=4, opacity=0.4)
    return s


def tile(color):
    s = Picture(110, 66)
    s.ellipse(55, 35, 52, 28, s.gradient(light(color, 0.3), color), stroke=light(color, 0.55), stroke_width=3, opacity=0.85)
    return s


def arrow(color):
    s = Picture(90, 40)
    s.solid('path', color, 'M10 30 L45 6 L80 30 L45 20 Z', width=2)
    return s


def chosen():
    s = Picture(110, 66)
    s.ellipse(55, 35, 51, 27, stroke='#fff2a8', stroke_width=6)
    return s


icons('ui/res/best3', 96, {
    'cup': i.trophy, 'win': won, 'lost': lost, 'credit': (i.gem, '#f06a8a'), 'reputation': (i.gem, '#f2c14e'),
    'teams': i.people, 'shop': i.bag, 'refresh': i.wind, 'search': i.eye, 'details': i.scroll, 'add': i.plus
})
icons('ui/res/best3', 120, {'level%d' % n: (level, n) for n in range(4)})
add('ui/res/best3', {
    'glow': glow, 'chosen': chosen, 'turn': lambda: bar_fill(GOLD, 30, 30), 'turn_back': lambda: bar_back(30, 30)
})
add('ui/res/teamdungeon', {
    'arrow_green': lambda: arrow(GREEN), 'arrow_red': lambda: arrow(RED)
})
WIDE['ui/res/teamdungeon/bkg.jpg'] = lambda: ground('#2a4a52', '#6d8f62', '#d9c68a'), 1, 1
WIDE['ui/res/teamdungeon/magma_bg.jpg'] = lambda: ground('#3a2038', '#8f4a3a', '#ffb070'), 1, 1
CELLS = {'HeroTeamCell': '#4f8a6a', 'PvpTeamCell': '#a8543f'}
add('ui/res/HeroTeam', {'%s%d%s' % (name, n, used): lambda c=color, u=used: tile(light(c, 0.35) if u else c)
                        for name, color in CELLS.items() for n in (0, 1, 3, 4, 7, 8) for used in ('', '_d')})
