// The player's line-up in the infinity realm, and the line-ups of the players whom he meets there.
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"

using Team = HeroTeamMode::Team;

static const MSG_RESP_IR_SEASON_INFO& season() { return Player_InfinityRealm::m_pThis->GetSeason(); }

// A team that CanSend turns down is not sent, and the line-up in the season info stays as it was.
// Write fills the request's heroes and returns their number.
static void save(const Team& team) {
    MSG_REQUEST_IR_UPDATE_LINE_UP request{};
    if (!HeroTeamMode::CanSend(team)) return;
    request.count = HeroTeamMode::Write(team, request.heroes);
    RequestInfinityRealmLineUp(request);
}

// There is only one line-up here, so the active index is 0 and saving takes the first team. It
// holds at most 6 heroes and is locked once the team has set out.
static const HeroTeamMode s_own(TabIRFormation,
                                {.load = [] { return std::vector<Team>{HeroTeamMode::TeamOf(season().lineUp)}; },
                                 .active = [] { return 0; },
                                 .save = [](const std::vector<Team>& teams, int) { save(teams.front()); },
                                 .most = 6,
                                 .isLocked = [] { return Refuse(season().team.hasSetOut, 195102); }});

// Builds heroes for display from the encounter's units; the power is taken over as sent, not
// worked out from them.
static HeroTeamView look() {
    const MSG_IR_EVENT_STATE& encounter = season().encounter;
    HeroTeamView view{.power = encounter.power};
    for (const MSG_IR_EVENT_UNIT& mate : encounter.Units()) {
        Hero* hero = GameObjectManager::m_pThis->Create<Hero>(mate.baseId);
        if (!hero) continue;
        // The id is the index that the hero is about to get in members. If the second of three
        // mates cannot be created, the others get 0 and 1, while teamSlot still keeps each one's
        // own place.
        hero->id = int(view.members.size());
        hero->level = mate.level;
        hero->SetTopLevel(mate.topLevel);
        hero->SetTalentID(mate.talent);
        hero->teamSlot = mate.place;
        hero->SetProtectorLv(mate.protectorLevel);
        view.members.push_back({hero, mate.pet});
    }
    return view;
}

static const HeroTeamMode s_mate(TabIRTeammate, {.view = look});
