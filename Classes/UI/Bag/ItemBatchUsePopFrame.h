#pragma once
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

enum E_ItemBatchUseTab : int { BatchUse_Sell = 0, BatchUse_Use = 1, BatchUse_OpenGift = 2 };

// Sells or uses several of an item at once, and opens gifts one by one or many together.
class ItemBatchUsePopFrame : public ItemPopFrame {
  public:
    static inline Single<ItemBatchUsePopFrame> m_pThis;
    ItemBatchUsePopFrame() : ItemPopFrame("ItemBatchUsePopNew.xml") {}
    using BaseFrame::Show;
    void Show(E_ItemBatchUseTab tab, u16 itemId);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _showHeldIn(const char* label, const std::string& amount);
    void _showGift();
    void _showItem();
    void _showGain();
    int _most() const;
    void _confirm();
    void _open(bool many);

    E_ItemBatchUseTab m_tab = BatchUse_Sell;
    u16 m_itemId = 0;
    CountEditor m_count;
};
