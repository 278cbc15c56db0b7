"""What lights up on the screens of tasks and of the season pass: effects by their numbers."""
ONCE, LOOPING = 9, 8
CLAIMED, PASS_CLAIMED, READY, BOUNTY_DONE = 387, 443, 442, 604

SHOWN = [(CLAIMED, ONCE, 'built', 1.8), (PASS_CLAIMED, ONCE, 'built', 1.8), (READY, LOOPING, 'gleam_orange', 0.9), (BOUNTY_DONE, LOOPING, 'selected', 2.2)]
SHOWN += [(440 + n, LOOPING, 'gleam_' + color, 1) for n, color in enumerate(('orange', 'blue'))]  # the paid tracks
