// The line-ups that CHeroTeamMgr keeps: three each for the city, the Team Dungeon and the uncharted land.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"

using Teams = std::vector<CHeroTeamMgr::Team>;

// Copies the teams, so edits on the screen don't reach CHeroTeamMgr before keep() hands them back.
// The manager counts teams from 1 and the screen from 0, hence the added and subtracted 1 below:
// team number 2 is index 1.
static Teams load(const CHeroTeamMgr::Team* (*team)(int number)) {
    Teams teams;
    for (int number = 1; number <= 3; ++number) teams.push_back(*team(number));
    return teams;
}

// Hands over the whole set, not just the changed team.
static void keep(EType_Team kind, const Teams& teams) { CHeroTeamMgr::m_pThis->UpdateTeam(kind, teams.data(), true); }

static const HeroTeamMode s_home(
    TabHome,
    {.load = [] { return load([](int number) { return CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(number); }); },
     .active = [] { return CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_SandTableHome) - 1; },
     .save =
         [](const Teams& teams, int changed) {
             keep(Team_SandTableHome, teams);
             // Only the team in use is sent: with team number 2 enabled, saving index 1 sends it,
             // while saving index 0 just keeps it here.
             if (changed == CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_SandTableHome) - 1)
                 CHeroTeamMgr::m_pThis->SendHomeTeam(changed + 1, UpdateTeam_Silent);
             ShowMsg(Phrase::LineUpSaved);
         },
     .activate =
         [](const Teams& teams, int team) {
             keep(Team_SandTableHome, teams);
             // Sent even if nothing was edited, because the choice of team itself is new.
             CHeroTeamMgr::m_pThis->SendHomeTeam(team + 1, UpdateTeam_Toast);
         }});

static const HeroTeamMode s_dungeon(
    TabTeamDungeon,
    {.load = [] { return load([](int number) { return CHeroTeamMgr::m_pThis->GetTeamDungeonTeam(number); }); },
     .active = [] { return CHeroTeamMgr::m_pThis->GetEnableTeamDungeonId() - 1; },
     .save =
         [](const Teams& teams, int) {
             // Kept first, so that TeamDungeonFrame refreshes its number after the teams have
             // changed.
             keep(Team_Dungeon, teams);
             TeamDungeonFrame::m_pThis->RefreshHeroTeamNum();
             ShowMsg(Phrase::LineUpSaved);
         },
     .activate =
         [](const Teams& teams, int team) {
             constexpr int InUse = 34622;
             // The teams are stored before one is chosen, so the number refers to the edited
             // line-up.
             keep(Team_Dungeon, teams);
             CHeroTeamMgr::m_pThis->SetTeamDungeonTeam(team + 1);
             ShowMsg(InUse);
         }});

static const HeroTeamMode s_uncharted(
    TabUncharted,
    {.load = [] { return load([](int number) { return CHeroTeamMgr::m_pThis->GetUnchartedHeroTeam(number); }); },
     .active = [] { return CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_UnchartedHome) - 1; },
     .save =
         [](const Teams& teams, int) {
             keep(Team_UnchartedHome, teams);
             ShowMsg(Phrase::LineUpSaved);
         },
     .activate =
         [](const Teams& teams, int team) {
             // Edits are kept before the request, which carries only the team's number.
             keep(Team_UnchartedHome, teams);
             CHeroTeamMgr::m_pThis->RequestActiveUNCTeam(team + 1);
         }});
