"""What is sold for diamonds and for money: heaps of stones, chests, privileges, and the grounds of the funds."""
import icons as i
from belongings import horn, padlock
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL, WOOD, shape
from interface import blank
from kit import dark, light, outline
from pictures import add, icons

HEAPS = (((48, 50, 0.62), ), ((34, 54, 0.5), (62, 54, 0.5)), ((48, 32, 0.46), (30, 62, 0.5), (66, 62, 0.5)))


def place(s, draw, x, y, scale, *more):
    with s.group(transform='translate(%.1f %.1f) scale(%.2f) translate(-48 -48)' % (x, y, scale)):
        draw(s, *more)


def gate(s, bars):
    """A gate that is hard to open, or very hard."""
    shape(s, STEEL, 'M10 88 V40 Q48 -8 86 40 V88 Z')
    shape(s, WOOD, 'M20 88 V46 Q48 10 76 46 V88 Z')
    s.line([(48, 28), (48, 88)], outline(WOOD), 3)
    for n in range(bars):
        s.rect(14, 74 - 15 * n, 68, 8, 3, GOLD, stroke=outline(GOLD), stroke_width=2.4)
    place(s, padlock, 48, 62, 0.34)


def cornucopia(s, color, fill):
    """A horn of plenty, with more and more in it."""
    shape(s, '#d9a05a', 'M8 30 Q6 12 22 14 Q24 40 50 38 L60 82 Q14 84 8 30 Z')
    for n in range(3):
        s.path('M%d %d Q%d %d %d %d' % (14 + 13 * n, 24 + 11 * n, 12 + 14 * n, 44 + 9 * n, 24 + 13 * n, 62 + 7 * n), stroke=outline('#d9a05a'), stroke_width=2.4)
    with s.group(transform='rotate(-12 56 60)'):
        s.ellipse(56, 60, 11, 23, '#6b4526', stroke=outline('#d9a05a'), stroke_width=3)
    for x, y, scale in ((62, 62, 0.26), (70, 76, 0.24), (60, 80, 0.22), (80, 66, 0.28), (76, 54, 0.22), (84, 80, 0.24), (66, 48, 0.2), (85, 56, 0.2), (50, 86, 0.2))[:3 * fill]:
        place(s, i.gem, x, y, scale, color)


def festival_coin(s):
    s.circle(48, 48, 38, '#8fd0e8', stroke=outline('#8fd0e8'), stroke_width=3)
    s.circle(48, 48, 28, '#bfe6f2', stroke='#5aa8c4', stroke_width=3)
    i.star_shape(s, 48, 49, 20)


def token(s):
    shape(s, PURPLE, 'M48 6 L84 24 V66 L48 90 L12 66 V24 Z')
    place(s, i.lamp, 48, 48, 0.6)


def dot(s, color):
    s.circle(48, 48, 34, color, stroke=outline(color), stroke_width=9)


def heap(s, color, size):
    """From a single stone to a chest that doesn't close any more."""
    if size > 3:
        place(s, i.chest, 48, 54, 0.82 + 0.06 * (size - 4), (WOOD, BLUE, PURPLE)[size - 4], True)
        for x, y in ((34, 36), (50, 30), (64, 37), (26, 30), (72, 28), (48, 16))[:size]:
            place(s, i.gem, x, y, 0.24, color)
    else:
        for x, y, scale in HEAPS[size - 1]:
            place(s, i.gem, x, y, scale, color)


def pile(s, draw):
    for x, y, scale in ((48, 30, 0.44), (28, 44, 0.44), (68, 44, 0.44), (18, 66, 0.46), (78, 66, 0.46), (48, 62, 0.58)):
        place(s, draw, x, y, scale)


