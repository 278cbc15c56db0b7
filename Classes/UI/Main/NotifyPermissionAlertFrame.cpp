/*
 * Asks a question in the caller's words and hands the answer to the platform layer: the left
 * button reports a refusal, the right one a consent.
 */
#include "Classes/UI/Main/NotifyPermissionAlertFrame.h"

#include "platform/PlatformImpl.h"

void NotifyPermissionAlertFrame::_initUI() {
    Click("#BtnLeft", [this] { _answer(false); });
    Click("#BtnRight", [this] { _answer(true); });
}

void NotifyPermissionAlertFrame::Show(const std::string& title, const std::string& content, const std::string& left,
                                      const std::string& right, bool animated) {
    AlertSimpleFrame::Show(animated);
    Text("#LabelNotifyContent", content);
    Text("#BtnLeft.Label", left);
    Text("#BtnRight.Label", right);
    SetTitle(title);
    // Hiding the inherited buttons leaves the two answers, both of which go through _answer.
    SetButtonOKVisible(false);
    SetButtonCloseVisible(false);
}

void NotifyPermissionAlertFrame::_answer(bool allowed) {
    Close(false);
    PlatformImpl::getInstance()->setRequestPostNotificationsPermissionState(allowed);
}
