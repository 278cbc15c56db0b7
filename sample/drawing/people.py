"""Heroes and soldiers. Faces are drawn around (0, 0) with the chin at 40; each one brings its own hair, hat and clothes."""
from kit import INK, Picture, dark, light, outline

FACE = 'M-35 -4 C-38 -46 38 -46 35 -4 C36 20 19 38 0 40 C-19 38 -36 20 -35 -4 Z'


class Portrait(Picture):
    """Drawn in a square of 128 points, the face in its middle."""

    def __init__(self, size, top=-76, width=128):
        super().__init__(size, size, (-width / 2, top, width, width))

    def shape(self, color, d, width=2.2, **values):
        self.solid('path', color, d, width=width, **values)

    def strands(self, color, *curves):
        for d in curves:
            self.path(d, stroke=dark(color, 0.28), stroke_width=1.6, stroke_linecap='round', opacity=0.8)

    def shine(self, color, d, width=4):
        self.path(d, stroke=light(color, 0.6), stroke_width=width, stroke_linecap='round', opacity=0.6)

    def shoulders(self, color, wide=46, collar=None):
        self.shape(color, 'M%d 92 C%d 62 -30 50 -12 46 L12 46 C30 50 %d 62 %d 92 Z' % (-wide, -wide, wide, wide),
                   strength=0.24)
        if collar:
            self.shape(collar, 'M-16 44 Q0 62 16 44 L22 52 Q0 76 -22 52 Z', 1.8)

    def neck(self, skin):
        self.path('M-10 30 L-11 50 Q0 58 11 50 L10 30 Z', dark(skin, 0.16), stroke=outline(skin), stroke_width=1.8)

    def head(self, skin, ears=True):
        if ears:
            for side in (-1, 1):
                self.shape(
                    skin, 'M%d -2 C%d -10 %d 2 %d 12 C%d 14 %d 12 %d 10 Z' %
                    (side * 33, side * 44, side * 43, side * 36, side * 34, side * 33, side * 33), 1.8)
        self.path(FACE, self.glow(light(skin, 0.35), skin, dark(skin, 0.12), x=0.36, y=0.3, radius=0.75),
                  stroke=outline(skin), stroke_width=2.2)
        for side in (-1, 1):
            self.ellipse(side * 21, 18, 7, 4.5, '#f08a7a', opacity=0.35)

    def eyes(self, iris='#5a7fa0', brow='#5a4030', y=5.0, mood=0.0, closed=False, size=1.0):
        """mood lowers the inner ends of the brows."""
        for side in (-1, 1):
            x = side * 14.5
            if closed:
                self.path('M%.1f %.1f q%.1f 5 %.1f 0' % (x - 7, y, 7, 14), stroke=INK, stroke_width=2.6,
                          stroke_linecap='round')
            else:
                self.ellipse(x, y, 7.2 * size, 8.6 * size, '#ffffff')
                self.ellipse(x + 0.8, y + 0.8, 5.4 * size, 7.2 * size,
                             self.gradient(dark(iris, 0.55), iris, light(iris, 0.4)))
                self.ellipse(x + 0.8, y + 0.4, 2.7 * size, 4.0 * size, INK)
                self.circle(x - 1.4, y - 2.8, 2.2 * size, '#ffffff')
                self.circle(x + 3, y + 3.6, 1.1 * size, '#ffffff', opacity=0.8)
                self.path(
                    'M%.1f %.1f Q%.1f %.1f %.1f %.1f' %
                    (x - 8.2, y - 2 + (side < 0) * -1.4, x, y - 11.5 * size, x + 8.2, y - 2 + (side > 0) * -1.4),
                    stroke=INK, stroke_width=2.8, stroke_linecap='round')
            inner, outer = y - 14 + mood, y - 15 - mood * 0.4
            self.path(
                'M%.1f %.1f Q%.1f %.1f %.1f %.1f' %
                (side * 7, inner, side * 15, min(inner, outer) - 3, side * 23, outer), stroke=brow, stroke_width=3.4,
                stroke_linecap='round')

    def mouth(self, kind='smile', skin='#f2c9a0', y=25):
        self.path('M-1.5 %d q3 2.5 4 -0.5' % (y - 9), stroke=dark(skin, 0.35), stroke_width=1.8, stroke_linecap='round')
        if kind == 'grin':
            self.path('M-9 %d Q0 %d 9 %d Q0 %d -9 %d Z' % (y - 1, y + 1, y - 1, y + 13, y - 1), '#a8433f', stroke=INK,
                      stroke_width=1.8, stroke_linejoin='round')
            self.path(
                'M-6.5 %.1f Q0 %.1f 6.5 %.1f L5 %.1f Q0 %.1f -5 %.1f Z' % (y, y + 1.5, y, y + 2.6, y + 4, y + 2.6),
                '#ffffff')
        else:
            self.path({'smile': 'M-7 %d q7 6 14 0', 'calm': 'M-6 %d q6 2.5 12 0', 'stern': 'M-7 %d q7 -3 14 0'}[kind] %
                      y, stroke='#8a3f3a', stroke_width=2.4, stroke_linecap='round')


