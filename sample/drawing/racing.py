"""The mini-games' lights: hits and levels of the arms race, with sparks that fly, and bats that vanish."""
from catalogue import node, xml
from kinds import emitter

ONCE, LOOPING = 9, 8
HIT_SPARKS, LEVEL_SPARKS = 4322, 4323


def sparks(number, file, **more):
    """They fly where the screen sends them."""
    throws = emitter(file, Life=0.35, LifeVar=0.2, Random_r=8, XSpeed=-20, XSpeedVar=40, YSpeed=-20, YSpeedVar=40, Scale=0.9, ScaleVar=0.8, OneTimeNodeNum=3, **more)
    node(number, 22, xml('Node', xml('Items', xml('Item', throws, Id=0, FragNum=3))))


sparks(HIT_SPARKS, 'sparks_gold')
sparks(LEVEL_SPARKS, 'sparks_fire')

SHOWN = [(324, LOOPING, 'gleam_orange', 1.3), (728, ONCE, 'built', 1.1), (729, ONCE, 'rank_flash3', 0.9), (730, ONCE, 'built', 2), (731, ONCE, 'rank_flash3', 1.2)]
SHOWN += [(785, ONCE, 'rank_flash2', 0.6), (786, ONCE, 'rank_flash3', 0.7)]  # three bats, and the lock of the seventh place
