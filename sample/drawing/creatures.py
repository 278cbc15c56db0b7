"""Pets: a row gives the portrait and the figure on the map. They are put together from balls of fur, so that they can be
seen from all sides; a point lies so far to the right, ahead and above the ground."""
import math
from dataclasses import dataclass

from catalogue import SCALE, node, xml
from effects import EFFECTS, GOLD, star
from figures import FIGURES, Figure
from kit import INK, dark, light, mix, outline
import recruiting  # more effects


@dataclass
class Creature:
    coat: str
    trim: str  # belly, muzzle and the tips
    eyes: str = INK
    ears: str = 'point'
    tail: str = 'bushy'
    horns: str = ''
    wings: str = ''
    body: str = 'beast'
    beak: str = ''
    marks: str = ''
    long: float = 1.0  # in the legs


CREATURES = {
    'ram': Creature('#f3e6cb', '#8a5a3c', ears='', tail='short', horns='curled', body='wool', marks='face'),
    'moth': Creature('#d9c9b0', '#f7efdc', ears='feelers', tail='', wings='moth', body='flying'),
    'otter': Creature('#8a6242', '#e8d2b0', ears='round', tail='thick', long=0.6, marks='scarf'),
    'owl': Creature('#9a7a5a', '#f0e0c0', '#f2a63c', ears='tuft', tail='', wings='folded', body='bird', beak='#e0a63c'),
    'badger': Creature('#6f6a70', '#f4efe6', ears='round', tail='short', marks='stripes', long=0.7),
    'fox': Creature('#e8823c', '#fff3e0', ears='point', tail='bushy', marks='ember'),
    'tort': Creature('#8fae5a', '#dcd9a0', ears='', tail='short', body='shell', long=0.6),
    'hare': Creature('#d8c8b4', '#fffaf0', ears='long', tail='short', marks='scarf'),
    'stag': Creature('#a8703c', '#f0dcb8', ears='side', tail='short', horns='antlers', long=1.5, marks='candles'),
    'gryph': Creature('#e0ae4a', '#fff0c4', '#3a5a8a', ears='tuft', tail='long', wings='feathers', beak='#f2903a', long=1.2),
    'drake': Creature('#c2503c', '#f7c46a', '#ffe08a', ears='', tail='spiked', horns='straight', wings='bat', long=1.1),
    'lynx': Creature('#8f8ab8', '#f2eefc', '#ffe28a', ears='tuft', tail='short', marks='moon', long=1.15),
}


def extend(s, x, y, by=1.0):
    left, top, right, bottom = getattr(s, 'extent', (x, y, x, y))
    s.extent = min(left, x - by), min(top, y - by), max(right, x + by), max(bottom, y + by)


def balls(s, places, color, near=0.0, edge=1.2):
    """They grow together: one edge runs around all of them."""
    spots = sorted((s.at(*place)[2], *s.at(*place)[:2], radius) for *place, radius in places)
    for _, x, y, radius in spots:
        extend(s, x, y, radius)

    def draw():
        for _, x, y, radius in spots:
            s.circle(x, y, radius + edge, outline(color))
        for _, x, y, radius in spots:
            s.circle(x, y, radius, s.glow(light(color, 0.35), color, dark(color, 0.14), x=0.36, y=0.28, radius=0.9))

    s.later(sum(spot[0] for spot in spots) / len(spots) + near, draw)


def spike(s, base, tip, width, color, near=0.0):
    (x0, y0, z0), (x1, y1, z1) = s.at(*base), s.at(*tip)
    extend(s, x1, y1)
    far = math.hypot(x1 - x0, y1 - y0) or 1
    dx, dy = (y1 - y0) / far * width / 2, (x0 - x1) / far * width / 2
    s.later((z0 + z1) / 2 + near, s.polygon, [(x0 - dx, y0 - dy), (x1, y1), (x0 + dx, y0 + dy)], color, stroke=outline(color), stroke_width=1.1,
            stroke_linejoin='round')


