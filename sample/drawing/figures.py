"""The people of the maps, put together from limbs that turn and swing. A point of a figure lies so far to its right, in
front of it and above the ground; its picture looks down on it from the south."""
import math

from kit import INK, Picture, dark, light, outline

ACTIONS = {10: 'stand', 20: 'walk', 30: 'attack', 50: 'cheer'}
FRAMES = {'stand': 4, 'walk': 8, 'attack': 6, 'cheer': 6}
TURNS = 0, 45, 90, 135, 180  # down, down left, left, up left, up; the others are these in a mirror
BLADE, WOOD, IRON, GOLD = '#dfe6f0', '#a8703c', '#8a93a8', '#f2c14e'


class Figure(Picture):
    """One frame, drawn back to front."""

    def pose(self, turn, action, step, origin, size):
        self.turn, self.action, self.time, self.origin, self.size = math.radians(
            turn), action, step / FRAMES[action], origin, size
        self.front, self.side = math.cos(self.turn), math.sin(self.turn)
        self.items, self.shoots = [], False
        self.bob = {
            'walk': 1.3 * abs(math.sin(self.time * 2 * math.pi)), 'stand': 0.45 * math.sin(self.time * 2 * math.pi),
            'attack': 0, 'cheer': 9 * math.sin(self.time * math.pi)
        }[action]
        return self

    def at(self, right, ahead, up):
        x, near = -right * self.front - ahead * self.side, ahead * self.front - right * self.side
        return x, near * 0.45 - up, near

    def later(self, near, draw, *arguments, **values):
        self.items.append((near, len(self.items), draw, arguments, values))

    def finish(self):
        with self.group(transform='translate(%.1f %.1f) scale(%.2f)' % (*self.origin, self.size)):
            for _, _, draw, arguments, values in sorted(self.items, key=lambda item: item[:2]):
                draw(*arguments, **values)

    # ---- limbs
    def limb(self, points, width, color):
        self.line(points, outline(color), width + 2.2)
        self.line(points, color, width)
        self.line([(x - width * 0.18, y) for x, y in points], light(color, 0.35), width * 0.35, opacity=0.8)

    def legs(self, cloth, boots):
        swing = self.time * 2 * math.pi
        for right in (-1, 1):
            phase = swing + (math.pi if right > 0 else 0)
            ahead, up = {'walk': (6.5 * math.sin(phase), 3.4 * max(0.0, math.cos(phase))),
                         'attack': (right * -2.5, 0)}.get(self.action,
                                                          (0, self.bob * 0.8 if self.action == 'cheer' else 0))
            hip, foot = self.at(right * 3.6, 0, 14 + self.bob), self.at(right * 3.8, ahead, 2.2 + up)
            toe = self.at(right * 4, ahead + 3, 1.6 + up)
            self.later(foot[2] - 4, self.limb, [hip[:2], foot[:2]], 5, cloth)
            self.later(foot[2] - 3.9, self.limb, [foot[:2], toe[:2]], 5, boots)

    def torso(self, color, belt=None, hem=12.0, wide=1.0, apron=None):
        w = (7.6 * abs(self.front) + 6.2 * abs(self.side)) * wide
        up, flare = self.bob, 1 + (12 - hem) * 0.035
        low = w * flare
        d = 'M%.1f %.1f Q%.1f %.1f 0 %.1f Q%.1f %.1f %.1f %.1f L%.1f %.1f Q0 %.1f %.1f %.1f Z' % (
            -w * 0.82, -28 - up, -w * 0.7, -32 - up, -32.5 - up, w * 0.7, -32 - up, w * 0.82, -28 - up, low, -hem - up *
            (hem > 8), -hem + 4.5, -low, -hem - up * (hem > 8))
        self.later(0, self.solid, 'path', color, d, width=1.5, angle=20, strength=0.3)
        if apron and self.front > -0.2:
            x = -self.side * w * 0.55
            self.later(
                0.1, self.path, 'M%.1f %.1f h%.1f l1.5 %.1f q%.1f 3 %.1f 0 z' %
                (x - w * 0.45, -27 - up, w * 0.9, 27 - hem, -w * 0.5 - 1.5, -w * 0.9 - 3), apron, stroke=outline(apron),
                stroke_width=0.9)
        if belt:
            self.later(0.2, self.path,
                       'M%.1f %.1f Q0 %.1f %.1f %.1f' % (-w * 0.98, -17 - up, -13.6 - up, w * 0.98, -17 - up),
                       stroke=belt, stroke_width=2.6)
            if self.front > 0.1:
                self.later(0.3, self.rect, -self.side * w * 0.8 - 1.6, -17.2 - up, 3.2, 3, 0.6, GOLD,
                           stroke=outline(GOLD), stroke_width=0.6)

    def swing(self, right):
        """How far the arm is raised, and how the thing in its hand is held against it."""
        wave, t = math.sin(self.time * 2 * math.pi), self.time * FRAMES[self.action]
        if self.action == 'walk':
            return 34 * wave * right, 100
        if self.action == 'cheer':
            return 165 + 10 * wave, 15
        if self.action == 'attack' and self.shoots:
            return (30, 70, 88, 88, 80, 50)[int(t)], 90
        if self.action == 'attack' and right > 0:
            return ((70, 95), (140, 95), (172, 80), (110, 60), (55, 45), (38, 75))[int(t)]
        return 12 + 3 * wave, 100

    def arms(self, sleeve, hand, held=None, other=None, reach=11):
        for right in (-1, 1):
            raised, wrist = self.swing(right)
            pitch = math.radians(raised)
            shoulder = self.at(right * 7.6, 0, 27 + self.bob)
            end = right * 8.8, reach * math.sin(pitch), 27 + self.bob - reach * math.cos(pitch)
            palm = self.at(*end)
            near = palm[2] + (2
                              if right * self.side < 0 or self.front > 0 else -2) + (abs(self.front) < 0.2) * -right * 6
            thing = held if right > 0 else other
            if thing:
                self.later(near + (0.1 if self.front > -0.3 else -0.4), thing, self, end, math.radians(raised + wrist))
            self.later(near, self.limb, [shoulder[:2], palm[:2]], 4.2, sleeve)
            self.later(near + 0.2, self.circle, palm[0], palm[1], 2.7, hand, stroke=outline(hand), stroke_width=0.9)

    # ---- heads
    def head(self, hair, skin, eyes=INK, radius=12.0, up=41.5, face=True):
        up += self.bob
        y, nod = -up, self.front * 1.6
        self.later(3, self.circle, 0, y, radius,
                   self.glow(light(hair, 0.42), hair, dark(hair, 0.28), x=0.34, y=0.28, radius=0.8),
                   stroke=outline(hair), stroke_width=1.5)
        if not face or self.front < -0.3:
            return
        rx = radius * (0.84 if self.front > 0.9 else 0.74 if self.front > 0.3 else 0.5)
        x = -self.side * (radius - rx) * 0.98
        self.later(3.1, self.ellipse, x, y + 2.2 + nod, rx, radius * 0.74,
                   self.glow(light(skin, 0.35), skin, dark(skin, 0.14), x=0.36, y=0.3, radius=0.8),
                   stroke=dark(skin, 0.35), stroke_width=0.7)
        for yaw in (-24, 24):
            turned = self.turn + math.radians(yaw)
            if math.cos(turned) > 0.2 or self.front < 0.2 and yaw < 0:
                ex = -math.sin(turned) * radius * 0.86
                self.later(3.3, self.ellipse, ex, y + 2.6 + nod, 1.5, 2.3, eyes)
                self.later(3.4, self.circle, ex - 0.5, y + 1.8 + nod, 0.6, '#ffffff')
                self.later(3.2, self.ellipse, ex + (1.2 if ex > x else -1.2), y + 6.2 + nod, 1.9, 1.2, '#f08a7a',
                           opacity=0.45)

    def hair_behind(self, color, length=16.0, wide=9.5):
        """Falls down the back."""
        x, top = self.side * 4.5, -44 - self.bob
        sway = math.sin(self.time * 2 * math.pi) * (1.4 if self.action == 'walk' else 0.5)
        d = 'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Z' % (
            x - wide * 0.8, top, x - wide * 1.25, top + length * 0.6, x - wide + sway, top + length,
            x - wide * 0.6 + sway, top + length + 8, x + sway, top + length + 12, x + wide * 0.6 + sway,
            top + length + 8, x + wide + sway, top + length, x + wide * 1.25, top + length * 0.6, x + wide * 0.8, top)
        if self.front > -0.2:
            self.later(-6 if self.front > 0.2 else 2.9, self.solid, 'path', color, d, width=1.4, angle=25)
        else:  # drawn as one shape with the head
            self.later(3.5, self.path, d, self.gradient(light(color, 0.2), color, dark(color, 0.3), angle=70),
                       stroke=dark(color, 0.3), stroke_width=0.9)

    def cape(self, color, length=25.0):
        sway = math.sin(self.time * 2 * math.pi) * (2.4 if self.action == 'walk' else 0.8)
        x, w, up = self.side * 4.5, 8 + abs(self.front) * 2.5, self.bob
        d = 'M%.1f %.1f Q%.1f %.1f %.1f %.1f L%.1f %.1f Q%.1f %.1f %.1f %.1f Z' % (
            x - w * 0.6, -30 - up, x, -33 - up, x + w * 0.6, -30 - up, x + w + sway + self.side * 2, -30 + length,
            x + sway, -26 + length, x - w + sway + self.side * 2, -30 + length)
        self.later(-7 if self.front > -0.2 else 2.5, self.solid, 'path', color, d, width=1.4, angle=25)

    def beard(self, color, length=9.0):
        if self.front < -0.2:
            return
        x, y, w = -self.side * 5.5, -36 - self.bob + self.front * 1.5, 7.5 if self.front > 0.3 else 5
        self.later(
            3.35, self.solid, 'path', color,
            'M%.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Z' %
            (x - w, y - 2, x, y + 3, x + w, y - 2, x + w * 0.9, y + length * 0.7, x, y + length, x - w * 0.9,
             y + length * 0.7, x - w, y - 2, x - w, y - 2, x - w, y - 2), width=1.2)

    def dome(self, color, low=-43.0, radius=12.8, band=None):
        """What covers the upper half of the head."""
        y = low - self.bob
        self.later(
            3.6, self.solid, 'path', color, 'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Q0 %.1f %.1f %.1f Z' %
            (-radius, y, -radius * 1.04, y - 15.5, radius * 1.04, y - 15.5, radius, y, y + 4.5 * self.front, -radius,
             y), width=1.5)
        if band:
            self.later(3.7, self.path,
                       'M%.1f %.1f Q0 %.1f %.1f %.1f' % (-radius, y - 0.8, y - 0.8 + 4.5 * self.front, radius, y - 0.8),
                       stroke=outline(band), stroke_width=4)
            self.later(3.8, self.path,
                       'M%.1f %.1f Q0 %.1f %.1f %.1f' % (-radius, y - 0.8, y - 0.8 + 4.5 * self.front, radius, y - 0.8),
                       stroke=band, stroke_width=2.2)

    def brim(self, color, wide=17.0, low=-44.0):
        self.later(3.5, self.solid, 'ellipse', color, 0, low - self.bob, wide, wide * 0.36, width=1.5)

    def plume(self, color, x=0.0, back=True):
        px, y = (self.side * 4 if back else x), -54 - self.bob
        self.later(
            3.9 if self.front < 0.5 else 3.55, self.solid, 'path', color,
            'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Z' %
            (px - 2, y + 2, px - 4, y - 9, px + 6 + self.side * 5, y - 12, px + 9 + self.side * 6, y - 2, px + 6, y - 3,
             px + 3, y - 1, px + 2, y + 3), width=1.2)

    # ---- things in hands: each is told where the hand is and where it points
    def stick(self, hand, angle, before, length, width, color):
        along = lambda t: self.at(hand[0], hand[1] + t * math.sin(angle), hand[2] - t * math.cos(angle))[:2]
        a, b = along(-before), along(length)
        self.line([a, b], outline(color), width + 1.9)
        self.line([a, b], color, width)
        self.line([a, b], light(color, 0.6), width * 0.35)
        return b


