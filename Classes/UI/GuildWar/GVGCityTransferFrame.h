#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// Gives a city of the War of Nations to another alliance. After that the alliance must wait before it gives another.
class GVGCityTransferFrame : public FormBase2 {
  public:
    static inline Single<GVGCityTransferFrame> m_pThis;
    GVGCityTransferFrame() : FormBase2("GVGCityTransferFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(i32 lot);

  private:
    void _initUI() override;
    void _initData() override;
    void _open(int nation);
    void _fill(D_Canvas& cell, const Ranked& alliance);
    void _update();
    void _ask(const Ranked& alliance);
    void _transfer(const Ranked& alliance);

    i32 m_lot = 0;
    bool m_waits = false;
    RankingBoard m_alliances;
};
