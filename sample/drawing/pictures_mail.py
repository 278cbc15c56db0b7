"""Letters, closed and read, and what lies faintly behind their words."""
import icons as i
from icons import PAPER
from kit import dark, outline
from pictures import icons


def opened(s):
    i.shape(s, PAPER, 'M14 42 L48 14 L82 42 V80 H14 Z', 3)
    s.rect(24, 28, 48, 34, 3, '#fffaf0', stroke=outline(PAPER), stroke_width=2)
    for y in (38, 47):
        s.path('M32 %d H64' % y, stroke=dark(PAPER, 0.45), stroke_width=3, stroke_linecap='round')
    i.shape(s, '#e9d3a4', 'M14 42 L48 66 L82 42 V80 H14 Z', 3)


def faint(s, draw):
    with s.group(opacity=0.16):
        draw(s)


icons('ui/res/email', 72, {'letter': i.envelope, 'letter_open': opened})
icons('ui/res/email', 180, {'image_bj_0': (faint, i.gift), 'image_bj_1': (faint, i.folded_map)})
