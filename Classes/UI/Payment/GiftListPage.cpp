/*
 * Lists an offer's gifts in two steps: ShowOffer binds the ids of the gifts that pass _lists, and
 * _fill looks each id up again and hands the gift to the subclass's _fillGift. The rows hold ids
 * instead of pointers, so a change of the offers leaves nothing dangling in the list.
 */
#include "Classes/UI/Payment/GiftListPage.h"

#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Common/CellIn.h"
#include "uitoolkit/D_Canvas.h"

void GiftListPage::ShowOffer(const T_GetGiftTaskCommentInfo& offer) {
    std::vector<int> tasks;
    for (const Gift& gift : offer.gifts)
        if (_lists(gift)) tasks.push_back(gift.task);
    m_gifts.BindItemDatas(tasks);
}

bool GiftListPage::_lists(const Gift& gift) const { return my<Player_GiftTask>()->GetGiftTask(gift.task); }

void GiftListPage::_fill(D_Canvas& row, int task) {
    const Gift* gift = my<Player_GiftTask>()->GetSubConmmentByTaskId(task);
    if (!gift || !_lists(*gift)) return;  // the offers may have gone meanwhile
    D_Canvas& goods = _goodsIn(row);
    goods.Rewards("Item_%d", gift->Rewards());
    // Where the goods' canvas has no "Btn", the button stands beside it, so the subclass gets the
    // whole row.
    _fillGift(goods.GetControl("Btn") ? goods : row, *gift);
}

D_Canvas& GiftListPage::_goodsIn(D_Canvas& row) { return CellIn(row, "ItemCanvas"); }

void GiftListPage::_sell(D_Canvas& row, const char* button, int price, const Gift& gift) {
    row.Text(std::string(button) + ".Label", "%d", price);
    row.Get<D_Canvas>(button)->HideLeftovers({"PcIdCash"});
    row.Click(button, [id = int(gift.task)] { ClickGift(id); });
}
