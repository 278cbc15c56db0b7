"""What lights up in the fishing game: rare fish, the wheel's run, gear that was improved."""
ONCE, LOOPING = 9, 8

SHOWN = [(793, LOOPING, 'gleam_purple', 1.1), (794, LOOPING, 'gleam_orange', 1.3), (795, LOOPING, 'gleam_orange', 1.1)]
SHOWN += [(796, ONCE, 'built', 0.8), (797, ONCE, 'heal', 0.8), (800, ONCE, 'built', 1.3)]
