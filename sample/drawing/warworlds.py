"""The worlds that alliances and nations fight for: their floors, the cities on them, and who marches between them."""
import math
import random

from catalogue import FILES, MAPS, xml
from figures import Figure, GROUND, IRON, spear
from iso import Scene
from kit import INK, Picture, dark, light, outline
from land import diamond, tree, tuft

W, H = 144, 72  # a floor
OURS, ENEMIES, ALLIES, NEUTRAL = '#3f8fe0', '#e0503c', '#4fb56a', '#e8c04a'
COLOURS_SCALE, GRASS_SCALE = 1.13, 1.2  # the game draws these pictures larger in the alliances' world
WORLDS = {
    40: ('alliances', 180, W * 90, H * 90, W * 180, H * 180, 1 / COLOURS_SCALE, (0, 90), (500, 700)),
    58: ('nations', 220, W * 113, H * 113, W * 226, H * 226, 1, (-110, 75), (470, 690))
}
SKEWS = {  # how high buildings stand on their plots, and how large: the names of cities lie just above them
    'food': (6, 1), 'water': (16, 1), 'stone': (10, 1), 'camp': (62, 1), 'town': (84, 1.1), 'capital': (88, 1.05), 'imperial': (92, 1),
    'kingdom': (92, 1), 'duchy': (88, 1.05), 'gate': (80, 1.2), 'wood': (34, 1)
}
LAND, LAND_HEIGHT = 1024, 512

for number, (name, cells, x, y, width, height, scale, mountains, clouds) in WORLDS.items():
    FILES['xml/map/%d.xml' % number] = xml(
        'Map',
        xml('Images', MapWidth=width, MapHeigth=height, SceneWidth=1280, MaxZoom=1.4, MaxScale=1.4),
        xml('Areas', xml('Area', Id=0, MapBaseType=1, MapBaseScale=1, CellX=cells, CellY=cells, CellWidth=W, CellHeight=H,
                         PositionX=x, PositionY=y)),
        xml('MapConfig', FloorScale=round(scale, 4), LandWidth=500, LandHeight=288),
        xml('Mountains', xml('M', X=mountains[0], Y=mountains[1], D=300, I=0)),
        xml('Cloud', xml('C', X=clouds[0], Y=clouds[1], D=620, I=0)),
        xml('Skewing', *(xml('S', Name=name, X=0, Y=rise, zoom=round(size / scale, 4)) for name, (rise, size) in SKEWS.items())))
    MAPS.append(xml('Map', Id=number, Type=1, Name=name, FileName='xml/map/%d.xml' % number))


def lawn():
    """Open land without plots."""
    s = Picture(LAND, LAND_HEIGHT)
    s.rect(0, 0, LAND, LAND_HEIGHT, 0, '#7fa552')
    return s


def floor(color, seed, scale=1):
    s = Picture(W, H)
    s.polygon(diamond(W / 2, H * (1 - scale) / 2, W * scale, H * scale), color)
    random.seed(seed)
    for _ in range(5):
        x, y = random.uniform(-0.3, 0.3), random.uniform(-0.3, 0.3)
        tuft(s, W / 2 + (x - y) * W / 2, H / 2 + (x + y) * H / 2, dark(color, 0.16), 1.1)
    return s


def colour(color, floors=1):
    """Lies on a plot that somebody holds."""
    s = Picture(W * floors, H * floors)
    s.polygon(diamond(W * floors / 2, 0, W * floors, H * floors), color, opacity=0.16)
    s.polygon(diamond(W * floors / 2, 3, W * floors - 12, H * floors - 6), stroke=color, stroke_width=3.5, opacity=0.9,
              stroke_linejoin='round')
    return s


def half_frame(color, upper, scale, rise):
    """Of the fence around a protected plot. The game draws it at this scale, with its middle so high above the plot's."""
    width, height = W / scale, (H + 2 * rise) / scale
    s = Picture(round(width), round(height))
    right, lower, left, upper_corner = diamond(width / 2, height / 2 + (rise - H / 2 + 6) / scale, (W - 16) / scale, (H - 12) / scale)
    s.line([left, upper_corner if upper else lower, right], color, 6 / scale)
    s.line([left, upper_corner if upper else lower, right], light(color, 0.6), 2 / scale)
    return s


