#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class D_NumPickerCanvas;

// How many of the items that bring stamina shall be used?
class InfinityRealmItemUseForm : public AlertSimpleFrame {
  public:
    static inline Single<InfinityRealmItemUseForm> m_pThis;
    InfinityRealmItemUseForm() : AlertSimpleFrame("MiniGameArmsRaceItemUseForm.xml") {}
    void ShowItem();  // nothing without one
    int GetPickerValue();

  private:
    void _initUI() override;
    void _choose(int count);

    D_NumPickerCanvas* m_picker = nullptr;
};