def sword(s, hand, angle):
    s.stick(hand, angle, 3, 4, 2.6, WOOD)
    s.stick(hand, angle, -4, 21, 3.2, BLADE)


def dagger(s, hand, angle):
    s.stick(hand, angle, 2, 3, 2.4, WOOD)
    s.stick(hand, angle, -3, 12, 2.6, BLADE)


def spear(s, hand, angle):
    lean = math.radians(176) if s.action != 'attack' else math.radians(92)
    push = (0, -5, -8, 9, 12, 4)[int(s.time * 6)] if s.action == 'attack' else 0
    hand = hand[0], hand[1] + push, hand[2]
    x, y = s.stick(hand, lean, 18, 30, 2.2, WOOD)
    tip = s.stick(hand, lean, -30, 37, 3.4, BLADE)
    s.circle(x, y, 2.2, '#7fb35a', stroke=outline('#7fb35a'), stroke_width=0.8)
    return tip


def staff(knob, glow='#ffd76a'):

    def draw(s, hand, angle):
        lean = math.radians(172) if s.action in ('stand', 'walk') else angle
        x, y = s.stick(hand, lean, 15 if s.action != 'attack' else 8, 20, 2.2, WOOD)
        if s.action == 'attack' and 2 <= int(s.time * 6) <= 4:
            s.circle(x, y, 11, s.glow('#ffffff', glow, glow, opacities=[0.95, 0.6, 0]))
        knob(s, x, y)

    return draw


