"""The heroes' own screens: cards, grounds of their camps, and the signs of their pages."""
import icons as i
import interface as f
from belongings import lunch, spool
from folk import FOLK
from icons import GOLD, PURPLE, RED, STEEL, TEAL, WOOD, shape
from interface import HONEY, QUALITY
from kit import Picture, dark, light, mix, outline
from people import HEROES, PORTRAITS, portrait
from pictures import add, icons
from pictures_cells import CAMPS
from scenes import far_firs, hills, sky_lantern

GROUNDS = {
    'xz': ('#2f4470', '#6f8fc0', '#cfe3f0'), 'ss': ('#5a2f3f', '#b5675a', '#f5c79a'), 'zm': ('#234a44', '#5a9a78', '#e3f0b8'),
    'sy_1': ('#33285a', '#8468a8', '#e8c9ea'), 'ay': ('#5a3a24', '#c98f4a', '#ffe6a8')
}


def ground(night, dusk, glow):
    """Hills in the colours of a camp, under the lanterns of all."""
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(night, (dusk, 0.55), (glow, 0.85)))
    for x, y, k in ((90, 170, 1.2), (470, 110, 0.9), (700, 210, 0.7), (980, 140, 1.4), (1190, 260, 0.9)):
        sky_lantern(s, x, y, k * 1.5)
    hills(s, 460, 110, mix(dusk, glow, 0.35), 4)
    far_firs(s, 486, mix(dusk, night, 0.4), 6, 50)
    hills(s, 520, 70, mix(dusk, night, 0.3), 8, step=220)
    hills(s, 640, 60, mix(dusk, night, 0.65), 12, step=300)
    return s


def card(color, rim=None):
    s = Picture(148, 178)
    f.frame(s, 1.5, 1.5, 145, 175, 15, color, 2.6)
    s.rect(8, 8, 132, 162, 10, s.glow(light(color, 0.8), mix(color, '#fff8e8', 0.35), dark(color, 0.3), x=0.5, y=0.36, radius=0.8), stroke=dark(color, 0.4), stroke_width=1.6)
    s.path('M9 140 H139 V160 Q139 169 130 169 H18 Q9 169 9 160 Z', dark(color, 0.55), opacity=0.6)
    if rim:
        s.rect(5, 5, 138, 168, 13, stroke=s.gradient(light(rim, 0.6), rim, dark(rim, 0.2), angle=60), stroke_width=6)
    return s


def card_rim(color):
    s = Picture(148, 178)
    s.rect(5, 5, 138, 168, 13, stroke=outline(color), stroke_width=8.6)
    s.rect(5, 5, 138, 168, 13, stroke=s.gradient('#fff3b0', color, dark(color, 0.2), angle=60), stroke_width=5.4)
    for x in (10, 138):
        for y in (10, 168):
            s.circle(x, y, 6, s.glow('#fffbe8', color, x=0.35, y=0.3, radius=0.8), stroke=outline(color), stroke_width=1.6)
    return s


def place(sign=None):
    """Where a hero could stand."""
    s = card('#cbb48c')
    s.path('M74 46 C92 46 98 62 96 78 C94 92 86 98 86 104 C112 108 118 122 118 136 H30 C30 122 36 108 62 104 C62 98 54 92 52 78 C50 62 56 46 74 46 Z', '#8d6842', opacity=0.28)
    if sign:
        with s.group(transform='translate(42 60) scale(0.68)'):
            sign(s)
    return s


def ribbon(color):
    s = Picture(330, 64)
    for side in (0, 1):
        with s.group(transform='translate(330 0) scale(-1 1)' if side else 'translate(0 0)'):
            s.polygon([(2, 16), (46, 16), (46, 62), (2, 62), (16, 39)], s.gradient(dark(color, 0.3), dark(color, 0.5)), stroke=outline(color), stroke_width=2, stroke_linejoin='round')
    s.rect(24, 2, 282, 52, 9, s.gradient(light(color, 0.35), color, dark(color, 0.22)), stroke=outline(color), stroke_width=2.4)
    s.rect(29, 7, 272, 42, 6, stroke='#ffe6a8', stroke_width=1.6, opacity=0.75)
    return s


