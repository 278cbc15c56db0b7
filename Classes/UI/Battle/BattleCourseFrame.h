#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A screen that stands over a battle: phases with a time of their own, the battle's speed, the user's protector, the
// buttons that end it and make it faster. Layouts name these parts alike (BattleScreen.h). A mode adds its phases:
//   case Prepare:
//       return _startClock(1.5f, BattleScreen::Preparing);
//   ...
//   void _timeOver() override { ChangeStatus(Fight); }
class BattleCourseFrame : public BaseFrame {
  public:
    void Close(bool animated) override;
    virtual void Update(float seconds);  // in each frame

  protected:
    struct Habits {
        bool showsWholeSeconds = false;  // of the clock, only those that are full
        bool remembersSpeed = true;      // for the next battle
        int quietSpeed = 1;              // up to which he isn't told
    };
    BattleCourseFrame(const char* layout, int traits, Habits habits) : BaseFrame(layout, traits), m_habits(habits) {}

    void _beginUI() override;
    void _beginData() override;
    void _startClock(float seconds, int text = 0);  // of a phase, and what stands beside it
    void _startPause(float seconds);                // a phase that nobody sees run out
    void _stopClock();
    void _offerSpeed(bool isOffered);  // otherwise the battle runs as it does by itself
    virtual void _timeOver() = 0;      // of the phase
    virtual void _end() = 0;           // he has had enough
    virtual void _eachFrame() {}       // while the clock runs

    const Habits m_habits;
    float m_left = 0;  // seconds
    bool m_isRunning = false, m_isPause = false;
    int m_speed = 1;

  private:
    void _changeSpeed();
    void _showSpeed();
    void _modifyProtector(i32 energy);
    void _playProtectorSkill();
};
