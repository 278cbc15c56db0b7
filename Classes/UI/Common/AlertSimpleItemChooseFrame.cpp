/*
 * Keeps OK disabled until the player picks something: SetItems disables it and clears the
 * highlight, and _pick stores the choice in m_returnValue and enables it.
 */
#include "Classes/UI/Common/AlertSimpleItemChooseFrame.h"

#include "Classes/Logic/Game/ClickSound.h"

void AlertSimpleItemChooseFrame::_initUI() {
    m_list.Bind(this, "#ListBoxItems", [](auto*, D_Canvas& cell, auto& item) { FillItemCell(cell, item); });
    m_list.OnClick(this, &AlertSimpleItemChooseFrame::_pick);
}

void AlertSimpleItemChooseFrame::SetItems(const ItemCells& items) {
    SetButtonOKEnabled(false);
    m_list.BindItemDatas(ItemCells(items));
    m_list.HighlightItemCell(-1);
}

// A negative number in the corner stands for something without an id.
void AlertSimpleItemChooseFrame::_pick(const T_ItemCustomData& item) {
    PlayClickSound();
    // A topNum of -7 returns 7; from 0 up the item's id counts.
    m_returnValue = item.topNum < 0 ? -item.topNum : int(item.id);
    SetButtonOKEnabled(true);
}