def small_lantern(s, x, y, size=1.0, light=16):
    s.circle(x, y, light * size, s.glow('#ffe28a', '#ffc84d', opacities=[0.85, 0]))
    s.path(
        'M%.1f %.1f h%.1f l%.1f %.1f h%.1f z' %
        (x - 5 * size, y - 6 * size, 10 * size, -1.4 * size, 12 * size, -7.2 * size),
        s.gradient('#fffce6', '#ffd55f',
                   '#f2903a'), stroke=outline('#7a4e2d'), stroke_width=1.8 * size, stroke_linejoin='round')
    s.line([(x - 6 * size, y - 6.4 * size), (x, y - 11 * size), (x + 6 * size, y - 6.4 * size),
            (x - 6 * size, y - 6.4 * size)], outline('#7a4e2d'), 2.2 * size)
    s.line([(x - 4.4 * size, y + 7 * size), (x + 4.4 * size, y + 7 * size)], outline('#7a4e2d'), 2.6 * size)


def maren(s):
    """Maren Tidewick: sea-green hair and a candle behind the ear."""
    hair, skin = '#3fa69a', '#f4cfa6'
    s.shape(
        hair,
        'M-40 -8 C-50 -62 50 -62 40 -8 C46 24 50 46 40 66 C28 74 16 60 14 40 L-14 40 C-16 60 -28 74 -40 66 C-50 46 -46 24 -40 -8 Z'
    )
    s.strands(hair, 'M-40 6 C-43 30 -42 46 -34 62', 'M40 6 C43 30 42 46 34 62')
    s.neck(skin)
    s.shoulders('#e8e0d0')
    s.shape('#2f6f8f', 'M-44 92 C-44 70 -30 54 -14 48 L0 74 L14 48 C30 54 44 70 44 92 Z')
    s.solid('circle', '#f2c14e', 0, 76, 5, width=1.6)
    s.head(skin)
    s.eyes('#3f9fa8', '#2a6f68')
    s.mouth('smile', skin)
    s.shape(hair, 'M-37 4 C-42 -52 44 -54 37 4 C34 -8 30 -16 24 -22 C16 -12 2 -12 -6 -26 C-14 -10 -30 -10 -37 4 Z')
    s.shine(hair, 'M-26 -28 Q-12 -42 8 -40')
    s.strands(hair, 'M-6 -26 C-6 -34 0 -40 8 -44')
    s.shape('#fbeecb', 'M30 -22 l5 -20 l7 2 l-6 20 z', 1.6)
    s.circle(39, -48, 12, s.glow('#ffe28a', '#ffc84d', opacities=[0.9, 0]))
    s.path('M38 -42 c-6 -4 -1 -10 2 -16 c4 6 6 12 -2 16 z', s.gradient('#fff6c4', '#ffb03d', '#f0662f'))


