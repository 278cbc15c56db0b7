// The tables of two other modes: the Ramparts, and the Battle of Cards.
#include "Classes/DBC/Table.h"
#include "battle/CardBattleInfo.h"
#include "battle/SceneArenaRoad.h"
#include "battle/TowerDefenceInfo.h"

// Divides before multiplying, so times snap down to whole tenths of a second: 250 ms gives 2 * 3 =
// 6 frames, and 99 ms gives 0.
static int frameOf(int ms) { return ms / 100 * 3; }

// ---- the Ramparts

static Table<&T_TowerDefenceInfo::Id> s_levels;

// Cells are appended, so several rows with the same Id2 extend one road in the order of the table.
static void readRoads(XmlRow rows, T_TowerDefenceInfo& level) {
    for (XmlRow row : rows)
        for (i32 cell : row("Road").pieces()) level.roads[row("Id2")].push_back(u16(cell));
}

static void readSites(XmlRow rows, T_TowerDefenceInfo& level) {
    // The table counts levels from 1, the site from 0: Level 1 is stored as 0.
    for (XmlRow row : rows) level.sites.push_back({row("PosX"), row("PosY"), row("Id2"), u8(i32(row("Level")) - 1)});
}

// A wave's monsters come one after another. If the wave repeats, they all come again.
static void readWaves(XmlRow rows, T_TowerDefenceInfo& level) {
    constexpr int MostCopies = 100;
    for (XmlRow row : rows) {
        // A wave is numbered by the position of its row, so reordering rows renumbers the waves.
        T_TowerDefenceMonster wave{u16(row.position()), row("AttackHp"), row("RoadId"), row("Monster").from(1)};
        // A copy count outside 1 to 100 is replaced by 1, not clamped to the nearer end.
        const int copies = row("MonsterCopy"), times = copies < 1 || copies > MostCopies ? 1 : copies;
        const int first = frameOf(row("StartTime")), each = frameOf(row("WaveTime"));
        const int count = int(wave.monsters.size());
        // With 3 monsters, 2 copies, StartTime 1000 and WaveTime 500, first is 30 and each is 15:
        // frames 30, 45, 60, 75, 90 and 105 get monsters 0, 1, 2, 0, 1, 2. A wave without monsters
        // skips the loop, so i % count never divides by zero.
        for (int i = 0; i < count * times; ++i) level.schedule[first + i * each].push_back({wave.wave, u8(i % count)});
        // The wave is moved away only here, because the loop above still reads its number.
        level.waves.insert_or_assign(wave.wave, std::move(wave));
    }
}

static DataFile _loadTowerDefence("kq_data/TowerDefence.xml", [](XmlRow root) {
    enum { Roads = 1, Sites, Waves };
    for (XmlRow row : root) {
        T_TowerDefenceInfo level = Read<T_TowerDefenceInfo>(row);
        for (XmlRow section : row) {
            const int type = section("Type");
            if (type == Roads) readRoads(section, level);
            if (type == Sites) readSites(section, level);
            if (type == Waves) readWaves(section, level);
        }
        s_levels.addFirst(std::move(level));
    }
});

const T_TowerDefenceInfo* SceneArenaRoad::GetTowerDefenceInfo(int level) { return _loadTowerDefence(s_levels)[level]; }

// ---- the field of the Battle of Cards, and its buildings

static T_UnearthlyInfo s_field;
static Table<&T_SweepBuildInfo::KindId> s_kinds;

static DataFile _loadUnearthly("kq_data/Unearthly.xml", [](XmlRow root) {
    s_field = Read<T_UnearthlyInfo>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) {
            T_SweepBuildInfo kind = Read<T_SweepBuildInfo>(row);
            for (XmlRow building : row)
                kind.buildings.push_back({building("BuildTroops"), building("MoldType"), building("PosX"),
                                          building("PosY"), building("Level"), building("BuildingID")});
            s_kinds.addFirst(std::move(kind));
        }
});

