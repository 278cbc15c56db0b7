"""Nodes that are more than pictures: comets, beams, smoke, particles, masks, scripted ones. Battles play some of them; the
gallery of effects shows one of each kind. Their numbers begin at FIRST, in the order of this file."""
import math
import struct

import battle
from blows import FIRE, LEAF, NIGHT
from catalogue import FILES, NODES, SCALE, frames, xml
from effects import EFFECTS, GOLD, star
from iso import Scene
from kit import light, outline

FIRST = 43101
KINDS, PICTURES = {}, {}  # numbers and pictures by name


def kind(name, type_, *items, file=None, **level):
    number = KINDS[name] = FIRST + len(KINDS)
    if items:
        FILES['xml/node/kind_%s.xml' % name] = xml('Node', xml('Items', *items))
    NODES.append(xml('Node', xml('Level', Id=1, Type=type_, FileName=file or 'kind_%s.xml' % name, **level), Id=number))
    return number


def picture(name, draw, count=1):
    """Numbered pictures; returns their names with a place for the number."""
    for i in range(count):
        PICTURES['animation/kind/%s_%d.png.pvr.ccz' % (name, i)] = lambda i=i: draw(i / count)
    return 'animation/kind/%s_%%d.png' % name


def shape(width, height, draw):

    def make(time):
        s = Scene(width, height, (width / 2, height / 2), SCALE)
        draw(s, width / 2, height / 2, time)
        return s

    return make


# ---- particles

SPARKS = {'gold': GOLD, 'green': LEAF, 'night': NIGHT, 'fire': FIRE}
for name, color in SPARKS.items():
    picture('sparks_' + name, shape(12, 12, lambda s, x, y, _, c=color: star(s, x, y, 5, light(c, 0.35))))
picture('puff', shape(26, 26, lambda s, x, y, _: s.circle(x, y, 12, s.glow('#ffffff', '#cfc6bd', '#8f8680', opacities=[0.8, 0.5, 0]))))


def emitter(file='sparks_gold', size=12, **more):
    values = dict(Random_r=4, Life=0.2, LifeVar=0.25, XSpeed=-14, XSpeedVar=28, YSpeed=-14, YSpeedVar=28, Scale=0.35, ScaleVar=0.5,
                  StartAlpha=255, EndAlpha=0, OneTimeNodeNum=20, IntervalTime=0.03, FrameInterval=9,
                  FileName='animation/kind/%s_0.png' % file) | more
    return xml('Emitter', xml('Picture', x=0, y=0, w=size, h=size), **values)


def comet(name, type_, head, color='gold', **more):
    return kind(name, type_, xml('Item', emitter('sparks_' + color), Id=0, FlyNodeId=head, FragNum=2, **more))


GLOW, GREEN, DARK, FLAME = (battle.shot(name) for name in ('glow', 'green', 'dark', 'flame'))
TAILS = {
    GLOW: comet('comet_glow', 12, GLOW), GREEN: comet('comet_green', 12, GREEN, 'green'),
    DARK: comet('comet_dark', 12, DARK, 'night'), FLAME: comet('comet_flame', 12, FLAME, 'fire')
}
comet('long_tail', 29, GLOW)
comet('fading_tail', 32, FLAME, 'fire', DelayRemove=400)
comet('shooting_star', 39, GLOW, MoveLen=70)
comet('round_trip', 23, GREEN, 'green')
comet('along_edge', 34, GLOW)
kind(
    'burst', 8,
    xml('Item', emitter('sparks_fire', Life=0.5, XSpeed=30, XSpeedVar=60, YSpeed=0, YSpeedVar=6.28, ParticalType=3, Scale=0.8),
        emitter('puff', 26, Life=0.5, XSpeed=10, XSpeedVar=24, YSpeed=0, YSpeedVar=6.28, ParticalType=5, StartAlpha=200), Id=0, FragCount=14))
kind('fireworks', 22,
     xml('Item', emitter(Life=0.5, XSpeed=20, XSpeedVar=50, YSpeed=0, YSpeedVar=6.28, ParticalType=5, Scale=0.7), Id=0, FragNum=12, Interval=0.35))
kind(
    'chimney', 7,
    xml('Item', Id=0, SmokeNum=1, Randomdx=5, WhiteSmokeMoveLen=44, WhiteSmokeDuration=1.3, BeginAlpha=210, EndAlpha=0, BeginScale=0.5,
        EndScale=1.3, LeftX=2, RightX=14, SmokeFileName='animation/kind/puff_0.png', PopInterval=0.14))


