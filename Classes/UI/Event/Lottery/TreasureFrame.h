/*
 * Adds the digging to LotteryFrame; one answer of the server brings the prizes to show, the other
 * the outcome of a dig.
 */
#pragma once
#include "Classes/Net/NetCenter/TreasureHandler.h"
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

// A dig for treasures, one at a time or ten; some digs are free.
class TreasureFrame : public LotteryFrame {
  public:
    static inline Single<TreasureFrame> m_pThis;
    TreasureFrame() : LotteryFrame("Treasure.xml", "FormCanvas.CanvasTop.Time") {}
    // Just stores the prizes; the cells show them the next time _initData runs.
    void Server_RespAcTreasureReward(const EventPrizes* message) { m_prizes = *message; }
    void Server_RespAcTreasureBegin(const MSG_RESP_AC_TREASURE_BEGIN* message);

  private:
    Told _event() const override;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _update(float seconds) override;
    void _dig(int count);
    // Closes this screen, so callers must be done with it.
    void _showGain(const MSG_RESP_AC_TREASURE_BEGIN& dug);

    EventPrizes m_prizes{};
};
