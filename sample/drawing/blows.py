"""What battles show: shots, blows, spells and buffs. Drawn like the other short effects."""
import math
import random

from effects import DUST, GOLD, cloud, fade, ring, star
from icons import drop
from kit import INK, dark, light, outline
from moving import fire

FIRE, SPORE, NIGHT, LEAF, SOUP = '#ff9a3d', '#9fce5a', '#8d7be0', '#6fb554', '#f0a04a'
BODY = 17  # above the feet


def slash(color='#ffffff', size=1.0):
    """A curved stroke and a flash where it lands."""

    def draw(s, x, y, time):
        y -= BODY
        reach, turn = 22 * size, -0.9 + 2.2 * min(1, time * 2.2)
        arc = [(x + reach * math.cos(turn - k * 0.16), y + reach * 0.8 * math.sin(turn - k * 0.16)) for k in range(9)]
        alpha = fade(time, 0.35)
        s.line(arc, color, 6 * size, opacity=0.45 * alpha)
        s.line(arc[:6], '#ffffff', 2.6 * size, opacity=alpha)
        if time > 0.15:
            star(s, x, y, 17 * size * math.sin(math.pi * min(1, (time - 0.15) / 0.7)), light(color, 0.6), alpha)

    return draw


def pound(s, x, y, time):
    """A heavy blow: the ground jumps."""
    ring(s, x, y, 10 + 34 * math.sqrt(time), '#ffe9b8', 8 * (1 - time) + 0.5, round(1 - time, 2))
    random.seed(4)
    puffs = []
    for i in range(7):
        a = i * 0.9
        puffs.append((x + 26 * time * math.cos(a), y + 12 * time * math.sin(a) - 6 * time, 4 + 6 * time))
    cloud(s, puffs, DUST, 0.85 * fade(time, 0.3))
    star(s, x, y - BODY, 26 * math.sin(math.pi * min(1, time * 1.8)), '#fff0b0', fade(time, 0.3))
    for i in range(6):
        a = random.uniform(-2.8, -0.3)
        far = 40 * time
        s.circle(x + far * math.cos(a), y - 6 + far * math.sin(a) + 34 * time * time, 2.6 * (1 - time) + 0.6, '#a98257',
                 stroke=INK, stroke_width=0.7)


def splash(color, light_up=True):
    """What a shot leaves: drops fly apart."""

    def draw(s, x, y, time):
        y -= BODY * 0.7
        random.seed(7)
        if light_up:
            s.circle(x, y, 26 * math.sqrt(time) + 4, s.glow('#ffffff', color, color, opacities=[0.8 * (1 - time), 0.4 * (1 - time), 0]))
        for i in range(11):
            a, speed = random.uniform(0, 6.28), random.uniform(14, 30)
            px, py = x + speed * time * math.cos(a), y + speed * 0.7 * time * math.sin(a) + 18 * time * time
            s.circle(px, py, 4.6 * (1 - time) + 0.4, light(color, 0.25), stroke=dark(color, 0.35), stroke_width=1)

    return draw


def blast(s, x, y, time):
    """A shell bursts."""
    random.seed(12)
    if time < 0.45:
        r = 12 + 46 * math.sqrt(time * 2.2)
        s.circle(x, y - 14, r, s.glow('#fffbe0', '#ffd35c', FIRE, FIRE, opacities=[1, 0.95, 0.7, 0]))
    ring(s, x, y, 14 + 46 * math.sqrt(time), '#ffe9b8', 8 * (1 - time) + 0.4, round(1 - time, 2))
    puffs = []
    for i in range(10):
        a, far = random.uniform(0, 6.28), random.uniform(12, 34) * math.sqrt(time)
        puffs.append((x + far * math.cos(a), y - 14 + far * 0.6 * math.sin(a) - 20 * time, 6 + 8 * time))
    if time > 0.12:
        cloud(s, puffs, '#8a7a70', 0.8 * fade(time, 0.35))
    for i in range(8):
        a = random.uniform(-2.9, -0.25)
        far = 62 * time
        px, py = x + far * math.cos(a), y - 10 + far * math.sin(a) + 48 * time * time
        s.circle(px, py, 3 * (1 - time) + 0.5, random.choice(('#7a5a44', FIRE, '#5a463a')))


