"""The old mine: its miner, what crumbles under his pick, and the chests that jump out of the rock."""
import math
import random

from effects import EFFECTS, star
from figures import BLADE, WOOD, Figure
from icons import GOLD, STEEL, chest
from kit import dark, light, outline

ONCE, LOOPING = 9, 8
LAMP = '#ffd76a'

# ---- the miner: eight pictures in which he stands, ten in which he digs, eight in which he walks. The blows: how far his
# arm is raised, how the pick is held against it, and how far he leans.
BLOWS = ((50, 95, 0), (95, 85, -4), (140, 70, -8), (165, 60, -10), (160, 62, -9), (112, 52, 2), (72, 40, 9), (62, 36, 12), (60, 44, 9), (52, 76, 4))
STANDS, DIGS = 8, len(BLOWS)
WIDTH, HEIGHT, SIZE = 300, 250, 3.1


class Miner(Figure):
    blow = None

    def swing(self, right):
        if self.blow and right > 0:
            return self.blow[:2]
        if self.blow:
            return self.blow[0] * 0.7 + 12, 90
        wave = math.sin(self.time * 2 * math.pi)
        return (38 + 4 * wave, 104) if right > 0 else (12 + (26 if self.action == 'walk' else 3) * wave, 90)


def pick(s, hand, angle):
    s.stick(hand, angle, 7, 23, 3, WOOD)
    forward, across = (math.sin(angle), -math.cos(angle)), (math.cos(angle), math.sin(angle))
    at = lambda t, side: s.at(hand[0], hand[1] + t * forward[0] + side * across[0], hand[2] + t * forward[1] + side * across[1])[:2]
    (ax, ay), (bx, by), (cx, cy) = at(16, -14), at(29, 0), at(16, 14)
    for color, width in ((outline('#8a93a8'), 6.4), (BLADE, 3.8)):
        s.path('M%.1f %.1f Q%.1f %.1f %.1f %.1f' % (ax, ay, bx, by, cx, cy), stroke=color, stroke_width=width, stroke_linecap='round')


def dressed(s):
    skin, hair = '#f0c49a', '#b5672f'
    s.legs('#4f6a8f', '#5a3a26')
    s.torso('#c2573f', WOOD, 11, wide=1.18)
    s.arms('#efe2c4', skin, pick, reach=12)
    s.head(hair, skin)
    s.beard(hair, 12)
    s.dome(GOLD, band=dark(GOLD, 0.3))
    x, y = -s.side * 10.5, -51 - s.bob + 3 * s.front
    s.later(5, s.circle, x - 4 * s.side, y, 17, s.glow('#fffbe0', LAMP, opacities=[0.75, 0]))
    s.later(5.1, s.circle, x, y, 3.6, s.glow('#ffffff', '#fff0a8', LAMP), stroke=outline('#7a4e2d'), stroke_width=1.2)


def miner(number):
    """He looks to the right, where the ore is."""
    s = Miner(WIDTH, HEIGHT)
    step, action = (number, 'stand') if number < STANDS else (0, 'stand') if number < STANDS + DIGS else (number - STANDS - DIGS, 'walk')
    s.pose(58, action, step / 2 if action == 'stand' else step, (0, 0), SIZE)
    s.blow = BLOWS[number - STANDS] if STANDS <= number < STANDS + DIGS else None
    dressed(s)
    s.ellipse(118, HEIGHT - 19, 52, 10, '#1d120a', opacity=0.4)
    with s.group(transform='translate(118 %d) scale(-1 1) rotate(%d)' % (HEIGHT - 20, -(s.blow[2] if s.blow else 0))):
        s.finish()
    return s


# ---- what happens to the rock


def chips(color, count, far):
    """Splinters and dust, from a blow at the left."""

    def draw(s, x, y, time):
        dots = random.Random(count)
        for _ in range(count):
            start, turn, speed, size = dots.uniform(0, 0.45), dots.uniform(-2.9, -0.2), dots.uniform(0.5, 1), dots.uniform(3, 8)
            t = (time - start) / 0.55
            if not 0 < t < 1:
                continue
            px, py = x + far * speed * t * math.cos(turn), y + far * (speed * t * math.sin(turn) + 1.1 * t * t)
            s.polygon([(px - size, py), (px, py - size), (px + size * 0.8, py + size * 0.3), (px - size * 0.2, py + size * 0.8)],
                      light(color, 0.3), stroke=outline(color), stroke_width=1.4, opacity=1 - t * t)
        for n in range(4):
            t = time * 1.2 - 0.12 * n
            if 0 < t < 1:
                s.circle(x + (n - 1.5) * far * 0.3 * t, y - 14 * t, 8 + 20 * t, s.glow('#d8c19a', '#d8c19a', opacities=[0.5 * (1 - t), 0]))

    return draw


def lit_chest(color):

    def draw(s, x, y, time):
        s.circle(x, y, 56, s.glow('#fff6c4', light(color, 0.3), opacities=[0.75 + 0.15 * math.sin(time * math.tau), 0]))
        with s.group(transform='translate(%.1f %.1f) scale(0.86) translate(-48 -50)' % (x, y)):
            chest(s, color)
        for n in range(3):
            t = (time + n / 3) % 1
            star(s, x + (-30, 28, 4)[n], y + (-22, -10, -36)[n], 10 * math.sin(math.pi * t), '#ffffff')

    return draw


RING = 120


def bead(s, x, y, time):
    """Leads the ring of progress; it lies to the right of the ring's middle."""
    x += RING * 0.43
    s.circle(x, y, 15, s.glow('#ffffff', LAMP, opacities=[0.9, 0]))
    s.circle(x, y, 6 + math.sin(time * math.tau), s.glow('#ffffff', '#fff0a8', GOLD), stroke=outline(GOLD), stroke_width=1.6)


EFFECTS['chips'] = 22281, chips('#8a8494', 16, 80), 12, 55, 96, 90, 96, (1, )
EFFECTS['rubble'] = 22282, chips('#7a7a94', 34, 130), 16, 75, 150, 140, 150, (1, )
for number, color in enumerate((GOLD, STEEL, WOOD)):
    EFFECTS['minechest%d' % number] = 22283 + number, lit_chest(color), 6, 110, 60, 60, 60, (1, )
EFFECTS['bead'] = 22286, bead, 6, 90, 72, 20, 20, (1, )

# The blows, the first ore that they hit, the chests by their grades, the ring, and what arrives with the mail
SHOWN = [(505, ONCE, 'chips', 1.1, 112, -30), (521, ONCE, 'rubble', 1, 122, -20), (519, ONCE, 'built', 1.2, -40, -60), (520, ONCE, 'built', 1.8, -20, -60)]
SHOWN += [(number, LOOPING, 'minechest%d' % n, 1.1, 40, -30) for n, number in enumerate((502, 522, 523))]
SHOWN += [(524, LOOPING, 'bead', 1, 0, 0, 5, True, RING), (526, ONCE, 'heal', 1)]
