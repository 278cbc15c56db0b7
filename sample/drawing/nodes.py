"""What the maps show under which number: the catalogue of nodes with their description files, and the home map."""
import math
import struct

import home
from buildings import BUILDINGS, MARGIN, WALL, WALL_HEIGHT, building
from figures import ACTIONS, FIGURES, FRAME, FRAMES, TURNS, statuses
from iso import Scene
from moving import PLAYS, sails

SCALE = 1.5  # pixels of a building, a tree or a unit for each point of the map
FIRST_LEVELS = 1, 4, 7  # of the three looks


def xml(name, *inside, **attributes):
    """One element; a name that is a Python word ends in _."""
    values = ''.join(' %s="%s"' % (key.rstrip('_'), value) for key, value in attributes.items())
    if not inside:
        return '<%s%s/>' % (name, values)
    return '<%s%s>\n%s\n</%s>' % (name, values, '\n'.join('  ' + line for child in inside for line in child.split('\n')), name)


FILES, CATALOGUE = {}, []


def node(number, kind, *levels):
    """levels: pairs of a node's level and its description, or one description alone."""
    entries = []
    for level, description in levels if isinstance(levels[0], tuple) else ((1, levels[0]),):
        file = '%d_%d.xml' % (number, level)
        FILES['xml/node/' + file] = description
        entries.append(xml('Level', Id=level, Type=kind, FileName=file))
    CATALOGUE.append(xml('Node', *entries, Id=number))


def frames(number, file, count=1, delay=100, **more):
    return xml('Status', Id=number, FrameCount=count, Delay=delay, FileName=file, **more)


def on_ground(cells, road, height, picture_height, files):
    """Statuses whose pictures have the ground's upper corner so far below their upper edge."""
    center = height - picture_height // 2
    statuses = [frames(number, file, MoveY=round(-center * SCALE)) for number, file in enumerate(files)]
    return xml('Node', xml('Statuses', *statuses), xml('base', width=cells, height=cells, offsetX=0, offsetY=center, Road=road))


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

def house(number, look):
    size, height, _ = BUILDINGS[number]
    picture, middle, movers = PICTURES + number * 10 + look, size * 16, []
    scene = building(number, look, 1, movers)
    node(picture, 1, xml('Node', xml('Statuses', xml('Status', Id=0, FileName='animation/building/%d_%d.png' % (number, look + 1)))))
    parts = [xml('Part', Id=picture, x=0, y=height + middle - scene.height // 2)] + [mover(draw, x, y + middle, more) for draw, x, y, more in movers]
    return xml('Node', xml('Parts', *parts), xml('base', width=2 * size, height=2 * size, offsetX=0, offsetY=-middle, Road=1))


for number in BUILDINGS:
    node(number, 2, *((level, house(number, look)) for look, level in enumerate(FIRST_LEVELS)))
node(WALL, 0, *((level, on_ground(2, 0, WALL_HEIGHT, 32 + WALL_HEIGHT + MARGIN, ['animation/wall/%d_%d.png' % (look + 1, links) for links in range(4)]))
                for look, level in enumerate(FIRST_LEVELS)))

# ---- units

DELAYS = {'stand': 220, 'walk': 90, 'attack': 110, 'cheer': 90}


def role(name, speed, shadow):
    """A packed description: actions in five directions each."""
    width, height, ground = FRAME
    data = struct.pack('<B%dshB' % len(name), len(name), name.encode(), shadow, len(ACTIONS))
    for first, action in ACTIONS.items():
        data += bytes([0])
        for turn in range(5):
            offset = struct.pack('<hh', 0, round((height / 2 - ground) / SCALE))
            data += struct.pack('<BBhhh', first + turn * (action != 'cheer'), 0, DELAYS[action], speed if action == 'walk' else 0, FRAMES[action]) + offset * FRAMES[action]
    data += struct.pack('<ii', 0, 0)
    for turn in TURNS:  # where shots leave
        data += struct.pack('<hh', round(13 * math.sin(math.radians(turn))), 22)
    return data


def sheet_index():
    """Where each frame lies on the sheet of its status."""
    width, height, _ = FRAME
    sheets = {}
    for name, action, _, status in statuses():
        frames_ = b''.join(struct.pack('<8hBx', i * width, 0, width, height, 0, 0, width, height, 0) for i in range(FRAMES[action]))
        sheets.setdefault(FIGURES[name][0], {})[status] = struct.pack('<BI', status, FRAMES[action]) + frames_
    entries = [struct.pack('<iI', number, len(found)) + b''.join(found[status] for status in sorted(found)) for number, found in sorted(sheets.items())]
    return struct.pack('<I', len(entries)) + b''.join(entries) + struct.pack('<I', 0)


for name, (number, _, _, speed, shadow) in FIGURES.items():
    FILES['xml/node/%s.role' % name] = role(name, speed, shadow)
    CATALOGUE.append(xml('Node', xml('Level', Id=1, Type=3, FileName=name + '.role'), Id=number))
FILES['kq_data/Plist.data'] = sheet_index()
FILES['xml/node/Shadow.xml'] = xml('Shadows', xml('Pictures', xml('Picture', Id=1, x=0, y=0, w=96, h=48)), xml('Nodes'), xml('Ranges'), defalut=1, ShadowFileName='map/shadow.png')

# ---- maps

FILES['xml/map/7.xml'] = xml(
    'Map',
    xml('Images', MapWidth=home.WIDTH, MapHeigth=home.HEIGHT, SceneWidth=1024, MaxZoom=1.4, MaxScale=1.7, FileName='map/home/%d_%d.jpg', width=home.PIECES[0], height=home.PIECES[1],
        BlockWidth=home.WIDTH // home.PIECES[0], BlockHeight=home.HEIGHT // home.PIECES[1], ScaleX=1, ScaleY=1),
    xml('Areas', xml('Area', Id=0, MapBaseType=1, MapBaseScale=1, CellX=home.CELLS, CellY=home.CELLS, CellWidth=32, CellHeight=16,
                     PositionX=home.CENTER[0], PositionY=home.HEIGHT - home.CENTER[1])))
FILES['xml/map/MapList.xml'] = xml('Maps', xml('Map', Id=7, Type=1, Name='home', FileName='xml/map/7.xml'))

FILES['xml/node/NodeList.xml'] = xml('Nodes', *CATALOGUE, NodeScaleBase='%.6f' % (1 / SCALE))