# ---- what stands there


def scene(width, height, rise):
    return Scene(width, height, (width / 2, height - rise))


# Plots lie side by side by the hundred: they are part of the land, and only what somebody built stands out.
def food():
    s = scene(120, 72, 66)
    for i in range(7):
        t = 0.25 + i * 0.18
        (x0, y0), (x1, y1) = s.at(0.2, t), s.at(1.5, t)
        s.line([(x0, y0), (x1, y1)], '#a9a04e', 7)
        s.line([(x0, y0 - 4), (x1, y1 - 4)], '#d6c568', 5, stroke_dasharray='3 5')
    return s


def water():
    s = scene(84, 84, 40)
    s.ellipse(42, 56, 37, 18, '#8fa45c')
    s.ellipse(42, 55, 32, 14.5, '#7db7c4')
    s.ellipse(38, 52, 20, 7, '#9fd0d8')
    for x, y in ((12, 58), (18, 63), (66, 50), (72, 55)):
        tuft(s, x, y, '#5f7f3c', 1.6)
    return s


def stone():
    s = scene(104, 84, 42)
    for x, y, r in ((34, 54, 17), (66, 58, 14), (52, 42, 14)):
        s.polygon([(x + r * math.cos(a), y + r * 0.8 * math.sin(a)) for a in (0.2, 1.2, 2.4, 3.3, 4.4, 5.3)],
                  s.gradient('#c2c2b4', '#a3a596'), stroke='#7f8570', stroke_width=2, stroke_linejoin='round')
    return s


def castle(color, towers, width=300):
    """Walls around a keep, the more towers the greater."""
    s = Picture(width, round(width * 0.82))
    wall, middle, low = '#e6d9bc', width / 2, width * 0.66
    s.ellipse(middle, low + 14, width * 0.47, width * 0.15, INK, opacity=0.28)
    s.solid('path', wall, 'M%g %g L%g %g L%g %g L%g %g L%g %g L%g %g Z' %
            (width * 0.08, low - 46, middle, low - 4, width * 0.92, low - 46, width * 0.92, low - 10, middle, low + 36, width * 0.08, low - 10))

    def tower(x, y, high, wide):
        s.solid('path', wall, 'M%g %g v%g q%g %g %g 0 v%g Z' % (x - wide / 2, y - high, high, wide / 2, wide * 0.3, wide, -high))
        s.solid('path', color, 'M%g %g L%g %g L%g %g Z' % (x - wide * 0.68, y - high + 3, x, y - high - wide * 1.05, x + wide * 0.68, y - high + 3))
        s.rect(x - 3, y - high * 0.7, 6, 13, 3, dark(wall, 0.6))

    places = [(0.08, -46, 46, 34), (0.92, -46, 46, 34), (0.5, -86, 66, 46), (0.31, -62, 70, 32), (0.69, -62, 70, 32), (0.5, -52, 100, 40)]
    for x, y, high, wide in sorted(places[:towers], key=lambda place: place[1]):
        tower(width * x, low + y + 34, high, wide)
    tower(middle, low + 34, 60, 44)
    s.solid('path', '#6d4a2c', 'M%g %g v-20 q12 -16 24 0 v20 Z' % (middle - 12, low + 38))
    return s


def camp():
    s = Picture(364, 273, (0, 0, 280, 210))
    s.ellipse(140, 156, 128, 46, INK, opacity=0.22)
    for x, y, size, color in ((140, 86, 1.3, '#d8604a'), (64, 118, 1, '#e0a63c'), (214, 118, 1, '#5a8fc2'), (140, 156, 1.1, '#7fb35a')):
        with s.group(transform='translate(%g %g) scale(%g)' % (x, y, size)):
            s.solid('path', color, 'M-42 14 Q-12 -10 0 -50 Q12 -10 42 14 Q0 32 -42 14 Z')
            s.path('M-9 24 Q-4 0 0 -10 Q4 0 9 24 Z', dark(color, 0.5))
            s.line([(0, -50), (0, -62)], '#6d4a2c', 3)
            s.path('M0 -62 l16 5 l-16 5 Z', '#f7f1e3')
    return s


