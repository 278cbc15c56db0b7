#include "Classes/Net/NetCenter/LeagueHandler.h"

#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "localdata/UserLocalData.h"

void RequestLeagueReset() { send<1675, 8>(); }
void RequestLeagueSweep() { send<1677, 8>(); }
void RequestLeagueReward(int box) { send(MSG_REQUEST_LEAGUEREWARD{.box = u8(box)}); }

void RequestLeaguePlayer(int stage) {
    std::vector<i32> alive = UserLocalData::s_pInstance->GetFreeHeroIds(ULD_LEAGUE_HERO);
    std::erase_if(alive, [](i32 id) { return !PlayerBase::GetHeroByIdIsDead(id); });
    send<4207, 76>(put<8, u32>(State_AttackCityType5), list<12, u32, 15>(alive), unanswered);
    send<1045, 28>(me(), put<24, u32>(stage));
}

static const BattleAnswers s_leagueBattle({Pending_League}, {1046});
RESP(1046, LeaguePlayer, Player_ModeBattles);
RESP(1676, LeagueReset, Player_League);
RESP(1678, LeagueSweep, Player_League);
RESP(1680, LeagueReward, Player_League);
