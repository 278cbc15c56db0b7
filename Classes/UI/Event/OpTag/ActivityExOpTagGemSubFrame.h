#pragma once
#include "Classes/UI/Event/OpTag/ActivityExOpTagBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Offers for starlight, each with a limit of purchases.
class ActivityExOpTagGemSubFrame : public ActivityExOpTagBaseSubFrame {
  public:
    static inline Single<ActivityExOpTagGemSubFrame> m_pThis;
    ActivityExOpTagGemSubFrame() : ActivityExOpTagBaseSubFrame("ActivityExOpTagGemSubFrame.xml") {}
    void Server_RespOpTagGemData(const MSG_RESP_OP_TAG_GEMDATA* message) { m_offers = *message; }
    void Server_RespOpTagGemBuy(const MSG_RESP_OP_GEM_BUY* message);

  private:
    void _initUI() override;
    void _initData() override { m_cells.RemoveAll(true); }  // the list begins at the top again
    void _draw() override;
    void _fill(D_Canvas& cell, int place);
    void _buy(int place);

    MSG_RESP_OP_TAG_GEMDATA m_offers{};
    D_ListBox_Binder<int> m_cells;  // places in the record
};
