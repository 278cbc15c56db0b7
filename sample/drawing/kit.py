"""A picture made of vector shapes. Light comes from the upper left; outlines are a darker tone of what they surround."""
import math

INK = '#2b2338'


def rgb(color):
    return [int(color[i:i + 2], 16) for i in (1, 3, 5)]


def mix(first, second, part):
    """The first colour with a part of the second."""
    return '#' + ''.join('%02x' % round(a + (b - a) * part) for a, b in zip(rgb(first), rgb(second)))


def light(color, part=0.3):
    return mix(color, '#fff3cf', part)  # sun is warm


def dark(color, part=0.3):
    return mix(color, INK, part)  # shade is cool


def outline(color):
    return mix(dark(color, 0.55), INK, 0.15)


def points(list_of_points):
    return ' '.join('%.2f,%.2f' % (x, y) for x, y in list_of_points)


def attributes(values):
    return ''.join(' %s="%s"' %
                   (name.rstrip('_').replace('_', '-'), '%.2f' % value if isinstance(value, float) else value)
                   for name, value in values.items()
                   if value is not None)


class Picture:

    def __init__(self, width, height, view=None):
        self.width, self.height = width, height
        self.view = view or (0, 0, width, height)
        self.parts, self.definitions, self.known = [], [], {}

    # ---- paints
    def define(self, text):
        if text not in self.known:
            self.known[text] = 'd%d' % len(self.known)
            self.definitions.append(text.replace('ID', self.known[text], 1))
        return 'url(#%s)' % self.known[text]

    def gradient(self, *colors, angle=90, opacities=None):
        """From the first colour to the last; 90 runs downwards, 0 to the right."""
        x, y = math.cos(math.radians(angle)) / 2, math.sin(math.radians(angle)) / 2
        return self.define('<linearGradient id="ID" x1="%.3f" y1="%.3f" x2="%.3f" y2="%.3f">%s</linearGradient>' %
                           (0.5 - x, 0.5 - y, 0.5 + x, 0.5 + y, self._stops(colors, opacities)))

    def glow(self, *colors, x=0.5, y=0.5, radius=0.5, opacities=None):
        return self.define('<radialGradient id="ID" cx="%.3f" cy="%.3f" r="%.3f">%s</radialGradient>' %
                           (x, y, radius, self._stops(colors, opacities)))

    @staticmethod
    def _stops(colors, opacities):
        colors = [c if isinstance(c, tuple) else (c, i / max(len(colors) - 1, 1)) for i, c in enumerate(colors)]
        return ''.join('<stop offset="%.3f" stop-color="%s"%s/>' %
                       (at, color, '' if opacities is None else ' stop-opacity="%.3f"' % opacities[i])
                       for i, (color, at) in enumerate(colors))

    def blur(self, radius):
        return self.define('<filter id="ID" x="-50%%" y="-50%%" width="200%%" height="200%%">'
                           '<feGaussianBlur stdDeviation="%.2f"/></filter>' % radius)

    # ---- shapes
    def add(self, tag, **values):
        if 'filter' not in values and 'opacity' in values:  # drawn at once, not on a sheet of its own
            values['fill_opacity'] = values['stroke_opacity'] = values.pop('opacity')
        self.parts.append('<%s%s/>' % (tag, attributes(values)))

    def path(self, d, fill='none', **values):
        self.add('path', d=d, fill=fill, **values)

    def polygon(self, corners, fill='none', **values):
        self.add('polygon', points=points(corners), fill=fill, **values)

    def line(self, corners, stroke, width=2.0, **values):
        self.add('polyline', points=points(corners), fill='none', stroke=stroke, stroke_width=width,
                 stroke_linecap='round', stroke_linejoin='round', **values)

    def circle(self, x, y, radius, fill='none', **values):
        self.add('circle', cx=float(x), cy=float(y), r=float(radius), fill=fill, **values)

    def ellipse(self, x, y, rx, ry, fill='none', **values):
        self.add('ellipse', cx=float(x), cy=float(y), rx=float(rx), ry=float(ry), fill=fill, **values)

    def rect(self, x, y, width, height, radius=0, fill='none', **values):
        self.add('rect', x=float(x), y=float(y), width=float(width), height=float(height), rx=float(radius), fill=fill,
                 **values)

    def text(self, x, y, text, size, font='DejaVu Sans', **values):
        """Centred, standing on y."""
        values = dict(font_family=font, font_size=float(size), font_weight='bold', text_anchor='middle',
                      stroke_linejoin='round') | values
        self.parts.append('<text x="%.2f" y="%.2f"%s>%s</text>' % (x, y, attributes(values), text))

    # ---- the same, shaded and outlined
    def solid(self, shape, color, *arguments, width=2.0, angle=65, strength=0.28, **values):
        """solid('path', '#aa8844', 'M...'): lit from the upper left, with an outline of its own darker tone."""
        fill = self.gradient(light(color, strength), color, dark(color, strength), angle=angle)
        getattr(self, shape)(*arguments, fill=fill, stroke=outline(color), stroke_width=width, stroke_linejoin='round',
                             **values)

    # ---- groups
    def group(self, **values):
        return Group(self, values)

    def as_(self, kind, **values):
        """The same picture with the tools of another kind, to draw one thing into another."""
        other = kind.__new__(kind)
        other.__dict__.update(self.__dict__, **values)
        return other

    dye = staticmethod(lambda svg: svg)  # changes all colours at the end

    def svg(self):
        return self.dye(
            '<svg xmlns="http://www.w3.org/2000/svg" width="%d" height="%d" viewBox="%g %g %g %g"><defs>%s</defs>%s</svg>'
            % (self.width, self.height, *self.view, ''.join(self.definitions), ''.join(self.parts)))


class Group:
    """with picture.group(transform=...): all that is drawn inside belongs to the group."""

    def __init__(self, picture, values):
        self.picture, self.values = picture, values

    def __enter__(self):
        self.picture.parts.append('<g%s>' % attributes(self.values))

    def __exit__(self, *_):
        self.picture.parts.append('</g>')
