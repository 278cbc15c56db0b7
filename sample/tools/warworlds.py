"""warworlds.py FOLDER REWARDS: the maps of the alliances' and the nations' war, and the cities that stand on them."""
import re
import sys
from pathlib import Path

# A city's id is its kind, times 100, and its level.
FOOD, WATER, STONE, CAMP, TOWN, CAPITAL, IMPERIAL, KINGDOM, DUCHY, INNER_GATE, OUTER_GATE, WOOD, MEADOW = range(1, 14)
LEVELS = 5

# kind: type, picture, text of its name, what it makes (food, water, stone), plots that each level adds to an alliance's, its light
KINDS = {
    FOOD: (1, 'food', 965101, {1: 60}, 0, 1), WATER: (1, 'water', 965102, {2: 60}, 0, 1),
    STONE: (1, 'stone', 965103, {3: 40}, 0, 1), CAMP: (2, 'camp', 965104, {1: 300, 2: 300, 3: 200}, 20, 4),
    TOWN: (4, 'town', 965105, {1: 200, 2: 200, 3: 100}, 10, 3), CAPITAL: (5, 'capital', 965106, {1: 400, 2: 400, 3: 200}, 20, 4),
    IMPERIAL: (3, 'imperial', 965107, {1: 800, 2: 800, 3: 400}, 40, 5)
}
NATIONS_KINDS = {
    KINGDOM: (6, 'kingdom', 965108, {}, 0, 5), DUCHY: (7, 'duchy', 965109, {}, 0, 5), INNER_GATE: (8, 'gate', 965110, {}, 0, 3),
    OUTER_GATE: (9, 'gate', 965110, {}, 0, 3), WOOD: (10, 'wood', 965111, {}, 0, 0), MEADOW: (10, '', 965111, {}, 0, 0)
}
RULES = ('ProtectTime="120" RoyalPoint="100" GuildCityMax="500" DistanceLimit="40" TimeA="10" TimeB="6" ReturnTime="50" '
         'TroopMax="5" MoveResCost="1" StrengtRec="5" Strength="100" StrengthTime="120" StrengthMoveCost="10" '
         'StrengthW="40,60" StrengthL="100,150" GuildMark="5"')


def pairs(amounts, factor):
    return ';'.join('%d,%d' % (kind, amount * factor) for kind, amount in amounts.items())


def city(kind, level, row, of_nations):
    type_, picture, name, makes, plots, light = row
    text = ('<City CityId="%d" CityType="%d" CityRes="%s" CityName="%d" CityDes="%d" Level="%d" CityMax="%d" CityHp="%d" CityRec="%d" '
            'CityEye="2" CityPoint="%d" DefNum="%d" NpcPower="%d" ResType="%s" CityResMax="%s" LevelUpRes="%s"' %
            (kind * 100 + level, type_, picture, name, name + 100, level, plots * level, level * (1000 if type_ == 1 else 3000),
             level * 100, level * 10, 0 if type_ == 1 else 10, level * (1 if type_ == 1 else 3), pairs(makes, level), pairs(makes, level * 200),
             '3,%d' % (level * 500) if level < LEVELS else ''))
    if of_nations:
        shown = type_ in (3, 4, 5, 6, 7, 8, 9)
        text += ' HoldTime="60" DispelRange="%d" MapTip="%d" SmapTip="%d"' % (light, type_ in (6, 7), shown)
        if type_ in (6, 7):
            text += ' CountryBuff="1,10;2,10;3,5000"'
    return text + '/>'


def cities(kinds, of_nations=False):
    rows = [city(kind, level, row, of_nations) for kind, row in kinds.items() for level in range(1, LEVELS + 1)]
    return '<Cities %s>\n%s\n</Cities>\n' % (RULES, '\n'.join(rows))


def field(x, y, distance, reach):
    """Better ones lie nearer to the middle."""
    kind = (FOOD, WATER, STONE)[((x * 73856093 ^ y * 19349663) >> 5) % 3]
    return kind * 100 + max(1, LEVELS - int(distance * LEVELS / reach))


# ---- the alliances': nine states around the imperial city
SIDE, STATES = 180, 3
STATE = SIDE // STATES


