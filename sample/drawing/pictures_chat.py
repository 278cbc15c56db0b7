"""Chats and friends: bubbles, faces and stickers to send, voices, gifts, and the dial that hearts turn."""
import math

import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PAPER, PURPLE, RED, STEEL, TEAL, WOOD, on_disc
from iso import Scene
from kit import Picture, dark, light, outline
from pictures import WIDE, add, icons
from pictures_battles import vale

# ---- bubbles: what stretches keeps its corners


def bubble(color, edge, own=False):
    s = f.blank(64, 54)
    tail = 'M54 30 L63 44 L50 42 Z' if own else 'M10 30 L1 44 L14 42 Z'
    s.path(tail, color, stroke=edge, stroke_width=1.8, stroke_linejoin='round')
    s.rect(8, 1.5, 48, 50, 13, s.gradient(light(color, 0.5), color), stroke=edge, stroke_width=1.8)
    s.path(tail, color)
    return s


add('ui/res/chatnew', {
    'dialog_01': lambda: bubble('#fdf3dc', '#c39d66'), 'dialog_02': lambda: bubble('#dcefc4', '#86a860', True),
    'dialog_03': lambda: bubble('#ffd9a8', '#c0703c'), 'dialog_03_1': lambda: bubble('#ffd9a8', '#c0703c', True),
    'dialog_04': lambda: bubble('#e4dccb', '#a89a80'), 'dialog_04_1': lambda: bubble('#e4dccb', '#a89a80', True)
})

add('ui/res/chat', {
    'chat_content_bkg_1': lambda: bubble('#dcefc4', '#86a860', True), 'chat_content_bkg_2': lambda: bubble('#fdf3dc', '#c39d66')
})

# ---- signs


def microphone(s, color=TEAL):
    i.shadow(s)
    s.path('M26 44 Q26 70 48 70 Q70 70 70 44 M48 70 V84 M32 86 H64', stroke=outline(WOOD), stroke_width=7, stroke_linecap='round')
    i.shape(s, color, 'M48 8 Q62 8 62 24 V42 Q62 58 48 58 Q34 58 34 42 V24 Q34 8 48 8 Z')
    i.shine(s, 'M41 20 V40', 4)


def keys(s):
    i.shape(s, PAPER, 'M10 24 H86 Q92 24 92 30 V70 Q92 76 86 76 H10 Q4 76 4 70 V30 Q4 24 10 24 Z')
    for y in (36, 50):
        for x in range(16, 86, 13):
            s.rect(x - 4, y - 4, 8, 8, 2, dark(WOOD, 0.1))
    s.rect(28, 60, 40, 8, 3, dark(WOOD, 0.1))


def speaker(s, waves):
    i.shape(s, TEAL, 'M12 36 H28 L48 18 V78 L28 60 H12 Z')
    for n in range(waves):
        r = 12 + 12 * n
        s.path('M%d %d Q%d 48 %d %d' % (56 + 6 * n, 48 - r, 56 + 6 * n + r, 56 + 6 * n, 48 + r), stroke=outline(TEAL),
               stroke_width=6, stroke_linecap='round')


def horn(s):
    i.shadow(s)
    i.shape(s, GOLD, 'M10 42 L24 38 Q58 34 80 12 Q92 48 80 84 Q58 62 24 58 L10 54 Z')
    s.ellipse(80, 48, 8, 34, dark(GOLD, 0.35), stroke=outline(GOLD), stroke_width=2.4)
    s.path('M30 58 L36 82 H48 L44 60', dark(GOLD, 0.1), stroke=outline(GOLD), stroke_width=2.4, stroke_linejoin='round')
    i.shine(s, 'M30 42 Q54 38 70 24', 4)


def letters(s):
    s.circle(48, 48, 40, s.gradient(light(BLUE, 0.3), BLUE), stroke=outline(BLUE), stroke_width=3)
    s.text(32, 58, 'A', 34, fill='#ffffff')
    s.path('M54 46 H76 M65 40 V46 M57 51 Q63 64 76 70 M73 51 Q67 64 54 70', stroke='#ffffff', stroke_width=4,
           stroke_linecap='round')  # a letter of another script


def barred(s):
    s.circle(48, 48, 36, 'none', stroke=outline(RED), stroke_width=14)
    s.circle(48, 48, 36, 'none', stroke=RED, stroke_width=9)
    s.path('M24 24 L72 72', stroke=RED, stroke_width=9)


