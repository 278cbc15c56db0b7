#pragma once
#include "Classes/UI/Smithy/ForgePage.h"

// The forge's page for casting. Each casting improves one of five attributes of a piece; chance decides which, and by
// how much.
class ForgeCastPage : public ForgePage {
  public:
    static inline Single<ForgeCastPage> m_pThis;
    ForgeCastPage() : ForgePage("CastSub", {}) {}
    void Init() override;
    void Open() override;
    void Refresh() override;
    std::vector<EquipMaterialTabType> GetLists() const override { return {}; }
    void ShowGain(int entry, int gain);

  private:
    void _showCasts();
    void _fillCast(D_Canvas& row, int place, int index);
    void _showCosts();
    void _cast();
    void _reset();

    D_ListBox_Binder<int> m_casts;
    int m_gained = 0;  // the attribute that the last casting has improved; 0: none yet on this piece
    int m_piece = 0, m_gain = 0;
};
