"""The tubes that fill while heroes are trained, and what shines in them."""
from catalogue import frames, node, xml
from effects import EFFECTS
from icons import GOLD
from kit import Picture, dark, light, outline
from pictures import add

LOOPING, MASK = 8, 25
WIDTH, HEIGHT = 26, 380
SHAPE, GLOW, LINE = 43201, 43202, 43203


def tube(*colors):
    s = Picture(WIDTH, HEIGHT)
    s.rect(1, 1, WIDTH - 2, HEIGHT - 2, WIDTH / 2 - 1, s.gradient(*colors), stroke=outline(colors[0]), stroke_width=2)
    return s


def line():
    s = Picture(WIDTH, 6)
    s.rect(2, 1, WIDTH - 4, 4, 2, '#fffbe0')
    return s


add('ui/res/HeroNew', {'tube': lambda: tube('#3a2a26', '#5f4a3c'), 'tube_full': lambda: tube(light(GOLD, 0.4), dark(GOLD, 0.15))})
add('animation/training', {'shape.png.pvr.ccz': lambda: tube('#ffffff', '#ffffff'), 'line.png.pvr.ccz': line})
for number, name in ((SHAPE, 'shape'), (LINE, 'line')):
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/training/%s.png' % name))))
node(GLOW, MASK, xml('Node', xml('Statuses', xml('Status', Id=0, StencilNodeId=SHAPE, ChildNodeId=EFFECTS['gleam_orange'][0]))))
SHOWN = [(473, LOOPING, GLOW, 1), (475, LOOPING, LINE, 1)]
