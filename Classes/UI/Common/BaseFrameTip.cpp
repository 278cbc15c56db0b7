/*
 * Keeps a list of the screens built on BaseFrameTip, which each enters when constructed, and
 * switches the main screen's task box off and on with them.
 */
#include "Classes/UI/Common/BaseFrameTip.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"

bool GameFrameTipCheck::CheckShow() const {
    return std::ranges::any_of(m_frames, [](const BaseFrame* frame) { return frame->IsShow(); });
}

BaseFrameTip::BaseFrameTip(std::string layout, int traits) : BaseFrame(std::move(layout), traits) {
    GameFrameTipCheck::m_pThis->PushFrame(this);
}

void BaseFrameTip::Show() {
    BaseFrame::Show();
    // The task box goes off only if the screen really came up.
    if (IsShow()) NC::Notify(TaskBoxEnabled, false);
}

void BaseFrameTip::Close(bool) {
    if (!IsShow()) return;
    BaseFrame::Close(false);
    NC::Notify(BuildingButtonsChanged, false);
    NC::Notify(TaskBoxEnabled, true);
    if (!g_bDoShowFrame) DoCheckNotify(true);
}
