/*
 * Loads the looks of buildings, their levels and the talents, and links them by pointers: a level
 * to its look, a look to its type and building. Types, looks and levels lie in maps, whose entries
 * keep their address while others are added, so these pointers hold. The lookups walk the
 * containers and return pointers into them.
 */
#include "Classes/DBC/StaticDB_BuildSkin.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/Table.h"

static std::map<i32, T_BuildSkinTypeInfo> s_types;
static std::map<i32, T_BuildSkinInfo> s_skins;
static std::vector<T_BuildSkinTalenInfo> s_talents;
static std::set<i32> s_talentBuildings;

// The rows of a type are levels; the levels of one look follow each other.
static void ReadType(XmlRow group) {
    T_BuildSkinTypeInfo& type = s_types[group("TypeMark")] = Read<T_BuildSkinTypeInfo>(group);
    T_BuildSkinInfo* skin = nullptr;
    for (XmlRow row : group) {
        // A change of SkinId starts a new look. If an earlier id came back later, its look would
        // be read anew and lose the levels gathered so far.
        if (!skin || skin->SkinId != u16(row("SkinId"))) {
            skin = &(s_skins[row("SkinId")] = Read<T_BuildSkinInfo>(row));
            skin->type = &type;
            skin->building = StaticDB::GetBuildInfo(row("ID"));
        }
        // The key is LvId, not Lv, the level's number within its look, so GetLvlInfo has to
        // search.
        T_BuildSkinLvlInfo& level = skin->levels[row("LvId")] = Read<T_BuildSkinLvlInfo>(row);
        level.skin = skin;
        ++type.rows;
    }
}

static DataFile _loadBuildSkinInfo("kq_data/BuildSkinUp.xml", [](XmlRow root) {
    constexpr int Talents = 99;
    const std::vector<i32> buildings = root("TalenBuildingId");
    s_talentBuildings = {buildings.begin(), buildings.end()};
    for (XmlRow group : root) {
        if (int(group("Type")) != Talents) {
            ReadType(group);
            continue;
        }
        // Rows with a mark below 2 are left out, so the original looks have no talents here.
        for (XmlRow row : group)
            if (int(row("TypeMark")) >= 2) s_talents.push_back(Read<T_BuildSkinTalenInfo>(row));
    }
});

const T_BuildSkinLvlInfo* T_BuildSkinInfo::GetLvlInfo(u8 level) const {
    const auto found = std::ranges::find_if(levels, [&](const auto& entry) { return entry.second.Lv == level; });
    return found == levels.end() ? nullptr : &found->second;
}

const std::map<i32, T_BuildSkinInfo>& StaticDB::GetBuildSkins() { return _loadBuildSkinInfo(s_skins); }

const T_BuildSkinInfo* StaticDB::GetBuildSkinInfo(i32 skin) { return Find(GetBuildSkins(), skin); }

const T_BuildSkinTypeInfo* StaticDB::GetBuildSkinTypeInfo(i32 mark) { return Find(_loadBuildSkinInfo(s_types), mark); }

// The looks come in order of their ids; those whose building was not found are passed over.
std::vector<const T_BuildSkinInfo*> StaticDB::GetBuildSkinInfoByBuildId(i32 building) {
    std::vector<const T_BuildSkinInfo*> skins;
    for (const auto& [id, skin] : GetBuildSkins())
        if (skin.building && skin.building->Id == building) skins.push_back(&skin);
    return skins;
}

const T_BuildSkinLvlInfo* StaticDB::GetBuildSkinLvlInfoBySkinLvId(i32 id) {
    for (const auto& [number, skin] : GetBuildSkins())
        if (const auto found = skin.levels.find(id); found != skin.levels.end()) return &found->second;
    return nullptr;
}

const T_BuildSkinLvlInfo* StaticDB::GetBuildSkinLvlInfoByBuildId(i32 building) {
    // The first look of type 1 decides, even if it has no level 1 and the answer is null.
    for (const T_BuildSkinInfo* skin : GetBuildSkinInfoByBuildId(building))
        if (skin->type->TypeMark == 1) return skin->GetLvlInfo(1);
    return nullptr;
}

const T_BuildSkinTalenInfo* StaticDB::GetBuildSkinTalenInfo(i32 mark, u32 sumOfLevels) {
    const T_BuildSkinTalenInfo* best = nullptr;
    // The rows need no order, as the largest SumLv within the sum wins. With talents of this mark
    // at 10, 25 and 40, a sum of 30 gives the one at 25, and a sum of 9 gives null.
    for (const T_BuildSkinTalenInfo& talent : _loadBuildSkinInfo(s_talents))
        if (talent.TypeMark == mark && u32(talent.SumLv) <= sumOfLevels && (!best || talent.SumLv > best->SumLv))
            best = &talent;
    return best;
}

const T_BuildSkinTalenInfo* StaticDB::GetBuildSkinTalenInfoByLvl(i32 mark, i32 skillLevel) {
    const auto& talents = _loadBuildSkinInfo(s_talents);
    const auto found = std::ranges::find_if(
        talents, [&](const auto& talent) { return talent.TypeMark == mark && talent.SkillLv == skillLevel; });
    return found == talents.end() ? nullptr : &*found;
}

const T_BuildSkinTalenInfo* StaticDB::GetBuildSkinTalenInfoFirst(i32 mark) {
    return First(_loadBuildSkinInfo(s_talents), &T_BuildSkinTalenInfo::TypeMark, u8(mark));
}

const T_BuildSkinTalenInfo* StaticDB::GetBuildSkinTalenInfoNext(i32 mark, i32 skillLevel) {
    const T_BuildSkinTalenInfo* talent = GetBuildSkinTalenInfoByLvl(mark, skillLevel);
    // The next row counts only if it has the same mark, so a type's talents must stand together in
    // ascending order. The test against back() comes first, since talent[1] would otherwise read
    // past the end.
    if (!talent || talent == &s_talents.back() || talent[1].TypeMark != mark) return nullptr;
    return talent + 1;
}

// The answer is false until a lookup that loads the table has run.
bool StaticDB::IsTalenBuildingId(i32 building) { return s_talentBuildings.contains(building); }
