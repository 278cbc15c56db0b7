/*
 * Shows items in a fixed row of slots or, if they are too many, in a list. ToItemCells turns
 * rewards into cells, SetRewards and SetItem end in SetItems, and that picks row or list and has
 * FillItemCell draw each item.
 */
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Slots = 4;

ItemCells ToItemCells(const std::vector<TypeResInfoBig>& rewards) {
    ItemCells items(rewards.size());
    std::ranges::transform(rewards, items.begin(), D_ItemNewCanvas::ConvertTypeResInfoBig2ItemCustomData);
    return items;
}

ItemCells ToItemCells(const std::vector<TypeResInfo>& rewards) {
    ItemCells items(rewards.size());
    std::ranges::transform(rewards, items.begin(), D_ItemNewCanvas::ConvertTypeResInfo2ItemCustomData);
    return items;
}

void FillItemCell(D_Canvas& cell, const T_ItemCustomData& item) {
    if (auto* canvas = cell.Get<D_ItemNewCanvas>("ItemNewCanvas")) canvas->SetMatchItem(item);
}

void AlertSimpleItemFrame::_initUI() {
    m_list.Bind(this, "#ListBoxItems", [](auto*, D_Canvas& cell, auto& item) { FillItemCell(cell, item); });
}

void AlertSimpleItemFrame::SetItems(const ItemCells& items) {
    const int count = int(items.size());
    // Four items still stand in the row; a fifth moves them all to the list.
    Visible({{"#CanvasItems", count <= Slots}, {"#ListBoxItems", count > Slots}});
    if (count > Slots) return m_list.BindItemDatas(ItemCells(items));
    auto* row = Get<D_Canvas>("#CanvasItems");
    if (!row) return;
    row->ForEach("CanvasItem%d", 1, Slots, [&](D_Canvas& slot, int n) {
        slot.setVisible(n <= count);
        // Slots count from 1 and items from 0: with three items, slot 3 takes items[2] and slot 4
        // is hidden.
        if (n <= count) FillItemCell(slot, items[n - 1]);
    });
    PlaceRow(row, Gaps_Around);
}

// Works on its own copy, so the caller's cells keep their ownedCount.
void AlertSimpleItemFrame::SetRewards(ItemCells rewards) {
    for (T_ItemCustomData& reward : rewards) reward.ownedCount = -1;
    SetItems(rewards);
}

void AlertSimpleItemFrame::SetItem(u16 id, int count) {
    // A count of 5 also becomes the maxCount; a negative count leaves it at NoBound.
    SetItems(ItemCells{{.id = id, .count = count, .maxCount = count < 0 ? T_ItemCustomData::NoBound : count}});
}

// Slots count from 1. The result is null while the items are in the list, so callers must check
// it.
D_Canvas* AlertSimpleItemFrame::GetItemCanvas(int n) {
    auto* row = Get<D_Canvas>("#CanvasItems");
    return row && row->isVisible() ? row->Get<D_Canvas>("CanvasItem" + std::to_string(n)) : nullptr;
}
