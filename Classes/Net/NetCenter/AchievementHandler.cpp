#include "Classes/Net/NetCenter/AchievementHandler.h"

#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Net/Message.h"

void RequestGainAchieveAward(int achievement, int box) {
    send<1902, 16>(put<8, u32>(achievement), put<12, u8>(box), answeredBy<1904>);
}
void RequestGainActiveTaskAward(int task) { send<1908, 12>(put<8, u32>(task)); }

RESP(1901, AchievementInfo, Player_Achievements);
RESP(1904, UpdateAchievementInfo, Player_Achievements);
RESP(1907, ActiveTaskInfo, Player_Achievements);
RESP(1909, UpdateActiveTask, Player_Achievements);
RESP(1910, ActiveTaskComment, Player_Achievements);
RESP(1940, DeleteAchievement, Player_Achievements);
