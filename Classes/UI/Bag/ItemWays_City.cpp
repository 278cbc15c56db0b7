// Items for the city: its looks, its buildings and the smithy's work.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemWay.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Smithy/HasSmithy.h"

// ShowBuilding's own result isn't used: whether the shop is open afterwards decides if the player
// is told that it isn't.
static void showBuilding(int building) {
    ShopFrame::m_pThis->ShowBuilding(building);
    Refuse(!ShopFrame::m_pThis->IsShow(), Phrase::NotOpen);
}

// Some items belong to another building than the usual one.
template <int Usual>
static void showOwn(const T_ItemInfo& item) {
    constexpr std::pair<u16, int> Own[] = {{3442, 182}, {3446, 183}, {3467, 184}, {3483, 185}, {3499, 186}};
    // Looks the item up by its id, not its type. Item 3442 opens building 182, although its type
    // 85 usually leads to 164; an id outside the table opens Usual.
    const auto* own = std::ranges::find(Own, item.Id, &std::pair<u16, int>::first);
    showBuilding(own == std::end(Own) ? Usual : own->second);
}

// A template, because a row takes a plain function pointer, which can't carry a building number
// along.
template <int Building>
static void showOne(const T_ItemInfo&) {
    showBuilding(Building);
}

// The item's Data is the id of the look. Nothing opens if the look is unknown or has no building.
static void showLook(const T_ItemInfo& item) {
    const T_BuildSkinInfo* skin = StaticDB::GetBuildSkinInfo(u16(item.Data));
    if (!skin || !skin->building) return;
    BuildUpgradeFrame* screen = BuildUpgradeFrame::m_pThis;
    // Several buildings can share a base id, and the one with the highest level is shown. Without
    // one, the screen opens in its other form.
    Building* building = GetMainPlayer()->GetBuildingByBaseIdMaxLvl(skin->building->Id);
    building ? screen->Show(building, false) : screen->Show(true);
    // Comes after Show, because it picks the look on the screen that has just been opened.
    screen->ShowByBuildSkinInfo(skin);
}

// Nothing refers to this object: constructing it at program start enters the rows into the table
// that FollowItem reads. Type 25 has no function to open anything, so following it just closes the
// bag. Rows without .leaves open their building while the bag stays. The smithy's rows ask
// HasSmithy first, and FollowItem does that before it closes the bag.
static const ItemWays s_ways({
    {{19},
     {.isWanted = [](auto& item) { return StaticDB::GetBuildSkinInfo(u16(item.Data)) != nullptr; },
      .leaves = true,
      .open = showLook}},
    {{25}, {.leaves = true}},
    {{40}, {.leaves = true, .open = [](auto&) { ShopFrame::m_pThis->Show(Shop_SceneSkins); }}},
    {{85}, {.open = showOwn<164>}},
    {{86}, {.open = showOwn<165>}},
    {{90}, {.leaves = true, .open = showOwn<166>}},
    {{117}, {.open = showOne<169>}},
    {{118}, {.open = showOne<170>}},
    {{119}, {.open = showOne<171>}},
    {{128}, {.open = showOne<177>}},
    {{129}, {.open = showOne<176>}},
    {{130}, {.open = showOne<175>}},
    {{131}, {.open = showOne<174>}},
    {{132}, {.open = showOne<178>}},
    {{133}, {.open = showOne<179>}},
    {{134}, {.open = showOne<180>}},
    {{126, 141, 147, 151, 152, 153, 154, 155, 156, 157, 158, 159, 160},
     {.isOpen = HasSmithy,
      .leaves = true,
      .open = [](auto&) { EquipStorageFrame::m_pThis->Show(EquipStorage_Equipment, true); }}},
    {{127}, {.isOpen = HasSmithy, .leaves = true, .open = [](auto&) { EquipExtraFrame::m_pThis->Show(); }}},
});
