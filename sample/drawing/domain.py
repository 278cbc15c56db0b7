"""The alliance's city: what it builds, who lives there, the gate that its enemies come to, and the end of a battle."""
import math

import figures as g
from buildings import BUILDINGS, GOLD, PLASTER, SAND, STONE, WOOD, crystal, dummy, fence, nest
from effects import EFFECTS
from figures import FIGURES
from folk import Folk, figure, portrait
from icons import star_shape
from kit import light, outline
from moving import fire
from people import HEROES
from recruiting import LOOPING, ONCE

ROOFS = '#5f86a8', '#4a6fb0', '#3f55ad'  # blue, as all that belongs to the alliance
WALLS = PLASTER, '#efe2c4', '#f6eedb'
KINDS = 'timber', 'stone', 'stone'


def banner(s, face, u, z, cloth='#3f62b8', height=26):
    """Hangs on a wall."""
    s.polygon([face.at(u, z), face.at(u + 0.3, z), face.at(u + 0.3, z - height), face.at(u + 0.15, z - height - 6), face.at(u, z - height)],
              s.gradient(light(cloth, 0.25), cloth), stroke=outline(cloth), stroke_width=1.4, stroke_linejoin='round')
    x, y = face.at(u + 0.15, z - height * 0.5)
    s.circle(x, y, 3.4, GOLD, stroke=outline(GOLD), stroke_width=1)


def league(s, look):
    """Hall of the League: it has a table at which nobody sits at the lower end."""
    roof, z = ROOFS[look], 8 + look * 2
    s.patch(0.05, 0.05, 3.95, 3.95, '#c9bd9c')
    s.shadow(0.6, 0.6, 3.5, 3.4, 90)
    s.box(0.35, 0.35, 3.65, 3.65, 0, z, STONE, 'stone', top=SAND)
    left, right = s.box(0.75, 0.75, 3.25, 3.25, z, z + 34 + look * 5, WALLS[look], KINDS[look])
    for u in (0.35, 1.95):
        s.window(left, u, z + 12, height=15)
        s.window(right, u, z + 12, height=15)
    s.steps(s.left(0.75, 3.25, 3.65), 1.0, 0.8)
    s.door(left, 1.0, 0.52, z + 24, '#6a4a8a')
    s.hip(0.75, 0.75, 3.25, 3.25, z + 34 + look * 5, 30, roof, over=0.18)
    top = z + 50 + look * 8
    s.drum(2, 2, 0.82, top - 4, top + 22 + look * 4, WALLS[look], 'stone')
    for n in range(3):
        x, y = s.at(2, 2, top + 9 + look * 2)
        s.ellipse(x - 26 + n * 26, y + (9, 14, 9)[n], 5, 8, '#ffe08a', stroke=outline(GOLD), stroke_width=1.6)
    s.cone(2, 2, 1.0, top + 22 + look * 4, 34 + look * 6, roof)
    s.finial(*s.at(2, 2, top + 55 + look * 10), 1.2)
    if look:
        for x, y in ((0.7, 3.3), (3.3, 3.3), (3.3, 0.7)):
            s.drum(x, y, 0.33, 0, 56 + look * 8, '#ded4c0')
            s.cone(x, y, 0.44, 56 + look * 8, 30, roof)
            s.flag(*s.at(x, y, 84 + look * 8), GOLD if look == 2 else '#d2503c', 18, 13)
    banner(s, left, 0.66, z + 33, '#d2503c')
    banner(s, right, 1.1, z + 33)
    s.post(0.4, 3.85)
    s.post(2.6, 3.85)


def blessings(s, look):
    """House of Blessings: whatever glows there makes everyone a little braver."""
    roof = ('#8f7ab8', '#7a5fc0', '#6a48b8')[look]
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9bd9c')
    s.shadow(0.5, 0.5, 2.5, 2.4, 70)
    s.drum(1.5, 1.5, 1.1, 0, 8, STONE, top=SAND)
    s.drum(1.5, 1.5, 0.86, 8, 44 + look * 8, WALLS[look], 'stone')
    s.door(s.left(1, 2, 2.3), 0.1, 0.44, 33, '#6a4a8a')
    s.window(s.right(2.3, 1, 2), 0.3, 22, height=14)
    s.cone(1.5, 1.5, 1.08, 44 + look * 8, 40, roof)
    x, y = s.at(1.5, 1.5, 82 + look * 8)
    s.circle(x, y - 8, 30, s.glow('#e9d9ff', '#b58ae8', opacities=[0.8, 0]))
    crystal(s, x, y + 4, 24 + look * 6, '#b58ae8')
    for n, (px, py) in enumerate(((0.4, 2.5), (2.6, 2.5), (2.6, 0.5))[:look + 1]):
        crystal(s, *s.at(px, py), 16 + n * 3, ('#6fd0e4', '#f2a6c0', '#b8f09a')[n])