def lamp(s, x, y):
    s.circle(x, y, 8, s.glow('#ffe28a', '#ffc84d', opacities=[0.8, 0]))
    s.path('M%.1f %.1f h6 l-0.8 6.5 h-4.4 z' % (x - 3, y - 2), s.gradient('#fffce6', '#ffd55f', '#f2903a'),
           stroke=outline('#7a4e2d'), stroke_width=1.1)
    s.line([(x - 3.4, y - 2.2), (x, y - 5), (x + 3.4, y - 2.2)], outline('#7a4e2d'), 1.3)


def moon(s, x, y):
    s.path('M%.1f %.1f a5.5 5.5 0 1 0 5 8 a5 5 0 0 1 -5 -8 z' % (x + 1, y - 6), s.gradient('#fff6c4', '#ffd35c'),
           stroke=outline('#e0a63c'), stroke_width=1)


def flame(s, x, y):
    s.circle(x, y - 2, 8, s.glow('#ffe28a', '#ffc84d', opacities=[0.8, 0]))
    s.path('M%.1f %.1f c-4 -3 -1 -7 1 -11 c3 5 4 8 -1 11 z' % (x, y), s.gradient('#fff6c4', '#ffb03d', '#f0662f'),
           stroke='#c2502a', stroke_width=0.7)


