/*
 * Draws rewards as item cells in a list; a cell whose layout lacks an "ItemNewCanvas" is left as
 * it is.
 */
#include "Classes/UI/Common/AlertSimpleItemLsitFrame.h"

#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

void AlertSimpleItemLsitFrame::_initUI() { m_list.Bind(this, "#ListBoxItems", &AlertSimpleItemLsitFrame::_fill); }

void AlertSimpleItemLsitFrame::_fill(D_Canvas& cell, const TypeResInfoBig& reward) {
    if (auto* item = cell.Get<D_ItemNewCanvas>("ItemNewCanvas")) item->SetTypeResInfoBig(reward);
}
