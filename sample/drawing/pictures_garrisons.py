"""Lanterns around a tower in which heroes stand: the more they add to its blows, its walls and its sight, the larger."""
from catalogue import FILES, SCALE, frames, node, xml
from iso import Scene
from kit import INK, light, outline
from pictures import add

TOWERS, LEVELS = (8, 9, 18, 32, 33), range(1, 8)
LANTERNS = {'blows': (42401, '#ff8a3c', -58, -8), 'walls': (42402, '#5aa7e0', 0, -38), 'sight': (42403, '#8fd85a', 58, -8)}  # from the ground's upper corner


def lantern(color, level):
    """On a post."""
    size, x, y = 0.85 + 0.1 * level, 40, 40
    s = Scene(80, 84, (x, y), SCALE)
    s.ellipse(x + 3, y + 25, 7, 2.6, INK, opacity=0.25)
    for shade, width in ((outline('#7a4e2d'), 4), ('#9a6a3f', 2)):
        s.line([(x, y + 25), (x, y)], shade, width)
    s.circle(x, y, 10 + 3.4 * level, s.glow('#ffffff', color, color, opacities=[0.95, 0.5, 0]))
    s.ellipse(x, y, 5 * size, 6.4 * size, s.glow('#ffffff', light(color, 0.5), color), stroke=outline(color), stroke_width=1.3)
    for side in (-1, 1):
        s.line([(x - 3.4 * size, y + 6 * size * side), (x + 3.4 * size, y + 6 * size * side)], outline('#7a4e2d'), 2.2)
    return s


for name, (number, color, _, _) in LANTERNS.items():
    node(number, 0, xml('Node', xml('Statuses', *(frames(level, 'animation/garrison/%s%d.png' % (name, level)) for level in LEVELS))))
    add('animation/garrison', {'%s%d.png.pvr.ccz' % (name, level): lambda c=color, n=level: lantern(c, n) for level in LEVELS})

FILES['xml/act/AdvancedBuilding.xml'] = xml('Buildings', xml('Group', *(
    xml('Building', *(xml('Part', NodeId=number, posX=x, posY=y) for number, _, x, y in LANTERNS.values()), Id=tower) for tower in TOWERS)))