def leaf(s, x, y):
    s.circle(x, y, 7, s.glow('#d8ffcf', '#8fe07a', opacities=[0.8, 0]))
    s.solid('path', '#8fd06a', 'M%.1f %.1f c-5 -3 -4 -8 1 -11 c4 4 4 8 -1 11 z' % (x, y + 2), width=1)


def ladle(s, hand, angle):
    x, y = s.stick(hand, angle, 2, 14, 2, WOOD)
    s.solid('ellipse', '#c99a5b', x, y, 4.4, 3.4, width=1.1)
    if s.action == 'attack' and 2 <= int(s.time * 6) <= 4:
        s.circle(x - s.side * 9, y - 3 + s.front * 6, 3.2, '#f0a04a', stroke='#b5562a', stroke_width=1)


def fork(s, hand, angle):
    x, y = s.stick(hand, angle if s.action == 'attack' else math.radians(172), 12, 20, 2, WOOD)
    for dx in (-4, 0, 4):
        s.line([(x, y), (x + dx, y - 2), (x + dx, y - 9)], outline(IRON), 2.6)
        s.line([(x, y), (x + dx, y - 2), (x + dx, y - 9)], '#cfd6e2', 1.2)


def club(s, hand, angle):
    s.stick(hand, angle, 3, 12, 3.4, WOOD)
    s.stick(hand, angle, -10, 21, 7, '#8a5f3c')