def scene(draw, color, *more):
    """A picture of something that is offered, in its own light."""
    s = blank(640, 300)
    s.rect(0, 0, 640, 300, 18, s.gradient(light(color, 0.5), color, dark(color, 0.35)))
    s.circle(320, 150, 260, s.glow('#fff6c4', light(color, 0.4), color, opacities=[0.9, 0.4, 0]))
    for turn in range(0, 360, 30):
        with s.group(transform='rotate(%d 320 150)' % turn):
            s.polygon([(320, 150), (300, -120), (340, -120)], '#fff6c4', opacity=0.16)
    for x, y, scale, gem in ((130, 200, 0.8, RED), (190, 120, 0.6, TEAL), (450, 120, 0.6, RED), (510, 200, 0.8, TEAL)):
        place(s, i.gem, x, y, scale, gem)
    place(s, draw, 320, 150, 2.4, *more)
    return s


def ground(draw, color, *more):
    s = blank(720, 92)
    s.rect(0, 0, 720, 92, 14, s.gradient(light(color, 0.45), color, dark(color, 0.2), angle=0))
    for n in range(6):
        with s.group(opacity=0.25 + 0.1 * n):
            place(s, draw, 60 + 74 * n, 50 - 3 * n, 0.4 + 0.07 * n, *more)
    return s


icons('ui/res/offers', 120, {'credit%d' % n: (heap, '#f06a8a', n) for n in range(1, 7)})
icons('ui/res/offers', 120, {'diamonds%d' % n: (heap, '#6fd0f2', n) for n in range(1, 7)})
add('ui/res/offers', {'welcome': lambda: scene(i.gift, '#c2573f'), 'builder': lambda: scene(i.chest, '#3f8fa8', GOLD, True), 'lantern': lambda: scene(i.lamp, '#5a4a9a')})
add('ui/res/giftbag', {'f_1': lambda: scene(i.gift, '#c2573f')})
add('ui/res/NpActivity', {'p1': lambda: blank(8, 8)})  # without a picture of its own a gift lies on the plain ground
add('ui/res/GrowthFund', {'city': lambda: ground(i.house, '#d9a04a'), 'road': lambda: ground(i.folded_map, '#7ba05a')})
icons(
    'ui/res/Privilege', 96, {
        'privilege1': (i.on_disc_with, GREEN, i.hammer), 'privilege2': (i.on_disc_with, TEAL, i.scroll),
        'privilege3': (i.on_disc_with, RED, i.sword), 'privilege4': (i.on_disc_with, BLUE, i.helmet),
        'privilege5': (i.on_disc_with, GOLD, i.people), 'privilege6': (i.on_disc_with, PURPLE, i.shield),
        'privilege7': (i.on_disc_with, WOOD, i.paw)
    })
icons('ui/res/offers', 32, {'more': (i.arrow, 180)})
icons('ui/res/offers', 64, {'lock': padlock})
icons('ui/res/offers', 120, {'gate%d' % n: (gate, n) for n in range(1, 4)})
icons('icon/shop', 96, {'4_2_2': (pile, i.coin), '4_3_3': (pile, i.drop)})  # coins and crystal that are missing
icons('ui/res/offers', 120, {'plenty': (cornucopia, GOLD, 3)})
icons('ui/res/offers', 120, {'builder_man': (i.on_disc_with, GREEN, i.hammer), 'horn': (horn, )})
icons('ui/res/offers', 96, {'token': (token, )})
icons('ui/res/NewHelicopterPlan', 24, {'circle': (dot, '#cbb38a'), 'circle_light': (dot, GOLD)})
icons('ui/res/Cornucopia', 320, {'pig_%d' % (3 * box + fill): (cornucopia, ('#f06a8a', '#e0405f', '#6fd0f2')[box], fill) for box in range(3) for fill in range(1, 4)})
add('ui/res/ActivityNew', {'p176': lambda: scene(cornucopia, '#7a8f3f', '#f06a8a', 3), 'p171': lambda: scene(token, '#4a4a8a'), 'p182': lambda: scene(i.people, '#a8703f'), 'p70': lambda: scene(i.dice, '#a04f7a'), 'p110': lambda: scene(i.basket, '#4f8a7a')})
icons('ui/res/offers', 96, {'found': (i.banner, ), 'join': (i.people, )})
icons('ui/res/ActivityEx', 96, {'coin': (festival_coin, )})
icons('ui/res/offers', 96, {'unknown': (i.question, )})
