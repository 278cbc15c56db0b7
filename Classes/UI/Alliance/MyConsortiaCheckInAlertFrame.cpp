/*
 * Turns the check-in rewards into resource cells, kind 1 as resource 18 and other kinds as 19, and
 * shows them in the shared item dialog rather than in a window of its own.
 */
#include "Classes/UI/Alliance/MyConsortiaCheckInAlertFrame.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

void MyConsortiaCheckInAlertFrame::Show(bool) {
    constexpr int CheckedIn = 1826, Thanks = 123014;
    constexpr u32 ForAlliance = 1, AllianceWealth = 18, OwnWealth = 19;
    ItemCells gifts;
    for (const T_ConsortiaCheckInReward& reward : StaticDB::GetConsortiaCheckInRewards())
        gifts.push_back({.id = reward.kind == ForAlliance ? AllianceWealth : OwnWealth,
                         .count = reward.amount,
                         .kind = ItemCell_Res});
    auto* dialog = AlertSimpleItemFrame::m_pThis.get();
    // The qualified name picks the base class's Show, here with two texts.
    dialog->AlertSimpleFrame::Show(CheckedIn, Thanks);
    dialog->SetItems(gifts);
    dialog->SetButtonOKVisible(false);
}
