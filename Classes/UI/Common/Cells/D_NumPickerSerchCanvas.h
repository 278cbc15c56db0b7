#pragma once
#include "Classes/UI/Common/Cells/D_Picker.h"

// Chooses a page of a ranking. A typed page counts only when the screen's search button asks for it.
class D_NumPickerSerchCanvas : public D_Picker {
  public:
    using D_Picker::D_Picker;
    u32 SetPickerSerch(u32 maximum, u32 value, u32 minimum);
    u32 GetSerchValue() { return _set(_typed()); }
    void SetSerchCallback(std::function<void(int value)> changed) { m_changed = std::move(changed); }

  private:
    void _initUI() override;
    void _refresh() override;
};
