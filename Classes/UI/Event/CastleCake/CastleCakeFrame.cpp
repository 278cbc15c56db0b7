/*
 * Draws the cake's levels, points and prizes, and sends the player's claims and purchases. It
 * keeps no event data of its own: info() and levels() read what ActivityExCastleCakeSubFrame
 * holds, and that page calls Refresh after changing it. One rule, _prize, decides for the drawing
 * and for the claim alike what is open or claimed, so the two agree. The time left comes from the
 * hub and is written every second, apart from Refresh.
 */
#include "Classes/UI/Event/CastleCake/CastleCakeFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/CastleCake/ActivityExCastleCakeSubFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

// Place 0 of a level is the free prize, and places 1 to 4 are the paid ones.
constexpr int Levels = 7, Places = 5;

static const MSG_RESP_AC_TAG_CASTLECAKE_INFO& info() { return ActivityExCastleCakeSubFrame::m_pThis->GetInfo(); }
static const std::array<CastleCakeLevel, Levels>& levels() {
    return ActivityExCastleCakeSubFrame::m_pThis->GetLevels().levels;
}

void CastleCakeFrame::_initUI() {
    Click("BackBtn", [this] { Close(false); });
    Click("FormCanvas.RightCanvas.BuyBtn", &CastleCakeFrame::_buy);
    Click("FormCanvas.RightCanvas.Btn", &CastleCakeFrame::_claim);
}

void CastleCakeFrame::_setText() {
    enum { ClaimAll = 127018, Unlock = 1977, Points = 1975 };
    TextId("FormCanvas.RightCanvas.Btn.Label", ClaimAll);
    TextId("FormCanvas.RightCanvas.Label", Phrase::Rewards);
    TextId("FormCanvas.RightCanvas.BuyBtn.Label_1", Unlock);
    TextId("FormCanvas.LeftCanvas.BottomCanvas.Label_2", Points);
    ForEach("FormCanvas.RightCanvas.Lvl_%d", 1, Levels,
            [](D_Canvas& level, int n) { level.TextId("Lvl", Phrase::Lv, n); });
}

void CastleCakeFrame::_initData() {
    Listen(SecondPassed, &CastleCakeFrame::_update);
    Listen(SessionResumed, [] { RequestAcTag(Events_Markets, info().activity, 0); });  // an answer may be lost
    Refresh();
    // Writes the time at once, which would otherwise wait for the next second.
    _update(0);
}

void CastleCakeFrame::_update(float) {
    if (!IsShow()) return;
    Visible("Time", !info().state);
    Text("Time", FormatTimeLeft(ActivityExNewFrame::m_pThis->GetAcTime(info().activity)));
}

void CastleCakeFrame::Refresh() {
    if (!IsShow()) return;
    Text("Label", info().text());
    for (int n = 1; n <= Levels; ++n) Visible(FormatText("FormCanvas.LeftCanvas.c%d", {n}), n <= _levels());
    _drawPoints();
    // The button is greyed but still takes a tap, so that _claim can tell why there is nothing to
    // claim.
    Grey("FormCanvas.RightCanvas.Btn.Bkg", !_drawPrizes());
    Text("FormCanvas.RightCanvas.BuyBtn.Label_2", "%d", int(info().diamonds));
    Tool_bindPcIdCash(Get<D_Canvas>("FormCanvas.RightCanvas.BuyBtn"), -1);
    Grey("FormCanvas.RightCanvas.BuyBtn.Bkg", info().isBought);
    Get("FormCanvas.RightCanvas.BuyBtn")->SetTouchEnable(!info().isBought);
}

int CastleCakeFrame::_levels() const {
    // `reached` is a level's id and not its number, so the number comes from its position: with
    // ids 11 to 17 and 13 reached, the position is 2 and the result 3. It is 0 if nothing is
    // reached or the table lacks the id.
    const auto reached = std::ranges::find_if(levels(), [](const auto& level) { return level.id == info().reached; });
    return info().reached && reached != levels().end() ? int(reached - levels().begin()) + 1 : 0;
}

