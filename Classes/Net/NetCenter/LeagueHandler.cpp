/*
 * Sends the league's requests and hands the results of reset, sweep and reward to Player_League.
 * The opponent of a stage (1046) goes to Player_ModeBattles instead, as a battle follows from it.
 */
#include "Classes/Net/NetCenter/LeagueHandler.h"

#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "localdata/UserLocalData.h"

void RequestLeagueReset() { send<1675, 8>(); }
void RequestLeagueSweep() { send<1677, 8>(); }
void RequestLeagueReward(int box) { send(MSG_REQUEST_LEAGUEREWARD{.box = u8(box)}); }

void RequestLeaguePlayer(int stage) {
    std::vector<i32> alive = UserLocalData::s_pInstance->GetFreeHeroIds(ULD_LEAGUE_HERO);
    std::erase_if(alive, [](i32 id) { return !PlayerBase::GetHeroByIdIsDead(id); });
    RequestProtectorLineup(State_League, alive, 15);
    // Goes out after the line-up, so the server gets the heroes before the stage they are meant
    // for.
    send(MSG_REQUEST_LEAGUEPLAYER{.stage = stage});
}

// Ties the pending league battle to 1046, the message that answers RequestLeaguePlayer.
static const BattleAnswers s_leagueBattle({Pending_League}, {1046});
RESP(1046, LeaguePlayer, Player_ModeBattles);
RESP(1676, LeagueReset, Player_League);
RESP(1678, LeagueSweep, Player_League);
RESP(1680, LeagueReward, Player_League);
