"""When which effect is shown: the nodes of the effects, and what battles, buildings and screens play of them."""
import importlib
from pathlib import Path

import battle
import domain
import kinds  # some shots are more than a picture
import racing
import sandtable
import sounding  # skills are heard, too
from buildings import BUILDINGS, WALL
from catalogue import FILES, NODES, SCALE, frames, node, xml
from effects import BRIEF, EFFECTS, effect_picture
from figures import ENTRANCES
from nodes import THING_NODES
from pictures import add

# What lights up on a feature's screens stands in a file of its own, as SHOWN: on_control() takes each entry. Such files
# add effects of their own, too, so they come first.
LIGHTS = [
    entry for file in sorted(Path(__file__).parent.glob('*.py')) if '\nSHOWN = ' in file.read_text()
    for entry in importlib.import_module(file.stem).SHOWN
]

for name, (number, _, count, delay, _, up, down, sizes) in EFFECTS.items():
    add('animation/effect', {'%s_%d.png.pvr.ccz' % (name, step): lambda n=name, i=step: effect_picture(n, i) for step in range(count)})
    brief = {'HideTime': (count - 0.5) * delay / 1000} if name in BRIEF else {}
    FILES['xml/node/%s.xml' % name] = xml(
        'Node',
        xml(
            'Statuses',
            *(frames(status, 'animation/effect/%s_%%d.png' % name, count, delay, MoveY=round((up - down) / 2 * SCALE), **brief)
              for status in battle.SHOWS.get(name, (0, 1)))))
    NODES.append(
        xml(
            'Node',
            *(xml('Level', Id=level + 1, Type=0, FileName=name + '.xml', scale=size)
              for level, size in enumerate(sizes)), Id=number))

# ---- light around the feet of heroes, by their quality; the second of a kind is for awakened ones

BREATHE = 1
breath = xml('Step', code=BREATHE, seconds=1.4, low=120, high=235)
AURAS = {
    8474: ('white', 'green', 'blue'), 8465: ('blue', ), 21346: ('purple', ), 21348: ('purple', ), 21349: ('purple', ),
    21350: ('orange', ), 21351: ('orange', ), 8473: ('orange', )
}
for number, colors in AURAS.items():
    pictures = (xml('Status', breath, Id=status, FileName='animation/aura/%s.png' % color)
                for status, color in enumerate(colors))
    node(number, 14, xml('Node', xml('Statuses', *pictures)), scale=SCALE)  # the hero's node is scaled already

# ---- light around heroes in some of their looks: behind them, and stars before them

for number, name, size in ((21586, 'rays', 0.6), (21587, 'gleam_orange', 0.9)):
    _, _, count, delay, *_ = EFFECTS[name]
    node(number, 0, xml('Node', xml('Statuses', frames(0, 'animation/effect/%s_%%d.png' % name, count, delay, MoveY=round(44 * SCALE)))), scale=size)

# ---- walls of the highest level sparkle now and then, a row at a time

FILES['xml/act/WallAction.xml'] = xml('Walls', *(xml('Wall', NodeId=WALL, lv=8, status=links, act=EFFECTS['selected'][0]) for links in range(4)), Interval=4)

# ---- lists of what is played one after another, and the events of a node that start them

VANISH, COLLAPSE, COINS, DROPS, CRUMBLE = range(1, 6)
COIN_BROOK, DEW_TERRACES, ESSENCE_WELL = 4, 5, 20312
FIRECRACKER, BLAST = 41, 2070
LISTS = {VANISH: 'vanish', COINS: 'coins', DROPS: 'drops', CRUMBLE: 'collapse'}
tracks = {number: [EFFECTS[name][0]] for number, name in LISTS.items()} | battle.LISTS
tracks[COLLAPSE] = [EFFECTS['collapse'][0], EFFECTS['smoulder'][0]]


def track(number):
    return xml('Track', **{'abcdef'[i]: step for i, step in enumerate(tracks[number])})


FILES['xml/act/list.xml'] = xml(
    'Lists', *(xml('List', *(track(each) for each in [number] + battle.TOGETHER.get(number, [])), Id=number) for number in tracks))
collect = {COIN_BROOK: COINS, DEW_TERRACES: DROPS, ESSENCE_WELL: 123} | dict.fromkeys(THING_NODES, 124)
dead = dict.fromkeys((ESSENCE_WELL, *THING_NODES), 0) | dict.fromkeys(BUILDINGS, COLLAPSE) | dict.fromkeys((WALL, domain.WALL), CRUMBLE) | dict.fromkeys((*battle.UNIT.values(), *battle.GROWN.values()), VANISH) | {FIRECRACKER: BLAST}
FILES['xml/act/NodeAction.xml'] = xml(
    'Nodes', *(xml('Node', Id=number, act=battle.ATTACKS.get(number, 0), hurt=battle.HURT.get(number, 0), dead=list_,
                   collect=collect.get(number, 0)) for number, list_ in dead.items()))

# ---- on controls: id, kind, the screen it was made for, then the node, its place, size and order

ONCE, LOOPING, BETWEEN = 9, 8, 11
ON_MAP, CENTER, STAYS = 0, 1, 9
BY_WINDOW, BY_PARENT = 1, 6
SCREEN = 1024, 768


def on_control(number, kind, name, size, x=0, y=0, z=5, stays=False, width=0, anchor=CENTER, seconds=0):
    """width: of the control that it was drawn for; it grows with that, others with the window. anchor: ON_MAP for somebody or something there, which the map enlarges. seconds: until its end is told."""
    w, h = (width, width) if width else (0, 0) if anchor == ON_MAP else SCREEN
    return xml('Effect', id=number, kind=kind, w=w, h=h, node=EFFECTS[name][0] if name in EFFECTS else name, x=x, y=y, scale=size, z=z,
               anchor=anchor, end=STAYS if stays or kind == LOOPING else 0, seconds=seconds, by=BY_PARENT if width else BY_WINDOW)


