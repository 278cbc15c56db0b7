"""What lights up on the main screen, and on the banners of alliances."""
from effects import EFFECTS
from moving import fire

LOOPING = 8


def flames(s, x, y, time):
    """A boss waits for whoever attacks."""
    for side, height in ((-34, 44), (34, 50), (-20, 66), (18, 74), (-2, 88)):
        fire(s, x + side, y - 6 + abs(side) * 0.2, time + side * 0.37, height)


EFFECTS |= {'flames': (42990, flames, 10, 90, 74, 110, 30, (1, ))}

SHOWN = [(399, LOOPING, 'flames', 1, 0, -44, -1), (400, LOOPING, 'gleam_orange', 0.9), (527, LOOPING, 'gleam_orange', 0.9)]
