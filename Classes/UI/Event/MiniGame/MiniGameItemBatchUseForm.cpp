/*
 * Lets the player pick how many of one item to use and shows the total gain. ShowItem fills the
 * form and limits the picker to the number held; each change of the picker goes through _choose,
 * which keeps the count and rewrites the total.
 */
#include "Classes/UI/Event/MiniGame/MiniGameItemBatchUseForm.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"

void MiniGameItemBatchUseForm::_initUI() {
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    m_picker->SetCallback([this](int count) { _choose(count); });
}

void MiniGameItemBatchUseForm::ShowItem(int item, bool animated) {
    constexpr int Use = 215;
    const T_ItemInfo* info = CItemMgr::GetItemDBInfo(u16(item));
    if (!info) return;
    const int held = CItemMgr::m_pThis->GetItemNumByID(u16(item));
    Show(
        Use, info->NameId, [this, item] { CItemMgr::m_pThis->BatchUseItem(u16(item), int(m_picker->GetValue())); },
        animated);
    auto* cell = Get<D_ItemNewCanvas>("#ItemNewCanvas");
    cell->SetItem(u16(item));
    cell->SetQualityVisible(false);
    // Set before _choose(1) below, which multiplies by it: with 20 for a single item, a count of 3
    // shows +60.
    m_value = info->Data;
    m_picker->SetPicker(u32(held), 1, 1);
    SetButtonOKEnabled(held > 0);
    _choose(1);
}

void MiniGameItemBatchUseForm::_choose(int count) {
    m_returnValue = count;
    Text("#LabelPlus", "+%d", count * m_value);
    CentreRow(Get("#LabelPlus")->GetCanvas(), 10);
}
