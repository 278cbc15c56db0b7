/*
 * Turns a request for help into the window that can fulfil it. WantToDo picks a helper from a
 * table by the request's number. Some helpers look for a usable item first and turn to payment or
 * a purchase window only without one, others ask for payment directly. Payments go through pay,
 * which fixes the currency to credits.
 */
#include "Classes/Logic/Game/FunctionHelp.h"

#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

using Values = std::vector<int>;

static void pay(int price, int alert, const Values& values, BaseFrame* from) {
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, E_PayAlertType(alert), values, from);
}

static void refreshDungenTime(const Values&, BaseFrame* from) {
    if (!CItemMgr::m_pThis->CanUseItem(ItemId_DungenTicket))
        pay(StaticDB::GetDungenSettings().Cash, PayAlert_AddDungeonEntries, {}, from);
}

// With the item in the bag the player is asked about using it, otherwise the purchase window
// opens. The -1 stands in the target's place, as in the overload of WantToDo that takes a single
// number.
static void unlockHeroGrid(const Values&, BaseFrame* from) {
    if (CItemMgr::m_pThis->CanUseItem(ItemId_HeroPlace))
        AlertFrame::m_pThis->Show(Alert_UnlockHeroSlot, {-1, ItemId_HeroPlace}, from);
    else
        OpenBoxPopFrame::m_pThis->DoShow(OpenPop_HeroGrids);
}

static void addTableEnergy(const Values&, BaseFrame* from) {
    constexpr int Bread = 86;
    if (CItemMgr::m_pThis->CanUseItem(Bread)) return AlertFrame::m_pThis->Show(Alert_UseItem, {-1, Bread}, from);
    // Can be null for a level without a table row; then nothing is offered.
    const T_STL_LevelExp* level = StaticDB_ST::GetSTLvlInfo(GetPuzzlePlayer()->GetLevel());
    // The price depends on how often energy was bought already. The purchases left are kept from
    // going below zero: with 5 allowed and 7 bought, 0 is passed on.
    const int bought = GetPuzzlePlayer()->GetBoughtSP();
    if (level)
        pay(StaticDB_ST::GetBuySPNeedCredit(bought), PayAlert_AddSandTableEnergy,
            {StaticDB_ST::GetRestoreSP(), std::max(level->BuySP - bought, 0)}, nullptr);
}

// The price is the third value, so a shorter list is ignored. The alert gets the whole list.
static void digTreasure(const Values& values, BaseFrame* from) {
    if (values.size() >= 3) pay(values[2], 69, values, from);
}

void FunctionHelp::WantToDo(FHELP_TYPE help, const Values& values, BaseFrame* from) {
    constexpr int ItemLottery = 35;
    using Helper = void (*)(const Values&, BaseFrame*);
    // The order must follow FHELP_TYPE, because the number is the index: Help_Treasure is 6 and
    // finds digTreasure in the seventh place.
    static constexpr Helper helpers[] = {
        refreshDungenTime,
        unlockHeroGrid,
        addTableEnergy,
        [](const Values& values, BaseFrame* from) { CItemMgr::m_pThis->AlertUseItem(values, from); },
        [](const Values&, BaseFrame* from) { pay(StaticDB::GetItemSettings().CashCost1, ItemLottery, {1}, from); },
        [](const Values&, BaseFrame* from) { pay(StaticDB::GetItemSettings().CashCost2, ItemLottery, {2}, from); },
        digTreasure,
    };
    // Numbers outside the table, such as -1 or 7, do nothing.
    if (help >= 0 && size_t(help) < std::size(helpers)) helpers[help](values, from);
}