def sheet(s, corners, color, near=0.0, opacity=1.0):
    """A surface through points in space."""
    seen = [s.at(*corner) for corner in corners]
    for x, y, _ in seen:
        extend(s, x, y)
    s.later(sum(point[2] for point in seen) / len(seen) + near, s.polygon, [point[:2] for point in seen],
            s.gradient(light(color, 0.35), color, dark(color, 0.2), angle=70), stroke=outline(color), stroke_width=1.1, stroke_linejoin='round',
            opacity=opacity)


class Head:

    def __init__(self, s, ahead, up, radius):
        self.s, self.ahead, self.up, self.radius = s, ahead, up, radius

    def at(self, yaw, pitch, far=1.0):
        yaw, pitch, r = math.radians(yaw), math.radians(pitch), self.radius * far
        return r * math.sin(yaw) * math.cos(pitch), self.ahead + r * math.cos(yaw) * math.cos(pitch), self.up + r * math.sin(pitch)

    def spot(self, yaw, pitch, rx, ry, color, over=3.0, **values):
        """Something on its surface, if it is on this side."""
        x, y, near = self.s.at(*self.at(yaw, pitch, 0.96))
        middle = self.s.at(0, self.ahead, self.up)[2]
        if near > middle + 0.1 * self.radius:
            narrow = max(0.35, min(1.0, (near - middle) / self.radius + 0.3))
            self.s.later(near + over, self.s.ellipse, x, y, rx * narrow, ry, color, **values)


def wings(s, one, lift, up):
    flap = math.sin(s.time * math.tau * (2 if one.wings == 'moth' else 1))
    if one.wings == 'folded':
        for right in (-1, 1):
            balls(s, [(right * 8.5, -1, up + 1, 5.5), (right * 8.2, -3, up - 5, 4)], dark(one.coat, 0.2))
        return
    raised = 8 * flap if s.action in ('walk', 'attack') or one.wings == 'moth' else 3 * flap
    for right in (-1, 1):
        root = (right * 4, 0, up + 3)
        if one.wings == 'moth':
            sheet(s, [root, (right * 15, 5, up + 15 + raised), (right * 24, 1, up + 12 + raised), (right * 22, -3, up + 2 + raised * 0.6), (right * 9, -2, up - 1)], one.coat)
            sheet(s, [(right * 3, -2, up), (right * 17, -6, up - 1 + raised * 0.5), (right * 15, -9, up - 9), (right * 6, -5, up - 7)], dark(one.coat, 0.12))
            eye = s.at(right * 17, 1, up + 8 + raised * 0.8)
            s.later(eye[2] + 1, s.circle, eye[0], eye[1], 3.2, '#f2a63c', stroke=outline('#f2a63c'), stroke_width=1)
            s.later(eye[2] + 1.1, s.circle, eye[0], eye[1], 1.4, INK)
        elif one.wings == 'bat':
            tip = (right * 27, -6, up + 20 + raised)
            sheet(s, [root, (right * 13, -2, up + 17 + raised), tip, (right * 23, -8, up + 7 + raised * 0.7), (right * 17, -8, up + 9 + raised * 0.4), (right * 11, -9, up + 1), (right * 5, -7, up)],
                  one.trim)
            sheet(s, [root, (right * 13, -2, up + 17 + raised), tip, (right * 12, -3, up + 13 + raised)], one.coat, 0.2)
        else:
            for row, (reach, color) in enumerate(((28, one.trim), (21, one.coat))):
                sheet(s, [root, (right * reach * 0.5, -1, up + 15 - row * 3 + raised), (right * reach, -5, up + 18 - row * 5 + raised), (right * reach * 0.92, -7, up + 9 - row * 2 + raised * 0.6),
                          (right * reach * 0.72, -8, up + 6 + raised * 0.5), (right * reach * 0.66, -8, up + 2 + raised * 0.3), (right * reach * 0.4, -8, up), (right * 5, -6, up - 1)], color, 0.3 * row)


