"""Places around the city that lead to other parts of the game, and the buttons that rise over them."""
import math

import icons as i
from buildings import crystal, dummy, fence, tent
from catalogue import SCALE, frames, node, xml
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL, icon
from iso import Scene
from kit import INK, dark, light, outline
from moving import fire

STONE, WOOD = '#b9b2a6', '#a8703c'


def arena(s):
    """Where the city's walls are put to the test."""
    s.patch(0.1, 0.1, 3.9, 3.9, '#cfb382')
    s.shadow(0.2, 0.2, 1, 1, 60)
    s.drum(0.6, 0.6, 0.45, 0, 62, STONE)
    s.cone(0.6, 0.6, 0.58, 62, 38, '#b5573f')
    fence(s, 1.1, 0.4, 3.7, 0.4, 6)
    fence(s, 0.4, 1.1, 0.4, 3.7, 6)
    for x, y, size in ((1.5, 1.5, 1), (2.6, 1.3, 0.9), (1.5, 2.7, 1.1)):
        dummy(s, x, y, size)
    s.flag(*s.at(3.5, 0.5), '#d2503c', 54, 24)
    s.flag(*s.at(0.5, 3.5), '#3f7f86', 54, 24)
    s.crate(2.9, 3.1)
    s.barrel(3.4, 2.7)


def camp(s):
    """Those who fight together meet here."""
    s.patch(0.1, 0.1, 3.9, 3.9, '#c9b184')
    for x, y, color in ((1.1, 0.9, '#3f7f86'), (2.9, 0.9, '#d8604a'), (0.9, 2.7, '#8f62c0')):
        s.shadow(x - 0.4, y - 0.4, x + 0.5, y + 0.5, 36)
        tent(s, x, y, 0.72, 44, color)
    x, y = s.at(2.4, 2.4)
    for a in range(8):
        s.solid('ellipse', '#a7a5b0', x + 20 * math.cos(a * 0.785), y + 9 * math.sin(a * 0.785), 5, 3.6, width=1.2)
    fire(s, x, y, 0.2, 26)
    s.sack(3.2, 2.2)
    s.barrel(2.3, 3.4)
    s.flag(*s.at(3.6, 1.8), '#f2c14e', 58, 26)


def gate(s):
    """An arch of old stones; what lies behind it isn't the meadow."""
    x, y = s.at(2, 2)
    s.ellipse(x, y, 92, 42, s.glow('#d7c2ff', '#b58ae8', opacities=[0.7, 0]))
    s.ellipse(x, y - 56, 36, 54, s.glow('#ffffff', '#c9a8ff', '#7f5fd0', opacities=[1, 0.95, 0.75]))
    for k in range(3):
        s.path('M%.0f %.0f q%d -22 %d -44 q-14 -12 -6 -26' % (x - 14 + k * 12, y - 18, 12 - k * 8, 8 - k * 5),
               stroke='#ffffff', stroke_width=2.6, stroke_linecap='round', opacity=0.7)
    for side in (-1, 1):
        for k, (w, h) in enumerate(((26, 30), (23, 28), (21, 24))):
            px, py = x + side * (44 - k * 3), y - 2 - k * 28
            s.polygon([(px - w / 2, py), (px - w / 2 + 2, py - h), (px + w / 2 - 1, py - h - 2), (px + w / 2, py + 1)],
                      s.gradient('#d3d1da', '#9795a8', angle=20), stroke=outline('#9a98a8'), stroke_width=2.2,
                      stroke_linejoin='round')
    s.polygon([(x - 56, y - 84), (x - 48, y - 110), (x, y - 122), (x + 48, y - 110), (x + 56, y - 84), (x, y - 98)],
              s.gradient('#dedce4', '#a3a1b2'), stroke=outline('#9a98a8'), stroke_width=2.4, stroke_linejoin='round')
    s.lantern(x, y - 104, 1.5)
    for px, py, h in ((-86, 6, 34), (82, 10, 40), (66, 22, 24)):
        crystal(s, x + px, y + py, h, '#b58ae8')


def board(s, news):
    """The notice board, with as many leaves as there is news."""
    x, y = s.at(1, 1)
    s.ellipse(x + 6, y + 2, 50, 12, INK, opacity=0.25)
    for px in (-36, 36):
        s.line([(x + px, y), (x + px, y - 72)], outline(WOOD), 8)
        s.line([(x + px, y), (x + px, y - 72)], light(WOOD, 0.25), 4.4)
    s.solid('path', '#c99a5b', 'M%.0f %.0f h92 v46 h-92 z' % (x - 46, y - 70))
    s.solid('path', '#b5573f', 'M%.0f %.0f l56 -20 l56 20 l-6 8 l-50 -17 l-50 17 z' % (x - 56, y - 70))
    for px, py, turn in ((-34, -62, -5), (-8, -64, 4), (16, -60, -3), (-20, -42, 6), (12, -40, 3))[:1 + news]:
        with s.group(transform='rotate(%d %.0f %.0f)' % (turn, x + px, y + py)):
            s.rect(x + px, y + py, 19, 17, 1, '#fff8e2', stroke=dark('#e6d3a2', 0.3), stroke_width=1.2)
            for k in range(3):
                s.line([(x + px + 4, y + py + 5 + k * 4), (x + px + 15, y + py + 5 + k * 4)], '#b0926a', 1.2)


