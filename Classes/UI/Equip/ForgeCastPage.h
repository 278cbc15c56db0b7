#pragma once
#include "Classes/UI/Equip/ForgePage.h"

// Each casting betters one of five things in a piece; which one, and by how much, chance decides.
class ForgeCastPage : public ForgePage {
  public:
    static inline Single<ForgeCastPage> m_pThis;
    ForgeCastPage() : ForgePage("ForgeCastPage.xml", {}) {}
    void Refresh(bool keep) override;
    std::vector<EquipMaterialTabType> GetLists() const override { return {}; }
    void ShowGain(int entry, int gain);

  private:
    void _initUI() override;
    void _showCasts();
    bool _showCosts();  // false: something is missing
    void _cast();
    void _reset();
    int m_gained = 0;  // the entry of the last casting; 0: none of this piece
    int m_piece = 0, m_gain = 0;
};
