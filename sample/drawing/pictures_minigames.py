"""The mini-games: the badges of their passes, their points and things."""
import icons as i
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape
from kit import dark, light, outline
from pictures import icons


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


GAMES = {1: (RED, chip, STEEL), 2: (GREEN, plate), 3: (TEAL, i.gem, BLUE), 5: (PURPLE, bat), 6: (BLUE, i.drop), 7: (WOOD, i.dice)}
icons('ui/res/MiniGame', 160, {'icon_bp_vip_%d' % game: (badge, ) + what for game, what in GAMES.items()})
icons('ui/res/MiniGame', 96, {'points_%d' % game: what[1:] for game, what in GAMES.items()})
icons('ui/res/MiniGame', 64, {'film': film})
icons('ui/res/EnemyActivity', 160, {'box%d' % (n + 1): (i.chest, color, True) for n, color in enumerate((GREEN, BLUE, GOLD))})
icons('ui/res/ArmsRace', 96, {'chip%d' % (n + 1): (chip, color) for n, color in enumerate((RED, TEAL, PURPLE))})
icons('ui/res/Bat', 96, {'revival': (i.heart, RED), 'shuffle': (i.dice, ), 'moveout': (i.arrow, 90), 'play': (bat, )})
