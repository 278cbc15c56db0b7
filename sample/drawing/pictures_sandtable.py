"""The sand table: its ground, what stands on it, and what its screens show."""
import dunes
import icons as i
from icons import BLUE, GOLD, PURPLE, RED, STEEL
from pictures import WIDE, icons

WIDE['map/dunes/%d_%d.jpg'] = dunes.landscape, *dunes.PIECES


def experience(s):
    i.medal(s, GOLD, BLUE)
    i.star_shape(s, 48, 40, 20, '#ffffff', 1.6)


icons('ui/res/smain', 72, {'experience': experience})
