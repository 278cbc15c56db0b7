"""Where teams fight: the ring on which four lands stand, the room's map, and heads of those who wait."""

import icons as i
from catalogue import frames, node, xml
from icons import BLUE, GOLD, PURPLE, RED, STEEL, TEAL, WOOD
from iso import Scene
from kit import INK, Picture, dark, light, outline
from pictures import WIDE, add, icons
from pictures_alliance import whistle

FIRST_LAND, FIRST_DWELLER, RING, LIGHT = 42301, 42321, 42341, 42342
MIX, ONCE, LOOPING = 2, 9, 8

# The ground, its stone, the roof on it, and who lives there
LANDS = [('#8fb765', '#cfc2a8', '#b5573f', i.paw, '#8a5a33'), ('#d9c68a', '#e0c9a0', '#3f7f86', i.swarm, TEAL),
         ('#a9c6c8', '#b9c6d6', '#5f7fb4', i.gem, BLUE), ('#b79a6a', '#c9b08a', '#7a5a9a', i.eye, PURPLE),
         ('#8a4a3a', '#7a5a52', '#d9622b', i.burst, RED), ('#6a4a52', '#8a6a6a', '#a03a3a', i.kindle, RED),
         ('#4f4a5a', '#6f6a7a', '#e0a63c', i.eye, PURPLE), ('#5a3a32', '#9a7a5a', '#c2573f', i.swords, STEEL),
         ('#5a6a9a', '#9fb4d8', '#f2e6b0', i.gem, GOLD), ('#7a8ab0', '#cfdcf0', '#7a5ad0', i.eye, GOLD),
         ('#4a5a7a', '#8f93a6', '#e86a8a', i.burst, GOLD), ('#3a4470', '#8a7ac0', '#ffd35c', i.swords, GOLD)]


def land(ground, stone, roof):
    """A round piece of ground, and a keep in its middle."""
    s = Scene(190, 210, (95, 116))
    s.ellipse(95, 178, 84, 26, INK, opacity=0.18)
    s.drum(1, 1, 1.7, -22, 16, dark(ground, 0.35), top=light(ground, 0.12), taper=1.12)
    s.drum(1.1, 1.1, 1.0, 0, 46, stone, taper=0.9)
    s.drum(1.1, 1.1, 1.1, 46, 58, light(stone, 0.1), top=stone)
    s.cone(1.1, 1.1, 0.96, 56, 40, roof)
    x, y = s.at(1.1, 1.1)
    s.path('M%.0f %.0f v-17 a9 10 0 0 1 18 0 v19 z' % (x - 9, y + 12), '#2f2a3a', stroke=outline(stone), stroke_width=2)
    return s


def dweller(draw, color):
    s = Picture(96, 96)
    s.circle(48, 48, 46, s.glow(light(color, 0.5), color, opacities=[0.8, 0]))
    s.circle(48, 48, 33, s.gradient(light(color, 0.4), color, dark(color, 0.3)), stroke=outline(color), stroke_width=3)
    with s.group(transform='translate(20 20) scale(0.58)'):
        draw(s, color) if draw is i.gem else draw(s)
    return s


def picture(number, name):
    node(number, 0, xml('Node', xml('Statuses', *(frames(status, 'animation/coop/%s.png' % name) for status in (0, 1)))))


for n, (ground, stone, roof, draw, color) in enumerate(LANDS):
    add('animation/coop', {'land%d.png.pvr.ccz' % n: lambda g=ground, t=stone, r=roof: land(g, t, r),
                           'dweller%d.png.pvr.ccz' % n: lambda d=draw, c=color: dweller(d, c)})
    picture(FIRST_LAND + n, 'land%d' % n)
    picture(FIRST_DWELLER + n, 'dweller%d' % n)


def part(number, x, y, size):
    return xml('Part', Id=number, x=x, y=y, scale=size)


# Back, right, left and front; the same for those who live there
PLACES = ((0, 61), (90, 0), (-90, 0), (0, -61))
node(RING, MIX, xml('Node', xml('Parts', *(part(FIRST_LAND, x, y, 0.6) for x, y in PLACES), *(part(FIRST_DWELLER, x, y, 0.45) for x, y in PLACES))), scale=2)
node(LIGHT, MIX, xml('Node', xml('Parts', part(42080, 0, -115, 1.8), part(FIRST_DWELLER, 0, -40, 1.2))))
SHOWN = [(67, LOOPING, RING, 1), (206, LOOPING, LIGHT, 1, 0, 0, 5, False, 0, 1, 0.15), (71, LOOPING, 'won_battle', 2.4), (189, LOOPING, 'gleam_orange', 1.3),
         (191, LOOPING, 'gleam_orange', 1.3), (192, LOOPING, 'gleam_orange', 1.3), (196, ONCE, 'built', 2), (197, LOOPING, 'gleam_orange', 1),
         (190, ONCE, 'built', 1.6), (193, ONCE, 'built', 1.6), (204, LOOPING, 'gleam_orange', 1.2), (205, LOOPING, 'rays', 1.1, 0, 0, -1)]


