"""Enemies at the gates: the burnt land before the walls, and what the watch strikes with."""
import math
import random

import icons as i
from belongings import horn
from blows import FIRE
from catalogue import FILES, MAPS, SCALE, battlefield, frames, ground, node, xml
from effects import BRIEF, EFFECTS, GOLD, fade, ring, star
from icons import RED
from iso import Scene
from kit import dark, light
from land import plant, rock, stone, tuft
from moving import fire
from pictures import WIDE, add, icons
from pictures_offers import scene

MAP, WIDTH, HEIGHT, CELLS = 56, 1840, 1150, 54
PIECES = 4, 2
MIDDLE = WIDTH / 2, HEIGHT / 2 - 20  # of the wall's foot
CENTER = MIDDLE[0], MIDDLE[1] + 150  # the gate rises behind the middle of the cells
EARTH = '#8d7a58'

FILES['xml/map/%d.xml' % MAP] = xml('Map', ground(WIDTH, HEIGHT, PIECES, 'map/gates/%d_%d.jpg'), battlefield(HEIGHT, CENTER, CELLS))
MAPS.append(xml('Map', Id=MAP, Type=1, Name='gates', FileName='xml/map/%d.xml' % MAP))


def landscape():
    s = Scene(WIDTH, HEIGHT, (0, 0), 1)
    s.rect(0, 0, WIDTH, HEIGHT, 0, s.gradient('#5f7a4a', '#7a8a52', '#5a7044'))
    dots = random.Random(56)
    for _ in range(80):
        color = dots.choice(('#8a9a5a', '#566a3e', '#9a8f5f'))
        s.ellipse(dots.uniform(0, WIDTH), dots.uniform(0, HEIGHT), dots.uniform(60, 220), dots.uniform(24, 90), s.glow(color, color, opacities=[0.5, 0]))
    x, y = MIDDLE
    for k, color in ((1.08, dark(EARTH, 0.22)), (1.04, dark(EARTH, 0.08)), (1, EARTH)):
        s.ellipse(x, y + 60, 640 * k, 330 * k, color, opacity=0.8)
    s.ellipse(x, y + 60, 560, 280, s.glow(light(EARTH, 0.4), EARTH, opacities=[0.8, 0]))
    for turn in range(8):  # the roads on which they come
        a = math.tau * (turn + 0.5) / 8
        far = [(x + k * math.cos(a + 0.1 * math.sin(k / 90)), y + 60 + 0.55 * k * math.sin(a + 0.1 * math.sin(k / 90))) for k in range(140, 1300, 60)]
        for width, color in ((64, dark(EARTH, 0.12)), (52, light(EARTH, 0.16))):
            s.line(far, color, width, opacity=0.55)
    for _ in range(420):
        px, py = dots.uniform(0, WIDTH), dots.uniform(0, HEIGHT)
        s.ellipse(px, py, dots.uniform(3, 9), dots.uniform(1.5, 3.4), dots.choice((dark(EARTH, 0.25), light(EARTH, 0.35), '#6d8248')), opacity=0.6)
    away = lambda px, py: math.hypot((px - x) / 760, (py - y - 60) / 420)
    places = [(dots.uniform(0, WIDTH), dots.uniform(20, HEIGHT)) for _ in range(420)]
    for px, py in sorted((p for p in places if away(*p) > 1), key=lambda p: p[1]):
        kind = dots.random()
        if kind < 0.35:
            tuft(s, px, py, dots.choice(('#8fae5a', '#6d8248')), 1.2)
        elif kind < 0.6:
            s.stamp(rock, dots.randrange(3), x=px, y=py, scale=dots.uniform(0.7, 1.3))
        elif kind < 0.75:
            s.stamp(plant, dots.choice((0, 3)), x=px, y=py, scale=dots.uniform(0.8, 1.3))
    for px, py in ((-520, -150), (470, -170), (-430, 260), (530, 220), (60, 330)):  # what they have burnt
        stone(s, x + px, y + py, 44, 22, '#5a4f4a')
        fire(s, x + px + 6, y + py - 6, 0.3 + px, 30)
    return s


HALL, HIGHEST = 1, 300  # a level that no city's hall reaches: it shows the gatehouse
node(HALL, 0, (HIGHEST, xml('Node', xml('Statuses', frames(0, 'animation/places/gatehouse.png')))))


