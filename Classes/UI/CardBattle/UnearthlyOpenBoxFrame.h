#pragma once
#include "Classes/Net/NetCenter/CardBattleHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// Opens a box of the Battle of Cards: its cards fly out one by one. Further boxes wait until this window closes.
class UnearthlyOpenBoxFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyOpenBoxFrame> m_pThis;
    UnearthlyOpenBoxFrame() : BaseFrame("UnearthlyOpenBox.xml", Frame_Centred | Frame_Mutex) {}
    void ShowOpenBox(const MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX& box);
    void Close(bool animated) override;

  private:
    enum E_Phase { Phase_Idle, Phase_Flying, Phase_AllOut };
    struct Slot {
        D_Canvas* cell;
        engine::Point place;  // middle of the place
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showNext();
    void _initBox();
    void _boxFlyEnd();
    void _updateItemTimer(float);
    void _flyCard(size_t n);
    void _flyAllItemsEnd();
    void _exit();
    void _clearAllEffect();
    void _stopTimer();

    E_Phase m_phase = Phase_Idle;
    std::deque<MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX> m_waiting;
    int m_box = 1;
    std::vector<UCCardInfo> m_cards;
    std::vector<Slot> m_slots;
    engine::Point m_home;  // where the box stands
    size_t m_next = 0;     // the card that flies next
    int m_idle = 0;        // ticks since the last card
};
