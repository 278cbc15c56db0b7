"""What the city's own screens show: the ranks of nobility."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL
from interface import star
from pictures import add, icons

RANKS = (('#b58a5a', GREEN, 'heart'), (STEEL, BLUE, 'heart'), (GOLD, BLUE, 'heart'), (STEEL, RED, 'sword'), (GOLD, RED, 'sword'),
         (GOLD, PURPLE, 'star'), ('#f2c14e', TEAL, 'star'), ('#ffe08a', PURPLE, 'sword'))

icons('ui/res/nobility', 128, {'rank%d' % (n + 1): (i.medal,) + rank for n, rank in enumerate(RANKS)})
add('ui/res/nobility', {'rank%d_s' % (n + 1): lambda c=rank[1]: star(c) for n, rank in enumerate(RANKS)})

icons('icon/GiftEntrance', 72, {'1': i.gift, '2': (i.gift, BLUE, GOLD)})