def hasty(s):
    microphone(s, STEEL)
    i.cross(s)


def channel(s, sign, color):
    on_disc(s, color)
    s.text(48, 66, sign, 46, fill='#ffffff', stroke=outline(color), stroke_width=3, paint_order='stroke')


icons('ui/res/chatnew', 72, {
    'translate': letters, 'keys': keys, 'speak': microphone, 'horn': horn, 'delete': i.cross,
    'blocked': barred, 'help': i.question, 'tooshort': hasty, 'play_1': (speaker, 0), 'play_2': (speaker, 1),
    'play_3': (speaker, 2)
})
icons('ui/res/chatnew', 240, {'gift': i.gift})
add('animation/effect', {'gift.png.pvr.ccz': lambda: i.icon(i.gift, 240)})  # it moves as it opens
CHANNELS = (('W', BLUE), ('A', GREEN), ('R', TEAL), ('#', PURPLE), ('L', GOLD), ('P', RED), ('C', STEEL))
icons('ui/res/chatnew', 52, {'chat_channel_%d' % n: (channel, sign, color) for n, (sign, color) in enumerate(CHANNELS, 1)})
icons('icon/bag', 88, {'horn': horn})

# ---- faces: eyes, mouth, and what else there is

EYES = {
    'open': '', 'happy': 'M24 44 Q32 34 40 44 M56 44 Q64 34 72 44', 'closed': 'M24 42 Q32 50 40 42 M56 42 Q64 50 72 42',
    'wink': 'M56 42 H72', 'cross': 'M26 36 L38 46 M38 36 L26 46 M58 36 L70 46 M70 36 L58 46', 'angry': ''
}
MOUTHS = {
    'smile': 'M28 58 Q48 78 68 58', 'grin': 'M26 56 H70 Q66 80 48 80 Q30 80 26 56 Z', 'sad': 'M30 72 Q48 56 66 72',
    'flat': 'M32 66 H64', 'o': 'M48 58 Q58 58 58 68 Q58 78 48 78 Q38 78 38 68 Q38 58 48 58 Z', 'smirk': 'M34 68 Q54 70 66 58',
    'tongue': 'M28 58 Q48 74 68 58'
}


def face(s, eyes, mouth, more='', color=GOLD):
    s.circle(48, 50, 40, s.glow(light(color, 0.6), color, dark(color, 0.12), x=0.4, y=0.3, radius=0.8), stroke=outline(color), stroke_width=3)
    ink = outline(WOOD)
    if eyes in ('open', 'angry', 'wink'):
        for x in ((32, 64) if eyes != 'wink' else (32, )):
            s.ellipse(x, 42, 5.5, 7.5, ink)
            s.circle(x + 1.6, 39, 2, '#ffffff')
    if eyes == 'angry':
        s.path('M22 28 L40 36 M74 28 L56 36', stroke=ink, stroke_width=5, stroke_linecap='round')
    if EYES[eyes]:
        s.path(EYES[eyes], stroke=ink, stroke_width=5, stroke_linecap='round')
    if mouth in ('grin', 'o'):
        s.path(MOUTHS[mouth], '#7a2f2a', stroke=ink, stroke_width=3, stroke_linejoin='round')
    else:
        s.path(MOUTHS[mouth], stroke=ink, stroke_width=5, stroke_linecap='round')
    if mouth == 'tongue':
        s.path('M44 66 Q44 84 54 84 Q64 84 62 64 Z', '#e8707c', stroke=ink, stroke_width=2.4)
    if 'tear' in more:
        for x in (28, 68):
            s.path('M%d 52 Q%d 66 %d 68 Q%d 66 %d 52 Z' % (x, x - 8, x, x + 8, x), '#8fd6f2', stroke='#4a9ac0', stroke_width=1.6)
    if 'blush' in more:
        for x in (22, 74):
            s.ellipse(x, 58, 8, 5, '#f08a7a', opacity=0.7)
    if 'hearts' in more:
        for x in (31, 65):
            s.path('M%d 52 L%d 40 Q%d 32 %d 37 Q%d 32 %d 40 Z' % (x, x - 11, x - 6, x, x + 6, x + 11), RED, stroke=outline(RED), stroke_width=2)
    if 'stars' in more:
        for x in (32, 64):
            i.star_shape(s, x, 42, 12, '#ffffff', 2)
    if 'sweat' in more:
        s.path('M78 18 Q66 34 76 40 Q88 38 78 18 Z', '#8fd6f2', stroke='#4a9ac0', stroke_width=2)
    if 'sleep' in more:
        s.text(76, 26, 'z', 26, fill=BLUE)
        s.text(88, 14, 'z', 18, fill=BLUE)
    if 'steam' in more:
        for x in (8, 88):
            s.circle(x, 34, 6, '#ffffff', stroke='#b0b0b0', stroke_width=2)
    if 'crown' in more:
        i.shape(s, '#ffe08a', 'M24 24 L20 6 L36 15 L48 4 L60 15 L76 6 L72 24 Z', 2.4)