def embers():
    """A particle system of the engine: a property list and its picture."""
    values = dict(maxParticles=34, angle=90, angleVariance=14, duration=-1, blendFuncSource=1, blendFuncDestination=771, startParticleSize=15,
                  startParticleSizeVariance=7, finishParticleSize=3, sourcePositionVariancex=12, speed=46, speedVariance=16, gravityy=12,
                  particleLifespan=0.8, particleLifespanVariance=0.3, startColorRed=1, startColorGreen=0.85, startColorBlue=0.5, startColorAlpha=1,
                  finishColorRed=1, finishColorGreen=0.3, finishColorBlue=0.1, finishColorAlpha=0)
    numbers = ''.join('<key>%s</key><real>%s</real>\n' % pair for pair in values.items())
    return ('<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0"><dict>\n%s<key>textureFileName</key><string>ember.png</string>\n'
            '</dict></plist>\n' % numbers)


PICTURES['animation2/particle/ember.png'] = lambda: shape(16, 16, lambda s, x, y, _: s.circle(x, y, 7, s.glow('#ffffff', '#ffffff', opacities=[1, 0])))(0)
FILES['animation2/particle/embers.plist'] = embers()
kind('embers', 15, file='embers')

# ---- beams, and what stretches


def ray(s, x, y, time):
    bend = 3 * math.sin(math.tau * time)
    way = 'M%.1f %.1f Q%.1f %.1f %.1f %.1f T%.1f %.1f' % (x, y + 10, x + 5 + bend, y + 5, x, y, x, y - 10)
    for color, width, opacity in ((GOLD, 9, 0.35), ('#fff0b0', 4.6, 0.85), ('#ffffff', 1.8, 1)):
        s.path(way, stroke=color, stroke_width=width, opacity=opacity)


RAY = picture('ray', shape(20, 20, ray), 3)
SEGMENT = kind('segment', 0, frames(0, RAY, 3, 50, MoveY=15))
BEAM = kind('beam', 10, xml('Item', Id=0, ActionId=SEGMENT, Interval=20, Duration=0.3))
kind('lash', 33, xml('Item', Id=0, EffectId=SEGMENT, DefaultLen=20, Speed=420))


def data(statuses, type_=-1):
    """A packed description of statuses: number, milliseconds a picture, points a second, pictures, kind."""
    records = b''.join(struct.pack('<7h', number, delay, speed, 0, 0, count, kind_) for number, delay, speed, count, kind_ in statuses)
    return struct.pack('<HHhBBh', 0, 0, type_, 0, 0, len(statuses)) + records + bytes(4 * sum(status[3] for status in statuses)) + bytes(8)


def packed(name, statuses, draw):
    number = kind(name, 5, file=name + '.data')
    FILES['xml/node/%s.data' % name] = data(statuses)
    for status in statuses:
        for i in range(status[3]):
            PICTURES['animation/%d/%d_%d.png.pvr.ccz' % (number, status[0], i)] = lambda t=i / status[3]: draw(t)


packed('growing_ray', [(0, 50, 420, 3, 11)], shape(20, 20, ray))


def lamp(s, x, y, time):
    s.circle(x, y, 15, s.glow('#fff6c4', GOLD, opacities=[0.5 + 0.4 * math.sin(math.tau * time), 0]))
    s.solid('rect', GOLD, x - 5, y - 7, 10, 14, 3, width=1.6)


packed('lamp', [(0, 120, 0, 4, 0), (1, 120, 0, 4, 0)], shape(32, 32, lamp))

# ---- what turns to its target


def gun(turn):
    """Seen from the south, its barrel turned away from there by half a turn at most."""

    def draw(s, x, y, _):
        a = math.pi * turn / 4
        tip = x - 20 * math.sin(a), y - 8 + 10 * math.cos(a)
        barrel = lambda: [s.line([(x, y - 8), tip], color, width) for color, width in ((outline('#6a7488'), 11), ('#8a93a8', 7), ('#c6cede', 2.4))]
        if turn > 2:
            barrel()
        s.solid('ellipse', '#a8703c', x, y + 4, 15, 8, width=1.8)
        s.solid('circle', '#6a7488', x, y - 5, 8, width=1.8)
        if turn <= 2:
            barrel()

    return draw


for turn in range(5):
    PICTURES['animation/kind/gun_%d.png.pvr.ccz' % turn] = lambda turn=turn: shape(56, 48, gun(turn))(0)
