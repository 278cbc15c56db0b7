#include "Classes/UI/System/AppPromotionFrame.h"

#include "Classes/Auth/AccountService.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Image.h"

static const HomeNotice s_notice{HomeNotice::AppPromotion,
                                 [] { return g_bAppPromotionNotice && AppPromotionFrame::m_pThis->AutoShow(); }};

static bool hasPicture() {
    const std::string& path = g_AppPromotionInfo.localImage;
    return !path.empty() && engine::Files::instance()->exists(path);
}

void AppPromotionFrame::_initData() {
    _showPicture();
    m_wasShown = true;
    if (hasPicture()) g_nAppLastNoticeTime = i32(engine::Director::instance()->now().seconds);
}

bool AppPromotionFrame::AutoShow() {
    constexpr u32 LeastPower = 300;
    const bool isFree = !StepManager::m_pThis->IsGuide() && GameLogic::m_pThis->GetState() == State_HomeCity;
    const bool isReady = g_AppPromotionInfo.state == 0 && hasPicture();
    if (m_wasShown || GetRoot() || !isFree || !isReady || GetMainPlayer()->GetBattlePower() < LeastPower) return false;
    Show(true);
    return IsShow();
}

void AppPromotionFrame::_initUI() {
    Click("AppImg", [this] {
        Close(true);
        PlatformImpl::getInstance()->OpenGrowserSkip(g_AppPromotionInfo.clickUrl, true);
    });
}

void AppPromotionFrame::_showPicture() {
    if (GetRoot() && hasPicture()) Get<D_Image>("AppImg")->SetImageFromWriteablePath(g_AppPromotionInfo.localImage);
}

// Tells the service that the player has seen the offer. The answer doesn't matter.
void AppPromotionFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    const std::string service = Service::getText("promotionService");
    if (service.empty()) return;
    auto request = engine::Ptr<engine::HttpRequest>::take(new engine::HttpRequest);
    request->url = service + "/app-install/client-api.php?action=fetch-promotion&gid=" + std::to_string(g_GameID) +
                   "&uid=" + std::to_string(GetUserId()) +
                   "&platform=android&aid=" + UrlEncode(PlatformImpl::GetAndroidId()) +
                   "&mac=" + UrlEncode(android_GetMacAddress());
    engine::HttpClient::instance()->send(request);
}

// ---- the picture, downloaded once

void AppPromotionFrame::DownImg() {
    constexpr int Patience = 30;
    AppPromotionInfo& promotion = g_AppPromotionInfo;
    const std::string name = promotion.image.substr(promotion.image.rfind('/') + 1);
    if (promotion.state != 0 || name.find('.') == name.npos || name == "..") return;
    promotion.localImage = GetWritablePath() + "AppPromotion/" + name;
    if (hasPicture()) return;
    engine::HttpClient::instance()->setTimeoutForConnect(Patience);
    engine::HttpClient::instance()->get(promotion.image, this, &AppPromotionFrame::_downComplete);
}

void AppPromotionFrame::_downComplete(engine::HttpResponse& response) {
    if (!response.succeeded || response.body.empty()) return;
    CreateFolder("AppPromotion");
    engine::Files::instance()->write(g_AppPromotionInfo.localImage, response.body);
    if (IsShow()) _showPicture();
}
