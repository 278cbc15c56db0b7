#pragma once
#include "Classes/UI/Common/FormBase.h"

union MSG_RESP_USE_ITEM_INFO;

// The result of using an item, with a button to use another.
class ItemInfoAlertFrame : public FormBase {
  public:
    static inline Single<ItemInfoAlertFrame> m_pThis;
    ItemInfoAlertFrame() : FormBase("ItemInfoAlertNew.xml", Frame_Centred | Frame_Mutex | Frame_ShadeCloses) {}
    void RespUseItemInfo(const MSG_RESP_USE_ITEM_INFO* answer);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _show(const MSG_RESP_USE_ITEM_INFO& answer);
    void _offerMore(int count);
    void _continue();

    u16 m_itemId = 0;
};