def bow(s, hand, angle):
    """Held in the left hand."""
    x, y, _ = s.at(hand[0], hand[1] + 1, hand[2])
    bend = -7 * s.side if abs(s.side) > 0.3 else 5
    d = 'M%.1f %.1f Q%.1f %.1f %.1f %.1f' % (x, y - 14, x + bend * 1.6, y, x, y + 13)
    s.path(d, stroke=outline(WOOD), stroke_width=4, stroke_linecap='round')
    s.path(d, stroke='#c99a5b', stroke_width=2, stroke_linecap='round')
    s.line([(x, y - 14), (x, y + 13)], '#f7f1e3', 0.8)


def shield(color):

    def draw(s, hand, angle):
        x, y, _ = s.at(hand[0] - 2, hand[1] + 2, hand[2] + 1)
        w = 4.5 + 3.5 * abs(s.side if abs(s.side) > 0.3 else 0.8)
        s.solid('path', color,
                'M%.1f %.1f q%.1f -3 %.1f 0 q0 11 %.1f 15 q%.1f -4 %.1f -15 z' % (x - w, y - 8, w, 2 * w, -w, -w, -w),
                width=1.4)
        s.circle(x, y - 1, 2.2, GOLD, stroke=outline(GOLD), stroke_width=0.8)

    return draw


def basket(s, hand, angle):
    x, y, _ = s.at(*hand)
    s.path('M%.1f %.1f q6 -9 12 0' % (x - 6, y + 3), stroke=outline(WOOD), stroke_width=1.8)
    s.solid('path', '#d9b07a', 'M%.1f %.1f h13 l-2 7 h-9 z' % (x - 6.5, y + 2), width=1.1)
    for dx, color in ((-3, '#d8503c'), (1, '#f2c14e'), (4, '#7fb35a')):
        s.circle(x + dx, y + 2, 2.2, color, stroke=outline(color), stroke_width=0.6)


# ---- who they are
def maren(s):
    hair, skin = '#3fa69a', '#f4cfa6'
    s.hair_behind(hair)
    s.legs('#e8e0d0', '#7a4e2d')
    s.torso('#2f6f8f', GOLD, 7)
    s.arms('#f2ead8', skin, staff(flame))
    s.head(hair, skin)


def orrin(s):
    skin, steel = '#eebd92', '#9aa6b8'
    s.cape('#b5473f')
    s.legs('#6f7a8c', steel)
    s.torso(steel, WOOD, wide=1.2)
    s.arms(steel, steel, sword, shield('#b5473f'))
    s.head('#9a5a33', skin)
    s.beard('#9a5a33', 13)
    s.dome(steel, band=GOLD)
    s.plume('#d8503c')


def pell(s):
    skin, straw = '#f6d2a8', '#e8c36a'
    s.legs('#7a6a4a', '#7a4e2d')
    s.torso('#5f8f4e', WOOD)
    s.arms('#f2ead6', skin, fork)
    s.head('#e0a546', skin)
    s.brim(straw, 18)
    s.dome(straw, -46, 11, '#d8503c')


def umbrel(s):
    veil, skin = '#4a4478', '#ecd0c0'
    s.legs('#3a3560', '#2f2a4c')
    s.torso('#5a5290', '#cfc6f2', 3)
    s.arms('#4a4478', skin, staff(moon, '#cfc6f2'))
    s.hair_behind(veil, 20, 11)
    s.head(veil, skin)


def tobin(s):
    skin, coat = '#d9a47a', '#e0a63c'
    s.legs('#4a5a7a', '#3a3038')
    s.torso(coat, None, 6, 1.1)
    s.arms(coat, skin, staff(lamp))
    s.head('#e9e4da', skin)
    s.beard('#e9e4da', 11)
    s.dome('#3f6a8f', band='#2f4f72')


