"""The classic tower defence: its field, its stages, and the signs of what comes."""
import icons as i
import rampart
from icons import BLUE, GOLD, GREEN, RED, STEEL, WOOD
from kit import Picture, dark, light
from pictures import WIDE, add, icons

WIDE['map/rampart/%d_%d.jpg'] = rampart.landscape, *rampart.PIECES
add('map/%d' % rampart.MAP, {'path': rampart.arrow, 'site': rampart.site} | {'O%d' % n: lambda n=n: rampart.paving(n) for n in range(3)})
add(
    'animation/places', {
        'wave_gate.png.pvr.ccz': lambda: rampart.mark('#c9483a', 'M42 19 L55 26 L42 33 Z'),
        'wave_goal.png.pvr.ccz': lambda: rampart.mark('#3f7fb5', 'M43 19 H55 V33 H43 Z')
    })


def plan(number):
    """A stage from above."""
    info = rampart.STAGES[number]
    s = Picture(240, 150)
    s.rect(2, 2, 236, 146, 14, fill=s.gradient('#9ccb6c', '#6f9f4f'), stroke=dark('#6f9f4f', 0.45), stroke_width=3)
    at = lambda corner: (120 + (corner[0] - corner[1]) * 3.5, 14 + (corner[0] + corner[1]) * 1.9)
    for color, width in ((dark('#d8c69c', 0.3), 15), ('#e6d6ae', 11)):
        for road in info['roads'].values():
            s.path('M' + ' L'.join('%.1f %.1f' % at(corner) for corner in road), stroke=color, stroke_width=width, stroke_linecap='round', stroke_linejoin='round')
    for site in info['sites']:
        x, y = at(site)
        s.ellipse(x, y, 9, 5, '#d9d3c8', stroke='#5f8fb5', stroke_width=2.2)
    return s


def sign(s, color, draw):
    i.on_disc(s, color)
    with s.group(transform='translate(20 18) scale(0.58)'):
        draw(s)


def ring():
    s = Picture(110, 110)
    s.circle(55, 55, 48, stroke=dark(RED, 0.5), stroke_width=13)
    s.circle(55, 55, 48, stroke=light(RED, 0.15), stroke_width=8.5)
    return s


add('ui/res/Tower', {'ring': ring})
add('ui/res/Tower', {'map%d' % number: lambda n=number: plan(n) for number in rampart.STAGES})
icons(
    'ui/res/Tower', 72, {
        'sign%d' % rampart.WALKERS: (sign, GREEN, i.shield), 'sign%d' % rampart.RUNNERS: (sign, BLUE, i.boot),
        'sign%d' % rampart.BRUTES: (sign, RED, i.swords), 'ranks': i.trophy
    })
icons('ui/res/Tower', 96, {'boxImg_%d' % n: (i.chest, color) for n, color in enumerate((WOOD, STEEL, GOLD))})
