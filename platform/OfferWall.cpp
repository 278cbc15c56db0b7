/*
 * Decides whether a partner's feature is offered, from the edition, the operators' switches and
 * the partner's last answer. One static status carries that answer from OnPlacementContentStatus
 * to the check for videos, until ResetTapJoyStatus makes it unknown again.
 */
#include "platform/OfferWall.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

enum { Offer_Unknown = -1, Offer_There = 1, Offer_None = 2 };
static int s_status = Offer_Unknown;

bool IsTapJoyPlacementContentVideoOfferOpen() {
    // Only a definite 2 closes the offer. While the status is still -1 it counts as open,
    // otherwise MyReqTapJoyPlacementVideoOffer could never send a first request.
    return g_bTapJoy && Service::isEdition("editionsWithVideoOffer") && g_bVideoOfferShowFlag && s_status != Offer_None;
}

void MyReqTapJoyPlacementVideoOffer() {
    constexpr int Videos = 1;
    if (IsTapJoyPlacementContentVideoOfferOpen()) PlatformImpl::TapjoyLink(std::to_string(GetUserId()), Videos);
}

int OnPlacementContentStatus(int status) {
    s_status = status;
    ToastFor(status, {{Offer_None, 38901}, {Offer_There, 38900}});
    ShopFrame::m_pThis->RefreshOnPlacementContentStatus();
    return 0;
}

void ResetTapJoyStatus() { s_status = Offer_Unknown; }

bool IsLiveWebcastOpen() { return g_bH5LiveShow; }

bool IsHeroPropWebShowOpen() {
    // The number must equal this version's exactly, so a newer version doesn't show the page
    // either.
    return !g_strHPUrl.empty() && g_HeroPropWebShowVersionNum == VersionManager::m_pThis->GetVersion();
}

bool IsInstagrameOpen() { return false; }