def alliances():
    middle = STATE // 2
    states = [[] for _ in range(STATES * STATES)]
    for y in range(SIDE):
        for x in range(SIDE):
            number = y // STATE * STATES + x // STATE
            at = x % STATE - middle, y % STATE - middle
            place = field(x, y, max(abs(x - SIDE // 2), abs(y - SIDE // 2)), SIDE // 2 + 1)
            more = ''
            if at == (0, 0):
                place = (IMPERIAL if number == 4 else CAPITAL) * 100 + 1
                more = ' Capital="1"'
            elif abs(at[0]) == 18 and abs(at[1]) == 18:
                place = TOWN * 100 + 1
            states[number].append('<F ID="%d" LocalX="%d" LocalY="%d" CityId="%d"%s/>' % (x + SIDE * y + 1, x, y, place, more))
    text = '<World CDTime="3600" SignTime="300" MatchTime="1" GameTime="1200" SettleTime="300" Hero="3" DifferenceTime="1,2">\n'
    for number, floors in enumerate(states):
        text += '<State StateID="%d" StateKeyID="%d">\n%s\n</State>\n' % (number + 1, 965120 + number + 1, '\n'.join(floors))
    return text + '</World>\n'


# ---- the nations': a kingdom in the middle, four duchies around it, mountains between them, and gates
GRID, FIRST, LAST = 220, 51, 170
INNER = range(91, 131)
CAPITALS = {1: (110, 110), 2: (75, 75), 3: (145, 75), 4: (75, 145), 5: (145, 145)}
GATES = {
    (89, 99): (1, 2), (121, 89): (1, 3), (99, 132): (1, 4), (132, 121): (1, 5), (110, 70): (2, 3), (70, 110): (2, 4),
    (150, 110): (3, 5), (110, 150): (4, 5)
}


def nation(x, y):
    """0: mountains."""
    if x in INNER and y in INNER:
        return 1
    near = range(INNER.start - 3, INNER.stop + 3)
    if (x in near and y in near) or 109 <= x <= 111 or 109 <= y <= 111:
        return 0
    return 2 + (x > 111) + 2 * (y > 111)


# Where alliances start, from their nation's capital.
STARTS = (7, -3), (-7, 3), (3, 7), (-3, -7), (0, 12), (12, 0), (-12, 0), (0, -12)


def number(x, y):
    return x + (y - 1) * GRID


def nations():
    """Lands by cell, with what they join; the middles of those that cover others; whose a cell is; where alliances start."""
    lands, covered, owners, starts = {}, {}, {}, []
    for y in range(1, GRID + 1):
        for x in range(1, GRID + 1):
            inside = FIRST <= x <= LAST and FIRST <= y <= LAST
            near = FIRST - 12 <= x <= LAST + 12 and FIRST - 12 <= y <= LAST + 12
            if inside and nation(x, y):
                owners[number(x, y)] = nation(x, y)
                lands[number(x, y)] = field(x, y, max(abs(x - 110), abs(y - 110)), 61), ''
            else:
                lands[number(x, y)] = (WOOD if near and (x * 5 + y * 3) % 4 else MEADOW) * 100 + 1, ''

    def build(x, y, kind, joined=''):
        lands[number(x, y)] = kind * 100 + 1, joined
        for near in [number(x + dx, y + dy) for dx in (-1, 0, 1) for dy in (-1, 0, 1) if dx or dy]:
            covered[near] = number(x, y)

    for owner, (x, y) in CAPITALS.items():
        build(x, y, KINGDOM if owner == 1 else DUCHY)
        for dx, dy in ((-14, -8), (14, 8), (-8, 14), (8, -14)):
            build(x + dx, y + dy, TOWN)
        starts += [number(x + dx, y + dy) for dx, dy in STARTS]
    for (x, y), joined in GATES.items():
        owners[number(x, y)] = joined[0]
        build(x, y, INNER_GATE if 1 in joined else OUTER_GATE, '%d,%d' % joined)
    return lands, covered, dict(sorted(owners.items())), sorted(starts)


def as_data(lands, covered, owners, starts):
    """As the game reads it. What is covered, or empty, is told as a field that nobody sees."""
    areas = ['%d=%s' % (n, ','.join(str(cell) for cell, owner in owners.items() if owner == n)) for n in CAPITALS]
    cells = [
        '%d/101/////0.000/0.000//%d' % (cell, covered[cell]) if cell in covered else '%d/%d///////%s/' % (cell, place, joined)
        for cell, (place, joined) in lands.items()
    ]
    lines = [
        '%d,%d,144,72' % (GRID, GRID), ','.join(map(str, starts)), '|'.join(areas), '===Lands===', '|'.join(cells), '===Decorates===', ''
    ]
    return '\r\n'.join(lines)


def as_xml(lands, covered, owners, starts):
    """As the map editor reads it."""
    def cell(id_, place, joined):
        x, y = (id_ - 1) % GRID + 1, (id_ - 1) // GRID + 1
        hidden = '%s ScaleX="0" ScaleY="0" CId="%d"' % (' ZOrder="1"' * ((x + y) % 2), covered[id_]) if id_ in covered else ''
        return '\t\t<A Id="%d" CellX="%d" CellY="%d" CityId="%d"%s%s/>' % (id_, x, y, 101 if hidden else place, hidden,
                                                                          ' Group="%s"' % joined if joined else '')

    def section(name, rows):
        return ['\t<%s>' % name, *rows, '\t</%s>' % name]

    return '\n'.join([
        '<?xml version="1.0" encoding="UTF-8" ?>', '<Config CellX="%d" CellY="%d" CellWidth="144" CellHeight="72">' % (GRID, GRID),
        *section('NationArea', ('\t\t<A CellId="%d" Nation="%d"/>' % owned for owned in owners.items())),
        *section('Born', ('\t\t<A Id="%d" Nation="%d"/>' % (start, owners[start]) for start in starts)),
        *section('Lands', (cell(id_, *land) for id_, land in lands.items())), *section('Decorates', ()), '</Config>', ''
    ])


def main():
    folder, rewards = Path(sys.argv[1]), Path(sys.argv[2])
    (folder / 'HugeWorld.xml').write_text(alliances())
    (folder / 'City.xml').write_text(cities(KINDS))
    (folder / 'City2.xml').write_text(cities(KINDS | NATIONS_KINDS, True))
    (folder / 'HugeWorld2.data').write_bytes(as_data(*nations()).encode())
    (folder / 'HugeWorld2.xml').write_text(as_xml(*nations()))
    # All who fought for the winning side get the first prize for imperial cities, which the nations' map hasn't.
    no_places = re.sub(r'(?s)(RankingType="3">\s*<Row Rank="1"[^\n]*).*?(\n *</Ranking>)', r'\1\2', rewards.read_text())
    (folder / 'HugeWorld2Rewards.xml').write_text(no_places)


if __name__ == '__main__':
    main()
