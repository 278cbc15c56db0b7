"""The carnival: five kinds of dishes, each from a single bite to a feast, and the table that they stand on."""
import icons as i
from icons import BLUE, GOLD, RED, TEAL, WOOD, shape, shine
from interface import blank
from kit import dark, light, outline
from pictures import add, icons
from pictures_minigames import plate
from pictures_offers import scene

CLAY, CREAM, LEAF = '#b5573f', '#fbf1dc', '#7fb35a'


# ---- a bite of each kind, in a square of 96 points
def berry(s):
    shape(s, RED, 'M48 88 Q14 66 16 42 Q20 26 48 30 Q76 26 80 42 Q82 66 48 88 Z')
    for x, y in ((34, 46), (50, 44), (64, 48), (42, 60), (57, 62), (49, 74)):
        s.ellipse(x, y, 2.4, 3.4, '#ffe6a8')
    shape(s, LEAF, 'M48 34 Q36 38 26 28 Q36 26 42 20 L47 10 L54 20 Q60 26 70 28 Q60 38 48 34 Z', 2.2)
    shine(s, 'M24 50 Q24 42 32 39')


def roll(s):
    shape(s, '#dc9a4c', 'M12 62 Q8 30 48 28 Q88 30 84 62 Q82 78 48 78 Q14 78 12 62 Z')
    for x in (30, 46, 62):
        s.path('M%d 42 q10 6 6 18' % x, stroke=light('#dc9a4c', 0.6), stroke_width=5, stroke_linecap='round')
    shine(s, 'M20 52 Q22 42 32 38')


def fish(s):
    shape(s, TEAL, 'M66 48 L90 28 Q84 48 90 68 Z')
    shape(s, TEAL, 'M6 50 Q26 22 52 28 Q70 34 74 48 Q70 64 52 70 Q26 76 6 50 Z')
    s.path('M30 34 Q40 50 30 66', stroke=dark(TEAL, 0.3), stroke_width=3, stroke_linecap='round')
    for x, y in ((44, 42), (56, 46), (46, 54), (58, 58)):
        s.path('M%d %d q5 4 0 8' % (x, y), stroke=light(TEAL, 0.5), stroke_width=2.6, stroke_linecap='round')
    s.circle(20, 46, 4.5, '#ffffff', stroke=outline(TEAL), stroke_width=2)


def mushroom(s):
    shape(s, CREAM, 'M36 52 H60 L64 82 Q48 92 32 82 Z')
    shape(s, WOOD, 'M8 56 Q10 14 48 12 Q86 14 88 56 Q48 66 8 56 Z')
    for x, y, r in ((30, 38, 6), (52, 28, 7), (68, 44, 6)):
        s.circle(x, y, r, CREAM)


def cupcake(s):
    shape(s, '#e08ab0', 'M24 54 H72 L65 88 H31 Z')
    for x in (36, 48, 60):
        s.line([(x, 58), (x + (x - 48) * -0.2, 85)], dark('#e08ab0', 0.25), 2.4)
    shape(s, CREAM, 'M18 56 Q14 42 28 40 Q28 26 42 26 Q46 12 56 24 Q70 26 68 40 Q82 42 78 56 Q48 64 18 56 Z')
    s.circle(50, 16, 7, RED, stroke=outline(RED), stroke_width=2)


# ---- how it is served: the level of the dish
def leaf(s):
    shape(s, LEAF, 'M4 70 Q26 44 60 52 Q86 58 92 74 Q66 92 38 88 Q14 86 4 70 Z')
    s.path('M12 71 Q46 62 84 74', stroke=dark(LEAF, 0.25), stroke_width=2.6)


def round_plate(s):
    s.ellipse(48, 72, 44, 17, dark(BLUE, 0.1), stroke=outline(BLUE), stroke_width=3)
    s.ellipse(48, 69, 43, 15, '#f6f3ea', stroke=BLUE, stroke_width=4)


def bowl(s):
    shape(s, CLAY, 'M6 58 H90 Q86 90 62 90 H34 Q10 90 6 58 Z', 3)
    s.path('M14 68 H82', stroke=GOLD, stroke_width=5, stroke_linecap='round')


def stand(s):
    shape(s, GOLD, 'M42 66 H54 L58 84 H72 V92 H24 V84 H38 Z', 2.4)
    s.ellipse(48, 66, 44, 11, GOLD, stroke=outline(GOLD), stroke_width=2.6)
    s.ellipse(48, 64, 38, 7, light(GOLD, 0.5))


# Each level: what lies under the bites, their places and size, and what stands before them
SERVED = (
    (None, ((48, 48), ), 0.86, None),
    (None, ((34, 38), (62, 60)), 0.6, None),
    (leaf, ((48, 30), (28, 56), (66, 56)), 0.5, None),
    (round_plate, ((48, 30), (28, 50), (68, 50)), 0.5, None),
    (None, ((30, 26), (64, 24), (20, 48), (48, 44), (76, 48)), 0.46, bowl),
    (stand, ((48, 18), (32, 34), (64, 34), (20, 52), (48, 52), (76, 52)), 0.4, None),
)


