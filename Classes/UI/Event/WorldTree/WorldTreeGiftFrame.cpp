/*
 * Offers the packs of one event mode, some for credits at a price from the static table, others
 * for diamonds at a price from the server. Show() builds m_all for the mode, the inherited list
 * reads it through _gifts(), and _click() sends the purchase along the way that fits the currency.
 * Sold counts and diamond prices are looked up in the event info by pack id. A tick each second
 * closes the window once the event is over.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeGiftFrame.h"

#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

static ActivityExWorldTreeSubFrame& event() { return *ActivityExWorldTreeSubFrame::m_pThis.get(); }

// Null: the server doesn't sell this pack.
static const WORLDTREE_GIFT* toldOf(u8 id) {
    const MSG_RESP_AC_WORLDTREE_INFO& info = event().GetWorldTreeInfo();
    // giftCount comes from the server, so it is capped at the array's size, and entries beyond it
    // are not searched. The pointer returned leads into the event info itself, not to a copy.
    const auto told = std::span(info.gifts).first(std::min<size_t>(info.giftCount, info.gifts.size()));
    const auto gift = std::ranges::find(told, id, [](const WORLDTREE_GIFT& one) { return u8(one.id); });
    return gift == told.end() ? nullptr : &*gift;
}

void WorldTreeGiftFrame::Show(T_ThemeActivityMode mode) {
    if (IsShow()) return;
    // exchange() stores the new mode and returns the old one, so m_hasEntered survives only when
    // the window opens again for the same mode.
    m_hasEntered &= mode == std::exchange(m_mode, mode);
    m_all.clear();
    // Type doubles as the price in credits: 300 means 300 credits, while 0 means diamonds at the
    // price the server has told.
    for (const T_WorldTreeGift& gift : StaticDB::GetThemeActivity(mode).gifts) {
        const WORLDTREE_GIFT* told = toldOf(u8(gift.Points));
        if (!gift.Type && !told) continue;  // a pack without a known price
        m_all.push_back({.ID = u8(gift.Points),
                         .Text = gift.TextId,
                         .Accumulate = gift.BuyNum,
                         .rewards = gift.Reward,
                         .BuyType = gift.Type ? BuyFor_Credits : BuyFor_Diamonds,
                         .Price = gift.Type ? gift.Type : i32(told->price),
                         .Icon = gift.Icon});
    }
    FormBase::Show(true);
    TextId("#Title", WorldTreeLookOf(mode).packs);
}

// Credit prices are fixed by the table and stay. A diamond pack that the server no longer lists
// keeps its last known price.
void WorldTreeGiftFrame::Refresh() {
    for (Gift& gift : m_all)
        if (const WORLDTREE_GIFT* told = gift.BuyType == BuyFor_Diamonds ? toldOf(gift.ID) : nullptr)
            gift.Price = told->price;
    MiniGameCommonGiftFrame::Refresh();
}

void WorldTreeGiftFrame::_initData() {
    Listen(SecondPassed, &WorldTreeGiftFrame::_update);
    _update(0);
}

void WorldTreeGiftFrame::_update(float) {
    const u32 left = u32(TimeLeft(event().GetEndTime()));
    if (!left || !event().IsOpen()) return Close(true);
    _tellTime(FormatTimeLeft(left));
}

// The pointers lead into m_all and are void as soon as Show() fills it anew.
std::vector<const WorldTreeGiftFrame::Gift*> WorldTreeGiftFrame::_gifts() const {
    std::vector<const Gift*> gifts;
    for (const Gift& gift : m_all) gifts.push_back(&gift);
    return gifts;
}

std::string WorldTreeGiftFrame::_pictureOf(const Gift& gift) const {
    return FormatText(WorldTreeLookOf(m_mode).chest, {gift.Icon});
}

int WorldTreeGiftFrame::_boughtOf(const Gift& gift) const {
    const WORLDTREE_GIFT* told = toldOf(gift.ID);
    return told ? told->bought : 0;
}

bool WorldTreeGiftFrame::_isSelling() const { return event().GetWorldTreeInfo().state == WorldTree_Running; }

void WorldTreeGiftFrame::_click(const Gift& gift) {
    enum { ForTree = 55, ForTheme };
    // Only credits are checked here; a diamond purchase goes on to PayAlertFrame with its price.
    if (gift.BuyType == BuyFor_Credits && GetMainPlayer()->GetCredit() < gift.Price)
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    if (!HasMailRoom()) return;
    if (gift.BuyType == BuyFor_Credits) return RequestWorldTreeBuy(WorldTreeGoods_Gift, gift.ID, m_mode, 1);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, gift.Price, PayAlert_BuyWithDiamonds,
                                  {gift.Price, m_mode == Theme_WorldTree ? ForTree : ForTheme, gift.ID, -1});
}