const T_UnearthlyInfo& SceneArenaRoad::GetUnearthlyInfo() { return _loadUnearthly(s_field); }
const T_SweepBuildInfo* SceneArenaRoad::GetSweepBuildInfo(int kind) { return _loadUnearthly(s_kinds)[u16(kind)]; }

// ---- the cards

static Table<&T_SweepCardInfo::ID> s_cards;
static std::array<u32, 6> s_repress;  // by camp

static DataFile _loadUnearthlyCard("kq_data/Unearthly_Card.xml", [](XmlRow root) {
    enum { Cards = 1, Camps };
    for (XmlRow group : root) {
        const int type = group("MoldType");
        for (XmlRow row : group) {
            if (type == Cards) s_cards.addFirst(Read<T_SweepCardInfo>(row));
            const std::vector<i32> pair = row("Repress").pieces();
            // Packs the pair into one number, the first value in the high byte: 2 and 30 give 2 *
            // 256 + 30 = 542. Fewer than two values give 0, and a negative Camp turns into a huge
            // size_t and is dropped.
            if (const size_t camp = size_t(i32(row("Camp"))); type == Camps && camp < s_repress.size())
                s_repress[camp] = pair.size() < 2 ? 0 : u32(u8(pair[0]) << 8 | u8(pair[1]));
        }
    }
});

const T_SweepCardInfo* SceneArenaRoad::GetSweepCardInfo(int card) { return _loadUnearthlyCard(s_cards)[card]; }

u32 SceneArenaRoad::GetSweepRepress(u8 camp) {
    return camp < s_repress.size() ? _loadUnearthlyCard(s_repress)[camp] : 0;
}

// ---- the troops that oppose them

static Table<&T_SweepMonsterInfo::ID> s_troops;

// Negative times count as 0, so no troop can be scheduled before frame 0.
static int toMs(i32 seconds) { return std::max(seconds, 0) * 1000; }

static DataFile _loadUnearthlyTroops("kq_data/Unearthly_Troops.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        T_SweepMonsterInfo group = Read<T_SweepMonsterInfo>(row);
        const int interval = toMs(row("IntervalTime"));
        int start = 0;  // of the troop before
        for (XmlRow troop : row) {
            // The lookup goes through the card table's own loader, so this table can be read
            // without loading the cards first.
            const T_SweepCardInfo* card = SceneArenaRoad::GetSweepCardInfo(troop("SoldierID"));
            // An unknown card is skipped before place and start change. Places stay without gaps,
            // and the next troop is timed from the last one that was kept.
            if (!card) continue;
            const u16 place = u16(group.troops.size());
            group.troops.push_back({card, troop("Level"), u8(place + 1)});
            const int own = toMs(troop("StartTime")), wave = toMs(troop("WaveTime"));
            // A troop's own start time wins; without one it follows the troop before by the
            // interval. The first troop has none before it and starts at 0. With an interval of 5
            // s, start times 0, 0, 20, 0 become 0, 5, 20 and 25 s.
            start = own || !place ? own : start + interval;
            // A group with a TroopsType puts all its troops under one key and ignores their times
            // and repeats.
            if (group.TroopsType) {
                group.schedule[T_SweepMonsterInfo::AtOnce].push_back(place);
                continue;
            }
            // A troop comes at least once. Starting at 5 s with a WaveTime of 2 s and Repeat 3, it
            // comes at frames 150, 210 and 270. Without a WaveTime the group's interval separates
            // the repeats.
            for (int i = 0; i < std::max<i32>(troop("Repeat"), 1); ++i)
                group.schedule[frameOf(start) + i * frameOf(wave ? wave : interval)].push_back(place);
        }
        s_troops.addFirst(std::move(group));
    }
});

const T_SweepMonsterInfo* SceneArenaRoad::GetSweepMonsterInfo(int group) {
    return _loadUnearthlyTroops(s_troops)[group];
}
