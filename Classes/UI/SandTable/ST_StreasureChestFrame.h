#pragma once
#include "Classes/UI/Common/FormBase.h"

union MSG_RESP_CHESTOPEN;

// A treasure chest on the Sand Table, with three locks. Each opened lock raises the price of the next.
class ST_StreasureChestFrame : public FormBase {
  public:
    static inline Single<ST_StreasureChestFrame> m_pThis;
    ST_StreasureChestFrame() : FormBase("ST_TreasureChest.xml", Frame_Centred) {}
    void BuyItem(int slot);  // opens the lock
    void UpdateChest(const MSG_RESP_CHESTOPEN& answer);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _click(int slot);
    void _look(u16 item);                      // 0: closes the window about an item
    int _price() const;                        // of the next lock
    std::array<std::optional<int>, 3> m_paid;  // prices of the locks whose answers are awaited
};
