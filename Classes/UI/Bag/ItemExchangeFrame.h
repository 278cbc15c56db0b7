#pragma once
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/CountEditor.h"

// Turns materials into better ones along a chain: the player chooses which to make, and how many.
class ItemExchangeFrame : public BaseFrame {
  public:
    static inline Single<ItemExchangeFrame> m_pThis;
    ItemExchangeFrame() : BaseFrame("ItemExchange.xml", Frame_Centred) {}
    void Show(int item);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _initList();
    void _exChangeTo(size_t target);
    void _showCount();
    void _refreshItem(u16 item);
    void _exchange();
    void _endRequest(float = 0);

    const std::vector<T_ItemExChange>* m_chain = nullptr;
    size_t m_index = 1;      // place of the item to make
    float m_frameAside = 0;  // of the material's cell
    bool m_bRequesting = false;
    CountEditor m_count;
};
