#pragma once
#include "uitoolkit/D_Custom.h"

class D_EditBox;

// By how much a held button lowers a number: in larger steps for larger numbers.
constexpr u32 LoweringStep(u32 from) { return from > 500 ? 50 : from > 100 ? 20 : 5; }

// The base of cells for choosing a whole number: the value and its limits, the buttons that change it, and the box that
// shows it or takes a typed number.
class D_Picker : public D_Custom {
  public:
    using D_Custom::D_Custom;
    bool ChangesSides() const override { return true; }
    D_Control* Clone() override;  // binds the copy's buttons
    void SetEditEnable(bool enable);

  protected:
    using Target = u32 (D_Picker::*)(u32 from) const;

    virtual void _initUI() = 0;
    virtual void _refresh() = 0;
    virtual u32 _from() { return m_value; }  // the number from which a button's step starts
    virtual void _pick(Target target);
    void _bindBox(std::string_view path, int mostDigits);
    void _bindStep(std::string_view path, Target target, bool repeats = false);
    void _enable(std::initializer_list<const char*> lowering, std::initializer_list<const char*> raising);

    u32 _set(u32 value);
    void _moveTo(u32 value);  // sets the value, and reports it
    u32 _clamp(u32 value) const { return std::min(std::max(value, m_minimum), m_maximum); }
    u32 _typed() const;
    u32 _lower(u32 from) const { return _clamp(from ? from - 1 : 0); }
    u32 _raise(u32 from) const { return _clamp(from + 1 ? from + 1 : from); }
    u32 _lowest(u32) const { return _clamp(0); }
    u32 _highest(u32) const { return m_maximum; }
    u32 _same(u32 from) const { return _clamp(from); }

    u32 m_value = 0, m_minimum = 0, m_maximum = 0;
    std::function<void(int value)> m_changed;
    D_EditBox* m_editBox = nullptr;

  private:
    void _keepLowering(D_Control*);
    void _keepRaising(D_Control*);
};
