"""Heroes who are put together from hair, hats, clothes and what they carry: a row gives both the portrait and the figure
on the map."""
from dataclasses import dataclass, replace

import figures as g
from figures import FIGURES
from kit import INK, dark, light, outline
from people import HEROES, PORTRAITS, small_lantern


@dataclass
class Folk:
    skin: str
    hair: str
    coat: str
    trim: str
    eyes: str = '#5a7fa0'
    style: str = 'short'  # of the hair
    hat: str = ''
    cloth: str = '#8a5a33'  # of the hat
    beard: str = ''
    extra: tuple = ()
    mouth: str = 'smile'
    mood: int = 0
    holds: object = None
    other: object = None
    cape: str = ''
    wide: float = 1.0
    shoots: bool = False
    mark: int = 0  # a hero's, as in his tables

    @property
    def ears(self):
        return tuple(extra for extra in self.extra if extra in ('ears', 'round'))

    @property
    def animal(self):
        return bool(self.ears)


# ---- portraits: what lies behind the head, and over it
def hair_behind(s, one):
    if one.style == 'long':
        s.shape(one.hair, 'M-40 -8 C-52 -62 52 -62 40 -8 C46 26 54 58 42 86 C28 88 18 62 15 40 L-15 40 C-18 62 -28 88 -42 86 C-54 58 -46 26 -40 -8 Z')
        s.strands(one.hair, 'M-40 12 C-44 38 -46 60 -38 78', 'M40 12 C44 38 46 60 38 78')
    elif one.style == 'braids':
        for side in (-1, 1):
            for step in range(4):
                s.solid('ellipse', one.hair, side * (40 + step), 22 + step * 15, 9 - step, 10, width=1.8)
            s.solid('circle', one.trim, side * 44, 80, 5, width=1.4)
    elif one.style == 'bun':
        s.solid('circle', one.hair, 0, -50, 17, width=2)
        s.strands(one.hair, 'M-10 -54 Q0 -62 10 -54', 'M-9 -46 Q0 -52 9 -46')
    elif one.style == 'wild':
        s.shape(one.hair, 'M-40 24 L-56 16 L-44 2 L-62 -14 L-44 -22 L-50 -44 L-28 -42 L-22 -64 L-4 -50 L14 -66 L24 -44 L48 -48 L44 -24 L62 -16 L46 0 L56 14 L40 24 Z')


def hair_front(s, one):
    if one.style == 'bald':
        return s.shine(one.skin, 'M-22 -28 Q-12 -40 4 -41')
    if one.style == 'curls':
        for x, y, r in ((-32, -8, 11), (-29, -25, 12), (-15, -37, 13), (3, -40, 13), (20, -34, 12), (31, -20, 12), (34, -4, 10), (-4, -26, 9)):
            s.circle(x, y, r, s.glow(light(one.hair, 0.4), one.hair, dark(one.hair, 0.25), x=0.3, y=0.25, radius=0.8), stroke=outline(one.hair), stroke_width=1.8)
        return None
    fringe = {
        'short': 'M-37 2 C-39 -52 39 -52 37 2 L30 -9 L24 -3 L16 -14 L6 -6 L-4 -16 L-14 -6 L-22 -13 L-30 -3 Z',
        'long': 'M-37 6 C-43 -54 43 -54 37 6 C34 -8 26 -20 8 -28 C-8 -12 -30 -12 -37 6 Z',
        'braids': 'M-37 8 C-42 -52 42 -52 37 8 C34 -12 22 -22 0 -30 C-22 -22 -34 -12 -37 8 Z',
        'bun': 'M-36 0 C-40 -50 40 -50 36 0 C26 -16 14 -22 0 -22 C-14 -22 -26 -16 -36 0 Z',
        'wild': 'M-37 4 L-38 -26 L-22 -40 L0 -46 L22 -40 L38 -26 L37 4 L28 -14 L18 -4 L8 -18 L-4 -4 L-14 -18 L-26 -4 Z',
    }[one.style]
    s.shape(one.hair, fringe)
    s.shine(one.hair, 'M-26 -19 Q-13 -34 6 -34')


