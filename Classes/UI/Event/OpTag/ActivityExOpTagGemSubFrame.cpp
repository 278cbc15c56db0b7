/*
 * Lists an event's offers and sells them for credit. The list holds places in m_offers, so _fill
 * and _buy reach an offer by index, while the server's answer names it by id. _buy only opens the
 * payment; the number bought changes when Server_RespOpTagGemBuy gets a granted answer, which also
 * passes on the news, sends the rewards flying to the mail and refreshes the page.
 */
#include "Classes/UI/Event/OpTag/ActivityExOpTagGemSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

static const ActivityExBaseSubFrame::For s_page(122, ActivityExOpTagGemSubFrame::m_pThis);

void ActivityExOpTagGemSubFrame::_initUI() {
    m_cells.Bind(this, "CanvasMain.ListBox", &ActivityExOpTagGemSubFrame::_fill);
}

void ActivityExOpTagGemSubFrame::_draw() {
    ActivityExOpTagBaseSubFrame::_draw();
    _tint(*this, {"CanvasMain.Image"}, _theme().Pic1);
    _bindPlaces(m_cells, std::min<size_t>(m_offers.count, m_offers.offers.size()));
}

void ActivityExOpTagGemSubFrame::_fill(D_Canvas& cell, int place) {
    const OP_GemBox& offer = m_offers.offers[size_t(place)];
    // With a limit of 3 and 1 bought, 2 are left; at 0 the button gives way to ImageOK.
    const int left = offer.limit - offer.bought;
    _tint(cell, {"ImageBg", "ImageLine"}, _theme().Pic1);
    _tint(cell, {"LabelName", "LabelNum"}, _theme().T1);
    cell.Text("LabelName", offer.Name());
    cell.TextId("LabelNum", Phrase::Left, left);
    cell.Rewards("ItemNewCanvas%d", FirstRewards(offer.rewards, offer.rewardCount));
    cell.Visible({{"Button", left != 0}, {"ImageOK", left == 0}});
    cell.Price("Button.Canvas.Label", offer.credit, GetMainPlayer()->GetCredit());
    CentreRow(cell.Get<D_Canvas>("Button.Canvas"), 6);
    cell.Click("Button", [this, place] { _buy(place); });
}

void ActivityExOpTagGemSubFrame::_buy(int place) {
    const OP_GemBox& offer = m_offers.offers[size_t(place)];
    // A reached limit stops the purchase silently; only below it is the credit compared, and too
    // little of it is refused with a phrase.
    if (offer.bought >= offer.limit ||
        Refuse(u32(GetMainPlayer()->GetCredit()) < offer.credit, Phrase::TooLittleCredit))
        return;
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, int(offer.credit), PayAlert_BuyEventGoods, {m_activity, offer.id}, this);
}

void ActivityExOpTagGemSubFrame::Server_RespOpTagGemBuy(const MSG_RESP_OP_GEM_BUY* message) {
    if (!_isGranted(message->result)) return;
    ShowMsg(Phrase::Exchanged);
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    for (int place : m_cells.GetItems()) {
        OP_GemBox& offer = m_offers.offers[size_t(place)];
        if (offer.id != message->offer) continue;
        // The server sends the total, not an increase, so the same answer coming twice does not
        // count twice.
        offer.bought = message->bought;
        _flyToMail(m_cells.GetCellByIndex(place), FirstRewards(offer.rewards, offer.rewardCount));
        break;
    }
    Refresh(true);
}
