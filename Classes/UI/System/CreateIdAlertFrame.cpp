/*
 * Offers an account in an alert with two buttons of its own: confirming hands over to the
 * platform, and cancelling closes the window.
 */
#include "Classes/UI/System/CreateIdAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "platform/PlatformImpl.h"

void CreateIdAlertFrame::_initUI() {
    Click("#BtnConfirm", [] { PlatformImpl::onCreatIdByKvoPassport(); });
    Click("#BtnCancel", [this] { Close(true); });
}

void CreateIdAlertFrame::_initData() {
    constexpr int Offer = 945010;
    SetTitle(Phrase::Notice);
    SetContent(Offer);
    SetButtonOKVisible(false);
    SetButtonCloseVisible(false);
}
