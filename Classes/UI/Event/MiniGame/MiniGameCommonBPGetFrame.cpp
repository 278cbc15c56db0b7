/*
 * Shows the rewards just claimed from a pass, and beside them those of the paid track. Show opens
 * the window for an activity, and SetItems then fills it; the order matters, since SetItems does
 * nothing while the window is closed. Players without the paid track also get a button that leads
 * to its offer.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPGetFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGamePassTexts.h"
#include "uitoolkit/D_Canvas.h"

void MiniGameCommonBPGetFrame::Show(E_ACTIVITY_TYPEID activity) {
    // Checks only the table, not the player's pass data.
    if (!StaticDB::GetMiniGameCommonFunctions(activity)) return;
    m_activity = activity;
    FormBase::Show(true);
}

void MiniGameCommonBPGetFrame::_initUI() {
    if (GetControl("#CloseCanvas")) Click("#CloseCanvas", [this] { Close(false); });  // around the window
    Click("#BtnList.BtnOk", [this] { Close(false); });
    Click("#BtnList.BtnGoldBuy", [this] {
        // This window closes before the offer opens, so the two don't lie over each other.
        Close(false);
        _offer();
    });
}

bool MiniGameCommonBPGetFrame::_isOwned() const { return Player_MiniGame::m_pThis->IsBpVip(m_activity); }
void MiniGameCommonBPGetFrame::_offer() { MiniGameCommonBPBuyFrame::m_pThis->Show(m_activity); }

void MiniGameCommonBPGetFrame::SetItems(const std::vector<TypeResInfoBig>& rewards,
                                        const std::vector<TypeResInfoBig>& ofPaidTrack) {
    if (!IsShow()) return;
    const bool isOwned = _isOwned();
    ShowPassBadge(*this, "CanvasMain.ImageIcon", m_activity);
    if (const MiniGamePassTexts* texts = TextsOfPass(m_activity)) {
        WriteTexts(*this, {{"CanvasMain.LabelBox", texts->heading},
                           {"#LabelBox1", isOwned ? texts->gained : texts->missed},
                           {"#BtnList.BtnGoldBuy.Label", texts->offer}});
    }
    // Not each layout has this label.
    if (GetControl("#LabelTip")) ScrollText("#LabelTip", GetTextInfo(Phrase::IsYours));
    ShowRewardList(*this, "#List1", rewards);
    ShowRewardList(*this, "#List2", ofPaidTrack);
    // "#LabelEmpty" depends on the first list alone, even if the paid track's list has rewards.
    Visible({{"#LabelEmpty", rewards.empty()}, {"#BtnList.BtnGoldBuy", !isOwned}});
    // Comes after the offer button is shown or hidden, so the row is centred in its final state.
    CentreRow(Get<D_Canvas>("#BtnList"), 40);
}
