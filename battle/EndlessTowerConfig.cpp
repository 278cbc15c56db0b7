/*
 * Reads the XML tables of the towers and the endless journey into static maps and hands out
 * pointers into them. Each table has a DataFile with a function that fills its maps, and the
 * getters ask that object for the map. Nested groups are mostly flattened into one number as the
 * key, such as group * 1000 + level, so reader and getter must build it alike and each part must
 * keep within its digits. Times that set the schedule turn from milliseconds into frames on the
 * way in.
 */
#include "battle/EndlessTowerConfig.h"

#include "Classes/DBC/StaticDB_EndlessTalent.h"
#include "Classes/DBC/Table.h"

using Wave = T_EndlessMonsterWave;
using Tower = T_EndlessTowerInfo;

std::vector<_PrmValue_> GroupsOf(const XmlValue& list) {
    std::vector<_PrmValue_> groups;
    if (list.text) KqPublic::GetValue(groups, list.text, ';');
    return groups;
}

TowerExpBonus::TowerExpBonus(const XmlValue& groups) {
    enum { Plain = 1, Percent };
    // The groups (1) and (2, 50) give flag 1 and value 50. Other kinds are passed over, and of
    // several percentages the last one stays.
    for (const _PrmValue_& group : GroupsOf(groups)) {
        if (group.values[0] == Plain) flag = 1;
        if (group.values[0] == Percent) value = u8(group.values[1]);
    }
}

// ---- waves

static i32 frameOf(i32 ms) { return ms / 100 * 3; }

// Monsters without a start time of their own follow the monster before them.
static std::vector<Wave> readWaves(XmlRow group, int road, const char* monster) {
    // The start runs on in milliseconds from row to row. With an IntervalTime of 500, a first row
    // without a time starts at 500, one with 3000 at 3000 and the next at 3500, which gives frames
    // 15, 90 and 105.
    std::vector<Wave> waves;
    int start = 0;
    for (XmlRow row : group) {
        const int own = row("StartTime");
        start = own > 0 ? own : start + i32(group("IntervalTime"));
        const _PrmValue_ place = row("StartPos").all();
        const auto& [kind, a, b, rest] = place.values;
        // frameOf counts whole tenths of a second, three frames each, so 250 ms become 6 frames. A
        // start of 0 becomes frame 1. MonsterCopy includes the first monster: 3 gives a copyCount
        // of 2, while 0 and 1 both give 0. The callers set the id.
        waves.push_back({.startFrame = start ? frameOf(start) : 1,
                         .type = group("Type"),
                         .copyCount = u8(std::max(i32(row("MonsterCopy")) - 1, 0)),
                         .copyInterval = i16(frameOf(row("WaveTime"))),
                         .id = 0,
                         .waveNum = row("WaveNum"),
                         .roadId = row("RoadID", road),
                         .startPos = {u8(kind), u8(a), u8(b)},
                         .monsterId = row(monster),
                         .wave = row("Wave")});
    }
    return waves;
}

// ---- the field

static std::map<int, std::vector<Kq_Point_>> s_roads, s_sites;
// Running sums: chances of 50, 30 and 20 are kept as 50, 80 and 100. Together they must not pass
// 255, the most that a u8 holds.
static std::vector<u8> s_cardNumChances;
static std::map<i32, Tower> s_towers;

static void readCells(XmlRow root, const std::string& name, std::map<int, std::vector<Kq_Point_>>& lists) {
    constexpr int Most = 5;
    for (int i = 0; i < Most; ++i) {
        // Index 0 has the bare name, the others a number: Road, then Road1 to Road4. A name
        // without cells gets no list at all.
        const std::string numbered = i ? name + std::to_string(i) : name;
        for (const _PrmValue_& cell : GroupsOf(root(numbered.c_str())))
            lists[i].push_back({u8(cell.values[0]), u8(cell.values[1])});
    }
}

static Tower readTower(XmlRow row) {
    Tower tower = Read<Tower>(row);
    for (XmlRow group : row) {
        const int type = group("Type");
        if (type < Tower::Ordinary || type > Tower::SuperBoss) continue;
        if (type == Tower::SuperBoss) tower.superTime = group("SuperTime");
        for (Wave wave : readWaves(group, row("RoadID"), "MonsterID")) {
            // Ids run from 1 through all groups of the tower: a group of three waves and one of
            // two get 1 to 3 and 4 to 5. The same number is the key by which TeamWork finds a
            // wave.
            wave.id = u16(tower.waves.size() + 1);
            // The sign keeps these waves off the normal schedule. A SuperBoss wave numbered 1
            // becomes -1, by which EndlessMonster::SuperBoss knows the boss himself.
            if (type != Tower::Ordinary) wave.waveNum = i16(-wave.waveNum);
            tower.waves.emplace(wave.id, wave);
        }
    }
    return tower;
}

