"""The altar's evenings: a picture behind each pool, and what is paid with."""
import random

import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL
from kit import Picture, dark, light, mix, outline
from people import portrait, small_lantern
from pictures import WIDE, add, icons
from scenes import far_firs, hills, sky_lantern

# Night, dusk and glow of the sky; who waits there, the first in front; the lanterns' colour
EVENINGS = {
    '1_1': (('#33285a', '#9468a8', '#ffd9b8'), ('auric', 'lumen', 'hilda', 'saffi', 'fenn'), '#ffcf7a'),
    '2': (('#1f3a5f', '#4f8fa8', '#cfeee0'), ('ysolde', 'corvin', 'maren', 'saffi', 'pip'), '#8fe0d0'),
    '3': (('#26305f', '#a5669a', '#ffd9a0'), ('hazel', 'noctel', 'orrin', 'tansy', 'pell'), '#ffcf7a'),
    '4': (('#3a2a4a', '#b5675a', '#ffe0a8'), ('hilda', 'tobin', 'grumb', 'rusk', 'bodkin'), '#ff9a6a'),
    '5': (('#234a64', '#6fa8c0', '#fff0c8'), ('auric', 'noctel', 'tansy', 'mordan', 'vesper'), '#ffe28a'),
    '5_1': (('#2f4a3a', '#7fb08a', '#fff3c8'), ('hazel', 'clover', 'fenn', 'burr', 'pell'), '#c8f09a'),
    '5_2': (('#4a2f3f', '#c0709a', '#ffe0d8'), ('corvin', 'nerine', 'dabble', 'brook', 'pip'), '#ffb8d0')
}


def person(s, name, x, y, size, shade):
    """A bust that stands on y; those further back are taken by the evening."""
    picture = portrait(name, size)
    inner = picture.svg().replace('id="d', 'id="%s_' % name).replace('url(#d', 'url(#%s_' % name)
    s.parts.append(inner.replace('<svg ', '<svg x="%.0f" y="%.0f" ' % (x - size / 2, y - size), 1))
    if shade:
        s.ellipse(x, y - size * 0.42, size * 0.4, size * 0.5, s.glow(shade, shade, opacities=[0.3, 0]))


def evening(colors, people, glow):
    night, dusk, bright = colors
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient(night, (dusk, 0.5), (bright, 0.78)))
    random.seed(len(people[0]) * 7)
    for _ in range(80):
        s.circle(random.uniform(0, 1280), random.uniform(0, 330), random.uniform(0.6, 1.8), '#fff6e0', opacity=round(random.uniform(0.3, 0.9), 2))
    s.circle(640, 300, 380, s.glow(light(glow, 0.6), (glow, 0.35), glow, opacities=[0.75, 0.3, 0]))
    hills(s, 430, 90, mix(dusk, bright, 0.2), 5)
    far_firs(s, 452, mix(dusk, night, 0.35), 3, 46)
    hills(s, 480, 70, mix(dusk, night, 0.3), 9, step=230)
    for _ in range(16):
        sky_lantern(s, random.uniform(240, 1270), random.uniform(60, 400), random.uniform(0.5, 1.5))
    places = ((640, 640, 430, None), (840, 630, 320, dusk), (440, 630, 320, dusk), (960, 610, 240, dusk), (320, 610, 240, dusk))
    for name, (x, y, size, shade) in reversed(list(zip(people, places))):
        person(s, name, x, y, size, shade)
    s.path('M-10 590 C260 540 460 600 760 596 C1040 592 1180 550 1290 580 V800 H-10 Z', s.gradient(mix(dusk, night, 0.45), dark(night, 0.3)))
    for x in range(40, 1280, 150):
        lamp = x + random.uniform(-20, 20)
        s.circle(lamp, 622, 46, s.glow('#ffe08a', '#ffb84d', opacities=[0.55, 0]))
        small_lantern(s, lamp, 626, random.uniform(1.2, 1.7))
    s.rect(0, 620, 1280, 180, 0, s.gradient(night, dark(night, 0.4), opacities=[0, 0.75]))
    return s


def stage():
    """Where those who came stand: the sky that the lanterns fall from."""
    s = Picture(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.gradient('#151a3a', ('#2f2f66', 0.45), ('#6a4a86', 0.75), '#a8688a'))
    random.seed(4)
    for _ in range(150):
        s.circle(random.uniform(0, 1280), random.uniform(0, 560), random.uniform(0.6, 2.1), '#fff6e0', opacity=round(random.uniform(0.25, 0.95), 2))
    s.circle(640, 380, 520, s.glow('#ffd98a', ('#c87aa0', 0.45), '#6a4a86', opacities=[0.4, 0.2, 0]))
    for _ in range(22):
        x = random.choice((random.uniform(0, 230), random.uniform(1050, 1280)))
        sky_lantern(s, x, random.uniform(40, 620), random.uniform(0.4, 1.3))
    s.ellipse(640, 770, 820, 150, s.gradient('#4a3560', '#2a2140'))
    s.ellipse(640, 770, 820, 150, stroke='#ffd98a', stroke_width=3, opacity=0.5)
    return s


def camp(color):
    """Lies behind a hero of this camp."""
    s = Picture(640, 640, (-320, -320, 640, 640))
    for turn in range(0, 360, 20):
        s.path('M0 0 L-30 -310 L30 -310 Z', s.gradient(light(color, 0.5), color, angle=90, opacities=[0, 0.5]), transform='rotate(%d)' % turn)
    s.circle(0, 0, 230, s.glow(light(color, 0.7), color, opacities=[0.8, 0]))
    return s


