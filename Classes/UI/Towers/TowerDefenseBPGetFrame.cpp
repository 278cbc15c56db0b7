/*
 * Lists the rewards of both tracks after a claim, and offers the paid track to a player without
 * the pass.
 */
#include "Classes/UI/Towers/TowerDefenseBPGetFrame.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Towers/TowerDefenseBPBuyFrame.h"
#include "uitoolkit/D_Canvas.h"

void TowerDefenseBPGetFrame::_initUI() {
    Click("#BtnList.BtnOk", [this] { Close(false); });
    if (GetControl("#CloseCanvas")) Click("#CloseCanvas", [this] { Close(false); });
    Click("#BtnList.BtnGoldBuy", [this] {
        // This window closes before the shop opens, so the two don't lie on top of each other.
        Close(false);
        TowerDefenseBPBuyFrame::m_pThis->Show(true);
    });
}

void TowerDefenseBPGetFrame::SetItems(const std::vector<TypeResInfoBig>& free,
                                      const std::vector<TypeResInfoBig>& paid) {
    constexpr int Claimed = 182065, Missed = 182063;
    constexpr float Gap = 40;
    const bool hasPass = my<Player_TowerPass>()->GetInfo().hasPass == 1;
    FormBase::Show(true);
    ShowRewardList(*this, "#List1", free);
    ShowRewardList(*this, "#List2", paid);
    // With the pass the second list counts as claimed, without it as missed.
    TextId("#LabelBox1", hasPass ? Claimed : Missed);
    Visible("#BtnList.BtnGoldBuy", !hasPass);
    // Comes after the buy button is shown or hidden, because that changes what has to be centred.
    CentreRow(Get<D_Canvas>("#BtnList"), Gap);
}
