"""What lights up on the screens of duels: effects by their numbers."""
ONCE, LOOPING = 9, 8

SHOWN = [(36, ONCE, 'built', 1.4), (37, LOOPING, 'selected', 1.2), (80, LOOPING, 'won_battle', 1.9), (435, LOOPING, 'drift', 2)]
# The war of the camps: the own castle, the opening with both names, the winner, and the defender who is chosen
SHOWN += [(603, LOOPING, 'rays', 1.5, 0, 0, -1), (564, ONCE, 'built', 2.4), (565, ONCE, 'built', 1), (566, ONCE, 'built', 1), (567, LOOPING, 'gleam_orange', 0.8), (398, LOOPING, 'selected', 1)]
# The season tournament: its lights, open phases, the clash of two players, the champion, and what a pass brings
SHOWN += [(377, LOOPING, 'drift', 3), (378, LOOPING, 'selected', 0.8), (381, ONCE, 'built', 2.4), (388, ONCE, 'vanish', 2), (382, LOOPING, 'rays', 1.4, 0, 0, -3), (384, LOOPING, 'selected', 1.6), (383, LOOPING, 'rays', 2, 0, 0, -1)]