def lock(s, closed):
    i.shadow(s)
    s.path('M32 46 V32 C32 12 64 12 64 32 V%d' % (46 if closed else 36), stroke=outline(STEEL), stroke_width=13, stroke_linecap='round')
    s.path('M32 46 V32 C32 12 64 12 64 32 V%d' % (46 if closed else 36), stroke=light(STEEL, 0.35), stroke_width=7, stroke_linecap='round')
    i.shape(s, GOLD if closed else '#b9b2a6', 'M20 44 H76 V78 Q76 86 68 86 H28 Q20 86 20 78 Z', 3)
    s.circle(48, 60, 6, '#4a3a35')
    s.path('M48 60 V74', stroke='#4a3a35', stroke_width=6, stroke_linecap='round')


def white_lock(s):
    """The client colours it."""
    s.path('M32 46 V32 C32 12 64 12 64 32 V46', stroke='#ffffff', stroke_width=10, stroke_linecap='round')
    s.path('M20 44 H76 V78 Q76 86 68 86 H28 Q20 86 20 78 Z', '#ffffff')
    s.circle(48, 60, 6, '#5a5a5a')
    s.path('M48 60 V74', stroke='#5a5a5a', stroke_width=6, stroke_linecap='round')


def white_plus(s):
    s.path('M48 16 V80 M16 48 H80', stroke='#ffffff', stroke_width=14, stroke_linecap='round')


def white_number(s, number):
    s.text(48, 78, str(number), 84, fill='#ffffff')


for name, colors in GROUNDS.items():
    add('ui/res/HeroNew', {'bg_' + name: lambda c=colors: ground(*c)})
for number, (name, key) in enumerate((('green', 'green'), ('blue', 'blue'), ('purple', 'purple'), ('red', 'red'))):
    color = QUALITY[key]
    add('ui/res/HeroNew', {'quality_' + name: lambda c=color: ribbon(c)})
    add('ui/res/common', {'hero_bk_%d' % number: lambda c=color: card(c), 'hero_bk_%da' % number: lambda c=color: card_rim(light(c, 0.1))})
add('ui/res/HeroNew', {'quality_org': lambda: ribbon(QUALITY['orange'])})
add('ui/res/common', {'hero_bk_d1': lambda: card_rim(GOLD), 'hero_bk_d2': lambda: card_rim('#c47ae0'), 'hero_empty': place, 'hero_lock': lambda: place(i.plus)})
for name in PORTRAITS:
    add('icon/heronew', {name + '_s': lambda n=name: portrait(n, 96)})
for name in [*HEROES, *PORTRAITS]:
    add('icon/heronew', {name: lambda n=name: portrait(n, 420), name + '_m': lambda n=name: portrait(n, 160)})


# ---- skills: what each does stands on its hero's colour

def flame(s):
    shape(s, '#f0823c', 'M48 8 C60 26 78 38 78 60 C78 78 64 90 48 90 C32 90 18 78 18 60 C18 48 26 40 32 30 C36 38 40 40 42 42 C48 32 50 20 48 8 Z')
    s.path('M48 46 c14 14 18 20 18 28 c0 8 -8 13 -18 13 c-10 0 -18 -5 -18 -13 c0 -8 8 -14 18 -28 z', '#fff0a8')


def moon(s):
    shape(s, '#fff0a8', 'M58 6 A42 42 0 1 0 90 66 A36 36 0 0 1 58 6 Z')


def stone(s):
    s.path('M10 78 Q22 62 34 78 Q48 58 62 78', stroke='#ffffff', stroke_width=6, stroke_linecap='round', opacity=0.8)
    shape(s, '#c4c0cc', 'M34 40 Q36 18 62 18 Q88 20 86 40 Q82 56 58 56 Q36 54 34 40 Z')


def spores(s):
    for x, y, radius in ((30, 34, 18), (64, 28, 14), (72, 62, 19), (38, 70, 15), (52, 48, 9)):
        s.circle(x, y, radius, s.glow('#f2e6ff', '#c9a0e8', '#8a5ab0'), stroke=outline(PURPLE), stroke_width=2.4)


