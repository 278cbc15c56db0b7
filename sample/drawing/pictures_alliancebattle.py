"""The battle of the alliances: the rows of its ranking and of its reports."""
import belongings as b
import icons as i
from icons import GOLD, GREEN
from kit import Picture, dark, light
from pictures import add, icons


def row(color, height=58):
    """Half a row; two lie side by side."""
    s = Picture(64, height)
    s.rect(0, 0, 64, height, 0, s.gradient(light(color, 0.25), color))
    s.rect(0, 0, 64, 2, 0, light(color, 0.6))
    s.rect(0, height - 2, 64, 2, 0, dark(color, 0.3))
    return s


add('ui/res/rank', {'rank_title': lambda: row(GOLD), 'rank_item': lambda: row('#ecdcb8')})
add('ui/res/report', {'email_bk_win': lambda: row('#4f7f5a', 100), 'email_bk_lose': lambda: row('#4a2624', 100)})
icons('icon/bag', 88, {'rallyhorn': (b.horn, GREEN)})
icons('ui/res/report', 32, {'up': (i.arrow, 0), 'down': (i.arrow, 180)})
