/*
 * Leads an attack on another player through its questions, one after the other. The answer about
 * fallen heroes comes first and decides whether troops are still needed. Then a protected player
 * gets an alert, and an unprotected one goes straight on to the order.
 */
#include "Classes/UI/Battle/AttackOpponent.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"

void AttackOpponent(BaseFrame* over, i64 user, E_ChoosePlayerEntrance from) {
    // Captures by value, so the answer may come after this function has returned.
    ReviveHeroFrame::CheckRevive(over, [=](bool revived) {
        if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
        // The id 0x0000000500000007 gives low 7 and high 5. low is negative if bit 31 is set, so
        // whoever joins the halves must treat it as unsigned.
        const int low = int(user), high = int(user >> 32);  // an order's numbers have 32 bits, an id has 64
        if (GetMainPlayer()->GetProtectEndTime())
            return AlertFrame::m_pThis->Show(Alert_LoseProtection, {1, low, from, revived, high}, over);
        // The price is 0, and the order carries the same numbers as the alert, without its leading
        // 1.
        PayAlertFrame::m_pThis->DoPay(Pay_Money, 0, PayAlert_AttackPlayer, {low, from, revived, high});
    });
}
