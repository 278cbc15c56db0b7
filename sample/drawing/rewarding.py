"""What a chest plays when it opens, and the light in which each thing lands that flew out of it."""
import math
import random

from catalogue import frames, node, xml
from effects import EFFECTS, rays, star
from kit import dark, light

PAPERS = ('#ff8a3c', '#ffd35c', '#7fc25a', '#5aa7e0', '#b46ae0', '#f2708f')


def treasure(s, x, y, time):
    """Light turns behind the chest, and scraps of paper sail down around it."""
    rays(s, x, y, time)
    random.seed(24)
    for n in range(34):
        t = (time + random.random()) % 1
        px = random.uniform(-1, 1)
        color, size, turn = PAPERS[n % len(PAPERS)], random.uniform(3, 5.5), random.uniform(0, math.tau)
        sway = 7 * math.sin(turn + t * math.tau * 2)
        at_x, at_y = x + 78 * px + sway, y - 92 * (1 - px * px * 0.4) + 190 * t
        a, flat = turn + t * math.tau, abs(math.cos(turn + t * math.tau * 2)) * 0.8 + 0.2
        along, across = (size * math.cos(a), size * math.sin(a)), (-size * flat * math.sin(a), size * flat * math.cos(a))
        corners = [(at_x + i * along[0] + j * across[0], at_y + i * along[1] + j * across[1]) for i, j in ((1, 0.6), (1, -0.6), (-1, -0.6), (-1, 0.6))]
        s.path('M' + ' L'.join('%.1f %.1f' % corner for corner in corners) + ' Z', light(color, 0.25) if flat > 0.6 else dark(color, 0.08),
               opacity=round(math.sin(math.pi * t)**0.5, 2))
    for n in range(8):
        t = (time + n / 8) % 1
        star(s, x + 74 * math.cos(n * 2.4), y - 10 + 60 * math.sin(n * 2.4) - 26 * t, 7 * math.sin(math.pi * t), '#fff6c4')


# name: node, drawing, pictures, milliseconds for each, how far it reaches to each side, up and down, sizes by level
EFFECTS |= {'treasure': (42150, treasure, 20, 90, 92, 112, 116, (1, ))}

# On controls: number, whether it plays once, effect, size, place and order
ONCE, LOOPING = 9, 8
SHOWN = [(38, LOOPING, 'treasure', 2.2, 0, 0, -1)]
SHOWN += [(315 + rank, ONCE, 'rank_flash%d' % rank, 0.9) for rank in range(4)]
SHOWN += [(14, ONCE, 'built', 1.2), (64, ONCE, 'rank_flash3', 1.1), (65, LOOPING, 'gleam_orange', 1), (121, ONCE, 'rank_flash2', 1.1), (122, LOOPING, 'gleam_purple', 1)]
SHOWN += [(405, LOOPING, 'selected', 0.75)]
# What waits to be claimed: on the castle's cake, relics' cards and funds a frame as large as the thing, behind full jars, a rank's gifts and what is
# bought together the light of a treasure
SHOWN += [(number, LOOPING, 'chosen', size, 0, 0, z, False, 64) for number, size, z in ((300, 0.82, 5), (688, 0.66, -1), (727, 0.66, -1))]
SHOWN += [(483, LOOPING, 'rays', 1.3, 0, 0, -1), (627, LOOPING, 'rays', 0.7, 0, 0, -1), (757, LOOPING, 'rays', 0.35, 0, 0, -1)]
SHOWN += [(413, LOOPING, 'rays', 4, 0, 0, -1), (468, LOOPING, 'selected', 1), (320, LOOPING, 'rays', 2, 0, 0, -1), (321, ONCE, 'built', 1.6)]
SHOWN += [(207, ONCE, 'built', 2)]

# A gift that somebody left in a chat, closed and as it opens
GIFT, PICTURE, LIGHT = 42132, 42133, 42134
node(PICTURE, 0, xml('Node', xml('Statuses', *(frames(action, 'animation/effect/gift.png') for action in (0, 1)))))
node(LIGHT, 0, xml('Node', xml('Statuses', frames(0, 'animation/shot/nothing.png'), frames(1, 'animation/effect/opening_%d.png', 16, 90, MoveY=57))))
node(GIFT, 2, xml('Node', xml('Parts', xml('Part', Id=PICTURE, x=0, y=12, scale=0.75), xml('Part', Id=LIGHT, x=0, y=0, scale=1))))
SHOWN += [(486, LOOPING, GIFT, 2)]
