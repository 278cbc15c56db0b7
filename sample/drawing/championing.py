"""What a battle of the championship brings: stars that are won, kept and lost."""
from catalogue import node, xml, frames

ONCE, LOOPING = 9, 8
WON, LOST = 42975, 42976
KEPT, COUNTED = 100, 10
WINS, LOSSES = range(COUNTED + 1), (*range(1, COUNTED + 1), *range(KEPT, KEPT + 5))

for number, name, states in ((WON, 'won', WINS), (LOST, 'lost', LOSSES)):
    node(number, 0, xml('Node', xml('Statuses', *(frames(n, 'animation/stars/%s%d.png' % (name, n)) for n in states))))

SHOWN = [(134, ONCE, 'built', 2.6), (135, LOOPING, WON, 1, 0, 0, 6), (136, ONCE, 'vanish', 2), (137, LOOPING, LOST, 1, 0, 0, 6)]