def curl(s, head, side, color='#c8924e', rings=18):
    """A ram's horn: from the brow out, down and round, ring after ring."""
    places, size = [], head.radius
    for part in (n / (rings - 1) for n in range(rings)):
        turn, reach = math.radians(-50 + 400 * part), size * (0.72 - 0.5 * part)
        out, up = reach * math.sin(turn), reach * math.cos(turn)
        place = s.at(side * (size * 0.98 + out * 0.9), head.ahead - size * (0.3 - 0.5 * part) - out * 0.3, head.up + size * 0.16 + up)
        places.append((*place, size * (0.33 - 0.2 * part)))
        extend(s, *place[:2], places[-1][3])

    def draw():
        for x, y, _, radius in places:
            s.circle(x, y, radius + 1.2, outline(color))
        for x, y, _, radius in places:
            s.circle(x, y, radius, s.glow(light(color, 0.4), color, x=0.36, y=0.28, radius=0.9), stroke=dark(color, 0.3), stroke_width=0.5)

    s.later(sum(place[2] for place in places) / rings + 0.6, draw)


def crown(s, one, head):
    """Ears and horns."""
    for side in (-1, 1):
        if one.ears == 'round':
            balls(s, [(*head.at(side * 52, 42, 1.0), 2.9)], one.coat)
            head.spot(side * 50, 44, 1.5, 1.6, dark(one.coat, 0.35))
        elif one.ears in ('point', 'tuft'):
            spike(s, head.at(side * 44, 38, 0.95), head.at(side * 48, 58, 1.75), 7.5, one.coat)
            if one.ears == 'tuft':
                spike(s, head.at(side * 48, 56, 1.55), head.at(side * 50, 62, 2.1), 2.6, dark(one.coat, 0.45), 0.2)
        elif one.ears == 'long':
            sway = 0.05 * math.sin(s.time * math.tau)
            ends = [s.at(*head.at(side * 30, 60, 0.9))[:2], s.at(*head.at(side * (34 + 60 * sway), 68, 1.9))[:2], s.at(*head.at(side * 42, 66, 2.7 + sway))[:2]]
            extend(s, *ends[2], 3)
            s.later(s.at(*head.at(side * 30, 60))[2], s.limb, ends, 4.6, one.coat)
        elif one.ears == 'side':
            spike(s, head.at(side * 78, 16, 0.9), head.at(side * 92, 2, 1.8), 5.5, dark(one.coat, 0.08))
        elif one.ears == 'feelers':
            ends = [s.at(*head.at(side * 24, 60, far))[:2] for far in (0.9, 1.6)] + [s.at(*head.at(side * 44, 56, 2.1))[:2]]
            s.later(s.at(*head.at(side * 24, 60))[2] + 1, s.line, ends, outline(one.coat), 1.8)
        if one.horns == 'curled':
            curl(s, head, side)
        elif one.horns == 'straight':
            spike(s, head.at(side * 40, 48, 0.9), head.at(side * 62, 84, 2.0), 4.4, '#f3e0b4')
        elif one.horns == 'antlers':
            a, b, c, d, e = (s.at(*head.at(side * yaw, pitch, far))[:2] for yaw, pitch, far in ((24, 60, 0.9), (50, 66, 2.1), (64, 60, 3.0), (20, 72, 2.7), (80, 46, 2.3)))
            for ends in ((a, b, c), (b, d), (b, e)):
                s.later(s.at(*head.at(side * 30, 60))[2] + 0.5, s.limb, list(ends), 2.2, '#c9a878')
            for x, y in (c, d, e):
                extend(s, x, y - 3, 4)
                s.later(20, s.circle, x, y - 3, 5, s.glow('#fff0a8', '#ffb84d', opacities=[0.8, 0]))
                s.later(20.1, s.ellipse, x, y - 3, 1.5, 2.8, '#ffe9a0', stroke='#e0823c', stroke_width=0.7)