def beard(s, one):
    if one.beard == 'full':
        s.shape(one.hair, 'M-36 2 C-40 30 -28 58 0 64 C28 58 40 30 36 2 C32 17 22 19 14 18 C8 15 -8 15 -14 18 C-22 19 -32 17 -36 2 Z')
        s.strands(one.hair, 'M-22 26 C-20 42 -12 50 -5 56', 'M22 26 C20 42 12 50 5 56', 'M0 36 V58')
        s.path('M-8 27 Q0 33 8 27 Q0 24 -8 27 Z', '#a8433f', stroke=INK, stroke_width=1.6)
    elif one.beard == 'goat':
        s.shape(one.hair, 'M-9 32 Q0 28 9 32 C8 44 4 52 0 58 C-4 52 -8 44 -9 32 Z', 1.8)
    if one.beard:
        s.shape(light(one.hair, 0.1), 'M0 18 C-8 12 -19 18 -24 27 C-13 28 -6 27 0 22 C6 27 13 28 24 27 C19 18 8 12 0 18 Z', 1.7)


def hat(s, one):
    color = one.cloth
    if one.hat == 'hood':
        s.shape(color, 'M-40 58 C-78 -96 78 -96 40 58 C44 -6 32 -30 0 -32 C-32 -30 -44 -6 -40 58 Z')
        s.shine(color, 'M-36 -32 Q-22 -50 2 -52')
        s.solid('circle', one.trim, 0, -42, 5, width=1.8)
    elif one.hat == 'cap':
        s.shape(color, 'M-42 -8 C-42 -58 42 -58 42 -8 C20 -20 -20 -20 -42 -8 Z')
        s.shape(dark(color, 0.15), 'M-46 -6 C-22 -24 22 -24 46 -6 L40 4 C18 -10 -18 -10 -40 4 Z', 2)
        s.shine(color, 'M-26 -27 Q-12 -39 6 -39')
    elif one.hat == 'helm':
        s.shape(color, 'M-42 8 C-48 -58 48 -58 42 8 L33 8 L29 -12 C14 -20 -14 -20 -29 -12 L-33 8 Z')
        s.shape(one.trim, 'M-42 -6 C-28 -24 28 -24 42 -6 L41 -14 C26 -31 -26 -31 -41 -14 Z', 1.6)
        s.shape(dark(color, 0.12), 'M-4.5 -20 L-4 8 Q0 12 4 8 L4.5 -20 Z', 1.6)
        s.shine(color, 'M-27 -26 Q-15 -37 4 -38')
    elif one.hat == 'horns':
        for side in (-1, 1):
            s.shape('#efe2c4', 'M%d -30 C%d -38 %d -58 %d -72 C%d -56 %d -32 %d -18 Z' % tuple(side * v for v in (30, 48, 54, 46, 64, 58, 36)), 2)
        s.shape(color, 'M-42 -4 C-44 -56 44 -56 42 -4 C20 -18 -20 -18 -42 -4 Z')
        s.shape(one.trim, 'M-43 -6 C-20 -22 20 -22 43 -6 L41 2 C18 -12 -18 -12 -41 2 Z', 1.8)
    elif one.hat == 'wide':
        s.shape(color, 'M-66 -14 C-50 -34 50 -36 66 -18 C60 -6 30 -17 0 -17 C-30 -17 -58 -4 -66 -14 Z')
        s.shape(color, 'M-31 -24 C-34 -64 34 -66 31 -25 C14 -32 -14 -32 -31 -24 Z')
        s.path('M-31 -26 C-14 -34 14 -34 31 -27', stroke=one.trim, stroke_width=6)
        s.shine(color, 'M-20 -44 Q-10 -55 8 -54')
    elif one.hat == 'point':
        s.shape(color, 'M-60 -8 C-40 -32 40 -32 60 -12 C44 -6 22 -18 0 -18 C-22 -18 -46 -2 -60 -8 Z')
        s.shape(color, 'M-31 -22 C-24 -50 -14 -66 22 -76 C12 -62 26 -48 31 -24 C14 -31 -14 -31 -31 -22 Z')
        s.path('M-30 -25 C-14 -34 14 -34 31 -26', stroke=one.trim, stroke_width=5.5)
    elif one.hat == 'crown':
        s.shape(color, 'M-34 -14 L-38 -44 L-20 -30 L0 -54 L20 -30 L38 -44 L34 -14 C16 -24 -16 -24 -34 -14 Z', 2.2)
        for x, y in ((-38, -46), (0, -56), (38, -46)):
            s.solid('circle', one.trim, x, y, 4.5, width=1.4)
    elif one.hat == 'band':
        s.path('M-38 -14 Q0 -36 38 -14', stroke=outline(color), stroke_width=11)
        s.path('M-38 -14 Q0 -36 38 -14', stroke=color, stroke_width=7.5)
        s.solid('circle', one.trim, 0, -26, 5.5, width=1.5)
    elif one.hat == 'antlers':
        for side in (-1, 1):
            for d in ('M%d -34 C%d -52 %d -58 %d -74', 'M%d -50 C%d -54 %d -58 %d -62'):
                values = (20, 24, 40, 40) if '-34' in d else (27, 38, 48, 56)
                s.path(d % tuple(side * v for v in values), stroke=outline('#a8703c'), stroke_width=7, stroke_linecap='round')
                s.path(d % tuple(side * v for v in values), stroke='#c99a5b', stroke_width=4, stroke_linecap='round')
        for x in (-22, -8, 8, 22):
            s.shape('#7fb35a', 'M%d -30 q-7 -8 0 -17 q7 9 0 17 z' % x, 1.3)
    elif one.hat:
        raise KeyError(one.hat)


