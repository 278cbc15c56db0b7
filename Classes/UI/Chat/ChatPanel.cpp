/*
 * Ties a chat panel to the frame under it in the FrameManager's stack. Rises and falls are handed
 * down to that frame, and the panel then decides whether it may take input. The remaining methods
 * lift the top canvas with the keyboard and fetch or reuse the translation of a line.
 */
#include "Classes/UI/Chat/ChatPanel.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Frame.h"

BaseFrame* ChatPanel::_screenBelow() const {
    const int place = FrameManager::m_pThis->GetFrameIndex(this);
    // A negative index means that the panel is not on the stack, so nothing counts as below it.
    return place < 0 ? nullptr : FrameManager::m_pThis->GetTopFrame(size_t(place) + 1);
}

bool ChatPanel::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    if (!IsShow()) {
        ShowFrame();
        NC::Notify(ChatStripRestarted);  // its clock ended when the panel was covered
    }
    BaseFrame* below = _screenBelow();
    // Comes before the test for the top, so the frame below is told even while something covers
    // the panel.
    if (below) below->RiseToTop(above, popped);
    if (!_isTop()) return false;
    SetEnabled(true);
    GetRoot()->SetAllEditTouch(true);
    // Comes after the lower frame's own RiseToTop, so the panel has the last word on whether that
    // frame is enabled.
    if (below) below->SetEnabled(!m_isExpanded);
    return false;
}

bool ChatPanel::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    BaseFrame* below = _screenBelow();
    const bool goesOn = BaseFrame::FallToBottom(above, pushed);
    return below ? below->FallToBottom(above, pushed) : goesOn;
}

void ChatPanel::setChatEditIMBOffset(int keyboard) {
    // Counts from m_topY and not from the present position, so repeated calls do not add up and 0
    // puts the canvas back.
    if (GetRoot()) Get("#CanvasTop")->setPositionY(m_topY + float(keyboard));
}

void ChatPanel::_translate(D_Canvas& line) {
    auto* said = line.GetData<ChatLine>();
    if (!said || said->isTranslating) return;
    // A translation at hand takes the same path as a fresh one, with the line's address as key.
    if (!said->translation.empty()) return TranslateResult(reinterpret_cast<i64>(&line), said->translation);
    said->isTranslating = true;
    PlatformImpl::getInstance()->translateMessage(said->text, g_Lang, &line);
}