def dish(s, bite, level):
    under, places, size, before = SERVED[level]
    if level == 5:
        s.circle(48, 44, 47, s.glow('#fff6c4', GOLD, opacities=[0.9, 0]))
    if under:
        under(s)
    for x, y in places:
        with s.group(transform='translate(%d %d) scale(%.2f) translate(-48 -48)' % (x, y, size)):
            bite(s)
    if before:
        before(s)


BITES = (berry, roll, fish, mushroom, cupcake)
icons('ui/res/Carn/Icon', 96, {str(6 * kind + level + 1): (dish, bite, level) for kind, bite in enumerate(BITES) for level in range(6)})


# ---- around them
def appetite(s):
    """A fork and a spoon."""
    for x, turn in ((34, -18), (62, 18)):
        with s.group(transform='rotate(%d %d 48)' % (turn, x)):
            shape(s, GOLD, 'M%d 44 h8 l2 42 q-6 6 -12 0 Z' % (x - 4))
            if turn < 0:
                shape(s, GOLD, 'M%d 8 v22 q0 16 12 16 q12 0 12 -16 v-22 h-5 v20 h-5 v-20 h-4 v20 h-5 v-20 Z' % (x - 12))
            else:
                s.ellipse(x, 26, 13, 19, light(GOLD, 0.3), stroke=outline(GOLD), stroke_width=2.6)


def box():
    s = blank(72, 72)
    s.rect(2, 2, 68, 68, 12, s.gradient('#fdf5e2', '#ecd9b4'), stroke='#b98a55', stroke_width=3)
    return s


def mask(color, opacity, sign=None):
    """What a box is still closed with."""
    s = blank(72, 72)
    s.rect(2, 2, 68, 68, 12, color, opacity=opacity, stroke=dark(color, 0.3), stroke_width=3)
    s.path('M4 24 H68 M4 48 H68', stroke=dark(color, 0.25), stroke_width=2, opacity=opacity)
    if sign:
        with s.group(transform='translate(36 36) scale(0.42) translate(-48 -48)', opacity=0.85):
            sign(s)
    return s


def closed(s):
    shape(s, GOLD, 'M18 44 H78 V88 H18 Z', 4)
    s.path('M30 44 V28 Q30 8 48 8 Q66 8 66 28 V44', stroke=dark(GOLD, 0.35), stroke_width=9)
    s.circle(48, 64, 7, dark(GOLD, 0.5))


def ready():
    s = blank(72, 72)
    s.rect(3, 3, 66, 66, 12, s.glow('#ffffff', '#b8f09a', '#7fc25a'), stroke='#5f9a3e', stroke_width=4)
    return s


def thrown_away(s):
    i.basket(s)
    with s.group(transform='translate(76 24) scale(0.42) translate(-48 -48)'):
        i.cross(s)


def feast():
    """An evening in a square that is hung with lanterns."""
    s = blank(960, 600)
    s.rect(0, 0, 960, 600, 0, s.gradient('#3b2f5c', '#8a4f6c', '#e0935c'))
    for x, width, height in ((0, 170, 210), (180, 120, 150), (320, 190, 120), (540, 130, 170), (690, 110, 130), (810, 150, 220)):
        s.rect(x, 420 - height, width, height + 20, 4, '#4a3050')
        s.polygon([(x - 12, 422 - height), (x + width / 2, 360 - height), (x + width + 12, 422 - height)], '#5c3550')
        for n in range(int(width / 45)):
            s.rect(x + 18 + 44 * n, 450 - height, 16, 24, 8, '#ffd88a', opacity=0.85)
    s.rect(0, 430, 960, 170, 0, s.gradient('#a8703c', '#6b4226'))
    for row in range(3):
        s.path('M0 %d Q240 %d 480 %d T960 %d' % ((60 + 50 * row, 130 + 50 * row, 70 + 50 * row, 60 + 50 * row)), stroke='#2c2140', stroke_width=2.5)
        for n in range(11):
            x, y = 40 + 88 * n + 20 * row, 92 + 50 * row + 14 * (n % 3)
            color = ('#ffb24a', '#ff7a5a', '#ffe08a')[(n + row) % 3]
            s.circle(x, y, 26, s.glow(color, color, opacities=[0.5, 0]))
            s.ellipse(x, y, 9, 12, light(color, 0.3), stroke=dark(color, 0.35), stroke_width=2)
    return s


icons('ui/res/Carn', 96, {'energy': appetite, 'basket': thrown_away})
add('ui/res/Carn', {'box': box, 'mask01': lambda: mask('#f0d9a8', 0.55), 'mask02': lambda: mask('#a8825a', 1, closed), 'served': ready, 'feast': feast})
add('ui/res/ActivityNew', {'p179': lambda: scene(plate, '#8a4f6c')})
