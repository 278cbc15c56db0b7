"""The well of fates: the building, its dice, and how a prayer is answered."""
import math
import random

from buildings import BUILDINGS
from effects import EFFECTS, GOLD, star
from icons import BLUE, PURPLE, RED, polygon_around
from kit import INK, dark, light, mix, outline

COLORS = BLUE, PURPLE, '#f09a3a', RED  # by quality, from the second one on
ASHEN = '#8d8798'


def face(s, color, hollow=False, level=None):
    """A die around 0, 0: some 76 wide. The hollow ones have more sides, and cracks."""
    if hollow:
        color = mix(color, ASHEN, 0.55)
        s.polygon(polygon_around(0, 0, 40, 8, turn=-67.5), s.gradient(light(color, 0.35), color, dark(color, 0.35), angle=60), stroke=outline(color), stroke_width=3)
        s.polygon(polygon_around(0, 0, 29, 8, turn=-67.5), dark(color, 0.15), stroke=light(color, 0.35), stroke_width=2)
        s.path('M-36 -8 l10 5 l3 8 M14 -36 l-4 10 l6 6 M22 30 l-3 -9 l5 -6', stroke=outline(color), stroke_width=2.4)
    else:
        s.polygon([(-34, -24), (-22, -38), (38, -38), (27, -24)], light(color, 0.55), stroke=outline(color), stroke_width=2.6, stroke_linejoin='round')
        s.polygon([(27, -24), (38, -38), (38, 22), (27, 37)], dark(color, 0.4), stroke=outline(color), stroke_width=2.6, stroke_linejoin='round')
        s.rect(-35, -24, 62, 61, 7, s.gradient(light(color, 0.35), color, dark(color, 0.15), angle=60), stroke=outline(color), stroke_width=3)
        s.rect(-28, -17, 48, 47, 5, stroke=GOLD, stroke_width=2.4, opacity=0.9)
    if level:
        x, y = (0, 12) if hollow else (-4, 19)
        for values in ({'stroke': INK, 'stroke_width': 5}, {'fill': '#fffbe8'}):
            s.text(x, y, str(level), 33, **values)


def die(s, color, hollow=False, level=None):
    s.ellipse(48, 89, 32, 5, INK, opacity=0.3)
    with s.group(transform='translate(48 47)'):
        face(s, color, hollow, level)


# ---- the building: a light in the depth, and dice that dance over it


def well(s, _):
    """Well of Fates."""
    s.patch(0.15, 0.15, 2.85, 2.85, '#b9b3c4')
    s.shadow(0.5, 0.6, 2.6, 2.5, 40)
    s.drum(1.5, 1.5, 1.15, 0, 6, '#a79fb2')
    s.drum(1.5, 1.5, 0.86, 6, 30, '#8f86a3', top='#3a2f55')
    x, y = s.at(1.5, 1.5, 30)
    s.ellipse(x, y, 32, 15, s.glow('#f4e2ff', '#b98af0', '#5b3f8f'), stroke=outline('#6a5aa0'), stroke_width=2)
    s.path('M%.1f %.1f L%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x - 30, y, x - 44, y - 78, x + 44, y - 78, x + 30, y), s.gradient('#caa0ff', '#caa0ff', angle=90, opacities=[0, 0.55]))
    for dx, dy, size, color, turn in ((-20, -34, 0.26, BLUE, -18), (19, -46, 0.3, '#f09a3a', 14), (-2, -68, 0.22, PURPLE, 30)):
        with s.group(transform='translate(%.1f %.1f) rotate(%d) scale(%g)' % (x + dx, y + dy, turn, size)):
            face(s, color)
    for dx, dy, size in ((-38, -54, 6), (36, -22, 5), (8, -84, 5)):
        star(s, x + dx, y + dy, size)
    s.lantern(*s.at(0.35, 2.6, 26), 0.9)
    s.lantern(*s.at(2.6, 0.35, 26), 0.9)


BUILDINGS |= {26: (3, (92, 92, 92), well)}

# ---- an answer: mist hides the place, the prayed die tumbles in it, and when it clears the other one lies there


def tumbling(color):

    def draw(s, x, y, time):
        lift = 26 * abs(math.cos(time * 8)) * (1 - time)
        with s.group(transform='translate(%.1f %.1f) rotate(%.1f) scale(%.2f)' % (x, y - lift, 420 * (1 - time)**2, 0.75 + 0.25 * time)):
            face(s, color)

    return draw


def mist(color):

    def draw(s, x, y, time):
        random.seed(4)
        clear = max(0, (time - 0.7) / 0.3)
        for n in range(14):
            a, far = n * 2.4, 7 * math.sqrt(n) * (1 + clear * 1.2)
            s.circle(x + far * math.cos(a + time), y + far * math.sin(a + time), 30, s.glow(light(color, 0.2), dark(color, 0.45), dark(color, 0.6), opacities=[1 - clear, 0.95 * (1 - clear), 0]))

    return draw


def resting(color, hollow):

    def draw(s, x, y, time):
        s.circle(x, y, 56, s.glow(light(color, 0.5), color, opacities=[0.55 + 0.2 * math.sin(time * math.tau), 0]))
        with s.group(transform='translate(%.1f %.1f)' % ((x, y - 6) if hollow else (x + 4, y - 12))):
            face(s, color, hollow)

    return draw


def burst(color):

    def draw(s, x, y, time):
        t = (time - 0.45) / 0.55
        if t <= 0:
            return
        s.circle(x, y, 20 + 36 * t, stroke=light(color, 0.4), stroke_width=9 * (1 - t) + 0.5, opacity=1 - t)
        for n in range(10):
            a = n * math.tau / 10 + 0.2
            star(s, x + (20 + 36 * t) * math.cos(a), y + (20 + 36 * t) * math.sin(a), 9 * math.sin(math.pi * min(1, t + 0.2)), light(color, 0.5))

    return draw


ONCE, LOOPING, SIZE = 9, 8, (62, 62, 62, (1, ))
FIRST = 42180
EFFECTS |= {'die_tumbles%d' % n: (FIRST + n, tumbling(color), 14, 38, *SIZE) for n, color in enumerate(COLORS)}
EFFECTS |= {'die_mist%d' % n: (FIRST + 4 + n, mist(color), 14, 50, *SIZE) for n, color in enumerate(COLORS)}
EFFECTS |= {'die_rests%d' % n: (FIRST + 8 + n, resting(COLORS[n % 4], n > 3), 8, 120, *SIZE) for n in range(8)}
EFFECTS |= {'die_bursts': (FIRST + 16, burst(GOLD), 16, 62, *SIZE), 'die_fades': (FIRST + 17, burst(ASHEN), 16, 62, *SIZE)}

LARGE = 1.7
SHOWN = [(644 + n, ONCE, 'die_mist%d' % n, LARGE, 0, 0, 4) for n in range(4)] + [(652 + n, ONCE, 'die_tumbles%d' % n, LARGE, 0, 0, 5) for n in range(4)]
SHOWN += [(648 + n, LOOPING, 'die_rests%d' % n, LARGE, 0, 0, 2) for n in range(4)] + [(656 + n, LOOPING, 'die_rests%d' % (4 + n), LARGE, 0, 0, 2) for n in range(3)]
SHOWN += [(643, ONCE, 'die_bursts', LARGE, 0, 0, 6), (678, ONCE, 'die_fades', LARGE, 0, 0, 6), (659, LOOPING, 'selected', 1.1)]
SHOWN += [(640, ONCE, 'vanish', 1), (641, ONCE, 'built', 1), (642, LOOPING, 'drift', 3)]
