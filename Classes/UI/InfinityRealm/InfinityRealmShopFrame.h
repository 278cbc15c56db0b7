#pragma once
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_PlayerResType : int;

// The goods of a trader whom the player has met in the infinity realm. The trader stays for a while.
class InfinityRealmShopFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmShopFrame> m_pThis;
    InfinityRealmShopFrame() : FormBase2("InfinityRealmShopFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _update(float);
    void _showTime();
    void _updateRes(E_PlayerResType resource);
    void _showWealth();
    void _fillGoods(D_Canvas& row, const RealmGoods& goods);

    D_ListBox_Binder<RealmGoods> m_goods;
};
