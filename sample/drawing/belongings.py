"""What lies in the bag besides the things of icons.py, in a square of 96 points."""
import icons as i
from icons import BLUE, GOLD, GREEN, PAPER, PURPLE, RED, STEEL, TEAL, WOOD, shadow, shape, shine, star_shape
from kit import INK, dark, light, outline
from people import HEROES, PORTRAITS, Portrait

COPPER, SILVER, NIGHT = '#d8864a', '#cfd8e4', '#4a4f9a'


def heart_shape(s, x, y, size, color=RED, width=2.0):
    k = size / 40
    d = 'M%.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f Q%.1f %.1f %.1f %.1f C%.1f %.1f %.1f %.1f %.1f %.1f Z'
    shape(s, color, d % (x, y + 34 * k, x - 40 * k, y + 8 * k, x - 34 * k, y - 24 * k, x - 14 * k, y - 24 * k, x - 2 * k,
                         y - 24 * k, x, y - 12 * k, x + 2 * k, y - 24 * k, x + 14 * k, y - 24 * k, x + 34 * k,
                         y - 24 * k, x + 40 * k, y + 8 * k, x, y + 34 * k), width)


def kind_word(s):
    """A speech bubble from next door."""
    shadow(s, 86, 26)
    shape(s, PAPER, 'M48 10 C76 10 88 24 88 42 C88 60 74 70 54 71 L34 88 L38 69 C18 66 8 56 8 42 C8 24 20 10 48 10 Z')
    heart_shape(s, 48, 38, 30)
    shine(s, 'M18 36 Q20 24 32 20')


def stamps(s):
    shadow(s, 84, 36)
    shape(s, '#e8d2a6', 'M8 22 H88 V78 H8 Z')
    s.rect(13, 27, 70, 46, 3, stroke=WOOD, stroke_width=1.6, stroke_dasharray='4 3')
    for x, y, color in ((27, 40, RED), (48, 40, BLUE), (69, 40, GREEN), (27, 61, PURPLE), (48, 61, RED)):
        s.circle(x, y, 8.4, color, opacity=0.85)
        star_shape(s, x, y, 5.4, '#fff6e4', 0.8)
    s.circle(69, 61, 8.4, stroke=WOOD, stroke_width=2, stroke_dasharray='3 3')


def ink(s, color):
    """A pot and the quill in it."""
    shadow(s, 88, 30)
    shape(s, '#f7f1e3', 'M52 52 C58 26 72 8 90 4 C92 24 80 44 58 54 Z', 2.2)
    s.path('M50 60 C60 38 74 20 88 8', stroke=outline(STEEL), stroke_width=2.6, stroke_linecap='round')
    shape(s, '#dfe9ee', 'M22 50 H66 L76 72 Q76 88 44 88 Q12 88 12 72 Z')
    s.path('M16 70 Q44 62 72 70 Q74 84 44 84 Q14 84 16 70 Z', s.gradient(light(color, 0.3), color, dark(color, 0.3)))
    shape(s, WOOD, 'M24 42 H64 V52 H24 Z', 2.2)
    s.ellipse(44, 43, 16, 4, dark(color, 0.35))
    shine(s, 'M20 66 L27 54', 3.4)


def pins(s):
    """An open tin."""
    shadow(s, 88, 36)
    shape(s, dark(STEEL, 0.1), 'M14 14 H82 V42 H14 Z')
    for x, y, color in ((30, 40, GOLD), (48, 33, RED), (66, 40, BLUE), (40, 50, GREEN), (58, 50, PURPLE)):
        s.circle(x, y, 11, s.gradient(light(color, 0.4), color), stroke=outline(color), stroke_width=2)
        star_shape(s, x, y, 6.4, '#fff6e4', 1)
    shape(s, STEEL, 'M10 50 H86 V82 Q48 92 10 82 Z')
    shape(s, RED, 'M10 60 H86 V70 H10 Z', 1.6)
    shine(s, 'M18 56 H44', 3)


def letter(s):
    """Rolled up, with a seal."""
    shadow(s, 86, 32)
    shape(s, PAPER, 'M20 12 Q30 4 40 12 H80 V74 Q80 86 70 84 H30 Q20 84 20 74 Z')
    s.path('M34 26 H70 M34 36 H70 M34 46 H58', stroke='#7a5a3c', stroke_width=3.4, stroke_linecap='round')
    for side in (-1, 1):
        shape(s, RED, 'M%d 66 L%d 92 L%d 86 L%d 66 Z' % (60 - side * 2, 60 + side * 14, 60 + side * 4, 60 + side * 6), 1.8)
    s.solid('circle', RED, 60, 64, 13, width=2.2)
    star_shape(s, 60, 64, 7, light(RED, 0.5), 1)


