"""The board of notices."""
import icons as i
import interface as f
from icons import GOLD, RED
from pictures import add, icons


def chosen():
    s = f.panel()
    s.rect(2.5, 2.5, 59, 59, 10, '#ffe08a', opacity=0.5, stroke=f.HONEY, stroke_width=4)
    return s


add('ui/res/NewActivity', {'btn': f.panel, 'btn_seleted': chosen})
icons('ui/res/NewActivity', 64, {'type_1': i.lamp, 'type_2': (i.gem, '#6fd0f2'), 'type_3': i.people})
icons('ui/res/NewActivity', 36, {'tag_1': (i.medal, GOLD, RED)})
