"""What the recruitment screens play: a lantern in the colour of each rank, the light that it opens with, and the halo
around those who stand there."""
import math
import random

from effects import EFFECTS, GOLD, fade, star
from kit import dark, light, mix, outline

RANKS = ('#7fc25a', '#5aa7e0', '#b46ae0', '#ff8a3c')


def lantern(color):
    """Hangs in the air and flickers."""

    def draw(s, x, y, time):
        sway = 2.2 * math.sin(time * math.tau)
        breath = 1 + 0.06 * math.sin(time * math.tau * 2)
        s.circle(x, y, 56 * breath, s.glow(light(color, 0.6), (color, 0.4), color, opacities=[0.85, 0.4, 0]))
        s.path('M%.1f %.1f c-2 -24 38 -24 36 0 l-6 30 h-24 z' % (x - 18 + sway, y - 10),
               s.gradient(light(color, 0.35), light(color, 0.85), (mix(color, '#ff9a3c', 0.35), 0.95)), stroke=outline(color),
               stroke_width=2.2, stroke_linejoin='round')
        for side in (-7, 7):
            s.path('M%.1f %.1f q%.1f 20 %.1f 42' % (x + side + sway, y - 26, side * 0.5, side * 0.15), stroke=dark(color, 0.15), stroke_width=1.3, opacity=0.55)
        s.ellipse(x + sway, y + 20, 12, 3.4, '#7a4e2d', stroke=outline('#7a4e2d'), stroke_width=1.4)
        flame = 9 + 2.5 * math.sin(time * math.tau * 3)
        s.path('M%.1f %.1f q-6 -7 0 %.1f q6 %.1f 0 %.1f z' % (x + sway, y + 16, -flame, flame - 7, 7), '#fffbe0', opacity=0.95)
        for n in range(4):
            t = (time + n / 4) % 1
            star(s, x + 30 * math.cos(n * 1.7 + 1), y + 26 - 60 * t, 4.5 * math.sin(math.pi * t), light(color, 0.7))

    return draw


def flash(color):
    """The lantern opens: light, a ring, and sparks that fly out."""

    def draw(s, x, y, time):
        random.seed(31)
        far = 1 - (1 - time)**2.4
        s.circle(x, y, 30 + 66 * far, s.glow('#ffffff', (light(color, 0.7), 0.3), color, opacities=[1 - time, 0.7 * (1 - time), 0]))
        s.circle(x, y, 16 + 72 * far, stroke=light(color, 0.45), stroke_width=5 * (1 - time) + 0.3, opacity=round(0.6 * (1 - time), 2))
        for n in range(10):
            a = n * math.tau / 10 + 0.2
            s.path('M%.1f %.1f L%.1f %.1f' % (x + 26 * far * math.cos(a), y + 26 * far * math.sin(a), x + 88 * far * math.cos(a), y + 88 * far * math.sin(a)),
                   stroke='#fff6c4', stroke_width=3.4 * (1 - time) + 0.2, stroke_linecap='round', opacity=round(0.55 * fade(time, 0.3), 2))
        for _ in range(14):
            a, reach = random.uniform(0, math.tau), random.uniform(40, 94)
            star(s, x + reach * far * math.cos(a), y + reach * far * math.sin(a) + 14 * time * time, random.uniform(5, 10) * math.sin(math.pi * min(1, time + 0.15)), light(color, 0.5))

    return draw


def halo(color, strong):
    """Light behind somebody, and stars that climb around him."""

    def draw(s, x, y, time):
        s.circle(x, y, 74, s.glow(light(color, 0.6), (color, 0.55), color, opacities=[0.8, 0.5 + 0.1 * math.sin(time * math.tau), 0]))
        for n in range(strong * 4):
            a = math.tau * (n + time) / (strong * 4)
            s.path('M%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x, y, x + 76 * math.cos(a - 0.1), y + 76 * math.sin(a - 0.1), x + 76 * math.cos(a + 0.1), y + 76 * math.sin(a + 0.1)),
                   s.glow(light(color, 0.8), color, opacities=[0.75, 0]))
        for n in range(3 + strong * 2):
            t = (time + n * 0.37) % 1
            star(s, x + 58 * math.cos(n * 2.4), y + 52 - 108 * t, (3 + strong) * math.sin(math.pi * t), light(color, 0.7))

    return draw