def orrin(s):
    """Orrin Ashbrook: a beard like a hedge and good old plate."""
    hair, skin, steel = '#9a5a33', '#eebd92', '#9aa6b8'
    s.neck(skin)
    s.shoulders(steel, 52)
    for side in (-1, 1):
        s.shape(
            steel, 'M%d 90 C%d 56 %d 48 %d 58 C%d 66 %d 78 %d 92 Z' %
            (side * 60, side * 62, side * 34, side * 24, side * 28, side * 30, side * 30))
        s.path('M%d 66 Q%d 58 %d 62' % (side * 54, side * 42, side * 32), stroke='#f2c14e', stroke_width=3,
               stroke_linecap='round')
    s.head(skin)
    s.eyes('#7a5a33', '#7a4322', mood=2, size=0.88)
    s.shape(
        hair,
        'M-36 2 C-40 30 -30 64 0 70 C30 64 40 30 36 2 C32 16 22 18 14 17 C8 14 -8 14 -14 17 C-22 18 -32 16 -36 2 Z')
    s.strands(hair, 'M-24 26 C-22 42 -14 54 -6 62', 'M24 26 C22 42 14 54 6 62', 'M0 36 L0 64',
              'M-12 32 C-12 46 -8 54 -4 62', 'M12 32 C12 46 8 54 4 62')
    s.path('M-8 27 Q0 33 8 27 Q0 24 -8 27 Z', '#a8433f', stroke=INK, stroke_width=1.6)
    s.shape(light(hair, 0.1), 'M0 18 C-8 12 -20 18 -25 27 C-14 28 -6 28 0 22 C6 28 14 28 25 27 C20 18 8 12 0 18 Z', 1.8)
    s.solid('ellipse', dark(skin, 0.05), 0, 14, 5.5, 4.5, width=1.6)
    s.shape(steel, 'M-40 -4 C-44 -58 44 -58 40 -4 L30 -10 C16 -18 -16 -18 -30 -10 Z')
    s.shape('#f2c14e', 'M-41 -5 C-30 -20 30 -20 41 -5 L40 -13 C28 -28 -28 -28 -40 -13 Z', 1.6)
    s.shape(dark(steel, 0.1), 'M-5 -20 L-4 6 Q0 10 4 6 L5 -20 Z', 1.6)
    s.shine(steel, 'M-26 -32 Q-14 -44 2 -45')
    s.shape('#b5573f', 'M-4 -46 C-10 -66 8 -74 22 -66 C12 -64 8 -56 5 -46 Z', 1.8)


def pell(s):
    """Pell Quickbarley: a straw hat and somewhere to be."""
    hair, skin, straw = '#e0a546', '#f6d2a8', '#e8c36a'
    s.neck(skin)
    s.shoulders('#f2ead6', 40)
    s.shape('#5f8f4e', 'M-40 92 C-40 74 -34 62 -24 56 L-16 92 Z M40 92 C40 74 34 62 24 56 L16 92 Z')
    s.shape('#d8503c', 'M-15 46 Q0 60 15 46 L19 53 Q8 62 4 62 L8 76 L-1 68 L-8 76 L-5 62 Q-14 60 -19 53 Z', 1.8)
    s.head(skin)
    s.eyes('#5f9a4e', '#a8742f', mood=-2)
    s.mouth('grin', skin)
    for dx, dy in ((-24, 12), (-19, 15), (-26, 17), (24, 12), (19, 15), (26, 17)):
        s.circle(dx, dy, 1.1, '#c9814e', opacity=0.8)
    s.shape(hair,
            'M-37 2 C-38 -34 38 -34 37 2 L30 -8 L27 0 L19 -11 L13 -3 L4 -13 L-4 -3 L-12 -12 L-18 -1 L-27 -10 L-30 0 Z')
    s.shape(straw, 'M-66 -16 C-50 -34 50 -36 66 -20 C60 -8 30 -18 0 -18 C-30 -18 -58 -6 -66 -16 Z')
    s.shape(straw, 'M-32 -24 C-36 -62 34 -66 32 -26 C14 -32 -14 -32 -32 -24 Z')
    s.path('M-32 -26 C-14 -34 14 -34 32 -28', stroke='#d8503c', stroke_width=6)
    s.strands(straw, 'M-24 -40 Q0 -50 25 -42', 'M-16 -51 Q0 -58 18 -52', 'M-54 -18 Q0 -32 56 -22')
    s.line([(44, -18), (58, -46)], '#c99a3c', 2.4)
    for i in range(5):
        s.ellipse(50 + i * 2.2 + (2.5 if i % 2 else -2.5), -30 - i * 5, 3, 4.6, '#f0cf7a', stroke=outline(straw),
                  stroke_width=1.1)


