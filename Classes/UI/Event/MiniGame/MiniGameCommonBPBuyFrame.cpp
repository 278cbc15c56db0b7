/*
 * Offers the paid track of an activity's pass, with its price and the rewards it brings at once.
 * Show picks the activity, _refresh draws what _offer returns, and _buy hands the price to the
 * payment window. Both _offer and _buy are virtual, so a derived window can sell another pass with
 * the same drawing.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/RewardList.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/MiniGame/MiniGamePassTexts.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

void MiniGameCommonBPBuyFrame::Show(E_ACTIVITY_TYPEID activity) {
    // _offer and _buy dereference both without a check, so the window must not open unless they
    // exist.
    if (!StaticDB::GetMiniGameCommonFunctions(activity) || !Player_MiniGame::m_pThis->GetBPData(activity)) return;
    m_activity = activity;
    FormBase::Show(true);
    _refresh();
}

void MiniGameCommonBPBuyFrame::_initUI() {
    Click("#BtnGoldBuy", &MiniGameCommonBPBuyFrame::_buy);
    // A layout may lack either control, so each is looked up first.
    for (const char* close : {"#BtnClose", "#CloseCanvas"})  // the latter lies around the window
        if (GetControl(close)) Click(close, [this] { Close(false); });
}

MiniGameCommonBPBuyFrame::Offer MiniGameCommonBPBuyFrame::_offer() const {
    return {StaticDB::GetMiniGameCommonFunctions(m_activity)->purchase.rewards,
            Player_MiniGame::m_pThis->GetBPData(m_activity)->price, Player_MiniGame::m_pThis->IsBpVip(m_activity)};
}

void MiniGameCommonBPBuyFrame::_refresh() {
    constexpr size_t InRow = 5;
    const auto [rewards, price, isOwned] = _offer();
    ShowPassBadge(*this, "CanvasMain.ImageIcon", m_activity);
    if (const MiniGamePassTexts* texts = TextsOfPass(m_activity)) {
        WriteTexts(*this, {{"CanvasMain.LabelBpName", texts->name}, {"#LabelBox1", texts->brings}});
        ScrollText("CanvasMain.LabelInfo", GetTextInfo(texts->info));
    }
    // Up to five rewards stand centred in the canvas, six or more go to "#ListBox". The place not
    // in use gets an empty list, so nothing stays there from an earlier activity.
    const bool fits = rewards.size() <= InRow;
    Visible("CanvasMain.CanvasItem", fits);
    Rewards("CanvasMain.CanvasItem", fits ? rewards : std::vector<TypeResInfoBig>(), {.gap = 10, .centred = true});
    if (GetControl("#ListBox")) ShowRewardList(*this, "#ListBox", fits ? std::vector<TypeResInfoBig>() : rewards);
    Enable("#BtnGoldBuy", !isOwned);
    Visible({{"#BtnGoldBuy.Label", isOwned}, {"#BtnGoldBuy.Label2", !isOwned}, {"#BtnGoldBuy.Icon", !isOwned}});
    TextId("#BtnGoldBuy.Label", Phrase::AlreadyYours);
    Text("#BtnGoldBuy.Label2", "%d", price);
}

void MiniGameCommonBPBuyFrame::_buy() {
    D_Control* button = Get("#BtnGoldBuy");
    if (_isButtonClicked(button, 1)) return;
    _setButtonClicked(button);
    // The button was enabled by the last refresh, and the pass may have been bought since.
    if (Refuse(Player_MiniGame::m_pThis->IsBpVip(m_activity), Phrase::AlreadyYours)) return;
    // The carnival's pass is sold even without room in the mailbox.
    if (m_activity != Activity_Carnival && !HasMailRoom()) return;
    // Read again at the tap, so the payment uses the record's present price.
    const int price = int(Player_MiniGame::m_pThis->GetBPData(m_activity)->price);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyMiniGamePass, {price, m_activity});
}