static DataFile _loadGateway("kq_data/TD_InstanceMon.xml", [](XmlRow root) {
    constexpr size_t MostCards = 10;
    readCells(root, "Road", s_roads);
    readCells(root, "Site", s_sites);
    u8 sum = 0;
    for (i32 chance : std::vector<i32>(root("Card")))
        if (s_cardNumChances.size() < MostCards) s_cardNumChances.push_back(sum = u8(sum + chance));
    // Of several rows with the same MonGroup the first stays, since try_emplace leaves an existing
    // entry alone.
    for (XmlRow row : root) s_towers.try_emplace(row("MonGroup"), readTower(row));
});

const std::vector<Kq_Point_>* EndlessTowerConfig::GetRoad(int road) { return Find(_loadGateway(s_roads), road); }
const Kq_Point_* EndlessTowerConfig::GetSite(int site, u8 index) {
    const auto* cells = Find(_loadGateway(s_sites), site);
    return cells && index < cells->size() ? &(*cells)[index] : nullptr;
}
const Tower* EndlessTowerConfig::GetEndlessTower(int group) { return Find(_loadGateway(s_towers), group); }
const std::vector<u8>& EndlessTowerConfig::GetCardNumChances() { return _loadGateway(s_cardNumChances); }

// ---- heroes and monsters

static std::map<i32, T_EndlessMonsterInfo> s_monsters, s_endlessMonsters;
static std::map<u16, std::vector<u16>> s_endlessGroups;

static DataFile _loadMonsterInfo("kq_data/TD_Monster.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        T_EndlessMonsterInfo monster = Read<T_EndlessMonsterInfo>(row);
        monster.flags &= u8(~T_EndlessMonsterInfo::Flag_Rune);  // only a journey's monsters leave runes
        s_monsters.insert_or_assign(row("MonsterID"), std::move(monster));
    }
});

// The experience for a journey's monster, and its strength, follow from its wave.
static DataFile _loadEndlessMonster("kq_data/Endless_Monster.xml", [](XmlRow root) {
    // Monsters are numbered through from 1 across the groups: after a group of three, the next one
    // begins with 4. So 0 stays free to mean no monster, and moving rows in the table changes the
    // numbers.
    i32 number = 0;
    for (XmlRow group : root)
        for (XmlRow row : group) {
            T_EndlessMonsterInfo monster = Read<T_EndlessMonsterInfo>(row);
            monster.moveType = 1;
            monster.lordExp = 0;
            monster.hp = 0;
            monster.randNum = 0;
            monster.natural = {};
            monster.randPool = {};
            monster.award = {};
            s_endlessMonsters.emplace(++number, std::move(monster));
            s_endlessGroups[group("Group")].push_back(u16(number));
        }
});

// The two tables number their monsters separately, so an id means nothing without its kind. Kinds
// up to 2 use the towers' table, 3 the journey's, and higher ones give null.
const T_EndlessMonsterInfo* EndlessTowerConfig::GetTowerMonsterInfo(int id, i16 kind) {
    constexpr i16 LastOfTowers = 2, Journey = 3;
    if (kind <= LastOfTowers) return Find(_loadMonsterInfo(s_monsters), id);
    return kind == Journey ? Find(_loadEndlessMonster(s_endlessMonsters), id) : nullptr;
}
const std::vector<u16>* EndlessTowerConfig::GetEndlessGroup(int group) {
    return Find(_loadEndlessMonster(s_endlessGroups), u16(group));
}

static std::map<i32, T_TowerHeroInfo> s_heroes;
static std::map<u16, u16> s_attackGrow;
static std::map<i32, std::map<i32, T_TowerStarInfo>> s_stars;
static std::map<i32, T_TowerTalentInfo> s_talents;