def umbrel(s):
    """Sister Umbrel: a veil, a moon, few words."""
    veil, skin = '#4a4478', '#ecd0c0'
    s.shape(veil, 'M-46 92 C-60 30 -52 -62 0 -64 C52 -62 60 30 46 92 Z')
    s.neck(skin)
    s.shoulders('#3a3560', 44)
    s.shape('#f2ece2', 'M-18 42 Q0 56 18 42 L28 58 Q0 80 -28 58 Z', 1.8)
    s.head(skin, ears=False)
    s.eyes('#8a6ac0', '#5a4a6a', mood=-1)
    s.mouth('calm', skin)
    s.shape('#f2ece2', 'M-38 18 C-46 -52 46 -52 38 18 C36 -4 30 -22 0 -24 C-30 -22 -36 -4 -38 18 Z', 1.8)
    s.shape(veil, 'M-42 30 C-60 -66 60 -66 42 30 C46 -18 34 -38 0 -38 C-34 -38 -46 -18 -42 30 Z')
    s.shine(veil, 'M-34 -30 Q-20 -50 4 -51')
    s.path('M2 -60 A10 10 0 1 0 12 -46 A8.5 8.5 0 0 1 2 -60 Z', s.gradient('#fff6c4', '#ffd35c'),
           stroke=outline('#e0a63c'), stroke_width=1.5)
    for x, y in ((-32, 44), (36, 30), (-40, 8), (30, 66), (44, -4)):
        s.path('M%d %d l1.2 3 l3 1.2 l-3 1.2 l-1.2 3 l-1.2 -3 l-3 -1.2 l3 -1.2 z' % (x, y), '#cfc6f2', opacity=0.9)


def tobin(s):
    """Tobin Farlamp: keeper of the farthest light."""
    hair, skin, coat = '#e9e4da', '#d9a47a', '#e0a63c'
    s.neck(skin)
    s.shoulders(coat, 48)
    s.shape(light(coat, 0.1), 'M-18 44 L-34 56 L-20 74 L0 58 L20 74 L34 56 L18 44 Q0 58 -18 44 Z', 2)
    for y in (72, 84):
        s.solid('circle', '#f7ecd2', 0, y, 2.8, width=1.2)
    s.head(skin)
    s.eyes('#4f86a8', '#d9d3c6', size=0.92)
    s.mouth('smile', skin, 27)
    s.shape(
        hair,
        'M-37 -4 C-44 26 -28 52 0 53 C28 52 44 26 37 -4 C34 16 24 30 10 33 C4 36 -4 36 -10 33 C-24 30 -34 16 -37 -4 Z')
    s.strands(hair, 'M-20 36 Q-14 44 -8 48', 'M20 36 Q14 44 8 48', 'M0 40 V50')
    s.shape('#3f6a8f', 'M-42 -10 C-42 -58 42 -58 42 -10 C20 -22 -20 -22 -42 -10 Z')
    s.shape('#2f4f72', 'M-44 -8 C-20 -24 20 -24 44 -8 L40 2 C18 -12 -18 -12 -40 2 Z', 2)
    s.shine('#3f6a8f', 'M-26 -34 Q-12 -46 6 -46')
    small_lantern(s, 0, -26, 1.0)


def ysolde(s):
    """Ysolde of the Reeds: listens to the marsh."""
    hair, skin = '#c9d27a', '#e8d2a6'
    s.shape(
        hair,
        'M-38 -10 C-46 -60 46 -60 38 -10 C42 20 54 60 44 86 C30 92 20 70 16 40 L-16 40 C-20 70 -30 92 -44 86 C-54 60 -42 20 -38 -10 Z'
    )
    s.strands(hair, 'M-40 14 C-44 40 -46 62 -38 82', 'M40 14 C44 40 46 62 38 82')
    s.neck(skin)
    s.shoulders('#5f8f6a', 38)
    s.shape('#3f7f5f', 'M-14 47 C-26 52 -36 64 -38 92 L-8 92 Z M14 47 C26 52 36 64 38 92 L8 92 Z', 1.8)
    for side in (-1, 1):
        s.shape(
            skin, 'M%d 10 C%d 2 %d -10 %d -20 C%d -12 %d -4 %d -2 Z' %
            (side * 33, side * 44, side * 54, side * 62, side * 46, side * 38, side * 33), 1.9)
    s.head(skin, ears=False)
    s.eyes('#6a9a3f', '#8f9a4a', mood=-1)
    s.mouth('calm', skin)
    s.shape(hair, 'M-37 10 C-44 -54 44 -54 37 10 C36 -10 24 -24 2 -34 C-14 -22 -34 -14 -37 10 Z')
    s.shine(hair, 'M-28 -24 Q-16 -42 4 -44')
    s.path('M-38 -18 Q0 -40 38 -18', stroke=outline('#6a9a4e'), stroke_width=5)
    s.path('M-38 -18 Q0 -40 38 -18', stroke='#8fbf5c', stroke_width=2.8)
    for x, y, angle in ((-30, -24, -50), (-16, -30, -25), (16, -30, 25), (30, -24, 50)):
        with s.group(transform='translate(%d %d) rotate(%d)' % (x, y, angle)):
            s.shape('#7fb35a', 'M0 0 C-6 -8 -4 -16 0 -21 C4 -16 6 -8 0 0 Z', 1.4)
    s.solid('circle', '#f4c4de', 0, -30, 5, width=1.4)
    s.circle(0, -30, 1.8, '#ffe28a')
    for x, top in ((50, -46), (57, -36)):
        s.line([(x - 6, 60), (x, top)], '#8a9a4a', 2.4)
        s.solid('ellipse', '#8a5a33', x, top, 3.2, 9, width=1.3)


