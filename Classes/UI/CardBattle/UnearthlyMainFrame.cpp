/*
 * Shows the current stage with its rewards, and three boxes that are empty, counting down or
 * ready. _refresh redraws the stage and the boxes after a change of the player's cards, a resumed
 * session or a new choice of stage, while _updateBoxes moves the countdowns on each second.
 * Tapping a ready box plays an animation, and only its last step asks the server to open the box.
 * The buttons go through _on, which first hides the pop-up and the tip.
 */
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/CardBattle/UnearthlyBattleSetFrame.h"
#include "Classes/UI/CardBattle/UnearthlyCardFrame.h"
#include "Classes/UI/CardBattle/UnearthlyHelpFrame.h"
#include "Classes/UI/CardBattle/UnearthlySelFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

namespace act = engine::act;

constexpr int Boxes = 3;

static Player_Unearthly* cards() { return Player_Unearthly::m_pThis; }

void UnearthlyMainFrame::Show() {
    // Without a stage there is nothing to show, so the frame stays closed; a second call while it
    // is open does nothing.
    if (!cards()->GetKind() || IsShow()) return;
    BaseFrame::Show();
    StepManager::m_pThis->checkStep(true);
}

void UnearthlyMainFrame::ShowFrame() {
    BaseFrame::ShowFrame();
    if (IsShow()) _fillAnew();
}

// The request to open a box is the last step of the action on its picture, so stopping that action
// in time also keeps the request from being sent.
void UnearthlyMainFrame::Close(bool) {
    if (!IsShow()) return;
    ForEach("Main.b.Box_%d", 1, Boxes, [this](D_Canvas& box, int) {
        box.Get("Img")->stopAllActions();  // if the box was being opened, it stays closed now
        _stopUIEffect(box.Get("Img"));
        _stopUIEffect(&box);
    });
    _stopUIEffect("Main.a.Effect");
    BaseFrame::Close(false);
}

void UnearthlyMainFrame::_on(const char* path, std::function<void()> click) {
    Click(path, [this, click] {
        // Hiding comes before the click, because some clicks show one of these parts again.
        Visible({{"Main.Pop", false}, {"Main.a.b", false}, {"Main.a.c", false}});
        click();
    });
}

void UnearthlyMainFrame::_initUI() {
    Click(
        "Bkg", [this] { Visible("Main.Pop", false); }, Audio_None);
    _on("Close", [this] { Close(false); });
    _on("Help", [this] {
        SetPopFrame(UnearthlyHelpFrame::m_pThis);
        UnearthlyHelpFrame::m_pThis->Show();
    });
    _on("Main.Btn_1", [] { UnearthlyCardFrame::m_pThis->Show(); });
    _on("Main.Btn_2", [] { UnearthlyBattleSetFrame::m_pThis->Show(cards()->GetKind()); });
    _on("Main.a.Btn", [this] {
        // The choice may come back without a stage, which keeps the current one, or after this
        // frame has closed, when there is nothing to redraw.
        const auto choose = [this](const T_UnearthlyKindInfo* kind) {
            if (kind) cards()->SetKind(kind);
            if (IsShow()) _refresh();
        };
        UnearthlySelFrame::m_pThis->Show(choose, cards()->GetKind());
    });
    _on("Main.a.Info", [this] { _showRewards(); });
    _on("Main.a.a", [this] { _showTip(); });
    ForEach("Main.b.Box_%d", 1, Boxes,
            [this](D_Canvas& box, int slot) { box.OnClick([this, &box, slot](D_Control*) { _boxClick(box, slot); }); });
    // _showTip scales this part up from 0, and the anchor is the point that it grows out of.
    Get("Main.a.c")->setAnchor({0.1f, 0});
}

void UnearthlyMainFrame::_setText() {
    TextId("Main.a.Name_1", 165021);
    TextId("Main.a.Btn.Label", 165006);
    TextId("Main.a.c.l", 165016);
    TextId("Main.Btn_1.Label", 165034);
    TextId("Main.Btn_2.Label", Phrase::Challenge);
    TextId("Main.Pop.L_1", 165023);
    TextId("Main.Pop.L_2", 165029);
}

void UnearthlyMainFrame::_initData() {
    constexpr int Glow = 356;
    Listen({UnearthlyChanged, SessionResumed}, [this] { _refresh(); });  // a box's answer may be lost
    Listen(SecondPassed, [this] { _updateBoxes(); });
    // Stopped first, so that filling the frame again doesn't put a second glow on top of the
    // first.
    _stopUIEffect("Main.a.Effect");
    _playUIEffect(Glow, "Main.a.Effect");
    Visible({{"Main.a.b", false}, {"Main.a.c", false}});
    _refresh();
}

void UnearthlyMainFrame::_refresh() {
    Visible("Main.Pop", false);  // it may show another stage's rewards
    const T_UnearthlyKindInfo* kind = cards()->GetKind();
    if (!kind) return;
    // Chapter 2 with KindNumber 5 reads "2-5".
    Text("Main.a.Name_2", "%d-%d", kind->Chapter->ChapterID, kind->KindNumber);
    Visible("Main.Btn_1.New", std::ranges::any_of(cards()->GetCards(), Player_Unearthly::CanUpgrade));
    ForEach("Main.b.Box_%d", 1, Boxes, [this](D_Canvas& box, int slot) { _showBox(box, slot); });
}

