#pragma once
#include "Classes/Net/NetCenter/GpurchaseHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Bought together: packs for diamonds. Each buyer gets a bonus for each tier that all buyers reach together.
class ActivityExGpurchaseSubFrame : public ActivityExInfoSubFrame<MSG_RESP_AC_TAG_GPURCHASE_INFO> {
  public:
    static inline Single<ActivityExGpurchaseSubFrame> m_pThis;
    ActivityExGpurchaseSubFrame() : ActivityExInfoSubFrame("ActivityExGpurchaseSubFrame.xml", Frame_Centred) {}
    void Server_RespGpurchaseText(const MSG_RESP_AC_TAG_GPURCHASE_TEXT* message) { m_texts = *message; }
    void Server_RespGpurchaseInfo(const MSG_RESP_AC_TAG_GPURCHASE_INFO* message);
    void Server_RespGpurchaseBuy(const MSG_RESP_GPURCHASE_BUY* message);
    void Server_RespGpurchaseReward(const MSG_RESP_GPURCHASE_BUY* message);

  private:
    void _initUI() override;
    void _initData() override { m_packs.RemoveAll(true); }  // the list begins at the top again
    void _draw() override;
    void _fill(D_Canvas& cell, int place);
    void _drawTiers(D_Canvas& cell, const GPurchaseInfo& pack);
    void _buy(int place);
    void _claim(int pack);
    std::string _nameOf(int pack) const;
    GPurchaseInfo* _find(int pack);  // null: the pack is no longer sold
    bool _take(const MSG_RESP_GPURCHASE_BUY& answer);

    MSG_RESP_AC_TAG_GPURCHASE_TEXT m_texts{};
    D_ListBox_Binder<int> m_packs;  // places in the record
};
