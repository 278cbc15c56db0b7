/*
 * Shows what a dive brought in and lets the player raise it with tickets. Refresh is the entry: it
 * opens the form for a dive's result and keeps the base amounts, which the ticket button passes on
 * to the ticket form. When tickets are used, a second result comes through Refresh and changes
 * just the amounts and buttons. Closing the form also ends the dive's screen.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingResultForm.h"

#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingResultTicketForm.h"

// Tickets multiply the dive's own amount, the pass adds to the amount with its multiplier.
std::string FishingBonus(u32 amount, int multiplier, int tickets, bool hasPass, int passPercent) {
    // Rounds up to whole units: 7 at 15 percent is 105, and (105 + 99) / 100 gives 2.
    const auto percent = [](i64 product) { return (product + 99) / 100; };
    // Rounded for one ticket and then multiplied. An amount of 50 with a CouponBonus of 10, two
    // tickets, multiplier 5 and a pass of 20 percent gives 2 * 5 + 50, shown as (+60).
    const i64 each = percent(i64(amount) * StaticDB::GetMiniGameFishingInfo().CouponBonus);
    const i64 ofPass = hasPass ? percent(i64(amount) * multiplier * passPercent) : 0;
    return tickets || hasPass ? FormatText("(+%d)", {tickets * each + ofPass}) : "";
}

void MiniGameFishingResultForm::_initUI() {
    m_caught.Bind(this, "ListBox", &MiniGameFishingResultForm::_fill);
    Click("CanvasButtons.ButtonExit", [this] { Close(false); });
    Click("CanvasButtons.ButtonTicket", [this] {
        // Further taps within two seconds are dropped.
        if (ServerNow() - m_ticketsShown < 2) return;  // the tickets may be on their way
        m_ticketsShown = ServerNow();
        const auto& info = Player_MiniGame::m_pThis->GetFishInfo();
        MiniGameFishingResultTicketForm::m_pThis->Show(info.freeTickets + info.tickets, m_currency, m_points,
                                                       m_multiplier, true);
    });
}

void MiniGameFishingResultForm::Close(bool animated) {
    FormBase2::Close(animated);
    FrameManager::m_pThis->EndScreen(MiniGameFishingFrame::m_pThis.get());
}

void MiniGameFishingResultForm::Refresh(const MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT* result) {
    constexpr int Depth = 195487;
    // A result after tickets never opens the form: if it was closed meanwhile, the answer is
    // ignored.
    if (!result || (result->usedTickets && !IsShow())) return;  // the player may be diving again
    if (!IsShow()) Show(true);
    m_multiplier = result->multiplier;
    m_currency = result->baseCurrency;
    m_points = result->basePoints;
    // The record, depth and catch belong to the dive itself and stay as they are when tickets are
    // used.
    if (!result->usedTickets) {
        Visible("CanvasTop.CanvasNew", result->isRecord);
        TextId("CanvasTop.Label", Depth, result->depth / 100);
        std::vector<MsgGEThreeData> caught;
        for (const MsgGEThreeData one : result->caught()) caught.push_back(one);
        m_caught.BindItemDatas(std::move(caught));
    }
    const auto& percents = StaticDB::GetMiniGameFishingInfo().BPBonus;
    const auto show = [&](const std::string& item, u32 amount, int percent) {
        Text(item + ".Label", "%d", i64(amount) * m_multiplier);
        Text(item + ".LabelAdd", FishingBonus(amount, m_multiplier, result->usedTickets, result->hasPass, percent));
        PlaceRow(Get<D_Canvas>(item), 0);
    };
    // The percents of the pass are stored the other way round: place 1 is for currency, place 0
    // for points.
    show("CanvasTop.CanvasItem1", m_currency, percents[1]);
    show("CanvasTop.CanvasItem2", m_points, percents[0]);
    const auto& info = Player_MiniGame::m_pThis->GetFishInfo();
    // Tickets can be used once for a dive, so the button goes after that, and also if none are
    // left.
    Visible("CanvasButtons.ButtonTicket", !result->usedTickets && info.freeTickets + info.tickets > 0);
    // Comes after the visibility is set, so that the row is laid out for the buttons that remain.
    PlaceRow(Get<D_Canvas>("CanvasButtons"), Gaps_Between);
}

void MiniGameFishingResultForm::_fill(D_Canvas& row, const MsgGEThreeData& caught) {
    const auto* fish = ValueOf(StaticDB::GetMiniGameFishingInfo().elements, u8(caught.element));
    // A fish that the table doesn't know leaves the row unfilled.
    if (!fish) return;
    ShowFish(row, "Image", *fish, true);
    row.Visible("ImageNew", caught.isNew > 0);
    row.Text("CanvasItem1.Label", "%d", fish->Currency);
    row.Text("CanvasItem2.Label", "%d", fish->Integral);
    row.Text("Label", "x%d", caught.count);
}
