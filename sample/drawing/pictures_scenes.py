"""The looks of the home city that the shop sells."""
import icons as i
from home import PIECES, landscape
from icons import PURPLE
from pictures import WIDE, icons

WIDE |= {
    'map/autumn/%d_%d.jpg': (lambda: landscape(autumn=True), *PIECES),
    'ui/res/scene/7.jpg': (lambda: small(False), 1, 1), 'ui/res/scene/52.jpg': (lambda: small(True), 1, 1)
}
icons('icon/bag', 72, {'glass': (i.gem, PURPLE)})


def small(autumn):
    """The landscape in the size of a card."""
    s = landscape(autumn)
    s.width, s.height = s.width // 4, s.height // 4
    return s
