"""Other looks of buildings, and what they are made from."""
import icons as i
from buildings import building
from catalogue import SCALE
from icons import BLUE, RED, TEAL
from nodes import fillings, still_picture
from pictures import PICTURES, icons
from skins import SERIES, SKINNED, dyed

for number in SKINNED:
    PICTURES |= {
        still_picture(number, look, stored, series) + '.pvr.ccz':
        lambda n=number, l=look, s=stored, t=series: dyed(building(n, l, SCALE, [], s), t)
        for series in SERIES for look in range(3) for stored in fillings(number)
    }
icons('icon/bag', 72, {'frostplan': (i.gem, BLUE), 'emberplan': (i.gem, RED), 'gilding': (i.gem, TEAL)})
icons('icon/skill', 72, {
    'cold': (i.on_disc_with, BLUE, i.burst), 'ice': (i.on_disc_with, BLUE, i.boot),
    'hearth': (i.on_disc_with, RED, i.sword), 'embers': (i.on_disc_with, RED, i.shield)
})