def battles(s, look):
    """War Room: its maps are covered with the rings of mugs."""
    roof, wall = ('#a8573f', '#a8473a', '#9a3a38')[look], 38 + look * 8
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9b48a')
    s.shadow(0.4, 0.4, 2.6, 2.5, 70)
    left, right = s.box(0.45, 0.45, 2.55, 2.55, 0, wall, (PLASTER, STONE, '#cdc5b6')[look], KINDS[look], top=SAND)
    s.door(left, 0.8, 0.5, 28)
    s.window(right, 0.35, 15)
    s.window(right, 1.45, 15)
    banner(s, left, 0.25, wall - 3, '#d2503c')
    banner(s, left, 1.55, wall - 3, '#d2503c')
    s.hip(0.6, 0.6, 2.4, 2.4, wall, 30 + look * 4, roof, over=0.06)
    x, y = s.at(1.5, 1.5, wall + 34 + look * 4)
    for side in (-1, 1):
        for color, width in ((outline('#c9ccd8'), 7), ('#dfe3ec', 4)):
            s.line([(x - side * 15, y + 12), (x + side * 15, y - 20)], color, width)
        s.line([(x - side * 15 - 5, y + 4), (x - side * 15 + 7, y + 9)], outline(GOLD), 5)
    if look:
        s.drum(0.55, 2.45, 0.3, 0, wall + 18, '#ded4c0')
        s.cone(0.55, 2.45, 0.42, wall + 18, 28, roof)
    if look == 2:
        s.drum(2.45, 0.55, 0.3, 0, wall + 18, '#ded4c0')
        s.cone(2.45, 0.55, 0.42, wall + 18, 28, roof)
    dummy(s, 2.75, 1.9, 0.7)
    s.crate(1.7, 2.8)


def watch(s, look):
    """Heroes' Post: who keeps watch here is never alone, for the fire talks."""
    s.patch(0.1, 0.1, 1.9, 1.9, '#c9bd9c')
    s.shadow(0.4, 0.4, 1.6, 1.6, 30)
    s.drum(1, 1, 0.82, 0, 12 + look * 5, STONE, top=SAND)
    s.drum(1, 1, 0.62, 12 + look * 5, 18 + look * 7, '#ded4c0', top='#b8c6e0')
    x, y = s.at(1, 1, 18 + look * 7)
    s.ellipse(x, y, 24, 11, '#8fa8d8', stroke=outline('#8fa8d8'), stroke_width=1.6)
    s.path('M%.0f %.0f l4 8 l9 0 l-7 5 l3 8 l-9 -5 l-9 5 l3 -8 l-7 -5 l9 0 z' % (x, y - 11), GOLD, stroke=outline(GOLD), stroke_width=1.2)
    for px, py in ((0.3, 1.7), (1.7, 0.3), (1.7, 1.7))[:look + 1]:
        a, b = s.at(px, py)
        s.line([(a, b), (a, b - 22)], outline(WOOD), 6)
        s.line([(a, b), (a, b - 22)], light(WOOD, 0.2), 3)
        s.moving(fire, a, b - 22, 9)
    s.flag(*s.at(0.3, 0.3), ROOFS[look], 56 + look * 6, 22)


def bannerhouse(s, look):
    """House of Gifts: the alliance's banner stands on its roof, and a chest behind its door."""
    roof, wall = ('#c9894a', '#c9743f', '#c25f3a')[look], 34 + look * 7
    s.patch(0.05, 0.05, 2.95, 2.95, '#cbb78f')
    s.shadow(0.5, 0.5, 2.5, 2.4, 60)
    left, right = s.box(0.5, 0.6, 2.5, 2.4, 0, wall, WALLS[look], KINDS[look])
    s.door(left, 0.75, 0.5, 26, '#5f8f96')
    s.window(left, 0.2, 11)
    s.window(left, 1.5, 11)
    s.window(right, 0.7, 12)
    s.gable(0.5, 0.6, 2.5, 2.4, wall, 36 + look * 5, roof, wall=WALLS[look], kind=KINDS[look])
    x, y = s.at(2.72, 2.6)
    s.solid('path', '#b98548', 'M%.0f %.0f h26 v14 h-26 z' % (x - 13, y - 14))
    s.solid('path', '#c9743f', 'M%.0f %.0f q13 -14 26 0 z' % (x - 13, y - 14))
    s.circle(x, y - 11, 3, GOLD, stroke=outline(GOLD), stroke_width=1.2)
    if look:
        s.sack(0.4, 2.7)
        s.barrel(0.9, 2.75)
    if look == 2:
        s.lantern(*left.at(0.55, 30), 0.8)
        s.lantern(*left.at(1.4, 30), 0.8)


