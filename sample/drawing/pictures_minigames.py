"""The mini-games: the badges of their passes, their points and things."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape
from interface import blank, plain
from kit import dark, light, outline
from pictures import add, icons
from pictures_offers import scene


def bat(s, color='#5a4a7a'):
    shape(s, color, 'M48 34 Q62 14 90 22 Q84 34 86 48 Q76 42 68 54 Q60 50 56 66 L48 76 L40 66 Q36 50 28 54 Q20 42 10 48 Q12 34 6 22 Q34 14 48 34 Z')
    shape(s, light(color, 0.12), 'M38 40 L36 22 L46 32 H50 L60 22 L58 40 Q58 56 48 58 Q38 56 38 40 Z')
    for x in (43, 53):
        s.circle(x, 43, 3.6, GOLD)


def plate(s):
    s.ellipse(48, 66, 42, 16, '#f4efe2', stroke=outline('#cbb38a'), stroke_width=3)
    shape(s, GOLD, 'M16 62 Q18 24 48 24 Q78 24 80 62 Z')
    s.circle(48, 20, 6, GOLD, stroke=outline(GOLD), stroke_width=2.6)


def chip(s, color):
    """A piece of metal, for the arms race."""
    shape(s, color, 'M30 8 H66 L88 30 V66 L66 88 H30 L8 66 V30 Z', 3)
    s.circle(48, 48, 22, light(color, 0.4), stroke=dark(color, 0.3), stroke_width=4)
    i.star_shape(s, 48, 49, 13, color)


def badge(s, color, draw, *more):
    """What the paid track of a pass is known by."""
    shape(s, GOLD, 'M48 4 L86 20 V52 Q84 78 48 92 Q12 78 10 52 V20 Z', 3)
    shape(s, color, 'M48 14 L77 26 V52 Q75 72 48 83 Q21 72 19 52 V26 Z')
    with s.group(transform='translate(48 48) scale(0.5) translate(-48 -48)'):
        draw(s, *more)


def film(s):
    s.rect(8, 22, 80, 52, 8, dark(BLUE, 0.3), stroke=outline(BLUE), stroke_width=3)
    for x in range(16, 84, 14):
        s.rect(x, 27, 7, 6, 1, '#f4efe2')
        s.rect(x, 63, 7, 6, 1, '#f4efe2')
    s.polygon([(40, 38), (40, 58), (60, 48)], GOLD)


GAMES = {1: (RED, i.hammer), 2: (GREEN, plate), 3: (TEAL, i.gem, BLUE), 5: (PURPLE, bat), 6: (BLUE, i.drop), 7: (WOOD, i.dice)}
icons('ui/res/MiniGame', 160, {'icon_bp_vip_%d' % game: (badge, ) + what for game, what in GAMES.items()})
icons('ui/res/MiniGame', 96, {'points_%d' % game: what[1:] for game, what in GAMES.items()})
icons('ui/res/MiniGame', 64, {'film': film})
add('ui/res/MiniGame', {'line': lambda: plain('#d9c39a', 1), 'line_gone': lambda: plain(GOLD, 1)})
icons('ui/res/EnemyActivity', 160, {'box%d' % (n + 1): (i.chest, color, True) for n, color in enumerate((GREEN, BLUE, GOLD))})
icons('ui/res/ArmsRace', 96, {'chip%d' % (n + 1): (chip, color) for n, color in enumerate((STEEL, '#b87a3a', PURPLE))})
icons('ui/res/Bat', 96, {'revival': (i.heart, RED), 'shuffle': (i.dice, ), 'moveout': (i.arrow, 90), 'play': (i.on_disc_with, PURPLE, bat)})


def card(draw, *more, covered=False):
    """A playing card; one that lies under others is dim."""
    s = blank(136, 144)
    ground = dark('#f4ead0', 0.5) if covered else '#f4ead0'
    s.rect(4, 4, 128, 136, 18, ground, stroke=outline('#c9a56a'), stroke_width=5)
    s.rect(12, 12, 112, 120, 12, light(ground, 0.2), stroke=dark(ground, 0.15), stroke_width=2.5)
    with s.group(transform='translate(68 72) scale(0.96) translate(-48 -48)', opacity=0.45 if covered else 1):
        if draw:
            draw(s, *more)
    return s


def night():
    s = blank(960, 600)
    s.rect(0, 0, 960, 600, 0, s.gradient('#1d2547', '#3a3f6e', '#6a5a86'))
    for n in range(60):
        s.circle((n * 137) % 960, (n * 71) % 380, 1.2 + n % 3 * 0.7, '#fff3cf', opacity=0.7)
    s.circle(818, 190, 56, '#fbeecb')
    s.path('M0 480 Q180 400 380 470 T760 440 T960 470 V600 H0 Z', fill='#232845')
    return s


CARDS = ((bat, ), (i.lamp, ), (i.heart, ), (i.gem, TEAL), (i.drop, ), (i.egg, ), (i.candle, ), (plate, ), (i.book, BLUE), (i.bow, ), (i.gift, ), (i.clock, ))
add('ui/res/Bat', {'card_%d' % (n + 1): lambda what=what: card(*what) for n, what in enumerate(CARDS)})
add('ui/res/Bat', {'card_%d_g' % (n + 1): lambda what=what: card(*what, covered=True) for n, what in enumerate(CARDS)})
add('ui/res/Bat', {'card_0': lambda: card(None), 'card_0_g': lambda: card(None, covered=True), 'night': night, 'cover': lambda: scene(i.question, '#4a4a6a')})
add('ui/res/Bat', {'pic_%d' % (n + 1): lambda what=what: scene(what, '#4a4a8a') for n, what in enumerate((bat, i.candle, i.basket, i.folded_map, i.lamp))})
add('ui/res/ActivityNew', {'p183': lambda: scene(bat, '#4a4a8a')})
