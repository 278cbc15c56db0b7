#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

class D_NumPickerCanvas;

// Uses several items of a kind at once, and shows what they bring together.
class MiniGameItemBatchUseForm : public AlertSimpleFrame {
  public:
    static inline Single<MiniGameItemBatchUseForm> m_pThis;
    MiniGameItemBatchUseForm() : AlertSimpleFrame("MiniGameArmsRaceItemUseForm.xml") {}
    void ShowItem(int item, bool animated);

  private:
    void _initUI() override;
    void _choose(int count);

    D_NumPickerCanvas* m_picker = nullptr;
    int m_value = 0;  // what a single item brings
};