def extras(s, one):
    for extra in one.extra:
        if extra == 'specs':
            for side in (-1, 1):
                s.circle(side * 14.5, 5, 12, '#e9fbff', stroke='#7a4e2d', stroke_width=2.6, opacity=0.35)
                s.circle(side * 14.5, 5, 12, stroke='#7a4e2d', stroke_width=2.6)
            s.path('M-3 3 Q0 0 3 3', stroke='#7a4e2d', stroke_width=2.6)
        elif extra == 'patch':
            s.path('M-36 -12 L30 -4', stroke=INK, stroke_width=3)
            s.shape('#3a3038', 'M4 -6 C14 -10 26 -8 27 0 C28 12 20 18 14 17 C6 16 2 6 4 -6 Z', 1.8)
        elif extra == 'scar':
            s.path('M-24 -12 L-10 20 M-24 -2 l7 -3 M-19 9 l7 -3', stroke='#b5573f', stroke_width=2.4, stroke_linecap='round')
        elif extra == 'freckles':
            for dx, dy in ((-24, 14), (-19, 17), (-27, 19), (24, 14), (19, 17), (27, 19)):
                s.circle(dx, dy, 1.2, '#c9814e', opacity=0.85)
        elif extra == 'flower':
            for x, y in ((30, -32), (24, -24), (36, -22), (27, -38), (38, -31)):
                s.solid('circle', one.trim, x, y, 6, width=1.3)
            s.circle(31, -30, 4, '#ffe28a', stroke=outline('#e0a63c'), stroke_width=1.2)
        elif extra == 'stars':
            for x, y in ((-46, 30), (48, 20), (-52, -20), (52, -38), (40, 62)):
                s.path('M%d %d l1.6 4 l4 1.6 l-4 1.6 l-1.6 4 l-1.6 -4 l-4 -1.6 l4 -1.6 z' % (x, y), '#fff3b0', opacity=0.95)
        elif extra == 'lantern':
            small_lantern(s, 50, 50, 1.5)
        elif extra == 'ears':  # of an animal
            for side in (-1, 1):
                s.shape(one.hair, 'M%d -26 C%d -58 %d -66 %d -66 C%d -46 %d -26 %d -14 Z' % tuple(side * v for v in (16, 20, 34, 42, 46, 44, 36)), 2.2)
                s.shape(light(one.hair, 0.5), 'M%d -32 C%d -48 %d -54 %d -56 C%d -42 %d -30 %d -24 Z' % tuple(side * v for v in (24, 27, 34, 38, 39, 38, 33)), 1)
        elif extra == 'round':  # the ears of an otter or a badger
            for side in (-1, 1):
                s.solid('circle', one.hair, side * 31, -30, 12, width=2.2)
                s.circle(side * 31, -29, 6.5, light(one.hair, 0.5))
        elif extra == 'stripes':
            for side in (-1, 1):
                s.shape('#f7f1e3', 'M%d 18 C%d -4 %d -26 %d -40 L%d -42 C%d -24 %d -2 %d 12 Z' % tuple(side * v for v in (30, 34, 32, 24, 16, 24, 26, 23)), 1.3)
            s.shape('#f7f1e3', 'M-6 10 C-8 -14 -7 -32 -5 -44 L5 -44 C7 -32 8 -14 6 10 Z', 1.3)
        elif extra == 'muzzle':
            s.shape(light(one.skin, 0.65), 'M-20 22 C-22 10 -8 8 0 12 C8 8 22 10 20 22 C18 36 -18 36 -20 22 Z', 1.8)
            s.solid('ellipse', '#4a3a35', 0, 14, 6.5, 4.6, width=1.4)
            s.path('M0 18 V25 M-9 26 Q-4 31 0 25 Q4 31 9 26', stroke=INK, stroke_width=2.2, stroke_linecap='round')
            for side in (-1, 1):
                s.path('M%d 20 l%d -4 M%d 25 l%d 1' % (side * 20, side * 17, side * 20, side * 18), stroke=dark(one.skin, 0.4), stroke_width=1.3)
        else:
            raise KeyError(extra)