def ysolde(s):
    hair, skin, s.shoots = '#c9d27a', '#e8d2a6', True
    s.hair_behind(hair, 20)
    s.legs('#6a7a4a', '#7a5a3a')
    s.torso('#3f7f5f', WOOD, 9)
    s.arms('#5f8f6a', skin, None, bow)
    s.head(hair, skin)
    s.later(3.7, s.path, 'M-10.5 %.1f Q0 %.1f 10.5 %.1f' % (-45 - s.bob, -45 - s.bob + 4 * s.front, -45 - s.bob),
            stroke='#7fb35a', stroke_width=2.4)


def grumb(s):
    skin, moss = '#a9b58a', '#6f9a4e'
    s.legs('#7a5a3a', skin)
    s.torso('#b98a5a', '#5d4a3a', 9, 1.5)
    s.arms(skin, skin, club, reach=13)
    s.head(skin, skin, '#5a3a1a', 12.5)
    for x, y, r in ((-8, -50, 5), (-2, -54, 6), (5, -53, 5.5), (10, -48, 4)):
        s.later(3.7, s.circle, x, y - s.bob, r,
                s.glow(light(moss, 0.45), moss, dark(moss, 0.3), x=0.3, y=0.25, radius=0.8), stroke=outline(moss),
                stroke_width=1.1)
    s.later(3.8, s.solid, 'path', '#d8503c', 'M%.1f %.1f q6 -9 13 0 z' % (-1, -57 - s.bob), width=1.1)


def strangr(s):
    cloak = '#5b4a5e'
    s.legs('#3a3038', '#2f2630')
    s.torso(cloak, None, 3, 1.1)
    s.arms(cloak, '#3a3038', dagger)
    s.cape(dark(cloak, 0.1), 27)
    s.head(cloak, '#2a2238', '#ffe28a')
    s.later(3.6, s.path, 'M-9 %.1f Q0 %.1f 9 %.1f' % (-32 - s.bob, -29 - s.bob, -32 - s.bob), stroke='#b5473f',
            stroke_width=5, stroke_linecap='round')


def hollow(s):
    """A king's armour with nobody in it."""
    steel, up = '#77709a', s.bob
    s.cape('#7a2f4a', 27)
    s.legs(dark(steel, 0.35), dark(steel, 0.15))
    s.torso(steel, GOLD, 8, 1.4)
    s.arms(dark(steel, 0.12), steel, sword, shield('#4a3a5a'))
    s.head(steel, '#1c1626', '#ff7a4a')
    s.dome(steel, -43, 13.2)
    s.later(3.9, s.solid, 'path', GOLD, 'M-13 %.1f L-14 %.1f L-7 %.1f L0 %.1f L7 %.1f L14 %.1f L13 %.1f Q0 %.1f -13 %.1f Z' % (-46 - up, -59 - up, -53 - up, -62 - up, -53 - up, -59 - up, -46 - up, -43 - up, -46 - up), width=1.4)


def scout(s):
    skin, green = '#f0c79c', '#5f8f4e'
    s.cape(green, 20)
    s.legs('#8a6a4a', '#6a4a33')
    s.torso('#c99a5b', WOOD)
    s.arms(green, skin, sword)
    s.head('#a8652f', skin)
    s.brim(dark(green, 0.15), 14)
    s.dome(green, -46, 11.5)
    s.plume('#f7ecd2', back=False, x=4)


def pike(s):
    skin, iron = '#e0ad84', IRON
    s.legs('#5a4a3a', '#4a3a30')
    s.torso('#6a7a4e', WOOD, wide=1.15, apron=iron)
    s.arms('#6a7a4e', skin, spear)
    s.head('#4a3a30', skin)
    s.dome(iron, band='#7fb35a')


def slinger(s):
    skin, pot = '#f4cfa6', '#6f7690'
    s.legs('#8a5a4a', '#6a4a33')
    s.torso('#d8604a', None, 9, apron='#f7f1e3')
    s.arms('#d8604a', skin, ladle)
    s.hair_behind('#d8743a', 8, 8)
    s.head('#d8743a', skin)
    s.dome(pot, radius=13.4, band=light(pot, 0.3))


