"""What lights up on the screens of soul arms, runes and talents: effects by their numbers."""
ONCE, LOOPING = 9, 8

SHOWN = [(403, LOOPING, 'selected', 0.6), (456, LOOPING, 'rays', 2.6, 0, 0, -1), (17, LOOPING, 'selected', 0.4)]
SHOWN += [(number, LOOPING, 'rays', 3.2, 0, 20, -1) for number in (684, 685)]  # behind the smithy's chests
SHOWN += [(number, ONCE, 'built', 1.4) for number in (268, 269, 428, 429, 431, 432, 453, 482, 734, 735)]
SHOWN += [(number, ONCE, 'built', 2.2) for number in (450, 451, 454, 733)]
SHOWN += [(number, ONCE, 'heal', 1.2) for number in (419, 420, 433)] + [(144, ONCE, 'opening', 2.4)]
