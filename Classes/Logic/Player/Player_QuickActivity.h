#pragma once
#include "Classes/Logic/Player/My.h"

// The activity that the main screen offers at one tap, for as long as it runs.
class Player_QuickActivity {
  public:
    void SetQuickActivity(int activity, u32 endTime, int mode = 0);
    int GetQuickActivityMode();                 // which of an event's forms it is
    int GetQuickActivityMarkId();               // negative while its answer is awaited; 0: none
    void AwaitQuickActivity();                  // asked for; whoever gets the answer asks CheckOpenQuickActivity
    u32 GetQuickActivityEndTime();              // in server time; 0: it is over
    bool CheckOpenQuickActivity(int activity);  // once: its screen is to open now
};
