#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"

#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"

bool Player_InfinityRealm::CheckPower() {
    constexpr int Seasons = 4, Realm = 52;
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, Realm);
    return !card || my<Player_Wealth>()->CheckBattlePower(card->Ability[0]);
}

bool Player_InfinityRealm::IsInTeam(int hero) const {
    return std::ranges::any_of(m_season.team, [&](const CellHero& member) { return member.id && member.id == hero; });
}

void Player_InfinityRealm::Server_RespInfinityRealmSrasonInfo(MSG_RESP_IR_SEASON_INFO* message) {
    m_season = *message;
    const auto hold = [](int reward, u32 amount) {
        my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(reward), int(amount));
    };
    hold(56, m_season.resources[0]);
    hold(57, m_season.resources[1]);
    hold(58, m_season.thirdResource);
    NC::Notify(RealmChanged);
}

void Player_InfinityRealm::Server_RespInfinityRealmLineUp(MSG_RESP_IR_UPDATE_LINE_UP* message) {
    constexpr int Saved = 34251;
    if (message->result) return;
    ShowMsg(Saved);
    m_season.team = message->team;
}
