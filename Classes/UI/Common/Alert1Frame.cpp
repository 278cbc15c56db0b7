/*
 * Asks a question and gives the answer to a callback once. The buttons answer through _finish, and
 * other ways of closing end in _doClose, which answers no. Both empty m_answer before calling it,
 * so the callback can ask the next question at once.
 */
#include "Classes/UI/Common/Alert1Frame.h"

#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"

void Alert1Frame::_initUI() {
    Click("#Btn", [this] { _finish(true); });
    Click("#Close", [this] { _finish(false); });
    Click("Bkg", [this] { _finish(false); });
}

void Alert1Frame::_setText() { TextId("#Btn.Label", 1); }

void Alert1Frame::Show(const AnyText& title, const AnyText& info, const AnyText& content, Answer answer,
                       bool showButton) {
    Show(true);
    FrameManager::m_pThis->PopFrame(FormationAlertFrame::m_pThis, false, true);
    Text("CanvasMain.TitleLabel", title.text.empty() ? GetTextInfo(68) : title.text);
    _showLine("CanvasMain.InfoLabel", info.text);
    _showLine("CanvasMain.ContentLabel", content.text);
    m_answer = std::move(answer);
    Visible("#Btn", showButton);
}

void Alert1Frame::_showLine(const char* path, const std::string& text) {
    Visible(path, !text.empty());
    Text(path, text);
}

void Alert1Frame::Close(bool) {
    if (IsShow()) FormBase::Close(false);
}

void Alert1Frame::_finish(bool confirmed) {
    // Must be taken before Close: _doClose would otherwise find it and answer no to a confirmed
    // question.
    const Answer answer = std::exchange(m_answer, {});
    Close(true);
    if (answer) answer(confirmed);
}

void Alert1Frame::_doClose() {
    FormBase::_doClose();
    // After _finish nothing is left here, so this answers only if the window was closed in another
    // way.
    if (const Answer answer = std::exchange(m_answer, {})) answer(false);
}
