#include "Classes/Logic/Coop/Player_Coop.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"

RESP(2646, TeamHeroMarkInfo, Player_Coop);

void Player_Coop::SetTeamDungeonEnterNum(int count, bool extra) {
    m_entries[extra] = count;
    if (extra) TeamDungeonFrame::m_pThis->RefreshExTeamDungeonNum();
    GetSelfScene()->UpdateTeamDungeonTip();
}

int Player_Coop::GetDifferentMarkIdHeroNum() {
    std::set<int> marks;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight) marks.insert(hero->info->Mark);
    return int(marks.size());
}

void Player_Coop::Server_RespTeamHeroMarkInfo(const MSG_RESP_TEAM_HEROMARK_INFO* message) {
    m_marks = *message;
    TeamDefendFrame::m_pThis->ReflashHeroMarkInfo();
    TeamDungeonFrame::m_pThis->ReflashHeroMarkInfo();
}
