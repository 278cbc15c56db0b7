"""What lights up while an event's boss is struck."""
ONCE, LOOPING = 9, 8
SHOWN = [(252, ONCE, 'built', 2), (253, ONCE, 'built', 1.6), (325, LOOPING, 'selected', 0.7, 54), (326, ONCE, 'opening', 2.4)]
