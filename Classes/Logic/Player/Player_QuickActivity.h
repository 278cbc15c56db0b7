#pragma once
#include "Classes/Logic/Player/My.h"

// The event that the main screen offers at one tap, as long as it lasts.
class Player_QuickActivity {
  public:
    void SetQuickActivity(int activity, u32 endTime, int mode = 0);
    int GetQuickActivityMode();    // the event's variant
    int GetQuickActivityMarkId();  // negative while the answer is awaited; 0: none
    void AwaitQuickActivity();  // marks the event as asked for; the answer's handler then calls CheckOpenQuickActivity
    u32 GetQuickActivityEndTime();              // server time; 0: the event is over
    bool CheckOpenQuickActivity(int activity);  // true once: the event's screen has to open now
};
