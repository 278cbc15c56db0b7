#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct T_MiniGame_FishingElement;

// A fish on a card with two sides: its rewards, and its description.
class MiniGameFishingItemForm : public FormBase2 {
  public:
    static inline Single<MiniGameFishingItemForm> m_pThis;
    MiniGameFishingItemForm() : FormBase2("MiniGameFishingItemForm.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(std::vector<const T_MiniGame_FishingElement*> fishes, int index);

  private:
    void _initUI() override;
    void _initData() override { _setTab(true); }
    void _setTab(bool isFront);
    void _turn(int by);

    std::vector<const T_MiniGame_FishingElement*> m_fishes;
    int m_index = 0;
};
