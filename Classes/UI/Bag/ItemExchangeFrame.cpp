/*
 * Opens a window on the exchanges of one item and leaves the work to m_exchange, which is bound to
 * the controls, opened for m_item, told of changed items and stopped before the window closes.
 */
#include "Classes/UI/Bag/ItemExchangeFrame.h"

#include "Classes/Logic/Bag/BagEvents.h"

void ItemExchangeFrame::Show(int item) {
    // Without an exchange list nothing changes, not even m_item.
    if (!StaticDB::GetItemExChangeList(u16(item))) return;
    m_item = item;
    IsShow() ? _fillAnew() : BaseFrame::Show();
}

void ItemExchangeFrame::_initUI() {
    Click(
        "Bkg", [this] { m_exchange.TakeTyped(); }, Audio_None);
    Click("#Close", [this] { Close(false); });
    m_exchange.Bind(*this, {.page = "Main", .made = "#Item", .button = "#Btn"});
}

void ItemExchangeFrame::_setText() {
    TextId("#Title", 175127);
    TextId("#Label", 175113);
    TextId("#Btn.Label", 160451);
}

void ItemExchangeFrame::_initData() {
    m_exchange.Open(m_item);
    Listen(ItemChanged, [this](u16 item) { m_exchange.ItemChanged(item); });
}

void ItemExchangeFrame::Close(bool animated) {
    if (!IsShow()) return;
    m_exchange.Stop();
    BaseFrame::Close(animated);
}
