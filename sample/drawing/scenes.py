"""Wide pictures behind the first screens."""
import random

from buildings import BUILDINGS
from iso import Scene
from kit import INK, Picture, dark, light
from land import leaves, tree
from people import small_lantern


def hills(s, y, height, color, seed, width=1280, bottom=800, step=160):
    random.seed(seed)
    d = 'M-20 %d L-20 %.0f' % (bottom, y)
    x = -20
    while x < width:
        d += ' q%.0f %.0f %.0f %.0f' % (step / 2, -random.uniform(0.3, 1) * height, step,
                                        random.uniform(-0.2, 0.2) * height)
        x += step
    s.path(d + ' V%d Z' % bottom, s.gradient(light(color, 0.18), color, dark(color, 0.22)))


def far_firs(s, y, color, seed, count=40, size=1.0):
    random.seed(seed)
    for _ in range(count):
        x, k = random.uniform(0, 1280), random.uniform(0.7, 1.3) * size
        base = y + random.uniform(-8, 8)
        s.path(
            'M%.0f %.0f l%.0f %.0f h%.0f z M%.0f %.0f l%.0f %.0f h%.0f z' %
            (x, base - 46 * k, -11 * k, 26 * k, 22 * k, x, base - 32 * k, -14 * k, 34 * k, 28 * k), color)


def put(s, draw, x, y, scale, *arguments):
    """A building or tree, its ground's upper corner at a point."""
    with s.group(transform='translate(%.1f %.1f) scale(%.3f)' % (x, y, scale)):
        draw(s.as_(Scene, origin=(0, 0)), *arguments)


def sky_lantern(s, x, y, size):
    s.circle(x, y, 26 * size, s.glow('#ffe9a8', '#ffb84d', opacities=[0.75, 0]))
    s.path(
        'M%.1f %.1f c%.1f %.1f %.1f %.1f %.1f 0 l%.1f %.1f h%.1f z' %
        (x - 9 * size, y - 4 * size, 0, -13 * size,
         18 * size, -13 * size, 18 * size, -3.5 * size, 14 * size, -11 * size),
        s.gradient('#ffcf7a', '#fff3c4', '#ffab4d'), stroke=dark('#f0903a',
                                                                 0.2), stroke_width=1.1 * size, stroke_linejoin='round')


def evening(s):
    """Dusk over the vale, the first stars, a moon."""
    s.rect(0, 0, 1280, 800, 0,
           s.gradient('#26305f', ('#4a4a8c', 0.25), ('#a5669a', 0.48), ('#f2a27a', 0.66), ('#ffd9a0', 0.8)))
    random.seed(5)
    for _ in range(90):
        x, y, r = random.uniform(0, 1280), random.uniform(0, 300), random.uniform(0.5, 1.7)
        s.circle(x, y, r, '#fff6e0', opacity=round(random.uniform(0.35, 0.95), 2))
    s.circle(1010, 130, 110, s.glow('#fff3cf', '#fff3cf', opacities=[0.4, 0]))
    s.circle(1010, 130, 42, s.glow('#fffdf0', '#ffeebc', x=0.4, y=0.35, radius=0.75))
    for x, y, r in ((996, 120, 7), (1022, 140, 9), (1016, 112, 4)):
        s.circle(x, y, r, '#f0d9a0', opacity=0.6)
    for x, y, w in ((180, 210, 260), (760, 250, 320), (1080, 300, 240), (420, 320, 300)):
        s.ellipse(x, y, w / 2, 11, '#ffd0a8', opacity=0.35, filter=s.blur(7))
        s.ellipse(x + 40, y + 14, w / 3, 8, '#f7b0a0', opacity=0.35, filter=s.blur(6))


def dusk(s):
    """What lies on the ground already takes on the evening's colour."""
    s.rect(0, 330, 1280, 470, 0, s.gradient('#3a3478', '#3a3478', '#3a3478', opacities=[0, 0.2, 0.34]))


def village(s, houses):
    for number, look, x, y, scale in houses:
        put(s, BUILDINGS[number][2], x, y, scale, look)


