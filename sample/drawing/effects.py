"""Short effects: each is drawn around a point, at a time between 0 and 1, and is over then."""
import math
import random

from catalogue import SCALE
from icons import coin, drop
from iso import Scene
from kit import dark, light, outline

GOLD, DUST = '#ffd35c', '#d8c19a'


def fade(time, start=0.6):
    return 1.0 if time < start else max(0.0, 1 - (time - start) / (1 - start))


def star(s, x, y, size, color='#fff6c4', opacity=1.0):
    if size > 0.5:
        s.circle(x, y, size * 1.1, s.glow(color, color, opacities=[0.5 * opacity, 0]))
        s.path(
            'M%.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Z' %
            (x, y - size, x, y, x + size, y, x, y, x, y + size, x, y, x - size, y, x, y, x, y - size), color,
            opacity=opacity)


def cloud(s, puffs, color, opacity):
    """Puffs (x, y, radius) with one edge around them all."""
    with s.group(opacity=round(opacity, 2)):
        for x, y, radius in puffs:
            s.circle(x, y, radius + 1.2, dark(color, 0.4))
        for x, y, radius in puffs:
            s.circle(x, y, radius,
                     s.glow(light(color, 0.7), light(color, 0.15), dark(color, 0.1), x=0.35, y=0.28, radius=0.85))


def ring(s, x, y, radius, color, width, opacity):
    s.ellipse(x, y, radius, radius * 0.5, stroke=color, stroke_width=width, opacity=opacity)
    s.ellipse(x, y, radius, radius * 0.5, stroke='#ffffff', stroke_width=width * 0.35, opacity=opacity)


def built(s, x, y, time):
    """Light runs out over the ground and stars rise."""
    random.seed(5)
    s.ellipse(x, y, 62, 31, s.glow('#fff6c4', GOLD, opacities=[0.75 * (1 - time), 0]))
    beam = math.sin(math.pi * min(1, time * 1.6))
    s.path(
        'M%.1f %.1f L%.1f %.1f Q%.1f %.1f %.1f %.1f L%.1f %.1f Z' %
        (x - 40, y - 120, x - 46, y, x, y + 24, x + 46, y, x + 40, y - 120),
        s.gradient(GOLD, '#fff6c4', angle=90, opacities=[0, 0.5 * beam]))
    for delay in (0, 0.22):
        t = (time - delay) / (1 - delay)
        if t > 0:
            ring(s, x, y, 14 + 52 * math.sqrt(t), GOLD, 7 * (1 - t) + 0.5, 1 - t)
    for _ in range(16):
        a, far, start = random.uniform(0, 6.28), random.uniform(12, 50), random.uniform(0, 0.45)
        t = (time - start) / 0.55
        if 0 < t < 1:
            star(s, x + far * math.cos(a), y + far * 0.5 * math.sin(a) - t * random.uniform(60, 100),
                 7 * math.sin(math.pi * t), random.choice(('#fff6c4', '#ffe08a', '#ffffff')))


def dust(s, x, y, time):
    random.seed(2)
    grow, puffs = 1 - (1 - time)**2, []
    for i in range(9):
        a, far = i * 0.7 + random.uniform(-0.2, 0.2), random.uniform(14, 34)
        puffs.append((x + far * grow * math.cos(a), y + far * grow * 0.6 * math.sin(a) - 5 * grow, 4 + 7 * grow))
    cloud(s, puffs, DUST, 0.85 * fade(time, 0.3))


def sparkle(s, x, y, time):
    random.seed(9)
    for i in range(9):
        start = i * 0.07
        t = (time - start) / 0.42
        px, py = x + random.uniform(-34, 34), y + random.uniform(-16, 22)
        if 0 < t < 1:
            star(s, px, py - 8 * t,
                 random.uniform(7, 12) * math.sin(math.pi * t), random.choice(('#ffffff', '#fff0a8')))


def target(s, x, y, time):
    close = 1 + 0.5 * max(0, 1 - time * 3)**2 + 0.06 * math.sin(time * 18)
    for color, width in ((outline('#e8503c'), 7), ('#ff6a4a', 4), ('#ffd9c9', 1.3)):
        for side in range(4):
            a = [math.radians(side * 90 + 22 + k * 6) for k in range(9)]
            s.line([(x + 44 * close * math.cos(b), y + 22 * close * math.sin(b)) for b in a], color, width,
                   opacity=fade(time, 0.75))