def arrows(count):
    def draw(s):
        for n in range(count):
            with s.group(transform='translate(%d %d)' % ((n - (count - 1) / 2) * 22, abs(n - (count - 1) / 2) * 8)):
                s.line([(48, 88), (48, 22)], outline(WOOD), 9)
                s.line([(48, 88), (48, 22)], '#d8a468', 5)
                shape(s, STEEL, 'M48 2 L60 28 H36 Z')
    return draw


SKILLS = {
    'maren': (TEAL, i.lamp), 'orrin': ('#b5673f', i.hammer), 'pell': ('#8fb548', i.gift), 'umbrel': ('#5a4a8f', spores), 'tobin': ('#3f6a8f', i.candle),
    'ysolde': ('#7a9a4a', arrows(3)), 'grumb': ('#8a9a6a', lambda s: i.shield(s, WOOD)), 'strangr': ('#a8433f', i.question)
}
SIGNS = {
    'brook': stone, 'nerine': i.drop, 'corvin': i.sword, 'dabble': lunch, 'pip': i.purse, 'hilda': i.burst,
    'rusk': lambda s: i.shield(s, STEEL), 'cinda': flame, 'bodkin': lambda s: spool(s, RED), 'fenn': arrows(2), 'hazel': i.sprout, 'burr': i.paw,
    'clover': i.heart, 'tansy': lambda s: i.vial(s, '#b8f09a'), 'wisp': lambda s: i.star_shape(s, 48, 50, 44, '#dfe6ff'), 'noctel': moon, 'vesper': i.page,
    'mordan': i.swords, 'glim': i.gear, 'auric': lambda s: i.shield(s, GOLD), 'saffi': lambda s: i.burst(s, GOLD), 'wicket': i.wick, 'lumen': lambda s: i.candle(s, stars=True)
}
SKILLS |= {name: (one.coat, SIGNS[name]) for name, one in FOLK.items()}
for folder in ('icon/skill', 'icon/skillnew'):
    icons(folder, 72, {name: (i.on_disc_with, color, sign) for name, (color, sign) in SKILLS.items()})
icons('ui/res', 48, {'collection_1': (lock, False), 'collection_2': (lock, True)})
icons('ui/res/HeroNew', 48, {'Lock_White': white_lock})
icons('ui/res/HeroNew', 48, {'number_%d' % number: (white_number, number) for number in range(1, 13)})
icons('ui/res/Optional', 48, {'add': white_plus})
add('ui/res/HeroNew', {'last': lambda: f.with_sign(lambda s: i.arrow(s, -90, HONEY), f.TEAL, 64), 'next': lambda: f.with_sign(lambda s: i.arrow(s, 90, HONEY), f.TEAL, 64)})
icons('ui/res/HeroNew', 64, {'hero_awak': (i.star_shape, 48, 50, 44, GOLD), 'hero_awak01': (i.star_shape, 48, 50, 44, PURPLE)})
icons('ui/res/HeroNew', 64, {
    'page_0': i.scroll, 'page_3': i.burst, 'page_4': i.book_plain, 'hq_back_01': (i.on_disc, '#8a7f78'), 'hq_back_02': (i.sword, 48, 48, 45, TEAL)})
icons('ui/res/hero', 64, {'aritfacticon': (i.on_disc_with, RED, i.lamp), 'aritfacticonpurple': (i.on_disc_with, PURPLE, i.lamp)})
icons('ui/res/HeroNew', 36, {'icon_0%d' % camp: (i.on_disc_with, *look) for camp, look in CAMPS.items()})
icons('ui/res/hero', 52, {
    'TowerIcon': i.bow, 'SiteIcon': i.house, 'RedIcon': i.heart, 'TotemIcon': i.lamp, 'SandTableIcon': i.swords, 'TeamDefendIcon': i.shield, 'TerritoryIcon': i.banner, 'InfinityRealIcon': i.hourglass})