def burning(s, x, y, time):
    """Flames leap up where a building was hit hard."""
    high = math.sqrt(math.sin(math.pi * time))
    for side, size in ((-15, 17), (13, 21), (-2, 27)):
        fire(s, x + side, y - 4 + abs(side) * 0.3, time * 2 + size, size * high + 1)


def smoulder(s, x, y, time):
    """What is left of a building burns out."""
    left = 1 - time
    for i in range(6):
        t = (time * 3 + i / 6) % 1
        s.circle(x - 10 + 9 * math.sin(i * 2.1) + 18 * t, y - 8 - 78 * t, 7 + 13 * t, s.glow('#a39a94', '#5f5854', opacities=[0.75, 0]),
                 opacity=round(math.sin(math.pi * t) * fade(time, 0.6), 2))
    for side, size in ((-20, 15), (16, 18), (0, 11)):
        fire(s, x + side, y - 2 + abs(side) * 0.2, time * 6 + size, size * left + 1)


def call(color):
    """Somebody casts: a circle of signs on the ground, and light that rises."""

    def draw(s, x, y, time):
        alpha = math.sin(math.pi * min(1, time * 1.15))
        s.ellipse(x, y, 34, 17, s.glow(color, color, opacities=[0.6 * alpha, 0]))
        ring(s, x, y, 26 + 6 * time, color, 3, round(alpha, 2))
        for i in range(6):
            a = i * 1.047 + time * 2.6
            star(s, x + 26 * math.cos(a), y + 13 * math.sin(a) - 26 * time * (i % 2), 6, light(color, 0.6), alpha)

    return draw


def revive(s, x, y, time):
    """A column of light in which somebody stands up again."""
    alpha = math.sin(math.pi * time)
    s.path('M%.1f %.1f L%.1f %.1f Q%.1f %.1f %.1f %.1f L%.1f %.1f Z' %
           (x - 16, y - 86, x - 24, y, x, y + 13, x + 24, y, x + 16, y - 86),
           s.gradient('#ffffff', '#fff0a8', GOLD, angle=90, opacities=[0, 0.55 * alpha, 0.85 * alpha]))
    ring(s, x, y, 24, GOLD, 4, round(alpha, 2))
    random.seed(6)
    for i in range(9):
        start = random.uniform(0, 0.4)
        t = (time - start) / 0.6
        if 0 < t < 1:
            star(s, x + random.uniform(-18, 18), y - 8 - 70 * t, 6 * math.sin(math.pi * t), '#fff6c4')


def spores(s, x, y, time):
    """A cloud that dances around."""
    random.seed(21)
    alpha = math.sin(math.pi * min(1, max(0, time)))
    s.ellipse(x, y, 62, 31, s.glow(SPORE, SPORE, opacities=[0.45, 0]))
    puffs = []
    for i in range(12):
        a = i * 0.524 + time * 6.28 / 12 * 2
        far = 30 + 18 * math.sin(i * 2.1)
        puffs.append((x + far * math.cos(a), y + far * 0.5 * math.sin(a) - 12 - 5 * math.sin(time * 6.28 + i), 8 + (i % 3) * 2))
    cloud(s, puffs, SPORE, 0.5)
    for i in range(8):
        a = i * 0.8 - time * 6.28 / 8
        s.circle(x + 44 * math.cos(a), y + 22 * math.sin(a) - 18, 2.4, '#f2ffc8')


def fireflies(s, x, y, time):
    random.seed(33)
    s.ellipse(x, y, 58, 29, s.glow('#ffe28a', '#ffe28a', opacities=[0.5, 0]))
    for i in range(22):
        a, far, up = random.uniform(0, 6.28), random.uniform(8, 52), random.uniform(4, 46)
        turn = a + time * 6.28 * random.choice((1, -1))
        px, py = x + far * math.cos(turn), y + far * 0.5 * math.sin(turn) - up
        s.circle(px, py, 6, s.glow('#fff6c4', '#ffd35c', opacities=[0.8, 0]))
        s.circle(px, py, 1.9, '#fffbe0')


def warmth(s, x, y, time):
    """A hearth's light over the ground."""
    pulse = 0.75 + 0.25 * math.sin(time * 6.28)
    s.ellipse(x, y, 74, 37, s.glow('#fff0a8', '#ffb84d', '#ff9a3d', opacities=[0.75 * pulse, 0.4 * pulse, 0]))
    ring(s, x, y, 58 + 4 * pulse, '#ffd98a', 3, 0.7)
    random.seed(3)
    for i in range(11):
        px, shift = x + random.uniform(-46, 46), random.random()
        t = (time + shift) % 1
        s.text(px, y - 6 - 44 * t, '+', 17, fill='#b8f09a', stroke='#4f8f3a', stroke_width=0.8,
               opacity=round(math.sin(math.pi * t), 2))


