"""The sand table: its grounds, and what its screens show."""
import dunes
import icons as i
import sandtable  # what stands on its map
from icons import BLUE, GOLD, GREEN, PURPLE, RED, STEEL, TEAL
from kit import dark, light, outline
from pictures import WIDE, icons

WIDE['map/dunes/%d_%d.jpg'] = dunes.landscape, *dunes.PIECES


def experience(s):
    i.medal(s, GOLD, BLUE)
    i.star_shape(s, 48, 40, 20, '#ffffff', 1.6)


def key(s, color):
    i.shadow(s)
    for tone, width in ((i.dark(color, 0.5), 13), (color, 8)):
        s.circle(34, 32, 17, stroke=tone, stroke_width=width)
        s.line([(46, 44), (76, 74)], tone, width)
        s.line([(66, 64), (76, 54)], tone, width)
        s.line([(76, 74), (86, 64)], tone, width)
    i.shine(s, 'M22 28 Q26 19 35 17')


def skin(s):
    """Water for the road."""
    i.shadow(s)
    i.shape(s, '#b5763f', 'M40 22 h16 C60 36 82 44 80 66 C78 84 64 88 48 88 C32 88 18 84 16 66 C14 44 36 36 40 22 Z')
    i.shape(s, GOLD, 'M38 10 h20 v14 h-20 z')
    s.path('M48 44 C56 56 60 60 60 67 A12 12 0 0 1 36 67 C36 60 40 56 48 44 Z', '#7fd0ee', stroke='#3f7fa0', stroke_width=2.4)
    i.shine(s, 'M24 64 Q26 52 34 46')


def pebble(s):
    s.ellipse(48, 50, 42, 40, s.gradient(light(STEEL, 0.2), dark(STEEL, 0.35)), stroke=outline(STEEL), stroke_width=3)
    i.shine(s, 'M18 42 Q24 22 46 18')


def disc(color, draw, *more):
    return i.on_disc_with, color, lambda s: draw(s, *more)


icons('ui/res/smain', 96, {
    'experience': experience, 'energy': skin, 'help': disc(BLUE, i.question), 'quickup': disc(GREEN, i.arrow, 0, GOLD), 'boss': disc(RED, i.paw),
    'boss_new': disc(PURPLE, i.burst, GOLD), 'shop': disc(GOLD, i.purse, True), 'home': disc(TEAL, i.house), 'team': disc(BLUE, i.people),
    'info': i.scroll, 'move': i.boot, 'attack': i.swords, 'upgrade': i.hammer, 'collect': (i.essence, BLUE), 'unknown': i.question, 'clock': i.clock,
    'output': (i.vial, BLUE)
})
icons('ui/res', 64, {'flame_defend': i.shield, 'flame_grab': i.banner})
icons('ui/res', 80, {'RoundStone': pebble})
KEYS = {'copperkey': (key, '#b5703c'), 'silverkey': (key, STEEL), 'goldkey': (key, GOLD)}
icons('icon/bag', 88, {**KEYS, 'waterskin': skin})
icons('ui/res/smain', 88, KEYS)
icons('ui/res/smain', 96, {'chest_71': (i.chest, '#b5703c'), 'chest_72': (i.chest, STEEL), 'chest_73': (i.chest, GOLD)})  # by their keys
