"""What maps show: the ground, buildings, people, effects and what lives around the city."""
import domain
from buildings import BUILDINGS, WALL, building, wall_piece
from catalogue import SCALE
from effects import aura, mist
from figures import folder, sheet, statuses
from home import PIECES, landscape
from interface import QUALITY
from land import PLOTS, area, move_arrow, move_base, plot, ring_on_ground, soft_shadows, thing
from lettering import numbers
from maps import LIFE
from moving import PLAYS
from nodes import MOVERS, THING_NODES, fillings, moving_picture, still_picture
from pictures import PICTURES, SHEETS, WIDE, add

add(
    'map', {
        'MoveBase': move_base, 'MoveBase1.png.pvr.ccz': lambda: move_base('#f4e6b0', 0.22),
        'FillAreaWhite.png.pvr.ccz': lambda: area('#ffffff'),
        'FillAreaRed.png.pvr.ccz': lambda: area('#f0503c'),
        'WhiteEllipse.png.pvr.ccz': lambda: ring_on_ground('#ffffff', 12),
        'RedEllipse.png.pvr.ccz': lambda: ring_on_ground('#f0503c', 8), 'Shadow.png.pvr.ccz': soft_shadows
    })
add('map', {'ArrowTip%d%s' % (n + 1, end): lambda n=n: move_arrow(n) for n in range(4) for end in ('', '.png.pvr.ccz')})

for number in BUILDINGS:
    PICTURES |= {
        still_picture(number, look, stored) + '.pvr.ccz':
        lambda n=number, l=look, s=stored: building(n, l, SCALE, [], s)
        for look in range(3) for stored in fillings(number)
    }
    add('ui/res/building', {'%d' % number: lambda n=number: building(n, 0, 0.75)})
add('ui/res/building', {'%d' % wall: lambda: wall_piece(1, 0, 2) for wall in (WALL, domain.WALL)})
add(
    'animation/wall', {
        '%d_%d.png.pvr.ccz' % (look + 1, status): lambda l=look, s=status: wall_piece(s, l, SCALE)
        for look in range(3) for status in range(4)
    })
for number, (name, kind) in THING_NODES.items():
    add('animation/land', {'%s%d.png.pvr.ccz' % (name, kind + 1): lambda n=name, k=kind: thing(n, k, SCALE)})
    add('ui/res/building', {'%d' % number: lambda n=name, k=kind: thing(n, k, 1)})
for (mover, more), number in MOVERS.items():
    add(
        'animation/moving', {
            '%d_%d.png.pvr.ccz' % (number, step): lambda m=mover, a=more, i=step: moving_picture(m, a, i)
            for step in range(PLAYS[mover][0])
        })
for name, action, turn, status in statuses():
    add(folder(name), {'%d.pvr.ccz' % status: lambda n=name, a=action, t=turn: sheet(n, a, t)})
add('animation2/PlayNumber', {'1.png.pvr.ccz': numbers})
add('animation', {'%s.png.pvr.ccz' % name: mist
                  for name in ('21117/0_0', '21340/0_6')})  # until the real picture is there
add('animation/aura', {name + '.png.pvr.ccz': lambda c=color: aura(c) for name, color in QUALITY.items()})
add('animation/life', {name + '.png.pvr.ccz': draw for name, draw in LIFE.items()})
SHEETS['map/mapbase/MapBase1'] = {'MapBase1%s.png' % name: lambda c=cells: plot(c) for name, cells in PLOTS.items()}
WIDE['map/home/%d_%d.jpg'] = landscape, *PIECES