def sleep(s, x, y, time):
    s.ellipse(x, y, 66, 33, s.glow(NIGHT, NIGHT, opacities=[0.55, 0]))
    for i in range(5):
        t = (time + i * 0.2) % 1
        s.text(x - 34 + i * 17 + 5 * math.sin(t * 6.28), y - 6 - 42 * t, 'z', 12 + 8 * t, fill='#e6defc',
               stroke='#4a3f8a', stroke_width=0.9, opacity=round(math.sin(math.pi * t), 2))


def wind(s, x, y, time):
    for i in range(6):
        t = (time + i / 6) % 1
        px, py = x - 58 + 96 * t, y - 8 - (i * 9) % 34
        s.path('M%.1f %.1f q16 -8 30 0 q9 5 3 10 q-6 3 -8 -3' % (px, py), stroke='#e9fbff', stroke_width=3.4,
               stroke_linecap='round', opacity=round(0.9 * math.sin(math.pi * t), 2))


# ---- buffs: they hang on a role, which may stand for any point of it


def dizzy(s, x, y, time):
    """Asleep or stunned."""
    for i in range(3):
        t = (time + i / 3) % 1
        s.text(x - 4 + 10 * t, y + 6 - 20 * t, 'z', 9 + 6 * t, fill='#e6defc', stroke='#4a3f8a', stroke_width=0.9,
               opacity=round(math.sin(math.pi * t), 2))


def slowed(s, x, y, time):
    ring(s, x, y, 17, '#8fb7e0', 2.6, 0.85)
    for i in range(5):
        a = i * 1.257 + time * 1.257
        s.circle(x + 17 * math.cos(a), y + 8.5 * math.sin(a), 2.8, '#d9ecff', stroke='#5f86b0', stroke_width=0.9)


def hastened(s, x, y, time):
    for i in range(4):
        t = (time + i / 4) % 1
        s.path('M%.1f %.1f q8 -5 16 0' % (x - 18 + 12 * math.cos(i * 1.7), y + 2 - 16 * t), stroke='#e9fbff',
               stroke_width=2.6, stroke_linecap='round', opacity=round(math.sin(math.pi * t), 2))


def shielded(s, x, y, time):
    """A bubble as wide and high as the role."""
    pulse = 0.8 + 0.2 * math.sin(time * 6.28)
    s.ellipse(x, y, 25, 31, s.glow('#ffffff', '#bfe6ff', '#6fb7e0', opacities=[0.03, 0.16 * pulse, 0.55 * pulse]),
              stroke='#e9fbff', stroke_width=1.6, opacity=0.95)
    s.path('M%.1f %.1f q5 -12 14 -14' % (x - 18, y - 8), stroke='#ffffff', stroke_width=2.6, stroke_linecap='round', opacity=0.8)


def poisoned(s, x, y, time):
    for i in range(5):
        t = (time + i / 5) % 1
        s.circle(x - 12 + (i * 11) % 25, y + 4 - 20 * t, 2 + 2 * t, '#c5e88a', stroke='#5f8f3a', stroke_width=1,
                 opacity=round(math.sin(math.pi * t), 2))


# ---- shots: their tops point ahead


def arrow(s, x, y, _):
    s.line([(x, y + 13), (x, y - 8)], outline('#a8703c'), 3.6)
    s.line([(x, y + 13), (x, y - 8)], '#d9a86a', 1.8)
    s.path('M%.1f %.1f l4.5 9 h-9 z' % (x, y - 16), '#e6ecf5', stroke=INK, stroke_width=1.1)
    for side in (-1, 1):
        s.path('M%.1f %.1f l%.1f 4 v5 l%.1f -4 z' % (x, y + 6, side * 5, -side * 5), '#f0503c', stroke=INK, stroke_width=0.7)


def bolt(color):

    def draw(s, x, y, time):
        s.ellipse(x, y + 6, 6, 15, s.glow(color, color, opacities=[0.8, 0]))
        s.circle(x, y - 3, 10, s.glow('#ffffff', color, color, opacities=[1, 0.7, 0]))
        s.circle(x, y - 3, 4.4 + 0.8 * math.sin(time * 6.28), '#ffffff')

    return draw


