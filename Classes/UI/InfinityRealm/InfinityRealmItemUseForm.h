#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class D_NumPickerCanvas;

// Asks how many stamina items to use.
class InfinityRealmItemUseForm : public AlertSimpleFrame {
  public:
    static inline Single<InfinityRealmItemUseForm> m_pThis;
    InfinityRealmItemUseForm() : AlertSimpleFrame("MiniGameArmsRaceItemUseForm.xml") {}
    void ShowItem();  // does nothing if the player has none
    int GetPickerValue();

  private:
    void _initUI() override;
    void _choose(int count);

    D_NumPickerCanvas* m_picker = nullptr;
};
