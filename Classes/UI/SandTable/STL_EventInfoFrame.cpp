#include "Classes/UI/SandTable/STL_EventInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/Lacking.h"

constexpr int CopperKey = 71, CopperLock = 34363;

int STL_EventInfoFrame::_key() const {
    const SandTableField* field = GetPuzzlePlayer()->GetField(m_plot);
    const T_STL_Event* event = field && field->IsActive() ? StaticDB::GetSTLEvent(field->GetEvent()) : nullptr;
    return event ? event->Condition_Item : 0;
}

void STL_EventInfoFrame::Show(int plot) {
    m_plot = plot;
    if (_key()) FormBase::Show(true);
}

void STL_EventInfoFrame::_initUI() { Click("SubMitCanvas", &STL_EventInfoFrame::_open); }

void STL_EventInfoFrame::_setText() {
    TextId("CanvasMain.LabelTag", 34358);
    TextId("SubMitCanvas.Label", 36155);
}

void STL_EventInfoFrame::_initData() {
    const int key = _key();
    SetTitle(GetTextInfo(CopperLock + std::clamp(key - CopperKey, 0, 2)));
    Image("CanvasMain.Box", "ui/res/smain/chest_%d.png", key);
    const int held = CItemMgr::m_pThis->GetItemNumByID(u16(key));
    Get<D_ItemNewCanvas>("CanvasMain.Key")->SetItem({.id = u32(key)});
    Text("CanvasMain.LabelNum", "1/%d", held);
    ShowLacking(*this, "CanvasMain.LabelNum", !held);
}

void STL_EventInfoFrame::_open() {
    constexpr int AnotherKey = 34362;
    const int key = _key();
    if (!key) return Close(false);
    if (Refuse(!CItemMgr::m_pThis->GetItemNumByID(u16(key)), AnotherKey) ||
        CItemMgr::m_pThis->CheckBagGridIsFull(1, this))
        return;
    Close(true);
    RequestGetSandTableEvent();
}
