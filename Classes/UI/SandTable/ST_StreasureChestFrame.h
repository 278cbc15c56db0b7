#pragma once
#include "Classes/UI/Common/FormBase.h"

union MSG_RESP_CHESTOPEN;

// A treasure chest with three locks. Each one that is opened makes the next one dearer.
class ST_StreasureChestFrame : public FormBase {
  public:
    static inline Single<ST_StreasureChestFrame> m_pThis;
    ST_StreasureChestFrame() : FormBase("ST_TreasureChest.xml", Frame_Centred) {}
    void BuyItem(int slot);  // opens it
    void UpdateChest(const MSG_RESP_CHESTOPEN& answer);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _click(int slot);
    static int _price();
    int m_paid = 0;  // for the one whose answer is awaited
};
