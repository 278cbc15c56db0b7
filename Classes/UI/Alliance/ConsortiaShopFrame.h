#pragma once
#include "Classes/UI/Common/CountEditor.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_Consortia_Good_Info;

// The shop in the alliance's Domain: its goods, and a description of the chosen one. It needs the shop's building in
// the Domain.
class ConsortiaShopFrame : public FormBase {
  public:
    static inline Single<ConsortiaShopFrame> m_pThis;
    ConsortiaShopFrame() : FormBase("ConsortiaShop.xml", Frame_Centred) {}
    void ReWealth();
    void RespGuildShopBuy() { _confirmSelectItem(); }

  private:
    using Goods = const T_Consortia_Good_Info*;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& cell, Goods goods);
    void _selectOneItemUp(Goods goods);
    void _confirmSelectItem();
    void _doSellUp();

    // ---- the pop-up that asks how often to buy
    void _showPop(bool isOpen);
    void _offer(int count);
    void _showPrices();
    void _buy();

    D_ListBox_Binder<Goods> m_goods;
    Goods m_selected = nullptr;
    CountEditor m_count;
};