// ---- rewards of the stage

void UnearthlyMainFrame::_showTip() {
    constexpr float Fade = 0.3f, Stay = 3;
    D_Control *ground = Get("Main.a.b"), *body = Get("Main.a.c");
    for (D_Control* part : {ground, body}) {
        // A tip that was hidden early still has its actions running; they would hide the new one
        // too soon.
        part->stopAllActions();
        part->setVisible(true);
    }
    ground->setOpacity(0);
    // Both parts take 0.3 + 3 + 0.3 = 3.6 seconds, so they vanish together.
    ground->runAction(act::sequence({act::fadeIn(Fade), act::delay(Stay), act::fadeOut(Fade), act::hide()}));
    body->setScale(0);
    body->runAction(act::sequence({act::scaleTo(Fade, 1), act::delay(Stay), act::scaleTo(Fade, 0), act::hide()}));
}

void UnearthlyMainFrame::_showRewards() {
    // Needs a current stage, which Show has checked before opening the frame.
    const T_UnearthlyKindInfo& kind = *cards()->GetKind();
    ForEach("Main.Pop.C_%d", 1, 2, [&](D_Canvas& cell, int n) {
        // Cells count from 1 and rewards from 0: with a single reward, cell 1 shows reward 0 and
        // cell 2 is hidden.
        cell.setVisible(size_t(n) <= kind.NormalReward.size());
        if (!cell.isVisible()) return;
        const auto [item, count] = kind.NormalReward[size_t(n - 1)];
        cell.Text("Num", "%d", count);
        if (const T_ItemInfo* info = StaticDB::GetItemDBInfo(item)) cell.Image("Icon", info->icon.data());
        // The mark appears once the progress has reached the stage: progress 7 marks KindId 7, but
        // not 8.
        cell.Visible("Sel", int(cards()->GetProgress()) >= kind.KindId);
    });
    Visible("Main.Pop");
    Swell(*Get("Main.Pop"));
}

// ---- the boxes

void UnearthlyMainFrame::_showBox(D_Canvas& box, int slot) {
    constexpr int Ready = 165004, Empty = 165005, Shines = 358;
    const UCBoxInfo* info = cards()->GetBoxInfo(slot);
    // A box without info or with grade 0 counts as empty; a full one is ready when no time is
    // left.
    const bool isFull = info && info->grade, isReady = isFull && !cards()->GetBoxTime(slot);
    D_Control* picture = box.Get("Img");
    // The opening animation leaves the picture enlarged and transparent, so its look is restored
    // before the new state is drawn.
    picture->stopAllActions();
    picture->setScale(1);
    picture->setOpacity(255);
    _stopUIEffect(picture);
    _stopUIEffect(&box);
    // A box that is still counting down can be tapped too, so that _boxClick can say that it is
    // too early.
    box.SetTouchEnable(isFull);
    box.Grey("Img", !isFull);
    box.Visible({{"Num", isFull}, {"Tip", !isFull || isReady}, {"Time", isFull && !isReady}});
    if (isFull) box.Text("Num", "%d/3", int(info->grade));
    box.TextId("Tip", isReady ? Ready : Empty);
    ShowLacking(box, "Tip", !isReady, {{254, 61, 29}, {232, 232, 232}});
    if (isReady) _playUIEffect(Shines, picture);
    // Fills in the countdown at once instead of at the next second.
    _updateBoxes();
}

void UnearthlyMainFrame::_updateBoxes() {
    ForEach("Main.b.Box_%d", 1, Boxes, [this](D_Canvas& box, int slot) {
        // A visible countdown marks a waiting box. When its time is up, _showBox hides the
        // countdown, so the call back into this method skips the box and the two don't call each
        // other endlessly.
        if (!box.Get("Time")->isVisible()) return;
        const u32 left = cards()->GetBoxTime(slot);
        if (!left) return _showBox(box, slot);
        box.Text("Time.Num", FormatTimeLeft(left));
    });
}

void UnearthlyMainFrame::_boxClick(D_Canvas& box, int slot) {
    constexpr int NotYet = 165033, Opens = 355, OfCards = 2;
    constexpr float Seconds = 0.5f;
    // Box clicks don't go through _on, so the tip is hidden here.
    Visible({{"Main.a.b", false}, {"Main.a.c", false}});
    if (Refuse(box.Get("Time")->isVisible(), NotYet)) return;
    const UCBoxInfo* info = cards()->GetBoxInfo(slot);
    if (!info || !info->grade) return;
    // Keeps a second tap during the animation from starting another request; _showBox turns touch
    // on again for a full box.
    box.SetTouchEnable(false);
    D_Control* picture = box.Get("Img");
    _stopUIEffect(picture);
    _playUIEffect(Opens, &box);
    picture->runAction(act::sequence({act::together({act::scaleTo(Seconds, 1.5f), act::fadeOut(Seconds)}),
                                      act::call([slot] { RequestUnearthlyOpenBox(OfCards, u16(slot)); })}));
}
