"""Paper, walnut and honey: the frames, buttons and bars of the interface. What stretches keeps its corners in its outer
thirds."""
from kit import Picture, dark, light, mix, outline

WALNUT, HONEY, PAPER, TEAL = '#8f5f36', '#f5b642', '#f7ead0', '#3f8fa8'
QUALITY = {
    'white': '#c9c2b6', 'green': '#6fb554', 'blue': '#4f9ad6', 'purple': '#9a68cc', 'orange': '#f09a3a',
    'red': '#dd5546'
}


def blank(width, height):
    return Picture(width, height)


def frame(s, x, y, width, height, radius, color, line=2.0):
    """A plank with a lit upper and a shaded lower edge."""
    s.rect(x, y, width, height, radius, s.gradient(light(color, 0.3), color, dark(color, 0.28)), stroke=outline(color),
           stroke_width=line)
    s.rect(x + 2, y + 2, width - 4, height - 4, radius - 1.5, stroke=light(color, 0.5), stroke_width=1.0, opacity=0.55)


def window():
    s = blank(96, 96)
    frame(s, 1, 1, 94, 94, 17, WALNUT)
    s.rect(8, 8, 80, 80, 11, HONEY, stroke=outline(WALNUT), stroke_width=1.2)
    s.rect(10.5, 10.5, 75, 75, 9, s.gradient('#fbf1da', '#f1e0bb'), stroke=dark(WALNUT, 0.3), stroke_width=1.4)
    s.rect(12.5, 12.5, 71, 71, 7.5, stroke='#ffffff', stroke_width=1.4, opacity=0.6)
    for x in (13.5, 82.5):
        for y in (13.5, 82.5):
            s.circle(x, y, 6, s.glow('#fff6cf', HONEY, dark(HONEY, 0.25), x=0.35, y=0.3, radius=0.8),
                     stroke=outline(WALNUT), stroke_width=1.4)
    return s


def panel():
    s = blank(64, 64)
    s.rect(1, 1, 62, 62, 11, '#fff8e8')
    s.rect(1.5, 1.5, 61, 61, 10.5, stroke='#c39d66', stroke_width=2)
    s.path('M10 4.5 H54', stroke='#a9814c', stroke_width=2, stroke_linecap='round', opacity=0.3)
    return s


def dark_panel(colors=('#4a3a35', '#2f2530'), opacity=0.82):
    s = blank(64, 64)
    s.rect(1, 1, 62, 62, 14, s.gradient(*colors), opacity=opacity)
    s.rect(2, 2, 60, 60, 13, stroke='#d9a95c', stroke_width=1.6, opacity=0.75)
    return s


def number_back():
    """Lies under a number on a small cell, where the panel's corners would meet."""
    s = blank(24, 24)
    s.rect(0.5, 0.5, 23, 23, 7, '#2f2530', opacity=0.75)
    return s


def title():
    s = blank(96, 56)
    for side in (0, 1):
        with s.group(transform='translate(96 0) scale(-1 1)' if side else 'translate(0 0)'):
            s.polygon([(0.8, 14), (20, 14), (20, 55), (0.8, 55),
                       (8, 34)], s.gradient(dark(TEAL, 0.25), dark(TEAL, 0.45)), stroke=outline(TEAL), stroke_width=1.6,
                      stroke_linejoin='round')
    s.rect(10, 1.2, 76, 46, 7, s.gradient(light(TEAL, 0.28), TEAL, dark(TEAL, 0.2)), stroke=outline(TEAL),
           stroke_width=2)
    s.rect(13.5, 5, 69, 38.5, 4.5, stroke='#ffd98a', stroke_width=1.5, opacity=0.8)
    return s


def button(color, width=64, height=56, pressed=False):
    s = blank(width, height)
    drop = 0 if pressed else 5
    s.rect(1, 5, width - 2, height - 6, 15, outline(color))
    top = 1 + (4 if pressed else 0)
    s.rect(1.2, top, width - 2.4, height - 7, 14.5, s.gradient(light(color, 0.42), color, dark(color, 0.16)),
           stroke=outline(color), stroke_width=2.2)
    s.path('M14 %.1f H%d' % (top + 5.5, width - 14), stroke='#ffffff', stroke_width=3.4, stroke_linecap='round',
           opacity=0.55)
    s.path('M15 %.1f H%d' % (top + height - 12, width - 15), stroke=dark(color, 0.35), stroke_width=2.2,
           stroke_linecap='round', opacity=0.45)
    return s


