/*
 * Declares a window for a single entry of the shop, which is handed over when the window is
 * opened.
 */
#pragma once
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Common/FormBase2.h"

// A trader's item, with its price.
class InfinityRealmShopItemInfoFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmShopItemInfoFrame> m_pThis;
    InfinityRealmShopItemInfoFrame() : FormBase2("InfinityRealmShopItemInfoFrame.xml", Frame_Centred | Frame_Still) {}
    using FormBase2::Show;
    void Show(const RealmGoods& goods, int place);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showItemInfo();
    void _showHeld(const std::string& amount);
    void _doConfirmUp();

    // A copy made by Show. Later changes to the season data, such as the bought mark, don't reach
    // it.
    RealmGoods m_goods{};
    int m_place = 0;  // the item's place in the shop
};
