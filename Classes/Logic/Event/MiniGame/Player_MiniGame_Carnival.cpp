/*
 * Stores the server's carnival data, registers the activity with addresses inside m_carnival and
 * hands over its tasks. A nonzero state ends the handling before anything is copied, so the
 * earlier m_carnival survives.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"

void Player_MiniGame::Server_RespMiniGameCarnivalInfo(MSG_RESP_AC_CARNIVAL_INFO* message) {
    enum { Hub = 179, Ended = 2, Reward_Energy = 55 };
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(message->state, Hub, message->isSeen,
                                                              u32(message->seconds));
    if (Refuse(message->state == Ended, Phrase::HasEnded) || message->state) return;
    m_carnival = *message;
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(Reward_Energy), m_carnival.energy);
    // Energy doubles as the number of plays, so the registered address points at the same field
    // that was just filed with Player_Wealth.
    Register(Activity_Carnival, m_carnival.seconds,
             {.flags = &m_carnival.flags, .times = &m_carnival.energy, .pass = &m_carnival.pass});
    // Zero stays zero and doesn't turn into a time. Otherwise the wait becomes server time: 60 at
    // 1000 gives 1061.
    if (m_carnival.refresh) m_carnival.refresh += u32(ServerNow()) + 1;
    for (const ActivityAchievement task : m_carnival.tasks()) SetTask(Activity_Carnival, task);
    // When the hub is opened from here, both notifications below are skipped.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(Hub))
        return ActivityExMiniGameSubFrame::OpenActivityMainFrame(Hub);
    NC::Notify(MiniGameTasksChanged, Activity_Carnival);
    NC::Notify(MiniGameChanged, Activity_Carnival);
}