def inn(s, look):
    """Heroes' Hearth: an inn in which nobody pays, as long as his stories are good."""
    roof, wall = ('#7f9a4a', '#5f8f4e', '#4a8560')[look], 36 + look * 10
    s.patch(0.05, 0.05, 2.95, 2.95, '#cbb78f')
    s.shadow(0.5, 0.5, 2.6, 2.5, 70)
    left, right = s.box(0.4, 0.5, 2.6, 2.5, 0, wall, WALLS[look], 'timber')
    s.door(left, 0.85, 0.52, 27, '#8a5a33')
    for u in (0.25, 1.6):
        s.window(left, u, 12)
        if look:
            s.window(left, u, 32, height=11)
    s.window(right, 0.35, 12)
    s.window(right, 1.35, 12)
    s.gable(0.4, 0.5, 2.6, 2.5, wall, 40 + look * 4, roof, wall=WALLS[look], kind='timber')
    s.box(0.9, 0.8, 1.25, 1.15, wall + 18, wall + 46 + look * 4, STONE, 'stone', top='#6a5a4a')
    x, y = left.at(0.72, wall - 4)
    s.line([(x, y), (x - 12, y + 8)], outline(WOOD), 4)
    s.solid('path', GOLD, 'M%.0f %.0f h13 v12 h-13 z' % (x - 20, y + 8), width=1.4)
    s.crate(2.8, 0.9)
    s.barrel(2.8, 1.4)
    if look:
        s.post(0.6, 2.85)
    if look == 2:
        s.flag(*s.at(2.5, 1.5, wall + 36), '#d2503c')


def lookout(s, look):
    """League Nest: an arrow nest in the alliance's colours."""
    nest(s, look)
    x, y = s.at(1, 1, 50 + look * 10)
    for dx, cloth in ((-22, '#3f62b8'), (20, '#d2503c')):
        s.polygon([(x + dx - 6, y + 2), (x + dx + 6, y + 4), (x + dx + 6, y + 24), (x + dx, y + 30), (x + dx - 6, y + 22)],
                  s.gradient(light(cloth, 0.3), cloth), stroke=outline(cloth), stroke_width=1.4, stroke_linejoin='round')


def market(s, look):
    """League Market: members know the price before they ask."""
    s.patch(0.05, 0.05, 2.95, 2.95, '#cfb382')
    s.shadow(0.5, 0.5, 2.4, 2.4, 50)
    left, right = s.box(0.4, 0.4, 1.7, 2.2, 0, 36 + look * 8, WALLS[look], KINDS[look])
    s.door(left, 0.45, 0.42, 24, '#5f8f96')
    s.window(right, 0.3, 13)
    s.hip(0.4, 0.4, 1.7, 2.2, 36 + look * 8, 34 + look * 4, ROOFS[look], over=0.14)
    for n, color in enumerate(('#d2503c', '#4f8ad0', '#e0a63c')[:look + 1]):
        x0, y0 = ((1.95, 1.75), (1.95, 0.55), (0.7, 2.35))[n]
        s.box(x0, y0, x0 + 0.75, y0 + 0.5, 0, 11, WOOD, 'plank', top=light(WOOD, 0.3))
        for corner in ((x0, y0 + 0.5), (x0 + 0.75, y0 + 0.5), (x0 + 0.75, y0)):
            s.line([s.at(*corner, 0), s.at(*corner, 30)], outline(WOOD), 3.6)
        stripes = 5
        for i in range(stripes):
            t, u = x0 - 0.08 + 0.91 * i / stripes, x0 - 0.08 + 0.91 * (i + 1) / stripes
            s.polygon([s.at(t, y0 - 0.05, 40), s.at(u, y0 - 0.05, 40), s.at(u, y0 + 0.62, 27), s.at(t, y0 + 0.62, 27)],
                      color if i % 2 == 0 else '#f7ecd2', stroke=outline(color), stroke_width=1)
        for i in range(3):
            x, y = s.at(x0 + 0.18 + i * 0.2, y0 + 0.3, 12)
            s.solid('circle', ('#e86a5a', '#8fb548', '#f2c14e')[i], x, y - 2, 3.6, width=1)
    s.sack(2.8, 2.7)


