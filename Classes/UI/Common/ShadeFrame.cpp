/*
 * Sets up a full shade whose ground takes taps and closes the emoji window with them.
 */
#include "Classes/UI/Common/ShadeFrame.h"

#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "uitoolkit/D_Frame.h"

constexpr const char* Ground = "ImgBkg";

void ShadeFrame::_initUI() {
    GetRoot()->SetReleaseTexture(false);
    Get(Ground)->SetReleaseTexture(false);
    Get(Ground)->SetTouchEnable(true);
    Click(
        Ground, [] { EmojiWorldFrame::m_pThis->Close(false); }, Audio_None);
}

void ShadeFrame::Show() {
    BaseFrame::Show();
    D_Control* ground = Get(Ground);
    // Ends whatever action still runs on the ground, which could otherwise go on changing it after
    // the reset below.
    ground->stopAllActions();
    ground->setVisible(true);
    ground->setOpacity(255);
}
