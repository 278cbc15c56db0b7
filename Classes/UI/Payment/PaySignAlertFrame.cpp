#include "Classes/UI/Payment/PaySignAlertFrame.h"

#include "Classes/UI/Reward/CashRewardFrame.h"

void PaySignAlertFrame::Show(int day, int price, const SignItemInfo& reward) {
    m_day = day;
    Show(true);
    Text("CanvasMain.Retroactive.LabelPrice", "%d", price);
    Rewards("#RewardList", reward.Rewards(), {.gap = 12, .centred = true});
}

void PaySignAlertFrame::_initUI() {
    FormBase::_initUI();
    Click("CanvasMain.Retroactive", [this] {
        RequestSignUp(m_day, Sign_Missed);
        Close(false);
        CashRewardFrame::m_pThis->DealReqSign();
    });
}

void PaySignAlertFrame::_setText() {
    constexpr int Title = 127096, Question = 1836;
    FormBase::_setText();
    TextId("TitleLabel", Title);
    TextId("CanvasMain.TipLabel", Question);
    TextId("CanvasMain.Retroactive.Label", Title);
    Image("CanvasMain.Retroactive.ImagePrice", "ui/res/gem.png");
}
