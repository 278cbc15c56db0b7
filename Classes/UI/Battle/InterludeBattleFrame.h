#pragma once
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/UI/Common/BaseFrame.h"

enum InterludeBattleType : int { InterludeBattle_Championship };

// The curtain before a battle of the championship: it shows how long the player has waited, and lets him turn back.
class InterludeBattleFrame : public BaseFrame {
  public:
    static inline Single<InterludeBattleFrame> m_pThis;
    InterludeBattleFrame() : BaseFrame("interlude_battle.xml") {}
    void PlayStart(InterludeBattleType type);
    void PlayEnd();
    void TurnBack();  // there is no battle, so the player returns to where he came from
    void Close(bool animated) override;
    bool FallToBottom(BaseFrame*, BaseFrame*) override { return true; }

  private:
    void _initUI() override;
    void _updateTimer(float seconds);
    void _stopTimer();
    void _playStopCallback();

    InterludeBattleType m_type = InterludeBattle_Championship;
    CMyTimer m_pictureTimer, m_dotsTimer, m_backTimer;
    float m_elapsed = 0;
    int m_picture = 0, m_dots = 0;  // they go on where the last curtain left them
};