def dial(s, turn):
    """A stone disc with hearts for friends."""
    x, y = s.at(1, 1)
    s.ellipse(x + 6, y + 4, 62, 24, INK, opacity=0.25)
    s.solid('ellipse', '#a7a5b0', x, y, 60, 28)
    s.solid('ellipse', '#e6dccb', x, y - 8, 60, 28)
    for k in range(6):
        a = math.radians(k * 60 + turn * 20)
        px, py = x + 40 * math.cos(a), y - 8 + 18 * math.sin(a)
        s.path('M%.1f %.1f c-9 -6 -8 -13 -3 -13 c2 0 3 2 3 3 c0 -1 1 -3 3 -3 c5 0 6 7 -3 13 z' % (px, py + 6),
               (RED, GOLD, TEAL)[k % 3], stroke=outline(RED), stroke_width=1.2)
    s.solid('path', GOLD, 'M%.0f %.0f l-7 -2 l5 -46 l10 44 z' % (x, y - 6))


def festival(s):
    """A booth under a string of lamps."""
    x, y = s.at(1, 1)
    s.patch(0.1, 0.1, 1.9, 1.9, '#cfb382')
    s.shadow(0.4, 0.4, 1.5, 1.5, 40)
    tent(s, 0.8, 0.8, 0.62, 50, '#d8604a')
    s.crate(1.5, 0.9)
    s.sack(0.9, 1.6)
    for side in (-1, 1):
        s.line([(x + side * 62, y + 6), (x + side * 62, y - 84)], outline(WOOD), 7)
        s.line([(x + side * 62, y + 6), (x + side * 62, y - 84)], light(WOOD, 0.25), 3.6)
    s.path('M%.0f %.0f Q%.0f %.0f %.0f %.0f' % (x - 62, y - 82, x, y - 56, x + 62, y - 82), stroke=outline(WOOD), stroke_width=2)
    for px, py in ((-42, -74), (-15, -68), (15, -68), (42, -74)):
        s.lantern(x + px, y + py, 0.9)


# By name: the node, the room it takes and its looks
PLACES = {
    'arena': (42151, 320, 240, [()], arena), 'camp': (42152, 320, 220, [()], camp),
    'gate': (42153, 320, 260, [()], gate), 'board': (42154, 160, 130, [(0, ), (1, ), (2, ), (4, ), (0, )], board),
    'dial': (42155, 160, 110, [(0, ), (1, ), (2, )], dial), 'festival': (42156, 160, 140, [()], festival)
}


def place(name, look):
    _, width, height, looks, draw = PLACES[name]
    squares = 4 if width > 200 else 2
    s = Scene(width, height, (width / 2, height - squares * 32 - 8), SCALE)
    draw(s, *looks[look])
    return s


for name, (number, _, _, looks, _) in PLACES.items():
    statuses = [frames(status, 'animation/places/%s%d.png' % (name, status)) for status in range(len(looks))]
    node(number, 0, xml('Node', xml('Statuses', *statuses)))

# The buttons' labels are made for nodes that are far smaller than they are shown here, so only the picture is large.
SMALL, SIZE = 0.35, 270
BUTTONS = {
    30131: (BLUE, i.shield), 30132: (RED, i.helmet), 1641: (GREEN, i.people), 1642: (PURPLE, i.lamp),
    30141: (TEAL, i.bow), 30138: (GOLD, i.folded_map), 30142: (RED, i.swords)
}
for number in BUTTONS:
    scaled = [xml('Step', code=101, x='%.3f' % by, y='%.3f' % by, of=part)
              for by, part in ((SMALL, 0), (SCALE / SMALL, 1))]
    node(number, 14, xml('Node', xml('Statuses', xml('Status', *scaled, Id=0, FileName='animation/places/%d.png' % number))))

PICTURES = {'%s%d' % (name, look): lambda n=name, k=look: place(n, k)
            for name in PLACES for look in range(len(PLACES[name][3]))}
PICTURES |= {'%d' % number: lambda c=color, d=draw: icon(i.on_disc_with, SIZE, c, d)
             for number, (color, draw) in BUTTONS.items()}
