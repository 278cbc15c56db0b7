/*
 * Keeps the entries, waits and hero marks of the two team modes and passes changes on to the
 * screens. The setters store what they are given, while Update runs both waits down and raises
 * CoopEntriesChanged for the displays. The arrays are indexed by E_CoopMode, so its order must
 * match theirs.
 */
#include "Classes/Logic/Coop/Player_Coop.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"

RESP(2646, TeamHeroMarkInfo, Player_Coop);

static const EachSecond s_update([](float seconds) { Player_Coop::m_pThis->Update(seconds); });

void Player_Coop::SetEntries(E_CoopMode mode, bool elite, int count) {
    // The flag is the index: usual entries lie at 0, elite ones at 1.
    m_modes[mode].entries[elite] = count;
    NC::Notify(CoopEntriesChanged);
    GetSelfScene()->UpdateTeamDungeonTip();
}

void Player_Coop::SetWait(E_CoopMode mode, u32 seconds) {
    m_modes[mode].wait = float(seconds);
    NC::Notify(CoopEntriesChanged);
}

void Player_Coop::Update(float seconds) {
    // A wait stops at 0; the entry itself isn't added here but comes through SetEntries.
    for (Mode& mode : m_modes) mode.wait = std::max(mode.wait - seconds, 0.f);
    NC::Notify(CoopEntriesChanged);
}

int Player_Coop::GetDifferentMarkIdHeroNum() {
    std::set<int> marks;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight) marks.insert(hero->info->Mark);
    return int(marks.size());
}

void Player_Coop::Server_RespTeamHeroMarkInfo(const MSG_RESP_TEAM_HEROMARK_INFO* message) {
    // Dungeon first, as in E_CoopMode.
    m_marks = {message->dungeon, message->defence};
    TeamDefendFrame::m_pThis->ReflashHeroMarkInfo();
    TeamDungeonFrame::m_pThis->ReflashHeroMarkInfo();
}
