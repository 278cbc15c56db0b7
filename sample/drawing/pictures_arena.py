"""The arena: its ground, and what its screens and its passes look like."""
import arena
import icons as i
from icons import BLUE, GOLD
from pictures import WIDE, add, icons

WIDE['map/arena/%d_%d.jpg'] = arena.landscape, *arena.PIECES
add('animation/places', {'start_blue.png.pvr.ccz': lambda: arena.start('#4f8fd0'), 'start_red.png.pvr.ccz': lambda: arena.start('#d8503c')})
icons('icon/bag', 88, {'ringpass': (i.banner, BLUE), 'goldpass': (i.banner, GOLD)})
