/*
 * Takes the server's answer about City Defence, lets its waiting time run down and empties the
 * record at login.
 */
#include "Classes/Logic/CityDefence/Player_Defence.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"

static const AtLogin s_clear([] { Player_Defence::m_pThis->Clear(); });
static const EachSecond s_update([](float seconds) { Player_Defence::m_pThis->Update(seconds); });

void Player_Defence::Server_RespInstanceInfo(const MSG_RESP_INSTANCE_INFO* message) {
    // A nonzero result leaves the old values standing.
    if (message->result) return;
    m_timeLeft = float(message->seconds);
    m_attempts = message->attempts;
    // Progress 0 is stored as 1.
    m_progress = std::max<int>(message->progress, 1);
    DefensiveBattleNewFrame::m_pThis->RefreshTimes();
}
