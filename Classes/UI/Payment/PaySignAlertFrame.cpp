/*
 * Offers a missed day's sign-in for a price. Show() stores the day, opens the dialog and then
 * fills in price and rewards; the button's handler reads m_day when clicked, so one binding serves
 * whichever day was shown last.
 */
#include "Classes/UI/Payment/PaySignAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "uitoolkit/D_Canvas.h"

void PaySignAlertFrame::Show(int day, int price, const SignItemInfo& reward) {
    m_day = day;
    Show(true);
    Price("#Retroactive.NumLabel", price, GetMainPlayer()->GetCredit());
    const std::vector<TypeResInfoBig> rewards = reward.Rewards();
    Rewards("#RewardList", rewards);
    auto* row = Get<D_Canvas>("#RewardList");
    // n rewards split the row into n + 1 steps, with a cell centred on each inner mark. A width of
    // 400 and 3 rewards give centres at 100, 200 and 300; IsArial() reverses their order. The + 1
    // also avoids a division by zero without rewards.
    const int step = row->_width() / int(rewards.size() + 1);
    for (size_t i = 0; i < rewards.size(); ++i) {
        D_Control* cell = row->GetControls()[i];
        const size_t place = IsArial() ? rewards.size() - i : i + 1;
        cell->setPositionX(float(step * int(place)) - float(cell->_width()) / 2);
    }
}

void PaySignAlertFrame::_initUI() {
    if (GetControl("ImgBkg")) Click("ImgBkg", [this] { Close(false); });
    Click("#Retroactive", [this] {
        RequestSignUp(m_day, Sign_Missed);
        Close(false);
        CashRewardFrame::m_pThis->DealReqSign();
    });
}

void PaySignAlertFrame::_setText() {
    constexpr int Title = 127096, Question = 1836;
    SetTitle(GetTextInfo(Title));
    TextId("#TipLabel", Question);
}
