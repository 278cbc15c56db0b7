/*
 * Sells the event's packs. Show takes a copy of them, _gifts and _boughtOf describe them to the
 * common gift frame, and _click checks the day and the room for rewards before it picks the way to
 * pay: nothing, a video or diamonds.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/RewardRoom.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

VazeriVizuruvirGiftFrame::VazeriVizuruvirGiftFrame() {
    constexpr u8 ForVideos = 2;  // the pack for a video that began before this game was started
    m_watched = ForVideos;
    m_isFreeAPrice = true;
}

void VazeriVizuruvirGiftFrame::Show(bool animated) {
    // Copied only while the screen is closed: _gifts hands out pointers into m_packs, and
    // replacing the vector under an open screen would leave them dangling.
    if (!IsShow()) m_packs = DragonFunctions().gifts;
    FormBase::Show(animated);
}

std::vector<const VazeriVizuruvirGiftFrame::Gift*> VazeriVizuruvirGiftFrame::_gifts() const {
    std::vector<const Gift*> gifts;
    for (const Gift& gift : m_packs) gifts.push_back(&gift);
    return gifts;
}

int VazeriVizuruvirGiftFrame::_boughtOf(const Gift& gift) const {
    const auto entry = my<Player_Evolution>()->GetEvolutiontGift(gift.ID);
    // A pack without an entry hasn't been bought yet.
    return entry ? entry->bought : 0;
}

void VazeriVizuruvirGiftFrame::_click(const Gift& gift) {
    enum { TooManyItems = 175071, StoresFull = 1627, PaidFor = 62 };
    if (!HasMailRoom() || Refuse(IsDragonsLastDay(), Phrase::NothingMoreSold)) return;
    // Room is checked before paying, so that a full bag or store stops the purchase and not the
    // delivery.
    const E_RewardRoom room = CheckRewardRoom(gift.rewards);
    if (room == RewardRoom_None ||
        Refuse(room == RewardRoom_LosesItems || room == RewardRoom_LosesDice, TooManyItems) ||
        Refuse(room == RewardRoom_LosesResources, StoresFull))
        return;
    if (gift.BuyType == BuyFor_Nothing) return RequestEvolutionBuyGift(gift.ID);
    if (gift.BuyType == BuyFor_Film) return _watch(gift);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, gift.Price, PayAlert_BuyDragonGift, {gift.Price, PaidFor, gift.ID});
}

void VazeriVizuruvirGiftFrame::RequestByAds() { RequestEvolutionBuyGift(m_watched); }
