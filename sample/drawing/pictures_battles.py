"""The battle hall, the campaign, and what stands over battles and their results."""
import math
import random

import icons as i
import interface as f
from buildings import BUILDINGS
from icons import GOLD, GREEN, RED, STEEL, star_shape
from interface import HONEY, QUALITY
from kit import INK, Picture, dark, light, outline
from land import tree
from pictures import WIDE, add, icons
from scenes import hills, put

# ---- landscapes: the sky from top to bottom, three rows of hills, the kinds of trees

HOURS = {
    'morning': (('#7fc4e8', '#cfe9ee', '#fff0cf'), ('#9cc2b0', '#7fb27a', '#6fa04e'), (0, 1, 3)),
    'autumn': (('#8fb8d8', '#f3dcb8', '#f7c48a'), ('#c9a07a', '#c98f4e', '#a87a3e'), (2, 2, 1)),
    'dusk': (('#34407a', '#a5669a', '#f7b07a'), ('#7a6a9a', '#5a6f88', '#4f7a58'), (3, 4, 0)),
    'night': (('#161c40', '#2f3a70', '#5f5f9a'), ('#3a4470', '#33506a', '#2f5a50'), (4, 4, 3)),
    'snow': (('#8fa8cf', '#cfdcf0', '#f4f0f4'), ('#b7c8e2', '#d6e2f0', '#eef4fb'), (4, 4, 4)),
    'storm': (('#3a3f4f', '#6a6a7a', '#a08a8a'), ('#5f5a6a', '#5a5a4f', '#4f5a3f'), (3, 4, 4)),
}


