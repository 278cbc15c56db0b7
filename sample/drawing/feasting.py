"""What lights up in the carnival, and in the bat game where cards vanish and a place opens."""
ONCE, LOOPING = 9, 8

SHOWN = [(737, LOOPING, 'selected', 1.5), (738, ONCE, 'built', 0.9), (739, ONCE, 'heal', 0.9), (740, ONCE, 'heal', 1.1), (753, LOOPING, 'selected', 0.9)]
SHOWN += [(785, ONCE, 'heal', 1), (786, ONCE, 'built', 0.8)]
