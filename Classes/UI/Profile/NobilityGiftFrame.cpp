/*
 * Offers a rank's gift pack after an animation in three steps. _refresh fills the cells, locks the
 * buttons and raises the badge; _greet makes the goods swell and fades the buttons in; _offer
 * unlocks them. The steps are chained by the actions' callbacks, so stopping the badge or the home
 * button's background also stops what follows. Buying is left to NobilityInfoPopFrame, which gets
 * m_rank after this screen has closed.
 */
#include "Classes/UI/Profile/NobilityGiftFrame.h"

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/NobilityInfoPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

#define BODY "RootCanvs."
constexpr const char *Badge = BODY "ActionCanvs", *Buttons[] = {BODY "HomeBtn", BODY "GetBtn"};

static const HomeNotice s_notice{HomeNotice::NobilityGift, [] {
                                     const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
                                     if (!GetMainPlayer()->TakeNobilityGiftPrompt() || !rank) return false;
                                     NC::Notify(AchievementsToPlay);
                                     NobilityGiftFrame::m_pThis->Show(rank->index);
                                     // Show may decline a rank that has no pack or whose pack is
                                     // bought, so the result tells whether the screen really
                                     // appeared.
                                     return NobilityGiftFrame::m_pThis->IsShow();
                                 }};

void NobilityGiftFrame::_initUI() {
    Click(Buttons[0], [this] { Close(true); });
    Click(Buttons[1], [this] {
        Close(true);  // before GiftPay, because this screen would come back from below its question
        NobilityInfoPopFrame::m_pThis->GiftPay(m_rank, nullptr);
    });
}

// Ranks without a gift pack are skipped.
void NobilityGiftFrame::Show(int rank) {
    const bool isOffered =
        Player_Power::m_pThis->GetNobilityGift(rank) && !Player_Power::m_pThis->IsNobilityGiftPurchased(rank);
    // Asking again for the rank on show would restart its animation. A different rank replaces it.
    if ((IsShow() && rank == m_rank) || !isOffered) return;
    BaseFrameTip::Show();
    m_rank = rank;
    _refresh();
}

// A screen that covered this one has stopped its animation.
void NobilityGiftFrame::ShowFrame() {
    const bool wasShown = IsShow();
    BaseFrameTip::ShowFrame();
    // m_rank is -1 until the first Show(rank). _refresh needs a rank with a pack, so the animation
    // is restarted only after one has been set.
    if (!wasShown && IsShow() && m_rank >= 0) _refresh();
}

void NobilityGiftFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stopUIEffect(Badge);
    BaseFrameTip::Close(animated);
}

// ---- the badge rises, the pack's content appears, then the player may choose

static engine::IntervalAction* swell() {
    // Grows to 1.1 in 0.25 seconds and settles at 1 in another 0.05, so it ends at the normal size
    // from any start.
    return engine::act::sequence({engine::act::scaleTo(0.25f, 1.1f), engine::act::scaleTo(0.05f, 1)});
}

static void appear(D_Control& control, float delay, engine::IntervalAction* grow) {
    control.stopAllActions();
    control.setScale(0);
    control.runAction(engine::act::sequence({engine::act::delay(delay), grow}));
}

void NobilityGiftFrame::_refresh() {
    constexpr float Rises = 1.5f, Share = 0.2f;
    constexpr u16 Light = 320, Sparks = 321;
    using namespace engine::act;
    // The pack is used without a check, because Show accepts only ranks that have one.
    const std::vector<RewardInfo>& goods = Player_Power::m_pThis->GetNobilityGift(m_rank)->GiftPackage;
    for (const std::string button : Buttons) {
        // The buttons stay locked until _offer. Stopping the backgrounds' actions matters as well:
        // an old fade of the home button would end in _offer and unlock them too early.
        Get(button)->SetTouchEnable(false);
        Get(button + ".ImgBkg")->stopAllActions();
        for (const char* part : {".ImgBkg", ".Label"}) Get(button + part)->setOpacity(0);
    }
    ForEach(BODY "CanvasItems.RewardCanvas%d", 0, 3, [&](D_Canvas& cell, int n) {
        // A pack of two goods fills cells 0 and 1 and hides 2 and 3. The row is centred
        // afterwards, when it is known which cells are visible.
        cell.setVisible(size_t(n) < goods.size());
        if (size_t(n) >= goods.size()) return;
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetRewardInfo(goods[size_t(n)]);
        appear(cell, Rises, scaleTo(0.3f, 1));
    });
    CentreRow(Get<D_Canvas>(BODY "CanvasItems"), 24);
    appear(*Get(BODY "Canvas"), 1.45f, swell());
    if (const T_NobilityInfo* own = GetMainPlayer()->GetNobilibyInfo()) {
        Image(BODY "ActionCanvs.Image", own->Icon);
        Image(BODY "ActionCanvs.ImgNobilityNum", own->Icon1);
    }
    D_Control* badge = Get(Badge);
    badge->stopAllActions();
    // A negative value means that the place hasn't been recorded yet. The rise is relative, so
    // without this reset the badge would climb further at each refresh.
    if (m_restY < 0) m_restY = badge->getPositionY();
    badge->setPositionY(m_restY);
    _playUIEffect(Badge, {Light, Sparks});
    const float height = Share * Get("RootCanvs")->getContentSize().height;
    // With a root 1000 high the badge rises by 200. It starts at 1.5 seconds and _greet follows at
    // 1.7.
    badge->runAction(sequence({delay(Rises), moveBy(0.2f, {0, height}), call([this] { _greet(); })}));
}

void NobilityGiftFrame::_greet() {
    constexpr float Seconds = 0.3f;
    using namespace engine::act;
    ForEach(BODY "CanvasItems.RewardCanvas%d", 0, 3, [](D_Canvas& cell, int) {
        // The goods began to grow at 1.5 seconds and need 0.3, so at 1.7 they are still growing.
        // That action is replaced, or two would set the scale at once.
        cell.stopAllActions();
        cell.runAction(swell());
    });
    Get(BODY "GetBtn.ImgBkg")->runAction(fadeIn(Seconds));
    // Both backgrounds fade equally long, so one callback is enough to unlock both buttons.
    Get(BODY "HomeBtn.ImgBkg")->runAction(sequence({fadeIn(Seconds), call([this] { _offer(); })}));
}

void NobilityGiftFrame::_offer() {
    for (const std::string button : Buttons) {
        Get(button + ".Label")->setOpacity(255);
        Get(button)->SetTouchEnable(true);
    }
}
