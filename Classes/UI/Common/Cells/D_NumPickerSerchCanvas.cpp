/*
 * Steps through pages by buttons that start from the stored value, while typed digits have no
 * effect until GetSerchValue reads, clamps and stores them.
 */
#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"

#include "uitoolkit/D_CustomCache.h"

static CRegist<D_NumPickerSerchCanvas> s_regist("NumPickerSerchCanvas.xml");

void D_NumPickerSerchCanvas::_initUI() {
    _bindStep("CanvasSub", &D_NumPickerSerchCanvas::_lower, true);
    _bindStep("CanvasAdd", &D_NumPickerSerchCanvas::_raise, true);
    _bindStep("CanvasMax", &D_NumPickerSerchCanvas::_highest);
    _bindStep("CanvasMin", &D_NumPickerSerchCanvas::_lowest);
    _bindBox("EditPage", 8);
}

u32 D_NumPickerSerchCanvas::SetPickerSerch(u32 maximum, u32 value, u32 minimum) {
    // Both limits must be in place before _set, which clamps to them and doesn't call m_changed.
    m_minimum = minimum;
    m_maximum = maximum;
    return _set(value);
}

void D_NumPickerSerchCanvas::_refresh() {
    _enable({"CanvasSub", "CanvasMin"}, {"CanvasAdd", "CanvasMax"});
    Text("EditPage", "%d", m_value);
}
