/*
 * Shows a closed gift and, on a tap, plays its opening before it calls the function given to Show.
 * The effect flag covers the 0.7 seconds in between, and while it is set, taps on the gift and on
 * the background do nothing. The callback is optional, and the frame is still open when it runs.
 */
#include "Classes/UI/Reward/SnatchTipFrame.h"

#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

using namespace engine;

enum { Closed, Opens };  // actions of the gift

void SnatchTipFrame::_initUI() {
    Click("Main", &SnatchTipFrame::_open);
    Click("Bkg", [this] {
        if (!IsEffectPlaying()) Close(false);
    });
}

void SnatchTipFrame::Show(std::function<void()> opened) {
    m_opened = std::move(opened);
    Show();
    // Without a visible frame there is no gift to animate.
    if (!IsShow()) return;
    Get("Main")->stopAllActions();  // another gift may have been left while it opened
    if (GetControl("Main.Label")) Visible("Main.Label", true);
    _openGiftAction(Closed);
}

// The moving gift takes the place of its picture.
void SnatchTipFrame::_openGiftAction(int action) {
    constexpr int Gift = 486;
    // A result of -1 keeps the still picture, so that the gift never goes missing.
    Visible("Main.Img", Get("Main")->PlayUIEffect(Gift, 0, nullptr, {}, action) == -1);
}

void SnatchTipFrame::_open() {
    constexpr float Seconds = 0.7f;
    if (IsEffectPlaying()) return;
    SetEffectPlaying(true);
    HideLeftovers({"Main.Label"});
    _openGiftAction(Opens);
    D_Control* gift = Get("Main");
    gift->stopAllActions();
    gift->runAction(act::sequence({act::delay(Seconds), act::call([this] {
                                       SetEffectPlaying(false);
                                       if (m_opened) m_opened();
                                   })}));
}

bool SnatchTipFrame::FallToBottom(BaseFrame*, BaseFrame*) {
    FrameManager::m_pThis->PopFrame(this, false, true);
    return true;
}
