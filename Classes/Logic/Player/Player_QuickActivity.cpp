/*
 * Holds one quick event, whose mark also tells the state of the request: positive when offered,
 * negative while an answer is awaited, 0 for none.
 */
#include "Classes/Logic/Player/Player_QuickActivity.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"

template Player_QuickActivity* my();

static struct {
    int mark = 0;
    u32 endTime = 0;
    int mode = 0;
} s_quick;

void Player_QuickActivity::SetQuickActivity(int activity, u32 endTime, int mode) {
    s_quick = {activity, endTime, mode};
}
int Player_QuickActivity::GetQuickActivityMode() { return s_quick.mode; }
int Player_QuickActivity::GetQuickActivityMarkId() { return s_quick.mark; }
// Taking the absolute value first makes repeated calls harmless: 7 and -7 both become -7.
void Player_QuickActivity::AwaitQuickActivity() { s_quick.mark = -std::abs(s_quick.mark); }

u32 Player_QuickActivity::GetQuickActivityEndTime() {
    // Reading the time also clears an ended event, its mark and mode included.
    if (!s_quick.mark || s_quick.endTime <= ServerNow()) s_quick = {};
    return s_quick.endTime;
}

bool Player_QuickActivity::CheckOpenQuickActivity(int activity) {
    if (s_quick.mark >= 0 || s_quick.mark != -activity) return false;
    // Ends the wait, so a second answer returns false above.
    s_quick.mark = activity;
    return GameLogic::m_pThis->GetState() == State_HomeCity;  // a late answer must not open a screen over a battle
}
