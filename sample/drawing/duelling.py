"""What lights up on the screens of duels: effects by their numbers."""
ONCE, LOOPING = 9, 8

SHOWN = [(36, ONCE, 'built', 1.4), (37, LOOPING, 'selected', 1.2), (80, LOOPING, 'won_battle', 1.9), (435, LOOPING, 'drift', 2)]
