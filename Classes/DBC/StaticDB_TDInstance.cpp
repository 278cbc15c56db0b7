/*
 * Reads four data files about instances, lord levels, waves and monsters into static tables and
 * answers lookups in them. Each data file has its own DataFile with a parse function, and the
 * getters pass the wanted table through that object. Waves are stored under a MonGroup number,
 * which is also a field of an instance, so it leads from an instance to its waves.
 */
#include "Classes/DBC/StaticDB_TDInstance.h"

#include "Classes/DBC/Table.h"

static std::map<u16, T_TDInstace> s_instances;
static T_TDSettings s_settings;
static std::map<u8, i32> s_privileges;

static DataFile _loadTDInstance("kq_data/TD_Instance.xml", [](XmlRow root) {
    constexpr u8 Privileges = 7;
    s_settings = Read<T_TDSettings>(root);
    // Gifts without an amount are dropped here, so users of the settings don't have to skip them.
    for (auto* gifts : {&s_settings.FreeDailyGift, &s_settings.PayDailyGift})
        std::erase_if(*gifts, [](const TypeResInfoBig& gift) { return !gift.amount; });
    for (u8 i = 1; i <= Privileges; ++i) s_privileges[i] = root(("Privilege" + std::to_string(i)).c_str());
    for (XmlRow row : root) s_instances.insert_or_assign(row("ID"), Read<T_TDInstace>(row));
});

const T_TDInstace* StaticDB::GetTDInstaceInfo(int id) { return Find(_loadTDInstance(s_instances), u16(id)); }
int StaticDB::GetInstanceFailNum(int id) {
    const T_TDInstace* instance = GetTDInstaceInfo(id);
    return instance ? instance->FailNum : 0;
}
const T_TDSettings& StaticDB::GetTDSettings() { return _loadTDInstance(s_settings); }
int StaticDB::GetTDPrivilege(u8 privilege) { return ValueOf(_loadTDInstance(s_privileges), privilege); }

// The result follows the ids, since the map is sorted by them. The pointers refer to entries of
// s_instances, not to copies.
static std::vector<const T_TDInstace*> instancesOf(int type) {
    std::vector<const T_TDInstace*> all;
    for (const auto& [id, instance] : _loadTDInstance(s_instances))
        if (instance.Type == type) all.push_back(&instance);
    return all;
}

std::vector<u32> StaticDB::PrepareDatas() {
    std::vector<u32> all;
    for (const T_TDInstace* level : instancesOf(T_TDInstace::Level)) all.push_back(u32(level->MonGroup));
    return all;
}
std::vector<const T_TDInstace*> StaticDB::FetchTDChallengeInstaces() { return instancesOf(T_TDInstace::Challenge); }

static std::map<u16, u16> s_lordExp;
static DataFile _loadTDLordLevel("kq_data/TD_LordLevel.xml", [](XmlRow root) {
    for (XmlRow row : root) s_lordExp[row("Level")] = row("Exp");
});
int StaticDB::GetNextLordLvExp(int level) { return ValueOf(_loadTDLordLevel(s_lordExp), u16(level)); }

// ---- sites and waves

struct Waves {
    std::map<u16, T_TDMonGroup> first;
    std::map<u16, std::vector<i32>> bosses;
};
static std::map<int, std::vector<std::array<i32, 2>>> s_sites;  // by map
static std::map<u16, Waves> s_waves;

static DataFile _loadTDInstanceMon("kq_data/TD_InstanceMon.xml", [](XmlRow root) {
    constexpr int Ordinary = 1;
    std::string name = "Site";
    // The first attribute has no number, so the names lag one behind: Site is map 1, Site1 is map
    // 2, Site2 is map 3. The first absent name ends the loop, so a gap would hide the maps after
    // it.
    for (int map = 1; root.has(name.c_str()); name = "Site" + std::to_string(map++))
        s_sites[map] = root(name.c_str()).of(2);
    for (XmlRow group : root) {
        Waves waves;
        for (XmlRow section : group) {
            if (int(section("Type")) != Ordinary) continue;
            for (XmlRow row : section) {
                const T_TDMonGroup wave = Read<T_TDMonGroup>(row);
                // Done before the earliest row is chosen below, so a boss that doesn't open its
                // wave is listed too.
                if (int(row("BossTip")) > 0) waves.bosses[u16(wave.WaveNum)].push_back(wave.MonsterID);
                // Keeps one row for a wave, the one with the smallest StartTime; on a tie the
                // earlier row stays. Starts of 3000, 1000 and 1000 leave the second row.
                T_TDMonGroup& kept = waves.first.try_emplace(u16(wave.WaveNum), wave).first->second;
                if (wave.StartTime < kept.StartTime) kept = wave;
            }
        }
        s_waves[group("MonGroup")] = std::move(waves);
    }
});

int StaticDB::GetTDHeroSiteId(int map, int x, int y) {
    const auto* sites = Find(_loadTDInstanceMon(s_sites), map);
    if (!sites) return 0;
    const auto found = std::ranges::find(*sites, std::array{x, y});
    // Adds 1 because 0 means that there is no site: the cell at index 0 is site 1.
    return found == sites->end() ? 0 : int(found - sites->begin()) + 1;
}
engine::Point StaticDB::GetTDSitexy(int map, int site) {
    const auto* sites = Find(_loadTDInstanceMon(s_sites), map);
    const std::array<i32, 2>* cell = sites ? Nth(*sites, size_t(site)) : nullptr;
    return cell ? engine::Point(float((*cell)[0]), float((*cell)[1])) : engine::Point();
}

static const Waves& wavesOf(int group) {
    // Stands in for unknown groups. It is static because GetAFKMon returns a reference into it.
    static const Waves none;
    const Waves* waves = Find(_loadTDInstanceMon(s_waves), u16(group));
    return waves ? *waves : none;
}
int StaticDB::GetNextWaveTime(int group, int wave) { return ValueOf(wavesOf(group).first, u16(wave)).StartTime; }
const std::map<u16, T_TDMonGroup>& StaticDB::GetAFKMon(int group) { return wavesOf(group).first; }
std::vector<i32> StaticDB::GetTDBossTip(int group, int wave) { return ValueOf(wavesOf(group).bosses, u16(wave)); }

static Table<&T_TDMon::MonsterID> s_monsters;
static DataFile _loadTDMonsterInfo("kq_data/TD_Monster.xml", [](XmlRow root) { s_monsters.read(root); });
const T_TDMon* StaticDB::GetTDMonsterDatas(int id) { return _loadTDMonsterInfo(s_monsters)[id]; }
