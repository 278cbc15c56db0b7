// The gift bags' page of gifts for deeds, and of gifts that open one after the other.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Payment/GiftListPage.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ResImage.h"

namespace {

// Draws one row for several kinds of gift. _fillGift first sorts the gift into series or deed,
// sets all visible parts from that, and leaves the goal of an unfinished deed to _fillGoal.
class GiftTaskPage : public GiftListPage {
  public:
    static inline Single<GiftTaskPage> m_pThis;
    GiftTaskPage() : GiftListPage("OtherCanvas") {}

  private:
    // Gifts of a series are listed even without a task of their own, because stepOf derives their
    // state from the series' open gift.
    bool _lists(const Gift& gift) const override {
        return KindOf(gift.mark) == Gift_Series || GiftListPage::_lists(gift);
    }
    void _fillGift(D_Canvas& row, const Gift& gift) override;
    static void _fillGoal(D_Canvas& row, const Gift& gift, const GiftTask* task);
};

const GiftPage::For s_page(GiftTab_Any, GiftTaskPage::m_pThis);

enum E_Step { Step_Taken, Step_Next, Step_Locked };

// In a series, each gift opens once the one before it is taken.
E_Step stepOf(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift) {
    // Without an open gift the whole series counts as locked.
    const GiftTask* open = my<Player_GiftTask>()->GetContinuityCurGiftTask(gift.mark);
    if (!open) return Step_Locked;
    if (gift.task == open->id) return open->isDone ? Step_Taken : Step_Next;
    // The offer's order tells what is behind the open gift: of 11, 12 and 13 with 12 open, the
    // search for 11 meets 11 first, so it is taken, while the search for 13 meets 12 first, so it
    // is locked.
    for (const auto& other : my<Player_GiftTask>()->GetGiftTaskComment(gift.mark)->gifts) {
        if (other.task == gift.task) return Step_Taken;
        if (other.task == open->id) return Step_Locked;
    }
    return Step_Locked;
}

void GiftTaskPage::_fillGift(D_Canvas& row, const Gift& gift) {
    const int kind = KindOf(gift.mark);
    // Deeds are the kind Gift_Spent and all kinds above Gift_Credit. A gift that is neither deed
    // nor series shows no button, goal or mark.
    const bool isSeries = kind == Gift_Series, isDeed = kind == Gift_Spent || kind > Gift_Credit;
    const GiftTask* task = my<Player_GiftTask>()->GetGiftTask(gift.task);
    // Outside a series the step is a mere filler: Step_Taken turns on neither the lock nor
    // "Label2", and isTaken doesn't read it there.
    const E_Step step = isSeries ? stepOf(gift) : Step_Taken;
    const bool canClaim = isDeed && task && task->isOpen, isGrowing = isDeed && !canClaim;
    const bool isTaken = isSeries ? step == Step_Taken : canClaim && task->isDone == 1;
    // A locked gift keeps its button, with the lock in place of the label. "Num" and "Flag" start
    // hidden, since rows may be reused, and _fillGoal turns one of them on.
    row.Visible({{"ImgOk", isTaken},
                 {"Btn", (canClaim && !isTaken) || step == Step_Locked},
                 {"Btn.Lock", step == Step_Locked},
                 {"Btn.Label", canClaim},
                 {"Label2", step == Step_Next},
                 {"Label", isGrowing},
                 {"Num", false},
                 {"Flag", false}});
    if (row.GetControl("Title.Label")) _fillTitle(row, gift);
    row.TextId("Btn.Label", Phrase::Claim);
    row.Get("Btn")->setPositionY(float(GetFixedPos(16)));
    // Both lead to ClickGift, which tells the steps apart itself: the next gift opens the shop, a
    // locked one is refused.
    for (const char* button : {"Btn", "Label2"}) row.Click(button, [id = int(gift.task)] { ClickGift(id); });
    if (isGrowing) _fillGoal(row, gift, task);
}

// Shows the gift's task and its progress.
void GiftTaskPage::_fillGoal(D_Canvas& row, const Gift& gift, const GiftTask* task) {
    enum { Spent = 38031, Collected = 38033, Reached = 38034 };
    constexpr u16 Counted[] = {0, 3, 37, 41};
    constexpr int SpentDiamonds = 9, Deeds = 8;
    const int kind = KindOf(gift.mark);
    const bool isSpent = kind == Gift_Spent || kind == SpentDiamonds;
    // Must run after _fillGift's Visible call, which hides both.
    row.Visible(isSpent ? "Flag" : "Num");
    row.TextId("Label", isSpent ? Spent : kind == Deeds ? Reached : Collected);
    // Without a task the progress is shown as 0 of the goal.
    row.Text(isSpent ? "Flag.Num" : "Num", "%d/%d", task ? int(task->value) : 0, int(gift.value));
    if (!isSpent) return;
    auto* icon = row.Get<D_ResImage>("Flag.Image");
    if (kind == SpentDiamonds)
        icon->SetResID(ResourceType::Diamonds);
    else if (gift.counts < std::size(Counted) && gift.counts)
        icon->SetResID(Counted[gift.counts]);
    else if (gift.counts == std::size(Counted))
        icon->SetItemID(ItemId_RelicScroll);
}

}  // namespace
