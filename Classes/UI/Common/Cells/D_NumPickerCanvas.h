#pragma once
#include "Classes/UI/Common/Cells/D_Picker.h"

// Chooses an amount: minus, plus and "all", with the number in an edit box or in a plain label.
class D_NumPickerCanvas : public D_Picker {
  public:
    using D_Picker::D_Picker;
    u32 SetPicker(u32 maximum, u32 value, u32 minimum);
    u32 SetValue(u32 value) { return _set(value); }
    u32 GetValue();  // reads a number that is still being typed, too
    const std::string& GetText() const;
    void SetCallback(std::function<void(int value)> changed) { m_changed = std::move(changed); }
    void SetIsUseEditBox(bool use, int maxLength);

  private:
    void _initUI() override;
    void _refresh() override;
    u32 _from() override;
    bool _isTyping() const;
};