static DataFile _loadHeroInfo("kq_data/TD_Hero.xml", [](XmlRow root) {
    for (XmlRow row : root) s_heroes.insert_or_assign(row("HeroID"), Read<T_TowerHeroInfo>(row));
});
// Group 12 with level 35 gives 12035. The key is a u16, so levels must stay below 1000 and groups
// below 65, or keys can run into each other.
static u16 growKey(int group, int level) { return u16(group * 1000 + level); }
static DataFile _loadHeroLevel("kq_data/TD_HeroLevel.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group) s_attackGrow[growKey(group("LevelGroup"), row("Level"))] = row("AddAttack");
});
// Group 12 with type 3 is kept under 123, so types must stay below 10. Under each key lies a map
// by star, whose size GetTowerStarNum returns.
static DataFile _loadHeroStar("kq_data/TD_HeroStar.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow type : group)
            for (XmlRow row : type)
                s_stars[i32(group("StarGroup")) * 10 + i32(type("StarType"))].insert_or_assign(
                    row("Star"), Read<T_TowerStarInfo>(row));
});
// Group 2, order 3 and level 4 give 2304, so orders must stay below 10 and levels below 100.
static DataFile _loadTalentTree("kq_data/TD_HeroTalent.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group)
            s_talents.insert_or_assign(i32(group("TalentGroup")) * 1000 + i32(row("Order")) * 100 + i32(row("Level")),
                                       Read<T_TowerTalentInfo>(row));
});

const T_TowerHeroInfo* EndlessTowerConfig::GetTowerHeroInfo(u16 id) { return Find(_loadHeroInfo(s_heroes), id); }
u16 EndlessTowerConfig::GetAttackGrow(i16 group, i16 level) {
    return ValueOf(_loadHeroLevel(s_attackGrow), growKey(group, level));
}
const T_TowerStarInfo* EndlessTowerConfig::GetTowerStarInfo(int group, u8 type, u8 star) {
    const auto* stars = Find(_loadHeroStar(s_stars), group * 10 + type);
    return stars ? Find(*stars, star) : nullptr;
}
int EndlessTowerConfig::GetTowerStarNum(int group, u8 type) {
    const auto* stars = Find(_loadHeroStar(s_stars), group * 10 + type);
    return stars ? int(stars->size()) : 0;
}
const T_TowerTalentInfo* EndlessTowerConfig::GetTowerTalentInfo(int group, u8 order, u8 level) {
    return Find(_loadTalentTree(s_talents), group * 1000 + order * 100 + level);
}

// ---- what the player and the heroes gain

static std::vector<i32> s_lordExp;
static std::map<i32, T_TowerEffectInfo> s_effects;
// Points into s_effects, where a std::map keeps its entries in place while more are added.
static EndlessTowerConfig::TowerEffects s_effectsByMark;
static std::map<i32, T_EndlessPara> s_legacies;

static DataFile _loadLordExp("kq_data/TD_LordLevel.xml", [](XmlRow root) {
    for (XmlRow row : root) s_lordExp.push_back(row("Exp"));
});
static DataFile _loadEffectInfo("kq_data/TD_Effect.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        T_TowerEffectInfo effect = Read<T_TowerEffectInfo>(row);
        const i32 mark = effect.EffectMarkID;
        // A mark's effects are listed in table order, and their place is the index that
        // GetTowerEffectInfo takes, so the order of the rows matters.
        s_effectsByMark[mark].push_back(&s_effects.insert_or_assign(effect.ID, std::move(effect)).first->second);
    }
});
static DataFile _loadGodLegacy("kq_data/TD_GodLegacy.xml", [](XmlRow root) {
    for (XmlRow group : StaticDB::GetEndlessTalentGroups(root))
        for (XmlRow row : group)
            s_legacies.insert_or_assign(u8(group("TalentGroup")) * 1000 + u8(row("Level")),
                                        T_EndlessPara{group("Type"), row("Para"), Leading<u16, 4>(row("Parameter"))});
});

int EndlessTowerConfig::GetLordExp(int level) {
    const std::vector<i32>& levels = _loadLordExp(s_lordExp);
    // The first row is level 0. A level outside the table gives -1, which can't be mistaken for a
    // need of 0 experience.
    return level >= 0 && level < int(levels.size()) ? levels[size_t(level)] : -1;
}
const EndlessTowerConfig::TowerEffects& EndlessTowerConfig::GetTowerEffects() {
    return _loadEffectInfo(s_effectsByMark);
}
const T_TowerEffectInfo* EndlessTowerConfig::GetTowerEffectInfo(int mark, u8 index) {
    const auto* levels = Find(_loadEffectInfo(s_effectsByMark), mark);
    return levels && index < levels->size() ? (*levels)[index] : nullptr;
}
const T_EndlessPara* EndlessTowerConfig::GetGodLegacy(u8 group, u8 level) {
    return Find(_loadGodLegacy(s_legacies), group * 1000 + level);
}

