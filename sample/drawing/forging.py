"""What glows at the forge event and over the cards of the free lottery."""
ONCE, LOOPING = 9, 8

SHOWN = [(549, LOOPING, 'gleam_orange', 1.5, 0, 20, -1), (550, LOOPING, 'selected', 1.5), (551, LOOPING, 'drift', 1.6)]
SHOWN += [(408, ONCE, 'opening', 2.4), (409, LOOPING, 'rays', 2.4, 0, 0, -1), (410, LOOPING, 'gleam_blue', 1.7, 0, 0, -1)]