FILES['xml/act/UIEffect.xml'] = xml(
    'UIEffects',
    xml('Effects', on_control(376, LOOPING, 'selected', 1.2), on_control(427, ONCE, 'heal', 1.5),
        on_control(150, ONCE, 'built', 1.5), on_control(8, ONCE, 'built', 3), on_control(12, ONCE, 'vanish', 2),
        *(on_control(29 + n, LOOPING, 'won_star', 1 + 0.2 * (n == 1), 110 * (n - 1), 46 + 14 * (n == 1)) for n in range(3)),
        on_control(13, ONCE, 'built', 1.6), on_control(218, ONCE, 'heal', 2), on_control(500, LOOPING, 'selected', 0.8),
        *(on_control(number, LOOPING, 'selected', 1.4) for number in (146, 310, 340, 487, 553, 555)), on_control(319, LOOPING, 'chosen', 1.45),
        on_control(208, ONCE, 'built', 1.2), on_control(724, LOOPING, 'arrow', 1, 0, 66),
        *(xml('Effect', id=number, kind=BETWEEN, w=0, h=0, node=battle.shot(shot), x=0, y=0, toX=0, toY=0, scale=size) for number, shot, size in ((161, 'prize', 1.6), (449, 'parcel', 1.6), (172, 'prize', 3.5), (525, 'haul', 3.5))),
        on_control(418, ONCE, 'heal', 1.2), *(on_control(number, ONCE, 'built', 1.2) for number in (421, 422, 424, 425, 430, 434, 436, 444, 446, 452, 457, 503, 504, *range(506, 512), 634, 635, 636)),
        on_control(552, LOOPING, 'gleam_orange', 3), on_control(554, ONCE, 'built', 3), on_control(426, ONCE, 'built', 3), on_control(477, LOOPING, 'gleam_orange', 1.1), on_control(478, LOOPING, 'selected', 0.6),
        on_control(471, LOOPING, 'selected', 1), on_control(472, ONCE, 'built', 1.2), on_control(20, ONCE, 'built', 1.2),
        on_control(499, LOOPING, 'rays', 3, z=-1), on_control(501, ONCE, 'vanish', 2), on_control(518, ONCE, 'built', 2),
        on_control(544, ONCE, 'built', 2), on_control(706, LOOPING, 'rays', 1.2, z=-1), on_control(375, LOOPING, 'rays', 2, z=-1),
        on_control(484, LOOPING, 'vanish', 0.8), on_control(353, ONCE, 'built', 1.3), *(on_control(number, ONCE, 'entrance', 2) for number in set(ENTRANCES.values())),
        on_control(66, LOOPING, 'drift', 4), on_control(811, LOOPING, 'frame_pink', 1), on_control(812, LOOPING, 'frame_gold', 1), on_control(74, ONCE, 'built', 1.1), on_control(75, LOOPING, 'gleam_orange', 1.3),
        *(on_control(348 + n, LOOPING, 'gleam_' + color, 1)
          for n, color in enumerate(('green', 'blue', 'purple', 'orange', 'orange'))), *(on_control(*entry) for entry in LIGHTS),
        on_control(732, ONCE, racing.LEVEL_SPARKS, 1)))

# ---- scripts. A number's characters keep together because their places grow with them.

MOVE, PLACE, SET_SCALE, SCALE_BY, RISE, FADE, COLOR, WITH_PLACE = 1, 3, 10, 11, 6, 8, 9, 100


def script(*steps, undone=()):
    """Each is a start, a kind of step and what that takes. undone: the steps that take the others back."""
    lists = [[xml('Step', **{'abcdefgh'[i]: value for i, value in enumerate(step)}) for step in list_] for list_ in (steps, undone)]
    return xml('File', xml('Effects', *(xml('Effect', xml('Textures'), xml('effects', *lines), Id=number) for number, lines in enumerate(lists) if lines)))


ROLES_NUMBER, STRONG_NUMBER = 8158, 8157
FILES['xml/effect/%d.xml' % ROLES_NUMBER] = script((0, SET_SCALE, 2.4, 2.4, WITH_PLACE), (0, RISE, 0.9, 0, 170, 0),
                                                   (0.55, FADE, 0.35, 255, 0))
FILES['xml/effect/%d.xml' % STRONG_NUMBER] = script(
    (0, SET_SCALE, 5, 5, WITH_PLACE), (0, SCALE_BY, 0.14, -1.8, -1.8, WITH_PLACE), (0.2, RISE, 0.9, 0, 190, 0),
    (0.75, FADE, 0.35, 255, 0))
FILES['xml/effect/%d.xml' % sandtable.COMES_UP] = script((0, PLACE, 0, -26, 0), (0, MOVE, 0.25, 0, 26, 0), (0, FADE, 0.25, 0, 255))
for number, color in battle.TINTS.values():
    FILES['xml/effect/%d.xml' % number] = script((0, COLOR, *color), undone=[(0, COLOR, 255, 255, 255)])
FILES['xml/effect/EffectList.xml'] = xml(
    'Files', *(xml('File', Id=number, fn='%d.xml' % number) for number in (STRONG_NUMBER, ROLES_NUMBER, sandtable.COMES_UP, *(tint[0] for tint in battle.TINTS.values()))),
    NodeScaleBase=1)
