/*
 * Loads the picture of a promoted app, shows it once in a quiet moment and leads to the app's
 * page. DownImg fetches the picture ahead of time, and the home notice then asks AutoShow, which
 * opens the window only when the picture is here. Both use the same WebPictures and
 * g_AppPromotionInfo.
 */
#include "Classes/UI/System/AppPromotionFrame.h"

#include "Classes/Auth/AccountService.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/UI/Common/WebPictures.h"
#include "engine/Director.h"
#include "engine/Http.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Image.h"

static const HomeNotice s_notice{HomeNotice::AppPromotion,
                                 [] { return g_bAppPromotionNotice && AppPromotionFrame::m_pThis->AutoShow(); }};

static WebPictures& pictures() {
    // Made on first use and kept for the whole run, so that fetching, looking up and showing share
    // one store.
    static const auto own = engine::Ptr<WebPictures>::take(new WebPictures("AppPromotion"));
    return *own;
}

static bool hasPicture() { return pictures().IsHere(g_AppPromotionInfo.image); }

void AppPromotionFrame::_initData() {
    pictures().Show(Get<D_Image>("AppImg"), g_AppPromotionInfo.image);
    // Set here and not in AutoShow, so that opening the window in any way uses up the automatic
    // showing.
    m_wasShown = true;
    if (hasPicture()) g_nAppLastNoticeTime = i32(engine::Director::instance()->now().seconds);
}

bool AppPromotionFrame::AutoShow() {
    constexpr u32 LeastPower = 300;
    const bool isFree = !StepManager::m_pThis->IsGuide() && GameLogic::m_pThis->GetState() == State_HomeCity;
    const bool isReady = g_AppPromotionInfo.state == 0 && hasPicture();
    // A battle power of exactly 300 is enough. The root is checked so that an open window isn't
    // opened again.
    if (m_wasShown || GetRoot() || !isFree || !isReady || GetMainPlayer()->GetBattlePower() < LeastPower) return false;
    Show(true);
    return IsShow();
}

void AppPromotionFrame::_initUI() {
    Get("AppImg")->SetTouchEnable(true);
    Get("AppImg")->SetZoomEnable(false);
    Click("AppImg", [this] {
        Close(true);
        PlatformImpl::getInstance()->OpenGrowserSkip(g_AppPromotionInfo.clickUrl, true);
    });
}

// Tells the service that the player has seen the offer. The answer doesn't matter.
void AppPromotionFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    const std::string service = Service::getText("promotionService");
    // The window has closed by now, and without a configured service nothing is sent.
    if (service.empty()) return;
    auto request = engine::Ptr<engine::HttpRequest>::take(new engine::HttpRequest);
    request->url = service + "/app-install/client-api.php?action=fetch-promotion&gid=" + std::to_string(g_GameID) +
                   "&uid=" + std::to_string(GetUserId()) +
                   "&platform=android&aid=" + UrlEncode(PlatformImpl::GetAndroidId()) +
                   "&mac=" + UrlEncode(android_GetMacAddress());
    engine::HttpClient::instance()->send(request);
}

void AppPromotionFrame::DownImg() {
    AppPromotionInfo& promotion = g_AppPromotionInfo;
    // Takes what follows the last slash: "pics/offer.png" gives "offer.png". Without a slash, npos
    // + 1 wraps to 0 and the whole string is the name. A name without a dot isn't taken for a
    // picture.
    const std::string name = promotion.image.substr(promotion.image.rfind('/') + 1);
    if (promotion.state != 0 || name.find('.') == name.npos) return;
    promotion.localImage = pictures().PathOf(promotion.image);
    if (!hasPicture()) pictures().Fetch(promotion.image);
}