def tail(s, one, up):
    wag = 3 * math.sin(s.time * math.tau * (2 if s.action == 'cheer' else 1))
    if one.tail == 'short':
        balls(s, [(0, -12.5, up + 3, 3.6)], one.trim)
    elif one.tail == 'bushy':
        balls(s, [(wag * 0.4, -13, up + 1, 3.6), (wag * 0.8, -17, up + 4, 5), (wag, -20, up + 9, 5)], one.coat)
        balls(s, [(wag * 1.1, -20.5, up + 14, 3.4)], one.trim, -0.1)
    elif one.tail == 'thick':
        balls(s, [(wag * reach, -9 - 21 * reach, up - 2 + 4 * reach * reach, 5 - 3.4 * reach) for reach in (0.1, 0.3, 0.5, 0.7, 0.85, 1)], one.coat)
    elif one.tail in ('long', 'spiked'):
        ends = [s.at(0, -10, up)[:2], s.at(wag * 0.6, -17, up - 3)[:2], s.at(wag * 1.4, -23, up + 2)[:2]]
        s.later(s.at(0, -17, up)[2], s.limb, ends, 4.2, one.coat)
        spike(s, (wag * 1.4, -22, up + 1), (wag * 1.8, -30, up + 7), 6.5, one.trim, -0.1)


def creature(one):

    def draw(s):
        leap = math.sin(math.pi * s.time) if s.action == 'attack' else 0
        flies = one.body == 'flying'
        legs = 7.5 * one.long
        up = legs + 4 + s.bob * 0.7 + 4 * leap + (12 + 2 * math.sin(s.time * math.tau) if flies else 0)
        ahead = 7 * leap
        if not flies:
            swing = s.time * math.tau
            feet = ((-1, 5.5), (1, 5.5), (-1, -6.5), (1, -6.5)) if one.body != 'bird' else ((-0.8, 1), (0.8, 1))
            for n, (right, place) in enumerate(feet):
                phase = swing + (math.pi if n in (1, 2) else 0)
                step, lift = (4.4 * math.sin(phase), 2.6 * max(0.0, math.cos(phase))) if s.action == 'walk' else (5 * leap * (1 if place > 0 else -1), 2 * leap)
                hip, foot = s.at(right * 4.6, ahead + place, up), s.at(right * 4.8, ahead + place + step, 1.8 + lift)
                extend(s, *foot[:2], 3.6)
                s.later(foot[2] - 1, s.limb, [hip[:2], foot[:2]], 4.4, one.beak if one.body == 'bird' else dark(one.coat, 0.1) if one.body != 'wool' else one.trim)
        if one.body == 'bird':
            balls(s, [(0, ahead - 1, up + 2, 9), (0, ahead, up + 8, 8)], one.coat)
            balls(s, [(0, ahead + 4.5, up + 1.5, 6.4)], one.trim, 0.5, 0)
        elif flies:
            balls(s, [(0, ahead - 8, up - 3, 4.2), (0, ahead - 3, up - 1, 5.2), (0, ahead + 3, up + 2, 6)], one.trim)
        elif one.body == 'shell':
            balls(s, [(0, ahead + 7, up, 4.5)], one.coat)
            balls(s, [(0, ahead - 2, up + 1, 11.5)], '#a8703c')
            for yaw, height, r in ((0, 7.4, 3.6), (90, 4.6, 3), (-90, 4.6, 3), (180, 4.6, 3)):
                place = s.at(6.4 * math.sin(math.radians(yaw)), ahead - 2 + 6.4 * math.cos(math.radians(yaw)) * (yaw != 0), up + 1 + height)
                s.later(place[2] + 9, s.circle, place[0], place[1], r, '#8fae5a', stroke=outline('#8fae5a'), stroke_width=0.9, opacity=0.9)
        else:
            if one.body == 'wool':
                balls(s, [(x, ahead + y, up + z, 5.6) for x, y, z in ((-4, -8, 1), (4, -8, 1), (0, -9, 6), (-5, -2, 2), (5, -2, 2), (0, -2, 8), (-4, 4, 2), (4, 4, 2), (0, 4, 7), (0, -2, 1))], one.coat)
            else:
                balls(s, [(0, ahead - 7, up + 1, 7.2), (0, ahead - 1, up + 1.5, 6.9), (0, ahead + 5, up + 2, 7.2)], one.coat)
                balls(s, [(0, ahead + 8.4, up, 4.4)], one.trim, 0.4, 0)
        tail(s, one, up + 2)
        if one.wings:
            wings(s, one, leap, up + (4 if one.body != 'bird' else 3))
        place = {'bird': (1.5, up + 18), 'flying': (9, up + 7), 'shell': (14, up + 5)}.get(one.body, (12, up + 10 + 3 * (one.long > 1)))
        face(s, one, Head(s, ahead + place[0], place[1], 8.4 if one.body != 'shell' else 6.8))

    return draw


