/*
 * Shows a find that is locked behind an item, and sends the request for it once the player holds
 * that item. Show stores the plot, and _key looks up the needed item from it again at opening, at
 * table changes and at the tap, so a find that has gone closes the window instead of being opened.
 */
#include "Classes/UI/SandTable/STL_EventInfoFrame.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

namespace {

struct Lock {
    const char* key;  // its picture
    int name;
};
const std::map<int, Lock> s_locks{{71, {"ui/res/smain/copperkey.png", 34363}},
                                  {72, {"ui/res/smain/silverkey.png", 34364}},
                                  {73, {"ui/res/smain/goldkey.png", 34365}}};

}  // namespace

// Zero stands for nothing to open: no such plot, an event that isn't active, one missing from the
// static data, or one without a condition item. Show doesn't open the window then.
int STL_EventInfoFrame::_key() const {
    const SandTableField* field = GetPuzzlePlayer()->GetField(m_plot);
    const T_STL_Event* event = field && field->IsActive() ? StaticDB::GetSTLEvent(field->GetEvent()) : nullptr;
    return event ? event->Condition_Item : 0;
}

void STL_EventInfoFrame::Show(int plot) {
    m_plot = plot;
    if (_key()) FormBase::Show(true);
}

void STL_EventInfoFrame::_initUI() {
    Click("SubMitCanvas", &STL_EventInfoFrame::_open);
    TouchOutside("SubMitCanvas");
    D_Control* content = Get("CanvasMain");
    content->SetTouchEnable(true);
    content->SetZoomEnable(false);
}

void STL_EventInfoFrame::_setText() {
    TextId("CanvasMain.LabelTag", 34358);
    if (GetControl("CanvasMain.CanvasItems.OrLabel_1")) TextId("CanvasMain.CanvasItems.OrLabel_1", 34361);
}

void STL_EventInfoFrame::_initData() {
    constexpr int SomethingLies = 34320;
    Listen(SandTableChanged, [this] {
        if (!_key()) Close(true);  // what lay there is gone
    });
    const int key = _key(), held = CItemMgr::m_pThis->GetItemNumByID(u16(key));
    const Lock* lock = Find(s_locks, key);
    // An item outside s_locks still works as a key, but gets the general title and no picture of
    // its own. Item 72 gets the silver key and chest_72.png.
    SetTitle(GetTextInfo(lock ? lock->name : SomethingLies));
    if (lock) Image("SubMitCanvas.Canvas.Image", lock->key);
    if (lock && GetControl("CanvasMain.Box")) Image("CanvasMain.Box", "ui/res/smain/chest_%d.png", key);
    Text("SubMitCanvas.Canvas.Label", "1/%d", held);
    ShowLacking(*this, "SubMitCanvas.Canvas.Label", !held);
    CentreRow(Get<D_Canvas>("SubMitCanvas.Canvas"), 4);
    if (D_Control* shadow = GetControl("CanvasMain.CanvasItems.ItemCanvs2.ImgIcon")) shadow->setColor({188, 151, 91});
}

void STL_EventInfoFrame::_open() {
    constexpr int AnotherKey = 34362;
    const int key = _key();
    if (!key) return Close(false);
    // Holding the key isn't enough: CheckUseItemValid may still object, and a nonzero result is
    // reported and leaves the window open.
    if (Refuse(!CItemMgr::m_pThis->GetItemNumByID(u16(key)), AnotherKey)) return;
    if (const int error = CItemMgr::m_pThis->CheckUseItemValid(u16(key)))
        return CItemMgr::m_pThis->AlertUseItemError(error, nullptr);
    Close(true);
    RequestGetSandTableEvent();
}
