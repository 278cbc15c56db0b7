#pragma once
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Common/BaseFrameTip.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A slot machine with three reels. Three gems that stand in a row of the list bring that row's prize, any others a
// small prize; each pull earns points, and enough points fill a bag.
class SlotMachineFrame : public BaseFrameTip {
  public:
    static inline Single<SlotMachineFrame> m_pThis;
    SlotMachineFrame() : BaseFrameTip("SlotMachine.xml", Frame_Centred | Frame_HoldsNotices) {}
    void Close(bool animated) override;
    void Reflash();
    void DoShowBuyCoinsFrame();

    // Player_SlotMachine has counted the coins already.
    void RespSlotMachineBuyCoins(const MSG_RESP_SLOTMACHINE_BUYCOINS* message);
    void RespSlotMachinePull(const MSG_RESP_SLOTMACHINE_PULL* message);
    void RespSlotMachineReward(const MSG_RESP_SLOTMACHINE_REWARD* message);

  private:
    static constexpr int Others = -1;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _showPoints();
    void _showLines();
    void _fillLine(D_Canvas& cell, int line);
    void _list(const RecordList<SlotMachineGoods>& goods);
    void _updateTime(float);
    void _pull();
    void _buy();
    void _openBag();
    void _playPull(const MSG_RESP_SLOTMACHINE_PULL& pull);
    void _playEnd(int);
    void _stopEffects();
    D_Canvas* _lineCanvas(int line);

    D_ListBox_Binder<int> m_lines;
    int m_shownScore = 0;
    int m_line = Others;         // the row of the list that the last pull hit
    u16 m_prize = 0;             // the last pull's prize; 0: no prize is flying
    std::vector<int> m_flights;  // the last prize's
    u32 m_sounds[2]{};           // of the last pull
    float m_buttonY = 0, m_gainY = 0;
};
