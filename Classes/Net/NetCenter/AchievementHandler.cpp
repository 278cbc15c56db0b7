/*
 * Sends the claims for achievements and daily tasks and routes their messages to
 * Player_Achievements.
 */
#include "Classes/Net/NetCenter/AchievementHandler.h"

#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Net/Message.h"

// Without a name, request 1902 would wait for 1903; its answer is the update 1904.
void RequestGainAchieveAward(int achievement, int box) {
    send(MSG_REQUEST_GAINACHIEVEAWARD{.achievement = achievement, .box = u8(box)}, answeredBy<1904>);
}
void RequestGainActiveTaskAward(int task) { send(MSG_REQUEST_GAINACTIVETASKAWARD{.task = task}); }

RESP(1901, AchievementInfo, Player_Achievements);
RESP(1904, UpdateAchievementInfo, Player_Achievements);
RESP(1907, ActiveTaskInfo, Player_Achievements);
RESP(1909, UpdateActiveTask, Player_Achievements);
RESP(1910, ActiveTaskComment, Player_Achievements);
RESP(1940, DeleteAchievement, Player_Achievements);