def portrait(one):

    def draw(s):
        if one.cape:
            s.shape(one.cape, 'M-60 92 C-58 56 -36 42 0 42 C36 42 58 56 60 92 Z')
        hair_behind(s, one)
        s.neck(one.skin)
        s.shoulders(one.coat, 40 + 12 * one.wide, one.trim)
        s.solid('circle', light(one.trim, 0.2), 0, 78, 4.5, width=1.4)
        if one.animal:
            extras(s, Folk(one.skin, one.hair, one.coat, one.trim, extra=one.ears))
        s.head(one.skin, ears=not one.animal)
        s.eyes(one.eyes, dark(one.hair, 0.2), mood=one.mood)
        if 'muzzle' not in one.extra and one.beard != 'full':
            s.mouth(one.mouth, one.skin)
        beard(s, one)
        hair_front(s, one)
        hat(s, one)
        extras(s, Folk(one.skin, one.hair, one.coat, one.trim, extra=tuple(e for e in one.extra if e not in one.ears)))

    return draw


# ---- figures
def figure(one):

    def draw(s):
        s.shoots = one.shoots
        if one.cape:
            s.cape(one.cape)
        if one.style in ('long', 'wild'):
            s.hair_behind(one.hair)
        s.legs(dark(one.coat, 0.35), '#6a4a33')
        s.torso(one.coat, one.trim, 5 if one.hat in ('hood', 'point', 'crown') else 10, one.wide)
        s.arms(dark(one.coat, 0.12), one.skin, one.holds, one.other)
        s.head(one.skin if one.style == 'bald' else one.hair, one.skin, dark(one.eyes, 0.6))
        if one.beard:
            s.beard(one.hair, 13 if one.beard == 'full' else 8)
        if one.hat in ('wide', 'point'):
            s.brim(one.cloth, 17)
        if one.hat:
            s.dome(one.cloth, -46 if one.hat in ('wide', 'point', 'cap') else -43, 12, one.trim)
        if one.hat in ('horns', 'antlers', 'crown', 'point') or one.animal:
            s.plume(one.hair if one.animal else one.trim, back=False)

    return draw


