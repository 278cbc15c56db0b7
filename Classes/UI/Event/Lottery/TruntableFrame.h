#pragma once
#include "Classes/Net/NetCenter/TruntableHandler.h"
#include "Classes/UI/Event/Lottery/LotteryFrame.h"

class D_ItemNewCanvas;

// A wheel of twenty prizes. A light runs around it, slows down, and stops at each prize that was won; after a number of
// spins the player can open chests.
class TruntableFrame : public LotteryFrame {
  public:
    static inline Single<TruntableFrame> m_pThis;
    TruntableFrame() : LotteryFrame("Truntable.xml", "TimeLabel", Frame_Form) {}
    void LoadFrame() override;
    void Close(bool animated) override;
    void Reflash();  // fills the screen anew, but leaves the light alone
    void Server_RespAcTruntableGridReward(const MSG_RESP_AC_TAG_TRUNTABLE_GRIDREWARD* message) { m_grid = *message; }
    void Server_RespAcTruntableCountReward(const MSG_RESP_AC_TAG_TRUNTABLE_COUNTREWARD* message);
    void Server_RespAcTruntableBegin(const MSG_RESP_AC_TRUNTABLE_BEGIN* message);
    void Server_RespAcTruntableGain(const MSG_RESP_AC_TRUNTABLE_GAIN* message);

  private:
    static constexpr int Cells = MSG_RESP_AC_TAG_TRUNTABLE_GRIDREWARD::Cells;
    Told _event() const override;
    void _initUI() override;
    void _initData() override;
    D_ItemNewCanvas& _picture(int cell);
    void _fillGrid();
    void _showNumbers();
    void _showChests();
    void _openChest(int chest);
    void _enableSpins(bool enable);
    void _spin(int times);
    void _playBegin();
    void _light(int cell);
    void _clearLights();
    bool _land(int cell);
    void _playEnd();

    MSG_RESP_AC_TAG_TRUNTABLE_GRIDREWARD m_grid{};
    MSG_RESP_AC_TAG_TRUNTABLE_COUNTREWARD m_chests{};
    std::map<int, int> m_pending;     // prizes that were won but aren't shown yet: how often, by cell
    std::array<int, Cells> m_hits{};  // how often each prize was shown as won
    std::vector<int> m_flights;       // effects that carry the last prizes to the letters
    int m_lit = -1;                   // the lit cell; -1: the light is off
    int m_frames = 0, m_slowSteps = 0;
    double m_stepFrames = 0, m_stepGrowth = 0;  // frames from one cell to the next
    bool m_canStop = false;
};
