"""Lanterns around a tower in which heroes stand: the more they add to its blows, its walls and its sight, the larger."""
from catalogue import FILES, SCALE, frames, node, xml
from iso import Scene
from kit import light, outline
from pictures import add

TOWERS, LEVELS = (8, 9, 18, 32, 33), range(1, 8)
LANTERNS = {'blows': (42401, '#ff8a3c', -54, -34), 'walls': (42402, '#5aa7e0', 0, -62), 'sight': (42403, '#8fd85a', 54, -34)}  # from the ground's upper corner


def lantern(color, level):
    size = 0.7 + 0.1 * level
    s = Scene(64, 64, (32, 40), SCALE)
    s.circle(32, 32, 9 + 3 * level, s.glow('#ffffff', color, color, opacities=[0.9, 0.55, 0]))
    for part, shade in ((1.25, outline(color)), (1, light(color, 0.45))):
        s.ellipse(32, 32, 5.4 * size * part, 7 * size * part, shade)
    s.line([(32 - 4 * size, 32 - 7 * size), (32 + 4 * size, 32 - 7 * size)], outline('#7a4e2d'), 2.4 * size)
    s.line([(32 - 4 * size, 32 + 7 * size), (32 + 4 * size, 32 + 7 * size)], outline('#7a4e2d'), 2.4 * size)
    return s


for name, (number, color, _, _) in LANTERNS.items():
    node(number, 0, xml('Node', xml('Statuses', *(frames(level, 'animation/garrison/%s%d.png' % (name, level)) for level in LEVELS))))
    add('animation/garrison', {'%s%d.png.pvr.ccz' % (name, level): lambda c=color, n=level: lantern(c, n) for level in LEVELS})

FILES['xml/act/AdvancedBuilding.xml'] = xml('Buildings', xml('Group', *(
    xml('Building', *(xml('Part', NodeId=number, posX=x, posY=y) for number, _, x, y in LANTERNS.values()), Id=tower) for tower in TOWERS)))
