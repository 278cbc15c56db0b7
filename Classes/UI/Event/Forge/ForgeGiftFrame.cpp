/*
 * Turns the packs of the event's configuration into the rows of the common gift screen and sends
 * their purchases. A pack is paid for with diamonds, through the payment alert, or by watching a
 * video, after which RequestByAds claims it. Purchase counts and the running state are read from
 * ActivityExForgeSubFrame at each call, so no copy here can go stale.
 */
#include "Classes/UI/Event/Forge/ForgeGiftFrame.h"

#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

constexpr E_CrystalDiamondType ForgeGift{59};

static ActivityExForgeSubFrame& forge() { return *ActivityExForgeSubFrame::m_pThis.get(); }

void ForgeGiftFrame::_beginUI() {
    constexpr int Film = 16;
    // A gift without a Crystal price is offered for a video; any other costs that many diamonds.
    for (const T_ForgeGift& gift : StaticDB::GetForgeConfig().gifts)
        m_all.push_back({.ID = u8(gift.ID),
                         .Text = gift.TextId,
                         .Accumulate = gift.BuyNum,
                         .rewards = gift.Reward,
                         .BuyType = gift.Crystal ? BuyFor_Diamonds : BuyFor_Film,
                         .Price = gift.Crystal,
                         .AdsScene = Film,
                         .Discount = gift.Discount,
                         .Icon = gift.Icon});
    MiniGameCommonGiftFrame::_beginUI();
}

// The pointers lead into m_all and hold only as long as it is not changed.
std::vector<const ForgeGiftFrame::Gift*> ForgeGiftFrame::_gifts() const {
    std::vector<const Gift*> gifts;
    for (const Gift& gift : m_all) gifts.push_back(&gift);
    return gifts;
}

int ForgeGiftFrame::_boughtOf(const Gift& gift) const {
    return ValueOf(BoughtOf(forge().GetForgeInfo().gifts, forge().GetForgeInfo().giftCount), gift.ID);
}

bool ForgeGiftFrame::_isSelling() const { return forge().IsRunning(); }

void ForgeGiftFrame::_click(const Gift& gift) {
    if (!HasMailRoom()) return;
    if (gift.BuyType == BuyFor_Film) {
        MonopolyGiftFrame::m_pThis->ForgetVideo();  // its placement is the same, and its end may never have been told
        return _watch(gift);
    }
    // After the price come the same three values, in the same order, that RequestByAds sends.
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, gift.Price, PayAlert_BuyWithDiamonds,
                                  {gift.Price, ForgeGift, forge().GetForgeInfo().activity, gift.ID});
}

void ForgeGiftFrame::RequestByAds() {
    // The exchange clears m_watched before the request goes out, so a second call claims nothing
    // until another video is watched.
    if (m_watched) RespCrystalDiamondBuy(ForgeGift, forge().GetForgeInfo().activity, std::exchange(m_watched, u8(0)));
}
