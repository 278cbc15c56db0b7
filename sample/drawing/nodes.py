"""Buildings as the map shows them."""
import math

import cardfield  # these modules add buildings, too
import developers
import dicing
import domain
from buildings import BASES, BUILDINGS, FULL, MARGIN, STORES, WALL, WALL_HEIGHT, building
from catalogue import SCALE, frames, node, xml
from iso import Scene
from land import FOOT, THINGS
from moving import PLAYS
from skins import SERIES, SKINNED

FIRST_LEVELS = 1, 4, 7  # of the three looks
POLE = 76  # hidden from attackers, whom a lot would show it


def on_ground(cells, road, height, picture_height, files):
    """Statuses whose pictures have the ground's upper corner so far below their upper edge."""
    center = height - picture_height // 2
    statuses = [frames(number, file, MoveY=round(-center * SCALE)) for number, file in enumerate(files)]
    return xml('Node', xml('Statuses', *statuses),
               xml('base', width=cells, height=cells, offsetX=0, offsetY=center, Road=road))


# ---- what moves by itself: one node for each kind and size

MOVERS = {}
PICTURES, FIRST_MOVER = 40000, 41001


def mover(draw, x, y, more):
    """A part of a building: its node, and where the middle of its pictures lies."""
    count, delay, reach = PLAYS[draw]
    left, up, right, down = (math.ceil(side) for side in reach(*more))
    if (draw, more) not in MOVERS:
        number = MOVERS[draw, more] = FIRST_MOVER + len(MOVERS)
        node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/moving/%d_%%d.png' % number, count, delay))))
    return xml('Part', Id=MOVERS[draw, more], x=round(x + (right - left) / 2), y=round(y + (up - down) / 2))


def moving_picture(draw, more, step):
    left, up, right, down = (math.ceil(side) for side in PLAYS[draw][2](*more))
    s = Scene(left + right, up + down, (left, up), SCALE)
    draw(s, left, up, step / PLAYS[draw][0], *more)
    return s


# ---- buildings: a still picture and what moves on it, all placed from the middle of the ground


def fillings(number):
    """Stores show how much they hold."""
    return range(FULL + 1) if number in STORES else (0, )


def still_picture(number, look, stored, series=1):
    return 'animation/building/%d_%d_%d.png' % (number, look + series * 3 - 2, stored)


def house(number, look, series=1):
    size, heights, _ = BUILDINGS[number]
    cells = BASES.get(number, 2 * size)
    picture, middle, movers = PICTURES + number * 10 + look + series * 3 - 3, size * 16, []
    scene = building(number, look, 1, movers)
    statuses = [xml('Status', Id=stored, FileName=still_picture(number, look, stored, series))
                for stored in fillings(number)]
    node(picture, 1, xml('Node', xml('Statuses', *statuses)))
    parts = [xml('Part', Id=picture, x=0, y=heights[look] + middle - scene.height // 2)
             ] + [mover(draw, x, y + middle, more) for draw, x, y, more in movers]
    return xml('Node', xml('Parts', *parts),
               xml('base', width=cells, height=cells, offsetX=0, offsetY=-8 * cells,
                   Road=int(size > 1 and number != POLE)))


for number in BUILDINGS:
    node(
        number, 2,
        *((level + series * 100 - 100, house(number, look, series))
          for series in (1, *(SERIES if number in SKINNED else ())) for look, level in enumerate(FIRST_LEVELS)),
        Ruins=-BUILDINGS[number][0])
for wall in (WALL, domain.WALL):
    node(
        wall, 0,
        *((level,
           on_ground(2, 0, WALL_HEIGHT, 32 + WALL_HEIGHT + MARGIN,
                     ['animation/wall/%d_%d.png' % (look + 1, links)
                      for links in range(4)]))
          for look, level in enumerate(FIRST_LEVELS)), Ruins=-1)

# Trees, rocks and bushes that stand on the city's ground until somebody clears them
FIRST_THING = 101
THING_NODES = dict(
    enumerate(((name, kind) for name, (_, kinds, _) in THINGS.items() for kind in range(kinds)), FIRST_THING))
for number, (name, kind) in THING_NODES.items():
    height = THINGS[name][2][1]
    node(number, 0, on_ground(2, 0, height - FOOT - 16, height, ['animation/land/%s%d.png' % (name, kind + 1)]))