def gate():
    s = Picture(280, 190)
    for x in (60, 220):
        s.solid('path', '#9a98a6', 'M%d 170 L%d 40 L%d 16 L%d 60 L%d 170 Z' % (x - 58, x - 26, x, x + 30, x + 56))
        s.path('M%d 40 L%d 16 L%d 42 L%d 34 Z' % (x - 26, x, x + 14, x - 4), '#f7f7fb')
    s.solid('path', '#e6d9bc', 'M84 172 v-78 h112 v78 Z')
    s.solid('path', '#6d4a2c', 'M112 172 v-40 q28 -30 56 0 v40 Z')
    for x in range(84, 196, 20):
        s.solid('rect', '#e6d9bc', x, 82, 13, 14, 1)
    return s


def wood():
    s = Scene(150, 130, (75, 100))
    for x, y, kind in ((0.3, -0.5, 0), (-0.5, 0.3, 1), (0.6, 0.6, 0)):
        px, py = s.at(x, y)
        with s.group(transform='translate(%g %g) scale(0.8)' % (px, py)):
            tree(s.as_(Scene, origin=(0, 0)), kind)
    return s


def mountain():
    s = Picture(160, 130)
    s.solid('path', '#8f8d9c', 'M4 118 L48 36 L66 56 L92 10 L156 118 Q80 134 4 118 Z')
    s.path('M76 38 L92 10 L110 42 L98 36 L90 46 Z M40 52 L48 36 L57 46 Z', '#f7f7fb')
    return s


def hill():
    s = Picture(150, 96)
    s.solid('path', '#8f8d9c', 'M4 86 L40 34 L66 58 L104 18 L146 84 Q76 100 4 86 Z')
    s.path('M92 32 L104 18 L117 38 L106 36 L99 42 Z', '#f7f7fb')
    return s