def pennies(s):
    """Runes are stamped on them."""
    shadow(s, 88, 32)
    for step in range(5):
        y = 76 - 9 * step
        s.ellipse(34, y + 4, 24, 9, outline(COPPER))
        s.ellipse(34, y, 24, 9, s.gradient(light(COPPER, 0.4), COPPER), stroke=outline(COPPER), stroke_width=1.8)
    s.circle(66, 60, 25, outline(COPPER))
    s.circle(66, 57, 25, s.gradient(light(COPPER, 0.5), COPPER, dark(COPPER, 0.2), angle=60), stroke=outline(COPPER),
             stroke_width=2.2)
    s.path('M66 42 V72 M66 49 L77 43 M66 58 L55 52', stroke=dark(COPPER, 0.45), stroke_width=4.4, stroke_linecap='round')


def star_jar(s):
    s.circle(48, 54, 44, s.glow('#fff6c4', '#ff9ab4', opacities=[0.75, 0]))
    shadow(s, 90, 26)
    shape(s, '#dfe9f7', 'M26 24 H70 Q84 34 82 56 Q82 88 48 88 Q14 88 14 56 Q12 34 26 24 Z', opacity=0.55)
    star_shape(s, 48, 56, 21, '#f06a8a', 2.2)
    for x, y, r in ((30, 40, 4), (66, 38, 5), (68, 70, 4), (28, 72, 4.4)):
        star_shape(s, x, y, r, '#fff0a8', 0.8, 4)
    shape(s, WOOD, 'M28 8 H68 V26 H28 Z', 2.4)
    shine(s, 'M22 62 Q20 44 30 34')


def name_tag(s):
    shadow(s, 84, 34)
    s.path('M26 30 C6 20 8 4 26 10 S44 22 34 30', stroke=outline(RED), stroke_width=6)
    s.path('M26 30 C6 20 8 4 26 10 S44 22 34 30', stroke=RED, stroke_width=3)
    shape(s, '#f0dfb8', 'M34 22 L86 40 L74 82 L20 64 L16 42 Z')
    s.circle(31, 39, 5, INK)
    s.path('M44 44 L74 54 M40 56 L68 66', stroke='#7a5a3c', stroke_width=4, stroke_linecap='round')


def lunch(s):
    """Bread, cheese and an apple in a cloth."""
    shadow(s, 88, 36)
    s.solid('circle', RED, 30, 42, 14, width=2.4)
    s.path('M30 28 q2 -8 8 -9', stroke=outline(WOOD), stroke_width=3.4, stroke_linecap='round')
    shape(s, '#d99a4e', 'M40 48 C38 22 78 18 80 46 Z')
    s.path('M50 40 l6 -10 M61 38 l6 -10', stroke=dark('#d99a4e', 0.3), stroke_width=3, stroke_linecap='round')
    shape(s, '#f2d05a', 'M30 54 L58 36 L66 56 Z', 2.2)
    shape(s, '#f7f1e3', 'M6 52 Q28 62 48 54 Q70 62 90 50 Q88 82 70 87 H26 Q8 84 6 52 Z')
    for x in range(16, 84, 12):
        s.path('M%d 60 V84' % x, stroke=RED, stroke_width=2.6, opacity=0.7)
    for y in (66, 76):
        s.path('M12 %d H84' % y, stroke=RED, stroke_width=2.6, opacity=0.7)


def silk(s):
    """A bolt of it, with lanterns woven in."""
    shadow(s, 88, 36)
    shape(s, PURPLE, 'M30 22 H82 V66 Q70 74 62 88 Q44 76 14 86 Q26 70 30 58 Z')
    s.path('M40 30 V62 M54 30 V68 M68 30 V66', stroke=dark(PURPLE, 0.25), stroke_width=2.4, stroke_linecap='round', opacity=0.7)
    for x, y in ((42, 46), (62, 42), (52, 62), (72, 56)):
        star_shape(s, x, y, 5.4, GOLD, 1)
    shape(s, light(PURPLE, 0.25), 'M16 12 H84 Q92 20 84 30 H16 Q8 20 16 12 Z')
    s.ellipse(18, 21, 6, 9, s.gradient(light(WOOD, 0.4), WOOD), stroke=outline(WOOD), stroke_width=2)
    shine(s, 'M30 17 H72', 3.4)


