#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"

#include "Classes/Logic/Bag/RewardRoom.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/Logic/Friends/Player_Email.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"

VazeriVizuruvirGiftFrame::VazeriVizuruvirGiftFrame() {
    constexpr u8 ForVideos = 2;  // of a video that was begun before the game was
    m_activity = Activity_Dragons;
    m_watched = ForVideos;
}

void VazeriVizuruvirGiftFrame::Show(bool animated) {
    if (!IsShow()) m_packs = DragonFunctions().gifts;
    FormBase::Show(animated);
}

int VazeriVizuruvirGiftFrame::_bought(u8 gift) const {
    const auto entry = my<Player_Evolution>()->GetEvolutiontGift(gift);
    return entry ? entry->bought : 0;
}

void VazeriVizuruvirGiftFrame::_click(const Gift& gift) {
    enum { FullMailbox = 121007, LastDay = 175076, TooManyItems = 175071, StoresFull = 1627, PaidFor = 62 };
    if (!Player_Email::m_pThis->ChecktGoodsEmailCount(1, FullMailbox) || Refuse(IsDragonsLastDay(), LastDay)) return;
    const E_RewardRoom room = CheckRewardRoom(gift.rewards);
    if (room == RewardRoom_None || Refuse(room == RewardRoom_LosesItems, TooManyItems) ||
        Refuse(room == RewardRoom_LosesResources, StoresFull))
        return;
    if (gift.BuyType == BuyFor_Nothing) return RequestEvolutionBuyGift(gift.ID);
    if (gift.BuyType == BuyFor_Film) {
        m_watched = gift.ID;
        return VideoLoadingFrame::m_pThis->showAdsLoadFrame(gift.AdsScene);
    }
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, gift.Price, PayAlert_BuyDragonGift, {gift.Price, PaidFor, gift.ID});
}

void VazeriVizuruvirGiftFrame::RequestByAds() { RequestEvolutionBuyGift(m_watched); }
