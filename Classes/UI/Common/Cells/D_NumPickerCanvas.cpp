/*
 * Lets the player choose an amount by buttons or by typing. Buttons run through D_Picker::_pick
 * and typed digits through _moveTo, so both clamp, redraw and report a change alike.
 */
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"

#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_EditBox.h"

static CRegist<D_NumPickerCanvas> s_regist("NumPickerCanvas.xml");

void D_NumPickerCanvas::_initUI() {
    _bindStep("CanvasSub", &D_NumPickerCanvas::_lower, true);
    _bindStep("CanvasAdd", &D_NumPickerCanvas::_raise, true);
    _bindStep("CanvasMax", &D_NumPickerCanvas::_highest);
    _bindBox("EditPage", 10);
    // The typed number counts at once, so that the player sees its price before he buys or sells.
    if (m_editBox) m_editBox->OnTyped([this] { _moveTo(_clamp(_typed())); });
    SetIsUseEditBox(true, 10);
}

// Also decides, through _isTyping, where _refresh writes and whether a step starts from the typed
// text.
void D_NumPickerCanvas::SetIsUseEditBox(bool use, int maxLength) {
    if (m_editBox) m_editBox->setInputMaxLength(maxLength);
    Visible({{"EditPage", use}, {"Label", !use}});
}

bool D_NumPickerCanvas::_isTyping() const { return m_editBox && m_editBox->isVisible(); }
u32 D_NumPickerCanvas::_from() { return _isTyping() ? _typed() : m_value; }

const std::string& D_NumPickerCanvas::GetText() const {
    static const std::string none;
    return m_editBox ? m_editBox->GetText() : none;
}

u32 D_NumPickerCanvas::SetPicker(u32 maximum, u32 value, u32 minimum) {
    // A minimum above the maximum is lowered to it: minimum 1 with maximum 0 leaves only 0.
    m_minimum = std::min(minimum, maximum);
    m_maximum = maximum;
    return _set(value);
}

u32 D_NumPickerCanvas::GetValue() {
    const u32 typed = _from();
    // Only a differing number is clamped and redrawn, and m_changed isn't called.
    return typed == m_value ? m_value : _set(typed);
}

void D_NumPickerCanvas::_refresh() {
    _enable({"CanvasSub"}, {"CanvasAdd", "CanvasMax"});
    Text(_isTyping() ? "EditPage" : "Label", "%d", m_value);
}