def login():
    s = Picture(1280, 800)
    evening(s)
    hills(s, 400, 90, '#7a6a9a', 3)
    hills(s, 440, 70, '#5f6a90', 8, step=220)
    far_firs(s, 452, '#46567c', 4)
    hills(s, 480, 50, '#4f7a78', 11, step=260)
    far_firs(s, 488, '#3a625f', 6, 26, 1.25)
    s.path('M-10 560 C200 470 420 500 640 486 C880 470 1100 500 1290 548 V800 H-10 Z',
           s.gradient('#7fa860', '#5f9158', '#3f6f50'))
    s.path(
        'M560 800 C610 700 470 660 560 600 C620 560 800 560 700 470 L740 470 C880 566 700 590 660 628 C610 680 800 720 790 800 Z',
        s.gradient('#f0b08a', '#8fb8c4', '#5f98b0'), stroke='#5a7a5a', stroke_width=3)
    for x, y, w in ((668, 574, 40), (600, 614, 50), (590, 660, 40), (640, 708, 60), (690, 760, 70)):
        s.line([(x, y), (x + w, y + 2)], '#fff3d8', 2.2, opacity=0.65)
    village(s, [(2, 1, 330, 452, 0.62), (7, 2, 930, 448, 0.6), (12, 1, 1130, 470, 0.5), (4, 1, 170, 480, 0.55)])
    s.circle(640, 330, 330, s.glow('#ffe9a8', ('#ffc08a', 0.35), '#f0a0a0', opacities=[0.6, 0.2, 0]))
    village(s, [(1, 2, 640, 400, 1.25), (25, 2, 395, 520, 0.85), (22, 1, 905, 520, 0.85)])
    for x, y, kind, k in ((250, 600, 0, 1.2), (1060, 590, 1, 1.15), (500, 560, 2, 0.75), (838, 540, 3, 0.8),
                          (1150, 640, 3, 1.5), (120, 650, 4, 1.7), (1230, 600, 0, 1.3), (40, 590, 3, 1.3)):
        put(s, tree, x, y, k, kind)
    dusk(s)
    for x, y, k in ((130, 330, 0.9), (262, 200, 0.7), (410, 270, 0.55), (560, 130, 0.5), (760, 190, 0.75),
                    (880, 330, 0.5), (1130, 250, 0.85), (1210, 400, 0.6), (70, 130, 0.5), (330, 110, 0.42)):
        sky_lantern(s, x, y, k * 1.5)
    front(s)
    return s


def front(s):
    """Dark leaves at the lower edge give depth and a place for buttons."""
    s.path('M-10 800 V700 C120 660 240 740 420 752 C560 762 720 762 880 750 C1040 738 1160 664 1290 704 V800 Z',
           s.gradient('#33584a', '#22403f'))
    random.seed(12)
    for i in range(44):
        x = random.choice((random.uniform(0, 430), random.uniform(850, 1280)))
        base, height = 790, random.uniform(40, 100) * (1.25 - abs(x - 640) / 2600)
        lean = random.uniform(-16, 16)
        s.path(
            'M%.0f %d q%.0f %.0f %.0f %.0f q%.0f %.0f %.0f %.0f z' %
            (x, base, lean * 0.2, -height * 0.7, lean, -height, 5, height * 0.4, 8 - lean, height),
            random.choice(('#2c4f45', '#3a6652', '#27473f')))
    for x, y in ((86, 706), (1196, 700)):
        s.line([(x, 800), (x, y - 40)], INK, 9)
        s.line([(x, 800), (x, y - 40)], '#6a4a3a', 5)
        s.line([(x, y - 38), (x + (34 if x < 640 else -34), y - 42)], INK, 6)
        s.circle(x + (34 if x < 640 else -34), y - 12, 90, s.glow('#ffe08a', '#ffb84d', opacities=[0.5, 0]))
        small_lantern(s, x + (34 if x < 640 else -34), y - 12, 2.3)


def loading():
    """The road home: one lamp after the other."""
    s = Picture(1280, 800)
    evening(s)
    hills(s, 420, 100, '#7a6a9a', 21)
    far_firs(s, 440, '#55608a', 9, 50)
    hills(s, 470, 60, '#5a6f88', 14, step=200)
    far_firs(s, 484, '#40607a', 2, 40, 1.3)
    s.path('M-10 540 C300 470 900 470 1290 530 V800 H-10 Z', s.gradient('#7aa260', '#4f8456', '#32604c'))
    s.path(
        'M420 800 C520 690 800 660 720 590 C670 550 560 540 640 496 L662 496 C620 540 790 548 830 600 C880 670 760 700 760 800 Z',
        s.gradient('#e0bd8a', '#c9a070', '#a47f5c'), stroke='#7a6a4a', stroke_width=2.5)
    village(s, [(33, 2, 650, 440, 0.62), (1, 1, 560, 424, 0.5), (15, 1, 760, 452, 0.5)])
    for x, y, kind, k in ((330, 600, 3, 1.5), (220, 660, 0, 1.9), (1010, 610, 2, 1.6), (1120, 680, 4, 2.1),
                          (90, 640, 3, 2.0), (1230, 640, 0, 1.8), (920, 540, 0, 0.9), (420, 548, 2, 0.9)):
        put(s, tree, x, y, k, kind)
    dusk(s)
    for x, y, k in ((612, 520, 0.5), (700, 548, 0.62), (640, 566, 0.7), (850, 598, 0.95), (690, 630, 1.1),
                    (830, 690, 1.45), (470, 724, 1.7)):
        s.circle(x + 6 * k, y - 26 * k, 62 * k, s.glow('#ffe08a', '#ffb84d', opacities=[0.5, 0]))
        with s.group(transform='translate(%.1f %.1f) scale(%.2f)' % (x, y, k)):
            s.as_(Scene, origin=(0, 0)).post(0, 0, 40, 1.15)
    for x, y, k in ((200, 240, 1.0), (430, 170, 0.7), (860, 220, 0.8), (1120, 330, 0.9), (640, 110, 0.5)):
        sky_lantern(s, x, y, k * 1.5)
    front(s)
    return s
