/*
 * Keeps the packs on offer, each with its own countdown. Answers from the server add a pack or
 * replace the one with the same giftId, and Update takes the passed seconds off and drops packs
 * whose time is up. When the set of packs may have changed, _tell informs the listeners and the
 * pack screen; changed rows refresh the screen only.
 */
#include "Classes/Logic/Payment/Player_TriggerGift.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Shop/LimPackFrame.h"

constexpr int Margin = 5;  // seconds by which packs end here before they end at the server

// The pointer leads into m_offers, so it must not be kept across a call that adds or drops packs.
const Player_TriggerGift::Offer* Player_TriggerGift::Find(int pack) const {
    const auto found = std::ranges::find(m_offers, pack, [](const Offer& offer) { return int(offer.pack.giftId); });
    return found == m_offers.end() ? nullptr : &*found;
}

// The cast is allowed because this method isn't const, and so the offers aren't either.
Player_TriggerGift::Offer* Player_TriggerGift::_find(int pack) { return const_cast<Offer*>(Find(pack)); }

bool Player_TriggerGift::HasAny(int firstPack, int lastPack) const {
    return std::ranges::any_of(
        m_offers, [=](const Offer& offer) { return offer.pack.giftId >= firstPack && offer.pack.giftId <= lastPack; });
}

// Each lack has its own range of pack numbers, both ends included: while pack 120 is on offer, a
// lack of runes sends no request. A lack without a range makes at() throw.
void Player_TriggerGift::AskAgainst(GiftLack lack, int hero) {
    static const std::map<GiftLack, std::pair<int, int>> packs{{Lack_Runes, {101, 150}},
                                                               {Lack_Artifact, {601, 650}},
                                                               {Lack_TopLevel, {651, 700}},
                                                               {Lack_Inscription, {701, 750}}};
    const auto [first, last] = packs.at(lack);
    if (!HasAny(first, last)) RequestTriggerGiftLack(hero, lack);
}

float Player_TriggerGift::GetTime() const {
    // The empty list has to be caught first, as min needs at least one element.
    return m_offers.empty() ? 0 : std::ranges::min(m_offers, {}, &Offer::time).time;
}

// A pack with 65 seconds left gets 60 here, and one with 5 or fewer isn't taken in. A replaced
// pack keeps its place in the order.
void Player_TriggerGift::_put(const TriggerGiftInfo& pack) {
    if (pack.remainSec <= Margin) return;
    const Offer offer{pack, float(pack.remainSec - Margin)};
    if (Offer* present = _find(pack.giftId))
        *present = offer;
    else
        m_offers.push_back(offer);
}

// Call after a purchase, or after progress in a pack's task.
void Player_TriggerGift::_putRows(const TriggerGiftInfo& pack) {
    // Only a pack already on offer is changed, and a remainSec of 0 leaves its clock as it is.
    if (Offer* offer = _find(pack.giftId)) {
        if (pack.remainSec) offer->time = float(pack.remainSec);
        offer->pack.rowCount = pack.rowCount;
        offer->pack.rows = pack.rows;
    }
    LimPackFrame::m_pThis->Refresh();
}

void Player_TriggerGift::_tell() {
    NC::Notify(LimitedPackArrived);
    NC::Notify(LimitedPackChanged);
    LimPackFrame::m_pThis->Refresh();
}

void Player_TriggerGift::Update(float seconds) {
    if (m_offers.empty()) return;
    for (Offer& offer : m_offers) offer.time -= seconds;
    // True if at least one pack was dropped. Then _tell sends LimitedPackChanged, so the method
    // returns before sending it again.
    if (std::erase_if(m_offers, [](const Offer& offer) { return offer.time <= 0; })) {
        LimPackFrame::m_pThis->ClearItem();
        return _tell();
    }
    LimPackFrame::m_pThis->Update();
    NC::Notify(LimitedPackChanged);
}

// ---- answers

void Player_TriggerGift::Server_RespTriggerGiftInfo(const MSG_RESP_TRIGGERGIFT_INFO* message) {
    if (message->hasPack) _put(message->pack);
    // Each message brings at most one pack, so listeners are told once, after the last one. A
    // message without a pack can complete the list, too.
    if (message->isComplete) _tell();
}

void Player_TriggerGift::Server_RespTriggerGiftUpdate(const MSG_RESP_TRIGGERGIFT_UPDATE* message) {
    const TriggerGiftInfo& pack = message->pack;
    if (pack.updateKind == Pack_Rows) return _putRows(pack);
    _put(pack);
    // Remembered only while the pack screen is closed, until TakeNewPack fetches it.
    if (pack.updateKind == Pack_IsNew && !LimPackFrame::m_pThis.Shown()) m_newPack = pack.giftId;
    _tell();
}

void Player_TriggerGift::Server_RespTriggerGiftBuy(const MSG_RESP_TRIGGERGIFT_BUY* message) {
    enum { Bought, Gone, Claimed, TooPoor, NoRoom };
    ToastFor(message->result, {{Gone, 115040},
                               {Claimed, Phrase::Claimed},
                               {TooPoor, message->lacksDiamonds ? 26 : Phrase::TooLittleCredit},
                               {NoRoom, Phrase::NoRoom}});
    // Looked up after the toast, so the player hears the result even if the pack has run out
    // meanwhile.
    Offer* offer = _find(message->pack);
    if (message->result != Bought || !offer) return;
    for (TriggerGiftSubInfo& row : offer->pack.rows) {
        if (row.rowTag != message->row) continue;
        row.bought = 1;
        // Only a row of the kind Pack_ForDeeds counts as claimed along with this answer; other
        // rows are just bought.
        row.claimed = row.payKind == Pack_ForDeeds;
        break;
    }
    LimPackFrame::m_pThis->Refresh();
}
