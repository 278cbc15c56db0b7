/*
 * Runs two daily reward boxes: one that is free or earned by a video, and one for owners of a
 * bought privilege. Refresh works out how both boxes look from the tower data and the number of
 * videos left, and a tap decides from the same data whether to claim or only to preview the
 * contents. A claim goes through _open, which locks the box, plays its opening and sends the
 * request after a short delay; the next Refresh unlocks it. A tick each second keeps the
 * privilege's countdown current.
 */
#include "Classes/UI/Towers/TowerDefenseSignInFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Placement = 13;  // placement of the videos
static const std::string Daily = "CanvasMain.CanvasDaily", Gift = "CanvasMain.CanvasGift";

static const T_TDInfo& info() { return my<Player_TowerDefence>()->GetTDInfo(); }
static bool hasPrivilege() { return my<Player_TowerDefence>()->IsTDPrivilegeBuyed(); }

static void buyPrivilege() {
    constexpr int Kind = 28, None = -1;
    const int price = info().privilegePrice;
    if (price)  // a price of 0 means that the server hasn't told it yet; DoPay would buy without a question
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Kind, 1, None});
}

void TowerDefenseSignInFrame::_initUI() {
    Click(Daily + ".CanvasBox", &TowerDefenseSignInFrame::_openDaily);
    Click(Gift + ".CanvasBox", &TowerDefenseSignInFrame::_openGift);
    Click(Gift + ".ButtonBuy", buyPrivilege);
}

void TowerDefenseSignInFrame::_initData() {
    Listen(SecondPassed, &TowerDefenseSignInFrame::_showTime);
    Listen(SessionResumed, &TowerDefenseSignInFrame::Refresh);  // the answer may be lost
    VideoLoadingFrame::Offer(Placement);
    for (const std::string& canvas : {Daily, Gift}) {
        // The last visit may have ended while the box opened.
        Get(canvas + ".CanvasBox")->stopAllActions();
        // A layout may name the text by the label's tag.
        const int text = Get(canvas + ".LabelContent")->getTag();
        // A tag of 0 or less leaves the text of the layout as it is.
        if (text > 0) ScrollText(canvas + ".LabelContent", GetTextInfo(unsigned(text)));
    }
    // Must run on each opening: it also gives back the touch that _open may have taken from a box
    // during the last visit.
    Refresh();
}

// The daily box is either ready or empty: with no free box and 2 videos left it is ready and bears
// the ad mark, with 0 videos it stands open. The gift box has a third state: without the privilege
// it is neither, so it stays closed and still.
void TowerDefenseSignInFrame::Refresh() {
    const int videos = my<Player_Ads>()->GetAdsNum(Placement);
    const bool isFree = info().freeBoxes, hasGift = info().gifts;
    _showBox(Daily, isFree || videos > 0, !isFree && videos <= 0);
    Visible(Daily + ".ImageAD", !isFree && videos > 0);
    _showBox(Gift, hasPrivilege() && hasGift, hasPrivilege() && !hasGift);
    Text(Gift + ".ButtonBuy.Canvas.Label", "%d", info().privilegePrice);
    CentreRow(Get<D_Canvas>(Gift + ".ButtonBuy.Canvas"), 4);
    _showTime();
}

void TowerDefenseSignInFrame::_showTime() {
    // The time left can be zero or negative once the privilege has ended, so it is tested before
    // the cast to u32, which would turn -1 into a huge time.
    const i64 left = TimeLeft(info().privilegeEnd);
    if (D_Canvas* clock = Get("#LabelCD")->GetCanvas()) clock->setVisible(left > 0);
    if (left > 0) Text("#LabelCD", FormatTimeWith2Unit(u32(left), false));
}

// ---- the boxes

// A box that can be opened shakes and shines.
void TowerDefenseSignInFrame::_showBox(const std::string& canvas, bool isReady, bool isEmpty) {
    constexpr int Shine = 540;
    const std::string box = canvas + ".CanvasBox";
    D_Control *control = Get(box), *image = Get(box + ".Image");
    if (!control || !image) return;
    control->SetTouchEnable(true);
    _refreshRedTip(canvas, isReady);
    image->setVisible(!isEmpty);
    Visible(box + ".ImageOpen", isEmpty);
    Tool_PlayBoxShakeAnim(image, isReady);
    // The old shine ends before a new one starts, because Refresh can run many times while the box
    // stays ready.
    _stopUIEffect(control);
    if (isReady) _playUIEffect(Shine, control);
}

static void preview(const std::vector<TypeResInfoBig>& content) {
    constexpr int Caption = 1;
    ItemInfoPopFrame::m_pThis->Show(content, ItemInfoPop_Gift, Caption);
}

void TowerDefenseSignInFrame::_openDaily() {
    enum { Free, ByPrivilege = 3 };
    const bool isFree = info().freeBoxes;
    if (!isFree && my<Player_Ads>()->GetAdsNum(Placement) <= 0) return preview(StaticDB::GetTDSettings().FreeDailyGift);
    // isFree is copied at the tap, while the privilege is read when the delay ends. A free box
    // goes first, then the claim by privilege, and only a player with neither has to watch a
    // video.
    _open(Daily, [=, this] {
        if (isFree) return RequestTDDailyReward(Free, 0);
        if (hasPrivilege()) return RequestTDDailyReward(ByPrivilege, 0);
        VideoLoadingFrame::m_pThis->showAdsLoadFrame(Placement, [this] {
            if (IsShow()) Refresh();
        });
    });
}

void TowerDefenseSignInFrame::_openGift() {
    constexpr int OfPrivilege = 1;
    // The same condition as in Refresh, so the box claims just when it is shown as ready.
    if (!hasPrivilege() || !info().gifts) return preview(StaticDB::GetTDSettings().PayDailyGift);
    _open(Gift, [] { RequestTDDailyReward(OfPrivilege, 0); });
}

// The box takes no touches until the answer.
void TowerDefenseSignInFrame::_open(const std::string& canvas, std::function<void()> claim) {
    constexpr int Opens = 539;
    D_Control *box = Get(canvas + ".CanvasBox"), *image = Get(canvas + ".CanvasBox.Image");
    box->SetTouchEnable(false);
    // The shaking may stop at any angle, so the picture is set upright before the opening effect.
    image->stopAllActions();
    image->setRotation(0);
    _playUIEffect(Opens, box, 1);
    box->stopAllActions();
    // The claim hangs on the box as an action, 0.7 seconds after the tap. That is why
    // stopAllActions on the box, here or in _initData, cancels a claim that hasn't been sent yet.
    box->runAction(act::sequence({act::delay(0.7f), act::call(std::move(claim))}));
}
