#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

union MSG_RESP_AC_DIVE_FISH_REWARD;

// The fishing game's wheel of fourteen prizes. A light runs around it, slows down, and stops at each prize that was
// won.
class MiniGameFishingTruntableFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameFishingTruntableFrame> m_pThis;
    MiniGameFishingTruntableFrame() : BaseFrame2("MiniGameFishingTruntableFrame.xml", Frame_Centred) {}
    void LoadFrame() override;
    void Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message);

  private:
    static constexpr int Slots = 14;
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _spin(int times);
    void _initItems();
    void _playBegin();
    void _playEnd();
    void _setSel(int slot);
    bool _setReward(int slot);
    void _clearMarks();
    void _reflashNum();
    void _reflashBtn();

    std::map<int, int> m_pending;    // prizes that were won but aren't shown yet: how often, by slot
    std::array<int, Slots> m_won{};  // how often each prize was shown as won
    int m_selected = -1;             // the lit slot; -1: the light is off
    int m_frames = 0, m_slowing = 0;
    double m_delay = 0, m_growth = 0;  // frames from one slot to the next
    bool m_mayLand = false, m_skips = false;
};
