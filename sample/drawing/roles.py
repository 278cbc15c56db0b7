"""Heroes, soldiers and citizens as the map shows them."""
import math
import struct

import creatures  # more figures
import folk
from catalogue import FILES, NODES, SCALE, xml
from figures import ACTIONS, ENTRANCES, FIGURES, FRAMES, GROUND, TURNS, frame, statuses
from guardians import GUARDIANS
from protectors import PROTECTORS

FALLEN = -5  # what lies where somebody fell
DELAYS = {'stand': 220, 'walk': 90, 'attack': 110, 'cheer': 90}


TRIED = {'pell': (10936, 1004), 'soldier1': (1003, ), 'orrin': (10471, ), 'ysolde': (10791, )}  # where developers try things
MET = {'grumb': (10339, 10419), 'rusk': (10439, )}  # monsters on the sand table's new ground, who have no heroes' numbers
PICTURED = {'moth': 70102, 'fox': 70106}  # large, on the pages of plans
SCALES = dict.fromkeys(PICTURED.values(), 9) | {FIGURES[name][0]: 2.6 for name in GUARDIANS}
ALONE = {*GUARDIANS, *(name for name, _ in PROTECTORS.values())}  # heroes without other forms


def nodes(name):
    """A hero's forms, from the first star to his last, look alike on the map, and so do pets when they have grown up."""
    number = FIGURES[name][0]
    if number > 70000:
        return (number, number + 20) + ((PICTURED[name], ) if name in PICTURED else ())
    forms = 7 if number > 10000 and name not in ALONE else 1
    return *range(number, number + forms), *TRIED.get(name, ()), *MET.get(name, ())


def role(name, speed, shadow):
    """A packed description: actions in five directions each."""
    _, height = frame(name)
    data = struct.pack('<B%dshB' % len(name), len(name), name.encode(), shadow, len(ACTIONS))
    for first, action in ACTIONS.items():
        data += bytes([0])
        for turn in range(5):
            offset = struct.pack('<hh', 0, round((height / 2 - GROUND) / SCALE))
            data += struct.pack('<BBhhh', first + turn * (action != 'cheer'), 0, DELAYS[action],
                                speed if action == 'walk' else 0, FRAMES[action]) + offset * FRAMES[action]
    data += struct.pack('<ii', 0, 0)
    for turn in TURNS:  # where shots leave
        data += struct.pack('<hh', round(13 * math.sin(math.radians(turn))), 22)
    return data


def sheet_index():
    """Where each frame lies on the sheet of its status."""
    sheets = {}
    for name, action, _, status in statuses():
        width, height = frame(name)
        frames_ = b''.join(
            struct.pack('<8hBx', i * width, 0, width, height, 0, 0, width, height, 0) for i in range(FRAMES[action]))
        for number in nodes(name):
            sheets.setdefault(number, {})[status] = struct.pack('<BI', status, FRAMES[action]) + frames_
    entries = [
        struct.pack('<iI', number, len(found)) + b''.join(found[status]
                                                          for status in sorted(found))
        for number, found in sorted(sheets.items())
    ]
    return struct.pack('<I', len(entries)) + b''.join(entries) + struct.pack('<I', 0)


for name, (_, _, _, speed, shadow, *_) in FIGURES.items():
    FILES['xml/node/%s.role' % name] = role(name, speed, shadow)
    for form in nodes(name):
        size = {'scale': SCALES[form]} if form in SCALES else {}
        joins = {'EnterId': ENTRANCES[name], 'EnterType': 1} if name in ENTRANCES else {}
        NODES.append(xml('Node', xml('Level', Id=1, Type=3, FileName=name + '.role', Ruins=FALLEN, **size, **joins), Id=form))
FILES['kq_data/Plist.data'] = sheet_index()
FILES['xml/node/Shadow.xml'] = xml('Shadows', xml('Pictures', xml('Picture', Id=1, x=0, y=0, w=96, h=48)), xml('Nodes'),
                                   xml('Ranges'), defalut=1, ShadowFileName='map/Shadow.png.pvr.ccz')
