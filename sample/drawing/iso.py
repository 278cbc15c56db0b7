"""Solids seen from the south above a diamond grid. One unit along x (to the lower right) or y (to the lower left) is a
square of the map's ground, 64 x 32 points; heights are points."""
import math

import moving
from kit import INK, Picture, dark, light, outline


class Face:
    """An upright wall: u runs to the right along it, z upwards."""

    def __init__(self, scene, start, along, width, lit):
        self.scene, self.start, self.along, self.width, self.lit = scene, start, along, width, lit

    def at(self, u, z):
        x, y = self.start
        return self.scene.at(x + self.along[0] * u, y + self.along[1] * u, z)

    def quad(self, u0, z0, u1, z1):
        return [self.at(u0, z0), self.at(u1, z0), self.at(u1, z1), self.at(u0, z1)]

    def shade(self, color):
        return light(color, 0.16) if self.lit else dark(color, 0.26)


class Scene(Picture):
    movers = None  # a list: moving parts are added to it instead of being drawn
    stored = 3  # how full a store is drawn
    unlit = False  # neither lanterns nor windows shine

    def __init__(self, width, height, origin, scale=1.0):
        super().__init__(round(width * scale), round(height * scale), (0, 0, width, height))
        self.origin = origin

    def at(self, x, y, z=0.0):
        return self.origin[0] + (x - y) * 32, self.origin[1] + (x + y) * 16 - z

    def moving(self, draw, x, y, *more):
        """Stands still here, unless somebody lists what moves."""
        if self.movers is None:
            draw(self, x, y, 0, *more)
        else:
            self.movers.append((draw, x - self.origin[0], self.origin[1] - y, more))

    def stamp(self, draw, *arguments, x, y, scale=1.0):
        """A drawing that is shown in many places stands in the file once."""
        name = '_'.join((draw.__name__, *map(str, arguments)))
        if name not in self.known:
            self.known[name] = name
            once = self.as_(Scene, origin=(0, 0), parts=[])
            draw(once, *arguments)
            self.definitions.append('<g id="%s">%s</g>' % (name, ''.join(once.parts)))
        self.parts.append('<use href="#%s" transform="translate(%.1f %.1f) scale(%.2f)"/>' % (name, x, y, scale))

    # ---- ground
    def shadow(self, x0, y0, x1, y1, height=30, opacity=0.3):
        reach = min(height / 90, 0.55)
        corners = [
            self.at(x0, y1),
            self.at(x1, y1),
            self.at(x1 + reach, y1 - reach * 0.2),
            self.at(x1 + reach, y0 - reach * 0.2),
            self.at(x1, y0),
            self.at(x0, y0)
        ]
        self.polygon(corners, INK, opacity=opacity, filter=self.blur(2.5))

    def patch(self, x0, y0, x1, y1, color='#b49a72', edge=0.3):
        """Trodden ground or paving under a building."""
        corners = [self.at(x0, y0), self.at(x1, y0), self.at(x1, y1), self.at(x0, y1)]
        between = lambda p, q, t: '%.1f %.1f' % (p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t)
        round_off = 0.22 / (x1 - x0)
        d = ''
        for i, corner in enumerate(corners):
            before, after = corners[i - 1], corners[(i + 1) % 4]
            d += '%s%s Q%.1f %.1f %s ' % ('L' if d else 'M', between(
                corner, before, round_off), *corner, between(corner, after, round_off))
        self.path(d + 'Z', self.gradient(light(color, 0.22), color), stroke=dark(color, edge), stroke_width=1.4)

    # ---- walls
    def left(self, x0, x1, y):
        return Face(self, (x0, y), (1, 0), x1 - x0, True)

    def right(self, x, y0, y1):
        return Face(self, (x, y1), (0, -1), y1 - y0, False)

    def wall(self, face, z0, z1, color, kind='plaster'):
        tone = face.shade(color)
        corners = face.quad(0, z0, face.width, z1)
        self.polygon(corners, self.gradient(light(tone, 0.12), tone, dark(tone, 0.16)))
        if kind == 'stone':
            self.courses(face, z0, z1, tone)
        elif kind == 'plank':
            count = max(2, round(face.width * 5))
            for i in range(1, count):
                u = face.width * i / count
                self.line([face.at(u, z0), face.at(u, z1)], dark(tone, 0.35), 1.1)
        elif kind == 'timber':
            self.beams(face, z0, z1)
        self.polygon(corners, stroke=outline(color), stroke_width=1.8, stroke_linejoin='round')

    def courses(self, face, z0, z1, tone, height=7.0):
        rows = max(1, round((z1 - z0) / height))
        step = (z1 - z0) / rows
        for row in range(rows):
            z = z0 + row * step
            if row:
                self.line([face.at(0, z), face.at(face.width, z)], dark(tone, 0.3), 1.0)
            count = max(1, round(face.width * 3))
            for i in range(count + 1):
                u = face.width * (i + (row % 2) * 0.5) / count
                if 0 < u < face.width:
                    self.line([face.at(u, z), face.at(u, z + step)], dark(tone, 0.3), 1.0)
            # a few stones catch the light
            u = face.width * (((row * 7) % count) + (row % 2) * 0.5) / count
            if u + face.width / count <= face.width:
                self.polygon(face.quad(u + 0.02, z + 0.8, u + face.width / count - 0.02, z + step - 0.8),
                             light(tone, 0.25), opacity=0.55)

    def beams(self, face, z0, z1, wood='#7a4e2d'):
        tone = face.shade(wood)
        count = max(1, round(face.width))

        def beam(*corners):
            self.line(corners, outline(wood), 4.6)
            self.line(corners, tone, 2.8)

        for i in range(count):
            u, v = face.width * i / count, face.width * (i + 1) / count
            if i % 2 == 0:
                beam(face.at(u + 0.04, z0 + 3), face.at(v - 0.04, z1 - 3))
            else:
                beam(face.at(u + 0.04, z1 - 3), face.at(v - 0.04, z0 + 3))
        for i in range(count + 1):
            u = min(max(face.width * i / count, 0.05), face.width - 0.05)
            beam(face.at(u, z0 + 2), face.at(u, z1 - 2))
        for z in (z0 + 2, z1 - 2):
            beam(face.at(0.04, z), face.at(face.width - 0.04, z))

    def box(self, x0, y0, x1, y1, z0, z1, color, kind='plaster', top=None):
        faces = self.left(x0, x1, y1), self.right(x1, y0, y1)
        for face in faces:
            self.wall(face, z0, z1, color, kind)
        if top:
            corners = [self.at(x0, y0, z1), self.at(x1, y0, z1), self.at(x1, y1, z1), self.at(x0, y1, z1)]
            self.polygon(corners, self.gradient(light(top, 0.35), light(top, 0.1)), stroke=outline(top),
                         stroke_width=1.8, stroke_linejoin='round')
        return faces

    # ---- openings
    def window(self, face, u, z, width=0.28, height=13, glow=True, arched=True):
        glow = glow and not self.unlit
        frame, night, day = '#6b4427', ('#46535f', '#2c3642'), ('#cfe8ef', '#8fb7c9')
        glass = night if self.unlit else ('#fff2b8', '#ffd66b', '#f39b3c') if glow else day
        if glow:
            x, y = face.at(u, z + height / 2)
            self.circle(x, y, height * 1.25, self.glow('#ffdf8a', '#ffdf8a', opacities=[0.5, 0]))
        a, b = u - width / 2, u + width / 2

        def shape(grow):
            low, high = z - grow, z + height + grow
            da = grow / 36
            corners = [face.at(a - da, low), face.at(b + da, low), face.at(b + da, high - (4 if arched else 0))]
            if arched:
                corners += [face.at(u + width * 0.22, high), face.at(u - width * 0.22, high)]
            return corners + [face.at(a - da, high - (4 if arched else 0))]

        self.polygon(shape(1.8), face.shade(frame), stroke=outline(frame), stroke_width=1.2, stroke_linejoin='round')
        self.polygon(shape(0), self.gradient(*glass))
        self.line([face.at(u, z), face.at(u, z + height)], face.shade(frame), 1.3)
        self.line([face.at(a, z + height * 0.45), face.at(b, z + height * 0.45)], face.shade(frame), 1.3)

    def door(self, face, u, width=0.42, height=24, color='#8a5a33', step=True):
        a, b = u - width / 2, u + width / 2

        def shape(grow):
            da = grow / 32
            return [
                face.at(a - da, 0),
                face.at(b + da, 0),
                face.at(b + da, height * 0.72),
                face.at(b - width * 0.2, height + grow),
                face.at(a + width * 0.2, height + grow),
                face.at(a - da, height * 0.72)
            ]

        stone = '#a99c8c'
        self.polygon(shape(3), face.shade(stone), stroke=outline(stone), stroke_width=1.4, stroke_linejoin='round')
        self.polygon(shape(0), self.gradient(face.shade(light(color, 0.15)), face.shade(dark(color, 0.2))),
                     stroke=outline(color), stroke_width=1.2, stroke_linejoin='round')
        for part in (0.33, 0.66):
            self.line(
                [face.at(a + width * part, 1), face.at(a + width * part, height * 0.9)], dark(face.shade(color),
                                                                                              0.4), 1)
        x, y = face.at(b - width * 0.2, height * 0.42)
        self.circle(x, y, 1.3, '#f2c14e')

    # ---- roofs
    def slope(self, eave, ridge, color, lit, rows=None):
        """Tiles between the eave (left to right) and the ridge above it; both are pairs of screen points."""
        tone = light(color, 0.2) if lit else dark(color, 0.24)
        (a, b), (c, d) = eave, ridge
        corners = [a, b, d, c]
        self.polygon(corners, self.gradient(light(tone, 0.22), tone, dark(tone, 0.12)))
        length = math.dist(((a[0] + b[0]) / 2, (a[1] + b[1]) / 2), ((c[0] + d[0]) / 2, (c[1] + d[1]) / 2))
        rows = rows or max(3, round(length / 7))
        between = lambda p, q, t: (p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t)
        for row in range(rows):
            low, high = row / rows, (row + 1) / rows
            left, right = between(a, c, low), between(b, d, low)
            above_left, above_right = between(a, c, high), between(b, d, high)
            width = math.dist(left, right)
            count = max(1, round(width / 8.5))
            shift = 0.5 if row % 2 else 0
            scallops, seams = [], []
            for i in range(count):
                p, q = between(left, right, i / count), between(left, right, (i + 1) / count)
                sag = between(between(above_left, above_right, (i + 0.5) / count),
                              between(left, right, (i + 0.5) / count), 1.22)
                scallops.append('M%.1f %.1f Q%.1f %.1f %.1f %.1f' % (*p, *sag, *q))
                t = (i + shift) / count
                if 0 < t < 1:
                    seams.append('M%.1f %.1f L%.1f %.1f' %
                                 (*between(left, right, t), *between(above_left, above_right, t)))
            if row:
                self.path(' '.join(scallops), stroke=dark(tone, 0.34), stroke_width=1.1, stroke_linecap='round')
            self.path(' '.join(seams), stroke=dark(tone, 0.2), stroke_width=0.8)
        self.polygon(corners, stroke=outline(color), stroke_width=1.9, stroke_linejoin='round')
        self.line([c, d], light(tone, 0.45), 1.6)

    def thatch(self, eave, ridge, lit, color='#d9a94e'):
        (a, b), (c, d) = eave, ridge
        tone = light(color, 0.15) if lit else dark(color, 0.24)
        between = lambda p, q, t: (p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t)
        fringe = []
        count = max(6, round(math.dist(a, b) / 4))
        for i in range(count + 1):
            p = between(b, a, i / count)
            fringe.append((p[0], p[1] + (2.5 if i % 2 else -0.5)))
        corners = [c, d] + fringe
        self.polygon(corners, self.gradient(light(tone, 0.3), tone, dark(tone, 0.15)))
        for i in range(1, count):
            start, length = (i * 37 % 100) / 130, 0.25 + (i * 53 % 100) / 300
            p, q = between(c, a, start), between(d, b, start)
            r, s = between(c, a, start + length), between(d, b, start + length)
            self.line([between(p, q, i / count), between(r, s, i / count)], dark(tone, 0.3), 1)
        self.polygon(corners, stroke=outline(color), stroke_width=1.9, stroke_linejoin='round')

    def gable(self, x0, y0, x1, y1, z, height, color, wall='#e8d3a8', along='x', over=0.14, thatched=False, kind=None):
        """A ridge along x or y; the end that shows is closed with the wall."""
        draw = (lambda e, r, lit: self.thatch(e, r, lit)) if thatched else (
            lambda e, r, lit: self.slope(e, r, color, lit))
        drop = height * over / max((y1 - y0 if along == 'x' else x1 - x0) / 2, 0.1)
        if along == 'x':
            middle = (y0 + y1) / 2
            end = self.right(x1, y0, y1)
            self.end(end, z, height, wall, kind)
            draw((self.at(x0 - over, y1 + over, z - drop), self.at(x1 + over, y1 + over, z - drop)),
                 (self.at(x0 - over, middle, z + height), self.at(x1 + over, middle, z + height)), True)
            self.board(self.at(x1 + over, y1 + over, z - drop), self.at(x1 + over, middle, z + height),
                       self.at(x1 + over, y0 - over, z - drop))
        else:
            middle = (x0 + x1) / 2
            end = self.left(x0, x1, y1)
            self.end(end, z, height, wall, kind)
            draw((self.at(x1 + over, y1 + over, z - drop), self.at(x1 + over, y0 - over, z - drop)),
                 (self.at(middle, y1 + over, z + height), self.at(middle, y0 - over, z + height)), False)
            self.board(self.at(x0 - over, y1 + over, z - drop), self.at(middle, y1 + over, z + height),
                       self.at(x1 + over, y1 + over, z - drop))
        return end

    def end(self, face, z, height, color, kind):
        tone = face.shade(color)
        corners = [face.at(0, z), face.at(face.width, z), face.at(face.width / 2, z + height)]
        self.polygon(corners, self.gradient(light(tone, 0.05), tone), stroke=outline(color), stroke_width=1.6,
                     stroke_linejoin='round')
        if kind == 'timber':
            for corner in ([face.at(face.width / 2, z),
                            face.at(face.width / 2, z + height * 0.8)],
                           [face.at(face.width * 0.2, z + height * 0.3),
                            face.at(face.width * 0.8, z + height * 0.3)]):
                self.line(corner, outline('#7a4e2d'), 4.4)
                self.line(corner, face.shade('#7a4e2d'), 2.7)

    def board(self, *corners, color='#8a5a33'):
        """The plank along a gable's edge."""
        self.line(corners, outline(color), 5.2)
        self.line(corners, light(color, 0.2), 2.8)

    def hip(self, x0, y0, x1, y1, z, height, color, over=0.14, ridge=0.0, top=None):
        """Four slopes; ridge is the length of the ridge along x. With top, cut off flat at that part of the height."""
        xm, ym = (x0 + x1) / 2, (y0 + y1) / 2
        drop = height * over / max((y1 - y0) / 2, 0.1)
        a, b = self.at(x0 - over, y1 + over, z - drop), self.at(x1 + over, y1 + over, z - drop)
        c, back = self.at(x1 + over, y0 - over, z - drop), self.at(x0 - over, y0 - over, z - drop)
        left, right = self.at(xm - ridge / 2, ym, z + height), self.at(xm + ridge / 2, ym, z + height)
        self.slope((back, a), (left, left), color, True)
        self.slope((c, back), (right, left), color, False)
        self.slope((a, b), (left, right), color, True)
        self.slope((b, c), (right, right), color, False)
        self.line([b, right], light(color, 0.35), 2.2)
        return left, right

    # ---- round things
    def drum(self, x, y, radius, z0, z1, color, kind='stone', top=None, taper=1.0):
        cx, cy = self.at(x, y)
        rx, ry = radius * 45.25, radius * 22.6
        tx, ty = rx * taper, ry * taper
        low, high = cy - z0, cy - z1
        side = 'M%.1f %.1f L%.1f %.1f A%.1f %.1f 0 0 0 %.1f %.1f L%.1f %.1f A%.1f %.1f 0 0 1 %.1f %.1f Z' % (
            cx - tx, high, cx - rx, low, rx, ry, cx + rx, low, cx + tx, high, tx, ty, cx - tx, high)
        fill = self.gradient(light(color, 0.1), (light(color, 0.3), 0.22), color, (dark(color, 0.36), 0.95), angle=0)
        self.path(side, fill)
        if kind in ('stone', 'plank'):
            rows = max(1, round((z1 - z0) / 7.5))
            for row in range(rows):
                t = row / rows
                r, q = rx + (tx - rx) * t, ry + (ty - ry) * t
                y0, step = low + (high - low) * t, (low - high) / rows
                if row and kind == 'stone':
                    self.path('M%.1f %.1f A%.1f %.1f 0 0 0 %.1f %.1f' % (cx - r, y0, r, q, cx + r, y0),
                              stroke=dark(color, 0.34), stroke_width=1.0)
                for i in range(7):
                    angle = math.radians(12 + i * 26 + (row % 2 * 13 if kind == 'stone' else 0))
                    px, py = cx - r * math.cos(angle), y0 + q * math.sin(angle)
                    self.line([(px, py), (px, py - step)], dark(color, 0.34), 1.0)
        self.path(side, stroke=outline(color), stroke_width=1.9, stroke_linejoin='round')
        if top:
            self.ellipse(cx, high, tx, ty, self.gradient(light(top, 0.3), top), stroke=outline(top), stroke_width=1.7)

    def cone(self, x, y, radius, z, height, color, rows=None):
        cx, cy = self.at(x, y, z)
        rx, ry = radius * 45.25, radius * 22.6
        shape = 'M%.1f %.1f L%.1f %.1f A%.1f %.1f 0 0 0 %.1f %.1f Z' % (cx, cy - height, cx - rx, cy, rx, ry, cx + rx,
                                                                        cy)
        self.path(
            shape,
            self.gradient(light(color, 0.12), (light(color, 0.34), 0.28), color, (dark(color, 0.4), 0.95), angle=0))
        rows = rows or max(3, round(height / 8))
        for row in range(1, rows):
            t = row / rows
            r, q, py = rx * (1 - t), ry * (1 - t), cy - height * t
            count = max(3, round(r / 4.5))
            arcs = []
            for i in range(count):
                a, b, m = (math.pi * (i + k) / count for k in (0, 1, 0.5))
                arcs.append('M%.1f %.1f Q%.1f %.1f %.1f %.1f' %
                            (cx - r * math.cos(a), py + q * math.sin(a), cx - r * 1.06 * math.cos(m),
                             py + q * math.sin(m) + 4.5, cx - r * math.cos(b), py + q * math.sin(b)))
            self.path(' '.join(arcs), stroke=dark(color, 0.38), stroke_width=1.0)
        self.path(shape, stroke=outline(color), stroke_width=1.9, stroke_linejoin='round')

    # ---- small things
    def lantern(self, x, y, size=1.0, bracket=None):
        """At a screen point; the light of the vale."""
        glass = ('#8f9fac', '#65747f', '#4a5560') if self.unlit else ('#fffbe0', '#ffd35c', '#f2903a')
        if not self.unlit:
            self.circle(x, y, 15 * size, self.glow('#ffe08a', '#ffcf5e', '#ffcf5e', opacities=[0.75, 0.3, 0]))
        if bracket:
            self.line([bracket, (x, y - 7 * size)], outline('#5d4a3a'), 1.6 * size)
        self.path(
            'M%.1f %.1f q%.1f %.1f %.1f 0 l%.1f %.1f h%.1f z' %
            (x - 3.2 * size, y - 4 * size, 3.2 * size, -4.5 * size, 6.4 * size, -0.9 * size, 9 * size, -4.6 * size),
            self.gradient(*glass), stroke=outline('#7a4e2d'), stroke_width=1.2 * size, stroke_linejoin='round')
        self.line([(x - 3.4 * size, y - 4 * size), (x + 3.4 * size, y - 4 * size)], outline('#7a4e2d'), 1.7 * size)
        self.line([(x - 2.4 * size, y + 5 * size), (x + 2.4 * size, y + 5 * size)], outline('#7a4e2d'), 1.7 * size)

    def post(self, x, y, height=34, size=1.0):
        """A lantern on a post."""
        px, py = self.at(x, y)
        self.ellipse(px + 4, py, 7, 2.6, INK, opacity=0.25)
        self.line([(px, py), (px, py - height)], outline('#7a4e2d'), 4.2)
        self.line([(px, py), (px, py - height)], '#9a6a3f', 2.2)
        self.line([(px, py - height), (px + 9, py - height - 1)], outline('#7a4e2d'), 2.6)
        self.lantern(px + 9, py - height + 9, size)

    def flag(self, x, y, color='#d2503c', height=26, width=16):
        """At a screen point, the pole's foot."""
        self.moving(moving.flag, x, y, color, height, width)

    def finial(self, x, y, size=1.0, color='#f2c14e'):
        self.line([(x, y + 2), (x, y - 9 * size)], outline(color), 3.0 * size)
        self.line([(x, y + 2), (x, y - 9 * size)], color, 1.4 * size)
        self.circle(x, y - 10 * size, 3 * size, self.glow('#fff6cf', color, x=0.35, y=0.3), stroke=outline(color),
                    stroke_width=1.2)

    def bush(self, x, y, size=1.0, color='#6ea04a'):
        px, py = self.at(x, y)
        self.ellipse(px + 3 * size, py + 1, 12 * size, 4 * size, INK, opacity=0.25)
        for dx, dy, r in ((-6, -4, 6), (6, -4, 6), (0, -8, 7.5), (1, -3, 6)):
            self.circle(px + dx * size, py + dy * size, r * size,
                        self.glow(light(color, 0.4), color, dark(color, 0.25), x=0.3, y=0.25, radius=0.8),
                        stroke=outline(color), stroke_width=1.2)

    def barrel(self, x, y, size=1.0, color='#a8703c'):
        px, py = self.at(x, y)
        w, h = 7 * size, 15 * size
        self.ellipse(px + 3, py, w * 1.2, w * 0.5, INK, opacity=0.28)
        self.path(
            'M%.1f %.1f q%.1f %.1f 0 %.1f q%.1f %.1f %.1f 0 q%.1f %.1f 0 %.1f z' %
            (px - w, py - h, -2 * size, h / 2, h, w, w * 0.6, 2 * w, 2 * size, -h / 2, -h),
            self.gradient(light(color, 0.35), color, dark(color, 0.35),
                          angle=0), stroke=outline(color), stroke_width=1.5)
        for t in (0.28, 0.72):
            self.path('M%.1f %.1f q%.1f %.1f %.1f 0' % (px - w - 0.8, py - h * t, w + 0.8, w * 0.65, 2 * w + 1.6),
                      stroke='#5b5566', stroke_width=1.8)
        self.ellipse(px, py - h, w, w * 0.42, light(color, 0.25), stroke=outline(color), stroke_width=1.4)

    def crate(self, x, y, size=0.3, height=13, color='#b98548'):
        self.box(x, y, x + size, y + size, 0, height, color, 'plank', top=color)

    def sack(self, x, y, size=1.0, color='#d8bd8a'):
        px, py = self.at(x, y)
        self.ellipse(px + 3, py, 9 * size, 3.5 * size, INK, opacity=0.25)
        self.path(
            'M%.1f %.1f c%.1f 0 %.1f %.1f %.1f %.1f l%.1f 0 c%.1f %.1f %.1f %.1f %.1f %.1f z' %
            (px - 7 * size, py, -4 * size, -1 * size, -12 * size, 4 * size, -14 * size, 6 * size, 5 * size, 2 * size,
             8 * size, 14 * size, 4 * size, 14 * size),
            self.gradient(light(color, 0.3), color, dark(color, 0.3),
                          angle=40), stroke=outline(color), stroke_width=1.4, stroke_linejoin='round')
        self.path(
            'M%.1f %.1f q%.1f %.1f %.1f 0 l-1 -4 q%.1f 3 %.1f 0 z' %
            (px - 3.5 * size, py - 14 * size, 3.5 * size, 2, 7 * size, -2.5 * size, -5 * size), light(color, 0.2),
            stroke=outline(color), stroke_width=1.2, stroke_linejoin='round')

    def steps(self, face, u, width=0.7, count=3, rise=3.5, color='#b9ac98'):
        """Down from a wall, towards the viewer."""
        out = (0, 1) if face.lit else (1, 0)
        for i in reversed(range(count)):
            z = rise * (count - i)
            far = 0.13 * (i + 1)
            x, y = face.start
            a = (x + face.along[0] * (u - width / 2), y + face.along[1] * (u - width / 2))
            b = (x + face.along[0] * (u + width / 2), y + face.along[1] * (u + width / 2))
            front = [(p[0] + out[0] * far, p[1] + out[1] * far) for p in (a, b)]
            self.polygon(
                [self.at(*front[0], z), self.at(*front[1], z),
                 self.at(*b, z), self.at(*a, z)], light(color, 0.3), stroke=outline(color), stroke_width=1.2,
                stroke_linejoin='round')
            self.polygon([self.at(*front[0], 0),
                          self.at(*front[1], 0),
                          self.at(*front[1], z),
                          self.at(*front[0], z)], face.shade(color), stroke=outline(color), stroke_width=1.2,
                         stroke_linejoin='round')
