#pragma once
#include "Classes/UI/Common/FormBase.h"

struct RandomShopItem;

// A trader who has put up his tent on the Sand Table for a while.
class ST_EventShopFrame : public FormBase {
  public:
    static inline Single<ST_EventShopFrame> m_pThis;
    ST_EventShopFrame() : FormBase("ST_EventShop.xml", Frame_Centred | Frame_Still) {}
    void BuyItem(int goods);  // goods: an id, because the trader may offer others by now
    void EndLook();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _fill(D_Canvas& cell, int place);
    void _look(int id);  // once more: no longer
    void _showOffer();
    void _ask(int id);
    static constexpr int Nothing = -1;  // a server may count its goods from 0
    int m_looked = Nothing;             // what the player looks at
};
