/*
 * Lets the player dig for credit, once or ten times, or once for free, and hands the result to
 * GetRewardFrame. A free dig goes straight to the server, a paid one through PayAlertFrame. The
 * answer updates the info shared with ActivityExTreasureSubFrame, closes this screen and shows the
 * gain, whose callbacks can dig again or bring this screen back. ActivityExNewFrame keeps the time
 * left, under the activity's number for the event and under the negated number for the next free
 * dig.
 */
#include "Classes/UI/Event/Lottery/TreasureFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExTreasureSubFrame.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"

// These numbers go into the request as they are, so Free is a kind of dig there and not a count.
constexpr int Free = 0, One = 1, Ten = 10;

static MSG_RESP_AC_TAG_TREASURE_INFO& info() { return ActivityExTreasureSubFrame::m_pThis->GetInfo(); }
static int priceOf(int digs) { return digs == Ten ? info().priceOfTen : info().price; }
// A dig is free when the event has free digs and the wait for the next one has run down to 0.
static bool isFree() { return info().hasFree && !ActivityExNewFrame::m_pThis->GetAcTime(-info().activity); }

LotteryFrame::Told TreasureFrame::_event() const { return {info().activity, info().state}; }

void TreasureFrame::_initUI() {
    Click("FormCanvas.BtnMore", [this] { SmashEggRewardFrame::m_pThis->Show(m_prizes.Rewards()); });
    Click("FormCanvas.Canvas_X1.Btn", [this] { _dig(One); });
    Click("FormCanvas.Canvas_X1.BtnFree", [this] { _dig(Free); });
    // Decided at the click and not here, because the wait can run out while the screen is open.
    Click("FormCanvas.Canvas_X1.Box", [this] { _dig(isFree() ? Free : One); });
    for (const char* button : {"FormCanvas.Canvas_X10.Btn", "FormCanvas.Canvas_X10.CanvasBox"})
        Click(button, [this] { _dig(Ten); });
}

void TreasureFrame::_setText() {
    WriteTexts(*this, {{"FormCanvas.LabelTip", 34932},
                       {"FormCanvas.CanvasTop.Label", 1906},
                       {"FormCanvas.Canvas_X1.BtnFree.Label", Phrase::Free},
                       {"FormCanvas.TipLabel", 121010}});
}

void TreasureFrame::_initData() {
    Listen(CreditChanged, &TreasureFrame::Reflash);
    Listen(SessionResumed, &TreasureFrame::_askAnew);
    const std::vector<TypeResInfoBig> prizes = m_prizes.Rewards();
    Get<D_Canvas>("FormCanvas")->ForEach("Item_%d", 1, 4, [&](D_Canvas& cell, int n) {
        // Cells count from 1 and prizes from 0. With two prizes, cells 3 and 4 are hidden and the
        // list isn't read past its end.
        cell.setVisible(size_t(n) <= prizes.size());
        if (cell.isVisible()) ShowPrize(ItemIn(cell, true), prizes[size_t(n - 1)], this);
    });
    const auto* texts = ActivityExTreasureSubFrame::m_pThis->GetTreasureText();
    Text("FormCanvas.Canvas_X1.Label", texts->one());
    Text("FormCanvas.Canvas_X10.Label", texts->ten());
    const int credit = GetMainPlayer()->GetCredit(), undiscounted = Ten * priceOf(One);
    Price("FormCanvas.Canvas_X1.Btn.LabelNum", priceOf(One), credit);
    Price("FormCanvas.Canvas_X10.Btn.LabelNum", priceOf(Ten), credit);
    Text("FormCanvas.Canvas_X10.Btn.LabelNum_1", "%d", undiscounted);
    // The price of ten single digs is shown with a line only if the bundle is cheaper: at 20 a
    // dig, a bundle for 180 shows 200 beside it, and one for 200 shows nothing.
    const bool isCheaper = priceOf(Ten) < undiscounted;
    Visible({{"FormCanvas.Canvas_X10.Btn.LabelNum_1", isCheaper}, {"FormCanvas.Canvas_X10.Btn.Line", isCheaper}});
}

