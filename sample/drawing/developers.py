"""What the developers' tools show: nodes with effects, and what flies and bursts in a small tower defence."""
from catalogue import FILES, NODES, xml

MOVE, ROTATE, FADE, SCALE, SHAKE, GREY = 1, 17, 15, 16, 18, 22
STATES = [[(0, SCALE, 0.8, 0.5, 0.5)], [(0, ROTATE, 1.6, 2, 360)], [(0, FADE, 0.7, 60, 255)], [(0, MOVE, 0.5, 60, 0), (0.6, MOVE, 0.5, -60, 0)],
          [(0, SHAKE, 0.6, 12, 8, 0.9, 0)], [(0, GREY, 1)], [(0, SCALE, 0.4, 0.3, 0.3), (0, ROTATE, 2, 2, 360)], [(0, FADE, 0.3, 0, 255), (0, SCALE, 1.2, 1, 1)]]
SCRIPTED = {8001: 'animation/kind/puff_0.png.pvr.ccz', 8002: 'ui/res/Unearthly/sword.png', 8003: 'ui/res/main/gift.png'}


def effect(state, steps, picture):
    lines = [xml('Step', **{'abcdefghij'[i]: value for i, value in enumerate(step)}) for step in steps]
    return xml('Effect', xml('Textures', xml('Texture', fn=picture)), xml('effects', *lines), Id=state)


for number, picture in SCRIPTED.items():
    file = 'scripted_%d.xml' % number
    NODES.append(xml('Node', xml('Level', Id=1, Type=24, FileName=file), Id=number))
    FILES['xml/node/' + file] = xml('Node', xml('Items', *(xml('Status', Id=n, EffectId=n, FileName=picture) for n in range(len(STATES)))))
    FILES['xml/effect/%d.xml' % (number - 2000)] = xml('File', xml('Effects', *(effect(n, steps, picture) for n, steps in enumerate(STATES))))

ARROW, FLYER = '1064_1.xml', 4
BURSTS = {20004: 'spark.xml', 20007: 'burst.xml', 1623: 'slash.xml', 1591: 'blast.xml', 9109: 'target.xml'}
for number in (20011, 20212, 20335):
    NODES.append(xml('Node', xml('Level', Id=1, Type=FLYER, FileName=ARROW), Id=number))
for number, file in BURSTS.items():
    NODES.append(xml('Node', xml('Level', Id=1, Type=0, FileName=file), Id=number))