def embassy(s, look):
    """Alliance Hall, in a player's own city: the door is open to everybody who brings a chair."""
    roof, wall = ROOFS[look], 34 + look * 7
    s.patch(0.05, 0.05, 2.95, 2.95, '#c9bd9c')
    s.shadow(0.5, 0.5, 2.5, 2.4, 60)
    s.box(0.35, 0.35, 2.65, 2.65, 0, 6, STONE, 'stone', top=SAND)
    left, right = s.box(0.6, 0.6, 2.4, 2.4, 6, wall, WALLS[look], KINDS[look])
    s.door(left, 0.65, 0.5, 24, '#6a4a8a')
    s.window(right, 0.25, 15)
    s.window(right, 1.2, 15)
    banner(s, left, 0.15, wall - 3)
    banner(s, left, 1.35, wall - 3, '#d2503c')
    s.hip(0.6, 0.6, 2.4, 2.4, wall, 34 + look * 4, roof, over=0.16)
    x, y = s.at(1.5, 1.5, wall + 33 + look * 4)
    s.flag(x, y, GOLD, 30, 22)
    if look:
        s.post(0.35, 2.8)
        s.post(2.8, 0.35)
    if look == 2:
        s.drum(2.45, 0.55, 0.3, 0, wall + 16, '#ded4c0')
        s.cone(2.45, 0.55, 0.42, wall + 16, 28, roof)


BUILDINGS |= {
    21: (3, (64, 78, 92), embassy),
    221: (4, (94, 112, 134), league), 222: (3, (82, 96, 110), blessings), 223: (3, (60, 74, 88), battles),
    224: (2, (60, 66, 72), watch), 225: (3, (50, 62, 74), bannerhouse), 226: (3, (66, 80, 96), inn),
    227: (2, (117, 144, 154), lookout), 229: (3, (60, 72, 84), market)
}
WALL = 228  # looks as everybody's

# ---- its heroes

LEAGUE = {
    'rowan': (601, Folk('#e8b98f', '#6a3f2a', '#3f62b8', '#f2c14e', '#5a7fa0', 'short', 'helm', '#8fa0b8', 'full', holds=g.sword, other=g.shield('#3f62b8'), cape='#d2503c', wide=1.25, mouth='stern', mood=2)),
    'isaura': (611, Folk('#c98f66', '#2a2a3a', '#f3e6cb', '#3f62b8', '#5fa86a', 'long', 'band', '#f2c14e', extra=('stars', ), holds=g.staff(g.lamp, '#8fc8f2'), cape='#3f62b8', mouth='calm')),
    'tamlin': (621, Folk('#f2cfa8', '#e0a546', '#5f8f4e', '#f2c14e', '#3f9fa8', 'short', 'wide', '#3f55ad', extra=('freckles', ), other=g.bow, cape='#3f6a3a', shoots=True, mood=-2)),
    'bruna': (631, Folk('#b57f54', '#3a2a2a', '#8a5a33', '#d2503c', '#7a5a33', 'braids', 'horns', '#6f7488', extra=('scar', ), holds=g.club, other=g.shield('#d2503c'), wide=1.35, mouth='grin', mood=3)),
}
for name, (number, one) in LEAGUE.items():
    HEROES[name] = portrait(one)
    FIGURES[name] = (10000 + number, figure(one), 1.14, 56, 70, 52, 98)
FIGURES['brute'] = (10641, *FIGURES['raider'][1:])  # leads those who come over the causeway


# ---- the gate to its defence

def gate(s):
    s.patch(0.1, 0.1, 3.9, 3.9, '#cfb382')
    s.shadow(0.4, 1.2, 3.6, 2.8, 80)
    for x, y in ((0.8, 2), (3.2, 2)):
        s.drum(x, y, 0.62, 0, 84, STONE)
        s.cone(x, y, 0.78, 84, 40, '#3f55ad')
        s.flag(*s.at(x, y, 120), '#d2503c', 20, 15)
    left, _ = s.box(0.95, 1.75, 3.05, 2.25, 0, 62, '#cdc5b6', 'stone', top=SAND)
    for u in (0.1, 0.6, 1.1, 1.6):
        x, y = left.at(u, 62)
        s.polygon([(x, y), (x + 10, y + 5), (x + 10, y - 8), (x, y - 13)], light(STONE, 0.2), stroke=outline(STONE), stroke_width=1.6)
    s.door(left, 0.6, 0.9, 46, '#7a4e2d')
    for u in (0.8, 1.05, 1.3):
        s.line([left.at(u, 2), left.at(u, 40)], '#4a4458', 3)
    banner(s, left, 0.15, 52)
    banner(s, left, 1.62, 52, '#d2503c')
    fence(s, 0.3, 3.6, 1.4, 3.6, 3)
    fence(s, 2.6, 3.6, 3.7, 3.6, 3)
    dummy(s, 3.5, 3.1, 0.9)


