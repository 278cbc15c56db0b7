/*
 * Keeps two web addresses and opens one of them from its buttons: the update button also ends the
 * game, while the service button leaves the window open.
 */
#include "Classes/UI/Login/IterationUpdateFrame.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void IterationUpdateFrame::Show(const std::string& updateUrl, const std::string& serviceUrl) {
    // Both addresses are stored before the window opens, as its buttons read them only when
    // clicked.
    m_updateUrl = updateUrl;
    m_serviceUrl = serviceUrl;
    Show(true);
}

void IterationUpdateFrame::_initUI() {
    Click("#UpdateBtn", &IterationUpdateFrame::_update);
    Click("#ServerBtn", &IterationUpdateFrame::_askService);
    if (auto* content = Get<D_Label>("#ContentLab")) content->CreateScrollLabel("IterationLab", content->GetCanvas());
}

void IterationUpdateFrame::_initData() {
    constexpr int MustUpdate = 603;
    TextId("#ContentLab", MustUpdate);
}

void IterationUpdateFrame::_update() {
    PlatformImpl::getInstance()->BrowserToJump(m_updateUrl, false);
    GameLogic::m_pThis->Exit();
}

void IterationUpdateFrame::_askService() {
    // The flag is true only once the player has a user id above 0.
    PlatformImpl::getInstance()->BrowserToJump(m_serviceUrl, GetMainPlayer()->GetUserId() > 0);
}
