/*
 * Asks whether fallen heroes shall be revived and hands the answer to a callback. CheckRevive
 * keeps the callback, opens the window and shows the price; both answer buttons end in _decide,
 * which closes the window and calls back.
 */
#include "Classes/UI/Reward/ReviveHeroFrame.h"

#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Prices.h"
#include "uitoolkit/D_Frame.h"

void ReviveHeroFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    Click(
        "ImageShade", [] {}, Audio_None);  // keeps touches from the screen below
    // Closes without an answer. The callback stays in m_decided until the next CheckRevive
    // replaces it.
    Click("PopFrame.CloseImg", [this] { Close(false); });
    Click("PopFrame.OKCanvs", [this] { _decide(false); });
    Click("PopFrame.ReviveCanvs", [this] { _decide(true); });
}

void ReviveHeroFrame::_setText() {
    TextId("PopFrame.TitleLabel", 85001);
    TextId("PopFrame.TxtLabel", 2041);
    TextId("PopFrame.OKCanvs.Label", 2039);
    TextId("PopFrame.ReviveCanvs.Label", 2040);
}

void ReviveHeroFrame::CheckRevive(BaseFrame* over, Decided decided) {
    const int fallen = int(my<Player_Hero>()->GetHeroDeathNum());
    if (!fallen) return decided(false);
    m_pThis->m_decided = std::move(decided);
    over->SetPopFrame(m_pThis);
    m_pThis->Show();
    // Has to follow Show, as _showPrice does nothing while the window is hidden.
    m_pThis->_showPrice(Prices::OfRevivals(fallen));
}

void ReviveHeroFrame::_showPrice(int price) {
    if (!IsShow()) return;
    const int credit = GetMainPlayer()->GetCredit();
    Price("PopFrame.ReviveCanvs.NumLabel", price, credit);
    // A price equal to the credit can still be paid: with 50 credits, 50 is allowed, while 51
    // disables the button and greys its image.
    Get("PopFrame.ReviveCanvs")->SetTouchEnable(price <= credit);
    Grey("PopFrame.ReviveCanvs.Image", price > credit);
}

void ReviveHeroFrame::_decide(bool revives) {
    // Takes the callback out before closing, so that it runs at most once and may itself call
    // CheckRevive without its new callback being overwritten.
    const Decided decided = std::exchange(m_decided, {});
    Close(false);
    if (decided) decided(revives);
}
