#include "Classes/UI/System/CreateIdAlertFrame.h"

#include "platform/PlatformImpl.h"

void CreateIdAlertFrame::_initUI() {
    Click("#BtnConfirm", [] { PlatformImpl::onCreatIdByKvoPassport(); });
    Click("#BtnCancel", [this] { Close(true); });
}

void CreateIdAlertFrame::_initData() {
    constexpr int Notice = 68, Offer = 945010;
    SetTitle(Notice);
    SetContent(Offer);
    SetButtonOKVisible(false);
    SetButtonCloseVisible(false);
}