# ---- how a battle ended


def crest(color, broken):

    def draw(s, x, y, time):
        glow = 0.75 + 0.25 * math.sin(time * math.tau)
        s.circle(x, y, 112, s.glow(light(color, 0.6), color, opacities=[glow * (0.4 if broken else 0.9), 0]))
        for n in range(0 if broken else 16):
            a = math.radians(22.5 * n + 22.5 * time)
            s.path('M%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x, y, x + 112 * math.cos(a - 0.07), y + 112 * math.sin(a - 0.07), x + 112 * math.cos(a + 0.07), y + 112 * math.sin(a + 0.07)),
                   s.glow('#fff6c4', GOLD, opacities=[0.8, 0]))
        for side in (-1, 1):
            for n in range(7):
                a = math.radians(100 - 24 * n)
                px, py = x + side * 62 * math.cos(a), y + 62 * math.sin(a)
                with s.group(transform='rotate(%.0f %.1f %.1f)' % (side * (10 + 24 * n), px, py)):
                    s.solid('path', '#8a8f86' if broken else '#7fb35a', 'M%.1f %.1f q-9 -10 0 -24 q9 14 0 24 z' % (px, py + 10), width=1.6)
        halves = ((-5, -7), (6, 7)) if broken else ((0, 0), )
        for n, (dx, turn) in enumerate(halves):
            cut = 'M%.1f %.1f ' % (x + dx, y - 40)
            left, right = 'L%.1f %.1f V%.1f Q%.1f %.1f %.1f %.1f' % (x - 36, y - 34, y, x - 34, y + 30, x, y + 46), 'L%.1f %.1f V%.1f Q%.1f %.1f %.1f %.1f' % (
                x + 36, y - 34, y, x + 34, y + 30, x, y + 46)
            crack = ' L%.1f %.1f L%.1f %.1f L%.1f %.1f Z' % (x + dx - 7, y + 18, x + dx + 6, y + 2, x + dx - 5, y - 16)
            with s.group(transform='rotate(%d %.1f %.1f)' % (turn, x, y + 46)):
                if broken:
                    s.solid('path', color, cut + (left, right)[n] + crack, width=3)
                else:
                    s.solid('path', color, cut + left + ' Q%.1f %.1f %.1f %.1f V%.1f Z' % (x + 34, y + 30, x + 36, y, y - 34), width=3)
        if not broken:
            star_shape(s, x, y, 24, GOLD, 2.4)

    return draw


EFFECTS |= {'won_battle': (42171, crest('#3f62b8', False), 12, 90, 114, 114, 114, (1, )),
            'lost_battle': (42172, crest('#8a6a7a', True), 12, 120, 114, 114, 114, (1, ))}

# On controls: number, whether it plays once, effect, size, place and order
SHOWN = [(246, LOOPING, 'won_battle', 2.4), (57, LOOPING, 'lost_battle', 1.9), (1, LOOPING, 'selected', 1.1), (33, LOOPING, 'rays', 1.65, 0, 0, -1, False, 250), (406, LOOPING, 'rays', 3.4, 0, 0, -1),
         (18, LOOPING, 'selected', 0.5), (485, LOOPING, 'selected', 1.4), (22, LOOPING, 'gleam_orange', 1.2), (23, LOOPING, 'selected', 0.8),
         (52, ONCE, 'built', 2.2), (247, LOOPING, 'gleam_green', 1.2), (248, LOOPING, 'selected', 0.8), (249, LOOPING, 'selected', 0.5),
         (251, ONCE, 'heal', 1.4), (254, LOOPING, 'gleam_orange', 0.6), (255, LOOPING, 'selected', 0.4),
         *((number, LOOPING, 'selected', 1.2) for number in (541, 542, 543)),
         (547, LOOPING, 'selected', 1.2), (548, LOOPING, 'gleam_orange', 1), (563, ONCE, 'built', 1.4), (764, ONCE, 'built', 3)]