def tab(color, width=141, height=60):
    s = blank(width, height)
    s.path('M2 %d V18 Q2 2 18 2 H%d Q%d 2 %d 18 V%d Z' % (height + 2, width - 18, width - 2, width - 2, height + 2),
           s.gradient(light(color, 0.35), color), stroke=outline(color), stroke_width=2.4)
    s.path('M18 7 H%d' % (width - 18), stroke='#ffffff', stroke_width=2.6, stroke_linecap='round', opacity=0.5)
    return s


def side_tab(color, width=141, height=60):
    """Stands above others of its kind, so it is closed below."""
    s = blank(width, height)
    s.rect(2, 2, width - 4, height - 4, 15, s.gradient(light(color, 0.35), color), stroke=outline(color), stroke_width=2.4)
    s.path('M18 7 H%d' % (width - 18), stroke='#ffffff', stroke_width=2.6, stroke_linecap='round', opacity=0.5)
    return s


def round_button(color, size=72):
    s = Picture(size, size, (0, 0, 72, 72))
    s.circle(36, 38, 33, outline(color))
    s.circle(36, 35, 33, s.gradient(light(color, 0.45), color, dark(color, 0.2)), stroke=outline(color),
             stroke_width=2.4)
    s.path('M14 26 A26 26 0 0 1 42 10', stroke='#ffffff', stroke_width=4, stroke_linecap='round', opacity=0.6)
    return s


def with_sign(draw, color, size=72):
    """A round button with an icon on it."""
    s = round_button(color, size)
    with s.group(transform='translate(15 13.5) scale(0.44)'):
        draw(s)
    return s


def cell(color, empty=False, size=96):
    s = Picture(size, size, (0, 0, 96, 96))
    frame(s, 1.5, 1.5, 93, 93, 15, color, 2.4)
    inside = '#e9dbbd' if empty else mix(color, '#fff8e8', 0.55)
    s.rect(8, 8, 80, 80, 10,
           s.glow(light(inside, 0.7), inside, dark(inside, 0.12 if empty else 0.2), x=0.4, y=0.32, radius=0.85),
           stroke=dark(color, 0.4), stroke_width=1.6)
    s.path('M17 13.5 H79', stroke='#ffffff', stroke_width=2.4, stroke_linecap='round', opacity=0.65)
    return s


def head_back(color):
    s = blank(96, 96)
    s.rect(2, 2, 92, 92, 13,
           s.glow(light(color, 0.75), mix(color, '#fff8e8', 0.25), dark(color, 0.35), x=0.5, y=0.34, radius=0.8),
           stroke=outline(color), stroke_width=2.4)
    return s


def head_frame(color):
    """Only the rim, to lie over a head."""
    s = blank(96, 96)
    s.rect(4, 4, 88, 88, 12, stroke=outline(color), stroke_width=7.6)
    s.rect(4, 4, 88, 88, 12, stroke=s.gradient(light(color, 0.5), color, dark(color, 0.25)), stroke_width=4.6)
    return s


def ring(color, size=112):
    """An avatar's frame."""
    s = Picture(size, size, (0, 0, 112, 112))
    s.circle(56, 56, 47, stroke=outline(color), stroke_width=12)
    s.circle(56, 56, 47, stroke=s.gradient(light(color, 0.6), color, dark(color, 0.3), angle=60), stroke_width=8)
    for x, y in ((56, 9), (9, 56), (103, 56), (56, 103)):
        s.circle(x, y, 6.5, s.glow('#fffbe8', HONEY, dark(HONEY, 0.2), x=0.35, y=0.3, radius=0.8),
                 stroke=outline(HONEY), stroke_width=1.8)
    return s


def bar_back(width=48, height=24, colors=('#3a2a26', '#5f4a3c')):
    s = blank(width, height)
    s.rect(1, 1, width - 2, height - 2, (height - 2) / 2, s.gradient(*colors), stroke='#33221c', stroke_width=2)
    s.path('M%.1f %.1f H%.1f' % (height / 2, height - 2.6, width - height / 2), stroke='#d9b98a', stroke_width=1.2,
           stroke_linecap='round', opacity=0.5)
    return s


