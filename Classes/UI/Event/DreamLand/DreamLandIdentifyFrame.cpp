/*
 * Plays the examination of a treasure: four taps reveal four results, and a fifth sends the
 * request. The results are already in the bits of checks, so the taps only uncover them. The touch
 * state of CanvasClick also serves as a flag: while it is off, a request is out and _hear waits
 * for news.
 */
#include "Classes/UI/Event/DreamLand/DreamLandIdentifyFrame.h"

#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/SessionEvents.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

constexpr const char *Treasure = "CanvasMain.ImgIcon", *Glow = "CanvasMain.CanvasEffect";

// Step 0 is the lowest bit: a checks value of 5 means that steps 0 and 2 passed.
static bool hasPassed(int step) { return Player_MiniGame::m_pThis->GetDreamLandInfo().checks >> step & 1; }

void DreamLandIdentifyFrame::Show(int treasure) {
    const auto* item = First(StaticDB::GetDreamLandConfig().items, &T_DreamLandItemData::ID, u16(treasure));
    Show(true);
    // Takes away the results and the glow of an earlier examination.
    for (int i = 1; i <= Steps; ++i) Visible(FormatText("CanvasMain.ImgResult%d", {i}), false);
    Image(Treasure, item ? item->IMG : "");
    _stopUIEffect(Glow);
}

void DreamLandIdentifyFrame::_initUI() {
    Click("CanvasClick", &DreamLandIdentifyFrame::_click);
    Click("CanvasClose", [this] { Close(false); });
}

void DreamLandIdentifyFrame::_initData() {
    Listen(DreamLandChanged, &DreamLandIdentifyFrame::_hear);
    // A resumed session counts as news without a change, because the answer may have been lost
    // with the connection.
    Listen(SessionResumed, [this] { _hear(0); });
    Visible("CanvasClose", false);
    Get("CanvasClick")->SetTouchEnable(true);
    m_step = 0;
}

void DreamLandIdentifyFrame::Close(bool animated) {
    if (!IsShow()) return;
    FormBase2::Close(animated);
    // Otherwise the delayed call to _onEffectCallback could still come after the screen was
    // closed.
    Get(Treasure)->stopAllActions();
}

// The rewards end the examination. If they don't come, the player may leave, and try again unless it was done.
void DreamLandIdentifyFrame::_hear(int change) {
    D_Control* click = Get("CanvasClick");
    // The tap area is on, so no request is out and the news concerns something else.
    if (click->IsTouchEnable()) return;
    Visible("CanvasClose");
    // A change of 0 lets the player tap and send again; with another change only leaving remains.
    click->SetTouchEnable(!change);
}

void DreamLandIdentifyFrame::_click() {
    constexpr int Looking = 768;
    if (m_step >= Steps) {
        // Stops a second request, and tells _hear that an answer is awaited.
        Get("CanvasClick")->SetTouchEnable(false);
        return RequestDreamLandGameOperate(Dream_Identify);
    }
    const std::string result = FormatText("CanvasMain.ImgResult%d", {m_step + 1});
    Image(result, hasPassed(m_step) ? "ui/res/WorldTree/hook.png" : "ui/res/WorldBoss/wrong.png");
    Visible(result);
    ++m_step;
    D_Control* treasure = Get(Treasure);
    _stopUIEffect(treasure);
    // A quick tap cancels the wait of the step before. Its glow isn't lost, since the next
    // callback counts all steps up to m_step.
    treasure->stopAllActions();
    _playUIEffect(Looking, treasure);
    treasure->runAction(
        engine::act::sequence({engine::act::delay(0.9f), engine::act::call([this] { _onEffectCallback(); })}));
}

// Each successful step shines more.
void DreamLandIdentifyFrame::_onEffectCallback() {
    constexpr int Flash = 314, Shine = 347;
    constexpr float Large = 4;
    int passed = 0;
    for (int i = 0; i < m_step; ++i) passed += hasPassed(i);
    _stopUIEffect(Glow);
    for (int slot = 0; passed && slot < 2; ++slot) {
        // The number of passed steps picks the effect: two passed steps play 316 and 349. With
        // none passed the loop doesn't run and the glow stays off.
        const int handle = _playUIEffect((slot ? Shine : Flash) + passed, Glow, slot);
        if (engine::Node* light = UIEffectPlayer::GetInstance()->getChild(handle)) light->setScale(Large);
    }
}
