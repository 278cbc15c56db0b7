"""The layout editor and the rooms of the city: barracks and spells."""
import icons as i
import interface as f
from catalogue import frames, node, xml
from interface import HONEY
from pictures import add, icons

add(
    'ui/res/edit', {
        'button_bkg_blue': lambda: f.button(f.TEAL, 310, 56), 'button_bkg_gray': lambda: f.button('#b98f63', 310, 56),
        'red_home_bkg': lambda: f.button(HONEY, 84, 76), 'blue_home_bkg': lambda: f.button('#8c9aa0', 84, 76)
    })

# Arrows on all sides of a wall, in which the player can draw a line of walls
for number, picture in enumerate((1, 2, 4, 3)):
    node(30133 + number, 0, xml('Node', xml('Statuses', frames(0, 'map/ArrowTip%d.png' % picture))))


def locked(s):
    i.vial(s, '#9a948c')
    s.circle(48, 62, 13, '#d6a24a', stroke='#6b4a1c', stroke_width=3)
    s.path('M41 50 V42 Q48 32 55 42 V50', stroke='#6b4a1c', stroke_width=5)
    s.path('M48 58 V67', stroke='#6b4a1c', stroke_width=5, stroke_linecap='round')


icons('ui/res/magic', 88, {'magic_bottle': (i.vial, '#a6d8e6'), 'magic_bottle_lock': locked})
icons('ui/res', 56, {'btn_upgrade': i.arrow, 'btn_info': i.question})
