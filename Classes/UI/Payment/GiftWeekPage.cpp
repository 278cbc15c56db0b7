// The gift bags' page of two cards: they bring a gift every day, for a week or a month.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/CentreParts.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

namespace {

// Keeps no data of its own: both methods read the offers afresh from Player_GiftTask. Fill sets
// what a card sells and its button, Update only the times. Both take a card as bought when the
// task of its first gift is done, and that test has to stay the same in both.
class GiftWeekPage : public GiftPage {
  public:
    static inline Single<GiftWeekPage> m_pThis;
    GiftWeekPage() : GiftPage("WeekCanvas", OnGround) {}

  private:
    void Fill() override;
    void Update() override;
    void _fillCard(D_Canvas& card, const T_GetGiftTaskCommentInfo& offer);
};

// Built during static initialisation, after m_pThis, which is defined above it; so the holder
// exists by the time it is handed over.
const GiftPage::For s_page(GiftTab_Weeks, GiftWeekPage::m_pThis);

// The order is the screen's: entry n belongs to Canvas_(n+1), so Mark_Week fills Canvas_1 and
// Mark_Month fills Canvas_2.
constexpr E_GiftMark Cards[] = {Mark_Week, Mark_Month};

void GiftWeekPage::Fill() {
    constexpr int NotOffered = 38037;
    for (int n = 0; n < int(std::size(Cards)); ++n) {
        auto& card = *Get<D_Canvas>(FormatText("Canvas_%d", {n + 1}));
        const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(Cards[n]);
        // An offer with an empty list counts as none, because _fillCard takes gifts.front().
        const bool isOffered = offer && !offer->gifts.empty();
        card.Visible({{"Canvas", isOffered}, {"Tip", !isOffered}});
        card.TextId("Tip", NotOffered);
        if (D_Control* ground = card.GetControl("Bkg"))
            isOffered ? ground->RemoveCoveringLayer() : ground->CoveringBlackLayer(19);
        if (isOffered) _fillCard(*card.Get<D_Canvas>("Canvas"), *offer);
    }
    // Sets the times along with the rest, so that a card just filled doesn't keep an old one.
    Update();
}

// The line through the old price, as long as its text.
static void strikeOut(D_Label& price, D_Control& line) {
    const float text = price.getFontContentSize().width;
    line.setAnchor({0, 0});
    line.setScaleX((text + 5 * D_UI::m_pThis->GetFixedScale()) / float(std::max(line._width(), 1)));
    // Takes the text as centred in the label: for a label at 100 that is 100 wide, a text of 60
    // puts the line at 100 + 20 - 1 = 119.
    line.setPositionX(price.getPositionX() + (float(price._width()) - text) / 2 - 1);
}

void GiftWeekPage::_fillCard(D_Canvas& card, const T_GetGiftTaskCommentInfo& offer) {
    enum { EveryDay = 34813, AtOnce = 34814 };
    constexpr float Least = 0.01f;
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift = offer.gifts.front();
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(gift.task);
    const bool isBought = task && task->isDone, hasOldPrice = gift.price > Least && !isBought;
    // Once the card is bought, the gifts given at once are left out, and their heading goes with
    // them; the list from MoreRewards stays.
    const std::vector<TypeResInfoBig> atOnce = isBought ? std::vector<TypeResInfoBig>() : gift.Rewards();
    card.Text("Label", offer.offer.Title());
    card.TextId("Label_1", EveryDay);
    card.TextId("Label_2", AtOnce);
    card.Visible({{"Label_2", !atOnce.empty()},
                  {"PriceLabel", hasOldPrice},
                  {"LineImage", hasOldPrice},
                  {"Btn", task},
                  {"Btn.DiamondCanvas", !isBought},
                  {"Btn.ClaimLabel", isBought}});
    card.Rewards("Item_%d", atOnce);
    card.Rewards("ExItem_%d", gift.MoreRewards());
    card.Text("PriceLabel", "%d", int(gift.price));
    // Has to follow the text of PriceLabel, whose width it measures.
    strikeOut(*card.Get<D_Label>("PriceLabel"), *card.Get("LineImage"));
    card.Text("Btn.DiamondCanvas.Label", "%d", int(gift.diamonds));
    CentreParts(*card.Get<D_Canvas>("Btn.DiamondCanvas"), PriceGap, "Icon", "Label");
    card.HideLeftovers({"Btn.PcIdCash", "Btn.DiamondCanvas.PcIdCash"});
    card.TextId("Btn.ClaimLabel", isBought && task->isClaimed ? Phrase::Claimed : Phrase::Claim);
    card.Grey("Btn", isBought && task->isClaimed);
    card.Click("Btn", [id = int(gift.task)] { ClickGift(id); });
    // Keeps the mark alone and looks the offer up again at the click, since the offer may have
    // gone by then; in that case nothing opens.
    card.Click("Info", [mark = int(offer.offer.mark)] {
        const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(mark);
        if (!offer) return;
        const bool hasMonth = my<Player_GiftTask>()->GetGiftTaskComment(Mark_Month);
        const auto* detail = hasMonth ? my<Player_GiftTask>()->GetGiftTaskDetailComment(mark) : nullptr;
        AlertSimpleDescFrame::m_pThis->Show(offer->offer.Title(), detail ? detail->text() : offer->offer.Description());
    });
}

// For a bought card, shows how long it runs; otherwise, how long it is on offer.
void GiftWeekPage::Update() {
    // In seconds, 2592000: a card not yet bought shows its time only below 30 days, so an offer of
    // 29 days shows it and one of 30 days doesn't.
    constexpr float Long = 30 * 86400;
    constexpr int GoesOn = 34941;
    for (int n = 0; n < int(std::size(Cards)); ++n) {
        const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(Cards[n]);
        if (!offer || offer->gifts.empty()) continue;
        const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(offer->gifts.front().task);
        const bool isBought = task && task->isDone;
        auto& card = *Get<D_Canvas>(FormatText("Canvas_%d.Canvas", {n + 1}));
        card.Visible({{"TimeCanvas", isBought}, {"Time", !isBought && offer->seconds > 0 && offer->seconds < Long}});
        card.TextId("TimeCanvas.Label", GoesOn);
        // The same seconds serve both readings; only the label that gets them differs.
        card.Text(isBought ? "TimeCanvas.Time" : "Time", FormatTimeLeft(u32(offer->seconds)));
    }
}

}  // namespace