FACES = (
    ('open', 'smile'), ('happy', 'grin'), ('wink', 'smirk'), ('open', 'o'), ('closed', 'smile', 'blush'), ('open', 'sad'),
    ('closed', 'sad', 'tear'), ('angry', 'sad'), ('angry', 'flat', 'steam', '#e8744c'), ('open', 'tongue'), ('cross', 'grin'),
    ('closed', 'flat', 'sleep'), ('open', 'flat'), ('open', 'flat', 'sweat'), ('happy', 'smile', 'blush'), ('open', 'smile', 'hearts'),
    ('open', 'grin', 'stars'), ('cross', 'o'), ('closed', 'o', 'sleep', '#9ec7e8'), ('open', 'sad', 'sweat', '#a8c978'),
    ('wink', 'tongue'), ('happy', 'grin', 'crown'), ('angry', 'smirk', '', PURPLE), ('closed', 'smirk')
)
icons('icon/emoji', 96, {str(n): (face, ) + look for n, look in enumerate(FACES, 1)})

# ---- stickers: things that say it all
STICKERS = (i.heart, i.swords, i.trophy, i.gift, i.hourglass, (i.shield, GREEN), (i.medal, GOLD, RED), i.house, i.paw, i.question, i.check, i.cross)
icons('icon/emoji', 128, {'2_%d' % n: sticker for n, sticker in enumerate(STICKERS, 1)})
icons('icon/emoji', 64, {'exp_0': (face, 'happy', 'grin'), 'exp_2': i.trophy, 'exp_99': i.helmet})

# ---- invitations
icons('ui/res/mpve', 96, {'invite_notiry_icon': i.swords})
icons('ui/res/invitation', 96, {'dungeon': i.folded_map, 'lhmy': i.hourglass, 'defend': i.shield})
icons('ui/res/GroupConsumption', 96, {'Group_consumption': i.purse})

# ---- hearts


def heart_with(s, sign):
    i.heart(s)
    with s.group(transform='translate(44 44) scale(0.52)'):
        sign(s)


icons('ui/res/friend', 80, {
    'heart': i.heart, 'heart_get': (heart_with, lambda s: i.arrow(s, 180)), 'heart_send': (heart_with, i.arrow)
})


def dial():
    s = Picture(520, 520)
    s.circle(260, 260, 256, s.gradient(light(WOOD, 0.3), WOOD, dark(WOOD, 0.3)), stroke=outline(WOOD), stroke_width=3)
    for n in range(8):
        a, b = (math.radians(45 * k - 90) for k in (n, n + 1))
        color = (PAPER, '#f5cf86')[n % 2]
        s.path('M260 260 L%.1f %.1f A236 236 0 0 1 %.1f %.1f Z' % (260 + 236 * math.cos(a), 260 + 236 * math.sin(a), 260 + 236 * math.cos(b), 260 + 236 * math.sin(b)),
               color, stroke='#c39d66', stroke_width=2)
    for n in range(16):
        a = math.radians(22.5 * n)
        s.circle(260 + 246 * math.cos(a), 260 + 246 * math.sin(a), 6, s.glow('#fffbe0', GOLD), stroke=outline(GOLD), stroke_width=1)
    return s


def pointer():
    s = Picture(92, 190)
    s.solid('path', RED, 'M46 4 L62 104 H30 Z', width=3)
    s.solid('circle', GOLD, 46, 144, 42, width=3)
    i.star_shape(s, 46, 144, 24, RED, 2)
    return s


add('ui/res/friend', {'dial': dial, 'pointer': pointer})
WIDE['ui/res/friend/dial_ground.jpg'] = (lambda: vale(1280, 960, 'dusk', ((1, 2, 0.2, 0.5, 0.5), (2, 2, 0.8, 0.5, 0.5)), 77)), 1, 1
