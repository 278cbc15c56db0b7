"""The board game: dice that roll and come to rest, places that are always lit, and who uncovers what a place hides."""
import math
import random

from catalogue import frames, node, xml
from effects import EFFECTS, star
from figures import FIGURES, GROUND, Figure
from icons import GOLD, PURPLE, RED, shape
from kit import dark, light, outline
from pictures import add

ONCE, LOOPING = 9, 8
PIPS = {1: ((0, 0), ), 2: ((-1, -1), (1, 1)), 3: ((-1, -1), (0, 0), (1, 1)), 4: ((-1, -1), (1, -1), (-1, 1), (1, 1))}
PIPS |= {5: (*PIPS[4], (0, 0)), 6: (*PIPS[4], (-1, 0), (1, 0))}


def die(s, x, y, face, size=1.0, turn=0, color='#fffaf0', pips=RED):
    with s.group(transform='translate(%.1f %.1f) rotate(%.1f) scale(%.2f)' % (x, y, turn, size)):
        s.rect(-26, -20, 52, 50, 12, dark(color, 0.35), stroke=outline('#c9a878'), stroke_width=2.4)
        s.rect(-26, -26, 52, 50, 12, s.gradient(light(color, 0.8), color, dark(color, 0.12)), stroke=outline('#c9a878'), stroke_width=2.4)
        for across, down in PIPS[face]:
            s.circle(14 * across, 13.5 * down - 1, 5.6, pips, stroke=dark(pips, 0.4), stroke_width=1.4)


def roll(face):
    """It hops, and rests at the last picture."""

    def draw(s, x, y, time):
        left = max(0, (0.95 - time) / 0.95)
        hop = 34 * abs(math.sin(3 * math.pi * left)) * left
        s.ellipse(x, y + 28, 28 - 0.3 * hop, 7, '#3a2a20', opacity=0.3)
        die(s, x, y - hop, random.Random(int(10 * time) + 7 * face).randint(1, 6) if left else face, 1, 640 * left**2)

    return draw


for face in range(1, 7):
    EFFECTS['die%d' % face] = 22173 + face, roll(face), 10, 130, 42, 66, 40, (1.5, )


def flag(s, x, y, time):
    """Where everybody sets out."""
    s.line([(x - 16, y + 30), (x - 16, y - 32)], outline(GOLD), 7)
    s.line([(x - 16, y + 30), (x - 16, y - 32)], GOLD, 3.6)
    wave = [4 * math.sin(math.tau * (t / 4 - time)) * t / 4 for t in range(5)]
    upper = [(x - 14 + 10 * t, y - 30 + wave[t]) for t in range(5)]
    s.polygon(upper + [(px, py + 26) for px, py in reversed(upper)], s.gradient(light(RED, 0.3), RED), stroke=outline(RED), stroke_width=2.4)
    star(s, x + 6, y - 17 + wave[2], 9, '#fff6c4')


def gate(s, x, y, time):
    """Leads back to the beginning."""
    s.circle(x, y, 34, s.glow('#ffffff', PURPLE, PURPLE, opacities=[0.9, 0.6, 0]))
    for arm in range(3):
        turns = [math.tau * (arm / 3 + time / 3) + 0.5 * step for step in range(7)]
        s.path('M' + ' L'.join('%.1f %.1f' % (x + 4.4 * n * math.cos(a), y + 4 * n * math.sin(a)) for n, a in enumerate(turns)),
               stroke='#fff6c4' if arm else '#ffffff', stroke_width=3.4, stroke_linecap='round', opacity=0.9)


def pair(s, x, y, time):
    """A double pays here."""
    lift = 3 * math.sin(math.tau * time)
    die(s, x - 14, y + 4 + lift, 6, 0.56, -10)
    die(s, x + 15, y - 3 - lift, 6, 0.56, 12, GOLD)


def crown(s, x, y, time):
    """All that a traveller has learnt."""
    s.circle(x, y, 34, s.glow('#fff6c4', GOLD, opacities=[0.6 + 0.2 * math.sin(math.tau * time), 0]))
    shape(s, GOLD, 'M%d %d l8 26 h32 l8 -26 l-13 12 l-11 -20 l-11 20 Z' % (x - 24, y - 10), 2.6)
    for n in range(5):
        a = math.tau * (n + time) / 5
        star(s, x + 30 * math.cos(a), y + 26 * math.sin(a), 6, '#ffffff')


for name, number, draw in (('flag_place', 42091, flag), ('gate_place', 42092, gate), ('dice_place', 42093, pair), ('crown_place', 42094, crown)):
    EFFECTS[name] = number, draw, 6, 140, 40, 40, 36, (1, )

# ---- a hero who runs to the left, in a picture as high as the one behind which he starts

STEPS, LARGE, HIGH = 8, 3, 487
_, walker, size, _, _, side, up = FIGURES['pell']


def runner(step):
    s = Figure(2 * side * LARGE, (up + GROUND) * LARGE)
    s.pose(90, 'walk', step, (side * LARGE, up * LARGE), size * LARGE)
    walker(s)
    s.finish()
    return s


add('animation/monopoly', {'runner_%d.png.pvr.ccz' % n: lambda n=n: runner(n) for n in range(STEPS)})
node(9130, 0, xml('Node', xml('Statuses', frames(0, 'animation/monopoly/runner_%d.png', STEPS, 80))), scale=round(1.5 * HIGH / ((up + GROUND) * LARGE), 2))

SHOWN = [(592 + face, ONCE, 'die%d' % face, 1, 0, 0, 5, True) for face in range(1, 7)]
SHOWN += [(589, LOOPING, 'flag_place', 1), (586, LOOPING, 'gate_place', 1), (591, LOOPING, 'dice_place', 1), (585, LOOPING, 'crown_place', 1)]
SHOWN += [(584, ONCE, 'landing', 1.6), (590, ONCE, 'built', 0.9), (587, ONCE, 'vanish', 1.2), (588, ONCE, 'heal', 1.2), (592, ONCE, 'built', 0.7)]
SHOWN += [(583, LOOPING, 'gleam_orange', 2.4), (602, ONCE, 'built', 2)]
