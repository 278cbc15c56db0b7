"""Where raids begin: a sleeping city, seen from the hills around it."""
from pictures import add
from pictures_battles import framed, vale


def land():
    s = vale(760, 244, 'night', ((2, 1, 0.13, 0.62, 0.5), (7, 1, 0.3, 0.52, 0.6), (1, 2, 0.5, 0.42, 0.85), (6, 1, 0.7, 0.54, 0.6), (32, 2, 0.87, 0.56, 0.5)), 8)
    for x, y, size in ((0.4, 0.9, 60), (0.47, 0.95, 44), (0.56, 0.92, 52)):  # the raiders' lanterns
        s.circle(760 * x, 244 * y, size, s.glow('#ffe9a8', '#f2a93b', opacities=[0.8, 0]))
        s.circle(760 * x, 244 * y, 4, '#fff6d8')
    return framed(s)


add('ui/res/plunder', {'land': land})
