#pragma once
#include "Classes/UI/Common/Cells/D_Picker.h"

// Turns the pages of a list: first, previous, next and last, and a search button for the typed page.
class D_PagePickerCanvas : public D_Picker {
  public:
    using D_Picker::D_Picker;
    u32 SetPicker(u32 maximum, u32 page, u32 minimum);  // page 0: the current one
    u32 SetValue(u32 page) { return _set(page); }
    u32 GetValue() const { return m_value; }
    void SetCallback(std::function<void(int page)> picked) { m_changed = std::move(picked); }  // for every click

  private:
    void _initUI() override;
    void _refresh() override;
    void _pick(Target target) override;
};
