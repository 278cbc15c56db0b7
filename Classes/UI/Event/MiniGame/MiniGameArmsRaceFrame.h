#pragma once
#include "Classes/Logic/Event/MiniGame/ArmsRaceRun.h"
#include "Classes/UI/Common/BaseFrame2.h"

// A run of the arms race: the wanted chip is shown first, then cards that open and close.
class MiniGameArmsRaceFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameArmsRaceFrame> m_pThis;
    MiniGameArmsRaceFrame() : BaseFrame2("MiniGameArmsRaceFrame.xml", Frame_Centred | Frame_HoldsNotices) {}
    using BaseFrame2::Show;
    void Show(const MSG_RESP_ARMSRACE_BEGIN& start);
    void Close(bool animated) override;
    bool KeyBackClick() override { return _quit(), true; }

  private:
    void _initUI() override;
    void _initData() override;
    void _showTargetAnim();
    void _startGame();
    void _update(float seconds);
    void _finish();
    void _quit();  // asks the player first

    // ---- cards
    void _turnOver(const ArmsRaceRun::Card& card);
    void _turnOnBox(const ArmsRaceRun::Card& card);
    void _turnOffBox(size_t box);
    void _resetBox(size_t box);
    void _onClickBox(size_t box);
    void _change2SpecialTime();
    void _flyEffect(const D_Canvas& card);
    void _refreshGetted();
    void _refreshCombo();

    ArmsRaceRun m_run;
    std::vector<D_Canvas*> m_cards;
    std::vector<engine::Point> m_places;  // places of the cards: a wrong card shakes, and returns there
    bool m_isRunning = false;
};
