"""What a battle of the championship brings: stars that are won, kept and lost."""
from battle import MARKER
from catalogue import SCALE, frames, node, xml

ONCE, LOOPING = 9, 8
WON, LOST, NONE = 42975, 42976, 42979
KEPT, COUNTED = 100, 10
WINS, LOSSES = range(COUNTED + 1), (*range(1, COUNTED + 1), *range(KEPT, KEPT + 5))

# Larger numbers stand beside one star. The screen puts their digits in the place of certain parts, by the parts' numbers:
# those of the old number, then those of the new one.
TENS, UNITS = 46, 66
PLACES = {WON: {11: TENS, 17: UNITS, 12: TENS, 18: UNITS}, LOST: {10: TENS, 14: UNITS, 11: TENS, 15: UNITS}}
OLD_DIGITS, DIGITS = (2308, 2315), (2309, 2316, 2317)  # only the new number is seen

for number, name, states in ((WON, 'won', WINS), (LOST, 'lost', LOSSES)):
    stars, places = number + 2, PLACES[number]
    node(stars, 0, xml('Node', xml('Statuses', *(frames(n, 'animation/stars/%s%d.png' % (name, n)) for n in states))))
    node(number, 2, xml('Node', xml('Parts', xml('Part', Id=stars, x=0, y=0, scale='%.4f' % (1 / SCALE)),
                                    *(xml('Part', Id=MARKER, x=places.get(n, 0), y=0, scale='%.4f' % (1 / SCALE)) for n in range(1, max(places) + 1)))))
for number in OLD_DIGITS + DIGITS:
    files = ['shot/nothing' if number in OLD_DIGITS else 'stars/digit%d' % digit for digit in range(10)]
    node(number, 0, xml('Node', xml('Statuses', *(frames(10 + digit, 'animation/%s.png' % file) for digit, file in enumerate(files)))))
node(NONE, 0, xml('Node', xml('Statuses', frames(1, 'animation/stars/won0.png'))))
BOBS, BOB_WIDTH, BOB_HEIGHT = 8, 42, 60  # pictures of the arrow over the hero who is chosen, and their size in pixels
node(2145, 0, xml('Node', xml('Statuses', frames(0, 'animation/stars/chosen%d.png', BOBS, 90, MoveX=BOB_WIDTH // 2, MoveY=BOB_HEIGHT // 2))))

SHOWN = [(134, ONCE, 'built', 2.6), (135, LOOPING, WON, 1, 0, 0, 6), (136, ONCE, 'vanish', 2), (137, LOOPING, LOST, 1, 0, 0, 6), (327, LOOPING, NONE, 1, 0, 0, 6)]
