"""What the maps of the alliances' and the nations' war show, and the signs of their screens."""
import icons as i
import interface as f
import warworlds as w
from icons import BLUE, GOLD, GREEN, RED
from pictures import SHEETS, WIDE, add, icons


def named(prefix, pictures):
    return {'%s%s.png' % (prefix, name): draw for name, draw in pictures.items()}


SHEETS['map/40/Map40floor'] = named('Map40floor', w.floors('#8cb35a', w.BUILDINGS, (0.425, 39), w.COLOURS_SCALE / w.GRASS_SCALE))
SHEETS['map/40/NewMap40floor'] = named('NewMap40floor', w.floors('#a3b862', w.BUILDINGS | w.NATIONS, (0.333, 30)))
SHEETS['map/40/Map40effect1'] = named('Map40effect1', w.COLOURS)
SHEETS['map/40/Map40ui'] = named('Map40ui', w.SIGNS)
SHEETS['map/40/cloud'] = {'cloudcloud_2.png': w.cloud}
SHEETS['animation2/map40/guangzhao'] = {'guangzhao%d.png' % n: lambda n=n: w.light_beam(n) for n in range(10)}
SHEETS['animation/21181/21181'] = {'%d.png' % (2118100 + n): lambda n=n: w.fight(n) for n in range(15)}
SHEETS['animation/qishi_1/qishi1'] = named('qishi1', w.soldiers('#4f74b8'))
SHEETS['animation/qishi_0/qishi0'] = named('qishi0', w.soldiers('#b8483c'))
WIDE['map/40/map0.jpg'] = w.lawn, 1, 1

icons(
    'ui/res/gvg', 64, {
        'i_return': i.house,
        'i_move': i.boot, 'i_tired': i.hourglass, 'i_fight': i.swords, 'i_city': i.house
    })
icons(
    'ui/res/gvgnew', 72, {
        'i_field': (i.banner, BLUE), 'stationed': (i.shield, BLUE), 'attack': i.swords, 'rank': (i.trophy, GOLD), 'report': i.scroll,
        'map': i.folded_map, 'favourite': (i.heart, RED), 'share': i.bubble, 'sign': (i.banner, RED), 'giveup': (i.cross, RED),
        'levelup': i.hammer, 'look': i.eye, 'entrust': i.people, 'march': (i.arrow, 90, GREEN)
    })
add('ui/res', {'flame_defend_gold': lambda: i.icon(i.shield, 72, GOLD), 'flame_defend_yinzi': lambda: w.plate(120, 34, '#fff6d8', 0.9)})
icons('ui/res', 30, {'timer': i.hourglass})
add('ui/res/CampStar', {'b6': lambda: w.plate(94, 24)})  # drawn larger, under the time of a contested plot
add('ui/res/interlude', {'cloud1': lambda: w.cloud(135)})
add('ui/res/chatnew', {'chat_send': lambda: f.button(f.TEAL)})  # the open tab beside the map, and the other one
add('ui/res/gvgnew', {'btn_empty': lambda: f.button(f.TEAL)})

# ---- small maps: who holds a city is seen by its colour
HOLDERS = {'public': '#c9c2b4', 'private': GREEN, 'other': RED}
for holder, color in HOLDERS.items():
    icons('ui/res/gvg', 32, {'thum_imperial_' + holder: (i.star_shape, 48, 50, 46, color), 'thum_city_' + holder: (i.on_disc, color)})
    icons('ui/res/gvgnew', 36, {
        'thum_kingdom_' + holder: (i.star_shape, 48, 50, 46, color), 'thum_duchy_' + holder: (i.shield, color),
        'thum_gate_' + holder: (i.banner, color)
    })
icons('ui/res/gvgnew', 36, {'occupying': i.swords})
icons('ui/res/gvgnew', 72, {'i_town': i.house, 'rename': i.scroll, 'pin': (i.arrow, 180, RED)})
for size, ending in ((256, '_3'), (72, '')):
    icons('ui/res/gvgnew', size, {'wangguo' + ending: (i.star_shape, 48, 50, 44, GOLD), 'gongguo' + ending: (i.shield, BLUE)})
add('ui/res/gvgnew', {'light_kingdom': lambda: w.aura(GOLD), 'light_duchies': lambda: w.aura(BLUE)})
icons('ui/res/BattleEntrace', 72, {'b_wangguo_3': (i.star_shape, 48, 50, 44, GOLD), 'b_gongguo_3': (i.shield, BLUE)})
add('ui/res/frame', {'sash_%d' % n: lambda color=color: w.flag(color, 240, 42) for n, color in enumerate((GOLD, '#a9b4c8', '#c98a5a', '#8aa0a8'), 1)})
add('ui/res/gvgnew', {'map_alliances': lambda: w.overview(3), 'map_nations': lambda: w.overview(2)})
icons('ui/res/gvg', 128, {'reportresult1': (i.trophy, GOLD), 'reportresult2': (i.shield, '#8a8f9a')})
icons('ui/res/chatnew', 52, {'chat_channel_8': (i.shield, BLUE), 'chat_channel_9': i.people})
icons('icon/Corps', 64, {'commander': (i.banner, BLUE)})

# ---- ranks of nobility
icons('ui/res', 72, {'nobility_icon': (i.trophy, GOLD)})
icons('ui/res/npc', 72, {'goblin_s': i.purse})
icons('ui/res/rank', 72, {'LeagueRank': (i.medal, GOLD, RED)})
