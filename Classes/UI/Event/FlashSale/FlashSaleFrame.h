#pragma once
#include "Classes/Net/NetCenter/FlashSaleHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The night market: goods for tokens. The selection changes after a while, or when the player asks for it.
class FlashSaleFrame : public BaseFrame {
  public:
    static inline Single<FlashSaleFrame> m_pThis;
    FlashSaleFrame() : BaseFrame("FlashSale.xml", Frame_Centred) {}
    using BaseFrame::Show;
    // The event's page owns both records.
    void Show(const MSG_RESP_AC_TAG_FLASHSALE_INFO* info, const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* goods);
    void Refresh(int activity);
    void Server_RespFlashSaleGroupInfo(const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* message);
    void Server_RespFlashSaleBuy(const MSG_RESP_AC_FLASHSALE_BUY* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _fillGoods(D_Canvas& cell, int index);
    void _buy(const FlashSale_GroupInfo& goods);

    const MSG_RESP_AC_TAG_FLASHSALE_INFO* m_info = nullptr;
    const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* m_goods = nullptr;
    D_ListBox_Binder<int> m_cells;  // places in m_goods
};
