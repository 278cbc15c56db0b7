"""The developers' test screens: ground, and a joystick."""
from interface import blank
from kit import dark, light, outline
from pictures import add


def tile():
    s = blank(138, 138)
    s.rect(0, 0, 138, 138, 0, '#8fbf62')
    s.rect(2, 2, 134, 134, 10, s.gradient('#9ccb6c', '#86b658'), stroke='#78a64e', stroke_width=2)
    return s


def stick(size, color, opacity):
    s = blank(size, size)
    s.circle(size / 2, size / 2, size / 2 - 4, s.glow(light(color, 0.4), dark(color, 0.2)), opacity=opacity, stroke=outline(color), stroke_width=4)
    return s


add('ui/res/FlashSale', {'xs_item_bkg': tile})
add('ui/res/developer', {'stick_back': lambda: stick(180, '#4a6fb0', 0.45), 'stick': lambda: stick(90, '#f2b93b', 0.95)})