kind('turning_gun', 16, *(frames(status, 'animation/kind/gun_%d.png', 5, 60 if status == 0 else 400) for status in range(9)))
kind('pointing', 13, frames(0, RAY, 3, 120, MoveY=12))
kind('walker', 21, frames(0, 'animation/shot/arrow_%d.png'))

# ---- scripts: each step is a start, a kind and what that takes

ROTATE, SCALE_UP_DOWN, FADE_UP_DOWN, MOVE_AGAIN = 17, 16, 15, 20


def script(name, *steps, textures=(), effects=range(1)):
    """The effect file of a kind, for each of its statuses."""
    lines = [xml('Step', **{'abcdefghij'[i]: value for i, value in enumerate(step)}) for step in steps]
    all_ = [xml('Effect', xml('Textures', *(xml('Texture', fn=file) for file in textures)), xml('effects', *lines), Id=n) for n in effects]
    FILES['xml/effect/%d.xml' % (KINDS[name] - 2000)] = xml('File', xml('Effects', *all_))


LAMP = 'animation/%d/0_1.png.pvr.ccz' % KINDS['lamp']
still = [xml('Status', Id=n, FileName='animation/kind/puff_0.png') for n in range(8)]
TURN, BREATHE = (0, ROTATE, 1.6, 2, 360), (0, SCALE_UP_DOWN, 0.8, 0.5, 0.5)
kind('scripted', 24, still[0])
script('scripted', BREATHE, TURN, textures=[LAMP])
kind('scripted_directions', 38, *still)
script('scripted_directions', (0, MOVE_AGAIN, 0.7, 0, 24, 1), textures=[LAMP], effects=range(8))
kind('scripted_script', 26, xml('Item', Id=0, EffectId=KINDS['scripted']))
script('scripted_script', (0, MOVE_AGAIN, 0.9, 26, 0, 1))
kind('scripted_node', 30, xml('Item', Id=0, EffectId=GLOW), scale=SCALE)
script('scripted_node', BREATHE)
kind('scripted_looks', 40, *(xml('Item', Id=n, EffectId=GREEN) for n in range(8)), scale=SCALE)
script('scripted_looks', (0, FADE_UP_DOWN, 0.8, 60, 255), effects=range(8))
kind('scripted_action', 27, xml('Item', Id=0, ActionId=FLAME), scale=SCALE)
script('scripted_action', TURN)
kind(
    'charged_shot', 36,
    frames(0, 'animation/shot/flame_%d.png', 4, 60, Speed=200, StartAngle=0, DeltaAngle=0, JumpHeight=0, EffectId=KINDS['scripted_action'], Delay2=0.25))

# ---- the others


def hole(s, x, y, _):
    star(s, x, y, 26, '#ffffff')
    s.circle(x, y, 15, '#ffffff')


kind('hole', 0, frames(0, picture('hole', shape(56, 56, hole))))
kind('masked', 25, xml('Item', Id=0, StencilNodeId=KINDS['hole'], ChildNodeId=EFFECTS['wind'][0], Inverted=0, ContentSize=0))
kind('scattered', 28, xml('Item', Id=0, NodeId=EFFECTS['spark'][0], NodeNum=7, Interval=0.25, IntervalVar=0.2, w=26, h=18), scale=SCALE)


def petals():
    """Pieces of one picture, one after another."""
    name = b'animation/kind/sparks_green_0.png.pvr.ccz'
    size = round(12 * SCALE)
    pieces = b''.join(
        struct.pack('<fhhihhffhhi', 0.06 * i, 1, 0, KINDS['scripted_action'], round(30 * math.cos(i * math.tau / 8)), round(30 * math.sin(i * math.tau / 8)),
                    1.4, 1.4, 0, 0, i) for i in range(8))
    never = struct.pack('<fhhihhffhhi', -1, 2, 0, 0, 0, 0, 1, 1, 0, 0, 0)  # a last step that never begins keeps the effect alive
    return struct.pack('<B', len(name)) + name + struct.pack('<B4hB', 1, 0, 0, size, size, 1) + struct.pack('<BB', 0, 9) + pieces + never


kind('petals', 35, file='petals')
FILES['xml/node/petals.data'] = petals()

# ---- in battles bolts leave sparks behind, and the lantern tower strikes with a ray

for steps in battle.LISTS.values():
    steps[:] = [TAILS.get(step, step) for step in steps]
LANTERN_TOWER = 33
battle.LISTS[112] = [BEAM, battle.RESULT, battle.effect('spark')]
battle.ATTACKS[LANTERN_TOWER] = 112