def grumb(s):
    """Grumbold: large, mossy, and fond of soup."""
    skin, moss = '#a9b58a', '#6f9a4e'
    s.shoulders('#8a6a4a', 58)
    s.shape('#b98a5a', 'M-58 92 C-56 70 -40 56 -20 54 L0 70 L20 54 C40 56 56 70 58 92 Z')
    for side in (-1, 1):
        s.shape(
            skin, 'M%d 0 C%d -8 %d 4 %d 18 C%d 20 %d 16 %d 12 Z' %
            (side * 36, side * 54, side * 58, side * 46, side * 40, side * 38, side * 36), 2)
    s.path('M-42 0 C-46 -44 46 -44 42 0 C46 30 26 50 0 50 C-26 50 -46 30 -42 0 Z',
           s.glow(light(skin, 0.4), skin, dark(skin, 0.18), x=0.36, y=0.3, radius=0.75), stroke=outline(skin),
           stroke_width=2.4)
    s.eyes('#c98a2f', '#4f6a3a', y=2, mood=5, size=0.82)
    s.shape(dark(skin, 0.08), 'M-12 18 C-14 6 14 6 12 18 C8 24 -8 24 -12 18 Z', 1.9)
    s.path('M-20 35 Q0 26 20 35', stroke=INK, stroke_width=3, stroke_linecap='round')
    for side in (-1, 1):
        s.shape('#fbf3df', 'M%d 34 l%d -11 l%d 9 z' % (side * 16, side * 4, side * 4), 1.5)
    for x, y, r in ((-30, -28, 11), (-14, -38, 13), (6, -40, 13), (25, -31, 12), (-40, -14, 8), (38, -16, 8)):
        s.circle(x, y, r, s.glow(light(moss, 0.45), moss, dark(moss, 0.3), x=0.3, y=0.25, radius=0.8),
                 stroke=outline(moss), stroke_width=1.8)
    s.shape('#f3e6cb', 'M12 -50 q2 -6 0 -10 h8 q-2 6 1 10 z', 1.4)
    s.shape('#d8503c', 'M4 -58 q12 -18 25 0 z', 1.7)
    s.circle(12, -63, 1.8, '#fff6df')
    s.circle(20, -61, 1.6, '#fff6df')


def strangr(s):
    """The Stranger: nobody asked him in, and nobody asked him to leave."""
    cloak, scarf = '#5b4a5e', '#b5473f'
    s.shape(cloak, 'M-56 92 C-58 40 -54 -66 0 -72 C54 -66 58 40 56 92 Z')
    s.path('M-34 0 C-38 -46 38 -46 34 0 C34 30 18 44 0 44 C-18 44 -34 30 -34 0 Z', s.gradient('#1f1a2c', '#3a3048'))
    for side in (-1, 1):
        s.circle(side * 13, 2, 13, s.glow('#ffe28a', '#ffb84d', opacities=[0.65, 0]))
        s.path('M%d 4 Q%d %d %d -3 Q%d 6 %d 4 Z' % (side * 6, side * 13, -7, side * 21, side * 14, side * 6), '#fff0a8')
    s.shape(scarf, 'M-40 22 C-20 36 20 36 40 22 C44 34 40 46 30 52 C12 60 -12 60 -30 52 C-40 46 -44 34 -40 22 Z')
    s.shape(scarf, 'M18 50 L34 88 L18 92 L6 56 Z')
    s.strands(scarf, 'M-32 34 C-14 44 14 44 32 34', 'M-26 44 C-10 50 10 50 24 45')
    s.shape(cloak, 'M-46 30 C-62 -66 62 -66 46 30 C44 -6 36 -36 0 -40 C-36 -36 -44 -6 -46 30 Z')
    s.shine(cloak, 'M-38 -28 Q-22 -52 6 -54')
    s.solid('circle', '#f2c14e', -30, 58, 5, width=1.6)