def landing(s, x, y, time):
    """Somebody sets foot on the ground."""
    ring(s, x, y, 8 + 30 * math.sqrt(time), '#ffffff', 5 * (1 - time) + 0.4, round(0.9 * (1 - time), 2))
    angles = [i * 1.05 + 0.3 for i in range(6)]
    cloud(s, [(x + 22 * time * math.cos(a), y + 11 * time * math.sin(a) - 3, 3 + 4 * time) for a in angles], DUST,
          0.8 * (1 - time))


def fountain(draw, count, seed):
    """Things leap out of the ground and vanish where they are highest."""

    def effect(s, x, y, time):
        random.seed(seed)
        s.circle(x, y - 10, 34, s.glow('#fff6c4', GOLD, opacities=[0.6 * (1 - time), 0]))
        for i in range(count):
            start, side, high = random.uniform(0, 0.3), random.uniform(-42, 42), random.uniform(50, 92)
            t = (time - start) / 0.7
            if not 0 < t < 1:
                continue
            px, py = x + side * t, y - 6 - high * (1 - (1 - t * 1.25)**2)
            size = 0.22 * (1 if t < 0.7 else (1 - t) / 0.3)
            with s.group(transform='translate(%.1f %.1f) scale(%.3f %.3f) translate(-48 -48)' %
                         (px, py, size * max(0.25, abs(math.cos(t * 7 + i))), size)):
                draw(s)
            if t > 0.7:
                star(s, px, py, 9 * math.sin(math.pi * (t - 0.7) / 0.3))

    return effect


def vanish(s, x, y, time):
    """What falls in a battle leaves smoke and a little light that rises."""
    far = math.sqrt(time)
    cloud(s, [(x + 17 * far * math.cos(i * 0.9), y - 14 + 11 * far * math.sin(i * 0.9) - 12 * time, 5 + 6 * time)
              for i in range(7)], '#cfc9dc', 0.85 * fade(time, 0.25))
    star(s, x, y - 22 - 46 * time, 11 * math.sin(math.pi * min(1, time * 1.1)), '#e6f3ff', 0.95)


def collapse(s, x, y, time):
    """A building comes down."""
    random.seed(17)
    s.circle(x, y - 24, 70, s.glow('#ffe6a8', '#ff9e4a', opacities=[0.9 * max(0, 1 - time * 3), 0]))
    for i in range(12):
        a, speed = random.uniform(0.3, 2.85), random.uniform(50, 105)
        px, py = x + math.cos(a) * speed * time, y - 20 - math.sin(a) * speed * time + 130 * time * time
        if py < y + 16:
            s.solid('rect', random.choice(('#b9b2a6', '#a8703c', '#b5573f')), px - 4, py - 3, 8, 6, 1, width=1.2,
                    transform='rotate(%d %.1f %.1f)' % (time * 500 + i * 40, px, py), opacity=fade(time, 0.7))
    grow, puffs = 1 - (1 - time)**3, []
    for i in range(13):
        a, far = i * 0.52, random.uniform(24, 56)
        puffs.append((x + far * grow * math.cos(a), y - 10 + far * 0.5 * grow * math.sin(a) - 24 * time, 7 + 13 * grow))
    cloud(s, puffs, DUST, 0.92 * fade(time, 0.35))


def heal(s, x, y, time):
    random.seed(23)
    s.ellipse(x, y, 30, 15, s.glow('#d8ffcf', '#8fe07a', opacities=[0.7 * (1 - time), 0]))
    for i in range(7):
        start = random.uniform(0, 0.4)
        t = (time - start) / 0.6
        if 0 < t < 1:
            px, py, k = x + random.uniform(-20, 20), y - 8 - 48 * t, 1 + 7 * math.sin(math.pi * t)
            s.path(
                'M%.1f %.1f h%.1f v%.1f h%.1f v%.1f h%.1f v%.1f h%.1f v%.1f h%.1f v%.1f h%.1f z' %
                (px - k / 3, py - k, k * 0.66, k * 0.66, k * 0.66, k * 0.66, -k * 0.66, k * 0.66, -k * 0.66, -k * 0.66,
                 -k * 0.66, -k * 0.66, k * 0.66), '#b8f09a', stroke=outline('#7fb35a'), stroke_width=1)