FOLK = {
    # of the river
    'brook': Folk('#f2c9a0', '#8a5a33', '#5f8fa8', '#f2e6c8', hat='cap', cloth='#3f6a8f', extra=('freckles', ), holds=None, other=g.bow, shoots=True, mood=-2, mark=8),
    'nerine': Folk('#f0d0b4', '#6fc0c9', '#3f7f9a', '#f5b8a0', '#3f9fa8', 'long', 'crown', '#f5a58a', extra=('stars', ), holds=g.staff(g.lamp, '#6fd0e4'), mark=9),
    'corvin': Folk('#c98f66', '#3a3038', '#2f4f72', '#e0a63c', hat='wide', cloth='#2a3a54', beard='full', extra=('patch', ), holds=g.spear, cape='#7a3a3f', wide=1.25, mood=3, mark=10),
    'dabble': Folk('#a98a6a', '#7a5a42', '#6f9a8f', '#f3e6cb', '#4a3a2a', 'short', extra=('round', 'muzzle'), holds=g.ladle, wide=1.15, mark=11),
    'pip': Folk('#b98a5f', '#8a5f3c', '#7a5a8a', '#f2c14e', '#3f7f5f', 'short', 'band', '#b5473f', extra=('round', 'muzzle', 'scar'), holds=g.dagger, mood=3, mark=12),
    # of the forge
    'hilda': Folk('#eebd92', '#d8743a', '#8a93a8', '#f2c14e', '#3f7f9a', 'braids', 'horns', '#8a93a8', holds=g.club, other=g.shield('#b5473f'), cape='#b5473f', wide=1.25, mouth='grin', mood=2, mark=13),
    'rusk': Folk('#e0ad84', '#b98548', '#b5673f', '#e6dcc8', hat='helm', cloth='#a79c8c', holds=g.spear, other=g.shield('#a8703c'), mouth='stern', mark=14),
    'cinda': Folk('#b5784f', '#f0662f', '#8a2f33', '#ffb84d', '#e0823c', 'wild', extra=('freckles', ), holds=g.staff(g.flame), mood=3, mouth='grin', mark=15),
    'bodkin': Folk('#f4d2b4', '#4a3a35', '#a8433f', '#f7f1e3', '#5a7fa0', 'long', 'band', '#3a3038', 'goat', holds=g.sword, other=g.dagger, mood=2, mark=16),
    # of the fields
    'fenn': Folk('#e8945a', '#c9662f', '#5f8f4e', '#f7f1e3', '#e0a63c', 'short', extra=('ears', 'muzzle'), other=g.bow, cape='#3f6a3a', shoots=True, mood=-1, mark=17),
    'hazel': Folk('#d9a47a', '#6a8a3f', '#4f7f4a', '#f2c14e', '#5fa86a', 'long', 'antlers', '#7a5a33', extra=('stars', ), holds=g.staff(g.leaf, '#8fe07a'), cape='#3f6a4a', mouth='calm', mark=18),
    'burr': Folk('#8f8a86', '#3a3638', '#8a6a3f', '#d8503c', '#4a3a2a', 'short', extra=('round', 'stripes', 'muzzle'), holds=g.club, other=g.shield('#6f9a4e'), wide=1.4, mood=4, mark=19),
    'clover': Folk('#f6d2a8', '#e8c36a', '#8fb548', '#f7f1e3', '#5f9a4e', 'curls', extra=('flower', 'freckles'), holds=g.ladle, mood=-2, mark=20),
    'tansy': Folk('#e0c09a', '#7a4a6a', '#b5a03f', '#5f8f4e', '#8a6ac0', 'bun', extra=('specs', ), holds=g.staff(g.leaf, '#b8f09a'), mouth='grin', mark=21),
    # of the moon
    'wisp': Folk('#dfe6f0', '#9fb0d8', '#6a6aa8', '#cfc6f2', '#6fb7d4', 'wild', extra=('stars', ), holds=g.staff(g.moon, '#cfc6f2'), mood=-3, mark=22),
    'noctel': Folk('#b8a0c9', '#2f2a4c', '#4a3a7a', '#f2c14e', '#f2c14e', 'long', 'crown', '#ffd35c', extra=('stars', ), holds=g.staff(g.moon, '#ffe28a'), cape='#2f2a5c', mouth='calm', mark=23),
    'vesper': Folk('#ecd0c0', '#6a5a7a', '#5a4a6a', '#b08fd8', '#8a6ac0', 'short', 'point', '#3a3560', extra=('specs', ), holds=g.staff(g.flame, '#b08fd8'), mark=24),
    'mordan': Folk('#c9c2c6', '#e9e4ea', '#4a4458', '#8f6ad0', '#c47ae0', 'long', 'helm', '#5a5468', holds=g.sword, other=g.shield('#4a3a7a'), cape='#3a2a5c', wide=1.25, mouth='stern', mood=3, mark=25),
    # of the lanterns
    'glim': Folk('#d9b48a', '#c9814e', '#c98f4a', '#8a5a33', '#5f8f6a', 'curls', 'band', '#7a5a33', extra=('specs', 'lantern'), holds=g.club, mouth='grin', mark=26),
    'auric': Folk('#b57f54', '#f2d27a', '#f3e6cb', '#f2c14e', '#e0a63c', 'short', 'helm', '#f2c14e', 'full', holds=g.sword, other=g.shield('#f2c14e'), cape='#e0823c', wide=1.25, mark=27),
    'saffi': Folk('#a86a44', '#3a2a2a', '#e86a5a', '#ffd35c', '#5fa86a', 'bun', extra=('flower', ), holds=g.dagger, other=g.dagger, mouth='grin', mood=-2, mark=28),
    'wicket': Folk('#f4cfa6', '#a8652f', '#d9b45f', '#5f8fa8', '#7a5a33', 'short', 'cap', '#c9a24a', extra=('lantern', ), holds=g.staff(g.lamp), mark=29),
    'lumen': Folk('#ffe9b0', '#fff6d8', '#f5b642', '#fff3c4', '#f2903a', 'wild', 'crown', '#fff0a8', extra=('stars', 'lantern'), holds=g.staff(g.lamp, '#fff3b0'), cape='#f59a3a', mouth='calm', mark=30),
}

