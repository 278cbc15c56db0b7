"""The catalogue of map nodes, and other data files that are written together with the pictures."""
import math
import re

SCALE = 1.5  # pixels of a building, a tree or a unit for each point of the map

FILES, NODES, MAPS = {}, [], []


def xml(name, *inside, **attributes):
    """One element; a name that is a Python word ends in _."""
    values = ''.join(' %s="%s"' % (key.rstrip('_'), value) for key, value in attributes.items())
    if not inside:
        return '<%s%s/>' % (name, values)
    return '<%s%s>\n%s\n</%s>' % (name, values, '\n'.join('  ' + line
                                                          for child in inside
                                                          for line in child.split('\n')), name)


def node(number, kind, *levels, **more):
    """levels: pairs of a node's level and its description, or one description alone."""
    entries = []
    for level, description in levels if isinstance(levels[0], tuple) else ((1, levels[0]), ):
        file = '%d_%d.xml' % (number, level)
        FILES['xml/node/' + file] = description
        entries.append(xml('Level', Id=level, Type=kind, FileName=file, **more))
    NODES.append(xml('Node', *entries, Id=number))


def frames(number, file, count=1, delay=100, **more):
    return xml('Status', Id=number, FrameCount=count, Delay=delay, FileName=file, **more)


def ground(width, height, pieces, file, SceneWidth=1024, **more):
    """The pictures of which a map's ground is put together."""
    return xml('Images', MapWidth=width, MapHeigth=height, SceneWidth=SceneWidth, MaxZoom=1.4, MaxScale=1.7, **more, FileName=file,
               width=pieces[0], height=pieces[1], BlockWidth=width // pieces[0], BlockHeight=height // pieces[1], ScaleX=1, ScaleY=1)


def battlefield(height, center, cells, cell=(32, 16)):
    """The cells of a map that has no others."""
    return xml('Areas', xml('Area', Id=0, MapBaseType=1, MapBaseScale=1, CellX=cells, CellY=cells, CellWidth=cell[0], CellHeight=cell[1],
                            PositionX=round(center[0]), PositionY=round(height - center[1])))


def paths(places, first, step, rise):
    """Dots from each place to the next, so many points apart; the places are numbered from the first."""
    for number, ((x0, y0), (x1, y1)) in enumerate(zip(places, places[1:]), first):
        count = int(math.hypot(x1 - x0, y1 - y0) / step)
        yield xml('Path', *(xml('Point', XX=round(x0 + (x1 - x0) * i / count), YY=round(y0 + (y1 - y0) * i / count + rise)) for i in range(2, count - 1)),
                  Id0=number, Id1=number + 1)


def check_numbers(what, numbers):
    twice = {number for number in numbers if numbers.count(number) > 1}
    assert not twice, '%s that share a number: %s' % (what, ', '.join(sorted(twice)))


def files():
    number = lambda entry: re.search(r' Id="(\d+)">', entry[:entry.index('\n')]).group(1)
    check_numbers('nodes', [number(entry) + ' at level ' + level for entry in NODES for level in re.findall(r'<Level Id="(\d+)"', entry)])
    check_numbers('effects of screens', re.findall(r'<Effect id="(\d+)"', FILES['xml/act/UIEffect.xml']))
    return FILES | {
        'xml/node/NodeList.xml': xml('Nodes', *NODES, NodeScaleBase='%.6f' % (1 / SCALE), PanelUnit=0.13),
        'xml/map/MapList.xml': xml('Maps', *MAPS)
    }
