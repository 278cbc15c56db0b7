/*
 * Shows the time left and the credit price of a soldier upgrade, and starts the payment that
 * finishes it. Both work out the price from the time left at that moment, so the amount to pay may
 * differ from the one shown earlier.
 */
#include "Classes/UI/Hero/SoldierUpgradePrice.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

// A time that has run out may be negative; it counts as 0.
static int secondsLeft() { return std::max(int(my<Player_Soldier>()->GetUpgradeSoldierTime()), 0); }

void ShowSoldierUpgrade(D_Paths& button, std::string_view time, std::string_view price) {
    const int seconds = secondsLeft(), credit = my<Player_Wealth>()->TimeExchange(seconds);
    button.Text(time, FormatTimeWith2Unit(u32(seconds), false));
    ShowPrice(button, price, credit, GetMainPlayer()->GetCredit(), {{255, 38, 38}, {245, 249, 255}});
    // Has to follow ShowPrice, whose number it replaces. The row is centred last, when its texts
    // are final.
    if (!credit) button.TextId(price, Phrase::Free);
    CentreRow(button.Get<D_Label>(price)->GetCanvas(), 4);
}

void FinishSoldierUpgrade(BaseFrame* caller) {
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, my<Player_Wealth>()->TimeExchange(secondsLeft()),
                                  PayAlert_SpeedUpSoldierUpgrade, {}, caller, true);
}