def opening(s, x, y, time):
    """The whole sky is asked: a pillar of light rises and its ring runs out."""
    beam = math.sin(math.pi * min(1, time * 1.25))
    s.path('M%.1f %.1f L%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x - 46 * beam, y + 60, x - 16 * beam, y - 190, x + 16 * beam, y - 190, x + 46 * beam, y + 60),
           s.gradient('#fffbe0', GOLD, angle=90, opacities=[0, 0.85 * beam]))
    for delay in (0, 0.18, 0.36):
        t = (time - delay) / (1 - delay)
        if t > 0:
            r = 24 + 170 * (1 - (1 - t)**2)
            s.ellipse(x, y + 60, r, r * 0.3, stroke=light(GOLD, 0.4), stroke_width=8 * (1 - t) + 0.3, opacity=round(1 - t, 2))
    random.seed(77)
    for _ in range(22):
        start, px = random.uniform(0, 0.5), random.gauss(0, 60)
        t = (time - start) / 0.5
        if 0 < t < 1:
            star(s, x + px * (1 - 0.4 * t), y + 50 - 230 * t, random.uniform(5, 12) * math.sin(math.pi * t), random.choice(('#fff6c4', '#ffffff', '#ffd35c')))


def drift(s, x, y, time):
    """Sparks that wander over a whole picture."""
    random.seed(12)
    for _ in range(26):
        px, py, k, start = random.uniform(-210, 210), random.uniform(-130, 130), random.uniform(2.5, 6.5), random.random()
        t = (time + start) % 1
        star(s, x + px + 10 * math.sin(t * math.tau), y + py + 26 - 52 * t, k * math.sin(math.pi * t), random.choice(('#ffe9a8', '#fff6e0', '#ffc86a')), 0.9)


# name: node, drawing, pictures, milliseconds for each, how far it reaches to each side, up and down, sizes by level
EFFECTS |= {
    'opening': (42130, opening, 16, 90, 200, 200, 124, (1, )), 'drift': (42131, drift, 16, 130, 226, 164, 164, (1, ))
}
for rank, color in enumerate(RANKS):
    EFFECTS |= {
        'rank_lantern%d' % rank: (42110 + rank, lantern(color), 10, 90, 58, 58, 58, (1, )),
        'rank_flash%d' % rank: (42115 + rank, flash(color), 11, 45, 100, 100, 100, (1, )),
        'rank_halo%d' % rank: (42120 + rank, halo(color, rank), 10, 110, 78, 78, 78, (1, ))
    }

# On controls: number, whether it plays once, effect, size, place and order
ONCE, LOOPING = 9, 8
LANTERNS, FLASHES, FIRST_GLOW, FIRST_PRIZE, PORTRAITS, CELLS = (664, 663, 665, 662), (673, 672, 674, 671), 666, 702, (359, 32, 345, 346), (237, 238, 239, 298)
SHOWN = [(660, ONCE, 'opening', 2.6), (661, ONCE, 'opening', 1.8), (675, ONCE, 'rank_flash1', 0.8), (676, ONCE, 'rank_flash0', 1), (323, ONCE, 'rank_flash0', 1), (160, ONCE, 'rank_flash3', 1.4)]
SHOWN += [(281, LOOPING, 'rank_lantern1', 1.1)]  # a video is awaited
SHOWN += [(85, LOOPING, 'rank_halo3', 3.85, 0, 0, -1, False, 480)]  # behind an awakened hero
SHOWN += [(number, LOOPING, 'drift', 2.6, 0, 60) for number in (677, 679, 680, 681, 682, 765)]
for rank in range(4):
    SHOWN += [
        (LANTERNS[rank], LOOPING, 'rank_lantern%d' % rank, 1.1), (FLASHES[rank], ONCE, 'rank_flash%d' % rank, 1.3),
        (FIRST_PRIZE + rank, LOOPING, 'rank_halo%d' % rank, 1.3, 0, 0, -1), (FIRST_GLOW + rank, LOOPING, 'rank_halo%d' % rank, 1.45, 0, 14, -1), (CELLS[rank], LOOPING, 'rank_halo%d' % rank, 1.3, 0, 0, -1),
        (PORTRAITS[rank], LOOPING, 'rank_halo%d' % rank, 3.85, 0, 0, -1, False, 480)
    ]
