"""Hero card poker: a deck of four suits, the hero cards, and what is won with them."""
import icons as i
import worldbosses
from exploring import cards
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape
from interface import bar_fill, blank
from kit import dark, light, outline
from pictures import add, icons
from pictures_battles import ribbon
from pictures_offers import scene

PAPER = '#fbf3df'
WIDE, HIGH = 120, 160


def sun(s, color):
    s.polygon(i.polygon_around(48, 48, 42, 10, inner=27), color, stroke=outline(color), stroke_width=3, stroke_linejoin='round')
    s.circle(48, 48, 20, light(color, 0.45), stroke=dark(color, 0.2), stroke_width=2.6)


def flame(s, color):
    shape(s, color, 'M48 6 Q80 38 74 64 Q70 90 48 90 Q26 90 22 64 Q20 48 34 36 Q36 50 44 48 Q52 30 48 6 Z', 3)
    shape(s, light(color, 0.55), 'M48 52 Q62 66 58 78 Q54 86 48 86 Q42 86 38 78 Q36 66 48 52 Z', 1.6)


def leaf(s, color):
    shape(s, color, 'M48 6 Q88 34 74 64 Q64 80 48 82 Q32 80 22 64 Q8 34 48 6 Z', 3)
    s.path('M48 22 V92 M48 44 L64 34 M48 44 L32 34 M48 62 L66 52 M48 62 L30 52', stroke=dark(color, 0.35), stroke_width=4, stroke_linecap='round')


def water(s, color):
    shape(s, color, 'M48 6 Q78 44 76 62 Q72 90 48 90 Q24 90 20 62 Q18 44 48 6 Z', 3)
    s.path('M32 62 Q34 78 48 80', stroke='#ffffff', stroke_width=5, stroke_linecap='round', opacity=0.8)


SUITS = {1: (sun, '#e8a02e'), 2: (flame, '#d8452f'), 3: (leaf, '#4f9a45'), 4: (water, '#3f7fc4')}
FACES = {11: i.bow, 12: i.gem, 13: i.helmet}
LETTERS = {1: 'A', 11: 'J', 12: 'Q', 13: 'K'}


def put(s, draw, x, y, size, *arguments):
    with s.group(transform='translate(%.1f %.1f) scale(%.3f)' % (x - size / 2, y - size / 2, size / 96)):
        draw(s, *arguments)


def sheet(color, ground=PAPER):
    s = blank(WIDE, HIGH)
    s.rect(3, 3, WIDE - 6, HIGH - 6, 14, ground, stroke=outline(color), stroke_width=5)
    s.rect(9, 9, WIDE - 18, HIGH - 18, 9, stroke=light(color, 0.35), stroke_width=2.4)
    return s


def number_card(suit):
    draw, color = SUITS[suit]
    s = sheet(color)
    put(s, draw, 66, 98, 78, color)
    return s


def point(number):
    """Lies over the card of a suit."""
    s = blank(WIDE, HIGH)
    s.text(28 if number < 10 else 36, 48, LETTERS.get(number, str(number)), 36, fill='#40302a')
    return s


def face_card(suit, number):
    draw, color = SUITS[suit]
    s = sheet(color, light(color, 0.72))
    s.circle(68, 100, 38, light(color, 0.4), stroke=color, stroke_width=3)
    figure = FACES[number]
    put(s, figure, 68, 100, 60, *((color, ) if figure is i.gem else ()))
    s.text(28, 48, LETTERS[number], 36, fill=dark(color, 0.35))
    put(s, draw, 27, 71, 28, color)  # a chosen card bears its question mark at the upper right
    return s


add('ui/res/HeroCard/CommonCard', {'type_%d' % suit: lambda n=suit: number_card(n) for suit in SUITS})
add('ui/res/HeroCard/CommonCard', {'%d' % n: lambda n=n: point(n) for n in range(1, 11)})
add('ui/res/HeroCard/CommonCard', {'%d%d' % (suit, n): lambda a=suit, b=n: face_card(a, b) for suit in SUITS for n in FACES})

# ---- hero cards: each has a colour and a sign
HEROES = {
    1: (RED, i.burst), 2: (STEEL, i.hammer), 3: (GOLD, sun, GOLD), 4: (RED, flame, RED), 5: (GREEN, leaf, GREEN), 6: (BLUE, water, BLUE),
    7: (TEAL, i.people), 8: (GOLD, i.banner, RED), 9: (PURPLE, i.gem, PURPLE), 10: (BLUE, i.book, BLUE), 11: (GREEN, i.bow), 12: (WOOD, i.scroll),
    13: (TEAL, i.boot), 14: (PURPLE, i.vial, '#e08ab0'), 15: (GOLD, i.purse, True), 16: (STEEL, i.chest), 17: (WOOD, i.basket), 18: (RED, i.dice),
    19: (GREEN, i.shield, GREEN), 20: (BLUE, i.candle)
}


def hero_card(color, draw, *arguments):
    s = sheet(color, light(color, 0.55))
    s.rect(14, 14, WIDE - 28, HIGH - 28, 8, s.glow(light(color, 0.8), color, dark(color, 0.2), y=0.45, radius=0.8))
    put(s, draw, 60, 82, 78, *arguments)
    for x, y in ((22, 22), (98, 22), (22, 138), (98, 138)):
        i.star_shape(s, x, y, 8, GOLD, 1.6)
    return s


