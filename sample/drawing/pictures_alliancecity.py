"""The alliance's city: its ground, and what its screens show."""
import icons as i
import isle
from icons import GOLD, PURPLE, TEAL
from interface import QUALITY, cell
from home import PIECES
from pictures import SKILLS, WIDE, add, icons

WIDE['map/isle/%d_%d.jpg'] = isle.landscape, *PIECES
add('animation/places', {'citygate.png.pvr.ccz': isle.gate})
icons('ui/res/domain', 48, {'icon_up': (i.star_shape, 48, 50, 40, GOLD), 'icon_exp': (i.essence, TEAL), 'icon_skill': (i.book, PURPLE)})
icons('icon/skill', 72, SKILLS)
add('ui/res/frame', {'187_136_' + name[0]: lambda c=QUALITY[name]: cell(c) for name in ('green', 'blue', 'purple')})
add('ui/res/domain', {'gate': isle.gate})