def pointer(s, x, y, time):
    """A glove, from below on the right, taps what is to be touched."""
    away = 10 * math.sin(math.pi * time)
    skin, line = s.gradient('#fffdf6', '#f3dfb8'), dict(stroke='#5b3a24', stroke_width=2.6, stroke_linejoin='round')
    with s.group(transform='translate(%.1f %.1f) rotate(-38)' % (x + 0.6 * away, y + 0.8 * away)):
        s.rect(-15, 56, 34, 15, 5, s.gradient('#f58a4b', '#d9602c'), **line)
        s.path('M-6 7 a6.5 6.5 0 0 1 13 0 V28 q3 -4 7 -1 q3 -3 6.500 1 q4 0 4 5 V46 q0 12 -11 12 H-4 '
               'q-7 0 -11 -9 l-6 -13 q-1 -6 5 -5 l10 8 z', skin, **line)
        s.path('M7 28 V36 M14 28 V36', stroke='#c9a878', stroke_width=2, stroke_linecap='round')


def arrow(s, x, y, time):
    """Hovers over what is chosen, and points down at it."""
    y -= 5 + 5 * math.sin(math.tau * time)
    s.path('M%.1f %.1f l-19 -22 h10 v-20 h18 v20 h10 z' % (x, y), s.gradient('#ffe9a8', GOLD), stroke=outline(GOLD), stroke_width=2.6, stroke_linejoin='round')


def rays(s, x, y, time):
    """Light turns slowly behind what has just been opened."""
    for n in range(12):
        a = math.radians(30 * n + 30 * time)
        wide = 0.1 if n % 2 else 0.16
        s.path(
            'M%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x, y, x + 78 * math.cos(a - wide), y + 78 * math.sin(a - wide),
                                                    x + 78 * math.cos(a + wide), y + 78 * math.sin(a + wide)),
            s.glow('#fff6c4', GOLD, opacities=[0.8, 0]))
    s.circle(x, y, 40, s.glow('#ffffff', '#fff6c4', opacities=[0.7, 0]))


def gleam(color, far=30, size=4):
    """Stars run around a thing of quality."""

    def draw(s, x, y, time):
        for n in range(6):
            a = 2 * math.pi * (n + time) / 6
            star(s, x + far * math.cos(a), y + far * math.sin(a), size * (1 + 0.5 * math.sin(2 * math.pi * (time + n / 3))), light(color, 0.4))

    return draw


def chosen(half_width=36, half_height=36):
    """A frame of light breathes around what is chosen."""

    def draw(s, x, y, time):
        breath = 0.5 + 0.5 * math.sin(time * math.tau)
        for out, color, width, opacity in ((1.5, GOLD, 8, 0.35 + 0.35 * breath), (0, GOLD, 5, 1), (0, '#fffbe6', 2, 1)):
            w, h = half_width + out, half_height + out
            s.rect(x - w, y - h, 2 * w, 2 * h, 9, stroke=color, stroke_width=width, opacity=opacity)
        star(s, x + half_width, y - half_height, 9 + 4 * breath, '#ffffff')
        star(s, x - half_width, y + half_height, 13 - 4 * breath, '#ffffff')  # amounts stand in the corner on the right

    return draw


def won_star(s, x, y, time):
    """A star of a victory: light runs over it."""
    from icons import star_shape
    s.circle(x, y, 46, s.glow('#fff6c4', GOLD, opacities=[0.35 + 0.25 * math.sin(time * math.tau), 0]))
    star_shape(s, x, y, 34, GOLD, 3)
    for turn, start in ((0.4, 0), (2.6, 0.35), (4.4, 0.65)):
        t = (time - start) % 1 / 0.4
        if t < 1:
            star(s, x + 24 * math.cos(turn), y + 24 * math.sin(turn), 11 * math.sin(math.pi * t), '#ffffff')


