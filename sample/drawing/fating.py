"""What lights up on the screens of fates, camps, artifacts and divinity: effects by their numbers."""
ONCE, LOOPING = 9, 8

SHOWN = [(479, LOOPING, 'selected', 1), (631, LOOPING, 'rays', 1.2, 0, 0, -1), (783, LOOPING, 'selected', 0.9)]
SHOWN += [(463 + n, LOOPING, 'gleam_' + color, 1.1) for n, color in enumerate(('orange', 'orange', 'blue', 'purple', 'green'))]
SHOWN += [(number, LOOPING, 'rays', 2.4, 0, 0, -1) for number in (778, 779)]
SHOWN += [(number, ONCE, 'built', 1.4) for number in (328, 417, 447, 723, 776, 780, 781, 782)]
SHOWN += [(329, ONCE, 'built', 2.6), (777, ONCE, 'built', 2.4)]