def scout(s):
    """Lantern Scouts know every path."""
    skin, green = '#f0c79c', '#5f8f4e'
    s.neck(skin)
    s.shoulders('#c99a5b', 42)
    s.shape(green, 'M-46 92 C-46 70 -32 56 -14 50 L0 66 L14 50 C32 56 46 70 46 92 Z')
    s.head(skin)
    s.eyes('#7a5a33', '#7a4e2d', mood=-2)
    s.mouth('grin', skin)
    s.shape('#a8652f', 'M-37 2 C-38 -30 38 -30 37 2 L28 -9 L18 -4 L8 -12 L-4 -5 L-16 -12 L-26 -4 Z')
    s.shape(green, 'M-42 -8 C-40 -54 10 -62 34 -40 C44 -30 46 -18 42 -8 C20 -20 -20 -20 -42 -8 Z')
    s.shine(green, 'M-28 -32 Q-14 -46 4 -46')
    s.shape(dark(green, 0.15), 'M-46 -4 C-20 -22 20 -22 46 -6 L40 4 C18 -10 -18 -10 -42 4 Z', 2)
    s.shape('#f7ecd2', 'M26 -26 C32 -50 44 -64 58 -68 C56 -50 46 -34 32 -22 Z', 1.7)
    s.strands('#f7ecd2', 'M30 -26 C38 -44 46 -56 55 -64')
    small_lantern(s, -50, 46, 1.5)
    s.line([(-50, 28), (-50, 18)], outline('#7a4e2d'), 2.4)


def pike(s):
    """Bramble Pikes stand where they are put."""
    skin, iron = '#e0ad84', '#8a93a8'
    s.line([(52, 92), (52, -40)], outline('#a8703c'), 7)
    s.line([(52, 92), (52, -40)], '#b98548', 4)
    s.shape('#cfd6e2', 'M52 -74 L60 -46 L52 -36 L44 -46 Z', 1.8)
    for y, side in ((-26, 1), (-10, -1), (8, 1), (26, -1)):
        s.path('M52 %d q%d -2 %d -8' % (y, side * 6, side * 8), stroke=outline('#6a9a4e'), stroke_width=4,
               stroke_linecap='round')
        s.path('M52 %d q%d -2 %d -8' % (y, side * 6, side * 8), stroke='#7fb35a', stroke_width=2,
               stroke_linecap='round')
    s.neck(skin)
    s.shoulders('#6a7a4e', 50)
    s.shape(iron, 'M-34 92 L-30 60 Q0 74 30 60 L34 92 Z')
    s.head(skin)
    s.eyes('#5f6f8a', '#4a3a30', mood=4, size=0.86)
    s.mouth('stern', skin)
    s.shape(iron, 'M-42 6 C-48 -56 48 -56 42 6 L34 6 L30 -12 C14 -20 -14 -20 -30 -12 L-34 6 Z')
    s.shine(iron, 'M-30 -28 Q-16 -44 4 -44')
    s.path('M-41 -8 C-20 -26 20 -26 41 -8', stroke=outline('#6a9a4e'), stroke_width=6)
    s.path('M-41 -8 C-20 -26 20 -26 41 -8', stroke='#7fb35a', stroke_width=3.4)
    for x, y in ((-28, -17), (-12, -22), (12, -22), (28, -17)):
        s.path('M%d %d l-3 -6 l6 1 z' % (x, y), '#7fb35a', stroke=outline('#6a9a4e'), stroke_width=1.2)
        s.circle(x + 5, y + 1, 2.4, '#e86a7a', stroke=outline('#c2504a'), stroke_width=1)


