// The gift bags' page of a day's packs, which can also be bought together.
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Payment/GiftListPage.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

namespace {

// Splits an offer's gifts in two: _lists keeps bundles out of the rows, and ShowOffer sells one
// through the page's own button.
class GiftDailyPage : public GiftListPage {
  public:
    static inline Single<GiftDailyPage> m_pThis;
    GiftDailyPage() : GiftListPage("DailyCanvas") {}

  private:
    void ShowOffer(const T_GetGiftTaskCommentInfo& offer) override;
    bool _lists(const Gift& gift) const override { return gift.isBundle != 1 && GiftListPage::_lists(gift); }
    void _fillGift(D_Canvas& row, const Gift& gift) override;
};

const GiftPage::For s_page(GiftTab_Daily, GiftDailyPage::m_pThis);

void GiftDailyPage::ShowOffer(const T_GetGiftTaskCommentInfo& offer) {
    constexpr int AllToday = 2340, ForLess = 2341;
    GiftListPage::ShowOffer(offer);
    TextId("T_1", AllToday);
    TextId("T_2", ForLess);
    auto* title = Get<D_Label>("T_1");
    // The second title goes right below the first, so the first must have its text before its
    // height is read. At y 200 with a height of 27.6, the second lands at 173.
    Get("T_2")->setPositionY(title->getPositionY() - std::floor(title->getFontContentSize().height));
    // Searched from the end, so the last of several bundles wins. Without a bundle, or without its
    // task, the button is hidden.
    const auto bundle = std::ranges::find(offer.gifts.rbegin(), offer.gifts.rend(), 1, &Gift::isBundle);
    const GiftTask* task = bundle == offer.gifts.rend() ? nullptr : my<Player_GiftTask>()->GetGiftTask(bundle->task);
    Visible("Btn", task);
    if (!task) return;
    auto* button = Get<D_Canvas>("Btn");
    button->Text("Label", "%d", int(bundle->diamonds));
    button->HideLeftovers({"PcIdCash"});
    Enable("Btn", task->isOpen == 1);
    // Keeps the id by value, so the tap doesn't depend on the offer still being there.
    Click("Btn", [id = int(bundle->task)] { ClickGift(id); });
}

void GiftDailyPage::_fillGift(D_Canvas& row, const Gift& gift) {
    const bool isBought = my<Player_GiftTask>()->GetGiftTask(gift.task)->isDone == 1;
    _fillTitle(row, gift);
    row.Visible({{"ImgOk", isBought}, {"Btn", !isBought}, {"Btn.Label", !isBought}});
    _sell(row, "Btn", gift.diamonds, gift);
}

}  // namespace
