#pragma once
#include "Classes/UI/Common/FormBase.h"

// The rules of the War for the Forts, and its rewards.
class TerritoryHelpFrame : public FormBase {
  public:
    static inline Single<TerritoryHelpFrame> m_pThis;
    TerritoryHelpFrame() : FormBase("TerritoryHelp.xml", Frame_Centred | Frame_Mutex) {}
    void Show(FormBase* returnTo);  // returnTo: opens again afterwards; null: none

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    FormBase* m_returnTo = nullptr;
};