def slinger(s):
    """Kettle Slingers throw soup."""
    skin, pot = '#f4cfa6', '#6f7690'
    s.neck(skin)
    s.shoulders('#d8604a', 44)
    s.shape('#f7f1e3', 'M-24 92 L-20 56 Q0 66 20 56 L24 92 Z')
    s.head(skin)
    s.eyes('#a86a3c', '#c2662f', mood=-1)
    s.mouth('grin', skin)
    for side in (-1, 1):
        s.shape(
            '#d8743a', 'M%d 6 C%d 10 %d 26 %d 40 C%d 44 %d 36 %d 30 Z' %
            (side * 35, side * 48, side * 52, side * 46, side * 38, side * 36, side * 33), 1.9)
        s.line([(side * 36, 29), (side * 50, 30)], '#5f9a4e', 3.4)
    s.shape(pot, 'M-44 -10 C-50 -60 50 -60 44 -10 Z')
    s.shape(light(pot, 0.1), 'M-50 -14 Q0 -26 50 -14 L48 -4 Q0 -16 -48 -4 Z', 2)
    s.shine(pot, 'M-30 -30 Q-18 -44 2 -45', 5)
    for side in (-1, 1):
        s.path('M%d -24 q%d 0 %d 9' % (side * 45, side * 12, side * 6), stroke=outline(pot), stroke_width=5)
        s.path('M%d -24 q%d 0 %d 9' % (side * 45, side * 12, side * 6), stroke=light(pot, 0.3), stroke_width=2.2)
    s.line([(8, -46), (30, -70)], outline('#a8703c'), 6)
    s.line([(8, -46), (30, -70)], '#c99a5b', 3)
    s.solid('ellipse', '#c99a5b', 33, -71, 8, 6, width=1.8)


def ram(s):
    """Stone Rams: walls annoy them."""
    wool, face, horn = '#e6dcc8', '#6a5a5a', '#a7a5b0'
    for x, y, r in ((-36, 70, 24), (36, 70, 24), (0, 76, 28), (-24, 46, 18), (24, 46, 18)):
        s.circle(x, y, r, s.glow(light(wool, 0.6), wool, dark(wool, 0.22), x=0.32, y=0.25, radius=0.8),
                 stroke=outline(wool), stroke_width=2)
    s.shape(face, 'M-24 -20 C-28 -40 28 -40 24 -20 C24 4 18 40 0 46 C-18 40 -24 4 -24 -20 Z')
    s.eyes('#e0a63c', '#3a3038', y=-2, mood=5, size=0.8)
    s.path('M-9 28 Q0 36 9 28 M0 33 V39', stroke=INK, stroke_width=2.6, stroke_linecap='round')
    for side in (-1, 1):
        d = 'M%d -26 C%d -62 %d -52 %d -14 C%d 18 %d 22 %d 4 C%d 8 %d 4 %d -10 C%d -24 %d -22 %d -14 Z' % tuple(
            side * v for v in (12, 44, 72, 64, 58, 34, 32, 44, 52, 50, 44, 30, 22))
        s.shape(horn, d, 2.4)
        for x, y, x2, y2 in ((26, -41, 28, -26), (42, -44, 38, -28), (56, -32, 47, -22), (63, -14, 51, -10), (58, 4, 48,
                                                                                                              2)):
            s.line([(side * x, y), (side * x2, y2)], dark(horn, 0.35), 1.9)
    for x, y, r in ((-14, -36, 10), (0, -42, 12), (14, -36, 10), (0, -32, 8)):
        s.circle(x, y, r, s.glow(light(wool, 0.6), wool, dark(wool, 0.18), x=0.32, y=0.25, radius=0.8),
                 stroke=outline(wool), stroke_width=1.9)