// ---- the journey

static std::map<i32, std::deque<Tower>> s_strategies;
// Points at towers inside the deques of s_strategies. A deque leaves its elements in place when it
// grows at the end; a vector could move them and break these pointers.
static std::map<i32, std::map<i32, const Tower*>> s_tollgates;
static std::map<i32, std::vector<Wave>> s_challenges;
static std::map<i32, T_EndlessPara> s_challengeParas;

static i32 challengeKey(u8 difficulty, u8 type) { return difficulty * 100 + type; }

static void readStrategy(XmlRow row, XmlRow tower, std::vector<Wave> waves) {
    constexpr int WithRefresh = 100;
    std::vector<i32> levels = tower("RefreshLevel");
    std::erase_if(levels, [](i32 level) { return level < 1; });
    const i32 difficulty = row("Difficulty");
    // Towers with refresh levels are kept 100 above their difficulty. With difficulty 2 and levels
    // 10 and 20, the tower goes to s_strategies[102], and s_tollgates[2] finds it under 10 and 20.
    // Without levels it goes to s_strategies[2] alone.
    Tower& kept = s_strategies[difficulty + (levels.empty() ? 0 : WithRefresh)].emplace_back(Read<Tower>(tower));
    kept.region = row("Region");
    kept.failNum = row("FailNum");
    kept.site = row("Site");
    // The key is one above the wave's own id, which counts from 0 here; in readTower both are the
    // same.
    for (const Wave& wave : waves) kept.waves.emplace(u16(wave.id + 1), wave);
    for (i32 level : levels) s_tollgates[difficulty][level] = &kept;
}

static DataFile _loadEndlessStrategy("kq_data/Endless_Strategy.xml", [](XmlRow root) {
    for (XmlRow row : root)
        for (XmlRow element : row) {
            const int type = element("Type");
            // Group fills monsterId, so a journey's wave names a group from which EndlessMonster
            // draws the monster.
            std::vector<Wave> waves = readWaves(element, row("RoadID"), "Group");
            for (size_t i = 0; i < waves.size(); ++i) waves[i].id = u16(i);
            if (type == Tower::Ordinary) {
                readStrategy(row, element, std::move(waves));
                continue;
            }
            const i32 key = challengeKey(row("Difficulty"), element("Type"));
            std::vector<Wave>& all = s_challenges[key];
            // Elements with the same difficulty and type add their waves to one list, while the
            // last of them sets the parameters.
            all.insert(all.end(), waves.begin(), waves.end());
            // Without a Challenge of at least 1, the number of waves gathered so far takes its
            // place: 0 with four waves gives 4.
            const int uses = element("Challenge");
            if (type > Tower::Ordinary)
                s_challengeParas[key] = {element("Time"),
                                         element("SuperBossWave"),
                                         {element("CD"), u16(uses >= 1 ? uses : int(all.size()))}};
        }
});

const std::deque<Tower>* EndlessTowerConfig::GetEndlessStrategy(int difficulty) {
    return Find(_loadEndlessStrategy(s_strategies), difficulty);
}
const Tower* EndlessTowerConfig::GetEndlessTollgate(int difficulty, int refresh) {
    const auto* towers = Find(_loadEndlessStrategy(s_tollgates), difficulty);
    return towers ? ValueOf(*towers, refresh) : nullptr;
}
const std::vector<Wave>* EndlessTowerConfig::GetJourneyChallenge(u8 difficulty, u8 type) {
    return Find(_loadEndlessStrategy(s_challenges), challengeKey(difficulty, type));
}
const T_EndlessPara* EndlessTowerConfig::GetJourneyChallengePara(u8 difficulty, u8 type) {
    return Find(_loadEndlessStrategy(s_challengeParas), challengeKey(difficulty, type));
}
// The reader files the CD as values[0] and the number of uses as values[1]. Without an entry both
// getters give 0.
u16 EndlessTowerConfig::GetJourneyChallengeCD(u8 difficulty, u8 type) {
    const T_EndlessPara* info = GetJourneyChallengePara(difficulty, type);
    return info ? info->values[0] : 0;
}
u16 EndlessTowerConfig::GetJourneyChallengeNum(u8 difficulty, u8 type) {
    const T_EndlessPara* info = GetJourneyChallengePara(difficulty, type);
    return info ? info->values[1] : 0;
}

