/*
 * Offers three buttons for the social network: login, the community page and inviting friends.
 * Handlers are set once in _initUI, while _initData reads the login state and adapts the buttons
 * to it.
 */
#include "Classes/UI/System/VKAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

void VKAlertFrame::_initUI() {
    Click("CanvasMain.VKLoginCanvas", [] { GameLogic::m_pThis->RequestKvoIDByVK(); });
    Click("CanvasMain.VKWebCanvas",
          [] { PlatformImpl::getInstance()->BrowserToJump(Service::getText("vkCommunityPage"), true); });
    Click("CanvasMain.VKInviteCanvas", [this] {
        PlatformImpl::VKInviteFriend();
        // This window makes way for the friends' panel, which slides in next.
        Close(false);
        VkInvitesFrame::m_pThis->DoExpand(true);
    });
}

void VKAlertFrame::_setText() {
    SetTitle(GetTextInfo(34743));
    TextId("CanvasMain.VKWebCanvas.Label", 34745);
    TextId("CanvasMain.VKInviteCanvas.Label", 34744);
}

void VKAlertFrame::_initData() {
    constexpr int LoggedIn = 34742, LogIn = 34741;
    const bool isLoggedIn = PlatformImpl::VKIsLogin();
    TextId("CanvasMain.VKLoginCanvas.Label", isLoggedIn ? LoggedIn : LogIn);
    // Without a login the invitation is grey and takes no touches; in editions without invitations
    // it is hidden altogether, whatever the login state.
    Get("CanvasMain.VKInviteCanvas")->SetTouchEnable(isLoggedIn);
    Grey("CanvasMain.VKInviteCanvas.ImgBkg", !isLoggedIn);
    Visible("CanvasMain.VKInviteCanvas", Service::isEdition("editionsWithVkInvitations"));
}
