"""The map on which developers try kinds of nodes, and those nodes: all look like others."""
from buildings import building as house
from catalogue import FILES, MAPS, NODES, frames, node, xml
from icons import GOLD
from kinds import shape
from land import move_base
from people import portrait
from pictures import add

GROWS = 50  # a step that ends
BLOCK = 1024, 512


def building(number, *pictures):
    statuses = (frames(n, 'animation/building/%s.png' % picture, MoveY=30) for n, picture in enumerate(pictures))
    node(number, 0, xml('Node', xml('Statuses', *statuses), xml('base', width=1, height=1, offsetX=0, offsetY=0, Road=0)))


def passing(number, picture, by):
    step = xml('Step', code=GROWS, seconds=0.3, x=by, y=by)
    node(number, 14, xml('Node', xml('Statuses', xml('Status', step, Id=0, FileName=picture))))


def like(number, kind, file):
    NODES.append(xml('Node', xml('Level', Id=1, Type=kind, FileName=file), Id=number))


building(1000, '4_1_0')
building(1001, '12_1_0')
building(1002, '2_1_0')
building(1009, '5_1_0', '5_1_1', '5_1_2')
like(1005, 4, '1064_1.xml')
passing(1008, 'animation/kind/gun_0.png', 1)
passing(1010, 'animation/kind/puff_0.png', 3)
FILES['xml/map/2.xml'] = xml(
    'Map',
    xml('Images', MapWidth=2048, MapHeigth=1536, SceneWidth=1024, MaxZoom=1.4, MaxScale=1.7, FileName='map/40/map0.jpg', width=2, height=3,
        BlockWidth=BLOCK[0], BlockHeight=BLOCK[1], ScaleX=1, ScaleY=1),
    xml('Areas', xml('Area', Id=0, MapBaseType=1, MapBaseScale=1, CellX=20, CellY=20, CellWidth=96, CellHeight=48, PositionX=1024, PositionY=900)))
MAPS.append(xml('Map', Id=2, Type=1, Name='test', FileName='xml/map/2.xml'))

add('map', {'MapCell': move_base})
add('icon/hero', {number: lambda n=name: portrait(n, 256)
                  for number, name in (('10791', 'ysolde'), ('10471', 'orrin'), ('891', 'pell'), ('511', 'tobin'))})
for folder, name, number in (('animation/01', '1', 1), ('icon/shop', '2_2', 2), ('icon/shop', '2_12', 12), ('icon/shop', '1_4', 4),
                             ('icon/shop', '1_7', 5), ('icon/shop', '3_8', 8), ('animation/9', '1', 9)):
    add(folder, {name: lambda n=number: house(n, 0, 0.5)})
add('animation2/9108', {'1.png.pvr.ccz': lambda: shape(96, 96, lambda s, x, y, _: s.circle(x, y, 46, s.glow('#fff2b0', GOLD, opacities=[0.35, 0])))(0)})
