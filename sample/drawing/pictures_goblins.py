"""The goblins of an event, in the light of what they bring."""
from icons import BLUE, GREEN, PURPLE
from people import HEROES, Portrait
from pictures import add


def goblin(color):
    s = Portrait(100, top=-78, width=140)
    s.circle(0, -8, 66, s.glow(color, color, opacities=[1, 0.25]))
    HEROES['wicket'](s)
    return s


add('ui/res/goblin', {'goblin_0%d' % n: (lambda c=color: goblin(c))
                      for n, color in enumerate(('#e2c08c', GREEN, BLUE, PURPLE, '#f09a3a'), 4)})