def face(s, one, head):
    s.face = *s.at(0, head.ahead, head.up)[:2], head.radius
    coat = one.trim if one.marks == 'face' else one.coat
    balls(s, [(0, head.ahead, head.up, head.radius)], coat)
    if not one.beak:
        balls(s, [(*head.at(0, -18, 0.72), head.radius * 0.5)], one.trim if one.marks != 'face' else light(one.trim, 0.35), 1.4, 0)
        head.spot(0, -4, 1.9, 1.4, INK)
    else:
        spike(s, head.at(0, -4, 0.8), head.at(0, -30, 1.5), 5, one.beak, 4)
        for side in (-1, 1):
            head.spot(side * 30, 6, 4.4, 4.6, one.trim, 1)
    if one.marks == 'stripes':
        for side in (-1, 1):
            head.spot(side * 30, 18, 2.6, 6.4, one.trim, 1)
        head.spot(0, 30, 2.4, 5.4, one.trim, 1)
    for side in (-1, 1):
        head.spot(side * 32, 10, 2.1, 2.8, one.eyes)
        if one.eyes != INK:
            head.spot(side * 31, 9, 0.9, 1.9, INK)
        head.spot(side * 33, 17, 0.85, 0.95, '#ffffff', 4)
    crown(s, one, head)
    if one.marks == 'face':
        balls(s, [(*head.at(yaw, pitch, 0.95), 2.9) for yaw, pitch in ((-34, 56), (0, 50), (34, 56), (0, 78))], one.coat, 2)
    if one.marks == 'scarf':
        balls(s, [(x, head.ahead - 2.5 + abs(x) * -0.2, head.up - head.radius * 0.95, 2.6) for x in (-4.5, 0, 4.5)], '#d2503c', 1)
    if one.marks == 'mane':
        around = [math.tau * n / 12 for n in range(12)]
        reach = head.radius * 1.1
        balls(s, [(reach * math.cos(a), head.ahead - 2, head.up + reach * math.sin(a), 3.6) for a in around], mix(one.coat, '#c2503c', 0.35), -4)
    if one.marks == 'moon':
        head.spot(0, 44, 2.6, 2.6, '#ffe28a', stroke=outline('#ffe28a'), stroke_width=0.6)
    if one.marks == 'ember':
        x, y, near = s.at(0, -20, head.up - 2)
        s.later(near - 0.2, s.circle, x, y, 10, s.glow('#ffd98a', '#ff9a3c', opacities=[0.55, 0]))


def picture(name, size, head=False, grown=False):
    """All of it, or only its face; whoever has grown up wears a lantern. The name may be a creature that is no pet."""
    s = Figure(size, size)
    s.pose(24, 'stand', 0, (0, 0), 1)
    creature(name if isinstance(name, Creature) else CREATURES[name])(s)
    x, y, radius = s.face
    if grown:
        s.later(50, s.circle, x, y + radius + 2, 6, s.glow('#fff0a8', '#ffb84d', opacities=[0.9, 0]))
        s.later(50.1, s.ellipse, x, y + radius + 2, 2.4, 3.2, '#ffd35c', stroke=outline('#e0a63c'), stroke_width=1)
    left, top, right, bottom = s.extent
    if head:
        s.size = size / (3.3 * radius)
        s.origin = size / 2 - x * s.size, size * 0.58 - y * s.size
    else:
        s.size = 0.94 * size / max(right - left, bottom - top, 44)
        s.origin = size / 2 - (left + right) / 2 * s.size, size / 2 - (top + bottom) / 2 * s.size
    if not head:
        s.finish()
        return s
    with s.group(clip_path=s.define('<clipPath id="ID"><circle cx="%d" cy="%d" r="%d"/></clipPath>' % (size / 2, size / 2, size / 2))):
        s.finish()
    return s


