/*
 * Offers the paid track with a preview of its gift and starts the payment in diamonds. _offer
 * supplies both the picture and the checks in _buy, which read the event's state afresh when the
 * button is pressed.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirBPBuyFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Event/Dragons/DragonFunctions.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

void VazeriVizuruvirBPBuyFrame::Show() {
    m_activity = Activity_Dragons;
    MiniGameCommonBPBuyFrame::Show(true);
    _refresh();
}

MiniGameCommonBPBuyFrame::Offer VazeriVizuruvirBPBuyFrame::_offer() const {
    constexpr size_t Shown = 4;
    std::vector<TypeResInfoBig> gift = StaticDB::GetDragonPass().Gift;
    // The list is a copy, so cutting it leaves the table whole. Six rewards become four, while two
    // stay two.
    gift.resize(std::min(gift.size(), Shown));
    const MSG_RESP_AC_EVOLUTION_INFO& info = my<Player_Evolution>()->GetEvolutionInfo();
    return {gift, info.passPrice, info.hasPass == 1};
}

void VazeriVizuruvirBPBuyFrame::_buy() {
    enum { TooFull = 175071, PaidFor = 61 };
    const Offer offer = _offer();
    if (Refuse(offer.isOwned, Phrase::AlreadyYours) || Refuse(IsDragonsLastDay(), Phrase::NothingMoreSold)) return;
    const auto pay = [amount = int(offer.price)] {
        // The amount is passed twice: as the sum to pay and as order[0], which the payment's
        // handler checks again.
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, amount, PayAlert_BuyDragonPass, {amount, PaidFor});
    };
    // This looks at the whole gift, not only at the four rewards shown.
    const bool isFull = std::ranges::any_of(StaticDB::GetDragonPass().Gift, [](const TypeResInfoBig& one) {
        return IsPlayerRewardTypeResFull(u8(one.kind), u32(one.amount));
    });
    isFull ? AlertSimpleFrame::m_pThis->Show(Phrase::Notice, TooFull, pay) : pay();
}
