/*
 * Turns pages by buttons that all start from the number in the box, then stores, redraws and
 * reports the result.
 */
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"

#include "uitoolkit/D_CustomCache.h"

static CRegist<D_PagePickerCanvas> s_regist("PagePickerCanvas.xml");

void D_PagePickerCanvas::_initUI() {
    _bindStep("ButtonMin", &D_PagePickerCanvas::_lowest);
    _bindStep("ButtonPre", &D_PagePickerCanvas::_lower);
    _bindStep("ButtonNext", &D_PagePickerCanvas::_raise);
    _bindStep("ButtonMax", &D_PagePickerCanvas::_highest);
    _bindStep("ButtonSearch", &D_PagePickerCanvas::_same);
    // SetPicker with page 0 keeps this value, so a new picker opens on page 1.
    m_value = 1;
    _bindBox("EditBox", 8);
}

u32 D_PagePickerCanvas::SetPicker(u32 maximum, u32 page, u32 minimum) {
    m_minimum = minimum;
    m_maximum = maximum;
    return _set(page ? page : m_value);
}

// With 7 typed, next gives 8. The callback runs even if the page stays the same.
void D_PagePickerCanvas::_pick(Target target) {
    _set((this->*target)(_typed()));
    if (m_changed) m_changed(int(m_value));
}

void D_PagePickerCanvas::_refresh() {
    _enable({"ButtonMin", "ButtonPre"}, {"ButtonNext", "ButtonMax"});
    Text("EditBox", "%d", m_value);
}