void TreasureFrame::_update(float seconds) {
    LotteryFrame::_update(seconds);
    if (!IsShow()) return;
    // Done on every update, so that the free button replaces the paid one as soon as the wait is
    // over, without word from the server.
    Visible({{"FormCanvas.Canvas_X1.BtnFree", isFree()},
             {"FormCanvas.Canvas_X1.Btn", !isFree()},
             {"FormCanvas.Canvas_X1.Btn.Label", info().hasFree}});
    TextId("FormCanvas.Canvas_X1.Btn.Label", Phrase::FreeIn,
           FormatTimeLeft(ActivityExNewFrame::m_pThis->GetAcTime(-info().activity)));
}

void TreasureFrame::_dig(int count) {
    const int activity = info().activity;
    if (count == Free) return RequestAcTreasureBegin(activity, Free);
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, priceOf(count), PayAlert_DigTreasure, {activity, count}, this);
}

void TreasureFrame::Server_RespAcTreasureBegin(const MSG_RESP_AC_TREASURE_BEGIN* message) {
    enum { Over = 1, Changed, NoRoom = 4 };
    if (message->result == Over || message->result == Changed) Close(false);
    ToastFor(message->result, {{NoRoom, Phrase::MailboxFull}});
    // Comes before the return for refusals, because the request may have come from the button in
    // GetRewardFrame that digs again.
    GetRewardFrame::m_pThis->ResetBuyBtn();
    if (message->result) return;
    NC::Notify(EventNewsTold, u8(message->activity), u8(message->isSeen));
    // This and the news go out before the activity is compared, so they also count for an event
    // that isn't the one in the info.
    if (message->hasFree) NC::Notify(EventNextTold, u8(message->activity), u32(message->freeIn));
    if (message->activity != info().activity) return;
    info().hasFree = message->hasFree;
    info().isSeen = message->isSeen;
    info().freeIn = message->freeIn;
    _showGain(*message);
}

// The result replaces this screen, and has a button to dig again.
void TreasureFrame::_showGain(const MSG_RESP_AC_TREASURE_BEGIN& dug) {
    // Whatever isn't ten counts as one, a free dig included, so digging again after a free dig
    // costs the single price.
    const int digs = dug.digs == Ten ? Ten : One, activity = dug.activity;
    GetRewardFrame::RewardItems gain;
    gain.source = digs == Ten ? GetRewardFrame::Source_TenTreasures : GetRewardFrame::Source_Treasure;
    for (const EventReward reward : dug.rewards()) {
        gain.items.push_back(D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData(reward.Reward()));
        gain.items.back().ownedCount = -1;  // so that the cell doesn't look like a price
    }
    gain.price = priceOf(digs);
    // Copies the activity and the number of digs but asks for the price at the click, so a price
    // that has changed since then counts. With enough credit it sends the request without
    // PayAlertFrame.
    gain.again = [=] {
        if (GetMainPlayer()->GetCredit() >= priceOf(digs)) return RequestAcTreasureBegin(activity, digs);
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, priceOf(digs), PayAlert_DigTreasure, {activity, digs});
    };
    // Must be asked before the Close below, which would make IsShow false. If neither screen is
    // open, the player has left, and closing the result doesn't bring him back here.
    if (IsShow() || GetRewardFrame::m_pThis->IsShow())
        gain.closed = [activity, ends = !info().state && ActivityExNewFrame::m_pThis->GetAcTime(activity)] {
            // The event has ended only if it had time left at the answer and has none now: 30
            // seconds then and 0 now keep this screen closed, while 0 both times open it again.
            const bool hasEnded = ends && !ActivityExNewFrame::m_pThis->GetAcTime(activity);
            if (!hasEnded) TreasureFrame::m_pThis->Show();
        };
    Close(false);
    GetRewardFrame::m_pThis->ShowRewardItems(std::move(gain));
}