def ball(color):

    def draw(s, x, y, _):
        s.solid('circle', color, x, y, 6.4, width=1.5)
        s.circle(x - 2, y - 2.2, 1.9, light(color, 0.75))

    return draw


def parcel(s, x, y, _):
    s.rect(x - 8, y - 7, 16, 14, 1.6, '#d9a86a', stroke=outline('#a8703c'), stroke_width=1.8)
    s.line([(x, y - 7), (x, y + 7)], '#d8503c', 2.4)
    s.line([(x - 8, y), (x + 8, y)], '#d8503c', 2.4)


def lantern(s, x, y, time):
    s.circle(x, y, 34, s.glow('#fff6c4', '#ffb84d', opacities=[0.9, 0]))
    s.rect(x - 12, y - 14, 24, 30, 5, s.gradient('#fffce6', '#ffd55f', '#f2903a'), stroke=outline('#7a4e2d'), stroke_width=2.6)
    s.path('M%.1f %.1f l16 -12 l16 12 z' % (x - 16, y - 13), '#b5573f', stroke=outline('#7a4e2d'), stroke_width=2)
    s.circle(x, y - 28, 4, stroke=outline('#7a4e2d'), stroke_width=2.6)


def chip(color):
    """Splinters of what was hit."""

    def draw(s):
        for i in range(4):
            cx = 8 + i * 16
            s.polygon([(cx - 4 + i % 2, 12), (cx, 4), (cx + 5, 8), (cx + 2, 13)], light(color, 0.1 * i), stroke=dark(color, 0.4),
                      stroke_width=1.1)

    return draw


# ---- what is left of buildings and of those who fell


def rubble(cells):

    def draw(s, x, y):
        random.seed(cells * 5)
        reach = 24 * cells
        s.ellipse(x, y, reach, reach * 0.5, s.glow('#3f3028', '#5a463a', opacities=[0.65, 0]))
        spots = sorted((random.uniform(-0.8, 0.8), random.uniform(-0.8, 0.8), random.uniform(4, 9)) for _ in range(9 * cells))
        for px, py, r in sorted(spots, key=lambda spot: spot[1]):
            if abs(px) + abs(py) < 1:
                a, b = x + px * reach, y + py * reach * 0.5
                color = random.choice(('#b9b2a6', '#a39a8f', '#8a6a4a', '#c9b48f'))
                s.polygon([(a - r, b), (a - r * 0.5, b - r * 0.9), (a + r * 0.6, b - r * 0.7), (a + r, b + 1), (a, b + r * 0.45)],
                          s.gradient(light(color, 0.25), dark(color, 0.15)), stroke=outline(color), stroke_width=1.2)
        for i in range(2 * cells):
            a, b = x + random.uniform(-0.5, 0.5) * reach, y + random.uniform(-0.3, 0.3) * reach * 0.6
            s.line([(a - 8, b + 2), (a + 9, b - 6)], outline('#6b4427'), 4.4)
            s.line([(a - 8, b + 2), (a + 9, b - 6)], '#8a5a33', 2.4)

    return draw


def fallen(s, x, y):
    """A lantern that has gone out."""
    s.ellipse(x, y + 2, 15, 6, INK, opacity=0.25)
    with s.group(transform='rotate(72 %.1f %.1f)' % (x, y)):
        s.rect(x - 6, y - 9, 12, 15, 2.5, s.gradient('#c9c0ae', '#8a8478'), stroke=outline('#7a4e2d'), stroke_width=1.6)
        s.path('M%.1f %.1f l8 -6 l8 6 z' % (x - 8, y - 8), '#7a6a66', stroke=outline('#7a4e2d'), stroke_width=1.3)


def frost(s):
    """A leaf of ice for the edges of the screen."""
    for i in range(6):
        a = i * 1.047
        s.line([(32, 32), (32 + 27 * math.cos(a), 32 + 27 * math.sin(a))], '#e9fbff', 5, opacity=0.85)
        for k in (0.45, 0.7):
            for side in (-0.6, 0.6):
                p, q = 32 + 27 * k * math.cos(a), 32 + 27 * k * math.sin(a)
                s.line([(p, q), (p + 8 * math.cos(a + side), q + 8 * math.sin(a + side))], '#cfeeff', 3, opacity=0.85)