def witch(s):
    hair, skin, hat = '#d8743a', '#f2d2b0', '#4f7f5a'
    s.hair_behind(hair, 15)
    s.legs('#4a3560', '#3a3038')
    s.torso('#6a4a7a', GOLD, 5)
    s.arms('#6a4a7a', skin, staff(leaf, '#b8f09a'))
    s.head(hair, skin)
    s.brim(hat, 17)
    tip = s.side * 9 + 2
    s.later(
        3.8, s.solid, 'path', hat, 'M-10 %.1f Q-5 %.1f %.1f %.1f Q6 %.1f 10 %.1f Q0 %.1f -10 %.1f Z' %
        (-45 - s.bob, -60 - s.bob, tip, -68 - s.bob, -58 - s.bob, -45 - s.bob, -41 - s.bob, -45 - s.bob), width=1.5)


def moth(s):
    """A rider with a moth's wings, well above the ground."""
    skin, wing = '#eec49a', '#c9a3cf'
    s.bob += 12 + 2 * math.sin(s.time * 2 * math.pi)
    beat = 0.55 + 0.45 * math.cos(s.time * 4 * math.pi)
    for right in (-1, 1):
        root, back = s.at(right * 3, -4, 27 + s.bob), s.at(right * (9 + 15 * beat), -9, 44 + s.bob)
        low = s.at(right * (8 + 9 * beat), -9, 14 + s.bob)
        d = 'M%.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Z' % (
            *root[:2], (root[0] + back[0]) / 2, back[1] - 5, *back[:2], back[0] * 1.12 + (back[0] - root[0]) * 0.2,
            (back[1] + low[1]) / 2, *low[:2], low[0] * 0.7 + root[0] * 0.3, low[1] + 1, *root[:2])
        near = -8 if s.front > -0.2 else 4
        s.later(near, s.solid, 'path', wing, d, width=1.4)
        s.later(near + 0.1, s.circle, root[0] + (back[0] - root[0]) * 0.72, root[1] + (back[1] - root[1]) * 0.72, 3,
                '#f2c14e', stroke=outline(wing), stroke_width=0.9)
    s.legs('#6a5080', '#4a3a5a')
    s.torso('#8a6aa8', '#f3e6cb')
    s.arms('#8a6aa8', skin, sword)
    s.head('#7a5a8a', skin)
    for x in (-4, 4):
        s.later(3.7, s.line, [(x, -51 - s.bob), (x * 1.6, -58 - s.bob), (x * 2.6, -60 - s.bob)], '#f0d9a8', 1.6)


def ram(s):
    """Four legs, much wool, two horns."""
    wool, face, horn = '#e6dcc8', '#6a5a5a', '#a7a5b0'
    push = (0, -4, -7, 8, 11, 4)[int(s.time * 6)] if s.action == 'attack' else 0
    for right in (-1, 1):
        for ahead in (-9, 8):
            phase = s.time * 2 * math.pi + (math.pi if right * ahead > 0 else 0)
            step, lift = (4 * math.sin(phase), 2.5 *
                          max(0.0, math.cos(phase))) if s.action == 'walk' else (0, s.bob if s.action == 'cheer' else 0)
            a, b = s.at(right * 5, ahead + push * 0.6, 12 + s.bob), s.at(right * 5.2, ahead + step, 1.5 + lift)
            s.later(b[2] - 6, s.limb, [a[:2], b[:2]], 4, face)
    for right, ahead, up, r in ((0, -11, 19, 9), (-5, -5, 21, 9), (5, -5, 21, 9), (0, -2, 24, 10), (-5, 4, 21, 9),
                                (5, 4, 21, 9), (0, 8, 22, 9)):
        x, y, near = s.at(right, ahead + push, up + s.bob)
        s.later(near, s.circle, x, y, r, s.glow(light(wool, 0.6), wool, dark(wool, 0.24), x=0.32, y=0.25, radius=0.8),
                stroke=outline(wool), stroke_width=1.2)
    nose = 27 if s.action != 'attack' else 22
    x, y, near = s.at(0, 17 + push, nose + s.bob)
    near = near + 6 if s.front > -0.2 else near - 3
    s.later(near, s.solid, 'ellipse', face, x, y, 6 + abs(s.side) * 2, 7.5, width=1.4)
    for right in (-1, 1):
        hx, hy, _ = s.at(right * 7.5, 15 + push, nose + 4 + s.bob)
        if s.front > -0.3 or right:
            s.later(near + 0.3, s.solid, 'circle', horn, hx, hy, 5, width=1.4)
            s.later(near + 0.4, s.circle, hx, hy, 2, dark(horn, 0.35))
        ex, ey, toward = s.at(right * 3.4, 23 + push, nose + 1 + s.bob)
        if s.front > -0.2 and (s.front > 0.2 or right < 0):
            s.later(near + 0.5, s.circle, ex, ey, 1.5, '#ffd35c', stroke=INK, stroke_width=0.7)


