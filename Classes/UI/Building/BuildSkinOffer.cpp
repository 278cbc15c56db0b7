/*
 * Works out what a player can do with a building's look and how windows picture it. BuildSkinOffer
 * takes a snapshot of ownership, next level, cost and stock when it is made, so a window needs a
 * new one after a change. The free functions turn it, or the look itself, into property rows, a
 * picture number and a list cell.
 */
#include "Classes/UI/Building/BuildSkinOffer.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/NodePicture.h"
#include "uitoolkit/D_Canvas.h"

static int heldOf(const TypeResInfoBig& cost) {
    // Costs of another kind count as 0 held, so CanPay() then fails for a positive amount.
    return cost.kind == OldGoodsKind_Item ? CItemMgr::m_pThis->GetItemNumByID(cost.id) : 0;
}

// Each field is computed from those before it, and C++ initialises them in the order of their
// declaration: the order in the struct must stay.
BuildSkinOffer::BuildSkinOffer(const T_BuildSkinInfo& skin)
    : owned(GetMainPlayer()->GetBuildSkinInfoBySkinID(skin.SkinId)),
      next(owned ? StaticDB::GetBuildSkinLvlInfoBySkinLvId(owned->NextLvId) : skin.GetLvlInfo(1)),
      cost(owned ? owned->Resources : skin.ChangeRes),
      held(heldOf(cost)),
      state(!owned     ? CanPay() ? CanGet : Missing
            : !next    ? IsHighest
            : CanPay() ? CanRise
                       : Waits) {}

bool IsBuildSkinWorn(const T_BuildSkinInfo& skin) {
    constexpr u8 OwnLook = 1;
    const T_BuildSkinLvlInfo* worn = GetMainPlayer()->GetBuildSkinBindInfo(skin.building ? skin.building->Id : 0);
    // With no look bound to the building, its own look counts as worn.
    return worn ? worn->skin == &skin : skin.type->TypeMark == OwnLook;
}

std::vector<T_HeroProperty> GetBuildSkinProperties(const BuildSkinOffer& offer) {
    constexpr Hero_Attr Level{60}, Health{1};
    const T_BuildSkinLvlInfo *now = offer.owned, *next = offer.next;
    return {{.attr = Level, .value = now ? now->Lv : 0, .next = next ? next->Lv : T_HeroProperty::Maximum},
            {.attr = Health,
             .value = now ? now->Hp : 0,
             .next = next ? next->Hp : T_HeroProperty::Maximum,
             .prefix = "+",
             .suffix = "%"}};
}

int GetBuildSkinPicture(const T_BuildSkinInfo& skin, const Building* building) {
    const T_BuildInfo& kind = *skin.building;
    const bool isTower = kind.Type == BuildingType_Defence && kind.SubType == Defence_Basic && kind.DependBaseId == 0;
    // An unbuilt basic tower is shown at its highest level, other unbuilt buildings at level 1.
    const int level = building ? std::max<int>(building->level, 1) : isTower ? kind.LevelCount() : 1;
    // Level 5 gives 5 for TypeMark 1 and 105 for TypeMark 2.
    return level - 100 + skin.type->TypeMark * 100;
}

void FillSkinCell(D_Canvas& cell, const T_BuildSkinInfo& skin, const Building* building) {
    cell.Grey("ImgBg", !BuildSkinOffer(skin).owned);
    ShowNode(cell.GetControl("CanvasBuild"), GetBuildingPicture(skin.building->Id, GetBuildSkinPicture(skin, building)),
             0.25f);
}
