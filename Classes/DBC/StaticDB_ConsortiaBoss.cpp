/*
 * Fills file-level statics from two XML files and hands them out by reference. In the first file,
 * the root's attributes give the settings and each row below it gives one boss; the second file
 * supplies a single number. Getters pass their static through the DataFile whose handler fills it,
 * so a new getter must use the matching one.
 */
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"

#include "Classes/DBC/Table.h"

static T_ConsortiaBossSettings s_settings;
static std::vector<T_ConsortiaBoss> s_bosses;
static u16 s_battles = 0;

// Reads the first `most` entries; entries without a reward count, too.
static std::vector<TypeResInfoBig> rewards(XmlValue text, size_t most) {
    std::vector<TypeResInfoBig> all = text.of(3);
    // Cutting before erasing keeps later entries from moving up: with `most` 3, the kinds 1, 0, 2,
    // 5 become 1, 0, 2 and then 1, 2.
    all.resize(std::min(all.size(), most));
    std::erase_if(all, [](const TypeResInfoBig& reward) { return reward.kind == 0; });
    return all;
}

static DataFile _loadConsortiaBossInfo("kq_data/ConsortiaBoss.xml", [](XmlRow root) {
    s_settings = Read<T_ConsortiaBossSettings>(root);
    for (XmlRow row : root) {
        T_ConsortiaBoss& boss = s_bosses.emplace_back(Read<T_ConsortiaBoss>(row));
        boss.R2 = rewards(row("R2"), 3);
        boss.R0 = rewards(row("R0"), 4);
        const XmlRow skills = row.begin();
        // A boss without a child element stays in the list, with its four skills at 0.
        if (!skills) continue;
        boss.Talent = skills("Talent");
        boss.Runes = skills("Runes");
        boss.Runes1 = skills("Runes1");
        boss.SoularmsSkill = skills("SoularmsSkill");
    }
});

static DataFile _loadConsortiaBattle("kq_data/ConsortiaBattle.xml",
                                     [](XmlRow root) { s_battles = root.child("Config")("BattleNumberMax"); });

const T_ConsortiaBossSettings& StaticDB::GetConsortiaBossSettings() { return _loadConsortiaBossInfo(s_settings); }
const T_ConsortiaBoss* StaticDB::GetConsortiaBossInfoById(u8 id) {
    return First(GetConsortiaBosses(), &T_ConsortiaBoss::Id, id);
}
const std::vector<T_ConsortiaBoss>& StaticDB::GetConsortiaBosses() { return _loadConsortiaBossInfo(s_bosses); }
u16 StaticDB::GetConsortiaBattleNumberMax() { return _loadConsortiaBattle(s_battles); }
