/*
 * Shows the window for missing resources with different lists of what is lacking, and the pack
 * offer that answers such a lack. The first kind needs only constant arguments, while the pack
 * offer depends on an answer from the server.
 */
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Shop/LimPackFrame.h"
#include "Classes/UI/Shop/SupplyResFrame.h"
#include "desktop/studio/Shots.h"

// A plain number that stands where the other entries have a ResourceType.
static constexpr int Stars = 13;

static const Shot s_shots[] = {
    {"SupplyResFrame",
     [] {
         SupplyResFrame::m_pThis->Show({{ResourceType::Money, 9000}}, nullptr, PayAlert_UpgradeBuilding, {1, 60});
     }},
    {"SupplyResFrame.both",
     [] {
         SupplyResFrame::m_pThis->Show({{ResourceType::Crystal, 9000}, {ResourceType::Money, 9000}}, nullptr,
                                       PayAlert_UpgradeBuilding, {1, 60});
     }},
    {"SupplyResFrame.none",
     [] {
         SupplyResFrame::m_pThis->Show({{ResourceType::Honour, 9000}, {Stars, 20}}, nullptr);
     }},
    {"SupplyResFrame.stars",
     [] {
         SupplyResFrame::m_pThis->Show({{Stars, 20}}, nullptr);
     }},
};

// These packs are offered when the player lacks something.
static const Shot s_packs("LimPackFrame", [] {
    // The offers arrive some time after this request, so the frame is shown only once the list is
    // no longer empty.
    RequestTriggerGiftLack(0, Lack_Heroes);
    shots::waitFor([] { return !Player_TriggerGift::m_pThis->GetOffers().empty(); });
    LimPackFrame::m_pThis->Show();
});
