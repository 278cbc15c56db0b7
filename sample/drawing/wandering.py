"""A warm light that goes where the player leads it: the same from all sides."""
import math

from effects import GOLD, ring
from figures import FIGURES
from kit import light, outline


def light_ahead(s):
    wave = math.sin(math.tau * s.time)
    s.later(-9, s.ellipse, 0, 0, 50, 25, s.glow('#fff0a8', '#ffb84d', opacities=[0.7 + 0.12 * wave, 0]))
    s.later(-8, ring, s, 0, 0, 40 + 3 * wave, '#ffd98a', 2.6, 0.75)
    up, lean = 26 + 3 * wave, 3 * math.cos(math.tau * s.time)
    for scale, color in ((1, '#f2903a'), (0.74, GOLD), (0.46, '#fffbe0')):
        w, h = 11 * scale, 34 * scale
        s.later(scale * -1, s.path, 'M0 %.1f C%.1f %.1f %.1f %.1f %.1f %.1f C%.1f %.1f %.1f %.1f 0 %.1f Z' %
                (9 - up, -w * 1.7, 9 - up, -w, -h * 0.5 - up, lean, -h - up, w * 0.9, -h * 0.6 - up, w * 1.7, 9 - up, 9 - up), color,
                stroke=outline('#e0902c') if scale == 1 else None, stroke_width=1.6)
    for side in (-3.6, 3.6):
        s.later(1, s.ellipse, side, 0.5 - up, 1.3, 2.1, '#5a3a24')
    for i in range(4):
        t = (s.time + i / 4) % 1
        s.later(2, s.text, -30 + i * 20, -6 - 44 * t, '+', 14, fill=light('#8fe07a', 0.3), stroke='#4f8f3a', stroke_width=0.7,
                opacity=round(math.sin(math.pi * t), 2))


FIGURES['wandering_light'] = 6009, light_ahead, 1, 60, 40, 54, 78