def citizen(s):
    skin = '#f2cba2'
    s.legs('#7a6a5a', '#6a4a33')
    s.torso('#c2573f', None, 8, apron='#f3e6cb')
    s.arms('#f3e6cb', skin, None, basket)
    s.head('#8a5a33', skin)
    s.dome('#f3e6cb', -44, 12.4, '#c2573f')


# name: node, drawing, size, speed on the map, size of the shadow, pixels that it reaches to its sides and up
FIGURES = {
    'maren': (10011, maren, 1.12, 60, 66, 46, 90), 'orrin': (10021, orrin, 1.18, 50, 76, 40, 87),
    'pell': (10031, pell, 1.12, 66, 66, 41, 87), 'umbrel': (10041, umbrel, 1.12, 54, 66, 46, 84),
    'tobin': (10051, tobin, 1.14, 50, 70, 47, 87), 'ysolde': (10061, ysolde, 1.14, 60, 66, 26, 75),
    'grumb': (10071, grumb, 1.42, 42, 100, 53, 108), 'strangr': (10441, strangr, 1.16, 62, 68, 29, 78),
    'raider': (10321, strangr, 1.16, 62, 68, 29, 78), 'hollow': (10651, hollow, 2.8, 42, 160, 121, 221),
    'soldier1': (5001, scout, 0.98, 60, 58, 34, 72), 'soldier2': (5002, pike, 1.02, 44, 62, 64, 87),
    'soldier3': (5003, slinger, 0.98, 50, 58, 37, 66), 'soldier4': (5004, ram, 1.1, 46, 84, 43, 54),
    'soldier5': (5005, moth, 0.98, 64, 58, 34, 84), 'soldier6': (5006, witch, 0.98, 50, 58, 41, 78),
    'citizen': (6001, citizen, 0.92, 42, 54, 19, 63)
}
ENTRANCES = dict.fromkeys(('umbrel', 'ysolde', 'strangr'), 790)  # what lights up on the screen as they join a battle
GROUND = 12  # pixels below the feet


def frame(name):
    """Width and height of a figure's pictures."""
    *_, side, up = FIGURES[name]
    return 2 * side, up + GROUND


def sheet(name, action, turn):
    """All frames of one action in one direction, side by side."""
    _, draw, size, *_ = FIGURES[name]
    width, height = frame(name)
    s = Figure(FRAMES[action] * width, height)
    for step in range(FRAMES[action]):
        s.pose(turn, action, step, (width * (step + 0.5), height - GROUND), size)
        draw(s)
        s.finish()
    return s


LATER = 'glim', 'lumen', 'mordan', 'noctel', 'vesper', 'wisp'  # heroes whose sheets are loaded during the game


def folder(name):
    is_first = name[0] <= 'p'
    if name in LATER:
        return '../packs/r%d/%s' % (1 + is_first, name)
    return 'animation%s/%s' % ('2' if is_first else '', name)


def statuses():
    """Each sheet's figure, action and turn, and the status that it is."""
    for name in FIGURES:
        for first, action in ACTIONS.items():
            for turn in TURNS[:1] if action == 'cheer' else TURNS:
                yield name, action, turn, first + turn // 45
