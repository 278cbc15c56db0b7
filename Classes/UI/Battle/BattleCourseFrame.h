#pragma once
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/BaseFrame.h"

// A screen over a battle: phases with a time of their own, the battle's speed, the player's protector, and the
// buttons that end it and make it faster. Most layouts name these parts alike. A mode adds its phases:
//   case Prepare:
//       return _startClock(1.5f, BattleScreen::Preparing);
//   ...
//   void _timeOver() override { ChangeStatus(Fight); }
class BattleCourseFrame : public BaseFrame {
  public:
    void Close(bool animated) override;
    virtual void Update(float seconds);  // once a frame

  protected:
    struct Habits {
        BattleScreen::ClockStyle style = {};
        bool remembersSpeed = true;  // keeps the speed for the next battle
        int quietSpeed = 1;          // up to this speed the player gets no message
        const char* clock = BattleScreen::UsualClock;
        const char* endButton = BattleScreen::EndButton;
        int endText = BattleScreen::End;
        const char* speedButton = "BtnSpeed";
        const char* protector = BattleScreen::ProtectorPanel;
    };
    BattleCourseFrame(const char* layout, int traits, Habits habits) : BaseFrame(layout, traits), m_habits(habits) {}

    void _beginUI() override;
    void _beginData() override;
    void _startClock(float seconds, int text = 0);  // time of a phase, and the text beside the clock
    void _startPause(float seconds);                // a phase without a visible clock
    void _stopClock();
    void _offerSpeed(bool isOffered);  // false: the battle runs at its own speed
    virtual void _timeOver() = 0;      // the phase's time is over
    virtual void _end() = 0;           // the player ends the battle
    virtual void _eachFrame() {}       // runs while the clock runs

    const Habits m_habits;
    float m_left = 0;  // seconds left
    bool m_isRunning = false, m_isPause = false;
    int m_speed = 1;

  private:
    void _changeSpeed();
    void _showSpeed();
    void _modifyProtector(i32 energy);
    void _playProtectorSkill();
};
