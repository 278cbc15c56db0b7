"""What lights up in the dream land: cells that open, a bomb and its blast, the way out, a treasure that is looked at."""
ONCE, LOOPING = 9, 8

SHOWN = [(766, ONCE, 'vanish', 0.9), (767, ONCE, 'vanish', 1.1), (768, ONCE, 'heal', 1.6), (769, LOOPING, 'selected', 0.9)]
SHOWN += [(771, LOOPING, 'gleam_orange', 2.6), (773, ONCE, 'built', 1.5), (774, LOOPING, 'gleam_orange', 0.8)]
