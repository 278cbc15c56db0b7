// The gift bags' page of gifts for diamonds, and of others for starlight.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Payment/GiftListPage.h"
#include "uitoolkit/D_Canvas.h"

namespace {

class GiftGemPage : public GiftListPage {
  public:
    static inline Single<GiftGemPage> m_pThis;
    GiftGemPage() : GiftListPage("GemCanvas") {}

  private:
    void _fillGift(D_Canvas& row, const Gift& gift) override;
};

// Two tabs share one page object, so _fillGift tells them apart by the kind of the gift's own
// mark.
const GiftPage::For s_bargains(GiftTab_Bargains, GiftGemPage::m_pThis), s_credit(GiftTab_Credit, GiftGemPage::m_pThis);

void GiftGemPage::_fillGift(D_Canvas& row, const Gift& gift) {
    constexpr int Left = 38022;
    const GiftTask& task = *my<Player_GiftTask>()->GetGiftTask(gift.task);
    // For diamond gifts a limit of 0 means no limit, and one at its limit, say 3 of 3, still keeps
    // its button while its task is open. Credit gifts need a value below the limit.
    const bool isForCredit = KindOf(gift.mark) == Gift_Credit, isSoldOut = gift.limit && task.value >= gift.limit;
    const bool isSold = isForCredit ? task.value < gift.limit : task.isOpen || !isSoldOut, isFree = gift.diamonds <= 0;
    D_Canvas& goods = _goodsIn(row);
    _fillTitle(goods, gift);
    ShowGiftPicture(goods, "Bkg", gift.task, "ui/res/NpActivity/p1.png");
    // A limit of 5 with a task value of 2 leaves 3, and max keeps the number from going below 0.
    // Gifts without a limit show no text.
    goods.Text("Time", gift.limit ? FormatText(GetTextInfo(Left), {std::max(gift.limit - int(task.value), 0)}) : "");
    row.Visible({{"Btn", isSold && !isForCredit}, {"Btn_1", isSold && isForCredit}});
    row.Visible({{"Btn.Icon", !isFree}, {"Btn.Label", !isFree}, {"Btn.Free", isFree}});
    row.Get<D_Canvas>("Btn")->HideLeftovers({"Lock"});
    row.Grey("Btn.Bkg", !task.isOpen);
    // Both buttons are set up although at most one shows: Btn asks for the price in diamonds,
    // Btn_1 for the gift's value.
    _sell(row, "Btn", gift.diamonds, gift);
    _sell(row, "Btn_1", int(gift.value), gift);
}

}  // namespace
