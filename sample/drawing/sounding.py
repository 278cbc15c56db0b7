"""What heroes and skills sound like in battles. Soldiers and buildings have their sounds in their tables, pets their
voices. The numbers are those of composing/fights.py."""
import roles
from battle import ATTACKS, LISTS, TOGETHER, UNIT
from catalogue import FILES, node, xml

BLADE, RAM, SLING, BOW, SPARK, FLAME = range(2001, 2007)
HIT, FALLS = 2011, 2021
SMOKE = 20195  # all that is left of who falls before the gates
HELP, BLOW, BURST, SPORES = range(2031, 2035)

BLOWS = {101: BLADE, 102: BLADE, 103: RAM, 104: SLING, 105: SPARK, 106: SPARK, 107: SPARK, 108: FLAME, 109: BOW, 110: SLING}
HEROES = [name for name, number in UNIT.items() if 10000 < number < 70000]
FILES['xml/act/ActionSound.xml'] = xml(
    'Nodes', xml('Node', NodeId=SMOKE, dead=FALLS),
    *(xml('Node', NodeId=number, after_act=BLOWS.get(ATTACKS.get(UNIT[name]), 0), act_result=HIT, dead=FALLS)
      for name in HEROES for number in roles.nodes(name)))

# ---- a skill sounds when its list is played: a node without a picture plays the sound, and ends

SOUND, MOVE = 73, 57
for sound, lists in ((HELP, (201, 207)), (BLOW, (202, 206)), (BURST, (203, 205)), (SPORES, (204, ))):
    number = 42000 + sound
    steps = xml('Step', code=SOUND, sound=sound), xml('Step', code=MOVE, seconds=0.1, x=0, y=0)
    node(number, 14, xml('Node', xml('Statuses', xml('Status', *steps, Id=0, FileName='animation/shot/nothing.png'))))
    LISTS[number] = [number]
    TOGETHER |= dict.fromkeys(lists, [number])