WANDERER = Folk('#d9a47a', '#cfc6b8', '#6f7f5a', '#e0a63c', '#5a7fa0', 'short', 'wide', '#8a6a3f', 'full', extra=('lantern', ), holds=g.staff(g.lamp), cape='#a8703c')
HEROES['wandrer'] = portrait(WANDERER)
FIGURES['wanderer'] = (10503, figure(WANDERER), 1.14, 56, 70, 52, 98)

# Other looks of some of them.
LOOKS = {
    'marenn': Folk('#f4cfa6', '#3fa69a', '#3f4684', '#cdd6f2', '#3f9fa8', 'long', 'hood', '#343a70', extra=('stars', ), holds=g.staff(g.flame), mood=-1),
    'marens': Folk('#f4cfa6', '#3fa69a', '#e0a63c', '#f7f1e3', '#3f9fa8', 'long', 'crown', '#e8c36a', extra=('flower', ), holds=g.staff(g.flame), mouth='smile', mood=-1),
    'pells': Folk('#f6d2a8', '#e0a546', '#2f4f72', '#f2c14e', '#5f9a4e', 'short', 'cap', '#3f6a8f', extra=('freckles', 'lantern'), holds=g.fork, mouth='grin', mood=-2),
    'hildas': replace(FOLK['hilda'], coat='#8a2f33', trim='#f7f1e3', hat='band', cloth='#f2c14e', extra=('flower', )),
    'hazels': replace(FOLK['hazel'], hair='#cfe3ea', coat='#6a8fa8', trim='#f7fbff', cape='#b8d4e0'),
    'noctels': replace(FOLK['noctel'], hair='#e9e4fa', coat='#b08fd8', trim='#fff3c4', hat='band', cloth='#ffd35c', cape='#8a7ac0'),
    'saffis': replace(FOLK['saffi'], style='short', coat='#5f9ac0', trim='#f7fbff', hat='hood', cloth='#e6eef4', extra=('stars', )),
}

for (name, one), number in zip(LOOKS.items(), (14011, 14511, 14031, 14131, 14181, 14231, 14281), strict=True):
    PORTRAITS[name] = portrait(one)
    FIGURES[name] = (number, figure(one), 1.14, 56, 70, 52, 98)
for name, one in FOLK.items():
    HEROES[name] = portrait(one)
    FIGURES[name] = (10001 + 10 * one.mark, figure(one), 1.14, 56, 70, 52, 98)