def bar_fill(color, width=48, height=20):
    s = blank(width, height)
    s.rect(0.6, 0.6, width - 1.2, height - 1.2, height / 2 - 1, s.gradient(light(color, 0.5), color, dark(color, 0.2)),
           stroke=dark(color, 0.45), stroke_width=1.2)
    s.path('M%.1f %.1f H%.1f' % (height / 2, height * 0.28, width - height / 2), stroke='#ffffff',
           stroke_width=height * 0.16, stroke_linecap='round', opacity=0.6)
    return s


def edit():
    s = blank(48, 44)
    s.rect(1.5, 1.5, 45, 41, 10, s.gradient('#efe1c2', '#fffdf6', '#fffdf6'), stroke='#a07c4a', stroke_width=2.6)
    return s


def check_back():
    s = blank(48, 48)
    s.rect(2.4, 2.4, 43.2, 43.2, 11, s.gradient('#efe1c2', '#fffaee'), stroke=outline(WALNUT), stroke_width=2)
    s.rect(4.6, 4.6, 38.8, 38.8, 9, stroke=WALNUT, stroke_width=2.6)
    return s


def selected():
    s = blank(96, 96)
    s.rect(3.5, 3.5, 89, 89, 15, stroke=outline(HONEY), stroke_width=7)
    s.rect(3.5, 3.5, 89, 89, 15, stroke=s.gradient('#fff8c9', '#ffd84d', '#ffb52e'), stroke_width=4.4)
    return s


def thumb():
    s = blank(40, 40)
    s.circle(20, 20, 18, s.gradient(light(HONEY, 0.5), HONEY, dark(HONEY, 0.2)), stroke=outline(WALNUT),
             stroke_width=2.6)
    s.circle(20, 20, 7, s.gradient(dark(HONEY, 0.3), HONEY), stroke=dark(HONEY, 0.45), stroke_width=1.6)
    return s


def edge_shade(width, height, angle):
    s = blank(width, height)
    s.rect(0, 0, width, height, 0, s.gradient('#5d3a1d', '#5d3a1d', angle=angle, opacities=[0.22, 0]))
    return s


def plain(color, opacity, width=8, height=8, radius=0):
    s = blank(width, height)
    s.rect(0, 0, width, height, radius, color, opacity=opacity)
    return s


def badge(color='#e0473a', size=32):
    """The small dot that says: something is new."""
    s = Picture(size, size, (0, 0, 32, 32))
    s.circle(16, 16, 13, s.gradient(light(color, 0.4), color, dark(color, 0.15)), stroke='#fff6e4', stroke_width=3)
    s.circle(11.6, 10.6, 3, '#ffffff', opacity=0.7)
    return s


def bubble(color=PAPER, width=84, height=92):
    """Over a building: what waits there."""
    s = blank(width, height)
    d = 'M%d %d L%.1f %.1f H20 Q4 %.1f 4 %.1f V20 Q4 4 20 4 H%d Q%d 4 %d 20 V%.1f Q%d %.1f %d %.1f H%.1f Z' % (
        width / 2, height - 3, width / 2 - 10, height - 20, height - 20, height - 36, width - 20, width - 4, width - 4,
        height - 36, width - 4, height - 20, width - 20, height - 20, width / 2 + 10)
    s.path(d, s.gradient(light(color, 0.6), color, dark(color, 0.1)), stroke=outline(WALNUT), stroke_width=2.8,
           stroke_linejoin='round')
    s.path('M20 9 H%d' % (width - 20), stroke='#ffffff', stroke_width=2.6, stroke_linecap='round', opacity=0.8)
    return s


def star(color):
    from icons import star_shape
    s = Picture(32, 32)
    star_shape(s, 16, 17, 14.5, color, 1.8)
    return s



def shine(color, size=128):
    """Rays behind something precious."""
    s = Picture(size, size, (-64, -64, 128, 128))
    for turn in range(0, 360, 30):
        s.path('M0 0 L-7 -62 L7 -62 Z', s.gradient(color, color, angle=90, opacities=[0, 0.6]),
               transform='rotate(%d)' % turn)
    s.circle(0, 0, 44, s.glow(color, color, opacities=[0.8, 0]))
    return s