# ---- what a team defends


def plot():
    """The square of each player, seen as the map is."""
    s = Picture(520, 264)
    s.polygon([(260, 4), (516, 132), (260, 260), (4, 132)], '#e8d9a8', opacity=0.35, stroke='#8a6a3a', stroke_width=4)
    return s


add('animation/coop', {'plot.png.pvr.ccz': plot})
node(42343, 0, xml('Node', xml('Statuses', frames(0, 'animation/coop/plot.png'))), scale=2.04)

# ---- the room


def cell(color, taken):
    s = Picture(128, 72)
    s.polygon([(64, 4), (124, 36), (64, 68), (4, 36)], s.gradient(light(color, 0.35), color), stroke=outline(color), stroke_width=3,
              opacity=1 if taken else 0.75)
    if taken:
        s.polygon([(64, 14), (106, 36), (64, 58), (22, 36)], stroke='#fff6c4', stroke_width=3)
    return s


def room(ground, stone, roof):
    """The dungeon from above, with room around it for those who come."""
    s = Picture(900, 560)
    s.polygon([(450, 20), (880, 280), (450, 540), (20, 280)], s.gradient(light(ground, 0.25), ground, dark(ground, 0.2)), stroke=outline(ground),
              stroke_width=6, stroke_linejoin='round')
    s.ellipse(450, 290, 190, 100, dark(ground, 0.25), opacity=0.5)
    with s.group(transform='translate(330 90) scale(1.3)'):
        inner = s.as_(Scene, origin=(95, 116))
        inner.drum(1, 1, 1.3, 0, 60, stone, taper=0.9)
        inner.drum(1, 1, 1.4, 60, 74, light(stone, 0.1), top=stone)
        inner.cone(1, 1, 1.2, 72, 50, roof)
    return s


def person(color):
    s = Picture(64, 64)
    s.circle(32, 20, 13, s.gradient(light(color, 0.4), color), stroke=outline(color), stroke_width=3)
    s.path('M8 60 C8 40 20 36 32 36 S56 40 56 60 Z', s.gradient(light(color, 0.4), color), stroke=outline(color), stroke_width=3)
    return s


def tent(s):
    s.path('M10 80 L48 14 L86 80 Z', s.gradient('#e8b56a', '#b5573f'), stroke=outline('#b5573f'), stroke_width=3)
    s.path('M38 80 L48 46 L58 80 Z', '#3a2a32')


def ground(top, bottom, glow):
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(top, bottom))
    s.ellipse(640, 430, 620, 260, s.glow(glow, glow, opacities=[0.6, 0]))
    for k in range(26):
        x, y = (k * 197) % 1280, 40 + (k * 131) % 330
        s.circle(x, y, 1.5 + k % 3, '#ffffff', opacity=0.5)
    return s


add('ui/res/teamdungeon', {
    'AttackCell': lambda: cell('#7fb27a', False), 'AttackCell2': lambda: cell('#e0a63c', True), 'lavaCell': lambda: cell('#b5573f', False),
    'lavaCell2': lambda: cell('#ffb04a', True), 'person': lambda: person('#9aa0b0'), 'person_s': lambda: person('#7fc25a'),
    'map_1': lambda: room(*LANDS[0][:3]), 'map_2': lambda: room(*LANDS[4][:3]), 'map_3': lambda: room(*LANDS[8][:3])
})
icons('ui/res', 64, {'power_img': (i.banner, TEAL), 'power_img2': (i.banner, PURPLE)})
WIDE['ui/res/teamdungeon/bkg2.jpg'] = lambda: ground('#241c46', '#5a3a6a', '#e0a6ff'), 1, 1
icons('icon/bag', 88, {'cavepass': i.lamp, 'cavepass2': (i.on_disc_with, STEEL, i.lamp), 'guardpass': (whistle, WOOD), 'guardpass2': (whistle, PURPLE)})


# ---- battles for two


def reward_card(color, covered):
    s = Picture(150, 190)
    s.rect(4, 4, 142, 182, 16, s.gradient(light(color, 0.35), color, dark(color, 0.2)), stroke=outline(color), stroke_width=4)
    s.rect(14, 14, 122, 162, 10, light(color, 0.55), opacity=0.35)
    if covered:
        with s.group(transform='translate(37 57) scale(0.8)'):
            i.question(s)
    return s


def square(color):
    s = Picture(102, 102)
    s.rect(3, 3, 96, 96, 14, s.gradient(light(color, 0.4), color), stroke=outline(color), stroke_width=3)
    return s


add('ui/res/mpve', {
    'reward_green': lambda: reward_card('#7fb27a', False), 'reward_orange': lambda: reward_card('#e0903c', False),
    'reward_back': lambda: reward_card('#5a5a9a', True)
})
icons('ui/res/mpve', 176, {'match': i.swords, 'room': i.house})
add('ui/res/SmashEgg', {'egg_1_bk': lambda: square('#e0903c'), 'egg_2_bk': lambda: square('#7fb27a')})
