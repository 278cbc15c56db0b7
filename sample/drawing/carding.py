"""What lights up in hero card poker: bosses that fall or change, hands that rise, cards that are revealed, and blows."""
from racing import sparks

ONCE = 9

SHOWN = [(760, ONCE, 'vanish', 1.8), (804, ONCE, 'built', 1.8), (805, ONCE, 'heal', 1), (806, ONCE, 'opening', 2.4)]
SHOWN += [(808, ONCE, 'built', 2.6), (809, ONCE, 'rank_flash3', 2.2)]

for number, file in ((4331, 'sparks_fire'), (4332, 'sparks_gold'), (4333, 'sparks_fire'), (4334, 'sparks_gold')):
    sparks(number, file)
