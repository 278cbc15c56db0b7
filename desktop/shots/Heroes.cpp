/*
 * Stages pictures of the hall of heroes, a hero's main window and the lists, filters and teams
 * around them. Pages that live inside a larger window are shown by opening their host, which is
 * why hall and hero each serve two entries. Most entries use the player's first hero as it is,
 * without sending any message.
 */
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HeroNewSelectFrame.h"
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"
#include "Classes/UI/Hero/HeroSkinUpgradeAlertFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Hero/ManualHeroListFilterFrame.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserLocalData.h"

// The hero is looked up on each call, so no pointer is kept between entries.
static Hero* first() { return shots::need(my<Player_Hero>()->GetFirstHero()); }

// Shows the hall, which hosts the pages.
static void hall() { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); }
static void hero() { HeroMainFrame::m_pThis->Show(first(), Refresh_Property, MainTab_Basics); }

// The choosing window takes this request by address, so it must outlive the entry's function.
static MSG_REQUEST_HERO_AWAKE s_request;

static const Shot s_shots[] = {
    {"HeroEntranceFrame", hall},
    {"HeroNewListFrame", hall},
    {"HeroMainFrame", hero},
    {"HeroPropertySubFrame", hero},
    {"HeroMainSkinSubFrame", [] { HeroMainFrame::m_pThis->Show(first(), Refresh_Property, MainTab_Skin); }},
    {"HeroMainManualHeroSubFrame", [] { HeroMainFrame::m_pThis->ShowFromManualHero(StaticDB::GetHeroInfo(181), {}); }},
    {"HeroTeamFrame",
     [] {
         // The first team has the heroes 3, 4 and 6 with zeros between them, and the other two are
         // empty, so the picture shows both cases. The teams are stored before the window opens.
         const CHeroTeamMgr::Team teams[] = {{3, 0, 4, 0, 6}, {}, {}};
         CHeroTeamMgr::m_pThis->UpdateTeam(Team_SandTableHome, teams, false);
         HeroTeamFrame::m_pThis->Show(0, nullptr);
     }},
    {"HeroNewPreferenceFrame", [] { HeroNewPreferenceFrame::m_pThis->Show(0, false); }},
    {"HeroNewListFilterFrame", [] { HeroNewListFilterFrame::m_pThis->Show(true, false); }},
    {"ManualHeroListFilterFrame", [] { ManualHeroListFilterFrame::m_pThis->Show(true, false); }},
    {"HeroNewSelectFrame", [] { HeroNewSelectFrame::m_pThis->Show(Growth_Level, false); }},
    {"HeroPropertyDetailFrame", [] { HeroPropertyDetailFrame::m_pThis->Show(first(), false); }},
    {"HeroSkinUpgradeAlertFrame", [] { HeroSkinUpgradeAlertFrame::m_pThis->Show(2, false); }},
    {"HeroTeamSettingForm", [] { HeroTeamSettingForm::m_pThis->Show(ULD_TD_HERO, -1, false); }},
    {"HeroChooseFrame",
     [] {
         Hero* hero = first();
         // Changes the first hero itself, so entries that run later in the same session see base
         // 13 too.
         hero->SetBaseID(13);
         HeroChooseFrame::m_pThis->Show(&s_request, hero, false);
     }},
};
