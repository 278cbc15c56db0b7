"""What lights up in the carnival: a guest who can be served, a box that opens, dishes that are put together."""
ONCE, LOOPING = 9, 8

SHOWN = [(737, LOOPING, 'selected', 1.5), (738, ONCE, 'built', 0.9), (739, ONCE, 'heal', 0.9), (740, ONCE, 'heal', 1.1), (753, LOOPING, 'selected', 0.9)]
