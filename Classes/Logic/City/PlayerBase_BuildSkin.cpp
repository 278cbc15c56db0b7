/*
 * Keeps the looks a player has, each at one level, and the look bound to each building id. The
 * level sums by type and the talents reached with them are derived from m_skins by
 * _resetBuildSkinTalenInfo. The chosen talent and its side are set separately, and the talent and
 * skill getters start from that choice.
 */
#include "Classes/Logic/City/PlayerBase_BuildSkin.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"

void PlayerBase_BuildSkin::_initBuildSkins() {
    m_skins.clear();
    m_boundSkins.clear();
    m_skinTalents.clear();
    m_skinLevels.clear();
    m_skinTalent = nullptr;
    m_skinTalentSide = 0;
}

void PlayerBase_BuildSkin::Server_RespBuildSkinInfo(MSG_RESP_BUILD_SKIN_INFO* message) {
    for (u16 level : message->levels()) {
        // A level id that the static data lack is skipped. The key is the look, not the level, so
        // a later level of the same look replaces the earlier one.
        if (const auto* skin = StaticDB::GetBuildSkinLvlInfoBySkinLvId(level)) m_skins[skin->skin->SkinId] = skin;
    }
    // A message whose full isn't 1 only adds looks. Bindings, sums and the chosen talent wait for
    // one that has it.
    if (message->full != 1) return;
    for (BoundSkin bound : message->bound()) {
        if (const auto* skin = StaticDB::GetBuildSkinLvlInfoBySkinLvId(bound.level)) m_boundSkins[bound.key] = skin;
    }
    _resetBuildSkinTalenInfo();
    // Must follow the rebuild, because it searches the talents listed there.
    SelectBuildSkinTalent(message->talentType, message->talentSide);
}

void PlayerBase_BuildSkin::SetBuildSkin(const T_BuildSkinLvlInfo* skin) {
    m_skins[skin->skin->SkinId] = skin;
    _resetBuildSkinTalenInfo();
}

void PlayerBase_BuildSkin::SelectBuildSkinTalent(int type, int side) {
    // If the player hasn't reached a talent of this type, the choice stays null, though the side
    // is still stored.
    m_skinTalent = nullptr;
    m_skinTalentSide = u16(side);
    for (const auto* talent : m_skinTalents)
        if (talent->TypeMark == type) m_skinTalent = talent;
}

void PlayerBase_BuildSkin::_resetBuildSkinTalenInfo() {
    m_skinTalents.clear();
    m_skinLevels.clear();
    // Types below 2 enter no sum. Two looks of type 2 at levels 3 and 4 give m_skinLevels[2] = 7,
    // and that sum then picks the talent row.
    for (auto [id, skin] : m_skins)
        if (const int type = skin->skin->type->TypeMark; type >= 2) m_skinLevels[type] += skin->Lv;
    for (auto [type, sum] : m_skinLevels) {
        const auto* talent = StaticDB::GetBuildSkinTalenInfo(type, sum);
        if (!talent) continue;
        m_skinTalents.push_back(talent);
        // The choice follows its type: when a new sum leads to another row, the pointer moves to
        // it. Without a row for the sum, it stays as it was.
        if (m_skinTalent && m_skinTalent->TypeMark == talent->TypeMark) m_skinTalent = talent;
    }
}

template <class Map>
static auto valueOf(const Map& map, int key) -> typename Map::mapped_type {
    // A missing key gives a null pointer or 0 and, unlike operator[], adds no entry.
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type{} : found->second;
}

const T_BuildSkinLvlInfo* PlayerBase_BuildSkin::GetBuildSkinInfoBySkinID(int skin) const {
    return valueOf(m_skins, skin);
}
const T_BuildSkinLvlInfo* PlayerBase_BuildSkin::GetBuildSkinBindInfo(int building) const {
    return valueOf(m_boundSkins, building);
}
int PlayerBase_BuildSkin::GetBuildSkinSumLvl(int type) const { return valueOf(m_skinLevels, type); }

void PlayerBase_BuildSkin::GetBuildSkinInfo(int building, std::vector<const T_BuildSkinLvlInfo*>& skins) const {
    skins.clear();
    for (auto [id, skin] : m_skins)
        if (skin->skin->building && skin->skin->building->Id == building) skins.push_back(skin);
}

int PlayerBase_BuildSkin::GetPlayerBuildSkinAdd(Building* building, E_BuildSkinAddType type) const {
    std::vector<const T_BuildSkinLvlInfo*> skins;
    GetBuildSkinInfo(building->baseId, skins);
    int sum = 0;
    // Each look the player has for this building counts, not just the bound one.
    for (const auto* skin : skins) sum += type == BuildSkin_Hp ? skin->Hp : type == BuildSkin_GS ? skin->GS : 0;
    return sum;
}

const T_TalentInfo* PlayerBase_BuildSkin::GetBuildSkinTalentInfo(Building* building) const {
    // A null building skips the test of the kind and asks for the chosen talent itself.
    if (!m_skinTalent || (building && !StaticDB::IsTalenBuildingId(building->baseId))) return nullptr;
    // Side 1 takes Talen2, and any other value takes Talen1.
    return StaticDB::GetTalentInfo(m_skinTalentSide == 1 ? m_skinTalent->Talen2 : m_skinTalent->Talen1);
}

const T_SkillInfo* PlayerBase_BuildSkin::GetBuildSkinSkillInfo(Building* building) const {
    const T_TalentInfo* talent = GetBuildSkinTalentInfo(building);
    return talent ? StaticDB::GetSkillInfo(talent->SkillID[0]) : nullptr;
}

bool PlayerBase_BuildSkin::CanExchangeBuildSkin(int type) const {
    // One look is enough: not yet owned, of the asked type, and with enough of its exchange item
    // in the bag.
    return std::ranges::any_of(StaticDB::GetBuildSkins(), [&](const auto& entry) {
        const T_BuildSkinInfo& skin = entry.second;
        return !GetBuildSkinInfoBySkinID(skin.SkinId) && (!type || skin.type->TypeMark == type) &&
               CItemMgr::m_pThis->GetItemNumByID(skin.ChangeRes.id) >= static_cast<u16>(skin.ChangeRes.amount);
    });
}