def fitting_ticket(s, color=TEAL, paper=PAPER):
    """A clothes hanger on a ticket."""
    shadow(s, 84, 38)
    shape(s, paper, 'M8 26 H88 V42 Q80 50 88 58 V76 H8 V58 Q16 50 8 42 Z')
    s.rect(17, 33, 62, 36, 4, stroke=GOLD, stroke_width=2.4, stroke_dasharray='5 3')
    for tone, width in ((outline(color), 6.4), (color, 3.4)):
        s.path('M48 46 V43 Q54 41 52 37 Q48 34 45 38 M48 46 L66 60 Q68 63 64 63 H32 Q28 63 30 60 Z', stroke=tone,
               stroke_width=width, stroke_linecap='round', stroke_linejoin='round')


def grateful_word(s):
    """A card that stands open, with a heart on it."""
    shadow(s, 88, 34)
    shape(s, dark(PAPER, 0.12), 'M14 24 L46 12 V80 L14 88 Z')
    shape(s, PAPER, 'M46 12 L84 24 V88 L46 80 Z')
    heart_shape(s, 65, 48, 24)
    s.path('M22 40 L38 35 M22 51 L38 47 M22 62 L38 59', stroke='#7a5a3c', stroke_width=3, stroke_linecap='round')
    for x, y in ((57, 70), (74, 74), (76, 32)):
        star_shape(s, x, y, 4.4, GOLD, 0.8)


def filings(s):
    shadow(s, 84, 40)
    shape(s, dark(STEEL, 0.05), 'M8 80 Q24 64 32 50 Q46 28 56 46 Q68 66 88 80 Q48 90 8 80 Z')
    for x, y, turn in ((30, 66, 20), (44, 50, 70), (52, 62, -30), (64, 72, 10), (40, 76, -10), (56, 44, 40), (22, 78, 30), (74, 79, -20)):
        with s.group(transform='translate(%d %d) rotate(%d)' % (x, y, turn)):
            shape(s, '#eef2f8', 'M-7 -2 Q0 -6 7 -1 L5 2 Q0 -2 -6 2 Z', 1.2)
    for x, y in ((20, 40), (72, 50), (64, 28)):
        star_shape(s, x, y, 4, '#ffffff', 0.8, 4)


def spool(s, color, fine=False):
    shadow(s, 90, 30)
    shape(s, WOOD, 'M22 10 H74 L66 22 H30 Z')
    shape(s, color, 'M28 22 H68 Q74 48 68 74 H28 Q22 48 28 22 Z')
    for y in range(28, 74, 5 if fine else 8):
        s.path('M26 %d Q48 %d 70 %d' % (y, y + 7, y), stroke=dark(color, 0.35), stroke_width=1.6 if fine else 2.6)
    shape(s, WOOD, 'M30 74 H66 L74 88 H22 Z')
    s.path('M68 64 Q88 64 82 79 T91 89', stroke=outline(color), stroke_width=4.4, stroke_linecap='round')
    s.path('M68 64 Q88 64 82 79 T91 89', stroke=color, stroke_width=2.4, stroke_linecap='round')
    shine(s, 'M36 30 V62', 4)


def ingot(s):
    s.circle(48, 50, 44, s.glow('#b8c4ff', '#6a78e0', opacities=[0.6, 0]))
    shadow(s, 84, 38)
    shape(s, NIGHT, 'M28 28 H76 L92 70 H10 Z')
    s.polygon([(28, 28), (76, 28), (70, 44), (30, 44)], light(NIGHT, 0.35))
    shape(s, dark(NIGHT, 0.15), 'M10 70 H92 L86 82 H16 Z', 2.2)
    for x, y, r in ((38, 56, 7), (58, 52, 4.6), (70, 62, 6), (26, 63, 3.6), (52, 36, 4)):
        star_shape(s, x, y, r, '#fff6c4', 0.8, 4)


def surprise(s):
    i.gift(s, PURPLE, GOLD)
    with s.group(transform='translate(30 40) scale(0.38)'):
        i.question(s)


def parcels(s):
    shadow(s, 88, 40)
    for x, y, k, color, band in ((2, 40, 0.5, BLUE, PAPER), (46, 40, 0.5, GREEN, GOLD), (24, 2, 0.5, RED, GOLD)):
        with s.group(transform='translate(%d %d) scale(%.2f)' % (x, y, k)):
            i.gift(s, color, band)


