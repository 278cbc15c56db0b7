#include "platform/PlatformImpl.h"

#include "engine/Log.h"
#include "engine/Node.h"

PlatformImpl* PlatformImpl::getInstance() {
    static auto* instance = new PlatformImpl;
    return instance;
}

PlatformImpl::~PlatformImpl() = default;

const std::string& PlatformImpl::GetMacAddressEx() {
    if (m_guestId.empty()) m_guestId = android_GetMacAddressEx();
    return m_guestId;
}

int PlatformImpl::getSysLanguage() { return Unbuilt("PlatformImpl::getSysLanguage"); }
void PlatformImpl::SetScreenOffset(int, int) { Unbuilt("PlatformImpl::SetScreenOffset"); }
void PlatformImpl::SetEditIMBOffset(int) { Unbuilt("PlatformImpl::SetEditIMBOffset"); }
std::string PlatformImpl::GMailToken(const std::string&) { return Unbuilt("PlatformImpl::GMailToken"); }
void PlatformImpl::SetUserDetails() { Unbuilt("PlatformImpl::SetUserDetails"); }
void PlatformImpl::SetGameId(int, const std::string&) { Unbuilt("PlatformImpl::SetGameId"); }
void PlatformImpl::onLoginResultByThird(const std::string&, const std::string&, int, const std::string&) {
    Unbuilt("PlatformImpl::onLoginResultByThird");
}
void PlatformImpl::onSetSSOToken(const std::string&) { Unbuilt("PlatformImpl::onSetSSOToken"); }
void PlatformImpl::onKvoPassporBindResult(int) { Unbuilt("PlatformImpl::onKvoPassporBindResult"); }
void PlatformImpl::onBindGameCenterResult(int) { Unbuilt("PlatformImpl::onBindGameCenterResult"); }
void PlatformImpl::onCheckBindGameCenterResult(int) { Unbuilt("PlatformImpl::onCheckBindGameCenterResult"); }
void PlatformImpl::onKvoPassportShowTip() { Unbuilt("PlatformImpl::onKvoPassportShowTip"); }
void PlatformImpl::InviteOldFriendCallback(bool) { Unbuilt("PlatformImpl::InviteOldFriendCallback"); }
void PlatformImpl::onKvoPassportShowMsgTip(int, int) { Unbuilt("PlatformImpl::onKvoPassportShowMsgTip"); }
void PlatformImpl::onShowClientMsg(int, const std::string&) { Unbuilt("PlatformImpl::onShowClientMsg"); }
void PlatformImpl::onReportingInGame(const std::string&, const std::string&, const std::string&, ReportingType,
                                     const std::string&) {
    Unbuilt("PlatformImpl::onReportingInGame");
}
void PlatformImpl::onReportResult(int, const std::string&, bool) { Unbuilt("PlatformImpl::onReportResult"); }
void PlatformImpl::onSetQSRRedState(bool) { Unbuilt("PlatformImpl::onSetQSRRedState"); }
void PlatformImpl::onOfflineNotifyReceiver(const std::string&) { Unbuilt("PlatformImpl::onOfflineNotifyReceiver"); }
void PlatformImpl::trackingEvent(const std::string&, const std::string&, int) {
    Unbuilt("PlatformImpl::trackingEvent");
}
void PlatformImpl::BuyItemEx(u32) { Unbuilt("PlatformImpl::BuyItemEx"); }
void PlatformImpl::cantSubAndRefreshSubState() { Unbuilt("PlatformImpl::cantSubAndRefreshSubState"); }
void PlatformImpl::onPrimeMemberShipState(bool, bool) { Unbuilt("PlatformImpl::onPrimeMemberShipState"); }
void PlatformImpl::onRewardedVideoAdShowFinished(int) { Unbuilt("PlatformImpl::onRewardedVideoAdShowFinished"); }
void PlatformImpl::AdmobvideoClosed() { Unbuilt("PlatformImpl::AdmobvideoClosed"); }
int PlatformImpl::OnPlacementContentStatusCallback(int) {
    return Unbuilt("PlatformImpl::OnPlacementContentStatusCallback");
}
void PlatformImpl::restoreAssignedAgreementsCallBack(int, const std::string&) {
    Unbuilt("PlatformImpl::restoreAssignedAgreementsCallBack");
}
void PlatformImpl::onEUProtocolResult(bool, bool) { Unbuilt("PlatformImpl::onEUProtocolResult"); }
void PlatformImpl::onGuardianVerificationResult(bool, bool, bool) {
    Unbuilt("PlatformImpl::onGuardianVerificationResult");
}
void PlatformImpl::showRequestPermissionDialog(const std::string&, const std::string&, const std::string&,
                                               const std::string&) {
    Unbuilt("PlatformImpl::showRequestPermissionDialog");
}
void PlatformImpl::UrlAddParam(const std::string&, std::string&) { Unbuilt("PlatformImpl::UrlAddParam"); }
void PlatformImpl::OpenGrowserSkip(const std::string&, bool) { Unbuilt("PlatformImpl::OpenGrowserSkip"); }
void PlatformImpl::BrowserToJump(const std::string&, bool) { Unbuilt("PlatformImpl::BrowserToJump"); }
void PlatformImpl::ShowMask() { Unbuilt("PlatformImpl::ShowMask"); }
void PlatformImpl::HideMask() { Unbuilt("PlatformImpl::HideMask"); }
void PlatformImpl::WebColosedNotice() { Unbuilt("PlatformImpl::WebColosedNotice"); }
void PlatformImpl::openLiveWebcast() { Unbuilt("PlatformImpl::openLiveWebcast"); }
void PlatformImpl::translateMessage(const std::string&, int, const void*) { Unbuilt("PlatformImpl::translateMessage"); }
void PlatformImpl::getTranslateResult(i64, const std::string&) { Unbuilt("PlatformImpl::getTranslateResult"); }
void PlatformImpl::_completeAptoidePay(engine::HttpResponse&) { Unbuilt("PlatformImpl::_completeAptoidePay"); }

void ResetTapJoyStatus() { Unbuilt("ResetTapJoyStatus"); }