def plain_card(color, draw=None, *arguments):
    s = sheet(color, dark(color, 0.1) if draw else '#5a4a3a')
    if draw:
        put(s, draw, 60, 84, 74, *arguments)
    else:
        s.rect(18, 18, WIDE - 36, HIGH - 36, 8, stroke='#8a7358', stroke_width=3, stroke_dasharray='9 7')
    return s


add('ui/res/HeroCard/HeroCard', {'%d' % n: lambda what=what: hero_card(*what) for n, what in HEROES.items()})
add(
    'ui/res/HeroCard', {
        'Empty_card': lambda: plain_card('#8a7358'), 'silver_card': lambda: plain_card(STEEL, i.purse, True), 'Gold_Card': lambda: plain_card(GOLD, i.coin),
        'card_back': lambda: plain_card(BLUE, i.lamp),
    })


# ---- what the hands look like: five little cards, those that belong together in one colour
HANDS = {1: 'RRRRR', 2: 'RRRGG', 3: 'RGBYR', 4: 'BBBBB', 5: 'RRRR-', 6: 'RRRBB', 7: 'GGGGG', 8: 'RGBYG', 9: 'RRR--', 10: 'RRBB-', 11: 'RR---', 12: 'R----'}
INKS = {'R': RED, 'G': GREEN, 'B': BLUE, 'Y': GOLD, '-': '#b8aa92'}


def hand(number):
    s = blank(190, 70)
    for n, ink in enumerate(HANDS[number]):
        color = INKS[ink]
        s.rect(4 + 37 * n, 5, 33, 60, 6, PAPER, stroke=outline(color), stroke_width=3)
        s.circle(20.5 + 37 * n, 35, 10, color, opacity=1 if ink != '-' else 0.4)
    return s


add('ui/res/HeroCard', {'p_%d' % n: lambda n=n: hand(n) for n in HANDS})


def sign(text):
    s = blank(64, 64)
    s.text(32, 45, text, 36 if len(text) < 2 else 31, fill='#40302a')
    return s


icons('ui/res/HeroCard', 64, {'T_%d' % suit: (draw, color) for suit, (draw, color) in SUITS.items()})
add('ui/res/HeroCard', {'N_%d' % n: lambda n=n: sign(LETTERS.get(n, str(n))) for n in range(1, 14)})
icons('ui/res/HeroCard', 96, {
    'power': (i.dice, ), 'coins': (i.coin, ), 'rethrow': (i.hourglass, ), 'cash': (i.purse, True), 'card': (i.page, False, GOLD), 'sword': (i.swords, )})


# ---- the table, its end, and the hall's card
def felt():
    s = blank(1280, 800)
    s.rect(0, 0, 1280, 800, 0, s.glow('#3f7a5c', '#2b5a4a', '#16332f', y=0.5, radius=0.8))
    for x in range(-40, 1300, 80):
        for y in range(-40, 860, 80):
            s.polygon([(x, y + 40), (x + 40, y), (x + 80, y + 40), (x + 40, y + 80)], stroke='#5f9a78', stroke_width=2, opacity=0.18)
    s.rect(0, 0, 1280, 26, 0, dark(WOOD, 0.2))
    s.rect(0, 774, 1280, 26, 0, dark(WOOD, 0.3))
    return s


add('ui/res/HeroCard', {'table': felt, 'bar_red': lambda: bar_fill(RED, 200)})
add('ui/res/Unearthly', {'win_txt': lambda: ribbon('#c2453a', '#ffe08a'), 'lose_txt': lambda: ribbon('#6a6a78', '#cfd2dc')})
add('icon/Boss', {'1003': lambda: worldbosses.boss(sorted(worldbosses.BOSSES)[0])})


def page_of_rules(number):
    """One page of the guide."""
    s = blank(520, 240)
    s.rect(4, 4, 512, 232, 14, PAPER, stroke=outline('#c9a56a'), stroke_width=4)
    if number == 1:
        for n, (suit, value) in enumerate(((1, 5), (3, 5), (2, 2), (4, 8), (1, 9))):  # a pair is two equal numbers
            draw, color = SUITS[suit]
            s.rect(50 + 86 * n, 46 - 16 * (n < 2), 74, 104, 10, '#ffffff', stroke=outline(color), stroke_width=4)
            s.text(66 + 86 * n, 72 - 16 * (n < 2), str(value), 24, fill=color)
            put(s, draw, 90 + 86 * n, 106 - 16 * (n < 2), 46, color)
        s.text(260, 212, '10 x 2', 34, fill=RED)
    elif number == 2:
        put(s, i.helmet, 120, 120, 130)
        put(s, i.swords, 260, 120, 110)
        put(s, i.burst, 400, 120, 140)
    else:
        for n, what in enumerate((1, 9, 16)):
            color, draw, *more = HEROES[what]
            s.rect(80 + 130 * n, 40, 100, 140, 12, light(color, 0.5), stroke=outline(color), stroke_width=4)
            put(s, draw, 130 + 130 * n, 110, 74, *more)
        s.text(260, 218, '+ 4   x 2', 30, fill=RED)
    return s


add('ui/res/HeroCard', {'rules_%d' % n: lambda n=n: page_of_rules(n) for n in (1, 2, 3)})
add('ui/res/offers', {'poker': lambda: scene(cards, '#3f7a5c')})