def lantern_sign(s):
    i.shadow(s)
    s.circle(48, 46, 42, s.glow('#ffe9a8', '#ffb84d', opacities=[0.8, 0]))
    with s.group(transform='translate(48 48) scale(3.1)'):
        small_lantern(s, 0, 0)


def penny(s):
    i.coin(s)
    with s.group(transform='translate(48 50) scale(1.5)'):
        small_lantern(s, 0, 0)


def kite(s, color):
    i.shadow(s)
    s.polygon([(48, 8), (76, 38), (48, 74), (20, 38)], s.gradient(light(color, 0.5), color, dark(color, 0.2), angle=50), stroke=outline(color), stroke_width=3, stroke_linejoin='round')
    s.line([(48, 8), (48, 74)], outline(color), 2)
    s.line([(20, 38), (76, 38)], outline(color), 2)
    s.path('M48 74 q-12 8 0 13 q12 4 0 8', stroke=outline('#b5473f'), stroke_width=4, stroke_linecap='round')
    s.path('M48 74 q-12 8 0 13 q12 4 0 8', stroke='#f06a5a', stroke_width=2, stroke_linecap='round')


# What a card of the first hall shows: the evening it hangs in, and what is there.
def sky(s, places):
    for x, y, size in places:
        sky_lantern(s, x, y, size)


def heap(s, draw, *arguments):
    for x, y, turn, size in ((34, 92, -14, 1.1), (112, 86, 12, 1.1), (70, 60, 0, 1.35)):
        with s.group(transform='translate(%d %d) rotate(%d 48 48) scale(%g)' % (x, y, turn, size)):
            draw(s, *arguments)


FLOCK = [(58, 62, 1.2), (108, 44, 1.5), (170, 56, 1.1), (44, 112, 1.5), (96, 104, 2.2), (156, 108, 1.9), (196, 128, 1.2), (70, 168, 1.6), (126, 176, 1.3), (172, 180, 1.7)]
CARDS = {
    'once': ('3', sky, [(118, 118, 4.4)]), 'mul': ('3', sky, FLOCK),
    'clip': ('1_1', heap, i.page), 'card': ('5', heap, i.scroll), 'honor': ('4', heap, i.medal, GOLD, BLUE)
}


def plate(color):
    s = Picture(216, 56)
    s.rect(3, 3, 210, 50, 14, s.gradient(light(color, 0.3), dark(color, 0.15)), stroke=outline(color), stroke_width=3)
    return s


def draw_card(look, draw, *arguments, as_cards):
    (night, dusk, bright), _, glow = EVENINGS[look]
    s = Picture(236, 236)
    s.rect(4, 4, 228, 228, 20, s.gradient(night, (dusk, 0.6), bright), stroke=outline(night), stroke_width=4)
    s.circle(118, 118, 104, s.glow(light(glow, 0.6), glow, opacities=[0.6, 0]))
    draw(s, *arguments)
    if as_cards:
        with s.group(transform='translate(150 150) scale(0.78)'):
            i.page(s)
    return s


add('ui/res/heroRecurit', {
    name: lambda card=card: draw_card(*card, as_cards=False)
    for name, card in {'a': ('1_1', heap, i.people), 'b': ('5_2', heap, i.trophy), 'c': ('5', heap, i.gift, PURPLE)}.items()})
add('ui/res/hero', {
    'hero_%s_%d' % (name, form): lambda card=card, form=form: draw_card(*card, as_cards=form)
    for name, card in CARDS.items() for form in (0, 1)})
add('ui/res/hero', {  # ten lanterns, then one
    'hero_limit_%d_%d' % (form, one): lambda lanterns=lanterns, form=form: draw_card('2', sky, lanterns, as_cards=form)
    for one, lanterns in enumerate((FLOCK, [(118, 118, 4.4)])) for form in (0, 1)})
add('ui/res/heroRecurit', {'btn_a': lambda: plate(BLUE), 'btn_b': lambda: plate(GOLD)})
icons('ui/res/hero', 72, {'hero_RecuritLimit': penny})
icons('ui/res/frame', 64, {'frame_220_102': i.lamp})
for name, look in EVENINGS.items():
    WIDE['ui/res/HeroExtract/bg_%s.jpg' % name] = (lambda look=look: evening(*look)), 1, 1
WIDE['ui/res/heroRecurit/stage.jpg'] = stage, 1, 1
add('ui/res/heroRecurit', {'bg%d' % (n + 1): lambda c=color: camp(c) for n, color in enumerate((BLUE, RED, GREEN, PURPLE, GOLD))})
icons('icon/bag', 88, {'heropenny': penny, 'paperlantern': lantern_sign, 'item5000': (i.chest, '#c98a4a')})
icons('ui/res/Truntable', 88, {'item5000_1': (i.chest, '#c98a4a', True)})
icons('ui/res', 64, {'hero_money': penny, 'heroRecurit/daibi': lantern_sign, 'main/bookBtn_bg': lantern_sign})
icons('icon/Assemble', 72, {'credit': (i.gem, '#f06a8a'), 'Honour': (i.medal, GOLD, BLUE), 'HeroMoney': penny, 'crystal_2': (i.gem, '#6fd0f2'), 'HeroStone': i.page})
for paid, over_altar, color in (('', '', TEAL), ('_2', '2', '#e0823c'), ('_3', '3', PURPLE)):
    icons('ui/res/HeroExtract', 72, {'icon_draw_hero_consume' + paid: (kite, color), 'hero_extra_activity_consume_tip' + over_altar: (kite, color)})
icons('ui/res/heroRecurit', 96, {'themselves': i.people, 'as_cards': i.page})