def cloud(width=180):
    s = Picture(width, width * 5 // 9, (0, 0, 180, 100))
    for x, y, r in ((44, 58, 30), (84, 42, 38), (128, 52, 34), (96, 68, 30)):
        s.circle(x, y, r, s.glow('#ffffff', '#ffffff', opacities=[0.85, 0]))
    return s


BUILDINGS = {
    'food': food, 'water': water, 'stone': stone, 'camp': camp, 'town': lambda: castle('#5a8fc2', 3), 'capital': lambda: castle('#b05ac0', 4),
    'imperial': lambda: castle('#e0a63c', 6, 340)
}
NATIONS = {'kingdom': lambda: castle('#e0a63c', 6, 340), 'duchy': lambda: castle('#4fa070', 5), 'gate': gate, 'wood': wood}


def floors(grass, buildings, fence, scale=1):
    return {'caodi1': lambda: floor(grass, 1, scale), 'caodi2': lambda: floor(light(grass, 0.08), 2, scale), 'mountains1': mountain, 'mountains2': hill} | {
        '%s_frame_%s' % (name, half): lambda c=color, u=half == 'up': half_frame(c, u, *fence)
        for name, color in (('red', ENEMIES), ('blue', OURS)) for half in ('up', 'down')
    } | buildings


# ---- signs


def plate(width, height, color=INK, opacity=0.72):
    s = Picture(width, height)
    s.rect(1, 1, width - 2, height - 2, height / 2.4, color, opacity=opacity)
    return s


def flag(color, width, height):
    s = Picture(width, height)
    s.solid('rect', color, 3, 3, width - 6, height - 6, 9)
    return s


def line(color):
    s = Picture(40, 22)
    s.rect(0, 6, 40, 10, 0, dark(color, 0.35), opacity=0.9)
    s.rect(0, 8, 40, 6, 0, light(color, 0.25))
    return s


def target():
    s = Picture(64, 64)
    s.ellipse(34, 48, 26, 12, stroke='#ffe08a', stroke_width=5)
    s.solid('path', '#e0503c', 'M34 46 Q14 22 34 6 Q54 22 34 46 Z')
    s.circle(34, 22, 6, '#fff6d8')
    return s


def triangle():
    s = Picture(44, 40)
    s.solid('path', '#ffd23d', 'M4 5 H40 L22 36 Z')
    return s


SIGNS = {
    'buildings_name_bg_260_40': lambda: plate(260, 40), 'buildings_name_bg_200_70': lambda: plate(200, 70), 'defensebg': lambda: flag('#7a8296', 36, 36),
    'our4': lambda: flag(OURS, 200, 34), 'enemy4': lambda: flag(ENEMIES, 200, 34), 'our3_200_70': lambda: plate(200, 64, '#173660', 0.92),
    'enemy3_200_70': lambda: plate(200, 64, '#6a1f18', 0.92), 'our3_260_50': lambda: plate(260, 46, '#234a7a'), 'enemy3_260_50': lambda: plate(260, 46, '#7a2a22'),
    'our2': lambda: line(OURS), 'enemy2': lambda: line(ENEMIES), 'alliance2': lambda: line(ALLIES), 'destination': target, 'abandon': lambda: flag('#c2573f', 28, 28),
    'sj': triangle
}
COLOURS = {
    name + ending: lambda c=color, n=size: colour(c, n)
    for name, color in (('our0', OURS), ('enemy0', ENEMIES), ('neutral0', NEUTRAL), ('select', '#ffffff')) for ending, size in (('', 1), ('3', 3))
}


# ---- who marches and fights
TURNS = {100: 0, 110: 45, 120: 90, 130: 135, 140: 180}


def soldier(color, turn, step):
    s = Figure(110, 120)
    s.pose(turn, 'walk', step, (55, 120 - GROUND), 1.25)
    s.legs('#5a4a3a', '#4a3a30')
    s.torso(color, '#f2c14e', wide=1.12)
    s.arms(color, '#e0ad84', spear)
    s.head('#4a3a30', '#e0ad84')
    s.dome(IRON, band=color)
    s.finish()
    return s


def soldiers(color):
    return {first + step: lambda t=turn, n=step: soldier(color, t, n) for first, turn in TURNS.items() for step in range(8)}


def fight(step):
    """A cloud of dust with blades in it."""
    s = Picture(170, 130)
    for i in range(7):
        a, r = i * 2.4 + step * 0.42, 24 + 7 * math.sin(step * 0.8 + i)
        s.circle(85 + 44 * math.cos(a), 78 + 26 * math.sin(a), r, s.glow('#fff3d6', '#d9bd8c', opacities=[0.95, 0.15]))
    for i in range(3):
        a = step * 0.84 + i * 2.1
        x, y = 85 + 46 * math.cos(a), 62 + 30 * math.sin(a)
        s.line([(x, y), (x + 26 * math.cos(a + 0.7), y - 30 + 8 * math.sin(a))], outline('#dfe6f0'), 7)
        s.line([(x, y), (x + 26 * math.cos(a + 0.7), y - 30 + 8 * math.sin(a))], '#f2f6fb', 4)
    return s


def light_beam(step):
    s = Picture(230, 170)
    s.ellipse(115, 95, 110, 70, s.glow('#fff3b0', '#ffd23d', opacities=[0.5 + 0.2 * math.sin(step * math.pi / 5), 0]))
    return s


def aura(color):
    s = Picture(330, 330)
    s.circle(165, 165, 164, s.glow(color, color, opacities=[0.9, 0]))
    return s


def overview(states):
    """The whole map as a diamond, in as many states along each side."""
    width, height = 960, 480
    s = Picture(width, height)
    s.rect(0, 0, width, height, 12, '#7fa9b8')
    at = lambda x, y: (width / 2 + (x - y) * width / 2 / states, height * (x + y) / 2 / states)
    for x in range(states):
        for y in range(states):
            color = ('#9cc26a', '#b9c878', '#8fb968')[(x + 2 * y) % 3]
            corners = [at(x, y), at(x + 1, y), at(x + 1, y + 1), at(x, y + 1)]
            s.polygon(corners, color, stroke='#f4ecc8', stroke_width=3, stroke_linejoin='round')
    return s
