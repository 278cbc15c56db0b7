#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_Alert_Type : int { Prefer_Name = 1, Prefer_Tip = 2, Prefer_Unsaved = 3 };

// Asks for the name of a new group of preferred heroes, and two questions about such groups.
class PreferAlertFrame : public FormBase {
  public:
    static inline Single<PreferAlertFrame> m_pThis;
    PreferAlertFrame() : FormBase("PreferAlert.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_Alert_Type type);
    void SetCallback(std::function<void(const std::string& name)> named) { m_named = std::move(named); }  // after Show

  private:
    void _initUI() override;
    void _setText() override;
    void _confirm();
    bool _confirmName();
    E_Alert_Type m_type = {};
    std::function<void(const std::string&)> m_named;
};
