"""What moves by itself, as it looks at a time between 0 and 1; then it begins again."""
import math

from kit import dark, light, outline

WOOD = '#a8703c'


def flag(s, x, y, time, color, height, width):
    """x and y are its pole's foot."""
    s.line([(x, y), (x, y - height)], outline('#7a4e2d'), 2.6)
    s.line([(x, y), (x, y - height)], '#c99a5b', 1.2)
    wave = lambda t: math.sin(2 * math.pi * (t * 0.9 - time)) * width * 0.15 * t
    steps = [i / 8 for i in range(9)]
    cloth = [(x + 0.6 + width * t, y - height + 1 + wave(t))
             for t in steps] + [(x + width * 0.78, y - height + 6 + wave(0.78))]
    cloth += [(x + 0.6 + width * t, y - height + 11 + wave(t)) for t in reversed(steps)]
    s.polygon(
        cloth,
        s.gradient(light(color, 0.25), color, dark(color, 0.1 + 0.2 * math.sin(2 * math.pi * (0.4 - time))**2),
                   angle=0), stroke=outline(color), stroke_width=1.3, stroke_linejoin='round')


def smoke(s, x, y, time, color):
    for i in range(4):
        t = (i + time) / 4
        s.circle(x + 3 + t * 20 + 2 * math.sin(t * 9), y - 2 - t * 40, 3 + t * 8,
                 s.glow(light(color, 0.5), color, x=0.35, y=0.3), opacity=round(min(1, t * 6) * (1 - t) * 0.7, 2))


def fire(s, x, y, time, height):
    flicker = lambda k: math.sin(2 * math.pi * (time + k))
    s.circle(x, y - height * 0.4, height * 1.15, s.glow('#ffd98a', '#ff9e4a', opacities=[0.55 + 0.12 * flicker(0.2),
                                                                                         0]))
    for scale, color, k in ((1, '#f0662f', 0), (0.72, '#ffa63c', 0.35), (0.42, '#fff0a8', 0.6)):
        h, w, lean = height * scale * (1 + 0.1 * flicker(k)), height * 0.36 * scale, flicker(k + 0.25) * height * 0.07
        s.path(
            'M%.1f %.1f c%.1f %.1f %.1f %.1f %.1f %.1f c%.1f %.1f %.1f %.1f %.1f %.1f z' %
            (x, y + 1, -w * 2, -h * 0.15, -w + lean, -h * 0.6, w * 0.1 + lean, -h, w * 0.5, h * 0.35, w * 2 - lean,
             h * 0.75, -w * 0.1 - lean, h), color)


def wheel(s, x, y, time, radius):
    """Lifts coins out of a stream."""
    s.ellipse(x, y, radius, radius, stroke=outline(WOOD), stroke_width=6)
    s.ellipse(x, y, radius, radius, stroke=light(WOOD, 0.2), stroke_width=3.2)
    for i in range(8):
        a = math.radians(i * 45 + 12 + time * 90)
        px, py = x + math.cos(a) * radius, y + math.sin(a) * radius
        s.line([(x, y), (px, py)], outline(WOOD), 3.8)
        s.line([(x, y), (px, py)], light(WOOD, 0.15), 1.8)
        s.solid('circle', '#f2c14e' if i % 2 else '#c98a4c', px, py, 4.2, width=1.2)
    s.solid('circle', '#8a5a33', x, y, 4.5, width=1.5)


def sails(s, x, y, time):
    """Of a mill, on its lower left side."""
    at = lambda along, across, angle: (x + 0.9 * (along * math.cos(angle) - across * math.sin(angle)), y + 0.4 * (
        along * math.cos(angle) - across * math.sin(angle)) - along * math.sin(angle) - across * math.cos(angle))
    for i in range(4):
        a = math.radians(20 + i * 90 + time * 90)
        s.polygon([at(12, 1, a), at(62, 1, a), at(62, 17, a), at(12, 13, a)], s.gradient('#fffaf0', '#e6d6b4'),
                  stroke=outline('#d9b07a'), stroke_width=1.6, stroke_linejoin='round')
        for t in (24, 37, 50):
            s.line([at(t, 1, a), at(t, 15, a)], '#b98d58', 1.2)
        s.line([at(0, 0, a), at(64, 0, a)], outline(WOOD), 5)
        s.line([at(0, 0, a), at(64, 0, a)], light(WOOD, 0.2), 2.4)
    s.solid('circle', '#8a5a33', x, y, 5, width=1.6)


# How many pictures, milliseconds for each, and how far it reaches to the left, up, right and down
PLAYS = {
    flag: (8, 110, lambda color, height, width: (4, height + 4, width + 5, 3)),
    smoke: (10, 130, lambda color: (10, 56, 38, 8)), fire: (6, 110, lambda height:
                                                            (height * 1.2, height * 1.7, height * 1.2, height * 0.8)),
    wheel: (6, 120, lambda radius: (radius + 7, ) * 4), sails: (8, 120, lambda: (66, 80, 66, 80))
}
