/*
 * Lets the player start a reward video and shows how many are left. Opening the window asks for
 * the video in advance; the button hands over to VideoLoadingFrame. If no video came, its callback
 * enables the button again, and after a watched video onVideoRewardByAds() claims the gift.
 */
#include "Classes/UI/System/WatchVideoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

// Offering and showing must name the same placement, or the video loaded in advance would be of no
// use.
constexpr int Placement = 1;
constexpr const char *Button = "CanvasMain.SubMitCanvas", *Count = "CanvasMain.CanvasNum.Canvas.NumLabel",
                     *Tip = "CanvasMain.CanvasTip";

static int left() { return my<Player_Ads>()->GetWatchVideoNum(); }

void WatchVideoFrame::_initUI() {
    Click(
        "CanvasMain", [this] { Visible(Tip, false); }, Audio_None);
    Click(Button, &WatchVideoFrame::_btnClickEvt);
    // These two buttons are optional in the layout, as is the shade below.
    for (const char* about : {"CanvasMain.AboutCount", "CanvasMain.AboutReward"})
        if (GetControl(about)) Click(about, &WatchVideoFrame::_showTip);
    if (GetControl("CanvasShade")) Click("CanvasShade", [this] { Close(true); });
}

void WatchVideoFrame::_setText() {
    SetTitle(GetTextInfo(131));
    TextId("CanvasMain.TipLabel", 128);
    TextId("CanvasMain.SubMitCanvas.Label", 130);
}

void WatchVideoFrame::_initData() {
    constexpr float Gap = 4;
    Visible(Tip, false);
    Text(Count, "%d/5", left());
    ShowLacking(*this, Count, !left(), {.enough = {0, 255, 0}});
    CentreRow(Get(Count)->GetCanvas(), Gap);
    onAdsBtnRefreshState(true);
    VideoLoadingFrame::Offer(Placement);
}

// The count has the last word: with none left the button stays grey even if enable is true.
void WatchVideoFrame::onAdsBtnRefreshState(bool enable) {
    if (!IsShow()) return;
    Get(Button)->SetTouchEnable(enable && left() > 0);
    Grey("CanvasMain.SubMitCanvas.ImgBkg", !enable || left() < 1);
}

// The button is disabled until the reward has come, or there was no video.
void WatchVideoFrame::_btnClickEvt() {
    onAdsBtnRefreshState(false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(Placement, [this] { onAdsBtnRefreshState(true); });
}

void WatchVideoFrame::onVideoRewardByAds() {
    constexpr u8 ForVideo = 13;
    if (!IsShow()) return;
    my<Player_CashReward>()->GainCashReward(ForVideo);
    // The button stays off after the claim, until a later call enables it or the window is set up
    // again.
    onAdsBtnRefreshState(false);
}

void WatchVideoFrame::_showTip(D_Control* control) {
    constexpr int Texts[] = {34886, 34887};
    auto& bubble = *Get<D_Canvas>(Tip);
    bubble.setVisible(true);
    // Tags 1 and 2 choose the texts 34886 and 34887. Tag 0 wraps round to a huge number as size_t,
    // fails the test and leaves the text as it was.
    if (const size_t which = size_t(control->getTag()) - 1; which < std::size(Texts))
        TextId("CanvasMain.CanvasTip.Label", Texts[which]);
    // Centres the bubble on the tapped control: for a control at 100 that is 40 wide and a bubble
    // 100 wide, x is 100 - 30 = 70, and both have their middle at 120.
    bubble.setPosition(control->getPositionX() - float((bubble._width() - control->_width()) / 2),
                       control->getPositionY() + float(control->_height()));
}