static std::map<i32, std::vector<u16>> s_pools;
static std::map<i32, T_EndlessAttributeInfo> s_attributes;

static DataFile _loadEndlessPool("kq_data/Endless_RandPool.xml", [](XmlRow root) {
    for (XmlRow row : root) {
        const Leading<u16, 8> skills = row("RandPool");
        // Rows with the same ID lengthen one pool instead of replacing it.
        std::vector<u16>& pool = s_pools[row("ID")];
        pool.insert(pool.end(), skills.all().begin(), skills.all().end());
    }
});
// Difficulty 2, type 1 and wave 35 give 21035. A wave of 1000 or more would run into the type.
static i32 attributeKey(u8 difficulty, u8 type, u16 wave) { return difficulty * 10000 + type * 1000 + wave; }
static DataFile _loadEndlessAttribute("kq_data/Endless_Attribute.xml", [](XmlRow root) {
    bool hasPools = false;  // even pool 0 only counts once another was named
    for (XmlRow difficulty : root)
        for (XmlRow type : difficulty)
            for (XmlRow row : type) {
                T_EndlessAttributeInfo wave = Read<T_EndlessAttributeInfo>(row);
                const i32 pool = row("RandPool");
                hasPools |= pool != 0;
                // With pools 0, 0, 3 and 0, the first two rows keep what Read gave them, and the
                // last two are looked up, the fourth under 0.
                if (hasPools) wave.randPool = ValueOf(_loadEndlessPool(s_pools), pool);
                s_attributes.insert_or_assign(attributeKey(difficulty("Difficulty"), type("Type"), row("WaveNum")),
                                              std::move(wave));
            }
});

const T_EndlessAttributeInfo* EndlessTowerConfig::GetEndlessAttribute(u8 difficulty, u8 type, u16 wave) {
    return Find(_loadEndlessAttribute(s_attributes), attributeKey(difficulty, type, wave));
}

static std::map<i32, std::array<u16, 4>> s_runes;
static std::vector<u8> s_runeIds;
static std::map<i32, i32> s_runeUp;
static std::map<i32, EndlessTowerConfig::Magic> s_magics;

// A level keeps the skills of the level before in the places that it doesn't name.
static DataFile _loadEndlessRune("kq_data/Endless_Rune.xml", [](XmlRow root) {
    for (XmlRow rune : root) {
        // Starts empty for each rune and lives on from row to row: after 11 and 12, a level that
        // names only 21 has 21 and 12. The rows must therefore come in rising order of level.
        std::array<u16, 4> skills{};
        for (XmlRow row : rune) {
            const u8 id = rune("ID"), level = row("LvNum");
            const Leading<u16, 4> own = row("SkillId");
            std::ranges::copy(own.all(), skills.begin());
            s_runes[id * 1000 + level] = skills;
            // Adding the id at level 1 alone lists a rune once, however many levels it has; a rune
            // without that row isn't listed.
            if (level == 1) s_runeIds.push_back(id);
        }
    }
});
static DataFile _loadEndlessRuneUp("kq_data/Endless_RuneUp.xml", [](XmlRow root) {
    for (XmlRow row : root) s_runeUp[row("LvNum")] = row("Attack");
});
static DataFile _loadEndlessMagic("kq_data/Endless_Magic.xml", [](XmlRow root) {
    for (XmlRow row : root) s_magics[row("ID")] = Read<EndlessTowerConfig::Magic>(row);
});

const std::vector<u8>& EndlessTowerConfig::GetRuneIds() { return _loadEndlessRune(s_runeIds); }
const std::array<u16, 4>* EndlessTowerConfig::GetEndlessRune(u8 rune, u8 level) {
    return Find(_loadEndlessRune(s_runes), rune * 1000 + level);
}
int EndlessTowerConfig::GetEndlessRuneUp(int level) {
    // Finds the highest listed level that isn't above the asked one. With 10 at level 1 and 30 at
    // level 5, level 3 gives 10, level 9 gives 30 and level 0 gives 0.
    const auto next = _loadEndlessRuneUp(s_runeUp).upper_bound(level);
    return next == s_runeUp.begin() ? 0 : std::prev(next)->second;
}
const EndlessTowerConfig::Magic* EndlessTowerConfig::GetEndlessMagicInfo(int id) {
    return Find(_loadEndlessMagic(s_magics), id);
}
