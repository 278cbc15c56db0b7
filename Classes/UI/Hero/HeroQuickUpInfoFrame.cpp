/*
 * Lists what a rise costs, one row for each resource and then one for each item, with the needed
 * amount beside the held one. Show empties the list before it fills it, so the rows of an earlier
 * opening don't stay.
 */
#include "Classes/UI/Hero/HeroQuickUpInfoFrame.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

void HeroQuickUpInfoFrame::_setText() {
    constexpr int Title = 2477;
    SetTitleId(Title);
}

// The needs must not be null. Both lists are only read during this call.
void HeroQuickUpInfoFrame::Show(const std::vector<ResItemEx>* needs, const std::vector<ItemInfo>* items) {
    AlertSimpleEmptyFrame::Show(true);
    Get<D_ListBox>("#List")->RemoveAll();
    for (const ResItemEx& need : *needs)
        _addRow(need.amount, GetResNumByResType(u16(need.type), true))->Get<D_ResImage>("Res")->SetResID(need.type);
    if (!items) return;
    for (const ItemInfo& need : *items)
        _addRow(need.count, CItemMgr::m_pThis->GetItemNumByID(need.id))->Get<D_ResImage>("Res")->SetItemID(need.id);
}

D_Canvas* HeroQuickUpInfoFrame::_addRow(i64 needed, i64 held) {
    auto* list = Get<D_ListBox>("#List");
    D_Canvas* row = list->Append();
    // The new row is already counted, so the first, third and fifth rows get the background.
    row->Visible("Bkg", list->Count() % 2);
    row->Text("N_1", "%lld", needed);
    row->Text("N_2", "%lld", held);
    ShowLacking(*row, "N_2", held < needed, {{255, 38, 38}, {118, 235, 47}});
    return row;
}