def vale(width, height, hour, houses=(), seed=1, unlit=False, lift=0):
    """Houses are (kind of building, its look, x, y, size), all but the look as parts of the picture. `lift` raises the land."""
    sky, ground, trees = HOURS[hour]
    s = Picture(width, height)
    s.unlit = unlit
    s.rect(0, 0, width, height, 0, s.gradient(*sky))
    random.seed(seed)
    if hour in ('dusk', 'night'):
        for _ in range(width // 9):
            s.circle(random.uniform(0, width), random.uniform(0, height * 0.5), random.uniform(0.6, 1.8), '#fff6e0', opacity=0.8)
    s.circle(width * 0.8, height * 0.22, height * 0.3, s.glow('#fffbe0', '#fff0b8', opacities=[0.6, 0]))
    s.circle(width * 0.8, height * 0.22, height * 0.09, '#fffbe8', opacity=0.95)
    for row, (at, color) in enumerate(zip((0.5, 0.62, 0.74), ground)):
        hills(s, height * (at - lift), height * (0.2 - row * 0.04), color, seed + row, width + 40, height + 10, max(60, width // 7))
    for _ in range(max(5, width // 60)):
        x, y = random.uniform(0, width), random.uniform(0.66, 0.8)
        put(s, tree, x, height * (y - lift), height / 420 * random.uniform(0.7, 1.1), random.choice(trees))
    for kind, look, x, y, size in houses:
        put(s, BUILDINGS[kind][2], width * x, height * (y - lift), height / 200 * size, look)
    return s


def framed(s, radius=14):
    """With the round corners and the rim of a card."""
    s.definitions.append('<clipPath id="card"><rect x="2" y="2" width="%d" height="%d" rx="%d"/></clipPath>' % (s.width - 4, s.height - 4, radius))
    s.parts = ['<g clip-path="url(#card)">'] + s.parts + ['</g>']
    s.rect(2, 2, s.width - 4, s.height - 4, radius, stroke=outline(f.WALNUT), stroke_width=4)
    s.rect(3.5, 3.5, s.width - 7, s.height - 7, radius - 1.5, stroke='#ffe2a0', stroke_width=1.6, opacity=0.8)
    return s


def emblem(s, draw, size=0.62, *arguments):
    """A large sign in the middle of a card."""
    scale = s.height * size / 96
    x, y = s.width / 2 - 48 * scale, s.height * 0.42 - 48 * scale
    s.circle(s.width / 2, s.height * 0.42, s.height * 0.42, s.glow('#fff3c0', '#ffd98a', opacities=[0.75, 0]))
    with s.group(transform='translate(%.1f %.1f) scale(%.3f)' % (x, y, scale)):
        draw(s, *arguments)
    return s


def card(hour, draw, *arguments, wide=True, houses=(), seed=1):
    return framed(emblem(vale(448 if wide else 224, 200, hour, houses, seed), draw, 0.62, *arguments))


add(
    'ui/res/BattleEntrace', {
        'campaign': lambda: framed(vale(448, 200, 'morning', ((15, 2, 0.2, 0.46, 0.7), (1, 2, 0.52, 0.36, 0.85), (8, 1, 0.82, 0.5, 0.7)), 3)),
        'raids': lambda: card('dusk', i.swords, houses=((2, 1, 0.16, 0.5, 0.6), (7, 1, 0.84, 0.5, 0.6)), seed=8),
        'defence': lambda: card('autumn', i.shield, wide=False, seed=4),
        'forts': lambda: card('autumn', i.banner, GOLD, houses=((8, 2, 0.16, 0.5, 0.6), (8, 1, 0.84, 0.5, 0.6)), seed=44),
        'trial': lambda: card('storm', i.helmet, wide=False, seed=6),
        'league': lambda: card('morning', i.trophy, houses=((3, 1, 0.16, 0.5, 0.6), (3, 2, 0.84, 0.5, 0.6)), seed=12),
        'ladder': lambda: card('autumn', i.banner, RED, wide=False, seed=5),
        'best3': lambda: card('morning', i.medal, GOLD, RED, 'sword', wide=False, seed=9),
        'race': lambda: card('dusk', i.boot, wide=False, seed=10),
        'court': lambda: card('morning', i.helmet, wide=False, seed=11),
        'dungeon': lambda: card('night', i.people, houses=((32, 2, 0.18, 0.52, 0.6), (33, 2, 0.84, 0.5, 0.6)), seed=15),
        'guard': lambda: card('dusk', i.house, wide=False, seed=21),
        'boss': lambda: card('storm', i.burst, wide=False, seed=22),
        'stairs': lambda: card('snow', i.lamp, wide=False, seed=25),
        'forbidden': lambda: card('night', i.lamp, wide=False, seed=26),
        'campboss': lambda: card('storm', i.paw, wide=False, seed=33),
        'redchallenge': lambda: card('dusk', i.swords, wide=False, seed=34),
        'sand': lambda: card('autumn', i.folded_map, wide=False, seed=27),
        'season': lambda: card('night', i.trophy, STEEL, wide=False, seed=28),
        'alliancebattle': lambda: card('night', i.trophy, STEEL, houses=((3, 2, 0.16, 0.5, 0.6), (3, 1, 0.84, 0.5, 0.6)), seed=42),
        'holyfire': lambda: card('snow', i.kindle, houses=((8, 1, 0.16, 0.52, 0.6), (8, 2, 0.84, 0.52, 0.6)), seed=43),
        'camps': lambda: card('morning', i.helmet, houses=((7, 1, 0.16, 0.5, 0.6), (4, 2, 0.84, 0.5, 0.6)), seed=44),
        'guildwar': lambda: card('autumn', i.folded_map, houses=((33, 1, 0.16, 0.5, 0.6), (32, 1, 0.84, 0.5, 0.6)), seed=45),
        'herocards': lambda: card('dusk', i.dice, houses=((4, 1, 0.16, 0.5, 0.6), (5, 2, 0.84, 0.5, 0.6)), seed=41),
        'towers': lambda: card('snow', i.shield, houses=((4, 1, 0.18, 0.46, 0.6), (5, 2, 0.84, 0.48, 0.6)), seed=43),
        'waves': lambda: card('morning', i.shield, houses=((8, 1, 0.18, 0.5, 0.6), (8, 2, 0.84, 0.5, 0.6)), seed=46),
        'alliance': lambda: card('dusk', i.banner, houses=((1, 1, 0.18, 0.44, 0.6), (2, 2, 0.84, 0.48, 0.6)), seed=30),
    })

# ---- the campaign

CHAPTERS = (('morning', ((4, 1, 0.3, 0.5, 0.5), (1, 1, 0.62, 0.46, 0.5))), ('autumn', ((22, 1, 0.34, 0.52, 0.5), (25, 2, 0.7, 0.5, 0.5))),
            ('dusk', ((32, 1, 0.3, 0.56, 0.5), (33, 1, 0.66, 0.5, 0.6))), ('snow', ((15, 2, 0.5, 0.5, 0.8), )),
            ('storm', ((8, 2, 0.32, 0.5, 0.6), (8, 1, 0.7, 0.54, 0.6))), ('night', ((12, 2, 0.5, 0.56, 0.6), )),
            ('morning', ((6, 2, 0.3, 0.52, 0.6), (7, 2, 0.7, 0.5, 0.6))), ('autumn', ((2, 2, 0.5, 0.46, 0.7), )))
add('ui/res/DungenNew', {
    'chapter_%d' % (n + 1): lambda n=n, hour=hour, houses=houses: framed(vale(276, 276, hour, houses, 40 + n), 18)
    for n, (hour, houses) in enumerate(CHAPTERS)
})


def chapter_frame(color):
    s = Picture(314, 494)
    f.frame(s, 2, 2, 310, 490, 24, color, 3)
    s.rect(12, 12, 290, 470, 16, s.gradient(dark(color, 0.35), dark(color, 0.55)), stroke=dark(color, 0.5), stroke_width=2)
    s.rect(22, 18, 270, 44, 12, s.gradient(light(color, 0.2), dark(color, 0.1)), stroke=outline(color), stroke_width=2)
    s.rect(22, 360, 270, 56, 14, '#1d1214', opacity=0.35)
    return s


def tower(look):
    """A stage on the map."""
    from iso import Scene
    s = Scene(112, 124, (56, 62), 1)
    kind = 33 if look else 8
    size, heights, draw = BUILDINGS[kind]
    with s.group(transform='translate(56 %d) scale(0.62)' % (88 if look else 84)):
        draw(s.as_(Scene, origin=(0, 0)), 2 if look else 1)
    return s


def padlock(s):
    s.path('M32 46 V32 Q32 14 48 14 Q64 14 64 32 V46', stroke=outline(STEEL), stroke_width=13, stroke_linecap='round')
    s.path('M32 46 V32 Q32 14 48 14 Q64 14 64 32 V46', stroke=light(STEEL, 0.3), stroke_width=7, stroke_linecap='round')
    s.rect(20, 42, 56, 42, 10, s.gradient(light(GOLD, 0.4), GOLD, dark(GOLD, 0.25)), stroke=outline(GOLD), stroke_width=3.4)
    s.circle(48, 59, 6.5, INK)
    s.path('M48 60 V72', stroke=INK, stroke_width=6, stroke_linecap='round')


def stepping_stone(color):
    s = Picture(44, 32)
    s.ellipse(22, 19, 19, 11, outline(color))
    s.ellipse(22, 15, 18, 10.5, s.gradient(light(color, 0.5), color, dark(color, 0.15)), stroke=outline(color), stroke_width=2)
    return s


add(
    'ui/res/DungenNew', {
        'frame_%d' % (n + 1): lambda c=color: chapter_frame(c)
        for n, color in enumerate(('#5f9a58', '#3f8fa8', '#8a5fb0', '#c2503c'))
    })
add('ui/res/DungenNew', {'tower_1': lambda: tower(0), 'tower_2': lambda: tower(1)})
icons('ui/res/DungenNew', 96, {'padlock': padlock})
add('ui/res/dunge', {'lock_path': lambda: stepping_stone('#8a8f86'), 'unlock_path': lambda: stepping_stone('#f2c766')})


def campaign_land():
    """The meadows that all chapters lie in, from one end of the vale to the other."""
    width, height = 2356, 768
    s = Picture(width, height)
    s.rect(0, 0, width, height, 0, s.gradient('#8fcbe6', '#d6ecd8', '#fbe9c0'))
    hills(s, 210, 110, '#9cc4b8', 3, width + 60, 780, 300)
    hills(s, 260, 70, '#86b98a', 5, width + 60, 780, 340)
    s.path('M-10 300 C400 250 800 320 1200 290 C1600 255 2000 320 2370 280 V780 H-10 Z', s.gradient('#9cc870', '#7fb258', '#679a4a'))
    random.seed(17)
    for _ in range(34):
        x, y = random.uniform(0, width), random.uniform(330, 760)
        s.ellipse(x, y, random.uniform(60, 190), random.uniform(16, 44), random.choice(('#a9d27c', '#74a852', '#b7d98a')), opacity=0.4)
    course = ((1080, 298, 0.05), (1130, 350, 0.3), (980, 410, 0.6), (1060, 500, 0.75), (1140, 580, 0.95), (1010, 660, 1), (1090, 780, 1))
    for color, half in (('#4f7f6a', 39), ('#5fa6c4', 34), ('#8fd0e4', 22)):  # it comes from far away
        banks = [(x - half * near, y) for x, y, near in course] + [(x + half * near, y) for x, y, near in reversed(course)]
        s.path('M%g %g C%g %g %g %g %g %g C%g %g %g %g %g %g L%g %g C%g %g %g %g %g %g C%g %g %g %g %g %g Z' % sum(banks, ()), color)
    for x, y, half in ((1060, 390, 6), (1036, 450, 10), (1080, 560, 15), (1050, 680, 15)):
        s.line([(x - half, y), (x + half, y + 3)], '#e8f8fc', 3, opacity=0.8)
    spots = sorted(((random.uniform(0, width), random.choice((random.uniform(300, 350), random.uniform(690, 800)))) for _ in range(70)), key=lambda p: p[1])
    for x, y in spots:
        if abs(x - 1060) > 70:
            put(s, tree, x, y, random.uniform(0.8, 1.25), random.choice((0, 0, 1, 2, 3, 3, 4)))
    return s


WIDE['ui/res/DungenNew/land.jpg'] = campaign_land, 1, 1

# ---- over a battle


def fallen(s):
    """Whoever lies on the ground for now."""
    i.on_disc(s, '#5a4a52')
    for turn in (45, -45):
        s.rect(20, 42, 56, 12, 6, '#ffe9e0', stroke=outline(RED), stroke_width=3, transform='rotate(%d 48 48)' % turn)


def faster(s):
    i.on_disc(s, '#3f8fa8')
    for x in (34, 50):
        s.path('M%d 12 l12 10 l-12 10' % x, stroke='#e8f8fc', stroke_width=5, stroke_linecap='round', stroke_linejoin='round')


def learnt(s):
    i.shape(s, GREEN, 'M48 10 L78 46 H62 V84 H34 V46 H18 Z', 3.4)
    star_shape(s, 72, 22, 15, GOLD, 2.2)


def ribbon(color, rim):
    s = Picture(520, 84)
    for side in (0, 1):
        with s.group(transform='translate(520 0) scale(-1 1)' if side else 'translate(0 0)'):
            s.polygon([(4, 26), (70, 26), (70, 80), (4, 80), (26, 53)], s.gradient(dark(color, 0.2), dark(color, 0.45)), stroke=outline(color),
                      stroke_width=3, stroke_linejoin='round')
    s.path('M44 8 Q260 -4 476 8 V66 Q260 54 44 66 Z', s.gradient(light(color, 0.35), color, dark(color, 0.22)), stroke=outline(color), stroke_width=3.4,
           stroke_linejoin='round')
    s.path('M54 16 Q260 4 466 16 M54 58 Q260 46 466 58', stroke=rim, stroke_width=2.6, opacity=0.9)
    return s


add(
    'ui/res/battle', {
        'hp_own': lambda: f.bar_fill('#6fb554', 140, 16), 'hp_foe': lambda: f.bar_fill('#e0603f', 140, 16),
        'cooldown': lambda: f.plain('#20121a', 0.62, 88, 88, 12), 'ribbon_won': lambda: ribbon('#c2453a', '#ffe08a'),
        'ribbon_lost': lambda: ribbon('#6a6a78', '#cfd2dc')
    })
icons('ui/res/battle', 76, {'fallen': fallen, 'speed': faster, 'exp': learnt})
icons('ui/res/battle', 170, {'first': (i.trophy, GOLD)})
icons('ui/res/BattleReport', 76, {'HeroAddExpImg': learnt})
icons('icon/task', 76, {'quest-zb': learnt})
icons('ui/res/email', 72, {'rp_win': (i.trophy, GOLD), 'rp_lost': fallen, 'ID': i.swords, 'icon_dj': (i.medal, GOLD, RED)})
icons('ui/res/friend', 72, {'icon_plunder': (i.purse, True)})
icons('icon/bag', 88, {'item4999': (i.chest, '#a8703c'), 'item4998': (i.chest, STEEL)})
icons('ui/res/ActivityEx', 84, {'OPRecharge': (i.chest, GOLD, True)})

# ---- while the user waits


def swinging_lamp(step):
    s = Picture(200, 200)
    turn = 16 * math.sin(step * math.pi / 3)
    angle = math.radians(turn)  # the light is no part of what is turned: turned shades are drawn too large
    s.circle(100 - 102 * math.sin(angle), 12 + 102 * math.cos(angle), 74, s.glow('#ffe9a0', '#ffd88a', '#ffc45c', opacities=[0.95, 0.4, 0]))
    with s.group(transform='rotate(%.1f 100 12) translate(24 28) scale(1.6)' % turn):
        s.path('M48 -14 V16', stroke=INK, stroke_width=4)
        i.small_lantern(s, 48, 54, 4, light=0)
    return s


def cloud():
    s = Picture(489, 435)
    random.seed(7)
    puffs = [(244 + 150 * math.cos(a / 9 * 2 * math.pi), 226 + 110 * math.sin(a / 9 * 2 * math.pi), random.uniform(68, 88)) for a in range(9)]
    for grow, color in ((5, '#b9c8dc'), (0, '#f2f6fb')):
        for x, y, r in puffs + [(244, 220, 130)]:
            s.circle(x, y, r + grow, color)
    for x, y, r in puffs:
        s.circle(x - r * 0.15, y - r * 0.2, r * 0.72, s.glow('#ffffff', '#ffffff', opacities=[0.9, 0]))
    return s


add('ui/res/interlude', {'N%d' % n: lambda n=n: swinging_lamp(n) for n in range(6)})
add('ui/res/interlude', {'cloud2': cloud})
