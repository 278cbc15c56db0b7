"""The world bosses: the wilderness, its bosses, and what brings another attempt."""
import belongings as b
import icons as i
import worldbosses as w
from icons import BLUE, GOLD, PURPLE, RED
from pictures import WIDE, add, icons

add('ui/res/WorldBoss', {'boss_' + name: lambda n=name: w.boss(n) for name in w.BOSSES})
add('ui/res/WorldBoss', {'road_left': lambda: w.road(-1), 'road': lambda: w.road(0), 'road_right': lambda: w.road(1), 'clearing': w.clearing, 'clearing_far': lambda: w.clearing(True), 'card_back': lambda: w.card(True), 'card': lambda: w.card(False)})
WIDE['ui/res/WorldBoss/wild.jpg'] = w.wild, 1, 1
icons('icon/bag', 88, {'trickmask': (i.medal, PURPLE, GOLD), 'bosskey': (i.medal, RED, GOLD), 'legionhorn': (b.horn, BLUE)})
add('ui/res/WorldBoss', {'ball': w.ball, 'vortex': lambda: w.vortex(0, 90, 90)})
add('animation/places', {'vortex%d.png.pvr.ccz' % n: lambda n=n: w.vortex(n / 6) for n in range(6)})
add('animation/places', {'light_%s.png.pvr.ccz' % name: lambda c=color: w.ball(c) for name, color in (('red', '#ff6a4a'), ('blue', '#3a8cff'))})
