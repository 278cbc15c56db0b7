"""The game's title, and the numbers that rise over a battle."""
import math

from kit import INK, Picture, dark, outline
from people import small_lantern

# Where each character lies on the sheet: x, y, width, height
GLYPHS = {
    '0': (0, 0, 30, 42), '1': (32, 0, 28, 42), '2': (60, 0, 28, 42), '3': (88, 0, 28, 42), '4': (117, 0, 31, 42),
    '5': (148, 0, 27, 42), '6': (176, 0, 30, 42), '7': (206, 0, 30, 42), '8': (236, 0, 30, 42), '9': (267, 0, 30, 42),
    '-': (178, 76, 30, 9), '+': (138, 65, 30, 30), 'MISS': (5, 51, 122, 42)
}


def numbers():
    """White with a dark edge, so that they take any colour."""
    s = Picture(300, 96)
    for text, (x, y, width, height) in GLYPHS.items():
        middle = x + width / 2
        if text == '-':
            s.rect(x + 2, y + 1, width - 4, height - 2, 3, '#ffffff', stroke=INK, stroke_width=2)
        elif text == '+':
            s.path('M%d %d h8 v-8 h8 v8 h8 v8 h-8 v8 h-8 v-8 h-8 z' % (x + 3, y + 11), '#ffffff', stroke=INK,
                   stroke_width=2.4, stroke_linejoin='round')
        else:
            size = 39 if text.isdigit() else 38
            s.text(middle, y + height - 7, text, size, stroke=INK, stroke_width=5)
            s.text(middle, y + height - 7, text, size, fill='#ffffff')
    return s


def title():
    """Letters on a bow, lit by the lantern that hangs from the first one."""
    s = Picture(760, 300)
    s.ellipse(380, 150, 370, 140, s.glow('#ffe9a8', '#ffb84d', opacities=[0.35, 0]))
    letters = []
    for text, size, y, bow in (('LANTERN', 98, 138, 26), ('VALE', 92, 250, 18)):
        widths = [{'A': 0.84, 'N': 0.93, 'L': 0.78, 'E': 0.81, 'T': 0.8, 'R': 0.87, 'V': 0.82}[letter] * size
                  for letter in text]
        x = 380 - sum(widths) / 2
        for letter, width in zip(text, widths):
            middle = x + width / 2
            k = (middle - 380) / 330
            letters.append((letter, size, middle, y + bow * k * k, k * 9))
            x += width
    for color, edge, shift in (('#2b2338', 30, 7), ('#5d3a26', 26, 0), ('#a8703c', 15, 0), ('#3a2430', 7, 0)):
        for letter, size, x, y, turn in letters:
            s.text(x, y + shift, letter, size, 'DejaVu Serif', fill=color, stroke=color, stroke_width=edge,
                   transform='rotate(%.1f %.1f %.1f)' % (turn, x, y))
    for letter, size, x, y, turn in letters:
        s.text(x, y, letter, size, 'DejaVu Serif', fill=s.gradient('#fffbe0', ('#ffe28a', 0.35), ('#ffc23d', 0.6),
                                                                   '#e8862f'),
               transform='rotate(%.1f %.1f %.1f)' % (turn, x, y))
    for side in (-1, 1):
        vine = [(380 + side * (186 + i * 12), 236 - 9 * math.sin(i * 0.62)) for i in range(9)]
        s.line(vine, outline('#6a9a4e'), 5)
        s.line(vine, '#7fb35a', 2.4)
        for i, (x, y) in enumerate(vine[1::2]):
            s.solid('path', '#8fc45f', 'M%.0f %.0f c-9 -6 -9 -16 0 -23 c9 7 9 17 0 23 z' % (x, y), width=1.8,
                    transform='rotate(%d %.0f %.0f)' % (side * (35 if i % 2 else 145), x, y))
    s.line([(110, 176), (110, 200)], outline('#7a4e2d'), 4)
    small_lantern(s, 110, 224, 2.2)
    s.line([(650, 176), (650, 200)], outline('#7a4e2d'), 4)
    small_lantern(s, 650, 224, 2.2)
    return s
