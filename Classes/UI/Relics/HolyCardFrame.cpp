/*
 * Sells two cards for diamonds and hands out their daily rewards. Card data comes from Player_Holy
 * and is requested on opening and when a card runs out; Refresh draws it, and _update counts the
 * time down each second. One button serves both purposes: _use claims if the card is running and
 * otherwise asks for the payment. Cards are numbered from 1 in the layout and in requests, but
 * from 0 in the list.
 */
#include "Classes/UI/Relics/HolyCardFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

constexpr int Cards = 2;
constexpr const char* Card = "#A_%d";

static const std::vector<HolyCardInfo>& cards() { return Player_Holy::m_pThis->GetHolyCardInfo(); }

void HolyCardFrame::_initUI() {
    constexpr int About = 175140;
    Click("#Tip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, About); });
    for (int number = 1; number <= Cards; ++number)
        Click(FormatText(Card, {number}) + ".Btn", [this, number] { _use(number); });
}

void HolyCardFrame::_initData() {
    constexpr int Title = 946010;
    SetTitle(GetTextInfo(Title));
    Listen(SecondPassed, &HolyCardFrame::_update);
    Listen(DiamondsChanged, &HolyCardFrame::Refresh);
    RequestHolyCardInfo();
    // Draws what is already known, without waiting for the answer to the request.
    Refresh();
}

void HolyCardFrame::Refresh() {
    if (!IsShow()) return;
    // Runs over the layout's cards, not the list's, which may be shorter. A card without data has
    // its time hidden.
    for (int number = 1; number <= Cards; ++number) {
        auto* canvas = Get<D_Canvas>(FormatText(Card, {number}));
        if (number <= int(cards().size()))
            _fillCard(*canvas, cards()[size_t(number - 1)]);
        else
            canvas->Visible("Time", false);
    }
    _update();
}

void HolyCardFrame::_fillCard(D_Canvas& canvas, const HolyCardInfo& card) {
    const bool isRunning = card.IsRunning(), isClaimed = card.IsClaimed();
    // A running card shows its time and the claim text; any other shows its price, and the
    // discount if there is one.
    canvas.Visible(
        {{"Time", isRunning}, {"P", !isRunning && card.discount < 0}, {"Btn.A", !isRunning}, {"Btn.Txt", isRunning}});
    canvas.TextId("Btn.Txt", isClaimed ? Phrase::Claimed : Phrase::Claim);
    canvas.Text("Btn.A.Num", "%d", card.price);
    CentreRow(canvas.Get<D_Canvas>("Btn.A"), 0);
    // Discounts are stored as negative numbers: -30 is shown as "30%".
    canvas.Text("P.Num", "%d%%", std::abs(card.discount));
    canvas.Enable("Btn", !isClaimed);
    // The daily rewards count as had once claimed, those of the purchase as soon as the card runs.
    _fillRewards(canvas, "B", card.GetDaily(), isClaimed);
    _fillRewards(canvas, "C", card.GetBought(), isRunning);
    constexpr u16 Shine = 688;
    const bool waits = isRunning && !isClaimed;
    // Hidden cells and cards with nothing to claim get an empty list, which takes away a shine set
    // earlier.
    for (D_Control* cell : canvas.Get<D_Canvas>("B")->GetControls())
        cell->ResetEffectTags(waits && cell->isVisible() ? std::vector{Shine} : std::vector<u16>{});
}

void HolyCardFrame::_fillRewards(D_Canvas& canvas, const char* row, const std::vector<TypeResInfoBig>& rewards,
                                 bool had) {
    canvas.Rewards(row, rewards, {.gap = 10, .centred = true});
    for (D_Control* cell : canvas.Get<D_Canvas>(row)->GetControls()) {
        // The row can hold cells that are hidden or aren't canvases; they have no reward to mark.
        auto* place = cell->isVisible() ? dynamic_cast<D_Canvas*>(cell) : nullptr;
        if (!place) continue;
        D_Control* mark = place->GetControl("OkImg");
        D_ItemNewCanvas& item = ItemIn(*place);
        // The layout's own mark is preferred; without one the item itself is shown as received.
        mark ? mark->setVisible(had) : item.ShowAsGetted(had);
        item.SetClickEnabled(!had);
    }
}

void HolyCardFrame::_update() {
    for (int number = 1; number <= int(cards().size()); ++number) {
        auto* time = Get<D_Canvas>(FormatText(Card, {number}) + ".Time");
        // _fillCard shows the time for running cards only, so a hidden one has nothing to count.
        if (!time->isVisible()) continue;
        const i64 left = TimeLeft(cards()[size_t(number - 1)].end);
        time->Text("Txt", FormatTimeWith2Unit(u32(left), false));
        if (left) continue;
        // Hiding the time makes the next second's call skip this card, so the request isn't
        // repeated every second while the answer is on its way.
        time->setVisible(false);
        RequestHolyCardInfo();
    }
}

void HolyCardFrame::_use(int number) {
    constexpr int Kind = 33, Nothing = -1;
    // The number can exceed the list while the cards' data hasn't come. The mail check applies to
    // claiming as well as to buying.
    if (number > int(cards().size()) || !Player_Email::m_pThis->ChecktGoodsEmailCount(1, Phrase::NoRoom)) return;
    const HolyCardInfo& card = cards()[size_t(number - 1)];
    // Here a running card means that today's reward waits, because _fillCard disables the button
    // once it is claimed.
    if (card.IsRunning()) return RequestHoly(Holy_ClaimCard, u16(number));
    const int price = int(card.price);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Kind, number, Nothing});
}
