#pragma once
#include "Classes/UI/Common/FormBase.h"

struct RandomShopItem;

// A trader who has put up his tent on the sand table for a while.
class ST_EventShopFrame : public FormBase {
  public:
    static inline Single<ST_EventShopFrame> m_pThis;
    ST_EventShopFrame() : FormBase("ST_EventShop.xml", Frame_Centred) {}
    void BuyItem(int goods);  // by its id: the trader may have others by now

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _ask(int place);
};
