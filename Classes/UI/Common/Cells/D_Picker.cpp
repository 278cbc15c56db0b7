/*
 * Holds the value, limits and steps that the pickers share. A click goes through _pick, which
 * applies a step function, and then _moveTo, which reports a change; _set stores a value silently.
 * Limits must be set before either clamps usefully.
 */
#include "Classes/UI/Common/Cells/D_Picker.h"

#include "uitoolkit/D_EditBox.h"

D_Control* D_Picker::Clone() {
    auto* copy = static_cast<D_Picker*>(D_Custom::Clone());
    // The handlers capture this, so the copy has to bind its own buttons and box.
    copy->_initUI();
    return copy;
}

void D_Picker::SetEditEnable(bool enable) {
    if (m_editBox) m_editBox->SetEditEnable(enable);
}

void D_Picker::_bindBox(std::string_view path, int mostDigits) {
    m_editBox = Get<D_EditBox>(path);
    if (!m_editBox) return;
    m_editBox->SetNumberOnly(true);
    m_editBox->setInputMaxLength(mostDigits);
}

void D_Picker::_bindStep(std::string_view path, Target target, bool repeats) {
    Click(path, [this, target] { _pick(target); });
    if (!repeats) return;
    // Any repeating step other than _lower is held as a raising one.
    const D_Handler keep(this, target == &D_Picker::_lower ? &D_Picker::_keepLowering : &D_Picker::_keepRaising);
    if (D_Control* button = Get(path)) button->AppendEvent(Evt_Keep, keep);
}

void D_Picker::_enable(std::initializer_list<const char*> lowering, std::initializer_list<const char*> raising) {
    for (const char* path : lowering) Enable(path, m_minimum < m_value);
    for (const char* path : raising) Enable(path, m_value < m_maximum);
}

u32 D_Picker::_set(u32 value) {
    m_value = _clamp(value);
    _refresh();
    return m_value;
}

u32 D_Picker::_typed() const {
    const long long typed = m_editBox ? std::strtoll(m_editBox->GetText().c_str(), nullptr, 10) : 0;
    // Empty text gives 0, and the upper bound keeps the value within the int that m_changed takes.
    return u32(std::clamp<long long>(typed, 0, INT32_MAX));
}

void D_Picker::_pick(Target target) {
    m_value = _from();
    _moveTo((this->*target)(m_value));
}

void D_Picker::_moveTo(u32 value) {
    const bool changed = value != std::exchange(m_value, value);
    _refresh();
    if (changed && m_changed) m_changed(int(value));
}

void D_Picker::_keepRaising(D_Control*) {
    constexpr u32 Step = 10;
    // Adding no more than the remaining distance keeps the sum from overflowing.
    if (m_value < m_maximum) _moveTo(_clamp(m_value + std::min(Step, m_maximum - m_value)));
}

void D_Picker::_keepLowering(D_Control*) {
    if (m_value <= m_minimum) return;
    // From 510 the step is 50 and gives 460. From 3 it is min(5, 2), so holding stops at 1.
    _moveTo(_clamp(m_value - std::min(LoweringStep(m_value), m_value - 1)));
}