def gatehouse():
    """Its ground has its middle 80 points below the picture's."""
    wall, roof = '#b9b0a4', '#b5473a'
    s = Scene(360, 340, (180, 170), SCALE)
    s.patch(0, 0, 5, 5, '#a3937a')
    s.shadow(0.8, 0.8, 4.4, 4.4, 80)

    def tower(x, y, high=92):
        s.drum(x, y, 0.62, 0, high, wall, taper=0.94)
        s.cone(x, y, 0.8, high, 46, roof)
        s.flag(*s.at(x, y, high + 42), '#ffd35c', 20, 16)

    tower(0.9, 0.9)
    faces = s.box(0.9, 0.9, 4.1, 4.1, 0, 62, wall, 'stone', top='#9a8f80')
    for face in faces:
        s.door(face, 1.6, 1.0, 46)
        for u in (0.75, 2.45):
            s.window(face, u, 30)
    for face in s.box(1.7, 1.7, 3.3, 3.3, 62, 112, light(wall, 0.15), 'stone'):
        s.window(face, 0.8, 78, 0.4, 18)
    s.hip(1.7, 1.7, 3.3, 3.3, 112, 44, roof)
    tower(0.9, 4.1)
    tower(4.1, 0.9)
    tower(4.1, 4.1, 84)
    return s


def bolt(s, x, y, time):
    """A single blow: a star falls, and the ground flares up."""
    if time < 0.35:
        high = 150 * (1 - time / 0.35)
        s.line([(x + high * 0.3, y - high - 40), (x + high * 0.1, y - high)], GOLD, 7, opacity=0.8)
        star(s, x + high * 0.1, y - high, 20, '#fffbe0')
        return
    t = (time - 0.35) / 0.65
    s.circle(x, y - 8, 16 + 34 * math.sqrt(t), s.glow('#ffffff', GOLD, FIRE, opacities=[1 - t, 0.7 * (1 - t), 0]))
    ring(s, x, y, 12 + 36 * t, '#fff0b0', 6 * (1 - t) + 0.5, round(1 - t, 2))
    for n in range(6):
        a = n * 1.047
        star(s, x + 44 * t * math.cos(a), y - 10 + 24 * t * math.sin(a), 9 * (1 - t), '#fff6c4', fade(t, 0.4))


def blaze(s, x, y, time):
    """The great blow: fire all around."""
    high = math.sin(math.pi * time)
    s.ellipse(x, y, 52, 24, s.glow('#fffbe0', '#ffd35c', FIRE, opacities=[high, 0.7 * high, 0]))
    for side, size in ((-26, 30), (24, 34), (-10, 44), (10, 40)):
        fire(s, x + side, y + 4 - abs(side) * 0.2, time * 3 + size, size * high + 1)


def beam(s, x, y, time):
    """Light from the sky that leads it."""
    alpha = math.sin(math.pi * min(1, time * 1.3)) if time < 0.77 else 0
    wide = 16 * (1 - 0.5 * time)
    s.polygon([(x - wide * 0.4, y - 250), (x + wide * 0.4, y - 250), (x + wide, y), (x - wide, y)],
              s.gradient('#ffffff', '#ffe9a8', FIRE, opacities=[0, 0.6 * alpha, 0.85 * alpha]))
    s.ellipse(x, y, wide * 1.7, wide * 0.7, s.glow('#ffffff', GOLD, opacities=[0.9 * alpha, 0]))


EFFECTS |= {
    'gate_bolt': (22074, bolt, 12, 60, 54, 200, 34, (1, )), 'gate_blaze': (22075, blaze, 12, 60, 62, 84, 34, (1, )),
    'gate_beam': (9091, beam, 8, 80, 34, 252, 16, (1, ))
}  # yapf: disable
BRIEF.update(('gate_bolt', 'gate_blaze', 'gate_beam'))

WIDE['map/gates/%d_%d.jpg'] = landscape, *PIECES
add('animation/places', {'gatehouse.png.pvr.ccz': gatehouse})
icons('icon/bag', 88, {'watchhorn': horn})
icons('ui/res/EnemyActivity', 64, {'banner': (i.banner, RED)})
add('ui/res/ActivityNew', {'p149_3': lambda: scene(i.swords, '#a04f3a')})
icons('ui/res/ActivityCalendar', 64, {'a149_3': i.swords})
