#pragma once
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

union MSG_RESP_GETITEM_GIFT;

// Opens gifts batch by batch, and lists what they held, until the player stops it.
class AutoOpenGiftPopFrame : public ItemPopFrame {
  public:
    static inline Single<AutoOpenGiftPopFrame> m_pThis;
    AutoOpenGiftPopFrame() : ItemPopFrame("AutoOpenGiftPopNew.xml") {}
    void GoShowItem(const MSG_RESP_GETITEM_GIFT* answer);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showRewardItems();
    void _appendRow();
    void _startTimer();
    void _stopTimer();
    void _updateTimer(float seconds);
    void _checkAutoOpenGift();
    void _stopAutoOpenGift();
    void _stopClicked();
    void _updateInfo();
    void _enableStop() { Enable("PopFrame.StopBtn"); }

    std::vector<T_ItemCustomData> m_vecGiftItems;
    size_t m_showIndex = 0;  // number of contents that the list shows already
    float m_fWaitTime = 0;   // seconds until the next batch may be opened
    u16 m_giftItemId = 0;
    int m_giftLeftNum = 0;
};