def moth(s):
    """Moth Riders fly over walls, and sadly also into lamps."""
    skin, wing = '#eec49a', '#c9a3cf'
    for side in (-1, 1):
        s.shape(
            wing, 'M%d 50 C%d -10 %d -70 %d -58 C%d -40 %d 20 %d 60 Z' %
            (side * 14, side * 30, side * 58, side * 68, side * 74, side * 66, side * 20), 2.2)
        s.solid('circle', '#f2c14e', side * 52, -26, 9, width=1.6)
        s.circle(side * 52, -26, 4, INK)
        s.path('M%d 28 Q%d -10 %d -44' % (side * 28, side * 40, side * 60), stroke=dark(wing, 0.3), stroke_width=1.6)
    s.neck(skin)
    s.shoulders('#8a6aa8', 38)
    s.shape('#f3e6cb', 'M-30 50 C-34 40 34 40 30 50 C36 62 -36 62 -30 50 Z', 2)
    s.head(skin)
    s.eyes('#8a6ac0', '#6a4a3a', mood=-2)
    s.mouth('smile', skin)
    cap = '#7a5a8a'
    s.shape(cap, 'M-40 6 C-48 -54 48 -54 40 6 L33 2 C32 -10 24 -20 0 -20 C-24 -20 -32 -10 -33 2 Z')
    s.shine(cap, 'M-28 -28 Q-14 -44 4 -43')
    for side in (-1, 1):
        s.solid('ellipse', '#c99a5b', side * 13, -25, 12, 9.5, width=2)
        s.ellipse(side * 13, -25, 8.5, 6.5, s.gradient('#e9fbff', '#6fb7d4'), stroke=outline('#7a4e2d'),
                  stroke_width=1.5)
        s.path('M%d -42 Q%d -62 %d -70' % (side * 8, side * 10, side * 26), stroke=outline('#e0c08a'), stroke_width=4,
               stroke_linecap='round')
        s.path('M%d -42 Q%d -62 %d -70' % (side * 8, side * 10, side * 26), stroke='#f0d9a8', stroke_width=1.8,
               stroke_linecap='round')


def witch(s):
    """Hedge Witches: a little magic, well aimed."""
    hair, skin, hat = '#d8743a', '#f2d2b0', '#4f7f5a'
    s.shape(hair, 'M-38 -6 C-50 20 -54 56 -40 78 C-26 74 -20 56 -18 40 L18 40 C20 56 26 74 40 78 C54 56 50 20 38 -6 Z')
    s.strands(hair, 'M-42 20 C-46 44 -44 60 -36 72', 'M42 20 C46 44 44 60 36 72')
    s.neck(skin)
    s.shoulders('#6a4a7a', 38)
    s.shape('#f2c14e', 'M-8 58 L0 52 L8 58 L5 67 L-5 67 Z', 1.6)
    s.head(skin)
    s.eyes('#5fa86a', '#b5562a', mood=1)
    s.mouth('smile', skin)
    s.shape(hair, 'M-37 6 C-40 -34 40 -34 37 6 C32 -6 24 -16 8 -20 C-6 -8 -30 -8 -37 6 Z')
    s.shape(hat, 'M-64 -10 C-40 -34 40 -34 64 -14 C44 -8 22 -20 0 -20 C-22 -20 -46 -4 -64 -10 Z')
    s.shape(hat, 'M-32 -24 C-24 -52 -12 -66 26 -74 C14 -62 26 -50 32 -26 C14 -32 -14 -32 -32 -24 Z')
    s.path('M-31 -26 C-14 -35 14 -35 32 -28', stroke='#e0a63c', stroke_width=6)
    s.shine(hat, 'M-20 -42 Q-12 -56 4 -62', 3.4)
    for x, y in ((-24, -20), (24, -22), (28, -14)):
        s.path('M%d %d q6 -7 12 -3 q-4 8 -12 3 z' % (x, y), '#8fbf5c', stroke=outline('#6a9a4e'), stroke_width=1.3)
    s.circle(50, 40, 20, s.glow('#d8ffcf', '#8fe07a', opacities=[0.9, 0]))
    s.solid('circle', '#b8f09a', 50, 40, 6, width=1.4)
    for dx, dy in ((-12, -12), (12, -9), (9, 13), (-11, 11)):
        s.circle(50 + dx, 40 + dy, 2, '#e9ffd8')


HEROES = {
    'maren': maren, 'orrin': orrin, 'pell': pell, 'umbrel': umbrel, 'tobin': tobin, 'ysolde': ysolde, 'grumb': grumb,
    'strangr': strangr
}
SOLDIERS = {
    'soldier1': scout, 'soldier2': pike, 'soldier3': slinger, 'soldier4': ram, 'soldier5': moth, 'soldier6': witch
}
PORTRAITS = {}  # others that have nothing but a face


def portrait(name, size):
    s = Portrait(size, top=-78, width=140)
    (HEROES | SOLDIERS | PORTRAITS)[name](s)
    return s
