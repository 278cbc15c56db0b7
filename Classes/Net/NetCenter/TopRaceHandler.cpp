#include "Classes/Net/NetCenter/TopRaceHandler.h"

#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"

void RequestBattlePass(bool revived, int next) { send<3911, 26>(put<24, u8>(revived), put<25, u8>(next)); }
void RequestGetTopTaskReward(int task) { send<3925, 12>(put<8, u32>(task), answeredBy<3924>); }
void RequestTopRaceNumBuy(int count) { send<3923, 20>(me(), put<16, u8>(count), answeredBy<3922>); }

RESP(3901, BattlePassInfo, Player_TopRace);
static const BattleAnswers s_raceBattle({Pending_TopRace}, {3912});
RESP(3912, BattlePass, Player_TopRace);
RESP(3924, UpdateTopTask, Player_TopRace);
RESP(3922, TopRaceNumber, Player_TopRace);
