#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// Hands a city of the nations' war to another alliance. Then one has to wait before the next.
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
