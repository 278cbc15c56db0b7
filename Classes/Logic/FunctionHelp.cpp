/*
 * Helps a player who needs more dungeon attempts: item 52 is tried first, and only if it can't be
 * used does a payment open, at the price from the dungeon settings.
 */
#include "Classes/Logic/FunctionHelp.h"

#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

void FunctionHelp::WantToDo(FHELP_TYPE help, const std::vector<int>&, BaseFrame* from) {
    constexpr u16 Ticket = 52;
    if (help != Help_DungenAttempts) return void(Unbuilt("FunctionHelp::WantToDo"));
    if (!CItemMgr::m_pThis->CanUseItem(Ticket))
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetDungenSettings().Cash, PayAlert_AddDungeonEntries, {},
                                      from);
}
