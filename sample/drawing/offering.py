"""What lights up where something is sold: discounts that are drawn, gifts that wait, and boxes that are full."""
ONCE, LOOPING = 9, 8

SHOWN = [(228, ONCE, 'rank_flash3', 1.1), (299, ONCE, 'built', 1.6), (718, ONCE, 'built', 1.6)]
SHOWN += [(337, LOOPING, 'gleam_green', 1.6), (380, LOOPING, 'rays', 0.5, 0, 0, -1)]
SHOWN += [(689, LOOPING, 'selected', 0.9), (690, LOOPING, 'gleam_orange', 1.1), (717, LOOPING, 'gleam_orange', 1.2), (720, LOOPING, 'gleam_blue', 1.2)]