void CastleCakeFrame::_drawPoints() {
    enum { Hint = 1976, Level = 60015 };
    auto& bottom = *Get<D_Canvas>("FormCanvas.LeftCanvas.BottomCanvas");
    const bool isWhole = _levels() == Levels;
    // The goal is that of the next level, since the count of reached levels is also the index of
    // the one after them: with 2 reached, levels()[2] is the third. At 7 the index stays at 6, the
    // last entry.
    const int most = int(levels()[size_t(std::min(_levels(), Levels - 1))].points);
    const int points = isWhole ? most : int(info().points);
    auto* bar = bottom.Get<D_ProgressEx>("PointPro");
    // Keeps the bar's maximum above 0 while the table is still empty.
    bar->SetMaximum(std::max(most, 1));
    bar->SetContentValue(points);
    bottom.Text("Label", "%d/%d", points, most);
    bottom.TextId("Lvl", Level, _levels());
    bottom.Visible("Label_1", !isWhole);
    bottom.TextId("Label_1", Hint, int(info().hint), int(info().secondHint));
}

// ---- the prizes

CastleCakeFrame::Prize CastleCakeFrame::_prize(const CastleCakeLevel& level, size_t place) const {
    // With a paidCount of 3, places 1 to 3 exist and place 4 is hidden.
    const bool isFree = place == 0, exists = isFree || place <= level.paidCount;
    const bool isOpen = exists && level.id <= info().reached && (isFree || info().isBought == 1);
    // The claimed fields hold a level id, and all levels up to it count as claimed. With 13
    // reached and freeClaimed at 12, the free prizes of 11 and 12 are claimed and that of 13 can
    // be claimed. This needs ids that rise with the levels.
    return {exists, isOpen, isOpen && (isFree ? info().freeClaimed : info().paidClaimed) >= level.id};
}

bool CastleCakeFrame::_drawPrizes() {
    constexpr u16 Glow = 300;
    constexpr int AsPlain = 1;
    bool isAnyClaimable = false;
    for (int n = 0; n < Levels * Places; ++n) {
        // Counts through all 35 cells: n = 13 gives level index 2 and place 3, which is the cell
        // Lvl_3.Item_4.
        const CastleCakeLevel& level = levels()[size_t(n / Places)];
        const size_t place = size_t(n % Places);
        const Prize prize = _prize(level, place);
        auto& cell =
            *Get<D_Canvas>(FormatText("FormCanvas.RightCanvas.Lvl_%d.Item_%d", {n / Places + 1, n % Places + 1}));
        cell.setVisible(prize.exists);
        // Comes before the check below, so that a cell without a prize loses an earlier glow too.
        cell.ResetEffectTags(prize.IsClaimable() ? std::vector{Glow} : std::vector<u16>{});
        if (!prize.exists) continue;
        const TypeResInfoBig reward = level.rewards[place].Reward();
        D_ItemNewCanvas& item = ItemIn(cell, true);
        item.SetTypeResInfoBig(reward);
        // The reward is captured by value, because the tap comes long after this loop's variable
        // is gone.
        item.SetCallback([=, this](D_Control*) { return ShowRewardPopInfo(reward, this, AsPlain), true; }, true);
        cell.Get("ok")->setZ(1);
        cell.Visible("ok", prize.isClaimed);
        isAnyClaimable |= prize.IsClaimable();
    }
    return isAnyClaimable;
}

void CastleCakeFrame::_buy() {
    constexpr int Cake = 53, None = -1;
    const int price = int(info().diamonds);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Cake, info().activity, None});
}

// Each level's rewards come with a letter of their own.
void CastleCakeFrame::_claim() {
    enum { PaidOnesLeft = 1978, NothingYet = 1979, AllClaimed = 1980 };
    int letters = 0;
    bool isAllClaimed = info().isBought == 1;
    for (const CastleCakeLevel& level : levels()) {
        // Place 1 speaks for all paid places of the level, since they open and are claimed
        // together.
        const Prize free = _prize(level, 0), paid = _prize(level, 1);
        // A level adds one letter even if both its free and its paid prizes wait: two such levels
        // need room for 2 letters, not 4.
        letters += free.IsClaimable() || paid.IsClaimable();
        // A level without paid prizes doesn't stand in the way of "all claimed".
        isAllClaimed &= free.isClaimed && (paid.isClaimed || !paid.exists);
    }
    if (!letters)
        return ShowMsg(isAllClaimed ? AllClaimed : info().reached && !info().isBought ? PaidOnesLeft : NothingYet);
    // The mailbox must have room for all the letters before the request goes out.
    if (HasMailRoom(letters)) RequestCastleCakeGain(info().activity);
}
