"""Other looks of buildings, and what they are made from."""
import icons as i
from buildings import building
from catalogue import SCALE
from icons import BLUE, RED, TEAL
from kit import light
from nodes import fillings, still_picture
from pictures import PICTURES, icons
from skins import SERIES, SKINNED, dyed

for number in SKINNED:
    PICTURES |= {
        still_picture(number, look, stored, series) + '.pvr.ccz':
        lambda n=number, l=look, s=stored, t=series: dyed(building(n, l, SCALE, [], s), t)
        for series in SERIES for look in range(3) for stored in fillings(number)
    }


def plan(s, color):
    """A house, drawn on paper in its series' colour."""
    i.shadow(s)
    i.shape(s, color, 'M12 14 H84 V78 H12 Z')
    s.path('M22 46 L48 24 L74 46 M30 41 V68 H66 V41 M42 68 V54 H54 V68', stroke='#ffffff', stroke_width=4.4, stroke_linecap='round',
           stroke_linejoin='round')
    i.shape(s, light(color, 0.35), 'M8 74 H88 Q93 81 88 88 H8 Q3 81 8 74 Z', 2.4)


icons('icon/bag', 72, {'frostplan': (plan, BLUE), 'emberplan': (plan, RED), 'gilding': (i.gem, TEAL)})
icons('icon/skill', 72, {
    'cold': (i.on_disc_with, BLUE, i.burst), 'ice': (i.on_disc_with, BLUE, i.boot),
    'hearth': (i.on_disc_with, RED, i.sword), 'embers': (i.on_disc_with, RED, i.shield)
})
