"""The season tournament: its phases, its cards and its results."""
import icons as i
import interface as f
from icons import BLUE, GOLD, GREEN, PURPLE, RED, TEAL
from kit import Picture, dark, light
from pictures import WIDE, add, icons


def card(color, width=220, height=118):
    s = f.blank(width, height)
    f.frame(s, 2, 2, width - 4, height - 4, 14, color, 3)
    s.rect(10, 10, width - 20, height - 20, 9, stroke=light(color, 0.55), stroke_width=2, opacity=0.6)
    return s


def ground(color, width, height):
    s = Picture(width, height)
    s.rect(0, 0, width, height, 0, s.gradient(light(color, 0.35), color, dark(color, 0.2)))
    for n in range(7):
        s.circle(width / 2, height * 1.1, height * (0.3 + 0.17 * n), stroke=light(color, 0.6), stroke_width=3, opacity=0.28)
    return s


def laurel(s, color):
    i.star_shape(s, 48, 48, 34, color, 3)


def crowned(s):
    i.trophy(s)
    i.star_shape(s, 48, 34, 13, RED, 2)


def sign(s, text, color):
    i.on_disc(s, color)
    s.text(48, 66, text, 52, fill='#fff8e0', stroke=dark(color, 0.55), stroke_width=2.5)


def clash():
    s = Picture(160, 130)
    s.circle(80, 65, 62, s.glow('#fff0b8', '#ffcf6a', '#ff9a4a', opacities=[0.95, 0.6, 0]))
    s.text(80, 92, 'VS', 76, fill='#fff4d0', stroke='#7a2f2a', stroke_width=5)
    return s


def result(won):
    s = f.blank(120, 64)
    color = '#74b04c' if won else '#9a8f92'
    f.frame(s, 2, 8, 116, 48, 14, color, 2.5)
    i.star_shape(s, 60, 31, 20, GOLD, 2) if won else s.path('M48 20 L72 44 M72 20 L48 44', stroke='#fff0ea', stroke_width=7, stroke_linecap='round')
    return s


def line():
    s = Picture(8, 8)
    s.rect(0, 0, 8, 8, 0, '#c98f3a')
    return s


PHASES = ((i.swords, '#5f8f7a'), (i.people, '#5a7fae'), (crowned, '#a8663f'))
icons('ui/res/pvp', 160, {'a_%da' % (n + 1): draw for n, (draw, _) in enumerate(PHASES)})
for n, (_, color) in enumerate(PHASES):
    WIDE['ui/res/pvp/a_%d.jpg' % (n + 1)] = (lambda c=color: ground(c, 320, 260)), 1, 1
WIDE['ui/res/pvp/bg2.jpg'] = (lambda: ground('#b9d0c4', 976, 584)), 1, 1
WIDE['ui/res/pvp/bg3.jpg'] = (lambda: ground('#e6cfa0', 976, 584)), 1, 1
SESSIONS = TEAL, '#a87432', PURPLE
add('ui/res/pvp', {'d1': lambda: card(TEAL, 220, 330), 'd2': lambda: card('#d98a3a', 220, 330)})
add('ui/res/pvp', {'s_b%d' % (n + 1): lambda c=color: card(c, 260, 72) for n, color in enumerate(SESSIONS)})
icons('ui/res/pvp', 48, {'s_d%d' % (n + 1): (laurel, color) for n, color in enumerate(SESSIONS)})
icons('ui/res/pvp', 48, {'s_c%d' % (n + 1): (i.medal, GOLD, color) for n, color in enumerate(SESSIONS)})
icons('ui/res/pvp', 160, {'pass': (i.medal, GOLD, PURPLE)})
icons('ui/res/pvp', 72, {
    'rewards': i.gift, 'history': i.book_plain, 'quiz': i.dice, 'v_a0': (i.on_disc, '#cdbb9a'),
    'v_a1': (sign, '-', '#9a8f92'), 'v_a2': (sign, '+', GREEN), 'r_1': i.sword, 'r_2': i.shield,
    'team1': (sign, '1', TEAL), 'team2': (sign, '2', BLUE), 'team3': (sign, '3', PURPLE)
})
add('ui/res/pvp', {
    'vs': clash, 'r_win': lambda: result(True), 'r_lost': lambda: result(False), 'line': line,
    'g_a1': lambda: card(TEAL), 'g_a2': lambda: card('#d98a3a'), 'rm_b': lambda: card(TEAL, 176, 84), 'rm_bs': lambda: card('#d98a3a', 176, 84),
    'kq_dfdj_jingcai01': lambda: card('#5a7fae', 112, 200), 'kq_dfdj_jingcai02': lambda: card('#74a04c', 112, 200),
    'kq_dfdj_jingcai03': lambda: card('#d9a03a', 112, 200)
})
add('ui/res/SevenDay', {'tipbk': lambda: f.tab('#e2c48c'), 'tipbk_select': lambda: f.tab('#a8663f')})