for number, (name, one) in enumerate(CREATURES.items(), 1):
    reach = {'moth': 34, 'bat': 40, 'feathers': 40}.get(one.wings, 34)
    FIGURES[name] = (70000 + number, creature(one), 1.0 if one.long <= 1 else 1.25, 62, 56, reach + 10 * (one.long > 1), 76 if one.long > 1 else 56)


# ---- what lights up on their screens
def falling(color):
    """An egg drops out of the drum, jumps, and lies there."""

    def draw(s, x, y, time):
        height = 70 * (1 - time / 0.35)**2 if time < 0.35 else 16 * math.sin(math.pi * min(1, (time - 0.35) / 0.3)) if time < 0.65 else 0
        s.ellipse(x, y + 30, 20, 7, '#2b2338', opacity=0.3)
        with s.group(transform='translate(%.1f %.1f) rotate(%.1f)' % (x, y + 8 - height, 40 * math.sin(time * 9) * (1 - time))):
            s.solid('path', color, 'M0 -24 C14 -20 20 0 18 8 C16 18 8 22 0 22 C-8 22 -16 18 -18 8 C-20 0 -14 -20 0 -24 Z', width=2)
            s.path('M-17 2 l7 -5 l7 6 l7 -6 l7 6 l6 -4', stroke='#3f9fa8', stroke_width=3.6)
        if time > 0.65:
            for n in range(6):
                a = n * math.tau / 6
                star(s, x + (24 + 40 * (time - 0.65)) * math.cos(a), y + 4 + (20 + 34 * (time - 0.65)) * math.sin(a), 7 * math.sin(math.pi * (time - 0.65) / 0.35), GOLD)

    return draw


EFFECTS |= {'egg_falls%d' % kind: (42140 + kind, falling(color), 16, 70, 60, 100, 50, (1, )) for kind, color in enumerate(('#e8d2a6', '#a6cfe8', '#c9a6e8'))}

ONCE, LOOPING = 9, 8
FALLS = 42143, 42144, 42145  # the drum's door by the kind of the egg: at rest, and as the egg falls, which then lies there
for kind, number in enumerate(FALLS):
    parts = (EFFECTS['drift'][0], 0.35), (EFFECTS['egg_falls%d' % kind][0], 1.2)
    node(number, 2, xml('Node', xml('Parts', *(xml('Part', Id=part, x=0, y=0, scale='%.3f' % (size / SCALE)) for part, size in parts))))
SHOWN = [(117 + kind, ONCE, number, 1, 0, 0, 5, True, 0, 1, 1.1) for kind, number in enumerate(FALLS)]
SHOWN += [(120, ONCE, 'rank_flash3', 2), (126, LOOPING, 'gleam_orange', 1.8), (632, LOOPING, 'gleam_purple', 1.9), (633, ONCE, 'rank_flash2', 0.8)]
SHOWN += [(271, LOOPING, 'rank_halo3', 1.8), (272, LOOPING, 'gleam_purple', 1.8), (273, LOOPING, 'gleam_blue', 1.8), (274, LOOPING, 'gleam_orange', 1.8)]
SHOWN += [(275, LOOPING, 'drift', 1.3), (276, LOOPING, 'rays', 3.4, 0, 0, -1), (278, LOOPING, 'drift', 1.3), (480, LOOPING, 'gleam_blue', 1.7), (481, LOOPING, 'gleam_purple', 1.7)]
SHOWN += [(number, ONCE, 'built', size) for number, size in ((458, 1.2), (459, 2), (460, 1.2), (461, 1.2), (462, 2), (599, 3), (600, 3), (716, 2.6))]
SHOWN += [(474, LOOPING, 'rank_halo2', 2.2, 0, 0, -1), (601, LOOPING, 'gleam_green', 0.9), (715, LOOPING, 'rays', 2.5, 0, 0, -1), (722, LOOPING, 'drift', 0.8)]