def entrance(s, x, y, time):
    """Somebody of note joins a battle: light opens in the middle of the screen."""
    wide, random_ = 1 - (1 - time)**3, random.Random(31)
    s.ellipse(x, y, 30 + 75 * wide, 12 + 40 * wide, s.glow('#ffffff', '#ffe9a8', GOLD, opacities=[0.9 * fade(time, 0.3), 0.5 * fade(time, 0.3), 0]))
    for late, color in ((0, GOLD), (0.18, '#ffffff')):
        t = max(0, time - late) / (1 - late)
        ring(s, x, y, 12 + 90 * math.sqrt(t), color, 7 * (1 - t) + 0.5, round(fade(t, 0.4), 2))
    for i in range(14):
        a, far = i * math.tau / 14, random_.uniform(50, 100) * wide
        star(s, x + far * math.cos(a), y + far * 0.5 * math.sin(a) - 14 * time, 13 * math.sin(math.pi * min(1, time + 0.1)), '#fff6c4', fade(time, 0.5))


# name: node, drawing, pictures, milliseconds for each, how far it reaches to each side, up and down, sizes by level
EFFECTS = {
    'built': (20157, built, 14, 60, 74, 130, 40, (1, 1.35, 1.8)), 'dust': (1084, dust, 9, 55, 48, 34, 30, (0.8, 1.2)),
    'selected': (20158, sparkle, 10, 55, 48, 32, 32, (1, )), 'target': (20160, target, 10, 70, 68, 36, 36, (1, )),
    'landing': (20141, landing, 8, 55, 42, 24, 24, (1, )), 'coins': (42001, fountain(coin, 12,
                                                                                     3), 14, 55, 62, 110, 30, (1, )),
    'drops': (42002, fountain(drop, 11,
                              7), 14, 55, 62, 110, 30, (1, )), 'vanish': (42003, vanish, 11, 60, 36, 88, 18, (1, )),
    'collapse': (42004, collapse, 14, 60, 88, 110, 44, (1.2, )), 'heal': (42005, heal, 12, 60, 38, 70, 20, (1, )),
    'pointer': (20103, pointer, 10, 60, 84, 24, 84, (1, )), 'rays': (42080, rays, 10, 70, 80, 80, 80, (1, )),
    'gleam_green': (42081, gleam('#7fc25a'), 8, 80, 38, 38, 38, (1, )),
    'gleam_blue': (42082, gleam('#5aa7e0'), 8, 80, 38, 38, 38, (1, )),
    'gleam_purple': (42083, gleam('#b46ae0'), 8, 80, 38, 38, 38, (1, )),
    'gleam_orange': (42084, gleam('#ff9a3c'), 8, 80, 38, 38, 38, (1, )), 'won_star': (42085, won_star, 12, 90, 48, 48, 48, (1, )),
    'frame_pink': (42088, gleam('#ffb8f2', 53, 11), 8, 80, 72, 72, 72, (1, )), 'frame_gold': (42089, gleam('#ffe28a', 53, 11), 8, 80, 72, 72, 72, (1, )),
    'arrow': (42090, arrow, 12, 70, 24, 58, 8, (1, )), 'chosen': (42086, chosen(), 12, 90, 54, 54, 54, (1, )),
    'chosen_card': (42095, chosen(60, 76), 12, 90, 78, 94, 94, (1, )), 'entrance': (42087, entrance, 12, 70, 112, 76, 66, (1, ))
}

BRIEF = set()  # these hide after a round, though the game plays them on and on


def effect_picture(name, step):
    _, draw, count, _, side, up, down, _ = EFFECTS[name]
    s = Scene(2 * side, up + down, (side, up), SCALE)
    draw(s, side, up, (step + 0.5) / count)
    return s


def aura(color):
    """Lies on the ground around somebody's feet."""
    s = Scene(72, 40, (36, 20), SCALE)
    s.ellipse(36, 20, 34, 18, s.glow(color, (color, 0.62), color, opacities=[0, 0.55, 0]))
    ring(s, 36, 19, 23, light(color, 0.3), 2.4, 0.95)
    for turn in range(0, 360, 45):
        a = math.radians(turn)
        star(s, 36 + 23 * math.cos(a), 19 + 11.5 * math.sin(a), 3.4, light(color, 0.7))
    return s


def mist():
    """Stands where a picture is missing."""
    s = Scene(64, 48, (32, 34), SCALE)
    cloud(s, [(19, 28, 11), (45, 28, 11), (32, 21, 13), (32, 30, 12)], '#d3d6de', 0.6)
    return s
