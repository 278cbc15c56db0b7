"""The championship of heroes: its court, its tiers and its stars."""
import math

import championing
import court
import icons as i
from icons import GOLD, PURPLE, STEEL, TEAL
from iso import Scene
from kit import dark, light
from pictures import WIDE, add, icons
from pictures_cells import CAMPS

WIDE['map/court/%d_%d.jpg'] = court.landscape, *court.PIECES
TIERS = '#b0784a', STEEL, GOLD, TEAL, PURPLE


def tier(s, n):
    color = TIERS[n]
    with s.group(transform='translate(2.9 3.4) scale(0.94)'):
        for side in (-1, 1):  # laurels, more with each tier
            for k in range(2 + n):
                a = 2.1 - 0.33 * k
                x, y = 48 + side * 41 * math.sin(a), 48 - 41 * math.cos(a)
                s.solid('path', light('#7fa64a', 0.1), 'M%.1f %.1f q%.1f -12 %.1f -17 q%.1f 9 %.1f 17 z' % (x, y + 6, side * 1, side * 6, side * 3, -side * 6), width=1.5)
        i.shield(s, color)
        i.star_shape(s, 48, 45, 19, GOLD if n != 2 else '#fff3c4')
        if n > 2:
            s.solid('path', GOLD, 'M30 16 L34 4 L42 11 L48 1 L54 11 L62 4 L66 16 Z', width=2)


def stars(count, lost=False, size=64):
    """So many, or one with their number; the one that is lost has gone grey, and where there is none its place is pale."""
    drawn = count if 0 < count < 4 else 1
    s = Scene(drawn * size + 60, size + 20, (0, 0), 1.5)
    for n in range(drawn):
        grey = lost and n == drawn - 1
        i.star_shape(s, 30 + size * (n + 0.5), size / 2 + 10, size * 0.46, '#e6d6b4' if not count else '#8d8a94' if grey else GOLD)
    if count > 3:
        s.text(34 + size, size / 2 + 24, 'x%d' % count if count < championing.COUNTED else 'x  ', 34, fill=dark(GOLD, 0.5))
    return s


icons('icon/championship', 128, {str(n + 1): (tier, n) for n in range(5)})
icons('icon/Assemble', 64, {'Camp%d' % camp: (i.on_disc_with, *look) for camp, look in CAMPS.items()})
icons('ui/res/HeroChampionship', 48, {'star': lambda s: i.star_shape(s, 48, 50, 42), 'lineup': i.people, 'ranking': i.trophy})


def lost(n):
    """From four kept ones on, their number stands beside one star."""
    return stars(n, True) if n < championing.KEPT else stars(n - championing.KEPT if n < championing.KEPT + 4 else championing.COUNTED)


def digit(n):
    s = Scene(30, 40, (0, 0), 1.5)
    s.text(15, 32, str(n), 34, fill=dark(GOLD, 0.5))
    return s


def bobbing(step):
    s = Scene(championing.BOB_WIDTH / 1.5, championing.BOB_HEIGHT / 1.5, (0, 0), 1.5)
    y = 12 + 6 * math.sin(step * math.tau / championing.BOBS)
    s.solid('path', GOLD, 'M4 %.1f H24 L14 %.1f Z' % (y, y + 17), width=2)
    return s


for name, states, draw in (('won', championing.WINS, stars), ('lost', championing.LOSSES, lost), ('digit', range(10), digit), ('chosen', range(championing.BOBS), bobbing)):
    add('animation/stars', {'%s%d.png.pvr.ccz' % (name, n): lambda n=n, draw=draw: draw(n) for n in states})
