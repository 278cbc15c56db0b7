"""Chests that wait to be opened, and the box for rewards of all kinds."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, WOOD
from pictures import icons

icons('ui/res/bag', 180, {'box': (i.chest, WOOD, True)})
COLORS = (GREEN, BLUE, GOLD, PURPLE)
icons('ui/res/domain', 180, {'box%d' % (n + 1): (i.chest, color) for n, color in enumerate(COLORS)})
