"""An event's boss whom everybody strikes: his page, and the flask that strikes are paid with."""
import icons as i
from icons import GOLD, PURPLE, RED, TEAL, shape, star_shape
from kit import INK
from pictures import add, icons
from pictures_offers import scene


def flask(s):
    i.vial(s, TEAL, True)
    star_shape(s, 46, 62, 14, GOLD)


def crown(s):
    """A king of whom there is nothing but the helmet."""
    shape(s, '#6a6488', 'M20 38 H76 L72 82 Q48 94 24 82 Z')
    shape(s, INK, 'M30 48 H66 L60 74 H36 Z')
    for x in (39, 57):
        s.circle(x, 58, 5, RED)
    shape(s, GOLD, 'M16 40 L12 12 L30 26 L48 6 L66 26 L84 12 L80 40 Z')
    for x in (30, 48, 66):
        s.solid('circle', PURPLE, x, 33, 4.5)


icons('icon/bag', 88, {'magicflask': flask})
icons('ui/res/ActivityCalendar', 64, {'a90': crown})
add('ui/res/ActivityNew', {'p90': lambda: scene(crown, '#4a4468')})
