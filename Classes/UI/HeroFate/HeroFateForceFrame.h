#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// How a hero earns points for his fate map, and where he can earn more. Arrows lead to the map's other heroes.
class HeroFateForceFrame : public FormBase {
  public:
    static inline Single<HeroFateForceFrame> m_pThis;
    HeroFateForceFrame() : FormBase("HeroFateForceFrame.xml", Frame_Centred | Frame_Refreshes) {}
    virtual void Show(u8 map, int mark);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _step(int by);
    void _refresh();
    void _fillRow(D_Canvas& cell, int row);

    std::vector<u16> m_marks;  // the map's heroes
    size_t m_shown = 0;
    D_ListBox_Binder<int> m_rows;
};
