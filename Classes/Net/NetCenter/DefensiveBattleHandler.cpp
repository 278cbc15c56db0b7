#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/DefensiveBattle/DefensiveBattleNewFrame.h"
#include "localdata/UserLocalData.h"

void RequestHeroBattleInfo() { send<1840, 8>(); }
void RequestInstanceStart(u16 battle) { send<1852, 12>(put<8, u16>(battle)); }

void RequestInstanceClean(u16 battle) {
    DefensiveBattleNewFrame::m_pThis->SetFlag();
    my<Player_HeroGrowth>()->ClearDefensiveHeroAddExpMap();
    const std::vector<i32>& heroes = UserLocalData::s_pInstance->GetHeroIds(ULD_CLEAN_HERO);
    send<1856, 21>(put<8, u16>(battle), list<11, u8, 10>(heroes).counted<10, u8>());
}

RESP_TO(1862, RespHeroInvadeRefresh, Player_HeroTrial, RespHeroInvadeRefresh);
HANDLER(1855, RespInstanceClean, MSG_RESP_INSTANCE_CLEAN) {
    DefensiveBattleNewFrame::m_pThis->ClearFlag();
    my<Player_ModeBattles>()->Server_RespInstanceClean(m);
}
