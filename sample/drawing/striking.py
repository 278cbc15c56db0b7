"""What lights up where bosses, cities and alliances are struck."""
ONCE, LOOPING = 9, 8
SHOWN = [(252, ONCE, 'built', 2), (253, ONCE, 'built', 1.6), (325, LOOPING, 'selected', 0.7, 54), (326, ONCE, 'opening', 2.4)]
SHOWN += [(256, ONCE, 'built', 3), (257, ONCE, 'vanish', 2), (736, ONCE, 'built', 1)]
# Alliances: the gate of the opponent who is chosen opens, and the end of a watched fight
SHOWN += [(93, ONCE, 'built', 1.6), (92, LOOPING, 'selected', 1.2), (99, ONCE, 'built', 3)]
