"""What the guide for new players shows: its speakers, what it lights, and the four pictures of the opening."""
from kit import Picture, INK
from people import portrait
from pictures import WIDE, add
from pictures_battles import vale

add('ui/res/npc', {'keeper': lambda: portrait('lumen', 320), 'boss': lambda: portrait('mordan', 320),
                   'goblin': lambda: portrait('wicket', 320), 'pet': lambda: portrait('pip', 320)})


def hole(width, height, radius):
    """Whatever it covers stays light."""
    s = Picture(width, height)
    s.rect(2, 2, width - 4, height - 4, radius, '#ffffff')
    return s


def ground():
    s = Picture(64, 64)
    s.rect(0, 0, 64, 64, 0, s.gradient(INK, INK, opacities=[0, 0.75]))
    return s


def speech():
    s = Picture(64, 64)
    s.rect(1, 1, 62, 62, 15, s.gradient('#fffaf0', '#f8ebcd'), stroke='#8f5f36', stroke_width=2)
    s.rect(4, 4, 56, 56, 12, stroke='#f5b642', stroke_width=1.6, opacity=0.8)
    return s


def corner():
    """The upper left corner of a frame around what is explained."""
    s = Picture(48, 48)
    for color, width in ((INK, 11), ('#f5b642', 6)):
        s.path('M 8 40 L 8 8 L 40 8', stroke=color, stroke_width=width)
    return s


add('ui/res/guide', {'jiao': corner, 'focus_circle': lambda: hole(128, 128, 62), 'focus_square': lambda: hole(128, 128, 0),
                     'focus_square1': lambda: hole(256, 96, 0), 'focus_square2': lambda: hole(512, 128, 0), 'ground': ground, 'speech': speech})

STORY = {
    'c1': ('dusk', ((1, 2, 0.5, 0.62, 0.44), (15, 2, 0.2, 0.74, 0.28), (2, 2, 0.8, 0.74, 0.3)), 41),
    'c2': ('night', ((1, 0, 0.42, 0.68, 0.36), (2, 0, 0.74, 0.76, 0.28)), 42, True),
    'c3': ('storm', ((33, 2, 0.27, 0.7, 0.42), (32, 2, 0.71, 0.7, 0.42)), 43),
    'c4': ('morning', ((1, 1, 0.5, 0.64, 0.4), (3, 1, 0.2, 0.75, 0.3), (8, 1, 0.8, 0.75, 0.3)), 44),
}
for name, story in STORY.items():
    # Wide displays cut them above and below, and the text covers what is left there.
    WIDE['ui/res/guide/%s.jpg' % name] = (lambda s=story: vale(1280, 960, *s, lift=0.18)), 1, 1