def trunk(s):
    i.chest(s, '#5f7fa8')
    shape(s, PAPER, 'M52 62 L76 58 L79 74 L55 78 Z', 1.6)
    s.path('M58 67 l12 -2 M59 73 l14 -2', stroke=RED, stroke_width=2.4)


def crate(s):
    shadow(s, 90, 38)
    for x, height in ((26, 44), (42, 54), (58, 48), (72, 38)):
        s.circle(x, 56 - height * 0.75, 9, s.glow('#fff2b0', '#ffc84d', opacities=[0.9, 0]))
        shape(s, '#fbeecb', 'M%d %d h11 v%d h-11 z' % (x - 5, 64 - height * 0.75, height * 0.75), 2)
        s.path('M%d %d q-4 -5 0 -11 q5 6 0 11 z' % (x, 63 - height * 0.75), '#ffb03d', stroke=outline('#e0702f'), stroke_width=1.4)
    for y in (54, 72):
        shape(s, light(WOOD, 0.12), 'M8 %d H88 V%d H8 Z' % (y, y + 15), 2.4)
    for x in (14, 76):
        shape(s, WOOD, 'M%d 50 h8 v40 h-8 z' % x, 2.2)


def invitation(s, hero, color=TEAL):
    """An answer from somebody who wants to come."""
    shadow(s, 90, 34)
    shape(s, PAPER, 'M12 10 H84 V88 H12 Z')
    s.rect(17, 15, 62, 52, 6, s.gradient(light(color, 0.55), color), stroke=outline(color), stroke_width=2)
    with s.group(transform='translate(48 45) scale(0.42)'):
        (HEROES | PORTRAITS)[hero](s.as_(Portrait))
    s.rect(14, 67, 68, 19, 0, PAPER)
    s.path('M22 74 H52 M22 81 H44', stroke='#7a5a3c', stroke_width=3.2, stroke_linecap='round')
    s.solid('circle', RED, 69, 76, 10, width=2)
    star_shape(s, 69, 76, 5.4, light(RED, 0.5), 0.8)


# ---- signs
def endless(s):
    d = 'M48 48 C36 26 12 26 12 48 C12 70 36 70 48 48 C60 26 84 26 84 48 C84 70 60 70 48 48 Z'
    s.path(d, stroke=outline(GREEN), stroke_width=17)
    s.path(d, stroke=light(GREEN, 0.3), stroke_width=9)


def magnifier(s):
    s.line([(58, 58), (84, 86)], outline(WOOD), 17)
    s.line([(58, 58), (84, 86)], light(WOOD, 0.2), 10)
    s.circle(40, 40, 28, '#dff2f7', stroke=outline(STEEL), stroke_width=11)
    s.circle(40, 40, 28, stroke=STEEL, stroke_width=6)
    shine(s, 'M26 38 Q28 26 40 24', 5)


def horn(s, color='#f0d9a8'):
    shape(s, color, 'M12 66 Q44 74 58 22 L86 52 Q64 92 18 84 Z')
    s.ellipse(72, 37, 11, 22, outline(color), transform='rotate(-43 72 37)')
    shape(s, GOLD, 'M34 66 Q40 60 43 54 L58 72 Q50 80 40 82 Z')


def padlock(s, color=GOLD):
    s.path('M30 46 V30 C30 8 66 8 66 30 V46', stroke=outline(STEEL), stroke_width=14)
    s.path('M30 46 V30 C30 8 66 8 66 30 V46', stroke=STEEL, stroke_width=8)
    shape(s, color, 'M18 44 H78 V82 Q48 92 18 82 Z')
    s.circle(48, 60, 7, INK)
    s.line([(48, 60), (48, 74)], INK, 6)


def place(s):
    """An empty place in the bag."""
    s.rect(5, 5, 86, 86, 14, '#e9dbbd', stroke='#c3a572', stroke_width=2.6, stroke_dasharray='7 5')


def locked_place(s):
    place(s)
    with s.group(transform='translate(26 24) scale(0.46)'):
        padlock(s)


def chosen(s):
    s.rect(4, 4, 88, 88, 14, stroke=outline(GOLD), stroke_width=8)
    s.rect(4, 4, 88, 88, 14, stroke=s.gradient('#fff3b0', GOLD, '#f09a3a', angle=60), stroke_width=5)
